"""Ward II, with twelve beds in two rows. The bed nearest to the camera belonged to the girl who escaped, and the next
one to Dahlia."""
import itertools

from admissions._beds import LENGTH, TICKING, cot
from admissions._building import *
from admissions._look import look, unmirrored
from admissions._things import coil, springs
from kit.hollow.figurines import figurine

WALLS = wallpaper("sprigs", "#74988c", "#446c60", "#c8b880", width=0.55)
BLANKETS = [CLOTH.but(colour) for colour in ("#587c68", "#8c5048", "#7c8478")]
CURTAIN = CLOTH.but("#8c8c5c")
BOARDS = OAK.but("#80643c", dark="#30240f", roughness=0.26, dust=0.08)
PEARL = GLASS.but("#d8e4f0", opacity=0.75, stains=0)
PITCH, HEIGHT = 1.62, 4.2
MOONWARD = (-1, 0.12, -0.66)


@thing
def bed_chart(name):
    box((0.3, 0.012, 0.38), OAK)
    sheet = prints.Print(260, 320, "#e4dcc0").write(name, (0, 0.42), 0.2, font=prints.HAND)
    for z in range(-5, 3):
        sheet.line([(-0.45, z / 10), (0.45, z / 10)], 0.005, "#7890a0")
    sheet.line([(x / 10, random.uniform(-0.12, -0.06)) for x in range(-4, 5)], 0.02, "#b02820")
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
    """A drawing of two girls, hand in hand."""
    sheet = prints.Print(240, 200, "#e0d8c0").fill(curves.star(0.12, 0.06, 8) + (0.32, 0.26), "#e0a828")
    for x, frock in ((-0.2, "#388850"), (0.08, colour)):
        sheet.fill([(x - 0.12, -0.22), (x + 0.12, -0.22), (x, 0.1)], frock)
        sheet.line(curves.arc(0.06, middle=(x, 0.16)), 0.018, "#984420", True)
        for leg in (-0.04, 0.04):
            sheet.line([(x + leg, -0.22), (x + leg, -0.34)], 0.016, prints.INK)
    return sheet.line([(-0.2, 0), (0.08, 0)], 0.016, prints.INK).aged()


@thing
def stove():
    lathe(curves.smooth([(0.34, 0), (0.3, 0.12), (0.24, 0.2), (0.33, 0.6), (0.25, 1.0), (0.31, 1.08), (0.08, 1.2)]),
          IRON, flutes=12)
    tube([(0, 0, 1.2), (0, 0, HEIGHT)], 0.075, IRON)


def place_of(number):
    """Returns the position of a bed along the right wall. The beds' numbers on this wall rise towards the door."""
    return (number - 12) * PITCH + 3.3


camera = Camera((-0.75, -12.0, 1.85), aim=(1.0, -7.0, 1.2), lens=22, upright=True)
with Room(6, 12.4, HEIGHT, WALLS, GREEN_PAINT, panelling=0,
          floor=lambda width, depth: floorboards(width, depth, BOARDS)) as room:
    far = room.back.window(0, sill=0.9, width=1.9, height=2.7, columns=4, rows=5, wood=WHITE_IRON)
    windows = [room.right.window(place_of(number) - PITCH / 2, sill=1.12, width=1.05, height=2.2, columns=3, rows=4,
                                 wood=WHITE_IRON) for number in (12, 10, 8)]
for wall in (room.back, room.left, room.right):
    dado(wall, 0.99, material=GLAZE, border=DARK_GLAZE)
for number in (12, 10, 8):
    room.right.put(curtains(1.6, 2.3, CURTAIN, drawn=0.17), place_of(number) - PITCH / 2, 3.5)
for y in (-0.1, -2.1, -5.3):
    slab([(3, 2.7), (3, HEIGHT), (-3, HEIGHT), (-3, 2.7), *curves.arc((2.85, 1.35), 180, 0, 28, (0, 2.7))], 0.2,
         GREEN_PAINT, (0, y, 0))
room.back.put(radiator(20), 0)
box((1.1, 11, 0.01), pattern("stripes", "#5c3028", "#38201c", "#8c7448", width=0.55), (0, -6, 0.004))
torch = prop("flashlight", tint="#ffe0b0").stand(room.right.at(place_of(12) - 0.95, 1.17, 0.05), turn=-160, size=0.45)

girls_bed = room.right.put(cot(patchwork("#b05868", "#d8c898", "#48886c", patch=0.13)), place_of(12))
dahlias = room.right.put(cot(lacks_knob=True), place_of(11))
with Thing():
    for number, blanket in zip(range(7, 11), itertools.cycle(BLANKETS)):
        room.right.put(cot(blanket), place_of(number))
    for number, blanket in zip(range(6), itertools.cycle(BLANKETS)):
        room.left.put(cot(blanket), 5.4 - number * 1.45)
for number in range(1, 13):
    wall = room.right if number > 6 else room.left
    along = place_of(number) - 0.1 * (number == 12) if number > 6 else 6.85 - number * 1.45
    wall.put(sign(str(number), 0.22, 0.18, "#e0dcc4", "#1c4034"), along + 0.2 * (-1) ** number, 1.35, 0.02)
for along, picture in ((-0.2, prints.landscape("drive")), (2.0, prints.label("Silence\nis rest", height=220)),
                       (4.4, prints.landscape("station"))):
    room.left.hang(framed(picture, 0.8), along, 2.05, tilt=(0, random.gauss(0, 3)))
with Thing() as bolster:
    blob([[(0, -0.72, 0.66, 0.14), (0.05, -1.0, 0.66, 0.12), (-0.03, -1.2, 0.68, 0.14), (0.06, -1.6, 0.63, 0.08)]],
         TICKING)
bolster.put(girls_bed.point(), turn=-90)
teddy = prop("teddyBear").stand(girls_bed.point(-0.18, -0.45, 0.8), turn=-55, size=0.36)
chart = bed_chart("Dahlia").put(dahlias.point(-0.05, -LENGTH - 0.12, 0.6), turn=-55, scale=1.15)
with Thing() as note:
    lathe([(0.014, 0), (0.03, 0.15), (0.024, 0.14)], PAPER.but("#ffe0a0", stains=0))
    small.bow("#d85828").put((0, -0.026, 0.09), size=0.09)
note.put(dahlias.point(0.42, -LENGTH, 0.82), turn=-30, tilt=(0, 8), scale=1.35)
with Thing() as stripped:
    for x in (-0.3, -0.15, 0, 0.15, 0.3):
        tube([(x, -0.12, 0.42), (x, -LENGTH, 0.42)], 0.004, STEEL)
        for y in range(4, 10):
            if (x, y) not in ((0.15, 7), (0.3, 7)):
                coil(0.08, 3, 0.04, 0.004).put((x, -y * 0.19, 0.46))
    slab(curves.arc(0.24), 0.8, TICKING, (0, -0.42, 0.68), turn=90)
    tube([(0.405, y - 0.42, z + 0.68) for y, z in curves.spiral(0.23, 2.5)], 0.009, IRON)
stripped.put(dahlias.point(), turn=-90).hide()
loose = springs().put(dahlias.point(0.24, -1.25, 0.68), turn=-25, scale=2.3).hide()

nightstands = [room.right.put(cupboard(0.44, 0.74, wood=GREEN_PAINT), place_of(number) - 0.62 - 0.2 * (number < 12))
               for number in range(8, 13)]
lamp = oil_lamp(38).stand(nightstands[-1].point(0.05, -0.28, 0.74), scale=1.15)
for each in nightstands[:-1]:
    small.jug(CREAM).stand(each.point(0, -0.2, 0.74), size=0.24)
with Thing() as drawings:
    for along, z in ((-0.5, 1.66), (-0.1, 1.7), (-0.85, 1.5), (-0.3, 2.0)):
        paper(crayon("#9868a8"), 0.33).put(room.right.at(place_of(11) + along, z, 0.025), turn=-90,
                                           tilt=(0, random.gauss(0, 7)))
partition = folding_screen().put((1.45, -5.5, 0), turn=4)
stove().put((1.45, -0.55, 0))
clock = room.right.put(wall_clock(0.26), place_of(11) - 0.55, 2.55)
torn = room.right.hang(torn_patch(0.6, 0.7), place_of(11) - 0.3, 3.25)
room.back.put(watching_eye(20), -1.9, 2.6)
prop("slippers", tint="#e8b0a8").stand((1.3, -8.65, 0), turn=60, size=0.28)
with Thing():
    for number, at in enumerate(((0.2, -7.3), (0.36, -7.22), (0.12, -7.08))):
        small.toy_block("HMH"[number]).stand((*at, 0.02), turn=number * 35, size=0.13)
prop("wheelchair", tint="#b8a888").put((0.75, -3.6, 0), turn=-50)
with Thing() as neglect:
    litter((0.1, -6.4), 1.6, 4, 9)
    fallen_leaves((0.3, -6.5, 0.02), 2, 5, 90, 0.075)

desk = table(1.0, 0.65, 0.8, WALNUT).put((-0.8, -9.25, 0), turn=-6)
doily(0.5).stand(desk.point(0.1, 0, 0.8))
nurse = figurine("Nurse", candlestick(0)).stand(desk.point(-0.12, 0.2, 0.805), turn=-5, scale=1.2)
small.jug(CREAM).stand(desk.point(-0.36, 0.18, 0.805), size=0.26)
photograph = framed(prints.photograph("ward", 400, 300), 0.24, frame=SILVER).stand(desk.point(0.26, 0.26, 0.805),
                                                                                    turn=-8, tilt=(-12, 0))
with Thing() as knitting:
    small.wool("#b05860").stand(desk.point(0.12, 0.2, 0.805), size=0.2)
    small.mitten().lay(desk.point(0.06, -0.04, 0.805), turn=60, size=0.2)
pile_of_books(2, 0.22).stand(desk.point(-0.24, -0.08, 0.805), turn=20)
spare = bulb(PEARL).stand(desk.point(0.37, 0.08, 0.805), tilt=(0, 75), turn=-30, size=0.2)
for watts, y in ((0, -6.8), (16, -3.8)):
    night_light(watts, 1.1, WARD, halo=0.3).put((0.3, y, HEIGHT))

night_sky(moon=(0.08, 1, 0.1))
wood((2, 22, -5), 24, 8, 8)
wood((20, 4, -5), 8, 24, 8)
moonlight(MOONWARD, 18)
for each in windows:
    Shafts(each, MOONWARD, 0.035, length=2.6)
Shafts(far, (0.05, -1, -0.5), 0.03, length=3)
unmirrored(fill((0, -0.4, 2.4), (0, -5, 0), 55, size=1.8, spread=130))
fill((-1.0, -11.4, 2.9), (1.2, -8, 0.6), 18, spread=120)
fill((-0.3, -9.9, 2.0), desk.point(z=0.8), 3.5, BULB, size=0.4, spread=70)
fill((1.3, -9.6, 2.5), (1.9, -8.4, 0.6), 7, BULB, size=0.5, spread=100)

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
scene.zone("zone_look_knitting", knitting)
scene.zone("zone_look_clock", clock)
scene.zone("zone_look_teddy", teddy)
scene.zone("zone_look_slippers", (772, 582, 66, 74))
scene.zone("zone_look_screen", partition)
scene.zone("zone_look_beds", cover(1.7, 0.9, (-1.95, -6.4, 0.65)))
scene.zone("zone_look_reading", (216, 490, 78, 124))
scene.zone("zone_look_photograph", photograph)
scene.zone("zone_goto_Left_Corridor", BELOW)
scene.always(flicker(lamp.light, 1.0), dust(*windows[:2], colour="A8C4FF"))

THEN = neglect.gone(), torn.gone(), spare.gone(), nurse.gone(), note.gone()  # 1986, when the Wards were still open
watched(1, (-0.9, -11.6, 3.0), (1.1, -7.6, 0.8), THEN)
# The picture of the ward that the cloister shows behind its open doors. This camera is as far from the doors as the one
# in the cloister.
doorway = Camera((0.55, -19.3, 1.5), aim=(0.55, 0, 1.5), lens=51.7)
doorway.node.data.clip_start = 7  # metres: leaves out the wall in front of the camera
Still("Admissions_doorway", doorway, look(), given=[spare.gone(), nurse.gone(), note.gone()])
Still("Admissions_Ward_bed", camera.nearer(690, 425, zoom=1.6), look(), THEN)
Still("Admissions_Ward_then", camera, look(), THEN)
icon("Admissions_Springs", springs(), tilt=(15, 15))
icon("Admissions_Bulb", bulb(PEARL), tilt=(0, 200))
shoot()
