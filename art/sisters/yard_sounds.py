"""Sounds of the player's actions in the kitchen, the study and the places between them."""
from foley.library import Sounds
from foley.rooms import HALL, OUTSIDE, TILES

with Sounds("Sisters") as sounds:
    sounds.step("kitchen", "TakeCalendar", "paper_tear")
    sounds.step("kitchen", "LightRange", "match fire", TILES)
    sounds.step("kitchen", "ThawIce", "put_glass sizzle+steam-4", TILES)
    sounds.step("kitchen", "TakeGlasses", "put_soft-6+glint-6")
    sounds.step("backdoor", "ReadParcels", "rope paper")
    sounds.step("backdoor", "OilBolts", "drip drip", TILES)
    sounds.step("backdoor", "OpenIcebox", "latch cupboard_open+breath-12", TILES)
    sounds.step("backyard", "FishTile", "splash drips-4+put_china-4", OUTSIDE)
    sounds.step("balcony", "TakeSignals", "paper", OUTSIDE)
    sounds.step("balcony", "LookThroughGlass", "slide_metal", OUTSIDE)
    sounds.step("balcony", "OpenLamp", "lever+candle 0.8 note_a-8", OUTSIDE)
    sounds.step("balcony", "DrawBolt", "bolt window_open", OUTSIDE)
    sounds.step("2nd_Floor", "PullFern", "leaves+rubble-10 key-4", HALL)
    sounds.step("2nd_Floor", "UnlockStudy", "unlock door_open", HALL)
    sounds.step("hole_zoom", "LookThroughKeyhole", "floor_creak-6")
    sounds.step("hole_zoom", "ReadScratches", "put_glass-6 whispers-10")
    sounds.step("hole_zoom", "lockAction", "gears-4 latch+note_a-8")
    sounds.step("hole_zoom", "OpenNursery", "handle", HALL)
    sounds.step("study", "TakeLetter", "envelope")
    sounds.step("secretaire_lock_zoom", "FitRosette", "fit_metal gears-4+slide_wood")
