"""Grandmother's medicine bottles, for the bathroom and for the puzzle of the medicine cupboard."""
from math import cos, sin

from kit import *

OXBLOOD = CHINA.but("#781c1c", dark="#480c10", roughness=0.12, stains=0.5)
CREAM = CHINA.but("#e0d0a8", dark="#b8a070", roughness=0.14, stains=0.45)
RED, BLUE, GOLDEN = ("#981828", "#d8a4a0"), ("#20409c", "#a8bcd8"), ("#d8b030", "#d8b030")  # (liquid, glass above it)
# The outlines of two kinds of bottles, as (radius, height) in centimetres, from the bottom up. FULL is the height
# of the liquid.
TALL = [(0, 0), (3, 0), (3.1, 0.5), (3.1, 7.9), (2.5, 9), (1, 9.8), (1, 11.2), (1.4, 11.4)]
ROUND = [(0, 0), (2, 0), (3.4, 1.4), (4, 3.8), (3.3, 6.4), (1, 8), (0.9, 10), (1.3, 10.3)]
FULL = 7.9
# {medicine: its dose in spoonfuls}. Each medicine for the morning makes eight spoonfuls with exactly one for the night.
MORNINGS = {"Iron": 2, "Malt": 6, "Heart": 1, "Salts": 4, "Figs": 7, "Liver": 3, "Tonic": 5}
NIGHTS = {"Sleep": 4, "Poppy": 1, "Honey": 6, "Balm": 3, "Syrup": 7, "Hops": 2, "Lime": 5}
# The bottles in the cupboard, from left to right: eight on the lower shelf, then seven on the upper one. Two bottles
# that make eight spoonfuls never stand side by side.
ORDER = ["Poppy", "Liver", "Sleep", "Malt", "Balm", "Iron", "Syrup", "Tonic",
         "Hops", "Figs", "Honey", "oil", "Salts", "Lime", "Heart"]


def _bottle(profile, colours, label, middle):
    """A bottle that is filled up to the height FULL. The middle of its label is at the height `middle`."""
    liquid, glass = (CHINA.but(colour, roughness=0.1, dust=0.15, stains=0.1, glow=0.12) for colour in colours)
    edge = next(low[0] + (high[0] - low[0]) * (FULL - low[1]) / (high[1] - low[1])
                for low, high in zip(profile, profile[1:]) if low[1] <= FULL <= high[1] and low[1] < high[1])
    for part, filling in (([each for each in profile if each[1] < FULL] + [(edge, FULL)], liquid),
                          ([(edge, FULL)] + [each for each in profile if each[1] > FULL], glass)):
        lathe([(radius / 100, z / 100) for radius, z in part], filling)
    out = max(radius for radius, _ in profile) / 100 + 0.0006
    surface(lambda u, v: (out * sin(2.1 * u - 1.05), -out * cos(2.1 * u - 1.05), middle / 100 + 0.034 * (v - 0.5)),
            printed(prints.label(label, "#ecdfbc", font=prints.SERIF), stains=0.1), steps=(12, 2))


@thing
def remedy(medicine):
    """A bottle of medicine that stands on the origin. A red one with a cork is for the morning, and a blue one with a
    stopper for the night."""
    is_for_mornings = medicine in MORNINGS
    _bottle(TALL, RED if is_for_mornings else BLUE, medicine, 2.8)
    neck, top = (value / 100 for value in TALL[-1])
    if is_for_mornings:
        lathe([(neck * 0.6, top - 0.002), (neck * 0.8, top + 0.014), (0, top + 0.014)], PINE)
    else:
        ball((0.013, 0.013, 0.012), SILVER, (0, 0, top + 0.009))


@thing
def oil():
    _bottle(ROUND, GOLDEN, "Oil", 3.8)
    ball((0.014, 0.014, 0.013), SILVER, (0, 0, 0.113))
    small.feather("#e8e0d0").put((0.018, -0.012, 0.1), tilt=(0, 22), size=0.07)
