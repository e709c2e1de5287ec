"""The door at the head of the stairs, carved with a tree, a pond and a hearth."""
import numpy as np

from kit import *
from kit.glimpse import glimpse
from mothers._emblems import emblem, outline
from mothers._look import BLACK_OAK, CRIMSON, look

WIDTH, HEIGHT, RADIUS = 1.5, 2.15, 0.125
CARVING = OAK.but("#a87444", dark="#482c18", roughness=0.36, tile=0.4)
HOLLOWS = {"bird": (0.02, 1.68), "fish": (-0.38, 0.52), "cat": (0.39, 0.56)}
PANES = ("#4868a0", "#b02830"), ("#7890b0", "#d09838")


@thing
def carving():
    """The relief on the door, with the origin in the middle of the sill. `sockets` are the hollows for the emblems."""
    moulding(curves.rectangle(WIDTH - 0.1, HEIGHT - 0.12, (0, HEIGHT / 2)), 0.06, 0.035, CARVING)
    tube([(0, 0, 0.2), (-0.02, 0, 0.6), (0.03, 0, 0.95), (0, 0, 1.2)], (0.075, 0.045), CARVING)
    foliage = []
    for side in (-1, 1):
        tube([(0, 0, 0.32), (side * 0.1, 0, 0.19), (side * 0.3, 0, 0.16)], (0.045, 0.012), CARVING)
        for low, reach, top in ((0.98, 0.52, 1.2), (1.1, 0.5, 1.55), (1.18, 0.3, 1.86)):
            branch = [(0, 0, low), (side * reach * 0.55, 0, low + (top - low) * 0.35), (side * reach, 0, top)]
            tube(branch, (0.034, 0.01), CARVING)
            foliage += [point + (random.gauss(0, 0.06), -random.uniform(0.012, 0.04), random.gauss(0.03, 0.06))
                        for point in curves.evenly(curves.smooth(branch), 0.012)[14:]]
    foliage = [(point, (random.gauss(0, 0.3), -1, random.gauss(0.2, 0.3)), 0.085) for point in foliage
               if abs(point[0]) < 0.58 and np.hypot(*(point[::2] - HOLLOWS["bird"])) > RADIUS + 0.07]
    leaves([each for number, each in enumerate(foliage) if number % 4], CARVING)
    leaves(foliage[::4], GILT)
    for z in (0.24, 0.3, 0.36):
        tube([(x, -0.004, z + 0.014 * (-1) ** step) for step, x in enumerate(np.linspace(-0.6, -0.12, 11))], 0.011,
             CARVING.but("#688878"))
    for x, top in ((-0.59, 0.9), (-0.55, 0.82), (-0.19, 0.86)):
        tube([(x, 0, 0.36), (x + 0.01, -0.005, top)], 0.007, CARVING)
        ball((0.018, 0.018, 0.055), GILT, (x + 0.01, -0.008, top))
    for x in (0.2, 0.58):
        masonry(0.07, 0.52, 0.05, CARVING, (0.09, 0.065)).put((x, 0, 0.22))
    box((0.5, 0.08, 0.05), CARVING, (0.39, 0, 0.77))
    for x, tall in ((0.3, 0.1), (0.36, 0.15), (0.42, 0.17), (0.48, 0.11)):
        slab(curves.smooth([(0, 0), (0.026, tall * 0.3), (0.008, tall), (0.008, tall), (-0.026, tall * 0.3)], True),
             0.02,
             COPPER, (x, 0, 0.23))
    sockets = {}
    for kind, (x, z) in HOLLOWS.items():
        with Thing() as sockets[kind]:
            disc(RADIUS + 0.012, 0.01, BLACK.but(roughness=0.8), (x, -0.004, z))
            ring(RADIUS + 0.022, 0.015, GILT, (x, -0.012, z))
            tube(curves.upright(outline(kind, RADIUS * 0.9) + (x, z), -0.01), 0.004, IVORY, closed=True, bent=False)
    return {"sockets": sockets}


camera = Camera((0.85, -3.75, 1.15), aim=(-0.12, 0, 0.98), lens=25, upright=True)
with Room(5, 5, 3.3, wallpaper("trellis", "#643028", "#a87c40", "#8c2028", width=0.3), BLACK_OAK,
          panelling=1.0) as room:
    portal = room.back.door(0, WIDTH, HEIGHT, passage=False, furnished=False)
    window = room.back.window(-1.72, sill=1.1, width=0.72, height=1.45, columns=3, rows=5)
for number, (left, bottom, right, top) in enumerate(window.openings):
    x, z = (left + right) / 2, (bottom + top) / 2
    ground, lozenge = PANES[number % 2]
    card(right - left + 0.1, top - bottom + 0.1, glowing(ground, 0.5), window.point(x, 0.15 - 0.0005 * number, z))
    corners = [(-0.1, 0), (0, -0.125), (0.1, 0), (0, 0.125)]
    slab(corners, 0.002, glowing(lozenge, 0.6), window.point(x, 0.135, z))
    tube(curves.upright(corners), 0.007, BLACK, window.point(x, 0.13, z), closed=True, bent=False)
with Thing() as face:
    box((WIDTH - 0.02, 0.03, HEIGHT - 0.02), BLACK_OAK, (0, -0.02, HEIGHT / 2))
    relief = carving().put((0, -0.036, 0))
face.into(portal.leaf)
with Thing() as bolt:
    box((0.42, 0.012, 0.11), IRON, (0, 0, 0))
    tube([(-0.27, -0.025, 0), (0.17, -0.025, 0)], 0.02, STEEL)
    ball(0.035, BRASS, (0.08, -0.06, 0))
bolt.put((-0.55, -0.085, 1.0)).into(portal.leaf)
set_in = {kind: emblem(kind, RADIUS).put((x, -0.062, z)).hide() for kind, (x, z) in HOLLOWS.items()}
x, z = HOLLOWS["cat"]
bill = paper(width=0.2).put((x + 0.02, -0.09, z), tilt=(8, 14))

glimpse("Mothers_2nd_Floor", 440, 0, 940, 720, 2.18, glow=0.5).put((-0.367, 1.62, 1.04))
beyond = fill((0.2, 3.6, 2.2), (-0.8, 1.2, 0.6), 45, size=0.8).hide()

for side in (-1, 1):
    hanging(0.42, 2.6, CRIMSON, tied=0.6).put((side * 1.28, -0.16, 2.62), scale=(-side, 1, 1))
tube([(-1.35, -0.16, 2.63), (1.35, -0.16, 2.63)], 0.022, GILT)
box((1.2, 4, 0.012), pattern("stripes", "#7c1c24", "#5c141c", "#b08848", width=0.6), (0, -2.05, 0.006))
stand = table(0.6, 0.4, 0.8, MAHOGANY).put((1.68, -0.3, 0))
lamp = oil_lamp(16).stand(stand.point(-0.12, -0.02, 0.8), scale=1.25)
with Thing() as tray:
    box((0.3, 0.24, 0.015), SILVER, stand.point(0.15, -0.04, 0.808))
    for x in (0.08, 0.22):
        small.teacup().put(stand.point(x, -0.08, 0.816), size=0.13)
profile = room.back.hang(framed(prints.silhouette("iris"), 0.3, oval=True), 1.68, 1.85)
with Thing() as sentry:
    prop("oakChair", made_of=BLACK_OAK).put((-1.62, -0.42, 0), turn=20, size=1.0)
    prop("teddyBear", tint="#c8b098").put((-1.6, -0.5, 0.42), turn=20, size=0.32)
for step in range(7):
    turned_post(0.78, 0.035, BLACK_OAK, (-1.22 - step * 0.17, -2.1 - step * 0.05, 0))
beam((-1.05, -2.05, 0.8), (-2.4, -2.45, 0.8), 0.08, 0.06, BLACK_OAK)
turned_post(0.9, 0.075, BLACK_OAK, (-1.05, -2.05, 0))
ball(0.075, BLACK_OAK, (-1.05, -2.05, 0.96))
cobweb((-0.74, -0.08, 2.14), (-0.4, -0.08, 2.14), (-0.74, -0.08, 1.8))

fill((1.5, -1.5, 1.7), (0, 0, 1.1), 20, BULB, size=0.5, spread=100)
fill((-1.9, -1.3, 2.3), (0, 0, 1.3), 24, size=0.4, spread=90)
fill((-1.3, -1.5, 1.6), (-1.6, -0.5, 0.55), 3, BULB, size=0.3, spread=60)
fill((-1.72, -0.2, 2), (-1, -1.2, 0), 9, (1, 0.2, 0.15), size=0.3, spread=70)

scene = Scene("Mothers_Carved_Door", camera, look(0.16))
for kind, each in set_in.items():
    scene.sprite(f"bg_{kind}", each, hidden=True)
    scene.zone(f"zone_{kind}", relief.sockets[kind])
scene.sprite("bg_bill", bill)
with Thing() as all_set:
    for kind, (x, z) in HOLLOWS.items():
        emblem(kind, RADIUS).put((x, -0.062, z))
all_set.into(portal.leaf).hide()
scene.state("bg_open", portal.leaf.turned(z=-72), all_set.shown(), beyond.shown())
scene.card("card_bill", bill)
scene.zone("zone_look_bolt", bolt)
scene.zone("zone_look_tray", tray)
scene.zone("zone_look_bear", sentry)
scene.zone("zone_look_silhouette", profile)
scene.zone("zone_look_window", (278, 44, 102, 280))
scene.zone("zone_goto_2nd_Floor", portal.leaf)
scene.zone("zone_goto_Hall", BELOW, (348, 544, 130, 56))
scene.always(flicker(lamp.light, 1.2), dust(window, portal))
for kind, item in (("bird", "Postal"), ("fish", "Shell"), ("cat", "Cat")):
    icon(f"Mothers_{item}Emblem", emblem(kind), turn=-12, tilt=(8, 0))
shoot()
