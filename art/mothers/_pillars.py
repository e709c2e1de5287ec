"""The four pillars of the cemetery. On each pillar, the player has to turn an arrow to the right direction."""
import numpy as np

from kit import *
from mothers._chess import COLOURS, engraved
from mothers._graves import GRAVESTONE
from mothers._signs import sign

PLANTS = {"King": "laurel", "Bishop": "ivy", "Queen": "dahlia", "Knight": "twins"}
# The directions in which the arrows must point, in degrees clockwise from north. The sundial shows them.
BEARINGS = {"King": 45, "Bishop": 180, "Queen": 270, "Knight": 90}
# The direction of north on each pillar's compass, in degrees clockwise from the top.
NORTH = {"King": 0, "Bishop": 90, "Queen": 180, "Knight": 270}
STONES = {"King": GRAVESTONE.but("#a0a8b0", dark="#545c64"), "Bishop": GRAVESTONE.but("#b8907c", dark="#684438"),
          "Queen": GRAVESTONE.but("#c0a878", dark="#705c38"), "Knight": GRAVESTONE.but("#b0b0a4", dark="#74786c")}
# Points of a pillar: where its chess figure stands, and the middle of its dial.
NICHE, DIAL = (-0.28, -0.27, 1.07), (0.15, -0.25, 1.24)
PIVOT = np.add(DIAL, (0, -0.045, 0))  # the arrow turns about this point


@thing
def pillar(kind):
    stone, enamel = STONES[kind].but(tile=0.7, relief=0.5, stains=0.7), ENAMEL.but(COLOURS[kind], dust=0)
    for sides, z in (((1.2, 0.76, 0.18), 0.07), ((1.04, 0.62, 0.14), 0.23), ((1.0, 0.58, 0.05), 0.93),
                     ((1.0, 0.58, 0.05), 1.55), ((1.08, 0.66, 0.06), 1.6)):
        box(sides, stone, (0, 0, z), edge=0.015)
    box((0.9, 0.48, 1.3), stone, (0, 0, 0.93), edge=0.01)
    slab([(-0.52, 0), (0.52, 0), (0.36, 0.12), *curves.arc(0.24, 10, 170, 10, (0, 0.14)), (-0.36, 0.12)], 0.5, stone,
         (0, 0, 1.63))
    sign(PLANTS[kind], 0.15).put((0, -0.25, 1.81))
    moulding(curves.rectangle(0.7, 0.42), 0.04, 0.025, stone, (0, -0.24, 0.6))  # an empty frame, meant for a name

    x, y, z = NICHE
    arch = [(0.11, -0.02), *curves.arc(0.11, 0, 180, 12, (0, 0.27)), (-0.11, -0.02)]
    with Thing() as niche:
        slab(arch, 0.01, SLATE.but("#38343c", tile=0.3))
        tube(curves.upright(arch, -0.006), 0.011, GILT, bent=False)
        tube(curves.upright(engraved(kind) * 0.024 + (0, 0.02), -0.006), 0.003, GOLD, closed=True, bent=False)
        lathe([(0, -0.1), (0.04, -0.07), (0.09, -0.025), (0.1, 0), (0, 0)], stone, (0, -0.02, 0), flutes=10)
        ring(0.06, 0.006, enamel, (0, -0.045, 0.002), tilt=(90, 0))
    niche.put((x, -0.243, z))

    with Thing() as dial:
        disc(0.255, 0.02, SLATE.but("#343844", tile=0.3, stains=0.3))
        ring(0.255, 0.013, GILT, (0, -0.008, 0))
        ring(0.228, 0.006, enamel, (0, -0.01, 0))
        for number, (u, v) in enumerate(curves.arc(0.228, steps=8)):
            slab(curves.star(0.022, 0.009, 4), 0.008, GOLD, (u, -0.016, v))
            box((0.1, 0.002, 0.003), BRASS, (u * 0.7, -0.011, v * 0.7), tilt=(0, -45 * number))
        disc(0.095, 0.004, BLACK.but("#241c18", roughness=1), (0, -0.011, 0))
        ring(0.097, 0.006, GILT, (0, -0.012, 0))
        tube(curves.upright(curves.star(0.07, 0.018, 4), -0.014), 0.002, BRASS, closed=True, bent=False)
    dial.put(DIAL)
    return {"niche": niche, "dial": dial}


@thing
def arrow(metal=GOLD, inlay=None):
    """An arrow that points up, on a ring that fits round the compass."""
    ring(0.108, 0.007, metal)
    half = [(0.014, 0.108), (0.01, 0.15), (0.042, 0.138), (0, 0.218)]
    slab(curves.mirrored(half), 0.012, metal)
    slab(curves.mirrored([(0, -0.14), (0.03, -0.165), (0.026, -0.13), (0.01, -0.108)]), 0.012, metal)
    if inlay:
        slab(curves.mirrored([(0, 0.16), (0.022, 0.153), (0, 0.197)]), 0.016, inlay)


def compass(kind):
    """The compass in the dial of the pillar `kind`."""
    return small.compass().put(np.add(DIAL, (0, -0.03, 0)), scale=2.75, tilt=(0, NORTH[kind]))


def arrow_at(angle, kind):
    """The arrow of the pillar `kind`, turned `angle` degrees clockwise from the top."""
    return arrow(inlay=ENAMEL.but(COLOURS[kind], dust=0)).put(PIVOT, tilt=(0, angle))


@thing
def solved_dial(kind):
    compass(kind)
    arrow_at(NORTH[kind] + BEARINGS[kind], kind)


def sundial_plate():
    plate = prints.Print(512, 512, "#b8b098").line(curves.arc(0.47), 0.008, prints.INK, True)
    plate.fill(curves.star(0.17, 0.04, 8), "#70502c")
    for kind, bearing in BEARINGS.items():
        at = 0.32 * np.array([np.sin(np.radians(bearing)), np.cos(np.radians(bearing))])
        outline = (engraved(kind) - (0, 5.5)) * 0.022 + at
        plate.line(outline, 0.016, prints.INK, True).fill(outline, COLOURS[kind])
    return plate.write("N", (0, 0.36), 0.16).aged(0.5)
