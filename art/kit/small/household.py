"""Things from the kitchen, the living room and the shed."""
from math import cos, sin

from kit import prints
from kit.curves import arc, mirrored, rectangle, smooth
from kit.materials import *
from kit.patterns import pattern
from kit.shapes import ball, box, disc, lathe, ring, slab, surface, tube
from kit.small._centimetres import small


def _willow():
    return pattern("sprigs", "#e2dccb", "#3c5c98", "#6c88b8", 0.06, roughness=0.15, stains=0.25)


@small
def teacup():
    lathe([(0, 0), (3, 0), (6, 1.1), (5.9, 1.3), (3, 0.5), (0, 0.5)], CHINA)
    lathe(smooth([(1.8, 0.5), (1.8, 1), (3.4, 2.6), (4, 5.6), (3.8, 5.6), (3.1, 2.8), (0, 1.8)], steps=3), _willow())
    for radius, z in ((3.9, 5.65), (5.95, 1.25)):
        ring(radius, 0.13, GOLD, (0, 0, z), tilt=(90, 0))
    tube([(3.8, 0, 4.8), (5.6, 0, 5.2), (5.6, 0, 3.4), (3.3, 0, 2.4)], 0.27, GOLD)


@small
def jug(material=None):
    material = material or _willow()
    lathe(smooth([(0, 0), (4, 0), (4, 0.8), (6.4, 6), (5.4, 11), (3.4, 15), (4.4, 19), (4, 19), (3, 15)], steps=4),
          material)
    tube([(3.8, 0, 17.5), (8, 0, 17.5), (9, 0, 12), (6, 0, 7.5)], 0.65, material)
    tube([(-2.6, 0, 15.5), (-5.4, 0, 19)], (1.6, 0.7), material)


@small
def vase(material=None):
    lathe(smooth([(0, 0), (2.8, 0), (2.2, 1.2), (4.6, 7), (4.2, 10.5), (1.7, 13.5), (2.8, 16.5), (1.3, 14)], steps=4),
          material or _willow())


@small
def goblet(metal=SILVER):
    lathe(smooth([(0, 0), (3, 0), (2.6, 0.5), (0.6, 1.4), (0.5, 3), (1.1, 3.7), (0.5, 4.4), (2.4, 6.2), (3.2, 10.5),
                  (3, 10.5), (2.2, 6.8), (0, 6)], steps=3), metal)
    for x, y in arc(2.9, steps=8):
        ball(0.38, ENAMEL, (x, y, 8.4))


@small
def bottle(text="Tonic", colour="#3c6040", height=13):
    profile = [(0, 0), (2.7, 0), (2.8, 0.5), (2.8, height * 0.6), (2.3, height * 0.7), (1, height * 0.78),
               (0.95, height - 0.6),
               (1.25, height - 0.5), (1.2, height), (0, height)]
    lathe(profile, CHINA.but(colour, roughness=0.08, dust=0.4))
    lathe([(0.75, height), (0.9, height + 1.3), (0, height + 1.3)], PINE)
    surface(lambda u, v: (2.86 * sin(2 * u - 1), -2.86 * cos(2 * u - 1), height * (0.16 + 0.32 * v)),
            printed(prints.label(text, height=220)), steps=(12, 2))


@small
def tin(text="Cocoa", colour="#8c3024"):
    box((8, 5.5, 9), ENAMEL.but(colour, dark="#3c2418"), (0, 0, 4.5), edge=0.5)
    box((8.3, 5.8, 1.5), BRASS, (0, 0, 9), edge=0.4)
    box((6.4, 0.05, 4.6), printed(prints.label(text, "#d4b878", height=215)), (0, -2.77, 4.2))


@small
def spoon(metal=SILVER):
    lathe(arc((1.9, 0.8), -90, 0, 6), metal, (0, 0, 5), tilt=(90, 0), scale=(1, 1.5, 1))
    slab(smooth(mirrored([(0, -8), (0.9, -7.2), (0.5, -4.5), (0.22, 0), (0.35, 2.4)]), True), 0.3, metal)


@small
def fork(metal=SILVER):
    slab(smooth(mirrored([(0, -8), (0.9, -7.2), (0.5, -4.5), (0.25, 1.5), (1.2, 3), (1.2, 4), (0, 4)]), True), 0.3,
         metal)
    for x in (-1.05, -0.35, 0.35, 1.05):
        tube([(x, 0, 3.8), (x, -0.4, 8)], (0.22, 0.08), metal)


@small
def corkscrew():
    tube([(-3.8, 0, 4), (0, 0, 4.1), (3.8, 0, 4)], (0.6, 1, 0.6), BURL)
    tube([(0, 0, 4), (0, 0, 1), *((0.6 * cos(step * 0.7), 0.6 * sin(step * 0.7), 0.4 - step * 0.14)
                                  for step in range(42))], 0.18, STEEL)


@small
def flat_iron():
    slab(smooth(mirrored([(0, 8), (0, 8), (3.4, 2), (4, -6), (4, -6)]), True), 3, IRON, (0, 0, 1.5), tilt=(-90, 0),
         turn=90)
    tube([(-3.5, 0, 3), (-3.8, 0, 7), (0, 0, 7.8), (4.4, 0, 7), (4.4, 0, 3)], 0.4, IRON)
    tube([(-2.8, 0, 7.7), (3.4, 0, 7.7)], 0.95, OAK)


@small
def hammer():
    tube([(0, 0, -14), (0, 0, 11)], (1.3, 1, 1.1), OAK)
    slab([(-5, 9.4), (-5, 12.6), (1.5, 12.8), (4.5, 11.8), (7, 9), (4, 10.2), (1.5, 9.6)], 2.4, STEEL)


@small
def crowbar():
    tube([(1.5, 0, -30), (0, 0, -25), (0, 0, 0), (0, 0, 20), (2, 0, 27), (7, 0, 28), (11, 0, 23)],
         (0.5, *[1.55] * 8, 0.4), STEEL.but("#8898a8", dark="#485058"), sides=6)


@small
def suitcase(leather=LEATHER):
    box((60, 19, 38), leather, (0, 0, 19), edge=1.8)
    box((60.6, 1, 38.6), EBONY, (0, -3, 19))
    tube([(-7, 0, 38), (-6, 0, 42.5), (6, 0, 42.5), (7, 0, 38)], 1.1, leather)
    for side in (-1, 1):
        box((3.2, 19.8, 38.8), leather.but("#3c2416"), (side * 17, 0, 19), edge=0.8)
        slab(rectangle(4.6, 4), 0.6, BRASS, (side * 17, -10.1, 28), holes=[rectangle(3.2, 2.6)])
        for y, z in ((-8, 2), (8, 2), (-8, 36), (8, 36)):
            ball(2.5, BRASS, (side * 28, y * 0.95, z))
    disc((6, 4), 0.1, printed(prints.label("Coast\nLine", "#c09858", "#5c2018")), (2, -9.55, 16), tilt=(0, 12))


@small
def mantel_clock():
    case = mirrored([(13, 0), (13, 2.5), *smooth([(12, 3), (8.5, 5), (6.6, 11), (4, 15), (0, 16.4)])])
    slab(case, 8, WALNUT)
    box((28, 10, 1.4), WALNUT, (0, 0, 0.7))
    disc(5.2, 0.3, printed(prints.dial(), roughness=0.15), (0, -4.1, 9.4))
    ring(5.3, 0.45, BRASS, (0, -4.2, 9.4))
