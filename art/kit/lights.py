"""Lights, and the dust and fog that they light up. Use at most six lights at once, because each adds noise to the
picture."""
import math

import bpy
import numpy as np
from mathutils import Vector

from kit.nodes import Graph, linear
from studio.thing import Thing
from workshop import blender
from workshop.pictures import blur

FLAME, BULB, MOON, WARD = (1, 0.5, 0.19), (1, 0.62, 0.3), (0.36, 0.56, 1), (0.6, 1, 0.75)


class Light(Thing):
    def __init__(self, kind, power, colour, at=(0, 0, 0), direction=(0, 0, -1)):
        super().__init__(bpy.data.lights.new("light", kind), "light")
        self.node.data.energy, self.node.data.color = blender.power(kind, power), linear(colour)
        self.node.location, self.node.visible_camera = at, False
        self.node.rotation_euler = Vector(direction).to_track_quat("-Z", "Y").to_euler()

    def source(self):
        """Returns the point from which the light shines. For moonlight, this point is 50 metres away."""
        return self.point(z=50 if self.node.data.type == "SUN" else 0)


def _sight(eye, position):
    lengths = np.linalg.norm(position - eye, axis=2)
    return (position - eye) / lengths[..., None], lengths


class Lamp(Light):
    """A lamp that shines from one point in all directions. `halo` is the size of its glow in metres, and `flame` the
    height of the flame that `flicker` draws.

    Within `gentle` metres of the lamp, its light hardly gets brighter. So the lamp can light a room without
    overexposing the wall next to it."""

    def __init__(self, at, watts, colour=BULB, radius=0.03, halo=0.35, flame=0, gentle=0.5):
        super().__init__("POINT", watts, colour, at)
        self.node.data.shadow_soft_size, self.halo, self.flame = radius, halo, flame
        graph = Graph(self.node.data)
        falloff = graph.add("LightFalloff", {"Strength": 1, "Smooth": gentle ** 2})
        graph.feed(graph.tree.nodes["Emission"], {"Strength": falloff["Quadratic"]})

    def with_haze(self, light, eye, position):
        rays, lengths = _sight(eye, position)
        offset = np.float32(self.point()) - eye
        nearest = rays @ offset
        passing = np.sqrt(np.maximum(offset @ offset - nearest ** 2, 0)) / self.halo + 0.1
        crossed = np.arctan((lengths - nearest) / self.halo / passing) + np.pi / 2
        glow = 0.02 * crossed / passing * np.exp(-passing / 1.5)
        return light + glow[..., None] * np.float32(self.node.data.color)


def moonlight(direction, strength=3, colour=MOON):
    """Moonlight that shines in this direction. It enters a room only through windows and other openings."""
    moon = Light("SUN", strength, colour, direction=direction)
    moon.node.data.angle = 0.025
    return moon


def fill(at, aim, watts, colour=MOON, size=1.2, spread=180):
    """Soft light without a visible source. With a `spread` of a few degrees, it lights only a small area."""
    light = Light("AREA", watts, colour, at, Vector(aim) - Vector(at))
    light.node.data.size, light.node.data.spread = size, math.radians(spread)
    return light


class Shafts(Thing):
    """Shafts of light that fall through a window into dusty air. `direction` is the direction in which the light
    shines."""

    def __init__(self, window, direction, strength=0.06, colour=MOON, length=2.2):
        super().__init__(name="shafts")
        self.window, self.direction, self.length = window, Vector(direction).normalized(), length
        self.colour = np.float32(linear(colour)) * strength

    def with_haze(self, light, eye, position):
        matrix = np.float32(self.window.matrix())
        into_shaft = np.linalg.inv(np.float32([matrix[:3, 0], matrix[:3, 2], self.direction]).T)
        rays, lengths = _sight(eye, position)
        start, rays = into_shaft @ (eye - matrix[:3, 3]), rays @ into_shaft.T + 1e-7
        glow = np.zeros_like(lengths)
        for left, bottom, right, top in self.window.openings:
            first, second = (np.float32([left, bottom, 0]) - start) / rays, (np.float32([right, top, 9]) - start) / rays
            enters = np.maximum(np.minimum(first, second).max(axis=2), 0)
            leaves = np.minimum(np.maximum(first, second).min(axis=2), lengths)
            along = (start[2] + rays[..., 2] * (enters + leaves) / 2).clip(0, 9)
            glow += (leaves - enters).clip(0, 9) * np.exp(-along / self.length) * (along * 3).clip(0, 1)
        return light + blur(glow, 2.5)[..., None] * self.colour


class Fog(Thing):
    """Fog that begins `start` metres from the camera. Beyond that, things lose half of their contrast about every
    `half` metres, and faster near the ground. `low` is the strength of this ground mist."""

    def __init__(self, start=6, half=14, colour="#34465e", low=0.6):
        super().__init__(name="fog")
        self.start, self.half, self.colour, self.low = start, half, np.float32(linear(colour)), low

    def with_haze(self, light, eye, position):
        rays, lengths = _sight(eye, position)
        x, y, z = position.transpose(2, 0, 1)
        lying = self.low * np.exp(-z.clip(0, 99) / 1.2) * (2 + np.sin(x * 0.6 + y * 0.3) * np.sin(y * 0.45))
        depth = np.where(lengths > 200, 0.12 * self.half / rays[..., 2].clip(0.01, 1) - 0.2 * self.half,
                         (lengths - self.start) * (1 + lying))
        thickness = blur(1 - 0.5 ** (depth.clip(0, 999) / self.half), 0.7)[..., None]
        return light + (self.colour - light) * thickness


def night_sky(moon=None, brightness=1.0, size=2.2):
    """Surrounds the set with a cloudy night sky. With `moon`, the sky has a moon in this direction. The moon is `size`
    degrees wide, and lights up the clouds."""
    bpy.context.scene.world = bpy.data.worlds.new("night")
    bpy.context.scene.world.cycles.sampling_method = "NONE"  # the sky is too even to need importance sampling
    graph = Graph(bpy.context.scene.world)
    direction = graph.add("TexCoord")["Generated"]
    cloud = graph.noise(graph.scaled(direction, (1, 1, 2.8)), 4, 6, 0.6)
    colour = graph.ramp(cloud, {0.35: "#121c30", 0.55: "#283a58", 0.72: "#4a6080"})
    if moon is not None:
        apart = graph.add("VectorMath", {0: direction, 1: Vector(moon).normalized()}, operation="DISTANCE")["Value"]
        halo = graph.math("POWER", graph.remap(apart, 0.42, 0), 4)
        colour = graph.mix(halo, colour, graph.ramp(cloud, {0.35: "#34486a", 0.65: "#9cb4d8"}), "ADD")
        disc = graph.remap(apart, math.radians(size) * 0.53, math.radians(size) * 0.47)
        colour = graph.mix(disc, colour,
                           graph.ramp(graph.noise(direction, 70), {0.35: (0.6, 0.7, 0.85), 0.6: (1.5, 1.6, 1.7)}))
    graph.feed(graph.tree.nodes["Background"], {"Color": colour, "Strength": brightness})
