"""Furniture, some of it with parts that open.

Cupboards, chests of drawers and clocks have their origin on the floor, at the middle of their back."""
import functools
import random

import numpy as np

from kit import cloth, curves, prints
from kit.joinery import drawer, keyhole, knob, panel, rail, turned_post
from kit.materials import BRASS, CLOTH, GOLD, IRON, LEATHER, MAHOGANY, OAK, PAPER, PINE, SILVER, WALNUT, printed
from kit.shapes import ball, beads, box, card, lathe, moulding, ring, slab, surface, tube
from studio.thing import Thing, thing


def _carcass(width, depth, height, wood, foot):
    """The hollow body of a chest of drawers or cupboard, open to the front."""
    for side in (-1, 1):
        box((0.035, depth, height - foot - 0.01), wood, (side * (width / 2 - 0.017), -depth / 2, (height + foot) / 2),
            edge=0.004)
        panel(depth - 0.1, height - foot - 0.14, wood).put((side * width / 2, -depth / 2, (height + foot) / 2),
                                                           side * 90)
        for y in (-0.05, 0.05 - depth):
            turned_post(foot, 0.04, wood, (side * (width / 2 - 0.045), y, 0))
    box((width - 0.01, 0.015, height - foot - 0.01), wood, (0, -0.01, (height + foot) / 2))
    box((width + 0.03, depth + 0.02, 0.045), wood, (0, -depth / 2 - 0.01, foot + 0.02), edge=0.012)
    box((width + 0.07, depth + 0.04, 0.028), wood, (0, -depth / 2 - 0.02, height - 0.014), edge=0.009)
    rail(-width / 2 - 0.01, width / 2 + 0.01, height - 0.026, 0.03, 0.022, wood).put((0, -depth, 0))


@thing
def chest_of_drawers(width=1.0, height=1.0, depth=0.48, rows=4, wood=MAHOGANY):
    """A chest of drawers. Its `drawers` are listed from top to bottom."""
    _carcass(width, depth, height, wood, foot=0.1)
    levels = np.linspace(height - 0.05, 0.14, rows + 1)
    for z in levels[1:-1]:
        box((width - 0.04, depth - 0.01, 0.016), wood, (0, -depth / 2, z))
    for side in (-1, 1):
        turned_post(height - 0.2, 0.024, wood, (side * (width / 2 - 0.02), -depth - 0.005, 0.145))
    return {"drawers": [drawer(width - 0.1, top - bottom - 0.02, depth - 0.06, wood,
                               PINE).put((0, -depth, (top + bottom) / 2))
                        for top, bottom in zip(levels, levels[1:])]}


@thing
def cupboard(width=0.46, height=0.75, depth=0.38, shelves=1, doors=1, wood=WALNUT, foot=0.16):
    """A cupboard of any size, from a nightstand to a wardrobe. The argument `shelves` is the number of boards inside.

    The attribute `shelves` lists the heights at which things can stand inside. `doors[0].turned(z=-100)` opens the left
    door."""
    _carcass(width, depth, height, wood, foot)
    levels = np.linspace(foot + 0.04, height - 0.05, shelves + 2)
    for z in levels[1:-1]:
        box((width - 0.04, depth - 0.04, 0.016), wood, (0, -depth / 2, z - 0.008))
    leaves, wide, tall = [], (width - 0.06) / max(doors, 1), levels[-1] - levels[0] - 0.01
    for side in (1, -1)[:doors]:
        with Thing(name="door") as leaf:
            box((wide - 0.003, 0.02, tall), wood, (side * wide / 2, 0.01, 0))
            panel(wide - 0.09, tall - 0.1, wood).put((side * wide / 2, 0, 0))
            panel(wide - 0.09, tall - 0.1, wood).put((side * wide / 2, 0.02, 0), turn=180)
            knob(0.016, BRASS, (side * (wide - 0.025), 0, 0.03))
        leaves.append(leaf.put((-side * (width / 2 - 0.03), -depth - 0.01, (levels[0] + levels[-1]) / 2)))
    return {"doors": leaves, "shelves": list(levels[:-1])}


@thing
def table(width=1.2, depth=0.7, height=0.76, wood=WALNUT):
    """A table that stands on the origin."""
    box((width, depth, 0.03), wood, (0, 0, height - 0.015), edge=0.01)
    box((width - 0.1, depth - 0.1, 0.1), wood, (0, 0, height - 0.08))
    for x, y in curves.rectangle(width - 0.14, depth - 0.14):
        turned_post(height - 0.1, 0.038, wood, (x, y, 0))


@thing
def shelf(width=0.8, depth=0.18, wood=WALNUT):
    """A shelf on two brackets. Its origin is on the wall, at the height of its upper side."""
    box((width, depth, 0.024), wood, (0, -depth / 2, -0.012), edge=0.007)
    bracket = curves.smooth([(0, 0), (0, 0), (0.9, 0), (0.9, 0), (0.8, -0.25), (0.4, -0.35), (0.3, -0.75), (0, -1),
                             (0, -1)], True)
    for side in (-1, 1):
        slab(bracket * depth, 0.024, wood, (side * width * 0.38, 0, -0.024), turn=-90)


def _bedstead(width, height, y):
    for side in (-1, 1):
        tube([(side * width / 2, y, 0), (side * width / 2, y, height)], 0.019, IRON)
        lathe(curves.smooth([(0.02, -0.05), (0.03, -0.03), (0.014, 0), (0.036, 0.035), (0.028, 0.068), (0, 0.08)]),
              BRASS,
              (side * width / 2, y, height))
        for turns, middle in ((1.6, (0.1, height - 0.2)), (-1.6, (0.1, height - 0.39))):
            tube(curves.upright(curves.spiral(0.1, turns, 180, middle) * (side, 1), y), 0.006, BRASS)
    tube([(-width / 2, y, height - 0.12), (-width / 4, y, height - 0.07), (0, y, height + 0.02),
          (width / 4, y, height - 0.07),
          (width / 2, y, height - 0.12)], 0.013, BRASS)
    tube([(-width / 2, y, 0.4), (width / 2, y, 0.4)], 0.012, IRON)
    for x in (-0.39, -0.26, 0, 0.26, 0.39):
        tube([(x * width, y, 0.4), (x * width, y, height - 0.08 + 0.1 * (x == 0))], 0.007, IRON)
        ball((0.016, 0.016, 0.024), BRASS, (x * width, y, height * 0.7))


@thing
def bed(quilt, width=1.1, length=1.95):
    """An unmade bed of iron and brass. `quilt` is a material."""
    _bedstead(width, 1.25, -0.04)
    _bedstead(width, 0.88, -length)
    cloth.spread(width - 0.12, length - 0.2, 0.25, CLOTH.but("#cfc6b0")).put((0, -length / 2, 0.53))
    cloth.spread(width - 0.06, length - 0.8, 0.4, quilt, rumpled=0.035).put((0, -length / 2 - 0.2, 0.58))
    cloth.cushion(material=CLOTH.but("#d8d0bc")).put((0.03, -0.26, 0.67), turn=-6, tilt=(38, 0))


@functools.cache
def _spine(number):
    back = prints.Print(64, 320, ("#642420", "#2c4232", "#583a22", "#263048", "#76582e", "#3c1e2a",
                                  "#201a16")[number % 7])
    back.fill(curves.rectangle(0.8, 0.8, (0, 1)), ("#1c1410", "#7c2c1e")[number % 2])
    for y in (-2.2, -2.05, -0.9, 0.45, 1.55, 2.05, 2.2):
        back.line([(-0.5, y), (0.5, y)], 0.04, "#b89858", strength=0.8)
    for y in (0.85, 1.0, 1.15):
        back.line([(-0.22, y), (0.22, y)], 0.04, "#b89858", strength=0.8)
    for y in (-1.6, -1.3, -0.25)[number % 3:]:
        back.fill(curves.star(0.2, 0.12, 4 + number % 4) + (0, y), "#c8a050", 0.7)
    return printed(back.aged(1.0), roughness=0.45, stains=0.8), LEATHER.but(tuple(back.pixels[160, 2] ** 2.2))


@thing
def book(height=0.2, thickness=0.035):
    """A book that stands on the origin, with its spine to the front."""
    (spine, cover), depth = _spine(random.randrange(14)), height * 0.68
    surface(lambda u, v: ((u - 0.5) * thickness, -depth / 2 - thickness * u * (1 - u), v * height), spine, steps=(7, 2))
    box((thickness * 0.85, depth * 0.97, height * 0.95), PAPER, (0, 0, height / 2), edge=0.0005)
    for side in (-1, 1):
        box((thickness * 0.1, depth, height), cover, (side * thickness * 0.46, 0, height / 2))


@thing
def books(length, height=0.2):
    """A row of books that stands on the origin. The last book leans."""
    x = -length / 2
    while x < length / 2 - height * 0.4:
        thickness = height * random.uniform(0.11, 0.22)
        book(height * random.uniform(0.8, 1.1), thickness).put((x + thickness / 2, random.gauss(0, 0.005), 0))
        x += thickness + 0.001
    book(height * 0.9, height * 0.14).put((x + height * 0.28, 0, 0.003), tilt=(0, -15))


@thing
def pile_of_books(count=3, length=0.22):
    z = 0
    for _ in range(count):
        thickness, long = length * random.uniform(0.12, 0.2), length * random.uniform(0.85, 1.05)
        book(long, thickness).put((-long / 2, 0, z + thickness / 2), turn=random.gauss(0, 7), tilt=(0, 90))
        z += thickness


@thing
def framed(picture, width, oval=False, frame=GOLD.but(roughness=0.42, relief=0.5, stains=0.7)):
    """A framed picture, centred on the origin. If `picture` is None, the frame holds a mirror."""
    height = width * (1.35 if picture is None else picture.shape[0] / picture.shape[1])
    rim = 0.012 + width * 0.09

    def outline(margin):
        sides = np.array([width, height]) + 2 * margin
        return curves.arc(sides / 2, steps=48) if oval else curves.rectangle(*sides)

    face = SILVER.but(metal=1, roughness=0.1, relief=0,
                      tile=0.6) if picture is None else printed(picture, roughness=0.45)
    slab(outline(0), 0.004, face, (0, -0.004, 0))
    moulding(outline(rim * 0.9), rim, rim * 0.6, frame)
    line = outline(rim * 0.42)
    beads(curves.upright(curves.evenly([*line, line[0]], rim / 2), -rim * 0.27), rim * 0.13, frame)
    ring(rim * 0.4, rim * 0.08, frame, (0, -0.005, height / 2 + rim * 1.2))


@thing
def longcase_clock(wood=MAHOGANY, hands=(95, 60)):
    for width, depth, bottom, top in ((0.46, 0.26, 0, 0.5), (0.34, 0.2, 0.5, 1.5), (0.46, 0.26, 1.5, 2)):
        box((width, depth, top - bottom), wood, (0, -depth / 2, (top + bottom) / 2))
        box((width + 0.06, depth + 0.03, 0.045), wood, (0, -depth / 2 - 0.015, top if bottom != 0.5 else 1.48),
            edge=0.014)
    panel(0.34, 0.34, wood).put((0, -0.26, 0.26))
    moulding(curves.rectangle(0.26, 0.86), 0.03, 0.016, wood, (0, -0.2, 0.99))
    card(0.21, 0.8, wood.but("#20140e"), (0, -0.201, 0.99))
    tube([(0, -0.205, 1.38), (0.015, -0.205, 0.8)], 0.004, BRASS)
    ball((0.06, 0.01, 0.06), BRASS, (0.015, -0.205, 0.76))
    slab(curves.arc(0.15), 0.006, printed(prints.dial(hands=hands), roughness=0.2), (0, -0.263, 1.75))
    ring(0.155, 0.011, BRASS, (0, -0.265, 1.75))
    slab(curves.arc((0.25, 0.13), 0, 180, 16), 0.28, wood, (0, -0.14, 2.02))
    for side in (-1, 1):
        turned_post(0.46, 0.02, wood, (side * 0.21, -0.275, 1.51))
        ball(0.028, BRASS, (side * 0.22, -0.25, 2.1))


@thing
def coffer(width=0.8, depth=0.45, height=0.4, wood=OAK, bands=IRON):
    """A chest made of boards, which stands on the origin. `lid.turned(x=-100)` opens it."""
    rows = max(2, round(height / 0.14))
    for z in (np.arange(rows) + 0.5) * height / rows:
        for side in (-1, 1):
            box((width, 0.02, height / rows - 0.004), wood, (0, side * (depth / 2 - 0.01), z), edge=0.004)
            box((0.02, depth - 0.04, height / rows - 0.004), wood, (side * (width / 2 - 0.01), 0, z), edge=0.004)
    box((width - 0.02, depth - 0.02, 0.02), wood, (0, 0, 0.02))
    for x, y in curves.rectangle(width - 0.04, depth - 0.04):
        box((0.055, 0.055, height), bands, (x, y, height / 2), edge=0.004)
    keyhole(0.07).put((0, -depth / 2 - 0.003, height - 0.07))
    with Thing(name="lid") as lid:
        for y in (-0.17, -0.5, -0.83):
            box((width + 0.02, depth / 3 - 0.002, 0.025), wood, (0, y * depth, 0.012), edge=0.005)
        for side in (-1, 1):
            box((0.05, depth + 0.02, 0.035), bands, (side * width * 0.33, -depth / 2, 0.013), edge=0.004)
    return {"lid": lid.put((0, depth / 2, height))}
