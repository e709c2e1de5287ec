"""The film that opens the chapter: the end of the road to Dusk Hollow."""
from cinema import *

road = view("Gate_start", "bg_headlamps", without=["bg_figurine_Mailman"])
X, Y = 296, 100  # pixels: the middle of the lit window in the tower
WINDOW = (271, 63, 320, 139.5)

film = Film("Main_Gate_Start1", "Gate", fade_in=1.2)
film.air("air_night")
film.music("wet_leaves", seconds=15.5)

film.shot(6.5, road, (440, 350, 1.5), (540, 350, 1.3), mist(380, 560, 0.25), depth=0.3)
film.sound(0, "car", OUTSIDE, -6, 0.4)
film.rain(3.5)
film.air("air_rain", seconds=3.5)
film.say(1, "FILM_GATE_ROAD")

film.shot(5, still("Gate_gate_notice"), (640, 400, 1.9), (560, 395, 1.9), mist(450, 620, 0.2), dust(), depth=0.3)
film.sound(1.2, "chain", OUTSIDE, -12)
film.say(1, "FILM_GATE_BOARDS")

# A dark figure lays a hand on the window, waits for an answer, and lowers the hand, as in the game's first film.
film.shot(6.5, still("Gate_gate_tower"), (380, 190, 1.75), (X, Y + 40, 2.15), glow((X, Y), 70, 0.2, flicker=0.8),
          act("twin-asks", (X - 3, Y + 84), 104, start=1.6, seen="shadow", within=WINDOW), depth=0.15)
film.say(2.4, "FILM_GATE_WINDOW", 1)
film.sound(2.2, "whisper_come", FAR, -9)
film.write()
