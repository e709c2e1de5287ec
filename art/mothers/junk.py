"""A puzzle: the heap of old things in the gallery, which the player moves aside to reach the crowbar at the bottom."""
import functools

import cv2
import numpy as np

from flat.panels import control
from kit import *
from mothers import _lumber as lumber
from mothers._look import look, lying
from studio.cutting import Cutout
from workshop.pictures import blur

UNITS, WALL = 500, 0.5  # pixels per metre; metres from the middle of the picture to the wall
SHEET = CLOTH.but("#a89c88", stains=0.9, dust=0.4)


def on_floor(x, y, height=0.0):
    return lying(x, y, height, UNITS)


def shade(piece, panel, shrink=5, margin=8):
    """Returns the shadow that a piece casts on the things below, as a separate node. If the shadow were a part of the
    piece's picture, a click on the shadow would select the piece."""
    cutout = panel.renderer.cutouts[piece]
    cover = np.pad(cv2.resize(cutout.alpha, None, fx=1 / shrink, fy=1 / shrink, interpolation=cv2.INTER_AREA), margin)
    depth = (1.5 * blur(cover, 2.4)).clip(0, 0.88)
    dark = Cutout.of(np.full((*cover.shape, 3), (0.04, 0.02, 0.03), np.float32), depth, -margin, -margin)
    name = piece.name.replace("item", "shade")
    sprite = panel.output.sprite(name, dark, sort=panel.renderer.sort(piece) - 1)
    return [control(name, panel.output.model(name, sprite), (cutout.x + 10, cutout.y + 9), sx=shrink, sy=shrink)]


def weather(whole):
    """Makes a thing look as if it had lain in the gallery for many years. Props keep their own materials."""
    for part in (part for part in whole.shapes() if hasattr(part, "material")):
        part.node.data.materials[0] = part.material.but(dust=0.16, stains=0.9).built
    return whole


@thing
def dust_sheet(width, depth):
    """A dust sheet that has slid to the floor."""
    def point(u, v):
        x, y = u - 0.5, v - 0.5
        folds = abs(np.sin(9 * x + 3 * np.sin(5 * y) + 6 * y)) + 0.5 * abs(np.sin(19 * x - 7 * y + 2 * np.sin(9 * y)))
        return (width * x * (1 + 0.2 * np.sin(8 * y)), depth * y * (1 + 0.2 * np.sin(7 * x + 1)),
                0.004 + 0.035 * folds * (1.1 - 4 * max(x * x, y * y)))

    surface(point, SHEET, steps=(110, 90), spread=(width, depth))


camera = Camera.facing((0, 0, 0), width=1280 / UNITS, above=True, distance=5, aslant=0.6)
floorboards(3.4, 2.6, OAK.but("#84603c", dark="#342014", roughness=0.42, stains=0.9), 0.15).put((0, -0.3, 0))
box((3.4, 0.04, 1), lumber.WAINSCOT, (0, WALL + 0.02, 0.5))
rail(-1.7, 1.7, 0.11, 0.11, 0.035, lumber.WAINSCOT).node.location.y += WALL
for x in np.arange(-1.25, 1.3, 0.5):
    panel(0.4, 0.5, lumber.WAINSCOT).put((x, WALL, 0.41))
with Thing() as runner:
    box((3.6, 0.6, 0.012), lumber.RUNNER.but("#a89898", stains=1, dust=0.3, repeat=(0.24, 0.36)), (0, -0.3, 0.006))
    box((3.6, 0.05, 0.014), CLOTH.but("#b08840"), (0, 0, 0.007))
runner.put(on_floor(640, 600), turn=5)
dust_sheet(0.9, 0.75).put(on_floor(1010, 330), turn=25)

# Things on the floor that the player can't move.
coffer(0.62, 0.38, 0.26, lumber.WAINSCOT).put(on_floor(95, 235), turn=20)
candlestick(6, 0.1, 0.07).put(on_floor(150, 252, 0.27), scale=1.5)
small.jug().put(on_floor(40, 270, 0.27), size=0.18)
lumber.birdcage().put(on_floor(1175, 225), scale=0.95)
framed(prints.silhouette(None), 0.3).put(on_floor(990, 138, 0.19), tilt=(-16, 0), turn=-4)
framed(prints.landscape("hollow"), 0.5, frame=GILT).put(on_floor(420, 138, 0.19), tilt=(-16, 0), turn=3)
for x, y, count, turn in ((720, 160, 3, 15), (1215, 470, 5, -30), (55, 440, 3, 50)):
    pile_of_books(count, 0.24).put(on_floor(x, y), turn=turn)
for x, y, turn in ((250, 470, 20), (560, 300, -30), (610, 330, 10), (820, 470, 70), (1000, 560, -15), (400, 260, 40)):
    paper(None, 0.15).lay(on_floor(x, y, 0.05), turn=turn)
paper(prints.photograph("lily", torn=0.45), 0.16).lay(on_floor(165, 560, 0.05), turn=-14)
for x, y, size, each in ((330, 590, 0.17, small.glove()), (700, 250, 0.13, small.playing_card()),
                         (860, 640, 0.15, small.hand_mirror()), (480, 430, 0.12, small.scissors()),
                         (560, 660, 0.06, small.button()), (660, 470, 0.13, small.comb()),
                         (215, 385, 0.07, small.domino()), (380, 350, 0.12, small.clothes_peg())):
    each.lay(on_floor(x, y, 0.05), turn=x * 7, size=size)
small.mousetrap().put(on_floor(590, 150), size=0.13, turn=20)
fallen_leaves((0, WALL - 0.07, 0.005), 2, 0.08, 60, 0.045)
cobweb((1.28, WALL - 0.02, 0.4), (0.7, WALL - 0.02, 0.4), (1.2, 0.25, 0.3))

night_sky(brightness=0.5)
fill((-0.9, -0.35, 1.5), (0.1, 0, 0), 6, BULB, size=0.4, spread=90)
fill((1.7, -0.9, 1.2), (0.5, -0.1, 0), 11, size=0.7, spread=110)

# The pieces of the heap, from the bottom to the top: (thing, its pixel, degrees clockwise, length in metres, degrees by
# which it is propped up).
HEAP = [(framed(prints.landscape("station"), 0.8), (770, 360), 14, 0.92, 4),
        (lumber.games_board(), (440, 440), -24, 0.48, 6),
        (framed(prints.chart(), 0.6, frame=WALNUT), (430, 260), 9, 0.6, 12),
        (lumber.rolled_carpet(pattern("damask", "#283850", "#984030", "#b09058", width=0.16)), (640, 515), -7, 0.94, 0),
        (lumber.valise("#7c4828"), (830, 310), -22, 0.66, 8),
        (lumber.tea_tray(), (690, 385), 25, 0.76, 6), (lumber.warming_pan(), (1040, 380), 18, 0.7, 0),
        (lumber.sampler("her work, aged 9"), (610, 215), -9, 0.46, 20), (lumber.bolster(), (900, 460), 30, 0.38, 10),
        (lumber.wall_clock(), (935, 235), -15, 0.38, 22),
        (framed(prints.silhouette("iris"), 0.3, oval=True), (530, 350), -24, 0.4, 14),
        (lumber.bolster(pattern("damask", "#385848", "#a08c50", width=0.2)), (750, 265), -12, 0.36, 15),
        (lumber.bellows(), (320, 380), -35, 0.52, 5), (lumber.slate(), (740, 455), -12, 0.33, 12),
        (small.violin(), (830, 350), 52, 0.6, 10), (prop("teddyBear", tint="#988878"), (635, 325), 20, 0.38, 35),
        (small.drum(), (460, 520), 22, 0.22, 80), (small.fan("#a88868"), (1020, 500), 20, 0.3, 8),
        (small.top_hat(), (1065, 250), 25, 0.25, 75), (prop("caballito"), (410, 275), -12, 0.42, 40),
        (small.horn(), (780, 190), 10, 0.35, 20)]

board = Board("Mothers_Junk", camera, look(0.07, vignette=0.62))
board.sprite("zone_mothers_crowbar", lumber.crowbar().put(on_floor(765, 362, 0.05), tilt=(-90, 0), turn=80))
board.place("ItemMoveRect", card(2.54, 1.2, BLACK, on_floor(640, 350), tilt=(-90, 0)).hide())
for number, (each, at, angle, size, propped) in enumerate(HEAP, 1):
    low, high = weather(each).put(tilt=(propped - 90, 0), turn=-angle, size=size).bounds()
    each.node.location += Vector((0, 0, 0.07 - low.z)) - Vector((*(low.xy + high.xy) / 2, 0))
    seen = camera.project(each.vertices())
    each.node.location += Vector(on_floor(*at)) - Vector(on_floor(*(seen.min(axis=0) + seen.max(axis=0)) / 2))
    piece = board.piece(f"item_{number}", each, shadow=False)
    board.gather(piece.name, board.drawn(f"shade_{number}", functools.partial(shade, piece)))
board.instruction("PUZZLE_MOTHERS_JUNK")
board.zone("zone_letters", (196, 412, 108, 118))
board.exit("2nd_Floor")
shoot()
