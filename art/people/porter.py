"""Owain Harrow, the night porter, on his round: he walks, counts the sleeping children through a pane, and writes down
a lie."""
from admissions._lost import torch
from kit.people import *


def lighting(point, *, direction):
    """Holds the torch in his left hand."""
    return combined(hand(1, point, direction=direction, palm=(-1, 0, -0.2), elbow=(0.6, 0.5, -1)),
                    fingers(1, 55, thumb=50))


def lamp(body, _):
    torch().put(grip(body, 1), turn=-90, scale=1.3)


portray("porter-walks", porter(),
        going(WALK.smaller(0.72), porter().body(), lighting((0.24, -0.4, 1.12), direction=(0, -1, -0.1)),
              looks(bowed=10)),
        turn=-118, beside=lamp)


def at_the_pane(bowed):
    return combined(standing(), lighting((0.33, -0.42, 1.46), direction=(-0.35, -1, 0.25)), looks(bowed=bowed))


peers, nods = at_the_pane(2), at_the_pane(24)
portray("porter-counts", porter(), {0: peers, 0.2: nods, 0.5: peers}, turn=148, beside=lamp)


def felt(down=0.0, lid=0.0):
    return combined(eyes(0, down), calm(eye_left_closure=lid, eyebrows_left_inner_up=0.6))


waits = combined(standing(), facing(158), looks(bowed=4), felt())
sinks = combined(standing(), facing(158), looks(bowed=14), felt())
says = combined(standing(), facing(158), looks(bowed=9), felt())
turns = combined(standing(), facing(24), looks(-18, 4), felt())
writes = combined(standing(), facing(24), looks(-10, 24), felt(16, 0.4))
portray("porter-lies", porter(), {0: waits, 0.3: waits, 1: sinks, 1.4: says, 2: says, 2.8: turns, 3.5: turns,
                                  3.9: writes},
        near=True, blinks=True)
