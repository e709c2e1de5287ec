"""Tests how art/make decides which recipes to run, in which order, and which files to replace or delete."""
import collections
import fcntl
import graphlib
import signal
import tempfile
import unittest
from pathlib import Path

from tests.support import WorkshopTest
from workshop import job, meaning
from workshop.recipe import Recipe

WRITES = 'from workshop import job\nfrom a._shared import NAME\njob.out(NAME).write_text("x")\n'


class MeaningTest(unittest.TestCase):
    SCRIPTS = {"kit/__init__.py": "from kit import small\nfrom kit.wood import *",
               "kit/small.py": "def key(): return 'small'",
               "kit/wood.py": "WIDTH = 1\ndef chair():\n    'For one.'\n    return WIDTH\n"
                              "def table(): return 'for six'",
               "a/_house.py": "from kit import table\ndef hall(): return 'long'\nprint('begun')",
               "a/set.py": "from kit import *\nfrom a import _house\nkey = chair()\nkey.turn()\nkey.move()"}

    def digest(self, file, old, new):
        art = Path(self.enterContext(tempfile.TemporaryDirectory()))
        for name, text in self.SCRIPTS.items():
            (art / name).parent.mkdir(exist_ok=True)
            (art / name).write_text(text.replace(old, new) if name == file else text)
        return meaning.meant(art, "a/set")

    def test_a_change_counts_where_it_is_used(self):
        before = self.digest("", "", "")
        for file, old, new, counts in (("kit/wood.py", "For one", "For two", False),
                                       ("kit/wood.py", "for six", "for ten", False),
                                       ("kit/small.py", "small", "large", False),  # a/set.py has its own variable `key`
                                       ("kit/wood.py", "WIDTH = 1", "WIDTH = 2", True),
                                       ("a/_house.py", "long", "short", False),
                                       ("a/_house.py", "begun", "ended", True),
                                       ("a/set.py", "chair()", "small.key()", True),
                                       ("a/set.py", "key.turn()\nkey.move()", "key.move()\nkey.turn()", True),
                                       ("a/set.py", "key.turn()", "key.turn()  # away", False)):
            with self.subTest(new):
                (self.assertNotEqual if counts else self.assertEqual)(self.digest(file, old, new), before)


class RecordsTest(unittest.TestCase):
    def test_every_made_file_has_one_recipe(self):
        makers = collections.Counter(job.place_of(file) for recipe in Recipe.all() for file in recipe.record["files"])
        generated = [*job.MADE.glob("stills/*"), *job.DATA.glob("*/made/**/*"), job.DATA / "licences.txt"]
        for folder in ("img", "fonts", "anim", "sound", "music", "video", "en"):
            generated += job.DATA.glob(f"{folder}/**/*")
        generated = [file for file in generated if file.is_file() and file != job.DATA / "fonts/license.txt"]
        self.assertEqual([file for file in generated if makers[file] != 1], [])
        self.assertEqual([file for file in makers if not file.exists()], [])

    def test_no_picture_hangs_in_the_place_that_it_was_made_from(self):
        """If a picture hung in the place that it was made from, the recipes of the picture and of the place would make
        each other count as changed, again and again."""
        makers = {job.source_of(file): recipe.name for recipe in Recipe.all() for file in recipe.record["files"]}
        read = {recipe.name: {makers[source] for source in recipe.record["reads"] if source in makers}
                for recipe in Recipe.all()}
        graphlib.TopologicalSorter(read).prepare()


class MakeTest(WorkshopTest):
    def setUp(self):
        super().setUp()
        self.write("a/_shared.py", 'NAME = "one.txt"')
        self.write("a/first.py", WRITES)

    def write_copier(self, name, source, target):
        self.write(f"a/{name}.py", f"""
            from workshop import job
            job.out("{target}").write_text((job.DATA / "{source}").read_text())""")

    def changes(self):
        return [line.split(maxsplit=1) for line in self.make("--list").stdout.splitlines() if line != "Nothing has changed."]

    def test_comments_do_not_count_as_changes_and_old_files_are_deleted(self):
        self.assertIn("a/first: made", self.make().stdout)
        self.write("a/first.py", "# A remark.\n" + WRITES)
        self.assertEqual(self.make().stdout, "Nothing has changed.\n")
        self.write("a/_shared.py", 'NAME = "two.txt"')
        self.make()
        self.assertEqual(self.files(), ["credits.txt", "two.txt"])

    def test_a_recipe_is_made_again_if_a_file_that_it_read_has_changed(self):
        self.write("texts/words.txt", "old")
        self.write("a/first.py", """
            import subprocess
            from workshop import job, pictures
            (job.ART / "texts/words.txt").read_text()
            subprocess.run(["cat", job.DATA / "heard.ogg"])
            pictures.read(job.DATA / "seen.png")
            job.files("a/*.list")""")
        picture = bytes.fromhex("50360a312031 0a3235350a 000000")  # one pixel; OpenCV ignores the file's suffix
        (self.data / "heard.ogg").write_text("old")
        (self.data / "seen.png").write_bytes(picture)
        self.assertEqual(self.make().stderr, "")
        self.assertEqual(self.changes(), [])
        for file, new in ((self.art / "texts/words.txt", b"new"), (self.data / "heard.ogg", b"new"),
                          (self.data / "seen.png", picture[:-1] + b"1"), (self.art / "a/new.list", b"")):
            with self.subTest(file.name):
                file.write_bytes(new)
                self.assertRegex(self.changes()[0][1], f"/({file.name}|[*].list) has changed")
                self.make()
                self.assertEqual(self.changes(), [])

    def test_a_changed_word_counts_where_it_is_shown(self):
        self.write("texts/words.txt", "ID_ONE;One\nID_TWO;Two")
        self.write("a/first.py", """
            from workshop import job
            (job.ART / "texts/words.txt").read_text()
            job.out("film.xml").write_text('<Text text="$ID_ONE"/>')""")
        self.make()
        self.write("texts/words.txt", "ID_ONE;One\nID_TWO;Zwei")
        self.assertEqual(self.changes(), [])
        self.write("texts/words.txt", "ID_ONE;Eins\nID_TWO;Zwei")
        self.assertEqual(self.changes(), [["a/first", "art/texts/words.txt has changed"]])

    def test_what_reads_another_recipes_work_comes_after_it(self):
        self.make()
        self.write_copier("before", "one.txt", "copy.txt")  # alphabetically, it precedes "first"
        self.make()
        self.write("a/first.py", WRITES.replace('"x"', '"y"'))
        self.assertEqual(self.make().returncode, 0)
        self.assertEqual((self.data / "copy.txt").read_text(), "y")
        self.assertEqual(self.changes(), [])

    def test_a_new_set_is_drawn_before_the_books_that_show_views(self):
        for name in ("old", "young"):
            if name == "young":
                self.make()
            self.write(f"a/{name}.py", f"import bpy\nfrom workshop import job\njob.out('{name}.view').write_text('{name}')")
            self.write("a/book.py", """
                from workshop import job
                job.out("book.txt").write_text(" ".join((job.DATA / f"{name}.view").read_text() for name in NAMES))
                """.replace("NAMES", '("old",)' if name == "old" else '("old", "young")'))
        self.assertEqual(self.make().stderr, "")
        self.assertEqual((self.data / "book.txt").read_text(), "old young")

    def test_a_file_has_one_maker_can_move_to_another_and_goes_with_its_script(self):
        self.make()
        self.write("a/second.py", WRITES)
        self.assertEqual(self.make().stderr, "art/a/second.py: one.txt is also made by art/a/first.py\n")
        self.write("a/first.py", "")
        self.assertEqual(self.make().returncode, 0)
        self.assertEqual(self.files(), ["credits.txt", "one.txt"])
        (self.art / "a/second.py").unlink()
        self.assertIn("a/second: deleted, with 1 file", self.make().stdout)
        self.assertEqual(self.files(), ["credits.txt"])

    def test_one_view_made_anew_leaves_the_others_and_they_still_count_as_changed(self):
        script = "from workshop import job\njob.is_asked_for('a')\nfor name in {}: job.out(name).write_text('x')"
        self.write("a/first.py", script.format(["a.xml", "a-old.png", "b.xml", "b-1.png"])
                   + "\njob.credit('Ann', 'CC0', 'A chair in b')")
        self.make()
        self.write("a/first.py", script.format(["a.xml", "a-new.png"]))
        told = self.make("--only", "a", "--only", "aa").stdout
        self.assertIn('warning: there is no picture or film "aa"; did you mean "a"?', told)
        self.assertEqual(self.files(), ["a-new.png", "a.xml", "b-1.png", "b.xml", "credits.txt"])
        self.assertIn("A chair in b", (self.data / "credits.txt").read_text())
        self.assertEqual(len(self.changes()), 1)
        self.assertEqual(self.make("--keep").returncode, 0)
        self.assertEqual(self.changes(), [])

    def test_a_recipe_without_parts_refuses_only(self):
        self.assertIn("this recipe has no parts that can be made separately", self.make("--only", "one").stderr)
        self.assertEqual(self.files(), [])

    def test_only_completely_made_recipes_can_be_marked_as_up_to_date(self):
        self.assertIn("a/first can't be marked as up to date: it was never made completely", self.make("--keep").stderr)
        self.make()
        (self.data / "one.txt").unlink()
        self.assertIn("a/first can't be marked as up to date: data/one.txt is missing", self.make("--keep").stderr)
        self.assertIn("a/first: made", self.make().stdout)

    def test_keep_tries_changed_code_but_not_if_only_names_have_changed(self):
        def write(defined, used):
            self.write("a/_shared.py", f"def {defined}(): return 'one.txt'")
            self.write("a/first.py", f"from workshop import job\nfrom a._shared import *\njob.out({used}).write_text('x')")

        write("title", "title()")
        self.make()
        for defined, used, works in (("label", "label()", True), ("label", "label(1)", False), ("label", "title()", False)):
            with self.subTest(used):
                write(defined, used)
                result = self.make("--keep")
                self.assertEqual((result.returncode, len(self.changes())), (0, 0) if works else (1, 1))
                self.assertEqual("a/first can't be marked as up to date: its draft failed" in result.stderr, not works)
                self.assertEqual("a/first: started" in result.stdout, not works)

    def test_keep_records_files_that_the_recipe_did_not_read_before(self):
        self.make()
        self.write("texts/new.txt", "one")
        self.write("a/_shared.py", 'from workshop import job\nNAME = "one.txt"\n(job.ART / "texts/new.txt").read_text()')
        self.assertEqual(self.make("--keep").returncode, 0)
        self.assertEqual(self.changes(), [])
        self.write("texts/new.txt", "two")
        self.assertEqual(len(self.changes()), 1)

    def test_what_was_changed_by_hand_is_told_and_made_again(self):
        self.make()
        self.assertEqual(self.make("--list").returncode, 0)
        (self.data / "one.txt").write_text("y")
        told = self.make("--list")
        self.assertEqual((told.returncode, told.stdout.split(maxsplit=1)[1]),
                         (1, "data/one.txt was changed after it was made\n"))
        self.assertEqual(self.make("--keep").returncode, 1)
        self.make()
        self.assertEqual((self.data / "one.txt").read_text(), "x")

    def test_a_wrong_pattern_for_props_is_explained(self):
        self.assertIn('the pattern "(" is wrong: missing )', self.make("--props", "(").stderr)

    def test_packages_are_asked_for_only_when_a_recipe_that_runs_uses_them(self):
        self.write("b/drawn.py", "import numpy")
        self.write("c/heard.py", "from subprocess import run")
        for recipes, wants in ((["a"], False), (["b"], True), (["c"], True), ([], True), (["--list"], False)):
            with self.subTest(recipes):
                self.assertEqual(self.make("--asks-for-packages", *recipes).returncode, 3 * wants)
        self.make()
        self.assertEqual(self.make("--asks-for-packages").returncode, 0)

    def test_a_failure_is_one_line_and_neither_it_nor_a_draft_touches_the_data(self):
        self.assertEqual(self.make("--draft").returncode, 0)
        self.write("a/first.py", WRITES + 'raise job.Mistake("no such thing")')
        self.write("a/later.py", 'NEEDS = ["a/first"]\n' + WRITES)
        result = self.make()
        self.assertEqual((result.returncode, result.stderr), (1, "art/a/first.py:4: no such thing\n"))
        self.assertEqual(self.files(), [])

    def test_a_failed_draft_does_not_stop_one_that_reads_the_finished_file(self):
        self.write_copier("second", "one.txt", "copy.txt")
        self.make()
        self.write("a/first.py", "1 / 0")
        self.assertIn("a/second: see", self.make("--draft").stdout)

    def test_what_a_recipe_needs_runs_before_it(self):
        self.write("a/early.py", 'NEEDS = ["a/first"]\nfrom workshop import job\n(job.DATA / "one.txt").read_text()')
        self.assertEqual(self.make("a/early").returncode, 0)

    def test_a_recipe_is_made_again_if_the_build_files_that_it_needs_change(self):
        self.write("texts/seen.txt", "one")
        self.write("a/early.py", """
            from workshop import job
            (job.BUILD / "light.txt").write_text((job.ART / "texts/seen.txt").read_text())""")
        self.write("a/first.py", """
            from workshop import job
            NEEDS = ["a/early"]
            job.out("one.txt").write_text((job.BUILD / "light.txt").read_text())""")
        self.make()
        self.write("texts/seen.txt", "two")
        self.make()
        self.assertEqual((self.data / "one.txt").read_text(), "two")

    def test_stopping_it_ends_what_runs_and_begins_nothing_more(self):
        self.make()
        self.write("a/_shared.py", 'import time\nNAME = "one.txt"\ntime.sleep(600)\nopen("lost")')
        for number in range(9):
            self.write(f"b/{number}.py", "import time\ntime.sleep(600)")
        for arguments, side_by_side in ((["b"], 3), (["--keep", "a"], 1)):
            with self.subTest(arguments):
                process = self.begin(*arguments)
                begun = [process.stdout.readline() for _ in range(side_by_side)]
                process.send_signal(signal.SIGTERM)  # works like Ctrl+C, which doesn't reach processes in the background
                output, errors = process.communicate(timeout=60)
                self.assertEqual((process.returncode, output, errors), (130, "", ""), begun)

    def test_a_file_that_moves_to_another_recipe_outlasts_a_make_that_began_before(self):
        self.write("b/old.py", 'from workshop import job\njob.out("moving.txt").write_text("old")')
        self.make()
        self.write("b/old.py", """
            import time
            from workshop import job
            while not (job.DATA / "go").exists():
                time.sleep(0.01)""")
        slow = self.begin("b/old")
        slow.stdout.readline()
        self.write("b/new.py", 'from workshop import job\njob.out("moving.txt").write_text("new")')
        self.make("b/new")
        (self.data / "go").touch()
        slow.communicate(timeout=60)
        self.assertEqual((self.data / "moving.txt").read_text(), "new")

    def test_runs_at_the_same_time_keep_each_others_files_and_credits(self):
        self.write("a/first.py", """
            import time
            from workshop import job
            job.credit("Ann", "CC0", "Chair")
            job.out("one.txt").write_text("x")
            while not (job.DATA / "go").exists():
                time.sleep(0.01)""")
        runs = [self.begin("a")]
        runs[0].stdout.readline()
        for arguments in ([], ["--draft"], ["--keep"]):
            runs.append(self.begin("a", *arguments))
            self.assertIn("a/first: waiting", runs[-1].stdout.readline())
        self.write("b/second.py", 'from workshop import job\njob.credit("Ann", "CC0", "Table")')
        self.make("b")
        (self.data / "go").touch()
        for run in runs:
            self.assertEqual((run.communicate(timeout=60)[1], run.returncode), ("", 0))
        self.assertEqual((self.data / "one.txt").read_text(), "x")
        self.assertIn("Chair, Table", (self.data / "credits.txt").read_text())
        self.assertEqual(self.changes(), [])

    def test_a_set_says_that_it_waits_for_a_slot(self):
        self.write("b/set.py", "import bpy")
        places = [self.art.parent / f"dusk-hollow-seat{number}.lock" for number in range(4)]
        slots = [self.enterContext(open(place, "w")) for place in places]
        for slot in slots:
            fcntl.flock(slot, fcntl.LOCK_EX)
        process = self.begin("b/set")
        self.assertIn("b/set: waiting", process.stdout.readline())
        slots[2].close()
        self.assertIn("b/set: made", process.communicate(timeout=60)[0])

    def test_credits_name_only_what_is_still_used(self):
        for work in ("Chair", "Table"):
            self.write("a/first.py", f'from workshop import job\njob.credit("Ann", "CC0", "{work}")')
            self.make()
        self.assertTrue((self.data / "credits.txt").read_text().endswith("Ann (CC0)\n    Table\n"))
