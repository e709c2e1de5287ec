"""The hall of the twins' home, from just inside the front door."""
from kit import *
from kit.glimpse import glimpse
from kit.hollow.house import HEATHER, HOLLY, RUNNER, coat
from sisters._hall import HALL_LOOK, dead_roses, frames, umbrella


def crayon_plan():
    plan = prints.Print(420, 320, "#e4d8b4")
    plan.fill([(-0.4, 0.12), (0, 0.33), (0.4, 0.12)], "#b04038", 0.75)
    for (x, y), colour in zip(((-0.24, 0.01), (0, 0.01), (0.24, 0.01), (-0.24, -0.21), (0, -0.21), (0.24, -0.21)),
                              (HOLLY, "#d8a838", HEATHER, "#4870a8", HEATHER, HOLLY)):
        walls = curves.rectangle(0.23, 0.2, (x, y)) + [(random.gauss(0, 0.006),) * 2 for _ in range(4)]
        plan.fill(walls, colour, 0.5).line(walls, 0.012, prints.INK, True)
    return plan.line([(-0.05, -0.26), (0.05, -0.16), (0, -0.21), (0.05, -0.26), (-0.05, -0.16)], 0.018,
                     "#b02020").aged(0.7)


def blind_glass():
    """The mirror's glass: dusty, with one place that somebody has breathed on."""
    glass = prints.Print(300, 400, "#485058")
    for x in (-0.3, -0.12, 0.22):
        glass.line([(x - 0.3, -0.7), (x + 0.3, 0.7)], 0.09, "#98a4ac", strength=0.3)
    for radius in range(8, 18):
        glass.fill(curves.arc(radius / 100, middle=(-0.1, -0.22)), "#d0d8dc", 0.08)
    return glass.aged(1.4)


def heights():
    """The board on which the twins were measured. Each twin has a column, with one stroke for each year."""
    board = prints.Print(130, 900, "#d4c8ac")
    for side, colour in ((-1, "#2c5434"), (1, "#64386c")):
        board.write("H", (side * 0.25, 3.1), 0.42, colour, prints.HAND)
        for year in range(12):
            y = -1.5 + year * 0.42 - year ** 2 * 0.004
            board.line([(side * 0.06, y), (side * 0.44, y + random.gauss(0, 0.015))], 0.035, colour)
            board.write(str(year + 8), (side * 0.27, y + 0.13), 0.22, colour, prints.HAND)
    return board.aged()


camera = Camera((1.25, -4.25, 1.42), aim=(-0.5, 0, 0.92), lens=23.5, upright=True)
with Room(4.7, 5, 3.1, wallpaper("stripes", "#b08870", "#8c5c4c", "#d0b48c", width=0.32), panelling=0.85,
          floor=lambda width, depth: tiles(width, depth, (MARBLE.but("#b8ac9c"), MARBLE.but("#4c3438")), 0.36)) as room:
    arch = room.back.door(-0.95, 1.25, 2.3)
    parlour = room.left.door(1.3, hinge="left", passage=False)
arch.leaf.hide()
card(2.0, 2.7, wallpaper("trellis", "#566858", "#3c4c40", "#b87c80", width=0.34), arch.point(0, 1.48, 1.35))
parlour.leaf.put(parlour.leaf.node.location, turn=80)
flight = stairs(7, 0.7, runner=RUNNER, banister="right").put((-1.75, 1.1, 0), turn=-90)
hanging(0.42, 2.4, VELVET.but("#743834"), tied=0.6).put((-0.24, -0.13, 2.42), scale=(-1, 1, 1))
marks = box((0.27, 0.03, 1.9), printed(heights()), (-1.86, -0.05, 1.05))

# The coat rack and the chest, with the coats of both twins.
box((1.25, 0.03, 0.14), OAK, (1.5, -0.03, 1.78))
rack = room.back.put(shelf(1.35, 0.24), 1.5, 2.02)
for x in (1.0, 1.2, 1.5, 1.8, 2.0):
    tube([(x, -0.04, 1.78), (x, -0.1, 1.74), (x, -0.13, 1.81)], 0.008, BRASS)
coats = [coat(colour).put((x, -0.13, 1.78)) for x, colour in ((1.2, HOLLY), (1.8, HEATHER))]
knife = small.penknife().put(coats[1].point(-0.1, -0.115, -0.47), tilt=(0, 70), size=0.24)
prop("chapeau", tint="#c8a878").stand(rack.point(-0.35, -0.13, 0), size=0.3, turn=70)
small.suitcase().stand(rack.point(0.3, -0.12, 0), size=0.42)
bench = coffer(1.0, 0.4, 0.44).put((1.62, -0.26, 0))
cushion(0.5, 0.34, 0.1, RUNNER).put((1.82, -0.26, 0.51), turn=6)
mitten = small.mitten().lay((1.35, -0.34, 0.47), lean=35, turn=-15, size=0.2)
boots = [prop("bootie", made_of=LEATHER.but("#902c28")).stand((x, -0.62, 0), turn=turn + 60, size=0.24)
         for x, turn in ((1.3, -20), (1.48, -5))]

desk = table(0.85, 0.42, 0.82, MAHOGANY).put((0.3, -0.26, 0))
doily(0.4).stand(desk.point(0, 0, 0.82))
candle = candlestick(6, 0.16, 0.1).stand(desk.point(0.34, -0.14, 0.82))
dead_roses(0.26).stand(desk.point(-0.26, 0, 0.82))
small.letters().stand(desk.point(0.02, -0.08, 0.82), turn=20, size=0.2)
mirror = room.back.hang(framed(blind_glass(), 0.52, oval=True), 0.3, 1.85)
plan = paper(crayon_plan(), 0.42).hang((0.27, -0.07, 1.33), tilt=(0, -6))
suitcase = small.suitcase().stand((0.28, -0.25, 0), turn=5, size=0.55)

with Thing() as stand:
    lathe(curves.smooth([(0.13, 0), (0.15, 0.04), (0.125, 0.1), (0.135, 0.36), (0.16, 0.42), (0.12, 0.41)]),
          pattern("sprigs", "#c8c8c0", "#3c5488", width=0.2, roughness=0.2))
stand.put((-0.22, -0.72, 0))
whole = umbrella().put(stand.point(-0.03, 0, 0.04), tilt=(5, 9), turn=20, scale=1.12)
ribs = umbrella(None).put(stand.point(-0.02, 0.04, 0.04), tilt=(0, 9), turn=200)

room.left.put(frames([(2.15, 1.75, 0.22), (0.3, 1.8, 0.3), (0.35, 1.3, 0.2)], ["prams"], ["drive"]), 0)
room.left.hang(torn_patch(0.3, 0.45, laths=True), 2.2, 2.3)
box((1.0, 3.6, 0.012), RUNNER, (-0.25, -1.9, 0.004), turn=20)
prop("antiqueChair", tint="#b89088").stand((-1.55, -2.5, 0), turn=70)
fallen_leaves((0.4, -1.9, 0.014), 1.8, 1.2, 70)
letters = [small.envelope().lay((x, y, 0.02), turn=turn, size=0.22)
           for x, y, turn in ((0.5, -1.35, 20), (0.8, -1.6, -40), (-1.2, -1.2, 70))]
cobweb((-2.34, -0.02, 2.92), (-1.7, -0.03, 2.92), (-2.34, -0.5, 2.4))

glimpse("Sisters_living_room", 560, 20, 860, 650, 1.2, glow=0.3).put(parlour.point(0.78, 0.92, 1.24), turn=50)
box((2.4, 2.4, 0.004), WALNUT, parlour.point(0.6, 1.2, -0.002))
Lamp(parlour.point(0, 0.4, 0.6), 6, FLAME, halo=0.01)
fill((-0.9, 0.5, 2.5), (-0.9, 1.2, 0.8), 24, size=0.5)
fill((1.2, -4.6, 2.4), (-0.9, -0.6, 0.3), 60, size=0.9, spread=100)  # moonlight from the window above the front door
fill((0.5, -1.5, 1.9), (1.0, 0, 1.3), 14, BULB, size=0.6)

scene = Scene("Sisters_entrance", camera, HALL_LOOK)
scene.item("item_sisters_umbrella", whole)
scene.sprite("bg_plan", plan)
scene.sprite("bg_knife", knife)
scene.card("card_heights", marks)
scene.zone("zone_plan", plan)
scene.zone("zone_coat", coats[1])
scene.zone("zone_heights", marks)
scene.zone("zone_look_coat", coats[0])
scene.zone("zone_look_mirror", mirror)
scene.zone("zone_look_mitten", mitten)
scene.zone("zone_look_stand", stand, ribs)
scene.zone("zone_look_chest", bench)
scene.zone("zone_look_letters", *letters, apart=True)
scene.zone("zone_look_suitcase", suitcase)
scene.zone("zone_look_boots", *boots)
scene.zone("zone_look_rack", (926, 104, 70, 44), (1062, 56, 124, 76), apart=True)
scene.zone("zone_look_roses", (696, 292, 50, 102))
scene.zone("zone_look_wicker", (0, 400, 112, 160))
scene.zone("zone_goto_stairs", card(1.1, 2.1, BLACK, arch.point(0, 0, 1.15)).hide())
scene.zone("zone_goto_living_room", card(0.88, 2, BLACK, parlour.point(0, 0, 1.02), turn=90).hide())
scene.zone("zone_look_back", BELOW)
scene.always(flicker(candle.light, 1.1), dust(desk, mirror), dust(flight, colour="A8C4FF"))
icon("sisters_umbrella", umbrella(), tilt=(0, 40), turn=0)
icon("sisters_penknife", small.penknife())
shoot()
