"""The kitchen: a cold range, and a table with two plates but only one chair."""
import numpy as np

from kit import *
from sisters._belongings import BLUE, GLAZE, block_of_ice, dancers_part, sieve, spectacle_case
from sisters._next_door import GREEN, LIMED, brick_floor, fill_icebox, icebox

BLACKLEAD = IRON.but("#54565c", dark="#26242a", roughness=0.34, metal=0.4, relief=0.15)
CREAM = PAINT.but("#a89880", dark="#70604c")
DRESSER = PAINT.but("#6c8488", dark="#3c4c50")
QUARRY = BRICK.but("#94583c", roughness=0.35, relief=0.3)
HEARTH = 0.35  # x of the chimney breast's middle


def wall_tiles():
    glaze = prints.Print(256, 256, GLAZE, repeats=True)
    for number, middle in enumerate(curves.rectangle(0.5, 0.5)):
        glaze.fill(curves.smooth(curves.star(0.15, 0.05, 4 + 4 * (number % 2)), True) + middle, BLUE, 0.85)
        glaze.fill(curves.arc(0.03, middle=middle), GLAZE).fill(curves.star(0.08, 0.035, 4) + middle + 0.25, BLUE, 0.7)
        glaze.line(curves.rectangle(0.5, 0.5, middle), 0.012, "#585448", closed=True)
    return printed(glaze.aged(0.7), (0.32, 0.32), roughness=0.22, stains=0.6, damp=0.4)


@thing
def kitchen_range():
    box((1.2, 0.55, 0.8), BLACKLEAD, (0, -0.3, 0.42))
    box((1.26, 0.62, 0.04), BLACKLEAD, (0, -0.31, 0.84), edge=0.012)
    tube([(-0.6, -0.6, 0.8), (-0.6, -0.68, 0.8), (0.6, -0.68, 0.8), (0.6, -0.6, 0.8)], 0.011, BRASS, bent=False)
    tube([(0.32, -0.14, 0.85), (0.32, -0.14, 1.8)], 0.075, BLACKLEAD, sides=16)
    for side in (-1, 1):
        for z, height in ((0.56, 0.36), (0.2, 0.24)):
            panel(0.32, height, BLACKLEAD).put((side * 0.41, -0.578, z))
            knob(0.02, BRASS, (side * 0.29, -0.59, z))
            for up in (-0.3, 0.3):
                box((0.11, 0.008, 0.018), BRASS, (side * 0.52, -0.598, z + up * height))
    hanging(0.2, 0.42, pattern("stripes", "#c8bca4", "#a04848", width=0.1)).put((0.32, -0.7, 0.81))
    with Thing() as grate:
        card(0.38, 0.32, BLACK, (0, -0.578, 0.58))
        moulding(curves.rectangle(0.44, 0.38), 0.035, 0.03, BRASS, (0, -0.578, 0.58))
        for x in np.linspace(-0.15, 0.15, 7):
            tube([(x, -0.62, 0.41), (x, -0.65, 0.5), (x, -0.63, 0.6)], 0.007, BLACKLEAD)
        coals = [(random.uniform(-0.16, 0.16), -0.59, random.triangular(0.44, 0.6, 0.44)) for _ in range(22)]
        for at in coals:
            box((0.05, 0.04, 0.04), BLACK.but("#302c2c"), at, tilt=(random.uniform(0, 90), random.uniform(0, 90)))
        for x in (-0.1, 0, 0.09):
            beam((x - 0.06, -0.59, 0.55), (-x + 0.04, -0.585, 0.69), 0.018, 0.012, PINE)
    with Thing() as fire:
        card(0.36, 0.3, glowing("#e85818", 1.6), (0, -0.581, 0.58))
        for x, y, z in coals[::2]:
            ball(0.024, glowing("#ff8828", 5), (x, y - 0.012, z))
        flames = [Lamp((x, -0.7, 0.64), 2.2, FLAME, halo=0.09, flame=0.17, gentle=0.25) for x in (-0.07, 0.08)]
    return {"grate": grate, "fire": fire.hide(), "flames": flames}


@thing
def pan(radius=0.12, depth=0.1, metal=COPPER):
    """A pan whose handle points to the back."""
    lathe([(0, 0), (radius * 0.92, 0), (radius, 0.015), (radius * 1.04, depth), (radius, depth), (radius * 0.9, 0.01),
           (0, 0.01)], metal)
    beam((0, radius, depth * 0.8), (0, radius + 0.2, depth), 0.026, 0.008, IRON)


@thing
def plate(radius=0.115):
    """A plate, upright and centred on the origin."""
    glaze = prints.Print(128, 128, GLAZE).line(curves.arc(0.42), 0.1, BLUE, True, 0.85)
    glaze.fill(curves.smooth(curves.star(0.22, 0.08, random.choice((5, 6, 8))), True), BLUE, 0.8)
    disc(radius, 0.012, printed(glaze.aged(0.5), roughness=0.2))


@thing
def dresser():
    cupboard(1.15, 0.88, 0.46, doors=2, wood=DRESSER, foot=0.08)
    for x in np.linspace(-0.5, 0.5, 8):
        box((0.138, 0.02, 1.3), DRESSER, (x, -0.012, 1.53), edge=0.005)
    for side in (-1, 1):
        box((0.03, 0.2, 1.3), DRESSER, (side * 0.57, -0.1, 1.53))
    rail(-0.63, 0.63, 2.26, 0.1, 0.08, DRESSER).put((0, -0.18, 0))
    for z in (1.25, 1.58, 1.9):
        box((1.12, 0.19, 0.024), DRESSER, (0, -0.1, z))
        for x in (-0.4, -0.135, 0.135, 0.4):
            if (x, z) not in ((0.4, 1.58), (-0.135, 1.9)):  # two of the plates are missing
                plate().put((x, -0.07, z + 0.128), tilt=(-12, 0))


@thing
def herbs(colour):
    """A bunch of herbs that hangs from the origin."""
    tube([(0, 0, 0), (0, 0, -0.14)], 0.005, ROPE)
    drops = [random.random() for _ in range(170)]
    leaves([((random.gauss(0, 0.01 + 0.035 * drop), random.gauss(0, 0.03), -0.12 - 0.27 * drop),
             (random.gauss(0, 1), -1, random.gauss(0, 0.5)), 0.04) for drop in drops], LEAF.but(colour, roughness=0.8))


def calendar():
    sheet = prints.Print(300, 420, "#dcd0b0").write("MARCH", (0, 0.2), 0.13, "#8c2c24")
    sheet.pixels[14:120, 14:286] = prints.landscape("oak", 272, 106)
    for day in range(31):
        at = np.array((day % 7 * 0.128 - 0.385, 0.02 - day // 7 * 0.145))
        sheet.fill(curves.arc(0.055, middle=at), ("#588858", "#9c6ca0")[day % 2], 0.6).write(str(day + 1), at, 0.08)
    return sheet.aged()


camera = Camera((-1.0, -4.1, 1.6), aim=(0.45, 0, 0.8), lens=25, upright=True)
with Room(5.2, 5, 2.9, PLASTER.but("#b89484", dark="#8c6c60"), CREAM, panelling=0,
          floor=lambda *sides: tiles(*sides, (QUARRY, QUARRY.but("#484040")), 0.26)) as room:
    scullery_door = room.back.door(-1.55, width=0.82, height=2, passage=False)
    window = room.right.window(-1.55, sill=1.05, width=0.95, height=1.3)
scullery_door.leaf.put(scullery_door.leaf.node.location, turn=-58)
TILES = wall_tiles()
card(3.58, 1.72, TILES, (0.81, -0.006, 0.86))
card(2.4, 1, TILES, (2.594, -1.2, 0.5), turn=-90)
rail(-0.98, 2.6, 1.76, 0.05, 0.03, CHINA.but(BLUE))
for side in (-1, 1):
    masonry(0.24, 1.62, 0.5, BRICK, block=(0.22, 0.075)).put((HEARTH + side * 0.76, -0.25, 0))
masonry(1.76, 1.1, 0.46, BRICK, block=(0.22, 0.075)).put((HEARTH, -0.23, 1.8))
box((1.86, 0.54, 0.17), OAK.but("#6c4c30"), (HEARTH, -0.27, 1.7), edge=0.015)
box((2, 0.68, 0.035), OAK.but("#6c4c30"), (HEARTH, -0.34, 1.8), edge=0.01)
stove = kitchen_range().put((HEARTH, 0, 0))
skillet = pan(0.19, 0.045).put((HEARTH - 0.28, -0.41, 0.862), turn=-115)
prop("teapot", made_of=COPPER).put((HEARTH + 0.3, -0.42, 0.862), turn=20, size=0.32)
for x, radius in ((-0.45, 0.11), (-0.2, 0.09), (0.02, 0.075)):
    pan(radius, 0.07).put((HEARTH + x, -0.09, 1.42 - radius), tilt=(-90, 180))
for x, each, size in ((-0.82, small.tin("Tea", "#385868"), 0.17), (-0.62, small.tin("Sago"), 0.15),
                      (0, small.mantel_clock(), 0.3), (0.72, small.jug(), 0.24), (-0.34, small.mortar(), 0.16)):
    each.stand((HEARTH + x, -0.57, 1.82), size=size)
oil = small.oil_can().stand((HEARTH + 0.38, -0.58, 1.82), size=0.33)
prop("wood_logs").stand((-0.78, -0.35, 0), turn=70, size=0.45)
small.bucket(COPPER).stand((-0.52, -0.78, 0), size=0.42)
dates = room.back.hang(paper(calendar(), 0.34, curl=0.03), -0.765, 1.68, tilt=(0, 2))
dates.put(dates.point(y=-0.04), tilt=(0, 2))
hung_sieve = sieve().put((-0.76, -0.02, 1.05), scale=1.1)

room.back.put(dresser(), 1.9)
prop("kitchenScale", made_of=CREAM).stand((1.55, -0.3, 0.88), size=0.28)
prop("old_jar").stand((2.25, -0.3, 0.88), size=0.3)
small.bottle("Vinegar", "#6c4020").stand((1.95, -0.3, 0.88), size=0.24)
room.right.put(hanging(1.15, 0.3, pattern("trellis", "#c8b8a8", "#a05860", width=0.12)), -2.12, 2.42, 0.08)
small.vase().stand(window.point(0.2, -0.02, 0), size=0.24)
prop("barrel").stand((2.2, -1.15, 0), size=0.8)
tube([(-1.6, -1.5, 2.29), (-0.55, -1.5, 2.29)], 0.016, OAK)
for x, colour in ((-1.5, "#6c7848"), (-1.27, "#8c7098"), (-0.72, "#94804c")):
    herbs(colour).put((x, -1.5, 2.29))
cobweb((1.24, -0.45, 2.5), (1.75, -0.2, 2.45), (1.24, -0.45, 2.0))

# The part of the scullery that can be seen through the door.
with Thing() as scullery:
    masonry(3.4, 2.7, 0.05, LIMED, (0.23, 0.08)).put((0, 1.9, 0))
    brick_floor(3.4, 1.9).put((0, 0.95, 0))
    cold = icebox().put((-0.45, 1.87, 0))
    ice, matches = fill_icebox(cold)
    shelf(1.1, 0.22, GREEN).put((-0.5, 1.87, 1.62))
    for x, each in ((-0.9, small.tin("Soda", "#486078")), (-0.66, small.bottle("Blue", "#304c94")),
                    (-0.4, small.tin("Starch", "#a08040"))):
        each.put((x, 1.75, 1.62), size=0.22)
    Lamp((-0.3, 0.9, 2.2), 30, BULB, halo=0.01)
room.back.put(scullery, -1.55)

# In front of the camera: the table.
board = table(1.9, 1.05, wood=PINE.but("#a88458", stains=0.8)).put((0.42, -2.28, 0), turn=-14)
spread(0.7, 1.04, 0.15, pattern("sprigs", "#b8a898", "#8c5058", width=0.16), 0.002).put(board.point(0.42, 0, 0.764),
                                                                                        turn=-14)
prop("oakChair").put((-0.84, -1.72, 0), turn=25, size=1.05)
with Thing() as supper:
    for at, colour in (((640, 548), "#588858"), ((765, 585), "#9c6ca0")):
        plate(0.1).lay(at)
        prop("creamer", made_of=CHINA.but(colour)).stand((at[0] + 45, at[1] - 38), size=0.11)
small.spoon().lay((705, 592), turn=-20, size=0.17)
small.fork().lay((580, 562), turn=-10, size=0.17)
loaf = prop("bread").stand((640, 625), turn=20, size=0.2)
prop("apples").stand((1150, 600), size=0.26)
prop("teapot").stand((1090, 530), turn=200, size=0.24)
small.carrot().lay((870, 625), turn=70, size=0.17)
pile_of_books(3, 0.24).stand((945, 522), turn=-22)
case = spectacle_case().stand((925, 572), turn=-22, tilt=(-38, 0), size=0.32)
case.parts["elbow_r"].hide()
glasses = small.spectacles().put(case.point(0, -0.1, -0.08), turn=-22, tilt=(-38, 0), size=0.175).hide()

with Thing() as pendant:
    tube([(0, 0, 0.05), (0, 0, 1)], 0.005, BLACK)
    lathe(curves.smooth([(0.19, -0.06), (0.15, -0.02), (0.05, 0.03), (0.02, 0.08)]), CHINA.but("#d89890", glow=0.9),
          flutes=16).shadowless()
    bulb(glowing("#ffd9a0", 9)).put((0, 0, -0.01))
    light = Lamp((0, 0, -0.16), 62, halo=0.3, gentle=0.9)
pendant.put((0.95, -1.9, 2.03))
night_sky()
tree((7, 1.5, -2), 9).shadowless()
fill(window.point(0, -0.2, 0.7), (0, -1.2, 0.6), 26, size=0.9)
Shafts(window, (-1, -0.25, -0.55), 0.05)
fill((-1.6, -3, 2.2), (-0.4, 0, 1), 20, spread=120)
fill((-0.5, -3.3, 1.7), (0.3, -1, 0.8), 7, BULB, size=0.6, spread=100)

scene = Scene("Sisters_kitchen", camera, Look(shadows=(0.11, 0.1, 0.15)))
scene.state("bg_fire", stove.fire.shown())
scene.sprite("bg_arm", dancers_part("elbow_r").put(skillet.point(z=0.035), tilt=(0, 20), scale=0.9).hide(), hidden=True)
scene.sprite("bg_ice", block_of_ice().put(skillet.point(z=0.012), turn=-15).hide(), hidden=True)
scene.sprite("bg_dancers_arm", case.parts["elbow_r"], hidden=True)
icebox_open = scene.state("bg_icebox_open", cold.leaf.turned(z=-95))
scene.sprite("bg_icebox_ice", ice, after=icebox_open)
scene.sprite("bg_icebox_matches", matches)
opened = scene.state("bg_case_open", case.lid.turned(x=-105))
scene.sprite("bg_glasses", glasses, after=opened)
scene.item("item_sisters_oil", oil)
scene.item("item_sisters_sieve", hung_sieve)
scene.sprite("bg_calendar", dates)
scene.card("fact_animation", dates)
scene.zone("zone_calendar", dates)
scene.zone("zone_range", stove.grate)
scene.zone("zone_pan", skillet, block_of_ice().put(skillet.point()).hide())
scene.zone("zone_glasses", case)
scene.zone("zone_gomg_GlassesCase", case)
scene.zone("zone_look_supper", supper, loaf)
scene.zone("zone_look_window", window.panes)
scene.zone("zone_look_plates", (834, 94, 166, 170))
scene.zone("zone_look_apples", (1082, 520, 146, 96))
scene.zone("zone_look_carrot", (822, 596, 100, 44))
scene.zone("zone_look_copper", (506, 226, 142, 62), (682, 286, 62, 76), apart=True)
scene.zone("zone_look_jar", (1046, 406, 92, 112))
scene.zone("zone_look_barrel", (1022, 364, 184, 42))
scene.zone("zone_goto_backdoor", scullery_door)
scene.zone("zone_goto_corridor_02", BELOW, (1236, 120, 44, 340))
scene.always(rain(window.panes), dust(pendant, case))
scene.effect("Main_Sisters_kitchen_fire", *(flicker(flame, 0.5, 0.5) for flame in stove.flames))
scene.effect("Main_Sisters_kitchen_steam", *(smoke(skillet.point(x, 0, 0.1), 0.9) for x in (-0.08, 0, 0.08)),
             seconds=3.5)
icon("sisters_oil", small.oil_can(), tilt=(10, 15))
icon("sisters_sieve", sieve(), tilt=(-25, 20))
icon("sisters_figurine_hand", dancers_part("elbow_r"), turn=0, tilt=(0, 10))
icon("sisters_glasses", small.spectacles(), tilt=(10, -20))
shoot()
