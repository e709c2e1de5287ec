"""A puzzle: the plate on the front door, with grooves along which the figures of the family slide to their places."""
from gate._things import GROOVES, HOMES, STARTS, STATIONS, door_plate, figure, groove
from kit import *

WOOD = OAK.but("#745434", dark="#2c2014", tile=0.5, relief=0.2)
RAISED = 0.028  # metres by which the plate is above the middle of the screen


def on_plate(x, z):
    return x, -0.03, z + RAISED


def grooves_from(station):
    grooves = {}
    for number, name in enumerate((name for name in GROOVES if station in name), 1):
        grooves |= {f"next_slot_{number}": f"slot_{name.replace(station, '')}",
                    f"arc_anim_{number}": f"Gate_lock_{name}", f"invert_anim_{number}": int(name[1] == station)}
    return grooves


camera = Camera.facing((0, 0, 0), width=0.98)
for number in range(-3, 4):
    box((0.168, 0.03, 0.8), WOOD, (number * 0.17, 0.02, 0), edge=0.004)
plate = door_plate().put((0, 0, RAISED))
for z in (0.255, -0.215):
    box((1.2, 0.008, 0.04), IRON, (0, 0.002, z))
    for x in range(-5, 6):
        ball((0.009, 0.006, 0.009), IRON, (x * 0.09, -0.002, z))
ring(0.045, 0.007, BRASS, (0.405, -0.014, 0.02))
slab(curves.star(0.036, 0.024, 10), 0.01, BRASS, (0.405, 0, 0.066))
ball(0.014, BRASS, (0.405, -0.01, 0.066))
keyhole(0.06).put((0.405, 0.004, -0.09))
for points in (((-0.5, 0.3), (-0.44, 0.2), (-0.46, 0.08), (-0.42, -0.04)), ((-0.5, 0.26), (-0.4, 0.26), (-0.28, 0.27)),
               ((-0.4, 0.3), (-0.38, 0.2), (-0.39, 0.1)), ((-0.49, 0.2), (-0.49, 0.05), (-0.48, -0.1))):
    ivy_sprig(points, 0.056)
cobweb((0.5, -0.01, 0.235), (0.36, -0.01, 0.235), (0.5, -0.01, 0.1))
figures = {who: figure(who).put(on_plate(*STATIONS[home]), scale=0.6) for who, home in HOMES.items()}
Lamp((-0.4, -0.6, 0.45), 15)
fill((0.7, -0.7, 0.1), (0, 0, 0), 5)

board = Board("Gate_door_minigame", camera)
burning = board.state("gameover", plate.embers.shown())
for station, place in STATIONS.items():
    board.place(f"slot_{station}", card(0.06, 0.06, BLACK, on_plate(*place)).hide(), is_dockable=1,
                **grooves_from(station))
for name in GROOVES:
    board.track(f"Gate_lock_{name}", *(on_plate(*point) for point in groove(name)))
for number, (who, home) in enumerate(HOMES.items()):
    board.piece(f"dummy_{number + 1}", figures[who], target_slot=f"slot_{home}",
                **{f"start_slot_{level}": f"slot_{stations[number]}" for level, stations in STARTS.items()})
board.zone("zone_place", plate)
board.instruction("PUZZLE_GATE_DOOR")
board.exit("door_house")
board.effect("Main_Minigame Door_Gamever", fading(burning, {0: 0, 0.2: 0.5, 0.3: 0.25, 0.6: 0.85, 0.7: 0.6, 1: 1}),
             seconds=1.6)
shoot()
