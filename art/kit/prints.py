"""Small pictures for things in a set: letters, labels, dials, portraits. To make a material from such a picture, use
`printed` from materials.py."""
import random
import textwrap

import cv2
import numpy as np
from PIL import Image, ImageDraw, ImageFont

from kit import curves
from workshop import pictures, stills
from workshop.job import Mistake
from workshop.pictures import blur, clouds

SERIF = "/usr/share/fonts/truetype/ebgaramond/EBGaramond12-Regular.ttf"
ITALIC = "/usr/share/fonts/truetype/ebgaramond/EBGaramond12-Italic.ttf"
CAPITALS = "/usr/share/fonts/truetype/ebgaramond/EBGaramondSC12-Regular.ttf"
HAND = "/usr/share/fonts/opentype/dancingscript/DancingScript-Bold.otf"
INK = "#2c2018"
NEWS = ("My dear, the rain has not let up since Sunday. The girls are well and keep to the house. They have taken to "
        "answering for one another, and I confess I no longer correct them. The doctor called again on Tuesday and "
        "stayed longer than he need have. Do not write of it to Mother. I have put the second chair away. ")


def rgb(colour):
    return np.float32([int(colour[at:at + 2], 16) / 255 for at in (1, 3, 5)])


class Print:
    """A picture to draw on. Points are (x, y) from its centre, as fractions of its width; y is positive upwards."""

    def __init__(self, width, height, ground, repeats=False):
        self.width, self.height, self.repeats = width, height, repeats
        self.pixels = np.full((height, width, 3), rgb(ground))
        self.top = height / width / 2

    def fill(self, outline, colour, strength=1):
        return self._draw(lambda mask, points: cv2.fillPoly(mask, [points], 255, cv2.LINE_AA, 4), outline, colour,
                          strength)

    def line(self, points, width, colour, closed=False, strength=1):
        thickness = max(1, round(width * self.width))
        return self._draw(lambda mask, points: cv2.polylines(mask, [points], closed, 255, thickness, cv2.LINE_AA, 4),
                          points, colour, strength)

    def write(self, text, at, height, colour=INK, font=SERIF, anchor="mm"):
        mask = Image.new("L", (self.width, self.height))
        ImageDraw.Draw(mask).text(self._pixels_of(at).tolist(), text, 255,
                                  ImageFont.truetype(font, round(height * self.width)), anchor, align="center")
        return self._ink(np.asarray(mask), colour, 1)

    def border(self, inset, width, colour):
        return self.line(curves.rectangle(1 - 2 * inset, 2 * (self.top - inset)), width, colour, closed=True)

    def aged(self, amount=1.0):
        """Returns the finished picture with brown spots and browner edges."""
        rim = 0 if self.repeats else 1 - blur(np.pad(np.ones((self.height - 6, self.width - 6)), 3), self.width / 30)
        patches = clouds(self.height, self.width, self.width / 3, random.randrange(99), 0.7)
        brown = ((patches - 0.35).clip(0, 1) * 0.6 + rim * 2.5).clip(0, 1)[..., None] * amount
        return np.float32(self.pixels * (1 - brown * (0.25, 0.36, 0.52)))

    def _pixels_of(self, points):
        return np.multiply(points, (self.width, -self.width)) + (self.width / 2, self.height / 2)

    def _draw(self, stroke, points, colour, strength):
        mask, shifts = np.zeros((self.height, self.width), np.uint8), (-1, 0, 1) if self.repeats else (0,)
        for shift in ((x * self.width, y * self.height) for x in shifts for y in shifts):
            stroke(mask, np.int32((self._pixels_of(points) + shift) * 16))
        return self._ink(mask, colour, strength)

    def _ink(self, mask, colour, strength):
        x, y, width, height = cv2.boundingRect(mask)
        rows, columns = np.nonzero(mask[y:y + height, x:x + width])
        inked = rows + y, columns + x
        self.pixels[inked] += (rgb(colour) - self.pixels[inked]) * (mask[inked][:, None] * np.float32(strength / 255))
        return self


def handwriting(text=None, width=360, height=480, paper="#c4b48e"):
    page, start = Print(width, height, paper), NEWS.find(" ", random.randrange(200)) + 1
    lines = textwrap.wrap(text or (NEWS * 3)[start:], 40)
    for line, y in zip(lines, np.arange(page.top - 0.13, 0.1 - page.top, -0.066)):
        page.write(line, (-0.42 + random.gauss(0, 0.006), y), 0.053, font=HAND, anchor="lm")
    return page.aged()


def address(lines="Miss H. Marsh\nDusk Hollow", paper="#d8c69c"):
    cover = Print(420, 270, paper).write(lines, (-0.04, -0.06), 0.1, font=HAND)
    cover.fill(curves.rectangle(0.13, 0.16, (0.38, 0.2)), random.choice(("#94382c", "#3c5a78", "#4c6a44")))
    return cover.line(curves.arc(0.07, middle=(0.29, 0.17)), 0.005, INK, True, 0.6).aged()


def label(text, paper="#d8c8a0", ink=INK, width=300, height=170, font=CAPITALS):
    longest = max(map(len, text.split("\n")))
    size = min(1.45 / longest, 0.6 * height / width / len(text.split("\n")))
    slip = Print(width, height, paper).border(0.03, 0.014, ink).border(0.06, 0.004, ink)
    return slip.write(text, (0, 0), size, ink, font).aged()


def dial(marks="XII I II III IIII V VI VII VIII IX X XI", hands=(305, 50), paper="#e6dcc0"):
    """A clock face or another dial. `hands` are degrees clockwise from the top, the shorter hand first."""
    face, marks = Print(320, 320, paper), marks.split()
    face.line(curves.arc(0.46), 0.012, INK, True).line(curves.arc(0.26), 0.005, INK, True)
    for mark, at in zip(marks, curves.arc(0.36, 90, -270, len(marks))):
        face.write(mark, at, 0.115 if len(marks) > 8 else 0.19)
    for angle, length in zip(np.radians(hands), (0.25, 0.38)[-len(hands):]):
        direction = np.array([np.sin(angle), np.cos(angle)])
        side = direction[::-1] * (0.028, -0.028)
        face.fill([-0.08 * direction, side + 0.08 * direction, length * direction, 0.08 * direction - side], INK)
    return face.aged(0.6)


# The outline of a head in profile, for coins, stamps and cameos.
PROFILE = [(-0.26, -0.46), (-0.2, -0.3), (-0.1, -0.2), (-0.1, -0.1), (-0.19, -0.04), (-0.25, 0.1), (-0.21, 0.27),
           (-0.06, 0.36), (0.1, 0.33), (0.17, 0.24), (0.18, 0.15), (0.175, 0.12), (0.225, 0.04), (0.185, 0.015),
           (0.195, -0.015), (0.178, -0.03), (0.187, -0.05), (0.17, -0.07), (0.165, -0.115), (0.07, -0.13),
           (0.06, -0.22), (0.16, -0.34), (0.2, -0.5), (0, -0.45)]


def silhouette(name, facing=1, paper="#d8c8a2", ink="#1c1612"):
    """A silhouette from album/profiles.py, cut from black paper. If `facing` is -1, the silhouette is mirrored, so that
    a girl's silhouette shows her twin. If `name` is empty, the sheet contains no silhouette."""
    sheet = Print(300, 390, paper)
    if name:
        cut = np.ascontiguousarray(pictures.read(stills.picture_file(f"Profile-{name}"))[:, ::facing, 0])
        head = cv2.resize(cut, (sheet.width, sheet.height), interpolation=cv2.INTER_AREA)[..., None]
        sheet.pixels *= 1 - 0.3 * blur(np.roll(head, (2, 2), (0, 1)), 1.5)[..., None]  # the shadow of the cut paper
        sheet.pixels += (rgb(ink) - sheet.pixels) * head
    return sheet.aged()


def landscape(place, width=480, height=360):
    """The painting `place` from album/landscapes.py. If its proportions differ from `width` x `height`, the edges are
    cropped."""
    view = pictures.read(stills.picture_file(f"Landscape-{place}"))
    tall, wide = view.shape[:2]
    across, down = min(wide, tall * width // height), min(tall, wide * height // width)
    left, top = (wide - across) // 2, (tall - down) // 2
    return cv2.resize(view[top:top + down, left:left + across], (width, height), interpolation=cv2.INTER_AREA)


# TAKEN: the years in which photographs of the album were taken. PAPERS: the colours of photographic paper, as {first
# year: (black, white, border)}.
TAKEN = {"lily": 1893, "lily_after": 1895, "iris": 1924, "iris_grown": 1944, "daphne": 1962, "station": 1972,
         "prams": 1976, "cake": 1980, "school": 1981, "snow": 1983, "beach": 1984, "summer": 1985, "three": 1985,
         "staff": 1985, "ward": 1985, "alone": 1987}
PAPERS = {1890: ("#2c160c", "#ecd4a8", "#6c4a30"), 1920: ("#241810", "#ecdcbc", "#e4d4b0"),
          1940: ("#1c1814", "#e4dccc", "#dcd4c0"), 1960: ("#1a1816", "#eae6da", "#ece6d8"),
          1980: ("#30241f", "#f2e4d0", "#eae0cc")}


def _deckled(sheet):
    for x, y in ((0.5, None), (None, sheet.top)):
        for at in np.arange(-sheet.top, sheet.top, 0.028):
            for side in (-1, 1):
                spot = (side * x, at) if x else (at, side * y)
                sheet.fill(curves.arc(0.008, steps=8, middle=spot), "#4c4034", 0.8)


def _torn(sheet, fraction):
    down = np.linspace(-sheet.top, sheet.top, 40)
    edge = 0.5 - fraction + 0.05 * np.sin(2.2 * down + 1) + np.cumsum([random.gauss(0, 0.007) for _ in down])
    for fibres, colour in ((0, "#e8dcc4"), (0.02, "#2c2018")):
        sheet.fill([*zip(edge + fibres, down), (0.6, sheet.top), (0.6, -sheet.top)], colour)


def photograph(name, width=300, height=400, part=(0, 0, 1, 1), torn=0.0, note=""):
    """A photograph from the album, on paper of its time.

    If the photograph was cut, `part` is (left, top, right, bottom) of the remaining piece, from 0 to 1. `torn` is the
    fraction that was torn off on the right. `note` is written by hand below the picture."""
    if name not in TAKEN:
        raise Mistake(f'the year of the photograph "{name}" is missing in TAKEN of art/kit/prints.py')
    taken, year = pictures.read(stills.picture_file(f"Album-{name}")), TAKEN[name]
    black, white, border = map(rgb, PAPERS[max(begun for begun in PAPERS if begun <= year)])
    left, top, right, bottom = np.int32(np.multiply(part, taken.shape[::-1] * 2))
    taken, sheet, is_mounted = taken[top:bottom, left:right], Print(width, height, "#000000"), year < 1900
    sheet.pixels[:], rim = border, round(0.045 * width)
    across, down = width - 2 * rim, height - (4 if is_mounted or note else 2) * rim
    scale = max(across / taken.shape[1], down / taken.shape[0])
    # Crop less at the top, where heads are.
    x, y = (taken.shape[1] - across / scale) / 2, (taken.shape[0] - down / scale) * 0.12
    seen = taken[round(y):round(y + down / scale), round(x):round(x + across / scale)]
    grey = cv2.resize(seen, (across, down), interpolation=cv2.INTER_AREA)[..., None]
    darkest, lightest = np.percentile(grey, (1, 99))
    # Brighten the photograph. Otherwise, small faces in dim rooms would be hard to see.
    grey = ((grey - darkest) / (lightest - darkest)).clip(0, 1) ** 0.8
    sheet.pixels[rim:rim + down, rim:rim + across] = black + grey * (white - black)

    foot = sheet.top - (rim + down) / width
    if is_mounted:
        frame = curves.rectangle(across / width + 0.012, down / width + 0.012, (0, foot + down / width / 2))
        sheet.line(frame, 0.006, "#c8a050", closed=True)
        sheet.write("Ferris & Son", (0, foot - 0.05), 0.05, "#c8a050", ITALIC)
    if 1950 < year < 1980:
        _deckled(sheet)
    if note:
        sheet.write(note, (0, foot - 0.06), 0.1, "#34405c", HAND)
    if torn:
        _torn(sheet, torn)
    return sheet.aged(0.8)


def chart(width=480, height=360):
    """A map of an invented coast."""
    sheet, land = Print(width, height, "#8c9880"), clouds(height, width, 130, random.randrange(99))
    sheet.pixels[land > 0.5] = rgb("#ccb47c")
    sheet.pixels[np.abs(land - 0.5) < 0.012] = rgb("#4c3824")
    for step in np.arange(-0.5, 0.5, 0.125):
        for ends in ([(step, -1), (step, 1)], [(-1, step), (1, step)]):
            sheet.line(ends, 0.002, INK, strength=0.4)
    sheet.border(0, 0.07, "#d0c098").border(0.035, 0.005, INK)
    return sheet.aged()


def music():
    sheet = Print(360, 480, "#c0b08a").write("Lullaby for Two", (0, 0.56), 0.075, font=ITALIC)
    for top in np.arange(0.42, -0.55, -0.19):
        for line in range(5):
            sheet.line([(-0.42, top - line * 0.022), (0.42, top - line * 0.022)], 0.002, INK)
        for x in np.arange(-0.36, 0.42, 0.07):
            y = top - random.randrange(9) * 0.011
            sheet.fill(curves.arc((0.016, 0.011), middle=(x, y)), INK)
            sheet.line([(x + 0.014, y), (x + 0.014, y + 0.065)], 0.004, INK)
    return sheet.aged()
