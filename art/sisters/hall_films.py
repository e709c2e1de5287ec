"""The films of the ground floor: the feet on the stairs, and the doctor's message."""
from cinema import *

dark, lit = still("Sisters_stairs_lamp"), still("Sisters_stairs_lamp", "light")
FOOT, TOP = (500, 456), (860, 196)

# Portrait and antlers stay out of sight: the one may have been scraped by now, and the other have lost their key.
film = Film("Main_Sisters_Thrill1", "Sisters")
film.air("air_house")
film.shot(4.5, dark, (745, 150, 2.05), (752, 150, 2.15), become(lit, {0.5: 0, 0.6: 0.7, 0.75: 0.2, 0.9: 1}), dust())
film.sound(0.4, "bulb_screw", HALL, -10)
film.say(1.3, "FILM_SISTERS_STEPS_LIGHT")

RUN = 0.7
film.shot(6.5, lit, (745, 300, 2.05), (755, 150, 2.05),
          figure({RUN: FOOT, RUN + 3: TOP}, {RUN: 190, RUN + 3: 150},
                 {RUN: 0, RUN + 0.3: 0.85, RUN + 2.6: 0.85, RUN + 3.2: 0}, pale=True,
                 beside={RUN: (523, 417), RUN + 3: (868, 168)}),
          brightness({RUN: 1, RUN + 0.1: 0.55, RUN + 0.25: 0.95, RUN + 0.4: 0.65, RUN + 0.7: 1}), dust(), dissolve=0.6)
film.sound(RUN - 0.2, "child_running+fright-8", HALL, 2, 0.2)
film.say(RUN + 0.3, "FILM_SISTERS_STEPS_RUN")

film.shot(5.5, still("Sisters_stairs_foot"), (430, 490, 1.85), (440, 485, 2), dust())
film.sound(0.8, "door_close", FAR, -6, 0.5)
film.say(1, "FILM_SISTERS_STEPS_AFTER")
film.write()

machine = still("Sisters_message_zoom_machine")
passage = view("Sisters_corridor_02", "bg_power")
DOOR, LAMP = passage.at("zone_kitchen_door"), view("Sisters_message_zoom").at("bg_live")

film = Film("Main_Answering_maschine", "Sisters")
film.air("air_rain_inside", louder=-4)
film.shot(11.5, machine, (640, 345, 1.65), (590, 375, 1.92),
          glow(LAMP, 90, 0.4, (1, 0.3, 0.2), flicker=0.9), dust(30, AMBER))
film.sound(0.2, "tape beep_yes-8", NEAR)
film.sound(1.8, "static-10+whispers-4", NEAR)
film.say(1.4, "FILM_SISTERS_MESSAGE_READY")
film.sound(5, "static-10+whispers-4", NEAR)
film.say(5, "FILM_SISTERS_MESSAGE_TIME")

film.shot(8.5, passage, (DOOR[0], 370, 1.35), (DOOR[0], DOOR[1] + 50, 1.65),
          figure((DOOR[0] - 28, DOOR[1] + 200), 240, {1: 0, 2: 0.8, 4.4: 0.8, 5: 0}, pale=True, within=ANYWHERE),
          figure((DOOR[0], DOOR[1] + 200), 240, {4.2: 0, 4.8: 0.8, 6.5: 0.8, 7.5: 0}, "twins", pale=True,
                 within=ANYWHERE),
          brightness({0: 1, 1: 0.6, 1.2: 0.95, 1.4: 0.8}), dust())
film.sound(1.3, "whisper_count", ROOM)
film.say(1.2, "FILM_SISTERS_MESSAGE_ONE")
film.sound(4.6, "whisper_count-6+ghost-8", FAR)
film.say(4.4, "FILM_SISTERS_MESSAGE_TWO")
film.sound(7.3, "button", NEAR)
film.write()
