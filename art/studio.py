"""What all rendered scenes share: materials, shapes, lights and the way from a scene to layers.

Runs inside Blender. A scene is rendered once, with its lights in groups; `develop.py` turns the groups into
pictures that the game adds up and fades one by one.
"""
import math
import os
import random

import addon_utils
import bpy
from mathutils import Vector

BUILD = os.environ["ART_BUILD"]            # where the raw light goes
QUALITY = float(os.environ.get("ART_QUALITY", "1"))  # part of the samples and of the size, for quick looks


def begin(seed):
    bpy.ops.wm.read_factory_settings(use_empty=True)
    addon_utils.enable("add_curve_sapling")
    random.seed(seed)
    return bpy.context.scene


# --- materials: two tones of one colour mixed by noise, the same noise as relief


def material(name, light, dark=None, roughness=0.85, scale=8, bump=0.25, stretch=(1, 1, 1), metal=0, detail=12,
             grime=None, glow=None, strength=0, sheer=0):
    m = bpy.data.materials.new(name)
    m.use_nodes = True
    nodes, links = m.node_tree.nodes, m.node_tree.links
    surface = nodes["Principled BSDF"]
    surface.inputs["Base Color"].default_value = (*light, 1)
    surface.inputs["Roughness"].default_value = roughness
    surface.inputs["Metallic"].default_value = metal
    surface.inputs["Specular"].default_value = 0.3
    if dark:
        place, spread = nodes.new("ShaderNodeTexCoord"), nodes.new("ShaderNodeMapping")
        noise, ramp, relief = nodes.new("ShaderNodeTexNoise"), nodes.new("ShaderNodeValToRGB"), nodes.new("ShaderNodeBump")
        spread.inputs["Scale"].default_value = stretch
        noise.inputs["Scale"].default_value, noise.inputs["Detail"].default_value = scale, detail
        ramp.color_ramp.elements[0].position, ramp.color_ramp.elements[0].color = 0.35, (*dark, 1)
        ramp.color_ramp.elements[1].position, ramp.color_ramp.elements[1].color = 0.7, (*light, 1)
        relief.inputs["Strength"].default_value, relief.inputs["Distance"].default_value = bump, 0.05
        links.new(place.outputs["Object"], spread.inputs["Vector"])
        links.new(spread.outputs["Vector"], noise.inputs["Vector"])
        links.new(noise.outputs["Fac"], ramp.inputs["Fac"])
        colour = ramp.outputs["Color"]
        if grime:                          # a second, larger noise: damp, soot, moss
            stain, edge, mix = nodes.new("ShaderNodeTexNoise"), nodes.new("ShaderNodeValToRGB"), nodes.new("ShaderNodeMixRGB")
            stain.inputs["Scale"].default_value, stain.inputs["Detail"].default_value = 0.9, 8
            edge.color_ramp.elements[0].position, edge.color_ramp.elements[1].position = 0.48, 0.66
            mix.inputs["Color2"].default_value = (*grime, 1)
            links.new(place.outputs["Object"], stain.inputs["Vector"])
            links.new(stain.outputs["Fac"], edge.inputs["Fac"])
            links.new(edge.outputs["Color"], mix.inputs["Fac"])
            links.new(colour, mix.inputs["Color1"])
            colour = mix.outputs["Color"]
        links.new(colour, surface.inputs["Base Color"])
        links.new(noise.outputs["Fac"], relief.inputs["Height"])
        links.new(relief.outputs["Normal"], surface.inputs["Normal"])
    if glow:
        surface.inputs["Emission"].default_value = (*glow, 1)
        surface.inputs["Emission Strength"].default_value = strength
    if sheer:
        surface.inputs["Transmission"].default_value = sheer
    return m


# --- shapes, straight into meshes: operators take longer with every object that is already there


def mesh(name, corners, faces, what, at=(0, 0, 0), tilt=(0, 0, 0), edge=0, smooth=False):
    m = bpy.data.meshes.new(name)
    m.from_pydata(corners, [], faces)
    m.materials.append(what)
    if smooth:
        m.polygons.foreach_set("use_smooth", [True] * len(m.polygons))
    o = bpy.data.objects.new(name, m)
    o.location, o.rotation_euler = at, tilt
    bpy.context.scene.collection.objects.link(o)
    if edge:
        rounded = o.modifiers.new("edge", "BEVEL")
        rounded.width, rounded.segments = edge, 2
    return o


def box(x, y, z, width, depth, height, what, tilt=(0, 0, 0), edge=0.015, name="box"):
    corners = [(i * width / 2, j * depth / 2, k * height / 2) for i in (-1, 1) for j in (-1, 1) for k in (-1, 1)]
    faces = [(0, 1, 3, 2), (4, 6, 7, 5), (0, 4, 5, 1), (2, 3, 7, 6), (0, 2, 6, 4), (1, 5, 7, 3)]
    return mesh(name, corners, faces, what, (x, y, z), tilt, edge)


def lathe(x, y, z, profile, what, turns=32, tilt=(0, 0, 0), name="lathe"):
    """A turned body: the profile is a list of (radius, height)."""
    corners, faces = [], []
    for radius, height in profile:
        corners += [(radius * math.cos(2 * math.pi * i / turns), radius * math.sin(2 * math.pi * i / turns), height) for i in range(turns)]
    for ring in range(len(profile) - 1):
        for i in range(turns):
            a, b = ring * turns + i, ring * turns + (i + 1) % turns
            faces.append((a, b, b + turns, a + turns))
    return mesh(name, corners, faces, what, (x, y, z), tilt, smooth=True)


def tube(points, radius, what, closed=False, name="tube", taper=None, smooth=True):
    curve = bpy.data.curves.new(name, "CURVE")
    curve.dimensions, curve.bevel_depth, curve.bevel_resolution = "3D", radius, 3
    line = curve.splines.new("NURBS" if smooth and len(points) > 2 else "POLY")
    line.points.add(len(points) - 1)
    for i, (point, place) in enumerate(zip(line.points, points)):
        point.co = (*place, 1)
        if taper:
            point.radius = taper(i / (len(points) - 1))
    line.use_cyclic_u = closed
    if smooth and len(points) > 2:
        line.use_endpoint_u, line.order_u = not closed, 3
    curve.materials.append(what)
    o = bpy.data.objects.new(name, curve)
    bpy.context.scene.collection.objects.link(o)
    return o


def ring(x, y, z, radius, thickness, what, tilt=(math.pi / 2, 0, 0), name="ring", turns=40):
    points = [(radius * math.cos(2 * math.pi * i / turns), radius * math.sin(2 * math.pi * i / turns), 0) for i in range(turns)]
    o = tube(points, thickness, what, closed=True, name=name)
    o.location, o.rotation_euler = (x, y, z), tilt
    return o


def leaves(name, places, what):
    """One mesh of many small leaves; each place is (position, normal, size)."""
    corners, faces = [], []
    for position, normal, size in places:
        n = Vector(normal).normalized()
        across = n.cross(Vector((random.gauss(0, 1), random.gauss(0, 1), random.gauss(0, 1)))).normalized()
        along = n.cross(across)
        p, first = Vector(position), len(corners)
        for u, v, lift in ((0, -0.6, 0), (0.45, -0.25, 0.12), (0.3, 0.25, 0.1), (0, 0.7, -0.05), (-0.3, 0.25, 0.1), (-0.45, -0.25, 0.12)):
            corners.append(p + (across * u + along * v + n * lift) * size)
        faces += [(first, first + 1, first + 2, first + 3), (first, first + 3, first + 4, first + 5)]
    return mesh(name, corners, faces, what)


def tree(x, y, seed, size, bark, branches=(0, 42, 18, 9), base=0.2):
    before = set(bpy.data.objects)
    bpy.ops.curve.tree_add(
        do_update=True, seed=seed, levels=3, shape="7", scale=8 * size, scaleV=1, baseSize=base, ratio=0.024, ratioPower=1.3,
        minRadius=0.004, length=(1, 0.45, 0.55, 0.45), lengthV=(0, 0.15, 0.1, 0), branches=branches, curveRes=(9, 6, 4, 1),
        curve=(0, -35, -25, 0), curveV=(90, 90, 80, 0), downAngle=(90, 65, 50, 45), downAngleV=(0, 20, 15, 10),
        rotate=(99.5, 137.5, 137.5, 137.5), splitAngle=(14, 22, 15, 0), segSplits=(0.35, 0.35, 0.2, 0), bevel=True, bevelRes=0,
        resU=2, showLeaves=False)
    grown = set(bpy.data.objects) - before       # the operator leaves another object active
    for o in grown:
        o.location = (x, y, -0.1)
        o.data.materials.clear()
        o.data.materials.append(bark)
    return list(grown)


# --- light, in groups that are rendered at once and kept apart


def light(kind, group, energy, colour, at=(0, 0, 0), aim=None, size=0.1, spread=math.pi):
    data = bpy.data.lights.new(group, kind)
    data.energy, data.color = energy, colour
    o = bpy.data.objects.new(group, data)
    o.location, o.lightgroup = at, group
    if aim is not None:
        o.rotation_euler = (Vector(aim) - Vector(at)).to_track_quat("-Z", "Y").to_euler()
    if kind == "SUN":
        data.angle = size
    elif kind == "AREA":
        data.size, data.spread = size, spread
    else:
        data.shadow_soft_size = size
    bpy.context.scene.collection.objects.link(o)
    return o


def sky(group, colour, strength):
    """Even light from all around, seen by nothing but the surfaces."""
    world = bpy.context.scene.world = bpy.data.worlds.new("sky")
    world.use_nodes, world.lightgroup = True, group
    world.node_tree.nodes["Background"].inputs[0].default_value = (*colour, 1)
    world.node_tree.nodes["Background"].inputs[1].default_value = strength


def camera(at, aim, lens, shift=(0, 0)):
    data = bpy.data.cameras.new("camera")
    o = bpy.data.objects.new("camera", data)
    o.location, data.lens = at, lens
    o.rotation_euler = (Vector(aim) - Vector(at)).to_track_quat("-Z", "Y").to_euler()
    data.shift_x, data.shift_y = shift
    bpy.context.scene.collection.objects.link(o)
    bpy.context.scene.camera = o
    return o


# --- from the scene to raw light: two half renders, so that the noise can be told from the picture


def expose(name, groups, samples, size=(1280, 720), bounces=4):
    scene = bpy.context.scene
    layer = scene.view_layers[0]
    for group in groups:
        if group not in layer.lightgroups:
            layer.lightgroups.add(name=group)
    scene.render.engine = "CYCLES"
    cycles = scene.cycles
    cycles.samples = max(4, int(samples * QUALITY / 2))
    cycles.use_adaptive_sampling, cycles.use_denoising = False, False
    cycles.max_bounces, cycles.sample_clamp_indirect, cycles.sample_clamp_direct = bounces, 1.5, 12
    cycles.caustics_reflective = cycles.caustics_refractive = False
    cycles.transparent_max_bounces = 12
    scene.render.film_transparent = True
    scene.render.resolution_x, scene.render.resolution_y = size
    scene.render.resolution_percentage = 100 if QUALITY >= 0.5 else 50
    scene.render.use_persistent_data = True
    layer.cycles.denoising_store_passes = True
    scene.use_nodes = True
    nodes, links = scene.node_tree.nodes, scene.node_tree.links
    wanted = {"albedo": "Denoising Albedo", "normal": "Denoising Normal", "depth": "Denoising Depth", "alpha": "Alpha"}
    wanted.update({group: "Combined_" + group for group in groups})
    for half in (0, 1):
        nodes.clear()
        taken, kept = nodes.new("CompositorNodeRLayers"), nodes.new("CompositorNodeOutputFile")
        kept.base_path = os.path.join(BUILD, name, str(half))
        kept.format.file_format, kept.format.color_depth = "OPEN_EXR", "32"
        kept.file_slots.clear()
        for slot, source in wanted.items():
            kept.file_slots.new(slot + "_")
            links.new(taken.outputs[source], kept.inputs[slot + "_"])
        cycles.seed = 17 + half
        bpy.ops.render.render()
