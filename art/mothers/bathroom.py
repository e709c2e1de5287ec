"""The bathroom of the old house, with a water heater, a hip bath, Grandmother's wheelchair and a mirror."""
from math import cos, pi, sin

import numpy as np

from kit import *
from mothers._look import CRIMSON, look
from mothers._medicines import CREAM, ORDER, OXBLOOD, oil, remedy
from mothers._portraits import paint_pot
from workshop.pictures import blur, clouds

BLACKED = IRON.but("#544840", dark="#241c18", metal=0.2, roughness=0.5)
LINEN = CLOTH.but("#d8ccb0")
WICKER = ROPE.but("#c09858", tile=0.12)
DADO = 1.5
TOP = 0.92  # metres: the height of the table with the medicines
OVAL = (0.33, 0.43)  # half the mirror's width and height
STEP, RISE = 0.116, 0.285  # in the medicine cupboard: distances between bottles, and between shelves


@thing
def tiling(length):
    """The tiles of a wall, `length` metres long: dark red below, cream above, and a border between them. The origin is
    in the middle of their lower edge."""
    def course(bottom, rows, material):
        boxes([((0.196, 0.02, 0.096), (x + row % 2 * 0.1, 0, bottom + row * 0.1 + 0.05),
                (random.gauss(0, 0.7), 0, random.gauss(0, 0.7)))
               for row in range(rows) for x in np.arange(-length / 2, length / 2, 0.2)], material, edge=0.007)

    card(length, DADO, PLASTER.but("#584838"), (0, -0.003, DADO / 2))
    course(0, 9, OXBLOOD)
    for x in np.arange(-length / 2, length / 2, 0.1):
        box((0.097, 0.022, 0.097), CREAM, (x, 0, 0.95), edge=0.004)
        slab(curves.star(0.042, 0.016, 4), 0.004, OXBLOOD, (x, -0.012, 0.95))
    course(1, 5, CREAM)
    rail(-length / 2, length / 2, DADO + 0.06, 0.06, 0.04, OXBLOOD)


@thing
def washstand():
    """The washstand, with the origin at the foot of the wall. `faucet` and `water` are hidden at first, and so is
    `green`, the water with paint in it."""
    bowl = [(0.04, 0.66), (0.2, 0.7), (0.3, 0.8), (0.33, 0.86), (0.335, 0.885), (0.3, 0.885), (0.26, 0.8), (0.16, 0.74),
            (0, 0.73)]
    lathe(curves.smooth(bowl, steps=3), CHINA, (0, -0.33, 0), flutes=18, depth=0.03, scale=(1.2, 0.9, 1))
    tube(curves.level(curves.arc((0.4, 0.3), middle=(0, -0.33)), 0.875), 0.008, GOLD, closed=True)
    lathe(curves.smooth([(0.2, 0), (0.19, 0.05), (0.1, 0.14), (0.075, 0.4), (0.11, 0.6), (0.16, 0.7)]), CHINA,
          (0, -0.3, 0), flutes=12, depth=0.12)
    slab(curves.smooth(curves.mirrored([(0, 0.8), (0.42, 0.8), (0.42, 0.8), (0.42, 1.04), (0.22, 1.1), (0, 1.2)]),
                       True),
         0.05, MARBLE.but("#d8ccb4"), (0, -0.035, 0))
    disc(0.052, 0.02, BRASS, (0, -0.068, 1.04))
    disc(0.028, 0.024, BLACK, (0, -0.068, 1.04))
    slab(curves.smooth([(-0.02, 1), (0.02, 1), (0.028, 0.92), (0, 0.86), (-0.025, 0.93)], True), 0.002,
         RUST.but("#a87040"), (0, -0.061, 0))
    with Thing() as faucet:
        tube([(0, -0.07, 1.04), (0, -0.16, 1.05), (0, -0.24, 1.05), (0, -0.27, 0.98)], (0.026, 0.02), GOLD)
        tube([(0, -0.15, 1.05), (0, -0.15, 1.14)], 0.014, GOLD)
        for x, y in curves.arc(0.055, 20, 380, 4):
            tube([(0, -0.15, 1.14), (x, y - 0.15, 1.14)], 0.008, GOLD)
            ball(0.015, CHINA, (x, y - 0.15, 1.14))
        tube([(0, -0.27, 0.98), (0, -0.272, 0.84)], (0.011, 0.007), glowing("#a8c0d8", 0.5).but(opacity=0.5))
    water, green = (disc((0.33, 0.245), 0.003, CHINA.but(colour, roughness=0.04, dust=0, stains=0), (0, -0.33, z),
                         tilt=(-90, 0)).hide() for colour, z in (("#7894a4", 0.85), ("#409850", 0.854)))
    return {"faucet": faucet.hide(), "water": water, "green": green}


def old_glass():
    """The material of the mirror's old glass. It shows a painted reflection of the door behind the camera."""
    glass = prints.Print(400, 520, "#8c7c58").fill(curves.rectangle(0.5, 1.0, (-0.1, -0.2)), "#30241c")
    glass.fill(curves.rectangle(0.1, 1.0, (0.1, -0.2)), "#684434")
    glass.pixels = blur(glass.pixels, 7) * (0.7 + 0.6 * clouds(520, 400, 120, 5)[..., None])
    for x, width in ((-0.2, 0.1), (-0.05, 0.025)):
        glass.line([(x - 0.3, -0.2), (x + 0.5, 0.7)], width, "#c0d0e0", strength=0.25)
    return printed(blur(glass.pixels, 2), roughness=0.12, glow=0.12, dust=0)


def misted_glass():
    """The material of the mirror when it is covered with steam. The name "Ivy" stays clear, because Grandmother wrote
    it there so often."""
    mist = prints.Print(400, 520, "#a8b0b8")
    mist.pixels *= 0.75 + 0.4 * clouds(520, 400, 160, 3)[..., None]
    for shift in ((0, 0), (0.008, 0.004), (-0.004, -0.006)):
        mist.write("Ivy", np.add(shift, (-0.02, 0.08)), 0.52, "#30242c", prints.HAND)
    for x, top, length in ((-0.26, -0.08, 0.3), (0.02, -0.06, 0.2), (0.13, -0.2, 0.28), (0.27, 0, 0.14)):
        mist.line([(x, top), (x + 0.004, top - length)], 0.008, "#403840", strength=0.7)
        mist.fill(curves.arc(0.011, middle=(x + 0.004, top - length)), "#403840")
    return printed(blur(mist.pixels, 1.2), roughness=0.6, stains=0, dust=0)


@thing
def geyser():
    """The gas water heater, which stands on the origin. Its pilot flame is burning."""
    for x, y in curves.arc(0.2, 45, 405, 4):
        tube([(x * 1.2, y * 1.2, 0), (x, y, 0.2), (x * 1.1, y * 1.1, 0.5)], 0.018, IRON)
    lathe([(0, 0.48), (0.28, 0.48), (0.28, 0.53), (0.25, 0.55), (0.25, 0.91)], BLACKED)
    for x, y in curves.arc(0.25, 9, 369, 20):
        tube([(x, y, 0.55), (x, y, 0.9)], 0.012, BLACKED, sides=8)
    disc((0.125, 0.105), 0.03, BLACKED, (0, -0.25, 0.7))
    lathe([(0.25, 0.9), (0.25, 1.95), *curves.smooth([(0.25, 1.95), (0.2, 2.08), (0.07, 2.18), (0.06, 2.25)])],
          COPPER.but("#e08858", dark="#a85834", tile=0.7, stains=0.25))
    tube([(0, 0, 2.2), (0, 0, 3.9)], 0.06, COPPER, sides=16)
    for z in (0.92, 1.3, 1.93):
        tube(curves.level(curves.arc(0.255), z), 0.014, BRASS, closed=True)
        for x, y in curves.arc(0.252, steps=26):
            ball(0.008, BRASS, (x, y, z + 0.035))
    disc(0.085, 0.03, printed(prints.dial("0 1 2 3 4 5", (230,))), (0, -0.26, 1.62))
    ring(0.088, 0.012, BRASS, (0, -0.275, 1.62))
    disc((0.09, 0.07), 0.03, glowing("#f07020", 2.5), (0, -0.265, 0.7))
    for x in (-0.055, -0.018, 0.018, 0.055):
        tube([(x, -0.278, 0.63), (x, -0.278, 0.77)], 0.006, IRON)
    return {"pilot": Lamp((0, -0.36, 0.7), 5, FLAME, halo=0.14, gentle=0.3)}


@thing
def hip_bath():
    """A hip bath that stands on the origin, with its high back on the right."""
    def wall(inset):
        def point(u, v):
            x, y = cos(2 * pi * u), sin(2 * pi * u)
            rim = 0.42 + 0.42 * max(0, (x + 0.3) / 1.3) ** 1.6
            flare = (0.68 + 0.32 * v) * inset
            return 0.5 * x * flare + 0.14 * v * (rim - 0.42) / 0.42, 0.36 * y * flare, rim * v

        return point

    surface(wall(1), ENAMEL.but("#3c5c4c", dark="#1c2c24", stains=0.6), steps=(49, 8))
    surface(wall(0.97), CHINA.but(tile=1, stains=0.15), steps=(49, 8))
    tube([wall(0.99)(u, 1) for u in np.arange(48) / 48], 0.02, BRASS, closed=True)
    tube([wall(1.005)(u, 0.8) for u in np.arange(48) / 48], 0.005, GOLD, closed=True)
    disc((0.36, 0.26), 0.02, CREAM, (0, 0, 0.1), tilt=(-90, 0))
    hanging(0.3, 0.34, LINEN).put((-0.28, -0.385, 0.45), scale=(1, 0.5, 1))


@thing
def invalids_chair():
    for side in (-1, 1):
        with Thing() as wheel:
            ring(0.33, 0.016, CLOTH.but("#a89c88"))
            ring(0.3, 0.017, PINE)
            for x, z in curves.arc(0.3, steps=16):
                tube([(0, 0, 0), (x, 0, z)], 0.0065, GOLD)
            ball(0.035, BRASS)
        wheel.put((side * 0.33, 0.08, 0.345), turn=90)
        tube([(side * 0.26, 0.3, 1.3), (side * 0.26, 0.22, 0.5), (side * 0.26, -0.28, 0.48), (side * 0.22, -0.42, 0.1)],
             0.022, WALNUT, bent=False)
        tube([(side * 0.27, 0.24, 0.76), (side * 0.28, -0.2, 0.75), (side * 0.27, -0.27, 0.68),
              (side * 0.26, -0.24, 0.5)],
             0.024, WALNUT)
        ball(0.034, WALNUT, (side * 0.26, 0.3, 1.32))
    with Thing() as back:
        for x in np.arange(-0.24, 0.25, 0.03):
            tube([(x, 0, 0), (x, 0, 0.74)], 0.007, WICKER)
        for z in np.arange(0, 0.75, 0.03):
            tube([(-0.25, 0, z), (0.25, 0, z)], 0.007, WICKER)
        tube([(-0.26, 0, 0.74), (0, 0, 0.82), (0.26, 0, 0.74)], 0.024, WALNUT)
    back.put((0, 0.22, 0.52), tilt=(-6, 0))
    cushion(0.5, 0.5, 0.14, CRIMSON).put((0, -0.03, 0.54))
    box((0.46, 0.2, 0.02), WALNUT, (0, -0.48, 0.1))
    hanging(0.26, 0.55, pattern("trellis", "#385848", "#c0a860", width=0.1)).put((-0.02, 0.25, 1.33), scale=(1, 0.6, 1))


@thing
def medicine_cupboard():
    """The medicine cupboard, with the origin in the middle of the back edge of its floor. The `bottles` have the names
    from ORDER."""
    width, height = 8 * STEP + 0.06, 2 * RISE
    card(width, height, PAPER, (0, -0.03, height / 2))
    for z in np.arange(3) * RISE:
        box((width, 0.17, 0.016), MAHOGANY, (0, -0.085, z))
    for side in (-1, 1):
        box((0.025, 0.18, height + 0.04), MAHOGANY, (side * width / 2, -0.09, height / 2))
    moulding(curves.rectangle(width + 0.04, height + 0.06, (0, height / 2)), 0.045, 0.02, MAHOGANY, (0, -0.18, 0))
    slab(curves.arc((width / 2 + 0.02, 0.16), 0, 180, 16), 0.03, MAHOGANY, (0, -0.17, height + 0.03))
    disc(0.058, 0.01, CREAM, (0, -0.187, height + 0.1))
    for sides in ((0.08, 0.004, 0.026), (0.026, 0.005, 0.08)):
        box(sides, ENAMEL, (0, -0.194, height + 0.1))
    bottles = {name: oil() if name == "oil" else remedy(name) for name in ORDER}
    for number, bottle in enumerate(bottles.values()):
        above, column = divmod(number, 8)
        bottle.put(((column + above / 2 - 3.5) * STEP, -0.11, above * RISE + 0.01), scale=1.8)
    return {"bottles": bottles}


camera = Camera((-0.75, -3.65, 1.55), aim=(0.5, 0, 1.02), lens=23, upright=True)
with Room(3.4, 4.6, 4, wallpaper("trellis", "#a89868", "#6c6840", "#884030", width=0.3, seed=4), MAHOGANY, panelling=0,
          floor=lambda *sides: tiles(*sides, (CREAM.but("#b8a888"), OXBLOOD), 0.16)) as room:
    window = room.back.window(-0.95, sill=1.62, width=0.62, height=1.7, columns=2, rows=4)
for wall in (room.back, room.left, room.right):
    wall.put(tiling(wall.length), 0)
basin = washstand().put((0.25, 0, 0))
with Thing() as mirror:
    disc(OVAL, 0.006, old_glass())
    moulding(curves.arc(np.add(OVAL, 0.05), steps=48), 0.06, 0.04, GILT)
    for side in (-1, 1):
        tube(curves.upright(curves.spiral(0.07, 1.4, 200, (0.09, 0.52)) * (side, 1), -0.02), 0.014, GILT)
    mist = disc(OVAL, 0.004, misted_glass(), (0, -0.005, 0)).hide()
mirror.put((0.25, -0.06, 1.72))
boiler = geyser().put((1.36, -0.34, 0), turn=-32)
tube([(1.15, -0.2, 1.1), (0.95, -0.06, 1.1), (0.88, -0.05, 1.08), (0.86, -0.05, 0.7), (0.8, -0.05, 0.66),
      (0.3, -0.05, 0.66)], 0.016, COPPER, bent=False)
dispensary = room.right.put(medicine_cupboard(), -0.94, 1.38, out=0.01)
bath = hip_bath().put((1.05, -1.35, 0), turn=15)
prop("old_jar", made_of=COPPER).stand((0.8, -0.62, 0), turn=30, size=0.42)
chair = invalids_chair().put((-0.78, -0.5, 0), turn=72)
prop("slippers", tint="#e09090").stand((-0.1, -0.72, 0), turn=40, size=0.3)
prop("towel2", made_of=LINEN).hang((-0.36, -0.02, 1.15), size=0.62)
prop("augalas", tint="#c0a870").stand(window.point(0.08, -0.02, 0.01), size=0.45)
for x in (-0.3, 0.8):
    with Thing() as bracket:
        tube([(0, 0, -0.1), (0, -0.1, -0.12), (0, -0.16, -0.04), (0, -0.16, 0)], 0.01, BRASS)
        disc(0.045, 0.02, BRASS, (0, 0, -0.1))
        candle = candlestick(13 * (x > 0), 0.08, 0.15).put((0, -0.16, 0))
    bracket.put((x, -0.02, 1.78))
small.soap().stand(basin.point(0.33, -0.12, 0.89), size=0.11)
room.left.put(shelf(0.9, 0.2, MAHOGANY), 1.5, 1.85)
for y, each in ((-0.55, small.jug()), (-0.8, small.hot_water_bottle()), (-1.05, small.tin("Lint", "#385868"))):
    each.stand((-1.58, y, 1.85), turn=60, size=0.26)
cobweb((1.68, -0.03, 2.75), (0.85, -0.03, 2.75), (1.68, -0.6, 2.3))

# In the foreground: the table with the medicines.
tray = table(0.56, 0.46, TOP, MAHOGANY).put((-1.24, -1.55, 0), turn=6)
doily(0.3).stand(tray.point(-0.08, 0, TOP))
lamp = oil_lamp(16).stand(tray.point(-0.1, 0.12, TOP))
doses = prints.Print(300, 380, "#e0c890")
for row, line in enumerate(("Heart, 1 spoon", "Who was she?", "Iron, 2", "Her name?", "Poppy, 1", "Her name?")):
    doses.write(line, (0, 0.48 - row * 0.19), 0.15, ("#20140c", "#701818")[row % 2], prints.HAND)
medicines = paper(doses.aged(), 0.17).lay(tray.point(0.17, -0.06, TOP), turn=6, lean=48)
for x, y, name in ((0.15, 0.07, "Heart"), (-0.2, -0.04, "Poppy"), (0.03, 0.16, "Iron")):
    remedy(name).stand(tray.point(x, y, TOP), scale=1.1)
small.spoon().lay(tray.point(-0.04, -0.08, TOP), turn=60, size=0.16)

night_sky()
fill(window.point(0, -0.25, 0.9), (0.3, -1.8, 0.4), 26, size=0.7)
Shafts(window, (0.45, -1, -0.8), 0.06)
fill((-0.6, -3.2, 2.3), (0.6, 0, 1.1), 16, spread=130)
fill((-0.5, -1.7, 1.0), chair.point(0, 0, 0.4), 3, BULB, size=0.5, spread=90)
fill((0.3, -2.1, 1.9), dispensary.point(0, 0, 0.3), 5, BULB, size=0.5, spread=80)

scene = Scene("Mothers_Bathroom", camera, look())
for name, bottle in dispensary.bottles.items():
    scene.sprite("bg_oil" if name == "oil" else f"bg_loose_{name}", bottle)
running = scene.state("bg_water", basin.faucet.shown(), basin.water.shown())
scene.state("bg_green", basin.green.shown(), after=running)
scene.state("bg_steam", mist.shown())
scene.card("card_list", medicines)
scene.card("card_mirror", mirror)
scene.zone("zone_list", medicines)
scene.zone("zone_mirror", mirror)
scene.zone("zone_basin", card(0.8, 0.44, BLACK, basin.point(0, -0.3, 0.92)).hide())
scene.zone("zone_gomg_Pairs", dispensary)
scene.zone("zone_look_geyser", card(0.45, 1.4, BLACK, boiler.point(0, -0.2, 1.4), turn=-32).hide())
scene.zone("zone_look_chair", card(0.55, 0.95, BLACK, chair.point(0, 0.08, 0.85)).hide())
scene.zone("zone_look_bath", card(0.6, 0.42, BLACK, bath.point(0.25, 0, 0.66)).hide())
scene.zone("zone_look_jug", (698, 508, 102, 126))
scene.zone("zone_look_slippers", (506, 642, 84, 52))
scene.zone("zone_goto_Hall", BELOW, (452, 556, 108, 44))
scene.always(flicker(lamp.light), flicker(candle.light, 0.5), flicker(boiler.pilot, 0.3, 0.4),
             dust(window, colour="A8C4FF"))
scene.effect("Main_Mothers_Bathroom_steam", *(smoke(basin.point(x, -0.33, 0.9), 0.8) for x in (-0.18, 0, 0.18)))

icon("Mothers_GreenPaint", paint_pot("#3c8844"), turn=0, tilt=(28, 8))
icon("Mothers_Oil", oil(), turn=0, tilt=(8, 12))
shoot()
