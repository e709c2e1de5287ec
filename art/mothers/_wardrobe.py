"""Clothes and toys that four generations of girls left under the stairs. Everything except `frock` is built in
centimetres."""
from math import cos, pi, sin

import numpy as np

from kit import *
from kit.small._centimetres import small as in_centimetres

SATIN = VELVET.but("#e0a0a0", roughness=0.4, dust=0)
STRAW = ROPE.but("#d8b868")
TOY_PAINTS = [ENAMEL.but(colour) for colour in ("#b03028", "#d8a830", "#3868a8", "#488850")]


@thing
def frock(cloth, sash):
    """A frock on its hanger. The hook is at the origin."""
    tube([(0.015, 0, -0.01), (0, 0, 0.012), (-0.015, 0, -0.005), (0, 0, -0.03), (0, 0, -0.06)], 0.003, BRASS)
    profile = [(0.2, -0.66), (0.17, -0.5), (0.085, -0.27), (0.09, -0.2), (0.105, -0.1), (0.03, -0.055)]
    lathe(curves.smooth(profile, steps=4), cloth, sides=72, flutes=14, depth=0.12, scale=(1, 0.36, 1))
    lathe([(0.1, -0.29), (0.096, -0.245)], sash, scale=(1, 0.4, 1))
    lathe([(0.215, -0.685), (0.19, -0.65)], CLOTH.but("#e0d8c0"), sides=72, flutes=24, depth=0.1, scale=(1, 0.36, 1))
    for side in (-1, 1):
        tube([(side * 0.09, 0, -0.11), (side * 0.14, 0, -0.17), (side * 0.155, 0, -0.33)], (0.04, 0.022), cloth)
        ball((0.036, 0.01, 0.024), CLOTH.but("#e0d8c0"), (side * 0.033, -0.032, -0.09), tilt=(0, side * 25))


@in_centimetres
def rope_ladder():
    for side in (-1, 1):
        tube([(0, 0, 17), (side * 4, 0, 12), (side * 4.3, 0, 0), (side * 3.8, 0, -15)], 0.45, ROPE)
    for z in (10, 4, -2, -8, -13.5):
        tube([(-5.4, -0.3, z), (5.4, -0.3, z + random.gauss(0, 0.4))], 0.7, PINE)
    ring(1.3, 0.3, IRON, (0, 0, 18))


@in_centimetres
def bouquet():
    for number, colour in enumerate(("#e8d8a0", "#c84858", "#e8e0d8", "#9868b8", "#e09038", "#c84858", "#e8e0d8")):
        x, z = (number - 3) * 2, 14 - abs(number - 3) * 1.1 + number % 2 * 2.5
        tube([(-x * 0.2, 0, 0), (0, 0, 4), (x, -0.6, z)], 0.2, LEAF)
        slab(curves.smooth(curves.star(2.1, 1.1, 7), True, 2), 0.3, VELVET.but(colour, dust=0),
             (x, -1 - number * 0.1, z))
        ball(0.6, GOLD, (x, -1.6 - number * 0.1, z))
        leaves([((x * 0.8, -0.2, z - 4), (0.2, -1, 0.2), 3.2)], LEAF)


@in_centimetres
def bonnet():
    ball((4.6, 3.4, 4.6), STRAW, (0, -1, 0))
    disc(8.5, 0.4, STRAW)
    ring(4.5, 0.7, SATIN.but("#4878a8"), (0, -0.9, 0))
    for x in (-1, 1.6):
        beam((0, -0.8, -4.5), (x * 1.6, -0.6, -11), 1.3, 0.2, SATIN.but("#4878a8"))


@in_centimetres
def ballet_shoe():
    """A ballet shoe, with its toe on the left. It leans towards the front, so that its inside is visible. Its ribbons
    lie on the ground."""
    def skin(part, v, thick=0.0):
        u = (1 - cos(pi * part)) / 2  # smaller steps at both ends of the shoe, because they are round
        blunt = (1 - abs(2 * u - 1) ** 4) ** 0.5
        tall = np.interp(u, (0, 0.3, 0.6, 1), (2.2, 2.8, 2.6, 3.6))
        angle = (2 * v - 1) * (pi - np.interp(u, (0.32, 0.4, 0.6, 0.9, 1), (0, 0.9, 1.4, 1.2, 0.8)))
        return (13 * u - 6.5, (np.interp(u, (0, 0.25, 0.6, 1), (1.6, 2.3, 1.7, 2)) - thick) * blunt * sin(angle),
                thick + (tall - 2 * thick) * (1 - cos(angle)) / 2)

    ribbon = SATIN.but("#f0c0bc")
    with Thing() as shoe:
        surface(skin, SATIN, steps=(40, 24))
        surface(lambda u, v: skin(0.04 + 0.92 * u, v, 0.15), LEATHER.but("#e8d0a8", dust=0), steps=(40, 24))
        tube([skin(0.39 + 0.61 * at, side) for side, step in ((0, 1), (1, -1)) for at in np.linspace(0, 1, 16)[::step]],
             0.2, ribbon)
        for side in (-1, 1):
            ball((0.8, 0.45, 0.3), ribbon, (-2.7, side * 0.75, 2.9), turn=side * 20)
    shoe.put(tilt=(28, 0))
    for points in ([(3.2, -2.2, 1.4), (3.8, -2.9, 0.4), (5.4, -3.4, -0.5), (7.6, -2.8, -0.5), (8.6, -1.4, -0.5)],
                   [(3.2, 0.4, 2.6), (2, 1.6, 3.2), (-0.5, 2.6, 2.4), (-3.5, 2.8, 0.6), (-6, 2.4, -0.5),
                    (-8, 1, -0.5)]):
        tube(points, 0.3, ribbon)


@in_centimetres
def skipping_rope():
    tube([(-3, 0, -4), (-3.4, 0, 4), (0, 0, 9), (3.6, -0.6, 3), (0, -0.6, -2), (-2.4, -1, 4), (0, -1, 8.4), (2.6, 0, 3),
          (3, 0, -5)], 0.32, ROPE.but("#e0d0a8"))
    for x, z in ((-3, -10), (3, -11)):
        lathe(curves.smooth([(0, 0), (1.1, 0.8), (0.9, 3.5), (0.5, 5), (0.8, 6), (0, 6.3)]), ENAMEL, (x, 0, z))


@in_centimetres
def parasol(silk="#e0c890"):
    lathe([(4.2, 0), (3.6, 2), (1.8, 12), (0.2, 20)], SATIN.but(silk), flutes=8, depth=0.3, at=(0, 0, 4),
          tilt=(180, 0))
    tube([(0, 0, -19), (0, 0, 12)], 0.35, WALNUT)
    tube(curves.upright(curves.arc(1.8, 180, -20, 8, (1.8, 12))), 0.5, IVORY)


@in_centimetres
def hairbrush():
    slab(curves.smooth(curves.mirrored([(0, -9), (0.9, -8), (0.7, -2), (2.8, 2), (2.6, 6), (0, 8)]), True), 0.8,
         MAHOGANY)
    for x in range(-2, 3):
        for z in range(1 + abs(x) // 2, 8 - abs(x)):
            tube([(x * 0.9, -0.3, z), (x * 1.15, -2.2, z + 0.3)], 0.26, IVORY, sides=4)


@in_centimetres
def abacus():
    moulding(curves.rectangle(13, 10), 1, 1, PINE)
    for row, paint in enumerate(TOY_PAINTS):
        z = row * 2 - 3
        tube([(-6, -0.4, z), (6, -0.4, z)], 0.1, STEEL)
        for bead in range(5):
            ball((0.62, 0.8, 0.8), paint, (-4.8 + bead * 1.3 + 4.4 * (bead > row), -0.4, z))


@in_centimetres
def ice_skate():
    slab(curves.smooth([(-6, 2), (-6, 2), (5, 2), (5, 2), (4.6, 11), (4.6, 11), (0.6, 11), (0.6, 11), (-0.4, 6.4),
                        (-5, 4.6)], True), 3.4, LEATHER.but("#e0d4bc", dark="#a09078"))
    tube([(5.6, 0, 0.2), (-5.6, 0, 0.2), (-7.4, 0, 1), (-7, 0, 2.4)], 0.35, STEEL)
    for x in (-3.6, 3.4):
        box((0.8, 0.5, 2), STEEL, (x, 0, 1.2))
    for step in range(4):
        ball(0.3, BLACK, (0.4 + step * 0.35, -1.75, 6.2 + step * 1.2))


@in_centimetres
def racket():
    ring(4.6, 0.45, PINE, (0, 0, 6), scale=(0.85, 1, 1.15))
    for step in range(-3, 4):
        reach = 4.5 * cos(step * pi / 8)
        across = 4.5 * sin(step * pi / 8)
        tube([(across * 0.85, 0, 6 - reach * 1.15), (across * 0.85, 0, 6 + reach * 1.15)], 0.09, IVORY, sides=4)
        tube([(-reach * 0.85, 0, 6 + across * 1.15), (reach * 0.85, 0, 6 + across * 1.15)], 0.09, IVORY, sides=4)
    tube([(0, 0, 1), (0, 0, -10)], (0.45, 0.8), LEATHER)


@in_centimetres
def sock():
    wool = pattern("stripes", "#d8c8a8", "#a83030", width=0.1)
    slab(curves.smooth([(-1, 8), (-1, 8), (3.4, 8), (3.4, 8), (3.4, -4), (1.6, -6.6), (-5, -7.4), (-5.6, -4.4),
                        (-1, -2.4)],
                       True), 1, wool)
    box((4.8, 1.3, 1.6), CLOTH.but("#a83030"), (1.2, 0, 7.6))


@in_centimetres
def pinwheel():
    tube([(0, 0.4, 4), (0, 0.4, -9)], 0.25, PINE)
    for number, paint in enumerate(TOY_PAINTS):
        slab([(0, 0), (2.5, 2.3), (0, 5.2)], 0.2, paint, (0, 0, 4), tilt=(0, number * 90 + 20))
    ball(0.5, GOLD, (0, -0.3, 4))


@in_centimetres
def rosette(colour):
    ribbon = SATIN.but(colour)
    for side in (-1, 1):
        slab([(-1, 0), (-1, -8), (0, -7), (1, -8), (1, 0)], 0.2, ribbon.but("#d8ccb0"), (0, 0.3, 2),
             tilt=(0, side * 13))
    lathe([(3.6, 0), (1.6, 0.5)], ribbon, (0, 0, 2), flutes=16, depth=0.2, sides=64, tilt=(90, 0))
    disc(1.9, 0.4, IVORY, (0, -0.6, 2))
    lettering("1st", 1.9, BLACK, (0, -0.85, 2))


@in_centimetres
def jigsaw_piece():
    edge = [(-3, 3), (-3, 3), (-0.7, 3), (-1.2, 4.4), (0, 5.2), (1.2, 4.4), (0.7, 3)]
    dent = [(x, 6 - z) for x, z in edge]
    outline = edge + [(z, -x) for x, z in dent] + [(-x, -z) for x, z in edge] + [(-z, x) for x, z in dent]
    slab(curves.smooth(outline, True, 3), 0.4, ENAMEL.but("#d88048"))


@in_centimetres
def strawberry():
    profile = curves.smooth([(0, -3), (1.4, -1.8), (2.4, 0.6), (1.9, 2), (0, 2.3)])
    lathe(profile, ENAMEL.but("#e03830", dust=0))
    for row, (radius, z) in enumerate(profile[4:17:3]):
        for x, y in curves.arc(radius, row * 20, row * 20 + 360, 9):
            ball(0.16, IVORY, (x, y, z))
    slab(curves.star(2.3, 0.7, 6), 0.2, LEAF.but("#58a048"), (0, -0.6, 2.3), tilt=(-50, 0))


@in_centimetres
def tiara():
    tube([(x, y, 0) for x, y in curves.arc((6, 2), 180, 360, 10)], 0.4, SILVER)
    for x, tall in ((-4.4, 2), (-2.3, 3.2), (0, 4.8), (2.3, 3.2), (4.4, 2)):
        y = -2 * cos(x / 4.4)
        tube([(x - 1.1, y, 0), (x - 0.8, y, tall * 0.6), (x, y, tall), (x + 0.8, y, tall * 0.6), (x + 1.1, y, 0)], 0.22,
             SILVER)
        ball(0.5, IVORY, (x, y, tall + 0.4))
        ball(0.55, TOY_PAINTS[2], (x, y, tall * 0.4))


@in_centimetres
def plait():
    hair = ROPE.but("#8c3818", roughness=0.35)
    for strand in range(3):
        turns = [(step, step * 0.55 + strand * 2 * pi / 3) for step in range(30)]
        tube([(1.2 * sin(at), 0.6 * sin(2 * at), 9 - step * 0.55) for step, at in turns], (0.95, 0.7), hair)
    lathe([(1.8, -11.5), (0.7, -7)], hair, flutes=9, depth=0.3)
    for side in (-1, 1):
        slab([(0, 0), (side * 3, 1.4), (side * 3, -1.4)], 0.5, SATIN.but("#58a060"), (0, -1.3, -7))


@in_centimetres
def embroidery_hoop():
    sampler = prints.Print(200, 200, "#d8ccb0").line([(0, -0.35), (0.03, -0.1), (0, 0.1)], 0.03, "#407040")
    for x, z in curves.arc(0.12, steps=6, middle=(0, 0.12)):
        sampler.fill(curves.arc(0.06, middle=(x, z)), "#b03040")
    disc(5, 0.2, printed(sampler.fill(curves.arc((0.1, 0.04), middle=(0.12, -0.18)), "#407040").aged(0.4)))
    ring(5, 0.5, PINE)
    box((1.8, 0.8, 0.9), BRASS, (0, 0, 5.8))
    tube([(1, -0.4, -1), (4, -0.8, -4.5), (3.4, -0.6, -7.5)], 0.12, TOY_PAINTS[0])


@in_centimetres
def yo_yo():
    with Thing() as halves:
        for y in (-0.8, 0.8):
            ball((3, 0.7, 3), TOY_PAINTS[1], (0, y, 0))
        ring(1.7, 0.25, TOY_PAINTS[0], (0, -1.3, 0))
    halves.put((0, 0, -3), turn=42)
    tube([(0, 0, -3), (0.3, 0, 6)], 0.14, IVORY)
    ring(0.7, 0.14, IVORY, (0.3, 0, 6.7))


@in_centimetres
def paper_dolls():
    """Four dolls that hold hands, cut from folded paper."""
    half = [(0, -1.8), (0.3, -4), (1, -4), (0.9, -1.8), (2, -1.8), (0.7, 0.9), (2.4, 0.5), (2.4, 1.2), (0.4, 2), (0, 2)]
    for number in range(4):
        at = (number * 4.6 - 6.9, 0, 0.12 * (number - 1.5) ** 2)
        slab(curves.mirrored(half), 0.1, PAPER.but("#e0d8c0"), at, turn=12 * (-1) ** number)
        disc(1.1, 0.12, PAPER.but("#e0d8c0"), (at[0], 0, at[2] + 2.9))


@in_centimetres
def jack_in_the_box():
    box((6, 6, 5.5), TOY_PAINTS[2], (0, 0, 2.75), edge=0.2)
    box((6, 0.4, 5.5), TOY_PAINTS[0], (0, 3.6, 8), tilt=(-14, 0))
    slab(curves.star(2, 0.9), 0.2, GOLD, (0, -3, 2.7))
    tube([(1.1 * cos(step), 1.1 * sin(step), 5.5 + step * 0.14) for step in range(26)], 0.18, STEEL)
    lathe([(2.6, 8.8), (0.6, 9.6)], IVORY, flutes=10, depth=0.25)
    ball(1.9, CHINA.but("#f0c8a0"), (0, 0, 11))
    lathe([(1.7, 12), (0, 15.5)], TOY_PAINTS[1])
    for x, z, paint in ((0, 10.8, TOY_PAINTS[0]), (-0.7, 11.5, BLACK), (0.7, 11.5, BLACK)):
        ball(0.25 if x else 0.5, paint, (x, -1.75, z))


@in_centimetres
def pram():
    slab(curves.arc((5, 3.8), 180, 360, 12, (0, 7)), 4.5, STRAW)
    slab([(-0.6, 7), *curves.arc(4.4, 85, 180, 8, (-0.6, 7))], 4.8, SATIN.but("#a05060"))
    tube([(4.6, -2, 6), (6, -2, 9), (7.6, -2, 9.6)], 0.25, STEEL)
    for x in (-3, 3):
        ring(1.9, 0.25, IVORY, (x, -2.6, 2.1))
        for turn in (0, 60, 120):
            box((3.7, 0.15, 0.15), STEEL, (x, -2.6, 2.1), tilt=(0, turn))


@in_centimetres
def slate():
    card(9, 11, printed(prints.Print(180, 220, "#383c40").write("1 + 1", (0, 0.18), 0.3, "#e0e0d8", prints.ITALIC)
                        .write("= 1", (0, -0.2), 0.3, "#e0e0d8", prints.ITALIC).aged(0.2)))
    moulding(curves.rectangle(10, 12), 1.1, 0.6, PINE)


@in_centimetres
def tambourine():
    disc(5, 0.2, PAPER.but("#d8c090"))
    lathe([(5, 0), (5.3, 0), (5.3, 1.8), (5, 1.8)], TOY_PAINTS[0], tilt=(90, 0))
    for x, z in curves.arc(5.3, 20, 380, 6):
        ball((1, 0.3, 1), SILVER, (x, -1.9, z))


@in_centimetres
def rocking_horse():
    dapple = CHINA.but("#d8d0c4", roughness=0.4)
    legs = [[(x, y, 5.6, 0.8), (x * 1.7, y, 1.6, 0.4)] for x in (-2.3, 2.3) for y in (-0.8, 0.8)]
    blob([[(-2.2, 0, 6, 1.5), (2.2, 0, 6, 1.5)], [(-2.4, 0, 6.4, 1.2), (-3.6, 0, 9.4, 0.85), (-5.4, 0, 8.4, 0.55)],
          *legs],
         dapple)
    for hair in ([(-3.5, 0, 10.4), (-2.4, 0, 9.4), (-1.4, 0, 7.4)], [(3.4, 0, 6.8), (4.8, 0, 6.6), (5.2, 0, 4)]):
        tube(hair, 0.5, WALNUT)
    ball((1.2, 1.65, 0.9), TOY_PAINTS[0], (0.2, 0, 6.9))
    for y in (-1, 1):
        tube(curves.upright(curves.arc((7, 2.6), 195, 345, 10, (0, 3)), y), 0.4, TOY_PAINTS[0])


@in_centimetres
def satchel():
    box((11, 3, 8), LEATHER.but("#98582c"), (0, 0, 4), edge=0.8)
    box((11.3, 3.4, 4.6), LEATHER.but("#b07038"), (0, -0.1, 5.9), edge=0.7)
    tube([(-2, 0, 8), (-1.6, 0, 10), (1.6, 0, 10), (2, 0, 8)], 0.4, LEATHER)
    for x in (-3, 3):
        box((1.1, 0.3, 6), LEATHER, (x, -1.85, 4.8))
        moulding(curves.rectangle(1.8, 1.6, (x, 3.2)), 0.35, 0.3, GOLD, (0, -2, 0))


@in_centimetres
def spade():
    slab(curves.smooth(curves.mirrored([(0, -8), (2, -7.4), (2.3, -2.6), (2.3, -2.6), (0, -2.6)]), True), 0.3,
         TOY_PAINTS[2])
    tube([(0, -0.3, -4), (0, -0.3, 6)], 0.42, PINE)
    tube([(-1.7, -0.3, 6), (1.7, -0.3, 6)], 0.45, PINE)


@in_centimetres
def xylophone():
    for side in (-1, 1):
        tube([(-7, 0.5, side * 2.6), (7, 0.5, side * 1.2)], 0.4, PINE)
    for bar in range(7):
        box((1.6, 0.4, 8 - bar * 0.6), TOY_PAINTS[bar % 4], (bar * 2 - 6, 0, 0), edge=0.15)
    tube([(7, -0.5, -3.4), (1, -0.8, 0.6)], 0.18, PINE)
    ball(0.7, IVORY, (1, -0.9, 0.6))


@in_centimetres
def wand():
    tube([(0, 0, -9), (0, 0, 5)], 0.3, SILVER)
    slab(curves.star(3.2, 1.4), 0.7, TOY_PAINTS[1], (0, 0, 6))
    for side in (-1, 1):
        tube([(0, -0.4, 3.6), (side * 1.6, -0.4, 1.6), (side * 1.1, -0.4, -0.4), (side * 2.2, -0.4, -2.4)], 0.2, SATIN)
