"""The player's room, at ten past three in the morning."""
from kit import *

MOONLIGHT = (-0.55, -1, -0.7)

camera = Camera((0.4, -4.0, 1.4), aim=(0.02, 0, 0.88), lens=24.5, upright=True)
with Room(4.9, 4.6, 2.8, wallpaper("stripes", "#62726a", "#425450", "#ac9c74", width=0.3), panelling=0.82) as room:
    window = room.back.window(-0.72, sill=0.92, width=1.0, height=1.3, wood=PAINT.but("#8c8468"))
    door = room.back.door(1.8)

# The bed, and the things beside it.
cot = room.back.put(bed(patchwork("#84484a", "#b8a67c", "#52626c", "#94784e", "#6c7458", patch=0.13)), -1.84)
room.back.put(curtains(1.55, 2.25, pattern("damask", "#6c302c", "#94523c", width=0.28)), -0.72, 2.38)
nightstand = room.back.put(cupboard(0.5, 0.78, wood=OAK), -0.8, out=0.2)
doily(0.4).stand(nightstand.point(0, -0.2, 0.78))
clock = small.alarm_clock().stand(nightstand.point(-0.1, -0.27, 0.78), turn=15, size=0.2)
small.teacup().stand(nightstand.point(0.14, -0.28, 0.78), size=0.15)
pile_of_books(3).stand(nightstand.point(0, -0.24, nightstand.shelves[0]))
spare = bulb().put(nightstand.point(0.1, -0.33, nightstand.shelves[1] + 0.02), tilt=(0, 108), size=0.2)
small.toy_boat().stand(window.point(0.22, 0, 0), size=0.26)
prop("slippers", tint="#c89878", made_of=VELVET).stand((-1.05, -0.85, 0), turn=35)

# Traces of the player's search for the twins, which has lasted twenty years: the map, the cuttings, and one silhouette
# in two frames, facing left and right.
chart = room.back.hang(paper(prints.chart(), 0.56), -1.97, 1.78, tilt=(0, 2))
pins = [(-2.26, 1.98), (-1.7, 2.04), (-1.72, 1.56), (-2.22, 1.55)]
cuttings = (prints.photograph("summer", 300, 300, part=(0.1, 0.04, 0.9, 0.5)), prints.handwriting(),
             prints.photograph("three", 300, 300, part=(0, 0.1, 0.6, 0.6)), prints.address())
for (along, height), picture in zip(pins, cuttings):
    paper(picture, 0.17).hang(room.back.at(along, height - 0.07, 0.03), tilt=(0, random.gauss(0, 8)))
    ball(0.011, BRASS, room.back.at(along, height, 0.05))
    tube([room.back.at(along, height, 0.05), room.back.at(-1.94, 1.8, 0.05)], 0.003, ENAMEL)
heads = [room.left.hang(framed(prints.silhouette("twins", facing), 0.2, oval=True), along, 1.5)
         for along, facing in ((1.45, -1), (1.85, 1))]
bookshelf = room.left.put(shelf(1.2), 1.55, 1.92)
books(1.05, 0.24).put(bookshelf.point(0, -0.09, 0), turn=90)

# The chest of drawers, and the lamp above it. To reach the lamp, the player steps on the bottom drawer.
chest = room.back.put(chest_of_drawers(0.98, 1.0), 0.58, out=0.03)
step = chest.drawers[-1]
cushion(0.74, 0.34, 0.13, pattern("trellis", "#b8ac90", "#5c6c78", width=0.12)).put(step.point(0, 0.2, 0.02)).into(step)
lamp = room.back.put(wall_lamp(foot=0.1), 0.58, 2.12)
lamp.lit.hide()
old_bulb = bulb(GLASS.but("#948c7c", opacity=0.8)).put(lamp.point(*lamp.socket), scale=1.3)
new_bulb = bulb().put(lamp.point(*lamp.socket), scale=1.3)
landscape = room.back.hang(framed(prints.landscape("drive"), 0.5), 0.58, 1.58, tilt=(0, -1.5))
room.back.hang(framed(prints.photograph("snow"), 0.13, oval=True, frame=EBONY), 0.98, 1.98)
spread(0.6, 0.5, 0.1, pattern("sprigs", "#b8ac90", "#6c6448", width=0.15), 0.002).put((0.5, -0.27, 1.004))
small.jug().stand((0.22, -0.25, 1), turn=20, size=0.28)
photograph = framed(prints.photograph("three"), 0.14, frame=SILVER).stand((0.5, -0.36, 1), tilt=(-12, 0), turn=8)
pile_of_books(2).stand((0.85, -0.3, 1), turn=-10)
candlestick(watts=0, wax=0.03).stand((0.88, -0.28, 1.1))
small.bottle().stand((0.66, -0.2, 1))

# Things beside the door.
switch = room.back.put(light_switch(), 1.15, 1.3)
tube([room.back.at(1.15, 1.36, 0.01), room.back.at(1.15, 2.4, 0.01)], 0.007, EBONY)
Lamp(door.point(0, 0.5, 0.15), 40, FLAME, halo=0.01, gentle=0.1)
hooks = room.right.put(shelf(0.8, 0.2), -1.65, 1.85)
prop("chapeau", tint="#8c7c68").stand(hooks.point(-0.1, -0.12, 0), size=0.3, turn=70)
room.right.hang(prop("suit", made_of=CLOTH.but("#6c6450")), -1.75, 1.3, size=0.95)
room.right.hang(prop("umbrellaFolded", made_of=CLOTH.but("#50343c")), -1.35, 1.35, size=0.85)
suitcase = small.suitcase().stand((-0.25, -0.22, 0), turn=-6, size=0.52)

# In front of the camera: the desk where the player fell asleep over a letter.
prop("oriental-rug", tint="#b0a488").stand((0.15, -1.45, 0), turn=84, size=2.3)
desk = table(1.1, 0.7).put((1.75, -2.2, 0), turn=-24)
pile_of_books(3, 0.24).stand(desk.point(-0.1, -0.24, 0.76), turn=-50)
small.letters().stand(desk.point(-0.45, 0.25, 0.76), turn=30)
begun = paper().lay(desk.point(-0.36, 0.02, 0.76), turn=20)
small.inkwell().stand(desk.point(-0.29, 0.17, 0.76))
small.feather().put(desk.point(-0.28, 0.17, 0.9), tilt=(0, 12))
spectacles = small.spectacles().lay(desk.point(-0.36, 0, 0.77), turn=-20)
drafts = [paper(width=0.2).lay((x, y, 0.02), turn=turn)
          for x, y, turn in ((-0.42, -0.72, 30), (-0.22, -0.5, -50), (1.3, -0.95, 70))]
cobweb((-2.44, -0.02, 2.62), (-1.85, -0.03, 2.62), (-2.44, -0.4, 2.15))

# The night outside.
night_sky(moon=(-0.245, 1, 0.13), brightness=1.0)
tree((-1.0, 9, -4.5), 11).shadowless()
wood((-9, 34, -9), 26, 8, count=8).shadowless()
Fog(start=8, half=25, low=0)
fill(window.point(0.05, -0.25, 1.1), (-1.7, -1.15, 0.5), 3.2, size=0.25, spread=60)  # moonlight on the quilt
fill((-1.2, -1.6, 2.0), (-2.1, 0, 1.7), 2.2, size=0.5, spread=80)
Shafts(window, MOONLIGHT, 0.06)
fill(window.point(0, -0.3, 0.8), (0.6, -2.5, 0.5), 22, size=0.9)
fill((0.15, -2.6, 2.3), (0.7, 0, 1.1), 22, spread=110)

scene = Scene("Intro_room", camera)
scene.marker("dark")
pulled = scene.state("box02_open", step.moved(y=-0.3))
swing = nightstand.doors[0].turned(z=-112)
opened = scene.state("box01_open", swing)
scene.item("lockeditem_intro_bulb", spare, after=opened, hidden=True)
burnt = scene.sprite("bulb_crash", old_bulb)
fresh = scene.sprite("bulb_on", new_bulb, hidden=True)
thrown = scene.state("switch_on", switch.lever.turned(x=70))
light = scene.state("light", lamp.lit.shown(), switch.lever.turned(x=70))
scene.state("box03_open", swing, after=light)

scene.zone("zone_switch", switch)
scene.zone("zone_lamp", lamp, old_bulb)
scene.zone("zone_lamp2", lamp, old_bulb)
scene.zone("zone_nightstand", nightstand.doors[0])
scene.zone("zone_box02_open", step)
scene.zone("zone_box02_close", step, after=pulled)
scene.zone("zone_window", window.panes)
scene.zone("zone_door", door.leaf)
scene.zone("zone_map", chart)
scene.zone("zone_photograph", photograph)
scene.zone("zone_look_clock", clock)
scene.zone("zone_look_suitcase", suitcase)
scene.zone("zone_look_heads", *heads)
scene.zone("zone_look_desk", begun, spectacles)
scene.zone("zone_look_drafts", *drafts, apart=True)
scene.zone("zone_look_landscape", landscape)
scene.zone("zone_look_drawers", *chest.drawers[:-1])
scene.zone("zone_look_bed", cot)

scene.always(rain(window.panes))
scene.effect("Main_Intro_room_Room_dark", dust(window, nightstand, colour="A8C4FF"), lightning(window.panes))
scene.effect("Main_Intro_room_Room_light", dust(lamp, chest))
scene.effect("Main_Intro_room_lamp flash", fading(thrown, {0: 1, 0.8: 1, 1: 0}),
             fading(light, {0: 0, 0.05: 0.8, 0.15: 0.15, 0.22: 0.6, 0.3: 0.3, 0.42: 1, 0.5: 1, 0.56: 0}), seconds=1.2)
scene.effect("Main_Intro_room_lamp_out", fading(burnt, {0.6: 1, 1: 0}, {0: (0, 0), 0.5: (0, 5), 1: (0, 40)}),
             seconds=0.9)
scene.effect("Main_Intro_room_lamp_in", fading(fresh, {0: 0, 0.35: 1}, {0: (0, 40), 0.5: (0, 5), 1: (0, 0)}),
             seconds=0.9)
scene.effect("Main_Intro_room_lamp movie", moving(opened), seconds=0.6)
for part, at in (("map", (366, 206)), ("clock", (555, 352))):
    Still(f"Intro_room_{part}", camera.nearer(*at), given=[new_bulb.gone()])
Still("Intro_room_sill", camera.nearer(985, 545, 2.6))
icon("intro_bulb", bulb(), tilt=(0, 205))
shoot()
