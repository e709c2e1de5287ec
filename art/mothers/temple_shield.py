"""A puzzle: a close-up of the warden's shield, with rings that the player turns."""
from kit import *
from mothers._look import look
from mothers._shield import EDGES, shield
from mothers._temple import ASHLAR, RED_MARBLE

camera = Camera.facing((0, 0, -0.065), 2.44, distance=8)
masonry(3, 2, 0.2, RED_MARBLE, (0.7, 0.4)).put((0, 0.7, -1))
hanging(1.75, 2.4, ASHLAR.but("#88867c", tile=0.6, relief=0.2), folds=8).put((-1.3, 0.3, 1.2), scale=(1, 3, 1))
box((2.8, 0.8, 0.3), ASHLAR, (0, 0.2, -0.67), edge=0.03)
boss = shield()
for x, height, wax in ((0.78, 0.26, 0.2), (0.95, 0.2, 0.1), (1.1, 0.26, 0.14)):
    candle = candlestick(2.5, height, wax).put((x, 0, -0.52), scale=1.7)
ivy_sprig([(1.25, 0.7), (1.0, 0.56), (0.8, 0.6), (0.62, 0.68)], 0.11).put((0, 0.2, 0))
fill((-1.6, -2.2, 1.8), (0, 0, 0), 62, (0.8, 0.85, 1))
fill((1.9, -2, 0.4), (0, 0, 0), 34, BULB)

board = Board("Mothers_4Demons", camera, look(0.08, vignette=0.55))
for number, (band, *radii) in enumerate(zip(boss.rings, (0, *EDGES), EDGES), 1):
    board.piece(f"item_ring_{number}", band, shadow=False, radii=radii)
board.piece("not_rotate_ring_7", boss.rim, shadow=False)
board.instruction("PUZZLE_MOTHERS_DEMONS")
board.exit("Mace")
board.effect("Main_Mothers_4Demons", dust(colour="A8C4FF"), flicker(candle.light, 0.6))
shoot()
