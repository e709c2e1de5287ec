"""The game's waltz: a music box, a piano that remembers it, and strings behind the wall.

The piece is played twice and the second time kept, so that its end rings on into its beginning."""
import os
import subprocess

import mido
import numpy as np

from workshop import job

DATA, BUILD = job.OUT, job.BUILD
BEAT, RATE = 60 / 76, 44100
rng = np.random.default_rng(8)
STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def note(name):
    return STEPS[name[0]] + (1 if "#" in name else -1 if "b" in name else 0) + 12 * (int(name[-1]) + 1)


# one bar a line: bass, two chord tones, then the melody as "note:beats"
THEME = """
D2 F3 A3   A5:2 F5:1
C2 F3 A3   E5:1 F5:1 D5:1
B1b D3 F3  D5:1.5 F5:.5 Bb5:1
A1 G3 C#4  A5:2 G5:1
G1 Bb3 D4  Bb5:1 A5:1 G5:1
F1 A3 D4   F5:2 D5:1
E2 G3 Bb3  E5:1 G5:1 Bb5:1
A1 G3 C#4  A5:2 C#5:1
D2 F3 A3   D5:1 F5:1 A5:1
F2 A3 C4   C6:2 A5:1
Bb1 D4 F4  Bb5:1 D6:1 Bb5:1
A1 C4 F4   A5:2 F5:1
G1 Bb3 D4  G5:1 Bb5:1 D6:1
D2 F3 A3   A5:1.5 G5:.5 F5:1
A1 E3 G3   E5:1 G5:1 C#5:1
D2 F3 A3   D5:3
Bb1 D3 F3  F4:3
C2 E3 G3   G4:2 E4:1
A1 C3 E3   E4:3
D2 F3 A3   A4:2 F4:1
G1 Bb3 D4  D4:1 G4:1 Bb4:1
C2 E3 Bb3  Bb4:2 A4:1
F2 A3 C4   A4:2 F4:1
A1 G3 C#4  E4:1 G4:1 C#5:1
D2 F3 A3   A5:2 F5:1
C2 F3 A3   E5:1 F5:1 D5:1
Bb1 D3 F3  D5:1.5 F5:.5 Bb5:1
G1 Bb3 D4  D6:2 Bb5:1
A1 D4 F4   A5:1 F5:1 D5:1
A1 G3 C#4  E5:1.5 F5:.5 E5:1
D2 F3 A3   D5:3
A1 E3 G3   E5:1 G5:1 C#5:1
"""
BARS = [line.replace("B1b", "Bb1").split() for line in THEME.strip().splitlines()]
LENGTH = len(BARS) * 3 * BEAT

events = []                                   # (seconds, message)


def play(channel, key, start, length, loud):
    start += rng.normal(0, 0.012) + 0.05
    events.append((start, mido.Message("note_on", channel=channel, note=key, velocity=int(np.clip(loud + rng.normal(0, 4), 8, 120)))))
    events.append((start + length, mido.Message("note_off", channel=channel, note=key)))


BOX, PIANO, STRINGS, CELLO, VOICES = range(5)
for channel, (program, volume, side) in enumerate(((10, 92, 74), (0, 74, 52), (48, 46, 64), (42, 62, 44), (52, 30, 80))):
    events += [(0, mido.Message("program_change", channel=channel, program=program)), (0, mido.Message("control_change", channel=channel, control=7, value=volume)),
               (0, mido.Message("control_change", channel=channel, control=10, value=side)), (0, mido.Message("control_change", channel=channel, control=91, value=95))]
for turn in range(2):
    for bar, (bass, low, high, *melody) in enumerate(BARS):
        start = turn * LENGTH + bar * 3 * BEAT
        part = bar // 8
        play(PIANO, note(bass) + 12, start, 2.8 * BEAT, 46)
        for beat in (1, 2):
            for key in (low, high):
                play(PIANO, note(key), start + beat * BEAT + (0.02 if key == high else 0), 0.9 * BEAT, 30 - 3 * beat)
        if part != 0:                         # strings enter late and stay soft
            for key in (bass, low, high):
                play(STRINGS, note(key) + (12 if key == bass else 0), start, 3.05 * BEAT, 38 if part != 2 else 50)
        if part == 2:
            play(VOICES, note(high) + 12, start, 3.05 * BEAT, 44)
        at = start
        for step in melody:
            name, beats = step.split(":")
            length = float(beats) * BEAT
            if part == 2:                     # the tune sinks to the cello; the box only drips above it
                play(CELLO, note(name) - 0, at, length * 1.02, 66)
            else:
                play(BOX, note(name), at, length * 1.6, 74 if part != 1 else 80)
                if part == 3:
                    play(PIANO, note(name) - 12, at + 0.015, length, 36)
            at += length
        if part == 2 and bar % 2:
            for i, key in enumerate((low, high, low)):
                play(BOX, note(key) + 24, start + i * BEAT, BEAT, 40)

tune = mido.MidiFile(ticks_per_beat=960)
track = mido.MidiTrack()
tune.tracks.append(track)
now = 0
for when, message in sorted(events, key=lambda e: (e[0], e[1].type != "note_off")):
    ticks = int(max(0, when) * 960 * 2)       # at 120 beats a minute
    track.append(message.copy(time=ticks - now))
    now = ticks
tune.save(f"{BUILD}/waltz.mid")
subprocess.run(["fluidsynth", "-ni", "-q", "-g", "0.7", "-r", str(RATE), "-F", f"{BUILD}/waltz.wav", "-o", "synth.reverb.room-size=0.82", "-o", "synth.reverb.level=0.7",
                "-o", "synth.reverb.damp=0.35", "-o", "synth.reverb.width=0.9", "/usr/share/sounds/sf2/FluidR3_GM.sf2", f"{BUILD}/waltz.mid"], check=True)
os.makedirs(f"{DATA}/music", exist_ok=True)
subprocess.run(["ffmpeg", "-v", "error", "-y", "-ss", str(LENGTH), "-t", str(LENGTH), "-i", f"{BUILD}/waltz.wav", "-af", "highpass=f=35,lowpass=f=9500,volume=3.4,alimiter=limit=0.8",
                "-map_metadata", "-1", "-fflags", "+bitexact", "-flags:a", "+bitexact", "-c:a", "libvorbis", "-q:a", "3", f"{DATA}/music/waltz.ogg"], check=True)

# "null" and "silence" play this in place of other music.
subprocess.run(["ffmpeg", "-v", "error", "-y", "-f", "lavfi", "-i", f"anullsrc=r={RATE}:cl=mono", "-t", "2", "-map_metadata", "-1", "-fflags", "+bitexact",
                "-flags:a", "+bitexact", "-c:a", "libvorbis", "-q:a", "0", f"{DATA}/music/silence.ogg"], check=True)
