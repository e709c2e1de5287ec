"""Dahlia at nineteen, who came home by train, and was not met."""
from kit import small
from kit.people import *


def luggage(body, _):
    small.suitcase().put(grip(body, 1) * (1, 1, 0) + (0, 0, grip(body, 1)[2] - 0.43), turn=90, size=0.6)


arrives = after(standing(), looks(-40, 2), fingers(1, 60, thumb=50))
searches = after(standing(), looks(44, 0), fingers(1, 60, thumb=50))
portray("dahlia-looks-along-the-line", dahlia(), {0: arrives, 1: arrives, 2.2: searches}, turn=-14, beside=luggage)

SEAT = 0.38


def _in_her_lap(body):
    for side in (1, -1):
        hand(side, (0.035 * side, -0.08, SEAT + 0.19), (-0.5 * side, -1, -0.1), (0, 0, -1), (0.8 * side, 0.5, -0.6))(body)
        fingers(side, 14, thumb=20)(body)
    return body


def seat(*_):
    small.suitcase().put((0, 0.12, 0), size=0.6)


waits = after(standing(), sitting(SEAT), looks(14, 10), _in_her_lap, eyes(6, 12), calm(eye_left_closure=0.25, eyebrows_left_inner_up=0.5, eyebrows_left_up=0.3))
looks_up = after(standing(), sitting(SEAT), looks(24, -2), _in_her_lap, eyes(8, -3), calm(eyebrows_left_inner_up=0.6, eyebrows_left_up=0.3, eye_left_opened_up=0.35))
lowers = after(standing(), sitting(SEAT), looks(4, 16), _in_her_lap, eyes(0, 14), calm(eye_left_closure=0.4, eyebrows_left_inner_up=0.6, eyebrows_left_up=0.3))
portray("dahlia-waits", dahlia(), {0: waits, 0.8: looks_up, 2.2: looks_up, 3.4: lowers}, near=True, low=0.3, beside=seat, turn=-10)
