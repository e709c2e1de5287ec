"""People in films: what recipes of people/ have photographed, in the light of the place where they are."""
import cv2
import numpy as np

from cinema.portraits import SEEN, drawn, light_at
from cinema.shot import SIZE, OnLens, eased
from cinema.stage import overlap, wavering
from workshop import job, pictures, stills

NEARNESS = 0.5  # of one who is seen from near


# --- Where they are

def _nearness(at, plate):
    column, row = np.clip(plate.shot_pixel(np.float32(at)), 0, (1279, 719)).astype(int)
    return float(plate.nearness[row, column])


class _View:
    """Where a shot shows, at this moment, what is so near."""

    def __init__(self, shot, seconds, near):
        (middle, wide), (rest, rest_wide) = shot.camera(seconds), shot.camera(shot.seconds / 2)
        travel = 0.3 * shot.depth * (near - float(shot.plate.relief.mean()))
        self.points = wide + (wide - rest_wide) * travel  # of the plate, to a pixel of the frame
        self.middle = middle + (middle - rest) * travel

    def pixel(self, point):
        return (np.float32(point) - self.middle) / self.points + SIZE / 2

    def point(self, pixel):
        return (np.float32(pixel) - SIZE / 2) * self.points + self.middle


def _unhidden(plate, view, near, corner, size):
    """How much of each pixel nothing hides that is nearer."""
    first, step = plate.shot_pixel(view.point(corner)), view.points * plate.fineness
    before = cv2.warpAffine(plate.nearness, np.float32([[step, 0, first[0]], [0, step, first[1]]]), size,
                            flags=cv2.INTER_LINEAR | cv2.WARP_INVERSE_MAP, borderMode=cv2.BORDER_REPLICATE)
    return np.clip(1 + (near + 0.03 - before) * 30, 0, 1)


def _behind(panes, is_oval, shot, seconds, corner, size):
    """How much of each pixel lies behind this pane, or one of these."""
    down, across = np.ogrid[0.5:size[1], 0.5:size[0]]
    clear = np.zeros(size[::-1], np.float32)
    for pane in [panes] if isinstance(panes, tuple) else panes:
        view = _View(shot, seconds, _nearness(pane[:2], shot.plate))
        (left, top), (right, bottom) = (view.pixel(each) - corner for each in (pane[:2], pane[2:]))
        if is_oval:
            far = np.hypot((2 * across - left - right) / (right - left), (2 * down - top - bottom) / (bottom - top))
            clear = np.maximum(clear, np.clip(12 * (1 - far), 0, 1))
        else:
            clear = np.maximum(clear, np.clip(np.minimum(down - top, bottom - down) + 0.5, 0, 1)
                               * np.clip(np.minimum(across - left, right - across) + 0.5, 0, 1))
    return clear


def _not_read(behind, cover, radius):
    """Through a ghost one sees colours and lights, but neither wallpaper nor words: they would be on her face."""
    return behind + (2.4 * cover - 0.6).clip(0, 1) * (pictures.blur(behind, radius) - behind)


def _touch_ground(frame, feet, height, share):
    """With the soft shadow of one who stands there."""
    wide, high = 0.2 * height, 0.04 * height
    down, across = np.ogrid[:frame.shape[0], :frame.shape[1]]
    far = ((across - feet[0]) / wide) ** 2 + ((down - feet[1]) / high) ** 2
    frame *= 1 - 0.5 * share * np.exp(-2 * far)[..., None]


# --- Who acts

def again(start, long, times):
    """The `moments` of an action whose first seconds, so `long`, are played so many times."""
    return {start + long * turn + share * (long - 0.001): share * long for turn in range(times) for share in (0, 1)}


def _way_gone(at, height):
    """How many times his own height somebody has gone at any second. What leads into the picture looks shorter."""
    times = np.arange(min(at), max(at) + 0.1, 0.05)
    steps = np.diff([eased(at, time) for time in times], axis=0) @ ((1, 0), (0, 2))
    way = np.cumsum([0, *np.linalg.norm(steps, axis=1) / [eased(height, time) for time in times[1:]]])
    return {float(time): float(gone) for time, gone in zip(times, way)}


def act(what, at, height, *, start=0.0, moments=None, **how):
    """Somebody does once what people/ has photographed under this name, from the second `start` on, or as far as the
    `moments` tell: {second of the shot: second of the action}. Before and after that he rests; with moments={0: 0} he
    only stands there.

    He stands at a point, and is so high. Who was photographed from near has the eyes there, and a head of that height.
    `how` he is seen tells `appear`."""
    if stills.portrait(what).round:
        raise job.Mistake(f'"{what}" takes steps: let him `go`')
    if start and moments:
        raise job.Mistake(f'"{what}" has a start and moments: one of them is enough')
    if moments is None:
        return appear(what, lambda seconds: seconds - start, at, height, **how)
    return appear(what, lambda seconds: np.interp(seconds, list(moments), list(moments.values())), at, height, **how)


def go(what, way, height, *, far=None, **how):
    """Somebody walks, runs or climbs this `way`, {seconds: point}, in as many steps as it asks. Where it looks shorter
    or longer than it is, as on stairs, `far` tells it: {seconds: how many times his own height he has gone}."""
    if not stills.portrait(what).round:
        raise job.Mistake(f'"{what}" takes no steps: let him `act`')
    far = far or _way_gone(way, height)
    return appear(what, lambda seconds: eased(far, seconds), way, height, **how)


def appear(what, moment, at, height, *, opacity=1.0, seen="alive", bright=1.0, mirrored=False, flicker=0.0,
           unhidden=False, beside=None, within=None, oval=False):
    """Whoever acts or goes is "alive", or `seen` as a "ghost" or a "shadow", in the light of the place, or more or less
    `bright`. She is a "solid ghost" where no more of her is in the picture than her feet, a hand or an eye, and before
    what would stain her: a lit wall, or another ghost. A shadow may `flicker` with the fire that throws it.

    What is nearer than his feet hides him, unless he is `unhidden`, or than the point that he goes `beside`, such as a
    step behind the banister; one who is seen from near is hidden only if he goes `beside` something. In a window, name
    the (left, top, right, bottom) that he stays `within`, or a list of those of the panes, and in a round mirror those
    of its `oval`.

    `moment(seconds)` gives that of his action."""
    if seen not in SEEN:
        raise job.misspelt("way to be seen", seen, SEEN)
    done = stills.portrait(what)
    close = done.is_near and not beside

    def appears(frame, seconds, shot):
        unrest = flicker * wavering(seconds, shot.seconds)  # of one fire
        share = float(eased(opacity, seconds)) * (1 + 0.2 * unrest)
        if share <= 0:
            return frame
        plate, place = shot.plate, eased(at, seconds)
        near = NEARNESS if close else _nearness(eased(beside or place, seconds), plate)
        view, tall = _View(shot, seconds, near), float(eased(height, seconds)) * (1 + 0.02 * unrest)
        light = light_at(shot.stage(seconds), plate.pixel(np.float32(place)), tall * plate.fineness)
        layer, corner = drawn(what, moment(seconds), view.pixel(place), tall / view.points, seen, mirrored, light,
                              float(eased(bright, seconds)), seconds)
        size, stands = layer.shape[1::-1], share
        if within:
            layer = layer * _behind(within, oval, shot, seconds, corner, size)[..., None]
        elif not close and not unhidden:
            clear = _unhidden(plate, view, near, corner, size)
            if done.is_near:  # what he goes beside is out of focus then
                clear = pictures.blur(clear, 5)
            else:  # nor does his shadow fall on what hides his feet
                (x, y), wide = np.int32(view.pixel(place) - corner).clip(0), int(0.1 * tall / view.points)
                stands *= clear[min(y, size[1] - 1), max(0, x - wide):x + wide + 1].mean()
            layer = layer * clear[..., None]
        frame = np.float32(frame)
        if not within and not done.is_near and seen != "shadow":
            _touch_ground(frame, view.pixel(place), tall / view.points, stands)
        region, own = overlap(frame, corner, size)
        behind, cover = frame[region], share * layer[own][..., 3:]
        if seen == "ghost" and cover.size:
            behind = _not_read(behind, cover, (0.03 if done.is_near else 0.02) * tall / view.points)
        frame[region] = behind * (1 - cover) + 255 * share * layer[own][..., :3]
        return np.uint8(frame.clip(0, 255))
    return OnLens(appears)


def together(*shadows):
    """Those that one light throws: where they lie on each other, it is no darker."""
    return OnLens(lambda frame, seconds, shot: np.minimum.reduce([each.act(frame, seconds, shot) for each in shadows]))


def beyond(blur=3.0, panes=None):
    """What lies there, perhaps only behind a pane or some, is out of focus, so that whoever is near is seen first."""
    def soften(frame, seconds, shot):
        soft = cv2.GaussianBlur(frame, (0, 0), float(eased(blur, seconds)))
        if not panes:
            return soft
        clear = np.float32(_behind(panes, False, shot, seconds, (0, 0), frame.shape[1::-1]))
        return cv2.blendLinear(soft, frame, clear, 1 - clear)
    return OnLens(soften)
