"""A search in the mason's shed: his bench, and the stone kings that were never put on the temple's roof."""
import numpy as np

from kit import *
from kit.clutter import Clutter, coil, slatted_crate
from kit.finds import half_behind
from mothers._chess import gears
from mothers._graves import KING_STONE, stone_king
from mothers._look import look
from mothers._nails import hang_up
from mothers._orchard import AMBER, BOARDS
from mothers._signs import draw_sign, sign

BENCH = 0.78
WALL = BRICK.but("#8c5444", dark="#442a24", tile=0.4)


@thing
def gilders_brush():
    tube([(0, 0, -0.11), (0, 0, -0.02), (0, 0, 0.04)], (0.004, 0.009, 0.007), ENAMEL.but("#b02820"))
    tube([(0, 0, 0.04), (0, 0, 0.065)], 0.0085, SILVER)
    lathe(curves.smooth([(0.008, 0.065), (0.014, 0.085), (0.011, 0.1)]), LEATHER.but("#a07040"), flutes=8)
    lathe(curves.smooth([(0.011, 0.1), (0.006, 0.115), (0, 0.13)]), GOLD, flutes=8)


camera = Camera((-0.2, -2.7, 1.62), aim=(0, -0.2, 1.0), lens=36)
search = Search("Mothers_Kings_HO", camera, look(0.12, vignette=0.45), goto="Cemetery",
                items="Mothers_Brush;Mothers_Gears", outdoors=1)

masonry(4, 2.2, 0.2, WALL, (0.22, 0.075)).put((0, 0.14, 0))
box((5, 4, 0.02), STONE, (0, -1, -0.01))
left = stone_king(beard=0.26).put((-1.03, -0.2, 0.02), turn=22)
stone_king(beard=0.14, holds="book").put((-0.52, -0.1, 0.12), turn=8, scale=0.96)
right = stone_king(beard=0.2, holds="book").put((1.12, -0.22, 0), turn=-32, tilt=(0, -3))
for y in np.arange(-0.62, 0, 0.15):
    box((1.15, 0.145, 0.06), OAK.but(dust=0.7), (0.32, y, BENCH - 0.03), edge=0.006)
box((1.05, 0.03, 0.3), OAK, (0.32, -0.62, BENCH - 0.2))
for x in (-0.18, 0.82):
    box((0.08, 0.08, BENCH - 0.06), OAK, (x, -0.62, BENCH / 2 - 0.03))
for z in np.arange(0.9, 1.3, 0.12):
    box((1.1, 0.02, 0.116), PINE.but("#6c7860"), (0.33, 0.01, z))
for x, z, width in ((0.02, 1.36, 0.5), (0.62, 1.43, 0.46), (0.7, 1.14, 0.3)):
    shelf(width, 0.18, OAK).put((x, 0, z))
slatted_crate(0.26, 0.17, 0.16, BOARDS).put((-0.06, -0.02, BENCH), turn=6)
spread(0.36, 0.3, 0.14, CLOTH.but("#7c3028"), 0.008).put((-0.97, -0.66, 0.785), turn=-10)
spread(0.3, 0.26, 0.12, CLOTH.but("#60705c"), 0.008).put((0.66, -0.56, BENCH + 0.006))
for sides, at, turn in (((0.5, 0.3, 0.74), (-0.55, -0.6, 0.37), 8), ((0.36, 0.26, 0.78), (-0.97, -0.66, 0.39), -10),
                        ((0.2, 0.16, 0.09), (0.62, -0.17, BENCH + 0.045), -12)):
    box(sides, KING_STONE, at, edge=0.012, turn=turn)
lettering("A B C", 0.05, GILT, (-0.53, -0.752, 0.67), prints.CAPITALS, turn=8)
paper(prints.chart(), 0.24).lay((0.3, -0.5, BENCH), turn=-10)
boxes([([random.uniform(0.008, 0.025) for _ in "xyz"],
        (random.uniform(-0.2, 0.85), random.uniform(-0.66, -0.1), BENCH),
        [random.uniform(0, 90) for _ in "xyz"]) for _ in range(50)], KING_STONE)
fallen_leaves((-0.7, -0.62, 0.742), 0.3, 0.12, 6, 0.05, AMBER)
for x, z in ((-1.35, 1.2), (1.03, 1.25), (-0.8, 1.35)):
    ivy_sprig([(0, 0), (0.06, 0.15), (-0.03, 0.3), (0.05, 0.5)], 0.07).put((x, 0.02, z))
signs = []  # signs and names of the family: no decoy may cover them
for plant, x, z in (("laurel", 0.12, 1.1), ("ivy", 0.56, 0.99), ("dahlia", 0.36, 1.2)):
    signs.append(paper(draw_sign(prints.Print(200, 240, "#b8a880"), plant, (0, 0), 0.36).aged(), 0.15).hang(
        (x, 0, z), tilt=(0, random.gauss(0, 8))))
for x, z, width in ((0.26, 1.5, 0.13), (-0.22, 1.56, 0.1)):
    signs.append(sign("dahlia" if x > 0 else "laurel", width / 2, KING_STONE).put((x, 0.03, z)))
cobweb((-0.24, -0.17, 1.34), (-0.1, -0.17, 1.34), (-0.24, -0.05, 1.2))
for x, z, picture in ((-0.1, 1.14, prints.chart()), (0.76, 1.27, prints.address()), (0.33, 0.98, prints.photograph("iris_grown"))):
    paper(picture, 0.11).put((x, -0.006, z), tilt=(0, random.gauss(0, 7)))
for x, z, name in ((-0.03, 1.655, "IVY"), (0.28, 1.63, "LAVREL"), (0.88, 1.6, "DAHLIA")):
    signs.append(box((0.04 + 0.026 * len(name), 0.02, 0.06), KING_STONE.but("#686870"), (x, 0.025, z), edge=0.004))
    lettering(name, 0.03, GILT, (x, 0.012, z), prints.CAPITALS)
books(0.1, 0.14).put((0.2, -0.01, 1.36))
pile_of_books(2, 0.14).stand((0.42, -0.1, BENCH), turn=12)
for x, y, z in ((-1.24, -0.5, 0.85), (-0.75, -0.42, 0.76), (1.0, -0.56, 0.6), (-0.4, -0.33, 0.78)):
    ivy_sprig([(0, 0), (0.04, 0.1), (-0.02, 0.2), (0.03, 0.3)], 0.05).put((x, y, z))

clutter = Clutter(search)
stand, lay, hang, fit = clutter.stand, clutter.lay, clutter.hang, clutter.fit

lamp = oil_lamp(6).stand((0.2, -0.2, BENCH), size=0.27)
clutter.keep_clear(lamp)

# Finds that are hard to notice. The orb, the key and the lion look like things that the kings wear, the hand like a
# third hand of one king, the foot like a foot of another, and the spirit level like the edge of the bench.
fit("orb", orb := small.orb().put(left.point(0, -0.118, 1.478), size=0.1, turn=22, tilt=(0, 15)))
fit("key", small.key().put(left.point(0.12, -0.205, 1.045), size=0.115, turn=43, tilt=(0, 80)))
fit("lion", small.lion_mask().put(right.point(0, -0.215, 1.05), size=0.1, turn=-32))
fit("hand", small.stone_hand(KING_STONE).put(left.point(-0.055, -0.25, 0.92), size=0.15, turn=12, tilt=(0, -8)))
fit("foot", small.stone_foot(KING_STONE).stand((330, 545), size=0.14, turn=75))
fit("spirit level", small.spirit_level().put((0.1, -0.705, BENCH - 0.03), size=0.19))

# Finds, most of them above the bench.
hang("mallet", small.mallet(), (570, 290), 0.18, -16)
chisel = hang("chisel", small.chisel(), (770, 250), 0.16, 12)
hang("dividers", small.dividers(), (660, 245), 0.15)
hang("clamp", small.clamp(), (890, 215), 0.13, -10)
hang("ruler", small.folding_rule(), (810, 325), 0.13, 20)
shield = hang("shield", small.shield(), (1065, 215), 0.13, 8)
hang("set square", small.set_square(), (980, 225), 0.12, 8)
hang("goggles", small.goggles(), (650, 335), 0.12, 18)
hang("gears", gears(), (830, 120), 0.15)
hang("pulley", small.pulley(), (490, 150), 0.15)
stand("bucket", small.bucket(), (560, 190), 0.125)
stand("pyramid", small.pyramid(), (150, 560), 0.115)
stand("lyre", small.lyre(), (975, 150), 0.135)
stand("pear", small.pear(), (605, 465), 0.085)
stand("globe", small.globe(), (950, 295), 0.115)
stand("jug", small.jug(), (900, 150), 0.115)

# Finds on the bench.
stand("scales", small.balance(), (880, 490), 0.16)
anvil = stand("anvil", small.anvil(), (640, 535), 0.14, 10)
stand("mortar", small.mortar(), (600, 390), 0.1)
stand("inkwell", small.inkwell(), (830, 535), 0.07)
stand("tortoise", small.tortoise(), (1040, 540), 0.11)
lay("paint brush", gilders_brush(), (770, 575), 0.2, -62, 14)
lay("palette", small.palette(), (570, 585), 0.14, 0, 22)
lay("scroll", small.scroll(), (850, 515), 0.14, 0, 20)
lay("spanner", small.spanner(), (1050, 590), 0.14, 70, 20)

# Finds, most of them among the kings.
hang("plumb line", small.plumb_line(), (240, 190), 0.19)
held = [  # these need no nail: the kings wear them, or they cling to something
    hang("anchor", small.anchor(), (300, 318), 0.11, 12), hang("sceptre", small.sceptre(), (440, 340), 0.28, 8),
    axe := hang("axe", small.axe(), (1005, 385), 0.18, 25),
    hang("feather", small.feather("#88a8d0"), (1110, 315), 0.15, -20),
    hang("crescent", small.crescent(KING_STONE), (1200, 270), 0.1, -20),
    hang("lizard", small.lizard(KING_STONE.but("#b4b088")), (465, 250), 0.14, 25),
    hang("beetle", small.beetle(), (265, 140), 0.07, 30)]
stand("bird", small.bird(), (170, 245), 0.11)
stand("column", small.column(KING_STONE), (400, 560), 0.16)
stand("rook", small.chess_rook(KING_STONE.but("#e4dccc")), (250, 560), 0.09)
stand("swan", small.swan(KING_STONE), (950, 440), 0.105)
stand("elephant", small.elephant(), (445, 575), 0.12)

half_behind(clutter, [
    ("anvil", tin := small.tin("Size", "#405c48"), 0.07, 1), ("globe", small.angel(KING_STONE), 0.08, -1),
    ("tortoise", small.hourglass(), 0.11, 1), ("swan", small.bell(), 0.09, 1),
    ("pyramid", cone := small.pine_cone(), 0.07, 1), ("scales", small.skull(), 0.08, 1)])

clutter.keep_clear(*signs)
clutter.strew((0, 500, 500, 620), standing=[small.teacup(), small.cheese(), small.mouse()], sizes=(0.07, 0.1))
clutter.strew((520, 100, 1140, 600), standing=[
    small.tin("Leaf", "#a07830"), small.tin("Bole", "#8c3024"), small.bottle("Turps", "#684020"), small.bottle("Oil"),
    small.oil_can(), small.kettle(), small.casket(), small.crown(), small.elephant(EBONY), small.frog(KING_STONE),
    small.seal(), small.pipe(), small.spool(), prop("dog", made_of=KING_STONE), prop("horse", made_of=KING_STONE),
    small.chess_rook(), small.flowerpot(), small.die()], lying=[
    magnifier := small.magnifier(), small.pliers(), small.spectacles(), small.coin(), small.scissors(),
    small.pencil()], sizes=(0.06, 0.125))
clutter.strew((30, 280, 1260, 500), hanging=(loose := [
    small.rosary(), small.medal(), tag := small.luggage_tag("Returned"), small.horn(),
    moth := small.butterfly("#c0a878"), feather := small.feather("#b85c40")]), sizes=(0.08, 0.15))
clutter.strew((460, 45, 1090, 420), hanging=(tools := [
    coil(0.06), small.saw(), padlock := small.padlock(), cross := small.cross(), mask := small.mask(),
    key := small.key(STEEL), small.spider(BRASS), small.whistle(), small.pocket_watch(), small.maple_leaf()]),
    sizes=(0.07, 0.15))
# Hide some decoys that cover or crowd other things: one sits on the foot, two hang in front of the chisel, and three
# are too close to the anvil, the rosary and the ruler. Hide them only after all decoys have been placed, so that the
# others keep their random places.
for misfit in (moth, feather, padlock, magnifier, key, mask):
    misfit.hide()
# Move the pine cone away from the pyramid's edge, the cross from the chisel, the anvil and the tin from the palette's
# brush, and the shield from a joint of the wall. Do this only after all decoys have been placed, so that the others
# keep their random places.
cone.node.location.x += 0.04
cross.node.location += Vector((0.48, 0, -0.055))
for each in (anvil, tin):
    each.node.location.x += 0.02
shield.node.location += Vector((0, -0.01, 0.02))
chisel.put(chisel.node.location - Vector((0.03, 0, 0)), tilt=(0, 180))  # away from the paper, with its edge down
# Add a second row of pearls to the orb, because a single row would look like teeth. Then add a bead that holds the
# feather, and straps that hold the axe.
beads([orb.point(0, y, z) for y, z in curves.arc(0.03, 90, 180, 6, (0, 0.03))], 0.0037, small.PEARL).into(orb)
ball(0.016, GILT, pixel(1103, 344) + Vector((0, 0.006, 0)))
for x in (1040, 1051):
    tube([pixel(x, 334), axe.point(0, -0.008, 0.112)], 0.0025, VELVET.but("#a03828")).into(axe)
tag.put(tag.node.location).children[1].hide()  # the tag hangs by the cords of `hang_up`, not by its own string
free = ("butterfly", "spider", "maple_leaf", "luggage_tag")
hang_up(clutter, tag.children[0],
        *(each for each in clutter.hung + loose + tools if each not in held and each.name not in free))
search.zone("zone_goto_Cemetery", (0, 120, 44, 340))

fill((-1.6, -1.6, 1.9), (-0.7, -0.2, 1.1), 15, size=0.7)
fill((0.3, -1.6, 1.5), (0.3, -0.2, 1.1), 10, BULB, size=0.7)
search.always(flicker(lamp.light), dust(lamp))
icon("Mothers_Brush", gilders_brush(), turn=0, tilt=(0, 42))
icon("Mothers_Gears", gears(), tilt=(8, 0))
shoot()
