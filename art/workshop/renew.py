"""Writes the records of an earlier art/make anew, as today's would have written them: `python3 -m workshop.renew`.

A record tells what its recipe was made from when it was committed last, so `art/make -l` then names what has really
changed since. Needed once; delete it afterwards."""
import functools
import hashlib
import os
import re
import runpy
import subprocess
import sys
import tempfile
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path
from types import SimpleNamespace

if "ART_SCRIPT" in os.environ:
    sys.path.insert(0, str(Path(__file__).resolve().parent.parent))
from workshop import credits, job, make, meaning  # noqa: E402
from workshop.recipe import Recipe  # noqa: E402

HOME = job.ART.parent
# Sets whose scripts say nothing like this needn't run to tell that they read nothing.
READING = re.compile(r"\bjob\.(DATA|ART|MADE|files|read)\b|\bstills\b|\b[Pp]ictures?\.read\b|\bStill\(|\bcinema\b"
                     r"|^import kit$", re.MULTILINE)
LIBRARIES = "studio", "workshop", "kit", "flat", "foley", "score"


def git(*words):
    return subprocess.run(["git", *words], cwd=HOME, capture_output=True, check=True).stdout


@functools.cache
def art_at(commit):
    folder = Path(tempfile.mkdtemp(prefix="art-", dir=SCRATCH.name))
    scripts = git("ls-tree", "-r", "--name-only", commit, "art").decode().split("\n")
    packed = git("archive", commit, *(name for name in scripts if name.endswith(".py")))
    subprocess.run(["tar", "x"], cwd=folder, input=packed, check=True)
    return folder / "art"


def content_at(commit, source):
    """As job.content() would have given it."""
    if "*" in source:
        return job.content(source)
    try:
        return hashlib.sha1(git("show", f"{commit}:{source}")).hexdigest()[:12]
    except subprocess.CalledProcessError:
        return ""


def words_of(recipe, text):
    """The lines of a file of texts that the recipe's documents show."""
    documents = [job.place_of(file).read_text("utf-8") for file in recipe.record["files"] if file.endswith(".xml")]
    shown = {f"{key};" for document in documents for key in re.findall(r"\$(ID_\w+)", document)}
    return [line for line in text.splitlines() if line.startswith(tuple(shown))]


def read_at(commit, source, recipe):
    if source.startswith("art/texts/") and recipe.name != "texts/texts":
        texts = (HOME / source).read_text("utf-8")
        if words_of(recipe, texts) == words_of(recipe, git("show", f"{commit}:{source}").decode()):
            return recipe.contents([source])[source]
    return content_at(commit, source)


def differences(recipe, commit):
    """What has changed in the scripts since then, by the names of the definitions."""
    then, now = (meaning.texts(art_at(each), recipe.name, *recipe.needs) for each in (commit, BEFORE))
    names = {re.sub(r"^(@.*\n|def |class )*", "", text).split("(")[0].split("\n")[0][:40] for text in then ^ now}
    return ", ".join(sorted(names))


def reading(recipe):
    """What it reads, and which stills it leaves."""
    own = [module for path, module in meaning.modules(job.ART, recipe.name).items()
           if module and path.split("/")[0] not in LIBRARIES]
    if recipe.wants_blender() and not any(READING.search(module.written) for module in own):
        documents = [Path(file) for file in recipe.record["files"] if file.endswith(".xml")]
        return ["art/workshop/denoise.cpp"], [f"stills/{file.stem}.png" for file in documents]
    if not meaning.brings_in(job.ART, recipe.name, "bpy", "kit", "flat", "cinema") and recipe.name != "texts/texts":
        return [], []
    folder = job.BUILD / recipe.name
    folder.mkdir(parents=True, exist_ok=True)
    result = make.run(recipe, SimpleNamespace(draft=True, view=[], only=[]), folder)
    if not result:
        return None
    kept = [source.removeprefix("keeps ") for source in result[0] if source.startswith("keeps ")]
    if recipe.name == "interface/stages":
        kept = [f"stills/{file.name}" for file in job.MADE.glob("stills/Making-*.jpg")]
    return [source for source in result[0] if not source.startswith("keeps ")], kept


def renew(recipe):
    commit = git("log", "-1", "--format=%H", "--", f"art/made/{recipe.name}.json").decode().strip()
    trees = art_at(commit), art_at(BEFORE)
    is_same = any(len({says(tree, recipe.name, *recipe.needs) for tree in trees}) == 1
                  for says in (meaning.written, meaning.meant))
    if not (found := reading(recipe)):
        return False
    files = sorted({*recipe.record["files"], *(file for file in found[1] if job.place_of(file).exists())})
    reads = {source: read_at(commit, source, recipe) for source in sorted(found[0])
             if source.removeprefix("data/") not in files}
    digests = recipe.digests()
    if not is_same:
        digests = {"written": "", "meant": meaning.meant(trees[0], recipe.name, *recipe.needs), "drawn": ""}
    recipe.keep(**digests, reads=reads, files=files)
    named = f": {differences(recipe, commit)}" if not is_same else ""
    make.tell(f"{recipe.name}: {recipe.change() or 'made'}{named}")
    return True


def run_without_renders():
    """What a set reads, it has read before its first render."""
    if "blender" in sys.argv[0]:
        from studio import render
        from studio.views import Board, Scene, Still

        def stop(*_):
            for view in () if job.NAME.startswith("samples/") else Scene.all:
                states = [layer.name for layer in view.layers if layer.kind == "state"]
                names = [f"{view.name}.png"] * (not isinstance(view, Board))
                names += [f"{name}.jpg" for name in (view.name, *(f"{view.name}-{state}" for state in states))
                          if isinstance(view, Still)]
                for name in names:
                    print(f"\n{job.READS}keeps stills/{name}\t")
            sys.exit()

        render._prepare = stop
    runpy.run_path(str(Path(__file__).with_name("run.py")), run_name="__main__")


if "ART_SCRIPT" in os.environ:
    run_without_renders()
elif __name__ == "__main__":
    # What came with the new art/make doesn't show, so it is left out of the comparison.
    BEFORE = git("log", "-1", "--format=%H", "--grep=^A misspelt option of a set stops the run").decode().strip() + "^"
    make.RUNNER = Path(__file__)
    with tempfile.TemporaryDirectory() as folder, ThreadPoolExecutor(4) as pool:
        SCRATCH = SimpleNamespace(name=folder)
        old = [recipe for recipe in Recipe.all() if not recipe.record["meant"] and recipe.record_file.exists()
               and (recipe.name in sys.argv or not sys.argv[1:])]
        done = list(pool.map(renew, old))
    credits.write(Recipe.all())
    print(f"{sum(done)} of {len(done)} records are new.")
    sys.exit(not all(done))
