"""Mother's card box from above. The cards and the handle are those of cards.py."""
from kit import *
from mothers._card_table import AXLE, CARD, PLACES
from mothers._look import CRIMSON, GILT, look
from mothers._signs import sign
from studio.output import control

HOLLOW = (1092, 218)


def at(x, y, depth=0.0):
    """A unit of the screen is a millimetre."""
    return (x - 640) / 1000, depth, (360 - y) / 1000


def bed_tag():
    enamel = prints.Print(400, 300, "#c8ccb8").border(0.03, 0.025, "#285040")
    enamel.write("The Silent Wards", (0, 0.22), 0.1, "#102818", prints.CAPITALS)
    enamel.write("2749", (0, -0.07), 0.33, "#201818", "/usr/share/fonts/truetype/gnutypewriter/GNUTypewriter.ttf")
    return printed(enamel.aged(0.5), roughness=0.3, stains=0.2)


@thing
def lid():
    """Hinged on the right, at the origin."""
    box((0.176, 0.01, 0.226), BURL.but("#7c4828"), (-0.088, 0, 0), edge=0.003)
    moulding(curves.rectangle(0.17, 0.22, (-0.088, 0)), 0.01, 0.005, GILT, (0, -0.005, 0))
    box((0.15, 0.002, 0.2), CRIMSON, (-0.088, 0.006, 0))
    for plant, z in (("daphne", 0.048), ("dahlia", -0.048)):
        disc(0.043, 0.002, IVORY, (-0.088, -0.006, z))
        ring(0.043, 0.003, GOLD, (-0.088, -0.007, z))
        sign(plant, 0.037).put((-0.088, -0.007, z))
    for z in (-0.07, 0.07):
        tube([(0, -0.004, z - 0.018), (0, -0.004, z + 0.018)], 0.005, BRASS)


camera = Camera.facing((0, 0, 0), width=1.28, distance=12)
card(1.6, 1, VELVET.but("#24482f", tile=0.2), (0, 0.06, 0))
top = curves.rectangle(1.04, 0.49, at(694, 302)[::2])
slab(top, 0.03, BURL, (0, 0.015, 0), holes=[curves.rectangle(0.15, 0.2, at(*HOLLOW)[::2])])
moulding(curves.rectangle(1.05, 0.5, at(694, 302)[::2]), 0.022, 0.012, MAHOGANY)
card(0.16, 0.21, CRIMSON, at(*HOLLOW, 0.028))
card(0.785, 0.41, pattern("damask", "#24543c", "#1c4430", width=0.2, stains=0.2), at(586, 299, -0.001))
moulding(curves.rectangle(0.8, 0.425, at(586, 299)[::2]), 0.009, 0.006, GILT)
for x, y in PLACES:
    moulding(curves.rectangle(CARD[0] / 1000 + 0.007, CARD[1] / 1000 + 0.007), 0.003, 0.003, BRASS,
             at(x + CARD[0] / 2, y + CARD[1] / 2, -0.001))
lettering("Patience for Two", 0.018, BLACK, at(586, 521, -0.001), prints.ITALIC)
for x, y in ((186, 70), (1202, 70), (186, 534), (1202, 534)):
    slab(curves.star(0.022, 0.012, 4), 0.006, GOLD, at(x, y, -0.012))
disc(0.062, 0.004, BRASS, at(*AXLE, -0.002))
beads(curves.upright(curves.arc(0.062, middle=at(*AXLE)[::2]), -0.004), 0.004, GOLD, closed=True)
small.cog(16, 4.2, STEEL).put(at(*AXLE, -0.006))
box((0.02, 0.02, 0.02), BLACK, at(*AXLE, -0.008))
score = prints.Print(220, 380, "#e0d4b0").write("Me    D.\n\n12    12\n30    30\n18    18\na draw", (0, 0), 0.2,
                                                font=prints.HAND)
paper(score.aged(), 0.125).put(at(82, 230, 0.05), tilt=(0, -6))
small.pencil().put(at(100, 400, 0.05), tilt=(0, 50), size=0.15)
with Thing() as tag:
    box((0.136, 0.003, 0.102), bed_tag(), edge=0.001)
    tube([(0, -0.003, 0.046), (-0.02, 0, 0.075), (0.005, 0, 0.095), (0.02, 0, 0.07), (0, -0.003, 0.046)], 0.002, ROPE)
tag.put(at(HOLLOW[0], HOLLOW[1] + 15, 0.004), tilt=(0, -5))
HINGE = at(HOLLOW[0] + 88, HOLLOW[1], -0.008)
Lamp((-0.4, -1.2, 0.6), 42)
fill((0.9, -1.2, 0.1), (0.2, 0, 0), 9, (0.6, 0.72, 1))

board = Board("Mothers_AtomicMemory", camera, look(0.03, vignette=0.4))
board.piece("clue_08", tag)
board.piece("top_close", lid().put(HINGE))
board.sprite("top_open", lid().put(HINGE, turn=118).hide(), hidden=True)
board.drawn("cards", lambda panel: [*(control(f"place_{number}", "Mothers_card_back", corner)
                                      for number, corner in enumerate(PLACES)),
                                    control("ruchka", "Mothers_card_handle", AXLE),
                                    control("AnimGrip", "Mothers_card_handle_turning", AXLE)])
board.instruction("PUZZLE_MOTHERS_CARDS")
board.exit("Mother")
shoot()
