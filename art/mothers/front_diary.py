"""The diary pages that the player gets in front of the old house, in its hall and cellar, and at the carved door."""
import numpy as np

from flat import paper
from flat.document import Document
from flat.pages import CLUES, STORY, diary_page
from flat.plates import view
from flat.shapes import box, emblem, frame, joined
from mothers._photograph import half_photograph
from sisters._notes import mothers_note


def written(width, height, seed, text, size, top, **sheet):
    return paper.sheet(width, height, seed, **sheet).printed(paper.ink(paper.writing(text, size).moved(0, top)))


def orders():
    """Orders for the milkman. The writing leans right in one line and left in the next."""
    sheet = paper.sheet(300, 380, 11, folds=(("across", 0),))
    for row, line in enumerate(("Two pints, please.", "Two pints.", "Two pints.", "One pint now.", "One, thank you.",
                                "None after Friday.")):
        order = paper.writing(line, 31).mapped(lambda ring: ring @ [[1, 0], [row % 2, 1]])
        sheet = sheet.printed(paper.ink(order.moved(0, 50 * row - 126)))
    return sheet


def old_house():
    return paper.photograph(view("Mothers_House_Front").picture.cut(300, 0, 600, 600).tinted(1.8), 340, 340, 10,
                            "The old house")


def bible():
    leaf = paper.sheet(340, 430, 13).printed(paper.ink(paper.border(310, 400)))
    leaf = leaf.printed(paper.ink(paper.writing("Births", 34, paper.faces.STURDY_CAPITALS).moved(0, -135),
                                  paper.RED_INK))
    for row, name in enumerate(("Lily", "Iris", "Daphne", "H.")):
        y = row * 62 - 60
        leaf = leaf.printed(paper.ink(paper.writing(f"{name} and", 30).moved(-56, y)))
        for stroke in range(7):
            scrape = paper.pen_line([(34, y - 16 + stroke * 4), (122, y - 20 + stroke * 4)], 5, row * 7 + stroke)
            leaf = leaf.printed(paper.ink(scrape, opacity=0.13))
    return leaf


def bill():
    head = paper.writing("J. Amory, Joiner", 28, paper.faces.STURDY_CAPITALS).moved(0, -150) | box(250, 1.4, 0, 0, -130)
    owed = "To one door, oak.\nTo carving a tree,\na pond and a hearth.\nTo one bolt,\non the stair side.\n\nPaid"
    return written(320, 400, 14, owed, 29, -88, folds=(("across", -66), ("across", 66))).printed(paper.ink(head))


def label():
    tag = written(340, 220, 16, "Miss Marsh, or Miss Marsh\nThe Silent Wards", 29, -48)
    stamp = paper.writing("NOT WANTED", 34, paper.faces.STURDY_CAPITALS).moved(0, 11) | frame(270, 56, 3)
    return tag.printed(paper.ink(stamp.turned(-7).moved(0, 52), paper.RED_INK, opacity=0.7))


def emblems():
    leaf = paper.sheet(340, 430, 15, ragged=3)
    for row, (creature, home) in enumerate((("bird", "package"), ("fish", "deciduous tree"), ("cat", "fire"))):
        y = row * 130 - 130
        leaf = leaf.printed(paper.engraving(emblem(creature, 100)).moved(-90, y))
        leaf = leaf.printed(paper.ink(paper.pen_line([(-24, y), (0, y - 6), (26, y)], 3, row), paper.RED_INK))
        leaf = leaf.printed(paper.engraving(emblem(home, 92)).moved(92, y))
    return leaf


def three_of_us():
    """A child's drawing of three children hand in hand: the twins in frocks, and a boy in a cap."""
    def drawn(colour, *lines, seed, width=4):
        return paper.ink(joined(paper.pen_line(line, width, seed + number) for number, line in enumerate(lines)),
                         colour)

    leaf = paper.sheet(390, 330, 22, paper.BLEACHED, folds=(("down", 0),), ragged=2)
    for x, crayon, hem in ((-112, paper.HOLLY, 44), (4, paper.HEATHER, 44), (114, (0.12, 0.24, 0.52), 25)):
        scribble = [(x + side * (16 + (hem - 16) * row / 9 - 5), row * 9.6 - 22) for row in range(10) for side in (-1, 1)]
        head = [(x + 30 * np.cos(turn), 30 * np.sin(turn) - 66) for turn in np.linspace(0.2, 6.8, 16)]
        hair = ([(x + side * 28, -74), (x + side * 44, -50), (x + side * 38, -30)] for side in (-1, 1))
        cap = [(x - 31, -78), (x - 20, -98), (x + 16, -100), (x + 32, -80)], [(x - 32, -79), (x + 52, -78)]
        sides = ([(x + side * 14, -35), (x + side * hem, 70)] for side in (-1, 1))
        legs = ([(x + side * 12, 72), (x + side * 13, 122), (x + side * 27, 124)] for side in (-1, 1))
        face = [(x - 11, -56), (x, -51), (x + 11, -57)], *([(x + side * 10, -76), (x + side * 10, -71)] for side in (-1, 1))
        leaf = leaf.printed(drawn(crayon, scribble, *(hair if hem > 30 else cap), seed=x + 200, width=5)).printed(
            drawn(paper.PENCIL, head, *sides, [(x - hem, 70), (x + hem, 71)], *legs, *face, seed=x + 300))
    hands = ([(x, -12), (x + 34, 10), (x + 70, -12)] for x in (-90, 24))
    return leaf.printed(drawn(paper.PENCIL, *hands, seed=7)).printed(
        paper.ink(paper.writing("us", 44).moved(0, -122), paper.PENCIL))


doc = Document("diary/made/mothers-front")
for mode, number, name, picture, tilt in ((STORY, 0, "HILL", old_house(), -2), (STORY, 1, "ORDERS", orders(), 3),
                                          (STORY, 2, "HALF", half_photograph(), -3), (STORY, 6, "BIBLE", bible(), 1),
                                          (STORY, 5, "LABEL", label(), -5), (STORY, 7, "BILL", bill(), -2),
                                          (STORY, 22, "BACK", three_of_us(), -2),
                                          (CLUES, 1, "EMBLEMS", emblems(), 2), (CLUES, 6, "ASK", mothers_note(), 3)):
    diary_page(doc, "Mothers", mode, number, f"DIARY_MOTHERS_{name}", paper.pasted(picture, tilt))
doc.write()
