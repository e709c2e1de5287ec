"""Keeps slow pictures in build/, so that moving a button doesn't paint the board beneath it again."""
import functools
import hashlib
import inspect
import os
import pickle
from pathlib import Path

from workshop import job


def kept(paint):
    """For a function of plain values that uses nothing but its own module and the kit, and no type face."""
    here = Path(__file__).parent
    sources = [Path(inspect.getfile(paint)), *sorted(here.glob("*.py")), here.parent / "workshop/tone.py",
               here.parent / "workshop/pictures.py"]

    @functools.wraps(paint)
    def keeping(*values, **named):
        call = repr((paint.__name__, values, named)).encode()
        file = job.BUILD / "kept" / hashlib.sha1(call + b"".join(map(Path.read_bytes, sources))).hexdigest()
        if not file.exists():
            file.parent.mkdir(parents=True, exist_ok=True)
            own = file.with_suffix(f".{os.getpid()}")  # another recipe may be at the same work
            own.write_bytes(pickle.dumps(paint(*values, **named)))
            own.replace(file)
        return pickle.loads(file.read_bytes())
    return keeping
