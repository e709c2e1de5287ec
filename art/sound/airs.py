"""The background sounds of places, and the noises that are heard there now and then. Every chapter can use them."""
from foley import airs
from foley.library import Sounds
from foley.rooms import FAR, HALL, OUTSIDE

HUSHED = {"air_house": -5, "air_clocks": -4, "air_bathroom": -4, "air_ward": -5, "air_screens": -5, "air_night": -3,
          "air_cellar": -3, "air_temple": -3, "air_attic": -3, "air_water": -3, "air_boiler": -3, "air_rain_inside": -2}
ALSO = {"air_night": ["Gate_Forest_Loop"], "air_storm": ["rain_wind"]}

with Sounds() as sounds:
    for name in airs.LOOPS:
        if name.startswith("air_") and name != "air_road":  # "air_road" is meant for films, but no film uses it yet
            sounds.looped(name, gain_db=HUSHED.get(name, 0), also=ALSO.get(name, ()))

    sounds.named("Bgr_Out_crow", "crow", FAR, -9, multi=1)
    sounds.named("Bgr_Out_tree", "tree_in_wind", OUTSIDE, -8)
    sounds.named("Bgr_In_rustle", "scurry 0.4 paper-4", HALL, -14, multi=1)
    sounds.named("Bgr_In_ScratchFloor", "floor_creak 0.5 scratching-5", HALL, -11)
    sounds.named("Bgr_In_voice", "whisper_count", FAR, -13)
