"""The base class for tests that run workshop/make.py. Each test has its own recipes, in a temporary folder."""
import os
import re
import subprocess
import sys
import tempfile
import textwrap
import unittest
from pathlib import Path

from workshop import job


def examples():
    """Returns the scripts that art/README.md shows."""
    return re.findall(r"```python\n(.*?)```", (job.ART / "README.md").read_text("utf-8"), re.DOTALL)


class WorkshopTest(unittest.TestCase):
    def setUp(self):
        root = Path(self.enterContext(tempfile.TemporaryDirectory()))
        self.art, self.data, self.build = root / "art", root / "data", root / "build"
        self.data.mkdir()

    def write(self, name, text):
        (self.art / name).parent.mkdir(parents=True, exist_ok=True)
        (self.art / name).write_text(textwrap.dedent(text).lstrip("\n"))

    def begin(self, *arguments):
        places = {"ART_HOME": self.art, "ART_DATA": self.data, "ART_BUILD": self.build, "TMPDIR": self.art.parent}
        process = subprocess.Popen([sys.executable, "-m", "workshop.make", *arguments], env=os.environ | places,
                                   stdout=subprocess.PIPE, stderr=subprocess.PIPE, text=True)
        self.addCleanup(process.terminate)  # the test may fail before the process ends
        return process

    def make(self, *arguments):
        process = self.begin(*arguments)
        output, errors = process.communicate(timeout=900)
        return subprocess.CompletedProcess(process.args, process.returncode, output, errors)

    def files(self):
        return sorted(str(file.relative_to(self.data)) for file in self.data.rglob("*") if file.is_file())
