"""The end of the road: the player's car, the lodge where the player lived as a child, and the gate in the distance."""
import numpy as np

from gate._estate import Estate, by_gate, look, night
from gate._things import postman
from kit import *
from kit.hollow.car import car
from kit.hollow.grounds import milestone
from kit.hollow.lodge import lodge

MOON_AT = np.array([0.17, 1, 0.385])

camera = Camera(by_gate(-0.6, -13.5, 1.45), aim=by_gate(0, 0, 2.05), lens=27, upright=True)
estate = Estate(burning=("gate",))
night(MOON_AT, fog_from=6, front=1.3)
moon = ball(2.6, BLACK, np.array(camera.eye) + MOON_AT * 100).hide()

grass(by_gate(0, -9), 16, 7, 4200, 0.22, bare=lambda x, y: abs(x - by_gate(0.6, 0)[0]) < 2.1)
flagstones([by_gate(0.6, y)[:2] for y in (-5.6, -9, -14)], width=4.2)
for x, y, width in ((-0.5, -6.6, 1.3), (0.6, -5, 2)):
    puddle(by_gate(x, y, 0.016), width, 1.1)
fallen_leaves(by_gate(0, -8, 0.01), 6, 5, 700)
tree(by_gate(5.6, -4.5), 10, kind=11)

cottage = lodge().put(by_gate(-5.5, -3.9), turn=20)
with Thing() as signpost:
    box((0.1, 0.1, 2.1), PAINT, (0, 0.06, 1))
    ball(0.08, PAINT, (0, 0.06, 2.1))
    slab([(-0.25, -0.12), (0.85, -0.12), (1, 0), (0.85, 0.12), (-0.25, 0.12)], 0.03, PAINT.but("#d0c8ac"),
         (0, -0.01, 1.8))
    lettering("Dusk Hollow", 0.115, BLACK, (0.33, -0.03, 1.805), prints.CAPITALS)
    ivy(0.2, 1.4, stems=3, leaf=0.055)
signpost.put(by_gate(-2.75, -8.2), turn=10, tilt=(0, 3))
stone = milestone("Wards\n2").put(by_gate(-1.8, -8.6, -0.03), turn=14)
figurine = postman().stand(stone.point(z=0.66), turn=20, size=0.36)
for x, y, size in ((-2.35, -9.7, 0.7), (-2.9, -9, 0.9), (-1.45, -9.6, 0.4)):
    fern(size).put(by_gate(x, y))
motor = car().put(by_gate(0.95, -7.9), turn=-50)
for each in (estate.load.horse, estate.load.globe):
    each.hide()  # seen from here, the horse and the globe would seem to stand on the car's bonnet
Lamp(by_gate(-0.3, -10.2, 1.7), 75, BULB, halo=0.01, gentle=1.2)  # the torch in the player's hand

scene = Scene("Gate_start", camera, look())
glare = scene.state("bg_headlamps", motor.beams.shown())
scene.state("bg_mailboxopen", *estate.posting())
scene.state("bg_gateopen", *estate.opening())
for number, (board, fallen) in enumerate(zip(estate.barricade.boards, estate.barricade.fallen), 1):
    scene.sprite(f"bg_boardsup{number}", board)
    scene.sprite(f"bg_boardsdown{number}", fallen, hidden=True)
scene.sprite("bg_figurine_Mailman", figurine)
scene.zone("zone_goto_gate", estate.gate.leaves[0], estate.gate.leaves[1], estate.mailbox, estate.lamp)
scene.zone("zone_figurine_Mailman", figurine)
scene.zone("zone_moon", moon)
scene.zone("zone_look_car", motor)
scene.zone("zone_look_lodge", cottage)
scene.zone("zone_look_sign", signpost)
scene.zone("zone_look_milestone", stone)
scene.zone("zone_look_window", estate.house.windows["tower"])
scene.zone("zone_look_notice", estate.barricade.notice)
scene.always(mist(by_gate(-8, -2, 0.5), by_gate(8, -2, 0.3)), flicker(estate.lamp.light, 1.8),
             smoke(motor.point(0, 0, 1.2), 0.7))
scene.effect("Main_Gate_start_avtooff", fading(glare, {0: 0, 0.08: 1, 0.4: 1, 0.46: 0.5, 0.54: 0.85, 1: 0}),
             seconds=2.2)
shoot()
