"""Things in the garden: the doll, the well, the holly, and things that belong to them."""
import numpy as np

from kit import *

SILK, LACE, HAIR = VELVET.but("#a85458", roughness=0.45), CLOTH.but("#dccca8", tile=0.1), LEATHER.but("#7c4c28",
                                                                                                      roughness=0.6)
PORCELAIN = CHINA.but("#e4c8b0", dark="#d4b49c", stains=0.1, dust=0)


def _face():
    face = prints.Print(400, 430, "#e4c8b0")
    for side in (-1, 1):
        for radius in np.linspace(0.03, 0.13, 8):
            face.fill(curves.arc(radius, middle=(side * 0.27, -0.2)), "#d0706c", 0.07)
    for side in (-1, 1):
        eye = (side * 0.2, -0.02)
        face.fill(curves.arc((0.115, 0.075), middle=eye), "#eee8dc")
        for radius, colour in ((0.074, "#243848"), (0.06, "#4c7c98"), (0.033, "#0c0c10")):
            face.fill(curves.arc(radius, middle=eye), colour)
        face.fill(curves.arc(0.016, middle=np.add(eye, (-0.025, 0.025))), "#ffffff")
        face.line(curves.arc((0.12, 0.075), 0, 180, 16, eye), 0.022, "#301c14")
        face.line(curves.arc((0.12, 0.05), 30, 150, 12, np.add(eye, (0, 0.12))), 0.012, "#6c4428")
        face.fill(curves.arc(0.009, middle=(side * 0.025, -0.19)), "#94604c")
    face.fill(curves.smooth(curves.mirrored([(0, -0.345), (0.05, -0.33), (0.085, -0.295), (0.035, -0.265),
                                             (0, -0.278)]), True), "#a83838")
    face.line([(0.44, -0.05), (0.36, -0.12), (0.33, -0.22), (0.26, -0.27), (0.25, -0.38)], 0.006, "#54382c")
    return printed(face.aged(0.15), roughness=0.2, stains=0.1, dust=0)


@thing
def _doll_head():
    ball((0.05, 0.046, 0.054), _face())
    ball(0.005, PORCELAIN, (0, -0.043, -0.014))
    ball((0.056, 0.046, 0.056), HAIR, (0, 0.014, 0.008))
    for side in (-1, 1):
        for lock in range(5):
            y, out = -0.038 + lock * 0.011, lock * 0.004
            tube([(0, y, 0.036 + out * 1.5), (side * 0.026, y, 0.03 + out * 1.4),
                  (side * (0.044 + out), y + 0.01, 0.008 + out)], 0.008, HAIR)
        for x, y in ((0.052, -0.016), (0.06, 0.01), (0.04, 0.035)):
            tube([(side * x + 0.007 * np.cos(turn), y + 0.007 * np.sin(turn), 0.005 - turn * 0.0026)
                  for turn in np.arange(0, 32, 0.7)], (0.008, 0.005), HAIR)
    small.bow("#344c78").put((0.028, -0.022, 0.064), tilt=(-10, 25), size=0.075)


@thing
def doll():
    """A porcelain doll that sits on the origin."""
    skirt = curves.smooth([(0.125, 0.008), (0.11, 0.04), (0.07, 0.08), (0.03, 0.105)])
    lathe(skirt, SILK, flutes=14, depth=0.16)
    beads(curves.level(curves.arc(0.123, steps=16), 0.009), 0.009, LACE, closed=True)
    surface(lambda u, v: (np.sin(u - 0.5) * (0.04 + 0.09 * v ** 0.7),
                          -np.cos(u - 0.5) * (0.036 + 0.086 * v ** 0.7) - 0.002 * np.sin(u * 25),
                          0.106 - 0.075 * v ** 1.4), LACE, spread=(0.1, 0.1))
    lathe(curves.smooth([(0.028, 0.1), (0.036, 0.14), (0.032, 0.165), (0.012, 0.178)]), SILK)
    ring(0.03, 0.007, VELVET.but("#344c78"), (0, 0, 0.108), tilt=(90, 0))
    beads(curves.level(curves.arc(0.028, steps=10), 0.169), 0.008, LACE, closed=True)
    for z in (0.128, 0.142, 0.156):
        ball(0.0035, GOLD, (0, -0.035, z))
    for side in (-1, 1):
        ball(0.02, SILK, (side * 0.043, 0, 0.155))
        tube([(side * 0.05, 0, 0.145), (side * 0.064, -0.02, 0.115), (side * 0.045, -0.062, 0.092)], (0.011, 0.008),
             PORCELAIN)
        ball((0.011, 0.014, 0.007), PORCELAIN, (side * 0.042, -0.07, 0.088))
        tube([(side * 0.025, -0.08, 0.016), (side * 0.032, -0.145, 0.014)], 0.012, LACE)
        ball((0.014, 0.011, 0.025), BLACK, (side * 0.035, -0.152, 0.025), tilt=(10, side * 14))
    _doll_head().put((0, -0.004, 0.226), tilt=(-4, 7))


@thing
def gloves():
    """A pair of gloves, lying flat."""
    for x, z, turn in ((-0.03, 0.008, 200), (0.04, 0.02, 150)):
        small.glove("#b09058").put((x, 0, z), turn=turn, tilt=(-90, 0), size=0.22)


@thing
def candle_jar(watts=3):
    lathe(curves.smooth([(0, 0), (0.045, 0), (0.05, 0.02), (0.05, 0.1), (0.04, 0.12), (0.043, 0.135)], steps=3),
          GLASS.but("#b87838", opacity=0.15, glow=1.2)).shadowless()
    ring(0.042, 0.004, ROPE, (0, 0, 0.122), tilt=(90, 0))
    candle = candlestick(watts, height=0.005, wax=0.035).put(scale=1.5)
    return {"light": candle.light}


@thing
def crank():
    """The crank of the well. It hangs down from its socket, which is at the origin."""
    box((0.06, 0.05, 0.06), STEEL)
    tube([(0, 0, 0), (0.02, 0, -0.1), (-0.02, 0, -0.2), (0, 0, -0.28)], 0.016, STEEL)
    tube([(0, 0, -0.28), (0.2, 0, -0.28)], (0.018, 0.028, 0.02), PINE)


@thing
def shears():
    """Garden shears, upright, with the blades down. The origin is the joint between the blades."""
    for side in (-1, 1):
        slab([(side * x, z) for x, z in ((0.02, 0.03), (-0.02, 0), (-0.055, -0.22), (0, -0.12), (0.025, -0.02))], 0.006,
             STEEL, (0, side * 0.003, 0))
        tube([(0, 0, 0), (side * 0.035, 0, 0.07)], 0.009, STEEL)
        tube([(side * 0.033, 0, 0.065), (side * 0.075, 0, 0.22)], (0.014, 0.019, 0.014), ENAMEL.but("#c04830"))
    ball(0.012, BRASS, (0, -0.005, 0))


@thing
def well():
    """A well with a windlass. At first, `rope` hangs down into the well, and `bucket` and `crank` are hidden."""
    boxes([((0.3, 0.2, 0.17), (x, y, 0.05 + row * 0.18), (0, 0, np.degrees(np.arctan2(y, x)) + 90 + random.gauss(0, 3)))
           for row in range(4) for x, y in curves.arc(0.5, row * 15, row * 15 + 360, 11)], STONE, edge=0.025)
    lathe([(0.64, 0.68), (0.66, 0.72), (0.64, 0.76), (0.38, 0.76), (0.38, 0), (0, 0)], STONE, sides=14)
    for side in (-1, 1):
        box((0.09, 0.1, 1.3), DRIFTWOOD, (side * 0.55, 0, 1.35))
        slates(1.5, 0.62).put((0, side * 0.52, 1.84), turn=90 + side * 90, tilt=(38, 0))
    box((1.3, 0.08, 0.08), DRIFTWOOD, (0, 0, 1.95))
    with Thing() as windlass:
        tube([(-0.5, 0, 1.42), (0.5, 0, 1.42)], 0.075, DRIFTWOOD)
        tube([(-0.62, 0, 1.42), (0.7, 0, 1.42)], 0.024, STEEL, sides=4)
        tube([(turn * 0.006 - 0.2, 0.09 * np.cos(turn), 1.42 + 0.09 * np.sin(turn)) for turn in np.arange(0, 60, 0.6)],
             0.018, ROPE)
    rope = tube([(0.16, -0.09, 1.42), (0.16, -0.09, 0.3)], 0.014, ROPE)
    with Thing() as bucket:
        lathe([(0, 0), (0.12, 0), (0.16, 0.24), (0.15, 0.24), (0.14, 0.19), (0, 0.19)], STEEL.but(dark="#54402c"),
              flutes=12, depth=0.03)
        tube([(0.15, 0.05, 0.22), (0.06, 0.25, 0.4), (0.04, 0.4, 0.68)], 0.014, ROPE)
    ivy(0.4, 1.9, stems=4, leaf=0.06).put((-0.58, -0.1, 0))
    return {"windlass": windlass, "rope": rope, "bucket": bucket.put((0.12, -0.48, 0.76)).hide(),
            "crank": crank().put((0.68, 0, 1.42)).hide()}


@thing
def holly():
    """A holly bush. `boughs` are the left and the right bough in front of it. `scrap` is a red bow that can be seen
    between the boughs."""
    def clump(at, radius):
        bush(at, radius, LEAF.but("#3c6c40", dark="#1c3824", roughness=0.2, stains=0.6))
        for _ in range(int(radius * 40)):
            spot = np.add(at, (random.gauss(0, 0.4 * radius), -0.55 * radius, abs(random.gauss(0.6, 0.35)) * radius))
            beads([spot, spot + (0.03, 0, 0.01), spot + (0.01, -0.01, 0.045)], 0.013, ENAMEL.but("#d02820", glow=0.12))

    for at, radius in (((0, 0.45, 0), 0.9), ((0, 0.4, 0.75), 0.62), ((0, 0.35, 1.25), 0.38)):
        clump(at, radius)
    tube([(0, 0, 0), (0.03, -0.2, 0.4), (0, -0.3, 0.62)], (0.06, 0.04), BARK)
    boughs = []
    for side in (-1, 1):
        with Thing() as bough:
            clump((-side * 0.02, -0.5, 0.55), 0.36)
        boughs.append(bough.put((side * 0.14, 0, 0)))
    return {"boughs": boughs, "scrap": small.bow("#d03030").put((0, -0.82, 0.85), size=0.18)}
