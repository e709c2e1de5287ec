"""The diary pages about the watch room and its mail."""
import numpy as np

from admissions._tape import last_frame
from flat import faces, paper
from flat.document import Document
from flat.pages import CLUES, STORY, diary_page
from flat.picture import Picture
from flat.shapes import arc, box, disc, emblem, frame, joined, lettering, oval, ring, stroke

BLUE = (0.16, 0.26, 0.5)


def printout(words, seed, below=None):
    """A sheet from the porter's printer, with green bars, and holes down both sides."""
    holes = joined(disc(4.5, 176, y) for y in range(-180, 181, 24)).mirrored()
    sheet = paper.sheet(380, 400, seed, paper.BLEACHED, ragged=0.2, outline=box(380, 400) - holes)
    sheet = sheet.printed(paper.ink(joined(box(324, 26, y=y) for y in range(-168, 170, 52)), (0.55, 0.75, 0.58), 0.4))
    typed = paper.writing(words, 20.8, faces.TYPED).moved(0, -136)
    return sheet.printed(paper.ink(typed | typed.moved(0.6, 0) | below if below else typed | typed.moved(0.6, 0)))


def key_book():
    rules = joined(box(300, 1, y=y) for y in range(-110, 171, 56)) | box(1, 330, x=-46, y=26)
    rows = (("Nine", "18  O.H."), ("Twelve", "18  O.H."), ("Six", "18  O.H."), ("Matron", "18"), ("Doctor", "18,  18"))
    entries = joined(paper.writing(when, 28).moved(-100, y) | paper.writing(count, 30).moved(50, y)
                     for (when, count), y in zip(rows, range(-70, 171, 56)))
    head = lettering("Keys, 2 November", 28).moved(24, -150) | emblem("old key", 54).moved(-122, -160)
    return (paper.sheet(340, 420, 21).printed(paper.ink(rules, paper.RED_INK, 0.6))
            .printed(paper.ink(entries | head, BLUE)))


def mug():
    body = stroke([(-80, -84), (-78, 0), (-74, 84)], 2.6).mirrored() | stroke(arc(74, 90, 270) * (1, 0.25) + (0, 84),
                                                                              2.6)
    rim = ring(80, 3).scaled(1, 0.26).moved(0, -84)
    handle = joined(stroke(arc(radius, 0, 180) * (0.9, 1) + (79, -4), 2.6) for radius in (54, 38))
    return (paper.card(340, 300, 22).printed(paper.ink((body | rim | handle).moved(-16, 4), BLUE))
            .printed(paper.ink(oval(132, 26, -16, -77), (0.5, 0.34, 0.18), 0.6))
            .printed(paper.ink(paper.writing("Owain", 54).turned(-5).moved(-16, 36), paper.RED_INK)))


def keypad():
    keys = joined(frame(58, 52, 2.2, 8).moved(x, y) | lettering(str(number), 34, faces.TYPED).moved(x, y + 11)
                  for number, (y, x) in enumerate(((y, x) for y in (-124, -62, 0) for x in (-68, 0, 68)), 1))
    return (paper.card(300, 380, 23).printed(paper.ink(keys))
            .printed(paper.ink(lettering("7 3 5 1", 52, faces.TYPED).moved(0, 122), paper.RED_INK)))


def looking_glass():
    glass = ring(100, 3).scaled(1.3, 0.8) | ring(110, 1.4).scaled(1.28, 0.82)
    return (paper.card(360, 380, 24)
            .printed(paper.ink(lettering("1894", 56, faces.TYPED).moved(0, -92) | glass.moved(0, 56))))


def hours():
    sheet = paper.card(410, 220, 25)
    for x, word in zip(range(-152, 153, 76), ("on", "tea", "round", "toffee", "home")):
        face = ring(32, 2.2) | box(1.6, 6, y=-26).around(12) | disc(3.5)
        sheet = sheet.printed(paper.ink((face.moved(0, -16) | paper.writing(word, 25).moved(0, 50)).moved(x, 0)))
    return sheet


doc = Document("diary/made/admissions-watch")
for mode, number, name, picture, slant in (
        (STORY, 5, "KEY_BOOK", key_book(), -2),
        (STORY, 14, "LAST_FRAME", paper.photograph(Picture.of(np.dstack([last_frame()] * 3)), 370, 290), 3),
        (STORY, 9, "NEVER_ILL", printout("DRAFT 1\n\nLaurel ...... nothing\nIvy ......... nothing\n"
                                         "Dahlia ...... nothing\nBed twelve .. nothing\n\n"
                                         "I will send this\nin the morning.", 26), -2),
        (STORY, 10, "THE_BELL", printout("DRAFT 2\n\nI had my hand on\nthe bell. It is brass,\n"
                                         "and it grew quite warm.", 27, emblem("bellhop bell", 130).moved(0, 90)), 2),
        (STORY, 11, "SHOES", printout("DRAFT 3\n\nPlease do not look.\n\nNo. I shall not send\nthis one either.", 28,
                                      emblem("footprints", 130).moved(0, 96)), -1),
        (CLUES, 16, "KEYPAD", keypad(), 2), (CLUES, 12, "MUG", mug(), -3), (CLUES, 11, "LOCKSMITH", looking_glass(), 2),
        (CLUES, 14, "HOURS", hours(), -1)):
    diary_page(doc, "Admissions", mode, number, f"DIARY_ADMISSIONS_{name}", paper.pasted(picture, slant))
doc.write()
