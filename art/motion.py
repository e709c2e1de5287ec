"""Writes the movements of the menu that no hand would write key by key: wind, swing and flicker."""
import math
import os
import random
import sys

FOLDER = sys.argv[1] + "/anim"
os.makedirs(FOLDER, exist_ok=True)
random.seed(21)
TURN = 2 * math.pi


def document(name, *movements):
    with open(f"{FOLDER}/{name}.xml", "w") as out:
        out.write("<Root>\n" + "".join(movements) + "</Root>\n")


def movement(name, *splines):
    return f'  <Splines aniname="{name}" loop="true">\n' + "".join(splines) + "  </Splines>\n"


def spline(kind, seconds, count, value, node=""):
    """One spline whose end meets its beginning; value(t) gives a key's attributes."""
    keys = "".join(f'      <Point t="{i / count:.4g}" {value(i / count)}/>\n' for i in range(count + 1))
    return f'    <Spline type="{kind}"{node and f" name=%s{node}%s" % (chr(34), chr(34))} time="{seconds}">\n{keys}    </Spline>\n'


def alpha(share):
    return f'x="{round(255 * min(1, max(0, share))):02X}FFFFFF"'


# --- the curtain: gusts press it into the room, its free edge furthest, and small waves run down

X, Y, WIDTH, HEIGHT = 292, 39, 146, 534
COLUMNS, ROWS, KEYS, SECONDS = 6, 10, 24, 9.6


def gust(t):
    return 0.42 + 0.34 * math.sin(TURN * t) + 0.2 * math.sin(2 * TURN * t + 1.1) + 0.08 * math.sin(3 * TURN * t + 0.4)


def cloth(u, v, t):
    blown = gust(t - 0.05 * v) * v ** 1.5
    x = X + u * WIDTH + blown * (26 + 74 * u) + 5.5 * v * math.sin(TURN * (3 * t - 1.4 * v) + 2.2 * u)
    y = Y + v * HEIGHT - blown * (9 + 20 * u) * v + 2.2 * v * math.sin(TURN * (2 * t + 0.8 * u))
    return x, y


lines = [f'    <Spline type="morph" num="{(COLUMNS + 1) * (ROWS + 1)}" time="{SECONDS}">\n']
for row in range(1, ROWS + 1):
    for column in range(COLUMNS + 1):
        lines.append(f'      <Vertex2 id="{column + row * (COLUMNS + 1)}">\n')
        for i in range(KEYS + 1):
            x, y = cloth(column / COLUMNS, row / ROWS, i / KEYS)
            lines.append(f'        <Point t="{i / KEYS:.4g}" x="{x:.1f}" y="{y:.1f}"/>\n')
        lines.append("      </Vertex2>\n")
lines.append("    </Spline>\n")
document("curtain", movement("menu_wind", *lines))

# --- the lantern: four swings, of which the wind makes the third the widest; its light goes with it

SWINGS, SWING = 4, 3.3


def swing(t):
    return (0.62 + 0.38 * math.sin(TURN * (t - 0.3))) * math.sin(TURN * SWINGS * t)


seconds = SWINGS * SWING
document("lantern",
         movement("menu_swing", spline("rotation", seconds, 80, lambda t: f'x="{0.052 * swing(t):.4f}"')),
         movement("menu_sway", spline("rotation", seconds, 80, lambda t: f'x="{0.020 * swing(t - 0.05):.4f}"')),
         movement("menu_light_left", spline("alpha", seconds, 80, lambda t: alpha(0.42 + 0.4 * swing(t)))),
         movement("menu_light_right", spline("alpha", seconds, 80, lambda t: alpha(0.42 - 0.4 * swing(t)))))

# --- the candle: mostly calm, now and then a draught

values = [0.72 + random.gauss(0, 0.07) for _ in range(48)]
for dip, deep in ((17, 0.34), (18, 0.2), (19, 0.1), (39, 0.22), (40, 0.12)):
    values[dip] -= deep
document("candle", movement("menu_flicker", spline("alpha", 6.1, 48, lambda t: alpha(values[round(t * 48) % 48]))))
