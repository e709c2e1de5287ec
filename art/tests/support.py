"""A small workshop of its own for each test, on which the real art/make is run."""
import os
import subprocess
import sys
import tempfile
import textwrap
import unittest
from pathlib import Path


class WorkshopTest(unittest.TestCase):
    def setUp(self):
        root = Path(self.enterContext(tempfile.TemporaryDirectory()))
        self.art, self.data, self.build = root / "art", root / "data", root / "build"
        self.data.mkdir()

    def write(self, name, text):
        (self.art / name).parent.mkdir(parents=True, exist_ok=True)
        (self.art / name).write_text(textwrap.dedent(text).lstrip("\n"))

    def make(self, *arguments):
        places = {"ART_DATA": str(self.data), "ART_BUILD": str(self.build), "ART_MADE": str(self.art / "made")}
        return subprocess.run([sys.executable, "-m", "workshop.make", "--art", self.art, *arguments],
                              env=os.environ | places, capture_output=True, text=True, timeout=900)

    def files(self):
        return sorted(str(file.relative_to(self.data)) for file in self.data.rglob("*") if file.is_file())
