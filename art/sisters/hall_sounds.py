"""Sounds for the hall, the living room, the stairwell and the servants' passage."""
from foley.library import Sounds
from foley.rooms import HALL

with Sounds("Sisters") as sounds:
    sounds.named("Sisters_Front_Door", "0.5 door_close 0.2 bolt-4", HALL)
    sounds.step("entrance", "TakePlan", "paper+found-6")
    sounds.step("entrance", "SearchCoat", "cloth")
    sounds.step("entrance", "ReadHeights", "brush-4")
    sounds.step("living_room", "CutCord", "cut rope-4 cloth")
    sounds.step("living_room", "DoorOpenAction", "unlock cupboard_open")
    sounds.step("clock_top_zoom", "FitHand", "fit_metal tick")
    sounds.step("clock_top_zoom", "SetClock", "gears-3 small_bell small_bell+lid_open-6")
    sounds.step("clock_top_zoom", "TakeConsent", "paper")
    sounds.step("stairs", "HookKey", "tap keys", HALL)
    sounds.step("stairs", "TrySwitch", "switch 0.2 switch", HALL)
    sounds.step("stairs", "SwitchOnLight", "switch+bulb_screw-14", HALL)
    sounds.step("stairs", "NoteCellar", "door_locked", HALL)
    sounds.step("stairs", "UnlockCellar", "unlock door_open+breath-10", HALL)
    sounds.step("portrait_zoom", "ScrapePaint", "scratching brush+ghost-10")
    sounds.step("corridor_02", "UnlockKitchen", "unlock door_open", HALL)
    sounds.step("corridor_02", "LookAtBells", "small_bell-10", HALL)
    sounds.step("message_zoom", "PutTape", "fit")
    for action in ("PlayMessage", "PressDead", "PressEmpty"):
        sounds.step("message_zoom", action, "button")
