"""Mother's hair dryer, seen from its side with the nozzle to the left. Its origin is the middle of the fan."""
import numpy as np

from kit import *

SHELL = ENAMEL.but("#c08888", dark="#985c60", dust=0.05, stains=0.25)
OUTLINE = [*curves.arc(0.1, -150, 150, 30), (-0.27, 0.042), (-0.27, -0.042)]
HINGE = (0.02, 0.012, -0.108)


@thing
def fan():
    disc(0.05, 0.003, IRON, (0, 0.002, 0))
    ring(0.05, 0.0025, BRASS)
    for blade in range(7):
        slab(curves.smooth([(0, 0.008), (0.016, 0.028), (0.006, 0.047), (-0.012, 0.04)], True), 0.003, BRASS, (0, -0.002, 0),
             tilt=(0, blade * 360 / 7))
    ball((0.011, 0.007, 0.011), SILVER, (0, -0.003, 0))


@thing
def winding(length, radius, wire, turns):
    """Wire on a core that lies across."""
    tube([(-length / 2, 0, 0), (length / 2, 0, 0)], radius * 0.85, CHINA if wire is STEEL else IRON, sides=12)
    steps = np.linspace(0, 1, turns * 12)
    tube(np.stack([(steps - 0.5) * length * 0.86, radius * np.cos(steps * turns * 6.283),
                   radius * np.sin(steps * turns * 6.283)], 1), 0.0022, wire)
    for side in (-1, 1):
        box((0.005, radius * 2, radius * 2.4), BRASS, (side * length / 2, 0, 0))


@thing
def grille():
    box((0.024, 0.012, 0.072), IRON)
    for z in np.arange(-0.03, 0.031, 0.01):
        tube([(-0.012, -0.007, z), (0.012, -0.007, z)], 0.003, SILVER)


@thing
def cartridge():
    tube([(-0.022, 0, 0), (0.022, 0, 0)], 0.011, CHINA.but("#58a0a8"), sides=12)
    for side in (-1, 1):
        tube([(side * 0.017, 0, 0), (side * 0.027, 0, 0)], 0.012, SILVER, sides=12)


@thing
def pinion():
    disc(0.015, 0.004, BRASS)
    small.cog(10).put((0, -0.002, 0), size=0.04)


@thing
def handle():
    """Hangs from its hinge."""
    lathe(curves.smooth([(0, -0.16), (0.02, -0.155), (0.026, -0.11), (0.018, -0.04), (0.02, -0.02)]), IVORY, flutes=9)
    lathe([(0.021, -0.035), (0.021, -0.015), (0.01, -0.01)], SILVER)
    disc(0.02, 0.04, SILVER)
    disc(0.007, 0.046, BRASS)


# Each part, how it is made, where it lies, and the shape of its bed.
PARTS = {"fan": (fan, (0, 0), curves.arc(0.053)),
         "motor": (lambda: winding(0.052, 0.014, COPPER, 9), (0, 0.072), curves.rectangle(0.06, 0.036)),
         "fuse": (cartridge, (0, -0.072), curves.rectangle(0.058, 0.027)),
         "pinion": (pinion, (0.074, 0), curves.arc(0.02)),
         "heater": (lambda: winding(0.095, 0.022, STEEL, 10), (-0.175, 0), curves.rectangle(0.104, 0.056)),
         "coil": (lambda: winding(0.034, 0.022, COPPER, 6), (-0.088, 0), curves.rectangle(0.042, 0.056)),
         "grille": (grille, (-0.25, 0), curves.rectangle(0.027, 0.074))}


@thing
def open_dryer():
    """The lower half of its shell, with all `parts` in their beds."""
    slab(OUTLINE, 0.02, SHELL, (0, 0.02, 0))
    tube(curves.upright(OUTLINE, 0.004), 0.006, SHELL, closed=True, bent=False)
    parts = {}
    for name, (build, (x, z), bed_) in PARTS.items():
        slab(bed_, 0.002, BLACK.but("#2c1c1c", roughness=0.8), (x, 0.009, z))
        parts[name] = build().put((x, -0.012, z))
    return {"parts": parts}


@thing
def whole_dryer():
    ball((0.1, 0.05, 0.1), SHELL)
    tube([(-0.03, 0, 0), (-0.26, 0, 0)], (0.05, 0.04), SHELL, sides=16)
    tube([(-0.23, 0, 0), (-0.28, 0, 0)], 0.043, SILVER, sides=16)
    fan().put((0, -0.048, 0))
    handle().put((0.02, 0, -0.09))
