"""A puzzle: twenty years of post, on the stones below the mailbox."""
from gate._things import gate_key
from kit import *

ADDRESSES = ["Miss Holly Marsh\nDusk Hollow", "Miss Heather Marsh\nDusk Hollow", "Miss H. Marsh\nDusk Hollow",
             "The Occupier\nDusk Hollow", "Mrs D. Marsh\nDusk Hollow", "The Misses Marsh\nDusk Hollow",
             "To either of them\nDusk Hollow"]
PAPERS = ["#d8c69c", "#e0d8c0", "#b89868", "#a8b8c0", "#d8b8a8", "#c8c498"]
# The middle of each letter, in pixels. The letters lie closest together over the key and the note, which they hide.
PLACES = [(330, 170), (520, 150), (730, 160), (930, 190), (300, 330), (640, 300), (1010, 330), (400, 480), (600, 490),
          (800, 490), (990, 470), (450, 290), (830, 340), (420, 230), (700, 410), (880, 400), (480, 370), (790, 270),
          (570, 230), (860, 350), (450, 310), (620, 380)]


def at(x, y, height=0.0):
    return (x - 640) / 1280, (360 - y) / 1280, height


def newspaper(headline):
    front = prints.Print(480, 340, "#c8c0a4").write("The Evening Courier", (0, 0.27), 0.085, font=prints.CAPITALS)
    front.line([(-0.45, 0.21), (0.45, 0.21)], 0.006, prints.INK).write(headline, (0, 0.14), 0.075)
    for left in (-0.45, -0.14, 0.17):
        for row in range(13):
            front.line([(left, 0.05 - row * 0.028), (left + random.uniform(0.22, 0.28), 0.05 - row * 0.028)], 0.008,
                       prints.INK, strength=0.55)
    return paper(front.aged(), 0.2, curl=0.03)


@thing
def parcel():
    box((0.15, 0.012, 0.105), PAPER.but("#9c7848"))
    card(0.07, 0.045, printed(prints.label("Returned\nunopened", ink="#8c2820")), (0.028, -0.0065, -0.02))
    for ends in (((-0.025, -0.054), (-0.025, 0.054)), ((-0.076, 0.02), (0.076, 0.02))):
        tube(curves.upright(ends, -0.007), 0.0016, ROPE)


def piece_of_post(number):
    if number in (5, 15):
        return newspaper("ONE TWIN COMES HOME" if number == 15 else "WARDS TO BE CLOSED")
    if number in (3, 13):
        return parcel()
    if number in (8, 18):
        return small.envelope().put(size=0.14)
    if number in (0, 16):
        return paper(prints.landscape("drive" if number else "oak", 360, 240), 0.135, curl=0.03)
    if number == 10:
        return paper(prints.label("The Silent Wards\nAccount: one bed"), 0.16, curl=0.03)
    return paper(prints.address(ADDRESSES[number % 7], PAPERS[number % 6]), random.uniform(0.145, 0.17), curl=0.04)


camera = Camera.facing((0, 0, 0), width=1.0, above=True)
paving = masonry(1.5, 0.9, 0.1, STONE.but("#5c665c", roughness=0.35, tile=0.9, relief=0.35), block=(0.24, 0.15))
paving.put((0, -0.47, -0.085), tilt=(-90, 0))
for x, y, width, depth in ((-0.48, 0.05, 0.12, 0.6), (0.48, 0.05, 0.12, 0.6), (0, 0.29, 1, 0.05), (0, -0.27, 1, 0.08)):
    fallen_leaves((x, y, -0.012), width, depth, 90, 0.026)
for points in (((0.52, 0.3), (0.46, 0.2), (0.47, 0.08), (0.44, -0.02)), ((0.52, 0.24), (0.42, 0.26), (0.3, 0.27)),
               ((-0.52, 0.28), (-0.45, 0.2), (-0.47, 0.05)), ((-0.5, 0.3), (-0.4, 0.26), (-0.3, 0.275)),
               ((0.52, -0.12), (0.45, -0.2), (0.33, -0.24))):
    ivy_sprig(points, 0.056).put((0, 0, -0.012), tilt=(-90, 0))
small.acorn().put(at(130, 360), tilt=(-90, 0), turn=-30, size=0.035)
key = gate_key().put(at(855, 365), tilt=(-90, 0), turn=62, size=0.085)
note = paper(prints.label("Make up\nonly one bed.\nB. C.", "#ece4cc", font=prints.HAND, height=220), 0.095)
note.put(at(455, 300), tilt=(-90, 0), turn=-12)
post = [piece_of_post(number).put(at(*place, 0.004 + number * 0.001), tilt=(-90, 0), turn=random.uniform(-28, 28))
        for number, place in enumerate(PLACES)]
Lamp((-0.35, 0.3, 0.8), 15)
fill((0.7, -0.2, 0.7), (0, 0, 0), 5)

board = Board("Gate_letters", camera)
board.piece("zone_gate_gate_key", key)
board.piece("note_fact", note)
board.place("zone_fact", box((0.1, 0.08, 0.001), BLACK, at(455, 300)).hide())
board.card("fact_animation", note)
for number, letter in enumerate(post, 1):
    board.piece(f"item_{number}", letter)
board.place("ItemMoveRect", box((0.995, 0.45, 0.001), BLACK, at(640, 325)).hide())
board.instruction("PUZZLE_GATE_LETTERS")
board.exit("gate")
board.effect("Main_Gate_letters", dust(colour="A8C4FF"))
shoot()
