"""A close-up of the doll's house, seen from the height of a child who kneels in front of it."""
from kit import *
from mothers._dollhouse import HILL, PLINTH, SOCKETS, doll_house, winding_key
from mothers._look import look
from mothers._nursery import BOARDS, STRIPES, circus
from mothers._railway import FIRST_CELL, SECOND_CELL, cell

camera = Camera((0.06, -2.1, 0.62), aim=(0, 0, 0.41), lens=44)
card(4, 3, STRIPES, (0, 0.7, 0.8))
surface(lambda u, v: (4 * u - 2, 0.69, 0.62 + 0.46 * v), circus(), steps=(2, 2), spread=(4, 0.46))
box((4, 0.04, 0.9), BOARDS, (0, 0.68, -0.1))
box((1.9, 0.7, 0.04), BOARDS, (0, 0, -0.02), edge=0.01)
dolls = doll_house()
cells = {f"{number}_{side}": cell(colour).put((x, y - 0.015, z)).hide()  # each battery fits into both holders
         for number, colour in ((1, FIRST_CELL), (2, SECOND_CELL))
         for side, (x, y, z) in zip(("left", "right"), SOCKETS)}
key = winding_key().put((HILL + 0.13, -0.125, PLINTH + 0.062), tilt=(-10, 14)).hide()
room = box((0.24, 0.01, 0.17), BLACK, (HILL - 0.05, -0.06, PLINTH + 0.1)).hide()
cobweb((0.17, 0, 0.62), (0.3, 0.05, 0.58), (0.18, 0, 0.45))

night_sky()
fill((-1.1, -1.5, 1.0), (0, 0, 0.3), 11, BULB, size=0.6)
fill((0.9, -1.4, 0.8), (0, 0, 0.4), 9, size=0.8)

close = CloseUp("Mothers_Doll_House", camera, look(0.08, vignette=0.3), size=(880, 530))
lit = close.state("bg_lit", dolls.lit.shown(), dolls.lid.gone())
close.item("lockeditem_Mothers_MusicBoxKey", key, after=lit)
for name, each in cells.items():
    close.sprite(f"bg_battery_{name}", each, hidden=True)
close.card("card_room", room)
for side, (x, y, z) in zip(("left", "right"), SOCKETS):
    close.zone(f"zone_{side}_socket", card(0.22, 0.105, BLACK, (x, y, z)).hide())
close.zone("zone_room", room, key)
close.zone("zone_look_hill", dolls.lid)
close.zone("zone_look_house", dolls.house)
icon("Mothers_MusicBoxKey", winding_key(), tilt=(0, 25))
shoot()
