"""The rack of grocer's boxes in the kitchen, which is also the board of a puzzle."""
import unicodedata

import numpy as np

from kit import *
from mothers._look import BLACK_OAK

LIMEWASH = PLASTER.but("#d0a058", dark="#a87838", relief=0.25, damp=0.7)
CELL, DEPTH = 0.2, 0.2
# The two bays of the rack: x of the left edge in metres, number of columns, and number of rows.
BAYS = ((-0.96, 6, 5), (0.36, 3, 4))
NOOK = (-0.36, 0, 0.2)
CREAM, GOLDEN, SOOTY = "#e8d8b0", "#e8c060", "#2c1c14"
# The boxes in the rack. For each box: name, small print, colour (None for bare wood), ink, its size as (columns, rows),
# and (bay, column, row) of its lower left cell. Rows count from below.
GOODS = [("Candles", "best wax", None, SOOTY, (2, 1), (0, 0, 0)),
         ("Mace", "whole", "#b06820", SOOTY, (1, 1), (0, 0, 1)),
         ("Rice", "Patna", "#385c88", CREAM, (1, 2), (0, 1, 1)),
         ("Salt", "fine", "#c8bc9c", "#284878", (1, 1), (0, 0, 2)),
         ("Cocoa", "for the nursery", "#5c3020", GOLDEN, (2, 1), (0, 0, 3)),
         ("Figs", "Smyrna", "#68386c", CREAM, (1, 1), (0, 0, 4)),
         ("Oats", "rolled", "#c8a038", SOOTY, (1, 2), (0, 2, 0)),
         ("Sago", "pearl", "#38684c", CREAM, (1, 2), (0, 3, 0)),
         ("Tea", "broken leaf", "#942024", GOLDEN, (2, 2), (0, 2, 2)),
         ("Icing", "sugar, twice sifted", "#c88c90", "#581c24", (2, 1), (0, 2, 4)),
         ("Flour", "Hollow Mill", None, "#7c1c18", (2, 2), (0, 4, 0)),
         ("Mint", "dried", "#5c8c6c", SOOTY, (1, 1), (0, 4, 2)),
         ("Soda", "washing", "#286870", CREAM, (1, 2), (0, 5, 2)),
         ("Yellow Soap", "twelve bars, keep dry", None, "#24406c", (3, 1), (1, 0, 0)),
         ("Peel", "candied", "#c05824", CREAM, (1, 1), (1, 1, 1))]
TRADE_MARKS = {"Rice": "ELEPHANT", "Oats": "HORSE", "Sago": "PALM TREE", "Tea": "SAILBOAT", "Flour": "EAR OF RICE",
               "Soda": "FOUNTAIN"}
ENGRAVINGS = "/usr/share/fonts/truetype/ancient-scripts/Symbola_hint.ttf"


def corner(bay, column, row):
    """Returns the lower left corner of a cell of the rack, at the front of the boxes."""
    return Vector((BAYS[bay][0] + column * CELL, -DEPTH - 0.02, row * CELL))


def cells(at, columns, rows):
    """A hidden card that is as large as `columns` x `rows` cells of the rack. The puzzle's grids and boxes get their
    size from such cards. The lower left corner is at `at`."""
    with Thing() as measure:
        card(columns * CELL, rows * CELL, BLACK, (columns * CELL / 2, 0, rows * CELL / 2))
    return measure.put(at).hide()


def _front(name, words, ground, ink, columns, rows):
    front, unit = prints.Print(200 * columns, 200 * rows, ground), 1 / columns
    front.border(0.05 * unit, 0.025 * unit, ink).border(0.095 * unit, 0.008 * unit, ink)
    drop = -0.42 * unit * (rows - 1)
    front.write(name, (0, drop + 0.09 * unit), (0.29, 0.4, 0.4)[columns - 1] * unit, ink, prints.CAPITALS)
    front.write(words, (0, drop - 0.21 * unit), 0.17 * unit, ink, prints.ITALIC)
    if rows > 1:
        for bolder in (0, 0.006 * unit):
            front.write(unicodedata.lookup(TRADE_MARKS[name]), (bolder, 0.36 * unit), (0.66, 0.95)[columns - 1] * unit,
                        ink, ENGRAVINGS)
    if columns > 1:
        for x, z in curves.rectangle(1 - 0.4 * unit, 2 * front.top - 0.4 * unit):
            front.fill(curves.star(0.055 * unit, 0.02 * unit, 4) + (x, z), ink)
    return front.aged(0.9)


@thing
def grocers_box(name, words, colour, ink, cells):
    """A box, built from the values in GOODS: a painted tin, or a wooden case if `colour` is None. The origin is the
    lower left corner of its front."""
    width, height = np.multiply(cells, CELL) - 0.008
    x, z = np.multiply(cells, CELL / 2) - (0, 0.003)
    body = ENAMEL.but(colour, dark="#3c2418", roughness=0.4) if colour else PINE.but(tile=0.35)
    box((width, DEPTH, height), body, (x, DEPTH / 2, z), edge=0.008)
    face = printed(_front(name, words, colour or "#c8a468", ink, *cells), roughness=0.6, stains=0.35)
    if colour:
        card(width - 0.016, height - 0.04, face, (x, -0.001, z - 0.011))
        box((width + 0.005, DEPTH + 0.008, 0.028), BRASS, (x, DEPTH / 2, z + height / 2 - 0.013), edge=0.005)
        return
    card(width - 0.075, height - 0.03, face, (x, -0.001, z))
    for side in (-1, 1):
        box((0.034, 0.014, height), body.but("#94703c"), (x + side * (width / 2 - 0.017), -0.004, z))
        for up in np.linspace(-1, 1, 2 * cells[1]) * (height / 2 - 0.03):
            ball(0.005, IRON, (x + side * (width / 2 - 0.017), -0.011, z + up))


@thing
def rack():
    """The rack with all boxes. The origin is on the wall, at the height of the rack's floor. `goods` is {name: box}."""
    boards = PAINT.but("#485848", dark="#242c24", damp=0.3, tile=0.5)
    for left, columns, rows in BAYS:
        middle, top = left + columns * CELL / 2, rows * CELL
        for x in left + (np.arange(columns) + 0.5) * CELL:
            box((CELL - 0.005, 0.02, top), boards, (x, -0.005, top / 2), edge=0.004)
        for side in (-1, 1):
            x = middle + side * (columns * CELL / 2 + 0.032)
            box((0.056, DEPTH + 0.02, top), BLACK_OAK, (x, -DEPTH / 2 - 0.01, top / 2))
            turned_post(top, 0.024, OAK, (x, -DEPTH - 0.03, 0))
        box((columns * CELL + 0.14, DEPTH + 0.04, 0.04), BLACK_OAK, (middle, -DEPTH / 2 - 0.02, top + 0.024))
        rail(left - 0.08, left + columns * CELL + 0.08, top + 0.055, 0.05, 0.03, OAK).put((0, -DEPTH - 0.04, 0))
    box((2.2, 0.42, 0.045), OAK, (0, -0.21, -0.0235), edge=0.01)
    disc(0.17, 0.006, VELVET.but("#401418"), (NOOK[0], -0.016, NOOK[2]))
    ring(0.17, 0.009, BRASS, (NOOK[0], -0.02, NOOK[2]))
    for x, each, size in ((0.46, small.mortar(), 0.13), (0.66, small.jug(), 0.17), (0.86, small.hourglass(), 0.14)):
        each.put((x, -0.14, 0), size=size)
        each.node.location.z = 4 * CELL + 0.055 - each.bounds()[0].z
    return {"goods": {name: grocers_box(name, words, colour, ink, cells).put(corner(*cell))
                      for name, words, colour, ink, cells, cell in GOODS}}


@thing
def onions(length=0.6, skin=CHINA.but("#c07c34", dark="#7c401c", roughness=0.4)):
    """A string of onions that hangs from the origin."""
    tube([(0, 0, 0), (0, 0, -length)], 0.008, ROPE)
    bulb = curves.smooth([(0, -0.036), (0.03, -0.026), (0.04, 0), (0.026, 0.028), (0.006, 0.046), (0.003, 0.075)])
    for number, z in enumerate(np.arange(0.16, length, 0.028)):
        angle = number * 2.4
        lathe(bulb, skin, (0.042 * np.cos(angle), 0.042 * np.sin(angle), -z), flutes=9, depth=0.04, tilt=(0, -28),
              turn=np.degrees(angle))
