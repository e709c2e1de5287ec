"""People who were left out of the game, and are only shown in the bonus section: an agent with his keys, a man who
pumps up tyres, and a piano teacher."""
import functools

from kit.materials import CLOTH, STEEL
from kit.people import *
from kit.people.clothes import WOOL, bodice, cloth_from_grid, collar, skirt_of, stockings_and_shoes, waistband
from kit.people.hair import AUBURN, Head, hair_up
from kit.people.men import combed
from kit.people.person import grown_up
from kit.people.skin import bare
from kit.people.tailored import felt_hat, keys, spectacles, suit
from kit.shapes import tube

GREEN = CLOTH.but("#5c6c60", stains=0, dust=0, relief=0.05)


def man(age, tall, weight, colours, grows, face):
    def dress(body, _, hair):
        bare(body, "man" if age < 50 else "old_man", "#dcdfe8", brows="#403428", shins=False)
        suit(body, *colours)
        hair()

    return Person(functools.partial(grown_up, "male", age, tall, weight, face), dress, grows)


def at_arms_length(body):
    hand(1, (0.12, -0.62, 1.38), direction=(0, -1, 0.1), palm=(0, 0, -1), elbow=(0.6, 0.4, -1))(body)
    return fingers(1, 60, thumb=40)(body)


BRILLIANTINE, GREY = AUBURN.but("#3c2818", dark=(0.03, 0.015, 0.008)), AUBURN.but("#a8a098", dark=(0.2, 0.19, 0.18))
agent = man(44, 1.78, 0.5, ((0.42, 0.34, 0.25), (0.3, 0.24, 0.18), (0.5, 0.12, 0.1)),
            lambda body: combed(Head(body), BRILLIANTINE, full=1),
            {"head/head-round": 0.5, "head/head-fat": 0.3, "mouth/mouth-angles-up": 0.8, "nose/nose-point-up": 0.4,
             "neck/neck-scale-vert-less": 0.5})
portray("agent-shows-keys", agent,
        combined(standing(), looks(-8, -2, 4), at_arms_length, calm(mouth_corner_puller=0.3)),
        turn=24, beside=lambda body, _: keys(11).put(grip(body, 1), scale=1.2))


def with_a_pump(body):
    """Holds the pump with both hands. The bicycle is already in the picture to which he is added."""
    for side in (1, -1):
        hand(side, (0.03 * side, -0.42, 0.92), direction=(-0.6 * side, -1, -0.4), palm=(0, 0, -1),
             elbow=(side, 0.3, -0.6))(body)
        fingers(side, 60, thumb=40)(body)
    return body


def pump(body, _):
    x, y, z = grip(body, 1)
    tube([(x - 0.03, y, z), (x - 0.03, y, 0.02)], 0.014, STEEL)
    tube([(x - 0.15, y, z), (x + 0.09, y, z)], 0.012, CLOTH)


def under_a_cap(body):
    combed(Head(body), GREY)
    felt_hat(Head(body), CLOTH.but("#5c5444", tile=0.08, stains=0, dust=0))


mechanic = man(62, 1.7, -0.1, ((0.2, 0.24, 0.2), (0.2, 0.18, 0.16)), under_a_cap,
               {"head/head-age-more": 0.5, "nose/nose-volume-potato": 0.6, "mouth/mouth-angles-up": 0.6,
                "chin/chin-prominent-more": 0.4, "neck/neck-scale-vert-less": 0.5})
portray("bicycle-man-pumps", mechanic, combined(standing(), waist(bowed=24), with_a_pump, looks(30, 6), calm()),
        turn=48, beside=pump)


def teacher():
    def dress(body, skirt, hair):
        bare(body, "old_woman", brows="#6c6056", shins=False)
        bodice(body, GREEN, 1.9, out=0.008, neck=0.056)
        cloth_from_grid(skirt, GREEN)
        collar(body, out=0.018)
        waistband(body, GREEN.but("#38403c"), out=0.014)
        stockings_and_shoes(body, 0.35, WOOL)
        hair()

    def grow(body):
        hair_up(body, GREY, full=1)
        spectacles(body)

    face = {"head/head-age-more": 0.4, "head/head-oval": 0.5, "mouth/mouth-angles-up": 0.5}
    return Person(functools.partial(grown_up, "female", 66, 1.6, -0.3, face), dress, grow, skirt_of(0.68, 0.12))


counts_time = combined(standing(), looks(14, 6, 7), calm(eye_left_closure=1, eye_left_opened_up=0),
                       hand(-1, (-0.14, -0.3, 1.16), direction=(0.1, -1, 0.3), palm=(0, 0, -1), elbow=(-0.7, 0.4, -1)),
                       fingers(-1, 40, (2, 4)))
portray("teacher-listens", teacher(), counts_time, turn=-20)
