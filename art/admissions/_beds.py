"""The beds of the wards."""
from admissions._building import *

TICKING = pattern("stripes", "#d8d4c0", "#586c8c", "#586c8c", width=0.16, damp=0.8)
LENGTH = 1.9


def _bed_end(y, height):
    for x in (-0.42, 0.42):
        tube([(x, y, 0), (x, y, height)], 0.022, WHITE_IRON)
    for z in (0.42, height - 0.08):
        tube([(-0.42, y, z), (0.42, y, z)], 0.016, WHITE_IRON)
    for x in (-0.28, -0.14, 0, 0.14, 0.28):
        tube([(x, y, 0.42), (x, y, height - 0.08)], 0.009, WHITE_IRON)


@thing
def cot(cover=None, lacks_knob=False):
    """A hospital bed. The origin is on the floor, at the wall behind the bed's head. Without a `cover`, the mattress is
    bare."""
    _bed_end(-0.1, 1.15)
    _bed_end(-LENGTH, 0.85)
    for x, y, z in ((-0.42, -0.1, 1.17), (0.42, -0.1, 1.17), (-0.42, -LENGTH, 0.87),
                    (0.42, -LENGTH, 0.87))[:4 - lacks_knob]:
        ball(0.036, BRASS, (x, y, z))
    for x in (-0.42, 0.42):
        box((0.03, LENGTH - 0.1, 0.04), WHITE_IRON, (x, -LENGTH / 2 - 0.05, 0.42))
    with Thing() as mattress:
        box((0.8, LENGTH - 0.18, 0.13), TICKING, (0, -LENGTH / 2 - 0.05, 0.51), edge=0.04)
        cushion(0.55, 0.36, 0.15, LINEN if cover else TICKING).put((0, -0.36, 0.64), tilt=(20, 0))
    if cover:
        spread(0.82, 1.25, 0.28, cover, rumpled=0.025).put((0, -1.2, 0.6))
        box((0.84, 0.2, 0.02), LINEN, (0, -0.64, 0.625), edge=0.008)
    return {"mattress": mattress}
