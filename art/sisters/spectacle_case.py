"""Mother's spectacle case on the kitchen table, with the dancer on its lid."""
from kit import *
from sisters._belongings import spectacle_case
from sisters._dancer import PARTS

NOTCH = 30  # degrees: a part can rest at each multiple of this angle

camera = Camera.facing((0, 0, 0), width=1.0)
for number in range(-2, 3):
    box((1.4, 0.03, 0.178), PINE.but("#8c6c48", stains=0.8, tile=0.6), (0, 0.085, number * 0.18), edge=0.004)
card(0.95, 0.9, pattern("sprigs", "#a89888", "#7c4850", width=0.2), (0.12, 0.068, 0), tilt=(0, 9))
case = spectacle_case().put((0.02, 0, 0.022), scale=0.35)
small.spoon().put((-0.42, 0.05, 0.1), tilt=(0, 12), size=0.3)
small.thimble().put((0.43, 0.05, 0.2), tilt=(40, 50), size=0.06)
small.rose().put((0.43, 0.04, -0.06), tilt=(0, 14), size=0.3)
Lamp((-0.4, -0.7, 0.5), 15)
fill((0.6, -0.8, 0), (0, 0, 0), 4)

board = Board("Sisters_GlassesCase", camera)
for name, part in PARTS.items():
    board.piece(f"item_{name}", case.parts[name], TargetAngle=-part.off, Grid=NOTCH,
                bCounterClockwise=int(part.off > 0))
board.instruction("PUZZLE_SISTERS_DANCER")
board.exit("kitchen")
shoot()
