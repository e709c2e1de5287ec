"""Tests the tools of flat/, and the recipes that make the game's texts and fonts."""
import re
import shutil
from xml.etree import ElementTree

import numpy as np

from tests.support import WorkshopTest
from workshop import job, pictures


class FlatTest(WorkshopTest):
    def made(self, script):
        self.write("test/thing.py", script)
        result = self.make("test/thing")
        self.assertEqual(result.returncode, 0, result.stderr)

    def test_the_examples_of_the_readme_make_documents_whose_pictures_exist(self):
        (self.data / "img/loading").mkdir(parents=True)
        shutil.copy(job.DATA / "img/loading/house.jpg", self.data / "img/loading")
        self.made("".join(re.findall(r"```python\n(.*?)```", (job.ART / "flat/README.md").read_text(), re.S)))
        roots = [ElementTree.parse(file) for file in self.data.glob("*/made/*.xml")]
        self.assertCountEqual([panel.get("name") for root in roots for panel in root.iter("Panel")],
                              ["Diary_Sisters_1_1", "Diary_Sisters_0_0", "Map_Sisters"])
        for sprite in (sprite for root in roots for sprite in root.iter("Sprite")):
            self.assertTrue((self.data.parent / sprite.get("texture")).exists())

    def test_a_full_disk_is_reported(self):
        full = self.data / "full.png"
        full.symlink_to("/dev/full")
        with self.assertRaises(OSError):
            pictures.save(full, np.zeros((9, 9, 3)))

    def test_packed_pictures_keep_their_pixels_and_their_places(self):
        self.made("""
            import numpy as np
            from flat.document import Document, sprite
            from flat.picture import Picture
            doc = Document("sheets")
            for number in range(60):
                grey = Picture.of(np.full((100 + number, 200 - number, 3), number / 60), corner=(-number, 7))
                doc.model(str(number), sprite(grey), sprite(grey.moved(5, 0)))
            doc.write()""")
        textures = set()
        for model in ElementTree.parse(self.data / "sheets.xml").iter("Model"):
            number, (first, moved) = int(model.get("id")), model
            x, y, width, height, dx = (int(first.get(key)) for key in ("tx", "ty", "w", "h", "dx"))
            self.assertEqual((width, height, dx), (200 - number, 100 + number, -number))
            self.assertEqual(moved.attrib, first.attrib | {"dx": str(dx + 5)})
            textures.add(first.get("texture"))
            cut = pictures.read(self.data.parent / first.get("texture"))[y:y + height, x:x + width, :3]
            self.assertLess(np.abs(cut - number / 60).mean(), 0.006)
        self.assertGreater(len(textures), 1)


class TextsTest(WorkshopTest):
    def join(self, **files):
        self.write("texts/texts.py", f"from workshop import job\njob.ART = job.Path({str(self.art)!r})\n"
                   + (job.ART / "texts/texts.py").read_text())
        for name, text in files.items():
            self.write(f"texts/{name}.txt", text)
        return self.make("texts/texts")

    def test_the_parts_become_one_file(self):
        self.join(gate="# the grounds\n\nID_A;Zoé;|b\n", intro="ID_B;“x”")
        self.assertEqual((self.data / "en/texts.txt").read_text("utf-16"), "ID_A;Zoé;|b\nID_B;“x”\n")

    def test_a_mistake_is_named_with_its_line(self):
        for line, told in {"ID_A;again": "already exists in gate.txt:1", "no key": "must look like ID_KEY",
                           "ID_B;Ж": "don't have Ж", "ID_B;%cFF00FF00%All%uc% 100%% wool, 5% silk": "as %%"}.items():
            with self.subTest(line):
                result = self.join(gate="ID_A;first", intro=f"# x\n{line}")
                self.assertRegex(result.stderr, f"intro.txt:2.*{told}")
                self.assertEqual(self.files(), [])


class FontsTest(WorkshopTest):
    def bake(self, letters):
        self.write("texts/fonts.py", (job.ART / "texts/fonts.py").read_text()
                   .replace("from texts._letters import LETTERS", f"LETTERS = {list(letters)!r}"))
        return self.make("texts/fonts")

    def test_what_handwriting_lacks_is_borrowed_and_what_no_face_has_is_named(self):
        self.bake("aąřґ")
        sheet = pictures.read(self.data / "fonts/720/hand.png")
        for letter in ElementTree.parse(self.data / "fonts/720/hand.xml").iter("Letter"):
            x, y, width, height = (int(letter.get(key)) for key in "xywh")
            self.assertGreater(sheet[y:y + height, x:x + width, 3].max(), 0.5, letter.get("id"))
        self.assertIn("the letter 漢", self.bake("a漢").stderr)
