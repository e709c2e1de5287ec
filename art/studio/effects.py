"""Effects such as rain, smoke and lightning, made of the engine's own particles and animations.

Each function below returns a play: another function, which adds the effect to a panel. Pass the play to `Scene.always`
or `Scene.effect`. Times are fractions of the effect's length, from 0 to 1."""
import random

import cv2
import numpy as np

from flat.panels import control
from studio.cutting import Cutout
from studio.shot import alone, outline
from studio.thing import applied
from workshop import job
from workshop.documents import element, looping, once, opacity, spline
from workshop.pictures import blur, bounds

PICTURES = "data/img/menu"  # particles and flames use the pictures of the main menu
SORT = 500  # effects are drawn above the scene's layers, and below its close-ups


class EffectPanel:
    """The panel of one effect. `write` adds the nodes and animations of all plays to it."""

    def __init__(self, name, seconds, panel):
        self.name, self.seconds, self.models = name, seconds, panel.models
        self.renderer, self.output, self.camera = panel.renderer, panel.output, panel.view.camera
        self.controls, self.splines = [], []

    def write(self, plays):
        for play in plays:
            play(self)
        transitions = None
        if self.seconds:  # An effect ends when the panel's fade-in ends, so play its animation as the fade-in.
            self.output.animations.append(once(self.name, *self.splines or [spline("show", self.seconds, [1, 1])]))
            fade = element("FadeIn", name=self.name, duration=round(self.seconds * 1000), enable=1)
            transitions = element("Transitions", fade)
        self.output.panels.append(element("Panel", transitions, *self.controls, name=self.name))

    def next_name(self):
        return f"{self.name.removeprefix('Main_')}_{len(self.controls) + 1}"

    def add(self, model, at=(0, 0), loop=None, **more):
        name = f"bg_{len(self.controls) + 1}"
        if loop:
            more["animation"] = self.next_name()
            self.output.animations.append(looping(more["animation"], *loop))
        self.controls.append(control(name, model, at, **more))
        return name

    def animate(self, node, kind, keys, ipol=None):
        if not self.seconds:
            raise job.Mistake(f'"{self.name}" needs `seconds`')
        keys = {0: keys[min(keys)], **keys, 1: keys[max(keys)]}
        self.splines.append(spline(kind, self.seconds, keys, node, ipol))

    def fade(self, node, opacities):
        self.animate(node, "alpha", {time: opacity(fraction) for time, fraction in opacities.items()})

    def emit(self, picture, box, rate, life, sizes, colour, strength, velocity, more=(), mask=None):
        """Adds particles that start in the box (x, y, width, height), and fade in and out. `rate` is the number of new
        particles per second, and `life` their lifetime in seconds."""
        x, y, width, height = box
        name, clear = self.next_name(), "00" + colour
        zone = None if mask is None else self.output.file(f"{name}.png", np.dstack([np.float32(mask)] * 3))
        self.output.particles.append(element(
            "Particle",
            element("begin", time=0, color=clear, size=sizes[0]),
            element("middle", time=0.35, color=f"{round(strength * 255):02X}{colour}", size=sum(sizes) / 2),
            element("end", time=1, color=clear, size=sizes[1]), element("last", color=clear),
            element("lifetime", val=life, delta=life / 3),
            element("velocity", **{"mina": 0, "maxa": 0.001, "delta": 0.4, **velocity}, velocity_type="NORMAL"),
            element("gravity", x=0, y=0), element("zone", sizex=width, sizey=height, texture=zone), *more,
            name=name, texture=f"{PICTURES}/{picture}.png", limit=round(rate * life * 1.2) + 2,
            intensity=float(rate), sort=SORT + 10))
        self.add(name, (x + width / 2, y + height / 2), type="Particle")

    def box_round(self, things):
        if not things:
            return self.renderer.view.frame
        return bounds(np.logical_or.reduce([outline(self.camera, thing) for thing in things]))


# --- for effects with or without `seconds`


def rain(behind=None, heavy=1.0):
    """Rain over the whole picture, or only where the thing `behind` is visible, such as the panes of a window."""
    def play(panel):
        if not behind:
            x, y, width, height = panel.renderer.view.frame
            panel.emit("drop", (x - 40, y - 90, width, height), 330 * heavy, 0.3, (52, 62), "C8D8F0", 0.42,
                       {"x": 105, "y": 740})
            return
        # Start drops only where they vanish before they reach the window's frame, because particles can't be clipped.
        seen = cv2.morphologyEx(np.uint8(panel.renderer.without_sprites(None).mask_of(behind)), cv2.MORPH_CLOSE,
                                np.ones((13, 13)))
        free = cv2.erode(seen, np.ones((52, 13)), anchor=(3, 10), borderValue=0)
        x, y, width, height = box = bounds(free)
        if not width:
            raise job.Mistake(f'too little of the {behind.name} is visible for the rain of "{panel.name}"')
        panel.emit("drop", box, free.sum() / 130 * heavy, 0.12, (24, 26), "C8D8F0", 0.6, {"x": 30, "y": 210},
                   mask=free[y:y + height, x:x + width])

    return play


def dust(*things, colour="FFC070"):
    """Motes of dust that drift in front of `things`, or in the whole picture if no things are passed."""
    def play(panel):
        box = panel.box_round(things)
        wobble = element("deviation", time_scale=0.12, time_freq=1.1, time_offset=0)
        panel.emit("mote", box, 1.5 + box[2] * box[3] / 150000, 8, (2.5, 4), colour, 0.55,
                   {"x": 4, "y": -5, "maxa": 6.28, "delta": 1}, [wobble])

    return play


def mist(start, end, colour="8FA6C4"):
    """Wisps of mist that drift through the area between two points of the set."""
    def play(panel):
        (left, top), (right, bottom) = np.sort(panel.camera.project([start, end]), axis=0).round().tolist()
        panel.emit("puff", (left, top, right - left, bottom - top + 20), (right - left) / 650, 12, (170, 280), colour,
                   0.13, {"x": 9, "y": -0.5, "delta": 1})

    return play


def smoke(point, size=1.0):
    """Smoke that rises from this point of the set. The default `size` suits a chimney, and 0.3 suits a cup or a
    wick."""
    def play(panel):
        x, y = panel.camera.project(point).tolist()
        panel.emit("puff", (x - 2, y - 1, 4, 2), 3.4, 3 + 4 * size, (10 * size, 70 * size), "AFC0DA", 0.2,
                   {"x": 6 * size, "y": -15, "mina": -0.25, "maxa": 0.25})

    return play


def flicker(lamp, reach=0.7, depth=0.16):
    """Makes the light of a lamp flicker, mostly within `reach` metres of the lamp. If the lamp has a flame, also
    animates the flame."""
    def play(panel):
        shot, source, shrink = panel.renderer.without_sprites(None), np.float32(lamp.point()), 4
        weight = 1 / (1 + (np.linalg.norm(shot.raw["position"] - source, axis=2) / reach) ** 3)
        glow = blur(shot.picture * (weight * panel.renderer.in_frame)[..., None], 5) * depth * np.float32([1, 0.8, 0.5])
        glow = glow[shrink // 2::shrink, shrink // 2::shrink]
        sprite = element("Sprite", texture=panel.output.file(f"{panel.next_name()}.jpg", glow), w=glow.shape[1],
                         h=glow.shape[0], sort=SORT, blend="ADDITIVE")
        rng = random.Random(panel.next_name())
        keys = [opacity(rng.gauss(0.6, 0.14) - 0.4 * (rng.random() < 0.1)) for _ in range(48)]
        panel.add(panel.output.model(panel.next_name(), sprite), sx=shrink, sy=shrink,
                  loop=[spline("alpha", round(rng.uniform(5, 7), 1), keys + keys[:1])])
        if lamp.flame:
            scale = float(lamp.flame * panel.camera.focal / panel.camera.distance(source) / 62)
            frames = [element("Sprite", texture=f"{PICTURES}/flame.jpg", w=48, h=96, tx=frame % 8 * 48,
                              ty=frame // 8 * 96,
                              dx=-24, dy=-84, sort=SORT + 5, blend="ADDITIVE") for frame in range(16)]
            model = panel.output.model(panel.next_name(), element("Animation", *frames, fps=rng.randint(12, 15)))
            panel.add(model, panel.camera.project(lamp.point(z=-lamp.flame / 2)), sx=scale, sy=scale)

    return play


def lightning(*things, every=17, at=None):
    """Two flashes of lightning that light up `things`, or the whole picture if no things are passed.

    The flashes are repeated after `every` seconds. With `at`, they happen only once, at this fraction of the effect's
    length. This only works in effects with `seconds`, which don't loop."""
    def play(panel):
        shot = panel.renderer.without_sprites(None)
        struck = np.logical_or.reduce([shot.mask_of(thing) for thing in things]) if things else panel.renderer.in_frame
        lit = shot.picture * struck[..., None]
        glow = cv2.resize((1.2 * lit + 2.5 * blur(lit, 45)).clip(0, 1), None, fx=0.5, fy=0.5) * (0.75, 0.85, 1)
        sprite = element("Sprite", texture=panel.output.file(f"{panel.next_name()}.jpg", glow), w=glow.shape[1],
                         h=glow.shape[0], sort=SORT, blend="ADDITIVE")
        flashes = {0: 0, 0.03: 1, 0.12: 0.15, 0.22: 0.8, 0.7: 0}
        model = panel.output.model(panel.next_name(), sprite)
        start, seconds = (0.4, every) if at is None else (at, panel.seconds)
        opacities = {0: 0, **{start + time / seconds: fraction for time, fraction in flashes.items()}, 1: 0}
        if at is None:
            keys = {time: opacity(fraction) for time, fraction in opacities.items()}
            panel.add(model, sx=2, sy=2, loop=[spline("alpha", every, keys)])
        else:
            panel.fade(panel.add(model, sx=2, sy=2), opacities)

    return play


def showing(layer):
    """Shows a layer's picture for as long as the effect runs."""
    return lambda panel: panel.add(*panel.models[layer])


def closer(camera, state=None, *changes):
    """Covers the picture with the view of another camera. `state` and `changes` only apply to this view. In an effect
    with `seconds`, which doesn't loop, the view fades in and shrinks into place."""
    def play(panel):
        if camera not in panel.models:
            whole = Cutout.of(panel.renderer.seen_from(camera, state, changes), np.ones((720, 1280), np.float32))
            sprite = panel.output.sprite(panel.next_name(), whole, (640, 360), sort=SORT + 20)
            panel.models[camera] = panel.output.model(panel.next_name(), sprite), (640, 360)
        node = panel.add(*panel.models[camera])
        if panel.seconds:
            panel.fade(node, {0.15: 0, 0.6: 1})
            panel.animate(node, "scale", {0: 1.14, 0.5: 1.04, 0.8: 1.008, 1: 1})

    return play


# --- only for effects with `seconds`


def fading(layer, opacities, slide=None, tilt=None):
    """Fades a layer's picture, and can also move and turn it.

    `opacities` is {time: opacity from 0 to 1}, `slide` {time: (right, down)} in pixels, `tilt` {time: degrees}."""
    def play(panel):
        model, at = panel.models[layer]
        node = panel.add(model, at)
        panel.fade(node, opacities)
        if slide:
            panel.animate(node, "position",
                          {time: tuple(np.add(at, offset).tolist()) for time, offset in slide.items()})
        if tilt:
            panel.animate(node, "rotation", {time: float(np.radians(angle)) for time, angle in tilt.items()})

    return play


def moving(state, frames=5):
    """Animates the change to this state, such as a door that swings open."""
    def play(panel):
        for frame in range(1, frames + 1):
            time = frame / frames
            if frame == frames:
                model = panel.models[state][0]
            else:
                name, patch = f"{state.name}_{frame}", panel.renderer.state_patch(state, time * time * (3 - 2 * time))
                model = panel.output.model(name, panel.output.sprite(name, patch, sort=panel.renderer.sort(state)))
            leaves = {} if frame == frames else {time: 1, time + 0.6 / frames: 0}
            panel.fade(panel.add(model), {time - 1 / frames: 0, time - 0.4 / frames: 1, **leaves})

    return play


def acting(piece, *poses):
    """Animates a piece of a board as a flip-book. Each pose is a list of changes. The last pose stays."""
    def play(panel):
        view, frames = panel.renderer.view, []
        for changes in poses:
            with panel.renderer.staged(None, piece.things), applied(changes):
                frame = Cutout.of(*alone(view.camera, view.look, piece.things[0])).with_shadow()
            frames.append(panel.output.sprite(f"{panel.next_name()}_{len(frames)}", frame,
                                              sort=panel.renderer.sort(piece)))
        book = element("Animation", *frames, fps=round(len(frames) / panel.seconds), flag="A_ONCE")
        panel.add(panel.output.model(panel.next_name(), book))

    return play
