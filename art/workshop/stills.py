"""What a set leaves for the films, in art/made/stills/: the depth of each view, and the pictures of its stills."""
import cv2
import numpy as np

from workshop import job, pictures

FOLDER = job.MADE / "stills"
DEPTH_SIZE = (320, 180)


def picture_file(view, state=None):
    return FOLDER / f"{view}{f'-{state}' if state else ''}.jpg"


def keep_depth(view, metres):
    """As nearness, which is what a moving camera shows: 0 is the sky, and 1 what is nearest."""
    nearness = cv2.resize(np.float32(1 / np.maximum(metres, 0.01)), DEPTH_SIZE, interpolation=cv2.INTER_AREA)
    FOLDER.mkdir(parents=True, exist_ok=True)
    cv2.imwrite(str(FOLDER / f"{view}.png"), np.uint8(255 * np.clip(nearness / np.percentile(nearness, 99), 0, 1)))


def nearness(view):
    """None where the view has left no depth."""
    file = FOLDER / f"{view}.png"
    return pictures.read(file) if file.exists() else None
