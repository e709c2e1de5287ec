"""Things that several sets show: a sieve, Mother's spectacle case, a block of ice, and the brass flower for the
secretaire's lock."""
import numpy as np

from kit import *
from sisters import _dancer

PORCELAIN = CHINA.but("#f0dcc8", dark="#dcbca4", stains=0.1, dust=0)
ROSE = ENAMEL.but("#c86878", dark="#94445a", stains=0.15, dust=0)
MIDNIGHT = ENAMEL.but("#24345c", dark="#141c38", roughness=0.4, stains=0.3, dust=0)
BLUE, GLAZE = "#2c4c8c", "#dcdcd0"


@thing
def sieve():
    """A sieve, upright and 0.3 m across."""
    lathe([(0.15, 0), (0.15, 0.06), (0.141, 0.06), (0.141, 0), (0.15, 0)], PINE.but("#d0a868"), tilt=(90, 0))
    ring(0.148, 0.011, PINE.but("#e0b878"), (0, -0.06, 0))
    for offset in np.linspace(-0.13, 0.13, 15):
        half = (0.143 ** 2 - offset ** 2) ** 0.5
        tube([(offset, -0.012, -half), (offset, -0.012, half)], 0.0022, STEEL, sides=4)
        tube([(-half, -0.012, offset), (half, -0.012, offset)], 0.0022, STEEL, sides=4)
    disc(0.143, 0.001, STEEL.but("#58504c", opacity=0.7), (0, -0.006, 0))
    ring(0.02, 0.004, IRON, (0, -0.02, 0.168))


# --- The spectacle case


def _limbs(limbs, material, y=0):
    return blob([[(x, 0, z, radius) for x, z, radius in limb] for limb in limbs], material, (0, y, 0),
                scale=(1, 0.6, 1))


@thing
def dancers_part(name):
    """One of the moving parts of the dancer on the spectacle case, with its pivot at the origin. It is turned as in the
    pose that opens the case."""
    part = _dancer.PARTS[name]
    _limbs(part.limbs, GOLD if part.stuff == "gold" else PORCELAIN)
    if name == "head":
        _limbs(_dancer.HAIR, EBONY.but("#4c2c1c"), -0.008)
        for x in (0.018, 0.05):
            tube([(x - 0.008, -0.027, 0.068 - x * 0.3), (x + 0.008, -0.026, 0.062 - x * 0.3)], 0.0025, BLACK)
        ball((0.008, 0.004, 0.004), ROSE, (0.024, -0.022, 0.026))
    elif name in ("leg_l", "knee_r"):
        _limbs([[(x, z, radius * 1.2) for x, z, radius in part.limbs[1]]], ROSE)
    elif name == "moon":
        slab(curves.star(0.034, 0.014), 0.01, GOLD)
        tube([(0, 0, 0), (0.08, 0, 0)], 0.004, GOLD)
    ball((0.012, 0.008, 0.012), GOLD, (0, -0.024, 0))


@thing
def _dancer_at_rest():
    _limbs(_dancer.SKIN, PORCELAIN)
    slab(curves.smooth(_dancer.BODICE, True), 0.04, ROSE, (0, -0.004, 0))
    for size, colour, y in ((1.08, "#e8d4cc", -0.022), (0.92, "#d89098", -0.03), (0.66, "#c86878", -0.038)):
        slab((curves.smooth(_dancer.SKIRT, True) - (0, 0.11)) * size + (0, 0.11), 0.01, ROSE.but(colour), (0, y, 0))
    for x, z in curves.arc((0.19, 0.15), 215, 325, 9, (0, 0.11)):
        tube([(x * 0.15, -0.046, 0.1), (x * 1.08, -0.034, z)], 0.002, GOLD)
    ball((0.012, 0.008, 0.012), GOLD, (-0.2, -0.014, 0.29))
    return {"parts": {name: dancers_part(name).put((part.pivot[0], -0.048, part.pivot[1]), tilt=(0, part.off))
                      for name, part in _dancer.PARTS.items()}}


@thing
def spectacle_case():
    """Mother's spectacle case, upright, 2 units wide and centred on the origin. `lid.turned(x=-100)` opens the case.
    `parts` are the moving parts of the dancer on its lid."""
    def outline(inset=0):
        return np.vstack([curves.arc((0.42 - inset, 0.62 - inset), -90, 90, 20, (0.58, 0)),
                          curves.arc((0.42 - inset, 0.62 - inset), 90, 270, 20, (-0.58, 0))])

    slab(outline(), 0.16, LEATHER.but("#6c3440"), (0, 0.11, 0))
    slab(outline(0.07), 0.01, VELVET.but("#a85868"), (0, 0.028, 0))
    with Thing(name="lid") as lid:
        with Thing() as face:
            slab(outline(), 0.03, MIDNIGHT, (0, 0.005, 0))
            tube(curves.upright(outline(0.01), -0.01), 0.022, GOLD, closed=True)
            tube(curves.upright(outline(0.07), -0.01), 0.005, GOLD, closed=True)
            for x, z in ((-0.8, 0.05), (-0.72, -0.26), (-0.36, 0.44), (0.34, 0.46), (0.6, 0.36), (0.8, 0.14),
                         (-0.42, 0)):
                slab(curves.star(0.03, 0.009, 4), 0.006, SILVER, (x, -0.012, z))
            for side in (-1, 1):
                for radius, x in ((0.05, 0.16), (0.038, 0.3), (0.028, 0.41)):
                    tube(curves.upright(curves.spiral(radius, 1.5, 250, (x, radius - 0.535)) * (side, 1), -0.012),
                         (0.007, 0.003), GOLD)
            dancer = _dancer_at_rest().put((0, -0.024, 0))
        face.put((0, 0, -0.62))
    return {"lid": lid.put((0, 0, 0.62)), "parts": dancer.parts}


@thing
def block_of_ice():
    """A block of ice that stands on the origin. It contains the arm that is missing from the dancer on the spectacle
    case."""
    box((0.24, 0.17, 0.19), GLASS.but("#a8d0ec", opacity=0.55, glow=0.35, roughness=0.2, stains=0), (0, 0, 0.095),
        edge=0.025).shadowless()
    dancers_part("elbow_r").put((-0.07, -0.07, 0.05), tilt=(0, 35), scale=0.7)


# --- The secretaire's lock


@thing
def rosette(halves=(-1, 1)):
    """A brass flower, upright, 0.1 m across and centred on the origin. `halves` lists the halves to build: left (-1)
    and right (1)."""
    for side in halves:
        for reach, width, y, angles in ((0.05, 0.014, 0, (22, 67, 112, 157)), (0.032, 0.01, -0.005, (45, 90, 135))):
            for angle in angles:
                with Thing() as petal:
                    ball((width, 0.005, reach * 0.42), GOLD, (0, y, reach * 0.58))
                petal.put(tilt=(0, side * angle))
        slab(curves.arc(0.014, -90, 90, 12) * (side, 1), 0.022, ENAMEL.but("#b02c40"))
