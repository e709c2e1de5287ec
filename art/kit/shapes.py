"""The basic shapes from which things are built. Most functions take a material, then `at`, `turn` and `tilt` as in
`Thing.put`.

Flat shapes stand upright and face the front: their points are (x, z)."""
import itertools
import math
import random

import bpy
import numpy as np
from mathutils import Euler, Vector

from kit import curves
from kit.prints import SERIF
from studio.probe import vertices_of
from studio.thing import Thing, thing
from workshop import blender


def _read(collection, name, kind, width=1):
    values = np.empty(len(collection) * width, kind)
    collection.foreach_get(name, values)
    return values.reshape(-1, width) if width > 1 else values


def wrap(data, material):
    """Sets the texture coordinates of the mesh `data`. The material's grain runs along the shape's length. A picture
    that fills the shape covers its largest side."""
    vertices = vertices_of(data)
    sides, points = np.ptp(vertices, axis=0), vertices[_read(data.loops, "vertex_index", np.int32)]
    if material.fills_shape:
        axes = sorted(np.argsort(sides)[1:])
        places = ((points - vertices.min(axis=0)) / np.maximum(sides, 1e-9))[:, axes] * 0.998 + 0.001
    else:
        facing = np.abs(_read(data.polygons, "normal", np.float32, 3)).argmax(axis=1)
        axes = np.array([(1, 2), (0, 2), (0, 1)])
        if material.picture is None:
            axes = np.array([sorted(pair, key=lambda axis: sides[axis]) for pair in axes])
        places = np.take_along_axis(points, axes[facing.repeat(_read(data.polygons, "loop_total", np.int32))], 1)
        places = places + (0 if material.repeat else (random.random() * 9, random.random() * 9))
    (data.uv_layers.active or data.uv_layers.new()).data.foreach_set("uv", np.float32(places).ravel())


def shape(data, material, at=(0, 0, 0), crease=38, **place):
    """Returns a Thing made of the mesh `data`. Edges that are sharper than `crease` degrees stay sharp."""
    data.materials.clear()
    data.materials.append(material.built)
    blender.smooth(data, crease)
    wrap(data, material)
    made = Thing(data, "shape").put(at, **place)
    made.material = material
    return made


def mesh(vertices, faces, material, at=(0, 0, 0), crease=0, **place):
    data = bpy.data.meshes.new("mesh")
    data.from_pydata(np.asarray(vertices).tolist(), [], faces.tolist() if isinstance(faces, np.ndarray) else faces)
    return shape(data, material, at, crease, **place)


def _quads(rows, columns, round_rows=False, round_columns=False):
    numbers = np.pad(np.arange(rows * columns).reshape(rows, columns), ((0, int(round_rows)), (0, int(round_columns))),
                     "wrap")
    return np.stack([numbers[:-1, :-1], numbers[:-1, 1:], numbers[1:, 1:], numbers[1:, :-1]], -1).reshape(-1, 4)


def _chamfered_cube():
    """Returns a cube with bevelled edges: the signs of x, y and z for each vertex, the axes along which a bevel moves
    the vertex inwards, and all faces.

    Each corner of the cube has three vertices, one on each side that meets there."""
    points = [(sign, axis) for sign in itertools.product((-1, 1), repeat=3) for axis in range(3)]
    signs, inward = np.array([sign for sign, _ in points]), 1 - np.eye(3)[[axis for _, axis in points]]
    sample, faces = signs * (1 - 0.2 * inward), []
    for normal in map(np.array, filter(any, itertools.product((-1, 0, 1), repeat=3))):
        face = np.flatnonzero(sample @ normal > (sample @ normal).max() - 1e-6)
        spokes = sample[face] - sample[face].mean(axis=0)
        across = np.cross(normal / np.linalg.norm(normal), spokes[0])
        faces.append(face[np.arctan2(spokes @ across, spokes @ spokes[0]).argsort()].tolist())
    return signs, inward, faces


_SIGNS, _INWARD, _BOX_FACES = _chamfered_cube()


def _box_corners(sides, edge):
    edge = min(min(sides) * 0.3, max(sides) * 0.012) if edge is None else edge
    return _SIGNS * (np.divide(sides, 2) - edge * _INWARD)


def box(sides, material, at=(0, 0, 0), edge=None, **place):
    """A box with bevelled edges, centred on the origin."""
    return mesh(_box_corners(sides, edge), _BOX_FACES, material, at, **place)


def boxes(many, material, edge=None):
    """Many boxes as one shape, such as bricks, slates or tiles. Each of `many` is (sides, centre, degrees about x, y
    and z)."""
    vertices = [_box_corners(sides, edge) @ np.array(Euler(np.radians(angles)).to_matrix()).T + at
                for sides, at, angles in many]
    faces = [[corner + 24 * number for corner in face] for number in range(len(vertices)) for face in _BOX_FACES]
    return mesh(np.concatenate(vertices), faces, material)


def beam(start, end, width, thickness, material):
    """A box from the point `start` to the point `end`."""
    start, end = Vector(start), Vector(end)
    x, y, z = np.degrees((end - start).to_track_quat("Z", "Y").to_euler())
    return box((width, thickness, (end - start).length), material, (start + end) / 2, tilt=(x, y), turn=z)


def lathe(profile, material, at=(0, 0, 0), sides=32, flutes=0, depth=0.06, **place):
    """A shape turned on a lathe. `profile` lists (radius, height) from the bottom up. `flutes` is the number of ribs,
    and `depth` the depth of the grooves as a fraction of the radius."""
    sides = flutes * 6 or sides
    circle = curves.arc(1, steps=sides)
    circle *= 1 - depth * (1 - np.abs(np.sin(np.arange(sides) * math.pi / 6)))[:, None] * bool(flutes)
    vertices = [(radius * x, radius * y, height) for radius, height in profile for x, y in circle]
    return mesh(vertices, _quads(len(profile), sides, round_columns=True), material, at, 42, **place)


def disc(radius, thickness, material, at=(0, 0, 0), **place):
    return slab(curves.arc(radius, steps=40), thickness, material, at, **place)


def _spheres(places, radii, rows=11, columns=16):
    """Returns the vertices and faces of a sphere at each of `places`."""
    circle = curves.arc(1, steps=columns)
    sphere = np.array([(ring * x, ring * y, z) for ring, z in curves.arc(1, -90, 90, rows) for x, y in circle])
    faces = _quads(rows, columns, round_columns=True) + len(sphere) * np.arange(len(places))[:, None, None]
    return np.concatenate([sphere * radius + at for at, radius in zip(places, radii)]), faces.reshape(-1, 4)


def ball(radius, material, at=(0, 0, 0), **place):
    """A ball. With three radii, for x, y and z, it is an ellipsoid."""
    return mesh(*_spheres([(0, 0, 0)], [radius]), material, at, 180, **place)


def tube(points, radius, material, at=(0, 0, 0), closed=False, bent=True, sides=8, **place):
    """A tube along `points`. Fewer than 16 points are joined by a smooth curve, unless `bent` is False. `radius` may be
    a list, from one end to the other."""
    points = curves.smooth(points, closed) if bent and 2 < len(points) < 16 else np.array(points, float)
    radii = np.atleast_1d(radius)
    radii = np.interp(np.linspace(0, 1, len(points)), np.linspace(0, 1, len(radii)), radii)
    directions = np.roll(points, -1, 0) - np.roll(points, 1, 0) if closed else np.gradient(points, axis=0)
    directions /= np.linalg.norm(directions, axis=1, keepdims=True) + 1e-12
    side, circle, rings = np.array(Vector(directions[0]).orthogonal()), curves.arc(1, steps=sides), []
    for point, direction, thickness in zip(points, directions, radii):
        side = side - direction * (side @ direction)
        side /= np.linalg.norm(side) + 1e-12
        rings.append(point + circle @ [side, Vector(direction).cross(side)] * thickness)
    faces = _quads(len(points), sides, closed, True).tolist()
    if not closed:
        faces += [list(range(sides))[::-1], list(range((len(points) - 1) * sides, len(points) * sides))]
    return mesh(np.concatenate(rings), faces, material, at, 65, **place)


def ring(radius, thickness, material, at=(0, 0, 0), **place):
    return tube(curves.upright(curves.arc(radius)), thickness, material, at, closed=True, **place)


def _from_curve(curve, thickness, edge, material, at, **place):
    curve.extrude, curve.bevel_depth, curve.bevel_resolution = thickness / 2 - edge, edge, 1
    holder = bpy.data.objects.new("curve", curve)
    data = bpy.data.meshes.new_from_object(holder)
    bpy.data.objects.remove(holder)
    data.transform(Euler((math.pi / 2, 0, 0)).to_matrix().to_4x4())
    return shape(data, material, at, 20, **place)


def slab(outline, thickness, material, at=(0, 0, 0), holes=(), **place):
    """A flat piece sawn out of a board along `outline`, with bevelled edges."""
    curve = bpy.data.curves.new("slab", "CURVE")
    curve.dimensions, curve.fill_mode = "2D", "BOTH"
    for points in (outline, *holes):
        line = curve.splines.new("POLY")
        line.points.add(len(points) - 1)
        line.points.foreach_set("co", [value for x, z in points for value in (x, z, 0, 1)])
        line.use_cyclic_u = True
    edge = min(thickness * 0.3, np.ptp(outline, axis=0).min() * 0.02)
    return _from_curve(curve, thickness, edge, material, at, **place)


def lettering(text, height, material, at=(0, 0, 0), font=SERIF, **place):
    """Raised letters, centred on the origin."""
    curve = bpy.data.curves.new("letters", "FONT")
    curve.body, curve.size, curve.font = text, height * 1.5, bpy.data.fonts.load(font, check_existing=True)
    curve.align_x, curve.align_y, curve.resolution_u = "CENTER", "CENTER", 4
    return _from_curve(curve, height * 0.12, height * 0.015, material, at, **place)


def surface(point, material, at=(0, 0, 0), steps=(24, 24), spread=(1, 1), **place):
    """A sheet of cloth or paper. `point(u, v)` returns each point of the sheet, for u and v from 0 to 1. `spread` is
    the size of the sheet when it is laid flat."""
    places = np.array([(u, v) for v in np.linspace(0, 1, steps[1]) for u in np.linspace(0, 1, steps[0])])
    faces = _quads(steps[1], steps[0])
    made = mesh([point(u, v) for u, v in places], faces, material, at, 180, **place)
    places = places * 0.998 + 0.001 if material.fills_shape else places * spread
    made.node.data.uv_layers.active.data.foreach_set("uv", places[faces].ravel())
    return made


def card(width, height, material, at=(0, 0, 0), **place):
    return mesh(curves.upright(curves.rectangle(width, height)), [(0, 1, 2, 3)], material, at, **place)


OGEE = [(0, 0), (0, 0.85), (0.08, 1), (0.22, 1), (0.3, 0.75), (0.42, 0.5), (0.62, 0.36), (0.76, 0.36), (0.8, 0.52),
        (0.92, 0.52), (1, 0.3), (1, 0)]


def moulding(path, width, height, material, at=(0, 0, 0), closed=True, profile=OGEE, **place):
    """A moulding along the flat `path`, mitred at the corners. It lies to the left of the path's direction."""
    path = np.array(path, float)
    directions = np.diff(np.vstack([path[-1:], path, path[:1]]), axis=0)
    if not closed:
        directions[0], directions[-1] = directions[1], directions[-2]
    lefts = directions[:, ::-1] * (-1, 1) / np.linalg.norm(directions, axis=1, keepdims=True)
    mitres = (lefts[:-1] + lefts[1:]) / (1 + (lefts[:-1] * lefts[1:]).sum(axis=1, keepdims=True))
    vertices = [(x + dx * inset * width, -rise * height, z + dz * inset * width)
                for (x, z), (dx, dz) in zip(path, mitres) for inset, rise in profile]
    faces, count = _quads(len(path), len(profile), closed)[:, ::-1].tolist(), len(profile)
    if not closed:
        faces += [list(range(count)), list(range(len(vertices) - count, len(vertices)))[::-1]]
    return mesh(vertices, faces, material, at, 35, **place)


def blob(limbs, material, at=(0, 0, 0), **place):
    """A rounded shape, as if modelled from clay. Each limb is a point (x, y, z, radius) or a list of such points, and
    all limbs melt into one shape."""
    beads = []
    for limb in map(np.atleast_2d, limbs):
        beads += list(curves.evenly(curves.smooth(limb), limb[:, 3].min() / 2) if len(limb) > 1 else limb)
    vertices, faces = _spheres(np.array(beads)[:, :3], np.array(beads)[:, 3], 9, 12)
    made = mesh(vertices, faces, material, at, **place)
    made.node.modifiers.new("melt", "REMESH").voxel_size = np.ptp(vertices, axis=0).max() / 80
    made.node.modifiers.new("stroke", "SMOOTH").iterations = 7
    data = bpy.data.meshes.new_from_object(made.node.evaluated_get(bpy.context.evaluated_depsgraph_get()))
    made.node.modifiers.clear()
    made.node.data = data
    data.polygons.foreach_set("use_smooth", [True] * len(data.polygons))
    wrap(data, material)
    return made


def beads(points, radius, material, closed=False):
    places = curves.evenly(curves.smooth(points, closed), radius * 2)
    return mesh(*_spheres(places, [radius] * len(places), 7, 10), material, crease=180)


@thing
def chain(points, link, material):
    places = curves.evenly(curves.smooth(points), link * 0.72)
    loop = curves.upright(curves.arc((link * 0.3, link * 0.5), steps=16))
    for number, (start, end) in enumerate(zip(places, places[1:])):
        turned = Vector(end - start).to_track_quat("Z", "Y") @ Euler((0, 0, 0.7 + number * math.pi / 2)).to_quaternion()
        x, y, z = np.degrees(turned.to_euler())
        tube(loop, link * 0.1, material, (start + end) / 2, closed=True, sides=5, tilt=(x, y), turn=z)


def leaves(places, material):
    """Many leaves as one shape. Each of `places` is (point, direction that the leaf faces, length)."""
    points, normals, lengths = (np.array(column, float) for column in zip(*places))
    normals /= np.linalg.norm(normals, axis=1, keepdims=True)
    across = np.cross(normals, np.random.default_rng(len(places)).normal(size=normals.shape))
    across /= np.linalg.norm(across, axis=1, keepdims=True)
    half = [(0.26, -0.44, 0.07), (0.4, -0.2, 0.13), (0.35, 0.1, 0.11), (0.17, 0.36, 0.03)]
    blade = np.array([(0, -0.45, 0), *half, (0, 0.62, -0.06), *((-x, y, z) for x, y, z in reversed(half))])
    axes = np.stack([across, np.cross(normals, across), normals], axis=1)
    vertices = points[:, None] + blade @ axes * lengths[:, None, None]
    faces = np.array([(0, 1, 2, 3, 4, 5), (0, 5, 6, 7, 8, 9)]) + 10 * np.arange(len(places))[:, None, None]
    return mesh(vertices.reshape(-1, 3), faces.reshape(-1, 6), material)
