"""The way into the old house, and what the fire wakes there."""
from cinema import *

NEEDS = ["mothers/front", "mothers/hall"]
SOURCES = ["made/mothers/front.json", "made/mothers/hall.json"]

shut = view("Mothers_House_Front", "bg_lantern_lit")
ajar = view("Mothers_House_Front", "bg_lantern_lit", "bg_door_open")
cold, warm = view("Mothers_Hall"), view("Mothers_Hall", "bg_fire")
x, y = shut.at("zone_look_window")

film = Film("Main_Mothers_Entrance", "Mothers")
film.air("air_wind", seconds=6)
film.music("the_house_on_the_hill")
film.shot(6, shut, (x, y, 2.2), (*shut.at("zone_door"), 2.0), become(ajar, {3.2: 0, 4.6: 1}),
          figure((x, y + 62), 92, {0.4: 0.9, 2.2: 0.9, 3: 0}, "woman", within=(x - 26, y - 40, x + 26, y + 40)),
          mist(470, 620, 0.2))
film.say(0.6, 4.4, "FILM_MOTHERS_ENTRANCE")
film.sound(3.1, "heavy_door", HALL, -3)
film.shot(5.5, cold, (900, 300, 1.6), (*cold.at("zone_hearth"), 1.5), dust())
film.air("air_house")
film.sound(0.3, "footsteps_stone", HALL, -8)
film.say(0.8, 4.8, "FILM_MOTHERS_EXPECTED")
film.write()

HEARTH = x, y = warm.at("zone_hearth")
firelight = glow(HEARTH, 260, 0.35, flicker=1)
film = Film("Main_Mothers_Livingroom_Run", "Mothers")
film.air("air_fire")
film.shot(4.5, warm, (x, y, 2.1), (x + 130, y, 1.6), firelight,
          *(figure((x + aside, y + 118), 190, {1: 0, 2.4: 0.8}) for aside in (70, 135)), dust(30, AMBER))
film.say(1, 4, "FILM_MOTHERS_SHADOWS")
film.sound(1, "whispers", HALL, -9)
film.shot(5.5, warm, (620, 370, 1.35), (880, 300, 1.6), firelight,
          figure({0: (x + 135, y + 118), 1.6: (790, 540), 3.6: (1080, 300)}, 190, {2.8: 0.8, 3.7: 0}),
          figure({0: (x + 70, y + 118), 1.5: (700, 530)}, 190, {2.4: 0.8, 4.8: 0}), dust())
film.sound(0.1, "child_running", HALL, -4)
film.sound(1.7, "stairs", HALL, -4, 0.5)
film.sound(3.9, "door_slam", FAR, -6, 0.6)
film.say(1.8, 5, "FILM_MOTHERS_STAIRS")
film.write()
