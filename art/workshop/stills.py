"""Saves and loads pictures that only other recipes use, in art/made/stills/: the depth of views, the pictures of
`Still` views, and people rendered for films."""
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
    """Saves which part of the screen an enlarged still shows: its left and top edge, and the enlargement."""
    job.out(f"stills/{view}.txt").write_text("{:g} {:g} {:g}\n".format(*part))


def part(view):
    file = job.MADE / f"stills/{view}.txt"
    return tuple(map(float, file.read_text().split())) if file.exists() else (0, 0, 1)


def nearness_of(metres):
    """Converts depth in metres to nearness, from 0 for the sky to 255 for the nearest things. When the camera of a film
    moves, near pixels are shifted more than distant ones."""
    nearness = cv2.resize(np.float32(1 / np.maximum(metres, 0.01)), DEPTH_SIZE, interpolation=cv2.INTER_AREA)
    return np.uint8(255 * np.clip(nearness / np.percentile(nearness, 99), 0, 1))


def keep_depth(view, metres):
    pictures.write(job.out(f"stills/{view}.png"), nearness_of(metres))


def nearness(view):
    """Returns the nearness of the view's pixels, from 0 to 1, or None if its depth wasn't saved."""
    file = job.MADE / f"stills/{view}.png"
    return pictures.read(file) if file.exists() else None


# --- People, without their background ---

class Portrait(NamedTuple):
    """An action of a person, as rendered by `portray`.

    Each of `pictures` has seven layers: red, green, blue, the cover, and how far the surface faces to the right, up and
    towards the camera."""
    pictures: list
    timeline: dict       # {seconds: number of the picture}, or with a `cycle_length` {distance: number of the picture}
    cycle_length: float  # the distance of two steps, as a multiple of the person's height; 0 if there are no steps
    origin: tuple        # the pixel that a film places: between the feet, or between the eyes if `is_near`
    unit: float          # pixels: the height of the person, or of the head if `is_near`
    is_near: bool


def keep_portrait(name, portrait):
    """Saves a portrait, with all its pictures side by side."""
    whole, file = np.hstack(portrait.pictures), job.out(_path(f"People-{name}"))
    cover = whole[..., 3]
    pictures.save(file, whole[..., :3], cover, quality=88)
    shape = cv2.resize(whole[..., 4:], None, fx=0.5, fy=0.5, interpolation=cv2.INTER_AREA)
    pictures.save(job.out(_path(f"People-{name}", "shape")), shape / 2 + 0.5, quality=80)
    timeline = portrait.timeline
    lines = ((*portrait.origin, portrait.unit, portrait.is_near, portrait.cycle_length), timeline.keys(),
             timeline.values())
    file.with_suffix(".txt").write_text("".join(" ".join(f"{each:g}" for each in line) + "\n" for line in lines))


@functools.cache
def portrait(name):
    file = picture_file(f"People-{name}")
    if not file.exists():
        raise job.Mistake(f'nobody was photographed as "{name}", only as {", ".join(portraits())}')
    (*origin, unit, is_near, cycle_length), times, numbers = (
        list(map(float, line.split())) for line in file.with_suffix(".txt").read_text().splitlines())
    colours, cover = pictures.read(file), pictures.read(file.with_suffix(".png"))
    shape = cv2.resize(pictures.read(picture_file(f"People-{name}", "shape")), cover.shape[::-1]) * 2 - 1
    taken = np.split(np.dstack([colours * cover[..., None], cover, shape]), int(max(numbers)) + 1, axis=1)
    return Portrait(taken, dict(zip(times, map(int, numbers))), cycle_length, tuple(origin), unit, bool(is_near))


def portraits():
    return sorted(file.stem.removeprefix("People-") for file in (job.MADE / "stills").glob("People-*.txt"))
