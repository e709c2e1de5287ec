"""The twins on the edges of their beds. One waits; the other covers her eyes until she has been found."""
from kit.people import *

HIGH = 0.62


def on_the_bed(*others):
    return combined(standing(), sitting(HIGH, wide=-0.04, shins=8), *others)


# She waits with her eyes lowered. Then she looks at the viewer, first only with her eyes, and then she turns her face,
# too. Don't bow her head less than in `looks_up` (11 degrees): otherwise, one of her plaits would be hidden behind her.
waits = on_the_bed(looks(-32, 15, -4), in_lap(HIGH + 0.185), eyes(-4, 15), calm(eye_left_closure=0.32))
sees_us = on_the_bed(looks(-32, 15, -4), in_lap(HIGH + 0.185), eyes(-14, -7), calm(eye_left_opened_up=0.4))
looks_up = on_the_bed(looks(-27, 11, 5), in_lap(HIGH + 0.185), eyes(-19, -5), calm(eye_left_opened_up=0.35))
hides = on_the_bed(looks(0, 8), over_eyes, calm())
portray("twin-waits-on-bed", twin(), {0: waits, 0.12: sees_us, 0.5: sees_us, 1.3: looks_up}, turn=50)
portray("twin-hides-on-bed", twin(), {0: hides, 0.9: looks_up}, turn=50)
