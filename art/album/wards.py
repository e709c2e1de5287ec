"""Photographs from the last years of the Wards, a hospital."""
from admissions._beds import cot
from admissions._building import DARK_GLAZE, GLAZE, GREEN_PAINT, glazed
from admissions._deer import deer
from album._darkroom import SNAP, lens, take
from kit import *
from kit.people import *
from kit.people.clothes import skirt_of

CREAM_WALL = PLASTER.but("#dcdcd0", stains=0.2, dust=0, damp=0)


def hall():
    """A hall with wall tiles up to the height of a child."""
    tiles(9, 7, (MARBLE.but("#c8c4b8"), MARBLE.but("#4c5450")), 0.45).put((0, -1, 0))
    card(9, 4, CREAM_WALL, (0, 2.02, 2))
    glazed(9, 1.3).put((0, 2, 0))


def attentive(turned=0):
    """The pose of a nurse, with her hands folded in front of her."""
    folded = (combined(hand(side, (0.04 * side, -0.23, 1.0), direction=(-side, -0.4, -0.35), palm=(0, 1, 0)),
                       fingers(side, 26))
              for side in (1, -1))
    return combined(standing(), looks(turned, 1, -turned / 2), *folded, calm())


def staff():
    """Photograph of the staff in front of the bronze deer. Dr Crane sits in the middle, and Harrow, the porter, stands
    at the edge with the cat."""
    hall()
    deer().put((0.2, 1.2, 0), turn=10)
    prop("antiqueChair", made_of=WALNUT).put((0, 0.1, 0), size=1.05)
    sits = doctor()._replace(skirt=skirt_of(0.6, 0.14, out=0.03, gap=0.06))
    on_his_knees = combined(*(
        combined(hand(side, (0.11 * side, -0.34, 0.66), direction=(-0.1 * side, -1, -0.1), palm=(0, 0, -1),
                      elbow=(side, 0.5, -0.6)),
                 fingers(side, 12)) for side in (1, -1)))
    sits.posed(combined(standing(), sitting(0.5, wide=0.05), looks(0, 1), on_his_knees, calm())).put((0, -0.12, 0))

    for number, (x, y, turned) in enumerate(((-0.52, 0.25, 4), (0.5, 0.3, -4), (-1.0, 0.1, 9), (0.98, 0.15, -7))):
        nurse(number).posed(attentive(turned)).put((x, y, 0), turn=turned)

    def cat(body, _):
        prop("cat", tint="#f8f0e8").put((0.02, -0.25, 1.08), turn=24, size=0.42)

    holds = combined(hand(1, (-0.02, -0.3, 1.1), direction=(-1, -0.4, 0.1), palm=(0, 0.6, 1), elbow=(1, 0.2, -0.7)),
                     hand(-1, (0.02, -0.36, 1.22), direction=(1, -0.2, 0.1), palm=(0, 1, 0), elbow=(-1, 0.2, -0.7)),
                     fingers(1, 20), fingers(-1, 20))
    porter().posed(combined(standing(), looks(4, 6, -4), holds, calm()), beside=cat).put((1.56, 0, 0), turn=-10)
    fill((-2.4, -4, 3), (0, 0, 1), 330, (1, 1, 1), 2)
    fill((2.6, -4, 2.4), (0, 0, 1), 110, (1, 1, 1), 2)
    return lens((0.3, -6.4, 1.45), (0.3, 0.1, 1.08), 50, 2.8)


def ward():
    """Photograph of a ward with twelve beds, which have been made neatly for a visitors' day."""
    long = 11
    floorboards(6, long + 4).put((0, 1 - long / 2, 0))
    covers = CLOTH.but("#a8a89c", stains=0), CLOTH.but("#8c9490", stains=0)
    for side in (-1, 1):
        for number in range(6):
            with Thing() as place:
                cot(covers[number % 2]).put((0, 0, 0))
                cupboard(0.4, 0.7, wood=GREEN_PAINT).put((0.72, -0.02, 0))
                prop("chair", made_of=WALNUT).put((0.72, -1.3, 0), turn=-60 * side)
                glazed(1.75, 1.0, GLAZE, DARK_GLAZE)
                moulding(curves.rectangle(0.95, 1.7, (0.75, 2.3)), 0.08, 0.08, PAINT)
                pane = card(0.95, 1.7, glowing("#ffffff", 2), (0.75, -0.01, 2.3))
                # Make the pane look bright without lighting the room. The lamps at the end of this function light it.
                pane.node.visible_diffuse = False
                for x in (0.59, 0.91):
                    box((0.025, 0.03, 1.7), PAINT, (x, -0.03, 2.3))
                card(1.75, 3.2, CREAM_WALL, (0, 0.01, 2.2))
            place.put((3 * side, -1 - 1.72 * number, 0), turn=-90 * side)
    card(6, 4, CREAM_WALL, (0, 1, 2))
    door(1.2, 2.3, GREEN_PAINT).put((0, 0.98, 0))
    box((6, long + 2, 0.1), PLASTER, (0, -long / 2, 3.8))
    for y in (-2, -6):
        lantern(0).put((0, y, 3.5))
    nurse(2).posed(attentive()).put((0.25, -4.6, 0))
    for y in (-2.5, -7):
        fill((-2.8, y, 2.4), (0.5, y, 0.3), 170, (1, 1, 1), 2.2)
        fill((2.8, y, 2.4), (-0.5, y, 0.3), 60, (1, 1, 1), 2.2)
    fill((0, -12, 3), (0, -4, 0.6), 60, (1, 1, 1), 1.5)
    return lens((0, -12.2, 1.75), (0.1, -4.6, 1.15), 40, 2.8)


take(staff, SNAP, wide=True)
take(ward, SNAP, wide=True)
