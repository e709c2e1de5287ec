"""Mother's room. One half is furnished. In the other half, marks on the wall show where her sister's furniture
stood."""
import numpy as np

from kit import *
from kit.hollow.figurines import figurine
from mothers._look import CRIMSON, look
from mothers._signs import sign

FADED = wallpaper("sprigs", "#b49c70", "#907438", "#a07c30", width=0.24, seed=3, damp=0.5)
FRESH = pattern("sprigs", "#d4b884", "#986410", "#a85818", width=0.24, seed=3, stains=0.35)
IVORY_PAINT = PAINT.but("#c8b490", dark="#80684c", damp=0.3)
ROSE = pattern("damask", "#a84850", "#7c2834", "#d8b060", width=0.3, seed=2, roughness=0.85)
BAIZE = VELVET.but("#285c3c")
BED, DRAWERS = 1.85, 0.98  # metres from the middle of the room


def mark(outline):
    """Adds an unfaded patch to the wallpaper of the back wall, where a thing of Mother's sister used to stand or hang.
    `outline` is the outline of the matching thing in Mother's half of the room. The patch is its mirror image."""
    slab([(-x, z) for x, z in outline], 0.002, FRESH, (0, -0.003, 0))


def reflection():
    """Returns a picture for the glass of a mirror, with painted reflections. Real reflections would show the lights
    behind the camera."""
    glass = prints.Print(240, 324, "#2c3c54")
    for x, width in ((-0.16, 0.17), (0.04, 0.04), (0.3, 0.08)):
        glass.line([(x - 0.4, -0.7), (x + 0.4, 0.7)], width, "#90a8c4", strength=0.4)
    return glass.aged(0.8)


def playing_card(at, turn, red):
    face = prints.Print(64, 90, "#e8e0c8").fill(curves.star(0.3, 0.2, 2) * (1, 1.2), "#a82020" if red else "#201818")
    box((0.075, 0.105, 0.002), printed(face.aged(0.3)), at, turn=turn)


@thing
def card_box():
    """Mother's card box, which stands on the origin. `lid` is hinged at the back. `cards` have the same places and
    numbers as on the board of the puzzle."""
    box((0.74, 0.36, 0.1), BURL, (0, 0, 0.06), edge=0.008)
    box((0.54, 0.31, 0.004), BAIZE, (-0.075, 0, 0.111))
    box((0.745, 0.365, 0.012), GILT, (0, 0, 0.025))
    back = printed(prints.Print(62, 82, "#881820").border(0, 0.14, "#e0d0a8").fill(curves.star(0.24, 0.12, 10),
                                                                                   "#d8a848").aged(0.2))
    cards = []
    for row, column in np.ndindex(3, 8):
        x, y = column * 0.065 - 0.3025, 0.098 - row * 0.098
        box((0.055, 0.078, 0.001), BAIZE.but("#58986c"), (x, y, 0.1135))
        cards.append(box((0.057, 0.08, 0.003), back, (x, y, 0.1155)).hide())
    disc(0.04, 0.01, BRASS, (0.28, -0.1, 0.112), tilt=(-90, 0))
    box((0.11, 0.14, 0.004), BLACK, (0.28, 0.07, 0.11))
    keyhole(0.05, GOLD).put((0, -0.183, 0.065))
    with Thing(name="lid") as lid:
        box((0.13, 0.16, 0.014), GOLD, (0, -0.08, 0.006))
    with Thing() as handle:
        tube([(0.28, -0.1, 0.11), (0.28, -0.1, 0.15), (0.36, -0.14, 0.15)], 0.008, GOLD, bent=False)
        ball(0.022, IVORY, (0.36, -0.14, 0.175))
    return {"lid": lid.put((0.28, 0.15, 0.112)), "handle": handle.hide(), "cards": cards}


camera = Camera((-0.25, -4.75, 1.75), aim=(0.0, 0, 0.86), lens=25, upright=True)
with Room(5.2, 5, 3.1, FADED, IVORY_PAINT, panelling=0) as room:
    window = room.back.window(0, sill=0.95, width=0.95, height=1.45, columns=3, rows=4)
room.back.put(curtains(1.3, 2.1, ROSE, drawn=0.26), 0, 2.56)

# Mother's half of the room.
cot = bed(patchwork("#b05860", "#d8c8a0", "#c09040", "#7c3040"), 1.0, 1.8).put((-BED, -0.04, 0))
for side in (-1, 1):
    hanging(0.56, 1.55, CLOTH.but("#e0d0b0"), tied=0.7).put((-BED + side * 0.56, -0.1, 2.42), scale=(-side, 1, 1))
lathe([(0.22, 0), (0.25, 0.1)], GILT, (-BED, 0, 2.4), flutes=12, depth=0.2, scale=(2.4, 0.8, 1))
prop("rabbit", made_of=CLOTH.but("#d8c8b0")).stand((-BED + 0.1, -0.7, 0.7), turn=30, size=0.3)
drawers = chest_of_drawers(0.56, 0.92, 0.4, 4, IVORY_PAINT).put((-DRAWERS, -0.02, 0))
lamp = oil_lamp(13).stand(drawers.point(0.1, -0.3, 0.92), scale=1.15)
small.perfume().stand(drawers.point(-0.17, -0.3, 0.92), size=0.14)
framed(reflection(), 0.34, oval=True).put((-DRAWERS, -0.01, 1.72))
framed(prints.photograph("station", note="the 6.40"), 0.26).put((-BED, -0.01, 1.62))
room.left.put(shelf(0.7, 0.22, IVORY_PAINT), 2.0, 1.7)
books(0.34, 0.24).put((-2.49, -0.35, 1.7), turn=90)
daughter = figurine("Mother", small.rose()).stand((-2.47, -0.7, 1.7), turn=55, scale=1.45)
prop("slippers", tint="#f0a0a0").stand((-1.1, -1.0, 0), turn=-20, size=0.28)

# Her sister's half of the room.
mark(curves.smooth([(-BED + x, z) for x, z in curves.mirrored([(0, 1.27), (0.26, 1.18), (0.48, 1.14), (0.48, 1.14),
                                                               (0.48, 1.33), (0.54, 1.33), (0.54, 1.33), (0.54, 0.18),
                                                               (0.54, 0.18)])], True))
mark(curves.rectangle(0.58, 0.76, (-DRAWERS, 0.55)))
mark(curves.arc((0.21, 0.27), middle=(-DRAWERS, 1.72)))
mark(curves.rectangle(0.33, 0.42, (-BED, 1.62)))
for x, z in ((DRAWERS, 2.03), (BED, 1.87), (BED - 0.5, 2.42), (BED + 0.5, 2.42)):
    knob(0.012, IRON, (x, 0, z))
for x, y in curves.rectangle(1.0, 1.76, (BED, -0.96)):
    disc(0.045, 0.002, BLACK.but("#28180c"), (x, y, 0.002), tilt=(-90, 0))
with Thing() as keepsake:
    tube([(DRAWERS, -0.02, 2.03), (DRAWERS, -0.03, 1.85)], 0.005, CRIMSON)
    for x, z in ((-0.07, 1.6), (0.075, 1.63), (0, 1.52)):
        tube([(DRAWERS, -0.03, 1.9), (DRAWERS + x * 0.7, -0.03, 1.75), (DRAWERS + x, -0.03, z)], 0.005, DEAD_LEAF)
        sign("dahlia", 0.07).put((DRAWERS + x, -0.04 + x / 9, z))
    small.bow("#d07828").put((DRAWERS, -0.04, 1.85), size=0.13)
with Thing() as bedding:
    for z, cloth in ((0.06, pattern("stripes", "#c8bca0", "#485878", width=0.1)),
                     (0.16, patchwork("#c07030", "#d8c8a0", "#c09040", "#7c3040"))):
        cushion(0.8 - z, 0.6 - z, 0.16, cloth).put((BED, -0.5, z), turn=z * 60)
    prop("rabbit", made_of=CLOTH.but("#d8c8b0")).put((BED, -0.5, 0.22), turn=-30, size=0.3)
trunk = coffer(0.85, 0.48, 0.5, LEATHER.but("#5c3828"), BRASS).put((2.3, -1.25, 0), turn=-84)
small.luggage_tag("D. Marsh").put(trunk.point(0.1, -0.26, 0.28), turn=-84, size=0.2)
prop("chapeau", tint="#e0b070").stand(trunk.point(-0.12, 0, 0.54), size=0.34)
small.letters(9, "#d07828").stand(trunk.point(0.24, -0.04, 0.54), turn=-30, size=0.2)
room.right.put(hanging(0.36, 0.85, pattern("sprigs", "#c07030", "#e0c890", width=0.14), folds=5), -2.05, 1.85, 0.05)
room.right.put(shelf(0.7, 0.22, IVORY_PAINT), -1.9, 1.9)
cobweb((2.58, -0.03, 2.68), (1.9, -0.03, 2.68), (2.58, -0.03, 2.0))
fallen_leaves((1.2, -0.8, 0.005), 1.2, 0.9, 40, 0.05, LEAF.but("#781824"))
slab(curves.arc((1.25, 1.05), 90, 270), 0.012, pattern("damask", "#782028", "#481420", "#c09850", width=0.5),
     (0, -1.6, 0.007), tilt=(-90, 0))

# In the foreground: a game of patience for two, and one chair.
games = table(1.5, 0.85, 0.76, MAHOGANY).put((-0.1, -2.25, 0), turn=-4)
box((1.36, 0.72, 0.004), BAIZE, games.point(0, 0, 0.761), turn=-4)
machine = card_box().put(games.point(0.1, 0.14, 0.79), turn=-10, tilt=(14, 0))
box((0.56, 0.04, 0.08), BURL, games.point(0.12, 0.28, 0.8), turn=-10)
with Thing() as patience:
    for number in range(5):
        playing_card(games.point(0.52 + 0.02 * number, -0.16 + 0.012 * number, 0.765 + 0.002 * number),
                     40 - 20 * number, number % 2)
        playing_card(games.point(-0.2 + 0.09 * number, -0.22, 0.765), random.gauss(-4, 6), number % 3)
PLEA = ("Mother. Let me keep both. I will say that one is the maid's. I will keep her upstairs. "
        "I have never asked you for anything, not even about Dahlia. ")
letter = paper(prints.handwriting(PLEA * 5, paper="#e8dcc0"), 0.2)
letter.lay(games.point(-0.47, -0.05, 0.765), turn=14, lean=22)
small.inkwell().stand(games.point(-0.58, 0.22, 0.765), size=0.1)
candle = candlestick(7, 0.14, 0.1).stand(games.point(0.6, 0.24, 0.765))
prop("antiqueChair").put((-1.22, -2.3, 0), turn=75, size=1.0)

night_sky((0.1, 1, 0.1), 1.5)
tree((-1.5, 7, -4), 9).shadowless()
fill(window.point(0, -0.3, 0.8), (1.6, -1.6, 0.2), 24, size=0.8)
Shafts(window, (0.75, -1, -0.7), 0.06)
fill((1.9, -3.4, 2.5), (1.6, 0, 1.2), 27, (0.3, 0.5, 1), spread=90)
fill((-1, -3.2, 2.1), (-1.1, -1.2, 0.8), 21, BULB, size=0.7, spread=110)

scene = Scene("Mothers_Mother", camera, look())
for number, each in enumerate(machine.cards):
    scene.sprite(f"bg_piece_{number}", each, hidden=True)
scene.state("bg_box_open", machine.lid.turned(x=-100))
scene.sprite("bg_handle", machine.handle, hidden=True)
scene.sprite("bg_figurine_Mother", daughter)
scene.card("card_letter", letter)
scene.zone("zone_figurine_Mother", daughter)
scene.zone("zone_letter", letter)
scene.zone("zone_gomg_AtomicMemory", machine)
scene.zone("zone_look_dahlias", keepsake)
scene.zone("zone_look_mirror", (416, 145, 82, 102))
scene.zone("zone_look_marks", card(1.05, 0.7, BLACK, (BED, -0.02, 0.92)).hide())
scene.zone("zone_look_rabbit", bedding)
scene.zone("zone_look_cards", *patience.children, apart=True)
scene.zone("zone_look_luggage", trunk)
scene.zone("zone_look_photograph", (250, 176, 72, 86))
scene.zone("zone_look_shawl", (1144, 170, 70, 190))
scene.zone("zone_look_window", window.panes)
scene.zone("zone_goto_2nd_Floor", BELOW, (0, 222, 56, 200))
scene.always(flicker(lamp.light), flicker(candle.light, 0.4), dust(window, bedding, colour="A8C4FF"))
shoot()
