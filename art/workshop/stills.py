"""What a set leaves for others, in art/made/stills/: the depth of each view, the pictures of its stills, of which part
of the screen each is, and people."""
import cv2
import numpy as np

from workshop import job, pictures

DEPTH_SIZE = (320, 180)


def picture_file(view, state=None):
    return job.MADE / _path(view, state)


def _path(view, state=None):
    return f"stills/{view}{f'-{state}' if state else ''}.jpg"


def keep(picture, view, state=None):
    pictures.save(job.out(_path(view, state)), picture, quality=92)


def keep_part(part, view):
    """Of a still that was shot from nearer: where its corner lies on the screen, and how much larger it is."""
    job.out(f"stills/{view}.txt").write_text("{:g} {:g} {:g}\n".format(*part))


def part(view):
    file = job.MADE / f"stills/{view}.txt"
    return tuple(map(float, file.read_text().split())) if file.exists() else (0, 0, 1)


def nearness_of(metres):
    """What a moving camera shows of a depth: 0 is the sky, and 255 what is nearest."""
    nearness = cv2.resize(np.float32(1 / np.maximum(metres, 0.01)), DEPTH_SIZE, interpolation=cv2.INTER_AREA)
    return np.uint8(255 * np.clip(nearness / np.percentile(nearness, 99), 0, 1))


def keep_depth(view, metres):
    cv2.imwrite(str(job.out(f"stills/{view}.png")), nearness_of(metres))


def nearness(view):
    """None where the view has left no depth."""
    file = job.MADE / f"stills/{view}.png"
    return pictures.read(file) if file.exists() else None


# --- People, each picture without what is behind them ---

TALL, FEET = 1000, 1200  # of a ghost: its height, and the row on which it stands, in the middle of 720 columns


def keep_people(name, picture, cover):
    pictures.save(job.out(_path(f"People-{name}")), picture * (cover > 0)[..., None], cover, quality=92)


def people(name):
    """Colours and cover."""
    file = picture_file(f"People-{name}")
    return pictures.read(file), pictures.read(file.with_suffix(".png"))
