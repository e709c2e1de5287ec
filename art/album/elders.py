"""Photographs of the earlier twins: Lily and Laurel, Iris and Ivy, Daphne and Dahlia."""
import numpy as np

from album._darkroom import PLATE, ROLL, lens, take
from album._places import hand_in_hand, parlour, sunshine
from kit import *
from kit.hollow import old_house
from kit.people import *
from workshop.pictures import blur, clouds

STEP = 0.297  # metres: the height of the step in front of the old house, on which the girls stand


def painted_garden():
    """Returns the picture on the canvas behind the girls: a garden, painted for a photographer's studio."""
    canvas, rng = prints.Print(900, 900, "#a8a49c"), np.random.default_rng(4)
    sky = clouds(900, 900, 300, 3)[..., None]
    canvas.pixels *= 0.75 + 0.5 * sky * np.linspace(1.2, 0.6, 900)[:, None, None]
    for x, high, wide in ((-0.42, 0.34, 0.2), (-0.2, 0.12, 0.13), (0.16, 0.1, 0.12), (0.4, 0.3, 0.2)):
        canvas.line([(x, -0.3), (x + 0.02, high - 0.1)], 0.02, "#4c4844", strength=0.8)
        for _ in range(420):
            at = np.clip(rng.normal(0, 0.45, 2), -1, 1) * (wide, 0.8 * wide) + (x, high)
            shade = "#5c5850" if at[1] < high else "#7c786c"
            canvas.fill(curves.arc((0.022, 0.014), steps=9, middle=at), shade, 0.5)
    canvas.fill(curves.smooth([(-0.06, -0.08), (0.04, -0.08), (0.1, -0.24), (0.36, -0.5), (-0.3, -0.5), (-0.02, -0.24)],
                              True), "#c4beb0", 0.7)
    for x in np.arange(-0.5, -0.12, 0.045):  # the balusters of a balustrade
        canvas.fill(curves.smooth([(x, -0.3), (x + 0.014, -0.24), (x + 0.006, -0.18), (x + 0.026, -0.18),
                                   (x + 0.018, -0.24), (x + 0.032, -0.3)], True), "#c8c2b4")
    for z in (-0.17, -0.31):
        canvas.line([(-0.6, z), (-0.11, z)], 0.022, "#d0cabc")
    canvas.pixels = blur(canvas.pixels, 3)
    return canvas.pixels


def studio():
    """A photographer's studio: a painted canvas, and a carpet in front of it."""
    card(2.1, 2.1, printed(painted_garden(), stains=0.1, dust=0), (0, 1.1, 1.1))
    floorboards(6, 5).put((0, 1.2, 0))
    box((2.6, 1.9, 0.012), pattern("damask", "#6c5448", "#a08c74", "#c8b494", width=0.5), (0, 0, 0.006))
    fill((-2.6, -3, 3.2), (0, 0, 0.9), 300, (1, 1, 1), 2.4)  # as if daylight fell through a glass roof
    fill((2.4, -3.4, 2.2), (0, 0, 0.9), 60, (1, 1, 1), 2.4)


def stiff(side):
    """The pose of a girl who holds the hand of her sister on this `side`."""
    return combined(standing(), looks(bowed=1), calm(), hand_in_hand(side, 0.2, 0.6))


def lily():
    studio()
    for x, side in ((-0.205, 1), (0.205, -1)):
        laurel().posed(stiff(side)).put((x, 0, 0.012))
    return lens((0, -4.6, 1.1), (0, 0, 0.77), 62, 1.2)


def lily_after():
    """Photograph of Lily alone, two years after the photograph `lily`. She still stands as if she held her sister's
    hand."""
    studio()
    laurel().posed(stiff(1)).put((-0.2, 0, 0.012), scale=1.08)
    return lens((0, -4.6, 1.1), (0, 0, 0.77), 62, 1.2)


def on_the_steps():
    """Builds the old house, on whose steps the people stand, and returns the camera."""
    old_house.house(lit=()).put((0, 2, 0))
    ground()
    sunshine((0.5, 1, -0.8), 2.5)
    return lens((0, -4.6, 1.3), (0, 0, STEP + 0.7), 62, 1.8)


def iris():
    """Photograph of Iris and Ivy on the steps of the old house."""
    for x, side in ((-0.2, 1), (0.2, -1)):
        ivy().posed(combined(stiff(side), looks(-2 * side, 1, 4 * side))).put((x, 0, STEP))
    return on_the_steps()


def half():
    """Photograph of Daphne at ten, with Dahlia's hand on her shoulder. Both wear the same ring. The game shows only
    half of this photograph: Dahlia has been cut off."""
    from kit.people import daphne as girl

    def ring_finger(body, _):
        """A ring. It is dark, because gold would look as pale as skin in bright light."""
        start, end = body.carried([body.joint("finger4-1.L"), body.joint("finger4-2.L")], "finger4-1.L")
        beam(start + 0.45 * (end - start), start + 0.72 * (end - start), 0.019, 0.019, BRASS.but("#302010", metal=0))

    folded = combined(*(combined(hand(each, (0.02 * each, -0.165 - 0.012 * each, 0.66), direction=(-each, -0.3, -0.5),
                                      palm=(0, 1, 0)),
                                 fingers(each, 24)) for each in (1, -1)))
    laid = combined(hand(1, (0.38, -0.1, 1.09), direction=(0.75, -0.6, -0.3), palm=(0, 0.3, -1), elbow=(0.3, 0.6, -1)),
                    fingers(1, 18, thumb=10))
    girl(10).posed(combined(standing(), looks(0, 2), folded, calm()), beside=ring_finger).put((0.16, 0, STEP))
    girl(10).posed(combined(standing(), looks(6, 2, 5), laid, calm()), beside=ring_finger).put((-0.29, 0.02, STEP))
    return on_the_steps()


@thing
def great_chair(high=0.46):
    """An armchair. Its origin is on the floor, below the front edge of the seat."""
    for x in (-0.33, 0.33):
        turned_post(0.72, 0.035, EBONY, (x, 0, 0))
        box((0.06, 0.06, 1.5), EBONY, (x, 0.56, 0.75), edge=0.008)
        lathe([(0.03, 0), (0.045, 0.03), (0.02, 0.06), (0.035, 0.1), (0, 0.15)], EBONY, (x, 0.56, 1.5))
        box((0.075, 0.6, 0.04), EBONY, (x, 0.27, 0.73), edge=0.012)
    box((0.66, 0.58, 0.08), EBONY, (0, 0.28, high - 0.07))
    cushion(0.62, 0.56, 0.1, VELVET).put((0, 0.28, high - 0.03))
    box((0.6, 0.03, 0.8), VELVET, (0, 0.55, 1.02), edge=0.01)
    slab(curves.mirrored([(0.33, 1.42), (0.3, 1.5), (0.14, 1.55), (0.08, 1.66)]), 0.05, EBONY, (0, 0.56, 0))


def deed(body, _):
    """The deed of the house, with its seal, on Iris's knees."""
    sheet = prints.handwriting("This Indenture, made between the said parties " * 6, paper="#f0e8d4")
    paper(sheet, 0.24, 0.02).put((0.0, -0.3, 0.655), tilt=(-72, 0))
    ball((0.02, 0.02, 0.005), ENAMEL, (0.07, -0.39, 0.64))


def iris_grown():
    """Photograph of Iris as a grown woman, who now owns the house."""
    from kit.people import iris as lady

    great_chair()
    hands = combined(hand(1, (0.33, -0.02, 0.79), direction=(0, -1, -0.25), palm=(0, 0, -1), elbow=(1, 0.6, -0.4)),
                     fingers(1, 26),
                     hand(-1, (-0.1, -0.32, 0.68), direction=(0.3, -1, -0.1), palm=(0, 0, -1), elbow=(-1, 0.4, -0.4)),
                     fingers(-1, 12))
    lady().posed(combined(standing(), sitting(0.48, wide=-0.02, shins=4), looks(-4, 0), hands, calm()), beside=deed)
    parlour(wallpaper("damask", "#6c5448", "#544034", "#846c4c", width=0.5), 0.9).put((0, 1.3, 0))
    curtains(1.5, 2.7).put((-1.3, 1.2, 2.8))
    fill((-2.6, -2.4, 2.4), (0, 0, 0.9), 170, (1, 1, 1), 1)
    return lens((0.5, -4.6, 1.2), (0, 0, 0.88), 54, 1.6)


def daphne():
    """Photograph of Daphne and Dahlia in the door of the tree house."""
    from kit.people import daphne as girl
    from mothers._orchard import BOARDS, bough

    high = 0.5
    for x in np.arange(-1.5, 1.5, 0.14):
        for low, top in ((-0.4, high - 0.03), (1.62, 2.2)) if abs(x) < 0.5 else ((-0.4, 2.2),):
            box((0.134, 0.02, top - low), BOARDS, (x, 0.1, (low + top) / 2), tilt=(0, random.gauss(0, 0.4)))
    moulding(curves.rectangle(1.06, 1.16, (0, 1.05)), 0.07, 0.04, BOARDS.but("#d0c8b8"), (0, 0.08, 0))
    box((1.4, 0.4, 0.04), BOARDS, (0, 0.12, high - 0.02))
    box((1.1, 0.02, 1.4), BLACK, (0, 1, 1))
    bough([(1.0, -0.2, -0.6), (0.92, -0.1, 0.6), (1.0, 0, 1.6), (1.3, 0.1, 2.4)], (0.26, 0.2, 0.17, 0.13))
    bough([(0.95, 0, 1.5), (0.3, -0.2, 1.95), (-0.6, -0.2, 2.1), (-1.5, -0.1, 2.0)], (0.1, 0.08, 0.06, 0.05))
    for *at, size in ((-0.9, -0.3, 1.7, 0.4), (0.1, -0.3, 1.85, 0.35), (1.2, -0.4, 1.6, 0.4), (-1.2, -0.5, -0.5, 0.5)):
        bush(at, size, LEAF.but("#7c9450"), 0.06)
    for x, side in ((-0.21, 1), (0.21, -1)):
        hands = hand(-side, (-0.19 * side, -0.03, high + 0.02), direction=(-0.2 * side, -1, 0), palm=(0, 0, -1),
                     elbow=(-side, 0.5, 0))
        joined = hand(side, (0.2 * side, -0.12 + 0.01 * side, high + 0.15), direction=(0, -1, -0.4), palm=(0, side, 0),
                      elbow=(side, 0.3, -1))
        girl(10).posed(combined(standing(), sitting(high, wide=0.01, shins=8 * side), looks(3 * side, 3, -4 * side),
                                hands, fingers(-side, 16), joined, fingers(side, 30), calm())).put((x, 0, 0))
    sunshine((0.5, 1, -0.9), 3)
    return lens((-0.2, -4.4, 0.8), (0, 0, 0.84), 58, 2)


def station():
    """Photograph of Dahlia at the station, with her suitcase."""
    waits = combined(standing(), looks(-16, 1), eyes(-8), fingers(1, 60, thumb=50), calm())
    dahlia().posed(waits, beside=her_suitcase).put((-0.1, 0, 0), turn=-10)
    boxes([((0.58, 0.88, 0.1), (0.6 * x, 0.9 * y, -0.05), (0, 0, 0)) for x in range(-3, 2) for y in range(-4, 30)],
          STONE)
    for x in (1.5, 2.95):
        box((0.07, 40, 0.12), STEEL, (x, 14, -0.6))
    boxes([((2.4, 0.26, 0.12), (2.2, 0.7 * y, -0.72), (0, 0, 0)) for y in range(-5, 45)], DRIFTWOOD)
    ground(material=EARTH).put((0, 0, -0.74))
    with Thing() as board:
        for x in (-0.62, 0.62):
            box((0.07, 0.07, 1.9), PAINT, (x, 0, 0.95))
        box((1.5, 0.04, 0.34), printed(prints.label("Dusk Hollow", "#e8e4dc", width=440, height=100)), (0, -0.04, 1.6))
    board.put((-1.15, 2.8, 0), turn=28)
    for y in (1.5, 7):
        tube([(-0.9 + 0.05 * y, 3 + y, 0), (-0.9 + 0.05 * y, 3 + y, 3)], (0.05, 0.035), IRON)
        lantern(0).put((-0.9 + 0.05 * y, 3 + y, 3), scale=1.4)
    for x, y, size in ((5.5, 12, 2.4), (6.5, 20, 4), (-3, 26, 4), (1, 44, 5)):
        bush((x, y, -0.7), size, LEAF, 0.22)
    sunshine((0.7, 1, -0.5), 2.4, 10, 30)
    return lens((0.3, -5.6, 1.4), (-0.3, 0, 0.9), 52, 1.6)


for occasion in (lily, lily_after):
    take(occasion, PLATE)
for occasion in (iris, iris_grown, half, daphne, station):
    take(occasion, ROLL)
