"""Places and light for photographs, and the pose of twins who hold hands."""
import numpy as np

from kit import *
from kit.people import combined, fingers, hand

HEDGE = LEAF.but("#5c7c3c", dark="#2c3c1c")


def sunshine(sun=(0.4, 1, -0.7), strength=3.0, sky=5.0, soft=12):
    """Daylight for a photograph. `sun` is the direction in which the light shines. `soft` is the sun's size in degrees:
    small in summer, and large behind clouds."""
    night_sky(brightness=sky)
    moonlight(sun, strength, (1, 1, 1)).node.data.angle = np.radians(soft)


def hedge(width=5, height=2.4, leaf=0.05, material=HEDGE):
    """A clipped hedge. Its front is at the origin."""
    rng = np.random.default_rng(random.randrange(999))
    points = rng.uniform((-width / 2, 0, 0), (width / 2, 0.25, height), (int(60 * width * height / leaf), 3))
    points[:, 1] += 0.1 * np.sin(3 * points[:, 0]) * np.sin(2.4 * points[:, 2])
    directions = rng.normal((0, -1, 0.5), 0.6, points.shape)
    return leaves(list(zip(points, directions, leaf * rng.uniform(0.6, 1.4, len(points)))), material)


def hand_in_hand(side, near=0.185, high=0.58):
    """The pose of a girl who holds her sister's hand. The sister stands on this `side`. Their hands meet halfway
    between them, `near` metres to the side and `high` metres up."""
    return combined(hand(side, (near * side, -0.035 + 0.012 * side, high), direction=(0.1 * side, -0.1, -1),
                         palm=(0.2 * side, side, 0)),
                    fingers(side, 34, thumb=30))


@thing
def parlour(paper, panelling=0):
    """A room with a back wall, which is at the origin. It has no other walls, so that light can come from anywhere."""
    floorboards(6, 7).put((0, -2.8, 0))
    Room(6, 7, 2.9, paper, panelling=panelling).back.build()
