"""Dahlia at nineteen. She has come by train, but nobody meets her at the station."""
from kit import small
from kit.people import *

SEAT = 0.38

up_the_line, down_the_line = (combined(standing(), arms_aside(9), looks(turned, 1), fingers(1, 60, thumb=50))
                              for turned in (-40, 44))
portray("dahlia-looks-along-the-line", dahlia(),
        {0: up_the_line, 1: up_the_line, 2.2: down_the_line}, turn=-14, beside=her_suitcase)


def waiting(turned, bowed, aside, down, **more):
    """Sits on her suitcase."""
    return combined(standing(), sitting(SEAT), looks(turned, bowed), in_lap(SEAT + 0.215), eyes(aside, down),
                    calm(eyebrows_left_inner_up=0.55, eyebrows_left_up=0.3, **more))


waits, lowers = waiting(14, 10, 6, 12, eye_left_closure=0.25), waiting(4, 16, 0, 14, eye_left_closure=0.4)
looks_up = waiting(24, -2, 8, -3, eye_left_opened_up=0.35)
portray("dahlia-waits", dahlia(),
        {0: waits, 0.8: looks_up, 2.2: looks_up, 3.4: lowers}, near=True, low=0.3, turn=-10, blinks=True,
        beside=lambda *_: small.suitcase().put((0, 0.12, 0), size=0.6))
