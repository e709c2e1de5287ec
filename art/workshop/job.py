"""What a running recipe knows of its job: where to write, in which quality, and how to speak to its author."""
import difflib
import functools
import hashlib
import os
import sys
from pathlib import Path, PurePath

ART = Path(os.environ.get("ART_HOME", Path(__file__).resolve().parent.parent))  # the tests bring recipes of their own
DATA = Path(os.environ.get("ART_DATA", ART.parent / "data"))                # to read what others have made
BUILD = Path(os.environ.get("ART_BUILD", ART.parent / "build" / "art"))     # raw light, sheets, logs
OUT = Path(os.environ.get("ART_OUT", BUILD / "out"))                        # stands for data/ until all is well
MADE = ART / "made"                                                         # what is kept beside the recipes
NAME = os.environ.get("ART_RECIPE", "")                                     # "intro/room"
DRAFT = os.environ.get("ART_DRAFT") == "1"
ONLY = os.environ.get("ART_ONLY", "").split()                               # what the run is cut down to
ONLY_ZONES = os.environ.get("ART_ZONES") == "1"                             # the pictures stay as they are

SAYS, WARNS, FAILS, THANKS, READS = "art says: ", "art warns: ", "art fails: ", "art thanks: ", "art reads: "
FOLDERS = {"data": DATA, "art": ART}
_noted = []


class Mistake(Exception):
    """Something that the author of a recipe must mend; it is told in one line, without a traceback."""


def misspelt(kind, name, known):
    """The Mistake of who asks for something that isn't there: it names the nearest that is."""
    (near,) = difflib.get_close_matches(name, known, 1, 0)
    return Mistake(f'there is no {kind} "{name}"; is it "{near}"?')


def out(path):
    """Where to write the file that shall become data/`path`; what begins with "stills/" goes to art/made/."""
    file = OUT / path
    file.parent.mkdir(parents=True, exist_ok=True)
    return file


def place_of(path):
    """Where what was written to `out(path)` is kept."""
    return (MADE if path.startswith("stills/") else DATA) / path


def source_of(path):
    """By this name it is noted when another recipe reads it."""
    return f"{'art/made' if path.startswith('stills/') else 'data'}/{path}"


def say(progress):
    print(f"\n{SAYS}{progress}", flush=True)


def warn(flaw):
    print(f"\n{WARNS}{flaw}", flush=True)


_offered, _answered = [], set()  # what the script can make by itself, and what of ONLY names some of that


def is_asked_for(name, *, whole=False):
    """Whether a run that is cut down makes this, too. It may be asked for by the end of its name, or by the `whole`."""
    _offered.append(name)
    asked = {each for each in ONLY if each == name or not whole and name.endswith(each)}
    _answered.update(asked)
    return bool(asked) or not ONLY


def tell_unknown():
    """When the script has ended, and so has offered all that it can. What was made nevertheless is delivered."""
    unknown = [name for name in ONLY if name not in _answered]
    if unknown and not _offered:
        raise Mistake("it is made only as a whole")
    for name in unknown:
        mistake = misspelt("picture or film", name, _offered)
        if not _answered:
            raise mistake
        warn(mistake)


def credit(maker, licence, work):
    """Names somebody else's work that has gone into the result."""
    print(f"\n{THANKS}{maker}\t{licence}\t{work}", flush=True)


# --- What the result was made from

def digest(data):
    return hashlib.sha1(data).hexdigest()[:12]


@functools.cache
def _digest(file, _size, _time):
    return digest(file.read_bytes())


def content(source):
    """Changes with the file "data/..." or "art/...", or with any of those that a pattern names; "" for no file."""
    folder, _, pattern = source.partition("/")
    files = [file for file in sorted(FOLDERS[folder].glob(pattern)) if file.is_file()]
    digests = [_digest(file, file.stat().st_size, file.stat().st_mtime_ns) for file in files]
    return digests[0] if len(digests) == 1 else digest("".join(digests).encode()) * bool(files)


def _note(source):
    if NAME and not any(PurePath(source).match(noted) for noted in _noted):
        _noted.append(source)
        print(f"\n{READS}{source}\t{content(source)}", flush=True)


def read(path):
    """Notes that the result depends on this file, and gives it back. Only what other libraries read needs it."""
    file = Path(os.path.abspath(path))
    for name, folder in FOLDERS.items():
        if file.is_relative_to(folder):
            _note(f"{name}/{file.relative_to(folder)}")
    return path


def files(pattern):
    """Those of art/ that the pattern names. The recipe is made again when one of them changes, comes or goes."""
    _note(f"art/{pattern}")
    return sorted(ART.glob(pattern))


def _overhear(event, details):
    if event == "open" and isinstance(details[0], (str, Path)) and details[1] == "r":
        if not str(details[0]).endswith((".py", ".pyc", ".json")):  # scripts count by what they mean, records don't
            read(details[0])
    elif event == "subprocess.Popen":
        for word in details[1]:
            if os.path.isfile(word):
                read(word)


def note_reading():
    """From now on each file that Python opens, or hands to another program, is noted by itself."""
    sys.addaudithook(_overhear)
