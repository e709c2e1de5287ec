"""Where the versions of Blender differ. All else speaks as 4.3 does, and what is drawn looks as it does in 3.4."""
import math

import bpy

IS_OLD = bpy.app.version < (4, 1)
OLD_NAMES = {"Specular IOR Level": "Specular", "Emission Color": "Emission", "aov_name": "name"}


def name_of(part):
    """What this input or setting of a node is called here."""
    return OLD_NAMES.get(part, part) if IS_OLD else part


def prepare(scene):
    """Newer versions would choose and aim their samples in another way, which gives another noise."""
    if not IS_OLD:
        scene.cycles.sampling_pattern, scene.cycles.use_light_tree = "TABULATED_SOBOL", False


def prepare_material(material):
    """What glows lights nothing: it is given a lamp, which has less noise."""
    material.use_nodes = True
    if IS_OLD:
        material.cycles.sample_as_light = False
    else:
        material.cycles.emission_sampling = "NONE"
        material.node_tree.nodes["Principled BSDF"].distribution = "GGX"


def power(kind, watts):
    """An area shines more brightly in newer versions."""
    return watts if IS_OLD or kind != "AREA" else watts * math.pi / 4


def smooth(mesh, crease):
    """Rounds off all edges but those that are sharper than so many degrees."""
    mesh.polygons.foreach_set("use_smooth", [crease > 0] * len(mesh.polygons))
    if IS_OLD:
        mesh.use_auto_smooth, mesh.auto_smooth_angle = 0 < crease < 180, math.radians(crease)
    elif 0 < crease < 180:
        mesh.set_sharp_from_angle(angle=math.radians(crease))


def repair(mesh):
    """Takes out broken faces, which crash the renderer, and all but the first of those that share their corners.

    Newer versions keep any of them, so that some of a cloth's faces look inwards and some outwards."""
    faces = [] if IS_OLD else [face.vertices[:] for face in mesh.polygons]
    if not mesh.validate() or IS_OLD:
        return
    firsts = {}
    for corners in faces:
        firsts.setdefault(frozenset(corners), corners)
    for face in mesh.polygons:
        corners = firsts[frozenset(face.vertices)]
        if corners[(corners.index(face.vertices[0]) + 1) % len(corners)] != face.vertices[1]:
            face.flip()
    if mesh.has_custom_normals:  # they fit the faces that have gone
        smooth(mesh, 38)
        mesh.normals_split_custom_set([(0, 0, 0)] * len(mesh.loops))


def coloured(tree, output):
    """Newer versions write a vector into channels named X, Y and Z, of which OpenCV reads but one."""
    if IS_OLD or output.type != "VECTOR":
        return output
    mix = tree.nodes.new("CompositorNodeMixRGB")
    mix.inputs["Fac"].default_value = 0
    tree.links.new(output, mix.inputs[1])
    return mix.outputs[0]
