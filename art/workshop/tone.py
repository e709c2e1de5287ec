"""Turns rendered light into colours. All rendered pictures of the game get the same look."""
import numpy as np

from workshop.pictures import blur

COLD, WARM = np.float32([0.94, 1.0, 1.05]), np.float32([1.04, 1.0, 0.95])


def tone(light, exposure=1.0):
    """Turns light into colours: soft highlights, deep but open shadows, blue in the dark and amber in the light."""
    x = np.maximum(light, 0) * exposure
    x = np.clip(x * (2.51 * x + 0.03) / (x * (2.43 * x + 0.59) + 0.14), 0, 1) ** (1 / 2.2)
    grey = x.mean(axis=2, keepdims=True)
    return np.clip(x * (COLD * (1 - grey) + WARM * grey), 0, 1)


def mist(light, depth, colour, density, start=0.0):
    """Fades things that are more than `start` metres away into the colour of the air."""
    thickness = (1 - np.exp(-np.clip(depth - start, 0, 1000) * density))[..., None]
    return light * (1 - thickness) + np.float32(colour) * thickness


def bloom(picture, threshold=0.7, amount=0.25):
    bright = np.maximum(picture - threshold, 0)
    return np.clip(picture + amount * (blur(bright, 6) + blur(bright, 24)), 0, 1)
