"""The map: the old house as if its front were taken off, with the orchard to one side and the cemetery to the other."""
from flat.document import Document
from flat.pages import chapter_map
from flat.paper import pen_line
from flat.shapes import emblem

PLACES = {"Atelier": (-195, -172), "Mother": (55, -172), "Play-Room": (-222, -92), "2nd_Floor": (-70, -92),
          "Grandmother": (82, -92), "Carved_Door": (-70, -18), "Kitchen": (-222, 56), "Hall": (-70, 56),
          "Bathroom": (82, 56), "Basement": (-222, 150), "House_Front": (-40, 196), "Yard": (-385, 130),
          "Cemetery": (270, 170), "Temple Doors": (330, -60), "Mace": (330, 14), "Table": (385, 92)}


def lines(*points):
    """Straight from point to point."""
    drawing = pen_line(points[:2], 2)
    for number, pair in enumerate(zip(points[1:], points[2:])):
        drawing |= pen_line(pair, 2, number)
    return drawing


drawing = lines((-305, 98), (-305, -135), (-275, -205), (-188, -250), (-100, -205), (-70, -135), (-40, -205), (48, -250),
                (135, -205), (165, -135), (165, 98))
for y, right in ((-135, 165), (-54, 165), (19, 165), (98, 200)):
    drawing |= lines((-305, y), (right, y))
drawing |= lines((-305, 98), (-305, 190), (-140, 190), (-140, 98)) | lines((-450, 98), (-305, 98))
drawing |= lines((250, 48), (250, -98), (235, -98), (330, -160), (425, -98), (410, -98), (410, 48), (250, 48))
for path in (((-70, 98), (-60, 135), (-40, 170)), ((26, 200), (110, 208), (204, 178)), ((255, 144), (225, 60), (250, -50)),
             ((-106, 206), (-250, 222), (-380, 158)), ((350, 48), (372, 66))):
    drawing |= pen_line(path, 1.2)
drawing |= emblem("deciduous tree", 120).moved(-385, 36) | emblem("last quarter moon with face", 60).moved(-390, -170)
for x, y in ((70, 158), (104, 150), (138, 144), (172, 140)):
    drawing |= emblem("latin cross", 34).moved(x, y)

for x, y, sign in ((-222, -18, "spider web"), (82, -18, "candle"), (330, -118, "black sun with rays")):
    drawing |= emblem(sign, 34).moved(x, y)
for step in range(14):  # the hill, hatched
    drawing |= pen_line([(-440 + step * 9, 100), (-448 + step * 9, 110)], 1, step)

doc = Document("mothers/made/map")
chapter_map(doc, "Mothers", drawing, PLACES)
doc.write()
