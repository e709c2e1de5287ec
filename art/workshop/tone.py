"""Turns rendered light into colours, in the same way for all pictures of the game."""
import numpy as np

from workshop.pictures import blur

COLD, WARM = np.float32([0.94, 1.0, 1.05]), np.float32([1.04, 1.0, 0.95])


def tone(light, exposure=1.0):
    """Turns light into colours, with soft highlights, and with details in the shadows. Dark areas get a tint of blue,
    and bright areas a tint of amber."""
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
