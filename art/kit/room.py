"""The shell of a room: floor, ceiling, and four walls with wallpaper, panelling, doors and windows."""
import random

import numpy as np
from mathutils import Matrix, Vector

from kit import curves, joinery
from kit.materials import BLACK, MARBLE, OAK, PLASTER, WALNUT
from kit.shapes import box, boxes, card, mesh, moulding
from studio.thing import Thing, thing


@thing
def floorboards(width, depth, wood=OAK.but("#94704a", dark="#40291a", roughness=0.36, stains=0.75), board=0.16):
    """A wooden floor, centred on the origin. Its boards run from front to back."""
    for x in np.arange(-width / 2, width / 2 + board, board):
        joints = [-depth / 2, *sorted(random.uniform(-0.45, 0.45) * depth for _ in range(2)), depth / 2]
        for near, far in zip(joints, joints[1:]):
            box((board - 0.005, max(far - near - 0.004, 0.02), 0.03), wood,
                (x, (near + far) / 2, random.uniform(-0.018, -0.015)), edge=0.003, tilt=(0, random.gauss(0, 0.5)))
    card(width, depth - 0.02, BLACK, (0, 0, -0.025), tilt=(-90, 0))


@thing
def tiles(width, depth, materials=(MARBLE, MARBLE.but("#3a3c40")), side=0.3):
    """A chequered floor, centred on the origin. To make a tiled wall, tilt it upright."""
    places = list(np.ndindex(int(width / side) + 1, int(depth / side) + 1))
    for number, material in enumerate(materials):
        boxes([((side - 0.005, side - 0.005, 0.02), ((x + 0.5) * side - width / 2, (y + 0.5) * side - depth / 2, -0.01),
                (random.gauss(0, 0.3), random.gauss(0, 0.3), 0))
               for x, y in places if (x + y) % len(materials) == number],
              material, edge=0.003)
    card(width + side, depth + side, BLACK, (0, 0, -0.012), tilt=(-90, 0))


@thing
def _passage(width, height, paper, wood):
    card(width + 1, 4, paper, (0, 1.5, 1.5))
    for side in (-1, 1):
        card(1.5, 4, paper, (side * (width / 2 + 0.35), 0.76, 1.5), turn=90)
    for z in (-0.002, height + 0.4):
        box((width + 0.8, 1.5, 0.004), wood, (0, 0.76, z))


class Wall:
    """A wall of a room. `along` is the distance in metres to the right of the wall's middle, as seen from the room.
    `height` is metres above the floor."""

    def __init__(self, room, length, middle, turn):
        self.room, self.length, self.turn, self.holes = room, length, turn, []
        self.matrix = Matrix.Translation(middle) @ Matrix.Rotation(np.radians(turn), 4, "Z")

    def at(self, along, height=0, out=0):
        return self.matrix @ Vector((along, -out, height))

    def put(self, thing, along, height=0, out=0):
        """Places a thing against the wall. The thing's origin must be on its back, as in cupboards, curtains, shelves
        and wall lamps."""
        return thing.put(self.at(along, height, out), turn=self.turn)

    def hang(self, thing, along, height, **how):
        return thing.hang(self.at(along, height), turn=self.turn, **how)

    def door(self, along, width=0.88, height=2.05, passage=True, **how):
        """A door with a dark passage behind it. If you build something else there, set `passage` to False."""
        self.holes.append((along - width / 2, 0, along + width / 2, height))
        if passage:
            self.put(_passage(width, height, self.room.paper, self.room.wood), along)
        return self.put(joinery.door(width, height, **{"wood": self.room.wood} | how), along)

    def window(self, along, sill=0.9, width=1.0, height=1.5, **how):
        self.holes.append((along - width / 2, sill, along + width / 2, sill + height))
        return self.put(joinery.window(width, height, **{"wood": self.room.wood} | how), along, sill)

    def _stretches(self, height):
        """Returns (left, right) of each part of the wall that has no door or window at this height."""
        gaps = sorted((left - 0.1, right + 0.1) for left, bottom, right, top in self.holes if bottom <= height <= top)
        ends = [-self.length / 2, *(end for gap in gaps for end in gap), self.length / 2]
        return [(left, right) for left, right in zip(ends[::2], ends[1::2]) if right - left > 0.03]

    def _paper(self):
        across = sorted({-self.length / 2, self.length / 2, *(hole[side] for hole in self.holes for side in (0, 2))})
        up = sorted({-0.1, self.room.height, *(hole[side] for hole in self.holes for side in (1, 3))})
        vertices = [corner for left, right in zip(across, across[1:]) for bottom, top in zip(up, up[1:])
                    if not any(a <= left and b <= bottom and right <= c and top <= d for a, b, c, d in self.holes)
                    for corner in curves.upright([(left, bottom), (right, bottom), (right, top), (left, top)])]
        mesh(vertices, np.arange(len(vertices)).reshape(-1, 4), self.room.paper)

    def _panelling(self, left, right):
        height, wood = self.room.panelling, self.room.wood
        box((right - left, 0.024, height), wood, ((left + right) / 2, 0, height / 2), edge=0.002)
        joinery.rail(left, right, height + 0.04, 0.075, 0.045, wood)
        count = round((right - left) / 0.5)
        for x in left + (np.arange(count) + 0.5) * (right - left) / max(count, 1):
            joinery.panel((right - left) / count - 0.09, height - 0.34, wood).put((x, -0.012, height / 2 + 0.07))

    def build(self):
        room = self.room
        with Thing(name="wall") as wall:
            self._paper()
            for left, right in self._stretches(0.1):
                moulding([(left, 0), (right, 0)], 0.18, 0.04, room.wood, closed=False)
            for left, right in self._stretches(room.panelling + 0.05) if room.panelling else ():
                self._panelling(left, right)
            for left, right in self._stretches(room.height - 0.42):
                joinery.rail(left, right, room.height - 0.4, 0.045, 0.03, room.wood)
            joinery.rail(-self.length / 2, self.length / 2, room.height, 0.17, 0.14, room.wood)
        self.put(wall, 0)


class Room:
    """A room whose origin is on the floor, at the middle of the back wall.

    Add doors and windows inside `with Room(...) as room:`. When this block ends, the walls are built around them."""

    def __init__(self, width, depth, height, paper, wood=WALNUT, panelling=0.9, floor=floorboards, ceiling=PLASTER):
        self.height, self.paper, self.wood, self.panelling = height, paper, wood, panelling
        self.back, self.front = Wall(self, width, (0, 0, 0), 0), Wall(self, width, (0, -depth, 0), 180)
        self.left = Wall(self, depth, (-width / 2, -depth / 2, 0), 90)
        self.right = Wall(self, depth, (width / 2, -depth / 2, 0), -90)
        floor(width, depth).put((0, -depth / 2, 0))
        box((width + 0.2, depth + 0.2, 0.1), ceiling, (0, -depth / 2, height + 0.05))

    def __enter__(self):
        return self

    def __exit__(self, *_):
        for wall in (self.back, self.left, self.right, self.front):
            wall.build()
