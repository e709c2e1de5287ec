"""Pictures for the bars: the shelf at the bottom of the screen, and the things that stand on it."""
import numpy as np

from flat import fittings, ornaments, paper
from flat.materials import (BOTTLE_GREEN, BRASS, EBONY, GOLD, IRON, IVORY, MIDNIGHT, OXBLOOD, PARCHMENT, WALNUT, WAX,
                            cloth, leather, smooth)
from flat.picture import stack
from flat.relief import Relief
from flat.shapes import box, curve, disc, frame, joined, polygon, ring, star, stroke

TOP, HEIGHT = 610, 110
SLOTS, SLOT_STEP, SLOT_SIZE, SLOT_Y = 8, 95, 86, 60  # SLOT_Y is measured from the shelf's upper edge
END_WIDTH = 200
# The outline of the shelf's left end: along its top, and then down. The origin is the lower left corner of the screen.
END_EDGE = [(-6, -136), (50, -136), (104, -126), (150, -117), (184, -110), (198, -92), (198, -50), (202, 6)]
LIST_WIDTH = 864
NIB = smooth((1.2, 0.72, 0.2), 0.8)  # GOLD would be too dark for the tip of a cursor


def slot_x(index):
    return round((index - (SLOTS - 1) / 2) * SLOT_STEP)


def _shelf():
    """A board with a beaded rail along its upper edge, centred on the origin."""
    width, top = 1280 - 2 * END_WIDTH + 60, -HEIGHT / 2
    relief = Relief(width, HEIGHT).lay(box(width + 20, HEIGHT + 20, y=10), WALNUT, 4, 5)
    relief.lay(box(width + 20, 4, y=top + 2), BRASS, 2.4, 2, on=5)
    return relief.lay(ornaments.beads_along((-width / 2, top + 7.5), (width / 2, top + 7.5), 2.3), BRASS, 2.2)


def drawer():
    """A shelf with a row of hollows for the items, lined with velvet. The origin is the middle of its upper edge."""
    relief, y = _shelf(), SLOT_Y - HEIGHT / 2
    for index in range(SLOTS):
        x = slot_x(index)
        relief.carve(box(SLOT_SIZE, SLOT_SIZE, 8, x, y, hollow=True), 9, 5, cloth((0.030, 0.014, 0.020)))
        relief.lay(frame(SLOT_SIZE + 3, SLOT_SIZE + 3, 2.4, 8, hollow=True).moved(x, y), BRASS, 1.6, 1.2, on=4)
    studs = joined(disc(2.8, x * SLOT_STEP, SLOT_SIZE / 2 - 1) for x in range(SLOTS // 2)).quartered()
    relief.lay(studs.moved(0, y), BRASS, 2, on=4)
    return relief.lit().moved(0, HEIGHT / 2)


def list_paper():
    """The shelf with the paper for the list of a search. The list's words are dark, so the paper is light."""
    strip = paper.sheet(LIST_WIDTH, 93, 5, paper.BLEACHED, [("down", x * LIST_WIDTH / 4) for x in (-1, 0, 1)], 0.9)
    return stack(_shelf().lit().moved(0, HEIGHT / 2), strip.tinted(1.04).shadowed(1.5).moved(0, 61))


def end_piece(side):
    """A carved end of the shelf, which stays when the drawer closes. Its origin is the lower corner of the screen on
    this side.

    `side` is 1 for the left end and -1 for the right end."""
    relief = Relief(2 * END_WIDTH + 40, 360)

    def placed(shape):
        return shape.scaled(side, 1)

    edge = curve(END_EDGE)
    relief.lay(placed(polygon([*edge, (-6, 6)])), WALNUT, 6, 7)
    relief.lay(placed(stroke(edge, 5)), BRASS, 2.6, on=5).lay(placed(stroke(edge * 0.962 - (0, 3), 1.6)), BRASS, 1)
    relief.lay(placed(ornaments.scroll(74, 4.2).scaled(-1, 1).turned(9).moved(192, -111)), BRASS, 2.6, on=6)
    relief.lay(placed(ornaments.scroll(50, 3).turned(-90).moved(187, -8)), BRASS, 2)
    picture = relief.lit().shadowed(3)
    return picture.cut(0 if side > 0 else -END_WIDTH - 20, -176, END_WIDTH + 20, 176)


def closed_diary():
    relief = Relief(100, 116).lay(box(70, 92, 3, 5, 4), leather(OXBLOOD), 2).lay(box(68, 86, 2, 3, 3), PARCHMENT, 4, 5)
    relief.carve(joined(box(0.5, 84, x=x, y=3) | box(66, 0.5, x=3, y=x + 9) for x in (33.5, 35.3)), 0.5)
    relief.lay(stroke(curve([(-8, 40), (-10, 49), (-6, 55)]), 7), cloth((0.3, 0.2, 0.05)), 1, on=5)
    relief.lay(box(70, 88, 4, -3, -2), leather(np.multiply(OXBLOOD, 1.5)), 3, 4, on=7)
    relief.lay(box(11, 88, 4, -33, -2), leather(OXBLOOD), 3, 5)
    relief.lay(joined(box(12, 2.6, 1, -33, y) for y in (-34, -12, 10, 30)), GOLD, 1.4)
    relief.lay((frame(50, 76, 1.1) | ornaments.corners(50, 76, 15, 1.2)).moved(2, -2), GOLD, 0.9)
    relief.lay(box(15, 12, 3, 32, -2), BRASS, 2.2, on=10).carve(disc(1.6, 31, -2), 1.5)
    fittings.add_moth(relief, 1, -2, 36, GOLD)
    return relief.lit(1.15).turned(-7)


def open_diary():
    relief = Relief(124, 96).lay(box(114, 80, 4), leather(np.multiply(OXBLOOD, 1.5)), 3)
    page = polygon([*curve([(0.3, -33), (14, -38), (34, -37), (52, -35)]),
                    *curve([(52, 34), (34, 32), (14, 31), (0.3, 36)])])
    for side in (-1, 1):
        relief.lay(page.moved(1.5, 2).scaled(side, 1), PARCHMENT, 1.5).lay(page.scaled(side, 1), PARCHMENT, 4, 12)
    lines = joined(paper.pen_line([(8, y), (26, y - 2), (45 - y % 7, y)], 0.9, y + 30) for y in range(-26, 28, 7))
    return relief.lit(1.5).printed(paper.ink(lines.scaled(-1, 1), opacity=0.7)).turned(-7)


def quill(length):
    """A quill that points to the upper left. The tip of its nib is at the origin."""
    relief, fraction = Relief(round(length * 1.9), round(length * 1.9)), np.linspace(0, 1, 60)
    spine = np.column_stack([0.66 * fraction + 0.1 * np.sin(fraction * 2.6),
                             0.8 * fraction - 0.08 * np.sin(fraction * 3)]) * length
    vane = stroke(spine[20:], *np.multiply((0.02, 0.17, 0.24, 0.25, 0.2, 0.12, 0.01), length))
    barbs = [stroke([spine[at], spine[min(at + 11, 59)] + np.multiply(side, length)], 0.1, length * width)
             for at, width in zip(range(20, 56, 3), (0.008, 0.008, 0.022) * 4) for side in ((0.12, -0.07), (-0.1, 0.1))]
    relief.lay(vane - joined(barbs[4::6]), smooth((0.85, 0.78, 0.68), 0.2), length / 40, length / 9)
    relief.carve(joined(barbs), length / 170, 0.4)
    relief.lay(stroke(spine[12:57], length / 22, length / 90), IVORY, length / 50)
    relief.lay(stroke(spine[:19], *np.multiply((0.005, 0.07, 0.125, 0.075, 0.085), length)), NIB, length / 50)
    slit = stroke(spine[2:11], 0.1, length / 110) | disc(length / 90, *spine[10])
    return relief.carve(slit, 0.8, 0.4, IRON).lit(1.15)


def compass():
    relief = Relief(76, 92).lay(ring(6.5, 2.6).moved(0, -35), BRASS, 1.5).lay(box(8, 8, 2, 0, -29), BRASS, 3)
    relief.lay(disc(29), BRASS, 5, 6).carve(disc(23), 3, 1.5, IVORY).lay(ring(24, 1.8), GOLD, 1)
    relief.lay(box(0.8, 3.5, y=20).around(16) | star(17, 3.4, 4).turned(45).scaled(0.75), smooth(BOTTLE_GREEN), 0.4)
    needle = polygon([(0, -20), (4.2, 0), (-4.2, 0)])
    relief.lay(needle.turned(24), WAX, 1.6).lay(needle.turned(204), smooth(MIDNIGHT), 1.6)
    return relief.lay(disc(2.6), GOLD, 2).lit(1.15)


def padlock(shut):
    shackle = stroke([(-5.5, 0), *curve([(-5.5, -7), (0, -13), (5.5, -7)], steps=20), (5.5, 0 if shut else -6)], 2.8)
    relief = Relief(40, 44).lay(shackle if shut else shackle.scaled(-1, 1).moved(-11, -2), BRASS, 1.6)
    relief.lay(box(20, 16, 4, y=5), GOLD if shut else BRASS, 3, 4, on=0)
    return relief.carve(disc(2, 0, 3) | box(1.8, 6, y=6), 2, 0.6, EBONY).lit(1.2 if shut else 0.8)


def count_dial():
    """The dial behind two numbers: how many objects are left in a search, and how many there are in total."""
    return fittings.roundel(33).lay(box(30, 1.2), GOLD, 0.6).lit()
