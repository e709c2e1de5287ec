"""Nails and cords for the things that hang in a search. Without nails and cords, some things would seem to float."""
import numpy as np

from kit import *

DEPTH = 0.08  # metres: the furthest that a nail may be moved to reach a surface


def hang_up(clutter, *things, cord=ROPE.but("#c8b088"), nail=BRASS, length=0.03):
    """Adds a nail above each thing, and cords from the nail to both ends of the thing's top. Skips hidden things."""
    eye = clutter.camera.eye
    for each in (each for each in things if not each.hidden):
        body = each.points(900)
        upper = body[body[:, 2] > body[:, 2].max() - 0.15 * np.ptp(body[:, 2])]
        shoulders = [Vector(upper[find(upper[:, 0])].tolist()) for find in (np.argmin, np.argmax)]
        above = sum(shoulders, Vector()) / 2 + Vector((0, 0, length + 0.3 * (shoulders[1] - shoulders[0]).length))
        hit = clutter.furniture.cast(eye, above - eye)
        if not hit or abs((hit[0] - eye).length - (above - eye).length) > DEPTH:
            hit = above, None
        at = hit[0] + (eye - hit[0]).normalized() * 0.004
        with Thing(name="cord") as tied:
            for shoulder in shoulders:
                tube([at, shoulder], 0.0016, cord, bent=False, sides=5)
        tied.into(each)
        ball((0.0055, 0.003, 0.0055), nail, at).into(each)
