"""Two puzzles on the temple's doors: the seven skulls, and the cross that is turned to unlock the doors."""
from kit import *
from mothers._look import look
from mothers._temple import ASHLAR, GLANCES, LOCK, RED_MARBLE, SKULLS, bronze_doors

ORDER = ("lily", "laurel", "iris", "ivy", "daphne", "dahlia", "twins")
RIGHTWARDS, LEFTWARDS = 1, 2


@thing
def turning_key(side):
    """A round button whose arrow turns to the right if `side` is 1, and to the left if it is -1."""
    disc(0.07, 0.02, ENAMEL.but("#80161c", dust=0))
    ring(0.07, 0.008, GILT, (0, -0.01, 0))
    tube(curves.upright(curves.arc(0.037, 215, 25, 16) * (side, 1), -0.012), 0.0075, GOLD)
    slab([(side * 0.011, 0.014), (side * 0.058, 0.024), (side * 0.042, -0.022)], 0.012, GOLD, (0, -0.014, 0))


@thing
def kindled():
    """The lights that appear on a skull when the player presses it in the right order: its eyes, and the rim of its
    socket."""
    for side in (-1, 1):
        ball((0.014, 0.004, 0.012), glowing("#ff5010", 1.6), (side * 0.027, -0.07, 0))
    ring(0.12, 0.012, glowing("#ff3410", 1.1), (0, 0.02, 0.005))


@thing
def counted(number):
    """The lights around a small skull, which appear when the player has turned the cross in the direction of this
    skull's gaze."""
    ring(0.055, 0.0035, glowing("#ff4814", 0.9), (0, -0.05, 0))
    disc(0.033, 0.004, glowing("#e85020", 0.7), (0, 0.02, 0.145))
    ring(0.034, 0.004, GILT, (0, 0.016, 0.145))
    lettering(str(number), 0.04, BLACK.but(roughness=1), (0, 0.014, 0.147))


def area(width, height, x, z):
    return card(width, height, BLACK, (x, 0, z)).hide()


doors = bronze_doors()
for side in (-1, 1):
    box((0.5, 0.3, 2.6), ASHLAR, (side * 1.26, 0.13, 1.3))
    moulding([(side * 1.1 + 0.1, 0), (side * 1.1 + 0.1, 2.6)], 0.2, 0.08, RED_MARBLE, (0, -0.02, 0), closed=False)
ivy_sprig([(1.2, 0.7), (1.1, 1.1), (1.17, 1.5), (1.08, 1.9), (1.15, 2.2)], 0.11).put((0, -0.11, 0))
ivy_sprig([(-1.2, 2.2), (-1.12, 1.9), (-1.19, 1.55), (-1.13, 1.3)], 0.1).put((0, -0.11, 0))
keys = {digit: turning_key(side).put((side * 0.36, -0.012, LOCK - 0.235))
        for digit, side in ((RIGHTWARDS, 1), (LEFTWARDS, -1))}
for number, watcher in enumerate(doors.watchers):
    lettering(str(number + 1), 0.036, GOLD, (watcher.point().x, -0.004, LOCK + 0.165))
Lamp((-1.2, -1.5, 2.7), 135, halo=0.001, gentle=1)
fill((1.6, -1.6, 2), (0, 0, 1.2), 44)

code = "".join(str(SKULLS.index(plant)) for plant in ORDER)
skulls = Board("Mothers_Sculls", Camera.facing((0, 0, 1.46), 2.5, distance=7), look(0.1, vignette=0.4),
               # Move the tablets inwards, so that the ends of the game's bar don't cover them.
               given=[tablet.moved(x=sign * 0.1) for tablet, sign in zip(doors.tablets, (1, -1))],
               CodeLength=len(code), ControlValue=int(code))
skulls.marker("sculls")
# The faces appear in this order: first the skull that the player inserts, then its neighbours, and so on.
for number in sorted(range(len(SKULLS)), key=lambda number: abs(number - 3)):
    skulls.piece(f"bg_scull_mg{number + 1}", doors.faces[number])
for number, face in enumerate(doors.faces):
    skulls.piece(f"item_scull{number + 1}_glow", kindled().put(face.point()).hide(), shadow=False)
    skulls.place(f"zone_item_{number}", area(0.25, 0.42, face.point().x, 1.8), Bit=number)
skulls.piece("bg_cross", doors.fallen)
skulls.piece("bg_cross_up", doors.risen)
skulls.place("zone_set_sculls", doors.sockets[3])
skulls.zone("zone_runes_HINT", *doors.tablets, apart=True)
skulls.place("zone_cross_HINT", area(0.88, 0.56, 0, LOCK - 0.11))  # the cross, and the buttons that turn it
skulls.instruction("PUZZLE_MOTHERS_SKULLS")
skulls.exit("Temple Doors")

code = "".join(str(RIGHTWARDS if glance > 0 else LEFTWARDS) for glance in GLANCES)
cross = Board("Mothers_CrossMG", Camera.facing((0, 0, LOCK - 0.11), 1.56, distance=7), look(0.06, vignette=0.45),
              CodeLength=len(code), ControlValue=int(code))
cross.piece("cross_up", doors.risen)
cross.piece("cross_down", doors.fallen)
for digit, key in keys.items():
    cross.piece(f"zone_item_{digit}", key, Bit=digit)
for number, watcher in enumerate(doors.watchers):
    cross.place(f"scull{number + 1}", watcher)
    cross.piece(f"glow{number + 1}", counted(number + 1).put(watcher.point()).hide(), shadow=False, hidden=True)
cross.instruction("PUZZLE_MOTHERS_CROSS")
cross.exit("Temple Doors")
shoot()
