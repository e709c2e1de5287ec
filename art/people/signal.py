"""Who answers from the Wards: her hand makes the lamp's light short."""
from kit.people import *


def at_the_lamp(z):
    return after(standing(), looks(10, 8),
                 hand(1, (0.12, -0.3, z), way=(0.1, -0.5, 1), palm=(0.3, -1, 0.3), elbow=(0.6, 0.1, -1)))


over, away = at_the_lamp(0.96), at_the_lamp(1.1)
# One sees her black, so from the side: with a nose, a plait that hangs free, and spread fingers, or
# her hand would be a knife.
portray("twin-shades-lamp", twin(behind=True), {0: away, 0.12: over}, near=True, wide=True, low=0.7, turn=58)
