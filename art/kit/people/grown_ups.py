"""The grown-ups of both houses and of the Wards."""
import functools
from math import cos, pi, sin

import numpy as np

from kit import small
from kit.materials import BRASS, CLOTH, GOLD, IRON, LEATHER, printed
from kit.people.body import Body, picture
from kit.people.clothes import (COTTON, WOOL, Neckline, along_arm, apron, band, bodice, collar, sash, sewn,
                                stockings_and_shoes)
from kit.people.hair import AUBURN, Head, brushed, hair_up
from kit.people.person import Person, grip
from kit.shapes import ball, ring, surface, tube
from studio.thing import thing

GREY = AUBURN.but("#e0dad0", dark=(0.42, 0.4, 0.38))
BLUE = CLOTH.but("#62626e", stains=0, dust=0, relief=0.05)
PEAK = LEATHER.but("#16130f", roughness=0.25)


# --- Women

def _wedding_ring(body):
    start, end = body.carried([body.joint("finger4-1.L"), body.joint("finger4-2.L")], "finger4-1.L")
    way = (end - start) / np.linalg.norm(end - start)
    aside = np.cross(way, (0, 0, 1)) / np.linalg.norm(way[:2])
    around = np.linspace(0, 2 * pi, 24, endpoint=False)[:, None]
    circle = np.cos(around) * aside + np.sin(around) * np.cross(aside, way)
    tube(start + 0.6 * (end - start) + 0.0098 * circle, 0.0013, GOLD, closed=True)


def mother():
    """Mrs Marsh at thirty-two, in a dark frock with a white collar, and with her ring."""
    def dress(body, skirt, hair):
        body.bare("woman", brows="#4c3424", shins=False)
        z, along, waist = body.rest[:, 2], along_arm(body), body.joint("spine03")[2]
        neck = Neckline(body, {28: 180, 36: 110, 44: 55, 54: 12, 58: 0})
        loose = 0.015 * np.exp(-((z - waist - 0.05) / 0.06) ** 2) * (along < 0)
        body.worn(WOOL, np.min([z - waist + 0.01, neck.values(), 0.1 * (1.9 - along)], axis=0), 0.009 + loose)
        sewn(skirt, WOOL)
        sash(body, WOOL.but("#28242c"), 0.022, 0.017)
        neck.trim(0.036, COTTON, 0.013)
        band(body, 1.88, 0.013, 0.12)
        _wedding_ring(body)
        hair()

    face = {"head/head-oval": 0.6, "eyes/l-eye-size-big": 0.2, "nose/nose-scale-horiz-decr": 0.5,
            "chin/chin-triangle": 0.4, "mouth/mouth-lowerlip-volume-inflate": 0.2, "torso/torso-scale-horiz-decr": 0.5,
            "cheek/l-cheek-bones-out": 0.3}
    brown = AUBURN.but("#4c3020", dark=(0.07, 0.035, 0.02))
    return Person(functools.partial(Body, "female", 32, 1.67, -0.35, face), dress,
                  lambda body: hair_up(body, brown, (0.1, 0.8, -0.55), front=72), (0.7, 0.14))


def _mob_cap(head):
    around, up = np.meshgrid(np.linspace(0, 2 * pi, 240, endpoint=False), np.linspace(0, 1, 30))
    down = (1 - up) * (1.22 + 0.3 * (1 + np.sin(around))) + 0.001  # lower at the back
    ways = np.dstack([np.cos(around) * np.sin(down), np.sin(around) * np.sin(down), np.cos(down)])
    frill = np.clip(1 - up / 0.14, 0, 1)
    out = 0.012 + 0.03 * np.sin(pi * np.minimum(1, 1.1 * up)) ** 0.8 + 0.01 * frill
    out += np.sin(26 * around) * (0.005 * frill + 0.002 * (1 - up))
    sewn(head.over(ways, out), COTTON)


def cook():
    """In a mob cap and an apron, with her sleeves rolled up."""
    def dress(body, skirt, hair):
        body.bare("old_woman", brows="#a89c90")
        bodice(body, BLUE, 0.85, puff=0.006, out=0.007, neck=0.085)
        band(body, 0.85, 0.016, 0.16, BLUE)
        collar(body, wide=26, out=0.014, neck=0.085)
        sewn(skirt, BLUE)
        apron(body, skirt)
        stockings_and_shoes(body, 0.3)
        hair()

    def grow(body):
        head = Head(body)
        brushed(head, GREY, (0.16, 0.85, -0.45), 70)
        _mob_cap(head)

    face = {"head/head-fat": 0.6, "head/head-round": 0.5, "neck/neck-double-more": 0.6, "head/head-age-more": 0.7,
            "cheek/l-cheek-volume-inflate": 0.4}
    return Person(functools.partial(Body, "female", 55, 1.66, 0.9, face), dress, grow, (0.86, 0.16))


# --- Men

def _dyed(colour):
    """The suit's picture, with other cloth: shirt and tie stay."""
    pixels = picture("suit")
    is_cloth = pixels[..., :3].max(axis=2, keepdims=True) < 0.32
    is_cloth[36:92, 182:214] = False  # the tie
    cloth = np.float32(colour) * (pixels[..., :3].mean(axis=2, keepdims=True) / 0.17).clip(0.5, 1.4)
    return printed(np.where(is_cloth, cloth, pixels[..., :3]), roughness=0.85, dust=0, stains=0)


def _suit(body, jacket, trousers):
    x, y = np.moveaxis(body.places("suit").mean(axis=1), 1, 0)
    below = (x < 0.745) & (y < 0.525)
    body.part("suit", _dyed(jacket), ~below)
    body.part("suit", _dyed(trousers), below)
    stockings_and_shoes(body)


@thing
def _cap():
    """Peaked, on a head whose crown is at the origin."""
    cloth = CLOTH.but("#3c4450", stains=0, dust=0, relief=0.05)

    def turned(rows, material):
        columns, places = np.transpose(rows), np.linspace(0, 1, len(rows))

        def point(u, v):
            height, wide, deep = (np.interp(v, places, column) for column in columns)
            return wide * cos(2 * pi * u), deep * sin(2 * pi * u), height

        surface(point, material, steps=(48, 26))

    turned([(0.012, 0.001, 0.001), (0.012, 0.095, 0.112), (0, 0.118, 0.138), (-0.03, 0.094, 0.114),
            (-0.045, 0.088, 0.109), (-0.08, 0.088, 0.109)], cloth)
    turned([(-0.046, 0.09, 0.111), (-0.076, 0.09, 0.111)], PEAK)

    def peak(u, v):
        around, out = pi * (1 + u), v * sin(pi * u)
        return (0.088 + 0.01 * v) * cos(around), (0.11 + 0.05 * out) * sin(around), -0.076 - 0.03 * out

    surface(peak, PEAK, steps=(40, 8))
    ball((0.012, 0.005, 0.014), BRASS, (0, -0.124, -0.026))


@thing
def _keys():
    """On a ring that hangs from the origin."""
    ring(0.035, 0.003, BRASS, (0, 0, -0.035))
    for number, turn in enumerate((-14, 2, 17)):
        small.key().put((0.012 * (number - 1), 0, -0.11), tilt=(0, turn), size=0.09)


def porter():
    """Owain Harrow, sixty, in uniform and cap, with his keys in his right hand."""
    def dress(body, _, hair):
        body.bare("old_man", brows="#c8c0b4", shins=False)
        _suit(body, (0.24, 0.27, 0.33), (0.17, 0.18, 0.22))
        hull = body.unposed().hull()
        for height in (0.1, 0.02, -0.06, -0.14):
            at = body.fitted(hull.cast(body.joint("spine02") + (0, 0, height), np.float64([(0.02, -1, 0)]), 0.028))
            ball(0.011, BRASS, at[0])
        _keys().put(grip(body, -1))
        body.short_hair((0.6, 0.58, 0.55), 0.08)
        hair()

    face = {"chin/chin-jaw-drop-more": 0.3, "head/head-square": 0.4, "nose/nose-volume-potato": 0.5}
    return Person(functools.partial(Body, "male", 60, 1.8, 0.35, face), dress,
                  lambda body: _cap().put(body.joint("head", end=True) + (0, 0.004, 0.026), tilt=(6, 0), scale=1.12))


def doctor():
    """Bartholomew Crane, fifty-five, in a white coat and spectacles."""
    def dress(body, coat, hair):
        body.bare("man", shins=False)
        _suit(body, (0.84, 0.84, 0.82), (0.2, 0.2, 0.22))
        sewn(coat, COTTON)
        sash(body, COTTON, 0.022, 0.034)
        body.short_hair((0.46, 0.43, 0.4))
        hair()

    def spectacles(body):
        eyes = [body.joint(f"eye.{side}") - (0, 0.03, 0) for side in "RL"]
        for eye in eyes:
            ring(0.021, 0.0012, IRON, eye)
        tube([eyes[0] + (0.02, -0.001, 0.004), eyes[1] - (0.02, 0.001, -0.004)], 0.0012, IRON)

    face = {"head/head-rectangular": 0.4, "head/head-skinny": 0.3, "nose/nose-hump-morehump": 0.4}
    return Person(functools.partial(Body, "male", 55, 1.82, -0.2, face), dress, spectacles, (0.55, 0.06))
