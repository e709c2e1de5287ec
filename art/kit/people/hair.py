"""Hair, strand by strand, on the head of a Body."""
from math import pi, sin

import numpy as np

from kit.materials import CLOTH, printed
from kit.nodes import linear
from kit.people.body import Hull, model, picture, polygons
from kit.people.clothes import bow
from kit.shapes import mesh, surface

AUBURN = CLOTH.but("#b4683a", dark=(0.2, 0.075, 0.03), stains=0.5, dust=0, roughness=0.5, relief=0)


def _smooth(paths, steps=5):
    """Returns smooth curves through the points of many paths at once."""
    padded = np.concatenate([paths[:, :1], paths, paths[:, -1:]], axis=1)[:, :, None]
    a, b, c, d = (padded[:, at:at + paths.shape[1] - 1] for at in range(4))
    t = np.linspace(0, 1, steps, endpoint=False)[:, None]
    curves = b + t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a))) / 2
    return np.concatenate([curves.reshape(len(paths), -1, 3), paths[:, -1:]], axis=1)


def strands(paths, radius, material, steps=3):
    """Hairs along `paths`. Each is fine at its root, and gets thinner again towards its end."""
    lines = _smooth(paths, steps)
    count, steps = lines.shape[:2]
    far = np.linspace(0, 1, steps)
    thickness = radius * (1 - 0.8 * far ** 3) * (0.3 + 6 * far).clip(0, 1)
    ahead = np.gradient(lines, axis=1)
    aside, above = np.cross(ahead, (0.31, 0.62, 0.72)), np.cross(ahead, np.cross(ahead, (0.31, 0.62, 0.72)))
    aside, above = (direction / np.maximum(np.linalg.norm(direction, axis=2, keepdims=True), 1e-12)
                    for direction in (aside, above))
    vertices = lines[:, :, None] + thickness[:, None, None] * np.stack(
        [aside, 0.87 * above - 0.5 * aside, -0.87 * above - 0.5 * aside], axis=2)
    numbers = np.arange(count * steps * 3).reshape(count, steps, 3)
    beside = np.roll(numbers, -1, axis=2)
    faces = np.stack([numbers[:, :-1], beside[:, :-1], beside[:, 1:], numbers[:, 1:]], axis=-1)
    return mesh(vertices.reshape(-1, 3), faces.reshape(-1, 4), material, crease=180)


class Head:
    """The head on which hair grows. All points and directions are those of a head that looks straight ahead."""

    def __init__(self, body):
        self.body, faces = body, model()["skin.faces"]
        self.low, self.top = body.joint("head"), body.joint("head", end=True)
        self.size = (self.top - self.low)[2]
        self.middle = self.low + (0, 0.12 * self.size, 0.45 * self.size)
        faces = faces[body.rest[faces].mean(axis=1)[:, 2] > self.low[2] - 0.3 * self.size]
        self.hull = Hull(body.rest, polygons(faces))

    def over(self, directions, out):
        """Returns points above the skull, in these directions from the middle of the head. `out` is their distance from
        the skin."""
        return self.hull.cast(self.middle, directions, out)

    def grow(self, paths, radius, material, steps=3):
        return strands(self.body.carried(paths.reshape(-1, 3), "head").reshape(paths.shape), radius, material, steps)


def _between(start, end, part):
    """Returns a direction between `start` and `end`. `part` runs from 0 (`start`) to 1 (`end`)."""
    mixed = start * (1 - part) + end * part
    return mixed / np.linalg.norm(mixed, axis=-1, keepdims=True)


# Directions from the middle of the head, for its left half. HAIRLINE is where hair begins: the key -1 is in front of
# the ear, and 0 is the middle of the forehead. OVER is where hair with the same key passes over the head. The keys of
# OVER go on to 1, for hair that begins in the parting.
HAIRLINE = {-1: (0.91, -0.34, -0.36), -0.85: (0.87, -0.45, -0.23), -0.7: (0.8, -0.56, -0.11), -0.55: (0.69, -0.68, 0.02),
            -0.38: (0.52, -0.79, 0.17), -0.18: (0.28, -0.885, 0.32), -0.06: (0.09, -0.9, 0.415), 0: (0, -0.9, 0.435)}
OVER = {-1: (1, 0, 0.12), -0.5: (0.97, -0.3, 0.1), 0: (0.88, -0.6, 0.1), 0.6: (0.8, 0.6, 0.4), 1: (0.4, 0.9, -0.45)}
FACE = 0, -1, -0.3  # the direction of the middle of the face


def _along(points, at):
    return np.hstack([np.interp(at, list(points), column) for column in zip(*points.values())])


def _sides(count):
    return np.where(np.arange(count) % 2, 1, -1)[:, None]


def _flow(gathered, until, front):
    """Returns the function direction_at(side, start, part, before), which returns the direction from the middle of the
    head to a point of a hair.

    `start` is where the hair begins: from -1 to 0 on the hairline, and up to 1 in the parting. `part` is 0 at the root
    and 1 at the end. `before` moves hair of the hairline towards the middle of the face, by this fraction."""
    lean = np.radians(front - 64)
    lower = np.array([(1, 0, 0), (0, np.cos(lean), -np.sin(lean)), (0, np.sin(lean), np.cos(lean))])
    hairline, over_it = ({start: lower @ point if start <= 0 else point for start, point in points.items()}
                         for points in (HAIRLINE, OVER))
    ends = {0: gathered, 1: until or gathered}

    def direction_at(side, start, part, before=0.0):
        back = np.radians((148 + front) * start - front)
        parting = np.hstack([0.012 + 0.003 * np.sin(40 * back), np.sin(back), np.cos(back)])  # no parting is straight
        root, over, end = (points * np.hstack([side, side ** 2, side ** 2]) for points in (
            np.where(start <= 0, _along(hairline, start), parting), _along(over_it, start), _along(ends, start)))
        directions = _between(_between(root, over, part), _between(over, end, part), part)
        # In the parting, `before` moves hair sideways instead, to close the gap.
        return directions + before * np.where(start <= 0, FACE - directions, (-5, 0, 0) * directions)

    return direction_at


def _undercoat(head, direction_at, material, columns=81, rows=41, begins=0.2):
    """A layer under the hair, in the colour of the roots, so that no skin shows between locks. On the forehead, the
    layer fades in as softly as the roots."""
    start, above = np.linspace(-1, 1, columns), np.linspace(-begins, 1 - begins, rows)
    uneven = np.random.default_rng(1).normal(0, 0.008, columns)
    forehead = ((above[:, None] + 0.15 - uneven) / 0.32).clip(0, 1) ** 1.6
    cover = 0.92 * np.where(start <= 0, forehead, (0.6 + above[:, None] / 0.05).clip(0.5, 1))
    cover[-1] = 0  # otherwise, the texture, which repeats, would draw a line on the forehead
    shade = printed(np.dstack([np.ones((rows, columns, 3)), cover[::-1]]), roughness=0.9, dust=0, stains=0,
                    colour=np.multiply(0.6, linear(material.colour)))
    for side in (-1, 1):
        sides = np.full((columns, 1), side)
        points = [head.over(direction_at(sides, start[:, None], max(0, part) / (1 - begins), max(0, -part)),
                            0.0007 + 0.001 * min(1, 3 * (part + begins))) for part in above]
        surface(lambda u, v: points[round(v * (rows - 1))][round(u * (columns - 1))], shade, steps=(columns, rows))


def _combed_locks(head, direction_at, colours, full, waves, rng, locks=170, each=24):
    """Combed hair, in locks of different heights and waves. Every fifth lock has the second of the `colours`."""
    def of_each_lock(values):
        return np.repeat(values, each, axis=0)

    side, start = of_each_lock(_sides(locks)), of_each_lock(np.linspace(-1, 1, locks)[:, None])
    start = start * abs(start) ** 0.25 + rng.normal(0, 0.011, start.shape)  # most locks begin over the forehead
    height = of_each_lock(rng.uniform(0.45, 1, locks)) + rng.normal(0, 0.08, locks * each)
    wave, phase = of_each_lock(rng.uniform(0, waves, (locks, 1))), of_each_lock(rng.uniform(0, 6, (locks, 1)))
    first = rng.uniform(0, 0.1, start.shape) * (-4 * start).clip(0, 1)
    before = rng.exponential(0.025, start.shape).clip(0, 0.1)
    paths = []
    for part in (0, 0.06, 0.14, 0.25, 0.37, 0.5, 0.64, 0.78, 0.9, 1):
        bent = wave * np.sin(9 * part + phase) * sin(pi * part)
        directions = direction_at(side, start + bent, first + (1 - first) * part, before * (1 - part) ** 6)
        high = (0.6 + (height - 0.6) * min(1, 3 * part)) * (0.75 + 0.5 * directions[:, 2].clip(-0.5, 1))
        out = 0.0008 + full * 0.014 * sin(pi * part) ** 0.8 * high.clip(0, 1.3)
        paths.append(head.over(directions + rng.normal(0, 0.005, directions.shape), out))
    paths, is_other = np.stack(paths, axis=1), np.arange(locks * each) // each % 5 == 0
    for material, some in zip(colours, (~is_other, is_other)):
        head.grow(paths[some], 0.0005, material, steps=2)


def _first_hairs(head, direction_at, material, rng, count=3000):
    """Short, fine hairs in front of the hairline. They lie close to the forehead and point in different directions.

    The farther they are from the other hair, the closer their colour is to the skin's."""
    side, start = _sides(count), -rng.random((count, 1)) ** 1.8  # most are at the middle of the forehead
    before, long = rng.exponential(0.06, (count, 1)).clip(0, 0.2), rng.uniform(0.06, 0.26, (count, 1))
    aside = rng.normal(0, 0.07, (count, 1))
    paths = np.stack([head.over(direction_at(side, start + aside * part, long * part,
                                             before * (1 - part) - 0.05 * part),
                                0.0004 + 0.004 * part * rng.random(count)) for part in (0, 0.3, 0.6, 1)], axis=1)
    own, skin = np.array(linear(material.colour)), np.array((0.72, 0.45, 0.33))
    for near, far, like_skin in ((0, 0.03, 0), (0.03, 0.08, 0.35), (0.08, 1, 0.65)):
        some = (near <= before[:, 0]) & (before[:, 0] < far)
        shade = material.but(tuple(own + like_skin * (skin - own)), dark=tuple(own))
        head.grow(paths[some], 0.0002, shade, steps=2)


def _strays(head, direction_at, material, rng, count=260):
    """Single hairs that stick out, and can be seen against the light."""
    side, start, aside = _sides(count), rng.uniform(-0.8, 1, (count, 1)), rng.normal(0, 0.1, (count, 1))
    out, long = rng.uniform(0.005, 0.018, count), rng.uniform(0.4, 0.95, (count, 1))
    paths = [head.over(direction_at(side, start + aside * part ** 2, long * part),
                       0.001 + out * sin(pi * min(part, 0.8)) ** 1.3)
             for part in np.linspace(0, 1, 9)]
    head.grow(np.stack(paths, axis=1), 0.0003, material, steps=2)


def brushed(head, material, gathered, front=64, until=None, full=1.0, waves=0.016, seed=1):
    """Hair that is brushed over the ears, from the hairline and the middle parting to the point `gathered` on the left
    and its mirror image on the right.

    With `until`, hair from the parting isn't gathered: it ends on the line between `gathered` and `until`. `front` is
    the hairline, in degrees from the crown. `full` makes hair stand off more, and `waves` makes its locks wavy."""
    rng, direction_at = np.random.default_rng(seed), _flow(gathered, until, front)
    fair = material.but(tuple(1.6 * amount for amount in linear(material.colour)), dark=material.colour)
    _undercoat(head, direction_at, material)
    _combed_locks(head, direction_at, (material, fair), full, waves, rng)
    _first_hairs(head, direction_at, fair, rng)
    _strays(head, direction_at, material, rng)
    wisps(head, fair, 16, long=0.8, radius=0.0003)
    if not until:
        _nape(head, material, gathered)


def loose(body, material, gathered, until, long=0.36, wind=(0, 0, 0), behind=False, locks=90, each=22, seed=1):
    """Hair that hangs down from the ends of `brushed` hair, over neck and shoulders. `wind` can blow it aside.

    If the head turns, hair slides over the shoulders in jumps. Set `behind` to keep it behind them."""
    rng, head, chest = np.random.default_rng(seed), Head(body), body.hull()
    fraction, side = np.linspace(0, 1, locks)[:, None], np.where(np.arange(locks)[:, None] % 2, 1, (-1, 1, 1))
    ends = (np.array(gathered) + fraction * np.subtract(until, gathered)) * side
    starts = body.carried(head.over(ends, 0.008), "head")
    out = (starts - body.carried([head.middle], "head")) * (1, 1, 0)
    out /= np.linalg.norm(out, axis=1, keepdims=True)
    far, paths = rng.uniform(0.88, 1.04, (locks, 1)) * long, [starts]
    back = body.carried(body.joint("neck01"), "spine01")[1] + 0.1
    backwards = (0, behind, 0) * (back - starts[:, 1:2]).clip(0)
    for part in (0.12, 0.28, 0.46, 0.64, 0.82, 1):
        points = starts + far * part * (0, 0, -1) + 0.02 * sin(pi * part) * out + np.multiply(wind, far * part ** 1.6)
        points += rng.normal(0, 0.006 * part, points.shape) + min(1, part / 0.6) * backwards
        paths.append(np.array(chest.clear(points, 0.014)))
    lock = np.stack(paths, axis=1)
    wide = np.interp(np.arange(7) / 6, (0, 0.5, 1), (0.006, 0.009, 0.004))[:, None]
    paths = lock[:, None] + rng.normal(0, 1, (locks, each, 1, 3)) * wide
    strands(paths.reshape(-1, 7, 3), 0.0011, material, steps=2)


def bobbed(body, material, gathered, until, long=0.075, seed=1):
    """Hair that is cut below the ears, with a fringe."""
    head, rng = Head(body), np.random.default_rng(seed)
    brushed(head, material, gathered, until=until)
    loose(body, material, gathered, until, long, locks=120)
    aside = rng.normal(0, 0.34, (1600, 1)).clip(-0.8, 0.8)
    rows = [np.hstack([aside * (0.1 + 0.9 * part), 0 * aside - 0.35 - part, 1.1 - 0.82 * part - 0.12 * aside ** 2])
            for part in (0, 0.25, 0.5, 0.75, 1)]
    head.grow(np.stack([head.over(row, 0.009 + 0.004 * rng.random(len(row))) for row in rows], axis=1), 0.0011,
              material, steps=2)


def wisps(head, material, count=26, spread=0.05, long=1.0, radius=0.0005, seed=1):
    """Hairs that have come loose at the temples and hang in front of the ears. Many hairs with little `spread` form a
    lock."""
    rng = np.random.default_rng(seed)
    side = np.where(np.arange(count) % 2, 1, -1)[:, None]
    start, long, phase = (rng.normal(0, spread, (count, 1)), long * rng.uniform(0.5, 1.1, (count, 1)),
                          rng.uniform(0, 6, (count, 1)))
    paths = []
    for part in np.linspace(0, 1, 9):
        curl = spread * part * np.sin(7 * part + phase)
        directions = np.hstack([side * (0.74 + 0.1 * part), -0.74 + start + 0.16 * part + curl,
                                0.44 - 1.1 * part * long])
        paths.append(head.over(directions, 0.001 + 0.014 * part + 0.005 * rng.random(count)))
    head.grow(np.stack(paths, axis=1), radius, material)


def _nape(head, material, gathered, count=2600, seed=1):
    """Hair of the nape, from its lower edge up to the point where all hair is `gathered`."""
    rng = np.random.default_rng(seed)
    aside, out = rng.uniform(-1, 1, (count, 1)), rng.uniform(0.001, 0.006, count)
    root = np.hstack([0.55 * aside, 0.5 - 0.25 * abs(aside), 0.3 * aside ** 2 - 0.95 + rng.normal(0, 0.1, (count, 1))])
    end = np.multiply(gathered, np.hstack([np.sign(aside), aside ** 0, aside ** 0]))
    paths = [head.over(_between(root, end, part), 0.0005 + out * sin(pi * min(part, 0.6)))
             for part in (0, 0.25, 0.5, 0.75, 1)]
    head.grow(np.stack(paths, axis=1), 0.0006, material, steps=2)


def hair_up(body, material, gathered=(0.16, 0.85, -0.45), **how):
    """Hair that is tied in a knot at the back of the head."""
    head = Head(body)
    brushed(head, material, gathered, **{"front": 69, "full": 1.5, "waves": 0.025} | how)
    wisps(head, material)
    around = np.linspace(0, 2.2 * pi, 9)
    knot = head.over(np.float64((0, 0.85, -0.4)), 0.012) + 0.03 * np.stack(
        [np.cos(around), 0.3 + 0 * around, np.sin(around)], axis=1)
    plait(knot, 0.04, material)


def short_hair(body, colour):
    """The short hair of a man or a boy. `colour` is red, green and blue from 0 to 1."""
    pixels = picture("short_hair")
    grey = pixels[..., :3].mean(axis=2, keepdims=True)
    pixels[..., :3] = np.float32(colour) * grey / np.average(grey, weights=pixels[..., 3:])
    return body.part("short_hair", printed(pixels.clip(0, 1), roughness=0.6, dust=0, stains=0))


def plait(path, width, material):
    """A plait of three locks along `path`, thinner towards its end. Returns its end and its direction there."""
    hairs, turns, rng = 60, 9, np.random.default_rng(1)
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
        angle, reach = rng.uniform(0, 2 * pi, (hairs, 1, 1)), 0.24 * rng.uniform(0.2, 1, (hairs, 1, 1)) ** 0.5
        paths.append(centre + reach * thin * (np.cos(angle) * aside + 0.8 * np.sin(angle) * out))
    strands(np.concatenate(paths), 0.0011, material, steps=2)
    return middle[-1], ahead[-1]


def _tuft(start, direction, material, long=0.05, hairs=90, seed=1):
    """The loose end of a plait."""
    spread = np.random.default_rng(seed).normal(0, 1, (hairs, 3))
    steps = np.array((0, 0.35, 0.7, 1))[:, None, None]
    wide = np.array((0.004, 0.0075, 0.006, 0.003))[:, None, None]
    paths = start + steps * long * direction * (1 + 0.12 * spread[:, :1]) + wide * spread
    strands(paths.swapaxes(0, 1), 0.0011, material, steps=2)


def plaits(body, material, bows, behind=False, flying=0.0):
    """Two plaits with bows. They hang on the chest, down the back if `behind` is set, or in the air if they are
    `flying`.

    `bows` are the materials of the right bow and the left bow."""
    chest, neck = body.hull(), body.carried(body.joint("neck01"), "spine01")
    for side, ribbon in zip((-1, 1), bows):
        (start,) = body.carried([Head(body).over(np.float64((0.62 * side, 0.42, -0.62)), 0.006)], "head")
        if flying:
            path = [start, start + (0.02 * side, 0.05, 0.04 * flying - 0.04),
                    start + (0.03 * side, 0.09 + 0.06 * flying, 0.11 * flying - 0.12),
                    start + (0.03 * side, 0.1 + 0.14 * flying, 0.17 * flying - 0.21)]
        elif behind or start[1] > neck[1] + 0.045:  # a plait also hangs behind her if she looks over her shoulder
            x = start[0]
            path = [start, start + (0, 0.012, -0.03), (x, neck[1] + 0.08, neck[2] - 0.05),
                    (x, neck[1] + 0.1, neck[2] - 0.13), (x, neck[1] + 0.1, neck[2] - 0.2)]
        else:
            x = 0.078 * np.sign(start[0] - neck[0])
            path = [start, start + (0.25 * x, -0.005, -0.035), neck + (x, -0.035, 0),
                    neck + (x, -0.09, -0.07), neck + (x, -0.11, -0.16)]
        path[1:] = chest.clear(path[1:], 0.019)
        end, ahead = plait(path, 0.03, material)
        bow(0.054, ribbon).put(end - 0.022 * ahead + (0, 0.012 if end[1] > neck[1] else -0.012, 0))
        _tuft(end - 0.006 * ahead, ahead, material)
