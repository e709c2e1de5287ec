"""The hall below the player's room, the front door, and the postman who stands behind it."""
from intro._hall import CHAIN, EDGE, LOOSE, barometer, door_chain, ironmongery, umbrella_stand
from intro._letter import envelope
from kit import *
from kit.people import calm, combined, fingers, grip, hand, postman, standing

camera = Camera((-1.22, -2.12, 1.45), aim=(0.12, 0, 1.33), lens=27, upright=True)
with Room(4.2, 4, 2.7, wallpaper("trellis", "#84704c", "#565434", "#a86c48", width=0.24), panelling=0.98) as room:
    door = room.back.door(0, width=0.96, passage=False, furnished=False, wood=PAINT.but("#4c6460", dark="#26302e"))
    window = room.back.window(1.2, sill=1.1, width=0.9, height=1.05, rows=3)
lace = pattern("sprigs", "#a89c80", "#586048", "#884438", width=0.16)
room.back.put(hanging(0.95, 0.28, lace), 0.72, 2.3, 0.08)

# The fittings of the door.
fittings = ironmongery()
for fitting in (fittings.peep_hole, fittings.lock, fittings.handle, fittings.slide):
    fitting.into(door.leaf)
loose = door_chain(*LOOSE)
hooked = door_chain((EDGE - 0.03, -0.06, CHAIN - 0.08), (EDGE + 0.07, -0.06, CHAIN - 0.085),
                    (EDGE + 0.14, -0.045, CHAIN))
taut = door_chain((EDGE - 0.02, -0.2, CHAIN - 0.012), (EDGE + 0.03, -0.3, CHAIN), (EDGE + 0.11, -0.29, CHAIN)).hide()

# Things in the hall.
stand = room.back.put(cupboard(0.62, 1.04, 0.34, wood=MAHOGANY), -1.12)
doily(0.36).stand(stand.point(0, -0.18, 1.04))
lamp = oil_lamp(watts=17, font=CHINA.but("#4c7868")).stand(stand.point(0.0, -0.18, 1.04), scale=1.25)
post = small.letters(9).stand(stand.point(0.2, -0.24, 1.04), turn=20, size=0.17)
small.bell().stand(stand.point(-0.23, -0.24, 1.04), size=0.13)
twins = room.back.hang(framed(prints.photograph("summer"), 0.17, frame=EBONY), -1.13, 1.76, tilt=(0, 2))
weather = room.back.hang(barometer(), -0.8, 1.72)
small.horseshoe().hang((0, -0.05, 2.11), size=0.11)
spare = small.key().hang((-0.67, -0.005, 1.38), size=0.15)
prop("spider_plant", tint="#a8b090").stand(window.point(0.1, -0.02, 0), size=0.42)
clock = longcase_clock().put((1.92, -0.12, 0), turn=-42)
hooks = room.right.put(shelf(1, 0.22), -0.95, 1.95)
room.right.hang(prop("suit", made_of=CLOTH.but("#6c5c44")), -1.15, 1.38, size=1)
prop("chapeau", tint="#786c60").stand(hooks.point(-0.15, -0.12, 0), size=0.32)
umbrella_stand().put((0.85, -0.25, 0))
fill((-0.9, -1.5, 1.9), (0, 0, 1.3), 7, BULB, size=0.6, spread=110)
fill(window.point(0, -0.15, 0.6), (0.6, -2, 0.8), 9, size=0.6)
fill((0.3, -1.6, 2.2), (1.7, -0.2, 1.3), 9, size=0.6, spread=110)


# The postman, and the street behind him.
def letter(body, _):
    """The letter in the postman's left hand."""
    box((0.19, 0.003, 0.118), printed(envelope().cut(-236, -146, 472, 292).colour),
        grip(body, 1) + (-0.07, 0.018, 0.05), tilt=(0, -7))


offers = combined(standing(), hand(1, (0.105, -0.5, 1.2), direction=(-0.5, -0.2, 0.8), palm=(0.1, 1, 0.2)),
                  fingers(1, 10), calm(eyebrows_left_inner_up=0.6))
visitor = postman().posed(offers, beside=letter).put((-0.15, 0.72, -0.04), turn=-24)
waiting = postman().posed(combined(standing(), calm(eyebrows_left_inner_up=0.6))).put((0, 0.72, -0.04)).hide()
flagstones([(-9, 4), (12, 4)], width=8).put((0, 0, -0.1))
for x in (-4, 1, 6, 11, 16):
    masonry(4.9, 3.6, material=BRICK, block=(0.45, 0.15)).put((x, 8.5, -0.1))
    slates(5.2, 2.5).put((x, 8.1, 3.4), tilt=(40, 0))
    for across in (-1.2, 1.2):
        card(0.9, 1.3, glowing("#e89850", 0.5) if x + across in (2.2, 9.8) else BLACK, (x + across, 8.26, 1.9))
        moulding(curves.rectangle(1.05, 1.45), 0.09, 0.06, PAINT, (x + across, 8.26, 1.9))
railing(18, 1).put((-5, 2.6, -0.1))
tube([(1.3, 3.4, -0.1), (1.3, 3.4, 2.5), (1.15, 3.4, 2.85), (0.85, 3.4, 2.75)], (0.06, 0.02), IRON)
lantern(watts=70).put((0.85, 3.4, 2.75), scale=1.4)
night_sky(brightness=1.3)
moonlight((0.3, 0.7, -0.8), 5)
Fog(start=3.6, half=7, colour="#304464", low=0)
fill((-0.5, 0.2, 2.1), visitor.point(z=1.5), 6, size=0.2)
fill((1.2, 2, 2.6), visitor.point(z=1.5), 70, BULB, size=0.5)

scene = Scene("Intro_door", camera, Look(corners=0.2))
for name in ("door", "zamok", "ruchka"):
    scene.marker(name)
unlocking = fittings.thumb.turned(y=90), fittings.bolt.moved(x=0.05)
unlocked = scene.state("zamok_open", *unlocking)
pressed = scene.state("bg_handle_down", fittings.lever.turned(y=40))
scene.sprite("tsep1", loose)
scene.sprite("tsep2", hooked, hidden=True)
opening = door.leaf.turned(z=16), taut.shown()
ajar = scene.state("tsep3", *opening, after=unlocked)
scene.zone("zone_gomini_glazok_zoom", fittings.peep_hole)
scene.zone("zone_chain", fittings.staple, fittings.slide, loose)
scene.zone("zone_lock", fittings.lock, fittings.keeper)
scene.zone("zone_hand", fittings.handle)
scene.zone("zone_look_clock", clock)
scene.zone("zone_look_letters", post)
scene.zone("zone_look_key", spare)
scene.zone("zone_look_twins", twins)
scene.zone("zone_look_weather", weather)
scene.zone("zone_look_lamp", lamp)
scene.zone("zone_look_window", window.panes)

gap = Camera((-0.82, -0.52, 1.41), aim=(0.2, 0.5, 1.48), lens=27)
face = closer(gap, ajar, visitor.moved(0.3, -0.12), visitor.turned(z=-20))
scene.always(flicker(lamp.light))
scene.effect("Main_Intro_door_1", rain(window.panes), dust(lamp))
scene.effect("Main_Intro_door_2", rain(window.panes))
scene.effect("Main_Intro_door_1_Door_zamok", moving(unlocked, 3), seconds=0.5)
scene.effect("Main_Intro_door_1_Door_ruchka", moving(pressed, 3), seconds=0.5)
scene.effect("Main_Intro_door_1_Door_open", moving(ajar, 4), seconds=1.1)
scene.effect("Main_Intro_door_profile_zoom IN", showing(ajar), face, seconds=2.2)
scene.effect("Main_Intro_door_profile", face)
Still("Intro_gone", gap, given=[*unlocking, *opening, loose.gone(), hooked.gone(), visitor.gone()])

# The view through the peep-hole. The camera has a very wide lens, and the brass rim of the hole is just in front of it.
glass = Camera((0, 0.16, 1.62), aim=(0, 1, 1.62), lens=15)
with Thing() as rim:
    slab(curves.rectangle(0.4, 0.3), 0.002, EBONY.but(tile=0.1), holes=[curves.arc(0.037, steps=64)])
    moulding(curves.arc(0.0425, steps=64), 0.0065, 0.003, BRASS.but(tile=0.03, glow=0.05), (0, -0.001, 0))
rim.put((0, 0.21, 1.62)).shadowless().hide()
seen = CloseUp("Intro_glazok_zoom", glass, Look(corners=0.05, exposure=1.3), size=(720, 520),
               given=[rim.shown(), visitor.gone(), waiting.shown()])
seen.zone("zone_look_postman", waiting)
seen.always(rain(waiting, heavy=0.4))
shoot()
