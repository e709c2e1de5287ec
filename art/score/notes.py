"""Reads the notes, tunes and chords of pieces. A key is a MIDI number: 60 is C4, the middle C."""
import re
from typing import NamedTuple

from workshop.job import Mistake

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
KINDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "maj7": (0, 4, 7, 11),
         "6": (0, 4, 7, 9), "m6": (0, 3, 7, 9), "sus": (0, 5, 7), "sus2": (0, 2, 7), "dim": (0, 3, 6),
         "m7b5": (0, 3, 6, 10), "add9": (0, 4, 7, 14), "madd9": (0, 3, 7, 14), "5": (0, 7, 12)}


def _step(name):
    return STEPS[name[0]] + name.count("#") - name[1:].count("b")


def key(name):
    if not re.fullmatch(r"[A-G][#b]?\d", name):
        raise Mistake(f'"{name}" is not a note')
    return _step(name) + 12 * (int(name[-1]) + 1)


def hertz(number):
    return 440 * 2 ** ((number - 69) / 12)


class Note(NamedTuple):
    start: float  # beats
    length: float
    key: int


class Tune(NamedTuple):
    notes: tuple
    beats: float

    def up(self, semitones):
        return Tune(tuple(note._replace(key=note.key + semitones) for note in self.notes), self.beats)

    def slower(self, factor):
        return Tune(tuple(Note(start * factor, length * factor, key) for start, length, key in self.notes),
                    self.beats * factor)

    def cut(self, first, last):
        """Returns the part from the beat `first` up to, but not including, the beat `last`."""
        return Tune(tuple(Note(start - first, min(length, last - start), key) for start, length, key in self.notes
                          if first <= start < last), last - first)

    def then(self, other):
        later = tuple(note._replace(start=note.start + self.beats) for note in other.notes)
        return Tune(self.notes + later, self.beats + other.beats)

    def times(self, count):
        return self if count == 1 else self.then(self.times(count - 1))


def tune(text):
    """Reads a tune, such as "A4:1.5 F4:.5 F4:2 | r:3 D4": notes and rests (r), each with its beats.

    A note without a number lasts one beat. All bars must have the same length."""
    notes, at, lengths = [], 0, []
    for bar in text.split("|"):
        began = at
        for word in bar.split():
            name, _, beats = word.partition(":")
            if name != "r":
                notes.append(Note(at, float(beats or 1), key(name)))
            at += float(beats or 1)
        lengths.append(at - began)
        if abs(lengths[-1] - lengths[0]) > 1e-6:
            raise Mistake(f'the bar "{bar.strip()}" has {lengths[-1]:g} beats, but the first bar has {lengths[0]:g}')
    return Tune(tuple(notes), at)


class Chord(NamedTuple):
    start: float  # bars
    length: float
    steps: tuple  # semitones above C, from 0 to 11. The chord's root comes first
    bass: int


def chords(text, up=0):
    """Reads chords, such as "Dm Bbmaj7 Gm,A7 Dm/F". Each word fills one bar. Chords that are joined by commas share a
    bar evenly."""
    found = []
    for bar, word in enumerate(text.split()):
        names = word.split(",")
        for number, name in enumerate(names):
            parts = re.fullmatch(r"([A-G][#b]?)(\w*)(?:/([A-G][#b]?))?", name)
            if not parts or parts[2] not in KINDS:
                raise Mistake(f'"{name}" is not a chord')
            steps = tuple((_step(parts[1]) + step + up) % 12 for step in KINDS[parts[2]])
            found.append(Chord(bar + number / len(names), 1 / len(names), steps,
                               (_step(parts[3] or parts[1]) + up) % 12))
    return found
