"""The front of the old house, from the top of the hill path. The way to the orchard is on the left, the cemetery's gate
on the right."""
from kit import *
from kit.glimpse import glimpse
from kit.hollow.house import DRAPE
from kit.hollow.old_house import BLOCK, CREEPER, DRESSING, RED_BRICK, creeper, house
from mothers._look import look

YEW = LEAF.but("#34503c", dark="#18281e")
GATE = (5.75, -4.1, 0)


@thing
def cemetery_gate():
    halves = []
    for side in (-1, 1):
        pier(2.3).put((side * 1.25, 0, -0.05))
        halves.append(railing(0.95, 1.6, rise=0.4, gap=0.135).put((side * 0.97, 0, 0.08), turn=90 + side * 90))
    for radius in (1.0, 1.22):
        tube(curves.upright(curves.arc(radius, 0, 180, 16, (0, 2.3))), 0.02, IRON)
    for x, z in curves.arc(1.11, 12, 168, 12, (0, 2.3)):
        ring(0.09, 0.012, GILT, (x, 0, z))
    small.cross(GILT).put((0, 0, 3.72), size=0.45)
    with Thing() as lock:
        small.padlock(GILT).put((0, -0.08, 1.05), size=0.42)
        chain(curves.level(curves.arc((0.22, 0.07), steps=10), 1.28), 0.07, STEEL)
    return {"leaves": halves, "lock": lock}


@thing
def garden_arch():
    for side in (-1, 1):
        masonry(1.2, 2.1, 0.35, RED_BRICK, BLOCK).put((side * 1.2, 0, 0))
    boxes([((0.36, 0.42, 0.205), (x, 0, z), (0, -turn, 0))
           for (x, z), turn in zip(curves.arc(0.76, 0, 180, 12, (0, 2.1)), range(0, 181, 15))], DRESSING, edge=0.02)
    creeper(1.0, 2.9, 7).put((-1.1, -0.2, 0))
    return {"opening": card(1.2, 2.6, BLACK, (0, 0, 1.3)).hide()}


camera = Camera((-3.2, -13, 1.3), aim=(0.8, 0, 3.15), lens=23, upright=True)
home = house()
ground()
flagstones([(-3, -12), (-2.2, -8.5), (-0.4, -5), (0, -2.6)], 1.7)
flagstones([(-1.2, -6.4), (2.4, -6.2), (5, -5.2), (7, -2), (9, 2)], 1.2)
flagstones([(-1.8, -6), (-4.6, -4.4), (-6.2, -1), (-6.8, 4)], 1.1)
grass((0, -5), 22, 10, 3200, 0.16, bare=lambda x, y: abs(x + 0.42 * (y + 3.6)) < 1.3 or abs(y + 5.9) < 0.8)
for material, count in ((CREEPER, 1500), (DEAD_LEAF.but("#c88c34"), 1100)):
    fallen_leaves((0, -6.5, 0.02), 14, 10, count, 0.085, material)

arch = garden_arch().put((-6.3, -0.6, 0))
gate = cemetery_gate().put(GATE, turn=-32)
masonry(3.6, 1.3, 0.35).put((4.65, -1.7, 0), turn=90)
masonry(5, 1.3, 0.35).put(gate.point(4, 0, 0), turn=-32)
for x, y, height in ((8.6, 3.5, 6), (11.8, 1.5, 7.5), (14.5, 5, 6.5)):
    for step in range(12):
        bush((x, y, step * height / 14), 1.15 - step * 0.06, YEW, 0.15)
for x, y, lean in ((7.4, -1.2, 6), (9.3, -0.6, -8), (8.6, 1.2, 3)):
    slab([(-0.3, 0), *curves.arc(0.3, 180, 0, 8, (0, 0.9)), (0.3, 0)], 0.12, DRESSING, (x, y, 0), tilt=(0, lean))
for x, y, height, kind in ((-8.6, 4, 11, 11), (-7.4, -7.4, 8.5, 3), (6.4, 9, 11, 3), (-7.7, 6.5, 4, 3)):
    tree((x, y), height, kind)
wood((6, 30, -4), 80, 12, count=26)
bush((-8.6, 5, 0), 1.2, YEW, 0.14)
for x in (-3.1, 3.1):
    bush((x, -0.9, 0), 0.65, YEW, 0.08)
for side in (-1, 1):
    lathe(curves.smooth([(0.22, 0), (0.22, 0.4), (0.08, 0.5), (0.28, 0.75), (0.24, 0.9), (0.32, 0.98)], steps=3),
          DRESSING, (side * 2.25, -2.6, 0), flutes=12)
bush((-2.25, -2.6, 0.9), 0.36, CREEPER)  # plants in one of the two urns; the other one is empty

# The lantern, and the lock on which it shines.
tube([(-1.5, -0.02, 2.5), (-1.55, -0.5, 3.1), (-1.6, -1.0, 3.1), (-1.6, -1.05, 2.9)], 0.025, IRON)
cold = lantern(0, BRASS).put((-1.6, -1.05, 2.92), scale=2.2)
burning = lantern(150, BRASS).put((-1.6, -1.05, 2.92), scale=2.2).hide()
with Thing() as lock:
    box((0.5, 0.07, 0.44), GILT, edge=0.02)
    for x, z, width, height in ((-0.08, 0.1, 0.24, 0.07), (0.14, 0.02, 0.07, 0.26), (-0.06, -0.1, 0.2, 0.07)):
        box((width, 0.04, height), IRON, (x, -0.04, z))
lock.put(home.door.point(-0.2, -0.05, 1.15)).into(home.door.leaf)
with Thing() as hall_light:
    glimpse("Mothers_Hall", 330, 90, 870, 630, 2.6, glow=0.5, colour="#d0b898").put((0.6, 1.5, 1.9))
    Lamp((0.5, 0.9, 1.9), 70, FLAME, halo=0.01, gentle=0.9)
hall_light.hide()

# The ledge on which the milkman left the milk.
masonry(0.75, 0.82, 0.5, DRESSING, (0.36, 0.18)).put((-1.15, -9.5, -0.05), turn=-24)
ledge = box((0.88, 0.6, 0.08), DRESSING, (-1.15, -9.5, 0.8), edge=0.02, turn=-24)
with Thing() as milk:
    for x, y in ((-0.3, 0.05), (-0.17, -0.1)):
        small.bottle("Milk", "#c8c8b8", 16).stand(ledge.point(x, y, 0.04), size=0.28, turn=-20)
    small.jug().stand(ledge.point(0.26, 0, 0.04), size=0.24)
    orders = paper(width=0.16).put(ledge.point(0.04, -0.08, 0.15), turn=-24, tilt=(-24, 6))
for x, y, size in ((-4.45, -9.3, 0.8), (0.4, -9.9, 0.8), (-4.9, -8.4, 0.7)):
    fern(size, material=DEAD_LEAF).put((x, y, 0))

night_sky((0.74, 0.83, 0.44), 1.25, size=3)
moonlight((-0.7, -0.45, -0.6), 2.6)
moonlight((0.1, 0.8, -0.6), 1.9, (0.6, 0.68, 1))
fill((-2.2, -10.4, 2.2), orders.point(), 3.5, BULB, size=0.4, spread=70)
fill((3.4, -7.4, 3.2), gate.point(0, 0, 1.2), 55, size=0.8, spread=70)
Fog(start=12, half=22, colour="#403c5c")

scene = Scene("Mothers_House_Front", camera, look(0.5), outdoors=1)
lit = scene.state("bg_lantern_lit", cold.gone(), burning.shown())
ajar = scene.state("bg_door_ajar", home.door.leaf.turned(z=56), hall_light.shown(), after=lit)
scene.state("bg_door_open", home.door.leaf.turned(z=42), after=ajar)
scene.state("bg_gate_open", gate.leaves[0].turned(z=70), gate.leaves[1].turned(z=-70), gate.lock.gone(),
            after=lit)
scene.card("card_orders", orders)
scene.zone("zone_lantern", cold)
scene.zone("zone_milk", milk)
scene.zone("zone_gomg_LockGame", home.door.leaf)
scene.zone("zone_door", home.door.leaf)
scene.zone("zone_goto_Hall", home.door.leaf)
scene.zone("zone_gate", *gate.leaves)
scene.zone("zone_goto_Cemetery", *gate.leaves)
scene.zone("zone_goto_Yard", arch.opening)
scene.zone("zone_look_window", home.windows["grandmother"])
scene.zone("zone_look_gable", card(1, 1.3, BLACK, (2.3, -0.2, 6.6)).hide())
scene.always(mist((-8, -3, 0.4), (10, -3, 0.5), "A898B8"), smoke((-4.1, 2.6, 9.8)))
scene.effect("Main_Mothers_House_Front_lantern", flicker(burning.light, 2.2, 0.3), dust(burning))

# Pictures for the film in which the player enters the house.
near = Still("Mothers_House_Front_ajar", camera.nearer(541, 355), look(0.5), given=[*lit.changes, *ajar.changes])
for state, further in {"wider": 14, "open": 42}.items():
    near.state(state, home.door.leaf.turned(z=further))
curtain = hanging(0.95, 1.4, DRAPE).put(home.windows["grandmother"].point(-0.475, -0.06, 0.7), scale=(1, 0.2, 1)).hide()
window = Still("Mothers_House_Front_window", camera.nearer(512, 282, 4), look(0.5), given=lit.changes)
window.state("drawn", curtain.shown())
shoot()
