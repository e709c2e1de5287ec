"""Coverings for the walls of the play-room: striped wallpaper, painted boards, and a frieze."""
from flat.faces import EMBLEMS
from kit import *

STRIPES = wallpaper("stripes", "#a89870", "#3c6470", "#a04030", width=0.42, damp=0.7)
BOARDS = PAINT.but("#4c7478", dark="#28383c", damp=0.3)
SIGNS = f"/usr/share/fonts/{EMBLEMS.file}"


def circus():
    """The material of a frieze of circus animals, 0.46 metres high."""
    band = prints.Print(1500, 250, "#e0cc98", repeats=True)
    for number, act in enumerate("🐘🎪🐎🐒🎠🐅"):
        x = (number - 2.5) / 6
        band.fill(curves.arc(0.052, middle=(x, -0.008)), ("#e8a840", "#88b0b0", "#e09078")[number % 3])
        for shift in (0, 0.0008):
            band.write(act, (x + shift, -0.008), 0.092, "#401418", SIGNS)
        band.fill(curves.star(0.014, 0.006) + (x + 1 / 12, -0.01), "#b02820")
    for number in range(48):
        band.fill(curves.arc((1 / 96, 0.024), middle=(number / 48, band.top)), ("#a82420", "#d8a038")[number % 2])
    band.line([(-0.5, 0.004 - band.top), (0.5, 0.004 - band.top)], 0.012, "#a82420")
    return printed(band.aged(0.7), (2.76, 0.46), damp=0.4)
