"""Shows people in films. The scripts in people/ render ("photograph") each action in advance. Each shot then lights the
person to match the place."""
import cv2
import numpy as np

from cinema.portraits import SEEN, drawn, light_at
from cinema.shot import SIZE, OnLens, eased
from cinema.stage import overlap, wavering
from workshop import job, pictures, stills

NEARNESS = 0.5  # the nearness (0 is far, 1 is near) of people rendered from close up, unless `beside` is set


# --- Position ---

def _nearness(at, plate):
    column, row = np.clip(plate.shot_pixel(np.float32(at)), 0, (1279, 719)).astype(int)
    return float(plate.nearness[row, column])


class _View:
    """Converts between points of the plate and pixels of the frame at one moment of a shot, for things with the
    nearness `near`."""

    def __init__(self, shot, seconds, near):
        (middle, wide), (rest, rest_wide) = shot.camera(seconds), shot.camera(shot.seconds / 2)
        travel = 0.3 * shot.depth * (near - float(shot.plate.relief.mean()))
        self.points = wide + (wide - rest_wide) * travel  # points of the plate per pixel of the frame
        self.middle = middle + (middle - rest) * travel

    def pixel(self, point):
        return (np.float32(point) - self.middle) / self.points + SIZE / 2

    def point(self, pixel):
        return (np.float32(pixel) - SIZE / 2) * self.points + self.middle


def _unhidden(plate, view, near, corner, size):
    """Returns a mask of a person: 1 where the person is visible, and 0 where nearer things hide the person."""
    first, step = plate.shot_pixel(view.point(corner)), view.points * plate.pixels_per_point
    before = cv2.warpAffine(plate.nearness, np.float32([[step, 0, first[0]], [0, step, first[1]]]), size,
                            flags=cv2.INTER_LINEAR | cv2.WARP_INVERSE_MAP, borderMode=cv2.BORDER_REPLICATE)
    return np.clip(1 + (near + 0.03 - before) * 30, 0, 1)


def _behind(panes, is_oval, shot, seconds, corner, size):
    """Returns a mask: 1 for pixels inside the pane, or inside one of several panes, and 0 for all others."""
    down, across = np.ogrid[0.5:size[1], 0.5:size[0]]
    clear = np.zeros(size[::-1], np.float32)
    for pane in [panes] if isinstance(panes, tuple) else panes:
        view = _View(shot, seconds, _nearness(pane[:2], shot.plate))
        (left, top), (right, bottom) = (view.pixel(each) - corner for each in (pane[:2], pane[2:]))
        if is_oval:
            far = np.hypot((2 * across - left - right) / (right - left), (2 * down - top - bottom) / (bottom - top))
            clear = np.maximum(clear, np.clip(12 * (1 - far), 0, 1))
        else:
            clear = np.maximum(clear, np.clip(np.minimum(down - top, bottom - down) + 0.5, 0, 1)
                               * np.clip(np.minimum(across - left, right - across) + 0.5, 0, 1))
    return clear


def _blur_behind_ghost(behind, cover, radius):
    """Blurs the background behind a ghost, so that sharp details, such as writing, don't seem to be on her face. Lights
    still shine through her."""
    return behind + (2.4 * cover - 0.6).clip(0, 1) * (pictures.blur(behind, radius) - behind)


def _draw_ground_shadow(frame, feet, height, strength):
    """Draws the soft shadow on the ground under somebody who stands there."""
    wide, high = 0.2 * height, 0.04 * height
    down, across = np.ogrid[:frame.shape[0], :frame.shape[1]]
    far = ((across - feet[0]) / wide) ** 2 + ((down - feet[1]) / high) ** 2
    frame *= 1 - 0.5 * strength * np.exp(-2 * far)[..., None]


# --- Actions ---

def again(start, long, times):
    """Returns `moments` for `act`, which repeat the first `long` seconds of an action several times. The first
    repetition begins `start` seconds into the shot."""
    return {start + long * turn + fraction * (long - 0.001): fraction * long for turn in range(times)
            for fraction in (0, 1)}


def _distance_gone(at, height):
    """Returns {seconds: distance that the person has gone, as a multiple of their height}.

    Movement into the picture looks shorter than it is, so vertical distances count twice."""
    times = np.arange(min(at), max(at) + 0.1, 0.05)
    steps = np.diff([eased(at, time) for time in times], axis=0) @ ((1, 0), (0, 2))
    distances = np.cumsum([0, *np.linalg.norm(steps, axis=1) / [eased(height, time) for time in times[1:]]])
    return {float(time): float(gone) for time, gone in zip(times, distances)}


def act(what, at, height, *, start=0.0, moments=None, **how):
    """Plays an action of a person once. `what` is the name under which a script in people/ has rendered the action.

    The action begins `start` seconds into the shot, or follows `moments`, {second of the shot: second of the action}.
    Before the action, the person stays in the first pose, and afterwards in the last one. To show only the first pose,
    pass moments={0: 0}.

    `at` is the point between the feet, and `height` the person's height. If the person was rendered from close up, `at`
    is the point between the eyes, and `height` the height of the head. For further options, see `appear`."""
    if stills.portrait(what).cycle_length:
        raise job.Mistake(f'"{what}" takes steps: use `go` instead of `act`')
    if start and moments:
        raise job.Mistake(f'"{what}" has both `start` and `moments`: use only one of them')
    if moments is None:
        return appear(what, lambda seconds: seconds - start, at, height, **how)
    return appear(what, lambda seconds: np.interp(seconds, list(moments), list(moments.values())), at, height, **how)


def go(what, path, height, *, far=None, **how):
    """Makes somebody walk, run or climb along `path`, {seconds: point}, in as many steps as the distance needs.

    If the distance looks shorter or longer than it is, as on stairs, set `far`: {seconds: distance gone, as a multiple
    of the person's height}."""
    if not stills.portrait(what).cycle_length:
        raise job.Mistake(f'"{what}" takes no steps: use `act` instead of `go`')
    far = far or _distance_gone(path, height)
    return appear(what, lambda seconds: eased(far, seconds), path, height, **how)


def appear(what, moment, at, height, *, opacity=1.0, seen="alive", bright=1.0, mirrored=False, flicker=0.0,
           unhidden=False, beside=None, within=None, oval=False, lit_at=None):
    """Shows a person in the light of the place. `seen` is "alive", "ghost", "solid ghost" or "shadow". `bright`
    multiplies the person's brightness.

    Use "solid ghost" if only the ghost's feet, a hand or an eye are in the picture, or if a lit wall or another ghost
    would show through. With `flicker`, a shadow wavers like the fire that throws it.

    Things that are nearer than the person's feet hide the person, unless `unhidden` or `within` is set. If you set
    `beside` to a point, such as one on the banister of a staircase, only things nearer than this point hide the person.
    A person who was rendered from close up is hidden only with `beside`.

    To show a person in a window, set `within` to the (left, top, right, bottom) of the pane, or to a list of panes. For
    a round mirror, also set `oval`.

    The light is measured at the point `at`. If this point lies outside the picture, as when only a hand is seen, set
    `lit_at` to a point next to what is seen.

    `moment(seconds)` converts a second of the shot to a second of the action, or to the distance that a walking person
    has gone."""
    if seen not in SEEN:
        raise job.misspelt("appearance", seen, SEEN)
    done = stills.portrait(what)
    close = done.is_near and not beside

    def appears(frame, seconds, shot):
        unrest = flicker * wavering(seconds, shot.seconds)  # one fire throws all shadows of a shot, so they waver alike
        visible = float(eased(opacity, seconds)) * (1 + 0.2 * unrest)
        if visible <= 0:
            return frame
        plate, place = shot.plate, eased(at, seconds)
        near = NEARNESS if close else _nearness(eased(beside or place, seconds), plate)
        view, tall = _View(shot, seconds, near), float(eased(height, seconds)) * (1 + 0.02 * unrest)
        light = light_at(shot.stage(seconds), plate.pixel(np.float32(lit_at or place)), tall * plate.pixels_per_point)
        layer, corner = drawn(what, moment(seconds), view.pixel(place), tall / view.points, seen, mirrored, light,
                              float(eased(bright, seconds)), seconds)
        size, stands = layer.shape[1::-1], visible
        if within:
            layer = layer * _behind(within, oval, shot, seconds, corner, size)[..., None]
        elif not close and not unhidden:
            clear = _unhidden(plate, view, near, corner, size)
            if done.is_near:  # things in front of a person who is seen from close up are out of focus
                clear = pictures.blur(clear, 5)
            else:  # if something hides the feet, it hides their shadow on the ground too
                (x, y), wide = np.int32(view.pixel(place) - corner).clip(0), int(0.1 * tall / view.points)
                stands *= clear[min(y, size[1] - 1), max(0, x - wide):x + wide + 1].mean()
            layer = layer * clear[..., None]
        frame = np.float32(frame)
        if not within and not done.is_near and seen != "shadow":
            _draw_ground_shadow(frame, view.pixel(place), tall / view.points, stands)
        region, own = overlap(frame, corner, size)
        behind, cover = frame[region], visible * layer[own][..., 3:]
        if seen == "ghost" and cover.size:
            behind = _blur_behind_ghost(behind, cover, (0.03 if done.is_near else 0.02) * tall / view.points)
        frame[region] = behind * (1 - cover) + 255 * visible * layer[own][..., :3]
        return np.uint8(frame.clip(0, 255))
    return OnLens(appears)


def together(*shadows):
    """Combines shadows that the same light throws, so that they get no darker where they overlap."""
    return OnLens(lambda frame, seconds, shot: np.minimum.reduce([each.act(frame, seconds, shot) for each in shadows]))


def blur_background(blur=3.0, panes=None):
    """Blurs the background, so that the player sees people first. With `panes`, blurs only the view through these
    panes."""
    def soften(frame, seconds, shot):
        soft = cv2.GaussianBlur(frame, (0, 0), float(eased(blur, seconds)))
        if not panes:
            return soft
        clear = np.float32(_behind(panes, False, shot, seconds, (0, 0), frame.shape[1::-1]))
        return cv2.blendLinear(soft, frame, clear, 1 - clear)
    return OnLens(soften)
