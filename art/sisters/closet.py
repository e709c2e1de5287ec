"""The inside of the linen closet, where Mother kept her chest, and the puzzle with swallows that locks the chest."""
import numpy as np

from kit import *
from sisters._emblems import snake_emblem
from sisters._swallows import BREAST, EYE, SETTING, SWALLOW

WIDE, DEEP, HIGH = 0.8, 0.4, 0.46
SLOTS, WIRES = np.linspace(-0.24, 0.24, 5), np.linspace(0.1, 0.36, 5)
START = (4, 2, 5, 3, 1)  # the wires on which the swallows sit at first
LACQUER = MAHOGANY.but("#8c4840", dark="#401c1c", tile=0.35)
LINEN = [CLOTH.but("#d0c8b0"), CLOTH.but("#c0b498"), pattern("stripes", "#c8bca4", "#58845c", width=0.1),
         pattern("sprigs", "#c8b0a8", "#88609c", width=0.12), CLOTH.but("#b08888")]


def evening():
    """The painted front of the chest: an evening sky, and the house on its hill."""
    sky = prints.Print(720, 400, "#e8c090")
    sky.pixels *= np.linspace((0.42, 0.62, 1.0), (1, 0.95, 0.9), 400, dtype=np.float32)[:, None]
    for x, y, size in ((-0.3, 0.17, 0.09), (0.1, 0.21, 0.07), (0.3, 0.06, 0.1), (-0.12, -0.03, 0.08)):
        for puff in np.linspace(-1, 1, 5):
            sky.fill(curves.arc((size * 0.5, size * 0.22), middle=(x + puff * size, y - puff ** 2 * 0.012)), "#f0dcc8",
                     0.3)
    sky.fill(curves.smooth([(-0.6, -0.26), (-0.2, -0.24), (0.15, -0.2), (0.6, -0.25), (0.6, -0.4), (-0.6, -0.4)], True),
             "#586c50")
    sky.fill(np.array([(-3, 0), (-3, 3), (-1, 4.6), (1, 3), (2, 3), (2, 5.5), (3, 7), (4, 5.5), (4, 0)]) * 0.007
             + (0.085, -0.207),
             "#3c3840")
    return printed(sky.aged(0.7), roughness=0.4, stains=0.2)


@thing
def swallow():
    slab(curves.smooth(SWALLOW, True) * 0.094, 0.006, GOLD)
    slab(curves.smooth(SWALLOW, True) * 0.086, 0.008, ENAMEL.but("#203c70", dust=0), (0, -0.001, 0))
    slab(curves.smooth(BREAST, True) * 0.086, 0.01, CHINA, (0, -0.001, 0))
    ball((0.006, 0.002, 0.004), ENAMEL, (0.032, -0.006, -0.001))
    ball(0.002, GOLD, (EYE[0] * 0.086, -0.005, EYE[1] * 0.086))


def perch(slot, wire):
    return SLOTS[slot], -DEEP / 2 - 0.022, WIRES[wire - 1]


@thing
def chest():
    """Mother's chest, standing on the origin. `astray` are the swallows on the wires where they sit at the start of the
    puzzle. `at_home` are the swallows on the right wires, and are hidden at first."""
    front = -DEEP / 2
    for side in (-1, 1):
        box((WIDE, 0.024, HIGH), LACQUER, (0, side * (DEEP / 2 - 0.012), HIGH / 2), edge=0.004)
        box((0.024, DEEP - 0.04, HIGH), LACQUER, (side * (WIDE / 2 - 0.012), 0, HIGH / 2), edge=0.004)
        pull(0.14).put((side * WIDE / 2, 0, 0.3), turn=side * 90)
        tube([(side * 0.318, front - 0.006, 0.045), (side * 0.318, front - 0.006, 0.395)], 0.007, WALNUT)
        for z in WIRES:
            ball((0.011, 0.008, 0.007), CHINA, (side * 0.318, front - 0.014, z))
        for z in (0.025, HIGH - 0.025):
            slab(curves.star(0.022, 0.011, 8), 0.006, BRASS, (side * (WIDE / 2 - 0.022), front - 0.002, z))
    card(0.7, 0.39, evening(), (0, front - 0.001, HIGH / 2))
    moulding(curves.rectangle(0.73, 0.42), 0.018, 0.012, BRASS, (0, front, HIGH / 2))
    for z in WIRES:
        tube([(-0.318, front - 0.012, z), (0.318, front - 0.012, z)], 0.0016, IRON)
    for x in SLOTS:
        box((0.011, 0.004, 0.29), BRASS, (x, front - 0.002, WIRES.mean()))
        box((0.005, 0.006, 0.282), BLACK, (x, front - 0.002, WIRES.mean()))
    lettering("M", 0.016, GOLD, (0.29, front - 0.002, 0.056))
    cushion(WIDE - 0.05, DEEP - 0.05, 0.1, pattern("sprigs", "#d8ccb8", "#b0a088", width=0.1)).put((0, 0, HIGH - 0.06))
    with Thing() as astray:
        for slot, wire in enumerate(START):
            swallow().put(perch(slot, wire))
    with Thing() as at_home:
        swallows = [swallow().put(perch(slot, wire)) for slot, wire in enumerate(SETTING)]
    with Thing(name="lid") as lid:
        box((WIDE + 0.03, DEEP + 0.02, 0.04), LACQUER, (0, -DEEP / 2, 0.022), edge=0.012)
        box((WIDE - 0.06, DEEP - 0.06, 0.006), VELVET.but("#385070"), (0, -DEEP / 2, 0.001))
        moulding(curves.rectangle(WIDE - 0.1, DEEP - 0.1), 0.014, 0.006, BRASS, (0, -DEEP / 2, 0.042), tilt=(-90, 0))
        for x, facing in ((-0.27, -1), (0.27, 1)):
            framed(prints.silhouette("twins", facing), 0.1, oval=True).put((x, -0.27, -0.003), tilt=(90, 0))
    return {"lid": lid.put((0, DEEP / 2, HIGH)), "astray": astray, "at_home": at_home.hide(), "swallows": swallows}


@thing
def slats(length, depth=0.45):
    """A slatted shelf, whose origin is on the wall."""
    for y in np.arange(0.04, depth, 0.085):
        box((length, 0.06, 0.022), PINE, (0, -y, -0.011), edge=0.004)
    for side in (-1, 1):
        box((0.04, depth, 0.05), PINE, (side * (length / 2 - 0.05), -depth / 2, -0.047))


@thing
def folded(count, width=0.36):
    for layer in range(count):
        material, turn = random.choice(LINEN), random.gauss(0, 3)
        with Thing() as sheet:
            cushion(width * random.uniform(1, 1.1), 0.32, 0.06, material)
            fold = [(x * width, random.gauss(-0.14, 0.004), random.gauss(0, 0.003)) for x in np.linspace(-0.5, 0.5, 6)]
            tube(fold, (0.012, 0.022, 0.023, 0.023, 0.022, 0.012), material, sides=12)
        sheet.put((random.gauss(0, 0.008), random.gauss(0, 0.008), 0.021 + layer * 0.042), turn)


@thing
def lavender():
    """A bunch of lavender that hangs from the origin."""
    for _ in range(26):
        x, y, long = random.gauss(0, 0.035), random.gauss(0, 0.025), random.uniform(0.2, 0.3)
        tube([(0, 0, 0), (x * 0.7, y * 0.7, -long * 0.7)], 0.0016, LEAF.but("#788860"), sides=4)
        beads([(x * 0.7, y * 0.7, -long * 0.7), (x, y, -long)], 0.0055, VELVET.but("#8868b8"))
    small.bow().put((0, -0.012, -0.04), size=0.06)


camera = Camera((-0.5, -2.45, 1.45), aim=(0.05, -0.2, 0.88), lens=27)
with Room(2.9, 3.0, 2.3, wallpaper("stripes", "#988870", "#7c6c58", "#785058", width=0.2, damp=1), wood=PINE,
          panelling=0) as room:
    pass
room.back.put(slats(2.0, 0.62), -0.42, 0.5)
room.back.put(slats(2.0, 0.3), -0.42, 1.46)
for x, y, top in ((-1.38, -0.6, 0.48), (0.54, -0.6, 0.48), (0.56, -0.06, 2.3)):
    box((0.05, 0.05, top), PINE, (x, y, top / 2))
mothers = chest().put((-0.05, -0.36, 0.502))
emblem = snake_emblem(2).put(mothers.point(-0.1, -0.02, HIGH + 0.09), tilt=(-20, 0), scale=1.25).hide()
receipt = paper(prints.label("Post Office\nTo be held\n20 years", "#e0d0a8", height=220), 0.19).put(
    mothers.point(0.17, -0.06, HIGH + 0.06), tilt=(-28, 6)).hide()
with Thing(name="sheets") as sheets:
    folded(9).put((-0.78, -0.38, 0.5))
folded(6).put((-1.18, -0.36, 0.5))
small.flat_iron().stand((-0.78, -0.4, 0.9), size=0.2, turn=15)
for x, count in ((-1.15, 5), (-0.74, 4), (-0.3, 3), (0.25, 5)):
    folded(count).put((x, -0.16, 1.46))
with Thing(name="lavender") as bunches:
    for x in (-1.05, -0.85, -0.64):
        lavender().put((x, -0.3, 1.43))
for height in (0.55, 1.0, 1.45):
    side_shelf = room.left.put(slats(1.3, 0.34), 0.2, height)
    for along in (-0.3, 0.12, 0.48):
        folded(random.randint(3, 7), 0.32).put(side_shelf.point(along, -0.17, 0), turn=90)
room.back.hang(paper(prints.photograph("school"), 0.17), 0.38, 1.2, tilt=(0, -4))
small.suitcase().stand((-0.75, -0.45, 0), size=0.55, turn=4)
prop("potty", made_of=CHINA).stand((-0.15, -0.5, 0), size=0.26)
folded(5).put((0.27, -0.42, 0))

# The boiler, which still burns although nobody has fed it for eleven years.
with Thing(name="boiler") as boiler:
    lathe([(0.3, 0), (0.3, 0.06), (0.27, 0.08), (0.27, 0.72), (0.3, 0.75)], IRON)
    lathe(curves.smooth([(0.29, 0.75), (0.29, 0.8), (0.29, 1.4), (0.22, 1.56), (0.05, 1.62), (0.05, 2.3)], steps=3),
          COPPER.but(dark="#905c3c", tile=0.9, relief=0.03))
    for z in (0.8, 1.1, 1.4):
        beads(curves.level(curves.arc(0.29, steps=12), z), 0.009, BRASS, closed=True)
    box((0.26, 0.03, 0.2), glowing("#ff6020", 2.2).but(dark="#401008", tile=0.12), (0, -0.265, 0.56))
    moulding(curves.rectangle(0.32, 0.26), 0.035, 0.03, IRON, (0, -0.275, 0.56))
    for x in np.linspace(-0.1, 0.1, 6):
        box((0.018, 0.02, 0.22), IRON, (x, -0.29, 0.56))
    disc(0.065, 0.03, printed(prints.dial("0 1 2 3 4 5", hands=(130,))), (0, -0.295, 1.25))
    ring(0.067, 0.008, BRASS, (0, -0.31, 1.25))
    tube([(-0.26, 0.1, 1.3), (-0.36, 0.2, 1.3), (-0.36, 0.2, 2.3)], 0.02, COPPER, bent=False)
    fire = Lamp((0, -0.5, 0.6), 16, FLAME, halo=0.16)
boiler.put((1.0, -0.55, 0), turn=-48)
hanging(0.3, 0.7, LINEN[0], folds=3).put((1.0, -1.35, 1.75), turn=-50)
tube([(-1.45, -1.6, 1.9), (0, -1.45, 1.8), (1.0, -1.35, 1.75), (1.45, -1.7, 1.8)], 0.004, ROPE)
cobweb((-1.42, -0.04, 1.4), (-1.15, -0.04, 1.42), (-1.42, -0.3, 1.1))
night_sky(brightness=0)
fill((-0.9, -2.6, 1.7), (-0.2, 0, 0.9), 10, size=0.7, spread=120)
fill((0.35, -1.5, 1.5), (-0.05, -0.4, 0.8), 4.5, BULB, size=0.4, spread=90)

scene = Scene("Sisters_bathroom_chest", camera, Look(corners=0.2, shadows=(0.1, 0.09, 0.13)))
solved = scene.state("bg_swallows_home", mothers.astray.gone(), mothers.at_home.shown())
opened = scene.state("bg_chest_open", mothers.lid.turned(x=-96), after=solved)
scene.item("lockeditem_sisters_snake_emblem2", emblem, after=opened)
scene.sprite("bg_receipt", receipt, after=opened)
scene.card("card_receipt", receipt)
scene.zone("zone_receipt", receipt, after=opened)
scene.zone("zone_gomg_chest_puzzle", mothers)
scene.zone("zone_lid", mothers)
scene.zone("zone_look_boiler", boiler)
scene.zone("zone_look_sheets", sheets)
scene.zone("zone_look_lavender", bunches)
scene.zone("zone_goto_bathroom", BELOW, (440, 552, 372, 48))
scene.always(flicker(fire, reach=1.0, depth=0.25), dust())

board = Board("Sisters_chest_puzzle",
              Camera.facing(mothers.point(0, -DEEP / 2, HIGH / 2 - 0.035), width=1.12, distance=1.5),
              given=[mothers.astray.gone(), mothers.at_home.shown(), sheets.gone()])
for slot, bird in enumerate(mothers.swallows):
    track = f"Sisters_chest_slot{slot + 1}"
    board.track(track, mothers.point(*perch(slot, 1)), mothers.point(*perch(slot, 5)))
    board.piece(f"controller_swallow{slot + 1}", bird, animation=track, Grid=25, RightValue=25 * (SETTING[slot] - 1),
                InitialValue=25 * (START[slot] - 1))
board.instruction("PUZZLE_SISTERS_CHEST")
board.exit("bathroom_chest")

icon("sisters_snake_emblem2", snake_emblem(2), turn=-10, tilt=(10, 0))
shoot()
