"""Mostly clothes, jewels, sweets, fruit, toys, and figures of animals and plants."""
from math import cos, pi, sin

import numpy as np

from kit.curves import arc, level, mirrored, smooth, spiral, star, upright
from kit.materials import *
from kit.shapes import ball, beads, blob, box, disc, lathe, ring, slab, surface, tube
from kit.small._centimetres import small
from kit.small.trinkets import HEART, PEARL


@small
def top_hat():
    lathe(smooth([(7.5, 1), (6.5, 0.2), (4.4, 0.3), (4.4, 0.3), (4.2, 5), (4.8, 9.5), (4.8, 9.5), (0, 9.6)], steps=3),
          VELVET.but("#3c383c", roughness=0.4))
    lathe([(4.5, 0.4), (4.35, 2.2)], VELVET)


@small
def bow_tie(colour="#984038"):
    slab(smooth(mirrored([(0, -0.6), (4.6, -2.2), (4.6, -2.2), (4.2, 0), (4.6, 2.2), (4.6, 2.2), (0, 0.6)]), True), 0.8,
         VELVET.but(colour))
    box((1.4, 1.2, 1.7), VELVET.but(colour), edge=0.4)


@small
def necktie(colour="#486090"):
    slab(mirrored([(0, -11), (2.4, -8.5), (0.8, 6), (1.6, 8.6)]), 0.4, VELVET.but(colour))
    for z in (-7, -4, -1, 2):
        box((3.8 - (z + 7) * 0.21, 0.45, 0.5), IVORY, (0, 0, z), tilt=(0, -25))


@small
def mitten(colour="#b04840"):
    wool = CLOTH.but(colour, tile=0.1)
    blob([[(0, 0, -3, 2.3), (0, 0, 1, 2.8), (0, 0, 3.4, 2.5)], [(-1, 0, -1, 1.4), (-3.8, 0, 1.6, 1)]], wool,
         scale=(1, 0.45, 1))
    box((5.2, 2.4, 2), CLOTH.but("#e0d8c4"), (0, 0, -4.6), edge=0.7)


@small
def purse():
    ball((4.4, 1.6, 3.4), VELVET.but("#58487c"), (0, 0, 3.2))
    tube(upright(arc((4.3, 3.3), 10, 170, 16, (0, 3.4)), -0.2), 0.35, GOLD)
    for side in (-1, 1):
        ball(0.5, GOLD, (side * 0.45, -0.2, 7.3))


@small
def buckle():
    tube(upright([(-2.5, -2), (2.5, -2), (3, 0), (2.5, 2), (-2.5, 2), (-3, 0)]), 0.4, BRASS, closed=True)
    tube([(-2.9, -0.3, 0), (3.2, -0.6, 0)], 0.2, BRASS)
    box((7, 0.3, 3), LEATHER, (-5.6, 0.2, 0))


@small
def bracelet():
    ring(3, 0.35, GOLD)
    for (x, z), colour in zip(arc(3, steps=9), ("#b82838", "#e8dcc8", "#2858a8") * 3):
        ball(0.6, CHINA.but(colour), (x, 0, z))


@small
def diamond(colour="#a8d8e8"):
    lathe([(0, -2.6), (3, 0.4), (3, 0.6), (1.8, 1.8), (0, 1.8)], SILVER.but(colour, glow=0.15, roughness=0.12), sides=7)


@small
def orb():
    ball(3, GOLD, (0, 0, 3))
    beads(level(arc(3, steps=12), 3), 0.35, PEARL, closed=True)
    for sides in ((0.6, 0.5, 3.4), (2.4, 0.52, 0.6)):
        box(sides, GOLD, (0, 0, 7.6))


@small
def snowflake(ice=CHINA):
    for angle in np.arange(6) * pi / 3:
        direction = np.array([cos(angle), 0, sin(angle)])
        tube([(0, 0, 0), direction * 4], 0.22, ice)
        for out, bend in ((out, bend) for out in (1.8, 2.9) for bend in (-1, 1)):
            tube([direction * out,
                  direction * out + np.array([cos(angle + bend), 0, sin(angle + bend)]) * (2.2 - out * 0.45)],
                 0.18, ice)


@small
def sun(metal=BRASS):
    slab(star(4.6, 2.8, 12), 0.3, metal)
    ball((2.5, 0.7, 2.5), metal)
    for side in (-1, 1):
        ball(0.25, BLACK, (side * 0.9, -0.6, 0.6))
    tube(upright(arc(1.3, 215, 325, 8), -0.6), 0.1, BLACK)


@small
def clover():
    for turn in (45, 135, 225, 315):
        slab((HEART + (0, 1.05)) * 1.6, 0.15, LEAF.but("#58984c", stains=0.2), tilt=(0, turn))
    tube(upright([(0, 0), (0.2, -3), (1.2, -5)], 0.1), 0.15, LEAF)


@small
def daisy():
    for turn in range(0, 360, 24):
        slab(arc((0.45, 1.3), steps=10, middle=(0, 2.1)), 0.08, CHINA, (0, turn % 48 / 300, 3), tilt=(0, turn))
    ball((1, 0.5, 1), ENAMEL.but("#e0b030"), (0, 0, 3))
    tube(upright([(0, 3), (0.4, -2), (-0.3, -7)], 0.3), 0.16, LEAF)


@small
def maple_leaf():
    half = [(0, -2), (3, -2.6), (2.4, -1.4), (5, 0.8), (3.8, 1.1), (4, 2.8), (1.6, 1.4), (2, 4.2), (1, 3.8), (0, 5.8)]
    slab(mirrored(half), 0.08, DEAD_LEAF.but("#c85c28", stains=0.3))
    for tip in ((0, 5), (4, 0.8), (-4, 0.8), (0.3, -5)):
        tube(upright([(0, -1.6), tip], -0.06), 0.08, BARK)


@small
def nest():
    for turn in range(22):
        tube(level(arc(3 + turn * 0.08)), 0.2, ROPE.but("#80643c"), (0, 0, 0.4 + turn * 0.1), closed=True, sides=4,
             tilt=(9 * sin(turn * 2.4), 9 * cos(turn * 2.4)))
    for x, y in arc(1.3, steps=3):
        ball((1.1, 1.1, 1.5), CHINA.but("#90c0c4"), (x, y, 2.6), tilt=(y * 15, x * 15))


@small
def cherries():
    for side in (-1, 1):
        ball(1.4, ENAMEL.but("#a81824", roughness=0.12), (side * 1.5, 0, 1.4))
        tube([(side * 1.5, 0, 2.6), (side * 1.1, 0, 5), (0.3, 0, 7)], 0.1, LEAF)
    ball((1.6, 0.1, 0.6), LEAF, (1.8, 0, 7), tilt=(0, 15))


@small
def grapes():
    for row, count in enumerate((4, 5, 4, 3, 2, 1)):
        for place in range(count):
            ball(0.9, CHINA.but("#68407c"),
                 ((place - (count - 1) / 2) * 1.5, -0.5 * ((place + row) % 2), 3 - row * 1.35))
    tube([(0, 0, 3.5), (0.4, 0, 5.6)], 0.22, BARK)


@small
def lemon():
    lathe(smooth([(0, -4), (0.7, -3.4), (2.4, -1.8), (2.7, 0), (2.3, 2), (0.7, 3.3), (0, 3.8)]),
          LEATHER.but("#f0d040", dark="#c8a028"), (0, 0, 2.7), tilt=(0, 90))


@small
def carrot():
    lathe(smooth([(0, -7), (0.7, -3), (1.4, 2.5), (0, 3.6)]), LEATHER.but("#e87828", dark="#b04c14"))
    for x in (-1.4, 0, 1.2):
        tube([(0, 0, 3.2), (x * 0.4, 0, 5.5), (x, 0, 8)], (0.15, 0.2, 0.55, 0.1), LEAF)


@small
def lollipop():
    disc(2.8, 0.6, CHINA, (0, 0, 3))
    tube(upright(spiral(2.5, 3, middle=(0, 3)), -0.2), 0.3, ENAMEL.but("#d03848"))
    tube([(0, 0, 0.4), (0, 0, -6)], 0.2, PINE)


@small
def sweet(colour="#48a078"):
    foil = SILVER.but(colour)
    ball((2, 1.2, 1.3), foil)
    for side in (-1, 1):
        lathe([(0.3, 1.7), (1.4, 3.8)], foil, flutes=6, depth=0.4, tilt=(0, side * 90))


@small
def gingerbread_man():
    limbs = [[(0, 0, z, 1.2), (side * x, 0, end, 0.95)] for side in (-1, 1)
             for z, x, end in ((1.2, 3.2, 1.8), (-1, 2, -4.2))]
    blob([*limbs, (0, 0, 3.8, 1.7), [(0, 0, 1.5, 1.5), (0, 0, -1, 1.5)]], LEATHER.but("#b87c40", dark="#84502c"),
         scale=(1, 0.35, 1))
    for x, z in ((0, 1.2), (0, 0), (0, -1.2), (-0.6, 4.1), (0.6, 4.1)):
        ball(0.28, CHINA, (x, -0.5, z))


@small
def kite():
    for (x, z), colour in zip(((4, 4), (-4, 4), (-4, -7), (4, -7)), ("#c03830", "#e0c048") * 2):
        slab([(0, 2), (x, 2), (0, 2 + z)], 0.08, CLOTH.but(colour))
    tail = smooth([(0, -5), (1, -7), (3.5, -7.5), (6, -6)])
    tube(upright(tail), 0.2, IVORY)
    for x, z in tail[6::6]:
        slab([(-0.8, -0.5), (0.8, 0.5), (0.8, -0.5), (-0.8, 0.5)], 0.08, CLOTH.but("#3868b0"), (x, 0, z), tilt=(0, 60))


@small
def skittle():
    lathe(smooth([(0, 0), (1.3, 0), (2.1, 3.6), (0.8, 8), (1.2, 10.4), (0, 11.6)]), IVORY)
    for z in (7.5, 8.5):
        ring(0.85, 0.18, ENAMEL, (0, 0, z), tilt=(90, 0))


@small
def shuttlecock():
    lathe([*arc(1.2, -90, 0, 6, (0, -2)), (1.2, -1.4), (0, -1.4)], ENAMEL)
    for number, (x, y) in enumerate(arc(1, steps=12)):
        slab(arc((0.6, 2.8), steps=12, middle=(0, 2.6)), 0.05, CHINA, (x, y, -1.5), turn=number * 30 + 90, tilt=(18, 0))


@small
def harmonica():
    box((10, 2.6, 2.2), SILVER, (0, 0, 1.1), edge=0.3)
    box((10.4, 2.8, 1), MAHOGANY, (0, 0, 1.1))
    for x in np.linspace(-4, 4, 10):
        box((0.5, 2.85, 0.55), BLACK, (x, 0, 1.1))


@small
def flute():
    lathe(smooth([(1.2, -11), (0.7, -9), (0.8, 5), (1.1, 6), (0.9, 9), (0.5, 11)], steps=3), IVORY)
    for z in (-7, -5.2, -3.4, -1, 0.8, 2.6, 7.5):
        ball(0.32, BLACK, (0, -0.62 - 0.25 * (z > 5), z))


@small
def note(metal=BRASS):
    """Two musical notes, joined by a beam."""
    for x, z in ((-2, -3), (2.2, -2.2)):
        ball((1.3, 0.4, 0.95), metal, (x, 0, z), tilt=(0, -20))
        tube([(x + 1.1, 0, z), (x + 1.1, 0, z + 6)], 0.2, metal)
    box((4.6, 0.4, 0.9), metal, (1.2, 0, 3.2), tilt=(0, -11))


@small
def duck():
    blob([[(-1, 0, 2, 2), (1.6, 0, 2, 1.9), (3.4, 0, 3.6, 0.5)], (-1.6, 0, 4.8, 1.5)], CHINA.but("#e8c040"))
    ball((1.1, 0.8, 0.3), ENAMEL.but("#e06c28"), (-3.3, 0, 4.5))
    for side in (-1, 1):
        ball(0.22, BLACK, (-2.3, side * 1.2, 5.2))


@small
def crab():
    shell = CHINA.but("#c85434")
    ball((3, 0.9, 2.1), shell)
    for side in (-1, 1):
        for z in (0.2, -0.6, -1.3):
            tube([(side * 2, 0, z), (side * 4.2, -0.4, z), (side * 5 + side * z * 0.7, 0, z - 1.8)], (0.3, 0.12), shell,
                 bent=False)
        tube([(side * 2, 0, 1), (side * 3.8, 0, 2.2), (side * 3, 0, 3.6)], 0.38, shell)
        slab(np.multiply([(0, 0), (0.9, 1), (0, 2.6), (-0.1, 1.2), (-1.3, 1.8), (-0.9, 0.4)], (side, 1)), 0.7, shell,
             (side * 3, 0, 3.2))
        ball(0.28, BLACK, (side * 0.7, -0.3, 2.2))


@small
def seahorse(material=BRASS):
    """A seahorse with a bowed head and a curled tail."""
    head = [(-0.9, 0, 4.9, 1), (0.3, 0, 5, 0.95), (1.1, 0, 3.8, 0.85)]
    body = [(1.1, 0, 3.8, 0.85), (0.7, 0, 2.2, 1.15), (-0.2, 0, 0.6, 1.6), (0.4, 0, -1.4, 1.1), (1, 0, -3, 0.65)]
    blob([head, body], material)
    tube(upright([(1, -2.6), (1.2, -4.4), (0.2, -6), (-1.6, -6), (-2.3, -4.6), (-1.3, -3.6), (-0.4, -4.4), (-1.1, -5)]),
         (0.75, 0.62, 0.54, 0.48, 0.42, 0.36, 0.3, 0.25), material)
    tube([(-1.4, 0, 4.6), (-3, 0, 3.5)], 0.36, material)
    ball((0.5, 0.5, 0.5), material, (-3.1, 0, 3.4))
    for x, z in ((-0.6, 6.1), (0.2, 6.3), (0.9, 5.9)):  # the seahorse's crown
        tube([(x * 0.7, 0, 5.4), (x, 0, z)], (0.3, 0.1), material)
    for z in (2.6, 1.8, 1, 0.2, -0.6):
        tube([(1.2, 0, z), (3, 0, z * 0.8 + 1)], (0.2, 0.1), material)
    slab([(1, 2.8), (2.9, 3.2), (3, 0.6), (1, -0.8)], 0.14, material)
    ball(0.36, IVORY, (-0.8, -0.85, 5))
    ball(0.22, BLACK, (-0.85, -1.1, 5))


@small
def dragonfly():
    tube([(0, 0, 2.6), (0, 0, 0), (0, 0, -5.5)], (0.55, 0.5, 0.25, 0.2), BRASS.but("#4098a8"))
    ball((0.75, 0.5, 0.5), BRASS, (0, 0, 3))
    for side, slant in ((side, slant) for side in (-1, 1) for slant in (-12, 16)):
        slab(arc((2.5, 0.65), steps=16, middle=(side * 2.7, 0)), 0.05, PEARL, (0, slant / 200, 1.6),
             tilt=(0, side * slant))


@small
def ladybird():
    ball((2, 1.2, 2.3), ENAMEL.but("#d02c20"))
    ball((1.1, 0.8, 0.9), BLACK, (0, -0.1, 2.1))
    tube([(0, -0.9, 1.6), (0, -1.22, 0), (0, -0.6, -2)], 0.06, BLACK)
    for x, z in ((x * side, z) for side in (-1, 1) for x, z in ((0.9, 0.9), (1.2, -0.3), (0.65, -1.3))):
        ball((0.36, 0.2, 0.36), BLACK, (x, -0.88, z))


@small
def snake(material=BRASS.but("#78a058")):
    tube(upright([(-6, -1.5), (-4, 0.8), (-2, -1.6), (0.4, 1.4), (2.6, -1), (4.6, 1.2)]), (0.1, 0.55, 0.65, 0.5),
         material)
    ball((1.1, 0.55, 0.75), material, (5.2, 0, 1.6), tilt=(0, -30))
    tube([(6, 0, 2), (7.3, 0, 2.8)], 0.08, ENAMEL)
    ball(0.16, BLACK, (5.3, -0.48, 1.9))


@small
def bat():
    half = [(0, -2), (1, -0.8), (2.4, -1.8), (3.4, -0.4), (5, -1.2), (5.6, 0.4), (7.4, 0.2), (4.4, 2.8), (1, 1),
            (0.9, 2.9), (0.3, 2.1), (0, 2.1)]
    slab(mirrored(half), 0.2, LEATHER.but("#585058"))
    ball((0.9, 0.7, 1.8), LEATHER.but("#484048"), (0, 0, 0.2))


@small
def paper_boat():
    for side in (-1, 1):
        surface(lambda u, v: ((u - 0.5) * (6 + 5 * v), side * v * (1.6 - abs(u - 0.5) * 3.2),
                              v * (2 + abs(u - 0.5) * 2)), PAPER.but("#e0d8c0"),
                steps=(3, 2), spread=(10, 3))
    slab([(-2.8, 1), (2.8, 1), (0, 5.4)], 0.3, PAPER.but("#e0d8c0"))
