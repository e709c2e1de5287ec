"""Mother's lighter, which the player carries from the cellar of Sisters into Mothers."""
from kit import *
from mothers._wardrobe import lighter

night_sky(brightness=0)
icon("Mothers_Lighter", lighter(), tilt=(5, 12))
shoot()
