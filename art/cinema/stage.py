"""What happens in the place that a shot shows. Points and sizes are the plate's, times count from the shot's start.

Wherever a value can change, it may be {seconds: value}."""
import cv2
import numpy as np

from cinema.people import ghost, silhouette
from cinema.shot import OnStage, eased
from flat.plates import as_bytes
from workshop import pictures

AMBER, MOONLIGHT = (1.0, 0.62, 0.25), (0.62, 0.76, 1.0)
ANYWHERE = (0, 0, 1280, 720)  # a figure `within` this is hidden by nothing


def _overlap(pixels, corner, size):
    """The slices of `pixels`, and of a picture of this size with its corner there, that lie on each other."""
    low = np.clip(corner, 0, pixels.shape[1::-1]).astype(int)
    high = np.clip(np.add(corner, size), low, pixels.shape[1::-1]).astype(int)
    return (np.s_[low[1]:high[1], low[0]:high[0]],
            np.s_[low[1] - corner[1]:high[1] - corner[1], low[0] - corner[0]:high[0] - corner[0]])


def _around(at, radius, pixels, shot):
    """The region round a point, and a weight for it that falls softly to nothing at the radius."""
    radius = round(radius * shot.plate.fineness)
    corner = np.round(shot.plate.pixel(at)).astype(int) - radius
    region, own = _overlap(pixels, corner, (2 * radius + 1,) * 2)
    steps = np.linspace(-1, 1, 2 * radius + 1, dtype=np.float32) ** 2
    return region, np.clip(1 - steps[:, None] - steps, 0, 1)[own][..., None]


def _wavering(seconds, seed):
    return sum(np.sin(seconds * pace + seed * pace) for pace in (5.3, 11.7, 19.1)) / 3


def become(other, share, at=None, radius=120):
    """Turns into another plate of the same view, by a `share` from 0 to 1: all of it, or only round a point."""
    def act(pixels, seconds, shot):
        now = float(eased(share, seconds))
        if now and at is None:
            cv2.addWeighted(pixels, 1 - now, other.pixels, now, 0, pixels)
        elif now:
            region, weight = _around(at, radius, pixels, shot)
            weight = now * np.minimum(1, 2 * weight[..., 0])
            pixels[region] = cv2.blendLinear(pixels[region], other.pixels[region], 1 - weight, weight)
    return OnStage(act)


def glow(at, radius, strength=1.0, colour=AMBER, flicker=0.0):
    """Light that falls on what is there, and hangs a little in the air."""
    def act(pixels, seconds, shot):
        now = eased(strength, seconds) * (1 + flicker * _wavering(seconds, radius))
        if now > 0:
            region, weight = _around(eased(at, seconds), radius, pixels, shot)
            light = weight ** 3 * np.float32(now * np.array(colour))
            lit = np.float32(pixels[region])
            pixels[region] = cv2.convertScaleAbs(lit + light * (1.9 * lit + 22) * (1 - lit / 255))
    return OnStage(act)


def gloom(at, radius, share=0.9):
    """Light only round a point: it dwindles towards the radius, where that share of it is gone."""
    def act(pixels, seconds, shot):
        now = float(eased(share, seconds))
        region, weight = _around(at, radius, pixels, shot)
        kept = pixels[region] * (1 - now + now * np.sin(np.pi / 2 * weight) ** 2)
        cv2.convertScaleAbs(pixels, pixels, 1 - now)
        pixels[region] = kept
    return OnStage(act)


def flame(at, height=22, strength=1.0):
    """Of a candle whose wick is at this point, with its light."""
    light = glow(at, 9 * height, {key: 0.45 * value for key, value in strength.items()} if isinstance(strength, dict)
                 else 0.45 * strength, flicker=0.3)

    def act(pixels, seconds, shot):
        light.act(pixels, seconds, shot)
        tall = round(height * shot.plate.fineness)
        region, own = _overlap(pixels, np.round(shot.plate.pixel(at)).astype(int) - 2 * tall, (4 * tall,) * 2)
        down, across = np.mgrid[-2:2:4j * tall, -2:2:4j * tall][(np.s_[:], *own)]
        up = -down / (1 + 0.12 * _wavering(seconds, at[0]))
        width = 0.2 * np.clip(1.15 - up, 0.01, 1)
        heat = np.exp(-((across - 0.14 * up ** 2 * _wavering(seconds, at[1])) / width) ** 2 - ((up - 0.48) / 0.45) ** 4)
        fire = heat[..., None] * (2.2, 1.35, 0.6) * eased(strength, seconds)
        pixels[region] = cv2.add(pixels[region], as_bytes(fire))
    return OnStage(act)


def lightning(*moments, strength=1.0):
    """Each strikes three times over. What the sky lights already gets most of it."""
    def act(pixels, seconds, _):
        flash = strength * max(share * np.exp(-14 * abs(seconds - moment - late)) * (seconds >= moment)
                               for moment in moments for late, share in ((0, 1), (0.25, 0.8), (0.5, 0.35)))
        if flash > 0.02:
            cv2.transform(pixels, np.eye(3) + 1.5 * flash * np.outer(MOONLIGHT, (0, 0.3, 0.7)), pixels)
    return OnStage(act)


def mist(top, bottom, thickness=0.3, colour=(0.36, 0.45, 0.6), speed=14):
    """A bank that drifts between two heights."""
    clouds = pictures.clouds(2 * (bottom - top), 1280, 220, seed=top)[::2] ** 2
    bank = np.float32(clouds * np.sin(np.linspace(0, np.pi, bottom - top))[:, None] ** 2)

    def act(pixels, seconds, shot):
        fine = shot.plate.fineness
        size = round(bank.shape[1] * fine), round(bank.shape[0] * fine)
        region, own = _overlap(pixels, np.round(shot.plate.pixel((0, top))).astype(int), size)
        drift = np.float32([[fine, 0, fine * speed * seconds], [0, fine, 0]])
        cover = cv2.warpAffine(bank, drift, size, borderMode=cv2.BORDER_WRAP)[own]
        cover = np.minimum(1, cover * np.float32(2 * eased(thickness, seconds)))
        haze = np.full((*cover.shape, 3), as_bytes(np.array(colour)))
        pixels[region] = cv2.blendLinear(pixels[region], haze, 1 - cover, cover)
    return OnStage(act)


def _lay(pixels, shot, picture, at, scale, opacity, hidden_by=None):
    """`scale` makes the plate's pixels of the picture's."""
    corner = shot.plate.pixel(at) + picture.corner * scale
    whole, size = np.floor(corner).astype(int), (int(picture.width * scale) + 2, int(picture.height * scale) + 2)
    region, own = _overlap(pixels, whole, size)
    move = np.column_stack([np.eye(2) * scale, corner - whole])
    layer = cv2.warpAffine(picture.pixels, move, size, flags=cv2.INTER_LINEAR)[own] * np.float32(opacity)
    if hidden_by is not None:
        left, top = shot.plate.picture.corner
        layer *= np.clip(1 + (hidden_by - shot.plate.nearness[top:, left:][region]) * 30, 0, 1)[..., None]
    pixels[region] = np.clip(pixels[region] * (1 - layer[..., 3:]) + 255 * layer[..., :3], 0, 255)


def show(picture, at, opacity=1.0, scale=1.0):
    """A picture of flat/, such as a letter or a photograph, with its origin at a point."""
    def act(pixels, seconds, shot):
        if now := eased(opacity, seconds):
            _lay(pixels, shot, picture, eased(at, seconds), shot.plate.fineness * float(eased(scale, seconds)), now)
    return OnStage(act)


def _way_walked(feet, height):
    """How many times its own height a figure has gone at any second. What leads into the picture looks shorter."""
    if not isinstance(feet, dict):
        return lambda seconds: 0.0
    times = np.arange(min(feet), max(feet) + 0.1, 0.05)
    steps = np.diff([eased(feet, time) for time in times], axis=0) @ ((1, 0), (0, 2))
    way = np.cumsum([0, *np.linalg.norm(steps, axis=1) / [eased(height, time) for time in times[1:]]])
    return lambda seconds: float(np.interp(seconds, times, way))


def _nearness(at, shot):
    column, row = np.clip(shot.plate.shot_pixel(at), 0, (1279, 719)).astype(int)
    return shot.plate.nearness[row, column]


def figure(feet, height, opacity=1.0, who="girl", pale=False, within=None, oval=False, looks=0, beside=None):
    """The shadow of a "girl", "woman" or "man", which walks while its `feet` move. Or `pale`, the ghost of a "girl", of
    the "twins", hand in hand, of a "woman" or the "cook", which glides, and turns its back when it goes off.

    What is nearer than its feet hides it, or than the point that it goes `beside`, such as a step behind the banister;
    in a window, name the (left, top, right, bottom) that it stays `within`, in a round mirror those of its `oval`.
    While it stands, it `looks` at the camera, or to the left (-1) or right (1)."""
    tallest, walked = max(height.values()) if isinstance(height, dict) else height, _way_walked(feet, height)

    def act(pixels, seconds, shot):
        at, tall, now = eased(feet, seconds), float(eased(height, seconds)), eased(opacity, seconds)
        if not now:
            return
        move = np.subtract(eased(feet, seconds + 0.1), at) / tall
        pace = min(1, 40 * np.linalg.norm(move))
        turned = min(1, 2 * pace)  # as it sets out and as it stops
        crosses = abs(move[0]) > 0.6 * np.linalg.norm(move)
        side = looks + turned * (np.sign(move[0]) * crosses - looks)
        fine = shot.plate.fineness
        places = beside if isinstance(beside, dict) else {0: beside or at}
        near = {key: _nearness(place, shot) for key, place in places.items()}
        ground = None if within else eased(near, seconds) + 0.03
        before = pixels.copy() if within else None
        if pale:
            away = turned * (move[1] < -0.8 * np.linalg.norm(move))
            pose, lift = ghost(who, tallest * fine, side, away, 3 * move[0], seconds), 0.008 * np.sin(1.7 * seconds)
        else:
            stride = pace * np.sin(8 * walked(seconds))
            sway = 0.6 * stride + 0.4 * np.sin(1.3 * seconds + tallest)
            pose, lift = silhouette(who, tallest * fine, stride, sway, side, walked(seconds)), 0.012 * abs(stride)
        _lay(pixels, shot, pose, np.subtract(at, (0, lift * tall)), tall / tallest, now, ground)
        if within:
            wide, high = np.round(np.subtract(within[2:], within[:2]) * fine).astype(int)
            pane, own = _overlap(pixels, np.round(shot.plate.pixel(within[:2])).astype(int), (wide, high))
            if oval:
                down, across = np.ogrid[-1:1:1j * high, -1:1:1j * wide]
                glass = np.clip(12 * (1 - np.hypot(down, across)), 0, 1)[own][..., None]
                before[pane] = pixels[pane] * glass + before[pane] * (1 - glass)
            else:
                before[pane] = pixels[pane]
            pixels[:] = before
    return OnStage(act)
