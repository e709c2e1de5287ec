"""A finished picture of the set (the 3D scene) in its current state, with the render passes of each pixel."""
import contextlib

import bpy
import cv2
import numpy as np

from studio import paint
from studio.camera import HEIGHT, SCREEN, WIDTH
from studio.render import CUT, render
from studio.thing import Thing
from workshop import job, raw_light
from workshop.pictures import blur, bounds, grow

SAMPLES = 2 if job.DRAFT or job.ONLY_ZONES else 6  # rays per pixel in each render; a shot is rendered twice
PASSES = {"light": "Image", "albedo": "Denoising Albedo", "normal": "Normal", "open": "AO", "cover": "Alpha",
          "cut": CUT, "position": "Position", "index": "IndexOB", "gloss": "GlossDir", "tint": "GlossCol"}
REACH = 72  # pixels: the painted colour of a pixel hardly depends on pixels that are further away than this
FAR = 300  # metres to the sky


def area_of(window):
    x, y, width, height = window
    return np.s_[y:y + height, x:x + width]


def widened(window, margin):
    x, y, width, height = window
    left, top = max(0, x - margin), max(0, y - margin)
    return left, top, min(WIDTH, x + width + margin) - left, min(HEIGHT, y + height + margin) - top


def outline(camera, thing):
    """Returns the pixels that the thing would cover if nothing stood in front of it."""
    x, y = np.floor(camera.project(thing.points(60000))).astype(int).T
    inside = (x >= 0) & (x < WIDTH) & (y >= 0) & (y < HEIGHT)
    mask = np.zeros((HEIGHT, WIDTH), np.uint8)
    mask[y[inside], x[inside]] = 1
    return cv2.morphologyEx(mask, cv2.MORPH_CLOSE, np.ones((3, 3))) > 0


def _without_glare(halves):
    """In each pixel, limits the reflections of lamps to about three times those in the pixels around it.

    The moonlit rim of a dark thing is far brighter than white, but thinner than a pixel. Without the limit, each sample
    that hits the rim would turn a whole pixel white."""
    mirrored = [half["gloss"] * half["tint"] for half in halves]
    most = 3 * cv2.medianBlur((mirrored[0] + mirrored[1]) / 2, 5) + 0.1
    return [half | {"light": half["light"] - (own - most).clip(0)} for half, own in zip(halves, mirrored)]


class Shot:
    """A picture of the set, with its render passes. Only `window` is rendered, and the rest is copied from the shot
    `over`. `cut` are the things that will be cut out of the picture."""

    def __init__(self, camera, look, window=SCREEN, over=None, cut=(), transparent=False, samples=SAMPLES):
        self.camera, self.look = camera, look
        marked = [part.node for thing in cut for part in thing.shapes()]
        for node in marked:
            node.color = (1, 0, 0, 1)
        bpy.context.scene.world.light_settings.distance = look.corners
        halves = [render(camera, PASSES, samples, seed, window, transparent=transparent) for seed in (1, 2)]
        for node in marked:
            node.color = (0, 0, 0, 1)

        self.raw = {key: self._whole(part, window, over and over.raw[key])
                    for key, part in self._combine(halves, window).items()}
        around = area_of(widened(window, REACH))
        self.picture = over.picture.copy() if over else np.zeros((HEIGHT, WIDTH, 3), np.float32)
        painted = self.picture.copy()
        air = [thing for thing in Thing.everything if hasattr(thing, "with_haze") and thing.is_there()
               and not transparent]
        painted[around] = paint.develop({key: whole[around] for key, whole in self.raw.items()}, around,
                                        camera, look, air)
        self.picture[area_of(window)] = painted[area_of(window)]

    def mask_of(self, thing):
        return np.isin(self.raw["index"], [part.node.pass_index for part in thing.shapes()])

    def _combine(self, halves, window):
        raw = {key: (halves[0][key] + halves[1][key]) / 2 for key in ("albedo", "normal", "cover", "cut")}
        raw["index"], raw["position"] = halves[0]["index"].round().astype(np.int32), halves[0]["position"]
        sky = raw["index"] == 0
        rows, columns = np.mgrid[area_of(window)]
        raw["position"][sky] = np.float32(self.camera.eye) + FAR * self.camera.rays(columns[sky], rows[sky])

        colour = raw["albedo"] + 0.03  # smooth only the light, so that patterns on things stay sharp
        lights = [paint.shade(half, self.look) / colour for half in _without_glare(halves)]
        light = colour * raw_light.denoise(*lights, [(raw["albedo"], 0.03), (raw["normal"], 0.08)], 8, 0.8)
        raw["light"] = light / np.maximum(raw["cover"], 0.05)[..., None]
        return raw

    @staticmethod
    def _whole(part, window, rest):
        if rest is not None:
            whole = rest.copy()
            whole[area_of(window)] = part
            return whole
        x, y, width, height = window
        return np.pad(part, [(y, HEIGHT - y - height), (x, WIDTH - x - width), (0, 0)][:part.ndim], "edge")


def rough_render(camera):
    """Returns a small rough picture, which is enough to find out where a change is visible."""
    return np.sqrt(blur(render(camera, {"light": "Image"}, 8, 1, shrink=5)["light"].clip(0, 1), 1.2))


def changed_between(before, after):
    """Returns a mask of the pixels in which two rough renders differ."""
    return cv2.resize(np.abs(after - before).max(axis=2), (WIDTH, HEIGHT)) > 0.022


@contextlib.contextmanager
def _only_seen(thing):
    own = set(thing.shapes())
    others = [part.node for part in Thing.everything if part.is_shape and part not in own]
    for node in others:
        node.visible_camera = False
    yield
    for node in others:
        node.visible_camera = True


def alone(camera, look, thing):
    """Returns a picture of the thing alone, in the set's light, and how much of each pixel the thing covers."""
    window = bounds(grow(outline(camera, thing), 6))
    with _only_seen(thing):
        shot = Shot(camera, look, window, transparent=True)
    return shot.picture, shot.raw["cover"]
