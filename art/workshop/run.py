"""Runs one recipe, in Python or in Blender, and reports an error in one line."""
import os
import runpy
import sys
import traceback
from pathlib import Path

sys.dont_write_bytecode = True
sys.path.insert(0, str(Path(__file__).resolve().parent.parent))

from workshop import job  # noqa: E402 (Blender ignores PYTHONPATH)


def blame(error, script):
    """Returns "FILE:LINE" of the code that caused the error: the innermost call in the recipe's own folder."""
    frames = [(frame.filename, frame.lineno) for frame in traceback.extract_tb(error.__traceback__)]
    if isinstance(error, SyntaxError):
        frames.append((error.filename, error.lineno))
    own = [(Path(file), line) for file, line in frames if Path(file).parent == script.parent]
    file, line = own[-1] if own else (script, 1)
    return f"{file.relative_to(script.parents[2])}:{line}"


def main():
    script = Path(os.environ["ART_SCRIPT"])
    sys.path.append(str(script.parent.parent))
    sys.argv = [str(script)]
    job.note_reading()
    try:
        runpy.run_path(str(script), run_name="__main__")
        job.report_unknown_names()
        return 0
    except SystemExit as leaving:
        if leaving.code:
            print(f"\n{job.FAILS}{blame(leaving, script)}: {leaving.code}")
        return 1 if leaving.code else 0
    except Exception as error:
        traceback.print_exc()
        kind = "" if isinstance(error, job.Mistake) else f"{type(error).__name__}: "
        print(f"\n{job.FAILS}{blame(error, script)}: {kind}{' '.join(str(error).split())}")
        return 1


status = main()
sys.stdout.flush()
sys.stderr.flush()
os._exit(status)  # skip the clean-up, in which Blender may crash
