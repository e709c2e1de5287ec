"""Joins the sections in art/walkthrough into the walkthrough as the game reads it; art/flat/README.md tells more."""
import re

from texts._letters import LETTERS
from workshop import job

SOURCES = ["walkthrough/*.txt"]


def as_the_game_reads(line, file):
    if unknown := set(line) - set(LETTERS):
        raise job.Mistake(f"{file.name}: the fonts have no {' '.join(sorted(unknown))}")
    if not line.startswith("#"):
        return line
    picture = job.DATA / f"walkthrough/screens/dusk-hollow-one{line[1:]}.jpg"
    if not re.fullmatch(r"#\d{3}", line) or not picture.exists():
        raise job.Mistake(f"{file.name}: there is no picture {picture.name} for {line}")
    return f"##Picture: {line[1:]}"  # the digits must stand at 11 to 13


sections = [[as_the_game_reads(line, file) for line in file.read_text("utf-8").splitlines() if line]
            for file in sorted(job.ART.glob(SOURCES[0]))]
lines = ["Walkthrough Menu", *(section[0] for section in sections), *(line for section in sections for line in section)]
job.out("walkthrough/walkthrough.txt").write_bytes(("\ufeff" + "\n".join(lines) + "\n").encode("utf-16-le"))
