"""Who was left out of the game: the agent with his keys, the man who pumped up the tyres, and the piano teacher."""
import functools

from kit import small
from kit.materials import CLOTH, STEEL
from kit.people import *
from kit.people.clothes import WOOL, cardigan, sewn
from kit.people.hair import AUBURN, hair_up
from kit.people.tailored import keys, peaked_cap, suit
from kit.shapes import tube
from studio.thing import thing


def man(age, tall, weight, colours, hat, **face):
    def dress(body, _, hair):
        body.bare("man", shins=False)
        suit(body, *colours)
        body.short_hair((0.3, 0.24, 0.2), 0.08)
        hair()

    return Person(functools.partial(Body, "male", age, tall, weight, face), dress,
                  lambda body: hat().put(body.joint("head", end=True) + (0, 0.004, 0.026), tilt=(6, 0), scale=1.12))


def at_arms_length(body):
    hand(1, (0.12, -0.62, 1.38), (0, -1, 0.1), (0, 0, -1), (0.6, 0.4, -1))(body)
    return fingers(1, 60, thumb=40)(body)


@thing
def hat():
    small.top_hat().put((0, 0, -0.085), size=0.3)


agent = man(46, 1.78, 0.4, ((0.34, 0.27, 0.2), (0.3, 0.24, 0.18), (0.5, 0.12, 0.1)), hat)
portray("agent-shows-keys", agent, after(standing(), looks(-8, -2, 4), at_arms_length, calm(mouth_corner_puller=0.3)),
        turn=24, beside=lambda body, _: keys().put(grip(body, 1), scale=1.6))


def with_a_pump(body):
    """Over a tyre that isn't there."""
    body.turn("spine03", (1, 0, 0), 24)
    for side in (1, -1):
        hand(side, (0.03 * side, -0.42, 0.92), (-0.6 * side, -1, -0.4), (0, 0, -1), (side, 0.3, -0.6))(body)
        fingers(side, 60, thumb=40)(body)
    return body


def pump(body, _):
    x, y, z = grip(body, 1)
    tube([(x - 0.03, y, z), (x - 0.03, y, 0.02)], 0.014, STEEL)
    tube([(x - 0.15, y, z), (x + 0.09, y, z)], 0.012, CLOTH)


mechanic = man(58, 1.72, -0.1, ((0.2, 0.24, 0.2), (0.2, 0.18, 0.16)),
               lambda: peaked_cap(CLOTH.but("#5c5444", stains=0, dust=0)))
portray("bicycle-man-pumps", mechanic, after(standing(), with_a_pump, looks(30, 6), calm()), turn=48, beside=pump)


def teacher():
    """Who listens with her eyes shut."""
    def dress(body, skirt, hair):
        body.bare("old_woman", brows="#a89c90", shins=False)
        cardigan(body, CLOTH.but("#74444c", tile=0.09, relief=0.5, stains=0, dust=0))
        sewn(skirt, WOOL)
        hair()

    grey = AUBURN.but("#d0c8bc", dark=(0.36, 0.34, 0.32))
    return Person(functools.partial(Body, "female", 66, 1.6, -0.2), dress, lambda body: hair_up(body, grey),
                  (0.66, 0.12))


counts_time = after(standing(), looks(14, 6, 7), calm(eye_left_closure=1, eye_left_opened_up=0),
                    hand(-1, (-0.14, -0.3, 1.16), (0.1, -1, 0.3), (0, 0, -1), (-0.7, 0.4, -1)), fingers(-1, 40, (2, 4)))
portray("teacher-listens", teacher(), counts_time, turn=-20)
