"""The tools and the dinner of a sexton, and other things from a churchyard."""
import random

import numpy as np

from kit.curves import arc, mirrored, smooth, upright
from kit.materials import *
from kit.shapes import ball, beads, blob, box, disc, lathe, leaves, ring, slab, tube
from kit.small._centimetres import small


@small
def pumpkin(lit=False):
    lathe(smooth([(0, 1), (5, 0), (9.5, 3.5), (10, 9), (6, 14), (0, 13)]), WAX.but("#d87020", dark="#a04814"),
          flutes=11, depth=0.12)
    tube([(0, 0, 13), (0.4, 0, 15.5), (1.8, 0, 17)], (1.2, 0.7), LEAF)
    inside = glowing("#ffd060", 5) if lit else BLACK.but(roughness=1)
    for side in (-1, 1):
        slab([(-1.7, 0), (1.7, 0), (0, 2.7)], 2, inside, (side * 3.4, -8.5, 8), turn=side * 20, tilt=(-12, 0))
        slab([(side * x, z) for x, z in ((0, 0), (3, 0.3), (5.6, 3), (3.4, 2), (2.4, 1.2), (1.5, 2), (0, 1.8))], 2,
             inside, (0, -9.3, 3.8), turn=side * 16, tilt=(10, 0))


@small
def cartridges():
    for x, y in ((-2.3, 0), (0, -0.6), (2.3, 0.2)):
        lathe([(0, 0), (1.2, 0), (1.2, 0.25), (1.05, 0.25), (1.05, 2)], BRASS, (x, y, 0))
        lathe([(1, 2), (1, 6.4), (0.7, 6.6), (0.7, 6.3), (0, 6.3)], ENAMEL.but("#c02820"), (x, y, 0))


@small
def sickle():
    slab([*arc(7, -90, 150, 20, (0, 5)), *arc((5.6, 6), 140, -85, 20, (-0.7, 5.4))], 0.3, STEEL)
    tube([(0, 0, -1), (0, 0, -11)], (0.8, 1.1), OAK)


@small
def pickaxe():
    tube([(0, 0, -20), (0, 0, 12)], (0.9, 1.2), PINE)
    tube([(-12, 0, 6), (-6, 0, 9.3), (0, 0, 10.2), (6, 0, 9.3), (12, 0, 6)], (0.15, 1.1, 1.6, 1.1, 0.15), STEEL,
         sides=4)


@small
def garden_rake():
    tube([(0, 0, -22), (0, 0, 9)], 0.7, PINE)
    box((16, 1, 1.2), STEEL, (0, -0.5, 9))
    for x in np.linspace(-7.4, 7.4, 8):
        tube([(x, -0.5, 9), (x, -1, 12.5), (x, -2, 14)], (0.42, 0.2), STEEL)


@small
def wreath():
    leaves([((x + random.gauss(0, 0.6), random.uniform(-1.5, 0), z + random.gauss(0, 0.6)),
             (random.gauss(0, 0.4), -1, random.gauss(0, 0.4)), 2.6) for x, z in arc(7, steps=130)], LEAF.but("#5c8844"))
    for x, z in arc(7, steps=9):
        ball(0.7, ENAMEL, (x, -2, z))


@small
def angel(material=CHINA):
    lathe(smooth([(0, 0), (3, 0), (2.4, 3), (1.3, 7), (1.6, 8.6), (0.5, 9.6)]), material, flutes=9, depth=0.14)
    ball(1.25, material, (0, -0.2, 10.7))
    ring(1.7, 0.2, GOLD, (0, 0.6, 11.3))
    for side in (-1, 1):
        tube([(side * 1.5, 0, 8.6), (side * 1.7, -1.2, 6.8), (0, -2, 8)], 0.48, material)
        for step in range(5):
            tube([(side, 1, 8), (side * (3 + step * 0.4), 1, 10 + step * 0.3),
                  (side * (3 + step * 0.8), 1, 3 + step * 1.3)], (0.5, 0.6, 0.15), material)


@small
def prayer_book():
    box((8, 2.4, 11), LEATHER.but("#503058"))
    box((7.8, 1.8, 10.4), GOLD, (0.3, 0, 0))
    for sides, z in (((0.8, 0.2, 6), 0), ((3.8, 0.22, 0.8), 1.2)):
        box(sides, GOLD, (0, -1.25, z))


@small
def flowerpot():
    lathe([(0, 0), (3, 0), (4.2, 6.5), (4.7, 6.5), (4.8, 8.4), (4.1, 8.4), (3.2, 2), (0, 2)],
          PLASTER.but("#c87048", tile=0.2))


@small
def cheese():
    rind = WAX.but("#e8c050")
    slab([(-5, 0), (5, -3), (5.6, 0), (5, 3)], 4, rind, (0, 0, 2), tilt=(-90, 0))
    for x, z, radius in ((3.2, 2.6, 0.8), (0.8, 1.2, 0.6), (-1, 2.8, 0.5), (-2.8, 1.4, 0.45), (4, 0.8, 0.4)):
        disc(radius, 0.14, rind.but("#946820"), (x, -0.3 * (x + 5) - 0.1, z), turn=-16.7)


@small
def onion():
    lathe(smooth([(0, 0), (2.4, 0.7), (3.2, 2.8), (2, 5), (0.5, 6.3), (0.3, 7)]), WAX.but("#d09850", dark="#98582c"),
          flutes=14, depth=0.03)
    for x in (-1.4, 0.2, 1.6):
        tube([(0, 0, 6.5), (x * 0.3, 0, 8.5), (x, 0, 10.5)], (0.3, 0.08), LEAF.but("#88a848"))


@small
def crow(feathers=EBONY.but("#303444", roughness=0.35)):
    blob([[(7.5, 0, 3.4, 0.6), (3, 0, 5.4, 1.8), (-0.6, 0, 7.2, 2.5), (-2.4, 0, 10.4, 1.6)]], feathers)
    tube([(-3.4, 0, 10.5), (-6.6, 0, 10)], (0.75, 0.08), STEEL)
    for side in (-1, 1):
        ball((4, 0.6, 1.6), feathers, (2.2, side * 2, 6.4), tilt=(0, 28))
        tube([(0.8, side, 5), (0.8, side, 0.2), (-1, side, 0.2)], 0.22, STEEL, bent=False)
        ball(0.3, GOLD, (-2.9, side * 1.3, 10.8))


@small
def rosary():
    beads(upright(smooth([(0, -1), (3.4, 3), (2.6, 8), (0, 9), (-2.6, 8), (-3.4, 3)], True)), 0.55, ENAMEL, True)
    for sides, z in (((0.8, 0.5, 6), -4.4), ((3.6, 0.55, 0.8), -3.4)):
        box(sides, SILVER, (0, 0, z))


@small
def lily():
    tube([(1, 0, -12), (0, 0, -4), (0, 0, 3)], 0.28, LEAF.but("#709848"))
    leaves([((side * 1.6, 0, z), (0, -1, 0.2), 3.6) for side, z in ((1, -7), (-1, -4))], LEAF.but("#709848"))
    for angle in range(0, 360, 60):
        slab(smooth(mirrored([(0, 0), (1.3, 2.4), (0, 5.4), (0, 5.4)]), True), 0.2, CHINA.but("#f4f0e8"),
             (0, -0.5 - angle % 120 / 200, 4), tilt=(18, angle))
    for x, z in arc(1.2, steps=5, middle=(0, 4)):
        ball(0.32, WAX.but("#e89020"), (x, -2.4, z))


@small
def coffin():
    outline = np.array(mirrored([(2, -8), (3.7, 3.5), (2, 8)]))
    slab(outline, 2.4, MAHOGANY)
    tube(upright(outline * 0.86, -1.25), 0.16, SILVER, closed=True, bent=False)
    for sides, z in (((0.6, 0.2, 5.5), 1.5), ((3, 0.22, 0.6), 2.8)):
        box(sides, SILVER, (0, -1.3, z))


@small
def kettle(metal=COPPER):
    lathe(smooth([(0, 0), (6, 0), (6, 0), (6.2, 3), (4.4, 7), (2, 8), (0, 8.4)]), metal)
    ball(0.8, EBONY, (0, 0, 9))
    tube([(-5, 0, 2.5), (-8, 0, 4.5), (-8.6, 0, 7.5), (-10, 0, 8.6)], (1.3, 0.6), metal)
    tube(upright(arc((4, 6), 0, 180, 12, (0, 7))), 0.5, EBONY)


@small
def wellington(rubber=ENAMEL.but("#4c7050", roughness=0.35)):
    blob([[(2, 0, 15, 2.9), (2, 0, 8, 2.5), (2, 0, 3, 2.5)], [(2, 0, 2.6, 2.4), (-2, 0, 2.3, 2.2), (-5.5, 0, 2, 1.8)]],
         rubber)
    lathe([(2.9, 14), (3.2, 18), (2.9, 18), (2.6, 17.9)], rubber, (2, 0, 0))
    disc(2.9, 0.2, BLACK, (2, 0, 17.9), tilt=(90, 0))
    box((12, 4.6, 0.9), EBONY, (-1.3, 0, 0.3), edge=0.4)
