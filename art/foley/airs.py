"""Loops: the background sounds of places (air_...), and the sounds of things that move or run for some time (loop_...).

Leave out sounds that a player would recognise when the loop repeats, such as a crow or a voice. Scenes play such sounds
separately, now and then."""
import numpy as np

from foley import rooms, weather
from foley.bodies import BONE, IRON, TIN, WOOD, Body, bubbling, creak, escapement, hit, hum, rattle, rub
from foley.loudness import overall
from foley.rooms import behind_a_wall, looping_in, wide
from foley.stock import elements, house, machines, things
from foley.waves import (about, as_loop, fade, filtered, gain, line, mix, noise, passing, pulses, rng, scattered,
                         stereo, times, wander)

SECONDS = 32


def _blend(*layers):
    """Mixes loops, each given as (loudness in decibels, loop)."""
    return sum(gain(level - overall(loop)) * loop for level, loop in layers)


def _now_and_then(room, count, make):
    return looping_in(room, scattered(SECONDS, count, lambda: stereo(make(), rng.uniform(-0.8, 0.8))), SECONDS)


def _wind(howl, high=16000):
    speed = weather.gusts(SECONDS)
    return filtered(wide(lambda: weather.wind(speed, howl)), lambda frequencies: passing(frequencies, 20, high))


def _trees():
    speed = weather.gusts(SECONDS)
    return wide(lambda: weather.wind(speed, 0.05) + 0.3 * weather.leaves(speed))


def _stillness(high=260):
    return wide(lambda: noise(SECONDS, 45, high) * (0.7 + 0.3 * wander(SECONDS, 0.3)))


def _clock(beats, pitch, side):
    return looping_in(rooms.ROOM, stereo(escapement(beats, SECONDS / beats, pitch), side), SECONDS)


def _mains(pitch, harshness):
    return wide(lambda: hum(SECONDS, pitch, harshness) * (0.8 + 0.2 * wander(SECONDS, 0.7)))


def _cricket():
    time, pitch, chirps = times(SECONDS), round(about(4300)), round(about(2.4) * SECONDS)
    turn = (time * chirps / SECONDS + rng.rand()) % 1
    wings = np.sin(np.pi * turn * 12) ** 4 * (turn < 1 / 3)
    return np.sin(2 * np.pi * pitch * time) * wings * wander(SECONDS, 0.25) ** 2


def air_rain():
    return _blend((0, wide(lambda: weather.rain(SECONDS))), (-9, _wind(0.1)))


def air_storm():
    return _blend((-1, wide(lambda: weather.rain(SECONDS))), (0, _wind(0.45)), (-8, _trees()))


def air_rain_inside():
    return _blend((0, looping_in(rooms.ROOM, wide(lambda: weather.rain_on_the_house(SECONDS)))), (-6, _wind(0.4, 600)))


def air_wind():
    return _blend((0, _wind(0.4)), (-8, _trees()))


def air_night():
    """A night after the rain: wind in the trees, which still drip, and crickets."""
    return _blend((0, _trees()), (-15, wide(_cricket)),
                  (-13, _now_and_then(rooms.OUTSIDE, 46, lambda: hit(weather.LEAF, 900))))


def air_house():
    return _blend((-3, _stillness()), (0, _wind(0.35, 500)), (-8, _clock(32, 1100, 0.4)),
                  (-11, _now_and_then(rooms.HALL, 3, lambda: behind_a_wall(house.floor_creak()))))


def air_clocks():
    return _blend((0, _clock(32, 1000, -0.4)), (-5, _clock(74, 1900, 0.6)), (-12, _clock(150, 3200, 0)),
                  (-3, _stillness()))


def air_attic():
    return _blend((0, _wind(0.8, 1100)), (-7, wide(lambda: weather.rain_on_the_house(SECONDS))),
                  (-7, _now_and_then(rooms.ROOM, 4, lambda: creak(about(1.3), (12, 40, 22), pitch=140))))


def air_cellar():
    return _blend((0, _stillness(170)), (-6, _wind(0.9, 330)),
                  (-3, _now_and_then(rooms.CELLAR._replace(wet=1.2), 13, elements.drip)),
                  (-12, _now_and_then(rooms.CELLAR, 3, lambda: Body(IRON, 190).dropped(0.3, 2, 600))))


def air_bathroom():
    pipes = wide(lambda: as_loop(behind_a_wall(bubbling(40 * wander(SECONDS, 0.3) ** 4, 170, 600)), SECONDS))
    return _blend((-1, _stillness(380)), (0, _now_and_then(rooms.TILES, 19, elements.drip)),
                  (-9, looping_in(rooms.TILES, pipes)))


def air_water():
    """Running water, as in an aquarium, a fountain or a gutter."""
    return _blend((0, looping_in(rooms.ROOM, wide(lambda: weather.stream(SECONDS, 330, 2200)))), (-8, _stillness()))


def air_fire():
    """A fire with softened cracks. Loud cracks would stand out, and players would notice that they repeat every half
    minute."""
    flames = wide(lambda: np.tanh(weather.fire(SECONDS) / 7))
    return _blend((0, looping_in(rooms.ROOM, flames)), (-10, _wind(0.5, 450)))


def air_cemetery():
    return _blend((0, _wind(0.65, 1500)), (-5, _trees()), (-14, _now_and_then(rooms.OUTSIDE, 5, things.leaves)),
                  (-17, _now_and_then(rooms.FAR, 2, house.hinge)))


def air_temple():
    """The wind makes the temple's door hum, like somebody who blows across the neck of a bottle."""
    breath = wide(lambda: sum(noise(SECONDS, 0.99 * pitch, 1.01 * pitch, 30) * wander(SECONDS, 0.15) ** 2
                              for pitch in (98, 147, 196, 294)))
    return _blend((0, looping_in(rooms.TEMPLE, _wind(0.3, 600))), (-3, breath),
                  (-9, _now_and_then(rooms.TEMPLE._replace(wet=1.5), 6, elements.drip)))


def air_ward():
    return _blend((0, wide(lambda: noise(SECONDS, 80, 520))), (-3, _mains(100, 0.55)),
                  (-15, _now_and_then(rooms.TILES, 3, machines.tube_light)),
                  (-11, _now_and_then(rooms.FAR, 2, lambda: behind_a_wall(hit(TIN, 90, 600)))))


def air_screens():
    return _blend((0, wide(lambda: noise(SECONDS, 150, 900))), (-2, _mains(50, 0.7)),
                  (-15, wide(lambda: noise(SECONDS, 2500, 7000) * (0.4 + wander(SECONDS, 5) ** 3))),
                  (-12, _now_and_then(rooms.ROOM, 6, lambda: rattle(BONE, 1700, 0.6, 14, 2))))


def air_boiler():
    pump = Body(TIN._replace(loss=0.06), 65).driven(pulses(line(SECONDS, 5.5, 5.5), 0.01), 250)
    return _blend((0, _stillness(200)), (-3, looping_in(rooms.CELLAR, stereo(pump, -0.3), SECONDS)),
                  (-8, _mains(50, 0.4)),
                  (-13, _now_and_then(rooms.CELLAR, 3, elements.steam)))


def air_road():
    """The sound inside a car that drives through the rain, with its wipers."""
    engine = Body(TIN._replace(loss=0.2), 60).driven(pulses(52 + 6 * wander(SECONDS, 0.15), 0.03), 200)
    wipers = mix(*((sweep, mix(0.3 * things.cloth(), (0.55, things.put_soft()))) for sweep in range(SECONDS)))
    return _blend((0, stereo(as_loop(engine, SECONDS))), (-2, wide(lambda: weather.rain_on_the_house(SECONDS))),
                  (-7, stereo(as_loop(wipers, SECONDS))))


def _teeth(seconds, rate, pitch):
    return Body(IRON, pitch).driven(pulses(line(seconds, rate, rate), 0.04) * (0.5 + wander(seconds, rate)), 7000)


def _sliding(seconds, stuff, pitch):
    return rub(0.6 + 0.4 * wander(seconds, 8), stuff, pitch, 1500, 3500)


def loop_slider():
    return looping_in(rooms.NEAR, mix(_sliding(2, BONE._replace(loss=0.06), 600), 0.4 * _teeth(2, 14, 1900)), 2)


def loop_screw():
    return looping_in(rooms.NEAR, mix(_sliding(2, IRON, 900), 0.7 * _teeth(2, 32, 2300)), 2)


def loop_clockwork():
    return looping_in(rooms.NEAR, mix(_teeth(2, 6, 650), 0.6 * _teeth(2, 24, 1700), 0.3 * _sliding(2, WOOD, 240)), 2)


def loop_hum():
    return hum(4, 100, 0.7) * (0.8 + 0.2 * wander(4, 6)) + 0.01 * noise(4, 2500, 8000) * wander(4, 12) ** 3


def loop_pencil():
    return as_loop(mix(*((1.2 * word, fade(things.writing())) for word in range(4))), 4.8)


def loop_door():
    """A door that swings in the wind."""
    swings = mix((0.3, creak(1.6, (35, 170, 300, 210))), (2.7, 0.7 * creak(1.3, (240, 130, 40))),
                 (4, 0.5 * hit(WOOD, 90, 700)),
                 (5.6, 0.8 * creak(1.9, (30, 110, 260, 120))), (8.4, 0.5 * creak(1.0, (190, 60))))
    return looping_in(rooms.OUTSIDE, swings, 11)


LOOPS = {name: make for name, make in globals().items() if name.startswith(("air_", "loop_"))}
