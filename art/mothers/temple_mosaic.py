"""A puzzle: a close-up of the mosaic in the crypt, with its fallen pieces on shelves on both sides."""
import numpy as np

from kit import *
from mothers._look import CRIMSON, look
from mothers._mosaic import ASPECT, COLUMNS, MISSING, ROWS, STILL_UP, missing_piece, mosaic, only_pieces, piece_numbers
from mothers._signs import sign
from mothers._temple import ASHLAR, RED_MARBLE
from workshop.pictures import blur, bounds, clouds, grow

WIDTH, MIDDLE = 0.58, (0, 0, 0.055)  # metres; one metre is 1000 pixels on the screen
HEIGHT = WIDTH * ASPECT
SHELVES, SILL = (196, 346, 496), -0.215
# The numbers of the fallen pieces on each shelf. MISSING is the piece that the player has to find. Its place on the
# shelf is empty at first.
FALLEN = ((13, 4, 17, 10), (9, 18, 3, 12), (11, 7, 14, MISSING))
ACROSS = (92, 234, 1046, 1188)
STONES = (GOLD, ENAMEL, ENAMEL.but("#2c549c"), ENAMEL.but("#3c8048"), IVORY)


def mortar():
    """Returns the mortar behind the pieces: with the artist's sketch in red, the marks of her trowel, and a hollow
    where she cut one piece out."""
    grey = mosaic().mean(axis=2)
    height, width = grey.shape
    drawn = (blur(grey, 9) - blur(grey, 2)).clip(0, 0.2) * 3.2 + 0.3 * (1 - blur(grey, 3))
    bed = np.float32([0.72, 0.64, 0.52]) * (1 - drawn[..., None] * (0.5, 0.8, 0.9))
    rows, columns = np.mgrid[:height, :width]
    combed = np.sin((rows + columns * 0.5 + 260 * clouds(height, width, 300, 5)) * 0.6)
    bed *= (0.78 + 0.03 * combed + 0.3 * clouds(height, width, 120, 2, 0.8))[..., None]
    hollow = piece_numbers() == MISSING
    bed[grow(hollow, 4)] *= 1.25
    bed[hollow] *= (0.2 + 0.3 * np.roll(blur(hollow, 9), (12, 12), (0, 1)))[hollow][:, None]
    standing = np.roll(blur(np.isin(piece_numbers(), STILL_UP), 5), (6, 5), (0, 1))
    return np.float32(bed * (1 - 0.75 * standing[..., None])).clip(0, 1)


def standing_on(shelf, x, number):
    """Returns the middle of a piece that stands on this shelf, in pixels."""
    return x, round(shelf - bounds(piece_numbers() == number)[3] * WIDTH * 500 / mosaic().shape[1])


def in_stones(picture):
    return printed(picture, roughness=0.45, stains=0.05, dust=0, glow=0.09)


camera = Camera.facing((0, 0, 0), width=1.28, distance=2.4, aslant=-0.14)
card(1.6, 1, wallpaper("sprigs", "#a08868", "#80643c", "#8c4830", width=0.13), (0, 0.06, 0))
with Thing() as frame:
    box((WIDTH + 0.02, 0.05, HEIGHT + 0.02), ASHLAR, (0, 0.032, 0))
    moulding(curves.rectangle(WIDTH + 0.064, HEIGHT + 0.064), 0.032, 0.022, GILT, (0, 0.012, 0))
    beads(curves.upright(curves.evenly([*curves.rectangle(WIDTH + 0.03, HEIGHT + 0.03),
                                        (-WIDTH / 2 - 0.015, -HEIGHT / 2 - 0.015)], 0.005), 0), 0.0035, GOLD)
    card(WIDTH, HEIGHT, printed(mortar(), stains=0.2), (0, 0.003, 0))
    card(WIDTH, HEIGHT, in_stones(only_pieces(STILL_UP)), (0, 0.001, 0))
    sawn = card(WIDTH, HEIGHT, in_stones(mosaic()))
    gap = card(WIDTH / COLUMNS, HEIGHT / ROWS, BLACK, (0, 0, HEIGHT / ROWS / 2)).hide()
frame.put(MIDDLE)
for side in (-1, 1):
    card(0.34, 0.7, pattern("damask", "#50141c", "#340c12", "#785028", width=0.11), (side * 0.5, 0.055, 0.1))
    lathe([(0.017, SILL), (0.015, 0.4)], RED_MARBLE.but(tile=0.2), (side * 0.338, 0.02, 0), flutes=9, depth=0.12)
    for y in SHELVES:
        box((0.31, 0.07, 0.012), ASHLAR.but(tile=0.2), (side * 0.505, 0.02, (354 - y) / 1000), edge=0.003)
        box((0.31, 0.003, 0.004), GILT, (side * 0.505, -0.016, (354 - y) / 1000))
    swag = [(side * 0.32 * t, -0.01, 0.315 - 0.03 * np.sin(np.pi * t)) for t in np.linspace(0, 1, 240)]
    leaves([(np.add(at, [random.gauss(0, 0.007) for _ in "xyz"]), (random.gauss(0, 0.5), -1, 0.3), 0.024)
            for at in swag], LEAF.but("#788038"))
    sign("dahlia", 0.022).put((side * 0.32, -0.035, 0.305))

# The sill, with the stones and tools that the artist left there.
box((1.5, 0.22, 0.035), ASHLAR.but(tile=0.3), (0, -0.05, SILL - 0.0175), edge=0.006)
hanging(1.5, 0.2, CRIMSON, folds=26).put((-0.75, -0.13, SILL - 0.03), scale=(1, 0.4, 1))
for x, stone in zip((-0.22, -0.15, 0.2), STONES):
    lathe(curves.smooth([(0, 0), (0.016, 0), (0.03, 0.018), (0.028, 0.018), (0, 0.008)]), CHINA, (x, -0.07, SILL))
    boxes([((0.006,) * 3, (random.gauss(x, 0.009), random.gauss(-0.07, 0.009), SILL + random.uniform(0.014, 0.024)),
            [random.uniform(0, 90) for _ in "xyz"]) for _ in range(40)], stone)
for _ in range(60):
    box((0.006,) * 3, random.choice(STONES), (random.uniform(-0.4, 0.4), random.uniform(-0.15, 0), SILL + 0.003),
        turn=random.uniform(0, 90))
small.trowel().lay((0.03, -0.08, SILL), turn=80, lean=10, size=0.17)
small.pliers().lay((0.29, -0.11, SILL), turn=-60, size=0.1)
for x, wax in ((-0.34, 0.03), (0.34, 0.02)):
    candlestick(0.5, 0.03, wax).put((x, -0.07, SILL), scale=0.9)
cobweb((-0.64, 0, 0.36), (-0.5, 0, 0.36), (-0.64, 0, 0.27))

night_sky(brightness=0.4)
fill((-0.35, -0.9, 0.5), (0, 0, 0.05), 4.6, (1, 0.8, 0.56), size=0.5, spread=110)
fill((0.8, -0.8, 0.4), (0.2, 0, 0), 2.2, (0.6, 0.7, 1), size=0.6)

board = Board("Mothers_Mosaic", camera, look(0.04, vignette=0.4), music="Ending")
board.jigsaw(sawn, COLUMNS, ROWS, "item_pazl{}",
             starts={number: standing_on(shelf, x, number) for shelf, row in zip(SHELVES, FALLEN)
                     for x, number in zip(ACROSS, row)})
board.place("zone_missing_piece", gap)
board.place("ItemMoveRect", card(1.276, 0.56, BLACK, (0, 0, 0.04)).hide())
board.instruction("PUZZLE_MOTHERS_MOSAIC")
board.exit("Table")
icon("Mothers_MosaicPiece", missing_piece(), tilt=(10, 10))
shoot()
