"""The parts of the interface that a chapter adds: the pages of its diary, and its map."""
from flat import paper
from flat.document import sprite
from flat.panels import CENTRED, CREAM, FLOWING, INK, RED_INK, attributes, button, control, panel, text, transitions

# The centres of the open book and of its two pages, on the screen.
BOOK, LEFT_PAGE, RIGHT_PAGE = (640, 354), (394, 350), (886, 350)
TEXT_WIDTH = 400
CLUES, STORY = 0, 1
MAP, MAP_SIZE = (640, 312), (1060, 580)


def page_heading(doc, key, page, name="page_heading"):
    return [doc.label(name, (page[0], 112), (TEXT_WIDTH + 30, 44), text(key, "head", RED_INK)),
            control("page_flourish", "flourish", (page[0], 144))]


def page(name, *children, **settings):
    """The panel for a page of a book. When the page opens, the program makes it a child of the book's panel.

    Don't give the page's nodes names that the book uses for its own nodes. Otherwise, the program would find the page's
    nodes instead. Only `diary_page` reuses such a name on purpose, for its picture."""
    return panel(name, "book", transitions("dialog_in", None), *children, **settings)


def diary_page(doc, chapter, mode, number, key, picture, recording=False):
    """Adds a page of the diary. `picture` is on the left, at most 420 x 480. The title ID_`key`_TITLE and the text
    ID_`key` are on the right. The text may have ten lines of about 38 letters.

    With `recording`, a button below the picture plays the recorded message that the page is about."""
    typed = doc.label("page_text", (RIGHT_PAGE[0], 380), (TEXT_WIDTH, 420), attributes(TextEffect="GraduallyShow"),
                      text(key, "hand", INK, FLOWING))
    play = button("button_play", "plate", (LEFT_PAGE[0], 590), "Diary", attributes(play_record="1"),
                  text("DIARY_LISTEN", "button", CREAM))
    name = f"Diary_{chapter}_{mode}_{number}"
    # When the player finds the page, the program lets the node "background" fly into the diary. Without this name, the
    # whole book would fly, because its own background has the same name.
    card = control("background", doc.model(key.lower(), sprite(picture, 100)), LEFT_PAGE)
    doc.add(page(name, card, page_heading(doc, f"{key}_TITLE", RIGHT_PAGE), typed, play if recording else None,
                 button("button_stop_effect", "diary_page_area", RIGHT_PAGE, "Diary", silence=True),
                 control("pen", "diary_pen", hide=True)))


def chapter_map(doc, chapter, drawing, places):
    """Adds the map of a chapter. The Shape `drawing` is printed on it. `places` is {location: (x, y) from the map's
    centre}.

    Each place is a card of 132 x 52 with the text ID_MAP_`chapter`_`location`."""
    plan = paper.map_sheet(*MAP_SIZE, seed=len(chapter)).printed(paper.ink(drawing, opacity=0.75))
    zones = [button(f"zone_{location}", "map_place", (MAP[0] + x, MAP[1] + y), "MapZoneClick",
                    text(f"MAP_{chapter}_{location}", "small", INK, CENTRED),
                    control("1_Glow2.tga", "map_glow", animation="breathe"), control("Player", "map_player"))
             for location, (x, y) in places.items()]
    doc.add(panel(f"Map_{chapter}", "map", attributes(SetPause=1), transitions(), control("shade", "shade"),
                  control("plan", doc.model(f"map_{chapter}", sprite(plan.shadowed(8), 10)), MAP), zones, modal=True))
