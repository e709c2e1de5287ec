"""Draws sounds, so that you can check them by eye: time runs to the right, pitch upwards, and the volume is below."""
import cv2
import numpy as np
from scipy import signal

from foley import loudness
from foley.waves import RATE, seconds_of
from workshop import pictures

LOWEST, HIGHEST, DEPTH = 45, 16000, 66  # the range that is drawn: Hz, Hz, and decibels below the loudest point


def _panel(name, sound, width, height):
    middle = sound if sound.ndim == 1 else sound.mean(axis=1)
    window = 512 if len(middle) < 2 * RATE else 1024 if len(middle) < 40 * RATE else 4096
    hop = int(np.clip(len(middle) // (2 * width), 16, window))
    frequencies, _, spectrum = signal.stft(middle, RATE, nperseg=window, noverlap=window - hop, nfft=max(window, 2048))
    pitches = np.geomspace(HIGHEST, LOWEST, height - 44)
    power = np.abs(spectrum[np.searchsorted(frequencies, pitches)]) ** 2 * np.sqrt(pitches)[:, None]
    level = 10 * np.log10(cv2.resize(power, (width, len(pitches)), interpolation=cv2.INTER_AREA) + 1e-20)
    panel = np.zeros((height, width, 3), np.uint8)
    panel[16:-28] = cv2.applyColorMap(np.uint8(255 * np.clip(1 + (level - level.max()) / DEPTH, 0, 1)),
                                      cv2.COLORMAP_INFERNO)
    heights = np.array([np.abs(part).max() for part in np.array_split(middle, width)])
    panel[-28:][np.linspace(1, 0, 28)[:, None] < np.sqrt(heights)] = 170
    label = f"{name} {seconds_of(sound):.1f}s {loudness.loudest(sound):.0f}/{loudness.overall(sound):.0f}"
    cv2.putText(panel, label, (2, 12), cv2.FONT_HERSHEY_SIMPLEX, 0.4, (255, 255, 255), 1, cv2.LINE_AA)
    return np.pad(panel[..., ::-1], ((0, 2), (0, 4), (0, 0))) / 255


def draw(sounds, file, columns=7, height=140):
    """Draws all sounds in one picture. `sounds` is {name: sound}. After each name are the sound's length, and the
    loudness of its loudest moment and of the whole sound."""
    panels = [_panel(name, sound, 1750 // columns - 4, height) for name, sound in sounds.items()]
    if panels:
        panels += [0 * panels[0]] * (-len(panels) % columns)
        pictures.save(file, np.vstack([np.hstack(panels[at:at + columns]) for at in range(0, len(panels), columns)]))
