"""Things made of cloth: curtains, tablecloths, cushions."""
import random
from math import cos, exp, hypot, pi, sin

from mathutils import noise

from kit import curves
from kit.materials import BRASS, CLOTH, GOLD, VELVET
from kit.patterns import lace
from kit.shapes import ball, card, lathe, surface, tube
from studio.thing import thing


def _wobble(x, y, seed):
    return noise.noise((x, y, seed))


def hanging(width, height, material=VELVET, tied=None, folds=None):
    """A cloth that hangs in folds. Its upper left corner is the origin. If `tied` is set, the cloth is gathered to the
    left at this fraction of its height, measured from the top."""
    seed, folds = random.random() * 99, folds or max(3, width * 13)

    def point(u, v):
        down, reach = 1 - v, 1
        if tied:
            reach = 0.3 + 0.7 * cos(min(down / tied, 1) * pi / 2) ** 0.8 + 0.22 * (1 - exp(-6 * max(0, down - tied)))
        wave = sin(2 * pi * (u * folds + 0.9 * _wobble(u * 4, down * 1.2, seed)))
        return (u * width * reach, wave * (0.018 + 0.022 * down) + 0.03 * _wobble(u * 3, down * 3, seed),
                -down * height + 0.012 * wave * down)

    return surface(point, material, steps=(int(folds * 10), 36), spread=(width * 1.6, height))


@thing
def curtains(width, height, material=VELVET, drawn=0.3):
    """Two curtains on a rod, with two swags across the top. Each curtain is tied back, and its upper edge covers the
    fraction `drawn` of the width. The origin is on the wall behind the middle of the rod."""
    tube([(-width / 2 - 0.08, -0.14, 0), (width / 2 + 0.08, -0.14, 0)], 0.014, BRASS)
    for side in (-1, 1):
        ball(0.035, BRASS, (side * (width / 2 + 0.1), -0.14, 0))
        hanging(width * drawn, height, material, tied=0.58).put((side * width / 2, -0.14, 0), scale=(-side, 1, 1))
        at = (side * width * (0.5 - drawn * 0.15), -0.14, -height * 0.58)
        tube(curves.level(curves.arc((width * drawn * 0.19, 0.065))), 0.009, GOLD, at, closed=True,
             tilt=(0, -side * 20))
        lathe([(0.026, -0.2), (0.018, -0.12), (0.008, -0.11), (0.018, -0.095), (0.003, -0.08), (0.003, 0)], GOLD,
              (at[0], -0.21, at[2]), flutes=8, depth=0.3)

        def swag(u, v):
            sag = sin(pi * u) ** 0.7 if 0 < u < 1 else 0
            return side * u * width / 2, -0.19 - sag * (0.03 + 0.016 * sin(v * 24)), 0.03 - v * (0.08 + 0.17 * sag)

        surface(swag, material, steps=(24, 40), spread=(width / 2, 0.4))


def spread(width, depth, drop, material=CLOTH, rumpled=0.01):
    """A tablecloth or quilt, centred on the origin, for a table or bed of `width` x `depth`. It hangs down by `drop` on
    all sides."""
    seed, bend = random.random() * 99, 0.05

    def point(u, v):
        x, y = (u - 0.5) * (width + 2 * drop), (v - 0.5) * (depth + 2 * drop)
        on_x, on_y = max(-width / 2, min(width / 2, x)), max(-depth / 2, min(depth / 2, y))
        over = hypot(x - on_x, y - on_y)
        creases = 1 - abs(_wobble(x * 2.2 + y, y * 3.5, seed)) * 2 + 0.5 * _wobble(x * 8, y * 8, seed)
        if not over:
            return x, y, rumpled * creases
        angle = min(over / bend, pi / 2)
        out = bend * sin(angle) + over * (0.1 + 0.2 * _wobble(x * 7, y * 7, seed))
        z = rumpled * creases * cos(angle) - bend * (1 - cos(angle)) - max(0, over - bend * pi / 2)
        return on_x + (x - on_x) / over * out, on_y + (y - on_y) / over * out, z

    return surface(point, material, steps=(80, 100), spread=(width + 2 * drop, depth + 2 * drop))


@thing
def cushion(width=0.6, depth=0.42, height=0.16, material=CLOTH):
    seed = random.random() * 99
    for side in (-1, 1):
        def point(u, v):
            x, y = 2 * u - 1, 2 * v - 1
            full = ((1 - x ** 4) * (1 - y ** 4)) ** 0.5 * (1 + 0.3 * _wobble(x * 2, y * 3, seed))
            return (side * x * width / 2 * (0.92 + 0.08 * y * y), y * depth / 2 * (0.9 + 0.1 * x * x),
                    side * full * height / 2)

        surface(point, material, spread=(width, depth))


@thing
def doily(width=0.3):
    card(width, width, lace(), (0, 0, 0.001), tilt=(-90, 0))
