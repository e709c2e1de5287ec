"""The way into the old house, and what the fire wakes there."""
from cinema import *

ajar, wide = still("Mothers_House_Front_ajar"), still("Mothers_House_Front_ajar", "open")
hall = view("Mothers_Hall")
x, y = view("Mothers_House_Front").at("zone_look_window")

film = Film("Main_Mothers_Entrance", "Mothers")
film.air("air_wind", seconds=6)
film.music("the_house_on_the_hill")
film.shot(6, ajar, (x + 30, y + 70, 1.9), (x + 45, y + 88, 1.95), become(wide, {3.2: 0, 4.6: 1}),
          figure((x, y + 98), 124, {0.4: 0.9, 2.2: 0.9, 3: 0}, "woman", within=(x - 30, y - 44, x + 30, y + 49)),
          mist(470, 620, 0.2))
film.say(0.6, "FILM_MOTHERS_ENTRANCE", 0.6)
film.sound(3.1, "heavy_door", HALL, -3)
film.shot(5.5, hall, (600, 390, 1.45), (565, 400, 1.48), dust())
film.air("air_house")
film.sound(0.3, "footsteps_stone", HALL, -8)
film.say(0.8, "FILM_MOTHERS_EXPECTED")
film.write()

HEARTH = hall.at("zone_hearth")
STAYS, GOES = (705, 520), (765, 526)
firelight = glow(HEARTH, 260, 0.35, flicker=1)
# The figurine on the table and the closet's cord stay out of sight: they may be gone by now.
film = Film("Main_Mothers_Livingroom_Run", "Mothers")
film.air("air_fire")
film.shot(5.5, still("Mothers_Hall_hearth"), (605, 410, 1.95), (615, 405, 1.98), firelight,
          figure(STAYS, 190, {1: 0, 2.4: 0.95}),
          figure({3.8: GOES, 5.5: (860, 495)}, 190, {1: 0, 2.4: 0.95}, beside=(816, 373)), dust(30, AMBER))
film.say(1, "FILM_MOTHERS_SHADOWS")
film.sound(1, "whispers", HALL, -9)
film.sound(3.9, "child_running", HALL, -4)
film.shot(5, still("Mothers_Hall_stairs"), (930, 240, 1.95), (950, 220, 1.95), glow((985, 240), 290, 0.5, flicker=1),
          figure({0: (900, 450), 3.2: (1170, 195)}, 190, {2.6: 0.95, 3.4: 0}, beside=(1111, 196)), dust(), dissolve=0.6)
film.sound(0.6, "stairs", HALL, -4, 0.5)
film.sound(3.5, "door_slam", FAR, -6, 0.6)
film.say(1, "FILM_MOTHERS_STAIRS")
film.write()
