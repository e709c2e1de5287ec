"""The door of the mailbox, whose enamel picture is to be put together."""
from gate._things import emblem
from kit import *

PAINTED = IRON.but("#2c5040", dark="#3c2c1c", metal=0.2, roughness=0.38, tile=0.25, stains=0.9)
MIDDLE = (-0.13, 0, 0.035)

camera = Camera.facing((0, 0, 0), width=1.0)
masonry(1.4, 0.9, 0.1, STONE.but("#6c7468", roughness=0.4, tile=0.45), block=(0.36, 0.18)).put((0, 0.09, -0.45))
with Thing() as mailbox:
    box((0.56, 0.05, 0.62), PAINTED, (0, 0.028, -0.03), edge=0.008)
    moulding(curves.rectangle(0.465, 0.385), 0.033, 0.014, BRASS, (0, 0.003, 0))
    for x in (-0.258, 0.258):
        for z in (-0.24, -0.12, 0, 0.12):
            ball((0.007, 0.004, 0.007), PAINTED, (x, 0.003, z + 0.05))
    for z in (-0.13, 0.13):
        tube([(-0.285, 0, z - 0.035), (-0.285, 0, z + 0.035)], 0.011, RUST)
    box((0.2, 0.006, 0.044), BRASS, (0, 0.001, -0.227))
    lettering("MARSH", 0.025, BLACK, (0, -0.003, -0.227))
    box((0.4, 0.002, 0.32), PAINTED.but("#20241e"), (0, 0.003, 0))
    traces = emblem(0.4, worn=True).put((0, 0.0015, 0)).hide()
    whole = emblem(0.4).hide()
    sawn = emblem(0.4)
mailbox.put(MIDDLE)
ivy(0.1, 0.75, 4, leaf=0.035).put((-0.47, 0.03, -0.35))
ivy(0.34, 0.13, 9, leaf=0.032).put((0.36, 0.04, 0.32), tilt=(0, 180))
ivy(0.04, 0.6, 2, leaf=0.03).put((0.5, 0.04, -0.33))
small.snail().put((0.152, 0, -0.19), tilt=(0, 80), size=0.05)
Lamp((-0.45, -0.65, 0.55), 17)
fill((0.7, -0.6, 0.4), (0.3, 0, 0), 6)

board = Board("Gate_mini_game", camera, Look(corners=0.05, vignette=0.4))
board.state("fader", traces.shown())
board.state("solved_puzzle", whole.shown())
board.jigsaw(sawn, 5, 4)
board.place("RandomizeRect", card(0.3, 0.39, BLACK, (0.315, 0, 0.03)).hide())
board.place("ItemMoveRect", card(0.98, 0.44, BLACK, (0, 0, 0.03)).hide())
board.instruction("PUZZLE_GATE_JIGSAW")
board.exit("mailbox")
shoot()
