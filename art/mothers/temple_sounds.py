"""The sounds of actions at the temple and inside it."""
from foley.library import Sounds
from foley.rooms import CELLAR, OUTSIDE, TEMPLE

with Sounds("Mothers") as sounds:
    sounds.step("Temple Doors", "ReadOrder", "paper", OUTSIDE)
    sounds.step("Temple Doors", "UncoverFont", "slide_metal put_metal+leaves-6", OUTSIDE)
    sounds.step("Temple Doors", "OpenDoors", "bolt heavy_door+toll-10", TEMPLE)
    sounds.step("Mace", "ReadInscription", "page_turn page_turn writing", TEMPLE)
    sounds.named("Mothers_Shield_Opens", "latch hinge", TEMPLE)
    sounds.named("Mothers_Bolts_Draw", "bolt 0.15 bolt-2 0.15 bolt-4 0.15 bolt", OUTSIDE)
    sounds.step("Mace", "FitWinch", "fit_metal chain-6", TEMPLE)
    sounds.step("Mace", "FitGears", "fit_metal gear", TEMPLE)
    sounds.step("Mace", "RaiseMace", "wind_up gears+stone_slide+chain-6 lid_open", TEMPLE)
    sounds.step("Mace", "ReadNote", "paper", TEMPLE)
    sounds.step("Mace", "PlayTape", "paper_slide", TEMPLE)
    for name in ("Laurel", "Ivy", "Dahlia"):
        sounds.step("Table", f"Name{name}", "brush 0.3 furniture_push-7", CELLAR)
    sounds.step("Table", "NameTwins", "brush card_flip brush furniture_push-7+furniture_push-9", CELLAR)
    # The notes of the four candles build up a chord. It stays unfinished, because the fifth candle doesn't burn.
    for candle, note in zip(("First", "Second", "Third", "Fourth"), "dfac"):
        sounds.step("Table", f"Light{candle}Candle", f"lighter candle+note_{note}-3+breath-14", CELLAR)
    sounds.step("Table", "TryFifthCandle", "lighter 0.3 lighter blow_out 0.5 card_flip", CELLAR)
    sounds.step("Table", "OnActEnd", "footsteps_stone-4 cloth-6", CELLAR)
