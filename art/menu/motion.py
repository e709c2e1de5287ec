"""Animations of the menu that have too many keys to write by hand: the curtain in the wind, the swinging lantern, and
the flickering candle."""
import random
from math import sin, tau

from workshop import job
from workshop.documents import element, looping, opacity, spline, write

CURTAIN_LEFT, CURTAIN_TOP, CURTAIN_WIDTH, CURTAIN_HEIGHT = 292, 39, 146, 534
SWINGS, SWING_SECONDS = 4, 3.3


def gust(t):
    return 0.42 + 0.34 * sin(tau * t) + 0.2 * sin(2 * tau * t + 1.1) + 0.08 * sin(3 * tau * t + 0.4)


def cloth(across, down, t):
    """Returns where a point of the curtain is at the time `t`. `across`, `down` and `t` run from 0 to 1. Gusts blow the
    curtain to the right, and move its lower right corner most. Small waves run down the curtain."""
    blown = gust(t - 0.05 * down) * down ** 1.5
    wave = 5.5 * down * sin(tau * (3 * t - 1.4 * down) + 2.2 * across)
    ripple = 2.2 * down * sin(tau * (2 * t + 0.8 * across))
    x = CURTAIN_LEFT + across * CURTAIN_WIDTH + blown * (26 + 74 * across) + wave
    y = CURTAIN_TOP + down * CURTAIN_HEIGHT - blown * (9 + 20 * across) * down + ripple
    return {"x": f"{x:.1f}", "y": f"{y:.1f}"}


def curtain(columns=6, rows=10, keys=24):
    def vertex(column, row):
        points = (element("Point", t=key / keys, **cloth(column / columns, row / rows, key / keys))
                  for key in range(keys + 1))
        return element("Vertex2", *points, id=column + row * (columns + 1))

    vertices = (vertex(column, row) for row in range(1, rows + 1) for column in range(columns + 1))
    return [looping("menu_wind", element("Spline", *vertices, type="morph", num=(columns + 1) * (rows + 1), time=9.6))]


def lantern():
    """The lantern swings four times. A gust makes the third swing the widest. The light in the room follows the
    lantern."""
    def swing(t):
        return (0.62 + 0.38 * sin(tau * (t - 0.3))) * sin(tau * SWINGS * t)

    def movement(name, kind, value):
        return looping(name, spline(kind, SWINGS * SWING_SECONDS, [value(key / 80) for key in range(81)]))

    return [movement("menu_swing", "rotation", lambda t: f"{0.052 * swing(t):.4f}"),
            movement("menu_sway", "rotation", lambda t: f"{0.020 * swing(t - 0.05):.4f}"),
            movement("menu_light_left", "alpha", lambda t: opacity(0.42 + 0.4 * swing(t))),
            movement("menu_light_right", "alpha", lambda t: opacity(0.42 - 0.4 * swing(t)))]


def candle():
    """The candle's brightness: mostly calm, with a draught now and then."""
    rng = random.Random(21)
    draughts = {17: 0.34, 18: 0.2, 19: 0.1, 39: 0.22, 40: 0.12}
    keys = [opacity(0.72 + rng.gauss(0, 0.07) - draughts.get(key, 0)) for key in range(48)]
    return [looping("menu_flicker", spline("alpha", 6.1, keys + keys[:1]))]


for movements in (curtain, lantern, candle):
    write(job.out(f"anim/{movements.__name__}.xml"), movements())
