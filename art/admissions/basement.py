"""The cellar of the Wards: the boiler, the staff's lockers, and the goods door through which the girl escaped."""
from admissions._building import *
from admissions._locks import keypad_case, locker_door, porters_door
from admissions._look import look
from admissions._things import KEYPAD_CODE, LOCKER_HOURS, emerald, hand_wheel
from admissions._wear import rusting

WHITE_BRICK = CREAM.but("#c0c8b4", dark="#788470", stains=0.9, damp=0.9)
LOCKER = PAINT.but("#5c8c84", dark="#48706c", grain="patina", roughness=0.35)
PLATES = IRON.but("#6c6460", dark="#48301c")
WICKER = ROPE.but("#c09858")
DOOR = 1.75


@thing
def boiler():
    """A horizontal boiler. `leaf` is the fire door at its front."""
    masonry(1.5, 0.5, 1.9, BRICK, (0.22, 0.08)).put((0, 0.95, 0))
    disc(0.8, 1.9, PLATES, (0, 0.95, 1.2))
    for y in (0, 0.6, 1.2):
        ring(0.8, 0.03, COPPER, (0, y, 1.2))
    for x, z in curves.arc(0.72, steps=28):
        ball(0.02, STEEL, (x, 0, z + 1.2))
    disc(0.31, 0.02, BLACK.but(roughness=1), (0, -0.005, 1.0))
    ring(0.32, 0.03, STEEL, (0, -0.02, 1.0))
    ball((0.25, 0.06, 0.09), EARTH.but("#888078"), (0, -0.02, 0.8))
    with Thing(name="door") as leaf:
        disc(0.33, 0.05, RUST, (0.35, 0, 0))
        for x, z in curves.arc(0.27, steps=12):
            ball(0.018, STEEL, (0.35 + x, -0.025, z))
        ring(0.06, 0.014, STEEL, (0.62, -0.07, -0.04))
        box((0.72, 0.03, 0.05), STEEL, (0.36, -0.04, 0.02))
    disc(0.13, 0.08, printed(prints.dial("0 1 2 3 4 5 6 7", (220, 220))), (0, -0.06, 2.1))
    ring(0.13, 0.016, BRASS, (0, -0.1, 2.1))
    sign("Vesta No. 4", 0.55, 0.16, "#b08c48", "#281c10").put((-0.05, -0.01, 1.56))
    tube([(0.5, 0, 1.55), (0.5, -0.1, 1.55), (0.5, -0.1, 0.95), (0.5, 0, 0.95)], 0.022, BRASS, bent=False)
    tube([(0.5, -0.1, 1.1), (0.5, -0.1, 1.42)], 0.03, CHINA.but("#88c8b0"))
    valve = small.ships_wheel().put((0.5, 0.1, 2.2), size=0.26)
    tube([(0, 0.4, 1.9), (0, 0.4, 3.2)], 0.17, RUST)
    tube([(0.5, 0.2, 1.8), (0.5, 0.2, 2.4), (0.7, 0.2, 2.6), (2, 0.2, 2.6)], 0.05, COPPER)
    return {"leaf": leaf.put((-0.35, -0.1, 1.0)), "valve": valve}


@thing
def locker(name, dials=False):
    """A locker. The origin is on the floor, at the wall. `leaf` is its door, hinged on the left. With `dials`, it is
    the porter's locker: its door has places for five dials."""
    card(0.52, 1.85, LOCKER.but("#8ca498"), (0, -0.08, 0.98))
    for x in (-0.26, 0.26):
        box((0.02, 0.36, 1.9), LOCKER, (x, -0.22, 0.95))
    for z in (0.06, 1.35, 1.9):
        box((0.52, 0.36, 0.02), LOCKER, (0, -0.22, z))
    with Thing(name="door") as leaf:
        paint = LOCKER.but("#5880a8", dark="#406080") if dials else LOCKER
        box((0.5, 0.02, 1.8), paint, (0.25, 0, 0.98))
        for z in (0.25, 0.31, 0.37, 1.66, 1.72, 1.78):
            box((0.3, 0.02, 0.02), BLACK, (0.25, -0.005, z))
        card(0.34, 0.12, printed(prints.label(name, height=110)), (0.25, -0.012, 1.5))
        if dials:
            box((0.46, 0.03, 0.2), BRASS, (0.25, -0.015, 1.15))
            for number in range(5):
                disc(0.036, 0.05, BLACK if number in (2, 4) else IVORY, (0.07 + number * 0.09, -0.02, 1.15))
        else:
            knob(0.022, STEEL, (0.44, -0.01, 1.32))
    return {"leaf": leaf.put((-0.25, -0.41, 0))}


def tune():
    """The keypad's code as sheet music: the higher the digit, the higher the note."""
    sheet = prints.Print(300, 230, "#d8c8a0")
    for line in range(-2, 3):
        sheet.line([(-0.44, line * 0.09), (0.44, line * 0.09)], 0.005, prints.INK)
    for x, key in zip((-0.33, -0.11, 0.11, 0.33), KEYPAD_CODE):
        y = (int(key) - 4) * 0.045
        sheet.fill(curves.arc((0.055, 0.042), middle=(x, y)), prints.INK)
        sheet.line([(x + 0.048, y), (x + 0.048, y + 0.19)], 0.014, prints.INK)
    return sheet.aged()


@thing
def hamper():
    for level in range(13):
        tube(curves.level(curves.arc((0.4 + level * 0.005, 0.3)), 0.05 + level * 0.042), 0.022, WICKER, closed=True)
    for x, y in curves.arc((0.44, 0.32), steps=18):
        tube([(x * 0.94, y, 0), (x * 1.08, y, 0.58)], 0.012, WICKER.but("#80602c"))
    cushion(0.8, 0.56, 0.3, LINEN).put((0, 0, 0.55))
    hanging(0.4, 0.42, LINEN).put((-0.2, -0.34, 0.62), scale=(1, 0.5, 1))


camera = Camera((2.0, -4.5, 1.45), aim=(0.15, 0, 1.08), lens=21, upright=True)
with Room(7, 5.8, 3.1, PLASTER.but("#788470"), IRON, panelling=0,
          floor=lambda width, depth: tiles(width, depth, (STONE.but("#889084", roughness=0.35),), 0.55)) as room:
    room.back.holes.append((DOOR - 0.6, 0, DOOR + 0.6, 2.15))
    grating = room.right.window(-1.5, sill=2.0, width=1.2, height=0.7, columns=6, rows=1, wood=IRON)
for wall, height in ((room.back, 2.3), (room.left, 2.3), (room.right, 1.76)):
    dado(wall, height, material=WHITE_BRICK, border=DULL_GLAZE)
for z, radius, metal in ((2.62, 0.06, COPPER), (2.8, 0.09, WHITE_IRON)):
    tube([(-3.5, -0.2, z), (3.5, -0.2, z)], radius, metal)
    for x in (-1.4, 0.1, 2.9):
        ring(radius, 0.02, STEEL, (x, -0.2, z), turn=90)
for x in (-0.9, 2.4):
    tube([(x, -0.2, 2.85), (x, -5, 2.85)], 0.07, RUST)
tube([(3.32, -0.14, 2.6), (3.32, -0.14, 0)], 0.05, COPPER)

furnace = boiler().put((-1.75, -1.75, 0), turn=48)
stone = emerald().put(furnace.point(0.04, -0.07, 0.95), turn=52, scale=5.5).hide()
lockers = [room.back.put(locker(name, name == "Harrow"), x)
           for name, x in (("Tanner", -1.0), ("Dunlop", -0.46), ("Harrow", 0.08), ("Hayes", 0.62))]
his = lockers[2]
tube([his.point(0, -0.08, 1.03), his.point(0, -0.31, 1.02), his.point(0, -0.32, 1.07)], 0.008, STEEL)
wheel = hand_wheel().put(his.point(0, -0.26, 0.85), scale=1.0).hide()
with Thing() as note:
    paper(prints.handwriting(paper="#f0e8d0"), 0.24).put((0.08, -0.33, 1.53), tilt=(-12, 6))
prop("bootie", tint="#a88868").stand((-0.5, -0.25, 1.92), size=0.3)
small.suitcase().stand((0.35, -0.22, 1.92), size=0.45)

moulding([(DOOR + 0.74, 0), (DOOR + 0.74, 2.29), (DOOR - 0.74, 2.29), (DOOR - 0.74, 0)], 0.15, 0.1, PLATES,
         closed=False)
with Thing(name="door") as door_leaf:
    box((1.2, 0.06, 2.15), LOCKER.but("#689478", dark="#486c54"), (-0.6, 0, 1.075))
    for z in (0.25, 1.9):
        box((1.16, 0.03, 0.12), PLATES, (-0.6, -0.04, z))
    for x, z in curves.evenly(curves.rectangle(1.08, 2.03, (-0.6, 1.075))[[0, 1, 2, 3, 0]], 0.15):
        ball(0.016, STEEL, (x, -0.03, z))
    box((1.1, 0.03, 0.07), STEEL, (-0.65, -0.05, 1.1))
    disc(0.13, 0.08, BRASS, (-0.6, -0.05, 1.1))
    box((0.06, 0.14, 0.06), BLACK, (-0.6, -0.08, 1.1))
    sign("Goods", 0.6, ground="#dcd4b8", ink="#1c4034").put((-0.6, -0.04, 1.65))
door_leaf.put((DOOR + 0.6, 0.02, 0))
fitted = hand_wheel().put((DOOR, -0.15, 1.1), scale=1.25).into(door_leaf).hide()
box((0.6, 0.1, 0.18), printed(prints.label("Way out", "#58e098", "#0c2c1c", height=90), glow=0.25), (DOOR, -0.32, 2.4))
with Thing() as keypad:
    box((0.26, 0.1, 0.4), STEEL, edge=0.015)
    card(0.19, 0.06, glowing("#c03818", 1.5), (0, -0.051, 0.13))
    for number in range(12):
        box((0.05, 0.02, 0.045), IVORY, (number % 3 * 0.065 - 0.065, -0.055, 0.05 - number // 3 * 0.06))
    tube([(0, 0, 0.2), (0, 0, 1.2)], 0.014, STEEL)
keypad.put((DOOR + 0.98, -0.1, 1.45))
accepted = card(0.2, 0.07, glowing("#40f080", 4), keypad.point(0, -0.054, 0.13)).hide()
with Thing() as crate:
    for z in (0.07, 0.2, 0.33):
        box((0.5, 0.36, 0.11), PINE, (0, 0, z))
    for x, y in curves.rectangle(0.48, 0.34):
        box((0.05, 0.05, 0.39), OAK, (x, y, 0.195))
crate.put((DOOR + 0.98, -0.35, 0), turn=-6)
room.back.put(watching_eye(30), 0.95, 2.3, 0.05)

for at, turn in (((3.0, -1.6, 0), -20), ((0.1, -3.55, 0), 50)):
    hamper().put(at, turn=turn)
for _ in range(130):
    spot = Vector((random.gauss(0, 0.26), random.gauss(0, 0.2), 0))
    box([random.uniform(0.07, 0.14) for _ in "xyz"], SLATE.but("#383840"),
        spot + Vector((-0.75, -2.15, max(0.04, 0.3 - spot.length * 0.7))), 0.028, tilt=(random.uniform(0, 90), 30))
prop("pelle", tint="#c8b090").put((0.05, -1.55, 0.03), turn=20, size=1.15)
small.bucket().stand((1.0, -0.3, 0), size=0.38)
with Thing() as neglect:
    litter((0.9, -1.3), 1.6, 0.9, 5)
    fallen_leaves((DOOR, -0.5, 0.02), 1.4, 0.7, 40, 0.075)
cobweb((-0.7, -0.25, 2.55), (-1.4, -0.25, 2.55), (-1.2, -0.4, 1.95))
globe = night_light(58, 0.45).put((-0.2, -1.65, 3.1))

night_sky()
Shafts(grating, (-1, -0.1, -0.75), 0.07, length=3)
fill(grating.point(0, -0.2, 0.3), (0.8, -1.5, 0), 45, size=0.6, spread=90)
Lamp((DOOR + 0.4, -0.9, 2.2), 14, WARD, halo=0.01, gentle=0.8)
evenly = fill((1.8, -4.2, 2.4), (0, -1, 1), 44, spread=130)
fill((0.2, -3.0, 1.9), furnace.point(z=1.1), 9, BULB, size=0.5, spread=80)
with Thing():
    ground(30).put((DOOR, 15.2, -0.05))
    wood((DOOR + 3, 14, 0), 10, 6, 6)

with his.leaf:
    dials = {number: disc(0.036, 0.052, IVORY, (0.07 + (number - 1) * 0.09, -0.021, 1.15)).hide() for number in (3, 5)}

scene = Scene("Admissions_Basement", camera, look())
for number, dial in dials.items():
    scene.sprite(f"bg_dial{number}", dial, hidden=True)
gaping = scene.state("bg_boiler_open", furnace.leaf.turned(z=-120))
scene.item("lockeditem_Admissions_Emerald", stone, after=gaping)
opened = scene.state("bg_locker_open", his.leaf.turned(z=-125), *(each.shown() for each in dials.values()))
scene.item("lockeditem_Admissions_Wheel", wheel, after=opened)
scene.sprite("bg_wheel", fitted, hidden=True)
scene.sprite("bg_accepted", accepted, hidden=True)
scene.card("card_note", note)
scene.zone("zone_note", note, after=opened)
scene.zone("zone_boiler", furnace.leaf)
scene.zone("zone_gomg_LockerGame", his.leaf)
scene.zone("zone_gomg_Basement_Lock", keypad)
scene.zone("zone_door", door_leaf)
scene.zone("zone_look_crate", crate)
scene.zone("zone_look_valve", furnace.valve)
scene.zone("zone_look_lockers", *(each.leaf for each in lockers[:2]))
scene.zone("zone_look_hayes", lockers[3].leaf)
scene.zone("zone_look_baskets", (0, 574, 244, 146), (1118, 522, 162, 198), apart=True)
scene.zone("zone_look_papers", (576, 570, 76, 46), (518, 624, 74, 32), (808, 586, 74, 28), (796, 652, 70, 48), apart=True)
scene.zone("zone_goto_Left_Corridor", BELOW)
scene.always(flicker(globe.light, 1.2), dust(grating, colour="A8C4FF"))

# Build the lane only after the room. Otherwise, the random details of the room would change.
with Thing() as lane:
    path = np.array([(0, 0.4), (0.2, 3), (1.2, 7), (1.3, 12), (3, 20)]) + (DOOR, 0)
    flagstones(path, 1.1)
    # Grass as far as the camera can see, because bare ground looks pale at a low angle.
    grass((DOOR + 1.5, 15.2, 0), 12, 29, 12000,
          bare=lambda x, y: y < 20 and abs(x - np.interp(y, path[:, 1], path[:, 0])) < 0.38)
    for x, y in ((-0.9, 4), (-0.6, 7.5), (2.6, 9), (0, 13), (3.6, 15)):
        bush((DOOR + x, y, 0), 0.8)
    wood((DOOR + 4, 24, 0), 16, 8, 12)
    tube([(DOOR + 0.1, 6, 0), (DOOR + 0.1, 6, 2.5), (DOOR + 0.5, 6, 2.6)], 0.035, IRON)
    lantern(120).put((DOOR + 0.5, 6, 2.6), scale=1.5)
lane.hide()

# The door opens this far in the scene. The chapter's last film continues from there.
ajar = door_leaf.turned(z=-42), lane.shown(), fitted.shown()
scene.effect("Main_Admissions_Basement_door", moving(scene.state("bg_door_ajar", *ajar), 14), seconds=9)

watched(5, (-0.6, -4.0, 2.6), (1.1, -0.4, 1.0), [neglect.gone()])
exit_view = Still("Admissions_way_out", Camera((1.2, -2.6, 1.4), (DOOR, 0, 1.2), 24, upright=True), look(),
                  [*ajar, accepted.shown()])
exit_view.state("open", door_leaf.turned(z=-38))

# The two puzzles below show more detailed models of the locker doors and the keypad than the room.
with Thing() as doors:
    for each in lockers:
        if each is not his:
            locker_door(rusting(LOCKER.colour, 0.4)).put(each.point(0, -0.42, 0.98))
            knob(0.016, STEEL, each.point(0.19, -0.42, 1.3))
    door = porters_door().put(his.point(0, -0.42, 0.98))
    fill(door.point(-0.25, -0.4, 0.62), door.point(0, 0, 0.17), 2.1, BULB, size=0.12, spread=95)
    fill(door.point(0.9, -0.5, 0.2), door.point(0, 0, 0.17), 2.2, size=0.5)
doors.hide()
hanging(0.1, 0.5, pattern("stripes", "#8c3830", "#c8b488", "#384c40", width=0.09), folds=2).put(
    lockers[1].point(0.12, -0.455, 1.31), scale=(1, 0.5, 1))
board = Board("Admissions_LockerGame", Camera(door.point(0.26, -0.52, 0.235), door.point(-0.01, 0, 0.17), lens=27),
              look(0.04, vignette=0.6, exposure=0.85),
              given=[doors.shown(), evenly.gone(), *(each.leaf.gone() for each in lockers)])
for number, (pointer, hour) in enumerate(zip(door.pointers, LOCKER_HOURS), 1):
    board.switch(f"switch_{number}", pointer, *(pointer.turned(y=angle) for angle in (90, 180, 270)),
                 RightValue=hour % 12 // 3 + 1)
board.zone("zone_sw_6", door.name_card)
board.instruction("PUZZLE_ADMISSIONS_LOCKER")
board.exit("Basement")

with Thing() as by_the_door:
    pad = keypad_case().put((DOOR + 0.98, -0.046, 1.45))
    jotted = paper(tune(), 0.13, 0.1).put(pad.point(0.225, -0.01, -0.05), tilt=(0, -6))
    fill(pad.point(0.25, -0.4, 0.45), pad.point(0, -0.07, 0), 2.3, BULB, size=0.1, spread=80)
by_the_door.hide()
sign("Staff only", 0.19, 0.065).put(pad.point(0.27, -0.006, 0.14), tilt=(0, 3))
board = CloseBoard("Admissions_Basement_Lock",
                   Camera(pad.point(0.3, -0.74, -0.03), pad.point(0.02, -0.07, 0), lens=31, upright=True),
                   look(0.04, vignette=0.65, exposure=0.8), size=(860, 540),
                   given=[by_the_door.shown(), keypad.gone(), evenly.gone()], CodeLength=len(KEYPAD_CODE),
                   ControlValue=int(KEYPAD_CODE))
board.floor_sort = -1  # keeps the background behind the picture of the digit 0, whose sort value is 0
for number, window in enumerate(pad.windows):
    board.digit(f"Digit_{number}", window)
for figure, key in pad.keys.items():
    board.zone(f"zone_item_{figure}", key, Bit=figure)
# A click on the red light clears the input, because players expect the clear key in this place.
board.zone("zone_item_clear", (656, 437, 42, 42), Bit=-1)
board.sprite("Clue", jotted)

icon("Admissions_Wheel", hand_wheel(), tilt=(10, 0))
shoot()
