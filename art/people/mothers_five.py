"""Laurel, Ivy, Dahlia and the twin, each in the clothes of her time. They go down the stairs one after another, and
later walk home hand in hand."""
import numpy as np

from kit.people import *
from kit.people.body import HANDS, model
from kit.people.clothes import COTTON, along_arm


def by_hand(*sides):
    """Holds her hands on these sides away from her body, so that others can hold them."""
    return combined(*(combined(hand(side, (0.22 * side, -0.02, 0.6), direction=(0.25 * side, -0.1, -1), palm=(0, 1, 0)),
                               fingers(side, 42, thumb=30)) for side in sides))


hand_for_fifth_girl = combined(hand(-1, (-0.4, -0.04, 0.68), direction=(-0.7, -0.15, -1), palm=(0.3, -1, 0)),
                               fingers(-1, 16, thumb=10))
girls = {"laurel": (laurel(), by_hand(-1)), "ivy": (ivy(), by_hand(1, -1)), "dahlia": (dahlia(10), by_hand(1, -1)),
         "twin": (twin(behind=True), combined(by_hand(1), hand_for_fifth_girl))}
for name, (girl, arms) in girls.items():
    portray(f"{name}-goes-home", girl, going(WALK, girl.body(), arms), turn=180)
    portray(f"{name}-goes-down", girl, going(WALK, girl.body(), arms_aside(9), looks(bowed=8)), turn=78)


def arm(body, *_):
    """Builds only her right arm. The film adds the arm's shadow to her own shadow, which is already in the picture."""
    is_right = body.rest[:, 0] < 0
    body.worn(COTTON, np.where(is_right, along_arm(body), -1))
    body.part("skin", COTTON, (is_right & (body.bone_weight(*HANDS) > 0.5))[model()["skin.faces"]].all(axis=1))


hangs = combined(standing(), looks(0, 4))
lays = combined(hangs, hand(-1, (-0.08, -0.46, 0.89), direction=(0, -1, -0.25), palm=(0, 0, -1), elbow=(-0.3, 0.5, -1)),
                fingers(-1, 6, thumb=10))
portray("twin-lays-her-hand", Person(twin().body, arm), {0: hangs, 0.9: lays}, turn=85)
