"""Pictures with transparency, and functions to change and combine them."""
import cv2
import numpy as np

from flat.materials import mix, noise
from workshop import pictures

AMBER = (1.0, 0.66, 0.24)


class Picture:
    """A picture with red, green, blue and alpha from 0 to 1. The colours are sRGB, and premultiplied by the alpha.

    `corner` is the position of the top left pixel, relative to the origin of the model that shows the picture. Methods
    never change a picture: they return a new one."""

    def __init__(self, pixels, corner=None):
        self.pixels = np.asarray(pixels, np.float32)
        self.height, self.width = self.pixels.shape[:2]
        self.corner = np.array((-(self.width // 2), -(self.height // 2)) if corner is None else corner, int)

    @staticmethod
    def of(colour, alpha=None, corner=None):
        """Makes a picture from colours that aren't premultiplied, and the mask `alpha`. `colour` can also be a single
        colour.

        The picture is centred on the origin unless a corner is given."""
        alpha = np.ones(np.shape(colour)[:2]) if alpha is None else np.clip(alpha, 0, 1)
        return Picture(np.dstack([np.clip(colour, 0, 1) * alpha[..., None], alpha]), corner)

    @staticmethod
    def read(path):
        pixels = pictures.read(path)
        return Picture.of(pixels[..., :3], pixels[..., 3] if pixels.shape[2] == 4 else None)

    @staticmethod
    def painted(shape, colour, opacity=1.0):
        low, high = shape.bounds()
        corner = np.floor(low).astype(int) - 1
        return Picture.of(colour, shape.mask(corner, *(np.ceil(high).astype(int) + 1 - corner)) * opacity, corner)

    @property
    def alpha(self):
        return self.pixels[..., 3]

    @property
    def colour(self):
        return np.clip(self.pixels[..., :3] / np.maximum(self.pixels[..., 3:], 1e-4), 0, 1)

    def places(self):
        """Returns the x and the y of the centre of every pixel, as two arrays."""
        y, x = np.mgrid[0:self.height, 0:self.width].astype(np.float32) + 0.5
        return x + self.corner[0], y + self.corner[1]

    # --- Place and size ---

    def moved(self, x, y):
        return Picture(self.pixels, self.corner + (round(x), round(y)))

    def cut(self, left, top, width, height):
        """Returns a region of the picture. Parts of the region that are outside the picture are transparent."""
        shift = np.float32([[1, 0, self.corner[0] - left], [0, 1, self.corner[1] - top]])
        return Picture(cv2.warpAffine(self.pixels, shift, (int(width), int(height)), flags=cv2.INTER_NEAREST),
                       (left, top))

    def padded(self, margin):
        return self.cut(*self.corner - margin, self.width + 2 * margin, self.height + 2 * margin)

    def trimmed(self):
        x, y, width, height = pictures.bounds(self.alpha > 0.006)
        return self.cut(*self.corner + (x, y), max(width, 1), max(height, 1))

    def scaled(self, factor):
        size = round(self.width * factor), round(self.height * factor)
        method = cv2.INTER_AREA if factor < 1 else cv2.INTER_CUBIC
        return Picture(np.clip(cv2.resize(self.pixels, size, interpolation=method), 0, 1),
                       np.round(self.corner * factor))

    def filling(self, width, height):
        """Scales the picture until it covers this size, and crops it around its centre."""
        large = Picture(self.scaled(max((width + 1) / self.width, (height + 1) / self.height)).pixels)
        return large.cut(-(width // 2), -(height // 2), width, height)

    def turned(self, degrees):
        reach = int(np.hypot(*np.maximum(-self.corner, self.corner + (self.width, self.height)))) + 2
        turn = cv2.getRotationMatrix2D((reach - 0.5, reach - 0.5), -degrees, 1)
        square = self.cut(-reach, -reach, 2 * reach, 2 * reach).pixels
        return Picture(np.clip(cv2.warpAffine(square, turn, (2 * reach,) * 2, flags=cv2.INTER_CUBIC), 0, 1)).trimmed()

    # --- Light and colour ---

    def recoloured(self, colour):
        return Picture.of(colour, self.alpha, self.corner)

    def tinted(self, factors):
        return self.recoloured(self.colour * np.float32(factors))

    def greyed(self, fraction=1.0):
        return self.recoloured(self.colour * (1 - fraction) + (self.colour @ pictures.GREY_WEIGHTS)[..., None]
                               * fraction)

    def faded(self, opacity):
        """Makes the picture more transparent. `opacity` is a number from 0 to 1, or an array with a number for each
        pixel."""
        return Picture(self.pixels * np.clip(np.float32(opacity), 0, 1)[..., None], self.corner)

    def blurred(self, radius):
        wide = self.padded(int(3 * radius) + 1)
        return Picture(pictures.blur(wide.pixels, radius), wide.corner)

    def halo(self, radius, colour=AMBER, strength=1.0):
        soft = self.blurred(radius)
        return Picture.of(colour, soft.alpha * strength, soft.corner)

    def shadowed(self, height=3.0, darkness=0.65):
        """Adds the shadow of a thing that lies `height` above the ground."""
        black = (0.02, 0.01, 0.01)
        far = self.halo(height * 1.1, black, darkness).moved(height * 0.6, height * 0.9)
        return stack(far, self.halo(0.9, black, darkness * 0.8), self)

    def printed(self, ink):
        """Prints the picture `ink` on this one. Like real ink, it can only make the colours darker."""
        ink = ink.cut(*self.corner, self.width, self.height).pixels
        return self.recoloured(self.colour * (1 - ink[..., 3:] + ink[..., :3]))


def stack(*layers):
    """Lays the pictures over each other, the first at the bottom."""
    low = np.min([layer.corner for layer in layers], axis=0)
    high = np.max([layer.corner + (layer.width, layer.height) for layer in layers], axis=0)
    total = np.zeros((*(high - low)[::-1], 4), np.float32)
    for layer in layers:
        x, y = layer.corner - low
        region = total[y:y + layer.height, x:x + layer.width]
        region[:] = layer.pixels + region * (1 - layer.pixels[..., 3:])
    return Picture(total, low)


def aged(picture):
    """Makes the picture look faded, yellowed and worn, as after a hundred years."""
    x, y = picture.places()
    grime = np.clip(0.3 + 0.3 * noise(x, y, 22) + 0.15 * noise(x, y, 3, seed=1), 0, 1)
    return picture.greyed(0.24).tinted(mix((1.04, 0.99, 0.9), (0.8, 0.7, 0.56), grime))


def glow(radius, colour=AMBER, strength=1.0, power=2.0):
    """A round light that fades to nothing at `radius`."""
    distance = np.hypot(*np.mgrid[-1:1:2j * radius, -1:1:2j * radius])
    return Picture.of(colour, np.clip(1 - distance, 0, 1) ** power * strength)


def nothing():
    return Picture(np.zeros((2, 2, 4)))
