"""The diary pages that the player gets in the kitchen, the study and the places between them."""
import dataclasses

from flat import paper
from flat.document import Document
from flat.pages import CLUES, STORY, diary_page
from flat.picture import Picture, stack
from flat.shapes import blob, box, curve, disc, frame, joined, lettering, polygon, stroke
from sisters import _dancer
from sisters._swallows import SETTING, SWALLOW

GREEN, MAUVE, BLUE = (0.3, 0.55, 0.33), (0.6, 0.38, 0.66), (0.13, 0.22, 0.5)


def calendar():
    sheet = paper.sheet(340, 410, 8, paper.BLEACHED).printed(paper.ink(lettering("March", 44).moved(0, -150),
                                                                       paper.RED_INK))
    for day in range(31):
        x, y = day % 7 * 43 - 129, day // 7 * 46 - 96
        sheet = sheet.printed(paper.ink(disc(18, x, y), (GREEN, MAUVE)[day % 2], 0.55))
        sheet = sheet.printed(paper.ink(lettering(str(day + 1), 21).moved(x, y + 6)))
    remark = paper.pen_line([(-22, 92), (20, 104), (34, 128)]) | paper.writing("Holly twice running.\nTears.",
                                                                               26).moved(24, 150)
    return sheet.printed(paper.ink(remark))


def label():
    wrapping = paper.sheet(390, 280, 9, paper.TAN, [("down", -150)], 2)
    address = paper.writing("Miss H. Marsh\nThe Silent Wards", 34).moved(34, -58)
    struck_out = stroke([(-78, -30), (150, -72)], 3.5)
    stamp = (frame(270, 76, 3) | lettering("No such patient", 28).moved(0, -4)
             | lettering("Return", 25).moved(0, 26)).turned(-9).moved(36, 70) | struck_out
    ears = joined(stroke(curve([(0, 0), (x * 1.2, y * 0.5), (x * 1.4, y * 1.5), (x * 0.4, y * 1.2), (0, 0)]),
                         3).moved(-140, 0)
                  for x, y in ((-22, -26), (22, -26), (-24, 30), (24, 30)))
    string = Picture.painted(box(3.5, 280, 0, -140, 0) | box(390, 3.5) | ears | disc(6, -140, 0), paper.BLEACHED)
    return stack(wrapping.printed(paper.ink(address)).printed(paper.ink(stamp, paper.RED_INK, 0.8)),
                 string.shadowed(1.5))


def signals():
    """A list of light signals, and below it one stroke for each of the 203 nights from the 13th of April to the 1st of
    November."""
    strokes = joined(paper.pen_line([(column * 10 - 131, row * 21 - 32), (column * 10 - 129, row * 21 - 18)], 1.5,
                                    row + column)
                     for row in range(8) for column in range(27 if row < 7 else 14))
    words = paper.writing("1 long:  I am here\n2 short:  are you?\n3:  good night", 27).moved(0, -154)
    words |= paper.writing("April", 22).moved(-108, -44)
    return paper.sheet(330, 410, 10, folds=[("across", 10)]).printed(
        paper.ink(words | strokes | paper.writing("Perhaps it is only the fog.", 25).moved(0, 165)))


def letter():
    words = paper.writing("Sir,\nI came on Monday to fetch\nmy other daughter. You said\nnothing, and fetched "
                          "an older\nbook, and showed me my\nwife's name in it, twice.\nI have not asked her.\n"
                          "I find I cannot.",
                          26)
    return paper.sheet(340, 430, 11, paper.BLEACHED, [("across", -70), ("across", 72)], 0.4).printed(
        paper.ink(words.moved(0, -150) | paper.writing("Yours, Marsh", 28).moved(56, 160)))


def swallows():
    wires = joined(box(320, 1.6, 0, 14, 96 - 48 * wire) | lettering(str(wire + 1), 24).moved(-166, 103 - 48 * wire)
                   for wire in range(5))
    bird = polygon([(62 * x, -62 * y) for x, y in SWALLOW])
    birds = joined(bird.moved(64 * place - 112, 144 - 48 * wire) for place, wire in enumerate(SETTING))
    return paper.card(400, 310, 3).printed(paper.ink(wires, opacity=0.7)).printed(paper.ink(birds, BLUE))


def scratches():
    """The writing on the twins' door: one question, again and again at different slants, and the answer in between."""
    asked = [(-96, -112, 34, -6), (88, -96, 26, 5), (-60, -52, 24, 4), (92, -28, 34, -8), (-104, 4, 28, 7),
             (98, 26, 22, 3), (-54, 62, 32, -5), (104, 84, 26, -4), (-100, 116, 22, 6), (62, 128, 28, 2)]
    lines = joined(paper.writing("which of us?", size).turned(slant).moved(x, y) for x, y, size, slant in asked)
    return paper.sheet(400, 330, 4, paper.BLEACHED).printed(
        paper.ink(lines | paper.writing("both", 17).turned(-3).moved(-6, 12), opacity=0.8))


def pose(size=238):
    def line(limb):
        return stroke([(x * size, -y * size) for x, y, _ in limb],
                      *(2 * radius * size for *_, radius in limb)) | joined(
            disc(radius * size, x * size, -y * size) for x, y, radius in limb)

    head = _dancer.PARTS["head"]
    hair = dataclasses.replace(head, limbs=_dancer.HAIR).in_pose()
    limbs = [*_dancer.SKIN, *(limb for part in _dancer.PARTS.values() for limb in part.in_pose())]
    rim = joined(line([(x, y, radius + 0.008) for x, y, radius in limb]) for limb in head.in_pose())
    face = joined(stroke([((x + head.pivot[0]) * size, -(y + head.pivot[1]) * size) for x, y in mark], 2.4)
                  for mark in _dancer.FACE)
    dress = joined(blob([(x * size, -y * size) for x, y in outline]) for outline in (_dancer.BODICE, _dancer.SKIRT))
    figure = ((joined(map(line, hair)) - rim | joined(map(line, limbs)) | dress) - face).moved(-20, 0)
    hatching = joined(stroke([(x - 14, y + 16), (x + 14, y - 16)], 5) for x in range(-180, 181, 6)
                      for y in range(-140, 141, 20))
    return paper.sheet(410, 340, 12).printed(paper.ink(hatching - figure, (0.24, 0.24, 0.27), 0.85))


doc = Document("diary/made/sisters-yard")
for mode, number, name, picture, slant in (
        (STORY, 8, "CALENDAR", calendar(), 2), (STORY, 9, "PARCELS", label(), -3),
        (STORY, 10, "SIGNALS", signals(), -2), (STORY, 11, "FATHER", letter(), 2),
        (CLUES, 3, "SWALLOWS", swallows(), -1), (CLUES, 11, "WORD", scratches(), 3), (CLUES, 10, "POSE", pose(), 0)):
    diary_page(doc, "Sisters", mode, number, f"DIARY_SISTERS_{name}", paper.pasted(picture, slant))
doc.write()
