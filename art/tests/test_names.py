import builtins
import unittest

from workshop import job, meaning


def has(module, name):
    """Returns whether `name` can be used in the module, or imported from it."""
    def brings(here, path, there):
        source = meaning.module(job.ART, path)
        return has(source, name) if here == "*" else here == name and (not source or not there or has(source, there))

    path = module.file.relative_to(job.ART).with_suffix("")
    return (name in module.setting or name in dir(builtins) or name in ("__file__", "__annotations__")
            or meaning.module(job.ART, f"{path.parent}/{name}") is not None and path.name == "__init__"
            or any(brings(*each) for each in module.imports))


def unknown(module):
    for here, path, there in module.imports:
        source = meaning.module(job.ART, path)
        if source and there not in (None, "*") and not has(source, there):
            yield f"{path}.{there}"
    for statement in module.statements:
        for name, attribute in statement.takes():
            if not has(module, name) and f"def {name}(" not in statement.text:
                yield name
            if attribute and name not in module.setting:
                yield from (f"{name}.{attribute}" for each in module.meanings(name)
                            if isinstance(each, meaning.Module) and not has(each, attribute))


class NamesTest(unittest.TestCase):
    def test_every_name_exists(self):
        """Checks all scripts, because few recipes run in the tests. The others would only fail when somebody makes them
        again."""
        paths = {file: str(file.relative_to(job.ART).with_suffix("")).removesuffix("/__init__")
                 for file in job.ART.rglob("*.py")}
        found = {f"{path}.py: {name}" for path in paths.values() for name in unknown(meaning.module(job.ART, path))}
        self.assertEqual(sorted(found), [])
