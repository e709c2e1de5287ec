"""Voices of people and animals. Whispers and cries are a breath or a buzz, shaped by the resonances of a mouth."""
import numpy as np

from foley.waves import (about, fade, gain, line, noise, passing, peak_at, pulses, rng, samples, shaped, swell, tone,
                         unit_peak, wander)

# For each letter: three resonances of a child's mouth in Hz, the strength in decibels, and the length in seconds. "S"
# is "sh", "A" is the sound in "cup".
LETTERS = {
    "a": (1000, 1500, 3200, 0, 0.13), "A": (850, 1550, 3300, 0, 0.12), "e": (680, 2500, 3500, 0, 0.12),
    "i": (400, 3100, 3700, -2, 0.12), "o": (650, 1050, 3200, 0, 0.13), "u": (450, 1100, 3200, -3, 0.11),
    "r": (550, 1600, 2100, -4, 0.08), "l": (450, 1400, 3400, -7, 0.07), "w": (380, 850, 2900, -8, 0.07),
    "m": (320, 1200, 2700, -15, 0.08), "n": (320, 1900, 3000, -15, 0.07), "h": (800, 1800, 3200, -9, 0.08),
    "s": (6000, 7500, 9000, -5, 0.15), "S": (3000, 4200, 6000, -3, 0.16), "f": (2000, 5000, 8000, -17, 0.1),
    "t": (4000, 5200, 7000, -2, 0.04), "k": (1700, 2200, 4500, 0, 0.04), "p": (700, 1400, 3000, -4, 0.03),
    "d": (2200, 3600, 4800, -8, 0.03), " ": (600, 1600, 3200, -50, 0.1),
}
STOPS = "tkpd"  # the mouth closes before these letters


def _mouth(spelling, pace):
    """Returns the three resonances of the mouth and the strength of the voice while it speaks `spelling`. Each has a
    value for every sample."""
    moments, values, at = [], [], 0
    for letter in f" {spelling} ":
        *shape, strength, seconds = LETTERS[letter]
        seconds = about(seconds / pace)
        if letter in STOPS:
            moments += [at + 0.01, at + 0.05]
            values += [(*shape, -50)] * 2
            at += 0.045
        moments += [at + 0.25 * seconds, at + 0.75 * seconds]
        values += [(*shape, strength)] * 2
        at += seconds
    time = np.linspace(0, at, samples(at))
    *shape, strength = (np.interp(time, moments, column) for column in zip(*values))
    return shape, gain(strength)


def whisper(spelling, pace=0.8, size=1.0):
    """Whispered words, spelt by their sound with the keys of LETTERS. The larger `size` is, the older the voice
    sounds."""
    shape, strength = _mouth(spelling, pace)

    def response(frequencies, at):
        peaks = sum(weight * peak_at(frequencies * size, each[at], 120 + 0.1 * each[at])
                    for each, weight in zip(shape, (0.8, 1, 0.7)))
        return peaks / np.linalg.norm(peaks, axis=1, keepdims=True) * passing(frequencies, 350, 11000)

    return unit_peak(fade(shaped(rng.randn(len(strength)), response, 512) * strength))


def cry(seconds, pitches, resonances, rough=0.0):
    """The cry of an animal: a buzz that follows `pitches`. `rough` makes it hoarse."""
    pitch = about(1, 0.06) * line(seconds, *pitches) * (0.985 + 0.03 * wander(seconds, 30))
    flutter = 1 + rough * tone(line(seconds, 75, 62))
    source = (unit_peak(pulses(pitch, 0.025 * rough)) + 0.03 * rough * noise(seconds)) * flutter

    def response(frequencies, _):
        return sum(peak_at(frequencies, middle, 0.35 * middle) / number for number, middle in enumerate(resonances, 1))

    return unit_peak(shaped(source, response, 512) * swell(seconds, 0.25) ** 0.5)


def whistle(seconds, *pitches, quaver=0.0):
    """The whistle of a bird or a pipe: nearly a pure tone, with a little breath."""
    shake = tone(line(seconds, 13, 11))
    pitch = line(seconds, *pitches) * (1 + 0.03 * quaver * shake) * (0.995 + 0.01 * wander(seconds, 40))
    breath = 0.04 * noise(seconds, 0.8 * min(pitches), 1.5 * max(pitches))
    return unit_peak((tone(pitch, 0.08, 0.03) + breath) * swell(seconds, 0.35) ** 0.6 * (1 + 0.6 * quaver * shake))
