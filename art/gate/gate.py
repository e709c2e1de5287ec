"""The gate, the mailbox on the pier beside it, and the leaves at the foot of this pier."""
from gate._estate import Estate, by_gate, look, night
from gate._gateway import shoe
from gate._things import LOST, emblem_piece, fitted_piece, gate_key
from kit import *

MOSS = LEAF.but("#587034", grain="rough", tile=0.12, roughness=0.9, relief=1)

estate = Estate(burning=("gate", "crates", "porch"))
mailbox, barricade = estate.mailbox, estate.barricade
night(moon=(0.27, 1, 0.43))

fill(by_gate(0.3, -1.7, 2.1), by_gate(1.5, -0.4, 0.7), 16, BULB, size=0.4, spread=100)

# The close-up of the dead leaves below the mailbox. Some pieces of the mailbox's picture lie among them.
low = Camera(by_gate(1.4, -1.62, 0.82), aim=by_gate(1.45, -0.66, 0.06), lens=36)
litter = CloseUp("Gate_gate_ho_zoom", low, look(0.1, vignette=0.45, exposure=1.25), size=(860, 520),
                 given=[barricade.nailed.gone()])
ball((1.3, 0.95, 0.07), EARTH.but(tile=0.5), by_gate(1.45, -0.7, -0.055))
for x, y, size in ((1.02, -0.42, 0.16), (1.85, -0.5, 0.2), (1.62, -0.36, 0.11), (1.15, -0.98, 0.09),
                   (1.78, -0.92, 0.08)):
    ball((size, size * 0.7, size * 0.4), MOSS, by_gate(x, y, 0.01))
for points in (((2.2, -0.4, 0.08), (1.85, -0.68, 0.05), (1.55, -0.74, 0.03), (1.3, -0.95, 0)),
               ((0.8, -0.35, 0.1), (1.05, -0.6, 0.04), (0.95, -0.9, 0.01)),
               ((1.85, -0.68, 0.05), (1.9, -0.9, 0.03), (1.7, -1.1, 0))):
    tube([by_gate(*point) for point in points], (0.04, 0.025, 0.008), BARK.but("#584834", dark="#1c1810", tile=0.16))
for material, count in ((DEAD_LEAF, 170), (DEAD_LEAF.but("#b08c38"), 90), (LEAF, 70)):
    fallen_leaves(by_gate(1.45, -0.75, 0.012), 1.3, 0.7, count, 0.06, material)
ivy(0.6, 0.6, stems=6, leaf=0.045).put(by_gate(1.5, -0.32))
fern(0.3).put(by_gate(0.98, -0.5))
lost_shoe = shoe().stand((580, 345), turn=25, scale=1.25)
for at, size in (((880, 200), 0.11), ((925, 235), 0.075), ((385, 255), 0.08)):
    small.toadstool().stand(at, size=size, tilt=(0, random.gauss(0, 8)))
small.snail().stand((765, 372), turn=20, size=0.08)
small.snail().stand((450, 190), turn=170, size=0.065)
small.frog(LEAF.but("#6c7c3c")).stand((950, 440), turn=15, size=0.09)
small.pine_cone().stand((330, 440), tilt=(0, 80), turn=30, size=0.1)
small.feather("#787c88").lay((640, 500), turn=75, size=0.17)
for at in ((520, 440), (620, 240), (840, 510)):
    small.acorn().lay(at, turn=random.uniform(0, 360), size=0.045)
with Thing() as scattered:
    places = ((310, 330), (440, 500), (505, 255), (695, 300), (730, 465), (830, 285), (850, 415), (450, 375))
    pieces = [emblem_piece(number).lay(at, turn=random.uniform(-50, 50), lean=24, size=0.09)
              for number, at in zip(LOST, places)]
for number, piece in enumerate(pieces, 1):
    litter.sprite(f"bg_piece_{number}", piece)
    litter.zone(f"zone_piece_{number}", piece)
litter.zone("zone_look_shoe", lost_shoe)

# The scene at the gate.
tree(by_gate(-4.6, -2.3), 8, kind=11)
with Thing() as spilt:
    for x, y, turn in ((0.75, -0.75, 30), (2.1, -0.9, -20), (0.55, -1.0, -50)):
        small.envelope().lay(by_gate(x, y, 0.03), turn=turn, lean=25, size=0.22)
spilt.hide()

scene = Scene("Gate_gate", Camera(by_gate(0.15, -5.4, 1.05), aim=by_gate(0.4, 0, 1.36), lens=23, upright=True), look())
scene.marker("bg_gate_close")
gate_open, door = scene.state("bg_gate_open", *estate.opening()), estate.house.door.leaf
scene.state("bg_door_ajar", door.turned(z=-44), estate.house.hall.light.shown(), after=gate_open)
scene.state("bg_door_wide", door.turned(z=-85), estate.house.hall.light.shown(), after=gate_open)
scene.state("bg_mailbox_open", *estate.posting())
scene.state("bg_box11_open", estate.load.hamper.lid.turned(x=-98))
scene.state("bg_box20_open", estate.load.chest.lid.turned(x=-105))
scene.sprite("letters", spilt, hidden=True)
scene.sprite("gate_puzzlepieces", scattered)
for number, (board, fallen) in enumerate(zip(barricade.boards, barricade.fallen), 1):
    names = {"board_up": f"bg_board{number}_up", "board_down": f"bg_board{number}_down"}
    nailed = scene.sprite(names["board_up"], board)
    scene.sprite(names["board_down"], fallen, hidden=True)
    scene.zone(f"zone_board{number}", board, animation=f"Main_Gate_gate_board{number}", **names)
    drop = board.point().z * 110
    scene.effect(f"Main_Gate_gate_board{number}",
                 fading(nailed, {0.7: 1, 1: 0}, slide={0: (0, 0), 0.3: (2, -5), 0.65: (0, drop / 3), 1: (-8, drop)},
                        tilt={0: 0, 0.3: 3, 1: -7}), seconds=0.8)
scene.zone("zone_gate_lock", barricade.lock)
scene.zone("zone_gomini_gate_ho_zoom", scattered, lost_shoe)
scene.zone("zone_hint_boarddown", *barricade.fallen)
scene.zone("zone_goto_mailbox", mailbox)
for name in ("zone_gomg_letters", "zone_look_letters"):
    scene.zone(name, mailbox, spilt, apart=True)
scene.zone("zone_goto_garden", *estate.gate.leaves)
scene.zone("zone_goto_crates", estate.load)
scene.zone("zone_goto_start", BELOW)
scene.zone("zone_look_notice", barricade.notice)
scene.zone("zone_look_window", estate.house.windows["tower"])
scene.zone("zone_look_lamp", estate.lamp)
scene.always(mist(by_gate(-6, 1, 0.5), by_gate(6, 1, 0.2)), flicker(estate.lamp.light, 1.5),
             flicker(estate.load.lamp.light))

# A close-up of the mailbox. It also shows which pieces the player has already put in place in the jigsaw.
fitted = [fitted_piece(number, mailbox.frame.point(0, -0.014, 0), 0.44).hide() for number in range(1, 21)]
near = Scene("Gate_mailbox", Camera(by_gate(1.72, -2.2, 1.45), aim=by_gate(1.33, -0.4, 1.33), lens=27),
             look(0.15, exposure=1.1), given=[barricade.boards[2].gone()])
near.state("emblema", mailbox.picture.shown(), mailbox.heap.gone())
emptied = near.state("bg_pieces_in", mailbox.heap.gone())
for number, piece in enumerate(fitted, 1):
    near.sprite(f"bg_piece_{number}", piece, after=emptied, hidden=True)
opened = near.state("mailbox_open", *estate.posting())
for number, board in enumerate(barricade.boards[:2], 1):
    near.sprite(f"bg_board{number}", board)
near.zone("zone_gomg_mini_game", mailbox.frame)
near.zone("zone_minigame", mailbox.frame)
near.zone("zone_look_name", mailbox.plate)
near.zone("zone_look_lock", barricade.lock)
near.zone("zone_look_boards", *barricade.boards[:2], apart=True)
near.zone("zone_goto_gate", (330, 552, 620, 168))
near.always(mist(by_gate(-2, 2, 0.9), by_gate(4, 2, 0.6)), dust(mailbox))
near.effect("Main_Gate_mailbox_Mailbox-opening", moving(opened, 6), seconds=1.6)

# Stills for films, with all boards nailed to the gate. The still of the tower leaves out the ivy in front of the
# window, because the film shows a figure there.
for part, at, zoom, leaves in (("notice", (600, 397), 1.65, ()), ("tower", (376, 211), 1.7, estate.house.ivies[:1])):
    Still(f"Gate_gate_{part}", scene.camera.nearer(*at, zoom), look(),
          given=[thing.gone() for thing in (barricade.leaning, *leaves)])

# The night when the twins were taken away: the house is still lived in, and nothing is nailed up.
Still("Gate_then", scene.camera, look(),
      given=[*estate.opening(), *(each.gone() for each in (barricade, estate.load, mailbox.heap, scattered, lost_shoe,
                                                           *estate.planks)), mailbox.picture.shown()])

icon("gate_puzzlepieces", emblem_piece(9), turn=0, tilt=(0, 15))
icon("gate_gate_key", gate_key(), tilt=(0, 40))
shoot()
