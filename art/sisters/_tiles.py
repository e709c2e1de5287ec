"""Mother's tile picture. Father turned it into the lock of the gate to the balcony stairs."""
import numpy as np

from kit import *
from sisters._locks import screw_head
from sisters._swallows import BREAST, EYE, SETTING, SWALLOW
from workshop.pictures import clouds

BLUE, GLAZE = "#24489c", "#f4f0e0"
WROUGHT = IRON.but("#606870", dark="#3c2c24", metal=0.3, tile=0.15)
COLUMNS, ROWS, SIDE = 6, 4, 0.066
WIDTH, HEIGHT = COLUMNS * SIDE, ROWS * SIDE
WING, TILE_STEP = 0.356, 0.087  # x of a shutter's middle; the distance between the tiles on it


def _swallow(picture, at, size):
    picture.fill(curves.smooth(SWALLOW, True) * size + at, "#182460")
    picture.fill(curves.smooth(BREAST, True) * size + at, GLAZE)
    picture.fill(curves.arc(size * 0.04, middle=(0.37 * size, 0)) + at, "#d04028")
    picture.fill(curves.arc(size * 0.018, middle=np.multiply(EYE, size)) + at, GLAZE)


def _painted(picture, outline, colour):
    picture.fill(outline, colour).line(outline, 0.0025, "#34305c", True, 0.8)


def _sky(picture, rng):
    """Paints the sky: morning on the left and evening on the right, so that a piece's colour shows where the piece
    belongs."""
    across, down = np.linspace(0, 1, picture.width)[:, None], np.linspace(0, 1.3, picture.height).clip(0, 1)[:, None, None]
    high, low = (prints.rgb(left) * (1 - across) + prints.rgb(right) * across
                 for left, right in (("#48b8d8", "#4868d8"), ("#ffe070", "#f87878")))
    picture.pixels[:] = high * (1 - down) + low * down + 0.1 * np.sin(down * np.pi)
    _painted(picture, curves.star(0.14, 0.075, 14) + (-0.25, -0.17), "#ffc030")
    _painted(picture, curves.arc(0.07, middle=(-0.25, -0.17)), "#ff8828")
    _painted(picture, [*curves.arc(0.045, 60, 300, 14, (0.38, 0.255)), *curves.arc(0.039, 270, 90, 12, (0.402, 0.255))],
             "#fff0a0")
    for at in ((0.29, 0.27), (0.22, 0.235), (0.31, 0.215)):
        picture.fill(curves.star(0.014, 0.006) + at, "#fff0a0")
    for x, y in ((0.09, 0.255), (-0.06, -0.02), (0.36, -0.02), (-0.3, 0.06)):
        puffs = [curves.arc((0.03, 0.02), middle=(x + step * 0.026 - 0.04, y + 0.012 * (step % 2)))
                 for step in range(4)]
        for puff in puffs:
            picture.line(puff, 0.006, "#6878b8", True)
        for puff in puffs:
            picture.fill(puff, "#ffffff")
    bough = curves.smooth([(-0.5, 0.24), (-0.36, 0.275), (-0.2, 0.255), (-0.06, 0.285)])
    picture.line(bough, 0.011, "#704028")
    for at in bough:
        at = at + (0, rng.uniform(-0.025, 0.025))
        _painted(picture, curves.arc((0.02, 0.009), middle=at + (0.014, -0.016)), "#48a050")
        _painted(picture, curves.smooth(curves.star(0.021, 0.012), True) + at, rng.choice(("#ff98b0", "#ffd8e0")))


def _garden(picture, rng):
    for ridge, colour in (([(-0.5, -0.17), (-0.25, -0.2), (0.05, -0.165), (0.5, -0.2)], "#58b098"),
                          ([(-0.5, -0.21), (-0.25, -0.235), (0, -0.22), (0.3, -0.19), (0.5, -0.21)], "#90cc58")):
        _painted(picture, [*curves.smooth(ridge), (0.5, -1), (-0.5, -1)], colour)
    _painted(picture, curves.rectangle(0.13, 0.08, (0.265, -0.245)), "#fff0d0")
    _painted(picture, [(0.185, -0.21), (0.215, -0.165), (0.315, -0.165), (0.345, -0.21)], "#d85030")
    for x in (0.23, 0.3):
        picture.fill(curves.rectangle(0.024, 0.034, (x, -0.245)), BLUE)
    for y in (-0.255, -0.23):
        _painted(picture, curves.arc(0.032, middle=(0.385 + (y + 0.24) * 1.5, y)), "#308848")
    for number, x in enumerate(np.arange(-0.41, 0.15, 0.046)):
        at = (x, rng.uniform(-0.28, -0.23))
        picture.line([(x, -0.32), at], 0.005, "#286030")
        _painted(picture, curves.smooth(curves.star(0.026, 0.014, 6), True) + at,
                 ("#f04030", "#ffffff", "#b068d8", "#ffc830")[min(3, round(number / 3.4))])
        picture.fill(curves.arc(0.007, middle=at), "#583820")


def swallows_on_wires():
    """The tile picture: swallows on wires, six tiles by four. No two tiles look alike. The picture is bright, because
    the game darkens loose tiles."""
    picture, rng = prints.Print(900, 600, GLAZE), random.Random(4)
    _sky(picture, rng)
    _garden(picture, rng)
    heights = np.linspace(-0.12, 0.18, 5)
    for side in (-1, 1):
        picture.line([(side * 0.44, -0.33), (side * 0.44, 0.21)], 0.016, "#905828")
    for numeral, y in zip("I II III IV V".split(), heights):
        picture.line([(-0.44, y), (0.44, y)], 0.005, BLUE)
        _painted(picture, curves.arc(0.029, middle=(-0.425, y)), GLAZE)
        _painted(picture, curves.arc(0.012, middle=(0.44, y)), "#d85030")
        for shift in (-0.001, 0.001):
            picture.write(numeral, (shift - 0.425, y), 0.042, "#101840")
    for x, wire in zip(np.linspace(-0.28, 0.32, 5), SETTING):
        _swallow(picture, np.array((x, heights[wire - 1])), 0.14)
    picture.border(0.008, 0.034, BLUE).border(0.027, 0.005, "#ffc830")
    for at in curves.evenly([*curves.rectangle(0.976, 0.643), (-0.488, -0.3215)], 0.03):
        picture.fill(curves.star(0.009, 0.004, 4) + at, GLAZE)
    picture.pixels *= 0.88 + 0.16 * clouds(600, 900, 30, 2, 0.8)[..., None]
    for seed in (5, 6, 7):  # fine cracks in the glaze
        picture.pixels *= 1 - 0.22 * np.exp(-((clouds(600, 900, 130, seed, 0.45) - 0.5) / 0.003) ** 2)[..., None]
    return picture.aged(0.25).clip(0, 1)


@thing
def piece_of_tile():
    """The piece of the tile picture that shows the house, upright and centred on the origin."""
    outline = [(-0.05, -0.05), (0.05, -0.05), (0.05, -0.012), *curves.arc(0.016, -130, 130, 10, (0.066, 0)),
               (0.05, 0.012),
               (0.05, 0.05), (0.012, 0.05), *curves.arc(0.016, 50, -230, 10, (0, 0.034)), (-0.012, 0.05), (-0.05, 0.05)]
    slab(outline, 0.01, printed(swallows_on_wires()[440:, 600:810].copy(), roughness=0.2))


@thing
def _shutter(side):
    """A shutter made of boards, with a ledge for each row of tiles."""
    width, height = 0.272, 0.37
    for x in np.linspace(-0.4, 0.4, 5) * width:
        box((width / 5 - 0.002, 0.01, height), PAINT.but("#7c4838", dark="#38201c", tile=0.3, damp=0.3),
            (x, 0.005, 0), edge=0.002)
    moulding(curves.rectangle(width + 0.012, height + 0.016), 0.01, 0.012, WROUGHT)
    for row in range(ROWS):
        z = (row - 1.5) * TILE_STEP - 0.04
        box((width - 0.012, 0.016, 0.005), BRASS, (0, -0.008, z))
    for z in (-0.12, 0.12):
        tube([(-side * 0.143, -0.008, z - 0.025), (-side * 0.143, -0.008, z + 0.025)], 0.007, BRASS)


@thing
def cabinet():
    """The cabinet that holds the tile picture, upright and centred on the middle of its frame. With its shutters open,
    it is a metre wide. `traces` are the marks that the tiles have left in the mortar. `picture()` makes the complete
    tile picture."""
    tiles_ = swallows_on_wires()
    box((0.432, 0.03, 0.39), WROUGHT, (0, 0.02, 0), edge=0.004)
    moulding(curves.rectangle(WIDTH + 0.032, HEIGHT + 0.032), 0.016, 0.012, BRASS, (0, 0.004, 0))
    card(WIDTH, HEIGHT, PLASTER.but("#58544c", tile=0.3), (0, 0.004, 0))
    for up in (-1, 1):
        for side in (-1, 1):
            for radius, x in ((0.019, 0.075), (0.015, 0.118), (0.012, 0.154)):
                tube(curves.upright(curves.spiral(radius, 1.6, 250, (x, 0.151 + radius)) * (side, up), 0.003),
                     (0.0032, 0.0016), BRASS)
            screw_head().put((side * 0.195, 0.004, up * 0.174))
    slab(curves.smooth(SWALLOW, True) * 0.052, 0.006, GOLD, (0, 0.002, 0.172))
    disc((0.046, 0.019), 0.006, BRASS, (0, 0.002, -0.171))
    lettering("M", 0.018, BLACK, (0, -0.002, -0.171))
    for side in (-1, 1):
        _shutter(side).put((side * WING, 0.012, 0))
    faded = np.float32(tiles_.mean(axis=2, keepdims=True) * (0.2, 0.18, 0.15) + tiles_ * 0.07 + 0.07)
    glazed = printed(tiles_, colour="#d8d8d8", roughness=0.6, stains=0.15)
    return {"traces": card(WIDTH, HEIGHT, printed(faded), (0, 0.003, 0)), "tiles": tiles_,
            "picture": lambda: card(WIDTH, HEIGHT, glazed)}
