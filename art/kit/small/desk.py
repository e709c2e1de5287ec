"""Things that lie on a desk or in a traveller's pockets."""
import random
from math import cos, pi, sin

import numpy as np

from kit import prints
from kit.curves import arc, mirrored, rectangle, smooth, star, upright
from kit.materials import *
from kit.shapes import ball, box, chain, disc, lathe, lettering, ring, slab, surface, tube
from kit.small._centimetres import small

SEALING_WAX = ENAMEL.but("#a82a20")


@small
def key(metal=BRASS):
    for x, z in ((-1.05, 3.6), (1.05, 3.6), (0, 5.1)):
        ring(1.05, 0.3, metal, (x, 0, z))
    lathe([(0, -6), (0.36, -6), (0.36, 1.2), (0.65, 1.5), (0.36, 1.8), (0.7, 2.4), (0.3, 3)], metal, sides=12)
    slab([(0, -5.6), (2.2, -5.6), (2.2, -4.9), (1.3, -4.9), (1.3, -4.3), (2.2, -4.3), (2.2, -3.5), (0, -3.5)], 0.4,
         metal)


@small
def padlock(metal=BRASS):
    slab(smooth(mirrored([(0, -3.4), (2.3, -2.2), (3.1, 0.5), (2.6, 2), (0, 2.2)]), True), 1.6, metal)
    tube(upright([(1.8, 1.5), *arc(1.8, 0, 180, 16, (0, 3.6)), (-1.8, 1.5)]), 0.45, STEEL)
    slab([*arc(0.55, -50, 230, 12), (-0.45, -1.7), (0.45, -1.7)], 1.7, BLACK)
    for x, z in ((-2.1, 1.1), (2.1, 1.1), (-1.6, -1.7), (1.6, -1.7)):
        ball(0.28, metal, (x, -0.8, z))


@small
def inkwell():
    lathe(smooth([(0, 0), (3.4, 0), (3.7, 1.5), (3.2, 3.4), (1.6, 4.4)]), CHINA.but("#1c3068", roughness=0.06),
          flutes=8, depth=0.12)
    lathe([(1.7, 4.2), (1.9, 4.5), (1.9, 5.4), (1.4, 5.4), (1.4, 4.8)], BRASS)
    lathe([(1.4, 5), (0, 5)], BLACK)
    lathe(smooth([(0, 0), (1.9, 0), (1.6, 0.7), (0, 1.1)]), BRASS, (0, 2.2, 7), tilt=(-100, 0))


@small
def feather(colour="#ddd4c0"):
    def vane(u, v):
        half = 2.1 * sin(pi * (0.04 + 0.95 * v)) ** 0.6 * (1 - 0.3 * (v * 6.3 % 1 > 0.88))
        return 2.5 * v * v + (2 * u - 1) * half, -0.5 * abs(2 * u - 1), v * 15 - 6 + abs(2 * u - 1) * half

    surface(vane, CLOTH.but(colour, tile=0.08, stains=0.2), steps=(5, 70), spread=(4, 15))
    tube([(0.2, -0.1, -11), (0, -0.1, -6), (0.62, -0.1, 1.5), (2.5, -0.1, 9)], (0.08, 0.24, 0.15, 0.04), IVORY)


@small
def fountain_pen():
    lathe(smooth([(0.45, -4), (0.7, -2.5), (0.75, 3), (0.6, 6.3), (0, 7)]), ENAMEL.but("#2c6c50"), sides=14)
    for z in (-2.4, 2, 2.6):
        ring(0.74, 0.13, GOLD, (0, 0, z), tilt=(90, 0))
    tube([(0, -0.7, 6), (0, -1, 5.4), (0, -0.9, 2.8)], 0.14, GOLD)
    slab(mirrored([(0, -7), (0.6, -5.1), (0.4, -4)]), 0.25, GOLD)


@small
def seal():
    lathe([(0, 0), (1.7, 0), (1.7, 0.6), (0.7, 1.2), (0.9, 1.8), (0.6, 2.6)], BRASS)
    lathe(smooth([(0.6, 2.6), (1, 3.1), (0.6, 3.8), (1.3, 6), (1.6, 7.5), (0, 8.8)]), MAHOGANY)


@small
def envelope(sealed=True):
    back = prints.Print(300, 200, "#dccca6").line([(-0.5, 0.33), (0, -0.05), (0.5, 0.33)], 0.008, "#6c5838")
    for side in (-1, 1):
        back.line([(side * 0.5, -0.33), (side * 0.1, 0.02)], 0.005, "#8c7650")
    box((12, 0.25, 8), printed(back.aged() if sealed else prints.address()))
    if sealed:
        slab(arc(1.3, steps=14) * np.array([[random.uniform(0.9, 1.1)] for _ in range(14)]), 0.4, SEALING_WAX,
             (0, -0.2, -0.4))
        ring(0.85, 0.13, SEALING_WAX, (0, -0.4, -0.4))


@small
def letters(count=7, ribbon="#8c3c48"):
    """A bundle of letters that lies flat."""
    for number in range(count):
        cover = printed(prints.address()) if number == count - 1 else PAPER
        box((13, 8.5, 0.4), cover, (random.gauss(0, 0.3), random.gauss(0, 0.3), 0.2 + 0.42 * number),
            turn=random.gauss(0, 4))
    silk, top = VELVET.but(ribbon), count * 0.42 + 0.05
    box((0.9, 9.4, top + 0.1), silk, (-3, 0, top / 2))
    for side in (-1, 1):
        tube([(-3, 0, top), (side * 2 - 3, 1, top + 0.7), (side * 2.4 - 3, -0.5, top + 0.3), (-3, 0, top),
              (side - 3, -3, top)], 0.22, silk)


@small
def scroll(length=16):
    surface(lambda u, v: ((v - 0.5) * length + u * 0.8, (0.7 + u) * cos(u * 17), 1.7 + (0.7 + u) * sin(u * 17)), PAPER,
            steps=(70, 2), spread=(20, length))
    tube([(0, y, z + 1.7) for y, z in arc(1.7)], 0.25, VELVET, closed=True)


@small
def stamp():
    face = prints.Print(150, 180, "#e0d4b4").fill(rectangle(0.8, 1), "#a03428").fill(arc((0.3, 0.38)), "#e0c8a4")
    face.fill(smooth(prints.PROFILE, True) * 0.65, "#a03428")
    edge = np.vstack([np.linspace(a, b, 14, endpoint=False)
                      for a, b in zip(rectangle(4, 4.8), np.roll(rectangle(4, 4.8), -1, 0))])
    slab(edge * np.array([[1], [0.92]] * 28), 0.05, printed(face.aged(0.3)))


@small
def magnifier():
    ring(3.2, 0.35, BRASS, (0, 0, 4))
    ball((3.1, 0.3, 3.1), GLASS.but("#b8ccd0", opacity=0.3), (0, 0, 4))
    lathe([(0.6, -1), (0.35, -0.6), (0.55, 0), (0.3, 0.8)], BRASS)
    lathe(smooth([(0, -8.5), (0.8, -7.8), (0.7, -4.5), (0.5, -1)]), IVORY)


@small
def spectacles():
    for side in (-1, 1):
        ring((2.2, 1.9), 0.17, GOLD, (side * 3, 0, 0))
        ball((2.1, 0.1, 1.8), GLASS.but("#c0d0d4", opacity=0.3), (side * 3, 0, 0))
        tube([(side * 5.2, 0, 0.3), (side * 5.6, 0.5, 0.5), (0, 0.9, 2 + side * 0.5), (-side * 3.5, 1, 3),
              (-side * 4.8, 1, 1.8)], 0.12, GOLD)
    tube(upright(arc(0.95, 20, 160, 8, (0, 0.2))), 0.16, GOLD)


@small
def scissors(metal=STEEL):
    for side in (-1, 1):
        blade = np.multiply([(-0.7, -2), (0.45, 0), (1.7, 7.5), (0.4, 4.5), (-0.55, 0.4), (-1.2, -2)], (side, 1))
        slab(blade, 0.22, metal, (0, side * 0.1, 0))
        ring((1.25, 1.6), 0.27, BRASS, (-side * 1.8, 0, -4.6), tilt=(0, side * 20))
        tube([(-side * 0.9, 0, -1.8), (-side * 1.3, 0, -3.1)], 0.3, BRASS)
    ball(0.33, BRASS, (0, -0.15, 0))


@small
def dagger():
    slab(mirrored([(0, -10), (0.75, -7), (1, 2)]), 0.3, STEEL)
    tube([(-2.8, 0, 1.3), (-1.8, 0, 2.2), (1.8, 0, 2.2), (2.8, 0, 3.1)], (0.5, 0.3, 0.45, 0.3, 0.5), BRASS)
    lathe(smooth([(0.6, 2.4), (0.9, 4.5), (0.55, 7.4)]), IVORY, flutes=6, depth=0.2)
    ball(0.9, BRASS, (0, 0, 8))


@small
def pocket_watch():
    ball((2.9, 0.8, 2.9), GOLD)
    disc(2.35, 0.2, printed(prints.dial(), roughness=0.15), (0, -0.75, 0))
    ring(2.45, 0.24, GOLD, (0, -0.7, 0))
    lathe([(0.3, 2.8), (0.3, 3.3), (0.55, 3.4), (0.5, 4), (0, 4.1)], GOLD, flutes=6)
    ring(0.9, 0.14, GOLD, (0, 0, 4.1))
    chain([(0, 0, 5), (1.5, 0.3, 6), (3.6, 0.5, 4.5), (4, 0.5, 1)], 0.8, GOLD)


@small
def compass():
    rose = prints.Print(256, 256, "#e2d6b4").fill(star(0.24, 0.07, 8), "#70583c").fill(star(0.33, 0.07, 4), "#242838")
    rose.fill([(-0.06, 0), (0, 0.33), (0.06, 0)], "#b02c20")
    for mark, at in zip("NESW", arc(0.4, 90, -270, 4)):
        rose.write(mark, at, 0.17)
    disc(3.3, 1.2, BRASS)
    disc(2.9, 0.1, printed(rose.aged(0.4), roughness=0.15), (0, -0.62, 0))
    ring(3.05, 0.28, BRASS, (0, -0.65, 0))
    ring(0.8, 0.16, BRASS, (0, 0, 4))


@small
def hourglass():
    lathe(smooth([(1.6, 0.8), (2.2, 2.4), (1.5, 4.2), (0.3, 5.5), (1.5, 6.8), (2.2, 8.6), (1.6, 10.2)]),
          GLASS.but("#c0d0d0"))
    for sand in ([(1.6, 0.8), (2, 2.2), (0.1, 3.4), (0.08, 5.5)], [(0.2, 5.6), (1.3, 6.8), (1.7, 7.5), (0, 7.3)]):
        lathe(sand, PAPER.but("#e0c080"))
    for z in (0, 10.2):
        lathe([(0, z), (3.2, z), (3.4, z + 0.4), (3.2, z + 0.8), (0, z + 0.8)], BURL)
    for x, y in arc(2.7, 90, 450, 3):
        tube([(x, y, z) for z in (0.8, 3, 5.5, 8, 10.2)], (0.2, 0.35, 0.2, 0.4, 0.2, 0.35, 0.2), BRASS)


@small
def globe():
    world = printed(prints.chart(), roughness=0.3)
    surface(lambda u, v: (5 * sin(pi * v) * sin(2 * pi * u), 5 * sin(pi * v) * cos(2 * pi * u), -5 * cos(pi * v)),
            world, (0, 0, 10), tilt=(0, 23))
    tube(upright(arc(5.7, 67, -113, 20, (0, 10))), 0.3, BRASS)
    lathe(smooth([(0, 0), (3.6, 0), (3.2, 0.7), (0.9, 1.5), (1.2, 2.6), (0.5, 3.4), (0.6, 4.4)], steps=3), MAHOGANY)


@small
def spyglass():
    """A spyglass that lies on its side."""
    for profile, material in (([(0, -9.6), (1.6, -9.6), (1.6, -10), (2, -10), (2, -8), (1.7, -8)], BRASS),
                              ([(1.8, -8), (1.7, -1)], LEATHER),
                              ([(1.9, -1), (1.9, 0), (1.35, 0), (1.35, 4), (1.55, 4), (1.55, 4.6), (1, 4.6), (1, 8.5),
                                (1.3, 9), (0, 9.5)], BRASS)):
        lathe(profile, material, (0, 0, 2), tilt=(0, 90))


@small
def pipe():
    lathe(smooth([(0, -0.3), (1.5, 0.2), (2, 2), (1.7, 4.2), (1.3, 4.2), (1.2, 2.5), (0, 2.4)], steps=3), BURL,
          (-5, 0, 0))
    tube([(-4.5, 0, 0.7), (-2, 0, 0.9), (0.3, 0, 2.5)], (0.95, 0.55), BURL)
    tube([(0.3, 0, 2.5), (2.5, 0, 4.2), (6.5, 0, 4.6)], (0.55, 0.25), BLACK)
    ball(0.68, SILVER, (0.3, 0, 2.5))


@small
def coin(metal=GOLD):
    disc(2, 0.25, metal)
    ring(1.9, 0.14, metal, (0, -0.12, 0))
    slab(smooth(prints.PROFILE, True) * 3.1, 0.2, metal, (0, -0.17, 0.15))


@small
def medal():
    stripes = prints.Print(60, 90, "#2c4078").fill(rectangle(0.34, 9), "#d8ccb0").fill(rectangle(0.14, 9), "#a02c24")
    slab(mirrored([(0, 1.6), (1.7, 3), (1.7, 6.5)]), 0.15, printed(stripes.aged(0.4)))
    box((3.9, 0.4, 0.5), GOLD, (0, 0, 6.5))
    slab(star(2.7, 1.3, 8), 0.3, SILVER, (0, 0, -0.8))
    ball((1.1, 0.4, 1.1), GOLD, (0, -0.1, -0.8))


@small
def matchbox():
    """A matchbox that lies flat, half open."""
    box((5.4, 3.8, 1.6), printed(prints.label("Safety\nMatches", "#d0a848", "#6c1c14")), (0, 0, 0.8))
    box((5, 0.1, 1.1), LEATHER, (0, -1.9, 0.8))
    box((3, 3.5, 1.1), PINE, (3.6, 0, 0.65))
    for y in np.arange(-1.3, 1.4, 0.52):
        tube([(2.7, y, 1.3), (4.5, y, 1.3)], 0.13, IVORY)
        ball((0.36, 0.24, 0.24), SEALING_WAX, (4.6, y, 1.35))


@small
def lighter():
    box((3.6, 1.3, 3.8), BRASS, (0, 0, 1.9), edge=0.3)
    box((3.6, 1.3, 1.9), BRASS, (2.9, 0, 5.3), edge=0.3, tilt=(0, 115))
    box((1.6, 1, 1.5), STEEL, (-0.6, 0, 4.5))
    disc(0.55, 0.7, IRON, (0.8, 0, 4.7))
    lettering("D", 2, IRON, (0, -0.68, 1.9))
    lathe(smooth([(0, 0), (0.6, 0.7), (0.35, 1.8), (0, 3)]), glowing("#ffb050", 2), (-0.6, 0, 5.2))


@small
def bell(metal=BRASS):
    lathe(smooth([(3.2, 0), (3.5, 0.1), (2.7, 1.2), (2.2, 3.2), (1.6, 4.6), (0.4, 5.2)]), metal)
    lathe(smooth([(0.7, 5), (0.45, 5.8), (0.8, 6.4), (0.45, 7), (0.95, 10), (0, 11.2)]), MAHOGANY)


@small
def alarm_clock():
    disc(4.6, 3.6, COPPER, (0, 0, 5.6))
    disc(4, 0.1, printed(prints.dial(hands=(95, 60)), roughness=0.15), (0, -1.85, 5.6))
    ring(4.2, 0.35, BRASS, (0, -1.85, 5.6))
    for side in (-1, 1):
        lathe([(0.2, -1.2), (0.2, 0), *arc(2.1, 0, 90, 6)], BRASS, (side * 3, 0, 10.2), tilt=(0, side * 30))
        tube([(side * 2.4, -0.8, 2), (side * 3.5, -1, 0)], (0.4, 0.25), BRASS)
    tube(upright(arc((3.9, 2.4), 0, 180, 16, (0, 12))), 0.18, BRASS)


@small
def horseshoe():
    slab([*arc((4.4, 5), 130, 410, 24), *arc((2.8, 3.3), 415, 125, 24)], 0.7, STEEL.but(dark="#6c4228"),
         holes=[arc(0.25, steps=6, middle=at) for at in arc((3.6, 4.1), 150, 390, 8)])


@small
def anchor(metal=BRASS):
    tube([(0, 0, 4), (0, 0, -5)], (0.35, 0.5), metal)
    tube(upright(arc(4, 195, 345, 16, (0, -1.1))), (0.3, 0.55, 0.3), metal)
    tube([(-2.3, 0, 2.9), (2.3, 0, 2.9)], 0.33, metal)
    ring(0.9, 0.24, metal, (0, 0, 4.9))
    for side in (-1, 1):
        slab([(side * 4.2, -0.5), (side * 2.7, -2.3), (side * 4.6, -2.9)], 0.5, metal)
