"""Mother's card box from above. The recipe cards.py draws the cards and the handle."""
import numpy as np

from flat.panels import control
from kit import *
from mothers._card_table import AXLE, CARD, PLACES
from mothers._look import CRIMSON, look, lying
from mothers._signs import draw_sign, sign
from workshop.pictures import clouds

HOLLOW, TABLE = (1092, 218), -0.074


def at(x, y, depth=0.0):
    """Returns the point of the upright box that appears at the pixel (x, y) after the box has been laid on its back. A
    pixel is a millimetre wide."""
    return (x - 640) / 1000, depth, (360 - y) / 1000


def bed_tag():
    enamel = prints.Print(400, 300, "#c8ccb8").border(0.03, 0.025, "#285040")
    enamel.write("The Silent Wards", (0, 0.22), 0.1, "#102818", prints.CAPITALS)
    enamel.write("2749", (0, -0.07), 0.33, "#201818", "/usr/share/fonts/truetype/gnutypewriter/GNUTypewriter.ttf")
    return printed(enamel.aged(0.5), roughness=0.3, stains=0.2)


@thing
def lid():
    """The lid of the small compartment, with its hinge on the right, at the origin."""
    box((0.176, 0.01, 0.226), BURL.but("#7c4828"), (-0.088, 0, 0), edge=0.003)
    moulding(curves.rectangle(0.17, 0.22, (-0.088, 0)), 0.01, 0.005, GILT, (0, -0.005, 0))
    box((0.15, 0.002, 0.2), CRIMSON, (-0.088, 0.006, 0))
    for plant, z in (("daphne", 0.048), ("dahlia", -0.048)):
        disc(0.043, 0.002, IVORY, (-0.088, -0.006, z))
        ring(0.043, 0.003, GOLD, (-0.088, -0.007, z))
        sign(plant, 0.037).put((-0.088, -0.007, z))
    for z in (-0.07, 0.07):
        tube([(0, -0.004, z - 0.018), (0, -0.004, z + 0.018)], 0.005, BRASS)


def tooled_baize():
    """The material of the green cloth under the cards. It has a flower for each card, and is worn by use."""
    cloth = prints.Print(1178, 615, "#2c6044")
    for number, (x, y) in enumerate(PLACES):
        middle = np.array([x + CARD[0] / 2 - 586, 299 - y - CARD[1] / 2]) / 785
        cloth.line(curves.arc((0.038, 0.052), middle=middle), 0.0016, "#d8b860", True, 0.8)
        for corner in curves.rectangle(0.082, 0.12, middle):
            cloth.fill(curves.star(0.008, 0.003, 4) + corner, "#d8b860", 0.8)
        draw_sign(cloth, ("daphne", "dahlia")[(number + number // 8) % 2], middle, 0.027)
    rubbed = clouds(615, 1178, 150, 3, 0.8)[..., None]
    cloth.pixels += (prints.rgb("#38684c") - cloth.pixels) * (0.1 + 0.75 * rubbed)
    return printed(cloth.aged(0.6), roughness=0.9, stains=0.3)


def face_down():
    back = prints.Print(124, 170, "#881820").border(0, 0.1, "#e0d0a8").border(0.12, 0.015, "#d8a848")
    return box((0.07, 0.096, 0.0008), printed(back.fill(curves.star(0.24, 0.1, 10), "#d8a848").aged(0.5)))


def hand_of_cards(x, y, turn):
    for number in range(5):
        with Thing() as held:
            face_down().put((0, 0.03, 0))
        held.put(lying(x, y, TABLE + 0.001 * (number + 1)), turn=turn + 15 * number)


camera = Camera.facing((0, 0, 0), width=1.28, above=True, distance=3, aslant=0.62)
box((2, 1.4, 0.02), MAHOGANY.but(stains=0.7), (0, 0, TABLE - 0.011))
card(1.2, 0.9, VELVET.but("#284c34", tile=0.12, stains=0.9), (0.13, 0.2, TABLE), tilt=(-90, 0), turn=-3)

# The box. It is built upright, and then laid on its back.
with Thing() as machine:
    slab(curves.rectangle(1.04, 0.506, at(694, 310)[::2]), 0.03, BURL.but("#905830", tile=0.4), (0, 0.015, 0),
         holes=[curves.rectangle(0.15, 0.2, at(*HOLLOW)[::2])])
    box((1.044, 0.04, 0.51), BURL.but("#784828"), at(694, 310, 0.05))
    box((1.06, 0.012, 0.526), GILT, at(694, 310, 0.068))
    moulding(curves.rectangle(1.05, 0.516, at(694, 310)[::2]), 0.016, 0.008, EBONY)
    for x in np.arange(200, 1195, 14):  # a band of inlay along the upper and lower edges
        for y in (79, 538):
            slab(curves.star(0.006, 0.006, 2), 0.001, IVORY if x % 28 == 4 else EBONY, at(x, y, -0.0003))
    card(0.16, 0.21, CRIMSON, at(*HOLLOW, 0.028))
    card(0.785, 0.41, tooled_baize(), at(586, 299, -0.001))
    moulding(curves.rectangle(0.8, 0.425, at(586, 299)[::2]), 0.009, 0.005, GILT)
    for x, y in PLACES:
        moulding(curves.rectangle(CARD[0] / 1000 + 0.006, CARD[1] / 1000 + 0.006), 0.002, 0.002, BRASS.but("#b88848"),
                 at(x + CARD[0] / 2, y + CARD[1] / 2, -0.001))
    name = prints.Print(640, 76, "#e8dcb8").write("Patience for Two", (0, -0.008), 0.098, "#381410", prints.CAPITALS)
    card(0.32, 0.038, printed(name.aged(0.5), roughness=0.4, stains=0.1, dust=0), at(586, 538, -0.009))
    moulding(curves.rectangle(0.332, 0.048), 0.006, 0.011, GILT, at(586, 538))
    for (x, y), angle in zip(((169, 52), (1219, 52), (1219, 568), (169, 568)), (0, 90, 180, 270)):
        slab([(0, 0), (0.05, 0), (0.044, -0.014), (0.022, -0.014), (0.024, -0.024), (0.014, -0.022), (0.014, -0.044),
              (0, -0.05)], 0.003, BRASS.but("#b88848"), at(x, y, -0.008), tilt=(0, angle))
    disc(0.078, 0.002, EBONY, at(*AXLE, -0.001))
    beads(curves.upright(curves.arc(0.078, middle=at(*AXLE)[::2]), -0.002), 0.003, GILT, closed=True)
    for teeth, radius, x, y in ((16, 4, 0, 0), (9, 2.2, -48, 32), (8, 1.9, 42, -36), (8, 1.8, 36, 42)):
        small.cog(teeth, radius, BRASS if x else STEEL).put(at(AXLE[0] + x, AXLE[1] + y, -0.004))
    box((0.02, 0.012, 0.02), BLACK, at(*AXLE, -0.006))
    with Thing() as tag:
        box((0.136, 0.003, 0.102), bed_tag(), edge=0.001)
        tube([(0, -0.003, 0.046), (-0.02, 0, 0.075), (0.005, 0, 0.095), (0.02, 0, 0.07), (0, -0.003, 0.046)],
             0.002, ROPE)
    tag.put(at(HOLLOW[0], HOLLOW[1] + 15, 0.004), tilt=(0, -5))
    HINGE = at(HOLLOW[0] + 88, HOLLOW[1], -0.008)
    shut, lifted = lid().put(HINGE), lid().put(HINGE, turn=118).hide()
machine.put(tilt=(-90, 0))

# Around the box: two hands of cards and two cups of tea, because Mother also played for her absent sister.
candlestick(1.6, 0.09, 0.07).put(lying(84, 135, TABLE), scale=1.1)
score = prints.Print(220, 380, "#e0d4b0").write("Me    D.\n\n12    12\n30    30\n18    18\na draw", (0, 0), 0.2,
                                                font=prints.HAND)
paper(score.aged(), 0.115).put(lying(82, 290, TABLE + 0.002), tilt=(-90, 0), turn=7)
small.pencil().lay(lying(75, 410, TABLE), turn=-62, size=0.15)
for x, y, turn, full in ((310, 648, 20, False), (960, 650, 160, True)):
    cup = small.teacup().put(lying(x, y, TABLE), turn=turn, scale=1.05)
    disc(0.036 if full else 0.02, 0.001, ENAMEL.but("#48200c", dust=0.1), cup.point(0, 0, 0.048 if full else 0.022),
         tilt=(90, 0))
hand_of_cards(470, 672, -50)
hand_of_cards(800, 675, -15)
sign("dahlia", 0.036).put(lying(640, 622, TABLE + 0.004), tilt=(-90, 0))
tube([lying(x, y, TABLE + 0.003) for x, y in ((640, 622), (610, 660), (560, 685))], 0.002, LEAF)
small.locket().lay(lying(700, 665, TABLE), turn=30, size=0.07)
for x, y in ((40, 455), (58, 468), (135, 462), (1245, 300), (1252, 340), (1238, 420)):
    disc(0.012, 0.003, IVORY if x % 2 else ENAMEL, lying(x, y, TABLE + 0.002 + x % 3 / 1000), tilt=(90, 0))

night_sky(brightness=0.5)
Lamp((-0.4, -0.12, 0.6), 17, radius=0.06, halo=0.001, gentle=0.6)
fill((0.9, -0.5, 0.8), (0.35, 0, 0), 6.5, (0.6, 0.72, 1), size=0.6)

board = Board("Mothers_AtomicMemory", camera, look(0.03, vignette=0.5))
board.piece("clue_08", tag)
board.piece("top_close", shut)
board.sprite("top_open", lifted, hidden=True)
board.drawn("cards", lambda panel: [*(control(f"place_{number}", "Mothers_card_back", corner)
                                      for number, corner in enumerate(PLACES)),
                                    control("ruchka", "Mothers_card_handle", AXLE),
                                    control("AnimGrip", "Mothers_card_handle_turning", AXLE)])
board.instruction("PUZZLE_MOTHERS_CARDS")
board.exit("Mother")
shoot()
