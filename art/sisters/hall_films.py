"""Two films on the ground floor: the footsteps on the stairs, and the doctor's message."""
from math import pi, sin

from cinema import *
from flat.picture import Picture
from flat.shapes import oval

dark, lit = still("Sisters_stairs_lamp"), still("Sisters_stairs_lamp", "light")

# Keep the portrait and the antlers out of the picture. By now, the player may have scraped the portrait, or taken the
# key from the antlers.
film = Film("Main_Sisters_Thrill1", "Sisters")
film.air("air_house")
film.shot(4.5, dark, (745, 150, 2.05), (752, 150, 2.15), become(lit, {0.5: 0, 0.6: 0.7, 0.75: 0.2, 0.9: 1}), dust())
film.sound(0.4, "bulb_screw", HALL, -10)
film.say(1.3, "FILM_SISTERS_STEPS_LIGHT")

RUN = 0.5
film.shot(4, lit, (745, 312, 2), (748, 152, 2),
          go("twin-runs-upstairs", {-0.3: (324, 582), 4.9: (810, 231)}, 215, far={-0.3: -0.35, 4.9: 2.47},
             seen="ghost", bright=0.88, beside=(385, 507)),
          brightness({RUN: 1, RUN + 0.1: 0.55, RUN + 0.25: 0.95, RUN + 0.4: 0.65, RUN + 0.7: 1}), dust(), dissolve=0.6)
film.sound(RUN - 0.15, "child_upstairs+fright-8", HALL, 2, -0.1)
film.say(0.6, "FILM_SISTERS_STEPS_RUN")

# The girl looks past the camera for her sister, who always followed her. She stands behind the post, but in front of
# the fern.
AWAY = 1.6
away = {AWAY + step / 24: (640 + 1.2 * step ** 2, 318 - 7 * abs(sin(pi * step / 7.2))) for step in range(25)}
film.shot(3.1, still("Sisters_stairhead"), (735, 345, 1.18), (737, 345, 1.2), blur_background(3),
          act("twin-looks-back", away, 152, seen="ghost", bright=1.2, beside=(410, 660)), dust(), dissolve=0.3)

film.shot(4.8, still("Sisters_stairs_foot"), (430, 490, 1.9), (430, 489, 1.92), dust(), dissolve=0.6)
film.sound(0.6, "door_close", FAR, -6, 0.5)
film.say(0.5, "FILM_SISTERS_STEPS_AFTER")
film.write()

machine = still("Sisters_message_zoom_machine")
passage = view("Sisters_corridor_02", "bg_power")
LAMP = view("Sisters_message_zoom").at("bg_live")

film = Film("Main_Answering_maschine", "Sisters")
film.air("air_rain_inside", gain_db=-4)
film.shot(5.5, machine, (640, 345, 1.65), (615, 360, 1.78),
          glow(LAMP, 90, 0.4, (1, 0.3, 0.2), flicker=0.9), dust(30, AMBER))
film.sound(0.2, "tape beep_yes-8", NEAR)
film.sound(1.8, "static-10+whispers-4", NEAR)
film.say(1.4, "FILM_SISTERS_MESSAGE_READY")

# Mother listens to the message. At the words "whichever name", she looks up. Her hand throws a shadow on the table.
shadow = Picture.painted(oval(19, 5), (0.05, 0.03, 0.02), 0.6).blurred(3)
film.shot(7, passage, (810, 360, 2.18), (806, 360, 2.22), show(shadow, (846, 462)), blur_background(2.2),
          act("mother-listens", (752, 285), 72, start=0.9, bright=0.88), memory(), dust(30, AMBER))
film.sound(0.5, "static-10+whispers-4", NEAR)
film.say(0.5, "FILM_SISTERS_MESSAGE_TIME")

TWO, BUTTON = 4.5, 7.3
LAMPS = {TWO - 0.3: 1, TWO - 0.1: 0.3, TWO + 0.15: 0.95, TWO + 0.3: 0.6, TWO + 0.5: 1,
         BUTTON: 1, BUTTON + 0.04: 0.3, BUTTON + 0.3: 0.9}
film.shot(8.5, passage, (668, 345, 1.5), (668, 345, 1.55), blur_background({0: 2.2, TWO: 2.2, TWO + 0.4: 0.6}),
          act("twin-knocks", (680, 502), 218, moments={0: 0}, seen="ghost",
              opacity={TWO - 0.1: 0, TWO: 1, BUTTON: 1, BUTTON + 0.1: 0}),
          act("twin-counts", (420, 300), 118, start=TWO + 0.3, seen="ghost", opacity={BUTTON: 1, BUTTON + 0.1: 0},
              bright=0.78),
          brightness(LAMPS), dust())
film.sound(1.3, "whisper_one", ROOM)
film.say(1.2, "FILM_SISTERS_MESSAGE_ONE")
film.sound(4.6, "whisper_two-6+ghost-8", FAR)
film.say(4.4, "FILM_SISTERS_MESSAGE_TWO")
film.sound(BUTTON, "button", NEAR)
film.write()
