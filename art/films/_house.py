"""Two pictures of the twins' house at night: `lit` has lit windows, and `dark` has none."""
import numpy as np

from cinema import *

lit, dark = (Plate(picture(f"img/loading/{name}.jpg"), horizon=470) for name in ("house", "dark"))
# The dark picture still shows some warm light behind the curtains. Remove it everywhere below the moon.
below_moon = dark.pixels[200:]
below_moon[:] = np.minimum(below_moon, below_moon[..., 2:] * (0.8, 0.9, 1))
