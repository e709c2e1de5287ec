"""What was left of the photograph of Mother at ten, in its frame and on the page that it opens."""
from flat import paper
from flat.picture import Picture, stack
from flat.plates import still
from flat.shapes import box


def half_photograph():
    whole = paper.photograph(still("Mothers_daphne").picture.cut(378, 10, 626, 700), 340, 380, 12)
    return whole.cut(-200, -220, 206, 440).moved(90, 0)


def in_its_mount():
    """Where the other half was, the bare board shows."""
    return stack(Picture.painted(box(440, 400), (0.2, 0.14, 0.11)), half_photograph()).cut(-80, -190, 285, 380).colour
