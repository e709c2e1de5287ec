"""Things of the family's cemetery: headstones, the stone kings, the sexton's trunk, and dahlias."""
import numpy as np

from kit import *

GRAVESTONE = STONE.but("#a8a498", dark="#54584c", stains=0.55, tile=0.7)
KING_STONE = STONE.but("#d0c0a0", dark="#8c7c60", stains=0.35, damp=0.4, relief=0.4, tile=0.6)


@thing
def headstone(width=0.6, height=0.9, text=None):
    half = [(width / 2, 0), (width / 2, height - width * 0.42),
            *curves.arc(width * 0.4, 0, 90, 8, (0, height - width * 0.4))]
    slab(curves.mirrored(half), 0.1, GRAVESTONE)
    tube(curves.upright(np.array(curves.mirrored(half)) * (0.84, 0.94), -0.05), 0.01, GRAVESTONE, bent=False)
    if text:
        lettering(text, width * 0.14, SLATE, (0, -0.05, height * 0.6), prints.CAPITALS)


@thing
def sextons_trunk():
    """A trunk, one metre long. Its `lid` is hinged at the back, and its drawer is the `tray`."""
    trunk = coffer(1, 0.5, 0.42, PAINT.but("#94402c", dark="#402018"), BRASS.but("#a88448"))
    for side in (-1, 1):
        box((0.05, 0.51, 0.34), LEATHER, (side * 0.33, 0, 0.17))
    return {"lid": trunk.lid, "tray": drawer(0.5, 0.12, 0.4, OAK).put((0, -0.262, 0.1))}


@thing
def stone_king(crowned=True, beard=0.2, holds="sword"):
    """A stone king, 1.6 m high with his crown. `beard` is the length of his beard in metres, and `holds` is "sword" or
    "book". `head` is the point on which the crown sits."""
    stone = KING_STONE
    lathe(curves.smooth([(0, 0), (0.27, 0), (0.27, 0), (0.23, 0.4), (0.19, 0.85), (0.2, 1.1), (0.07, 1.27)]), stone,
          flutes=13, depth=0.2).put(scale=(1, 0.8, 1))
    surface(lambda u, v: (np.cos(u * 4.4 - 0.63) * (0.33 - 0.1 * v + 0.018 * np.sin(u * 44) * (1 - v)),
                          np.sin(u * 4.4 - 0.63) * (0.25 - 0.08 * v), 0.05 + 1.1 * v), stone, steps=(70, 6))
    lathe(curves.smooth([(0.265, 1.04), (0.25, 1.14), (0.17, 1.23), (0.06, 1.28)]), stone).put(scale=(1, 0.75, 1))
    beads(curves.level(curves.arc((0.265, 0.2), steps=14), 1.05), 0.016, GILT, True)
    face = [[(0, 0, 1.42, 0.092), (0, -0.008, 1.35, 0.08)], [(0, -0.083, 1.425, 0.011), (0, -0.108, 1.375, 0.017)],
            *([(side * 0.012, -0.084, 1.43, 0.012), (side * 0.06, -0.066, 1.428, 0.011)] for side in (-1, 1)),
            *((side * 0.042, -0.06, 1.368, 0.026) for side in (-1, 1))]
    blob(face, stone)
    for side in (-1, 1):
        ball((0.016, 0.008, 0.007), stone.but("#605444"), (side * 0.035, -0.083, 1.407))
        tube([(0, -0.1, 1.352), (side * 0.035, -0.095, 1.338), (side * 0.06, -0.082, 1.3)], (0.013, 0.006), stone)
        tube([(side * 0.21, 0, 1.12), (side * 0.25, -0.07, 0.88), (side * 0.07, -0.2, 0.88)], (0.07, 0.075, 0.05),
             stone)
        for z in np.arange(4) * 0.017 + 0.865 + side * 0.03:
            tube([(side * 0.09, -0.22, z), (side * 0.03, -0.262, z), (side * -0.02, -0.25, z)], (0.014, 0.009), stone)
    for x, y in curves.arc(0.088, -25, 205, 15):
        tube([(x * 0.6, y * 0.6, 1.5), (x, y, 1.44), (x * 1.05, y * 1.05, 1.35), (x * 1.3, y * 1.2, 1.27)], 0.02, stone)
    for x in np.linspace(-1, 1, 9):
        tube([(x * 0.07, -0.085 + 0.035 * x * x, 1.315 + 0.03 * x * x), (x * 0.075 + 0.008, -0.125, 1.3 - beard * 0.45),
              (x * 0.03, -0.185, 1.3 - beard * (1 - 0.3 * abs(x)))], (0.018, 0.018, 0.007), stone)
    if holds == "sword":
        small.sword(stone, stone).put((0, -0.235, 0.54), size=0.98, tilt=(0, 180))
    else:
        box((0.22, 0.05, 0.28), stone, (0, -0.19, 0.93), tilt=(-12, 8), edge=0.012)
    if crowned:
        small.crown().put((0, 0, 1.47), size=0.24)
    return {"head": (0, 0, 1.47)}


@thing
def dahlia_bloom(radius=0.09, colour="#8c1830"):
    """A single dahlia flower that faces the front, centred on the origin."""
    petal = VELVET.but(colour, dust=0, stains=0.3)
    for row, fraction in enumerate((1, 0.78, 0.55, 0.32)):
        slab(curves.star(radius * fraction, radius * fraction * 0.62, 13 - 2 * row), radius * 0.1, petal,
             (0, -row * radius * 0.16, 0), tilt=(0, row * 17))
    ball(radius * 0.13, GILT, (0, -radius * 0.55, 0))
