"""The writing desk at the lodge's window, which frames the view of the house.

Places are given as pixels of the finished picture. `at` turns a pixel into a point of the set, at a chosen depth."""
import numpy as np

from kit import *
from menu._groups import ambient_light, in_group
from studio.render import keep_groups

EYE = 2.6  # metres from the wall to the camera
LEFT_EDGE, TOP_EDGE, RIGHT_EDGE, BOTTOM_EDGE = 322, 40, 1232, 566  # pixels: the window's opening
BEAMS, BOARD = WALNUT.but("#684830", roughness=0.7), OAK.but("#80603c", relief=0.6)

camera = Camera((0, -EYE, 0), aim=(0, 0, 0), lens=35)


def at(x, y, depth=0.0):
    return np.array(camera.eye) + camera.rays(x, y) * (EYE + depth)


def on_desk(x, depth):
    return at(x, 0, depth)[0], depth, at(0, 572)[2]


def block(left, top, right, bottom, near, far, material, **place):
    """A box whose front covers these pixels. `near` and `far` are the y of its front and of its back, in metres."""
    (x0, _, z0), (x1, _, z1) = at(left, bottom, near), at(right, top, near)
    return box((x1 - x0, far - near, z1 - z0), material, ((x0 + x1) / 2, (near + far) / 2, (z0 + z1) / 2), 0.005,
               **place)


def nail(x, y, depth, radius=0.007):
    ball((radius, radius * 0.7, radius), IRON, at(x, y, depth))


def wall():
    damask = wallpaper("damask", "#505c54", "#848866", width=0.27)
    block(-300, -300, LEFT_EDGE, 1000, 0, 0.06, damask)
    block(RIGHT_EDGE, -300, 1600, 1000, 0, 0.06, damask)
    block(LEFT_EDGE, -300, RIGHT_EDGE, TOP_EDGE, 0, 0.06, damask)
    for left in (LEFT_EDGE - 34, RIGHT_EDGE - 4):
        block(left, 0, left + 38, BOTTOM_EDGE + 4, -0.03, 0.34, BEAMS)
        block(left + 8, 0, left + 30, BOTTOM_EDGE + 4, -0.042, 0, BEAMS)
    block(LEFT_EDGE - 52, -40, RIGHT_EDGE + 52, TOP_EDGE, -0.06, 0.34, BEAMS)
    for x in (372, 640, 905, 1180):
        nail(x, 18, -0.06, 0.009)
    block(LEFT_EDGE, BOTTOM_EDGE - 4, RIGHT_EDGE, BOTTOM_EDGE + 40, 0, 0.42, STONE)
    for x, length in ((1140, 0.7), (1090, 0.2), (1010, 0.14), (925, 0.09)):
        ivy(0.12, length, stems=2, leaf=0.024).put(at(x, 80, 0.37), tilt=(0, 180))


def desk():
    top = on_desk(0, 0)[2]
    for near, far in ((-0.93, -0.66), (-0.66, -0.37), (-0.37, -0.02)):
        box((4.4, far - near - 0.003, 0.032), WALNUT.but(roughness=0.3), (0, (near + far) / 2, top - 0.016), 0.004)
    box((4.4, 0.03, 0.14), WALNUT, (0, -0.9, top - 0.1), 0.006)
    with Thing() as chamberstick:
        lathe([(0, 0.004), (0.075, 0.004), (0.088, 0.02), (0.092, 0.02), (0.08, 0)], BRASS)
        ring(0.025, 0.004, BRASS, (-0.11, 0, 0.025))
        candlestick(watts=0, height=0.04, wax=0.082).put(scale=1.4)
    chamberstick.put(on_desk(420, -0.42))
    with Thing() as diary:
        box((0.365, 0.245, 0.005), LEATHER.but("#642c22"), (0, 0, 0.002))
        for side in (-1, 1):
            box((0.172, 0.228, 0.016), PAPER, (side * 0.088, 0, 0.009))
            surface(lambda u, v: ((u - (side < 0)) * 0.172, (v - 0.5) * 0.23, 0.018 + 0.014 * np.sin(np.pi * u)),
                    printed(prints.handwriting()), steps=(13, 2))
    diary.put(on_desk(672, -0.52), turn=4)
    small.spectacles().lay(diary.point(0.11, -0.02, 0.03))
    well = small.inkwell().put(on_desk(820, -0.34))
    small.feather().put(well.point(0.02, 0, 0.16), tilt=(0, 14), size=0.26)
    for number, turn in enumerate((-80, -115, -150, -45)):
        small.key((IRON, BRASS)[number % 2]).lay(on_desk(585, -0.76), turn=turn + 180)
    small.pocket_watch().lay(on_desk(930, -0.7), turn=-70)
    pile = pile_of_books(3, 0.26).put(on_desk(1085, -0.3))
    framed(prints.photograph("summer"), 0.12).stand(pile.top(), tilt=(-11, 0), turn=-8)
    small.teacup().put(on_desk(1190, -0.62))
    vase = small.vase(BLACK).put(on_desk(502, -0.16), size=0.12)
    small.rose("#642424").put(vase.point(z=0.22), tilt=(0, 14))
    small.envelope().lay(on_desk(770, -0.8), turn=-12, size=0.2)


def name_board():
    for x in (56, 266):
        tube([at(x, -30, -0.024), at(x, 550, -0.024)], 0.0042, ROPE)
    block(24, 34, 298, 168, -0.06, -0.028, BOARD)
    for x, y in curves.rectangle(246, 106, (161, 101)):
        nail(x, y, -0.061)
    for text, y, height, font in (("DUSK", 74, 0.096, prints.CAPITALS), ("HOLLOW", 120, 0.079, prints.CAPITALS),
                                  ("Silent Wards", 152, 0.035, prints.ITALIC)):
        lettering(text, height, GOLD.but(metal=0.35), at(161, y, -0.064), font)


@thing
def planks():
    for top in range(196, 502, 61):
        block(38, top, 284, top + 50, -0.05, -0.028, BOARD, tilt=(0, random.gauss(0, 0.45)))
        for x in (56, 266):
            nail(x, top + 25, -0.051, 0.0055)


@thing
def hanging_lantern():
    tube([at(1052, -10, -0.02), at(1052, 234, -0.02)], 0.0038, ROPE)
    in_group("lamp", lantern(watts=0.5).put(at(1052, 232, -0.02), scale=0.54))


@thing
def rod():
    tube([at(286, 41, -0.125), at(478, 41, -0.125)], 0.0052, BRASS)
    ball(0.014, BRASS, at(490, 41, -0.125))
    for x in np.linspace(303, 446, 8):
        ring(0.0085, 0.0016, BRASS, at(x, 44, -0.125), turn=random.gauss(90, 7))


def lights():
    def point(place, watts, radius):
        return Lamp(place, watts, FLAME, radius, gentle=0)

    ambient_light("cold", (0.007, 0.01, 0.018))
    in_group("cold", fill(at(860, 200, 1.3), at(700, 420, -0.6), 10, (0.45, 0.62, 1)),
             fill(at(900, -500, -1.6), at(500, 400), 2, (0.4, 0.55, 1), 1.5))
    in_group("candle", point(np.add(on_desk(420, -0.42), (0, 0, 0.2)), 3.2, 0.012),
             fill(at(330, 470, -0.95), at(150, 250), 2.6, FLAME, 0.3),  # the candle's light, reflected by the room
             fill(at(430, 60, -1.7), at(760, 620, -0.4), 3.4, FLAME, 0.5))
    for group, x in (("left", 1016), ("right", 1088)):
        in_group(group, point(at(x, 295, -0.07), 2.2, 0.03))
    in_group("flash", fill(at(900, 100, 1.5), at(640, 450, -0.6), 90, (0.7, 0.82, 1), 0.6))
    in_group("hover", fill(at(60, 120, -0.9), at(170, 380), 1.1, BULB, 0.25))


with Thing() as lodge:
    wall()
    desk()
    name_board()
lights()
moving_parts = {"planks": (planks(), ["cold", "candle", "left", "hover"]),
                "lantern": (hanging_lantern(), ["cold", "candle", "lamp"]),
                "rod": (rod(), ["cold", "candle", "left"]),
                "curtain": (hanging(0.31, 1.09, CLOTH.but("#948874"), folds=7).put(at(302, 44, -0.12)),
                            ["cold", "candle", "left"])}
for part, _ in moving_parts.values():
    part.hide()

keep_groups(camera, "lodge", ["cold", "candle", "left", "right", "flash"], samples=66)
for shape in lodge.shapes():
    shape.node.visible_camera = False
for name, (part, groups) in moving_parts.items():
    with part.changed_to(hidden=False):
        keep_groups(camera, name, groups, samples=66)
