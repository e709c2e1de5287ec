"""Tools, things to take outdoors, and small models, such as a lighthouse."""
from math import cos, sin

import numpy as np

from kit import prints
from kit.curves import arc, level, mirrored, rectangle, smooth, star, upright
from kit.materials import *
from kit.shapes import ball, box, chain, disc, lathe, ring, slab, tube
from kit.small._centimetres import small


def _handle(bottom, top, radius=1.2, material=OAK):
    long = top - bottom
    lathe(smooth([(0, bottom), (radius, bottom + long * 0.15), (radius * 0.9, top - long * 0.3), (radius * 0.55, top)]),
          material)
    lathe([(radius * 0.6, top - 0.2), (radius * 0.6, top + 1), (0, top + 1)], BRASS)


@small
def spanner():
    jaw = np.array([(0.7, 5), *arc(2.3, -50, 60, 8, (0, 7)), (1, 6.8), (0, 6.2)])
    half = [*(jaw * (1, -1))[::-1], *jaw]
    slab(mirrored(half), 0.6, STEEL)


@small
def pliers():
    for side in (-1, 1):
        slab(np.multiply([(-0.9, 1), (0.1, 3), (0.3, 7), (1.4, 4.2), (1.3, 2)], (side, 1)), 0.8, STEEL)
        tube([(0, 0, 2), (side * 1.9, 0, -1), (side * 2.2, 0, -5), (side * 1.6, 0, -8.5)], 0.5, ENAMEL)
    disc(1.1, 1, STEEL, (0, 0, 2.2))


@small
def screwdriver():
    _handle(-9, -1, 1.3, ENAMEL.but("#c89030"))
    tube([(0, 0, 0), (0, 0, 7.5)], 0.28, STEEL)
    slab(mirrored([(0.25, 7), (0.55, 8.2), (0.4, 9.6)]), 0.25, STEEL)


@small
def saw():
    teeth = [(x, -3 + (x + 6) * 0.07 + 0.6 * (step % 2)) for step, x in enumerate(np.arange(-6, 16.1, 0.55))]
    slab([*teeth, (16, 1.6), (-6, 3)], 0.12, STEEL)
    slab(smooth([(-4, 3), (-9, 3.8), (-12, 3), (-11.4, 0), (-12.5, -3.6), (-8, -3.6), (-4, -1.5)], True), 1.4, MAHOGANY,
         holes=[arc((1.1, 2.1), steps=14, middle=(-8.6, 0))])


@small
def axe():
    tube([(0.6, 0, -14), (0, 0, -8), (0.4, 0, 2), (0, 0, 12)], (1.2, 0.9, 1), OAK)
    slab([(2, 8), (2, 11.4), (-2, 11.2), *arc((2, 3.6), 100, 260, 8, (-5.6, 9)), (-2, 8)], 1.6, STEEL)


@small
def trowel():
    _handle(-11, -3)
    tube([(0, 0, -2), (0, 0, 2)], 0.35, STEEL)
    slab(smooth(mirrored([(0, 0.8), (3, 1), (3, 1), (2.7, 6), (0, 11), (0, 11)]), True), 0.2, STEEL.but(dark="#60402c"))


@small
def paintbrush(paint="#3060a8"):
    slab(smooth(mirrored([(0, -9), (0.9, -8), (0.6, -3), (2.1, 0), (2.1, 1), (2.1, 1), (0, 1)]), True), 0.8, PINE)
    box((4.4, 1, 2.2), COPPER, (0, 0, 1.8))
    for x in np.linspace(-1.9, 1.9, 11):
        tube([(x, 0, 2.8), (x * 1.06, 0, 5.4)], 0.26, ROPE)
        tube([(x * 1.06, 0, 5.4), (x * 1.1, 0, 7.2)], (0.28, 0.16), ENAMEL.but(paint))


@small
def palette():
    outline = smooth([(-8, 0), (-5, 5), (3, 5.6), (8, 2), (7, -2.4), (3.6, -2), (3, -5), (-4, -5)], True)
    slab(outline, 0.3, PINE, holes=[arc(1, steps=12, middle=(4.4, 0.6))])
    for (x, z), colour in zip(arc((5.4, 3.5), 60, 260, 6, (-0.8, 0)),
                              ("#e8e0d0", "#e0b030", "#c03028", "#3058a8", "#408848", "#482c1c")):
        ball((1, 0.35, 0.9), ENAMEL.but(colour), (x, -0.2, z))


@small
def pencil(colour="#d0a030"):
    lathe([(0, -8), (0.55, -8), (0.55, 5.5)], ENAMEL.but(colour), sides=6)
    lathe([(0.55, 5.5), (0.18, 7.4)], PINE)
    lathe([(0.18, 7.4), (0, 8.2)], BLACK)


@small
def set_square():
    slab([(-5, -4), (6, -4), (-5, 6)], 0.25, PINE.but("#d0b078"), holes=[[(-3.2, -2.2), (1.4, -2.2), (-3.2, 2)]])
    for step in range(10):
        box((0.1, 0.3, 0.5 + 0.3 * (step % 2)), BLACK, (step - 4.5, 0, -3.6))


@small
def dividers():
    for side in (-1, 1):
        tube([(0, 0, 4), (side * 1.8, 0, -1.5)], 0.4, BRASS, sides=4)
        tube([(side * 1.8, 0, -1.5), (side * 3.3, 0, -6)], (0.28, 0.04), STEEL)
    disc(0.95, 0.8, BRASS, (0, 0, 4.2))
    tube([(0, 0, 5), (0, 0, 6.6)], 0.25, BRASS)


@small
def oil_can():
    lathe(smooth([(0, 0), (3.6, 0), (3.6, 0), (3.4, 2), (1.6, 4), (0.8, 4.6), (0.9, 5.6), (0.4, 6)]), COPPER)
    tube([(0, 0, 5.8), (0, 0, 9), (-1.4, 0, 12.5)], (0.4, 0.12), BRASS)


@small
def watering_can(metal=ENAMEL.but("#588070")):
    lathe([(0, 0), (5, 0), (5.2, 0.5), (4.6, 10), (4.8, 10.4), (4.3, 10.4), (4.3, 9)], metal)
    tube([(-4.5, 0, 2), (-11, 0, 10)], (1, 0.6), metal)
    lathe([(0.6, 0), (1.9, 1.8), (0, 2.2)], BRASS, (-11, 0, 10), tilt=(0, -42))
    tube([(-2, 0, 10.3), (1, 0, 14.5), (7, 0, 12), (8, 0, 6), (5, 0, 2.5)], 0.4, metal)


@small
def bucket(metal=STEEL):
    lathe([(0, 0), (3.6, 0), (5, 8), (5.2, 8.2), (4.8, 8.2), (3.5, 0.6), (0, 0.6)], metal)
    tube(upright(arc(5.1, 0, 180, 16, (0, 7.6))), 0.18, IRON)
    tube([(-1.4, 0, 12.6), (1.4, 0, 12.6)], 0.45, OAK)


@small
def magnet():
    slab([(4, -2), *arc(4, 0, 180, 16, (0, 1)), (-4, -2), (-1.9, -2), *arc(1.9, 180, 0, 12, (0, 1)), (1.9, -2)], 1.2,
         ENAMEL.but("#c03024"))
    for side in (-1, 1):
        box((2.15, 1.25, 2), SILVER, (side * 2.95, 0, -3))


@small
def screw():
    lathe([(0, -4), *((0.55 + 0.25 * (step % 2), step * 0.27 - 3.2) for step in range(18)), (0.6, 2.6), (1.6, 3.4),
           (1.5, 3.9), (0, 4.1)], BRASS)
    box((0.35, 3.1, 0.6), BLACK, (0, 0, 3.85))


@small
def spring():
    tube([(1.6 * cos(step * 0.5), 1.6 * sin(step * 0.5), step * 0.08 + 0.3) for step in range(90)], 0.24, STEEL)


@small
def clothes_peg():
    ball(0.9, PINE, (0, 0, 4.6))
    slab([(-0.9, -5), (-0.85, 3), (-0.5, 3.9), (0.5, 3.9), (0.85, 3), (0.9, -5), (0.45, -5), (0, 1), (-0.45, -5)], 1.2,
         PINE)


@small
def mousetrap():
    """A mousetrap that lies flat."""
    box((10, 4.8, 0.6), PINE, (0, 0, 0.3))
    tube(level(rectangle(4.2, 3.8, (-2.2, 0)), 0.8), 0.14, COPPER, closed=True, bent=False)
    tube([(0, -1.6, 1), (0, 1.6, 1)], 0.4, STEEL)
    slab([(-1.3, 0), (1.3, 0), (1.3, 1.8)], 1.6, WAX.but("#e8c048"), (3, 0, 0.6))


@small
def slingshot():
    for side in (-1, 1):
        tube([(0, 0, -7), (0, 0, -1), (side * 2.6, 0, 2), (side * 3, 0, 6)], (0.8, 0.5), OAK)
        tube([(side * 3, -0.4, 5.2), (side * 1.8, -0.8, 2.6), (side * 0.8, -1, 1.6)], 0.2, ENAMEL)
    box((2, 0.2, 1.2), LEATHER, (0, -1, 1.5))


@small
def penknife():
    slab(smooth([(-8, -0.9), (-4, -1.1), (0, -0.9), (0.5, 0), (0, 0.9), (-8, 0.9), (-8.6, 0)], True), 1, IVORY)
    slab([(0, -0.7), (4.5, -0.7), (7, 0.7), (0, 0.7)], 0.15, STEEL, tilt=(0, -20))
    for x in (-7.4, -0.5):
        ball(0.3, BRASS, (x, -0.45, 0))


@small
def whistle():
    disc(1.5, 1.6, SILVER, (1.2, 0, 0))
    box((4.2, 1.6, 0.8), SILVER, (-1.2, 0, 1.1))
    box((0.7, 1.65, 0.5), BLACK, (0, 0, 1.3))
    chain(upright([(2.7, 0.4), (4, 1.6), (5, 0), (4.4, -2)]), 0.8, BRASS)


@small
def binoculars():
    for side in (-1, 1):
        lathe([(0, 0.3), (2.2, 0.3), (2.2, 0), (2.5, 0), (2.5, 1), (2.2, 1)], BRASS, (side * 2.9, 0, 0))
        lathe([(2.3, 1), (1.8, 6)], LEATHER, (side * 2.9, 0, 0))
        lathe([(1.9, 6), (1.2, 6.3), (1.2, 8), (1.6, 8.2), (1.6, 9), (0, 8.8)], BRASS, (side * 2.9, 0, 0))
    for z in (2, 6.5):
        box((3, 0.8, 0.6), BRASS, (0, 0, z))
    tube([(0, 0, 2), (0, 0, 7.6)], (0.3, 0.3, 0.8, 0.3), BRASS)


@small
def box_camera():
    box((9, 5, 6.5), LEATHER.but("#383030"), (0, 0, 3.25), edge=0.4)
    box((9.1, 5.1, 1.3), SILVER, (0, 0, 6.3), edge=0.3)
    disc(2.3, 2.4, SILVER, (0, -3.2, 3))
    ball((1.7, 0.6, 1.7), BLACK.but("#203450", roughness=0.05), (0, -4.3, 3))
    for x, radius in ((-3, 0.9), (3.2, 0.5)):
        lathe([(radius, 6.9), (radius, 7.7), (0, 7.7)], SILVER, (x, 0, 0))


@small
def arrow():
    tube([(0, 0, -11), (0, 0, 8)], 0.22, PINE)
    slab(mirrored([(0, 8), (1.3, 7), (0, 11.5)]), 0.2, STEEL)
    slab(mirrored([(0, -10), (1.4, -11.3), (1.4, -8), (0, -6.5)]), 0.1, VELVET.but("#b83830"))


@small
def shield():
    outline = smooth(mirrored([(0, -5.5), (0, -5.5), (3.4, -2.4), (4.2, 4), (4.2, 4), (0, 4.6)]), True)
    slab(outline, 0.5, ENAMEL.but("#34508c"))
    tube(upright(outline, -0.2), 0.3, BRASS, closed=True)
    slab(star(2.6, 1.1), 0.8, GOLD, (0, 0, 0.3))


@small
def cannon():
    lathe(smooth([(0, -4.6), (0.6, -4.2), (0.3, -3.7), (1.5, -3), (1.3, 1), (1, 5), (1.3, 5.8), (0.7, 5.8), (0.7, 3)],
                 steps=3), BRASS, (0, 0, 4), tilt=(0, -72))
    slab([(-1.5, 3.4), (1.5, 3.4), (6, 0.6), (6, 0), (-1.5, 2)], 2, OAK)
    for y in (-1.8, 1.8):
        ring(2.3, 0.3, OAK, (0, y, 2.6))
        for x, z in arc(2.3, 0, 144, 5):
            tube([(-x, y, 2.6 - z), (x, y, 2.6 + z)], 0.15, OAK)


@small
def ships_wheel():
    ring(3.6, 0.5, MAHOGANY)
    disc(1, 1.1, BRASS)
    for x, z in arc(5.6, steps=8):
        tube([(0, 0, 0), (x / 3, 0, z / 3), (x, 0, z)], (0.3, 0.3, 0.2, 0.25, 0.45, 0.2), MAHOGANY)


@small
def lifebuoy():
    for part in range(8):
        tube(upright(arc(3.6, part * 45, part * 45 + 46, 6)), 1.15, (CHINA, ENAMEL)[part % 2], sides=12)
    ring(5, 0.16, ROPE)


@small
def lighthouse():
    for part in range(4):
        lathe([(2.5 - 0.25 * part, part * 2.2), (2.25 - 0.25 * part, part * 2.2 + 2.2)], (CHINA, ENAMEL)[part % 2])
    lathe([(1.5, 8.8), (2.2, 9), (2.2, 9.3), (0, 9.3)], IRON)
    lathe([(1.2, 9.3), (1.2, 11)], GOLD.but(glow=0.4), sides=8)
    lathe([(1.7, 11), (0.2, 12.4), (0, 13.2)], ENAMEL)


@small
def luggage_tag(text="Marsh"):
    slab([(-4, -2.2), (3, -2.2), (4.4, -1), (4.4, 1), (3, 2.2), (-4, 2.2)], 0.08,
         printed(prints.label(text, font=prints.HAND)))
    tube(upright([(3.8, 0), (5.5, 1.5), (8, 1), (7, -1), (3.8, 0)], -0.1), 0.1, ROPE)
