"""The postman, with the street lamp behind him and his face under his cap."""
from kit import *

SERGE, SKIN = CLOTH.but("#2c3854", roughness=0.45), IVORY.but("#a48068", dark="#7c5848", roughness=0.5)


@thing
def _head():
    """Around its middle."""
    blob([[(0, 0, 0.02, 0.085), (0, -0.012, -0.04, 0.07), (0, -0.035, -0.085, 0.035)],
          [(0, -0.078, 0.015, 0.011), (0, -0.098, -0.028, 0.017)]], SKIN)
    for side in (-1, 1):
        ball((0.012, 0.02, 0.028), SKIN, (side * 0.085, 0.005, -0.005))
        tube([(0, -0.09, -0.048), (side * 0.03, -0.084, -0.06), (side * 0.062, -0.066, -0.062)], (0.012, 0.016, 0.003),
             CLOTH.but("#a8a49c"))
        ring(0.021, 0.002, BRASS, (side * 0.032, -0.09, 0.006))
        disc(0.02, 0.002, glowing("#8ca0b8", 0.1), (side * 0.032, -0.089, 0.006))  # all that is seen of his eyes
    lathe(curves.smooth([(0.092, 0.035), (0.094, 0.075), (0.118, 0.11), (0.1, 0.128), (0, 0.135)], steps=3), SERGE)
    lathe([(0.096, 0.04), (0.097, 0.062)], VELVET)
    slab(curves.arc((0.095, 0.1), 180, 360, 16), 0.006, BLACK, (0, -0.05, 0.052), tilt=(-80, 0))
    small.star_brooch(BRASS).put((0, -0.108, 0.092), tilt=(20, 0), scale=0.7)


@thing
def postman():
    """`letter` is his hand with the letter, held out before him."""
    cape = curves.smooth([(0.4, 0.75), (0.34, 1.1), (0.27, 1.38), (0.2, 1.47), (0.085, 1.52)])
    lathe(cape, SERGE, flutes=14, depth=0.12, scale=(1, 0.68, 1))
    lathe([(0.3, 0.4), (0.25, 1)], SERGE, flutes=9, scale=(1, 0.7, 1))
    lathe([(0.085, 1.5), (0.095, 1.55), (0.125, 1.61)], SERGE, (0, 0.015, 0))
    for side in (-1, 1):
        tube([(side * 0.1, 0, 0), (side * 0.1, 0, 0.5)], 0.075, BLACK)
        for y, z in ((-0.165, 1.42), (-0.2, 1.31), (-0.22, 1.2), (-0.235, 1.09)):
            ball((0.013, 0.007, 0.013), BRASS, (side * 0.055, y, z))
    tube([(0.15, -0.06, 1.49), (0.08, -0.195, 1.36), (-0.14, -0.215, 1.12), (-0.3, -0.18, 0.95)], 0.018, LEATHER,
         sides=4)
    box((0.34, 0.12, 0.28), LEATHER, (-0.3, -0.2, 0.82), edge=0.03, turn=-30)
    _head().put((0, -0.01, 1.66), tilt=(7, 0))
    with Thing() as letter:
        tube([(0.2, -0.05, 1.33), (0.17, -0.25, 1.17), (0.06, -0.5, 1.2)], (0.07, 0.055, 0.042), SERGE)
        ball((0.04, 0.055, 0.035), LEATHER, (0.05, -0.54, 1.2))
        tube([(0.06, -0.55, 1.21), (0.05, -0.6, 1.23), (0.035, -0.6, 1.255)], 0.012, LEATHER)
        box((0.19, 0.003, 0.125), printed(prints.address("To the child\nin the lodge")), (0.01, -0.582, 1.3),
            tilt=(0, -7))
    return {"letter": letter}
