"""The toy railway of the play-room, made of tin: its train, its rails, and the buildings and signals beside them."""
import numpy as np

from kit import *

GAUGE = 0.085
GREEN_TIN, RED_TIN, CREAM_TIN, BLACK_TIN = (ENAMEL.but(colour, dust=0.04, roughness=0.3)
                                            for colour in ("#2c7848", "#b42820", "#e0cc98", "#28242c"))
SLEEPER = PINE.but("#6c4020", dust=0, tile=0.1)
RAIL = SILVER.but(roughness=0.4, metal=0.45, dust=0)


@thing
def track(line, gauge=GAUGE, sleeper=SLEEPER):
    """Rails with sleepers, along points (x, y) of the floor."""
    line = np.array(line, float)
    directions = np.gradient(line, axis=0)
    directions /= np.linalg.norm(directions, axis=1, keepdims=True)
    for side in (-1, 1):
        tube(curves.level(line + directions[:, ::-1] * (side, -side) * gauge / 2, gauge * 0.19), gauge * 0.075, RAIL,
             bent=False)
    run = np.append(0, np.linalg.norm(np.diff(line, axis=0), axis=1).cumsum())
    count = max(1, round(run[-1] / gauge / 0.62))
    places = np.abs(run[:, None] - (np.arange(count) + 0.5) * run[-1] / count).argmin(axis=0)
    boxes([(np.multiply((0.3, 1.55, 0.13), gauge), (*line[at], gauge * 0.065),
            (0, 0, np.degrees(np.arctan2(*directions[at][::-1])))) for at in places], sleeper, edge=gauge * 0.015)


def _wheels(*axles):
    for side in (-1, 1):
        for x, radius in axles:
            at = (x, side * GAUGE / 2, radius + 0.02)
            ring(radius - 0.004, 0.005, RED_TIN, at)
            slab(curves.star(radius * 0.7, 0.006, 8), 0.005, RED_TIN, at)
            ball(0.007, GOLD, at)


@thing
def engine():
    """The engine of the train, which faces left. The origin is on the floor."""
    _wheels((-0.1, 0.022), (-0.025, 0.038), (0.06, 0.038))
    tube([(-0.08, -0.053, 0.05), (0.07, -0.053, 0.05)], 0.004, STEEL)
    box((0.28, 0.075, 0.018), BLACK_TIN, (-0.005, 0, 0.072))
    box((0.012, 0.11, 0.026), RED_TIN, (-0.148, 0, 0.066))
    tube([(-0.1, 0, 0.12), (0.05, 0, 0.12)], 0.042, GREEN_TIN, sides=20)
    tube([(-0.135, 0, 0.12), (-0.1, 0, 0.12)], 0.044, BLACK_TIN, sides=20)
    for x in (-0.098, -0.04, 0.02):
        ring(0.042, 0.003, GOLD, (x, 0, 0.12), turn=90)
    lathe([(0.016, 0.15), (0.013, 0.19), (0.025, 0.22), (0.025, 0.23), (0, 0.226)], COPPER, (-0.112, 0, 0))
    ball((0.02, 0.02, 0.028), GOLD, (-0.01, 0, 0.162))
    ball(0.015, GOLD, (-0.142, 0, 0.128))
    for side in (-1, 1):
        slab(curves.rectangle(0.085, 0.115), 0.005, GREEN_TIN, (0.09, side * 0.048, 0.14),
             holes=[curves.rectangle(0.045, 0.04, (0, 0.024))])
        ball(0.009, GOLD, (-0.16, side * 0.036, 0.066))
    box((0.005, 0.096, 0.115), GREEN_TIN, (0.05, 0, 0.14))
    ball((0.06, 0.062, 0.012), BLACK_TIN, (0.09, 0, 0.2))
    lettering("2", 0.026, GOLD, (0.09, -0.052, 0.11))


@thing
def truck():
    _wheels((-0.055, 0.022), (0.055, 0.022))
    box((0.24, 0.02, 0.008), BLACK_TIN, (0, 0, 0.06))
    box((0.19, 0.09, 0.034), RED_TIN, (0, 0, 0.08))
    moulding(curves.rectangle(0.18, 0.028), 0.003, 0.002, GOLD, (0, -0.045, 0.08))


@thing
def carriage():
    _wheels((-0.075, 0.022), (0.075, 0.022))
    box((0.25, 0.092, 0.058), RED_TIN, (0, 0, 0.09))
    box((0.25, 0.09, 0.056), CREAM_TIN, (0, 0, 0.147))
    for x in (-0.09, -0.03, 0.03, 0.09):
        box((0.036, 0.093, 0.036), glowing("#ffc070", 1.2), (x, 0, 0.146))
    box((0.252, 0.094, 0.004), GOLD, (0, 0, 0.119))
    tube([(-0.135, 0, 0), (0.135, 0, 0)], 0.055, BLACK_TIN, (0, 0, 0.177), sides=16, scale=(1, 1, 0.3))


@thing
def station():
    """The station, with a platform in front of it."""
    box((0.56, 0.24, 0.05), CREAM_TIN.but("#b8a484"), (0, -0.04, 0.025))
    box((0.4, 0.12, 0.19), CREAM_TIN, (0, 0.02, 0.145))
    for side in (-1, 1):
        box((0.46, 0.115, 0.008), RED_TIN, (0, 0.02 + side * 0.042, 0.275), tilt=(-side * 40, 0))
        slab([(-0.06, 0.24), (0.06, 0.24), (0, 0.305)], 0.004, CREAM_TIN, (side * 0.198, 0.02, 0), turn=90)
        box((0.04, 0.04, 0.09), RED_TIN, (side * 0.13, 0.02, 0.32))
        card(0.07, 0.07, glowing("#e8a050", 0.8), (side * 0.125, -0.041, 0.125))
        moulding(curves.rectangle(0.082, 0.082), 0.009, 0.006, GREEN_TIN, (side * 0.125, -0.04, 0.125))
        box((0.005, 0.005, 0.07), GREEN_TIN, (side * 0.125, -0.043, 0.125))
    slab([(0.032, 0.05), *curves.arc(0.032, 0, 180, 9, (0, 0.135)), (-0.032, 0.05)], 0.008, GREEN_TIN, (0, -0.04, 0))
    card(0.34, 0.052, printed(prints.Print(480, 74, "#24305c").write("DUSK HOLLOW", (0, 0), 0.125, "#f0e4c0").pixels),
         (0, -0.05, 0.2))


@thing
def signal():
    """A railway signal that tells trains to stop. `arm.turned(y=45)` allows them to pass."""
    lathe([(0, 0), (0.05, 0), (0.045, 0.015), (0.014, 0.03), (0.012, 0.12)], BLACK_TIN)
    lathe([(0.012, 0.12), (0.009, 0.44), (0.016, 0.45), (0, 0.49)], CREAM_TIN)
    with Thing() as arm:
        box((0.17, 0.005, 0.04), RED_TIN, (-0.085, 0, 0))
        box((0.026, 0.007, 0.041), CHINA, (-0.13, 0, 0))
        disc(0.02, 0.006, glowing("#ff4020", 1.5), (0.035, 0, 0))
    tube([(0.01, -0.02, 0.02), (0.08, -0.04, 0.13)], 0.005, BRASS)
    ball(0.016, RED_TIN, (0.08, -0.04, 0.13))
    return {"arm": arm.put((0, -0.014, 0.4))}


@thing
def tunnel():
    """The front of a tunnel. Its back is flat, so that it can stand against a wall."""
    mouth = np.array([(0.115, 0), *curves.arc(0.115, 0, 180, 13, (0, 0.18)), (-0.115, 0)])
    slab([(-0.24, 0), (-0.21, 0.42), (0.21, 0.42), (0.24, 0), *mouth], 0.07, BRICK.but("#b86848", tile=0.2),
         (0, -0.035, 0))
    slab(mouth * 1.05, 0.004, BLACK.but(roughness=1), (0, -0.004, 0))
    stones = [((x, 0.18 + z), angle) for angle, (x, z) in zip(range(0, 181, 20), curves.arc(0.14, 0, 180, 10))]
    stones += [((side * 0.14, z), 0) for side in (-1, 1) for z in (0.025, 0.077, 0.129)]
    boxes([((0.055, 0.02, 0.043), (x, -0.072, z), (0, -angle, 0)) for (x, z), angle in stones], CREAM_TIN, edge=0.004)
    boxes([((0.055, 0.08, 0.045), (x, -0.04, 0.44), (0, 0, 0)) for x in np.linspace(-0.19, 0.19, 5)], CREAM_TIN,
          edge=0.004)


@thing
def cell(colour):
    """A dry battery, 12 cm long. It lies from left to right, centred on the origin."""
    with Thing() as upright:
        lathe([(0, -0.055), (0.026, -0.055), (0.026, 0.05), (0, 0.05)], SILVER)
        lathe([(0.027, -0.048), (0.027, 0.044)], ENAMEL.but(colour, dust=0))
        for z in (-0.038, 0.034):
            lathe([(0.0275, z - 0.003), (0.0275, z + 0.003)], CREAM_TIN)
        lathe([(0.01, 0.05), (0.01, 0.063), (0, 0.063)], GOLD)
    upright.put(tilt=(0, 90))
    slab(np.array([(-5, -2), (1, 0), (1, -1.6), (5, 2), (-1, 0), (-1, 1.6)]) * 0.0052, 0.006, CREAM_TIN.but("#f8d850"),
         (0, -0.026, 0))


FIRST_CELL, SECOND_CELL = "#2850a8", "#c02420"
