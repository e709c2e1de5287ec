"""The films of the bathroom, the twins' room and the cellar, and the film that leads on to the old house."""
from math import pi, sin

from cinema import *
from flat.picture import Picture, nothing
from flat.shapes import disc, joined, oval, polygon

BATH, TAP = map(view("Sisters_bathroom").at, ("zone_bath", "zone_pipe"))
GLASS, PALM = (458, 134, 556, 268), (533, 225)
FALL = 1.6


def print_of_hand(tall):
    """The print of a left hand on the other side of a pane. It is about `tall` pixels high."""
    def pad(x, y, long, wide, lean):
        end = 0.8 * wide
        finger = polygon([(-wide, 0), (wide, 0), (end, -long), (-end, -long)]) | disc(end, 0, -long)
        return finger.turned(lean).moved(x, y)

    palm = disc(16, 3, 8) | disc(13, 8, 4) | disc(11, -3, -6) | disc(11, 10, -5)
    fingers = [pad(-11, -12, 32, 3.5, -2), pad(0, -13, 38, 3.5, 1), pad(11, -12, 34, 3.5, 4), pad(18, -9, 23, 3, 11)]
    prints = joined([palm, *fingers, pad(-13, 10, 26, 5, -47)]).scaled(tall / 90)
    return Picture.painted(prints, (0.75, 0.85, 0.95)).blurred(tall / 50)


def running_water():
    """Water from a tap, drawn four times as large as the film shows it."""
    falls = polygon([(-7, 0), (7, 0), (5, 120), (-5, 120)]) | oval(52, 11, 0, 121)
    return Picture.painted(falls, (0.66, 0.78, 0.82)).blurred(2)


def cloth(plate):
    """The cloth as it falls from the mirror, cut out of the picture in which it still hangs. The upper edge of the
    cutout sags, so that the hook stays on the wall."""
    sags = [(376 + 530 * part, 106 + 30 * part + 110 * sin(pi * part) ** 0.7 + 9 * sin(17 * part))
            for part in (number / 20 for number in range(21))]
    outline = polygon([*sags, (893, 262), (845, 592), (808, 606), (749, 579), (692, 594), (620, 563), (502, 573),
                       (458, 549), (386, 564), (351, 536), (325, 540), (364, 187)])
    hangs = plate.picture.faded(outline.mask((0, 0), 1280, 720))
    return hangs.scaled(1 / plate.pixels_per_point).moved(*plate.first)


film = Film("Main_Sisters_Thrill4", "Sisters", fade_in=0.4)
film.air("air_bathroom")
before, after = still("Sisters_bathroom_bath"), still("Sisters_bathroom_bath", "fitted")
film.shot(5, before, (BATH[0] + 30, BATH[1] - 90, 1.85), (BATH[0], BATH[1] - 80, 1.75),
          become(after, 1, (TAP[0] - 30, TAP[1]), 75), become(after, {0: 0, 1.5: 0.1, 3.5: 1}, BATH, 350),
          show(running_water(), (1071, 443), {1.5: 0, 1.7: 0.6, 3: 0.6, 3.6: 0}, 0.25), dust())
film.sound(0.2, "valve water_tap", TILES)
film.sound(2, "bubbles", TILES, -6)
film.say(1, "FILM_SISTERS_WATER")
# Keep the nurse's note out of the picture: the player may have taken it by now.
before, after = still("Sisters_bathroom_mirror"), still("Sisters_bathroom_mirror", "fitted")
film.shot(6, before, (495, 200, 5.5), (495, 201, 5.6), become(after, {FALL: 0, FALL + 0.12: 1}),
          show(print_of_hand(26), PALM, {4.2: 0, 4.6: 0.45, 4.9: 0.4, 5.6: 0}),
          act("twin-seeks-in-glass", (505, 190), 40, start=FALL + 0.4, seen="ghost",
              opacity={FALL: 0, FALL + 0.15: 1, 4.3: 1, 4.8: 0}, bright=0.75, within=GLASS, oval=True),
          in_front(cloth(before), at={FALL - 0.01: (0, -400), FALL: (0, 0), FALL + 0.9: (-25, 420)}, nearness=0.5),
          shake(FALL + 0.3, pixels=4), dust())
film.sound(FALL, "cloth+fright-3", TILES)
film.sound(4.6, "breath", TILES, -8)
film.say(2.6, "FILM_SISTERS_MIRROR")
film.write()

night = view("Sisters_night")
HOLLYS, HEATHERS = (345, 644), (935, 644)  # where the twins sit on their beds
GONE = {3.75: 1, 3.9: 0}

film = Film("Main_Sisters_Bedroom", "Sisters")
film.air("air_rain_inside")
film.music("two_of_everything", seconds=10)
film.shot(3.6, still("Sisters_night_holly"), (372, 364, 2.6), (374, 363, 2.63), blur_background(1.2),
          act("twin-waits-on-bed", HOLLYS, 335, start=1.7, seen="ghost", bright=1.1, unhidden=True),
          dust(40, AMBER))
film.sound(0, "door_open")
film.say(1.2, "FILM_SISTERS_BEDS", 0.8)
film.shot(3.6, still("Sisters_night_heather"), (908, 364, 2.6), (906, 363, 2.63), blur_background(1.2),
          act("twin-hides-on-bed", HEATHERS, 335, start=1.4, seen="ghost", mirrored=True, unhidden=True),
          dust(40, AMBER))
# Now it is the other twin's turn to cover her eyes.
film.shot(6, night, (640, 440, 1.25), (640, 436, 1.22), glow(night.at("zone_look_light"), 260, 0.25, flicker=0.6),
          act("twin-hides-on-bed", HOLLYS, 335, moments={1: 0.9, 1.9: 0}, seen="ghost", opacity=GONE, unhidden=True),
          act("twin-waits-on-bed", HEATHERS, 335, moments={0: 1.3}, seen="ghost", opacity=GONE, mirrored=True,
              unhidden=True),
          lightning(3.7, strength=0.7), dust(40, AMBER))
film.say(0.8, "FILM_SISTERS_STARS", 0.6)
film.sound(1.6, "whispers", ROOM, -10)
film.sound(3.9, "thunder_far", FAR, -3)
film.write()

dark = view("Sisters_basement")
DUMMY = (882, 654)

film = Film("Main_Sisters_Basement", "Sisters", fade_in=1.5)
film.air("air_cellar")
film.shot(5.5, dark, (560, 250, 1.25), (580, 375, 1.25), brightness({0: 0.8, 3: 1.5}), dust())
film.sound(0.2, "stairs", CELLAR, -2)
film.say(1, "FILM_SISTERS_STEPS")
film.shot(5.5, still("Sisters_basement_dummy"), (818, 440, 2.7), (820, 452, 3.0),
          mist(470, 650, 0.2),
          act("twin-takes-skirt", DUMMY, 343, moments={2: 0, 2.8: 0.8, 3.6: 1.6, 4.1: 2.15}, seen="solid ghost",
              bright=0.85, unhidden=True),
          brightness(1.3), dust())
film.sound(1.4, "whisper_count", CELLAR, -5, 0.4)
film.sound(2.4, "dread", CELLAR, -7)
film.say(1.8, "FILM_SISTERS_FOURTEEN", 0.6)
film.write()

near = still("Sisters_dummy")
lit = view("Sisters_basement", "bg_light", "bg_bandage_cut", without=["lockeditem_sisters_scissors", "bg_mothers_note"])
POP = 5.4

film = Film("Main_Sisters_Mummy", "Sisters")
film.air("air_cellar")
film.music("put_away", seconds=10.5)
film.shot(5.5, near, (640, 515, 1.6), (640, 455, 1.25), dust(40, AMBER))
film.say(0.8, "FILM_SISTERS_BRACELET", 1)
# The twin at four ages: (age, start, end). While one age dissolves into the next, she grows to her next height.
GROWING = (10, -1, 1.7), (13, 1.7, 2.8), (16, 2.8, 3.9), (19, 3.9, POP - 0.2)
GROWS = {1.7: 343, 2.3: 390, 2.8: 390, 3.4: 421, 3.9: 421, 4.5: 448}
film.shot(8.2, lit, (826, 386, 1.45), (824, 386, 1.43),
          *(act(f"twin-leans-at-{age}", (805, 656), GROWS, seen="ghost",
                opacity={start: 0, start + 0.6: 1, end + 0.2: 1, end + 0.8: 0}, unhidden=True)
            for age, start, end in GROWING),
          brightness({POP - 0.5: 1, POP - 0.4: 0.5, POP - 0.2: 1.15, POP: 1.3, POP + 0.1: 0.1, 7: 0.1, 8: 0}))
film.say(0.6, "FILM_SISTERS_MADE")
film.sound(POP - 0.25, "bulb_pop 0.5 child_running-8", CELLAR)  # the bulb hums for 0.25 seconds before it bursts
film.say(POP + 1.5, "FILM_SISTERS_LIGHTER")

# The twin has just put the lighter into the player's hand.
FLAME, BURNS = (966, 406), {0.4: 0, 0.6: 1}
film.shot(4, lit, (822, 400, 1.42), (821, 400, 1.43), gloom(FLAME, 460, 0.96),
          glow(FLAME, 430, {0.4: 0, 0.6: 1.1}, flicker=0.3),
          act("twin-draws-hand-back", {1.1: (1430, -10), 3.3: (1800, 25)}, 230, start=1.1, seen="solid ghost",
              bright=1.5),
          act("hand-takes-lighter", (1442, 364), 270, start=1.2, bright=0.82, lit_at=(1020, 470)),
          in_front(nothing(), flame(FLAME, 20), nearness=0.5), brightness(BURNS), dissolve=0)
film.sound(0.2, "lighter", CELLAR)
film.write()

house, hill = Plate(picture("img/loading/dark.jpg"), horizon=470), still("Sisters_hill")

film = Film("Main_Sisters-Mothers", "Mothers", fade_in=1.2)
film.air("air_wind")
film.music("the_house_on_the_hill", seconds=10.5)
film.shot(5, house, (700, 380, 1.3), (660, 330, 1.15), mist(450, 640, 0.25), brightness(1.45))
film.sound(0.3, "door_close", FAR, -4)
film.say(1, "FILM_SISTERS_RAIN")
STOPS, GOES = 2.6, 5.2
PATH = {0: (822, 604), STOPS: (806, 540), GOES: (806, 540), 7: (765, 492)}
TALL = {0: 178, STOPS: 142, GOES: 142, 7: 119}
film.shot(7, hill, (745, 438, 1.65), (742, 434, 1.62), glow((640, 270), 60, 0.2, flicker=0.8),
          go("twin-walks-uphill", PATH, TALL, far={0: -1.4, STOPS: 0, GOES: 0, 7: 1}, seen="solid ghost",
             opacity={STOPS - 0.01: 1, STOPS: 0, GOES - 0.01: 0, GOES: 1}, bright=1.5, unhidden=True),
          # The pictures of this action show her a little lower than those of the walk, so put her higher.
          act("twin-looks-round", (806, 538.7), 142, seen="solid ghost",
              moments={STOPS: 0, STOPS + 0.7: 0.7, GOES - 0.6: 2.2, GOES: 2.8},
              opacity={STOPS - 0.01: 0, STOPS: 1, GOES - 0.01: 1, GOES: 0}, bright=1.5, unhidden=True),
          mist(380, 560, 0.2))
film.sound(0, "footsteps_gravel", OUTSIDE, -8)
film.sound(4, "owl", FAR, -8)
film.sound(GOES + 0.1, "footsteps_gravel", OUTSIDE, -10)
film.say(1, "FILM_SISTERS_HILL")
film.write()
