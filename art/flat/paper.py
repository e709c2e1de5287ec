"""Old paper and things made of it: sheets, cards, photographs, maps and books."""
import cv2
import numpy as np

from flat import faces, ornaments
from flat.fittings import add_screw
from flat.keeping import kept
from flat.materials import BRASS, GOLD, OXBLOOD, cloth, leather, mix, noise
from flat.picture import Picture, stack
from flat.relief import Relief
from flat.shapes import box, curve, frame, joined, lettering, polygon, ring, star, stroke
from workshop.pictures import GREY_WEIGHTS, blur

CREAM, TAN, BLEACHED = (0.86, 0.76, 0.59), (0.76, 0.62, 0.44), (0.90, 0.84, 0.72)
INK, RED_INK, PENCIL = (0.17, 0.13, 0.12), (0.56, 0.17, 0.12), (0.42, 0.39, 0.38)
HOLLY, HEATHER = (0.1, 0.36, 0.16), (0.42, 0.16, 0.46)  # the colours of the twins' crayons
SCORCH = np.float32([0.62, 0.42, 0.24])
BOOK_WIDTH, BOOK_HEIGHT = 1040, 640
PAGE_WIDTH, PAGE_HEIGHT = 484, 590


def sheet(width, height, seed=1, tint=CREAM, folds=(), ragged=1.0, outline=None):
    """A sheet of old paper, with fibres, brown stains and a darker edge.

    `folds` lists horizontal folds as ("across", y), and vertical ones as ("down", x). `outline` is a Shape to use
    instead of a rectangle."""
    blank = Picture(np.zeros((height + 16, width + 16, 4)))
    x, y = blank.places()
    cover = (outline or box(width, height, 3)).mask(blank.corner, blank.width, blank.height)
    inside = _depth_within(cover) + ragged * (0.9 * noise(x, y, 70, seed=seed) + 0.45 * noise(x, y, 6, seed=seed + 1))

    fibres = noise(x, y, 3, seed=seed + 2)
    colour = np.float32(tint) * (1 + 0.035 * noise(x, y, 190, seed=seed + 3) + 0.016 * fibres)[..., None]
    reach = min(26, min(width, height) / 11) * (1 + 0.4 * np.clip(noise(x, y, 110, seed=seed + 4), -1.5, 2))
    rim = 0.6 * np.exp(-np.maximum(inside, 0) / reach) + 0.45 * np.exp(-np.maximum(inside, 0) / 1.6)
    foxing = np.clip(noise(x, y, 16, seed=seed + 5) + 0.6 * noise(x, y, 150, seed=seed + 6) - 1.25, 0, 1)
    colour = mix(colour, colour * SCORCH, rim + 0.24 * blur(foxing, 1.2))

    surface = 1.1 * blur(noise(x, y, 120, seed=seed + 7), 2.2) + 0.02 * fibres
    for direction, where in folds:
        away = np.abs((y if direction == "across" else x) - where + 0.7 * noise(x, y, 160, seed=seed + 8))
        surface -= 2.2 * np.exp(-away / 14)
        colour *= 1 - 0.1 * np.exp(-away ** 2 / 1.5)[..., None]
    light = 1.0 + 0.3 * sum(np.gradient(surface)) - 0.07 * (x / width + y / height)
    return Picture.of(colour * light[..., None], inside + 0.5, blank.corner)


def _depth_within(cover):
    """Returns each pixel's distance from the edge of the mask `cover`, in pixels. Outside the mask, it is negative."""
    inside = np.uint8(cover > 0.5)
    depth = cv2.distanceTransform(inside, cv2.DIST_L2, 5) - cv2.distanceTransform(1 - inside, cv2.DIST_L2, 5)
    return np.where(np.abs(depth) <= 1, cover - 0.5, depth - np.sign(depth) / 2)


def ink(shape, colour=INK, opacity=0.92):
    """Draws a shape in ink that is a little uneven, as from a pen. To print the result on paper, pass it to
    `Picture.printed`."""
    drawn = Picture.painted(shape, colour)
    x, y = drawn.places()
    return drawn.faded(opacity * (0.92 + 0.1 * noise(x, y, 14) + 0.08 * noise(x, y, 2, seed=1)))


def engraving(drawing, wash=(0.72, 0.5, 0.26)):
    """A line drawing as a tinted print, with hatching on the side away from the light."""
    body = Picture.painted(drawing.filled(), INK).padded(4)
    x, y = body.places()
    swelling = blur(body.alpha, max(body.width, body.height) / 22)
    shade = np.clip(-sum(np.gradient(swelling)) * max(body.width, body.height) / 8, 0, 1)
    hatching = body.faded(np.clip(np.sin((x + y) * 1.5) + 1.6 * shade - 1, 0, 1) * 0.7)
    tint = body.recoloured(wash).faded(0.5 + 0.14 * noise(x, y, 18) + 0.3 * shade)
    return stack(tint, hatching, ink(drawing, opacity=1))


def pen_line(points, width=1.4, seed=0):
    """A line through these points, a little shaky as if drawn by hand."""
    line = curve(points, steps=max(24, int(np.hypot(*np.diff(points, axis=0).T).sum() / 5)))
    tremor = np.random.default_rng(seed).normal(0, 1.1, line.shape).astype(np.float32)
    return stroke(line + cv2.GaussianBlur(tremor, (1, 0), 0.1, sigmaY=3), width * 0.7, width * 1.15, width, width * 0.6)


def writing(text, size=26, face=faces.HAND):
    """Lines of handwriting, each centred on x = 0. Use this only for writing that is part of a picture. The game draws
    all other texts with its fonts."""
    return joined(lettering(line, size, face).moved(0, size * 1.25 * row)
                  for row, line in enumerate(text.split("\n")) if line)


def border(width, height, corner_size=44):
    """A double line with ornaments in its corners, as in old prints."""
    return (frame(width, height, 1.8) | frame(width - 9, height - 9, 0.8)
            | ornaments.corners(width - 20, height - 20, corner_size, max(1.1, corner_size / 26)))


def card(width, height, seed=1, tint=BLEACHED, drawing=None):
    """A card with concave corners and a red line along its edge. `drawing` is a Shape to engrave on it."""
    board = sheet(width, height, seed, tint, ragged=0.3, outline=box(width, height, 8, hollow=True))
    board = board.printed(ink(frame(width - 11, height - 11, 1.1, 8, hollow=True), RED_INK, 0.75))
    return board.printed(engraving(drawing)) if drawing else board


def photograph(view, width, height, seed=1, caption=None):
    """An old print of the Picture `view`, brown and faded, with a white margin and a deckled edge."""
    grey = blur(view.filling(width, height).colour @ GREY_WEIGHTS, 0.5)
    darkest, lightest = np.percentile(grey, (0.5, 99.5))
    grey = np.clip((grey - darkest) / max(lightest - darkest, 1e-3), 0, 1) ** 0.75
    x, y = Picture.of(INK, grey).places()
    grey += 0.025 * noise(x, y, 1.5, seed=seed) + 0.9 * (np.hypot(x / width, y / height) * 1.05) ** 4 * 0.6
    foot = 26 if caption else 0
    right, top, bottom = width / 2 + 10, -height / 2 - 10, height / 2 + 10 + foot
    teeth = [ornaments.beads_along((-right, side), (right, side), 2.6) for side in (top, bottom)]
    teeth.append(ornaments.beads_along((right, top), (right, bottom), 2.6))
    outline = box(width + 21, height + 21 + foot, y=foot / 2) | joined(teeth).mirrored()
    mount = sheet(width + 30, height + 30 + 2 * foot, seed, BLEACHED, ragged=0, outline=outline)
    shadows = mix((0.11, 0.07, 0.06), (0.62, 0.46, 0.32), grey * 2)
    mount = mount.printed(Picture.of(mix(shadows, (1, 0.97, 0.9), grey * 2 - 1)))
    return mount.printed(ink(writing(caption, 21).moved(0, height / 2 + 26))) if caption else mount


def pasted(picture, degrees=-2.0):
    """A photograph or card on a page: a little crooked, and held by two strips of gummed paper."""
    low, high = picture.trimmed().corner, picture.trimmed().corner + picture.trimmed().pixels.shape[1::-1]
    strip = sheet(52, 18, 9, TAN, ragged=1.2).faded(0.8).turned(-42).shadowed(0.6, 0.25)
    return stack(picture.shadowed(2, 0.5), strip.moved(*low + 9), strip.moved(*high - 9)).turned(degrees)


def compass_rose(radius):
    """A compass rose. Each of its rays has a dark half and a light half."""
    def rays(length):
        dark = polygon([(0, 0), (0, -length), (length * 0.17, -length * 0.17)])
        return (dark | stroke([(0, -length), (-length * 0.17, -length * 0.17)], 0.9)).around(4)
    rings = ring(radius * 0.72, 1.2) | ring(radius * 0.64, 0.6) | box(0.7, radius * 0.08, y=radius * 0.68).around(32)
    return ((rings | rays(radius * 0.6).turned(45)) - star(radius, radius * 0.24, 4)) | rays(radius)


def map_sheet(width, height, seed=1):
    """An empty map sheet with folds, a grid, a border and a compass rose."""
    plan = sheet(width, height, seed, CREAM, [("across", 0), ("down", -width / 6), ("down", width / 6)], 1.6)
    squares = joined(box(0.7, height - 56, x=x) for x in range(0, width // 2 - 28, 40)).mirrored()
    squares |= joined(box(width - 56, 0.7, y=y) for y in range(0, height // 2 - 28, 40)).quartered()
    rose = (compass_rose(44) | lettering("N", 20).moved(0, -48)).moved(width / 2 - 104, -height / 2 + 116)
    return plan.printed(ink(squares, PENCIL, 0.16)).printed(ink(border(width - 44, height - 44) | rose, opacity=0.7))


@kept
def book(binding=OXBLOOD):
    """An open book, with its spine at x = 0. It has a leather binding, brass corners and a ribbon."""
    covers = Relief(BOOK_WIDTH + 8, BOOK_HEIGHT + 8).lay(box(BOOK_WIDTH, BOOK_HEIGHT, 12), leather(binding), 6, 7)
    covers.carve(box(46, BOOK_HEIGHT + 20), 3, 16)
    covers.carve(frame(BOOK_WIDTH - 16, BOOK_HEIGHT - 16, 1.2, 6), 0.5, 0.6, GOLD)
    guard = polygon([(-2, 4), (4, -2), (74, -2), *curve([(74, 8), (44, 22), (22, 44), (8, 74)], steps=16), (-2, 74)])
    covers.lay(guard.moved(-BOOK_WIDTH / 2, -BOOK_HEIGHT / 2).quartered(), BRASS, 3, 4, on=5)
    for x, y in np.array([(1, 1), (1, -1), (-1, 1), (-1, -1)]):
        for inward in ((9, 52), (52, 9), (11, 11)):
            add_screw(covers, x * (BOOK_WIDTH / 2 - inward[0]), y * (BOOK_HEIGHT / 2 - inward[1]))
    layers = [covers.lit()]
    for depth in range(5, -1, -1):
        shadow = (3, 0.7) if depth == 5 else (0.5, 0.35)
        layers += [_page(side, depth).shadowed(*shadow) for side in (-1, 1)]
    path = curve([(2, -PAGE_HEIGHT / 2 + 2), (1, -60), (5, 200), (12, BOOK_HEIGHT / 2 + 16)])
    ribbon = Relief(48, BOOK_HEIGHT + 60).lay(stroke(path, 5, 8, 11, 14), cloth((0.17, 0.014, 0.014)), 1.5, 4)
    return stack(*layers, ribbon.lit().shadowed(1.5, 0.5))


def _page(side, depth):
    """A page of the open book, which curves up from the spine. `side` is -1 for the left page and 1 for the right one.

    The higher the `depth`, the lower the page lies in the book, and the more it sticks out at the side and below."""
    width = PAGE_WIDTH + 2.6 * depth
    across = np.linspace(0, width, 60)
    lift = 9 * np.exp(-across / 34) - 3 * np.sin(np.pi * across / width)
    top = np.column_stack([side * across, -PAGE_HEIGHT / 2 + lift + depth * 0.7])
    bottom = np.column_stack([side * across, PAGE_HEIGHT / 2 - 6 + lift * (1 - depth / 9) + depth * 1.1])
    outline = polygon([*top, *bottom[::-1]]).moved(-side * (PAGE_WIDTH // 2 + 1), 0)
    page = sheet(PAGE_WIDTH + 30, PAGE_HEIGHT + 12, 12 + side + 3 * depth, ragged=0.5, outline=outline)
    page = page.moved(side * (PAGE_WIDTH // 2), 0)
    away = np.abs(page.places()[0])
    light = 1.02 - 0.4 * np.exp(-away / 11) - (0.26 if side > 0 else 0.14) * np.exp(-away / 60)
    return page.tinted(light[..., None] * (1.04 if depth % 2 else 1))
