"""Materials. Most of them look old: mottled, scratched, stained, and dusty on surfaces that face up."""
import dataclasses
import functools

import bpy
import cv2
import numpy as np

from kit import catalogue
from kit.nodes import Graph, image_of, linear
from studio.render import CUT
from workshop import blender, pictures

DUST = "#7c7668"
# Grain pictures that are borrowed from props: {grain: (prop, file)}. The grain of wood runs upwards.
BORROWED = {"oak": ("bowlWithSalad", "textureWoodBowl.jpg"), "fine": ("captains-bed", "woodtexture.jpg"),
            "weathered": ("bathroom3", "madera_jabonera.jpg"), "burl": ("parque", "burlwood2.jpg"),
            "stone": ("rock2", "rock02.jpg"), "rough": ("rock3", "rock03.jpg"),
            "marble": ("fountain", "white-marble.jpg"), "leather": ("sofa3", "dark-brown_leather.jpg"),
            "weave": ("cornerSofa", "Fabric_04.jpg")}


def _scratches(side):
    marks, rng = np.zeros((side, side), np.uint8), np.random.default_rng(5)
    for _ in range(90):
        start = rng.uniform(0, side, 2)
        end = start + rng.normal(0, 22, 2) * rng.random()
        cv2.line(marks, start.astype(int).tolist(), end.astype(int).tolist(), int(rng.uniform(60, 255)), 1,
                 cv2.LINE_AA)
    return marks / np.float32(255)


@functools.cache
def _grain(name, side=512):
    """Returns the grain as a grey picture. All grains have the same brightness and contrast, even if their photographs
    differ."""
    grey = pictures.clouds(side, side, 128, 2, 0.78)
    if name != "patina":
        prop, file = BORROWED[name]
        photograph = cv2.resize(pictures.read(catalogue.unpack(prop).parent / file).mean(axis=2), (side, side))
        # Cover the edges with the middle of the photograph, so that the photograph repeats without a seam.
        for axis in (0, 1):
            inside = np.expand_dims((np.sin(np.linspace(0, np.pi, side)) * 3).clip(0, 1), 1 - axis)
            photograph = photograph * inside + np.roll(photograph, side // 2, axis) * (1 - inside)
        grey = photograph / photograph.std() + 0.55 * grey / grey.std()
    return image_of(0.5 + 0.19 * (grey - grey.mean()) / grey.std() + 0.25 * _scratches(side), is_colour=False)


@dataclasses.dataclass(frozen=True, eq=False)
class Material:
    """The look of a surface. `WALNUT.but(dust=0.6)` returns a changed copy."""

    colour: object
    dark: object = None  # the colour of the dark parts of the grain; None: a darker `colour`
    grain: str = "patina"
    tile: float = 0.4  # metres after which the grain repeats
    roughness: float = 0.55
    metal: float = 0
    relief: float = 0.15
    dust: float = 0.2
    stains: float = 0.5
    damp: float = 0  # the strength of large water marks with a brown rim
    opacity: float = 1
    glow: float = 0
    picture: object = None  # a picture in place of the grain, tinted by `colour`
    repeat: tuple = None  # (width, height) in metres after which the picture repeats; None: it fills each shape once

    def but(self, colour=None, **changes):
        return dataclasses.replace(self, **({"colour": colour, "dark": None} if colour else {}) | changes)

    @property
    def fills_shape(self):
        return self.picture is not None and not self.repeat

    @functools.cached_property
    def built(self):
        material = bpy.data.materials.new("material")
        blender.prepare_material(material)
        graph = Graph(material)
        surface = graph.tree.nodes["Principled BSDF"]
        colour = self._aged(graph, self._pattern(graph, surface))
        graph.feed(surface, {"Base Color": colour, "Metallic": self.metal, "Specular IOR Level": 0.35})
        if self.glow:
            graph.feed(surface, {"Emission Color": colour, "Emission Strength": self.glow})
        if self.opacity < 1:  # glass is less transparent at a shallow angle
            edge = graph.add("LayerWeight", {"Blend": 0.35})["Facing"]
            graph.feed(surface, {"Alpha": graph.remap(edge, 0, 0.8, self.opacity, 1),
                                 "Specular IOR Level": 0 if self.glow else 1})
        self._spare_bounces(graph, surface)
        mark = graph.add("SeparateXYZ", {0: graph.add("ObjectInfo")["Color"]})["X"]
        graph.add("OutputAOV", {"Value": mark}, aov_name=CUT)
        return material

    def _spare_bounces(self, graph, surface):
        """For most materials, light that the surface reflects onto other things has only the surface's mean colour.
        This makes rendering faster."""
        if self.opacity == 1 and not self.fills_shape:
            mean = 0.6 if self.picture is None else self.picture.mean(axis=(0, 1))[:3] ** 2.2
            plain = graph.add("BsdfDiffuse", {"Color": np.multiply(linear(self.colour), mean)})
            both = graph.add("MixShader",
                             {0: graph.add("LightPath")["Is Diffuse Ray"], 1: surface.outputs[0], 2: plain[0]})
            graph.feed(graph.tree.nodes["Material Output"], {"Surface": both[0]})

    def _pattern(self, graph, surface):
        width, height = self.repeat or ((1, 1) if self.fills_shape else (self.tile, self.tile))
        place = graph.scaled(graph.add("TexCoord")["UV"], (1 / width, 1 / height, 1))
        if self.picture is not None:
            image = self.picture if isinstance(self.picture, bpy.types.Image) else image_of(self.picture)
            texture = graph.add("TexImage", {0: place}, image=image)
            graph.feed(surface, {"Roughness": self.roughness})
            if self.fills_shape:
                graph.feed(surface, {"Alpha": texture["Alpha"]})
            return graph.mix(1, texture["Color"], self.colour, "MULTIPLY")
        grain = graph.add("TexImage", {0: place}, image=_grain(self.grain))["Color"]
        graph.feed(surface, {"Roughness": graph.remap(grain, 0, 1, self.roughness * 1.3, self.roughness * 0.75)})
        if self.relief:
            bump = graph.add("Bump", {"Height": grain, "Strength": self.relief, "Distance": self.tile / 150})
            graph.feed(surface, {"Normal": bump[0]})
        dark = self.dark or np.multiply(linear(self.colour), (0.45, 0.4, 0.36))
        return graph.mix(graph.remap(grain, 0.15, 0.8), dark, self.colour)

    def _aged(self, graph, colour):
        # Skip the rest for materials without stains and dust, such as skin. This saves a second for each picture of a
        # person.
        if not (self.stains or self.damp or self.dust):
            return colour
        geometry = graph.add("NewGeometry")
        blotches = graph.noise(geometry["Position"], 4.5, 3, 0.85)
        colour = graph.mix(graph.remap(blotches, 0.58, 0.36, 0, self.stains), colour, (0.3, 0.24, 0.17), "MULTIPLY")
        if self.picture is None:  # makes each board, brick or leaf a little different
            own = graph.math("ADD", geometry["Random Per Island"], graph.add("ObjectInfo")["Random"])
            own = graph.math("FRACT", own)
            colour = graph.mix(graph.remap(own, 0, 1, 0, self.stains), colour, (0.35, 0.33, 0.32), "MULTIPLY")
        if self.damp:
            wet = graph.noise(graph.scaled(geometry["Position"], (1, 1, 0.4)), 1.5, 4, 0.66)
            marks = graph.ramp(wet, {0.5: "#ffffff", 0.555: "#e2d8c4", 0.57: "#94764e", 0.6: "#c4b08c",
                                     0.75: "#6a6450"})
            colour = graph.mix(self.damp, colour, marks, "MULTIPLY")
        if self.dust:
            upward = graph.remap(graph.add("SeparateXYZ", {0: geometry["Normal"]})["Z"], 0.4, 1, 0, self.dust)
            colour = graph.mix(graph.math("MULTIPLY", upward, graph.remap(blotches, 0.4, 0.65)), colour, DUST)
        return colour


def printed(picture, repeat=None, **look):
    """A material that shows a picture, for example from prints.py. Without `repeat`, the picture fills each shape
    once."""
    return Material(**{"colour": "#ffffff", "roughness": 0.75, "dust": 0.05} | look, picture=picture, repeat=repeat)


def glowing(colour, strength=2):
    return Material(colour, colour, glow=strength, stains=0, dust=0, relief=0)


OAK = Material("#a87c4c", "#4c3220", "oak", 0.8, 0.48, relief=0.3)
WALNUT = Material("#90643e", "#382418", "oak", 0.6, 0.38, relief=0.2, dust=0.14)
MAHOGANY = Material("#985a38", "#3e2016", "fine", 0.5, 0.3, dust=0.12)
BURL = Material("#a07444", "#44281a", "burl", 0.25, 0.3, relief=0.05, dust=0.1)
PINE = Material("#b8925c", "#6a4828", "oak", 0.7, 0.6)
EBONY = Material("#30241e", "#120e0c", "fine", 0.3, 0.28, dust=0.08)
DRIFTWOOD = Material("#7c705e", "#2c241c", "weathered", 0.7, 0.6, relief=0.7, dust=0)
PAINT = Material("#b4aa90", "#6c6250", "weathered", 0.9, 0.45, relief=0.25, damp=0.6)

BRASS = Material("#f0b468", "#94602e", tile=0.15, roughness=0.33, metal=0.75, relief=0.08, dust=0.05, stains=0.35)
GOLD = BRASS.but("#ffc870", dark="#cc8a38", roughness=0.3, stains=0.15)
GILT = GOLD.but(roughness=0.42, relief=0.3, stains=0.5)
COPPER = BRASS.but("#d8865a", dark="#5a4a38")
SILVER = BRASS.but("#e8e4dc", dark="#948e84", metal=0.62)
STEEL = BRASS.but("#bcbcbc", dark="#746a60", metal=0.6, roughness=0.36)
IRON = Material("#4a4a4e", "#3a2418", tile=0.3, roughness=0.42, metal=0.55, relief=0.4, dust=0.08)
RUST = IRON.but("#8a4e2a", dark="#2e2420", roughness=0.75, metal=0.1)

CHINA = Material("#e2dccb", "#bfb49a", tile=0.2, roughness=0.14, relief=0, dust=0.1, stains=0.3)
IVORY = CHINA.but("#dcc9a0", dark="#a88e60", roughness=0.32)
ENAMEL = CHINA.but("#a02c22", roughness=0.25)
GLASS = Material("#8ea4a4", roughness=0.07, relief=0, dust=0.1, stains=0.2, opacity=0.2)
WAX = CHINA.but("#e6d4a8", dark="#cdb680", roughness=0.4, dust=0)
PAPER = Material("#d2c098", "#a48c60", tile=0.3, roughness=0.8, relief=0.1, dust=0.05, stains=0.4)
LEATHER = Material("#6e4226", "#301a10", "leather", 0.25, 0.45, relief=0.3)
CLOTH = Material("#b8ac92", None, "weave", 0.25, 0.9, relief=0.2, dust=0.08)
VELVET = Material("#7c2630", None, tile=0.5, roughness=0.8, relief=0, dust=0.1)
ROPE = Material("#9c8256", None, "weave", 0.05, 0.9, relief=0.8)
BLACK = Material("#0e0c0c", roughness=0.3, relief=0, dust=0)

PLASTER = Material("#9a9280", "#746e60", "patina", 2.2, 0.85, relief=0.08, damp=1)
STONE = Material("#807e76", "#3c4038", "stone", 1.1, 0.7, relief=0.9, dust=0, damp=0.8, stains=0.7)
BRICK = STONE.but("#8c5640", dark="#42302a", tile=0.5, stains=0.9)
MARBLE = Material("#d6d0c4", "#8a867e", "marble", 0.6, 0.2, relief=0)
SLATE = STONE.but("#565a66", dark="#282a32", roughness=0.36, relief=0.4, stains=0.9)
EARTH = Material("#4c4830", "#1e2014", "rough", 1.3, 0.85, relief=1, dust=0, stains=0.8)
WATER = Material("#48525c", "#3c444c", tile=2, roughness=0.06, metal=1, relief=0.02, dust=0, stains=0, opacity=0.2)
BARK = Material("#40382e", "#161310", "weathered", 0.8, 0.7, relief=1, dust=0)
LEAF = Material("#4c6434", "#263a20", roughness=0.55, relief=0, dust=0, stains=0.9)
DEAD_LEAF = LEAF.but("#8c5428", dark="#4a2a16")
