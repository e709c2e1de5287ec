"""The outlines of those who appear in films: a shadow or a ghost, standing or in mid-step."""
from typing import NamedTuple

import cv2
import numpy as np

from flat.picture import Picture
from workshop import pictures


class Build(NamedTuple):
    """Half of a person who is 100 high, with the feet at 0. Each part is an outline whose corners get rounded."""
    head: list
    body: list
    arm: list
    leg: list
    waist: float  # what hangs below it swings


BUILDS = {
    "girl": Build(
        head=[(-2, 100.4), (3, 100.4), (6.2, 97), (6.8, 91.5), (7.8, 87), (9.4, 83), (11.6, 83.6), (11.6, 80),
              (9, 80.6), (9.4, 77), (6.6, 80), (6.4, 84), (5, 86.5), (3, 84), (2, 83.5), (2, 79), (-2, 79)],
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


def silhouette(who, height, pale, stride=0.0, sway=0.0):
    """With its origin between the feet. `stride` swings the limbs and `sway` the hem, each from -1 to 1."""
    mask = np.zeros((120 * FINE, 60 * FINE), np.uint8)
    for outline in _outlines(BUILDS[who], stride, sway):
        cv2.fillPoly(mask, [np.int32((outline * (1, -1) + (30, 110)) * FINE * 16)], 255, cv2.LINE_AA, 4)
    size, corner = (round(0.6 * height), round(1.2 * height)), (-0.3 * height, -1.1 * height)
    alpha = pictures.blur(cv2.resize(mask, size, interpolation=cv2.INTER_AREA) / np.float32(255), 0.4 + height / 260)
    if not pale:
        return Picture.of(np.float32((0.012, 0.014, 0.025)), alpha, corner)
    # A ghost is brightest at its rim, like smoke, and has folds where it has a skirt.
    down, across = np.ogrid[-0.1:1.1:1j * size[1], -1:1:1j * size[0]]
    rim = np.clip(2 * (alpha - pictures.blur(alpha, height / 45)), 0, 1)
    folds = np.sin(13 * across / np.maximum(down, 0.3) - sway) * np.interp(down, (0.38, 0.6, 0.74, 0.78), (0, 1, 1, 0))
    body = alpha * (0.74 + 0.26 * rim + 0.07 * folds) * np.interp(down, (0.65, 1.02), (1, 0.4))
    shade = 0.86 + 0.14 * rim + 0.05 * folds
    halo = 0.5 * pictures.blur(alpha, height / 20)
    return Picture.of(shade[..., None] * (0.8, 0.9, 1), np.maximum(body, halo), corner)
