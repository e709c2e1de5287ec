"""The books of the bonus section whose entries the player has to unlock: films, searches, puzzles and wallpapers.

The picture of each entry comes from the finished film, level or wallpaper."""
import functools
import subprocess
from xml.etree import ElementTree

from flat import ornaments, paper
from flat.document import looks, sprite, text_box
from flat.materials import MIDNIGHT
from flat.pages import BOOK, LEFT_PAGE, RIGHT_PAGE, page_heading
from flat.panels import CENTRED, INK, attributes, button, control, text
from flat.picture import Picture, stack
from flat.plates import model_picture, still, view
from flat.shapes import box, emblem, frame, ring
from interface._album import FILM, PUZZLE, SEARCH, WALLS, album_page, detail
from interface._catalogue import FILMS, PUZZLES, SEARCHES, WALLPAPERS
from interface._parts import book_buttons, dialog, document
from workshop import job

LARGE, SMALL = (384, 216), (200, 138)
WINDOWS = {LARGE: (364, 168), SMALL: (184, 98)}  # {size of a card: size of the picture on it}
ABOVE_THE_BAR = (640, 320, 1280)
# The part of the board that these puzzles' cards show: its centre (x, y) and its width. By default, a card shows the
# whole width of the screen.
FRAMING = {"Gate_mini_game": (640, 300, 860), "Sisters_kitchen_puzzle": (640, 290, 900),
           "Sisters_Hatching": (640, 332, 1060), "Mothers_LockGame": (640, 300, 800), "Mothers_Mosaic": (480, 300, 940)}
# Nodes that a card leaves out, because they disappear in play.
HIDDEN_IN_PLAY = {"Sisters_Hatching": ["cover_blank", "brush"]}

missing = []


def film_frame(film, chapter, second, size):
    video, file = job.DATA / chapter.lower() / f"made/films/Main_{film}.ogv", job.BUILD / job.NAME / "frame.png"
    file.unlink(missing_ok=True)
    subprocess.run(["ffmpeg", "-v", "quiet", "-i", video, "-ss", str(second), "-frames:v", "1", file])
    if not file.exists():
        raise job.Mistake(f"there is no film Main_{film} of {second} seconds")
    return Picture.read(file).filling(*size)


def dealt(board):
    """Returns the picture of the puzzle "Mothers_AtomicMemory" with cards on its table. The cards are in a document of
    their own."""
    cards = ElementTree.parse(job.DATA / "mothers/made/cards.xml")
    faces = {1: "chervi12", 6: "tref1", 11: "chervi12", 16: "pici13", 21: "bub9"}
    return stack(board.picture, *(model_picture(cards, faces.get(number, "Mothers_card_back"))
                                  .moved(*board.at(f"place_{number}")) for number in range(24)))


def level_view(level, size):
    # This puzzle's board consists of two monitors, which are too small to see on a card. Show a camera's picture
    # instead.
    if level == "Admissions_CameraMG":
        return still("Admissions_camera_3").picture.greyed().tinted((0.85, 1.2, 1)).filling(*size)
    board = view(level, without=HIDDEN_IN_PLAY.get(level, ()))
    whole = dealt(board) if level == "Mothers_AtomicMemory" else board.picture
    return detail(whole, *FRAMING.get(level, ABOVE_THE_BAR), size)


def wallpaper(name, size):
    return Picture.read(job.DATA / f"wallpapers/{name}.jpg").filling(*size)


def places(count):
    """Yields the position and size of each card on two pages, the left page first.

    Up to four cards are large. More cards, up to twelve, are small."""
    size, columns = (LARGE, 1) if count <= 4 else (SMALL, 2)
    for (middle, _), here in ((LEFT_PAGE, count - count // 2), (RIGHT_PAGE, count // 2)):
        rows = -(-here // columns)
        for row, column in (divmod(index, columns) for index in range(here)):
            beside = min(columns, here - row * columns)
            yield (middle + (size[0] + 8) * (2 * column - beside + 1) // 2,
                   380 + (size[1] + 8) * (2 * row - rows + 1) // 2), size


def window_y(size):
    """Returns the y at which the picture is as far from the card's top as from its sides."""
    margin = (size[0] - WINDOWS[size][0]) // 2
    return margin - (size[1] - WINDOWS[size][1]) // 2


@functools.cache
def blank_card(size):
    """Returns an empty card, and the same card with a lock."""
    card, (width, height) = paper.card(*size, 3), WINDOWS[size]
    lock = emblem("lock", 44)
    if size == LARGE:
        lock |= ornaments.vine(98, 2.2).moved(62, 2).mirrored() | ring(54, 1.4) | ring(50, 0.6)
    shut = stack(paper.ink(box(width, height), opacity=0.16), paper.ink(lock, opacity=0.55)).moved(0, window_y(size))
    rim = paper.ink(frame(width + 2, height + 2, 2).moved(0, window_y(size)))
    return card.printed(rim), card.printed(shut).tinted((0.88, 0.83, 0.74))


def ticket(name, place, picture, key, does, *children):
    """The card of an entry: a button with a picture and a title. `picture(size)` draws the picture.

    If the picture can't be drawn, the recipe goes on, and reports all such failures at the end."""
    at, size = place
    card, locked = blank_card(size)
    parts = [looks(card, 100, 2, locked), text_box(*size, 300)]
    try:
        shown = picture(WINDOWS[size])
        lifted = Picture.of(shown.colour ** 0.85).moved(0, window_y(size))  # night scenes look too dark on paper
        parts.append(sprite(lifted, 110, "B_NORMAL|B_ACTIVE|B_PRESSED"))
    except job.Mistake as lack:
        missing.append(str(lack))
    title = text(key, "caption" if size == LARGE else "small", INK, y=size[1] // 2 - (22 if size == LARGE else 19))
    return button(name, doc.model(f"album_{name}", *parts), at, does, title, *children)


def opened_by(key, size):
    """A line below the lock that says how to unlock this card. Cards that the story unlocks don't need such a line."""
    return doc.label("opens_by", (0, window_y(size) + WINDOWS[size][1] // 2 - 13), (WINDOWS[size][0] - 8, 24),
                     text(key, "small", INK, CENTRED), sort=330, hide=True)


def headings(key, subtitle):
    """The headings of both pages, and a hidden line at the bottom, which says that the story unlocks the entries. The
    program shows this line if the page has a locked card without a line of its own."""
    return (page_heading(doc, key, LEFT_PAGE), page_heading(doc, subtitle, RIGHT_PAGE),
            doc.label("story_opens", (LEFT_PAGE[0] + 10, 626), (340, 24), text("OPENS_WITH_STORY", "small", INK, CENTRED),
                      hide=True))


def add_films():
    for number, films in enumerate(FILMS):
        tickets = [ticket(f"Cutscene_{film}", place, functools.partial(film_frame, film, chapter, second),
                          f"FILM_{film}", "bonus_materials", attributes(Cutscene_Name=film, Cutscene_Chapter=chapter))
                   for (film, chapter, second), place in zip(films, places(len(films)))]
        doc.add(album_page(FILM, number, headings("BONUS_CutScenes", f"ACT_{number + 1}"), tickets,
                           createFunc="bonus_materials_collection"))


def add_replays(mode, pages, key, does):
    for number, levels in enumerate(pages):
        tickets = [ticket(level, place, functools.partial(level_view, level), f"LEVEL_{level}", does,
                          opened_by("OPENS_DRYER", place[1]) if level == "Sisters_hairdryer" else None)
                   for level, place in zip(levels, places(len(levels)))]
        doc.add(album_page(mode, number, headings(key, f"{key}_{number}"), tickets, createFunc="bonus_materials_pz_ho"))


def add_wallpapers():
    tickets = [ticket(f"Save_Wallpapers_{name}", place, functools.partial(wallpaper, name), f"WALLPAPER_{name}",
                      "bonus_materials", opened_by("OPENS_NURSERY", place[1]) if name == "Nursery" else None)
               for name, place in zip(WALLPAPERS, places(len(WALLPAPERS)))]
    doc.add(album_page(WALLS, 0, attributes(CollectionName="Wallpapers"),
                       headings("BONUS_Wallpapers", "WALLPAPER_SAVE"), tickets,
                       createFunc="bonus_materials_collection"))


doc = document("albums")
doc.add(dialog("Dairy_Puzzles_HO", "book",
               attributes(BonusMaterials_Mode4_Pages=len(SEARCHES), BonusMaterials_Mode6_Pages=len(PUZZLES)),
               control("background", doc.model("album_book", sprite(paper.book(MIDNIGHT).shadowed(9), 5)), BOOK),
               book_buttons("Diary")))
add_films()
add_replays(SEARCH, SEARCHES, "BONUS_HiddenObject", "bonus_materials_ho")
add_replays(PUZZLE, PUZZLES, "BONUS_Puzzles", "bonus_materials_pz")
add_wallpapers()
if missing:
    raise job.Mistake(f"the books need these pictures: {'; '.join(missing)}")
doc.write()
