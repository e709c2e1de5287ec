"""Moving parts of the menu that need no render: clouds, mist, lightning, rain, smoke, dust, the candle's flame and
glow, and a figure at a window."""
import cv2
import numpy as np

from flat.shapes import oval
from menu._air import streaks
from workshop import job, pictures
from workshop.pictures import blur

FLAME_FRAMES, FLAME_WIDTH, FLAME_HEIGHT = 16, 48, 96


def save(name, colour, alpha=None, quality=88):
    if alpha is not None:
        colour = np.ones((*alpha.shape, 3)) * colour
    pictures.save(job.out(f"img/menu/{name}"), colour, alpha, quality)


def bank(shape, density):
    """Returns the opacity of a band of clouds, which thins out at the top and the bottom."""
    fading = np.sin(np.linspace(0, np.pi, len(shape))).clip(0, 1)[:, None] ** 1.2
    return np.clip((shape - 0.16) * 1.7, 0, 1) * fading * density


def lightning():
    """A bolt that splits on its way down."""
    rng, bolt = np.random.default_rng(12), np.zeros((360, 256), np.float32)

    def strike(x, y, lean, strength, steps):
        for _ in range(steps):
            start = int(x * 8), int(y * 8)
            x, y = x + lean + rng.normal(0, 5.5), y + rng.uniform(3, 9)
            cv2.line(bolt, start, (int(x * 8), int(y * 8)), strength, 2 if strength > 0.7 else 1, cv2.LINE_AA, 3)
            if rng.random() < 0.09 and strength > 0.3:
                strike(x, y, lean + rng.normal(0, 3.4), strength / 2, int(steps * 0.45))
            if y > 352:
                break

    strike(140, 0, -0.4, 1.0, 70)
    return (bolt + 1.6 * blur(bolt, 3) + 2.2 * blur(bolt, 14))[..., None] * (0.8, 0.86, 1)


def flame(phase):
    """One frame of the candle's flame: a drop that leans and stretches, blue at the wick and soft at the tip."""
    y, x = np.mgrid[0:FLAME_HEIGHT, 0:FLAME_WIDTH].astype(np.float32)
    tall = 62 + 4.5 * np.sin(phase) + 2.5 * np.sin(3 * phase + 1)
    up = (FLAME_HEIGHT - 12 - y) / tall  # 0 at the wick, 1 at the tip
    within = np.clip(up, 0, 1)
    lean = 2.2 * np.sin(phase + 0.6) + 1.1 * np.sin(2 * phase)
    aside = np.abs(x - FLAME_WIDTH / 2 - lean * within ** 1.7 - 0.7 * np.sin(5 * up - 2 * phase) * within)
    half_width = 12.4 * np.sqrt(np.clip(up + 0.07, 0, 1)) * np.clip(1 - up, 0, 1) ** 0.72
    body = np.clip((half_width - aside) / (1.4 + 1.6 * within), 0, 1)[..., None]
    core = (np.clip((half_width * 0.62 - aside) / 2.6, 0, 1) * np.clip((up - 0.1) * 6, 0, 1))[..., None]
    blue = np.clip(1 - up / 0.24, 0, 1)[..., None]
    light = body * ((1.0, 0.58, 0.2) * (1 - blue) + (0.07, 0.18, 0.47) * blue) + core * (0.1, 0.42, 0.62)
    to_edge = np.minimum(np.minimum(x, FLAME_WIDTH - 1 - x), np.minimum(y, FLAME_HEIGHT - 1 - y))
    return (blur(light, 0.7) + 0.35 * blur(light, 6)) * np.clip(to_edge / 7, 0, 1)[..., None]


def spot(size):
    """A round spot: 1 in the middle, 0 at the rim."""
    return np.clip(1 - np.hypot(*np.mgrid[-1:1:size * 1j, -1:1:size * 1j]), 0, 1)


def raindrop():
    streak = np.zeros((64, 64), np.float32)
    cv2.line(streak, (27, 4), (36, 60), 1.0, 1, cv2.LINE_AA)
    return blur(streak, 0.6) * np.linspace(0.1, 1, 64)[:, None]


def watcher():
    """Somebody behind the curtains of the tower, whose window is about 34 x 54 pixels in the menu."""
    figure = oval(8.5, 11, 12.5, 15.5) | oval(18, 29, 12.5, 37.5) | oval(10.5, 7, 12.5, 12)
    return blur(figure.mask((0, 0), 24, 40), 0.75) * 0.9


high, low = streaks(256, 1024, 150, 6, 3.2).clip(0, 1) ** 1.7, streaks(160, 1024, 90, 9, 3.2).clip(0, 1) ** 1.5
save("clouds.png", (0.47, 0.57, 0.74) * (0.55 + 0.6 * blur(high, 5))[..., None], bank(high, 0.88))
save("mist.png", (0.31, 0.39, 0.50), bank(low, 0.5))
save("bolt.jpg", lightning())
save("figure.png", (0.06, 0.03, 0.02), watcher())
flames = [flame(2 * np.pi * frame / FLAME_FRAMES) for frame in range(FLAME_FRAMES)]
save("flame.jpg", np.vstack([np.hstack(flames[:8]), np.hstack(flames[8:])]), quality=93)
save("glow.jpg", spot(256)[..., None] ** 2.6 * (0.86, 0.42, 0.16))
save("mote.png", 1, spot(32) ** 1.6)
save("puff.png", 1, np.clip(spot(64) * (0.4 + 0.8 * pictures.clouds(64, 64, 30, 3)), 0, 1) ** 1.5)
save("drop.png", 1, raindrop())
