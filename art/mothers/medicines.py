"""A puzzle: the open medicine cupboard. On its doors hang the doses of the medicines for mornings and for nights."""
from kit import *
from mothers._look import look
from mothers._medicines import CREAM, MORNINGS, NIGHTS, ORDER, OXBLOOD, oil, remedy

# LOWER_SHELF is the number of bottles on the lower shelf. The upper shelf holds one bottle less. STEP is the distance
# between bottles and RISE the distance between shelves, in metres. SIZE is the scale of the bottles.
LOWER_SHELF, STEP, RISE, SIZE = 8, 0.095, 0.243, 1.48
WIDTH, HEIGHT = LOWER_SHELF * STEP + 0.02, 2 * RISE


def slot(number):
    above, column = divmod(number, LOWER_SHELF)
    return (column + above / 2 - (LOWER_SHELF - 1) / 2) * STEP, -0.06, above * RISE


@thing
def room_for_a_bottle():
    card(STEP - 0.004, 0.212, BLACK, (0, 0, 0.106))


def doses(title, colour, medicines):
    """A note with the dose of each medicine."""
    note = prints.Print(360, 840, "#dccca4").write(title, (0, 0.99), 0.235, colour, prints.HAND)
    for row, (medicine, spoonfuls) in enumerate(medicines.items()):
        y = 0.7 - row * 0.275
        note.write(medicine, (-0.41, y), 0.25, font=prints.HAND, anchor="lm")
        note.write(str(spoonfuls), (0.4, y), 0.27, font=prints.HAND, anchor="rm")
    return paper(note.aged(), 0.18)


camera = Camera.facing((0, -0.06, 0.195), width=1.28, distance=7)
tiles(1.8, 1.2, (OXBLOOD, CREAM), 0.15).put((0, 0.02, 0.2), tilt=(90, 0))
card(WIDTH, HEIGHT, pattern("stripes", "#a89c78", "#8c8060", "#786c50", width=0.14), (0, 0, HEIGHT / 2))
for row in range(3):
    box((WIDTH, 0.11, 0.014), MAHOGANY, (0, -0.055, row * RISE - 0.0075))
    box((WIDTH, 0.003, 0.005), GILT, (0, -0.111, row * RISE - 0.0075))
moulding(curves.rectangle(WIDTH + 0.07, HEIGHT + 0.08, (0, HEIGHT / 2 - 0.008)), 0.036, 0.02, MAHOGANY, (0, -0.1, 0))
for side, *note in ((-1, "Mornings", "#801818", MORNINGS), (1, "Nights", "#203880", NIGHTS)):
    box((0.03, 0.11, HEIGHT + 0.07), MAHOGANY, (side * (WIDTH / 2 + 0.016), -0.05, HEIGHT / 2 - 0.008))
    with Thing() as leaf:
        box((0.3, 0.014, HEIGHT + 0.06), MAHOGANY, (side * 0.15, 0, 0))
        panel(0.26, HEIGHT, MAHOGANY).put((side * 0.15, -0.007, 0))
        for z in (-0.17, 0.17):
            tube([(0, -0.012, z - 0.025), (0, -0.012, z + 0.025)], 0.006, BRASS)
        doses(*note).put((side * 0.106, -0.026, 0.035), tilt=(0, side * 1.5))
        ball(0.005, BRASS, (side * 0.106, -0.034, 0.23))
    leaf.put((side * (WIDTH / 2 + 0.04), -0.11, HEIGHT / 2 - 0.008), turn=side * -22)
Lamp((-0.5, -1.5, 0.5), 52)
fill((0.8, -1.6, 0.3), (0, 0, 0.2), 13, (0.6, 0.72, 1))

board = Board("Mothers_Pairs", camera, look(0.03, vignette=0.4), RandomShuffle=0)
for number, name in enumerate(ORDER):  # the bottles have the same places as in the bathroom
    board.place(f"place_{number}", room_for_a_bottle().put(slot(number)).hide(),
                ItemName="item_flacon_2" if name == "oil" else f"item_{name}")
for own, others in ((MORNINGS, NIGHTS), (NIGHTS, MORNINGS)):
    for name, spoonfuls in own.items():
        partner = next(other for other in others if spoonfuls + others[other] == 8)
        board.piece(f"item_{name}", remedy(name).put(slot(ORDER.index(name)), scale=SIZE), PairName=f"item_{partner}")
board.piece("item_flacon_2", oil().put(slot(ORDER.index("oil")), scale=SIZE))
board.instruction("PUZZLE_MOTHERS_PAIRS")
board.exit("Bathroom")
shoot()
