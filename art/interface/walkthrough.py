"""The book that shows the walkthrough. Its text and pictures are in data/walkthrough/."""
from flat import fittings, paper
from flat.document import sprite, text_box, zone
from flat.materials import BOTTLE_GREEN
from flat.pages import BOOK, LEFT_PAGE, RIGHT_PAGE, page_heading
from flat.panels import FLOWING, FROM_TOP, INK, RED_INK, attributes, button, control, panel, text
from flat.picture import Picture, stack
from flat.shapes import box, emblem, frame
from interface._parts import MIDDLE, book_buttons, close_knob, dialog, document, notice, ok_button, plate, shade

SCREEN = (1024, 576)  # the size of a picture; a page shows it at 0.4 times this size
SMALL = (410, 230)
PICTURE_Y = 208


def guide(name, *children):
    """A panel with the open book. It doesn't fade, because such panels replace each other."""
    return panel(name, "on a book", attributes(SetPause=1), shade(), control("book", "walkthrough_book", BOOK),
                 *children,
                 modal=True)


def contents():
    marker = paper.ink(emblem("white right pointing index", 30), paper.RED_INK).moved(-24, 17)
    wash = Picture.painted(box(372, 30, 8, 178, 17), (1, 0.95, 0.7), 0.55).blurred(3)
    line = doc.model("walkthrough_line", sprite(wash, 100, "B_ACTIVE|B_PRESSED"),
                     sprite(marker, 110, "B_ACTIVE|B_PRESSED"), text_box(370, 32, 300, 0, 0))
    vignette = stack(paper.engraving(emblem("open book", 170)), paper.ink(paper.border(380, 190, 36)))
    return guide("Walkthrough_Contents", page_heading(doc, "MENU_WALKTHROUGH", LEFT_PAGE),
                 doc.show("vignette", vignette, (LEFT_PAGE[0], 286), 100),
                 doc.label("preface", (LEFT_PAGE[0], 500), (380, 180), text("GUIDE_PREFACE", "italic", INK, FROM_TOP)),
                 plate("StartPage", (LEFT_PAGE[0], 598), "GUIDE_WARNING_TITLE", "walkthrough", size="wide"),
                 page_heading(doc, "GUIDE_CONTENTS", RIGHT_PAGE),
                 button("Chapter", line, (RIGHT_PAGE[0] - 166, 170), "walkthrough", text(None, "main", INK, "LeftTop")),
                 close_knob("button_close", (1152, 44)))


def screens():
    # An ornament for the frame of a page that has no picture.
    doc.model("Walkthrough_Screens_ctl_1", sprite(paper.ink(emblem("floral heart", 80), opacity=0.5), 10))
    doc.model("walkthrough_mount", sprite(paper.ink(frame(SMALL[0] + 3, SMALL[1] + 3, 2.5)
                                                    | frame(SMALL[0] + 13, SMALL[1] + 13, 0.9)), 12))
    doc.model("walkthrough_text", text_box(SMALL[0], 24, 300, 0, 0))
    halves = [(button(f"screen_{number}", "Walkthrough_Screens_ctl_1", (x, PICTURE_Y), "walkthrough"),
               control("mount", "walkthrough_mount", (x, PICTURE_Y)),
               control(f"txt_{number}", "walkthrough_text", (x - SMALL[0] // 2, PICTURE_Y + 130),
                       text(None, "list", INK, FLOWING)))
              for number, (x, _) in enumerate((LEFT_PAGE, RIGHT_PAGE), 1)]
    return guide("Walkthrough_Screens", halves, book_buttons("walkthrough", "close", "Next", "Prev"),
                 plate("Chapters", (640, 676), "GUIDE_CONTENTS", "walkthrough"))


def enlarged():
    return dialog("Walkthrough_ScreenBig", "detail", control("screen", "Walkthrough_Screens_ctl_1", MIDDLE),
                  doc.show("frame", fittings.picture_frame(*SCREEN, 20).shadowed(5), MIDDLE, 20),
                  button("anywhere", doc.model("walkthrough_anywhere", zone(0, 0, 1280, 720)), (0, 0), "close"),
                  close_knob("Close", (1162, 62)))


def warning():
    title = doc.label("title", (0, -92), (470, 44), text("GUIDE_WARNING_TITLE", "head", RED_INK))
    return notice(doc, "Walkthrough_Start", "GUIDE_WARNING", title, ok_button(), destroyFunc="walkthrough")


doc = document("walkthrough")
doc.model("walkthrough_book", sprite(paper.book(BOTTLE_GREEN).shadowed(9), 5))
doc.add(contents(), screens(), enlarged(), warning())
doc.write()
