"""Toys for the bath, and other things from a bathroom."""
import numpy as np

from kit.curves import arc, mirrored, smooth, upright
from kit.materials import *
from kit.shapes import ball, blob, box, lathe, ring, slab, tube
from kit.small._centimetres import small


@small
def whale(skin=CHINA.but("#5878a0")):
    blob([[(-3.5, 0, 2.6, 2.6), (0, 0, 2.4, 2.3), (3.6, 0, 2.2, 1), (5.6, 0, 3.8, 0.5)]], skin)
    slab(smooth([(5.6, 3.4), (7.8, 4.2), (8, 5.2), (6, 4.8), (4.6, 6.2), (4.2, 5.2)], True), 0.5, skin)
    ball(0.35, BLACK, (-3.6, -2.45, 3))
    tube([(-5.9, -0.8, 1.9), (-4.8, -2.1, 1.6), (-2.8, -2.3, 1.7)], 0.1, BLACK)
    for side in (-1, 0, 1):
        tube(upright([(-3, 5), (-3 + side * 0.4, 6.8), (-3 + side * 1.5, 7.4 - 0.4 * abs(side))]), (0.15, 0.35), CHINA)


@small
def octopus(skin=CHINA.but("#b86878")):
    ball((2.3, 2, 2.7), skin, (0, 0, 5.4))
    for arm in np.linspace(-1, 1, 8):
        y = abs(arm) - 1
        tube([(arm * 1.4, 0, 3.6), (arm * 2.6, y, 1.6 + abs(arm)), (arm * 4.6, y, 0.2 + 2 * arm ** 2),
              (arm * 5.8, y, 1 + 2.6 * arm ** 2)], (0.65, 0.45, 0.15), skin)
    for side in (-1, 1):
        ball(0.55, CHINA, (side * 0.9, -1.7, 4.9))
        ball(0.28, BLACK, (side * 0.9, -2.15, 4.9))


@small
def penguin():
    blob([[(0, 0, 2.6, 2.4), (0, 0, 5, 2), (0, 0, 7.6, 1.5)]], BLACK.but("#242830"))
    ball((1.8, 1.4, 2.9), CHINA, (0, -1.2, 3.6))
    orange = ENAMEL.but("#e09030")
    tube([(0, -1.2, 7.5), (0, -2.8, 7.1)], (0.5, 0.08), orange)
    for side in (-1, 1):
        ball((0.4, 0.9, 2.2), BLACK, (side * 2.6, 0, 4), tilt=(0, -side * 24))
        ball((0.9, 1.2, 0.35), orange, (side * 1.1, -1.4, 0.3))
        ball(0.3, CHINA, (side * 0.6, -1.25, 8.1))


@small
def submarine(paint=ENAMEL.but("#5c8478")):
    ball((7, 1.7, 1.8), paint, (0, 0, 1.8))
    box((3, 1.4, 2), paint, (-0.6, 0, 4.2), edge=0.4)
    tube([(-0.6, 0, 5), (-0.6, 0, 6.8), (-1.8, 0, 7)], 0.25, BRASS, bent=False)
    slab([(5, 1.8), (7.6, 3.8), (7.6, -0.2)], 0.3, BRASS)
    for x in (-3.4, -1.2, 1, 3.2):
        ring(0.5, 0.18, BRASS, (x, -1.6, 2))


@small
def funnel(metal=STEEL):
    lathe([(0.4, 0), (0.7, 4.4), (4, 8.6), (4, 9.6), (3.85, 9.6), (0.5, 4.6)], metal)
    ring(0.9, 0.15, metal, (4.8, 0, 8.6))


@small
def hairbrush(wood=MAHOGANY):
    slab(smooth(mirrored([(0, -9), (0.9, -8.2), (0.6, -2), (2.8, 1.5), (2.8, 5.5), (0, 7.6)]), True), 0.8, wood)
    for radius, count in ((0.7, 5), (1.4, 10), (2.1, 16)):
        for x, z in arc((radius, radius * 1.45), steps=count, middle=(0, 3.6)):
            tube([(x, 0, z), (x * 1.1, -1.8, z)], 0.24, IVORY, sides=5)


@small
def sponge():
    box((10, 3.6, 6.4), ROPE.but("#f0d050"), (0, 0, 3.2), edge=0.8)
    for x, z, size in np.random.default_rng(3).uniform(-1, 1, (34, 3)):
        ball((0.3 + 0.14 * size, 0.06, 0.26 + 0.12 * size), ROPE.but("#a07828"), (4 * x, -1.8, 3.2 + 2.2 * z))


@small
def bandage():
    gauze = CLOTH.but("#e0d8c4", tile=0.04)
    lathe([(0.5, -2.6), (2.4, -2.6), (2.4, 2.6), (0.5, 2.6), (0.5, -2.6)], gauze, (-3, 0, 2.4), tilt=(90, 0))
    for radius in (1, 1.5, 2):
        ring(radius, 0.07, ROPE, (-3, -2.6, 2.4))
    box((9, 5.2, 0.15), gauze, (1.5, 0, 0.08))


@small
def comforter():
    ring(1.7, 0.3, ENAMEL.but("#70a0b8"), (0, 0, -2))
    ball((2.6, 1.8, 0.4), ENAMEL.but("#70a0b8"))
    lathe(smooth([(0.6, 0), (0.55, 1.4), (1.1, 2.6), (0, 3.7)]), WAX.but("#d8a060"))
