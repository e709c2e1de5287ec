"""Effects in front of the camera or inside it. To change a value during the shot, pass {seconds: value}. This works for
all arguments that the code passes to `eased`."""
import functools

import cv2
import numpy as np

from cinema.shot import FPS, HEIGHT, SIZE, WIDTH, OnLens, eased
from cinema.stage import MOONLIGHT
from flat.plates import as_bytes

FINE = 4  # fractional bits in the coordinates of drawn shapes


def _rng(seconds):
    return np.random.default_rng(round(seconds * FPS))


def _point(place):
    return tuple(int(each * 2 ** FINE) for each in place)


def _lit(frame, light, colour):
    return cv2.add(frame, cv2.transform(light, np.float32(colour)[:, None]))


def in_front(picture, *effects, nearness=1.0, at=(0, 0)):
    """Shows a picture in front of the place. The larger `nearness` is, the faster the picture slides past when the
    camera moves. `at` shifts the picture, and `effects` are effects of stage.py that change only this picture."""
    @functools.cache
    def layers(plate):
        whole = picture.scaled(plate.pixels_per_point).cut(*np.round(plate.corner * plate.pixels_per_point),
                                                           *plate.pixels.shape[1::-1])
        return as_bytes(whole.pixels[..., :3]), as_bytes(1 - whole.alpha)

    def act(frame, seconds, shot):
        colour, clear = (layer.copy() for layer in layers(shot.plate))
        for effect in effects:
            effect.act(colour, seconds, shot)
        layer = cv2.merge([colour, clear])
        if np.any(moved := eased(at, seconds)):
            x, y = np.multiply(moved, shot.plate.pixels_per_point)
            layer = cv2.warpAffine(layer, np.float32([[1, 0, x], [0, 1, y]]), layer.shape[1::-1],
                                   borderValue=(0, 0, 0, 255))
        layer = shot.seen(layer, shot.screen_points(seconds, nearness))
        clear = cv2.cvtColor(layer[..., 3], cv2.COLOR_GRAY2RGB)
        return cv2.add(cv2.multiply(frame, clear, scale=1 / 255), cv2.cvtColor(layer, cv2.COLOR_RGBA2RGB))
    return OnLens(act)


def rain(drops=70, slant=0.14, within=None):
    """Rain behind a window. `within` is the (left, top, right, bottom) of the window; without it, the rain fills the
    frame. For rain in the open, use `Film.rain`."""
    def act(frame, seconds, shot):
        rng, streaks = _rng(seconds), np.zeros((HEIGHT, WIDTH), np.uint8)
        for x, y, near in rng.random((round(float(eased(drops, seconds))), 3)):
            top, length = np.array((x * WIDTH, y * (HEIGHT + 60) - 60)), 22 + 60 * near ** 2
            cv2.line(streaks, _point(top), _point(top + (-slant * length, length)), 14 + 26 * near, 1, cv2.LINE_AA,
                     FINE)
        if within:
            shown = cv2.inRange(shot.screen_points(seconds, 0), within[:2], within[2:])
            streaks &= cv2.resize(shown, (WIDTH, HEIGHT), interpolation=cv2.INTER_NEAREST)
        return _lit(frame, cv2.blur(streaks, (2, 3)), MOONLIGHT)
    return OnLens(act)


def dust(motes=45, colour=MOONLIGHT):
    """Floating dust. The nearer a mote is, the larger and fainter it looks, and the faster it passes when the camera
    moves."""
    rng = np.random.default_rng(motes)
    homes, nearness, phases = rng.random((motes, 2)) * SIZE, rng.random((motes, 1)) ** 2, rng.random((motes,
                                                                                                      2))

    def act(frame, seconds, shot):
        (middle, scale), (first, _) = shot.camera(seconds), shot.camera(0)
        drift = 14 * np.sin(0.5 * seconds + 7 * phases) + (5 * seconds, 4 * seconds) - (middle - first) / scale
        light = np.zeros((HEIGHT, WIDTH), np.uint8)
        for place, (near,), (phase, _) in zip((homes + drift * (1 + nearness)) % SIZE, nearness, phases):
            gleam = (80 - 62 * near ** 0.5) * np.sin(0.8 * seconds + 9 * phase) ** 2
            cv2.circle(light, _point(place), int((0.7 + 3.5 * near) * 2 ** FINE), gleam, -1, cv2.LINE_AA, FINE)
        return _lit(frame, cv2.blur(light, (3, 3)), colour)
    return OnLens(act)


def brightness(factor):
    return OnLens(lambda frame, seconds, _: cv2.convertScaleAbs(frame, alpha=float(eased(factor, seconds))))


def focus(blur):
    """Blurs the picture by this many pixels."""
    def act(frame, seconds, _):
        radius = float(eased(blur, seconds))
        return cv2.GaussianBlur(frame, (0, 0), radius) if radius > 0.3 else frame
    return OnLens(act)


def shake(*moments, pixels=9):
    def act(frame, seconds, _):
        force = max(np.exp(-6 * (seconds - moment)) * (seconds >= moment) for moment in moments)
        move = np.column_stack([np.eye(2), pixels * force * _rng(seconds).uniform(-1, 1, 2)])
        return cv2.warpAffine(frame, move, (WIDTH, HEIGHT), borderMode=cv2.BORDER_REFLECT) if force > 0.03 else frame
    return OnLens(act)


def _toned(frame, colour, strength):
    return cv2.transform(frame, (1 - strength) * np.eye(3) + strength * np.outer(colour, (0.35, 0.5, 0.25)))


def memory(strength=0.8):
    """Makes the frames look like an old film: brown, with a scratch in about every fourth frame."""
    def act(frame, seconds, _):
        rng, frame = _rng(seconds), _toned(frame, (1.16, 0.94, 0.67), float(eased(strength, seconds)))
        if rng.random() < 0.25:
            x = rng.integers(WIDTH)
            frame[:, x:x + 1] = cv2.add(frame[:, x:x + 1], (22, 20, 16, 0))
        return frame
    return OnLens(act)


def monitor(*faults):
    """Makes the frames look like the screen of a security camera, with a bright bar that rolls through them. At each
    second in `faults`, parts of the picture jump sideways."""
    rows = np.arange(HEIGHT)

    def act(frame, seconds, _):
        if any(0 <= seconds - moment < 0.3 for moment in faults):
            for top, shift in _rng(seconds).integers((0, -70), (HEIGHT, 70), (14, 2)):
                frame[top:top + 16] = np.roll(frame[top:top + 16], shift, axis=1)
        bar = 1 + 0.2 * np.sin(np.pi * (rows / HEIGHT - seconds / 5)) ** 16
        lines = bar * (0.94 + 0.06 * np.sin(rows * np.pi / 4))
        return cv2.convertScaleAbs(_toned(frame, (0.85, 1.2, 1), 1) * np.float32(lines)[:, None, None])
    return OnLens(act)
