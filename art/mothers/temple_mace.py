"""The animation in which the warden's mace rises, made from two pictures of the hall: with the mace down, and with the
mace up."""
import cv2
import numpy as np

from flat.document import Document, sprite
from flat.panels import control
from flat.picture import Picture
from flat.plates import view
from workshop.documents import element, once, opacity, spline
from workshop.pictures import blur

NAME, SECONDS, SORT = "Main_Mothers_Mace_rising", 3.0, 450
HAND, TURN = (670, 262), 73  # where the mace is held, and by how many degrees it rises
TOLERANCE = 0.09

lying, raised = (view("Mothers_Mace", "bg_shield_open", *more).pixels / np.float32(255)
                 for more in ((), ("bg_mace_up",)))
differs = np.abs(lying - raised).max(axis=2) > TOLERANCE
height, width = differs.shape

# Find the raised mace above the hand, where nothing else differs between the two pictures. Further down, to the left of
# the warden, the box and the lowered mace also differ.
above = np.uint8(differs)
above[HAND[1] + 12:] = above[:, HAND[0] + 24:] = 0
outlines, _ = cv2.findContours(cv2.morphologyEx(above, cv2.MORPH_CLOSE, np.ones((5, 5))), cv2.RETR_EXTERNAL,
                               cv2.CHAIN_APPROX_NONE)
mace = cv2.drawContours(np.zeros((height, width), np.float32), [max(outlines, key=cv2.contourArea)], -1, 1, cv2.FILLED)
soft = blur(cv2.erode(mace, np.ones((3, 3))), 0.8)

beside = np.float32(differs)
beside[500:] = beside[:, HAND[0] + 50:] = 0
beside = blur(cv2.dilate(beside, np.ones((9, 9))), 2) * (1 - blur(cv2.dilate(mace, np.ones((13, 13))), 2))

doc = Document("mothers/made/mace")
without = doc.model("Mothers_Mace_rising_without", sprite(Picture.of(raised, beside, (0, 0)).trimmed(), SORT))
whole = doc.model("Mothers_Mace_rising_mace", sprite(
    Picture.of(raised, soft, (0, 0)).trimmed().moved(-HAND[0], -HAND[1]), SORT + 1))
down = -np.radians(TURN)
doc.add(once(NAME, spline("alpha", SECONDS, {0: opacity(0), 0.07: opacity(1), 1: opacity(1)}, "bg_1"),
             spline("rotation", SECONDS, {time: float(down * (1 + np.cos(np.pi * time)) / 2)
                                          for time in np.linspace(0, 1, 13).round(4).tolist()}, "bg_2")),
        element("Panel", element("Transitions", element("FadeIn", name=NAME, duration=round(SECONDS * 1000), enable=1)),
                control("bg_1", without), control("bg_2", whole, HAND), name=NAME))
doc.write()
