"""The play-room, seen from the height of a child's eyes."""
import numpy as np

from kit import *
from kit.hollow.figurines import figurine
from mothers._dollhouse import doll_house
from mothers._look import CRIMSON, look
from mothers._nursery import BOARDS, STRIPES, circus
from mothers._railway import (FIRST_CELL, RED_TIN, SECOND_CELL, carriage, cell, engine, signal, station, track, truck,
                              tunnel)

MOONBEAM = (0.3, -1, -0.72)
OUTLINE = glowing("#ff00ff", 1)  # marks the train, so that the film can cut it out. Nothing else here has this colour


@thing
def rocking_horse():
    """A rocking horse that faces to the right."""
    prop("horse2", made_of=CHINA.but("#c8c0b0", dark="#88808c", tile=0.7, roughness=0.3)).put((0, 0, 0.1), turn=90,
                                                                                              size=1.1)
    for side in (-1, 1):
        bow = curves.arc(1.5, -118, -62, 20, (-0.04, 1.5))
        slab([*bow, *(bow + (0, 0.07))[::-1]], 0.035, ENAMEL.but("#a02420"), (0, side * 0.13, 0))
        tube([(0.46, side * 0.035, 0.8), (0.25, side * 0.1, 0.7), (0.02, side * 0.05, 0.76)], 0.007, LEATHER)
    hair = CLOTH.but("#3c2418")
    for fraction in np.linspace(0, 1, 26):
        x, z = 0.06 + 0.3 * fraction, 0.785 + 0.16 * fraction ** 0.7
        tube([(x, 0, z), (x - 0.012, -0.05, z - 0.03), (x - 0.02, -0.065, z - random.uniform(0.08, 0.14))],
             (0.012, 0.003), hair)
        tube([(-0.43, 0, 0.72), (-0.54, 0, 0.71), (random.gauss(-0.6, 0.015), random.gauss(0, 0.02), 0.55),
              (random.gauss(-0.58, 0.03), random.gauss(0, 0.03), random.gauss(0.34, 0.04))], (0.014, 0.004), hair)
    ball(0.012, BLACK, (0.465, -0.042, 0.895))
    for x in (-0.42, 0.14):
        box((0.2, 0.3, 0.025), ENAMEL.but("#a02420"), (x, 0, 0.1))
    surface(lambda u, v: (0.26 * u - 0.24, 0.135 * np.sin(3.6 * (v - 0.5)), 0.6 + 0.15 * np.cos(3.6 * (v - 0.5))),
            CRIMSON)
    ball((0.1, 0.08, 0.035), LEATHER, (-0.11, 0, 0.755))


@thing
def glue_pot():
    lathe([(0, 0), (0.045, 0), (0.05, 0.01), (0.05, 0.085), (0.036, 0.1), (0.04, 0.115), (0, 0.11)],
          CHINA.but("#c88028", dust=0))
    name = printed(prints.Print(260, 130, "#f0e4c0").write("GLUE", (0, 0), 0.34, "#801818").pixels)
    surface(lambda u, v: (0.051 * np.sin(2.2 * u - 1.1), -0.051 * np.cos(2.2 * u - 1.1), 0.02 + 0.056 * v), name)
    tube([(0, 0, 0.1), (0.03, 0, 0.19)], (0.009, 0.005), ENAMEL.but("#b42820"))
    tube([(-0.02, -0.032, 0.116), (-0.026, -0.04, 0.1), (-0.03, -0.042, 0.08)], (0.008, 0.004), WAX)


@thing
def ticket():
    slip = prints.Print(240, 140, "#f0a850").border(0.04, 0.02, "#501c10").write("SINGLE\nDahlia", (0, 0), 0.19,
                                                                                 "#501c10")
    card(0.17, 0.1, printed(slip.pixels, glow=0.15))


@thing
def school_slate():
    sums = prints.Print(300, 240, "#242c2c").write("1 + 1 = 1", (0, 0.2), 0.2, "#e0e0d8", prints.HAND)
    sums.write("1 + 1 = 1", (0, 0), 0.2, "#c8c8c0", prints.HAND).write("1 + 1 = 2", (0, -0.2), 0.2, "#e8b8c8",
                                                                       prints.HAND)
    card(0.6, 0.48, printed(sums.pixels), (0, -0.004, 0))
    moulding(curves.rectangle(0.66, 0.54), 0.04, 0.025, PINE)


def on_floor(*pixels):
    return [Vector(camera.eye - Vector(ray) * (camera.eye.z / ray[2])).xy
            for ray in (camera.rays(*at) for at in pixels)]


def on_rails(wagon, line, at):
    x, y = line[at - 1] - line[at + 1]
    return wagon.put((*line[at], 0), turn=np.degrees(np.arctan2(y, x)), scale=1.25)


def batteries(left, right):
    """Two batteries in the holders of the doll's house, hidden at first."""
    with Thing() as pair:
        for colour, x in ((left, -0.37), (right, -0.15)):
            cell(colour).put(dolls.point(x, -0.19, 0.072), turn=-42, scale=0.84).hide()
    return tuple(pair.children)


camera = Camera((-1.0, -4.3, 1.08), aim=(0.45, 0, 0.55), lens=22, upright=True)
with Room(5.4, 5, 3.0, STRIPES, BOARDS, panelling=0.78) as room:
    windows = [room.back.window(along, sill=1.0, width=0.85, height=1.45, wood=PAINT,
                                glass=GLASS.but("#101820", opacity=0.02))
               for along in (-1.15, 1.1)]
frieze = circus()
for wall, left, right in ((room.back, -2.7, -1.68), (room.back, -0.62, 0.57), (room.back, 1.63, 2.7),
                          (room.right, -2.5, 2.5)):
    strip = surface(lambda u, v: (left + u * (right - left), 0, 0.46 * v), frieze, steps=(2, 2),
                    spread=(right - left, 0.46))
    wall.put(strip, 0, 1.18, out=0.004)
with Thing() as bars:
    for window in windows:
        for x in np.linspace(-0.36, 0.36, 6):
            tube([window.point(x, -0.03, 0), window.point(x, -0.03, 1.45)], 0.012, IRON)
        for z in (0.3, 1.15):
            box((0.95, 0.012, 0.035), IRON, window.point(0, -0.03, z))
for along in (-1.15, 1.1):
    room.back.put(curtains(1.25, 1.7, pattern("stripes", "#a82824", "#d8c090", "#d8a038", width=0.2), 0.2), along, 2.55)
tree((-1.2, 5, -4), 9)
tree((4.5, 6, -4), 10, kind=2)

# Toys on two shelves, only one of each kind.
for height, toys in ((1.75, (small.drum, small.toy_boat, small.elephant)),
                     (2.1, (small.tin_soldier, small.spinning_top, small.duck))):
    ledge = room.back.put(shelf(1.0, 0.2, BOARDS), -0.02, height)
    for x, toy in zip((-0.33, 0, 0.33), toys):
        toy().stand(ledge.point(x, -0.1, 0), size=0.25)
room.back.hang(small.kite(), 2.15, 2.05, size=0.75, tilt=(0, 20))
room.right.hang(small.horn(), -1.9, 2.0, size=0.5)
room.back.hang(framed(prints.photograph("daphne"), 0.34), -2.1, 1.98)
bunting = curves.evenly(curves.smooth([(-2.0, -1.2, 2.5), (0, -1.2, 2.15), (2.7, -1.3, 2.5)]), 0.2)
tube(bunting, 0.004, ROPE, bent=False)
for number, at in enumerate(bunting[:-1]):
    slab([(-0.07, 0), (0.07, 0), (0, -0.18)], 0.002, CLOTH.but(("#b02824", "#e0b048", "#407080")[number % 3]), at)
cobweb((2.68, -0.03, 2.6), (2.0, -0.03, 2.6), (2.68, -0.5, 2.0))
sums = room.right.hang(school_slate(), -1.05, 2.0, tilt=(0, -4))
chest = coffer(0.85, 0.45, 0.42, PAINT.but("#a04030"), BRASS).put((-1.1, -0.35, 0))
prop("teddyBear").stand(chest.point(0.2, 0, 0.5), size=0.42, turn=-10)

# The toy railway comes out of a tunnel in the wainscot. The middle part of its rails has been taken up.
portal = tunnel().put((0.55, -0.04, 0), scale=1.25)
line = np.array(curves.evenly(curves.smooth([(0.55, -0.04), (0.55, -0.04), (0.55, -0.35), *on_floor(
    (730, 480), (790, 505), (780, 545), (690, 568), (570, 572), (470, 566))]), 0.02))
first, second = len(line) // 8, len(line) * 11 // 20
with Thing() as rails:
    track(line[:first], 0.106)
    track(line[second:], 0.106)
gap = track(line[first - 1:second + 1], 0.106).hide()
with Thing() as loose:
    for at, turn in (((715, 492), 30), ((775, 494), -30), ((750, 520), 10)):
        track(curves.arc(0.4, 70, 110, 20, (0, -0.4)), 0.106).put((*on_floor(at)[0], 0), turn=turn)
halt = station().put((*on_floor((540, 512))[0], 0), turn=-14, scale=1.15)
post = signal().put((*on_floor((795, 474))[0], 0), turn=-15, scale=1.25)
with Thing() as train:
    on_rails(engine(), line, len(line) - 11)
    wagon = on_rails(truck(), line, len(line) - 28)
    coach = on_rails(carriage(), line, len(line) - 44)
with Thing() as outline:  # the film cuts out the train along this shape
    for each, place in ((engine(), 11), (truck(), 28), (carriage(), 44)):
        on_rails(each, line, len(line) - place)
for part in outline.shapes():
    part.node.data.materials.clear()
    part.node.data.materials.append(OUTLINE.built)
for each in (train, outline):
    each.hide()
battery = cell(FIRST_CELL).put(wagon.point(0, 0, 0.13), turn=-18, scale=1.7).hide()
fare = ticket().put(wagon.point(0, -0.06, 0.135), turn=-18, tilt=(-12, -8), scale=1.35).hide()

stand = table(1.35, 0.5, 0.42, BOARDS).put((1.28, -1.95, 0), turn=-42)
dolls = doll_house().put(stand.point(0, 0, 0.42), turn=-42, scale=0.84)
cells = batteries(FIRST_CELL, SECOND_CELL)
horse = rocking_horse().put((-1.56, -1.5, 0), turn=-40, scale=1.05)
for side, material, z in ((0.06, RED_TIN, -0.008), (0, VELVET.but("#3c6c40", stains=0.8), -0.006)):
    box((1.75 + side, 1.95 + side, 0.02), material, (0.25, -1.02, z), edge=0.003)
for radius, colour in zip(np.arange(0.62, 0, -0.035), ("#8c2824", "#c09c58", "#385860", "#6c3c30") * 5):
    ring(radius, 0.02, CLOTH.but(colour), (-0.45, -2.72, 0), tilt=(90, 0), scale=(1.2, 1, 0.9))
stool = prop("stool2", made_of=PAINT.but("#c89838")).put((*on_floor((452, 500))[0], 0), size=0.5)
lamp = oil_lamp(watts=42).stand(stool.top(), scale=1.2)

# In the foreground: a table on which toys were mended.
bench = table(0.75, 0.5, 0.5, PINE).put((0.2, -3.1, 0), turn=-30)
glue = glue_pot().stand(bench.point(-0.2, 0.13, 0.5), turn=-35)
holly = figurine("YoungHolly", small.bird()).stand((0.55, -0.09, 0.58), scale=1.5)
small.scissors().lay(bench.point(-0.05, 0.02, 0.505), turn=50, size=0.15)
small.paper_boat().stand(bench.point(0.08, 0.16, 0.5), turn=-30, size=0.15)
tune = paper(prints.music(), 0.2).lay(bench.point(-0.22, -0.08, 0.505), turn=-10)
blocks = [small.toy_block(letter, ENAMEL.but(paint)).stand(at, turn=random.uniform(-50, 10), size=0.1)
          for letter, paint, at in (("H", "#b03028", (250, 680)), ("H", "#38608c", (320, 668)),
                                    ("D", "#d88020", (1180, 590)))]
for at in on_floor((30, 512), (62, 520)):
    small.skittle().put((*at, 0), size=0.3)
small.drum().stand(bench.point(0.26, 0.14, 0.5), size=0.16)
for turn, colour in ((20, "#b03028"), (50, "#38608c"), (-15, "#307044")):
    small.pencil(colour).lay(bench.point(0.08 + turn / 900, -0.06, 0.505), turn=turn + 50, size=0.15)
for at in ((620, 660), (560, 680)):
    small.tin_soldier().lay(at, turn=random.uniform(0, 180), size=0.2)
ball(0.11, pattern("stripes", "#b02824", "#e0c890", width=0.2), (*on_floor((420, 522))[0], 0.11))

night_sky(moon=(-0.3, 1, 0.42))
moonlight(MOONBEAM, 4)
for window in windows:
    Shafts(window, MOONBEAM, 0.05)
fill((-1.6, -3.6, 2.0), (0.2, -1.8, 0.2), 38, BULB, size=1, spread=120)
fill((-0.4, -2.6, 2.5), (2.2, -1, 1), 26, size=1.2)
cells += batteries(SECOND_CELL, FIRST_CELL)  # built last, so that the random details of the other things don't change

scene = Scene("Mothers_Play-Room", camera, look())
laid = scene.state("bg_rails_laid", gap.shown(), loose.gone())
home = scene.state("bg_train_home", train.shown(), post.arm.turned(y=45), after=laid)
scene.item("lockeditem_Mothers_Battery_1", battery, after=home)
scene.sprite("bg_ticket", fare, after=home)
scene.state("bg_doll_house_lit", dolls.lit.shown(), dolls.lid.gone(), after=home)
scene.item("lockeditem_Mothers_Glue", glue)
scene.sprite("bg_figurine_YoungHolly", holly)
for name, each in zip(("1_left", "2_right", "2_left", "1_right"), cells):  # each battery fits both holders
    scene.sprite(f"bg_battery_{name}", each, hidden=True)
scene.card("card_ticket", fare)
scene.zone("zone_figurine_YoungHolly", holly)
scene.zone("zone_ticket", fare, after=home)
scene.zone("zone_look_glue", glue)
scene.zone("zone_signal", post)
scene.zone("zone_gomg_Railroad", rails, gap, loose)
scene.zone("zone_gomini_Doll_House", dolls.house, dolls.hill, dolls.sockets)
scene.zone("zone_look_tunnel", portal)
scene.zone("zone_look_horse", horse)
# This zone covers only the part of the toy chest that is beside the rocking horse.
scene.zone("zone_look_chest", card(0.52, 0.36, BLACK, chest.point(0.16, -0.26, 0.22)).hide())
scene.zone("zone_look_slate", sums)
scene.zone("zone_look_photograph", (76, 18, 110, 122))
scene.zone("zone_look_bear", (358, 312, 90, 90))
scene.zone("zone_look_tune", tune)
scene.zone("zone_look_bars", windows[1])
scene.zone("zone_look_soldiers", (520, 626, 128, 66))
scene.zone("zone_look_blocks", *blocks, apart=True)
scene.zone("zone_look_kite", (864, 62, 52, 76))
scene.zone("zone_look_station", halt)
scene.zone("zone_look_shelves", (476, 30, 178, 118))
scene.zone("zone_goto_2nd_Floor", BELOW)
scene.always(flicker(lamp.light), dust(*windows, colour="A8C4FF"))

# Pictures for the film of the toy train. The camera `on_the_platform` stands on the floor in front of the toy station,
# as low as a doll's eyes.
on_the_platform = Camera((*on_floor((470, 720))[0], 0.2), aim=halt.point(0.2, 0, 0.14), lens=31)
cleared = [gap.shown(), loose.gone(), post.arm.turned(y=45)]
low = Still("Mothers_platform", on_the_platform, look(0.1), given=cleared)
low.state("train", train.shown())
low.state("outline", outline.shown())
near = Still("Mothers_platform_nameboard", on_the_platform.nearer(512, 352, 1.58), look(0.1), given=cleared)
near.state("dark", *(card(0.08, 0.08, BLACK.but(roughness=0.1), halt.point(x, -0.0415, 0.125), turn=-14).hide().shown()
                     for x in (-0.125, 0.125)))
Still("Mothers_Play-Room_tunnel", camera.nearer(569, 498), look(), given=[gap.shown(), loose.gone()])

icon("Mothers_Glue", glue_pot(), turn=0, tilt=(10, 8))
icon("Mothers_Battery_1", cell(FIRST_CELL), tilt=(0, -30))
icon("Mothers_Battery_2", cell(SECOND_CELL), tilt=(0, -30))
icon("Mothers_RailroadPiece", track([(x, 0) for x in np.linspace(-0.16, 0.16, 30)]), turn=25, tilt=(55, 0))
shoot()
