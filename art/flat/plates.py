"""Reads finished pictures of the game, for use in other pictures and in films. Also reads how near each point of a
picture is to the camera."""
import functools
from xml.etree import ElementTree

import cv2
import numpy as np

from flat.picture import Picture, stack
from workshop import job, pictures, stills


def as_bytes(values):
    return np.ascontiguousarray(np.clip(values * 255 + 0.5, 0, 255), np.uint8)


def _smooth_edges(pixels):
    """Smooths hard edges, which would show steps when a film's camera comes close. To do this, mixes each pixel with
    its neighbours along the edge."""
    grey = np.float32(cv2.cvtColor(pixels, cv2.COLOR_RGB2GRAY))
    across, down = cv2.Sobel(grey, cv2.CV_32F, 1, 0), cv2.Sobel(grey, cv2.CV_32F, 0, 1)
    wide, tall, both = (pictures.blur(each, 1.5) for each in (across ** 2, down ** 2, across * down))
    angle = 0.5 * np.arctan2(2 * both, wide - tall)
    # Small writing stays as it is: its edges run in all directions, so `edge` is nearly 0 there.
    edge = (np.hypot(wide - tall, 2 * both) / (wide + tall + 50)) ** 3
    rows, columns = np.float32(np.mgrid[:grey.shape[0], :grey.shape[1]])
    mixed = np.float32(pixels) / 4
    for step, weight in ((-2.4, 1 / 8), (-1.2, 1 / 4), (1.2, 1 / 4), (2.4, 1 / 8)):
        mixed += weight * cv2.remap(pixels, columns - step * edge * np.sin(angle), rows + step * edge * np.cos(angle),
                                    cv2.INTER_LINEAR, borderMode=cv2.BORDER_REFLECT)
    return np.uint8(mixed + 0.5)


def picture(path, at=(0, 0)):
    """Reads a picture of data/, and puts its top left corner at this point.

    The transparency of a .jpg is in a .png of the same name, as in the game."""
    file = job.DATA / path.removeprefix("data/")
    if not file.exists():
        raise job.Mistake(f"there is no picture {path}")
    mask = file.with_suffix(".png")
    if file.suffix == ".jpg" and mask.exists():
        return Picture.of(pictures.read(file), pictures.read(mask), at)
    return Picture(Picture.read(file).pixels, at)


class Plate:
    """A finished picture, made of one or more layers. All points are positions on the screen, even if a close-up fills
    only part of it.

    `nearness` is an array that covers the whole screen, from 0 for the sky to 1 for the nearest thing. Without it, the
    picture is treated as level ground: nearness falls from 1 at the lower edge to 0 at y = `horizon`.

    An enlarged still shows only a `part` of the screen: (left, top, pixels per point). Its `nearness` covers the same
    part."""

    def __init__(self, *layers, nearness=None, horizon=300, places=None, part=(0, 0, 1)):
        self.picture, self.places = stack(*layers), places or {}
        self.first, self.pixels_per_point = np.float32(part[:2]), part[2]
        self.corner = self.first + self.picture.corner / self.pixels_per_point
        self.size = np.array((self.picture.width, self.picture.height)) / self.pixels_per_point
        if nearness is None:
            nearness = np.linspace(-horizon / (720 - horizon), 1, 180, dtype=np.float32).clip(0)[:, None].repeat(320, 1)
        self._nearness = nearness

    @functools.cached_property
    def pixels(self):
        """The picture without alpha, with its edges smoothed for a camera that comes close."""
        return _smooth_edges(as_bytes(self.picture.pixels[..., :3]))

    @functools.cached_property
    def nearness(self):
        return cv2.resize(self._nearness, (1280, 720))

    def shot_pixel(self, at):
        """Converts a point of the screen to a pixel of the rendered picture. This picture has 1280 x 720 pixels, like
        `nearness`."""
        return (at - self.first) * np.float32(self.pixels_per_point)

    def pixel(self, at):
        """Converts a point of the screen to a pixel of `pixels`, which may be only a part of the rendered picture."""
        return self.shot_pixel(at) - np.float32(self.picture.corner)

    @functools.cached_property
    def relief(self):
        """`nearness` for camera movements: it is smoothed, and near things are a little enlarged.

        When the camera moves, the picture is stretched where the nearness changes. Because near things are enlarged,
        these places lie in the background beside them, where stretching is less visible."""
        return pictures.blur(cv2.dilate(self._nearness, np.ones((7, 7))), 2.5)

    def at(self, node):
        """Returns the screen position of a node of the view, such as a zone or an item."""
        if node not in self.places:
            raise job.Mistake(f'there is no node "{node}", only {", ".join(self.places)}')
        return self.places[node]


def _controls(parent, origin=(0, 0), above=()):
    """Yields each control, its position, and the chain of controls from the outermost down to itself."""
    for control in parent.findall("PanelControl"):
        at = origin[0] + int(control.get("x", 0)), origin[1] + int(control.get("y", 0))
        yield control, at, (*above, control)
        yield from _controls(control, at, (*above, control))


def _sprite(sprite, at):
    left, top, width, height, dx, dy = (int(sprite.get(name, 0)) for name in ("tx", "ty", "w", "h", "dx", "dy"))
    return picture(sprite.get("texture")).cut(left, top, width, height).moved(at[0] + dx - left, at[1] + dy - top)


def document_of(name):
    """Returns the document that a set has written for this view."""
    file = next(job.DATA.glob(f"*/made/*/{name}.xml"), None)
    if not file:
        raise job.Mistake(f'no set has made the view "{name}"')
    return ElementTree.parse(file)


def model_picture(document, model):
    """Returns the first picture of a model, positioned relative to the model's origin."""
    return _sprite(document.find(f".//Model[@id='{model}']/Sprite"), (0, 0))


def view(name, *shown, without=()):
    """Returns a view as the game first shows it, but with the hidden nodes `shown`, and without the nodes `without`."""
    document, sprites, places = document_of(name), [], {}
    for control, at, chain in _controls(document.find(f".//Panel[@name='{name}']")):
        places[control.get("name")] = at
        if all(each.get("name") in shown or not each.get("hide") and each.get("name") not in without for each in chain):
            sprites += [(each, at) for each in document.findall(f".//Model[@id='{control.get('mdl_idx')}']/Sprite")]
    sprites.sort(key=lambda placed: int(placed[0].get("sort", 0)))
    plate = Plate(*(_sprite(*placed) for placed in sprites), nearness=stills.nearness(name), places=places)
    for node in *shown, *without:
        plate.at(node)
    return plate


def still(name, state=None):
    """Returns the picture that a set has made with `Still`, or one of its states."""
    file = stills.picture_file(name, state)
    if not file.exists():
        raise job.Mistake(f"no set has made the still {file.stem}")
    return Plate(Picture.of(pictures.read(file), corner=(0, 0)), nearness=stills.nearness(name), part=stills.part(name))
