"""Draws the people that the scripts in people/ have rendered, in any light and at any moment of an action, even between
two of its pictures."""
import functools
import zlib

import cv2
import numpy as np

from cinema.shot import eased
from flat.picture import Picture
from workshop import pictures, stills
from workshop.pictures import GREY_WEIGHTS

QUICK = 0.06     # seconds: if two pictures are closer together than this, no pictures are calculated between them
CELLS = 32, 18   # the picture of a place is divided into these columns and rows, and each cell shines like a lamp
WHITE = 0.45     # the fraction of a lamp's light that counts as white, so that skin keeps its colour
BREATH = 1.5     # the speed at which people breathe: radians a second
LEANS, SWAYS, SINKS = 0.035, 0.02, 0.015  # how far the head of a living person moves at rest, in heights of the head


# --- Movements ---

@functools.cache
def _flows(name, number, other):
    """Returns how each pixel moves from one picture to the other, and back."""
    finder = cv2.DISOpticalFlow_create(cv2.DISOPTICAL_FLOW_PRESET_MEDIUM)
    greys = [np.uint8(255 * (layers[..., :3] @ GREY_WEIGHTS + 0.2 * layers[..., 3]).clip(0, 1))
             for layers in (stills.portrait(name).pictures[each] for each in (number, other))]
    return finder.calc(*greys, None), finder.calc(*greys[::-1], None)


def _remapped(layers, columns, rows):
    """Returns layers whose pixels come from these columns and rows."""
    return np.dstack([cv2.remap(some, columns, rows, cv2.INTER_LINEAR) for some in (layers[..., :4], layers[..., 4:])])


def _picture_between(name, number, other, fraction):
    """Returns a picture between two others. To calculate it, moves the pixels of both pictures towards each other, and
    mixes the results.

    On smooth cloth, no movement can be found, so a collar would appear twice. Where the moved pictures don't match,
    this function mixes the original pictures instead."""
    taken, flows = stills.portrait(name).pictures, _flows(name, number, other)
    rows, columns = np.float32(np.mgrid[:taken[0].shape[0], :taken[0].shape[1]])

    def moved(layers, flow, part):
        return _remapped(layers, columns - part * flow[..., 0], rows - part * flow[..., 1])

    ends = taken[number], taken[other]
    met = moved(ends[0], flows[0], fraction), moved(ends[1], flows[1], 1 - fraction)
    apart, at_rest = (pictures.blur(cv2.absdiff(*pair)[..., :3].sum(axis=2), 2) for pair in (met, ends))
    stays = (8 * (apart - at_rest) - 2).clip(0, 1) * np.minimum(*(end[..., 3] for end in ends))
    mixed, still = (cv2.addWeighted(one, 1 - fraction, last, fraction, 0) for one, last in (met, ends))
    return mixed + stays[..., None] * (still - mixed)


@functools.lru_cache(maxsize=4)
def _layers(name, moment):
    """Returns the layers of an action at this `moment`: a second of the action, or the distance that a walking person
    has gone.

    Before the first and after the last moment of an action, returns the layers of its first or last picture."""
    done = stills.portrait(name)
    times, numbers = list(done.timeline), list(done.timeline.values())
    if done.cycle_length:
        moment, times, numbers = moment % done.cycle_length, [*times, done.cycle_length], [*numbers, numbers[0]]
    if moment <= times[0] or moment >= times[-1]:
        return done.pictures[numbers[0 if moment <= times[0] else -1]]
    after = int(np.searchsorted(times, moment, "right"))
    long, (one, other) = times[after] - times[after - 1], numbers[after - 1:after + 1]
    fraction = round((moment - times[after - 1]) / long, 2)
    if one == other or fraction in (0, 1) or long < QUICK and not done.cycle_length:
        return done.pictures[other if fraction >= 0.5 else one]
    return _picture_between(name, one, other, fraction)


@functools.cache
def _holds(who, what):
    """Returns {seconds: position from -1 to 1} for one movement of a resting person, who pauses at each position."""
    rng = np.random.default_rng(zlib.crc32(f"{what} of {who}".encode()))
    times = np.cumsum(rng.uniform((0.3, 0.9), (1.8, 1.5), (30, 2)))
    return dict(zip(times.tolist(), rng.uniform(-1, 1, 30).repeat(2).tolist()))


def _at_rest(name, layers, seconds):
    """Moves the head of a living person slightly: it leans, sways and sinks, and the neck follows."""
    who = name.partition("-")[0]  # the same for all actions of a person, so that the movement continues in the next one
    leans, sways, sinks = (far * float(eased(_holds(who, what), seconds))
                           for what, far in (("lean", LEANS), ("sway", SWAYS), ("sink", SINKS)))
    (x, y), unit = stills.portrait(name).origin, stills.portrait(name).unit
    rows, columns = np.float32(np.mgrid[:layers.shape[0], :layers.shape[1]])
    right, below = (columns - x) / unit, (rows - y) / unit  # in heights of the head, from the eyes: the chin is at 0.5
    # The weight is 0 far from the face, so that hands, and the things under them, stay still.
    weight = ((1.3 - np.hypot(right, below.clip(0))) / 0.8).clip(0, 1)
    weight *= weight * (3 - 2 * weight) * unit
    aside, down = (sways + leans * (1 - below)) * weight, (sinks + leans * right) * weight
    return _remapped(layers, columns - aside, rows - down)


# --- Light and appearance ---

EVEN = np.float32([(0, 0, 0, 0.2)] * 3)
# How much a person's red, green and blue add to the brightness of the ghost: red hair gets dark, and skin gets pale.
MOONLIT = np.float32((0.15, 0.45, 0.4))


def light_at(pixels, at, tall):
    """Returns the light of the place for somebody who stands `at` a pixel and is `tall` pixels high.

    The result is a matrix: multiply it by (direction of a surface, 1) to get the light on that surface. Each bright
    part of the picture shines from its own position, but from a little closer to the camera."""
    cells = cv2.resize(pixels, CELLS, interpolation=cv2.INTER_AREA).reshape(-1, 3) / np.float32(255)
    down, right = (np.mgrid[:CELLS[1], :CELLS[0]].reshape(2, -1) + 0.5) / np.array(CELLS)[::-1, None]
    directions = np.stack([(right * pixels.shape[1] - at[0]) / tall, (at[1] - down * pixels.shape[0]) / tall,
                           np.full_like(right, 0.5)], axis=1)
    far = np.linalg.norm(directions, axis=1, keepdims=True)
    shining = cells ** 2.2 / (far ** 2 + 0.4)
    shining /= (1 / (far ** 2 + 0.4)).sum()
    return np.float32(np.column_stack([2 * shining.T @ (directions / far), shining.sum(axis=0)]))


def _lit(layers, light, bright, white=WHITE, own=0.25):
    """Returns a person's colours in this light, and the opacity. The colours are multiplied by the opacity.

    The fraction `own` of the light falls on all sides alike, so that nobody gets as dark as the night around them."""
    level = max(float(light[:, 3] @ GREY_WEIGHTS), 1e-4)
    falling = cv2.transform(layers[..., 4:], (white * GREY_WEIGHTS @ light + (1 - white) * light) / level)
    # Don't let the light fall below 0, but avoid a sharp edge where the shaded side begins.
    falling = ((falling + np.sqrt(falling ** 2 + 0.1)) / 2) ** 0.5
    return np.dstack([layers[..., :3] * (bright * min(1.3, (5 * level) ** 0.3) * (own + (1 - own) * falling)),
                      layers[..., 3]]).clip(0, 1)


def _ghost(layers, height, feet, around, covers=(0.4, 0.66, 0.9)):
    """Turns a person into a ghost with cold colours and a bright outline.

    `covers` says how opaque the feet, the waist and the face are. The glow reaches `around` pixels far."""
    cover = layers[..., 3:]
    colours = layers[..., :3] / np.maximum(cover, 0.05)
    colours = 1.4 * colours - 0.4 * pictures.blur(colours, height / 80)  # keeps the eyes of small faces visible
    colours = (0.15 * colours + 0.8 * (colours @ MOONLIT)[..., None]).clip(0, 1)
    colours *= 0.3 + 0.7 * colours * (3 - 2 * colours)
    # Keep the rim thin. A wide rim would look like a cap on dark hair.
    rim = np.clip(2.2 * (cover - pictures.blur(cover, height / 240)[..., None]), 0, 1)
    up = (feet - np.arange(len(cover))) / height
    body = cover * np.interp(up, (0, 0.5, 0.85), covers).reshape(-1, 1, 1)
    halo = 0.25 * pictures.blur(body, around / 2.5)[..., None] * (1 - body)
    shining = (0.02 + 0.95 * colours + 0.2 * rim * (1 - colours)) * body * np.float32((0.87, 0.95, 1.02))
    return np.float32(np.dstack([shining + halo * np.float32((0.55, 0.72, 0.95)), body + halo]).clip(0, 1))


def _shadow(layers, height, *_):
    cover = pictures.blur(layers[..., 3], 0.5 + height / 300)[..., None]
    return np.dstack([np.float32((0.014, 0.016, 0.028)) * cover, cover])


SEEN = {"alive": lambda layers, *_: layers, "ghost": _ghost, "shadow": _shadow,
        "solid ghost": functools.partial(_ghost, covers=(0.85, 0.94, 0.94))}


def drawn(name, moment, place, height, seen, mirrored, light=EVEN, bright=1.0, seconds=0.0):
    """Returns a picture of a person (colours and opacity), and the pixel of the frame for the picture's upper left
    corner.

    `place` is the pixel between the feet, or between the eyes if the person was rendered from close up. Ghosts don't
    breathe."""
    done, layers = stills.portrait(name), _layers(name, round(float(moment), 3))
    breath = 0 if "ghost" in seen else 0.003 * np.sin(BREATH * seconds)
    if done.is_near and seen == "alive":
        layers = _at_rest(name, layers, seconds)
    scale, around, (x, y) = height / done.unit, int(height / 7) + 2, done.origin  # `around` is room for a ghost's glow
    if scale < 0.7:
        layers = pictures.blur(layers, 0.35 / scale)
    if mirrored:
        layers, x = layers[:, ::-1] * np.float32((1, 1, 1, 1, -1, 1, 1)), layers.shape[1] - x
    corner = np.floor(np.subtract(place, scale * np.array((x, y)))).astype(int) - around
    size = [int(scale * side) + 2 * around for side in layers.shape[1::-1]]
    still = np.array((x, len(layers) if done.is_near else y))  # breathing moves only the parts above this point
    breathing = scale * np.array([(1, 0.3 * breath), (0, 1 + breath)])
    move = np.column_stack([breathing, place - corner + scale * (still - (x, y)) - breathing @ still])
    layers = np.dstack([cv2.warpAffine(np.ascontiguousarray(some), move, size)
                        for some in (layers[..., :4], layers[..., 4:])])
    body, feet = height * (4 if done.is_near else 1), place[1] - corner[1] + 3 * height * done.is_near
    # Coloured lamps don't tint a ghost. A solid ghost gets more light from all sides: next to a lamp, half of a pale
    # hand would otherwise be black.
    lit = _lit(layers, light, bright, WHITE if seen == "alive" else 1, 0.5 if seen == "solid ghost" else 0.25)
    return SEEN[seen](lit, body, feet, around), corner


def person(what, height, moment=0.0, seen="alive", mirrored=False, bright=1.0):
    """Returns a Picture of a person. Its origin is between the feet, or between the eyes if the person was rendered
    from close up."""
    return Picture(*drawn(what, moment, (0, 0), height, seen, mirrored, bright=bright))
