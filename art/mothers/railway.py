"""A puzzle: the toy railway on the play-room's floor. The player lays rails from the tunnel to the station, through a
toy landscape."""
import itertools

import numpy as np

from kit import *
from mothers import _village as village
from mothers._look import look, lying
from mothers._railway import BLACK_TIN, carriage, engine, signal, station, track, truck, tunnel
from mothers._signs import ORANGE
from workshop.pictures import blur, clouds

# The solution. Double lines are rails that are screwed down, letters are obstacles, and S is the station. No other
# route to the station uses every rail of the box.
PLAN = ("┌─┐c.m..",
        "┘┌╝ht..a",
        "┌┘.┌┐.rS",
        "╚─┐││┌┐S",
        "pa└╝╚┘└═")
OBSTACLES = {"c": village.church, "m": village.windmill, "h": village.cottage, "t": village.copse, "p": village.pond,
             "a": lambda: village.copse(village.AUTUMN), "r": village.rickyard}
RAIL_SHAPES = "─│┐┌┘└"  # the shapes of the rails in the box; the rail that the player has to find has the first shape
SCREWED = dict(zip("═║╗╔╝╚", RAIL_SHAPES))
# CELL is the side of a cell, and FLOOR the height of the play-room's floor, in metres. CORNER is the top left corner of
# the cells, in pixels (1000 per metre).
CELL, CORNER, FLOOR = 0.096, (216, 76), -0.026
BALLAST = STONE.but("#dcc498", dark="#907850", tile=0.03, stains=0.15, damp=0, relief=0.6)
CINDERS = BALLAST.but("#70747c", dark="#383840")
CASE = OAK.but("#9c6c40", tile=0.35, stains=0.8)
MEADOWS = ("#587038", "#4c6834", "#687838", "#788040", "#546c40")


def middle(column, row, height=0.0):
    return lying(CORNER[0] + 96 * column + 48, CORNER[1] + 96 * row + 48, height)


def square(place, across=1, down=1):
    return card(across * CELL, down * CELL, BLACK, place, tilt=(-90, 0)).hide()


@thing
def length_of_line(shape, screwed=False):
    """The rail for one cell, on its bed, centred on the origin. `shape` is one of RAIL_SHAPES."""
    half, reach = CELL / 2, 0.029
    if shape in "─│":
        direction = np.array((1, 0) if shape == "─" else (0, 1))
        line = np.linspace(-half, half, 40)[:, None] * direction
        sides = [line + direction[::-1] * side for side in (-reach, reach)]
    else:
        corner = np.array({"┌": (1, -1), "┐": (-1, -1), "└": (1, 1), "┘": (-1, 1)}[shape])
        line, *sides = ((half - curves.arc(half + side, 0, 90, 40)) * corner for side in (0, -reach, reach))
    slab([*sides[0], *sides[1][::-1]], 0.003, CINDERS if screwed else BALLAST, (0, 0, -0.0005), tilt=(-90, 0))
    track(line, 0.028)
    for x, y in (line[at] + (side[at] - line[at]) * 0.95 for side in sides for at in (7, 32)) if screwed else ():
        ball((0.0055, 0.0055, 0.003), GOLD, (x, y, 0.003))
        box((0.009, 0.0014, 0.002), BLACK, (x, y, 0.0055), turn=random.uniform(0, 180))


def country():
    """Returns the painted landscape, with a field in each cell. In places, the knees and elbows of children have worn
    off the paint."""
    land, rng = prints.Print(1152, 720, MEADOWS[0]), random.Random(8)
    for column, row in np.ndindex(8, 5):
        centre = np.array([column - 3.5, row - 2]) / 8
        crop = rng.choice(("meadow", "meadow", "meadow", "#a08c40", "#705434", "#80883c"))
        land.fill(curves.rectangle(1 / 8, 1 / 8, centre), rng.choice(MEADOWS) if crop == "meadow" else crop, 0.85)
        order = rng.choice((1, -1))
        for furrow in np.linspace(-0.05, 0.05, 11) if crop != "meadow" else ():
            land.line([centre + (end, furrow)[::order] for end in (-0.053, 0.053)], 0.003, "#303018", strength=0.4)
        for _ in range(26 * (crop == "meadow")):
            spot = centre + [rng.uniform(-0.055, 0.055) for _ in "xy"]
            land.fill(curves.arc(0.0016, steps=6, middle=spot), rng.choice(("#d8d0a0", "#c8a040", "#304824")), 0.8)
    land.pixels *= (0.6 + 0.4 * clouds(720, 1152, 70, 2, 0.8) + 0.4 * clouds(720, 1152, 4, 3))[..., None]
    worn = blur(clouds(720, 1152, 130, 6, 0.78) > 0.69, 1.2)[..., None]
    land.pixels += (prints.rgb("#9c845c") - land.pixels) * worn * 0.7
    return printed(land.aged(0.5), roughness=0.95, stains=0.3)


@thing
def hedges():
    """Low hedges between the cells, with gaps for the rails."""
    twigs = []
    for column, row, direction in itertools.product(range(9), range(6), ((1, 0), (0, -1))):
        if column + direction[0] <= 8 and row - direction[1] <= 5:
            start = np.array(lying(CORNER[0] + 96 * column, CORNER[1] + 96 * row))
            step = np.array((*direction, 0)) * CELL
            beam(start, start + step, 0.003, 0.003, village.TIMBER.but("#302414"))
            twigs += [(start + step * fraction
                       + (random.gauss(0, 0.0016), random.gauss(0, 0.0016), random.uniform(0, 0.007)),
                       (random.gauss(0, 0.6), random.gauss(0, 0.6), 1), 0.006)
                      for fraction in np.linspace(0, 1, 190) if abs(fraction - 0.5) > random.uniform(0.3, 0.4)]
    leaves(twigs, LEAF.but("#486c30", stains=0.7))


@thing
def passenger():
    """A lead figure of a woman who waits at the toy station."""
    lathe([(0.006, 0), (0.004, 0.012), (0.0045, 0.019), (0.001, 0.022)], ENAMEL.but(ORANGE, dust=0))
    ball(0.0032, IVORY, (0, 0, 0.024))
    lathe([(0.0055, 0.026), (0.003, 0.027), (0, 0.03)], BLACK_TIN)
    box((0.008, 0.003, 0.006), LEATHER, (0.01, 0, 0.003))


camera = Camera.facing((0, 0, 0), width=1.28, above=True, distance=3.2, aslant=0.7)
floorboards(2.2, 2.2, OAK.but("#8c6848", dark="#3c2818", stains=0.8), 0.12).put((0, 0, FLOOR), turn=62)
for number, colour in enumerate(("#8c3028", "#b89048", "#386068", "#c0b088", "#583848") * 2):  # the rag rug
    tube(curves.level(curves.arc(0.52 - 0.015 * number, 30, 150, 40, (0.03, -0.8)), FLOOR - 0.002), 0.009,
         ROPE.but(colour, tile=0.05, stains=0.9))
FIELD = lying(CORNER[0] + 384, CORNER[1] + 240, -0.002)
card(8 * CELL, 5 * CELL, country(), FIELD, tilt=(-90, 0))
hedges()
box((8 * CELL + 0.03, 5 * CELL + 0.03, 0.03), CASE, (*FIELD[:2], -0.018))
moulding(curves.rectangle(8 * CELL + 0.034, 5 * CELL + 0.034), 0.016, 0.007, PAINT.but("#a03828", tile=0.25, damp=0),
         (*FIELD[:2], -0.003), tilt=(-90, 0))

# On the left, the hill with the tunnel, and the engine in front of it. On the right, the station.
box((0.26, 0.3, 0.024), village.FLOCK, lying(70, 190, -0.014))
village.hill(0.3, 0.3, 0.075).put(lying(-32, 200))
village.copse().put(lying(160, 120))
village.sponge_tree(0.05, village.AUTUMN).put(lying(125, 325))
for column in (-1, -2):
    length_of_line("─", True).put(middle(column, 1))
tunnel().put(lying(78, 206), turn=52, scale=(0.27, 0.4, 0.25))
engine().put(np.add(middle(-1, 1), (-0.018, 0, 0.002)), turn=180, scale=0.4)
Lamp(lying(222, 226, 0.04), 0.03, FLAME, radius=0.004, halo=0.02, gentle=0.04)
signal().put(lying(186, 335), scale=0.17)
station().put(lying(938, 428), scale=(0.2, 0.24, 0.36))
village.sponge_tree(0.06).put(lying(930, 345))
village.sponge_tree(0.045).put(lying(962, 335))
passenger().put(lying(905, 460, 0.018), scale=1.2)
Lamp(lying(938, 490, 0.06), 0.09, FLAME, radius=0.004, halo=0.025, gentle=0.05)

# Toys that lie around the board.
carriage().put(lying(95, 455, FLOOR - 0.006), turn=-24, scale=0.55)
truck().put(lying(400, 672, FLOOR), turn=10, scale=0.6)
small.toy_block("H").put(lying(400, 672, FLOOR + 0.058), turn=25, size=0.04)
small.toy_block("H", ENAMEL.but("#7858a0")).put(lying(268, 650, FLOOR), turn=-25, size=0.05)
for x, y, turn in ((640, 690, 70), (790, 655, -100)):
    small.tin_soldier().put(lying(x, y, FLOOR + 0.02), tilt=(-80, 0), turn=turn, size=0.12)
small.spinning_top().put(lying(930, 690, FLOOR + 0.012), tilt=(0, 38), size=0.085)
for x, y, colour in ((40, 375, "#4078b8"), (172, 384, "#d8a030"), (186, 470, "#489060"), (1010, 640, "#b83830"),
                     (545, 640, "#4078b8")):
    ball(0.009, CHINA.but(colour, dust=0, roughness=0.06), lying(x, y, FLOOR + 0.009))

# The box that holds the rails.
box((0.236, 0.5, 0.02), CASE, lying(1146, 316, -0.016))
card(0.23, 0.49, pattern("stripes", "#30405c", "#283450", "#506080", width=0.06), lying(1146, 316, -0.005),
     tilt=(-90, 0))
for x in (1028, 1146, 1264):
    box((0.008, 0.446 if x == 1146 else 0.5, 0.026), CASE, lying(x, 343 if x == 1146 else 316, -0.004))
for y in (68, 120, 268, 416, 564):
    box((0.242, 0.008, 0.025), CASE, lying(1146, y, -0.004))
card(0.21, 0.042, printed(prints.label("Spare Rails", "#e4d0a0", "#581410", 420, 84)), lying(1146, 97, 0.005),
     tilt=(-90, 0))

# Light from the lamp on the left, and moonlight through the bars of the window.
night_sky(brightness=0.6)
Lamp((-0.45, -0.3, 0.5), 21, BULB, radius=0.05, halo=0.001, gentle=0.6)
fill((0.55, -0.8, 0.9), (0.3, 0, 0), 3.5, (1, 0.85, 0.7), size=0.8)
moonlight((-0.5, -0.7, -0.62), 3)
with Thing() as barred:
    slab(curves.rectangle(5, 3, (0, 1.5)), 0.02, BLACK, holes=[curves.rectangle(0.5, 0.62, (0, 0.88))])
    for x in np.linspace(-0.17, 0.17, 4):
        box((0.028, 0.02, 0.62), BLACK, (x, 0, 0.88))
    box((0.5, 0.02, 0.035), BLACK, (0, 0, 0.9))
barred.put((0.98, 0.8, FLOOR))

board = Board("Mothers_Railroad", camera, look(0.03, vignette=0.45))
board.place("grid", square((*FIELD[:2], 0), 8, 5), CellSizeX=96.0, CellSizeY=96.0)
rails, screwed = {shape: [] for shape in RAIL_SHAPES}, []
for (row, column), mark in np.ndenumerate([list(line) for line in PLAN]):
    if mark in RAIL_SHAPES:
        rails[mark].append(middle(column, row))
    elif mark != ".":
        board.place(f"blocker_{row}{column}", square(middle(column, row)))
    if mark in SCREWED:
        screwed.append(length_of_line(SCREWED[mark], True).put(middle(column, row)))
    elif mark in OBSTACLES:
        OBSTACLES[mark]().put(np.add(middle(column, row), (0, 0 if mark in "pr" else -0.012, 0)),
                              turn=-14 * (mark in "ch"))

laid = 0
for number, (shape, places) in enumerate(rails.items(), 1):
    x, y = 1087 + (number - 1) % 2 * 118, 174 + (number - 1) // 2 * 148
    disc(0.017, 0.003, ENAMEL.but("#501414", dust=0), lying(x, y + 66, -0.001), tilt=(-90, 0))
    ring(0.017, 0.0018, GOLD, lying(x, y + 66), tilt=(90, 0))
    board.piece(f"zone_reils_{number}", length_of_line(shape).put(lying(x, y)), area=square(lying(x, y)),
                count_at=(0, 66), Cursor=3)
    board.gather(f"reils_{number}", *(
        board.piece(f"item_{laid + each}", length_of_line(shape).put(place), shadow=False, area=square(place))
        for each, place in enumerate(places, 1)))
    laid += len(places)
for number, each in enumerate(screwed):
    board.zone(f"zone_fixed_reils_{number}", each)
board.instruction("PUZZLE_MOTHERS_RAILWAY")
board.exit("Play-Room")
shoot()
