"""The credits, which scroll up over pictures of the story's places. They also name the makers of the props, typefaces
and instruments that the game uses."""
from flat import faces
from flat.document import fill
from flat.panels import CREAM, DIM, GILT, control, group, panel, text, transitions
from flat.picture import Picture
from flat.shapes import lettering
from foley import files, waves
from interface._parts import crest, document
from score.piece import PAUSE
from workshop import credits, job
from workshop.documents import element, once, opacity, spline
from workshop.recipe import Recipe

FILM_HEIGHT = 544
SPEED = 40  # units of the screen per second
COLUMN, GAP = 520, 16  # width, and distance from the middle: works are on the left, their makers on the right
# The pictures behind the credits. Scenes and loading screens use the same files.
PLACES = ["img/loading/house", "gate/made/porch/Gate_porch-background",
          "sisters/made/entrance/Sisters_entrance-background", "sisters/made/nursery/Sisters_night-background",
          "mothers/made/front/Mothers_House_Front-background", "mothers/made/yard/Mothers_Yard-background",
          "img/loading/dark"]


def centred(key, font, colour):
    """A centred line. Its letters aren't placed on whole pixels, because that would make the line scroll in jerks."""
    line = text(key, font, colour)
    line.set("pixels", "false")
    return doc.label("line", (0, 0), (1100, 40), line)


def beside_the_middle(words, side, colour):
    """A text to the right of the middle, or to the left if `side` is -1.

    A document can only contain texts in ASCII, so a text with other letters becomes a picture."""
    if not words.isascii():
        drawn = lettering(words, 24, faces.ITALIC)
        ink = Picture.painted(drawn.moved(side * GAP - drawn.bounds()[side < 0][0], 8),
                              [byte / 255 for byte in bytes.fromhex(colour)[1:]])
        return doc.show("name", ink.shadowed(1), (0, 0), 300)
    line = element("Text", text=words.replace("%", "%%"), font="note", color=colour,
                   align="Left" if side > 0 else "Right")
    return doc.label("line", (side * (COLUMN // 2 + GAP), 0), (COLUMN, 40), line)


def summed_up(titles):
    if len(titles) <= 3:
        return ", ".join(titles)
    return f"{titles[0]}, {titles[1]} and {len(titles) - 2} more"


def heading(key):
    return 120, centred(key, "button", GILT)


def numbered(key, *numbers):
    return [(36, centred(f"{key}_{number}", "note", CREAM)) for number in numbers]


def beginning():
    """Yields the lines above the names of the sisters, each with its distance from the line above it."""
    yield 70, centred("CREDITS_TITLE", "title", GILT)
    yield 50, centred("CREDITS_SUBTITLE", "note", DIM)
    yield from [heading("CREDITS_GAME"), *numbered("CREDITS_GAME", 1)]
    yield from [heading("CREDITS_CAST"), *numbered("CREDITS_CAST", 1, 2)]


def rest():
    yield from numbered("CREDITS_CAST", 6, 7)
    yield from [heading("CREDITS_LIBRARIES"), *numbered("CREDITS_LIBRARIES", 1, 2, 3)]
    yield heading("CREDITS_MAKERS")
    yield 10, None
    for (maker, licence), titles in credits.works_by_maker(Recipe.all()).items():
        yield 32, [beside_the_middle(f"{summed_up(titles)} ({licence})", -1, DIM), beside_the_middle(maker, 1, CREAM)]
    yield 56, centred("CREDITS_MAKERS_MORE", "note", DIM)
    yield 340, centred("CREDITS_LAST", "button", CREAM)


def rows(lines, y):
    """Places the lines below each other, beginning below `y`. Returns them, and the y of the last line."""
    made = []
    for room, line in lines:
        y += room
        made += [group("row", (640, y), line)] if line is not None else []
    return made, y


def backdrop(number, place):
    """Returns the picture of a place, and its animation: the picture fades in, and disappears once the next picture
    covers it."""
    dimmed = element("Sprite", texture=f"data/{place}.jpg", w=1280, h=FILM_HEIGHT, ty=50, color="FF46464E",
                     sort=10 + number)
    comes, goes, fading = number / len(PLACES), (number + 1) / len(PLACES), 2.5 / seconds
    opacities = {0: 0, comes: 0, comes + fading: 1} if number else {0: 1}
    opacities |= {goes + fading: 1, goes + 1.1 * fading: 0, 1: 0} if goes < 1 else {1: 1}
    return (control(f"place{number}", doc.model(f"credits_place{number}", dimmed)),
            spline("alpha", None, {time: opacity(fraction) for time, fraction in opacities.items()}, f"place{number}"))


doc = document("credits")
# The names of these sisters would reveal the story. Until the player has finished the story, the program leaves out the
# group "names", and moves the group "before_names" to its position.
sisters = numbered("CREDITS_CAST", 3, 4, 5)
height = sum(room for room, _ in sisters)
before, y = rows(beginning(), 0)
names, y = rows(sisters, y - height)
after, y = rows(rest(), y + height)
roll = [group("before_names", (0, 0), doc.show("crest", crest().shadowed(3), (640, 0), 300), before),
        group("names", (0, height), names), after]

# The last line stops in the middle of the picture for five seconds.
first, last = FILM_HEIGHT + 40, FILM_HEIGHT // 2 - y
seconds = (first - last) / SPEED + 5
music = files.read(job.DATA / "music/come_and_count_us.ogg")[:-waves.samples(PAUSE)]
if seconds > waves.seconds_of(music):
    raise job.Mistake(f"the credits take {seconds:.0f} s, which is longer than their music")
# Use the end of the piece, so that the music ends together with the credits. It fades in, because it starts in the
# middle of the piece.
files.write_vorbis(job.out("sound/common/credits_theme.ogg"), waves.fade(music[-waves.samples(seconds):], 2), quality=1)
rolling_up = {0: (0, first), 1 - 5 / seconds: (0, last), 1: (0, last)}
darkness = {0: opacity(1), 1.5 / seconds: opacity(0), 1 - 2 / seconds: opacity(0), 1: opacity(1)}
places, fades = zip(*(backdrop(*each) for each in enumerate(PLACES)))
doc.add(once("credits_roll", spline("position", seconds, rolling_up, "roll"), spline("alpha", None, darkness, "cover"),
             *fades, spline("sound", None, {0: "credits_theme"})),
        panel("Main_Credits", "film", transitions("credits_roll", None), places,
              group("roll", (0, first), roll), control("cover", doc.model("credits_cover", fill("FF000000", 900)))))
doc.write()
