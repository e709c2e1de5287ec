"""Grandmother's bottles, for the bathroom and for its puzzle."""
from math import cos, sin

from kit import *

OXBLOOD = CHINA.but("#781c1c", dark="#480c10", roughness=0.12, stains=0.5)
CREAM = CHINA.but("#e0d0a8", dark="#b8a070", roughness=0.14, stains=0.45)
BLUE, GREEN, AMBER, RED, MILK = "#2448a0", "#287848", "#b86c18", "#a01c2c", "#d8d4c4"
# In centimetres: the profile, the height of the label's middle, and its ribs.
SHAPES = {"tall": ([(0, 0), (3, 0), (3.1, 0.5), (3.1, 7.5), (2.4, 8.8), (1, 9.6), (1, 11.2), (1.4, 11.4)], 4.2, 0),
          "ribbed": ([(0, 0), (3.3, 0), (3.4, 0.5), (3.4, 8), (3, 8.8), (1.2, 9.2), (1.2, 10.2), (1.6, 10.4)], 4.4, 12),
          "round": ([(0, 0), (2, 0), (3.4, 1.4), (4, 3.8), (3.3, 6.4), (1, 8), (0.9, 10), (1.3, 10.3)], 3.8, 0),
          "jar": ([(0, 0), (3.5, 0), (3.8, 0.6), (3.8, 6.4), (3.2, 7.2), (2.7, 7.4), (2.7, 8), (3, 8.2)], 3.5, 0)}
REMEDIES = [("Poppy", "tall", RED), ("Senna", "tall", GREEN), ("Myrrh", "tall", AMBER), ("Iron", "tall", BLUE),
            ("Iodine", "ribbed", AMBER), ("Arnica", "ribbed", GREEN), ("Ether", "ribbed", BLUE),
            ("Sleep", "round", BLUE), ("Heart", "round", RED), ("Nerves", "round", GREEN),
            ("Balm", "jar", MILK), ("Salts", "jar", BLUE), ("Liver", "jar", RED)]


@thing
def remedy(name, shape, colour):
    """Stands on the origin."""
    profile, height, ribs = SHAPES[shape]
    glass = CHINA.but(colour, roughness=0.1, dust=0.15, stains=0.1, glow=0.12)
    lathe([(radius / 100, z / 100) for radius, z in profile], glass, flutes=ribs, depth=0.16)
    neck, top = (value / 100 for value in profile[-1])
    if shape == "jar":
        lathe([(neck, top - 0.004), (neck + 0.002, top + 0.008), (0.006, top + 0.014), (0.009, top + 0.024),
               (0, top + 0.028)], BRASS)
    elif shape == "round":
        ball((0.014, 0.014, 0.013), SILVER, (0, 0, top + 0.01))
    else:
        lathe([(neck * 0.6, top - 0.002), (neck * 0.8, top + 0.014), (0, top + 0.014)], PINE)
    out = max(radius for radius, _ in profile) / 100 + 0.0006
    surface(lambda u, v: (out * sin(2.1 * u - 1.05), -out * cos(2.1 * u - 1.05), height / 100 + 0.036 * (v - 0.5)),
            printed(prints.label(name, "#ecdfbc", font=prints.SERIF), stains=0.1), steps=(12, 2))


@thing
def oil():
    """The one bottle that has no twin."""
    remedy("Oil", "round", "#d8b030")
    small.feather("#e8e0d0").put((0.018, -0.012, 0.1), tilt=(0, 22), size=0.07)
