"""The page that lay under Father's drawing in his notepad. When the player rubs the page with a pencil, the drawing
appears. It shows the pose that opens Mother's spectacle case."""
import dataclasses

import numpy as np

from kit import curves, prints
from sisters import _dancer
from workshop.pictures import blur, clouds

PAGE, UNRUBBED = "#d8ccac", "#ece2c8"
WIDTH, HEIGHT = 760, 500


def blank_leaf():
    leaf = prints.Print(WIDTH, HEIGHT, PAGE)
    for y in np.arange(-0.28, 0.3, 0.05):
        leaf.line([(-0.5, y), (0.5, y)], 0.0015, "#8898a8", strength=0.5)
    leaf.line([(-0.42, -1), (-0.42, 1)], 0.002, "#b85850", strength=0.6)
    for start, end, width in ((20, 250, 0.005), (200, 370, 0.002)):  # rings that Father's cup has left
        leaf.line(curves.arc(0.085, start, end, 30, (0.36, -0.2)), width, "#8c6030", strength=0.35)
    return leaf


def _drawing():
    size, middle = 0.5, (-0.02, 0.012)
    limbs = [*_dancer.SKIN, *(limb for part in _dancer.PARTS.values() for limb in part.in_pose())]
    mask = prints.Print(WIDTH, HEIGHT, "#000000")
    head = _dancer.PARTS["head"]
    hair = dataclasses.replace(head, limbs=_dancer.HAIR).in_pose()
    # A dark rim separates the hair from the face.
    for lines, rim, colour in ((hair, 0, "#ffffff"), (head.in_pose(), 0.008, "#000000"), (limbs, 0, "#ffffff")):
        for limb in lines:
            for x, y, radius in curves.evenly(curves.smooth(limb), 0.004):
                outline = curves.arc((radius + rim) * size, steps=12, middle=(x * size, y * size))
                mask.fill(outline + middle, colour)
    for line in _dancer.FACE:
        mask.line(np.add(line, head.pivot) * size + middle, 0.005, "#000000")
    for outline in (_dancer.BODICE, _dancer.SKIRT):
        mask.fill(curves.smooth(outline, True) * size + middle, "#ffffff")
    mask.write("So she stood, the night\nI first saw her.", (-0.27, -0.19), 0.042, "#ffffff", prints.HAND)
    mask.write("For your glasses, my dear.", (0.27, 0.27), 0.036, "#ffffff", prints.HAND)
    return mask.pixels


def pressed_leaf():
    """The page before the player rubs it. The drawing is visible only as faint dents in the paper."""
    leaf = blank_leaf()
    slope = sum(np.gradient(blur(_drawing()[..., 0], 1.2))) * (clouds(HEIGHT, WIDTH, 70, 3) * 1.6 - 0.35).clip(0, 1)
    leaf.pixels *= 1 - 0.4 * slope[..., None]
    return leaf.aged(0.4)


def rubbed_leaf():
    leaf, rng = blank_leaf(), np.random.default_rng(1)
    for x, y in rng.uniform((-0.45, -0.285), (0.45, 0.285), (2600, 2)):
        leaf.line([(x - 0.03, y - 0.03), (x + 0.03, y + rng.normal(0.03, 0.005))], 0.005, "#383840", strength=0.42)
    leaf.pixels += (prints.rgb(UNRUBBED) - leaf.pixels) * _drawing()
    return leaf.aged(0.4)
