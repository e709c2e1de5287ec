"""Draws things in relief: builds a height map of their surface, and lights it with a candle from the upper left and the
moon from the right."""
import cv2
import numpy as np

from flat.materials import noise
from flat.picture import Picture
from workshop.pictures import blur
from workshop.tone import tone

DENSITY = 3  # pixels of the height map per unit; `lit` scales the picture down to one pixel per unit
EXPOSURE = 0.62
CANDLE, CANDLE_LIGHT = np.float32([-0.48, -0.62, 0.62]), np.float32([1.0, 0.86, 0.68])
ROOM_LIGHT = np.float32([0.30, 0.31, 0.38])
# The lights that polished things reflect: direction, narrowness, colour.
SURROUNDINGS = (((-0.50, -0.62, 0.60), 11, (3.6, 3.0, 2.2)),
                ((-0.18, -0.30, 0.94), 4, (0.40, 0.33, 0.26)),
                ((0.86, -0.12, -0.10), 7, (0.30, 0.48, 0.85)),
                ((0.20, 0.92, 0.10), 5, (0.42, 0.24, 0.11)))


class Relief:
    """A height map of shapes that lie on each other. The origin is its centre.

    `lit` returns the picture. The other public methods return the relief itself, so that calls can be chained."""

    def __init__(self, width, height):
        self.size = np.array([width, height])
        self.corner = -(self.size // 2)
        grid = (height * DENSITY, width * DENSITY)
        self.colour = np.zeros((*grid, 3), np.float32)
        self.height, self.grain, self.gloss, self.metal, self.cover = np.zeros((5, *grid), np.float32)

    def lay(self, shape, material, rise=2.0, bevel=None, on=None):
        """Adds a shape that is `rise` units thick. Its edge is rounded over `bevel` units.

        The shape follows the surface below it. With `on`, it is level instead, and lies at this height."""
        region, mask, x, y = self._find(shape)
        below = self.height[region]
        top = (below if on is None else on) + rise * _rounded(mask, bevel or abs(rise))
        self.height[region] = below + (top - below) * mask
        return self._cover(region, mask, x, y, material)

    def turn(self, outline, material, depth=0.8, on=0.0):
        """Adds an upright thing that is round when seen from above, such as a vase. `outline` is its outline from the
        front.

        Each row of the outline is raised to a half circle. `depth` multiplies the height of this half circle."""
        region, mask, x, y = self._find(outline)
        radius = mask.sum(axis=1, keepdims=True) / DENSITY / 2
        middle = (mask * x).sum(axis=1, keepdims=True) / np.maximum(mask.sum(axis=1, keepdims=True), 1e-3)
        top = on + depth * blur(np.sqrt(np.maximum(radius ** 2 - (x - middle) ** 2, 0)), 1.5)
        self.height[region] += (top - self.height[region]) * mask
        return self._cover(region, mask, x, y, material)

    def paint(self, shape, colour, opacity=1.0, softness=0.0):
        """Colours the surface, but keeps its form and gloss."""
        region, mask, *_ = self._find(shape, 2 + int(3 * softness))
        weight = opacity * (blur(mask, softness * DENSITY) if softness else mask)
        self.colour[region] += (np.float32(colour) - self.colour[region]) * weight[..., None]
        return self

    def carve(self, shape, depth=1.0, bevel=None, material=None):
        """Sinks the shape into the surface. If a material is given, it covers the hollow."""
        region, mask, x, y = self._find(shape)
        self.height[region] -= depth * _rounded(mask, bevel or depth)
        if material:
            self._coat(region, mask, x, y, material)
        return self

    def emboss(self, drawing, material, rise=3.0):
        """Adds a drawing as a raised figure. If the drawing consists of lines, the lines become grooves. If it is
        nearly solid, its holes become grooves."""
        body = drawing.filled()
        self.lay(body, material, rise, rise * 2.2)
        region, hollows, *_ = self._find(body)
        hollows = np.clip(hollows - self._find(drawing)[1], 0, 1)
        if hollows.sum() < 0.25 * self._find(body)[1].sum():
            return self.carve(body - drawing, rise * 0.2, 0.8)._darken(region, hollows, 0.6)
        self.height[region] += rise * 0.35 * _rounded(hollows, rise * 0.7)
        return self._darken(region, self._find(drawing)[1], 0.55)

    def lit(self, brightness=1.0):
        normal = _normals(blur(self.height, 0.9) + self.grain)
        hollow = np.clip((blur(self.height, 2.2 * DENSITY) - self.height) * 0.55, 0, 1)
        hollow = np.maximum(hollow, np.clip((blur(self.height, 7 * DENSITY) - self.height) * 0.16, 0, 0.8))
        clean, open_to_candle = (1 - 0.85 * hollow)[..., None], (1 - self._shadows())[..., None]

        matt = np.clip(normal @ CANDLE, 0, 1)[..., None] * CANDLE_LIGHT * 1.35 * open_to_candle + ROOM_LIGHT * clean
        mirrored = _mirrored(normal) * (0.35 + 0.65 * open_to_candle)
        gloss, metal = self.gloss[..., None], self.metal[..., None]
        shine = gloss * (0.012 * mirrored + 0.024 * gloss * mirrored ** 2.5)
        light = ((1 - metal) * (self.colour * matt + shine)
                 + metal * self.colour * (gloss * mirrored + (1.08 - gloss) * matt * 0.55)) * clean * brightness
        large = Picture.of(tone(light * self._unevenness(), EXPOSURE), self.cover).pixels
        return Picture(cv2.resize(large, tuple(map(int, self.size)), interpolation=cv2.INTER_AREA), self.corner)

    def _find(self, shape, margin=2):
        """Returns the area around a shape as two slices. Also returns the mask of the shape, and the coordinates x and
        y, for the pixels in this area."""
        low, high = shape.bounds()
        low = np.clip(np.floor(low).astype(int) - margin, self.corner, self.corner + self.size - 1)
        high = np.clip(np.ceil(high).astype(int) + margin, low + 1, self.corner + self.size)
        (left, top), (right, bottom) = (low - self.corner) * DENSITY, (high - self.corner) * DENSITY
        y, x = np.mgrid[top:bottom, left:right].astype(np.float32) / DENSITY
        return np.s_[top:bottom, left:right], shape.mask(low, right - left, bottom - top, DENSITY), x, y

    def _cover(self, region, mask, x, y, material):
        self._coat(region, mask, x, y, material)
        self.cover[region] = np.maximum(self.cover[region], mask)
        return self

    def _coat(self, region, mask, x, y, material):
        # At the edge of the shape, mix its material with the one below. If there is none, use only the new material.
        weight = np.where(self.cover[region] > 0, mask, mask > 0)
        colour, grain = material.surface(x, y)
        self.colour[region] += (colour - self.colour[region]) * weight[..., None]
        for field, value in ((self.grain, grain), (self.gloss, material.gloss), (self.metal, material.metal)):
            field[region] += (value - field[region]) * weight

    def _darken(self, region, mask, fraction):
        self.colour[region] *= 1 - fraction * mask[..., None]
        return self

    def _unevenness(self):
        """Returns a factor for the light on each pixel. The light gets weaker towards the lower right, and is slightly
        uneven."""
        y, x = np.mgrid[0:self.height.shape[0], 0:self.height.shape[1]].astype(np.float32) / DENSITY
        falling = 1.3 - 0.3 * x / self.size[0] - 0.34 * y / self.size[1]
        return (falling * (1 + 0.1 * noise(x, y, 170, seed=4)))[..., None]

    def _shadows(self):
        """Returns for each pixel how much of the candlelight is blocked by higher pixels between it and the candle,
        from 0 to 0.9."""
        across = np.hypot(*CANDLE[:2])
        hidden = np.zeros_like(self.height)
        for distance in (0.7, 1.4, 2.3, 3.5, 5, 7, 10):
            x, y = -CANDLE[:2] / across * distance * DENSITY
            nearer = cv2.warpAffine(self.height, np.float32([[1, 0, x], [0, 1, y]]), self.height.shape[::-1],
                                    borderMode=cv2.BORDER_REPLICATE)
            excess = nearer - self.height - distance * CANDLE[2] / across
            hidden = np.maximum(hidden, np.clip(excess / (0.4 + 0.3 * distance), 0, 1))
        return blur(hidden, 0.7 * DENSITY) * 0.9


def _rounded(mask, bevel):
    """Returns the profile of a rounded edge: 0 at the edge of the mask, and 1 from `bevel` units inside it."""
    inside = cv2.distanceTransform(np.uint8(mask > 0.5), cv2.DIST_L2, cv2.DIST_MASK_PRECISE) / DENSITY
    fraction = np.clip(blur(np.minimum(inside, 4 * bevel), 0.9 + bevel * 0.35) / bevel, 0, 1)
    return (1 - (1 - fraction) ** 2) ** 0.75 * np.clip(mask * 2, 0, 1)


def _normals(height):
    down, across = np.gradient(height * DENSITY)
    normal = np.dstack([-across, -down, np.ones_like(height)])
    return normal / np.linalg.norm(normal, axis=2, keepdims=True)


def _mirrored(normal):
    ray = 2 * normal[..., 2:] * normal - np.float32([0, 0, 1])
    total = np.float32([0.035, 0.03, 0.03])
    for direction, narrowness, colour in SURROUNDINGS:
        direction = np.float32(direction / np.linalg.norm(direction))
        total = total + np.exp(narrowness * (ray @ direction - 1))[..., None] * np.float32(colour)
    return total
