"""The cards of Mother's card box, the animations that turn them over, and the handle that deals them."""
from flat import faces, ornaments, paper
from flat.document import Document, flip_book, sprite
from flat.materials import BRASS, GOLD, IVORY
from flat.panels import control
from flat.picture import Picture, stack
from flat.relief import Relief
from flat.shapes import box, curve, disc, emblem, frame, lettering, star, stroke
from mothers._card_table import HEIGHT, WIDTH
from workshop.documents import element, once, spline

RED, BLACK, GILT = (0.66, 0.09, 0.09), (0.1, 0.08, 0.1), (0.86, 0.66, 0.3)
# {first part of the name of a card's model: (symbol, colour)}
SUITS = {"bub": ("diamond", RED), "pici": ("spade", BLACK), "chervi": ("heart", RED), "tref": ("club", BLACK)}
RANKS = "A 2 3 4 5 6 7 8 9 10 J Q K".split()
COURT = {11: "knight", 12: "queen", 13: "king"}
# The heights of the symbols on a card: -1 is the top, and 1 the bottom. PIPS is {value of the card: (heights in each
# outer column, heights in the middle column)}.
THIRDS = (-1, -1 / 3, 1 / 3, 1)
PIPS = {2: ((), (-1, 1)), 3: ((), (-1, 0, 1)), 4: ((-1, 1), ()), 5: ((-1, 1), (0,)), 6: ((-1, 0, 1), ()),
        7: ((-1, 0, 1), (-0.5,)), 8: ((-1, 0, 1), (-0.5, 0.5)), 9: (THIRDS, (0,)), 10: (THIRDS, (-2 / 3, 2 / 3))}
OUTLINE = box(WIDTH, HEIGHT, 6)
MIDDLE = WIDTH // 2, HEIGHT // 2


def face(suit, colour, value):
    def pip(size):
        return emblem(f"black {suit} suit", size)

    stock = paper.sheet(WIDTH, HEIGHT, value, (0.96, 0.91, 0.79), ragged=0, outline=OUTLINE)
    rank = lettering(RANKS[value - 1], 22, faces.TYPED).fitted(15).moved(-31, -46)
    marks = [(rank | rank.moved(0.7, 0) | pip(10).moved(-31, -30)).around(2)]
    if value in COURT:
        stock = stock.printed(Picture.painted(box(44, 84, 3), GILT, 0.55))
        marks += [frame(46, 86, 1.4, 3), emblem(f"black chess {COURT[value]}", 42).moved(0, -13), pip(20).moved(0, 25)]
    elif value == 1:
        marks += [pip(36), ornaments.beads_around(26, 1.2)]
    else:
        outer, inner = PIPS[value]
        places = [(x, y) for x in (-14, 14) for y in outer] + [(0, y) for y in inner]
        marks += [pip(17 if value > 6 else 20).turned(180 * (y > 0)).moved(x, 35 * y) for x, y in places]
    return stack(stock, *(Picture.painted(mark, colour, 0.95) for mark in marks))


def back():
    stock = paper.sheet(WIDTH, HEIGHT, 20, paper.BLEACHED, ragged=0, outline=OUTLINE)
    stock = stock.printed(Picture.painted(box(WIDTH - 8, HEIGHT - 8, 3), (0.52, 0.07, 0.1)))
    gilding = (frame(WIDTH - 14, HEIGHT - 14, 1.2, 2), ornaments.corners(WIDTH - 18, HEIGHT - 18, 26, 1.3),
               ornaments.leaf(19, 9).moved(4, 0).around(10), disc(3), star(5, 2, 4).moved(0, 34).around(2))
    return stack(stock, *(Picture.painted(each, GILT) for each in gilding))


def empty_place():
    return Picture.painted(OUTLINE, (0.03, 0.09, 0.06), 0.25)


def from_corner(picture):
    return picture.cut(-MIDDLE[0], -MIDDLE[1], WIDTH, HEIGHT).moved(*MIDDLE)


def handle(degrees):
    """Returns a picture of the handle, turned by this angle. The handle is turned before it is lit, so that the light
    always comes from the same side."""
    crank = Relief(200, 200).lay(stroke(curve([(0, 0), (24, -9), (46, 7), (70, 0)]), 17, 12).turned(degrees), BRASS, 5)
    crank.lay(disc(19), BRASS, 7, on=2).lay(box(13, 13, 2).turned(degrees), GOLD, 3)
    crank.lay(disc(19, 70).turned(degrees), IVORY, 14, 19, on=5).lay(disc(4, 70).turned(degrees), GOLD, 2)
    return crank.lit().shadowed(7).trimmed()


def turn(doc, name, seconds, first, second):
    """Adds an animation that turns a card over: the side `first` narrows to nothing, then the side `second` widens.
    This takes 0.34 seconds. After `seconds`, the puzzle closes the panel of the animation."""
    edge_on, half = (0.01, 1.12), 0.17 / seconds
    doc.add(once(name, spline("scale", seconds, {0: (1, 1), half: edge_on, 1: edge_on}, first),
                 spline("scale", seconds, {0: edge_on, half: edge_on, 2 * half: (1, 1), 1: (1, 1)}, second),
                 spline("position", seconds, {0: MIDDLE, half: MIDDLE, half + 0.001: (-9999, 0), 1: (-9999, 0)},
                        first)))
    sides = (control(node, "Mothers_card_turning", (MIDDLE[0], MIDDLE[1] - 1), sx=0.01 if node == second else None)
             for node in (first, second))
    fade = element("FadeIn", name=name, duration=round(seconds * 1000), enable=1)
    doc.add(element("Panel", element("Transitions", fade), *sides, name=name))


doc = Document("mothers/made/cards")
for name, (suit, colour) in SUITS.items():
    for value in range(1, 14):
        doc.model(f"{name}{value}", sprite(from_corner(face(suit, colour, value)), 2))
doc.model("rubashka1", sprite(from_corner(empty_place()), 0))
face_down = from_corner(back())
doc.model("Mothers_card_back", sprite(face_down, 1))
doc.model("Mothers_card_turning", sprite(face_down.moved(-MIDDLE[0], -MIDDLE[1]), 298))
cranking = [handle(150 + 30 * step) for step in range(12)]
doc.model("Mothers_card_handle", sprite(cranking[0], 40))
doc.model("Mothers_card_handle_turning", flip_book(cranking, 22, 40))
turn(doc, "Main_Mothers_atomicMemory_open", 0.8, "back", "2_cart.png")
turn(doc, "Main_Mothers_atomicMemory_close", 0.55, "2_cart.png", "back")
doc.add(element("Particles", element(
    "Particle", element("begin", time=0, color="FFFFFFFF", size=34),
    element("middle", time=0.3, color="FFFFD880", size=26),
    element("end", time=0.7, color="FFC06818", size=12), element("last", color="FF000000"),
    element("lifetime", val=0.8, delta=0.3),
    element("velocity", x=60, y=0, delta=1, mina=0, maxa=6.2832, friction=1.2, velocity_type="NORMAL"),
    element("gravity", x=0, y=40), element("zone", sizex=WIDTH - 20, sizey=HEIGHT - 20), name="Atomic_memory_two_kart",
    texture="data/interface/made/overlays/spark.png", blend="ADDITIVE", limit=30, intensity=0, sort=1100)))
doc.write()
