"""Turns rendered light into a painting: adds dirt in corners, worn edges, haze and brush strokes, and adjusts the
colours."""
import dataclasses
import functools

import cv2
import numpy as np

from studio.camera import HEIGHT, WIDTH
from workshop.pictures import GREY_WEIGHTS, blur, clouds
from workshop.tone import bloom, tone

EXPOSURE = 1.55
FADED = 0.14  # how much greyer all colours become: 0 leaves them as they are, and 1 makes the picture grey


@dataclasses.dataclass(frozen=True)
class Look:
    """How a view is painted."""

    exposure: float = 1.0
    shadows: tuple = (0.07, 0.1, 0.16)  # the colour of a light that is everywhere, so that nothing is quite black
    corners: float = 0.3  # metres: surfaces closer than this darken each other. Use less for views of a small area
    vignette: float = 0.68
    brush: float = 1.0  # the strength of brush strokes and worn edges: use less for faces


def shade(raw, look):
    """Returns the rendered light, with brighter shadows, and with brown dirt where things meet."""
    surface = np.linalg.norm(raw["normal"], axis=2).clip(0, 1)
    shut = ((1 - raw["open"]) * surface).clip(0, 1)[..., None]
    from_above = (surface * 0.8 + 0.35 * raw["normal"][..., 2])[..., None]
    everywhere = raw["albedo"].clip(0, 0.6) * np.float32(look.shadows) * from_above * (1 - shut)
    return (raw["light"] + everywhere) * (1 - shut * np.float32([0.5, 0.6, 0.66]))


def _edges(raw, camera):
    """Returns a factor that brightens ridges, and darkens furrows and the background along a thing's outline."""
    facing = raw["normal"] @ camera.axes
    bend = np.gradient(facing[..., 0], axis=1) - np.gradient(facing[..., 1], axis=0)
    depth = np.log(np.maximum(camera.distance(raw["position"]), 0.01))
    behind = ((depth - blur(depth, 3)) * 40).clip(0, 1) * (raw["index"] > 0)
    ridges = 1 + 0.9 * blur(bend, 0.6).clip(-0.45, 0.6)
    return (ridges * (1 - 0.3 * blur(behind, 1.2)))[..., None]


@functools.cache
def _canvas(part):
    """Returns three patterns: bristles, uneven colour, and the vignette. They are the same in all pictures. Otherwise,
    a patch would look different from the picture around it.

    If a camera shows only a `part` of the screen, uneven colour and vignette are enlarged like the picture."""
    bristles = blur(np.random.default_rng(2).normal(0, 1, (HEIGHT, WIDTH)), 0.8)
    washes = np.dstack([clouds(HEIGHT, WIDTH, 60, seed, 0.75) - 0.5 for seed in (3, 4, 5)])
    # Keep the colour channels similar: otherwise, blank paper would shimmer in all colours.
    washes = 0.5 * washes + 0.85 * washes.mean(axis=2, keepdims=True)
    rows, columns = np.float32(np.mgrid[:HEIGHT, :WIDTH])
    rim = (np.hypot(columns / WIDTH - 0.5, (rows / HEIGHT - 0.4) * 0.85) * 2.6 - 0.65).clip(0, 1)
    left, top, zoom = part
    nearer = np.float32([[zoom, 0, -left * zoom], [0, zoom, -top * zoom]])
    return bristles, *(cv2.warpAffine(np.float32(layer), nearer, (WIDTH, HEIGHT), borderMode=cv2.BORDER_REPLICATE)
                       for layer in (washes, rim * rim * (3 - 2 * rim)))


def _strokes(grey):
    """Returns the direction of a brush stroke at each pixel: along the forms, and diagonal where there are none.

    Rough surfaces count as formless: strokes that followed each grain would look like worms."""
    across, down = np.gradient(blur(grey, 0.8), axis=1), np.gradient(blur(grey, 0.8), axis=0)
    x, y, steep = (blur(each, 3) for each in (2 * across * down, across ** 2 - down ** 2, across ** 2 + down ** 2))
    x, y = x / (steep + 5e-6), y / (steep + 5e-6)
    sure = x ** 2 + y ** 2  # 1 where all forms nearby run in the same direction
    angle = 0.5 * np.arctan2(sure * x + 0.48 * (1 - sure), sure * y + 0.16 * (1 - sure))
    return -np.sin(angle), np.cos(angle)


def _brush(picture, bristles):
    x, y = _strokes(picture @ GREY_WEIGHTS)
    rows, columns = np.float32(np.mgrid[:picture.shape[0], :picture.shape[1]])

    def along(layer, step):
        return cv2.remap(layer, columns + x * step, rows + y * step, cv2.INTER_LINEAR,
                         borderMode=cv2.BORDER_REFLECT)

    total, weights = picture.copy(), np.ones_like(rows)
    for step in (-3, -1.5, 1.5, 3):
        other = along(picture, step)
        weight = np.exp(-((other - picture) ** 2).sum(axis=2) / 0.006)  # keeps small bright things sharp
        total, weights = total + other * weight[..., None], weights + weight
    marks = sum(along(bristles, step) for step in range(-6, 7, 2)) / 7
    return total / weights[..., None] * (1 + 0.1 * marks[..., None])


def develop(raw, area, camera, look, air):
    """Paints an area of the screen from its render passes `raw`. Each thing in `air`, such as fog, veils the light."""
    bristles, washes, rim = (layer[area] for layer in _canvas(camera.part))
    light = raw["light"] * (1 + look.brush * ((1 + 0.3 * washes) * _edges(raw, camera) - 1))
    for thing in air:
        light = thing.with_haze(light, np.float32(camera.eye), raw["position"])
    picture = tone(light * (1 - look.vignette * rim[..., None]), EXPOSURE * look.exposure).astype(np.float32)
    picture += look.brush * (_brush(picture, bristles) - picture)
    grey = picture @ GREY_WEIGHTS
    picture += (grey[..., None] - picture) * FADED
    clarity = 0.3 * (grey - blur(grey, 1.3)).clip(-0.1, 0.1) + 0.22 * (grey - blur(grey, 14)).clip(-0.12, 0.12)
    picture = picture * (1 + look.brush * clarity / (grey + 0.04))[..., None]
    return bloom(picture.clip(0, 1), 0.66, 0.4).astype(np.float32)
