"""The credits: a film whose lines roll up over the dark house, with the makers of all that was really used."""
import unicodedata

from flat.document import fill, sprite
from flat.panels import CREAM, DIM, GILT, control, group, panel, text, transitions
from flat.picture import Picture
from interface._parts import crest, document
from workshop import credits, job
from workshop.documents import element, once, opacity, spline
from workshop.recipe import Recipe

SOURCES = ["../data/credits.txt"]

FILM_HEIGHT = 544
SPEED = 38  # units a second
# The keys of each heading and of the lines below it.
SECTIONS = {"CREDITS_GAME": ["CREDITS_GAME_1"], "CREDITS_CAST": [f"CREDITS_CAST_{number}" for number in range(1, 7)],
            "CREDITS_LIBRARIES": [f"CREDITS_LIBRARIES_{number}" for number in range(1, 4)]}


def plain(words):
    """A text that stands in a document is read byte by byte."""
    folded = unicodedata.normalize("NFKD", words).encode("ascii", "ignore").decode()
    return element("Text", text=folded.replace("%", "%%"), font="note", color=CREAM, align="Center")


def rolling(key, font, colour):
    """Not on whole pixels, or it would move by jerks."""
    line = text(key, font, colour)
    line.set("pixels", "false")
    return line


def lines():
    """Each with the room that it takes."""
    yield 70, rolling("CREDITS_TITLE", "title", GILT)
    yield 50, rolling("CREDITS_SUBTITLE", "note", DIM)
    for heading, keys in SECTIONS.items():
        yield 120, rolling(heading, "button", GILT)
        yield from ((36, rolling(key, "note", CREAM)) for key in keys)
    yield 120, rolling("CREDITS_MAKERS", "button", GILT)
    yield from ((36, plain(f"{maker} ({licence})")) for maker, licence in credits.works_by_maker(Recipe.all()))
    yield 44, rolling("CREDITS_MAKERS_MORE", "note", DIM)
    yield 340, rolling("CREDITS_LAST", "button", CREAM)


doc = document("credits")
roll, y = [doc.show("crest", crest().shadowed(3), (640, 0), 300)], 0
for room, words in lines():
    y += room
    roll.append(doc.label("line", (640, y), (1100, 40), words))
house = Picture.read(job.DATA / "img/loading/dark.jpg").blurred(2).tinted(0.55).cut(-638, -330, 1276, FILM_HEIGHT)

# The last line stops in the middle, and stays a while.
first, last = FILM_HEIGHT + 40, FILM_HEIGHT // 2 - y
seconds = (first - last) / SPEED + 5
rolling_up = {0: (0, first), 1 - 5 / seconds: (0, last), 1: (0, last)}
darkness = {0: opacity(1), 1.5 / seconds: opacity(0), 1 - 2 / seconds: opacity(0), 1: opacity(1)}
doc.add(once("credits_roll", spline("position", seconds, rolling_up, "roll"), spline("alpha", None, darkness, "cover"),
             spline("sound", None, {0: "credits_theme"})),
        panel("Main_Credits", "film", transitions("credits_roll", None),
              control("house", doc.model("credits_house", sprite(house, 10)), (640, 330)),
              group("roll", (0, first), roll), control("cover", doc.model("credits_cover", fill("FF000000", 900)))))
doc.write()
