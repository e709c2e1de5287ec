"""The mosaic of the crypt from near, and the tray on which she gathered what had fallen."""
import numpy as np

from kit import *
from mothers._look import CRIMSON, GILT, look
from mothers._mosaic import ASPECT, COLUMNS, MISSING, ROWS, missing_piece, mosaic, piece_numbers
from mothers._temple import ASHLAR, RED_MARBLE
from workshop.pictures import grow

WIDTH, MIDDLE, TRAY = 0.55, (-0.145, 0, 0.038), (0.335, 0, 0.035)
HEIGHT = WIDTH * ASPECT


def mortar():
    """With the traces that the stones have left, and a hollow, ringed with chalk, where she cut one piece out."""
    bed = mosaic().mean(axis=2, keepdims=True) * (0.24, 0.2, 0.15) + (0.28, 0.24, 0.2)
    hollow = piece_numbers() == MISSING
    bed[grow(hollow, 6)] = 0.92, 0.88, 0.78
    bed[hollow] = 0.1, 0.07, 0.06
    return np.float32(bed)


camera = Camera.facing((0, 0, 0), width=1.05)
card(1.4, 0.9, wallpaper("sprigs", "#b09878", "#8c6c40", "#98402c", width=0.16), (0, 0.03, 0))
with Thing() as frame:
    moulding(curves.rectangle(WIDTH + 0.09, HEIGHT + 0.09), 0.03, 0.026, RED_MARBLE.but(tile=0.3), (0, 0.022, 0))
    moulding(curves.rectangle(WIDTH + 0.034, HEIGHT + 0.034), 0.017, 0.022, GILT, (0, 0.018, 0))
    card(WIDTH, HEIGHT, printed(mortar()), (0, 0.004, 0))
    sawn = card(WIDTH, HEIGHT, printed(mosaic(), roughness=0.5, stains=0.1, dust=0, glow=0.08))
    gap = card(WIDTH / COLUMNS, HEIGHT / ROWS, BLACK, (0, 0, HEIGHT / ROWS / 2)).hide()
frame.put(MIDDLE)
box((1.2, 0.06, 0.03), ASHLAR.but(tile=0.3), (0, 0, -0.21), edge=0.006)
hanging(1.2, 0.2, CRIMSON, folds=26).put((-0.6, 0.0, -0.225), scale=(1, 0.4, 1))
with Thing() as tray:
    box((0.3, 0.008, 0.43), CLOTH.but("#c8b48c", tile=0.08, stains=0.2), (0, 0.02, 0))
    moulding(curves.rectangle(0.315, 0.445), 0.014, 0.012, SILVER, (0, 0.018, 0))
tray.put(TRAY)
for x, z in np.random.default_rng(3).uniform((-0.3, -0.19), (0.15, -0.188), (22, 2)):
    box((0.008,) * 3, random.choice((GOLD, ENAMEL, ENAMEL.but("#2c549c"))), (x, -0.02, z), turn=x * 900)
cobweb((-0.525, 0.02, 0.295), (-0.38, 0.02, 0.295), (-0.525, 0.02, 0.12))
Lamp((-0.4, -0.7, 0.3), 19, (1, 0.74, 0.48), halo=0.001)
fill((0.5, -0.8, 0.5), (0.1, 0, 0), 9, (0.7, 0.78, 1))

board = Board("Mothers_Mosaic", camera, look(0.04, vignette=0.4), music="Ending")
board.jigsaw(sawn, COLUMNS, ROWS, "item_pazl{}")
board.place("zone_missing_piece", gap)
board.place("RandomizeRect", card(0.19, 0.33, BLACK, TRAY).hide())
board.place("ItemMoveRect", card(1.02, 0.45, BLACK, (0, 0, 0.032)).hide())
board.instruction("PUZZLE_MOTHERS_MOSAIC")
board.exit("Table")
icon("Mothers_MosaicPiece", missing_piece(), tilt=(10, 10))
shoot()
