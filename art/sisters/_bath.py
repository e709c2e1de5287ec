"""The bath, its tiles and what lies about it: for the room, and for the search in it."""
import math

import numpy as np
from mathutils import noise

from kit import *

LENGTH, WIDTH, RIM = 1.76, 0.82, 0.64
SEA_GREEN = CHINA.but("#5c9484", dark="#386458", roughness=0.16, stains=0.7, damp=0.4)
GAUZE = CLOTH.but("#d8d0b8", tile=0.06)


def _oval(turn, share=1.0):
    """A point of the bath's outline, which is squarer than an ellipse."""
    x, y = math.cos(turn * math.tau), math.sin(turn * math.tau)
    reach = (abs(x) ** 3.4 + abs(y) ** 3.4) ** (-1 / 3.4)
    return x * reach * (LENGTH / 2 - (1 - share) * 0.55), y * reach * WIDTH / 2 * share


def _shell(profile, material):
    profile = curves.smooth(profile)

    def point(u, v):
        share, z = profile[round(v * (len(profile) - 1))]
        return *_oval(u, share), z

    return surface(point, material, steps=(65, len(profile)), spread=(4.4, 0.8))


def level(share, z, material):
    """A sheet that fills the bath at this height."""
    return slab([_oval(step / 64, share) for step in range(64)], 0.004, material, (0, 0, z), tilt=(-90, 0))


@thing
def bath():
    """On claws, around the origin; its taps belong at the right end."""
    enamel = CHINA.but("#d8d4c0", dark="#a89c7c", damp=0.9, stains=0.5, dust=0)
    _shell([(0.6, 0.2), (0.78, 0.24), (0.88, 0.42), (0.95, RIM)], enamel)
    _shell([(0.3, 0.14), (0.72, 0.16), (0.9, 0.36), (0.98, RIM)], ENAMEL.but("#b08884", dark="#74504c", damp=0.7))
    level(0.64, 0.203, enamel)
    tube([(*_oval(step / 64, 0.98), RIM) for step in range(64)], 0.032, enamel, closed=True, sides=12)
    tube([(*_oval(step / 64, 0.925), 0.55) for step in range(64)], 0.005, RUST.but("#5c5030"), closed=True)
    for x, y in curves.rectangle(1.14, 0.52):
        out = np.sign([x, y]) * 0.05
        toes = [[(*(x, y) + out, 0.08, 0.022), (*(x, y) + out + way, 0.05, 0.016), (*(x, y) + out + way, 0.012, 0.01)]
                for way in curves.arc(0.04, steps=5)]
        blob([[(x, y, 0.24, 0.07), (*(x, y) + out * 1.2, 0.16, 0.04), (*(x, y) + out, 0.08, 0.026)], *toes], BRASS)
        ball(0.036, IRON, (*(x, y) + out, 0.036))


def rag(width, depth, material, rumpled=0.02):
    """Wet cloth that has sunk down around the origin."""
    seed = random.random() * 99

    def point(u, v):
        x, y = (u - 0.5) * width, (v - 0.5) * depth
        stray = noise.noise_vector((x * 6, y * 6, seed)) * 0.03
        fold = 1 - 2 * abs(noise.noise((x * 5 + y * 6, y * 11, seed)))
        return x + stray.x, y + stray.y, rumpled * fold * min(1, 8 * min(u, v, 1 - u, 1 - v) + 0.2)

    return surface(point, material, steps=(44, 36), spread=(width, depth))


@thing
def tiling(length, height, side=0.15):
    """Glazed, in a bond, under a rose border. It stands on the origin; here and there one has fallen."""
    rows = round(height / (side * 0.6))
    tall, laid = height / rows, []
    for row in range(rows):
        joints = np.unique(np.clip(np.arange(-side * (row % 2) / 2, length + side, side), 0, length)) - length / 2
        laid += [((right - left - 0.005, 0.016, tall - 0.005), ((left + right) / 2, -0.05, (row + 0.5) * tall),
                  (random.gauss(0, 1), 0, random.gauss(0, 1)))
                 for left, right in zip(joints, joints[1:]) if right - left > 0.02 and random.random() > 0.025]
    boxes(laid, SEA_GREEN, edge=0.004)
    box((length, 0.048, height), PLASTER.but("#7c7460"), (0, -0.024, height / 2), edge=0.001)
    box((length, 0.06, 0.1), pattern("trellis", "#d0c4a8", "#386458", "#b06870", width=0.1, roughness=0.2),
        (0, -0.03, height + 0.05), edge=0.003)
    rail(-length / 2, length / 2, height + 0.14, 0.04, 0.075, SEA_GREEN.but("#2c5048"))
