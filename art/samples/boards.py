"""Examples of puzzle boards: a lock with a dial, a lever and a slider, and a picture that is cut into pieces."""
from kit import *

box((1.4, 0.04, 0.9), WALNUT, (0, 0.03, 0))
moulding(curves.rectangle(0.86, 0.4), 0.035, 0.02, BRASS, (0, 0.01, 0.04))
Lamp((-0.4, -0.6, 0.5), 16)
fill((0.6, -0.8, 0.1), (0, 0, 0), 4)

with Thing() as lock:
    with Thing() as dial:
        small.cog(18, 12)
        small.key(SILVER).put((0, -0.015, 0), scale=1.4)
    dial.put((-0.2, -0.01, 0.04))
    switch = light_switch().put((0.05, 0.01, 0.11))
    rod = [(0.05, -0.01, -0.06), (0.2, -0.01, -0.03), (0.32, -0.01, 0.1)]
    tube(rod, 0.005, STEEL)
    slider = small.beetle().put((0.05, -0.02, -0.06))
with Thing() as plate:
    picture = card(0.6, 0.32, printed(prints.landscape("hill", 600, 320)), (0, 0, 0.04))

board = Board("Sample_lock", Camera.facing((0, 0, 0), width=1.0), given=[plate.gone()])
board.piece("item_dial", dial, TargetAngle=90, Grid=30)
board.switch("switch_lever", switch.lever, switch.lever.turned(x=70), RightValue=1)
board.piece("controller_beetle", slider, animation="Sample_lock_rod", RightValue=75)
board.track("Sample_lock_rod", *curves.smooth(rod))
board.place("place_dial", dial)
board.instruction("PUZZLE_GATE_DOOR")  # the key of a text in art/texts/
board.exit("hall")

board = Board("Sample_jigsaw", Camera.facing((0, 0, 0), width=1.0), given=[lock.gone()])
board.jigsaw(picture, 4, 3)
board.instruction("PUZZLE_GATE_JIGSAW")
board.exit("hall")
shoot()
