"""Plants and structures around the houses: ground, trees, ivy, walls, railings, roofs."""
import functools
import math
import random
from pathlib import Path

import bpy
import numpy as np
from mathutils import noise

from kit import curves, prints
from kit.materials import BARK, DEAD_LEAF, DRIFTWOOD, EARTH, IRON, LEAF, RUST, SLATE, STONE, WATER, printed
from kit.shapes import ball, box, boxes, lathe, leaves, mesh, ring, slab, surface, tube, wrap
from studio.thing import Thing, thing
from workshop.job import Mistake

TREES = Path(__file__).with_name("trees.npz")
WET_STONE = STONE.but("#6c6a64", dark="#34342f", roughness=0.2, relief=0.6)
GRASS = LEAF.but("#5c6a38", dark="#3a4426", roughness=0.5)


def ground(side=160, material=EARTH):
    """Uneven ground, mostly a few centimetres below z = 0. Its mesh is finest near the origin."""
    def point(u, v):
        x, y = (math.copysign(abs(2 * part - 1) ** 2.2, part - 0.5) * side / 2 for part in (u, v))
        return x, y, 0.06 * (noise.noise((x * 0.7, y * 0.7, 0)) - 0.8)

    made = surface(point, material, steps=(140, 140))
    wrap(made.node.data, material)
    return made


def grass(middle, width, depth, tufts=3000, height=0.28, bare=lambda x, y: False, material=GRASS):
    """A meadow. No grass grows where `bare(x, y)` is true."""
    rng = np.random.default_rng(random.randrange(999))
    spots = [(x, y, -0.06)
             for x, y in rng.uniform(-0.5, 0.5, (tufts, 2)) * (width, depth) + middle[:2] if not bare(x, y)]
    vigour = np.repeat([1 + 0.9 * noise.noise((x * 0.8, y * 0.8, 3)) for x, y, _ in spots], 12)[:, None]
    roots = np.repeat(spots, 12, axis=0) + rng.normal(0, (0.04, 0.04, 0), (len(vigour), 3))
    tall = height * vigour * rng.uniform(0.5, 1.3, vigour.shape)
    lean, side = rng.normal(0, (0.35, 0.35, 0), roots.shape) * tall, rng.normal(0, (0.006, 0.003, 0), roots.shape)
    waist, tip = roots + lean * 0.3 + tall * (0, 0, 0.65), roots + lean + tall * (0, 0, 1)
    vertices = np.stack([roots - side, roots + side, waist + side, waist - side, tip], axis=1)
    faces = np.array([(0, 1, 2), (0, 2, 3), (3, 2, 4)]) + 5 * np.arange(len(roots))[:, None, None]
    return mesh(vertices.reshape(-1, 3), faces.reshape(-1, 3), material)


def flagstones(points, width=1.5, material=WET_STONE):
    """A path of flat stones through the points (x, y)."""
    line, stones = curves.evenly(curves.smooth(points), 0.32), []
    for place, ahead in zip(line, np.gradient(line, axis=0)):
        side, across = np.array([ahead[1], -ahead[0]]) / np.linalg.norm(ahead), -width / 2 + random.uniform(-0.15, 0.1)
        while across < width / 2 - 0.15:
            long = random.uniform(0.3, 0.6)
            angles = random.gauss(0, 1.5), random.gauss(0, 1.5), random.gauss(math.degrees(math.atan2(*side[::-1])), 3)
            if random.random() < 0.95:
                stones.append(((long - 0.025, random.uniform(0.26, 0.3), 0.12),
                               (*place + side * (across + long / 2), -0.05), angles))
            across += long
    return boxes(stones, material, edge=0.022)


@functools.cache
def _grown(kind):
    """Builds the mesh of a tree from trees.npz, which holds the points and the thickness of its branches."""
    grown = np.load(TREES)
    if f"points{kind}" not in grown:
        raise Mistake(f"there is no tree of the kind {kind}")
    curve = bpy.data.curves.new("tree", "CURVE")
    curve.dimensions, curve.bevel_depth, curve.bevel_resolution, curve.resolution_u = "3D", 1, 1, 2
    for branch in np.split(grown[f"points{kind}"], np.cumsum(grown[f"lengths{kind}"])[:-1]):
        points = curve.splines.new("BEZIER").bezier_points
        points.add(len(branch) - 1)
        for number, (point, (x, y, z, radius)) in enumerate(zip(points, branch.tolist())):
            point.co, point.radius = (x, y, z), radius
            point.handle_left_type = point.handle_right_type = "AUTO" if number else "VECTOR"
    tree = bpy.data.objects.new("tree", curve)
    data = bpy.data.meshes.new_from_object(tree)
    bpy.data.batch_remove([tree, curve])
    data.materials.append(BARK.built)
    wrap(data, BARK)
    return data


def tree(at, height=10, kind=3):
    """A bare tree of the `kind` 2, 3 or 11. Trees of the same kind share their mesh, so more of them cost almost
    nothing."""
    return Thing(_grown(kind), "tree").put((*at[:2], at[2] - 0.15 if len(at) > 2 else -0.15), random.uniform(0, 360),
                                           scale=height / 10)


@thing
def wood(middle, width, depth, count=30):
    for _ in range(count):
        at = np.add(middle, (random.uniform(-0.5, 0.5) * width, random.uniform(-0.5, 0.5) * depth, 0))
        tree(at, random.uniform(8, 14), random.choice((3, 11)))


def bush(at, radius=0.7, material=LEAF, leaf=0.07):
    rng = np.random.default_rng(random.randrange(999))
    clumps = rng.normal(0, 0.38 * radius, (14, 3))
    normals = rng.normal(size=(int(22 * (radius / leaf) ** 2), 3))
    normals /= np.linalg.norm(normals, axis=1, keepdims=True)
    points = clumps[rng.integers(14, size=len(normals))] + normals * radius * rng.uniform(0.2, 0.42, (len(normals), 1))
    points[:, 2] = np.abs(points[:, 2] + radius * 0.5)
    return leaves([(point + at, normal + (0, 0, 0.7), leaf * random.uniform(0.7, 1.3))
                   for point, normal in zip(points, normals)], material)


@thing
def ivy(width, height, stems=10, leaf=0.08):
    """Ivy that climbs from the origin, on a wall that faces the front. To make the ivy hang down, tilt it by 180
    degrees about y."""
    green, red = [], []
    for _ in range(stems):
        x, lean, tall, line = random.gauss(0, width / 5), random.gauss(0, 0.25), height * random.uniform(0.35, 1), []
        for z in np.arange(0, tall, leaf * 0.9):
            lean = lean * 0.93 + random.gauss(0, 0.15)
            x, thin = min(max(x + lean * leaf, -width / 2), width / 2), 1 - 0.65 * z / tall
            line.append((x, -0.015, z))
            for _ in range(int(6 * thin + random.random())):
                point = (random.gauss(x, leaf * 1.6 * thin), -random.uniform(0.3, 0.6 + 1.3 * thin) * leaf,
                         random.gauss(z, leaf))
                facing = (random.gauss(0, 0.45), -1, random.gauss(0.4, 0.4))
                (red if random.random() < 0.08 else green).append((point, facing, leaf * random.uniform(0.6, 1.4)))
        tube(line, (leaf * 0.18, leaf * 0.05), BARK, sides=4)
    for places, material in ((green, LEAF), (red, DEAD_LEAF)):
        if places:
            leaves(places, material)


@thing
def masonry(width, height, depth=0.35, material=STONE, block=(0.45, 0.22)):
    """A stone wall that stands on the origin. For a brick wall, use BRICK and a `block` of (0.22, 0.075)."""
    stones, rows, joint = [], max(1, round(height / block[1])), block[1] * 0.07
    for row in range(rows):
        x = -width / 2
        while x < width / 2 - 1e-6:
            long = block[0] * random.uniform(0.65, 1.35)
            long = width / 2 - x if x + long > width / 2 - block[0] * 0.35 else long
            stones.append(((long - joint, depth + random.uniform(0, 3 * joint), height / rows - joint),
                           (x + long / 2, 0, (row + 0.5) * height / rows), [random.gauss(0, 0.7) for _ in "xyz"]))
            x += long
    boxes(stones, material, edge=block[1] * 0.09)
    box((width - 3 * joint, depth - 2 * joint, height - joint), EARTH, (0, 0, height / 2))


@thing
def pier(height=2.2, side=0.55):
    masonry(side, height, side)
    box((side + 0.18, side + 0.18, 0.12), STONE, (0, 0, height + 0.05), edge=0.03)
    lathe([(0.2, 0), (0.16, 0.06), (0.08, 0.1), (0.08, 0.16)], STONE, (0, 0, height + 0.1))
    ball(0.19, STONE, (0, 0, height + 0.42))


@thing
def railing(length, height=1.1, rise=0.0, gap=0.15):
    """An iron railing from the origin to the right. With a `rise`, it gets higher towards its end, like one half of a
    gate."""
    bars = np.linspace(0, length, round(length / gap) + 1)
    tops = height + rise * (1 - np.cos(bars / length * math.pi)) / 2
    for x, top in zip(bars, tops):
        lean = random.gauss(0, 0.006)
        tube([(x, 0, 0), (x + lean, 0, top)], 0.022 if rise and x in (0, length) else 0.011, IRON, sides=6)
        lathe([(0.011, 0), (0.022, 0.015), (0.01, 0.03), (0.03, 0.06), (0, 0.17)], IRON, (x + lean, 0, top), sides=4)
    for heights in (np.full_like(bars, 0.1), tops - 0.1, tops - 0.1 - gap):
        tube(curves.upright(zip(bars, heights)), 0.014, IRON, bent=False, sides=4)
    for x, top in zip((bars[1:] + bars[:-1]) / 2, (tops[1:] + tops[:-1]) / 2):
        ring(gap * 0.4, 0.007, IRON, (x, 0, top - 0.1 - gap / 2))
    for x in bars[1:-1:2] if rise else ():
        for side in (-1, 1):
            scroll = [(0, 0.1), (0.01, 0.35), *curves.spiral(gap * 0.5, -1.4, 180, (gap * 0.5, 0.6))]
            tube(curves.upright(np.multiply(scroll, (side, 1)) + (x, 0)), 0.007, IRON, sides=5)


def slates(width, length, narrowing=0.0, material=SLATE):
    """One slope of a slate roof, laid flat. Its lower edge runs through the origin, and it extends to the back. Tilt it
    about x by the angle of the roof."""
    laid = []
    for y in np.arange(0, length, 0.2):
        half = width / 2 * (1 - narrowing * y / length)
        x = -half
        while x < half:
            wide = min(random.uniform(0.2, 0.32), half - x + 0.03)
            slipped = random.gauss(0, 1) if random.random() > 0.02 else random.uniform(6, 16)
            laid.append(((wide - 0.012, 0.31, 0.02), (x + wide / 2, y + random.gauss(0.1, 0.008), 0.04),
                         (random.gauss(-6, 1), 0, slipped)))
            x += wide
    return boxes(laid, material, edge=0.004)


@functools.cache
def _ivy_leaf(colour):
    """Returns the outline of an ivy leaf whose tip points down, and its material."""
    half = [(0, -0.5), (0.14, -0.24), (0.2, -0.06), (0.36, -0.07), (0.5, -0.02), (0.38, 0.17), (0.42, 0.38),
            (0.2, 0.42),
            (0, 0.3)]
    outline = curves.smooth(curves.mirrored(half), True, 3)
    blade = prints.Print(128, 128, colour).line(outline, 0.06, "#78845c", True, 0.35)
    for tip in ((0, -0.48), (-0.47, -0.02), (0.47, -0.02), (-0.4, 0.36), (0.4, 0.36)):
        blade.line([(0, 0.28), tip], 0.016, "#a0b080", strength=0.55)
    return outline, printed(blade.aged(0.5), roughness=0.33, dust=0)


@thing
def ivy_sprig(points, leaf=0.05):
    """One stem of ivy along the points (x, z), facing the front. Its leaves have veins, for close views."""
    line = curves.evenly(curves.smooth(points), leaf * 0.45)
    tube(curves.upright(line, -0.05 * leaf), (leaf * 0.045, leaf * 0.015), BARK.but("#5c4830"), bent=False)
    for number, (x, z) in enumerate(line):
        outline, material = _ivy_leaf(random.choice(("#2c5028", "#3c6030", "#24442c", "#2c5028", "#64502c")))
        size = leaf * random.uniform(0.75, 1.15) * (1 - 0.5 * number / len(line))
        vertices = [(0, 0.08 * size, 0), *((across * size, random.gauss(0, 0.004) * size, up * size)
                                           for across, up in outline)]
        fan = [(0, 1 + corner, 1 + (corner + 1) % len(outline)) for corner in range(len(outline))]
        mesh(vertices, fan, material, (random.gauss(x, size * 0.35), -size * random.uniform(0.25, 0.6), z), 180,
             tilt=(random.gauss(-12, 12), random.gauss(0, 35)), turn=random.gauss(0, 16))


@thing
def fern(size=0.6, fronds=11, material=LEAF.but("#54743c")):
    vertices = []
    for _ in range(fronds):
        angle, reach = random.uniform(0, math.tau), size * random.uniform(0.6, 1)
        ahead, side = np.array([math.cos(angle), math.sin(angle), 0]), np.array([-math.sin(angle), math.cos(angle), 0])
        rise = random.uniform(0.9, 1.9)
        spine = [ahead * reach * t + (0, 0, reach * rise * t * (1 - 0.7 * t)) for t in np.linspace(0.1, 1, 20)]
        for number, (start, end) in enumerate(zip(spine, spine[1:])):
            wide = reach * 0.2 * math.sin(math.pi * (0.2 + 0.04 * number))
            vertices += [point for hand in (-1, 1)
                         for point in (start, end, end + side * hand * wide - (0, 0, wide * 0.25))]
    mesh(vertices, np.arange(len(vertices)).reshape(-1, 3), material)


def puddle(at, width, depth):
    outline = curves.arc((width / 2, depth / 2), steps=9) * np.array([[random.uniform(0.65, 1.1)] for _ in range(9)])
    return slab(curves.smooth(outline, closed=True), 0.004, WATER, at, tilt=(-90, 0))


@thing
def plank(length=2.0, width=0.2, material=DRIFTWOOD.but("#9c886c", dark="#44362a")):
    """An old plank that faces the front, centred on the origin. Its ends are split, and it still has its nails."""
    def end(side):
        return [(side * (length / 2 - random.uniform(0, width * 0.4)), side * z)
                for z in np.linspace(-width / 2, width / 2, 6)]

    slab(end(1) + end(-1), 0.03, material)
    for x, z in curves.rectangle(length - 1.6 * width, width * 0.45):
        ball((0.014, 0.008, 0.014), RUST, (x, -0.018, z))
