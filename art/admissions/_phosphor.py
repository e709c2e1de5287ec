"""Pictures for the porter's screens: the curved glass, and plain windows and buttons in green."""
import numpy as np

from flat import faces
from flat.document import sprite, text_box
from flat.picture import Picture, stack
from flat.plates import still
from flat.shapes import box, frame, lettering

DARK, DIM, GREEN = (0.03, 0.1, 0.065), (0.2, 0.5, 0.33), (0.55, 0.94, 0.69)
# Text colours, as AARRGGBB.
BRIGHT_TEXT, TEXT, DIM_TEXT, AMBER_TEXT = "FFD8FFE4", "FF8CF0B0", "FF55AA78", "FFFFC860"


def surroundings(name):
    """Returns the picture of a part of the porter's desk, which watch_room.py has rendered. `name` is "terminal" or
    "twins"."""
    return still(f"Admissions_{name}").picture


def behind_glass(colour):
    """Returns a picture of these colours as an old monitor shows them: with scan lines, darker edges and round corners.
    It is centred on (0, 0)."""
    height, width = colour.shape[:2]
    down, across = np.mgrid[-1:1:1j * height, -1:1:1j * width]
    lines = 0.95 + 0.05 * np.cos(np.arange(height) * 2 * np.pi / 3)[:, None]
    lit = colour * (lines * (1 - 0.3 * (down ** 6 + across ** 6)))[..., None]
    return Picture.of(lit, box(width - 1, height - 1, width * 0.055).mask((-width / 2, -height / 2), width, height))


def blank_tube(width, height):
    down, across = np.mgrid[-1:1:1j * height, -1:1:1j * width]
    sheen = np.exp(-((across + 0.6) ** 2 * 5 + (down + 0.7) ** 2 * 9))[..., None]
    return behind_glass(np.float32(DARK) * (1.5 - 0.4 * np.hypot(down, across))[..., None] + 0.05 * sheen)


def shining(shape, colour=GREEN):
    drawn = Picture.painted(shape, colour)
    return stack(drawn.halo(3, colour, 0.5), drawn)


def written(words, size, colour=GREEN):
    """Words that are part of a picture. To show any other text, add a control to the panel."""
    return shining(lettering(words, size, faces.SCREEN), colour)


def window(width, height, colour=DIM):
    return stack(Picture.painted(box(width, height), DARK), shining(frame(width, height, 2), colour))


def screen_button(width, height, sort):
    """Returns the sprites and the text box for the model of a button."""
    def filled(opacity):
        return stack(Picture.painted(box(width, height), DIM, opacity), shining(frame(width, height, 1.6)))

    veil = stack(Picture.painted(box(width, height), DARK, 0.7), filled(0).faded(0.25))  # dims the button's words
    return [sprite(filled(0.15), sort, "B_NORMAL"), sprite(filled(0.7), sort, "B_ACTIVE|B_PRESSED"),
            sprite(veil, sort + 2, "B_DISABLED"), text_box(width, height, sort + 1)]
