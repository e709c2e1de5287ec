"""Things that the player finds in the Wards, most of them for use in another room."""
import numpy as np

from kit import *
from kit.nodes import linear

NIGHT = ENAMEL.but("#1c3868", stains=0.1, dust=0)
MOONSHINE = CHINA.but("#fff0b8", stains=0.05, dust=0)
MOON_CODE, MIRROR_CODE, KEYPAD_CODE, LOCKER_HOURS = "4270", "4981", "7351", (9, 12, 3, 3, 6)


def moon_outline(phase, radius):
    """The outline of the moon's lit part. `phase` is from 1 to 7: 1 is a thin crescent on the right, and 4 is the full
    moon."""
    side, bulge = (1 if phase <= 4 else -1), (0.45, 0, -0.55, -1)[min(phase, 8 - phase) - 1]
    return np.vstack([curves.arc(radius, -90, 90, 20),
                      curves.arc((radius * bulge, radius), 90, -90, 20)[1:-1]]) * (side, 1)


@thing
def moon_dial(shown=None):
    """A knob, 10 cm across, that shows a phase of the moon. `phases` contains its eight faces, and a blurred face for
    the time while the knob turns. All faces are hidden except `shown`."""
    lathe([(0.052, 0), (0.052, 0.016), (0.046, 0.02), (0.04, 0.02), (0.04, 0.014)], BRASS, flutes=24, tilt=(90, 0))
    disc(0.041, 0.03, NIGHT)
    ring(0.0285, 0.0007, MOONSHINE, (0, -0.015, 0))
    for x, z in curves.arc(0.0355, 22, 382, 8):
        slab(curves.star(0.0032, 0.0013), 0.001, GOLD, (x, -0.0155, z))
    phases = []
    for phase in range(9):
        with Thing() as face:
            if phase == 8:
                for start in (0, 120, 240):
                    tube(curves.upright(curves.arc(0.018, start, start + 80, 16), -0.015), (0.0005, 0.004), MOONSHINE)
            elif phase:
                slab(moon_outline(phase, 0.028), 0.002, MOONSHINE, (0, -0.016, 0))
        phases.append(face if phase == shown else face.hide())
    return {"phases": phases}


@thing
def hour_dial(metal=BRASS):
    """A pointer of the porter's locker, 9 cm long. It points up."""
    lathe([(0.034, 0), (0.034, 0.012), (0.028, 0.018), (0, 0.018)], metal, flutes=16, tilt=(90, 0))
    slab(curves.mirrored([(0, -0.034), (0.011, -0.03), (0.008, 0.02), (0.016, 0.02), (0, 0.052)]), 0.016,
         ENAMEL.but("#b02c20", stains=0.1), (0, -0.024, 0))
    ball(0.007, metal, (0, -0.031, 0))


@thing
def crank():
    tube([(-0.16, 0, 0.07), (0, 0, 0.07), (0.012, 0, 0.058), (0.012, 0, -0.058), (0.024, 0, -0.07), (0.06, 0, -0.07)],
         0.011, STEEL, bent=False)
    box((0.05, 0.03, 0.03), BRASS, (-0.16, 0, 0.07))
    tube([(0.05, 0, -0.07), (0.1, 0, -0.07), (0.17, 0, -0.07)], (0.016, 0.025, 0.019), ENAMEL)


@thing
def tweezers():
    for side in (-1, 1):
        slab([(side * x, z) for x, z in ((0, 0.06), (0.004, 0.06), (0.017, -0.01), (0.011, -0.06), (0.009, -0.06),
                                         (0.0095, -0.01), (0, 0.04))], 0.006, SILVER)


@thing
def fire_iron():
    tube([(0, 0, -0.2), (0, 0, 0.14)], 0.008, STEEL.but("#88847c"))
    tube([(0, 0, -0.15), (0.035, 0, -0.165), (0.055, 0, -0.13)], (0.008, 0.004), STEEL.but("#88847c"))
    lathe([(0, -0.24), (0.011, -0.2), (0, -0.19)], STEEL)
    turned_post(0.11, 0.018, BRASS, (0, 0, 0.12))
    ring(0.022, 0.006, BRASS, (0, 0, 0.25))


@thing
def coil(length, turns, radius=0.025, wire=0.0042):
    """An upright spring, centred on the origin."""
    along = np.linspace(0, 1, turns * 16)
    angles = along * turns * 2 * np.pi
    tube(np.stack([radius * np.cos(angles), radius * np.sin(angles), (along - 0.5) * length], 1), wire, STEEL)


@thing
def springs():
    for x, lean in ((-0.035, -8), (0.035, 10)):
        coil(0.15, 7).put((x, 0, 0), tilt=(0, lean))


@thing
def gem(colour):
    """A cut stone, 3 cm across, that faces the front."""
    stone = Material(colour, colour, roughness=0.1, metal=0.3, relief=0, dust=0, stains=0, glow=0.12)
    rims = [(0.0001, 0.008), (0.015, 0), (0.0085, -0.007), (0.0001, -0.007)]
    vertices = [(x, y, z) for number, (radius, y) in enumerate(rims)
                for x, z in curves.arc(radius, number * 22.5, number * 22.5 + 360, 8)]
    faces = [face for rim in (0, 8, 16) for at in range(8) for after in [(at + 1) % 8]
             for face in ((rim + at, rim + after, rim + 8 + at), (rim + after, rim + 8 + after, rim + 8 + at))]
    shades = [stone.but(tuple(np.multiply(linear(colour), brightness))) for brightness in (0.25, 1, 0.55, 1.7, 0.4)]
    for number, shade in enumerate(shades):
        mesh(vertices, faces[number::len(shades)], shade)
    ring(0.015, 0.0015, GOLD)


def emerald():
    return gem("#18b058")


def ruby():
    return gem("#d81428")


@thing
def hand_wheel():
    red = ENAMEL.but("#b03428", stains=0.6)
    ring(0.2, 0.022, red)
    for x, z in curves.arc(0.2, 18, 378, 5):
        tube([(0, 0.02, 0), (x * 0.5 - z * 0.14, 0.01, z * 0.5 + x * 0.14), (x, 0, z)], 0.015, red)
    disc(0.05, 0.06, BRASS)
