"""The twins' home, as seen from outside and through its open door. Its front is at y = -2.5."""
import math

import numpy as np

from kit import *

WALLS = PLASTER.but("#8c8474", dark="#5c584e")
TIMBER = DRIFTWOOD.but("#7c6044", dark="#34261a")
TRIM = PAINT.but("#8c8878", dark="#4c4a40")
LIT_ROOM, DIM_ROOM, DRAPE = glowing("#ffae5c", 1.3), glowing("#ff9c50", 0.5), glowing("#e87840", 0.25)
DOOR = (0.2, -2.58, 0.3)
# The colours of the twins' coats, and the carpet in their hall.
HOLLY, HEATHER = "#4c7450", "#8c6490"
RUNNER = pattern("damask", "#68342c", "#98604c", "#c09868", width=0.3)


@thing
def roof(width, depth, height):
    """A roof whose gable faces the front. Its origin is the middle of its underside."""
    slope, length = math.degrees(math.atan2(height, width / 2)), math.hypot(height, width / 2)
    slab([(-width / 2, 0), (width / 2, 0), (0, height)], depth, WALLS)
    for side in (-1, 1):
        eaves = np.array([side * width / 2, 0, 0]) + np.array([side * width / 2, 0, -height]) * 0.38 / length
        slates(depth + 0.5, length + 0.3).put(eaves + (0, 0, 0.05), turn=side * 90, tilt=(slope, 0))
        beam(eaves + (0, -depth / 2 - 0.24, 0), (0, -depth / 2 - 0.24, height), 0.05, 0.24, TRIM)
    boxes([((0.2, 0.4, 0.13), (0, y, height + 0.13), (random.gauss(0, 1), 0, 0))
           for y in np.arange(-depth / 2 - 0.1, depth / 2 + 0.3, 0.42)], SLATE, edge=0.04)


@thing
def _shutter(height):
    moulding(curves.rectangle(0.46, height), 0.06, 0.045, TIMBER)
    boxes([((0.36, 0.015, 0.08), (0, -0.015, z), (28, 0, 0))
           for z in np.arange(0.1 - height / 2, height / 2 - 0.06, 0.09)], TIMBER)


@thing
def sash(width, height, room, shutters):
    """A sash window, centred on the origin. `room` is the glowing material of a lit room behind the window. Hide `lit`
    to turn off the light in this room."""
    card(width, height, BLACK.but(roughness=0.06), (0, -0.02, 0))
    moulding(curves.rectangle(width + 0.2, height + 0.2), 0.11, 0.14, TRIM)
    for x in np.linspace(-width / 2, width / 2, 4 if width > 1.2 else 3)[1:-1]:
        box((0.035, 0.05, height), TRIM, (x, -0.07, 0))
    for z in (-0.16, 0.18):
        box((width, 0.045, 0.03), TRIM, (0, -0.07, z * height))
    box((width + 0.4, 0.3, 0.08), STONE, (0, -0.1, -height / 2 - 0.12))
    box((width + 0.36, 0.2, 0.14), STONE, (0, -0.06, height / 2 + 0.16))
    for side in (-1, 1) if shutters else ():
        _shutter(height + 0.1).put((side * (width / 2 + 0.33), -0.09, 0), -side * random.uniform(3, 22),
                                   (0, random.gauss(0, 1.2)))
    with Thing() as lit:
        if room:
            card(width, height, room, (0, -0.025, 0))
            for side in (-1, 1):
                hanging(width * 0.42, height, DRAPE, tied=0.65).put((side * width / 2, -0.04, height / 2),
                                                                    scale=(-side, 0.2, 1))
    return {"lit": lit}


@thing
def _tower_roof():
    for turn in range(0, 360, 90):
        with Thing() as slope:
            slates(2.9, 3.25, narrowing=1).put((0, -1.42, 0), tilt=(64.7, 0))
        slope.put(turn=turn)
    lathe([(1.9, 0), (0, 2.95)], SLATE, sides=4, turn=45)
    tube([(0, 0, 2.8), (0, 0, 4.1)], 0.02, IRON)
    for x, y in ((0.35, 0), (0, 0.35)):
        tube([(-x, -y, 3.5), (x, y, 3.5)], 0.012, IRON)
    cockerel = [(-0.75, 0.35), (-0.5, 0), (-0.1, -0.15), (0.25, 0), (0.4, 0.35), (0.62, 0.3), (0.45, 0.55), (0.25, 0.5),
                (0.1, 0.2), (-0.2, 0.15), (-0.45, 0.6)]
    slab(np.multiply(cockerel, 0.5), 0.01, IRON, (0, 0, 3.85))


@thing
def _chimney(height):
    masonry(0.72, height, 0.56, block=(0.24, 0.11))
    box((0.92, 0.76, 0.14), STONE, (0, 0, height))
    for x in (-0.2, 0.2):
        lathe([(0.09, 0), (0.12, 0.05), (0.09, 0.1), (0.085, 0.4), (0.12, 0.44), (0.1, 0.46)], BRICK,
              (x, 0, height + 0.06))


def _walls():
    for x, y, width, depth, height in ((0, 0, 6.5, 5, 5.2), (4.75, 0.4, 3.4, 4.4, 3.8), (-4, -1.1, 2.3, 2.3, 7.2)):
        front = y - depth / 2
        doorway = [curves.rectangle(1, 2.05, (DOOR[0] - x, DOOR[2] + 1.025))] if x == 0 else []
        slab(curves.rectangle(width, height + 0.2, (0, height / 2 - 0.1)), 0.1, WALLS, (x, front + 0.05, 0),
             holes=doorway)
        for side in (-1, 1):
            box((0.1, depth - 0.1, height), WALLS, (x + side * (width / 2 - 0.05), y + 0.05, height / 2))
        box((width - 0.2, 0.1, height), WALLS, (x, y + depth / 2 - 0.05, height / 2))
        for left, right in ((-3.28, -0.4), (0.8, 3.28)) if x == 0 else ((x - width / 2, x + width / 2),):
            masonry(right - left, 0.63, 0.14).put(((left + right) / 2, front, 0))
        boxes([((long, 0.12, 0.27), (x + side * (width / 2 + 0.03 - long / 2), front, z), (0, 0, 0))
               for side in (-1, 1) for z, long in zip(np.arange(0.78, height - 0.1, 0.3), [0.42, 0.26] * 20)], STONE,
              edge=0.02)
        for z in (z for z in (2.95, 5.15, 7.1) if z < height):
            box((width + 0.14, depth + 0.14, 0.14), TRIM, (x, y, z), edge=0.02)
    roof(6.5, 5, 3.3).put((0, 0, 5.2))
    roof(3.4, 4.4, 2).put((4.75, 0.4, 3.8))
    _tower_roof().put((-4, -1.1, 7.2))
    _chimney(3.5).put((1.95, 0.7, 5.9))
    _chimney(2.5).put((5.6, 1.2, 4.25))
    for x in (-1.3, -0.65, 0.65, 1.3):
        box((0.13, 0.06, 1.25), TIMBER, (x, -2.53, 5.85 - abs(x) * 0.2), tilt=(0, -math.copysign(20, x)))
    box((1.9, 0.07, 0.13), TIMBER, (0, -2.53, 7.35))
    tube([(3.3, -2.62, 5.18), (3.3, -2.62, 3), (3.42, -2.62, 2.8), (3.42, -2.62, 1.1)], 0.045, IRON, bent=False)
    prop("barrel").put((3.45, -2.95, -0.03), size=0.9)
    return [ivy(width, height, stems).put((x, y, 0))
            for x, y, width, height, stems in ((-4.6, -2.3, 1.6, 6.6, 18), (5.6, -1.86, 2.2, 3.9, 22),
                                               (-2.85, -2.56, 0.9, 4.9, 8))]


@thing
def _porch():
    """The porch in front of the door. The door is at the origin."""
    floorboards(2.75, 1.7, TIMBER.but(roughness=0.35), 0.2).put((-0.05, -0.8, 0))
    box((2.9, 1.66, 0.26), TIMBER, (0, -0.8, -0.165))
    for step in range(3):
        box((1.7 + 0.2 * step, 0.34, 0.14), STONE.but(roughness=0.25), (0, -1.8 - 0.3 * step, -0.14 - 0.08 * step),
            edge=0.025)
    for side in (-1, 1):
        turned_post(2.2, 0.085, TRIM, (side * 1.35, -1.52, 0))
        tube(curves.upright(curves.spiral(0.2, -1.3, 180, (0.25, 1.92)) * (-side, 1)), 0.018, TRIM,
             (side * 1.35, -1.52, 0))
        for z in (0.2, 0.78):
            box((0.07, 1.5, 0.06), TRIM, (side * 1.35, -0.77, z))
        for y in np.arange(-1.36, 0, 0.18):
            turned_post(0.55, 0.03, TRIM, (side * 1.35, y, 0.22))
    box((3.1, 0.12, 0.2), TRIM, (0, -1.54, 2.25))
    slates(3.3, 1.9).put((0, -1.8, 2.28), tilt=(22, 0))
    box((3.2, 1.9, 0.04), TIMBER, (0, -0.88, 2.62), tilt=(22, 0))


@thing
def coat(colour):
    """A child's coat that hangs from the origin."""
    wool, trim = CLOTH.but(colour, tile=0.12), VELVET.but("#d8c8b0")
    body = curves.smooth([(0.25, -0.78), (0.2, -0.5), (0.15, -0.28), (0.165, -0.13), (0.06, -0.05), (0.03, 0)])
    lathe(body, wool, flutes=11, depth=0.14, scale=(1, 0.42, 1))
    for side in (-1, 1):
        tube([(side * 0.13, 0, -0.12), (side * 0.2, -0.02, -0.28), (side * 0.2, -0.05, -0.54)], (0.04, 0.046), wool)
        tube([(side * 0.2, -0.05, -0.52), (side * 0.2, -0.052, -0.56)], 0.049, trim)
        ball((0.062, 0.02, 0.04), trim, (side * 0.052, -0.052, -0.1), tilt=(-20, side * 28))
        box((0.1, 0.02, 0.1), wool, (side * 0.095, -0.084, -0.57), turn=side * 14, edge=0.008)
        box((0.105, 0.026, 0.022), trim, (side * 0.095, -0.084, -0.525), turn=side * 14)
        for z in (-0.2, -0.3, -0.4):
            ball((0.013, 0.006, 0.013), BRASS, (side * 0.04, -0.071 + (z < -0.35) * -0.006, z))


@thing
def _hall():
    """The hall from the set sisters/entrance, as seen through the open door, which is at the origin. `light` is hidden
    at first."""
    with Thing() as hall:
        with Room(4.3, 4.8, 3, wallpaper("stripes", "#b08870", "#8c5c4c", "#d0b48c", width=0.32), panelling=0.85,
                  floor=lambda *size: tiles(*size, (MARBLE.but("#b8ac9c"), MARBLE.but("#4c3438")), 0.36)) as room:
            room.front.holes.append((-1.72, 0, -0.68, 2.1))
        box((1.25, 0.03, 0.14), OAK, (1.5, -0.03, 1.78))
        for x, colour in ((1.2, HOLLY), (1.8, HEATHER)):
            coat(colour).put((x, -0.13, 1.78))
        coffer(1.0, 0.4, 0.44).put((1.62, -0.26, 0))
        room.back.hang(framed(prints.silhouette("twins"), 0.3, oval=True), 0.3, 1.85)
        desk = table(0.85, 0.42, 0.82, MAHOGANY).put((0.3, -0.26, 0))
        candle = candlestick(30, 0.16, 0.1).stand(desk.point(0.34, -0.14, 0.82))
        box((1.0, 3.6, 0.012), RUNNER, (0.95, -2.4, 0.004), turn=8)
    hall.put((-1.2, 4.95, 0))
    return {"light": candle.light.hide()}


@thing
def house(lit=("tower", "stairs", "parlour", "attic"), porch_watts=95):
    """The twins' home. `lit` lists the rooms with light.

    `windows` is {room: its window}. `door` is the front door, and `hall` the room behind it. `lamp` hangs in the porch.
    `ivies` climb the walls: `ivies[0]` climbs the tower."""
    ivies = _walls()
    places = {"stairs": (-1.75, -2.5, 4.1, 0.85, 1.35, True), "landing": (0, -2.5, 4.1, 0.85, 1.35, False),
              "twins": (1.75, -2.5, 4.1, 0.85, 1.35, True), "study": (-1.95, -2.5, 1.75, 1.05, 1.5, False),
              "parlour": (2.15, -2.5, 1.75, 1.05, 1.5, True), "attic": (0, -2.5, 6.45, 0.62, 0.95, False),
              "kitchen": (4.75, -1.8, 2.1, 1.5, 1.5, True), "tower": (-4, -2.25, 6.05, 0.8, 1.25, False),
              "bathroom": (-4, -2.25, 3.9, 0.62, 1.1, False)}
    windows = {name: sash(width, height, name in lit and (DIM_ROOM if name == "attic" else LIT_ROOM),
                          shutters).put(at)
               for name, (*at, width, height, shutters) in places.items()}
    return {"windows": windows, "hall": _hall().put(DOOR), "porch": _porch().put(DOOR),
            "door": door(1.0, 2.05, WALNUT.but("#7c5438", relief=0.5, damp=0.6)).put(DOOR),
            "lamp": lantern(porch_watts).put((-0.62, -3.15, 2.62)), "ivies": ivies}
