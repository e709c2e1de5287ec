"""The main menu: planks and things on the desk, which are its buttons, and three versions of the night outside."""
from flat import fittings, paper
from flat.document import ALWAYS_LOADED, looks, sprite, text_box, zone
from flat.materials import BRASS, EBONY
from flat.panels import CREAM, DIM, GILT, INK, button, control, group, panel, particles, text, transitions
from flat.picture import glow, stack
from flat.relief import Relief
from flat.shapes import curve, disc, polygon, ring, stroke
from interface._parts import MIDDLE, document, plate
from interface._shelf import padlock

PLANK_X, FIRST_PLANK_Y, PLANK_STEP = 161, 221, 61
TAG_WIDTH, TAG_HEIGHT = 132, 34


def scenery(name, *weather):
    """The view from the window. Its models and animations are in data/interface/scenery.xml."""
    def layer(node, at=(0, 0), model=None, *children, **settings):
        return control(node, f"menu_{model or node}", at, *children, **settings)

    return panel(name, "scenery",
                 layer("sky"), layer("house"), layer("figure", (585, 243), animation="menu_watch"),
                 layer("mist", (340, 400), animation="menu_mist_creep"), particles("smoke", "menu_smoke", (795, 130)),
                 weather, layer("lodge"), layer("light_candle", model="lodge_candle", animation="menu_flicker"),
                 layer("light_left", model="lodge_left", animation="menu_light_left"),
                 layer("light_right", model="lodge_right", animation="menu_light_right"),
                 layer("curtain", animation="menu_wind"), layer("rod"), layer("candle"), layer("flame", (415, 524)),
                 layer("glow", (415, 492), animation="menu_flicker"),
                 layer("lantern", (1052, 0), None, layer("lantern_glow", (0, 296), "glow", sx=1.3, sy=1.3),
                       animation="menu_swing"),
                 particles("dust", "menu_dust", (470, 430)), group("creaks", (0, 0), animation="menu_creaks"))


def add_moods():
    clouds = control("clouds", "menu_clouds", (-684, 44), animation="menu_clouds_drift")
    storm = group("storm", (0, 0), control("bolt", "menu_bolt", (590, 40)), control("flash_sky", "menu_sky_flash"),
                  control("flash_house", "menu_house_flash"), control("flash_lodge", "menu_lodge_flash"),
                  animation="menu_storm")
    fog = [control(f"fog{index}", "menu_mist", (340, 400), sy=height, animation=f"menu_fog_{position}")
           for index, (height, position) in enumerate(((1.5, "low"), (2.2, "high")))]
    doc.add(scenery("Main_Mainmenu1", clouds, storm, particles("rain", "menu_rain", (700, 20)),
                    control("clouds_near", "menu_clouds", (-1196, 20), sx=1.5, sy=1.1, animation="menu_clouds_haste"),
                    group("rainfall", (0, 0), animation="menu_rainfall")),
            scenery("Main_Mainmenu2", fog, particles("fireflies", "menu_fireflies", (790, 450)),
                    particles("moths", "menu_moths", (1052, 290))),
            scenery("Main_Mainmenu3", clouds, particles("snow", "menu_snow", (790, 300)),
                    particles("snow_near", "menu_snow_near", (790, 260))))


def plank_place(row):
    return PLANK_X, FIRST_PLANK_Y + PLANK_STEP * (row - 1)


def plank(name, row, key, does, *children, at=None, colour=CREAM, **settings):
    return button(name, f"menu_plank{row}", at or plank_place(row), does, text(key, "button", colour), *children,
                  **settings)


def parked(at, *buttons):
    """A parent for buttons that belong at `at`. To show such a button, the program moves it to the middle of the
    screen, and this parent shifts it from there to `at`."""
    return group("place", (at[0] - MIDDLE[0], at[1] - MIDDLE[1]), *buttons)


def luggage_tag(seed):
    half = TAG_WIDTH / 2
    outline = polygon([(-half - 18, -7), (-half - 4, -17), (half, -17), (half, 17), (-half - 4, 17), (-half - 18, 7)])
    outline -= disc(2.5, -half - 8)
    tag = paper.sheet(TAG_WIDTH + 40, TAG_HEIGHT + 2, seed, paper.TAN, ragged=0.5, outline=outline)
    eyelet = Relief(2 * TAG_WIDTH, 80).lay(ring(4, 2.4).moved(-half - 8, 0), BRASS, 1.2)
    eyelet.lay(stroke(curve([(-half - 8, 0), (-half - 22, -5), (-half - 20, -18), (-half - 6, -30)]), 1.6), BRASS, 1)
    return stack(tag.tinted((1.0, 0.92, 0.82)), eyelet.lit()).trimmed()


def desk_thing(name, key, tag_at, thing, at=None, **settings):
    """A thing on the desk, with a tag tied to it. Together, they are one button. `thing` is the centre and the size of
    the thing: (x, y, width, height)."""
    x, y, width, height = thing[0] - tag_at[0], thing[1] - tag_at[1], *thing[2:]
    light = glow(110, (1, 0.8, 0.45), 0.55).moved(x, y)
    model = doc.model(f"menu_{name}", sprite(light, 10, "B_ACTIVE|B_PRESSED"),
                      looks(luggage_tag(len(name)), 20), zone(-84, -19, 68, 19),
                      zone(x - width / 2, y - height / 2, x + width / 2, y + height / 2))
    return button(name, model, at or tag_at, "mainmenu",
                  doc.label("words", (0, -1), (TAG_WIDTH, TAG_HEIGHT), text(key, "caption", INK)), **settings)


def name_plate():
    doc.model("menu_name_plate", looks(fittings.plate(470, 56, EBONY), 20), text_box(470, 56, 22))
    return button("Profile", "menu_name_plate", (790, 40), "addpanel=SelProfile",
                  doc.label("PlayerName", (0, -9), (420, 30), text(None, "button", GILT)),
                  doc.label("change", (0, 14), (420, 20), text("MENU_NOT_YOU", "small", DIM)))


def for_developers():
    return [button("debug_button", "plate_small", (1190, 110), "newpanel=DebugPanel", text("DEBUG", "tag", CREAM),
                   doc.label("debug_otput", (-230, 40), (600, 24), text(None, "tag", CREAM, "Right")), hide=True),
            plate("ResetProfile", (5000, 5000), "DEBUG_RESET", "ResetProfile", size="small")]


doc = document("menu", ALWAYS_LOADED)
add_moods()
doc.add(panel(
    "MainMenu", "menu", transitions("menu_in", None, 0.4),
    plank("Start", 1, "MENU_PLAY", "start"),
    # These two planks look disabled. Once the player has a name, buttons cover them.
    [control(f"asleep{row}", "menu_plank_asleep", plank_place(row), text(key, "button", "FF75624A"))
     for row, key in ((2, "MENU_WARDS"), (3, "MENU_EXTRAS"))],
    parked(plank_place(2),
           plank("button_close_bonus_content", 2, "MENU_WARDS", "mainmenu",
                 doc.show("padlock", padlock(True).shadowed(2), (103, 2), 310), at=MIDDLE, colour=DIM),
           plank("button_open_bonus_content", 2, "MENU_WARDS", "mainmenu", at=MIDDLE, hide=True)),
    parked(plank_place(3), plank("button_bonus_material", 3, "MENU_EXTRAS", "bonus_materials", at=MIDDLE)),
    plank("Walkthrough", 4, "MENU_WALKTHROUGH", "walkthrough"),
    plank("button_options", 5, "OPTIONS", "addpanel=Options"),
    plank("Exit", 6, "MENU_EXIT", "addpanel=QuitQuestion", keys=["ESC"]),
    parked((520, 654), desk_thing("button_facts", "MENU_DIARY", (520, 654), (676, 616, 230, 50), at=MIDDLE)),
    desk_thing("button_cut_scenes", "MENU_FILMS", (1100, 570), (1085, 480, 92, 112)),
    desk_thing("button_strategy_guide", "MENU_GUIDE", (880, 690), (770, 662, 140, 36)),
    name_plate(), for_developers(), control("cover", "black"),
    music="waltz", createFunc="mainmenu"))
doc.write()
