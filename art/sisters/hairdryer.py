"""The hair dryer on its towel, and Father's note on how to set it."""
import numpy as np

from kit import *
from sisters._bath import rag, towelling
from sisters._dryer import HINGE, cover, handle, open_dryer
from sisters._locks import CHASED, screw_head

NOTE = "Holly wants it hot and slow,\nHeather cold and fast.\nMeet halfway, girls.\nThen switch it on."
SLOT = (0.175, 0.365), 0.012  # the slider's slot: x of its two ends, and its z
# Where the loose parts lie, in pixels.
STREWN = {"fan": (672, 470), "heater": (150, 345), "motor": (275, 470), "grille": (62, 420), "coil": (165, 435),
          "fuse": (690, 350), "pinion": (285, 350)}
BAKELITE = EBONY.but("#48281c", roughness=0.2, dust=0)


def caption(text, x, z):
    lettering(text, 0.0135, BLACK.but("#201410", roughness=0.9), (x, -0.001, z), font=prints.CAPITALS)


@thing
def pointer():
    lathe([(0.027, 0), (0.026, 0.008), (0.02, 0.014), (0, 0.015)], BAKELITE, flutes=14, depth=0.1, tilt=(90, 0))
    slab(curves.smooth(curves.mirrored([(0, 0.038), (0.009, 0.006), (0.008, -0.022), (0, -0.026)]), True), 0.016,
         BAKELITE, (0, -0.018, 0))
    tube([(0, -0.026, 0.002), (0, -0.026, 0.032)], 0.002, CHINA)


@thing
def switch_box():
    """The box with the dryer's switches, without its moving parts. It is built in its final place, not at the
    origin."""
    box((0.315, 0.06, 0.265), MAHOGANY.but(tile=0.25), (0.27, 0.036, 0.085), edge=0.01)
    box((0.28, 0.006, 0.23), IVORY.but("#d8c8a0", dark="#b8a078", tile=0.3, stains=0.5, dust=0), (0.27, 0.003, 0.085))
    moulding(curves.rectangle(0.292, 0.242), 0.009, 0.007, BRASS, (0.27, 0.002, 0.085))
    for x, z in curves.rectangle(0.25, 0.2, (0.27, 0.085)):
        screw_head(0.005, BRASS).put((x, 0, z))
    for x, marks in ((0.212, (-50, 0, 50)), (0.34, (-35, 35))):
        disc(0.033, 0.003, CHASED, (x, -0.001, 0.11))
        for across, up in (curves.arc(0.042, 90 - mark, 90 - mark, 1, (x, 0.11))[0] for mark in marks):
            ball(0.0032, ENAMEL, (across, 0, up))
    for text, x, z in (("cold", 0.164, 0.152), ("warm", 0.212, 0.17), ("hot", 0.258, 0.152), ("off", 0.311, 0.161),
                       ("on", 0.369, 0.161), ("slow", 0.175, 0.056), ("fast", 0.365, 0.056), ("M", 0.27, -0.016)):
        caption(text, x, z)
    (left, right), height = SLOT
    box((right - left + 0.03, 0.005, 0.018), BRASS, ((left + right) / 2, -0.001, height))
    box((right - left + 0.012, 0.006, 0.006), BLACK, ((left + right) / 2, -0.002, height))
    for number, x in enumerate(np.linspace(left, right, 17)):
        box((0.0016, 0.002, 0.006 if number % 4 else 0.014), BLACK, (x, 0, height + 0.027))


camera = Camera.facing((0, 0, 0), width=1.0, above=True, distance=1.5)
with Thing() as bench:  # built upright, and then laid down
    for z in np.arange(-0.3, 0.31, 0.15):
        box((1.4, 0.03, 0.147), PAINT.but("#a8a48c", dark="#54483c", tile=0.45, relief=0.5), (0, 0.082, z), edge=0.004)
    rag(0.66, 0.54, towelling(), 0.018).put((-0.2, 0.049, 0.03), tilt=(90, 5))
    dryer = open_dryer().put((-0.11, 0, 0.115), scale=1.1)
    grip = handle().put(dryer.point(*HINGE), tilt=(0, 42), scale=1.1)
    sweep = card(0.18, 0.2, BLACK, dryer.point(*HINGE) + Vector((-0.065, 0, -0.09))).hide()
    cover().put((0.03, 0.032, -0.285), tilt=(0, -4), scale=1.1)
    for path in ([(0.005, 0.03, 0.115), (0.05, 0.035, 0.09), (0.085, 0.035, 0.13), (0.05, 0.028, 0.17),
                  (0.04, 0.035, 0.135), (0.115, 0.03, 0.08)],
                 [(0.42, 0.04, 0.15), (0.46, 0.055, 0.17), (0.47, 0.055, 0.24), (0.42, 0.055, 0.32)]):
        line = curves.evenly(curves.smooth(path), 0.002)
        turns = np.arange(len(line))[:, None] * 0.35
        for strand, colour in ((0, "#8c4838"), (np.pi, "#b89868")):
            tube(line + 0.003 * np.hstack([np.cos(turns + strand), np.sin(turns + strand), np.cos(turns + strand + 1)]),
                 0.003, ROPE.but(colour))
    switch_box()
    heat, power = pointer().put((0.212, -0.003, 0.11), tilt=(0, -50)), pointer().put((0.34, -0.003, 0.11), tilt=(0, -35))
    with Thing() as slider:
        box((0.032, 0.018, 0.036), BAKELITE, edge=0.006)
        box((0.003, 0.02, 0.032), CHINA)
    (left, right), height = SLOT
    slider.put((left, -0.012, height))
    note = prints.Print(520, 270, "#e4d8bc").write(NOTE, (0, 0), 0.078, font=prints.HAND)
    paper(note.aged(), 0.27, curl=0.04).put((0.255, 0.062, -0.128), tilt=(0, -4))
bench.put(tilt=(-90, 0))

for each, at, turn, size in ((small.screwdriver(), (1228, 400), -10, 0.2), (small.comb(), (70, 100), -35, 0.1),
                             (small.bow("#4c8858"), (1170, 505), -20, 0.06),
                             (small.bow("#9060a0"), (700, 75), 25, 0.06),
                             (small.hairbrush(), (900, 670), 72, 0.2), (small.hand_mirror(), (250, 45), -80, 0.19),
                             *((small.screw(), at, random.uniform(0, 360), 0.026)
                               for at in ((1230, 225), (1255, 250), (55, 230), (80, 262)))):
    each.lay(at, turn=turn, size=size)
small.perfume().lay((1075, 650), turn=50, size=0.09)
Lamp((-0.2, 0.42, 0.5), 10, halo=0.05)
fill((0.8, -0.4, 0.6), (0, 0, 0), 3.5)
fill((-0.3, -0.3, 0.9), (-0.15, 0, 0), 0.7, BULB, size=0.5, spread=80)

board = Board("Sisters_hairdryer", camera, Look(corners=0.05, vignette=0.5))
board.switch("switch_ruchka", grip, grip.turned(y=-42), grip.turned(y=20), area=sweep, RightValue=2)
board.switch("switch_heat", heat, heat.turned(y=50), heat.turned(y=100), RightValue=2)
board.switch("switch_power", power, power.turned(y=70), RightValue=2)
board.piece("controller_speed", slider, animation="Sisters_hairdryer_speed", RightValue=50, InitialValue=0, Grid=25)
board.track("Sisters_hairdryer_speed", *(bench.point(x, -0.012, height) for x in (left, right)))
for name, part in dryer.parts.items():
    board.piece(f"item_{name}", part)
    x, y = STREWN[name]
    board.place(f"InitialPosition_{name}",
                card(0.01, 0.01, BLACK, ((x - 640) / 1280, (360 - y) / 1280, 0), tilt=(-90, 0)).hide())
board.place("ItemMoveRect", card(0.99, 0.44, BLACK, (0, 0.025, 0), tilt=(-90, 0)).hide())
board.instruction("PUZZLE_SISTERS_HAIRDRYER")
board.exit("bathroom")
shoot()
