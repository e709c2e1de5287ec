"""Sounds of doors, furniture, locks, and the house itself."""
import numpy as np

from foley.bodies import (BONE, BRASS, CARD, IRON, STONE, TIN, WOOD, Body, click, creak, hit, ratchet, rattle, rustle,
                          scrape, then, thud, whoosh)
from foley.rooms import behind_a_wall
from foley.waves import about, mix, rng
from foley.weather import PANE


def _knocks(*moments):
    """Knocks on a door at these seconds. Each knock is a mix of two sounds: the boom of the door, and the sharper sound
    of the knuckles. The knuckles can still be heard when music or a small speaker drowns the boom."""
    moments, strengths = np.abs(moments + rng.normal(0, 0.008, len(moments))), rng.uniform(0.7, 1, len(moments))
    return mix(0.5 * Body(WOOD, 105).hit_at(moments, strengths, 1100), Body(WOOD, 600).hit_at(moments, strengths))


def knock():
    return _knocks(0, 0.23, 0.46)


def knock_twice():
    return _knocks(0, 0.22, 0.44, 1.25, 1.47, 1.68)


def tap_on_glass():
    return Body(PANE, 420).hit_at((0, 0.19, 0.37), (0.8, 0.7, 1), 3500)


def latch():
    return mix(click(1100), 0.5 * hit(WOOD, 190, 1800))


def handle():
    return mix(0.3 * creak(0.22, (500, 800), IRON, 900), 0.3 * scrape(0.2, IRON, 800), (0.2, latch()))


def hinge():
    return creak(about(0.9), (330, 620, 520, 760), IRON._replace(loss=0.03), 600)


def wood_creak():
    return creak(about(1.1), (22, 70, 110, 45))


def floor_creak():
    return then(creak(about(0.45), (30, 120, 190), pitch=170), 0.12, 0.6 * creak(about(0.35), (160, 60), pitch=170))


def door_open():
    swing = about(1.2)
    return mix(0.8 * latch(), (0.12, 0.55 * creak(swing, (40, 190, 330, 260, 90), pitch=230)),
               (0.15, 0.12 * whoosh(swing, 90, 400)))


def door_close():
    return mix(0.3 * creak(0.45, (260, 120)), (0.45, hit(WOOD, 75, 900)), (0.45, 0.6 * thud()), (0.49, 0.5 * latch()))


def door_slam():
    return mix(0.2 * whoosh(0.25, 120, 700, 0.9), (0.22, hit(WOOD, 62, 1800)), (0.22, thud(55, 0.5)),
               (0.23, 0.5 * latch()), (0.26, 0.14 * rattle(PANE, 900, 0.35, 14)))


def door_locked():
    moments, strengths = (0, about(0.11), about(0.3, 0.05), about(0.42, 0.05)), (0.8, 0.6, 1, 0.55)
    return mix(Body(IRON, 700).hit_at(moments, strengths, 6000), 0.9 * Body(WOOD, 110).hit_at(moments, strengths, 1200))


def heavy_door():
    return mix(0.7 * hit(IRON, 240), (0.15, 0.7 * creak(2.0, (14, 48, 95, 70, 25), pitch=110)),
               (0.3, 0.3 * scrape(1.7, STONE, 90, 300, 900)), (2.05, 0.7 * thud(55, 0.5)))


def steel_door():
    return mix(click(600), 0.6 * hit(TIN, 90, 1200), (0.2, 0.4 * hinge()))


def gate_open():
    bars = Body(IRON._replace(loss=0.005), 170)
    return mix(0.8 * bars.struck(3500), (0.25, 0.7 * creak(1.7, (210, 520, 700, 480, 610), IRON, 420)),
               (1.9, 0.4 * bars.dropped(0.14, 2, 1500)))


def drawer_open():
    slide = about(0.5)
    return mix(0.3 * click(1500), (0.03, 0.6 * scrape(slide, WOOD, 170, 500, 1800)), (slide, hit(WOOD, 150, 1400)),
               (slide, 0.2 * rattle(BONE, 1100, 0.2, 8)))


def drawer_close():
    slide = about(0.32)
    return mix(0.5 * scrape(slide, WOOD, 170, 700, 1800), (slide - 0.04, hit(WOOD, 120, 1600)), (slide, 0.4 * thud(90)))


def cupboard_open():
    return mix(0.7 * click(900, BONE), 0.6 * hit(WOOD, 210),
               (0.08, 0.5 * creak(about(0.55), (150, 420, 330), pitch=380)))


def cupboard_close():
    return mix(Body(WOOD, 170).dropped(0.05, 2, 2000), (0.02, 0.4 * click(1300, BONE)))


def lid_open():
    return mix(0.4 * hit(WOOD, 330), (0.04, 0.6 * creak(0.45, (90, 300, 380), pitch=420)), (0.5, 0.6 * hit(WOOD, 240)))


def lid_close():
    return Body(WOOD, 230).dropped(0.04, 2, 2600)


def chest_open():
    return mix(0.7 * Body(IRON, 650).dropped(0.07, 2), (0.25, 0.7 * creak(1.0, (25, 90, 170, 130), pitch=170)),
               (1.25, hit(WOOD, 100, 1100)))


def crate_open():
    return mix(0.6 * scrape(0.35, WOOD, 240), (0.33, Body(WOOD, 170).dropped(0.09, 3, 2500)))


def clasps():
    return mix(click(1500), 0.5 * hit(CARD, 180), (about(0.22), click(1600)), (0.23, 0.5 * hit(CARD, 180)))


def window_open():
    return mix(0.6 * latch(), (0.2, 0.7 * scrape(0.7, WOOD, 140, 200, 1500)), (0.25, 0.25 * rattle(PANE, 700, 0.7, 20)),
               (0.88, 0.8 * hit(WOOD, 120, 1200)))


def curtain():
    return mix(0.6 * rattle(BRASS._replace(loss=0.012), 2200, 0.6, 30), 0.7 * rustle(0.8, 400, 3500, 0.15))


def key_in():
    return mix(0.5 * scrape(0.2, IRON, 1900, 160, 7000), 0.5 * ratchet(0.2, 28, 2600), (0.21, click(1400)))


def unlock():
    return mix(0.5 * key_in(), (0.4, 0.3 * scrape(0.3, IRON, 900, 300, 4000)), (0.66, click(620)),
               (0.67, 0.7 * hit(WOOD, 140, 1500)))


def padlock():
    return mix(0.5 * key_in(), (0.4, click(1200)), (0.5, 0.5 * rattle(IRON, 1100, 0.3, 8, 2)))


def bolt():
    return mix(0.4 * click(1300), (0.05, 0.45 * scrape(0.28, IRON, 650, 900, 5000)), (0.31, hit(IRON, 520, 7000)),
               (0.31, 0.6 * hit(WOOD, 130, 1400)))


def chain():
    return rattle(IRON._replace(loss=0.005), 1500, about(0.9), 50, 8)


def door_chain():
    return mix(0.5 * scrape(0.25, IRON, 1500, 500, 6000),
               (0.25, 0.8 * rattle(IRON._replace(loss=0.005), 2400, 0.6, 30)),
               (0.5, 0.5 * Body(WOOD, 260).dropped(0.2, 3)))


def pry():
    """A nail comes out of the wood with a shriek, and the board breaks."""
    return mix(0.5 * hit(IRON, 500), (0.15, 0.6 * creak(0.7, (60, 380, 720, 560), pitch=350)), (0.75, wood_break()))


def wood_break():
    return mix(0.7 * rattle(WOOD, 600, 0.16, 30), (0.1, hit(WOOD, 160, 7000)),
               (0.12, 0.4 * rustle(0.3, 700, 5000, 1, 200)))


def board_fall():
    return mix(Body(WOOD._replace(loss=0.03), 140).dropped(0.17, 5, 2800), 0.5 * thud(80))


def furniture_push():
    return mix(scrape(0.9, WOOD, 85, 250, 1000), 0.6 * creak(0.9, (35, 60, 48), pitch=95))


def stone_slide():
    slide = about(1.5)
    return mix(scrape(slide, STONE, 70, 260, 900), 0.4 * scrape(slide, STONE, 450, 90, 3000),
               (slide - 0.1, thud(58, 0.4)))


def secret_panel():
    return then(click(900), 0.15, 0.5 * ratchet(0.6, 22, 800), mix(0.6 * scrape(0.7, WOOD, 130), (0.66, thud(85))))


def _walk(step, count, pace):
    return mix(*((number * pace + rng.uniform(0, 0.04), step() * rng.uniform(0.6, 1)) for number in range(count)))


def _heel_and_toe(floor, hardness):
    return mix(floor.struck(hardness), 0.5 * thud(85, 0.1), (about(0.09), 0.35 * floor.struck(hardness / 2)),
               (0.07, 0.05 * rustle(0.15, 800, 4000, 0.5)))


def footsteps():
    floor = Body(WOOD._replace(loss=0.08), 95)
    return mix(_walk(lambda: _heel_and_toe(floor, 900), 4, 0.56), (0.65, 0.15 * floor_creak()))


def footsteps_stone():
    floor = Body(STONE._replace(loss=0.15), 260)
    return _walk(lambda: _heel_and_toe(floor, 3000), 4, 0.54)


def footsteps_gravel():
    return _walk(lambda: mix(rustle(0.3, 700, 5000, 0.9, 2500), (0.04, 0.4 * thud(90, 0.1))), 4, 0.58)


def child_running():
    floor = Body(WOOD._replace(loss=0.09), 125)
    return _walk(lambda: floor.struck(650), 9, 0.23)


def child_upstairs():
    """A child who takes two stairs at a time. The times match the steps of the twin in the film on the stairs
    (sisters/hall_films.py)."""
    steps = {0: 0.6, 0.5: 0.7, 1.06: 0.9, 1.54: 0.8, 1.98: 1, 2.44: 0.8, 2.92: 0.9}
    return Body(WOOD._replace(loss=0.09), 125).hit_at(steps, steps.values(), 650)


def stairs():
    return _walk(lambda: mix(_heel_and_toe(Body(WOOD, 110), 800), (0.1, 0.25 * rng.rand() * creak(0.3, (50, 170)))),
                 5, 0.5)


def bump_upstairs():
    return behind_a_wall(then(hit(WOOD, 70, 700), 0.3, 0.5 * furniture_push()))
