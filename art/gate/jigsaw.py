"""The door of the mailbox, whose enamel picture is to be put together."""
from gate._things import emblem
from kit import *

PAINTED = IRON.but("#487860", dark="#5c3c24", metal=0.1, roughness=0.45, tile=0.25, stains=0.8, relief=0.2)
MIDDLE = (-0.13, 0, 0.035)

camera = Camera.facing((0, 0, 0), width=1.0)
wall = masonry(1.4, 0.9, 0.1, STONE.but("#6c7468", roughness=0.45, tile=0.9, relief=0.35), block=(0.22, 0.1))
wall.put((0, 0.09, -0.45))
with Thing() as mailbox:
    box((0.56, 0.05, 0.62), PAINTED, (0, 0.028, -0.03), edge=0.008)
    moulding(curves.rectangle(0.465, 0.385), 0.033, 0.014, BRASS, (0, 0.003, 0))
    for x in (-0.258, 0.258):
        for z in (-0.24, -0.12, 0, 0.12):
            ball((0.007, 0.004, 0.007), PAINTED, (x, 0.003, z + 0.05))
    for z in (-0.13, 0.13):
        tube([(-0.285, 0, z - 0.035), (-0.285, 0, z + 0.035)], 0.011, RUST)
    for side in (-1, 1):
        for radius, middle in ((0.02, (0.135, -0.225)), (0.013, (0.185, -0.218))):
            tube(curves.upright(curves.spiral(radius, 1.6, 250, middle) * (side, 1)), (0.004, 0.002), BRASS)
    box((0.2, 0.006, 0.044), BRASS, (0, 0.001, -0.227))
    lettering("MARSH", 0.025, BLACK, (0, -0.003, -0.227))
    box((0.4, 0.002, 0.32), PAINTED.but("#20241e"), (0, 0.003, 0))
    traces = emblem(0.4, worn=True).put((0, 0.0015, 0)).hide()
    whole = emblem(0.4).hide()
    sawn = emblem(0.4)
mailbox.put(MIDDLE)

# A rain-soaked bill, against which the loose pieces stand out.
bill = prints.Print(420, 520, "#5c5844").border(0.05, 0.008, "#403c30")
for words, height, size in (("FOR SALE", 0.42, 0.17), ("by order of the trustees", 0.27, 0.07),
                            ("DUSK HOLLOW", 0.05, 0.115),
                            ("with lodge, well and garden", -0.1, 0.065),
                            ("No reasonable offer\nrefused", -0.36, 0.075)):
    bill.write(words, (0, height), size, "#403c30")
paper(bill.aged(1.4), 0.335, curl=0.012).put((0.328, 0.026, 0.025), tilt=(0, 1.2))
for x, z in ((0.178, 0.22), (0.482, 0.213), (0.173, -0.163), (0.474, -0.17)):
    ball(0.005, RUST, (x, 0.021, z))
for points in (((-0.47, -0.3), (-0.45, -0.1), (-0.48, 0.1), (-0.43, 0.28)), ((-0.5, 0.3), (-0.49, 0.05), (-0.5, -0.25)),
               ((0.52, 0.28), (0.4, 0.265), (0.28, 0.28), (0.17, 0.25)),
               ((0.52, -0.2), (0.42, -0.23), (0.3, -0.22), (0.2, -0.26))):
    ivy_sprig(points, 0.058).put((0, 0.033, 0))
ivy_sprig([(-0.47, 0.2), (-0.4, 0.26), (-0.3, 0.27)], 0.05)
Lamp((-0.45, -0.65, 0.55), 17)
fill((0.7, -0.6, 0.4), (0.3, 0, 0), 4)
# The game dims loose pieces, so the enamel has light to spare.
fill((-0.1, -0.7, 0.75), MIDDLE, 1.5, (1, 0.95, 0.88), size=0.3, spread=50)

board = Board("Gate_mini_game", camera, Look(corners=0.05, vignette=0.4))
board.state("fader", traces.shown())
board.state("solved_puzzle", whole.shown())
board.jigsaw(sawn, 5, 4, tray=(880, 128, 1200, 508))
board.place("ItemMoveRect", card(0.98, 0.44, BLACK, (0, 0, 0.03)).hide())
board.instruction("PUZZLE_GATE_JIGSAW")
board.exit("mailbox")
shoot()
