"""The two films before the game: the events of twenty years ago, and the night on which the story continues."""
import cv2
import numpy as np

from cinema import *
from films._house import dark, lit
from flat.picture import Picture
from flat.shapes import oval, polygon

WINDOW = (340, 60)
lodge = picture("img/menu/lodge.jpg")
# It rains, so blur the sky: two low stars would shine between the trees.
outside = Plate(lodge, picture("img/menu/sky.jpg", WINDOW).blurred(6), picture("img/menu/house.jpg", WINDOW),
                horizon=719)
# For the same reason, remove the stars above the house. Left of the moon, every other bright spot is warm light from a
# window.
for plate in (lit, dark):
    sky = plate.pixels[:330, :930]
    stars = np.uint8((sky[..., 0] > 97) & (sky[..., 0] <= sky[..., 2]))
    sky[:] = cv2.inpaint(sky, cv2.dilate(stars, np.ones((5, 5))), 3, cv2.INPAINT_TELEA)
TOWER_FROM_LODGE = (580, 232, 614, 287)
TOWER, TOWER_PANE = (560, 265), (540, 234, 578, 298)
WINDOWS = {(790, 500): 190, (668, 358): 70, (748, 246): 60}


def without_ivy(plate, pane, below):
    """Covers the tower's window with a copy of another window, which has the same curtain. Otherwise, the ivy in front
    of the tower's window would show as spots on the people who stand there."""
    (left, top, right, low), middle = below, ((pane[0] + pane[2]) / 2, (pane[1] + pane[3]) / 2)
    same = plate.picture.cut(left, top, right - left, low - top).moved(-(left + right) / 2, -(top + low) / 2)
    return show(same, middle, scale=(pane[2] - pane[0]) / (right - left))


film = Film("Main_Intro_Full_Part1", "Intro", fade_in=1.5)
film.air("air_rain_inside", seconds=7)
film.music("two_of_everything", seconds=17, gain_db=2)

# The twins lift a hand to their pane, and the boy in the lodge answers. He covers the quill on the window sill, which
# would otherwise seem to grow out of his neck.
film.shot(7.5, outside, (705, 395, 1.42), (690, 362, 1.62), rain(),
          without_ivy(outside, (579.5, 231.5, 614.5, 286.5), (674, 312, 711, 371)),
          act("twin-asks", (590.5, 299), 49, start=1.8, seen="shadow", mirrored=True, within=TOWER_FROM_LODGE),
          act("twin-asks", (603.5, 299), 49, start=2.1, seen="shadow", within=TOWER_FROM_LODGE),
          in_front(lodge, flame((417, 508), 30), nearness=0.7),
          act("boy-answers", (836, 462), 142, start=3.4, bright=0.4), dust(30, AMBER))
film.say(1.2, "FILM_OPENING_LODGE")

# The twins walk hand in hand to the gate, where the headlamps of the car light them.
gate = still("Gate_then")
TWINS_APART = 0.32  # the distance between the twins, as a fraction of their height


def hand_in_hand(path, heights):
    aside = {time: 0.5 * TWINS_APART * height for time, height in heights.items()}
    return (go("twin-leaves", {time: (x - aside[time], y) for time, (x, y) in path.items()}, heights),
            go("twin-leaves-with-doll", {time: (x + aside[time], y) for time, (x, y) in path.items()}, heights))


film.shot(4.6, gate, (580, 370, 1.35), (585, 400, 1.5),
          *hand_in_hand({0: (562, 470), 4.6: (582, 590)}, {0: 104, 4.6: 209}), mist(470, 640, 0.2))
film.rain()
film.air("air_rain")
film.say(1, "FILM_OPENING_TAKEN")
film.sound(1.2, "footsteps_gravel", OUTSIDE, -12)
film.sound(2.8, "car", OUTSIDE, -4, 0.3)
lamps = {0: 0.25, 1.4: 0.3, 2.4: 0.82, 4.4: 0.84}
film.shot(4.4, gate, (585, 380, 1.5), (585, 378, 1.56),
          glow((600, 420), 520, {1.2: 0, 2.4: 0.9}, (1, 0.85, 0.6)), blur_background(),
          act("twin-is-lit", (498, 330), 118, start=1.6, bright=lamps),
          act("doll-is-lit", (676, 334), 118, start=1, bright=lamps))
film.rain()

STRIKE = 2.6
film.shot(8.5, lit, (690, 370, 1.35), (590, 275, 2.4), without_ivy(lit, (539, 233, 578, 295), (646, 324, 688, 391)),
          *(become(dark, {STRIKE + 0.3 * turn: 0, STRIKE + 0.3 * turn + 0.15: 1}, at, radius)
            for turn, (at, radius) in enumerate(WINDOWS.items(), 1)),
          glow(TOWER, 60, 0.2, flicker=0.8), mist(430, 620, 0.25), lightning(STRIKE),
          act("twin-asks", (556, 332), 84, moments={0: 0, 4.4: 0, 5.3: 0.9, 9: 1.4}, seen="shadow",
              opacity={STRIKE: 0, STRIKE + 0.1: 0.95}, within=TOWER_PANE))
film.rain()
film.sound(STRIKE + 0.1, "thunder_near", FAR, 2)
film.say(3.4, "FILM_OPENING_ONE", 1)
film.sound(5, "note_a 0.1 note_f", HALL, -7)
film.write()

room = view("Intro_room")
PANES = (404, 92, 572, 336)

film = Film("Main_Intro_Full_Part2", "Intro")
film.air("air_rain_inside")
film.air("air_clocks", seconds=11, gain_db=-2)
film.music("ten_past_three", seconds=12.5, skip=4)

film.shot(6, still("Intro_room_map"), (300, 180, 2.15), (345, 190, 2), glow(room.at("zone_map"), 200, 0.3, MOONLIGHT),
          rain(60, within=PANES), dust())
film.say(0.8, "FILM_OPENING_ASKING", 0.8)

film.shot(5.5, still("Intro_room_clock"), (600, 345, 2.15), (530, 360, 2), lightning(2.6, strength=0.6),
          rain(60, within=PANES), dust())
film.say(0.8, "FILM_OPENING_CLOCK")
film.sound(3.4, "thunder_far", FAR, -6)

# The shadows of two small shoes stop behind the door. After the knocks, they disappear.
KNOCK, SILL = 2.9, (1002, 562)
sole = Picture.painted(oval(13, 8), (0.02, 0.02, 0.03), 0.97).blurred(1.2)
cast = Picture.painted(polygon([(-6, 0), (6, 0), (13, 30), (-13, 30)]), (0.02, 0.02, 0.03), 0.6).blurred(4)
shoes_opacity = {KNOCK - 1.6: 0, KNOCK - 1.4: 1, KNOCK + 1: 1, KNOCK + 1.25: 0}
shoes = [show(shadow, {KNOCK - 1.6: (SILL[0] + 62 + aside, SILL[1]), KNOCK - 0.6: (SILL[0] + aside, SILL[1])},
              shoes_opacity)
         for aside in (-10, 10) for shadow in (sole, cast)]
spill = [glow((SILL[0] + aside, SILL[1] + 25), 48, 1.1, flicker=0.2) for aside in (-34, 0, 34)]
film.shot(7.5, still("Intro_room_sill"), (950, 490, 2), (1000, 540, 3.1), *spill, *shoes, dust(),
          shake(KNOCK, KNOCK + 0.23, KNOCK + 0.46, pixels=3))
film.sound(KNOCK, "knock", HALL, 3, 0.4)
film.sound(KNOCK + 0.6, "dread", HALL, -8)
film.say(3.8, "FILM_OPENING_KNOCK", 0.6)
film.write()
