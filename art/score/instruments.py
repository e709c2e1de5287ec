"""The instruments of the General MIDI sound font, and the function that plays notes on them."""
import subprocess
import tempfile
from pathlib import Path
from typing import NamedTuple

import mido
import numpy as np

from foley.waves import RATE
from score.notes import key
from workshop import job

FONT = "/usr/share/sounds/sf2/FluidR3_GM.sf2"
TICKS = 1920  # MIDI ticks a second: 960 a beat, at the default tempo of 120 beats a minute


class Instrument(NamedTuple):
    program: int
    lowest: str
    highest: str
    touch: int          # the MIDI velocity (up to 127) of a note with the strength 1
    ring: float = 0.0   # seconds that a struck or plucked note rings on; 0 for instruments with sustained notes
    late: float = 0.0   # seconds from a note's start until it can be heard. Notes are started that much earlier

    def reaches(self, number):
        return key(self.lowest) <= number <= key(self.highest)


PIANO = Instrument(0, "A0", "C8", 50, ring=0.15)
ELECTRIC_PIANO = Instrument(4, "E1", "E7", 50, ring=0.1)
HARPSICHORD = Instrument(6, "F1", "F6", 60, ring=0.05)
CELESTA = Instrument(8, "C3", "C8", 62, ring=0.9)
MUSIC_BOX = Instrument(10, "C4", "C8", 76, ring=1.2)
VIBRAPHONE = Instrument(11, "F3", "G5", 56, ring=0.4)  # higher notes of the sound font are faint
MARIMBA = Instrument(12, "C2", "C7", 56, ring=0.3)
BELLS = Instrument(14, "F3", "G5", 60, ring=5)
ORGAN = Instrument(19, "C2", "C7", 50)
GUITAR = Instrument(24, "E2", "B5", 60, ring=0.1)
VIOLIN = Instrument(40, "G3", "A6", 66, late=0.04)
VIOLA = Instrument(41, "C3", "E6", 66, late=0.04)
CELLO = Instrument(42, "C2", "A5", 66, late=0.04)
BASS = Instrument(43, "E1", "G3", 62, late=0.04)
TREMOLO = Instrument(44, "C2", "C7", 62, late=0.03)
PLUCKED = Instrument(45, "E1", "C6", 62, ring=0.3)
HARP = Instrument(46, "C1", "G7", 60, ring=0.3)
TIMPANI = Instrument(47, "C2", "A3", 50, ring=1.5)
STRINGS = Instrument(48, "E1", "C7", 58, late=0.04)
SLOW_STRINGS = Instrument(49, "E1", "C7", 56, late=0.15)
CHOIR = Instrument(52, "E2", "A5", 56, late=0.1)
HUMMING = Instrument(53, "E3", "A5", 58, late=0.03)
HORN = Instrument(60, "B1", "F5", 54, late=0.03)
OBOE = Instrument(68, "Bb3", "F6", 62, late=0.01)
COR_ANGLAIS = Instrument(69, "E3", "A5", 62, late=0.01)
BASSOON = Instrument(70, "Bb1", "C5", 62, late=0.01)
CLARINET = Instrument(71, "D3", "F6", 60, late=0.01)
FLUTE = Instrument(73, "C4", "C7", 62, late=0.02)
GLASSES = Instrument(92, "C3", "C7", 62, late=0.2)


def _messages(notes, swells):
    """Yields (seconds, MIDI message). If a key is struck again, its old note ends just before. Otherwise, the end of
    the old note would cut off the new one."""
    next_blow = {}
    for start, end, number, velocity in sorted(notes, reverse=True):
        end = min(end, next_blow.get(number, np.inf) - 0.004)
        next_blow[number] = start
        if end > start:
            yield start, mido.Message("note_on", note=number, velocity=int(np.clip(velocity, 8, 120)))
            yield end, mido.Message("note_off", note=number)
    for at, fraction in swells:
        yield at, mido.Message("control_change", control=11, value=round(127 * fraction))


def play(instrument, notes, swells, seconds):
    """Returns the sound of one part, without the echo of a room. `notes` are (start, end, key, velocity), `swells` are
    (seconds, fraction of the full volume)."""
    job.credit("Frank Wen", "MIT", "Fluid R3 sound font")
    track, now = mido.MidiTrack([mido.Message("program_change", program=instrument.program)]), 0
    last = seconds, mido.Message("control_change", control=123)
    for at, message in sorted([*_messages(notes, swells), last], key=lambda event: event[0]):
        ticks = round(max(0, at) * TICKS)
        track.append(message.copy(time=ticks - now))
        now = ticks
    with tempfile.TemporaryDirectory() as folder:
        written, heard = Path(folder, "part.mid"), Path(folder, "part.raw")
        score = mido.MidiFile(ticks_per_beat=TICKS // 2)
        score.tracks.append(track)
        score.save(written)
        subprocess.run(["fluidsynth", "-niq", "-R0", "-C0", "-g1", f"-r{RATE}", "-Traw", "-Ofloat", "-F", heard,
                        "-o", "synth.dynamic-sample-loading=1", FONT, written], check=True, capture_output=True)
        return np.fromfile(heard, np.float32).reshape(-1, 2).astype(float)
