"""A puzzle: the door of the mailbox, whose enamel picture has to be put together."""
from gate._things import emblem
from kit import *

PAINTED = IRON.but("#487860", dark="#5c3c24", metal=0.1, roughness=0.45, tile=0.25, stains=0.8, relief=0.2)
MIDDLE, WIDTH = (0, 0, 0.06), 0.34
# Where the loose pieces lie at first, on the left poster and on the right one: the x of each column and the y of each
# row in pixels, and the number of the piece at each crossing (0 for none).
LOOSE_PIECES = (((72, 182, 292), (118, 228, 338, 448), ((18, 11, 17), (7, 16, 19), (15, 0, 13), (14, 9, 2))),
                ((988, 1098, 1208), (128, 240, 352, 464), ((4, 5, 12), (3, 10, 0), (20, 0, 1), (8, 0, 6))))

camera = Camera.facing((0, 0, 0), width=1.0)
wall = masonry(1.4, 0.9, 0.1, STONE.but("#6c7468", roughness=0.45, tile=0.9, relief=0.35), block=(0.22, 0.1))
wall.put((0, 0.09, -0.45))
with Thing() as mailbox:
    box((0.43, 0.05, 0.66), PAINTED, (0, 0.028, -0.03), edge=0.008)
    moulding(curves.rectangle(0.385, 0.317), 0.023, 0.014, BRASS, (0, 0.003, 0))
    for x in (-0.203, 0.203):
        for z in np.arange(-0.3, 0.2, 0.06):
            ball((0.0055, 0.004, 0.0055), PAINTED, (x, 0.003, z))
    for z in (-0.1, 0.1):
        tube([(-0.213, 0, z - 0.025), (-0.213, 0, z + 0.025)], 0.008, RUST)
    for side in (-1, 1):
        for radius, middle in ((0.02, (0.125, -0.2)), (0.013, (0.168, -0.193))):
            tube(curves.upright(curves.spiral(radius, 1.6, 250, middle) * (side, 1)), (0.004, 0.002), BRASS)
    box((0.19, 0.006, 0.044), BRASS, (0, 0.001, -0.2))
    lettering("MARSH", 0.025, BLACK, (0, -0.003, -0.2))
    box((0.26, 0.01, 0.042), BRASS, (0, 0.001, -0.262), edge=0.004)
    box((0.23, 0.012, 0.014), BLACK, (0, 0.001, -0.262))
    paper(prints.address(), 0.12, curl=0.1).put((0.03, -0.014, -0.296), tilt=(-14, 7))
    box((WIDTH, 0.002, WIDTH * 0.8), PAINTED.but("#20241e"), (0, 0.003, 0))
    traces = emblem(WIDTH, worn=True).put((0, 0.0015, 0)).hide()
    whole = emblem(WIDTH).hide()
    sawn = emblem(WIDTH)
mailbox.put(MIDDLE)


def bill(height, lines, x, z, lean):
    """A poster on the wall. The rain has bleached it, so the dark pieces of the puzzle stand out against it."""
    sheet = prints.Print(420, height, "#dcd0b0").border(0.045, 0.008, "#b09078")
    for words, y, size in lines:
        sheet.write(words, (0, y), size, "#a8846c")
    paper(sheet.aged(1.0), 0.272, curl=0.02).put((x, 0.024, z), tilt=(0, lean))
    for across, up in curves.rectangle(0.25, 0.272 * height / 420 - 0.022, (x, z)):
        ball(0.0045, RUST, (across, 0.012, up))


bill(580, (("FOR SALE", 0.5, 0.17), ("by order of the trustees", 0.33, 0.07), ("DUSK HOLLOW", 0.05, 0.115),
           ("with lodge, well and garden", -0.12, 0.065), ("No reasonable offer\nrefused", -0.42, 0.075)), 0.36, 0.05,
           1)
bill(570, (("LOST", 0.48, 0.22), ("a white rabbit", 0.26, 0.1), ("one of a pair", 0.02, 0.085),
           ("The other will not eat", -0.2, 0.075), ("Apply at the house", -0.46, 0.07)), -0.36, 0.062, -1.2)
for points in (((-0.52, -0.15), (-0.42, -0.16), (-0.3, -0.19), (-0.22, -0.25)),
               ((-0.52, 0.27), (-0.42, 0.28), (-0.3, 0.275)),
               ((0.52, 0.28), (0.4, 0.265), (0.28, 0.28), (0.2, 0.26)),
               ((0.52, -0.16), (0.42, -0.18), (0.3, -0.175), (0.2, -0.22)),
               ((0.42, -0.3), (0.33, -0.24), (0.24, -0.27))):
    ivy_sprig(points, 0.055).put((0, 0.018, 0))
small.snail().put((-0.15, -0.008, -0.21), size=0.05, tilt=(0, -30))
Lamp((-0.3, -0.7, 0.55), 12)
fill((0.7, -0.6, 0.4), (0.3, 0, 0), 4, (0.6, 0.75, 1))
# Extra light on the enamel, because the game darkens loose pieces.
fill((-0.05, -0.7, 0.75), MIDDLE, 0.5, (1, 0.95, 0.88), size=0.2, spread=30)

board = Board("Gate_mini_game", camera, Look(corners=0.05, vignette=0.4))
board.state("fader", traces.shown())
board.state("solved_puzzle", whole.shown())
board.jigsaw(sawn, 5, 4, starts={number: (x, y) for across, down, rows in LOOSE_PIECES
                                 for y, row in zip(down, rows) for x, number in zip(across, row) if number})
board.place("ItemMoveRect", card(0.99, 0.46, BLACK, (0, 0, 0.035)).hide())
board.instruction("PUZZLE_GATE_JIGSAW")
board.exit("mailbox")
shoot()
