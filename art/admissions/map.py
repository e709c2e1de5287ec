"""The chapter's map: a floor plan of the Wards."""
from flat.document import Document
from flat.pages import chapter_map
from flat.paper import pen_line
from flat.shapes import disc, emblem, frame, joined

PLACES = {"Entrance": (-90, 120), "Left_Corridor": (-310, 50), "Ward": (-340, -130), "Basement": (-340, 190),
          "Right_Corridor": (110, 70), "Office": (-10, -110), "Surveillance": (300, 20), "E_Box": (300, 120),
          "Computer": (260, -88), "Computer_Monitor": (170, -160), "Computer_Camera": (312, -160)}
# The width, the height and the middle of each room.
ROOMS = ((220, 190, -90, 90), (230, 90, -315, 50), (230, 210, -315, -100), (190, 90, -335, 190), (180, 140, 110, 65),
         (210, 170, -10, -90), (230, 120, 315, 10), (170, 90, 300, 115), (295, 150, 242, -125))

drawing = joined(frame(width, height, 3).moved(x, y) for width, height, x, y in ROOMS)
for x, y in ((-200, 50), (-315, 5), (20, 70), (60, -5), (200, 30), (300, 70), (290, -50), (-90, 185)):
    drawing -= disc(16).moved(x, y)
for bed in range(6):
    drawing |= frame(18, 36, 1.4).moved(-402 + bed * 35, -180) | frame(18, 36, 1.4).moved(-402 + bed * 35, -52)
for step in range(6):
    drawing |= pen_line([(-405, 102 + step * 8), (-365, 102 + step * 8)], 1.4, step)
for sign, size, x, y in (("deer", 70, -90, 45), ("film projector", 44, -10, -48), ("deciduous tree", 70, -160, -150),
                         ("deciduous tree", 54, -155, -70), ("high voltage sign", 30, 410, 115)):
    drawing |= emblem(sign, size).moved(x, y)
drawing |= pen_line([(-240, 205), (-150, 232), (-20, 222), (110, 205)], 1.2) | emblem("house building",
                                                                                      50).moved(145, 195)

doc = Document("admissions/made/map")
chapter_map(doc, "Admissions", drawing, PLACES)
doc.write()
