"""She who came home, at twenty-nine: the girl's face, grown up."""
from kit.people import *

SEAT = 0.36


def on_the_box(body):
    """Her right hand; the other one lies in her lap."""
    hand(-1, (-0.18, -0.23, 0.83), (-0.7, -0.76, -0.05), (0, 0, -1), (-0.4, 0.4, -1))(body)
    fingers(-1, 10, thumb=10)(body)
    hand(1, (0.04, -0.08, SEAT + 0.19), (-0.6, -1, -0.1), (0, 0, -1), (0.8, 0.5, -0.6))(body)
    return fingers(1, 14, thumb=20)(body)


sits = after(standing(), sitting(SEAT), on_the_box)
looks_down = after(sits, looks(-42, 14, 3), eyes(-12, 8), calm(eye_left_closure=0.2))
turns = after(sits, looks(32, 5, 4), eyes(4, 1),
              calm(eyebrows_left_inner_up=0.6, eyebrows_left_up=0.3, eye_left_opened_up=0.3))
portray("woman-turns-to-us", twin("long", 29), {0: looks_down, 1.8: looks_down, 3: turns}, turn=-36, near=True,
        low=0.665, wide=True)
