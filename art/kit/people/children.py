"""The twins, at every age at which a film shows one of them, and the other children."""
import functools

import numpy as np

from kit.materials import CLOTH
from kit.people.body import Body
from kit.people.clothes import (COTTON, WOOL, along_arm, bodice, cardigan, collar, drawers, on_trunk, sash, sewn,
                                stockings_and_shoes)
from kit.people.hair import AUBURN, Head, brushed, hair_up, plaits
from kit.people.person import Person

GREEN, MAUVE = (CLOTH.but(colour, stains=0, dust=0, relief=0.05) for colour in ("#3c7a4c", "#8a5c9c"))
DARK = CLOTH.but("#4c4644", stains=0, dust=0)

AGES = 10, 30
TALL = {10: 1.32, 13: 1.5, 16: 1.62, 19: 1.66}
FACE = {"head/head-round": (0.4, 0.35), "head/head-age-less": (0.5, 0.35), "eyes/l-eye-size-big": (0.4, 0.35),
        "head/head-scale-horiz-more": (0.35, 0), "head/head-scale-depth-more": (0.35, 0),
        "head/head-scale-vert-more": (0.35, 0), "neck/neck-scale-vert-more": (0.4, 0),
        "torso/torso-scale-horiz-decr": (0.25, 0.5), "mouth/mouth-lowerlip-volume-inflate": (0, 0.4),
        "mouth/mouth-upperlip-volume-inflate": (0, 0.5), "nose/nose-scale-horiz-decr": (0, 0.4),
        "nose/nose-scale-vert-decr": (0, 0.2), "chin/chin-triangle": (0, 0.25)}


def _twin_body(age):
    return Body("female", np.interp(age, AGES, (8.5, 30)), np.interp(age, list(TALL), list(TALL.values())), -0.3,
                {name: np.interp(age, AGES, shares) for name, shares in FACE.items()})


def twin(wears="white", age=10, behind=False, flying=0.0):
    """Either of the two. She `wears` a "white" frock or a "dark" one, and as a grown woman a "cardigan". Her plaits hang
    before her, `behind` her, or are `flying`."""
    frock = DARK if wears == "dark" else COTTON

    def dress_child(body, skirt, hair):
        body.bare("young")
        bodice(body, frock, 0.55, puff=0.012)
        sash(body, COTTON)
        collar(body)
        drawers(body, frock)
        sewn(skirt, frock)
        stockings_and_shoes(body)
        hair()
        plaits(body, AUBURN, (GREEN, MAUVE), behind, flying)

    def dress_woman(body, skirt, hair):
        body.bare("young", brows="#6a4a34", shins=False)
        cardigan(body)
        sewn(skirt, WOOL)
        hair()

    body = functools.partial(_twin_body, age)
    if age < 20:
        return Person(body, dress_child, lambda body: brushed(Head(body), AUBURN, (0.62, 0.42, -0.62)), (0.37, 0.13))
    return Person(body, dress_woman, lambda body: hair_up(body, AUBURN), (0.62, 0.1))


def boy():
    """Nine years old, in a pullover and short trousers."""
    wool = CLOTH.but("#5c5044", stains=0, dust=0)

    def dress(body, _, hair):
        z, hip, knee = body.rest[:, 2], body.joint("spine04")[2], body.joint("lowerleg01.L")[2]
        body.bare("young")
        bodice(body, wool, 1.8, out=0.009, cuffs=None)
        body.worn(wool, on_trunk(body, 0.05 - abs(z - hip - 0.01)), 0.013)
        body.worn(wool.but("#2c2620"), on_trunk(body, z - knee - 0.06, hip - z), 0.012)
        collar(body, wide=26, out=0.017)
        stockings_and_shoes(body, 0.16)
        body.short_hair((0.26, 0.19, 0.14))

    return Person(functools.partial(Body, "male", 8.5, 1.3, -0.3, {name: shares[0] for name, shares in FACE.items()}),
                  dress)
