"""The twins on the edges of their beds: one waits, the other hides."""
from kit.people import *

HIGH = 0.62


def on_the_bed(*others):
    return after(standing(), sitting(HIGH, wide=-0.04, shins=8), *others)


waits = on_the_bed(looks(-32, 13, -4), in_lap(HIGH + 0.185), eyes(-6, 14), calm(eye_left_closure=0.32))
looks_up = on_the_bed(looks(-36, 7, -4), in_lap(HIGH + 0.185), eyes(-11, -3), calm(eye_left_opened_up=0.35))
hides = on_the_bed(looks(0, 8), over_eyes, calm())
portray("twin-waits-on-bed", twin(), {0: waits, 0.4: looks_up}, turn=50)
portray("twin-hides-on-bed", twin(), hides, turn=50)
