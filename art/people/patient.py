"""The people on the doctor's film reel: he bandages the girl's arm, and she counts on her fingers behind her back."""
import numpy as np

from kit import beam, curves, patchwork, small, surface
from kit.people import *
from kit.people.clothes import COTTON, bandage

SEAT = 0.5
# Made only once, because each call of `patchwork` returns another pattern.
QUILT = patchwork("#b05868", "#d8c898", "#48886c", patch=0.1)


def blanket(body):
    """Lays a blanket over her knees."""
    hip, knee = (np.mean([body.carried([body.joint(f"{bone}.{side}")], f"{bone}.{side}")[0] for side in "LR"], axis=0)
                 for bone in ("upperleg01", "lowerleg01"))
    line = np.array(curves.smooth([hip + (0, -0.03, 0.1), (hip + knee) / 2 + (0, 0, 0.1), knee + (0, 0, 0.09),
                                   knee + (0, -0.08, 0.02), knee + (0, -0.09, -0.12), knee + (0, -0.075, -0.25)]))

    def point(u, v):
        x, y, z = (np.interp(v, np.linspace(0, 1, len(line)), column) for column in line.T)
        aside = 2 * u - 1
        return x + 0.25 * aside, y + 0.008 * np.sin(14 * u) * v, z - 0.15 * abs(aside) ** 3 * (1 - 0.7 * v)

    surface(point, QUILT, steps=(40, 60), spread=(0.5, 0.7))


def from_the_ward(body, _):
    """Adds the bandage, which lies over the cuff, and a blanket."""
    bandage(body, 0.003)
    blanket(body)


held_out = combined(sitting(SEAT), hand(1, (0.17, -0.2, 0.95), direction=(0.1, -1, 0), palm=(-0.4, 0, -1),
                                        elbow=(0.3, 0.3, -1)),
                    fingers(1, 14, thumb=20),
                    hand(-1, (-0.16, 0.05, SEAT + 0.08), direction=(-0.5, 0.4, -0.3), palm=(0, 0, -1),
                         elbow=(-1, 0.4, 0)))
portray("twin-is-bandaged", twin("night", behind=True), combined(held_out, looks(-70, 8)), turn=-52,
        beside=from_the_ward)

TURNED = 40  # degrees by which the doctor is turned to the girl; his face looks at the camera


def winding(around):
    """Winds the bandage: his right hand goes round her wrist, and his left hand holds the wrist. `around` is the angle
    of the right hand, in radians."""
    across, up = 0.05 * np.sin(around), 0.06 * np.cos(around)
    return combined(standing(), waist(bowed=10),
                    hand(1, (0.1, -0.5, 0.95), direction=(-0.6, -1, 0), palm=(0, 0, 1), elbow=(0.8, 0.3, -1)),
                    fingers(1, 30, thumb=30),
                    hand(-1, (-0.06 + across, -0.52, 1.05 + up), direction=(0.5, -1, -0.3), palm=(0, 0, -1),
                         elbow=(-0.8, 0.3, -0.6)),
                    fingers(-1, 45, thumb=40))


def roll(body, _):
    """The roll in his right hand, and the strip of bandage that he has unwound."""
    small.bandage().put(grip(body, -1), size=0.08)
    beam(grip(body, -1), grip(body, 1) + (0, -0.04, 0.04), 0.045, 0.002, COTTON)


shown = combined(looks(-TURNED, 4), eyes(0, 0), calm(eye_left_opened_up=0.1))
rounds = {0.45 * step: combined(winding(step * np.pi / 2), shown) for step in range(5)}
rounds[1.8] = rounds[0]
portray("doctor-winds", doctor(), rounds, turn=TURNED, beside=roll)


def behind_her_back(opened):
    """Holds her right hand behind her back. `opened` is the number of fingers that are stretched."""
    bent = [(number, 4) for number in (2, 3, 4, 5)[:opened]]
    return combined(sitting(SEAT),
                    hand(1, (0.2, -0.05, 0.87), direction=(0.4, -1, -0.05), palm=(0.1, 0, -1), elbow=(0.3, 0.4, -1),
                         part=0), fingers(1, 16, thumb=20),
                    hand(-1, (0.07, 0.325, 0.77), direction=(1, 0, 0.2), palm=(0, 1, 0), elbow=(-1, 0.35, -0.1)),
                    fingers(-1, 78, *bent, thumb=60), looks(66, 4), eyes(12, 0), calm(eye_left_opened_up=0.3))


fists = [behind_her_back(opened) for opened in range(5)]
counting = {0: fists[0]}
for opened in range(1, 5):
    counting |= {0.9 * opened: fists[opened - 1], 0.9 * opened + 0.25: fists[opened]}
portray("twin-counts-in-secret", twin("night"), counting, near=True, low=0.655, wide=True, turn=-150,
        beside=from_the_ward)
