"""Joins the texts of all parts of the game into the one file that the game reads, in UTF-16 with a byte order mark.

Each line of the .txt files in this folder is a key, a semicolon and a text. In the text, | starts a new line. Empty
lines and lines that begin with # are skipped. You can type straight quotes and apostrophes: they are replaced by curly
ones."""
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


# How "%" may be used in a text: as %%, which shows a percent sign, and in the tags that docs/data-format.md lists.
TAG = re.compile(r"%(c[0-9A-F]{8}|p[xy]-?\d+|u[acxy])?%")

places, lines = {}, []
for place, line in entries():
    key, semicolon, text = line.partition(";")
    if not semicolon or not key.startswith("ID_"):
        raise job.Mistake(f"{place}: a line must look like ID_KEY;text")
    if key in places:
        raise job.Mistake(f"{place}: {key} already exists in {places[key]}")
    if unknown := set(text) - set(LETTERS):
        raise job.Mistake(f"{place}: the fonts don't have {' '.join(sorted(unknown))}")
    if "%" in TAG.sub("", text):
        raise job.Mistake(f"{place}: write a percent sign as %%")
    places[key] = place
    # Keep the straight apostrophe of ID_ALPHABET. This text lists the special characters that a player's name can
    # contain.
    lines.append(f"{key};{text if key == 'ID_ALPHABET' else typeset(text)}\n")
job.out("en/texts.txt").write_bytes(("\ufeff" + "".join(lines)).encode("utf-16-le"))
