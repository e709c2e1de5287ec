"""The medicine cupboard, open: two of every bottle, and one of oil."""
from kit import *
from mothers._look import look
from mothers._medicines import CREAM, OXBLOOD, REMEDIES, oil, remedy

COLUMNS, STEP, RISE = 9, 0.094, 0.162
WIDTH, HEIGHT = COLUMNS * STEP + 0.03, 3 * RISE


def slot(number):
    return (number % COLUMNS - COLUMNS // 2) * STEP, -0.06, number // COLUMNS * RISE


@thing
def room_for_a_bottle():
    card(STEP - 0.004, 0.135, BLACK, (0, 0, 0.066))


camera = Camera.facing((0, -0.06, 0.195), width=1.28, distance=7)
tiles(1.8, 1.2, (OXBLOOD, CREAM), 0.15).put((0, 0.02, 0.2), tilt=(90, 0))
card(WIDTH, HEIGHT, pattern("stripes", "#a89c78", "#8c8060", "#786c50", width=0.14), (0, 0, HEIGHT / 2))
for row in range(4):
    box((WIDTH, 0.11, 0.014), MAHOGANY, (0, -0.055, row * RISE - 0.0075))
    box((WIDTH, 0.003, 0.005), GILT, (0, -0.111, row * RISE - 0.0075))
moulding(curves.rectangle(WIDTH + 0.07, HEIGHT + 0.08, (0, HEIGHT / 2 - 0.008)), 0.036, 0.02, MAHOGANY, (0, -0.1, 0))
doses = ("Mornings\n\nHeart, 1\nIron, 2\nLiver, 1\n\nAsk her.", "Nights\n\nPoppy, 1\nSleep, 2\nNerves, 1\n\nAsk again.")
for side, dose in zip((-1, 1), doses):
    box((0.03, 0.11, HEIGHT + 0.07), MAHOGANY, (side * (WIDTH / 2 + 0.016), -0.05, HEIGHT / 2 - 0.008))
    with Thing() as leaf:
        box((0.3, 0.014, HEIGHT + 0.06), MAHOGANY, (side * 0.15, 0, 0))
        panel(0.26, HEIGHT, MAHOGANY).put((side * 0.15, -0.007, 0))
        for z in (-0.17, 0.17):
            tube([(0, -0.012, z - 0.025), (0, -0.012, z + 0.025)], 0.006, BRASS)
        note = prints.Print(240, 400, "#dccca4").write(dose, (0, 0), 0.2, font=prints.HAND)
        paper(note.aged(), 0.125).put((side * 0.1, -0.026, 0.06), tilt=(0, side * 3))
        ball(0.005, BRASS, (side * 0.1, -0.034, 0.155))
    leaf.put((side * (WIDTH / 2 + 0.04), -0.11, HEIGHT / 2 - 0.008), turn=side * -22)
Lamp((-0.5, -1.5, 0.5), 52)
fill((0.8, -1.6, 0.3), (0, 0, 0.2), 13, (0.6, 0.72, 1))

board = Board("Mothers_Pairs", camera, look(0.03, vignette=0.4))
for number in range(3 * COLUMNS):
    board.place(f"place_{number}", room_for_a_bottle().put(slot(number)).hide())
for number, kind in enumerate(REMEDIES):
    for own, other in ((0, 1), (1, 0)):
        board.piece(f"item_{kind[0]}{own}", remedy(*kind).put(slot(2 * number + own)),
                    PairName=f"item_{kind[0]}{other}")
board.piece("item_flacon_2", oil().put(slot(3 * COLUMNS - 1)))
board.instruction("PUZZLE_MOTHERS_PAIRS")
board.exit("Bathroom")
shoot()
