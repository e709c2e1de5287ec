"""The lighter of the twins' mother. The player gets it at the end of the chapter Sisters, and uses it in the chapter
Mothers."""
from kit import *

night_sky(brightness=0)
icon("Mothers_Lighter", small.lighter(), tilt=(5, 12))
shoot()
