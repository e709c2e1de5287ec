"""Trees, marrows and garden tools, for the orchard behind the house and the cemetery behind the hill."""
import math

import numpy as np
from mathutils import noise

from kit import *

OLD_BARK = BARK.but("#7c6850", dark="#20160e", tile=0.7, stains=0.6, damp=0.6)
TURF = EARTH.but("#56603a", dark="#242a18")
SOIL = EARTH.but("#5c4030", dark="#20140e", tile=0.5)
VINE = LEAF.but("#6c8c3c", dark="#34502a", stains=0.5)
RUSSET, AMBER = LEAF.but("#a8482a", dark="#5c2418", stains=0.6), LEAF.but("#c08c34", dark="#70481c", stains=0.6)
BOARDS = DRIFTWOOD.but("#b08c60", dark="#4c3420")


def bough(points, radii, material=OLD_BARK, furrows=0.2):
    """A trunk or a branch with furrowed bark. `radii` are spread evenly from the first point to the last."""
    line = curves.smooth(points, steps=18)
    directions, seed = np.gradient(line, axis=0), random.uniform(0, 99)
    widths = np.interp(np.linspace(0, 1, len(line)), np.linspace(0, 1, len(radii)), radii)
    long = np.linalg.norm(directions, axis=1).sum()

    def point(u, v):
        step, x, y = round(v * (len(line) - 1)), math.cos(u * math.tau), math.sin(u * math.tau)
        ahead = Vector(directions[step]).normalized()
        side = Vector((0.1, 1, 0.05)).cross(ahead).normalized()
        rough = abs(noise.noise((x * 4 + seed, y * 4, v * long * 0.5 / radii[1]))) * 2 - 0.5
        swell = noise.noise((x + seed, y, v * long))
        return Vector(line[step]) + (side * x + ahead.cross(side) * y) * widths[step] * (1 + furrows * (rough + swell))

    return surface(point, material, steps=(110, len(line)), spread=(6 * max(radii), long))


@thing
def apple_tree(height=3.2, leaf=AMBER, fruit="#c02c20"):
    """An apple tree. `fruit` is the colour of the apples, or None for a tree without apples."""
    fork = Vector((random.gauss(0, 0.1), 0, height * 0.42))
    bough([(0, 0, -0.1), (random.gauss(0, 0.06), 0, height * 0.2), fork], (0.17, 0.1, 0.1))
    for x, y in curves.arc(height * 0.3, random.uniform(0, 60), 340, 5):
        end = Vector((x, y, height * random.uniform(0.72, 0.95)))
        elbow = fork.lerp(end, 0.5) + Vector((x * 0.2, y * 0.2, -0.12))
        tube([fork - Vector((0, 0, 0.1)), elbow, end], (0.07, 0.015), OLD_BARK)
        for _ in range(3):
            tube([elbow, end + Vector([random.gauss(0, 0.3) for _ in "xyz"])], (0.022, 0.005), OLD_BARK, sides=4)
        bush(end - Vector((0, 0, 0.3)), height * 0.17, leaf, 0.095)
        for _ in range(7 if fruit else 0):
            ball(0.055, ENAMEL.but(fruit, dust=0), end + Vector([random.gauss(-0.1, 0.24) for _ in "xyz"]))


@thing
def marrow():
    """A marrow, 40 cm long, which lies from left to right."""
    skin = prints.Print(64, 64, "#2c5824")
    skin.fill(curves.rectangle(0.3, 2), "#c0c868")
    line = curves.smooth([(0.004, -0.2), (0.045, -0.18), (0.06, -0.08), (0.074, 0.08), (0.056, 0.175), (0.004, 0.2)])

    def point(u, v):
        radius, x = line[round(v * (len(line) - 1))]
        return x, radius * math.cos(u * math.tau), radius * math.sin(u * math.tau) + 0.5 * x * x

    surface(point, printed(skin.aged(0.2), (1, 1), roughness=0.3), steps=(33, len(line)), spread=(9, 1))
    tube([(-0.19, 0, 0.02), (-0.225, 0, 0.028), (-0.24, 0, 0.05)], (0.014, 0.009), VINE)


@thing
def vine(points, leaf=0.26, flowers=0.12):
    """A marrow vine along points of the set. Its leaves face the front. `leaf` is their size. `flowers` is the fraction
    of leaves that are replaced by flowers."""
    tube(points, leaf * 0.06, VINE)
    for at in curves.evenly(curves.smooth(points), leaf * 0.55):
        at = at + (random.gauss(0, leaf * 0.4), -leaf * random.uniform(0.1, 0.4), random.gauss(0, leaf * 0.2))
        size = leaf * random.uniform(0.35, 0.6)
        if random.random() < flowers:
            slab(curves.star(leaf * 0.3, leaf * 0.15), leaf * 0.02, WAX.but("#f0b830"), at, turn=random.gauss(0, 20))
            continue
        rim = curves.smooth(curves.star(size, size * 0.72), True, 2)
        mesh([(0, size * 0.25, 0), *curves.upright(rim)], [(0, 1 + n, 1 + (n + 1) % len(rim)) for n in range(len(rim))],
             VINE, at, tilt=(random.gauss(-25, 15), random.uniform(0, 70)), turn=random.gauss(0, 25))


@thing
def barrow():
    """A wheelbarrow, with its wheel on the left."""
    paint = DRIFTWOOD.but("#6c8c78", dark="#30382c")
    box((0.7, 0.46, 0.03), paint, (0, 0, 0.36))
    for side in (-1, 1):
        slab([(-0.35, 0), (0.35, 0), (0.42, 0.22), (-0.52, 0.28)], 0.025, paint, (0, side * 0.23, 0.36),
             tilt=(-side * 14, 0))
        box((0.025, 0.52, 0.26), paint, (side * 0.4, 0, 0.48), tilt=(0, side * 24))
        tube([(-0.72, side * 0.06, 0.24), (0.3, side * 0.24, 0.34), (0.95, side * 0.28, 0.52)], 0.024, BOARDS)
        beam((0.28, side * 0.23, 0.35), (0.35, side * 0.25, 0), 0.04, 0.04, BOARDS)
    ring(0.22, 0.025, RUST, (-0.72, 0, 0.24))
    for angle in range(0, 180, 45):
        box((0.43, 0.025, 0.025), BOARDS, (-0.72, 0, 0.24), tilt=(0, angle))


@thing
def spade():
    """A spade that stands on the tip of its blade."""
    slab(curves.smooth(curves.mirrored([(0, 0), (0.09, 0.04), (0.1, 0.28), (0.1, 0.28), (0, 0.28)]), True), 0.008,
         STEEL)
    tube([(0, 0, 0.2), (0, 0, 0.92)], 0.018, OAK)
    tube([(0, 0, 0.9), (-0.06, 0, 1.03), (0.06, 0, 1.03)], 0.014, OAK, closed=True, bent=False)
