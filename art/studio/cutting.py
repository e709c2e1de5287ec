"""Compares pairs of shots, and cuts out what differs: things (sprites), their shadows, and areas that a state changes
(patches)."""
import dataclasses

import cv2
import numpy as np

from workshop.pictures import bleed, blur, bounds, grow, without_specks


@dataclasses.dataclass
class Cutout:
    """A piece of a picture without empty margins, and its position on the screen."""

    x: int
    y: int
    colour: np.ndarray
    alpha: np.ndarray

    @classmethod
    def of(cls, colour, alpha, left=0, top=0):
        """Returns the visible part of a picture, or None if nothing is visible. `left` and `top` are the picture's
        position on the screen."""
        alpha = alpha * (alpha > 0.015)
        x, y, width, height = bounds(alpha > 0)
        area = np.s_[y:y + height, x:x + width]
        return cls(left + x, top + y, bleed(colour[area], alpha[area], 2), alpha[area]) if width else None

    @property
    def area(self):
        return np.s_[self.y:self.y + self.alpha.shape[0], self.x:self.x + self.alpha.shape[1]]

    def with_shadow(self, radius=2.5, margin=8):
        """Returns a copy with a soft shadow on all sides. The shadow looks right even if the game turns the picture."""
        cover = np.pad(self.alpha, margin)
        colour = np.pad(self.colour, ((margin, margin), (margin, margin), (0, 0))) * cover[..., None]
        alpha = cover + (1 - cover) * 0.8 * blur(cover, radius)
        return Cutout.of(colour / np.maximum(alpha, 0.01)[..., None], alpha, self.x - margin, self.y - margin)

    def left_half(self):
        width = self.alpha.shape[1] // 2
        return Cutout(self.x, self.y, self.colour[:, :width], self.alpha[:, :width])

    def draw_on(self, picture):
        picture[self.area] += (self.colour - picture[self.area]) * self.alpha[..., None]


def _lift(before, after, least=0):
    """Returns the most transparent layer (colour, alpha) that turns `before` into `after` when it is drawn over
    `before`. So its edges contain nothing of the background. `least` is the lowest allowed alpha."""
    needed = np.maximum((before - after) / (before + 0.01), (after - before) / (1.01 - before)).max(axis=2)
    alpha = np.maximum(needed, least)
    return (before + (after - before) / np.maximum(alpha, 1e-3)[..., None]).clip(0, 1), alpha


def _distance_from(mask):
    return cv2.distanceTransform((~mask).astype(np.uint8), cv2.DIST_L2, 3)


def covers(shot, things):
    """Returns a mask for each thing: the fraction of each pixel that the thing covers.

    The shot only contains the fraction that all things cover together. So each pixel counts only for the thing whose
    visible pixels are closest to it in the picture."""
    distances = [_distance_from(shot.mask_of(thing)) for thing in things]
    least = np.minimum.reduce(distances)
    return [shot.raw["cut"].clip(0, 1) * ((distance == least) & (distance < 4)) for distance in distances]


def _in_shadow(body, lamp, places, cells=48):
    """Returns for each of `places` how likely it is, from 0 to 1, that it lies in the shadow of `body`. `body` and
    `places` are arrays of points in the set."""
    middle = body.mean(axis=0)
    direction = (middle - lamp) / np.linalg.norm(middle - lamp)
    side = np.cross(direction, (0.1, 0.2, 1))
    side /= np.linalg.norm(side)
    axes = np.float32([side, np.cross(direction, side), direction]).T
    own, others = (body - lamp) @ axes, (places - lamp) @ axes
    flat = own[:, :2] / np.maximum(own[:, 2:], 1e-3)
    scale = cells / 3 / np.abs(flat).max()
    silhouette = np.zeros((cells, cells), np.float32)
    silhouette[tuple((flat * scale + cells / 2).astype(int).T)] = 1
    silhouette = (3 * blur(silhouette, 1.8)).clip(0, 1)
    cell = (others[:, :2] / np.maximum(others[:, 2:], 1e-3) * scale + cells / 2).clip(0, cells - 1).astype(int)
    near = np.exp(-np.linalg.norm(places - middle, axis=1) / (3 * np.ptp(body, axis=0).max()))
    return silhouette[tuple(cell.T)] * (others[:, 2] > own[:, 2].min()) * near


def _darkening(full, empty, free):
    """Returns the factor by which the shadows of the things darken each pixel. 1 means no shadow. `full` is a shot with
    the things, and `empty` a shot without them.

    `free` is a mask of the pixels that no thing covers. For the other pixels, the factor is estimated from the free
    pixels around them."""
    def around(picture, radius):
        return blur(picture * free[..., None], radius) / (blur(free, radius)[..., None] + 1e-4)

    def kept(radius):
        return ((around(full.picture, radius) + 0.01) / (around(empty.picture, radius) + 0.01)).clip(0.02, 1)

    ratio = np.where(free[..., None], kept(0.9), kept(3))
    darker = without_specks(blur(1 - ratio.min(axis=2), 1.5) > 0.06, 30)
    return 1 - (1 - ratio) * blur(grow(darker, 2), 1.5)[..., None]


def sprites(full, empty, things, lamps):
    """Returns a list with (sprite, shadow) for each thing, in which None stands for an invisible one. `full` is a shot
    with all of these things, and `empty` a shot without them. `lamps` are the positions of the lamps."""
    own = covers(full, things)
    ratio = _darkening(full, empty, full.raw["cut"] < 0.02)
    darker = ratio.min(axis=2) < 0.99
    places = empty.raw["position"][darker]
    claims = []
    for thing, cover in zip(things, own):
        body, away = thing.points(2000), _distance_from(cover > 0.3)[darker]
        cast = sum(_in_shadow(body, np.float32(lamp), places) for lamp in lamps)
        claims.append(np.exp(-away / 9) + cast * (1.5 - away / (max(bounds(cover > 0.3)[2:]) + 1)).clip(0, 1))
    # Each claim says how strongly a pixel seems to lie in the shadow of one thing. Where all claims are tiny, the
    # darkening is only noise. The 0.002 keeps this noise from being drawn as a shadow.
    total = sum(claim ** 2 for claim in claims) + 0.002

    shadows, shaded, soft = [], empty.picture.copy(), blur(empty.picture, 2)
    for claim in claims:
        fraction = np.zeros(darker.shape, np.float32)
        fraction[darker] = claim ** 2 / total
        x, y, width, height = bounds(grow(without_specks(fraction * (1 - ratio.min(axis=2)) > 0.05, 20), 4))
        area = np.s_[y:y + height, x:x + width]
        after = soft[area] * ratio[area] ** fraction[area][..., None]
        shadows.append(Cutout.of(*_lift(soft[area], after), x, y) if width else None)
        if shadows[-1]:
            shadows[-1].colour = (shadows[-1].colour * 17).round() / 17  # looks the same, and compresses far better
            shadows[-1].draw_on(shaded)

    def sprite(cover):
        x, y, width, height = bounds(cover > 0)
        area = np.s_[y:y + height, x:x + width]
        if not width:
            return None
        colour, alpha = _lift(shaded[area], full.picture[area], cover[area])
        return Cutout.of(colour, alpha * (cover[area] > 0), x, y)

    return [(sprite(cover), shadow) for cover, shadow in zip(own, shadows)]


def patch(before, after, region):
    """Returns a cutout of the shot `after`: the part of `region` in which it differs from the shot `before`, with a
    soft edge. If more than half of the picture differs, returns the whole region."""
    def change(radius):
        return blur(np.abs(blur(after.picture - before.picture, radius)).max(axis=2), 1.5) * region

    # Count a faint change only near a definite one, because switching a lamp on or off changes the noise in the whole
    # picture. A change is definite if another thing is visible there, or if the picture differs strongly, or evenly
    # over a wide area.
    close = change(2.5)
    sure = (after.raw["index"] != before.raw["index"]) & region | without_specks(close > 0.06, 40)
    sure |= without_specks(change(12) > 0.014, 2500)
    differs = sure | without_specks(close > 0.012, 40) & (_distance_from(sure) < 24)
    if not differs.any():
        differs = close > 0.012
    if differs.mean() > 0.5:
        return Cutout.of(after.picture, np.float32(region))
    solid = cv2.morphologyEx(differs.astype(np.uint8), cv2.MORPH_CLOSE, np.ones((15, 15))) > 0
    return Cutout.of(after.picture, (1.25 - _distance_from(solid) / 8).clip(0, 1))
