"""Woodwork of rooms and furniture. Everything faces the front. Panels, rails and knobs stick out from y = 0."""
import numpy as np

from kit import curves
from kit.materials import BLACK, BRASS, GLASS, PAINT, WALNUT
from kit.shapes import ball, beam, box, card, disc, lathe, moulding, slab, tube
from studio.thing import Thing, thing

FIELD = [(0, 0), (0.9, 0.8), (0.9, 1), (1, 1)]


@thing
def panel(width, height, wood):
    """A wooden panel, centred on the origin: a raised field in a moulded frame."""
    rim = min(0.035, width * 0.12, height * 0.16)
    moulding(curves.rectangle(width, height), rim, rim * 0.5, wood)
    moulding(curves.rectangle(width - 2.4 * rim, height - 2.4 * rim), rim, rim * 0.3, wood, profile=FIELD)
    card(width - 4.4 * rim, height - 4.4 * rim, wood, (0, -rim * 0.3, 0))


def rail(left, right, top, width, depth, wood):
    """A horizontal moulding whose upper edge is at the height `top`: a cornice, a dado rail, the edge of a shelf."""
    return moulding([(right, top), (left, top)], width, depth, wood, closed=False)


def turned_post(height, radius, wood, at=(0, 0, 0)):
    """A leg, baluster or small column, turned on a lathe."""
    profile = [(0, 0), (0.75, 0), (0.9, 0.03), (0.55, 0.06), (0.8, 0.09), (0.5, 0.12), (0.62, 0.3), (0.95, 0.58),
               (1, 0.66), (0.55, 0.75), (0.9, 0.79), (0.55, 0.83), (0.95, 0.88), (1, 0.94), (1, 1), (0, 1)]
    return lathe(curves.smooth(profile, steps=3) * (radius, height), wood, at, sides=16)


def knob(radius, material, at):
    profile = [(0.9, 0), (0.85, 0.15), (0.35, 0.3), (0.35, 0.8), (0.9, 1.1), (1, 1.45), (0.7, 1.8), (0, 1.95)]
    return lathe(curves.smooth(profile, steps=3) * radius, material, at, sides=16, tilt=(90, 0))


@thing
def pull(width=0.09, metal=BRASS):
    """The handle of a drawer: a curved bar that hangs on a winged plate."""
    wing = [(0, -0.3), (0.2, -0.16), (0.42, -0.22), (0.62, 0), (0.44, 0.22), (0.22, 0.14), (0, 0.32)]
    slab(curves.smooth(curves.mirrored(wing), True) * width, width * 0.04, metal)
    bail = [(-0.38, -0.1, 0), (-0.42, -0.15, -0.25), (0, -0.2, -0.42), (0.42, -0.15, -0.25), (0.38, -0.1, 0)]
    tube(np.multiply(bail, width), np.multiply((0.03, 0.06, 0.03), width), metal)
    for side in (-1, 1):
        ball(width * 0.08, metal, (side * width * 0.38, -width * 0.08, 0))


@thing
def keyhole(height=0.04, metal=BRASS):
    disc((height * 0.36, height * 0.55), height * 0.08, metal)
    hole = [*curves.arc(0.14, -50, 230, 12, (0, 0.12)), (-0.12, -0.3), (0.12, -0.3)]
    slab(np.multiply(hole, height), height * 0.1, BLACK)


@thing
def drawer(width, height, depth, wood, inside=None):
    """A drawer. Its origin is the middle of its front; `drawer.moved(y=-0.2)` pulls it out."""
    wall, inside = min(0.014, height * 0.1), inside or wood
    box((width, wall * 1.4, height), wood)
    moulding(curves.rectangle(width, height), wall * 1.3, wall * 0.7, wood, (0, -wall * 0.7, 0))
    box((width - wall, depth, wall), inside, (0, depth / 2, wall - height / 2))
    box((width - wall, wall, height * 0.85), inside, (0, depth, 0))
    for side in (-1, 1):
        box((wall, depth, height * 0.85), inside, (side * (width / 2 - wall), depth / 2, 0))
    if width < 0.55:
        knob(min(0.016, height * 0.16), BRASS, (0, -wall * 0.7, 0))
        return
    keyhole().put((0, -wall, height * 0.15))
    for side in (-1, 1):
        pull().put((side * width * 0.29, -wall, 0.01))


@thing
def _doorknob():
    plate = curves.mirrored([(0, -0.16), (0.03, -0.12), (0.026, -0.03), (0.034, 0.03), (0, 0.08)])
    slab(curves.smooth(plate, closed=True), 0.006, BRASS, (0, -0.002, 0))
    knob(0.03, BRASS, (0, 0, 0))
    keyhole().put((0, -0.006, -0.09))


@thing
def door(width=0.88, height=2.05, wood=WALNUT, hinge="right", furnished=True):
    """A door in its frame. The origin is the middle of the threshold. If the hinges are on the right,
    `door.leaf.turned(z=80)` opens the door towards the front. If `furnished` is False, the door has no handle."""
    side = 1 if hinge == "right" else -1
    outer = [(width / 2 + 0.12, 0), (width / 2 + 0.12, height + 0.12), (-width / 2 - 0.12, height + 0.12),
             (-width / 2 - 0.12, 0)]
    moulding(outer, 0.125, 0.045, wood, closed=False)
    rail(-width / 2 - 0.17, width / 2 + 0.17, height + 0.21, 0.09, 0.1, wood)
    for edge in (-1, 1):
        box((0.14, 0.06, 0.24), wood, (edge * (width / 2 + 0.065), -0.025, 0.12))
    with Thing(name="door") as leaf:
        middle = -side * width / 2
        box((width - 0.008, 0.044, height - 0.016), wood, (middle, 0.022, height / 2 + 0.004), edge=0.004)
        for across in (-0.215, 0.215):
            for bottom, top in ((0.1, 0.39), (0.5, 0.94)):
                at = (middle + across * width, 0, (bottom + top) * height / 2)
                panel(width * 0.32, (top - bottom) * height, wood).put(at)
        for up in (0.15, 0.85):
            tube([(0, -0.006, up * height - 0.06), (0, -0.006, up * height + 0.06)], 0.01, BRASS)
        handle = _doorknob().put((-side * (width - 0.07), 0, height * 0.46)) if furnished else None
    return {"leaf": leaf.put((side * width / 2, 0, 0)), "handle": handle}


@thing
def window(width=1.0, height=1.5, wood=PAINT, columns=2, rows=3, glass=GLASS.but("#101820", opacity=0.12, dust=0)):
    """A window. Its origin is the middle of its sill; `window.panes` is the glass."""
    outer = [(width / 2 + 0.1, 0), (width / 2 + 0.1, height + 0.1), (-width / 2 - 0.1, height + 0.1),
             (-width / 2 - 0.1, 0)]
    moulding(outer, 0.105, 0.04, wood, closed=False)
    box((width + 0.3, 0.34, 0.04), wood, (0, 0.06, -0.015), edge=0.012)
    rail(-width / 2 - 0.1, width / 2 + 0.1, -0.035, 0.08, 0.05, wood)
    box((width, 0.22, 0.02), wood, (0, 0.11, height))
    for side in (-1, 1):
        box((0.02, 0.22, height), wood, (side * width / 2, 0.11, height / 2))
    moulding(curves.rectangle(width, height), 0.06, 0.035, wood, (0, 0.15, height / 2))
    across, up = np.linspace(-width / 2, width / 2, columns + 1), np.linspace(0, height, rows + 1)
    for x in across[1:-1]:
        box((0.028, 0.04, height), wood, (x, 0.14, height / 2))
    for z in up[1:-1]:
        box((width, 0.036, 0.028), wood, (0, 0.14, z))
    openings = [(left + 0.05, bottom + 0.05, right - 0.05, top - 0.05)
                for left, right in zip(across, across[1:]) for bottom, top in zip(up, up[1:])]
    panes = card(width, height, glass, (0, 0.155, height / 2)).shadowless()
    panes.name = "window"
    return {"panes": panes, "openings": openings}


@thing
def stairs(steps=12, width=1.0, wood=WALNUT, runner=None, banister="left", rise=0.18, going=0.26):
    """Stairs that lead up towards the back. Their origin is the middle of their foot."""
    x = (width / 2 - 0.05) * (-1 if banister == "left" else 1)
    for step in range(steps):
        front, top = step * going, (step + 1) * rise
        box((width, going, top - 0.03), wood, (0, front + going / 2, (top - 0.03) / 2), edge=0.003)
        box((width + 0.05, going + 0.04, 0.035), wood, (0, front + going / 2 - 0.02, top - 0.017), edge=0.012)
        if runner:
            box((width * 0.62, going + 0.05, rise), runner, (0, front + going / 2 - 0.025, top - rise / 2 + 0.008),
                edge=0.014)
            tube([(side * width * 0.35, front - 0.056, top - rise + 0.018) for side in (-1, 1)], 0.007, BRASS)
        for part in (0.25, 0.75) if banister else ():
            turned_post(0.72 + part * rise, 0.024, wood, (x, front + part * going, top))
    if banister:
        beam((x, 0, rise + 0.74), (x, steps * going, (steps + 1) * rise + 0.74), 0.07, 0.055, wood)
        turned_post(1.05, 0.07, wood, (x, -0.05, 0))
        ball(0.07, wood, (x, -0.05, 1.11))
