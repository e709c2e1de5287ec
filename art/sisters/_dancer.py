"""The dancer on Mother's spectacle case, as plain numbers that both sets and diary pages use. She is 1 unit tall, and y
points up.

A limb is a list of points (x, y, radius)."""
import dataclasses
import math


@dataclasses.dataclass(frozen=True)
class Part:
    """A part of the dancer that turns about its `pivot`. The points of its `limbs` are measured from the pivot, and
    show the part as it must be turned to open the case. At first, the part is turned `off` degrees clockwise from
    there."""

    pivot: tuple
    off: int
    limbs: tuple
    stuff: str = "china"

    def in_pose(self):
        return [[(x + self.pivot[0], y + self.pivot[1], radius) for x, y, radius in limb] for limb in self.limbs]


def _crescent():
    return [(0.085 * math.cos(angle), 0.085 * math.sin(angle), 0.005 + 0.024 * math.cos(angle * 0.75) ** 2)
            for angle in (step * 0.35 for step in range(-6, 7))]


# The limbs that don't move: the neck, the shoulders, one upper arm and one thigh.
SKIN = ([(0, 0.33, 0.018), (0, 0.28, 0.022)], [(-0.06, 0.262, 0.026), (0.06, 0.262, 0.026)],
        [(-0.06, 0.262, 0.025), (-0.2, 0.29, 0.019)], [(-0.02, 0.02, 0.044), (-0.03, -0.21, 0.027)])
BODICE = [(-0.062, 0.25), (-0.03, 0.255), (0, 0.235), (0.03, 0.255), (0.062, 0.25), (0.055, 0.18), (0.034, 0.1),
          (0, 0.075), (-0.034, 0.1), (-0.055, 0.18)]
SKIRT = [(-0.035, 0.11), (0.035, 0.11), (0.12, 0.075), (0.2, 0.0), (0.11, -0.035), (0, -0.05), (-0.11, -0.04),
         (-0.2, -0.01), (-0.12, 0.07)]

PARTS = {
    "head": Part((0, 0.325), -60, ([(0.012, 0.04, 0.036), (0.026, 0.075, 0.047)],)),
    "elbow_r": Part((-0.2, 0.29), -150, ([(0, 0, 0.02), (0.015, 0.07, 0.018), (0.05, 0.15, 0.011)],
                                         [(0.05, 0.15, 0.011), (0.072, 0.175, 0.016), (0.11, 0.195, 0.006)])),
    "arm_l": Part((0.07, 0.262), 90, ([(0, 0, 0.025), (0.13, 0.02, 0.018), (0.25, 0.085, 0.011)],
                                      [(0.25, 0.085, 0.011), (0.28, 0.1, 0.016), (0.325, 0.105, 0.006)])),
    "leg_l": Part((0.06, -0.03), 60, ([(0, 0, 0.038), (0.18, -0.03, 0.026), (0.26, -0.03, 0.027),
                                       (0.39, -0.025, 0.013)],
                                      [(0.39, -0.025, 0.014), (0.43, -0.03, 0.019), (0.48, -0.04, 0.008)])),
    "knee_r": Part((-0.03, -0.21), 90, ([(0, 0, 0.027), (0.004, -0.07, 0.028), (0.008, -0.2, 0.013)],
                                        [(0.008, -0.2, 0.014), (0, -0.24, 0.019), (0.004, -0.29, 0.008)])),
    "moon": Part((-0.55, 0.26), 120, (_crescent(),), "gold"),
    "tulip": Part((0.62, -0.4), -60, ([(0, 0, 0.008), (0.02, 0.12, 0.007), (0.08, 0.24, 0.007)],
                                      [(0.005, 0.03, 0.006), (-0.04, 0.12, 0.02), (-0.05, 0.2, 0.004)],
                                      [(0.09, 0.255, 0.032), (0.085, 0.3, 0.022), (0.1, 0.345, 0.005)],
                                      [(0.095, 0.255, 0.032), (0.135, 0.28, 0.022), (0.17, 0.31, 0.005)]), "gold"),
}
HAIR = ([(-0.004, 0.092, 0.038), (0.035, 0.108, 0.03)],
        [(0.0, 0.145, 0.025), (0.002, 0.147, 0.025)])  # limbs, relative to the head's pivot
# Her eyes and her mouth, as lines relative to the head's pivot.
FACE = [(0.01, 0.063), (0.026, 0.057)], [(0.042, 0.053), (0.058, 0.047)], [(0.017, 0.027), (0.031, 0.025)]
