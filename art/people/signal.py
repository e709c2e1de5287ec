"""Who answers from the Wards: her hand makes the lamp's light short."""
from kit.people import *


def at_the_lamp(x, z, bent=6):
    return after(standing(), looks(14, 8), hand(1, (x, -0.2, z), (-1, -0.1, 0.25), (0, -0.9, -0.3), (0.9, 0.3, -0.6)),
                 fingers(1, bent, thumb=10))


beside, over = at_the_lamp(0.4, 1.02), at_the_lamp(0.3, 1.0)
portray("twin-shades-lamp", twin(), {0: beside, 0.12: over}, near=True)
