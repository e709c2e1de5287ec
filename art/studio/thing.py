"""Whatever stands in a set: a shape, a lamp, or a group of things that are placed and changed as one."""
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
from studio.probe import Probe, corners_of, triangles_of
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
        raise Mistake("a pixel needs a camera, made before")
    hit = probe.cast(Camera.current.eye, Camera.current.rays(x, y))
    if not hit:
        raise Mistake(f"there is nothing at the pixel {x}, {y}")
    return hit


def pixel(x, y):
    """The point of the set, as built so far, that the camera sees at this pixel."""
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
    """Metres and degrees; x is right, y away, z up, and a thing's front looks to -y.

    `with Thing() as shelf:` makes a group of all that is built inside, around the origin."""

    everything = []

    def __init__(self, data=None, name="thing"):
        number = next(_numbers)
        self.name, self.children, self._hidden = name, [], False
        self.is_shape = isinstance(data, bpy.types.Mesh)
        self.node = bpy.data.objects.new(f"{number} {name}", data)
        self.node.pass_index = number
        self.node.color = (0, 0, 0, 1)  # red marks what is being cut out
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

    # --- placing; each gives the thing back

    def put(self, at=(0, 0, 0), turn=0, tilt=(0, 0), size=None, scale=None):
        """Its origin goes to `at`. It is tilted about x and y, then turned; `size` is its longest side."""
        if size:
            self.node.matrix_basis = Matrix()
            scale = size / np.ptp(self.corners(self.parent), axis=0).max()
        if scale is not None:
            self.node.scale = np.broadcast_to(scale, 3)
        self.node.location, self.node.rotation_euler = at, np.radians((*tilt, turn))
        return self

    def stand(self, at, **how):
        """Sets it down at a point or a pixel, on whatever is there."""
        self.put(**how)
        points = self.points(600)
        foot = points[points[:, 2] < points[:, 2].min() + 0.02]
        probe = _probe(without=self)
        at = _seen_at(probe, *at)[0] if len(at) == 2 else Vector(at)
        x, y = np.float32(at.xy) - (foot.min(axis=0) + foot.max(axis=0))[:2] / 2
        hits = [(probe.cast((x + dx, y + dy, at.z + 0.02), DOWN), dz)
                for dx, dy, dz in (*foot[:14], foot[foot[:, 2].argmin()])]
        lift = max((hit[0].z - dz for hit, dz in hits if hit), default=at.z - foot[:, 2].min())
        self.node.location = x, y, lift + 0.0006  # two faces in one place turn black
        return self

    def lay(self, at, turn=0, lean=0, **how):
        """Lays an upright flat thing on its back, or props it up by `lean` degrees."""
        return self.stand(at, turn=turn, tilt=(lean - 90, 0), **how)

    def hang(self, at, turn=0, **how):
        """Hangs it with the middle of its back at a point, or at a pixel and flat against what is there."""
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
        """Stays where it is, and from now on moves with the group: a key in a drawer."""
        matrix = group.matrix().inverted() @ self.matrix()
        if self.parent:
            self.parent.children.remove(self)
        self.parent, self.node.parent, self.node.matrix_basis = group, group.node, matrix
        group.children.append(self)
        return self

    def hide(self):
        """It isn't there until a state shows it."""
        self.hidden = True
        return self

    def shadowless(self):
        for part in self.shapes():
            part.node.visible_shadow = False
        return self

    # --- changes, for states: each is called with how far it has come, and holds for a `with` block

    def moved(self, x=0, y=0, z=0):
        return lambda share=1: self._transformed(Matrix.Translation(Vector((x, y, z)) * share))

    def turned(self, x=0, y=0, z=0):
        """About its own origin, which for a door or a lid is the hinge."""
        return lambda share=1: self._transformed(Euler(np.radians((x, y, z)) * share).to_matrix().to_4x4())

    def shown(self):
        return lambda share=1: self.changed_to(hidden=False)

    def gone(self):
        return lambda share=1: self.changed_to(hidden=True)

    def changed_to(self, hidden):
        return _for_a_while(self, "hidden", hidden)

    def _transformed(self, matrix):
        return _for_a_while(self.node, "matrix_basis", self.node.matrix_basis @ matrix)

    # --- asking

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
        """Where a point of the thing's own, which is scaled with it, lies in the set."""
        return self.matrix() @ Vector((x, y, z))

    def top(self):
        """The middle of its top, to stand something on."""
        low, high = self.bounds()
        return Vector((*(low.xy + high.xy) / 2, high.z))

    def corners(self, within=None):
        def placed(part):
            matrix = np.float32(part.matrix(within))
            return corners_of(part.node.data) @ matrix[:3, :3].T + matrix[:3, 3]

        return np.concatenate([placed(part) for part in self.shapes()])

    def bounds(self):
        corners = self.corners()
        return Vector(corners.min(axis=0)), Vector(corners.max(axis=0))

    def points(self, count=20000):
        """Points spread evenly over its surface."""
        triangles = np.concatenate([part.corners()[triangles_of(part.node.data)] for part in self.shapes()])
        sides = triangles[:, 1:] - triangles[:, :1]
        areas = np.linalg.norm(np.cross(sides[:, 0], sides[:, 1]), axis=1).astype(float)
        chance = np.random.default_rng(1)
        chosen = triangles[chance.choice(len(areas), count, p=areas / areas.sum())]
        return (chosen * np.float32(chance.dirichlet((1, 1, 1), count))[..., None]).sum(axis=1)


def thing(build):
    """Makes a function that builds shapes give them as one Thing; a dict that it returns names parts of it.

    Each has its own chance, so that a thing added to a set leaves those of other kinds as they were."""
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
def own_chance(name):
    """Within, chance is that of the name, whatever was built before, and what is built later doesn't notice. The numbers
    of things are part of it: the grain of each comes from its own."""
    global _numbers, _built
    state, numbers, built = random.getstate(), _numbers, _built
    random.seed(name)
    _numbers, _built = itertools.count(1), collections.Counter()
    yield
    random.setstate(state)
    _numbers, _built = numbers, built


@contextlib.contextmanager
def applied(changes, share=1):
    with contextlib.ExitStack() as stack:
        for change in changes:
            stack.enter_context(change(share))
        yield
