"""A birthday cake, for the lift in the kitchen and for the film with the cook."""
from kit import *

ICING = WAX.but("#f0e0d0", dust=0.3, stains=0.3)


@thing
def cake():
    lathe([(0, 0), (0.07, 0), (0.02, 0.02), (0.02, 0.05), (0.16, 0.06), (0.165, 0.07), (0, 0.07)], SILVER)
    lathe([(0.13, 0.07), (0.13, 0.17), (0.12, 0.18), (0, 0.18)], ICING)
    for z, colour in ((0.08, "#d88c94"), (0.178, "#d88c94")):
        beads(curves.level(curves.arc(0.128), z), 0.011, ICING.but(colour), closed=True)
    for x, y in curves.arc(0.132, steps=12):
        ball(0.012, ENAMEL, (x, y, 0.13))
    for x, y in curves.arc(0.085, steps=10):
        tube([(x, y, 0.18), (x, y, 0.26)], 0.005, WAX)
