"""Panels over a scene: remarks, the frames of close-ups and films, new items, tutorials, and the loading screen."""
import numpy as np

from flat import fittings, ornaments, paper
from flat.document import ALWAYS_LOADED, fill, flip_book, looks, round_zone, sprite, text_box, zone
from flat.materials import BRASS, EBONY, GOLD, OXBLOOD, smooth, wood
from flat.panels import CENTRED, CREAM, FROM_TOP, INK, button, control, group, panel, text, transitions
from flat.picture import AMBER, Picture, glow, stack
from flat.relief import Relief
from flat.shapes import box, curve, disc, polygon, stroke
from interface._parts import MIDDLE, document, plate
from workshop import job, pictures
from workshop.documents import element

# The sort of the frame's first part. The program recognises each part by the last digit of its sort. The contents of a
# close-up have lower sorts.
FRAME_SORT = 900
MOULDING = 26
# The program stretches the frame between four points near the corners of the close-up's picture. These are the
# distances in pixels, to the right or down, from those points to the middle of each moulding.
LEFT, RIGHT, TOP, BOTTOM = -17, 8, -19, 1
# The program shifts the lower left corner by these pixels (right, down). `add_frame` compensates for this.
LOWER_LEFT_SHIFT = (-20, 3)
BAND, LINE_WIDTH = 34, 1000  # the height and width of remarks and instructions
FILM_TOP, FILM_BOTTOM = 88, 632


def smoke_band():
    """A dark band from the top of the screen down to a thin brass line. It fades out at both ends.

    The band of a remark hides the instruction behind it."""
    width = LINE_WIDTH + 160
    band = Picture.painted(box(width, BAND + 4, y=BAND / 2 - 2), (0.035, 0.025, 0.03), 0.97)
    x, _ = band.places()
    ends = np.clip((width / 2 - np.abs(x)) / 110, 0, 1)
    hair = stroke([(-width / 2 + 30, BAND), (width / 2 - 30, BAND)], 0.3, 1.8, 2, 1.8, 0.3)
    rule = Relief(width, 2 * BAND + 26).lay(hair, BRASS, 1)
    rule.lay((ornaments.flourish(120, 1.7) - box(130, 20, y=-12.5)).moved(0, BAND), GOLD, 1.2, on=0)
    return stack(band.faded(ends * ends * (3 - 2 * ends)), rule.lit(1.2)).trimmed()


def add_remarks():
    """Adds the panel for remarks, and the models for a puzzle's instruction and exit.

    Remarks and instructions have only one line, so that they don't cover the top of a close-up. If a translated remark
    needs two lines, its first line is still on the band."""
    band, words = smoke_band(), (LINE_WIDTH, BAND - 2)
    doc.model("remark_back", sprite(band, 10), zone(-350, 0, 350, BAND))
    doc.add(panel("AdvTutorial", "remark", transitions(), control("Back", "remark_back", (640, 0)),
                  doc.label("Text", (640, 15), words, text(None, "note", CREAM, FROM_TOP)), animFunc="hint"))
    # A puzzle shows "instruction_bar" at (640, 24), with a text in the font "note".
    doc.model("instruction_bar", sprite(band.moved(0, -24), 980), text_box(*words, 982, top=-25))
    doc.model("puzzle_exit", sprite(fittings.plate(130, 44, EBONY).shadowed(4), 980), text_box(130, 44, 982))


def moulding(upright, made_of):
    """A piece of moulding that the program can stretch. Its middle is at the origin."""
    def rail(width, at):
        return box(width, 400, x=at) if upright else box(400, width, y=at)
    relief = Relief(*((60, 260) if upright else (260, 60))).lay(rail(MOULDING, 0), made_of, 7, 11)
    for side in (-1, 1):
        relief.carve(rail(2, side * 7), 1.2).lay(rail(3.6, side * (MOULDING / 2 - 1.8)), BRASS, 2.2, 1.8, on=2.5)
    lit = relief.lit().shadowed(3)
    return lit.cut(-32, -100, 64, 200) if upright else lit.cut(-100, -32, 200, 64)


def corner_piece(across, down, adorned):
    """A brass corner over the joint of two mouldings, which is at the origin.

    `across` is 1 if one moulding runs to the right, and -1 if it runs to the left. `down` is 1 if the other one runs
    down, and -1 if it runs up."""
    half = MOULDING / 2 + 2
    arm = polygon([(-half, -half), (34, -half), *curve([(40, -half), (46, -7), (60, 0), (46, 7), (40, half)], steps=30),
                   (-half, half)])
    angle = arm | arm.mapped(lambda ring: ring[:, ::-1])
    relief = Relief(150, 150).lay(angle.scaled(across, down), BRASS, 4, 3)
    if adorned:
        sunk = stroke([(0, 0), (38, 0)], 21, 21, 18) | stroke([(0, 0), (0, 38)], 21, 21, 18)
        relief.carve(sunk.scaled(across, down), 1.6, 1, smooth((0.03, 0.016, 0.008), 0.3))
        sprig = ornaments.scroll(30, 2.5, leaves=2).moved(12, 4)
        relief.lay((sprig | sprig.mapped(lambda ring: ring[:, ::-1])).scaled(across, down), GOLD, 1.6)
        relief.lay(ornaments.leaf(9, 7, 0).moved(3, 0).around(8), GOLD, 2).lay(disc(4.5), smooth(OXBLOOD), 3.5)
    return relief.lit().shadowed(2.5)


def add_frame(name, light, dark, adorned=True):
    upright, level = moulding(True, wood(light, dark, True)), moulding(False, wood(light, dark))
    edges = [upright.moved(LEFT, 0), upright.moved(RIGHT, 0), level.moved(0, TOP),
             level.moved(0, BOTTOM)]
    corners = [corner_piece(1, 1, adorned).moved(LEFT, TOP), corner_piece(-1, 1, adorned).moved(RIGHT, TOP),
               corner_piece(-1, -1, adorned).moved(RIGHT, BOTTOM),
               corner_piece(1, -1, adorned).moved(*np.subtract((LEFT, BOTTOM), LOWER_LEFT_SHIFT))]
    # The program places each corner by the centre of its picture, and measures the edges from there. So the origin must
    # be in the middle of these pictures.
    parts = edges + [corner.cut(-86, -86, 172, 172) for corner in corners]
    doc.model(name, [sprite(part, FRAME_SORT + index) for index, part in enumerate(parts)])


def add_close_ups():
    add_frame("Border_Stretch3", (0.12, 0.042, 0.017), (0.02, 0.008, 0.005))
    # Only the program's test level for frames uses these two frames.
    add_frame("Border_Stretch", (0.04, 0.02, 0.012), (0.007, 0.004, 0.004))
    add_frame("Border_Stretch2", (0.3, 0.16, 0.06), (0.1, 0.045, 0.018), adorned=False)
    doc.model("interface_zoom_panel_fader", fill("A0040306", -1))
    doc.model("MiniAdventureBackground", fill("FFA0A0A8", 0, width=640, height=360))
    doc.model("zoom_close", looks(fittings.knob(fittings.cross(23), 24, OXBLOOD), FRAME_SORT + 50), round_zone(26))
    # The button that closes a close-up. It is low enough not to cover the words of a remark at the top of the screen.
    # Because of its sort, the ESC key presses this button instead of the menu button on the bar.
    doc.add(panel("ZoomOverlay", "scenery", button("bg_button_close", "zoom_close", (6, 6), "zoom_close",
                                                   keys=["ESC"], sort=1)))
    # The ESC key also leaves a puzzle that fills the screen. This button is invisible, because the puzzle's own panel
    # shows the exit.
    doc.add(panel("PuzzleKeys", "scenery", button("leave", None, (0, 0), "zoom_close", keys=["ESC"], sort=1)))


def add_new_item():
    light = glow(210, AMBER, 1.0, 1.5)
    x, y = light.places()
    angle = np.arctan2(y, x)
    rays = light.faded(0.55 + 0.3 * np.sin(angle * 14) + 0.2 * np.sin(angle * 23 + 1))
    dish = fittings.roundel(78, (0.03, 0.014, 0.02)).lit().shadowed(5)
    wings = Relief(400, 90).lay(ornaments.vine(104, 4.4).moved(72, 6).mirrored(), GOLD, 2.8).lit().shadowed(2)
    doc.add(panel("InvInfo", "new item", group("dish", (640, 320), doc.show("wings", wings, (0, 0), 20),
                                               doc.show("dish", dish, (0, 0), 30), group("item", (0, 0)),
                                               control("rays", doc.model("new_item_rays", sprite(rays, 10)),
                                                       animation="rotation"))))


def add_tutorials():
    slip = paper.sheet(380, 150, 47, ragged=1.8)
    pin = Relief(20, 20).lay(disc(7), BRASS, 5, 7).lit().shadowed(2).moved(0, -64)
    doc.model("tutorial_slip", sprite(stack(slip.shadowed(5), pin), 10), text_box(336, 104, 30, top=-54))
    arrow = Relief(90, 100).lay(ornaments.arrow(68).turned(180), GOLD, 5, 8).lit(2.2)
    arrow = stack(arrow.halo(8, AMBER, 1.8), arrow.shadowed(2)).trimmed()
    bobbing = [arrow.moved(0, -44 - 9 * np.cos(phase)) for phase in np.linspace(0, 2 * np.pi, 24, endpoint=False)]
    # An arrow that points down at its origin. It can also point at the bar, because the program draws it in the
    # tutorial's layer, which is above the bar.
    doc.model("tutorial_arrow", flip_book(bobbing, 24, 1900, once=False))
    doc.add(panel("Tutorial", "tutorial", transitions(),
                  control("text_tutorial", "tutorial_slip", MIDDLE, text(None, "list", INK, CENTRED),
                          plate("ok_tutorial", (0, 78), "TUT_OK", "tut_close", ["ENTER", "ESC"], "small", sort=2))))

    def step(number, key, at, *parts, **settings):
        return element("State", *parts, val=number, plus="CLICK", text=key, x=at[0], y=at[1], **settings)

    def pointing_at(x, y, left, right):
        return (element("Object", name="tutorial_arrow", x=x, y=y, fadein="fadein", fadeout="fadeout"),
                element("Rect", xmin=left, ymin=560, xmax=right, ymax=900))

    def tutorial(name, *steps):
        return element("Tutorial", *steps, name=name, panel="Tutorial", prefix="$ID_TUT_", animin=0, animout=0)

    everywhere = element("Rect", xmin=-5000, ymin=-5000, xmax=5000, ymax=5000)
    doc.add(tutorial("Diary", step(0, "Diary", (310, 450), *pointing_at(62, 578, 0, 116), ok=True)),
            tutorial("Map", step(0, "Map", (400, 470), *pointing_at(153, 610, 118, 190), ok=True),
                     step(1, None, MIDDLE, everywhere)))


def add_film_frame():
    def rule(side):
        line = stroke([(-620, 0), (620, 0)], 0.3, 1.6, 1.8, 1.6, 0.3)
        relief = Relief(1260, 60).lay(line, BRASS, 1)
        relief.lay(ornaments.vine(110, 2.4).scaled(1, -side).moved(20, side * 12).mirrored(), BRASS, 1.5)
        fittings.add_moth(relief, 0, side * 15, 36)
        return relief.lit(0.3).trimmed()

    # Everything in a film is drawn between this black background (sort 0) and the bands (sort 1500) above and below the
    # film.
    doc.model("film_frame", fill("FF000000", 0), fill("FF000000", 1500, height=FILM_TOP),
              fill("FF000000", 1500, top=FILM_BOTTOM, height=720 - FILM_BOTTOM),
              sprite(rule(-1).moved(640, FILM_TOP - 2), 1510), sprite(rule(1).moved(640, FILM_BOTTOM + 2), 1510))
    doc.model("film_area", zone(0, 0, 1280, 720))
    doc.model("film_skip", looks(fittings.plate(150, 38, EBONY), 1520), text_box(150, 38, 1522))
    # The player may click "Skip" just after the film has ended. So if a panel follows a film, it must not have a button
    # in this place that continues the story or closes a book.
    doc.add(panel("Movie_widescreen", "film", control("frame", "film_frame"),
                  button("Movie_widescreen", "film_area", (0, 0), "video_toggle_skip", keys=["ESC"], silence=True),
                  button("VideoSkip", "film_skip", (216, 60), "video_skip", text("SKIP", "tag", CREAM),
                         keys=["ESC"], sort=1, hide=True),
                  modal=True, destroyFunc="MovieDestroy"))


def add_between_chapters():
    doc.add(panel("Fader", "fader", control("black", "black")),
            panel("Loading", "loading", element("Transitions", element("FadeIn", panel="MainMenu", name="loading_in"),
                                                element("FadeIn", name="loading_late")),
                  control("house", "loading_dark"), control("wick", "loading_wick"),
                  control("progress", "loading_progress", type="Progress"),
                  doc.label("caption", (640, 634), (600, 40), text("LOADING", "button", CREAM)),
                  control("cover", "black")))


def save_spark():
    """Saves a spark on black, for particles whose colours are added to those of the picture."""
    y, x = np.abs(np.mgrid[-1:1:64j, -1:1:64j])
    fading = np.clip(1 - np.hypot(x, y), 0, 1)
    rays = np.exp(-x * 26) + np.exp(-y * 26) + 0.5 * np.exp(-np.abs(x - y) * 24) * fading ** 2
    light = rays * fading ** 1.5 + np.exp(-np.hypot(x, y) * 7) * 1.3 * fading
    pictures.save(job.out(f"{doc.path}/spark.png"), np.dstack([light] * 3))


doc = document("overlays", ALWAYS_LOADED)
add_remarks()
add_close_ups()
add_new_item()
add_tutorials()
add_film_frame()
add_between_chapters()
save_spark()
doc.write()
