"""The bars at the bottom of the screen: for scenes, for searches and for puzzles."""
import numpy as np

from flat import faces, fittings, ornaments, paper
from flat.document import ALWAYS_LOADED, flip_book, looks, round_zone, sprite, text_box, zone
from flat.materials import EBONY, OXBLOOD, WAX
from flat.panels import CREAM, FROM_TOP, GILT, attributes, button, check_box, control, group, panel, text
from flat.picture import AMBER, Picture, glow, nothing, stack
from flat.shapes import box, curve, frame, lettering, stroke
from interface import _shelf as shelf
from interface._parts import document
from workshop.documents import element, once, spline

# The positions of the open and the closed drawer. They must be the same in all bars whose drawer slides, because the
# player's profile stores the drawer's current position.
OPEN, SHUT = (640, shelf.TOP), (640, 708)
DIARY, MAP, MENU = (62, 628), (153, 648), (100, 700)
DOLL, HINT = (1190, 622), (1180, 700)
PLATE = (132, 32)
RING = 62  # the radius of the ring around the doll
UNDER_POINTER = "B_ACTIVE|B_PRESSED"
# The order in which things are drawn, from back to front. After the shelf come the words of a list (100) and the items
# (1000).
SHELF_SORT, END_SORT, THING_SORT, PLATE_SORT, LABEL_SORT = 10, 1100, 1150, 1300, 1500


def corners():
    """Yields the areas in the corners that keep clicks from the scene. They cover only what is visible there: the ends
    of the shelf, the diary and the doll's ring."""
    for side, corner in ((1, 0), (-1, 1280)):
        edge = [(0, 0), (0, -136), *shelf.END_EDGE[1:-2], (198, 0)]
        yield element("Senszone", *(element("Vector", x=corner + side * x, y=720 + y) for x, y in edge))
    yield zone(DIARY[0] - 44, DIARY[1] - 50, DIARY[0] + 44, DIARY[1] + 50)
    yield element("Senszone", element("Vector", x=DOLL[0], y=DOLL[1]), element("Vector", x=RING, y=0))


def add_shelves():
    doc.model("bar_drawer", sprite(shelf.drawer().shadowed(2, 0.4), SHELF_SORT))
    doc.model("bar_list", sprite(shelf.list_paper().shadowed(2, 0.4), SHELF_SORT))
    doc.model("bar_ends", sprite(shelf.end_piece(1).moved(0, 720), END_SORT),
              sprite(shelf.end_piece(-1).moved(1280, 720), END_SORT))
    doc.model("bar_area", text_box(1280, shelf.HEIGHT + 100, 0, top=0))
    doc.model("bar_corners", *corners())
    doc.model("bar_opens", text_box(1280 - 2 * shelf.END_WIDTH, 200, 0, shelf.END_WIDTH, 688))
    doc.model("bar_holds", text_box(1280, 300, 0, 0, shelf.TOP - 10))


def tip(width, height, x, y):
    """The dark background and the text box of a tooltip, which appears when the pointer is on its control."""
    smoke = Picture.painted(box(width, height, 6), (0.05, 0.03, 0.03), 0.88).blurred(1).moved(x, y)
    return [sprite(smoke, LABEL_SORT, UNDER_POINTER),
            text_box(width, height, LABEL_SORT + 2, x - width / 2, y - height / 2)]


def add_drawer_fittings():
    size = shelf.SLOT_SIZE
    rim = Picture.painted(frame(size + 3, size + 3, 2.4, 8, hollow=True), (1, 0.86, 0.5))
    lit = stack(glow(size // 2 + 6, AMBER, 0.55, 1.2), rim.halo(3), rim)
    doc.model("bar_slot", sprite(lit, 20, UNDER_POINTER), text_box(size, size, 20))
    doc.model("bar_counter", text_box(size - 10, size - 2, 1002))
    for name, degrees in {"next": 90, "prev": -90}.items():
        arrow = fittings.knob(ornaments.arrowhead(19).turned(degrees), 19)
        doc.model(f"bar_{name}", looks(arrow, 30), round_zone(21))
    doc.model("bar_lock", sprite(glow(26, AMBER, 1.1, 1.3), 28, "B_ACTIVE"), round_zone(17),
              sprite(shelf.padlock(True).shadowed(1.5), 30, "B_CHECKED"),
              sprite(shelf.padlock(False).shadowed(1.5), 30, "B_UNCHECKED"), tip(210, 28, -70, -58))
    doc.model("bar_label", text_box(500, 30, LABEL_SORT + 2))
    smoke = Picture.painted(box(124, 30, 6), (0.05, 0.03, 0.03), 0.88).blurred(1)
    doc.model("bar_label_back", sprite(smoke, LABEL_SORT))
    doc.model("Question", sprite(fittings.knob(lettering("?", 24, faces.STURDY).fitted(15), 13, OXBLOOD)
                                 .shadowed(1.5).moved(26, -26), 1002))
    for name, light in {"PageIndicator": 0.5, "PageIndicatorActive": 1.4}.items():
        doc.model(name, sprite(fittings.roundel(6, (0.6, 0.35, 0.08)).lit(light), 40))


def add_diary():
    doc.model("inventory2_diary_button_closed", looks(shelf.closed_diary(), THING_SORT), zone(-44, -50, 44, 50))
    opened = shelf.open_diary()
    doc.model("inventory2_diary_button_opened", sprite(opened.halo(7, AMBER, 0.9), THING_SORT - 1),
              looks(opened, THING_SORT), zone(-56, -44, 56, 44))
    # The quill writes four lines, and stays at the end of the last one.
    quill = shelf.quill(64).turned(-100).shadowed(2, 0.45).trimmed()
    frames = [quill.moved(6 + step * 4.2, -22 + line * 11 - step * 0.6 + 2 * (step % 2))
              for line in range(4) for step in range(9)]
    doc.model("bar_writing", flip_book([nothing(), *frames], 16, THING_SORT + 10))


def add_plates():
    plate = fittings.plate(*PLATE, EBONY)
    doc.model("bar_map", looks(shelf.compass(), THING_SORT), round_zone(31))
    doc.model("bar_map_at_rest", sprite(shelf.compass().greyed(0.6).tinted(0.6).shadowed(1.2), THING_SORT))
    doc.model("bar_menu", looks(plate, PLATE_SORT, 1.5), text_box(*PLATE, PLATE_SORT + 10))
    doc.model("bar_plate", sprite(plate.shadowed(1.5), PLATE_SORT), text_box(*PLATE, PLATE_SORT + 10))
    # The doll and the plate below her are one button. Both light up under the pointer.
    (x, y), (width, height) = np.subtract(HINT, DOLL).tolist(), PLATE
    rim = Picture.painted(frame(*PLATE, 2.6, 6, hollow=True), (1, 0.88, 0.55)).moved(x, y)
    doc.model("bar_hint", sprite(glow(86, AMBER, 1.1, 1.3), END_SORT + 10, UNDER_POINTER),
              sprite(stack(rim.halo(3.5, AMBER, 2), rim), PLATE_SORT + 5, UNDER_POINTER), round_zone(RING),
              zone(x - width // 2, y - height // 2, x + width // 2, y + height // 2))
    doc.model("bar_expert", sprite(fittings.plate(*PLATE, WAX), PLATE_SORT + 20), text_box(*PLATE, PLATE_SORT + 22))
    doc.model("bar_dial", sprite(shelf.count_dial().shadowed(2), THING_SORT), round_zone(33), tip(250, 52, 92, -70))
    doc.model("Model_White", sprite(nothing(), THING_SORT))


def add_skip_plate():
    """Adds the animations of the skip button's plate, which glows like embers.

    The glow spreads from left to right while the button recharges, and flickers when the button is ready."""
    embers = Picture.painted(box(PLATE[0] - 9, PLATE[1] - 9, 4), (0.6, 0.22, 0.03)).blurred(1)
    x, _ = embers.places()
    filling = [embers.faded(0.75 * np.clip((edge - x) / 8, 0, 1)) for edge in np.linspace(-1, 1.1, 24) * PLATE[0] / 2]
    levels = [embers.faded(0.75 * level / 8) for level in range(11)]
    glimmer = [(levels[level], 3) for level in (8, 9, 10, 9, 8, 7, 6, 7, 8)]
    plays = {"idle0": glimmer, "idle1": glimmer, "idle2": glimmer, "use": levels[::-1], "grow": filling,
             "idle_static": [levels[8]]}
    for name, frames in plays.items():
        doc.model(f"interface_skip_button_{name}", flip_book(frames, 14, PLATE_SORT + 2))


def add_list():
    """Adds the labels for the twelve words of a search. The program uses them in each search that has a node with the
    name "Labels_List"."""
    columns, rows = 4, 3
    width = shelf.LIST_WIDTH // columns
    line = doc.model("bar_list_line", text_box(width - 8, 28, 100))
    doc.add(panel("Labels_List", "bar", [
        control(f"label_{row * columns + column + 1}", line, (640 + (column - 1.5) * width, 643 + row * 28),
                text(None, "list", "FFFFFFFF")) for row in range(rows) for column in range(columns)]))
    path = curve([(-76, 4), (-30, -1), (30, 2), (78, -3)], steps=25)
    doc.model("eraser", flip_book([paper.ink(stroke(path[:end], 1.2, 3.4, 2.6, 1.4), paper.RED_INK)
                                   for end in range(4, 26, 3)], 26, 110))


def shield(name, area):
    """An area that keeps clicks and dropped items from the picture behind it. Scenes find it by `name`, puzzles by its
    child "MenuZone"."""
    return control(name, area, (0, 0), control("MenuZone", area))


def ends(helps):
    """Everything at the two ends of a bar. `helps` is "hint" in scenes and searches, and "skip" in puzzles."""
    does = f"gameplay_{helps}"
    return [control("ends", "bar_ends"), shield("gameplay_bgr2", "bar_corners"),
            button("DiaryButton", "inventory2_diary_button_closed", DIARY, "OpenDiary"),
            control("Diary", "bar_writing", DIARY),
            button("MenuButton", "bar_menu", MENU, "addpanel=Pause", text("BAR_MENU", "tag", CREAM), keys=["ESC"]),
            control("doll", "interface_doll_idle_static", DOLL),
            button(f"{helps.title()}Button", "bar_hint", DOLL, does),
            button("HintButton2", f"inventory2_button_{helps}_full", DOLL, does, hide=True),
            control("plate", "bar_plate", HINT, text(f"BAR_{helps.upper()}", "tag", CREAM)),
            control("skip_plate", "interface_skip_button_idle_static", HINT) if helps == "skip" else None,
            control("expert_mode", "bar_expert", HINT, text("EXPERT", "tag", GILT), hide=True),
            group("particle_start", (DOLL[0] - 34, DOLL[1] + 10)),
            doc.label("text2", (640, 100), (600, 30), text(None, "tag", CREAM), hide=True)]


def drawer(at, slides=False):
    slots = [(shelf.slot_x(index), shelf.SLOT_Y) for index in range(shelf.SLOTS)]
    arrows_x, arrows_y = shelf.slot_x(shelf.SLOTS - 1) + 75, shelf.SLOT_Y + 17 * slides
    pad = control("InvertoryPad", "bar_drawer", (0, 0),
                  shield("gameplay_bgr", "bar_area"),
                  [button(f"btn_{index}", "bar_slot", place, "inventory") for index, place in enumerate(slots)],
                  [control(f"text_{index}", "bar_counter", place, text(None, "tag", CREAM, "RIGHT|BOTTOM"))
                   for index, place in enumerate(slots)],
                  button("b_prev", "bar_prev", (-arrows_x, arrows_y), "inventory"),
                  button("b_next", "bar_next", (arrows_x, arrows_y), "inventory"), touch_strip())
    if not slides:
        return group("Shelf", at, pad)
    return [group("DockingPane", at, attributes(anim_time=250, hold_time=900), pad,
                  check_box("LockButton", "bar_lock", (arrows_x, 34), "gameplay_lock",
                            text("BAR_LOCK", "small", CREAM, FROM_TOP, y=4, flag=UNDER_POINTER))),
            control("OpenPaneZone", "bar_opens"), control("HoldPaneZone", "bar_holds")]


def touch_strip():
    """The strip of slots that a finger scrolls on a touch screen. The program copies "zone_item" for every slot.

    The strip begins at the left edge of the screen, because the program uses its x on the screen as the scroll
    position."""
    return [control("scrolling_object", "bar_strip", (-640, 0),
                    button("zone_item", "bar_strip_slot", (640 + shelf.slot_x(0), shelf.SLOT_Y), "inventory",
                           hide=True)),
            group("PointedItemPlace", (shelf.slot_x(0) - shelf.SLOT_STEP // 2, -50)), group("PageIndicators", (0, 6))]


def item_bar(name, helps, *parts):
    """A bar with the inventory. In a puzzle, the compass isn't a button, because the map can't be opened from there."""
    compass = (button("MapButton", "bar_map", MAP, "ShowMap") if helps == "hint"
               else control("MapButton", "bar_map_at_rest", MAP))
    label = control("text", "bar_label", (640, 580), text(None, "tag", CREAM), control("back", "bar_label_back"),
                    hide=True)
    return panel(name, "bar", *parts, compass, label, createFunc="inventory")


def search_bar(name):
    counts = [doc.label(count, (MAP[0], MAP[1] + down), (60, 24), text(None, "tag", colour), sort=THING_SORT + 2)
              for count, down, colour in (("Items_left", -12, CREAM), ("Items_total", 10, GILT))]
    return panel(name, "bar", control("list", "bar_list", OPEN), control("HO_bgr", "bar_area", OPEN), ends("hint"),
                 button("dial", "bar_dial", MAP, "", text("SEARCH_COUNT", "small", CREAM, FROM_TOP, y=9,
                                                          flag=UNDER_POINTER), silence=True), counts)


doc = document("bars", ALWAYS_LOADED)
add_shelves()
add_drawer_fittings()
add_diary()
add_plates()
add_skip_plate()
add_list()
# The program leaves 13 pixels between two slots of the strip. With this width, the slots match the hollows in the
# drawer's picture.
doc.model("bar_strip_slot", text_box(shelf.SLOT_STEP - 13, shelf.SLOT_SIZE, 20))
doc.model("bar_strip", text_box(shelf.SLOTS * shelf.SLOT_STEP, shelf.HEIGHT, 0,
                                640 - shelf.SLOTS * shelf.SLOT_STEP / 2, 0))

eased = np.sin(np.linspace(0, np.pi, 9) - np.pi / 2) / 2 + 0.5
path_up = [(OPEN[0], float(SHUT[1] + (OPEN[1] - SHUT[1]) * fraction)) for fraction in eased]
doc.add(once("docking_pane_open", spline("position", 0.25, path_up)),
        once("docking_pane_close", spline("position", 0.25, path_up[::-1])))

for bar, helps in {"Inventory": "hint", "Minigame": "skip"}.items():
    doc.add(item_bar(bar, helps, drawer(OPEN), ends(helps)),
            item_bar(f"{bar}_wide", helps, drawer(SHUT, slides=True), ends(helps)))
doc.add(search_bar("Gameplay"), search_bar("Gameplay_wide"))
# These bars are also used on narrow screens, where nothing opens a drawer. So their drawers are always open.
for bar, helps in {"ComputerInventory_wide": "hint", "ComputerMinigame_wide": "skip"}.items():
    doc.add(item_bar(bar, helps, drawer(OPEN), ends(helps)))
doc.write()
