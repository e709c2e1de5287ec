"""Writes data/credits.txt, which lists the works of others that the recipes use."""
import textwrap

from workshop import job

HEAD = """Works of others in Dusk Hollow

These were changed for the game: sized, tinted, aged, lit and mixed with our own work. art/make writes this file.
CC0: https://creativecommons.org/publicdomain/zero/1.0/
CC-BY-3.0: https://creativecommons.org/licenses/by/3.0/
CC-BY-3.0-US: https://creativecommons.org/licenses/by/3.0/us/
The notices and licences of the type faces and of the sound font stand in licences.txt.
The props are from the furniture libraries of Sweet Home 3D, for which Emmanuel Puybaret (eTeks) prepared them; those
of Scopia, and of Kator and Legaz, aside, they were first published on Blend Swap.
"""
# Names as given in the copyright notices of the works.
FULL_NAMES = {"Kator Legaz": "Andrew Kator & Jennifer Legaz", "Lukasz Komsta": "Łukasz Komsta",
              "Pablo Impallari": "Pablo Impallari & Igino Marini", "Scopia": "Scopia Visual Interfaces Systems"}


def works_by_maker(recipes):
    """Returns {(maker, licence): titles of the works}."""
    job.read(job.DATA / "credits.txt")  # a recipe that calls this is made again when the credits change
    works = {}
    for recipe in recipes:
        for line in recipe.record["credits"]:
            maker, licence, title = line.split("\t")
            works.setdefault((FULL_NAMES.get(maker, maker), licence), set()).add(title)
    return {key: sorted(titles) for key, titles in sorted(works.items())}


def write(recipes):
    paragraphs = [HEAD]
    for (maker, licence), titles in works_by_maker(recipes).items():
        listed = textwrap.fill(", ".join(titles), 110, initial_indent="    ", subsequent_indent="    ")
        paragraphs.append(f"{maker} ({licence})\n{listed}\n")
    (job.DATA / "credits.txt").write_text("\n".join(paragraphs), "utf-8")
