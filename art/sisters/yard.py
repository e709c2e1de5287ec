"""The walled yard behind the house, where the washing was never taken in."""
import numpy as np

from kit import *
from sisters._belongings import sieve
from sisters._glazing import glazed_leaf
from sisters._tiles import COLUMNS, ROWS, SIDE, TILE_STEP, WING, cabinet, piece_of_tile

WALLS = BRICK.but("#98645c", dark="#4c3434", roughness=0.45)
WROUGHT = IRON.but("#606870", dark="#3c2c24", metal=0.3)
TRIM = PAINT.but("#b0a898")
GREEN = PAINT.but("#5c7868", dark="#2c3c34")
LANDING = 3.0  # metres: the height of the balcony


@thing
def sash(width, height, behind):
    """A window on a wall. The origin is the middle of its sill."""
    window(width, height, TRIM).put((0, -0.2, 0)).panes.hide()
    card(width, height, behind, (0, -0.03, height / 2))
    box((width + 0.4, 0.1, 0.2), STONE, (0, -0.03, height + 0.2))


@thing
def frock(colour):
    """A frock that hangs from two pegs at its shoulders. The shoulders are at the origin."""
    cloth = pattern("sprigs", colour, "#d8d0c0", width=0.2)

    def point(u, v):
        down = 1 - v
        half = 0.15 - 0.04 * min(down / 0.3, 1) + 0.22 * max(0, down - 0.3) ** 0.7
        across = 2 * u - 1
        return across * half + 0.06 * down ** 2, 0.03 * down * np.sin(u * 26), down * (0.03 * abs(across) - 0.82)

    surface(point, cloth, steps=(50, 20), spread=(0.5, 0.8))
    for side in (-1, 1):
        slab([(side * x, z) for x, z in ((0.13, 0), (0.27, -0.13), (0.21, -0.21), (0.11, -0.13))], 0.02, cloth)
        slab([(side * x, z) for x, z in ((0, 0), (0.1, 0.005), (0.08, -0.08), (0.015, -0.06))], 0.03,
             CLOTH.but("#e0dcd0"))
        box((0.016, 0.03, 0.1), PINE, (side * 0.12, -0.01, 0.02))
    box((0.23, 0.03, 0.035), CLOTH.but("#e0dcd0"), (0, -0.005, -0.25))


@thing
def water_butt():
    bulge = curves.smooth([(0.38, 0), (0.46, 0.5), (0.41, 1)])
    lathe([*bulge, (0.37, 1), (0.37, 0.9)], DRIFTWOOD.but("#94785c"), flutes=22, depth=0.03)
    for radius, z in ((0.425, 0.2), (0.462, 0.6), (0.43, 0.9)):
        lathe([(radius, z - 0.03), (radius + 0.008, z), (radius - 0.004, z + 0.03)], RUST)
    disc(0.38, 0.004, ENAMEL.but("#304458", roughness=0.08, stains=0), (0, 0, 0.96), tilt=(90, 0))
    for radius in (0.07, 0.15, 0.25):
        ring(radius, 0.005, SILVER, (-0.05, 0.05, 0.963), tilt=(90, 0))
    fallen_leaves((0.1, -0.05, 0.96), 0.3, 0.3, 7, 0.07)


@thing
def iron_stair(foot, head, width=0.85, steps=14):
    foot, head = Vector(foot), Vector(head)
    across = Vector((head.y - foot.y, foot.x - head.x, 0)).normalized() * width / 2
    for step in range(1, steps + 1):
        at = foot.lerp(head, step / steps)
        box((width, 0.24, 0.035), WROUGHT, at, turn=np.degrees(np.arctan2(across.y, across.x)))
        for side in (-across, across):
            tube([at + side, at + side + Vector((0, 0, 0.9))], 0.011, WROUGHT, sides=5)
    for side in (-across, across):
        beam(foot + side, head + side, 0.03, 0.14, WROUGHT)
        tube([end + side + Vector((0, 0, 0.9)) for end in (foot, head)], 0.022, WROUGHT)


@thing
def hutch():
    box((1, 0.45, 0.5), DRIFTWOOD, (0, 0, 0.62))
    box((1.15, 0.6, 0.03), SLATE, (0, -0.02, 0.9), tilt=(10, 0))
    for side in (-1, 1):
        box((0.06, 0.4, 0.4), DRIFTWOOD, (side * 0.44, 0, 0.2))
        card(0.38, 0.34, BLACK, (side * 0.23, -0.23, 0.62))
        moulding(curves.rectangle(0.44, 0.4), 0.04, 0.02, TRIM, (side * 0.23, -0.23, 0.62))
    for x in np.linspace(0.07, 0.39, 7):
        tube([(x, -0.24, 0.45), (x, -0.24, 0.79)], 0.004, STEEL)


camera = Camera((0.6, -7, 1.7), aim=(0, 0, 1.55), lens=24, upright=True)
masonry(9.4, 5.4, 0.3, WALLS, (0.3, 0.11)).put((1.1, 0.15, 0))
masonry(9.4, 0.45, 0.4, STONE).put((1.1, 0.15, 0))
box((9.4, 0.1, 0.14), STONE, (1.1, -0.02, 2.86))
for number in range(14):
    box((0.5 - 0.18 * (number % 2), 0.38, 0.36), STONE, (-3.38 - 0.09 * (number % 2), 0.15, 0.6 + number * 0.38),
        edge=0.02)
masonry(5, 2.1, 0.3, WALLS, (0.3, 0.11)).put((-6.1, 0.4, 0))
box((5, 0.42, 0.1), STONE, (-6.1, 0.4, 2.14))
masonry(16, 7, 0.1, STONE.but("#6c6c6c", roughness=0.16, relief=0.5), (0.42, 0.3)).put((0, -7, -0.06), tilt=(-90, 0))
for at, width in (((-0.2, -1.5, 0.012), 1.6), ((0.6, -2.5, 0.012), 1.1)):
    puddle(at, width, width * 0.6)

with Thing() as back_door:
    card(0.92, 2, PLASTER.but("#a07048", glow=0.45), (0, -0.085, 1.1))
    door(0.92, 2, GREEN).put((0, -0.12, 0.12)).leaf.hide()
    glazed_leaf(0.92, 2, GREEN, solid=0.62, rows=2).put((-0.46, -0.14, 0.13), turn=-24, scale=(-1, 1, 1))
    box((1.5, 0.6, 0.13), STONE, (0, -0.3, 0.06), edge=0.02)
back_door.put((-0.35, 0, 0))
tube([(0.55, 0, 2.3), (0.55, -0.25, 2.62), (0.55, -0.6, 2.56)], 0.016, WROUGHT)
lamp = lantern(130).put((0.55, -0.6, 2.56), scale=1.25)
sash(1.0, 1.2, pattern("trellis", "#a07040", "#603828", glow=0.35)).put((-2.2, 0, 1.15))
sash(0.9, 1.3, BLACK.but("#141c28")).put((-2.2, 0, 3.2))
twins = sash(0.9, 1.3, pattern("damask", "#b0707c", "#8c5060", glow=0.45)).put((-0.35, 0, 3.2))
for x in (-0.58, -0.12):
    slab(curves.star(0.07, 0.03), 0.004, glowing("#ffe0b0", 3), (x, -0.04, 3.75 + x * 0.5))
sash(1.1, 2, BLACK.but("#1c2434")).put((2.7, 0, LANDING + 0.05))
ivy(1.3, 4.6, stems=9, leaf=0.1).put((-3.3, -0.05, 0))
ivy(1.6, 4.2, stems=10, leaf=0.1).put((1.35, -0.02, 0))
ivy(3, 1, stems=10, leaf=0.1).put((-5, 0.2, 2.25), tilt=(0, 180))

# The stairs to the balcony, and the gate that locks them.
box((4, 1.1, 0.16), STONE, (3.4, -0.55, LANDING - 0.06), edge=0.03)
box((4, 0.2, 0.1), STONE, (3.4, -1, LANDING + 0.82), edge=0.02)
for x in np.arange(1.5, 3.2, 0.24):
    turned_post(0.78, 0.07, STONE, (x, -1, LANDING))
for x in (1.6, 3.0):
    beam((x, 0, LANDING - 0.8), (x, -0.9, LANDING - 0.12), 0.1, 0.12, STONE)
iron_stair((1.95, -2.3, 0), (3.85, -1.1, LANDING))
with Thing() as gateway:
    with Thing() as gate:
        railing(1.0, 1.85, gap=0.125)
        with cabinet().put((0.5, -0.06, 1.25), scale=1.2) as lock:
            whole = lock.picture().hide()
            loose, laid = {}, {}
            for place, (column, row) in enumerate(np.ndindex(COLUMNS, ROWS)):
                number = place * 7 % (COLUMNS * ROWS)
                down, along = divmod(number, COLUMNS)
                top, left = down * 150, along * 150
                tile = printed(lock.tiles[top:top + 150, left:left + 150].copy(), colour="#c0c0c0")
                x = np.sign(column - 2.5) * WING + (column % 3 - 1) * TILE_STEP
                loose[number + 1] = card(SIDE, SIDE, tile, (x, 0.004, (row - 1.5) * TILE_STEP))
                laid[number + 1] = card(SIDE, SIDE, tile, ((along - 2.5) * SIDE, 0, (1.5 - down) * SIDE)).hide()
    gate.put((-0.5, 0, 0))
    for side in (-1, 1):
        tube([(side * 0.57, 0, 0), (side * 0.57, 0, 2.1)], 0.04, WROUGHT)
        ball(0.065, BRASS, (side * 0.57, 0, 2.15))
        tube(curves.upright(curves.spiral(0.13, 1.5, -90, (0.15, 2.42)) * (side, 1)), 0.01, WROUGHT)
    tube(curves.upright(curves.arc((0.57, 0.28), 0, 180, 16, (0, 2.02))), 0.018, WROUGHT)
    railing(1.6, 1.85, gap=0.125).put((0.62, 0, 0))
gateway.put((1.75, -2.65, 0), turn=-8)

# The washing, and the water butt.
line = [(-4.6, -2.2, 2.85), (-2.9, -1.7, 2.56), (-1.9, -1.4, 2.52), (-1.0, -1.1, 2.62), (-0.9, 0, 2.8)]
tube(line, 0.009, ROPE)
with Thing() as washing:
    frock("#5c8c64").put((-2.15, -1.48, 2.52), turn=14, scale=1.1)
    frock("#a078a8").put((-1.45, -1.26, 2.56), turn=14, tilt=(0, -4), scale=1.1)
hanging(1.15, 1.5, CLOTH.but("#d8dce0"), folds=6).put((-3.75, -1.95, 2.69), turn=16, tilt=(0, 7))
butt = water_butt().put((-1.22, -3.1, 0))
tube([(-2.3, -3.0, 4), (-2.3, -3.0, 1.7), (-2.1, -3.0, 1.5), (-1.45, -3.02, 1.36), (-1.3, -3.04, 1.2)], 0.05, WROUGHT,
     bent=False)
tube([(-1.28, -3.05, 1.2), (-1.27, -3.05, 0.96)], (0.012, 0.005), glowing("#98b0d0", 0.7))
masonry(0.9, 3.6, 0.5, WALLS, (0.3, 0.11)).put((-2.8, -3.05, 0))
ivy(0.5, 3.4, stems=4, leaf=0.07).put((-2.5, -3.32, 0))
cages = hutch().put((0.85, -0.45, 0))
small.watering_can().stand((-1.25, -0.5, 0), size=0.6)
small.bucket().stand((-0.45, -2.2, 0), size=0.4)
for x, y, size in ((2.7, -3.4, 0.9), (-2, -3.7, 0.9), (1.35, -0.9, 0.5), (-2.6, -0.5, 0.7)):
    fern(size).put((x, y, 0))
fallen_leaves((0, -2, 0.01), 6, 3, 500)
wood((-9, 9, 0), 10, 6, count=5).shadowless()

night_sky(moon=(-0.62, 1, 0.3), brightness=1.4)
moonlight((0.5, 0.6, -0.75), 2.3)
fill((1.0, -4.4, 2.2), gateway.point(0, 0, 1.2), 9, BULB, size=0.5, spread=75)
fill((1.6, -2.2, 3.4), (3, -1.5, 1.6), 30, size=0.8, spread=140)
fill((-0.6, -4.4, 2.6), (-1.6, -2.2, 1.2), 18, size=0.8, spread=100)
Fog(start=6, half=22, low=0.3)

scene = Scene("Sisters_backyard", camera, Look(corners=0.45, shadows=(0.1, 0.12, 0.19)), outdoors=1)
scene.state("bg_gate_open", gate.turned(z=-72), whole.shown())
for number, tile in sorted(loose.items()):
    scene.sprite(f"bg_loose_{number}", tile, hidden=number == 23)  # tile 23 lies in the water butt
    scene.sprite(f"bg_piece_{number}", laid[number], hidden=True)
scene.sprite("bg_sieve", sieve().put(butt.point(0.04, -0.1, 0.955), tilt=(-86, 4), turn=15, scale=1.2).hide(),
             hidden=True)
scene.zone("zone_butt", butt)
scene.zone("zone_gomg_kitchen_puzzle", gate)
scene.zone("zone_goto_balcony", gate)
scene.zone("zone_goto_backdoor", back_door)
scene.zone("zone_look_washing", washing)
scene.zone("zone_look_hutch", cages)
scene.zone("zone_look_window", twins)
scene.always(rain(), flicker(lamp.light, 1.3), mist((-4, -2, 0.2), (3, -2, 0.1)))
Still("Sisters_backyard_washing", camera.nearer(440, 455, 1.62), scene.look)
icon("sisters_pazlpart", piece_of_tile(), tilt=(10, 12))
shoot()
