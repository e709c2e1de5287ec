"""The twins at different ages, and other children."""
import functools

import numpy as np

from kit.materials import CLOTH
from kit.people.body import ARMS, Body
from kit.people.clothes import (BLACK, COTTON, WOOL, Neckline, along_arm, apron, band, bandage, bodice, bow, buttons,
                                cardigan, cloth_from_grid, collar, darned, drawers, on_trunk, ribbon, sailor_collar,
                                skirt_of, stockings_and_shoes, waistband)
from kit.people.hair import AUBURN, Head, bobbed, brushed, hair_up, loose, plaits, short_hair, wisps
from kit.people.person import Person
from kit.people.skin import bare
from kit.shapes import tube
from workshop.job import Mistake

GREEN, MAUVE, PALE, NAVY = (CLOTH.but(colour, stains=0, dust=0, relief=0.05)
                            for colour in ("#3c7a4c", "#8a5c9c", "#fbfaf8", "#2c3450"))
GOWN = CLOTH.but("#909cac", dark=(0.24, 0.285, 0.35), tile=0.11, relief=0.4, stains=0, dust=0)
YELLOWED = COTTON.but("#ddd5c2", dark=(0.58, 0.52, 0.42))
COAT = CLOTH.but("#a48c7c", stains=0, dust=0)
WET = AUBURN.but("#6c3420", dark=(0.06, 0.022, 0.01), roughness=0.2)

AGES = 10, 30
TALL = {5: 1.08, 10: 1.32, 13: 1.5, 16: 1.62, 19: 1.66}
FACE = {"head/head-round": (0.4, 0.2), "head/head-oval": (0, 0.35), "head/head-age-less": (0.7, 0.35),
        "head/head-scale-horiz-more": (0.25, 0), "head/head-scale-depth-more": (0.45, 0),
        "head/head-scale-vert-more": (0.5, 0), "eyes/l-eye-size-big": (0.6, 0.55),
        "eyes/l-eye-height1-max": (0.25, 0.15), "eyes/l-eye-height2-max": (0.4, 0.35),
        "eyes/l-eye-height3-max": (0.25, 0.15), "eyes/l-eye-bag-min": (0.5, 0.3),
        "expression/units/caucasian/eyebrows-left-inner-up": (0.1, 0.15),
        "expression/units/caucasian/eyebrows-right-inner-up": (0.1, 0.15), "nose/nose-scale-horiz-decr": (0.45, 0.55),
        "nose/nose-scale-vert-decr": (0.25, 0.3), "nose/nose-scale-depth-decr": (0.15, 0.1),
        "nose/nose-point-up": (0.1, 0.1), "mouth/mouth-scale-horiz-decr": (0.3, 0.1),
        "mouth/mouth-lowerlip-volume-inflate": (0.35, 0.4), "mouth/mouth-upperlip-volume-inflate": (0.35, 0.45),
        "mouth/mouth-angles-up": (0.15, 0.35), "mouth/mouth-trans-up": (0.2, 0.1),
        "cheek/l-cheek-volume-inflate": (0.4, 0.25), "chin/chin-height-min": (0.3, 0.15),
        "chin/chin-width-min": (0.25, 0.25), "neck/neck-scale-vert-more": (0.1, 0),
        "torso/torso-scale-horiz-decr": (0.8, 1), "hip/hip-scale-horiz-decr": (1, 0)}

PLAITED = 0.62, 0.42, -0.62  # where hair is gathered for a plait, as a direction from the middle of the head
EARS, NAPE = (0.93, 0.3, -0.5), (0.08, 0.9, -0.5)  # loose hair hangs from the line between these points
NARROW = 0.12  # the fraction by which shoulders are narrower than the model's
# {height on the body, from 0 to 1: the width of a child there, relative to the model, which has a woman's waist}
STRAIGHT = {0.42: 1, 0.48: 0.9, 0.51: 0.92, 0.54: 1, 0.57: 1.25, 0.6: 1.55, 0.63: 1.55, 0.66: 1.32, 0.72: 1.2, 0.76: 1}
FROCK, BAND = 0.37, 0.065  # metres: the length of the skirt, and of each band that was added later
WAIST = 0.04  # metres: how far a grown girl's waist is above the place from which a child's skirt hangs
WIND = 0.4, 0.1, 0  # the direction and strength of the wind that blows a twin's coat and hair aside


def _body(age=10, sex="female", weight=-0.8, face=()):
    """The body of a twin or another child. `face` adds shapes to the twins' FACE, or changes their strengths. Children
    get no waist."""
    body = Body(sex, np.interp(age, (5, *AGES), (4.5, 8.5, 30)), np.interp(age, list(TALL), list(TALL.values())), weight,
                {name: np.interp(age, AGES, strengths) for name, strengths in FACE.items()} | dict(face))
    (x, _, z), arms, shoulder = body.rest.T, body.bone_weight(*ARMS), body.joint("upperarm01.L")
    wider = (np.interp(z / body.tall, list(STRAIGHT), list(STRAIGHT.values())) - 1) * np.interp(age, (12, 18), (1, 0))
    high = np.maximum(arms, np.interp(z / shoulder[2], (0.85, 0.95, 1.06, 1.1), (0, 1, 1, 0)))
    body.rest[:, 0] = x * (1 + wider * (1 - arms)) - NARROW * high * x.clip(-shoulder[0], shoulder[0])
    return body


# --- What the twins wear: most functions return (dress, skirt) for a Person

def _frock(cloth, age=10):
    """A frock that is lengthened as the girl grows: at 13, 16 and 19, it gets one more pale band at its hem."""
    bands = sum(age >= year for year in (13, 16, 19))
    rise = WAIST * np.interp(age, (10, 16), (0, 1))
    short = rise + FROCK * min(1, np.interp(age, list(TALL), list(TALL.values())) / TALL[10])
    long = short + BAND * bands

    def dress(body, skirt):
        bare(body, "young")
        bodice(body, cloth, 0.5, puff=0.004, neck=0.05, cuffs=None)
        ribbon(body, skirt, cloth)
        buttons(body, body.joint("neck01")[2] - 0.075 * body.tall * np.array((1, 1.4, 1.8)))
        collar(body)
        drawers(body, cloth)
        hems = [round((short + BAND * number) / long * (len(skirt) - 1)) for number in range(bands + 1)]
        cloth_from_grid(skirt[:hems[0] + 1], cloth)
        for first, last in zip(hems, hems[1:]):
            cloth_from_grid(skirt[first:last + 1], PALE)
            tube(skirt[first], 0.0022, cloth, closed=True, bent=False, sides=5)
        stockings_and_shoes(body, straps=True)

    return dress, skirt_of(long, 0.1, out=0.005, rise=rise)


def _gathered(body, cloth, sleeves, puff, neck):
    """A bodice with long sleeves, which are gathered into tight cuffs at the wrists."""
    narrower = 0.015 * np.clip((along_arm(body) - sleeves) / 0.2 + 1, 0, 1)
    garment = bodice(body, cloth, sleeves, puff, 0.007 - narrower, neck, cuffs=None)
    # 0 at the edges of the cuff: there it touches the skin, so that no gap is seen.
    tight = np.clip((0.06 - abs(along_arm(body) - sleeves)) / 0.03, 0, 1)
    band(body, sleeves, 0.0035 * tight, 0.12, cloth)
    return garment


def _nightgown():
    def dress(body, skirt):
        bare(body, "young", feet=True)
        darned(body, _gathered(body, GOWN, 1.8, puff=0.004, neck=0.05))
        collar(body, GOWN, 12, 0.0065)
        tube(skirt[0], 0.003, GOWN, closed=True, bent=False, sides=6)
        cloth_from_grid(skirt, GOWN)

    return dress, skirt_of(0.66, 0.13, rise=0.12, out=0.011)


def _grown(body, **more):
    """A woman's skin. The eyebrows are darker and thicker than a child's."""
    bare(body, "woman", brows="#54301c", thick=1.2, lashes=0.4, **more)


def _coat():
    """A coat that blows in the wind."""
    def dress(body, skirt):
        bare(body, "young", shins=False)
        stockings_and_shoes(body, 0.4, BLACK)
        bodice(body, COAT, 1.9, out=0.012, neck=0.055, cuffs=None)
        collar(body, COAT.but("#3a2c2a"), 32)
        cloth_from_grid(skirt, COAT)
        waistband(body, COAT.but("#3a2c2a"), 0.018, 0.021)

    return dress, skirt_of(0.66, 0.17, out=0.011, wind=WIND)


def _long_dress():
    def dress(body, skirt):
        _grown(body, feet=True)
        _gathered(body, COTTON, 1.9, puff=0.016, neck=0.052)
        buttons(body, body.joint("neck01")[2] - np.arange(0.13, 0.34, 0.05), 0.011)
        collar(body, wide=32)
        bow(0.07, COTTON).put(Neckline(body, {}).on_front(47, 0.02))
        cloth_from_grid(skirt, COTTON)
        ribbon(body, skirt, COTTON)

    return dress, skirt_of(0.85 + WAIST, 0.16, out=0.006, rise=WAIST)


def _cardigan():
    def dress(body, skirt):
        _grown(body, shins=False)
        cardigan(body)
        cloth_from_grid(skirt, WOOL)

    return dress, skirt_of(0.62, 0.1)


def twin(wears="white", age=10, behind=False, flying=0.0, wet=False, bandaged=False, undone=False):
    """Either of the twins. What she `wears` is one of these:

    - "white": a white frock, which is lengthened when she is 13, 16 and 19
    - "dark": a dark frock
    - "night": a nightgown
    - "coat": a coat in the wind, at 19
    - "long": a long white dress, at 29
    - "cardigan": a cardigan, at 30

    With a frock or the nightgown, she has plaits. They hang on her chest, or `behind` her, or are `flying`. If they are
    `undone`, her hair hangs loose. Loose hair stays behind her shoulders if `behind` is set. Her hair may be `wet`
    from the rain, and her left wrist may be `bandaged`."""
    garments = {"white": functools.partial(_frock, COTTON if age < 13 else YELLOWED, age),
                "dark": functools.partial(_frock, BLACK, min(age, 10)), "night": _nightgown,
                "coat": _coat, "long": _long_dress, "cardigan": _cardigan}
    if wears not in garments:
        raise Mistake(f'no twin wears "{wears}", only {", ".join(garments)}')
    garment, skirt = garments[wears]()
    hair = WET if wet else AUBURN
    falls, is_up = undone or wears in ("coat", "long"), wears == "cardigan"

    def dress(body, cloth, grown):
        garment(body, cloth)
        grown()
        if falls:
            loose(body, hair, EARS, NAPE, wind=np.multiply(1.2, WIND) if wears == "coat" else (0, 0, 0), behind=behind)
        elif not is_up:
            plaits(body, hair, (GREEN, MAUVE), behind, flying)
        if bandaged:
            bandage(body)

    def grow(body):
        if is_up:
            hair_up(body, hair)
            wisps(Head(body), hair, 120, 0.025, 1.5, 0.0007)
            return
        brushed(Head(body), hair, EARS if falls else PLAITED, until=NAPE if falls else None)
        if wet:
            wisps(Head(body), hair, 240, 0.07, 1.1)

    return Person(functools.partial(_body, age, weight=-1 if wears == "long" else -0.8), dress, grow, skirt)


# --- Others

def boy():
    """A boy about as old as the twins, in a pullover and short trousers."""
    wool = CLOTH.but("#6a5c4e", stains=0, dust=0)

    def dress(body, _, hair):
        z, hip, knee = body.rest[:, 2], body.joint("spine04")[2], body.joint("lowerleg01.L")[2]
        bare(body, "young")
        body.worn(wool.but("#3a322c"), on_trunk(body, z - knee - 0.06, hip + 0.03 - z), 0.012)
        bodice(body, wool, 1.8, out=0.007, neck=0.05, cuffs=None)
        falls = np.clip((hip + 0.07 - z) / 0.06, 0, 1)
        body.worn(wool, on_trunk(body, 0.042 - abs(z - hip - 0.04)), 0.016 + 0.012 * falls)
        collar(body, wide=22)
        stockings_and_shoes(body, 0.16)
        short_hair(body, (0.32, 0.22, 0.15))

    return Person(functools.partial(_body, 10, "male", -0.6, {"eyes/l-eye-size-big": 0.45}), dress)


def laurel():
    """Laurel at ten, in 1894. She wears a pinafore, and a bow in her long hair."""
    brown, wool = AUBURN.but("#7c4c30", dark=(0.1, 0.045, 0.022)), WOOL.but("#4c3a44")

    def dress(body, skirt, hair):
        bare(body, "young", shins=False)
        stockings_and_shoes(body, 0.3, BLACK)
        bodice(body, wool, 1.9, puff=0.008, neck=0.05, cuffs=None)
        cloth_from_grid(skirt, wool)
        collar(body, wide=14)
        apron(body, skirt, wide=0.94)
        bow(0.13, COTTON).put(skirt[0, len(skirt[0]) // 4] + (0, 0.022, 0), turn=180)
        hair()
        loose(body, brown, EARS, NAPE, 0.3)
        (crown,) = body.carried(Head(body).over(np.float64([(0, 0.9, 0.25)]), 0.02), "head")
        bow(0.15, COTTON).put(crown, turn=180)

    face = {"head/head-oval": 0.4, "eyes/l-eye-size-big": 0.45, "chin/chin-width-min": 0}
    return Person(functools.partial(_body, face=face), dress,
                  lambda body: brushed(Head(body), brown, EARS, until=NAPE), skirt_of(0.46, 0.13, out=0.006))


def ivy():
    """Ivy at ten, in 1925, with a cropped bob and a sailor's collar."""
    fair = AUBURN.but("#a8704a", dark=(0.2, 0.09, 0.045))

    def dress(body, skirt, hair):
        bare(body, "young")
        bodice(body, COTTON, 1.8, puff=0.004, neck=0.05, cuffs=None)
        sailor_collar(body, NAVY)
        drawers(body, NAVY)
        cloth_from_grid(skirt, NAVY)
        waistband(body, COTTON, 0.02, 0.012)
        stockings_and_shoes(body, 0.16, straps=True)
        hair()

    face = {"head/head-square": 0.25, "eyes/l-eye-size-big": 0.5, "nose/nose-scale-vert-decr": 0.45}
    return Person(functools.partial(_body, face=face), dress, lambda body: bobbed(body, fair, EARS, NAPE),
                  skirt_of(0.33, 0.1, out=0.005))
