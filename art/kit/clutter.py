"""Fills a search: each loose thing goes to the nearest place where it rests on something and is seen."""
import dataclasses
import math

import numpy as np

from kit import *
from studio.probe import Probe
from workshop.job import Mistake

CELL = 6  # pixels; things are compared by the cells of the picture that they cover
UP, DOWN = (0, 0, 1), (0, 0, -1)


@dataclasses.dataclass
class _Taken:
    cells: set
    depth: float
    middle: np.ndarray
    reach: float
    is_find: bool

    def clashes(self, other):
        """A find may stand well before a decoy, but hardly behind anything."""
        if np.linalg.norm(self.middle - other.middle) < 0.6 * (self.reach + other.reach):
            return True
        near, far = sorted((self, other), key=lambda each: each.depth)
        shared = len(self.cells & other.cells)
        if far.is_find:
            return shared > (0.02 if near.is_find else 0.1) * len(far.cells)
        return shared > (0.3 if near.is_find else 0.45) * min(len(near.cells), len(far.cells))


class Clutter:
    """Make it when the furniture stands: what is built later carries nothing. Then the finds, then the decoys.

    Among shelves ask for `headroom`, or tall things stick through the board above."""

    def __init__(self, search, headroom=False):
        self.search, self.camera, self.headroom, self.taken = search, search.camera, headroom, []
        self.hung = []  # its finds, for the nails
        self.furniture = Probe([(part.node.data, part.matrix()) for part in Thing.everything
                                if part.is_shape and part.is_there()])

    def keep_clear(self, *things):
        """What was placed by hand is not to be covered."""
        self.taken += [self._measure(thing.points(900), is_find=True) for thing in things]

    def fit(self, name, thing):
        """A find that was placed by hand, since it passes for a part of something."""
        self.search.find(name, thing)
        self.keep_clear(thing)
        return thing

    def stand(self, name, thing, near, size, turn=0):
        """A find, as near to this pixel as it can be."""
        return self._find(name, thing.put(size=size, turn=turn), near, self._standing)

    def lay(self, name, thing, near, size, turn=0, lean=30):
        return self._find(name, thing.put(size=size, turn=turn, tilt=(lean - 90, 0)), near, self._standing)

    def hang(self, name, thing, near, size, lean=0, back=0):
        """`back` is how far the wall or board behind it leans back."""
        self.hung.append(self._find(name, thing.put(size=size, tilt=(-back, lean)), near, self._hanging))
        return thing

    def strew(self, area, standing=(), lying=(), hanging=(), sizes=(0.07, 0.15), back=0):
        """Decoys, which stay, anywhere in (left, top, right, bottom). One that finds no room is left out."""
        poses = [(thing, self._standing, random.gauss(0, 22), (0, 0)) for thing in standing]
        poses += [(thing, self._standing, random.uniform(-85, 85), (random.uniform(-86, -68), 0)) for thing in lying]
        poses += [(thing, self._hanging, 0, (-back, random.gauss(0, 13))) for thing in hanging]
        for thing, rests, turn, tilt in poses:
            thing.put(size=np.clip(np.ptp(thing.corners(), axis=0).max(), *sizes), turn=turn, tilt=tilt)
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
            if not any(map(own.clashes, self.taken)) and self._shows(body + shift) > (0.8 if is_find else 0.65):
                self.taken.append(own)
                thing.node.location += Vector(shift)
                return True
        return False

    def _standing(self, body, point, normal):
        """How far it has to move to stand there; None where it would slide or topple."""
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
        """The same for a thing with its back to what is there, which must be behind all of it."""
        if normal.y > -0.6:
            return None
        shift = np.float32(point) - (body.min(axis=0) + body.max(axis=0)) / 2
        sunk = self._sunk(body[:14] + shift)
        if np.ptp(sunk) > 0.045 + np.ptp(body[:, 1]):
            return None
        return shift + np.float32((self.camera.eye - point).normalized()) * (sunk.max() + 0.006)

    def _sunk(self, points):
        """How far each lies behind what the camera sees there."""
        eye = self.camera.eye
        ways = [Vector(point) - eye for point in points]
        hits = [self.furniture.cast(eye, way) for way in ways]
        return np.array([way.length - (hit[0] - eye).length if hit else -9 for way, hit in zip(ways, hits)])

    def _shows(self, points):
        return (self._sunk(points[:24]) < 0.004).mean()

    def _is_in_reach(self, points):
        """Clear of the way out, the bar and the bar's two horns."""
        x, y = self.camera.project(points).T
        return ((x > 56) & (x < 1262) & (y > 22) & (y < np.where(abs(x - 640) > 480, 550, 602))).all()

    def _measure(self, points, is_find):
        cells = set(map(tuple, (self.camera.project(points) // CELL).astype(int).tolist()))
        middle = points.mean(axis=0)
        reach = np.linalg.norm(points - middle, axis=1).mean() * 1.4
        return _Taken(cells, self.camera.distance(middle), middle, reach, is_find)


@thing
def carton(sides, colour, text=None):
    """A lidded box of card that stands on the origin."""
    width, depth, height = sides
    box(sides, pattern("stripes", colour, "#b8a880", width=0.07), (0, 0, height / 2), edge=0.003)
    box((width + 0.008, depth + 0.008, 0.024), PAPER.but(colour), (0, 0, height - 0.011), edge=0.003)
    if text:
        card(0.075, 0.042, printed(prints.label(text, "#b8a880")), (0, -depth / 2 - 0.001, height / 2 - 0.012))


@thing
def slatted_crate(width, height, depth, wood):
    """Lies on its side, open to the front, with the middle of its lower back edge at the origin."""
    for y in (-0.27 * depth, -0.76 * depth):
        for z in (0.007, height - 0.007):
            box((width, depth * 0.48, 0.013), wood, (0, y, z), edge=0.003)
        for side in (-1, 1):
            box((0.016, depth * 0.48, height - 0.028), wood, (side * (width / 2 - 0.008), y, height / 2), edge=0.003)
    for z in (0.2, 0.5, 0.8):
        box((width, 0.008, height * 0.26), wood, (0, -0.006, z * height))


@thing
def coil(radius, turns=5, material=ROPE):
    """Of rope, upright round the origin."""
    for turn in range(turns):
        ring(radius * random.uniform(0.85, 1), radius * 0.075, material,
             (random.gauss(0, radius * 0.06), -turn * radius * 0.07, random.gauss(0, radius * 0.06)))
