"""Everything that stands in a set (a 3D scene): shapes, lamps, and groups of things that are placed and changed
together."""
import collections
import contextlib
import functools
import itertools
import math
import random

import bpy
import numpy as np
from mathutils import Euler, Matrix, Vector

from studio.camera import Camera
from studio.probe import Probe, triangles_of, vertices_of
from workshop.job import Mistake

DOWN = Vector((0, 0, -1))
_numbers = itertools.count(1)
_open_groups = []
_built = collections.Counter()


def _probe(without=None):
    shapes, waiting = [], [(thing, Matrix()) for thing in Thing.everything if not thing.parent]
    while waiting:
        thing, matrix = waiting.pop()
        if thing is not without and not thing.hidden:
            matrix = matrix @ thing.node.matrix_basis
            waiting += [(child, matrix) for child in thing.children]
            if thing.is_shape:
                shapes.append((thing.node.data, matrix))
    return Probe(shapes)


def _seen_at(probe, x, y):
    if not Camera.current:
        raise Mistake("a pixel needs a camera: create the camera first")
    hit = probe.cast(Camera.current.eye, Camera.current.rays(x, y))
    if not hit:
        raise Mistake(f"there is nothing at the pixel {x}, {y}")
    return hit


def pixel(x, y):
    """Returns the point of the set that the camera sees at this pixel. The thing at this point must already be
    built."""
    return _seen_at(_probe(), x, y)[0]


@contextlib.contextmanager
def _for_a_while(owner, name, value):
    before = getattr(owner, name)
    before = before.copy() if hasattr(before, "copy") else before
    setattr(owner, name, value)
    try:
        yield
    finally:
        setattr(owner, name, before)


class Thing:
    """A shape, a lamp or a group, in metres and degrees. x points to the right, y away from the camera, and z up. The
    front of a thing faces -y.

    `with Thing() as shelf:` makes a group of everything that is built inside the block, in coordinates of the group."""

    everything = []

    def __init__(self, data=None, name="thing"):
        number = next(_numbers)
        self.name, self.children, self._hidden = name, [], False
        self.is_shape = isinstance(data, bpy.types.Mesh)
        self.node = bpy.data.objects.new(f"{number} {name}", data)
        self.node.pass_index = number
        self.node.color = (0, 0, 0, 1)  # black; `Shot` uses red to mark things that are to be cut out
        bpy.context.scene.collection.objects.link(self.node)
        self.parent = _open_groups[-1] if _open_groups else None
        if self.parent:
            self.parent.children.append(self)
            self.node.parent = self.parent.node
        Thing.everything.append(self)

    def __enter__(self):
        _open_groups.append(self)
        return self

    def __exit__(self, *_):
        _open_groups.pop()

    # --- placing; each method returns the thing

    def put(self, at=(0, 0, 0), turn=0, tilt=(0, 0), size=None, scale=None):
        """Moves the thing's origin to `at`, tilts the thing about x and y, and then turns it about z. `size` is the
        length of its longest side."""
        if size:
            self.node.matrix_basis = Matrix()
            scale = size / np.ptp(self.vertices(self.parent), axis=0).max()
        if scale is not None:
            self.node.scale = np.broadcast_to(scale, 3)
        self.node.location, self.node.rotation_euler = at, np.radians((*tilt, turn))
        return self

    def stand(self, at, **how):
        """Stands the thing on the surface at this point or pixel."""
        self.put(**how)
        points = self.points(600)
        foot = points[points[:, 2] < points[:, 2].min() + 0.02]
        probe = _probe(without=self)
        at = _seen_at(probe, *at)[0] if len(at) == 2 else Vector(at)
        x, y = np.float32(at.xy) - (foot.min(axis=0) + foot.max(axis=0))[:2] / 2
        hits = [(probe.cast((x + dx, y + dy, at.z + 0.02), DOWN), dz)
                for dx, dy, dz in (*foot[:14], foot[foot[:, 2].argmin()])]
        lift = max((hit[0].z - dz for hit, dz in hits if hit), default=at.z - foot[:, 2].min())
        self.node.location = x, y, lift + 0.0006  # a small gap, because two faces in the same plane turn black
        return self

    def lay(self, at, turn=0, lean=0, **how):
        """Lays an upright flat thing on its back, or props it up by `lean` degrees."""
        return self.stand(at, turn=turn, tilt=(lean - 90, 0), **how)

    def hang(self, at, turn=0, **how):
        """Hangs the thing by the middle of its back. If `at` is a pixel, the thing also turns its back to the wall
        there, by a multiple of 90 degrees."""
        self.put(**how)
        low, high = self.bounds()
        if len(at) == 2:
            at, normal = _seen_at(_probe(without=self), *at)
            turn += 90 * round(math.degrees(math.atan2(normal.x, -normal.y)) / 90)
        self.node.rotation_euler.z = math.radians(turn)
        back = Vector(((low.x + high.x) / 2, high.y + 0.002, (low.z + high.z) / 2))
        self.node.location = Vector(at) - Matrix.Rotation(math.radians(turn), 3, "Z") @ back
        return self

    def into(self, group):
        """Adds the thing to a group without moving it. After that, it moves with the group, like a key in a drawer."""
        matrix = group.matrix().inverted() @ self.matrix()
        if self.parent:
            self.parent.children.remove(self)
        self.parent, self.node.parent, self.node.matrix_basis = group, group.node, matrix
        group.children.append(self)
        return self

    def hide(self):
        """Hides the thing until a state shows it."""
        self.hidden = True
        return self

    def shadowless(self):
        for part in self.shapes():
            part.node.visible_shadow = False
        return self

    # --- changes for states: functions that take a fraction from 0 to 1, and return a context manager

    def moved(self, x=0, y=0, z=0):
        return lambda fraction=1: self._transformed(Matrix.Translation(Vector((x, y, z)) * fraction))

    def turned(self, x=0, y=0, z=0):
        """Returns a change that turns the thing by these angles, in degrees, about its own origin. The origin of a
        door's `leaf` or of a lid is at its hinge."""
        return lambda fraction=1: self._transformed(Euler(np.radians((x, y, z)) * fraction).to_matrix().to_4x4())

    def shown(self):
        return lambda fraction=1: self.changed_to(hidden=False)

    def gone(self):
        return lambda fraction=1: self.changed_to(hidden=True)

    def changed_to(self, hidden):
        return _for_a_while(self, "hidden", hidden)

    def _transformed(self, matrix):
        return _for_a_while(self.node, "matrix_basis", self.node.matrix_basis @ matrix)

    # --- queries

    @property
    def hidden(self):
        return self._hidden

    @hidden.setter
    def hidden(self, hidden):
        self._hidden = hidden
        for part in self.family():
            part.node.hide_render = part.node.hide_viewport = not part.is_there()

    def is_there(self):
        return not self._hidden and (not self.parent or self.parent.is_there())

    def family(self):
        return [self, *(part for child in self.children for part in child.family())]

    def shapes(self):
        return [part for part in self.family() if part.is_shape]

    def matrix(self, within=None):
        own = self.node.matrix_basis
        return own.copy() if self.parent is within else self.parent.matrix(within) @ own

    def point(self, x=0, y=0, z=0):
        """Converts a point from the thing's own coordinates, which scale with the thing, to coordinates of the set."""
        return self.matrix() @ Vector((x, y, z))

    def top(self):
        """Returns the middle of the thing's top, to stand something on."""
        low, high = self.bounds()
        return Vector((*(low.xy + high.xy) / 2, high.z))

    def vertices(self, within=None):
        def placed(part):
            matrix = np.float32(part.matrix(within))
            return vertices_of(part.node.data) @ matrix[:3, :3].T + matrix[:3, 3]

        return np.concatenate([placed(part) for part in self.shapes()])

    def bounds(self):
        vertices = self.vertices()
        return Vector(vertices.min(axis=0)), Vector(vertices.max(axis=0))

    def points(self, count=20000):
        """Returns points that are spread evenly over the thing's surface."""
        triangles = np.concatenate([part.vertices()[triangles_of(part.node.data)] for part in self.shapes()])
        sides = triangles[:, 1:] - triangles[:, :1]
        areas = np.linalg.norm(np.cross(sides[:, 0], sides[:, 1]), axis=1).astype(float)
        rng = np.random.default_rng(1)
        chosen = triangles[rng.choice(len(areas), count, p=areas / areas.sum())]
        return (chosen * np.float32(rng.dirichlet((1, 1, 1), count))[..., None]).sum(axis=1)


def thing(build):
    """A decorator that makes a function return everything it builds as one Thing. If the function returns a dict, its
    entries become attributes of the Thing.

    The random numbers depend only on the function's name, and on how often it has been called. So a new thing in a set
    doesn't change things of other kinds."""
    @functools.wraps(build)
    def built(*arguments, **options):
        outer = random.getstate()
        _built[build.__name__] += 1
        random.seed(f"{build.__name__} {_built[build.__name__]}")
        with Thing(name=build.__name__) as group:
            vars(group).update(build(*arguments, **options) or {})
        random.setstate(outer)
        return group

    return built


@contextlib.contextmanager
def own_random_numbers(name):
    """Inside the block, random numbers depend only on `name`. After the block, they continue as if it hadn't run.

    Inside the block, things are also numbered from 1 again, because the grain of a thing depends on its number."""
    global _numbers, _built
    state, numbers, built = random.getstate(), _numbers, _built
    random.seed(name)
    _numbers, _built = itertools.count(1), collections.Counter()
    yield
    random.setstate(state)
    _numbers, _built = numbers, built


@contextlib.contextmanager
def applied(changes, fraction=1):
    with contextlib.ExitStack() as stack:
        for change in changes:
            stack.enter_context(change(fraction))
        yield
