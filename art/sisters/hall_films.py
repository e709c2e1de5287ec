"""The films of the ground floor: the feet on the stairs, and the doctor's message."""
from cinema import *

SOURCES = ["made/sisters/stairs.json", "made/sisters/corridor.json"]

dark = view("Sisters_stairs", without=["bg_key", "bg_overpaint"])
lit = view("Sisters_stairs", "bg_light", without=["bg_key", "bg_overpaint"])
FOOT, TOP = (385, 520), (880, 165)

# The portrait stays out of sight: it may have been scraped by now, or not.
film = Film("Main_Sisters_Thrill1", "Sisters")
film.air("air_house")
film.shot(4.5, dark, (860, 260, 1.55), (880, 200, 1.7), become(lit, {0.5: 0, 0.6: 0.7, 0.75: 0.2, 0.9: 1}), dust())
film.sound(0.4, "bulb_screw", HALL, -10)
film.say(1.3, 4, "FILM_SISTERS_STEPS_LIGHT")

RUN = 1.2
film.shot(5.5, lit, (790, 400, 1.8), (830, 250, 1.65),
          figure({RUN: FOOT, RUN + 3.4: TOP}, {RUN: 210, RUN + 3.4: 160},
                 {RUN: 0, RUN + 0.3: 1, RUN + 2.8: 0.9, RUN + 3.4: 0}, pale=True),
          brightness({RUN: 1, RUN + 0.1: 0.55, RUN + 0.25: 0.95, RUN + 0.4: 0.65, RUN + 0.7: 1}), dust(), dissolve=0.6)
film.sound(RUN - 0.2, "child_running+fright-8", HALL, 2, 0.2)
film.say(RUN + 0.6, 5.1, "FILM_SISTERS_STEPS_RUN")

film.shot(5, lit, (*lit.at("zone_look_bear"), 1.7), (*lit.at("zone_look_bear"), 2.2), dust())
film.sound(0.8, "door_close", FAR, -6, 0.5)
film.say(1.2, 4.2, "FILM_SISTERS_STEPS_AFTER")
film.write()

machine = view("Sisters_message_zoom", "bg_tape", "bg_live")
passage = view("Sisters_corridor_02", "bg_power")
CASSETTE, DOOR = machine.at("zone_well"), passage.at("zone_kitchen_door")

film = Film("Main_Answering_maschine", "Sisters")
film.air("air_rain_inside", louder=-4)
film.shot(10, machine, (640, 370, 1.7), (CASSETTE[0] + 60, CASSETTE[1] + 50, 2.1),
          glow(machine.at("bg_live"), 90, 0.4, (1, 0.3, 0.2), flicker=0.9), dust(30, AMBER))
film.sound(0.2, "tape beep_yes-8", NEAR)
film.sound(1.8, "static-10+whispers-4", NEAR)
film.say(1.6, 4.6, "FILM_SISTERS_MESSAGE_READY")
film.sound(5, "static-10+whispers-4", NEAR)
film.say(4.9, 9.2, "FILM_SISTERS_MESSAGE_TIME")

film.shot(8.5, passage, (660, 360, 1.1), (*DOOR, 1.9),
          figure((DOOR[0] - 40, DOOR[1] + 200), 240, {1: 0, 2: 1, 6.5: 1, 7.5: 0}, pale=True),
          figure((DOOR[0] + 40, DOOR[1] + 200), 240, {4.2: 0, 5.4: 0.6, 6.5: 0.6, 7.5: 0}, pale=True),
          brightness({0: 1, 1: 0.6, 1.2: 0.95, 1.4: 0.8}), dust())
film.sound(1.3, "whisper_count", ROOM)
film.say(1.2, 3.8, "FILM_SISTERS_MESSAGE_ONE")
film.sound(4.6, "whisper_count-6+ghost-8", FAR)
film.say(4.4, 7.2, "FILM_SISTERS_MESSAGE_TWO")
film.sound(7.3, "button", NEAR)
film.write()
