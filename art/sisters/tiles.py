"""The picture of tiles that locks the stair to the balcony."""
from kit import *
from sisters._belongings import swallows_on_wires

WROUGHT = IRON.but("#606870", dark="#3c2c24", metal=0.3, tile=0.15)
WIDTH, HEIGHT, COLUMNS, ROWS = 0.51, 0.34, 6, 4
MIDDLE = (-0.105, 0, 0.035)
SIDE = WIDTH / COLUMNS

camera = Camera.facing((0, 0, 0), width=1.0)
masonry(1.6, 1, 0.1, BRICK.but("#785450", tile=0.3, relief=0.3), block=(0.2, 0.07)).put((0, 0.3, -0.5))
for number in range(-6, 7):
    tube([(number * 0.088, 0.045, -0.4), (number * 0.088, 0.045, 0.4)], 0.009, WROUGHT)
    ring(0.034, 0.005, WROUGHT, ((number + 0.5) * 0.088, 0.045, -0.245))
box((1.3, 0.02, 0.018), WROUGHT, (0, 0.04, -0.2))

picture = swallows_on_wires()
with Thing() as frame:
    box((WIDTH + 0.07, 0.03, HEIGHT + 0.07), WROUGHT, (0, 0.02, 0))
    moulding(curves.rectangle(WIDTH + 0.06, HEIGHT + 0.06), 0.03, 0.014, BRASS, (0, 0.004, 0))
    lettering("M", 0.014, BLACK, (0, -0.009, -HEIGHT / 2 - 0.02))
    card(WIDTH, HEIGHT, PLASTER.but("#58544c", tile=0.3), (0, 0.004, 0))
    traces = card(WIDTH, HEIGHT, printed(picture.mean(axis=2, keepdims=True) * (0.2, 0.19, 0.19) + 0.1),
                  (0, 0.003, 0)).hide()
    whole, sawn = (card(WIDTH, HEIGHT, printed(picture, roughness=0.45, stains=0.15)) for _ in "ab")
    gap = card(SIDE, SIDE, BLACK, (1.5 * SIDE, 0, -1.5 * SIDE)).hide()
frame.put(MIDDLE)
whole.hide()

# The slate on which the loose pieces lie.
box((0.29, 0.012, 0.45), SLATE.but("#30343c", tile=0.4, roughness=0.6), (0.345, 0.024, 0.035))
moulding(curves.rectangle(0.305, 0.465), 0.014, 0.008, DRIFTWOOD, (0.345, 0.018, 0.035))
for points in (((-0.5, -0.1), (-0.45, 0), (-0.47, 0.12), (-0.42, 0.27)), ((-0.5, 0.29), (-0.4, 0.26), (-0.28, 0.275)),
               ((-0.5, 0.2), (-0.49, 0.05), (-0.5, -0.1)), ((0.52, -0.24), (0.4, -0.225), (0.25, -0.24))):
    ivy_sprig(points, 0.056).put((0, 0.03, 0))
Lamp((-0.4, -0.7, 0.5), 10)
fill((0.5, -0.8, 0.3), (0.1, 0, 0), 6, (0.6, 0.72, 1))
# The game dims loose pieces, so the glaze has light to spare.
fill((-0.1, -0.7, 0.75), MIDDLE, 0.35, (1, 0.95, 0.88), size=0.3, spread=55)

board = Board("Sisters_kitchen_puzzle", camera)
board.state("fader", traces.shown())
board.state("collect", whole.shown())
board.jigsaw(sawn, COLUMNS, ROWS, tray=(958, 122, 1196, 520))
board.place("zone_missing_piece", gap)
board.place("ItemMoveRect", card(0.98, 0.44, BLACK, (0, 0, 0.03)).hide())
board.instruction("PUZZLE_SISTERS_TILES")
board.exit("backyard")
shoot()
