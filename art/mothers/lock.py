"""A puzzle: the lock of the front door without its cover. The player moves its sliding parts, which block the bolt."""
from kit import *
from mothers._look import look

CELL = 0.07  # metres, which are 70 pixels on the screen
# The blocks: (axis along which a block slides, its length, its row or column, and its first cell at the start), in
# cells from the top left. The first block is the bolt. The solution takes twelve moves.
BLOCKS = [("x", 2, 2, 0), ("y", 2, 2, 1), ("x", 3, 4, 1), ("y", 2, 3, 2), ("y", 3, 5, 3), ("x", 3, 0, 2),
          ("x", 3, 5, 2), ("y", 2, 0, 3), ("x", 2, 1, 3), ("y", 2, 5, 0), ("y", 2, 1, 0)]
SIDE = 6 * CELL
DOOR = OAK.but("#94302c", dark="#3c1010", roughness=0.34, tile=0.5)


def middle(column, row, columns=1, rows=1):
    return (column + columns / 2) * CELL - SIDE / 2, 0, SIDE / 2 - (row + rows / 2) * CELL


@thing
def ward(cells, metal, is_bolt):
    """A sliding part of the lock, lying from left to right. Arrows show the directions in which it slides."""
    long, wide = cells * CELL - 0.007, CELL - 0.008
    box((long, 0.008, wide), metal, (0, 0.002, 0), edge=0.003)
    if is_bolt:
        box((long - 0.016, 0.004, wide - 0.016), ENAMEL.but("#b01820", dust=0), (0, -0.003, 0), edge=0.002)
        slab([(-0.04, -0.006), (0.014, -0.006), (0.014, -0.017), (0.046, 0), (0.014, 0.017), (0.014, 0.006),
              (-0.04, 0.006)], 0.005, GOLD, (0, -0.006, 0))
        return
    for side in (-1, 1):
        boxes([((0.005, 0.004, 0.008), (x * 0.01, -0.003, side * (wide / 2 - 0.008)), (0, 0, 0))
               for x in range(2 - int(long * 50), int(long * 50) - 1)], metal, edge=0.001)
        slab([(0, -0.009), (side * 0.012, 0), (0, 0.009)], 0.003, BLACK, (side * (long / 2 - 0.024), -0.002, 0))
    for x in (0,) if cells == 2 else (-0.03, 0.03):
        small.cog(10, 1.5, GOLD if metal is STEEL else SILVER).put((x, -0.004, 0))


def outline(across, down):
    return card(across * CELL, down * CELL, BLACK).hide()


camera = Camera.facing((0, 0, 0), width=0.8, distance=4)
for number in range(-2, 3):
    box((0.188, 0.03, 0.6), DOOR, (number * 0.19, 0.04, 0), edge=0.004)
box((SIDE + 0.02, 0.01, SIDE + 0.02), IRON.but("#38343c"), (0, 0.02, 0))
for line in range(6):
    x, _, z = middle(line, line)
    box((0.004, 0.004, SIDE), BRASS, (x, 0.014, 0))
    box((SIDE, 0.003, 0.004), BRASS, (0, 0.014, z))

# The case is open on the right, where the bolt slides out.
EDGE, (_, _, MOUTH) = SIDE / 2 + 0.026, middle(0, 2)
moulding([(EDGE, MOUTH + CELL / 2), (EDGE, EDGE), (-EDGE, EDGE), (-EDGE, -EDGE), (EDGE, -EDGE),
          (EDGE, MOUTH - CELL / 2)], 0.025, 0.026, GILT, (0, 0.022, 0), closed=False)
box((0.28, 0.004, CELL - 0.006), ENAMEL.but("#70141c"), (SIDE / 2, 0.016, MOUTH))
for side in (-1, 1):
    box((0.11, 0.02, 0.01), GILT, (EDGE + 0.055, 0.012, MOUTH + side * (CELL / 2 + 0.004)))
    for x, z in ((-1, 0.13), (1, 0.16)):
        scroll = [(0, -0.03), *curves.spiral(0.04, 1.6, 250, (0.065, 0.02))]
        tube(curves.upright([(x * (EDGE + u), side * (z + v)) for u, v in scroll], 0.022), 0.005, GILT)
slab([(0, -0.02), (0.03, 0), (0, 0.02)], 0.005, GOLD, (EDGE + 0.04, 0.012, MOUTH))
slab(curves.star(0.05, 0.036, 12), 0.008, GILT, (-0.32, 0.022, 0))
ball((0.028, 0.02, 0.028), GOLD, (-0.32, 0.005, 0))
cobweb((-0.4, 0.02, 0.25), (-0.27, 0.02, 0.25), (-0.4, 0.02, 0.12))

with Thing() as cover:
    box((SIDE + 0.01, 0.006, SIDE + 0.01), BRASS, (0, -0.014, 0), edge=0.003)
    for radius in (0.18, 0.165, 0.1):
        ring(radius, 0.004, GOLD, (0, -0.018, 0))
    for x, z in curves.arc(0.133, steps=12):
        slab(curves.star(0.022, 0.011, 6), 0.004, GOLD, (x, -0.018, z))
    disc(0.098, 0.004, ENAMEL.but("#70141c"), (0, -0.018, 0))
    lettering("ONE\nONLY", 0.042, GOLD, (0, -0.022, 0), prints.CAPITALS)
cover.hide()
Lamp((-0.45, -0.6, 0.5), 17)
fill((0.6, -0.8, 0), (0, 0, 0), 5)

board = CloseBoard("Mothers_LockGame", camera, look(0.04, vignette=0.35))
board.backdrop("bg_background_fullscreen")
board.place("game_area", outline(6, 6), CellSize=70.0)
board.place("target_bolt", outline(1.6, 0.6).put(middle(4, 2, 2)))
for number, (axis, cells, line, start) in enumerate(BLOCKS):
    span = (cells, 1) if axis == "x" else (1, cells)
    at = middle(*((start, line) if axis == "x" else (line, start)), *span)
    piece = ward(cells, GOLD if number == 0 else BRASS if axis == "x" else STEEL, number == 0)
    board.piece(f"block_{number or 'bolt'}_{axis}", piece.put(at, tilt=(0, 90 * (axis == "y"))), shadow=False,
                area=outline(*span).put(at))
board.state("bg_krishka", cover.shown())
board.instruction("PUZZLE_MOTHERS_LOCK")
shoot()
