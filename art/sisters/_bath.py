"""The bath, the tiled wall and the things around them, which the bathroom and its search both show."""
import math

import numpy as np
from mathutils import noise

from kit import *
from workshop.pictures import clouds

LENGTH, WIDTH, RIM = 1.76, 0.82, 0.64
LEDGE, SHELF, HOOKS = 0.66, 0.9, 1.04
SEA_GREEN = CHINA.but("#5c9484", dark="#386458", roughness=0.16, stains=0.7, damp=0.4)
GAUZE = CLOTH.but("#d8d0b8", tile=0.06)


def towelling():
    """The material of a pale green towel, with bands of rose and cream."""
    loops = prints.Print(512, 512, "#98ac9c", repeats=True)
    for x, width, colour in ((-0.2, 0.07, "#a87070"), (-0.27, 0.018, "#d8d0b8"), (-0.13, 0.018, "#d8d0b8"),
                             (0.3, 0.012, "#587868")):
        loops.fill(curves.rectangle(width, 2, (x, 0)), colour)
    return printed(np.float32(loops.pixels * (0.68 + 0.45 * clouds(512, 512, 4)[..., None])),
                   (0.33, 0.33), roughness=0.95)


def _oval(turn, size=1.0):
    """Returns a point of the bath's outline, which is squarer than an ellipse. `turn` runs from 0 to 1 round the
    outline. A `size` below 1 gives a smaller outline."""
    x, y = math.cos(turn * math.tau), math.sin(turn * math.tau)
    reach = (abs(x) ** 3.4 + abs(y) ** 3.4) ** (-1 / 3.4)
    return x * reach * (LENGTH / 2 - (1 - size) * 0.55), y * reach * WIDTH / 2 * size


def _shell(profile, material):
    profile = curves.smooth(profile)

    def point(u, v):
        size, z = profile[round(v * (len(profile) - 1))]
        return *_oval(u, size), z

    return surface(point, material, steps=(65, len(profile)), spread=(4.4, 0.8))


def level(size, z, material):
    """A flat sheet that fills the bath at the height `z`, such as the water. For `size`, see `_oval`."""
    return slab([_oval(step / 64, size) for step in range(64)], 0.004, material, (0, 0, z), tilt=(-90, 0))


@thing
def bath():
    """A claw-foot bath that stands on the origin. Its taps belong at the right end."""
    enamel = CHINA.but("#d8d4c0", dark="#a89c7c", damp=0.9, stains=0.5, dust=0)
    _shell([(0.6, 0.2), (0.78, 0.24), (0.88, 0.42), (0.95, RIM)], enamel)
    _shell([(0.3, 0.14), (0.72, 0.16), (0.9, 0.36), (0.98, RIM)], ENAMEL.but("#b08884", dark="#74504c", damp=0.7))
    level(0.64, 0.203, enamel)
    tube([(*_oval(step / 64, 0.98), RIM) for step in range(64)], 0.032, enamel, closed=True, sides=12)
    tube([(*_oval(step / 64, 0.925), 0.55) for step in range(64)], 0.005, RUST.but("#5c5030"), closed=True)
    for x, y in curves.rectangle(1.14, 0.52):
        out = np.sign([x, y]) * 0.05
        toes = [[(*(x, y) + out, 0.08, 0.022), (*(x, y) + out + toe, 0.05, 0.016), (*(x, y) + out + toe, 0.012, 0.01)]
                for toe in curves.arc(0.04, steps=5)]
        blob([[(x, y, 0.24, 0.07), (*(x, y) + out * 1.2, 0.16, 0.04), (*(x, y) + out, 0.08, 0.026)], *toes], BRASS)
        ball(0.036, IRON, (*(x, y) + out, 0.036))


def rag(width, depth, material, rumpled=0.02):
    """Wet cloth that has sunk into folds, centred on the origin."""
    seed = random.random() * 99

    def point(u, v):
        x, y = (u - 0.5) * width, (v - 0.5) * depth
        stray = noise.noise_vector((x * 6, y * 6, seed)) * 0.03
        fold = 1 - 2 * abs(noise.noise((x * 5 + y * 6, y * 11, seed)))
        return x + stray.x, y + stray.y, rumpled * fold * min(1, 8 * min(u, v, 1 - u, 1 - v) + 0.2)

    return surface(point, material, steps=(44, 36), spread=(width, depth))


@thing
def tiling(length, height, side=0.15):
    """A tiled wall that stands on the origin, with a patterned border at its upper edge. The tiles are laid like
    bricks, and a few have fallen off."""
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


@thing
def shelves():
    """The shelves behind the bath, with decoys, which the player never has to find in the search. The origin is on the
    surface of the tiles, at floor level."""
    wood = PAINT.but("#a89878", dark="#54442c", tile=0.4)
    box((2.2, 0.17, 0.028), wood, (0, -0.085, LEDGE - 0.014))
    shelf(1.0, 0.13, wood).put((-0.5, 0, SHELF))
    box((0.95, 0.02, 0.05), wood, (0.58, -0.01, HOOKS + 0.01))
    for x in np.arange(0.18, 1.05, 0.115):
        tube([(x, -0.02, HOOKS + 0.01), (x, -0.05, HOOKS - 0.012), (x, -0.07, HOOKS + 0.012)], 0.004, BRASS)
    for x, z, text, colour, size in ((-0.95, SHELF, "Iodine", "#6c3818", 0.16), (-0.7, SHELF, "Salts", "#386088", 0.18),
                                     (-0.64, SHELF, "Drops", "#6c3818", 0.12), (-0.3, SHELF, "Lotion", "#805060", 0.16),
                                     (-0.05, SHELF, "Tonic", "#3c6040", 0.17), (-0.56, LEDGE, "Rinse", "#386088", 0.17),
                                     (0.1, LEDGE, "Pine", "#3c6040", 0.2), (0.165, LEDGE, "Oil", "#6c5820", 0.14),
                                     (0.66, LEDGE, "Bay rum", "#6c3818", 0.17), (0.98, LEDGE, "Salts", "#3c6040", 0.2)):
        small.bottle(text, colour).put((x, -0.045, z), size=size, turn=random.gauss(0, 15))
    for each, x, z, size in ((small.tin("Talc", "#b88838"), -0.47, SHELF, 0.11),
                             (small.test_tubes(), -0.82, SHELF, 0.14),
                             (small.flask(), -0.17, SHELF, 0.13), (small.first_aid_box(), -0.33, LEDGE, 0.17),
                             (small.jug(), -1.01, LEDGE, 0.165), (small.tin("Lint", "#b8b090"), -0.2, LEDGE, 0.1),
                             (small.lighthouse(), 0.82, LEDGE, 0.19), (small.toy_boat(), 0.43, LEDGE, 0.2),
                             (small.perfume("#c08850"), -0.06, LEDGE, 0.12)):
        each.put((x, -0.05, z), size=size, turn=random.gauss(0, 10))
    for x, width, height, material in ((0.11, 0.17, 0.24, pattern("stripes", "#c8bca4", "#58845c", width=0.09)),
                                       (0.55, 0.18, 0.28,
                                        pattern("sprigs", "#a07888", "#604858", "#d0b890", width=0.11)),
                                       (0.91, 0.15, 0.26, pattern("trellis", "#c0a868", "#806038", width=0.07)),
                                       (0.39, 0.04, 0.2, GAUZE), (0.44, 0.035, 0.13, GAUZE)):
        hanging(width, height, material, folds=max(0.7, width * 18)).put((x, -0.035, HOOKS), scale=(1, 0.5, 1))
    for each, x, z, size in ((small.lifebuoy(), 0.77, HOOKS - 0.08, 0.13),
                             (small.scissors(), -0.21, SHELF - 0.08, 0.11),
                             (small.ships_wheel(), -0.7, SHELF - 0.09, 0.13)):
        each.put((x, -0.02, z), size=size)
