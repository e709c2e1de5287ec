"""The last diary pages about the twins' home: four facts, and a drawing of the twins' room."""
import numpy as np

from flat import paper
from flat.document import Document
from flat.pages import STORY, diary_page
from flat.shapes import box, emblem, frame, joined, ring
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


def their_room():
    """A drawing by the twins. It shows them in bed, hand in hand, while the boy from the lodge looks in at the
    window."""
    def drawn(colour, width, *lines):
        return paper.ink(joined(paper.pen_line(line, width, seed) for seed, line in enumerate(lines)), colour)

    def face(x, y):
        rim = [(x + 25 * np.cos(turn), y + 25 * np.sin(turn)) for turn in np.linspace(0.3, 6.9, 14)]
        eyes = ([(x + side * 9, y - 8), (x + side * 9, y - 4)] for side in (-1, 1))
        return rim, *eyes, [(x - 10, y + 7), (x, y + 12), (x + 10, y + 6)]

    def straight(*corners):
        return zip(corners, corners[1:])

    def star(x, y, size):
        return straight(*((x + size * np.sin(turn), y - size * np.cos(turn)) for turn in 0.8 * np.pi * np.arange(6) + 0.2))

    leaf = paper.sheet(400, 330, 15, paper.BLEACHED, [("down", -70), ("down", 66)], ragged=1.6)
    stars = [(-156, -112, 13), (-106, -66, 16), (-112, -126, 9), (104, -108, 15), (158, -74, 12), (118, -46, 9)]
    leaf = leaf.printed(drawn((0.8, 0.5, 0.06), 4, *(line for each in stars for line in star(*each))))
    window = straight((-56, -138), (58, -140), (60, -34), (-58, -32), (-56, -138))
    leaf = leaf.printed(drawn(paper.PENCIL, 4, *window, *face(0, -58), [(-66, -28), (68, -31)], [(-190, 138), (190, 135)]))
    leaf = leaf.printed(drawn((0.12, 0.24, 0.52), 5, [(-27, -69), (-17, -88), (14, -89), (27, -70)], [(-28, -69), (46, -68)]))
    for side, crayon in ((-1, paper.HOLLY), (1, paper.HEATHER)):
        head, foot = side * 38, side * 184
        quilt = [(side * (104 + 2.6 * row), 62 + 3 * np.cos(2.2 * row) if row % 2 else 96 + 4 * np.sin(row)) for row in range(30)]
        plaits = ([(side * 74 + each * 24, 32), (side * 74 + each * 37, 46), (side * 74 + each * 34, 64)] for each in (-1, 1))
        leaf = leaf.printed(drawn(crayon, 4, quilt)).printed(drawn(crayon, 6, *plaits))
        leaf = leaf.printed(drawn(paper.PENCIL, 4, *face(side * 74, 42), [(head, 4), (head, 134)], [(foot, 40), (foot, 133)],
                                  [(head, 107), (foot, 105)], [(side * 104, 58), (side * 146, 50), (foot, 58)],
                                  [(side * 100, 78), (side * 64, 84), (side * 26, 90), (-side * 4, 80)]))
    return leaf


doc = Document("diary/made/sisters-upstairs")
for number, key, picture, askew in ((12, "NURSE", nurses_note(), 2), (13, "RECEIPT", receipt(), -3),
                                    (14, "RHYME", rhyme(), 3),
                                    (15, "MOTHER", mothers_note(), -2), (16, "ROOM", their_room(), 2)):
    diary_page(doc, "Sisters", STORY, number, f"DIARY_SISTERS_{key}", paper.pasted(picture, askew))
doc.write()
