"""Makes every sound from noise, tones and one small room's echo."""
import os
import subprocess

import numpy as np
from scipy.signal import butter, fftconvolve, sosfilt

from workshop import job

DATA = job.OUT
RATE = 44100
rng = np.random.default_rng(3)


def seconds(length):
    return np.arange(int(length * RATE)) / RATE


def band(sound, low, high, order=2):
    kind, edges = ("band", (low, high)) if low and high else ("high", low) if low else ("low", high)
    return sosfilt(butter(order, edges, kind, fs=RATE, output="sos"), sound)


def noise(length, low=None, high=None, order=2):
    return band(rng.normal(0, 1, int(length * RATE)), low, high, order)


def fade(sound, start=0.005, end=0.05):
    n, m = int(start * RATE), int(end * RATE)
    sound = sound.copy()
    sound[:n] *= np.linspace(0, 1, n)
    sound[-m:] *= np.linspace(1, 0, m)
    return sound


def room(sound, length=0.9, wet=0.3, dark=3500):
    """The same wooden room around all that happens in it; left and right hear it differently."""
    sides = []
    for _ in range(2):
        echo = band(rng.normal(0, 1, int(length * RATE)), 150, dark) * np.exp(-seconds(length) * 5 / length)
        echo[: int(0.008 * RATE)] = 0
        far = fftconvolve(sound, echo / np.sqrt((echo ** 2).sum()))
        dry = np.pad(sound, (0, len(far) - len(sound)))
        sides.append(dry * (1 - wet) + far * wet)
    return np.stack(sides, 1)


def slow(length, speed, depth=1.0):
    """A wandering value between 0 and 1, for gusts and flickers."""
    points = rng.random(int(length * speed) + 4)
    x = np.linspace(0, len(points) - 3.01, int(length * RATE))
    i, f = x.astype(int), x % 1
    f = f * f * (3 - 2 * f)
    return 1 - depth + depth * (points[i] * (1 - f) + points[i + 1] * f)


def keep(name, sound, peak=0.7, quality=3):
    sound = sound / np.abs(sound).max() * peak
    if sound.ndim == 1:
        sound = sound[:, None]
    os.makedirs(f"{DATA}/sound", exist_ok=True)
    pcm = (np.clip(sound, -1, 1) * 32767).astype("<i2").tobytes()
    subprocess.run(["ffmpeg", "-v", "error", "-y", "-f", "s16le", "-ar", str(RATE), "-ac", str(sound.shape[1]), "-i", "-", "-map_metadata", "-1",
                    "-fflags", "+bitexact", "-flags:a", "+bitexact", "-c:a", "libvorbis", "-q:a", str(quality), f"{DATA}/sound/{name}.ogg"], input=pcm, check=True)


def knock(pitch, length=0.12, wood=1.0):
    t = seconds(length)
    body = sum(a * np.sin(2 * np.pi * pitch * k * t) * np.exp(-t * d) for k, a, d in ((1, 1, 38), (2.42, 0.5, 60), (4.1, 0.25, 90)))
    return fade(body + wood * noise(length, 800, 5000) * np.exp(-t * 220) * 0.5, 0.001, 0.02)


def creak(length, low=180, high=420):
    """Wood that slips and sticks: a train of small knocks whose pace wanders."""
    out = np.zeros(int(length * RATE))
    at, pace = 0.02, slow(length, 5)
    while at < length - 0.05:
        here = pace[int(at * RATE)]
        hit = knock(low + (high - low) * here, 0.03, 0.3) * (0.3 + here * rng.random())
        out[int(at * RATE):int(at * RATE) + len(hit)] += hit
        at += 1 / (28 + 70 * here) * rng.uniform(0.85, 1.15)
    return fade(band(out, 150, 3000) * np.sin(np.pi * np.linspace(0, 1, len(out))) ** 0.7, 0.02, 0.1)


def thunder(length, close):
    t = seconds(length)
    roll = noise(length, 28, 130) * slow(length, 3.2) ** 2 * 3 + noise(length, 60, 420) * slow(length, 5) ** 3
    body = roll * (1 - np.exp(-t * (14 if close else 2))) * np.exp(-t * 3.1 / length)
    if close:
        crack = noise(length, 300, 5200) * np.exp(-t * 9) * slow(length, 40) ** 2
        body += crack * 1.1
    return room(fade(body, 0.01, 1.2), 2.4, 0.45, 900)


def rain(length):
    """Fine rain on slates, single drops on the sill, and wind that leans on the house. Its ends overlap themselves."""
    hush = noise(length, 900, 7000, 1) * 0.13 * slow(length, 0.5, 0.45)
    wind = noise(length, 90, 420) * slow(length, 0.35) ** 2 * 1.1 + noise(length, 380, 620, 3) * slow(length, 0.3) ** 4 * 0.9
    drops = np.zeros(len(hush))
    for _ in range(int(length * 8)):
        pitch, at = rng.uniform(700, 2600), rng.integers(0, len(drops) - 3000)
        t = seconds(0.05)
        drops[at:at + len(t)] += np.sin(2 * np.pi * pitch * t * (1 + t * 5)) * np.exp(-t * 120) * rng.random() ** 2 * 0.5
    out = room(hush + wind + drops, 0.7, 0.3, 5000)[: int(length * RATE)]
    over = int(2 * RATE)                      # the last two seconds sound under the first two
    ramp = np.linspace(0, 1, over)[:, None]
    out[:over] *= np.sqrt(ramp)
    out[-over:] *= np.sqrt(1 - ramp)
    return out


def bell(pitch, length, decay):
    t = seconds(length)
    return sum(a * np.sin(2 * np.pi * pitch * k * t) * np.exp(-t * decay * k ** 0.7) for k, a in ((1, 1), (2.76, 0.45), (5.4, 0.25), (8.9, 0.1)))


def page():
    t = seconds(0.5)
    swish = noise(0.5, 1200, 7500) * (np.exp(-((t - 0.12) / 0.07) ** 2) + 0.7 * np.exp(-((t - 0.3) / 0.05) ** 2))
    return fade(swish * slow(0.5, 60, 0.7), 0.01, 0.08)


if __name__ == "__main__":
    keep("btn_over", room(knock(520, 0.06, 0.6), 0.3, 0.25), 0.16)
    keep("btn_press", room(np.concatenate([knock(190), np.zeros(200)]) + np.pad(knock(260, 0.08), (0, int(0.04 * RATE) + 200))[: int(0.12 * RATE) + 200], 0.5, 0.3), 0.5)
    keep("page", room(page(), 0.4, 0.2), 0.4)
    keep("creak", room(creak(1.5), 0.6, 0.35), 0.3)
    keep("lamp", room(creak(0.9, 500, 900), 0.5, 0.4), 0.12)
    keep("thunder_near", thunder(6.5, True), 0.85, 2)
    keep("thunder_far", thunder(7.5, False), 0.6, 2)
    keep("rain", rain(26), 0.34, 2)
