"""Sounds of the player's actions in the room, and of the letter."""
from foley.library import Sounds
from foley.rooms import NEAR

with Sounds("Intro") as sounds:
    sounds.step("room", "BurnoutBulb", "0.5 bulb_pop")
    sounds.step("room", "zone_box02_open", "drawer_open")
    sounds.step("room", "zone_box02_close", "drawer_close")
    sounds.step("room", "RemoveBurnoutBulb", "wood_creak-8+bulb_screw")
    sounds.step("room", "PutBulb", "bulb_screw")
    sounds.step("room", "ShowMovie", "handle hinge-4")
    sounds.named("Intro_Letter_Open", "envelope paper", NEAR)
