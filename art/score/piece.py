"""Combines the sections and players of a piece of music, and writes its sound files."""
import dataclasses
import itertools

import numpy as np

from foley import files, loudness, rooms, sheet, waves
from score import notes
from score.part import Part
from workshop import job

# Seconds. UPBEAT is the time before the first beat, because some instruments start early. TAIL is the time after the
# last beat, in which the last notes die away.
UPBEAT, TAIL = 0.25, 6
# Seconds of silence. FADE_IN comes before a piece, because the game fades each piece in. PAUSE comes after a piece, and
# is short, because most puzzles have no other background sound.
FADE_IN, PAUSE = 0.75, 1.5


@dataclasses.dataclass
class Section:
    start: int   # beats
    metre: int
    chords: list
    up: int
    strength: float
    sung: list = dataclasses.field(default_factory=list)

    @property
    def beats(self):
        return round(self.chords[-1].start + self.chords[-1].length) * self.metre

    def chord_at(self, beat):
        """Returns the chord on this beat, and the beat on which the chord ends."""
        chord = next(chord for chord in reversed(self.chords) if chord.start * self.metre <= beat + 1e-6)
        return chord, (chord.start + chord.length) * self.metre

    def clashes(self):
        """Yields the beats on which a long note lies a semitone above a note of its chord, or of another tune."""
        long = self.metre / 3
        for start, length, key in self.sung:
            steps = self.chord_at(start + length / 2)[0].steps
            if length > long and key % 12 not in steps and (key - 1) % 12 in steps:
                yield start
        for low, high in itertools.permutations(self.sung, 2):
            together = min(low.start + low.length, high.start + high.length) - max(low.start, high.start)
            if together >= long and high.key - low.key in (1, 13, 25):
                yield max(low.start, high.start)


class Piece:
    """A piece of music. Its files are named after its recipe. Write every piece in D: `up` transposes it by this number
    of semitones.

    `sway` is the amount of rubato: the piece slows down in every fourth bar, and more at the end of a section."""

    def __init__(self, title, metre, tempo, up=0, sway=1.0, room=rooms.CONCERT):
        self.title, self.metre, self.tempo, self.up, self.sway, self.room = title, metre, tempo, up, sway, room
        self.name, self.parts, self.sections = job.NAME.rpartition("/")[2], [], []

    def part(self, instrument, level=0, side=0.0):
        """Adds a player. `level` is the player's loudness in decibels, relative to the other players. The loudness is
        measured, so it doesn't depend on the instrument."""
        self.parts.append(Part(self, instrument, level, side))
        return self.parts[-1]

    def section(self, chords, strength=1.0, up=0):
        up += self.up
        self.sections.append(Section(self.beats, self.metre, notes.chords(chords, up), up, strength))

    @property
    def beats(self):
        return sum(section.beats for section in self.sections)

    def clock(self, beat):
        """Returns the time of a beat in the mixed piece, in seconds."""
        return UPBEAT + np.interp(beat, np.arange(len(self._moments)), self._moments)

    def mixed(self):
        """Returns the sound of the whole piece, with the last notes ringing on, and the length of a loop in seconds."""
        waves.seed(self.name)
        self._moments = np.cumsum([0, *(seconds for section in self.sections for seconds in self._pace(section))])
        seconds, total = self._moments[-1], 0
        for part in self.parts:
            sound = waves.stereo(waves.fitted(part.sound(seconds + TAIL), seconds + TAIL), part.side)
            total = total + sound * waves.gain(part.level - loudness.overall(sound))
        return rooms.with_echo(self.room, waves.band(total, 38, 9000)), seconds

    def write(self, looped=False, to_keep=False, gain_db=0):
        """Writes the piece to its file. The game plays it once, and then the next piece of its theme.

        A `looped` piece repeats for ever: its end rings on into its beginning. With `to_keep`, an MP3 copy is written,
        too, which the player can save in the bonus section."""
        for section in self.sections:
            for beat in sorted(set(section.clashes())):
                job.warn(f"two notes clash in bar {int(section.start + beat) // self.metre + 1}")
        sound, seconds = self.mixed()
        once = waves.trimmed(sound)
        if looped:
            heard, write = waves.as_loop(sound, seconds), files.write_loop
        else:
            quiet = [waves.samples(FADE_IN), waves.samples(PAUSE)]
            heard, write = np.pad(once, [quiet, (0, 0)]), files.write_vorbis
        heard = loudness.levelled(heard, loudness.MUSIC + gain_db, loudness.overall)
        write(job.out(f"music/{self.name}.ogg"), heard, quality=1)
        sheet.draw({self.title: heard}, job.BUILD / job.NAME / "sheet.jpg", columns=1, height=260)
        if to_keep:
            copy = loudness.levelled(once, loudness.MUSIC + 3, loudness.overall)
            files.write_mp3(job.out(f"bonus_music/{self.name}.mp3"), copy, title=self.title, album="Dusk Hollow")

    def _pace(self, section):
        middles = (np.arange(section.beats) + 0.5) / self.metre  # the middle of each beat, in bars
        lingering = 0.05 * np.clip(middles % 4 - 3, 0, 1) + 0.16 * np.clip(1 + (middles - middles[-1]) / 1.5, 0, 1) ** 2
        return 60 / self.tempo * (1 + self.sway * lingering)
