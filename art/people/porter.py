"""Owain Harrow on his round: he goes, he counts the beds through the pane, and lies."""
from admissions._lost import torch
from kit.people import *
from kit.people.actions import Gait

SLOWLY = Gait(*([0.72 * angle for angle in angles] for angles in WALK))


def lighting(point, *, way):
    """With the torch in his left hand."""
    return after(hand(1, point, way=way, palm=(-1, 0, -0.2), elbow=(0.6, 0.5, -1)), fingers(1, 55, thumb=50))


def lamp(body, _):
    torch().put(grip(body, 1), turn=-90, scale=1.3)


portray("porter-walks", porter(),
        going(SLOWLY, porter().body(), lighting((0.24, -0.4, 1.12), way=(0, -1, -0.1)), looks(bowed=10)), turn=-118,
        beside=lamp)


def at_the_pane(bowed, sunk=0.0):
    def pose(body):
        for side in ("L", "R"):
            body.turn(f"clavicle.{side}", (0, 1, 0), sunk * (1 if side == "L" else -1))
        return body
    return after(standing(), lighting((0.33, -0.42, 1.46), way=(-0.35, -1, 0.25)), looks(bowed=bowed), pose)


peers, nods = at_the_pane(2), at_the_pane(24)
portray("porter-counts", porter(), {0: peers, 0.2: nods, 0.5: peers}, turn=148, beside=lamp)


def facing(degrees, *poses):
    """All of him turns."""
    return after(standing(), *poses, lambda body: body.turn("root", (0, 0, 1), degrees))


def felt(down=0.0, lid=0.0):
    return after(eyes(0, down), calm(eye_left_closure=lid, eyebrows_left_inner_up=0.6))


waits = facing(158, looks(bowed=4), felt())
sinks = facing(158, looks(bowed=14), felt())
says = facing(158, looks(bowed=9), felt())
turns = facing(24, looks(-18, 4), felt())
writes = facing(24, looks(-10, 24), felt(16, 0.4))
portray("porter-lies", porter(), {0: waits, 0.3: waits, 1: sinks, 1.4: says, 2: says, 2.8: turns, 3.5: turns,
                                  3.9: writes},
        near=True, blinks=True)
