"""The diary pages that the player gets in the kitchen, the bathroom, the gallery and Mother's room."""
from flat import faces, paper
from flat.document import Document
from flat.materials import GOLD, IRON, smooth
from flat.pages import CLUES, STORY, diary_page
from flat.picture import Picture, stack
from flat.relief import Relief
from flat.shapes import arc, box, curve, disc, emblem, frame, joined, lettering, oval, stroke


def line(text, size, x, y, face=faces.HAND):
    return lettering(text, size, face).moved(x, y)


def cakes():
    page = paper.sheet(350, 430, 41).printed(paper.ink(line("Birthday Cake", 38, 0, -160) | box(250, 1.4, 0, 0, -146)))
    for x in (-78, 78):
        page = page.printed(paper.engraving(emblem("birthday cake", 124)).moved(x, -62))
    for row, (single, double, what) in enumerate((("4", "8", "eggs"), ("1", "2", "lb sugar"), ("10", "20", "candles"))):
        y = 56 + 42 * row
        page = page.printed(paper.ink(line(single, 30, -100, y) | line(what, 30, 52, y)))
        page = page.printed(paper.ink(paper.pen_line([(-118, y - 2), (-82, y - 18)], 2.4, row) | line(double, 34, -50,
                                                                                                      y),
                                      paper.RED_INK))
    return page.printed(paper.ink(line("Came down uncut.", 28, 0, 186), paper.PENCIL))


def spoons():
    page = paper.sheet(370, 420, 42, paper.BLEACHED, folds=(("across", 0),))
    rules = joined([box(330, 1.2, 0, 0, -150), box(1.2, 360, 0, -92, 0), box(1.2, 360, 0, 100, 0)])
    page = page.printed(paper.ink(rules | line("Dose", 24, -134, -160) | line("Asked", 24, 4, -160)
                                  | line("Said", 24, 138, -160), paper.RED_INK))
    for row, (dose, question) in enumerate((("Heart, 1", "Who was she?"), ("Iron, 2", "Her name?"),
                                            ("Poppy, 1", "Her name?"))):
        y = row * 100 - 76
        page = page.printed(paper.ink(line(dose, 25, -136, y) | line(question, 32, 4, y)))
    return page


def rules():
    notice = paper.sheet(330, 430, 43).printed(paper.ink(paper.border(300, 400)))
    notice = notice.printed(paper.ink(line("Rules", 52, 0, -122, faces.CAPITALS), paper.RED_INK))
    for row, rule in enumerate(("Rise at five.", "Do not run.", "Lay for one.", "Say Miss Marsh.",
                                "Say no other name.")):
        notice = notice.printed(paper.ink(line(rule, 30, 0, row * 42 - 66, faces.ITALIC)))
    strokes = [paper.pen_line([(x, 130), (x + 2, 162)], 2, x + 99) for x in (-66, -56, -46, -36, -6, 4, 14, 24, 56)]
    strokes += [paper.pen_line([(x - 8, 156), (x + 40, 136)], 2, x + 99) for x in (-66, -6)]
    return notice.printed(paper.ink(joined(strokes), paper.PENCIL))


def steam():
    leaf = paper.sheet(340, 440, 44, ragged=3)
    leaf = leaf.printed(Picture.painted(oval(250, 340), (0.5, 0.55, 0.6), 0.5).blurred(3))
    rim = (paper.pen_line([(x * wide, y * tall) for x, y in arc(1, 0, 368, 40)], 2.2, wide)
           for wide, tall in ((128, 172), (144, 188)))
    drops = (paper.pen_line([(x, y), (x + 1, y + run)], 1.6, run) | disc(3.5, x + 1, y + run)
             for x, y, run in ((-62, 34, 70), (4, 30, 44), (34, 72, 52)))
    return leaf.printed(paper.ink(joined([*rim, *drops]))).printed(paper.ink(line("Ivy", 138, 0, 24)))


def plea():
    begging = paper.writing("Mother,\nlet me keep both.\nI will say that one\nis the maid’s. I will\n"
                            "keep her upstairs.", 28)
    front = paper.sheet(300, 330, 45, paper.BLEACHED, folds=(("across", 0),)).printed(paper.ink(begging.moved(0, -112)))
    answer = paper.writing("If you may keep two,\nthen I might\nhave kept Ivy.", 31, faces.ITALIC).moved(0, -26)
    back = paper.sheet(310, 160, 46).printed(paper.ink(answer, paper.RED_INK))
    return stack(front.turned(-3).moved(-22, -56), back.turned(4).shadowed(4).moved(24, 136))


def bed_tag():
    green = (0.02, 0.09, 0.05)
    tag = Relief(340, 260).lay(box(324, 240, 18), IRON, 2).lay(box(318, 234, 16), smooth((0.7, 0.72, 0.6), 0.5), 3)
    tag.paint(frame(294, 210, 6, 10) | line("The Silent Wards", 32, 0, -44, faces.CAPITALS), green)
    figures = line("2749", 100, 0, 66, faces.TYPED)
    tag.paint(figures | figures.moved(1.5, 0), (0.01, 0.01, 0.01)).lay(disc(10, 0, -88), GOLD, 3)
    string = Picture.painted(stroke(curve([(0, -88), (-30, -150), (4, -190), (28, -146), (0, -88)]), 4),
                             (0.5, 0.38, 0.22))
    return stack(tag.lit(1.25), string).shadowed(4).turned(-4).moved(0, 30)


doc = Document("diary/made/mothers-service")
for number, name, picture, tilt in ((3, "CAKES", cakes(), -2), (4, "SPOONS", spoons(), 2), (9, "RULES", rules(), -1),
                                    (13, "STEAM", steam(), 3), (15, "PLEA", plea(), None)):
    diary_page(doc, "Mothers", STORY, number, f"DIARY_MOTHERS_{name}", paper.pasted(picture, tilt) if tilt else picture)
diary_page(doc, "Mothers", CLUES, 3, "DIARY_MOTHERS_BED", bed_tag())
doc.write()
