"""The sounds of actions in the kitchen, the bathroom, the gallery and Mother's room."""
from foley.library import Sounds
from foley.rooms import CELLAR, HALL, TILES

with Sounds("Mothers") as sounds:
    sounds.step("Kitchen", "PullKnife", "wood_creak-4+cut spring-10", CELLAR)
    sounds.step("Kitchen", "TakeIron", "slide_metal-3 take", CELLAR)
    sounds.step("Kitchen", "DrawBolt", "bolt door_open+wind_gust-10", CELLAR)
    sounds.step("Kitchen", "OilTrapdoor", "cork drips-3+hinge-6 chest_open", CELLAR)
    sounds.step("Kitchen", "ReadBook", "page_turn")
    sounds.step("Weights_Zoom", "Weight1", "put_metal pulley", CELLAR)
    sounds.step("Weights_Zoom", "Weight2", "put_soft+put_wood-6 pulley", CELLAR)
    sounds.step("Weights_Zoom", "Weight3", "put_metal pulley+chain-9", CELLAR)
    sounds.step("Weights_Zoom", "OpenLift", "slide_wood small_bell-8", CELLAR)
    sounds.step("Bathroom", "FitFaucet", "screw valve+water_tap steam-8", TILES)
    sounds.step("Bathroom", "ReadMirror", "breath-4+shimmer-12", TILES)
    sounds.step("Bathroom", "SoftenPaint", "splash-3 bubbles", TILES)
    sounds.step("Bathroom", "ReadList", "paper+bottles-12", TILES)
    sounds.step("2nd_Floor", "LightSconce", "lighter candle", HALL)
    sounds.step("2nd_Floor", "PryBoards", "pry board_fall+door_open-6", HALL)
    sounds.step("2nd_Floor", "UnlockAtelier", "keys-3+unlock door_open", HALL)
    sounds.step("2nd_Floor", "UnlockMother", "key_in unlock door_open+music_box-16", HALL)
    sounds.step("2nd_Floor", "ReadRules", "put_wood-4 paper_slide", HALL)
    sounds.step("Mother", "ReadLetter", "paper page_turn")
