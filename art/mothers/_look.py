"""Colours and settings that the sets of this chapter share."""
from kit import *

DEEP_RED = (0.125, 0.085, 0.125)
BLACK_OAK = OAK.but("#5c4030", dark="#20140e", roughness=0.36)
CRIMSON = VELVET.but("#8c1c24")


def lying(x, y, height=0.0, units=1000):
    """Returns the point of the floor that a camera straight above the origin sees at the pixel (x, y), raised by
    `height`. A metre is `units` pixels wide."""
    return (x - 640) / units, (360 - y) / units, height


def look(corners=0.3, **more):
    return Look(corners=corners, shadows=DEEP_RED, **more)
