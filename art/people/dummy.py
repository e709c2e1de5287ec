"""The twin whose only sister is a dressmaker's dummy, and the player's hand, which takes the lighter from her."""
from kit import small
from kit.materials import BRASS, CLOTH
from kit.people import *
from kit.people.nails import nails
from kit.shapes import box, lathe, tube
from studio.thing import own_random_numbers

DUMMY_Y = -0.16  # the dummy's y: it stands in front of the twin


def dummy(*_):
    """The dummy as a holdout: it is invisible itself, and hides whatever is behind it. A board hides her left sleeve,
    which would stick out on the other side."""
    outline = ((0.3, 0), (0.3, 0.4), (0.2, 0.84), (0.18, 0.95), (0.145, 1.03), (0.145, 1.04), (0.28, 1.05),
               (0.28, 1.3), (0.09, 1.45), (0.09, 1.7))
    for part in (lathe(outline, CLOTH, (0, DUMMY_Y, 0), scale=(1, 0.72, 1)),
                 box((0.3, 0.01, 0.3), CLOTH, (0.2, DUMMY_Y, 1))):
        part.node.is_holdout = True


def arm(point, *, direction, elbow, bent, left=0.0):
    """Reaches round the dummy with her right hand. She stands `left` metres farther to her left, so that the dummy hides
    her right sleeve."""
    return combined(standing(), hips(bowed=14), lambda body: body.moved(left),
                    hand(-1, point, direction=direction, palm=(0.9, 0.3, 0.1), elbow=elbow), fingers(-1, bent, thumb=20))


hidden = arm((-0.05, -0.06, 0.72), direction=(0.3, -0.2, -1), elbow=(-0.1, 0.6, -1), bent=14, left=0.03)
comes = arm((-0.32, -0.2, 0.78), direction=(0.1, -1, 0), elbow=(-1, 0.3, 0), bent=8, left=0.03)
lies = arm((-0.17, -0.325, 0.75), direction=(0.85, -0.5, -0.15), elbow=(-1, 0.2, 0.1), bent=6)
holds = arm((-0.165, -0.32, 0.75), direction=(0.85, -0.5, -0.15), elbow=(-1, 0.2, 0.1), bent=17)
portray("twin-takes-skirt", twin(), {0: hidden, 0.8: comes, 1.6: lies, 1.9: lies, 2.15: holds}, beside=dummy)

leans = combined(standing(), arms_aside(9), looks(-3, 5, -24), calm(eye_left_opened_up=0.25))
for age in (10, 13, 16, 19):
    portray(f"twin-leans-at-{age}", twin("white", age), leans)


def in_her_coat():
    """The twin at nineteen. The weave of her coat doesn't change from one picture to the next."""
    def dress(*parts):
        with own_random_numbers("coat"):
            grown.dress(*parts)

    grown = twin("coat", 19)
    return grown._replace(dress=dress)


def giving(back, bent, thumb):
    """Holds out her left hand, whose back faces the camera. She stands so that the picture shows all of this hand."""
    return combined(standing(), hand(1, (0.15, -0.64 + back, 1.12), direction=(0, -1, -0.35), palm=(-0.9, 0, -0.45),
                                     elbow=(0.3, 0.6, -1)),
                    fingers(1, bent, (2, 0.7 * bent), (4, 1.25 * bent), (5, 1.5 * bent), thumb=thumb),
                    lambda body: body.moved(y=0.36))


portray("twin-draws-hand-back", in_her_coat(), {0: giving(0, 26, 12), 0.5: giving(0.06, 12, 0)}, near=2, turn=-84,
        wide=True, low=1.06, beside=lambda body, _: nails(body, 1))


def lighter(body, _):
    with own_random_numbers("lighter"):  # otherwise, the metal would get other stains in each picture
        held = small.lighter().put((0.06, -0.321, 1.428), tilt=(0, 6), scale=1.15)
        tube([held.point(0.017, 0, 0.035), held.point(0.03, 0, 0.037)], 0.003, BRASS).into(held)  # the hinge
    for number, part in enumerate(held.shapes()):
        # The metal's shade depends on this name, so the name has to be the same in each picture.
        part.node.name = f"lighter {number}"
    nails(body, -1)


def hooked(*degrees, thumb):
    """Bends the joints of the right hand's fingers by different angles, as around something flat."""
    def pose(body):
        bends = {}
        for number, bent in enumerate(degrees, 1):
            body.curl(-1, bent, thumb=thumb)
            bends |= {bone: turn for bone, turn in body.turns.items() if bone.endswith(f"-{number}.R")}
        body.turns |= bends
        return body
    return pose


def taking(*degrees, thumb):
    """The player's own hand, as they see it. The rest of the body stands to the right, outside the picture."""
    return combined(standing(), hand(-1, (-0.42, -0.3, 1.412), direction=(-0.98, 0, 0.15), palm=(0, -1, 0),
                                     elbow=(0.1, 0.1, -1)),
                    hooked(*degrees, thumb=thumb), lambda body: body.moved(0.47))


portray("hand-takes-lighter", in_her_coat(), {0: taking(8, 76, 36, thumb=-20), 0.6: taking(8, 85, 45, thumb=-10)},
        near=2.5, wide=True, low=1.265, beside=lighter)
