"""Runs the recipes in art/ that have changed, several at the same time. They make the files in data/."""
import argparse
import contextlib
import fcntl
import filecmp
import os
import re
import shutil
import signal
import subprocess
import sys
import tempfile
import threading
import time
from concurrent.futures import ThreadPoolExecutor, wait
from pathlib import Path
from typing import NamedTuple

from workshop import credits, job
from workshop.recipe import ZONES, Recipe

SIDE_BY_SIDE = 3  # recipes that one run makes at the same time
SET_SLOTS = 4  # sets that the machine makes at the same time
WANTS_PACKAGES = 3  # the exit status if art/make must install packages
RUNNER = Path(__file__).with_name("run.py")
speaking, beginning, running = threading.Lock(), threading.Lock(), set()


def tell(line, stream=sys.stdout):
    with speaking:
        print(line, file=stream, flush=True)


def pattern(text):
    try:
        re.compile(text)
    except re.error as error:
        raise argparse.ArgumentTypeError(f'the pattern "{text}" is wrong: {error}')
    return text


def read_arguments():
    parser = argparse.ArgumentParser(prog="art/make", description=__doc__)
    add = parser.add_argument
    add("names", nargs="*", metavar="NAME",
        help="a recipe (intro/room) or a folder of recipes (intro); default: all recipes")
    add("-d", "--draft", action="store_true", help="make drafts in build/art/, and don't change data/")
    add("-v", "--view", action="append", default=[], help="make a draft of only this view, state, photograph or film")
    add("-o", "--only", action="append", default=[],
        help="make only this view, photograph or film, and keep the recipe's other files")
    add("-f", "--force", action="store_true", help="also make recipes that haven't changed")
    add("-k", "--keep", action="store_true", help="mark recipes as up to date, without making them")
    add("-l", "--list", action="store_true",
        help="list the recipes that have changed, and why; if there are any, the exit status is 1")
    add("--props", nargs="?", const="", type=pattern, metavar="PATTERN",
        help="list the ready-made props that match, and draw them in build/art/props.jpg")
    add("--asks-for-packages", action="store_true", help=argparse.SUPPRESS)  # only for art/make itself
    options = parser.parse_args()
    options.draft = options.draft or bool(options.view)
    options.asked = options.draft or options.force or bool(options.only)
    return options


def choose(names, recipes):
    chosen = [] if names else [recipe for recipe in recipes.values() if not recipe.is_sample()]
    for name in (name.removeprefix("art/").removesuffix(".py").rstrip("/") for name in names):
        fitting = [recipe for recipe in recipes.values() if name in (recipe.name, recipe.name.split("/")[0])]
        if not fitting:
            folders = {recipe.split("/")[0] for recipe in recipes}
            sys.exit(f"art/make: {job.misspelt('recipe or folder', name, {*recipes, *folders})}")
        chosen += fitting
    return chosen


def reads_now(recipe, options, drafted):
    """Returns {source: digest} for the files that the recipe reads. If its code has changed, runs a draft to find out
    which files these are now. Returns None if the draft fails.

    `drafted` contains the names of recipes whose drafts are already in build/, and gets those of new drafts."""
    if not recipe.needs_draft():
        return recipe.record["reads"]
    for needed in map(Recipe, recipe.needs):
        with reserved(needed):
            if needed.name not in drafted and not has_current_build_files(needed):
                run(needed, options, f"a draft, because {recipe.name} needs its files in build/")
                drafted.add(needed.name)
    ran = run(recipe, options, "a draft, because its code has changed")
    drafted.add(recipe.name)
    return others(recipe, recipe.read_by_needs() | ran.reads) if ran else None


def mark_up_to_date(recipe, options, drafted):
    """Returns None if this was possible, or else the reason why it wasn't."""
    with reserved(recipe):
        if recipe.record["meant"] and not recipe.is_gone():
            reads = reads_now(recipe, options, drafted)
            if reads is None:
                return "its draft failed"
            with delivering():
                recipe.keep(**recipe.digests(), reads=recipe.contents(reads))
        return recipe.change()


def mark_all(chosen, options):
    pool, drafted, options.draft = ThreadPoolExecutor(SIDE_BY_SIDE), set(), True
    # First draft the recipes without needs: then the others find the drafts of these in build/.
    ordered = sorted(chosen, key=lambda recipe: len(recipe.needs))
    flaws = results({recipe: pool.submit(mark_up_to_date, recipe, options, drafted) for recipe in ordered})
    for recipe, flaw in flaws.items():
        if flaw:
            tell(f"{recipe.name} can't be marked as up to date: {flaw}", sys.stderr)
    return int(any(flaws.values()))


def made_by(recipe):
    """Returns the folder to which the recipe writes. Its files are copied to data/ once the run has succeeded."""
    return job.BUILD / recipe.name / "out"


def stamp_of(recipe):
    """Returns the file that says from which version of the scripts the recipe's files in build/ were made."""
    return job.BUILD / recipe.name / "ran"


def has_current_build_files(recipe):
    return stamp_of(recipe).exists() and stamp_of(recipe).read_text() == recipe.digests()["meant"]


def comes_last(recipe):
    """Returns whether the recipe must wait for all others, because it reads the credits, or because it is new and may
    read any file. New sets don't wait."""
    return "data/credits.txt" in recipe.record["reads"] or not recipe.record["meant"] and not recipe.wants_blender()


def in_order(chosen, recipes, options):
    """Returns {recipe: the recipes to make before it, because it reads their files}."""
    # A draft only waits for files in build/. It reads the finished files in data/, which other drafts don't change.
    makers = {job.source_of(file): recipe for recipe in chosen for file in recipe.record["files"] if not options.draft}
    new_sets = [recipe for recipe in chosen if not recipe.record["meant"] and recipe.wants_blender()]
    ordered, seen = {}, set()

    def add(recipe):
        if recipe in seen:
            return
        seen.add(recipe)
        earlier = [makers[source] for source in recipe.record["reads"] if source in makers]
        if comes_last(recipe) and not options.draft:
            earlier += [other for other in chosen if not comes_last(other)]
        elif not recipe.wants_blender() and any(other.wants_blender() for other in earlier):
            # This recipe reads pictures of sets, so it may now read those of the new sets, too: make them first.
            earlier += new_sets
        if options.asked or recipe.change():
            lacking = [recipes[name] for name in recipe.needs
                       if not has_current_build_files(recipes[name]) or recipes[name].change()]
            for other in lacking:
                other.is_wanted = True
            earlier += lacking
        for other in earlier:
            add(other)
        ordered[recipe] = [other for other in earlier if other in ordered]

    for recipe in chosen:
        add(recipe)
    return ordered


def is_taken(lock):
    """Returns whether another thread or program holds this lock. If not, takes the lock."""
    try:
        fcntl.flock(lock, fcntl.LOCK_EX | fcntl.LOCK_NB)
        return False
    except BlockingIOError:
        return True


@contextlib.contextmanager
def locked(folder, message=""):
    """Waits until no other thread and no other run of art/make has locked this folder, and then locks it."""
    folder.mkdir(parents=True, exist_ok=True)
    with open(folder / "lock", "w") as lock:
        if is_taken(lock):
            if message:
                tell(message)
            fcntl.flock(lock, fcntl.LOCK_EX)
        yield


@contextlib.contextmanager
def reserved(recipe):
    """Waits until nobody else is making this recipe, for example another run of art/make: both would write to the same
    folder. Then reads the recipe's record again."""
    with locked(job.BUILD / recipe.name, f"{recipe.name}: waiting, because it is already being made"):
        recipe.read_record()
        yield


def delivering():
    """Waits until no other recipe's files are being copied to data/. Hold this lock while you change data/ or a
    record."""
    return locked(job.BUILD)


@contextlib.contextmanager
def set_slot(recipe):
    """Waits until this machine may make another set. Recipes that don't use Blender don't wait.

    The machine makes at most SET_SLOTS sets at a time, counting all checkouts. If all of them ran at once, they would
    fill the memory, share the processor, and all end late."""
    if not recipe.wants_blender():
        yield
        return

    def lock(name):
        path = Path(tempfile.gettempdir()) / f"dusk-hollow-{name}.lock"
        return stack.enter_context(open(os.open(path, os.O_RDONLY | os.O_CREAT, 0o444)))

    with contextlib.ExitStack() as stack:
        line, slots = lock("line"), [lock(f"seat{number}") for number in range(SET_SLOTS)]
        if is_taken(line) or all(map(is_taken, slots)):
            tell(f"{recipe.name}: waiting, because {SET_SLOTS} sets are already being made")
            fcntl.flock(line, fcntl.LOCK_EX)
            while all(map(is_taken, slots)):
                time.sleep(0.1)
        line.close()
        yield


class Run(NamedTuple):
    """The result of a successful run: {source: digest} of the files that were read, the credits, and the duration."""
    reads: dict
    thanks: list
    seconds: float


def run(recipe, options, reason):
    """Runs the script, which writes to `made_by(recipe)`. Returns None if it fails."""
    shutil.rmtree(made_by(recipe), ignore_errors=True)
    made_by(recipe).mkdir(parents=True)
    if reason != ZONES:
        stamp_of(recipe).unlink(missing_ok=True)
    with set_slot(recipe):
        tell(f"{recipe.name}: started ({reason})")
        began = time.monotonic()
        found = _run_process(recipe, options, reason == ZONES)
        return found and Run(*found, time.monotonic() - began)


def _run_process(recipe, options, only_zones):
    folder = job.BUILD / recipe.name
    environment = os.environ | {
        "ART_SCRIPT": str(recipe.script), "ART_RECIPE": recipe.name, "ART_OUT": str(made_by(recipe)),
        "ART_DRAFT": str(int(options.draft)), "ART_ZONES": str(int(only_zones)),
        "ART_ONLY": " ".join(options.view + options.only)}
    command = ["blender", "-b", "--factory-startup", "-P"] if recipe.wants_blender() else [sys.executable, "-P"]
    with beginning:
        process = subprocess.Popen([*command, RUNNER], env=environment, text=True, errors="replace",
                                   start_new_session=True, stdout=subprocess.PIPE, stderr=subprocess.STDOUT)
        running.add(process)
    reads, thanks, failure = {}, [], f"art/{recipe.name}.py: ended without a message; see {folder / 'log.txt'}"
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
            elif line.startswith(job.READS):
                source, digest = text.split("\t")
                reads[source] = digest
            elif line.startswith(job.FAILS):
                failure = text
    running.remove(process)
    if process.wait():
        tell(failure, sys.stderr)
        return None
    return reads, thanks


def release_files(files, recipe):
    """Removes these files from the records of the recipes that made them before.

    Raises a Mistake if such a recipe hasn't changed, because it still makes the file."""
    for other in Recipe.all():
        if other.name != recipe.name and (shared := files & set(other.record["files"])):
            if not other.change():
                raise job.Mistake(f"{min(shared)} is also made by art/{other.name}.py")
            other.keep(files={file: digest for file, digest in other.record["files"].items() if file not in shared})


def files_in(folder):
    return {str(file.relative_to(folder)) for file in folder.rglob("*") if file.is_file()}


def deliver(recipe, parts=None):
    """Copies the recipe's files to data/, deletes those that it no longer makes, and returns the names of all files.

    If only some parts were made, `parts` are the beginnings of their file names, and all other files are kept."""
    made = made_by(recipe)
    files = files_in(made)
    release_files(files, recipe)
    for file in files:
        target = job.place_of(file)
        if not target.exists() or not filecmp.cmp(made / file, target, shallow=False):
            target.parent.mkdir(parents=True, exist_ok=True)
            shutil.copyfile(made / file, target)
    # Read the record again: another run of art/make may have taken over some of the files.
    for file in set(Recipe(recipe.name).record["files"]) - files:
        if parts is None or file.startswith(parts):
            job.place_of(file).unlink(missing_ok=True)
        else:
            files.add(file)
    return sorted(files)


def make(recipe, options, failed):
    """Returns True if the recipe was made or deleted, None if there was nothing to do, and False if something failed.
    `failed` contains the names of recipes that had to be made before this one, but failed."""
    reason = "as requested" if options.asked else recipe.change() or (
        recipe.is_wanted and not has_current_build_files(recipe) and "another recipe needs its files in build/")
    if not reason or recipe.is_gone() and (options.draft or options.only):
        return None
    if failed:
        tell(f"{recipe.name}: not made, because {failed[0]} failed")
        return False
    if recipe.is_gone():
        tell(f"{recipe.name}: deleted, with {len(recipe.record['files'])} files")
        shutil.rmtree(made_by(recipe), ignore_errors=True)
        with delivering():
            deliver(recipe)
            recipe.forget()
            credits.write(Recipe.all())
        return True
    ran = run(recipe, options, reason)
    if not ran:
        return False
    done = f"see {os.path.relpath(job.BUILD / recipe.name)}"
    if not options.draft and not recipe.is_sample():
        parts = () if reason == ZONES else None
        if options.only:
            documents = (file for file in files_in(made_by(recipe)) if file.endswith(".xml"))
            parts = tuple(f"{file.removesuffix('.xml')}-" for file in documents)
        try:
            with delivering():
                keep_result(recipe, ran, deliver(recipe, parts), options.only)
                credits.write(Recipe.all())
        except job.Mistake as mistake:
            tell(f"art/{recipe.name}.py: {mistake}", sys.stderr)
            return False
        if reason != ZONES:
            stamp_of(recipe).write_text(recipe.digests()["meant"])
        done = "made" if not recipe.change() else "made in part; -k marks the rest as up to date"
    tell(f"{recipe.name}: {done} ({ran.seconds:.0f} s)")
    return True


def others(recipe, reads):
    """Returns `reads` without the files that the recipe makes itself."""
    own = {job.source_of(file) for file in recipe.record["files"]}
    return {source: digest for source, digest in reads.items() if source not in own}


def keep_result(recipe, ran, files, partly):
    """Saves the result of a run in the recipe's record.

    If the recipe was made only `partly`, its record keeps the old digests of the scripts, so that it still counts as
    changed. The old credits also remain, because the other parts may need them."""
    thanks = {*ran.thanks, *(recipe.record["credits"] if partly else ())}
    recipe.keep(files={file: job.content(job.source_of(file)) for file in files}, credits=sorted(thanks),
                **{} if partly else recipe.digests())
    reads = others(recipe, recipe.read_by_needs() | ran.reads)
    # Record the digests from `contents`, which ignore texts that the recipe doesn't show. But if a file has changed
    # since it was read, keep the old digest, so that the recipe counts as changed.
    reads |= recipe.contents([source for source, digest in reads.items() if digest == job.content(source)])
    recipe.keep(reads=dict(sorted(((recipe.record["reads"] if partly else {}) | reads).items())))


def make_in_turn(recipe, options, earlier):
    """Makes the recipe after those in `earlier`, which is {recipe: its future result}."""
    # Wait for these recipes before reserving this one. Otherwise, two runs of art/make could wait for each other.
    failed = [other.name for other, result in earlier.items() if result.result() is False]
    with reserved(recipe):
        return make(recipe, options, failed)


def results(runs):
    """Waits for {recipe: future result}, and returns {recipe: result}."""
    while wait(runs.values(), timeout=0.5).not_done:
        pass  # wait in short steps, so that Python handles a signal within half a second
    return {recipe: run.result() for recipe, run in runs.items()}


def make_all(chosen, recipes, options):
    pool, runs = ThreadPoolExecutor(SIDE_BY_SIDE), {}
    for recipe, earlier in in_order(chosen, recipes, options).items():
        runs[recipe] = pool.submit(make_in_turn, recipe, options, {other: runs[other] for other in earlier})
    ends = results(runs).values()
    if all(end is None for end in ends):
        tell("Nothing has changed.")
    return int(False in ends)


def main():
    options = read_arguments()
    if options.props is not None:
        os.execv(sys.executable, [sys.executable, "-P", job.ART / "kit/catalogue.py", options.props])
    recipes = {recipe.name: recipe for recipe in Recipe.all()}
    chosen = choose(options.names, recipes)
    if options.asks_for_packages:
        runs = [recipe for recipe in chosen if not options.list and (not options.keep or recipe.needs_draft())]
        return WANTS_PACKAGES * any(recipe.wants_packages() and (options.asked or recipe.change()) for recipe in runs)
    if options.list:
        signal.signal(signal.SIGPIPE, signal.SIG_DFL)  # no error message in `art/make -l | head`
        changes = {recipe.name: recipe.change() for recipe in chosen}
        tell("\n".join(f"{name:32}{why}" for name, why in changes.items() if why) or "Nothing has changed.")
        return int(any(changes.values()))

    signal.signal(signal.SIGTERM, signal.default_int_handler)
    try:
        return mark_all(chosen, options) if options.keep else make_all(chosen, recipes, options)
    except KeyboardInterrupt:
        signal.signal(signal.SIGINT, signal.SIG_IGN)
        with beginning, delivering(), speaking:  # wait until files are copied completely, and start nothing new
            for process in tuple(running):
                with contextlib.suppress(ProcessLookupError):
                    os.killpg(process.pid, signal.SIGTERM)
            os._exit(130)  # don't wait for recipes that are still in the queue


if __name__ == "__main__":
    sys.exit(main())
