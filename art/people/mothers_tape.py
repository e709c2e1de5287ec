"""The children who are heard on the tape: the boy who counts at the oak, and the twins, who run behind his back."""
from kit.people import *
from kit.people.actions import STEPS

BARK = -0.22  # the y of the oak's bark, in front of the boy
RUNG = 0.42   # how far the girl climbs in two steps (about two rungs), as a fraction of her own height


def at_the_oak(tapping=0.0, lifted=0.0, turned=0.0):
    """Rests his brow on one arm. The other hand lies on the bark, where a finger taps each number."""
    return combined(standing(), looks(turned, 24 - lifted),
                    hand(-1, (0.02, BARK + 0.03, 1.12), direction=(1, 0, 0.12), palm=(0, -1, 0), elbow=(-1, 0.2, -0.5),
                         part=0.6),
                    hand(1, (0.135, BARK, 1.19), direction=(-0.1, -0.05, 1), palm=(0, -1, 0), elbow=(1, 0.4, -0.7)),
                    fingers(-1, 10, thumb=0), fingers(1, 4, (2, 4 - tapping), thumb=-10))


counts, taps, listens = at_the_oak(), at_the_oak(tapping=14), at_the_oak(lifted=26, turned=28)
portray("boy-counts", boy(), {0: counts, 0.1: taps, 0.25: counts, 0.9: listens}, turn=180, near=True, low=0.62)
portray("boy-at-the-oak", boy(), counts, turn=180)
portray("boy-runs-off", boy(), going(RUN, boy().body(), looks(24)), turn=128)


def on_the_ladder(part):
    """Climbs a ladder: each hand goes up together with the opposite foot. She looks back to see whether the boy peeps.
    `part` is a fraction of two steps."""
    def pose(body):
        for side in (1, -1):
            high = abs(2 * ((part + (side < 0) / 2) % 1) - 1)
            body.limb(side, "leg", (0.12 * side, -0.25 - high, -1 + 0.3 * high), (0, 0.35 + 0.5 * high, -1))
            hand(side, (0.13 * side, -0.3, body.tall * (0.98 - 0.26 * high)), direction=(0, -0.5, 1), palm=(0, -1, 0),
                 elbow=(0.8 * side, 0, -1))(body)
            fingers(side, 55, thumb=40)(body)
        return looks(-38, 14)(body)
    return pose


portray("twin-climbs", twin("dark", behind=True), Action(
    [on_the_ladder(number / STEPS) for number in range(STEPS)],
    {RUNG * number / STEPS: number for number in range(STEPS)}, RUNG), turn=180)
portray("twin-runs-by", twin("dark", flying=0.5), going(RUN, twin().body(), arms_aside(9), looks(-30, 4)), turn=-80)
