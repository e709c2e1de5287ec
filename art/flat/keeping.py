"""A cache in build/ for pictures that take long to draw. For example, if only a button on a board has moved, the board
isn't drawn again."""
import functools
import hashlib
import inspect
import os
import pickle
from pathlib import Path

from workshop import job


def kept(paint):
    """A decorator that caches the pictures that `paint` returns.

    The arguments of `paint` must be plain values, such as numbers. `paint` may only use its own module and flat/,
    because changes in other files don't update the cache. Don't let `paint` use typefaces: their makers wouldn't be
    credited when the picture comes from the cache."""
    here = Path(__file__).parent
    sources = [Path(inspect.getfile(paint)), *sorted(here.glob("*.py")), here.parent / "workshop/tone.py",
               here.parent / "workshop/pictures.py"]

    @functools.wraps(paint)
    def keeping(*values, **named):
        call = repr((paint.__name__, values, named)).encode()
        file = job.BUILD / "kept" / hashlib.sha1(call + b"".join(map(Path.read_bytes, sources))).hexdigest()
        if not file.exists():
            file.parent.mkdir(parents=True, exist_ok=True)
            own = file.with_suffix(f".{os.getpid()}")  # another recipe may write the same file at this moment
            own.write_bytes(pickle.dumps(paint(*values, **named)))
            own.replace(file)
        return pickle.loads(file.read_bytes())
    return keeping
