"""The porcelain doll who gives hints, in parts that can be posed. They are drawn at twice their size on the screen."""
import functools

import numpy as np

from flat import ornaments
from flat.materials import BRASS, GOLD, Material, mix, noise, smooth
from flat.picture import AMBER, Picture, aged, glow, stack
from flat.relief import Relief
from flat.shapes import blob, box, curve, disc, joined, oval, polygon, ring, stroke

NECK, SHOULDER, HAND = np.array([6, -8]), np.array([-26, 6]), np.array([-50, 22])  # HAND is relative to SHOULDER

PORCELAIN = smooth((0.72, 0.56, 0.46), 0.7, 0.03)
LACE = smooth((0.70, 0.62, 0.48), 0.0, 0.1)
SILK = smooth((0.33, 0.085, 0.095), 0.35, 0.16)
RIBBON = smooth((0.035, 0.075, 0.15), 0.5)
LACQUER = smooth((0.012, 0.010, 0.012))
AUBURN, DARK_AUBURN = (0.20, 0.075, 0.022), (0.045, 0.016, 0.007)
HAIR = Material(lambda x, y: (mix(AUBURN, DARK_AUBURN, 0.5 + 0.35 * noise(x, y, 3, 26)), 0), 0.55)
LASH = (0.03, 0.012, 0.008)


def add_frill(relief, points, size, on=None):
    """Adds lace: a row of scallops, each with a hole."""
    relief.lay(ornaments.beads(points, size), LACE, size * 0.4, size, on)
    relief.paint(ornaments.beads(points + (0, size * 0.25), size * 0.26), (0.08, 0.04, 0.03), 0.8)


@functools.cache
def body():
    relief = Relief(260, 290)
    hem = curve([(-92, 104), (-50, 117), (0, 120), (50, 117), (92, 104)], steps=21)
    flank = curve([(20, 40), (62, 62), (90, 104)])
    relief.turn(polygon([*flank * (-1, 1), *hem, *flank[::-1]]), SILK, 0.3)
    add_frill(relief, hem, 7.5, on=16)
    for end in sorted(hem[1:-1:2], key=lambda point: -abs(point[0])):
        fold = curve([(end[0] * 0.2, 44), (end[0] * 0.68, 68), end - (0, 14)], steps=30)
        relief.lay(stroke(fold, 6, 17, 22), SILK, 6, 11, on=25 - abs(end[0]) / 9)
    add_frill(relief, curve([(-38, 88), (0, 100), (38, 88)], steps=9), 6, on=32)
    relief.lay(polygon([(-17, 44), (17, 44), *curve([(38, 86), (0, 97), (-38, 86)])]), LACE, 4, 9, on=32)
    relief.carve(joined(stroke([(x * 0.4, 50), (x, 90)], 1, 4) for x in (-24, -8, 8, 24)), 1.6, 2.5)
    for side in (-1, 1):
        relief.lay(oval(23, 31).turned(side * 18).moved(side * 22, 114), LACQUER, 8, 11, on=34)
        relief.lay(box(22, 3.5, 1, y=-5).turned(side * 18).moved(side * 22, 114), BRASS, 1.2)

    relief.turn(box(18, 26, 4, y=-14), PORCELAIN, on=22)
    relief.turn(blob([(-26, -2), (0, -8), (26, -2), (25, 20), (19, 46), (0, 48), (-19, 46), (-25, 20)]), SILK, 0.5, 24)
    relief.lay(box(44, 10, 4, y=43), RIBBON, 3).lay(ornaments.beads_along((0, 19), (0, 33), 2.3), GOLD, 2)
    relief.lay(stroke(curve([(34, 14), (41, 40), (22, 62)]), 14, 12, 10), PORCELAIN, 6, on=40)
    relief.lay(oval(18, 12).turned(-35).moved(16, 66), PORCELAIN, 5, on=42)
    add_sleeve(relief, 32, 8)
    add_frill(relief, curve([(-23, -4), (-12, 7), (0, 10), (12, 7), (23, -4)], steps=7), 7, on=44)
    relief.lay(oval(9, 11, 0, 2), GOLD, 3, on=47)
    return relief.lit(1.15).moved(NECK[0], 0)


def add_sleeve(relief, x, y):
    relief.lay(oval(29, 31, x, y), SILK, 10, 14, on=36)
    relief.carve(joined(stroke(curve([(x + away / 2, y - 13), (x + away, y), (x + away / 2, y + 13)]), 0.5, 2, 0.5)
                        for away in (-8, 0, 8)), 1.5)


@functools.cache
def arm():
    """The arm that holds the lantern. Its origin is the shoulder."""
    relief = Relief(150, 110).lay(stroke(curve([(-2, 4), (-20, 24), HAND + (6, 0)]), 14, 12, 9), PORCELAIN, 6, on=26)
    relief.lay(oval(17, 13, *HAND), PORCELAIN, 5, on=29)
    add_sleeve(relief, 0, 2)
    return relief.lit(1.15)


def add_eye(relief, side, openness):
    def placed(shape):
        return shape.scaled(side, 1).moved(side * 15.5, -38)

    lower = curve([(-9, 2), (0, 6.5), (9.5, 0.5)], steps=20)
    upper = curve([(-9, 2), (0, 6.5 - 11.5 * openness), (9.5, 0.5)], steps=20)
    relief.paint(placed(oval(22, 18, 0, -1)), (0.42, 0.25, 0.21), 0.55, 2.2)
    if openness:
        beyond = polygon([*upper, (12, -12), (-12, -12)]) | polygon([*lower, (12, 12), (-12, 12)])
        relief.paint(placed(polygon([*upper, *lower[::-1]])), (0.8, 0.76, 0.7))
        for radius, colour in ((6.4, (0.015, 0.04, 0.07)), (5.3, (0.07, 0.2, 0.3)), (3, (0.004, 0.004, 0.006))):
            relief.paint(placed(disc(radius) - beyond), colour)
        relief.paint(placed(disc(1.5, -2 * side, -2) - beyond), (2.5, 2.4, 2.2))
    relief.paint(placed(stroke(upper, 0.8, 2.2, 2.4) | stroke([(9, 0.5), (12.5, -1.5)], 2, 0.4)), LASH)
    relief.paint(placed(stroke(curve([(-7, -12), (1, -15), (10, -12)]), 1.6, 1.5, 0.4)), (0.15, 0.06, 0.025), 0.85)


def add_ringlet(relief, x, top, turns, lean, on):
    for coil in range(turns, -1, -1):
        curl = oval(21 - coil * 1.3, 14).turned(-24 * np.sign(x)).moved(x + lean * coil, top + 9.5 * coil)
        relief.lay(curl, HAIR, 6, 7, on=on - coil * 0.5)


@functools.cache
def head(openness):
    """The head, with its origin at the neck. `openness` says how far the eyes are open, from 0 to 1."""
    relief = Relief(170, 250).lay(oval(96, 92, 0, -50), HAIR, 16, 40)
    for side in (-1, 1):
        add_ringlet(relief, side * 45, -48, 5, side * 1.8, 12)
    relief.lay(blob([(0, -78), (28, -68), (35, -40), (29, -16), (13, -4), (0, -1), (-13, -4), (-29, -16), (-35, -40),
                     (-28, -68)]), PORCELAIN, 20, 33, on=14)
    relief.lay(oval(7, 6, 0, -25), PORCELAIN, 1.5, 3.5).paint(disc(0.9, 2, -22.5).mirrored(), (0.3, 0.1, 0.08), 0.7)
    relief.paint(disc(7.5, 21, -22).mirrored(), (0.68, 0.19, 0.17), 0.6, 4)
    lips = blob([(0, -15.6), (2.6, -17.2), (6.8, -14), (3.4, -10.6), (0, -10), (-3.4, -10.6), (-6.8, -14),
                 (-2.6, -17.2)])
    relief.lay(lips, smooth((0.4, 0.04, 0.04), 0.6), 0.9, 2)
    relief.paint(stroke([(-6.4, -14), (6.4, -14)], 0.5, 1, 0.5), LASH, 0.8)
    for side in (-1, 1):
        add_eye(relief, side, openness)
    crack = [(33, -32), (27, -28), (25, -21), (20, -18), (19, -10)]
    relief.paint(joined(stroke(ends, 0.8) for ends in zip(crack, crack[1:])), (0.1, 0.05, 0.04), 0.75)
    for side in (-1, 1):
        add_ringlet(relief, side * 37, -40, 5, -side * 0.5, 26)
        for lock in range(5):
            path = curve([(1, -76 - 3.6 * lock), (17 + 2.6 * lock, -66 - 5 * lock), (30 + 2.4 * lock, -52 - 3 * lock),
                          (36 + 2 * lock, -40 - 2 * lock)], steps=30)
            relief.lay(stroke(path, 6, 11, 10, 6).scaled(side, 1), HAIR, 3.5, 5, on=35 - 3.2 * lock)
    loop = blob([(2, 0), (14, -12), (29, -14), (31, 0), (27, 12), (13, 8)]).mirrored()
    creases = joined(stroke([(5, 0), (20, y)], 2.4, 0.4) for y in (-6, 4)).mirrored()
    loop, creases, knot = (shape.turned(22).moved(21, -90) for shape in (loop, creases, oval(11, 13)))
    relief.lay(loop, RIBBON, 5, 7, on=40).carve(creases, 2).lay(knot, RIBBON, 4, on=44)
    return relief.lit(1.15)


@functools.cache
def lantern(light, size=1.0):
    """A lantern that hangs from the origin."""
    def sized(shape):
        return shape.scaled(size)

    panes = sized(polygon([(-14, 22), (14, 22), (11, 52), (-11, 52)]))
    relief = Relief(round(60 * size), round(140 * size)).lay(sized(ring(5.5, 2.2).moved(0, 4)), BRASS, 1.4 * size)
    roof = polygon([(-3, 8), (3, 8), (7, 14), (18, 21), (18, 24), (-18, 24), (-18, 21), (-7, 14)])
    relief.turn(sized(roof), BRASS, 0.5)
    relief.turn(sized(box(27, 4, 1, y=53) | box(17, 4, 1, y=57)), BRASS, 0.4)
    bars = joined(stroke([(x, 24), (x * 0.8, 52)], 2) for x in (-14, -7, 7, 14))
    glass = Picture.painted(panes, (0, 0, 0))
    x, y = glass.places()
    heat = np.exp(-np.hypot(x, (y - 40 * size) * 0.6) / (9 * size))
    burning = mix((0.86, 0.42, 0.08), (1, 0.97, 0.75), heat * 1.7)
    glass = glass.recoloured(mix((0.07, 0.09, 0.13), burning, np.float32(light)))
    return stack(glass, relief.lay(sized(bars), BRASS, 1.2 * size, on=0).lit(1.2),
                 glow(round(46 * size), AMBER, 0.62 * light).moved(0, 39 * size)).trimmed()


def posed(eyes=1.0, tilt=0.0, lift=0.0, swing=0.0, light=1.0):
    """The whole doll. `tilt` of the head, `lift` of the arm and `swing` of the lantern are in degrees. `eyes` and
    `light` go from 0 (shut, dark) to 1."""
    cos, sin = np.cos(np.radians(lift)), np.sin(np.radians(lift))
    hand = SHOULDER + HAND @ [[cos, sin], [-sin, cos]]
    figure = stack(body(), arm().turned(lift).shadowed(2, 0.4).moved(*SHOULDER),
                   head(eyes).turned(tilt).shadowed(3, 0.5).moved(NECK[0], NECK[1] + abs(tilt) / 5))
    moonlit = mix((0.56, 0.6, 0.74), (1, 1, 1), np.float32(min(light, 1)))
    return stack(aged(figure).tinted(moonlit * 1.08).shadowed(4), lantern(light).turned(swing).moved(*hand))
