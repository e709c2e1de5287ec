"""Mother's hair dryer, seen from its side with the nozzle to the left. Its origin is the middle of the fan."""
import numpy as np

from kit import *
from sisters._locks import screw_head, wheel

SHELL = ENAMEL.but("#c88c84", dark="#8c5450", tile=0.12, dust=0.05, stains=0.45)
CASTING = STEEL.but("#98948c", dark="#4c4640", tile=0.1, metal=0.45, roughness=0.45, relief=0.3, stains=0.6)
OUTLINE = curves.smooth([*curves.arc(0.106, -125, 125, 11), (-0.11, 0.058), (-0.18, 0.046),
                         (-0.272, 0.046), (-0.272, 0.046),
                         (-0.272, -0.046), (-0.272, -0.046), (-0.18, -0.046), (-0.11, -0.058)], True)
HINGE = (0.02, 0.012, -0.108)


@thing
def fan():
    disc(0.05, 0.003, IRON, (0, 0.006, 0))
    ring(0.05, 0.0025, BRASS)
    for blade in range(9):
        with Thing() as vane:
            slab(curves.smooth([(0, 0.008), (0.014, 0.028), (0.009, 0.047), (-0.012, 0.043)], True),
                 0.0015, BRASS, turn=28)
        vane.put((0, -0.003, 0), tilt=(0, blade * 40))
    disc(0.013, 0.012, SILVER, (0, -0.004, 0))
    screw_head(0.007, BRASS).put((0, -0.01, 0))


def _helix(length, radius, turns, thickness, wire):
    steps = np.linspace(0, 1, turns * 12)
    tube(np.stack([(steps - 0.5) * length, radius * np.cos(steps * turns * 6.283),
                   radius * np.sin(steps * turns * 6.283)], 1),
         thickness, wire)


@thing
def winding(length, radius, wire, turns):
    """A coil of wire, wound on a core that lies along the x axis."""
    bare = wire is STEEL
    tube([(-length / 2, 0, 0), (length / 2, 0, 0)], radius * 0.88, CHINA.but(stains=0.8) if bare else IRON, sides=12)
    _helix(length * 0.86, radius, turns, 0.0014, IRON if bare else wire)
    for side in (-1, 1):
        box((0.006, radius * 2, radius * 2.4), BRASS if bare else EBONY.but("#6c3c24"), (side * length / 2, 0, 0))
        screw_head(0.004, GOLD).put((side * length / 2, -radius, side * radius * 0.7))


@thing
def motor():
    winding(0.052, 0.013, COPPER, 14)
    for x in np.linspace(-0.009, 0.009, 6):
        box((0.003, 0.032, 0.034), STEEL, (x, 0, 0))


@thing
def grille():
    box((0.022, 0.004, 0.07), BLACK)
    moulding(curves.rectangle(0.026, 0.074), 0.004, 0.009, SILVER)
    for z in np.arange(-0.028, 0.029, 0.008):
        box((0.02, 0.006, 0.003), SILVER, (0, -0.005, z), tilt=(30, 0))


@thing
def cartridge():
    tube([(-0.022, 0, 0), (0.022, 0, 0)], 0.011, CHINA.but("#58a0a8"), sides=12)
    for side in (-1, 1):
        tube([(side * 0.017, 0, 0), (side * 0.027, 0, 0)], 0.012, SILVER, sides=12)


@thing
def pinion():
    disc(0.016, 0.002, IRON, (0, 0.003, 0))
    wheel(0.02, 14, GOLD)


@thing
def handle():
    """The dryer's handle. It hangs down from its hinge, which is at the origin."""
    lathe(curves.smooth([(0, -0.16), (0.02, -0.155), (0.026, -0.11), (0.018, -0.04), (0.02, -0.02)]),
          MAHOGANY.but(tile=0.15),
          flutes=9)
    lathe([(0, -0.168), (0.016, -0.165), (0.023, -0.148)], SILVER)
    lathe([(0.021, -0.035), (0.021, -0.015), (0.01, -0.01)], SILVER)
    disc(0.02, 0.04, SILVER)
    screw_head(0.009, BRASS).put((0, -0.02, 0))


# For each part: the function that makes it, its place (x, z), and the outline of its recess in the shell.
PARTS = {"fan": (fan, (0, 0), curves.arc(0.053)),
         "motor": (motor, (0, 0.074), curves.rectangle(0.06, 0.036)),
         "fuse": (cartridge, (0, -0.072), curves.rectangle(0.058, 0.027)),
         "pinion": (pinion, (0.074, 0), curves.arc(0.02)),
         "heater": (lambda: winding(0.095, 0.022, STEEL, 14), (-0.175, 0), curves.rectangle(0.104, 0.056)),
         "coil": (lambda: winding(0.034, 0.022, COPPER, 10), (-0.088, 0), curves.rectangle(0.042, 0.056)),
         "grille": (grille, (-0.25, 0), curves.rectangle(0.027, 0.074))}


@thing
def cover():
    """One half of the shell, seen from outside and domed towards the front."""
    def point(u, v):
        x, z = OUTLINE[round(u * len(OUTLINE)) % len(OUTLINE)]
        spine, fraction = max(-0.268, x * np.clip((-0.04 - x) / 0.08, 0, 1)), np.cos(v * np.pi / 2)
        return spine + (x - spine) * fraction, -0.042 * np.sin(v * np.pi / 2), z * fraction

    surface(point, SHELL, steps=(len(OUTLINE) + 1, 12), spread=(0.9, 0.12))
    tube(curves.upright(OUTLINE), 0.003, SILVER, closed=True)
    ball((0.052, 0.012, 0.052), SILVER, (0, -0.035, 0))
    for angle in range(0, 360, 24):
        with Thing() as slit:
            ball((0.003, 0.003, 0.012), BLACK, (0, -0.043, 0.033))
        slit.put(tilt=(0, angle))
    disc(0.014, 0.004, ENAMEL, (0, -0.047, 0))
    for x in (-0.255, -0.243, -0.231):
        tube([(x, -0.043 * np.sin(angle), 0.047 * np.cos(angle)) for angle in np.linspace(0, np.pi, 16)], 0.003, SILVER)


@thing
def open_dryer():
    """The open dryer: the back half of the shell, with all `parts` in their recesses."""
    beds = [bed_ + at for _, at, bed_ in PARTS.values()]
    slab(OUTLINE, 0.012, SHELL, (0, 0.03, 0))
    slab(OUTLINE * (0.995, 0.98), 0.002, BLACK.but("#382820", roughness=0.8, tile=0.05), (0, 0.022, 0))
    slab(OUTLINE * (0.995, 0.98), 0.014, CASTING, (0, 0.014, 0), holes=beds)
    for y in (0.024, 0.014, 0.004):
        tube(curves.upright(OUTLINE, y), 0.0065, SHELL, closed=True)
    tube(curves.upright(OUTLINE, -0.002), 0.0025, SILVER, closed=True)
    for outline in beds:
        tube(curves.upright(curves.evenly([*outline, outline[0]], 0.003), 0.006), 0.0014, BRASS, closed=True)
    for x, z in ((0.062, 0.06), (0.062, -0.06), (-0.058, 0.062), (-0.058, -0.062)):
        disc(0.008, 0.012, CASTING, (x, 0.003, z))
        disc(0.0035, 0.013, BLACK, (x, 0.003, z))
    for colour, path in (("#b03828", [(0.1, 0.03), (0.075, 0.04), (0.05, 0.046), (0.033, 0.07)]),
                         ("#284878", [(0.1, -0.03), (0.07, -0.036), (0.048, -0.05), (0.032, -0.072)]),
                         ("#c8a038",
                          [(-0.033, 0.072), (-0.048, 0.048), (-0.085, 0.042), (-0.13, 0.036), (-0.22, 0.034)]),
                         ("#386848", [(-0.032, -0.072), (-0.048, -0.048), (-0.085, -0.042), (-0.13, -0.036),
                                      (-0.22, -0.034)])):
        tube(curves.upright(path, 0.003), 0.0022, ENAMEL.but(colour))
        screw_head(0.004, GOLD).put((path[-1][0], 0.002, path[-1][1]))
    return {"parts": {name: build().put((x, -0.004, z)) for name, (build, (x, z), _) in PARTS.items()}}


@thing
def whole_dryer():
    for side in (-1, 1):
        cover().put(scale=(1, side, 1))
    handle().put((0.02, 0, -0.09))
