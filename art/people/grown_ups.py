"""The women whom films show after their time."""
from kit.grown_ups import cook, lady
from kit.people import HAIR
from people._portrait import PALE, portray

portray({"woman": lady(HAIR.but("#5c5046")), "cook": cook(PALE[1])}, 1.62)
