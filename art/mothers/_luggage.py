"""The suitcase of a girl who was sent to a hospital, and its contents. Functions with the decorator `in_centimetres`
build in centimetres, the others in metres."""
from math import cos, pi, sin

from kit import *
from kit.small._centimetres import small as in_centimetres

LONG, WIDE, DEEP = 1.16, 0.54, 0.15
HIDE = LEATHER.but("#905428", dark="#502c18", roughness=0.75)
STRAP = LEATHER.but("#40241c")
LINING = pattern("stripes", "#7c3038", "#5c2028", "#b08848", width=0.13)
RED, YELLOW, BLUE, GREEN = (ENAMEL.but(colour) for colour in ("#c02820", "#d8a830", "#3868a8", "#488850"))
CRUST, LINEN = CLOTH.but("#c08840", tile=0.04), CLOTH.but("#d0c8b4")


def _tray(deep, floor):
    """One half of the suitcase, `deep` metres high. `floor` is the height of its closed side: 0 if the half is open at
    the top, and `deep` if it is open at the bottom."""
    inward = -1 if floor else 1
    box((LONG, WIDE, 0.016), HIDE, (0, 0, floor + inward * 0.008), edge=0.007)
    box((LONG - 0.03, WIDE - 0.03, 0.004), LINING, (0, 0, floor + inward * 0.019))
    for side in (-1, 1):
        box((LONG, 0.022, deep), HIDE, (0, side * (WIDE / 2 - 0.01), deep / 2), edge=0.008)
        box((0.022, WIDE, deep), HIDE, (side * (LONG / 2 - 0.01), 0, deep / 2), edge=0.008)
    for x, y in curves.rectangle(LONG - 0.055, WIDE - 0.055):
        box((0.07, 0.07, 0.05), BRASS, (x, y, floor + inward * 0.02), edge=0.014)
    tube(curves.level(curves.rectangle(LONG - 0.004, WIDE - 0.004), deep - floor), 0.006, BRASS, closed=True,
         bent=False)


@thing
def suitcase():
    """The suitcase, lying flat, with the origin in the middle of its base. `lid.turned(x=-104)` opens it. `cut` is the
    part of the `straps` that is left after the player has cut them, and is hidden at first."""
    _tray(DEEP, 0)
    tube([(x, -WIDE / 2 - out, z)
          for x, out, z in ((-0.1, 0, 0.1), (-0.08, 0.04, 0.06), (0.08, 0.04, 0.06), (0.1, 0, 0.1))],
         0.014, STRAP)
    for x in (-0.2, 0.2):
        keyhole(0.07, GOLD).put((x, -WIDE / 2 - 0.004, 0.105))
    with Thing(name="lid") as lid:
        with Thing() as shell:
            _tray(0.06, 0.06)
            for x, y, text, colour, turn in ((0, 0.02, "D. or D.", "#d8c8a0", 4),
                                             (0.47, -0.06, "Wards", "#90b098", -24),
                                             (-0.46, 0.05, "Return", "#d09880", 15)):
                card(0.19, 0.11, printed(prints.label(text, colour)), (x, y, 0.062), tilt=(-90, 0), turn=turn)
        shell.put((0, -WIDE / 2, 0))
    lid.put((0, WIDE / 2, DEEP))
    with Thing() as straps:
        for x in (-0.31, 0.31):
            box((0.06, WIDE + 0.02, DEEP + 0.075), STRAP, (x, 0, (DEEP + 0.07) / 2), edge=0.008)
            moulding(curves.rectangle(0.09, 0.08), 0.014, 0.012, GOLD, (x, -WIDE / 2 - 0.01, 0.11))
    with Thing() as cut:
        for x in (-0.31, 0.31):
            box((0.06, 0.13, 0.006), STRAP, (x, -WIDE / 2 - 0.06, 0.006))
    return {"lid": lid, "straps": straps, "cut": cut.hide()}


@thing
def folded(cloth, width=0.3, depth=0.24, layers=2):
    """A pile of folded clothes."""
    for layer in range(layers):
        box((width, depth, 0.034), cloth, (random.gauss(0, 0.006), random.gauss(0, 0.006), 0.018 + layer * 0.033),
            edge=0.016, turn=random.gauss(0, 3))
    for row in (-1, 0, 1):
        ball((0.007, 0.007, 0.002), IVORY, (0, row * depth / 4, layers * 0.033 + 0.002))
    box((0.03, depth - 0.03, 0.002), cloth, (0, 0, layers * 0.033 + 0.002))


@thing
def sewing_basket():
    """A sewing basket. `lid.turned(x=-110)` opens it."""
    wicker = ROPE.but("#c09858")
    for row in range(7):
        tube([(x * (1 + 0.04 * (-1) ** (step + row)), y * (1 + 0.04 * (-1) ** (step + row)), 0.008 + row * 0.011)
              for step, (x, y) in enumerate(curves.arc((0.1, 0.085), steps=22))], 0.0065, wicker, closed=True)
    lathe([(0, 0.03), (0.085, 0.03), (0.094, 0.076)], VELVET.but("#601820"), scale=(1, 0.85, 1))
    with Thing(name="lid") as lid:
        ball((0.1, 0.085, 0.02), pattern("sprigs", "#487068", "#d0b880", width=0.09), (0, -0.085, 0.008))
        tube(curves.level(curves.arc((0.102, 0.087), middle=(0, -0.085)), 0.004), 0.008, wicker, closed=True)
        box((0.026, 0.008, 0.04), GOLD, (0, -0.18, -0.008), edge=0.003)
    return {"lid": lid.put((0, 0.085, 0.082))}


@in_centimetres
def preserves():
    """A jar of quince jelly, with a tin `lid`."""
    lathe(curves.smooth([(0, 0), (4, 0), (4, 0), (4.3, 6), (3.7, 8.4)]), CHINA.but("#601c40", roughness=0.1))
    lathe([(3.7, 8.2), (3.9, 9), (3.5, 9), (3.5, 8.3)], GLASS.but("#c8d8d0", opacity=0.8))
    lathe([(3.5, 8.4), (0, 8.6)], CHINA.but("#d89838", roughness=0.1))
    card(5.4, 3.6, printed(prints.label("Quince")), (0, -4.4, 4))
    return {"lid": lathe([(4.2, 8.2), (4.2, 9.4), (3, 9.4), (2.8, 9.2), (0, 9.2)], STEEL, flutes=20, depth=0.03)}


@in_centimetres
def paint_tin():
    lathe([(0, 0), (4.4, 0), (4.4, 7), (4, 7), (4, 6)], STEEL)
    lathe([(4, 6.2), (0, 6.2)], RED.but(roughness=0.1, dust=0, stains=0))
    for x, long in ((-1.6, 2.2), (0.2, 4), (1.4, 1.4)):
        tube([(x, -4.1, 7), (x, -4.25, 7 - long)], (0.6, 0.35), RED)
    ball((3, 2, 0.15), RED, (2, -4.6, 0.1))


@in_centimetres
def aeroplane(paint):
    """A biplane, with its nose to the front."""
    lathe(curves.smooth([(0, -7), (0.7, -6), (1.5, 2), (1.4, 5), (0, 5.6)]), paint, (0, 0, 3.4), tilt=(90, 0))
    for z, y, span in ((2.4, -1.6, 13), (6, -2, 15), (3.7, 6, 5.6)):
        box((span, 3 if span > 6 else 1.8, 0.4), paint, (0, y, z), edge=0.18)
    box((0.3, 2, 2.6), paint, (0, 6.2, 4.8), edge=0.14)
    box((6, 0.25, 0.8), IVORY, (0, -5.8, 3.4), tilt=(0, 35))
    for side in (-1, 1):
        tube([(side * 5, -1.8, 2.4), (side * 5, -1.8, 6)], 0.2, IVORY)
        disc(1.1, 0.6, BLACK, (side * 1.8, -2.6, 1.1), turn=90)
        ball((0.9, 0.9, 0.08), IVORY, (side * 5.6, -2, 6.2))


@in_centimetres
def keys():
    ring(3, 0.25, STEEL, (0, 0, 4))
    for lean, metal, long in ((-32, BRASS, 10), (0, STEEL, 12), (30, COPPER, 9)):
        with Thing() as key:
            ring(1.2, 0.32, metal, (0, 0, -0.6))
            tube([(0, 0, -1.8), (0, 0, -long)], 0.33, metal)
            for z in (0.5, 1.7):
                box((1.8, 0.4, 0.8), metal, (0.9, 0, z - long))
        key.put((-lean / 22, -0.4, 1.5), tilt=(0, lean))


@in_centimetres
def keys_in_a_lock():
    """A bunch of keys in a lock. The keyhole is at the origin, and one key is in it. The ring with the other keys hangs
    from the handle of this key."""
    tube([(0, 1, 0), (0, -1.8, 0)], 0.42, BRASS)
    ring(1.4, 0.36, BRASS, (0, -3.1, 0), tilt=(90, 0))
    ring(1.5, 0.24, STEEL, (0, -4.5, -1.3))
    for lean, metal, long in ((38, STEEL, 6), (-34, COPPER, 5.6)):
        with Thing() as key:
            ring(0.9, 0.3, metal)
            tube([(0, 0, -1), (0, 0, -long)], 0.32, metal)
            for z in (0.4, 1.5):
                box((1.5, 0.4, 0.7), metal, (0.8, 0, z - long))
        key.put((-lean / 38, -4.9, -3), tilt=(0, lean))


@in_centimetres
def dumbbell():
    tube([(-4, 0, 2.6), (4, 0, 2.6)], 0.9, STEEL)
    for x in (-5.6, 5.6):
        ball(2.6, ENAMEL.but("#506078", roughness=0.25), (x, 0, 2.6))
        ring(1.1, 0.3, BRASS, (x * 0.55, 0, 2.6), turn=90)


@in_centimetres
def table_knife():
    slab(curves.smooth([(-0.9, 0), (-0.9, 0), (-0.9, 9), (-0.9, 9), (0.6, 7.6), (1.1, 0), (1.1, 0)], True), 0.15,
         SILVER)
    box((1.6, 0.9, 7), IVORY, (0, 0, -3.5), edge=0.35)


@in_centimetres
def slipper():
    felt = VELVET.but("#5878b0")
    ball((7, 2.8, 0.6), felt.but("#d0c0a0"), (0, 0, 0.6))
    tube(curves.level(curves.arc((6.6, 2.6)), 1.2), 0.7, felt, closed=True)
    ball((4.2, 2.8, 2.1), felt, (-3.2, 0, 1))
    ball(1.2, LINEN, (-3.2, 0, 3.7))


@in_centimetres
def vacuum_flask():
    lathe([(0, 0), (2.8, 0), (2.8, 11), (2.2, 12)], pattern("trellis", "#305840", "#d0a040", width=0.04))
    lathe([(2.5, 11.6), (2.3, 15), (0, 15.2)], RED)
    ring(1.1, 0.3, RED, (3, 0, 13.4))


@in_centimetres
def sandwich():
    for y, scale, thick, filling in ((0, 1, 1, CRUST), (-0.8, 1.12, 0.4, LEAF.but("#68a848")), (-1.2, 1.06, 0.4, RED),
                                     (-1.9, 1, 1, CRUST), (-2.05, 0.86, 0.9, LINEN.but("#e8d8b0"))):
        slab([(x * scale, z * scale) for x, z in ((-5.5, -2.2), (5.5, -2.2), (0, 3.6))], thick, filling, (0, y, 0))


@in_centimetres
def banana():
    tube(curves.upright(curves.arc((7, 5), 200, 340, 8, (0, 3))), (0.4, 1.4, 1.6, 1.6, 1.3, 0.4), YELLOW, sides=6)
    tube([(6.4, 0, 1), (7.3, 0, 2.8)], 0.4, WALNUT)
    ball(0.42, BLACK, (-6.6, 0, 1.3))


@in_centimetres
def candy_cane():
    line = curves.evenly(curves.smooth([(0, -7), (0, 0), *curves.arc(2.2, 0, 200, 6, (-2.2, 4))]), 0.9)
    for number, pair in enumerate(zip(line, line[1:])):
        tube(curves.upright(pair), 0.65, RED if number % 2 else IVORY)


@in_centimetres
def chocolate():
    for x in (-1.8, 0, 1.8):
        for z in (1, 2.8, 4.6):
            box((1.7, 0.8, 1.7), CHINA.but("#603018", roughness=0.3), (x, 0, z), edge=0.3)
    box((5.7, 1, 1.2), SILVER, (0, 0, 0), tilt=(0, 6))
    box((5.8, 1.1, 5), printed(prints.label("Milk", "#684898", "#e0c880", height=260)), (0, 0, -2.9))


@in_centimetres
def pretzel():
    line = [(-2.6, -0.5, -2.6), (0, -1, 0.2), (2, 0, 3), (4.4, 0, 2), (4, 0, -1.8), (0, 0, -3.4), (-4, 0, -1.8),
            (-4.4, 0, 2),
            (-2, 0, 3), (0, 0.2, 0.2), (2.6, -0.6, -2.6)]
    tube(line, 0.7, CRUST.but("#a05c24", roughness=0.3))
    for x, y, z in line:
        ball(0.2, IVORY, (x, y - 0.7, z))


@in_centimetres
def egg():
    """An egg in its cup."""
    lathe(curves.smooth([(1.9, 0), (0.6, 1), (0.7, 1.8), (2, 3), (2.3, 4.6)], steps=10), BLUE, sides=64)
    lathe(curves.smooth([(0, 2.1), (1.5, 3), (2.1, 4.8), (1.5, 6.9), (0, 7.9)], steps=12),
          CHINA.but("#e0c8a0", roughness=0.5, relief=0), sides=64)


@in_centimetres
def torch():
    lathe([(0, -7), (1.4, -7), (1.4, 3), (2.6, 5), (2.6, 6.4), (2.2, 6.4)], SILVER)
    lathe([(1.5, -5), (1.5, 1.6)], GREEN, flutes=10)
    ball((2.3, 2.3, 0.8), IVORY, (0, 0, 6.3))
    box((0.8, 0.7, 1.5), RED, (0, -1.6, 1.4), edge=0.2)


@in_centimetres
def snow_globe():
    lathe([(3.6, 0), (3, 2.2), (0, 2.2)], MAHOGANY)
    lathe([(3, 2.2), (0, 3.4)], IVORY)
    for z in (3.2, 4.4, 5.6):
        lathe([(3.7 - z * 0.45, z), (0, z + 2)], GREEN)
    for _ in range(16):
        ball(0.17, IVORY, (random.uniform(-2.4, 2.4), random.uniform(-2, 0), random.uniform(4, 7.6)))
    ball(4, GLASS.but("#a8c8e8", opacity=0.3, dust=0, stains=0), (0, 0, 5.4))


@in_centimetres
def rabbit():
    ears = [[(-2, y, 6.4, 0.5), (-1.4 + y, y * 1.6, 8.6, 0.75), (-1 + y * 2, y * 2, 10.6, 0.4)] for y in (-0.5, 0.5)]
    blob([[(1, 0, 2.4, 2.5), (-1, 0, 3, 1.9)], [(-2, 0, 5.4, 1.5), (-3.3, 0, 5, 0.9)],
          [(-1.6, -1, 2, 0.7), (-2.6, -1, 0.6, 0.6)],
          *ears], CLOTH.but("#b8a090", tile=0.04))
    ball(1, LINEN, (3.7, 0, 1.8))
    ball(0.26, BLACK, (-2.6, -1.2, 5.7))
    ring(1.5, 0.3, VELVET.but("#9060a8"), (-1.6, 0, 4.2), tilt=(90, -20))


@in_centimetres
def sheep():
    for _ in range(46):
        around = random.uniform(0, 2 * pi)
        ball(1.2, LINEN, (random.uniform(-2.4, 2.6), 1.4 * cos(around), 4.6 + 1.4 * sin(around)))
    ball((1.7, 1, 1.1), BLACK.but("#38302c"), (-4.4, 0, 6), tilt=(0, -30))
    for side in (-1, 1):
        ball((0.4, 1, 0.3), BLACK, (-3.7, side * 1.3, 6.5))
        for x in (-2, 2):
            tube([(x, side, 0), (x, side, 3)], 0.42, BLACK)


@in_centimetres
def pig():
    """A money box."""
    pink = CHINA.but("#e09898")
    ball((4.2, 3, 3), pink, (0, 0, 3.8))
    disc(1.2, 1.6, pink.but("#d07878"), (-4.4, 0, 3.6), turn=90)
    box((2.4, 0.45, 0.3), BLACK, (0.3, -0.4, 6.7))
    tube(curves.upright(curves.spiral(0.8, 1.4, 200, (4.9, 4.8))), 0.2, pink)
    for side in (-1, 1):
        lathe([(0.9, 0), (0, 1.9)], pink, (-2.6, side * 1.4, 5.5), tilt=(0, -25))
        ball(0.26, BLACK, (-3.35, side * 1.5, 4.8))
        for x in (-2, 2):
            tube([(x, side * 1.5, 0), (x, side * 1.5, 2)], 0.8, pink)


@in_centimetres
def hedgehog():
    ball((3.4, 2.5, 2.2), WALNUT, (0, 0, 1.8))
    lathe([(1.7, 0), (0.3, 3)], CRUST.but("#d0b080"), (-2.4, 0, 1.6), tilt=(0, -95))
    for at, radius in (((-5.5, 0, 1.35), 0.45), ((-3.7, -0.9, 2.2), 0.24)):
        ball(radius, BLACK, at)
    for _ in range(130):
        around, x = random.uniform(-0.2, pi + 0.2), random.uniform(-2, 3)
        out = 2.2 * (1 - (x / 3.6) ** 2) ** 0.5
        tube([(x + far * 0.7, (out + far) * cos(around), 1.8 + (out + far) * sin(around)) for far in (0, 1.3)],
             (0.22, 0.04),
             random.choice((WALNUT, IVORY, PINE)), sides=4)


@in_centimetres
def locomotive():
    disc(1.8, 6, GREEN, (-1.4, 0, 4), turn=90)
    box((3.4, 3.8, 4.8), RED, (3, 0, 4.8), edge=0.2)
    box((1.8, 3.9, 1.6), BLACK, (3, 0, 5.7))
    box((10.4, 3.8, 0.6), BLACK, (0, 0, 2.1))
    lathe([(0.6, 5.5), (0.6, 7), (1.1, 8.2)], BRASS, (-3.2, 0, 0))
    for x, radius in ((-3.4, 1.1), (-0.8, 1.1), (2.8, 1.8)):
        disc(radius, 4.4, YELLOW, (x, 0, radius))


@in_centimetres
def crayons():
    for number, paint in enumerate((RED, YELLOW, GREEN, BLUE, ENAMEL.but("#9060a8"))):
        lathe([(0.55, 0), (0.55, 3 + number % 2), (0.1, 4.6 + number % 2)], paint, (number * 1.2 - 2.4, 0, 0))
    box((6.6, 1.5, 6), printed(prints.label("Wax", "#d8a838", height=270)), (0, 0, -2))


@in_centimetres
def ticket():
    box((9, 0.1, 4.6), printed(prints.label("Child\nSingle", "#88b088")))
    disc(0.45, 0.14, BLACK, (3.5, 0, 1))


@in_centimetres
def postcard():
    box((10, 0.1, 7.4), PAPER.but("#e0d8c0"))
    card(9, 6.4, printed(prints.landscape("station")), (0, -0.08, 0))


@in_centimetres
def handkerchief():
    corners = [(0, 5), (5, 0), (0, -5), (-5, 0)]
    slab(corners, 0.2, LINEN)
    beads(curves.upright(corners), 0.42, LINEN.but("#c890a0"), closed=True)
    lettering("D", 3, VELVET.but("#c06820"), (0, -0.15, -1), font=prints.ITALIC)


@in_centimetres
def baby_bottle():
    lathe(curves.smooth([(0, 0), (2.2, 0), (2.2, 0), (2.2, 7), (1.4, 8.6)]), CHINA.but("#d8e0e0"))
    lathe([(1.7, 8.4), (1.7, 9.6), (0, 9.6)], BLUE, flutes=12)
    lathe(curves.smooth([(1.3, 9.6), (0.5, 11), (0.6, 12), (0, 12.6)]), CHINA.but("#d09048"))
    for z in range(2, 7):
        box((1.2, 0.2, 0.16), RED, (0, -2.25, z))


@in_centimetres
def toothpaste():
    surface(lambda u, v: ((1.9 - 0.6 * v) * cos(u * 2 * pi), (0.1 + 1.2 * v) * sin(u * 2 * pi), 10 * v - 5),
            ENAMEL.but("#d8e0d8"))
    lathe([(1.3, 5), (0.6, 5.7)], SILVER)
    lathe([(0.85, 5.6), (0.75, 7.2), (0, 7.2)], RED, flutes=10)
    lettering("MINT", 1.9, GREEN, (0, -1.05, 0.4), tilt=(0, -90), font=prints.CAPITALS)


@in_centimetres
def belt():
    tube(curves.upright(curves.spiral(4, 2.6, -90)), 0.3, LEATHER.but("#a03028"), scale=(1, 4, 1))
    box((4.6, 0.5, 1.5), LEATHER.but("#a03028"), (-2.2, -0.8, -4))
    moulding(curves.rectangle(2.8, 2.8, (-4.8, -4)), 0.5, 0.4, GOLD, (0, -1, 0))


@in_centimetres
def nightcap():
    for number in range(7):
        ends = [(0.13 * step ** 2, 0, step * 1.6 - 0.06 * step ** 2) for step in (number, number + 1)]
        tube(ends, (3.4 - number * 0.45, 2.95 - number * 0.45), LINEN.but("#4868a0") if number % 2 else LINEN, sides=16,
             scale=(1, 0.3, 1))
    ball(1.2, LINEN.but("#c03830"), (7, 0, 8.2))


@in_centimetres
def coat_hanger():
    tube([(-8, 0, -2), (0, 0, 1), (8, 0, -2)], 0.6, PINE)
    tube([(-7.6, 0, -2.4), (7.6, 0, -2.4)], 0.22, PINE)
    tube(curves.upright([(0, 1), (0, 2.4), *curves.arc(1.3, -50, 190, 6, (0, 4))]), 0.2, SILVER)


@in_centimetres
def ruler():
    box((17, 0.3, 2.4), PINE.but("#d8b870"))
    for mark in range(-8, 9):
        box((0.14, 0.34, 0.6 if mark % 2 else 1.2), BLACK, (mark, 0, 0.9 if mark % 2 else 0.6))


@in_centimetres
def holly():
    edge = [(0, 0), (1.5, 0.8), (1.1, 1.9), (2.2, 3), (1.2, 3.9), (1.7, 5.2), (0.6, 5.5), (0, 7)]
    for lean in (-60, 50, 175):
        slab(curves.mirrored(edge), 0.2, ENAMEL.but("#38783c"), tilt=(0, lean))
    for x, z in curves.arc(0.8, steps=3):
        ball(0.75, RED, (x, -0.7, z))


@in_centimetres
def wishbone():
    for side in (-1, 1):
        tube([(0, 0, 3), (side * 1.8, 0, 1), (side * 2.6, 0, -2), (side * 2.2, 0, -4.4)], (0.4, 0.3, 0.5), IVORY)
    ball((0.6, 0.3, 1.2), IVORY, (0, 0, 3.8))
