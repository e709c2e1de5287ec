"""The temple from the foot of its steps, with the font on the left and the mason's bench on the right."""
from kit import *
from kit.glimpse import glimpse
from kit.hollow.figurines import figurine
from kit.hollow.old_house import CREEPER, creeper
from mothers._chess import chess_figure
from mothers._look import look
from mothers._signs import sign
from mothers._temple import ASHLAR, COLUMNS_RADIUS, DOORS_AT, FLOOR, VERDIGRIS, around, cypress, temple


@thing
def font_cover():
    lathe(curves.smooth([(0.45, 0), (0.42, 0.04), (0.25, 0.1), (0.1, 0.22), (0.03, 0.34)]), VERDIGRIS, flutes=8)
    ring(0.06, 0.012, GILT, (0, 0, 0.39))


@thing
def font():
    """An octagonal font. `lid` is its cover."""
    lathe([(0.46, 0), (0.46, 0.12), (0.34, 0.14), (0.34, 0.22), (0.17, 0.3), (0.16, 0.5), (0.44, 0.66), (0.46, 0.9),
           (0.5, 0.92), (0.5, 0.96), (0.4, 0.96), (0.36, 0.88), (0, 0.88)], ASHLAR.but(tile=0.5), sides=8, turn=22.5)
    for angle, plant in zip(range(-45, 136, 45), ("lily", "iris", "daphne", "holly", "heather")):
        sign(plant, 0.1, GILT).put(around(0.42, angle, 0.78), turn=angle)
    fallen_leaves((0, 0, 0.885), 0.3, 0.3, 24, 0.07, CREEPER)
    return {"lid": font_cover().put((0, 0, 0.96))}


@thing
def dictionary():
    box((0.24, 0.06, 0.32), PAPER, (0.006, 0, 0))
    for y in (-0.034, 0.034):
        box((0.26, 0.01, 0.34), LEATHER.but("#285c8c"), (0, y, 0), edge=0.004)
    box((0.014, 0.076, 0.34), LEATHER.but("#285c8c"), (-0.128, 0, 0), edge=0.005)
    moulding(curves.rectangle(0.22, 0.3), 0.01, 0.003, GOLD, (0, -0.039, 0))
    lettering("OLD\nLETTERS", 0.028, GOLD, (0, -0.04, 0.055), prints.CAPITALS)
    lettering("A-Z", 0.05, GOLD, (0, -0.04, -0.065), prints.CAPITALS)


def headstone(at, turn, lean):
    return slab([(-0.3, 0), (0.3, 0), *curves.arc(0.3, 0, 180, 10, (0, 0.75))], 0.1, ASHLAR.but(tile=0.6), at,
                turn=turn, tilt=(-lean, lean / 2))


camera = Camera((-1.5, -11.2, 1.3), aim=(0.1, -2.4, 1.98), lens=24, upright=True)
building = temple()
doors = building.doors
ground()
flagstones([(-1.6, -10.5), (-1.1, -8), (-0.2, -5.8), (0, -4.1)], 1.6)
grass((0, -5), 22, 11, 3400, 0.17, bare=lambda x, y: x * x + y * y < 17.5 or abs(x - 0.27 * (y + 4.6)) < 0.9)
fallen_leaves((0, -6.5, 0.02), 9, 5, 900, 0.08, CREEPER)
for step in range(4):
    leaves([(around(COLUMNS_RADIUS + 1.12 - 0.3 * step + random.gauss(0, 0.05), random.gauss(0, 40),
                    (step + 1) * FLOOR / 4 + 0.02),
             (random.gauss(0, 0.3), random.gauss(0, 0.3), 1), 0.09) for _ in range(70)], CREEPER)
for angle, width, height, stems in ((-58, 0.5, 3.8, 6), (58, 0.4, 2.4, 4), (-28, 0.25, 1.3, 2)):
    creeper(width, height, stems, 0.09).put(around(COLUMNS_RADIUS + 0.08, angle, FLOOR), turn=angle)
for x, y, height in ((-5.3, -0.5, 8), (-7.6, 2.5, 7), (-4.4, 4.5, 8.5), (5.6, 0, 8.5), (8.6, 3, 7), (11.5, 2, 5.6)):
    cypress(height).put((x, y, -0.1))
wood((0, 28, -3), 80, 10, count=22)
for x, y, turn, lean in ((-6, -3, 20, 8), (-7.6, -1.6, 10, -6), (9.6, -1.5, -15, -9)):
    headstone((x, y, -0.1), turn, lean)
for x, y in ((-4.5, -2.8), (4.8, -2.4)):
    bush((x, y, 0), 0.6, CREEPER, 0.08)
lamps = []
for side in (-1, 1):
    tube([(side * 1.3, -2.4, 3.1), (side * 1.3, -2.6, 3.3), (side * 1.3, -2.75, 3.15)], 0.015, IRON)
    lamps.append(lantern(70 * (side < 0), BRASS).put((side * 1.3, -2.75, 3.17), scale=1.5))

basin = font().put((-2.85, -6.75, -0.03), turn=-12)
bishop = chess_figure("Bishop").put(basin.point(0.05, -0.05, 0.89), size=0.36).hide()
lid_aside = font_cover().put((-2.05, -5.3, -0.02)).hide()
fern(0.7).put((-3.7, -7.9, 0))

# The mason's bench, with the fourth gravestone still on it.
with Thing() as bench:
    box((1.7, 0.7, 0.08), DRIFTWOOD.but("#a88c64"), (0, 0, 0.62), edge=0.012)
    for x, y in curves.rectangle(1.3, 0.5):
        beam((x * 1.12, y * 1.2, -0.1), (x, y * 0.7, 0.6), 0.08, 0.08, DRIFTWOOD)
    box((1.4, 0.05, 0.08), DRIFTWOOD, (0, -0.26, 0.25))
bench.put((1.35, -7.3, 0.06), turn=-24)
with Thing() as stone:
    slab([(-0.27, 0), (0.27, 0), *curves.arc(0.27, 0, 180, 12, (0, 0.45))], 0.08, MARBLE.but(dust=0))
    lettering("H", 0.13, BLACK.but("#403830"), (-0.15, -0.036, 0.42), prints.CAPITALS)
    for z in (0.34, 0.5):
        box((0.44, 0.002, 0.004), BLACK.but("#706860"), (0, -0.042, z))
stone.put(bench.point(0.2, 0.2, 0.66), turn=-28, tilt=(-10, 0))
order = paper(width=0.2).put(bench.point(0.22, -0.12, 0.78), turn=-30, tilt=(-35, 5))
hammer = small.hammer().lay(bench.point(-0.12, -0.24, 0.67), turn=50, size=0.3)
volume = dictionary().put(bench.point(-0.36, 0.05, 0.825), turn=-22, tilt=(-20, 0))
box((0.3, 0.2, 0.2), ASHLAR, bench.point(-0.36, 0.24, 0.76), turn=-24, edge=0.02)
work_light = lantern(22).put(bench.point(-0.72, -0.1, 1.06))
sexton = figurine("Sexton", small.bell()).put(around(COLUMNS_RADIUS + 0.75, -38, FLOOR / 2), scale=3)
small.bucket().put(around(COLUMNS_RADIUS + 0.95, 22, FLOOR / 4), size=0.5)
tub = lathe([(0.1, 0), (0.14, 0.07), (0.125, 0.07), (0, 0.06)], PLASTER.but("#d8d0bc"), bench.point(0.66, -0.12, 0.66))
tool = small.trowel().put(tub.point(0.03, 0, 0.21), tilt=(0, 196), turn=-25, size=0.4)
for x, y, size in ((2.9, -6.4, 0.45), (3.3, -6.1, 0.36), (2.6, -5.6, 0.4)):
    box((size * 1.5, size, size), ASHLAR, (x, y, size / 2 - 0.05), turn=x * 70, edge=0.03)

inside = Lamp((0.2, -0.6, FLOOR + 1.6), 90, FLAME, halo=0.01, gentle=1).hide()
# Leave these items out of the views of the stone warden, because the player may have taken them.
KEPT = "lockeditem_Mothers_Crown", "lockeditem_Mothers_TrunkKey"
# The stone warden, seen through the open doors: at first, after his shield has been opened, and after his mace has also
# been raised.
wardens = [glimpse("Mothers_Mace", 500, 64, 1010, 640, 2.8, shown, KEPT, glow=0.5).put((0.2, 0.4, FLOOR + 1.55))
           for shown in ((), ("bg_shield_open",), ("bg_shield_open", "bg_mace_up"))]
for later in wardens[1:]:
    later.hide()
night_sky((0.42, 0.9, 0.37), 1.3, size=3)
moonlight((0.6, 0.6, -0.6), 2.9, (0.5, 0.62, 1))
moonlight((-0.42, -0.8, -0.5), 2.4)
fill((1.8, -6, 3.4), (0, -3, 1), 30, BULB, size=0.6, spread=90)
fill((-1.8, -9, 2), basin.point(0, 0, 0.8), 7, BULB, size=0.5, spread=70)
fill((1.6, -8.6, 1.6), tool.point(), 1.6, BULB, size=0.3, spread=50)
Fog(start=11, half=20, colour="#443c5c")

scene = Scene("Mothers_Temple Doors", camera, look(0.45), music="Cemetery", outdoors=1)
looking = scene.state("bg_skulls", *(face.shown() for face in doors.faces))
called = scene.state("bg_cross_up", doors.fallen.gone(), doors.risen.shown(), after=looking)
opened = scene.state("bg_doors_open", doors.leaves[0].turned(z=72), doors.leaves[1].turned(z=-72), inside.shown(),
                     after=called)
scene.effect("Main_Mothers_Temple Doors_open", moving(opened, 9), seconds=2.4)
aside = scene.state("bg_shield_open", wardens[0].gone(), wardens[1].shown(), after=opened)
scene.state("bg_mace_up", wardens[1].gone(), wardens[2].shown(), after=aside)
uncovered = scene.state("bg_font_open", basin.lid.gone(), lid_aside.shown())
scene.item("lockeditem_Mothers_Bishop", bishop, after=uncovered)
scene.item("item_Mothers_Trowel", tool)
scene.item("lockeditem_Mothers_Dictionary", volume)
scene.sprite("bg_figurine_Sexton", sexton)
scene.card("card_order", order)
scene.zone("zone_figurine_Sexton", sexton)
scene.zone("zone_order", order)
scene.zone("zone_look_book", card(0.26, 0.34, BLACK, volume.point(), turn=-22).hide())
scene.zone("zone_font", basin)
doorway = card(2, 2.6, BLACK, (0, DOORS_AT[1], FLOOR + 1.3)).hide()
for name in ("zone_gomg_Sculls", "zone_gomg_CrossMG", "zone_doors", "zone_goto_Mace"):
    scene.zone(name, doorway)
scene.zone("zone_look_stone", stone)
scene.zone("zone_look_tools", hammer, tub, apart=True)
scene.zone("zone_look_lantern", lamps[1])
scene.zone("zone_look_lit", lamps[0], work_light, apart=True)
scene.zone("zone_look_motto", card(3.2, 0.45, BLACK, (0, -COLUMNS_RADIUS, FLOOR + 3.4)).hide())
scene.zone("zone_goto_Cemetery", BELOW, (560, 544, 240, 56))
scene.always(mist((-8, -4, 0.3), (9, -4, 0.5), "A898B8"), flicker(lamps[0].light, 1.6, 0.25), flicker(work_light.light))
icon("Mothers_Trowel", small.trowel())
icon("Mothers_Dictionary", dictionary(), tilt=(10, 8))
shoot()
