"""An oil painting of the twins, seen from behind and hand in hand, and the curtain that was painted over one of
them."""
import numpy as np

from kit import *
from kit.hollow.house import HEATHER, HOLLY

WIDTH, HEIGHT = 800, 620


def _mixed(colour, light):
    return "#%02x%02x%02x" % tuple(np.uint8((prints.rgb(colour) * light).clip(0, 1) * 255))


def _painted(canvas, outline, colour, strokes=70, width=0.006):
    """Fills an outline, and shades it with brush strokes from top to bottom, lighter towards the left."""
    outline = np.array(outline)
    below = canvas.pixels.copy()
    inside = prints.Print(canvas.width, canvas.height, "#000000").fill(outline, "#ffffff").pixels
    canvas.fill(outline, colour)
    (left, bottom), (right, top) = outline.min(axis=0), outline.max(axis=0)
    for across in (random.random() for _ in range(strokes)):
        x, middle = left + across * (right - left), (left + right) / 2
        canvas.line([(middle + (x - middle) * 0.45, top), (x, bottom)], width,
                    _mixed(colour, 1.5 - across + random.gauss(0, 0.16)), strength=0.55)
    canvas.pixels = below + (canvas.pixels - below) * inside


def _girl(canvas, x, colour):
    def at(points, smooth=True):
        return (curves.smooth(points, True) if smooth else np.array(points)) + (x, 0)

    inward = -np.sign(x)
    for side in (-1, 1):
        _painted(canvas,
                 at([(side * 0.012, -0.19), (side * 0.044, -0.19), (side * 0.034, -0.32), (side * 0.016, -0.32)],
                            False), "#c8bca0", 8)
        canvas.fill(curves.arc((0.019, 0.014), middle=(x + side * 0.026, -0.325)), "#8c241c")
        hand = (0, -0.085) if side == inward else (x + side * 0.088, -0.1)
        sleeve = curves.smooth([(x + side * 0.058, 0.04), (x + side * 0.085, -0.03), hand])
        canvas.fill(curves.arc(0.013, middle=hand), "#e8c8a0").line(sleeve[:-3], 0.024, _mixed(colour, 0.85))
    canvas.line([(x, 0.06), (x, 0.12)], 0.028, "#c89870")
    _painted(canvas, at(curves.mirrored([(0, -0.215), (0.07, -0.21), (0.108, -0.19), (0.075, -0.1), (0.042, -0.02),
                                         (0.05, 0.02), (0.078, 0.02), (0.066, 0.068), (0, 0.084)])), colour, 120)
    _painted(canvas, at(curves.mirrored([(0, 0.058), (0.035, 0.056), (0.04, 0.076), (0, 0.088)])), "#d8ccb0", 10)
    canvas.line([(x - 0.04, -0.022), (x + 0.04, -0.022)], 0.013, "#d8c8a8")
    for side in (-1, 1):
        _painted(canvas, at([(0, -0.022), (side * 0.04, 0), (side * 0.042, -0.04)]), "#d8c8a8", 6)
        canvas.line([(x, -0.022), (x + side * 0.022, -0.1)], 0.01, "#c8b898")
    _painted(canvas, at(curves.mirrored([(0, 0.097), (0.04, 0.098), (0.052, 0.115), (0.046, 0.17), (0, 0.2)])),
             "#40281a", 90, 0.003)


def portraits():
    """Returns the original painting, and its right half as the player first sees it: a curtain has been painted over
    the girl."""
    canvas = prints.Print(WIDTH, HEIGHT, "#000000")
    canvas.pixels = prints.landscape("meadow", WIDTH, HEIGHT)
    _girl(canvas, -0.13, HOLLY)
    _girl(canvas, 0.13, HEATHER)
    canvas.write("Asked which.\nShe said: either.", (0.365, -0.3), 0.036, "#e8dcc0", prints.HAND)
    whole = canvas.aged(0.6)
    _painted(canvas, curves.smooth([(0.5, 0.42), (0.5, 0.42), (0.03, 0.42), (0.03, 0.42), (0.008, 0.1), (0.012, -0.42),
                                    (0.012, -0.42), (0.5, -0.42), (0.5, -0.42)], True), "#6c2830", 0)
    for x in np.arange(0.025, 0.5, 0.004):
        fold = [(x + 0.012, 0.42), (x + random.gauss(0, 0.002), 0), (x, -0.42)]
        canvas.line(curves.smooth(fold), 0.007, _mixed("#7c2c34", 1 + 0.45 * np.sin(x * 85) + random.gauss(0, 0.08)))
    return whole, np.ascontiguousarray(canvas.aged(0.6)[:, WIDTH // 2:])
