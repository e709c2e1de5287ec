"""The postman, with the street lamp behind him and his face between cap and muffler."""
import math

import numpy as np

from intro._letter import envelope
from kit import *

SERGE = CLOTH.but("#303c50", dark="#141a26", tile=0.12, roughness=0.62, relief=0.5, dust=0, stains=0.9)
WOOL = CLOTH.but("#6c4438", dark="#30201c", tile=0.05, relief=0.8, dust=0)
SKIN = IVORY.but("#584840", dark="#382c28", roughness=0.7)
TARNISHED = BRASS.but("#94804c", dark="#3c3420", stains=0.9)

# From the neck to the hem: height, half the width, half the depth, and how deep the folds are.
CAPE = np.array([(1.56, 0.07, 0.07, 0), (1.52, 0.12, 0.095, 0.002), (1.475, 0.215, 0.12, 0.004),
                 (1.42, 0.258, 0.14, 0.008), (1.3, 0.28, 0.16, 0.018), (1.05, 0.31, 0.19, 0.03),
                 (0.72, 0.35, 0.22, 0.04)])


def _on_cape(angle, z, out=0):
    """The angle is 0 in front."""
    width, depth, fold = (np.interp(-z, -CAPE[:, 0], CAPE[:, column]) for column in (1, 2, 3))
    drift = angle + 0.5 * (1.5 - z) * math.sin(2 * angle + 1)
    out += fold * (abs(math.sin(4.5 * drift + math.sin(3 * drift))) - 0.6 + 0.3 * math.sin(17 * drift + 6 * z))
    return (width + out) * math.sin(angle), -(depth + out) * math.cos(angle), z - 0.03 * math.sin(angle) * width


def _cape():
    surface(lambda u, v: _on_cape(u * math.tau, 1.56 - 0.84 * v ** 1.5), SERGE, steps=(160, 40), spread=(1.8, 0.9))
    tube([_on_cape(0.16, 1.5 - step * 0.06, 0.002) for step in range(13)], 0.005, SERGE)
    for z in (1.4, 1.31, 1.22, 1.13):
        ball((0.009, 0.004, 0.009), TARNISHED, _on_cape(0.04, z, 0.004))

    def collar(u, v):
        angle = 0.75 + u * (math.tau - 1.5)
        radius = 0.098 + 0.03 * v * v + 0.004 * math.sin(7 * angle)
        return radius * math.sin(angle), 0.012 - radius * math.cos(angle), 1.51 + v * (0.125 - 0.025 * math.cos(angle))

    surface(collar, SERGE, steps=(40, 6), spread=(0.6, 0.12))
    surface(lambda u, v: _on_cape(1.15 - 2.5 * u + 0.2 * v, 1.49 - 0.52 * u + 0.028 * v * (u > 0), 0.012),
            LEATHER.but("#4c3020"), steps=(30, 1), spread=(0.8, 0.04))


def _muffler():
    def wound(u, v):
        angle = u * math.tau
        twist = v + 0.22 * math.sin(angle) * (1 - 1.7 * v) + 0.05 * math.sin(3 * angle + 5 * v)
        radius = 0.092 - 0.014 * v + 0.008 * abs(math.sin(7.5 * twist)) + 0.0018 * math.sin(37 * twist + 2 * angle)
        return (0.92 * radius * math.sin(angle), -0.018 - 1.08 * radius * math.cos(angle),
                1.505 + v * (0.108 + 0.012 * math.cos(angle) ** 9))

    surface(wound, WOOL, steps=(64, 60), spread=(0.55, 0.12))
    surface(lambda u, v: _on_cape(-0.55 + 0.3 * u + 0.1 * v, 1.54 - 0.3 * v - 0.02 * u * v,
                                  0.018 + 0.007 * math.sin(13 * u + 3 * v)), WOOL, steps=(14, 14), spread=(0.08, 0.3))


@thing
def _head():
    """Around its middle."""
    blob([[(0, 0, 0.02, 0.074), (0, -0.012, -0.04, 0.064)], [(0, -0.068, 0.012, 0.008), (0, -0.088, -0.026, 0.012)]],
         SKIN)
    for side in (-1, 1):
        ring(0.0165, 0.0011, TARNISHED, (side * 0.028, -0.083, 0.004))
        disc(0.016, 0.001, BLACK.but(roughness=0.2), (side * 0.028, -0.082, 0.004))
        glint = curves.arc(0.0125, 200, 290, 6, (side * 0.028, 0.004))  # all that is seen of his eyes
        tube(curves.upright(glint, -0.085), (0.0004, 0.0016, 0.0004), glowing("#c8d8f0", 1.2))
        for _ in range(26):
            y = random.uniform(-0.035, 0.05)
            tube([(side * 0.072, y, 0.035), (side * random.uniform(0.078, 0.086), y, 0),
                  (side * random.uniform(0.074, 0.092), y + 0.01, random.uniform(-0.04, -0.02))], (0.002, 0.0006),
                 CLOTH.but("#8c8884"), sides=4)
    lathe([(0.082, 0.026), (0.083, 0.056)], SERGE.but("#1c222c"), scale=(1, 1.1, 1))
    lathe([(0.084, 0.054), (0.085, 0.058)], VELVET, scale=(1, 1.1, 1))
    lathe(curves.smooth([(0.082, 0.055), (0.096, 0.072), (0.106, 0.086), (0.085, 0.098), (0, 0.104)], steps=3), SERGE,
          flutes=5, depth=0.03, scale=(1, 1.12, 1), tilt=(-7, 3))

    def peak(u, v):
        angle = (u - 0.5) * 2.7
        reach = 0.058 * v * math.cos(angle * 1.12)
        return 0.083 * math.sin(angle), -0.091 * math.cos(angle) - reach, 0.032 - 0.3 * reach

    surface(peak, BLACK.but(roughness=0.25), steps=(24, 4))
    small.horn().put((0, -0.104, 0.064), tilt=(14, 0), size=0.04)


@thing
def postman():
    """`letter` is his hand with the letter, held out before him."""
    _cape()
    _muffler()
    lathe([(0.3, 0.4), (0.25, 1)], SERGE, flutes=9, scale=(1, 0.7, 1))
    for side in (-1, 1):
        tube([(side * 0.1, 0, 0), (side * 0.1, 0, 0.5)], 0.075, BLACK)
    box((0.34, 0.12, 0.28), LEATHER, (-0.3, -0.2, 0.82), edge=0.03, turn=-30)
    _head().put((0, -0.015, 1.665), tilt=(9, -3))
    with Thing() as letter:
        tube([(0.2, -0.05, 1.27), (0.17, -0.25, 1.15), (0.06, -0.5, 1.2)], (0.065, 0.052, 0.04), SERGE)
        ball((0.04, 0.055, 0.035), LEATHER, (0.05, -0.54, 1.2))
        tube([(0.06, -0.55, 1.21), (0.05, -0.6, 1.23), (0.035, -0.6, 1.255)], 0.012, LEATHER)
        box((0.19, 0.003, 0.118), printed(envelope().cut(-236, -146, 472, 292).colour), (0.01, -0.582, 1.3),
            tilt=(0, -7))
    return {"letter": letter}
