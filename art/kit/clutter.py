"""Fills a search with finds, which can be on the list of words, and with decoys, which can't. Looks for places where
these things can stand, lie or hang, and be seen."""
import dataclasses
import math

import numpy as np

from kit import *
from studio.probe import Probe
from workshop.job import Mistake

CELL = 6  # pixels: the size of the squares in which the overlap of things is measured
UP, DOWN = (0, 0, 1), (0, 0, -1)


@dataclasses.dataclass
class _Taken:
    cells: set
    depth: float
    middle: np.ndarray
    reach: float
    is_find: bool

    def clashes(self, other):
        """Returns whether the two things are too close together, or one hides too much of the other.

        A find may hide a good part of a decoy, but only very little of a find may be hidden."""
        if np.linalg.norm(self.middle - other.middle) < 0.6 * (self.reach + other.reach):
            return True
        near, far = sorted((self, other), key=lambda each: each.depth)
        shared = len(self.cells & other.cells)
        if far.is_find:
            return shared > (0.02 if near.is_find else 0.1) * len(far.cells)
        return shared > (0.3 if near.is_find else 0.45) * min(len(near.cells), len(far.cells))


class Clutter:
    """Places the objects of a search: finds, which can be on the list of words, and decoys, which can't. Create a
    Clutter after all furniture is built: it puts nothing on furniture that is built later. Add the finds first, then
    the decoys.

    If there are shelves, set `headroom`, so that tall things don't stick through the board above them."""

    def __init__(self, search, headroom=False):
        self.search, self.camera, self.headroom, self.taken = search, search.camera, headroom, []
        self.hung = []  # the finds that hang, for scripts that add nails or cords
        self.furniture = Probe([(part.node.data, part.matrix()) for part in Thing.everything
                                if part.is_shape and part.is_there()])

    def keep_clear(self, *things):
        """Keeps finds and decoys that are added later away from `things`, which you have placed by hand."""
        self.taken += [self._measure(thing.points(900), is_find=True) for thing in things]

    def fit(self, name, thing):
        """Adds a find that you have placed by hand, such as one that looks like a part of something else."""
        self.search.find(name, thing)
        self.keep_clear(thing)
        return thing

    def stand(self, name, thing, near, size, turn=0):
        """Stands a find as near as possible to the pixel `near`."""
        return self._find(name, thing.put(size=size, turn=turn), near, self._standing)

    def lay(self, name, thing, near, size, turn=0, lean=30):
        return self._find(name, thing.put(size=size, turn=turn, tilt=(lean - 90, 0)), near, self._standing)

    def hang(self, name, thing, near, size, lean=0, back=0):
        """Hangs a find as near as possible to the pixel `near`. If the wall or board behind the find leans back, `back`
        is the angle in degrees."""
        self.hung.append(self._find(name, thing.put(size=size, tilt=(-back, lean)), near, self._hanging))
        return thing

    def strew(self, area, standing=(), lying=(), hanging=(), sizes=(0.07, 0.15), back=0):
        """Scatters decoys, which can't be taken, over `area`: the pixels (left, top, right, bottom). If no place is
        found for a decoy, it is left out."""
        poses = [(thing, self._standing, random.gauss(0, 22), (0, 0)) for thing in standing]
        poses += [(thing, self._standing, random.uniform(-85, 85), (random.uniform(-86, -68), 0)) for thing in lying]
        poses += [(thing, self._hanging, 0, (-back, random.gauss(0, 13))) for thing in hanging]
        for thing, rests, turn, tilt in poses:
            thing.put(size=np.clip(np.ptp(thing.vertices(), axis=0).max(), *sizes), turn=turn, tilt=tilt)
            pixels = [(random.uniform(*area[::2]), random.uniform(*area[1::2])) for _ in range(220)]
            if not self._settle(thing, pixels, rests, is_find=False):
                thing.hide()

    def _find(self, name, thing, near, rests):
        spiral = [np.add(near, 6 * step ** 0.5 * np.array((math.cos(step * 2.4), math.sin(step * 2.4))))
                  for step in range(1400)]
        if not self._settle(thing, spiral, rests, is_find=True):
            raise Mistake(f'"{name}" has no room near the pixel {near}')
        self.search.find(name, thing)
        return thing

    def _settle(self, thing, pixels, rests, is_find):
        body = thing.points(900)
        for x, y in pixels:
            hit = self.furniture.cast(self.camera.eye, self.camera.rays(x, y))
            shift = rests(body, *hit) if hit else None
            if shift is None or is_find and not self._is_in_reach(body + shift):
                continue
            own = self._measure(body + shift, is_find)
            if not any(map(own.clashes, self.taken)) and self._visible_part(body + shift) > (0.8 if is_find else 0.65):
                self.taken.append(own)
                thing.node.location += Vector(shift)
                return True
        return False

    def _standing(self, body, point, normal):
        """Returns the offset that makes a thing stand at `point`, or None if it can't stand there, for example because
        the surface is too steep or too small. `body` contains points of the thing's surface."""
        if normal.z < 0.7:
            return None
        foot = body[body[:, 2] < body[:, 2].min() + 0.012]
        shift = np.float32(point) - (*foot[:, :2].mean(axis=0), foot[:, 2].min())
        if self.headroom:
            above = [self.furniture.cast(at + (0, 0, 0.03), UP) for at in foot[:6] + shift]
            if any(hit and hit[0].z < point.z + np.ptp(body[:, 2]) for hit in above):
                return None
        hits = [self.furniture.cast(at + (0, 0, 0.03), DOWN) for at in foot[:6] + shift]
        heights = [hit[0].z - point.z for hit in hits if hit and hit[0].z > point.z - 0.025]
        return shift + (0, 0, max(0, *heights) / 2 + 0.001) if len(heights) > 0.8 * len(hits) else None

    def _hanging(self, body, point, normal):
        """Returns the offset that makes a thing hang at `point`, or None if it can't hang there, for example because
        the wall ends behind it. `body` contains points of the thing's surface."""
        if normal.y > -0.6:
            return None
        shift = np.float32(point) - (body.min(axis=0) + body.max(axis=0)) / 2
        sunk = self._depth_behind(body[:14] + shift)
        if np.ptp(sunk) > 0.045 + np.ptp(body[:, 1]):
            return None
        return shift + np.float32((self.camera.eye - point).normalized()) * (sunk.max() + 0.006)

    def _depth_behind(self, points):
        """Returns how far each point lies behind the surface that the camera sees in the direction of the point, in
        metres. Points in front of the surface get negative numbers."""
        eye = self.camera.eye
        rays = [Vector(point) - eye for point in points]
        hits = [self.furniture.cast(eye, ray) for ray in rays]
        return np.array([ray.length - (hit[0] - eye).length if hit else -9 for ray, hit in zip(rays, hits)])

    def _visible_part(self, points):
        return (self._depth_behind(points[:24]) < 0.004).mean()

    def _is_in_reach(self, points):
        """Returns whether all points are far enough from the edges of the picture, and from the bar."""
        x, y = self.camera.project(points).T
        return ((x > 56) & (x < 1262) & (y > 22) & (y < np.where(abs(x - 640) > 480, 550, 602))).all()

    def _measure(self, points, is_find):
        cells = set(map(tuple, (self.camera.project(points) // CELL).astype(int).tolist()))
        middle = points.mean(axis=0)
        reach = np.linalg.norm(points - middle, axis=1).mean() * 1.4
        return _Taken(cells, self.camera.distance(middle), middle, reach, is_find)


@thing
def carton(sides, colour, text=None):
    """A cardboard box with a lid, which stands on the origin."""
    width, depth, height = sides
    box(sides, pattern("stripes", colour, "#b8a880", width=0.07), (0, 0, height / 2), edge=0.003)
    box((width + 0.008, depth + 0.008, 0.024), PAPER.but(colour), (0, 0, height - 0.011), edge=0.003)
    if text:
        card(0.075, 0.042, printed(prints.label(text, "#b8a880")), (0, -depth / 2 - 0.001, height / 2 - 0.012))


@thing
def slatted_crate(width, height, depth, wood):
    """A crate that lies on its side, open to the front. Its origin is the middle of its lower back edge."""
    for y in (-0.27 * depth, -0.76 * depth):
        for z in (0.007, height - 0.007):
            box((width, depth * 0.48, 0.013), wood, (0, y, z), edge=0.003)
        for side in (-1, 1):
            box((0.016, depth * 0.48, height - 0.028), wood, (side * (width / 2 - 0.008), y, height / 2), edge=0.003)
    for z in (0.2, 0.5, 0.8):
        box((width, 0.008, height * 0.26), wood, (0, -0.006, z * height))


@thing
def coil(radius, turns=5, material=ROPE):
    """An upright coil of rope. Its origin is the middle of its back."""
    for turn in range(turns):
        ring(radius * random.uniform(0.85, 1), radius * 0.075, material,
             (random.gauss(0, radius * 0.06), -turn * radius * 0.07, random.gauss(0, radius * 0.06)))
