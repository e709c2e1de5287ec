"""The mason's lean-to: the kings that were never put on the temple's roof, and his bench."""
import numpy as np

from kit import *
from kit.finds import hiding
from mothers._chess import gears
from mothers._graves import KING_STONE, stone_king
from mothers._look import GILT, look
from mothers._orchard import AMBER
from mothers._signs import draw_sign, sign

BENCH, SHELF = 0.78, 1.36
WALL = BRICK.but("#8c5444", dark="#442a24", tile=0.4)


@thing
def gilders_brush():
    tube([(0, 0, -0.11), (0, 0, -0.02), (0, 0, 0.04)], (0.004, 0.009, 0.007), ENAMEL.but("#b02820"))
    tube([(0, 0, 0.04), (0, 0, 0.065)], 0.0085, SILVER)
    lathe(curves.smooth([(0.008, 0.065), (0.014, 0.085), (0.011, 0.1)]), LEATHER.but("#a07040"), flutes=8)
    lathe(curves.smooth([(0.011, 0.1), (0.006, 0.115), (0, 0.13)]), GOLD, flutes=8)


camera = Camera((-0.2, -2.75, 1.45), aim=(0, -0.2, 1.0), lens=36)
search = Search("Mothers_Kings_HO", camera, look(0.12, vignette=0.45), goto="Cemetery",
                items="Mothers_Brush;Mothers_Gears")

masonry(4, 2.2, 0.2, WALL, (0.22, 0.075)).put((0, 0.14, 0))
box((5, 4, 0.02), STONE, (0, -1, -0.01))
stone_king(beard=0.26).put((-1.03, -0.2, 0.02), turn=22)
stone_king(beard=0.14, holds="book").put((-0.52, -0.1, 0.12), turn=8, scale=0.96)
stone_king(beard=0.2, holds="book").put((1.12, -0.22, 0), turn=-32, tilt=(0, -3))
for y in np.arange(-0.62, 0, 0.15):
    box((1.15, 0.145, 0.06), OAK.but(dust=0.7), (0.32, y, BENCH - 0.03), edge=0.006)
box((1.05, 0.03, 0.3), OAK, (0.32, -0.62, BENCH - 0.2))
for x in (-0.18, 0.82):
    box((0.08, 0.08, BENCH - 0.06), OAK, (x, -0.62, BENCH / 2 - 0.03))
for z in np.arange(0.9, 1.3, 0.12):
    box((1.1, 0.02, 0.116), PINE.but("#6c7860"), (0.33, 0.01, z))
box((1.15, 0.2, 0.025), OAK, (0.33, -0.08, SHELF - 0.012))
for sides, at, turn in (((0.5, 0.3, 0.74), (-0.55, -0.6, 0.37), 8), ((0.36, 0.26, 0.78), (-0.97, -0.66, 0.39), -10),
                        ((0.2, 0.16, 0.09), (0.62, -0.17, BENCH + 0.045), -12)):
    box(sides, KING_STONE, at, edge=0.012, turn=turn)
lettering("A B C", 0.05, GILT, (-0.53, -0.752, 0.67), prints.CAPITALS, turn=8)
paper(prints.chart(), 0.24).lay((0.3, -0.5, BENCH), turn=-10)
boxes([([random.uniform(0.008, 0.025) for _ in "xyz"],
        (random.uniform(-0.2, 0.85), random.uniform(-0.66, -0.1), BENCH + 0.004),
        [random.uniform(0, 90) for _ in "xyz"]) for _ in range(120)], KING_STONE)
fallen_leaves((-0.7, -0.62, 0.742), 0.3, 0.12, 6, 0.05, AMBER)
for x, z in ((-1.35, 1.2), (0.9, 1.25), (-0.8, 1.35)):
    ivy_sprig([(0, 0), (0.06, 0.15), (-0.03, 0.3), (0.05, 0.5)], 0.07).put((x, 0.02, z))
for plant, x, z in (("laurel", 0.1, 1.02), ("ivy", 0.56, 1.04), ("dahlia", 0.2, 1.2)):
    paper(draw_sign(prints.Print(200, 240, "#b8a880"), plant, (0, 0), 0.36).aged(), 0.15).hang(
        (x, 0, z), tilt=(0, random.gauss(0, 8)))
for x, y, text, colour in ((-0.05, -0.1, "Size", "#405c48"), (0.06, -0.08, "Leaf", "#a07830"),
                           (0.33, -0.08, "Bole", "#8c3024")):
    small.tin(text, colour).stand((x, y, BENCH), size=0.085)
for x, z, width in ((0.27, 1.54, 0.13), (0.58, 1.5, 0.11), (-0.05, 1.52, 0.1), (0.9, 1.58, 0.12)):
    sign("dahlia" if x > 0.5 else "laurel", width / 2, KING_STONE).put((x, 0.03, z))
chain([(-0.22, -0.19, SHELF), (0, -0.19, 1.325), (0.25, -0.19, SHELF - 0.01), (0.55, -0.19, 1.32),
       (0.88, -0.19, SHELF)], 0.018, IRON)
cobweb((-0.24, -0.17, 1.34), (-0.1, -0.17, 1.34), (-0.24, -0.05, 1.2))

# What is never asked for stays, so that the second search is not a bare one.
for x, z, picture in ((-0.08, 1.14, prints.chart()), (0.42, 1.16, prints.handwriting()), (0.76, 1.14, prints.address()),
                      (0.33, 0.98, prints.photograph(1)), (0.7, 1.0, prints.handwriting())):
    paper(picture, 0.11).put((x, -0.006, z), tilt=(0, random.gauss(0, 7)))
for x, z, name in ((-0.05, 1.66, "IVY"), (0.28, 1.68, "LAVREL"), (0.58, 1.66, "DAHL")):
    box((0.04 + 0.026 * len(name), 0.02, 0.06), KING_STONE.but("#686870"), (x, 0.025, z), edge=0.004)
    lettering(name, 0.03, GILT, (x, 0.012, z), prints.CAPITALS)
for x in (-0.06, 0.1, 0.42, 0.72):
    pile_of_books(2, 0.11).stand((x, -0.02, SHELF), turn=random.gauss(0, 8))
for x, y in ((0.47, -0.08), (0.82, -0.2)):
    pile_of_books(3, 0.13).stand((x, y, BENCH), turn=random.gauss(0, 14))
for x, y, z in ((-1.24, -0.5, 0.85), (-0.75, -0.42, 0.76), (1.0, -0.56, 0.6)):
    ivy_sprig([(0, 0), (0.04, 0.1), (-0.02, 0.2), (0.03, 0.3)], 0.05).put((x, y, z))
lamp = oil_lamp(6).stand((0.2, -0.2, BENCH), size=0.27)
stand, lay, _, pin = hiding(search)

# Over the bench.
pin("mallet", small.mallet(), -0.12, 1.2, 0.19, y=-0.04, lean=-6)
pin("chisel", small.chisel(), 0, 1.2, 0.17)
pin("dividers", small.dividers(), 0.1, 1.23, 0.13)
pin("clamp", small.clamp(), 0.33, 1.23, 0.14)
pin("ruler", small.folding_rule(), 0.5, 1.22, 0.14)
pin("set square", small.set_square(), 0.68, 1.23, 0.13)
pin("goggles", small.goggles(), 0.4, 1.04, 0.125, lean=8)
pin("axe", small.axe(), 0.8, 1.07, 0.2, lean=10)
pin("gears", gears(), -0.11, 1.0, 0.16)
pin("lion", small.lion_mask(), 0.1, 1.58, 0.15, y=0)
pin("pulley", small.pulley(), 0.72, 1.6, 0.16, y=0)
pin("key", small.key(), 0.44, 1.58, 0.12, y=0.01, lean=70)
pin("crescent", small.crescent(), -0.2, 1.61, 0.1, y=0.01)
stand("column", small.column(), (-0.15, -0.12, SHELF), 0.16)
stand("pyramid", small.pyramid(), (0, -0.12, SHELF), 0.125)
stand("elephant", small.elephant(), (0.2, -0.12, SHELF), 0.13)
stand("lyre", small.lyre(), (0.34, -0.12, SHELF), 0.14)
stand("swan", small.swan(), (0.5, -0.12, SHELF), 0.12)
stand("globe", small.globe(), (0.64, -0.12, SHELF), 0.125)
stand("rook", small.chess_rook(IVORY), (0.8, -0.12, SHELF), 0.1)

# On the bench.
stand("scales", small.balance(), (0.62, -0.18, BENCH + 0.09), 0.17)
stand("hand", small.stone_hand(), (-0.15, -0.28, BENCH), 0.16)
stand("anvil", small.anvil(), (0.03, -0.36, BENCH), 0.15, turn=10)
stand("mortar", small.mortar(), (0.39, -0.27, BENCH), 0.11)
stand("inkwell", small.inkwell(), (0.53, -0.42, BENCH), 0.075)
stand("tortoise", small.tortoise(), (0.74, -0.42, BENCH), 0.12)
lay("paint brush", gilders_brush(), (0.3, -0.52, BENCH + 0.01), 0.21, turn=-62, lean=14)
lay("palette", small.palette(), (-0.1, -0.56, BENCH), 0.15, lean=22)
lay("scroll", small.scroll(), (0.62, -0.61, BENCH), 0.15, lean=20)
pin("spirit level", small.spirit_level(), 0.12, 0.735, 0.2, y=-0.705)
pin("spanner", small.spanner(), 0.45, 0.74, 0.15, y=-0.7, lean=86)

# Among the kings.
pin("plumb line", small.plumb_line(), -0.77, 1.4, 0.2, y=-0.15)
pin("sceptre", small.sceptre(), -0.31, 1.13, 0.32, y=-0.3, lean=8)
pin("shield", small.shield(), -0.9, 1.02, 0.14, y=-0.5, lean=-8)
pin("lizard", small.lizard(CHINA.but("#a8a060")), -0.67, 1.17, 0.14, y=-0.29, lean=-30)
pin("beetle", small.beetle(), -0.53, 1.07, 0.07, y=-0.33, lean=30)
pin("feather", small.feather(), 0.93, 1.16, 0.15, y=-0.4, lean=-30)
pin("anchor", small.anchor(), 1.0, 0.98, 0.11, y=-0.46, lean=12)
search.find("bird", small.bird().put((-0.85, -0.27, 1.22), size=0.12))
stand("foot", small.stone_foot(), (-0.68, -0.62, 0.74), 0.15, turn=20)
stand("orb", small.orb(), (-0.53, -0.55, 0.74), 0.11)
stand("bucket", small.bucket(), (-0.39, -0.58, 0.74), 0.14)
stand("pear", small.pear(), (-0.85, -0.68, 0.78), 0.09)
stand("jug", small.jug(), (-0.97, -0.68, 0.78), 0.12)
search.zone("zone_goto_Cemetery", (0, 120, 44, 340))

fill((-1.6, -1.6, 1.9), (-0.7, -0.2, 1.1), 15, size=0.7)
fill((0.3, -1.6, 1.5), (0.3, -0.2, 1.1), 10, BULB, size=0.7)
search.always(flicker(lamp.light), dust(lamp))
icon("Mothers_Brush", gilders_brush(), turn=0, tilt=(0, 42))
icon("Mothers_Gears", gears(), tilt=(8, 0))
shoot()
