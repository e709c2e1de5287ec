"""Where the glass of the porter's screens lies in the pictures of the mail and of the tapes."""
from typing import NamedTuple


class Glass(NamedTuple):
    case: float  # the width of the monitor, in metres
    scale: float  # pixels to the metre
    middle_y: int

    @property
    def height_of_middle(self):
        return self.case * 0.9 * 0.565

    @property
    def size(self):
        return round(self.case * 0.82 * self.scale), round(self.case * 0.61 * self.scale)


TERMINAL, TWINS = Glass(0.44, 2020, 305), Glass(0.39, 1590, 275)
TWINS_APART = round(0.4 * TWINS.scale)
