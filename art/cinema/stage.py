"""What happens in the place that a shot shows. Points and sizes are the plate's, times count from the shot's start.

Wherever a value can change, it may be {seconds: value}."""
import cv2
import numpy as np

from cinema.plates import AMBER, MOONLIGHT, as_bytes
from cinema.shot import OnStage, eased
from flat.picture import Picture
from workshop import pictures


def _overlap(pixels, corner, size):
    """The slices of `pixels`, and of a picture of this size with its corner there, that lie on each other."""
    low = np.clip(corner, 0, pixels.shape[1::-1]).astype(int)
    high = np.clip(np.add(corner, size), low, pixels.shape[1::-1]).astype(int)
    return (np.s_[low[1]:high[1], low[0]:high[0]],
            np.s_[low[1] - corner[1]:high[1] - corner[1], low[0] - corner[0]:high[0] - corner[0]])


def _around(at, radius, pixels, shot):
    """The region round a point, and a weight for it that falls softly to nothing at the radius."""
    corner = np.round(at - shot.plate.corner).astype(int) - radius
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


def flame(at, height=22, strength=1.0):
    """Of a candle whose wick is at this point, with its light."""
    light = glow(at, 9 * height, {key: 0.45 * value for key, value in strength.items()} if isinstance(strength, dict)
                 else 0.45 * strength, flicker=0.3)

    def act(pixels, seconds, shot):
        light.act(pixels, seconds, shot)
        region, own = _overlap(pixels, np.subtract(at, shot.plate.corner) - 2 * height, (4 * height,) * 2)
        down, across = np.mgrid[-2:2:4j * height, -2:2:4j * height][(np.s_[:], *own)]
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
    haze = np.full((*bank.shape, 3), as_bytes(np.array(colour)))

    def act(pixels, seconds, shot):
        region, own = _overlap(pixels, (0, top) - shot.plate.corner, bank.shape[::-1])
        drift = np.float32([[1, 0, speed * seconds], [0, 1, 0]])
        cover = cv2.warpAffine(bank, drift, bank.shape[::-1], borderMode=cv2.BORDER_WRAP)[own]
        cover = np.minimum(1, cover * np.float32(2 * eased(thickness, seconds)))
        pixels[region] = cv2.blendLinear(pixels[region], haze[own], 1 - cover, cover)
    return OnStage(act)


def _lay(pixels, shot, picture, at, scale, opacity, hidden_by=None):
    corner = at - shot.plate.corner + picture.corner * scale
    whole, size = np.floor(corner).astype(int), (int(picture.width * scale) + 2, int(picture.height * scale) + 2)
    region, own = _overlap(pixels, whole, size)
    move = np.column_stack([np.eye(2) * scale, corner - whole])
    layer = cv2.warpAffine(picture.pixels, move, size, flags=cv2.INTER_LINEAR)[own] * np.float32(opacity)
    if hidden_by is not None:
        left, top = shot.plate.corner
        layer *= np.clip(1 + (hidden_by - shot.plate.nearness[top:, left:][region]) * 30, 0, 1)[..., None]
    pixels[region] = np.clip(pixels[region] * (1 - layer[..., 3:]) + 255 * layer[..., :3], 0, 255)


def show(picture, at, opacity=1.0, scale=1.0):
    """A picture of flat/, such as a letter or a photograph, with its origin at a point."""
    def act(pixels, seconds, shot):
        if now := eased(opacity, seconds):
            _lay(pixels, shot, picture, eased(at, seconds), float(eased(scale, seconds)), now)
    return OnStage(act)


# Half of each outline, from the crown down to the feet, for a height of 100.
_OUTLINES = {
    "girl": [(0, 100), (4, 99.5), (6.6, 96), (7, 90), (7.6, 84), (3, 83), (2.4, 80.5), (8, 79), (10.5, 76), (12, 66),
             (15, 54), (16.5, 47), (14, 46), (11, 55), (8, 68), (6.4, 62), (10, 48), (17.5, 27), (17, 25), (6.4, 23.5),
             (5.6, 22), (5, 12), (4, 4), (5.6, 0), (1.8, 0), (2, 12), (1.4, 23), (0, 23)],
    "woman": [(0, 100), (2.5, 99.5), (3.2, 97), (4.6, 94), (4.3, 89), (2.4, 85), (4, 83), (9.5, 80), (11, 70), (11, 58),
              (10, 48), (8.5, 50), (8.3, 68), (6, 64), (9, 52), (12, 28), (15.5, 2), (8, 0), (0, 0)],
    "man": [(0, 100), (4, 99.5), (4.6, 95), (8.5, 94), (4.4, 92.5), (4, 87), (3.5, 85), (11, 81.5), (13, 72),
            (13.5, 48),
            (11.5, 46), (12.5, 27), (7.5, 26), (6.5, 4), (8.5, 0), (2, 0), (1.4, 26), (0, 26)],
}


def _silhouette(who, height, pale):
    half = np.array(_OUTLINES[who], float)
    points = np.vstack([half, half[::-1] * (-1, 1)])
    for _ in range(2):  # cut the corners
        points = np.stack([0.75 * points + 0.25 * np.roll(points, step, axis=0) for step in (1, -1)], 1).reshape(-1, 2)
    mask = np.zeros((960, 480), np.uint8)
    cv2.fillPoly(mask, [np.int32(points * (8, -8) + (240, 880))], 255)
    alpha = cv2.resize(mask, (round(0.6 * height), round(1.2 * height)), interpolation=cv2.INTER_AREA) / np.float32(255)
    alpha = pictures.blur(alpha, 0.5 + height / 120)
    corner = -0.3 * height, -1.1 * height
    if not pale:
        return Picture.of(np.float32((0.012, 0.014, 0.025)), alpha, corner)
    down = np.linspace(-0.1, 1.1, len(alpha))[:, None]
    folds = 0.75 + 0.25 * cv2.resize(pictures.clouds(6, 48, 6), alpha.shape[::-1], interpolation=cv2.INTER_CUBIC)
    shade = np.interp(down, (0.15, 0.22), (0.8, 1)) * folds
    body = alpha * np.interp(down, (0.6, 1.02), (0.9, 0.3))
    return Picture.of(shade[..., None] * (0.76, 0.85, 1), np.maximum(body, 0.45 * pictures.blur(alpha, height / 22)),
                      corner)


def figure(feet, height, opacity=1.0, who="girl", pale=False, within=None):
    """A "girl", "woman" or "man" as a shadow, or `pale` as a ghost. It walks while its `feet` move.

    What is nearer than its feet hides it; in a window, name the (left, top, right, bottom) that it stays `within`."""
    tallest = max(height.values()) if isinstance(height, dict) else height
    silhouette = _silhouette(who, tallest, pale)

    def act(pixels, seconds, shot):
        at, tall, now = eased(feet, seconds), float(eased(height, seconds)), eased(opacity, seconds)
        pace = min(1, 40 * np.linalg.norm(np.subtract(eased(feet, seconds + 0.1), at)) / tall)
        bob = 0.018 * tall * pace * abs(np.sin(7 * seconds))
        ground = None if within else shot.plate.nearness[int(np.clip(at[1], 0, 719)),
                                                         int(np.clip(at[0], 0, 1279))] + 0.03
        before = pixels.copy() if within else None
        if now:
            _lay(pixels, shot, silhouette, np.subtract(at, (0, bob)), tall / tallest, now, ground)
        if within:
            pane, _ = _overlap(pixels, within[:2] - shot.plate.corner, np.subtract(within[2:], within[:2]))
            before[pane] = pixels[pane]
            pixels[:] = before
    return OnStage(act)
