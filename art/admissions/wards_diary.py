"""The diary pages of the Wards, except those about the watch room, which watch_diary.py makes."""
from admissions._slate import slate
from flat import paper
from flat.document import Document
from flat.pages import CLUES, STORY, diary_page
from flat.picture import stack
from flat.plates import still, view
from flat.shapes import Shape, arc, box, disc, emblem, frame, joined, lettering, polygon, ring

CAPITALS = paper.faces.STURDY_CAPITALS
BLUE, PENCIL = (0.12, 0.14, 0.34), (0.2, 0.2, 0.22)


def lodge():
    window = still("Mothers_lodge").picture.cut(330, 170, 390, 440)
    return paper.photograph(window, 330, 380, 2, "The lodge, this morning")


def torchlight():
    bed = view("Admissions_Ward").picture.cut(930, 110, 340, 360).tinted(1.5)
    return paper.photograph(bed, 340, 390, 5, "One long, two short")


def admission(seed, name, remark, ragged=1):
    form, written = [lettering("Admissions", 28, CAPITALS).moved(0, -160)], []
    for row, (asked, answer) in enumerate((("Name", name), ("Remarks", remark), ("Discharged by", ""))):
        y = -100 + row * 95
        form += [lettering(asked, 20, CAPITALS).moved(0, y - 8), box(250, 1, 0, 0, y + (62 if row == 2 else 42))]
        written += [paper.writing(answer, 34).moved(0, y + 34)] if answer else []
    return (paper.sheet(320, 430, seed, ragged=ragged).printed(paper.ink(joined(form), opacity=0.75))
            .printed(paper.ink(joined(written), BLUE)))


def stamped_wrapper():
    stamp = (frame(270, 70, 4) | lettering("No such patient", 30, CAPITALS).moved(0, 10)).turned(-9).moved(0, 70)
    sweets = joined(emblem("candy", 74).turned(x).moved(x, -75 + abs(x) * 0.1) for x in (-105, 0, 105))
    return paper.card(380, 300, 4, drawing=sweets).printed(paper.ink(stamp, paper.RED_INK, 0.8))


def chart():
    grid = joined(box(270, 1, 0, 0, y) for y in range(-70, 150, 30))
    line = paper.pen_line([(-130 + day * 18, 20 + 5 * (day % 3 - 1)) for day in range(11)], 2.4)
    heading = paper.writing("Marsh, Dahlia", 40).moved(0, -150) | lettering("Bed eleven", 18, CAPITALS).moved(0, -112)
    return (paper.sheet(320, 420, 5, paper.BLEACHED).printed(paper.ink(grid, BLUE, 0.4)).printed(paper.ink(heading))
            .printed(paper.ink(line | paper.writing("9 Oct.", 28).moved(88, 64), paper.RED_INK)))


def footnote():
    lines = joined(box(260 - 70 * (row == 6), 3, 1, -35 * (row == 6), -90 + row * 22) for row in range(7))
    words = (lettering("The Sympathy of Twins", 23, CAPITALS).moved(0, -150) | box(90, 1.5, 0, -85, 90)
             | paper.writing("* Four cases were observed.\nNothing can be concluded.", 24,
                             paper.faces.ITALIC).moved(0, 126))
    return paper.sheet(330, 430, 6, paper.BLEACHED).printed(paper.ink(lines, opacity=0.35)).printed(paper.ink(words))


def her_note():
    words = ("Dear Mr Harrow,\nI am not lost, I am\nhiding. Do not tell.\n"
             "If the boy comes, say\nhe has to get to\na hundred.")
    return paper.sheet(370, 400, 13, folds=[("across", 0), ("down", 0)], ragged=2).printed(
        paper.ink(paper.writing(words, 38).moved(0, -115), PENCIL))


def moons():
    right = arc(36, 0, 180)
    lit = disc(36), polygon(right), polygon([*(right * (-1, 1)), *(right * (-0.45, 1))[::-1]]), Shape()
    sheet = paper.sheet(410, 170, 8, ragged=2)
    for number, part in enumerate(lit):
        sheet = sheet.printed(paper.ink((disc(41) - part).moved(number * 94 - 141, 0), BLUE))
    return sheet


def name_tape():
    stitches = joined(box(9, 2, 1, x, y) for x in range(-160, 161, 16) for y in (-48, 48))
    return paper.sheet(370, 130, 9, paper.BLEACHED).printed(
        paper.ink(stitches | paper.writing("O. Harrow", 64).moved(0, 20), paper.RED_INK))


def door_plate():
    screws = joined(ring(7, 2).moved(x, 0) for x in (-160, 160))
    return paper.sheet(380, 140, 10, (0.8, 0.64, 0.32), ragged=0.1).printed(
        paper.ink(frame(356, 116, 2) | screws | lettering("Dr B. Crane", 50, CAPITALS).moved(0, 16)))


def photographs_back():
    return paper.card(370, 260, 11).printed(
        paper.ink(paper.writing("Bartholomew Crane,\nwith Olaf,\non his joining us", 40).moved(0, -40), BLUE))


cross = emblem("latin cross", 56).moved(0, 122)
myself = paper.writing("Myself", 62).turned(-5).moved(0, 144)
PAGES = (
    (STORY, 1, "BEGIN", lodge(), 2),
    (STORY, 2, "BOOK", admission(1, "Marsh, Dahlia", "One of two").printed(paper.ink(cross)), -0.2),
    (STORY, 3, "SLATE", stack(paper.sheet(330, 410, 2, (0.5, 0.36, 0.2), ragged=0.1), slate()), -2.4),
    (STORY, 4, "TOFFEE", stamped_wrapper(), 2),
    (STORY, 6, "DAHLIA", chart(), -0.2),
    (STORY, 7, "TORCH", torchlight(), -2.4),
    (STORY, 12, "FILM", footnote(), 2),
    (STORY, 13, "PAGE", admission(12, "Marsh, ?", "Will not say", 3).printed(paper.ink(myself, PENCIL)), 2),
    (STORY, 15, "NOTE", her_note(), -0.2),
    (CLUES, 9, "COAT", name_tape(), 2),
    (CLUES, 10, "PLATE", door_plate(), -0.2),
    (CLUES, 13, "MOONS", moons(), -0.2),
    (CLUES, 15, "SON", photographs_back(), 2))

doc = Document("diary/made/admissions-wards")
for mode, number, key, picture, slant in PAGES:
    diary_page(doc, "Admissions", mode, number, f"DIARY_ADMISSIONS_{key}", paper.pasted(picture, slant))
doc.write()
