"""The writing desk at the lodge's window: the frame through which the house is seen.

Places are given in pixels of the finished picture: `at` turns them into the room, at a chosen depth."""
import math
import random
import sys

import bpy
import cv2
import numpy as np

sys.path.insert(0, __file__.rsplit("/", 1)[0])
from studio import *

scene = begin(5)
EYE = 2.6                                            # from the wall


def scale(depth):
    return 36 / 35 / 1280 * (EYE + depth)


def at(px, py, depth=0.0):
    return ((px - 640) * scale(depth), depth, (360 - py) * scale(depth))


def slab(x0, y0, x1, y1, near, far, what, tilt=(0, 0, 0), edge=0.006, name="slab"):
    """A block whose front face covers these pixels."""
    (ax, _, az), (bx, _, bz) = at(x0, y0, near), at(x1, y1, near)
    return box((ax + bx) / 2, (near + far) / 2, (az + bz) / 2, abs(bx - ax), abs(far - near), abs(az - bz), what, tilt, edge, name)


def printed(name, picture, size, roughness=0.8, axes="xz", bump=0.0):
    """A picture laid flat on a surface; size is that of one repeat."""
    path = f"{BUILD}/{name}.png"
    cv2.imwrite(path, picture)
    m = bpy.data.materials.new(name)
    m.use_nodes = True
    nodes, links = m.node_tree.nodes, m.node_tree.links
    place, split, join, image = (nodes.new("ShaderNode" + n) for n in ("TexCoord", "SeparateXYZ", "CombineXYZ", "TexImage"))
    spread = nodes.new("ShaderNodeMapping")
    image.image = bpy.data.images.load(path)
    spread.inputs["Scale"].default_value = (1 / size[0], 1 / size[1], 1)
    spread.inputs["Location"].default_value = (0.5, 0.5, 0)
    links.new(place.outputs["Object"], split.inputs[0])
    for i, axis in enumerate(axes):
        links.new(split.outputs[axis.upper()], join.inputs[i])
    links.new(join.outputs[0], spread.inputs["Vector"])
    links.new(spread.outputs["Vector"], image.inputs["Vector"])
    surface = nodes["Principled BSDF"]
    surface.inputs["Roughness"].default_value, surface.inputs["Specular"].default_value = roughness, 0.2
    links.new(image.outputs["Color"], surface.inputs["Base Color"])
    return m


def cloudy(height, width, cell, seed=1):
    rng, out, weight = np.random.default_rng(seed), np.zeros((height, width), np.float32), 1.0
    while cell >= 2:
        out += weight * cv2.resize(rng.random((height // cell + 2, width // cell + 2)).astype(np.float32), (width, height), interpolation=cv2.INTER_CUBIC)
        cell, weight = cell // 2, weight * 0.55
    return (out - out.min()) / (out.max() - out.min())


def wallpaper():
    """A faded damask: one motif, mirrored, on silk that has seen eighty winters."""
    big = np.zeros((1024, 768), np.float32)
    for dx, dy in ((384, 256), (0, 768), (768, 768)):
        for side in (-1, 1):
            for k, (size, turn) in enumerate(((150, 0.2), (120, 0.75), (95, 1.3), (70, 1.9), (110, -0.5))):
                t = np.linspace(0, 1, 60)
                x = dx + side * size * np.sin(t * 2.2 + turn) * t ** 0.8
                y = dy + 170 - k * 74 - size * 0.95 * t * np.cos(t * 1.6 + turn * 0.6)
                for i in range(59):
                    cv2.line(big, (int(x[i]), int(y[i])), (int(x[i + 1]), int(y[i + 1])), 1, int(3 + 15 * math.sin(math.pi * t[i]) ** 1.5), cv2.LINE_AA)
        cv2.ellipse(big, (dx, dy - 30), (26, 60), 0, 0, 360, 1, -1, cv2.LINE_AA)
        cv2.ellipse(big, (dx, dy - 30), (12, 34), 0, 0, 360, 0, -1, cv2.LINE_AA)
        for i in range(7): cv2.circle(big, (dx, dy + 75 + i * 17), 9 - i, 1, -1, cv2.LINE_AA)
    motif = np.clip(cv2.GaussianBlur(big, (0, 0), 1), 0, 1)[..., None]
    worn = cloudy(1024, 768, 256)[..., None]
    ground, thread = np.float32([84, 92, 80]), np.float32([104, 138, 142])
    return np.clip((ground * (1 - motif) + thread * motif * (0.55 + 0.6 * worn)) * (0.7 + 0.5 * worn), 0, 255)


def written(lines, seed, width=700, height=900, ink=(40, 48, 62)):
    """A page in a hurried hand."""
    rng = np.random.default_rng(seed)
    page = np.float32([150, 190, 212]) * (0.8 + 0.25 * cloudy(height, width, 256, seed))[..., None]
    for line in range(lines):
        y, x = 90 + line * (height - 160) / lines, 60.0
        end = width - 60 - (rng.integers(0, 320) if line % 7 == 6 else rng.integers(0, 40))
        while x < end:
            word = rng.integers(30, 110)
            t = np.arange(0, word, 1.5)
            high = np.cumsum(rng.normal(0, 0.8, len(t)))
            px = x + t + 4 * np.sin(t * 0.55)
            py = y + 7 * np.sin(t * 0.62 + rng.random() * 6) * (0.7 + 0.5 * np.sin(t * 0.21)) + np.clip(high, -4, 4) - 10 * (rng.random(len(t)) > 0.965)
            cv2.polylines(page, [np.int32(np.stack([px, py], 1) * 8)], False, ink, 2, cv2.LINE_AA, 3)
            x += word + 16
    return page


# --- what things are made of

PAPER = printed("wallpaper", wallpaper(), (0.27, 0.36))
OAK = material("oak", (0.12, 0.066, 0.034), (0.034, 0.019, 0.011), roughness=0.72, scale=5, stretch=(0.6, 5, 5), bump=0.10)
OAKV = material("upright oak", (0.115, 0.064, 0.034), (0.040, 0.022, 0.012), roughness=0.72, scale=5, stretch=(5, 5, 0.6), bump=0.10)
DESK = material("desk", (0.15, 0.074, 0.034), (0.045, 0.022, 0.012), roughness=0.33, scale=5, stretch=(0.5, 9, 3), bump=0.2)
BOARD = material("board", (0.20, 0.125, 0.07), (0.065, 0.04, 0.024), roughness=0.62, scale=9, stretch=(0.8, 9, 9), bump=0.5)
STONE = material("stone", (0.16, 0.155, 0.15), (0.06, 0.06, 0.065), scale=14, bump=0.5)
BRASS = material("brass", (0.62, 0.40, 0.14), (0.22, 0.13, 0.05), roughness=0.3, metal=1, scale=18, bump=0.08)
IRON = material("iron", (0.08, 0.08, 0.085), (0.06, 0.035, 0.022), roughness=0.45, metal=0.8, scale=30)
ROPE = material("rope", (0.22, 0.16, 0.09), (0.08, 0.055, 0.03), scale=60, bump=0.8)
GILT = material("gilt", (0.85, 0.58, 0.24), (0.5, 0.3, 0.1), roughness=0.42, metal=0.35, scale=40, bump=0.1)
WAX = material("wax", (0.62, 0.52, 0.36), roughness=0.4)
WAX.node_tree.nodes["Principled BSDF"].inputs["Subsurface"].default_value = 0.25
WAX.node_tree.nodes["Principled BSDF"].inputs["Subsurface Radius"].default_value = (0.03, 0.012, 0.005)
HIDES = [material(f"hide {i}", c, [v * 0.4 for v in c], roughness=0.45, scale=16) for i, c in enumerate(((0.13, 0.03, 0.02), (0.035, 0.06, 0.05), (0.10, 0.065, 0.03), (0.03, 0.035, 0.07)))]
EDGES = material("page edges", (0.42, 0.34, 0.22), (0.26, 0.2, 0.12), scale=3, stretch=(1, 1, 90))
CHINA = material("china", (0.42, 0.40, 0.36), (0.34, 0.32, 0.28), roughness=0.12, scale=5, bump=0)
INK = material("ink glass", (0.012, 0.016, 0.028), roughness=0.06)
FEATHER = material("feather", (0.6, 0.56, 0.5), (0.4, 0.36, 0.32), scale=10, stretch=(1, 1, 14))
ROSE = material("dry rose", (0.14, 0.018, 0.016), (0.05, 0.01, 0.008), scale=22)
STALK = material("stalk", (0.06, 0.06, 0.025))
LEAF = [material(f"leaf {i}", c, roughness=0.4) for i, c in enumerate(((0.028, 0.055, 0.022), (0.045, 0.065, 0.022), (0.10, 0.035, 0.018)))]
LINEN = material("linen", (0.30, 0.25, 0.20), (0.22, 0.18, 0.14), roughness=0.9, scale=40, bump=0.1)
PANE = material("lantern pane", (0.6, 0.38, 0.16), glow=(1, 0.5, 0.16), strength=1.3)

# --- wall and window

L, T, R, B = 322, 40, 1232, 566                       # the opening, in pixels at the wall
slab(-300, -300, L, 1000, 0, 0.06, PAPER, edge=0)
slab(R, -300, 1600, 1000, 0, 0.06, PAPER, edge=0)
slab(L - 2, -300, R + 2, T, 0, 0.06, PAPER, edge=0)
for x0, x1 in ((L - 34, L + 4), (R - 4, R + 34)):     # casing
    slab(x0, T - 40, x1, B + 4, -0.03, 0.34, OAKV)
    slab(x0 + 8, T - 40, x1 - 8, B + 4, -0.042, 0, OAKV, edge=0.004)
slab(L - 52, -40, R + 52, T, -0.06, 0.34, OAK, edge=0.01)       # the lintel, a ship's beam once
for px in (372, 640, 905, 1180):
    lathe(*at(px, 18, -0.06), [(0.0, 0.006), (0.007, 0.004), (0.009, 0)], IRON, 8, (math.pi / 2, 0, 0))
slab(L, B - 4, R, B + 40, 0.0, 0.42, STONE, edge=0.01)
for x0, x1 in ((L - 60, L + 3), (R - 3, R + 60)): slab(x0, T - 60, x1, B + 30, 0.34, 0.42, STONE, edge=0.01)
# ivy that comes in from outside
places = [[], [], []]
for px, py, dx, dy, n in ((1140, 80, -0.04, 1, 150), (1128, 82, -0.25, 1, 70), (1150, 86, -1, 0.05, 150), (1118, 82, -0.8, 0.4, 50), (1148, 534, -0.08, -1, 60), (1010, 84, -0.3, 1, 30), (925, 84, 0.1, 1, 18)):
    line, x, y, turn = [], px, py, 0
    for i in range(n):
        turn = turn * 0.9 + random.gauss(0, 0.12)
        x, y = x + (dx + turn * dy) * 2.1, y + (dy - turn * dx) * 2.1
        line.append(at(x, y, 0.37))
        if i % 2 == 0:
            p = at(x + random.gauss(0, 9), y + random.gauss(0, 9), 0.36 + random.gauss(0, 0.015))
            places[random.choice((0, 0, 1, 1, 2))].append((p, (random.gauss(0, 0.5), -1, random.gauss(0.2, 0.5)), random.uniform(0.016, 0.032) * (1.2 - i / n)))
    tube(line[::4], 0.0022, STALK)
for where, what in zip(places, LEAF): leaves("ivy", where, what)

# --- the desk

TOP = at(0, 572, 0)[2]                                # height of the desk top
for i, (near, far) in enumerate(((-0.93, -0.66), (-0.66, -0.37), (-0.37, -0.02))):
    box(random.uniform(-0.02, 0.02), (near + far) / 2, TOP - 0.016, 4.4, far - near - 0.003, 0.032, DESK, (random.gauss(0, 0.002), 0, 0), 0.004)
box(0, -0.9, TOP - 0.1, 4.4, 0.03, 0.14, DESK, edge=0.006)


def stand(px, depth):
    """A spot on the desk."""
    return (px - 640) * scale(depth), depth, TOP


# chamberstick and candle
cx, cy, cz = stand(420, -0.42)
lathe(cx, cy, cz, [(0, 0.004), (0.075, 0.004), (0.088, 0.02), (0.092, 0.02), (0.08, 0), (0.076, 0.006), (0.03, 0.01), (0.017, 0.02), (0.02, 0.045), (0.026, 0.05), (0.019, 0.052), (0, 0.05)], BRASS, 40)
ring(cx - 0.11, cy, cz + 0.025, 0.025, 0.004, BRASS)
lathe(cx, cy, cz + 0.045, [(0.0165, 0), (0.0163, 0.08), (0.0165, 0.122), (0.0155, 0.128), (0.012, 0.125), (0, 0.121)], WAX, 24)
for a, drop in ((0.3, 0.07), (1.4, 0.04), (2.6, 0.085), (4.0, 0.05), (5.2, 0.03)):
    tube([(cx + 0.0158 * math.cos(a), cy + 0.0158 * math.sin(a), cz + 0.17), (cx + 0.0175 * math.cos(a), cy + 0.0175 * math.sin(a), cz + 0.17 - drop * 0.5), (cx + 0.0165 * math.cos(a), cy + 0.0165 * math.sin(a), cz + 0.17 - drop)], 0.0028, WAX, taper=lambda t: 0.6 + t)
tube([(cx, cy, cz + 0.165), (cx + 0.001, cy, cz + 0.178), (cx + 0.003, cy, cz + 0.184)], 0.0011, INK)
FLAME = (cx, cy, cz + 0.2)

# the diary, open; a quill in its inkwell; spectacles
dx, dy, dz = stand(672, -0.52)
for side, seed in ((-1, 3), (1, 4)):
    page = printed(f"page {seed}", written(20, seed), (0.17, 0.23), axes="xy")
    corners, faces = [], []
    for i in range(13):                               # pages rise from the spine and fall to the edge
        t = i / 12
        for end in (-1, 1): corners.append((side * (t - 0.5) * 0.17, end * 0.115, 0.012 + 0.016 * math.sin(math.pi * min(1, t * 1.25 + 0.1)) * (1 - t * 0.5)))
    for i in range(12): faces.append((2 * i, 2 * i + 2, 2 * i + 3, 2 * i + 1) if side > 0 else (2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2))
    o = mesh("page", corners, faces, page, (dx + side * 0.086, dy, dz + 0.006), (0, 0, 0.07), smooth=True)
    box(dx + side * 0.088, dy, dz + 0.009, 0.172, 0.228, 0.016, EDGES, (0, 0, 0.07), 0.002)
box(dx, dy, dz + 0.002, 0.365, 0.245, 0.005, HIDES[0], (0, 0, 0.07), 0.002)
tube([(dx + 0.01, dy - 0.11, dz + 0.034), (dx + 0.02, dy - 0.16, dz + 0.012), (dx + 0.015, dy - 0.21, dz + 0.004)], 0.003, HIDES[0])
for side in (-1, 1): ring(dx + 0.11 + side * 0.027, dy - 0.02, dz + 0.036, 0.021, 0.0016, BRASS, (0.12, 0, 0))
tube([(dx + 0.104, dy - 0.02, dz + 0.036), (dx + 0.11, dy - 0.012, dz + 0.04), (dx + 0.116, dy - 0.02, dz + 0.036)], 0.0014, BRASS)
for side in (-1, 1): tube([(dx + 0.11 + side * 0.048, dy - 0.02, dz + 0.036), (dx + 0.11 + side * 0.045, dy + 0.05, dz + 0.037), (dx + 0.11 + side * 0.04, dy + 0.08, dz + 0.03)], 0.0013, BRASS)
ix, iy, iz = stand(820, -0.34)
lathe(ix, iy, iz, [(0, 0), (0.034, 0), (0.036, 0.03), (0.022, 0.042), (0.016, 0.05), (0.02, 0.054), (0.02, 0.058), (0.013, 0.058), (0, 0.05)], INK, 24)
lathe(ix, iy, iz + 0.05, [(0.0165, 0), (0.0205, 0.003), (0.0205, 0.009), (0.014, 0.01)], BRASS, 24)
shaft = [(ix + 0.002 + 0.1 * t ** 1.4, iy - 0.01, iz + 0.03 + 0.25 * t) for t in np.linspace(0, 1, 12)]
tube(shaft, 0.0018, FEATHER, taper=lambda t: 1.3 - t)
vane, faces = [], []
for i in range(30):
    t = 0.22 + 0.78 * i / 29
    px, pz = ix + 0.002 + 0.1 * t ** 1.4, iz + 0.03 + 0.25 * t
    wide = 0.021 * math.sin(math.pi * min(1, (t - 0.2) * 1.1 + 0.1)) ** 0.6 + 0.001
    vane += [(px - wide * 1.05, iy - 0.014, pz + wide * 0.9), (px, iy - 0.01, pz), (px + wide * 0.8, iy - 0.006, pz + wide * 0.35)]
    if i and i % 9: faces += [(3 * i - 3, 3 * i, 3 * i + 1, 3 * i - 2), (3 * i - 2, 3 * i + 1, 3 * i + 2, 3 * i - 1)]
mesh("vane", vane, faces, FEATHER, smooth=True)

# keys on a ring, too many for one house
kx, ky, kz = stand(560, -0.76)
ring(kx, ky, kz + 0.004, 0.026, 0.0018, IRON, (0, 0, 0))
for turn, long, what in ((0.2, 0.085, IRON), (-0.45, 0.07, BRASS), (-1.1, 0.078, IRON), (0.75, 0.06, IRON)):
    c, s = math.cos(turn), math.sin(turn)
    put = lambda u, v, h=0.006: (kx + 0.03 * c + u * c - v * s, ky + 0.03 * s + u * s + v * c, kz + h)
    ring(*put(0, 0), 0.011, 0.0026, what, (0, 0, 0))
    tube([put(0.011, 0), put(long, 0)], 0.0026, what)
    for k in (0.0, 0.011): box(*put(long - 0.006 - k, -0.009), 0.0055, 0.016, 0.004, what, (0, 0, turn), 0.0006)

# a pocket watch that has stopped
wx, wy, wz = stand(930, -0.7)
dial = np.full((400, 400, 3), (150, 188, 205), np.float32)
for h in range(12):
    a = h * math.pi / 6
    cv2.line(dial, (int(200 + 150 * math.sin(a)), int(200 - 150 * math.cos(a))), (int(200 + 178 * math.sin(a)), int(200 - 178 * math.cos(a))), (20, 20, 24), 9, cv2.LINE_AA)
cv2.line(dial, (200, 200), (150, 110), (15, 15, 18), 10, cv2.LINE_AA); cv2.line(dial, (200, 200), (222, 50), (15, 15, 18), 6, cv2.LINE_AA)
DIAL = printed("dial", dial, (0.056, 0.056), axes="xy", roughness=0.2)
lathe(wx, wy, wz, [(0, 0.003), (0.024, 0.002), (0.031, 0.008), (0.031, 0.013), (0.0275, 0.016)], BRASS, 40, (0.0, 0, 0))
lathe(wx, wy, wz + 0.0145, [(0.028, 0), (0, 0.0002)], DIAL, 40, (0, 0, 0))
ring(wx + 0.03, wy + 0.026, wz + 0.008, 0.008, 0.0018, BRASS, (0, 0, 0))
chain = [(wx + 0.036 + 0.0062 * i, wy + 0.03 - 0.03 * math.sin(i * 0.28), wz + 0.003) for i in range(30)]
for i, p in enumerate(chain): ring(*p, 0.0042, 0.0010, BRASS, (math.pi / 2 * (i % 2) + 0.2, 0, 0.3 * math.cos(i * 0.28)), turns=12)

# books, and on them a photograph; the face has been scratched out
bx, by, bz = stand(1085, -0.3)
rise = 0
for i, (w, d, h, hide) in enumerate(((0.27, 0.19, 0.04, 1), (0.25, 0.18, 0.032, 0), (0.22, 0.165, 0.045, 2))):
    turn = (0.06, -0.1, 0.04)[i]
    box(bx, by, bz + rise + h / 2, w - 0.008, d, h - 0.007, EDGES, (0, 0, turn), 0.001)
    for z in (0.002, h - 0.002): box(bx, by, bz + rise + z, w, d + 0.008, 0.004, HIDES[hide], (0, 0, turn), 0.0012)
    box(bx, by - d / 2 - 0.002, bz + rise + h / 2, w, 0.006, h, HIDES[hide], (0, 0, turn), 0.002)
    for k in (-0.32, 0.32): box(bx + w * k * math.cos(turn), by - d / 2 - 0.006 + w * k * math.sin(turn), bz + rise + h / 2, 0.006, 0.003, h * 0.98, BRASS, (0, 0, turn), 0.0005)
    rise += h + 0.001
portrait = np.float32([110, 150, 172]) * (0.45 + 0.5 * cloudy(600, 460, 200, 8))[..., None]
for r, c in ((190, (40, 52, 60)), (150, (30, 38, 44))): cv2.ellipse(portrait, (230, 600), (r, 240), 0, 0, 360, c, -1, cv2.LINE_AA)
cv2.ellipse(portrait, (230, 270), (66, 88), 0, 0, 360, (96, 130, 148), -1, cv2.LINE_AA); cv2.ellipse(portrait, (230, 215), (80, 60), 0, 180, 360, (26, 30, 34), -1, cv2.LINE_AA)
portrait = cv2.GaussianBlur(portrait, (0, 0), 5)
rng = np.random.default_rng(2)
for _ in range(46):
    a, r = rng.random() * 6.3, rng.random() * 50
    p = np.array([230 + r * math.cos(a), 275 + r * math.sin(a)])
    q = p + rng.normal(0, 36, 2)
    cv2.line(portrait, tuple(int(v) for v in p), tuple(int(v) for v in q), (150, 180, 190), int(rng.integers(1, 4)), cv2.LINE_AA)
PORTRAIT = printed("portrait", portrait[::1], (0.128, 0.17), roughness=0.25)
lean = (-0.2, 0, -0.14)
px_, pz_ = bx + 0.005, bz + rise + 0.1
box(px_, by + 0.02, pz_, 0.128, 0.006, 0.17, PORTRAIT, lean, 0)
frame = bpy.data.objects.new("frame", None); scene.collection.objects.link(frame)
for sx, sz, w, h in ((-0.069, 0, 0.018, 0.205), (0.069, 0, 0.018, 0.205), (0, 0.094, 0.15, 0.018), (0, -0.094, 0.15, 0.018)):
    o = box(sx, -0.004, sz, w, 0.016, h, BRASS, edge=0.004); o.parent = frame
frame.location, frame.rotation_euler = (px_, by + 0.02, pz_), lean

# a cup gone cold, a dry rose in a bottle, a letter with a broken seal
tx, ty, tz = stand(1190, -0.62)
lathe(tx, ty, tz, [(0, 0.006), (0.03, 0.003), (0.068, 0.014), (0.07, 0.016), (0.03, 0.008), (0, 0.008)], CHINA, 40)
lathe(tx, ty, tz + 0.008, [(0.018, 0), (0.022, 0.004), (0.036, 0.022), (0.042, 0.052), (0.0405, 0.052), (0.035, 0.024), (0, 0.03)], CHINA, 40)
ring(tx + 0.047, ty - 0.004, tz + 0.036, 0.014, 0.0028, CHINA, (math.pi / 2, 0, 0.2))
vx, vy, vz = stand(502, -0.16)
lathe(vx, vy, vz, [(0, 0), (0.026, 0), (0.028, 0.05), (0.024, 0.075), (0.011, 0.09), (0.011, 0.115), (0.014, 0.118), (0.01, 0.118), (0.01, 0.09)], INK, 24)
stem = [(vx, vy, vz + 0.05), (vx + 0.004, vy, vz + 0.16), (vx + 0.022, vy, vz + 0.225), (vx + 0.052, vy, vz + 0.222), (vx + 0.062, vy, vz + 0.2)]
tube(stem, 0.0018, STALK)
petals = []
for i in range(60):
    a, r = i * 2.4, 0.003 + 0.00028 * i
    petals.append(((vx + 0.064 + r * math.cos(a), vy + r * math.sin(a), vz + 0.192 - 0.012 * (i / 60)), (math.cos(a), math.sin(a), -0.5), 0.013 + 0.006 * i / 60))
leaves("rose", petals, ROSE)
leaves("rose leaves", [((vx + 0.01, vy, vz + 0.17), (1, -1, 0.4), 0.035), ((vx - 0.006, vy, vz + 0.145), (-1, -1, 0.3), 0.03), ((vx + 0.03, vy - 0.05, vz + 0.002), (0, 0, 1), 0.018), ((vx + 0.075, vy - 0.03, vz + 0.002), (0, 0, 1), 0.018)], LEAF[2])
LETTER = printed("letter", written(9, 9, 700, 460), (0.2, 0.13), axes="xy")
lx, ly, lz = stand(770, -0.8)
mesh("letter", [(-0.1, -0.065, 0.001), (0.1, -0.065, 0.002), (0.1, 0.0, 0.001), (-0.1, 0.0, 0.001), (0.1, 0.065, 0.012), (-0.1, 0.065, 0.014)], [(0, 1, 2, 3), (3, 2, 4, 5)], LETTER, (lx, ly, lz), (0, 0, -0.22))
lathe(lx + 0.06, ly + 0.02, lz + 0.003, [(0.0, 0.004), (0.011, 0.004), (0.014, 0.002), (0.0145, 0)], ROSE, 14)

# --- the sign: ropes, a name board, six planks

planks = []
for i in range(6):
    y0 = 196 + i * 61
    planks.append(slab(38, y0, 284, y0 + 50, -0.05, -0.028, BOARD, (0, random.gauss(0, 0.008), 0), 0.004, "plank"))
    for px in (56, 266): planks.append(lathe(*at(px, y0 + 25, -0.051), [(0.0, 0.004), (0.004, 0.003), (0.0055, 0)], IRON, 10, (math.pi / 2, 0, 0)))
for px in (56, 266):
    tube([at(px + random.gauss(0, 0.5), -30 + i * 18, -0.024 + 0.001 * (i % 2)) for i in range(33)], 0.0042, ROPE)
slab(24, 34, 298, 168, -0.06, -0.028, BOARD, (0, 0.006, 0), 0.006, "name board")
for px, py in ((38, 48), (284, 48), (38, 154), (284, 154)): lathe(*at(px, py, -0.061), [(0.0, 0.006), (0.005, 0.004), (0.0075, 0)], IRON, 10, (math.pi / 2, 0, 0))
for text, px, py, size, what in (("DUSK", 161, 90, 52, GILT), ("HOLLOW", 161, 133, 43, GILT), ("Silent Wards", 161, 157, 19, GILT)):
    letters = bpy.data.curves.new(text, "FONT")
    letters.font = bpy.data.fonts.load(os.environ["ART_FONT_ITALIC" if size < 20 else "ART_FONT"])
    letters.body, letters.align_x, letters.size = text, "CENTER", size * scale(-0.06) * 1.35
    letters.extrude, letters.bevel_depth, letters.space_character = 0.0035, 0.0011, 1.08
    letters.materials.append(what)
    o = bpy.data.objects.new(text, letters)
    o.location, o.rotation_euler = at(px, py, -0.064), (math.pi / 2, 0, 0)
    scene.collection.objects.link(o)

# --- the lantern on its rope, and the curtain

before = set(scene.objects)
hx, hy, hz = at(1052, 40, -0.02)
low = at(1052, 232, -0.02)[2]                         # its ring
tube([(hx, hy, hz + 0.1 - i * 0.012) for i in range(int((hz + 0.1 - low) / 0.012) + 1)], 0.0038, ROPE)
ring(hx, hy, low - 0.014, 0.015, 0.0025, IRON)
lathe(hx, hy, low - 0.075, [(0.056, 0), (0.06, 0.004), (0.03, 0.034), (0.014, 0.04), (0.014, 0.05), (0, 0.052)], IRON, 6)
lathe(hx, hy, low - 0.21, [(0, 0), (0.05, 0), (0.056, 0.006), (0.056, 0.014), (0.046, 0.016), (0, 0.016)], IRON, 6)
for i in range(6):
    a = i * math.pi / 3
    tube([(hx + 0.049 * math.cos(a), hy + 0.049 * math.sin(a), low - 0.2), (hx + 0.053 * math.cos(a), hy + 0.053 * math.sin(a), low - 0.073)], 0.0028, IRON)
lathe(hx, hy, low - 0.195, [(0.045, 0.0), (0.0485, 0.12)], PANE, 6).lightgroup = "lamp"
lathe(hx, hy, low - 0.195, [(0.009, 0), (0.009, 0.045), (0, 0.047)], WAX, 12)
lantern = set(scene.objects) - before
LAMP = (hx, hy - 0.02, low - 0.13)

# the rod it hangs from, with its rings
before = set(scene.objects)
tube([at(286, 41, -0.125), at(478, 41, -0.125)], 0.0052, BRASS)
lathe(*at(478, 41, -0.125), [(0.0052, 0), (0.009, 0.004), (0.005, 0.009), (0.0125, 0.02), (0.0135, 0.028), (0.009, 0.038), (0, 0.042)], BRASS, 24, (0, math.pi / 2, 0))
for i in range(8): ring(*at(303 + i * 20.5, 44, -0.125), 0.0085, 0.0016, BRASS, (0, math.pi / 2 + random.gauss(0, 0.12), 0), turns=20)
for px in (293, 470): box(*at(px, 34, -0.09), 0.012, 0.08, 0.012, IRON, edge=0.002)
rod = set(scene.objects) - before


def hang_curtain():
    """Cloth wider than its rod: drawn together at the top, it finds its own folds."""
    (ax, _, az), (bx2, _, bz2) = at(302, 44, -0.1), at(452, 590, -0.1)
    corners, faces, across, down, full = [], [], 84, 64, 0.92
    for j in range(down + 1):
        for i in range(across + 1):
            u, v = i / across, j / down
            corners.append((ax + full * u, -0.12 + 0.004 * math.sin(u * 50 + random.random()), az + (bz2 - az) * v))
            if i and j: faces.append(((j - 1) * (across + 1) + i - 1, (j - 1) * (across + 1) + i, j * (across + 1) + i, j * (across + 1) + i - 1))
    cloth = mesh("curtain", corners, faces, LINEN, smooth=True)
    cloth.vertex_groups.new(name="hung").add(list(range(across + 1)), 1, "REPLACE")
    cloth.shape_key_add(name="spread")
    drawn = cloth.shape_key_add(name="drawn")
    for i in range(across + 1):
        u = i / across
        drawn.data[i].co = (ax + (bx2 - ax) * u, -0.12 + 0.022 * math.sin(u * 2 * math.pi * 7.5 + 0.7 * math.sin(u * 9)), az)
    for frame, value in ((1, 0), (30, 1)): drawn.value = value; drawn.keyframe_insert("value", frame=frame)
    fabric = cloth.modifiers.new("cloth", "CLOTH").settings
    fabric.vertex_group_mass, fabric.quality, fabric.mass, fabric.bending_stiffness, fabric.air_damping = "hung", 5, 0.25, 0.35, 2
    cloth.modifiers["cloth"].point_cache.frame_end = 90
    for frame in range(1, 91): scene.frame_set(frame)
    still = bpy.data.meshes.new_from_object(cloth.evaluated_get(bpy.context.evaluated_depsgraph_get()))
    bpy.data.objects.remove(cloth)
    scene.frame_set(1)
    cloth = bpy.data.objects.new("curtain", still)
    scene.collection.objects.link(cloth)
    thick = cloth.modifiers.new("fine", "SUBSURF"); thick.levels = thick.render_levels = 1
    return {cloth}


nodes, links = LINEN.node_tree.nodes, LINEN.node_tree.links
thin, mixed = nodes.new("ShaderNodeBsdfTranslucent"), nodes.new("ShaderNodeMixShader")
thin.inputs["Color"].default_value = (0.5, 0.46, 0.38, 1)
mixed.inputs[0].default_value = 0.45
links.new(nodes["Principled BSDF"].outputs[0], mixed.inputs[1]); links.new(thin.outputs[0], mixed.inputs[2])
links.new(mixed.outputs[0], nodes["Material Output"].inputs["Surface"])

# --- light

sky("cold", (0.20, 0.30, 0.5), 0.035)
light("AREA", "cold", 10, (0.45, 0.62, 1), at(860, 200, 1.3), at(700, 420, -0.6), size=1.2)
light("AREA", "cold", 2.0, (0.4, 0.55, 1), at(900, -500, -1.6), at(500, 400, 0), size=1.5)
light("POINT", "candle", 3.2, (1, 0.48, 0.16), FLAME, size=0.012)
light("AREA", "candle", 2.6, (1, 0.50, 0.18), at(330, 470, -0.95), at(150, 250, 0), size=0.3)       # what the room throws back
light("AREA", "candle", 3.4, (1, 0.52, 0.2), at(430, 60, -1.7), at(760, 620, -0.4), size=0.5)
for side, group in ((-0.075, "left"), (0.075, "right")): light("POINT", group, 2.2, (1, 0.5, 0.18), (LAMP[0] + side, LAMP[1] - 0.03, LAMP[2]), size=0.03)
light("AREA", "flash", 90, (0.7, 0.82, 1), at(900, 100, 1.5), at(640, 450, -0.6), size=0.6)
light("AREA", "hover", 1.1, (1, 0.6, 0.26), at(60, 120, -0.9), at(170, 380, 0), size=0.25)
light("POINT", "lamp", 0.5, (1, 0.52, 0.2), (hx, hy, low - 0.14), size=0.012)

camera((0, -EYE, 0), (0, 0, 0), 35)
samples = int(sys.argv[-1])


def only(shown, casting):
    """These things are seen by the camera; those are there at all."""
    for o in scene.objects:
        o.visible_camera = o in shown and o.type != "LIGHT"
        o.hide_render = not (o in shown or o in casting or o.type in ("LIGHT", "CAMERA"))


rest = set(scene.objects) - lantern - rod - set(planks)
lights = ["cold", "candle", "left", "right", "flash", "hover", "lamp"]
which = os.environ.get("ART_ONLY", "lodge planks lantern rod curtain").split()
if "lodge" in which: only(rest, set(planks)); expose("lodge", lights[:5], samples)
if "planks" in which: only(set(planks), rest); expose("planks", ["cold", "candle", "left", "hover"], samples)
if "lantern" in which: only(lantern, rest); expose("lantern", ["cold", "candle", "lamp"], samples)
if "rod" in which: only(rod, rest); expose("rod", ["cold", "candle", "left"], samples)
if "curtain" in which: only(hang_curtain(), rest); expose("curtain", ["cold", "candle", "left", "flash"], samples)
