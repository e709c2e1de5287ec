"""The girl on the night when she walked out of the Wards, barefoot."""
from kit import paper, prints, small
from kit.people import *

night = twin("night")
# Small steps, because the gown is too long for wide ones.
portray("twin-steals-out", night, going(RUN.smaller(0.6), night.body(), arms_aside(9), looks(bowed=4)), turn=42)
portray("twin-runs-away", twin("night", flying=0.6),
        going(RUN, night.body(), arms_aside(8), hips(bowed=10)), turn=68)
portray("twin-walks-home", twin("night", behind=True), going(WALK, night.body(), arms_aside(10), looks(bowed=6)),
        turn=180)

sees = combined(standing(), looks(bowed=1), calm(eye_left_opened_up=0.45))
glances = combined(standing(), looks(bowed=1), eyes(22, 4), calm(eye_left_opened_up=0.3))
turns = combined(standing(), looks(34, 7), eyes(10, 6), calm(eye_left_opened_up=0.2))
portray("twin-sees-the-door", night, {0: sees, 1.5: sees, 1.62: glances, 2.1: glances, 2.6: turns}, near=True, blinks=True)

CASE, BOOK = 0.16, 0.98


def at_the_book(*others):
    """Stands on a suitcase in front of the book, and leans on the book with her left hand."""
    return combined(standing(), lambda body: body.moved(z=CASE), hips(bowed=16), looks(bowed=22), eyes(0, 12),
                    calm(eye_left_closure=0.3), fingers(1, 6),
                    hand(1, (0.16, -0.3, BOOK), direction=(-0.4, -1, 0), palm=(0, 0, -1), elbow=(1, 0.2, -0.3)),
                    *others)


def writing(along):
    return at_the_book(hand(-1, (-0.08 + along, -0.34, BOOK + 0.05), direction=(0.3, -0.8, -0.5), palm=(0.3, 0, -1),
                            elbow=(-1, 0.2, -0.3)),
                       fingers(-1, 48, thumb=50))


def suitcase(*_):
    small.suitcase().put((0, 0.16, 0.08), tilt=(90, 0), size=0.5)


def with_a_pencil(body, _):
    suitcase()
    small.pencil().put(grip(body, -1) + (0.012, -0.035, -0.02), tilt=(150, -14), size=0.13)


begins, ends = writing(-0.03), writing(0.08)
portray("twin-writes", night, {0: begins, 0.5: ends, 0.7: begins}, turn=72, beside=with_a_pencil)


PAGE = prints.handwriting()  # made only once, because each call of `handwriting` returns another page


def page_in_hand(body, number):
    suitcase()
    paper(PAGE, 0.2, curl=0.2).put(grip(body, -1) + (0, -0.03, -0.13), turn=-55, tilt=(-12, 0))


def tearing(back, up):
    return at_the_book(hand(-1, (-0.1, -0.36 + back, BOOK + 0.06 + up), direction=(0.2, -1, 0.1), palm=(0.2, 0, -1),
                            elbow=(-1, 0.4, -0.2)),
                       fingers(-1, 40, thumb=50))


portray("twin-tears-out", night, {0: tearing(0, 0), 0.35: tearing(0.16, 0.12)}, turn=72, beside=page_in_hand)


def at_the_deer(arm, *others):
    """Stands on tiptoe at the deer, whose head is as high as hers."""
    return combined(standing(), tiptoe, looks(bowed=-8), calm(eye_left_opened_up=0.2), *others, arm)


def reaching(far, height, up=0.3, bent=50, aside=0.03):
    """Reaches for the deer with the arm that doesn't hide her face. The hand points forwards, and a little `up`.

    The higher it is, the farther `aside` it must be. Otherwise, her plait would sink into the raised arm."""
    return combined(hand(-1, (-aside, -far, height), direction=(0.1, -1, up), palm=(0, -up, -1),
                         elbow=(-0.7, 0.3, -0.7)), fingers(-1, bent))


gives, pushes = (at_the_deer(reaching(far, 1.245), eyes(0, -2)) for far in (0.26, 0.3))
leaves, pats, strokes = (at_the_deer(reaching(*how), eyes(0, 5)) for how in (
    (0.22, 1.19, 0.45, 25), (0.27, 1.31, 0.55, 10, 0.1), (0.29, 1.345, 0.55, 10, 0.1)))
portray("twin-feeds-the-deer", night, {0: gives, 0.5: pushes, 0.9: gives, 1.3: pushes, 1.8: leaves,
                                       2.2: pats, 2.45: strokes, 2.7: pats, 2.95: strokes}, near=True, low=0.9,
        wide=True, turn=-72)
