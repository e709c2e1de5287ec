"""A mason's tools, and pieces of his carvings."""
import numpy as np

from kit import prints
from kit.curves import arc, mirrored, smooth, spiral, star, upright
from kit.materials import *
from kit.shapes import ball, blob, box, card, disc, lathe, ring, slab, tube
from kit.small._centimetres import small

FREESTONE = MARBLE.but("#e0d4b8", dark="#b0a080", tile=0.2, roughness=0.5)


@small
def mallet():
    tube([(0, 0, -11), (0, 0, 7)], (1.1, 0.8), PINE)
    lathe(smooth([(0, -5.5), (3, -5.5), (3, -5.5), (3.5, 0), (3, 5.5), (3, 5.5), (0, 5.5)]), OAK, (0, 0, 6),
          tilt=(0, 90))
    for x in (-4.2, 4.2):
        ring(3.2, 0.25, STEEL, (x, 0, 6), turn=90)


@small
def chisel():
    lathe(smooth([(0, -9), (1.3, -8.5), (1.2, -4), (0.8, -1.5)]), MAHOGANY)
    lathe([(0.9, -1.8), (0.9, -0.4), (0, -0.4)], BRASS)
    slab(mirrored([(0.35, -0.5), (0.4, 1.5), (1.2, 2.5), (1.3, 9.5)]), 0.4, STEEL)


@small
def plumb_line():
    lathe([(0, -8), (2.1, -3), (2.1, -2.2), (0.6, -1.6), (0.7, -0.4), (0, -0.4)], BRASS)
    tube([(0, 0, -0.5), (0, 0, 7)], 0.14, IVORY)
    tube([(-2, 0, 7), (2, 0, 7)], (0.4, 0.9, 0.4), ROPE)


@small
def spirit_level():
    box((20, 2, 3.6), MAHOGANY)
    for x in (-9.4, 9.4):
        box((1.4, 2.1, 3.7), BRASS, (x, 0, 0))
    box((7, 2.1, 2.6), BRASS)
    tube([(-2.6, -0.9, 0), (2.6, -0.9, 0)], 0.8, ENAMEL.but("#90d848", glow=0.3))
    ball((0.8, 0.3, 0.45), CHINA, (0.4, -1.6, 0.1))


@small
def folding_rule():
    scale = prints.Print(400, 50, "#e0bc48")
    for step in range(20):
        scale.line([(step / 20 - 0.48, 0.06), (step / 20 - 0.48, 0.02 - 0.04 * (step % 2))], 0.01, prints.INK)
    for number in range(4):
        card(12, 1.6, printed(scale.aged(0.3)), (0, -0.1 * number, number * 3 - 4.5),
             tilt=(0, 15 if number % 2 else -15))
        ball(0.4, BRASS, (-5.6 if number % 2 else 5.6, -0.4, number * 3 - 3))


@small
def sceptre():
    tube([(0, 0, -13), (0, 0, 7)], 0.6, GOLD)
    for z, radius in ((-13, 1), (-6, 0.9), (5.5, 1.1)):
        ball(radius, GOLD, (0, 0, z))
    ball(2, ENAMEL, (0, 0, 8.6))
    for x, y in arc(2.1, steps=6):
        tube([(0, 0, 6), (x, y, 8), (x * 0.8, y * 0.8, 10.2), (0, 0, 11)], 0.25, GOLD)
    slab(star(1.8, 0.7, 4), 0.5, GOLD, (0, 0, 12.4))


@small
def stone_hand(stone=FREESTONE):
    fingers = [[(x * 0.8, 0, 6, 0.8), (x * 1.15, 0, 6 + long * 0.6, 0.6), (x * 1.35, -0.4, 6 + long, 0.5)]
               for x, long in ((-2, 5.2), (-0.65, 6), (0.7, 5.5), (2, 4.2))]
    blob([[(0, 0, 1, 1.6), (0, 0, 3, 1.4)], *([(x * 0.6, 0, 3.5, 1.1), (x, 0, 6, 1)] for x in (-1.3, 0, 1.3)), *fingers,
          [(-1, 0, 3.6, 1.1), (-3.2, -0.3, 5, 0.7), (-4.4, -0.3, 6.8, 0.55)]], stone)


@small
def stone_foot(stone=FREESTONE):
    toes = [[(-3, y, 1, 0.8), (-6.4 + abs(y + 1.5) * 0.45, y * 1.3, 0.6, 0.55)] for y in (-1.5, -0.6, 0.2, 1, 1.7)]
    blob([[(3, 0, 1.7, 1.7), (2.4, 0, 4, 1.6), (2.6, 0, 7, 1.9)], [(2.4, 0, 2.4, 1.9), (-3, 0, 1.3, 1.3)],
          *([(1, y * 0.6, 1.2, 1.1), (-3, y, 1, 1)] for y in (-1.1, 1.1)), *toes], stone)


@small
def lion_mask(metal=BRASS):
    for radius, y, turn in ((5.6, 0.4, 0), (4.6, -0.1, 16)):
        slab(smooth(star(radius, radius * 0.86, 11), True, 3), 0.6, COPPER.but("#8c5030"), (0, y, 0), tilt=(0, turn))
    cheeks = [(side * 0.9, -2.7, -1.2, 1.1) for side in (-1, 1)]
    ears = [(side * 2.5, -0.7, 2.8, 0.9) for side in (-1, 1)]
    blob([(0, 0, 0.4, 3), [(0, -2, 1, 0.9), (0, -3, -0.5, 1)], (0, -2, -2.4, 0.9), *cheeks, *ears], metal)
    slab([(-0.8, 0), (0.8, 0), (0, -0.9)], 0.6, BLACK, (0, -3.8, -0.2))
    for side in (-1, 1):
        ball((0.5, 0.3, 0.3), BLACK, (side * 1.3, -2.5, 1.2))


@small
def pulley():
    disc(4, 1.6, OAK)
    tube(upright([(-4.1, -8), *arc(4.1, 180, 0, 14), (4.1, -5)]), 0.45, ROPE)
    box((1.4, 2.2, 7), STEEL, (0, 0, 2.6))
    ball(0.9, BRASS, (0, -1.1, 0))
    tube(upright([(0, 6), (0, 7), (1.6, 8.6), (0, 10.2), (-1.5, 8.8)]), (0.5, 0.3), STEEL)


@small
def clamp():
    tube(upright([(2, 5), (-2, 5.2), (-4, 3.5), (-4, -2.5), (-2, -4.2), (2, -4)]), 0.9, ENAMEL.but("#4070a0"))
    for z in np.arange(-8, 0.6, 0.5):
        lathe([(0.35, z), (0.6, z + 0.25), (0.35, z + 0.5)], STEEL, (2, 0, 0), sides=10)
    lathe([(0, 0.8), (1.2, 1), (1.2, 1.5), (0, 1.5)], STEEL, (2, 0, 0))
    tube([(-0.6, 0, -8), (4.6, 0, -8)], 0.3, STEEL)


@small
def goggles():
    for side in (-1, 1):
        ring(2.2, 0.6, BRASS, (side * 3, 0, 0))
        disc(2.1, 0.3, ENAMEL.but("#68a0a8", roughness=0.08), (side * 3, 0, 0))
    box((2, 0.5, 0.8), LEATHER)
    tube(upright(arc((5.6, 5), 0, 180, 12), 0.4), 0.45, LEATHER)


@small
def column(stone=FREESTONE):
    lathe([(1.9, 1), (1.6, 12)], stone, flutes=12, depth=0.18)
    for z in (0.5, 13.6):
        box((5.2, 4.6, 1), stone, (0, 0, z))
    for side in (-1, 1):
        tube(upright(spiral(1.2, 1.5, 90, (2.2, 12)) * (side, 1), -1.8), 0.35, stone)


@small
def pyramid(stone=FREESTONE.but("#d8b070")):
    for step in range(8):
        lathe([(7 - step * 0.87, step), (6.25 - step * 0.87, step + 1), (0, step + 1)], stone, sides=4, turn=20)


@small
def balance():
    lathe(smooth([(0, 0), (3, 0), (2.4, 0.7), (0.5, 1.6), (0.35, 11), (0.7, 11.8), (0, 12.6)], steps=2), BRASS)
    tube([(-5.5, 0, 10.8), (5.5, 0, 10)], 0.3, BRASS)
    for x, z in ((-5.5, 10.8), (5.5, 10)):
        lathe([(0, -7), (1.7, -6.7), (2.5, -5.9)], BRASS, (x, 0, z))
        for side in (-1, 1):
            tube([(x, 0, z), (x + side * 2.4, 0, z - 5.9)], 0.12, BRASS)


@small
def lyre(metal=GOLD):
    for side in (-1, 1):
        tube(upright(np.multiply([(0, -6), (3.6, -4.6), (4.2, -1), (2.6, 3.5), (3.4, 6), (4.6, 5.6)], (side, 1))),
             (1.1, 0.4), metal)
    tube([(-3.4, 0, 4.2), (3.4, 0, 4.2)], 0.35, metal)
    for x in (-1.5, -0.5, 0.5, 1.5):
        tube([(x, 0, -5.5), (x, 0, 4.2)], 0.12, SILVER)
    box((4.4, 1.6, 0.9), metal, (0, 0, -7))


@small
def anvil():
    slab([(-4, 0), (4, 0), (3.6, 1), (1.6, 2.2), (1.8, 4), (6, 5.6), (6, 6.8), (-3.4, 6.8), (-3.4, 4.8), (-1.8, 4),
          (-1.6, 2.2), (-3.6, 1)], 3.2, STEEL)
    tube([(-3.2, 0, 5.6), (-6, 0, 5.9), (-8.6, 0, 6.4)], (1.2, 0.15), STEEL)
