"""The sounds of actions in the orchard and the cemetery."""
from foley.library import Sounds
from foley.rooms import OUTSIDE

with Sounds("Mothers") as sounds:
    sounds.named("Mothers_Title_Three", "church_bell+wind_gust-8 crow-10", gain_db=-2)
    sounds.step("Yard", "HangLadder", "rope put_wood+wood_creak-6", OUTSIDE)
    sounds.step("Yard", "OpenShutter", "tap window_open+leaves-4 owl-12", OUTSIDE)
    sounds.step("Yard", "ReadTags", "leaves-6+paper", OUTSIDE)
    sounds.step("Yard", "CountNotches", "wipe-4 whisper_count-8", OUTSIDE)
    sounds.step("Yard", "TryKitchenDoor", "door_locked", OUTSIDE)
    sounds.step("Cemetery", "BurnRope", "lighter sizzle-4+rope chest_open", OUTSIDE)
    sounds.step("Cemetery", "UnlockTray", "unlock drawer_open+tins-4", OUTSIDE)
    sounds.step("Cemetery", "PullTarpaulin", "cloth+curtain put_soft+wings-10", OUTSIDE)
    sounds.step("Cemetery", "CrownKing", "put_metal spring-6 slide_stone-4 coin", OUTSIDE)
    sounds.step("Cemetery", "FireCrowGun", "fit_metal 0.4 blast+crow-4+wings-4 put_soft-4", OUTSIDE)
    sounds.step("Cemetery", "DigDahlias", "dig+leaves-8 put_china-6", OUTSIDE)
    sounds.step("Cemetery", "BrushSundial", "brush brush", OUTSIDE)
    sounds.step("Cemetery", "OpenUrn", "bolt stone_slide+dread-12", OUTSIDE)
    sounds.step("Cemetery", "ReadRegister", "page_turn", OUTSIDE)
    sounds.step("Trunk_HO", "On_Pumpkin", "match candle")
