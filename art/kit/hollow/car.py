"""The player's car. It faces left, and its origin is on the road below its radiator."""
import numpy as np

from kit import *

COACHWORK = ENAMEL.but("#74383c", dark="#50242a", roughness=0.22, dust=0, stains=0.3)


def _wheel(x, y):
    ring(0.33, 0.065, BLACK.but("#1c1c1c", roughness=0.5), (x, y, 0.39))
    ring(0.27, 0.018, IVORY, (x, y - 0.03, 0.39))
    ball((0.08, 0.09, 0.08), SILVER, (x, y, 0.39))
    for across, up in curves.arc(0.27, steps=20):
        tube([(x, y - 0.06, 0.39), (x + across, y, 0.39 + up)], 0.005, IVORY, sides=4)


@thing
def car():
    """The car. `beams` is the light of its headlamps, which is hidden at first."""
    section = [(0.3, 0.5), *curves.arc((0.3, 0.17), 0, 180, 14, (0, 1.0)), (-0.3, 0.5)]
    slab(section, 1.25, COACHWORK, (0.66, 0, 0), turn=90)
    slab(np.multiply(section, (1.06, 1.02)), 0.09, SILVER, turn=90)
    tube([(0, 0, 1.18), (1.28, 0, 1.18)], 0.01, SILVER)
    small.swan(SILVER).put((0.01, 0, 1.19), size=0.13)
    box((1.9, 1.15, 0.72), COACHWORK, (2.22, 0, 0.84), edge=0.12)
    box((1.6, 1.15, 0.12), BLACK, (2.35, 0, 1.72), edge=0.05)
    box((1.4, 1.04, 0.5), BLACK.but("#141c24", roughness=0.05), (2.3, 0, 1.43))
    wing = curves.smooth([(-0.3, 0.62), (-0.12, 0.84), (0.25, 0.9), (0.65, 0.74), (1.1, 0.45), (1.5, 0.38),
                          (2.6, 0.38)], steps=5)
    with Thing() as beams:
        fill((-0.3, 0, 1), (-9, 0, 0.7), 260, (1, 0.8, 0.5), size=0.5, spread=50)
        Lamp((-0.35, -0.1, 1), 8, BULB, halo=1.1)
    for side in (-1, 1):
        def point(u, v):
            x, z = wing[round(u * (len(wing) - 1))]
            return x, side * (0.3 + 0.44 * v), z - 0.12 * (2 * v - 0.9) ** 4 - 0.03 * (2 * v - 1) ** 2

        surface(point, COACHWORK, steps=(len(wing), 12))
        _wheel(0.18, side * 0.56)
        _wheel(2.75, side * 0.62)
        lathe([(0.13, -0.02), (0.135, 0), *curves.arc((0.125, 0.2), 0, 90, 8)], SILVER, (-0.06, side * 0.42, 1.04),
              tilt=(0, 90))
        ball((0.03, 0.12, 0.12), glowing("#f0d8a0", 0.3), (-0.075, side * 0.42, 1.04))
        tube([(0.02, side * 0.42, 0.95), (0.04, side * 0.4, 0.75)], 0.02, SILVER)
        boxes([((0.014, 0.02, 0.24), (x, side * 0.305, 0.88), (0, 0, 0)) for x in np.arange(0.4, 1.2, 0.06)], STEEL)
        tube([(0.05, side * 0.31, 1.03), (1.25, side * 0.31, 1.03), (1.32, side * 0.56, 1.05),
              (3.1, side * 0.58, 1.05)], 0.009,
             GOLD, bent=False)
        for x in (1.58, 2.3):
            tube([(x, side * 0.54, 1.15), (x + 0.04, side * 0.54, 1.7)], 0.03, COACHWORK)
    tube([(-0.3, -0.72, 0.45), (-0.4, 0, 0.45), (-0.3, 0.72, 0.45)], 0.03, SILVER)
    return {"beams": beams.hide()}
