"""The twins' home, the old house on the hill and the lodge at the end of the night, for the last films."""
import contextlib
import math

import bpy
import numpy as np

from kit import *
from kit.hollow import house as hollow, old_house as hill
from kit.hollow.lodge import WINDOW, lodge
from kit.nodes import Graph
from kit.outdoors import GRASS
from mothers._look import look
from mothers._temple import cypress, temple

SUMMIT, SUN = (20, 42, 11), Vector((0.2, 1, 0.12))
MEADOW = EARTH.but("#2c321c", dark="#12160c", tile=3, roughness=1.3, stains=0.4)
SWARD = GRASS.but("#78843c")
GOLDEN = LEAF.but("#d89830", dark="#884818")


def height(x, y):
    return SUMMIT[2] * min(1, 1.22 * math.exp(-((x - SUMMIT[0] - 4) / 27) ** 2 - ((y - SUMMIT[1]) / 21) ** 2))


def on_ground(x, y, above=0.0):
    return x, y, height(x, y) + above


def path(y):
    return 8 + 0.3 * y + 2.2 * math.sin(y * 0.25)


def hill_path(start, end):
    return boxes([((1.3, 0.8, 0.5), on_ground(path(y), y, -0.17), (0, 0, random.gauss(0, 4)))
                  for y in np.arange(start, end, 0.8)], STONE.but("#b0a898"), edge=0.04)


def hillside(blades):
    """The grass of the hill. Its blades are so thick that they can be seen from the valley."""
    spots = [(x, y) for x, y in ((random.uniform(-22, 64), random.uniform(-14, 37)) for _ in range(blades))
             if abs(x - path(y)) > 0.9 and (y > -5 or x > 18)]
    return boxes([((0.06, 0.06, random.uniform(0.2, 0.7)), on_ground(x, y, 0.05),
                   (random.gauss(0, 14), random.gauss(8, 14), 0)) for x, y in spots], SWARD)


def lowered(made):
    """Lowers each vertex of a thing that was built at the height of the summit, so that the thing follows the slope of
    the hill."""
    whole = made.matrix()
    for corner in made.node.data.vertices:
        corner.co.z += height(*(whole @ corner.co).xy) - SUMMIT[2]


def morning_sky():
    """Returns a change for a state: the sky turns into a sunrise sky."""
    world = bpy.data.worlds.new("morning")
    world.cycles.sampling_method = "NONE"
    graph = Graph(world)
    direction = graph.add("TexCoord")["Generated"]
    clear = graph.ramp(graph.add("SeparateXYZ", {0: direction})["Z"],
                       {0: "#f0b078", 0.1: "#e09878", 0.24: "#9884a0", 0.5: "#50709c"})
    cloud = graph.remap(graph.noise(graph.scaled(direction, (1, 1, 6)), 3.5, 6, 0.6), 0.5, 0.7, 0, 0.8)
    apart = graph.add("VectorMath", {0: direction, 1: SUN.normalized()}, operation="DISTANCE")["Value"]
    colour = graph.mix(graph.math("POWER", graph.remap(apart, 0.6, 0), 4), graph.mix(cloud, clear, "#f0b098"),
                       (1.6, 1, 0.4), "ADD")
    graph.feed(graph.tree.nodes["Background"], {"Color": colour, "Strength": 0.62})

    @contextlib.contextmanager
    def change(fraction=1):
        night, bpy.context.scene.world = bpy.context.scene.world, world
        yield
        bpy.context.scene.world = night

    return change


surface(lambda u, v: on_ground(300 * u - 150, 300 * v - 150, -0.05), MEADOW, steps=(120, 120), spread=(300, 300))
home = hollow.house(porch_watts=0)
old = hill.house(lit=("kitchen", "bathroom", "playroom", "grandmother", "mother", "gallery", "atelier")).put(SUMMIT,
                                                                                                             turn=-15)
shrine = temple().put(on_ground(34, 45, -0.2), turn=-40)
for x, y, tall in ((29, 48, 9), (39.5, 44, 8), (42, 47, 9.5)):
    cypress(tall).put(on_ground(x, y, -0.2))
with Thing() as forecourt:
    slope = [flagstones([(0, -2.6), (-0.3, -5), (-1, -7.5), (-2.2, -11), (-3.6, -15)], 1.7),
             grass((1, -8), 34, 15, 12000, 0.3, bare=lambda x, y: abs(x + 0.018 * y * y) < 1)]
    for x, y, leaf in ((-6.2, -2, LEAF), (-3.4, -1.2, GOLDEN), (3.4, -1.2, GOLDEN), (6, -3, hill.CREEPER),
                       (-8.4, -1, LEAF)):
        bush((x, y, 0), 0.8, leaf, 0.1)
forecourt.put(SUMMIT, turn=-15)
for each in slope:
    lowered(each)
for _ in range(26):
    bush(on_ground(random.uniform(6, 50), random.uniform(6, 27)), random.uniform(0.9, 1.6),
         random.choice((GOLDEN, LEAF)), 0.24)
cottage = lodge(glowing("#ff9840", 0.16)).put((-4.5, -19, 0), turn=-8)
candle = candlestick(3, 0.12, 0.14).put(cottage.point(WINDOW[0] + 0.2, -1.59, 0.98), scale=(1.5, 0.15, 1.5)).hide()
DRIVE = np.array([(3, -34), (1.5, -22), (0.3, -12), (0.2, -5)])
flagstones(DRIVE, 2.2)
hill_path(2, 26)
turf = hillside(60000)
for x, length in ((-14, 12.6), (2.4, 16)):
    railing(length, 1.4, gap=0.2).put((x, -14, 0))
for x in (-1.2, 2.1):
    pier().put((x, -14, 0))
grass((2, -18), 36, 28, 17000, 0.24, material=SWARD,
      bare=lambda x, y: abs(x - np.interp(y, DRIVE[:, 1], DRIVE[:, 0])) < 1.1)
fallen_leaves((-2, -22, 0.03), 12, 8, 1500, 0.09, GOLDEN)
for x, y, tall, kind in ((-11, -2, 12, 3), (-12, -13, 10, 11), (11, 40, 11, 11), (16, -12, 6, 3), (30, 14, 9, 3),
                         (-20, 8, 12, 11)):
    tree(on_ground(x, y, -0.2), tall, kind)
wood((-20, 60, 0), 90, 30, count=34)
wood((-10, -62, 0), 130, 24, count=40)
for number, (x, y) in enumerate(((-8, -17), (5, -12.5), (9, -13), (8.5, -3), (12, 10), (19, 20), (14, 30), (25, 33),
                                 (26, 22),
                                 (-7, -5), (13, -13))):
    bush(on_ground(x, y), 1.2, (GOLDEN, hill.CREEPER, LEAF)[number % 3], 0.13)
upper_path = hill_path(26, 38).hide()  # this part of the path is too coarse for a close view

night_sky((0.75, 0.8, 0.5), 1.2, size=3)
with Thing() as night:
    moonlight((0.5, 0.7, -0.6), 1.7, (0.5, 0.62, 1))
    moonlight((-0.6, -0.6, -0.5), 1.8)
    Fog(start=14, half=70, colour="#403c5c", low=0.5)
with Thing() as day:
    moonlight((-0.25, -1, -0.3), 3.2, (1, 0.6, 0.3))
    moonlight((-0.7, 0.6, -0.35), 1.3, (1, 0.72, 0.6))
    Fog(start=14, half=170, colour="#b89490", low=0.7)
day.hide()
shrine.doors.hide()
dark = [window.lit.gone() for house in (home, old) for window in house.windows.values()]
morning = [night.gone(), day.shown(), morning_sky()]

windows = Still("Mothers_windows", Camera(old.point(-3.5, -16, 0.8), aim=old.point(0.6, 0, 4.3), lens=27, upright=True),
                look(0.5), given=[turf.gone()])
windows.state("dark", *dark)
valley = Still("Mothers_daybreak", Camera((4, -36, 2.4), aim=(6, 0, 6.6), lens=32, upright=True),
               look(0.6, vignette=0.45),
               given=[*dark, forecourt.gone(), upper_path.shown()])
valley.state("morning", *morning)
Still("Mothers_lodge", Camera(cottage.point(1.7, -5.6, 1.3), aim=cottage.point(0.9, -1.5, 1.65), lens=30, upright=True),
      look(0.3, vignette=0.55), given=[*dark, *morning, candle.shown()])
shoot()
