"""Tests films. Their background pictures, called plates, contain bright spots. These spots show where the film moves a
point of the plate."""
import subprocess
import unittest
from unittest import mock
from xml.etree import ElementTree

import numpy as np

import cinema
from flat.picture import Picture
from foley import files, waves
from tests.support import WorkshopTest
from workshop import job, stills


def plate(*spots, nearness=None, grey=0.0):
    pixels = np.full((720, 1280, 3), grey, np.float32)
    for channel, (x, y) in enumerate(spots):
        pixels[y - 4:y + 4, x - 4:x + 4, channel] = 1
    return cinema.Plate(Picture.of(pixels, corner=(0, 0)), nearness=nearness)


def film_of(plate, first, last, *effects):
    film = cinema.Film("Main_Test", "Mill", 0, 0)
    film.shot(2, plate, first, last, *effects)
    return film


def somebody(heads=(75,), cycle_length=0.0):
    """Returns the portrait of a person 100 pixels high. `heads` contains the x position of the head in each picture.
    Only the head is bright enough for `spot` to find it."""
    rows, columns = np.float32(np.mgrid[:110, :150])

    def taken(head):
        across, down = (columns - head) / 12, (rows - 14) / 12
        is_head = (np.hypot(across, down) < 1)[..., None]
        is_body = (abs(columns - 75) < 9) & (rows > 26) & (rows < 105)
        shape = np.dstack([across, -down, np.sqrt(np.clip(1 - across ** 2 - down ** 2, 0.01, 1))]) * is_head
        colours = is_head * np.float32((0.9, 0.7, 0.6)) + is_body[..., None] * np.float32((0.1, 0.3, 0.3))
        return np.dstack([colours, is_head[..., 0] | is_body, shape]).astype(np.float32)

    timeline = {time: number for number, time in enumerate(
        np.linspace(0, cycle_length or 1, len(heads), not cycle_length).tolist())}
    return stills.Portrait([taken(head) for head in heads], timeline, cycle_length, (75, 105), 100, False)


def somebody_acts(at, height, taken=None, **how):
    """Returns the effect of `act` or `go`, for a portrait that the test supplies."""
    name = f"somebody {len(BROUGHT)}"
    BROUGHT[name] = taken or somebody()
    return (cinema.go if BROUGHT[name].cycle_length else cinema.act)(name, at, height, **how)


def acted(at, height, taken=None, on=None, **how):
    return film_of(on or plate(grey=0.3), (640, 360, 1), (640, 360, 1), somebody_acts(at, height, taken, **how))


BROUGHT, photographed = {}, stills.portrait


def setUpModule():
    unittest.enterModuleContext(mock.patch("workshop.stills.portrait",
                                           lambda name: BROUGHT.get(name) or photographed(name)))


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
        """Shows the same place on two plates, of which one is enlarged. A spot, and effects at this place, must look
        the same on both."""
        flat = np.zeros((180, 320), np.float32)
        finer = np.full((720, 1280, 3), 0.2, np.float32)
        finer[312:328, 592:608, 0] = 1
        plates = (plate((700, 360), grey=0.2, nearness=flat),
                  cinema.Plate(Picture.of(finer, corner=(0, 0)), nearness=flat, part=(400, 200, 2)))
        card, at = Picture.of(np.ones((30, 30, 3))), (750, 380)
        happens = [(), (cinema.glow(at, 60),), (cinema.flame(at, 20),), (cinema.show(card, at),),
                   (somebody_acts((750, 430), 120),), (cinema.mist(280, 480),),
                   (somebody_acts((750, 430), 120, seen="ghost", within=(730, 310, 770, 420), oval=True),),
                   (cinema.in_front(card.moved(*at)),)]
        for number, effects in enumerate(happens):
            with self.subTest(number):
                far, near = (film_of(each, (710, 380, 2.5), (730, 380, 2.5), *effects).frame(0.5) for each in plates)
                self.assertLess(np.abs(np.float32(near) - far).mean(), 0.6)
                self.assertGreater(np.ptp(near), 60)

    def test_who_acts_moves_between_his_pictures_and_keeps_still_before_and_after(self):
        film = acted((640, 460), 200, start=0.5, taken=somebody(heads=(60, 90)))
        before, first, between, last, after = (spot(film.frame(at), 0)[0] for at in (0, 0.5, 1, 1.5, 1.9))
        self.assertAlmostEqual(before, first, delta=0.3)
        self.assertAlmostEqual(between, (first + last) / 2, delta=2)
        self.assertAlmostEqual(last, after, delta=0.3)
        self.assertGreater(last, first + 25)

    def test_who_lives_is_never_quite_still_from_near_and_a_ghost_is(self):
        for seen, is_still in (("alive", False), ("ghost", True)):
            film = acted((640, 360), 60, taken=somebody()._replace(is_near=True), seen=seen)
            self.assertEqual(np.array_equal(*map(film.frame, (0.2, 1.9))), is_still, seen)

    def test_a_walking_person_takes_steps_only_while_moving(self):
        film = acted({0: (500, 460), 1: (600, 460)}, 200, taken=somebody(heads=(50, 110), cycle_length=0.5))
        heads = [spot(film.frame(at), 0)[0] - np.interp(at, (0, 1), (500, 600)) for at in (0.05, 0.5, 0.95, 1.2, 1.9)]
        self.assertGreater(heads[1], heads[0] + 20)  # halfway, one of the two steps is done
        self.assertAlmostEqual(heads[2], heads[0], delta=12)
        self.assertAlmostEqual(heads[3], heads[4], delta=0.3)

    def test_who_acts_is_hidden_by_what_is_nearer_than_his_feet(self):
        pillar = np.zeros((180, 320), np.float32)
        pillar[:, 161:] = 1
        for feet, beside in (((636, 460), None), ((650, 460), (600, 460))):
            frame = acted(feet, 200, beside=beside, on=plate(nearness=pillar, grey=0.1)).frame(1)
            self.assertGreater(frame[:, :636].max(), 90)
            self.assertLess(frame[:, 656:].max(), 40)
        # Without `beside`, nothing hides somebody who was rendered from close up.
        for beside, hidden in ((None, False), ((600, 460), True)):
            near = acted((660, 460), 200, somebody()._replace(is_near=True), beside=beside,
                         on=plate(nearness=pillar, grey=0.1)).frame(1)
            self.assertEqual(near[:, 656:].max() < 40, hidden)

    def test_who_acts_is_seen_behind_panes_only(self):
        panes = [(600, 200, 630, 460), (650, 200, 680, 460)]
        with_him, without = (acted((640, 460), 200, within=panes, opacity=opacity).frame(1) for opacity in (1, 0))
        seen = np.flatnonzero(np.abs(with_him.astype(int) - without).max(axis=(0, 2)) > 8)
        self.assertTrue(all(600 <= column <= 630 or 650 <= column <= 680 for column in seen), seen)
        self.assertGreater(len(seen), 8)

    def test_the_place_lights_him_from_where_it_shines(self):
        pixels = np.full((720, 1280, 3), 0.03, np.float32)
        pixels[200:500, 900:1100] = 1
        lit = cinema.Plate(Picture.of(pixels, corner=(0, 0)))
        for on, *happens in ([lit], [plate(grey=0.03), cinema.become(lit, 1)]):
            for lit_at, is_turned in ((None, False), ((1250, 360), True)):  # the second point is beyond the light
                him = somebody_acts((640, 460), 200, lit_at=lit_at)
                head = film_of(on, (640, 360, 1), (640, 360, 1), him, *happens).frame(1)[190:216, 625:655]
                dark, bright = np.array_split(head.astype(float).mean(axis=(0, 2))[::-1 if is_turned else 1], 2)
                self.assertGreater(bright[-8:].mean(), 1.2 * dark[:8].mean())

    def test_nothing_is_read_through_a_ghost(self):
        stripes = np.where(np.arange(1280) % 16 < 8, 0.1, 0.6)[None, :, None].repeat(720, 0).repeat(3, 2)
        ghost = acted((640, 460), 200, seen="ghost", on=cinema.Plate(Picture.of(stripes, corner=(0, 0)))).frame(1)
        body = ghost[240:300, 626:654].astype(float).mean(axis=(0, 2))
        self.assertLess(np.ptp(body - np.polyval(np.polyfit(range(28), body, 2), range(28))), 16)

    def test_shadows_of_one_light_are_no_darker_where_they_lie_on_each_other(self):
        on, still_camera = plate(grey=0.6), (640, 360, 1)
        both = [somebody_acts((640, 460), 200, seen="shadow", opacity=0.5) for _ in range(2)]
        one, two = (film_of(on, still_camera, still_camera, *effects).frame(1)
                    for effects in (both[:1], [cinema.together(*both)]))
        np.testing.assert_array_equal(one, two)

    def test_who_cannot_do_what_he_is_told_is_named(self):
        BROUGHT.update(stands=somebody(), walks=somebody(heads=(50, 110), cycle_length=0.5))
        for told, name, words in ((cinema.act, "girl-hush", 'nobody was photographed as "girl-hush", only as '),
                                  (cinema.act, "walks", '"walks" takes steps'), (cinema.go, "stands", "takes no steps")):
            with self.assertRaisesRegex(job.Mistake, words):
                told(name, {0: (500, 460), 1: (600, 460)}, 200)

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
                   somebody_acts((10, 300), {0: 50, 1: 250}, opacity=on), cinema.rain(within=(0, 0, 400, 400)),
                   somebody_acts((30, 300), 200, opacity=on, seen="shadow", within=(0, 100, 90, 200)), cinema.dust(),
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

    def test_one_is_drawn_alone_by_the_end_of_its_name_and_an_unknown_one_refused(self):
        self.write("a/film.py", self.SCRIPT.replace("START", "-0.2") + """
        film.name = "Main_Other"
        film.write()""")
        self.assertEqual(self.make("--view", "Other").stderr, "")
        self.assertEqual([sheet.stem for sheet in (self.build / "a/film").glob("*.jpg")], ["Main_Other"])
        self.assertIn('there is no picture or film "Othr"; did you mean "Main_Other"?',
                      self.make("--view", "Othr").stderr)

    def test_words_that_outlast_it_are_refused(self):
        self.write("a/film.py", self.SCRIPT.replace("START", "0.5"))
        self.assertIn('there is too little time to read "FILM_TEST"', self.make().stderr)
        self.assertEqual(self.files(), [])
