"""Makes the files of data/ from the recipes in art/: those that have changed, side by side."""
import argparse
import contextlib
import difflib
import fcntl
import filecmp
import itertools
import os
import shutil
import subprocess
import sys
import tempfile
import threading
import time
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

from workshop import credits, job
from workshop.recipe import Recipe

SIDE_BY_SIDE = 3  # recipes of one run
SEATS = 4
RUNNER = Path(__file__).with_name("run.py")
speaking = threading.Lock()


def tell(line, stream=sys.stdout):
    with speaking:
        print(line, file=stream, flush=True)


def read_arguments():
    parser = argparse.ArgumentParser(prog="art/make", description=__doc__)
    add = parser.add_argument
    add("names", nargs="*", metavar="NAME", help="a recipe (intro/room) or a folder of them (intro); none: all")
    add("-d", "--draft", action="store_true", help="a quick look in build/art; data/ stays as it is")
    add("-v", "--view", action="append", default=[], help="a draft of this view of the set alone")
    add("-o", "--only", action="append", default=[], help="finish this view anew, and keep the set's others")
    add("-f", "--force", action="store_true", help="also what hasn't changed")
    add("-k", "--keep", action="store_true", help="take what is in data/ as made: the change doesn't show")
    add("-l", "--list", action="store_true", help="only tell what is made and what has changed")
    add("--art", type=Path, default=job.ART, help=argparse.SUPPRESS)  # the tests bring recipes of their own
    options = parser.parse_args()
    options.draft = options.draft or bool(options.view)
    return options


def choose(names, recipes):
    chosen = [] if names else [recipe for recipe in recipes if not recipe.is_sample()]
    for name in (name.removeprefix("art/").removesuffix(".py").rstrip("/") for name in names):
        fitting = [recipe for recipe in recipes if name in (recipe.name, recipe.name.split("/")[0])]
        if not fitting:
            near = difflib.get_close_matches(name, [recipe.name for recipe in recipes], 1)
            sys.exit(f"art/make: there is no recipe {name}" + (f"; is it {near[0]}?" if near else ""))
        chosen += fitting
    return chosen


def stamp_of(recipe):
    """Holds the digest of the run whose leavings in build/ later recipes can read."""
    return job.BUILD / recipe.name / "ran"


def in_order(recipes):
    """The recipes, each after those that it needs and that haven't left their work in build/."""
    ordered = {}
    for recipe in recipes:
        lacking = [other for other in recipe.needs()
                   if not stamp_of(other).exists() or stamp_of(other).read_text() != other.digest()]
        ordered |= {other.name: other for other in in_order(lacking) + [recipe]}
    return list(ordered.values())


@contextlib.contextmanager
def seat():
    """One of the machine's few places for a set, over all checkouts and in the order of asking.

    Without them every waiting set holds its memory, and all share the cores and end last."""
    def lock(name):
        path = Path(tempfile.gettempdir()) / f"dusk-hollow-{name}.lock"
        return stack.enter_context(open(os.open(path, os.O_RDONLY | os.O_CREAT, 0o444)))

    with contextlib.ExitStack() as stack:
        line, seats = lock("line"), [lock(f"seat{number}") for number in range(SEATS)]
        fcntl.flock(line, fcntl.LOCK_EX)
        for each in itertools.cycle(seats):
            with contextlib.suppress(BlockingIOError):
                fcntl.flock(each, fcntl.LOCK_EX | fcntl.LOCK_NB)
                break
            time.sleep(0.1)
        line.close()
        yield


def run(recipe, options, folder):
    """Runs the script, which writes to folder/out; gives its credits and CPU time, or None when it failed."""
    environment = os.environ | {
        "ART_SCRIPT": str(recipe.script), "ART_RECIPE": recipe.name, "ART_OUT": str(folder / "out"),
        "ART_DRAFT": str(int(options.draft)), "ART_ONLY": " ".join(options.view + options.only)}
    command = ["blender", "-b", "--factory-startup", "-P"] if recipe.wants_blender() else [sys.executable, "-P"]
    process = subprocess.Popen([*command, RUNNER], env=environment, text=True, errors="replace",
                               stdout=subprocess.PIPE, stderr=subprocess.STDOUT)
    thanks, failure = [], f"art/{recipe.name}.py: ended without a word; see {folder / 'log.txt'}"
    with open(folder / "log.txt", "w") as log:
        for line in process.stdout:
            log.write(line)
            text = line.rstrip("\n").partition(": ")[2]
            if line.startswith(job.SAYS):
                tell(f"{recipe.name}: {text}")
            elif line.startswith(job.WARNS):
                tell(f"{recipe.name}: warning: {text}")
            elif line.startswith(job.THANKS):
                thanks.append(text)
            elif line.startswith(job.FAILS):
                failure = text
    _, status, usage = os.wait4(process.pid, 0)
    if status:
        tell(failure, sys.stderr)
        return None
    return thanks, usage.ru_utime + usage.ru_stime


def deliver(made, before, partly):
    """Brings the files into data/, and takes away those that the recipe made before and makes no more."""
    files = [str(file.relative_to(made)) for file in made.rglob("*") if file.is_file()]
    for file in files:
        target = job.DATA / file
        if not target.exists() or not filecmp.cmp(made / file, target, shallow=False):
            target.parent.mkdir(parents=True, exist_ok=True)
            shutil.copyfile(made / file, target)
    views = tuple(file.removesuffix(".xml") + "-" for file in files if file.endswith(".xml"))  # how their files begin
    for file in set(before) - set(files):
        if partly and not file.startswith(views):
            files.append(file)
        else:
            (job.DATA / file).unlink(missing_ok=True)
    return files


def make(recipe, options, earlier):
    if not all(other.result() for other in earlier):
        return False
    folder = job.BUILD / recipe.name
    shutil.rmtree(folder / "out", ignore_errors=True)
    (folder / "out").mkdir(parents=True)
    stamp_of(recipe).unlink(missing_ok=True)
    with seat() if recipe.wants_blender() else contextlib.nullcontext():
        tell(f"{recipe.name}: begun")
        began, digest = time.monotonic(), recipe.digest()
        result = run(recipe, options, folder)
    if not result:
        return False
    thanks, cpu_seconds = result
    kept = not options.draft and not recipe.is_sample()
    if kept:
        recipe.write_record(digest, deliver(folder / "out", recipe.record()["files"], options.only), thanks)
        stamp_of(recipe).write_text(digest)
    done = "made" if kept else f"see {os.path.relpath(folder)}"
    tell(f"{recipe.name}: {done} ({time.monotonic() - began:.0f} s, {cpu_seconds:.0f} s of CPU)")
    return True


def main():
    options = read_arguments()
    recipes = Recipe.all(options.art)
    chosen = choose(options.names, recipes)
    if options.list:
        for recipe in chosen:
            tell(f"{recipe.name:32}{'made' if recipe.is_made() else 'changed'}")
        return 0
    if options.keep:
        for recipe in chosen:
            recipe.write_record(recipe.digest(), recipe.record()["files"], recipe.record()["credits"])
        return 0

    due = [recipe for recipe in chosen if options.force or options.draft or options.only or not recipe.is_made()]
    if not due:
        tell("Nothing has changed.")
    runs = {}
    with ThreadPoolExecutor(SIDE_BY_SIDE) as pool:
        for recipe in in_order(due):
            earlier = [runs[other.name] for other in recipe.needs() if other.name in runs]
            runs[recipe.name] = pool.submit(make, recipe, options, earlier)
    made = [result.result() for result in runs.values()]
    if not options.draft and (any(made) or not made):
        credits.write(recipes)
    return 0 if all(made) else 1


if __name__ == "__main__":
    sys.exit(main())
