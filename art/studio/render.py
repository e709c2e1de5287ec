"""Renders what a camera sees as separate passes, such as light, colour and position."""
import bpy
import numpy as np

from studio.camera import HEIGHT, SCREEN, WIDTH
from workshop import blender, job, pictures, raw_light

CUT = "cut"  # the pass that marks the things to be cut out; every material writes it
SINGLE = {"Alpha", "IndexOB", "AO", "Denoising Depth", CUT}


def _prepare(samples, bounces):
    scene, layer = bpy.context.scene, bpy.context.view_layer
    scene.render.engine, scene.render.use_persistent_data, scene.use_nodes = "CYCLES", True, True
    scene.render.resolution_x, scene.render.resolution_y = WIDTH, HEIGHT
    blender.prepare(scene)
    cycles = scene.cycles
    cycles.samples, cycles.filter_width = samples, 1.5
    cycles.use_adaptive_sampling = cycles.use_denoising = cycles.use_auto_tile = False
    cycles.caustics_reflective = cycles.caustics_refractive = False
    cycles.max_bounces, cycles.diffuse_bounces, cycles.transparent_max_bounces = bounces, bounces - 1, 12
    cycles.sample_clamp_indirect, cycles.sample_clamp_direct = 0.8, 5
    layer.use_pass_position = layer.use_pass_normal = layer.use_pass_object_index = True
    layer.use_pass_ambient_occlusion = layer.cycles.denoising_store_passes = True
    layer.use_pass_glossy_direct = layer.use_pass_glossy_color = True
    # Surfaces with less alpha don't count as part of a thing: glass counts, but the clear area around a painted leaf
    # doesn't.
    layer.pass_alpha_threshold = 0.1
    if CUT not in layer.aovs:
        mark = layer.aovs.add()
        mark.name, mark.type = CUT, "VALUE"


def render(camera, passes, samples, seed, window=SCREEN, shrink=1, transparent=False, bounces=2):
    """Returns {key: picture} for `passes`, which is {key: the renderer's name of the pass}. The pictures show only
    `window`, a rectangle (x, y, width, height) of the screen."""
    _prepare(samples, bounces)
    scene, (x, y, width, height) = bpy.context.scene, window
    scene.camera, scene.cycles.seed, settings = camera.node, seed, scene.render
    settings.film_transparent, settings.resolution_percentage = transparent, 100 // shrink
    settings.use_border = settings.use_crop_to_border = True
    settings.border_min_x, settings.border_max_x = (x + 0.01) / WIDTH, (x + width + 0.01) / WIDTH
    settings.border_min_y, settings.border_max_y = 1 - (y + height - 0.01) / HEIGHT, 1 - (y - 0.01) / HEIGHT

    folder, tree = job.BUILD / job.NAME / "raw", scene.node_tree
    tree.nodes.clear()
    taken, kept = tree.nodes.new("CompositorNodeRLayers"), tree.nodes.new("CompositorNodeOutputFile")
    kept.base_path = str(folder)
    kept.format.file_format, kept.format.color_depth, kept.format.exr_codec = "OPEN_EXR", "32", "NONE"
    for key, source in passes.items():
        tree.links.new(blender.coloured(tree, taken.outputs[source]), kept.file_slots.new(key))
    bpy.ops.render.render()

    def collect(key, source):
        file = folder / f"{key}{scene.frame_current:04}.exr"
        picture = np.atleast_3d(pictures.read(file))
        file.unlink()
        return picture[..., 0] if source in SINGLE else picture[..., :3]

    return {key: collect(key, source) for key, source in passes.items()}


def keep_groups(camera, name, groups, samples):
    """Saves the light of each group of lamps separately. Another recipe can load it with `workshop.raw_light.load`, and
    mix the groups."""
    layer = bpy.context.view_layer
    for group in set(groups) - set(layer.lightgroups.keys()):
        layer.lightgroups.add(name=group)
    passes = {"albedo": "Denoising Albedo", "normal": "Denoising Normal", "depth": "Denoising Depth",
              "cover": "Alpha"} | {group: f"Combined_{group}" for group in groups}
    folder = raw_light.folder_of(job.NAME, name)
    folder.mkdir(parents=True, exist_ok=True)
    for half in (0, 1):
        raw = render(camera, passes, 2 if job.DRAFT else samples // 2, 17 + half, transparent=True, bounces=4)
        np.savez(folder / f"{half}.npz", **raw)
