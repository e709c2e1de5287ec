"""A puzzle: the player colours the portrait of Laurel on the easel."""
import cv2
import numpy as np

from flat.panels import control
from kit import *
from mothers._look import BLACK_OAK, CRIMSON, look
from mothers._portraits import (GALLERY, HEIGHT, LINEN, PAINTS, RATIO, SPOTTED, WIDTH, drawing, hung, jar_of_brushes,
                                paint_pot, paints, portrait, regions, sketch, stretched)
from studio import zones
from studio.cutting import Cutout
from workshop.documents import element
from workshop.pictures import blur, clouds

CANVAS, LIFT = 0.4, 0.048  # metres: the canvas's width, and the height of its middle; one pixel shows one millimetre
LEDGE = LIFT - CANVAS * RATIO / 2
STEPS = ((0.1, 0.16), (-0.045, 0.06), (-0.19, -0.04))  # (z, y) of each step of the paint stand, in metres
POTS = dict(zip(PAINTS, ((0.31, 0), (0.425, 0), (0.54, 0), (0.285, 1), (0.395, 1), (0.505, 1), (0.265, 2))))
# Positions of the names of colours that are written on the canvas. They help players who can't tell the colours of the
# sketch apart.
NOTES = {"red": ((-0.36, 0.54), (0.36, 0.54), (0.28, -0.23), (-0.315, -0.324)),
         "yellow": ((-0.02, 0.445), (-0.03, -0.137), (0, -0.568)),
         "green": ((-0.027, 0.304), (-0.33, -0.08), (0.3, -0.155)),
         "blue": ((0.01, -0.425), (0.1, -0.33)), "violet": ((0, 0.555),),
         "pink": ((0.035, 0.03), (0.225, -0.412)), "brown": ((-0.1, 0.12), (-0.37, -0.55))}


def strips(pixels, origin, high=6):
    """Yields the clickable areas of a region. They are narrow strips, because a clickable area must be convex.
    Together, the strips of all regions leave no gap."""
    for top in range(0, len(pixels), high):
        row = np.pad(pixels[min(top + high // 2, len(pixels) - 1)], 1)
        for left, right in np.flatnonzero(row[1:] != row[:-1]).reshape(-1, 2):
            corners = np.array([(left, top), (right, top), (right, top + high), (left, top + high)]) - origin
            yield element("Senszone", *(element("Vector", x=x, y=y) for x, y in corners.tolist()))


def colouring(panel):
    """Yields two controls for each region: one with the bare canvas, and a hidden one with the painted canvas in the
    same light."""
    corners = camera.project(canvas.children[1].vertices())
    (left, top), (right, bottom) = corners.min(axis=0).round().astype(int), corners.max(axis=0).round().astype(int)

    def fitted(picture):
        return cv2.resize(picture, (right - left, bottom - top), interpolation=cv2.INTER_AREA)

    bare = panel.renderer.without_sprites(None).picture[top:bottom, left:right]
    light = blur(bare, 30) / np.percentile(bare, 75, axis=(0, 1))
    painted = (fitted(portrait("laurel")) * light ** 0.6).clip(0, 1)
    masks = [(colour, fitted(mask)) for colour, mask in regions("laurel")]
    owner = np.argmax([mask for _, mask in masks], axis=0) + 1
    for number, (colour, mask) in enumerate(masks, 1):
        middle = zones.inner_point(owner == number)
        origin = middle + (left, top)
        region = panel.output.sprite(f"white_{number}", Cutout.of(bare, mask, left, top), origin, sort=1)
        yield control(f"white_{number}",
                      panel.output.model(f"white_{number}", region, *strips(owner == number, middle)),
                      origin)
        # Let the paint overlap slightly. Otherwise, the bare canvas would show in the seams.
        name, paint = f"true_{colour}_{number}", Cutout.of(painted, (mask * 3).clip(0, 1), left, top)
        yield control(name, panel.output.model(name, panel.output.sprite(name, paint, origin, sort=2)),
                      origin, hide=True)


@thing
def brush():
    """A brush, with its tip at the origin."""
    lathe(curves.smooth([(0.007, 0.065), (0.0095, 0.1), (0.004, 0.21), (0, 0.212)]), ENAMEL.but("#a02420"))
    lathe([(0.0085, 0.04), (0.0075, 0.068)], SILVER)
    lathe(curves.smooth([(0, 0.002), (0.007, 0.014), (0.0095, 0.028), (0.008, 0.042)]), CLOTH.but("#c8a868"), flutes=8)


def noted_drawing():
    """Returns the drawing with the name of a colour in each region. Its lines are faint behind the names."""
    canvas = prints.Print(WIDTH, HEIGHT, LINEN)
    canvas.pixels = drawing()
    for colour, places in NOTES.items():
        for place in places:
            canvas.fill(curves.arc((0.055, 0.018), middle=place), LINEN, 0.8)
            canvas.write(colour, place, 0.046, "#706254", prints.HAND)
    return canvas.pixels


def underpainting():
    """Returns the drawing on primed linen, with its shadows in thin paint."""
    lines, finished = noted_drawing(), portrait("laurel").mean(axis=2)
    height, width = finished.shape
    shadows = (blur(finished, 22) - blur(finished, 2.5)).clip(0, 0.25) * 1.5 + 0.1 * (1 - blur(finished, 5))
    rows, columns = np.mgrid[:height, :width]
    weave = 0.03 * np.sin(rows * 1.5) * np.sin(columns * 1.5) + 0.16 * clouds(height, width, 90, 4, 0.8)
    washed = (1 - shadows[..., None] * (0.95, 1, 1.05)) * (1 - weave[..., None])
    return np.float32(lines ** 1.5 * (0.9, 0.94, 1) * washed)


def smears(left, right, y, z, count, upright=False):
    """Adds smears of paint, where somebody has wiped the brushes. With `upright`, they run down from the height `z`."""
    for _ in range(count):
        x, long = random.uniform(left, right), random.uniform(0.003, 0.012)
        paint = ENAMEL.but(tuple(prints.rgb(random.choice([*PAINTS.values()])) ** 2.2 * 0.6), roughness=0.6)
        if upright:
            ball((0.002, 0.001, long), paint, (x, y, z - long * 0.8))
        else:
            ball((long, long / 2, 0.0008), paint, (x, y + random.uniform(-0.02, 0.02), z), turn=x * 9000)


@thing
def paint_tube(colour):
    """A squeezed tube of paint, lying flat."""
    def point(u, v):
        angle, full = 2 * np.pi * u, v ** 0.7 * (1 - 0.3 * np.sin(9 * v) ** 2)
        return 0.07 * v, np.cos(angle) * (0.013 - 0.004 * v), 0.009 + np.sin(angle) * 0.009 * full

    surface(point, SILVER, steps=(13, 14))
    tube([(0.05, 0, 0.009), (0.068, 0, 0.009)], 0.01, ENAMEL.but(colour))
    tube([(0.068, 0, 0.009), (0.084, 0, 0.009)], 0.005, BLACK)


camera = Camera.facing((0, 0, 0), width=1.28, distance=1.9, aslant=-0.26)

# The room behind: the lower part of the skylight, the curtains, and two finished portraits.
slab(curves.rectangle(4, 3), 0.02, GALLERY, (0, 1.1, -0.3), holes=[curves.rectangle(0.7, 1.0, (-0.72, 0.3))])
window(0.7, 1.0, BLACK_OAK, 3, 3).put((-0.72, 1.09, -0.5))
tree((-2.6, 6, -6), 8)
box((4, 0.1, 0.6), BLACK_OAK, (0, 1.06, -0.85))
for x in np.arange(-1, 1.1, 0.4):
    panel(0.32, 0.4, BLACK_OAK).put((x, 1.01, -0.82))
hanging(0.5, 1.6, CRIMSON, tied=0.55).put((-0.42, 0.9, 0.5))
hanging(0.5, 1.6, CRIMSON, tied=0.55).put((1.12, 0.85, 0.5), scale=(-1, 1, 1))
for x, sitter in ((0.38, "dahlia"), (0.72, "ivy")):
    hung(sitter, 0.21).put((x, 1.07, 0.1))

# The easel.
for side in (-1, 1):
    beam((side * 0.24 - 0.03, 0.04, -0.6), (side * 0.1 - 0.03, 0.05, 0.5), 0.042, 0.03, SPOTTED)
box((0.05, 0.03, 1.2), SPOTTED, (-0.03, 0.035, 0))
box((0.6, 0.11, 0.026), SPOTTED, (-0.09, -0.02, LEDGE - 0.013), edge=0.004)
box((0.15, 0.04, 0.022), SPOTTED, (-0.03, 0, 2 * LIFT - LEDGE + 0.011), edge=0.004)
smears(-0.38, 0.2, -0.05, LEDGE, 36)
smears(-0.38, 0.2, -0.075, LEDGE, 30, upright=True)
canvas = stretched(underpainting(), CANVAS).put((-0.03, 0, LIFT))
for colour, x, turn in (("blue", -0.2, 12), ("red", -0.02, 170), ("yellow", 0.06, -15)):
    paint_tube(PAINTS[colour]).put((x, -0.052, LEDGE), turn=turn)
hanging(0.09, 0.16, CLOTH.but("#c0b090", stains=1, tile=0.08), folds=2.5).put((-0.36, -0.085, LEDGE + 0.002),
                                                                              scale=(1, 0.3, 1))
box((0.25, 0.01, 0.32), SPOTTED.but("#6c4c30"), (-0.385, 0.03, 0.105), tilt=(0, -2))
box((0.2, 0.02, 0.03), SPOTTED, (-0.22, 0.045, 0.2))
paper(sketch(), 0.215, curl=0.03).put((-0.385, 0.02, 0.105), tilt=(0, -4))
for x, z in ((-0.49, 0.225), (-0.298, 0.238)):
    ball(0.007, BRASS, (x, 0.008, z))

# The stand with the paints, and the lamp by which the painter worked.
for z, y in STEPS:
    box((0.46, 0.13, 0.016), SPOTTED, (0.44, y, z - 0.008), edge=0.003)
    box((0.44, 0.01, 0.13), SPOTTED.but("#58402c"), (0.44, y - 0.03, z - 0.08))
    smears(0.22, 0.66, y - 0.04, z, 14)
    smears(0.22, 0.66, y - 0.065, z, 14, upright=True)
pots = {name: paint_pot(PAINTS[name]).put((x, STEPS[step][1] - 0.005, STEPS[step][0] + 0.01), tilt=(13, 0), scale=1.03)
        for name, (x, step) in POTS.items()}
GREEN = pots["green"].point()
gap = card(0.1, 0.1, BLACK, GREEN + Vector((0, 0, 0.035))).hide()
ring(0.04, 0.003, ENAMEL.but(PAINTS["green"]), (*GREEN.xy, STEPS[0][0]), tilt=(90, 0))
for name, (x, step) in POTS.items():
    z, y = STEPS[step]
    slip = prints.Print(150, 54, "#dccca0").write(name, (0, 0.02), 0.33, font=prints.HAND)
    card(0.062, 0.022, printed(slip.aged(0.6)), (x, y - 0.067, z - 0.011), tilt=(0, random.gauss(0, 3)))
jar_of_brushes().put((0.615, 0.05, STEPS[1][0]), scale=0.62)
table(0.5, 0.4, 0.7, SPOTTED).put((-0.6, 0.12, -0.93))
oil_lamp(watts=5).put((-0.585, 0.03, -0.23), scale=0.85)
small.palette().put((-0.45, 0.06, -0.215), tilt=(-75, 0), turn=20, size=0.2)
TIP = (0.345, -0.07, -0.175)
tool = brush().put(TIP, tilt=(0, 76))
load = lathe(curves.smooth([(0, 0), (0.008, 0.012), (0.011, 0.026), (0.01, 0.033)]),
             CHINA.but("#ffffff", dust=0, stains=0, glow=0.25)).put(TIP, tilt=(0, 76))

night_sky(brightness=1.8)
fill((-0.75, -0.8, 0.45), (0, 0, 0.03), 3.6, (1, 0.8, 0.55), size=0.4, spread=110)
fill((0.35, -0.9, 0.7), (0.42, 0, 0), 1.7, (1, 0.92, 0.85), size=0.5, spread=80)
fill((-0.7, 1.0, 0.5), (0.5, 0.3, -0.2), 7, size=0.5)

board = Board("Mothers_Painting", camera, look(0.06, vignette=0.35), **paints())
board.drawn("regions", colouring)
for name, pot in pots.items():
    board.sprite(f"paint_{name}", pot)
board.piece("brush1", tool, tip=TIP)
board.gather("brush1", board.piece("brush2", load, shadow=False))
board.zone("zone_set_paint_green", gap)
board.zone("zone_hint_molbert", canvas)
board.readout("Percent", (258, 452))
board.instruction("PUZZLE_MOTHERS_PAINTING")
board.exit("Atelier")
shoot()
