"""Half of a photograph of Mother at the age of ten, for its frame in the hall and for the diary. Her sister has been
cut off."""
import numpy as np

from flat import paper
from flat.picture import Picture, stack
from flat.shapes import box
from workshop import pictures, stills


def half_photograph():
    taken = Picture.of(np.dstack([pictures.read(stills.picture_file("Album-half"))] * 3), corner=(0, 0))
    return paper.photograph(taken.cut(90, 25, 400, 447), 340, 380, 12).cut(-33, -220, 234, 440).moved(-79, 0)


def in_its_mount():
    """Returns the half photograph on its cardboard mount, which is bare where the other half was."""
    return stack(Picture.painted(box(440, 400), (0.2, 0.14, 0.11)), half_photograph()).cut(-205, -190, 285, 380).colour
