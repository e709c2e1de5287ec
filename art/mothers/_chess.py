"""Items of the cemetery and the temple: four chess figures, a stone skull, and a winch and gears. The winch and the
gears lift the arm of a statue."""
import numpy as np

from kit import *
from kit.small._centimetres import small as in_centimetres

ALABASTER = MARBLE.but("#f0e4cc", dark="#c0b094", tile=0.2, dust=0, stains=0.15)
SKULL_STONE = STONE.but("#c8c0ac", dark="#7c7464", tile=0.3, stains=0.3, damp=0, relief=0.4)
# The colour of each chess figure, and of the enamel on its pillar.
COLOURS = {"King": "#3c64b4", "Bishop": "#b42c2c", "Queen": "#e08028", "Knight": "#389058"}
FOOT = [(0, 0), (2.5, 0), (2.5, 0.6), (2, 0.9), (2.2, 1.4), (1.5, 2)]
# The outlines of the chess figures, in centimetres. BODIES contains the right halves of the bodies, between the foot
# and the top. HORSE is the whole outline of the knight above the foot. The engravings use the same outlines.
BODIES = {"King": [(0.85, 5.6), (1.7, 6), (0.9, 6.4), (1.6, 8.2), (0.5, 8.8)],
          "Queen": [(0.75, 5.8), (1.6, 6.2), (0.8, 6.6), (1.1, 8), (1.8, 9.2)],
          "Bishop": [(0.7, 4.8), (1.6, 5.2), (0.7, 5.6), (1.35, 6.5), (1.4, 7.5), (0.8, 8.9), (0.2, 9.7)]}
HORSE = [(1.7, 2), (2.3, 5), (1.8, 8), (0.3, 9.5), (-0.1, 10.6), (-0.8, 9.4), (-2, 8.4), (-3.4, 6.5), (-2.7, 5.6),
         (-0.8, 6.5), (-0.8, 5.2), (-1.8, 3.3), (-1.5, 2)]


def engraved(kind):
    """Returns the outline of a chess figure for an engraving. It is 11 units high, and stands on the origin."""
    if kind == "Knight":
        return np.array([*FOOT[1:], *HORSE, *((-x, z) for x, z in reversed(FOOT[1:]))])
    tops = {"King": [(0.35, 9.6), (1.2, 9.6), (1.2, 10.3), (0.35, 10.3), (0.35, 11.2)],
            "Queen": [(2.3, 10.4), (1.2, 9.3), (1.1, 10.8), (0.4, 9.4), (0, 11.1)], "Bishop": [(0.5, 10.2), (0, 10.7)]}
    return np.array(curves.mirrored([*FOOT[1:], *BODIES[kind], *tops[kind]]))


@in_centimetres
def chess_figure(kind):
    """A chess figure of enamel and gilt, 11 cm high. `kind` is "King", "Queen", "Bishop" or "Knight"."""
    enamel = ENAMEL.but(COLOURS[kind], dust=0, stains=0.1)
    lathe(FOOT + [(0, 2)], ALABASTER)
    ring(2.15, 0.2, GOLD, (0, 0, 0.9), tilt=(90, 0))
    if kind == "Knight":
        slab(curves.smooth(HORSE, True, 3), 1.9, enamel)
        beads(curves.upright([(2, 2.6), (2.6, 5), (2, 8.2), (0.5, 9.7)]), 0.5, GOLD)
        tube([(-2.8, -1, 7.3), (-1.9, -1, 6.2), (0.2, -1, 6.9), (-0.6, -1, 9.1)], 0.13, GOLD, bent=False)
        ball(0.27, ALABASTER, (-1.1, -0.92, 8.1))
        return
    lathe(curves.smooth([(1.5, 2), *BODIES[kind], (0, BODIES[kind][-1][1])], steps=3), enamel)
    ring(1.55, 0.22, GOLD, (0, 0, BODIES[kind][1][1]), tilt=(90, 0))
    if kind == "King":
        for sides in ((0.7, 0.6, 2.6), (2.3, 0.55, 0.7)):
            box(sides, GOLD, (0, 0, 10))
    elif kind == "Queen":
        for x, y in curves.arc(1, steps=8):
            tube([(x * 1.4, y * 1.4, 8.8), (x * 2.1, y * 2.1, 10.4)], (0.45, 0.12), GOLD)
            ball(0.3, ALABASTER, (x * 2.1, y * 2.1, 10.5))
    else:
        ball(0.5, GOLD, (0, 0, 10.1))
        box((0.3, 2.5, 1.8), GOLD, (0.4, 0, 8), tilt=(0, 35))


def stone_skull():
    return small.skull(SKULL_STONE)


@in_centimetres
def winch():
    """A winch, 22 cm long: a drum of rope between two discs, with a crank on the right. The origin is the middle of the
    drum."""
    for x in (-6, 6):
        disc(5.6, 0.8, ENAMEL.but("#a03024"), (x, 0, 0), turn=90)
    tube([(x / 16 - 5.4, 3.7 * np.cos(x * 0.6), 3.7 * np.sin(x * 0.6)) for x in range(174)], 0.42, ROPE.but("#d0b880"))
    tube([(-8, 0, 0), (9, 0, 0), (9, 0, 7), (10, 0, 7)], 0.55, STEEL, bent=False)
    tube([(9.5, 0, 7), (14, 0, 7)], 0.95, OAK)
    small.cog(14, 450, STEEL).put((-7.2, 0, 0), turn=90)
    tube([(1, -3.9, 0), (1, -4, -5.5)], 0.4, ROPE.but("#d0b880"))
    tube([(1, -4, -5.4), (1, -4, -7), (2.6, -4, -8.2), (1.2, -4, -9.8), (-0.3, -4, -8.4)], (0.45, 0.2), STEEL)


@thing
def gears():
    """Three meshing gears, 20 cm across, upright and centred on the origin."""
    for teeth, radius, metal, x, z in ((16, 6, BRASS, -0.04, -0.015), (11, 4.2, GILT, 0.046, 0.022),
                                       (8, 3, COPPER, 0.04, -0.046)):
        small.cog(teeth, radius, metal).put((x, 0, z))
