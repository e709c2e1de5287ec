"""The fifteen figurines, the cabinet in which the player collects them, and the notices about new figurines."""
from typing import NamedTuple

import numpy as np

from flat import ornaments
from flat.document import looks, sprite, zone
from flat.materials import BRASS, EBONY, GOLD, SILVER, WALNUT, smooth
from flat.panels import CENTRED, FLOWING, GILT, INK, RED_INK, attributes, button, check_box, control, group, text
from flat.picture import AMBER, aged, glow, stack
from flat.relief import Relief
from flat.shapes import blob, box, curve, disc, emblem, joined, oval, polygon, ring, stroke
from interface._catalogue import FIGURINES
from interface._parts import MIDDLE, board, close_knob, dialog, document, plate
from workshop.documents import once, spline

SKIN = smooth((0.72, 0.54, 0.43), 0.8, 0.03)
WHITE, BLACK, GREY = (0.66, 0.62, 0.54), (0.014, 0.013, 0.016), (0.3, 0.29, 0.28)
BROWN, AUBURN, NAVY, ROSE = (0.09, 0.045, 0.02), (0.17, 0.05, 0.015), (0.02, 0.04, 0.11), (0.42, 0.13, 0.15)
WINE, MOSS, STRAW, TEAL = (0.14, 0.012, 0.02), (0.05, 0.09, 0.03), (0.5, 0.33, 0.1), (0.05, 0.17, 0.16)


class Figure(NamedTuple):
    coat: tuple
    hair: tuple
    holds: str  # what the figurine holds, as the Unicode name of a symbol
    hat: tuple = ()  # (a key of HATS, colour)
    wears: str = ""  # any of: skirt apron collar shawl beard moustache glasses plaits bun
    size: float = 1.0


FIGURES = {
    "Mailman": Figure(NAVY, BROWN, "envelope", ("cap", NAVY), "moustache"),
    "Grandfather": Figure((0.075, 0.12, 0.25), WHITE, "mantelpiece clock", (), "beard"),
    "YoungHeather": Figure((0.2, 0.12, 0.33), AUBURN, "rabbit", (), "skirt collar plaits", 0.8),
    "YoungHolly": Figure((0.03, 0.15, 0.06), AUBURN, "bird", (), "skirt collar plaits", 0.8),
    "Mother": Figure(ROSE, AUBURN, "rose", (), "skirt collar bun"),
    "Grandmother": Figure((0.05, 0.04, 0.07), WHITE, "old key", (), "skirt shawl bun glasses", 0.94),
    "Cook": Figure((0.12, 0.2, 0.33), GREY, "hot beverage", ("bonnet", WHITE), "skirt apron"),
    "DarkDahlia": Figure(WINE, BLACK, "wilted flower", ("brim", BLACK), "skirt shawl"),
    "Gardener": Figure(MOSS, GREY, "herb", ("brim", STRAW), "apron beard"),
    "Vicar": Figure(BLACK, GREY, "open book", (), "collar glasses"),
    "Dressmaker": Figure((0.36, 0.2, 0.04), BLACK, "black scissors", (), "skirt bun glasses"),
    "Sexton": Figure((0.06, 0.06, 0.065), BROWN, "bell", ("brim", BROWN), "moustache"),
    "DoctorCrane": Figure(WHITE, BLACK, "hourglass", (), "beard glasses"),
    "NightPorter": Figure(TEAL, AUBURN, "electric torch", ("cap", BLACK), ""),
    "Nurse": Figure(TEAL, BROWN, "candle", ("bonnet", WHITE), "skirt apron collar"),
}
# The outlines of hats, as (half width, y) from the top down.
HATS = {"cap": [(20, -159), (35, -152), (36, -146), (29, -138), (29, -131)],
        "brim": [(8, -160), (22, -154), (27, -139), (50, -134), (52, -128)],
        "bonnet": [(10, -160), (30, -154), (37, -143), (30, -134), (33, -129)]}
FOOT = 150  # y of the lower edge of the figurine's stand
SHELF_SCALE, SHELVES = 0.44, (-84, 84, 252)


def turned(profile):
    side = np.array(profile, float)
    return polygon([*side, *(side[::-1] * (-1, 1))])


def rounded_off(profile):
    """Rounds the corners of an outline by cutting each of them off twice."""
    points = np.array([(0, profile[0][1] - 1), *profile], float)
    for _ in range(2):
        cut = np.stack([0.8 * points[:-1] + 0.2 * points[1:], 0.2 * points[:-1] + 0.8 * points[1:]], axis=1)
        points = np.vstack([points[:1], cut.reshape(-1, 2), points[-1:]])
    return points


def glaze(colour):
    return smooth(colour, 0.95, 0.22)


def held(figure):
    if figure.holds != "mantelpiece clock":
        return emblem(figure.holds, 50)
    # Draw a clock that shows five past four, the time at which the clock in the story opens.
    hands = stroke([(0, -4), (7, -16)], 1.6) | stroke([(0, -4), (8, 1)], 2.4)
    return ring(18, 3).moved(0, -4) | hands | box(36, 7, 2, 0, 20) | box(24, 4, 1, 0, 15) | disc(3.5, 0, -25)


def add_body(relief, figure):
    coat = glaze(figure.coat)
    if "skirt" in figure.wears:
        relief.turn(turned(curve([(10, -80), (31, -62), (27, -14), (44, 36), (58, 90), (60, 122)])), coat, 0.6)
        folds = (stroke(curve([(x * 0.4, 0), (x * 0.8, 56), (x, 118)]), 0.5, 5, 7) for x in (-42, -20, 2, 24, 44))
        relief.carve(joined(folds), 2, 4)
        relief.lay(ornaments.beads_along((-55, 119), (55, 119), 4), glaze(WHITE), 2.5)
    else:
        for side in (-15, 15):
            relief.turn(box(27, 84, 6, side, 76), glaze(np.multiply(figure.coat, 0.4)))
            relief.lay(oval(33, 19, side * 1.2, 116), glaze(BLACK), 8, on=10)
        relief.turn(turned(curve([(10, -80), (34, -62), (33, -10), (38, 30), (42, 62)])), coat, 0.7, 4)
        relief.carve(stroke([(0, -66), (0, 62)], 1.4), 1)
        relief.lay(joined(disc(2.6, 6, y) for y in range(-54, 56, 18)), GOLD, 2)
        relief.lay(polygon([(1, -50), (9, -78), (22, -68), (14, -60)]).mirrored(), coat, 2)
    if "apron" in figure.wears:
        colour, hem = (WHITE, 84) if "skirt" in figure.wears else (BROWN, 56)
        relief.lay(turned([(14, -56), (17, -12), (25, 30), (29, hem - 6), (0, hem)]), glaze(colour), 1.6)
    if "shawl" in figure.wears:
        wool = glaze(GREY if figure.hair == WHITE else BLACK)
        relief.lay(turned([(12, -80), (36, -64), (38, -44), (2, -14)]), wool, 3, 5)
    if "collar" in figure.wears:
        relief.lay(oval(22, 14).turned(24).moved(10, -70).mirrored(), glaze(WHITE), 2.4)
    relief.lay(stroke(curve([(32, -58), (41, -24), (19, -4)]), 19, 17, 13).mirrored(), coat, 8, 9, on=24)
    relief.lay(held(figure).filled().moved(0, -18), GOLD, 0.1, on=34)
    relief.emboss(held(figure).moved(0, -18), GOLD, 3).lay(disc(7, 16, 0).mirrored(), SKIN, 5, on=37)


def add_head(relief, figure):
    hair = smooth(figure.hair, 0.6, 0.25)
    if "bun" in figure.wears:
        relief.lay(disc(16, 0, -146), hair, 12, 16, on=8)
    relief.lay(oval(66, 64, 0, -114), hair, 16, 30, on=8).lay(oval(54, 60, 0, -104), SKIN, 18, 27, on=18)
    relief.lay(oval(7, 9, 0, -100), SKIN, 2.4, 4).paint(disc(5.5, 15, -95).mirrored(), (0.66, 0.2, 0.17), 0.6, 3)
    lid = curve([(6, -108), (11, -105), (17, -108)], steps=12)
    brow = lid * (1, -0.6) - (0, 179)
    relief.paint((stroke(lid, 0.8, 1.9, 0.8) | stroke(brow, 1.2, 0.5)).mirrored(), (0.05, 0.025, 0.015))
    relief.paint(oval(8, 4, 0, -88), (0.38, 0.05, 0.04))
    relief.lay(stroke(curve([(3, -133), (19, -126), (28, -106)]), 14, 15, 5).mirrored(), hair, 5, 7, on=26)
    if "plaits" in figure.wears:
        plait = joined(oval(14 - knot, 14, 30 + knot / 2, -100 + 10 * knot) for knot in range(6))
        relief.lay(plait.mirrored(), hair, 5, on=33)
    if "beard" in figure.wears:
        beard = blob([(-24, -97), (-10, -86), (0, -84), (10, -86), (24, -97), (18, -74), (0, -60), (-18, -74)])
        relief.lay(beard, hair, 6, 9, on=32)
    if "beard" in figure.wears or "moustache" in figure.wears:
        relief.lay(ornaments.leaf(19, 7, 0.12).turned(22).moved(0, -94).mirrored(), hair, 2.5, on=37)
    if "glasses" in figure.wears:
        relief.lay(ring(8.5, 1.4).moved(11.5, -107).mirrored() | box(6, 1.3, y=-108), SILVER, 1, on=37)
    if figure.hat:
        kind, colour = figure.hat
        relief.turn(turned(rounded_off(HATS[kind])), glaze(colour), 0.5, 24)
        if kind == "cap":
            relief.lay(oval(56, 13, 0, -129), glaze(BLACK), 4, on=38).lay(disc(5, 0, -145), GOLD, 2)


def figurine(figure):
    relief = Relief(170, 380)
    add_body(relief, figure)
    add_head(relief, figure)
    stand = Relief(160, 40).turn(turned([(60, -14), (66, -11), (62, -6), (63, 3), (72, 8), (72, 14)]), EBONY, 0.3)
    stand.lay(box(130, 3, 1.5, y=-11) | box(144, 3, 1.5, y=10), BRASS, 1.5)
    standing = aged(relief.lit(1.1)).moved(0, -124).scaled(figure.size).moved(0, 124)
    return stack(standing, stand.lit(1.4).moved(0, FOOT - 14)).trimmed()


def add_cabinet(pictures):
    plank = Relief(900, 24).lay(box(884, 14), WALNUT, 5).lay(box(884, 2.6, y=-4), BRASS, 1.4).lit(1.4).shadowed(5)
    case = stack(board(880, 600, lining=(0.04, 0.012, 0.015)), *(plank.moved(0, y + 14) for y in SHELVES))
    places = []
    for index, name in enumerate(FIGURINES):
        small = pictures[name].moved(0, -FOOT).scaled(SHELF_SCALE)
        at = (index % 5 * 164 - 328, SHELVES[index // 5] + 8)
        model = doc.model(f"figurine_{name}_shelf", looks(small, 100, 4), zone(-46, -140, 46, 0))
        places += [doc.show("missing", small.halo(1.2, (0, 0, 0), 0.55), at, 50),
                   button(f"Item_{name}", model, at, "collection_figures")]
    doc.add(dialog("Collection_Figures", "collection", attributes(SetPause=1), group(
        "cabinet", (640, 374), doc.show("cabinet", case.shadowed(9), (0, 0), 10),
        doc.label("heading", (0, -256), (400, 44), text("FIGURINES", "head", GILT)), places,
        close_knob("Close", (448, -308)))))


def stage(*children):
    """A board with a figurine in a lit alcove, and room for text on its right."""
    return group("board", MIDDLE, control("sheet", "figurines_stage"),
                 group("pedestal", (-226, 14), control("Item", "figurines_nothing")),
                 doc.label("Caption", (130, -150), (420, 44), text(None, "head", RED_INK)),
                 control("flourish", "flourish", (130, -118)), *children)


def add_notices():
    alcove = Relief(250, 400).lay(box(232, 376, 110), BRASS, 3)
    alcove.carve(box(222, 366, 105), 12, 30, smooth((0.012, 0.018, 0.04), 0))
    lit = stack(alcove.lit(), glow(110, AMBER, 0.4).moved(0, -20)).moved(-226, 0)
    doc.model("figurines_stage", sprite(stack(board(780, 440, 14), lit).shadowed(9), 10))
    doc.model("figurines_nothing", zone(0, 0, 1, 1))
    close = plate("Close", (0, 232), "OK", "close", ["ESC", "ENTER"])
    for number, words in ((1, "FIGURE_FOUND_1"), (2, None)):
        again = check_box("Checkbox_ShowNotification", "tick", (0, 130), "",
                          text("ANNOUNCE_FIGURES", "main", INK, "Left", x=44))
        doc.add(dialog(f"Notification{number}_Figures", "detail", attributes(SetPause=1), stage(
            doc.label("text", (130, 4), (400, 200), text(words, "main", INK, CENTRED)),
            again if number == 2 else None, close),
            destroyFunc="collection_figures"))
    doc.add(dialog("Info_Figures", "detail", stage(
        doc.label("Text", (130, 26), (390, 236), attributes(SeparatePages=1, CurrentPage=0),
                  text(None, "hand", INK, FLOWING)),
        button("Btn_Prev", "knob_prev_small", (80, 170), "collection_figures"),
        button("Btn_Next", "knob_next_small", (180, 170), "collection_figures"), close)))
    settling = 1 - 0.25 * np.exp(-np.linspace(0, 6, 16))
    doc.add(once("figures_main_figures_info_to_scene_anim4132771386",
                 spline("scale", 2.041, [*map(float, settling), 1], "pedestal"),
                 spline("alpha", None, {0: "00FFFFFF", 0.12: "FFFFFFFF", 1: "FFFFFFFF"})))


doc = document("figurines")
pictures = {name: figurine(FIGURES[name]) for name in FIGURINES}
for name, picture in pictures.items():
    doc.model(f"figurine_{name}", sprite(picture, 100))
    doc.model(f"figurine_{name}_tiny", sprite(picture.moved(0, -FOOT).scaled(0.24).shadowed(2), 100))
add_cabinet(pictures)
add_notices()
doc.write()
