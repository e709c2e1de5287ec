"""The twins when they are parted: hand in hand at first, then each at her own door."""
from kit.people import *

ROUNDS = 2
walk = going(WALK, twin().body(), arms_aside(9))


def parting(fraction):
    """Keeps her left hand in her sister's while she turns away. At the end, only their fingertips touch."""
    def pose(body):
        facing(-38 * fraction)(body)
        hand(1, (0.2 + 0.34 * fraction, 0.02 + 0.1 * fraction, 0.57 + 0.2 * fraction),
             direction=(0.3 + fraction, 0.2 * fraction, -1 + 0.9 * fraction), palm=(0, 1, 0.2),
             elbow=(0.3, 1, 0.5))(body)
        return fingers(1, 40 - 34 * fraction, thumb=30 - 20 * fraction)(body)
    return pose


steps = [(turn + number / len(walk.poses), pose) for turn in range(ROUNDS) for number, pose in enumerate(walk.poses)]
portray("twin-parts", twin(behind=True), Action(
    [combined(pose, parting(softly(min(1, max(0, gone - 0.5) / 0.45)))) for gone, pose in steps],
    {turn * walk.cycle_length + distance: turn * len(walk.poses) + number
     for turn in range(ROUNDS) for distance, number in walk.timeline.items()}, ROUNDS * walk.cycle_length), turn=180)

arrives = combined(standing(), looks(0, 4))
looks_back = combined(standing(), facing(42), looks(76, 4), eyes(16, 3),
                      calm(eyebrows_left_inner_up=0.6))
portray("twin-on-her-threshold", twin(behind=True), {0: arrives, 0.8: looks_back}, turn=172)


def at_the_wood(knocking=None):
    """Leans her brow and both palms against the door. If `knocking` is given, her right hand is a fist instead, about
    `knocking` metres from the wood."""
    def pose(body):
        for side in (1, -1):
            hand(side, (0.14 * side, -0.2, 1.2), direction=(0.1 * side, -0.03, 1), palm=(0, -1, 0),
                 elbow=(0.7 * side, 0.3, -1))(body)
            fingers(side, 2, thumb=-10)(body)
        if knocking is not None:
            hand(-1, (-0.16 - 0.5 * knocking, -0.2 + knocking, 1.22 - 0.4 * knocking), direction=(-0.05, -0.35, 1),
                 palm=(0.1, -1, 0), elbow=(-0.9, 0.3, -0.8))(body)
            fingers(-1, 70, thumb=50)(body)
        return body
    return combined(standing(), looks(0, 20), pose)


leans, lifts, knocks = at_the_wood(), at_the_wood(0.15), at_the_wood(0)
portray("twin-knocks", twin(behind=True), {0: leans, 0.5: lifts, 0.6: knocks, 0.75: lifts, 0.85: knocks, 1.4: leans},
        turn=180)
