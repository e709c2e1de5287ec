"""The bathroom, with a bath that nobody has emptied and a mirror that somebody has covered."""
import numpy as np

from kit import *
from sisters._bath import GAUZE, LENGTH, RIM, bath, level, rag, shelves, tiling, towelling
from sisters._dryer import PARTS, handle, open_dryer, whole_dryer

WHITE = PAINT.but("#b8b49c")
TOWELS = [pattern("stripes", "#c8bca4", colour, width=0.12) for colour in ("#58845c", "#88609c")]


@thing
def glass_knob():
    lathe([(0.036, 0), (0.032, 0.008), (0.013, 0.014), (0.013, 0.04)], BRASS, tilt=(90, 0))
    lathe([(0.014, 0.036), (0.04, 0.055), (0.044, 0.075), (0.026, 0.095), (0, 0.097)],
          CHINA.but("#a8d8e0", roughness=0.05, glow=0.15, dust=0, metal=0.4), sides=8, tilt=(90, 0))
    box((0.01, 0.07, 0.01), STEEL, (0, 0.03, 0))


def blind_glass():
    """The mirror's glass. It is painted, because a real mirror would show nothing but the lamp."""
    glass = prints.Print(240, 324, "#1c282c")
    glass.pixels *= np.linspace(1.5, 0.8, 324, dtype=np.float32)[:, None, None]
    for x, width in ((-0.2, 0.12), (-0.04, 0.04)):
        glass.line([(x - 0.3, -0.3), (x + 0.4, 0.7)], width, "#70888c", strength=0.2)
    return glass.aged(1.0)


@thing
def geyser():
    """A copper water heater. Its origin is on the wall."""
    lathe(curves.smooth([(0, 0), (0.17, 0.02), (0.2, 0.08), (0.2, 0.7), (0.15, 0.8), (0.06, 0.86), (0.06, 2)], steps=3),
          COPPER.but(dark="#905c3c", tile=0.9), (0, -0.27, 0))
    for z in (0.1, 0.4, 0.68):
        ring(0.2, 0.012, BRASS, (0, -0.27, z), tilt=(90, 0))
    disc(0.06, 0.02, printed(prints.dial("0 1 2 3 4 5", hands=(40,))), (0, -0.475, 0.53))
    ring(0.062, 0.008, BRASS, (0, -0.485, 0.53))
    # The pilot flame, behind a round window.
    disc(0.036, 0.012, BLACK, (0, -0.468, 0.2))
    ring(0.037, 0.007, BRASS, (0, -0.476, 0.2))
    ball((0.01, 0.004, 0.019), glowing("#ff8030", 1.3), (0, -0.477, 0.197))
    ball((0.005, 0.004, 0.009), glowing("#90b0ff", 1.3), (0, -0.479, 0.188))
    for x in (-0.07, 0.07):
        tube([(x, -0.27, 0.02), (x, -0.27, -0.12), (x, -0.1, -0.2), (x, -0.1, -1.3)], 0.016, COPPER, bent=False)


camera = Camera((-0.8, -4.3, 1.65), aim=(0.25, 0, 0.95), lens=26, upright=True)
with Room(4.5, 4.8, 2.9, wallpaper("trellis", "#a8988c", "#6c8478", "#a86870", width=0.26, damp=1),
          wood=WHITE, panelling=0,
          floor=lambda width, depth: tiles(width, depth, (MARBLE.but("#a8a898"), MARBLE.but("#34504c")), 0.22)) as room:
    closet = room.back.door(-1.45, width=0.74, height=1.95, furnished=False)
    window = room.back.window(0.95, sill=1.42, width=0.95, height=0.85, columns=3, rows=2)
room.back.put(tiling(3.2, 1.15), 0.65)
room.back.put(tiling(0.3, 1.15), -2.1)
for wall in (room.left, room.right):
    wall.put(tiling(4.8, 1.15), 0)

# The linen closet, which has lost its knob.
with closet.leaf:
    disc(0.05, 0.008, BRASS, (-0.66, -0.003, 0.98))
    box((0.022, 0.012, 0.022), BLACK, (-0.66, -0.004, 0.98))
    knob_ = glass_knob().put((-0.66, -0.008, 0.98), scale=1.2).hide()
    card(0.26, 0.11, printed(prints.label("Linen", height=125)), (-0.37, -0.022, 1.55))
for z in (0.5, 0.95, 1.4):
    box((1.3, 0.35, 0.03), PINE, closet.point(0, 1.25, z))
    for x, layer in np.ndindex(3, 4):
        box((0.3, 0.3, 0.055), GAUZE if (x + layer) % 3 else TOWELS[x % 2],
            closet.point(x * 0.34 - 0.45, 1.22, z + 0.045 + layer * 0.06),
            edge=0.02)
warmth = Lamp(closet.point(-0.3, 0.6, 1.2), 22, FLAME, halo=0.01).hide()

# The washstand.
stand = room.back.put(cupboard(0.85, 0.82, 0.45, doors=2, wood=WALNUT), -0.38, out=0.06)
box((0.94, 0.52, 0.03), MARBLE, stand.point(0, -0.25, 0.836))
lathe(curves.smooth([(0.08, 0), (0.17, 0.05), (0.22, 0.12), (0.2, 0.12), (0.14, 0.05), (0, 0.02)]), CHINA,
      stand.point(-0.1, -0.27, 0.852))
small.jug().put(stand.point(-0.1, -0.27, 0.88), size=0.3, turn=20)
with Thing(name="mug") as mug:
    lathe([(0, 0), (0.04, 0), (0.045, 0.1), (0.04, 0.1), (0, 0.02)], CHINA)
    for side, colour in ((-1, "#48a060"), (1, "#a060b8")):
        small.toothbrush(colour).put((side * 0.03, 0, 0.14), tilt=(0, side * 14), turn=side * 20, size=0.24)
mug.put(stand.point(0.3, -0.33, 0.852))
room.back.hang(framed(blind_glass(), 0.46, oval=True), -0.38, 1.72, tilt=(4, 0))
pall = hanging(0.6, 0.62, CLOTH.but("#48404c"), folds=4).put(room.back.at(-0.65, 2.14, 0.1), tilt=(0, 7))
fallen = rag(0.5, 0.4, CLOTH.but("#48404c"), 0.05).put((-0.45, -0.85, 0.03)).hide()
lamp = room.back.put(wall_lamp(watts=62, shade=CHINA.but("#c08888")), -0.38, 2.32)
note = paper(prints.handwriting("District nurse. Dressings changed daily. " * 12, paper="#e0d8c0"), 0.2).put(
    room.back.at(0.22, 1.5, 0.02), tilt=(0, 5))
ball(0.012, ENAMEL, room.back.at(0.23, 1.62, 0.03)).into(note)

# The bath. One of its two taps is missing.
with Thing() as corner:
    tub = bath()
    black = level(0.925, 0.56, WATER.but("#0c1210", dark="#080c0c", opacity=1, metal=0.2))
    clear = level(0.935, 0.59, WATER.but("#487c74", dark="#305854", opacity=1, metal=0.2, glow=0.04)).hide()
    with Thing(name="wrack") as wrack:
        for x, material in ((-0.42, TOWELS[0]), (0, GAUZE), (0.4, TOWELS[1])):
            rag(0.5, 0.56, material, 0.05).put((x, 0, 0.43))
        with Thing(name="toys") as toys:  # hidden once the search is completed
            small.whale().put((-0.35, 0.16, 0.47), size=0.2)
            small.bucket().put((0.35, 0.15, 0.46), size=0.17)
            small.penguin().put((0.05, 0.2, 0.46), size=0.16)
    wrack.hide()
    with Thing(name="plug chain") as plug:
        chain([(-0.1, -0.1, 0.59), (-0.05, -0.3, 0.64), (-0.02, -0.42, 0.68), (0, -0.45, 0.5)], 0.04, BRASS)
        small.duck().put((-0.14, -0.05, 0.57), size=0.2)
    plug.hide()
    pipes = []
    for y, height in ((0.16, 1.06), (-0.16, 0.86)):
        with Thing(name="pipe") as pipe:
            tube([(LENGTH / 2 + 0.08, y, 0), (LENGTH / 2 + 0.08, y, height + 0.03)], 0.022, COPPER)
            tube([(LENGTH / 2 + 0.08, y, height), (LENGTH / 2 - 0.02, y, height)], 0.028, BRASS)
        pipes.append(pipe)
    hot = small.tap().put((LENGTH / 2 - 0.12, 0.16, 1.06), scale=3)
    tap = small.tap().put((LENGTH / 2 - 0.12, -0.16, 0.86), scale=3).hide()
    for x, drop in ((-0.5, 0.42), (-0.4, 0.28), (0.42, 0.35)):
        surface(lambda u, v: (x + 0.06 * u + 0.02 * np.sin(v * 7), -0.4 - 0.045 * np.sin(min(v * 5, 2.2))
                              + 0.03 * (v < 0.05),
                              RIM + 0.036 - drop * max(0, v - 0.12)), GAUZE, steps=(3, 24), spread=(0.06, drop))
corner.put((1.0, -1.05, 0), turn=-8)
ledges = room.back.put(shelves(), 1.2, out=0.06)
heater = room.back.put(geyser(), 1.92, 1.32)
rack = room.right.put(shelf(0.9, 0.16, WHITE), -1.35, 1.72)
for along, text, colour in ((-0.32, "Iodine", "#6c3818"), (-0.12, "Salts", "#386088"), (0.08, "Drops", "#3c6040"),
                            (0.3, "Lotion", "#805060")):
    small.bottle(text, colour).put(rack.point(along, -0.08, 0), turn=-60, size=random.uniform(0.18, 0.25))
fern(0.36).put(window.point(-0.28, -0.02, 0.12))
lathe([(0.05, 0), (0.075, 0.12), (0.065, 0.12)], BRICK, window.point(-0.28, -0.02, 0.005))
small.toy_boat().stand(window.point(0.25, -0.02, 0.01), size=0.24)

# The bandages of the twin who came back, washed and hung up.
line = curves.smooth([(-2.25, -1.7, 2.3), (0, -1.45, 2.12), (2.25, -1.2, 2.35)], steps=20)
tube(line, 0.004, ROPE)
with Thing(name="bandages") as bandages:
    for number in (28, 29, 31, 32, 34):
        hanging(0.065, random.uniform(0.35, 0.75), GAUZE, folds=0.7).put(line[number])
rag(1.0, 0.6, pattern("sprigs", "#94686c", "#6c484c", "#c0a888", width=0.2), 0.008).put((0.55, -1.85, 0.008), turn=-10)
for at, width, depth in (((0.15, -1.3, 0.002), 0.5, 0.3), ((1.5, -1.7, 0.002), 0.7, 0.4)):
    puddle(at, width, depth)
room.back.hang(torn_patch(0.35, 0.4), 0.22, 2.15)

# In front of the camera: the hair dryer that Father never put together again.
bench = table(0.8, 0.55, 0.78, WHITE).put((-1.25, -1.85, 0), turn=12)
spread(0.5, 0.56, 0.16, towelling(), 0.003).put(bench.point(0.05, 0, 0.787), 12)
with Thing(name="pieces") as pieces:
    opened = open_dryer().put((0.12, 0.1, 0.075), tilt=(-50, 0))
    handle().put((0.12, -0.14, 0.03), tilt=(-90, 0), turn=50)
with Thing() as beside:
    spots = (-0.24, -0.07), (-0.2, -0.19), (-0.13, -0.11), (-0.09, -0.2), (-0.03, -0.07), (0.02, -0.18), (0.1, -0.22)
    strewn = {name: build().put((*spot, 0.03), tilt=(-50, 0), turn=25 * (x % 3 - 1))
              for x, (spot, (name, (build, *_))) in enumerate(zip(spots, PARTS.items()))}
for group in (pieces, beside):
    group.put(bench.point(0.05, 0, 0.79), turn=12)
for part in opened.parts.values():
    part.into(beside).hide()
dryer = whole_dryer().put(bench.point(0.17, 0.07, 0.835), tilt=(-83, 0), turn=24).hide()
small.bandage().stand(bench.point(-0.3, 0.15, 0.78), size=0.16)

night_sky(moon=(0.38, 1, 0.08))
tree((3.6, 7, -5), 10).shadowless()
Shafts(window, (-0.1, -1, -0.95), 0.06)
fill(window.point(0, -0.25, 0.5), (0.9, -1.3, 0.5), 7, size=0.5, spread=100)
fill((-0.2, -3.2, 2.2), (0.5, -0.8, 0.6), 26, (0.6, 0.72, 1), spread=130)
fill((-0.9, -2.5, 1.9), bench.top(), 1.6, BULB, size=0.4, spread=60)

scene = Scene("Sisters_bathroom", camera, Look(shadows=(0.07, 0.12, 0.14)))
fitted = [tap.shown(), black.gone(), clear.shown(), plug.shown(), pall.gone(), fallen.shown()]
running = scene.state("bg_tap_fitted", *fitted)
drained = scene.state("bg_bath_drained", clear.gone(), plug.gone(), wrack.shown(), after=running)
scene.state("bg_bath_emptied", toys.gone(), after=drained)
scene.state("bg_closet_open", knob_.shown(), closet.leaf.turned(z=-62), warmth.shown())
scene.sprite("bg_dryer_pieces", pieces)
for name, part in opened.parts.items():
    scene.sprite(f"bg_loose_{name}", strewn[name])
    scene.sprite(f"bg_piece_{name}", part, hidden=True)
scene.sprite("bg_dryer_whole", dryer, hidden=True)
scene.sprite("bg_nurses_note", note)
scene.card("card_nurse", note)
scene.card("card_drawing", dryer)
scene.glint("bathroom_HO", tub)
scene.zone("zone_note", note)
scene.zone("zone_pipe", *pipes)
scene.zone("zone_bath", tub)
scene.zone("zone_goto_bathroom_HO", tub, ledges, apart=True)
scene.zone("zone_closet", closet.leaf)
scene.zone("zone_goto_bathroom_chest", closet.leaf)
scene.zone("zone_dryer", pieces, beside)
scene.zone("zone_look_mirror", pall)
scene.zone("zone_look_brushes", mug)
scene.zone("zone_look_bandages", bandages)
scene.zone("zone_look_geyser", heater)
scene.zone("zone_look_tap", hot)
scene.zone("zone_look_cupboard", (402, 412, 230, 150))  # without the cupboard's feet: clicks around them leave the room
scene.zone("zone_look_basin", (438, 322, 108, 84))
scene.zone("zone_look_shelves", (640, 330, 372, 96))
scene.zone("zone_goto_2nd_Floor", BELOW)
scene.always(rain(window.panes), dust(lamp, stand), mist(corner.point(-0.6, 0, 0.9), corner.point(0.6, 0, 0.65)))

for part, place in (("bath", (899, 485, 1.68)), ("mirror", (512, 196, 4))):
    Still(f"Sisters_bathroom_{part}", camera.nearer(*place), scene.look).state("fitted", *fitted)
icon("sisters_glass_knob", glass_knob(), turn=-55, tilt=(10, 0))
shoot()
