"""The old house on the hill, from outside. Its front lies at y = 0, with the door in the middle."""
import numpy as np

from kit import *
from kit.hollow.house import LIT_ROOM, sash

RED_BRICK = BRICK.but("#a4503c", dark="#50241e")
DRESSING = STONE.but("#b0a48c", dark="#5c5448")
CREEPER = LEAF.but("#b82c24", dark="#5c1418")
HALF, EAVES, DEPTH, SILL = 4.6, 5.5, 7, 0.6
BLOCK = (0.34, 0.125)


@thing
def creeper(width, height, stems=10, leaf=0.11):
    """A climbing plant with red autumn leaves. It fans out from the origin, over a wall that faces the front."""
    places = []
    for _ in range(stems):
        reach, tall = random.uniform(-0.5, 0.5) * width, height * random.uniform(0.45, 1)
        line = [(reach * fraction ** 0.7 + random.gauss(0, 0.04), -0.03, tall * fraction)
                for fraction in np.linspace(0, 1, 14)]
        tube(line, (0.022, 0.006), BARK, sides=4)
        places += [(point + (random.gauss(0, 1.5 * leaf), -random.uniform(0.3, 1.5) * leaf, random.gauss(0, leaf)),
                    (random.gauss(0, 0.4), -1, random.gauss(0.4, 0.3)), leaf * random.uniform(0.7, 1.3))
                   for point in curves.evenly(line[1:], leaf * 0.3)]
    leaves(places, CREEPER)


@thing
def _gable():
    """A crow-stepped gable with its roof behind it. Its origin is the middle of its lower edge."""
    for step in range(6):
        width = HALF - step * 0.78
        masonry(width, 0.5, 0.3, RED_BRICK, BLOCK).put((0, 0, step * 0.5))
        for side in (-1, 1):
            box((0.5, 0.46, 0.09), DRESSING, (side * (width / 2 - 0.19), 0, step * 0.5 + 0.53), edge=0.02)
    ball(0.16, DRESSING, (0, 0, 3.22))
    for side in (-1, 1):
        slates(DEPTH, 3.3).put((side * HALF / 2, DEPTH / 2 + 0.15, -0.1), turn=side * 90, tilt=(48, 0))


@thing
def _portal():
    """The portal around the door. The door is at the origin."""
    for side in (-1, 1):
        box((0.42, 0.42, 0.5), DRESSING, (side * 1.02, -0.36, 0.25), edge=0.02)
        lathe([(0.18, 0.5), (0.14, 0.58), (0.12, 2.3), (0.17, 2.36), (0.2, 2.5)], DRESSING, (side * 1.02, -0.36, 0),
              flutes=10)
        box((0.24, 0.3, 2.5), DRESSING, (side * 0.77, -0.08, 1.25))
    box((2.6, 0.66, 0.26), DRESSING, (0, -0.3, 2.6), edge=0.02)
    gable = [(-1.4, 2.73), (1.4, 2.73), (0, 3.35)]
    slab(gable, 0.5, DRESSING, (0, -0.26, 0))
    moulding(gable, 0.1, 0.14, DRESSING, (0, -0.5, 0))
    lettering("I", 0.3, GILT, (0, -0.53, 2.98), prints.CAPITALS)
    for step in range(4):
        box((2.8 + 0.45 * step, 0.9 + 0.7 * step, 0.15), DRESSING, (0, -0.45 - 0.35 * step, -0.078 - 0.15 * step),
            edge=0.025)


@thing
def house(lit=("grandmother",)):
    """The old house on the hill. `lit` lists the rooms with light, and `windows` is {room: its window}. The window of
    the right gable is bricked up."""
    for side in (-1, 1):
        masonry(HALF - 0.8, EAVES, 0.3, RED_BRICK, BLOCK).put((side * (HALF + 0.8) / 2, 0.15, 0))
        masonry(DEPTH, EAVES, 0.3, RED_BRICK, BLOCK).put((side * (HALF - 0.15), DEPTH / 2 + 0.3, 0), turn=90)
        masonry(HALF - 0.8, SILL + 0.15, 0.2, DRESSING).put((side * (HALF + 0.9) / 2, -0.02, -0.1))
        boxes([((long, 0.5, 0.29), (side * (HALF + 0.04 - long / 2), 0.19, z), (0, 0, 0))
               for z, long in zip(np.arange(0.8, EAVES, 0.32), [0.55, 0.34] * 9)], DRESSING, edge=0.02)
        _gable().put((side * HALF / 2, 0.15, EAVES))
        masonry(0.7, 4.2, 0.7, RED_BRICK, BLOCK).put((side * 4.1, 2.6, EAVES))
        box((0.9, 0.9, 0.14), DRESSING, (side * 4.1, 2.6, EAVES + 4.2))
    masonry(1.6, EAVES - 3, 0.3, RED_BRICK, BLOCK).put((0, 0.15, 3))
    box((2 * HALF - 0.1, 0.2, EAVES), RED_BRICK, (0, DEPTH + 0.2, EAVES / 2))
    box((2 * HALF - 0.7, DEPTH, 0.1), BLACK, (0, DEPTH / 2 + 0.3, 3.2))
    for z in (3.2, EAVES):
        box((2 * HALF + 0.16, 0.2, 0.14), DRESSING, (0, -0.03, z), edge=0.02)
    box((0.34, 0.54, 0.13), DRESSING, (0, 0.15, EAVES + 0.53), edge=0.02)  # covers the joint between the gables

    places = {"kitchen": (-3.05, 1.85, 1.3, 1.5), "bathroom": (3.05, 1.85, 1.3, 1.5),
              "playroom": (-3.2, 4.3, 0.95, 1.4),
              "grandmother": (-1.45, 4.3, 0.95, 1.4), "mother": (1.45, 4.3, 0.95, 1.4),
              "gallery": (3.2, 4.3, 0.95, 1.4),
              "atelier": (-HALF / 2, 6.6, 0.8, 1.1)}
    windows = {name: sash(width, height, name in lit and LIT_ROOM, False).put((x, -0.04, z))
               for name, (x, z, width, height) in places.items()}
    moulding(curves.rectangle(1, 1.3), 0.11, 0.14, DRESSING, (HALF / 2, -0.02, 6.6))
    masonry(0.8, 1.1, 0.1, BRICK.but("#c89878"), BLOCK).put((HALF / 2, -0.02, 6.05))
    for x, width, height, stems in ((-4.3, 1.3, 7.2, 12), (2.05, 0.9, 5.8, 6), (4.3, 1.2, 4.6, 9)):
        creeper(width, height, stems).put((x, -0.08, 0))

    _portal().put((0, 0, SILL))
    floorboards(3, 3).put((0, 1.7, SILL))
    card(4, 3, wallpaper("damask", "#7c1c22", "#54121a", "#b08848"), (0, 3, 2))
    return {"windows": windows,
            "door": door(1.15, 2.25, OAK.but("#94302c", dark="#3c1010", roughness=0.3)).put((0, -0.05, SILL))}
