"""Takes the pictures of which films make ghosts."""
from math import pi

import numpy as np

from kit import *
from kit.people import HAIR
from studio.shot import Shot
from studio.thing import applied
from workshop import job, stills

PALE = (1, 1.01, 1.03), HAIR.but("#f4ece4", dark=(0.5, 0.48, 0.46), stains=0.2)
WHITE = (1, 1, 1)


def portray(people, metres):
    """{name: person}; the tallest of them measures so many metres."""
    for at, watts in (((-2.2, -1.9, 2.8), 55), ((-0.3, -5, 0.9), 42), ((1.7, 2, 2.2), 60)):
        fill(at, (0, 0, 0.9), watts, WHITE)
    middle = metres * (stills.FEET - 640) / stills.TALL
    camera = Camera((0, -8, middle), (0, 0, middle), lens=36 * 8 / 1280 * stills.TALL / metres)
    camera.node.rotation_euler.rotate_axis("Z", pi / 2)  # it lies on its side, and has 1280 pixels for them
    camera.axes = np.float32(camera.node.rotation_euler.to_matrix())
    for name, person in people.items():
        job.say(name)
        with applied([other.gone() for other in people.values() if other is not person]):
            shot = Shot(camera, Look(vignette=0, corners=0.08), transparent=True)
        stills.keep_people(f"ghost-{name}", *(np.rot90(layer) for layer in (shot.picture, shot.raw["cover"])))
