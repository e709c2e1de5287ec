"""Models that many panels share: plates, knobs, check boxes, and the shade behind dialogs."""
from flat import fittings, ornaments, paper
from flat.document import ALWAYS_LOADED, fill, looks, round_zone, sprite, text_box
from flat.materials import GOLD, OXBLOOD
from flat.picture import glow, nothing, stack
from flat.relief import Relief
from flat.shapes import curve, stroke
from interface._parts import BUTTON_SORT, document

PLATES = {"plate": (210, 48), "plate_small": (150, 38), "plate_wide": (300, 50)}


def add_knobs():
    doc.model("knob_close", looks(fittings.knob(fittings.cross(22), 23, OXBLOOD), BUTTON_SORT), round_zone(25))
    for name, degrees in {"next": 90, "prev": -90}.items():
        arrow = ornaments.arrowhead(26).turned(degrees)
        # Hide a disabled arrow, because there are no more pages in its direction.
        doc.model(f"knob_{name}", looks(fittings.knob(arrow, 25), BUTTON_SORT, disabled=nothing()), round_zone(27))
        doc.model(f"knob_{name}_small", looks(fittings.knob(arrow.scaled(0.7), 17), BUTTON_SORT), round_zone(21))


def add_search_exit():
    """Adds the arrow that marks the exit of a search.

    The arrow isn't a button: a strip along the edge of the picture takes the clicks. The arrow's sort puts it above the
    picture and the glow of lamps."""
    sign = fittings.knob(ornaments.arrow(27).turned(180), 20)
    doc.model("search_exit", sprite(sign.shadowed(2.5), 510))


def add_check_box():
    """Adds a check box. A click on the text to the right of the box also counts."""
    corners = (-12, -12), (12, -13), (12, 12), (-12, 12), (-12, -13)
    square = stack(*(paper.ink(paper.pen_line(ends, 1.8, seed)) for seed, ends in enumerate(zip(corners, corners[1:]))))
    tick = stroke([(-9, -3), (-2, 9)], 2, 4.5) | stroke(curve([(-2, 9), (6, -6), (19, -19)]), 4.5, 3.2, 1)
    doc.model("tick", sprite(glow(34, (1, 0.93, 0.6), 1.2, 1.3), 290, "B_ACTIVE"), sprite(square, 295),
              sprite(paper.ink(tick, paper.RED_INK, 1), 298, "B_CHECKED"), text_box(300, 40, 300, left=-18))


def add_coin():
    coin = fittings.roundel(17)
    fittings.add_moth(coin, 0, 0, 22, GOLD)
    doc.model("coin", sprite(coin.lit(1.2).shadowed(2), 320), round_zone(20))


doc = document("common", ALWAYS_LOADED)
doc.model("shade", fill("B8060405", 0))
for name, (width, height) in PLATES.items():
    doc.model(name, looks(fittings.plate(width, height), BUTTON_SORT), text_box(width, height, BUTTON_SORT + 2))
add_knobs()
add_search_exit()
add_check_box()
add_coin()
doc.model("flourish", sprite(paper.ink(ornaments.flourish(250)), 290))
doc.model("flourish_gilt", sprite(Relief(260, 40).lay(ornaments.flourish(250, 2), GOLD, 1.2).lit().shadowed(1), 290))
doc.write()
