"""The slate on which the porter counted the children. It hangs in the cloister, and the player copies it into the
diary."""
from flat import paper
from flat.picture import stack
from flat.shapes import box, joined

CHALK = 0.9, 0.9, 0.84


def slate(nights=12):
    """The slate, with the number of sleeping children on each night. The first number is a real 12. On all other
    nights, the porter has turned an 11 into a 12."""
    chalked = [paper.writing("November", 52).moved(0, -126)]
    for night in range(nights):
        x, y = night % 3 * 90 - 90, night // 3 * 66 - 50
        if night == 0:
            chalked.append(paper.writing("12", 54).moved(x, y + 3))
        else:
            chalked += [box(5, 42, 1, x - 16, y - 15), box(5, 42, 1, x + 8, y - 15),
                        paper.pen_line([(x - 5, y - 27), (x + 1, y - 38), (x + 9, y - 35)], 3.4, night),
                        paper.pen_line([(x + 7, y + 5), (x + 28, y + 4)], 3.4, night)]
    return stack(paper.sheet(300, 380, 3, (0.16, 0.2, 0.2), ragged=0.1), paper.ink(joined(chalked), CHALK))
