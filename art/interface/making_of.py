"""The slides that show how the twins' living room, its search, one of its sounds and the twins' tune were made."""
import cv2
import numpy as np

from flat import faces, fittings, paper
from flat.document import fill, sprite
from flat.materials import EBONY, mix
from flat.panels import CENTRED, CREAM, DIM, GILT, attributes, button, control, panel, text
from flat.paper import HEATHER, HOLLY
from flat.picture import AMBER, Picture, stack
from flat.plates import document_of, model_picture, still, view
from flat.shapes import box, disc, emblem, joined, lettering, oval, polygon, stroke
from foley import waves
from foley.bodies import BONE, WOOD, click, creak, hit
from interface._parts import close_knob, document, velvet
from music._twins import ANSWER, CALL
from workshop import job, pictures
from workshop.documents import element

WIDTH, HEIGHT, MIDDLE = 928, 522, (640, 304)
ROOM, SEARCH = "Sisters_living_room", "Sisters_aquarium_HO"
# The slide about the room's script shows only the lines that begin with one of these texts.
QUOTED = ("camera = ", "with Room(", "    window = ", "hearth = ", "dead_roses(", "small.bucket(", "case = ",
          "pile_of_books(", "cobweb(", "night_sky(", "tree(", "swing = ", 'scene.zone("zone_case"', "shoot()")


def sheet(seed):
    whole = paper.sheet(WIDTH + 20, HEIGHT + 20, seed, paper.BLEACHED, ragged=0)
    return whole.cut(-WIDTH // 2, -HEIGHT // 2, WIDTH, HEIGHT)


def from_left(words, size, face, x, y):
    line = lettering(words, size, face)
    return line.moved(x - line.bounds()[0][0], y)


def script():
    text = job.read(job.ART / "sisters/living_room.py").read_text()
    lines = [line for line in text.splitlines() if line.startswith(QUOTED)]
    typed = (from_left(line if len(line) < 76 else f"{line[:72]} ...", 18, faces.SCREEN,
                       -410 + 11 * (len(line) - len(line.lstrip())), 33 * row - 212) for row, line in enumerate(lines))
    return sheet(2).printed(paper.ink(joined(typed), opacity=0.9))


def depth():
    near = pictures.blur(view(ROOM).nearness, 1.2)
    near = np.interp(near, np.percentile(near, np.linspace(0, 100, 12)), np.linspace(0, 1, 12))
    return Picture.of(mix(mix((0.02, 0.03, 0.1), (0.3, 0.34, 0.52), near * 2), (1, 0.86, 0.6), near * 2 - 1))


def patches():
    """The living room in grey. Only the parts that two of its states change are in colour."""
    changed = view(ROOM, "bg_case_open", "bg_clock_struck").picture
    differs = pictures.blur(np.abs(changed.colour - room.colour).max(axis=2), 1.5) > 0.07
    differs = cv2.morphologyEx(np.uint8(differs), cv2.MORPH_CLOSE, np.ones((25, 25)))
    patch = changed.faded(pictures.blur(cv2.morphologyEx(differs, cv2.MORPH_OPEN, np.ones((9, 9))), 1.2))
    return stack(room.greyed().tinted((0.4, 0.45, 0.55)), patch.halo(7, AMBER, 1.6), patch).cut(0, 0, 1280, 720)


def zones():
    made, marks = document_of(ROOM), []
    for zone in made.findall(f".//Panel[@name='{ROOM}']/PanelControl"):
        if zone.get("name").startswith("zone_"):
            parts = made.findall(f".//Model[@id='{zone.get('mdl_idx')}']/Senszone")
            area = joined(polygon([(float(each.get("x")), float(each.get("y"))) for each in part]) for part in parts)
            colour = (0.5, 0.9, 1) if "_go" in zone.get("name") else (1, 0.8, 0.35)
            shown = Picture.painted(area.moved(int(zone.get("x", 0)), int(zone.get("y", 0))), colour)
            rim = cv2.morphologyEx(shown.alpha, cv2.MORPH_GRADIENT, np.ones((3, 3), np.uint8))
            marks.append(Picture.of(colour, 0.14 * shown.alpha + rim, shown.corner))
    return stack(view(ROOM).picture, *marks).cut(0, 0, 1280, 720)


def finds():
    made = document_of(SEARCH)
    names = (node.get("name") for node in made.iterfind(".//PanelControl"))
    return [Picture(model_picture(made, name.replace("shadow", SEARCH)).pixels)
            for name in names if name.startswith("shadow_")]


def tray(things, columns=12):
    rows = -(-len(things) // columns)
    laid = (thing.scaled(min(1, 72 / max(thing.width, thing.height))).shadowed(3)
            .moved(74 * (index % columns - (columns - 1) / 2), 490 / rows * (index // columns - (rows - 1) / 2))
            for index, thing in enumerate(things))
    return stack(velvet(WIDTH, HEIGHT, (0.02, 0.035, 0.07)), *laid)


def sound():
    """The wave forms of the sound `cupboard_open` and of its parts. The door of the clock's case makes this sound."""
    waves.seed("the case")
    parts = {"the catch": 0.7 * click(900, BONE), "the wood": 0.6 * hit(WOOD, 210),
             "the hinge": waves.mix((0.08, 0.5 * creak(0.55, (150, 420, 330), pitch=380)))}
    parts["the door"], page = waves.mix(*parts.values()), sheet(5)
    for row, (name, wave) in enumerate(parts.items()):
        y, whole = 112 * row - 176, row == len(parts) - 1
        heights = [1 + 48 * np.abs(moment).max() ** 0.7 for moment in np.array_split(waves.fitted(wave, 0.66), 220)]
        trace = joined(box(1.8, 2 * height, x=3 * column - 250, y=y) for column, height in enumerate(heights))
        page = page.printed(paper.ink(trace | from_left(name, 32, faces.HAND, -410, y + 10),
                                      paper.RED_INK if whole else paper.INK))
    return page


def stave(tune, first_bar):
    """Draws four bars of a tune in D minor as notes. The middle line of the stave is at y = 0."""
    def height(key):  # black keys are written as flats, except C sharp
        return -5.5 * (7 * (key // 12) + (0, 0, 1, 2, 2, 3, 4, 4, 5, 5, 6, 6)[key % 12] - 41)

    signs = [box(820, 0.9, y=11 * line) for line in range(-2, 3)]
    signs += [box(1.2, 44, x=-146 + 185 * bar) for bar in range(4)]
    signs += [emblem("musical symbol g clef", 78).moved(-388, 2), emblem("music flat sign", 26).moved(-356, -7)]
    for start, length, key in tune.cut(4 * first_bar, 4 * first_bar + 16).notes:
        x, y = -308 + 185 * (start // 4) + 41 * (start % 4), height(key)
        head = oval(14, 10).turned(-22)
        signs.append((head if length < 2 else head - oval(10, 4.5).turned(-35)).moved(x, y))
        up = 1 if y > 0 else -1
        if length < 4:
            signs.append(box(1.3, 35, x=x + 6 * up, y=y - 18.5 * up))
        if length == 0.5:
            flag = stroke([(0, 0), (4, 8 * up), (9, 15 * up), (7, 25 * up)], 3, 2.4, 1)
            signs.append(flag.moved(x + 6.5 * up, y - 35 * up))
        if length in (1.5, 3):
            signs.append(disc(2, x + 13, y - 5.5 * (y % 11 == 0)))
        if key % 12 == 1:
            signs.append(emblem("music sharp sign", 24).moved(x - 16, y))
        signs += [box(22, 1, x=x, y=line) for line in (-33, 33) if y / line >= 1]
    return signs


def notes():
    page = sheet(8)
    for first_bar, top in ((0, -180), (4, 72)):
        for tune, colour, y in ((ANSWER, HEATHER, top), (CALL, HOLLY, top + 104)):
            # Draw the signs one by one. In a joined shape, the hole of a half note would cut the lines behind it.
            for sign in stave(tune, first_bar):
                page = stack(page, Picture.painted(sign.moved(0, y), colour, 0.92))
    return page


def stage(name):
    return still("Making", name).picture


doc = document("making_of")
room = view(ROOM, without=["bg_sheet"]).picture
slides = {"SCRIPT": script(), "LINES": stage("lines"), "CLAY": stage("clay"), "COLOURS": stage("colours"),
          "NOISE": stage("noise"), "PAINT": room, "PATCHES": patches(), "ZONES": zones(), "DEPTH": depth(),
          "FINDS": tray(finds()), "SEARCH": view(SEARCH).picture, "SOUND": sound(), "TUNE": notes()}
ground = doc.model("making_of_ground", fill("FF0C0A0C", 0))
framed = doc.model("making_of_frame", sprite(fittings.picture_frame(WIDTH - 2, HEIGHT - 2, 18), 20),
                   sprite(fittings.plate(340, 42, EBONY).shadowed(2).moved(0, HEIGHT / 2 + 16), 30))
for number, (name, slide) in enumerate(slides.items(), 1):
    count = element("Text", text=f"{number} / {len(slides)}", font="tag", color=DIM, align="Center", pixels=True)
    doc.add(panel(
        f"MakingOf_FromScratch{number}", "on a book",
        attributes(PrevPanel=f"MakingOf_FromScratch{number - 1}", NextPanel=f"MakingOf_FromScratch{number + 1}"),
        control("ground", ground), control("frame", framed, MIDDLE),
        doc.show(name.lower(), slide if slide.width == WIDTH else slide.filling(WIDTH, HEIGHT), MIDDLE, 10),
        doc.label("title", (640, MIDDLE[1] + HEIGHT // 2 + 15), (320, 36), text(f"SLIDE_{name}_TITLE", "button", GILT)),
        doc.label("text", (640, 656), (WIDTH, 90), text(f"SLIDE_{name}", "note", CREAM, CENTRED)),
        doc.label("count", (1190, 580), (100, 30), count),
        button("PrevPage", "knob_prev", (116, MIDDLE[1]), "bonus_materials") if number > 1 else None,
        button("NextPage", "knob_next", (1164, MIDDLE[1]), "bonus_materials") if number < len(slides) else None,
        close_knob("EndSlides", (1116, 36)), modal=True))
doc.write()
