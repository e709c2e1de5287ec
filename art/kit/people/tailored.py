"""Suits, capes and hats for a Body, and small things that people wear or carry."""
from math import cos, pi, sin

import numpy as np
from scipy.ndimage import gaussian_filter1d
from scipy.spatial import cKDTree

from kit import small
from kit.materials import BRASS, CLOTH, IRON, IVORY, LEATHER, printed
from kit.people.body import Hull, picture
from kit.people.clothes import cloth_from_grid, stockings_and_shoes
from kit.people.drape import Support, fall
from kit.people.folds import fold
from kit.people.hair import Head
from kit.people.poses import standing
from kit.shapes import ball, ring, surface, tube
from studio.thing import thing

SERGE = CLOTH.but("#3c4450", stains=0, dust=0, relief=0.05)
PEAK = LEATHER.but("#16130f", roughness=0.4)
WIDER = 0.01  # metres: how much wider the sleeves of a suit are than the model's
TIE = np.s_[36:92, 182:214]  # the rows and columns of the tie in the suit's texture


def _dyed(cloth, tie):
    """Returns the suit's texture in other colours, as a material. The shirt keeps its colour."""
    pixels = picture("suit")
    grey = pixels[..., :3].mean(axis=2, keepdims=True)
    is_cloth = pixels[..., :3].max(axis=2, keepdims=True) < 0.32
    is_cloth[TIE] = False
    is_tie = np.zeros_like(is_cloth)
    is_tie[TIE] = pixels[TIE][..., 2:3] > 1.06 * pixels[TIE][..., :1]
    pixels[..., :3] = np.where(is_cloth, np.float32(cloth) * (grey / 0.17).clip(0.65, 1.3), pixels[..., :3])
    pixels[..., :3] = np.where(is_tie, np.float32(tie) * (0.7 + 0.6 * grey), pixels[..., :3])
    return printed(pixels[..., :3], roughness=0.85, dust=0, stains=0)


def _jacket(body, cloth, faces, is_sleeve):
    """Builds the jacket of a suit. Coat and sleeves are one mesh: otherwise, there would be gaps between them. The
    sleeves are wider than the model's, so that there is room for folds."""
    jacket, (rest, corners) = body.part("suit", cloth, faces), body.unposed().surface_of("suit", faces)
    normals = np.array([vertex.normal for vertex in jacket.node.data.vertices])
    shoulder, wrist = (body.joint(f"{name}.L") for name in ("upperarm01", "wrist"))
    in_sleeve = np.isin(np.arange(len(rest)), corners[is_sleeve[faces]])

    # In the coat's armpits, some points follow the arm, and others beside them the chest. This would crumple the cloth,
    # so each point there moves like the points around it.
    in_armpit = ~in_sleeve & (np.hypot(abs(rest[:, 0]) - shoulder[0], rest[:, 2] - shoulder[2] + 0.09) < 0.06)
    moved, (_, around) = jacket.vertices() - rest, cKDTree(rest).query(rest[in_armpit], k=9)
    for _ in range(20):
        moved[in_armpit] = moved[around].mean(axis=1)
    own = rest + moved

    wider = WIDER * np.sin(pi * np.clip((abs(rest[:, :1]) - shoulder[0]) / (wrist - shoulder)[0], 0, 1))
    # On the coat, the only fold is the shallow line of the seam.
    inner = np.where(in_sleeve[:, None], body.hull().beside(own, 0.002), own - 0.004 * normals)
    fold(jacket, body, own + wider * normals, inner, rest, finer=2)
    return jacket


def suit(body, jacket, trousers, tie=(0.1, 0.11, 0.15), under_coat=False):
    """Builds a suit, and returns its jacket. Each colour is red, green and blue from 0 to 1. Without a colour for the
    `jacket`, there are only trousers and shoes.

    With `under_coat`, the suit is only built above the waist and on the shins, because a coat hides the rest."""
    x, y = np.moveaxis(body.uvs("suit").mean(axis=1), 1, 0)
    legs, own_buttons = (x < 0.745) & (y < 0.525), (x < 0.34) & (y > 0.9)
    tails = (y > 0.53) & (y < 0.665) & (x < 0.71) & ((x < 0.32) | (x > 0.4))
    body.part("suit", _dyed(trousers, tie), legs & ~(under_coat & (y > 0.21)))
    stockings_and_shoes(body)
    if jacket:
        return _jacket(body, _dyed(jacket, tie), ~legs & ~own_buttons & ~(under_coat & tails), x > 0.725)


def belt(body, jacket, material, wide=0.038):
    """A belt around the waist of a jacket."""
    hull, waist, around = Hull.of(jacket), body.matrices()["spine03"], np.linspace(0, 2 * pi, 120, endpoint=False)
    directions = np.column_stack([np.cos(around), np.sin(around), 0 * around]) @ waist[:3, :3].T
    middle = body.carried([body.joint("spine03")], "spine03")[0]
    rows = [hull.cast(middle + up * wide * waist[:3, 2], directions, out)
            for up, out in ((-0.5, -0.002), (-0.48, 0.004), (0.48, 0.004), (0.5, -0.002))]
    cloth_from_grid(gaussian_filter1d(rows, 2, axis=1, mode="wrap"), material)


def buttons(body, heights, material, aside=0.02, out=0.028, size=0.011):
    """A row of buttons down the front. `heights` are measured from the chest."""
    hull = body.unposed().hull()
    for height in heights:
        at = hull.cast(body.joint("spine02") + (0, 0, height), np.float64([(aside, -1, 0)]), out)
        ball((size, 0.6 * size, size), material, body.fitted(at)[0])


def capes(bodies, is_round):
    """A cape that hangs from the neck over hanging arms. Use this function as the `skirt` of a Person."""
    waiting = standing()(bodies[0].unposed()).posed()
    middle, size = waiting.joint("neck01") + (0, 0.03, 0), waiting.tall / 1.75
    outline = size * np.array([(0.03, 0.075, 0.08), (-0.01, 0.12, 0.1), (-0.05, 0.21, 0.135), (-0.1, 0.27, 0.165),
                               (-0.2, 0.32, 0.2), (-0.45, 0.36, 0.24), (-0.85, 0.4, 0.28)])
    far = np.cumsum([0, *np.linalg.norm(np.diff(outline[:, :2], axis=0), axis=1)])
    height, wide, deep = (np.interp(np.linspace(0, far[-1], 32), far, column)[:, None] for column in outline.T)
    around = 2 * pi * np.arange(144) / 144
    folds = 1 + 0.06 * np.linspace(0, 1, 32)[:, None] ** 2 * np.sin(13 * around)
    cloth = middle + np.dstack([wide * folds * np.cos(around), deep * folds * np.sin(around), height + 0 * around])
    everywhere = np.ones(len(waiting.vertices), bool)
    supports = [Support(body.carried(cloth[0], "spine01"), *body.solid(everywhere)) for body in (waiting, *bodies)]
    along = np.linalg.norm(np.diff(cloth, axis=1), axis=2).mean(axis=1)
    return fall(cloth, along, far[-1] / 31, supports, gap=0.016, rounds=1 + is_round)


def muffler(body, cape, cloth):
    """A scarf that is wound twice around the neck, up to the chin. One end hangs over `cape`, which is a grid of
    points."""
    def wound(u, v):
        angle = u * 2 * pi
        twist = v + 0.22 * sin(angle) * (1 - 1.7 * v) + 0.05 * sin(3 * angle + 5 * v)
        radius = 0.092 + 0.004 * v + 0.009 * abs(sin(7.5 * twist)) + 0.0018 * sin(37 * twist + 2 * angle)
        return 0.97 * radius * sin(angle), -0.034 - 1.24 * radius * cos(angle), v * (0.094 - 0.016 * cos(angle))

    surface(wound, cloth, steps=(64, 60), spread=(0.55, 0.12)).put(
        body.carried([body.joint("neck01")], "neck01")[0] - (0, 0, 0.052))
    start = round(0.78 * cape.shape[1])
    end = cape[1:14, start:start + 9]
    cloth_from_grid(end - np.stack([0 * end[..., 0], 0.014 + 0 * end[..., 0], 0 * end[..., 0]], axis=2), cloth,
                    is_open=True)


# --- Hats

@thing
def peaked_cap(cloth=SERGE):
    """A cap with a peak, for a head whose crown is at the origin."""
    def turned(rows, material):
        columns, places = np.transpose(rows), np.linspace(0, 1, len(rows))

        def point(u, v):
            height, wide, deep = (np.interp(v, places, column) for column in columns)
            return wide * cos(2 * pi * u), deep * sin(2 * pi * u), height

        surface(point, material, steps=(48, 26))

    turned([(0.012, 0.001, 0.001), (0.01, 0.09, 0.106), (0, 0.106, 0.124), (-0.028, 0.092, 0.112),
            (-0.045, 0.088, 0.109), (-0.08, 0.088, 0.109)], cloth)
    turned([(-0.046, 0.09, 0.111), (-0.076, 0.09, 0.111)], PEAK)

    def peak(u, v):
        around = pi * (0.05 + 0.9 * u)
        out = v * sin(around)
        return (0.088 + 0.01 * out) * cos(around), -(0.11 + 0.05 * out) * sin(around), -0.076 - 0.03 * out

    surface(peak, PEAK, steps=(40, 8))
    ball((0.014, 0.005, 0.016), BRASS, (0, -0.124, -0.026))


def felt_hat(head, cloth, ribbon=None):
    """A hat that sits low over the brows, with a small brim. Without a ribbon it is a cap, with a brim only in
    front."""
    around, up = np.meshgrid(np.linspace(0, 2 * pi, 120, endpoint=False), np.linspace(0, 1, 24))
    down = np.radians((1 - up) * (72 + 6 * (1 + np.sin(around)))) + 0.001  # lower at the back
    directions = np.dstack([np.cos(around) * np.sin(down), np.sin(around) * np.sin(down), np.cos(down)])
    crown = head.over(directions, 0.018 + 0.016 * np.sin(pi / 2 * np.minimum(1, 1.6 * up)))
    fraction = np.linspace(1, 0, 9)[:, None]
    flat = np.stack([np.cos(around[0]), np.sin(around[0]), -0.32 + 0.1 * np.sin(2 * around[0])], axis=1)
    wide = 0.052 if ribbon else 0.05 * np.clip(-np.sin(around[0]) - 0.3, 0, 1)[:, None] ** 0.5 + 0.002
    brim = crown[0] + wide * fraction[..., None] * flat
    cloth_from_grid(np.concatenate([brim[:-1], crown]), cloth)
    if not ribbon:
        return
    band = crown[:5]
    away = (band - head.middle) * (1, 1, 0)
    cloth_from_grid(band + 0.003 * away / np.linalg.norm(away, axis=2, keepdims=True), ribbon)


# --- Small things

@thing
def keys(count=4):
    """Keys on a ring that hangs from the origin."""
    ring(0.042, 0.0035, BRASS, (0, 0, -0.042))
    for number, aside in enumerate(np.linspace(-1, 1, count)):
        small.key().put((0.021 * aside, 0.004 * (number % 3), -0.135), tilt=(0, 22 * aside), size=0.13)


def spectacles(body, metal=IRON.but("#585450", roughness=0.3), radius=0.022):
    """Wire spectacles on a body that looks straight ahead."""
    side_of_head = Head(body).hull
    for side, mark in ((1, "L"), (-1, "R")):
        eye = body.joint(f"eye.{mark}") - (0, 0.032, 0.003)
        ring(radius, 0.0014, metal, eye)
        hinge, temple = eye + (side * radius, 0, 0.004), body.joint(f"eye.{mark}") + (0, 0.055, 0.004)
        ear = side_of_head.cast(temple, np.float64([(side, 0, 0)]), 0.003)[0]
        tube([hinge, hinge + (side * 0.006, 0.01, 0), ear], 0.0013, metal)
        tube([eye - (side * radius, 0, -0.004), (0, eye[1] - 0.003, eye[2] + 0.009)], 0.0013, metal)


def tears(body):
    """Shining tears on the lower lids of a body that looks straight ahead."""
    lids, water = Head(body).hull, IVORY.but("#e8f0f8", roughness=0.05, dust=0, stains=0, glow=0.2)
    down = np.radians(np.arange(5, 70))
    for mark in "LR":
        eye, line = body.joint(f"eye.{mark}"), []
        for aside in np.radians(np.linspace(-36, 36, 13)):
            directions = np.stack([np.sin(aside) * np.cos(down), -np.cos(aside) * np.cos(down), -np.sin(down)], axis=1)
            met = [at for at in lids.cast(eye, directions) if 0.004 < np.linalg.norm(at - eye) < 0.02]
            line += met[:1]
        tube(np.array(line) + (0, -0.0004, 0.0005), (0.0003, 0.0007, 0.0003), water, bent=False)
