"""Hides the differences between versions of Blender. Scripts are written for 4.3, and pictures look as in 3.4."""
import math

import bpy

IS_OLD = bpy.app.version < (4, 1)
OLD_NAMES = {"Specular IOR Level": "Specular", "Emission Color": "Emission", "aov_name": "name"}


def name_of(part):
    """Returns the name that an input or a setting of a node has in this version."""
    return OLD_NAMES.get(part, part) if IS_OLD else part


def prepare(scene):
    """Makes newer versions sample light as 3.4 does. Otherwise, their noise would be different."""
    if not IS_OLD:
        scene.cycles.sampling_pattern, scene.cycles.use_light_tree = "TABULATED_SOBOL", False


def prepare_material(material):
    """Switches on the nodes of a material. Glowing materials don't count as light sources, because a lamp beside them
    lights the set with less noise."""
    material.use_nodes = True
    if IS_OLD:
        material.cycles.sample_as_light = False
    else:
        material.cycles.emission_sampling = "NONE"
        material.node_tree.nodes["Principled BSDF"].distribution = "GGX"


def power(kind, watts):
    """Converts a lamp's power, because newer versions draw area lights brighter."""
    return watts if IS_OLD or kind != "AREA" else watts * math.pi / 4


def smooth(mesh, crease):
    """Makes all edges look round, except those that are sharper than `crease` degrees."""
    mesh.polygons.foreach_set("use_smooth", [crease > 0] * len(mesh.polygons))
    if IS_OLD:
        mesh.use_auto_smooth, mesh.auto_smooth_angle = 0 < crease < 180, math.radians(crease)
    elif 0 < crease < 180:
        mesh.set_sharp_from_angle(angle=math.radians(crease))


def repair(mesh):
    """Removes broken faces, which crash the renderer. Of faces that share all their vertices, only one remains.

    Newer versions may keep any of them, so some faces of a cloth would look inwards and others outwards. Here, each
    remaining face is turned like the first of the faces with the same vertices."""
    faces = [] if IS_OLD else [face.vertices[:] for face in mesh.polygons]
    if not mesh.validate() or IS_OLD:
        return
    firsts = {}
    for vertices in faces:
        firsts.setdefault(frozenset(vertices), vertices)
    for face in mesh.polygons:
        vertices = firsts[frozenset(face.vertices)]
        if vertices[(vertices.index(face.vertices[0]) + 1) % len(vertices)] != face.vertices[1]:
            face.flip()
    if mesh.has_custom_normals:  # reset the custom normals, which belong to the old faces
        smooth(mesh, 38)
        mesh.normals_split_custom_set([(0, 0, 0)] * len(mesh.loops))


def coloured(tree, output):
    """Converts an output from a vector to a colour. Newer versions name the channels of a vector X, Y and Z, and OpenCV
    reads only one of them."""
    if IS_OLD or output.type != "VECTOR":
        return output
    mix = tree.nodes.new("CompositorNodeMixRGB")
    mix.inputs["Fac"].default_value = 0
    tree.links.new(output, mix.inputs[1])
    return mix.outputs[0]
