"""The orchard behind the old house. As a child, the player counted at its oak, in a game of hide-and-seek."""
import numpy as np

from kit import *
from kit.glimpse import glimpse
from kit.hollow.house import DIM_ROOM, sash
from kit.hollow.old_house import BLOCK, DRESSING, RED_BRICK, creeper
from mothers._look import look
from mothers._orchard import (AMBER, BOARDS, OLD_BARK, RUSSET, SOIL, TURF, apple_tree, barrow, bough, marrow, spade,
                              vine)

FLOOR = 2.95
RED = PAINT.but("#b04434", dark="#54201a")
GREEN = PAINT.but("#587864", dark="#283c30", damp=0.3)
YEW = LEAF.but("#34503c", dark="#18281e")


@thing
def tree_house():
    """The tree house. Its origin is at the foot of the front wall, in its middle."""
    def gable(x):
        return 2.05 - abs(x) * 0.58

    for x in np.arange(-1.2, 1.21, 0.2):
        spans = [(0, gable(x))]
        if -0.95 < x < -0.3:  # the door
            spans = [(1.2, gable(x))]
        elif 0.3 < x < 0.95:  # the window
            spans = [(0, 0.5), (1.2, gable(x))]
        for low, high in spans:
            box((0.188, 0.03, high - low), BOARDS, (x, random.gauss(0, 0.005), (low + high) / 2),
                tilt=(0, random.gauss(0, 0.8)))
    for side in (-1, 1):
        for y in np.arange(0.1, 1.5, 0.2):
            box((0.03, 0.19, 1.35), BOARDS, (side * 1.29, y, 0.67))
        slates(2, 1.8, material=DRIFTWOOD.but("#8c6450")).put((side * 1.55, 0.65, 1.17), turn=side * 90, tilt=(30, 0))
        beam((side * 1.58, -0.36, 1.15), (0, -0.36, 2.07), 0.04, 0.13, RED)
        beam((side * 1.15, -0.45, -0.1), (side * 0.3, 0.3, -1.1), 0.08, 0.08, BOARDS)
    box((2.6, 0.03, 1.9), BOARDS, (0, 1.5, 0.7))
    for x in np.arange(-1.45, 1.5, 0.2):
        box((0.19, 2.1 + random.uniform(0, 0.12), 0.04), BOARDS, (x, 0.48, -0.02))
    box((3.1, 0.08, 0.12), BOARDS, (0, -0.5, -0.1))
    for x in (-1.45, -1.05, -0.15, 0.25, 0.65, 1.05, 1.45):
        tube([(x, -0.52, 0), (x + random.gauss(0, 0.02), -0.52, 0.42)], 0.022, OLD_BARK)
    for left, right in ((-1.52, -1), (-0.2, 1.52)):
        tube([(left, -0.53, 0.4), (right, -0.53, 0.38)], 0.025, OLD_BARK)
    with Thing() as doorway:
        moulding(curves.rectangle(0.76, 1.3, (-0.6, 0.63)), 0.07, 0.03, RED, (0, -0.015, 0))
        hanging(0.45, 1.15, pattern("sprigs", "#c8a060", "#8c3028", width=0.25), tied=0.4).put((-0.92, 0.06, 1.2))
        card(0.7, 1.3, BOARDS, (-0.6, 1.4, 0.6))
    moulding(curves.rectangle(0.76, 0.84, (0.6, 0.85)), 0.07, 0.03, RED, (0, -0.015, 0))
    with Thing() as shutter:
        for x in (-0.21, 0, 0.21):
            box((0.2, 0.025, 0.7), PAINT.but("#5c9070", dark="#284030"), (x, 0, -0.35))
        for z in (-0.12, -0.56):
            box((0.62, 0.02, 0.06), IRON, (0, -0.02, z))
        ring(0.06, 0.012, GOLD, (0, -0.045, -0.4))
    paper(prints.label("No\nGrown-ups"), 0.56).put((0, -0.04, 1.48), tilt=(0, -5))
    for number, x in enumerate(np.linspace(-1.35, 1.35, 12)):
        slab([(-0.09, 0), (0.09, 0), (0, -0.2)], 0.004, CLOTH.but(("#58a068", "#b080c0")[number % 2]),
             (x, -0.56, -0.1 - 0.14 * np.cos(x * 1.15)), tilt=(0, random.gauss(0, 8)))
    return {"doorway": doorway, "shutter": shutter.put((0.6, -0.06, 1.21))}


@thing
def hollow():
    """A hollow from which a tree was dug out. Its stake and its tag are still there."""
    disc(0.5, 0.01, SOIL.but("#1c120c"), (0, 0, 0.015), tilt=(90, 0))
    clods = [([random.uniform(0.05, 0.14) for _ in "xyz"],
              (random.gauss(x, 0.06), random.gauss(y, 0.06), random.uniform(0, 0.1)),
              [random.uniform(0, 90) for _ in "xyz"]) for x, y in curves.arc(0.52, steps=170)]
    boxes(clods, SOIL.but("#80604c"), edge=0.02)
    for x, y in curves.arc(0.4, 10, 170, 5):
        tube([(x, y, 0), (x * 0.8, y * 0.9, 0.16), (x * 0.5, y * 0.6, random.uniform(0.1, 0.26))], (0.03, 0.01), PINE)
    box((0.05, 0.05, 1.05), BOARDS, (0.1, 0.3, 0.5), tilt=(0, 4))
    ring(0.09, 0.014, ROPE, (0.07, 0.26, 0.55), tilt=(60, 0))
    small.luggage_tag("Moved").put((0.16, 0.24, 0.86), size=0.36, tilt=(0, 14))


@thing
def ladder():
    """A rope ladder that hangs from the origin."""
    def sway(z):
        return 0.07 * np.sin(z * 1.3)

    for side in (-1, 1):
        tube([(side * 0.22 + sway(z), 0, -z) for z in np.linspace(0, 2.75, 8)], 0.02, ROPE.but("#d0b880"))
    for z in np.arange(0.25, 2.7, 0.3):
        tube([(sway(z) - 0.28, 0, -z), (sway(z) + 0.28, 0, random.gauss(-z, 0.02))], 0.028, PINE)


@thing
def notches():
    """Ninety-eight notches in groups of five, where the bark has been cut away."""
    slab([(x * random.uniform(0.92, 1.1), z) for x, z in curves.smooth(curves.rectangle(0.42, 0.62), True, 8)], 0.12,
         PINE.but("#9c7c50", dark="#64482c", stains=0.3))
    for number in range(20):
        x, z, last = number % 4 * 0.088 - 0.132, 0.2 - number // 4 * 0.1, number == 19
        boxes([((0.007, 0.01, 0.06), (x + step * 0.017 - 0.025, -0.06, z), (0, 0, 0)) for step in range(4 - last)]
              + [((0.007, 0.012, 0.08), (x, -0.06, z), (0, 60, 0))] * (not last), EBONY)


camera = Camera((0, -9, 2.2), aim=(0, 0, 1.9), lens=24, upright=True)
ground(material=TURF)
HOLLOWS = ((-1.75, -0.9), (-0.75, 2.0), (-2.2, 4.6), (-0.2, 7))
flagstones([(-4.9, -0.4), (-3.4, -2), (0, -2.3), (3.4, -1.6), (5.6, 0), (6.8, 2.4), (9, 7)], 0.9)
grass((0, 2), 18, 12, 5200, 0.15, material=LEAF.but("#8c9c50"),
      bare=lambda x, y: y < -1.6 or any(np.hypot(x - a, y - b + 0.2) < 0.8 for a, b in HOLLOWS))
grass((0, -3.7), 11, 1.4, 600, 0.15, material=LEAF.but("#8c9c50"))
for material in (RUSSET, AMBER):
    fallen_leaves((0.5, -0.5, 0.02), 12, 7, 1100, 0.09, material)

# The oak.
with Thing() as trunk:
    bough([(1.9, 0.5, -0.2), (1.95, 0.5, 0.6), (1.85, 0.5, 1.6), (1.9, 0.6, 2.4), (1.9, 0.8, 3)],
          (0.95, 0.62, 0.58, 0.62, 0.75))
for x, y in curves.arc(1.5, 170, 370, 6):
    bough([(1.9 + x * 0.15, 0.5 + y * 0.15, 1.1), (1.9 + x * 0.36, 0.5 + y * 0.36, 0.45),
           (1.9 + x * 0.62, 0.5 + y * 0.62, 0.08), (1.9 + x, 0.5 + y, -0.1)], (0.24, 0.18, 0.06))
for limb in ([(1.7, 0.7, 2.1), (0.4, 1, 2.9), (-0.3, 1, 4.2), (-1.6, 0.6, 5.2), (-3.2, 0.4, 5.6)],
             [(2.1, 0.7, 2.1), (3.3, 0.9, 2.9), (3.9, 0.6, 4), (5.2, 0, 4.7), (7, -0.4, 5)],
             [(1.9, 1.6, 2.6), (2.1, 2, 4.5), (1.6, 2, 7)], [(3.7, 0.7, 3.6), (3.7, 1, 5), (4.4, 1, 6.6)]):
    bough(limb, (0.4, 0.27, 0.19, 0.08))
for x, y, z in ((-2.9, 0.6, 5.3), (-1.7, 0.8, 5.5), (-0.5, 1.2, 5.1), (0.4, 2, 5.4), (1.6, 2.4, 5.5), (2.9, 2, 5.3),
                (4, 1.2, 5.3), (4.9, 0.4, 4.9), (6, 0, 4.7), (6.6, 1, 5.3), (5.2, 2, 5.8), (4.3, 2, 4)):
    bush((x, y, z - 0.3), 0.95, random.choice((RUSSET, AMBER)), 0.14)
hut = tree_house().put((1.85, -0.3, FLOOR), turn=-7)
Lamp(hut.point(-0.2, 0.7, 0.8), 70, FLAME, halo=0.2, gentle=0.6)
tally = notches().put((1.76, -0.15, 1.3), turn=-10)
steps = ladder().put(hut.point(-0.72, -0.62, 0), tilt=(0, 5)).hide()
hooks = box((0.7, 0.1, 2.8), BLACK, hut.point(-0.8, -0.62, -1.3)).hide()
for x in (-0.94, -0.5):
    ring(0.05, 0.013, STEEL, hut.point(x, -0.6, -0.02))
tube([hut.point(-1.45, -0.5, -0.1), hut.point(-1.45, -0.5, -0.4)], 0.008, IRON)
lamp = lantern(150, BRASS).put(hut.point(-1.45, -0.5, -0.38), scale=1.5)
vine([(3.2, -0.8, 0.1), (2.6, -0.2, 0.7), (2.45, -0.1, 1.7), (3, -0.6, 2.5), (3.3, -0.95, 3.1), (3.1, -0.6, 3.8),
      (2.85, -0.5, 4.2)])
for y in (-1.2, -0.6, 0):
    vine([(2.4, y, 0.12), (3.1, y - 0.2, 0.25), (3.9, y + 0.1, 0.15)], 0.3)
fallen = [marrow().put(at, turn=turn, scale=1.5) for at, turn in (((2.7, -1.55, 0.1), 20), ((3.5, -1.4, 0.1), -30))]
marrow().put((2.85, -0.75, 2.0), tilt=(0, 80), scale=1.2)
on_the_sill = marrow().put(hut.point(0.6, 0.12, 0.62), scale=1.2)

# Two swings. One of them hangs by a single rope.
with Thing() as swings:
    for x in (3.75, 4.2, 4.55):
        tube([(x, 0.3, 4.3), (x, 0.1, 0.75)], 0.014, ROPE)
    box((0.56, 0.22, 0.04), RED, (3.97, 0.1, 0.75), tilt=(12, 0))
    box((0.56, 0.22, 0.04), RED, (4.6, 0.1, 0.52), tilt=(50, 72))
tube([(5, 0.1, 4.6), (5, 0.1, 2.9)], 0.014, ROPE)

# Four apple trees, and a hollow beside each.
holes = [hollow().put((x, y, 0)) for x, y in HOLLOWS]
for (x, y), height in zip(HOLLOWS, (2.7, 3, 3.5, 3.9)):
    apple_tree(height, LEAF.but("#7c8c3c")).put((x - 1.15, y + 0.5, 0))
    for _ in range(9):
        ball(0.05, ENAMEL.but("#c02c20", dust=0), (random.gauss(x - 1.1, 0.4), random.gauss(y - 0.3, 0.4), 0.05))
left_spade = spade().put((-1.05, -0.7, -0.06), tilt=(0, 12))

# The back of the house, the garden wall, and the arch that leads to the front of the house.
with Thing() as wing:
    masonry(5, 6.4, 0.3, RED_BRICK, BLOCK).put((-1.4, 0.16, 0))
    boxes([((long, 0.42, 0.29), (1.14 - long / 2, 0.16, z), (0, 0, 0))
           for z, long in zip(np.arange(0.15, 6.4, 0.32), [0.45, 0.28] * 10)], DRESSING, edge=0.02)
    with Thing() as kitchen:
        kitchen_door = door(0.95, 2.05, GREEN, hinge="right").put((0, -0.07, 0.16))
        boxes([((0.15, 0.05, 2.0), (x, -0.07, 1.19), (0, 0, 0)) for x in np.linspace(-0.39, 0.39, 6)], GREEN,
              edge=0.008).into(kitchen_door.leaf)
        box((1.5, 0.7, 0.16), DRESSING, (0, -0.35, 0.07), edge=0.025)
    with Thing() as lamplight:
        glimpse("Mothers_Kitchen", 395, 25, 590, 446, 0.95, glow=0.7).put((0, -0.015, 1.185))
    lamplight.hide()
    slates(1.8, 0.9).put((0, -0.75, 2.5), tilt=(32, 0))
    for side in (-1, 1):
        beam((side * 0.75, 0, 2), (side * 0.75, -0.65, 2.5), 0.06, 0.06, BOARDS)
    sash(0.9, 1.2, DIM_ROOM, False).put((0, -0.04, 4.1))
    creeper(0.9, 5.6, 8).put((0.95, -0.08, 0))
    creeper(0.9, 5, 7).put((-1.2, -0.08, 0))
wing.put((-5.4, 0, 0), turn=42)
small.watering_can().stand((-4.25, -0.1, 0), size=0.6)
cart = barrow().put((-3.6, -2.2, 0), turn=200, scale=1.1)
for _ in range(46):
    ball(0.055, ENAMEL.but(random.choice(("#c02c20", "#c89030")), dust=0),
         cart.point(random.uniform(-0.36, 0.33), random.uniform(-0.2, 0.2), random.uniform(0.52, 0.64)))
masonry(22, 1.9, 0.35, RED_BRICK, BLOCK).put((-3, 11, 0))
with Thing() as arch:
    for side in (-1, 1):
        masonry(1.4, 2.1, 0.35, RED_BRICK, BLOCK).put((side * 1.3, 0, 0))
    boxes([((0.36, 0.42, 0.225), (x, 0, z), (0, -turn, 0))
           for (x, z), turn in zip(curves.arc(0.76, 0, 180, 13, (0, 2.1)), range(0, 181, 15))], DRESSING, edge=0.02)
    creeper(1.0, 2.8, 7).put((1.1, -0.2, 0))
    creeper(2.4, 1.3, 8).put((-0.2, -0.25, 3.1), tilt=(0, 180), scale=(1, 1, 0.45))
    opening = card(1.3, 2.6, BLACK, (0, 0, 1.3)).hide()
arch.put((6.6, 1.8, 0), turn=-28)
for x, y in ((3.2, 5), (5, 5.5), (1.6, 8), (11.6, 9)):
    bush((x, y, 0), 1.3, YEW, 0.14)
wood((0, 26, -2), 60, 10, count=20)
for x, y in ((4.3, -3), (5, -2.6), (-4.9, -2.9)):
    fern(0.9, material=DEAD_LEAF).put((x, y, 0))

night_sky((-0.17, 1, 0.235), 1.3, size=4)
moonlight((0.3, 0.6, -0.65), 2.5)
moonlight((0.17, -0.8, -0.5), 2.0, (0.6, 0.68, 1))
fill((0.8, -4, 3), hut.point(0, 0, 0.3), 11, BULB, size=0.8, spread=80)
fill((-3, -3.5, 2.6), wing.point(0, 0, 1.2), 16, BULB, size=0.6, spread=80)
fill((-0.5, -4, 3), (-1.2, 0.5, 0), 20, BULB, size=0.8, spread=80)
Fog(start=11, half=22, colour="#403c5c")

scene = Scene("Mothers_Yard", camera, look(0.45), outdoors=1)
scene.sprite("bg_ladder", steps, hidden=True)
window = scene.state("bg_shutter_open", hut.shutter.turned(x=-125))
scene.state("bg_marrow_taken", on_the_sill.gone(), after=window)
scene.state("bg_door_open", kitchen_door.leaf.turned(z=62), lamplight.shown())
scene.card("card_tags", holes[0])
scene.card("card_notches", tally)
scene.glint("Tree_House_HO", hut.doorway)
scene.zone("zone_tags", holes[0])
scene.zone("zone_notches", tally)
scene.zone("zone_shutter", hut.shutter)
scene.zone("zone_goto_Tree_House_HO", hut.doorway, hooks)
scene.zone("zone_hooks", hut.doorway, hooks)
scene.zone("zone_look_swings", box((1.2, 0.1, 1.2), BLACK, (4.2, 0.1, 0.9)).hide())
scene.zone("zone_look_apples", cart)
scene.zone("zone_look_marrows", *fallen)
scene.zone("zone_look_marrow", (912, 318, 48, 66))
scene.zone("zone_look_spade", left_spade)
scene.zone("zone_look_lantern", lamp)
scene.zone("zone_look_sign", (793, 92, 58, 42))
scene.zone("zone_look_window", (70, 82, 114, 128))
scene.zone("zone_bolted", kitchen)
scene.zone("zone_goto_Kitchen", kitchen)
scene.zone("zone_goto_House_Front", opening)
scene.always(flicker(lamp.light, 1.8, 0.25), dust(lamp), mist((-5, 3, 0.4), (7, 1, 0.3), "A898B8"))
icon("Mothers_Weight_2", marrow(), turn=0, tilt=(0, -30))

# Pictures for two films: the shadows that climb to the tree house, and the memory on the tape.
for name, at in (("ladder", (685, 420, 1.7)), ("hideout", (768, 185, 5.5)), ("oak", (805, 425, 4.5))):
    Still(f"Mothers_Yard_{name}", camera.nearer(*at), look(0.45), given=[steps.shown()])
shoot()
