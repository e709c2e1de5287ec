"""Lumber: discarded things that lie in the gallery. In a puzzle, the player moves most of them aside. All things are
built upright, and face the front."""
import numpy as np

from kit import *
from mothers._look import CRIMSON

WAINSCOT = OAK.but("#7c4c30", dark="#301a10", roughness=0.34)
RUNNER = pattern("trellis", "#701820", "#b08840", "#28384c", width=0.34, seed=5, roughness=0.9)


@thing
def crowbar():
    iron = STEEL.but("#9ca8b4", dark="#505860")
    tube([(0.03, 0, -0.33), (0, 0, -0.27), (0, 0, 0), (0, 0, 0.22), (0.02, 0, 0.29), (0.08, 0, 0.305),
          (0.125, 0, 0.25)],
         (0.008, *[0.018] * 8, 0.006), iron, sides=6)
    tube([(0, 0, -0.17), (0, 0, 0.12)], 0.0195, ENAMEL.but("#b02820"), sides=6)


@thing
def sampler(name):
    """An embroidered sampler, signed with `name`."""
    cloth = prints.Print(400, 300, "#d0c098").border(0.04, 0.012, "#8c2c28")
    cloth.write("A B C D E F G H I", (0, 0.24), 0.085, "#385878").write(name, (0, -0.24), 0.085, "#8c2c28",
                                                                        prints.ITALIC)
    cloth.fill(curves.rectangle(0.26, 0.16, (0, -0.06)), "#984030").fill([(-0.16, 0.02), (0.16, 0.02), (0, 0.15)],
                                                                         "#484048")
    for x in (-0.3, 0.3):
        cloth.line([(x, -0.14), (x, 0)], 0.02, "#583820").fill(curves.star(0.1, 0.07, 9) + (x, 0.04), "#48683c")
    framed(cloth.aged(), 0.5, frame=WALNUT)


@thing
def games_board():
    board = prints.Print(320, 320, "#d0b078")
    for x, y in np.ndindex(8, 8):
        if (x + y) % 2:
            board.fill(curves.rectangle(0.125, 0.125, ((x - 3.5) / 8, (y - 3.5) / 8)), "#482818")
    box((0.42, 0.02, 0.42), printed(board.aged(), roughness=0.35))
    moulding(curves.rectangle(0.48, 0.48), 0.034, 0.02, MAHOGANY, (0, -0.004, 0))


@thing
def tea_tray():
    disc((0.33, 0.22), 0.01, pattern("sprigs", "#201818", "#587040", "#c04038", width=0.3, roughness=0.3))
    moulding(curves.arc((0.35, 0.24), steps=48), 0.035, 0.025, BRASS)
    for side in (-1, 1):
        tube(curves.upright(curves.arc(0.06, -90, 90, 9, (0.34, 0)) * (side, 1)), 0.009, BRASS)


@thing
def wall_clock():
    slab(curves.arc(0.25, 22.5, 382.5, 8), 0.05, MAHOGANY)
    disc(0.18, 0.006, printed(prints.dial(hands=(95, 60)), roughness=0.25), (0, -0.028, 0))
    ring(0.185, 0.014, BRASS, (0, -0.03, 0))


@thing
def bellows():
    board = curves.smooth(curves.mirrored([(0, -0.17), (0.04, -0.16), (0.13, 0.02), (0.11, 0.13), (0.025, 0.19),
                                           (0.035, 0.3), (0, 0.32)]), True)
    slab(board * (1.12, 1), 0.05, LEATHER.but("#8c2c20"))
    slab(board, 0.02, OAK, (0, -0.03, 0))
    beads(curves.upright(curves.arc((0.09, 0.1), middle=(0, 0.04)), -0.04), 0.007, BRASS, closed=True)
    tube([(0, 0, -0.15), (0, 0, -0.34)], (0.03, 0.01), BRASS)


@thing
def warming_pan():
    ball((0.17, 0.05, 0.17), COPPER, (0, 0, -0.3))
    for x, z in (*curves.arc(0.1, steps=12), *curves.arc(0.05, steps=6)):
        ball(0.011, BLACK, (x, -0.042, z - 0.3))
    tube([(0, 0, -0.14), (0, 0, 0.45)], (0.022, 0.015, 0.025, 0.016), WALNUT)


@thing
def slate():
    face = prints.Print(300, 220, "#30343c").write("1 + 1 = 1", (0, 0), 0.2, "#d8d8d0", prints.HAND)
    framed(face.aged(0.2), 0.34, frame=PINE)


@thing
def valise(colour):
    hide = LEATHER.but(colour)
    box((0.62, 0.16, 0.4), hide, edge=0.025)
    for side in (-1, 1):
        box((0.045, 0.17, 0.41), LEATHER.but("#402414"), (side * 0.18, 0, 0), edge=0.008)
        box((0.06, 0.01, 0.05), BRASS, (side * 0.18, -0.086, 0.1))
    for x, z in curves.rectangle(0.57, 0.35):
        box((0.06, 0.168, 0.06), BRASS, (x, 0, z), edge=0.02)
    tube([(-0.08, 0, 0.2), (-0.06, 0, 0.26), (0.06, 0, 0.26), (0.08, 0, 0.2)], 0.014, hide)
    card(0.2, 0.113, printed(prints.label("Not\nwanted")), (0, -0.082, -0.04), tilt=(0, 9))


@thing
def rolled_carpet(weave=RUNNER):
    tube([(-0.5, 0, 0), (0.5, 0, 0)], 0.11, weave, sides=20)
    for x in (-0.3, 0.3):
        ring(0.113, 0.008, ROPE, (x, 0, 0), turn=90)
    for side in (-1, 1):
        tube([(side * 0.502, y, z) for y, z in curves.spiral(0.1, 3)], 0.006, BLACK)


@thing
def bolster(cloth=CRIMSON):
    cushion(0.46, 0.46, 0.18, cloth).put(tilt=(90, 0))
    ball(0.02, GILT, (0, -0.09, 0))
    for x, z in curves.rectangle(0.44, 0.44):
        ball(0.026, GILT, (x, 0, z))


@thing
def birdcage():
    """A birdcage that stands on the origin."""
    lathe([(0, 0), (0.17, 0), (0.17, 0.04), (0, 0.04)], BRASS)
    for x, y in curves.arc(1, steps=18):
        tube([(x * radius, y * radius, z) for radius,
              z in ((0.16, 0.04), (0.16, 0.2), (0.15, 0.34), (0.08, 0.43), (0, 0.45))],
             0.004, GOLD)
    tube(curves.level(curves.arc(0.16), 0.26), 0.006, GOLD, closed=True)
    ring(0.035, 0.006, GOLD, (0, 0, 0.48))
