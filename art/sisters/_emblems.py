"""The six discs of the Gorgon, a puzzle on the twins' toy cupboard. Each disc shows a snake. The two snakes of each
colour are mirror images of each other."""
import math

import numpy as np

from kit import *

RADIUS = 0.082
# For each disc: the snake's colour, the angle at which its tail leaves the disc (degrees anticlockwise from the right),
# and whether its mouth lies anticlockwise (1) or clockwise (-1) from the tail.
SNAKES = {1: ("#287844", 255, 1), 2: ("#a060b0", 195, 1), 3: ("#f0b83c", 150, 1),
          4: ("#287844", 30, -1), 5: ("#a060b0", 345, -1), 6: ("#f0b83c", 285, -1)}
GIRTH = 0.135 * RADIUS
# The snake's body on a disc of radius 1, with the tail at the bottom. BITE is the angle from the tail to the mouth, in
# degrees.
COIL = [(0, -1), (0.03, -0.76), (0.4, -0.58), (0.58, -0.24), (0.27, -0.03), (-0.25, -0.22),
        (-0.62, -0.03), (-0.55, 0.36),
        (-0.17, 0.38), (0.14, 0.36), (0.27, 0.48)]
BITE = 150


def toward(degrees, length=1.0):
    return np.array([math.cos(math.radians(degrees)), math.sin(math.radians(degrees))]) * length


def snake_body(points, colour, girth=GIRTH):
    """A snake's body through these (x, z) points, with a row of studs along its back."""
    line = curves.smooth(points)
    tube(curves.upright(line, -girth * 0.7), girth, ENAMEL.but(colour, dust=0, stains=0.15, tile=0.04), sides=12)
    for x, z in curves.evenly(line, girth * 1.25)[1:]:
        ball((girth * 0.36, girth * 0.25, girth * 0.36), GOLD, (x, -girth * 1.62, z))


@thing
def snake_emblem(number):
    """One of the Gorgon's discs, upright and centred on the origin. It is turned as in the solved puzzle."""
    colour, tail, side = SNAKES[number]
    disc(RADIUS, 0.008, EBONY.but("#26202a", roughness=0.5, dust=0), (0, 0.004, 0))
    ring(RADIUS * 0.97, RADIUS * 0.045, GOLD)
    with Thing() as snake:
        snake_body(np.multiply(COIL, (side * RADIUS, RADIUS)), colour)
        with Thing() as head:
            skin = ENAMEL.but(colour, dust=0, stains=0.15)
            blob([[(-0.006, 0, 0, 0.012), (0.004, 0, 0, 0.016), (0.021, 0, 0, 0.008)]], skin, scale=(1, 0.75, 1))
            for eye in (-1, 1):
                ball(0.0042, GOLD, (0.009, -0.009, eye * 0.008))
                ball(0.0022, BLACK, (0.0095, -0.0125, eye * 0.0085))
                tube([(0.026, -0.004, 0), (0.033, -0.004, 0), (0.04, -0.004, eye * 0.004)], 0.0014,
                     ENAMEL.but("#e04030"))
        x, z = toward(side * BITE - 90, RADIUS * 0.54)
        head.put((x, -GIRTH * 0.8, z), tilt=(0, 90 - side * BITE))
    snake.put(tilt=(0, -90 - tail))
