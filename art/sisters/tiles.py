"""A puzzle: the tile picture that locks the stairs to the balcony."""
from kit import *
from sisters._tiles import COLUMNS, ROWS, SIDE, TILE_STEP, WING, WROUGHT, cabinet

RAISED = 0.06
# The numbers of the tiles on the two shutters, row by row. Tile 23 is missing until the player adds it.
RACKED = ((24, 11, 17, 3, 5, 9), (1, 16, 2, 22, 10, 15), (19, 23, 13, 20, 21, 7), (14, 12, 4, 8, 18, 6))


def racked(column, row):
    side = 1 if column > 2 else -1
    x, y = camera.project(lock.point(side * WING + (column % 3 - 1) * TILE_STEP, 0, (1.5 - row) * TILE_STEP))
    return round(x), round(y)


camera = Camera.facing((0, 0, 0), width=1.0)

# Behind the bars of the gate: the wet wall of the house, and the stairs.
masonry(2.2, 1.4, 0.1, BRICK.but("#98645c", dark="#4c3434", roughness=0.4, tile=0.3, relief=0.4), block=(0.17, 0.06)).put((0, 0.8, -0.7))
for step in range(5):
    box((0.6, 0.12, 0.018), WROUGHT, (0.05 + step * 0.06, 0.25 + step * 0.09, -0.34 + step * 0.06))
for number in range(-6, 7):
    x = number * 0.088
    tube([(x, 0.055, -0.4), (x, 0.055, 0.4)], 0.0075, WROUGHT)
    ball((0.012, 0.012, 0.008), BRASS, (x, 0.055, -0.175))
    for side in (-1, 1):
        tube(curves.upright(curves.spiral(0.02, 1.5, 200, (0.026, -0.205)) * (side, 1) + (x, 0), 0.055),
             (0.004, 0.0025), WROUGHT)
for z in (-0.158, -0.245):
    box((1.3, 0.02, 0.014), WROUGHT, (0, 0.05, z))

lock = cabinet().put((0, 0, RAISED))
lock.traces.hide()
with lock:
    whole, sawn = lock.picture().hide(), lock.picture()
    gap = card(SIDE, SIDE, BLACK, (1.5 * SIDE, 0, -1.5 * SIDE)).hide()

for points, y in ((((-0.52, -0.13), (-0.42, -0.165), (-0.3, -0.16), (-0.2, -0.2), (-0.08, -0.19)), 0.03),
                  (((-0.36, -0.3), (-0.3, -0.22), (-0.17, -0.25)), 0.01),
                  (((0.52, -0.15), (0.4, -0.175), (0.27, -0.165), (0.17, -0.2)), 0.02),
                  (((-0.52, 0.26), (-0.42, 0.28), (-0.3, 0.272)), 0), (((0.52, 0.27), (0.42, 0.28), (0.33, 0.275)), 0)):
    ivy_sprig(points, 0.05).put((0, y, 0))
small.snail().put((0.06, 0.035, -0.238), size=0.055)

night_sky()
Lamp((-0.3, -0.6, 0.55), 11)
Lamp((-0.25, 0.5, -0.1), 2.2, FLAME, halo=0.01)
fill((0.8, -0.4, -0.1), (0.1, 0, -0.2), 4)
fill((-0.1, -0.8, 0.7), (0, 0, RAISED), 0.5, (0.9, 0.95, 1), size=0.3, spread=50)

board = Board("Sisters_kitchen_puzzle", camera)
board.state("fader", lock.traces.shown())
board.state("collect", whole.shown())
board.jigsaw(sawn, COLUMNS, ROWS, starts={number: racked(column, row) for row, numbers in enumerate(RACKED)
                                          for column, number in enumerate(numbers)})
board.place("zone_missing_piece", gap)
board.place("ItemMoveRect", card(0.99, 0.46, BLACK, (0, 0, 0.035)).hide())
board.instruction("PUZZLE_SISTERS_TILES")
board.exit("backyard")
shoot()
