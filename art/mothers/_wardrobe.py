"""What four generations of girls left under the stairs. But for the frock, in centimetres."""
from math import cos, pi, sin

from kit import *
from kit.small._centimetres import small as in_centimetres

SATIN = VELVET.but("#e0a0a0", roughness=0.4, dust=0)
STRAW = ROPE.but("#d8b868")


@thing
def frock(cloth, sash):
    """On its hanger, whose hook is at the origin."""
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
        slab(curves.smooth(curves.star(2.1, 1.1, 7), True, 2), 0.3, VELVET.but(colour, dust=0), (x, -1 - number * 0.1, z))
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
    blob([[(-6, 0, 1.5, 1.5), (-2.5, 0, 1.8, 2.1), (2, 0, 1.6, 1.7), (5, 0, 2.1, 2.1)]], SATIN)
    ball((3.8, 1.3, 0.7), CLOTH.but("#704848"), (2, -0.5, 3.1), tilt=(25, 0))
    for y in (-1, 1):
        tube([(3, y, 3), (4.5, 0, 7), (7.5, y, 6), (8.5, -2, 0.4)], 0.3, SATIN)


@in_centimetres
def skipping_rope():
    tube([(-3, 0, -4), (-3.4, 0, 4), (0, 0, 9), (3.6, -0.6, 3), (0, -0.6, -2), (-2.4, -1, 4), (0, -1, 8.4), (2.6, 0, 3),
          (3, 0, -5)], 0.32, ROPE.but("#e0d0a8"))
    for x, z in ((-3, -10), (3, -11)):
        lathe(curves.smooth([(0, 0), (1.1, 0.8), (0.9, 3.5), (0.5, 5), (0.8, 6), (0, 6.3)]), ENAMEL, (x, 0, z))


@in_centimetres
def parasol():
    lathe([(4.2, 0), (3.6, 2), (1.8, 12), (0.2, 20)], SATIN.but("#e0c890"), flutes=8, depth=0.3, at=(0, 0, 4),
          tilt=(180, 0))
    tube([(0, 0, -19), (0, 0, 12)], 0.35, WALNUT)
    tube(curves.upright(curves.arc(1.8, 180, -20, 8, (1.8, 12))), 0.5, IVORY)


@in_centimetres
def hairbrush():
    slab(curves.smooth(curves.mirrored([(0, -9), (0.9, -8), (0.7, -2), (2.8, 2), (2.6, 6), (0, 8)]), True), 0.8, MAHOGANY)
    for x in range(-2, 3):
        for z in range(1 + abs(x) // 2, 8 - abs(x)):
            tube([(x * 0.9, -0.3, z), (x * 1.15, -2.2, z + 0.3)], 0.26, IVORY, sides=4)


@in_centimetres
def abacus():
    moulding(curves.rectangle(13, 10), 1, 1, PINE)
    for row, colour in enumerate(("#b03028", "#d8a830", "#3868a8", "#488850")):
        z = row * 2 - 3
        tube([(-6, -0.4, z), (6, -0.4, z)], 0.1, STEEL)
        for bead in range(5):
            ball((0.62, 0.8, 0.8), ENAMEL.but(colour), (-4.8 + bead * 1.3 + 4.4 * (bead > row), -0.4, z))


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
    slab(curves.smooth([(-1, 8), (-1, 8), (3.4, 8), (3.4, 8), (3.4, -4), (1.6, -6.6), (-5, -7.4), (-5.6, -4.4), (-1, -2.4)],
                       True), 1, wool)
    box((4.8, 1.3, 1.6), CLOTH.but("#a83030"), (1.2, 0, 7.6))


@in_centimetres
def lighter():
    box((3.6, 1.3, 3.8), BRASS, (0, 0, 1.9), edge=0.3)
    box((3.6, 1.3, 1.9), BRASS, (2.9, 0, 5.3), edge=0.3, tilt=(0, 115))
    box((1.6, 1, 1.5), STEEL, (-0.6, 0, 4.5))
    disc(0.55, 0.7, IRON, (0.8, 0, 4.7))
    lettering("D", 2, IRON, (0, -0.68, 1.9))
    lathe(curves.smooth([(0, 0), (0.6, 0.7), (0.35, 1.8), (0, 3)]), glowing("#ffb050", 2), (-0.6, 0, 5.2))
