"""Signs of age: cobwebs, torn wallpaper, litter."""
import random
from math import cos, sin

import numpy as np
from mathutils import Vector

from kit import curves, prints
from kit.materials import CLOTH, DEAD_LEAF, PAPER, PINE, PLASTER, ROPE, printed
from kit.shapes import box, boxes, leaves, slab, surface, tube
from studio.camera import Camera
from studio.thing import thing
from workshop.job import Mistake

SILK = CLOTH.but("#b8bcc0", dark="#909498", glow=0.06, stains=0)


@thing
def cobweb(corner, first, second):
    """A cobweb in a `corner`, stretched to the points `first` and `second`. Create the camera first, because the
    thickness of the threads depends on it."""
    corner, first, second = Vector(corner), Vector(first), Vector(second)
    if not Camera.current:
        raise Mistake("a cobweb needs a camera: create the camera first")
    radius = float(0.2 * Camera.current.distance(corner) / Camera.current.focal)
    rays = [(first.lerp(second, step / 6) - corner) * (1 - 0.25 * sin(step / 6 * 3.14)) for step in range(7)]
    for ray in rays:
        tube([corner, corner + ray], radius, SILK, sides=3).shadowless()
    for left, right in zip(rays, rays[1:]):
        for out in (step / 11 + random.uniform(-0.02, 0.02) for step in range(2, 12) if random.random() < 0.75):
            sag = corner + (left + right) * out * random.uniform(0.4, 0.47)
            tube([corner + left * out, sag, corner + right * out], radius * 0.8, SILK, sides=3).shadowless()


def _ragged(width, height):
    outline = curves.arc((width / 2, height / 2), steps=11) * np.array([[random.uniform(0.6, 1.1)] for _ in range(11)])
    return [point + [random.gauss(0, width * 0.012) for _ in "xz"] for point in curves.smooth(outline, True, 5)]


@thing
def torn_patch(width=0.3, height=0.4, laths=False):
    """A patch of bare plaster where the wallpaper has come off, with a curl of paper. Hang it on a wall."""
    outline = np.array(_ragged(width, height))
    slab(outline * 1.08, 0.001, PAPER)
    slab(outline, 0.002, PLASTER.but("#7c7464", tile=0.5))
    for z in np.arange(-0.2, 0.21, 0.1) * height if laths else ():
        box((width * random.uniform(0.35, 0.55), 0.004, height * 0.07), PINE.but("#54402a"), (0, -0.002, z))
    surface(lambda u, v: ((u - 0.5) * width * 0.5 * (1 - 0.8 * v), -0.003 - height * 0.12 * (1 - cos(v * 3.5)) / 2,
                          height * (0.14 * sin(v * 3.5) - 0.1 * v * v - 0.36)), PAPER, steps=(3, 14))


def paper(picture=None, width=0.15, curl=0.05):
    """An upright sheet of paper with a fold across its middle, centred on the origin. Place it with `lay` or `hang`."""
    picture = prints.handwriting() if picture is None else picture
    height, twist = width * picture.shape[0] / picture.shape[1], random.uniform(-1, 1)

    def point(u, v):
        lift = abs(v - 0.5) * 0.7 + (u - 0.5) ** 2 * (1 + twist * (v - 0.5) * 2) * 2
        return (u - 0.5) * width, -curl * width * lift, (v - 0.5) * height

    return surface(point, printed(picture), steps=(9, 9))


def fallen_leaves(middle, width, depth, count=200, size=0.07, material=DEAD_LEAF):
    x, y, z = middle
    return leaves([((random.gauss(x, width / 3), random.gauss(y, depth / 3), z + random.uniform(0.1, 0.3) * size),
                    (random.gauss(0, 0.3), random.gauss(0, 0.3), 1), size * random.uniform(0.6, 1.2))
                   for _ in range(count)], material)


def straw(width, depth, count=260, material=ROPE.but("#b89858")):
    """A layer of straw, such as in a crate, centred on the origin."""
    stalks = [((random.uniform(0.08, 0.2), 0.005, 0.004),
               (random.uniform(-0.5, 0.5) * (width - 0.12), random.uniform(-0.5, 0.5) * (depth - 0.12),
                random.uniform(0, 0.03)),
               (0, random.gauss(0, 12), random.uniform(0, 180))) for _ in range(count)]
    return boxes([((width, depth, 0.01), (0, 0, -0.01), (0, 0, 0)), *stalks], material)
