"""The doll's house: Grandmother's model of the old house, and of the temple on its hill. Inside the hill is a dining
room."""
import numpy as np

from kit import *
from mothers._look import BLACK_OAK, CRIMSON

TOY_BRICK = BRICK.but("#b05840", dark="#6c2c22", damp=0, tile=0.1)
TRIM = PAINT.but("#e0d0ac", damp=0, tile=0.3, stains=0.2)
TURF = VELVET.but("#4c6c34", tile=0.08, stains=0.9, relief=1, dust=0)
PLINTH, STOREY, BAY, DEEP = 0.15, 0.235, 0.29, 0.2
HOUSE, HILL = -0.26, 0.47  # x coordinates of the middles of the house and the hill
SOCKETS = [(x, -0.175, 0.072) for x in (-0.37, -0.15)]


def _doll(colour, hair="#984420"):
    with Thing() as doll:
        lathe(curves.smooth([(0, 0), (0.3, 0.02), (0.2, 0.5), (0.12, 0.8), (0.16, 0.98), (0.04, 1.08)]),
              CLOTH.but(colour))
        ball(0.15, CHINA.but("#f0c8a0"), (0, 0, 1.2))
        ball(0.16, CLOTH.but(hair), (0, 0.05, 1.24))
    return doll


def _kitchen():
    cupboard(1.0, 1.0, 0.5, doors=2, wood=IRON).put((-0.75, 0, 0))
    small.jug(COPPER).put((-0.75, -0.3, 1), size=0.4)
    shelf(1.2, 0.2).put((0.6, 0, 1.35))
    for x in (0.2, 0.6, 1):
        disc(0.17, 0.02, CHINA.but("#88a8d0"), (x, -0.08, 1.52))
    table(1.2, 0.7, 0.7, PINE).put((0.5, -1.1, 0))
    lathe([(0.25, 0.7), (0.25, 0.92), (0, 0.93)], CHINA.but("#f0b8c0"), (0.5, -1.1, 0))


def _hall():
    stairs(10, 0.7, runner=CRIMSON, banister="right", rise=0.22, going=0.19).put((-0.6, -0.45, 0), turn=-90)
    longcase_clock().put((-1.05, 0, 0), scale=0.9)


def _bathroom():
    lathe([(0, 0.1), (0.3, 0.12), (0.42, 0.65), (0.46, 0.68), (0.38, 0.66), (0, 0.3)], CHINA, (-0.3, -0.9, 0),
          scale=(1.9, 1, 1))
    lathe([(0.24, 0), (0.24, 1.5), (0.06, 1.7), (0.06, 2.3)], COPPER, (0.95, -0.35, 0))
    framed(None, 0.5, oval=True).put((-0.4, 0, 1.45))


def _playroom():
    prop("caballito").put((-0.5, -0.7, 0), size=1.3)
    framed(prints.chart(120, 90), 0.7).put((0.4, 0, 1.6))
    _doll("#307044").put((0.55, -1.2, 0), scale=0.8)
    _doll("#9060a0").put((1.0, -1.1, 0), scale=0.8)


def _bedroom():
    bed(CRIMSON, 1.3, 1.6).put((-0.4, 0, 0))
    framed(prints.silhouette("lily"), 0.4, oval=True).put((0.85, 0, 1.7))
    _doll("#585074", "#e8e4dc").put((0.85, -1.2, 0))


def _girls_room():
    chest_of_drawers(1.1, 1.0).put((0.6, 0, 0))
    small.vase().put((0.6, -0.25, 1), size=0.5)
    curtains(0.9, 1.7, VELVET.but("#dc7c20")).put((-0.7, 0, 2))
    card(0.7, 1.1, glowing("#1c2a46", 0.8), (-0.7, -0.02, 1.35))


ROOMS = [(_kitchen, ("trellis", "#c8a050", "#a07830")), (_hall, ("damask", "#982028", "#5c141c", "#c09850")),
         (_bathroom, ("trellis", "#d0c4a4", "#803028")), (_playroom, ("stripes", "#c8bc98", "#4c7888", "#b04030")),
         (_bedroom, ("sprigs", "#302828", "#b08838")), (_girls_room, ("sprigs", "#dccca4", "#b89040"))]


def _house(lamps):
    wide, high = 3 * BAY, 2 * STOREY
    for number, (furnish, paper) in enumerate(ROOMS):
        x, z = (number % 3 - 1) * BAY, number // 3 * STOREY
        card(BAY, STOREY, pattern(*paper, width=0.07), (x, DEEP / 2, z + STOREY / 2))
        with Thing() as furniture:
            furnish()
        furniture.put((x, DEEP / 2 - 0.002, z + 0.007), scale=0.095)
        ball(0.008, CHINA, (x, -0.05, z + STOREY - 0.022))
        lamps.append((x + HOUSE, -0.05, z + STOREY - 0.022 + PLINTH))
    for z in (0, STOREY, high):
        box((wide, DEEP, 0.012), OAK if z < high else TRIM, (0, 0, z))
        box((wide + 0.05, 0.014, 0.02), TRIM, (0, -DEEP / 2 - 0.006, z))
    for side in (-1, 1):
        box((0.012, DEEP, high), TRIM, (side * BAY / 2, -0.001, high / 2))
        masonry(DEEP + 0.01, high, 0.024, TOY_BRICK, (0.05, 0.02)).put((side * wide / 2, 0, 0), turn=90)
        x = side * wide / 4
        for step in range(5):
            span = wide / 2 - step * 0.092
            masonry(span, 0.04, 0.02, TOY_BRICK, (0.05, 0.02)).put((x, 0.01 - DEEP / 2, high + 0.01 + step * 0.04))
            for end in (-1, 1):
                box((0.052, 0.03, 0.007), TRIM, (x + end * (span / 2 - 0.022), 0.01 - DEEP / 2,
                                                 high + 0.053 + step * 0.04))
        ball(0.013, TRIM, (x, 0.01 - DEEP / 2, high + 0.228))
        slab([(-wide / 4, 0), (wide / 4, 0), (0, 0.19)], DEEP - 0.03, SLATE, (x, 0.012, high))
        moulding(curves.rectangle(0.07, 0.095), 0.01, 0.01, TRIM, (x, -DEEP / 2 - 0.002, high + 0.085))
        card(0.06, 0.085, ENAMEL.but("#283c68" if side < 0 else "#c89878"), (x, -DEEP / 2 - 0.005, high + 0.085))


def _dining_room():
    card(0.42, 0.24, pattern("damask", "#b02c30", "#8c2028", "#b85038", width=0.08), (0, 0.09, 0.12))
    tiles(0.36, 0.2, (MARBLE, MARBLE.but("#5c2824")), 0.035).put((0, 0, 0.004))
    with Thing() as laid:
        spread(2.5, 0.8, 0.3, CLOTH.but("#f0ead8")).put((0, 0, 0.76))
        table(2.4, 0.7)
        for x in np.linspace(-1, 1, 5):
            slab([(0.17, 0), *curves.arc(0.17, 0, 180, 7, (0, 1.25)), (-0.17, 0)], 0.05, EBONY, (x, 0.55, 0))
            slab(curves.arc((0.11, 0.2)), 0.03, VELVET.but("#d8a040"), (x, 0.52, 1.14))
            disc(0.15, 0.02, GOLD, (x, -0.2, 0.8), tilt=(-70, 0))
            candlestick(0, 0.14, 0.2).put((x + 0.2, 0.1, 0.78), scale=(2, 2, 1))
    laid.put((0, 0.005, 0.005), scale=0.105)


def _hill():
    """Builds the hill, and returns its front, which can be taken off like a lid."""
    mouth = np.array([(0.175, 0), *curves.arc((0.175, 0.1), 0, 180, 17, (0, 0.11)), (-0.175, 0)])
    mound = curves.smooth([(-0.26, 0), (-0.235, 0.14), (-0.15, 0.245), (0, 0.27), (0.15, 0.245), (0.235, 0.14),
                           (0.26, 0)])
    slab([*mound, *mouth], 0.21, TURF)
    _dining_room()
    with Thing() as lid:
        surface(lambda u, v: (0.25 * np.cos(np.pi * u) * np.cos(v * np.pi / 2) ** 0.6,
                              -0.055 * np.sin(np.pi * u) * np.cos(v * np.pi / 2) ** 0.6, 0.265 * np.sin(v * 1.57)),
                TURF, spread=(0.5, 0.3))
        for step in range(11):
            rise = step * 0.023
            box((0.075, 0.03, 0.012), TRIM, (0, -0.055 * (1 - (rise / 0.265) ** 2) ** 0.3 + 0.004, rise + 0.008))
        for x, z in ((-0.17, 0.03), (-0.1, 0.11), (0.1, 0.12), (0.16, 0.04)):
            y = -0.06 * (1 - (x / 0.25) ** 2) ** 0.5
            lathe([(0.015, 0), (0.009, 0.008), (0.008, 0.055), (0.014, 0.06), (0, 0.066)], TRIM, (x, y, z))
            for _ in range(7):
                ball(0.005, VELVET.but("#b02030"), (x + random.gauss(0, 0.018), y - 0.004,
                                                    z + random.gauss(-0.004, 0.008)))
    for level, radius in enumerate((0.125, 0.11)):
        lathe([(radius, 0), (radius, 0.016), (0, 0.016)], TRIM, (0, 0, 0.258 + 0.016 * level))
    lathe([(0.066, 0.29), (0.066, 0.43)], TRIM)
    box((0.048, 0.01, 0.09), COPPER, (0, -0.064, 0.335))
    for x, y in curves.arc(0.09, 22.5, 382.5, 8):
        turned_post(0.125, 0.011, TRIM, (x, y, 0.29))
    lathe([(0, 0.415), (0.104, 0.415), (0.11, 0.44), (0, 0.44)], TRIM)
    lathe(curves.arc((0.094, 0.075), 0, 90, 9, (0, 0.44)), COPPER.but("#6ca490", metal=0.2), flutes=12)
    ball(0.012, GOLD, (0, 0, 0.525))
    for x in (-0.17, 0.175):
        lathe(curves.smooth([(0.006, 0), (0.03, 0.04), (0.024, 0.13), (0, 0.24)]), TURF.but("#2c5034"), (x, 0.03, 0.21),
              flutes=7, depth=0.25)
    return lid.put((0, -0.104, 0))


@thing
def doll_house(watts=1.1):
    """The doll's house and the hill beside it, on a base 1.5 metres wide. The origin is in the middle of the base. The
    lamps `lit` are hidden at first. A state that shows them should also remove the `lid`, the front of the hill, so
    that the dining room inside is visible."""
    lamps = []
    box((1.5, 0.33, PLINTH - 0.012), BLACK_OAK.but("#7c4830"), (0, 0, PLINTH / 2 - 0.006), edge=0.006)
    box((1.53, 0.36, 0.012), TURF, (0, 0, PLINTH - 0.007))
    for x, width in ((-0.62, 0.19), (0.22, 0.4), (0.585, 0.26)):
        moulding(curves.rectangle(width, 0.09), 0.012, 0.008, GILT, (x, -0.165, 0.07))
    lettering("Iris made this", 0.036, GOLD, (0.22, -0.167, 0.07), prints.HAND)
    for x in (-0.62, 0.585):
        slab(curves.star(0.028, 0.014, 8), 0.008, GILT, (x, -0.167, 0.07))
    with Thing() as sockets:
        box((0.44, 0.008, 0.105), BRASS, (-0.26, -0.166, 0.072))
        for x, y, z in SOCKETS:
            box((0.15, 0.004, 0.066), BLACK, (x, -0.17, z))
            for side, mark in ((-1, "–"), (1, "+")):
                box((0.007, 0.04, 0.036), COPPER, (x + side * 0.068, y - 0.012, z))
                lettering(mark, 0.03, BLACK, (x + side * 0.092, -0.171, z))
    with Thing() as house:
        _house(lamps)
    house.put((HOUSE, 0.02, PLINTH))
    with Thing() as hill:
        lid = _hill()
    hill.put((HILL, 0.03, PLINTH))
    with Thing() as lit:
        for x, y, z in lamps:
            ball(0.0095, glowing("#ffe0a8", 6), (x, y + 0.02, z)).shadowless()
            Lamp((x, y - 0.02, z - 0.035), watts, halo=0.03, radius=0.01, gentle=0.14)
        Lamp((HILL, -0.07, PLINTH + 0.17), watts * 0.7, halo=0.03, radius=0.01, gentle=0.14)
    return {"lit": lit.hide(), "lid": lid, "house": house, "hill": hill, "sockets": sockets}


@thing
def winding_key():
    """The key that winds up the music box. It is upright, with its handle at the top."""
    for side in (-1, 1):
        slab(curves.arc((0.028, 0.024), middle=(side * 0.028, 0.02)), 0.006, GOLD,
             holes=[curves.star(0.014, 0.008, 4) + (side * 0.03, 0.02)])
    ball(0.012, ENAMEL.but("#c02028", dust=0), (0, -0.002, 0.018))
    lathe([(0, -0.06), (0.008, -0.06), (0.008, -0.035), (0.005, -0.03), (0.005, -0.005), (0.011, 0), (0.005, 0.008)],
          GOLD)
