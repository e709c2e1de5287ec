"""A puzzle: Grandmother's music box, with four knights who get up, dance, and show their banners."""
import numpy as np
from PIL import Image, ImageDraw, ImageFont

from kit import *
from mothers._bedroom import COUNTER, FIGURES, KEYHOLE, KNIGHTS, chinoiserie, knight, knight_position, music_box, posing
from mothers._look import BLACK_OAK, CRIMSON, look
from studio.cutting import Cutout

MOVES = "Main_Mothers_Music Box_Mothers_Music Box_"
DONE = 10  # the sort value of the star, which the counter shows after the last melody


def counter(panel):
    """Adds the number in the window of the music box, which is the length of the melody. The old number fades out, and
    the new one fades in."""
    def figure(sort):
        mask, text = Image.new("L", (48, 48)), "✦" if sort == DONE else str(sort) if 0 < sort < 9 else "·"
        ImageDraw.Draw(mask).text((24, 24), text, 255,
                                  ImageFont.truetype(FIGURES.replace("Serif", "Sans") if sort == DONE else FIGURES, 40),
                                  "mm")
        ink = np.full((48, 48, 3), (0.3, 0.05, 0.05), np.float32)
        return panel.output.sprite("counter", Cutout.of(ink, np.asarray(mask, np.float32) / 255, -24, -24), sort=sort)

    for name, opacities in (("2_lock_close.png", {0: 1, 0.5: 0}), ("3_1.png", {0.4: 0, 1: 1})):
        model = panel.output.model(f"counter_{name[0]}", *map(figure, (0, 2, 3, 4, 5, 6, 7, 9, DONE)))
        panel.add(model, camera.project(COUNTER))
        panel.controls[-1].set("name", name)
        panel.fade(name, opacities)


@thing
def wings():
    """The wings of the key. The rest of the key is hidden in the lock."""
    for side in (-1, 1):
        slab(curves.arc((0.028, 0.024), middle=(side * 0.028, 0)), 0.006, GOLD,
             holes=[curves.star(0.014, 0.008, 4) + (side * 0.03, 0)])
    ball(0.012, ENAMEL.but("#c02028", dust=0), (0, -0.002, 0))


camera = Camera((0, -1.35, 0.62), aim=(0, 0, 0.165), lens=42)
card(3, 2, chinoiserie("#201818", "#a07c38").but(repeat=(0.34, 0.437)), (0, 0.42, 0.6))
box((3, 0.03, 0.07), BLACK_OAK, (0, 0.405, 0.035))
box((2, 1.1, 0.04), BLACK_OAK.but("#744830", roughness=0.25), (0, -0.12, -0.021))
with Thing() as runner:
    box((1.5, 0.4, 0.002), pattern("damask", "#b0a080", "#8c7850", "#a04038", width=0.12, stains=0.8), (0, 0, 0))
    boxes([((0.0025, random.uniform(0.03, 0.04), 0.002), (x, -0.215, 0), (0, 0, random.gauss(0, 10)))
           for x in np.arange(-0.75, 0.75, 0.006)], CLOTH.but("#c8a860"))
runner.put((0, -0.03, 0), turn=2)
hanging(0.36, 1.0, CRIMSON, tied=0.7).put((0.8, 0.3, 0.9), scale=(-1, 1, 1))
hanging(0.2, 1.0, CRIMSON).put((-0.84, 0.33, 0.9))
for x, name in ((-0.13, "daphne"), (0.13, None)):  # the open lid hides these silhouettes
    framed(prints.silhouette(name, -1), 0.15, oval=True).put((x, 0.41, 0.26))
chest = music_box()
chest.lid.hide()
candlestick(3.2, 0.17, 0.1).put((-0.44, 0.06, 0))
pile_of_books(3, 0.2).put((-0.55, 0.24, 0), turn=20)
small.mantel_clock().put((0.47, 0.28, 0), size=0.26, turn=-15)
small.pearls().lay((0.4, -0.15, 0.003), turn=30, size=0.15)
small.perfume("#a03038").stand((0.42, 0.05, 0), size=0.12)
small.bottle("Drops", "#305878").stand((0.54, 0.08, 0), size=0.15)
small.spectacles().lay((-0.42, -0.09, 0.003), turn=25, size=0.13, lean=12)
small.spoon().lay((0.17, -0.25, 0.003), turn=70, size=0.14)
paper(prints.music(), 0.15).lay((-0.16, -0.27, 0.004), turn=-68)
key = wings().put(Vector(KEYHOLE) + Vector((0, -0.02, 0.004)), tilt=(-19, 0), scale=0.85)
lying, standing, final = {}, {}, {}
for place, name in enumerate(KNIGHTS):
    lying[name] = knight(name).put(knight_position(place), tilt=(-90, 0))
    standing[name] = knight(name).put(knight_position(place))
    final[name] = posing(name).put(knight_position(place))

night_sky()
fill((-0.6, -0.9, 0.7), (0, -0.05, 0.15), 4.6, (1, 0.76, 0.5), size=0.5, spread=95)
fill((0.9, -0.6, 0.6), (0, 0, 0.15), 4.5, (0.5, 0.68, 1), size=0.6)

board = Board("Mothers_MusicBox", camera, look(0.04, vignette=0.6))
for name, figure in lying.items():
    board.sprite(f"begin_{name.lower()}", figure)
board.state("bg_cover_open", chest.lid.shown(), chest.lid.turned(x=-97))
board.state("bg_cover_close", chest.lid.shown(), *(figure.shown() for figure in lying.values()), hidden=False)
for name, figure in standing.items():
    piece = board.piece(f"item_{name}", figure)
    board.piece(f"end_{name.lower()}", final[name], hidden=True)
    board.effect(f"{MOVES}Knight {name} Get Up", acting(piece, *([figure.turned(x=-lean)] for lean in (68, 42, 16, 0))),
                 seconds=0.4)
    hops = [[figure.moved(z=0.03 * np.sin(np.pi * fraction)), figure.turned(z=360 * fraction)]
            for fraction in np.arange(1, 11) / 10]
    board.effect(f"{MOVES}Knight {name} Turn", acting(piece, *hops), seconds=0.9)
    board.effect(f"{MOVES}Knight {name} Pose",
                 acting(piece, [figure.lance.moved(z=0.022)], [figure.lance.moved(z=0.045), figure.banner.shown()]),
                 seconds=0.3)
wound = board.piece("bg_key", key, hidden=True)
board.effect(f"{MOVES}Music Box Key", fading(wound, {0: 1},
                                             tilt={0: 0, 0.25: 180, 0.37: 180, 0.62: 360, 0.74: 360, 1: 540}),
             seconds=2)
board.effect("Main_Mothers_Music Box_digit", counter, seconds=0.5)
board.zone("zone_box", chest.escutcheon)
board.instruction("PUZZLE_MOTHERS_MUSIC_BOX")
board.exit("Grandmother")
shoot()
