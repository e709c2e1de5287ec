"""The women of both houses and of the Wards."""
import functools
from math import pi

import numpy as np

from kit.materials import CLOTH, GOLD
from kit.people.clothes import (COTTON, WOOL, along_arm, apron, band, bodice, collar, sash, sewn,
                                stockings_and_shoes)
from kit.people.hair import AUBURN, Head, brushed, hair_up
from kit.people.person import Person, grown_up
from kit.shapes import ball, tube

GREY = AUBURN.but("#e0dad0", dark=(0.42, 0.4, 0.38))
MARSH = {"head/head-oval": 0.7, "eyes/l-eye-size-big": 0.4, "nose/nose-scale-horiz-decr": 0.5,
         "nose/nose-scale-vert-decr": 0.2, "chin/chin-triangle": 0.4, "cheek/l-cheek-bones-out": 0.4,
         "mouth/mouth-lowerlip-volume-inflate": 0.4, "mouth/mouth-upperlip-volume-inflate": 0.3,
         "mouth/mouth-angles-up": 0.4, "head/head-age-less": 0.3, "neck/neck-scale-vert-less": 0.3,
         "torso/torso-scale-horiz-decr": 0.8}
STOCKINGS = CLOTH.but("#4c4440", stains=0, dust=0, relief=0)
BLUE = CLOTH.but("#62626e", stains=0, dust=0, relief=0.05)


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
        above_waist = body.rest[:, 2] - body.joint("spine03")[2]
        loose = 0.015 * np.exp(-((above_waist - 0.05) / 0.06) ** 2) * (along_arm(body) < 0)
        bodice(body, WOOL, 1.9, out=0.007 + loose, cuffs=None)
        sewn(skirt, WOOL)
        sash(body, WOOL.but("#28242c"), 0.022, 0.017)
        collar(body, wide=25, out=0.011)
        brooch = body.unposed().hull().cast(body.joint("neck01") - (0, 0, 0.07), [(0, -1.0, 0.62)], 0.018)
        ball((0.009, 0.004, 0.012), GOLD, body.fitted(brooch)[0])
        band(body, 1.88, 0.013, 0.12)
        _wedding_ring(body)
        stockings_and_shoes(body, 0.35, STOCKINGS)
        hair()

    brown = AUBURN.but("#4c3020", dark=(0.07, 0.035, 0.02))
    return Person(functools.partial(grown_up, "female", 32, 1.67, -0.4, MARSH), dress,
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
        bodice(body, BLUE, 0.85, puff=0.006, out=0.007, neck=0.078)
        band(body, 0.85, 0.016, 0.16, BLUE)
        collar(body, wide=24, out=0.011, neck=0.076)
        sewn(skirt, BLUE)
        apron(body, skirt)
        stockings_and_shoes(body, 0.3)
        hair()

    def grow(body):
        head = Head(body)
        brushed(head, GREY, (0.16, 0.85, -0.45), 70)
        _mob_cap(head)

    face = {"head/head-fat": 0.5, "head/head-square": 0.3, "head/head-round": 0.4, "neck/neck-double-more": 0.6,
            "head/head-age-more": 0.5, "cheek/l-cheek-volume-inflate": 0.6, "mouth/mouth-angles-up": 0.5,
            "nose/nose-volume-potato": 0.3, "neck/neck-scale-vert-less": 0.8, "chin/chin-prominent-more": 0.4,
            "mouth/mouth-dimples-in": 0.5}
    return Person(functools.partial(grown_up, "female", 55, 1.64, 0.9, face), dress, grow, (0.86, 0.16))
