"""Ward II: her bed under the window, and Dahlia's beside it."""
from admissions._building import *
from admissions._look import look
from admissions._things import coil, springs
from mothers._figurines import figurine

WALLS = wallpaper("sprigs", "#a8c0b4", "#6c9484", "#e0d8b0", width=0.55)
TICKING = pattern("stripes", "#d8d4c0", "#586c8c", "#586c8c", width=0.16, damp=0.8)
BLANKET = CLOTH.but("#6c9480")
PEARL = GLASS.but("#d8e4f0", opacity=0.75, stains=0)
LENGTH = 1.9


def _bed_end(y, height):
    for x in (-0.42, 0.42):
        tube([(x, y, 0), (x, y, height)], 0.022, WHITE_IRON)
    for z in (0.42, height - 0.08):
        tube([(-0.42, y, z), (0.42, y, z)], 0.016, WHITE_IRON)
    for x in (-0.28, -0.14, 0, 0.14, 0.28):
        tube([(x, y, 0.42), (x, y, height - 0.08)], 0.009, WHITE_IRON)


@thing
def cot(cover=None, lacks_knob=False):
    """Its head is on the wall. Without a cover it is stripped to its `mattress`."""
    _bed_end(-0.1, 1.15)
    _bed_end(-LENGTH, 0.85)
    for x, y, z in ((-0.42, -0.1, 1.17), (0.42, -0.1, 1.17), (-0.42, -LENGTH, 0.87),
                    (0.42, -LENGTH, 0.87))[:4 - lacks_knob]:
        ball(0.036, BRASS, (x, y, z))
    for x in (-0.42, 0.42):
        box((0.03, LENGTH - 0.1, 0.04), WHITE_IRON, (x, -LENGTH / 2 - 0.05, 0.42))
    with Thing() as mattress:
        box((0.8, LENGTH - 0.18, 0.13), TICKING, (0, -LENGTH / 2 - 0.05, 0.51), edge=0.04)
        cushion(0.55, 0.36, 0.15, LINEN if cover else TICKING).put((0, -0.36, 0.64), tilt=(20, 0))
    if cover:
        spread(0.82, 1.25, 0.28, cover, rumpled=0.025).put((0, -1.2, 0.6))
        box((0.84, 0.2, 0.02), LINEN, (0, -0.64, 0.625), edge=0.008)
    return {"mattress": mattress}


@thing
def bed_chart(name):
    box((0.3, 0.012, 0.38), OAK)
    sheet = prints.Print(260, 320, "#e4dcc0").write(name, (0, 0.42), 0.2, font=prints.HAND)
    for z in range(-5, 3):
        sheet.line([(-0.45, z / 10), (0.45, z / 10)], 0.005, "#7890a0")
    sheet.line([(x / 10, random.uniform(-0.3, 0.1)) for x in range(-4, 5)], 0.02, "#b02820")
    card(0.26, 0.32, printed(sheet.aged()), (0, -0.008, -0.015))
    box((0.1, 0.025, 0.035), STEEL, (0, -0.005, 0.17))


@thing
def folding_screen():
    for leaf, turn in enumerate((20, -25, 20)):
        with Thing() as frame:
            tube([(0, 0, 0), (0, 0, 1.7), (0.55, 0, 1.7), (0.55, 0, 0)], 0.013, WHITE_IRON, bent=False)
            hanging(0.53, 1.35, pattern("trellis", "#d8d0b0", "#98a888", "#c88078", width=0.25),
                    folds=7).put((0.01, 0, 1.66), scale=(1, 0.5, 1))
        frame.put((leaf * 0.51, 0.2 * (leaf == 1), 0), turn=turn)


def crayon(colour):
    """Two girls, hand in hand, under a lamp."""
    sheet = prints.Print(240, 200, "#e0d8c0").fill(curves.star(0.12, 0.06, 8) + (0.32, 0.26), "#e0a828")
    for x, frock in ((-0.2, "#388850"), (0.08, colour)):
        sheet.fill([(x - 0.12, -0.22), (x + 0.12, -0.22), (x, 0.1)], frock)
        sheet.line(curves.arc(0.06, middle=(x, 0.16)), 0.018, "#984420", True)
        for leg in (-0.04, 0.04):
            sheet.line([(x + leg, -0.22), (x + leg, -0.34)], 0.016, prints.INK)
    return sheet.line([(-0.2, 0), (0.08, 0)], 0.016, prints.INK).aged()


camera = Camera((-1.0, -4.9, 1.55), aim=(1.05, 0, 0.78), lens=22, upright=True)
with Room(5.6, 7, 4.1, WALLS, WHITE_IRON, panelling=0,
          floor=lambda width,
          depth: floorboards(width, depth, OAK.but("#a08c68", dark="#4c4028", roughness=0.3))) as room:
    window = room.back.window(0.35, sill=0.95, width=1.7, height=2.5, columns=3, rows=4)
    room.right.window(-1.85, sill=2.0, width=0.9, height=1.3)
for wall in (room.back, room.left, room.right):
    dado(wall, 0.88, material=CREAM, border=GLAZE)
for x in (-0.3, -0.04, 0.22, 0.48, 0.74, 1.0):
    tube([(x, 0.2, 0.95), (x, 0.2, 3.45)], 0.012, IRON)
room.back.put(curtains(2.5, 2.9, CLOTH.but("#b8c8a8"), drawn=0.18), 0.35, 3.7)
room.back.put(radiator(16), 0.35)
torch = prop("flashlight", tint="#ffe0b0").stand((0.55, -0.04, 0.99), turn=-75, size=0.42)

hers = room.right.put(cot(patchwork("#b87888", "#d8d0b0", "#68987c", patch=0.13)), -2.7)
dahlias = room.right.put(cot(lacks_knob=True), -1.1)
room.right.put(cot(BLANKET), 0.5)
room.left.put(cot(CLOTH.but("#a8b090")), 2.45)
for along, number in ((-2.7, "12"), (-1.1, "11"), (0.5, "10")):
    room.right.put(sign(number, 0.24, 0.2, "#e0dcc4", "#1c4034"), along, 1.55, 0.02)
bolster = tube([(0, -0.65, 0.66), (0.04, -1.1, 0.69), (0, -1.5, 0.64)], (0.11, 0.13, 0.14, 0.12), TICKING)
bolster.put(hers.point(), turn=-90)
prop("teddyBear").stand(hers.point(0.1, -0.55, 0.8), turn=-50, size=0.36)
chart = bed_chart("Dahlia").put(dahlias.point(-0.08, -LENGTH - 0.03, 0.6), turn=-72, scale=1.1)
bed_chart("Two").put(hers.point(0, -LENGTH - 0.03, 0.6), turn=-85)
with Thing() as note:
    lathe([(0.014, 0), (0.03, 0.15), (0.024, 0.14)], PAPER.but("#ffe0a0", stains=0))
    small.bow("#d85828").put((0, -0.026, 0.09), size=0.09)
note.put(dahlias.point(0.42, -LENGTH, 0.82), turn=-30, tilt=(0, 8))
with Thing() as stripped:
    for x in (-0.3, -0.15, 0, 0.15, 0.3):
        tube([(x, -0.12, 0.42), (x, -LENGTH, 0.42)], 0.004, STEEL)
        for y in range(4, 10):
            if (x, y) not in ((0.15, 7), (0.3, 7)):
                coil(0.08, 3, 0.04, 0.004).put((x, -y * 0.19, 0.46))
    slab(curves.arc(0.24), 0.8, TICKING, (0, -0.42, 0.68), turn=90)
    tube([(0.405, y - 0.42, z + 0.68) for y, z in curves.spiral(0.23, 2.5)], 0.009, IRON)
stripped.put(dahlias.point(), turn=-90).hide()
loose = springs().put(dahlias.point(0.24, -1.33, 0.66), turn=-25, scale=2).hide()

nightstand = room.right.put(cupboard(0.44, 0.8, wood=WHITE_IRON), -1.9)
lamp = oil_lamp(16).stand(nightstand.point(0, -0.2, 0.8))
with Thing() as drawings:
    for number, (x, z) in enumerate(((1.85, 1.55), (2.25, 1.75), (2.3, 1.35), (1.9, 1.98))):
        paper(crayon("#9868a8"), 0.34).put((x, -0.025, z), tilt=(0, random.gauss(0, 7)))
folding_screen().put((-2.3, -0.45, 0), turn=4)
room.back.put(wall_clock(), -1.35, 2.5)
room.back.put(watching_eye(-40), 2.3, 3.0)
prop("slippers", tint="#e8b0a8").stand((1.25, -1.55, 0), turn=60, size=0.26)
small.bucket(WHITE_IRON).stand((-0.3, -0.5, 0), size=0.34)

desk = table(1.0, 0.65, 0.74, OAK).put((-0.95, -2.65, 0), turn=12)
doily(0.5).stand(desk.point(0.1, 0, 0.74))
nurse = figurine("Nurse", candlestick(0)).stand(desk.point(-0.25, 0.16, 0.745), turn=-10, scale=1.15)
small.jug(CREAM).stand(desk.point(-0.42, 0.1, 0.745), size=0.26)
small.wool("#b05860").stand(desk.point(0.02, 0.15, 0.745), size=0.2)
small.mitten().lay(desk.point(-0.05, -0.08, 0.745), turn=60, size=0.2)
pile_of_books(2, 0.22).stand(desk.point(-0.32, -0.14, 0.745), turn=20)
spare = bulb(PEARL).stand(desk.point(0.34, -0.1, 0.745), tilt=(0, 75), turn=-30, size=0.2)
for number, at in enumerate(((0.3, -1.5), (0.45, -1.42), (0.2, -1.3))):
    small.toy_block("HMH"[number]).stand((*at, 0), turn=number * 35, size=0.11)
litter((0.2, -1.9), 1.2, 1.6, 4)
room.right.hang(torn_patch(0.6, 0.7), -0.3, 2.2)
cobweb((2.78, -0.03, 3.6), (1.9, -0.03, 3.6), (2.78, -0.7, 2.8))
globe = night_light(26, 1.35, WARD).put((0.1, -2.3, 4.1))

night_sky(moon=(0.33, 1, 0.3))
wood((4, 22, -5), 24, 8, 10)
moonlight((-0.05, -1, -0.7), 5)
Shafts(window, (-0.05, -1, -0.7), 0.055, length=3)
fill((-1.2, -4.6, 2.8), (1.2, -1.4, 0.7), 42, spread=120)
fill((-0.8, -3.4, 2.0), desk.point(z=0.75), 3.5, BULB, size=0.4, spread=80)
fill((0.2, -1.3, 2.0), (0.55, 0, 1), 3, BULB, size=0.3, spread=50)

scene = Scene("Admissions_Ward", camera, look())
rolled = scene.state("bg_mattress_rolled", dahlias.mattress.gone(), stripped.shown())
scene.item("lockeditem_Admissions_Springs", loose, after=rolled)
scene.item("item_Admissions_Bulb", spare)
scene.sprite("bg_paper", note)
scene.sprite("bg_figurine_Nurse", nurse)
scene.card("card_chart", chart)
scene.card("card_torch", torch)
scene.card("card_paper", note)
scene.zone("zone_figurine_Nurse", nurse)
scene.zone("zone_paper", note)
scene.zone("zone_chart", chart)
scene.zone("zone_torch", torch)
scene.zone("zone_mattress", dahlias.mattress)
scene.zone("zone_look_bolster", bolster)
scene.zone("zone_look_drawings", drawings)
scene.zone("zone_goto_Left_Corridor", BELOW)
scene.always(flicker(lamp.light, 1.0), dust(window, colour="A8C4FF"))

watched(1, (-1.3, -4.3, 3.0), (1.2, -1.2, 0.8))
icon("Admissions_Springs", springs(), tilt=(15, 15))
icon("Admissions_Bulb", bulb(PEARL), tilt=(0, 200))
shoot()
