"""The twins in films/cut_out.py, who stare at the viewer with wide eyes."""
from kit.people import *

stares = combined(standing(), arms_aside(7), looks(bowed=9), eyes(0, -8),
                  calm(eye_left_opened_up=1, eyebrows_left_inner_up=0.1))
portray("twin-stares", twin(), stares)
portray("twin-stares-from-near", twin(), {0: stares, 0.8: combined(stares, looks(leaning=12))}, near=True)
