"""Sounds for puzzles and scenes, which the C++ code or a document plays by name."""
from foley.library import Sounds
from foley.rooms import CELLAR, HALL, NEAR, OUTSIDE, ROOM, TEMPLE, TILES

# Decibels: sounds that every move makes are softer than sounds that are heard only once.
MOVE = -6

with Sounds() as shared:
    shared.named("Gate_Letter_Move", "paper_slide", NEAR, MOVE, multi=3)
    shared.named("Gate_Puzzle_RightPlace", "fit+right-8", NEAR, -3)
    shared.named("Sisters_KP_Puzzle_Use", "fit", NEAR, -3)
    shared.named("entrance_light_switch", "switch", NEAR, -4, multi=3)
    shared.named("Sisters_Bed_Lock_Turn", "dial", NEAR, MOVE, multi=3)
    shared.named("Find_item_B1", "treasure", HALL, -2, multi=1)

with Sounds("Intro") as intro:
    intro.named("Intro_knock_x6", "knock_twice", HALL, 6)  # the scenes play it at less than half its volume
    intro.named("Prolog_BoxOpen", "cupboard_open")
    intro.named("Prolog_LightSwitch", "switch")
    intro.named("Prolog_Chain_Lock", "door_chain")
    intro.named("Prolog_Open_Lock", "unlock")
    intro.named("Prolog_Turn_Handle", "handle")
    intro.named("Prolog_Open_Door", "door_open+wind_gust-7")

with Sounds("Gate") as gate:
    gate.named("Gate_Gate_Open", "padlock chain-3 gate_open", OUTSIDE)
    gate.named("Gate_Door_ShutDown", "door_slam", OUTSIDE, 3)
    gate.looped("Gate_Door_Creaks", "loop_door", 1)

with Sounds("Sisters") as sisters:
    sisters.named("lamp_zoom_PutWire", "fit_metal", NEAR, -2)
    sisters.named("corridor_02_AttachSwitch", "sparks-4 power_on")
    sisters.named("Sisters_UPSTAIRS_snake_emblems", "slide_metal-4 fit_metal", NEAR, -2)
    sisters.named("GlassesCasePutHand", "put_china-3+fit", NEAR, -3)
    sisters.named("Sisters_placing_moving_lady", "dial", NEAR, MOVE - 2)
    sisters.named("HairDryer_insert1", "fit_metal", NEAR, -4)
    sisters.named("HairDryer_insert2", "fit", NEAR, -4)
    sisters.named("HairDryer_insert3", "button", NEAR, MOVE)
    sisters.named("Sisters_SwitchMG", "gear", NEAR, MOVE)
    sisters.named("Sisters_Yard_Gate_Opens", "latch gate_open", OUTSIDE, -3)
    sisters.named("Sisters_Case_Opens", "clasps-3 lid_open+right-6", ROOM, -2)
    sisters.looped("HairDryer_slider1", "loop_slider", 1)
    sisters.looped("shkatulka_mech1", "loop_clockwork", 2)

with Sounds("Mothers") as mothers:
    mothers.named("lock_game_gear_move", "gear", NEAR, MOVE, multi=3)
    mothers.named("Mothers_Pilars_PutPeshka", "put_stone", OUTSIDE)
    mothers.named("Mothers_Pilars_PutGlass", "put_glass", OUTSIDE, -2)
    mothers.named("Mothers_Pilars_Turn", "slide_stone", OUTSIDE, MOVE, multi=3)
    mothers.named("Mothers_Pilars_Right", "latch+shimmer-6", OUTSIDE, -3)
    mothers.named("paint_on_molbert", "cork-3 brush", ROOM, -3)
    mothers.named("MusicBox_Key_insert", "key_in", NEAR, -3)
    mothers.named("MusicBox_MusicBoxKey_Rotate", "wind_up", NEAR, -3)
    for number, note in enumerate(("note_d", "note_f", "note_a", "note_c"), 1):
        mothers.named(f"mb_melody1_{number}", note, ROOM, multi=3)
    mothers.named("start_game", "fit_metal gears-2", ROOM, -2)
    mothers.named("Mouse_Click", "button", NEAR, MOVE)
    mothers.named("room_zone_box02_open", "card_flip", NEAR, MOVE)
    mothers.named("E_Bag_ReturnSignAction", "card_flip+right-3", ROOM, -4)
    mothers.named("Sisters_Chest_Open", "latch lid_open")
    mothers.named("Gate_Crate_Open_01", "put_wood", NEAR, MOVE, multi=3)
    mothers.named("Find_item_A2", "found", ROOM, -4)
    mothers.named("Scull_insert", "bones put_stone", TEMPLE, -2)
    mothers.named("Mothers_catacomb_SculMG", "put_stone+candle-3", CELLAR, -4, multi=3)
    mothers.named("Cross_Rotat", "slide_stone+gear-6", CELLAR, -4, multi=3)
    mothers.named("CrossFail", "rubble-5+toll", CELLAR, -2)
    mothers.named("painting_on_wall", "slide_wood-4 put_wood", ROOM, -2)
    mothers.named("painting_swap", "slide_wood put_wood-2", ROOM, MOVE)
    mothers.named("Mothers_Rails_Meet", "fit_metal 0.2 lever-4+small_bell-8", ROOM, -2)
    mothers.named("Mothers_Niche_Unlocks", "gears-4 latch", ROOM, -2)
    mothers.named("Mothers_Mosaic_Whole", "put_stone shimmer-4", CELLAR, -2)

with Sounds("Admissions") as admissions:
    admissions.looped("SectrtaryLock_MG_Screw", "loop_screw")
    admissions.named("SectrtaryLock_MG_Click", "latch", NEAR, -2)
    admissions.named("SectrtaryLock_MG_Open", "spring-5 bolt steel_door", TILES)
    admissions.named("Large_Switch", "big_switch", ROOM, -4, multi=1)
    admissions.named("Camera_Ok", "beep_yes", NEAR, MOVE)
    admissions.named("Computer_ComputerOnActions", "computer_start", ROOM, -4)
    admissions.named("Email_Crash", "beep_no static+sparks power_off", ROOM)
    admissions.looped("Diode_E_Box", "loop_hum", -4)
    admissions.named("Diode_Rotate", "dial", NEAR, MOVE, multi=3)
    admissions.named("Key_press", "key_beep", NEAR, MOVE, multi=3)
    admissions.named("SurveillanceDoor_Unlock", "beep_yes-6 buzzer_lock", TILES)
    admissions.named("Dial_Turn", "dial", NEAR, MOVE, multi=3)
