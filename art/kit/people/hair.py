"""Hair, strand by strand, on the head of a Body."""
from math import pi, sin

import numpy as np

from kit.materials import CLOTH
from kit.people.body import Hull, model, polygons
from kit.people.clothes import bow
from kit.shapes import mesh

AUBURN = CLOTH.but("#b4683a", dark=(0.2, 0.075, 0.03), stains=0.4, dust=0, roughness=0.6, relief=0)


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


def brushed(head, material, gathered, front=68, temple=(0.97, -0.75, -0.2), until=None, full=1.0, locks=150,
            each=16, seed=1):
    """From the parting in the middle, over temples and ears, to where it is `gathered` on the left and, mirrored, on the
    right. What isn't gathered ends all the way from there `until` another place. `front` is the hairline, in degrees
    from the crown; `full` hair stands off more."""
    chance = np.random.default_rng(seed)

    def way(side, share, part):
        """`share` goes from the hairline to the nape, and `part` from the parting to the end."""
        along = np.radians((148 + front) * share - front)
        root = np.hstack([0.012 * side, np.sin(along), np.cos(along)])
        mirrored = np.hstack([side, side ** 2, side ** 2])
        over = (np.array(temple) + share.clip(0) ** 0.8 * np.subtract((0.75, 0.75, 0.45), temple)) * mirrored
        end = (np.array(gathered) + share * np.subtract(until or gathered, gathered)) * mirrored
        return _between(_between(root, over, part), _between(over, end, part), part)

    def sides(count):
        return np.where(np.arange(count) % 2, 1, -1)[:, None]

    side, share = (np.repeat(each_lock, each, axis=0)
                   for each_lock in (sides(locks), (np.arange(locks)[:, None] + 0.5) / locks))
    share = share + chance.normal(0, 0.006, share.shape)
    height = np.repeat(chance.uniform(0.35, 1, locks), each) + chance.normal(0, 0.15, locks * each)
    paths = []
    for part in (0, 0.1, 0.22, 0.36, 0.5, 0.64, 0.78, 0.9, 1):
        out = 0.002 + full * 0.012 * sin(pi * part) ** 0.8 * height.clip(0, 1.3)
        paths.append(head.over(way(side, share, part) + chance.normal(0, 0.008, (len(side), 3)), out))
    head.grow(np.stack(paths, axis=1), 0.0034 / each ** 0.5, material, steps=2)

    side, first = sides(3 * locks), chance.uniform(0.03, 0.8, (3 * locks, 1))  # short ones soften the hairline
    before = chance.uniform(0, 0.07, (3 * locks, 1)) * (0, -1, -0.3)
    paths = [head.over(way(side, 0.06 * part + 0 * first, first + 0.2 * part) + (1 - part) * before, 0.0005 + 0.006 * part)
             for part in (0, 0.3, 0.6, 1)]
    head.grow(np.stack(paths, axis=1), 0.0005, material, steps=2)
    count = locks // 3
    share, out = chance.uniform(0, 1, (count, 1)), chance.uniform(0.005, 0.014, count)
    paths = [head.over(way(sides(count), share + 0.05 * part, part), 0.004 + out * sin(pi * part) ** 0.7)
             for part in np.linspace(0, 0.95, 8)]
    head.grow(np.stack(paths, axis=1), 0.0006, material, steps=2)


def loose(body, material, gathered, until, long=0.36, wind=(0, 0, 0), locks=90, each=22, seed=1):
    """What hangs down from where `brushed` hair ends, over neck and shoulders, perhaps in the `wind`."""
    chance, head, chest = np.random.default_rng(seed), Head(body), body.hull()
    share, side = np.linspace(0, 1, locks)[:, None], np.where(np.arange(locks)[:, None] % 2, 1, (-1, 1, 1))
    ends = (np.array(gathered) + share * np.subtract(until, gathered)) * side
    starts = body.carried(head.over(ends, 0.008), "head")
    out = (starts - body.carried([head.middle], "head")) * (1, 1, 0)
    out /= np.linalg.norm(out, axis=1, keepdims=True)
    far, paths = chance.uniform(0.88, 1.04, (locks, 1)) * long, [starts]
    for part in (0.12, 0.28, 0.46, 0.64, 0.82, 1):
        points = starts + far * part * (0, 0, -1) + 0.02 * sin(pi * part) * out + np.multiply(wind, far * part ** 1.6)
        points += chance.normal(0, 0.006 * part, points.shape)
        paths.append(np.array(chest.clear(points, 0.014)))
    lock = np.stack(paths, axis=1)
    wide = np.interp(np.arange(7) / 6, (0, 0.5, 1), (0.006, 0.009, 0.004))[:, None]
    paths = lock[:, None] + chance.normal(0, 1, (locks, each, 1, 3)) * wide
    strands(paths.reshape(-1, 7, 3), 0.0011, material, steps=2)


def bobbed(body, material, gathered, until, long=0.075, seed=1):
    """Cropped below the ears, with a fringe."""
    head, chance = Head(body), np.random.default_rng(seed)
    brushed(head, material, gathered, until=until)
    loose(body, material, gathered, until, long, locks=120)
    aside = chance.normal(0, 0.34, (1600, 1)).clip(-0.8, 0.8)
    ways = [np.hstack([aside * (0.1 + 0.9 * part), 0 * aside - 0.35 - part, 1.1 - 0.82 * part - 0.12 * aside ** 2])
            for part in (0, 0.25, 0.5, 0.75, 1)]
    head.grow(np.stack([head.over(way, 0.009 + 0.004 * chance.random(len(way))) for way in ways], axis=1), 0.0011,
              material, steps=2)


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
    head.grow(np.stack(paths, axis=1), 0.0005, material)


def _nape(head, material, gathered=(0.16, 0.85, -0.45), count=2600, seed=1):
    """From the edge of the neck up to where all hair is `gathered`."""
    chance = np.random.default_rng(seed)
    aside, out = chance.uniform(-1, 1, (count, 1)), chance.uniform(0.001, 0.006, count)
    root = np.hstack([0.55 * aside, 0.5 - 0.25 * abs(aside), 0.3 * aside ** 2 - 1 + chance.normal(0, 0.06, (count, 1))])
    end = np.multiply(gathered, np.hstack([np.sign(aside), aside ** 0, aside ** 0]))
    paths = [head.over(_between(root, end, part), 0.0005 + out * sin(pi * min(part, 0.6)))
             for part in (0, 0.25, 0.5, 0.75, 1)]
    head.grow(np.stack(paths, axis=1), 0.0009, material, steps=2)


def hair_up(body, material, gathered=(0.16, 0.85, -0.45), **how):
    """In a knot at the back of the head."""
    head = Head(body)
    brushed(head, material, gathered, **{"front": 74, "temple": (0.98, -0.6, -0.35), "full": 1.7} | how)
    _nape(head, material, gathered)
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


def _tuft(start, way, material, long=0.05, hairs=90, seed=1):
    """The loose end of a plait."""
    spread = np.random.default_rng(seed).normal(0, 1, (hairs, 3))
    steps = np.array((0, 0.35, 0.7, 1))[:, None, None]
    wide = np.array((0.004, 0.0075, 0.006, 0.003))[:, None, None]
    paths = start + steps * long * way * (1 + 0.12 * spread[:, :1]) + wide * spread
    strands(paths.swapaxes(0, 1), 0.0011, material, steps=2)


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
        bow(0.054, ribbon).put(end - 0.022 * ahead + (0, 0.012 if end[1] > neck[1] else -0.012, 0))
        _tuft(end - 0.006 * ahead, ahead, material)
