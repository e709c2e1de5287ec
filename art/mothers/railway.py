"""The railway's baseboard from above: the line from the tunnel to the station, round whatever was left lying."""
import numpy as np

from kit import *
from mothers._look import look
from mothers._railway import RED_TIN, engine, station, track, tunnel

# Double lines are screwed down, letters are toys. With these rails there is no other way to the station.
PLAN = ("┌─┐d.k..",
        "┘┌╝bt..e",
        "┌┘.┌┐.sS",
        "╚─┐││┌┐S",
        "wx└╝╚┘└═")
TOYS = {"d": small.drum, "b": small.toy_block, "t": small.spinning_top, "s": small.tin_soldier, "w": small.duck,
        "x": small.die, "k": small.toy_boat, "e": small.elephant}
PILES = "┐┌┘└─│"  # the missing rail is of the first
SCREWED = dict(zip("╗╔╝╚═║", PILES))
CELL, CORNER = 0.096, (216, 76)  # a metre is 1000 units of the screen
BALLAST = PAPER.but("#d8b878", dark="#b09058", tile=0.05, stains=0.2, relief=0.3)


def at(x, y, out=0.0):
    return (x - 640) / 1000, -out, (360 - y) / 1000


def middle(column, row, out=0.0):
    return at(CORNER[0] + 96 * column + 48, CORNER[1] + 96 * row + 48, out)


@thing
def plate(shape, screwed=False):
    """One cell of tin with its rail, around its middle."""
    half = CELL / 2
    box((CELL - 0.002, 0.003, CELL - 0.002), STEEL.but("#787c80") if screwed else BALLAST, (0, 0.0015, 0), edge=0.001)
    if shape in "─│":
        line = np.linspace(-half, half, 40)[:, None] * ((1, 0) if shape == "─" else (0, 1))
    else:
        corner = np.array({"┌": (1, -1), "┐": (-1, -1), "└": (1, 1), "┘": (-1, 1)}[shape])
        line = (half - curves.arc(half, 0, 90, 40)) * corner
    track(line, 0.03).put(tilt=(90, 0))
    for x, z in curves.rectangle(0.078, 0.078) if screwed else ():
        disc(0.0055, 0.004, GOLD, (x, -0.001, z))
        box((0.009, 0.002, 0.0015), BLACK, (x, -0.003, z), tilt=(0, random.uniform(0, 180)))


def square(place, across=1, down=1):
    return card(across * CELL, down * CELL, BLACK, place).hide()


camera = Camera.facing((0, 0, 0), width=1.28, distance=12)
floorboards(1.6, 1.2, board=0.11).put((0, 0.03, 0), tilt=(90, 0))
baize = prints.Print(960, 600, "#3c6c40")
for _ in range(900):
    x, y = random.uniform(-0.5, 0.5), random.uniform(-0.32, 0.32)
    baize.line([(x, y), (x + random.gauss(0, 0.002), y + 0.007)], 0.0015, random.choice(("#5c8c48", "#2c5434")),
               strength=0.7)
for step in range(9):
    for ends in ([(step / 8 - 0.5, -1), (step / 8 - 0.5, 1)], [(-1, (step - 4.5) / 8), (1, (step - 4.5) / 8)]):
        baize.line(ends, 0.002, "#d8e0b8", strength=0.6)
FIELD = at(CORNER[0] + 384, CORNER[1] + 240, -0.004)
card(8 * CELL, 5 * CELL, printed(baize.aged(0.4), roughness=0.9), FIELD)
moulding(curves.rectangle(8 * CELL + 0.04, 5 * CELL + 0.04), 0.02, 0.022, RED_TIN, (FIELD[0], 0.024, FIELD[2]))

# The train waits in its tunnel. What has a front is tipped back, to show it.
for column in (-1, -2, -3):
    plate("─", True).put(middle(column, 1, 0.002))
engine().put((middle(-1, 1)[0] - 0.025, -0.125, middle(0, 1)[2] - 0.022), turn=180, tilt=(-20, 0),
             scale=0.46).shadowless()
tunnel().put(at(58, 258, 0.06), turn=42, scale=0.4)
station().put(at(938, 452, 0.012), tilt=(12, 0), scale=(0.2, 0.1, 0.3))
for letter, x, y, turn in (("H", 70, 385, 10), ("H", 135, 430, -20)):
    small.toy_block(letter).put(at(x, y), tilt=(20, turn), size=0.065)

# The box of rails.
box((0.236, 0.006, 0.5), PAPER.but("#b89c68"), at(1146, 318, -0.012))
moulding(curves.rectangle(0.244, 0.508), 0.008, 0.03, ENAMEL.but("#24406c"), at(1146, 318, -0.012))
card(0.2, 0.042, printed(prints.Print(400, 84, "#24406c").border(0.012, 0.006, "#d8b060").aged(0.2)), at(1146, 100, -0.007))
lettering("Spare Rails", 0.028, PAPER.but("#f8ecc8", stains=0), at(1146, 100, -0.006))

night_sky()
fill((-0.7, -1.3, 0.9), (0, 0, 0), 17, (1, 0.78, 0.52), size=0.7)
fill((0.9, -1.4, 0.2), (0.2, 0, 0), 13, (0.8, 0.85, 1), size=1)

board = Board("Mothers_Railroad", camera, look(0.025, vignette=0.12))
board.place("grid", square(FIELD, 8, 5), CellSizeX=96.0, CellSizeY=96.0)
rails, screwed = {shape: [] for shape in PILES}, []
for (row, column), mark in np.ndenumerate([list(line) for line in PLAN]):
    if mark in PILES:
        rails[mark].append(middle(column, row))
    elif mark != ".":
        board.place(f"blocker_{row}{column}", square(middle(column, row)))
    if mark in SCREWED:
        screwed.append(plate(SCREWED[mark], True).put(middle(column, row)))
    elif mark in TOYS:
        toy = TOYS[mark]().put(tilt=(20, random.uniform(-25, 25)), size=0.07 if mark in "bx" else 0.088).shadowless()
        low, high = toy.bounds()
        toy.node.location += Vector(middle(column, row, 0.02)) - (low + high) / 2

laid = 0
for number, (shape, places) in enumerate(rails.items(), 1):
    x, y = 1090 + (number - 1) % 2 * 112, 178 + (number - 1) // 2 * 146
    card(CELL, CELL, PAPER.but("#806840"), at(x, y, -0.008))
    disc(0.019, 0.004, ENAMEL.but("#601818"), at(x, y + 70, -0.006))
    ring(0.019, 0.002, GOLD, at(x, y + 70, -0.003))
    board.piece(f"zone_reils_{number}", plate(shape).put(at(x, y)), area=square(at(x, y)), count_at=(0, 70), Cursor=3)
    board.gather(f"reils_{number}", *(
        board.piece(f"item_{laid + each}", plate(shape).put(place), shadow=False, area=square(place))
        for each, place in enumerate(places, 1)))
    laid += len(places)
for number, each in enumerate(screwed):
    board.zone(f"zone_fixed_reils_{number}", each)
board.instruction("PUZZLE_MOTHERS_RAILWAY")
board.exit("Play-Room")
shoot()
