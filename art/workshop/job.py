"""The settings of the recipe that runs, the files that it writes and reads, and its messages to the author."""
import difflib
import functools
import hashlib
import os
import sys
from pathlib import Path, PurePath

ART = Path(os.environ.get("ART_HOME", Path(__file__).resolve().parent.parent))  # art/, or another folder in tests
DATA = Path(os.environ.get("ART_DATA", ART.parent / "data"))                # the finished files of the recipes
BUILD = Path(os.environ.get("ART_BUILD", ART.parent / "build" / "art"))     # renders, drafts, overview sheets, logs
OUT = Path(os.environ.get("ART_OUT", BUILD / "out"))                        # goes to data/ if the run succeeds
MADE = ART / "made"                                                         # committed records and stills
NAME = os.environ.get("ART_RECIPE", "")                                     # such as "intro/room"
DRAFT = os.environ.get("ART_DRAFT") == "1"
ONLY = os.environ.get("ART_ONLY", "").split()                               # views or films to make; empty for all
ONLY_ZONES = os.environ.get("ART_ZONES") == "1"                             # keep the pictures, and make new zones

SAYS, WARNS, FAILS, THANKS, READS = "art says: ", "art warns: ", "art fails: ", "art thanks: ", "art reads: "
FOLDERS = {"data": DATA, "art": ART}
_noted = []


class Mistake(Exception):
    """An error in a recipe. It is reported in one line, without a traceback."""


def misspelt(kind, name, known):
    """Returns the Mistake for an unknown name. Its text suggests the most similar known name."""
    (near,) = difflib.get_close_matches(name, known, 1, 0)
    return Mistake(f'there is no {kind} "{name}"; did you mean "{near}"?')


def out(path):
    """Returns where to write the future file data/`path`. A path that begins with "stills/" goes to art/made/."""
    file = OUT / path
    file.parent.mkdir(parents=True, exist_ok=True)
    return file


def place_of(path):
    """Returns where the file that was written to `out(path)` is kept after the run."""
    return (MADE if path.startswith("stills/") else DATA) / path


def source_of(path):
    """Returns the name of the file `path` in the records of recipes that read it, such as "data/credits.txt"."""
    return f"{'art/made' if path.startswith('stills/') else 'data'}/{path}"


def say(progress):
    print(f"\n{SAYS}{progress}", flush=True)


def warn(flaw):
    print(f"\n{WARNS}{flaw}", flush=True)


_offered, _answered = [], set()  # names of parts that can be made separately, and the names in ONLY that match one


def is_asked_for(name, *, whole=False):
    """Returns whether this run makes the picture or film `name`.

    If ONLY has names, `name` must end with one of them. With `whole`, it must be equal to one."""
    _offered.append(name)
    asked = {each for each in ONLY if each == name or not whole and name.endswith(each)}
    _answered.update(asked)
    return bool(asked) or not ONLY


def report_unknown_names():
    """Reports names in ONLY that the script can't make. Call it after the script, when all possible names are known.

    If at least one name was right, this is only a warning, and the results are kept."""
    unknown = [name for name in ONLY if name not in _answered]
    if unknown and not _offered:
        raise Mistake("this recipe has no parts that can be made separately")
    for name in unknown:
        mistake = misspelt("picture or film", name, _offered)
        if not _answered:
            raise mistake
        warn(mistake)


def credit(maker, licence, work):
    """Credits somebody else's work that the result contains."""
    print(f"\n{THANKS}{maker}\t{licence}\t{work}", flush=True)


# --- What the result was made from

def digest(data):
    return hashlib.sha1(data).hexdigest()[:12]


@functools.cache
def _digest(file, _size, _time):
    return digest(file.read_bytes())


def content(source):
    """Returns a digest of the file `source`, such as "data/credits.txt". `source` can also be a pattern for several
    files. Returns "" if there is no such file."""
    folder, _, pattern = source.partition("/")
    files = [file for file in sorted(FOLDERS[folder].glob(pattern)) if file.is_file()]
    digests = [_digest(file, file.stat().st_size, file.stat().st_mtime_ns) for file in files]
    return digests[0] if len(digests) == 1 else digest("".join(digests).encode()) * bool(files)


def _note(source):
    if NAME and not any(PurePath(source).match(noted) for noted in _noted):
        _noted.append(source)
        print(f"\n{READS}{source}\t{content(source)}", flush=True)


def read(path):
    """Notes that the result depends on this file, and returns the path.

    `note_reading` already notes the files that Python opens. So call this only for the others, such as pictures that
    OpenCV reads."""
    file = Path(os.path.abspath(path))
    for name, folder in FOLDERS.items():
        if file.is_relative_to(folder):
            _note(f"{name}/{file.relative_to(folder)}")
    return path


def files(pattern):
    """Returns the files of art/ that match the pattern.

    The recipe counts as changed when one of them is changed, added or deleted."""
    _note(f"art/{pattern}")
    return sorted(ART.glob(pattern))


def _overhear(event, details):
    if event == "open" and isinstance(details[0], (str, Path)) and details[1] == "r":
        # Skip records and scripts: meaning.py finds changes to scripts.
        if not str(details[0]).endswith((".py", ".pyc", ".json")):
            read(details[0])
    elif event == "subprocess.Popen":
        for word in details[1]:
            if os.path.isfile(word):
                read(word)


def note_reading():
    """From now on, notes the files that Python reads or passes to another program."""
    sys.addaudithook(_overhear)
