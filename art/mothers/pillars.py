"""Close-ups of the four pillars in the cemetery. The player inserts a chess figure into each pillar, and turns the
pillar's arrow. The compass that the player inserts into one pillar appears in all four."""
import numpy as np

from kit import *
from kit.hollow.figurines import figurine
from mothers._chess import chess_figure
from mothers._graves import dahlia_bloom
from mothers._look import look
from mothers._orchard import OLD_BARK, bough
from mothers._pillars import BEARINGS, NICHE, NORTH, PIVOT, arrow, arrow_at, compass, pillar

# The direction of each pillar's arrow at the start of the puzzle, in degrees clockwise from the top.
BEGINS = {"King": 225, "Bishop": 90, "Queen": 315, "Knight": 180}
HOLLY = LEAF.but("#2c6034", roughness=0.25)


def value(angle):
    """Returns the puzzle's number for an angle. The numbers count down clockwise from 9, which is at the top."""
    return 9 - angle % 360 // 45


def beside(count, y=(-0.2, 0.1), sides=(-1, 1)):
    """Returns `count` random points to the left and right of a pillar."""
    return [(random.choice(sides) * random.uniform(0.5, 0.8), random.uniform(*y), random.uniform(0.75, 1.7))
            for _ in range(count)]


def foliage(count, material, size, **where):
    leaves([(at, (random.gauss(0, 0.5), -1, random.gauss(0.3, 0.4)), size * random.uniform(0.7, 1.2))
            for at in beside(count, **where)], material)


def laurel():
    for x, y, z in beside(34):
        with Thing() as sprig:
            tube([(0, 0, 0), (0, 0, 0.2)], 0.003, OLD_BARK)
            for step in range(9):
                slab(curves.smooth(curves.mirrored([(0, 0), (0.014, 0.04), (0, 0.085), (0, 0.085)]), True), 0.001,
                     LEAF.but("#5c8448"), (0, -0.002 * step, step * 0.025), tilt=(15, (step < 8) * (-1) ** step * 42))
        sprig.put((x, y, z - 0.1), tilt=(0, random.gauss(0, 25)), turn=random.gauss(0, 20))


def ivy_stems():
    for x, y in ((-0.62, 0), (-0.53, -0.2), (-0.45, -0.31), (0.48, -0.31), (0.56, -0.15), (0.68, 0)):
        ivy_sprig([(0, 0), (0.025, 0.3), (-0.02, 0.6), (0.02, 1)], 0.085).put((x, y, 0.75))
    ivy_sprig([(0.5, 0), (0.2, 0.02), (-0.2, -0.01)], 0.06).put((0, -0.31, 1.57))


def dahlias():
    foliage(260, LEAF, 0.07, y=(0, 0.2))
    for x, z, colour in ((-0.6, 1.5, "#8c1830"), (-0.55, 1.28, "#c04820"), (-0.62, 1.08, "#701428"),
                         (-0.53, 0.93, "#8c1830"), (0.58, 1.52, "#c04820"), (0.66, 1.36, "#8c1830")):
        tube([(x, -0.1, z), (x + 0.02, -0.02, z - 0.2), (x, 0, 0.6)], 0.004, LEAF)
        dahlia_bloom(0.075, colour).put((x, -0.12, z), turn=-x * 30, tilt=(random.gauss(-10, 10), 0))
    box((0.2, 0.3, 0.3), STONE, (0.55, -0.15, 0.8), edge=0.015)


def holly_and_heather():
    spiny = curves.mirrored([(0, 0), (0.2, 0.12), (0.15, 0.24), (0.29, 0.38), (0.18, 0.5), (0.27, 0.68), (0.11, 0.75),
                             (0, 1)])
    for at in beside(130, sides=(-1,)):
        slab(np.array(spiny) * 0.08, 0.001, HOLLY, at, tilt=(random.gauss(0, 25), random.uniform(0, 360)))
    for at in beside(12, (-0.24, -0.2), (-1,)):
        for x, z in curves.arc(0.01, steps=3):
            ball(0.009, ENAMEL.but("#d02020", dust=0), np.add(at, (x, 0, z)))
    for x, y, z in beside(60, sides=(1,)):
        lean = random.gauss(0, 0.04)
        tube([(x - lean, y, z - 0.25), (x, y, z), (x + lean, y, z + 0.1)], 0.002, LEAF)
        beads([(x + lean * step / 9 + 0.007 * (-1) ** step, y, z + step * 0.012) for step in range(9)], 0.005,
              VELVET.but(random.choice(("#b070c0", "#d898d8")), dust=0))


def moss():
    for x, z in ((-0.4, 0.955), (-0.1, 0.955), (0.4, 0.955), (-0.35, 1.53), (0.3, 1.53)):
        leaves([((random.gauss(x, 0.04), random.uniform(-0.3, -0.25), random.gauss(z, 0.008)),
                 (random.gauss(0, 0.5), -1, 0.5), 0.011) for _ in range(160)], LEAF.but("#6c8438"))


night_sky(brightness=0.7)
Lamp((-0.7, -1.3, 1.5), 30, halo=0.01)
fill((1.1, -1.2, 1.9), (0, 0, 1.2), 15)
bough([(0.75, 0.9, 0), (0.8, 0.9, 1.2), (0.6, 0.9, 2.4)], (0.16, 0.13))
bush((-0.9, 1.2, 0.6), 0.6, LEAF, 0.08)

for kind, plant in (("King", laurel), ("Bishop", ivy_stems), ("Queen", dahlias), ("Knight", holly_and_heather)):
    with Thing() as grave:
        stone = pillar(kind)
        plant()
        moss()
    board = CloseBoard(f"Mothers_Pilars{kind}", Camera.facing((0, -0.25, 1.25), 1.32, distance=3),
                       look(0.07, vignette=0.35), size=(860, 500), given=[grave.hide().shown()],
                       InitialValue=value(BEGINS[kind]), RightValue=value(NORTH[kind] + BEARINGS[kind]))
    board.sprite("chess_figure", chess_figure(kind).put(np.add(NICHE, (0, -0.03, 0)), size=0.3).hide(), hidden=True)
    board.sprite("compas", compass(kind).hide(), hidden=True)
    for angle in range(0, 360, 45):
        board.piece(f"arrow_{value(angle)}", arrow_at(angle, kind).hide()).hidden = True
    sunk = board.piece("bg_sunk", arrow(IRON.but("#686460")).put(PIVOT, tilt=(0, BEGINS[kind])).hide(), shadow=False)
    sunk.hidden = True
    if kind == "Queen":
        dark_dahlia = figurine("DarkDahlia", dahlia_bloom()).put((0.55, -0.22, 0.95), size=0.24, turn=-15).hide()
        board.sprite("figurka", dark_dahlia)
        board.zone("zone_figurka", dark_dahlia)
    board.zone("zone_chess_figure", stone.niche)
    board.zone("zone_compass", stone.dial)
    board.zone("zone_arrow", stone.dial)
    board.instruction("PUZZLE_MOTHERS_PILLARS")
    panels = f"Main_Mothers_Pilar_{kind}_Pilar_{'queen' if kind == 'Queen' else kind}_arrow"
    board.effect(panels + "START", showing(sunk))
    board.effect(panels + "UP", fading(sunk, {0.75: 1, 1: 0}, tilt={0.1: 0, 0.5: 200, 0.9: 360}), seconds=1)
    icon(f"Mothers_{kind}", chess_figure(kind), tilt=(8, 12))
icon("Mothers_Compass", small.compass(), tilt=(8, 15))
shoot()
