"""A shot of a film. The camera moves over a finished picture, which is called the plate, and effects change what the
camera shows."""
import functools
from typing import Callable, NamedTuple

import cv2
import numpy as np

WIDTH, HEIGHT, FPS = 1280, 544, 24
SIZE = np.array((WIDTH, HEIGHT))
COARSE = 4  # the point on the plate is calculated for every fourth pixel, and interpolated for the others
GRID = np.dstack(np.meshgrid(*((np.arange(side // COARSE, dtype=np.float32) + 0.5) * COARSE - side / 2
                               for side in SIZE.tolist())))


class OnStage(NamedTuple):
    """An effect in the place: `act(pixels, seconds, shot)` changes the plate's pixels before the camera sees them."""
    act: Callable


class OnLens(NamedTuple):
    """An effect in front of the camera or inside it: `act(frame, seconds, shot)` returns the changed frame."""
    act: Callable


def eased(keys, seconds):
    """Returns the value at this second. `keys` is a single value, or {seconds: value} with soft transitions."""
    if not isinstance(keys, dict):
        return keys
    whole, fraction = divmod(np.interp(seconds, list(keys), range(len(keys))), 1)
    values = list(keys.values())
    before, after = np.array(values[int(whole)]), np.array(values[min(int(whole) + 1, len(values) - 1)])
    return before + (after - before) * fraction * fraction * (3 - 2 * fraction)


class Shot:
    """The camera moves from `first` to `last`, each (x, y, zoom). If the frame would show anything beyond the plate's
    edges, these positions are corrected."""

    def __init__(self, start, seconds, plate, first, last, effects, dissolve, depth):
        self.start, self.seconds, self.plate, self.effects = start, seconds, plate, effects
        self.dissolve, self.depth = dissolve, depth
        self.ends = [self._confined(*camera) for camera in (first, last)]

    def camera(self, seconds):
        """Returns the point in the middle of the frame, and how many points of the plate one pixel of the frame covers.

        The camera is slower at both ends of the shot, but never stops there."""
        fraction = seconds / self.seconds
        fraction = 0.45 * fraction + 0.55 * (1 - np.cos(np.pi * min(fraction, 1))) / 2
        (first, wide), (last, narrow) = self.ends
        return first + (last - first) * fraction, wide + (narrow - wide) * fraction

    def screen_points(self, seconds, nearness):
        """Returns which points of the screen the frame shows, if the things there have this `nearness`. There is one
        point for every fourth pixel of the frame, in both directions.

        When the camera moves, near things move faster than distant ones. Halfway through the shot, all things are where
        the plate shows them."""
        (middle, scale), (rest, rest_scale) = self.camera(seconds), self.camera(self.seconds / 2)
        travel = np.float32(middle - rest) + GRID * np.float32(scale - rest_scale)
        return np.float32(middle) + GRID * np.float32(scale) + travel * (nearness * np.float32(0.3 * self.depth))

    def seen(self, pixels, points):
        fine = cv2.resize(self.plate.pixel(points) - 0.5, (WIDTH, HEIGHT), interpolation=cv2.INTER_LINEAR)
        return cv2.remap(pixels, fine, None, cv2.INTER_CUBIC, borderMode=cv2.BORDER_REFLECT)

    # Cached, because people.py also calls this method for each person, to get the light of the place.
    @functools.lru_cache(maxsize=1)
    def stage(self, seconds):
        """Returns the plate's pixels, with all effects in the place."""
        pixels = self.plate.pixels.copy()
        for effect in self.effects:
            if isinstance(effect, OnStage):
                effect.act(pixels, seconds, self)
        return pixels

    def frame(self, seconds):
        flat = self.screen_points(seconds, 0)
        relief = cv2.remap(self.plate.relief, self.plate.shot_pixel(flat) / 4, None, cv2.INTER_LINEAR,
                           borderMode=cv2.BORDER_REPLICATE)
        points = self.screen_points(seconds, (relief - relief.mean())[..., None])
        frame = self._crisp(self.seen(self.stage(seconds), points), seconds)
        for effect in self.effects:
            if isinstance(effect, OnLens):
                frame = effect.act(frame, seconds, self)
        return frame

    def _crisp(self, frame, seconds):
        """Sharpens an enlarged frame, because the enlargement has blurred it."""
        scale = self.camera(seconds)[1] * self.plate.pixels_per_point
        strength = 0.85 * float(np.clip(1 / scale - 1, 0, 1))
        return cv2.addWeighted(frame, 1 + strength, cv2.GaussianBlur(frame, (0, 0), 0.8 / scale), -strength, 0)

    def _confined(self, x, y, zoom):
        widest = (self.plate.size / SIZE).min()
        # At a zoom of 1, the frame is as wide as the whole picture: the screen or a close-up. If the plate is an
        # enlarged part of the screen, the zoom is still relative to the whole screen. Always keep a small distance from
        # the plate's edges, because near things move further than distant ones.
        scale = min((widest if self.plate.pixels_per_point == 1 else 1) / zoom, widest / 1.03)
        half = SIZE * scale / 2 * 1.02
        return np.clip((x, y), self.plate.corner + half, self.plate.corner + self.plate.size - half), scale
