"""A recipe: a script that makes files of data/. Its record says what it made last, and from what."""
import ast
import functools
import json
import re
import sys

from workshop import job, meaning

LIBRARIES = {"workshop", "studio", "kit", "flat", "foley", "score", "cinema", "tests", "made"}
# An empty record. The first four values are digests of the scripts: see meaning.py. `reads` and `files` hold a digest
# of each file that was read or made.
NOTHING = {"written": "", "meant": "", "drawn": "", "structure": "", "reads": {}, "files": {}, "credits": []}

ZONES = "only its zones have changed"


class Recipe:
    """The script art/FOLDER/NAME.py. It may set NEEDS, a list of recipes whose files in build/ it reads."""

    def __init__(self, name):
        self.name, self.script, self.record_file = name, job.ART / f"{name}.py", job.MADE / f"{name}.json"
        self.is_wanted = False  # True if another recipe lacks the files that this one leaves in build/
        self.read_record()

    def read_record(self):
        self.record = NOTHING | (json.loads(self.record_file.read_text("utf-8")) if self.record_file.exists() else {})

    @staticmethod
    def all():
        """Returns all recipes, sorted by name. A deleted script is included as long as its record exists."""
        files = [*job.ART.glob("*/*.py"), *job.MADE.glob("*/*.json")]
        names = {f"{file.parent.name}/{file.stem}" for file in files
                 if file.parent.name not in LIBRARIES and not file.name.startswith("_")}
        return [Recipe(name) for name in sorted(names)]

    @functools.cached_property
    def needs(self):
        module = meaning.module(job.ART, self.name)
        if not module or "NEEDS" not in module.written:  # searching the text is much faster than parsing it
            return []
        return [name for statement in module.setting.get("NEEDS", ())
                for name in ast.literal_eval(statement.node.value)]

    def read_by_needs(self):
        """Returns {source: digest} of all files from which the needed files in build/ were made."""
        return {source: digest for name in self.needs for source, digest in Recipe(name).record["reads"].items()}

    def is_sample(self):
        """Returns whether the recipe's results stay in build/."""
        return self.name.startswith("samples/")

    def is_gone(self):
        return not self.script.exists()

    def wants_packages(self):
        """Returns whether the recipe needs more than Python: a third-party module or another program."""
        used = {path.split("/")[0] for path in meaning.modules(job.ART, self.name)} - LIBRARIES - sys.stdlib_module_names
        return (meaning.imports_any(job.ART, self.name, "subprocess")
                or any(not (job.ART / name).is_dir() for name in used))

    def wants_blender(self):
        return meaning.imports_any(job.ART, self.name, "bpy", "kit")

    def digests(self):
        """Returns the digests of the scripts as they are now, for the record."""
        return {part: getattr(meaning, part)(job.ART, self.name, *self.needs)
                for part in ("written", "meant", "drawn", "structure")}

    def has_kept(self, part):
        return self.record[part] == getattr(meaning, part)(job.ART, self.name, *self.needs)

    def needs_draft(self):
        """Returns whether a draft must run before the recipe can be marked as up to date. After a change of its code,
        the recipe may fail, or read other files than before. Changes that `structure` ignores don't need a draft."""
        return self.record["meant"] != "" and not any(map(self.has_kept, ("written", "meant", "structure")))

    def change(self):
        """Returns in words why the recipe has to be made again, or None if nothing has changed."""
        if self.is_gone():
            return "its script was deleted"
        if not self.record["meant"]:
            return "it was never made completely"
        is_same = self.has_kept("written") or self.has_kept("meant")
        if not is_same and not self.has_kept("drawn"):
            return "its script, or code that the script uses, has changed"
        for file, digest in self.record["files"].items():
            if (now := job.content(job.source_of(file))) != digest:
                return f"{job.source_of(file)} {'was changed after it was made' if now else 'is missing'}"
        for source, digest in self.contents(self.record["reads"]).items():
            if digest != self.record["reads"][source]:
                return f"{source} has changed"
        return None if is_same else ZONES

    def contents(self, sources):
        """Returns {source: digest} for the current contents of these files.

        If the recipe's documents show texts of the game, only those texts count, and not the rest of their files."""
        digests = {source: job.content(source) for source in sources}
        texts = [source for source in sources if source.startswith("art/texts/") and digests[source]]
        documents = [job.place_of(file) for file in self.record["files"] if texts and file.endswith(".xml")]
        shown = {key for file in documents if file.exists()
                 for key in re.findall(r"\$(ID_\w+)", file.read_text("utf-8"))}
        for source in texts if shown else ():
            lines = (job.ART.parent / source).read_text("utf-8").splitlines()
            digests[source] = job.digest("\n".join(line for line in lines if line.partition(";")[0] in shown).encode())
        return digests

    def keep(self, **changes):
        """Replaces these parts of the record, and saves it."""
        self.read_record()  # another run of art/make may have changed the other parts
        self.record = {key: changes.get(key, value) for key, value in self.record.items() if key in NOTHING}
        self.record_file.parent.mkdir(parents=True, exist_ok=True)
        unfinished = self.record_file.with_suffix(".new")
        unfinished.write_text(json.dumps(self.record, indent=1, ensure_ascii=False) + "\n", "utf-8")
        unfinished.replace(self.record_file)

    def forget(self):
        self.record = NOTHING
        self.record_file.unlink(missing_ok=True)
