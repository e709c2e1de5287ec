"""Joins the texts of all parts of the game into the one file that it reads: UTF-16 with its mark.

A line of a .txt file beside this one is a key, a semicolon and the text, in which | breaks the line. Empty lines and
those that begin with # are left out. Quotes and apostrophes may be typed straight: they are printed as they should be."""
import re

from texts._letters import LETTERS
from workshop import job


def entries():
    for file in job.files("texts/*.txt"):
        for number, line in enumerate(file.read_text("utf-8").splitlines(), 1):
            if line and not line.startswith("#"):
                yield f"{file.name}:{number}", line


def typeset(text):
    opening = r"(?<![^\s|(“])"
    for straight, left, right in ('"“”', "'‘’"):
        text = re.sub(opening + straight, left, text).replace(straight, right)
    return text


# What a text may hold of "%": itself, written twice, and what docs/data-format.md lists.
TAG = re.compile(r"%(c[0-9A-F]{8}|p[xy]-?\d+|u[acxy])?%")

places, lines = {}, []
for place, line in entries():
    key, semicolon, text = line.partition(";")
    if not semicolon or not key.startswith("ID_"):
        raise job.Mistake(f"{place} is no ID_KEY;text")
    if key in places:
        raise job.Mistake(f"{place}: {key} stands in {places[key]} already")
    if unknown := set(text) - set(LETTERS):
        raise job.Mistake(f"{place}: the fonts have no {' '.join(sorted(unknown))}")
    if "%" in TAG.sub("", text):
        raise job.Mistake(f"{place}: a percent sign is written %%")
    places[key] = place
    # The alphabet is what a player's name may hold.
    lines.append(f"{key};{text if key == 'ID_ALPHABET' else typeset(text)}\n")
job.out("en/texts.txt").write_bytes(("\ufeff" + "".join(lines)).encode("utf-16-le"))
