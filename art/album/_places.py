"""Where people stand to be photographed, the light there, and how twins stand."""
import numpy as np

from kit import *
from kit.people import after, fingers, hand

HEDGE = LEAF.but("#5c7c3c", dark="#2c3c1c")


def sunshine(sun=(0.4, 1, -0.7), strength=3.0, sky=5.0, soft=12):
    """It shines that way, as large in the sky as so many degrees: small in summer, and behind clouds large."""
    night_sky(brightness=sky)
    moonlight(sun, strength, (1, 1, 1)).node.data.angle = np.radians(soft)


def hedge(width=5, height=2.4, leaf=0.05, material=HEDGE):
    """Clipped; its front lies at the origin."""
    chance = np.random.default_rng(random.randrange(999))
    points = chance.uniform((-width / 2, 0, 0), (width / 2, 0.25, height), (int(60 * width * height / leaf), 3))
    points[:, 1] += 0.1 * np.sin(3 * points[:, 0]) * np.sin(2.4 * points[:, 2])
    ways = chance.normal((0, -1, 0.5), 0.6, points.shape)
    return leaves(list(zip(points, ways, leaf * chance.uniform(0.6, 1.4, len(points)))), material)


def hand_in_hand(side, near=0.185, high=0.58):
    """Her sister stands on that side of her, twice as far as their hands are."""
    return after(hand(side, (near * side, -0.035 + 0.012 * side, high), way=(0.1 * side, -0.1, -1),
                      palm=(0.2 * side, side, 0)),
                 fingers(side, 34, thumb=30))


@thing
def parlour(paper, panelling=0):
    """Its back wall is at the origin. There is no other, so light comes from anywhere."""
    floorboards(6, 7).put((0, -2.8, 0))
    Room(6, 7, 2.9, paper, panelling=panelling).back.build()
