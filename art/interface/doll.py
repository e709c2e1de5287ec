"""The doll in her niche on the bar, and the lantern that takes her place until the player finds her.

She sleeps while the hint recharges. The beads around the niche light up one by one, and she wakes as her lantern
brightens."""
import functools

import numpy as np

from flat import ornaments
from flat.document import ALWAYS_LOADED, flip_book, round_zone, sprite
from flat.materials import BRASS, WALNUT, cloth, smooth
from flat.picture import AMBER, glow, nothing, stack
from flat.relief import Relief
from flat.shapes import arc, disc, ring
from interface import _doll as doll
from interface._parts import document

SORT = 1150
RADIUS = 124  # twice its size on the screen, like the doll
BEADS = arc(RADIUS - 10, -124, 124, 23)
FPS = 14


@functools.cache
def empty_niche():
    relief = Relief(2 * RADIUS + 8, 2 * RADIUS + 8).lay(disc(RADIUS), WALNUT, 8)
    relief.carve(disc(RADIUS - 21), 14, 26, cloth((0.012, 0.022, 0.05)))
    relief.lay(ring(RADIUS - 2, 4) | ring(RADIUS - 20, 4), BRASS, 3)
    return relief.lay(ornaments.beads(BEADS, 6), smooth((0.05, 0.025, 0.012)), 5).lit().shadowed(5)


def niche(charge):
    spark = stack(glow(15, AMBER, 1.3), glow(7, (1, 0.95, 0.7), 2.4, 1.2))
    return stack(empty_niche(), *(spark.moved(*bead) for bead in BEADS[:round(charge * len(BEADS))]))


def shown(picture):
    return picture.cut(-170, -150, 320, 300).scaled(0.5).trimmed()


@functools.cache
def frame(charge=1.0, **pose):
    return shown(stack(niche(charge), doll.posed(**pose)))


def there_and_back(frames, stay):
    return [*frames[:-1], (frames[-1], stay), *frames[-2::-1]]


def eased(steps):
    return (1 - np.cos(np.linspace(0, np.pi, steps))) / 2


def waking(charge):
    awake = float(np.clip((charge - 0.6) / 0.4, 0, 1))
    return frame(charge, eyes=round(awake ** 2, 1), tilt=14 * (1 - awake), lift=-22 * (1 - charge), light=charge ** 2)


def add_doll():
    rest = frame()
    blink = there_and_back([frame(eyes=0.5), frame(eyes=0.0)], 1)
    nod = there_and_back([frame(tilt=-9 * fraction) for fraction in eased(7)[1:]], 12)
    sway = [frame(swing=degrees, lift=degrees / 3) for degrees in (3, 6, 8, 6, 3, 0, -3, -6, -8, -6, -3)]
    raising = [frame(lift=58 * fraction, tilt=-7 * fraction, swing=-14 * np.sin(np.pi * fraction))
               for fraction in eased(7)[1:]]
    sinking = [frame(1 - fraction, eyes=round(1 - fraction, 1), lift=58 - 80 * fraction, tilt=21 * fraction - 7,
                     light=1 - fraction)
               for fraction in eased(8)[1:]]
    flare = [glow(60, (1, 0.9, 0.6), strength).moved(-36, 6) for strength in (0.4, 0.9, 1.3, 0.9, 0.5, 0.2)]

    plays = {"idle0": [(rest, 30), *blink, (rest, 12)], "idle1": [(rest, 8), *nod, (rest, 16)],
             "idle2": [*sway, (rest, 2)], "grow": [waking(charge) for charge in np.linspace(0, 0.98, len(BEADS) + 1)],
             "idle_static": [rest]}
    for name, frames in plays.items():
        doc.model(f"interface_doll_{name}", flip_book(frames, FPS, SORT))
    doc.model("interface_doll_hint_use", flip_book([*raising[:-1], (raising[-1], 6), *sinking], FPS, SORT),
              flip_book([(nothing(), 4), *flare, nothing()], FPS, SORT + 5))


def add_lantern():
    def alone(charge):
        return shown(stack(niche(charge), doll.lantern(charge ** 2, 2.7).shadowed(5, 0.4).moved(0, -84)))

    full, growing = alone(1.0), [alone(charge) for charge in np.linspace(0, 0.98, 12)]
    lit = glow(76, AMBER, 0.6)
    for helps in ("hint", "skip"):
        doc.model(f"inventory2_button_{helps}_full", sprite(full, SORT), sprite(lit, SORT + 5, "B_ACTIVE"),
                  round_zone(RADIUS // 2))
        doc.model(f"inventory2_button_{helps}_grow", flip_book(growing, FPS, SORT), round_zone(RADIUS // 2))


doc = document("doll", ALWAYS_LOADED)
add_doll()
add_lantern()
doc.write()
