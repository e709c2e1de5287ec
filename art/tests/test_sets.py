"""Renders small sets, and checks their pictures and documents."""
from xml.etree import ElementTree

import cv2
import numpy as np

from tests.support import WorkshopTest
from workshop import pictures

# The wall lies at y = 0, where a metre is 1000 pixels and the origin is the middle of the screen.
STAGE = """from kit import *
card(2, 2, PLASTER)
Lamp((-0.4, -0.7, 0.4), 20)
camera = Camera.facing((0, 0, 0), 1.28)
plate = box((0.1, 0.004, 0.1), CHINA, (0.1, -0.004, 0.05))
"""


class SetTest(WorkshopTest):
    def run_set(self, script, *arguments):
        self.write("a/set.py", STAGE + script + "\nshoot()\n")
        return self.make(*arguments)

    def document(self, name):
        return ElementTree.parse(self.data / f"a/made/set/{name}.xml").getroot()

    @staticmethod
    def place(document, name):
        control = document.find(f".//PanelControl[@name='{name}']")
        return np.array([int(control.get(axis, 0)) for axis in "xy"])

    @staticmethod
    def model(document, name):
        return document.find(f".//Model[@id='{document.find(f'.//PanelControl[@name={name!r}]').get('mdl_idx')}']")

    def drawn(self, document, names):
        """Returns the screen with these nodes, drawn from the written files alone."""
        screen = np.zeros((720, 1280, 3), np.float32)
        sprites = [(sprite, name) for name in names for sprite in self.model(document, name).iter("Sprite")]
        for sprite, name in sorted(sprites, key=lambda pair: int(pair[0].get("sort"))):
            w, h, dx, dy, tx, ty = (int(sprite.get(key, 0)) for key in ("w", "h", "dx", "dy", "tx", "ty"))
            file = self.data.parent / sprite.get("texture")
            pixels, mask = pictures.read(file)[ty:ty + h, tx:tx + w], file.with_suffix(".png")
            alpha = np.atleast_3d(pictures.read(mask))[ty:ty + h, tx:tx + w, -1:] if mask.exists() else 1
            x, y = self.place(document, name) + (dx, dy)
            screen[y:y + h, x:x + w] += (pixels[..., :3] - screen[y:y + h, x:x + w]) * alpha
        return screen

    def test_a_mistake_is_one_line_before_any_render(self):
        cases = {
            'prop("oakChiar")': 'art/a/set.py:6: there is no prop "oakChiar"; did you mean "oakChair"?',
            'prints.photograph("aunt")':
                'art/a/set.py:6: the year of the photograph "aunt" is missing in TAKEN of art/kit/prints.py',
            'view = Search("A_b", camera); view.find("dish", plate); view.find("dish", plate)':
                'art/a/set.py:6: "dish" of A_b exists twice',
            'Scene("A_b", camera).state("bg_b", plate.gone(), hiden=False)':
                'art/a/set.py:6: "bg_b" of A_b has no option "hiden"; did you mean "hidden"?',
            'Scene("A_b", camera).item("item_dish", plate.put((0.64, 0, 0)))':
                'art/a/set.py:7: "item_dish" of A_b lies outside the picture',
            'Search("A_b", camera).state("open", plate.gone())':
                'art/a/set.py:6: "open" of A_b must begin with "bg_" or "drag_", otherwise it appears on the list'}
        for script, line in cases.items():
            with self.subTest(script):
                result = self.run_set(script)
                self.assertEqual((result.returncode, result.stderr), (1, line + "\n"))
                self.assertFalse((self.build / "a/set/raw").exists())
                self.assertEqual(self.files(), [])

    def test_unfair_finds_are_warned_of(self):
        result = self.run_set("""
view = Search("A_b", camera)
view.find("fair", plate)
view.find("tiny", ball(0.006, CHINA, (-0.1, -0.01, 0)))
view.find("low", ball(0.03, CHINA, (0, -0.03, -0.27)))
view.find("dark", card(0.06, 0.06, BLACK.but(metal=1), (0.5, -0.01, 0.2)))
view.find("covered", card(0.1, 0.1, CHINA, (-0.3, -0.01, 0)))
card(0.1, 0.12, OAK, (-0.32, -0.02, 0))""", "--draft")
        for warning in ('"tiny" of A_b is too small', '"low" of A_b is under the bar', '"dark" of A_b is too dark',
                        '"covered" of A_b is too hidden'):
            self.assertIn(warning, result.stdout)
        self.assertNotIn('"fair"', result.stdout)

    def test_exits_without_room_cause_a_warning(self):
        result = self.run_set("""
scene = Scene("A_b", camera)
for name, place in {"free": (-0.4, -0.01, 0), "covered": (0, -0.01, 0), "low": (0, -0.01, -0.3)}.items():
    scene.zone(f"zone_goto_{name}", card(0.2, 0.07, OAK, place))
for name, x in {"left": -0.05, "right": 0.05}.items():
    scene.zone(f"zone_{name}", card(0.06, 0.07, CHINA, (x, -0.02, 0)))
scene.zone("zone_goto_behind", card(0.07, 0.07, OAK, (0.4, -0.01, 0)))
scene.zone("zone_before", *(card(0.08, 0.1, CHINA, (x, -0.02, 0)) for x in (0.3, 0.5)), first=True)""", "--draft")
        for warning in ('"zone_goto_covered" of A_b is covered too much by "zone_left"',
                        '"zone_goto_behind" of A_b is covered too much by "zone_before"',
                        '"zone_goto_low" of A_b is covered too much by the bar'):
            self.assertIn(warning, result.stdout)
        self.assertNotIn("zone_goto_free", result.stdout)

    def test_each_version_of_blender_gives_the_same_light(self):
        self.run_set("""
fill((0.5, -0.6, 0), (0.5, 0, 0), 1.5, size=0.3, spread=100)
ball(0.07, BRASS, (-0.35, -0.08, 0.1))
ball(0.07, GLASS, (-0.15, -0.08, 0.1))
box((0.12, 0.12, 0.12), glowing("#803010", 1), (-0.25, -0.07, -0.15))
prop("suit", made_of=CHINA).put((0.1, -0.1, -0.3), size=0.25)
Scene("A_b", camera)""", "--draft")
        picture = pictures.read(self.build / "a/set/A_b.jpg")
        for lit, (x, y), brightness in (("wall", (1140, 360), 0.475), ("brass", (290, 260), 0.38),
                                        ("glass", (490, 260), 0.255), ("glow", (390, 510), 0.415),
                                        ("cloth", (790, 560), 0.648)):
            with self.subTest(lit):
                self.assertAlmostEqual(float(picture[y - 20:y + 20, x - 20:x + 20].mean()), brightness, delta=0.02)

    def test_layers_put_together_are_the_picture_and_zones_lie_on_their_things(self):
        script = """
view = CloseUp("A_zoom", camera, size=(640, 300))
view.state("bg_moved", plate.moved(x=0.2))
view.item("item_ball", ball(0.05, ENAMEL, (-0.3, -0.05, 0)))
view.zone("zone_plate", plate)
view.glint("desk_HO", plate)"""
        self.assertEqual(self.run_set(script, "--view", "bg_moved").stderr, "")
        whole = pictures.read(self.build / "a/set/A_zoom-bg_moved.jpg")
        self.assertEqual(self.run_set(script).stderr, "")
        document = self.document("A_zoom")

        def differing(*names):
            apart = pictures.blur(self.drawn(document, ["bg_background", *names]) - whole, 2)
            return (np.abs(apart).max(axis=2) > 0.1).sum()

        self.assertLess(differing("bg_moved", "item_ball"), 60)
        self.assertGreater(differing("bg_moved"), 1500)
        self.assertGreater(differing("item_ball"), 3000)

        # The close-up is half as wide as the screen, and its middle lies at (640, 320).
        corners = [[int(corner.get(axis)) for axis in "xy"] for corner in self.model(document, "zone_plate")[0]]
        corners = np.int32(corners + self.place(document, "zone_plate"))
        np.testing.assert_allclose([corners.min(axis=0), corners.max(axis=0)], [(662, 267), (718, 323)], atol=2)
        self.assertGreater(cv2.contourArea(corners, oriented=True), 0, "clockwise on the screen")
        for number in range(9):
            self.assertGreater(cv2.pointPolygonTest(corners, self.place(document, f"highlight_over_{number}").tolist(),
                                                    False), 0)

    def test_a_still_from_nearer_shows_the_same_place_with_finer_pixels(self):
        self.assertEqual(self.run_set("""
Still("A_room", camera)
Still("A_plate", camera.nearer(740, 310, 2))""").stderr, "")
        room, near = (pictures.read(self.art / f"made/stills/A_{name}.jpg") for name in ("room", "plate"))
        self.assertEqual((self.art / "made/stills/A_plate.txt").read_text(), "420 130 2\n")
        shrunk = cv2.resize(near, (640, 360), interpolation=cv2.INTER_AREA)
        self.assertLess(np.abs(pictures.blur(shrunk - room[130:490, 420:1060], 2)).max(), 0.1)

    def test_a_changed_zone_leaves_the_pictures_alone(self):
        script = """
plate.put((0.2, 0, 0))
dish = plate
scene = Scene("A_b", camera)
scene.state("bg_gone", dish.gone())
scene.zone("zone_old", dish)"""
        self.assertEqual(self.run_set(script).stderr, "")
        before = {file: (self.data / file).read_bytes() for file in self.files() if not file.endswith(".xml")}
        result = self.run_set(script.replace("zone_old", "zone_new") + '\nscene.zone("zone_goto_a", LEFT)')
        self.assertIn("only its zones have changed", result.stdout)
        self.assertEqual(before, {file: (self.data / file).read_bytes() for file in self.files()
                                  if not file.endswith(".xml")})
        changed = (self.data / "a/made/set/A_b.xml").read_text()
        self.assertNotIn("zone_old", changed)
        self.run_set(script.replace("zone_old", "zone_new") + '\nscene.zone("zone_goto_a", LEFT)', "--force")
        self.assertEqual(changed, (self.data / "a/made/set/A_b.xml").read_text())

        result = self.run_set(script.replace("zone_old", "zone_goto_a")
                              + '\nscene.zone("zone_cover", (740, 240, 200, 240), first=True)')
        self.assertIn('"zone_goto_a" of A_b is covered too much by "zone_cover"', result.stdout)

    def test_the_last_zone_can_be_deleted(self):
        scene = 'scene = Scene("A_b", camera)\n'
        self.run_set(scene + 'scene.zone("zone_plate", plate)')
        self.assertIn("only its zones have changed", self.run_set(scene).stdout)
        self.assertNotIn("zone_", (self.data / "a/made/set/A_b.xml").read_text())

    def test_exit_below_is_the_floor_without_the_things_on_it(self):
        result = self.run_set("""
box((6, 6, 0.1), OAK, (0, -1, -0.05))
card(6, 1, PAPER, (0, -0.6, 0.01), tilt=(-90, 0))
box((0.2, 0.2, 0.3), CHINA, (0, -0.4, 0.15))
scene = Scene("A_b", Camera((0, -3, 1.2), aim=(0, 0, 0.6), upright=True))
scene.zone("zone_goto_a", BELOW)""")
        self.assertEqual(result.stderr, "")
        document = self.document("A_b")
        middle = self.place(document, "zone_goto_a")
        parts = [np.int32([[int(corner.get(axis)) for axis in "xy"] for corner in part]) + middle
                 for part in self.model(document, "zone_goto_a").iter("Senszone")]

        def leads_back(x, y):
            return any(cv2.pointPolygonTest(part, (x, y), False) >= 0 for part in parts)

        self.assertFalse(leads_back(640, 590), "the box")
        for place in ((500, 590), (780, 590), (640, 710), tuple(middle.tolist())):
            self.assertTrue(leads_back(*place), place)
        self.assertLess(middle[1], 600, "it would lie under the open drawer")

    def test_a_board_has_pivots_tracks_and_pieces_that_fill_the_picture(self):
        result = self.run_set("""
board = Board("A_b", camera)
with Thing() as hand:
    box((0.2, 0.004, 0.04), BRASS, (0.1, 0, 0))
board.piece("item_hand", hand.put((-0.4, -0.004, 0.1)), shadow=False, TargetAngle=90)
board.jigsaw(plate, 2, 2)
board.jigsaw(plate, 2, 2, "item_loose{}", starts={3: (90, 80)})
board.piece("item_low", box((0.05, 0.004, 0.05), BRASS, (-0.55, -0.004, -0.17)))
board.exit("hall")
board.track("way", hand, (0.2, 0, -0.1))""")
        self.assertEqual(result.stderr, "")
        self.assertIn('"item_low" of A_b lies under "zone_goto_hall"', result.stdout)
        document = self.document("A_b")
        np.testing.assert_allclose(self.place(document, "item_hand"), (240, 260), atol=1)
        self.assertAlmostEqual(int(self.model(document, "item_hand")[0].get("dx")), 0, delta=2)
        self.assertEqual(document.find(".//Attribute").attrib, {"name": "TargetAngle", "type": "INT", "val": "90"})
        self.assertEqual(document.find(".//Spline")[-1].attrib, {"t": "1", "x": "840", "y": "460"})
        self.assertEqual(self.place(document, "InitialPosition_loose3").tolist(), [90, 80])
        self.assertEqual([node.get("name") for node in document.iter("PanelControl") if "loose" in node.get("name")],
                         ["item_loose3", "InitialPosition_loose3"])
        covered = self.drawn(document, [f"item_{number}" for number in range(1, 5)]).max(axis=2) > 0.05
        self.assertTrue(covered[262:358, 692:788].all())
