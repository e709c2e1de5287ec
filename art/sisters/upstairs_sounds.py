"""Sounds of the player's actions in the bathroom, the linen closet, the twins' room and the cellar."""
from foley.library import Sounds
from foley.rooms import CELLAR, TILES

with Sounds("Sisters") as sounds:
    sounds.step("bathroom", "FitTap", "fit_metal screw", TILES)
    sounds.step("bathroom", "PullPlug", "chain cork drain", TILES)
    sounds.step("bathroom", "FitKnob", "put_glass+fit handle door_open", TILES)
    sounds.step("bathroom", "ReadNote", "paper", TILES)
    sounds.named("Sisters_Dryer_Starts", "hair_dryer", TILES)
    sounds.named("Sisters_Dryer_Runs", "switch hair_dryer+paper_slide-4", TILES)
    sounds.named("Sisters_Chest_Unlocks", "gears unlock+bird-10")
    sounds.step("bathroom_chest", "LiftLid", "chest_open")
    sounds.step("bathroom_chest", "ReadReceipt", "paper")
    sounds.named("Sisters_Gorgon_Unlocks", "tick tick tick clasps")
    sounds.step("night", "LowerFlap", "cupboard_open+music_box-9")
    sounds.step("night", "ReadRhyme", "paper+whisper_count-10")
    sounds.step("basement", "PullCord", "beads-6+switch power_on-8", CELLAR)
    sounds.step("basement", "CutBandage", "scissors scissors cloth+breath-10", CELLAR)
    sounds.step("basement", "ReadNote", "paper", CELLAR)
    sounds.step("basement", "OnActEnd", "clasps+ghost-8", CELLAR)
