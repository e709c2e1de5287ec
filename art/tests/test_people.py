"""People, without Blender and their model: how their clothes fall, and where their bodies come from."""
import runpy
import tempfile
import unittest
from pathlib import Path
from unittest import mock

import numpy as np

from workshop import body_model, job


class PeopleTest(unittest.TestCase):
    def test_a_skirt_falls_round_the_body_and_upon_a_seat_and_keeps_its_length(self):
        drape = runpy.run_path(str(job.ART / "kit/people/drape.py"))
        around, down = np.meshgrid(np.linspace(0, 2 * np.pi, 48, endpoint=False), np.linspace(0, 1, 12))
        ways = np.dstack([np.cos(around), np.sin(around), 0 * around])
        skirt = (0.12 + 0.25 * down[..., None]) * ways + (0, 0, 1) - 0.4 * down[..., None] * (0, 0, 1)
        along = np.linalg.norm(np.diff(skirt, axis=1), axis=2).mean(axis=1)
        out = ways.reshape(-1, 3)
        body = 0.11 * out + (0, 0, 0.3) + 0.7 * (1 - down.reshape(-1, 1)) * (0, 0, 1)
        waiting = drape["Support"](skirt[0], body, out)
        standing, seated = drape["fall"](skirt, along, 0.47 / 11,
                                         [waiting, waiting, *[waiting._replace(seat=0.8, front=0)] * 9])[::9]
        self.assertGreater(np.hypot(standing[..., 0], standing[..., 1]).min(), 0.11)
        lengths = np.linalg.norm(np.diff(standing, axis=0), axis=2).sum(axis=0)
        np.testing.assert_allclose(lengths, 0.47, rtol=0.08)
        self.assertLess(standing[-1, :, 2].mean(), 0.59)  # before, its hem was at 0.6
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
            """The way out at each point of both, the left one lifted by so many degrees, and where that is."""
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
