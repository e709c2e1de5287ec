"""The shield of the stone warden in the temple: four demons in enamel, on rings that the player can turn."""
import cv2
import numpy as np

from kit import *
from mothers._signs import BLUE, GREEN, ORANGE, RED
from workshop.pictures import blur

RADIUS = 0.5
# Outer radii in metres: of the boss in the middle, and of the five rings around it.
EDGES = (0.085, 0.155, 0.225, 0.295, 0.365, 0.435)
WIRE, BLACKISH, WHITE = "#f0c060", "#1c1014", "#f4ead0"
# The demons. For each: name, background, colour of the skin, and the direction of its quarter from the middle of the
# shield, in degrees anticlockwise from the right. The demons stand for the vices that made the family give up one girl
# of each pair of twins.
DEMONS = (("GREED", BLUE, "#d8a838", 135), ("PRIDE", RED, "#e0d4c0", 45), ("FEAR", ORANGE, "#507c98", -45),
          ("SILENCE", GREEN, "#b84838", -135))
FACE = [(0, 0.62), (0.4, 0.58), (0.62, 0.3), (0.66, -0.05), (0.56, -0.4), (0.3, -0.7), (0, -0.84)]
HORNS = {"GREED": [(0.2, 0.55), (0.5, 0.95), (0.95, 0.85), (0.98, 0.45), (0.98, 0.45), (0.8, 0.68), (0.55, 0.4)],
         "PRIDE": [(0.34, 0.55), (0.62, 0.75), (0.6, 1.16), (0.6, 1.16), (0.86, 0.72), (0.6, 0.3)],
         "FEAR": [(0.2, 0.55), (0.4, 0.82), (0.3, 1.15), (0.3, 1.15), (0.62, 0.84), (0.52, 0.42)],
         "SILENCE": [(0.25, 0.55), (0.6, 0.76), (1.02, 0.88), (1.02, 0.88), (0.8, 0.5), (0.58, 0.32)]}


def _demon(plate, name, skin, at, size=0.158):
    def cell(points, colour, both=True, smooth=True):
        for side in (1, -1) if both else (1,):
            outline = (curves.smooth(points, True) if smooth else np.array(points)) * (side * size, size) + at
            plate.line(outline, 0.008, BLACKISH, True).fill(outline, colour).line(outline, 0.003, WIRE, True)

    def stroke(points, width=0.005, colour=BLACKISH):
        for side in (1, -1):
            plate.line(curves.smooth(points) * (side * size, size) + at, width, colour)

    for x, z in curves.arc(1, -80, 10, 6):
        cell([(0.5 * x - 0.2 * z, 0.6 * z + 0.2 * x), (1.02 * x, 1.08 * z), (0.5 * x + 0.2 * z, 0.6 * z - 0.2 * x)],
             "#38202c", smooth=False)
    cell(HORNS[name], WHITE if name != "PRIDE" else "#38202c")
    cell([(0.58, 0.2), (1.05, 0.36), (1.05, 0.36), (0.86, 0), (0.6, -0.16)], skin)
    cell(curves.mirrored(FACE), skin, both=False)
    stroke([(0.14, -0.12), (0.4, -0.2), (0.46, -0.42)], 0.004)
    cell(curves.mirrored([(0, 0.16), (0.07, 0.02), (0.18, -0.16), (0, -0.25)]), skin, both=False)
    if name == "FEAR":
        cell(curves.arc(0.17, steps=10, middle=(0.3, 0.16)), WHITE)
        cell(curves.arc(0.05, steps=8, middle=(0.28, 0.16)), BLACKISH)
        stroke([(0.08, 0.48), (0.3, 0.43), (0.52, 0.3)], 0.009)
        cell(curves.arc((0.17, 0.2), steps=10, middle=(0, -0.52)), BLACKISH, both=False)
        return
    cell([(0.1, 0.1), (0.1, 0.1), (0.3, 0.25), (0.52, 0.26), (0.52, 0.26), (0.36, 0.05)], WHITE)
    cell(curves.arc(0.07, steps=8, middle=(0.32, 0.16)), BLACKISH)
    stroke([(0.05, 0.18), (0.28, 0.36), (0.56, 0.4)], 0.011)
    if name == "SILENCE":
        stroke([(0, -0.46), (0.2, -0.46), (0.36, -0.52)], 0.008)
        for x in (0.05, 0.16, 0.27):
            stroke([(x, -0.36), (x + 0.01, -0.58)], 0.005, WHITE)
        return
    corner = -0.3 if name == "GREED" else -0.58
    cell(curves.mirrored([(0, -0.4), (0.38, corner), (0.38, corner), (0.2, -0.6), (0, -0.63)]), BLACKISH, both=False)
    cell([(0.1, -0.4), (0.24, -0.4), (0.17, -0.6)], WHITE, smooth=False)
    if name == "GREED":
        cell(curves.mirrored([(0, -0.5), (0.1, -0.55), (0.1, -0.85), (0, -1.02)]), "#c02828", both=False)
    else:
        cell(curves.mirrored([(0, 1.02), (0.12, 0.74), (0.32, 0.94), (0.28, 0.52), (0, 0.52)]), "#e0a828", False, False)


def _enamel():
    plate = prints.Print(1100, 1100, BLACKISH)
    for _, ground, _, angle in DEMONS:
        quarter = [(0, 0), *curves.arc(0.6, angle - 45, angle + 45)]
        plate.fill(quarter, ground)
        for ray in np.arange(-45, 45, 10):
            plate.fill([(0, 0), *curves.arc(0.6, angle + ray, angle + ray + 5, 3)], BLACKISH, 0.25)
        plate.line(quarter, 0.008, WIRE, True)
    for name, _, skin, angle in DEMONS:
        _demon(plate, name, skin, curves.arc(0.262, angle, angle + 1, 2)[0] - (0, 0.008))
    swell = blur(plate.pixels.mean(axis=2), 5)
    return (plate.aged(0.6) * (1 + 9 * sum(np.gradient(swell)))[..., None]).clip(0, 1).astype(np.float32)


@thing
def _band(picture, inner, outer):
    side = 2 * round(outer / RADIUS * len(picture) / 2)
    part = cv2.getRectSubPix(picture, (side, side), (len(picture) / 2, len(picture) / 2))
    slab(curves.arc(outer, steps=96), 0.01, printed(part, roughness=0.4, stains=0.1, dust=0),
         holes=[curves.arc(inner, steps=96)] if inner else ())
    tube(curves.upright(curves.arc(outer - 0.003, steps=96), -0.005), 0.0028, GOLD, closed=True)


@thing
def shield(angles=(0,) * 6):
    """The shield, centred on the origin. `rings` begins with the boss in the middle, and ends with the outermost ring.
    The `rim` around them can't be turned. `angles` are the angles of the rings, in degrees clockwise."""
    picture = _enamel()
    disc(RADIUS, 0.03, BLACK, (0, 0.022, 0))
    rings = [_band(picture, inner, outer) for inner, outer in zip((0, *EDGES), EDGES)]
    slab(curves.star(0.05, 0.03, 8), 0.016, GILT, (0, -0.006, 0)).into(rings[0])
    ball(0.02, GOLD, (0, -0.012, 0)).into(rings[0])
    for band, angle in zip(rings, angles):
        band.put(tilt=(0, angle))
    with Thing(name="rim") as rim:
        _band(picture, EDGES[-1], RADIUS)
        tube(curves.upright(curves.arc(RADIUS, steps=96)), 0.013, GILT, closed=True)
        for name, _, _, angle in DEMONS:
            for number, letter in enumerate(name):
                over = 1 if angle > 0 else -1
                place = angle - over * (number - (len(name) - 1) / 2) * 6.4
                x, z = curves.arc(0.462, place, place + 1, 2)[0]
                lettering(letter, 0.038, IVORY.but("#fff0c8", dust=0), (x, -0.007, z), tilt=(0, over * 90 - place))
    return {"rings": rings, "rim": rim}
