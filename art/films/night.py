"""The short film: the house wakes, someone looks out, and the storm puts out the lights.

Its pictures are the layers of the rendered house, moved and mixed; its sound is made of the game's own sounds."""
import os
import shutil
import subprocess
import sys

import cv2
import numpy as np

from sound import sounds
from workshop import job
from workshop.job import BUILD

NEEDS = ["menu/house"]

DATA = job.OUT
RATE, LENGTH, SIZE = 24, 15.0, (1280, 720)
sky, lit, dark, struck, cover = (np.load(f"{BUILD}/{name}.npy").astype(np.float32) for name in ("sky", "lit", "dark", "struck", "cover"))
cover = cover[..., None]
rng = np.random.default_rng(5)
gy, gx = np.mgrid[0:720, 0:1280].astype(np.float32)

# where the light of each window reaches, and when it is lit
WINDOWS = ((775, 500, 1.2), (848, 470, 2.3), (668, 358, 3.4), (748, 246, 4.5), (560, 265, 5.6))
reach = np.stack([np.exp(-np.hypot(gx - x, gy - y) / (95 if i < 2 else 42)) for i, (x, y, _) in enumerate(WINDOWS)])
reach /= reach.sum(axis=0) + 1e-6
reach, gain = reach.astype(np.float32), lit - dark
TOWER, STRIKE, WAKE = (559, 265), 10.6, 12.9


def smoothstep(t, a, b):
    t = np.clip((t - a) / (b - a), 0, 1)
    return t * t * (3 - 2 * t)


def rain(t):
    """Thin streaks, a new sheet of them in every picture."""
    layer = np.zeros((360, 640), np.float32)
    for _ in range(70):
        x, y, long = rng.integers(0, 640), rng.integers(-20, 360), rng.integers(9, 30)
        cv2.line(layer, (int(x), int(y)), (int(x - long * 0.13), int(y + long)), float(rng.uniform(0.15, 0.6)), 1, cv2.LINE_AA)
    return cv2.resize(layer, SIZE, interpolation=cv2.INTER_LINEAR)[..., None] * np.float32([0.30, 0.25, 0.22])


vignette = np.clip(1.12 - 0.5 * (((gx - 640) / 800) ** 2 + ((gy - 360) / 520) ** 2), 0, 1)[..., None]
bars = np.clip(np.minimum(gy - 46, 674 - gy), 0, 1)[..., None]


def frame(t):
    on = np.array([smoothstep(t, at, at + 0.35) for *_, at in WINDOWS])
    if t > STRIKE + 0.12:
        on *= 0
    if on.min() == on.max():
        picture = lit if on[0] else dark
    else:
        picture = dark + gain * (reach * on[:, None, None].astype(np.float32)).sum(axis=0)[..., None]
    flash = 0.0
    if t > STRIKE:
        s = t - STRIKE
        flash = max(np.exp(-s * 9), 0.8 * np.exp(-abs(s - 0.28) * 14), 0.35 * np.exp(-abs(s - 0.55) * 10))
    if flash > 0.01:
        picture = picture + (struck - lit) * np.float32(flash)
    someone = smoothstep(t, 8.0, 9.4) * (t < STRIKE + 0.3)            # a shape behind the tower's lace
    if someone > 0:
        x, y = TOWER
        shape = np.clip(1.25 - np.hypot((gx - x) / 5.2, (gy - y + 1) / 6.2), 0, 1) + np.clip(1.3 - np.hypot((gx - x) / 10.5, (gy - y - 21) / 17), 0, 1)
        picture = picture * (1 - np.clip(shape * 1.5, 0, 1)[..., None] * 0.86 * someone * (gy < y + 17)[..., None])
    if t > WAKE:                                                       # one small flame, where she stood
        s = smoothstep(t, WAKE, WAKE + 0.4) * (0.85 + 0.15 * np.sin(t * 23))
        r = np.hypot(gx - TOWER[0] - 2, (gy - TOWER[1] - 6) * 0.6)
        picture = picture + s * (np.exp(-r / 1.7) + 0.16 * np.exp(-r / 13))[..., None] * np.float32([0.25, 0.62, 1.0])
    push = 1.0 + 0.16 * smoothstep(t, -2, 7) + 1.45 * smoothstep(t, 5.6, 10.4)
    focus = smoothstep(t, 4.6, 10)
    cx, cy = 690 + (TOWER[0] - 690) * focus, 360 + (TOWER[1] + 18 - 360) * focus
    view = lambda p, k, drift=0.0: cv2.warpAffine(p, np.float32([[k, 0, 640 - k * cx + drift], [0, k, 360 - k * cy]]), SIZE, flags=cv2.INTER_LINEAR, borderMode=cv2.BORDER_REPLICATE)
    far = 1 + (push - 1) * 0.55
    behind = view(sky, far, -6 * t) * (1 + 2.2 * flash)
    mask = np.clip(view(cover[..., 0], push), 0, 1)[..., None]
    out = view(picture, push) * mask + behind * (1 - mask) + rain(t) * (0.6 + flash)
    out = out * vignette + rng.normal(0, 0.011, (SIZE[1], SIZE[0], 1)).astype(np.float32)
    out *= smoothstep(t, 0, 1.3) * (1 - smoothstep(t, LENGTH - 1.3, LENGTH - 0.25))
    return (np.clip(out * bars, 0, 1) * 255).astype(np.uint8)


os.makedirs(f"{DATA}/video", exist_ok=True)
film = subprocess.Popen(["ffmpeg", "-v", "error", "-y", "-f", "rawvideo", "-pix_fmt", "bgr24", "-s", "1280x720", "-r", str(RATE), "-i", "-", "-map_metadata", "-1",
                         "-fflags", "+bitexact", "-flags:v", "+bitexact", "-c:v", "libtheora", "-q:v", "6", "-g", "48", "-pix_fmt", "yuv420p", f"{BUILD}/night.ogv"], stdin=subprocess.PIPE)
for i in range(int(LENGTH * RATE)):
    film.stdin.write(frame(i / RATE).tobytes())
film.stdin.close()
if film.wait():
    sys.exit("the film could not be written")
shutil.copyfile(f"{BUILD}/night.ogv", f"{DATA}/video/night.ogv")

# --- its sound: rain, a note for every window, a breath, thunder, and the wick

track = np.zeros((int(LENGTH * sounds.RATE), 2))


def add(sound, at, loud):
    sound = sound if sound.ndim == 2 else np.stack([sound] * 2, 1)
    start = int(at * sounds.RATE)
    sound = sound[: len(track) - start]
    track[start:start + len(sound)] += sound / np.abs(sound).max() * loud


add(sounds.rain(LENGTH + 2)[2 * sounds.RATE:], 0, 0.22)
for (*_, at), pitch in zip(WINDOWS, (587.33, 698.46, 880, 932.33, 1108.73)):        # the beginning of the waltz, left hanging
    add(sounds.room(sounds.fade(sounds.bell(pitch, 3.2, 1.5), 0.002, 0.4), 2.4, 0.5), at, 0.26)
t = sounds.seconds(6)
drone = sum(np.sin(2 * np.pi * f * t + p) for f, p in ((55, 0), (55.4, 1), (82.4, 2), (110.7, 0.4))) * np.sin(np.pi * t / 12) ** 2
add(sounds.fade(drone, 0.5, 0.08), STRIKE - 5.85, 0.30)
add(sounds.thunder(4.2, True), STRIKE + 0.15, 0.95)
add(sounds.room(sounds.fade(sounds.bell(587.33, 2, 1.7), 0.002, 0.3), 2, 0.5), WAKE, 0.2)
ending = np.clip((LENGTH - np.arange(len(track)) / sounds.RATE) / 1.4, 0, 1)[:, None]
sounds.keep("../video/night", track * ending, 0.85)
