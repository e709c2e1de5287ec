"""Models sculptures like clay: shapes are added or cut out. This gives finer details than the kit's function `blob`."""
import numpy as np

from kit import curves, mesh

OUTSIDE = 0.06  # metres: the distance that is stored in cells far from any shape


class Clay:
    """A grid between the corners `low` and `high`. Each cell contains its distance to the surface of the clay. Inside
    the clay, the distance is negative.

    Every shape is a limb: a round tube through a list of points (x, y, z, radius)."""

    def __init__(self, low, high, step):
        self.low, self.step = np.array(low), step
        self.field = np.full(np.int32((high - self.low) / step), OUTSIDE, np.float32)

    def add(self, limb, melt=0.01, both=False):
        """Adds a limb, and with `both` also its mirror image. The seam between the limb and the rest of the clay is
        smoothed over a width of `melt` metres."""
        for each in self._sides(limb, both):
            area, distance = self._around(each, melt)
            self.field[area] = _melted(self.field[area], distance, melt)

    def cut(self, limb, melt=0.004, both=False):
        for each in self._sides(limb, both):
            area, distance = self._around(each, melt)
            self.field[area] = -_melted(-self.field[area], distance, melt)

    def skin(self, start, direction):
        """Returns the point where a ray leaves the clay. The ray begins at `start`, which is inside the clay."""
        ray = start + np.arange(0, 0.4, self.step / 2)[:, None] * direction / np.linalg.norm(direction)
        cells = np.int32((ray - self.low) / self.step + 0.5).clip(0, np.subtract(self.field.shape, 1))
        return ray[(self.field[tuple(cells.T)] > 0).argmax()]

    def cast(self, material):
        """Makes a mesh of the clay's surface, with the algorithm "surface nets"."""
        field, units, cells, crossings = np.pad(self.field, 2, constant_values=OUTSIDE), np.eye(3, dtype=int), [], []
        for axis, unit in enumerate(units):
            at = np.argwhere(np.diff(field < 0, axis=axis))
            here, there = field[tuple(at.T)], field[tuple((at + unit).T)]
            first, second = units[axis - 2], units[axis - 1]
            around = np.ravel_multi_index((at[:, None] - [0 * unit, first, first + second, second]).T, field.shape).T
            cells.append(np.where(here[:, None] < 0, around, around[:, ::-1]))
            crossings.append(at + unit * (here / (here - there))[:, None])
        faces = np.unique(np.concatenate(cells).ravel(), return_inverse=True)[1]
        vertices = np.stack([np.bincount(faces, axis.repeat(4)) for axis in np.concatenate(crossings).T], 1)
        vertices = self.low + (vertices / np.bincount(faces)[:, None] - 2) * self.step
        return mesh(vertices, faces.reshape(-1, 4), material, crease=180)

    @staticmethod
    def _sides(limb, both):
        limb = curves.smooth(limb, steps=3) if len(limb) > 2 else np.array([limb[0], limb[-1]], float)
        return [limb, limb * (-1, 1, 1, 1)][:1 + both]

    def _around(self, limb, melt):
        reach = limb[:, 3:] + melt + 3 * self.step
        first, last = (np.int32((end - self.low) / self.step).clip(0, self.field.shape)
                       for end in ((limb[:, :3] - reach).min(axis=0), (limb[:, :3] + reach).max(axis=0)))
        area = tuple(map(slice, first, last))
        places = [np.float32(low + axis * self.step) for low, axis in zip(self.low, np.ogrid[area])]
        distance = np.inf
        for start, segment in zip(limb.tolist(), np.diff(limb, axis=0)):
            offsets = [place - at for place, at in zip(places, start)]
            along = sum(offset * step for offset, step in zip(offsets, segment)) / (segment[:3] @ segment[:3] + 1e-12)
            along = along.clip(0, 1)
            apart = np.sqrt(sum((offset - along * step) ** 2 for offset, step in zip(offsets, segment)))
            distance = np.minimum(distance, apart - start[3] - along * segment[3])
        return area, distance


def _melted(first, second, width):
    return np.minimum(first, second) - (width - np.abs(first - second)).clip(0) ** 2 / (4 * width)
