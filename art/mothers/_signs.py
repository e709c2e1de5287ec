"""The plants after which the daughters of the house are named, in relief or drawn on a print."""
import math

import numpy as np

from kit import *

# Both girls of a pair of twins have the same colour, except Holly and Heather. In COLOURS, "twins" stands for Holly and
# Heather together.
BLUE, RED, ORANGE, GREEN, MAUVE = "#2c549c", "#a82028", "#dc7c20", "#2c7440", "#9060a0"
COLOURS = {"lily": BLUE, "laurel": BLUE, "iris": RED, "ivy": RED, "daphne": ORANGE, "dahlia": ORANGE,
           "holly": GREEN, "heather": MAUVE, "twins": GREEN}
_LEAF, _PALE_LEAF, _STALK, _YELLOW = "#2c6430", "#70a044", "#54401c", "#f0c040"


def _placed(points, at, angle, size=1.0):
    """Returns an outline that was drawn at the origin, scaled, turned to the left by `angle` degrees, and moved to
    `at`."""
    cos, sin = math.cos(math.radians(angle)), math.sin(math.radians(angle))
    return np.array(points) * size @ [(cos, sin), (-sin, cos)] + at


def _blade(at, angle, length, width=0.2):
    half = [(0, 0), (0, 0), (width * 0.85, 0.3), (width, 0.55), (0, 1), (0, 1)]
    return _placed(curves.smooth([*half, (-width, 0.55), (-width * 0.85, 0.3)], True, 4), at, angle, length)


def _stroke(points, width=0.025):
    line = curves.smooth(points)
    side = np.gradient(line, axis=0)[:, ::-1] * (1, -1)
    side *= width / np.linalg.norm(side, axis=1, keepdims=True)
    return np.vstack([line + side, (line - side)[::-1]])


def _berry(at, radius):
    return curves.arc(radius, steps=12, middle=at)


def _laurel():
    for side in (-1, 1):
        yield _stroke(curves.arc(0.68, -105, 60, 8)) * (side, 1), _STALK
        for angle, at in zip(np.linspace(-72, 48, 6), curves.arc(0.68, -72, 48, 6)):
            yield _blade(at, angle - 30, 0.44) * (side, 1), _LEAF
            yield _blade(at, angle + 44, 0.38) * (side, 1), _PALE_LEAF
        yield _blade((0, -0.7), 215, 0.36) * (side, 1), _YELLOW
    yield _berry((0, -0.69), 0.08), _YELLOW


def _ivy():
    yield _stroke([(0, -0.3), (0.02, -0.7), (0.22, -0.94)], 0.035), _STALK
    tips = [(0, 0.96), (0.84, 0.26), (0.66, -0.58)]
    half = [tips[0], tips[0], (0.26, 0.55), (0.34, 0.28), tips[1], tips[1], (0.6, -0.12), tips[2], tips[2],
            (0.28, -0.58), (0, -0.36), (0, -0.36)]
    leaf = curves.smooth(curves.mirrored(half), True, 4)
    yield leaf, "#c8d098"
    yield leaf * 0.86, _LEAF
    for x, z in curves.mirrored(tips):
        yield _stroke([(0, -0.28), (x * 0.72, z * 0.72)], 0.02), "#c8d098"


def _dahlia():
    for row, (length, petals, colour) in enumerate(((0.98, 14, "#601020"), (0.78, 12, "#a02030"),
                                                    (0.56, 10, "#701428"), (0.36, 8, "#c84038"))):
        for petal in range(petals):
            yield _blade((0, 0), (petal + row / 2) * 360 / petals, length, 0.17), colour
    yield _berry((0, 0), 0.11), _YELLOW


def _holly():
    half = [(0, 0), (0.2, 0.12), (0.15, 0.24), (0.29, 0.38), (0.18, 0.5), (0.27, 0.68), (0.11, 0.75), (0, 1)]
    for angle, length in ((62, 1), (-62, 1), (0, 1.25)):
        yield _placed(curves.mirrored(half), (0, -0.32), angle, length), _LEAF
        yield _placed(_stroke([(0, 0.1), (0, 0.85)], 0.016), (0, -0.32), angle, length), _PALE_LEAF
    for at in ((-0.15, -0.38), (0.15, -0.38), (0, -0.62)):
        yield _berry(at, 0.155), "#d02020"


def _heather():
    for angle, length in ((26, 1.5), (-26, 1.5), (0, 1.85)):
        yield _placed(_stroke([(0, 0), (0, 0.9)], 0.014), (0, -0.92), angle, length), _LEAF
        for row, up in enumerate(np.linspace(0.42, 0.93, 7)):
            for side in (-1, 1):
                bell = _placed([(side * (0.075 - 0.008 * row), up + side * 0.014)], (0, -0.92), angle, length)[0]
                yield _berry(bell, 0.088 - 0.005 * row), "#d898d8" if (row + (side > 0)) % 2 else "#a050b0"
    for side in (-1, 1):
        yield _blade((0, -0.85), side * 58, 0.5, 0.14), _LEAF


def _lily():
    for first, colour in ((60, "#d8d4c4"), (0, "#f8f4e8")):
        for angle in range(first, 360, 120):
            yield _blade((0, 0), angle, 0.98, 0.23), colour
    for tip in curves.arc(0.42, 90, 450, 6):
        yield _stroke([(0, 0), tip], 0.014), _PALE_LEAF
        yield _berry(tip, 0.055), "#e09020"


def _iris():
    yield _stroke([(0, -0.95), (0, 0)], 0.04), _LEAF
    for side in (-1, 1):
        yield _blade((0, -0.92), side * 38, 0.7, 0.09), _PALE_LEAF
        yield _blade((0, 0.1), side * 36, 0.72, 0.22), "#9888e0"
        yield _blade((0, 0.16), side * 108, 0.86, 0.27), "#5840b0"
        yield _blade((0, 0.16), side * 108, 0.45, 0.12), _YELLOW
    yield _blade((0, 0.1), 0, 0.88, 0.25), "#b8a8f0"


def _daphne():
    for angle in range(0, 360, 45):
        yield _blade((0, 0), angle + 22, 0.98, 0.15), _LEAF
    for at in (*curves.arc(0.38, 90, 450, 5), (0, 0)):
        for angle in range(0, 360, 90):
            yield _blade(at, angle + 70 * at[0], 0.25, 0.36), "#f8c8d4"
        yield _berry(at, 0.04), "#c03860"


def _twins():
    for sprig, side in ((_heather, 1), (_holly, -1)):
        for outline, colour in sprig():
            yield _placed(outline, (side * 0.34, 0), -side * 14, 0.7), colour


_PLANTS = {"laurel": _laurel, "ivy": _ivy, "dahlia": _dahlia, "holly": _holly, "heather": _heather, "lily": _lily,
           "iris": _iris, "daphne": _daphne, "twins": _twins}


def draw_sign(picture, plant, at, radius, rim="#20140c"):
    """Draws a plant on a `prints.Print`, in its own colours."""
    for outline, colour in _PLANTS[plant]():
        picture.line(outline * radius + at, radius * 0.035, rim, True).fill(outline * radius + at, colour)
    return picture


@thing
def sign(plant, radius=0.06, material=None):
    """A plant in relief, upright and centred on the origin, with its back at y = 0. It is enamelled in its own colours,
    or made of `material`."""
    parts, enamels = list(_PLANTS[plant]()), {}
    for number, (outline, colour) in enumerate(parts):
        enamel = enamels.setdefault(colour, ENAMEL.but(colour, dust=0, stains=0.1))
        rise = radius * (0.08 + 0.14 * number / len(parts))
        slab(outline * radius, rise, material or enamel, (0, -rise / 2, 0))
