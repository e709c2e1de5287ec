"""Light settings that the sets of this chapter share."""
from kit import *

WARD_GREEN = (0.075, 0.125, 0.12)


def look(corners=0.28, **more):
    return Look(corners=corners, shadows=WARD_GREEN, **more)


def unmirrored(light):
    """Keeps a light out of reflections, because glass would show it as a white square."""
    light.node.visible_glossy = False
