"""Small films, of plates that show where each of their points has gone."""
import subprocess
import unittest
from unittest import mock
from xml.etree import ElementTree

import numpy as np

import cinema
from cinema import stage
from flat.picture import Picture
from foley import files, waves
from tests.support import WorkshopTest


def plate(*spots, nearness=None, grey=0.0):
    pixels = np.full((720, 1280, 3), grey, np.float32)
    for channel, (x, y) in enumerate(spots):
        pixels[y - 4:y + 4, x - 4:x + 4, channel] = 1
    return cinema.Plate(Picture.of(pixels, corner=(0, 0)), nearness=nearness)


def film_of(plate, first, last, *effects):
    film = cinema.Film("Main_Test", "Mill", 0, 0)
    film.shot(2, plate, first, last, *effects)
    return film


def spot(frame, channel):
    return np.argwhere(frame[..., channel] > 100).mean(axis=0)[::-1] + 0.5


NEAR_BELOW = np.float32(np.arange(180) >= 90)[:, None].repeat(320, 1)


class CameraTest(unittest.TestCase):
    def test_it_looks_where_it_is_told_and_what_is_near_moves_more(self):
        film = film_of(plate((600, 300), (600, 420), nearness=NEAR_BELOW), (560, 360, 2), (640, 360, 2))
        np.testing.assert_allclose(spot(film.frame(1), 0), (640, 272 - 120), atol=0.6)
        far, near = (spot(film.frame(0), channel)[0] - spot(film.frame(1.99), channel)[0] for channel in (0, 1))
        self.assertGreater(near, 1.2 * far)
        self.assertGreater(far, 100)

    def test_what_was_shot_from_nearer_shows_the_same_at_the_same_points(self):
        """Two plates of one place: a spot and all that happens there lie alike on both."""
        flat = np.zeros((180, 320), np.float32)
        finer = np.full((720, 1280, 3), 0.2, np.float32)
        finer[312:328, 592:608, 0] = 1
        plates = (plate((700, 360), grey=0.2, nearness=flat),
                  cinema.Plate(Picture.of(finer, corner=(0, 0)), nearness=flat, part=(400, 200, 2)))
        card, at = Picture.of(np.ones((30, 30, 3))), (750, 380)
        happens = [(), (cinema.glow(at, 60),), (cinema.flame(at, 20),), (cinema.show(card, at),),
                   (cinema.figure((750, 430), 120, who="man"),), (cinema.mist(280, 480),),
                   (cinema.figure((750, 430), 120, within=(730, 310, 770, 420), oval=True),),
                   (cinema.in_front(card.moved(*at)),)]
        for number, effects in enumerate(happens):
            with self.subTest(number):
                far, near = (film_of(each, (710, 380, 2.5), (730, 380, 2.5), *effects).frame(0.5) for each in plates)
                self.assertLess(np.abs(np.float32(near) - far).mean(), 0.6)
                self.assertGreater(np.ptp(near), 60)

    def test_a_figure_is_hidden_by_what_is_nearer_than_its_feet(self):
        pillar = np.zeros((180, 320), np.float32)
        pillar[:, 161:] = 1
        for feet, beside in (((636, 460), None), ((650, 460), (600, 460))):
            ghost = cinema.figure(feet, 200, pale=True, beside=beside)
            frame = film_of(plate(nearness=pillar), (640, 360, 1), (640, 360, 1), ghost).frame(1)
            self.assertGreater(frame[:, :636].max(), 120)
            self.assertEqual(frame[:, 650:].max(), 0)

    def test_who_looks_where_it_went_does_not_turn_round_as_it_stops(self):
        ghost = cinema.figure({0: (500, 460), 1: (640, 460)}, 200, pale=True, within=cinema.ANYWHERE, looks=1)
        film = film_of(plate(), (640, 360, 1), (640, 360, 1), ghost)
        with mock.patch("cinema.stage.ghost", wraps=stage.ghost) as drawn:
            for seconds in np.arange(0.8, 1.1, 0.02):
                film.frame(seconds)
        self.assertEqual({call.args[2] for call in drawn.call_args_list}, {1})

    def test_a_figure_faces_where_it_goes_and_a_shadow_takes_steps(self):
        def going(first, last, seconds, pale):
            figure = cinema.figure({0: (first, 460), 2: (last, 460)}, 200, pale=pale, within=cinema.ANYWHERE)
            lit = plate(grey=0.0 if pale else 0.5)
            return film_of(lit, (640, 360, 1), (640, 360, 1), figure).frame(seconds)[..., 2]
        for pale in (False, True):
            right, left = going(500, 780, 1, pale), going(780, 500, 1, pale)
            self.assertLess(np.abs(np.float32(right) - left[:, ::-1]).mean(), 0.2)
            self.assertGreater(np.abs(np.float32(right) - right[:, ::-1]).mean(), 0.5)
        feet = [going(500, 780, seconds, pale=False)[340:370].min(axis=0) for seconds in np.arange(0.8, 1.2, 0.05)]
        strides = [np.ptp(np.flatnonzero(row < 60)) for row in feet]
        self.assertGreater(max(strides), 2 * min(strides))

    def test_a_slanting_edge_loses_its_steps_and_an_upright_one_stays_sharp(self):
        down, across = np.mgrid[:720, :1280]
        for edge, softened in ((across + 3 * down > 1800, True), (across > 640, False)):
            pixels = cinema.Plate(Picture.of(np.dstack([edge] * 3) * 1.0, corner=(0, 0))).pixels[100:620, 100:1180]
            self.assertEqual(bool(np.any((pixels > 60) & (pixels < 200))), softened)

    def test_every_effect_shows_also_at_the_rim(self):
        grey, rim, on = plate((100, 200), grey=0.3), (30, 110), {0: 0, 1: 1}
        card = Picture.of(np.ones((90, 90, 3)))
        effects = [cinema.become(plate(), on), cinema.become(plate(), on, rim), cinema.glow(rim, 150, on),
                   cinema.flame(rim, 30, on), cinema.lightning(1), cinema.mist(450, 760), cinema.show(card, rim, on),
                   cinema.figure((10, 300), {0: 50, 1: 250}, on, "man"), cinema.rain(within=(0, 0, 400, 400)),
                   cinema.figure((30, 300), 200, on, "woman", within=(0, 100, 90, 200)), cinema.dust(),
                   cinema.figure((30, 300), 200, on, within=(0, 100, 90, 200), oval=True, looks=1),
                   cinema.in_front(card.moved(*rim), cinema.glow(rim, 50)), cinema.brightness({0: 1, 1: 0.5}),
                   cinema.focus({0: 0, 1: 4}), cinema.shake(1), cinema.memory(), cinema.monitor(1),
                   cinema.gloom(rim, 200, on)]
        plain = film_of(grey, (640, 360, 1), (640, 360, 1)).frame(1)
        for number, effect in enumerate(effects):
            with self.subTest(number):
                frame = film_of(grey, (640, 360, 1), (640, 360, 1), effect).frame(1)
                self.assertGreater(np.abs(frame.astype(int) - plain).max(), 8)


class FilmTest(WorkshopTest):
    SCRIPT = """
        import numpy as np
        from cinema import *
        from flat.picture import Picture
        ramp = Plate(Picture.of(np.linspace((0,) * 3, (1,) * 3, 1280)[None].repeat(720, 0), corner=(0, 0)))
        film = Film("Main_Test", "Mill")
        film.shot(1.5, ramp, (600, 360, 1.5), (680, 360, 1.5))
        film.shot(2, ramp, (600, 360, 1.5), (680, 360, 1.5), dissolve=0.5)
        film.sound(1, "tap")
        film.rain()
        film.say(START, "FILM_TEST")
        film.write()"""

    def setUp(self):
        super().setUp()
        self.write("texts/film.txt", "ID_FILM_TEST;Ready or not.")

    def test_picture_sound_and_panel_are_equally_long(self):
        self.write("a/film.py", self.SCRIPT.replace("START", "-0.2"))
        self.assertEqual(self.make().stderr, "")
        made = self.data / "mill/made/films"
        length = subprocess.run(["ffprobe", "-v", "error", "-show_entries", "format=duration", "-of", "csv=p=0",
                                 made / "Main_Test.ogv"], capture_output=True).stdout
        track = files.read(made / "Main_Test.ogg")
        self.assertAlmostEqual(float(length), 3, delta=0.1)
        self.assertEqual(waves.seconds_of(track), 3)
        self.assertEqual(ElementTree.parse(made / "Main_Test.xml").find(".//FadeIn").get("duration"), "3000")
        light = ElementTree.parse(made / "Main_Test.xml").findall(".//Spline[@name='picture']/Point")
        self.assertEqual([point.get("x") for point in light], ["FF000000", "FFFFFFFF", "FFFFFFFF", "FF000000"])
        rain = ElementTree.parse(made / "Main_Test.xml").findall(".//Spline[@name='rain']/Point")
        self.assertEqual([point.get("x")[:2] for point in rain], ["00", "00", "FF", "00"])
        self.assertAlmostEqual(np.abs(track[:, 0]).argmax() / waves.RATE, 2, delta=0.03)

    def test_words_that_outlast_it_are_refused(self):
        self.write("a/film.py", self.SCRIPT.replace("START", "0.5"))
        self.assertIn('"FILM_TEST" has no time to be read', self.make().stderr)
        self.assertEqual(self.files(), [])
