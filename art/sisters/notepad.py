"""Father's notepad, among the work on his bench. Its top page has dents from a drawing on a page that has been torn
off."""
import numpy as np

from kit import *
from sisters._locks import CHASED, blueprint, cold_tea, file, opened_lock, wheel
from sisters._rubbing import pressed_leaf, rubbed_leaf

WIDTH, HEIGHT = 0.53, 0.349
FLAT = (-90, 0)

camera = Camera.facing((0, 0, 0), width=1.0, above=True, distance=1.1)
for number in range(-2, 3):
    box((1.5, 0.198, 0.03), OAK.but("#a87c4c", stains=0.9, tile=0.5, dust=0.05), (0, number * 0.2 + 0.04, -0.04),
        edge=0.004)
card(0.44, 0.33, printed(blueprint()), (0.3, 0.115, -0.0245), tilt=FLAT, turn=-11)
card(0.42, 0.31, printed(blueprint()), (-0.27, -0.09, -0.024), tilt=FLAT, turn=9)
for picture, at, width, turn in ((prints.handwriting(), (0.26, -0.19), 0.18, -62),
                                 (prints.photograph("prams"), (-0.345, 0.05), 0.085, 14),
                                 (prints.label("1 vice, 6 files\nPaid", font=prints.HAND), (-0.03, -0.215), 0.15, 5)):
    paper(picture, width, curl=0.03).put((*at, -0.0225), tilt=FLAT, turn=turn)

with Thing() as pad:
    box((WIDTH + 0.044, 0.008, HEIGHT + 0.07), LEATHER.but("#7c3840", dust=0), (0, 0.018, 0.012), edge=0.003)
    tube(curves.upright(curves.rectangle(WIDTH + 0.028, HEIGHT + 0.054, (0, 0.012)), 0.014), 0.001, GOLD,
         closed=True, bent=False)
    for x, z in curves.rectangle(WIDTH + 0.048, HEIGHT + 0.074):
        slab(np.multiply([(0, 0), (-0.04, 0), (0, -0.04)], np.sign([x, z])), 0.004, CHASED, (x, 0.013, z + 0.012))
    for number in range(5):
        box((WIDTH + 0.004, 0.0016, HEIGHT + 0.004), PAPER.but("#e0d4b4", stains=0.2),
            (0.001 * number, 0.002 + 0.002 * number, -0.001 * number),
            tilt=(0, random.gauss(0, 0.35)))
    torn = [(x, HEIGHT / 2 - random.uniform(0, 0.006) - 0.005 * np.sin(x * 19))
            for x in np.linspace(-WIDTH / 2, WIDTH / 2, 110)]
    slab([*torn, (WIDTH / 2, HEIGHT / 2 + 0.02), (-WIDTH / 2, HEIGHT / 2 + 0.02)], 0.003, PAPER.but("#e0d4b4"),
         (0, 0.001, 0.011))
    for x in np.linspace(-0.24, 0.24, 17):
        disc(0.004, 0.004, BLACK, (x - 0.003, 0.001, HEIGHT / 2 + 0.021))
        ring(0.011, 0.0018, GOLD, (x, 0, HEIGHT / 2 + 0.031), turn=70)
    rubbed, blank = (card(WIDTH, HEIGHT, printed(leaf, stains=0.06, dust=0))
                     for leaf in (rubbed_leaf(), pressed_leaf()))
    blank.put((0, -0.0004, 0))
    area = card(WIDTH - 0.03, HEIGHT - 0.03, BLACK).hide()
pad.put((-0.015, 0.018, 0), tilt=FLAT)

# The lamp stands in the corner. Seen from above, its shade covers a part of the bench.
lathe(curves.smooth([(0.085, 0), (0.075, 0.012), (0.04, 0.022), (0.015, 0.04), (0.012, 0.2)], steps=3), BRASS,
      (-0.42, 0.2, -0.025),
      flutes=10).shadowless()
with Thing() as shade:
    lathe(curves.smooth([(0.13, 0), (0.115, 0.04), (0.06, 0.08), (0.02, 0.09)]), CHINA.but("#2c8450", glow=0.7, dust=0),
          flutes=20, depth=0.03)
    ring(0.13, 0.004, BRASS, tilt=(90, 0))
shade.put((-0.43, 0.255, 0.2)).shadowless()

opened_lock().lay((1135, 215), turn=-16, scale=1.1)
cold_tea().stand((1195, 405), turn=-130)
for each, at, turn, size in ((file(), (1012, 170), -6, 0.2), (file(), (740, 622), 86, 0.22),
                             (small.key(), (70, 330), 25, 0.13),
                             (small.key(STEEL), (120, 400), -50, 0.11), (small.key(COPPER), (195, 410), 8, 0.1),
                             (small.padlock(), (60, 440), 30, 0.075), (small.dividers(), (300, 635), -80, 0.15),
                             (small.penknife(), (930, 655), -70, 0.13), (small.magnifier(), (1180, 80), 105, 0.17),
                             (small.pliers(), (450, 665), 100, 0.17), (wheel(0.03, 20), (1085, 345), 0, 0.06),
                             (wheel(0.03, 14, STEEL), (1050, 60), 0, 0.045), (small.spring(), (215, 490), 40, 0.05),
                             *((small.screw(), at, random.uniform(0, 360), 0.026)
                               for at in ((1250, 300), (1225, 315), (225, 215)))):
    each.lay(at, turn=turn, size=size)
for x, y, filings in ((0.35, 0.0, 130), (-0.36, -0.04, 60)):
    boxes([((random.uniform(0.001, 0.004), 0.0012, 0.001), (random.gauss(x, 0.03), random.gauss(y, 0.035), -0.0225),
            (0, 0, random.uniform(0, 180))) for _ in range(filings)], GOLD)

with Thing() as pencil:  # the origin is the pencil's point
    small.pencil().put((0, 0, -0.131), scale=1.6)
pencil.put((0.19, -0.11, 0.02), tilt=FLAT, turn=-205)
with Thing() as strokes:
    for offset in np.linspace(-0.021, 0.021, 6):
        card(0.0052, 0.062 - abs(offset), BLACK, (offset, 0, 0))
strokes.put((0, 0, 0.015), tilt=FLAT, turn=-45)
Lamp((-0.36, 0.2, 0.3), 7, (1, 0.68, 0.36), halo=0.06, gentle=0.45)
fill((0.9, -0.3, 0.5), (0.1, 0, 0), 2.2)
fill((0.3, 0.1, 0.7), (0.4, 0.05, 0), 0.7, BULB, size=0.3, spread=70)

board = Board("Sisters_Hatching", camera, Look(corners=0.06, vignette=0.55))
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
