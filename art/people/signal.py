"""The twin in the Wards, who answers with light signals: she covers a lamp with her hand to make short flashes."""
from kit.people import *


def at_the_lamp(z):
    return combined(standing(), looks(10, 8),
                    hand(1, (0.12, -0.3, z), direction=(0.1, -0.5, 1), palm=(0.3, -1, 0.3), elbow=(0.6, 0.1, -1)))


over, away = at_the_lamp(0.96), at_the_lamp(1.1)
# The film shows her as a black shadow. So she is seen from the side, where her nose and a hanging plait stand out. Her
# thumb is apart from her fingers: otherwise, the hand would look like a knife.
portray("twin-shades-lamp", twin(behind=True), {0: away, 0.12: over}, near=True, wide=True, low=0.7, turn=58)
