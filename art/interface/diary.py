"""The diary without its pages, the legend of the map, and the case with the facts from the story's first act."""
import numpy as np

from flat import fittings, paper
from flat.document import ALWAYS_LOADED, fill, looks, sprite, text_box, zone
from flat.materials import BOTTLE_GREEN, EBONY, GOLD, MIDNIGHT, OXBLOOD, WAX, leather
from flat.pages import BOOK, CLUES, LEFT_PAGE, RIGHT_PAGE, STORY, TEXT_WIDTH
from flat.panels import (CENTRED, CREAM, FLOWING, INK, RED_INK, attributes, button, control, group, panel, text,
                         transitions)
from flat.picture import AMBER, Picture, stack
from flat.relief import Relief
from flat.shapes import box, curve, disc, emblem, polygon
from interface._catalogue import DIARIES, DIARY_PAGES, FILMS
from interface._parts import MIDDLE, board, book_buttons, close_knob, dialog, document, heading, plate, shade
from interface._shelf import quill

BONUS_PAGES = {0: 2, 1: 1, 2: len(FILMS), 3: 1, 5: 3, 7: 2}
TAB_COLOURS = MIDNIGHT, OXBLOOD, BOTTLE_GREEN
FACTS = ["postal horn", "envelope", "gemini", "wrapped present", "hospital", "black telephone", "ribbon",
         "candle"]


def add_tabs():
    """Adds the tabs of the diary: strips of leather that stick out of the book.

    The current tab is the brightest. It is disabled, except while it has unread pages and glows."""
    outline = polygon([(-70, -25), (58, -25), (46, 0), (58, 25), (-70, 25)])
    doc.model("diary_news", sprite(Picture.painted(outline, AMBER).halo(15, AMBER, 3.4), 2))
    doc.model("diary_new", sprite(fittings.seal(13).shadowed(2).trimmed(), 20))
    for index, colour in enumerate(TAB_COLOURS):
        strip = Relief(150, 60).lay(outline, leather(np.multiply(colour, 1.5)), 3)
        strip = strip.carve(box(120, 1, x=-12, y=20).quartered(), 0.5, 0.5, GOLD).lit()
        states = looks(strip.tinted(0.8), 3, disabled=strip.tinted(1.35).moved(8, 0))
        doc.model(f"diary_tab{index}", states, text_box(96, 50, 5, left=-48))
        doc.model(f"diary_tab{index}_on_show", sprite(states[-1].get("picture"), 4))


def tab(name, index, key, *children, row=None, does="Diary", **settings):
    return button(name, f"diary_tab{index}", (1208, 150 + 62 * (index if row is None else row)), does,
                  text(key, "small", CREAM), *children, **settings)


def beside(name, does, *areas):
    """An invisible button around an open book, the map or the facts, which closes them when the player clicks beside
    them.

    Each area is (left, top, right, bottom). The areas keep away from the tabs, and from the edge that opens the drawer,
    because a touch also hits buttons near the finger.

    `Deliberate` makes the button ignore the second press of a double click. The first press may have just opened the
    book."""
    return button(name, doc.model(f"{name}_area", *(zone(*area) for area in areas)), (0, 0), does,
                  attributes(Deliberate=1), silence=True)


def unread_mark():
    """The glow and the seal that mark a tab with unread pages or facts."""
    return group("new", (0, 0), control("glow", "diary_news", animation="breathe"), control("seal", "diary_new", (52, -18)),
                 hide=True)


def objectives():
    def line(name, at, key, font="main", colour=INK, *children, **settings):
        return control(name, "diary_line", at, text(key, font, colour, FLOWING), *children, **settings)

    doc.model("diary_line", text_box(TEXT_WIDTH, 32, 300, 0, 0))
    left, right = LEFT_PAGE[0] - TEXT_WIDTH // 2, RIGHT_PAGE[0] - TEXT_WIDTH // 2
    task, thing = (line(f"{kind}_text_template", (0, 44), "DIARY_TASKS", "small", type="Button")
                   for kind in ("task", "object"))
    return group("objectives", (0, 0), line("label_objectives", (left, 90), "DIARY_OBJECTIVE", "head", RED_INK),
                 line("text_objective", (left, 136), "TUT_Plan_0"),
                 line("label_tasks", (left, 90), "DIARY_TASKS", "head", RED_INK, task),
                 line("label_objects", (right, 90), "DIARY_OBJECTS", "head", RED_INK, thing), hide=True)


def add_diary():
    add_tabs()
    doc.model("diary_book", sprite(paper.book().shadowed(9), 5))
    # A click here finishes the text that is still being written. The area belongs to the right page, but covers both
    # pages.
    doc.model("diary_page_area", text_box(940, 440, 0, LEFT_PAGE[0] - RIGHT_PAGE[0] - 224))
    doc.model("diary_pen", sprite(quill(190).shadowed(4, 0.4).trimmed(), 320))
    doc.model("Black_screen", fill("E6000000", 0))
    counts = {f"{chapter}_Mode{mode}_Pages": DIARY_PAGES for chapter in DIARIES for mode in (CLUES, STORY)}
    counts |= {f"BonusMaterials_Mode{mode}_Pages": count for mode, count in BONUS_PAGES.items()}
    facts = tab("button_facts", 2, "DIARY_FACTS", unread_mark(), row=4, does="OpenFacts", hide=True)
    blank = doc.label("no_pages", RIGHT_PAGE, (TEXT_WIDTH, 120), text("DIARY_EMPTY", "hand", INK, CENTRED),
                      doc.show("quill", quill(300).turned(-75).shadowed(5, 0.4).trimmed(), (-600, 70), 100), hide=True)
    modes = [tab(f"button_Mode{mode}", mode, f"DIARY_MODE{mode}", control("on_show", f"diary_tab{mode}_on_show", hide=True),
                 unread_mark(), hide=True) for mode in range(3)]
    acts = group("acts_buttons", (0, 0), [tab(f"button_{chapter}", index, f"DIARY_{chapter}")
                                          for index, chapter in enumerate(DIARIES)])
    doc.add(dialog("Diary3", "book", attributes(ModesCount=3, **counts), control("background", "diary_book", BOOK),
                   objectives(), blank, group("buttons", (0, 0), modes, facts, acts, book_buttons("Diary")),
                   beside("modal_close", "Diary", (0, 0, 108, 720), (108, 0, 1110, 23), (1200, 0, 1280, 85),
                          (1172, 270, 1280, 345), (1172, 455, 1280, 720))))


def add_map():
    place = paper.card(132, 52, 4)
    doc.model("map_place", looks(place, 100, 2), text_box(120, 52, 102))
    doc.model("map_glow", sprite(stack(place.halo(13, (0.85, 0.13, 0.02), 3.2), place.halo(4, (1, 0.85, 0.35), 2.6)), 90))
    side = curve([(4, -26), (5, -17), (9, -9), (13, -5), (13, 0)])
    pawn = Relief(44, 100).turn(polygon([*side, *side[::-1] * (-1, 1)]), WAX).turn(box(19, 4, 2, y=-26), GOLD)
    pawn = pawn.lay(disc(8, 0, -35), WAX, 8, on=0).turn(box(29, 4, 2, y=-1), GOLD).lit(2).shadowed(3).trimmed()
    # The pawn shows where the player is. It stands on the upper edge of a place's card, where it doesn't hide the name.
    doc.model("map_player", sprite(pawn.moved(-58, -24), 120))
    pad = doc.model("map_pad", sprite(fittings.plate(860, 84, EBONY).shadowed(5), 10))
    doc.add(panel("Map_Legend", "legend", transitions(), group(
        "legend", (640, 664), control("MockPad_normal", pad), control("MockPad_wide", pad),
        doc.show("pawn", pawn, (-372, 20), 20), doc.label("here", (-286, 0), (140, 30), text("MAP_HERE", "note", CREAM)),
        doc.label("Map_CasualText", (20, 0), (420, 70), text("MAP_CASUAL", "note", CREAM, CENTRED)),
        doc.label("Map_ExpertText", (20, 0), (420, 70), text("MAP_EXPERT", "note", CREAM, CENTRED), hide=True),
        plate("FoldMap", (316, 0), "CLOSE", "CloseMap", ["ESC"], "small", sort=3),
        button("Prev", "knob_prev", (-570, -350), "MapButtonClick"),
        button("Next", "knob_next", (570, -350), "MapButtonClick")),
        beside("map_beside", "CloseMap", (0, 0, 100, 720), (1180, 0, 1280, 720), (100, 612, 200, 720),
               (1080, 612, 1180, 720))))


def add_facts():
    blank = paper.card(200, 190, 2)
    doc.model("fact_missing", sprite(blank.faded(0.1), 100))
    doc.model("fact_new", sprite(fittings.seal(19).shadowed(2), 320))
    doc.model("fact_button", sprite(blank.halo(6, AMBER, 1.5), 90, "B_ACTIVE|B_PRESSED"), text_box(200, 190, 0))
    doc.model("fact_sheet", sprite(paper.card(760, 380, 6).shadowed(5), 400))
    entries = []
    for index, sign in enumerate(FACTS):
        name, key = f"fact_act1_{index + 1:02}", f"FACT_CASE_{index + 1}"
        card = blank.printed(paper.engraving(emblem(sign, 92).moved(0, -24))).shadowed(3)
        entries.append(group(
            name, (index % 4 * 222 - 333, index // 4 * 210 - 70),
            doc.show("active", card, (0, 0), 100,
                     doc.label("title", (0, 56), (180, 56), text(f"{key}_TITLE", "caption", INK, CENTRED))),
            control("disabled", "fact_missing"), control("new", "fact_new", (76, -72)),
            button("button", "fact_button", (0, 0), "facts")))
        doc.add(panel(name, "on a book", group(
            "fact", (640, 380), control("sheet", "fact_sheet"),
            doc.show("engraving", paper.engraving(emblem(sign, 190)), (-230, 0), 410),
            doc.label("title", (120, -124), (440, 44), text(f"{key}_TITLE", "head", RED_INK), sort=420),
            doc.label("words", (120, 30), (430, 240), text(key, "hand", INK, FLOWING), sort=420),
            plate("button_back", (0, 200), "BACK", "facts", ["ESC"]),
            plate("button_close_fact", (0, 200), "BACK", "facts", ["ESC"], hide=True))))
    case = doc.model("fact_case", sprite(board(940, 540, lining=(0.016, 0.022, 0.045)).shadowed(9), 10))
    doc.add(panel("Facts", "on a book", transitions(fade_out="facts_out"), shade(),
                  group("body", MIDDLE, heading(doc, "FACTS", (0, -220), dark=True), entries),
                  group("close", (0, 0), close_knob("button_close", (1118, 82), "facts"),
                        beside("button_close_beside", "facts", (0, 0, 140, 720), (1142, 0, 1280, 720), (140, 0, 1142, 36),
                               (140, 660, 1142, 688))),
                  modal=True),
            panel("Main_Facts_start", "on a book", transitions("fadein", None), control("case", case, MIDDLE)),
            panel("Main_Facts_end", "on a book", transitions("fadeout", None), control("case", case, MIDDLE)))


doc = document("diary", ALWAYS_LOADED)
add_diary()
add_map()
add_facts()
doc.write()
