"""Decoys for the two searches in the Wards: things that the player never has to find. Also the nails and threads from
which some finds hang."""
import numpy as np

from kit import *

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
    """A row of upright papers. Some of them lean or stick out. The origin is the middle of the row's base."""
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
    """A piece of cloth, dropped in a heap on the origin."""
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


def add_lookalikes(clutter, **lookalikes):
    """Places lookalikes beside finds: things of the same colour, shape or kind.

    Each keyword is the name of a find, with "_" instead of spaces. Its value is a list of standing things and a list of
    lying things."""
    finds = {layer.name: layer.things[0] for layer in clutter.search.layers if layer.kind == "find"}
    for name, (standing, lying) in lookalikes.items():
        x, y = clutter.camera.project(finds[name.replace("_", " ")].points(300)).T
        clutter.strew((x.min() - 50, y.min() - 30, x.max() + 50, y.max() + 40), standing, lying, sizes=(0.05, 0.1))


def _top(thing):
    vertices = thing.vertices()
    return Vector(vertices[vertices[:, 2].argmax()])


def nail(hung):
    """Adds a nail at the highest point of something that hangs on a wall."""
    ball((0.005, 0.003, 0.005), GOLD, _top(hung) - Vector((0, 0.003, 0.004))).into(hung)


def thread(hung, shelf):
    """Adds a thread from the highest point of `hung` up to the height `shelf`."""
    top = _top(hung)
    tube([top - Vector((0, 0, 0.004)), (*top.xy, shelf)], 0.0012, ROPE).into(hung)
