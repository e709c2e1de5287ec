"""Tests the sounds and the music. Nobody listens to every build, so the tests measure what an ear would notice."""
import unittest
from xml.etree import ElementTree

import numpy as np

from foley import files, library, loudness, stock, waves
from score import notes
from score.piece import PAUSE
from tests.support import WorkshopTest
from workshop import job


class StockTest(unittest.TestCase):
    def test_loudness_is_that_of_the_standard(self):
        tone = waves.gain(-23) * waves.tone(waves.line(3, 997, 997))
        self.assertAlmostEqual(loudness.overall(waves.stereo(tone)), -23, delta=0.1)

    def test_every_sound_is_equally_loud_begins_at_once_and_ends_in_silence(self):
        for name in stock.STOCK:
            with self.subTest(name):
                sound = library.take("any seed", name)
                height = np.abs(sound)
                self.assertLessEqual(height.max(), loudness.CEILING + 1e-6)
                self.assertTrue(-8 < loudness.loudest(sound) - loudness.SOUND < 0.1)
                self.assertLess(np.argmax(height > 0.02 * height.max()), waves.samples(0.8))
                self.assertLess(height[-20:].max(), 0.001)

    def test_the_name_is_the_seed(self):
        first, other, again = (library.take(name, "drawer_open")[:9000] for name in ("a", "b", "a"))
        self.assertTrue(np.array_equal(first, again))
        self.assertLess(abs(np.corrcoef(first, other)[0, 1]), 0.5)


class SoundsTest(WorkshopTest):
    def run_sounds(self, *lines):
        self.write("a/sounds.py", 'from foley.library import Sounds\nwith Sounds("Mill") as sounds:\n'
                   + "".join(f"    sounds.{line}\n" for line in lines))
        return self.make()

    def test_a_step_lies_where_the_game_looks_and_a_loop_has_no_seam_and_begins_without_a_tick(self):
        self.run_sounds('step("yard", "Open", "latch 0.5 knock")', 'looped("draught", "air_wind")')
        self.assertGreater(waves.seconds_of(files.read(self.data / "sound/Mill/yard_Open.ogg")), 1.1)
        step, declared = ElementTree.parse(self.data / "mill/made/a-sounds.xml").iter("Sound")
        # The game looks for an action's sound under this path. If no document declares the sound, the game plays it
        # more softly.
        self.assertEqual((step.get("name"), step.get("volume")), ("sound/Mill/yard_Open.ogg", str(library.VOLUME)))
        self.assertEqual((declared.get("name"), declared.get("looped")), ("draught", "true"))
        loop = files.read(self.data / declared.get("filename").removeprefix("data/"))
        self.assertEqual(waves.seconds_of(loop), 32)
        self.assertLess(files.seam(loop), 1.5)
        self.assertLess(np.abs(loop[0]).max(), 0.012)

    def test_a_misspelt_word_is_one_line(self):
        result = self.run_sounds('step("yard", "Open", "latch draewr_open")')
        self.assertRegex(result.stderr,
                         r'^art/a/sounds.py:3: there is no sound "draewr_open"; did you mean drawer_open.*\n$')
        self.assertEqual(self.files(), [])


class MusicTest(WorkshopTest):
    def test_what_cannot_be_played_is_refused(self):
        for read, text in (notes.tune, "C4:3 | C4:2"), (notes.tune, "H4"), (notes.chords, "Dm Cx"):
            with self.subTest(text), self.assertRaises(job.Mistake):
                read(text)

    def test_a_piece_sounds_its_notes_in_time_and_in_its_key(self):
        self.write("a/song.py", """
            from score.instruments import FLUTE
            from score.notes import tune
            from score.piece import Piece
            piece = Piece("Song", 2, 60, up=2, sway=0)
            piece.section("Dm Dm")
            piece.part(FLUTE).sing(tune("A4:2 | Bb4:2"))
            piece.write(looped=True)""")
        self.assertIn("two notes clash in bar 2", self.make().stdout)
        sound = files.read(self.data / "music/song.ogg").mean(axis=1)
        self.assertEqual(waves.seconds_of(sound), 4)
        for second, name in (1, "B4"), (3, "C5"):
            strongest = np.abs(np.fft.rfft(sound[second * waves.RATE:][:waves.RATE])).argmax()
            self.assertAlmostEqual(strongest, notes.hertz(notes.key(name)), delta=6)

    def test_the_games_music_is_long_equally_loud_and_never_breaks_off(self):
        for file in sorted(set(job.DATA.glob("music/*.ogg")) - {job.DATA / "music/silence.ogg"}):
            with self.subTest(file.name):
                heard = files.read(file)
                self.assertGreater(waves.seconds_of(heard), 120)
                gain_db = 2 if file.stem == "waltz" else 0  # the menu's music is louder
                self.assertAlmostEqual(loudness.overall(heard), loudness.MUSIC + gain_db, delta=0.7)
                if file.stem == "keepsakes":  # the only piece that loops
                    self.assertLess(files.seam(heard), 1.5)
                    continue
                # The game fades each piece in, which would swallow notes at the very start.
                self.assertLess(np.abs(heard[:waves.samples(0.7)]).max(), 0.001)
                self.assertLess(loudness.loudest(heard[-waves.samples(PAUSE + 0.5):]), loudness.MUSIC - 20)
