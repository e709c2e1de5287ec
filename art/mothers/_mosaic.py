"""The mosaic on the wall behind the table in the crypt. It shows the five girls for whom the table is laid, in the
order of their seats."""
import functools

import cv2
import numpy as np

from kit import *
from mothers._signs import COLOURS, draw_sign
from studio.jigsaw import numbers_of_pieces

GUESTS = ("laurel", "ivy", "dahlia", "twins", "twins")
ASPECT, COLUMNS, ROWS, MISSING = 0.64, 5, 4, 8
STILL_UP = (1, 2, 5, 6, 15, 16, 19, 20)  # numbers of the pieces that haven't fallen off the wall
LINE, SKIN, GOLD_LEAF, NIGHT = "#2c1810", "#f0c8a0", "#e0b048", "#182850"
HAIR = {"laurel": "#c8a050", "ivy": "#583420", "dahlia": "#20181c", "twins": "#a04820"}


def _girl(wall, plant, x):
    def part(points, colour, smooth=True):
        outline = (curves.smooth(points, True) if smooth else np.array(points)) + (x, 0)
        wall.line(outline, 0.008, LINE, True).fill(outline, colour)

    def stroke(points, width, colour, strength=1):
        for side in (1, -1):
            wall.line(curves.smooth(points) * (side, 1) + (x, 0), width, colour, strength=strength)

    part([(-0.088, -0.25), *curves.arc(0.088, 180, 0, 16, (0, 0.135)), (0.088, -0.25)], GOLD_LEAF, False)
    part(curves.arc(0.066, middle=(0, 0.105)), "#f8e8b8")
    stroke([(0.02, -0.22), (0.02, -0.275), (0.036, -0.28)], 0.018, LINE)
    part(curves.mirrored([(0, 0.155), (0.036, 0.142), (0.048, 0.1), (0.046, 0.05), (0, 0.04)]), HAIR[plant])
    part(curves.mirrored([(0, 0.04), (0.05, 0.022), (0.066, -0.06), (0.056, -0.11), (0.078, -0.235), (0.078, -0.235),
                          (0, -0.245)]), COLOURS[plant])
    if plant == "twins":  # each twin's frock is half in Holly's colour, and half in Heather's
        half = np.array([(0, 0.03), (0.048, 0.018), (0.063, -0.06), (0.053, -0.11), (0.075, -0.233), (0, -0.242)])
        wall.fill(half * (1 if x < 0.3 else -1, 1) + (x, 0), COLOURS["heather"])
    for fold in (0.012, 0.032):
        stroke([(fold, -0.12), (fold * 1.7, -0.23)], 0.005, LINE, 0.5)
    stroke([(0, -0.228), (0.07, -0.22)], 0.008, "#f8e8b8")
    part(curves.mirrored([(0, 0.05), (0.03, 0.036), (0.024, 0.012), (0, 0.024)]), "#f8f0e0")
    part(curves.mirrored([(0, 0.136), (0.022, 0.122), (0.033, 0.098), (0.024, 0.062), (0, 0.048)]), SKIN)
    stroke([(0.008, 0.098), (0.016, 0.094), (0.024, 0.098)], 0.005, LINE)
    stroke([(0, 0.067), (0.007, 0.068)], 0.005, "#b84840")
    if plant == "twins":
        stroke([(0.043, 0.07), (0.046, 0.03), (0.042, -0.01)], 0.015, HAIR[plant])
    part(curves.arc(0.06, middle=(0, -0.078)), "#f4ecd8")
    draw_sign(wall, plant, (x, -0.078), 0.056)
    stroke([(0.062, -0.07), (0.056, -0.095)], 0.015, SKIN)


def _in_stones(picture, step=7):
    """Returns the picture as a mosaic of small stones, which lie slightly out of line. `step` is the distance between
    stones in pixels."""
    height, width = picture.shape[:2]
    rng = np.random.default_rng(4)
    rows, columns = np.mgrid[step // 2:height:step, step // 2:width:step]
    rows = (rows + rng.integers(-1, 2, rows.shape)).clip(0, height - 1)
    columns = (columns + rng.integers(-1, 2, rows.shape) + rng.integers(0, 3, (len(rows), 1))).clip(0, width - 1)
    free = np.ones((height, width), np.uint8)
    free[rows, columns] = 0
    stones = cv2.distanceTransformWithLabels(free, cv2.DIST_L2, 3, labelType=cv2.DIST_LABEL_PIXEL)[1] - 1
    colours = picture[free == 0] * rng.uniform(0.8, 1.12, ((free == 0).sum(), 1))
    joints = (stones != np.roll(stones, 1, 0)) | (stones != np.roll(stones, 1, 1))
    return np.float32((0.7 * colours[stones] + 0.3 * picture) * (1 - 0.4 * joints[..., None])).clip(0, 1)


@functools.cache
def mosaic():
    wall = prints.Print(1300, round(1300 * ASPECT), NIGHT)
    wall.fill(curves.rectangle(1, 0.08, (0, -0.28)), "#38602c")
    for x, plant in zip(np.linspace(-0.392, 0.392, 5), GUESTS):
        _girl(wall, plant, x)
    for number, x in enumerate(np.linspace(-0.392, 0.392, 5)):  # the moon grows fuller from girl to girl
        wall.fill(curves.arc(0.026, middle=(x, 0.268)), "#f8f0d0")
        if number < 4:
            wall.fill(curves.arc(0.026, middle=(x - 0.011 * (number + 1), 0.268)), NIGHT)
            wall.fill(curves.star(0.024, 0.009, 4 + number) + (x + 0.098, 0.245), GOLD_LEAF)
    return _in_stones(wall.border(0.006, 0.014, "#902028").pixels)


def piece_numbers():
    height, width = mosaic().shape[:2]
    return numbers_of_pieces(width, height, COLUMNS, ROWS) + 1


def only_pieces(numbers):
    """Returns the mosaic with all pieces transparent except `numbers`."""
    return np.dstack([mosaic(), np.float32(np.isin(piece_numbers(), numbers))])


@thing
def missing_piece(width=0.2, number=MISSING):
    """The missing piece of the mosaic, upright and centred on the origin. `number` selects another piece."""
    x, y, across, down = cv2.boundingRect(np.uint8(piece_numbers() == number))
    part = only_pieces([number])[y:y + down, x:x + across]
    outline = cv2.findContours(np.uint8(part[..., 3]), cv2.RETR_EXTERNAL, cv2.CHAIN_APPROX_TC89_L1)[0][0][:, 0]
    slab((outline - (across / 2, down / 2)) * (1, -1) * width / across, width / 14,
         printed(part[..., :3].copy(), roughness=0.4, stains=0, dust=0))


def fallen_pieces(width):
    """Returns {number: piece} for the pieces that aren't on the wall, including the missing one. Each piece is in its
    place in a mosaic that is `width` wide and centred on the origin."""
    unit, pieces = width / mosaic().shape[1], {}
    for number in sorted({*range(1, COLUMNS * ROWS + 1)} - {*STILL_UP}):
        x, y, across, down = cv2.boundingRect(np.uint8(piece_numbers() == number))
        pieces[number] = missing_piece(across * unit, number).put(
            ((x + across / 2) * unit - width / 2, 0, (ASPECT * width / 2 - (y + down / 2) * unit)))
    return pieces
