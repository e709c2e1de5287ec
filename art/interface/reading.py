"""The books of the bonus section that are only for reading.

They are about the making of the game, the living room by daylight, characters who were left out of the game, and what
happened after the end of the story."""
from cinema.portraits import person
from flat import paper
from flat.pages import LEFT_PAGE, RIGHT_PAGE, TEXT_WIDTH, page_heading
from flat.panels import FLOWING, INK, text
from flat.picture import Picture, stack
from flat.plates import still, view
from flat.shapes import oval
from interface._album import AFTERWARDS, LEFT_OUT, MAKING_OF, OTHER_LIGHT, album_page, detail
from interface._parts import document, plate

GLIMPSE = (360, 140)  # the size of a picture that shares its page with a text


def essay(key, side, top=170, leads_to=None, word="BONUS_LOOK", keys=()):
    """A page of text. If `leads_to` is given, the page has a button with this name at the bottom."""
    bottom = 550 if leads_to else 570
    return [page_heading(doc, f"{key}_TITLE", side),
            doc.label("page_text", (side[0], (top + bottom) // 2), (TEXT_WIDTH, bottom - top),
                      text(key, "hand", INK, FLOWING)),
            plate(leads_to, (side[0], 580), word, "bonus_materials", keys) if leads_to else None]


def illustrated(mode, number, key, picture, **options):
    doc.add(album_page(mode, number, doc.show(key.lower(), picture.trimmed(), LEFT_PAGE, 100),
                       essay(key, RIGHT_PAGE, **options)))


def colour_print(picture, caption=None, degrees=-2):
    foot = 30 if caption else 0
    mount = paper.sheet(picture.width + 20, picture.height + 20 + foot, 4, paper.BLEACHED, ragged=0.3)
    mount = mount.moved(0, foot / 2)
    if caption:
        mount = mount.printed(paper.ink(paper.writing(caption, 21).moved(0, picture.height / 2 + 27)))
    return paper.pasted(stack(mount, picture), degrees)


def with_person(place, who, feet, height):
    """A picture of a place, with a person who was left out of the game."""
    shadow = Picture.painted(oval(0.4 * height, 0.08 * height), (0, 0, 0), 0.6).blurred(height / 50)
    return stack(place.picture, shadow.moved(*feet), person(who, height, bright=0.9).moved(*feet))


def half_made():
    """The living room as lines at the top, as clay in the middle, and finished at the bottom."""
    lines, clay = (still("Making", stage).picture for stage in ("lines", "clay"))
    x, y = lines.places()
    slant = y + 0.35 * (x - 780)
    return stack(room.picture, clay.faded((400 - slant) / 24), lines.faded((215 - slant) / 24))


doc = document("reading")
BACK = {"leads_to": "MakingOf", "word": "BACK", "keys": ["ESC"]}
room, afternoon = view("Sisters_living_room", without=["bg_sheet"]), still("Making", "afternoon").picture
LEFT_OUT_PICTURES = [(with_person(view("Gate_gate"), "agent-shows-keys", (600, 640), 340), (520, 370, 600),
                      "the gate, for sale"),
                     (with_person(view("Gate_porch"), "bicycle-man-pumps", (468, 612), 385), (370, 370, 620),
                      "the porch, on a Monday"),
                     (with_person(room, "teacher-listens", (880, 620), 420), (800, 390, 580), "Tuesdays, at four")]

illustrated(MAKING_OF, 0, "MAKING_OF",
            colour_print(detail(half_made(), 800, 360, 620, (370, 428)), "lines, clay, light"),
            leads_to="FromScratch")
agent = detail(LEFT_OUT_PICTURES[0][0], 560, 430, 1000, GLIMPSE)
doc.add(album_page(
    MAKING_OF, 1,
    doc.show("light", colour_print(detail(afternoon, 640, 250, 1200, GLIMPSE), degrees=-1), (LEFT_PAGE[0], 250), 100),
    essay("MAKING_LIGHT", LEFT_PAGE, 350, "AlternativeReality"),
    doc.show("people", paper.pasted(paper.photograph(agent, *GLIMPSE), 1), (RIGHT_PAGE[0], 250), 100),
    essay("MAKING_PEOPLE", RIGHT_PAGE, 350, "MissingCharacters")))
illustrated(OTHER_LIGHT, 0, "OTHER_LIGHT",
            stack(colour_print(room.picture.filling(390, 220), "tonight", -1.5).moved(0, -150),
                  colour_print(afternoon.filling(390, 220), "that afternoon", 1.5).moved(0, 122)), **BACK)
for number, (picture, framing, caption) in enumerate(LEFT_OUT_PICTURES):
    snapshot = paper.photograph(detail(picture, *framing, (360, 400)), 360, 400, number, caption)
    illustrated(LEFT_OUT, number, f"LEFT_OUT_{number + 1}", paper.pasted(snapshot, 2 if number % 2 else -2), **BACK)
hill, lodge = still("Mothers_daybreak", "morning").picture, still("Mothers_lodge").picture
illustrated(AFTERWARDS, 0, "AFTERWARDS_1", colour_print(detail(hill, 790, 360, 620, (370, 428)),
                                                        "the hill, that morning"))
illustrated(AFTERWARDS, 1, "AFTERWARDS_2",
            colour_print(detail(lodge, 600, 380, 570, (370, 428)), "the lodge", 2))
doc.write()
