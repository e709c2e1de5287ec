"""Things for the scenes and the puzzles of this chapter."""
import functools
import math

import cv2
import numpy as np

from kit import *
from studio.jigsaw import numbers_of_pieces
from workshop.pictures import blur, clouds

WIRE = "#e0b458"
# The colour of each figure's coat. On the front door's plate, the ring around the figure's place has the same colour.
COATS = {"holly": "#60b65c", "heather": "#bc90d8", "grandmother": "#e4dcc8", "mother": "#2450a8", "doctor": "#8c201c"}

# The puzzle on the front door's plate: the points where a figure can stand (in metres from the plate's middle), the
# grooves between these points, and the point where each figure belongs.
STATIONS = {"a": (-0.235, 0.105), "b": (-0.235, -0.105), "c": (-0.115, 0), "m": (0, 0), "g": (0, 0.125),
            "h": (0, -0.125), "d": (0.115, 0), "e": (0.235, 0.105), "f": (0.235, -0.105)}
GROOVES = {"ab": -0.04, "ac": 0.025, "bc": -0.025, "cm": 0, "mg": 0, "mh": 0, "md": 0, "de": 0.025, "df": -0.025,
           "ef": 0.04}  # metres by which the groove's middle is off the straight line
HOMES = {"holly": "c", "grandmother": "a", "heather": "d", "mother": "e", "doctor": "h"}
# Where each figure stands at the start of the puzzle, in the order of HOMES. The shortest solutions take 12, 16 and 20
# moves.
STARTS = {"easy": "fbadc", "normal": "egadb", "expert": "efcab"}


def _cell(enamel, outline, colour, wire=0.004):
    enamel.fill(outline, colour).line(outline, wire, WIRE, closed=True)


def _girl(enamel, x, facing, coat):
    def cell(points, colour):
        _cell(enamel, np.multiply(points, (facing, 1)) + (x, -0.1), colour, 0.003)

    for leg in (-0.022, 0.022):
        cell(curves.rectangle(0.02, 0.07, (leg, -0.135)), "#f0e8d4")
        cell(curves.arc((0.02, 0.011), middle=(leg + 0.005, -0.172)), "#b02820")
    cell([(0.02, 0.066), (0.098, -0.005), (0.087, -0.02), (0.02, 0.03)], coat)
    cell([(-0.025, 0.066), (-0.068, -0.025), (-0.05, -0.033), (-0.015, 0.03)], coat)
    dress = [(0, 0.075), (0.03, 0.066), (0.028, 0.015), (0.075, -0.095), (0, -0.112)]
    cell(curves.smooth(curves.mirrored(dress), True), coat)
    cell(curves.smooth(curves.mirrored([(0, 0.012), (0.02, 0.01), (0.038, -0.075), (0, -0.085)]), True), "#f4ecd8")
    for hand in ((0.1, -0.018), (-0.062, -0.038)):
        cell(curves.arc(0.012, middle=hand), "#f0c8a0")
    for side in (-1, 1):
        for down in range(3):
            cell(curves.arc((0.01, 0.013), middle=(side * (0.04 + 0.003 * down), 0.085 - 0.02 * down)), "#8c3c1c")
    cell(curves.arc(0.043, middle=(0, 0.115)), "#8c3c1c")
    cell(curves.arc((0.031, 0.033), middle=(0.002, 0.105)), "#f0c8a0")
    for eye in (-0.01, 0.015):
        enamel.fill(curves.arc(0.004, middle=(x + facing * eye, 0.01)), "#30201c")
    enamel.line(curves.arc(0.009, 215, 325, 6, (x + facing * 0.003, -0.002)), 0.003, "#a03028")


@functools.cache
def _enamel():
    """The mailbox's picture: two girls under an apple tree, in cells of gold wire. Every part of it must look
    different, because it is cut into a jigsaw."""
    enamel, rng, across = prints.Print(1000, 800, "#1c2c68"), random.Random(4), np.linspace(-0.52, 0.52, 60)

    def band(height, swell, phase, colour):
        _cell(enamel, [*zip(across, height + swell * np.sin(across * 7 + phase)), (0.6, -0.6), (-0.6, -0.6)], colour)

    for number, colour in enumerate(("#28508c", "#4880a0", "#d8a868", "#e07c48")):
        band(0.25 - 0.075 * number, 0.014, number * 1.7, colour)
    for x, y in ((0.05, 0.33), (0.16, 0.28), (0.42, 0.21), (0.22, 0.35), (0.44, 0.34), (0.08, 0.22)):
        enamel.fill(curves.star(0.019, 0.008) + (x, y), "#ffe8a0")
    _cell(enamel, curves.arc(0.058, middle=(0.32, 0.28)), "#f8f0c8")
    band(-0.02, 0.035, -0.6, "#2c5c58")
    for outline, colour in ((curves.rectangle(0.14, 0.09, (0.35, 0.04)), "#c8bca0"),
                            ([(0.27, 0.085), (0.43, 0.085), (0.35, 0.15)], "#803028"),
                            (curves.rectangle(0.045, 0.14, (0.265, 0.06)), "#a89c84"),
                            ([(0.233, 0.13), (0.297, 0.13), (0.265, 0.195)], "#803028"),
                            (curves.rectangle(0.018, 0.026, (0.265, 0.095)), "#ffd040"),
                            (curves.rectangle(0.022, 0.03, (0.32, 0.05)), "#283040"),
                            (curves.rectangle(0.022, 0.03, (0.38, 0.05)), "#283040")):
        _cell(enamel, outline, colour, 0.003)
    band(-0.1, 0.025, 2.2, "#3c7c3c")
    band(-0.22, 0.02, 4, "#6c9c3c")
    _cell(enamel, curves.smooth([(0.34, -0.005), (0.36, -0.005), (0.4, -0.09), (0.3, -0.2), (0.36, -0.42),
                                 (0.16, -0.42), (0.21, -0.2), (0.35, -0.09)], True), "#d8b878")

    _cell(enamel, curves.smooth([(-0.44, -0.27), (-0.385, -0.15), (-0.38, 0.05), (-0.44, 0.2), (-0.35, 0.13),
                                 (-0.22, 0.22), (-0.31, 0.04), (-0.315, -0.16), (-0.27, -0.27)], True), "#5c3820")
    for _ in range(170):
        middle = np.multiply(curves.arc(rng.random() ** 0.5)[rng.randrange(32)], (0.24, 0.11)) + (-0.27, 0.27)
        angle = rng.uniform(0, math.pi)
        turn = np.array([(math.cos(angle), math.sin(angle)), (-math.sin(angle), math.cos(angle))])
        _cell(enamel, curves.arc((0.034, 0.016), steps=12) @ turn + middle,
              rng.choice(("#1c5028", "#2c7038", "#589038")), 0.002)
    for middle in ((-0.42, 0.29), (-0.3, 0.33), (-0.33, 0.21), (-0.2, 0.26), (-0.1, 0.31), (-0.1, 0.2), (-0.25, -0.3)):
        _cell(enamel, curves.arc(0.019, middle=middle), "#d83024", 0.003)

    _girl(enamel, -0.13, 1, "#1c6c34")
    _girl(enamel, 0.07, -1, "#8848a8")
    for number, x in enumerate(np.arange(-0.44, 0.47, 0.062)):
        middle, colour = (x, rng.uniform(-0.35, -0.31)), ("#f8f0d8", "#f0c030", "#d84c60", "#78a8e8")[number // 4]
        if not 0.16 < x < 0.35:
            for petal in curves.arc(0.015, steps=5, middle=middle):
                _cell(enamel, curves.arc(0.01, steps=10, middle=petal), colour, 0.002)
            enamel.fill(curves.arc(0.007, middle=middle), "#904818")
    enamel.border(0, 0.04, "#781c1c").border(0.021, 0.005, WIRE)
    return _fired(enamel.aged(0.8))


def _fired(picture):
    """Makes a picture look like old enamel: darker along its raised wires, with cracks and chips."""
    height, width, _ = picture.shape
    wire = np.float32(np.linalg.norm(picture / picture[..., :1].clip(0.01) - (1, 0.78, 0.38), axis=2) < 0.075)
    wire = cv2.morphologyEx(wire, cv2.MORPH_TOPHAT, np.ones((11, 11)))
    mottle = 0.55 + 0.55 * clouds(height, width, 90, 3, 0.75) + 0.2 * clouds(height, width, 9, 4)
    light = mottle * (1 - 1.5 * blur(wire, 9).clip(0, 0.3) * (1 - wire)) + 1.6 * sum(np.gradient(blur(wire, 1.6)))
    for seed in (5, 6, 7):
        light *= 1 - 0.3 * np.exp(-((clouds(height, width, 170, seed, 0.45) - 0.5) / 0.002) ** 2)
    picture = (0.8 * picture + 0.2 * picture.mean(axis=2, keepdims=True)) * light[..., None]
    picture[clouds(height, width, 40, 8, 0.6) > 0.87] = (0.2, 0.13, 0.08)
    return np.float32(picture.clip(0, 1))


# The numbers of the pieces that fell out of the mailbox's picture into the leaves. The other twelve pieces have only
# slid down in the frame.
LOST = (2, 7, 9, 12, 13, 4, 14, 18)


def emblem(width=0.3, worn=False):
    """The picture on the mailbox, `width` metres wide. If `worn`, it is only the faint traces that the missing picture
    has left on the iron."""
    picture = _enamel()
    if worn:
        picture = np.float32(picture.mean(axis=2, keepdims=True) * (0.2, 0.2, 0.17) + picture * 0.06 + 0.1)
    return card(width, width * 0.8, printed(picture, roughness=0.6 if worn else 0.3, dust=0, stains=0.15))


def _sawn(number):
    """Returns the mask of one piece of the mailbox's picture. The twenty pieces are numbered row by row, from 1."""
    return np.uint8(numbers_of_pieces(1000, 800, 5, 4) == number - 1)


@thing
def emblem_piece(number):
    """One piece of the mailbox's picture, 7 cm long."""
    picture, cut = _enamel(), _sawn(number)
    x, y, width, height = cv2.boundingRect(cut)
    outline = cv2.findContours(cut, cv2.RETR_EXTERNAL, cv2.CHAIN_APPROX_NONE)[0][0][::5, 0]
    outline = (outline - (x + width / 2, y + height / 2)) * (1, -1) * 0.07 / max(width, height)
    slab(outline, 0.003, printed(picture[y:y + height, x:x + width], roughness=0.25, dust=0))
    tube(curves.upright(outline), 0.0014, GOLD, closed=True, sides=5)


def fitted_piece(number, middle, width):
    """Returns one piece of the mailbox's picture, in its place. The whole picture is `width` metres wide and centred on
    `middle`."""
    x, y, across, down = cv2.boundingRect(_sawn(number))
    place = ((x + across / 2) / 1000 - 0.5) * width, 0, (0.4 - (y + down / 2) / 1000) * width
    return emblem_piece(number).put(np.add(middle, place), scale=max(across, down) * width / 70)


@thing
def figure(who):
    """A peg doll, about 16 cm tall and centred on the origin. `who` is a name from COATS."""
    coat, skin = ENAMEL.but(COATS[who], dust=0, stains=0.2), IVORY.but("#f0c8a0", dust=0)
    hair = coat.but({"grandmother": "#b8b8b8", "mother": "#402818", "doctor": "#181414"}.get(who, "#984420"))
    hem = 0.027 if who == "doctor" else 0.038
    lathe(curves.smooth([(0, -0.08), (hem, -0.078), (hem * 0.9, -0.05), (0.018, -0.008), (0.022, 0.016),
                         (0.008, 0.03)]), coat, flutes=7)
    lathe([(hem + 0.004, -0.08), (hem + 0.004, -0.072), (hem - 0.004, -0.07)], GOLD)
    lathe([(0.02, 0.02), (0.008, 0.031)], CHINA, flutes=6)
    ball(0.022, skin, (0, 0, 0.049))
    ball((0.024, 0.021, 0.022), hair, (0, 0.006, 0.055))
    for side in (-1, 1):
        tube([(side * 0.019, 0, 0.016), (side * 0.028, -0.008, -0.006), (side * 0.008, -0.023, -0.018)], 0.0065, coat)
        ball(0.006, skin, (side * 0.005, -0.025, -0.019))
        ball(0.0028, BLACK, (side * 0.008, -0.0195, 0.051))
        if who in ("holly", "heather"):
            beads([(side * 0.022, -0.004, 0.046), (side * 0.026, -0.012, 0.028), (side * 0.022, -0.02, 0.008)], 0.0055,
                  hair)
    ball((0.004, 0.002, 0.0016), ENAMEL, (0, -0.02, 0.04))
    if who == "doctor":
        lathe([(0, 0.064), (0.031, 0.064), (0.031, 0.067), (0.018, 0.068), (0.02, 0.094), (0, 0.094)], BLACK)
    elif who in ("mother", "grandmother"):
        ball(0.011, hair, (0, 0.004, 0.08))
    else:
        for x, z in ((-0.005, -0.008), (0.005, -0.008), (0, -0.001)):
            ball(0.005, ENAMEL.but("#e02820" if who == "holly" else "#f0c0e8"), (x, -0.026, z))


def groove(name):
    """Returns points (x, z) along the middle of a groove on the front door's plate. `name` is a key of GROOVES."""
    start, end = (np.array(STATIONS[station]) for station in name)
    aside = (end - start)[::-1] * (-1, 1) / np.linalg.norm(end - start)
    fraction = np.linspace(0, 1, 17)[:, None]
    return start + (end - start) * fraction + aside * GROOVES[name] * np.sin(fraction * math.pi)


@thing
def door_plate():
    """The plate on the front door: 0.62 x 0.40 m, centred on the origin, with its front at y = -0.005. The hidden
    `embers` glow in its grooves once the puzzle is solved."""
    outline = curves.smooth(curves.mirrored([(0, -0.2), (0.07, -0.186), (0.14, -0.172), (0.26, -0.186), (0.31, -0.13),
                                             (0.316, 0), (0.31, 0.13), (0.26, 0.186), (0.14, 0.172), (0.07, 0.186),
                                             (0, 0.2)]), True)
    slab(outline, 0.01, BRASS.but("#94703c", dark="#3c3c28", roughness=0.45, stains=0.7))
    tube(curves.upright(outline, -0.005), 0.005, BRASS, closed=True)
    beads(curves.upright(outline[::3] * (0.965, 0.945), -0.005), 0.0024, GOLD, closed=True)
    for x, z in ((x, z) for x in (-1, 1) for z in (-1, 1)):
        for radius, start, middle in ((0.032, 200, (0.088, 0.108)), (0.018, 20, (0.145, 0.135))):
            tube(curves.upright(curves.spiral(radius, 1.7, start, middle) * (x, z), -0.005), (0.003, 0.0015), GOLD)
    for side in (-1, 1):
        slab(curves.star(0.022, 0.009, 8), 0.004, GOLD, (side * 0.215, -0.006, 0))
    for name in GROOVES:
        tube(curves.upright(groove(name)), 0.0115, GOLD).put((0, -0.005, 0), scale=(1, 0.1, 1))
        tube(curves.upright(groove(name)), 0.008, BLACK.but(roughness=0.9)).put((0, -0.0055, 0), scale=(1, 0.2, 1))
    owners = {station: who for who, station in HOMES.items()}
    for station, (x, z) in STATIONS.items():
        radius = 0.043 if station in owners else 0.018
        if station in owners:
            disc(radius, 0.002, ENAMEL.but(COATS[owners[station]], dust=0, stains=0.2), (x, -0.007, z))
        disc(0.031 if station in owners else radius, 0.002, BLACK.but(roughness=0.9), (x, -0.0075, z))
        ring(radius, 0.0026, GOLD, (x, -0.008, z))
    with Thing() as embers:
        for name in GROOVES:
            for radius, heat, y in ((0.0062, glowing("#b02404", 0.9), -0.003),
                                    (0.0022, glowing("#ff7820", 2.2), -0.009)):
                tube(curves.upright(groove(name), y), [radius * random.uniform(0.5, 1.15) for _ in range(17)], heat)
        Lamp((0, -0.12, 0), 1.2, FLAME, halo=0.25, gentle=0.3)
    return {"embers": embers.hide()}


@thing
def gate_key():
    small.key(BRASS.but("#e0a850", dust=0))
    small.bow("#b02c28").put((0, -0.006, 0.016), size=0.04)


@thing
def postman():
    """A china figurine, 20 cm tall, that stands on the origin."""
    coat, skin = CHINA.but("#2c4488", dust=0), IVORY.but("#f0c8a0", dust=0)
    lathe([(0, 0), (0.04, 0), (0.04, 0.008), (0.033, 0.014), (0, 0.014)], GOLD)
    lathe(curves.smooth([(0, 0.06), (0.031, 0.062), (0.026, 0.1), (0.029, 0.132), (0.008, 0.146)]), coat)
    for side in (-1, 1):
        tube([(side * 0.012, 0, 0.016), (side * 0.012, 0, 0.07)], 0.01, coat)
        ball((0.011, 0.018, 0.008), BLACK, (side * 0.013, -0.006, 0.019))
        tube([(side * 0.027, 0, 0.132), (side * 0.037, -0.008, 0.105), (side * 0.016, -0.03, 0.1)], 0.008, coat)
        ball((0.008, 0.003, 0.003), LEATHER, (side * 0.007, -0.019, 0.156))
        ball(0.002, BLACK, (side * 0.007, -0.018, 0.166))
    ball(0.02, skin, (0, 0, 0.163))
    lathe([(0.02, 0.173), (0.023, 0.192), (0, 0.194)], coat)
    ball((0.019, 0.018, 0.002), BLACK, (0, -0.014, 0.175))
    box((0.042, 0.003, 0.027), CHINA, (0, -0.036, 0.105))
    ball((0.009, 0.02, 0.018), LEATHER, (0.034, 0, 0.07))
