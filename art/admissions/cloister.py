"""The left corridor, a cloister that leads to the ward. The porter's coat and the gate to the cellar are here."""
from admissions._building import *
from admissions._look import look
from admissions._slate import slate as tally
from admissions._things import crank, moon_dial
from flat.plates import still

WALLS = cloister_paper()
SERGE = CLOTH.but("#38547c")
RED = ENAMEL.but("#b83024", stains=0.5)
SAND = EARTH.but("#d8b878", dark="#a88850", tile=0.3, stains=0.2)
DEPTH = 9


@thing
def linoleum(width, depth):
    tiles(width, depth, (MARBLE.but("#84ac90", dark="#5c8470", roughness=0.25),), 0.9)
    for x, colour in ((-0.06, "#c8a840"), (0.06, "#a84030")):
        box((0.06, depth, 0.004), MARBLE.but(colour), (x + 0.2, 0, 0.002))
    for side in (-1, 1):
        box((0.3, depth, 0.006), DARK_GLAZE, (side * (width / 2 - 0.15), 0, 0.002))


@thing
def fire_bucket(full=True):
    lathe([(0, 0), (0.1, 0.01), (0.145, 0.28), (0.152, 0.28), (0.138, 0.27), (0.095, 0.02), (0, 0.02)], RED)
    tube(curves.upright(curves.arc(0.15, 0, 180, 16, (0, 0.28))), 0.006, IRON)
    lettering("FIRE", 0.07, CHINA, (0, -0.132, 0.16), font=prints.CAPITALS, tilt=(9, 0))
    if full:
        ball((0.135, 0.135, 0.035), SAND, (0, 0, 0.26))


@thing
def porters_coat():
    """The porter's coat, which hangs from the origin."""
    outline = curves.mirrored([(0, -0.03), (0.07, -0.04), (0.23, -0.13), (0.22, -0.5), (0.28, -1.05), (0, -1.07)])
    blob([[(x * 0.85, -0.07, -0.16 + 0.25 * (0.2 - abs(x)), 0.065), (x * 0.8, -0.07, -0.55, 0.06),
           (x * 1.15, -0.07 - 0.02 * (number % 2), -1.02, 0.055)]
          for number, x in enumerate((-0.18, -0.09, 0, 0.09, 0.18))], SERGE)
    slab(outline, 0.03, SERGE, (0, -0.03, 0))
    for side in (-1, 1):
        tube([(side * 0.18, -0.08, -0.15), (side * 0.26, -0.1, -0.42), (side * 0.25, -0.14, -0.72)], 0.055, SERGE)
        ring(0.056, 0.007, GOLD, (side * 0.25, -0.135, -0.66), tilt=(90, 0))
        slab([(0, -0.36), (side * 0.12, -0.14), (side * 0.06, -0.04)], 0.012, SERGE.but("#20304c"), (0, -0.14, 0))
        for z in (-0.42, -0.55, -0.68):
            ball(0.016, GOLD, (side * 0.055, -0.135, z))
    card(0.1, 0.045, LINEN, (0, -0.15, -0.11))


@thing
def ward_door(side):
    """One leaf of the ward's door, hinged at the origin."""
    middle = -side * 0.39
    slab(curves.rectangle(0.77, 2.2, (middle, 1.1)), 0.05, GREEN_PAINT, holes=[curves.arc(0.17, middle=(middle, 1.58))])
    ring(0.175, 0.022, BRASS, (middle, -0.03, 1.58))
    panel(0.54, 0.62, GREEN_PAINT).put((middle, -0.025, 0.7))
    box((0.72, 0.01, 0.24), BRASS, (middle, -0.03, 0.15))
    box((0.1, 0.012, 0.34), BRASS, (-side * 0.7, -0.03, 1.15))
    if side > 0:
        keyhole(0.16, GOLD).put((-0.7, -0.04, 0.88))


@thing
def trolley():
    for z in (0.3, 0.8):
        box((0.5, 0.8, 0.03), WHITE_IRON, (0, 0, z))
    for x, y in curves.rectangle(0.48, 0.78):
        tube([(x, y, 0.08), (x, y, 0.88)], 0.014, STEEL)
        disc(0.05, 0.025, STEEL, (x, y, 0.05), turn=70)
    for number, (name, colour) in enumerate((("Sleep", "#6c4020"), ("Bromide", "#2c4c8c"), ("Tonic", "#3c6040"))):
        small.bottle(name, colour).put((number * 0.13 - 0.16, 0.26 - number * 0.06, 0.815), size=0.24 - number * 0.03)
    small.jug(CREAM).put((0.12, -0.12, 0.815), size=0.22)
    small.bandage().put((-0.12, -0.05, 0.85), size=0.16)
    for z in (0.36, 0.43):
        cushion(0.4, 0.5, 0.1, LINEN).put((0, 0, z))


def slate_of(nights):
    return framed(tally(nights).cut(-150, -190, 300, 380).pixels[..., :3], 0.56, frame=PINE)


@thing
def way_down(width, height):
    """Stairs that turn right behind the arch. From the corridor, only the sloping handrail and ceiling show that they
    lead down."""
    box((1.4, 1.2, 0.1), STONE, (-0.2, 0.9, -0.05))
    stairs(10, 1.1, STONE, banister=None).put((3.1, 0.85, -1.8), turn=90)
    masonry(5.2, 4.6, 0.1, BRICK, (0.22, 0.075)).put((1.6, 1.5, -1.9))
    masonry(1.5, 4.6, 0.1, BRICK, (0.22, 0.075)).put((-0.95, 0.9, -1.9), turn=90)
    tube([(-0.5, 1.38, 0.92), (0.5, 1.38, 0.92), (3.1, 1.38, -0.88)], 0.025, BRASS, bent=False)
    for x, z in ((0.45, 0.92), (1.3, 0.366), (2.15, -0.222)):
        tube([(x, 1.45, z - 0.06), (x, 1.38, z - 0.06), (x, 1.38, z)], 0.01, IRON)
    box((4.8, 1.3, 0.1), PLASTER.but("#a8a890"), (1.7, 0.9, height - 0.55), tilt=(0, 34.7))
    Lamp((1.9, 0.9, 0.1), 26, BULB, halo=0.01)


camera = Camera((0.75, -6.9, 1.5), aim=(-0.55, 0, 0.8), lens=24, upright=True)
with Room(3.6, DEPTH, 3.6, WALLS, GREEN_PAINT, panelling=0, floor=linoleum) as room:
    windows = [room.right.window(along, sill=1.05, width=1.15, height=2.0, columns=3, rows=4, wood=WHITE_IRON)
               for along in (-3.5, -1.8, -0.1, 1.6)]
    room.back.holes.append((-0.6, 0, 1.0, 2.22))
    stairhead = archway(room.left, 2.75, 1.15, 2.35, way_down(1.15, 2.35))
for wall in (room.back, room.left):
    dado(wall, 1.1)
dado(room.right, 0.88)
moulding([(1.14, 0), (1.14, 2.36), (-0.74, 2.36), (-0.74, 0)], 0.14, 0.08, CREAM, closed=False)
leaves_of_door = [ward_door(side).put((0.2 + side * 0.78, 0.02, 0)) for side in (-1, 1)]
room.back.put(sign("Ward II", 1.1), 0.2, 2.62, 0.04)
clock = room.back.put(wall_clock(), -1.25, 2.2)
room.back.put(watching_eye(-10), 1.4, 2.6)
with Thing():  # the ward behind the door, as a picture
    ward = still("Admissions_doorway").picture.colour
    card(5.4, 3.04, printed(ward, glow=0.55, stains=0, dust=0), (camera.eye.x, 0.85, camera.eye.z))
    box((5, 0.85, 0.01), OAK.but("#80643c", dark="#30240f"), (0, 0.43, -0.006))
for y in (-0.15, -2.65, -4.4):
    slab([(1.8, 2.55), (1.8, 3.6), (-1.8, 3.6), (-1.8, 2.55), *curves.arc((1.7, 0.85), 180, 0, 24, (0, 2.55))], 0.16,
         GREEN_PAINT, (0, y, 0))
tube([(-1.66, -DEPTH, 2.72), (-1.66, 0, 2.72)], 0.035, COPPER)

with Thing() as gate:
    railing(1.12, 1.85, gap=0.125)
    box((0.5, 0.08, 0.24), BRASS, (0.78, -0.02, 1.15))
    places = [(0.61 + number * 0.115, -0.025, 1.15) for number in range(4)]
    for at in places:
        disc(0.036, 0.08, BLACK, at)
    dials = [disc(0.045, 0.1, ENAMEL.but("#1c3868"), at) for at in places]
    missing = {number: dials[number].hide() for number in (1, 3)}
gate.put(room.left.at(2.19, 0.02, 0.03), turn=90)
room.left.put(box((0.9, 0.04, 0.1), OAK), 0.5, 1.92, 0.02)
coat = room.left.put(porters_coat(), 0.42, 1.95, 0.06)
slate = room.left.hang(slate_of(12), 1.3, 1.68)
prop("wood_bank", made_of=GREEN_PAINT).put((-1.42, -3.35, 0), turn=90, size=1.3)
seat = cushion(0.4, 0.3, 0.1, VELVET.but("#8c5840")).stand((-1.36, -3.1, 0.5), turn=80)
tin = small.tin("Toffee").stand((-1.32, -3.6, 0.5), size=0.16, turn=50)

with Thing() as rack:
    for x in (-0.4, 0.4):
        beam((x, 0, 0), (x, 0, 1.2), 0.05, 0.05, RED)
        beam((x, -0.2, 0.025), (x, 0.2, 0.025), 0.05, 0.05, RED)
    beam((-0.44, 0, 1.17), (0.44, 0, 1.17), 0.05, 0.05, RED)
    spare = fire_bucket().put((0.18, -0.04, 0.72))
rack.put((1.23, -2.9, 0), turn=-14)
bucket = fire_bucket().put(rack.point(-0.17, -0.04, 0.72), turn=-8)
# Keep the sand and the crank far from the exit zone. Otherwise, a click that misses the crank could take the player out
# of the room.
with Thing() as spilt:
    fire_bucket(False).put((1.02, -1.7, 0.14), turn=-60, tilt=(82, 0))
    ball((0.36, 0.26, 0.045), SAND, (0.58, -1.75, 0))
spilt.hide()
found = crank().put((0.5, -1.82, 0.15), turn=15, tilt=(-40, 0), scale=1.7).hide()

with Thing() as drain:
    box((0.56, 0.56, 0.004), BLACK.but(roughness=1), (0, 0, 0.004))
    moulding(curves.rectangle(0.64, 0.64), 0.06, 0.025, STEEL, tilt=(-90, 0))
    for x in (-0.21, -0.125, -0.042, 0.042, 0.125, 0.21):
        tube([(x, -0.28, 0.01), (x, -0.14, 0.06), (x, 0.14, 0.06), (x, 0.28, 0.01)], 0.007, STEEL)
drain.put((-0.5, -2.45, 0))
sunk = moon_dial(1).put(drain.point(0, 0, 0.014), tilt=(-72, 0), turn=15, scale=1.9)
cart = trolley().put((-1.15, -0.5, 0), turn=70, scale=1.1)
lathe([(0, 0), (0.08, 0), (0.12, 0.18), (0, 0.17)], BRICK, room.right.at(-0.1, 1.06, 0.02))
for along in (-3.5, -1.8):
    room.right.put(radiator(), along)
with Thing() as neglect:
    fern(0.5, material=DEAD_LEAF).put(room.right.at(-0.1, 1.22, 0.02))
    ivy(1.2, 1.5, 6).put(room.right.at(-1.8, 3.2, 0.05), turn=-90, tilt=(0, 180))
    fallen_leaves((0.3, -2.4, 0.02), 2.8, 4, 150, 0.075)
    litter((0, -1.2), 2.4, 1.6, 6)
    room.left.hang(torn_patch(0.5, 0.6), 3.9, 1.9)
    cobweb((-1.78, -2.74, 2.6), (-1.2, -2.74, 3.1), (-1.78, -3.4, 3.2))
watered = fern(0.5).put(room.right.at(-0.1, 1.22, 0.02)).hide()
early = room.left.hang(slate_of(1), 1.3, 1.68).hide()
globes = [night_light(watts, 0.75).put((0, y, 3.6)) for watts, y in ((36, -1.2), (30, -3.6))]

night_sky(moon=(1, 0.5, 0.45))
moonlight((-1, -0.25, -0.62), 11)
for each in windows[:3]:
    Shafts(each, (-1, -0.25, -0.62), 0.045, length=2.6)
Lamp((0, 1.6, 2.4), 45, MOON, halo=0.01)
Lamp((-2.6, -0.6, 1.1), 24, WARD, halo=0.01)
fill((0.6, -6.4, 2.6), (0, -2, 0.8), 34, spread=120)

scene = Scene("Admissions_Left_Corridor", camera, look())
OPENING = leaves_of_door[0].turned(z=80), leaves_of_door[1].turned(z=-80)
scene.state("bg_ward_open", *OPENING)
tipped = scene.state("bg_bucket_tipped", bucket.gone(), spilt.shown())
scene.state("bg_ward_open_over_sand", *OPENING, after=tipped)
scene.item("lockeditem_Admissions_Crank", found, after=tipped)
for number, dial in missing.items():
    scene.sprite(f"bg_gate_dial{number}", dial, hidden=True)
scene.state("bg_gate_open", gate.turned(z=95), *(dial.shown() for dial in missing.values()))
scene.sprite("bg_dial", sunk)
scene.card("card_slate", slate)
scene.card("card_coat", coat)
doors = cover(1.56, 2.2, (0.2, -0.06, 1.1))
scene.zone("zone_bucket", bucket)
scene.zone("zone_drain", drain)
scene.zone("zone_coat", coat)
scene.zone("zone_slate", slate)
scene.zone("zone_ward_door", doors)
scene.zone("zone_goto_Ward", doors)
scene.zone("zone_gomini_Dials", stairhead)
scene.zone("zone_goto_Basement", stairhead)
scene.zone("zone_look_trolley", cart)
scene.zone("zone_look_clock", clock)
scene.zone("zone_look_tin", tin)
scene.zone("zone_look_cushion", seat)
scene.zone("zone_look_bucket", spare)
scene.zone("zone_goto_Entrance", BELOW)
scene.always(flicker(globes[0].light, 1.0), dust(*windows[:3], colour="A8C4FF"))

THEN = neglect.gone(), watered.shown(), slate.gone(), early.shown()  # 2 November 1986, when the Wards were open
watched(2, (0.9, -5.9, 2.45), (-0.3, -1.5, 0.9), THEN)
Still("Admissions_Left_Corridor_then", camera, look(), THEN)
icon("Admissions_Crank", crank(), tilt=(0, -25))
icon("Admissions_Dial_1", moon_dial(1), tilt=(10, 0))
shoot()
