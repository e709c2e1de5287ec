"""The film in which the shadows of the twins climb up to the tree house."""
from cinema import *

DOORWAY, BARK = (735, 100, 793, 262), (740, 200, 900, 600)

film = Film("Main_Mothers_Treehouse_Run", "Mothers")
film.air("air_wind")
film.shot(5, still("Mothers_Yard_ladder"), (735, 420, 1.9), (750, 412, 1.95), mist(430, 600, 0.18),
          glow((800, 400), 190, 0.7, flicker=0.6),
          *(go("twin-climbs", {at: (790, 660), at + 5: (800, 270)}, 125, far={at: 0, at + 5: 3}, seen="shadow",
               opacity=0.75, flicker=1, within=BARK) for at in (-1.4, 0.6)))
film.sound(0.3, "child_running", OUTSIDE, -6)
film.sound(2.3, "rope", OUTSIDE, -3)
film.say(0.8, "FILM_MOTHERS_LADDER")
film.shot(5, still("Mothers_Yard_hideout"), (768, 184, 5.8), (768, 184, 5.9), blur_background(1.5),
          act("twin-hides-behind", (749.5, 263), 126, seen="ghost", bright=0.8, within=DOORWAY),
          act("twin-hushes", {0.5: (812, 170), 1.5: (785, 168)}, 27, start=0.6, seen="ghost", bright=0.8,
              within=DOORWAY),
          dust(30, AMBER))
film.sound(0.6, "wood_creak", OUTSIDE, -5)
film.sound(1.8, "hush", OUTSIDE, -3)
film.say(1.4, "FILM_MOTHERS_HIDING")
film.write()
