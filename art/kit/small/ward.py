"""Things that belong to a doctor, lie on a porter's desk, or stand on a washstand."""
import numpy as np

from kit import prints
from kit.curves import arc, mirrored, rectangle, smooth, upright
from kit.materials import *
from kit.shapes import ball, blob, box, disc, lathe, lettering, ring, slab, tube
from kit.small._centimetres import small

RUBBER = LEATHER.but("#a84c38", relief=0)
CLEAR = GLASS.but("#c8d8d8", opacity=0.45)


@small
def syringe():
    lathe([(1, -2.5), (1, 3)], CLEAR)
    lathe([(0.85, 0), (0.85, 3)], ENAMEL.but("#88b048"))
    lathe([(1.1, 3), (1.1, 3.6), (0.3, 4.2), (0.08, 5), (0.05, 9)], SILVER)
    lathe([(0, -6.4), (1.2, -6.4), (0.25, -6), (0.25, -3), (1.9, -2.9), (1.1, -2.3), (0.3, -2.3), (0.3, 0)], SILVER)


@small
def thermometer():
    slab(smooth(mirrored([(0, -7), (1.5, -6.4), (1.5, 6), (0, 7.2)]), True), 0.4, IVORY)
    tube([(0, -0.3, -5), (0, -0.3, 2)], 0.2, ENAMEL)
    ball(0.6, ENAMEL, (0, -0.3, -5.2))
    for z in np.arange(-4, 5.5, 0.8):
        box((1.6, 0.44, 0.08), BLACK, (0, 0, z))


@small
def stethoscope():
    for side in (-1, 1):
        tube([(side * 0.8, 0, 8), (side * 2.6, 0, 6.6), (side * 2.2, 0, 3), (0, 0, 1)], 0.2, SILVER)
        ball(0.45, IVORY, (side * 0.7, 0, 8))
    tube(upright([(0, 1), (0, -3), (2, -6), (5, -5), (5.5, -1.5)]), 0.33, RUBBER)
    disc(1.7, 0.8, SILVER, (5.5, 0, 0))
    disc(1.2, 0.9, EBONY, (5.5, 0, 0))


@small
def flask(liquid="#58a868"):
    lathe([(0, 0), (3.8, 0), (3.9, 0.6), (2.6, 4), (0, 4)], CHINA.but(liquid, glow=0.1))
    lathe([(2.6, 4), (1, 7.6), (1, 11), (1.3, 11.3)], CLEAR)


@small
def test_tubes():
    for z in (0.3, 5):
        box((9, 2.6, 0.6), OAK, (0, 0, z))
    for x, colour in ((-2.4, "#b83830"), (0, "#d8b040"), (2.4, "#4078b8")):
        tube([(x, 0, 0.8), (x, 0, 4.4)], 0.7, CHINA.but(colour))
        tube([(x, 0, 4.4), (x, 0, 9)], 0.72, CLEAR)
    for side in (-1, 1):
        box((0.5, 2.6, 5), OAK, (side * 4.2, 0, 2.6))


@small
def mortar():
    lathe(smooth([(0, 0), (2.8, 0), (2.4, 1), (4, 4), (4.4, 6), (3.8, 6), (3, 3), (0, 2)], steps=3), MARBLE)
    tube([(-1, 0, 3), (4.2, 0, 10)], (1.2, 0.6, 0.8), MARBLE)


@small
def first_aid_box():
    box((10, 4, 7), CHINA, (0, 0, 3.5), edge=0.4)
    for sides in ((4.2, 4.1, 1.4), (1.4, 4.12, 4.2)):
        box(sides, ENAMEL.but("#38884c"), (0, 0, 3.5))
    tube([(-2, 0, 7), (-1.6, 0, 8.4), (1.6, 0, 8.4), (2, 0, 7)], 0.25, STEEL)


@small
def tooth():
    roots = [[(side * 0.9, 0, 3.6, 1.25), (side * 1.1, 0, 1.8, 0.65), (side * 0.8, 0, 0.3, 0.25)] for side in (-1, 1)]
    blob([*roots, (0, 0, 3.1, 1.2)], CHINA)


@small
def eyeball():
    ball(2, CHINA, (0, 0, 2))
    for radius, y, colour in ((1.1, -1.6, "#4080a8"), (0.5, -1.75, "#0c0c0c")):
        ball((radius, 0.45, radius), CHINA.but(colour), (0, y, 2))


@small
def bone():
    blob([[(-4, 0, 0.9, 0.65), (4, 0, 0.9, 0.65)], *((x, 0, z, 0.95) for x in (-4.6, 4.6) for z in (0.2, 1.6))], IVORY)


@small
def desk_bell(metal=SILVER):
    lathe([(0, 0), (4.2, 0), (4, 0.9), (2.6, 1.2)], EBONY)
    lathe([*arc((3.6, 3), 0, 85, 8, (0, 1.3)), (0.2, 5.2), (0.8, 5.4), (0, 5.9)], metal)


@small
def rubber_stamp():
    box((6, 3, 0.5), RUBBER, (0, 0, 0.25))
    box((6.2, 3.2, 1.3), PINE, (0, 0, 1.15))
    lathe(smooth([(1, 1.8), (0.6, 3.2), (1.6, 5.6), (1.3, 6.8), (0, 7.3)]), MAHOGANY)


@small
def telephone(case=ENAMEL.but("#403834", roughness=0.2)):
    lathe([(0, 0), (8, 0), (7.6, 2), (4.6, 7), (0, 7)], case, sides=4, turn=45)
    disc(3, 0.5, printed(prints.dial("1 2 3 4 5 6 7 8 9 0", hands=())), (0, -4.7, 4.2), tilt=(-24, 0))
    tube([(-6.5, 0, 8.6), (-4, 0, 10), (4, 0, 10), (6.5, 0, 8.6)], 0.95, case)
    for side in (-1, 1):
        lathe(arc((2.3, 2.2), 0, 90, 6), case, (side * 6.8, 0, 6.8))
        tube([(side * 2.2, 0, 7), (side * 2.2, 0, 9.4)], 0.35, BRASS)


@small
def paper_clip():
    path = [(0.45, 1.5), *arc(0.45, 0, -180, 8, (0, -1.6)), *arc(0.7, 180, 0, 8, (0.25, 2.6)),
            *arc(0.95, 0, -180, 8, (0, -2.4)), (-0.95, 1.5)]
    tube(upright(path), 0.12, SILVER)


@small
def cassette():
    box((10, 1.1, 6.4), BLACK.but("#38383c"))
    box((8.6, 1.15, 3.9), printed(prints.label("Night\n ", height=135, font=prints.HAND)), (0, 0, 0.7))
    for side in (-1, 1):
        ring(0.7, 0.25, BLACK, (side * 2.1, -0.55, 0))


@small
def record():
    disc(7, 0.2, BLACK.but("#242428", roughness=0.25))
    for radius in (3.6, 4.7, 5.8):
        ring(radius, 0.06, STEEL, (0, -0.08, 0))
    slab(arc(2.4), 0.26, ENAMEL.but("#c04830"), holes=[arc(0.3, steps=8)])


@small
def film_reel():
    for y in (-0.7, 0.7):
        slab(arc(5.5), 0.15, STEEL, (0, y, 0), holes=[arc(1.4, steps=14, middle=at) for at in arc(3.2, steps=5)])
    disc(3.8, 1.2, EBONY)


@small
def battery():
    lathe([(0, 0), (1.7, 0), (1.7, 4)], ENAMEL.but("#30508c"))
    lathe([(1.7, 4), (1.7, 6), (0.5, 6), (0.5, 6.5), (0, 6.5)], COPPER)
    lettering("+", 1.8, BLACK, (0, -1.7, 5))


@small
def plug():
    lathe(smooth([(0, 0), (2, 0), (2, 0), (1.9, 1.6), (0.6, 3.4)]), IVORY)
    for side in (-1, 1):
        tube([(side * 0.9, 0, 0), (side * 0.9, 0, -2.2)], 0.25, BRASS)
    tube(upright([(0, 3), (0.4, 5.4), (2.6, 6.4), (4, 4.6)]), 0.3, ROPE)


@small
def numeral(text="7", metal=BRASS):
    lettering(text, 7, metal)


@small
def handcuffs():
    for side in (-1, 1):
        ring(2.5, 0.4, STEEL, (side * 5, 0, 0))
        box((1.4, 0.9, 2.4), STEEL, (side * 2.6, 0, 0))
    for x in (-1.2, 0, 1.2):
        ring((0.8, 0.45), 0.15, STEEL, (x, 0, 0), tilt=(60 * (x == 0), 0))


@small
def razor():
    slab(smooth([(0, 0.5), (-5, 0.2), (-10, 1), (-10.4, 0), (-5, -1), (0, -0.5)], True), 0.7, IVORY)
    slab([(-1, 0.3), (2, -0.3), (2.4, -1.6), (9, -1.6), (9.2, 0.5), (2, 0.5)], 0.2, SILVER, tilt=(0, -35))


@small
def shaving_brush():
    lathe(smooth([(0, 0), (1.8, 0), (1.7, 1), (1, 2.2), (1.5, 3.6), (1.3, 4.2)]), MAHOGANY)
    lathe(smooth([(1.2, 4.2), (2.1, 7), (2.3, 8.6), (1.3, 9.7), (0, 10)]), ROPE.but("#d0c0a0"), flutes=14, depth=0.15)


@small
def toothbrush(colour="#58a0a0"):
    slab(smooth(mirrored([(0, -8), (0.65, -7), (0.3, 2.5), (0.6, 4.5), (0.55, 7.5), (0, 8)]), True), 0.5,
         CHINA.but(colour), turn=90)
    for z in np.arange(4.6, 7.7, 0.5):
        box((1.4, 0.9, 0.36), CHINA, (-0.9, 0, z))


@small
def soap():
    box((8, 5, 2.6), WAX.but("#d8a0a0"), (0, 0, 1.3), edge=0.8)
    lettering("SOAP", 1.7, WAX.but("#a86c70"), (0, 0, 2.62), tilt=(-90, 0))


@small
def tap():
    tube([(3.5, 0, 0), (0, 0, 0), (-3, 0, 0), (-4, 0, -2.6)], (0.9, 1.2, 0.8), BRASS)
    lathe([(1.1, 0), (1, 1.8), (0.4, 2.2), (0.4, 3.6), (0, 3.8)], BRASS)
    tube([(-2, 0, 3.6), (0, 0, 3.6), (2, 0, 3.6)], (0.55, 0.25, 0.55), BRASS)
    lathe([(0, 0), (1.7, 0), (1.7, 0.4), (0, 0.4)], BRASS, (3.4, 0, 0), tilt=(0, 90))


@small
def hot_water_bottle():
    slab(smooth(mirrored([(0, -7), (4, -6.4), (4.4, 2.5), (1.4, 5), (2, 7.4), (0, 7.4)]), True), 1.6, RUBBER)
    for z in np.arange(-5, 2.6, 1.2):
        tube([(-3.2, -0.8, z), (3.2, -0.8, z)], 0.16, RUBBER)
    ring(0.8, 0.25, BRASS, (0, 0, 8))


@small
def hip_flask():
    box((7, 2, 9), SILVER, (0, 0, 4.5), edge=0.8)
    slab(rectangle(7.1, 4), 2.1, LEATHER, (0, 0, 3.6))
    lathe([(0.7, 9), (0.7, 9.6), (1, 9.7), (1, 10.8), (0, 11)], BRASS, flutes=6)
