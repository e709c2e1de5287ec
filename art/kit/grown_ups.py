"""The women of the old house, for ghosts: see people.py."""
from math import atan2, cos, degrees, hypot, pi, sin

import numpy as np

from kit import curves
from kit.materials import BLACK, CLOTH
from kit.people import COTTON, SKULL, garment, hand, on_skull, part_of, strands
from kit.shapes import ball, surface, tube
from studio.thing import thing

WOOL = CLOTH.but("#74727c", dark=(0.13, 0.125, 0.15), stains=0, dust=0, relief=0.05)
SKIN = CLOTH.but("#b8b0a8", dark=(0.36, 0.33, 0.31), grain="patina", tile=0.12, stains=0, dust=0, relief=0.12,
                 roughness=0.6)
HANDS = 0.88, 0.9, 0.93


@thing
def _pinned_up(hair, count=7000):
    """Drawn back from the whole hairline into a knot."""
    chance, knot = np.random.default_rng(4), np.float32((0, 0.098, 0.06))
    around = chance.uniform(0, 2 * pi, (count, 1))  # 0 is over the forehead, and pi the nape
    across, up = np.sin(around), np.cos(around)
    hairline = np.concatenate([0.95 * across, 0.15 * (1 - up) - 0.8 * np.maximum(up, 0) ** 0.6,
                               0.6 * up - 0.28 * (1 - np.abs(up)) - 0.25 * (up < 0)], axis=1)
    out = chance.uniform(1, 1.08, (count, 1))
    strands(np.stack([on_skull(hairline * (1 - share) + knot / SKULL * share, out + 0.05 * sin(pi * share))
                      for share in (0, 0.25, 0.5, 0.75, 1)], axis=1), 0.0009, hair)
    start, lean = chance.uniform(0, 2 * pi, 1500), chance.uniform(-1, 1, 1500)
    wide = 0.036 * np.sqrt(1 - 0.8 * lean ** 2)
    strands(knot + np.stack([np.stack([wide * np.cos(start + turn), 0.016 + 0.026 * lean,
                                       0.01 + wide * np.sin(start + turn)], axis=1)
                             for turn in np.linspace(0, 2.4, 6)], axis=1), 0.0009, hair)
    ball((0.033, 0.03, 0.033), hair, knot + (0, 0.015, 0.01))


def _arm(side, shoulder, elbow, wrist, sleeve, thick=1.0):
    """The hand goes on as the forearm does."""
    shoulder, elbow, wrist = (np.multiply(joint, (side, 1, 1)) for joint in (shoulder, elbow, wrist))
    tube([shoulder * (0.6, 1, 1) + (0, 0, 0.015), shoulder * (0.9, 1, 1), shoulder * (1.08, 1, 1) - (0, 0, 0.06), elbow,
          wrist], np.multiply((0.03, 0.05, 0.057, 0.053, 0.046, 0.041, 0.038, 0.034, 0.03), thick), sleeve, sides=18)
    x, y, z = way = (wrist - elbow) / np.linalg.norm(wrist - elbow)
    tube([wrist - 0.012 * way, wrist + 0.01 * way], 0.034 * thick, COTTON, sides=18)
    tilt = degrees(atan2(y, -z)) / 2, degrees(atan2(-x, hypot(y, z)))
    hand(HANDS).put(wrist, scale=(-side * thick, 1, 1), tilt=tilt)


@thing
def lady(hair):
    """In a white dress to the ground, with her hands folded; 1.62 m tall."""
    face = part_of("female02", (1, 1.02, 1.04), {"10": BLACK}, (-0.25, -0.3, 1.43), (0.25, 0.3, 1.8),
                   (0.021, -0.078, 1.575))
    face.put((0, -0.01, 1.53), turn=14)
    _pinned_up(hair).put((0, -0.01, 1.527), scale=(0.99, 0.99, 0.93))
    garment([(1.46, 0.047, 0.047), (1.43, 0.052, 0.052), (1.4, 0.085, 0.062), (1.36, 0.15, 0.08), (1.28, 0.158, 0.098),
             (1.18, 0.142, 0.098), (1.07, 0.112, 0.083)], COTTON)
    garment([(1.09, 0.112, 0.086), (1.03, 0.15, 0.125), (0.85, 0.19, 0.165), (0.45, 0.25, 0.22), (0.02, 0.32, 0.29)],
            COTTON, 17, 0.11)
    garment([(1.105, 0.118, 0.09), (1.085, 0.122, 0.093), (1.06, 0.121, 0.092)], CLOTH.but("#b8b0a8", stains=0, dust=0))
    for side in (-1, 1):
        _arm(side, (0.15, 0, 1.34), (0.21, 0.03, 1.12), (0.068, -0.162 - 0.013 * side, 1.005), COTTON)


# --- The cook ---

@thing
def _stern_face():
    """Old and full, without hair."""
    looks = dict.fromkeys(("hair", "hair_grey", "shadeless_black", "Steph_shirt"), BLACK)
    face = part_of("female-01-casual-clothing", "#e0dcd8",
                looks | {"skin": SKIN, "lips": SKIN.but("#988880"), "eyeball": SKIN.but("#d0ccc8")},
                (-0.2, -0.2, 1.45), (0.2, 0.3, 1.8), (0, 0.03, 1.6))
    for corner in face.node.data.vertices:
        corner.co.x *= 1 + 0.17 * min(1, max(0, -corner.co.z / 0.09))
    ball((0.066, 0.06, 0.04), SKIN, (0, -0.025, -0.115))  # her second chin


@thing
def _mob_cap(hair):
    def cap(u, v):
        around = 2 * pi * u
        down = (1 - v) * (1.15 + 0.3 * (1 + sin(around))) + 0.001  # lower at the back
        ruffle, frill = sin(22 * around), max(0, 1 - v / 0.16)
        out = 1.12 + 0.16 * sin(pi * min(1, 1.15 * v)) + 0.07 * frill + ruffle * (0.05 * frill + 0.02 * (1 - v))
        return on_skull(np.float32((cos(around) * sin(down), sin(around) * sin(down), cos(down))), out)

    surface(cap, COTTON, steps=(240, 26))
    chance = np.random.default_rng(5)
    around, out = chance.uniform(0, 2 * pi, (3500, 1)), chance.uniform(1.03, 1.1, (3500, 1))
    strands(np.stack([on_skull(np.concatenate([np.sin(around) * sin(down), -np.cos(around) * sin(down),
                                               np.full_like(around, cos(down))], axis=1), out)
                      for down in (0.7, 1.05, 1.33, 1.54)], axis=1), 0.0009, hair)


TRUNK = [(1.36, 0.07, 0.065), (1.33, 0.11, 0.08), (1.29, 0.18, 0.105), (1.22, 0.205, 0.135), (1.12, 0.205, 0.165),
         (1.02, 0.2, 0.17), (0.96, 0.2, 0.165)]
SKIRT = [(0.99, 0.2, 0.168), (0.93, 0.235, 0.2), (0.75, 0.265, 0.235), (0.4, 0.3, 0.27), (0.02, 0.35, 0.31)]


def _on_chest(x, z, out):
    wide, deep = (np.interp(z, *np.float32(TRUNK[::-1]).T[[0, axis]]) for axis in (1, 2))
    return x, -(deep + out) * max(0, 1 - (x / wide) ** 2) ** 0.5, z


def _gathered_sleeve(side, start, end, thick, material):
    """Between two joints of an arm, and held tight at both."""
    start, way = np.multiply(start, (side, 1, 1)), np.multiply(np.subtract(end, start), (side, 1, 1))
    across = np.cross(way, (0, 1, 0)) / np.linalg.norm(np.cross(way, (0, 1, 0)))
    before = np.cross(across, way) / np.linalg.norm(way)

    def point(u, v):
        around = 2 * pi * u
        fold = 0.09 * sin(9 * around + 1.5 * sin(2 * around)) * (1.1 - sin(pi * v))
        reach = thick * (0.66 + 0.38 * sin(pi * v) ** 0.7) * (1 + fold)
        return start + v * way + reach * (cos(around) * across + sin(around) * before)

    surface(point, material, steps=(140, 24))


def _apron():
    columns, places = np.transpose(SKIRT), np.linspace(0, 1, len(SKIRT))

    def below(u, v):
        around = pi * (0.78 * (u - 0.5) - 0.5)
        height, wide, deep = (np.interp(0.86 * v, places, column) for column in columns)
        fold = sin(16 * around + 1.7 * sin(3 * around + 1) + 0.5 * v)
        reach = 1.05 + 0.07 * v ** 0.7 * abs(fold) ** 0.7 * (1 if fold > 0 else -1)
        return wide * reach * cos(around), deep * reach * sin(around), height

    surface(below, COTTON, steps=(120, 26))
    surface(lambda u, v: _on_chest((u - 0.5) * (0.27 - 0.03 * v), 0.97 + 0.23 * v,
                                   0.012 + 0.003 * sin(40 * u) * (1 - v)), COTTON, steps=(60, 16))
    garment([(1.0, 0.209, 0.176), (0.98, 0.214, 0.181), (0.95, 0.216, 0.183)], COTTON)
    for side in (-1, 1):
        strap = curves.smooth([_on_chest(side * 0.1, 1.185, 0.014), _on_chest(side * 0.108, 1.25, 0.016),
                               (side * 0.112, -0.07, 1.325), (side * 0.11, 0, 1.345), (side * 0.105, 0.09, 1.29),
                               (side * 0.08, 0.15, 1.15), (side * 0.05, 0.18, 1)])
        surface(lambda u, v: strap[round(u * (len(strap) - 1))] + (0.05 * (v - 0.5), 0, 0.004 * sin(5 * v)), COTTON,
                steps=(len(strap), 6))
        surface(lambda u, v: [np.interp(u * (len(strap) - 1), range(len(strap)), axis) for axis in np.transpose(strap)]
                + v * np.float32((side * 0.1, 0.02 * sin(50 * u), 0.015 + 0.02 * cos(50 * u) - 0.05 * v)), COTTON,
                steps=(160, 8))  # its frill


@thing
def cook(hair):
    """In a mob cap and an apron, with her hands on her hips; 1.56 m tall."""
    _stern_face().put((0, -0.035, 1.43), tilt=(4, 0))
    _mob_cap(hair).put((0, -0.048, 1.43), scale=(1.04, 1.13, 1.08))
    garment(TRUNK, WOOL)
    garment(SKIRT, WOOL, 16, 0.08)
    garment([(1.372, 0.07, 0.066), (1.35, 0.11, 0.09), (1.335, 0.135, 0.108)], COTTON, dip=0.04)
    _apron()
    for side in (-1, 1):
        shoulder, elbow, wrist = (0.18, 0, 1.265), (0.35, 0.06, 1.08), (0.24, -0.09, 0.965)
        _arm(side, shoulder, elbow, wrist, WOOL, 1.25)
        _gathered_sleeve(side, (0.155, 0, 1.285), elbow, 0.085, WOOL)
        _gathered_sleeve(side, elbow, wrist, 0.064, COTTON)
