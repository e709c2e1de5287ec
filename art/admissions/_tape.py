"""The porter's tape of the second of November, from ten past three. For each of five cameras, it shows the hauntings
(changes in the picture) that happen within one minute."""
import functools
from typing import NamedTuple

import cv2
import numpy as np

from admissions._hauntings import *
from flat.plates import still
from workshop.pictures import GREY_WEIGHTS

# The part of each camera's still that the tape shows: (left, top, width, height). The recorder's text covers the top 70
# pixels of this part.
CROP = (160, 0, 960, 720)


class TapeCamera(NamedTuple):
    number: int
    name: str
    hauntings: tuple


CAMERAS = [
    TapeCamera(1, "WARD", (
        figure((640, 690), 200, (40, -30)),
        light((1030, 105), 40, 0.9),  # the lamp of the girl's sister, at Dusk Hollow
        vanishes((476, 428, 546, 474), (-14, -52)),  # the toy blocks
        undone(figure((375, 330), 150, (0, -10), "teacher-listens", pale=False)))),
    TapeCamera(2, "CLOISTER", (
        figure((700, 640), 230, (20, -70)),
        chalk("11", (255, 160), 84, -8, 0.03),
        light((698, 80), 60, -0.85),
        swings((814, 430, 888, 530), 30))),
    TapeCamera(3, "ENTRANCE", (
        figure((400, 520), 185, (-20, -60)),
        eyes((630, 304), 18),  # the deer's eyes
        undone(figure((358, 290), 150, (20, 0), "porter-counts", pale=False)),
        chalk("Out", (565, 495), 56, 3, 0.03),
        swings((922, 272, 1010, 322), -48, (966, 297)))),
    TapeCamera(4, "VISITORS", (
        figure((660, 560), 190, (-10, 60)),
        undone(figure((778, 372), 205, (20, -6), "doctor-winds", pale=False)),  # a doctor's shadow
        mirror_oval((393, 181), (40, 62), 8),  # the portrait of a doctor
        eyes((236, 180), 13),
        chalk("Bye", (1005, 168), 50, 8, 0.03))),
    TapeCamera(5, "BASEMENT", (
        figure((846, 412), 150, (-20, 40)),  # the girl on the crate, under the keypad
        light((735, 112), 100, -0.8),  # the sign "Way out"
        hands((700, 385), 40),
        tally((365, 440), 48),
        footprints((780, 700), (690, 618)),
        vanishes((658, 210, 752, 251), (2, 40)))),  # the sign on the door
]


@functools.cache
def _still(number):
    """Returns the camera's still in grey. The pictures of all cameras get the same median brightness, which is dark
    enough for pale things to stand out."""
    grey = still(f"Admissions_camera_{number}").picture.colour @ GREY_WEIGHTS
    darkest = np.percentile(grey, 2)
    grey = ((grey - darkest) / (1 - darkest)).clip(0, 1)
    return np.float32(0.86 * grey ** (np.log(0.42) / np.log(np.median(grey))))


def frame_of(camera, progress_of):
    """Returns a frame of the tape. `progress_of` is {haunting: progress from 0 to 1}. Hauntings that aren't in
    `progress_of` haven't begun."""
    grey = _still(camera.number).copy()
    for haunting in camera.hauntings:
        progress = progress_of.get(haunting, 0)
        if progress := 1 - progress if haunting.backwards else progress:
            haunting.paint(grey, progress)
    x, y, width, height = CROP
    return grey[y:y + height, x:x + width].clip(0, 1)


def last_frame():
    """Returns the part of the last frame that shows the girl at the keypad, as 400 x 300 pixels."""
    camera = CAMERAS[-1]
    left, top, right, bottom = camera.hauntings[0].box
    whole = frame_of(camera, dict.fromkeys(camera.hauntings, 1))
    return cv2.getRectSubPix(whole, (400, 300), ((left + right) / 2 - CROP[0], (top + bottom) / 2 - CROP[1] - 20))
