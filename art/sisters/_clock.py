"""Grandfather's long-case clock, whose case serves as a cupboard. When the player sets the right time, two small doors
above the dial open."""
from kit import *
from sisters._hall import clock_hand

DIAL, FRONT = 1.7, -0.3
WOOD = MAHOGANY.but("#8c5034")
LINING = VELVET.but("#5c2c38")


def _hollow(width, depth, bottom, top, lining):
    middle = (top + bottom) / 2
    for side in (-1, 1):
        box((0.03, depth, top - bottom), WOOD, (side * (width / 2 - 0.015), -depth / 2, middle))
    box((width - 0.04, 0.02, top - bottom), lining, (0, -depth * 0.4, middle))


def _little_door(side):
    with Thing() as leaf:
        box((0.128, 0.008, 0.15), BURL, (-side * 0.065, 0, 0))
        moulding(curves.rectangle(0.118, 0.14), 0.008, 0.005, BRASS, (-side * 0.065, -0.004, 0))
        slab(curves.arc((0.038, 0.05)), 0.003, printed(prints.silhouette("twins", side)), (-side * 0.065, -0.006, 0))
    return leaf.put((side * 0.13, FRONT, 1.985))


@thing
def clock():
    box((0.54, 0.32, 0.5), WOOD, (0, -0.16, 0.25))
    panel(0.42, 0.34, BURL).put((0, -0.32, 0.26))
    _hollow(0.44, 0.27, 0.5, 1.48, LINING)
    box((0.4, 0.25, 0.02), WOOD, (0, -0.13, 1.08))
    with Thing(name="door") as leaf:
        box((0.38, 0.018, 0.92), WOOD, (0.19, 0, 0))
        panel(0.3, 0.8, BURL).put((0.19, -0.009, 0))
        keyhole(0.1).put((0.32, -0.026, 0))
    leaf.put((-0.19, -0.275, 0.99))
    box((0.54, -FRONT, 0.4), WOOD, (0, FRONT / 2, 1.69))
    _hollow(0.32, -FRONT, 1.89, 2.08, LINING)
    for z, width in ((0.5, 0.6), (1.48, 0.6), (1.895, 0.6), (2.08, 0.4)):
        box((width, 0.35, 0.03), WOOD, (0, -0.175, z), edge=0.01)
        beads([(side * width / 2, -0.352, z) for side in (-1, 1)], 0.005, BRASS)
    slab(curves.arc((0.2, 0.09), 0, 180, 16), 0.3, WOOD, (0, -0.16, 2.09))
    card(0.38, 0.37, pattern("damask", "#3c3020", "#b08c4c", width=0.13, metal=0.4), (0, FRONT - 0.001, DIAL - 0.01))
    face = prints.Print(640, 640, "#e6dcc0").line(curves.arc(0.475, steps=90), 0.008, prints.INK, True)
    for minute, direction in enumerate(curves.arc(1, 90, -270, 60)):
        face.line([direction * 0.445, direction * 0.475], 0.01 if minute % 5 == 0 else 0.003, prints.INK)
    for mark, at in zip("XII I II III IIII V VI VII VIII IX X XI".split(), curves.arc(0.36, 90, -270, 12)):
        face.write(mark, at, 0.105)
    slab(curves.arc(0.16, steps=60), 0.006, printed(face.aged(0.7), roughness=0.4), (0, FRONT - 0.004, DIAL - 0.01))
    ring(0.163, 0.008, BRASS, (0, FRONT - 0.006, DIAL - 0.01))
    for side in (-1, 1):
        turned_post(0.38, 0.022, BURL, (side * 0.24, FRONT - 0.025, 1.5))
        lathe(curves.smooth([(0.03, 0), (0.012, 0.03), (0.04, 0.07), (0.01, 0.11), (0, 0.17)]), BRASS,
              (side * 0.235, -0.27, 1.91), flutes=8)
    blued = IRON.but("#202838")
    return {"leaf": leaf, "doors": [_little_door(side) for side in (-1, 1)],
            "hours": clock_hand(0.095, blued).put((0, FRONT - 0.012, DIAL - 0.01)),
            "minutes": clock_hand(0.145, BRASS.but("#a87030")).put((0, FRONT - 0.018, DIAL - 0.01)).hide(),
            "dial": disc(0.16, 0.004, BLACK, (0, FRONT - 0.01, DIAL - 0.01)).hide()}


@thing
def grandfather():
    """A figurine of Grandfather, in a frock coat and with a white beard. He holds a clock in his hands."""
    coat, skin = CHINA.but("#4c6088"), CHINA.but("#e0b494")
    lathe([(0, 0), (0.04, 0), (0.038, 0.012), (0, 0.012)], GOLD)
    lathe(curves.smooth([(0.032, 0.045), (0.026, 0.09), (0.03, 0.125), (0.008, 0.142)]), coat)
    ball(0.018, skin, (0, 0, 0.157))
    ball((0.015, 0.011, 0.021), CHINA, (0, -0.012, 0.138))
    for side in (-1, 1):
        tube([(side * 0.011, 0, 0.01), (side * 0.011, 0, 0.06)], 0.009, EBONY)
        tube([(side * 0.028, 0, 0.125), (side * 0.036, -0.012, 0.098), (side * 0.016, -0.032, 0.092)], 0.008, coat)
        ball(0.008, CHINA, (side * 0.015, 0.003, 0.16))
    disc(0.017, 0.01, GOLD, (0, -0.032, 0.096))
    disc(0.013, 0.002, printed(prints.dial(hands=(122, 30))), (0, -0.038, 0.096))
