"""Bakes the game's fonts: a picture and a table of letters for every font and screen size."""
from typing import NamedTuple

import numpy as np
from PIL import Image, ImageDraw, ImageFilter

from flat import faces
from texts._letters import LETTERS
from workshop import documents, job
from workshop.documents import element


class Font(NamedTuple):
    face: faces.Face
    size: int
    leading: int = 0
    shadow: bool = False  # a font with a shadow can be read on pictures; the others need a plain surface, such as paper


class Glyph(NamedTuple):
    letter: str
    x: int
    y: int
    width: int
    before: int
    after: int


FONTS = {
    "main": Font(faces.ROMAN, 25, 2),
    "italic": Font(faces.ITALIC, 25, 2),
    "small": Font(faces.STURDY, 19),
    "list": Font(faces.STURDY, 21),
    "hand": Font(faces.HAND, 29, 2),
    "head": Font(faces.CAPITALS, 36, 2),
    "caption": Font(faces.STURDY_CAPITALS, 22),
    "tag": Font(faces.STURDY_CAPITALS, 20, shadow=True),
    "button": Font(faces.CAPITALS, 27, shadow=True),
    "title": Font(faces.CAPITALS, 54, shadow=True),
    "screen": Font(faces.SCREEN, 18, 3),
    "note": Font(faces.ITALIC, 24, -5, shadow=True),
}
SCREENS = {"720": 1, "1080": 1.5}
GAP = 2
FIGURES = ["lnum"]  # digits as tall as capitals: the old-style 1 looks like an I
NO_LETTER = "\uffff"


def type_for(letter, font, factor):
    """Returns the PIL font for a letter. If the font's own face lacks the letter, the italic or the upright face
    provides it."""
    for face in (font.face, faces.ITALIC, faces.ROMAN):
        # Round down: a line that fits on the small screen must also fit on the large one.
        letters = faces.font(face, int(font.size * factor))
        if letter.isspace() or bytes(letters.getmask(letter)) != bytes(letters.getmask(NO_LETTER)):
            return letters
    raise job.Mistake(f"no font has the letter {letter}")


def box_of(letter, letters):
    """Returns the box round a letter's ink, measured from the baseline, which is the same for all faces."""
    return letters.getbbox(letter, features=FIGURES, anchor="ls")


def laid_out(types, edge, height, sheet_width):
    """Yields the glyphs, arranged in rows. Each has a margin of `edge` pixels on both sides."""
    x, y = 1, 1
    for letter, letters in types.items():
        left, _, right, _ = box_of(letter, letters)
        width, before = (1, 0) if letter.isspace() or right <= left else (right - left + 2 * edge, left - edge)
        if x + width + GAP > sheet_width:
            x, y = 1, y + height + GAP
        yield Glyph(letter, x, y, width, before, round(letters.getlength(letter, features=FIGURES)) - before - width)
        x += width + GAP


def white_letters(ink, shadow_size):
    cover = alpha = np.asarray(ink, np.float32) / 255
    white = np.ones_like(cover)
    if shadow_size:
        soft = np.asarray(ink.filter(ImageFilter.GaussianBlur(1.3 * shadow_size)), np.float32) / 255
        alpha = np.maximum(cover, np.clip(np.roll(soft, round(shadow_size), 0) * 1.25, 0, 0.8))
        white = cover / np.maximum(alpha, 1e-3)
    return Image.fromarray(np.uint8(np.dstack([white, white, white, alpha]) * 255))


def bake(font, factor, path):
    types = {letter: type_for(letter, font, factor) for letter in LETTERS}
    # The game aligns letters by their tops. So cut out all letters with the same top and the same height.
    boxes = [box_of(letter, letters) for letter, letters in types.items() if not letter.isspace()]
    top, bottom = min(box[1] for box in boxes), max(box[3] for box in boxes)
    edge = round(3 * factor) if font.shadow else 1
    height, sheet_width = bottom - top + 2 * edge, 1024 if font.size * factor > 45 else 512
    glyphs = list(laid_out(types, edge, height, sheet_width))

    ink = Image.new("L", (sheet_width, 1 << (glyphs[-1].y + height).bit_length()))
    for glyph in glyphs:
        if not glyph.letter.isspace():
            ImageDraw.Draw(ink).text((glyph.x - glyph.before, glyph.y + edge - top), glyph.letter, 255,
                                     types[glyph.letter], features=FIGURES, anchor="ls")
    white_letters(ink, factor * font.shadow).save(job.out(f"{path}.png"), optimize=True)
    table = (element("Letter", id=ord(glyph.letter), x=glyph.x, y=glyph.y, w=glyph.width, h=height, a=glyph.before,
                     c=glyph.after) for glyph in glyphs)
    documents.write(job.out(f"{path}.xml"),
                    [element("Font", *table, texture=f"data/{path}.png", dy=round(font.leading * factor))])


for name, font in FONTS.items():
    for screen, factor in SCREENS.items():
        bake(font, factor, f"fonts/{screen}/{name}")
documents.write(job.out("en/fonts.xml"), [element("Font", name=name, file=f"{name}.xml") for name in FONTS])
