"""People in two films of the old house: a woman behind the curtain and on the stairs, and two girls by the fire, who
are only seen as shadows."""
from kit.people import *
from kit.people.actions import Gait
from people._floor import on_her_heels

CLIMB = Gait(hip=(62, 54, 40, 25, 10, 0, 8, 34, 56, 64), knee=(74, 66, 48, 28, 12, 8, 46, 82, 92, 84),
             shoulder=(-14, -10, -5, 2, 8, 12, 10, 4, -4, -11), elbow=(16, 16, 18, 20, 22, 24, 24, 22, 20, 18))
woman = twin("long", 29)

at_the_curtain = combined(hand(-1, (-0.36, -0.14, 1.36), direction=(-0.5, -0.4, 0.7), palm=(0.6, -0.6, 0),
                               elbow=(-0.7, 0, -1)),
                          fingers(-1, 12, thumb=30))
portray("woman-lets-go-of-the-curtain", woman,
        {0: combined(standing(), looks(-14, 8), at_the_curtain), 0.5: combined(standing(), looks(-4, 6))})
portray("woman-climbs", woman, going(CLIMB, woman.body(), arms_aside(12)), turn=95)


def clapping(out):
    """Claps hands with her sister, who sits in front of her. Their hands meet if `out` is 1."""
    def pose(body):
        for side in (1, -1):
            hand(side, (0.07 * side, -0.2 - 0.2 * out, 0.66), direction=(0.05 * side, -0.2, 1), palm=(0, -1, 0.1),
                 elbow=(0.6 * side, 0.2, -1))(body)
            fingers(side, 4, thumb=10)(body)
        return body
    return combined(standing(), looks(0, 6), on_her_heels, pose)


meets, apart, stands = clapping(1), clapping(0), combined(standing(), looks(0, 4))
portray("twin-claps-and-gets-up", twin(), {0: meets, 0.35: apart, 0.7: meets, 2.1: stands}, turn=-80)

on_the_rail = hand(1, (0.2, -0.34, 0.95), direction=(0.1, -1, 0.4), palm=(0, 0, -1), elbow=(0.8, 0.4, -1))
portray("twin-climbs-stairs", twin(behind=True), going(CLIMB, twin().body(), arms_aside(12), on_the_rail), turn=80)
