"""A player in a piece of music, who plays tunes, accompaniments, held chords or the bass."""
import itertools

import numpy as np

from foley.waves import rng
from score import instruments
from score.notes import Note, key
from workshop.job import Mistake


def _from(floor, steps):
    """Yields the keys from `floor` upwards that belong to `steps`, in all octaves. Steps are semitones above C."""
    return (number for number in itertools.count(floor) if number % 12 in steps)


def _upper_steps(chord):
    """Returns the chord's steps for the upper voices. If the chord has four notes and the bass plays the root, the
    upper voices omit the root."""
    return chord.steps[1:] if len(chord.steps) > 3 and chord.bass == chord.steps[0] else chord.steps


class Part:
    """A player with one instrument. New notes are added to the newest section of the piece.

    Tunes are transposed to the key of the section, but `floor` and `bass` are absolute notes."""

    def __init__(self, piece, instrument, level, side):
        self.piece, self.instrument, self.level, self.side = piece, instrument, level, side
        self.notes = []   # (Note, strength)
        self.swells = []  # (first beat, last beat) of each stretch played in one bow stroke or breath

    def sing(self, tune, octave=0, strength=1.0):
        """Plays a tune. Higher and longer notes are a little louder, as if they were sung."""
        section = self.piece.sections[-1]
        if tune.beats > section.beats:
            raise Mistake(f"a tune of {tune.beats:g} beats doesn't fit into a section of {section.beats:g}")
        middle = np.mean([note.key for note in tune.notes])
        for note in tune.up(section.up + 12 * octave).notes:
            height = note.key - section.up - 12 * octave - middle
            self._add(note, strength * (0.94 + 0.012 * height + 0.04 * min(note.length, 2)))
            self._swell(note.start, note.length)
            section.sung.append(note)

    def figure(self, pattern, step=0.5, floor="F3", bass="D2", short=False):
        """Plays an accompaniment that repeats `pattern`, which has one word for every `step` beats.

        B is the bass, 1 to 6 are the chord's notes from `floor` upwards, "123" plays several notes, and "." plays none.
        Unless `short` is set, the notes ring until the chord changes."""
        section = self.piece.sections[-1]
        for at, word in zip(np.arange(0, section.beats, step), itertools.cycle(pattern.split())):
            chord, end = section.chord_at(at)
            keys = dict(zip("123456", _from(key(floor), _upper_steps(chord))), B=next(_from(key(bass), [chord.bass])))
            for rolled, letter in enumerate(word.strip(".")):
                weight = 1.05 if letter == "B" else 0.92 if at % 1 == 0 else 0.82
                self._add(Note(at + 0.02 * rolled, step / 2 if short else end - at, keys[letter]), weight)

    def hold(self, floor="F3", voices=3):
        """Holds the lowest notes of each chord from `floor` upwards, one for each voice. Notes that are also in the
        next chord continue."""
        self._held(lambda chord: itertools.islice(_from(key(floor), _upper_steps(chord)), voices))

    def hold_bass(self, floor="C2"):
        self._held(lambda chord: [next(_from(key(floor), [chord.bass]))])

    def sound(self, seconds):
        clock, instrument = self.piece.clock, self.instrument
        notes = []
        for (start, length, number), strength in self.notes:
            astray = rng.normal(0, 0.007) - instrument.late
            notes.append((clock(start) + astray, clock(start + length) + astray + (instrument.ring or 0.05), number,
                          instrument.touch * strength + rng.normal(0, 2)))
        swells = [(clock(first + fraction * (last - first)), 0.8 + 0.2 * np.sin(np.pi * fraction ** 0.75))
                  for first, last in self.swells for fraction in np.linspace(0, 0.98, 8 + int(8 * (last - first)))]
        return instruments.play(instrument, notes, swells, seconds)

    def _held(self, keys_of):
        section, sounding = self.piece.sections[-1], {}
        changes = [(chord.start * section.metre, set(keys_of(chord))) for chord in section.chords]
        for at, keys in [*changes, (section.beats, set())]:
            for number in sorted(set(sounding) - keys):
                start = sounding.pop(number)
                self._add(Note(start, at - start, number), 1)
            sounding = {number: at for number in keys} | sounding
        for at in range(0, section.beats, 2 * section.metre):
            self._swell(at, 2 * section.metre)

    def _add(self, note, strength):
        section = self.piece.sections[-1]
        if not self.instrument.reaches(note.key):
            raise Mistake(f"key {note.key} is outside the range {self.instrument.lowest} to {self.instrument.highest}")
        arch = 0.94 + 0.1 * np.sin(np.pi * note.start / section.beats)
        self.notes.append((note._replace(start=section.start + note.start), strength * section.strength * arch))

    def _swell(self, start, length):
        if not self.instrument.ring and length >= 1:
            start += self.piece.sections[-1].start
            self.swells.append((start, start + length))
