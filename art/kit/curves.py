"""Curves and outlines for shapes and prints, as lists of points in two or three dimensions."""
import numpy as np


def smooth(points, closed=False, steps=6):
    """A smooth curve through the points. A point that is given twice becomes a sharp corner."""
    points = np.array(points, float)
    padded = np.vstack([points[-1:], points, points[:2]] if closed else [points[:1], points, points[-1:]])
    t = np.linspace(0, 1, steps, endpoint=False)[:, None]
    pieces = [b + t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a))) / 2
              for a, b, c, d in zip(padded, padded[1:], padded[2:], padded[3:]) if (b != c).any()]
    return np.vstack(pieces if closed else [*pieces, points[-1:]])


def evenly(points, step):
    """Points along a line, `step` apart."""
    points = np.array(points, float)
    distances = np.concatenate([[0], np.linalg.norm(np.diff(points, axis=0), axis=1).cumsum()])
    return np.stack([np.interp(np.arange(0, distances[-1] + 1e-9, step), distances, axis) for axis in points.T], axis=1)


def mirrored(half):
    """Completes an outline from its right half."""
    return [*map(tuple, half), *((-x, y) for x, y in reversed(list(half)) if abs(x) > 1e-9)]


def arc(radius, start=0, end=360, steps=32, middle=(0, 0)):
    """Points on a circle, or on an arc from `start` to `end` degrees. For an oval, `radius` is a pair. A full circle
    doesn't repeat its first point."""
    angles = np.radians(np.linspace(start, end, steps, endpoint=abs(end - start) != 360))
    return np.stack([np.cos(angles), np.sin(angles)], axis=1) * radius + middle


def rectangle(width, height, middle=(0, 0)):
    return np.array([(-1, -1), (1, -1), (1, 1), (-1, 1)]) * (width / 2, height / 2) + middle


def star(outer, inner, points=5):
    return arc(1, 90, 450, 2 * points) * np.array([outer, inner] * points)[:, None]


def spiral(radius, turns=1.5, start=0, middle=(0, 0)):
    """A spiral from the outside in. If `turns` is negative, it runs clockwise."""
    steps = int(abs(turns) * 20) + 2
    return arc(1, start, start + 359.9 * turns, steps) * np.linspace(radius, radius * 0.12, steps)[:, None] + middle


def upright(points, y=0):
    """Returns the points (x, z) of a flat curve as points in space. The curve stands upright and faces the front."""
    return [(x, y, z) for x, z in points]


def level(points, z=0):
    return [(x, y, z) for x, y in points]
