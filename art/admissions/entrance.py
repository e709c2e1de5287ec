"""The entrance hall of the Wards: the deer, the reception's hatch, and the book of admissions."""
import math

import numpy as np

from admissions._building import *
from admissions._deer import deer
from admissions._look import look
from admissions._things import crank, emerald, hour_dial, ruby
from kit.glimpse import glimpse
from workshop.pictures import blur

WALLS = wallpaper("trellis", "#b4bc9c", "#7c9478", "#c8b070", width=0.62)
HATCH, COUNTER = 0.45, 1.05


@thing
def terrazzo(width, depth):
    tiles(width * 1.5, depth * 1.7, (MARBLE.but("#c8c8b0"), MARBLE.but("#3c6454")), 0.46).put(turn=45)


@thing
def reception():
    """The reception's hatch and counter. The origin is on the floor below the hatch."""
    moulding(curves.rectangle(1.9, 1.4), 0.12, 0.1, MAHOGANY, (0, 0, COUNTER + 0.6))
    box((2.1, 0.6, 0.06), MAHOGANY, (0, -0.05, COUNTER), edge=0.015)
    box((1.94, 0.24, COUNTER), MAHOGANY, (0, -0.1, COUNTER / 2 - 0.03))
    for x in (-0.62, 0, 0.62):
        panel(0.5, 0.7, MAHOGANY).put((x, -0.22, 0.54))
    sign("Admissions", 1.5, 0.28).put((0, -0.1, 2.52))
    with Thing() as shutter:
        for slat in range(22):
            box((1.7, 0.025, 0.048), OAK, (0, 0.03, COUNTER + 0.06 + slat * 0.054), edge=0.01)
        sign("Closed", 0.5, ground="#dcd4b8", ink="#8c241c").put((0, 0, 1.6), tilt=(0, 5))
    with Thing() as winder:
        disc(0.1, 0.08, BRASS, (0, -0.05, 0))
        box((0.05, 0.02, 0.05), BLACK, (0, -0.085, 0))
        tube([(0, -0.05, 0), (0, -0.05, 0.85)], 0.012, BRASS)
        handle = crank().put((0, -0.28, -0.08), turn=-70, scale=1.2).hide()
    winder.put((-1.1, 0, 1.55))
    glimpse("Admissions_Reception_HO", 110, 0, 1130, 720, 2.1, glow=0.3).put((0, 0.3, 1.7))
    return {"shutter": shutter, "winder": winder, "handle": handle}


@thing
def lectern():
    lathe(curves.smooth([(0.25, 0), (0.22, 0.05), (0.06, 0.12), (0.05, 0.5), (0.08, 0.7), (0.04, 0.92)]), MAHOGANY)
    with Thing() as ledger:
        box((0.66, 0.46, 0.025), MAHOGANY)
        box((0.6, 0.41, 0.02), LEATHER.but("#2c4838"), (0, 0, 0.02))
        for side in (-1, 1):
            page = prints.Print(300, 400, "#d8d0b0")
            for y in range(-5, 6):
                page.line([(-0.45, y / 10), (0.45, y / 10)], 0.004, "#68849c")
            page.line([(0.26, -0.6), (0.26, 0.6)], 0.006, "#a84838")
            for row, words in enumerate(("Marsh, Dahlia", "one of two", "aged ten", "Bed 11") if side < 0 else ()):
                page.write(words, (-0.42, 0.44 - row * 0.2), 0.115, font=prints.HAND, anchor="lm")
            page.write("+" * (side < 0), (0.37, 0.44), 0.24)
            surface(lambda u, v: (side * 0.14 + (u - 0.5) * 0.28, (v - 0.5) * 0.38,
                                  0.035 + 0.03 * (1 - (2 * u - 1) ** 4)), printed(page.aged()))
        with Thing() as stub:
            slab([(0, -0.19), *((0.03 + 0.02 * random.random(), y / 100) for y in range(-19, 20, 2)), (0, 0.19)], 0.002,
                 PAPER.but("#f0e8d0"), (0.004, 0, 0.05), tilt=(-90, -50))
        box((0.02, 0.52, 0.003), VELVET, (-0.03, -0.06, 0.064))
    ledger.put((0, 0, 0.95), tilt=(28, 0))
    return {"ledger": ledger, "stub": stub}


camera = Camera((2.2, -5.8, 1.55), aim=(-0.9, 0, 1.22), lens=22, upright=True)
with Room(8, 7, 4.9, WALLS, GREEN_PAINT, panelling=0, floor=terrazzo) as room:
    to_wards = archway(room.left, 2.0, 1.4, 2.7, passage(1.4, 2.7, cloister_paper()))
    to_visitors = archway(room.back, 2.5, 1.05, 2.45, passage(1.05, 2.45, visitors_paper(), panelled))
    window = room.back.window(-2.45, sill=1.5, width=2.0, height=2.7, columns=4, rows=5)
    room.back.holes.append((HATCH - 0.85, COUNTER, HATCH + 0.85, COUNTER + 1.2))
for wall in (room.back, room.left, room.right):
    dado(wall, 1.32)
room.left.put(sign("The Wards", 1.3), 2.0, 3.2, 0.05)
room.back.put(sign("Visitors", 0.9), 2.5, 2.9, 0.05)
desk = room.back.put(reception(), HATCH)
lamp = room.back.put(wall_lamp(9), HATCH + 1.1, 2.05)
lamp.lit.hide()
lamp.node.scale *= 1.3
# Turn the lamp's arm aside. Otherwise, the round plate on the wall would be right under the shade, like a bulb.
lamp.node.rotation_euler.z = math.radians(-50)
lamp.children[0].put(turn=50, tilt=(90, 0), scale=0.8)
inside = Lamp((HATCH + 0.1, 0.3, 1.9), 14, halo=0.01).hide()
counter_bell = small.desk_bell().stand((HATCH + 0.5, -0.22, COUNTER + 0.04), size=0.17)
letters = small.letters().stand((HATCH - 0.6, -0.2, COUNTER + 0.04), size=0.24)
clock = room.back.put(wall_clock(0.3), HATCH, 3.15)
staff = room.back.hang(framed(prints.photograph("staff", 400, 300), 0.46), HATCH + 0.8, 2.95, tilt=(0, -2))
room.back.put(watching_eye(-20), -1.0, 3.1)
room.back.put(radiator(18), -2.45)
for x in (-3.85, -0.95):
    lathe([(0.24, 0), (0.24, 0.3), (0.19, 0.36), (0.17, 3.7), (0.27, 3.9), (0.27, 4.9)], CREAM, (x, -0.12, 0),
          flutes=14)
    lathe([(0.26, 0), (0.26, 0.3), (0.21, 0.36), (0.21, 1.34), (0.17, 1.38)], DULL_GLAZE, (x, -0.12, 0))
    lathe([(0.17, 1.32), (0.23, 1.34), (0.23, 1.42), (0.17, 1.44)], CREAM, (x, -0.12, 0))
painting = room.left.hang(framed(prints.landscape("wards"), 0.9), 0.55, 2.2)
prop("wood_bank", made_of=WALNUT).put((-3.55, -3.3, 0), turn=90, size=1.7)

stag = deer().put((-1.15, -2.1, 0), turn=34)
page = paper(prints.handwriting(), 0.26, curl=0.2).lay(stag.point(0.1, -0.2, 0.62), turn=40, lean=35).hide()
small.coin().lay(stag.point(0.5, -0.26, 0.62), size=0.06)
stand = lectern().put((1.85, -3.45, 0), turn=-8, scale=0.92)
wheelchair = prop("wheelchair", tint="#b8a888").put((-1.25, -3.95, 0), turn=100)
spread(0.34, 0.3, 0.3, patchwork("#884040", "#c8b890", "#486858", patch=0.08)).put((-1.22, -3.95, 0.53), turn=10)
lathe([(0, 0), (0.16, 0), (0.25, 0.35), (0.22, 0.5), (0.26, 0.54), (0, 0.5)], GLAZE, (1.7, -0.45, 0), flutes=10)
cases = [small.suitcase().stand(at, turn=turn, size=0.52) for at,
         turn in (((-0.5, -0.75, 0), 20), ((0.05, -0.8, 0), 5))]
with Thing() as neglect:
    ivy(1.6, 1.7, 7).put((-2.9, -0.08, 4.3), tilt=(0, 180))
    fern(0.8, material=DEAD_LEAF).put((1.7, -0.45, 0.5))
    fallen_leaves((-0.3, -2.2, 0.02), 5, 3, 260, 0.085)
    litter((0.6, -1.7), 2.6, 1.6, 9)
    cobweb((-3.7, -0.2, 3.7), (-2.9, -0.05, 4.1), (-3.7, -0.2, 2.8))
watered = fern(0.8).put((1.7, -0.45, 0.5)).hide()
globe = night_light(70, 1.75).put((0.15, -2.3, 4.9))

night_sky(moon=(-0.55, 1, 0.33))
wood((-9, 14, 0), 20, 8, 8)
moonlight((0.55, -1, -0.75), 5)
shafts = Shafts(window, (0.55, -1, -0.75), 0.06, length=3.4)
sign("Office, porter", 0.8, 0.2).put((2.55, 1.86, 1.95))
slab([(-0.25, 0.015), (0.1, 0.015), (0.1, 0.06), (0.25, 0), (0.1, -0.06), (0.1, -0.015), (-0.25, -0.015)], 0.01,
     DARK_GLAZE,
     (2.55, 1.87, 1.7))
Lamp((-5.0, -1.2, 2.3), 38, WARD, halo=0.01)
Lamp((2.9, 1.1, 2.2), 22, halo=0.01)
evenly = fill((2.6, -5.2, 3.4), (-1, -1, 1.2), 75, size=2, spread=120)
fill((-0.6, -3.6, 2.6), stag.head.point(), 2, BULB, size=0.5, spread=50)
fill((1.7, -4.0, 2.2), stand.point(z=1), 1.6, BULB, size=0.4, spread=70)

# Until the lamp has a bulb, the shelves behind the hatch are in the dark.
veil = np.zeros((72, 102, 4), np.float32)
veil[10:36, 13:73, 3] = 0.8
dark = card(2.1, 1.48, printed(blur(veil, 1.5), roughness=1, dust=0, stains=0), desk.point(0, 0.28, 1.7))

head = stag.head
scene = Scene("Admissions_Entrance", camera, look())
raised = scene.state("bg_shutter_up", desk.shutter.gone(), desk.handle.shown())
scene.state("bg_lamp_lit", lamp.lit.shown(), inside.shown(), dark.gone(), after=raised)
scene.sprite("bg_emerald", head.eyes[0], hidden=True)
scene.sprite("bg_ruby", head.eyes[1], hidden=True)
scene.sprite("bg_jaw", head.jaw)
scene.sprite("bg_dropped_jaw", head.dropped_jaw, hidden=True)
scene.sprite("bg_page", page, hidden=True)
scene.sprite("bg_bell", counter_bell)
scene.card("card_book", stand.ledger)
scene.card("card_page", page)
hatch = cover(1.7, 1.15, (HATCH, -0.12, COUNTER + 0.62))
scene.glint("Reception_HO", desk.shutter)
scene.zone("zone_goto_Reception_HO", hatch)
scene.zone("zone_shutter", desk.shutter, desk.winder)
scene.zone("zone_lamp", lamp)
scene.zone("zone_book", stand.ledger)
scene.zone("zone_page", page)
scene.zone("zone_gomini_Deer", stag.animal)
scene.zone("zone_look_plate", stag.plate)
scene.zone("zone_look_clock", clock)
scene.zone("zone_look_painting", painting)
scene.zone("zone_look_staff", staff)
scene.zone("zone_look_cases", *cases)
scene.zone("zone_look_bell", counter_bell)
scene.zone("zone_look_letters", letters)
scene.zone("zone_look_wheelchair", wheelchair)
scene.zone("zone_look_forms", (704, 540, 74, 36), (640, 586, 64, 24), (708, 598, 122, 58), apart=True)
scene.zone("zone_goto_Left_Corridor", to_wards)
scene.zone("zone_goto_Right_Corridor", to_visitors)
scene.always(flicker(globe.light, 1.2), dust(window, colour="A8C4FF"))

roll = small.scroll(10).put(head.point(0, -0.185, -0.114), turn=28, tilt=(0, 8), size=0.125).hide()
swallowed = hour_dial().put(head.point(0, -0.235, -0.15), turn=10, tilt=(-30, 75), scale=0.72).hide()
with Thing() as modelling:  # lights for the close-up: the hall's even light would make the deer look flat
    fill(head.point(-0.55, -0.5, 0.5), head.point(0, -0.1, 0), 4.2, (1, 0.74, 0.48), size=0.45, spread=80)
    fill(head.point(0.65, -0.15, 0.3), head.point(0, -0.1, 0), 2.6, size=0.6, spread=80)
    fill(head.point(0.1, -0.7, -0.5), head.point(0, -0.1, 0), 0.8, WARD, size=0.6, spread=80)
modelling.hide()
near = CloseUp("Admissions_Deer", Camera(head.point(-0.2, -0.92, 0.02), head.point(0, -0.06, -0.008), lens=43),
               look(0.05, vignette=0.7, exposure=0.8), (860, 540),
               given=[modelling.shown(), shafts.gone(), evenly.gone(), globe.gone()])
gaping = near.state("bg_mouth_open", head.jaw.gone(), head.dropped_jaw.shown())
near.sprite("bg_roll", roll, after=gaping)
near.item("lockeditem_Admissions_LockerDial_2", swallowed, after=gaping)
for name, stone, socket in zip(("emerald", "ruby"), head.eyes, head.sockets):
    near.sprite(f"bg_{name}", stone, hidden=True)
    near.zone(f"zone_{name}", socket)
near.zone("zone_mouth", cover(0.15, 0.1, head.point(0, -0.21, -0.098), 36))
near.zone("zone_look_animal", stag.animal)
near.always(dust(head))

Still("Admissions_Deer_fed", near.camera.nearer(640, 320, 1.48), near.look,
      [*near.given, head.jaw.gone(), head.dropped_jaw.shown(), *(stone.shown() for stone in head.eyes)])
THEN = neglect.gone(), watered.shown()  # the hall in 1986, when the Wards were still open
watched(3, (1.6, -4.6, 3.5), (-1.3, -1.2, 1.0), THEN)
then = Still("Admissions_Entrance_then", camera, look(), (*THEN, stand.stub.gone()))
then.state("torn", stand.stub.shown())
icon("Admissions_Emerald", emerald(), turn=-10, tilt=(10, 0))
icon("Admissions_Ruby", ruby(), turn=-10, tilt=(10, 0))
icon("Admissions_LockerDial_2", hour_dial(), tilt=(10, 30))
shoot()
