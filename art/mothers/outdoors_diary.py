"""The diary pages that the player gets in the orchard and the cemetery."""
import numpy as np

from flat import paper
from flat.document import Document
from flat.pages import CLUES, STORY, diary_page
from flat.picture import stack
from flat.plates import view
from flat.shapes import box, disc, emblem, joined, polygon, ring

# {chess figure: (its direction on the sundial in degrees clockwise from north, its colour)}. The directions are those
# of BEARINGS in _pillars.py.
FIGURES = {"king": (45, (0.3, 0.45, 0.85)), "knight": (90, (0.25, 0.62, 0.35)), "bishop": (180, (0.8, 0.2, 0.18)),
           "queen": (270, (0.95, 0.55, 0.15))}


def temple():
    return paper.photograph(view("Mothers_Temple Doors").picture.cut(310, 0, 580, 580).tinted(1.5), 340, 340, 28,
                            "The temple")


def tags():
    outline = polygon([(-150, -22), (-120, -46), (150, -46), (150, 46), (-120, 46), (-150, 22)])
    lines = ("Pippin, for the second Miss.", "Russet, for the second Miss.", "Codlin, for the second Miss.",
             "Pearmain, for one of them.")
    written = []
    for row, line in enumerate(lines):
        tag = paper.sheet(300, 92, 20 + row, ragged=0.4, outline=outline - disc(6, -128))
        tag = tag.printed(paper.ink(paper.writing(line, 24).moved(14, -8) | ring(10, 2).moved(-128, 0)))
        tag = tag.printed(paper.ink(paper.writing("Felled.", 24).moved(-40, 26) | box(74, 2, 0, -40, 19)))
        tag = tag.printed(paper.ink(paper.writing("Moved.", 26).moved(60, 27), paper.RED_INK))
        written.append(tag.turned((-4, 3, -2, 4)[row]).moved((-8, 10, -6, 8)[row], row * 96 - 144))
    return stack(*written)


def notches():
    strokes = []
    for count in range(98):
        x, y = count // 5 % 4 * 70 - 130, count // 20 * 66 - 164
        step = count % 5
        line = [(x + step * 13, y), (x + step * 13 + 2, y + 42)] if step < 4 else [(x - 7, y + 34), (x + 48, y + 8)]
        strokes.append(paper.pen_line(line, 3, count))
    return paper.sheet(340, 420, 25, ragged=3).printed(paper.ink(joined(strokes))).printed(
        paper.ink(paper.writing("two more", 26).moved(90, 182), paper.RED_INK))


def register():
    leaf = paper.sheet(360, 420, 26)
    rules = joined([*(box(320, 1.2, 0, 0, y) for y in range(-130, 190, 76)), box(1.2, 340, 0, -70, 4)])
    leaf = leaf.printed(paper.ink(rules, paper.RED_INK, 0.6))
    for x, head in ((-116, "Name"), (46, "Burials")):
        leaf = leaf.printed(paper.ink(paper.writing(head, 26, paper.faces.STURDY_CAPITALS).moved(x, -144)))
    for row, (age, bell) in enumerate(((31, "No bell."), (70, "No bell."), (33, "I rang it once."))):
        entry = paper.writing(f"From the Wards, aged {age}.\nBy night. {bell}", 23)
        leaf = leaf.printed(paper.ink(entry.moved(48, row * 76 - 100)))
    return leaf


def sundial():
    leaf = paper.sheet(390, 400, 27).printed(paper.ink(paper.compass_rose(78) | ring(178, 1.6)))
    leaf = leaf.printed(paper.ink(paper.writing("N", 50, paper.faces.STURDY_CAPITALS).moved(0, -102), paper.RED_INK))
    for kind, (bearing, colour) in FIGURES.items():
        x, y = 126 * np.sin(np.radians(bearing)), -126 * np.cos(np.radians(bearing))
        leaf = leaf.printed(paper.engraving(emblem(f"white chess {kind}", 74), colour).moved(x, y))
    return leaf


doc = Document("diary/made/mothers-outdoors")
for mode, number, name, picture in ((STORY, 8, "TAGS", tags()), (STORY, 21, "NOTCHES", paper.pasted(notches(), -2)),
                                    (STORY, 17, "REGISTER", paper.pasted(register(), 2)),
                                    (CLUES, 0, "TEMPLE", paper.pasted(temple(), 2)),
                                    (CLUES, 4, "SUNDIAL", paper.pasted(sundial(), 0))):
    diary_page(doc, "Mothers", mode, number, f"DIARY_MOTHERS_{name}", picture)
doc.write()
