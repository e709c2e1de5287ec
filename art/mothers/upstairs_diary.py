"""The diary pages that the player gets in the play-room, the atelier and Grandmother's room."""
from flat import paper
from flat.document import Document
from flat.pages import CLUES, STORY, diary_page
from flat.plates import document_of, model_picture, view
from flat.shapes import box, disc, emblem, frame, ring, star

CAPITALS, TYPED = paper.faces.STURDY_CAPITALS, paper.faces.TYPED


def lines(leaf, *texts):
    """Returns the leaf with `texts` written on it. Each of them is (text, size, y) or (text, size, y, typeface)."""
    for text, size, y, *face in texts:
        leaf = leaf.printed(paper.ink(paper.writing(text, size, *face).moved(0, y)))
    return leaf


def ticket():
    slip = paper.sheet(380, 230, 31, tint=(0.93, 0.66, 0.36), outline=box(380, 230, 8) - disc(15, 172, -60))
    slip = lines(slip.printed(paper.ink(frame(350, 200, 2))), ("Third Class Single", 27, -68, CAPITALS),
                 ("WARDS HALT\nto DUSK HOLLOW", 25, -22, TYPED), ("Dahlia. The 4.05. Do come.", 28, 70))
    return slip.printed(paper.ink(box(300, 1.5, 0, 0, 38)))


def dining_room():
    hill = view("Mothers_Doll_House", "bg_lit", without=["lockeditem_Mothers_MusicBoxKey"]).picture.cut(745, 155, 290,
                                                                                                        330)
    return paper.photograph(hill, 340, 390, 32, "In small")


def canvas():
    back = paper.sheet(330, 420, 33, tint=(0.8, 0.7, 0.52)).printed(paper.ink(frame(330, 420, 30), (0.42, 0.27, 0.13),
                                                                              0.8))
    return lines(back, ("Laurel, aged ten.", 36, -135),
                 ("Received this day,\nwithout fee, and\nwith my thanks\nto the family.", 28, -55),
                 ("J. Crane, M.D.", 30, 130))


def deed():
    leaf = paper.sheet(340, 440, 34, tint=(0.88, 0.76, 0.5), folds=(("across", -72), ("across", 72)), ragged=3)
    leaf = lines(leaf, ("This Indenture", 36, -168, CAPITALS),
                 ("the house, the hill\nand all the Hollow\nto my only daughter,\nand hers after her,\nfor ever.", 30,
                  -105))
    leaf = leaf.printed(paper.ink(paper.pen_line([(-46, -22), (-22, -24), (4, -22)], 3, 2), paper.RED_INK))
    seal = (star(44, 38, 18) - ring(28, 2) - emblem("deciduous tree", 38)).moved(84, 150)
    return leaf.printed(paper.ink(seal, paper.RED_INK))


def opinion():
    leaf = paper.sheet(330, 430, 35, tint=paper.BLEACHED, folds=(("across", -70), ("across", 70)))
    leaf = leaf.printed(paper.ink(box(270, 1.4, 0, 0, -140)))
    return lines(leaf, ("Pell & Pell, Solicitors", 25, -165, CAPITALS),
                 ("Madam,\nyou ask whether\nthe word “only”\nbinds you.\n\nIt does not.", 34, -90))


def banners():
    """Returns a leaf with the four knights and their banners, in the order in which they stand in the music box. The
    numbers on the banners are in another order."""
    box_of_knights, leaf = document_of("Mothers_MusicBox"), paper.sheet(410, 300, 36, ragged=3)
    for place, colour in enumerate(("green", "blue", "orange", "red")):
        node = box_of_knights.find(f".//PanelControl[@name='end_{colour}']")
        leaf = leaf.printed(model_picture(box_of_knights, node.get("mdl_idx")).moved(place * 91 - 143, 110))
    return leaf


doc = Document("diary/made/mothers-upstairs")
for mode, number, name, picture, tilt in ((STORY, 11, "TICKET", ticket(), -5),
                                          (STORY, 12, "HILL_ROOM", dining_room(), 2),
                                          (STORY, 14, "CANVAS", canvas(), -2), (STORY, 10, "DEED", deed(), 2),
                                          (STORY, 16, "SOLICITOR", opinion(), -1), (CLUES, 2, "BANNERS", banners(), 2)):
    diary_page(doc, "Mothers", mode, number, f"DIARY_MOTHERS_{name}", paper.pasted(picture, tilt))
doc.write()
