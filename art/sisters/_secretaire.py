"""The writing desk of the study, with its flap let down, and the wallpaper behind it."""
import numpy as np

from kit import *

WIDTH, DEPTH, DESK, SHELF, TOP = 1.5, 0.3, 0.76, 0.85, 1.15
HOLES = (-0.63, -0.46, -0.29, 0.29, 0.46, 0.63)  # x of the pigeonholes' middles
SPLIT = 0.985  # the height of the shelf in the pigeonholes at x = -0.46 and 0.46
WOOD = WALNUT.but("#84583a", dark="#2e1c12", tile=0.4, stains=0.7)
CURTAIN = pattern("sprigs", "#84444c", "#542c34", "#b89068", width=0.2)


def study_paper():
    """Ink-blue wallpaper with a gilt lattice, in which keyholes and stars alternate."""
    sheet, gilt = prints.Print(384, 576, "#34486c", repeats=True), "#c0a068"
    rise = np.linspace(-sheet.top, sheet.top, 60)
    for side in (-1, 1):
        vine = np.stack([side * (0.25 + 0.23 * np.cos(rise / sheet.top * np.pi)), rise], axis=1)
        sheet.line(vine, 0.07, "#24304c").line(vine, 0.016, gilt, strength=0.8)
    shield = curves.mirrored([(0, 0.3), (0.05, 0.2), (0.15, 0.14), (0.12, 0), (0.15, -0.13), (0.05, -0.2), (0, -0.3)])
    sheet.fill(curves.smooth(shield, True), gilt, 0.75)
    sheet.fill([*curves.arc(0.05, -55, 235, 14, (0, 0.05)), (-0.05, -0.12), (0.05, -0.12)], "#24304c")
    sheet.fill(curves.star(0.17, 0.06, 8) + (0.5, sheet.top), "#7488a8")
    sheet.fill(curves.arc(0.04, middle=(0.5, sheet.top)), gilt)
    return printed(sheet.aged(0.4), (0.24, 0.36), damp=0.6, stains=0.5, roughness=0.65)


def _arch(x, width, drop):
    """The board at the top of a pigeonhole, with an arch cut out of its lower edge."""
    opening = curves.arc((width / 2 - 0.006, drop * 0.75), 0, 180, 20, (0, -drop))
    slab([(-width / 2, -drop), (-width / 2, 0), (width / 2, 0), (width / 2, -drop), *opening], 0.008, BURL,
         (x, -DEPTH, TOP - 0.03))
    tube(curves.upright(opening), 0.003, BRASS, (x, -DEPTH - 0.005, TOP - 0.03))


def _case():
    box((WIDTH, 0.02, TOP - DESK), WALNUT, (0, -0.12, (TOP + DESK) / 2))
    box((WIDTH + 0.07, DEPTH + 0.03, 0.028), WOOD, (0, -DEPTH / 2 - 0.01, TOP - 0.014), edge=0.007)
    beads([(side * WIDTH / 2, -DEPTH - 0.026, TOP - 0.02) for side in (-1, 1)], 0.004, BRASS)
    box((WIDTH, DEPTH, 0.012), WOOD, (0, -DEPTH / 2, SHELF - 0.006), edge=0.003)
    cheek = curves.smooth([(0, 0), (0, 0), (0.5, 0), (0.5, 0), (0.47, 0.07), (0.37, 0.15), (0.335, 0.3), (0.32, 0.365),
                           (0.32, 0.365), (0, 0.365), (0, 0.365)], closed=True)
    for side in (-1, 1):
        slab(cheek, 0.028, WOOD, (side * (WIDTH / 2 - 0.014), 0, DESK), turn=-90)
        box((0.06, DEPTH, TOP - DESK), WOOD, (side * 0.178, -DEPTH / 2, (TOP + DESK) / 2 - 0.01))
        turned_post(TOP - SHELF - 0.03, 0.019, BURL, (side * 0.178, -DEPTH - 0.018, SHELF))
        box((0.056, 0.04, SHELF - DESK), BURL, (side * 0.178, -DEPTH - 0.018, (SHELF + DESK) / 2))
        for x in (0.375, 0.545):
            box((0.01, DEPTH, TOP - SHELF - 0.01), WOOD, (side * x, -DEPTH / 2, (TOP + SHELF) / 2 - 0.005))
        box((0.17, DEPTH, 0.009), WOOD, (side * 0.46, -DEPTH / 2, SPLIT - 0.005))
    for x in HOLES:
        _arch(x, 0.17, 0.04)
    _arch(0, 0.3, 0.07)
    card(0.3, 0.3, pattern("damask", "#6c3840", "#9c6860", width=0.14), (0, -0.135, 1))


def _flap():
    box((WIDTH, 0.86, 0.03), WOOD, (0, -0.43, DESK - 0.015), edge=0.008)
    leather = prints.Print(700, 220, "#38503c").border(0.012, 0.003, "#c09c54").border(0.02, 0.0015, "#c09c54")
    for x, y in curves.rectangle(0.92, 0.235):
        leather.fill(curves.star(0.014, 0.005, 4) + (x, y), "#c09c54")
    card(1.3, 0.41, printed(leather.aged(), roughness=0.45, stains=0.8, dust=0.15), (0, -0.615, DESK + 0.0005),
         tilt=(-90, 0))
    chest_of_drawers(WIDTH - 0.08, DESK - 0.03, 0.5, rows=3, wood=WOOD)


@thing
def secretaire():
    """The writing desk. `drawers` are its five small drawers, from left to right."""
    _case()
    _flap()
    places = ((-0.595, 0.24), (-0.335, 0.24), (0, 0.28), (0.335, 0.24), (0.595, 0.24))
    return {"drawers": [drawer(width, 0.072, 0.17, BURL, VELVET.but("#5c3038")).put((x, -DEPTH, DESK + 0.039))
                        for x, width in places]}
