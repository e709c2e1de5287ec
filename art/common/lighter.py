"""Mother's lighter, which the player carries from the cellar of Sisters into Mothers."""
from kit import *

night_sky(brightness=0)
icon("Mothers_Lighter", small.lighter(), tilt=(5, 12))
shoot()
