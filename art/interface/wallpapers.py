"""Wallpapers with the game's name, for the player to save. To unlock a wallpaper, the game adds the item
"Wallpapers_NAME" to the collection "Wallpapers"."""
from flat import faces
from flat.materials import GOLD
from flat.picture import stack
from flat.plates import still, view
from flat.relief import Relief
from flat.shapes import lettering
from interface._catalogue import WALLPAPERS
from workshop import job, pictures

TABLE_STATES = ["bg_mosaic", *(f"bg_name_{name}" for name in ("laurel", "ivy", "dahlia", "twins")),
                *(f"bg_candle_{number}" for number in (1, 2, 3, 4))]
PLATES = {
    "Road": still("Intro_road"),
    "Garden": view("Gate_garden"),
    "House": view("Sisters_living_room", without=["bg_sheet"]),
    "Avenue": view("Sisters_balcony"),
    "Nursery": view("Sisters_night", without=["bg_figurine_YoungHeather"]),
    "Hill": still("Mothers_windows"),
    "Moonlight": view("Mothers_Yard", "bg_ladder", "bg_shutter_open"),
    "Warden": view("Mothers_Mace", without=["bg_figurine_Vicar"]),
    "Table": view("Mothers_Table", *TABLE_STATES),
    "Daybreak": still("Mothers_daybreak", "morning"),
    "Cloister": view("Admissions_Left_Corridor"),
    "Lodge": still("Mothers_lodge"),
}
# The part of a picture that its wallpaper shows: (left, top, width, height). This leaves out the bare ground at the
# bottom.
FRAMING = {"Hill": (115, 0, 1131, 636)}

words = lettering("Dusk Hollow", 76, faces.STURDY_CAPITALS).moved(0, 22)
title = Relief(520, 110).lay(words, GOLD, 2.4).lit().shadowed(4).moved(-660, 450)
for name in WALLPAPERS:
    signed = stack(PLATES[name].picture.cut(*FRAMING.get(name, (0, 0, 1280, 720))).filling(1920, 1080), title)
    pictures.save(job.out(f"wallpapers/{name}.jpg"), signed.colour, quality=72)
