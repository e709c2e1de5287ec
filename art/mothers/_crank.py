"""The handle of Mother's card box."""
from kit import *


@thing
def crank():
    """The handle, upright and centred on the origin, 14 cm across. Its square end is on the left, and its ivory grip on
    the right."""
    box((0.03, 0.013, 0.013), STEEL, (-0.058, 0, 0.035))
    tube([(-0.045, 0, 0.035), (-0.018, 0, 0.035), (-0.004, 0, 0.018), (-0.012, 0, -0.018), (0.002, 0, -0.035),
          (0.02, 0, -0.035)], 0.006, GOLD)
    ball(0.01, GOLD, (-0.042, 0, 0.035))
    lathe(curves.smooth([(0, 0), (0.009, 0.002), (0.008, 0.012), (0.015, 0.04), (0.008, 0.056), (0, 0.058)]), IVORY,
          (0.014, 0, -0.035), tilt=(0, 90))
