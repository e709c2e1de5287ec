"""The twins on the edges of their beds: one waits, the other hides."""
from kit.people import *

HIGH = 0.62


def on_the_bed(*others):
    return after(standing(), sitting(HIGH, wide=-0.04, shins=8), *others)


def in_her_lap(body):
    for side in (1, -1):
        hand(side, (0.035 * side, -0.08, HIGH + 0.185), (-0.5 * side, -1, -0.1), (0, 0, -1),
             (0.8 * side, 0.5, -0.6))(body)
        fingers(side, 14, thumb=20)(body)
    return body


waits = on_the_bed(looks(-32, 13, -4), in_her_lap, eyes(-6, 14), calm(eye_left_closure=0.32))
looks_up = on_the_bed(looks(-36, 7, -4), in_her_lap, eyes(-11, -3), calm(eye_left_opened_up=0.35))
hides = on_the_bed(looks(0, 8), over_eyes, calm())
portray("twin-waits-on-bed", twin(), {0: waits, 0.4: looks_up}, turn=50)
portray("twin-hides-on-bed", twin(), hides, turn=50)
