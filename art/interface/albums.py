"""The pages of the bonus section's books: films, searches and puzzles to replay, wallpapers, and what is only read."""
import functools

from flat import ornaments, paper
from flat.document import looks, sprite, text_box
from flat.materials import MIDNIGHT
from flat.pages import BOOK, LEFT_PAGE, RIGHT_PAGE, TEXT_WIDTH, page, page_heading
from flat.panels import FLOWING, INK, attributes, button, control, text
from flat.picture import Picture, nothing, stack
from flat.shapes import emblem, ring
from interface import _wallpaper
from interface._catalogue import FILMS, PUZZLES, SEARCHES
from interface._parts import book_buttons, dialog, document, plate
from workshop import job

SOURCES = ["../data/img/loading/*.jpg", "../data/img/menu/pause.jpg", "../data/wallpapers/*.jpg"]

MAKING_OF, WALLS, FILM, OTHER_LIGHT, SEARCH, LEFT_OUT, PUZZLE, AFTERWARDS = range(8)  # the program's modes
LARGE, SMALL = (384, 196), (196, 134)


def album_page(mode, number, *children, **settings):
    doc.add(page(f"Diary_BonusMaterials_{mode}_{number}", *children, **settings))


def places(count):
    """Up to four large cards on a spread, or up to twelve small ones; the left page first."""
    spots = [(0, 270), (0, 484)] if count <= 4 else [(x, y) for y in (230, 372, 514) for x in (-103, 103)]
    on_left = -(-count // 2)
    return ([(LEFT_PAGE[0] + x, y) for x, y in spots[:on_left]] + [(RIGHT_PAGE[0] + x, y) for x, y in spots])[:count]


@functools.cache
def blank_ticket(size):
    """With its look while it is locked."""
    card = paper.card(*size, 3)
    if size == LARGE:
        vines = ornaments.vine(98, 2.2).moved(72, -18).mirrored()
        halo = (ring(64, 1.4) | ring(60, 0.6)).moved(0, -20)
        card = card.printed(paper.ink(vines | halo, paper.RED_INK, 0.6))
    return card, card.tinted((0.84, 0.78, 0.68))


@functools.cache
def padlock():
    return paper.ink(emblem("lock", 44).moved(0, -20), opacity=0.5)


def ticket(name, at, size, sign, key, does, *children):
    card, locked = blank_ticket(size)
    engraving = paper.engraving(emblem(sign, 88 if size == LARGE else 66).moved(0, -20))
    model = doc.model(f"album_{name}", looks(card, 100, 2, locked), sprite(padlock(), 110, "B_DISABLED"),
                      sprite(engraving, 110, "B_NORMAL|B_ACTIVE|B_PRESSED"), text_box(*size, 300))
    title = text(key, "caption" if size == LARGE else "small", INK, y=size[1] // 2 - 30)
    return button(name, model, at, does, title, *children)


def headings(key, subtitle):
    return page_heading(doc, key, LEFT_PAGE), page_heading(doc, subtitle, RIGHT_PAGE)


def add_films():
    for number, films in enumerate(FILMS):
        size = LARGE if len(films) <= 4 else SMALL
        tickets = [ticket(f"Cutscene_{film}", at, size, sign, f"FILM_{film}", "bonus_materials",
                          attributes(Cutscene_Name=film, Cutscene_Chapter=chapter))
                   for (film, chapter, sign), at in zip(films, places(len(films)))]
        album_page(FILM, number, headings("BONUS_CutScenes", f"ACT_{number + 1}"), tickets,
                   createFunc="bonus_materials_collection")


def add_replays(mode, pages, key, does):
    for number, levels in enumerate(pages):
        tickets = [ticket(level, at, LARGE, sign, f"LEVEL_{level}", does)
                   for (level, sign), at in zip(levels.items(), places(len(levels)))]
        album_page(mode, number, headings(key, f"{key}_{number}"), tickets, createFunc="bonus_materials_pz_ho")


def add_wallpapers():
    names = _wallpaper.names()

    def thumbnail(name, at):
        width = 320 if len(names) <= 4 else 176
        view = Picture.read(job.DATA / "wallpapers" / f"{name}.jpg").filling(width, width * 9 // 16)
        size = view.width + 20, view.height + 20
        model = doc.model(f"album_{name}", looks(stack(paper.card(*size), view), 100, 2, nothing()), text_box(*size, 0),
                          sprite(blank_ticket(size)[1], 100, "B_DISABLED"), sprite(padlock(), 110, "B_DISABLED"))
        return button(f"Save_Wallpapers_{name}", model, at, "bonus_materials")

    album_page(WALLS, 0, attributes(CollectionName="Wallpapers"), headings("BONUS_Wallpapers", "WALLPAPER_SAVE"),
               list(map(thumbnail, names, places(len(names)))), createFunc="bonus_materials_collection")


def essay(key, side, leads_to=None):
    """A page of writing, with a button under it if it leads somewhere."""
    return [page_heading(doc, f"{key}_TITLE", side),
            doc.label("page_text", (side[0], 370), (TEXT_WIDTH, 400), text(key, "hand", INK, FLOWING)),
            plate(leads_to, (side[0], 560), "BONUS_LOOK", "bonus_materials") if leads_to else None]


def illustrated(mode, number, key, picture, leads_to=None):
    album_page(mode, number, doc.show(key.lower(), picture, LEFT_PAGE, 100), essay(key, RIGHT_PAGE, leads_to))


def snapshot(file, left, top, width, caption, degrees):
    view = Picture.read(job.DATA / "img" / file).cut(left - 640, top - 360, width, round(width * 1.1))
    return paper.pasted(paper.photograph(view, 340, 374, left, caption), degrees)


def engraved(sign):
    card = paper.card(320, 400, len(sign), drawing=emblem(sign, 210))
    return paper.pasted(card.printed(paper.ink(paper.border(280, 360, 40))), 2)


def add_reading():
    illustrated(MAKING_OF, 0, "MAKING_OF", snapshot("loading/house.jpg", 480, 70, 560, "boxes, slates and lamps", -2),
                "FromScratch")
    album_page(MAKING_OF, 1, essay("MAKING_LIGHT", LEFT_PAGE, "AlternativeReality"),
               essay("MAKING_PEOPLE", RIGHT_PAGE, "MissingCharacters"))
    illustrated(OTHER_LIGHT, 0, "OTHER_LIGHT", snapshot("loading/dark.jpg", 500, 90, 520, "nobody at home", 2))
    for number, sign in enumerate(("old key", "bicycle", "cat")):
        illustrated(LEFT_OUT, number, f"LEFT_OUT_{number + 1}", engraved(sign))
    illustrated(AFTERWARDS, 0, "AFTERWARDS_1", snapshot("menu/pause.jpg", 330, 130, 520, "the lodge, in spring", -2))
    illustrated(AFTERWARDS, 1, "AFTERWARDS_2", engraved("envelope"))


doc = document("albums")
doc.add(dialog("Dairy_Puzzles_HO", "book",
               attributes(BonusMaterials_Mode4_Pages=len(SEARCHES), BonusMaterials_Mode6_Pages=len(PUZZLES)),
               control("background", doc.model("album_book", sprite(paper.book(MIDNIGHT).shadowed(9), 5)), BOOK),
               book_buttons("Diary")))
add_films()
add_replays(SEARCH, SEARCHES, "BONUS_HiddenObject", "bonus_materials_ho")
add_replays(PUZZLE, PUZZLES, "BONUS_Puzzles", "bonus_materials_pz")
add_wallpapers()
add_reading()
doc.write()
