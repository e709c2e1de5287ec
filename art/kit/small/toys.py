"""Mostly toys, games and musical instruments."""
from math import cos, sin

import numpy as np

from kit import prints
from kit.curves import arc, mirrored, rectangle, smooth, spiral, upright
from kit.materials import *
from kit.shapes import ball, box, lathe, lettering, ring, slab, tube
from kit.small._centimetres import small
from kit.small.trinkets import HEART
from studio.thing import Thing

PIPS = {1: [4], 2: [0, 8], 3: [0, 4, 8], 4: [0, 2, 6, 8], 5: [0, 2, 4, 6, 8], 6: [0, 2, 3, 5, 6, 8]}
RED, BLUE, YELLOW = (ENAMEL.but(colour) for colour in ("#b03428", "#30508c", "#d8ac40"))
CHESS_FOOT = [(0, 0), (2, 0), (2, 0.6), (1.5, 0.9), (1.7, 1.3), (1.1, 1.8)]


def _pips(count, gap, y, z=0):
    for place in PIPS[count]:
        ball((gap * 0.36, 0.06, gap * 0.36), BLACK, ((place % 3 - 1) * gap, y, z + (place // 3 - 1) * gap))


@small
def die():
    box((3, 3, 3), IVORY, (0, 0, 1.5), edge=0.3)
    for count, how in ((5, {}), (3, {"turn": 90}), (4, {"turn": -90}), (1, {"tilt": (-90, 0)})):
        with Thing() as face:
            _pips(count, 0.75, -1.5)
        face.put((0, 0, 1.5), **how)


@small
def domino(top=5, bottom=3):
    box((3, 0.8, 6), IVORY, edge=0.15)
    box((2.5, 0.85, 0.12), BLACK)
    _pips(top, 0.8, -0.4, 1.5)
    _pips(bottom, 0.8, -0.4, -1.5)


@small
def playing_card():
    face = prints.Print(200, 290, "#e4dabe").fill(HEART * 0.24, "#b02420")
    box((6, 0.06, 8.7),
        printed(face.write("A", (-0.36, 0.56), 0.24, "#b02420").write("A", (0.36, -0.56), 0.24, "#b02420").aged(0.6)))


@small
def chess_knight(material=IVORY):
    lathe(CHESS_FOOT + [(0, 1.8)], material)
    head = [(1.4, 1.7), (1.8, 4), (1.4, 6.2), (0.2, 7.3), (-0.1, 8.1), (-0.6, 7.2), (-1.5, 6.4), (-2.6, 5), (-2.1, 4.3),
            (-0.6, 5), (-0.6, 4), (-1.4, 2.6), (-1.2, 1.7)]
    slab(smooth(head, True, 3), 1.4, material)
    tube(upright([(1.6, 2.2), (2, 4), (1.6, 6.3), (0.4, 7.4)]), 0.35, material)
    ball(0.2, BLACK, (-0.8, -0.68, 6.2))


@small
def chess_rook(material=EBONY):
    lathe(CHESS_FOOT + [(0.95, 4.6), (1.6, 5.1), (1.6, 5.9), (0, 5.9)], material)
    for number, (x, y) in enumerate(arc(1.3, steps=5)):
        box((0.55, 1, 0.9), material, (x, y, 6.3), turn=number * 72)


@small
def spinning_top():
    lathe([(0, 0), (0.4, 0.8), (2.6, 2.4)], YELLOW)
    for profile, paint in (([(2.6, 2.4), (3.7, 3.3), (3.7, 3.8)], RED), ([(3.7, 3.8), (2.8, 4.5)], IVORY),
                           ([(2.8, 4.5), (1.6, 5)], BLUE)):
        lathe(profile, paint)
    lathe([(1.6, 5), (0.4, 5.3), (0.35, 7), (0.7, 7.5), (0, 8)], RED)


@small
def toy_block(letter="H", paint=RED):
    box((4.4, 4.4, 4.4), PINE.but("#d4b884"), (0, 0, 2.2), edge=0.2)
    for turn, (x, y) in zip((90, 180, 270, 0), arc(2.2, steps=4)):
        slab(rectangle(4, 4), 0.2, paint, (x, y, 2.2), holes=[rectangle(3.3, 3.3)], turn=turn)
        lettering(letter, 3, paint, (x, y, 2.2), turn=turn)


@small
def tin_soldier():
    lathe([(0, 0), (1.9, 0), (1.8, 0.4), (0, 0.4)], ENAMEL.but("#48683c"))
    for side in (-1, 1):
        tube([(side * 0.5, 0, 0.4), (side * 0.5, 0, 4.6)], (0.45, 0.6), BLUE)
        tube([(side * 1.3, 0, 7.3), (side * 1.55, -0.2, 4.6)], 0.42, RED)
        tube([(side * 0.9, -0.65, 7.4), (0, -1.12, 6.2), (-side * 0.8, -0.75, 4.9)], 0.16, CHINA)
        ball(0.5, GOLD, (side * 1.3, 0, 7.5))
    lathe(smooth([(1.15, 4.2), (1, 5.2), (1.2, 7.1), (0.4, 7.9)]), RED)
    ball(0.85, CHINA.but("#dcac8c"), (0, 0, 8.5))
    lathe(smooth([(0.9, 8.8), (1.1, 10.2), (0.8, 11.2), (0, 11.4)]), EBONY)
    tube([(1.9, -0.5, 4.2), (1.8, 0, 10.8)], (0.28, 0.08), STEEL)


@small
def drum():
    lathe([(3.4, 0), (3.4, 4.6)], BLUE)
    lathe([(3.4, 4.6), (0, 4.6)], IVORY)
    for z in (0, 4.1):
        lathe([(3.4, z), (3.7, z), (3.7, z + 0.8), (3.4, z + 0.8)], RED)
    tube([(x, y, 0.8 + 3.3 * (number % 2)) for number, (x, y) in enumerate(arc(3.65, steps=16))], 0.11, IVORY,
         closed=True)
    for side in (-1, 1):
        tube([(side * 4, -1.5, 5.1), (-side * 1.5, 1, 5.2)], (0.14, 0.2, 0.35), PINE)


@small
def horn():
    tube(upright([(-7, 2), (-3, 2), *arc((3, 2), 90, -270, 24)[1:], (1, 2.2), (4, 2.2)]), (0.25, 0.35, 0.55), BRASS)
    lathe(smooth([(0.5, 0), (0.8, 2), (1.5, 3.6), (2.8, 4.5)]), BRASS, (3.5, 0, 2.2), tilt=(0, 90))
    lathe([(0.25, 0), (0.7, 0.9)], SILVER, (-7, 0, 2), tilt=(0, -90))


@small
def violin():
    half = [(0, -8), (2.8, -7.4), (4, -5), (3.3, -2.6), (3.3, -2.6), (2.1, -1.4), (2.2, 0.3), (2.9, 1), (2.9, 1),
            (3.1, 2.8), (2, 4.5), (0, 4.9)]
    slab(smooth(mirrored(half), True), 1.8, MAHOGANY.but("#b86428"))
    slab(mirrored([(0.75, 0), (0.45, 10)]), 0.6, EBONY, (0, -1.1, 0))
    slab(mirrored([(0.3, -7.6), (0.8, -4.2)]), 0.4, EBONY, (0, -1.1, 0))
    tube([(0, y - 1, z) for y, z in spiral(1, 1.6, -90, (0, 11.4))], 0.45, MAHOGANY)
    for side in (-1, 1):
        tube(upright([(side * 2, -4.2), (side * 1.5, -3.8), (side * 1.4, -1.8), (side, -1.3)], -0.9), 0.14, BLACK)
        tube([(0, -1, 10.2 + side * 0.3), (side * 1.5, -1, 10.2 + side * 0.3)], (0.12, 0.35), EBONY)
        tube([(side * 0.35, -1.45, -4.2), (side * 0.2, -1.45, 10)], 0.05, SILVER)


@small
def toy_boat():
    slab([(-5.5, 2.4), (-3.6, 0), (4, 0), (4.8, 2.4)], 2.6, RED)
    tube([(0, 0, 2), (0, 0, 13)], 0.16, PINE)
    for sail in ([(0.3, 3.2), (5, 3.4), (0.3, 12.2)], [(-0.3, 3.2), (-0.3, 11), (-5.2, 3)]):
        slab(sail, 0.08, CLOTH.but("#e0d6bc"))
    slab([(0, 13), (0, 12.2), (-1.8, 12.6)], 0.06, BLUE)


@small
def rattle():
    ball(2.3, SILVER, (0, 0, 4))
    ring(2.3, 0.25, BLUE, (0, 0, 4), tilt=(90, 0))
    lathe(smooth([(0.3, -3), (0.6, -1), (0.35, 1), (0.8, 2)]), IVORY)
    ring(1.4, 0.3, IVORY, (0, 0, -4.3))


@small
def wool(colour="#b06870"):
    yarn = VELVET.but(colour, stains=0.2)
    ball(3, yarn, (0, 0, 3.2))
    for band, tilt in enumerate(((20, 30), (70, -40), (-30, 100))):
        for step in np.linspace(-0.5, 0.5, 8):
            radius = 3 + 0.14 * band
            tube(upright(arc(radius * cos(step)), radius * sin(step)), 0.2, yarn, (0, 0, 3.2), closed=True, sides=5,
                 tilt=tilt, turn=band * 50)
    tube([(2, -1.5, 1.2), (4, -2.5, 0.2), (6, -1.5, 0.2), (7.5, -2.8, 0.2)], 0.18, yarn)


@small
def cog(teeth=12, radius=3.2, metal=BRASS):
    outline = arc(1, steps=teeth * 4) * np.array([[radius], [radius], [radius * 0.82], [radius * 0.82]] * teeth)
    windows = [arc(radius * 0.17, steps=12, middle=at) for at in arc(radius * 0.48, steps=5)]
    slab(outline, radius * 0.14, metal, holes=[arc(radius * 0.1, steps=10), *windows])
