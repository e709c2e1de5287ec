"""The night sky behind the house, and the noise from which clouds and mist are made."""
import cv2
import numpy as np

from workshop.pictures import blur, clouds
from workshop.tone import tone

WIDTH, HEIGHT = 1280, 720
EXPOSURE = 2.2
HAZE = np.float32([0.026, 0.045, 0.075])  # the colour that distant things fade to
ZENITH = np.float32([0.005, 0.0115, 0.028])
MOON, MOON_RADIUS = (985, 150), 25.5


def streaks(height, width, cell, seed, stretch):
    """Noise that looks like clouds stretched by the wind. Its left and right edges join without a seam."""
    squeezed = clouds(height, round(width / stretch), cell, seed)
    return cv2.resize(squeezed, (width, height), interpolation=cv2.INTER_CUBIC)


def sky():
    y, x = np.mgrid[0:HEIGHT, 0:WIDTH].astype(np.float32)
    low = (y / HEIGHT)[..., None]
    light = HAZE * 1.05 * low ** 0.8 + ZENITH * (1 - low ** 0.8)
    light += _stars()[..., None] * np.float32([0.75, 0.85, 1]) * (1 - low) ** 0.5
    light += _moon(x - MOON[0], y - MOON[1])[..., None] * np.float32([0.76, 0.9, 0.98])
    return tone(light, EXPOSURE)


def _stars():
    rng, stars = np.random.default_rng(4), np.zeros((HEIGHT, WIDTH), np.float32)
    for _ in range(420):
        x, y = rng.integers(2, WIDTH - 2), int(rng.random() ** 1.5 * HEIGHT * 0.75)
        stars[y, x] += rng.random() ** 5 * 1.6
    return blur(stars, 0.75) * 1.7


def _moon(x, y):
    distance = np.hypot(x, y)
    seas = 0.62 + 0.55 * np.clip(blur(clouds(HEIGHT, WIDTH, 40, 21), 1.2) * 1.6 - 0.25, 0, 1)
    phase = np.clip(0.35 + 0.65 * (0.9 + x / 70 - y / 90), 0.3, 1)
    face = np.clip((MOON_RADIUS - distance) / 1.6, 0, 1) * seas * phase
    return face * 0.85 + 0.085 * np.exp(-distance / 46) + 0.04 * np.exp(-distance / 170)
