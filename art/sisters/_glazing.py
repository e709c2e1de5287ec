"""The glazed doors at the back of the house, and the bolts that hold them."""
import numpy as np

from kit import *

PANE = GLASS.but("#203048", opacity=0.14, dust=0)


@thing
def glazed_leaf(width, height, wood, solid=0.3, rows=4):
    """A door leaf that reaches to the left from its hinge at the origin. `solid` is the fraction of its height below
    the glass."""
    sill = solid * height
    for x in (0.05, width - 0.05):
        box((0.1, 0.046, height), wood, (-x, 0.022, height / 2), edge=0.005)
    for z in (0.06, sill, height - 0.055):
        box((width - 0.2, 0.042, 0.11), wood, (-width / 2, 0.022, z), edge=0.005)
    for x in np.linspace(0.1, width - 0.1, 6)[:-1] + (width - 0.2) / 10:
        box(((width - 0.2) / 5 - 0.005, 0.024, sill), wood, (-x, 0.024, sill / 2), edge=0.004)
    box((0.026, 0.034, height - sill), wood, (-width / 2, 0.022, (height + sill) / 2))
    for z in np.linspace(sill, height - 0.055, rows + 1)[1:-1]:
        box((width - 0.2, 0.03, 0.026), wood, (-width / 2, 0.022, z))
    knob(0.028, BRASS, (0.05 - width, 0, 0.95))
    return {"panes": card(width - 0.2, height - sill - 0.1, PANE, (-width / 2, 0.03, (height + sill) / 2)).shadowless()}


@thing
def bolt(metal=RUST):
    """A closed bolt. The end of its bar points to the left, beyond the origin. `bar.moved(x=0.09)` opens the bolt."""
    box((0.26, 0.008, 0.085), metal, (0.15, -0.004, 0))
    for x in (0.05, 0.24):
        box((0.03, 0.05, 0.06), metal, (x, -0.022, 0))
    with Thing() as bar:
        tube([(-0.08, -0.026, 0), (0.25, -0.026, 0)], 0.015, metal)
        knob(0.022, metal, (0.11, -0.03, 0))
    return {"bar": bar}
