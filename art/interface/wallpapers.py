"""Pictures that the player may keep, cut from those of the menu."""
from flat import faces
from flat.materials import GOLD
from flat.picture import Picture, stack
from flat.relief import Relief
from flat.shapes import lettering
from workshop import job, pictures

SOURCES = ["../data/img/loading/*.jpg", "../data/img/menu/pause.jpg"]

# The picture that each is cut from, and the left, top and width of the cut.
CUTS = {"Garden": ("loading/house.jpg", 330, 250, 832), "House": ("loading/house.jpg", 0, 0, 1280),
        "Lodge": ("menu/pause.jpg", 300, 120, 976), "Moonlight": ("loading/dark.jpg", 160, 0, 1120)}

words = lettering("Dusk Hollow", 76, faces.STURDY_CAPITALS).moved(0, 22)
title = Relief(520, 110).lay(words, GOLD, 2.4).lit().shadowed(4)
for name, (file, left, top, width) in CUTS.items():
    view = Picture.read(job.DATA / "img" / file).cut(left - 640, top - 360, width, width * 9 // 16).filling(1920, 1080)
    pictures.save(job.out(f"wallpapers/{name}.jpg"), stack(view, title.moved(-660, 450)).colour, quality=85)
