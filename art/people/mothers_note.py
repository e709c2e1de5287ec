"""The twin who came home, as a woman of twenty-nine."""
from kit.people import *

SEAT = 0.36


def on_the_box(along):
    """Rests her right hand on the edge of the box next to her, and her left hand in her lap. `along` is how far the
    right hand has moved along the edge, in metres."""
    def pose(body):
        hand(-1, (-0.18 - along, -0.23 - 0.5 * along, 0.792), direction=(-0.7, -0.76, -0.16), palm=(0, 0, -1),
             elbow=(-0.4, 0.4, -1))(body)
        fingers(-1, 20, thumb=15)(body)
        hand(1, (0.04, -0.08, SEAT + 0.19), direction=(-0.6, -1, -0.1), palm=(0, 0, -1), elbow=(0.8, 0.5, -0.6))(body)
        return fingers(1, 14, thumb=20)(body)
    return pose


def sits(along, *others):
    return combined(standing(), sitting(SEAT), *others, on_the_box(along))


looks_down = sits(0, looks(-42, 14, 3), eyes(-12, 8), calm(eye_left_closure=0.2))
strokes = sits(0.035, looks(-40, 18, 6), eyes(-12, 12), calm(eye_left_closure=0.3, eyebrows_left_inner_up=0.5))
turns = sits(0.035, waist(turned=7), looks(25, 3, 6), eyes(4, 1),
             calm(eyebrows_left_inner_up=0.6, eyebrows_left_up=0.3, eye_left_opened_up=0.3))
leaves_it = sits(0.035, waist(turned=3), looks(8, 12, -4), eyes(-20, 10),
                 calm(eyebrows_left_inner_up=0.9, eye_left_closure=0.15))
offers = {0: looks_down, 0.2: looks_down, 1.1: strokes, 1.5: strokes, 2.5: turns, 3.7: turns, 4.5: leaves_it}
portray("woman-turns-to-us", twin("long", 29, behind=True), offers, turn=-36, near=True, low=0.665, wide=True)
