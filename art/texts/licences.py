"""The licence notices that have to accompany the fonts and the sound font, taken from their Debian packages."""
from pathlib import Path

from workshop import job

PACKAGES = {"EB Garamond": "fonts-ebgaramond", "Dancing Script": "fonts-dancingscript",
            "GNU Typewriter": "fonts-gnutypewriter", "DejaVu Sans Mono": "fonts-dejavu-core",
            "Symbola": "fonts-symbola", "Fluid R3 sound font": "fluid-soundfont-gm"}


def notice(package):
    """Returns the licence of the work itself, without the licence of the Debian packaging."""
    whole = Path(f"/usr/share/doc/{package}/copyright").read_text("utf-8")
    paragraphs = whole.split("\n\n")
    of_all_files = [each.partition("\n")[2] for each in paragraphs if each.startswith("Files: *")]
    if of_all_files:
        return of_all_files[0].strip()
    return whole[whole.index("Copyright"):whole.index("The Debian packaging")].strip()


job.out("licences.txt").write_text(
    "\n\n".join(f"{work}\n{'=' * len(work)}\n\n{notice(package)}\n" for work, package in PACKAGES.items()), "utf-8")
