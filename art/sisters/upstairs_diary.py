"""The last four facts of the twins' home."""
from flat import paper
from flat.document import Document
from flat.pages import STORY, diary_page
from flat.shapes import box, emblem, frame, ring
from sisters._notes import mothers_note


def printed_line(text, size, y):
    return paper.writing(text, size, paper.faces.STURDY_CAPITALS).moved(0, y)


def nurses_note():
    cross = (box(34, 11) | box(11, 34)).moved(0, -165)
    lines = paper.writing("Mon. Left wrist. Sound.\nWed. Temple. Sound.\nSat. Both ankles. Sound.\n \nShe cries before\n"
                          "I touch her, and says:\nit is not mine.", 28)
    return (paper.sheet(320, 410, 12, paper.BLEACHED, [("across", 20)], ragged=0.5)
            .printed(paper.ink(cross, paper.RED_INK))
            .printed(paper.ink(printed_line("District Nurse", 22, -116) | box(250, 1.2, 0, 0, -102)
                               | lines.moved(0, -58))))


def receipt():
    form = printed_line("Post Office", 28, -92) | box(310, 1.2, 0, 0, -76) | frame(356, 256, 1.6)
    filled = paper.writing("1 letter, to the Lodge.\nTo be held 20 years.\nPaid: D. Marsh", 29).moved(-24, -30)
    postmark = (ring(42, 2) | ring(34, 1) | emblem("postal horn", 44)).moved(122, 72)
    return (paper.sheet(380, 280, 13, paper.CREAM, [("down", 0)], ragged=0.6)
            .printed(paper.ink(form | filled)).printed(paper.ink(postmark, paper.RED_INK, 0.6)))


def rhyme():
    lines = paper.writing("One for the window,\none for the wall,\none to be fetched\nand one not at all.\nOut goes YOU.", 32)
    pets = emblem("bird", 70).moved(-70, 130) | emblem("rabbit", 70).moved(70, 130)
    return paper.sheet(330, 390, 14, paper.BLEACHED, ragged=1.6).printed(paper.ink(lines.moved(0, -120) | pets, opacity=0.75))


doc = Document("diary/made/sisters-upstairs")
for number, key, picture, askew in ((12, "NURSE", nurses_note(), 2), (13, "RECEIPT", receipt(), -3),
                                    (14, "RHYME", rhyme(), 3),
                                    (15, "MOTHER", mothers_note(), -2)):
    diary_page(doc, "Sisters", STORY, number, f"DIARY_SISTERS_{key}", paper.pasted(picture, askew))
doc.write()
