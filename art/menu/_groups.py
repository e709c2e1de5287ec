"""The menu's lights stand in groups, whose light is kept apart so that the game can fade each."""
import bpy


def in_group(group, *things):
    for thing in things:
        for part in thing.family():
            part.node.lightgroup = group


def even_sky(group, colour):
    world = bpy.context.scene.world
    world.color, world.lightgroup = colour, group
