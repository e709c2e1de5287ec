"""Basic functions for sounds: time, noise, filters, envelopes and mixing.

A sound is an array of samples, with two columns if it is stereo. A curve is an array with a pitch, speed or strength
for each sample. `noise` and `wander` end as they begin, so a sound that is made only of them repeats without a seam."""
import zlib

import numpy as np
from scipy import fft, signal

RATE = 44100
rng = np.random.RandomState()


def seed(name):
    """Seeds the random numbers, so that the same name always gives the same sound."""
    rng.seed(zlib.crc32(str(name).encode()))


def about(value, spread=0.12):
    return value * np.exp(rng.uniform(-spread, spread))


def samples(seconds):
    return int(round(seconds * RATE))


def seconds_of(sound):
    return len(sound) / RATE


def times(seconds):
    return np.arange(samples(seconds)) / RATE


def gain(decibels):
    return 10 ** (decibels / 20)


def unit_peak(sound):
    """Scales a sound to a peak of 1."""
    return sound / max(np.abs(sound).max(), 1e-12)


def unit_power(sound):
    """Scales a sound to a power of 1."""
    return sound / max(sound.std(), 1e-12)


# --- Curves


def line(seconds, *values):
    """A curve that runs in straight lines from value to value. The values are evenly spaced in time."""
    return np.interp(np.linspace(0, 1, samples(seconds)), np.linspace(0, 1, len(values)), values)


def swell(seconds, peak=0.5):
    """A curve that rises smoothly from 0 to 1 and falls back to 0. `peak` is the fraction of the time at which it
    reaches 1."""
    return np.sin(np.interp(np.linspace(0, 1, samples(seconds)), (0, peak, 1), (0, np.pi / 2, np.pi))) ** 2


def dying(seconds, attack=0.001):
    """A curve that rises quickly and then dies away: at its end, it has lost 60 decibels."""
    time = times(seconds)
    return (1 - np.exp(-time / attack)) * np.exp(-6.9 * time / seconds)


def wander(seconds, speed):
    """A curve of random values from 0 to 1, about `speed` a second, joined smoothly."""
    points = rng.rand(max(3, round(seconds * speed)))
    step, fraction = np.divmod(np.linspace(0, len(points), samples(seconds), endpoint=False), 1)
    step, fraction = step.astype(int), fraction * fraction * (3 - 2 * fraction)
    return points[step] * (1 - fraction) + points[(step + 1) % len(points)] * fraction


def fade(sound, start=0.003, end=0.03):
    count = len(sound)
    ramp = np.minimum(np.arange(count) / max(1, samples(start)), np.arange(count)[::-1] / max(1, samples(end)))
    return (sound.T * np.sin(np.pi / 2 * np.minimum(ramp, 1)) ** 2).T


# --- Sources


def tone(pitch, *overtones):
    """A tone that follows a curve of pitches. `overtones` are the strengths of the second and all higher harmonics."""
    phase = 2 * np.pi * np.cumsum(pitch) / RATE
    return sum(strength * np.sin(number * phase) for number, strength in enumerate((1, *overtones), 1))


def pulses(rate, jitter=0.0):
    """Single impulses. `rate` is a curve of impulses a second. Each impulse comes early or late by about `jitter` of a
    period."""
    turns = np.cumsum(rate) / RATE
    wanted = np.arange(0.5, turns[-1])
    places = np.interp(wanted + jitter * rng.randn(len(wanted)), turns, np.arange(len(turns)))
    first, fraction = np.divmod(places, 1)
    first, count = first.astype(int), len(turns)
    return (np.bincount(first, 1 - fraction, count + 1) + np.bincount(first + 1, fraction, count + 1))[:count]


def crackle(density):
    """Impulses at random times; `density` is a curve of impulses a second. As in nature, most are weak and a few are
    strong."""
    happens = rng.rand(len(density)) < density / RATE
    return happens * rng.randn(len(density)) * rng.rand(len(density)) ** 2


def passing(frequencies, low, high, order=2):
    """Returns how much of each frequency a band-pass filter from `low` to `high` lets through."""
    frequencies = np.maximum(frequencies, 1)
    return ((1 + (low / frequencies) ** (2 * order)) * (1 + (frequencies / high) ** (2 * order))) ** -0.5


def peak_at(frequencies, middle, width):
    """Returns how much of each frequency a resonance at the frequency `middle` lets through."""
    return 1 / (1 + (2 * (frequencies - middle) / width) ** 2)


def filtered(sound, response):
    """Filters a sound as if it were repeated, so that the end of a loop still fits its beginning.
    `response(frequencies)` returns how much of each frequency is kept."""
    return fft.irfft(fft.rfft(sound.T) * response(fft.rfftfreq(len(sound), 1 / RATE)), len(sound)).T


def noise(seconds, low=20, high=16000, order=2):
    return unit_power(filtered(rng.randn(samples(seconds)), lambda frequencies: passing(frequencies, low, high, order)))


def shaped(sound, response, window=1024):
    """Filters a sound with a filter that changes over time. `response(frequencies, at)` gets a row of frequencies and a
    column of sample numbers, and returns how much of each frequency is kept at each of these samples."""
    middles = np.linspace(0, len(sound), max(4, 4 * len(sound) // window), endpoint=False).astype(int)[:, None]
    places, taper = (middles + np.arange(window) - window // 2) % len(sound), signal.get_window("hann", window)
    frames = fft.irfft(fft.rfft(sound[places] * taper) * response(fft.rfftfreq(window, 1 / RATE), middles)) * taper
    weights = np.bincount(places.ravel(), np.tile(taper ** 2, len(middles)))
    return np.bincount(places.ravel(), frames.ravel()) / weights


def band(sound, low=None, high=None, order=2):
    kind, edges = ("band", (low, high)) if low and high else ("high", low) if low else ("low", high)
    return signal.sosfilt(signal.butter(order, edges, kind, fs=RATE, output="sos"), sound, axis=0)


def convolved(sound, body):
    """Returns the sound as a body or room changes it. `body` is the response of this body or room to a single
    impulse."""
    return signal.oaconvolve(sound, body)


# --- Putting together


def stereo(sound, side=0.0):
    """Returns a stereo sound. `side` runs from -1 (left) to 1 (right)."""
    angle = (side + 1) * np.pi / 4
    return (sound if sound.ndim == 2 else sound[:, None]) * np.sqrt(2) * np.array([np.cos(angle), np.sin(angle)])


def mix(*parts):
    """Mixes sounds. A part that begins later is given as (seconds, sound)."""
    parts = [part if isinstance(part, tuple) else (0, part) for part in parts]
    wide = any(sound.ndim == 2 for _, sound in parts)
    length = max(samples(at) + len(sound) for at, sound in parts)
    total = np.zeros((length, 2) if wide else length)
    for at, sound in parts:
        total[samples(at):samples(at) + len(sound)] += stereo(sound) if wide else sound
    return total


def fitted(sound, seconds):
    """Cuts a sound to this length, or fills it up with silence."""
    count = samples(seconds)
    return np.pad(sound[:count], [(0, max(0, count - len(sound))), (0, 0)][:sound.ndim])


def as_loop(sound, seconds):
    """Makes a loop of this length: if the sound is longer, the rest is mixed into the beginning."""
    count = samples(seconds)
    return sum(fitted(sound[start:], seconds) for start in range(0, len(sound), count))


def scattered(seconds, count, make):
    """Mixes `count` sounds of `make()`, which are spread over the whole length. Their distances and strengths vary."""
    moments = (np.arange(count) + rng.uniform(0, 0.8, count)) * seconds / count
    return mix(*((at, make() * rng.uniform(0.35, 1)) for at in moments))


def trimmed(sound, floor=-54):
    """Removes the silence at the end of a sound."""
    strength = np.abs(sound).reshape(len(sound), -1).max(axis=1)
    return fade(sound[:np.flatnonzero(strength > strength.max() * gain(floor))[-1] + samples(0.01)], 0, 0.02)
