"""The options, the choice of name and difficulty, the list of players, the pause menu, questions and notices."""
from flat import fittings, paper
from flat.document import ALWAYS_LOADED, looks, round_zone, sprite, text_box, zone
from flat.materials import BRASS, EBONY, OXBLOOD
from flat.panels import (CREAM, DIM, FAINT_INK, FROM_TOP, INK, RED_INK, attributes, button, check_box, control, group,
                         panel, text)
from flat.picture import AMBER, Picture, nothing, stack
from flat.relief import Relief
from flat.shapes import box, emblem, joined, stroke
from interface._parts import (answers, board, close_knob, dialog, document, heading, letter, notice, ok_button, plate,
                              spreading_dialog)
from workshop.documents import element

TRAVEL = 290  # how far a slider's coin can move
LONGEST_NAME = 14  # letters: even if all of them are wide, the name fits wherever it is shown
PLAYERS = 7
DIFFICULTIES = {"CASUAL": "candle", "ADVANCED": "old key", "EXPERT": "owl"}


def slider(name, key, y):
    return [doc.label(f"label_{name}", (-190, y - 34), (TRAVEL + 20, 32), text(key, "italic", INK, "Left")),
            control("scale", "dialogs_scale", (-190, y)),
            control(name, "coin", (-190 - TRAVEL // 2, y), type="Sliderhor", offset=TRAVEL)]


def add_options():
    marks = joined(box(1, 22 if mark % 5 == 0 else 15, x=mark * TRAVEL / 10) for mark in range(-5, 6))
    rail = Relief(TRAVEL + 30, 20).lay(box(TRAVEL + 22, 9, 4.5), BRASS, 3).carve(box(TRAVEL + 10, 3, 1.5), 2, 1, EBONY)
    doc.model("dialogs_scale", sprite(stack(paper.ink(marks, opacity=0.7), rail.lit().shadowed(1.2, 0.5)), 280))
    difficulty = doc.model("dialogs_difficulty", looks(paper.card(190, 44), 280, 1), text_box(190, 44, 300))
    ticks = {"cb_fullscreen": "FULLSCREEN", "cb_custom_cursors": "CURSOR", "cb_figures": "ANNOUNCE_FIGURES"}
    doc.add(spreading_dialog(
        doc, "Options", board(800, 500, 3), (640, 352), heading(doc, "OPTIONS", (0, -192)),
        slider("mus", "MUSIC", -76), slider("snd", "SOUND", 2), slider("brightness", "BRIGHTNESS", 80),
        doc.label("brightness_disabled", (-190, 108), (TRAVEL + 20, 24), text("BRIGHTNESS_OFF", "small", FAINT_INK)),
        [check_box(name, "tick", (60, -108 + 46 * row), "options", text(key, "main", INK, "Left", x=44))
         for row, (name, key) in enumerate(ticks.items())],
        doc.label("label_difficulty", (196, 40), (300, 32), text("DIFFICULTY", "italic", INK, "Left")),
        button("label_diff", difficulty, (190, 82), "options", text("CASUAL", "caption", RED_INK)),
        button("button_diff_down", "knob_prev_small", (66, 82), "options"),
        button("button_diff_up", "knob_next_small", (314, 82), "options"),
        plate("button_credits", (0, 160), "CREDITS", "options"),
        plate("button_figurines", (-160, 160), "FIGURINES", "options", size="wide", hide=True),
        plate("button_acievments", (160, 160), "ACHIEVEMENTS", "options", size="wide", hide=True),
        doc.label("version", (0, 206), (300, 24), text(None, "small", FAINT_INK)),
        plate("Close", (0, 262), "DONE", "close", ["ESC", "ENTER"]), createFunc="options"))


def add_new_game():
    width, height = 246, 250
    lit = Picture.painted(box(width, height, 8, hollow=True), AMBER).halo(5, AMBER, 1.5)
    seal = fittings.seal(25, stroke([(-9, 0), (-3, 8)], 4) | stroke([(-3, 8), (10, -9)], 4, 2.5)).shadowed(2)
    choice = doc.model("dialogs_choice", sprite(lit, 90, "B_ACTIVE|B_PRESSED"),
                       sprite(Picture.painted(box(width, height, 8, hollow=True), (0.3, 0.17, 0.05), 0.2), 110,
                              "B_UNCHECKED"),
                       sprite(seal.moved(width / 2 - 34, 36 - height / 2), 320, "B_CHECKED"),
                       zone(-width / 2, -height / 2, width / 2, height / 2))
    name_plate = doc.model("dialogs_mode", sprite(fittings.plate(176, 36, EBONY).shadowed(2), 120),
                           text_box(176, 36, 300))
    cards = []
    for number, (key, sign) in enumerate(DIFFICULTIES.items(), 1):
        at = (266 * (number - 2), 84)
        card = paper.card(width, height, number, drawing=emblem(sign, 84).moved(0, -62)).shadowed(2, 0.5)
        # The program tints the titles of the difficulties that aren't chosen. This would turn paper green, so the
        # titles are on dark plates.
        title = control(f"mode_{number}", name_plate, (0, 4), attributes(difficutly=number), text(key, "tag", CREAM))
        cards += [doc.show("card", card, at, 100, title,
                           doc.label("about", (0, 76), (212, 92), text(f"{key}_ABOUT", "small", INK, FROM_TOP))),
                  check_box(f"cb_{number}", choice, at, "game_mode", attributes(difficutly=number))]
    doc.add(spreading_dialog(
        doc, "GameMode", board(880, 540, 8), (640, 352), heading(doc, "NAME_HEAD", (0, -218)),
        doc.label("ask", (0, -154), (600, 30), text("NAME_ASK", "italic", INK)),
        doc.show("line", paper.ink(paper.pen_line([(-250, 0), (250, 0)], 1.8)), (0, -76), 280),
        doc.label("TextProf", (0, -98), (520, 44), text(None, "head", "FF1E1A3A"), type="Editbox", ok_btn="btn_ok",
                  cancel_btn="btn_cancel", maxlen=LONGEST_NAME),
        cards, plate("btn_ok", (-118, 282), "NAME_OK", "profile"), plate("btn_cancel", (118, 282), "BACK", "close"),
        spreading=1000, createFunc="game_mode"))


def add_players():
    strip = Picture.painted(box(470, 42, 5), (0, 0, 0), 0.35)
    lit = stack(Picture.painted(box(470, 42, 5), AMBER, 0.22), strip.halo(3, AMBER, 0.6))
    row = doc.model("dialogs_player", sprite(strip, 100, "B_NORMAL"), sprite(lit, 100, "B_ACTIVE|B_PRESSED"),
                    sprite(strip.faded(0.4), 100, "B_DISABLED"), text_box(470, 42, 300))
    cross = doc.model("dialogs_strike", looks(fittings.knob(fittings.cross(14), 16, OXBLOOD), 320, disabled=nothing()),
                      round_zone(19))
    rows = [(button(f"Name{index}", row, (-12, 46 * index - 112), "profile", text(None, "button", CREAM, "Left", x=14)),
             button(f"DeleteQuestion{index}", cross, (248, 46 * index - 112), "profile")) for index in range(PLAYERS)]
    doc.add(dialog("SelProfile", "dialog", group(
        "board", (640, 356), doc.show("players", board(580, 490, lining=(0.035, 0.012, 0.014)).shadowed(9), (0, 0), 10),
        heading(doc, "PLAYERS", (0, -192), dark=True), rows,
        button("Prev", "knob_prev", (-300, 26), "profile"), button("Next", "knob_next", (300, 26), "profile"),
        plate("New", (-118, 256), "PLAYER_NEW", "profile"),
        plate("Ok", (118, 256), "DONE", "profile close", ["ENTER"]), close_knob("Close", (298, -254), "profile close")),
        createFunc="profile"))


def add_pause():
    choices = [("Resume", "PAUSE_RESUME", "close", ["ESC", "ENTER"]), ("button_options", "OPTIONS", "addpanel=Options"),
               ("Walkthrough", "MENU_WALKTHROUGH", "walkthrough close"), ("ToMenu", "PAUSE_MENU", "newpanel=MainMenu")]
    doc.add(dialog("Pause", "pause", attributes(SetPause=1), group(
        "board", (640, 350), doc.show("pause", board(420, 400, 5).shadowed(9), (0, 0), 10),
        heading(doc, "PAUSE", (0, -140), 300),
        [plate(name, (0, 62 * row - 58), *choice, size="wide") for row, (name, *choice) in enumerate(choices)],
        plate("ToExtras", (0, 62 * len(choices) - 120), "PAUSE_EXTRAS", "bonus_materials", size="wide", hide=True)),
        createFunc="pause"))

    # The game opens this panel when its window loses the focus during play. The panel covers everything, and a click
    # anywhere closes it.
    room = element("Sprite", texture="data/img/menu/pause.jpg", w=1280, h=720, txt_block=ALWAYS_LOADED)
    doc.add(panel("GlobalPause", "away", attributes(SetPause=1), control("room", doc.model("dialogs_dark_room", room)),
                  doc.label("head", (760, 250), (660, 120), text("AWAY_HEAD", "title", "FFE6D3AE")),
                  doc.label("text", (760, 340), (660, 120), text("AWAY_TEXT", "note", DIM)),
                  button("Close", doc.model("dialogs_anywhere", zone(0, 0, 1280, 720)), (0, 0), "close",
                         keys=["ESC", "ENTER"], silence=True), modal=True))


def add_notices():
    doc.model("letter", sprite(letter(600, 330, 31).shadowed(9), 10))
    told = {"PromptEnterName": "NAME_MISSING", "ProfileExist": "NAME_TAKEN", "GameComplete": "GAME_COMPLETE",
            "Notification_ProfileCorrupted": "PROFILE_CORRUPTED", "ContentLocked": "CONTENT_LOCKED"}
    for name, key in told.items():
        doc.add(notice(doc, name, key, ok_button()))
    doc.add(notice(doc, "Question", None,
                   answers(("button_ok", "YES", "question close"), ("button_cancel", "NO", "question close")),
                   node="Text"),
            notice(doc, "QuitQuestion", "QUIT_QUESTION",
                   answers(("Quit", "MENU_EXIT", "exit"), ("Stay", "STAY", "close"))),
            notice(doc, "Profile_Delete", "PLAYER_DELETE",
                   doc.label("TextProf", (0, -14), (520, 44), text(None, "head", RED_INK)),
                   answers(("DeleteOK", "PLAYER_FORGET", "profile close"), ("Keep", "PLAYER_KEEP", "close")),
                   createFunc="profile"))


doc = document("dialogs", ALWAYS_LOADED)
add_options()
add_new_game()
add_players()
add_pause()
add_notices()
doc.write()
