"""The three emblems of the carved door."""
import numpy as np

from kit import *

GROUNDS = {"bird": "#24508c", "fish": "#1c6c5c", "cat": "#941c20"}
# Outlines within a circle of radius 10. A point that is given twice is a corner.
OUTLINES = {
    "bird": [(-7.6, 2.4), (-7.6, 2.4), (-5.4, 4), (-3.6, 3.2), (-2.2, 1.2), (-2.2, 1.2), (-0.6, 5), (3.6, 8), (3.6, 8),
             (3.4, 4), (2, 0), (2, 0), (8, -0.6), (8, -0.6), (6.6, -4.2), (6.6, -4.2), (2, -2.8), (-1.6, -3.6),
             (-4.6, -1.4), (-5.8, 1.6)],
    "fish": [(-8, 0), (-8, 0), (-5, 3), (-2, 3.6), (-2, 3.6), (1.4, 6), (1.4, 6), (1.6, 2.6), (1.6, 2.6), (4.2, 0.9),
             (4.2, 0.9), (7.8, 3.8), (7.8, 3.8), (6.6, 0), (7.8, -3.8), (7.8, -3.8), (4.2, -0.9), (4.2, -0.9),
             (0.6, -3), (0.6, -3), (0, -5.4), (0, -5.4), (-2, -3.6), (-2, -3.6), (-5.4, -2.8)],
    "cat": [(-3.4, -7), (-3.4, -7), (-3.2, -2), (-3.4, 1), (-2.8, 2.2), (-4.4, 4), (-4.2, 8), (-4.2, 8), (-2.4, 6.4),
            (-0.8, 6.4), (1, 8), (1, 8), (1.2, 4), (0.4, 2.2), (2.8, -0.6), (3.8, -5.2), (3.8, -5.2), (5.6, -3.6),
            (5.2, 0.6), (6.6, 1), (7, -4), (4, -7), (4, -7)]}
EYES = {"bird": [(-5.2, 2.7)], "fish": [(-5.2, 0.8)], "cat": [(-2.7, 4.6), (-0.5, 4.6)]}


def outline(kind, radius):
    return curves.smooth(OUTLINES[kind], True, 4) * radius / 10


@thing
def emblem(kind, radius=0.06):
    """A "bird", "fish" or "cat" of gilt wood on enamel, upright and centred on the origin."""
    unit = radius / 10
    disc(radius, 1.6 * unit, ENAMEL.but(GROUNDS[kind], dust=0, stains=0.1))
    ring(radius, 0.9 * unit, GILT, (0, -0.6 * unit, 0))
    beads(curves.upright(curves.arc(radius * 1.1), 0), 0.6 * unit, GILT, closed=True)
    slab(outline(kind, radius * 0.92), 1.4 * unit, GILT, (0, -1.2 * unit, 0))
    for x, z in EYES[kind]:
        ball(0.5 * unit, BLACK, (x * 0.92 * unit, -1.9 * unit, z * 0.92 * unit))
    if kind == "bird":  # the envelope that the bird carries
        box(np.multiply((3.6, 0.6, 2.4), unit), IVORY, (-5.8 * unit, -2 * unit, -0.6 * unit), tilt=(0, 20))
