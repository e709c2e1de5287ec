"""Who is on the photographs in the rooms: the twins, and the boy from the lodge."""
from kit.people import *

still = after(standing(), calm())
portray("twin-for-album", twin("dark"), after(still, looks(bowed=2, leaning=3)), near=True, low=0.3)
portray("boy-for-album", boy(), after(still, looks(turned=-8, leaning=-5)), near=True, low=0.3)
