"""Animals, many of them made of china or metal, and some plants and fruit."""
from math import cos, pi, sin

import numpy as np

from kit.curves import arc, mirrored, smooth, spiral
from kit.materials import *
from kit.shapes import ball, beads, blob, lathe, slab, surface, tube
from kit.small._centimetres import small

JADE = CHINA.but("#5c9464", roughness=0.2)


def _pair(limb):
    """Returns a limb and its mirror image on the other side of the animal, which faces left."""
    return [np.multiply(limb, (1, side, 1, 1)) for side in (-1, 1)]


def _eyes(x, y, z, radius):
    for side in (-1, 1):
        ball(radius, BLACK, (x, side * y, z))


@small
def mouse(fur=CLOTH.but("#a09488", tile=0.05)):
    body = [(2, 0, 1.8, 1.9), (0, 0, 1.9, 1.6), (-2, 0, 2.2, 1.15), (-3.9, 0, 1.7, 0.35)]
    arms, legs = _pair([(-1, 0.8, 1.2, 0.45), (-1.7, 1, 0.25, 0.3)]), _pair([(2, 1.2, 1, 0.9), (0.6, 1.6, 0.3, 0.3)])
    blob([body, *arms, *legs], fur)
    pink = IVORY.but("#c8948c")
    for side in (-1, 1):
        ball((0.85, 0.2, 0.95), pink, (-1.5, side * 0.95, 3.5), turn=side * 25)
    ball(0.25, pink, (-4.2, 0, 1.7))
    tube([(3.6, 0, 1.2), (5.5, 0, 0.4), (7, -1, 1), (7, -1.5, 3), (6, -1.5, 3.8)], (0.25, 0.1), pink)
    _eyes(-2.8, 0.72, 2.4, 0.22)


@small
def owl(material=CHINA.but("#b08c5c", roughness=0.35)):
    ear = [(1.2, 0, 8.6, 0.9), (2.2, 0, 10.4, 0.25)]
    wing = [(1.9, 0.2, 5.4, 1.3), (2.1, 0.6, 3, 1.2), (1.2, 1.6, 0.8, 0.5)]
    sides = [np.multiply(limb, (side, 1, 1, 1)) for side in (-1, 1) for limb in (ear, wing)]
    blob([[(0, 0, 2.8, 2.6), (0, 0, 5, 2.5)], (0, -0.2, 7.5, 2.4), *sides], material)
    for side in (-1, 1):
        for radius, y, iris in ((1.15, -2.2, IVORY), (0.7, -2.4, GOLD), (0.4, -2.55, BLACK)):
            ball((radius, 0.3, radius), iris, (side * 1.05, y, 7.7))
        ball((0.8, 0.9, 0.4), BRASS, (side, -1.6, 0.4))
    tube([(0, -2.5, 7.2), (0, -2.9, 6.2)], (0.4, 0.05), BRASS)
    for row, z in enumerate((2.2, 3.1, 4, 4.9)):
        for x, y in arc(2.45, 240 + row % 2 * 10, 300 - row % 2 * 10, 4 - row % 2):
            ball((0.4, 0.2, 0.55), IVORY, (x, y, z))


@small
def frog(material=JADE):
    body = [(1.6, 0, 1.5, 1.5), (0, 0, 2.2, 1.8), (-1.8, 0, 3.1, 1.3), (-2.9, 0, 3.2, 0.7)]
    legs = _pair([(2, 1, 1.2, 0.9), (0.2, 2.4, 2, 0.7), (2.2, 2.3, 0.5, 0.5), (0, 3, 0.3, 0.35)])
    arms = _pair([(-1, 1.2, 2.2, 0.55), (-1.3, 2, 1.2, 0.4), (-1.9, 1.7, 0.3, 0.35), (-2.8, 1.8, 0.3, 0.35)])
    blob([body, *_pair([(-1.7, 0.9, 4.2, 0.65)]), *legs, *arms], material)
    _eyes(-2, 1.2, 4.35, 0.36)


@small
def elephant(material=IVORY):
    body, head = [(2, 0, 4.8, 2.5), (-0.8, 0, 5, 2.5)], (-3.3, 0, 6, 1.9)
    trunk = [(-4.3, 0, 5.6, 1), (-5.6, 0, 4.2, 0.7), (-6.9, 0, 4.6, 0.5), (-7.2, 0, 6.6, 0.4)]
    legs = _pair([(-1.3, 1.2, 4, 1.1), (-1.5, 1.2, 0.8, 0.9)]) + _pair([(2.6, 1.2, 4, 1.2), (2.9, 1.2, 0.8, 0.9)])
    blob([body, head, trunk, [(4.3, 0, 5.5, 0.3), (4.9, 0, 3, 0.2)], *legs], material)
    for side in (-1, 1):
        ball((1.5, 0.3, 2), material, (-1.9, side * 2.3, 5.9), turn=side * 28)
        tube([(-4.2, side, 5), (-5, side * 1.3, 4), (-6, side * 1.4, 3.7)], (0.3, 0.08), GOLD)
    _eyes(-4.1, 1.5, 6.5, 0.2)


@small
def bird(material=CHINA.but("#4c78b0")):
    body, head = [(2, 0, 3.2, 0.9), (0, 0, 3.3, 1.9), (-1.3, 0, 4.6, 1.4)], (-1.9, 0, 5.7, 1.2)
    wings = _pair([(-0.4, 1.2, 4, 1), (1.4, 1.3, 3.6, 0.8), (3.4, 0.7, 3.2, 0.3)])
    blob([body, head, [(2, 0, 3.3, 0.8), (5.6, 0, 4.8, 0.35)], *wings], material)
    ball((1.3, 1.45, 1.5), CHINA.but("#d08850"), (-1.1, 0, 3.6))
    tube([(-2.9, 0, 5.7), (-4.1, 0, 5.6)], (0.38, 0.03), GOLD)
    lathe([(0, 0), (1.9, 0), (1.5, 0.5), (0.3, 0.8), (0.25, 2)], BRASS)
    _eyes(-2.3, 1, 6, 0.2)


@small
def swan(material=CHINA):
    body = [(-1.5, 0, 1.7, 1.7), (1.5, 0, 1.8, 1.9), (4.6, 0, 3.4, 0.4)]
    neck = [(-2.2, 0, 2, 1), (-3, 0, 4, 0.65), (-1.9, 0, 6.5, 0.5), (-2.3, 0, 8.2, 0.5), (-3.4, 0, 8, 0.68)]
    quills = [[(-0.8, 1.2, 2.2, 1), (1.2, 1.8, 2.6 + z * 0.6, 0.8), (3.8 - z * 0.5, 1.4, 3.3 + z, 0.3)]
              for z in (0, 0.9, 1.8)]
    blob([body, neck, *(each for quill in quills for each in _pair(quill))], material)
    tube([(-3.8, 0, 7.8), (-5, 0, 6.9)], (0.42, 0.12), ENAMEL.but("#d8702c"))
    _eyes(-3.6, 0.55, 8.15, 0.15)


@small
def tortoise(material=BRASS):
    ball((3.4, 2.7, 2.1), BURL, (0, 0, 1.9))
    blob([[(-2.5, 0, 1.5, 0.8), (-4.2, 0, 2.3, 0.65), (-5, 0, 2.5, 0.8)], [(2.5, 0, 1.2, 0.5), (4.2, 0, 0.8, 0.2)],
          *(leg for x in (-2, 2) for leg in _pair([(x, 1.6, 1.3, 0.8), (x * 1.25, 2.6, 0.6, 0.65)]))], material)
    tube([(x, y, 1.6) for x, y in arc((3.5, 2.8))], 0.3, material, closed=True)
    tube([(x, y, 3.65) for x, y in arc((1.9, 1.5))], 0.1, material, closed=True)
    for x, y in arc((3.45, 2.75), steps=8):
        tube([(x, y, 1.8), (x * 0.85, y * 0.85, 3), (x * 0.55, y * 0.55, 3.65)], 0.1, material)
    _eyes(-5.3, 0.6, 2.8, 0.15)


@small
def snail():
    blob([[(3.6, 0, 0.3, 0.3), (0, 0, 0.7, 0.8), (-2.6, 0, 0.9, 0.8), (-3.5, 0, 2.2, 0.62)],
          *_pair([(-3.6, 0.2, 2.5, 0.2), (-4.3, 0.7, 4, 0.16)])], IVORY)
    tube([(x, -0.035 * step, z) for step, (x, z) in enumerate(spiral(1.9, -2.4, 230, (0.4, 3)))], (1.15, 0.7, 0.3),
         BURL, sides=12)


@small
def fish(material=COPPER):
    ball((4.6, 0.9, 2.1), material)
    slab([(3.6, 0), (7, 2.4), (6.1, 0), (7, -2.4)], 0.3, material)
    slab([(-1.6, 1.8), (0.8, 3.4), (2.4, 1.4), (1.8, -1.6), (1.2, -2.9), (-0.4, -1.8)], 0.25, material)
    for x in (-2, -0.9, 0.2, 1.3):
        tube([(x, -0.55, 1.4), (x + 0.5, -0.9, 0), (x, -0.55, -1.4)], 0.09, GOLD)
    ball(0.35, BLACK, (-3.1, -0.55, 0.4))


@small
def butterfly(colour="#4080c8"):
    fore = smooth([(0, 0), (1.4, 2.6), (4.8, 3.8), (4.6, 1.4), (3.2, 0)], True)
    hind = smooth([(0, 0), (3.2, -0.2), (3.7, -2), (2.2, -3.6), (0.7, -2.2)], True)
    for side in (-1, 1):
        for wing in (fore * (side, 1), hind * (side, 1)):
            slab(wing, 0.06, BLACK, turn=-side * 14)
            slab((wing - wing.mean(axis=0)) * 0.8 + wing.mean(axis=0) * 0.94, 0.14, VELVET.but(colour, stains=0.1),
                 turn=-side * 14)
        ball((0.4, 0.12, 0.4), IVORY, (side * 3.6, -0.95, 2.5))
        tube([(0, 0, 1.4), (side * 0.4, -0.2, 2.8), (side * 1.1, -0.2, 3.6)], 0.07, BLACK)
    ball((0.35, 0.35, 1.9), EBONY, (0, -0.1, -0.2))


@small
def moth(colour="#b8905c"):
    """A furry moth with open wings."""
    fur = VELVET.but("#6c4830", stains=0.1)
    fore = smooth([(0.3, 2.2), (3, 3.1), (6.2, 1.6), (6.4, 0.2), (4.6, -2.4), (1.6, -2), (0.3, -0.4)], True)
    hind = smooth([(0.3, -0.4), (3.6, -1.6), (3.4, -4), (1.8, -4.6), (0.4, -2.8)], True)
    for side in (-1, 1):
        for wing, y in ((hind, 0), (fore, -0.12)):
            for fraction, paint in ((1, "#543828"), (0.86, colour), (0.52, "#6c4830"), (0.4, "#d8bc90")):
                y -= 0.05
                slab(((wing - wing.mean(axis=0)) * fraction + wing.mean(axis=0)) * (side, 1), 0.08,
                     VELVET.but(paint, stains=0.2), (0, y, 0), turn=-side * 8)
        x, z = fore.mean(axis=0)
        ball((0.5, 0.15, 0.5), BLACK, (side * x, -0.5 - x * 0.14, z))
        feeler = [(side * 0.3, -0.4, 2.8), (side * 1.1, -0.4, 4), (side * 2.4, -0.4, 4.6)]
        beads(feeler, 0.3, fur)
    for z, radius in ((2.5, 0.8), (1.5, 1.3), (0.5, 1.2), (-0.6, 1), (-1.6, 0.85), (-2.6, 0.6)):
        ball((radius, 0.8, radius * 0.75), fur, (0, -0.6, z))


@small
def beetle(shell=BRASS.but("#48a070")):
    for side in (-1, 1):
        ball((1.15, 0.9, 2.3), shell, (side * 0.7, -0.4, -0.7))
        for z, reach in ((1.4, 2), (0.2, -0.4), (-0.8, -2.4)):
            tube([(side, 0, z), (side * 2.6, -0.4, z + reach * 0.35), (side * 3.1, 0.2, z + reach)], 0.15, BRASS,
                 bent=False)
        tube([(side * 0.4, -0.2, 2.8), (side, -0.2, 3.8), (side * 0.3, -0.2, 4.6)], (0.2, 0.08), BRASS)
    ball((1.4, 0.8, 0.9), shell, (0, -0.4, 1.7))
    ball(0.7, BRASS, (0, -0.3, 2.6))


@small
def spider(material=EBONY):
    ball((1.3, 1, 1.7), material, (0, -0.6, -1.3))
    ball(0.85, material, (0, -0.5, 0.8))
    for side in (-1, 1):
        for knee, foot in (((1.6, 3), (1.3, 5)), ((2.7, 2), (4.2, 3)), ((2.8, 0), (4.3, -1.4)),
                           ((2.2, -1.4), (2.6, -4.4))):
            tube([(0, -0.4, 0.7), (side * knee[0], -1.2, knee[1]), (side * foot[0], 0, foot[1])], (0.22, 0.1), material,
                 bent=False)


@small
def seashell():
    def point(u, v):
        angle = pi * (0.16 + 0.68 * u)
        radius = v * (5.2 + 1.2 * sin(pi * u) + 0.12 * cos(u * 22 * pi))
        bulge = sin(pi * v ** 0.8) * sin(pi * u) ** 2 * 1.1 + 0.16 * v * cos(u * 22 * pi)
        return radius * cos(angle), -bulge, radius * sin(angle) - 3

    shell = CHINA.but("#e8c0a4", dark="#b87c64", roughness=0.35)
    surface(point, shell, steps=(67, 10), spread=(8, 6))
    slab(mirrored([(1.6, -3.1), (1.9, -1.7)]), 0.2, shell, (0, 0.1, 0))


@small
def starfish():
    arms = [[(0, 0, 0, 1.3), (x * 0.5 + z * 0.06, 0, z * 0.5, 0.8), (x, 0, z, 0.3)] for x, z in arc(4.4, 90, 450, 5)]
    blob(arms, STONE.but("#d88448", tile=0.1, damp=0, stains=0.2), scale=(1, 0.6, 1))


@small
def skull(bone=IVORY):
    blob([[(0, 0.8, 4.6, 3), (0, -0.4, 4.7, 2.8)], [(-1.7, -1.7, 2.9, 0.8), (1.7, -1.7, 2.9, 0.8)],
          (0, -1.5, 1.9, 1.55),
          [(-1.7, 0, 1.8, 0.5), (-1, -1.9, 0.6, 0.6), (1, -1.9, 0.6, 0.6), (1.7, 0, 1.8, 0.5)]], bone)
    for side in (-1, 1):
        ball((0.85, 0.5, 0.8), BLACK.but(roughness=1), (side * 1.15, -2.5, 3.9), turn=side * 22)
    slab([(-0.45, 2.4), (0.45, 2.4), (0, 3.4)], 0.5, BLACK, (0, -2.75, 0))
    for x, y in arc(1.55, 225, 315, 6, (0, -1.45)):
        ball((0.2, 0.15, 0.42), CHINA, (x, y, 1.3))


@small
def apple(colour="#b03424"):
    lathe(smooth([(0, 0.6), (1.5, 0), (3.3, 2.2), (3.5, 4.4), (2, 6.1), (0, 5.3)]),
          CHINA.but(colour, dark="#9c7428", roughness=0.3))
    tube([(0, 0, 5.3), (0.1, 0, 6.5), (0.6, 0, 7.4)], 0.14, BARK)
    ball((1.4, 0.1, 0.6), LEAF, (1.6, 0, 7), tilt=(20, -20))


@small
def pear():
    lathe(smooth([(0, 0.3), (1.6, 0), (3.1, 2.4), (2.4, 5), (1.4, 7), (0.9, 8.3), (0, 8.6)]),
          IVORY.but("#c0b048", dark="#8c6c28"))
    tube([(0, 0, 8.4), (0.2, 0, 9.6), (0.8, 0, 10.4)], 0.14, BARK)


@small
def acorn():
    lathe(smooth([(0, -2.7), (0.3, -2.3), (1.3, -1.4), (1.5, 0.5)]), BURL.but("#c89048"))
    lathe(smooth([(1.5, 0), (1.8, 0.5), (1.3, 1.5), (0.25, 1.9), (0.2, 2.9)]), BARK.but("#7c6040", tile=0.04),
          flutes=10)


@small
def pine_cone():
    ball((1.6, 1.6, 3.4), BARK, (0, 0, 3.6))
    for number in range(70):
        up, angle = number / 70, number * 2.4
        radius = 2.1 * sin(pi * (0.18 + 0.78 * up)) ** 0.8
        ball((0.85, 0.65, 0.22), OAK, (radius * cos(angle), radius * sin(angle), 0.6 + up * 6.6), turn=angle * 180 / pi,
             tilt=(0, -50 * up))


@small
def toadstool():
    lathe(smooth([(0, 0), (1.4, 0.2), (0.9, 2), (0.8, 4.4), (3.2, 4.2)]), IVORY)
    lathe(arc((3.3, 2.5), 0, 90, 8, (0, 4.2)), ENAMEL.but("#bc3420"))
    for number in range(16):
        up, angle = 0.2 + number / 13, number * 2.4
        ball(0.36, CHINA, (3.15 * cos(up) * cos(angle), 3.15 * cos(up) * sin(angle), 4.2 + 2.38 * sin(up)))
