"""What the player writes down on his way to the house."""
from cinema import view
from flat import faces, paper
from flat.document import Document
from flat.pages import CLUES, STORY, diary_page
from flat.shapes import box, emblem, frame, ring

SOURCES = ["made/gate/road.json", "made/gate/garden.json"]


def photograph(place, area, size, caption, exposure):
    return paper.photograph(view(place).picture.cut(*area).tinted(exposure), *size, len(caption), caption)


def postcard():
    stamp = frame(52, 62, 3) | emblem("crown", 34)
    message = paper.writing("Dear Mother,\nI am One and\nshe is Two.\nAt night we swap.\nH. and H.", 27)
    address = paper.writing("Mrs Marsh\nDusk Hollow", 23)
    return (paper.sheet(390, 260, 3, paper.BLEACHED, ragged=0.4)
            .printed(paper.ink(message.moved(-78, -62) | address.moved(122, 44) | box(1.4, 210, 0, 42, 0), opacity=0.8))
            .printed(paper.ink(stamp.moved(152, -82), paper.RED_INK))
            .printed(paper.ink((ring(30, 1.6) | ring(23, 1)).moved(116, -66), opacity=0.55)))


def doctors_card():
    head = paper.writing("Dr B. Crane, The Silent Wards", 22, faces.STURDY_CAPITALS).moved(0, -66)
    message = paper.writing("Make up\nonly one bed.\nB. C.", 35).moved(0, -6)
    return paper.card(370, 250, 5).printed(paper.ink(head | box(240, 1.2, 0, 0, -52) | message))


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
