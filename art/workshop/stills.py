"""What a set leaves for others, in art/made/stills/: the depth of each view, the pictures of its stills, of which part
of the screen each is, and people."""
import functools
from typing import NamedTuple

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


# --- People, without what is behind them ---

class Portrait(NamedTuple):
    """Somebody who does something, as `portray` has photographed him. `pictures` have seven layers: colours, cover, and
    how each pixel faces, to the right, up and to the camera."""
    pictures: list
    numbers: dict  # which of them is seen when, or after which part of the `round`
    round: float   # the way of two steps, in parts of his height; 0 for who doesn't go
    origin: tuple  # the pixel that a film places: between his feet, or between the eyes of one who `is_near`
    unit: float    # pixels of his height, or of that of his head
    is_near: bool


def keep_portrait(name, portrait):
    """All its pictures lie side by side."""
    whole, file = np.hstack(portrait.pictures), job.out(_path(f"People-{name}"))
    cover = whole[..., 3]
    pictures.save(file, whole[..., :3], cover, quality=88)
    shape = cv2.resize(whole[..., 4:], None, fx=0.5, fy=0.5, interpolation=cv2.INTER_AREA)
    pictures.save(job.out(_path(f"People-{name}", "shape")), shape / 2 + 0.5, quality=80)
    numbers = portrait.numbers
    lines = (*portrait.origin, portrait.unit, portrait.is_near, portrait.round), numbers.keys(), numbers.values()
    file.with_suffix(".txt").write_text("".join(" ".join(f"{each:g}" for each in line) + "\n" for line in lines))


@functools.cache
def portrait(name):
    file = picture_file(f"People-{name}")
    if not file.exists():
        raise job.Mistake(f'nobody was photographed as "{name}", only as {", ".join(portraits())}')
    (*origin, unit, is_near, way), times, numbers = (
        list(map(float, line.split())) for line in file.with_suffix(".txt").read_text().splitlines())
    colours, cover = pictures.read(file), pictures.read(file.with_suffix(".png"))
    shape = cv2.resize(pictures.read(picture_file(f"People-{name}", "shape")), cover.shape[::-1]) * 2 - 1
    taken = np.split(np.dstack([colours * cover[..., None], cover, shape]), int(max(numbers)) + 1, axis=1)
    return Portrait(taken, dict(zip(times, map(int, numbers))), way, tuple(origin), unit, bool(is_near))


def portraits():
    return sorted(file.stem.removeprefix("People-") for file in (job.MADE / "stills").glob("People-*.txt"))
