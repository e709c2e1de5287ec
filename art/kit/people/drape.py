"""Simulates cloth that hangs from the waist or the neck, falls over bodies and seats, and swings with each step."""
from typing import NamedTuple

import numpy as np
from scipy.spatial import cKDTree

SETTLING, PACE = 80, 4  # frames until cloth hangs still or lies on a lap; frames from one pose to the next
SUBSTEPS, TIGHTENINGS = 3, 9  # steps in each frame; how often each step corrects the distances between points
FALL = 9.8 / (24 * SUBSTEPS) ** 2


class Support(NamedTuple):
    """The support of a cloth in one pose. The cloth hangs from `held`, a ring of points. It can fall on the body, and
    on a seat behind y = 0.

    `body` contains points of the body, and `out` the outward direction at each of them. `seat` is the height of the
    seat."""
    held: np.ndarray
    body: np.ndarray
    out: np.ndarray
    seat: float = 0


def _tighten(points, free, lengths, gap=1, strength=1.0, closed=False):
    """Moves each point and the point `gap` rows below it together or apart, so that their distance gets closer to
    `lengths`. Pairs that share a point are moved one after the other."""
    for first in range(2 * gap):
        one = np.arange(first, len(points) - gap * (not closed), 2 * gap)
        other = (one + gap) % len(points)
        offset = points[other] - points[one]
        far = np.linalg.norm(offset, axis=-1, keepdims=True)
        offset *= strength * (1 - lengths / np.maximum(far, 1e-9)) / np.maximum(free[one] + free[other], 1)
        points[one] += offset * free[one]
        points[other] -= offset * free[other]


class _Touching:
    """The points of a cloth that are near the body, or inside it."""

    def __init__(self, points, body, out, gap):
        far, near = cKDTree(body).query(points, distance_upper_bound=0.07)
        self.points = np.flatnonzero(np.isfinite(far))
        near = near[self.points]
        self.out, self.least = out[near], np.sum(body[near] * out[near], axis=1) + gap

    def push_out(self, points, before=None):
        """Moves points out of the body. If `before` contains their last positions, friction slows them down. Otherwise,
        they slide freely."""
        depth = self.least - np.sum(points[self.points] * self.out, axis=1)
        is_in = depth > 0
        moved = self.points[is_in]
        points[moved] += self.out[is_in] * depth[is_in, None]
        if before is not None:
            before[moved] += 0.6 * (points[moved] - before[moved])


def fall(cloth, along, down, supports, gap=0.008, wind=(0, 0, 0), rounds=1):
    """Returns the shape of the cloth on each of the supports except the first. The cloth hangs on the first support
    until it is at rest, and then moves to the others in turn, `rounds` times. With only one round, the cloth also comes
    to rest on the second support before it moves on.

    `cloth` is a grid of points whose first row is held. `along` lists the distance between neighbours for each row, and
    `down` is the distance between rows."""
    points, free = np.array(cloth), np.ones((*np.shape(cloth)[:2], 1))
    free[0] = 0
    across, free_across, along = points.swapaxes(0, 1), free.swapaxes(0, 1), np.reshape(along, (-1, 1))
    steps = [*range(1, len(supports))] * rounds
    start = SETTLING if rounds > 1 else 2 * SETTLING
    order = [0, 0, 1, *steps]
    times = [0, SETTLING // 2, SETTLING, *(start + PACE * number for number in range(len(steps)))]
    asked = times[1 - len(supports):]
    before, fallen = points.copy(), []
    for frame in range(asked[-1] + 1):
        place = np.interp(frame, times, np.arange(len(times)))
        now, then = (supports[order[int(at)]] for at in (place, np.ceil(place)))
        held, body, out, seat = (a + (b - a) * (place % 1) for a, b in zip(now, then))
        points[0] = held
        for _ in range(SUBSTEPS):
            movement = 0.985 * (points - before) + FALL * np.add((0, 0, -1), wind)
            before[:] = points
            points += movement * free
            hanging = points[1:].reshape(-1, 3)
            touching = _Touching(hanging, body, out, gap)
            for _ in range(TIGHTENINGS):
                _tighten(points, free, down)
                _tighten(across, free_across, along, closed=True)
                _tighten(across, free_across, 2 * along, 2, 0.25, closed=True)
                _tighten(points, free, 2 * down, 2, 0.1)
                touching.push_out(hanging)
            touching.push_out(hanging, before[1:].reshape(-1, 3))
            # Stop cloth that swings against the front of the seat. Otherwise, it would be lifted onto the seat.
            points[(points[..., 2] < seat) & (points[..., 1] > 0) & (before[..., 1] <= 0), 1] = 0
            lowest = 0.005 + seat * (points[..., 1] > 0)
            np.maximum(points[..., 2], lowest, out=points[..., 2])
        if frame in asked:
            fallen.append(points.copy())
    return fallen
