"""Effects in the place that a shot shows. Points and sizes are in units of the screen, and times in seconds from the
start of the shot.

To change a value during the shot, pass {seconds: value}. This works for all arguments that the code passes to
`eased`."""
import cv2
import numpy as np

from cinema.shot import OnStage, eased
from flat.picture import Picture
from flat.plates import as_bytes
from flat.shapes import blob, joined
from workshop import pictures

AMBER, MOONLIGHT = (1.0, 0.62, 0.25), (0.62, 0.76, 1.0)


def overlap(pixels, corner, size):
    """Returns the area in which a picture of this size overlaps `pixels`, if its upper left corner is at `corner`. The
    result consists of the slices of `pixels`, and those of the picture."""
    low = np.clip(corner, 0, pixels.shape[1::-1]).astype(int)
    high = np.clip(np.add(corner, size), low, pixels.shape[1::-1]).astype(int)
    return (np.s_[low[1]:high[1], low[0]:high[0]],
            np.s_[low[1] - corner[1]:high[1] - corner[1], low[0] - corner[0]:high[0] - corner[0]])


def _around(at, radius, pixels, shot):
    """Returns the region around a point, and a weight for each of its pixels, which falls softly to 0 at the radius."""
    radius = round(radius * shot.plate.pixels_per_point)
    corner = np.round(shot.plate.pixel(at)).astype(int) - radius
    region, own = overlap(pixels, corner, (2 * radius + 1,) * 2)
    steps = np.linspace(-1, 1, 2 * radius + 1, dtype=np.float32) ** 2
    return region, np.clip(1 - steps[:, None] - steps, 0, 1)[own][..., None]


def wavering(seconds, seed):
    return sum(np.sin(seconds * pace + seed * pace) for pace in (5.3, 11.7, 19.1)) / 3


def become(other, fraction, at=None, radius=120):
    """Mixes another plate of the same view into this one, by a `fraction` from 0 to 1. With `at`, only the area around
    this point changes."""
    def act(pixels, seconds, shot):
        now = float(eased(fraction, seconds))
        if now and at is None:
            cv2.addWeighted(pixels, 1 - now, other.pixels, now, 0, pixels)
        elif now:
            region, weight = _around(at, radius, pixels, shot)
            weight = now * np.minimum(1, 2 * weight[..., 0])
            pixels[region] = cv2.blendLinear(pixels[region], other.pixels[region], 1 - weight, weight)
    return OnStage(act)


def glow(at, radius, strength=1.0, colour=AMBER, flicker=0.0):
    """Light around a point. It falls on the things there, and slightly brightens the air."""
    def act(pixels, seconds, shot):
        now = eased(strength, seconds) * (1 + flicker * wavering(seconds, radius))
        if now > 0:
            region, weight = _around(eased(at, seconds), radius, pixels, shot)
            light = weight ** 3 * np.float32(now * np.array(colour))
            lit = np.float32(pixels[region])
            pixels[region] = cv2.convertScaleAbs(lit + light * (1.9 * lit + 22) * (1 - lit / 255))
    return OnStage(act)


def gloom(at, radius, fraction=0.9):
    """Darkens the place, except around one point. The further away from this point, the darker it gets. From the
    distance `radius` on, this `fraction` of the light is gone."""
    def act(pixels, seconds, shot):
        now = float(eased(fraction, seconds))
        region, weight = _around(eased(at, seconds), radius, pixels, shot)
        kept = pixels[region] * (1 - now + now * np.sin(np.pi / 2 * weight) ** 2)
        cv2.convertScaleAbs(pixels, pixels, 1 - now)
        pixels[region] = kept
    return OnStage(act)


def flame(at, height=22, strength=1.0):
    """The flame of a candle, with its light. `at` is the wick."""
    light = glow(at, 9 * height, {key: 0.45 * value for key, value in strength.items()} if isinstance(strength, dict)
                 else 0.45 * strength, flicker=0.3)

    def act(pixels, seconds, shot):
        light.act(pixels, seconds, shot)
        tall = round(height * shot.plate.pixels_per_point)
        region, own = overlap(pixels, np.round(shot.plate.pixel(at)).astype(int) - 2 * tall, (4 * tall,) * 2)
        down, across = np.mgrid[-2:2:4j * tall, -2:2:4j * tall][(np.s_[:], *own)]
        up = -down / (1 + 0.12 * wavering(seconds, at[0]))
        width = 0.2 * np.clip(1.15 - up, 0.01, 1)
        heat = np.exp(-((across - 0.14 * up ** 2 * wavering(seconds, at[1])) / width) ** 2 - ((up - 0.48) / 0.45) ** 4)
        fire = heat[..., None] * (2.2, 1.35, 0.6) * eased(strength, seconds)
        pixels[region] = cv2.add(pixels[region], as_bytes(fire))
    return OnStage(act)


def lightning(*moments, strength=1.0):
    """Lightning at each of the `moments`: three flashes, which brighten the sky and other bright areas most."""
    def act(pixels, seconds, _):
        flash = strength * max(fraction * np.exp(-14 * abs(seconds - moment - late)) * (seconds >= moment)
                               for moment in moments for late, fraction in ((0, 1), (0.25, 0.8), (0.5, 0.35)))
        if flash > 0.02:
            cv2.transform(pixels, np.eye(3) + 1.5 * flash * np.outer(MOONLIGHT, (0, 0.3, 0.7)), pixels)
    return OnStage(act)


def mist(top, bottom, thickness=0.3, colour=(0.36, 0.45, 0.6), speed=14):
    """A bank of mist that drifts sideways, between the heights `top` and `bottom` of the screen."""
    clouds = pictures.clouds(2 * (bottom - top), 1280, 220, seed=top)[::2] ** 2
    bank = np.float32(clouds * np.sin(np.linspace(0, np.pi, bottom - top))[:, None] ** 2)

    def act(pixels, seconds, shot):
        fine = shot.plate.pixels_per_point
        size = round(bank.shape[1] * fine), round(bank.shape[0] * fine)
        region, own = overlap(pixels, np.round(shot.plate.pixel((0, top))).astype(int), size)
        drift = np.float32([[fine, 0, fine * speed * seconds], [0, fine, 0]])
        cover = cv2.warpAffine(bank, drift, size, borderMode=cv2.BORDER_WRAP)[own]
        cover = np.minimum(1, cover * np.float32(2 * eased(thickness, seconds)))
        haze = np.full((*cover.shape, 3), as_bytes(np.array(colour)))
        pixels[region] = cv2.blendLinear(pixels[region], haze, 1 - cover, cover)
    return OnStage(act)


def puddles(*outlines):
    """Lets puddles reflect the mist. Otherwise, they look like holes in the road. Each outline is a list of points."""
    water = Picture.painted(joined(map(blob, outlines)), (0.16, 0.3, 0.38), 0.5)
    return show(water.blurred(1.5), (0, 0))


def show(picture, at, opacity=1.0, scale=1.0):
    """Shows a picture of flat/, such as a letter or a photograph, with its origin at a point."""
    def act(pixels, seconds, shot):
        if not (now := eased(opacity, seconds)):
            return
        size = shot.plate.pixels_per_point * float(eased(scale, seconds))
        corner = shot.plate.pixel(eased(at, seconds)) + picture.corner * size
        whole, wide = np.floor(corner).astype(int), (int(picture.width * size) + 2, int(picture.height * size) + 2)
        region, own = overlap(pixels, whole, wide)
        move = np.column_stack([np.eye(2) * size, corner - whole])
        layer = cv2.warpAffine(picture.pixels, move, wide, flags=cv2.INTER_LINEAR)[own] * np.float32(now)
        pixels[region] = np.clip(pixels[region] * (1 - layer[..., 3:]) + 255 * layer[..., :3], 0, 255)
    return OnStage(act)
