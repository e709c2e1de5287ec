"""Tests the people in films: how their clothes fall, how their body model is downloaded, and how they are
photographed."""
import os
import runpy
import tempfile
import unittest
from pathlib import Path
from unittest import mock

import numpy as np

from tests.support import WorkshopTest, examples
from workshop import body_model, job, stills

TALL = 1.32  # metres: the height of a twin


class PeopleTest(unittest.TestCase):
    def test_a_skirt_falls_round_the_body_and_upon_a_seat_and_keeps_its_length(self):
        drape = runpy.run_path(str(job.ART / "kit/people/drape.py"))
        around, down = np.meshgrid(np.linspace(0, 2 * np.pi, 48, endpoint=False), np.linspace(0, 1, 12))
        directions = np.dstack([np.cos(around), np.sin(around), 0 * around])
        skirt = (0.12 + 0.25 * down[..., None]) * directions + (0, 0, 1) - 0.4 * down[..., None] * (0, 0, 1)
        along = np.linalg.norm(np.diff(skirt, axis=1), axis=2).mean(axis=1)
        out = directions.reshape(-1, 3)
        body = 0.11 * out + (0, 0, 0.3) + 0.7 * (1 - down.reshape(-1, 1)) * (0, 0, 1)
        waiting = drape["Support"](skirt[0], body, out)
        standing, seated = drape["fall"](skirt, along, 0.47 / 11,
                                         [waiting, waiting, *[waiting._replace(seat=0.8)] * 9])[::9]
        self.assertGreater(np.hypot(standing[..., 0], standing[..., 1]).min(), 0.11)
        lengths = np.linalg.norm(np.diff(standing, axis=0), axis=2).sum(axis=0)
        np.testing.assert_allclose(lengths, 0.47, rtol=0.08)
        self.assertLess(standing[-1, :, 2].mean(), 0.59)  # the hem started at 0.6
        behind = seated[..., 1] > 0.02
        self.assertGreater(seated[behind][:, 2].min(), 0.8)
        self.assertLess(seated[~behind][:, 2].min(), 0.7)

    def test_a_knee_that_is_lifted_lifts_the_skirt(self):
        drape = runpy.run_path(str(job.ART / "kit/people/drape.py"))
        around, down = np.meshgrid(np.linspace(0, 2 * np.pi, 96, endpoint=False), np.linspace(0, 1, 20))
        skirt = np.dstack([(0.12 + 0.1 * down) * np.cos(around), (0.12 + 0.1 * down) * np.sin(around), 1 - 0.38 * down])
        along = np.linalg.norm(np.diff(skirt, axis=1), axis=2).mean(axis=1)
        round_leg, far = (each.reshape(-1, 1) for each in np.meshgrid(np.linspace(0, 2 * np.pi, 12, endpoint=False),
                                                                     np.linspace(0, 0.34, 12)))

        def legs(lifted):
            """Returns the points on the surface of both legs, and the outward direction at each. The left leg is lifted
            by `lifted` degrees."""
            outs, points = [], []
            for side, angle in ((1, np.radians(lifted)), (-1, 0)):
                along_it, across = np.float64((0, -np.sin(angle), -np.cos(angle))), (0, -np.cos(angle), np.sin(angle))
                outs.append(np.cos(round_leg) * (1, 0, 0) + np.sin(round_leg) * across)
                points.append((0.055 * side, 0, 0.9) + far * along_it + 0.055 * outs[-1])
            return np.concatenate(points), np.concatenate(outs)

        supports = [drape["Support"](skirt[0], *legs(lifted)) for lifted in (0, 0, 20, 40, 60, 80, 80, 80)]
        lifted = drape["fall"](skirt, along, 0.4 / 19, supports)[-1]
        over_the_knee = lifted[(abs(lifted[..., 0] - 0.055) < 0.03) & (lifted[..., 1] < -0.2)]
        self.assertGreater(len(over_the_knee), 0)
        self.assertGreater(over_the_knee[:, 2].max(), 0.9)

    def test_without_npm_one_sentence_tells_what_to_do(self):
        nowhere = Path(self.enterContext(tempfile.TemporaryDirectory())) / "new/model.npz"
        with (mock.patch("shutil.which", return_value=None), mock.patch.object(body_model, "KEPT", nowhere),
              self.assertRaisesRegex(job.Mistake, "install npm")):
            body_model.load()


def seen(portrait, number, colours=lambda red, blue: red > -1):
    """Returns the points at which picture `number` of the portrait shows the person, or only those where `colours(red,
    blue)` is true.

    Points are (right, up) from the portrait's origin. Their unit is the height of the person, or of the head if the
    person is seen from close up."""
    red, _, blue, cover = np.moveaxis(portrait.pictures[number][..., :4], 2, 0)
    rows, columns = np.nonzero((cover > 0.9) & colours(red, blue))
    return np.column_stack([columns - portrait.origin[0], portrait.origin[1] - rows]) / portrait.unit


def within(points, left, right, low, high):
    return points[((left, low) < points).all(axis=1) & (points < (right, high)).all(axis=1)]


def is_eye(red, blue):
    return red - blue < 0.06


def is_skin(red, blue):
    return red - blue > 0.15


class PortraitTest(WorkshopTest):
    def setUp(self):
        super().setUp()
        try:
            with mock.patch.dict(os.environ, npm_config_fetch_retries="0"):
                body_model.load()
        except job.Mistake as mistake:
            self.skipTest(str(mistake))

    def test_a_misspelt_name_is_one_line(self):
        cases = {'calm(mouth_corner_puler=1)':
                     'there is no expression "mouth_corner_puler"; did you mean "mouth_corner_puller"?',
                 'Body("female", 10, 1.3, face={"head/head-roud": 1})':
                     'there is no shape "head/head-roud"; did you mean "head/head-round"?',
                 'twin("blue")': 'no twin wears "blue", only white, dark, night, coat, long, cardigan'}
        for script, line in cases.items():
            with self.subTest(script):
                self.write("a/people.py", f"from kit.people import *\n{script}")
                self.assertEqual(self.make("--draft").stderr, f"art/a/people.py:2: {line}\n")

    def test_an_elbow_bends_like_a_hinge(self):
        self.write("a/arms.py", """
import numpy as np
from mathutils import Matrix
from kit.people import twin
from workshop import job

body = twin().body()
shoulder, elbow, wrist = (body.joint(f"{name}.L") for name in ("upperarm01", "lowerarm01", "wrist"))
hinge = np.cross(elbow - shoulder, wrist - elbow)
for first, second in (((0, 0, -1), (0, -1, 0)), ((0.2, -1, 0), (-1, -0.3, 0)), ((0.4, 0.3, -1), (-1, 0.2, 0.1))):
    body.limb(1, "arm", first, second)
    axis, _ = Matrix(body.turns["lowerarm01.L"]).to_quaternion().to_axis_angle()
    if np.dot(axis, hinge) < 0.97 * np.linalg.norm(hinge):
        raise job.Mistake(f"the elbow is out of joint: {first}, {second}")
""")
        self.assertEqual(self.make("--draft").stderr, "")

    def test_a_skirt_doesnt_cover_a_hand_beside_it(self):
        self.write("a/skirt.py", """
from kit.people import standing, twin
from kit.people.body import HANDS
from workshop import job

girl = twin("night")
body = standing()(girl.body()).posed()
hand = body.vertices[(body.bone_weight(*HANDS) > 0.5) & (body.vertices[:, 0] > 0)]
(skirt,) = girl.skirt([body], False)
beside = skirt[(abs(skirt - hand.mean(axis=0))[..., 1:] < 0.03).all(axis=2) & (skirt[..., 0] > 0)]
if not len(beside) or beside[:, 0].max() > hand[:, 0].mean():
    raise job.Mistake("the skirt covers the hand")
""")
        self.assertEqual(self.make("--draft").stderr, "")

    def test_feet_eyes_and_hands_are_where_they_were_put(self):
        """Tests the twins in the example of art/README.md."""
        (example,) = (each for each in examples() if "portray(" in each)
        run = "going(RUN, twin().body())"  # this action has eight pictures, each of which takes seconds: two are enough
        self.assertIn(run, example)
        self.write("a/people.py", example.replace(run, f"""(run := {run})._replace(
            poses=run.poses[1:3], timeline=dict(zip([*run.timeline][1:3], (0, 1))))"""))
        self.assertEqual(self.make("--draft", "a/people").stderr, "")
        self.enterContext(mock.patch.object(job, "MADE", self.build / "a/people/out"))
        uncovers, looks, waits, runs = (stills.portrait.__wrapped__(f"twin-{does}")
                                        for does in ("uncovers", "looks", "waits", "runs"))

        for number, shown in enumerate((False, True)):
            with self.subTest("she stands on the ground, and hides her eyes until she uncovers them", shown=shown):
                body = seen(uncovers, number)
                low = body[:, 1].min()
                # The tips of her shoes are nearer to the camera than the origin, so they appear lower.
                self.assertAlmostEqual(low, -0.02, delta=0.015)
                self.assertAlmostEqual(within(body, -1, 1, low, low + 0.02)[:, 0].mean(), 0, delta=0.02)
                self.assertEqual(len(within(seen(uncovers, number, is_eye), -0.05, 0.05, 0.86, 0.94)) > 10, shown)

        with self.subTest("from near her eyes are at the origin, and look to her left"):
            straight, aside = ([within(seen(looks, number, is_eye), *side, -0.08, 0.08)[:, 0].mean()
                                for side in ((-0.3, 0), (0, 0.3))] for number in (0, 1))
            self.assertAlmostEqual(sum(straight), 0, delta=0.02)
            self.assertAlmostEqual(within(seen(looks, 0, is_eye), -0.3, 0.3, -0.08, 0.08)[:, 1].mean(), 0, delta=0.02)
            self.assertGreater(np.subtract(aside, straight).min(), 0.008)

        with self.subTest("her frock lies on the seat, and her hands in her lap"):
            behind_the_edge = within(TALL * seen(waits, 0), -0.09, -0.04, 0, 2)
            self.assertAlmostEqual(behind_the_edge[:, 1].min(), 0.4, delta=0.03)
            hands = within(TALL * seen(waits, 0, is_skin), 0.065, 0.095, 0.565, 0.595)
            self.assertGreater(len(hands), 0.3 * (0.03 * waits.unit / TALL) ** 2)

        with self.subTest("the foot on which she runs is on the ground, and stays where it is"):
            feet = []
            for distance, number in runs.timeline.items():
                body = seen(runs, number)
                feet.append(distance + within(body, -1, 1, -1, body[:, 1].min() + 0.015)[:, 0].mean())
            self.assertAlmostEqual(*feet, delta=0.02)
            self.assertGreater(np.ptp([*runs.timeline]), 0.1)
            self.assertAlmostEqual(seen(runs, 0)[:, 1].min(), 0, delta=0.025)
