"""The menu of the bonus section, its music, and the question that leads to the deleted scene."""
from flat import fittings, ornaments, paper
from flat.document import looks, round_zone, sprite, text_box
from flat.materials import BRASS, EBONY, GOLD, MIDNIGHT, OXBLOOD, WALNUT, cloth
from flat.panels import CREAM, GILT, INK, attributes, button, control, group, panel, text, transitions
from flat.picture import AMBER, glow, stack
from flat.relief import Relief
from flat.shapes import box, disc, emblem, polygon, stroke
from interface._catalogue import FIGURINES, SONGS
from interface._parts import MIDDLE, answers, board, close_knob, crest, dialog, document, heading, notice, plate

# {button: Unicode name of its emblem}. The program identifies each section by the name of its button.
SECTIONS = {"CutScenes": "movie camera", "HiddenObject": "left-pointing magnifying glass",
            "Puzzles": "black chess knight", "Figures": "japanese dolls", "Achievements": "trophy", "Music": "violin",
            "Wallpapers": "frame with picture", "MakingOf": "artist palette", "DeletedScenes": "black scissors",
            "Kestrune2": "crystal ball"}
OWN_ACTIONS = {"Figures": "collection_figures", "Achievements": "addpanel=Achievements"}
NICHE = (196, 226)
MANTEL_Y = 176  # y of the shelf on which the figurines stand


def niche_place(index):
    return 640 + 228 * (index % 5 - 2), 320 + 250 * (index // 5)


def arch(width, height):
    return box(width, height, width / 2) | box(width, height / 2, 4, y=height / 4)


def cabinet():
    relief = Relief(1280, 720).lay(box(1300, 740), WALNUT, 2)
    relief.carve(box(1150, 94, 8, y=MANTEL_Y - 360 - 44), 12, 10, cloth((0.04, 0.012, 0.015)))
    relief.lay(box(1220, 16, 3, y=MANTEL_Y - 352), WALNUT, 12, 6, on=2)
    relief.lay(ornaments.beads_along((-604, MANTEL_Y - 351), (604, MANTEL_Y - 351), 2.6), BRASS, 2.4)
    for index in range(len(SECTIONS)):
        x, y = niche_place(index)[0] - 640, niche_place(index)[1] - 360
        relief.lay(arch(NICHE[0] + 10, NICHE[1] + 10).moved(x, y), BRASS, 3)
        relief.carve(arch(*NICHE).moved(x, y), 22, 30, cloth((0.012, 0.02, 0.044)))
        relief.lay(ornaments.corner(30, 1.8).moved(-104, -118).mirrored().moved(x, y), BRASS, 1.5)
    column = ornaments.vine(210, 4.4).turned(90).moved(0, 14)
    relief.lay((column | column.scaled(1, -1) | disc(8)).moved(602, 84).mirrored(), BRASS, 2.6)
    return stack(relief.lit(0.75), fittings.plate(380, 54, EBONY).shadowed(3).moved(0, -312),
                 crest().scaled(0.55).shadowed(2).moved(0, -342)).cut(-640, -360, 1280, 720)


def section(index, name, sign):
    thing = Relief(150, 150).emboss(emblem(sign, 118), GOLD, 6).lit(0.95).trimmed().moved(0, -18)
    label = fittings.plate(176, 36, EBONY).shadowed(2).moved(0, 84)
    model = doc.model(f"bonus_{name}", sprite(glow(104, AMBER, 0.7, 1.3).moved(0, -14), 40, "B_ACTIVE|B_PRESSED"),
                      looks(thing, 50, 6), sprite(label, 60), text_box(*NICHE, 0))
    x, y = niche_place(index)
    found = [control(f"Item_{figure}", f"figurine_{figure}_tiny", (640 - x + 74 * (place - 7), MANTEL_Y - y))
             for place, figure in enumerate(FIGURINES)]
    return button(name, model, (x, y), OWN_ACTIONS.get(name, "bonus_materials"),
                  doc.label("title", (0, 83), (170, 32), text(f"BONUS_{name}", "tag", CREAM)),
                  found if name == "Figures" else None)


def add_menu():
    doc.add(panel("Bonus_Materials", "bonus", transitions(), doc.show("cabinet", cabinet(), MIDDLE, 10),
                  doc.label("heading", (640, 49), (360, 44), text("MENU_EXTRAS", "head", GILT)),
                  [section(index, *entry) for index, entry in enumerate(SECTIONS.items())],
                  close_knob("Close", (1232, 44), "bonus_materials")))


def add_music():
    signs = {"play": polygon([(-5, -8), (9, 0), (-5, 8)]), "stop": box(13, 13, 1.5)}
    for name, sign in signs.items():
        doc.model(f"bonus_{name}", looks(fittings.knob(sign, 19, OXBLOOD if name == "stop" else MIDNIGHT), 320),
                  round_zone(21))
    rule = doc.model("bonus_rule", sprite(paper.ink(stroke([(-280, 24), (280, 24)], 0.3, 1, 0.3), opacity=0.5), 100))
    rows = [control(f"Song{number}", rule, (0, 48 * number), attributes(TrackName=song),
                    button("Play_Bonus_Track", "bonus_play", (-250, 0), "bonus_materials"),
                    button("Stop_Bonus_Track", "bonus_stop", (-250, 0), "bonus_materials", hide=True),
                    doc.label("title", (-50, 0), (320, 36), text(f"SONG_{song}", "main", INK, "Left")),
                    plate("Save_Bonus_Track", (196, 0), "BONUS_SAVE", "bonus_materials", size="small"))
            for number, song in enumerate(SONGS)]
    height = 48 * len(SONGS) + 190
    doc.add(dialog("Bonus_Music", "on a book", group(
        "board", MIDDLE, doc.show("music", board(680, height, 21).shadowed(9), (0, 0), 10),
        heading(doc, "BONUS_Music", (0, 58 - height // 2)), group("songs", (0, 140 - height // 2), rows),
        close_knob("CloseMus", (348, -8 - height // 2), "bonus_materials close"))))


def add_deleted_scene():
    doc.add(notice(doc, "Deleted_Scenes", "DELETED",
                   answers(("Play_BloodyIntroduction", "DELETED_PLAY", "bonus_materials"), ("Close", "BACK", "close")),
                   layer="on a book"))


doc = document("bonus")
add_menu()
add_music()
add_deleted_scene()
doc.write()
