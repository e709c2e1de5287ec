"""A search in the tree house, among the things that three generations of girls carried up the ladder."""
import numpy as np

from kit import *
from kit.clutter import Clutter, coil, slatted_crate
from kit.finds import half_behind
from mothers import _wardrobe as toys
from mothers._emblems import emblem
from mothers._look import look
from mothers._nails import hang_up
from mothers._orchard import AMBER, BOARDS, RUSSET, bough, marrow, vine

SILL, BENCH = 0.52, 0.17
FRAME = PAINT.but("#b04434", dark="#54201a")


def crayon_drawing(colour):
    """A crayon drawing of two girls, hand in hand under the sun."""
    sheet = prints.Print(260, 200, "#c0b088").fill(curves.star(0.1, 0.06, 9) + (0.33, 0.24), "#c88c20")
    for x, frock in ((-0.2, colour), (0.1, "#88589c")):
        sheet.line([(x - 0.16, -0.04), (x, 0.04), (x + 0.16, -0.04)], 0.014, "#483020")
        sheet.fill([(x - 0.11, -0.22), (x + 0.11, -0.22), (x, 0.1)], frock)
        sheet.fill(curves.arc(0.06, middle=(x, 0.14)), "#a86848")
    return sheet.line([(-0.46, -0.28), (0, -0.26), (0.46, -0.29)], 0.04, "#58803c").aged()


camera = Camera((0.45, -2.2, 0.88), aim=(0, -0.15, 0.36), lens=33)
search = Search("Mothers_Tree_House_HO", camera, look(0.12, vignette=0.48), goto="Yard",
                items="Mothers_ShellEmblem;Mothers_Weight_2", outdoors=1)

for number, x in enumerate(np.arange(-1.96, 1.5, 0.14)):
    wood_ = PAINT.but("#6c9078", dark="#384434") if number % 5 == 0 else BOARDS.but("#946c44", dark="#402818")
    for low, high in ((0, SILL), (1.0, 1.5)) if 0.3 < x < 0.85 else ((0, 1.5),):
        box((0.136, 0.02, high - low), wood_, (x, 0.02, (low + high) / 2), tilt=(0, random.gauss(0, 0.3)))
for y in np.arange(-1.1, 0.05, 0.14):
    box((4.2, 0.136, 0.03), BOARDS.but("#8c6440", dark="#3c2414"), (0, y, -0.015), edge=0.004)
moulding(curves.rectangle(0.66, 0.58, (0.63, 0.76)), 0.055, 0.025, FRAME, (0, 0.01, 0))
box((0.76, 0.19, 0.025), BOARDS, (0.63, -0.06, SILL - 0.012))
with Thing() as shutter:
    for x in (0.44, 0.63, 0.82):
        box((0.182, 0.02, 0.56), PAINT.but("#5c9070", dark="#284030"), (x, 0.07, 0.77))
    for z in (0.64, 0.92):
        box((0.58, 0.02, 0.05), BOARDS, (0.63, 0.05, z))
    beam((0.38, 0.05, 0.66), (0.88, 0.05, 0.9), 0.045, 0.016, BOARDS)
shutter.shadowless().hide()
for x, y, z in ((0.3, 1.2, -0.05), (1.2, 1.4, 0.3)):
    bush((x, y, z - 0.3), 0.45, RUSSET, 0.08)
tree((4, 24, -10.5), 11)

# The oak grows through the tree house.
bough([(-0.1, -0.12, -0.1), (-0.16, -0.1, 0.35), (-0.06, -0.08, 0.8), (0.06, -0.08, 1.4)], (0.16, 0.115, 0.1, 0.1))
bough([(-0.08, -0.08, 0.66), (-0.4, -0.14, 0.9), (-0.8, -0.16, 0.97), (-1.5, -0.14, 1.05)], (0.07, 0.05, 0.04, 0.035))
for x, y, z in ((-1.2, -0.2, 0.95), (-0.3, -0.2, 0.98), (1.12, -0.7, 0.86)):
    bush((x, y, z - 0.04), 0.12, AMBER, 0.05)
for x, y, z in ((-0.25, -0.27, 0.02), (-0.17, -0.22, 0.45)):
    ivy_sprig([(0, 0), (0.04, 0.1), (-0.01, 0.22), (0.05, 0.36)], 0.05).put((x, y, z))

# The furniture, which is mostly made of fruit crates.
for x, z, width, height, depth, colour, lean in (
        (-1.13, 0, 0.44, 0.25, 0.26, "#b08c60", 0), (-1.2, 0.25, 0.3, 0.3, 0.2, "#a05038", 0),
        (-0.84, 0.33, 0.36, 0.21, 0.19, "#b08c60", 2), (-0.98, 0.63, 0.4, 0.2, 0.16, "#6c9078", -3),
        (-0.5, 0.5, 0.25, 0.23, 0.16, "#b89850", 3), (1.06, BENCH, 0.26, 0.24, 0.17, "#a05038", 0)):
    slatted_crate(width, height, depth, BOARDS.but(colour)).put((x, 0, z), tilt=(0, lean))
chest = coffer(0.46, 0.3, 0.17, PAINT.but("#50708c", dark="#283040")).put((-0.6, -0.17, 0), turn=8)
doily(0.26).put((-0.6, -0.19, 0.197))
box((0.72, 0.28, 0.025), BOARDS, (0.84, -0.16, BENCH - 0.012), turn=-3)
for x, y, radius, height in ((0.58, -0.18, 0.08, BENCH - 0.025), (1.1, -0.18, 0.08, BENCH - 0.025),
                             (0.3, -0.26, 0.115, 0.09)):
    bough([(x, y, 0), (x, y, height / 2), (x, y, height)], (radius * 1.1, radius))
disc(0.12, 0.008, PINE, (0.3, -0.26, 0.092), tilt=(-90, 0))
shelf(0.24, 0.13, BOARDS).put((0.15, 0, 0.4))
quilt = patchwork("#7c2c28", "#a88848", "#405c44", "#64486c", patch=0.08)
spread(1.25, 0.5, 0.01, quilt, 0.012).put((0.08, -0.55, 0.016), turn=-7)
spread(0.3, 0.24, 0.09, pattern("stripes", "#8c3028", "#b8a070", width=0.09), 0.004).put((0.7, -0.19, BENCH + 0.005))
cushion(0.3, 0.24, 0.1, pattern("sprigs", "#5c4468", "#a89478", width=0.09)).put((0.2, -0.05, 0.13), tilt=(66, 8))
prop("shopping-basket").put((-1.08, -0.5, 0), turn=30, size=0.3)
prop("wood_logs").put((1.12, -0.5, 0), turn=40, size=0.3)
books(0.12, 0.14).put((-1.27, -0.01, 0.265))
books(0.1, 0.13).put((-0.74, -0.01, 0.345))
pile_of_books(2, 0.17).stand((-0.36, -0.44, 0.02), turn=20)

# The things on the walls, and the vine that has grown into the tree house.
vine([(0.95, 0.3, 0.55), (0.93, -0.03, 0.62), (1.02, -0.05, 0.85), (0.85, -0.05, 1.04), (0.55, -0.05, 1.06)], 0.1)
prop("dart_game", tint="#c8a878").hang((0.56, 0.008, 0.34), size=0.23)
pinned = []
for picture, x, z, width in ((prints.chart(), 0.17, 0.64, 0.24), (prints.photograph("snow"), -0.36, 0.36, 0.1),
                             (prints.label("Keep out\nThis means you", "#b8a880"), 0.8, 0.41, 0.16),
                             (crayon_drawing("#48884c"), -0.54, 0.36, 0.18), (prints.silhouette("boy"), -0.67, 0.78, 0.1),
                             (crayon_drawing("#c07028"), 1.1, 0.6, 0.17), (prints.handwriting(), -1.3, 0.72, 0.13),
                             (crayon_drawing("#3c5c9c"), -0.42, 0.82, 0.14)):
    pinned.append(paper(picture, width).hang((x, 0.006, z), tilt=(0, random.gauss(0, 8))))
bunting = curves.smooth([(-1.4, -0.26, 0.99), (-0.8, -0.24, 0.88), (-0.1, -0.2, 0.95)])
tube(bunting, 0.002, ROPE)
for number, at in enumerate(curves.evenly(bunting, 0.09)):
    slab([(-0.033, 0), (0.033, 0), (0, -0.07)], 0.001,
         pattern("sprigs", ("#58885c", "#94709c", "#b09050")[number % 3], "#d0c0a0", width=0.05), at,
         tilt=(0, random.gauss(0, 9)))
coil(0.08).put((1.13, -0.02, 0.82))
cobweb((-0.28, -0.02, 0.78), (-0.44, -0.02, 0.87), (-0.24, -0.02, 0.6))
tube([(0.16, -0.36, 1.3), (0.16, -0.36, 0.96)], 0.003, ROPE)

clutter = Clutter(search)
stand, lay, hang, fit = clutter.stand, clutter.lay, clutter.hang, clutter.fit

lamp = lantern(9, BRASS).put((0.16, -0.36, 0.97), scale=0.45)
lamp.light.halo = 0.22
clutter.keep_clear(lamp)
search.state("bg_shutter_shut", shutter.shown())  # added first, so that all finds are drawn over it

fit("marrow", marrow().put((0.78, -0.04, SILL + 0.05), size=0.3, turn=-8))
# Finds that are hard to notice. The bow looks like a branch, the butterfly like a flag of the bunting, the snail like a
# knot of the oak, and the slingshot like a forked twig. The acorn is among leaves, and the owl is made of bark.
fit("bow", small.longbow().put((-0.62, -0.225, 0.945), size=0.33, tilt=(0, -80)))
fit("butterfly", small.butterfly("#c88c34").hang((544, 46), size=0.07, tilt=(0, 12)))
fit("acorn_1", small.acorn().put((-0.294, -0.26, 0.9), size=0.064))
fit("snail", small.snail().put(pixel(628, 250) - Vector((0, 0.012, 0)), size=0.085, tilt=(0, 70)))
fit("slingshot", small.slingshot().put(pixel(582, 245) - Vector((0, 0.014, 0)), size=0.13, tilt=(0, 15)))
fit("owl", small.owl(BARK.but("#9c7c58")).stand((592, 558), size=0.125))
# The sword looks like the edge of the sill, the shell emblem like the bull's eye of the dartboard, the compass like the
# compass rose of the map, and the bat like something that flies outside.
fit("sword", small.sword(PINE.but("#c8a070"), PINE.but("#c8a070")).put((0.42, -0.163, 0.507), size=0.28, tilt=(0, 90)))
fit("emblema shell", emblem("fish").put((0.556, -0.08, 0.36), size=0.1))
fit("compass", small.compass().hang((740, 205), size=0.075))
fit("bat", small.bat().put((0.873, 0.3, 0.686), size=0.16, tilt=(0, -10)).shadowless())
# The feather sticks in the chest's lock like a key, and the rabbit is behind the stump.
fit("feather", small.feather("#5c7c9c").put(chest.point(0.071, -0.16, 0.133), size=0.15, turn=8, tilt=(0, 65)))
fit("rabbit", prop("rabbit", made_of=CLOTH.but("#c0ac98")).stand((0.42, -0.12, 0), size=0.16, turn=-50))

# Finds on the walls and on the oak.
hang("butterfly net", small.butterfly_net(), (495, 390), 0.28, -8)
hang("lizard", small.lizard(CHINA.but("#5c7c3c", dust=0)), (535, 200), 0.13, 15)
hang("birdhouse", small.birdhouse(), (610, 100), 0.13)
hang("antler", small.antler(), (385, 85), 0.15, 65)
hang("pirate flag", small.pirate_flag(), (795, 365), 0.14, -8)
hook = hang("fish hook", small.fish_hook(), (1225, 150), 0.11)
hang("tambourine", small.tambourine(), (625, 330), 0.115)
hang("yo-yo", small.yo_yo(), (1235, 405), 0.1)
hang("horseshoe", small.horseshoe(), (335, 345), 0.08, 170)
hang("spider", small.spider(BRASS), (490, 140), 0.08)

# Finds in and on the furniture, and on the sill.
stand("boat", small.toy_boat(), (235, 335), 0.12)
stand("pine cone", small.pine_cone(), (430, 265), 0.08)
stand("jam", small.jam_jar(), (135, 375), 0.095)
stand("tin soldier", small.tin_soldier(), (1215, 505), 0.135)
stand("egg", small.speckled_egg(), (255, 205), 0.07)
stand("frog", small.frog(), (1110, 470), 0.085)
stand("squirrel", small.squirrel(), (860, 262), 0.135)
stand("binoculars", small.binoculars(), (135, 490), 0.1)
stand("seashell", small.seashell(), (375, 425), 0.08)
stand("teacup", small.teacup(), (765, 520), 0.095)
stand("cannon", small.cannon(), (285, 425), 0.12)
stand("alarm clock", small.alarm_clock(), (1196, 362), 0.1)
berry = lay("strawberry", small.strawberry(), (1080, 510), 0.06, 0, 60)
lay("corn", small.corn_cob(), (160, 400), 0.15, -65, 15)

# Finds, most of them on the floor.
stand("hedgehog", small.hedgehog(), (740, 598), 0.13)
stand("mouse", small.mouse(), (510, 535), 0.11, 170)
lay("starfish", small.starfish(), (660, 592), 0.1, 20, 12)
pinwheel = lay("pinwheel", small.pinwheel(), (600, 596), 0.17, -60, 10)
lay("magnifier", small.magnifier(), (570, 590), 0.14, 35, 45)
ace = lay("playing card", small.playing_card(), (430, 565), 0.085, -20, 50)
stand("dice", small.die(), (700, 595), 0.048, 30)
lay("penknife", small.penknife(), (880, 595), 0.13, 15, 55)
stand("apple", small.apple(), (1000, 490), 0.07)
for number, near in enumerate(((545, 565), (935, 265)), 2):
    stand(f"acorn_{number}", small.acorn(), near, 0.064)

half_behind(clutter, [
    ("squirrel", small.tin("Worms", "#406048"), 0.085, -1), ("boat", small.drum(), 0.075, 1),
    ("jam", bell := small.bell(), 0.085, 1), ("cannon", small.crown(), 0.075, -1), ("teacup", small.duck(), 0.06, 1),
    ("tin soldier", small.toy_block(), 0.055, -1), ("hedgehog", small.kettle(), 0.12, 1),
    ("frog", small.apple("#789038"), 0.07, 1)])

clutter.strew((0, 60, 1280, 500), standing=[
    pot := prop("teapot"), prop("horse"), small.thimble(), pop := small.bottle("Pop", "#406848"),
    ink := small.bottle("Ink", "#485c80"), small.soap(), small.tin("Ours", "#b08838"), small.purse(),
    small.spool("#486890"), small.box_camera(), small.toadstool(), small.hourglass(), small.spinning_top(),
    small.tortoise(), small.chess_knight(), small.spool(), small.casket(), wool := small.wool(), small.inkwell(),
    candlestick(0, 0.04, 0.05)], sizes=(0.065, 0.12))
clutter.strew((0, 500, 1280, 710), standing=[
    prop("toyTrain"), prop("sugar"), small.cheese(), small.bucket(), small.watering_can(),
    small.skittle(), small.letters(), small.matchbox(), small.wool("#487868"), small.mousetrap(),
    small.toy_block("D"), small.wellington(), small.spool("#58885c")], lying=[
    small.spyglass(), small.harmonica(), small.flute(), small.domino(), small.pencil(), spoon := small.spoon(),
    small.whistle(), small.lollipop(), small.gingerbread_man(), small.magnet(), small.scroll(), small.shuttlecock(),
    small.hammer(), toys.xylophone()], sizes=(0.06, 0.16))
clutter.strew((40, 10, 1280, 470), hanging=(loose := [
    kite := small.kite(), small.horn(), shield := small.shield(), key := small.key(), small.anchor(), small.lifebuoy(),
    small.ships_wheel(), small.mask(), small.medal(), small.padlock(), small.maple_leaf(), small.feather("#b85c40"),
    small.butterfly(), small.saw(), small.crescent(), small.beetle(), small.mitten(), tag := small.luggage_tag("Ours"),
    small.pocket_watch(), small.daisy(), toys.rosette("#b04838"), toys.skipping_rope(), small.seahorse(),
    small.ladybird()]), sizes=(0.06, 0.14))
# Hide some decoys. Do this only after all decoys have been placed, so that the others keep their random places. The
# edge of the picture cuts off three of them, the wool stands on a narrow edge, the ink bottle's cork sticks in the
# crate above, and nothing holds the spoon upright.
for misfit in (shield, key, kite, wool, ink, spoon):
    misfit.hide()
# Move the teapot away from the edge of the cushion, the bottle from the leaves outside, the bell from the jam's label,
# a drawing from the edge of the picture, and the pinwheel to a thing that it can lean on. Do this only after all decoys
# have been placed, so that the others keep their random places.
pot.stand((712, 332))
pop.stand((968, 274))
bell.node.location.x += 0.028
pinned[5].hang((0.41, 0.006, 0.28), size=0.1, tilt=(0, 6))
pinwheel.lay((618, 582), turn=-20, lean=35)
hook.put(hook.node.location - Vector((0, 0.01, 0)), turn=25)  # otherwise, the barb of the fish hook gleams
# Make two finds harder to see: hang the playing card among the drawings, and lay the strawberry flat on red cloth.
ace.hang((432, 350), tilt=(0, 9))
berry.lay((1042, 494), turn=70, lean=6)
for x in (0.4, 0.53):  # hooks for the sword
    tube([(x, -0.148, 0.498), (x, -0.152, 0.488), (x, -0.172, 0.488), (x, -0.173, 0.501)], 0.0025, BRASS)
tag.put(tag.node.location).children[1].hide()  # the tag hangs by the cords of `hang_up`, not by its own string
free = ("lizard", "butterfly", "spider", "maple_leaf", "beetle", "ladybird", "birdhouse", "luggage_tag")
hang_up(clutter, tag.children[0], *(each for each in clutter.hung + loose if each.name not in free))
for material in (RUSSET, AMBER):
    fallen_leaves((0, -0.66, 0.03), 2.4, 0.25, 45, 0.05, material)
search.zone("zone_goto_Yard", (0, 120, 44, 340))

night_sky((0.06, 1, -0.03), 0.6, size=3.2)
fill((0.7, -0.1, 1.0), (0.5, -0.5, 0), 2, size=0.4)
fill((-0.5, -1.5, 0.75), (-0.7, -0.1, 0.45), 9, BULB, size=0.6, spread=140)
fill((1.3, -1.4, 0.9), (0.7, -0.2, 0.3), 6, size=0.6)
fill((0.9, -1.2, 0.6), (0.95, -0.2, 0.2), 2, BULB, size=0.4, spread=110)
search.always(flicker(lamp.light), dust(lamp))
shoot()
