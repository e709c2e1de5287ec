"""The films of the bathroom, the twins' room and the cellar, and the one that leads on to the old house."""
from cinema import *

BATH, TAP, MIRROR = map(view("Sisters_bathroom").at, ("zone_bath", "zone_pipe", "zone_look_mirror"))
GLASS = (MIRROR[0] - 47, MIRROR[1] - 45, MIRROR[0] + 51, MIRROR[1] + 87)
FALL = 1.6

film = Film("Main_Sisters_Thrill4", "Sisters", fade_in=0.4)
film.air("air_bathroom")
before, after = still("Sisters_bathroom_bath"), still("Sisters_bathroom_bath", "fitted")
film.shot(5, before, (BATH[0] + 30, BATH[1] - 90, 1.85), (BATH[0], BATH[1] - 80, 1.75),
          become(after, 1, (TAP[0] - 30, TAP[1]), 75), become(after, {0: 0, 1.5: 0.1, 3.5: 1}, BATH, 350), dust())
film.sound(0.2, "valve water_tap", TILES)
film.sound(2, "bubbles", TILES, -6)
film.say(1, "FILM_SISTERS_WATER")
# The frame ends before the nurse's note, which may have been taken by now.
before, after = still("Sisters_bathroom_mirror"), still("Sisters_bathroom_mirror", "fitted")
film.shot(6, before, (MIRROR[0] - 170, MIRROR[1] + 20, 2.45), (MIRROR[0] - 150, MIRROR[1] + 5, 2.65),
          become(after, {FALL: 0, FALL + 0.25: 1}),
          figure((MIRROR[0] + 2, MIRROR[1] + 300), 325, {FALL + 0.2: 0, FALL + 0.5: 0.55, 3.8: 0.55, 4.8: 0}, pale=True,
                 within=GLASS, oval=True), shake(FALL + 0.3, pixels=4), dust())
film.sound(FALL, "cloth+fright-3", TILES)
film.sound(3.8, "breath", TILES, -8)
film.say(2.6, "FILM_SISTERS_MIRROR")
film.write()

night = view("Sisters_night")

film = Film("Main_Sisters_Bedroom", "Sisters")
film.air("air_rain_inside")
film.music("two_of_everything", seconds=10)
film.shot(3.6, still("Sisters_night_holly"), (330, 440, 1.95), (345, 450, 2), dust(40, AMBER))
film.sound(0, "door_open")
film.say(1.2, "FILM_SISTERS_BEDS", 0.8)
film.shot(3.6, still("Sisters_night_heather"), (935, 450, 2), (950, 440, 1.95), dust(40, AMBER))
twins = [figure((x, 596), 235, {1: 0, 2: 0.65, 3.6: 0.65, 3.9: 0}, pale=True, within=ANYWHERE)
         for x in (445, 835)]
film.shot(6, night, (640, 430, 1.35), (640, 400, 1.2), glow(night.at("zone_look_light"), 260, 0.25, flicker=0.6),
          *twins, lightning(3.7, strength=0.7), dust(40, AMBER))
film.say(0.8, "FILM_SISTERS_STARS", 0.6)
film.sound(1.6, "whispers", ROOM, -10)
film.sound(3.9, "thunder_far", FAR, -3)
film.write()

dark = view("Sisters_basement")
DUMMY = dark.at("zone_dummy")

film = Film("Main_Sisters_Basement", "Sisters", fade_in=1.5)
film.air("air_cellar")
film.shot(5.5, dark, (470, 240, 1.45), (490, 370, 1.45), brightness({0: 0.8, 3: 1.5}), dust())
film.sound(0.2, "stairs", CELLAR, -2)
film.say(1, "FILM_SISTERS_STEPS")
film.shot(5.5, still("Sisters_basement_dummy"), (DUMMY[0] - 110, 360, 1.5), (DUMMY[0] - 30, 330, 1.8),
          mist(470, 650, 0.2), brightness(1.3), dust())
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
film.shot(12.2, lit, (DUMMY[0] - 60, 380, 1.45), (690, 400, 1.25),
          figure((DUMMY[0] - 110, 620), 290, {1.2: 0, 3: 0.6, POP: 0.6, POP + 0.1: 0}, pale=True,
                 within=ANYWHERE),
          glow((640, 560), 420, {8.6: 0, 8.9: 1.6}, flicker=0.3),
          brightness({POP - 0.5: 1, POP - 0.4: 0.5, POP - 0.2: 1.15, POP: 1.3, POP + 0.1: 0.1, 8.6: 0.1, 9: 0.55}))
film.say(0.6, "FILM_SISTERS_MADE")
film.sound(POP, "bulb_pop 0.5 child_running-8", CELLAR)
film.say(POP + 1.5, "FILM_SISTERS_LIGHTER")
film.sound(8.4, "lighter", CELLAR)
film.write()

house, hill = Plate(picture("img/loading/dark.jpg"), horizon=470), still("Sisters_hill")

film = Film("Main_Sisters-Mothers", "Mothers", fade_in=1.2)
film.air("air_wind")
film.music("the_house_on_the_hill", seconds=10.5)
film.shot(5, house, (700, 380, 1.3), (660, 330, 1.15), mist(450, 640, 0.25), brightness(1.45))
film.sound(0.3, "door_close", FAR, -4)
film.say(1, "FILM_SISTERS_RAIN")
film.shot(7, hill, (680, 420, 1.4), (670, 320, 1.3), glow((640, 270), 60, 0.2, flicker=0.8),
          figure({1: (770, 520), 7: (625, 412)}, {1: 84, 7: 44}, {1: 0, 2: 0.95, 5.4: 0.95, 6.8: 0}, pale=True,
                 within=ANYWHERE), mist(380, 560, 0.2))
film.sound(0, "footsteps_gravel", OUTSIDE, -8)
film.sound(4, "owl", FAR, -8)
film.say(1, "FILM_SISTERS_HILL")
film.write()
