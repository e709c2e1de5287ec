"""The twin who walks up the hill, and looks round to see whether the player follows."""
from kit.people import *
from kit.people.actions import in_step

walker = twin("coat", 19)
portray("twin-walks-uphill", walker, going(WALK, walker.body(), arms_aside(9), looks(bowed=-6)), turn=172)
halts = combined(in_step(WALK, 0), arms_aside(9))
stopped = combined(halts, looks(bowed=-6))
back = combined(halts, hips(turned=-26), looks(-84, 9), eyes(-18, 4), calm())
portray("twin-looks-round", walker, {0: stopped, 0.7: back, 2.2: back, 2.8: stopped}, turn=172)
