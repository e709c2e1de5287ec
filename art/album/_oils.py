"""Turns a place's picture into an old oil painting, as if an amateur had painted the place by day."""
import cv2
import numpy as np

from flat.shapes import curve
from workshop.pictures import GREY_WEIGHTS, blur, clouds

SIZE = WIDTH, HEIGHT = 800, 600
HAZE = 0.86, 0.82, 0.68
# {radius of a brush in pixels: the smallest colour error that this brush corrects}
BRUSHES = {15: 0, 9: 0.035, 5: 0.055, 2.6: 0.08, 1.4: 0.06}
FINE = 2  # pixels: brushes with a smaller radius only paint the areas that `Study.exact` marks
# Pixels. Light and dark areas larger than this come from the moon and lamps, so they are evened out: the painting shows
# the place by day.
EVEN = 60


def rgb(colour):
    return np.float32([int(colour[at:at + 2], 16) / 255 for at in (1, 3, 5)])


class Study:
    """The colours that a painting is meant to have. The painting shows a part of `plate`, the finished picture of a
    place. This part begins at `corner` and is `width` pixels wide. The methods take points in pixels of `plate`."""

    def __init__(self, plate, corner, width, seed=1):
        self.corner, self.scale = np.float32(corner), WIDTH / width
        self.seed, self.rng = seed, np.random.default_rng(seed)
        matrix = np.column_stack([np.eye(2) * self.scale, -self.scale * self.corner])
        seen = cv2.warpAffine(np.float32(plate.pixels) / 255, matrix, SIZE, borderMode=cv2.BORDER_REFLECT)
        self.tone, self.warmth = seen @ GREY_WEIGHTS, seen[..., 0] - seen[..., 2]
        self.colours, self.exact = np.zeros((HEIGHT, WIDTH, 3), np.float32), np.zeros((HEIGHT, WIDTH), np.float32)

    def without(self, outline, right, down):
        """Removes the things inside the outline: covers them with a copy of the area that lies `right` pixels to the
        right and `down` pixels below."""
        mask, matrix = self.mask(outline, 2), np.float32([(1, 0, -right * self.scale), (0, 1, -down * self.scale)])
        for seen in (self.tone, self.warmth):
            beside = cv2.warpAffine(seen, matrix, SIZE, borderMode=cv2.BORDER_REFLECT)
            seen += (beside - seen) * mask

    def mask(self, outline, soft=1.0):
        drawn = np.zeros((HEIGHT, WIDTH), np.uint8)
        cv2.fillPoly(drawn, [np.int32((outline - self.corner) * self.scale * 16)], 255, cv2.LINE_AA, 4)
        return blur(drawn / 255, soft)

    def lay(self, colour, mask):
        self.colours += (colour - self.colours) * mask[..., None]

    def sky(self, horizon, high="#7894a8", low="#f0d8a4"):
        """Paints a sky with clouds. Its colour changes from `high` at the upper edge to `low` at the y coordinate
        `horizon`."""
        down = np.linspace(0, HEIGHT / self.scale / (horizon - self.corner[1]), HEIGHT)[:, None, None].clip(0, 1) ** 0.8
        seed = int(self.rng.integers(999))
        bank = cv2.resize(clouds(HEIGHT, WIDTH // 3, 110, seed, 0.5), SIZE)
        bank = blur((3.2 * bank - 1.35).clip(0, 1), 2) * (1 - 0.4 * down[..., 0])
        lit = (bank - np.roll(bank, (-14, -8), (0, 1))).clip(-0.3, 0.3)[..., None]
        self.colours += rgb(high) + (rgb(low) - rgb(high)) * down
        self.lay(rgb("#f4e8cc") + 0.5 * lit, bank)

    def area(self, outline, dark, light, soft=1.0, fine=0.7, far=0.0, warm=None, exact=0.0):
        """Fills the outline with colours between `dark` and `light`, which follow the brightness of the place's
        picture. `far` adds haze. The higher `exact` is, from 0 to 1, the more details the smallest brush paints inside
        the outline.

        With `warm`, this fills only the pixels whose red exceeds their blue by more than `warm`, and all pixels below
        them. This separates a house from the sky behind it."""
        mask = self.mask(outline, soft)
        if warm is not None:
            mask *= blur(np.maximum.accumulate((self.warmth > warm) & (mask > 0.5)), 0.8)
        self.exact = np.maximum(self.exact, exact * mask)
        tone = blur(self.tone, fine) / (blur(self.tone, EVEN) + 0.02)
        low, high = np.percentile(tone[mask > 0.5], (5, 97))
        weight = ((tone - low) / (high - low)).clip(0, 1)[..., None]
        colour = rgb(dark) + (rgb(light) - rgb(dark)) * weight
        self.lay(colour + far * (HAZE - colour), mask)

    def flat(self, outline, colour, soft=1.0, strength=1.0):
        self.lay(rgb(colour), strength * self.mask(outline, soft))

    def shadow(self, outline, strength=0.5, soft=5):
        self.colours *= 1 - strength * self.mask(outline, soft)[..., None] * np.float32((0.85, 0.8, 0.6))

    def line(self, points, wide, dark, light):
        """Paints a trunk, a post or a branch, lit from the left. `wide` contains its widths at the first and the last
        point."""
        points, wide = curve(points, steps=30), np.linspace(*wide, 29)
        for colour, fraction, left in ((dark, 1, 0), (light, 0.4, 0.25)):
            for ends, thick in zip(np.stack([points[:-1], points[1:]], axis=1), wide):
                ends = np.int32(16 * self.scale * (ends - (left * thick, 0) - self.corner)).tolist()
                cv2.line(self.colours, *ends, rgb(colour).tolist(), max(1, round(thick * fraction * self.scale)),
                         cv2.LINE_AA, 4)

    def leaves(self, middle, size, dark="#28381c", light="#a8a048", leaf=9, far=0.0):
        """Paints the crown of a tree, or a bush: clumps of leaves, lit from the upper left. `size` is half of its width
        and height."""
        rng, size, leaf = self.rng, np.multiply(size, self.scale), leaf * self.scale
        count = int(6 * size[0] * size[1] / leaf ** 2) + 20

        def spread(count):
            angle = rng.uniform(0, 2 * np.pi, count)
            return np.stack([np.cos(angle), np.sin(angle)], axis=1) * rng.uniform(0, 1, (count, 1)) ** 0.5

        clumps = 0.75 * spread(max(7, count // 50))
        within = spread(count)
        places = clumps[rng.integers(len(clumps), size=count)] + 0.36 * within
        light_on = 0.42 - within @ (0.28, 0.42) - places @ (0.19, 0.3) + rng.normal(0, 0.13, count)
        for number in np.argsort(light_on + rng.normal(0, 0.25, count)):
            colour = rgb(dark) + (rgb(light) - rgb(dark)) * light_on[number].clip(0, 1)
            at = (np.subtract(middle, self.corner) * self.scale + places[number] * size).round().astype(int)
            long, wide = np.maximum(1, leaf * rng.uniform((0.6, 0.4), (1.1, 0.7))).astype(int).tolist()
            cv2.ellipse(self.colours, at.tolist(), (long, wide), rng.uniform(0, 180), 0, 360,
                        tuple(map(float, colour + far * (HAZE - colour))), -1, cv2.LINE_AA)


def _brush_directions(grey, radius, seed):
    """Returns the direction of the brush strokes at each pixel. They follow the edges of shapes. Where there are no
    edges, they are slightly curved, as if by the swing of the painter's arm."""
    across, down = cv2.Sobel(grey, cv2.CV_32F, 1, 0), cv2.Sobel(grey, cv2.CV_32F, 0, 1)
    wide, both = blur(down ** 2 - across ** 2, 1.6 * radius), blur(-2 * across * down, 1.6 * radius)
    led = 4e4 * np.hypot(wide, both)
    arm = 0.9 * clouds(HEIGHT, WIDTH, 200, seed) - 0.45
    angle = np.arctan2(both * 4e4 + np.sin(2 * arm) / (1 + led), wide * 4e4 + np.cos(2 * arm) / (1 + led)) / 2
    return np.dstack([np.cos(angle), np.sin(angle)])


def _at(points):
    return tuple(points[:, ::-1].astype(int).clip(0, (HEIGHT - 1, WIDTH - 1)).T)


def _strokes(wanted, along, starts, radius, rng):
    """Returns the points and the colour of each stroke. A stroke ends early where its colour would be wrong."""
    colours, paths = wanted[_at(starts)], [starts]
    direction, goes_on = along[_at(starts)], np.ones((len(starts), 1), bool)
    for _ in range(4):
        ahead = along[_at(paths[-1])]
        direction = (direction + ahead * np.where((ahead * direction).sum(axis=1, keepdims=True) < 0, -1, 1)) / 2
        points = paths[-1] + radius * direction * rng.uniform(0.7, 1.3, (len(starts), 1))
        goes_on &= np.abs(wanted[_at(points)] - colours).max(axis=1, keepdims=True) < 0.11
        paths.append(np.where(goes_on, points, paths[-1]))
    mixed = colours * (1 + rng.normal(0, 0.03, (len(starts), 1))) + rng.normal(0, 0.01, colours.shape)
    return np.stack(paths, axis=1), mixed


def _brush(canvas, relief, path, colour, radius, rng):
    """Paints one stroke as several thin lines side by side, one for each hair of the brush. Their colours differ
    slightly."""
    direction = path[-1] - path[0] + (0.01, 0)
    direction *= radius / np.hypot(*direction)
    if (path[-1] == path[0]).all():
        path = path + np.linspace(-0.5, 0.5, len(path))[:, None] * direction
    hairs = max(2, round(radius / 1.6))
    thick = round(2.3 * radius / hairs)
    for aside in rng.permutation(np.linspace(-0.85, 0.85, hairs)):
        hair = [np.int32(16 * (path + aside * direction[::-1] * (-1, 1) + rng.uniform(-0.35, 0.35) * direction))]
        load = rng.normal()
        cv2.polylines(canvas, hair, False, (colour * (1 + 0.035 * load)).tolist(), thick, cv2.LINE_AA, 4)
        cv2.polylines(relief, hair, False, 0.5 + 0.2 * load + 0.02 * radius, thick, cv2.LINE_AA, 4)


def painted(it):
    """Returns the oil painting of the study `it`. Paints broad strokes first, and then smaller ones where the colours
    are still wrong. Thick paint catches the light."""
    rng = np.random.default_rng(it.seed)
    canvas, relief = np.full_like(it.colours, rgb("#7c5834")), np.zeros((HEIGHT, WIDTH), np.float32)
    for radius, wrong in BRUSHES.items():
        wanted = blur(it.colours, 0.45 * radius)
        flaws = blur(np.abs(canvas - wanted).max(axis=2), 0.5 * radius) * (it.exact if radius < FINE else 1)
        starts = np.stack(np.meshgrid(*(np.arange(0, side, 0.9 * radius) for side in SIZE)), axis=-1).reshape(-1, 2)
        starts = rng.permutation(starts + rng.uniform(-0.6, 0.6, starts.shape) * radius)
        starts = starts[flaws[_at(starts)] >= wrong]
        along = _brush_directions(blur(wanted @ GREY_WEIGHTS, 0.4 * radius), radius, it.seed)
        for path, colour in zip(*_strokes(wanted, along, starts, radius, rng)):
            _brush(canvas, relief, path, colour, radius, rng)
    relief = blur(relief, 0.7)
    light = (0.5 * (relief - np.roll(relief, (2, 2), (0, 1)))).clip(-0.12, 0.12)[..., None]
    return canvas * (1 + light) + 0.1 * light.clip(0)


def varnished(picture, seed):
    """Returns the picture under old varnish, which is brown, darkest near the frame, and has fine cracks."""
    rng = np.random.default_rng(seed)
    rows, columns = np.float32(np.mgrid[:HEIGHT, :WIDTH])
    edge = np.minimum(np.minimum(rows, HEIGHT - rows), np.minimum(columns, WIDTH - columns)) / HEIGHT
    brown = 0.26 + 0.25 * clouds(HEIGHT, WIDTH, WIDTH // 2, seed) + 0.35 * (1 - 5 * edge).clip(0) ** 1.5
    brown = brown[..., None]
    picture = picture * (1 - brown * np.float32((0.25, 0.42, 0.72))) + brown * np.float32((0.045, 0.025, 0))
    cells = cv2.Subdiv2D((0, 0, WIDTH, HEIGHT))
    cells.insert(rng.uniform(0, SIZE, (900, 2)).astype(np.float32).tolist())
    cracks = np.zeros((HEIGHT, WIDTH), np.uint8)
    for cell in cells.getVoronoiFacetList([])[0]:
        cv2.polylines(cracks, [np.int32(16 * cell)], True, 255, 1, cv2.LINE_AA, 4)
    bent = [14 * clouds(HEIGHT, WIDTH, 30, seed + number) for number in (1, 2)]
    cracks = cv2.remap(cracks, columns + bent[0], rows + bent[1], cv2.INTER_LINEAR, borderMode=cv2.BORDER_REFLECT) / 255
    cracks = np.float32(cracks * (2.5 * clouds(HEIGHT, WIDTH, 160, seed + 3) - 0.9).clip(0, 1))[..., None]
    return picture * (1 - 0.24 * cracks) + 0.04 * np.roll(cracks, (1, 1), (0, 1))
