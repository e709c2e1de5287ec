"""The surroundings of the twins' home: the path, the wall with its gate, the garden and the wood."""
import math

from kit import *

GATE_Y = -10.5


def path_at(y):
    """Returns the x of the middle of the path at this `y`."""
    return 0.2 + 1.9 * math.sin((-4.9 - y) * 0.17) - 0.16 * (-4.9 - y)


GATE_X = path_at(GATE_Y)


@thing
def bicycle():
    """The bicycle that the twins share."""
    for x in (-0.52, 0.52):
        ring(0.33, 0.018, BLACK, (x, 0, 0.34))
        ring(0.305, 0.009, STEEL, (x, 0, 0.34))
        for across, up in curves.arc(0.3, steps=14):
            tube([(x, 0, 0.34), (x + across, 0, 0.34 + up)], 0.0025, STEEL, sides=3)
    crank, saddle, head = (-0.08, 0, 0.3), (-0.2, 0, 0.75), (0.36, 0, 0.8)
    back, front = (-0.52, 0, 0.34), (0.52, 0, 0.34)
    for ends in ((crank, (-0.22, 0, 0.88)), (crank, head), (saddle, head), (crank, back), (saddle, back),
                 (front, (0.33, 0, 0.96))):
        tube(ends, 0.017, PAINT)
    tube([(0.18, -0.27, 0.93), (0.33, -0.2, 0.99), (0.35, 0, 0.97), (0.33, 0.2, 0.99), (0.18, 0.27, 0.93)], 0.014,
         STEEL)
    ball((0.13, 0.09, 0.035), LEATHER, (-0.24, 0, 0.9))
    small.cog(20, 9, RUST).put(crank)
    lathe([(0, 0), (0.12, 0), (0.15, 0.2)], ROPE, (0.54, 0, 0.72), flutes=12)


@thing
def swing():
    """A swing that hangs from the origin."""
    for x in (-0.26, 0.26):
        tube([(x, 0, 0), (x, 0, -4)], 0.012, ROPE)
    box((0.66, 0.22, 0.04), DRIFTWOOD, (0, 0, -4), tilt=(0, 3))


@thing
def sundial():
    lathe(curves.smooth([(0.26, 0), (0.26, 0.08), (0.14, 0.14), (0.1, 0.3), (0.13, 0.6), (0.09, 0.85), (0.2, 0.95),
                         (0.24, 1), (0, 1)], steps=3), STONE, flutes=10)
    return {"gnomon": slab([(-0.15, 1), (0.15, 1), (0.15, 1.22)], 0.012, BRASS)}


@thing
def milestone(words, size=0.095, paint=PAINT.but("#e8e0c8")):
    slab([(-0.2, 0), *curves.arc((0.2, 0.06), 180, 0, 8, (0, 0.6)), (0.2, 0)], 0.24, STONE.but("#a8a898"))
    lettering(words, size, paint, (0, -0.13, 0.43), prints.CAPITALS)


@thing
def boundary(ajar=(60, 17), ivy_at=1.45):
    """The garden wall with its gate, which is at the origin. `leaves` are the left and the right half of the gate, and
    `ajar` is how many degrees each half is open."""
    halves = []
    for side, angle in zip((-1, 1), ajar):
        pier().put((side * 1.45, 0, -0.05))
        leaf = railing(1.15, 1.5, rise=0.4, gap=0.145)
        halves.append(leaf.put((side * 1.17, 0, 0.08), turn=angle if side < 0 else 180 - angle))
        masonry(10, 0.55).put((side * 6.7, 0, -0.05))
        railing(10, 1.05, gap=0.2).put((side * 1.75, 0, 0.5), turn=90 - side * 90)
    ivy(0.6, 2.4, 8).put((ivy_at, -0.3, 0))
    return {"leaves": halves}


def garden():
    """Builds the garden, and returns the swing, the sundial and the bicycle."""
    ground()
    flagstones([(path_at(y), y) for y in range(-5, -14, -2)])
    grass((0, -6.5), 26, 7.6, tufts=5000, height=0.22, bare=lambda x,
          y: abs(x - path_at(y)) < 0.8 or y > -4.5 and abs(x) < 1.8)
    fallen_leaves((0, -9, 0), 14, 12, 1500)
    left_behind = bicycle().put((-2.15, -4.75, -0.02), turn=8, tilt=(-11, 0))
    for x, y, height, kind in ((8.6, -4.6, 11, 11), (-9.6, -5.6, 10.5, 3), (-13, 4, 11, 11), (13, 6, 12, 3),
                               (3, 12, 12, 3), (-6, 14, 13, 11)):
        tree((x, y), height, kind)
    wood((2, 26, 0), 80, 17, count=40)
    for x, y, radius in ((-6.6, -3.2, 1), (-2.6, -3.3, 0.45), (2.6, -3.35, 0.55), (7.2, -2.9, 1), (-7.8, -7.5, 1.1),
                         (9.5, -8.2, 1.2)):
        bush((x, y, 0), radius)
    for x in (*range(-26, -8, 2), *range(9, 26, 2)):
        bush((x, 8, 0), 1.5, leaf=0.2)
    tube([(8.6, -4.6, 4.2), (7.4, -4.9, 4.7), (5.9, -5.05, 4.55)], (0.11, 0.04), BARK)
    return swing().put((6.6, -5, 4.62)), sundial().put((-4.3, -6, -0.05)), left_behind
