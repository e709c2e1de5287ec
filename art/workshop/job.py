"""What a running recipe knows of its job: where to write, in which quality, and how to speak to its author."""
import os
from pathlib import Path

ART = Path(__file__).resolve().parent.parent
DATA = Path(os.environ.get("ART_DATA", ART.parent / "data"))                # to read what others have made
BUILD = Path(os.environ.get("ART_BUILD", ART.parent / "build" / "art"))     # raw light, sheets, logs
OUT = Path(os.environ.get("ART_OUT", BUILD / "out"))                        # stands for data/ until all is well
MADE = Path(os.environ.get("ART_MADE", ART / "made"))                       # what is kept beside the recipes
NAME = os.environ.get("ART_RECIPE", "")                                     # "intro/room"
DRAFT = os.environ.get("ART_DRAFT") == "1"
ONLY = os.environ.get("ART_ONLY", "").split()                               # the views that the run is cut down to

SAYS, WARNS, FAILS, THANKS = "art says: ", "art warns: ", "art fails: ", "art thanks: "


class Mistake(Exception):
    """Something that the author of a recipe must mend; it is told in one line, without a traceback."""


def out(path):
    """Where to write the file that shall become data/`path`."""
    file = OUT / path
    file.parent.mkdir(parents=True, exist_ok=True)
    return file


def say(progress):
    print(f"\n{SAYS}{progress}", flush=True)


def warn(flaw):
    print(f"\n{WARNS}{flaw}", flush=True)


def credit(maker, licence, work):
    """Names somebody else's work that has gone into the result."""
    print(f"\n{THANKS}{maker}\t{licence}\t{work}", flush=True)
