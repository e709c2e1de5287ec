"""The panels for the postman's delivery: his receipt, the letter, and the line that asks the player to click."""
from flat import faces, paper
from flat.document import Document, text_box
from flat.panels import CREAM, FLOWING, INK, attributes, button, group, panel, text, transitions
from flat.shapes import box, emblem, frame, lettering
from interface._parts import plate
from intro import _letter
from workshop.documents import element, once, opacity, spline

SECONDS = 9.0


def add_receipt():
    head = emblem("postal horn", 54).moved(0, -204) | lettering("Post Office", 36, faces.STURDY_CAPITALS).moved(0, -146)
    head |= lettering("RECEIPT FOR A DELAYED ITEM", 15, faces.TYPED).moved(0, -120) | box(300, 1.4, y=-106)
    slip = paper.sheet(390, 520, 5, folds=[("across", 40)], ragged=1.4)
    slip = slip.printed(paper.ink(head | frame(360, 490, 1.2), paper.RED_INK, 0.85))
    words = doc.label("words", (0, 34), (316, 256), text("INTRO_RECEIPT", "list", INK, FLOWING),
                      attributes(TextEffect="GraduallyShow"), hide=True)
    doc.add(panel("EnterName", "new item", transitions(fade_out=None, enable=1),
                  group("receipt", (1040, 390), doc.show("slip", slip.shadowed(9), (0, 0), 10), words,
                        plate("button_sign", (0, 204), "INTRO_SIGN", "enter_name", ["ENTER"])),
                  modal=True, createFunc="enter_name", music="Intro"))


def add_letter():
    def keys(kind, node, values):
        return spline(kind, SECONDS, {time / SECONDS: value for time, value in values.items()}, node)

    def appearing(node, start, end):
        return keys("alpha", node, {0: opacity(0), start: opacity(0), end: opacity(1), SECONDS: opacity(1)})

    lines = _letter.lines()
    starts = (2.4, 3.4, 4.4, 5.2, 6.6, 7.8)
    name = "Main_Letter_big"
    doc.add(once(name, appearing("hall", 0.01, 0.4), appearing("envelope", 0.01, 0.4), appearing("sheet", 1.5, 1.9),
                 keys("position", "envelope", {0: (640, 420), 0.5: (640, 370), 1.3: (640, 360), 1.8: (380, 450),
                                               2.2: (300, 480), SECONDS: (300, 480)}),
                 keys("rotation", "envelope", {0: 0.04, 1.3: 0, 2.2: -0.2, SECONDS: -0.2}),
                 keys("position", "letter", {0: (620, 400), 1.5: (620, 400), 2: (740, 352), 2.4: (760, 342),
                                             SECONDS: (760, 342)}),
                 keys("scale", "letter", {0: (0.9, 0.34), 1.6: (0.9, 0.34), 2.1: (0.98, 0.9), 2.4: (1, 1),
                                          SECONDS: (1, 1)}),
                 keys("sound", None, {1.0: "Intro_Letter_Open"}),
                 *(appearing(f"line{index}", start, start + 0.8) for index, start in enumerate(starts))),
            panel(name, "scenery", element("Transitions", element("FadeIn", name=name, duration=round(SECONDS * 1000))),
                  doc.show("hall", _letter.blurred_hall(), (640, 360), 1),
                  doc.show("envelope", _letter.envelope().shadowed(8), (640, 420), 10),
                  group("letter", (620, 400), doc.show("sheet", _letter.blank().shadowed(10), (0, 0), 20),
                        [doc.show(f"line{index}", line, (0, 0), 30) for index, line in enumerate(lines)]),
                  music="Intro"))


def add_prompt():
    anywhere = doc.model("post_anywhere", text_box(1280, 720, 1))
    doc.add(panel("Movie_ClickToContinue", "remark",
                  doc.label("prompt", (760, 686), (500, 40), text("INTRO_CONTINUE", "note", CREAM)),
                  button("button_continue", anywhere, (640, 360), "movie_continue",
                         keys=["ENTER", "ESC"], silence=True)))


doc = Document("intro/made/post")
add_receipt()
add_letter()
add_prompt()
doc.write()
