"""The diary pages that the player gets at the temple and inside it."""
from flat import paper
from flat.document import Document
from flat.pages import CLUES, STORY, diary_page
from flat.plates import still
from flat.shapes import box


def order():
    firm = paper.writing("Tull & Son, Masons", 27, paper.faces.STURDY_CAPITALS)
    head = firm.moved(0, -155) | box(260, 1.4, 0, 0, -135)
    entries = paper.writing("19th February.\nOne stone, white,\nfor the fourth grave.", 30)
    name = paper.writing("Name:  H", 30).moved(-62, 62) | paper.pen_line([(-4, 65), (116, 64)], 2.2)
    query = paper.writing("Which?", 40).moved(40, 150)
    form = paper.sheet(330, 410, 181, folds=(("across", 0),)).printed(paper.ink(head | entries.moved(0, -88) | name))
    return form.printed(paper.ink(query, paper.RED_INK))


def note():
    lines = ("To the child in the lodge.\nI have laid the table, and I cannot\ngo down to it. Whichever name I give\n"
             "my sister, I must keep the other, and\nI do not know which of us I am.\nWe all swore to be silent. Nobody\n"
             "thought to ask you. The paint is on\nthe table. Take the brush, and a flame.\nAnd before you go down, play the\n"
             "tape. It is the last one that Father\nmade.                               H.")
    return paper.sheet(390, 430, 191, folds=(("across", -70), ("across", 70))).printed(
        paper.ink(paper.writing(lines, 25).moved(0, -160)))


def plates():
    leaf = paper.sheet(350, 330, 192, ragged=3)
    lines = "Lily, then Laurel.\nIris, then Ivy.\nDaphne, then Dahlia.\nAnd the two."
    return leaf.printed(paper.ink(paper.writing(lines, 36, paper.faces.ITALIC).moved(0, -75)))


def last_places():
    return paper.photograph(still("Mothers_last_places").picture.cut(200, 20, 880, 680), 390, 330, 201,
                            "One burns")


doc = Document("diary/made/mothers-temple")
for number, name, picture, tilt in ((18, "MASON", order(), 2), (19, "NOTE", note(), -2),
                                    (20, "FIFTH", last_places(), -3)):
    diary_page(doc, "Mothers", STORY, number, f"DIARY_MOTHERS_{name}", paper.pasted(picture, tilt))
diary_page(doc, "Mothers", CLUES, 5, "DIARY_MOTHERS_PLATES", paper.pasted(plates(), 2))
doc.write()
