"""Writes pictures, and the document that uses them, to data/."""
import itertools

import numpy as np

from workshop import documents, job, pictures
from workshop.documents import element

LARGEST_SHARED = 256 * 256  # pixels: a larger picture is saved as a separate JPEG
SHEET_WIDTH, SHEET_HEIGHT, GAP = 1024, 1024, 2  # pixels; uploading a larger texture would make the game stutter


def folder():
    chapter, name = job.NAME.split("/")
    return f"{chapter}/made/{name}"


class Output:
    """Collects models, panels, animations and particles. Small pictures are packed into shared textures."""

    def __init__(self, name):
        self.name = name
        self.models, self.panels, self.animations, self.particles, self._small = [], [], [], [], []

    def file(self, name, picture, alpha=None, quality=92):
        """Saves a picture as a separate file, and returns the path that documents use for it."""
        path = f"{folder()}/{self.name}-{name.removeprefix(self.name + '_')}".replace(" ", "-")
        pictures.save(job.out(path), picture, alpha, quality)
        return f"data/{path}"

    def sprite(self, name, cutout, origin=(0, 0), **more):
        height, width = cutout.alpha.shape
        sprite = element("Sprite", texture="", w=width, h=height, dx=cutout.x - round(origin[0]),
                         dy=cutout.y - round(origin[1]), **more)
        if width * height > LARGEST_SHARED:
            alpha = None if cutout.alpha.min() > 0.99 else cutout.alpha
            sprite.set("texture", self.file(f"{name}.jpg", cutout.colour, alpha))
        else:
            self._small.append((sprite, cutout))
        return sprite

    def model(self, name, *parts):
        name = f"{self.name}_{name.removeprefix(self.name + '_')}"
        self.models.append(element("Model", *parts, id=name))
        return name

    def write(self):
        self._pack()
        groups = {"Particles": self.particles, "Models": self.models, "Panels": self.panels}
        documents.write(job.out(f"{folder()}/{self.name}.xml"),
                        self.animations + [element(tag, *members) for tag, members in groups.items() if members])

    def _pack(self):
        sizes = [(cutout.alpha.shape[1] + GAP, cutout.alpha.shape[0] + GAP) for _, cutout in self._small]
        places = pictures.shelved(sizes, max([SHEET_WIDTH + GAP] + [across for across, _ in sizes]), SHEET_HEIGHT + GAP)
        for page, numbers in itertools.groupby(places, lambda number: places[number][0]):
            self._write_sheet(f"sprites{page + 1 if page else ''}.png",
                              [(*self._small[number], *places[number][1:]) for number in numbers])

    def _write_sheet(self, name, pieces):
        ends = [(x + cutout.alpha.shape[1], y + cutout.alpha.shape[0]) for _, cutout, x, y in pieces]
        width, height = np.max(ends, axis=0)
        sheet = np.zeros((height, width, 4), np.float32)
        for sprite, cutout, x, y in pieces:
            rows, columns = cutout.alpha.shape
            sheet[y:y + rows, x:x + columns] = np.dstack([cutout.colour, cutout.alpha])
            sprite.attrib.update(tx=str(x), ty=str(y))
        undithered = ((sheet[..., :3] * 255).round() + 1e-3) / 255
        path = self.file(name, undithered, sheet[..., 3])
        for sprite, *_ in pieces:
            sprite.set("texture", path)
