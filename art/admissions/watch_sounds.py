"""Sounds for the watch room, its desk and the mains."""
from foley.library import Sounds
from foley.rooms import CELLAR, NEAR

with Sounds("Admissions") as sounds:
    sounds.step("Surveillance", "ReadMug", "put_china")
    sounds.step("Surveillance", "ReadKeyBook", "page_turn")
    sounds.named("Admissions_Screens_Wake", "big_switch power_on+screen_on 0.1 screen_on-4 screen_on-8+static-12")
    sounds.step("E_Box", "UnscrewCover", "screw screw slide_metal put_metal", CELLAR)
    sounds.named("Admissions_Mains_On", "sparks-6+power_on", CELLAR)
    sounds.step("Computer_Monitor", "InsertFloppy", "fit motor-12+beep_yes-4", NEAR)
    sounds.step("Computer_Camera", "InsertTape", "fit tape+static-10", NEAR)
    sounds.step("Computer_Camera", "TakeFrame", "paper_tear 0.5 slide_wood-8 put_stone-6")
