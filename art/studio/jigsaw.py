"""Saws a picture into interlocking pieces."""
import itertools

import cv2
import numpy as np

from studio.cutting import Cutout
from workshop.pictures import blur, bounds

FINE = 4  # the pieces are outlined at this many times the picture's resolution, which makes their edges smooth


def numbers_of_pieces(width, height, columns, rows):
    """Returns an array that contains, for each pixel, the number of its piece. The first piece has the number 0."""
    y, x = np.mgrid[:height, :width]
    numbers = (y * rows // height * columns + x * columns // width).astype(np.uint8)
    cell, rng = np.float32([width / columns, height / rows]), np.random.default_rng(1)
    knob = cell.min() * 0.13
    for column, row, direction in itertools.product(range(columns), range(rows), ((1, 0), (0, 1))):
        if column + direction[0] < columns and row + direction[1] < rows:
            side = rng.choice((-1, 1))
            owner = row * columns + column + (side < 0) * (direction[0] + direction[1] * columns)
            seam = (np.float32([column, row]) + 0.5 + np.float32(direction) / 2) * cell
            seam += np.float32(direction[::-1]) * rng.uniform(-0.6, 0.6) * knob
            head = seam + np.float32(direction) * side * knob * 1.15
            cv2.line(numbers, seam.astype(int).tolist(), head.astype(int).tolist(), int(owner), int(knob * 1.15))
            cv2.circle(numbers, head.astype(int).tolist(), int(knob), int(owner), -1)
    return numbers


def saw(picture, cover, columns, rows):
    """Yields the pieces row by row. Each has a rounded edge that is lit from the upper left."""
    x, y, width, height = bounds(cover > 0.5)
    area, numbers = np.s_[y:y + height, x:x + width], numbers_of_pieces(width * FINE, height * FINE, columns, rows)
    for number in range(columns * rows):
        alpha = cv2.resize(np.float32(numbers == number), (width, height), interpolation=cv2.INTER_AREA) * cover[area]
        rise = blur(alpha, 1.3)
        relief = 1 + 1.5 * sum(np.gradient(rise)) - 0.7 * (1 - rise)
        yield Cutout.of((picture[area] * relief[..., None]).clip(0, 1), alpha, x, y)
