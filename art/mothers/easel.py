"""The easel: Laurel's portrait, drawn and never coloured, and the paints that were laid out for it."""
import cv2
import numpy as np

from kit import *
from mothers._look import CRIMSON, look
from mothers._portraits import PAINTS, drawing, paint_pot, portrait, regions, sketch, stretched
from studio import zones
from studio.cutting import Cutout
from studio.output import control
from workshop.documents import element
from workshop.pictures import blur

CANVAS, LIFT = 0.42, 0.04  # a metre is 1000 units of the screen
POTS = dict(zip(PAINTS, ((0.29, 0.135), (0.41, 0.135), (0.53, 0.135), (0.29, -0.025), (0.41, -0.025), (0.53, -0.025),
                         (0.29, -0.185))))
SPOTTED = PINE.but("#a07848", tile=0.3, stains=0.9)


def strips(pixels, origin, high=6):
    """Areas to click are convex, and a region is not. Together the regions' strips leave no gap."""
    for top in range(0, len(pixels), high):
        row = np.pad(pixels[min(top + high // 2, len(pixels) - 1)], 1)
        for left, right in np.flatnonzero(row[1:] != row[:-1]).reshape(-1, 2):
            corners = np.array([(left, top), (right, top), (right, top + high), (left, top + high)]) - origin
            yield element("Senszone", *(element("Vector", x=x, y=y) for x, y in corners.tolist()))


def colouring(panel):
    """Each region twice: as bare as the render shows it, and painted, in the same light."""
    corners = camera.project(canvas.children[1].corners())
    (left, top), (right, bottom) = corners.min(axis=0).round().astype(int), corners.max(axis=0).round().astype(int)

    def fitted(picture):
        return cv2.resize(picture, (right - left, bottom - top), interpolation=cv2.INTER_AREA)

    bare = panel.sitting.bare(None).picture[top:bottom, left:right]
    light = blur(bare, 30) / np.percentile(bare, 90)
    painted = (fitted(portrait("laurel")) * light ** 0.6).clip(0, 1)
    masks = [(colour, fitted(mask)) for colour, mask in regions("laurel")]
    owner = np.argmax([mask for _, mask in masks], axis=0) + 1
    for number, (colour, mask) in enumerate(masks, 1):
        middle = zones.heart(owner == number)
        origin = middle + (left, top)
        region = panel.output.sprite(f"white_{number}", Cutout.of(bare, mask, left, top), origin, sort=1)
        yield control(f"white_{number}", panel.output.model(f"white_{number}", region, *strips(owner == number, middle)),
                      origin)
        # The paint overlaps by a hair, or the bare canvas would show in the seams.
        name, paint = f"true_{colour}_{number}", Cutout.of(painted, (mask * 3).clip(0, 1), left, top)
        yield control(name, panel.output.model(name, panel.output.sprite(name, paint, origin, sort=2)), origin, hide=True)


@thing
def brush():
    """Its tip is the origin."""
    lathe(curves.smooth([(0.007, 0.065), (0.0095, 0.1), (0.004, 0.21), (0, 0.212)]), ENAMEL.but("#a02420"))
    lathe([(0.0085, 0.04), (0.0075, 0.068)], SILVER)
    lathe(curves.smooth([(0, 0.002), (0.007, 0.014), (0.0095, 0.028), (0.008, 0.042)]), CLOTH.but("#c8a868"), flutes=8)


camera = Camera.facing((0, 0, 0), width=1.28)
hanging(1.7, 1.1, CRIMSON.but("#a8303a"), folds=13).put((-0.85, 0.16, 0.55))
for side in (-1, 1):
    beam((side * 0.2 - 0.03, 0.05, -0.5), (side * 0.1 - 0.03, 0.05, 0.5), 0.045, 0.03, SPOTTED)
box((1.3, 0.09, 0.03), SPOTTED, (0, -0.01, LIFT - 0.281), edge=0.005)
canvas = stretched(drawing(), CANVAS).put((-0.03, 0, LIFT))
study = paper(sketch(), 0.25, curl=0.008).put((-0.43, 0.02, 0.1), tilt=(0, -3))
box((0.3, 0.012, 0.39), SPOTTED.but("#6c4c30"), (-0.43, 0.04, 0.1), tilt=(0, -1))
box((0.2, 0.02, 0.04), SPOTTED, (-0.25, 0.06, 0.2))
for x, z in ((-0.55, 0.243), (-0.325, 0.255)):
    ball(0.008, BRASS, (x, 0.012, z))
small.palette().stand((-0.33, -0.02, LIFT - 0.266), size=0.14, tilt=(-10, 14))

# The rack. Its pots are tipped towards the painter.
box((0.39, 0.012, 0.53), SPOTTED.but("#6c4c30"), (0.41, 0.07, 0.03))
moulding(curves.rectangle(0.4, 0.54), 0.014, 0.05, SPOTTED, (0.41, 0.07, 0.03))
for z in (0.125, -0.035, -0.195):
    box((0.38, 0.1, 0.012), SPOTTED, (0.41, 0.02, z - 0.018))
for _ in range(70):
    x, z = random.uniform(-0.62, 0.62), LIFT - 0.281 + random.uniform(-0.012, 0.012)
    ball((random.uniform(0.002, 0.008), 0.001, random.uniform(0.002, 0.005)),
         ENAMEL.but(random.choice([*PAINTS.values()])), (x, -0.055, z))
pots = {name: paint_pot(PAINTS[name]).put((x, 0.02, z), tilt=(38, 0), scale=1.1) for name, (x, z) in POTS.items()}
gap = disc(0.05, 0.002, BLACK, (POTS["green"][0], 0, POTS["green"][1] + 0.03)).hide()
ring(0.036, 0.003, ENAMEL.but(PAINTS["green"]), (POTS["green"][0], 0.062, POTS["green"][1] + 0.035))
lettering("green", 0.016, CHINA, (POTS["green"][0], 0.063, POTS["green"][1] + 0.035), prints.HAND)
TIP = (0.39, -0.06, -0.2)
tool = brush().put(TIP, tilt=(0, 62))
load = lathe(curves.smooth([(0, 0), (0.008, 0.012), (0.011, 0.026), (0.01, 0.033)]),
             CHINA.but("#ffffff", dust=0, stains=0, glow=0.25)).put(TIP, tilt=(0, 62))

night_sky()
fill((-0.6, -1.3, 0.8), (0, 0, 0), 9, (1, 0.82, 0.55), size=1)
fill((0.8, -1.3, 0.5), (0.2, 0, 0), 4.5, (0.85, 0.95, 1), size=1)

colours = {"white": "#ffffff", **PAINTS}
board = Board("Mothers_Painting", camera, look(0.04, vignette=0.15), NUM_COLOR=len(colours),
              **{f"name_color{number}": name for number, name in enumerate(colours)},
              **{f"long_color{number}": "FF" + value[1:].upper() for number, value in enumerate(colours.values())})
board.drawn("regions", colouring)
for name, pot in pots.items():
    board.piece(f"paint_{name}", pot)
board.piece("brush1", tool, tip=TIP)
board.gather("brush1", board.piece("brush2", load, shadow=False))
board.zone("zone_set_paint_green", gap)
board.zone("zone_hint_molbert", canvas)
board.readout("Percent", (210, 452))
board.instruction("PUZZLE_MOTHERS_PAINTING")
board.exit("Atelier")
shoot()
