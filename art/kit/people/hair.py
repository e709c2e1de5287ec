"""Hair, strand by strand, on the head of a Body."""
from math import pi, sin

import numpy as np

from kit.materials import CLOTH
from kit.people.body import Hull, model, polygons
from kit.people.clothes import bow
from kit.shapes import ball, mesh

AUBURN = CLOTH.but("#8a4a26", dark=(0.12, 0.045, 0.018), stains=0.4, dust=0, roughness=0.45, relief=0)


def _smooth(paths, steps=5):
    """Curves through the points of many paths at once."""
    padded = np.concatenate([paths[:, :1], paths, paths[:, -1:]], axis=1)[:, :, None]
    a, b, c, d = (padded[:, at:at + paths.shape[1] - 1] for at in range(4))
    t = np.linspace(0, 1, steps, endpoint=False)[:, None]
    curves = b + t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a))) / 2
    return np.concatenate([curves.reshape(len(paths), -1, 3), paths[:, -1:]], axis=1)


def strands(paths, radius, material, steps=3):
    """Each goes along its path, and thins out towards its end."""
    lines = _smooth(paths, steps)
    count, steps = lines.shape[:2]
    thickness = radius * (1 - 0.8 * np.linspace(0, 1, steps) ** 3)
    ahead = np.gradient(lines, axis=1)
    aside, above = np.cross(ahead, (0.31, 0.62, 0.72)), np.cross(ahead, np.cross(ahead, (0.31, 0.62, 0.72)))
    aside, above = (way / np.maximum(np.linalg.norm(way, axis=2, keepdims=True), 1e-12) for way in (aside, above))
    corners = lines[:, :, None] + thickness[:, None, None] * np.stack(
        [aside, 0.87 * above - 0.5 * aside, -0.87 * above - 0.5 * aside], axis=2)
    numbers = np.arange(count * steps * 3).reshape(count, steps, 3)
    beside = np.roll(numbers, -1, axis=2)
    faces = np.stack([numbers[:, :-1], beside[:, :-1], beside[:, 1:], numbers[:, 1:]], axis=-1)
    return mesh(corners.reshape(-1, 3), faces.reshape(-1, 4), material, crease=180)


class Head:
    """Where hair grows: all points are those of a head that looks straight ahead, in parts of its size."""

    def __init__(self, body):
        self.body, faces = body, model()["skin.faces"]
        self.low, self.top = body.joint("head"), body.joint("head", end=True)
        self.size = (self.top - self.low)[2]
        self.middle = self.low + (0, 0.12 * self.size, 0.45 * self.size)
        faces = faces[body.rest[faces].mean(axis=1)[:, 2] > self.low[2] - 0.3 * self.size]
        self.hull = Hull(body.rest, polygons(faces))

    def over(self, ways, out):
        """Along the skull."""
        return self.hull.cast(self.middle, ways, out)

    def grow(self, paths, radius, material, steps=3):
        return strands(self.body.carried(paths.reshape(-1, 3), "head").reshape(paths.shape), radius, material, steps)


def _between(start, end, part):
    """On the way round a ball."""
    mixed = start * (1 - part) + end * part
    return mixed / np.linalg.norm(mixed, axis=-1, keepdims=True)


def brushed(head, material, gathered, front=68, temple=(0.97, -0.75, -0.2), locks=190, each=26, seed=1):
    """From the parting in the middle, over temples and ears, to where it is `gathered` on the left and, mirrored, on the
    right. `front` is the hairline, in degrees from the crown."""
    chance = np.random.default_rng(seed)
    side = np.repeat(np.where(np.arange(locks) % 2, 1, -1), each)[:, None]
    share = np.repeat((np.arange(locks) + 0.5) / locks, each)[:, None] + chance.normal(0, 0.006, (locks * each, 1))
    along = np.radians((148 + front) * share - front + chance.normal(0, 2, share.shape) * (share < 0.1))
    root = np.concatenate([0.03 * side, np.sin(along), np.cos(along)], axis=1)
    mirrored = np.concatenate([side, side ** 2, side ** 2], axis=1)
    end = np.array(gathered) * mirrored
    over = (np.array(temple) + share.clip(0) ** 0.8 * np.subtract((0.75, 0.75, 0.45), temple)) * mirrored
    height = np.repeat(chance.uniform(0, 1, locks), each) + chance.normal(0, 0.15, locks * each)
    paths = []
    for part in (0, 0.1, 0.22, 0.36, 0.5, 0.64, 0.78, 0.9, 1):
        way = _between(_between(root, over, part), _between(over, end, part), part)
        out = 0.002 + (0.004 + 0.008 * sin(pi * part)) * height.clip(0, 1.3)
        paths.append(head.over(way + chance.normal(0, 0.008, way.shape), out))
    head.grow(np.stack(paths, axis=1), 0.0045 / each ** 0.5, material)


def wisps(head, material, count=26, seed=1):
    """Those that have come loose at the temples, and hang before the ears."""
    chance = np.random.default_rng(seed)
    side = np.where(np.arange(count) % 2, 1, -1)[:, None]
    start, long, phase = (chance.normal(0, 0.05, (count, 1)), chance.uniform(0.5, 1.1, (count, 1)),
                          chance.uniform(0, 6, (count, 1)))
    paths = []
    for part in np.linspace(0, 1, 9):
        curl = 0.05 * part * np.sin(7 * part + phase)
        way = np.hstack([side * (0.74 + 0.1 * part), -0.78 + start + 0.16 * part + curl, 0.44 - 1.1 * part * long])
        paths.append(head.over(way, 0.005 + 0.01 * part + 0.005 * chance.random(count)))
    head.grow(np.stack(paths, axis=1), 0.0009, material)


def hair_up(body, material, gathered=(0.16, 0.85, -0.45), **how):
    """In a knot at the back of the head."""
    head = Head(body)
    brushed(head, material, gathered, **{"front": 76} | how)
    wisps(head, material)
    around = np.linspace(0, 2.2 * pi, 9)
    knot = head.over(np.float64((0, 0.85, -0.4)), 0.012) + 0.03 * np.stack(
        [np.cos(around), 0.3 + 0 * around, np.sin(around)], axis=1)
    plait(knot, 0.04, material)


def plait(path, width, material, hairs=60, turns=9, seed=1):
    """Three locks over each other along a path, thinner towards its end."""
    chance = np.random.default_rng(seed)
    path = _smooth(np.float64(path)[None], 12)[0]
    far = np.cumsum([0, *np.linalg.norm(np.diff(path, axis=0), axis=1)])
    places = np.linspace(0, 1, 8 * turns + 1)
    middle = np.stack([np.interp(places * far[-1], far, column) for column in path.T], axis=1)
    ahead = np.gradient(middle, axis=0)
    ahead /= np.linalg.norm(ahead, axis=1, keepdims=True)
    aside = np.cross(ahead, (0.0, -1.0, 0.15))
    aside /= np.linalg.norm(aside, axis=1, keepdims=True)
    out, thin, paths = np.cross(aside, ahead), width * (1 - 0.35 * places)[:, None], []
    for lock in range(3):
        around = 2 * pi * (places * turns / 1.5 + lock / 3)[:, None]
        centre = middle + thin * (0.3 * np.sin(around) * aside + 0.16 * np.sin(2 * around) * out)
        angle, reach = chance.uniform(0, 2 * pi, (hairs, 1, 1)), 0.24 * chance.uniform(0.2, 1, (hairs, 1, 1)) ** 0.5
        paths.append(centre + reach * thin * (np.cos(angle) * aside + 0.8 * np.sin(angle) * out))
    strands(np.concatenate(paths), 0.0011, material, steps=2)
    return middle[-1], ahead[-1]


def plaits(body, material, bows, behind=False, flying=0.0, swing=0.0, hairs=60):
    """Two, which hang on her chest, `behind` down her back, or are `flying`; with a bow on each, of the right one's
    material and of the left one's."""
    chest, neck = body.hull(), body.carried(body.joint("neck01"), "spine01")
    for side, ribbon in zip((-1, 1), bows):
        (start,) = body.carried([Head(body).over(np.float64((0.62 * side, 0.42, -0.62)), 0.006)], "head")
        if flying:
            high = flying + 0.25 * swing
            path = [start, start + (0.02 * side, 0.05, 0.04 * high - 0.04),
                    start + (0.03 * side, 0.09 + 0.06 * high, 0.11 * high - 0.12),
                    start + (0.03 * side, 0.1 + 0.14 * high, 0.17 * high - 0.21)]
        elif behind or start[1] > neck[1] + 0.045:  # she looks over her shoulder
            x = start[0] + 0.02 * swing
            path = [start, start + (0, 0.012, -0.03), (start[0], neck[1] + 0.08, neck[2] - 0.05),
                    (x, neck[1] + 0.1, neck[2] - 0.13), (x, neck[1] + 0.1, neck[2] - 0.2)]
        else:
            x = 0.078 * np.sign(start[0] - neck[0])
            path = [start, start + (0.25 * x, -0.005, -0.035), neck + (x, -0.035, 0),
                    neck + (x + 0.008 * swing, -0.09, -0.07), neck + (x + 0.02 * swing, -0.11, -0.16)]
        path[1:] = chest.clear(path[1:], 0.019)
        end, ahead = plait(path, 0.03, material, hairs)
        bow(0.06, ribbon).put(end - 0.022 * ahead + (0, 0.012 if end[1] > neck[1] else -0.012, 0))
        ball((0.008, 0.008, 0.02), material, end + 0.012 * ahead)
