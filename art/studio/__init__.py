"""Turns a set, which is a 3D scene, into the game's pictures and documents. Runs inside Blender. Importing this package
removes everything from Blender's current scene."""
import random

import bpy
from mathutils import noise

bpy.ops.wm.read_factory_settings(use_empty=True)
bpy.context.scene.world = bpy.data.worlds.new("dark")
bpy.context.scene.world.color = (0, 0, 0)
random.seed(1)
noise.seed_set(1)
