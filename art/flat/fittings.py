"""Parts that many things share: screws, plates, round buttons, seals and picture frames."""
import numpy as np

from flat import ornaments
from flat.materials import BRASS, GOLD, MAHOGANY, MIDNIGHT, WAX, smooth
from flat.relief import Relief
from flat.shapes import arc, box, disc, frame, polygon, ring, stroke


def add_screw(relief, x, y, radius=3.0):
    slot = stroke([(-radius, 0), (radius, 0)], radius * 0.3).turned(x * 37 + y * 11)
    relief.lay(disc(radius, x, y), BRASS, radius * 0.6, radius).carve(slot.moved(x, y), radius * 0.4, 0.5)


def add_moth(relief, x, y, span, metal=BRASS, on=None):
    relief.lay(ornaments.moth_wings(span).moved(x, y), metal, span / 22, span / 12, on)
    relief.carve(ornaments.moth_veins(span).moved(x, y), span / 90, 0.5)
    relief.lay(ornaments.moth_body(span).moved(x, y), metal, span / 24)


def plate(width, height, face=MAHOGANY):
    """A wooden label with a brass rim, for a short text."""
    relief, scoop, rim = Relief(width + 4, height + 4), height * 0.2, max(2.6, height / 14)
    relief.lay(box(width, height, scoop, hollow=True), face, 3, 7)
    relief.lay(frame(width, height, rim, scoop, hollow=True), BRASS, 2.2, rim / 2, on=2)
    for side in (-1, 1):
        add_screw(relief, side * (width / 2 - rim - height * 0.16), 0, height / 17)
    return relief.lit()


def roundel(radius, enamel=MIDNIGHT, metal=BRASS):
    """An enamel disc in a metal rim. Returns the relief, so that the caller can add a sign."""
    rim = max(3.2, radius * 0.2)
    relief = Relief(2 * radius + 4, 2 * radius + 4).lay(disc(radius), metal, 2.4)
    relief.lay(disc(radius - rim), smooth(enamel), radius * 0.12, radius * 0.7, on=1.2)
    if radius < 20:
        return relief.lay(ring(radius - rim / 2, rim), metal, 1.6)
    relief.lay(ring(radius - rim, rim * 0.3), metal, 1.0)
    return relief.lay(ornaments.beads_around(radius - rim * 0.45, rim * 0.34), metal, rim * 0.32)


def knob(sign, radius=22, enamel=MIDNIGHT):
    """A round enamel button with a golden sign."""
    return roundel(radius, enamel).lay(sign, GOLD, max(1.4, radius / 10), radius / 8).lit()


def cross(size):
    return stroke([(-size / 2, 0), (size / 2, 0)], size * 0.26, size * 0.13, size * 0.26).turned(45).mirrored()


def seal(radius, sign=None, wax=WAX):
    """A wax seal. Unless another `sign` is given, it is stamped with a moth, the game's emblem."""
    turn = np.linspace(0, 2 * np.pi, 120)[:, None]
    waves = 0.045 * np.sin(5 * turn + 1) + 0.035 * np.sin(8 * turn) + 0.03 * np.sin(3 * turn)
    blot = polygon(arc(radius) * (1 + waves))
    relief = Relief(round(2.4 * radius), round(2.4 * radius)).lay(blot, wax, radius * 0.2, radius * 0.22)
    relief.carve(disc(radius * 0.72), radius * 0.11)
    if sign:
        relief.lay(sign, wax, radius * 0.08)
    else:
        add_moth(relief, 0, 0, radius * 1.2, wax)
    return relief.lit(1.2)


def picture_frame(width, height, thickness=14, wood=MAHOGANY):
    """A frame around an opening of this size."""
    outer = np.array([width, height]) + 2 * thickness
    relief = Relief(*outer + 12).lay(frame(*outer, thickness + 1, 2), wood, 5, thickness / 2)
    relief.lay(frame(width + 6, height + 6, 4), BRASS, 2, on=3).lay(frame(*outer, 2.4, 2), BRASS, 1.4, on=2)
    return relief.lay(ornaments.corners(*outer + 2, thickness * 2.6, thickness * 0.19), BRASS, 2, on=5.5).lit()
