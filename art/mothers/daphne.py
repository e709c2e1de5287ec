"""Mother at ten, in the porch of the old house, for the photograph that was cut in half."""
from math import cos, pi, sin

from kit import *
from kit.hollow.old_house import house

SERGE = CLOTH.but("#685860", stains=0.2)
STARCHED = CLOTH.but("#c8c0b0", stains=0.1, dust=0)
SKIN = WAX.but("#d8a888", stains=0)


@thing
def girl():
    """In her Sunday frock and pinafore, 1.56 m tall, with her sister's hand on her shoulder."""
    prop("girlStanding", "#d0d0d0",
         {"RL_Upper.001": SERGE, "RL_Lower.001": CLOTH.but("#302828"), "RL_Shoes.001": LEATHER.but("#281c18")})

    def skirt(start, sweep, out, hem):
        def point(u, v):
            angle, down = start + sweep * u, 1 - v
            reach = 1 + 0.07 * down ** 0.6 * sin(angle * 17 + 2 * sin(angle * 5))
            return ((0.115 + out + 0.13 * down ** 1.7) * reach * cos(angle),
                    (0.125 + out + 0.12 * down ** 0.6) * reach * sin(angle) - 0.01, 1.03 - (1.03 - hem) * down)

        return point

    surface(skirt(0, 2 * pi, 0, 0.44), SERGE, steps=(140, 14))
    apron = skirt(-0.85 * pi, 0.7 * pi, 0.016, 0.53)
    surface(apron, STARCHED, steps=(70, 14))
    beads([apron(u / 14, 0) for u in range(15)], 0.011, STARCHED)
    surface(lambda u, v: ((u - 0.5) * (0.15 + 0.03 * v), 0.12 * (u - 0.5) ** 2 - 0.152 + 0.02 * v * v, 1.02 + 0.19 * v),
            STARCHED)
    lathe([(0.146, 1.0), (0.142, 1.045)], STARCHED, (0, -0.01, 0), scale=(0.9, 1, 1))
    for side in (-1, 1):
        beads([(side * 0.085, -0.112, 1.19), (side * 0.1, -0.06, 1.265), (side * 0.1, 0, 1.285)], 0.016, STARCHED)
    tube([(0.5, 0.1, 1.05), (0.34, 0.06, 1.17), (0.22, 0, 1.275)], (0.045, 0.028), SERGE.but("#483c44"))
    blob([[(0.225, 0, 1.275, 0.02), (0.165, -0.04, 1.285, 0.026)],
          *([(0.14 + x, -0.05, 1.285, 0.009), (0.13 + x * 1.2, -0.092, 1.262, 0.008),
             (0.128 + x * 1.25, -0.108, 1.222 + abs(x - 0.025) / 2, 0.0065)] for x in (0, 0.018, 0.036, 0.054))], SKIN)
    ball(0.011, BLACK, (0.173, -0.101, 1.26))


house(lit=())
ground()
daphne = girl().put((-0.12, -1.35, 0.45), scale=0.88)
night_sky(brightness=2)
moonlight((0.6, 0.7, -0.55), 1.7, (1, 1, 1))
fill((0.6, -4, 1.4), daphne.point(z=1.2), 10, (1, 1, 1))
Still("Mothers_daphne", Camera(daphne.point(0.15, -4.4, 1.15), daphne.point(0.15, 0, 0.8), lens=46), Look(vignette=0))
shoot()
