"""A search behind the reception's shutter: the switchboard, and things that were taken from new patients."""
import itertools

import numpy as np

from admissions._building import GREEN_PAINT, LINEN, sign
from admissions._jumble import *
from admissions._look import look
from admissions._things import fire_iron, tweezers
from kit import *
from kit.clutter import Clutter
from kit.finds import half_behind, hiding

TOP, SHELVES = 0.85, (0.852, 1.07, 1.235, 1.45)
WALLS = ((-0.22, 0.13), (-0.39, -0.2, -0.06, 0.12, 0.27), (-0.28, 0.1))  # x of the pigeonholes' walls on each shelf
HONEY = OAK.but("#b08850", dark="#54381c")


@thing
def switchboard():
    box((0.5, 0.2, 0.75), MAHOGANY, (0, -0.1, 0.375))
    card(0.44, 0.5, EBONY.but("#38403c"), (0, -0.201, 0.44))
    jacks = [(column * 0.06 - 0.18, -0.203, 0.24 + row * 0.075) for column in range(7) for row in range(6)]
    for x, y, z in jacks:
        ring(0.009, 0.003, BRASS, (x, y, z))
        card(0.03, 0.012, PAPER, (x, y, z + 0.024))
    box((0.5, 0.16, 0.1), MAHOGANY, (0, -0.28, 0.05))
    for number, (x, y, z) in enumerate(random.sample(jacks, 7)):
        foot = number * 0.06 - 0.18
        tube([(x, y, z), (x, y - 0.05, z - 0.01), ((x + foot) / 2, y - 0.06, z / 2), (foot, -0.24, 0.1)], 0.004,
             CLOTH.but(("#a83828", "#487858", "#c8a858")[number % 3]))


@thing
def typewriter():
    case = ENAMEL.but("#3c584c", roughness=0.3)
    box((0.28, 0.14, 0.11), case, (0, 0.05, 0.055), edge=0.02)
    box((0.28, 0.14, 0.03), case, (0, -0.07, 0.02), edge=0.008)
    for row in range(3):
        for column in range(10):
            disc(0.009, 0.004, IVORY, (column * 0.024 - 0.112 + row * 0.005, -0.12 + row * 0.032, 0.042 + row * 0.014),
                 tilt=(-75, 0))
    tube([(-0.18, 0.09, 0.125), (0.18, 0.09, 0.125)], 0.02, BLACK)
    paper(prints.label("Admitted:\ntwo", width=300, height=230), 0.17).put((0, 0.11, 0.18), tilt=(-15, 0))


@thing
def false_teeth():
    for z, sign in ((0.008, 1), (0.05, -1)):
        jaw = curves.arc((0.032, 0.04), 170, 370, 11)
        tube(curves.level(jaw, z), 0.008, CHINA.but("#e07880"))
        for x, y in jaw:
            box((0.009, 0.008, 0.014), CHINA.but("#fff8e8", stains=0), (x, y - 0.002, z + sign * 0.011), edge=0.003)


@thing
def crutch():
    for side in (-1, 1):
        tube([(side * 0.07, 0, 0.5), (side * 0.06, 0, 0.15), (side * 0.012, 0, -0.25)], 0.014, PINE)
    tube([(0, 0, -0.2), (0, 0, -0.5)], 0.016, PINE)
    tube([(-0.06, 0, 0.15), (0.06, 0, 0.15)], 0.018, LEATHER)
    tube([(-0.13, 0, 0.54), (0, 0, 0.51), (0.13, 0, 0.54)], 0.03, LEATHER.but("#a05030"))
    ball(0.025, BLACK, (0, 0, -0.5))


@thing
def abacus():
    moulding(curves.rectangle(0.16, 0.13), 0.012, 0.016, WALNUT)
    for row, colour in enumerate(("#c83828", "#e0b838", "#3868a8", "#48985c")):
        z = row * 0.026 - 0.039
        tube([(-0.07, -0.008, z), (0.07, -0.008, z)], 0.0015, STEEL)
        for bead in range(5):
            ball((0.008, 0.011, 0.011), CHINA.but(colour), (bead * 0.016 - 0.058 + 0.05 * (bead > row), -0.008, z))


@thing
def plait():
    """A cut-off plait of auburn hair."""
    for step in range(9):
        for side in (-1, 1):
            ball((0.012, 0.01, 0.021), ROPE.but("#b05c28"), (side * 0.008, 0, -step * 0.022 - 0.011 * (side > 0)),
                 tilt=(0, side * 32))
    lathe([(0.02, -0.24), (0.006, -0.195)], ROPE.but("#b05c28"), flutes=9, depth=0.3)
    small.bow("#9868b8").put((0, -0.012, -0.19), size=0.06)


@thing
def trunk(width, depth, height, leather):
    """A trunk with its locks at the front. The origin is the middle of its base."""
    box((width, depth, height), leather, (0, 0, height / 2), edge=0.012)
    box((width + 0.004, depth + 0.004, 0.006), BRASS, (0, 0, height * 0.68))
    for side in (-1, 1):
        box((0.022, depth + 0.006, height + 0.004), LEATHER, (side * width * 0.36, 0, height / 2))
        box((0.026, 0.01, 0.03), BRASS, (side * width * 0.36, -depth / 2, height * 0.62))
    tube([(x, -depth / 2 - out, height * z) for x, out, z in ((-0.04, 0, 0.5), (-0.03, 0.02, 0.35), (0.03, 0.02, 0.35),
                                                             (0.04, 0, 0.5))], 0.006, LEATHER)
    bed_tag().put((0.07, -depth / 2 - 0.012, height * 0.3), tilt=(0, random.gauss(0, 20)))


@thing
def open_case(width=0.44, depth=0.26):
    """An open suitcase. Its lid leans back, and clothes hang out."""
    leather = LEATHER.but("#8c5830")
    moulding(curves.rectangle(width, depth), 0.012, 0.06, leather, tilt=(-90, 0),
             profile=[(0, 0), (0, 1), (1, 1), (1, 0)])
    with Thing() as lid:
        card(width, 0.2, pattern("trellis", "#a87c68", "#6c4038", "#d8c090", width=0.08), (0, 0, 0.1))
        moulding(curves.rectangle(width, 0.2, (0, 0.1)), 0.012, 0.025, leather)
        hanging(width - 0.03, 0.08, CLOTH.but("#8c5850"), folds=9).put(
            (0.015 - width / 2, -0.012, 0.1), scale=(1, 0.2, 1))
    lid.put((0, depth / 2, 0.05), tilt=(-32, 0))
    rag(width * 1.05, depth * 1.05, CLOTH.but("#586c8c"), 0.03).put((0, 0, 0.035))
    rag(0.24, 0.26, pattern("sprigs", "#d8ccb0", "#b06868", "#78946c", width=0.1)).put((-0.1, -0.02, 0.045), turn=20)
    rag(0.22, 0.2, CLOTH.but("#a04840")).put((0.12, -0.05, 0.045), turn=-30)


@thing
def hat_box(radius, height, *colours):
    lathe([(radius, 0), (radius, height)], pattern("stripes", *colours, width=0.07))
    lathe([(radius * 1.04, height * 0.78), (radius * 1.04, height), (0, height)], PAPER.but(colours[1]))


def walking_stick(x, lean, wood):
    tube([(0, 0, 0), (0, 0, 0.3), (0, 0, 0.56), (0.012, 0, 0.61), (0.045, 0, 0.62), (0.065, 0, 0.58)], 0.008, wood,
         (x, -0.07, TOP), tilt=(0, lean))


def pigeonholes():
    for (z, above), walls in zip(itertools.pairwise(SHELVES), WALLS):
        box((0.98, 0.245, 0.016), HONEY, (-0.08, -0.12, above - 0.008))
        for x in (-0.56, *walls, 0.4):
            box((0.014, 0.24, above - z), HONEY, (x, -0.12, (z + above) / 2 - 0.002))
            if x < 0.3:
                bed_tag().put((x + random.uniform(0.05, 0.1), -0.246, above - 0.012), tilt=(0, random.gauss(0, 6)),
                              scale=0.7)
    card(0.96, 0.6, HONEY.but("#8c7048"), (-0.08, -0.01, 1.15))


@thing
def darkness():
    """The dark in the pigeonholes while the hall's lamp has no bulb. It gets deeper towards the back, and towards the
    top, because the oil lamp stands below."""
    veil = np.zeros((16, 1, 4), np.float32)
    veil[..., 3] = np.linspace(0.62, 0.3, 16)[:, None]
    for y in (-0.06, -0.12, -0.18, -0.22):
        card(0.96, SHELVES[-1] - SHELVES[0], printed(veil, roughness=1, dust=0, stains=0),
             (-0.08, y, (SHELVES[0] + SHELVES[-1]) / 2)).shadowless()


camera = Camera((0.3, -1.9, 1.66), aim=(0.1, -0.25, 1.05), lens=28.5)
search = Search("Admissions_Reception_HO", camera, look(0.1, vignette=0.5), goto="Entrance",
                items="Admissions_Tweezers;Admissions_FireIron")

card(4, 3, wallpaper("trellis", "#94a084", "#60785c", "#c8b070", width=0.3), (0, 0.001, 1.4))
box((3, 1.1, 0.05), MAHOGANY, (0, -0.55, TOP - 0.025))
box((1.5, 0.42, 0.003), LEATHER.but("#40684c"), (-0.05, -0.6, TOP + 0.001))
pigeonholes()
switchboard().put((-0.86, -0.02, TOP), turn=14)
LOW, MIDDLE, HIGH, ROOF = SHELVES

# Decoys, which the player never has to find, in the pigeonholes and on top of them.
for x, z, length, height in ((-0.5, LOW, 0.08, 0.17), (0.32, LOW, 0.12, 0.17), (-0.48, MIDDLE, 0.11, 0.12),
                             (0.33, MIDDLE, 0.1, 0.125), (0.08, MIDDLE, 0.04, 0.12),
                             (-0.23, HIGH, 0.07, 0.17), (0.35, HIGH, 0.06, 0.17)):
    files(length, height).put((x, -0.14, z))
books(0.15, 0.16).put((0.2, -0.08, HIGH))
books(0.2, 0.16).put((-0.05, -0.06, LOW))
for x, z, sides, turn in ((-0.3, MIDDLE, (0.14, 0.1, 0.11), 6), (0.2, MIDDLE, (0.12, 0.1, 0.07), -8),
                          (-0.36, LOW, (0.16, 0.1, 0.14), 4), (-0.05, HIGH, (0.17, 0.08, 0.15), -5),
                          (0.3, ROOF, (0.18, 0.14, 0.07), -12), (-0.2, ROOF, (0.2, 0.1, 0.13), 9)):
    parcel(*sides).stand((x, -0.09, z), turn=turn)
books(0.11, 0.125).put((-0.13, -0.12, MIDDLE))
for x, y, name, colour, size in ((-0.52, -0.1, "Senna", "#6c4020", 0.17), (-0.45, -0.07, "Iodine", "#2c4c8c", 0.15),
                                 (-0.37, -0.09, "Tonic", "#3c6040", 0.18), (-0.32, -0.12, "Ether", "#587c6c", 0.13)):
    small.bottle(name, colour).stand((x, y, HIGH), size=size)
for row in range(3):
    for place in range(3 - row):
        small.scroll().put((-0.04 + (place + row / 2) * 0.034, -0.16, MIDDLE + 0.017 + row * 0.03), turn=82 + place * 6,
                           size=0.17)
hat_box(0.085, 0.1, "#38343c", "#6c6458").stand((-0.46, -0.1, ROOF))
prop("mocassin", made_of=LEATHER.but("#383034")).stand((-0.46, -0.12, ROOF + 0.1), turn=50, size=0.15)
small.jug(COPPER).stand((0.13, -0.06, ROOF), size=0.15)
small.funnel(COPPER).stand((0.3, -0.1, ROOF + 0.07), size=0.09)

# Clothes and luggage that nobody claimed.
for board_number in range(9):
    box((0.095, 0.02, 1.0), GREEN_PAINT, (0.46 + board_number * 0.1, -0.01, 1.3))
sign("Not claimed", 0.32, 0.06, "#dcd4b8", "#8c241c").put((0.76, -0.03, 1.59), tilt=(0, -2))
box((0.8, 0.02, 0.04), OAK, (0.84, -0.03, 1.52))
for x, width, length, material in (
        (0.6, 0.06, 0.36, CLOTH.but("#a86030")), (0.67, 0.17, 0.4, CLOTH.but("#9c3c34")),
        (0.85, 0.12, 0.33, pattern("sprigs", "#9c88a8", "#5c4870", "#d8c8a0", width=0.12)),
        (0.98, 0.06, 0.42, pattern("stripes", "#486090", "#c8b890", "#384868", width=0.06)),
        (1.05, 0.12, 0.5, CLOTH.but("#586448"))):
    hanging(width, length, material).put((x, -0.05, 1.51), scale=(1, 0.35, 1))
for x, lean, wood in ((0.44, 1, PINE), (0.56, -5, WALNUT)):
    walking_stick(x, lean, wood)
trunk(0.46, 0.3, 0.1, LEATHER.but("#4c5c48")).stand((0.8, -0.27, TOP), turn=-10)
trunk(0.36, 0.22, 0.085, LEATHER.but("#a07040")).stand((0.84, -0.2, TOP + 0.1), turn=-2)
hat_box(0.07, 0.07, "#c8b890", "#a04840").stand((0.96, -0.18, TOP + 0.19))

# Things on the counter.
case = open_case().stand((0.36, -0.47, TOP), turn=-8, scale=0.9)
prop("chapeau", tint="#d8b878").stand((0.76, -0.55, TOP), turn=60, size=0.21)
machine = typewriter().stand((-0.4, -0.47, TOP), turn=18, scale=0.9)
prop("shopping-basket", tint="#c8a878").stand((-0.72, -0.63, TOP), turn=20, size=0.23)
for x, y, colour in ((-0.76, -0.61, "#d0b040"), (-0.7, -0.58, "#c87830"), (-0.77, -0.67, "#a8a848")):
    small.wool(colour).put((x, y, TOP + 0.055), size=0.1, turn=x * 900)
stack_of_paper(0.035).stand((-0.07, -0.42, TOP), turn=-20)
pile_of_books(2, 0.2).stand((-0.2, -0.7, TOP), turn=14)
rag(0.28, 0.15, LINEN.but("#a8a490"), 0.02).stand((0.1, -0.68, TOP), turn=10)
for at, turn in (((250, 640), 20), ((640, 545), -14), ((820, 640), 30), ((1120, 600), -25), ((520, 680), 5),
                 ((950, 690), 15), ((130, 660), -20)):
    paper(width=0.17, curl=0.02).lay(at, turn=turn)
cobweb((-0.55, -0.24, 1.43), (-0.44, -0.24, 1.43), (-0.55, -0.24, 1.34))
lamp = oil_lamp(3, GLASS.but("#48885c", opacity=0.8)).stand((0.07, -0.34, TOP), scale=0.72)

clutter = Clutter(search, headroom=True)
stand, lay, hang, _ = hiding(search)
search.state("bg_dark", darkness().hide().shown())  # added first, so that all finds are drawn over it


def nailed(name, thing, at, size, **how):
    hang(name, thing, at, size, **how)
    nail(thing)


def threaded(name, thing, at, size, **how):
    """Hangs a find on a thread from the shelf above it."""
    hang(name, thing, at, size, **how)
    thread(thing, min(z for z in SHELVES if z > at[2]))


# Finds among the bottles, the post and the parcels, and an alarm clock on the luggage.
stand("top hat", small.top_hat(), (-0.33, -0.19, ROOF), 0.12, tilt=(0, 8))
stand("kettle", small.kettle(), (0.04, -0.17, ROOF), 0.13, turn=-20)
stand("train", prop("toyTrain"), (-0.15, -0.2, ROOF), 0.17, turn=-12)
stand("flask", small.flask(), (-0.49, -0.2, HIGH), 0.12)
stand("test tubes", small.test_tubes(), (-0.37, -0.2, HIGH), 0.11, turn=14)
lay("gingerbread man", small.gingerbread_man(), (-0.1, -0.17, HIGH), 0.1, lean=72, turn=8)
stand("camera", small.box_camera(), (0.19, -0.2, HIGH), 0.085, turn=25)
stand("shaving brush", small.shaving_brush(), (0.045, -0.21, HIGH), 0.085)
stand("tooth", small.tooth(), (-0.34, -0.21, MIDDLE), 0.055)
stand("drum", small.drum(), (0.19, -0.2, MIDDLE), 0.09, turn=20)
hang("playing card", small.playing_card(), (-0.47, -0.235, MIDDLE + 0.06), 0.075, tilt=(0, 16))
hang("paper clip", small.paper_clip(), (-0.13, -0.24, MIDDLE + 0.075), 0.1, tilt=(0, -14))
threaded("bone", small.bone(), (0.33, -0.235, MIDDLE + 0.065), 0.11, tilt=(0, 62))
threaded("thermometer", small.thermometer(), (-0.25, -0.245, HIGH + 0.09), 0.14, tilt=(0, 5))
threaded("locket", small.locket(), (0.33, -0.245, HIGH + 0.12), 0.1)
stand("mortar", small.mortar(), (-0.11, -0.2, LOW), 0.1)
stand("alarm clock", small.alarm_clock(), (0.705, -0.22, TOP + 0.19), 0.095, turn=-5)

# Finds among the cords of the switchboard.
nailed("stethoscope", small.stethoscope(), (-0.7, -0.27, 1.3), 0.22)
nailed("handcuffs", small.handcuffs(), (-0.85, -0.25, 1.44), 0.13, tilt=(0, 50))
nailed("record", small.record(), (-0.85, -0.29, 1.16), 0.13)
stand("glass eye", small.eyeball(), (-0.62, -0.27, TOP + 0.1), 0.054, turn=20)
stand("skull", small.skull(), (-0.76, -0.31, TOP + 0.1), 0.085, turn=25)

# Finds among the clothes and the luggage.
nailed("crutch", crutch(), (0.5, -0.09, 1.25), 0.4, tilt=(0, -3))
nailed("plait", plait(), (0.63, -0.07, 1.36), 0.2)
nailed("hot-water bottle", small.hot_water_bottle(), (0.75, -0.07, 1.24), 0.15, tilt=(0, 8))
nailed("mask", small.mask(), (0.75, -0.07, 1.43), 0.11, tilt=(0, 18))
nailed("bow tie", small.bow_tie("#785890"), (0.91, -0.07, 1.41), 0.085, tilt=(0, 10))
nailed("necktie", small.necktie(), (1.02, -0.08, 1.34), 0.23)
nailed("kite", small.kite(), (0.52, -0.05, 1.53), 0.18, tilt=(0, -30))
hang("horseshoe", small.horseshoe(), (0.76, -0.325, TOP + 0.145), 0.07, tilt=(0, 20))
stand("cat", prop("cat"), (0.82, -0.2, TOP + 0.19), 0.15, turn=-25)
lay("abacus", abacus(), (0.61, -0.3, TOP + 0.1), 0.11, lean=70, turn=-10)
lay("purse", small.purse(), (0.93, -0.4, TOP + 0.1), 0.085, turn=-15, lean=55)
lay("doll", prop("doll"), case.point(-0.12, 0.06, 0.1), 0.15, lean=55, turn=14)
lay("pearls", small.pearls(), (0.1, -0.66, TOP + 0.03), 0.11, turn=30, lean=12)
lay("hip flask", small.hip_flask(), case.point(0.03, 0.08, 0.1), 0.09, turn=-15, lean=55)
stand("spinning top", small.spinning_top(), case.point(0.14, -0.02, 0.1), 0.075, tilt=(0, 35))
lay("toothbrush", small.toothbrush(), case.point(-0.08, -0.07, 0.12), 0.15, turn=75, lean=15)
lay("cherries", small.cherries(), (0.75, -0.62, TOP + 0.03), 0.065, lean=60)

# Finds among the clerk's things.
stand("false teeth", false_teeth(), machine.point(0.07, -0.08, 0.08), 0.065, turn=10)
search.find("lemon", small.lemon().put((-0.645, -0.645, TOP + 0.1), size=0.085, tilt=(0, -15)))
lay("carrot", small.carrot(), (-0.07, -0.44, TOP + 0.05), 0.14, turn=65, lean=10)
stand("bell", small.desk_bell(), (0.06, -0.47, TOP), 0.07)
stand("rubber stamp", small.rubber_stamp(), (-0.21, -0.5, TOP), 0.075)
lay("syringe", small.syringe(), (-0.5, -0.67, TOP), 0.16, turn=80, lean=10)
lay("razor", small.razor(), (-0.2, -0.69, TOP + 0.09), 0.125, turn=10, lean=25)
lay("tweezers", tweezers(), (-0.04, -0.59, TOP), 0.14, turn=60)
lay("fire iron", fire_iron(), (0.4, -0.65, TOP), 0.33, turn=-88)

clutter.keep_clear(lamp, *(layer.things[0] for layer in search.layers if layer.kind == "find"))
add_lookalikes(
    clutter, camera=([small.binoculars()], []), tooth=([small.seashell(), small.soap()], []),
    drum=([small.tin("Beads", "#a03428")], []), mortar=([small.goblet(STONE)], []), skull=([small.vase()], []),
    glass_eye=([small.speckled_egg(), small.snail()], []), alarm_clock=([small.mantel_clock()], []),
    cat=([small.swan()], []), purse=([small.pincushion()], []), horseshoe=([], [small.magnet()]),
    doll=([small.angel()], []), spinning_top=([small.acorn()], []), carrot=([], [small.corn_cob()]),
    cherries=([small.strawberry(), small.strawberry()], []), rubber_stamp=([small.chess_rook()], []),
    syringe=([], [small.fountain_pen(), small.flute()]), razor=([], [small.comb()]),
    tweezers=([], [small.scissors(), small.clothes_peg()]), toothbrush=([], [small.paintbrush()]),
    hip_flask=([small.perfume()], [small.matchbox()]), pearls=([], [small.bracelet(), small.rosary()]),
    lemon=([small.pear()], []), false_teeth=([small.seashell()], []), kettle=([small.oil_can()], []),
    train=([small.cannon()], []), flask=([small.perfume()], []), shaving_brush=([small.chess_knight()], []))
clutter.strew((20, 70, 1260, 470), standing=[
    *(small.tin(text, colour) for text, colour in (
        ("Pins", "#a03428"), ("Lint", "#385868"), ("Snuff", "#a07830"), ("Nibs", "#48704c"))),
    small.teacup(), small.perfume(), small.hourglass(), small.owl(), small.goblet(), small.inkwell(), small.casket(),
    small.jam_jar(), small.elephant(), small.vase(), small.chess_knight(), small.spool(), small.seashell(),
    small.pincushion(), small.tin_soldier(), small.letters(), small.soap(), small.bandage()], sizes=(0.06, 0.1))
clutter.strew((20, 440, 1260, 640), lying=[
    small.fan(), small.hand_mirror(), small.glove(), small.hairbrush(), small.scissors(), small.spectacles(),
    small.comb(), small.rose(), small.feather(), small.rosary(), small.spoon(), small.pipe(), small.magnifier(),
    small.mitten()], sizes=(0.1, 0.16))
clutter.strew((20, 440, 1260, 640), standing=[
    small.letters(), small.letters(), small.inkwell(), small.teacup(), small.spool(), small.bandage()],
              sizes=(0.06, 0.12))
clutter.strew((20, 440, 1260, 640), lying=[
    small.medal(), small.padlock(), small.cameo(), small.buckle(), small.matchbox(), *(kind() for kind, count in (
        (small.envelope, 4), (small.pencil, 4), (small.fountain_pen, 2), (small.key, 4), (small.luggage_tag, 5))
                                                                                   for _ in range(count))],
              sizes=(0.055, 0.11))
clutter.strew((20, 440, 1260, 640), lying=[
    small.thimble(), small.die(), small.toy_block(), *(kind() for kind, count in (
        (small.coin, 10), (small.button, 10), (small.stamp, 5)) for _ in range(count))], sizes=(0.024, 0.035))

half_behind(clutter, [
    ("mortar", small.elephant(), 0.09, 1), ("bell", small.thimble(), 0.045, 1),
    ("alarm clock", small.chess_rook(WALNUT), 0.07, -1)])
# Things that partly hide the cat, the rubber stamp and the lemon. They are placed by hand, because `half_behind` needs
# more room than there is.
small.bottle("Milk", "#c8c8b8", 16).stand((0.822, -0.262, TOP + 0.2), size=0.115)
small.spool("#a04838").stand((-0.212, -0.557, TOP), size=0.055)
small.wool("#d8b840").put((-0.672, -0.67, TOP + 0.105), size=0.07, turn=50)

night_sky()
fill((0.1, -1.2, 1.65), (0.05, -0.2, 1.1), 7, BULB, size=0.35, spread=140)
fill((-1.3, -1.2, 1.4), (0, -0.2, 1.1), 8, size=0.6)
fill((1.1, -1.1, 1.4), (0.7, -0.1, 1.25), 2.6, (0.9, 1, 0.75), size=0.6)

search.zone("zone_goto_Entrance", LEFT)
search.always(flicker(lamp.light), dust(lamp))
icon("Admissions_Tweezers", tweezers(), tilt=(0, 35))
icon("Admissions_FireIron", fire_iron(), tilt=(0, 40))
shoot()
