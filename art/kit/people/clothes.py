"""Clothes for a Body, in the fashions of the story's time."""
from math import cos, pi, sin

import numpy as np
from scipy.ndimage import gaussian_filter1d, maximum_filter1d
from scipy.spatial.distance import cdist

from kit.materials import CLOTH, GOLD, IVORY, LEATHER, WALNUT
from kit.people.body import ARMS, Hull, model
from kit.people.drape import Support, fall
from kit.people.folds import fold, place_on_arm
from kit.shapes import ball, mesh, surface, tube
from studio.thing import thing
from workshop import pictures

COTTON = CLOTH.but("#e2ddd4", dark=(0.6, 0.58, 0.54), stains=0, dust=0, relief=0)
BLACK = CLOTH.but("#343036", dark=(0.02, 0.018, 0.022), stains=0, dust=0, relief=0)
WOOL = CLOTH.but("#34303a", stains=0, dust=0, relief=0.1)
SHOES = LEATHER.but("#282420", roughness=0.3)
# Where the middle of the front is on the way round a skirt. 0 is at the wearer's left side, and 0.25 at the back.
FRONT = 0.75
DEEPEST = 0.12  # metres: how far a hand can press a skirt inwards


# --- Where clothes lie

def along_arm(body):
    """Returns where each vertex lies along its arm: 0 is the shoulder, 1 the elbow, 2 the wrist. Vertices outside the
    arms get -1."""
    return np.where(body.bone_weight(*ARMS) > 0.5, place_on_arm(body, body.rest), -1)


def on_trunk(body, *values):
    """Returns values for `Body.worn` that are above 0 where all `values` are above 0, but never on the arms."""
    return np.where(along_arm(body) > -1, -1, np.min(np.broadcast_arrays(*values), axis=0))


class Neckline:
    """The neck opening of a garment, in angles that are measured at a point in the chest.

    `opening` is {degrees from straight up: degrees from the front to either edge}."""

    def __init__(self, body, opening):
        self.body, self.opening, self.at_rest = body, opening, body.unposed()
        self.middle = body.joint("neck01") - (0, 0, 0.07)

    def values(self):
        """Returns a number for each vertex of the body, above 0 where the garment covers it."""
        x, y, z = (self.at_rest.vertices - self.middle).T
        down, aside = np.degrees(np.arctan2(np.hypot(x, y), z)), np.degrees(np.arctan2(abs(x), -y))
        return 0.001 * (aside - np.interp(down, *zip(*self.opening.items())))

    def on_front(self, down, out):
        """Returns a point in the middle of the front, `down` degrees from straight up, as seen from the chest."""
        direction = np.float64([(0, -np.sin(np.radians(down)), np.cos(np.radians(down)))])
        return self.body.fitted(self.at_rest.hull().cast(self.middle, direction, out))[0]

    def trim(self, wide, cloth, out=0.003, back=180):
        """A band along the edge of the opening. It reaches `back` degrees from the front: with 180, all the way
        round."""
        hull, down = self.body.unposed().hull(is_clad=True), np.linspace(*np.array(list(self.opening))[[0, -1]], 60)
        aside = np.interp(down, *zip(*self.opening.items()))
        down, aside = (pictures.blur(np.pad(each, 9, "edge")[None], 2)[0, 9:-9] for each in (down, aside))
        down, aside = down[aside <= back], aside[aside <= back]
        for side in (-1, 1):
            round_neck, low = np.radians(aside) * side, np.radians(down)
            directions = np.stack([np.sin(low) * np.sin(round_neck), -np.sin(low) * np.cos(round_neck), np.cos(low)],
                                  axis=1)
            line = hull.cast(self.middle, directions)
            across = np.cross(np.gradient(line, axis=0), line - self.middle) * side
            across *= wide / 2 / np.linalg.norm(across, axis=1, keepdims=True)
            # Turn the band's edges inwards. Otherwise the camera sees under it from above.
            rows = [hull.cast(self.middle, line + fraction * across - self.middle,
                              -0.015 if abs(fraction) == 1 else out + 0.004 * (1 - fraction ** 2))
                    for fraction in (-1, -0.98, -0.65, -0.3, 0, 0.3, 0.65, 0.98, 1)]
            even = gaussian_filter1d(np.stack(rows), 2.5, axis=1, mode="nearest")
            cloth_from_grid(self.body.fitted(even), cloth, is_open=True)


# --- Above the waist

def _with_sleeves(body, cloth, covers, out, sleeves):
    """Puts cloth on the body, like `Body.worn`, and adds folds to its sleeves, which end at `sleeves`."""
    garment = body.worn(cloth, covers, out)
    tight, rest = body.cloth(covers, np.minimum(out, 0.001))[0], body.unposed().cloth(covers, out)[0]
    fold(garment, body, garment.vertices(), tight, rest, sleeves)
    return garment


def bodice(body, cloth, sleeves, puff=0.0, out=0.005, neck=0.064, cuffs=COTTON):
    """A garment from the waist up to the neck, which is returned. `sleeves` is where its sleeves end: 1 is the elbow, 2
    the wrist."""
    (x, y, z), along, throat = body.rest.T, along_arm(body), body.joint("neck01")
    collar = np.minimum(throat[2] + 0.005 - z, np.maximum(np.hypot(x, 1.1 * (y - throat[1] - 0.004)) - neck,
                                                          throat[2] - 0.7 * neck - z))
    covers = np.min([z - body.joint("spine03")[2] + 0.01, collar, 0.1 * (sleeves - along)], axis=0)
    far = out + puff * (along > -1) * np.sin(np.pi * np.clip((along + 0.05) / (sleeves + 0.07), 0, 1)) ** 0.7
    garment = _with_sleeves(body, cloth, covers, far, sleeves)
    if cuffs:
        band(body, sleeves, out + 0.002, cloth=cuffs)
    return garment


def band(body, place, out, wide=0.07, cloth=COTTON):
    """A band around each arm. `place` is 0 at the shoulder, 1 at the elbow, and 2 at the wrist."""
    along = along_arm(body)
    body.worn(cloth, np.where(along > -1, 0.1 * (wide / 2 - abs(along - place)), -1), out, on="skin")


def waistband(body, cloth, wide=0.018, out=0.012):
    body.worn(cloth, on_trunk(body, wide - abs(body.rest[:, 2] - body.joint("spine03")[2])), out)


def buttons(body, heights, out=0.008, material=IVORY):
    """Buttons down the front, at these heights."""
    hull = body.unposed().hull()
    for height in heights:
        ball((0.005, 0.003, 0.005), material,
             body.fitted(hull.cast(np.float64((0, 0, height)), np.float64([(0, -1, 0)]), out))[0])


def ribbon(body, skirt, cloth, wide=0.028, out=0.004):
    """A ribbon around the waist, over the upper edge of a skirt."""
    top, up = skirt[0], body.matrices()["spine04"][:3, :3] @ (0, 0, 1)
    away = top - top.mean(axis=0)
    away -= np.outer(away @ up, up)
    away *= out / np.linalg.norm(away, axis=1, keepdims=True)
    cloth_from_grid(np.stack([top + (1 + 0.3 * np.sin(pi * fraction)) * away + (0.6 - fraction) * wide * up
                              for fraction in np.linspace(0, 1, 7)]), cloth)


def collar(body, cloth=COTTON, wide=27, out=0.004, neck=0.064):
    """A round collar that is open in front. It lies on the clothes that the body already has.

    `wide` is in degrees, seen from a point in the chest."""
    hull, middle = body.unposed().hull(is_clad=True), body.joint("neck01") - (0, 0, 1.1 * neck)
    part, fraction = np.meshgrid(np.linspace(0, 1, 121), np.linspace(0, 1, 13))
    around = 2 * pi * (0.006 + 0.988 * part) - pi / 2
    ends = np.minimum(1, 9 * np.minimum(part, 1 - part)) ** 0.5
    down = np.radians(38 - 2 * np.sin(around) + fraction * ends * wide * (1 - 0.4 * abs(np.cos(around))))
    directions = np.dstack([np.sin(down) * np.cos(around), np.sin(down) * np.sin(around), np.cos(down)])
    lying = hull.cast(middle, directions, out * (0.6 + 0.4 * np.sin(pi * fraction ** 0.7)))
    # The surface is open at the neck, so the steepest rays hit nothing: use the next point below.
    for row in reversed(range(len(lying) - 1)):
        missed = np.linalg.norm(lying[row] - middle, axis=1) < 0.02
        lying[row, missed] = lying[row + 1, missed]
    # Fold the upper edge into the neck. Otherwise, the camera sees under the collar from above.
    into_neck = lying[:1] + (middle - lying[:1]) * (0.45, 0.45, 0)
    cloth_from_grid(body.fitted(np.concatenate([into_neck, lying])), cloth, is_open=True)


def sailor_collar(body, cloth, stripes=COTTON):
    """A collar that is square at the back, with two stripes along its edge."""
    collar(body, cloth, 30)
    hull, neck = body.unposed().hull(is_clad=True), body.joint("neck01")[2]
    aside, down = np.meshgrid(np.linspace(-0.95, 0.95, 41), np.linspace(0.005, 0.15, 28))
    directions = np.dstack([aside, np.full_like(aside, 0.75), 0 * aside])

    def flap(rows, columns, cloth, out):
        cloth_from_grid(body.fitted(np.stack([hull.cast(np.float64((0, 0, neck - height)), row[columns], out)
                                              for height, row in zip(down[rows, 0], directions[rows])])), cloth,
                        is_open=True)

    flap(slice(None), slice(None), cloth, 0.006)
    for edge in (2, 5):
        flap(slice(-edge - 1, 1 - edge), slice(edge, -edge), stripes, 0.0075)
        for columns in (slice(edge, edge + 2), slice(-edge - 1, 1 - edge)):
            flap(slice(0, 1 - edge), columns, stripes, 0.0075)


def darned(body, garment):
    """A square patch on each elbow of a garment. It is woven of yarn whose ends stick out a little."""
    cloth, yarn = (CLOTH.but(colour, stains=0, dust=0) for colour in ("#a89c8e", "#e0d4c0"))
    hull, rng, threads = body.unposed().hull(is_clad=True), np.random.default_rng(4), np.linspace(-1, 1, 9)
    sleeves = Hull.of(garment)
    for side in "LR":
        elbow, wrist = body.joint(f"lowerarm01.{side}"), body.joint(f"wrist.{side}")
        along = (wrist - elbow) / np.linalg.norm(wrist - elbow)
        across = np.cross(along, (0, 1, 0))

        def lying(aside, up, out):
            """Returns points on the patch, whose corners are (-1, -1) and (1, 1)."""
            places = np.multiply.outer(aside, along) + np.multiply.outer(up, across)
            return sleeves.beside(body.fitted(hull.cast(elbow, (0, 0.045, 0) + 0.0275 * places)), out)

        cloth_from_grid(lying(*np.meshgrid(threads, threads), 0.001), cloth, is_open=True)
        for thread in threads:
            line = np.linspace(*rng.uniform((-1.4, 1.1), (-1.1, 1.4)), 9)
            for place in ((line, 0 * line + thread), (0 * line + thread, line)):
                tube(lying(*place, 0.002), 0.0014, yarn, sides=5)


def bandage(body, sleeve=0.0, cloth=COTTON.but("#d8d0bc")):
    """A bandage around the left wrist. If it lies on a sleeve, `sleeve` is the distance of the sleeve from the skin."""
    along, is_left = along_arm(body), body.rest[:, 0] > 0
    for number, place in enumerate((1.62, 1.73, 1.84, 1.95)):
        body.worn(cloth, np.where(is_left & (along > -1), 0.1 * (0.085 - abs(along - place)), -1),
                  sleeve + 0.0025 + 0.0004 * number, on="skin")


def cardigan(body, cloth=CLOTH.but("#788c92", dark=(0.16, 0.215, 0.24), tile=0.06, relief=0.5, stains=0, dust=0)):
    """A cardigan that is buttoned below the chest, over a blouse with a brooch."""
    z, along, below = body.rest[:, 2], along_arm(body), body.joint("spine04")[2]
    blouse = Neckline(body, {40: 180, 43: 110, 48: 55, 55: 14, 61: 0})
    body.worn(COTTON, on_trunk(body, z - below, blouse.values()), 0.005)  # without sleeves, which nobody would see
    blouse.trim(0.018, COTTON)
    ball((0.008, 0.004, 0.01), GOLD, blouse.on_front(62, 0.014))
    opening = Neckline(body, {61: 180, 62: 115, 64: 80, 69: 48, 90: 20, 120: 5, 150: 2})
    over_the_skirt = 0.022 * np.clip((body.joint("spine03")[2] + 0.05 - z) / 0.07, 0, 1) * (along < 0)
    _with_sleeves(body, cloth, np.min([z - below, opening.values(), 0.1 * (1.9 - along)], axis=0),
                  np.where(along > -1, 0.012, 0.011) + over_the_skirt, 1.9)
    opening.trim(0.024, cloth.but("#6c8088", dark=(0.13, 0.18, 0.2)), back=112)
    buttons(body, body.joint("spine02")[2] + np.array((0.06, -0.01, -0.08)), 0.022, WALNUT)


# --- Skirts, aprons and bows

def _under_arms(cloth, arms, body, gap):
    """Returns a skirt after the arms have pressed it towards the body. Otherwise, it would cover a hand beside it. `arms`
    and `body` are points of their surfaces."""
    out = cloth - cloth.mean(axis=1, keepdims=True)
    out /= np.linalg.norm(out, axis=2, keepdims=True)
    points, outwards = cloth.reshape(-1, 3), out.reshape(-1, 3)

    def depth(things, near, otherwise):
        """Returns how deep each of these points is below each point of the skirt, or `otherwise` if it isn't below."""
        deep = np.sum(points * outwards, axis=1, keepdims=True) - outwards @ things.T
        aside = cdist(points, things, "sqeuclidean") - deep ** 2
        return np.where((aside < near ** 2) & (abs(deep) < DEEPEST), deep, otherwise)

    room = (depth(body, 0.025, DEEPEST).min(axis=1) - 1.5 * gap).clip(0).reshape(cloth.shape[:2])
    dent = np.minimum((depth(arms, 0.02, -gap).max(axis=1) + gap).reshape(room.shape), room)
    # The cloth is straight from the waist to the hand, and hangs almost straight down from there.
    row = np.arange(1, len(cloth) + 1)
    hangs = np.minimum(row[:, None] / row, 1 - 0.8 * (row[:, None] - row) / (len(cloth) + 1 - row))
    dent = maximum_filter1d((hangs[..., None] * dent).max(axis=1), 9, mode="wrap")
    return cloth - np.minimum(gaussian_filter1d(dent, 5, mode="wrap"), room)[..., None] * out


def skirt_of(long, flare, *, out=0.004, gap=0.008, rise=0.0, wind=(0, 0, 0)):
    """Returns the function `skirt` for a Person. The skirt hangs from the waist, or from `rise` metres above it, and
    its hem is `flare` metres wider on each side.

    At its upper edge, the skirt stands off from the body by `out`. Farther down, it keeps the distance `gap` from
    everything on which it falls. `wind` can blow it aside."""
    rows, columns = 24, 144

    def skirts(bodies, is_round):
        """Returns a grid of points for each of the bodies. With `is_round`, the first body follows again after the
        last."""
        waiting = bodies[0].unposed()  # without a pose, the arms are stretched out, away from the skirt
        waist, arms = waiting.joint("spine03")[2] + rise, waiting.bone_weight(*ARMS) > 0.5
        trunk = np.unique(model()["tights.faces"])
        ring = waiting.vertices[trunk[waiting.bone_weight(*ARMS)[trunk] < 0.3]]
        ring = ring[abs(ring[:, 2] - waist) < 0.02]
        low, high = ring[:, :2].min(axis=0), ring[:, :2].max(axis=0)
        around, down = np.meshgrid(2 * pi * (np.arange(columns) / columns), np.linspace(0, 1, rows))
        reach = (high - low) / 2 + out + flare * down[..., None]
        reach *= 1 + 0.07 * down[..., None] ** 0.5 * np.sin(16 * around)[..., None]
        cloth = np.dstack([(low + high) / 2 + reach * np.dstack([np.cos(around), np.sin(around)]), waist - long * down])
        kept = ~arms & (waiting.rest[:, 2] < waist + 0.05)
        supports = [Support(body.carried(cloth[0], "spine04"), *body.solid(kept), body.seat)
                    for body in (waiting, *bodies)]
        along = np.linalg.norm(np.diff(cloth, axis=1), axis=2).mean(axis=1)
        fallen = fall(cloth, along, 1.04 * long / (rows - 1), supports, gap, wind, 1 + is_round)
        # The hands of somebody who sits lie on the skirt.
        fallen = [grid if body.seat else _under_arms(grid, body.solid(arms)[0], support.body, gap)
                  for grid, body, support in zip(fallen, bodies, supports[1:])]
        return [np.dstack([gaussian_filter1d(grid[..., :2], 1.5, axis=1, mode="wrap"),  # evens out the hem
                           gaussian_filter1d(grid[..., 2], 5, axis=1, mode="wrap")]) for grid in fallen]
    return skirts


def cloth_from_grid(grid, cloth, is_open=False):
    """Makes cloth from a grid of points. Unless it `is_open`, the last column is joined to the first."""
    rows, columns = grid.shape[:2]
    numbers = np.arange(rows * columns).reshape(rows, columns)
    numbers = numbers if is_open else np.column_stack([numbers, numbers[:, 0]])
    faces = np.stack([numbers[:-1, :-1], numbers[1:, :-1], numbers[1:, 1:], numbers[:-1, 1:]], -1).reshape(-1, 4)
    return mesh(grid.reshape(-1, 3), faces, cloth, crease=180)


def apron(body, skirt, cloth=COTTON, wide=0.4):
    """An apron with a bib and straps. `wide` is the fraction of the skirt's circumference that it covers."""
    middle, columns = round(FRONT * skirt.shape[1]), round(wide / 2 * skirt.shape[1])
    front = np.take(skirt[:round(0.8 * len(skirt))], np.arange(middle - columns, middle + columns + 1), 1, mode="wrap")
    away = (front - skirt[:len(front)].mean(axis=1, keepdims=True)) * (1, 1, 0)
    far = np.linalg.norm(away, axis=2)
    out = gaussian_filter1d(maximum_filter1d(far, 21), 5) + 0.012 - far  # the stiff apron spans the skirt's folds
    cloth_from_grid(front + away * (out / far)[..., None], cloth, is_open=True)
    hull, waist, chest = body.unposed().hull(), body.joint("spine03")[2], body.joint("spine01")[2]
    aside, up = np.meshgrid(np.linspace(-0.5, 0.5, 31), np.linspace(0, 1, 21))
    bib = [hull.cast(np.float64((0, 0, waist + fraction * (chest - waist))), np.dstack([row, 0 * row - 0.75, 0 * row]),
                     0.013)
           for row, fraction in zip(aside, up[:, 0])]
    cloth_from_grid(body.fitted(np.concatenate(bib)), cloth, is_open=True)
    x, y, z = body.rest.T
    # The straps converge at the back.
    behind = np.clip((chest - z) / (chest - waist), 0, 1) * (y > body.joint("spine02")[1])
    straps = 0.018 - abs(abs(x) - 0.63 * body.joint("upperarm01.L")[0] * (1 - 0.7 * behind))
    body.worn(cloth, on_trunk(body, straps, z - np.where(y > body.joint("spine02")[1], waist, chest - 0.03),
                              body.joint("neck01")[2] - 0.012 - z), 0.012)
    waistband(body, cloth, 0.02, 0.019)


@thing
def bow(width, material):
    """Two loops and their ends, tied in the middle."""
    def loop(side):
        return lambda u, v: (side * width / 2 * sin(pi * u) ** 0.8,
                             -width * (0.16 * cos(pi * u) * sin(pi * u) + 0.03 * sin(13 * v)),
                             width * ((v - 0.5) * (0.16 + 0.42 * sin(pi * u) ** 0.7) + 0.1 * sin(pi * u)))

    def end(side):
        return lambda u, v: (side * width * (0.03 + 0.3 * v + (u - 0.5) * (0.1 + 0.2 * v)),
                             -0.03 * width * sin(9 * u), -width * v * (0.62 - 0.1 * u * side))

    for side in (-1, 1):
        surface(loop(side), material, steps=(24, 14))
        surface(end(side), material, steps=(10, 10))
    ball((0.08 * width, 0.1 * width, 0.1 * width), material)


# --- Legs and feet

def stockings_and_shoes(body, high=0.045, stockings=COTTON, straps=False):
    """Stockings up to `high` metres above the ankles, and shoes. With `straps`, the shoes are low and have a strap,
    like those of children."""
    (_, y, z), (_, back, ankle) = body.rest.T, body.joint("foot.L")
    body.worn(stockings, ankle + high - z, 0.003)
    if not straps:
        body.worn(SHOES, ankle - 0.012 + 0.25 * (y + 0.02).clip(0) - z, 0.007)
        return
    body.worn(SHOES, 0.6 * ankle + 0.5 * (y - back).clip(0, 0.03) - z, 0.006)
    hull, around = body.unposed().hull(), np.linspace(0, 2 * pi, 24, endpoint=False)
    for side in "LR":
        directions = np.column_stack([np.cos(around), np.sin(around), 0.25 * np.sin(around) - 0.1])
        strap = body.fitted(hull.cast(body.joint(f"foot.{side}") - (0, 0, 0.2 * ankle), directions, 0.006))
        tube(strap, 0.0045, SHOES, closed=True, bent=False, sides=6)


def drawers(body, cloth):
    z = body.rest[:, 2]
    body.worn(cloth, on_trunk(body, z - body.joint("lowerleg01.L")[2] - 0.05, body.joint("spine04")[2] - z), 0.002)
