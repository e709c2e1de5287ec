"""The diary pages that the player gets on the way to the house."""
from flat import paper
from flat.document import Document
from flat.pages import CLUES, STORY, diary_page
from flat.plates import view
from flat.shapes import emblem, frame
from gate._postcard import postcard


def photograph(place, area, size, caption, exposure):
    return paper.photograph(view(place).picture.cut(*area).tinted(exposure), *size, len(caption), caption)


def doctors_card():
    """The doctor's card, which the player finds among the letters."""
    rules = frame(348, 248, 5) | frame(326, 226, 1.4)
    return paper.card(370, 270, 5).printed(paper.ink(rules | paper.writing("Make up\nonly one bed.\nB. C.", 48).moved(0, -50)))


doc = Document("diary/made/gate")
arrival = photograph("Gate_start", (290, 10, 580, 560), (330, 330), "Dusk Hollow", 1.7)
doll = photograph("Gate_doll_zoom", (420, 72, 420, 496), (300, 360), "Ours", 1.1)
gate_key = paper.card(340, 240, 4, drawing=emblem("old key", 230))
diary_page(doc, "Sisters", STORY, 0, "DIARY_ARRIVAL", paper.pasted(arrival))
diary_page(doc, "Sisters", STORY, 1, "DIARY_POSTCARD", paper.pasted(postcard(), -4))
diary_page(doc, "Sisters", STORY, 2, "DIARY_NOTE", paper.pasted(doctors_card(), 3))
diary_page(doc, "Sisters", STORY, 3, "DIARY_DOLL", paper.pasted(doll, 2))
diary_page(doc, "Sisters", CLUES, 0, "DIARY_GATE", paper.pasted(gate_key, 3))
doc.write()
