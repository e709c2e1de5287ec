"""The size and position of the porter's screens in two pictures of his desk. The recipes mail.py and cameras.py need
them to fill the screens."""
from typing import NamedTuple


class Glass(NamedTuple):
    case: float  # metres: the monitor's width
    scale: float  # pixels per metre
    middle_y: int

    @property
    def height_of_middle(self):
        return self.case * 0.9 * 0.565

    @property
    def size(self):
        return round(self.case * 0.82 * self.scale), round(self.case * 0.61 * self.scale)


TERMINAL, TAPE_SCREENS = Glass(0.44, 2020, 305), Glass(0.39, 1590, 275)
TAPE_SCREENS_APART = round(0.4 * TAPE_SCREENS.scale)
