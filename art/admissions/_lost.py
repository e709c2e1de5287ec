"""Finds for the search in monitors.py: things that were taken from the children, and belongings of the night porter."""
import numpy as np

from admissions._apparatus import BAKELITE, PLAIN, RUBBER
from kit import *
from kit.curves import arc, mirrored, smooth, upright
from kit.small._centimetres import small as in_centimetres

RED, BLUE, YELLOW, GREEN = (ENAMEL.but(colour) for colour in ("#b83428", "#3868a8", "#e0b038", "#48905c"))
ALONG = (0, 90)  # a `tilt` that lays something made by `lathe` on its side


@in_centimetres
def billiard_ball():
    ball(3, CHINA.but("#b02820", roughness=0.08), (0, 0, 3))
    ball((1.6, 0.6, 1.6), CHINA, (0, -2.5, 3.2))
    lettering("3", 1.6, BLACK, (0, -3.1, 3.2), PLAIN)


@in_centimetres
def master_key():
    ring(2.2, 0.5, SILVER, (0, 0, 5))
    lettering("M", 2.4, GOLD, (0, 0, 5), PLAIN)
    tube([(0, 0, 2.8), (0, 0, -7.5)], 0.45, SILVER)
    ball(0.8, SILVER, (0, 0, 2.2))
    slab([(0, -7), (2.8, -7), (2.8, -6.2), (1.6, -6.2), (1.6, -5.4), (2.8, -5.4), (2.8, -4.4), (0, -4.4)], 0.5, SILVER)


@in_centimetres
def torch():
    lathe([(0, -8), (1.6, -8), (1.6, 3)], RED, (0, 0, 2.7), tilt=ALONG, flutes=12)
    lathe([(1.7, 3), (2.7, 5.5), (2.7, 7.5), (2.3, 7.5), (0, 6.5)], SILVER, (0, 0, 2.7), tilt=ALONG)
    lathe([(0, -8.4), (1.75, -8.4), (1.75, -7)], SILVER, (0, 0, 2.7), tilt=ALONG)
    box((2, 1, 0.8), SILVER, (1, 0, 4.5))


@in_centimetres
def thermos():
    lathe([(0, 0), (4, 0), (4, 18)], pattern("trellis", "#a03428", "#203828", "#e0c060", width=0.05, roughness=0.3))
    lathe([(4.1, 18), (3.6, 20), (3.7, 20.2), (3.1, 25.5), (0, 25.6)], IVORY)
    tube(upright([(3.4, 24.5), (6, 24), (5.8, 21.5), (3.6, 21)]), 0.45, IVORY)


@in_centimetres
def dart():
    lathe([(0, -8), (0.15, -4.5), (0.7, -4), (0.7, -0.5), (0.25, 0.5), (0.2, 6)], BRASS)
    for turn in (0, 90):
        slab(mirrored([(0, 1.5), (2.2, 4.5), (2.2, 7.5), (0, 6.4)]), 0.12, RED, turn=turn)


@in_centimetres
def headphones():
    tube(upright(arc((7.5, 9), -10, 190, 14)), 0.7, LEATHER.but("#a06c40"))
    for side in (-1, 1):
        lathe([(0, -1.2), (3.8, -1.2), (4, 0.5), (2.6, 1.8), (0, 2)], SILVER, (side * 6.5, 0, -3.5),
              tilt=(0, side * 90))
        ring(3.1, 1.1, RUBBER, (side * 4.8, 0, -3.5), turn=90)


@in_centimetres
def microphone():
    lathe([(0, 0), (1.1, 0.2), (1.9, 9.4), (2.2, 10)], RUBBER.but("#44444c", roughness=0.35))
    box((0.7, 0.5, 1.6), RED, (0, -1.6, 6.6), edge=0.1)
    ball(3, STEEL, (0, 0, 12.6))
    for number in range(1, 12):  # the wire mesh
        ring(3.02 * np.sin(number * np.pi / 12), 0.09, SILVER, (0, 0, 12.6 + 3.02 * np.cos(number * np.pi / 12)),
             tilt=(90, 0))
        ring(3.02, 0.09, SILVER, (0, 0, 12.6), turn=number * 15)
    ring(3, 0.4, SILVER, (0, 0, 12.6), tilt=(90, 0))


@in_centimetres
def porters_cap():
    serge = CLOTH.but("#3c5078", tile=0.05)
    lathe(smooth([(8.5, 3.5), (11.5, 6.5), (10, 8), (0, 8.4)]), serge)
    lathe([(8.6, 0.6), (8.6, 3.8)], RED.but(roughness=0.7))
    slab([*arc((8.4, 13.5), 190, 350, 14), *arc(8, 350, 190, 14)], 0.4, BLACK, (0, 0, 1.8), tilt=(-81, 0))
    disc(1.6, 0.5, GOLD, (0, -9.9, 4.4))


@in_centimetres
def calculator():
    box((8, 1.4, 13), BAKELITE.but("#b0a488"), edge=0.4)
    box((6.6, 1.5, 2.4), BLACK, (0, 0, 4.4))
    lettering("1+1", 1.5, glowing("#f05838", 1), (0, -0.8, 4.4), PLAIN)
    for column, row in np.ndindex(4, 4):
        box((1.3, 2, 1.5), RED if column == 3 else RUBBER, (column * 1.75 - 2.6, 0, 1.4 - row * 2.1), edge=0.2)


@in_centimetres
def banana():
    tube(upright(arc(9, 215, 325, 9, (0, 10.5))), [0.3, 1.4, 1.8, 1.8, 1.8, 1.5, 0.5, 0.45], WAX.but("#e0bc40"),
         sides=6)
    ball(0.55, BAKELITE, (7.4, 0, 5.35))


@in_centimetres
def trophy():
    box((5.5, 5.5, 2.4), EBONY, (0, 0, 1.2))
    lathe(smooth([(2.2, 2.4), (0.6, 3.6), (0.6, 6), (2.8, 8), (3.6, 13), (3.3, 13), (0, 8)], steps=3), GOLD)
    for side in (-1, 1):
        tube(upright([(side * 3.4, 12), (side * 6, 12.4), (side * 5.4, 9.4), (side * 2.6, 8)]), 0.35, GOLD)


@in_centimetres
def sock():
    blob([[(0, 0, 7, 2.2), (0, 0, -3, 2.1), (3, 0, -5.5, 2), (7, 0, -6, 1.7)]], CLOTH.but("#d8d0bc", tile=0.04))
    for z in (7.5, 5.5, 3.5):
        ring(2.05, 0.5, CLOTH.but("#b03c38"), (0, 0, z), tilt=(90, 0))
    ball((2, 1.85, 1.85), CLOTH.but("#b03c38"), (7, 0, -6))


@in_centimetres
def teddy():
    plush = CLOTH.but("#c08c4c", tile=0.04)
    blob([[(0, 0, 3.5, 3.6), (0, 0, 7, 3)], [(0, 0, 12, 3.2), (0, -0.3, 12, 3.2)],
          *([(side * 2, -1, 2, 1.7), (side * 4.2, -5, 1.8, 1.6)] for side in (-1, 1)),
          *([(side * 2.6, 0, 8, 1.4), (side * 5.2, -2, 5.5, 1.2)] for side in (-1, 1))], plush)
    ball((1.5, 1.3, 1.2), plush.but("#e4c898"), (0, -2.9, 11.3))
    ball(0.5, BLACK, (0, -4.1, 11.7))
    for side in (-1, 1):
        ball((1.4, 0.7, 1.4), plush, (side * 2.6, 0, 14.6))
        ball(0.4, BLACK, (side * 1.2, -3, 13))
    ring(2.1, 0.45, RED, (0, -0.2, 9.4), tilt=(90, 0))


def _wheels(places, radius, gauge):
    for x in places:
        disc(radius, gauge, RUBBER, (x, 0, radius))
        disc(radius * 0.55, gauge + 0.2, SILVER, (x, 0, radius))


@in_centimetres
def ambulance():
    slab([(-7, 1.2), (7, 1.2), (7, 4), (4.6, 4.4), (3.4, 7), (-7, 7)], 5, CHINA)
    slab([(1, 4.4), (4, 4.4), (3.1, 6.4), (1, 6.4)], 5.1, BLUE.but("#304858"))
    for sides in ((3, 5.1, 1), (1, 5.14, 3)):
        box(sides, GREEN, (-3, 0, 4.7))
    ball(0.8, BLUE, (2, 0, 7.2))
    _wheels((-4.2, 4.4), 1.4, 5.4)


@in_centimetres
def aeroplane():
    """A toy aeroplane. Its nose points up, and its top faces the front."""
    ball((1.3, 1.3, 7), RED)
    slab(smooth(mirrored([(0, 3.6), (7.5, 3), (8, 1), (0, 0.2)]), True), 0.4, YELLOW)
    slab(smooth(mirrored([(0, -4.6), (3, -5.4), (3, -6.6), (0, -6.6)]), True), 0.3, YELLOW)
    ball((2.8, 0.2, 0.4), SILVER, (0, 0, 7.1))
    for side in (-1, 1):
        disc(0.9, 0.5, BLUE, (side * 5.5, 0, 1.9))


@in_centimetres
def rocket():
    lathe(smooth([(1.2, 2), (2.4, 6), (2.3, 10), (1.6, 12.5)]), SILVER)
    lathe(smooth([(1.62, 12.5), (0.9, 14.5), (0, 16)]), RED)
    for turn in (0, 90):
        slab(mirrored([(0, 3), (2.6, 2.4), (4, 0), (4.2, 3.5), (2, 7), (0, 7)]), 0.3, RED, turn=turn)
    disc(1, 5, BLUE, (0, 0, 9))


@in_centimetres
def cactus():
    lathe([(0, 0), (2.4, 0), (3.2, 4.5), (3.6, 4.5), (3.6, 5.6), (0, 5.4)], BRICK.but("#b86840", damp=0, stains=0.3))
    skin = LEAF.but("#68a050", stains=0.3)
    lathe(smooth([(1.5, 5), (1.8, 12), (1.2, 15), (0, 15.6)]), skin, flutes=8, depth=0.25)
    for side, z in ((-1, 8), (1, 9.5)):
        blob([[(0, 0, z, 0.9), (side * 3.3, 0, z + 0.4, 1), (side * 3.6, 0, z + 4, 1)]], skin)


@in_centimetres
def ice_skate():
    slab(smooth([(-7, 3), (-7, 3), (-7.2, 7), (-6.4, 13), (-6.4, 13), (-1, 13), (-1, 13), (0.5, 8), (6.5, 5.4), (7, 3),
                 (7, 3)], True), 4.4, LEATHER.but("#e4dcc8", stains=0.3))
    box((14, 4.6, 0.6), EBONY, (0, 0, 2.8))
    slab([(-8, 0), (7, 0), (8.8, 2), (7, 1), (-8, 1)], 0.4, SILVER, (0, -1.5, 0))
    for x in (-5, 4):
        box((1.2, 0.5, 2), SILVER, (x, -1.5, 1.7))
    for x, z in ((-1.9, 12), (-1.7, 10.4), (-1, 8.8), (0.4, 7.3), (2.2, 6.3)):
        ball(0.35, RED, (x, -2.2, z))


@in_centimetres
def robot():
    box((5, 3.4, 5.5), BLUE, (0, 0, 7.2), edge=0.4)
    box((3.8, 3, 3.2), SILVER, (0, 0, 11.8), edge=0.4)
    box((3, 3.5, 2), YELLOW, (0, 0, 7.6))
    tube([(0, 0, 13), (0, 0, 15)], 0.15, SILVER)
    ball(0.45, RED, (0, 0, 15))
    for side in (-1, 1):
        box((1.7, 2.2, 4), SILVER, (side * 1.3, 0, 2.6))
        box((2.1, 3.6, 1), RED, (side * 1.3, -0.4, 0.5))
        tube([(side * 2.6, 0, 9), (side * 3.8, 0, 7.5), (side * 3.8, -1.5, 5.4)], 0.65, SILVER)
        disc(0.55, 3.2, RED, (side * 0.9, 0, 12.2))


@in_centimetres
def piggy_bank():
    pink = CHINA.but("#e8a8a0")
    ball((5, 3.6, 3.6), pink, (0, 0, 4.6))
    lathe([(1.6, 0), (1.5, 2), (0, 2)], pink.but("#d08078"), (-4.2, 0, 4.6), tilt=(0, -90))
    for side in (-1, 1):
        for x in (-2.4, 2.4):
            lathe([(0, 0), (0.9, 0), (1.2, 2.6)], pink, (x, side * 1.7, 0))
        lathe([(1.1, 0), (0, 2.2)], pink, (-2.8, side * 1.7, 7), tilt=(0, -25))
        ball(0.35, BLACK, (-3.7, side * 2, 5.9))
    box((2.6, 0.5, 0.3), BLACK, (0.4, 0, 8.1))
    tube(upright(curves.spiral(0.9, 1.3, 180, (5.7, 5.6))), 0.22, pink)


@in_centimetres
def table_tennis_bat():
    disc(7, 0.6, PINE, (0, 0, 4))
    disc(6.7, 0.9, RED.but(roughness=0.7), (0, 0, 4))
    box((2.6, 1.8, 10), PINE, (0, 0, -6.4), edge=0.5)


@in_centimetres
def egg():
    lathe(smooth([(0, 0), (2, 0), (0.7, 1.2), (2, 2.8), (2.4, 4.6)], steps=3), BLUE)
    lathe(smooth([(2, 3.6), (2.2, 5), (1.5, 7.2), (0, 8.1)]), CHINA.but("#ecdcc0", roughness=0.5))


@in_centimetres
def rabbit():
    fur = CLOTH.but("#e4dcd0", tile=0.04)
    blob([[(1, 0, 3, 3.2), (-0.6, 0, 4.4, 2.6)], [(-2.2, 0, 7.4, 2), (-3.4, 0, 7, 1.4)],
          [(-1, -1.2, 0.9, 0.9), (-3.2, -1.2, 0.8, 0.8)]], fur)
    for x, lean in ((-2, -10), (-0.5, 22)):
        ball((0.85, 0.5, 3), fur, (x, 0, 11.2), tilt=(0, lean))
        ball((0.45, 0.4, 2.2), fur.but("#d89890"), (x, -0.22, 11.2), tilt=(0, lean))
    ball(1.2, fur, (4.3, 0, 2))
    ball(0.33, BLACK, (-2.9, -1.6, 7.8))


@in_centimetres
def boomerang():
    slab(smooth(mirrored([(0, 4.6), (2.5, 3.4), (9.5, -3), (8.4, -4.4), (2.5, 0), (0, 0.9)]), True), 0.6, PINE)
    for side in (-1, 1):
        for x, z, paint in ((4.6, 0, RED), (6.4, -1.5, CHINA)):
            box((0.6, 0.7, 2.5), paint, (side * x, 0, z), tilt=(0, side * 40))
