"""What the knife remembers, and who walks the gallery once it is lit."""
from cinema import *

SOURCES = ["made/mothers/kitchen.json", "made/mothers/gallery.json"]

kitchen = view("Mothers_Kitchen", without=["bg_knife", "bg_figurine_Cook"])
x, y = kitchen.at("zone_gomini_Weights_Zoom")
film = Film("Main_Mothers_Knife_Run", "Mothers")
film.air("air_house")
film.shot(5, still("Mothers_knife"), (680, 400, 1.1), (690, 440, 1.2), shake(0.7), memory(0.7))
film.sound(0.65, "chop+spring-8", CELLAR)
film.sound(2.2, "footsteps_stone door_slam-5", FAR, -6, -0.4)
film.say(1, 4.2, "FILM_MOTHERS_KNIFE")
film.shot(6, kitchen, (x - 90, y + 30, 1.6), (x - 60, y + 25, 1.7), glow((x - 60, y), 130, {1: 0, 1.4: 0.5, 5: 0.15}),
          figure((x - 165, y + 240), 290, {1.6: 0, 2.6: 0.9, 4.6: 0.9, 5.6: 0}, "woman", pale=True), dust(30, AMBER))
for moment in (1, 1.7):
    film.sound(moment, "small_bell", CELLAR, -2, 0.3)
film.sound(3, "pulley", CELLAR, -9, 0.3)
film.say(1.6, 5.4, "FILM_MOTHERS_BELL")
film.write()

dark, lit = view("Mothers_2nd_Floor"), view("Mothers_2nd_Floor", "bg_lit")
SCONCES = (240, 205), (335, 220), (935, 220), (1030, 205)
film = Film("Main_Mothers_Corridor_Run", "Mothers")
film.air("air_attic")
film.music("never_spoken_of", louder=-4)
film.shot(5.5, dark, (600, 330, 1.1), (640, 330, 1.15),
          *(become(lit, {0.3 + 0.7 * number: 0, 0.7 + 0.7 * number: 1}, at, 170) for number, at in enumerate(SCONCES)),
          become(lit, {3: 0, 4.2: 1}), dust())
for number, (x, _) in enumerate(SCONCES):
    film.sound(0.3 + 0.7 * number, "candle", HALL, -5, x / 640 - 1)
film.say(1, 4.4, "FILM_MOTHERS_CANDLES")
film.shot(7, lit, (640, 380, 1.38), (640, 365, 1.55),
          figure({0.4: (690, 640), 3: (700, 520), 4.6: (775, 488)}, {0.4: 260, 4.6: 150},
                 {0.4: 0, 1.2: 0.7, 4.4: 0.7, 5: 0},
                 pale=True),
          figure({0.4: (600, 640), 3: (590, 520), 4.4: (528, 492)}, {0.4: 260, 4.4: 150},
                 {0.4: 0, 1.2: 0.7, 6: 0.7, 6.9: 0},
                 pale=True), dust(30, AMBER))
film.sound(0.6, "footsteps", HALL, -8)
film.sound(4.5, "door_locked 0.4 knock_twice-4", HALL, -4, -0.2)
film.say(2.4, 6.5, "FILM_MOTHERS_DOORS")
film.write()
