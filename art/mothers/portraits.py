"""A puzzle: the wall of the atelier with the four portraits, which the player hangs in the right order."""
from kit import *
from mothers._look import BLACK_OAK, CRIMSON, look
from mothers._portraits import GALLERY, SITTERS, START, UNFADED, hung

APART, HEIGHT = 0.74, 0.2

camera = Camera.facing((0, 0, 0), width=3.2)
card(3.4, 2, GALLERY, (0, 0.03, 0))
box((3.4, 0.04, 0.6), BLACK_OAK, (0, 0.01, -0.7))
rail(-1.7, 1.7, -0.37, 0.07, 0.1, BLACK_OAK)
for x in (-1.2, -0.62, 0.62, 1.2):
    panel(0.5, 0.36, BLACK_OAK).put((x, -0.012, -0.66))
panel(0.6, 0.36, MAHOGANY).put((0, -0.012, -0.66))
slab(curves.star(0.085, 0.042, 8), 0.02, GILT, (0, -0.04, -0.64))
tube([(-1.7, -0.02, 0.7), (1.7, -0.02, 0.7)], 0.012, BRASS)
for side in (-1, 1):
    hanging(0.26, 1.9, CRIMSON, tied=0.6).put((side * 1.74, -0.1, 0.95), scale=(-side, 1, 1))
pictures = {}
for place, number in enumerate(START):
    x = (place - 1.5) * APART
    card(0.58, 0.72, UNFADED, (x, 0.027, HEIGHT))
    for side in (-1, 1):
        chain([(x + side * 0.18, 0.014, 0.7), (x + side * 0.18, 0.014, 0.54)], 0.03, BRASS)
        ball(0.014, BRASS, (x + side * 0.18, 0.016, 0.53))
    slab(curves.arc((0.1, 0.055)), 0.012, GILT, (x, 0.02, -0.29))
    lettering(("I", "II", "III", "IV")[place], 0.06, BLACK, (x, 0.012, -0.29))
    tube([(x, 0.02, -0.34), (x, 0.02, -0.38)], 0.006, BRASS)
    pictures[number] = hung(SITTERS[number - 1], 0.48).put((x, 0, HEIGHT))
for x, left_there in ((-0.74, small.paintbrush()), (0.74, small.rose())):
    left_there.put((x, -0.06, -0.345), tilt=(0, 85), size=0.26)
candlestick(0, 0.1, 0.06).put((0, -0.05, -0.37))
cobweb((-1.5, -0.02, 0.9), (-1.0, -0.02, 0.9), (-1.5, -0.02, 0.62))

night_sky()
fill((-1.2, -2.2, 1.4), (0, 0, 0.1), 46, BULB, size=1.5)
fill((1.2, -2.4, 0.8), (0, 0, 0.1), 30, (0.7, 0.8, 1), size=1.5)

board = Board("Mothers_PaintingsOrder", camera, look(0.12, vignette=0.25))
for number, picture in pictures.items():
    board.piece(f"item_picture_{number}", picture)
board.instruction("PUZZLE_MOTHERS_PORTRAITS")
board.exit("Atelier")
shoot()
