"""The sounds of actions in the play-room, the atelier and Grandmother's room."""
from foley.library import Sounds
from foley.rooms import NEAR

with Sounds("Mothers") as sounds:
    sounds.step("Play-Room", "RunTrain", "lever small_bell-8")
    sounds.step("Play-Room", "ReadTicket", "card_flip paper-4")
    sounds.step("Doll_House", "setBatteries1", "spring-8+fit_metal", NEAR)
    sounds.step("Doll_House", "setBatteries2", "spring-8+fit_metal", NEAR)
    sounds.named("Mothers_Doll_House_Wakes", "switch gears-6+slide_wood+shimmer-8", NEAR)
    sounds.step("Doll_House", "LookIntoHill", "put_china-6 whispers-10", NEAR)
    sounds.step("Atelier", "TakeRail", "slide_metal-6+door_slam-3+tap_on_glass")
    sounds.step("Atelier", "GlueFrame", "brush screw put_wood")
    sounds.step("Atelier", "FitPainting", "fit hammer-5")
    sounds.step("Atelier", "OpenNiche", "secret_panel")
    sounds.step("Grandmother", "OpenHearingAid", "clasps-3 static-14")
    sounds.step("Grandmother", "ReadDeed", "cloth paper")
    sounds.named("Mothers_Safe_Opens", "safe_open")
    sounds.step("Safe", "ReadLetter", "envelope paper", NEAR)
