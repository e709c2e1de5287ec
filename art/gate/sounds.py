"""Sounds for this chapter, most of them for the player's actions."""
from foley.library import Sounds
from foley.rooms import FAR, OUTSIDE

with Sounds("Gate") as sounds:
    sounds.named("Gate_Box_Chest", "clasps chest_open", OUTSIDE)
    sounds.named("Gate_Box_Hamper", "latch lid_open", OUTSIDE)
    sounds.named("Gate_Box_Crate", "crate_open", OUTSIDE)
    sounds.named("Gate_Piece", "leaves-6+put_china", OUTSIDE, gain_db=-4)
    sounds.named("Gate_Crank_Fall", "put_metal+put_wood", OUTSIDE)
    sounds.named("Gate_Mailbox_Open", "latch hinge+paper_slide-4", OUTSIDE)
    sounds.named("Gate_Door_Burn", "blast-4+fire-6 bolt", OUTSIDE)
    sounds.named("Gate_Figure_Slide", "slide_metal", gain_db=-8)
    sounds.named("Gate_Title", "toll", gain_db=-2)
    sounds.step("gate", "zone_board1", "pry board_fall", OUTSIDE)
    sounds.step("gate", "zone_board2", "pry board_fall+crow-9", OUTSIDE)
    sounds.step("gate", "zone_board3", "wood_break board_fall+wings-9", OUTSIDE)
    for box in ("box11", "box12"):
        sounds.step("crates", f"zone_{box}_close", "lid_close", OUTSIDE)
    sounds.step("mailbox", "minigame", "put_china fit", OUTSIDE)
    sounds.step("garden", "PartHolly", "leaves leaves+whisper_holly-12", OUTSIDE)
    sounds.step("garden", "WindWell", "fit_metal pulley+drips-8 put_wood", OUTSIDE)
    sounds.step("porch", "CutCord", "scissors heavy_fall-3+leaves 0.2 whisper_heather-12", OUTSIDE)
    for place in ("porch", "door_house"):  # the bell pull rings two bells, far inside the house
        sounds.step(place, "RingBell", "rope-9 small_bell+small_bell-4 0.5 small_bell-9", FAR)
    sounds.step("door_house", "NewActionTMP", "floor_creak+ghost-6")
