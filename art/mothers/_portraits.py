"""Four oil portraits: Laurel, Ivy, Dahlia, and the twins Holly and Heather. All girls are shown in profile, in dresses
of their own colours."""
import cv2
import numpy as np

from kit import *
from mothers._signs import COLOURS, draw_sign
from workshop.pictures import blur, clouds

WIDTH, HEIGHT = 630, 795
RATIO = HEIGHT / WIDTH
PAINTS = {"red": "#b82828", "yellow": "#ecbc40", "green": "#3c8844", "blue": "#2c5cb8", "violet": "#7858a0",
          "pink": "#f4c4a4", "brown": "#8c4c24"}
LINEN, PENCIL = "#ece4d0", "#54483c"
SITTERS = ("laurel", "ivy", "dahlia", "twins")  # the oldest first
START = (3, 4, 2, 1)  # the order in which the portraits hang at first, as positions in SITTERS, from 1 to 4
TOP, LEDGE = RATIO / 2 + 0.01, -0.5
SPOTTED = PINE.but("#a07848", tile=0.3, stains=0.9)
GALLERY = wallpaper("damask", "#6c5444", "#54402f", "#84683c", width=0.4)
# The wallpaper behind the frames, where it hasn't faded.
UNFADED = wallpaper("damask", "#8c7058", "#6c543c", "#a88850", width=0.4, damp=0)


def paints():
    """Returns the paints as attributes for a panel. White stands for regions without paint."""
    colours = {"white": "#ffffff", **PAINTS}
    return ({"NUM_COLOR": len(colours)} | {f"name_color{number}": name for number, name in enumerate(colours)} |
            {f"long_color{number}": "FF" + value[1:].upper() for number, value in enumerate(colours.values())})


def _round(*points):
    return curves.smooth(points, True)


def _leaves(line, length, spread=38):
    """Yields the outlines of the leaves on both sides of a line."""
    for at, direction in zip(line, np.gradient(line, axis=0)):
        for side in (-1, 1):
            angle = np.arctan2(direction[1], direction[0]) + np.radians(side * spread)
            along, across = np.array([np.cos(angle), np.sin(angle)]), np.array([-np.sin(angle), np.cos(angle)])
            yield at + _round((0, 0), (0.45, 0.22), (1, 0), (1, 0), (0.45, -0.22)) @ [along, across] * length


FACE = _round((-0.1, 0.3), (0.06, 0.345), (0.128, 0.29), (0.147, 0.22), (0.146, 0.188), (0.178, 0.128), (0.178, 0.116),
              (0.152, 0.104), (0.159, 0.08), (0.146, 0.069), (0.154, 0.056), (0.141, 0.04), (0.14, 0.008),
              (0.11, -0.008),
              (0.055, 0.0), (0.04, -0.05), (0.07, -0.14), (-0.12, -0.14), (-0.08, -0.02), (-0.1, 0.1))
HAIR = _round((0.135, 0.285), (0.135, 0.285), (0.09, 0.365), (-0.03, 0.4), (-0.15, 0.35), (-0.205, 0.23), (-0.18, 0.1),
              (-0.11, 0.035), (-0.04, 0.07), (0.015, 0.15), (0.06, 0.24))
PLAIT = [curves.arc((0.046 - 0.002 * step, 0.046), middle=(-0.155 - 0.019 * step + 0.008 * (-1) ** step,
                                                           0.05 - 0.055 * step))
         for step in range(7)]
BODICE = _round((-0.13, -0.1), (0.07, -0.11), (0.15, -0.22), (0.19, -0.34), (0.17, -0.52), (0.17, -0.52),
                (-0.25, -0.52),
                (-0.25, -0.52), (-0.23, -0.28))
COLLAR = _round((-0.125, -0.065), (-0.03, -0.09), (0.06, -0.08), (0.125, -0.17), (0.03, -0.195), (-0.1, -0.175),
                (-0.165, -0.125))
SLEEVE = _round((-0.07, -0.2), (0.02, -0.25), (0.025, -0.36), (0.17, -0.385), (0.19, -0.47), (0.02, -0.495),
                (-0.1, -0.46),
                (-0.15, -0.3))
HAND = _round((0.16, -0.39), (0.23, -0.365), (0.27, -0.335), (0.285, -0.35), (0.275, -0.38), (0.335, -0.385),
              (0.335, -0.42),
              (0.29, -0.46), (0.18, -0.465))
WREATH = list(_leaves(curves.evenly(curves.smooth([(-0.19, 0.17), (-0.11, 0.25), (0, 0.305), (0.09, 0.325)]), 0.042),
                      0.095))


def _girl(dress, place=lambda outline: outline):
    """Returns the regions of one girl, as (colour, outlines). The function `place` moves an outline to its place in the
    picture."""
    regions = [(dress, [BODICE]), ("pink", [FACE]), ("yellow", [COLLAR]), (dress, [SLEEVE]), ("pink", [HAND]),
               ("brown", [HAIR, *PLAIT])]
    return [(colour, [place(outline) for outline in outlines]) for colour, outlines in regions]


def _window(sky, drape, land="green"):
    curtain = _round((0.52, TOP), (0.52, TOP), (0.1, TOP), (0.1, TOP), (0.3, 0.47), (0.4, 0.25), (0.42, 0.05),
                     (0.39, -0.2),
                     (0.38, -0.52), (0.38, -0.52), (0.52, -0.52), (0.52, -0.52))
    return [(sky, [curves.rectangle(1.1, 2 * TOP)]), ("yellow", [curves.arc(0.3, steps=64, middle=(-0.02, 0.2))]),
            (land, [_round((-0.6, -0.06), (-0.3, -0.04), (0, -0.2), (0.2, -0.14), (0.45, -0.06), (0.6, -0.7),
                           (-0.6, -0.7))]),
            (drape, [curtain]), (drape, [curtain * (-1, 1)])]


def _ledge():
    return [("brown", [curves.rectangle(1.1, 0.2, (0, LEDGE - 0.1))]),
            ("yellow", [curves.rectangle(0.46, 0.1, (0, LEDGE - 0.066))])]


def _twin(side):
    return lambda outline: (outline * 0.74 + (-0.195, -0.125)) * (side, 1)


def _composition(sitter):
    if sitter == "laurel":
        ribbon = [_round((-0.27, -0.31), (-0.35, -0.26), (-0.35, -0.39), (-0.27, -0.33), (-0.19, -0.39),
                         (-0.19, -0.27))]
        book = [np.array([(0.215, -0.4), (0.205, -0.2), (0.345, -0.19), (0.355, -0.39)])]
        girl = _girl("blue")
        return [*_window("violet", "red"), *girl[:4], ("red", book), *girl[4:], ("green", WREATH), ("red", ribbon),
                *_ledge()]
    if sitter == "twins":
        return [*_window("#28385c", "#245c38", "#4c5c38"), *_girl("green", _twin(1)), *_girl("#9060a0", _twin(-1)),
                *_ledge()]
    if sitter == "ivy":
        return [*_window("#385058", "#701820"), *_girl("red", lambda outline: outline * (-1, 1)), *_ledge()]
    return [*_window("#4c3858", "#a85418"), *_girl("#ec8420"), *_ledge()]


def regions(sitter):
    """Returns (colour, mask) for each region of a portrait, from the back to the front. A mask is 1 where its region is
    visible."""
    masks = []
    for colour, outlines in _composition(sitter):
        mask = prints.Print(WIDTH, HEIGHT, "#000000")
        for outline in outlines:
            mask.fill(outline, "#ffffff")
        cover = mask.pixels[..., 0]
        masks = [(other, below * (1 - cover)) for other, below in masks] + [(colour, cover)]
    return masks


def _features(canvas, place, colour, blush=True):
    if blush:
        for radius in np.linspace(0.012, 0.05, 12):
            canvas.fill(place(curves.arc(radius, middle=(0.075, 0.105))), "#e07060", 0.035)
        canvas.fill(place(_round((0.159, 0.081), (0.122, 0.069), (0.154, 0.055), (0.147, 0.069))), "#c04840")
    for line, width in (([(0.078, 0.178), (0.1, 0.168), (0.127, 0.174)], 0.006),
                        ([(0.07, 0.21), (0.102, 0.224), (0.135, 0.224)], 0.0025),
                        ([(0.146, 0.069), (0.134, 0.068), (0.121, 0.069)], 0.003),
                        ([(0.155, 0.113), (0.142, 0.114), (0.143, 0.126)], 0.003)):
        canvas.line(place(curves.smooth(line)), width, colour)
    for x in (0.09, 0.102, 0.114):
        canvas.line(place(np.array([(x, 0.169), (x - 0.002, 0.158)])), 0.002, colour)
    for step in range(3):
        canvas.line(place(np.array([(0.28, -0.4 - 0.017 * step), (0.33 - 0.008 * step, -0.398 - 0.017 * step)])), 0.002,
                    colour)


def _outlined(canvas, sitter, colour, strength):
    edges = np.maximum.reduce([cv2.morphologyEx(mask, cv2.MORPH_GRADIENT, np.ones((3, 3))) for _,
                               mask in regions(sitter)])
    canvas.pixels += (prints.rgb(colour) - canvas.pixels) * blur(edges, 0.6)[..., None] * strength
    if sitter == "laurel":
        for leaf in WREATH:
            canvas.line(leaf, 0.002, colour, True, strength * 0.8)


def _outline_transforms(sitter):
    return [_twin(1), _twin(-1)] if sitter == "twins" else [lambda outline: outline * (-1 if sitter == "ivy" else 1, 1)]


def drawing():
    """Returns the unfinished portrait of Laurel: a pencil drawing without colours."""
    canvas = prints.Print(WIDTH, HEIGHT, LINEN)
    _outlined(canvas, "laurel", PENCIL, 0.9)
    _features(canvas, _outline_transforms("laurel")[0], PENCIL, blush=False)
    return canvas.aged(0.25)


def sketch():
    """Returns a picture of Laurel in flat colours. It shows the player how to colour the portrait."""
    canvas = prints.Print(WIDTH, HEIGHT, LINEN)
    canvas.pixels = np.float32(sum(mask[..., None] * prints.rgb(PAINTS[colour]) for colour, mask in regions("laurel")))
    _outlined(canvas, "laurel", PENCIL, 0.9)
    _features(canvas, _outline_transforms("laurel")[0], PENCIL, blush=False)
    return canvas.border(0, 0.07, LINEN).aged(0.2)


def _streaks(seed, wide, tall):
    return cv2.resize(np.random.default_rng(seed).normal(0, 1, (HEIGHT // tall, WIDTH // wide)).astype(np.float32),
                      (WIDTH, HEIGHT), interpolation=cv2.INTER_CUBIC)


def portrait(sitter):
    canvas = prints.Print(WIDTH, HEIGHT, "#000000")
    rows, columns = np.float32(np.mgrid[:HEIGHT, :WIDTH])
    for number, (colour, mask) in enumerate(regions(sitter)):
        swell = blur(mask, 16)
        light = 0.62 + 0.42 * swell + 7 * (np.gradient(swell, axis=0) - np.gradient(swell, axis=1))
        if number == 0:
            light = 0.5 + 1.2 * rows / HEIGHT + 0.07 * _streaks(number, 70, 9)
        elif number == 1:
            light = 0.84 + 0.08 * np.sin(np.arctan2(rows - HEIGHT / 2 + 0.2 * WIDTH, columns - 0.48 * WIDTH) * 44)
        elif colour == "pink":
            light = 0.45 + 0.55 * light
        else:
            light += 0.13 * _streaks(number, 15, 190) + 0.04 * _streaks(number, 4, 30)
        canvas.pixels += mask[..., None] * (prints.rgb(PAINTS.get(colour, colour)) * light[..., None]).clip(0, 1)
    for place in _outline_transforms(sitter):
        for fraction in np.linspace(0.12, 0.9, 13):
            strand = [(0.11 - 0.1 * fraction, 0.3 + 0.08 * fraction), (0.02 - 0.16 * fraction, 0.22 + 0.12 * fraction),
                      (-0.04 - 0.15 * fraction, 0.13 + 0.08 * fraction), (-0.13, 0.07)]
            if sitter != "laurel":
                canvas.line(place(curves.smooth(strand)), 0.003, random.choice(("#c07838", "#502410")), strength=0.55)
        for knot in PLAIT[1:6]:
            canvas.line(place(knot[17:30]), 0.004, "#401c0c", strength=0.7).line(place(knot[5:12] - (0, 0.016)), 0.004,
                                                                                 "#c88040", strength=0.6)
        for at in ((0.135, -0.24), (0.155, -0.29), (0.163, -0.34)):
            canvas.fill(place(curves.arc(0.008, middle=at)), "#f0d890")
        _features(canvas, place, "#502818")
    _outlined(canvas, sitter, "#301810", 0.6)
    if sitter == "twins":
        draw_sign(canvas, "twins", (0, 0.33), 0.15)
    elif sitter != "laurel":
        side = -1 if sitter == "ivy" else 1
        draw_sign(canvas, sitter, (side * 0.29, -0.25), 0.11)
        draw_sign(canvas, sitter, (side * -0.07, 0.23), 0.085)
    canvas.pixels *= (0.9 + 0.2 * clouds(HEIGHT, WIDTH, 9, 3))[..., None]
    # Old varnish makes the edges darker.
    canvas.pixels *= (1.04 - 0.75 * np.hypot(columns / WIDTH - 0.5, rows / HEIGHT - 0.4) ** 1.6)[...,
                                                                                                 None]
    return canvas.aged(0.7).clip(0, 1)


@thing
def frame(sitter, width, picture=None):
    """A gilt frame for a picture of this `width`, centred on the origin. The inner border is of velvet, in the colour
    of the person in the portrait."""
    outer = np.array([width, width * RATIO])
    moulding(curves.rectangle(*(outer + 0.14 * width)), 0.075 * width, 0.03 * width,
             VELVET.but(COLOURS[sitter], dust=0),
             profile=[(0, 0), (0, 1), (1, 0.5), (1, 0)])
    rim = curves.rectangle(*(outer + 0.32 * width))
    moulding(rim, 0.095 * width, 0.08 * width, GILT)
    for corner in rim * 0.94:
        slab(curves.smooth(curves.star(0.075 * width, 0.045 * width, 8), True, 2), 0.03 * width, GILT,
             (corner[0], -0.08 * width, corner[1]))
        ball(0.025 * width, GOLD, (corner[0], -0.1 * width, corner[1]))
    if picture is not None:
        card(*outer, printed(picture, roughness=0.8, dust=0, stains=0.1), (0, -0.008 * width, 0))


def hung(sitter, width):
    return frame(sitter, width, portrait(sitter))


@thing
def stretched(picture, width):
    """A picture on canvas. On its back are the wooden bars that stretch the canvas."""
    box((width, 0.006, width * RATIO), CLOTH.but("#b8a078"))
    card(width, width * RATIO, printed(picture, roughness=0.85, dust=0, stains=0.1), (0, -0.004, 0))
    moulding(curves.rectangle(width, width * RATIO), 0.045, 0.022, PINE, (0, 0.003, 0), turn=180,
             profile=[(0, 0), (0, 1), (1, 1), (1, 0)])


@thing
def paint_pot(colour, dry=False):
    """A pot of paint, 9 cm across. With `dry`, the paint has dried and broken into pieces."""
    paint = ENAMEL.but(colour, dust=0, stains=0.1, roughness=0.9 if dry else 0.3)
    lathe([(0, 0), (0.04, 0), (0.046, 0.01), (0.046, 0.055), (0.042, 0.06), (0.047, 0.07), (0.04, 0.07), (0.039, 0.05)],
          CHINA)
    lathe([(0.0465, 0.018), (0.0465, 0.038)], paint)
    lathe([(0.04, 0.063), (0, 0.065)], BLACK if dry else paint)
    for x, y in [*curves.arc(0.025, steps=6), (0, 0)] if dry else ():
        lathe([(0.0135, 0.064), (0.0135, 0.07), (0, 0.069)], paint, (x, y, 0), sides=5, turn=random.uniform(0, 70))
    for x, y in curves.arc(0.046, -140, -50, 3):
        tube([(x * 0.9, y * 0.9, 0.071), (x, y, 0.069), (x, y, random.uniform(0.04, 0.055))], (0.004, 0.003), paint)


@thing
def jar_of_brushes():
    lathe([(0, 0), (0.05, 0), (0.058, 0.1), (0.045, 0.15), (0.04, 0.15), (0, 0.02)], CHINA.but("#5878a0"))
    for colour in PAINTS.values():
        x, y, z = random.gauss(0, 0.035), random.gauss(0, 0.03), random.uniform(0.26, 0.34)
        tube([(0, 0, 0.02), (x, y, z)], 0.004, PINE)
        ball((0.008, 0.008, 0.022), ENAMEL.but(colour), (x, y, z))
