"""The echo of a room: a few early echoes from the nearest walls, then a tail whose high tones die away first."""
import functools
from typing import NamedTuple

import numpy as np

from foley.waves import RATE, as_loop, band, convolved, mix, seconds_of, stereo, times


class Room(NamedTuple):
    seconds: float  # until the echo has lost 60 decibels
    wet: float      # the strength of the echo, relative to the sound itself
    walls: float    # seconds to the first echo
    bright: float   # Hz: higher tones of the echo die away sooner


NEAR = Room(0.25, 0.14, 0.004, 3500)     # for things in the player's hand or on a page
ROOM = Room(0.6, 0.3, 0.008, 3000)
HALL = Room(1.4, 0.42, 0.016, 2800)
CELLAR = Room(1.7, 0.5, 0.011, 1800)
TILES = Room(1.3, 0.48, 0.007, 6000)
TEMPLE = Room(3.2, 0.6, 0.028, 2500)
OUTSIDE = Room(0.9, 0.16, 0.05, 2000)
FAR = Room(2.2, 0.8, 0.06, 1600)         # across the grounds, or at the other end of the house
CONCERT = Room(2.8, 0.55, 0.024, 3800)


@functools.cache
def _echo(room, ear):
    own, time = np.random.RandomState(ear), times(room.seconds)
    edges = [None, 200, 500, 1200, 2500, 5000, 9000]
    white, tail = own.randn(len(time)), 0
    for low, high in zip(edges, edges[1:]):
        dullness = 1 + (high / room.bright) ** 1.5 / 3
        tail = tail + band(white, low, high) * np.exp(-6.9 * time * dullness / room.seconds) / dullness ** 0.5
    tail *= np.clip(time / room.walls - 1, 0, 3) / 3
    early = np.zeros(len(time))
    early[(own.uniform(1, 5, 9) * room.walls * RATE).astype(int)] = own.uniform(-1, 1, 9)
    early = band(early, 150, room.bright * 1.5)
    echo = band(tail / np.linalg.norm(tail) + 0.45 * early / np.linalg.norm(early), 90)
    return echo / np.linalg.norm(echo) * np.sqrt(min(1, 3 * room.bright / RATE * 2))


def with_echo(room, sound):
    """Adds the room's echo. A stereo sound stays stereo, and gets a different echo for each ear."""
    if sound.ndim == 1:
        return mix(sound, room.wet * convolved(sound, _echo(room, 0)))
    middle = sound.mean(axis=1)
    echoes = [convolved(0.5 * (middle + sound[:, ear]), _echo(room, ear)) for ear in (0, 1)]
    return mix(sound, room.wet * np.column_stack(echoes))


def looping_in(room, sound, seconds=None):
    return as_loop(with_echo(room, sound), seconds or seconds_of(sound))


def behind_a_wall(sound):
    return band(sound, 60, 700)


def wide(make):
    """Calls `make()` twice, and plays one result mainly on the left and the other mainly on the right. Each ear also
    hears some of the other side, as in reality."""
    left, right = make(), make()
    count = min(len(left), len(right))
    return stereo(left[:count], -0.7) + stereo(right[:count], 0.7)
