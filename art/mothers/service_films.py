"""What the knife remembers, and who walks the gallery once it is lit."""
from cinema import *

LIFT = (865, 310)

# Door, trapdoor and boxes stay out of sight or in the dark: any of them may have been opened by now.
film = Film("Main_Mothers_Knife_Run", "Mothers")
film.air("air_house")
film.shot(5.5, still("Mothers_knife"), (460, 455, 1.45), (490, 470, 1.55), shake(0.7), memory(0.7))
film.sound(0.65, "chop+spring-8", CELLAR)
film.sound(2.2, "footsteps_stone door_slam-5", FAR, -6, -0.4)
film.say(1, "FILM_MOTHERS_KNIFE")
film.shot(6, still("Mothers_Kitchen_lift"), (990, 235, 2.2), (990, 225, 2.2), glow(LIFT, 130, {1: 0, 1.4: 0.6, 5: 0.25}),
          gloom((985, 240), 275, 1), brightness(1.25),
          figure((1098, 480), 290, {1.6: 0, 2.6: 0.6, 4.6: 0.6, 5.6: 0}, "cook", pale=True, within=ANYWHERE),
          dust(30, AMBER))
for moment in (1, 1.7):
    film.sound(moment, "small_bell", CELLAR, -2, 0.3)
film.sound(3, "pulley", CELLAR, -9, 0.3)
film.say(1.6, "FILM_MOTHERS_BELL", 0.6)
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
film.say(1, "FILM_MOTHERS_CANDLES")
film.shot(7, lit, (640, 380, 1.38), (640, 365, 1.55),
          figure({0.4: (645, 640), 3: (645, 520)}, {0.4: 260, 3: 190}, {0.4: 0, 1.2: 0.7, 2.7: 0.7, 3: 0}, "twins",
                 pale=True),
          figure({2.6: (668, 520), 4.6: (775, 488)}, {2.6: 190, 4.6: 150}, {2.6: 0, 2.9: 0.7, 4.4: 0.7, 5: 0},
                 pale=True, looks=1),
          figure({2.6: (622, 520), 4.4: (528, 492)}, {2.6: 190, 4.4: 150}, {2.6: 0, 2.9: 0.7, 6: 0.7, 6.9: 0},
                 pale=True, looks=-1), dust(30, AMBER))
film.sound(0.6, "footsteps", HALL, -8)
film.sound(4.5, "door_locked 0.4 knock_twice-4", HALL, -4, -0.2)
film.say(2.4, "FILM_MOTHERS_DOORS")
film.write()
