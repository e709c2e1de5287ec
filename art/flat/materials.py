"""The materials of the things that flat/ draws. Their colours are linear, not sRGB."""
import functools
from typing import Callable, NamedTuple

import cv2
import numpy as np

from workshop.pictures import clouds


@functools.cache
def _noise_field():
    field = clouds(1024, 1024, 32, seed=5, roughness=0.6)
    return np.float32((field - field.mean()) / field.std())


def noise(x, y, across, down=None, seed=0):
    """Returns a random value for each point (`x`, `y`), mostly between -1 and 1. The values change smoothly, in patches
    of about `across` x `down` units."""
    places = (np.float32(x * (32 / across) + 211 * seed) % 1024,
              np.float32(y * (32 / (down or across)) + 97 * seed) % 1024)
    return cv2.remap(_noise_field(), *places, cv2.INTER_CUBIC, borderMode=cv2.BORDER_WRAP) * 0.6


def mix(first, second, fraction):
    fraction = np.clip(fraction, 0, 1)[..., None]
    return np.float32(first) * (1 - fraction) + np.float32(second) * fraction


class Material(NamedTuple):
    surface: Callable  # (x, y) -> (colour, height of the grain)
    gloss: float = 0.0
    metal: float = 0.0


def metal(bright, tarnish, gloss=0.8):
    def surface(x, y):
        stains = 0.3 + 0.26 * noise(x, y, 26) + 0.16 * noise(x, y, 4, seed=1)
        return mix(bright, tarnish, stains), 0.05 * noise(x, y, 9, seed=2) + 0.008 * noise(x, y, 14, 1, seed=3)
    return Material(surface, gloss, 1.0)


def wood(light, dark, upright=False, gloss=0.45):
    def surface(x, y):
        along, across = (y, x) if upright else (x, y)
        across = across + 3.5 * noise(along, across, 420, 90, seed=1)
        years, pores = noise(along, across, 520, 11), noise(along, across, 34, 1.6, seed=2)
        colour = mix(light, dark, 0.52 + 0.3 * years + 0.22 * pores + 0.16 * noise(x, y, 150, seed=3))
        return colour, -0.035 * pores - 0.05 * years
    return Material(surface, gloss)


def leather(colour):
    def surface(x, y):
        grain = np.abs(noise(x, y, 4.5, seed=1))
        worn = np.clip(noise(x, y, 50, seed=2) - 0.35, 0, 1) * (0.3 + grain)
        dyed = np.float32(colour) * (1 + 0.3 * noise(x, y, 70) + 0.2 * grain)[..., None]
        return mix(dyed, (0.2, 0.11, 0.05), worn * 0.22), 0.11 * grain
    return Material(surface, 0.3)


def cloth(colour):
    """Velvet with dents, as if things had lain on it."""
    def surface(x, y):
        pile = 1 + 0.28 * noise(x, y, 34, 22) + 0.14 * noise(x, y, 1.6, seed=1)
        return np.float32(colour) * pile[..., None], 0.3 * noise(x, y, 40, 26, seed=2)
    return Material(surface)


def smooth(colour, gloss=0.9, clouding=0.14):
    """A smooth material, such as enamel, wax, ivory or glass."""
    def surface(x, y):
        return np.float32(colour) * (1 + clouding * noise(x, y, 16))[..., None], 0.02 * noise(x, y, 12, seed=1)
    return Material(surface, gloss)


BRASS = metal((0.92, 0.52, 0.15), (0.26, 0.115, 0.03))
GOLD = metal((1.3, 0.80, 0.22), (0.70, 0.32, 0.06), 0.9)
BRONZE = metal((0.95, 0.45, 0.22), (0.3, 0.15, 0.075))
SILVER = metal((0.80, 0.84, 0.90), (0.25, 0.26, 0.29))
IRON = metal((0.16, 0.16, 0.18), (0.05, 0.04, 0.04), 0.5)
WALNUT = wood((0.105, 0.040, 0.018), (0.016, 0.007, 0.005))
MAHOGANY = wood((0.17, 0.052, 0.018), (0.035, 0.011, 0.006))
EBONY = wood((0.040, 0.020, 0.012), (0.007, 0.004, 0.004))
OXBLOOD, BOTTLE_GREEN, MIDNIGHT = (0.085, 0.013, 0.012), (0.012, 0.042, 0.026), (0.011, 0.022, 0.052)
IVORY = smooth((0.74, 0.60, 0.40), 0.6, 0.07)
WAX = smooth((0.20, 0.012, 0.010), 0.6)
PARCHMENT = smooth((0.60, 0.44, 0.24), 0.0)
