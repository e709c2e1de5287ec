"""The hair dryer on its towel, and Father's note on how to set it."""
import numpy as np

from kit import *
from sisters._bath import rag
from sisters._dryer import HINGE, handle, open_dryer

NOTE = "Holly wants it hot and slow,\nHeather cold and fast.\nMeet halfway, girls.\nThen switch it on."
SLOT = (0.16, 0.37), 0.01  # from where to where the slider runs, and how high
# Where the parts lie about, in pixels.
STREWN = {"fan": (685, 495), "heater": (150, 350), "motor": (270, 490), "grille": (60, 435), "coil": (160, 445),
          "fuse": (690, 365), "pinion": (300, 565)}


def caption(text, x, z):
    lettering(text, 0.0125, IVORY.but("#f0e0c0", dust=0, stains=0), (x, -0.002, z), font=prints.CAPITALS)


@thing
def pointer():
    disc(0.024, 0.012, BRASS)
    slab([(0, 0.036), (0.011, 0), (0.008, -0.024), (-0.008, -0.024), (-0.011, 0)], 0.016, IVORY, (0, -0.012, 0))
    tube([(0, -0.02, 0.006), (0, -0.02, 0.03)], 0.0018, ENAMEL)


camera = Camera.facing((0, 0, 0), width=1.0)
box((1.3, 0.04, 0.8), MARBLE.but("#8c9088", dark="#4c5450", tile=0.5), (0, 0.08, 0))
rag(0.62, 0.5, pattern("stripes", "#4c7068", "#385850", "#a09878", width=0.13), 0.008).put((-0.19, 0.05, 0.01), tilt=(90, 3))
dryer = open_dryer().put((-0.11, 0, 0.115), scale=1.1)
grip = handle().put(dryer.point(*HINGE), tilt=(0, 42), scale=1.1)
tube([(-0.005, 0.03, 0.08), (0.05, 0.03, 0.05), (0.07, 0.03, 0.13), (0.12, 0.03, 0.12)], 0.005, ROPE.but("#6c4038"))

# Father gave it a box of switches, as he would a railway.
box((0.31, 0.05, 0.26), WALNUT.but(tile=0.25), (0.265, 0.03, 0.085), edge=0.008)
box((0.28, 0.006, 0.23), BLACK.but("#201c20", roughness=0.5), (0.265, 0.003, 0.085))
moulding(curves.rectangle(0.29, 0.24), 0.008, 0.006, BRASS, (0.265, 0, 0.085))
heat, power = pointer().put((0.205, -0.006, 0.115), tilt=(0, -50)), pointer().put((0.34, -0.006, 0.115), tilt=(0, -35))
for text, x, z in (("cold", 0.158, 0.152), ("warm", 0.205, 0.174), ("hot", 0.25, 0.152), ("off", 0.312, 0.164),
                   ("on", 0.368, 0.164), ("slow", 0.165, 0.055), ("fast", 0.368, 0.055), ("M", 0.265, -0.016)):
    caption(text, x, z)
(left, right), height = SLOT
box((right - left + 0.016, 0.004, 0.012), BRASS, ((left + right) / 2, -0.001, height))
box((right - left + 0.008, 0.005, 0.005), BLACK, ((left + right) / 2, -0.002, height))
for x in np.linspace(left, right, 5):
    box((0.003, 0.003, 0.012), IVORY, (x, -0.001, height + 0.028))
with Thing() as slider:
    box((0.034, 0.016, 0.038), IVORY, edge=0.005)
    box((0.003, 0.018, 0.034), ENAMEL)
slider.put((left, -0.014, height))

paper(prints.label(NOTE, "#e4d8bc", font=prints.HAND, width=520, height=250), 0.29, curl=0.02).put((0.27, 0.05, -0.122),
                                                                                               tilt=(0, -2))
for tool, at, tilt, size in ((small.screwdriver(), (0.465, 0.045, 0.08), 8, 0.22), (small.comb(), (-0.45, 0.035, 0.22), 35, 0.11),
                             (small.bow("#4c8858"), (0.46, 0.045, -0.12), 20, 0.06),
                             (small.bow("#9060a0"), (0.06, 0.04, 0.225), -25, 0.06),
                             (small.screw(), (0.455, 0.05, 0.23), 70, 0.04)):
    tool.put(at, tilt=(0, tilt), size=size)
Lamp((-0.35, -0.6, 0.45), 14)
fill((0.7, -0.7, 0.1), (0, 0, 0), 5)

board = Board("Sisters_hairdryer", camera)
board.switch("switch_ruchka", grip, grip.turned(y=-42), grip.turned(y=32), RightValue=2)
board.switch("switch_heat", heat, heat.turned(y=50), heat.turned(y=100), RightValue=2)
board.switch("switch_power", power, power.turned(y=70), RightValue=2)
board.piece("controller_speed", slider, animation="Sisters_hairdryer_speed", RightValue=50, InitialValue=0, Grid=25)
board.track("Sisters_hairdryer_speed", (left, -0.014, height), (right, -0.014, height))
for name, part in dryer.parts.items():
    board.piece(f"item_{name}", part)
    x, y = STREWN[name]
    board.place(f"InitialPosition_{name}", card(0.01, 0.01, BLACK, ((x - 640) / 1280, 0, (360 - y) / 1280)).hide())
board.place("ItemMoveRect", card(0.99, 0.44, BLACK, (0, 0, 0.025)).hide())
board.instruction("PUZZLE_SISTERS_HAIRDRYER")
board.exit("bathroom")
shoot()
