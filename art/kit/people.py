"""Living people, for photographs and ghosts: the faces and hands of a ready-made model, with hair and clothes of ours.

They stand on the origin and look to the front."""
from math import cos, pi, sin

import bmesh
import numpy as np

from kit.materials import BLACK, CLOTH, LEATHER
from kit.props import prop
from kit.shapes import ball, mesh, surface, tube
from studio.thing import Thing, thing

COTTON = CLOTH.but("#e8e4dc", dark=(0.6, 0.58, 0.54), stains=0, dust=0, relief=0.05)
HAIR = CLOTH.but("#7a4628", dark=(0.1, 0.045, 0.02), stains=0.5, dust=0, roughness=0.45, relief=0)
SHOES = LEATHER.but("#282420")
SKULL = np.float32((0.08, 0.088, 0.094))  # half of its width, depth and height


def part_of(model, tint, made_of, low, high, origin):
    """What lies between two corners of a ready-made model, but for what is BLACK; `origin` becomes its own."""
    body = prop(model, tint, made_of)
    data, cut = body.node.data, bmesh.new()
    cut.from_mesh(data)
    hidden = [slot for slot, material in enumerate(data.materials) if material == BLACK.built]
    bmesh.ops.delete(cut, context="FACES", geom=[
        face for face in cut.faces if face.material_index in hidden
        or not all(a < at < b for a, at, b in zip(low, face.calc_center_median(), high))])
    bmesh.ops.translate(cut, verts=cut.verts, vec=np.negative(origin).tolist())
    cut.to_mesh(data)
    cut.free()
    return body


def _of_girl(skin, *where):
    return part_of("girlStanding", skin, dict.fromkeys(("RL_Hair.001", "RL_Upper.001", "RL_Lower.001"), BLACK), *where)


@thing
def head(skin):
    """Around the middle of the skull, with the neck."""
    _of_girl(skin, (-0.2, -0.2, 1.29), (0.2, 0.2, 1.6), (0.0115, 0.0053, 1.45)).put(turn=12.3)


@thing
def hand(skin):
    """The right one. It hangs from its wrist."""
    _of_girl(skin, (-0.25, -0.2, 0.6), (-0.1, 0.1, 0.8), (-0.178, -0.075, 0.755))


# --- Hair ---

def _smooth(paths, steps=5):
    """Curves through the points of many paths at once."""
    padded = np.concatenate([paths[:, :1], paths, paths[:, -1:]], axis=1)[:, :, None]
    a, b, c, d = (padded[:, at:at + paths.shape[1] - 1] for at in range(4))
    t = np.linspace(0, 1, steps, endpoint=False)[:, None]
    curves = b + t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a))) / 2
    return np.concatenate([curves.reshape(len(paths), -1, 3), paths[:, -1:]], axis=1)


def strands(paths, radius, material):
    """Each goes along its path, and thins out towards its end."""
    lines = _smooth(paths)
    count, steps = lines.shape[:2]
    thickness = radius * (1 - 0.8 * np.linspace(0, 1, steps) ** 3)
    corners = lines[:, :, None] + thickness[:, None, None] * ((1, 0, 0), (-0.5, 0.87, 0), (-0.5, -0.87, 0))
    numbers = np.arange(count * steps * 3).reshape(count, steps, 3)
    beside = np.roll(numbers, -1, axis=2)
    faces = np.stack([numbers[:, :-1], beside[:, :-1], beside[:, 1:], numbers[:, 1:]], axis=-1)
    return mesh(corners.reshape(-1, 3), faces.reshape(-1, 4), material, crease=180)


def on_skull(ways, out):
    return ways / np.linalg.norm(ways, axis=-1, keepdims=True) * SKULL * out


def _scalp(material):
    """Under the hair, so that no skin shines through."""
    def point(u, v):
        back = cos(2 * pi * u)
        down = 0.01 + v * (0.5 + 1.4 * min(1, 0.9 * (1 + back)))
        return on_skull(np.float32((sin(2 * pi * u) * sin(down), back * sin(down), cos(down))), 1.035)

    return surface(point, material, steps=(60, 16))


@thing
def long_hair(material, veil=0, locks=260, each=26):
    """On a `head`: parted in the middle, before the shoulders to the chest, and behind them down the back; `veil`
    locks have fallen over half of the face."""
    chance = np.random.default_rng(1)

    def for_locks(values):
        return np.repeat(values, each)[:, None]

    def all_of(*columns):
        return np.concatenate(np.broadcast_arrays(*columns), axis=1)

    side, share = for_locks(np.where(np.arange(locks) % 2, 1, -1)), for_locks(chance.uniform(0, 1, locks))
    loose = chance.normal(0, 1, (locks * each, 1, 3))
    root, around = np.radians(-48 + 170 * share), np.radians(52 + 124 * share ** 0.9)  # from the forehead to the nape
    parting = all_of(0.025 * side, np.sin(root), np.cos(root))
    temple, ear = all_of(0.42 * side, 0, 0.2), all_of(side * np.sin(around), -np.cos(around), -0.3)
    out = 1.05 + 0.09 * chance.uniform(0, 1, (locks * each, 1))
    over = np.stack([on_skull(parting * (1 - part) + ear * part + temple * sin(pi * part), out)
                     for part in (0, 0.25, 0.55, 1)], axis=1)
    over += 0.0035 * loose * np.float32((0.3, 0.7, 1, 1.4))[:, None]

    before = around < 1.8
    x = np.where(before, side * (0.05 + 0.1 * share), 0.1 * side * np.sin(around))
    y = np.where(before, -0.1 + 0.02 * share, 0.095)
    uneven = for_locks(chance.uniform(0, 1, locks) ** 1.6) + chance.uniform(-0.12, 0.12, (locks * each, 1))
    wave = for_locks(chance.uniform(0, 2 * pi, locks)) + chance.normal(0, 0.3, (locks * each, 1))
    down = []
    for part, height, wide, deep in ((0.25, -0.13, 0.92, 0.7), (0.5, -0.19, 1, 1), (0.75, -0.26, 1, 1),
                                     (1, -0.34, 1, 1)):
        z = height + 0.12 * uneven * part
        swing = 0.008 * part * np.sin(wave + 14 * z)
        down.append(all_of(wide * x + swing, deep * y + swing / 2, z))
    down = np.stack(down, axis=1) + loose * np.float32((0.006, 0.007, 0.006, 0.0035))[:, None]
    strands(np.concatenate([over, down], axis=1), 0.0009, material)
    if veil:
        _fallen(veil, material)
    _scalp(material)


def _fallen(locks, material, each=14):
    """Before the left half of the face."""
    chance = np.random.default_rng(3)
    aside = np.repeat(chance.triangular(0.1, 0.7, 1.15, locks), each)[:, None]  # 0 is before the nose
    loose, wave = chance.normal(0, 1, (locks * each, 2)), np.repeat(chance.normal(0, 1, locks), each)[:, None]
    paths = []
    for x, wide, y, back, z in ((0.006, 0, -0.05, 0, 0.084), (0.008, 0.045, -0.096, 0.022, 0.045),
                                (0.008, 0.07, -0.116, 0.03, 0), (0.012, 0.072, -0.122, 0.03, -0.07),
                                (0.022, 0.066, -0.13, 0, -0.16), (0.024, 0.06, -0.136, 0, -0.32)):
        hangs = 0.084 - z
        x = x + wide * aside + 0.03 * hangs * loose[:, :1] + 0.04 * hangs * wave
        y = y + back * aside ** 2 - 0.01 * hangs * np.abs(loose[:, 1:])
        paths.append(np.concatenate([x, y, z + 0.1 * hangs * wave], axis=1))
    strands(np.stack(paths, axis=1), 0.0009, material)


@thing
def short_hair(material, count=5000):
    """On a `head`: cut all round, over the eyes, the ears and the neck."""
    chance = np.random.default_rng(2)
    around = chance.uniform(0, 2 * pi, count)[:, None]
    last = np.radians(82 + 26 * (1 + np.cos(around)) + chance.normal(0, 2.5, (count, 1)))  # 0 is the crown, and behind
    out = 1.05 + 0.1 * chance.uniform(0, 1, (count, 1))
    paths = []
    for part in (0.02, 0.3, 0.6, 0.85, 1):
        down, swept = last * part, around + 0.25 * part
        ways = np.concatenate([np.sin(swept) * np.sin(down), np.cos(swept) * np.sin(down), np.cos(down)], axis=1)
        paths.append(on_skull(ways, out))
    strands(np.stack(paths, axis=1), 0.0009, material)
    _scalp(material)


# --- Clothes ---

def garment(rows, material, folds=0, depth=0.0, dip=0.0):
    """A garment from rings of (height, half its width, half its depth), with folds that grow towards the last ring,
    which may hang lower in front and behind."""
    columns, places = np.transpose(rows), np.linspace(0, 1, len(rows))

    def point(u, v):
        angle = 2 * pi * u
        height, wide, deep = (np.interp(v, places, column) for column in columns)
        fold = sin(angle * folds + 1.7 * sin(angle * 3 + 1) + 0.5 * v)
        reach = 1 + depth * v ** 0.7 * abs(fold) ** 0.7 * (1 if fold > 0 else -1)
        return wide * reach * cos(angle), deep * reach * sin(angle), height - dip * v * sin(angle) ** 2

    return surface(point, material, steps=(260 if folds else 48, 26))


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


def _arm(skin, sleeve, side, held, stride):
    """`held` is where another holds its wrist, towards which the hand reaches."""
    shoulder = np.float32((side * 0.116, 0, 0.945))
    wrist = np.float32(held or (side * 0.158, 0.2 * side * stride - 0.03, 0.62 + 0.05 * abs(stride)))
    elbow = (shoulder + wrist) / 2 + (side * 0.018, 0.03, 0)
    tube([(side * 0.055, 0, 0.985), (side * 0.093, 0, 0.977), shoulder, elbow, wrist],
         (0.03, 0.04, 0.045, 0.043, 0.037, 0.031, 0.028, 0.026, 0.025), sleeve, sides=18)
    tube([wrist + (0, 0, 0.012), wrist - (0, 0, 0.008)], 0.027, COTTON, sides=18)
    hand(skin).put(wrist + (0, -0.003, 0.004), scale=(-side * 0.85, 0.85, 0.85), tilt=(0, -30 * side * bool(held)))


def _leg(side, stride):
    """`stride` is how far it is behind, from -1 to 1."""
    foot = np.float32((side * 0.048, 0.22 * stride, 0.04 + 0.07 * max(0, stride)))
    knee = side * 0.046, -0.02 - 0.03 * abs(stride), 0.3
    tube([(side * 0.048, 0, 0.55), knee, foot + (0, 0, 0.03), foot], (0.04, 0.038, 0.034, 0.028, 0.024), COTTON)
    ball((0.03, 0.075, 0.028), SHOES, foot + (0, -0.045, -0.012), tilt=(40 * max(0, stride), 0))


def _child(skin, hair, frock, held=None, stride=0, bowed=6, turned=0, leaning=0):
    """All but the clothes below the waist."""
    with Thing() as face:
        head(skin)
        hair()
    face.put((0, -0.02, 1.182), tilt=(bowed, leaning), turn=turned, scale=(1.13, 1.1, 1.07))
    garment([(1.042, 0.05, 0.047), (1.022, 0.088, 0.058), (0.99, 0.108, 0.066), (0.95, 0.112, 0.073),
             (0.88, 0.104, 0.077), (0.8, 0.092, 0.073), (0.73, 0.09, 0.07)], frock)
    for side in (-1, 1):
        _arm(skin, frock, side, held if side > 0 else None, stride)
        _leg(side, -side * stride)


@thing
def girl(skin, hair=HAIR, ribbon=True, veil=0, stride=0, frock=COTTON, **pose):
    """Eight years old, in a summer dress with a white collar, 1.28 m tall.

    With a `stride` of 1 she runs, right foot first. Her left wrist may be `held` at a point; her head is `bowed`,
    `turned` and `leaning` by so many degrees."""
    def long_with_ribbon():
        long_hair(hair, veil)
        if ribbon:
            bow(0.13, COTTON).put((0.012, 0.01, 0.108), tilt=(12, 0))

    _child(skin, long_with_ribbon, frock, stride=stride, **pose)
    garment([(0.74, 0.09, 0.07), (0.7, 0.115, 0.095), (0.6, 0.15, 0.125), (0.48, 0.175, 0.15 + 0.04 * stride),
             (0.33, 0.2, 0.17 + 0.08 * stride)], frock, 15, 0.11)
    garment([(1.046, 0.05, 0.048), (1.03, 0.085, 0.064), (1.016, 0.108, 0.078), (1.002, 0.124, 0.088)], COTTON, 15,
           0.04, dip=0.05)
    garment([(0.765, 0.095, 0.078), (0.75, 0.099, 0.081), (0.72, 0.1, 0.081), (0.71, 0.097, 0.078)], COTTON)


@thing
def boy(skin, hair=HAIR, **pose):
    """As old and as tall, in a jumper and short trousers."""
    wool = CLOTH.but("#5c5044", stains=0, dust=0)
    _child(skin, lambda: short_hair(hair), wool, **pose)
    garment([(0.8, 0.094, 0.075), (0.72, 0.108, 0.085), (0.64, 0.116, 0.09), (0.62, 0.11, 0.086)], wool)
    garment([(1.054, 0.05, 0.047), (1.042, 0.076, 0.066), (1.026, 0.098, 0.08)], COTTON, dip=0.03)
    for side in (-1, 1):
        tube([(side * 0.055, 0, 0.68), (side * 0.058, 0, 0.45)], (0.056, 0.062), wool.but("#2c2620"), sides=20)


@thing
def hand_in_hand(*look, **more):
    """Two girls who are alike to a hair: the one is the other's mirror image."""
    for side in (-1, 1):
        girl(*look, held=(0.143, -0.03, 0.63), **more).put((side * 0.155, 0.012 * side, 0), scale=(-side, 1, 1))
