"""Father's notepad, whose top leaf remembers the one that lay on it."""
import numpy as np

from kit import *
from sisters._rubbing import pressed_leaf, rubbed_leaf

WIDTH, HEIGHT = 0.56, 0.368
MIDDLE = (-0.04, 0, 0.022)

camera = Camera.facing((0, 0, 0), width=1.0)
for number in range(-2, 3):
    box((1.4, 0.03, 0.198), OAK.but("#9c7448", stains=0.9, tile=0.5), (0, 0.035, number * 0.2 + 0.04), edge=0.004)
with Thing() as pad:
    box((WIDTH + 0.04, 0.008, HEIGHT + 0.06), LEATHER.but("#5c3038"), (0, 0.016, 0.008))
    for number in range(4):
        box((WIDTH + 0.004, 0.002, HEIGHT + 0.004), PAPER, (0.001 * number, 0.003 + 0.0025 * number, -0.0015 * number))
    torn = [(x, HEIGHT / 2 - random.uniform(0, 0.008)) for x in np.linspace(-WIDTH / 2, WIDTH / 2, 50)]
    slab([*torn, (WIDTH / 2, HEIGHT / 2 + 0.02), (-WIDTH / 2, HEIGHT / 2 + 0.02)], 0.003, PAPER, (0, 0.001, 0.009))
    for x in np.linspace(-0.25, 0.25, 11):
        ring(0.011, 0.002, BRASS, (x, 0, HEIGHT / 2 + 0.026), turn=70)
    rubbed, blank = (card(WIDTH, HEIGHT, printed(leaf, stains=0.1)) for leaf in (rubbed_leaf(), pressed_leaf()))
    blank.put((0, -0.0004, 0))
    area = card(WIDTH - 0.03, HEIGHT - 0.03, BLACK).hide()
pad.put(MIDDLE)
for each, at, angle, size in ((small.padlock(), (-0.43, 0.2), -15, 0.11), (small.key(), (-0.42, 0.04), 20, 0.16),
                              (small.cog(), (0.44, 0.22), 0, 0.09), (small.cog(9, 2.4, STEEL), (0.38, 0.245), 0, 0.055),
                              (small.dividers(), (0.46, -0.15), -20, 0.18), (small.screw(), (-0.37, -0.05), 70, 0.05)):
    each.put((at[0], 0.01, at[1]), tilt=(0, angle), size=size)
with Thing() as pencil:  # its origin is its point
    small.pencil().put((0, 0, -0.131), scale=1.6)
pencil.put((0.3, -0.02, -0.1), tilt=(0, 205))
with Thing() as strokes:
    for offset in np.linspace(-0.021, 0.021, 6):
        card(0.0052, 0.062 - abs(offset), BLACK, (offset, 0, 0))
strokes.put((0, -0.03, 0), tilt=(0, 45))
Lamp((-0.45, -0.7, 0.5), 12)
fill((0.6, -0.8, 0.1), (0, 0, 0), 3.5)

board = Board("Sisters_Hatching", camera)
board.piece("background_rubbed", rubbed, shadow=False)
board.piece("cover_blank", blank, shadow=False)
board.piece("item_pencil", pencil)
board.piece("brush", strokes, shadow=False)
board.place("zone_cover", area)
board.readout("percent", (1060, 560))
board.instruction("PUZZLE_SISTERS_NOTEPAD")
board.exit("study")
icon("sisters_pencil", small.pencil(), tilt=(0, 220))
shoot()
