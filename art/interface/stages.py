"""Stills for the bonus section: the twins' living room at several stages of its making, and by daylight."""
import bpy
import cv2
import numpy as np

import kit
from kit import CHINA, Fog, Look, Shafts, Thing, fill, moonlight, small
from kit.lights import Light
from kit.nodes import Graph
from studio.render import render
from studio.shot import PASSES, Shot
from studio.thing import applied
from workshop import pictures, stills
from workshop.tone import tone

kit.shoot = lambda: None  # only build the set, without rendering its views
from sisters import living_room as room  # noqa: E402

SUN, SUN_DIRECTION = (1, 0.8, 0.52), (0.62, -1, -0.62)


def keep(stage, picture):
    stills.keep(picture, "Making", stage)


def lines(raw):
    """Draws the edges and folds of all shapes as lines."""
    def steps(layer):
        return sum(np.abs(layer - np.roll(layer, 1, axis)).sum(axis=2) for axis in (0, 1))
    ink = np.maximum(0.55 * (steps(raw["index"][..., None]) > 0), (steps(raw["normal"]) - 0.25).clip(0, 1) * 0.8)
    ink = pictures.blur(ink, 0.55) + 0.25 * pictures.blur(1 - raw["open"], 1.5) * (raw["index"] > 0)
    return np.float32((0.9, 0.84, 0.72)) * (1 - ink.clip(0, 1)[..., None] * np.float32((0.8, 0.85, 0.85)))


def clay(raw):
    from_left = (raw["normal"] @ np.float32((-0.55, -0.45, 0.7))) * 0.5 + 0.5
    free = cv2.bilateralFilter(raw["open"], 7, 0.35, 3)
    grey = np.where(raw["index"] > 0, (0.06 + 0.5 * from_left ** 2) * (0.12 + 0.88 * free ** 1.5), 0.04)
    return tone(grey[..., None] * np.float32((1, 0.88, 0.76)))


def that_afternoon():
    """Changes the set to an earlier afternoon: nothing has fallen over yet, and no bird has flown away."""
    room.stool.put((1.0, -1.35, 0), turn=-25)
    room.photographs[1].put(room.photographs[1].point(), tilt=(-10, 0))
    small.bird(CHINA.but("#d8b848")).put(room.cages[1].point(z=-0.38), size=0.15, turn=180)
    for each in list(Thing.everything):
        if isinstance(each, (Light, Fog, Shafts)):
            each.hide()
    sky = Graph(bpy.context.scene.world)
    clouds = sky.noise(sky.scaled(sky.add("TexCoord")["Generated"], (1, 1, 2.8)), 4, 6, 0.6)
    sky.feed(sky.tree.nodes["Background"], {"Color": sky.ramp(clouds, {0.4: "#88b0dc", 0.65: "#fff0d8"})})
    moonlight(SUN_DIRECTION, 7, SUN)
    Shafts(room.window, SUN_DIRECTION, 0.11, SUN)
    Fog(start=7, half=14, colour="#d8d0b0", low=0)
    fill(room.window.point(0, -0.3, 1.3), (0.8, -2.4, 0.6), 50, (0.9, 0.92, 1), size=1.1)
    fill((-0.6, -3.9, 2.4), (0.6, -0.4, 1.2), 45, SUN, size=2)


room.sheet.hide()
# Things that are closer together than this (in metres) darken each other.
bpy.context.scene.world.light_settings.distance = 0.4
keep("noise", tone(render(room.camera, {"light": "Image"}, 1, 1)["light"], 2.4))
with applied([room.tank.glass.gone(), room.window.panes.gone()]):  # otherwise, glass would hide the shapes behind it
    raw = render(room.camera, PASSES, 8, 1)
keep("lines", lines(raw))
keep("clay", clay(raw))
keep("colours", raw["albedo"].clip(0, 1) ** (1 / 1.7))
that_afternoon()
keep("afternoon", Shot(room.camera, Look(1.2, shadows=(0.2, 0.17, 0.13), vignette=0.45)).picture)
