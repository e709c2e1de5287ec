"""The road to Dusk Hollow, for films: the player's car drives to the left, past a wall and bare trees."""
from kit import *
from kit.hollow.car import car
from kit.hollow.grounds import milestone

beside = Camera((-5.6, -6.2, 1.0), aim=(0.2, 0.6, 1.35), lens=30, upright=True)
setting_out = Camera((7.4, -0.7, 1.1), aim=(-10, 0.6, 1.2), lens=30)
ahead = Camera((-0.9, 0.1, 1.4), aim=(-20, 0, 1.2), lens=30)

ground()
flagstones([(-42, 0), (14, 0)], width=4.2)
for x, y, width in ((-2.6, -1.4, 2.2), (-6, 0.6, 1.8), (-10, -0.5, 2.6), (1, -1.6, 1.4)):
    puddle((x, y, 0.016), width, 1.1)
grass((-8, 0, 0), 40, 12, 7000, 0.3, bare=lambda x, y: abs(y) < 2.2)
fallen_leaves((-4, 0, 0.01), 14, 5, 900)
for x in range(-34, 14, 8):
    masonry(8, 0.9, block=(0.55, 0.22)).put((x, 3.4, 0))
    tree((x + 2, 4.4), 9, kind=(3, 11)[x % 16 == 14])
for x in (-12, -19, -27, -35):
    tree((x, -3.6), 9, kind=11)
    bush((x + 2.5, -3.4, 0.4), 0.9)
wood((2, 26, 0), 60, 14, count=16)
for x, y in ((-3.4, -3.4), (-2, -3), (-3, 2.8), (-8, 2.7), (-7, -2.7)):
    fern(0.8).put((x, y, 0))
with Thing() as signpost:
    box((0.1, 0.1, 2.1), PAINT.but("#605848"), (0, 0.06, 1))
    slab([(-1.1, 0), (-0.9, -0.16), (0.4, -0.16), (0.4, 0.16), (-0.9, 0.16)], 0.03,
         PAINT.but("#847c64"), (0, -0.01, 1.8))
    lettering("Dusk Hollow", 0.16, BLACK.but(roughness=1), (-0.29, -0.03, 1.805), prints.CAPITALS)
signpost.put((-8.8, 2.6, 0), turn=78, tilt=(0, 3))
motor = car()
fill((-0.5, 0, 1.1), (-14, 0, 0.2), 110, (1, 0.8, 0.5), size=0.5, spread=70)

night_sky((0.35, 1, 0.33))
moonlight((-0.5, -0.7, -0.75), 2.2, (0.42, 0.66, 1))
moonlight((0.55, 0.75, -0.6), 1.3, (0.42, 0.7, 0.9))
Fog(start=7, half=18, colour="#324c58")

# The same road, forty miles from Dusk Hollow, in the light of the car's headlamps.
with Thing() as earlier:
    milestone("Dusk\nHollow\n40", 0.08, PAINT.but("#40382c")).put((3.2, -2.25, -0.02), turn=70, tilt=(0, 3), scale=1.4)
    fill((7.2, -0.5, 1), (-2.5, -0.5, 0.3), 120, (1, 0.8, 0.5), size=0.5, spread=56)
    for x, y, size in ((1.9, -3.1, 0.8), (3.1, -3.0, 0.5), (-1, -2.7, 0.8), (3.5, 2.8, 0.8)):
        fern(size).put((x, y, 0))
    for x in (0.5, -6):
        tree((x, -3.9), 9)
earlier.hide()

Still("Intro_miles", setting_out, given=[earlier.shown(), motor.gone(), signpost.gone()])
Still("Intro_road", beside, given=[motor.beams.shown()])
Still("Intro_avenue", ahead)
Still("Intro_avenue_near", ahead.nearer(575, 400, 1.4))
shoot()
