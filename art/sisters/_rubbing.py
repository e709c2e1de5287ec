"""What Father drew on the leaf that he tore off: the pose that opens Mother's spectacle case."""
import numpy as np

from kit import curves, prints
from sisters import _dancer

PAGE, PRESSED = "#d8ccac", "#ece2c8"
WIDTH, HEIGHT = 760, 500


def blank_leaf():
    leaf = prints.Print(WIDTH, HEIGHT, PAGE)
    for y in np.arange(-0.28, 0.3, 0.05):
        leaf.line([(-0.5, y), (0.5, y)], 0.0015, "#8898a8", strength=0.5)
    return leaf


def _draw(leaf, colour, strength=1):
    size, middle = 0.5, (-0.02, 0.012)
    limbs = [*_dancer.SKIN, *(limb for part in _dancer.PARTS.values() for limb in part.in_pose())]
    mask = prints.Print(WIDTH, HEIGHT, "#000000")
    for limb in limbs:
        for x, y, radius in curves.evenly(curves.smooth(limb), 0.004):
            mask.fill(curves.arc(radius * size, steps=12, middle=(x * size, y * size)) + middle, "#ffffff")
    for outline in (_dancer.BODICE, _dancer.SKIRT):
        mask.fill(curves.smooth(outline, True) * size + middle, "#ffffff")
    mask.write("So she stood, the night\nI first saw her.", (-0.27, -0.19), 0.042, "#ffffff", prints.HAND)
    mask.write("For your glasses, my dear.", (0.27, 0.27), 0.036, "#ffffff", prints.HAND)
    leaf.pixels += (prints.rgb(colour) - leaf.pixels) * mask.pixels * strength
    return leaf


def pressed_leaf():
    """Hardly anything shows."""
    return _draw(blank_leaf(), "#a89c80", 0.22).aged(0.4)


def rubbed_leaf():
    leaf, chance = blank_leaf(), np.random.default_rng(1)
    for x, y in chance.uniform((-0.45, -0.285), (0.45, 0.285), (2600, 2)):
        leaf.line([(x - 0.03, y - 0.03), (x + 0.03, y + chance.normal(0.03, 0.005))], 0.005, "#383840", strength=0.42)
    return _draw(leaf, PRESSED).aged(0.4)
