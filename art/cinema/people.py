"""People in films: what recipes of people/ have photographed, in the light of the place where they are."""
import functools
import zlib

import cv2
import numpy as np

from cinema.shot import SIZE, OnLens, eased
from cinema.stage import overlap, wavering
from flat.picture import Picture
from workshop import job, pictures, stills
from workshop.pictures import GREY_SHARES

QUICK = 0.06     # seconds: what is photographed so often isn't mixed
NEARNESS = 0.5   # of one who is seen from near
CELLS = 32, 18   # of the plate, each of which is taken for a lamp
WHITE = 0.45     # the share of a lamp's light that has no colour, or nobody's skin were skin
BREATH = 1.5     # radians a second
LEANS, SWAYS, SINKS = 0.035, 0.02, 0.015  # how far the head of one who lives goes while he rests, in parts of it


# --- What they do

@functools.cache
def _ways(name, number, other):
    """How all that is on one picture moves to the other, and back."""
    finder = cv2.DISOpticalFlow_create(cv2.DISOPTICAL_FLOW_PRESET_MEDIUM)
    greys = [np.uint8(255 * (layers[..., :3] @ GREY_SHARES + 0.2 * layers[..., 3]).clip(0, 1))
             for layers in (stills.portrait(name).pictures[each] for each in (number, other))]
    return finder.calc(*greys, None), finder.calc(*greys[::-1], None)


def _picture_between(name, number, other, share):
    """Smooth cloth doesn't tell its way, and would show a collar twice: what doesn't meet there stays where it is."""
    taken, ways = stills.portrait(name).pictures, _ways(name, number, other)
    rows, columns = np.float32(np.mgrid[:taken[0].shape[0], :taken[0].shape[1]])

    def moved(layers, way, part):
        return np.dstack([cv2.remap(some, columns - part * way[..., 0], rows - part * way[..., 1], cv2.INTER_LINEAR)
                          for some in (layers[..., :4], layers[..., 4:])])

    ends = taken[number], taken[other]
    met = moved(ends[0], ways[0], share), moved(ends[1], ways[1], 1 - share)
    apart, at_rest = (pictures.blur(cv2.absdiff(*pair)[..., :3].sum(axis=2), 2) for pair in (met, ends))
    stays = (8 * (apart - at_rest) - 2).clip(0, 1) * np.minimum(*(end[..., 3] for end in ends))
    mixed, still = (cv2.addWeighted(one, 1 - share, last, share, 0) for one, last in (met, ends))
    return mixed + stays[..., None] * (still - mixed)


@functools.lru_cache(maxsize=4)
def _layers(name, moment):
    """Of an action at this second, or of one who goes after this way. Before it begins and when it has ended, those of
    its first and its last picture."""
    done = stills.portrait(name)
    times, numbers = list(done.numbers), list(done.numbers.values())
    if done.round:
        moment, times, numbers = moment % done.round, [*times, done.round], [*numbers, numbers[0]]
    if moment <= times[0] or moment >= times[-1]:
        return done.pictures[numbers[0 if moment <= times[0] else -1]]
    after = int(np.searchsorted(times, moment, "right"))
    long, (one, other) = times[after] - times[after - 1], numbers[after - 1:after + 1]
    share = round((moment - times[after - 1]) / long, 2)
    if one == other or share in (0, 1) or long < QUICK and not done.round:
        return done.pictures[other if share >= 0.5 else one]
    return _picture_between(name, one, other, share)


def _way_gone(at, height):
    """How many times his own height somebody has gone at any second. What leads into the picture looks shorter."""
    times = np.arange(min(at), max(at) + 0.1, 0.05)
    steps = np.diff([eased(at, time) for time in times], axis=0) @ ((1, 0), (0, 2))
    way = np.cumsum([0, *np.linalg.norm(steps, axis=1) / [eased(height, time) for time in times[1:]]])
    return {float(time): float(gone) for time, gone in zip(times, way)}


def again(start, long, times):
    """The `start` of an action whose first seconds, so `long`, are played so many times."""
    return {start + long * turn + share * (long - 0.001): share * long for turn in range(times) for share in (0, 1)}


@functools.cache
def _holds(who, what):
    """{second: how far he goes to either side}: one who rests keeps a hold for a while, and then finds another."""
    chance = np.random.default_rng(zlib.crc32(f"{what} of {who}".encode()))
    times = np.cumsum(chance.uniform((0.3, 0.9), (1.8, 1.5), (30, 2)))
    return dict(zip(times.tolist(), chance.uniform(-1, 1, 30).repeat(2).tolist()))


def _at_rest(name, layers, seconds):
    """The head of one who lives is never quite still: it leans, sways and sinks a little, and the neck gives way."""
    who = name.partition("-")[0]  # in whatever she does next, the cook goes on as she was
    leans, sways, sinks = (far * float(eased(_holds(who, what), seconds))
                           for what, far in (("lean", LEANS), ("sway", SWAYS), ("sink", SINKS)))
    (x, y), unit = stills.portrait(name).origin, stills.portrait(name).unit
    rows, columns = np.float32(np.mgrid[:layers.shape[0], :layers.shape[1]])
    right, below = (columns - x) / unit, (rows - y) / unit  # the chin is at 0.5, the neck begins at 1
    share = ((1.3 - np.hypot(right, below.clip(0))) / 0.8).clip(0, 1)  # what is in a hand, or under it, stays there
    share *= share * (3 - 2 * share) * unit
    aside, down = (sways + leans * (1 - below)) * share, (sinks + leans * right) * share
    return np.dstack([cv2.remap(some, columns - aside, rows - down, cv2.INTER_LINEAR)
                      for some in (layers[..., :4], layers[..., 4:])])


# --- How they are seen

EVEN = np.float32([(0, 0, 0, 0.2)] * 3)
MOONLIT = np.float32((0.15, 0.45, 0.4))  # the share of each colour in a ghost: red hair is dark by it, and skin pale


def _light(pixels, at, tall):
    """What the place sends to somebody who is so many of its pixels tall: times (how a surface faces, 1) it gives the
    light there. All that is bright shines from where it is, and a little from before it."""
    cells = cv2.resize(pixels, CELLS, interpolation=cv2.INTER_AREA).reshape(-1, 3) / np.float32(255)
    down, right = (np.mgrid[:CELLS[1], :CELLS[0]].reshape(2, -1) + 0.5) / np.array(CELLS)[::-1, None]
    ways = np.stack([(right * pixels.shape[1] - at[0]) / tall, (at[1] - down * pixels.shape[0]) / tall,
                     np.full_like(right, 0.5)], axis=1)
    far = np.linalg.norm(ways, axis=1, keepdims=True)
    shining = cells ** 2.2 / (far ** 2 + 0.4)
    shining /= (1 / (far ** 2 + 0.4)).sum()
    return np.float32(np.column_stack([2 * shining.T @ (ways / far), shining.sum(axis=0)]))


def _lit(layers, light, bright, white=WHITE):
    """Colours, multiplied by the cover, and the cover. Nobody is as dark as the night round him."""
    level = max(float(light[:, 3] @ GREY_SHARES), 1e-4)
    falling = cv2.transform(layers[..., 4:], (white * GREY_SHARES @ light + (1 - white) * light) / level)
    falling = ((falling + np.sqrt(falling ** 2 + 0.1)) / 2) ** 0.5  # no edge where it ends
    return np.dstack([layers[..., :3] * (bright * min(1.3, (5 * level) ** 0.3) * (0.25 + 0.75 * falling)),
                      layers[..., 3]]).clip(0, 1)


def _ghost(layers, height, feet, around, faint=(0.55, 0.88, 0.94)):
    """Cold, brightest at the rim, and seen through at the feet, where it is `faint`. It shines as far as there is room
    `around` it."""
    cover = layers[..., 3:]
    colours = layers[..., :3] / np.maximum(cover, 0.05)
    colours = 1.4 * colours - 0.4 * pictures.blur(colours, height / 80)  # small faces keep their eyes
    colours = (0.15 * colours + 0.8 * (colours @ MOONLIT)[..., None]).clip(0, 1)
    colours *= 0.3 + 0.7 * colours * (3 - 2 * colours)
    rim = np.clip(2.2 * (cover - pictures.blur(cover, height / 240)[..., None]), 0, 1)  # a wide one is a cap on dark hair
    up = (feet - np.arange(len(cover))) / height
    body = cover * np.interp(up, (0, 0.1, 0.3), faint).reshape(-1, 1, 1)
    halo = 0.25 * pictures.blur(body, around / 2.5)[..., None] * (1 - body)
    shining = (0.02 + 0.95 * colours + 0.2 * rim * (1 - colours)) * body * np.float32((0.87, 0.95, 1.02))
    return np.float32(np.dstack([shining + halo * np.float32((0.55, 0.72, 0.95)), body + halo]).clip(0, 1))


def _shadow(layers, height, *_):
    cover = pictures.blur(layers[..., 3], 0.5 + height / 300)[..., None]
    return np.dstack([np.float32((0.014, 0.016, 0.028)) * cover, cover])


SEEN = {"alive": lambda layers, *_: layers, "ghost": _ghost, "shadow": _shadow,
        "ghost's feet": functools.partial(_ghost, faint=(0.85, 0.9, 0.94))}


def _drawn(name, moment, place, height, seen, mirrored, light=EVEN, bright=1.0, seconds=0.0):
    """Colours and cover of somebody whose eyes or feet are at this pixel, and the pixel that is their corner. A ghost
    rests as nobody else can."""
    done, layers = stills.portrait(name), _layers(name, round(float(moment), 3))
    breath = 0 if seen == "ghost" else 0.003 * np.sin(BREATH * seconds)
    if done.is_near and seen == "alive":
        layers = _at_rest(name, layers, seconds)
    scale, around, (x, y) = height / done.unit, int(height / 7) + 2, done.origin  # a ghost shines into the air
    if scale < 0.7:
        layers = pictures.blur(layers, 0.35 / scale)
    if mirrored:
        layers, x = layers[:, ::-1] * np.float32((1, 1, 1, 1, -1, 1, 1)), layers.shape[1] - x
    corner = np.floor(np.subtract(place, scale * np.array((x, y)))).astype(int) - around
    size = [int(scale * side) + 2 * around for side in layers.shape[1::-1]]
    still = np.array((x, len(layers) if done.is_near else y))  # breath moves what is above
    breathing = scale * np.array([(1, 0.3 * breath), (0, 1 + breath)])
    move = np.column_stack([breathing, place - corner + scale * (still - (x, y)) - breathing @ still])
    layers = np.dstack([cv2.warpAffine(np.ascontiguousarray(some), move, size)
                        for some in (layers[..., :4], layers[..., 4:])])
    body, feet = (4 * height, 2 * len(layers)) if done.is_near else (height, place[1] - corner[1])
    lit = _lit(layers, light, bright, WHITE if seen == "alive" else 1)  # lamps don't warm a ghost
    return SEEN[seen](lit, body, feet, around), corner


def person(what, height, moment=0.0, seen="alive", mirrored=False, bright=1.0):
    """A Picture of somebody, with its origin where a film places him."""
    return Picture(*_drawn(what, moment, (0, 0), height, seen, mirrored, bright=bright))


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
    """How much of each pixel lies behind one of these panes."""
    down, across = np.ogrid[0.5:size[1], 0.5:size[0]]
    clear = np.zeros(size[::-1], np.float32)
    for pane in panes:
        view = _View(shot, seconds, _nearness(pane[:2], shot.plate))
        (left, top), (right, bottom) = (view.pixel(each) - corner for each in (pane[:2], pane[2:]))
        if is_oval:
            far = np.hypot((2 * across - left - right) / (right - left), (2 * down - top - bottom) / (bottom - top))
            clear = np.maximum(clear, np.clip(12 * (1 - far), 0, 1))
        else:
            clear = np.maximum(clear, np.clip(np.minimum(down - top, bottom - down) + 0.5, 0, 1)
                               * np.clip(np.minimum(across - left, right - across) + 0.5, 0, 1))
    return clear


def _touch_ground(frame, feet, height, share):
    """With the soft shadow of one who stands there."""
    wide, high = 0.2 * height, 0.04 * height
    down, across = np.ogrid[:frame.shape[0], :frame.shape[1]]
    far = ((across - feet[0]) / wide) ** 2 + ((down - feet[1]) / high) ** 2
    frame *= 1 - 0.5 * share * np.exp(-2 * far)[..., None]


def act(what, at, height, *, start=0.0, moments=None, **how):
    """Somebody does once what people/ has photographed under this name, from the second `start` on, or as far as the
    `moments` tell: {second of the shot: second of the action}. Before and after that he rests.

    He stands at a point, and is so high. Who was photographed from near has the eyes there, and a head of that height.
    `how` he is seen tells `appear`."""
    if stills.portrait(what).round:
        raise job.Mistake(f'"{what}" takes steps: let him `go`')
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
    `bright`; where no more than a "ghost's feet" is in the picture, they aren't faint. A shadow may `flicker` with the
    fire that throws it.

    What is nearer than his feet hides him, unless he is `unhidden`, or than the point that he goes `beside`, such as a
    step behind the banister; one who is seen from near is hidden only if he goes `beside` something. In a window, name
    the (left, top, right, bottom) that he stays `within`, or a list of those of the panes, and in a round mirror those
    of its `oval`.

    `moment(seconds)` gives that of his action."""
    done = stills.portrait(what)
    panes = [within] if isinstance(within, tuple) else within
    close = done.is_near and not beside

    def appears(frame, seconds, shot):
        unrest = flicker * wavering(seconds, shot.seconds)  # of one fire
        share = float(eased(opacity, seconds)) * (1 + 0.2 * unrest)
        if share <= 0:
            return frame
        plate, place = shot.plate, eased(at, seconds)
        near = NEARNESS if close else _nearness(eased(beside or place, seconds), plate)
        view, tall = _View(shot, seconds, near), float(eased(height, seconds)) * (1 + 0.02 * unrest)
        light = _light(shot.stage(seconds), plate.pixel(np.float32(place)), tall * plate.fineness)
        layer, corner = _drawn(what, moment(seconds), view.pixel(place), tall / view.points, seen, mirrored, light,
                               float(eased(bright, seconds)), seconds)
        size = layer.shape[1::-1]
        if panes:
            layer = layer * _behind(panes, oval, shot, seconds, corner, size)[..., None]
        elif not close and not unhidden:
            clear = _unhidden(plate, view, near, corner, size)
            if done.is_near:  # what he goes beside is out of focus then
                clear = pictures.blur(clear, 5)
            layer = layer * clear[..., None]
        frame = np.float32(frame)
        if not panes and not done.is_near and seen != "shadow":
            _touch_ground(frame, view.pixel(place), tall / view.points, share)
        region, own = overlap(frame, corner, size)
        frame[region] = frame[region] * (1 - share * layer[own][..., 3:]) + 255 * share * layer[own][..., :3]
        return np.uint8(frame.clip(0, 255))
    return OnLens(appears)


def together(*shadows):
    """Those that one light throws: where they lie on each other, it is no darker."""
    return OnLens(lambda frame, seconds, shot: np.minimum.reduce([each.act(frame, seconds, shot) for each in shadows]))


def beyond(blur=3.0, panes=None):
    """What lies there, perhaps only behind these panes, is out of focus, so that whoever is near is seen first."""
    def soften(frame, seconds, shot):
        soft = cv2.GaussianBlur(frame, (0, 0), float(eased(blur, seconds)))
        if not panes:
            return soft
        clear = np.float32(_behind(panes, False, shot, seconds, (0, 0), frame.shape[1::-1]))
        return cv2.blendLinear(soft, frame, clear, 1 - clear)
    return OnLens(soften)
