"""Sorts the menu's lights into groups. Each group's light is rendered separately, so that the game can fade it."""
import bpy


def in_group(group, *things):
    for thing in things:
        for part in thing.family():
            part.node.lightgroup = group


def ambient_light(group, colour):
    world = bpy.context.scene.world
    world.color, world.lightgroup = colour, group
