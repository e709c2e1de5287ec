"""Bakes the game's letters: a picture and a letter table for every font and screen size.

All letters of a font are cut at one height, since the game lines them up by their tops."""
import os
import sys

import numpy as np
from PIL import Image, ImageDraw, ImageFilter, ImageFont

DATA = sys.argv[1]
FOLDER = "/usr/share/fonts/truetype/ebgaramond/"
LETTERS = [chr(c) for c in range(32, 127)] + list(
    "¡§©«°·»¿ÀÁÂÄÆÇÈÉÊËÌÍÎÏÑÒÓÔÖÙÚÛÜßàáâäæçèéêëìíîïñòóôöùúûüÿŒœŸ–—‘’‚“”„•…") + ["\u00a0", "\u202f"]

# name: (face, size, line spacing, shadow); with a shadow letters stand on pictures, without one on paper
FONTS = {
    "main": ("EBGaramond12-Regular", 25, 2, False),
    "italic": ("EBGaramond12-Italic", 25, 2, False),
    "head": ("EBGaramondSC12-Regular", 36, 2, False),
    "button": ("EBGaramondSC12-Regular", 27, 0, True),
    "title": ("EBGaramondSC12-Regular", 54, 0, True),
    "note": ("EBGaramond12-Italic", 23, 2, True),
}


def bake(name, factor, folder):
    face, size, spacing, shadow = FONTS[name]
    font = ImageFont.truetype(FOLDER + face + ".ttf", round(size * factor))
    boxes = [font.getbbox(letter) for letter in LETTERS]
    top, bottom = min(box[1] for box in boxes if box[3]), max(box[3] for box in boxes)
    edge = round(3 * factor) if shadow else 1
    height = bottom - top + 2 * edge
    glyphs, x, y, width = [], 1, 1, 1024 if size * factor > 45 else 512
    for letter in LETTERS:
        advance = font.getlength(letter)
        left, _, right, _ = font.getbbox(letter)
        if letter.isspace():
            left, right = 0, 0
        wide = max(1, right - left + 2 * edge) if right > left else 1
        if x + wide + 2 > width:
            x, y = 1, y + height + 2
        before = left - edge if right > left else 0
        glyphs.append((letter, x, y, wide, before, round(advance) - before - wide))
        x += wide + 2
    tall = 32
    while tall < y + height + 1:
        tall *= 2
    ink = Image.new("L", (width, tall))
    draw = ImageDraw.Draw(ink)
    for letter, gx, gy, wide, before, _ in glyphs:
        draw.text((gx - before, gy + edge - top), letter, fill=255, font=font)
    cover = np.asarray(ink, np.float32) / 255
    alpha, white = cover, np.ones_like(cover)
    if shadow:
        soft = np.asarray(ink.filter(ImageFilter.GaussianBlur(1.3 * factor)), np.float32) / 255
        soft = np.roll(soft, round(factor), 0)
        alpha = np.maximum(cover, np.clip(soft * 1.25, 0, 0.8))
        white = cover / np.maximum(alpha, 1e-3)
    grey = (np.clip(white, 0, 1) * 255).astype(np.uint8)
    os.makedirs(folder, exist_ok=True)
    picture = Image.merge("RGBA", [Image.fromarray(grey)] * 3 + [Image.fromarray((alpha * 255).astype(np.uint8))])
    picture.save(f"{folder}/{name}.png", optimize=True)
    with open(f"{folder}/{name}.xml", "w") as table:
        table.write(f'<Root>\n  <Font texture="{os.path.relpath(folder, os.path.dirname(DATA))}/{name}.png" dy="{round(spacing * factor)}">\n')
        for letter, gx, gy, wide, before, after in glyphs:
            table.write(f'    <Letter id="{ord(letter)}" x="{gx}" y="{gy}" w="{wide}" h="{height}" a="{before}" c="{after}"/>\n')
        table.write("  </Font>\n</Root>\n")


for screen, factor in (("720", 1), ("1080", 1.5)):
    for name in FONTS:
        bake(name, factor, f"{DATA}/fonts/{screen}")
