"""The path from the twins' home up to the old house, for the film that leads to the next chapter."""
import math

import numpy as np

from kit import *
from kit.hollow.old_house import CREEPER, house
from kit.outdoors import GRASS

TOP, FAR_AWAY = 7.0, 34


def height(x, y):
    climbed = min(1, max(0, y / (FAR_AWAY - 3)))
    return TOP * climbed ** 1.25 * math.exp(-((x - 4) / 38) ** 2)


def on_hill(x, y, above=0.0):
    return x, y, height(x, y) + above


def path(y):
    return 4 * y / FAR_AWAY + 2.2 * math.sin(y * 0.23) * (1 - y / 45)


Still("Sisters_hill",
      Camera((-0.3, -5, 1.5), aim=(2.5, FAR_AWAY, 7.4), lens=27, upright=True).nearer(735, 420, 1.35))
surface(lambda u, v: on_hill(120 * u - 60, 60 * v - 8), EARTH.but("#262c1a", dark="#0e120a"),
        steps=(60, 60), spread=(120, 60))
house().put((4, FAR_AWAY, TOP - 0.2))
boxes([((random.uniform(1.2, 1.6), 0.8, 0.5), on_hill(path(y) + random.gauss(0, 0.08), y, -0.17),
        (0, 0, random.gauss(0, 4))) for y in np.arange(-1.5, FAR_AWAY - 2, 0.75)],
      STONE.but("#a09c90", roughness=0.3), edge=0.04)
blades = []
for _ in range(40000):
    y = random.triangular(-2, 38, 8)
    x = random.gauss(0, 4 + 0.6 * y)
    if abs(x - path(y)) > 0.8:
        stout = 0.014 + 0.0012 * max(0, y)
        blades.append(((stout, stout, random.uniform(0.15, 0.5)), on_hill(x, y, 0.05),
                       (random.gauss(0, 14), random.gauss(8, 14), 0)))
boxes(blades, GRASS)
for y in np.arange(0, 30, 2.4):
    box((0.12, 0.12, 1.1), DRIFTWOOD, on_hill(path(y) + 1.3, y, 0.45), tilt=(random.gauss(0, 5), random.gauss(0, 6)))
tube([on_hill(path(y) + 1.3, y, 0.85 - 0.2 * abs(math.sin(y / 2.4 * math.pi))) for y in np.arange(0, 28.9, 0.3)], 0.02,
     ROPE)
for x, y, tall, kind in ((-5, 3.5, 9, 3), (9.5, 9, 10, 11), (-9, 20, 9, 11), (-7, 33, 10, 3),
                         (15, 31, 11, 3), (-17, 30, 9, 3)):
    tree((x, y, height(x, y) - 0.2), tall, kind)
for x, y in ((-2.6, 1.5), (4.6, 3), (-2.5, 9), (6, 15), (-3, 24), (9, 28)):
    bush(on_hill(x, y), 0.9, CREEPER, 0.1)
post = box((0.1, 0.1, 2.1), DRIFTWOOD, on_hill(-0.75, 1.8, 1))
tube([post.point(0, 0, 0.95), post.point(0.4, 0, 0.98)], 0.015, IRON)
lantern(60).put(post.point(0.38, 0, 0.97), scale=1.3)

night_sky((-0.2, 1, 0.42), 1.3, size=3.2)
moonlight((0.3, -1, -0.55), 2.6)
moonlight((0.2, 0.8, -0.6), 1.5, (0.6, 0.68, 1))
Fog(start=12, half=50, colour="#403c5c", low=0.2)
shoot()
