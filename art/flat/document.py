"""Gathers the models, panels and animations of a recipe (a script that makes game files), packs their pictures, and
writes everything to data/."""
import functools

import cv2
import numpy as np

from flat.panels import control
from flat.picture import Picture, stack
from workshop import documents, job, pictures
from workshop.documents import element

ALWAYS_LOADED = 1  # the texture group that is loaded before the menu opens, and stays loaded
ATLAS_SIZE = 1024
LARGEST_PACKED = 60_000  # pixels; larger pictures get a file of their own
GUTTER = 2
TEXT_SORT = 300


class Document:
    """The document data/PATH.xml, and its pictures in the folder data/PATH.

    Pictures of a texture `group` are loaded together. Pictures without a group are loaded when the game needs them."""

    def __init__(self, path, group=None):
        self.path, self.name, self.group = path, path.rpartition("/")[2], group
        self.models, self.panels, self.others = [], [], []

    def model(self, name, *parts):
        """Adds a model and returns its name. `parts` are results of functions such as `sprite`, `looks` and `zone`."""
        flat = [item for part in parts for item in (part if isinstance(part, list) else [part])]
        self.models.append(element("Model", *flat, id=name))
        return name

    def show(self, name, picture, at, sort, *children):
        """Adds a model for this picture, and returns a control that shows it. Higher `sort` values are drawn in
        front."""
        return control(name, self.model(self._unused(f"{self.name}_{name}"), sprite(picture, sort)), at, *children)

    def label(self, name, at, size, *children, sort=TEXT_SORT, **settings):
        """Returns a control for a text. Its box has this size, and is centred on `at`."""
        model = f"{self.name}_box_{size[0]}x{size[1]}_{sort}"
        if all(other.get("id") != model for other in self.models):
            self.model(model, text_box(*size, sort))
        return control(name, model, at, *children, **settings)

    def add(self, *elements):
        """Adds panels, animations or tutorials."""
        for made in elements:
            (self.panels if made.tag == "Panel" else self.others).append(made)

    def write(self):
        self._store_pictures()
        groups = {"Models": self.models, "Panels": self.panels}
        documents.write(job.out(f"{self.path}.xml"),
                        self.others + [element(tag, *members) for tag, members in groups.items() if members])

    def _unused(self, name):
        taken = {model.get("id") for model in self.models}
        return next(free for free in (name, *(f"{name}{number}" for number in range(2, 999))) if free not in taken)

    def _store_pictures(self):
        first_of, sprites_of, model_of = {}, {}, {}
        for model in self.models:
            for shown in model.iterfind(".//Sprite[@picture]"):
                picture = shown.attrib.pop("picture")
                picture = first_of.setdefault(id(picture.pixels), picture)  # moved copies share one stored picture
                sprites_of.setdefault(picture, []).append(shown)
                model_of.setdefault(picture, model.get("id").lower().removeprefix(f"{self.name}_"))
        small = [picture for picture in sprites_of
                 if picture.width * picture.height <= LARGEST_PACKED and picture.width < ATLAS_SIZE - 2 * GUTTER]
        files = {f"sheet{number}": places for number, places in enumerate(_shelved(small), 1)}
        for picture in sprites_of:
            if picture not in small:
                name = model_of[picture]
                files[f"{name}{len(files)}" if name in files else name] = {picture: (0, 0)}
        for name, places in files.items():
            texture = self._save(name, places)
            for picture, (x, y) in places.items():
                source = element("Sprite", texture=texture, tx=x or None, ty=y or None, txt_block=self.group)
                for shown in sprites_of[picture]:
                    shown.attrib = source.attrib | shown.attrib

    def _save(self, name, places):
        margin = GUTTER * any(place != (0, 0) for place in places.values())
        # Fill the gap around each picture with copies of its edge pixels. Otherwise, a scaled sprite would show some of
        # its neighbours in the file.
        whole = stack(*(Picture(cv2.copyMakeBorder(picture.pixels, *[margin] * 4, cv2.BORDER_REPLICATE),
                                (x - margin, y - margin)) for picture, (x, y) in places.items()))
        lossless = margin and whole.width * whole.height < 400_000
        file = f"{self.path}/{name}.{'png' if lossless else 'jpg'}"
        alpha = None if whole.alpha.min() > 0.999 else whole.alpha
        colour = whole.colour if alpha is None else pictures.bleed(whole.colour, np.float32(alpha > 0.002), 4)
        pictures.save(job.out(file), colour, alpha, quality=95 if margin else 88)
        return f"data/{file}"


def _shelved(small):
    """Arranges the small pictures in shared files (sheets). Returns {picture: its (x, y) in the sheet} for each
    sheet."""
    pages, sizes = {}, [(picture.width + 2 * GUTTER, picture.height + 2 * GUTTER) for picture in small]
    for number, (page, x, y) in pictures.shelved(sizes, ATLAS_SIZE, ATLAS_SIZE).items():
        pages.setdefault(page, {})[small[number]] = x + GUTTER, y + GUTTER
    return pages.values()


# --- The parts of a model ---

def sprite(picture, sort=None, flag=None, **more):
    made = element("Sprite", w=picture.width, h=picture.height, dx=picture.corner[0], dy=picture.corner[1], sort=sort,
                   flag=flag, **more)
    made.set("picture", picture)
    return made


def fill(colour, sort, left=0, top=0, width=1280, height=720):
    """A sprite that fills an area with one colour (AARRGGBB). By default, the area is the whole screen."""
    return element("Sprite", texture="data/img/white.png", w=width, h=height, dx=left, dy=top, color=colour, sort=sort)


def looks(picture, sort, height=2.5, disabled=None):
    """The sprites of a button: at rest, under the pointer, pressed and disabled.

    `height` is the button's height above the ground, which decides how far its shadow falls. `disabled` is the picture
    of the disabled button. By default, this is the same button, but darker and greyer."""
    return [sprite(look, sort, flag) for flag, look in _looks_of(picture, height, disabled).items()]


@functools.cache
def _looks_of(picture, height, disabled):
    bright = picture.tinted((1.22, 1.17, 1.06))
    dull = picture.greyed(0.6).tinted(0.6) if disabled is None else disabled
    states = {"B_NORMAL": picture.shadowed(height),
              "B_ACTIVE": stack(picture.halo(4.5, strength=1.15), bright.shadowed(height * 0.5, 0.4)),
              "B_PRESSED": picture.tinted(0.86).shadowed(height * 0.4).moved(1, 1),
              "B_DISABLED": dull.shadowed(height * 0.5)}
    return {flag: look.trimmed() for flag, look in states.items()}


def flip_book(frames, fps, sort, once=True):
    """An animation with `fps` frames per second. `frames` lists its pictures. To show a picture for several frames,
    write (picture, number of frames)."""
    timed = (frame if isinstance(frame, tuple) else (frame, None) for frame in frames)
    return element("Animation", *(sprite(picture, sort, num=length) for picture, length in timed), fps=fps,
                   flag="A_ONCE" if once else None)


def text_box(width, height, sort, left=None, top=None):
    """A box for a model's text, centred on the origin unless a corner is given. If the model has no zone, this box also
    takes the clicks."""
    left, top = -width / 2 if left is None else left, -height / 2 if top is None else top
    return element("Rect", xmin=left, ymin=top, xmax=left + width, ymax=top + height, sort=sort)


def zone(left, top, right, bottom):
    corners = (left, top), (right, top), (right, bottom), (left, bottom)
    return element("Senszone", *(element("Vector", x=x, y=y) for x, y in corners))


def round_zone(radius):
    return element("Senszone", element("Vector", x=0, y=0), element("Vector", x=radius, y=0))
