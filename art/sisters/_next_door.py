"""Parts of rooms that are also seen from the next room, through an open door."""
import numpy as np

from kit import *
from sisters._belongings import block_of_ice
from sisters._swallows import BREAST, SWALLOW

LIMED = BRICK.but("#c0b4a8", dark="#847068", stains=0.45, relief=0.5)
GREEN = PAINT.but("#5c7868", dark="#2c3c34")
ZINC = STEEL.but("#98a0a4", metal=0.3, roughness=0.5)
PANELLED = OAK.but("#7c5434")
DARK_PANELLING = MAHOGANY.but("#784434")


def ochre_paper():
    """The wallpaper of the servants' passage."""
    return wallpaper("stripes", "#a89468", "#847048", "#8c5450", width=0.22)


def paper_with_birds():
    """The wallpaper of the landing."""
    sheet = prints.Print(384, 576, "#70485c", repeats=True)
    for at, side in (((-0.25, 0.375), 1), ((0.25, -0.375), -1)):
        for outline, colour in ((SWALLOW, "#b8987c"), (BREAST, "#e0ccb0")):
            sheet.fill(curves.smooth(outline, True) * (side * 0.34, 0.34) + at, colour)
        twig = curves.smooth([(0, -0.3), (0.06, -0.1), (-0.03, 0.1), (0.04, 0.3)]) * (side, 1) + np.multiply(at,
                                                                                                             (-1, 1))
        sheet.line(twig, 0.012, "#48283c")
        for number, spot in enumerate(twig[1::2]):
            sheet.fill(curves.arc((0.05, 0.022), middle=spot + ((-1) ** number * 0.055, 0.015)), "#48283c")
            if number % 3 == 0:
                sheet.fill(curves.arc(0.02, middle=spot), "#c07884")
    return printed(sheet.aged(0.5), (0.44, 0.66), damp=0.8, stains=0.6, roughness=0.65)


@thing
def walls_beyond(paper, panelled=False):
    """Three walls behind an open door. They look like the next room, and hide the dark passage that `Wall.door` makes.
    Put them on the wall at the same place as the door."""
    for width, at, turn in ((1.5, (0, 1.46), 0), (1.4, (-0.74, 0.74), 90), (1.4, (0.74, 0.74), 90)):
        card(width, 3, paper, (*at, 1.5), turn=turn)
        if panelled:
            box((width, 0.03, 1.05), PANELLED, (*at, 0.525), turn=turn)


@thing
def brick_floor(width, depth):
    bricks = BRICK.but("#80584c", roughness=0.3, relief=0.4)
    masonry(width, depth, 0.06, bricks, (0.24, 0.12)).put((0, -depth / 2, -0.035), tilt=(-90, 0))


@thing
def icebox():
    chest = cupboard(0.78, 1.15, 0.5, wood=OAK, foot=0.12)
    card(0.7, 0.9, ZINC, (0, -0.03, 0.62))
    leaf = chest.doors[0]
    for z in (-0.3, 0.3):
        box((0.26, 0.012, 0.04), BRASS, leaf.point(0.12, -0.02, z)).into(leaf)
    box((0.16, 0.03, 0.035), BRASS, leaf.point(0.64, -0.03, 0.03)).into(leaf)
    card(0.24, 0.13, printed(prints.label("Ice", "#d8d8d0", "#243868")), leaf.point(0.36, -0.02, 0.24)).into(leaf)
    small.bottle("Milk", "#b8b8a8", 16).put((-0.18, -0.3, 0.17), size=0.26)
    return {"leaf": leaf, "shelf": chest.shelves[1]}


def fill_icebox(icebox):
    """Puts things into the icebox and on top of it. Returns the two items that the player can take: the ice inside,
    which is hidden at first, and the matches on top."""
    ice = block_of_ice().put(icebox.point(0.06, -0.35, icebox.shelf + 0.002), turn=15, scale=1.35).hide()
    small.flat_iron().stand(icebox.point(-0.22, -0.3, 1.15), turn=20, size=0.24)
    candlestick(watts=0, wax=0.05).stand(icebox.point(0.28, -0.2, 1.15), scale=1.3)
    return ice, small.matchbox().stand(icebox.point(0.06, -0.42, 1.15), turn=18, tilt=(62, -8), size=0.26)
