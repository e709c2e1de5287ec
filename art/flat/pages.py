"""What a chapter adds to the interface: the pages of its diary, and its map."""
from flat import paper
from flat.document import sprite
from flat.panels import CENTRED, CREAM, FLOWING, INK, RED_INK, attributes, button, control, panel, text, transitions

# The open book on the screen: its middle, and the middles of its two pages.
BOOK, LEFT_PAGE, RIGHT_PAGE = (640, 354), (394, 350), (886, 350)
TEXT_WIDTH = 400
CLUES, STORY = 0, 1
MAP, MAP_SIZE = (640, 312), (1060, 580)


def page_heading(doc, key, page, name="page_heading"):
    return [doc.label(name, (page[0], 112), (TEXT_WIDTH + 30, 44), text(key, "head", RED_INK)),
            control("page_flourish", "flourish", (page[0], 144))]


def page(name, *children, **settings):
    """It is opened on the book, so none of its nodes but a card may be named like one of the book's."""
    return panel(name, "book", transitions("dialog_in", None), *children, **settings)


def diary_page(doc, chapter, mode, number, key, picture, recording=False):
    """A Picture of at most 420 x 480 on the left; on the right the texts ID_`key`_TITLE and ID_`key`.

    The text has room for ten lines of some 38 letters. With `recording` a button plays the recorded message."""
    typed = doc.label("page_text", (RIGHT_PAGE[0], 380), (TEXT_WIDTH, 420), attributes(TextEffect="GraduallyShow"),
                      text(key, "hand", INK, FLOWING))
    play = button("button_play", "plate", (LEFT_PAGE[0], 590), "Diary", attributes(play_record="1"),
                  text("DIARY_LISTEN", "button", CREAM))
    name = f"Diary_{chapter}_{mode}_{number}"
    # By this name it is the picture that flies in from the scene, and not the whole book.
    card = control("background", doc.model(key.lower(), sprite(picture, 100)), LEFT_PAGE)
    doc.add(page(name, card, page_heading(doc, f"{key}_TITLE", RIGHT_PAGE), typed, play if recording else None,
                 button("button_stop_effect", "diary_page_area", RIGHT_PAGE, "Diary", silence=True),
                 control("pen", "diary_pen", hide=True)))


def chapter_map(doc, chapter, drawing, places):
    """`drawing` is a Shape to print on the sheet, `places` is {location: (x, y)}; both are seen from its middle.

    A place is a card of 132 x 52 with the text ID_MAP_`chapter`_`location` on it."""
    plan = paper.map_sheet(*MAP_SIZE, seed=len(chapter)).printed(paper.ink(drawing, opacity=0.75))
    zones = [button(f"zone_{location}", "map_place", (MAP[0] + x, MAP[1] + y), "MapZoneClick",
                    text(f"MAP_{chapter}_{location}", "small", INK, CENTRED),
                    control("1_Glow2.tga", "map_glow", animation="breathe"), control("Player", "map_player"))
             for location, (x, y) in places.items()]
    doc.add(panel(f"Map_{chapter}", "map", attributes(SetPause=1), transitions(), control("shade", "shade"),
                  control("plan", doc.model(f"map_{chapter}", sprite(plan.shadowed(8), 10)), MAP), zones, modal=True))
