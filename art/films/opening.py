"""The two films before the game: what happened twenty years ago, and the night on which it goes on."""
from cinema import *

WINDOW = (340, 60)
lodge = picture("img/menu/lodge.jpg")
outside = Plate(lodge, picture("img/menu/sky.jpg", WINDOW), picture("img/menu/house.jpg", WINDOW), horizon=719)
lit, dark = (Plate(picture(f"img/loading/{name}.jpg"), horizon=470) for name in ("house", "dark"))
TOWER, TOWER_PANE = (560, 265), (540, 234, 578, 295)
WINDOWS = {(790, 500): 260, (668, 358): 70, (748, 246): 60}

film = Film("Main_Intro_Full_Part1", "Intro", fade_in=1.5, dim=True)
film.air("air_rain_inside", seconds=7)
film.music("two_of_everything", seconds=17, louder=2)

film.shot(7.5, outside, (760, 450, 1.4), (770, 385, 1.55), rain(),
          in_front(lodge, flame((417, 508), 30), nearness=0.7), dust(30, AMBER))
film.say(1.2, "FILM_OPENING_LODGE")

twins = figure({2: (921, 626), 8: (951, 668)}, {2: 70, 8: 88}, {0.8: 0, 2.2: 0.7, 5.6: 0.8, 7.2: 0}, "twins", pale=True)
headlamps = glow({3: (1300, 700), 6: (960, 640), 8: (600, 680)}, 330, {3: 0, 5.5: 1, 6.5: 1, 8: 0}, (1, 0.85, 0.6))
film.shot(8, lit, (780, 510, 1.45), (880, 570, 1.9), headlamps, twins, mist(470, 640, 0.25))
film.rain()
film.air("air_rain")
film.say(1, "FILM_OPENING_TAKEN")
film.sound(2.4, "footsteps_gravel", OUTSIDE, -12)
film.sound(3.4, "car", OUTSIDE, -4, 0.3)

STRIKE = 2.6
film.shot(8.5, lit, (690, 370, 1.35), (610, 290, 2), figure((554, 340), 94, {3.8: 0, 5: 0.95}, within=TOWER_PANE),
          *(become(dark, {STRIKE + 0.3 * turn: 0, STRIKE + 0.3 * turn + 0.15: 1}, at, radius)
            for turn, (at, radius) in enumerate(WINDOWS.items(), 1)),
          glow(TOWER, 60, 0.2, flicker=0.8), mist(430, 620, 0.25), lightning(STRIKE))
film.rain()
film.sound(STRIKE + 0.1, "thunder_near", FAR, 2)
film.say(3.4, "FILM_OPENING_ONE", 1)
film.sound(5, "note_a 0.1 note_f", HALL, -7)
film.write()

room = view("Intro_room")
PANES = (404, 92, 572, 336)

film = Film("Main_Intro_Full_Part2", "Intro", dim=True)
film.air("air_rain_inside")
film.air("air_clocks", seconds=11, louder=-2)
film.music("ten_past_three", seconds=12.5, skip=4)

film.shot(6, still("Intro_room_map"), (300, 180, 2.15), (345, 190, 2), glow(room.at("zone_map"), 200, 0.3, MOONLIGHT),
          rain(60, within=PANES), dust())
film.say(0.8, "FILM_OPENING_ASKING", 0.8)

film.shot(5.5, still("Intro_room_clock"), (600, 345, 2.15), (530, 360, 2), lightning(2.6, strength=0.6),
          rain(60, within=PANES), dust())
film.say(0.8, "FILM_OPENING_CLOCK")
film.sound(3.4, "thunder_far", FAR, -6)

KNOCK = 2.4
film.shot(7.5, room, (800, 400, 1.35), (940, 430, 1.6), glow((1020, 562), 170, {1: 0, 2: 0.6}, flicker=0.4),
          rain(70, within=PANES), dust(), shake(KNOCK, KNOCK + 0.23, KNOCK + 0.46, pixels=3))
film.sound(0.1, "footsteps_gravel", FAR, -17, -0.4)
film.sound(KNOCK, "knock", HALL, 3, 0.4)
film.sound(KNOCK + 0.6, "dread", HALL, -8)
film.say(3.4, "FILM_OPENING_KNOCK", 0.6)
film.write()
