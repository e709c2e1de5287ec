"""Glowing parts of a board that the puzzle turns on and off: digits in lamps, and wires under current."""
import numpy as np
from PIL import Image, ImageDraw, ImageFont

from studio.cutting import Cutout
from workshop.pictures import blur, bounds

FIGURES = "/usr/share/fonts/truetype/dejavu/DejaVuSansMono.ttf"
MARGIN = 16


def _shining(mask, colour, left, top):
    """Returns `mask` as a glow: nearly white in the middle, and `colour` around it."""
    core = blur(mask, 0.8)
    alpha = (core + 0.9 * blur(mask, 2.5) + 0.8 * blur(mask, 6)).clip(0, 1)
    heat = blur(mask, 1.4)[..., None] ** 2
    return Cutout.of(np.float32(colour) + ((1, 0.95, 0.75) - np.float32(colour)) * heat, alpha, left, top)


def figures(height, colour):
    """Yields the glowing digits 0 to 9, each centred on the origin."""
    font, half = ImageFont.truetype(FIGURES, round(height * 1.3)), height // 2 + MARGIN
    for value in range(10):
        mask = Image.new("L", (2 * half, 2 * half))
        ImageDraw.Draw(mask).text((half, half + height // 2), str(value), 255, font, "ms")
        yield _shining(np.asarray(mask, np.float32) / 255, colour, -half, -half)


def current(pixels, colour=(1, 0.55, 0.12), frames=4):
    """Returns the frames of an animation: a shimmer runs along a wire under current. `pixels` is a mask of the wire."""
    x, y, width, height = bounds(pixels)
    wire = np.pad(np.float32(pixels[y:y + height, x:x + width]), MARGIN)
    along = np.indices(wire.shape).sum(axis=0) / 5
    return [_shining(np.float32(wire * (0.82 + 0.18 * np.sin(along - 2 * np.pi * frame / frames))), colour,
                     x - MARGIN, y - MARGIN) for frame in range(frames)]
