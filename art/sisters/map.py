"""The map of the twins' home: the house cut open like a doll's house, from the cellar to the roof."""
from flat.document import Document
from flat.pages import chapter_map
from flat.paper import pen_line
from flat.shapes import arc, emblem, joined

WIDE, TALL = 138, 108
# For each room: its column, its floor, and the emblem above its name, if any.
ROOMS = {"living_room": (0, 0, "couch and lamp"), "entrance": (1, 0, "umbrella"), "stairs": (2, 0, None),
         "corridor_02": (3, 0, "black telephone"), "kitchen": (4, 0, "hot beverage"), "backdoor": (5, 0, "package"),
         "study": (1, 1, "lower left fountain pen"), "2nd_Floor": (2, 1, "door"), "bathroom": (3, 1, "bathtub"),
         "bathroom_chest": (4, 1, "old key"), "night": (2, 2, "bed"), "basement": (2, -1, "spider web")}
OUTSIDE = {"balcony": (5.05, 1, "telescope"), "backyard": (6, 0, None)}


def at(column, floor):
    """Converts a column and a floor to a point of the drawing. Whole numbers stand for the middle of a room's floor."""
    return (column - 2.92) * WIDE, 128 - floor * TALL


def line(*corners, width=2.2):
    points = [at(*corner) for corner in corners]
    return joined(pen_line(ends, width, seed) for seed, ends in enumerate(zip(points, points[1:])))


def steps(column, floor, across, up, count=7):
    return line(*((column + across * ((step + 1) // 2) / count, floor + up * (step // 2) / count)
                  for step in range(2 * count + 1)), width=1.5)


def house():
    parts = [line((-0.65, 0), (6.5, 0), width=4), line((0.36, 1.92), (1.3, 3.1), (3.7, 3.1), (4.64, 1.92), width=4),
             line((-0.62, 0.95), (0.5, 1.7), width=4), line((4.05, 2.68), (4.05, 3.3), (3.85, 3.3), (3.85, 2.92)),
             line((4.5, 1), (5.6, 1), width=4)]
    for column, floor, _ in ROOMS.values():
        left, right = column - 0.5, column + 0.5
        parts.append(line((left, floor), (left, floor + 1), (right, floor + 1), (right, floor), (left, floor)))
    for row in range(1, 6):  # slates
        floor, inset = 2 + row * 0.18, row * 0.18
        for first, last in ((0.46 + inset * 0.8, 1.45), (2.55, 4.54 - inset * 0.8)):
            count = int((last - first) * WIDE / 18)
            parts += [pen_line(arc(9, 90, 270, 7) + at(first + (slate + 0.5) * (last - first) / count, floor), 1)
                      for slate in range(count)]
    for row in range(9):  # earth
        parts += [line((column, -0.1 - row * 0.1), (column + 0.35 - row * 0.03, -0.1 - row * 0.1), width=0.9)
                  for column in (-0.5 + row % 2 * 0.2, 0.2, 0.95, 2.7 + row % 2 * 0.1, 3.4, 4.1, 4.8, 5.5)]
    parts += [line((4.6 + post * 0.1, 1), (4.6 + post * 0.1, 1.55), width=1) for post in range(11)]
    return joined([*parts, line((4.5, 1.55), (5.6, 1.55), (6.35, 1.1)), steps(1.6, 0.52, 0.8, 0.46),
                   steps(6.35, 0.55, -0.8, 0.45),
                   emblem("crescent moon", 52).moved(*at(5.3, 2.8))])


places = ROOMS | OUTSIDE
signs = joined(emblem(sign, 38).moved(*at(column, floor + 0.76)) for column, floor, sign in places.values() if sign)
doc = Document("sisters/made/map")
chapter_map(doc, "Sisters", house() | signs,
            {name: at(column, floor + 0.29) for name, (column, floor, _) in places.items()})
doc.write()
