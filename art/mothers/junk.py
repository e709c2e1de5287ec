"""The heap in the gallery from above: the second of everything, and a crowbar at the bottom."""
from kit import *
from mothers import _lumber as lumber
from mothers._look import look

UNITS = 500  # of the screen to a metre
camera = Camera.facing((0, 0, 0), width=1280 / UNITS, distance=60)
floorboards(2, 3.2, OAK.but("#7c5838", dark="#382416", roughness=0.5, stains=0.7)).put((0, 0.1, 0), tilt=(90, 90))
for x, z, turn in ((-0.9, 0.4, 20), (0.75, 0.42, -30), (-0.3, -0.25, 70), (1.05, -0.2, 10)):
    paper(None, 0.17).put((x, 0.09, z), tilt=(0, turn))
for x, z, each in ((-0.55, 0.2, small.button()), (0.1, 0.4, small.domino()), (0.9, 0.1, small.thimble()),
                   (-1.05, 0, small.spool()), (0.0, -0.3, small.coin()), (-0.2, 0.1, small.clothes_peg())):
    each.put((x, 0.07, z), tilt=(0, x * 200), size=0.08)
moonlight((0.5, 1, -0.55), 2.3, (1, 0.66, 0.38))
moonlight((-0.7, 1, 0.2), 0.8)

# From the bottom to the top: the thing, its pixel, its angle and its size.
HEAP = [(framed(prints.landscape(), 0.8), (770, 330), 14, 0.98), (lumber.games_board(), (430, 400), -20, 0.52),
        (framed(prints.chart(), 0.6, frame=WALNUT), (390, 200), 9, 0.7), (lumber.rolled_carpet(), (620, 500), -5, 1.05),
        (lumber.valise("#7c4828"), (830, 300), -22, 0.72), (lumber.tea_tray(), (680, 360), 25, 0.8),
        (lumber.warming_pan(), (1030, 330), 18, 0.74), (lumber.sampler("her work, aged 9"), (600, 170), -9, 0.52),
        (lumber.bolster(), (900, 430), 30, 0.43), (lumber.wall_clock(), (910, 200), -15, 0.43),
        (framed(prints.silhouette(), 0.3, oval=True), (520, 330), -24, 0.45),
        (lumber.bolster(pattern("damask", "#385848", "#c0a860", width=0.3)), (740, 250), -12, 0.40),
        (lumber.bellows(), (300, 340), -35, 0.57), (lumber.slate(), (720, 430), -12, 0.37),
        (small.violin(), (820, 330), 52, 0.63), (prop("teddyBear"), (620, 300), 20, 0.40),
        (small.drum(), (440, 490), 12, 0.26), (small.fan(), (1030, 480), 20, 0.33),
        (small.top_hat(), (1040, 170), 25, 0.28),
        (prop("caballito"), (420, 230), -12, 0.45), (small.horn(), (760, 140), 10, 0.37)]

board = Board("Mothers_Junk", camera, look(0.05, vignette=0.6))
board.sprite("zone_mothers_crowbar", lumber.crowbar().put((0.26, 0.07, 0.04), tilt=(0, -78)))
board.place("ItemMoveRect", card(2.54, 1.3, BLACK, (0, 0, 0.06)).hide())
for number, (each, (x, y), angle, size) in enumerate(HEAP, 1):
    low, high = each.put(tilt=(0, angle), size=size).bounds()
    each.node.location = Vector(((x - 640) / UNITS, -0.06 * number, (360 - y) / UNITS)) - (low + high) / 2
    board.piece(f"item_{number}", each)
board.instruction("PUZZLE_MOTHERS_JUNK")
board.exit("2nd_Floor")
shoot()
