"""Who answers from the Wards: her hand makes the lamp's light short."""
from kit.people import *


def at_the_lamp(x, z):
    return after(standing(), looks(22, 8), hand(1, (x, -0.14, z), (0.5, -0.1, 1), (0.2, -1, 0), (0.6, 0.3, -1)),
                 fingers(1, 6, thumb=0))


over, away = at_the_lamp(0.24, 1.0), at_the_lamp(0.24, 1.16)
portray("twin-shades-lamp", twin(), {0: away, 0.12: over}, near=True, wide=True, low=0.75)
