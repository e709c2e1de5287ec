"""What is heard of the steps between the hill path, the cellar and the carved door."""
from foley.library import Sounds
from foley.rooms import CELLAR, HALL, OUTSIDE

with Sounds("Mothers") as sounds:
    sounds.named("Mothers_Title", "toll+wind_gust-8", louder=-2)
    sounds.named("Mothers_Closet_Pocket", "cloth+button-6")
    sounds.named("Mothers_Suitcase_Pocket", "clasps+cloth-4")
    sounds.step("House_Front", "LightLantern", "lighter candle+owl-14", OUTSIDE)
    sounds.step("House_Front", "OpenDoor", "handle heavy_door", OUTSIDE)
    sounds.step("House_Front", "UnlockGate", "key_in padlock chain+crow-12", OUTSIDE)
    sounds.step("House_Front", "ReadOrders", "bottles-4+paper", OUTSIDE)
    sounds.step("Hall", "LightFire", "lighter fire", HALL)
    sounds.step("Hall", "CutCord", "cut rope+cupboard_open", HALL)
    sounds.step("Hall", "HookHatbox", "cardboard heavy_fall-6+beads-3", HALL)
    sounds.step("Hall", "UnlockCabinet", "keys unlock cupboard_open+cat-14", HALL)
    sounds.step("Hall", "ReadBible", "book_open", HALL)
    sounds.step("Hall", "TurnPhotograph", "put_glass paper_slide")
    sounds.step("Carved_Door", "TakeBill", "paper")
    sounds.step("Carved_Door", "setEmblemBird", "fit wings-8")
    sounds.step("Carved_Door", "setEmblemFish", "fit bubbles-8")
    sounds.step("Carved_Door", "setEmblemCat", "fit cat-10")
    sounds.step("Carved_Door", "zone_goto_2nd_Floor", "bolt+heavy_door", HALL)
    sounds.step("Girls_Closet_HO", "SetBouquet", "leaves-4+put_china")
    sounds.step("Basement", "CutStraps", "cut cut clasps+chest_open-4", CELLAR)
    sounds.step("Basement", "PryBottom", "pry board_fall-6", CELLAR)
    sounds.step("Basement", "ReadLabel", "paper_slide", CELLAR)
    sounds.step("Suitcase_HO", "Paint_Plane", "splash-6 drip")
    sounds.step("Suitcase_HO", "Open_Preserves", "pry-8 cork")
