"""The medals, the list of achievements, the notice of a new achievement, and the window with a large medal."""
import numpy as np

from flat import fittings, ornaments
from flat.document import ALWAYS_LOADED, looks, sprite, text_box, zone
from flat.materials import (BOTTLE_GREEN, BRASS, BRONZE, EBONY, GOLD, IRON, MAHOGANY, MIDNIGHT, OXBLOOD, SILVER, WALNUT,
                            cloth, smooth)
from flat.panels import (CENTRED, CREAM, DIM, GILT, attributes, button, control, group, panel, text,
                         transitions)
from flat.picture import AMBER, Picture, stack
from flat.relief import Relief
from flat.shapes import arc, box, disc, emblem, frame, joined, polygon, ring, star
from interface._achievements import FAMILIES
from interface._parts import MIDDLE, board, close_knob, crest, dialog, document, plate, velvet

METALS = {1: BRONZE, 2: SILVER, 3: GOLD}
RADIUS = 72
LEFT, TOP, WIDTH, HEIGHT, ROW = 230, 128, 820, 528, 96  # the visible part of the list, and the height of a line
LINING = (0.014, 0.019, 0.038)
# Keep the pictures of the notice in memory. The notice appears during play, when reading a file could make the game
# stutter.
PRELOADED = {"txt_block": ALWAYS_LOADED}


def wreath():
    sprig = joined(ornaments.leaf(22, 9, 0.1).turned(angle + lean).moved(*arc(RADIUS - 2, angle, angle, 1)[0])
                   for angle in range(186, 345, 12) for lean in (-32, 6))
    return sprig.mirrored() | disc(RADIUS - 2)


# For each family: the outline of its medals, and the colour of their enamel and ribbon.
STYLES = {"story": (wreath(), OXBLOOD),
          "search": (star(RADIUS + 16, RADIUS - 2, 16), MIDNIGHT),
          "puzzle": (disc(RADIUS + 3) | box(15, 20, 3, y=RADIUS + 3).around(14), BOTTLE_GREEN),
          "resolve": (box(2 * RADIUS - 14, 2 * RADIUS - 14, 5) | box(2 * RADIUS - 14, 2 * RADIUS - 14, 5).turned(45),
                      (0.04, 0.012, 0.045)),
          "collection": (disc(RADIUS) | disc(17, 0, RADIUS - 4).around(12), (0.008, 0.04, 0.05)),
          "patience": (polygon(arc(RADIUS + 13, 22.5, 382.5, 9)), (0.02, 0.014, 0.012))}


def medal(achievement, outline, enamel):
    metal = METALS[achievement.rank]
    relief = Relief(190, 190).lay(outline, metal, 3.5, 5).lay(disc(RADIUS - 3), metal, 2, on=3.5)
    relief.lay(ornaments.beads_around(RADIUS - 8, 2.9), metal, 2.8).carve(disc(RADIUS - 13), 2.5, 1, smooth(enamel))
    relief.carve(box(0.7, 40, y=38).around(72), 0.22, 0.4).lay(ring(RADIUS - 13, 2.2), metal, 1.2)
    sign = emblem(achievement.sign, 100)
    reach = max(np.hypot(*np.vstack(rings).T).max() for _, rings in sign.parts)
    return relief.emboss(sign.scaled((RADIUS - 18) / reach), metal, 4.5).lit(1.15)


def ribbon(colour):
    band = polygon([(-34, -64), (34, -64), (34, 0), (6, 26), (-6, 26), (-34, 0)])
    relief = Relief(90, 140).lay(band, cloth(np.multiply(colour, 2.4)), 2, 5)
    relief.carve(box(5, 66, x=22, y=-31).mirrored(), 0.2, 1, cloth((0.5, 0.34, 0.12)))
    return relief.lay(box(80, 11, 4, y=-60), GOLD, 3).lay(ring(8, 3.5).moved(0, 27), GOLD, 2).lit().moved(0, -104)


def add_medals():
    for family, achievements in FAMILIES.items():
        outline, colour = STYLES[family]
        band = ribbon(colour).shadowed(3)
        for achievement in achievements:
            large = medal(achievement, outline, colour)
            doc.model(f"medal_{achievement.name}", sprite(large.scaled(0.48).shadowed(2).trimmed(), 320, **PRELOADED))
            doc.model(f"medal_{achievement.name}_large", sprite(band, 310), sprite(large.shadowed(4).trimmed(), 320))


def stars(number, at):
    """The two templates for a row of stars: an empty star and a full one. Their distance is also the distance between
    the stars in the row."""
    return [control(f"Star{number}", "achievements_star", at),
            control(f"StarFull{number}", "achievements_star_full", (at[0] + 24, at[1]))]


def list_line():
    """The background of a line in the list. If the achievement is locked, the program shows the same line, only
    fainter. The bright rim makes the difference easier to see."""
    size = WIDTH - 16, ROW - 8
    line = Relief(WIDTH, ROW).lay(box(*size, 10, hollow=True), MAHOGANY, 3, 7)
    line.carve(box(size[0] - 18, size[1] - 16, 7, hollow=True), 2, 3, EBONY)
    return line.lay(frame(*size, 2.6, 10, hollow=True), GOLD, 2, on=2).lit(1.25)


def template():
    """The controls that the program copies for every line of the list."""
    def words(name, at, size, font, colour, align):
        return doc.label(name, at, size, text(None, font, colour, align), type="Button")

    line = list_line().moved(WIDTH / 2, ROW / 2)
    doc.model("achievements_line", looks(line, 100, 1.5), text_box(WIDTH, ROW, 0, 0, 0))
    track = Picture.painted(box(150, 6, 3), (0, 0, 0), 0.9)
    lateness = np.where(track.alpha > 0.4, 0.02 + (track.places()[0] + 75) / 155, 1)
    doc.model("achievements_progress", sprite(stack(track.halo(1, AMBER, 0.5), track), 300),
              sprite(Picture.of((0.95, 0.66, 0.22), lateness), 305, blend="ALPHAREF"))
    doc.model("achievements_score", sprite(fittings.roundel(25).lit().shadowed(2), 290))
    return group("templates", (0, 0),
                 button("Template1", "achievements_line", (0, 0), "achievements"), group("Icon1", (72, ROW // 2)),
                 words("Caption1", (336, 31), (392, 30), "button", GILT, "Left"),
                 words("Description1", (425, 62), (570, 30), "list", "FFFFFFFF", "Left"),
                 control("ScorePlace1", "achievements_score", (748, ROW // 2)),
                 words("Score1", (748, ROW // 2 - 2), (50, 30), "tag", CREAM, "Center"),
                 control("Progress1", "achievements_progress", (630, 33)), stars(1, (640, 33)), hide=True)


def add_list():
    # The program doesn't clip the list. So this wall covers everything except the list's visible part.
    wall = Relief(1280, 720).lay(box(1300, 740), WALNUT, 2)
    wall.carve(box(150, 520, 10, 540, 32, hollow=True).mirrored(), 3, 6)
    wall.lay(frame(122, 490, 1.6, 10, hollow=True).moved(540, 32).mirrored(), BRASS, 1)
    vine = ornaments.vine(190, 4.2).turned(90).moved(0, 30)
    wall.lay((vine | vine.scaled(1, -1)).moved(540, 32).mirrored(), BRASS, 2.4)
    for x in (-540, 540):
        fittings.add_moth(wall, x, 32, 70)
    wall = wall.lit(0.6).moved(*MIDDLE)
    x, y = wall.places()
    middle = (LEFT + WIDTH / 2, TOP + HEIGHT / 2)
    wall = wall.faded((np.abs(x - middle[0]) > WIDTH / 2 + 4) | (np.abs(y - middle[1]) > HEIGHT / 2 + 4))
    wall = stack(wall, fittings.picture_frame(WIDTH + 8, HEIGHT + 8, 18).shadowed(4).moved(*middle),
                 fittings.plate(420, 60, EBONY).shadowed(3).moved(640, 68),
                 crest().scaled(0.7).shadowed(2).moved(640, 30))
    doc.add(dialog("Achievements", "collection", attributes(SetPause=1),
                   doc.show("lining", velvet(WIDTH + 16, HEIGHT + 16, (0.004, 0.006, 0.014)), middle, 10),
                   control("Achievement_list", doc.model("achievements_view", text_box(WIDTH, HEIGHT, 0, LEFT, TOP))),
                   template(), doc.show("wall", wall.cut(0, 0, 1280, 720), (0, 0), 600),
                   doc.label("heading", (640, 69), (400, 44), text("ACHIEVEMENTS", "head", GILT), sort=610),
                   doc.label("Achievement_num", (1180, 94), (160, 34), text(None, "button", GILT), sort=610),
                   doc.label("advice", (640, 698), (800, 30), text("ACHIEVEMENTS_SCROLL", "note", DIM), sort=610),
                   close_knob("Close", (1180, 46)), createFunc="achievements"))


def pennant(width, height):
    """A cloth with a border of gold thread, which hangs from a brass rod at the origin."""
    def outline(inset):
        x, y = width / 2 - inset, height - inset
        return polygon([(-x, inset), (x, inset), (x, y - 26), (0, y), (-x, y - 26)])

    relief = Relief(width + 30, 2 * height + 10).lay(outline(0), cloth(np.multiply(LINING, 1.6)), 2, 6)
    relief.lay(outline(4) - outline(5.8), GOLD, 1)
    relief.lay(box(width + 8, 7, 3), BRASS, 3.5, 3.5, on=2).lay(disc(5.5, width / 2 + 4).mirrored(), GOLD, 5, 5.5, on=2)
    return relief.lit().shadowed(4).trimmed()


def add_notice():
    """Adds the notice of a new achievement. It hangs in front of the diary on the bar. There, it covers neither the
    list of words nor much of the scene."""
    width, height = 140, 144
    # A click on the notice also reaches what is behind it. So the click area leaves out the rod, which hangs in front
    # of the scene.
    doc.model("achievements_notice", sprite(pennant(width, height), 10, **PRELOADED),
              zone(-width // 2, 10, width // 2, height))
    doc.add(panel("AchievementNotification", "achievement", transitions("notice_in", "dialog_out"), group(
        "notice", (76, 572), control("Back", "achievements_notice"), group("image", (0, 50), sx=0.7, sy=0.7),
        doc.label("name", (0, 104), (width - 24, 52), text(None, "small", GILT, CENTRED)), stars("", (-24, 82)),
        control("glitter", "select hint", (0, 50), type="Particle"))))


def add_window():
    doc.add(dialog("AchievementWindow", "detail", group(
        "board", MIDDLE, doc.show("window", board(520, 500, lining=LINING).shadowed(9), (0, 0), 10),
        group("image", (0, -32)), doc.label("name", (0, 100), (480, 44), text(None, "head", GILT)),
        control("flourish", "flourish_gilt", (0, 132)),
        doc.label("description", (0, 182), (440, 70), text(None, "note", CREAM, CENTRED)),
        plate("Close", (0, 262), "CLOSE", "achievement", ["ESC", "ENTER"]))))


doc = document("achievements")
add_medals()
for name, metal in {"star": IRON, "star_full": GOLD}.items():
    doc.model(f"achievements_{name}", sprite(Relief(24, 24).lay(star(11, 5), metal, 2.5, 4).lit(1.3), 310, **PRELOADED))
add_list()
add_notice()
add_window()
doc.write()
