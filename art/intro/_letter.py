"""The letter that the twins sent from the Silent Wards, and its envelope. The twins took turns to write the lines."""
import numpy as np

from flat import faces, paper
from flat.materials import noise
from flat.paper import HEATHER, HOLLY
from flat.picture import Picture, stack
from flat.plates import view
from flat.shapes import box, disc, emblem, frame, joined, lettering, ring, stroke

WIDTH, HEIGHT = 520, 620


def crayon(shape, colour):
    """A crayon drawing: the colour sticks only to the raised grain of the paper."""
    drawn = Picture.painted(shape, colour)
    x, y = drawn.places()
    return drawn.faded(np.clip(0.92 + 0.22 * noise(x, y, 1.6) + 0.1 * noise(x, y, 30, seed=2), 0, 1))


def scrawl(words, size, seed):
    """Returns words centred on x = 0, in the handwriting of a child who has only just learnt to join letters and can't
    keep to a line."""
    rng, shapes, x = np.random.default_rng(seed), [], 0
    for word in words.split():
        written = lettering(word, size * rng.uniform(0.94, 1.1), faces.HAND)
        pressed = joined(written.moved(*nudge) for nudge in ((0, 0), (0.9, 0), (0.4, 0.8)))
        low, high = written.bounds()
        width = high[0] - low[0]
        shapes.append(pressed.turned(rng.normal(0, 2.6)).moved(x + width / 2, rng.normal(0, 1.8)))
        x += width + size * 0.36
    return joined(shapes).moved(-(x - size * 0.36) / 2, 0)


def girl(seed):
    lines = ([(0, -26), (-11, -2), (-21, 22)], [(0, -26), (11, -3), (21, 22)], [(-21, 22), (0, 24), (21, 22)],
             [(-7, 23), (-8, 34), (-8, 45)], [(7, 23), (8, 34), (9, 45)], [(-34, 2), (0, -16), (34, 2)],
             [(-8, -47), (-17, -38), (-20, -24)], [(8, -47), (17, -38), (21, -24)])
    face = ring(12, 2.6).moved(0, -38) | disc(1.7, -4, -39) | disc(1.7, 4, -39)
    return joined(paper.pen_line(line, 2.8, seed + index) for index, line in enumerate(lines)) | face


def blank():
    """The empty sheet: a hospital form that was folded twice."""
    head = lettering("The Silent Wards", 25, faces.STURDY_CAPITALS).moved(0, -262) | box(400, 1.2, y=-228)
    head |= lettering("Patients may write once a month.  Ward 2, bed 12", 14, faces.TYPED).moved(0, -238)
    rules = joined(box(430, 0.8, y=y) for y in range(-168, 280, 54))
    sheet = paper.sheet(WIDTH, HEIGHT, 21, paper.BLEACHED, [("across", -104), ("across", 104)], 1.2)
    return sheet.printed(paper.ink(head, opacity=0.75)).printed(paper.ink(rules, (0.3, 0.4, 0.5), 0.3))


def lines():
    """Returns the lines of the letter in reading order, as pictures to lay on `blank()`."""
    written = [crayon(scrawl(words, size, row).moved(x, y), colour) for row, (words, size, x, y, colour) in enumerate((
        ("They say there is only one of us.", 34, 0, -172, HOLLY),
        ("They say there always was.", 34, -18, -118, HEATHER),
        ("You know better. You never", 34, -14, -64, HOLLY),
        ("stopped until you found us both.", 34, 0, -10, HEATHER)))]
    call = scrawl("Come and count us.", 54, 9).turned(-2).moved(0, 88)
    both = stack(crayon(call.moved(1.6, 1.4), HEATHER), crayon(call, HOLLY))
    signed = stack(crayon(girl(1).moved(-34, 204) | scrawl("H.", 44, 3).moved(-112, 232), HOLLY),
                   crayon(girl(20).moved(34, 205) | scrawl("H.", 44, 5).moved(112, 232), HEATHER))
    return [*written, both, signed]


def whole():
    return stack(blank(), *lines())


def blurred_hall():
    """The hall out of focus, as a background for the letter."""
    hall = view("Intro_door", without=["tsep1"]).picture
    return hall.cut(0, 200, 800, 450).filling(1360, 800).blurred(9).tinted(0.62).cut(-640, -360, 1280, 720)


def envelope():
    address = scrawl("To the child", 40, 11).moved(-20, 14) | scrawl("in the lodge", 40, 12).moved(14, 66)
    stamp = (frame(58, 70, 3) | emblem("crown", 38)).moved(186, -92)
    waves = joined(stroke([(x, y + 3 * np.sin(x / 7)) for x in range(24, 104, 4)], 1.3) for y in (-12, 0, 12))
    postmark = (ring(36, 1.8) | ring(27, 1) | lettering("31 OCT", 13, faces.TYPED).moved(0, 5) | waves.moved(14, 0))
    held = frame(170, 38, 2.4) | lettering("HELD BACK", 24, faces.TYPED).moved(0, 8)
    return (paper.sheet(480, 300, 8, paper.TAN, ragged=0.5).printed(crayon(address, HOLLY))
            .printed(paper.ink(stamp, (0.14, 0.3, 0.26))).printed(paper.ink(postmark.moved(124, -74), opacity=0.6))
            .printed(paper.ink(held.turned(-9).moved(-126, -92), paper.RED_INK, 0.7)))
