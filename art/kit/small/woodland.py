"""Things that children take up into a tree house, and woodland animals and plants."""
import random

import numpy as np

from kit import prints
from kit.curves import arc, mirrored, rectangle, smooth, star, upright
from kit.materials import *
from kit.shapes import ball, blob, box, card, disc, lathe, ring, slab, surface, tube
from kit.small._centimetres import small


@small
def speckled_egg(colour="#98c8c8"):
    lathe(smooth([(0, 0), (1.5, 0.6), (2, 2), (1.5, 4), (0, 5.2)]), CHINA.but(colour, dust=0))
    for z, radius in ((1.2, 1.8), (2, 1.96), (2.8, 1.88), (3.6, 1.64)):
        for x, y in arc(radius, random.uniform(0, 50), 350, 7):
            ball(random.uniform(0.08, 0.17), LEATHER, (x, y, z + random.gauss(0, 0.1)))


@small
def longbow():
    tube(upright([(0.6, -20), (-3.5, -12), (-5, 0), (-3.5, 12), (0.6, 20)]), (0.4, 0.9, 0.4), MAHOGANY)
    tube([(0.4, 0, -19.5), (0.4, 0, 19.5)], 0.18, IVORY)
    tube([(-4.9, 0, -2.5), (-4.9, 0, 2.5)], 1.1, VELVET)


@small
def sword(blade=STEEL, hilt=BRASS):
    slab(mirrored([(1.5, -8), (1.4, 14), (0, 18)]), 0.6, blade)
    box((9, 1.2, 1.3), hilt, (0, 0, -8.4))
    tube([(0, 0, -9), (0, 0, -14)], 0.8, LEATHER)
    ball(1.3, hilt, (0, 0, -15))


@small
def pinwheel():
    tube([(0, 0.4, -12), (0, 0.4, 3)], 0.3, PINE)
    for number, colour in enumerate(("#c04030", "#e0b840", "#4070b0", "#58a060")):
        slab([(0, 0), (0, 6), (3, 3.2), (2, 0.8)], 0.15, PAPER.but(colour), (0, -0.1 * number, 3),
             tilt=(0, 20 + 90 * number))
    ball(0.55, BRASS, (0, -0.5, 3))


@small
def yo_yo():
    for y in (-0.8, 0.8):
        ball((3, 0.8, 3), ENAMEL, (0, y, -2))
    ring(1.8, 0.2, IVORY, (0, -1.45, -2))
    tube([(0.5, 0, 0), (1, 0, 3), (-0.6, 0, 5)], 0.13, IVORY)
    ring(0.7, 0.13, IVORY, (-0.9, 0, 5.6))


@small
def butterfly_net():
    """A butterfly net. The muslin bag hangs from its hoop."""
    def bag(u, v):
        wide, x, z = 6.4 * (1 - v) ** 0.6 + 0.3, -1.6 * v, 10 - 17 * v
        return (x + wide * np.cos(2 * np.pi * u), -0.45 * wide * np.sin(2 * np.pi * u),
                z + 0.3 * wide * np.sin(2 * np.pi * u))

    around = np.linspace(0, 1, 25)
    surface(bag, CLOTH.but("#dcdcc8"), steps=(24, 12))
    for v in (0.12, 0.26, 0.42, 0.6, 0.8):
        tube([bag(u, v) for u in around[:-1]], 0.12, LEATHER.but("#8c8468"), closed=True, bent=False, sides=4)
    for u in around[:-1:2]:
        tube([bag(u, v) for v in np.linspace(0, 0.97, 9)], 0.1, LEATHER.but("#8c8468"), sides=4)
    tube([bag(u, 0) for u in around[:-1]], 0.42, BRASS, closed=True, bent=False)
    tube([(6.6, 0, 9.8), (9.5, 0, -20)], 0.6, PINE)


@small
def pirate_flag():
    flag = prints.Print(240, 170, "#28242c")
    for side in (-1, 1):
        flag.line([(-0.24, side * 0.11 - 0.15), (0.24, -side * 0.11 - 0.15)], 0.045, "#e8e0d0")
    flag.fill(arc(0.15, middle=(0, 0.13)), "#e8e0d0").fill(rectangle(0.16, 0.12, (0, -0.01)), "#e8e0d0")
    for side in (-1, 1):
        flag.fill(arc(0.04, middle=(side * 0.06, 0.11)), "#28242c")
    card(12, 8.5, printed(flag.aged(0.3)), (0.3, 0, 3.5))
    tube([(-6, 0, -8), (-6, 0, 8.5)], 0.35, PINE)


@small
def antler():
    tube([(0, 0, -10), (-3, 0, -4), (-3, 0, 4), (0, 0, 11)], (1.2, 0.8, 0.2), IVORY)
    for x, z, reach in ((-1.2, -8, 6), (-3.2, -2, 7), (-3, 4, 6)):
        tube([(x, 0, z), (x + reach * 0.7, 0, z + 1.2), (x + reach, 0, z + 4.5)], (0.8, 0.15), IVORY)
    ball((1.7, 1.7, 0.8), LEATHER, (0, 0, -10))


@small
def squirrel(fur=CLOTH.but("#c06c34", tile=0.05)):
    limbs = [limb for y in (-1, 1) for limb in ([(0.6, y * 1.2, 1.8, 1.4), (-1.8, y * 1.3, 0.4, 0.45)],
                                                [(-1, y, 5, 0.55), (-3, y * 0.4, 4.6, 0.35)],
                                                [(-1.2, y * 0.7, 8, 0.5), (-0.9, y * 0.9, 9.8, 0.2)])]
    blob([[(0.6, 0, 2.2, 2.1), (-0.5, 0, 5, 1.5)], [(-1.3, 0, 7.1, 1.4), (-3.1, 0, 6.7, 0.5)], *limbs,
          [(2, 0, 1, 0.7), (4, 0, 3, 1.3), (3.4, 0, 7.4, 1.7), (5, 0, 9.6, 1.4), (6.5, 0, 8.2, 0.6)]], fur)
    ball(0.28, BLACK, (-2.1, -1.02, 7.4))
    ball(0.7, OAK, (-3.3, 0, 5.1))


@small
def hedgehog():
    blob([[(1, 0, 2.8, 2.8), (-2, 0, 2.2, 1.9), (-5.2, 0, 1.6, 0.45)]], CLOTH.but("#c8a880"))
    for _ in range(260):
        direction = np.array([random.gauss(0.2, 0.8), random.gauss(0, 0.8), abs(random.gauss(0.2, 0.8))])
        direction /= np.linalg.norm(direction)
        root = direction * 2.7 + (0.6, 0, 2.4)
        tube([root, root + direction * 1.7 + (0.8, 0, 0)], (0.26, 0.04), random.choice((WALNUT, WALNUT, IVORY)),
             sides=3)
    for at in ((-5.6, 0, 1.7), (-3.5, -1.1, 2.4)):
        ball(0.34, BLACK, at)


@small
def strawberry():
    lathe(smooth([(0, -2.6), (1.1, -1.7), (2, 0.6), (1.5, 1.8), (0, 2)]), ENAMEL.but("#d02828", dust=0))
    for z, radius in ((-1.5, 1.2), (-0.7, 1.58), (0.1, 1.9), (0.9, 1.98)):
        for x, y in arc(radius, z * 30, z * 30 + 330, 9):
            ball(0.11, GOLD, (x, y, z))
    slab(star(2, 0.7, 6), 0.15, LEAF.but("#60a040"), (0, -0.4, 2), tilt=(-55, 0))
    tube([(0, 0, 2), (0.4, 0, 3.4)], 0.14, LEAF)


@small
def birdhouse():
    slab(mirrored([(4, 0), (4.4, 8), (0, 12.4)]), 7, PAINT.but("#7898a8"))
    for side in (-1, 1):
        box((8, 8.6, 0.7), ENAMEL, (side * 2.7, 0, 10.3), tilt=(0, side * 45))
    disc(1.7, 0.2, BLACK, (0, -3.55, 6.8))
    tube([(0, -3, 3.4), (0, -6, 3.4)], 0.35, PINE)


@small
def tambourine():
    lathe([(5.6, 0), (6, 0), (6, 2.4), (5.6, 2.4), (5.6, 0)], ENAMEL, tilt=(90, 0))
    disc(5.6, 0.2, PAPER.but("#e0d0a8"), (0, -2, 0))
    for x, z in arc(6.2, steps=7):
        disc(1.2, 0.3, SILVER, (x, -2.5, z))


@small
def lizard(skin=CHINA.but("#78a040", dust=0)):
    """A climbing lizard, seen from above."""
    legs = [[(0, 0, z, 0.45), (side * 2, 0, z + bend, 0.35), (side * 2.6, 0, z + 1.6 * np.sign(z), 0.4)]
            for side in (-1, 1) for z, bend in ((3.2, -0.4), (-0.8, 0.5))]
    blob([[(0, 0, 7, 0.45), (0, 0, 5.6, 0.95), (0, 0, 4.4, 0.65), (0.2, 0, 1.5, 1.15), (0, 0, -2, 0.65),
           (-1.2, 0, -5, 0.45), (0.5, 0, -7.5, 0.3), (2.4, 0, -7, 0.2)], *legs], skin)
    for side in (-1, 1):
        ball(0.24, BLACK, (side * 0.6, -0.6, 6))


@small
def corn_cob():
    for row, z in enumerate(np.arange(-5, 7, 0.75)):
        for x, y in arc(1.75 - 0.022 * (z + 1) ** 2 * 0.7, 170, 370, 7):
            ball(0.45, WAX.but("#e8b838") if row else WAX, (x, y, z))
    for side in (-1, 1):
        slab(np.multiply(smooth([(0, -8), (2.6, -5), (4, 2), (4, 2), (1, -3.5)], True), (side, 1)), 0.2,
             LEAF.but("#98a858"), (0, -1.9, 0))


@small
def fish_hook():
    tube(upright([(1.5, 4), (1.5, 0), (1.3, -3), (-0.6, -4.4), (-2.3, -3), (-2.3, -0.5)]), 0.28, STEEL)
    slab([(-2.6, -1.2), (-2.3, 1), (-1.2, -1.6)], 0.3, STEEL)
    ring(0.7, 0.22, STEEL, (1.5, 0, 4.7))


@small
def jam_jar():
    lathe(smooth([(0, 0), (3.2, 0), (3.4, 1), (3.4, 6), (2.7, 7.4)]), ENAMEL.but("#701428", roughness=0.08))
    lathe([(4.2, 6), (2.9, 7.4), (3.1, 8.4), (0, 8.6)], CLOTH.but("#e8dcc8"), flutes=9, depth=0.2)
    card(4.4, 2.8, printed(prints.label("Jam")), (0, -3.45, 3.2))
