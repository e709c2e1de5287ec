"""Diary pages that the player gets in the hall, the living room, the stairwell and the servants' passage."""
from flat import paper
from flat.document import Document
from flat.pages import CLUES, STORY, diary_page
from flat.plates import view
from flat.shapes import box, joined, lettering


def heights():
    sheet = paper.sheet(250, 440, 4, paper.BLEACHED, ragged=0.4)
    for side, name, colour in ((-1, "Holly", (0.14, 0.32, 0.18)), (1, "Heather", (0.38, 0.2, 0.42))):
        marks = [paper.writing(name, 28).moved(side * 58, -178)]
        for year in range(12):
            y = 190 - year * 33 + year ** 2 * 0.3
            marks += [paper.pen_line([(side * 8, y), (side * 66, y + 1)], 2.2, year),
                      paper.writing(str(year + 8), 21).moved(side * 88, y + 5)]
        sheet = sheet.printed(paper.ink(joined(marks), colour))
    return sheet


def consent():
    capitals = paper.faces.STURDY_CAPITALS
    form = [lettering("The Silent Wards", 26, capitals).moved(0, -160),
            lettering("Consent", 20, capitals).moved(0, -128)]
    written = []
    for row, (asked, answer) in enumerate((("To be received", "both"), ("To be returned", "one"),
                                           ("Reason", "as before"), ("Next of kin", "Grandfather"))):
        y = -76 + row * 74
        form += [lettering(asked, 20, capitals).moved(0, y - 14), box(240, 1, 0, 0, y + 28)]
        written.append(paper.writing(answer, 34).moved(0, y + 22))
    return (paper.sheet(320, 430, 6, folds=[("across", 0)]).printed(paper.ink(joined(form), opacity=0.75))
            .printed(paper.ink(joined(written), (0.12, 0.14, 0.34))))


def painters_note():
    return paper.sheet(380, 250, 7, ragged=2).printed(
        paper.ink(paper.writing("Asked which.\nShe said: either.", 46).moved(0, -14), paper.RED_INK))


def doctors_words():
    """The doctor's message, as the player wrote it down from the answering machine."""
    lines = paper.writing("The car.\n4.05, at the gate.\n \n“Use whichever\nname you like.”", 40)
    return paper.sheet(360, 320, 8, paper.BLEACHED, ragged=1).printed(paper.ink(lines.moved(0, -84)))


doc = Document("diary/made/sisters-hall")
diary_page(doc, "Sisters", STORY, 4, "DIARY_SISTERS_HEIGHTS", paper.pasted(heights(), 2))
machine = view("Sisters_message_zoom", "bg_live", "bg_tape").picture.cut(280, 90, 700, 470).tinted(1.5)
machine = paper.photograph(machine, 380, 290, 5, "April")
diary_page(doc, "Sisters", STORY, 6, "DIARY_SISTERS_MESSAGE", paper.pasted(machine), recording=True)
diary_page(doc, "Sisters", STORY, 7, "DIARY_SISTERS_CONSENT", paper.pasted(consent(), -2))
diary_page(doc, "Sisters", STORY, 5, "DIARY_SISTERS_PORTRAIT", paper.pasted(painters_note(), 3))
diary_page(doc, "Sisters", CLUES, 2, "DIARY_SISTERS_TIME", paper.pasted(doctors_words()))
cellar = view("Sisters_stairs").picture.cut(700, 290, 280, 340).tinted(1.5)
cellar = paper.photograph(cellar, 300, 380, 9, "Under the stairs")
diary_page(doc, "Sisters", CLUES, 1, "DIARY_SISTERS_CELLAR", paper.pasted(cellar, 2))
doc.write()
