"""The women of the Marsh family, the cook, and the nurses."""
import functools
from math import pi

import numpy as np
from scipy.ndimage import gaussian_filter1d

from kit.materials import CLOTH, EBONY, GOLD, IVORY
from kit.people.clothes import (COTTON, WOOL, along_arm, apron, band, bodice, bow, cloth_from_grid, collar, skirt_of,
                                stockings_and_shoes, waistband)
from kit.people.hair import AUBURN, Head, brushed, hair_up, loose, plait
from kit.people.person import Person, grip, grown_up
from kit.people.skin import bare
from kit.people.tailored import buttons, felt_hat
from kit.shapes import ball, tube
from kit.small.household import suitcase

GREY = AUBURN.but("#e0dad0", dark=(0.42, 0.4, 0.38))
MARSH = {"head/head-oval": 0.7, "eyes/l-eye-size-big": 0.4, "nose/nose-scale-horiz-decr": 0.5,
         "nose/nose-scale-vert-decr": 0.2, "chin/chin-triangle": 0.4, "cheek/l-cheek-bones-out": 0.4,
         "mouth/mouth-lowerlip-volume-inflate": 0.4, "mouth/mouth-upperlip-volume-inflate": 0.3,
         "mouth/mouth-angles-up": 0.4, "head/head-age-less": 0.3, "neck/neck-scale-vert-less": 0.3,
         "torso/torso-scale-horiz-decr": 0.8}
STOCKINGS = CLOTH.but("#4c4440", stains=0, dust=0, relief=0)
BROWN = AUBURN.but("#8a6244", dark=(0.11, 0.055, 0.03))
BLUE, PALE, SUMMER, WINE = (CLOTH.but(colour, stains=0, dust=0, relief=0.05)
                            for colour in ("#62626e", "#8ca0ac", "#b08c74", "#54303c"))
TWEED = CLOTH.but("#847464", tile=0.06, relief=0.4, stains=0.2, dust=0)
PEARL = IVORY.but("#f0e8dc", roughness=0.2)


def _family_ring(body):
    start, end = body.carried([body.joint("finger4-1.L"), body.joint("finger4-2.L")], "finger4-1.L")
    direction = (end - start) / np.linalg.norm(end - start)
    aside = np.cross(direction, (0, 0, 1)) / np.linalg.norm(direction[:2])
    around = np.linspace(0, 2 * pi, 24, endpoint=False)[:, None]
    circle = np.cos(around) * aside + np.sin(around) * np.cross(aside, direction)
    on_finger = body.hull(on="skin").cast(start + 0.6 * (end - start), circle, 0.0006)
    tube(gaussian_filter1d(on_finger, 1.5, axis=0, mode="wrap"), 0.0013, GOLD, closed=True)


def _marsh(age, face=MARSH):
    """Returns a function that creates the body of Daphne or Dahlia, at any `age` from ten."""
    small = np.interp(age, (10, 19), (1, 0))
    face = face | {f"head/head-scale-{axis}-more": 0.35 * small for axis in ("horiz", "depth", "vert")} | {
        "head/head-round": 0.35 * small, "torso/torso-scale-horiz-decr": 0.8 - 0.5 * small}
    return functools.partial(grown_up, "female", age, np.interp(age, (10, 19), (1.34, 1.67)), -0.4, face)


def _frock(body, skirt, cloth, sleeves=1.9):
    """A frock with a white collar."""
    above_waist = body.rest[:, 2] - body.joint("spine03")[2]
    loose = 0.008 * np.exp(-((above_waist - 0.05) / 0.06) ** 2) * (along_arm(body) < 0)
    bodice(body, cloth, sleeves, out=0.007 + loose, neck=0.056, cuffs=None)
    cloth_from_grid(skirt, cloth)
    collar(body)
    band(body, sleeves - 0.02, 0.013, 0.12)


def _brooch(body):
    at = body.unposed().hull().cast(body.joint("neck01") - (0, 0, 0.07), [(0, -1.0, 0.85)], 0.022)
    ball((0.009, 0.004, 0.012), GOLD, body.fitted(at)[0])


def mother():
    """Mrs Marsh in 1986: grave, once beautiful. She wears a dark frock with a white collar, and her ring."""
    def dress(body, skirt, hair):
        bare(body, "mature", brows="#443024", thick=0.8, shins=False)
        _frock(body, skirt, WOOL)
        waistband(body, WOOL.but("#28242c"), 0.02, 0.016)
        _brooch(body)
        _family_ring(body)
        stockings_and_shoes(body, 0.35, STOCKINGS)
        hair()

    face = MARSH | {"mouth/mouth-angles-up": 0, "head/head-age-less": 0, "eyes/l-eye-size-big": 0.15}
    return Person(_marsh(38, face), dress,
                  lambda body: hair_up(body, BROWN, (0.1, 0.8, -0.55), front=66), skirt_of(0.7, 0.14))


def daphne(age=23):
    """Mrs Marsh when she was twenty-three, in a summer frock, with a plait over her shoulder.

    If `age` is below 13, she is a girl with a bow over each ear. Photographs of Daphne and Dahlia show this girl
    twice."""
    is_girl = age < 13
    gathered = (0.9, 0.3, 0.0) if is_girl else (0.6, 0.5, -0.6)

    def dress(body, skirt, hair):
        bare(body, "young", brows="#3c281c")
        _frock(body, skirt, SUMMER, 0.6)
        waistband(body, COTTON if is_girl else SUMMER.but("#7c5c50"), 0.02, 0.016)
        _family_ring(body)
        stockings_and_shoes(body, 0.01, straps=is_girl)
        hair()
        if is_girl:
            loose(body, BROWN, gathered, gathered, 0.2, locks=40)
            for side in (1, -1):
                (ear,) = body.carried(Head(body).over(np.float64([(side, 0.3, 0.05)]), 0.022), "head")
                bow(0.11, COTTON).put(ear, turn=20 * side, tilt=(0, -14 * side))
            return
        chest, (start,) = body.hull(), body.carried([Head(body).over(np.float64((0.6, 0.5, -0.6)), 0.01)], "head")
        neck = body.carried([body.joint("neck01")], "spine01")[0]
        plait([start, *chest.clear([neck + at for at in ((0.07, 0.0, 0.0), (0.085, -0.07, -0.06), (0.08, -0.1, -0.16),
                                                         (0.07, -0.11, -0.25))], 0.022)], 0.042, BROWN)

    return Person(_marsh(age), dress, lambda body: brushed(Head(body), BROWN, gathered, 72),
                  skirt_of(0.36, 0.13, gap=0.016) if is_girl else skirt_of(0.6, 0.16))


def dahlia(age=19):
    """Daphne's twin, at ten or nineteen. She wears a hat, a travelling coat and her ring, and her hair hangs down."""
    def dress(body, skirt, hair):
        bare(body, "young", brows="#3c281c", shins=False)
        bodice(body, TWEED, 1.92, out=0.016, neck=0.056, cuffs=None)
        cloth_from_grid(skirt, TWEED)
        collar(body, TWEED.but("#5c4a40"), wide=32)
        band(body, 1.86, 0.02, 0.16, TWEED.but("#5c4a40"))
        waistband(body, TWEED.but("#5c4a40"), 0.022, 0.03)
        for aside in (-0.3, 0.3):
            buttons(body, (0.09, 0.0), EBONY, aside, 0.024, 0.012)
        hull, low, high = body.unposed().hull(is_clad=True), body.joint("spine03")[2], body.joint("neck01")[2] - 0.015
        tube(body.fitted([hull.cast(np.float64((0.064, 0, up)), np.float64([(0, -1, 0)]), 0.001)[0]
                          for up in np.linspace(low, high, 24)]), 0.002, TWEED.but("#3c302a"))  # the edge of the coat
        _family_ring(body)
        stockings_and_shoes(body, 0.42, STOCKINGS)
        hair()

    def grow(body):
        brushed(Head(body), BROWN, (0.75, 0.5, -0.35), 72, full=1.4, waves=0.03)
        loose(body, BROWN, (0.95, 0.1, -0.2), (0.2, 0.8, -0.5), 0.2, locks=60)
        felt_hat(Head(body), TWEED.but("#5c3430", relief=0), TWEED.but("#2c2020", relief=0))

    return Person(_marsh(age), dress, grow,
                  skirt_of(np.interp(age, (10, 19), (0.46, 0.6)), 0.16, out=0.02, gap=0.014))


def her_suitcase(body, _):
    """Puts Dahlia's suitcase into her left hand. Pass this function as the argument `beside` of `portray` or
    `posed`."""
    x, y, z = grip(body, 1)
    suitcase().put((x, y, z - 0.43), turn=90, size=0.6)


def iris():
    """Grandmother as a young woman, in 1944, with her ring and her pearls."""
    def dress(body, skirt, hair):
        bare(body, "woman", brows="#54321e", shins=False)
        bodice(body, WINE, 1.88, puff=0.008, out=0.008, cuffs=None)
        cloth_from_grid(skirt, WINE)
        waistband(body, WINE.but("#28141c"), 0.02, 0.014)
        hull, around = body.unposed().hull(), np.linspace(-0.98 * pi, -0.02 * pi, 31)
        down = np.radians(44 - 23 * np.sin(around))
        directions = np.stack([np.sin(down) * np.cos(around), np.sin(down) * np.sin(around), np.cos(down)], axis=1)
        for at in body.fitted(hull.cast(body.joint("neck01") - (0, 0, 0.07), directions, 0.0115)):
            ball(0.0045, PEARL, at)
        _family_ring(body)
        stockings_and_shoes(body, 0.35, STOCKINGS)
        hair()

    face = MARSH | {"head/head-oval": 0.3, "head/head-rectangular": 0.4, "nose/nose-hump-morehump": 0.25,
                    "mouth/mouth-angles-up": 0.2}
    return Person(functools.partial(grown_up, "female", 31, 1.7, -0.3, face), dress,
                  lambda body: hair_up(body, AUBURN, (0.16, 0.85, -0.2), front=70), skirt_of(0.72, 0.14))


def _mob_cap(head):
    """A cap that is gathered by a ribbon, with an uneven frill."""
    around, tied = np.linspace(0, 2 * pi, 240, endpoint=False), 0.24
    folds = np.sin(15 * around + 1.4 * np.sin(2 * around + 1) + 0.9 * np.sin(5 * around)) * (1 + 0.4 * np.sin(3 * around))

    def sew(up, out, cloth):
        """Makes the part of the cap at the heights `up`, from 0 at its edge to 1 at the crown."""
        down = (1 - up) * (1.26 + 0.3 * (1 + np.sin(around))) + 0.001  # lower at the back
        directions = np.dstack([np.cos(around) * np.sin(down), np.sin(around) * np.sin(down), np.cos(down)])
        cloth_from_grid(head.over(directions, out), cloth)

    up, across = np.linspace(0, 1, 40)[:, None], np.linspace(-1.5, 1.5, 5)[:, None]
    frill, crown = np.clip(1 - up / tied, 0, 1), np.clip((up - tied) / (1 - tied), 0, 1)
    out = 0.012 + 0.016 * frill + 0.036 * np.sin(0.85 * pi * crown) ** 0.6
    sew(up, out + folds * (0.007 * frill + 0.003 * crown ** 0.3 * (1 - crown)), COTTON)
    sew(tied + 0.03 * across, 0.014 + 0.004 * np.cos(across), BLUE)


def cook():
    """The cook, in a mob cap and an apron, with rolled-up sleeves."""
    def dress(body, skirt, hair):
        bare(body, "old_woman", brows="#6c6056")
        bodice(body, BLUE, 0.85, puff=0.006, out=0.007, neck=0.068)
        band(body, 0.85, 0.012, 0.16, BLUE)
        collar(body, wide=24, neck=0.076)
        cloth_from_grid(skirt, BLUE)
        apron(body, skirt)
        stockings_and_shoes(body, 0.3)
        hair()

    def grow(body):
        hair_up(body, GREY, front=70, full=1)
        _mob_cap(Head(body))

    face = {"head/head-fat": 0.5, "head/head-square": 0.3, "head/head-round": 0.4, "neck/neck-double-more": 0.6,
            "head/head-age-more": 0.5, "cheek/l-cheek-volume-inflate": 0.6, "mouth/mouth-angles-up": 0.2,
            "nose/nose-volume-potato": 0.3, "neck/neck-scale-vert-less": 0.8, "chin/chin-prominent-more": 0.4,
            "mouth/mouth-dimples-in": 0.5}
    return Person(functools.partial(grown_up, "female", 55, 1.64, 0.9, face), dress, grow, skirt_of(0.86, 0.16))


def _nurses_cap(head):
    """A stiff white band, folded up over the brow."""
    around, up = np.meshgrid(np.linspace(-0.42 * pi, 0.42 * pi, 60), np.linspace(0, 1, 8))
    down = np.radians(52 - 22 * up * np.cos(around))
    directions = np.dstack([np.sin(around) * np.sin(down), -np.cos(around) * np.sin(down), np.cos(down)])
    cloth_from_grid(head.over(directions, 0.016 + 0.03 * up * np.cos(around)), COTTON, is_open=True)


def nurse(number=0):
    """One of the four nurses of the Wards: `number` is from 0 to 3."""
    age, tall, weight, hair_colour, face = (
        (44, 1.7, 0.2, GREY, {"head/head-rectangular": 0.6, "nose/nose-hump-morehump": 0.3}),
        (27, 1.62, -0.2, AUBURN, {"head/head-round": 0.5, "nose/nose-point-up": 0.4, "eyes/l-eye-size-big": 0.3}),
        (35, 1.74, -0.5, BROWN, {"head/head-skinny": 0.5, "chin/chin-jaw-drop-more": 0.3}),
        (51, 1.58, 0.7, BROWN, {"head/head-fat": 0.5, "head/head-square": 0.4, "nose/nose-volume-potato": 0.4}))[number]

    def dress(body, skirt, hair):
        bare(body, "woman" if age < 40 else "old_woman", brows="#4c3a2e")
        bodice(body, PALE, 0.7, puff=0.006, out=0.007, neck=0.058)
        cloth_from_grid(skirt, PALE)
        collar(body, wide=24)
        apron(body, skirt)
        stockings_and_shoes(body, 0.4, STOCKINGS)
        hair()

    def grow(body):
        hair_up(body, hair_colour)
        _nurses_cap(Head(body))

    return Person(functools.partial(grown_up, "female", age, tall, weight, face | {
        "mouth/mouth-angles-up": 0.5, "neck/neck-scale-vert-less": 0.4, "torso/torso-scale-horiz-decr": 0.4}),
        dress, grow, skirt_of(0.58, 0.14))
