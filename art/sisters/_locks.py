"""Parts of the locks that Father made, and things on his workbench."""
import numpy as np

from kit import *

CHASED = pattern("damask", "#d8a458", "#80542c", "#f0cc84", width=0.075, metal=0.7, roughness=0.36, stains=0.6)
BLUED = STEEL.but("#8c98b0", dark="#3c4458")


@thing
def screw_head(radius=0.006, metal=STEEL):
    """The head of a screw, for a surface that faces the front."""
    ball((radius, radius * 0.5, radius), metal)
    box((radius * 1.9, radius * 0.3, radius * 0.3), BLACK, (0, -radius * 0.4, 0), tilt=(0, random.uniform(0, 180)))


@thing
def wheel(radius, teeth, metal=BRASS):
    """A clockwork wheel with fine teeth and five spokes, upright, with its axle at the origin."""
    rim = curves.arc(radius, steps=4 * teeth)
    rim[0::4] *= 0.88
    rim[1::4] *= 0.88
    gaps = [[*curves.arc(radius * 0.7, start + 8, start + 64, 7), *curves.arc(radius * 0.28, start + 54, start + 18, 3)]
            for start in range(0, 360, 72)]
    slab(rim, radius * 0.1, metal, holes=gaps)
    screw_head(radius * 0.18, BLUED).put((0, -radius * 0.06, 0))


def blueprint():
    sheet, white = prints.Print(700, 520, "#34588c"), "#c8d8e4"
    for step in np.arange(-0.5, 0.5, 0.04):
        for ends in ([(step, -1), (step, 1)], [(-1, step), (1, step)]):
            sheet.line(ends, 0.001, white, strength=0.2)
    for x, y, radius in ((-0.3, 0.16, 0.13), (-0.13, 0.24, 0.07), (0.28, 0.14, 0.15), (0.3, -0.18, 0.1),
                         (-0.32, -0.18, 0.11)):
        sheet.line(curves.star(radius, radius * 0.88, 20) + (x, y), 0.003, white, True)
        sheet.line(curves.arc(radius * 0.6, middle=(x, y)), 0.002, white, True)
        for arm in ((radius * 1.25, 0), (0, radius * 1.25)):
            sheet.line([np.subtract((x, y), arm), np.add((x, y), arm)], 0.0015, white, strength=0.7)
    sheet.write("No. 14. To open from neither side", (-0.12, -0.325), 0.04, white, prints.HAND)
    return sheet.border(0.015, 0.003, white).aged(0.7)


@thing
def opened_lock():
    """A lock without its cover, so that its bolt, levers and wheel can be seen."""
    outline = curves.smooth(curves.rectangle(0.15, 0.11).repeat(2, axis=0), True)
    slab(outline, 0.004, CHASED, (0, 0.012, 0))
    moulding(curves.rectangle(0.155, 0.115), 0.006, 0.024, IRON, (0, 0.012, 0))
    box((0.15, 0.012, 0.022), BLUED, (0.03, 0, 0.03))
    for number in range(3):
        slab(curves.smooth([(0, 0), (0.03, 0.014), (0.07, 0.008), (0.072, -0.014), (0.03, -0.012)], True), 0.002,
             (BRASS, COPPER, GOLD)[number], (-0.055, 0.006 - number * 0.004, -0.01), tilt=(0, number * 14 - 4))
    screw_head().put((-0.05, -0.005, -0.01))
    wheel(0.028, 18).put((0.04, -0.002, -0.018))
    small.spring().put((-0.035, -0.008, 0.03), tilt=(0, 90), size=0.05)


@thing
def file():
    box((0.014, 0.004, 0.13), STEEL.but("#88888c", grain="weave", tile=0.04, relief=0.8), (0, 0, 0.065))
    lathe(curves.smooth([(0, -0.085), (0.012, -0.075), (0.011, -0.03), (0.007, -0.012)]), PINE)
    lathe([(0.008, -0.014), (0.008, 0), (0, 0)], BRASS)


@thing
def cold_tea():
    china = pattern("sprigs", "#e4dccc", "#486088", "#b06870", width=0.07, roughness=0.15)
    lathe(curves.smooth([(0, 0.004), (0.04, 0.004), (0.07, 0.016), (0.072, 0.014), (0.04, 0)]), china)
    lathe(curves.smooth([(0.02, 0.005), (0.038, 0.025), (0.046, 0.06), (0.043, 0.06), (0.034, 0.025)]), china)
    lathe([(0.041, 0.044), (0, 0.044)], ENAMEL.but("#4c2810", roughness=0.08))
    for radius, z in ((0.045, 0.061), (0.071, 0.016)):
        ring(radius, 0.0015, GOLD, (0, 0, z), tilt=(90, 0))
    ring(0.015, 0.004, CHINA, (0.055, 0, 0.04))
