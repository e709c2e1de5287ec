"""The twin in the mirror, with wet hair, who looks for her sister there."""
from kit.people import *


def at_the_glass(*others, near=0.0):
    """Lifts her left palm to the glass. It touches the glass if `near` is 1."""
    palm = hand(1, (0.17 - 0.02 * near, -0.14 - 0.12 * near, 0.94 + 0.1 * near), direction=(-0.05, 0.1 * near - 0.1, 1),
                palm=(0, -1, 0), elbow=(0.8, 0.3, -0.9))
    return combined(standing(), *others, palm, fingers(1, 14 - 11 * near, thumb=-8))


seeks = at_the_glass(looks(-7, 4, 3), eyes(-9, 3), calm(eyebrows_left_inner_up=0.5))
seeks_on = at_the_glass(looks(5, 2, -2), eyes(10, -2), calm(eyebrows_left_inner_up=0.6))
touches = at_the_glass(looks(2, 4, 4), eyes(6, 3), calm(eyebrows_left_inner_up=0.7), near=1)
looks_for_her = {0: seeks, 0.5: seeks, 0.9: seeks_on, 1.1: seeks_on, 1.7: touches}
portray("twin-seeks-in-glass", twin(wet=True, bandaged=True), looks_for_her, near=True)
