"""The twins on the night when they were taken away: they walk hand in hand, and one of them looks back."""
from gate._yard import doll
from kit.people import *


def by_hand(side):
    """Holds the hand of her sister, who walks on this side of her."""
    return combined(hand(side, (0.21 * side, -0.04, 0.57), direction=(0.12 * side, -0.1, -1), palm=(0, 1, 0)),
                    fingers(side, 40, thumb=30))


def carrying(body):
    """Carries the doll on her left arm."""
    hand(1, (0.0, -0.2, 0.86), direction=(-1, -0.25, 0.05), palm=(0, 0.5, 1), elbow=(0.8, 0.3, -1))(body)
    return fingers(1, 30, thumb=20)(body)


def held(turn=0, aside=0.07, up=-0.03):
    def beside(body, _):
        x, y, z = grip(body, 1)
        doll().put((x + aside, y + 0.03, z + up), turn=turn, tilt=(0, 6), scale=1.2)
    return beside


portray("twin-leaves", twin("dark"), going(WALK, twin().body(), arms_aside(9), by_hand(1)))
portray("twin-leaves-with-doll", twin("dark"), going(WALK, twin().body(), by_hand(-1), carrying, looks(62, 2)),
        beside=held())

in_the_dark = combined(standing(), looks(4, 7), eyes(6, 6), calm())
dazzled = combined(standing(), looks(-12, 11, -5), eyes(-4, 6),
                   calm(eye_left_closure=0.3, eye_left_slit=0.25, eye_left_opened_up=0, eyebrows_left_inner_up=0.5))
in_the_lamps = combined(standing(), looks(2, -2, 2), eyes(0, -2), calm(eye_left_opened_up=0.6))
portray("twin-is-lit", twin("dark"), {0: in_the_dark, 0.35: dazzled, 0.7: dazzled, 1.3: in_the_lamps}, near=True,
        blinks=True)

# Her right hand lies on the doll's front, where all its fingers can be seen.
round_the_doll = combined(hand(-1, (-0.07, -0.285, 0.975), direction=(0.83, -0.56, 0.3), palm=(0.56, 0.83, 0),
                               elbow=(-0.7, 0.1, -0.75)),
                          fingers(-1, 15, (2, 10), (5, 20), thumb=5))
looks_back = combined(standing(), carrying, round_the_doll, looks(62, 2))
looks_on = combined(standing(), carrying, round_the_doll, looks(70, 5))
portray("doll-is-lit", twin("dark"), {0: looks_back, 2: looks_on}, near=True, turn=34, beside=held(-30, -0.05, -0.06))
