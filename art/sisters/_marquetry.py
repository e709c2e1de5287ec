"""The two pictures in veneer on the lid of the secretaire, one for each daughter."""
import cv2
import numpy as np

from kit import curves, prints
from workshop.pictures import clouds

WIDTH, HEIGHT = 620, 403
BOXWOOD, SCORCHED = "#e0c088", "#24140c"


def _inlay(picture, outline, colour):
    picture.fill(outline, colour).line(outline, 0.003, SCORCHED, True)


def _placed(outline, at, degrees, size):
    across, up = np.cos(np.radians(degrees)), np.sin(np.radians(degrees))
    return np.array(outline) @ np.array([(across, up), (-up, across)]) * size + at


def holly(picture):
    half = [(0, 0), (0.14, 0.09), (0.2, 0.24), (0.31, 0.16), (0.44, 0.29), (0.54, 0.17), (0.7, 0.24),
            (0.76, 0.1), (1, 0)]
    picture.line(curves.smooth([(-0.27, -0.14), (-0.1, -0.05), (0.1, 0.02)]), 0.012, "#a87c48")
    for at, angles in (((-0.13, -0.06), (105, 165, -50)), ((0.07, 0.01), (115, 50, 0, -55))):
        for angle in angles:
            for side, colour in ((1, "#88a058"), (-1, "#4c7040")):
                _inlay(picture, _placed(np.multiply(half, (1, side)), at, angle, 0.2), colour)
        for middle in curves.arc(0.024, 20, 380, 3, at):
            _inlay(picture, curves.arc(0.021, middle=middle), "#c83c28")


def heather(picture):
    for angle, length in ((168, 0.3), (140, 0.34), (113, 0.33), (88, 0.33), (62, 0.35), (37, 0.35), (12, 0.3)):
        stem = _placed(curves.smooth([(0, 0), (0.5, 0.04), (1, 0)], steps=8), (0, -0.14), angle, length)
        picture.line(stem, 0.006, "#a87c48")
        for number, at in enumerate(stem[3:]):
            colour, slim = ("#789050", 0.16) if number < 5 else (("#b884b8", "#e0b8d0", "#9868a0")[number % 3], 0.3)
            for side in (-1, 1):
                _inlay(picture, _placed(curves.arc((0.5, slim), steps=12, middle=(0.5, 0)), at, angle + side * 48,
                                        0.046 - number * 0.0016), colour)
    for side in (-1, 1):
        _inlay(picture, np.multiply([(0, 0), (0.07, 0.02), (0.075, -0.04)], (side, 1)) + (0, -0.15), BOXWOOD)


def inlaid(sprig):
    """Returns the picture of a sprig in a dark oval, on a panel of quartered walnut with a chequered border. `sprig` is
    the function that draws the sprig: `holly` or `heather`."""
    picture = prints.Print(WIDTH, HEIGHT, "#a06c3c")
    rows, columns = np.abs(np.mgrid[:HEIGHT, :WIDTH] - np.array([HEIGHT // 2, WIDTH // 2])[:, None, None])
    picture.pixels *= (0.55 + 0.75 * clouds(4, 1024, 12, 1, 0.8)[0][rows + columns])[..., None]
    _inlay(picture, curves.arc((0.405, 0.262), steps=80), BOXWOOD)
    _inlay(picture, curves.arc((0.39, 0.247), steps=80), "#3c2418")
    sprig(picture)
    picture.border(0.02, 0.03, BOXWOOD)
    for at in curves.evenly([*curves.rectangle(0.96, 0.61), (-0.48, -0.305)], 0.032):
        picture.fill(curves.star(0.015, 0.015, 2) + at, SCORCHED)
    grain = cv2.resize(clouds(HEIGHT, WIDTH // 14, 4, 2), (WIDTH, HEIGHT))
    return np.float32(picture.pixels * (0.8 + 0.35 * grain[..., None])).clip(0, 1)
