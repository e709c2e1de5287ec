"""The chapter's films: the porter's round, the doctor's reel, what the deer was fed, and the way to the lodge."""
from cinema import *

TORCH = (1, 0.9, 0.65)

hall, cloister = view("Admissions_Entrance"), view("Admissions_Left_Corridor")
ARCH, DOORS = hall.at("zone_goto_Left_Corridor"), cloister.at("zone_ward_door")

film = Film("Main_Admissions_Security_Run", "Admissions")
film.air("air_ward")
film.music("the_night_porter", louder=-4)
film.shot(6, hall, (570, 380, 1.2), (500, 385, 1.3),
          figure({0.5: (720, 600), 3.8: (300, 605), 5.5: (225, 478)}, {0.5: 330, 3.8: 330, 5.5: 205},
                 {0.5: 0, 1.5: 0.8, 4.6: 0.8, 5.5: 0}, "man"),
          glow({0.5: (600, 560), 5.5: ARCH}, 110, {0.3: 0, 0.6: 1.1}, TORCH, flicker=0.1), dust())
film.sound(0.5, "keys+footsteps_stone footsteps_stone-4", HALL, -3, -0.3)
film.say(1.2, "FILM_ADMISSIONS_ROUND_STEPS")
film.shot(10.5, cloister, (680, 370, 1.3), (DOORS[0], DOORS[1] + 40, 1.5),
          figure({0: (600, 640), 3.5: (690, 475)}, {0: 400, 3.5: 250}, {0: 0, 0.8: 0.99, 7.5: 0.99, 9: 0}, "man"),
          glow({0: (700, 520), 3.5: (684, 264), 5: (780, 264), 7.5: (780, 264), 9: cloister.at("zone_bucket")}, 80,
               {0: 0.9, 9.4: 0.9, 9.6: 0}, TORCH, flicker=0.1), dust())
film.sound(0.3, "footsteps_stone", TILES, -5)
film.sound(2.4, "whisper_count", TILES, -2)
film.say(2.2, "FILM_ADMISSIONS_ROUND_COUNT")
film.say(6, "FILM_ADMISSIONS_ROUND_TWELVE")
film.sound(7.6, "writing", TILES, -6)
film.sound(9.4, "button", TILES)
film.write()

office, beds = still("Admissions_Office_screen"), still("Admissions_Ward_bed")
ward = view("Admissions_Ward", without=["item_Admissions_Bulb", "bg_paper", "bg_figurine_Nurse"])
SCREEN = view("Admissions_Office").at("zone_screen")
projected = ward.picture.cut(250, 60, 860, 600).greyed().tinted((1.9, 1.6, 1.15)).scaled(0.31)
film = Film("Main_Admissions_Projector_Run", "Admissions")
film.air("air_ward", louder=-4)
# The room is dark but for the screen: tape and figurine may be gone by now, or not.
film.shot(5.2, office, (800, 255, 1.75), (797, 225, 2), gloom((805, 240), 330, 0.95),
          show(projected, (795, 212) - projected.corner - (133, 93), {0.8: 0, 1.1: 0.85}),
          glow(SCREEN, 190, {0.8: 0, 1.1: 0.15}, TORCH, flicker=0.7), dust(50, AMBER), depth=0.3)
film.sound(0.4, "projector projector", NEAR, -3)
film.say(1.6, "FILM_ADMISSIONS_REEL_TITLE")
film.shot(7, ward, (680, 385, 1.2), (680, 390, 1.25), glow((540, 380), 330, 0.5, TORCH),
          figure((672, 580), 260, 0.95, within=ANYWHERE), figure((550, 570), 370, 0.95, "man", within=ANYWHERE),
          brightness(1.1), memory(), dissolve=0.5)
film.sound(0, "projector projector projector", NEAR, -8)
film.say(0.6, "FILM_ADMISSIONS_REEL_ARM")
film.shot(6.5, beds, (690, 430, 1.7), (690, 420, 1.85), glow((540, 380), 330, 0.5, TORCH),
          figure((672, 580), 260, {0: 0.95, 4.4: 0.95, 5.2: 0}, within=ANYWHERE),
          figure((550, 570), 370, 0.95, "man", within=ANYWHERE), memory(), brightness({5.2: 1.1, 5.9: 3}), dissolve=0.2)
film.sound(1.2, "whisper_count", ROOM, -4)
film.say(0.3, "FILM_ADMISSIONS_REEL_LOOK")
film.sound(5.3, "paper_tear+switch", NEAR)
film.write()

head, fed = view("Admissions_Deer"), still("Admissions_Deer_fed")
film = Film("Main_Admissions_Statue_Run", "Admissions")
film.air("air_ward")
film.music("lights_out", louder=-3)
film.shot(4, fed, (640, 300, 1.56), (645, 305, 1.79), glow(head.at("bg_emerald"), 36, {0.5: 0, 2: 1.2}, (0.2, 1, 0.4)),
          glow(head.at("bg_ruby"), 36, {0.5: 0, 2: 1.2}, (1, 0.2, 0.2)), dust())
film.sound(0.8, "shimmer", HALL, -5)
film.shot(14.5, hall, (560, 390, 1.2), (630, 400, 1.25),
          figure({0.5: (225, 480), 2.2: (270, 610), 5.5: (790, 640), 8.5: (790, 640), 10.5: (585, 600)},
                 {0.5: 150, 2.2: 230, 5.5: 250, 10.5: 230}, {0.3: 0, 1.2: 1, 12.6: 1, 13.8: 0}, pale=True),
          brightness(1.15), memory(), dust())
film.say(0.6, "FILM_ADMISSIONS_STATUE_NIGHT")
film.say(5.4, "FILM_ADMISSIONS_STATUE_BOOK")
film.sound(6, "writing 0.3 paper_tear", HALL, -3, 0.3)
film.say(10.4, "FILM_ADMISSIONS_STATUE_FED", 0.8)
film.sound(11.2, "paper_slide coin-6", HALL, -3, -0.2)
film.write()

shut, lane = still("Admissions_way_out"), still("Admissions_way_out", "open")
avenue, lodge = still("Intro_avenue"), still("Mothers_lodge")
WINDOW = (425, 262, 625, 532)
film = Film("Main_Admissions_End_Run", "Admissions")
film.air("air_night")
film.music("a_light_in_the_lodge")
film.shot(6, shut, (660, 360, 1.15), (640, 360, 1.4), become(lane, {1: 0, 2.4: 1}), dust())
film.sound(0.6, "steel_door+wind_gust-6", CELLAR, -3)
film.say(1.8, "FILM_ADMISSIONS_END_DOOR")
film.shot(7.5, avenue, (600, 400, 1.1), (570, 400, 1.5), mist(380, 560),
          figure({0: (540, 640), 7: (560, 440)}, {0: 230, 7: 90}, {0.5: 0, 1.5: 1, 5.5: 0.9, 7: 0}, pale=True))
film.sound(0.6, "footsteps_gravel footsteps_gravel-3 owl-10", OUTSIDE, -6)
film.say(1.4, "FILM_ADMISSIONS_END_LANE")
film.shot(14, lodge, (680, 380, 1.15), (550, 400, 1.45), glow((563, 440), 110, 0.25, flicker=0.6),
          figure((495, 700), 400, {6.4: 0, 8: 0.75}, "woman", within=WINDOW), brightness({12.6: 1, 14: 0}),
          dissolve=1.5, depth=0.2)
film.sound(1.4, "bird", OUTSIDE, -10, 0.5)
film.say(1.6, "FILM_ADMISSIONS_END_HUNDRED")
film.sound(5.4, "tap_on_glass", OUTSIDE, -3)
film.say(8, "FILM_ADMISSIONS_END_ANSWER")
film.sound(11.6, "latch door_open", OUTSIDE, -4)
film.write()
