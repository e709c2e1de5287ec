"""Those who appear in films: shadows, standing or in mid-step, and ghosts, which glide."""
import functools
from typing import NamedTuple

import cv2
import numpy as np

from flat.picture import GREY_SHARES, Picture
from workshop import pictures, stills


class Build(NamedTuple):
    """Half of a person who is 100 high, with the feet at 0. Each part is an outline whose corners get rounded."""
    head: list
    body: list
    arm: list
    leg: list
    waist: float  # what hangs below it swings


class Profile(NamedTuple):
    """The same person from the side, on the way to the right. Limbs are lines from joint to joint."""
    head: list
    body: list
    hem: float       # below it only the legs are seen, which carry it along
    hip: float
    shoulder: float
    leg: float       # how thick
    arm: float
    swing: float     # of the legs, in radians


BUILDS = {
    "girl": Build(
        head=[(-2, 100.4), (3, 100.4), (6.2, 97), (7, 91.5), (7.6, 87), (9, 83.4), (10, 79), (10.4, 74.4), (8.6, 72.6),
              (6, 75), (-2, 78)],
        body=[(-2, 81.5), (2.4, 81.5), (8, 79.5), (11.4, 76.5), (11.6, 71), (7.4, 70), (6.4, 63), (6.4, 61), (10, 54),
              (13, 40), (15.6, 29), (15, 26.5), (11, 27.4), (8, 25), (4, 26.4), (0, 24.6), (-2, 25), (-2, 30),
              (-2, 78)],
        arm=[(7.4, 76), (11, 74), (11.6, 63), (13, 53), (14, 48), (12.4, 45.6), (11, 49), (10.4, 53), (8.4, 62)],
        leg=[(1, 30), (6.6, 30), (6, 22), (6.4, 16), (4.6, 6), (5, 3.6), (6.8, 0), (1.4, 0), (1.8, 6), (1.4, 16)],
        waist=62),
    "woman": Build(
        head=[(-1, 100.4), (2.4, 100.4), (3, 97.6), (2.2, 96.8), (4.8, 95.4), (5.2, 91), (4, 89), (3, 86), (1.7, 85),
              (1.9, 81), (-1, 81)],
        body=[(-2, 83.6), (2, 83.6), (4, 81.8), (8.6, 80.6), (9, 76), (7.4, 71), (4.8, 64), (5, 62), (8.6, 56),
              (10.4, 40), (12, 18), (14.6, 3), (13, 1), (8, 2.2), (4, 0.6), (-2, 1.4), (-2, 6), (-2, 80)],
        arm=[(6.4, 81), (10, 80), (11, 73), (11.8, 65), (9.6, 60), (4, 54), (3, 57), (8.6, 65), (7.4, 73)],
        leg=[(1, 8), (4.6, 8), (5, 0), (1.4, 0)],
        waist=62),
    "man": Build(
        head=[(-1, 100.4), (3.4, 100.4), (4.4, 98), (4.4, 95.4), (8.6, 95.2), (8.6, 93.8), (4.2, 93.4), (4.6, 90.4),
              (3.6, 87), (2.6, 86), (5, 85.6), (4.6, 81), (-1, 81)],
        body=[(-2, 85), (4, 84.6), (11.4, 82), (11.4, 76), (9, 66), (8.4, 59), (10.4, 48), (12.4, 30), (12.2, 27.6),
              (6, 27), (1.6, 27.4), (-2, 33), (-2, 38), (-2, 80)],
        arm=[(8, 82), (12.8, 81.6), (14, 72), (14.8, 63), (14.2, 51), (13.2, 50), (13.6, 45), (11, 45), (11, 50),
             (10, 51), (10.2, 63), (8.4, 72)],
        leg=[(0.8, 36), (8, 36), (7.2, 20), (6.6, 5), (6, 3.6), (9.4, 0), (6, -0.2), (1.8, 0), (2, 5), (1.4, 20)],
        waist=58),
}
PROFILES = {
    "girl": Profile(
        head=[(-2, 100.2), (3.6, 99.6), (6.8, 96.4), (7.4, 92.6), (8.8, 90.4), (7.6, 89), (7.4, 86.2), (5.4, 83.8),
              (2.6, 83), (2.4, 78), (-3, 78), (-5, 81), (-7, 76), (-8.4, 69), (-10.8, 69), (-11, 78),
              (-9, 87), (-8.6, 93), (-6.6, 97.6)],
        body=[(-3.6, 81.4), (2.6, 81.4), (5, 77), (5.6, 71), (4.2, 62.6), (6.4, 53), (10, 38), (12.4, 28), (7, 26.6),
              (0, 27.4), (-7, 26.6), (-12.4, 28), (-10.4, 38), (-6.8, 53), (-4.6, 62.6), (-6, 71), (-5.6, 78)],
        hem=62, hip=45, shoulder=76, leg=4.6, arm=3.4, swing=0.5),
    "woman": Profile(
        head=[(-1.4, 99.4), (2.6, 99), (5, 96.4), (5.4, 93.4), (6.6, 91.6), (5.6, 90.6), (5.4, 88.2), (3.6, 86.4),
              (1.6, 86), (1.6, 81), (-2.6, 81), (-3.2, 86.4), (-5.4, 88.6), (-9, 89.4), (-10, 92.6), (-8.4, 95.6),
              (-5.2, 96)],
        body=[(-2.6, 83.6), (1.8, 83.6), (4.4, 79), (5.6, 74), (3.8, 63.6), (4.6, 56), (7, 38), (9.4, 14), (10.6, 3),
              (4, 2), (-4, 2.4), (-14, 1.6), (-11, 16), (-8.6, 38), (-7.4, 54), (-3.8, 63.6), (-4.8, 74), (-4.4, 80)],
        hem=62, hip=47, shoulder=79, leg=4.4, arm=3.2, swing=0.3),
    "man": Profile(
        head=[(-4.4, 99.6), (3.4, 99.6), (4.4, 95.8), (9.6, 94.6), (9.4, 93.4), (5.4, 93), (5.8, 91.6), (6.8, 89.6),
              (5.6, 88.6), (5.2, 86.2), (3.6, 84.8), (1.8, 84.4), (1.8, 80), (-3.2, 80), (-4, 85), (-5.6, 89),
              (-5.4, 93), (-8.4, 93.4), (-8.2, 94.6), (-5, 95.6)],
        body=[(-3.6, 83.6), (2.8, 83.6), (6, 78), (7, 71), (6.2, 58), (7.4, 46), (9, 30), (3, 28.6), (-3, 28.6),
              (-10, 30), (-8.4, 46), (-6.8, 58), (-7.6, 71), (-6.4, 79)],
        hem=58, hip=48, shoulder=79, leg=6, arm=4.6, swing=0.42),
}
FINE = 6  # pixels to a hundredth of the height, while it is drawn


def _rounded(points):
    for _ in range(2):
        points = np.stack([0.75 * points + 0.25 * np.roll(points, step, axis=0) for step in (1, -1)], 1).reshape(-1, 2)
    return points


def _outlines(build, stride, sway):
    for side in (-1, 1):
        head, body, arm, leg = (_rounded(np.array(part, float)) * (side, 1) for part in build[:4])
        head[:, 0] += 0.09 * (head[:, 1] - 84)  # nobody holds it quite straight
        body[:, 0] += sway * 2.2 * np.clip(1 - body[:, 1] / build.waist, 0, 1)
        arm[:, 0] += stride * side * 0.05 * (80 - arm[:, 1])
        leg += np.outer(1 - leg[:, 1] / 40, (-3 * side * stride, 5 * max(0, side * stride)))
        yield from (head, body, arm, leg)


def _limb(joint, length, swing, bend):
    """From the joint over knee or elbow to its end; both angles are forwards."""
    middle = joint + 0.5 * length * np.array((np.sin(swing), -np.cos(swing)))
    return np.array((joint, middle, middle + 0.5 * length * np.array((np.sin(swing + bend), -np.cos(swing + bend)))))


def _draw_profile(mask, build, walked):
    """In mid-step, after so much of the way: a foot on the ground stays where it is."""
    phase = walked * 100 * np.pi / (2 * build.hip * np.sin(build.swing))
    legs, arms = [], []
    for side in (0, np.pi):
        swing, forwards = np.sin(phase + side), max(0, np.cos(phase + side))
        leg = _limb((0, build.hip), build.hip - 2, build.swing * swing, -0.08 - 1.7 * build.swing * forwards)
        toe = (leg[2] - leg[1]) @ ((0, 1), (-1, 0)) * 0.24
        legs.append(np.vstack((leg, leg[2] + toe)))
        arms.append(_limb((-0.5, build.shoulder), 0.75 * build.hip, -0.9 * build.swing * swing,
                          0.25 + 0.3 * abs(swing)))
    ground = min(leg[2:, 1].min() for leg in legs) - 0.4 * build.leg
    body, stride = _rounded(np.array(build.body, float)), np.ptp([leg[1, 0] for leg in legs])
    body[:, 0] *= 1 + 0.016 * stride * np.clip(1 - body[:, 1] / build.hem, 0, 1)

    def placed(points):
        lean = 0.05 * np.maximum(points[:, 1:] - build.hip, 0)
        return np.int32(((points + np.hstack((lean, 0 * lean)) - (0, ground)) * (1, -1) + (30, 110)) * FINE * 16)

    for outline in (_rounded(np.array(build.head, float)), body):
        cv2.fillPoly(mask, [placed(outline)], 255, cv2.LINE_AA, 4)
    for limbs, thick in ((legs, build.leg), (arms, build.arm)):
        for limb in limbs:
            cv2.polylines(mask, [placed(limb)], False, 255, round(thick * FINE), cv2.LINE_AA, 4)


def silhouette(who, height, stride=0.0, sway=0.0, side=0.0, walked=0.0):
    """A shadow, with its origin between the feet. `stride` swings the limbs and `sway` the hem, each from -1 to 1.

    From the front, or the more from the side the nearer `side` is to -1 or 1, where it walks to the left or right;
    `walked` is how many times its own height it has gone."""
    mask = np.zeros((120 * FINE, 60 * FINE), np.uint8)
    if abs(side) < 1:
        for outline in _outlines(BUILDS[who], stride, sway):
            cv2.fillPoly(mask, [np.int32((outline * (1, -1) + (30, 110)) * FINE * 16)], 255, cv2.LINE_AA, 4)
    if side:
        profile = np.zeros_like(mask)
        _draw_profile(profile, PROFILES[who], walked)
        mask = cv2.addWeighted(mask, 1 - abs(side), profile[:, ::1 if side > 0 else -1], abs(side), 0)
    size, corner = (round(0.6 * height), round(1.2 * height)), (-0.3 * height, -1.1 * height)
    alpha = pictures.blur(cv2.resize(mask, size, interpolation=cv2.INTER_AREA) / np.float32(255), 0.4 + height / 260)
    return Picture.of(np.float32((0.012, 0.014, 0.025)), alpha, corner)


# --- Ghosts, from the pictures of living people ---

@functools.lru_cache(maxsize=8)
def _portrait(who, height):
    """Light and cover, in a frame that is the same for all who are so tall."""
    colours, cover = stills.people(f"ghost-{who}")
    scale = height / stills.TALL
    return cv2.resize(np.dstack([colours @ GREY_SHARES * cover, cover]), None, fx=scale, fy=scale,
                      interpolation=cv2.INTER_AREA if scale < 1 else cv2.INTER_CUBIC)


def ghost(who, height, side=0.0, away=0.0, trail=0.0, seconds=0.0):
    """With its origin between the feet: cold, see-through and brightest at its rim. It has no end below.

    It looks at the camera, or the more to the left or right the nearer `side` is to -1 or 1, or `away`. What hangs
    down sways, and trails behind by so many times its height."""
    height = round(height)
    if who in ("woman", "cook"):  # they only stand there
        side = away = 0
    layers = _portrait(who, height) * (1 - max(abs(side), away))
    if away > abs(side):
        layers = layers + away * _portrait(f"{who}-back", height)
    elif side:
        layers = layers + abs(side) * _portrait(f"{who}-side", height)[:, ::1 if side > 0 else -1]
    feet = round(stills.FEET * height / stills.TALL)
    rows, columns = np.float32(np.mgrid[:layers.shape[0], :layers.shape[1]])
    up = (feet - rows[:, :1]) / height
    hanging = height * np.clip(0.75 - up, 0, 1) ** 1.5
    swaying = np.float32(hanging * (trail + 0.02 * np.sin(8 * up + 2.2 * seconds)))
    layers = cv2.remap(layers, columns + swaying, rows, cv2.INTER_LINEAR)
    light, cover = np.moveaxis(layers.clip(0, 1), 2, 0)

    light = light / np.maximum(cover, 0.05)
    light = np.clip(1.6 * light - 0.6 * pictures.blur(light, height / 80), 0, 1) ** 0.7  # small faces keep their eyes
    rim = np.clip(2.2 * (cover - pictures.blur(cover, height / 45)), 0, 1)
    there = np.interp(up, (0.02, 0.4), (0, 1)) ** 1.2
    body = np.clip(cover * (0.55 + 0.4 * light + 0.3 * rim), 0, 1) * there
    halo = 0.34 * pictures.blur(cover * there, height / 16) * (1 - body)
    shade = np.clip(0.08 + 0.95 * light + 0.3 * rim, 0, 1) * body
    colour = shade[..., None] * np.float32((0.72, 0.86, 1)) + halo[..., None] * np.float32((0.55, 0.72, 0.95))
    return Picture(np.dstack([colour, body + halo]), (-(layers.shape[1] // 2), -feet))
