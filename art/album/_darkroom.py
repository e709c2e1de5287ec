"""Renders the photographs of the album, and gives them the look of old black-and-white film."""
from typing import NamedTuple

import cv2
import numpy as np

from kit.lights import night_sky
from kit.people.person import discard
from studio.camera import HEIGHT, WIDTH, Camera
from studio.render import render
from studio.thing import Thing, own_random_numbers
from workshop import job, stills
from workshop.pictures import blur, clouds


class FilmStock(NamedTuple):
    """A photographic film or plate. `sees` is its sensitivity to red, green and blue. `grain` is the strength of its
    grain, and `halo` the fraction of light that spreads beyond the edges of bright things."""
    sees: tuple
    grain: float
    halo: float


PLATE = FilmStock((0.08, 0.42, 0.5), 0.006, 0.4)  # a glass plate: red things come out dark
ROLL = FilmStock((0.25, 0.5, 0.25), 0.011, 0.25)
SNAP = FilmStock((0.3, 0.5, 0.2), 0.014, 0.2)


def lens(at, aim, long=50, stop=2.8):
    """Returns a camera that is focused on the point `aim`. `long` is its focal length in mm. The smaller the `stop`,
    the more everything nearer or further away is blurred."""
    camera = Camera(at, aim, long)
    blurs = camera.node.data.dof
    blurs.use_dof, blurs.aperture_fstop = True, stop
    blurs.focus_distance = float(np.linalg.norm(np.subtract(aim, at)))
    return camera


def _developed(light, film, exposure, shaken, seed):
    grey = light.clip(0, 30) @ np.float32(film.sees) * 1.6 * exposure
    if shaken:
        kernel = np.zeros((2 * shaken + 1,) * 2, np.float32)
        cv2.line(kernel, (0, shaken + shaken // 3), (2 * shaken, shaken - shaken // 3), 1)
        grey = cv2.filter2D(grey, -1, kernel / kernel.sum(), borderType=cv2.BORDER_REFLECT)
    grey = grey + film.halo * (0.6 * blur(grey.clip(0, 3), 3) + 0.4 * blur(grey.clip(0, 3), 14) - grey)
    grey = blur(grey, 0.6)
    paper = 1 - np.exp(-1.6 * grey.clip(0) ** 1.15)
    paper = paper ** (1 / 2.2)
    rng = np.random.default_rng(seed)
    grain = blur(rng.normal(0, 1, grey.shape), 0.8) * 2.2 + 0.5 * (clouds(*grey.shape, 24, seed) - 0.5)
    return (paper + film.grain * grain * (0.35 + 2.6 * paper * (1 - paper))).clip(0, 1)


def take(build_set, film, exposure=1.0, wide=False, shaken=0):
    """Takes a photograph. The function `build_set` builds the set and returns the camera, and the photograph gets the
    name of this function. `shaken` blurs the photograph by this many pixels to the left and to the right, as if the
    camera had been held by hand."""
    name = build_set.__name__
    if not job.is_asked_for(name):
        return
    job.say(name)
    night_sky(brightness=2)  # even light from all sides. `build_set` may replace it by another sky
    with own_random_numbers(name), Thing() as everything:
        camera = build_set()
    width = 960 if wide else 540
    window = (WIDTH - width) // 2, 0, width, HEIGHT
    light = render(camera, {"light": "Image"}, 16 if job.DRAFT else 40, 1, window, bounces=3)["light"]
    stills.keep(_developed(light, film, exposure, shaken, len(name))[..., None], f"Album-{name}")
    discard(everything)
