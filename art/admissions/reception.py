"""Behind the reception's shutter: the switchboard, and what was taken from those who came in."""
from admissions._building import GREEN_PAINT, LINEN, sign
from admissions._look import look
from admissions._things import fire_iron, tweezers
from kit import *
from kit.finds import hiding

TOP, ROWS, COLUMNS, FRONT = 0.85, (0.852, 1.09, 1.33), (-0.405, -0.135, 0.135, 0.405), -0.19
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
    for z, way in ((0.008, 1), (0.05, -1)):
        jaw = curves.arc((0.032, 0.04), 170, 370, 11)
        tube(curves.level(jaw, z), 0.008, CHINA.but("#e07880"))
        for x, y in jaw:
            box((0.009, 0.008, 0.014), CHINA.but("#fff8e8", stains=0), (x, y - 0.002, z + way * 0.011), edge=0.003)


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
    """Auburn, and cut off."""
    for step in range(9):
        for side in (-1, 1):
            ball((0.012, 0.01, 0.021), ROPE.but("#b05c28"), (side * 0.008, 0, -step * 0.022 - 0.011 * (side > 0)),
                 tilt=(0, side * 32))
    lathe([(0.02, -0.24), (0.006, -0.195)], ROPE.but("#b05c28"), flutes=9, depth=0.3)
    small.bow("#9868b8").put((0, -0.012, -0.19), size=0.06)


def parcel(at, sides, turn=0):
    with Thing() as tied:
        box(sides, PAPER.but("#b09870"))
        box((0.005, sides[1] + 0.002, sides[2] + 0.002), ROPE)
        box((sides[0] + 0.002, sides[1] + 0.002, 0.005), ROPE)
    tied.stand(at, turn=turn)


card(4, 3, wallpaper("trellis", "#b4bc9c", "#7c9478", "#c8b070", width=0.3), (0, 0.001, 1.4))
box((3, 1.1, 0.05), MAHOGANY, (0, -0.55, TOP - 0.025))
box((1.5, 0.42, 0.003), LEATHER.but("#40684c"), (0.05, -0.56, TOP + 0.001))
card(1.08, 0.75, HONEY.but("#8c7048"), (0, -0.01, 1.22))
for x in (-0.54, -0.27, 0, 0.27, 0.54):
    box((0.016, 0.24, 0.72), HONEY, (x, -0.12, 1.21))
for z in (*ROWS[1:], 1.57):
    box((1.1, 0.245, 0.018), HONEY, (0, -0.12, z - 0.01))
for row, z in enumerate(ROWS[1:]):
    for column, x in enumerate(COLUMNS):
        card(0.05, 0.017, printed(prints.label(f"Bed {8 - 4 * row + column + 1}", height=100)), (x, -0.244, z - 0.01))
switchboard().put((-0.82, 0, TOP))
for board_number in range(6):
    box((0.095, 0.02, 0.8), GREEN_PAINT, (0.61 + board_number * 0.1, -0.01, 1.25))
sign("Not claimed", 0.36, 0.07, "#dcd4b8", "#8c241c").put((0.83, -0.03, 1.55))

camera = Camera((0.06, -1.85, 1.6), aim=(0, -0.2, 1.04), lens=30)
search = Search("Admissions_Reception_HO", camera, look(0.13, vignette=0.45), goto="Entrance",
                items="Admissions_Tweezers;Admissions_FireIron")

# What is never on the list: files, parcels and paper.
for column, row in ((0, 2), (2, 1), (3, 0), (1, 0)):
    books(0.1, 0.19).put((COLUMNS[column] - 0.07, -0.09, ROWS[row]))
for column, row in ((1, 2), (3, 2), (0, 1), (2, 0), (0, 0), (3, 1), (1, 1), (2, 2)):
    parcel((COLUMNS[column] + random.uniform(-0.04, 0.04), -0.06, ROWS[row]), (0.16, 0.08, random.uniform(0.09, 0.17)))
typewriter().stand((-0.3, -0.42, TOP), turn=12, scale=0.9)
pile_of_books(2, 0.22).stand((0.62, -0.36, TOP), turn=-12)
for at, turn in (((300, 600), 20), ((560, 640), -14), ((800, 620), 30), ((1080, 600), -25), ((520, 680), 5),
                 ((950, 690), 15), ((130, 660), -20)):
    paper(width=0.19, curl=0.02).lay(at, turn=turn)
small.letters().stand((0.2, -0.33, TOP), turn=15, size=0.14)
for at, words, tilt in (((1195, 235), "Bed 3", 8), ((1160, 365), "Bed 9", -10)):
    paper(prints.label(words, font=prints.HAND), 0.07, curl=0.15).hang(at, tilt=(0, tilt))
fallen_leaves((0, -0.7, TOP + 0.01), 1.6, 0.14, 14, 0.04)
hanging(0.16, 0.5, LINEN).put((1.02, -0.04, 1.48), scale=(1, 0.4, 1))
cobweb((-0.53, -0.24, 1.55), (-0.4, -0.24, 1.55), (-0.53, -0.24, 1.44))
lamp = candlestick(3, 0.12, 0.07).stand((0.86, -0.33, TOP))

stand, lay, hang, _ = hiding(search)


def hole(column, row, along=0.0):
    return COLUMNS[column] + along, FRONT, ROWS[row]


# In the pigeonholes.
stand("top hat", small.top_hat(), hole(0, 2, 0.045), 0.14)
stand("alarm clock", small.alarm_clock(), hole(1, 2, -0.06), 0.13)
stand("shaving brush", small.shaving_brush(), hole(1, 2, 0.075), 0.11)
stand("doll", prop("doll"), hole(2, 2, -0.05), 0.16)
stand("lemon", small.lemon(), hole(2, 2, 0.075), 0.085)
stand("kettle", prop("boiler", made_of=COPPER), hole(3, 2), 0.18, turn=-20)
stand("test tubes", small.test_tubes(), hole(0, 1, -0.045), 0.14)
stand("tooth", small.tooth(), hole(0, 1, 0.085), 0.07)
stand("camera", small.box_camera(), hole(1, 1, -0.06), 0.11, turn=15)
stand("spinning top", small.spinning_top(), hole(1, 1, 0.065), 0.1)
stand("drum", small.drum(), hole(2, 1, 0.05), 0.125)
stand("cat", prop("cat"), hole(3, 1, -0.07), 0.17, turn=-15)
stand("mortar", small.mortar(), hole(3, 1, 0.055), 0.12)
stand("train", prop("toyTrain"), hole(2, 0), 0.23, turn=-8)
stand("flask", small.flask(), hole(3, 0, 0.065), 0.14)
stand("skull", small.skull(), hole(1, 0, 0.065), 0.105, turn=10)
hang("paper clip", small.paper_clip(), (0.0, -0.245, 1.22), 0.085)
hang("thermometer", small.thermometer(), (-0.27, -0.245, 1.43), 0.17)
hang("locket", small.locket(), (0.27, -0.245, 1.44), 0.11)
hang("toothbrush", small.toothbrush(), (0.27, -0.245, 1.2), 0.16)
hang("plait", plait(), (-0.55, -0.245, 1.25), 0.23)

# On the switchboard.
hang("stethoscope", small.stethoscope(), (-0.72, -0.28, 1.36), 0.24)
hang("horseshoe", small.horseshoe(), (-0.6, -0.22, 1.5), 0.09)
hang("record", small.record(), (-0.8, -0.28, 1.17), 0.14)
stand("glass eye", small.eyeball(), (-0.64, -0.31, TOP + 0.1), 0.05, turn=20)
stand("false teeth", false_teeth(), (-0.8, -0.32, TOP + 0.1), 0.085, turn=20)

# What nobody claimed.
hang("crutch", crutch(), (0.675, -0.04, 1.25), 0.42, tilt=(0, -3))
hang("kite", small.kite(), (0.8, -0.025, 1.39), 0.22, tilt=(0, -10))
hang("mask", small.mask(), (0.93, -0.025, 1.45), 0.14, tilt=(0, 12))
hang("necktie", small.necktie(), (1.0, -0.07, 1.3), 0.26)
hang("handcuffs", small.handcuffs(), (0.88, -0.025, 1.29), 0.14, tilt=(0, 30))
hang("hot-water bottle", small.hot_water_bottle(), (0.79, -0.025, 1.1), 0.19)
hang("abacus", abacus(), (0.93, -0.025, 1.09), 0.14, tilt=(0, -6))
hang("bow tie", small.bow_tie(), (0.71, -0.025, 0.96), 0.1, tilt=(0, 15))

# On the counter.
lay("tweezers", tweezers(), (455, 585), 0.14, turn=60)
lay("fire iron", fire_iron(), (900, 588), 0.36, turn=-84)
stand("bell", small.desk_bell(), (790, 535), 0.085)
stand("rubber stamp", small.rubber_stamp(), (590, 525), 0.085)
lay("syringe", small.syringe(), (590, 592), 0.15, turn=75)
lay("razor", small.razor(), (700, 545), 0.13, turn=10)
lay("gingerbread man", small.gingerbread_man(), (195, 575), 0.11, turn=-15, lean=25)
lay("purse", small.purse(), (870, 520), 0.1, turn=-10, lean=50)
lay("hip flask", small.hip_flask(), (0.62, -0.36, TOP + 0.09), 0.11, turn=-15, lean=55)
lay("pearls", small.pearls(), (1100, 565), 0.13, turn=30)
lay("bone", small.bone(), (950, 540), 0.12, turn=40)
lay("carrot", small.carrot(), (110, 525), 0.14, turn=60)
lay("cherries", small.cherries(), (290, 528), 0.075, lean=40)
lay("playing card", small.playing_card(), (320, 580), 0.09, turn=-25, lean=15)

night_sky()
fill((-0.3, -1.3, 1.7), (0, -0.15, 1.15), 11, BULB, size=0.5)
fill((-1.3, -1.2, 1.4), (0, -0.2, 1.1), 8, size=0.6)
fill((0.7, -1.2, 1.3), (0.4, -0.1, 1.25), 3, WARD, size=0.6)

search.zone("zone_goto_Entrance", LEFT)
search.always(flicker(lamp.light), dust(lamp))
icon("Admissions_Tweezers", tweezers(), tilt=(0, 35))
icon("Admissions_FireIron", fire_iron(), tilt=(0, 40))
shoot()
