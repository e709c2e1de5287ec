"""Helpers that keep the code for Blender's shader graphs short."""
import bpy
import numpy as np

from workshop import blender


def linear(colour):
    """Returns linear red, green and blue. `colour` is "#rrggbb", or three values that are already linear."""
    if isinstance(colour, str):
        return tuple((int(colour[at:at + 2], 16) / 255) ** 2.2 for at in (1, 3, 5))
    return tuple(map(float, colour))


def image_of(pixels, is_colour=True):
    height, width = pixels.shape[:2]
    image = bpy.data.images.new("picture", width, height, alpha=True, is_data=not is_colour)
    channels = np.ones((height, width, 4), np.float32)
    pixels = np.atleast_3d(pixels)
    channels[..., :max(3, pixels.shape[2])] = pixels[::-1].clip(0, 1)
    image.pixels.foreach_set(channels.ravel())
    image.pack()
    return image


class Graph:
    def __init__(self, owner):
        owner.use_nodes = True
        self.tree = owner.node_tree

    def feed(self, node, inputs):
        for key, value in inputs.items():
            socket = node.inputs[blender.name_of(key)]
            if isinstance(value, bpy.types.NodeSocket):
                self.tree.links.new(value, socket)
            else:
                socket.default_value = (*linear(value), 1) if socket.type == "RGBA" else value

    def add(self, kind, inputs=None, **settings):
        node = self.tree.nodes.new("ShaderNode" + kind)
        for key, value in settings.items():
            setattr(node, blender.name_of(key), value)
        self.feed(node, inputs or {})
        return node.outputs

    def remap(self, value, low, high, to_low=0, to_high=1):
        return self.add("MapRange", dict(enumerate((value, low, high, to_low, to_high))))[0]

    def mix(self, fraction, first, second, how="MIX"):
        return self.add("MixRGB", {0: fraction, 1: first, 2: second}, blend_type=how)[0]

    def math(self, operation, *values):
        return self.add("Math", dict(enumerate(values)), operation=operation)[0]

    def scaled(self, vector, factors):
        return self.add("VectorMath", {0: vector, 1: factors}, operation="MULTIPLY")[0]

    def noise(self, place, scale, detail=3, roughness=0.7):
        return self.add("TexNoise", {0: place, "Scale": scale, "Detail": detail, "Roughness": roughness})[0]

    def ramp(self, value, stops):
        """A colour ramp; `stops` is {position: colour}."""
        outputs = self.add("ValToRGB", {0: value})
        elements = outputs[0].node.color_ramp.elements
        for _ in range(len(stops) - 2):
            elements.new(1)
        for index, (position, colour) in enumerate(stops.items()):
            elements[index].position = position
            elements[index].color = (*linear(colour), 1)
        return outputs[0]
