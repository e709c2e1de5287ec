"""The twins' toy cupboard. Their father locked its flap with a puzzle: a Gorgon with snakes for hair."""
from math import exp

import numpy as np

from kit import *
from sisters._emblems import BITE, RADIUS, SNAKES, snake_body, snake_emblem, toward

WIDTH, DEPTH, SILL, FLAP = 1.24, 0.42, 0.6, 0.8
CREAM = PAINT.but("#b8a088", dark="#6c5444", damp=0.3)
# Points (x, z) on the flap, relative to the middle of its hinge: the Gorgon's face, and the sockets for the discs.
FACE = (0, 0.3)
SOCKETS = {1: (0.125, 0.625), 2: (0.305, 0.43), 3: (0.29, 0.185), 4: (-0.29, 0.185), 5: (-0.305, 0.43),
           6: (-0.125, 0.625)}
FRONT = -0.022
# The disc that lies in each socket at first. Sockets 1 and 3 are empty, because the player has to find discs 1 and 2.
START = {2: 4, 4: 6, 5: 3, 6: 5}


def _relief(x, z):
    """Returns how far the face stands out at this point. The face is 2 units tall."""
    def bump(across, up, wide, tall):
        return exp(-((abs(x) - across) / wide) ** 2 - ((z - up) / tall) ** 2)

    skull = 0.5 * max(0, 1 - (x / (0.78 + 0.1 * z)) ** 2 - abs(z) ** 2.5) ** 0.5
    nose = 0.14 * bump(0, -0.17, 0.085, 0.08) + 0.1 * bump(0, 0, 0.065, 0.2) + 0.06 * bump(0.1, -0.21, 0.055, 0.05)
    eyes = 0.09 * bump(0.31, 0.12, 0.14, 0.07) - 0.11 * bump(0.29, 0.16, 0.2, 0.13) + 0.025 * bump(0.3, 0.33, 0.25, 0.06)
    lips = 0.06 * bump(0.04, -0.42, 0.13, 0.04) + 0.07 * bump(0, -0.52, 0.13, 0.05) - 0.04 * bump(0, -0.47, 0.22, 0.018)
    return skull + nose + eyes + lips + 0.06 * bump(0.36, -0.2, 0.2, 0.2) + 0.08 * bump(0, -0.77, 0.2, 0.13)


@thing
def _sleeping_face():
    def point(u, v):
        z = 2 * v - 1
        x = (2 * u - 1) * (0.78 + 0.1 * z) * (1 - abs(z) ** 2.5) ** 0.5
        return x, -_relief(x, z), z

    def stroke(points, radius, material):
        tube([(x, -_relief(x, z), z) for x, z in curves.smooth(points)], radius, material)

    surface(point, IVORY.but("#d0b890", dark="#a08860", dust=0, stains=0.15), steps=(90, 120), spread=(0.25, 0.3))
    for side in (-1, 1):
        stroke([(side * 0.15, 0.12), (side * 0.3, 0.055), (side * 0.48, 0.13)], (0.006, 0.016, 0.006), EBONY)
        stroke([(side * 0.11, 0.29), (side * 0.32, 0.36), (side * 0.55, 0.28)], (0.014, 0.016, 0.004), BRASS)
    rouge = ENAMEL.but("#a05050", dust=0)
    stroke([(-0.19, -0.47), (-0.06, -0.425), (0, -0.44), (0.06, -0.425), (0.19, -0.47)], (0.004, 0.026, 0.004), rouge)
    stroke([(-0.18, -0.475), (0, -0.52), (0.18, -0.475)], (0.004, 0.036, 0.004), rouge)
    for x, z in curves.arc((0.72, 0.86), -25, 205, 15):
        curl = curves.spiral(0.15, 1.6 if x > 0 else -1.6, 90, (x, z))
        tube(curves.upright(curl, -_relief(x, z) - 0.1), (0.055, 0.035), BRASS)


def on_flap(place, out=0.0):
    return place[0], FRONT - out, place[1]


@thing
def _gorgon():
    """The Gorgon without her discs. The tail of each snake reaches from her hair to the snake's socket. Beside the
    socket is the berry that the snake has to bite."""
    moulding(curves.rectangle(WIDTH - 0.1, FLAP - 0.02), 0.028, 0.016, GOLD.but(stains=0.7), on_flap((0, FLAP / 2)))
    card(WIDTH - 0.14, FLAP - 0.06, pattern("damask", "#4c2c38", "#3c202c", "#583c3c", width=0.2, roughness=0.5),
         on_flap((0, FLAP / 2), 0.001))
    _sleeping_face().put(on_flap(FACE, 0.002), scale=0.165)
    sockets = {}
    for number, place in SOCKETS.items():
        colour, tail, side = SNAKES[number]
        with Thing(name="socket") as sockets[number]:
            disc(RADIUS * 1.04, 0.004, BLACK.but("#181210", roughness=0.7), on_flap(place, 0.002))
            ring(RADIUS * 1.07, 0.005, BRASS, on_flap(place, 0.006))
            ball(0.008, STEEL, on_flap(place, 0.002))
        rim, root = place + toward(tail, RADIUS * 1.03), FACE + np.subtract(place, FACE) * 0.3
        swerve = (rim + root) / 2 + toward(tail + 90, 0.02 * side)
        with Thing() as neck:
            snake_body([rim, rim + toward(tail, 0.018), swerve, root], colour)
        neck.put((0, FRONT - 0.012, 0))
        berry = place + toward(tail + side * BITE, RADIUS * 1.24)
        ring(0.013, 0.003, GOLD, on_flap(berry, 0.008))
        ball(0.012, ENAMEL.but("#e02820", dust=0, stains=0, glow=0.15), on_flap(berry, 0.01))
    for side in (-1, 1):
        for turns, middle in ((1.8, (0.07, 0.085)), (-1.5, (0.16, 0.065))):
            tube(curves.upright(curves.spiral(0.042, turns, 180, middle) * (side, 1), FRONT - 0.004),
                 (0.006, 0.003), BRASS)
        for z in (0.09, FLAP - 0.09):
            slab(curves.star(0.035, 0.016, 8), 0.008, BRASS, on_flap((side * 0.49, z), 0.004))
    lettering("M", 0.022, BRASS, on_flap((0, 0.05), 0.003))
    return {"sockets": sockets}


@thing
def arrow(clockwise):
    """A brass button with a curved arrow, centred on the origin."""
    sign = 1 if clockwise else -1
    disc(0.029, 0.008, BRASS.but(dark="#b07838"))
    ring(0.028, 0.0025, GOLD, (0, -0.004, 0))
    tube(curves.upright(curves.arc(0.015, 230, 30, 16) * (sign, 1), -0.005), 0.003, BLACK)
    slab(np.multiply([(0.004, 0.006), (0.023, 0.012), (0.018, -0.008)], (sign, 1)), 0.005, BLACK, (0, -0.005, 0))


@thing
def toy_cupboard():
    """The twins' toy cupboard. `flap.turned(x=88)` opens it. The Gorgon is on the flap, with all her `discs` in the
    right sockets."""
    top = SILL + FLAP
    for side in (-1, 1):
        box((0.04, DEPTH, top), CREAM, (side * (WIDTH / 2 - 0.02), -DEPTH / 2, top / 2))
        turned_post(top, 0.03, CREAM, (side * (WIDTH / 2 + 0.005), -DEPTH, 0))
        for z in (0.18, 0.44):
            drawer(0.54, 0.22, 0.3, CREAM).put((side * 0.285, -DEPTH - 0.005, z))
    box((WIDTH - 0.04, DEPTH - 0.02, SILL - 0.01), CREAM, (0, -DEPTH / 2 + 0.01, SILL / 2))
    card(WIDTH - 0.06, FLAP, pattern("stripes", "#b89c80", "#a06868", "#805050", width=0.14),
         (0, -0.03, SILL + FLAP / 2))
    box((WIDTH + 0.12, DEPTH + 0.08, 0.04), CREAM, (0, -DEPTH / 2 - 0.04, top + 0.025), edge=0.014)
    with Thing(name="flap") as flap:
        box((WIDTH - 0.085, 0.022, FLAP), CREAM, (0, FRONT / 2, FLAP / 2), edge=0.003)
        gorgon = _gorgon()
        discs = {number: snake_emblem(number).put(on_flap(SOCKETS[number], 0.012)) for number in SNAKES}
    flap.put((0, -DEPTH, SILL))
    return {"flap": flap, "sockets": gorgon.sockets, "discs": discs}
