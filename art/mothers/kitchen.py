"""The vaulted kitchen of the old house, with a lift whose counterweight is a scale pan."""
from math import cos, pi, sin

import numpy as np

from kit import *
from kit.hollow.figurines import figurine
from mothers._cake import cake
from mothers._emblems import emblem
from mothers._groceries import BAYS, GOODS, LIMEWASH, NOOK, cells, corner, onions, rack
from mothers._look import BLACK_OAK, CRIMSON, look
from mothers._luggage import dumbbell
from mothers._orchard import marrow

WIDTH, SPRING, CROWN = 5.8, 2.0, 2.95
QUARRY = BRICK.but("#a84c30", dark="#642c20", roughness=0.32, relief=0.25, stains=0.6)
RIB = BRICK.but("#a86444", dark="#5c3424")
SCRUBBED = PINE.but("#d0b080", dark="#94744c", stains=0.6)
GREEN = PAINT.but("#587864", dark="#283c30", damp=0.3)
TRAP = (1.45, -1.0)
# How far each weight lowers the scale pan, and how far it raises the lift, in metres. The lift is visible only after
# the third weight.
STAGE, LIFT_STEP = 0.17, 0.76


def arch(fraction, inset=0):
    """Returns the point (x, z) of the vault at `fraction`, which runs from 0 at the vault's left foot to 1 at its right
    foot."""
    return -(WIDTH / 2 - inset) * cos(pi * fraction), SPRING + (CROWN - SPRING - inset) * sin(pi * fraction)


@thing
def rib():
    line = curves.evenly([arch(fraction, 0.06) for fraction in np.linspace(0, 1, 200)], 0.085)
    slopes = np.degrees(np.arctan2(*np.gradient(line, axis=0).T[::-1]))
    boxes([((0.076, 0.3, 0.2), (x, 0, z), (0, -slope, 0)) for (x, z), slope in zip(line, slopes)], RIB, edge=0.008)
    for side in (-1, 1):
        masonry(0.2, SPRING, 0.3, RIB, (0.2, 0.085)).put((side * (WIDTH / 2 - 0.07), 0, 0))


@thing
def quarry_tiles(width, depth, side=0.22):
    """A tiled floor, centred on the origin. It has a hole of four by four tiles for the trapdoor."""
    hole = np.add(TRAP, (0, depth / 2))
    laid = [hole + (np.array(cell) - (19.5, 24.5)) * side for cell in np.ndindex(27, 31)]
    laid = [at for at in laid if np.abs(at - hole).max() > 2 * side]
    for number, colour in enumerate(("#a84c30", "#8c4430", "#b86840")):
        boxes([((side - 0.005, side - 0.005, 0.02), (*at, -0.01), (random.gauss(0, 0.3), random.gauss(0, 0.3), 0))
               for at in laid[number::3]], QUARRY.but(colour), edge=0.003)
    slab(curves.rectangle(width, depth), 0.004, BLACK, (0, 0, -0.016), [curves.rectangle(4 * side, 4 * side, hole)],
         tilt=(-90, 0))


@thing
def planks(width, height, wood, count):
    """Upright boards, to the right of the origin."""
    for x in (np.arange(count) + 0.5) * width / count:
        box((width / count - 0.006, 0.04, height), wood, (x, 0, height / 2), edge=0.006)


def strap(length, at):
    slab([(0, -0.03), (length - 0.1, -0.016), (length - 0.08, -0.045), (length, 0), (length - 0.08, 0.045),
          (length - 0.1, 0.016), (0, 0.03)], 0.012, IRON, at)


@thing
def yard_door():
    """The door to the yard. Its origin is the middle of the sill. The part `leaf` is hinged on the left."""
    for side in (-1, 1):
        masonry(0.18, 2, 0.16, STONE.but("#b09c78"), (0.3, 0.28)).put((side * 0.53, 0, 0))
    box((1.3, 0.18, 0.14), STONE.but("#b09c78"), (0, 0, 2.05), edge=0.015)
    with Thing(name="door") as leaf:
        planks(0.88, 1.97, GREEN, 6)
        for z in (0.35, 1.65):
            strap(0.62, (0, -0.026, z))
        ring(0.05, 0.009, IRON, (0.74, -0.04, 0.92))
        box((0.4, 0.012, 0.13), IRON, (0.66, -0.026, 1.25))
        with Thing() as bolt:
            tube([(0.52, -0.06, 1.25), (1.0, -0.06, 1.25)], 0.022, BRASS)
            tube([(0.7, -0.06, 1.25), (0.7, -0.11, 1.15)], 0.014, BRASS)
            ball(0.03, BRASS, (0.7, -0.11, 1.14))
        for x in (0.55, 0.82):
            box((0.04, 0.07, 0.09), IRON, (x, -0.055, 1.25))
    box((0.07, 0.09, 0.12), IRON, (0.5, -0.09, 1.25))
    small.horseshoe().put((0, -0.1, 2.05), size=0.13)
    return {"leaf": leaf.put((-0.44, -0.02, 0.01)), "bolt": bolt}


@thing
def trapdoor():
    """A trapdoor above a ladder, centred on the origin. The part `leaf` is hinged at the back."""
    moulding(curves.rectangle(1.06, 0.96), 0.08, 0.03, BLACK_OAK, tilt=(-90, 0))
    for turn, (x, y) in ((0, (0, 0.5)), (90, (-0.52, 0)), (90, (0.52, 0))):
        masonry(1.1, 1, 0.1, STONE, (0.25, 0.12)).put((x, y, -1.025), turn=turn)
    with Thing() as ladder:
        for x in (-0.2, 0.2):
            beam((x, 0.02, -1), (x, 0.33, 0.2), 0.045, 0.06, PINE)
        for z in (-0.5, -0.3, -0.1, 0.1):
            tube([(x, 0.28 + z * 0.26, z) for x in (-0.2, 0.2)], 0.018, PINE)
        Lamp((0, -0.25, -0.5), 7, MOON, halo=0.01)
    with Thing(name="lid") as leaf:
        with Thing() as boards:
            planks(0.8, 0.9, OAK.but("#a88050"), 5)
            for z in (0.18, 0.72):
                strap(0.6, (0, -0.028, z))
                tube([(0, -0.03, z - 0.09), (0, -0.03, z + 0.09)], 0.035, RUST.but("#c06428"))
                box((0.76, 0.03, 0.1), BLACK_OAK, (0.4, 0.035, z))
            ring(0.075, 0.014, STEEL, (0.64, -0.04, 0.45))
        boards.put((-0.45, 0, 0), turn=-90, tilt=(-90, 0))
    return {"leaf": leaf.put((0, 0.4, 0.04)), "ladder": ladder.hide()}


@thing
def wall_tiles(columns, rows, side=0.112):
    """Tiles on a wall, which begin at the origin and continue to the right: blue flowers on cream, and some tiles in
    green. A few have dropped off."""
    face = prints.Print(96, 96, "#a89c7c").fill(curves.smooth(curves.star(0.27, 0.1, 6), True), "#486080")
    for corner in curves.rectangle(1, 1):
        face.fill(curves.arc(0.2, middle=corner), "#586c84")
    painted = printed(face.aged(), roughness=0.16, stains=0.9, damp=0.8)
    card(columns * side, rows * side, PLASTER.but("#584434"), (columns * side / 2, 0, rows * side / 2))
    for column, row in np.ndindex(columns, rows):
        if (column, row) not in ((1, 8), (1, 7), (2, 8), (6, 13), (5, 6)):
            glaze = CHINA.but("#386050", dark="#1c3428") if row in (4, 14) or column in (0, columns - 1) else painted
            box((side - 0.005, 0.016, side - 0.005), glaze, ((column + 0.5) * side, -0.006, (row + 0.5) * side),
                edge=0.005, tilt=(random.gauss(0, 1.2), random.gauss(0, 0.5)), turn=random.gauss(0, 1.2))


@thing
def scale_pan():
    """The scale pan that is the counterweight of the lift. Its origin is the middle of the rim. The `weights` are
    hidden at first. They are named after the actions that put them into the pan."""
    tube([(0, 0, 0.36), (0, 0, 1.1)], 0.012, ROPE)
    ring(0.026, 0.007, BRASS, (0, 0, 0.34))
    for x, y in curves.arc(0.235, -30, 330, 3):
        chain([(0, 0, 0.32), (x / 2, y / 2, 0.16), (x, y, 0)], 0.026, STEEL)
    lathe(curves.smooth([(0, -0.075), (0.15, -0.07), (0.215, -0.04), (0.24, 0), (0.23, -0.004), (0.2, -0.04),
                         (0, -0.055)], steps=4), BRASS.but(metal=0.4), sides=48)
    tube(curves.level(curves.arc(0.24)), 0.01, BRASS, closed=True)
    slab([(0.24, -0.018), (0.345, 0), (0.24, 0.018)], 0.008, ENAMEL)
    return {"weights": {"Weight2": marrow().put((0, 0.09, 0.045), turn=-6, tilt=(0, -12), size=0.46).hide(),
                        "Weight1": dumbbell().put((-0.09, -0.07, -0.04), turn=-40, size=0.23).hide(),
                        "Weight3": small.flat_iron().put((0.1, -0.1, -0.025), turn=20, tilt=(0, -16), size=0.2).hide()}}


@thing
def lift():
    """The lift with its shaft, hatch and scale pan. Its origin is at the foot of the wall, below the hatch. At first,
    the `car` is down in the cellar, and the `pan` hangs high."""
    wood = OAK.but("#845434", dark="#382014", roughness=0.4)
    for bottom, top in ((0, 0.95), (1.55, 2.8)):
        box((0.74, 0.03, top - bottom), wood, (0, -0.445, (top + bottom) / 2))
    panel(0.56, 0.62, wood).put((0, -0.46, 0.47))
    for side in (-1, 1):
        box((0.06, 0.44, 2.8), wood, (side * 0.34, -0.22, 1.4))
    panel(0.34, 0.62, wood).put((0.372, -0.23, 1.3), turn=90)
    masonry(0.62, 1.1, 0.03, RIB.but("#5c4030"), (0.2, 0.075)).put((0, -0.02, 0.6))
    moulding(curves.rectangle(0.76, 0.74), 0.075, 0.035, BLACK_OAK, (0, -0.46, 1.25))
    box((0.84, 0.14, 0.035), BLACK_OAK, (0, -0.52, 0.9), edge=0.01)
    box((0.92, 0.44, 1.0), wood, (0.83, -0.22, 2.3))
    box((1.72, 0.06, 0.09), BLACK_OAK, (0.46, -0.47, 1.8), edge=0.01)
    for x, width in ((0, 0.6), (0.83, 0.78)):
        panel(width, 0.6, wood).put((x, -0.46 + x / 42, 2.2))
    with Thing() as wheel:
        ring(0.36, 0.028, IRON.but("#70605c"))
        for x, z in curves.arc(0.35, steps=6):
            tube([(0, 0, 0), (x / 2 - z / 6, 0, z / 2 + x / 6), (x, 0, z)], 0.018, IRON.but("#70605c"))
        ball(0.065, BRASS)
        tube(curves.upright([(-0.39, -0.38), *curves.arc(0.39, 180, 0, 20), (0.39, -0.38)]), 0.016, ROPE)
    wheel.put((0.39, -0.53, 2.2))
    wall_tiles(8, 16).put((0.372, -0.02, 0))
    box((0.1, 0.08, 1.8), BLACK_OAK, (1.31, -0.04, 0.9))
    tube(curves.upright([(0.38, 1.74), *curves.spiral(0.035, 2, 180, (0.44, 1.7)), (0.48, 1.66)], -0.4), 0.004, STEEL)
    small.bell().put((0.48, -0.4, 1.55), size=0.12)
    box((0.42, 0.008, 0.1), printed(prints.label("Nursery", "#e0d4b0", width=420, height=100)), (0, -0.465, 1.685))
    with Thing() as car:
        for z in (0.01, 0.56):
            box((0.6, 0.38, 0.025), MAHOGANY, (0, -0.23, z))
        card(0.6, 0.55, pattern("sprigs", "#7c2028", "#c09850", width=0.16), (0, -0.05, 0.28))
        tube([(0, -0.3, 0.56), (0, -0.3, 4)], 0.012, ROPE)
        ring(0.035, 0.009, BRASS, (0, -0.3, 0.6))
        cake().put((0.11, -0.22, 0.02))
        with Thing(name="door") as shutter:
            for z in np.arange(0.04, 0.55, 0.04):
                tube([(-0.3, -0.412, z), (0.3, -0.412, z)], 0.0205, MAHOGANY.but("#b06838"))
            pull(0.14).put((0, -0.433, 0.16), scale=(1, 0.5, 1))
    # A scale on the wall shows how far the pan has to sink.
    scale = prints.Print(90, 480, "#c0ac7c").border(0.06, 0.04, prints.INK)
    for number, mark in enumerate(("0", "I", "II", "III")):
        scale.write(mark, (0.06, 2.1 - number * 1.4),
                    0.5).line([(-0.45, 2.1 - number * 1.4), (-0.3, 2.1 - number * 1.4)],
                                                                0.06, "#8c1c1c")
    box((0.121, 0.02, 0.645), printed(scale.aged()), (1.13, -0.2, 1.34 - 1.5 * STAGE))
    box((0.16, 0.19, 0.69), BLACK_OAK, (1.13, -0.097, 1.34 - 1.5 * STAGE))
    # Things that the cook kept at hand, such as a candle, a slate and a ladle. Some of them are on a ledge under the
    # pan.
    box((0.13, 0.13, 0.016), BLACK_OAK, (0.43, -0.5, 1.19), edge=0.004)
    beam((0.36, -0.47, 1.08), (0.46, -0.5, 1.185), 0.016, 0.016, IRON)
    candle = candlestick(7, 0.05, 0.085).put((0.44, -0.51, 1.198))
    chalked = prints.Print(220, 260, "#2c3034")
    for row, line in enumerate(("Up: 1 cake", "Down: 1 cake")):
        chalked.write(line, (0, 0.25 - row * 0.4), 0.16, "#d0d0c8", prints.HAND)
    framed(chalked.aged(0.2), 0.19, frame=PINE).put((1.1, -0.05, 1.61), tilt=(0, 5))
    prop("kitchen_tool2", made_of=COPPER).hang((0.52, -0.045, 1.42), tilt=(90, 0), size=0.4)
    box((0.9, 0.42, 0.035), SCRUBBED, (0.83, -0.22, 0.66), edge=0.008)
    for x in (0.45, 1.2):
        beam((x, -0.03, 0.36), (x, -0.36, 0.645), 0.035, 0.035, BLACK_OAK)
    hanging(0.2, 0.3, pattern("stripes", "#c0b090", "#8c2c28", width=0.1)).put((0.95, -0.45, 0.68), scale=(1, 0.4, 1))
    small.tin("Peel", "#8c3024").put((1.19, -0.34, 0.678), size=0.11, turn=15)
    prop("creamer").put((0.47, -0.34, 0.678), size=0.13, turn=20)
    for z in (0.918, 0.93):
        prop("bread-plate").put((-0.27, -0.53, z), size=0.13)
    small.spoon().put((0.12, -0.53, 0.925), tilt=(-90, 0), turn=70, size=0.16)
    return {"car": car.put((0, 0, 0.95 - 3 * LIFT_STEP)), "shutter": shutter, "light": candle.light,
            "pan": scale_pan().put((0.74, -0.28, 1.34))}


@thing
def knife():
    """A kitchen knife that stands on its point."""
    slab(curves.smooth([(0, 0), (0, 0), (0.032, 0.07), (0.046, 0.16), (0.046, 0.23), (0.046, 0.23), (-0.006, 0.23),
                        (-0.006, 0.23), (-0.006, 0.08)], True), 0.004, SILVER.but(metal=0.4, stains=0.1))
    box((0.036, 0.022, 0.018), BRASS, (0.01, 0, 0.236))
    tube([(0.01, 0, 0.24), (0.01, 0, 0.31), (0.018, 0, 0.37)], (0.015, 0.018, 0.02), MAHOGANY.but("#782c1c"))
    for z in (0.27, 0.305, 0.34):
        ball(0.005, GOLD, (0.011, -0.016, z))


@thing
def mothers_key():
    key = small.key(GOLD).put(size=0.2)
    small.bow("#d87888").put((0, -0.012, key.bounds()[1].z - 0.075), size=0.1)


@thing
def sausages(count):
    """A string of sausages that hangs over a hook at the origin."""
    skin = LEATHER.but("#984030", dark="#481814", roughness=0.35)
    for side in (-1, 1):
        for number in range(count - (side > 0)):
            x, top = side * (0.03 + 0.012 * number), -0.13 * number
            tube([(x - side * 0.015, 0, top), (x + side * 0.008, 0, top - 0.065), (x, 0, top - 0.13)],
                 (0.005, 0.022, 0.026, 0.026, 0.022, 0.005), skin)


@thing
def cauldron():
    """A cauldron that hangs on a chain. The chain passes through the origin."""
    chain([(0, 0, 1.2), (0, 0, 0.6), (0, 0, -0.05)], 0.07, IRON)
    tube(curves.upright(curves.arc((0.25, 0.3), 0, 180, 16, (0, -0.3))), 0.01, IRON)
    lathe(curves.smooth([(0, -0.66), (0.2, -0.62), (0.28, -0.48), (0.23, -0.33), (0.26, -0.3), (0.22, -0.32),
                         (0.25, -0.48), (0, -0.62)], steps=4), IRON)


@thing
def jelly_mould(radius):
    lathe([(radius * 1.1, 0), (radius, 0.008), (radius * 0.85, radius * 0.5), (radius * 0.55, radius * 0.55),
           (radius * 0.45, radius * 0.9), (0, radius * 0.8)], COPPER, flutes=random.choice((6, 8, 12)), depth=0.2,
          tilt=(90, 0))


@thing
def cooks_book():
    """An open book, centred on the origin."""
    box((0.42, 0.29, 0.012), LEATHER.but("#7c2420"), (0, 0, 0.006))
    for side in (-1, 1):
        surface(lambda u, v: (0.2 * (u - (side < 0)), 0.27 * (v - 0.5),
                              0.014 + 0.025 * sin(pi * abs(u - (side < 0)) ** 0.6)),
                printed(prints.handwriting(paper="#e0d0a8")), steps=(12, 2))
    box((0.014, 0.34, 0.002), CRIMSON, (0.01, -0.03, 0.03))


camera = Camera((0.55, -5.5, 1.8), aim=(0, 0, 0.8), lens=25, upright=True)
with Room(WIDTH, 6.4, 4, LIMEWASH, RIB, panelling=0, floor=quarry_tiles) as room:
    room.back.holes.append((-0.29, 0, 0.59, 2))
    fanlight = room.back.window(0.15, sill=2.2, width=0.8, height=0.36, columns=4, rows=1, wood=GREEN)
    window = room.left.window(2.4, sill=1.15, width=0.75, height=0.8, columns=3, rows=3, wood=GREEN)
surface(lambda u, v: (arch(u)[0], -6.4 * v, arch(u)[1]), LIMEWASH, steps=(48, 2), spread=(7, 6))
for y in (-0.1, -1.55, -3):
    rib().put((0, y, 0))
back_door = yard_door().put((0.15, 0, 0))
box((4, 5, 0.02), EARTH.but("#48604c"), (0, 2.6, -0.02))
tree((-0.3, 5, 0), 5)
bush((0.7, 2.6, 0.3), 0.7)

shelves = rack().put((-1.62, 0, 0.9))
bird = emblem("bird", 0.125).put(shelves.point(NOOK[0], -0.035, NOOK[2]))
for name, *_, cell in GOODS:
    # Make each box flat. Otherwise, its sides would cover the boxes beside it.
    shelves.goods[name].put(corner(*cell), scale=(1, 0.1, 1))
for x in (-2.16, -1.08):
    cupboard(1.04, 0.85, 0.36, doors=2, wood=BLACK_OAK.but("#7c583c"), foot=0.06).put((x, 0, 0))
for x, z, radius in ((-1.75, 2.2, 0.11), (-1.42, 2.28, 0.13), (-1.08, 2.25, 0.1), (-0.72, 2.32, 0.14)):
    jelly_mould(radius).put((x, 0, z))
hoist = lift().put((1.3, 0, 0))
key = mothers_key().put(hoist.point(-0.17, -0.33, 1.1), tilt=(-14, 12), size=0.27).hide()
prop("barrel").stand((2.5, -0.95, 0), size=0.72)
prop("shopping-basket").stand((2.5, -0.95, 0.72), turn=20, size=0.4)
broom = prop("broom").put((0.82, -0.14, 0), tilt=(-4, 3), size=1.4)
trap = trapdoor().put((*TRAP, 0))
with Thing() as larder:
    for x, z, hung in ((-2.3, 2.3, onions(0.62)), (-1.95, 2.42, None), (-1.6, 2.5, None), (2.0, 2.4, sausages(3)),
                       (2.35, 2.28, onions(0.7))):
        tube([(-0.04, 0, 0.4), (-0.04, 0, 0.04), (0, 0, -0.01), (0.04, 0, 0.04)], 0.008, IRON, (x, -1.73, z))
        if hung:
            hung.put((x, -1.73, z))
pot = cauldron().put((1.62, -3.45, 1.56), scale=0.8)
for y, z, radius in ((-2.0, 1.6, 0.17), (-2.42, 1.66, 0.14)):
    jelly_mould(radius).put((-WIDTH / 2, y, z), turn=90)
cobweb((-2.7, -0.3, 2.2), (-2.2, -0.3, 2.45), (-2.72, -0.3, 1.8))

# In the foreground: the table, as the cook left it.
board = table(2.3, 1.0, 0.8, SCRUBBED).put((-0.62, -2.72, 0), turn=7)
spread(0.75, 0.99, 0.16, pattern("stripes", "#c0b090", "#8c2c28", width=0.2), 0.002).put(board.point(-0.62, 0, 0.803),
                                                                                         turn=7)
order = paper(prints.label("ONE cake\nthis year.", "#e4d8b8", font=prints.HAND), 0.26)
order.lay(board.point(0.62, -0.05, 0.8), turn=-12)
blade = knife().put(board.point(0.69, -0.045, 0.77), tilt=(0, 7), scale=1.15)
recipes = cooks_book().stand(board.point(0.02, -0.18, 0.8), turn=12, tilt=(10, 0), scale=1.1)
with Thing() as baking:
    for x, y in ((-0.42, 0.2), (-0.12, 0.27)):
        lathe([(0, 0.002), (0.12, 0.002), (0.125, 0.08), (0.132, 0.08), (0.125, 0)], STEEL, board.point(x, y, 0.8))
lathe(curves.smooth([(0, 0), (0.08, 0), (0.15, 0.07), (0.175, 0.15), (0.16, 0.14), (0.12, 0.05), (0, 0.02)], steps=4),
      CHINA.but("#d0a860"), board.point(-0.78, 0.15, 0.8), flutes=16, depth=0.03)
tube([board.point(-0.78, 0.15, 0.84), board.point(-0.98, 0.25, 1.08)], (0.016, 0.008), PINE)
tube([board.point(-0.62 + x, -0.2 - x / 3, 0.832) for x in np.linspace(-0.24, 0.24, 16)],
     (0.012, 0.012, *[0.03] * 8, 0.012, 0.012), OAK)
for x, y in ((0.36, 0.1), (0.42, 0.16), (0.45, 0.25)):
    ball((0.03, 0.022, 0.022), IVORY, board.point(x, y, 0.822), turn=x * 900)
prop("old_jar").stand(board.point(-1.0, -0.25, 0.81), turn=160, size=0.24)
prop("apples").stand(board.point(0.2, 0.3, 0.8), size=0.2)
for number in range(7):
    tube([(0, 0, 0), (0.09, 0, 0)], 0.005, WAX.but("#e0909c"),
         board.point(0.3 + number % 3 * 0.03, -0.4 + number * 0.02, 0.806),
         turn=number * 23)
iron = small.flat_iron().stand(board.point(0.98, -0.18, 0.8), turn=-15, size=0.26)
cook = figurine("Cook", small.spoon()).stand(window.point(0.1, -0.05, 0.01), turn=60, scale=1.75)
prop("oakChair").put((-2.0, -1.75, 0), turn=50)
with Thing() as hung:
    chain([(0, 0, 0.7), (0, 0, 0.35), (0, 0, 0)], 0.05, IRON).shadowless()
    lamp = lantern(92)
hung.put((-0.35, -2.2, 2.42))

night_sky()
fill(window.point(0, -0.2, 0.4), (0, -1.4, 0.4), 30, size=0.7)
Shafts(window, (1, -0.2, -0.45), 0.06)
fill((1.6, -3.8, 2.2), (1.2, 0, 1), 24, spread=130)
fill((1.5, -2.2, 1.9), hoist.point(0.4, -0.3, 1.1), 4, BULB, size=0.6, spread=100)
fill((0.2, 2, 3), (0.2, 2.5, 0), 60)


def lowered(marks):
    return hoist.car.moved(z=marks * LIFT_STEP), hoist.pan.moved(z=-marks * STAGE)


def add_partial_load(view, name, *changes, after):
    """Adds a state for the scale pan with one weight or two. Each weight is a separate sprite, because the player can
    add them in any order."""
    state = view.state(name, *changes, after=after)
    for action, weight in hoist.pan.weights.items():
        view.sprite(f"{name}_{action}", weight, after=state, hidden=True)
    return state


all_in = [weight.shown() for weight in hoist.pan.weights.values()]
raised_shutter = hoist.shutter.moved(z=0.44)

scene = Scene("Mothers_Kitchen", camera, look())
scene.state("bg_door_open", back_door.bolt.moved(x=-0.13), back_door.leaf.turned(z=62))
# The open trapdoor is visible in all states of the scale pan, because the player can only get the weights after opening
# the trapdoor.
cellar = scene.state("bg_trap_open", trap.leaf.turned(x=-97), trap.ladder.shown())
for count in (1, 2):  # only one of the states "bg_load1" to "bg_load3" is shown at a time
    add_partial_load(scene, f"bg_load{count}", *lowered(count), after=cellar)
loaded = scene.state("bg_load3", *lowered(3), *all_in, after=cellar)
scene.state("bg_lift_open", raised_shutter, after=loaded)
scene.sprite("bg_knife", blade)
scene.sprite("bg_iron", iron)
scene.sprite("bg_figurine_Cook", cook)
# The program puts the boxes where the player has left them in the puzzle.
scene.sprite("bg_bird", bird)
for bay, (_, columns, rows) in enumerate(BAYS):
    side = np.ptp(camera.project([shelves.point(*corner(bay, column, 0)) for column in (0, columns)])[:, 0]) / columns
    scene.place(f"bay_{bay + 1}", cells(shelves.point(*corner(bay, 0, 0)), columns, rows), CellSize=float(side))
for name, *_, span, cell in GOODS:
    Board.piece(scene, f"goods_{name.replace(' ', '')}", shelves.goods[name], shadow=False,
                area=cells(shelves.point(*corner(*cell)), *span))
scene.card("card_book", recipes)
scene.zone("zone_figurine_Cook", cook)
scene.zone("zone_knife", blade, order)
scene.zone("zone_look_cauldron", pot)
scene.zone("zone_iron", iron)
scene.zone("zone_book", recipes)
scene.zone("zone_look_tins", baking)
scene.zone("zone_look_broom", broom)
scene.zone("zone_look_wheel", (862, 49, 156, 148))
scene.zone("zone_gomg_Boxes", *shelves.goods.values())
scene.zone("zone_look_boxes", *shelves.goods.values())
scene.zone("zone_bolt", back_door.leaf)
scene.zone("zone_goto_Yard", back_door.leaf)
scene.zone("zone_trapdoor", trap.leaf)
scene.zone("zone_goto_Basement", trap, after=cellar)
scene.zone("zone_gomini_Weights_Zoom", card(1.5, 0.9, BLACK, hoist.point(0.4, -0.47, 1.3)).hide())
scene.zone("zone_look_cloth", (0, 552, 240, 92))
scene.zone("zone_goto_Hall", BELOW)
scene.always(flicker(lamp.light, 1.2), flicker(hoist.light, 0.4), dust(window, colour="A8C4FF"))

near = CloseUp("Mothers_Weights_Zoom", Camera(hoist.point(0.75, -2.2, 1.68), hoist.point(0.47, -0.4, 1.22), lens=37),
               look(0.14, vignette=0.75), given=[larder.gone()])
loaded = None
for name in ("bg_weights3", "bg_weights4"):
    loaded = add_partial_load(near, name, *lowered(1), after=loaded)
loaded = near.state("bg_weights5", *lowered(1), *all_in, after=loaded)
opened = near.state("bg_lift_open", raised_shutter, after=loaded)
near.item("lockeditem_Mothers_MotherKey", key, after=opened)
hatch = card(0.6, 0.56, BLACK, hoist.point(0, -0.47, 1.25)).hide()
near.zone("zone_PutLoadsAction", card(0.5, 0.85, BLACK, hoist.point(0.78, -0.47, 1.18)).hide())
near.zone("zone_car", hatch)
near.zone("zone_look_cake", card(0.28, 0.28, BLACK, hoist.point(0.11, -0.4, 1.12)).hide())
near.zone("zone_look_slate", (864, 82, 114, 120))
near.always(flicker(hoist.light))

Still("Mothers_knife", Camera(board.point(0.9, -0.8, 1.15), board.point(0.6, 0, 0.95), lens=30), look(0.1),
      given=[cook.gone(), iron.gone()])
Still("Mothers_Kitchen_lift", camera.nearer(990, 232), look())
icon("Mothers_Knife", knife(), tilt=(0, 45), turn=0)
icon("Mothers_Weight_3", small.flat_iron(), tilt=(22, 0))
icon("Mothers_MotherKey", mothers_key(), turn=0)
shoot()
