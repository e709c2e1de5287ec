"""What fills the two searches of the Wards and is never on their lists."""
import numpy as np

from kit import *
from studio.probe import Probe
from studio.thing import applied

CELL = 4  # pixels
WRAPPING = ("#b09870", "#98784c", "#c4b48c", "#8c8468")


@thing
def parcel(*sides):
    box(sides, PAPER.but(random.choice(WRAPPING)), edge=0.005)
    box((0.004, sides[1] + 0.002, sides[2] + 0.002), ROPE, (sides[0] * 0.25, 0, 0))
    box((sides[0] + 0.002, sides[1] + 0.002, 0.004), ROPE, (0, 0, -sides[2] * 0.3))
    card(sides[0] * 0.55, min(sides[2] * 0.55, sides[0] * 0.35), printed(prints.address()),
         (-sides[0] * 0.13, -sides[1] / 2 - 0.001, sides[2] * 0.1))


@thing
def files(length, height, depth=0.15):
    """Papers on edge, that lean and stick out. They stand around the origin."""
    lean = random.uniform(-9, 9)
    for colour in ("#d8ccac", "#b09868", "#9c6c58", "#7c8c80"):
        boxes([((random.uniform(0.002, 0.007), depth, tall),
                (random.uniform(-0.5, 0.5) * length, random.uniform(-0.03, 0.01), tall / 2),
                (0, lean + random.gauss(0, 3), random.gauss(0, 2)))
               for tall in (height * random.uniform(0.7, 1) for _ in range(round(length * 60) + 1))], PAPER.but(colour))


@thing
def stack_of_paper(height, width=0.15):
    for colour in ("#d8ccac", "#b8a478"):
        boxes([((width, width * 1.25, 0.003), (random.gauss(0, 0.005), random.gauss(0, 0.005), z),
                (0, 0, random.gauss(0, 7))) for z in np.arange(0, height, 0.007) + random.uniform(0, 0.004)],
              PAPER.but(colour))
    paper(width=width * 0.95, curl=0.03).put((0, 0, height + 0.004), tilt=(-90, 0))


@thing
def rag(width, depth, material, height=0.04):
    """Dropped in a heap, around the origin."""
    seed = random.uniform(0, 99)

    def point(u, v):
        x, y = 2 * u - 1, 2 * v - 1
        folds = abs(np.sin(x * 4.5 + 2.2 * np.sin(y * 2.6 + seed) + seed)) + 0.35 * np.sin(y * 8 + x * 3 + seed)
        edge = 1 + 0.12 * np.sin(x * 4 + y * 5 + seed)
        return (x * width / 2 * edge * (1 - 0.2 * y * y), y * depth / 2 * edge * (1 - 0.2 * x * x),
                height * ((1 - x ** 4) * (1 - y ** 4)) ** 0.5 * (0.6 + 0.4 * folds))

    surface(point, material, steps=(48, 40), spread=(width, depth))


def bed_tag():
    return paper(prints.label(f"Bed {random.randint(1, 12)}", font=prints.HAND), 0.055, 0.15)


def _cells(camera, thing):
    """Those of the screen that it covers, and how far away its front and its back are."""
    points = thing.points(2500)
    x, y = (camera.project(points) // CELL).astype(int).clip(0, (1280 // CELL - 1, 720 // CELL - 1)).T
    covered = np.zeros((720 // CELL, 1280 // CELL), bool)
    covered[y, x] = True
    return covered, *np.percentile(camera.distance(points), (10, 80))


def strew(search, area, things):
    """Sets each thing down where there is room within these pixels: (left, top, right, bottom).

    They come to lie beside and behind the finds, but never on one, and hide no more than a corner of it."""
    camera, finds = search.camera, [layer.things[0] for layer in search.layers if layer.kind == "find"]
    to_be_seen = [_cells(camera, find) for find in finds]
    taken = np.zeros((720 // CELL, 1280 // CELL), bool)
    with applied(each.gone() for each in [*finds, *things]):
        ground = Probe([(part.node.data, part.matrix())
                        for part in Thing.everything if part.is_shape and part.is_there()])

    def rests_at(x, y, sides):
        """The point of the set at this pixel, if there is level room round it for a thing of these sides."""
        if (hit := ground.cast(camera.eye, camera.rays(x, y))) and hit[1].z > 0.7:
            below = (ground.cast(hit[0] + Vector((dx, dy, sides.z * 0.7 + 0.02)), (0, 0, -1))
                     for dx, dy in curves.rectangle(sides.x * 0.6, sides.y * 0.6 + 0.02))
            if all(each and abs(each[0].z - hit[0].z) < 0.018 for each in below):
                return hit[0]

    for each in things:
        low, high = each.bounds()
        foot = Vector(((low.x + high.x) / 2, (low.y + high.y) / 2, low.z)) - each.node.location
        for _ in range(700):
            if at := rests_at(random.uniform(*area[::2]), random.uniform(*area[1::2]), high - low):
                each.node.location = at - foot + Vector((0, 0, 0.001))
                covered, near, _ = _cells(camera, each)
                hides = any(near < far and (covered & find).sum() > 0.05 * find.sum()
                            for find, _, far in to_be_seen)
                if not hides and (covered & taken).sum() < 0.22 * covered.sum():
                    taken |= covered
                    break
        else:
            each.hide()


def upright(thing, size):
    """Ready to be strewn."""
    return thing.put(size=size, turn=random.gauss(0, 25))


def flat(thing, size):
    return thing.put(size=size, turn=random.uniform(0, 360), tilt=(-84, 0))
