"""Silhouettes of heads, cut from black paper. If the silhouette of a girl is mirrored, it shows her twin.

Lashes, bows and much of the hair are outlines that are added to the rendered head. Their points are measured from the
middle of the head, to the front and up, in units of the head's size."""
import cv2
import numpy as np

from kit import CLOTH, curves
from kit.people import *
from kit.people.children import EARS, NAPE, PLAITED
from kit.people.clothes import bodice, collar
from kit.people.hair import AUBURN, Head, brushed, plaits
from kit.people.person import discard
from kit.people.skin import bare
from studio.camera import WIDTH, Camera
from studio.render import render
from workshop import job, stills
from workshop.pictures import blur

FINE, FAR = 1200, 8  # pixels per metre, and the distance of the camera in metres
CARD, FILLED = (450, 585), 0.88  # the paper's size in pixels, and the fraction of an oval frame that a head fills
HIGH = 0.06, 0.95, 0.1  # the direction from the middle of the head to the point where hair is gathered for a ponytail

LASH = (0.8, -0.09), (0.8, -0.09), (0.91, -0.065), (0.97, -0.005), (0.97, -0.005), (0.9, -0.025), (0.8, -0.03)
CROWN = ((0.88, 0.24), (0.88, 0.24), (0.78, 0.55), (0.6, 0.71), (0.37, 0.79), (0.14, 0.8), (-0.07, 0.76),
         (-0.25, 0.675), (-0.4, 0.55), (-0.51, 0.41), (-0.575, 0.26), (-0.6, 0.1), (-0.6, -0.05), (-0.56, -0.2),
         (-0.46, -0.36), (-0.2, -0.2), (0.5, 0.2))
FRINGE = (0.62, 0.6), (0.62, 0.6), (0.82, 0.52), (0.93, 0.36), (0.91, 0.22), (0.91, 0.22), (0.84, 0.32), (0.7, 0.4)
LOCK = (0.7, 0.5), (0.7, 0.5), (0.9, 0.4), (0.98, 0.27), (0.96, 0.18), (0.96, 0.18), (0.92, 0.26), (0.8, 0.3)
LONG = ((-0.1, 0.6), (-0.42, 0.46), (-0.6, 0.2), (-0.68, -0.2), (-0.7, -0.6), (-0.82, -1), (-1.02, -1.36),
        (-1.02, -1.36), (-0.82, -1.3), (-0.74, -1.5), (-0.74, -1.5), (-0.56, -1.34), (-0.48, -1.44), (-0.48, -1.44),
        (-0.3, -1), (0, -0.3))
BOB = ((0.86, 0.12), (0.86, 0.12), (0.885, 0.3), (0.79, 0.56), (0.5, 0.77), (0.1, 0.83), (-0.3, 0.74), (-0.58, 0.46),
       (-0.7, 0.05), (-0.7, -0.35), (-0.74, -0.62), (-0.74, -0.62), (-0.45, -0.6), (-0.1, -0.62), (0.16, -0.6),
       (0.16, -0.6), (0.3, -0.2), (0.6, 0.16), (0.6, 0.16))
TAIL = ((-0.4, 0.42), (-0.4, 0.42), (-0.72, 0.5), (-1.02, 0.38), (-1.2, 0), (-1.18, -0.4), (-1.36, -0.72),
        (-1.36, -0.72), (-1.12, -0.72), (-0.96, -0.52), (-0.86, -0.2), (-0.8, 0.02), (-0.68, 0.18), (-0.4, 0.2))
LOOP = (0, 0), (0, 0), (0.1, 0.17), (0.29, 0.23), (0.38, 0.1), (0.34, -0.06), (0.2, -0.1), (0, 0)
END = ((0, 0), (0, 0), (0.12, -0.1), (0.27, -0.36), (0.27, -0.36), (0.17, -0.33), (0.1, -0.42), (0.1, -0.42),
       (0.05, -0.2))
# The lower edge of the bust, measured from the neck, in units of the head's size. Everything below it is cut away,
# except plaits that hang behind the neck.
BUST = (-1.2, -0.1), (-0.62, -0.42), (-0.2, -0.72), (0.25, -0.86), (0.6, -0.84), (0.86, -0.7)


def head(like, gathered, until=None, flying=None):
    """A person with the face of `like`, a collar, and combed hair. For `gathered` and `until`, see `brushed`. With
    `flying`, the person also has two plaits, which fly in the air."""
    def dress(body, _, hair):
        bare(body, "young")
        bodice(body, CLOTH, 1, neck=0.05, cuffs=None)
        collar(body)
        hair()
        if flying:
            plaits(body, AUBURN, (CLOTH, CLOTH), flying=flying)

    return Person(like.body, dress, lambda body: brushed(Head(body), AUBURN, gathered, until=until))


def bow(at, size, turn):
    turn = np.radians(turn)
    turned = size * np.array([(np.cos(turn), np.sin(turn)), (-np.sin(turn), np.cos(turn))])
    return [curves.smooth(part, True) * (side, 1) @ turned + at for part in (LOOP, END) for side in (-1, 1)]


def cut(name, person, *added):
    if not job.is_asked_for(name):
        return
    job.say(name)
    pose, grown = combined(standing(), calm(), looks(bowed=-4)), person.body()
    body, skull = pose(person.body()).posed(), Head(grown)
    middle = eyes_of(body)[2] - 0.06
    camera = Camera((0, -FAR, middle), (0, 0, middle), lens=36 * FAR * FINE / WIDTH)
    sitter = person.posed(pose).put(turn=90)
    paper = np.uint8(255 * render(camera, {"cover": "Alpha"}, 4, 1, transparent=True)["cover"])
    discard(sitter)

    def seen(points, bone):
        turned = np.array([(0, 1, 0), (-1, 0, 0), (0, 0, 1)])  # turns the points by 90 degrees, like the sitter
        return camera.project(body.carried(points, bone) @ turned)

    def filled(outline, mask):
        return cv2.fillPoly(mask, [np.int32(16 * outline)], 255, cv2.LINE_AA, 4)

    centre, front, top = seen(skull.middle + skull.size * np.array([(0, 0, 0), (0, -1, 0), (0, 0, 1)]), "head")
    (neck,), size = seen([grown.joint("neck01")], "neck01"), np.linalg.norm(front - centre)
    bust = filled(neck + size * np.array([*curves.smooth(BUST), (3, 9), (-3, 9)]) * (1, -1), np.zeros_like(paper))
    bust[:, :int(neck[0] - 0.7 * size)] = 255  # keeps the plaits, which hang behind the neck and below the bust
    paper = np.minimum(paper, bust)
    for outline in added:
        filled(centre + outline @ np.stack([front - centre, top - centre]), paper)
    paper = cv2.morphologyEx(paper, cv2.MORPH_CLOSE, np.ones((9, 9)))
    paper = (2.5 * blur(paper / 255, 2.2) - 0.75).clip(0, 1)
    rows, columns = np.nonzero(paper > 0.5)
    flat = np.float32(CARD[0] / CARD[1])  # squeezes the oval frame into a circle
    (x, y), radius = cv2.minEnclosingCircle(np.stack([columns, rows * flat], axis=1).astype(np.float32))
    size = FILLED * CARD[0] / 2 / radius
    matrix = np.float32([(size, 0, CARD[0] / 2 - size * x), (0, size, CARD[1] / 2 - size * y / flat)])
    stills.keep(cv2.warpAffine(paper, matrix, CARD)[..., None].repeat(3, 2), f"Profile-{name}")


lash, crown, fringe, lock, long, bob, tail = (
    curves.smooth(each, True) for each in (LASH, CROWN, FRINGE, LOCK, LONG, BOB, TAIL))
cut("twins", head(twin(), PLAITED, flying=0.12), lash, crown, lock, *bow((-1.13, -1.35), 0.75, -15))
cut("boy", boy(), lash)
cut("lily", head(laurel(), EARS, NAPE), lash, crown, long, *bow((-0.52, 0.6), 0.95, -50))
cut("iris", head(ivy(), EARS, NAPE), lash, bob)
cut("daphne", head(dahlia(10), HIGH), lash, 1.06 * crown, 1.06 * fringe, tail, *bow((-0.7, 0.46), 0.85, -40))
