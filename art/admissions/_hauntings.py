"""Hauntings: the changes that the player has to find between two frames of a tape. A haunting can be painted into a
grey picture, completely or in part.

Places and sizes are pixels of the camera's still, which is 1280 x 720."""
from typing import Callable, NamedTuple

import cv2
import numpy as np

from cinema.portraits import person
from flat import paper
from flat.picture import Picture, stack
from flat.shapes import disc, joined, oval, stroke
from workshop.pictures import GREY_WEIGHTS, blur


class Haunting(NamedTuple):
    box: tuple  # left, top, right, bottom
    paint: Callable  # called with a grey picture, which it changes, and the haunting's progress from 0 to 1
    backwards: bool = False


def _around(at, width, height):
    return at[0] - width / 2, at[1] - height / 2, at[0] + width / 2, at[1] + height / 2


def _lay(grey, picture, at, opacity=1.0):
    layer = picture.moved(*at).cut(0, 0, *grey.shape[::-1]).pixels * np.float32(opacity)
    grey[:] = grey * (1 - layer[..., 3]) + layer[..., :3] @ GREY_WEIGHTS


def _mask(box, shape):
    mask = np.zeros(shape, np.float32)
    left, top, right, bottom = map(int, box)
    mask[top:bottom, left:right] = 1
    return mask


def _without(grey, mask):
    return cv2.inpaint(np.uint8(grey.clip(0, 1) * 255), np.uint8(mask > 0), 5, cv2.INPAINT_TELEA) / np.float32(255)


def undone(haunting):
    """Reverses a haunting: it is visible in the first frame, and gone in the second."""
    return haunting._replace(backwards=True)


# --- People who appear ---

def figure(feet, height, comes_from=(-24, 0), who="twin-uncovers", pale=True):
    # Make the figure brighter, so that the player can find it.
    body = person(who, height, moment=9, seen="solid ghost" if pale else "shadow").tinted(1.3)
    shadow = Picture.painted(oval(height * 0.4, height * 0.09), (0, 0, 0), 0.5).blurred(3)

    def paint(grey, progress):
        at = np.add(feet, np.multiply(comes_from, 1 - progress))
        _lay(grey, shadow, at, progress * pale)
        _lay(grey, body.halo(5, (0, 0, 0), 0.6), at, progress * pale)
        _lay(grey, body, at - (0, 2 * abs(np.sin(progress * 3 * np.pi))), progress * (1.0 if pale else 0.85))
    return Haunting(_around((feet[0], feet[1] - height / 2), height * 0.45, height * 1.05), paint)


# --- Traces that the girl leaves ---

def _marks(shapes, at, shade):
    """A haunting in which the marks `shapes` appear one after the other."""
    marks = [paper.ink(shape, (shade,) * 3).blurred(0.7) for shape in shapes]

    def paint(grey, progress):
        for number, mark in enumerate(marks):
            _lay(grey, mark, at, np.clip(progress * len(marks) - number, 0, 1))
    low, high = joined(shapes).bounds()
    return Haunting((*(low + at), *(high + at)), paint)


def hands(at, size=34, shade=0.95):
    hand = oval(0.5, 0.5, 0, 0.2) | stroke([(0.2, 0.25), (0.45, 0.02)], 0.15, 0.11) | joined(
        stroke([(x * 0.7, 0), (x * 1.3, -0.48 + abs(x) * 0.6)], 0.12, 0.1) for x in (-0.26, -0.09, 0.07, 0.22))
    return _marks([hand.scaled(size).turned(-12).moved(-size * 0.55, 3),
                   hand.scaled(-size, size).turned(10).moved(size * 0.55, -4)], at, shade)


def footprints(start, end, size=32, shade=0.95):
    direction = np.subtract(end, start) / np.hypot(*np.subtract(end, start))
    sole = (oval(0.42, 0.62, 0, -0.1) | oval(0.3, 0.34, 0, 0.36)
            | joined(disc(0.07, x, -0.52) for x in (-0.15, 0, 0.15)))
    sole = sole.scaled(size * 1.3).turned(np.degrees(np.arctan2(direction[0], -direction[1]))).scaled(1, 0.65)
    return _marks([sole.moved(*np.subtract(end, start) * step / 3 + direction[::-1] * (-1, 1) * size * 0.35
                              * (-1) ** step)
                   for step in range(4)], start, shade)


def chalk(words, at, size=44, slant=0, shade=0.97):
    shape = paper.writing(words, size).turned(slant)
    written = _marks([joined(shape.moved(x, y) for x in (-1, 1) for y in (-1, 1))], at, shade)
    left, _, right, _ = written.box

    def paint(grey, progress):
        whole, reached = grey.copy(), int(left + (right + 4 - left) * progress)
        written.paint(whole, 1)
        grey[:, :reached] = whole[:, :reached]
    return Haunting(written.box, paint)


def tally(at, size=40, shade=0.97):
    uprights = [stroke([(x * size, -size / 2), (x * size + 2, size / 2)], 4.5) for x in (-0.45, -0.15, 0.15, 0.45)]
    return _marks([*uprights, stroke([(-0.7 * size, 0.3 * size), (0.7 * size, -0.3 * size)], 4.5)], at, shade)


# --- Things that the house does by itself ---

def light(at, radius=40, strength=0.8):
    """A lamp flickers and comes on. If `strength` is below 0, it goes out."""
    down, across = np.ogrid[:720, :1280]
    reach = np.float32(np.hypot(across - at[0], down - at[1]) / radius)
    pool = np.exp(-2 * reach ** 2)
    if strength > 0:
        pool = 0.7 * pool + np.exp(-(3.2 * reach) ** 4)

    def paint(grey, progress):
        now = pool * strength * (0.2 if 0.4 < progress < 0.6 else progress)
        grey[:] = grey * (1 + now) if strength < 0 else np.minimum(1, grey + now)
    return Haunting(_around(at, 1.6 * radius, 1.6 * radius), paint)


def eyes(at, apart=18):
    pair = Picture.painted(disc(5.5, apart / 2).mirrored(), (1, 1, 1))
    pair = stack(pair.halo(8, (1, 1, 1), 2.5), pair)
    return Haunting(_around(at, 50, 50),
                    lambda grey, progress: _lay(grey, pair, at, 0.1 if 0.6 < progress < 0.8 else progress))


def swings(box, degrees, pivot=None):
    """Turns the contents of the box around the middle of its upper edge, or around `pivot`."""
    pivot = pivot or ((box[0] + box[2]) / 2, box[1])
    return _shifts(box, lambda progress: cv2.getRotationMatrix2D(
        pivot, -degrees * (progress + 0.4 * np.sin(np.pi * progress)), 1))


def _shifts(box, move):
    def paint(grey, progress):
        mask = _mask(box, grey.shape)
        moved, cover = (cv2.warpAffine(layer, move(progress), grey.shape[::-1]) for layer in (grey, blur(mask, 1)))
        behind = np.where(mask > 0, _without(grey, mask), grey)
        grey[:] = behind + (moved - behind) * cover
    corners = np.float32([(x, y, 1) for x in box[::2] for y in box[1::2]])
    both = np.vstack([corners[:, :2], corners @ move(1).T])
    return Haunting((*both.min(axis=0), *both.max(axis=0)), paint)


def vanishes(box, like):
    """Replaces the contents of the box with the part of the picture that lies `like` pixels (right, down) from it."""
    def paint(grey, progress):
        grey += (np.roll(grey, np.negative(like), (1, 0)) - grey) * blur(_mask(box, grey.shape), 2) * progress
    return Haunting(box, paint)


def mirror_oval(middle, radii, lean):
    """Mirrors the contents of an oval, so that a person in it looks the other way. The oval leans `lean` degrees to the
    left."""
    def paint(grey, progress):
        across = np.array((np.cos(np.radians(lean)), -np.sin(np.radians(lean))))
        flip = np.eye(2) - 2 * np.outer(across, across)
        other = cv2.warpAffine(grey, np.column_stack([flip, middle - flip @ middle]), grey.shape[::-1])
        oval = cv2.ellipse(np.zeros_like(grey), middle, radii, -lean, 0, 360, 1, cv2.FILLED)
        grey += (other - grey) * blur(oval, 1) * progress
    return Haunting(_around(middle, 2 * radii[0], 2 * radii[1]), paint)
