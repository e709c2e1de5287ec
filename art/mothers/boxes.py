"""A close-up of the kitchen's rack of boxes. The player restacks the boxes to reach the bird emblem behind them."""
from kit import *
from mothers._emblems import emblem
from mothers._groceries import BAYS, CELL, DEPTH, GOODS, LIMEWASH, NOOK, cells, corner, onions, rack
from mothers._look import BLACK_OAK, look

CELL_UNITS = 90

camera = Camera.facing((-0.08, -DEPTH - 0.02, 0.44), width=1280 * CELL / CELL_UNITS, distance=14)
card(4, 3, LIMEWASH, (0, 0.01, 0.5))
shelves = rack()
for x in (-0.7, 0, 0.7):
    drawer(0.66, 0.2, 0.3, BLACK_OAK).put((x, -0.38, -0.17))
box((2.14, 0.36, 0.8), BLACK_OAK, (0, -0.18, -0.45))
onions(0.75).put((-1.27, -0.08, 1.25), scale=1.15)
small.spoon(COPPER).hang((1.17, 0, 0.72), size=0.42)
small.fork(STEEL).hang((1.27, 0, 0.68), size=0.38)
ORDER = "Icing, double.\nSmall candles,\ntwo boxes.\n\nSay it is for\nthe church."
order = prints.Print(260, 340, "#e8d8b0").write(ORDER, (0, 0), 0.15, font=prints.HAND)
paper(order.aged(), 0.24).hang((1.2, 0, 0.26), tilt=(0, 4))
ball(0.009, BRASS, (1.21, -0.02, 0.4))
small.mouse().stand((1.04, -0.33, 0), turn=20, size=0.15)
bird = emblem("bird", 0.125).put((NOOK[0], -0.035, NOOK[2]))
Lamp((-0.9, -2.6, 1.3), 150)
fill((1.4, -3, 0.6), (0, 0, 0.4), 40, (0.6, 0.72, 1))

board = Board("Mothers_Boxes", camera, look(0.05, vignette=0.4))
board.sprite("zone_znak", bird)
for bay, (_, columns, rows) in enumerate(BAYS):
    board.place(f"grid_{bay + 1}", cells(corner(bay, 0, 0), columns, rows), CellSizeX=float(CELL_UNITS),
                CellSizeY=float(CELL_UNITS))
for name, *_, span, cell in GOODS:
    board.piece(f"item_{name.replace(' ', '')}", shelves.goods[name], shadow=False, area=cells(corner(*cell), *span))
board.instruction("PUZZLE_MOTHERS_BOXES")
board.exit("Kitchen")
shoot()
