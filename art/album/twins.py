"""Photographs of Holly and Heather, from the pram to the age of eleven."""
from math import pi, sin

import numpy as np

from album._darkroom import SNAP, lens, take
from album._places import HEDGE, hand_in_hand, hedge, parlour, sunshine
from kit import *
from kit.people import *
from kit.people.actions import in_step
from kit.people.children import FROCK
from kit.people.clothes import BLACK, COTTON, along_arm, bandage, bow, on_trunk, skirt_of
from kit.people.hair import AUBURN, plaits
from kit.people.skin import bare

LAWN = LEAF.but("#7c9448", dark="#4c5c2c")
SNOW = PLASTER.but("#f4f4f4", dark="#d8d8dc", stains=0, dust=0, damp=0)
SAND = SNOW.but("#d0c0a0", dark="#b8a888")
CARRIAGE, CHROME = LEATHER.but("#20242c", roughness=0.25), STEEL.but("#e8e8e8", roughness=0.2)
LODEN, RUBBER = CLOTH.but("#5c5448", stains=0), LEATHER.but("#30302c", roughness=0.3)
SADDLERS = LEATHER.but("#7c4c28", roughness=0.35)


def summer():
    for x, side in ((-0.19, 1), (0.19, -1)):
        twin("dark").posed(combined(standing(), looks(-2 * side, 3, -2 * side), hand_in_hand(side),
                                    calm())).put((x, 0, 0))
    ground(material=LAWN)
    hedge().put((0, 1.5, 0))
    sunshine((0.5, 1, -0.75))
    return lens((0, -4, 1.1), (0, 0, 0.84), 66, 1.4)


def three():
    """Photograph of the twins and the boy from the lodge. He looks at them, not at the camera."""
    for x, side in ((-0.44, 1), (-0.06, -1)):
        twin("dark").posed(combined(standing(), looks(-3 * side, 2), hand_in_hand(side), calm())).put((x, 0, 0))
    boy().posed(combined(standing(), looks(-58, 4), eyes(-14, 2), calm())).put((0.6, 0.06, 0), turn=-6)
    ground(material=LAWN)
    flagstones([(0, -3), (0.05, 0), (0, 4)], 1.4, STONE.but("#a8a498"))
    for x in (-1.15, 1.15):
        pier(2).put((x, 2.2, 0))
        railing(3, 1.3).put((x + 0.2 if x > 0 else x - 3.2, 2.3, 0))
    for x, y in ((-3, 9), (2.6, 11), (0.6, 15)):
        bush((x, y, 0), 2.6, HEDGE, 0.16)
    sunshine((0.7, 1, -0.8))
    return lens((0.1, -5, 1.25), (0.1, 0, 0.74), 50, 1.4)


@thing
def pram():
    """A pram. Its origin is the middle of the handle. The hood opens towards the handle."""
    def hull(u, v):
        angle, high = pi * (u - 0.5), sin(pi * v) ** 0.4
        return 0.2 * high * sin(angle), -0.3 - 0.9 * v, -0.14 - 0.34 * high * abs(np.cos(angle)) ** 0.7

    def hood(u, v):
        angle, back = pi * u, pi / 2 * v
        return -0.205 * np.cos(angle), -0.72 - 0.48 * sin(back), -0.15 + 0.42 * (sin(angle) * np.cos(back)) ** 0.7

    surface(hull, CARRIAGE, steps=(30, 40))
    surface(hood, CARRIAGE, steps=(40, 24))
    for fraction in (0, 0.33, 0.66):
        tube([hood(u, fraction) for u in np.linspace(0, 1, 24)], 0.008, CARRIAGE)
    cushion(0.34, 0.5, 0.12, COTTON).put((0, -0.6, -0.13))
    for side in (-1, 1):
        tube([(0.2 * side, y, z) for y, z in ((-1.18, -0.15), (-0.32, -0.15), (-0.12, -0.03), (0, 0))], 0.011, CHROME)
        tube([(0.2 * side, y, z) for y, z in ((-1.1, -0.78), (-1, -0.5), (-0.5, -0.5), (-0.4, -0.78))], 0.012, CHROME)
        for y in (-1.1, -0.4):
            ring(0.23, 0.012, BLACK, (0.23 * side, y, -0.78), turn=90)
            for angle in np.linspace(0, pi, 9)[:-1]:
                up, along = 0.22 * np.cos(angle), 0.22 * sin(angle)
                tube([(0.23 * side, y - along, -0.78 - up), (0.23 * side, y + along, -0.78 + up)], 0.0025, CHROME)
    tube([(-0.2, 0, 0), (0.2, 0, 0)], 0.014, IVORY)


def prams():
    """Photograph of the twins' mother, with one hand on each pram."""
    pose = combined(standing(), looks(0, 3), calm(), *(
        combined(hand(side, (0.27 * side, -0.26, 1.05), direction=(0.3 * side, -1, -0.2), palm=(0, 0, -1)),
                 fingers(side, 40, thumb=40))
        for side in (1, -1)))
    daphne().posed(pose)
    for side in (1, -1):
        pram().put((0.33 * side, -0.27, 1.02), turn=22 * side)
    ground(material=LAWN)
    flagstones([(0, -4), (0, 0), (0, 4)], 2.8, STONE.but("#a8a498"))
    hedge(6, 1.5).put((0, 3, 0))
    for x, y in ((-3, 9), (2.6, 11), (0.6, 15)):
        bush((x, y, 0), 3, HEDGE, 0.16)
    sunshine((-0.5, 1, -0.8))
    return lens((0, -6, 1.6), (0, -0.2, 0.86), 50, 1.6)


@thing
def birthday_cake():
    """A cake with ten candles, five for each twin."""
    icing = PLASTER.but("#f4e8e0", stains=0, dust=0)
    lathe([(0, 0), (0.2, 0), (0.21, 0.012), (0, 0.014)], CHROME)
    lathe([(0.15, 0.014), (0.155, 0.03), (0.15, 0.11), (0.14, 0.12), (0, 0.12)], icing)
    beads(curves.level(curves.arc(0.148), 0.12), 0.012, icing, closed=True)
    beads(curves.level(curves.arc(0.158), 0.022), 0.014, icing, closed=True)
    for x, y in curves.arc(0.105, steps=10):
        tube([(x, y, 0.12), (x, y, 0.2)], 0.0045, COTTON)
        lathe([(0, 0.204), (0.006, 0.214), (0.0035, 0.23), (0, 0.244)], glowing("#ffe8c0", 14), (x, y, 0))


def cake():
    """Photograph of the twins, who blow out the candles on their cake from both sides."""
    high = 0.62
    table(1.5, 0.8, high, OAK)
    spread(1.46, 0.86, 0.3, pattern("sprigs", "#e0dcd4", "#a8a0a0", width=0.2)).put((0, 0, high + 0.004))
    birthday_cake().put((0, -0.05, high + 0.02))
    Lamp((0, -0.05, high + 0.31), 14, BULB, radius=0.09, gentle=0.3)
    for side in (-1, 1):
        pose = combined(standing(), hips(bowed=20), looks(0, 8), eyes(0, 8), *(
            combined(hand(each, (0.11 * each, -0.27, high + 0.035), direction=(-0.2 * each, -1, 0), palm=(0, 0, -1)),
                     fingers(each, 8))
            for each in (1, -1)), face(mouth_protusion=0.9, mouth_pursing=0.7, eyebrows_left_up=0.5))
        twin("dark", 5).posed(pose).put((0.46 * side, 0.22, 0), turn=-58 * side)
    parlour(wallpaper("sprigs", "#b0a088", "#806c5c", width=0.3)).put((0, 1.3, 0))
    fill((0, -2.6, 2), (0, 0, 0.8), 5, (1, 1, 1), 1)
    return lens((0, -2.5, 1.3), (0, 0, 0.86), 46, 1.4)


@thing
def satchel():
    """A satchel. Its handle is at the origin."""
    box((0.3, 0.075, 0.22), SADDLERS, (0, 0, -0.15), edge=0.012)
    box((0.305, 0.082, 0.13), SADDLERS.but("#8c5a34"), (0, -0.003, -0.1), edge=0.01)
    for x in (-0.08, 0.08):
        box((0.022, 0.01, 0.18), SADDLERS.but("#543018"), (x, -0.046, -0.13))
        ring(0.013, 0.0025, CHROME, (x, -0.053, -0.16))
    tube([(-0.06, 0, -0.04), (-0.04, 0, 0), (0.04, 0, 0), (0.06, 0, -0.04)], 0.007, SADDLERS)


def school():
    """Photograph of the twins on their first day at school. One girl's plaits have already come undone."""
    for x, side, undone in ((-0.2, 1, False), (0.2, -1, True)):
        carries = combined(*(combined(hand(each, (0.035 * each, -0.19, 0.5), direction=(-0.15 * each, -0.5, -1),
                                           palm=(-each, 0, 0), elbow=(each, 0.1, 0)),
                                      fingers(each, 55, thumb=40)) for each in (1, -1)))
        twin("dark", 6, undone=undone).posed(
            combined(standing(), looks(2 * side, 2, 4 * undone), carries, calm()),
            beside=lambda body, _: satchel().put(grip(body, 1) * (0, 1, 1), scale=0.75)).put((x, 0, 0))
    ground(material=LAWN)
    flagstones([(0, -4), (0, 0), (0, 4)], 2.4, STONE.but("#a8a498"))
    with Thing() as front:
        masonry(1.6, 3, 0.3, BRICK, (0.22, 0.075)).put((-1.35, 0, 0))
        masonry(1.6, 3, 0.3, BRICK, (0.22, 0.075)).put((1.35, 0, 0))
        door(1.05, 2.1, PAINT.but("#2c4438")).put((0, 0, 0.3))
        for step in (0, 1):
            box((1.7 + 0.3 * step, 0.9 + 0.5 * step, 0.15), STONE, (0, -0.3, 0.225 - 0.15 * step), edge=0.02)
        for x, z in ((-0.95, 0.2), (1.05, 0), (-1.1, 1.1)):
            bush((x, -0.35, z), 0.4, HEDGE, 0.06)
    front.put((0, 1.7, 0))
    sunshine((0.6, 1, -0.9))
    return lens((0, -4, 0.95), (0, 0, 0.68), 66, 1.4)


def in_the_coat(side):
    """A twin in boots, who shares one coat with her sister. So only the arm on this `side` has a sleeve."""
    def dress(body, _, hair):
        z, along = body.rest[:, 2], along_arm(body)
        bare(body, "young")
        body.worn(BLACK, on_trunk(body, 0.66 - z), 0.004)
        body.worn(RUBBER, on_trunk(body, 0.26 - z), 0.018)
        body.worn(LODEN, np.where((body.rest[:, 0] * side > 0) & (along > -1), 0.1 * (1.93 - along), -1), 0.026)
        hair()
        plaits(body, AUBURN, (LODEN, LODEN), behind=True)  # down her back, with their ends under the coat

    return Person(twin().body, dress, twin().grows)


def big_coat():
    """One coat around two people who stand side by side."""
    rows = ((1.115, 0.09, 0.07), (1.09, 0.25, 0.085), (1.05, 0.34, 0.105), (0.95, 0.365, 0.13), (0.7, 0.38, 0.15),
            (0.3, 0.44, 0.18))

    def point(u, v):
        z, wide, deep = (np.interp(v, np.linspace(0, 1, len(rows)), column) for column in zip(*rows))
        angle = 2 * pi * u
        fold = 1 + 0.05 * v * sin(11 * angle + 2 * sin(3 * angle))
        across, away = np.cos(angle), sin(angle)
        x = wide * np.sign(across) * abs(across) ** 0.7 * fold
        neck = 0.05 * np.exp(-((abs(x) - 0.17) / 0.07) ** 2) * (1 - v) ** 6  # a collar for each of the two necks
        return x, 0.01 + deep * np.sign(away) * abs(away) ** 0.8 * fold, z + neck

    return surface(point, LODEN, steps=(160, 50))


@thing
def snowman():
    """A snowman with two heads."""
    def lump(radius, at):
        ball((radius, radius, 0.94 * radius), SNOW, at)

    lump(0.42, (0, 0, 0.34))
    lump(0.33, (0, 0, 0.88))
    for side in (-1, 1):
        lump(0.17, (0.17 * side, 0, 1.28))
        for x in (-0.05, 0.05):
            ball(0.018, BLACK, (0.17 * side + x, -0.16, 1.33))
        tube([(0.17 * side, -0.16, 1.28), (0.17 * side + 0.02, -0.3, 1.26)], (0.022, 0.004), SADDLERS)
        tube([(0.28 * side, 0, 0.98), (0.55 * side, -0.05, 1.12), (0.72 * side, -0.04, 1.3)], (0.014, 0.007), BARK)
        tube([(0.55 * side, -0.05, 1.12), (0.7 * side, -0.1, 1.12)], (0.009, 0.004), BARK)
        lathe(curves.smooth([(0.14, -0.02), (0.145, 0.01), (0.135, 0.07), (0.08, 0.13), (0, 0.15)]), LODEN,
              (0.17 * side, 0, 1.39), tilt=(0, 6 * side))


def snow():
    """Photograph of the twins from behind, in one big coat."""
    for side in (1, -1):
        leans = combined(standing(), looks(9 * side, 6, -5 * side),
                         hand(side, (0.36 * side, 0.02, 0.52), direction=(0.2 * side, -0.1, -1), palm=(-side, 0, 0)),
                         fingers(side, 24))
        in_the_coat(side).posed(leans).put((-0.16 * side, 0, 0), turn=180)
    big_coat()
    snowman().put((0.2, 2.1, 0), turn=8)
    ground(material=SNOW)
    hedge(9, 1.1, 0.05, SNOW.but("#c8ccd0", dark="#5c6064")).put((0, 5, 0))
    for x, y, kind in ((-2.2, 9, "pineSnow"), (1.9, 11, "bluePineSnow")):
        prop(kind).put((x, y, 0))
    sunshine((0.7, 1, -0.5), 1.5, 6, 40)
    return lens((0.1, -4.4, 1.35), (0.1, 0, 0.8), 50, 2)


def beach():
    """Photograph of the twins with a kite on the beach. This is the only photograph in which they laugh, and it is
    blurred."""
    laughs = face(mouth_corner_puller=1, mouth_open=0.3, mouth_retraction=0.5, eye_left_slit=0.6, eyebrows_left_up=0.4)
    runs = combined(in_step(RUN, 0.1), looks(18, -8, 6), laughs)
    holds = combined(in_step(RUN, 0.62), looks(-14, -12, -5), laughs,
                     hand(-1, (-0.2, -0.22, 1.42), direction=(-0.2, -0.1, 1), palm=(0, -1, 0)), fingers(-1, 60))
    for pose, at, turn in ((runs, (0.3, 0.1, 0.0), 26), (holds, (-0.26, 0, 0), 18)):
        in_the_wind = twin("white", flying=1)._replace(skirt=skirt_of(FROCK, 0.1, out=0.005, wind=(0.5, 0.6, 0)))
        in_the_wind.posed(pose).put(at, turn=turn)
    small.kite().put((-0.62, 0.3, 1.92), tilt=(10, 24), size=0.5)
    tube([(-0.6, 0.3, 1.8), (-0.5, 0.1, 1.6), (-0.42, -0.15, 1.44)], 0.0012, BLACK)
    ground(material=SAND)
    box((60, 30, 0.02), WATER.but("#a8b4b8"), (0, 24, 0.01))
    tube([(x, 9.1 + 0.25 * sin(1.3 * x), 0) for x in np.arange(-9, 9, 0.3)], 0.05, SNOW)
    sunshine((0.9, 1, -0.9), 3.4, 7)
    return lens((0, -4.8, 1.0), (0, 0, 0.95), 46, 2)


def tied(body, _):
    """A thick bandage around the left wrist, tied in a bow."""
    bandage(body, 0.005)
    bow(0.035, COTTON).put(body.carried([body.joint("wrist.L")], "wrist.L")[0] + (0.012, -0.036, 0.035), tilt=(-50, 0))


def alone():
    """Photograph of one twin, beside an empty chair."""
    sits = combined(standing(), sitting(0.46, wide=-0.03, shins=6), looks(3, 5), calm(), *(
        combined(hand(side, (0.07 * side, -0.3, 0.615), direction=(-0.25 * side, -1, -0.1), palm=(0, 0, -1),
                      elbow=(0.8 * side, 0.5, -0.6)),
                 fingers(side, 12)) for side in (1, -1)))
    girl = twin("dark", 11, bandaged=True)._replace(skirt=skirt_of(FROCK, 0.1, out=0.005, gap=0.016))
    girl.posed(sits, beside=tied).put((-0.31, -0.2, 0))
    for x in (-0.31, 0.31):
        prop("chair", made_of=WALNUT).put((x, 0, 0))
    parlour(wallpaper("stripes", "#b0a088", "#806c5c", width=0.3)).put((0, 0.7, 0))
    fill((-2.2, -2.6, 2.3), (0, 0, 0.7), 130, (1, 1, 1), 1.2)
    return lens((0, -4.2, 1.1), (0, 0, 0.68), 56, 1.8)


for occasion in (summer, three, prams, cake, school, snow):
    take(occasion, SNAP)
take(beach, SNAP, shaken=5)
take(alone, SNAP, 1.1)
