"""The cook, who sends up a second cake although she was told not to."""
from kit.lights import fill
from kit.materials import CLOTH
from kit.people import *
from kit.people.nails import nails
from kit.shapes import mesh
from mothers._cake import cake

WARM = "#ffa858"
# The outline of the knife's handle, sized to match the knife in the film.
HANDLE = ((-0.049, 1.148), (-0.025, 1.141), (-0.034, 1.101), (-0.04, 1.07), (-0.046, 1.039), (-0.071, 1.043),
          (-0.069, 1.056), (-0.063, 1.079), (-0.06, 1.105), (-0.055, 1.129))


def holding(height):
    """Holds both hands under the cake."""
    def pose(body):
        for side in (1, -1):
            hand(side, (0.14 * side, -0.34, height), direction=(-0.3 * side, -1, 0.1), palm=(-0.8 * side, 0, 0.6),
                 elbow=(0.8 * side, 0.5, -1), part=0.9)(body)
            fingers(side, 18, thumb=30)(body)
        return body
    return pose


def carried(body, _):
    cake().put((grip(body, 1) + grip(body, -1)) / 2 - (0, 0, 0.02), scale=0.8)


def by_candles():
    """Candlelight from below, and a little light from the front and from behind."""
    for at, watts, colour, size in (((0, -0.62, 1.28), 5, WARM, 0.2), ((0.5, -5, 2.2), 34, "#d8c8d0", 2),
                                    ((0, 2.4, 2.6), 26, WARM, 1.5)):
        fill(at, (0, 0, 1.5), watts, colour, size)


def by_the_lift():
    """Light from the candles on the cake, which goes up in the lift at her right side, and a little light from the
    front and from behind."""
    for at, watts, colour, size in (((-0.9, -0.7, 1.7), 9, WARM, 0.3), ((0.5, -5, 2.2), 34, "#d8c8d0", 2),
                                    ((0, 2.4, 2.6), 26, WARM, 1.5)):
        fill(at, (0, 0, 1.5), watts, colour, size)


kind = calm(eyebrows_left_inner_up=0.65, eyebrows_left_up=0.25, mouth_corner_puller=0.08)
by_its_light = combined(standing(), looks(0, 14), holding(1.1), eyes(0, 12), kind, face(eye_left_closure=0.4))
hears = combined(standing(), looks(-12, -3), holding(1.1), eyes(-6, -5), kind, face(mouth_compression=0.3))
sends = combined(standing(), looks(-10, 13), holding(0.76), eyes(-4, 10), kind, face(eye_left_closure=0.4))
portray("cook-sends-cake", cook(), {0: by_its_light, 0.9: by_its_light, 1.3: hears, 1.8: hears, 3: sends}, near=True,
        blinks=True, light=by_candles, beside=carried)
lifts = combined(standing(), looks(-14, 6), holding(0.74), eyes(-6, 0), kind)
looks_after = combined(standing(), looks(-22, -15), holding(0.7), eyes(-8, -12), kind, face(eyebrows_left_inner_up=0.3))
portray("cook-looks-after-cake", cook(), {0: sends, 0.4: sends, 0.8: lifts, 1.6: looks_after}, near=True, blinks=True,
        light=by_the_lift)


def handle(body, _):
    """The knife's handle as a holdout: it is invisible itself, and hides what is behind it. While she holds the knife,
    the handle hides her palm. Once her hand is open, the handle hides the whole hand.

    Also builds the hand's nails."""
    knuckle, tip = (body.carried([body.joint(f"finger2-{part}.R", end=part > 1)], f"finger2-{part}.R")[0]
                    for part in (1, 3))
    near = 0.2 if tip[0] < knuckle[0] - 0.02 else 0.09
    mesh([(x, -near - 0.127 * z, z) for x, z in HANDLE], [range(len(HANDLE))], CLOTH).node.is_holdout = True
    nails(body, -1)


def fist(*opened, away=0.0):
    """Holds the handle of a knife that stands upright. The fingers with the numbers in `opened` have let go of it. She
    stands to the right of the knife."""
    return combined(standing(), looks(-30, 20),
                    hand(-1, (-0.66 + 0.7 * away, -0.22, 1.08 + away), direction=(-0.97, -0.2, 0.12 + 0.4 * away),
                         palm=(0.1, -1, 0), elbow=(0.3, 0.3, -1)),
                    fingers(-1, 62, *((number, 10) for number in opened), thumb=62 - 15 * len(opened)),
                    lambda body: body.moved(0.55))


letting_go = {0.16 * number: fist(*(5, 4, 3, 2)[:number]) for number in range(5)}
portray("cook-lets-go", cook(), letting_go | {1.25: fist(2, 3, 4, 5, away=0.15)}, near=2.6, low=0.94, wide=True,
        beside=handle)
