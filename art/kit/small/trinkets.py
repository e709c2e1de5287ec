"""Jewellery and other things to wear, and things from a dressing table and a sewing basket."""
from math import cos, pi, radians, sin

import numpy as np

from kit import prints
from kit.curves import arc, level, mirrored, smooth, star, upright
from kit.materials import *
from kit.patterns import pattern
from kit.shapes import ball, beads, blob, box, chain, disc, lathe, mesh, ring, slab, surface, tube
from kit.small._centimetres import small

PEARL = CHINA.but("#f0e6d8", dark="#dccfc0", metal=0.2, stains=0, dust=0)
HEART = smooth(mirrored([(0, -1), (0, -1), (0.7, -0.25), (1, 0.4), (0.55, 0.9), (0, 0.5), (0, 0.5)]), True)


def _gem(radius, colour, at, **place):
    lathe(np.multiply([(0, -0.6), (1, 0), (0.6, 0.45), (0, 0.45)], radius), CHINA.but(colour, glow=0.25, dust=0), at,
          sides=7, **place)


@small
def finger_ring(stone="#c01830"):
    ring(1.5, 0.3, GOLD)
    lathe([(0.4, 1.5), (1.1, 2.1), (1.15, 2.4)], GOLD, flutes=6, depth=0.2)
    _gem(1.1, stone, (0, 0, 2.5))


@small
def locket(metal=GOLD):
    slab(HEART * 2.4, 0.7, metal)
    slab(HEART * 1.7, 1, ENAMEL)
    chain(upright([(0, 1.4), (-1.4, 4), (-1.6, 6.5), (0, 8), (1.6, 6.5), (1.4, 4), (0, 1.4)]), 0.7, metal)


@small
def pearls():
    """A string of pearls that lies flat."""
    beads(level([(-6, 0), (-4, 3), (0, 1.8), (4, 3.4), (6.5, 0.5), (3.5, -2.6), (0, -1.6), (-3.5, -3)], 0.55), 0.55,
          PEARL, closed=True)


@small
def cameo():
    disc((2.4, 3), 0.5, GOLD)
    disc((2, 2.6), 0.7, CHINA.but("#b06450"))
    slab(smooth(prints.PROFILE, True) * 4.6, 0.5, PEARL, (0, -0.35, 0.3))
    beads(upright(arc((2.35, 2.95), steps=14), -0.25), 0.24, GOLD, closed=True)


@small
def cross(metal=SILVER):
    tube([(0, 0, -4.5), (0, 0, 3.2)], 0.5, metal, sides=4)
    tube([(-2.7, 0, 0.8), (2.7, 0, 0.8)], 0.5, metal, sides=4)
    for at in ((0, -4.5), (0, 3.2), (-2.7, 0.8), (2.7, 0.8)):
        for x, z in arc(0.42, 45, 405, 4, at):
            ball(0.42, metal, (x, 0, z))
    _gem(0.7, "#2850b0", (0, -0.5, 0.8), tilt=(90, 0))


@small
def crown():
    lathe([(3.6, 0), (3.9, 0.3), (3.6, 0.6), (3.7, 1.6), (4, 1.9), (3.7, 2.1)], GOLD)
    ball((3.4, 3.4, 2.6), VELVET, (0, 0, 2.4))
    for number, (x, y) in enumerate(arc(1, steps=8)):
        slab(mirrored([(1.4, 0), (0.5, 1.2), (0, 3.2)]), 0.2, GOLD, (x * 3.6, y * 3.6, 2), turn=number * 45 + 90,
             tilt=(14, 0))
        ball(0.42, PEARL, (x * 4.4, y * 4.4, 5.3))
        ball(0.4, ENAMEL, (x * 3.7, y * 3.7, 1.1))


@small
def fan(colour="#c89088"):
    def leaf(u, v):
        angle, radius = radians(20 + 140 * u), 4.5 + 5.5 * v
        return radius * cos(angle), 0.35 * (round(u * 28) % 2), radius * sin(angle) - 4

    surface(leaf, pattern("sprigs", colour, "#586040", "#e8dcc4", 0.07), steps=(29, 2), spread=(20, 5.5))
    for x, z in arc(1, 20, 160, 15):
        tube([(-x, 0, -z - 4), (x * 4.8, -0.05, z * 4.8 - 4)], (0.14, 0.26), IVORY, sides=4)
    tube(upright(arc(10, 20, 160, 29, (0, -4)), 0.15), 0.2, GOLD)


@small
def comb(material=IVORY):
    slab([(-4, 0), *arc((4.3, 3), 180, 0, 16, (0, 0.6)), (4, 0)], 0.35, material,
         holes=[arc(0.5, steps=10, middle=at) for at in arc((2.9, 1.7), 10, 170, 5, (0, 0.8))])
    for x in np.linspace(-3.6, 3.6, 10):
        tube([(x, 0, 0.2), (x * 0.92, 0, -5)], (0.27, 0.1), material)


@small
def hand_mirror():
    disc((3.8, 4.6), 0.6, SILVER, (0, 0, 4))
    disc((3.1, 3.9), 0.7, SILVER.but("#9cb4c8", roughness=0.12, metal=0.6, relief=0), (0, 0, 4))
    beads(upright(arc((3.5, 4.3), steps=14, middle=(0, 4)), -0.3), 0.32, SILVER, closed=True)
    lathe(smooth([(0, -8.5), (0.9, -7.6), (0.4, -5.5), (0.5, -2.5), (0.9, -1.6), (0.5, -1), (1.1, -0.3)]), SILVER,
          flutes=5)


@small
def perfume(colour="#9c58a0"):
    lathe(smooth([(0, 0), (1.8, 0), (3, 2), (2.5, 4.2), (0.8, 5.4)]), GLASS.but(colour, opacity=0.8), flutes=9,
          depth=0.14)
    lathe([(1, 5.2), (1, 6.2), (0.45, 6.4), (0.6, 7.4), (0, 7.7)], GOLD)
    tube([(-1.3, 0, 7), (1.5, 0, 7), (3.2, 0, 6.2)], 0.22, GOLD)
    ball((1.7, 1.25, 1.25), VELVET.but("#c07880"), (4.3, 0, 5.3), tilt=(0, 40))
    lathe([(0.7, 0.6), (0.4, 3.2), (0.1, 4.3)], GOLD, (5.5, 0, 0), flutes=6, depth=0.3)


@small
def glove(colour="#d8ccb4"):
    fingers = [[(x * 0.75, 0, 0, 1.1), (x, 0, 3, 0.85), (x * 1.3, 0, 3 + long, 0.65)]
               for x, long in ((-2.2, 4.6), (-0.7, 5.4), (0.8, 5), (2.2, 3.6))]
    palm = [[(x * 1.3, 0, -7, 1.1), (x * 0.8, 0, -3.5, 1.1), (x, 0, 1.5, 1.1)] for x in (-1.7, -0.6, 0.6, 1.7)]
    blob([*fingers, *palm, [(-1.2, 0, -2.5, 1.2), (-3.6, 0, 0, 0.9), (-4.8, 0, 2.4, 0.7)]], CLOTH.but(colour),
         scale=(1, 0.55, 1))
    for z in (-4, -5.5):
        ball(0.35, PEARL, (0, -0.7, z))


@small
def bow(colour="#b04858"):
    silk = VELVET.but(colour, roughness=0.4)
    for side in (-1, 1):
        surface(lambda u, v: (side * 4.4 * sin(pi * u), -0.8 * sin(2 * pi * u) + 0.2 * cos(v * 12) - 0.8,
                              (v - 0.4) * (0.8 + 2.8 * sin(pi * u))), silk, spread=(9, 3))
        surface(lambda u, v: (side * (u * 3 + (v - 0.5) * (0.8 + 1.4 * u)), 0.3 * sin(u * 8) - 0.3,
                              -u * (5 + 2 * abs(v - 0.5))), silk, steps=(16, 3), spread=(6, 2))
    ball((0.75, 0.8, 0.9), silk, (0, -1, 0))


@small
def button(colour="#4c8088"):
    material = CHINA.but(colour)
    slab(arc(2), 0.4, material, holes=[arc(0.26, steps=8, middle=at) for at in arc(0.65, 45, 405, 4)])
    ring(1.8, 0.27, material, (0, -0.2, 0))


@small
def thimble():
    lathe([(1.45, 0), (1.55, 0.25), (1.35, 0.5), (1.15, 2.6), (0.8, 3.2), (0, 3.4)], SILVER)
    for z in np.arange(1, 2.8, 0.36):
        for x, y in arc(1.36 - z * 0.095, z * 30, z * 30 + 360, 18):
            ball(0.1, IRON, (x, y, z))


@small
def spool(colour="#b03438"):
    lathe([(0, 0), (2, 0), (2, 0.4), (1.3, 0.8), (1.3, 4.2), (2, 4.6), (2, 5), (0.4, 5), (0.4, 3)], PINE)
    thread = VELVET.but(colour, dust=0)
    lathe([(1.6 + 0.07 * (step % 2), 0.7 + step * 0.12) for step in range(31)], thread)
    tube([(1.6, -0.3, 2), (2.4, -1, 0.5), (3.4, -1.6, 0.1), (4.5, -0.8, 0.1)], 0.07, thread)


@small
def pincushion():
    lathe(arc((3.4, 2.2), -90, 90, 12, (0, 2.2)), VELVET.but("#a8342c"), flutes=8, depth=0.16)
    for number, (x, y) in enumerate(arc(1, 20, 380, 7)):
        head = (x * (1.5 + number % 3), y * 2, 6.6 - number % 3 * 0.5)
        tube([(x, y, 3.5), head], 0.06, STEEL)
        ball(0.3, PEARL, head)


@small
def safety_pin():
    tube(upright([(0.9, 3.5), (0.75, 0), *arc(0.7, 0, -540, 24, (0, -3.5)), (-0.75, 0), (-0.6, 3.5)]), 0.15, SILVER)
    slab([(-0.9, 2.8), *arc(1.05, 180, 0, 10, (0.15, 3.9)), (1.2, 2.8), (0.4, 2.8), (0.15, 3.7), (-0.1, 2.8)], 0.45,
         SILVER)


@small
def rose(colour="#a82838"):
    """An upright rose. Lay it down, or put it into a vase."""
    petal, green = VELVET.but(colour, dust=0, stains=0.2), LEAF.but("#587038", stains=0.3)
    for number in range(15):
        def point(u, v):
            angle, radius = number * 2.4 + (u - 0.5) * 2.4, (0.35 + number * 0.13) * (v ** 0.45 + 0.25 * v ** 6)
            return radius * cos(angle), radius * sin(angle), v * (3.6 - number * 0.07) * (1 - 1.1 * (u - 0.5) ** 2)

        surface(point, petal, (0, 0, 5), steps=(8, 8), spread=(3, 3), tilt=(35, 0))
    tube([(0, 0, 5.2), (0.3, 0.5, 2), (-0.3, 0.5, -3), (0.3, 0.5, -9)], 0.2, green)
    for side, z in ((-1, 0), (1, -2.5)):
        slab(smooth(mirrored([(0, 0), (1.1, 1.6), (0.8, 3.2), (0, 4.6)]), True), 0.08, green, (0, 0.4, z),
             tilt=(15, side * 55))


@small
def mask():
    face = smooth(mirrored([(0, -0.8), (1.4, -1.6), (3.8, -2.2), (6, -0.5), (7, 2.6), (3.6, 2.4), (0, 1.6)]), True)
    eyes = [smooth([(side * 1.5, 0), (side * 3, -0.8), (side * 4.7, 0.6), (side * 3, 0.9)], True) for side in (-1, 1)]
    slab(face, 0.25, CHINA.but("#3c6070"), holes=eyes)
    for line in (face, *eyes):
        tube(upright(line, -0.15), 0.17, GOLD, closed=True)


@small
def star_brooch(metal=GOLD):
    points = star(3.4, 1.45)
    mesh([(0, -0.8, 0), *upright(points)], [(0, 1 + corner, 1 + (corner + 1) % 10) for corner in range(10)], metal)


@small
def crescent(metal=SILVER):
    slab([*arc(3.4, 60, 300, 24), *arc(2.98, 275, 85, 20, (1.3, 0))], 0.6, metal)


@small
def casket(wood=BURL):
    box((11, 7.5, 4.5), wood, (0, 0, 3))
    box((11.5, 8, 1.6), wood, (0, 0, 6.15), edge=0.6)
    disc((0.8, 1), 0.3, GOLD, (0, -3.8, 4.2))
    disc((3, 2), 0.2, PEARL, (0, 0, 7), tilt=(-90, 0))
    for x, y in ((-5, -3.2), (5, -3.2), (-5, 3.2), (5, 3.2)):
        ball(0.65, GOLD, (x, y, 0.55))
