"""The landscape of the toy railway, made of pasteboard and sponge. Everything except the hill fits into a cell of the
railway's board. A cell is 9.6 cm wide."""
import numpy as np

from kit import *

LIMEWASH = PLASTER.but("#e0d0a8", tile=0.06, damp=0, stains=0.4)
FLINT = STONE.but("#b0a490", tile=0.05, damp=0, stains=0.3)
THATCH = ROPE.but("#b89040", tile=0.015)
TILES = BRICK.but("#b04830", tile=0.04, damp=0, stains=0.4)
TIMBER = OAK.but("#604028", tile=0.1)
FLOCK = EARTH.but("#648040", dark="#304820", tile=0.08, stains=0.5)
LIT = glowing("#ffb050", 1.6)
GREENS, AUTUMN = ("#4c7034", "#38582c", "#708838"), ("#b86420", "#983418", "#c89430")


def _gabled(width, depth, wall, rise, walls, roof, at=(0, 0, 0)):
    """A gabled house, whose ridge runs from left to right. `wall` is the height of its walls, and `rise` the height of
    its roof."""
    with Thing() as house:
        slab([(-depth / 2, 0), (depth / 2, 0), (depth / 2, wall), (0, wall + rise), (-depth / 2, wall)], width, walls,
             turn=90)
        pitch = np.degrees(np.arctan2(rise, depth / 2))
        boxes([((width + 0.006, np.hypot(rise, depth / 2) / 4, 0.003),
                (0, side * depth * 0.56 * (1 - fraction), wall + rise * (1.12 * fraction - 0.06)),
                (-side * (pitch - 9), 0, 0))
               for side in (-1, 1) for fraction in np.linspace(0.1, 0.9, 5)], roof)
    return house.put(at)


def _window(x, y, z, width=0.009, height=0.012):
    card(width, height, LIT, (x, y - 0.0004, z))
    moulding(curves.rectangle(width + 0.003, height + 0.003), 0.0018, 0.001, TIMBER, (x, y, z))
    box((0.001, 0.001, height), TIMBER, (x, y - 0.001, z))


@thing
def sponge_tree(height=0.06, colours=GREENS):
    tube([(0, 0, 0), (0.001, 0, height * 0.6)], (height * 0.06, height * 0.03), TIMBER)
    for colour in colours:
        for _ in range(3):
            middle = np.array([random.gauss(0, 0.12), random.gauss(0, 0.1), random.uniform(0.5, 0.82)]) * height
            directions = np.random.default_rng(random.randrange(999)).normal(size=(70, 3))
            directions /= np.linalg.norm(directions, axis=1, keepdims=True)
            leaves([(middle + direction * height * 0.16, direction + (0, 0, 0.5), height * 0.13)
                    for direction in directions],
                   LEAF.but(colour, stains=0.5))


@thing
def copse(colours=GREENS):
    for x, y, height in ((-0.02, 0.008, 0.062), (0.02, 0.004, 0.054), (0, -0.022, 0.048)):
        sponge_tree(height, colours).put((x, y, 0))


@thing
def church():
    _gabled(0.054, 0.034, 0.032, 0.02, FLINT, SLATE.but("#687088", tile=0.04, damp=0), (0.013, 0, 0))
    box((0.027, 0.03, 0.07), FLINT, (-0.025, -0.004, 0.035))
    lathe([(0.023, 0.07), (0.01, 0.082), (0, 0.115)], COPPER.but("#60a088", metal=0.2), (-0.025, -0.004, 0), sides=4,
          turn=45)
    disc(0.008, 0.002, printed(prints.dial(hands=(95, 60))), (-0.025, -0.02, 0.054))
    slab([(0.006, 0), *curves.arc(0.006, 0, 180, 7, (0, 0.016)), (-0.006, 0)], 0.002, TIMBER, (-0.025, -0.019, 0))
    for x in (0, 0.015, 0.03):
        _window(x, -0.017, 0.016, 0.006, 0.016)
        box((0.007, 0.002, 0.011), FLINT, (x, -0.028, 0.005), tilt=(0, x * 500 - 8))


@thing
def cottage():
    _gabled(0.068, 0.04, 0.034, 0.022, LIMEWASH, TILES)
    box((0.01, 0.012, 0.03), TILES, (0.022, 0, 0.055))
    box((0.011, 0.002, 0.022), ENAMEL.but("#284878"), (0, -0.02, 0.011))
    for x in (-0.02, 0.02):
        _window(x, -0.02, 0.015, 0.012)
    for x in np.arange(-0.038, 0.04, 0.006):
        box((0.003, 0.001, 0.011), LIMEWASH, (x, -0.034, 0.005), tilt=(0, random.gauss(0, 5)))


@thing
def windmill():
    lathe([(0.026, 0), (0.017, 0.058)], LIMEWASH, sides=8, turn=22)
    lathe(curves.smooth([(0.021, 0.056), (0.016, 0.07), (0, 0.08)]), TILES)
    _window(0, -0.023, 0.016)
    for angle in range(25, 385, 90):
        with Thing() as sail:
            box((0.0025, 0.002, 0.05), TIMBER, (0, 0, 0.025))
            for z in np.arange(0.014, 0.05, 0.006):
                box((0.014, 0.001, 0.0042), PAPER.but("#e8d8b0"), (0.007, 0, z))
        sail.put((0, -0.027, 0.06), tilt=(0, angle))


@thing
def pond():
    bank = curves.arc((0.04, 0.035), steps=26)
    disc((0.04, 0.035), 0.002, ENAMEL.but("#305878", roughness=0.1), (0, 0, 0.001), tilt=(90, 0))
    for x, y in bank:
        ball([random.uniform(0.003, 0.006) for _ in "xyz"], FLINT, (x, y, 0.002))
    for x, y in bank[7:13]:
        for _ in range(5):
            tube([(x, y, 0), (x + random.gauss(0, 0.004), y, random.uniform(0.012, 0.024))], 0.0007, FLOCK, sides=3)
    for x, y, turn in ((-0.012, -0.014, 0), (0.014, 0.002, 180)):
        small.swan().put((x, y, 0.002), turn=turn, size=0.03)


@thing
def rickyard():
    for x, y, size in ((-0.015, 0.01, 0.024), (0.019, -0.012, 0.019)):
        lathe(np.multiply([(0.85, 0), (1, 0.9), (1.12, 0.9), (0.6, 1.6), (0.08, 2.1), (0, 2.4)], size), THATCH,
              (x, y, 0), flutes=16, depth=0.1)
    for x in np.arange(-0.04, 0.045, 0.02):
        box((0.003, 0.003, 0.017), TIMBER, (x, -0.038, 0.008))
    for z in (0.006, 0.013):
        box((0.084, 0.0015, 0.0025), TIMBER, (0, -0.04, z))


@thing
def hill(width, depth, height):
    """A wooded hill, with the origin in the middle of its base."""
    def rise(x, y):
        return height * max(0, 1 - (2 * x / width) ** 4 - (2 * y / depth) ** 2) ** 0.7

    def point(u, v):
        x, y = (u - 0.5) * width, (v - 0.5) * depth
        return x, y, rise(x, y) * (1 + 0.1 * np.sin(x * 90) * np.sin(y * 70)) - 0.002

    surface(point, FLOCK, steps=(40, 40), spread=(width, depth))
    for number in range(13):
        x, y = random.uniform(-0.36, 0.3) * width, random.uniform(-0.12, 0.4) * depth
        sponge_tree(random.uniform(0.045, 0.065), GREENS if number % 3 else AUTUMN).put((x, y, rise(x, y) - 0.006))
    for _ in range(22):
        x, y = random.uniform(-0.42, 0.42) * width, random.uniform(-0.46, -0.2) * depth
        box([random.uniform(0.008, 0.02) for _ in "xyz"], FLINT, (x, y, rise(x, y)), turn=x * 9000, tilt=(30, 20))
