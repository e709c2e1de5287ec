"""Who climbs the ladder first."""
from cinema import *

LADDER, ORCHARD, DOORWAY = (748, 540), (350, 200, 900, 600), (730, 138, 796, 254)

film = Film("Main_Mothers_Treehouse_Run", "Mothers")
film.air("air_wind")
film.shot(5, still("Mothers_Yard_ladder"), (670, 425, 1.8), (700, 415, 1.8), mist(430, 600, 0.18),
          figure({0: (470, 545), 2.2: LADDER}, 112, {0.2: 0, 0.9: 0.95, 1.8: 0.95, 2.4: 0}, pale=True, within=ORCHARD),
          figure({0.6: (420, 548), 3.2: LADDER}, 112, {0.8: 0, 1.5: 0.75, 2.8: 0.75, 3.4: 0}, pale=True,
                 within=ORCHARD))
film.sound(0.3, "child_running", OUTSIDE, -6)
film.sound(2.3, "rope", OUTSIDE, -3)
film.say(0.8, "FILM_MOTHERS_LADDER")
film.shot(5, still("Mothers_Yard_doorway"), (790, 200, 2.1), (790, 195, 2.2), dust(30, AMBER),
          *(figure((x, 262), 104, {0.5: 0, 1.4: 0.85, leaves: 0.85, leaves + 0.8: 0}, within=DOORWAY)
            for x, leaves in ((752, 2.8), (780, 3.9))))
film.sound(0.6, "wood_creak", OUTSIDE, -5)
film.sound(1.8, "hush", OUTSIDE, -3)
film.say(1.4, "FILM_MOTHERS_HIDING")
film.write()
