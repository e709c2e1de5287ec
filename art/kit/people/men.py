"""The men of the hospital, which is called the Wards, and the postman."""
import functools

import numpy as np

from kit.materials import BRASS, CLOTH
from kit.people.clothes import COTTON, FRONT, bodice, cloth_from_grid, skirt_of, waistband
from kit.people.hair import AUBURN, Head, wisps
from kit.people.person import Person, grown_up
from kit.people.skin import bare
from kit.people.tailored import PEAK, SERGE, belt, buttons, capes, keys, muffler, peaked_cap, spectacles, suit, tears
from kit.shapes import ball

GREY = AUBURN.but("#a8a098", dark=(0.2, 0.19, 0.18))
WHITE = AUBURN.but("#e8e4dc", dark=(0.5, 0.48, 0.46))
RAINCOAT = CLOTH.but("#303c50", dark="#141a26", tile=0.12, roughness=0.4, relief=0.4, dust=0, stains=0.6)
MUFFLER = CLOTH.but("#6c4438", dark="#30201c", tile=0.05, relief=0.8, dust=0)


def combed(head, material, full=0.0, seed=1):
    """Hair that is combed back from a high forehead, and short at the neck. With `full` at 1, the hairline is lower."""
    rng = np.random.default_rng(seed)
    locks, each = 150, 26
    around = np.repeat(np.linspace(-105, 105, locks), each) + rng.normal(0, 1.5, locks * each)
    hairline = np.interp(abs(around), (0, 25, 42, 55, 68, 80, 105), (64, 62, 57, 74, 92, 100, 92))
    hairline += full * np.interp(abs(around), (0, 42, 68), (7, 14, 0))
    side, down = np.sin(np.radians(around)), np.radians(hairline + rng.normal(0, 2, len(around)))
    root = np.stack([np.sin(down) * side, -np.sin(down) * np.cos(np.radians(around)), np.cos(down)], axis=1)
    over = np.stack([1.05 * side, 0.3 + 0 * side, 1.05 * np.cos(np.radians(around)).clip(0.1)], axis=1)
    end = np.stack([0.55 * side, 0.55 - 0.1 * abs(side), -0.95 + 0.25 * abs(side)], axis=1)
    height, paths = np.repeat(rng.uniform(0, 1, locks), each), []
    for part in np.linspace(0, 1, 9):
        directions = (1 - part) ** 2 * root + 2 * part * (1 - part) * over + part ** 2 * end
        directions += rng.normal(0, 0.008, directions.shape)
        paths.append(head.over(directions, 0.002 + (0.003 + 0.007 * np.sin(np.pi * part)) * height))
    head.grow(np.stack(paths, axis=1), 0.0009, material)


def _grow_round_mouth(head, material, aside, up, falls, out, thick):
    """Grows one hair for each of these places in the face, which are measured from the lips. The hairs hang along
    `falls`, up to `out` metres from the skin."""
    lip, face = head.body.joint("oris05"), head.body.unposed().hull(on="skin")  # `head.hull` has no chin
    before = lip - (0, 0.3, 0)  # in front of the face: from inside, the mouth would stop the rays
    roots = lip + np.stack([aside, 0 * up, up], axis=1) - before
    paths = np.stack([face.cast(before, roots + part * falls, -0.0003 - out * part * (1.4 - part))
                      for part in (0, 0.35, 0.7, 1)], axis=1)
    paths[..., 1] = np.minimum(paths[..., 1], paths[:, :1, 1] + 0.002)  # below the chin, a beard hangs straight down
    head.grow(paths, thick, material, steps=2)


def beard(head, material, count=9000, seed=1):
    """A short beard, trimmed around the mouth."""
    rng = np.random.default_rng(seed)
    aside, up = rng.uniform(-0.034, 0.034, count), rng.uniform(-0.05, 0.02, count)
    grows = (((aside / 0.027) ** 2 + ((up + 0.006) / 0.011) ** 2 > 1)
             & ((aside / 0.034) ** 2 + ((up + 0.014) / 0.034) ** 2 < 1))
    aside, up, is_below = aside[grows], up[grows], up[grows] < -0.006
    falls = np.stack([np.sign(aside) * np.where(is_below, -0.001, 0.009), 0 * up, np.where(is_below, -0.014, -0.006)],
                     axis=1) * rng.uniform(0.6, 1.1, (len(up), 1))
    _grow_round_mouth(head, material, aside, up, falls, 0.006, 0.0005)


def moustache(head, material, count=5000, seed=1):
    """A large moustache, which is combed to both sides and hangs over the corners of the mouth."""
    rng = np.random.default_rng(seed)
    aside, up = rng.uniform(-0.024, 0.024, count), rng.uniform(0.004, 0.017, count)
    grows = abs(aside) < 0.03 - 0.9 * up  # narrower below the nose
    aside, up = aside[grows], up[grows]
    falls = np.stack([np.sign(aside) * (0.008 + 0.35 * abs(aside)), 0 * up, -0.006 - 0.5 * abs(aside)], axis=1)
    _grow_round_mouth(head, material, aside, up, falls * rng.uniform(0.7, 1.15, (len(up), 1)), 0.012, 0.0005)


def porter():
    """The porter, Owain Harrow, at sixty: tired, and kind. He wears a uniform and a cap, and has his keys at his
    belt."""
    def dress(body, _, hair):
        bare(body, "old_man", "#dcdfe8", brows="#484038", shins=False)
        jacket = suit(body, (0.24, 0.27, 0.33), (0.17, 0.18, 0.22))
        buttons(body, (0.1, 0.02, -0.05, -0.17), BRASS)
        belt(body, jacket, PEAK)
        hip = body.unposed().hull().cast(body.joint("spine03"), [(-0.9, -0.8, 0.0)], 0.045)
        keys().put(body.fitted(hip)[0])
        hair()

    def grow(body):
        combed(Head(body), WHITE)
        wisps(Head(body), WHITE, 650, 0.06, 0.68, 0.0007)  # at his temples, below the cap
        peaked_cap().put(body.joint("head", end=True) + (0, 0.002, 0.018), tilt=(-2, 0), scale=1.07)

    face = {"chin/chin-jaw-drop-more": 0.2, "head/head-square": 0.3, "nose/nose-volume-potato": 0.6,
            "head/head-age-more": 0.5, "eyes/l-eye-bag-out": 0.6, "eyes/l-eye-corner2-down": 0.5,
            "mouth/mouth-angles-up": 0.7, "mouth/mouth-laugh-lines-in": 0.4, "head/head-scale-horiz-more": 0.3,
            "neck/neck-scale-vert-less": 0.6, "cheek/l-cheek-volume-deflate": 0.3}
    return Person(functools.partial(grown_up, "male", 60, 1.76, 0.3, face), dress, grow)


def doctor():
    """The doctor, Bartholomew Crane, at fifty-five: polite, and cold. He wears a white coat and spectacles."""
    white = 0.84, 0.84, 0.82

    def dress(body, coat, hair):
        bare(body, "old_man", "#dfe3ec", brows="#302c28", shins=False)
        suit(body, white, (0.2, 0.2, 0.22), under_coat=True)
        cloth_from_grid(coat, COTTON)
        # The coat stands off farther from the body at the back, so its belt does, too.
        waistband(body, COTTON, 0.019, 0.034 + 0.03 * np.clip(body.rest[:, 1] / 0.08, 0, 1))
        middle = round(FRONT * coat.shape[1])
        placket = coat[:, middle - 1:middle + 5] - (0, 0.006, 0)
        cloth_from_grid(placket, COTTON, is_open=True)
        for row in (0, 5, 10):
            ball((0.01, 0.005, 0.01), COTTON.but("#b8b4ac"), placket[row, 2] - (0, 0.004, 0))
        hair()

    def grow(body):
        combed(Head(body), GREY)
        beard(Head(body), GREY)
        spectacles(body)

    face = {"head/head-rectangular": 0.5, "head/head-skinny": 0.4, "head/head-age-more": 0.3,
            "nose/nose-hump-morehump": 0.5, "nose/nose-scale-horiz-decr": 0.5, "mouth/mouth-angles-up": 0.35,
            "mouth/mouth-upperlip-volume-deflate": 0.6, "mouth/mouth-lowerlip-volume-deflate": 0.5,
            "chin/chin-width-min": 0.4, "neck/neck-scale-vert-less": 0.5, "cheek/l-cheek-bones-out": 0.4}
    return Person(functools.partial(grown_up, "male", 55, 1.84, -0.3, face), dress, grow,
                  skirt_of(0.62, 0.1, out=0.026, gap=0.016))


def postman():
    """The postman, old and tired, with a large moustache, a cap, a muffler and a cape for the rain. There are tears in
    his eyes."""
    def dress(body, cape, hair):
        bare(body, "old_man", "#dcdce4", brows="#605850", shins=False)
        suit(body, None, (0.1, 0.12, 0.16), under_coat=True)
        bodice(body, SERGE, 1.88, out=0.008, cuffs=None)
        cloth_from_grid(cape, RAINCOAT)
        muffler(body, cape, MUFFLER)
        hair()

    def grow(body):
        combed(Head(body), WHITE)
        peaked_cap(RAINCOAT.but(roughness=0.8)).put(
            body.joint("head", end=True) + (0, 0.002, 0.014), tilt=(-3, 2), scale=1.07)
        moustache(Head(body), WHITE)
        tears(body)

    face = {"head/head-oval": 0.4, "head/head-age-more": 0.9, "nose/nose-volume-potato": 0.4,
            "nose/nose-scale-vert-incr": 0.3, "eyes/l-eye-bag-out": 0.8, "eyes/l-eye-corner2-down": 0.8,
            "eyes/l-eye-size-big": 0.3, "cheek/l-cheek-volume-deflate": 0.5, "mouth/mouth-angles-up": 0.6,
            "neck/neck-scale-vert-less": 0.5}
    return Person(functools.partial(grown_up, "male", 68, 1.72, -0.2, face), dress, grow, capes)
