"""The stone warden under the temple's dome."""
import math

import numpy as np

from kit import *
from mothers._look import GILT
from mothers._signs import sign
from mothers._temple import BRONZE, HOLLOW, around

STATUE = STONE.but("#98968c", dark="#54544c", tile=0.7, damp=0.4, stains=0.35, relief=0.35)


def drapery(profile, folds, start=0, end=360, depth=0.1):
    """Cloth of stone round the upright; the profile is (half width, half depth, height), from below."""
    profile, seed = curves.smooth(profile), random.uniform(0, 9)

    def point(u, v):
        wide, deep, z = (np.interp(v, np.linspace(0, 1, len(profile)), each) for each in profile.T)
        angle = math.radians(start + (end - start) * u)
        fold = abs(math.sin(folds * angle / 2 + 1.1 * math.sin(3 * angle + seed) + 0.7 * math.sin(4 * v + 2 * angle)))
        swell = 1 + depth * (fold - 0.6) * (1.7 - 1.4 * v)
        return wide * swell * math.sin(angle), -deep * swell * math.cos(angle), z

    return surface(point, STATUE, steps=(220, 40), spread=(3, 2))


@thing
def wing():
    """The right one of the picture, from the shoulder."""
    bone = curves.smooth([(0, 0), (0.2, 0.42), (0.48, 0.66), (0.7, 0.56)], steps=4)
    tube(curves.upright(bone, -0.07), (0.07, 0.06, 0.04), STATUE)
    for row, length in enumerate((1.75, 1.15, 0.7, 0.36)):
        for number, (x, z) in enumerate(bone):
            long = length * (0.55 + 0.45 * number / len(bone))
            feather = curves.mirrored([(0, 0), (0.05, -0.1 * long), (0.062, -0.75 * long), (0, -long)])
            slab(curves.smooth(feather, True, 3), 0.022, STATUE, (x, -0.028 * row, z), turn=-16,
                 tilt=(0, 4 - 1.5 * number))


@thing
def gauntlet():
    blob([[(0, 0.1, 0, 0.06), (0, 0, 0, 0.075)], *([(x, 0, 0.05, 0.026), (x, -0.08, 0.04, 0.025),
                                                    (x, -0.09, -0.05, 0.021)]
                                                  for x in (-0.066, -0.022, 0.022, 0.066))], STATUE)


@thing
def mace():
    """From the hand that holds it, to the left."""
    with Thing() as staff:
        lathe([(0, -0.3), (0.07, -0.26), (0.04, -0.18), (0.042, 1.8)], BRONZE, flutes=6, depth=0.15)
        for z in (0.2, 0.8, 1.4, 1.72):
            lathe([(0.045, z - 0.04), (0.07, z), (0.045, z + 0.04)], GILT)
        ball(0.15, BRONZE, (0, 0, 2))
        for turn in range(0, 180, 45):
            slab(curves.mirrored([(0.04, 1.74), (0.12, 1.84), (0.15, 1.95), (0.27, 2.03), (0.14, 2.1), (0.1, 2.2),
                                  (0, 2.32)]),
                 0.03, GILT, turn=turn)
    staff.put(tilt=(0, -90))
    gauntlet()


@thing
def helm():
    lathe(curves.smooth([(0.17, 0), (0.135, 0.06), (0.15, 0.18), (0.155, 0.28), (0.11, 0.38), (0, 0.42)]), BRONZE)
    for side in (-1, 1):
        tube([around(0.15, side * angle, 0.235 - angle * 0.0002) for angle in (10, 28, 46, 62)], (0.02, 0.012), HOLLOW)
        for angle, z in ((22, 0.14), (36, 0.14), (29, 0.1)):
            ball(0.009, HOLLOW, around(0.14, side * angle, z))
    tube([(0, -0.165, 0.02), (0, -0.158, 0.15), (0, -0.165, 0.28)], 0.014, GILT)
    lathe([(0.158, 0.27), (0.168, 0.28), (0.168, 0.32), (0.15, 0.33)], GILT)
    for angle in range(0, 360, 36):
        slab([(-0.045, 0), (0.045, 0), (0, 0.13)], 0.012, GILT, around(0.162, angle, 0.32), turn=angle, tilt=(10, 0))


@thing
def warden():
    """2.3 high, with his visor shut."""
    drapery([(0.5, 0.38, 0), (0.4, 0.31, 0.5), (0.27, 0.22, 1.15), (0.3, 0.22, 1.5), (0.2, 0.15, 1.8)], 22, depth=0.17)
    drapery([(0.62, 0.46, 0.1), (0.54, 0.38, 0.8), (0.47, 0.3, 1.5), (0.36, 0.24, 1.74), (0.13, 0.13, 1.88)], 16, 52,
            308)
    lathe(curves.smooth([(0.3, 1.14), (0.31, 1.25), (0.36, 1.52), (0.32, 1.74), (0.14, 1.88)]), BRONZE,
          scale=(1, 0.8, 1))
    sign("laurel", 0.13, GILT).put((0, -0.285, 1.52))
    helm().put((0, -0.02, 1.86))
    tube(curves.level(curves.arc((0.3, 0.25), steps=14), 1.13), 0.022, GILT, closed=True)
    for x, low in ((-0.04, 0.5), (0.03, 0.62)):
        tube([(0, -0.26, 1.12), (x, -0.31, 0.85), (x * 1.5, -0.35, low)], 0.016, GILT)
    for side, hand in ((-1, (-0.6, -0.42, 1.08)), (1, (0.5, -0.42, 1.1))):
        for lame in range(3):
            ball((0.19 - 0.015 * lame, 0.22, 0.1), BRONZE, (side * (0.32 + 0.055 * lame), -0.04, 1.77 - 0.085 * lame),
                 tilt=(0, side * (24 + 12 * lame)))
        wing().put((side * 0.2, 0.36, 1.62), scale=(side, 1, 1))
        tube([(side * 0.34, 0, 1.62), (side * 0.5, -0.05, 1.25), np.add(hand, (0, 0.1, 0))], (0.11, 0.125, 0.13),
             STATUE,
             sides=12)
        drapery([(0.02, 0.04, -0.55), (0.08, 0.15, -0.25), (0.11, 0.17, 0)],
                8).put(np.add(hand, (side * -0.04, 0.24, 0)))
    gauntlet().put((0.5, -0.5, 1.06))
