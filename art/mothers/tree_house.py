"""Inside the tree house: what three generations of girls carried up the ladder."""
import numpy as np

from kit import *
from kit.finds import hiding
from mothers._emblems import emblem
from mothers._look import look
from mothers._orchard import AMBER, BOARDS, RUSSET, bough, marrow, vine

SHELVES, SILL, CRATE, BENCH = (0.5, 0.78), 0.5, 0.24, 0.2

camera = Camera((0.25, -2.35, 0.72), aim=(-0.02, -0.15, 0.35), lens=32)
search = Search("Mothers_Tree_House_HO", camera, look(0.12, vignette=0.42), goto="Yard",
                items="Mothers_ShellEmblem;Mothers_Weight_2")

for number, x in enumerate(np.arange(-1.68, 1.5, 0.14)):
    wood_ = PAINT.but("#6c9078", dark="#384434") if number % 5 == 3 else BOARDS
    for low, high in ((0, SILL), (1.0, 1.5)) if 0.3 < x < 0.85 else ((0, 1.5),):
        box((0.132, 0.02, high - low), wood_, (x, 0.02, (low + high) / 2), tilt=(0, random.gauss(0, 0.4)))
for y in np.arange(-1.1, 0.05, 0.14):
    box((3.8, 0.134, 0.03), BOARDS.but("#987450"), (0, y, -0.015), edge=0.004)
moulding(curves.rectangle(0.66, 0.6, (0.63, 0.75)), 0.055, 0.025, PAINT.but("#b04434", dark="#54201a"), (0, 0.01, 0))
box((0.74, 0.17, 0.025), BOARDS, (0.63, -0.06, SILL - 0.012))
for x, y, z in ((0.4, 1.2, 0.2), (1.35, 1.4, 0.5)):
    bush((x, y, z - 0.3), 0.45, RUSSET, 0.08)
tree((6.5, 24, -8.5), 11)

# The oak goes through it.
bough([(-0.1, -0.12, -0.1), (-0.16, -0.1, 0.35), (-0.06, -0.08, 0.8), (0.06, -0.08, 1.4)], (0.17, 0.125, 0.11, 0.1))
bough([(-0.08, -0.08, 0.72), (-0.4, -0.14, 0.98), (-0.8, -0.16, 1.04), (-1.3, -0.14, 1.15)], (0.07, 0.05, 0.04, 0.035))
for x, z in ((-1.08, 1.03), (0.2, 1.06)):
    bush((x, -0.12, z - 0.04), 0.11, AMBER, 0.05)
for z in SHELVES:
    box((0.8, 0.17, 0.02), BOARDS, (-0.74, -0.075, z - 0.01), edge=0.004)
    for x in (-1.05, -0.42):
        beam((x, 0, z - 0.12), (x, -0.13, z - 0.02), 0.015, 0.015, BOARDS)
coffer(0.5, 0.3, CRATE - 0.025, PAINT.but("#5c7898", dark="#303848")).put((-0.72, -0.24, 0), turn=6)
box((0.75, 0.26, 0.025), BOARDS, (0.72, -0.2, BENCH - 0.012))
for x in (0.43, 1.0):
    bough([(x, -0.2, 0), (x, -0.2, 0.1), (x, -0.2, BENCH - 0.025)], (0.09, 0.085))
quilt = patchwork("#8c3430", "#c09c58", "#4c6c50", "#7c5c8c", patch=0.09)
spread(0.9, 0.5, 0.01, quilt, 0.008).put((0.1, -0.5, 0.012), turn=-8)
cover = pattern("sprigs", "#74587c", "#a89478", width=0.09)
cushion(0.3, 0.24, 0.1, cover).put((0.17, -0.08, 0.12), tilt=(62, 8), turn=-10)
vine([(0.95, 0.3, 0.55), (0.92, -0.03, 0.62), (1.02, -0.05, 0.85), (0.85, -0.05, 1.04), (0.55, -0.05, 1.06)], 0.1)
vine([(0.95, 0.02, 0.53), (1.08, -0.08, 0.42), (1.12, -0.1, 0.25)], 0.11)
for picture, x, z, width in ((prints.chart(), 0.16, 0.66, 0.24), (prints.photograph(2), -0.4, 0.37, 0.1),
                             (prints.label("Keep out\nThis means you"), 0.66, 0.38, 0.17),
                             (prints.silhouette(), -0.93, 0.37, 0.11)):
    paper(picture, width).hang((x, 0.006, z), tilt=(0, random.gauss(0, 6)))
books(0.14, 0.14).put((-1.05, -0.02, SHELVES[0]))
pile_of_books(3, 0.17).stand((-1.1, -0.48, 0), turn=20)
small.tin("Ours", "#b08838").stand((-0.6, -0.04, SHELVES[1]), size=0.1)
for material in (RUSSET, AMBER):
    fallen_leaves((0, -0.5, 0.012), 2.4, 0.6, 70, 0.05, material)
for number, x in enumerate(np.arange(-1.2, -0.25, 0.085)):
    slab([(-0.033, 0), (0.033, 0), (0, -0.07)], 0.001,
         pattern("sprigs", ("#58885c", "#94709c", "#b09050")[number % 3], "#d0c0a0", width=0.05),
         (x, -0.03, 0.765 - 0.035 * np.sin((x + 1.2) * 6.6) ** 2), tilt=(0, random.gauss(0, 9)))
for _ in range(26):
    ball(0.011, ENAMEL.but(random.choice(("#4880b0", "#58a070", "#c8a040", "#b04838")), dust=0),
         (random.uniform(-0.4, 0.6), random.uniform(-0.56, -0.3), 0.03))
for x, y, z, colour, size in ((1.06, -0.14, BENCH, "#406848", 0.17), (0.56, -0.1, BENCH, "#684020", 0.12),
                              (-0.6, -0.04, SHELVES[0], "#485c80", 0.13), (-1.1, -0.06, SHELVES[1], "#684020", 0.13)):
    small.bottle("Pop", colour).stand((x, y, z), size=size)
pile_of_books(2, 0.15).stand((0.84, -0.12, BENCH), turn=-15)
pile_of_books(2, 0.14).stand((-0.7, -0.15, CRATE), turn=10)
small.bucket().stand((-1.13, -0.2, 0), size=0.26)
for turn in range(5):
    ring(0.1 - turn * 0.005, 0.008, ROPE, (1.14 + random.gauss(0, 0.006), -0.04 - turn * 0.008, 0.66))
for x, z in ((-0.24, 0.06), (-0.04, 0.02), (-0.2, 0.4)):
    ivy_sprig([(0, 0), (0.04, 0.1), (-0.01, 0.22), (0.05, 0.36)], 0.055).put((x, -0.24 if z > 0.3 else -0.27, z))
cobweb((-0.36, -0.01, 0.76), (-0.52, -0.01, 0.76), (-0.36, -0.01, 0.62))
tube([(0.2, -0.3, 1.3), (0.2, -0.3, 0.98)], 0.003, ROPE)
lamp = lantern(7, BRASS).put((0.2, -0.3, 0.99), scale=0.5)
stand, lay, _, pin = hiding(search)

# On the walls, and on the oak.
pin("emblema shell", emblem("fish"), -0.66, 0.385, 0.11)
pin("bow", small.longbow(), -0.34, 0.66, 0.34, y=-0.19, lean=8)
pin("lizard", small.lizard(), -0.12, 0.44, 0.17, y=-0.29, lean=15)
pin("butterfly", small.butterfly("#d08030"), -0.08, 0.68, 0.09, y=-0.28, lean=-20)
pin("birdhouse", small.birdhouse(), -0.04, 0.86, 0.14, y=-0.24)
pin("antler", small.antler(), -0.55, 0.95, 0.17, y=-0.22, lean=65)
pin("pirate flag", small.pirate_flag(), 0.18, 0.42, 0.17, lean=-8)
pin("fish hook", small.fish_hook(), 0.35, 0.17, 0.12, y=-0.34)
pin("compass", small.compass(), 0.1, 0.6, 0.08, y=-0.04)
pin("bat", small.bat(), 0.5, 0.86, 0.15, y=0.02, lean=-10)
pin("tambourine", small.tambourine(), 0.44, 0.365, 0.125)
pin("slingshot", small.slingshot(), 0.85, 0.37, 0.14, lean=20)
pin("yo-yo", small.yo_yo(), -0.82, 0.91, 0.11, y=-0.2)
pin("horseshoe", small.horseshoe(), -0.53, 0.375, 0.085, lean=170)
pin("spider", small.spider(BRASS), -0.46, 0.66, 0.085, y=-0.04)
pin("starfish", small.starfish(), -0.8, 0.4, 0.09, lean=20)
pin("butterfly net", small.butterfly_net(), -0.36, 0.17, 0.33, y=-0.2, lean=-8)
pin("feather", small.feather("#88a8d0"), -0.24, 0.74, 0.15, y=-0.24, lean=-15)
pin("pinwheel", small.pinwheel(), 0.76, 0.69, 0.19, y=0, lean=12)

# On the shelves and the sill.
FRONT = -0.1
stand("owl", small.owl(), (-0.97, FRONT, SHELVES[1]), 0.14)
stand("boat", small.toy_boat(), (-0.7, FRONT, SHELVES[1]), 0.13)
stand("pine cone", small.pine_cone(), (-0.48, FRONT, SHELVES[1]), 0.085)
stand("jam", small.jam_jar(), (-0.92, FRONT, SHELVES[0]), 0.1)
stand("tin soldier", small.tin_soldier(), (-0.81, FRONT, SHELVES[0]), 0.15)
stand("egg", small.speckled_egg(), (-0.69, FRONT, SHELVES[0]), 0.08)
stand("frog", small.frog(), (-0.52, FRONT, SHELVES[0]), 0.09)
stand("squirrel", small.squirrel(), (0.44, -0.08, SILL), 0.15)
stand("snail", small.snail(), (0.6, -0.1, SILL), 0.085)
search.find("marrow", marrow().put((0.83, -0.09, SILL + 0.045), size=0.27, turn=8))

# On the box and the bench.
stand("binoculars", small.binoculars(), (-0.88, -0.3, CRATE), 0.11)
stand("seashell", small.seashell(), (-0.73, -0.32, CRATE), 0.09)
stand("teacup", small.teacup(), (-0.56, -0.31, CRATE), 0.1)
stand("cannon", small.cannon(), (0.46, -0.27, BENCH), 0.13)
lay("strawberry", small.strawberry(), (0.6, -0.29, BENCH), 0.065, lean=60)
stand("alarm clock", small.alarm_clock(), (0.73, -0.24, BENCH), 0.11)
lay("corn", small.corn_cob(), (0.93, -0.27, BENCH), 0.16, turn=-65, lean=15)

# On the floor.
stand("hedgehog", small.hedgehog(), (0.72, -0.42, 0), 0.15)
pin("sword", small.sword(PINE.but("#d8b880"), PINE), -0.68, 0.075, 0.32, y=-0.44, lean=74)
stand("mouse", small.mouse(), (-0.3, -0.4, 0.01), 0.12, turn=170)
stand("rabbit", prop("rabbit", made_of=CLOTH.but("#d8c8b8")), (0.04, -0.36, 0.02), 0.16, turn=-50)
lay("magnifier", small.magnifier(), (-0.13, -0.46, 0.03), 0.15, turn=35, lean=45)
lay("playing card", small.playing_card(), (0.22, -0.3, 0.03), 0.09, turn=-20, lean=60)
stand("dice", small.die(), (0.11, -0.52, 0.03), 0.05, turn=30)
lay("penknife", small.penknife(), (0.36, -0.49, 0.03), 0.14, turn=15, lean=55)
stand("apple", small.apple(), (0.55, -0.46, 0.02), 0.075)
for number, at in enumerate(((-0.88, -0.12, SHELVES[1]), (-0.4, -0.48, 0), (-0.93, -0.44, 0)), 1):
    stand(f"acorn_{number}", small.acorn(), at, 0.068)
search.zone("zone_goto_Yard", (0, 120, 44, 340))

night_sky((0.17, 1, 0.045), 0.75, size=3.2)
moonlight((-0.45, -0.7, -0.5), 2.2)
fill((-0.7, -1.5, 1.1), (-0.5, -0.1, 0.5), 9, BULB, size=0.7)
fill((1.1, -1.5, 0.9), (0.5, -0.2, 0.3), 9, size=0.7)
search.always(flicker(lamp.light), dust(lamp))
shoot()
