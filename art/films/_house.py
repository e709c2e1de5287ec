"""The twins' house by night, of which two films tell: with somebody who waits up, and quite dark."""
import numpy as np

from cinema import *

lit, dark = (Plate(picture(f"img/loading/{name}.jpg"), horizon=470) for name in ("house", "dark"))
below_moon = dark.pixels[200:]  # there is still some light behind its curtains
below_moon[:] = np.minimum(below_moon, below_moon[..., 2:] * (0.8, 0.9, 1))
