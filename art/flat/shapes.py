"""Outlines of boxes, discs, lines, lettering and more. Lengths are in units of the game's screen: x points to the
right, and y down. Angles are in degrees, clockwise."""
import functools
import unicodedata

import cv2
import numpy as np
from PIL import Image, ImageDraw
from scipy.interpolate import splev, splprep

from flat import faces


class Shape:
    """An area. `a | b` joins two areas, and `a - b` cuts b out of a."""

    def __init__(self, parts=()):
        # Each part is (adds, rings). If `adds` is false, the rings are cut out. A ring within a ring is a hole.
        self.parts = list(parts)

    def __or__(self, other):
        return Shape(self.parts + other.parts)

    def __sub__(self, other):
        return Shape(self.parts + [(not adds, rings) for adds, rings in other.parts])

    def mapped(self, change):
        return Shape((adds, [change(ring) for ring in rings]) for adds, rings in self.parts)

    def moved(self, x, y):
        return self.mapped(lambda ring: ring + (x, y))

    def scaled(self, across, down=None):
        return self.mapped(lambda ring: ring * (across, across if down is None else down))

    def turned(self, degrees):
        cos, sin = np.cos(np.radians(degrees)), np.sin(np.radians(degrees))
        return self.mapped(lambda ring: ring @ [[cos, sin], [-sin, cos]])

    def mirrored(self):
        """Adds the mirror image on the other side of x = 0."""
        return self | self.scaled(-1, 1)

    def quartered(self):
        """Adds three mirror images, so that the shape appears in all four corners."""
        return self.mirrored() | self.mirrored().scaled(1, -1)

    def around(self, count):
        return joined(self.turned(360 * index / count) for index in range(count))

    def filled(self):
        """Returns the shape without its holes."""
        return Shape((True, [ring]) for adds, rings in self.parts if adds for ring in rings)

    def bounds(self):
        points = np.vstack([ring for _, rings in self.parts for ring in rings])
        return points.min(axis=0), points.max(axis=0)

    def fitted(self, size):
        """Centres the shape on the origin, and scales its longer side to `size`."""
        low, high = self.bounds()
        return self.moved(*-(low + high) / 2).scaled(size / (high - low).max())

    def mask(self, corner, width, height, density=1):
        """Returns how much of each pixel the shape covers, from 0 to 1.

        The mask has `width` x `height` pixels, with `density` pixels per unit. Its top left corner is at `corner`."""
        finer = 2 if density > 1 else 4
        canvas = np.zeros((height * finer, width * finer), np.uint8)
        for adds, rings in self.parts:
            polygons = [np.int32(((ring - corner) * density * finer - 0.5) * 16) for ring in rings]
            cv2.fillPoly(canvas, polygons, 255 * adds, shift=4)
        return cv2.resize(canvas, (width, height), interpolation=cv2.INTER_AREA) / np.float32(255)


def joined(shapes):
    return Shape(part for shape in shapes for part in shape.parts)


def polygon(points):
    return Shape([(True, [np.array(points, float)])])


def curve(points, closed=False, steps=80):
    """Returns points of a smooth line through the given points."""
    points = np.array(list(points) + ([points[0]] if closed else []), float)
    spline, _ = splprep(points.T, s=0, per=closed, k=min(3, len(points) - 1))
    return np.column_stack(splev(np.linspace(0, 1, steps), spline))


def blob(points):
    return polygon(curve(points, closed=True, steps=160))


def arc(radius, first=0, last=360, steps=120):
    """Returns points of a circle, from the angle `first` to `last`. 0 degrees is at the top."""
    angles = np.radians(np.linspace(first, last, steps))
    return radius * np.column_stack([np.sin(angles), -np.cos(angles)])


def disc(radius, x=0, y=0):
    return polygon(arc(radius, steps=max(20, int(radius * 5))) + (x, y))


def oval(width, height, x=0, y=0):
    return polygon(arc(0.5) * (width, height) + (x, y))


def ring(radius, thickness):
    return Shape([(True, [arc(radius + side * thickness / 2, steps=200) for side in (1, -1)])])


def _box_outline(width, height, corner, hollow):
    inner = 0 if hollow else corner
    points = []
    for quarter, sides in enumerate(((1, -1), (1, 1), (-1, 1), (-1, -1))):
        first = 90 * quarter
        bend = arc(corner, first + 270, first + 180, 14) if hollow else arc(corner, first, first + 90, 14)
        points.append(bend + np.multiply(sides, (width / 2 - inner, height / 2 - inner)))
    return np.vstack(points)


def box(width, height, corner=0, x=0, y=0, hollow=False):
    """A rectangle centred on (x, y). Its corners are rounded, or concave as on a label if `hollow` is set."""
    return polygon(_box_outline(width, height, corner, hollow) + (x, y))


def frame(width, height, thickness, corner=0, hollow=False):
    inner = corner + thickness * 0.6 if hollow else max(0, corner - thickness)
    return Shape([(True, [_box_outline(width, height, corner, hollow),
                          _box_outline(width - 2 * thickness, height - 2 * thickness, inner, hollow)])])


def stroke(points, *widths):
    """A line with round ends. Along the line, its width changes evenly from each of `widths` to the next."""
    points = np.array(points, float)
    if len(points) == 2:
        points = np.linspace(*points, 24)
    half = np.interp(np.linspace(0, len(widths) - 1, len(points)), range(len(widths)), widths)[:, None] / 2
    along = np.gradient(points, axis=0)
    across = along[:, ::-1] * (1, -1) / np.maximum(np.hypot(*along.T), 1e-9)[:, None] * half
    left, right = points + across, points - across
    pieces = (polygon([left[i], left[i + 1], right[i + 1], right[i]]) for i in range(len(points) - 1))
    return joined(pieces) | disc(half[0, 0], *points[0]) | disc(half[-1, 0], *points[-1])


def star(radius, inner, rays=5):
    radii = np.tile([radius, inner], rays)[:, None]
    return polygon(arc(1, steps=2 * rays + 1)[:-1] * radii)


@functools.cache
def _traced(text, face):
    size = 400
    font = faces.font(face, size)
    canvas = Image.new("L", (int(font.getlength(text)) + 2 * size, 2 * size))
    ImageDraw.Draw(canvas).text((canvas.width / 2, size * 1.3), text, 255, font, anchor="ms")
    rings, _ = cv2.findContours(np.uint8(np.asarray(canvas) > 127), cv2.RETR_LIST, cv2.CHAIN_APPROX_SIMPLE)
    return Shape([(True, [(ring[:, 0] - (canvas.width / 2, size * 1.3)) / size for ring in rings])])


def lettering(text, size, face=faces.CAPITALS):
    """One line of text. The middle of its baseline is at the origin."""
    return _traced(text, face).scaled(size)


def emblem(name, size):
    """A drawing of a thing. `name` is the thing's Unicode name, such as "owl", "old key" or "hourglass"."""
    return _traced(unicodedata.lookup(name), faces.EMBLEMS).fitted(size)
