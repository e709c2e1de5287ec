"""The house at night, seen from the lodge at its gate."""
import math
import random
import sys

import bpy

sys.path.insert(0, __file__.rsplit("/", 1)[0])
from studio import *

scene = begin(11)

PLASTER = material("plaster", (0.20, 0.18, 0.155), (0.10, 0.09, 0.085), scale=3, bump=0.3, grime=(0.05, 0.055, 0.045))
STONE = material("stone", (0.17, 0.165, 0.16), (0.06, 0.06, 0.062), scale=5, bump=0.6, grime=(0.045, 0.06, 0.035))
WOOD = material("wood", (0.085, 0.052, 0.032), (0.028, 0.018, 0.012), scale=9, stretch=(5, 5, 0.6), roughness=0.6)
PALE = material("painted wood", (0.22, 0.21, 0.18), (0.11, 0.10, 0.085), scale=11, roughness=0.6)
SLATES = [material(f"slate {i}", [c * k for c in (0.062, 0.066, 0.082)], [c * k for c in (0.022, 0.025, 0.033)], roughness=0.42, scale=12) for i, k in enumerate((0.75, 1, 1.35))]
MOSS = material("moss", (0.045, 0.06, 0.025), (0.02, 0.028, 0.012), scale=20)
PATH = material("wet stone", (0.11, 0.105, 0.10), (0.04, 0.04, 0.042), roughness=0.2, scale=4, bump=0.35)
EARTH = material("earth", (0.032, 0.034, 0.02), (0.014, 0.014, 0.01), scale=4, roughness=0.7)
GRASS = [material(f"grass {i}", c, roughness=0.6) for i, c in enumerate(((0.05, 0.07, 0.03), (0.08, 0.075, 0.035)))]
BARK = material("bark", (0.035, 0.028, 0.024), (0.012, 0.010, 0.009), scale=14, bump=0.8, stretch=(1, 1, 0.25))
IVY = [material(f"ivy {i}", c, roughness=0.38) for i, c in enumerate(((0.028, 0.055, 0.022), (0.045, 0.065, 0.022), (0.09, 0.035, 0.018)))]
IRON = material("iron", (0.03, 0.03, 0.033), (0.05, 0.028, 0.018), roughness=0.45, metal=0.7, scale=16)
BRASS = material("brass", (0.35, 0.22, 0.07), (0.12, 0.07, 0.025), roughness=0.35, metal=1, scale=12)
LEATHER = material("leather", (0.08, 0.03, 0.015), roughness=0.5)
RUBBER = material("rubber", (0.012, 0.012, 0.012), roughness=0.7)
GLASS = material("dark window", (0.008, 0.010, 0.015), roughness=0.05)
LIT = material("lit room", (0.2, 0.1, 0.03), (0.1, 0.04, 0.01), scale=2.2, glow=(1, 0.43, 0.11), strength=1.5)
DIM = material("dim room", (0.2, 0.1, 0.03), glow=(1, 0.34, 0.08), strength=0.5)
DRAPE = material("drape", (0.14, 0.03, 0.015), glow=(0.9, 0.2, 0.05), strength=0.22)
LACE = material("lace", (0.3, 0.2, 0.1), glow=(1, 0.5, 0.16), strength=0.75)
LAMPGLASS = material("lamp glass", (0.5, 0.3, 0.1), glow=(1, 0.55, 0.2), strength=9)


def warm(o):
    o.lightgroup = "warm"
    return o


# --- the house


def roof(x, y, z, width, depth, height, over=0.38):
    """Two slopes of single slates, some slipped, some mossy, with ridge tiles and barge boards."""
    slope = math.atan2(height, width / 2)
    length = math.hypot(height, width / 2) + over
    for side in (-1, 1):
        for row in range(int(length / 0.2) + 1):
            along, across = row * 0.2 - over + 0.1, -depth / 2 - 0.25
            while across < depth / 2 + 0.25:
                slate = random.uniform(0.2, 0.34)
                slip = random.gauss(0, 0.012) if random.random() > 0.02 else random.uniform(0.1, 0.3)
                what = MOSS if random.random() < 0.03 else random.choice(SLATES)
                box(x + side * (width / 2 - along * math.cos(slope)), y + across + slate / 2, z + 0.07 + along * math.sin(slope) + random.uniform(0, 0.01),
                    0.31, slate - 0.012, 0.024, what, (slip, side * (slope + 0.09 + random.gauss(0, 0.015)), 0), edge=0)
                across += slate
        for end in (-1, 1):                 # barge boards along the gable
            box(x + side * (width / 4 + 0.1), y + end * (depth / 2 + 0.24), z + height / 2 - 0.05, length + 0.1, 0.05, 0.24, PALE, (0, side * slope, 0))
    for i in range(int(depth / 0.42) + 2):
        box(x, y - depth / 2 - 0.1 + i * 0.42, z + height + 0.13, 0.2, 0.4, 0.13, SLATES[0], (random.gauss(0, 0.02), 0, 0), 0.04)
    corners = [(x + sx * width / 2, y + sy * depth / 2, z) for sy in (-1, 1) for sx in (-1, 1)]
    corners += [(x, y - depth / 2, z + height), (x, y + depth / 2, z + height)]
    mesh("gable", corners, [(0, 1, 4), (2, 5, 3), (0, 4, 5, 2), (1, 3, 5, 4)], PLASTER)


def window(x, y, z, width, height, lit=None, shutters=True, bars=2, arch=False):
    box(x, y - 0.01, z, width, 0.03, height, GLASS if lit is None else lit, edge=0, name="pane").lightgroup = "warm" if lit else ""
    if lit is LIT:
        for side in (-1, 1):                # drapes gathered at the sides, lace between them
            for fold in range(4):
                warm(box(x + side * width * (0.47 - fold * 0.055), y - 0.045 - 0.012 * (fold % 2), z, width * 0.07, 0.02, height, DRAPE, (0, side * 0.02 * fold, 0), 0))
        warm(box(x, y - 0.035, z + height * 0.38, width, 0.01, height * 0.22, LACE, edge=0))
    for side in (-1, 1):
        box(x + side * (width / 2 + 0.04), y - 0.06, z, 0.09, 0.2, height + 0.2, PALE)
        box(x, y - 0.06, z + side * (height / 2 + 0.04), width + 0.22, 0.21, 0.09, PALE)
        if shutters:
            swing = side * random.uniform(0.05, 0.4)
            tilt = (0, random.gauss(0, 0.02), swing)
            sx = x + side * (width / 2 + 0.33)
            box(sx, y - 0.09, z, 0.46, 0.045, height + 0.1, WOOD, tilt)
            for slat in range(int(height / 0.09)):
                box(sx, y - 0.12, z - height / 2 + 0.06 + slat * 0.09, 0.36, 0.02, 0.05, WOOD, (0.5, tilt[1], swing), 0)
    for bar in range(1, bars):
        box(x - width / 2 + bar * width / bars, y - 0.085, z, 0.035, 0.05, height, PALE, edge=0.005)
    for k in (0.18, -0.16):
        box(x, y - 0.085, z + height * k, width, 0.05, 0.03, PALE, edge=0.005)
    box(x, y - 0.1, z - height / 2 - 0.12, width + 0.4, 0.3, 0.08, STONE)
    box(x, y - 0.06, z + height / 2 + 0.16, width + 0.36, 0.2, 0.14, STONE)
    if lit is not None:
        light("AREA", "warm", 11 if lit is LIT else 3, (1, 0.45, 0.14), (x, y - 0.2, z), (x, y - 4, z - 3.2), size=width).visible_camera = False


def quoins(x, y, height, side):
    for i in range(int(height / 0.3)):
        wide = 0.42 if i % 2 else 0.26
        box(x - side * wide / 2 + side * 0.03, y, 0.15 + i * 0.3, wide, 0.12, 0.27, STONE, edge=0.02)


def ivy(x, y, width, height, stems, reach, start=None, facing=(0, -1, 0)):
    """Stems climb from the ground and wander; leaves crowd along them and thin out towards the tips."""
    kinds = [[], [], []]
    for stem in range(stems):
        px, pz = (x + (random.uniform(-0.5, 0.5) * width if start is None else start + random.gauss(0, 0.35))), 0
        lean, line, tall = random.gauss(0, 0.25), [], height * random.uniform(0.35, 1)
        while pz < tall:
            lean = lean * 0.93 + random.gauss(0, 0.13)
            px, pz = min(max(px + lean * 0.09, x - width / 2), x + width / 2), pz + 0.075
            line.append((px, y - 0.02, pz))
            thin = 1 - 0.6 * pz / tall
            for _ in range(int(reach * thin + random.random())):
                place = (px + random.gauss(0, 0.13 * thin + 0.03), y - random.uniform(0.03, 0.05 + 0.13 * thin), pz + random.gauss(0, 0.1))
                normal = (facing[0] + random.gauss(0, 0.45), facing[1] + random.gauss(0, 0.3), facing[2] + random.gauss(0.35, 0.4))
                kinds[0 if random.random() < 0.62 else 1 if random.random() < 0.8 else 2].append((place, normal, random.uniform(0.05, 0.12)))
        if len(line) > 3:
            tube(line[::3], 0.012, BARK, taper=lambda t: 1.4 - t)
    for places, what in zip(kinds, IVY):
        leaves("ivy", places, what)


box(0, 0, 2.6, 6.5, 5, 5.2, PLASTER, name="main"); roof(0, 0, 5.2, 6.5, 5, 3.3)
box(4.75, 0.4, 1.9, 3.4, 4.4, 3.8, PLASTER, name="wing"); roof(4.75, 0.4, 3.8, 3.4, 4.4, 2.0)
box(-4.0, -1.1, 3.6, 2.3, 2.3, 7.2, PLASTER, name="tower")
for x, width, top, y in ((0, 6.56, 0.62, -2.5), (4.75, 3.46, 0.62, -1.8), (-4.0, 2.36, 0.62, -2.25)):      # stone base
    for row in range(3):
        across = -width / 2
        while across < width / 2:
            block = min(random.uniform(0.3, 0.62), width / 2 - across + 0.02)
            box(x + across + block / 2, y, 0.1 + row * 0.21, block - 0.015, 0.14, 0.2, STONE, (random.gauss(0, 0.02), 0, 0), 0.02)
            across += block
for z in (2.95, 5.2): box(0, -2.52, z, 6.6, 0.1, 0.14, PALE)
for z in (2.95, 5.1, 7.1): box(-4.0, -1.1, z, 2.46, 2.46, 0.14, PALE)
for x, y, h, side in ((-3.22, -2.5, 5.2, -1), (3.22, -2.5, 5.2, 1), (6.42, -1.8, 3.7, 1), (-5.12, -2.25, 7.1, -1), (-2.88, -2.25, 7.1, 1)): quoins(x, y, h, side)
# timber in the gable
for x in (-1.3, -0.65, 0.65, 1.3): box(x, -2.53, 5.85 - abs(x) * 0.2, 0.13, 0.06, 1.25, WOOD, (0, 0.35 * (1 if x < 0 else -1), 0))
box(0, -2.53, 7.35, 1.9, 0.07, 0.13, WOOD)
# the tower's steep roof, its vane and a slipped slate or two
for side in range(4):
    turn = side * math.pi / 2
    for row in range(16):
        t = row / 16
        half = 1.42 * (1 - t) + 0.02
        across = -half
        while across < half:
            slate = min(random.uniform(0.16, 0.28), half - across + 0.02)
            mid = across + slate / 2
            out = half + 0.02
            px, py = (mid * math.cos(turn) + out * math.sin(turn), mid * math.sin(turn) - out * math.cos(turn))
            box(-4.0 + px, -1.1 + py, 7.25 + t * 3.0, slate - 0.01, 0.024, 0.28, random.choice(SLATES), (-0.42 + random.gauss(0, 0.015), 0, turn), edge=0)
            across += slate
mesh("cap", [(-5.35, -2.45, 7.2), (-2.65, -2.45, 7.2), (-2.65, 0.25, 7.2), (-5.35, 0.25, 7.2), (-4.0, -1.1, 10.2)], [(0, 1, 4), (1, 2, 4), (2, 3, 4), (3, 0, 4)], SLATES[0])
tube([(-4.0, -1.1, 10.0), (-4.0, -1.1, 11.3)], 0.02, IRON)
for a, b in (((-0.35, 0), (0.35, 0)), ((0, -0.35), (0, 0.35))): tube([(-4 + a[0], -1.1 + a[1], 10.7), (-4 + b[0], -1.1 + b[1], 10.7)], 0.012, IRON)
mesh("cockerel", [(-4 + px * 0.5, -1.1, 11.05 + pz * 0.5) for px, pz in ((-0.75, 0.35), (-0.5, 0), (-0.1, -0.15), (0.25, 0), (0.4, 0.35), (0.62, 0.3), (0.45, 0.55), (0.25, 0.5), (0.1, 0.2), (-0.2, 0.15), (-0.45, 0.6))],
     [(0, 1, 9), (1, 2, 9), (2, 3, 8, 9), (3, 4, 8), (4, 5, 6), (4, 6, 7, 8), (0, 9, 10)], IRON)
# chimneys
for x, y, z, h in ((1.95, 0.7, 7.6, 2.6), (5.6, 1.2, 5.3, 1.9)):
    for row in range(int(h / 0.11)):
        box(x, y, z - h / 2 + row * 0.11 + 0.5, 0.72 + 0.02 * (row % 2), 0.56 + 0.02 * (row % 2), 0.1, STONE, (0, 0, random.gauss(0, 0.01)), 0.012)
    box(x, y, z + h / 2 + 0.52, 0.92, 0.76, 0.14, STONE)
    for side in (-0.2, 0.2): lathe(x + side, y, z + h / 2 + 0.58, [(0.09, 0), (0.12, 0.05), (0.09, 0.1), (0.085, 0.4), (0.12, 0.44), (0.1, 0.46)], LEATHER, 16)

for x, y, z, w, h, lit, shutters in (
        (-1.75, -2.5, 4.1, 0.85, 1.35, LIT, True), (0, -2.5, 4.1, 0.85, 1.35, None, False), (1.75, -2.5, 4.1, 0.85, 1.35, None, True),
        (-1.95, -2.5, 1.75, 1.05, 1.5, None, False), (2.15, -2.5, 1.75, 1.05, 1.5, LIT, True), (0, -2.5, 6.45, 0.62, 0.95, DIM, False),
        (4.75, -1.8, 2.1, 1.5, 1.5, None, True), (-4.0, -2.25, 6.05, 0.8, 1.25, LIT, False), (-4.0, -2.25, 3.9, 0.62, 1.1, None, False)):
    window(x, y, z, w, h, lit, shutters, 3 if w > 1.2 else 2)

# gutter, drainpipe and the barrel under it
tube([(3.3, -2.62, 5.18), (3.3, -2.62, 3.0), (3.42, -2.62, 2.8), (3.42, -2.62, 1.1)], 0.045, IRON)
lathe(3.45, -2.95, 0, [(0.24, 0), (0.3, 0.25), (0.32, 0.45), (0.3, 0.65), (0.25, 0.9), (0.22, 0.9), (0.22, 0.8), (0, 0.8)], WOOD, 20)
for z in (0.2, 0.68): lathe(3.45, -2.95, z, [(0.297, 0), (0.31, 0.02), (0.312, 0.05)], IRON, 20)

# porch
box(0.2, -3.35, 0.2, 2.9, 1.7, 0.14, WOOD)
for i in range(14): box(-1.14 + i * 0.207, -3.35, 0.285, 0.19, 1.72, 0.03, WOOD, (0, random.gauss(0, 0.01), 0), 0.005)
for step in range(3): box(0.2, -4.35 - 0.3 * step, 0.14 - 0.07 * step, 1.7 + 0.2 * step, 0.34, 0.12, PATH, (0, random.gauss(0, 0.01), 0), 0.03)
for x in (-1.15, 1.55):
    lathe(x, -4.1, 0.25, [(0.09, 0), (0.09, 0.2), (0.055, 0.26), (0.05, 0.8), (0.06, 1.3), (0.05, 1.8), (0.08, 1.9), (0.08, 2.1), (0.1, 2.15), (0.1, 2.25)], PALE, 16)
    side = -1 if x < 0 else 1
    tube([(x, -4.1, 2.0), (x - side * 0.18, -4.1, 2.3), (x - side * 0.5, -4.1, 2.42)], 0.025, PALE)
    for z in (0.55, 1.05): box(x, -3.35, z, 0.07, 1.5, 0.06, PALE)
    for i in range(8): lathe(x, -3.98 + i * 0.18, 0.55, [(0.018, 0), (0.03, 0.1), (0.015, 0.25), (0.03, 0.4), (0.018, 0.5)], PALE, 8)
box(0.2, -4.12, 2.5, 3.1, 0.12, 0.2, PALE)
for row in range(9):
    across = -1.65
    while across < 1.65:
        slate = random.uniform(0.2, 0.34)
        box(0.2 + across + slate / 2, -4.35 + row * 0.21, 2.62 + row * 0.085, slate - 0.012, 0.3, 0.024, random.choice(SLATES), (0.38 + random.gauss(0, 0.02), 0, random.gauss(0, 0.02)), 0)
        across += slate
box(0.2, -3.4, 2.66, 3.2, 1.7, 0.05, WOOD, (0.38, 0, 0))
box(0.2, -2.53, 1.3, 1.05, 0.1, 2.1, WOOD, name="door")
for dx, dz, w, h in ((-0.24, 0.45, 0.34, 0.8), (0.24, 0.45, 0.34, 0.8), (-0.24, -0.5, 0.34, 0.7), (0.24, -0.5, 0.34, 0.7)): box(0.2 + dx, -2.6, 1.3 + dz, w, 0.04, h, WOOD, edge=0.02)
warm(box(0.2, -2.54, 2.5, 1.0, 0.06, 0.22, LIT, edge=0))
for dx in (-0.25, 0, 0.25): box(0.2 + dx, -2.58, 2.5, 0.03, 0.05, 0.24, PALE, edge=0)
for dx in (-0.6, 0.6): box(0.2 + dx, -2.56, 1.4, 0.13, 0.14, 2.45, PALE)
lathe(0.6, -2.66, 1.25, [(0.0, 0.05), (0.035, 0.03), (0.04, 0), (0.035, -0.03), (0, -0.05)], BRASS, 12)
ring(0.2, -2.67, 1.62, 0.07, 0.012, BRASS)
# porch lamp
tube([(0.2, -3.6, 2.85), (0.2, -3.6, 2.52)], 0.008, IRON)
lathe(0.2, -3.6, 2.2, [(0.05, 0), (0.09, 0.02), (0.11, 0.24), (0.03, 0.32)], IRON, 6)
warm(lathe(0.2, -3.6, 2.21, [(0.0, 0.0), (0.06, 0.03), (0.07, 0.15), (0.03, 0.22), (0, 0.23)], LAMPGLASS, 12))
light("POINT", "warm", 95, (1, 0.5, 0.18), (0.2, -3.75, 2.15), size=0.07)
# a chair left on the porch, pots on the steps
for dx, dy in ((-0.2, -0.2), (0.2, -0.2), (-0.2, 0.2), (0.2, 0.2)): tube([(1.1 + dx, -3.2 + dy, 0.3), (1.1 + dx * 0.9, -3.2 + dy, 0.75 + (0.65 if dy > 0 else 0))], 0.02, WOOD)
box(1.1, -3.2, 0.75, 0.46, 0.46, 0.04, WOOD)
for z in (0.95, 1.12, 1.3): box(1.1, -3.0, z, 0.4, 0.02, 0.07, WOOD)
for x, y, z, s in ((-0.75, -4.35, 0.2, 1), (1.05, -4.65, 0.12, 0.8), (-1.5, -4.5, 0, 1.3)):
    lathe(x, y, z, [(0.1 * s, 0), (0.14 * s, 0.2 * s), (0.16 * s, 0.2 * s), (0.16 * s, 0.25 * s), (0.13 * s, 0.25 * s), (0, 0.2 * s)], LEATHER, 16)
    leaves("plant", [((x + random.gauss(0, 0.09 * s), y + random.gauss(0, 0.09 * s), z + (0.25 + abs(random.gauss(0, 0.14))) * s), (random.gauss(0, 1), random.gauss(0, 1), 1), 0.07) for _ in range(90)], IVY[1])

ivy(-4.0, -2.3, 2.3, 6.6, 22, 8, start=-4.9)
ivy(4.9, -1.86, 3.3, 3.9, 30, 9, start=6.0)
ivy(-2.6, -2.56, 1.1, 4.9, 9, 7, start=-3.0)

# --- the garden

bpy.ops.mesh.primitive_grid_add(x_subdivisions=220, y_subdivisions=220, size=80, location=(0, 8, 0))
ground = bpy.context.object
ground.data.materials.append(EARTH)
hills = bpy.data.textures.new("hills", "CLOUDS")
hills.noise_scale = 2.5
relief = ground.modifiers.new("hills", "DISPLACE")
relief.texture, relief.strength, relief.mid_level = hills, 0.35, 0.72
along = lambda y: 0.2 + 1.9 * math.sin((-4.9 - y) * 0.17) - 0.16 * (-4.9 - y)          # the path's middle at depth y
near = ground.vertex_groups.new(name="lawn")      # grass where it is seen, none on the path
for v in ground.data.vertices:
    x, y = v.co.x, v.co.y + 8
    near.add([v.index], max(0, min(1, (abs(x - along(y)) - 0.75) * 2)) * (1 if -19 < y < -2 and abs(x + 1) < 13 else 0.12 if abs(y) < 22 else 0), "REPLACE")
for kind, (tall, wide) in enumerate(((0.3, 0.014), (0.5, 0.011))):
    blade = mesh("blade", [(-wide, 0, 0), (wide, 0, 0), (wide * 0.7, 0.03, tall * 0.6), (-wide * 0.7, 0.03, tall * 0.6), (0, 0.12, tall)], [(0, 1, 2, 3), (3, 2, 4)], GRASS[kind], (0, 0, -50 - kind))
    system = ground.modifiers.new("grass", "PARTICLE_SYSTEM").particle_system
    system.vertex_group_density, lawn = "lawn", system.settings
    lawn.type, lawn.count, lawn.render_type, lawn.instance_object = "HAIR", (190000, 30000)[kind], "OBJECT", blade
    lawn.use_advanced_hair, lawn.use_rotations, lawn.rotation_mode = True, True, "GLOB_Z"
    lawn.hair_length = lawn.particle_size = 1
    lawn.size_random, lawn.phase_factor_random, lawn.rotation_factor_random = 0.7, 2, 0.2
for i in range(60):
    y = -5.2 - i * 0.3
    for k in (-1, 0, 1):
        if random.random() < 0.93:
            box(along(y) + k * 0.5 + random.uniform(-0.06, 0.06), y + random.uniform(-0.04, 0.04), 0.06, random.uniform(0.42, 0.54), random.uniform(0.24, 0.3), 0.16, PATH,
                (random.gauss(0, 0.02), random.gauss(0, 0.03), random.uniform(-0.2, 0.2)), 0.04)
leaves("fallen", [((random.uniform(-9, 9), random.uniform(-16, -3), 0.17), (random.gauss(0, 0.3), random.gauss(0, 0.3), 1), random.uniform(0.05, 0.09)) for _ in range(1500)], IVY[2])

# the wall with its iron gate, one leaf ajar
GATE = -10.5
middle = along(GATE)
for side in (-1, 1):
    px = middle + side * 1.45
    for row in range(9): box(px, GATE, 0.12 + row * 0.235, 0.5 - 0.02 * (row % 2), 0.5 - 0.02 * (row % 2), 0.225, STONE, (0, 0, random.gauss(0, 0.02)), 0.03)
    box(px, GATE, 2.2, 0.66, 0.66, 0.12, STONE, edge=0.03)
    lathe(px, GATE, 2.25, [(0.12, 0), (0.1, 0.08), (0.07, 0.1), (0.17, 0.2), (0.2, 0.3), (0.17, 0.42), (0.05, 0.5), (0, 0.52)], STONE, 20)
    hinge, turn = px - side * 0.26, (0.3 if side > 0 else 1.05)
    for i in range(9):
        t = i / 8 * 1.1
        bx, by = hinge - side * t * math.cos(turn), GATE + t * math.sin(turn)
        top = 1.55 + 0.35 * (i / 8) ** 1.6
        tube([(bx, by, 0.18), (bx, by, top)], 0.012, IRON)
        lathe(bx, by, top, [(0.012, 0), (0.03, 0.03), (0, 0.12)], IRON, 6)
    for z in (0.25, 0.85, 1.45): tube([(hinge, GATE, z), (hinge - side * 1.1 * math.cos(turn), GATE + 1.1 * math.sin(turn), z)], 0.014, IRON)
    for i in range(4):
        t = 0.14 + i * 0.275
        ring(hinge - side * t * math.cos(turn), GATE + t * math.sin(turn), 1.15, 0.12, 0.008, IRON, (math.pi / 2, 0, -side * turn))
    for i in range(44):                     # railings on a low wall
        rx = px + side * (0.45 + i * 0.22)
        if random.random() < 0.95: tube([(rx, GATE, 0.5), (rx + random.gauss(0, 0.012), GATE, 1.55)], 0.011, IRON); lathe(rx, GATE, 1.55, [(0.011, 0), (0.028, 0.03), (0, 0.13)], IRON, 6)
    for z in (0.62, 1.35): tube([(px + side * 0.3, GATE, z), (px + side * 10.2, GATE, z)], 0.013, IRON)
    for i in range(20):
        box(px + side * (0.5 + i * 0.5), GATE, 0.2, 0.49, 0.3, 0.5, STONE, (0, random.gauss(0, 0.01), 0), 0.03)
ivy(middle + 1.45, GATE - 0.26, 0.6, 2.4, 9, 7)


def bicycle(x, y, turn, lean):
    """Someone came by bicycle and has not left."""
    parts = []
    for dx in (-0.52, 0.52):
        parts += [ring(dx, 0, 0.34, 0.33, 0.018, RUBBER), ring(dx, 0, 0.34, 0.305, 0.009, BRASS)]
        for spoke in range(14):
            a = spoke * math.pi / 7
            parts.append(tube([(dx, 0, 0.34), (dx + 0.3 * math.cos(a), 0, 0.34 + 0.3 * math.sin(a))], 0.0025, BRASS))
    crank, seat, head = (-0.08, 0, 0.3), (-0.2, 0, 0.78), (0.36, 0, 0.8)
    for a, b in ((crank, seat), (crank, (0.38, 0, 0.68)), ((-0.18, 0, 0.72), head), (crank, (-0.52, 0, 0.34)), ((-0.18, 0, 0.72), (-0.52, 0, 0.34)), (head, (0.52, 0, 0.34)), (seat, (-0.22, 0, 0.88)), (head, (0.33, 0, 0.96))):
        parts.append(tube([a, b], 0.017, PALE))
    parts.append(tube([(0.18, -0.27, 0.93), (0.33, -0.2, 0.99), (0.35, 0, 0.97), (0.33, 0.2, 0.99), (0.18, 0.27, 0.93)], 0.014, BRASS))
    parts.append(lathe(-0.24, 0, 0.87, [(0.0, 0), (0.1, 0), (0.11, 0.03), (0.08, 0.06), (0, 0.07)], LEATHER, 14))
    parts.append(ring(-0.08, 0, 0.3, 0.09, 0.008, BRASS))
    for dx in range(5): parts.append(tube([(0.42 + dx * 0.05, -0.13, 0.72), (0.42 + dx * 0.05, -0.15, 0.92)], 0.008, LEATHER))        # basket
    for z in (0.72, 0.82, 0.92): parts.append(ring(0.52, 0, z, 0.14, 0.01, LEATHER, (0, 0, 0)))
    holder = bpy.data.objects.new("bicycle", None)
    scene.collection.objects.link(holder)
    for part in parts: part.parent = holder
    holder.location, holder.rotation_euler = (x, y, 0.05), (lean, 0, turn)


bicycle(-2.15, -4.75, 0.14, -0.2)

# the old tree and its swing, bare trees behind, a hedge
tree(8.6, -4.6, 11, 1.35, BARK); tree(-9.6, -5.6, 3, 1.3, BARK, (0, 46, 18, 9)); tree(-13, 4, 5, 1.4, BARK); tree(13, 6, 21, 1.5, BARK); tree(3, 12, 8, 1.5, BARK); tree(-6, 14, 9, 1.6, BARK)
# the wood behind, the same trees turned and scaled
grown = [o for o in scene.objects if o.type == "CURVE" and o.name.startswith("tree")]
for i in range(46):
    o = random.choice(grown).copy()
    o.location = (-38 + i * 1.75 + random.gauss(0, 1), random.uniform(17, 34), -0.1)
    o.rotation_euler, o.scale = (0, 0, random.uniform(0, 6)), [random.uniform(0.7, 1.15)] * 3
    scene.collection.objects.link(o)
for x0, x1, y0 in ((-27, -9, 7.5), (8, 25, 8.5)):     # the hedge that ends the garden
    leaves("hedge", [((random.uniform(x0, x1), y0 + random.gauss(0, 0.4), random.uniform(0, 1.5) + 0.2 * math.sin(random.uniform(0, 6))), (random.gauss(0, 1), random.gauss(-0.5, 1), random.gauss(0.8, 1)), random.uniform(0.1, 0.2)) for _ in range(9000)], IVY[0])
for side in (-0.26, 0.26): tube([(6.6 + side, -5.0, 4.6), (6.62 + side, -5.02, 0.62)], 0.009, LEATHER)
box(6.62, -5.02, 0.6, 0.62, 0.2, 0.035, WOOD, (0, 0.07, 0.1))
tube([(8.6, -4.6, 4.4), (7.4, -4.9, 4.7), (5.9, -5.05, 4.55)], 0.07, BARK, taper=lambda t: 1.5 - t)
for cx, cy, r, n in ((-6.6, -3.2, 0.9, 2600), (-2.6, -3.3, 0.42, 900), (2.6, -3.35, 0.5, 1100), (7.2, -2.9, 0.9, 2300), (-7.8, -7.5, 1.0, 2600), (9.5, -8.2, 1.1, 2600)):
    leaves("bush", [((cx + random.gauss(0, 0.45) * r, cy + random.gauss(0, 0.4) * r, abs(random.gauss(0.45, 0.33)) * r * 1.2), (random.gauss(0, 1), random.gauss(-0.4, 1), random.gauss(0.6, 1)), random.uniform(0.05, 0.1)) for _ in range(n)], IVY[0])
# a sundial that tells nothing at night
lathe(-4.3, -6.0, 0, [(0.26, 0), (0.26, 0.08), (0.14, 0.14), (0.1, 0.3), (0.12, 0.6), (0.09, 0.85), (0.2, 0.95), (0.24, 1.0), (0, 1.0)], STONE, 20)
mesh("gnomon", [(-4.45, -6.0, 1.0), (-4.15, -6.0, 1.0), (-4.15, -6.0, 1.22)], [(0, 1, 2)], BRASS)

# --- light

light("SUN", "moon", 1.1, (0.52, 0.68, 1), aim=(0, 0, 0), at=(-9, 9, 9), size=0.02)
light("SUN", "moon", 0.75, (0.5, 0.66, 1), aim=(0, 0, 0), at=(-13, -9, 9), size=0.03)
sky("moon", (0.16, 0.25, 0.45), 0.3)
light("SUN", "flash", 3.2, (0.72, 0.82, 1), aim=(0, 0, 0), at=(9, -11, 10), size=0.03)

camera((-5.8, -23, 4.6), (-1.9, 0, 4.6), 28, (0, -0.02))
expose("house", ["moon", "warm", "flash"], int(sys.argv[-1]))
