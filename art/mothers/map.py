"""The chapter's map: the old house without its front wall, the orchard on the left, and the cemetery on the right."""
from flat.document import Document
from flat.pages import chapter_map
from flat.paper import pen_line
from flat.shapes import arc, curve, emblem, joined, ring

PLACES = {"Atelier": (-195, -172), "Mother": (55, -172), "Play-Room": (-222, -92), "2nd_Floor": (-70, -92),
          "Grandmother": (82, -92), "Carved_Door": (-70, -18), "Kitchen": (-222, 56), "Hall": (-70, 56),
          "Bathroom": (82, 56), "Basement": (-222, 150), "House_Front": (-40, 196), "Yard": (-385, 130),
          "Cemetery": (270, 170), "Temple Doors": (330, -60), "Mace": (330, 14), "Table": (345, 96)}


def lines(*points, width=2):
    """Returns straight pen lines from point to point."""
    return joined(pen_line(pair, width, number) for number, pair in enumerate(zip(points, points[1:])))


def hatching(left, right, y, slant=-8, depth=10):
    return joined(lines((x, y), (x + slant, y + depth), width=0.9) for x in range(left, right, 7))


def window(x, y, width=20, height=30):
    left, right, top, bottom = x - width / 2, x + width / 2, y - height / 2, y + height / 2
    return (lines((left, top), (right, top), (right, bottom), (left, bottom), (left, top), width=1.3)
            | lines((x, top), (x, bottom), width=0.9) | lines((left, y), (right, y), width=0.9))


def gable():
    """A stepped gable that stands on the origin."""
    steps = [(118 - step * 20 - across, -18 * (step + 1)) for step in range(6) for across in (0, 20)][:-1]
    return (lines((118, 0), *steps, (0, -108))
            | lines((100, -18), (100, -84), (84, -84), (84, -36), width=1.4)).mirrored()


def house():
    drawing = gable().moved(-188, -135) | gable().moved(48, -135) | window(-188, -218, 16, 22)
    drawing |= joined(lines((40, y), (56, y), width=1) for y in range(-229, -205, 4))  # a bricked-up window
    for x in (-305, -299, 159, 165):
        drawing |= lines((x, -135), (x, 98), width=1.5)
    for y in (-135, -54, 19):
        drawing |= lines((-305, y), (165, y)) | lines((-299, y + 4), (159, y + 4), width=0.9)
    drawing |= joined(window(x, -16) for x in (-262, -214, 74, 122))
    stairs = [(-186 + step * 8 + across, 19 - step * 9) for step in range(6) for across in (0, 8)]
    cellar = pen_line([(-300, 98), (-306, 150), (-290, 186), (-222, 192), (-150, 184), (-138, 140), (-144, 98)], 2)
    ladder = lines((-232, 92), (-232, 126), width=1.2) | lines((-216, 92), (-216, 126), width=1.2)
    ladder |= joined(lines((-232, y), (-216, y), width=1) for y in (104, 112, 120))
    return drawing | lines(*stairs, width=1.3) | cellar | ladder | hatching(-286, -150, 192)


def temple():
    """The temple. The origin is the middle of its floor."""
    half = lines((0, -138), (88, -138), (88, -148), (0, -148)) | lines((0, 0), (88, 0), (88, 6), (96, 6), (96, 12),
                                                                       (0, 12))
    half |= joined(lines((x, -138), (x, 0), width=1.3) for x in (72, 82))
    half |= joined(pen_line(arc(1, 0, 90, 8) * (wide, 56) + (0, -148), 1.8 if wide > 70 else 0.9)
                   for wide in (76, 52, 26))
    return half.mirrored() | ring(5, 1.6).moved(0, -209)


drawing = house() | temple().moved(330, 44) | lines((-450, 98), (200, 98))
drawing |= hatching(-440, -308, 100) | hatching(-130, 200, 100)
for path in (((-70, 98), (-60, 135), (-40, 170)), ((26, 200), (110, 208), (204, 178)),
             ((255, 144), (222, 80), (236, 52)),
             ((-106, 206), (-250, 222), (-380, 158))):
    drawing |= joined(pen_line(dash, 1.4) for dash in curve(path, steps=24).reshape(8, 3, 2)[:, :2])
drawing |= emblem("deciduous tree", 84).moved(-400, 55) | emblem("deciduous tree", 50).moved(-342, 72)
drawing |= emblem("last quarter moon with face", 60).moved(-390, -170) | emblem("evergreen tree", 62).moved(200, 64)
for x, y in ((84, 168), (114, 162), (144, 158), (174, 156)):
    drawing |= emblem("latin cross", 26).moved(x, y)

doc = Document("mothers/made/map")
chapter_map(doc, "Mothers", drawing, PLACES)
doc.write()
