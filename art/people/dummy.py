"""The twin whose only sister is a dressmaker's dummy, and the player's hand, which takes the lighter from her."""
from kit import small
from kit.materials import BRASS, CLOTH
from kit.people import *
from kit.shapes import lathe, tube

DUMMY_Y = -0.16  # the dummy's y: it stands in front of the twin


def dummy(*_):
    """The dummy as a holdout: it is invisible itself, and hides whatever is behind it."""
    outline = ((0.3, 0), (0.3, 0.4), (0.2, 0.84), (0.18, 0.95), (0.155, 1.06), (0.155, 1.15), (0.24, 1.3), (0.09, 1.45),
               (0.09, 1.7))
    lathe(outline, CLOTH, (0, DUMMY_Y, 0), scale=(1, 0.72, 1)).node.is_holdout = True


def arm(point, *, direction, elbow, bent):
    return combined(standing(), hand(-1, point, direction=direction, palm=(0.9, 0.3, 0.1), elbow=elbow),
                    fingers(-1, bent, thumb=20))


hidden = arm((-0.05, -0.06, 0.72), direction=(0.3, -0.2, -1), elbow=(-0.1, 0.6, -1), bent=14)
comes = arm((-0.32, -0.2, 0.78), direction=(0.1, -1, 0), elbow=(-1, 0.3, 0), bent=8)
lies = arm((-0.2, -0.28, 0.71), direction=(0.5, -0.8, -0.25), elbow=(-1, 0.2, 0.1), bent=14)
holds = arm((-0.195, -0.28, 0.71), direction=(0.5, -0.8, -0.25), elbow=(-1, 0.2, 0.1), bent=46)
portray("twin-takes-skirt", twin(), {0: hidden, 0.4: comes, 0.8: lies, 1.1: lies, 1.35: holds}, beside=dummy)

leans = combined(standing(), arms_aside(9), looks(-3, 5, -24), calm(eye_left_opened_up=0.25))
for age in (10, 13, 16, 19):
    portray(f"twin-leans-at-{age}", twin("white", age), leans)


def giving(back, bent):
    return combined(standing(), hand(-1, (-0.15, -0.64 + back, 1.12), direction=(0.1, -1, -0.3), palm=(0.25, 0, -1),
                                     elbow=(-0.3, 0.6, -1)),
                    fingers(-1, bent, thumb=bent))


portray("twin-draws-hand-back", twin("coat", 19), {0: giving(0, 40), 0.5: giving(0.06, 16)}, near=True, turn=-84,
        wide=True, low=0.9)


def lighter(*_):
    held = small.lighter().put((0.062, -0.332, 1.418), turn=8, tilt=(0, -6), scale=1.15)
    tube([held.point(0.017, 0, 0.035), held.point(0.03, 0, 0.037)], 0.003, BRASS).into(held)  # the hinge
    for number, part in enumerate(held.shapes()):
        # The metal's shade depends on this name, so the name has to be the same in each picture.
        part.node.name = f"lighter {number}"


def taking(bent, thumb):
    """The player's own hand, as they see it. The rest of the body stands to the right, outside the picture."""
    return combined(standing(), hand(-1, (-0.42, -0.3, 1.42), direction=(-0.85, -0.25, 0.45), palm=(-0.1, -1, 0.35),
                                     elbow=(0.1, 0.1, -1)),
                    fingers(-1, bent, thumb=thumb), lambda body: body.moved(0.47))


portray("hand-takes-lighter", twin("coat", 19), {0: taking(44, 24), 0.6: taking(54, 36)}, near=2.5, wide=True, low=1.245,
        beside=lighter)
