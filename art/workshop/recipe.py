"""A script that makes files of data/: what it is made from, and the record of what it made last."""
import ast
import functools
import hashlib
import json

from workshop import job

LIBRARIES = {"workshop", "studio", "kit", "flat", "foley", "score", "cinema", "tests", "made"}


@functools.cache
def _syntax(file):
    try:
        return ast.parse(file.read_bytes())
    except SyntaxError:
        return ast.parse("")  # running it will name the line


def _imported_names(file, art):
    """Every dotted name that the file may mean as a module, with the packages above it."""
    for node in ast.walk(_syntax(file)):
        if isinstance(node, ast.Import):
            paths = [alias.name.split(".") for alias in node.names]
        elif isinstance(node, ast.ImportFrom):
            base = list(file.parents[node.level - 1].relative_to(art).parts) if node.level else []
            base += node.module.split(".") if node.module else []
            paths = [base + [alias.name] for alias in node.names]
        else:
            continue
        for path in paths:
            yield from ("/".join(path[:length]) for length in range(1, len(path) + 1))


def _reached(users, statements):
    """Those of the statements that define a name which the users mention, or which these mention in turn."""
    defining = {}
    for node in statements:
        names = [node.name] if isinstance(node, (ast.FunctionDef, ast.ClassDef)) else []
        names += [each.id for target in getattr(node, "targets", ())
                  for each in ast.walk(target) if hasattr(each, "id")]
        for name in names:
            defining.setdefault(name, []).append(node)
    reached, waiting = set(), list(users)
    while waiting:
        for mention in ast.walk(waiting.pop()):
            found = defining.pop(getattr(mention, "id", None) or getattr(mention, "attr", None), [])
            reached.update(found)
            waiting += found
    return [node for node in statements if node in reached]


class Recipe:
    """art/FOLDER/NAME.py. It may set NEEDS (recipes that run first) and SOURCES (patterns of files that it reads)."""

    def __init__(self, name, art=job.ART):
        self.name, self.art = name, art
        self.script = art / f"{name}.py"
        self.record_file = art / "made" / f"{name}.json"

    @staticmethod
    def all(art=job.ART):
        scripts = (file for file in sorted(art.glob("*/*.py")) if not file.name.startswith("_"))
        return [Recipe(f"{file.parent.name}/{file.stem}", art) for file in scripts
                if file.parent.name not in LIBRARIES]

    def needs(self):
        return [Recipe(name, self.art) for name in self._setting("NEEDS")]

    def is_sample(self):
        """What it makes stays in build/."""
        return self.name.startswith("samples/")

    def wants_blender(self):
        return bool({"bpy", "kit"} & self._imports[1])

    def digest(self):
        """Changes with whatever the recipe is made from: not with comments, nor with what it doesn't use of the kit."""
        total = hashlib.sha1()
        kit = {file for file in self._imports[0] if file.is_relative_to(self.art / "kit")}
        own = [_syntax(file) for file in sorted(self._imports[0] - kit)]
        for node in own + _reached(own, [node for file in sorted(kit) for node in _syntax(file).body]):
            total.update(ast.dump(node).encode())
        for pattern in self._setting("SOURCES"):
            for file in sorted(self.art.glob(pattern)):
                total.update(file.name.encode() + file.read_bytes())
        for other in self.needs():
            total.update(other.digest().encode())
        return total.hexdigest()[:16]

    def record(self):
        if not self.record_file.exists():
            return {"digest": "", "files": [], "credits": []}
        return json.loads(self.record_file.read_text("utf-8"))

    def write_record(self, digest, files, credits):
        record = {"digest": digest, "files": sorted(files), "credits": sorted(set(credits))}
        self.record_file.parent.mkdir(parents=True, exist_ok=True)
        self.record_file.write_text(json.dumps(record, indent=1, ensure_ascii=False) + "\n", "utf-8")

    def is_made(self):
        record = self.record()
        return record["digest"] == self.digest() and all((job.DATA / file).exists() for file in record["files"])

    def _setting(self, name):
        for node in _syntax(self.script).body:
            if isinstance(node, ast.Assign) and getattr(node.targets[0], "id", "") == name:
                return ast.literal_eval(node.value)
        return []

    @functools.cached_property
    def _imports(self):
        """The files of art/ that the script runs, and the names of all modules that they import."""
        files, names, waiting = set(), set(), [self.script]
        while waiting:
            file = waiting.pop()
            if file.is_file() and file not in files:
                files.add(file)
                for name in _imported_names(file, self.art):
                    names.add(name)
                    waiting += [self.art / f"{name}.py", self.art / name / "__init__.py"]
        return files, names
