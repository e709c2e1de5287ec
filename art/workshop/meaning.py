"""Calculates digests of what scripts do, to find out which recipes (scripts that make game files) have to run again. A
recipe has to run again if its digest, calculated by `meant`, differs from the one saved after its last run.

The digest of `meant` covers the script and everything that it imports from art/. Functions, classes and CONSTANTS only
count if they are used. All other statements always count, because they run when their module is imported. The other
digests cover more or less than this: see their functions."""
import ast
import copy
import dis
import functools
import gc
import hashlib
import re
import types

# Switch off garbage collection: it would spend seconds on searching a million objects that are all still needed.
gc.disable()


DEFINITIONS = ast.FunctionDef, ast.ClassDef
IMPORT = re.compile(r"^(?:from \S+ import \([^)]*\)|(?:from|import) .*)", re.MULTILINE)

DEFINED = re.compile(r"\b(?:def|class) (\w+)|^([A-Z]\w*) =", re.MULTILINE)
STRING_OR_NAME = re.compile(r"""'(?:[^'\\]|\\.)*'|"(?:[^"\\]|\\.)*"|[^\W\d]\w*""")
# Lines that only make a zone, which is invisible in pictures. Lines that also build a thing don't match.
ZONE = re.compile(r"^ *\w+\.zone\((?!.*\w\().*\n?", re.MULTILINE)


def _parsed(text):
    try:
        return ast.parse(text).body
    except SyntaxError:
        return []  # the run will report the syntax error


class _WithoutFormattedStrings(ast.NodeTransformer):
    """Replaces f-strings by tuples. Otherwise, a digest would depend on the version of Python, because ast.unparse
    chooses the quotes of f-strings differently since Python 3.12."""

    def visit_JoinedStr(self, node):
        self.generic_visit(node)
        return ast.Tuple(node.values, ast.Load())

    def visit_FormattedValue(self, node):
        self.generic_visit(node)
        return ast.Tuple([node.value, ast.Constant(node.conversion), node.format_spec or ast.Constant(None)], ast.Load())


class Statement:
    """A top-level statement of a module."""

    def __init__(self, module, place, node):
        self.module, self.place, self.node = module, place, node
        for each in [node, *getattr(node, "body", ())]:
            if isinstance(each, DEFINITIONS) and ast.get_docstring(each, clean=False) is not None:
                each.body = each.body[1:] or each.body

    @functools.cached_property
    def text(self):
        """The code without comments and most docstrings: see `__init__`."""
        return ast.unparse(_WithoutFormattedStrings().visit(copy.deepcopy(self.node)))

    @functools.cached_property
    def _names(self):
        sets, takes, waiting = set(), set(), [compile(ast.Module([self.node], []), "", "exec")]
        outermost, taken = waiting[0], None
        while waiting:
            code = waiting.pop()
            waiting += [constant for constant in code.co_consts if isinstance(constant, types.CodeType)]
            for step in dis.get_instructions(code):
                if taken:
                    takes.add((taken, step.argval if step.opname in ("LOAD_ATTR", "LOAD_METHOD") else None))
                taken = step.argval if step.opname in ("LOAD_NAME", "LOAD_GLOBAL") else None
                if step.opname == "STORE_NAME" and code is outermost:
                    sets.add(step.argval)
        return sets, takes

    def sets(self):
        return self._names[0]

    def takes(self):
        """Returns (name, attribute) for each global name that the statement reads, such as ("math", "pi") for math.pi.
        The attribute can be None."""
        return self._names[1]

    @functools.cached_property
    def runs_on_import(self):
        return not isinstance(self.node, DEFINITIONS) and not (self.sets() and all(map(str.isupper, self.sets())))

    @functools.cached_property
    def uses(self):
        """The statements that define the names in this statement. A variable that the module sets further up hides an
        imported name."""
        found = set()
        for name, asked in self.takes():
            own = self.module.setting.get(name)
            for meant in own if own and own[0].place < self.place else self.module.meanings(name):
                for each in meant.meanings(asked) if asked and isinstance(meant, Module) else [meant]:
                    found.update(each.statements if isinstance(each, Module) else [each])
        return found


class Module:
    def __init__(self, file, art):
        self.file, self.art, self.written = file, art, file.read_text("utf-8")
        self.seal = _digest([str(file.relative_to(art)), self.written])
        self.imports = [each for found in IMPORT.findall(self.written) for each in self._imports_in(found)]

    def _imports_in(self, line):
        """Yields (name in this module, path of the imported module, name in the imported module) for each import. The
        last name is None after a plain `import`."""
        (node, *_) = _parsed(line) or [None]
        for alias in getattr(node, "names", ()):
            if isinstance(node, ast.Import):
                yield alias.asname or alias.name.split(".")[0], alias.name.replace(".", "/"), None
            else:
                above = self.file.parents[node.level - 1].relative_to(self.art).parts if node.level else ()
                path = "/".join([*above, *(node.module.split(".") if node.module else ())])
                yield alias.asname or alias.name, path, alias.name

    @functools.cached_property
    def import_paths(self):
        """The paths of all imports that may be modules, and of the packages that contain them."""
        paths = [f"{path}/{name}".split("/") for _, path, name in self.imports]
        return {"/".join(path[:length]) for path in paths for length in range(1, len(path) + 1)}

    @functools.cached_property
    def statements(self):
        """All top-level statements except imports and docstrings."""
        return [Statement(self, place, node) for place, node in enumerate(_parsed(self.written))
                if not isinstance(node, (ast.Import, ast.ImportFrom))
                and not (isinstance(node, ast.Expr) and isinstance(node.value, ast.Constant))]

    @functools.cached_property
    def setting(self):
        """{name: the statements that set this name}"""
        found = {}
        for statement in self.statements:
            for name in statement.sets():
                found.setdefault(name, []).append(statement)
        return found

    @functools.cache
    def meanings(self, name):
        """Returns the statements and modules of art/ to which a name can refer in this module."""
        found = [self] if name == "globals" else list(self.setting.get(name, ()))
        for here, path, there in self.imports:
            if here in (name, "*"):
                inner = name if here == "*" else there
                whole = module(self.art, f"{path}/{inner}" if inner else path)
                outer = module(self.art, path)
                found += [whole] if whole else outer.meanings(inner) if outer else []
        return found

    @functools.cached_property
    def import_time_statements(self):
        return [statement for statement in self.statements if statement.runs_on_import]

    @functools.cached_property
    def used(self):
        """The texts of all definitions that are used, directly or indirectly, when the module runs."""
        reached, waiting = set(), list(self.import_time_statements)
        while waiting:
            new = waiting.pop().uses - reached
            reached |= new
            waiting += new
        return {statement.text for statement in reached if not statement.runs_on_import}


@functools.cache
def module(art, path):
    """Returns the module at this path in art/, or None if there is none."""
    files = art / f"{path}.py", art / path / "__init__.py"
    return next((Module(file, art) for file in files if file.is_file()), None)


@functools.cache
def modules(art, path):
    """Returns {path: module} of this module and of everything that it imports, also indirectly.

    The value is None for everything that isn't a module of art/."""
    found, waiting = {}, {path}
    while waiting:
        path = waiting.pop()
        found[path] = module(art, path)
        if found[path]:
            waiting |= found[path].import_paths - found.keys()
    return found


def imports_any(art, path, *others):
    return any(other in modules(art, path) for other in others)


@functools.cache
def written(art, *paths):
    """Returns a digest of the whole text of the scripts and their imports. It is quick to calculate. If it hasn't
    changed, the digests below haven't changed either."""
    bodies = {each for path in paths for each in modules(art, path).values() if each}
    return _digest(each.seal for each in bodies)


@functools.cache
def meant(art, *paths):
    return _digest(texts(art, *paths))


@functools.cache
def drawn(art, *paths):
    """Returns a digest like `meant`, but without zones, because they are invisible in pictures."""
    return _digest(ZONE.sub("", text) for text in texts(art, *paths))


@functools.cache
def structure(art, *paths):
    """Returns a digest like `meant`, but the names of functions, classes and CONSTANTS don't count. It only stays the
    same after a renaming if all uses of the name were changed, too."""
    found = texts(art, *paths)
    defined = {name for text in found for names in DEFINED.findall(text) for name in names}
    numbers = {}

    def anonymous(text):
        return STRING_OR_NAME.sub(lambda word: "_" if word[0] in defined else word[0], text)

    def numbered(text):
        return STRING_OR_NAME.sub(
            lambda word: f"_{numbers.setdefault(word[0], len(numbers))}" if word[0] in defined else word[0], text)

    # Sort the texts without their names, so that a name gets the same number after it was changed.
    return _digest([numbered(text) for text in sorted(found, key=lambda text: (anonymous(text), text))])


def texts(art, *paths):
    """Returns the texts to digest: each definition that is used, and the other statements of each module, in their
    order."""
    bodies = {each for path in paths for each in modules(art, path).values() if each}
    return set().union(*(each.used for each in bodies),
                       ("\n".join(statement.text for statement in each.import_time_statements) for each in bodies))


def _digest(texts):
    return hashlib.sha1("\n".join(sorted(texts)).encode()).hexdigest()[:12]
