"""The twin in the glass, with wet hair, who looks for the other one there."""
import numpy as np

from kit.materials import CLOTH
from kit.people import *
from kit.people.hair import AUBURN, Head

WET = AUBURN.but("#3c2418", dark=(0.05, 0.02, 0.01), roughness=0.12)
BANDAGE = CLOTH.but("#d8d0bc", relief=0.3)


def wet(body, _):
    """Locks that stick to brow and cheeks, and the bandage."""
    head, chance = Head(body), np.random.default_rng(4)
    for side, start, end, count in ((1, 0.5, 0.66, 60), (-1, 0.42, 0.6, 60), (1, 0.2, 0.34, 26), (-1, 0.62, 0.8, 40)):
        part = np.linspace(0, 1, 10)[None, :, None]
        aside = start + (end - start) * part + chance.normal(0, 0.012, (count, 1, 1)) * (1 + 2 * part)
        ways = np.concatenate(np.broadcast_arrays(side * (aside + 0.06 * np.sin(6 * part)), -0.8 - 0.25 * part,
                                                  0.95 - 1.5 * part), axis=2)
        head.grow(head.over(ways, 0.004), 0.0012, WET)
    wrist, elbow = body.joint("wrist.L"), body.joint("lowerarm01.L")
    far = (body.rest - wrist) @ (elbow - wrist) / np.sum((elbow - wrist) ** 2)
    body.worn(BANDAGE, np.where(body.share("lowerarm", "wrist", "metacarpal") * (body.rest[:, 0] > 0) > 0.5,
                                0.1 - abs(far - 0.16) * 0.45, -1), 0.004)


def at_the_glass(*others, near=0.0):
    """Her left palm comes to it."""
    palm = hand(1, (0.17 - 0.02 * near, -0.14 - 0.12 * near, 0.94 + 0.1 * near), (-0.05, 0.1 * near - 0.1, 1),
                (0, -1, 0), (0.8, 0.3, -0.9))
    return after(standing(), *others, palm, fingers(1, 14 - 11 * near, thumb=-8))


seeks = at_the_glass(looks(-7, 4, 3), eyes(-9, 3), calm(eyebrows_left_inner_up=0.5))
seeks_on = at_the_glass(looks(5, 2, -2), eyes(10, -2), calm(eyebrows_left_inner_up=0.6))
touches = at_the_glass(looks(2, 4, 4), eyes(6, 3), calm(eyebrows_left_inner_up=0.7), near=1)
portray("twin-seeks-in-glass", twin(), {0: seeks, 0.5: seeks, 0.9: seeks_on, 1.1: seeks_on, 1.7: touches}, near=True,
        beside=wet)
