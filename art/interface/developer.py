"""Panels that only developers see: jumps into the story, test levels, and a list of a scene's actions for checking
their sounds."""
from flat import fittings
from flat.document import fill, looks, text_box
from flat.materials import EBONY
from flat.panels import CREAM, GILT, attributes, button, check_box, control, group, panel
from flat.shapes import emblem
from interface._catalogue import PUZZLES, SEARCHES
from interface._parts import document
from workshop.documents import element

# Names of buttons. The program decides where each of them leads.
JUMPS = ["MainMenuSimple", "MainMenuZoom", "BorderTest", "Intro", "Gates", "Garden", "Sisters", "Backdoor",
         "SecondFloor", "Backyard", "Bathroom", "Basement", "MotherHouseFrontStartBtn"]
SCENES = ["Intro_door", "Mothers_Cemetery", "Admissions_Entrance"]
BORDER_PARTS = ["left", "right", "top", "bottom", "top left", "top right", "bottom right", "bottom left"]
BORDER_BUTTONS = {"Pivot_Left": "Pivot left", "Pivot_Center": "Pivot centre", "Pivot_Right": "Pivot right",
                  "CustomPivot": "Pivot as typed", "Rotation": "Enable Rotation", "Frame_Stretch": "Stretch",
                  "Frame_Stretch_Simple": "Stretch, simple"}


def words(literal, align="Center", colour=CREAM, **settings):
    return element("Text", text=literal, font="small", color=colour, align=align, pixels=True, **settings)


def key(name, at, does, caption=None, *children, **settings):
    return button(name, "developer_key", at, does, words(caption or name), *children, **settings)


def column(index, title, keys):
    """A column of buttons. Each of `keys` is (name, actions, caption, attributes); the last two are optional."""
    x = 165 + 317 * index
    return [doc.label("title", (x, 26), (300, 30), words(title, colour=GILT)),
            [key(name, (x, 62 + 38 * row), *rest) for row, (name, *rest) in enumerate(keys)]]


def add_jumps():
    searches = [level.split("_", 1) for page in SEARCHES for level in page]
    puzzles = [(level, "debug_StartMG") for page in PUZZLES for level in page]
    story = [(name, "debug_panel") for name in JUMPS] + [(name, "debug_StartAdv") for name in SCENES]
    hunts = [(f"search_ho_{index}", "debug_panel", level, attributes(level=level, chapter=chapter, stage=1))
             for index, (chapter, level) in enumerate(searches)]
    doc.add(panel("DebugPanel", "menu", control("ground", "developer_ground"), column(0, "Story", story),
                  column(1, "Searches", hunts + [("TestFigures", "collection_figures"), ("TestCrash", "TestCrash")]),
                  column(2, "Puzzles", puzzles[:12]), column(3, "More puzzles", puzzles[12:]),
                  key("Back", (1116, 690), "newpanel=MainMenu", keys=["ESC"])),
            panel("SelectTest", "notice", control("shade", "shade"),
                  doc.label("about", (640, 280), (900, 30), words("Tests are chosen at the start: docs/testing.md")),
                  key("Jumps", (640, 340), "newpanel=DebugPanel"), key("Close", (640, 380), "close", keys=["ESC"]),
                  modal=True))


def add_test_levels():
    things = [doc.show(f"object{number}", fittings.knob(emblem(sign, 50), 44).shadowed(), (340 + 200 * number, 360), 10)
              for number, sign in enumerate(("old key", "black chess knight"), 1)]
    back = key("Back", (1116, 690), "newpanel=DebugPanel", keys=["ESC"])
    doc.add(panel("Chapter1_Level1", "scenery", control("ground", "developer_ground"), things, back))
    doc.add(panel(
        "Tests_Border", "scenery", control("ground", "developer_ground"), group("Border", (640, 240)),
        [check_box(f"CheckBox_{part}", "tick", (40, 40 + 40 * part), "border_test", attributes(Tag=part),
                   words(name, "Left", x=44)) for part, name in enumerate(BORDER_PARTS)],
        [key(f"Button_{name}", (165, 420 + 38 * row), "border_test", caption)
         for row, (name, caption) in enumerate(BORDER_BUTTONS.items())],
        [doc.label(f"CustomPivot_{axis}", (x, 534), (90, 30), words("0"), type="Editbox", maxlen=5)
         for axis, x in (("X", 370), ("Y", 470))],
        doc.label("Status", (780, 30), (900, 30), words("")), back))


def add_sound_list():
    line = doc.model("developer_line", text_box(300, 22, 300, 0, 0))
    doc.add(panel("SOUND_Debug", "tutorial",
                  control("Stretch_Background", doc.model("developer_dot", fill("C0000000", 200, width=1, height=1))),
                  control("SOUND_Debug_Folder", line, (10, 8), words("", "LeftTop", GILT)),
                  key("SOUND_Debug_Reset", (480, 20), "", "Reset"),
                  button("ActionName", line, (10, 44), "", words("No actions...", "LeftTop", "FFFFFFFF")),
                  control("ActionLabel", line, (320, 44), words("", "LeftTop", "FFFFFFFF"))))


doc = document("developer")
doc.model("developer_ground", fill("FF4A4A52", 0))
doc.model("developer_key", looks(fittings.plate(304, 34, EBONY), 400, 1), text_box(304, 34, 402))
add_jumps()
add_test_levels()
add_sound_list()
doc.write()
