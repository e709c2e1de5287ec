import json

from tests.support import WorkshopTest

WRITES = 'from workshop import job\nfrom a._shared import NAME\njob.out(NAME).write_text("x")\n'


class MakeTest(WorkshopTest):
    def setUp(self):
        super().setUp()
        self.write("a/_shared.py", 'NAME = "one.txt"')
        self.write("a/first.py", WRITES)

    def test_only_a_change_of_meaning_makes_it_again_and_old_files_go(self):
        self.assertIn("a/first: made", self.make().stdout)
        self.write("a/first.py", "# A remark.\n" + WRITES)
        self.assertEqual(self.make().stdout, "Nothing has changed.\n")
        self.write("a/_shared.py", 'NAME = "two.txt"')
        self.make()
        self.assertEqual(self.files(), ["credits.txt", "two.txt"])

    def test_of_the_kit_only_what_is_used_counts(self):
        def digest(height, other):
            self.write("kit/__init__.py", f"HEIGHT = {height}\ndef chair(): return HEIGHT\ndef table(): return {other}")
            self.make("--keep")
            return json.loads((self.art / "made/a/first.json").read_text())["digest"]

        self.write("a/first.py", "from kit import *\nchair()")
        self.assertEqual(digest(1, 1), digest(1, 2))
        self.assertNotEqual(digest(1, 1), digest(2, 1))

    def test_one_view_made_anew_leaves_the_others(self):
        script = "from workshop import job\nfor name in {}: job.out(name).write_text('x')"
        self.write("a/first.py", script.format(["a.xml", "a-old.png", "b.xml", "b-1.png"]))
        self.make()
        self.write("a/first.py", script.format(["a.xml", "a-new.png"]))
        self.make("--only", "a")
        self.assertEqual(self.files(), ["a-new.png", "a.xml", "b-1.png", "b.xml", "credits.txt"])

    def test_a_lost_file_or_a_changed_source_makes_it_again(self):
        self.write("a/first.py", 'SOURCES = ["a/*.txt"]\n' + WRITES)
        self.make()
        (self.data / "one.txt").unlink()
        self.assertIn("a/first: made", self.make().stdout)
        self.write("a/words.txt", "new")
        self.assertIn("a/first: made", self.make().stdout)

    def test_a_failure_is_one_line_and_neither_it_nor_a_draft_touches_the_data(self):
        self.assertEqual(self.make("--draft").returncode, 0)
        self.write("a/first.py", WRITES + 'raise job.Mistake("no such thing")')
        self.write("a/later.py", 'NEEDS = ["a/first"]\n' + WRITES)
        result = self.make()
        self.assertEqual((result.returncode, result.stderr), (1, "art/a/first.py:4: no such thing\n"))
        self.assertEqual(self.files(), [])

    def test_what_a_recipe_needs_runs_before_it(self):
        self.write("a/early.py", 'NEEDS = ["a/first"]\nfrom workshop import job\n(job.DATA / "one.txt").read_text()')
        self.assertEqual(self.make("a/early").returncode, 0)

    def test_credits_name_only_what_is_still_used(self):
        for work in ("Chair", "Table"):
            self.write("a/first.py", f'from workshop import job\njob.credit("Ann", "CC0", "{work}")')
            self.make()
        self.assertTrue((self.data / "credits.txt").read_text().endswith("Ann (CC0)\n    Table\n"))
