"""Joins the pages of all chapters into the walkthrough in the game, and into a guide for web browsers.

docs/chapters.md explains the .txt files in this folder. If build/walkthrough/ has a new picture of the game for a page,
the page's picture in data/ is made again. Otherwise it is kept."""
import html
import math
import re
import shutil
import string
from typing import NamedTuple

import numpy as np

from flat import faces, paper
from flat.picture import Picture, stack
from flat.shapes import disc, emblem, frame, lettering
from texts._letters import LETTERS
from workshop import job, pictures

TAKEN = job.BUILD.parent / "walkthrough"
WIDTH, HEIGHT = 1024, 576
SCALE = WIDTH / 1280
RED, IVORY = (0.55, 0.07, 0.05), (1, 0.95, 0.82)
ORNAMENT = "000"
STYLE = """body { background: #f1e4c6; color: #2e231c; font: 20px/1.4 Garamond, Georgia, serif; max-width: 800px;
margin: 2em auto; padding: 0 1em } h1, h2, a { color: #7a2418; font-variant: small-caps; font-weight: normal }
img { width: 100%; margin-top: 1em; border: 1px solid } p { margin: 0.3em 0 }"""


class Page(NamedTuple):
    number: str
    lines: list


def read_sections():
    """Reads the .txt files. Returns {title of a section: its pages}."""
    sections, pages, numbers = {}, None, set()
    for file in job.files("walkthrough/*.txt"):
        for row, line in enumerate(file.read_text("utf-8").splitlines(), 1):
            place, line = f"{file.name}:{row}", line.strip()
            if not line or line.startswith("#"):
                continue
            if unknown := set(line) - set(LETTERS):
                raise job.Mistake(f"{place}: the fonts don't have {' '.join(sorted(unknown))}")
            if line.startswith("= "):
                if line[2:] in sections:
                    raise job.Mistake(f"{place}: a section with this title already exists")
                pages = sections[line[2:]] = []
            elif re.match(r"\d{3} ", line) and pages is not None:
                if line[:3] in numbers:
                    raise job.Mistake(f"{place}: a picture with this number already exists")
                numbers.add(line[:3])
                pages.append(Page(line[:3], []))
            elif pages and "##" not in line and line not in sections:
                pages[-1].lines.append(line)
            else:
                raise job.Mistake(f"{place}: expected a title, a picture, or a line below a picture")
    return sections


def marks(areas):
    """Returns frames round these areas of the game's picture, each with a letter on its upper left corner.

    Frames and letters are large, because a page shows the picture small. If a letter would hide another one or the
    middle of an area, it is put on the upper right corner instead, if there is room."""
    areas = [np.clip(np.multiply(area, SCALE) + (-8, -8, 8, 8), 8, (WIDTH - 8, HEIGHT - 8) * 2) for area in areas]
    middles = [((left + right) / 2, (top + bottom) / 2) for left, top, right, bottom in areas]
    frames, badges, corners = [], [], []
    for letter, middle, (left, top, right, bottom) in zip(string.ascii_uppercase, middles, areas):
        outline = frame(right - left, bottom - top, 5, 12).moved(*middle)
        frames.append(Picture.painted(outline, IVORY).shadowed(3, 0.9))
        places = [(round(np.clip(x, 32, WIDTH - 32)), round(max(top - 8, 32))) for x in (left - 8, right + 8)]
        free = [place for place in places if all(math.dist(place, other) > 40 for other in corners)
                and all(math.dist(place, other) > 15 for other in middles)]
        corners.append((free or places)[0])
        badge = stack(Picture.painted(disc(27), IVORY), Picture.painted(disc(24), RED),
                      Picture.painted(lettering(letter, 42, faces.STURDY_CAPITALS).moved(0, 14), IVORY))
        badges.append(badge.moved(*corners[-1]).shadowed(3, 0.9))
    return frames + badges


def screen_name(number):
    return f"screens/dusk-hollow-one{number}.jpg"


def make_screen(number):
    name, taken = f"walkthrough/{screen_name(number)}", TAKEN / f"{number}.png"
    if taken.exists():
        areas = [list(map(float, line.split())) for line in taken.with_suffix(".txt").read_text().splitlines()]
        view = Picture.read(taken).filling(WIDTH, HEIGHT).moved(WIDTH // 2, HEIGHT // 2)
        marked = stack(view, *marks(areas)).cut(0, 0, WIDTH, HEIGHT)
        pictures.save(job.out(name), marked.colour, quality=62)
    elif (job.DATA / name).exists():
        shutil.copy(job.DATA / name, job.out(name))
    else:
        job.warn(f"picture {number} has not been taken yet")


def make_ornament():
    leaf = paper.sheet(WIDTH + 40, HEIGHT + 40, ragged=0).printed(paper.ink(emblem("floral heart", 200), opacity=0.5))
    pictures.save(job.out(f"walkthrough/{screen_name(ORNAMENT)}"),
                  leaf.cut(-WIDTH // 2, -HEIGHT // 2, WIDTH, HEIGHT).colour, quality=62)


def for_the_game(sections):
    """Returns the walkthrough in the format that the game reads. If a section has an odd number of pages, an ornament
    is added as its last page, so that the next section starts a new spread."""
    lines = ["Walkthrough Menu", *sections]
    for title, pages in sections.items():
        lines += ["", title]
        for page in pages + [Page(ORNAMENT, [])] * (len(pages) % 2):
            lines += [f"## picture {page.number}", *(line.replace("%", "%%") for line in page.lines)]
    return ("\ufeff" + "\n".join(lines) + "\n").encode("utf-16-le")


def read_texts():
    """Returns the texts that replace $ID_KEY in the guide for browsers. They explain the mouse; on touch screens, the
    game uses ID_KEY_TOUCH instead."""
    return dict(line.split(";", 1) for line in (job.ART / "texts/walkthrough.txt").read_text("utf-8").splitlines()
                if line.startswith("ID_"))


def for_a_browser(sections):
    texts = read_texts()
    lines = ['<!DOCTYPE html><html lang="en"><meta charset="utf-8"><title>Dusk Hollow: the guide</title>',
             f"<style>{STYLE}</style>", "<h1>Dusk Hollow: the guide</h1>"]
    lines += [f'<p><a href="#{index}">{html.escape(title)}</a>' for index, title in enumerate(sections)]
    for index, (title, pages) in enumerate(sections.items()):
        lines.append(f'<h2 id="{index}">{html.escape(title)}</h2>')
        for page in pages:
            lines.append(f'<img src="{screen_name(page.number)}" alt="" loading="lazy">')
            lines += [f"<p>{html.escape(texts[line[1:]] if line.startswith('$') else line)}" for line in page.lines]
    return "\n".join(lines) + "\n"


book = read_sections()
job.out("walkthrough/walkthrough.txt").write_bytes(for_the_game(book))
job.out("walkthrough/guide.html").write_text(for_a_browser(book), "utf-8")
make_ornament()
for section in book.values():
    for each in section:
        make_screen(each.number)
