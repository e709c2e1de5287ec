"""The twin who likes to be first outside: she draws the bolt, runs out, and lifts her face into the rain."""
from kit.people import *


def at_the_bolt(x, bent=24):
    # Her elbow points away from the camera. Otherwise, the patch there would look like fingers.
    return combined(standing(), hand(-1, (x, -0.12, 0.84), direction=(-1, -0.25, -0.1), palm=(0.1, -1, 0),
                                     elbow=(0, -1, -0.5), part=0.9),
                    fingers(-1, bent, thumb=40))


reaches, takes, has_drawn = at_the_bolt(-0.43, 12), at_the_bolt(-0.43), at_the_bolt(-0.51)
portray("twin-draws-bolt", twin("night", behind=True), {0: reaches, 0.25: takes, 0.6: takes, 0.72: has_drawn}, turn=180)

portray("twin-runs-out", twin("night", flying=0.5), going(RUN, twin().body(), arms_aside(14)), turn=-34)


def arms_out(body, out):
    for side in (1, -1):
        hand(side, ((0.2 + 0.2 * out) * side, -0.1, 0.72), direction=(0.35 * side, -0.1, -1),
             palm=(-0.2 * side, -1, -0.2))(body)
        fingers(side, 8, thumb=10)(body)
    return body


arrives = combined(standing(), looks(0, 2), lambda body: arms_out(body, 0.3), calm())
lifts = combined(standing(), looks(3, -24, 4), lambda body: arms_out(body, 0.6),
                 calm(eye_left_closure=1.2, eye_left_opened_up=0, eyebrows_left_up=0.2))
portray("twin-in-the-rain", twin("night", behind=True), {0: arrives, 0.5: arrives, 1.4: lifts}, near=True, turn=-10, wide=True,
        low=0.72)
