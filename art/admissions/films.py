"""The chapter's films: the porter's round, the doctor's reel, what the deer was fed, and the way to the lodge."""
from cinema import *
from cinema.portraits import person
from flat.picture import stack
from mothers._lodge import NEAR_PANES, PANES

TORCH = (1, 0.9, 0.65)

hall, cloister, ward = (still(f"Admissions_{room}_then") for room in ("Entrance", "Left_Corridor", "Ward"))

film = Film("Main_Admissions_Security_Run", "Admissions")
film.air("air_ward")
film.music("the_night_porter", louder=-4)
film.shot(6, hall, (600, 400, 1.2), (480, 395, 1.3),
          go("porter-walks", {0: (800, 566), 5.9: (222, 497)}, {0: 300, 5.9: 205},
             beside={0: (575, 566), 5.9: (575, 500)}),
          gloom({0: (740, 470), 5.9: (200, 400)}, 760, 0.6),
          glow({0: (690, 540), 5.9: (150, 470)}, 110, 1.0, TORCH, flicker=0.1), dust())
film.sound(0.1, "keys+footsteps_stone footsteps_stone-4", HALL, -3, 0.3)
film.say(1.2, "FILM_ADMISSIONS_ROUND_STEPS")

# At each bed he nods, but not at the twelfth.
PANE = 683, 265
film.shot(6.1, cloister, (700, 318, 2), (700, 314, 2.2),
          gloom(PANE, 620, 0.65), glow(PANE, 70, 1.2, TORCH, flicker=0.15),
          act("porter-counts", (690, 482), 246, moments=again(0.5, 0.62, 7), bright=0.75), dust())
film.sound(2, "whisper_count", TILES, -2)
film.say(1.6, "FILM_ADMISSIONS_ROUND_COUNT")
film.shot(5.1, cloister, (720, 300, 2.6), (720, 300, 2.7), gloom(PANE, 620, {0: 0.65, 4.1: 0.65, 4.25: 0.85}),
          glow(PANE, 70, {0: 1.2, 4.1: 1.2, 4.25: 0}, TORCH), beyond(5),
          act("porter-lies", (735, 290), 75, bright={0: 0.75, 2.2: 0.75, 2.8: 0.95, 4.1: 0.95, 4.25: 0.6}),
          brightness({4.1: 1, 4.25: 0.6}), dissolve=0.7)
film.say(-1.4, "FILM_ADMISSIONS_ROUND_TWELVE")
film.sound(3.5, "writing", TILES, -6)
film.sound(4.1, "button", TILES)
film.write()

office, beds = still("Admissions_Office_screen"), still("Admissions_Ward_bed")
SCREEN = view("Admissions_Office").at("zone_screen")
PATIENT, CRANE = ("twin-is-bandaged", (800, 622), 250), ("doctor-winds", (693, 656), 385)

film = Film("Main_Admissions_Projector_Run", "Admissions")
film.air("air_ward", louder=-4)
# The room is dark but for the screen: tape and figurine may be gone by now, or not.
first = stack(ward.picture, *(person(who, height).moved(*feet) for who, feet, height in (PATIENT, CRANE)))
projected = first.cut(250, 60, 860, 600).greyed().tinted((1.9, 1.6, 1.15)).scaled(0.31)
film.shot(5.2, office, (800, 255, 1.75), (797, 225, 2), gloom((805, 240), 330, 0.95),
          show(projected, (795, 212) - projected.corner - (133, 93), {0.8: 0, 1.1: 0.85}),
          glow(SCREEN, 190, {0.8: 0, 1.1: 0.15}, TORCH, flicker=0.7), dust(50, AMBER), depth=0.3)
film.sound(0.4, "projector projector", NEAR, -3)
film.say(1.6, "FILM_ADMISSIONS_REEL_TITLE")
film.shot(7, ward, (680, 385, 1.2), (690, 400, 1.35), glow((540, 380), 330, 0.5, TORCH),
          act(*PATIENT, moments={0: 1.6}, unhidden=True),
          act(*CRANE, moments=again(0, 1.8, 6), bright=0.8, unhidden=True), memory(0.6), dissolve=0.5)
film.sound(0, "projector projector projector", NEAR, -8)
film.say(0.6, "FILM_ADMISSIONS_REEL_ARM")

# What he doesn't see: one finger after the other.
film.shot(6.5, beds, (690, 400, 1.85), (700, 400, 1.95), glow((540, 380), 330, 0.5, TORCH),
          act("doctor-winds", (500, 1010), 680, moments=again(0, 1.8, 6), bright=0.7, unhidden=True), beyond(),
          act("twin-counts-in-secret", (735, 360), 89, start=0.8, bright=0.78), memory(0.6),
          brightness({5.2: 0.92, 5.9: 3}), dissolve=0.2)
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
film.shot(4.5, hall, (430, 400, 1.25), (500, 410, 1.3),
          go("twin-steals-out", {0: (215, 490), 1.7: (285, 612), 4.5: (700, 668)}, {0: 144, 1.7: 248, 4.5: 295},
             bright=0.85),
          memory(), dust())
film.say(0.6, "FILM_ADMISSIONS_STATUE_NIGHT")
film.shot(2.9, hall, (560, 330, 1.7), (565, 330, 1.75), beyond(),
          act("twin-sees-the-door", (560, 320), 108, start=0.2, bright=0.8), memory(), dissolve=0.5)
film.say(0.3, "FILM_ADMISSIONS_STATUE_BOOK")
AT_THE_BOOK, TEARS = (798, 822), 2.5
torn = still("Admissions_Entrance_then", "torn")
film.shot(3.9, hall, (830, 440, 1.45), (840, 440, 1.55), become(torn, {TEARS: 0, TEARS + 0.1: 1}),
          act("twin-writes", AT_THE_BOOK, 437, moments=again(0, 0.7, 4), opacity={TEARS + 0.12: 1, TEARS + 0.13: 0},
              bright=0.85, unhidden=True),
          act("twin-tears-out", AT_THE_BOOK, 437, start=TEARS, opacity={TEARS: 0, TEARS + 0.12: 1}, bright=0.85,
              unhidden=True),
          memory(), dissolve=0.5)
film.sound(0.2, "writing 0.3 paper_tear", HALL, -3, 0.3)

# What is in the deer's mouth isn't seen, up to the elbow.
BY_THE_DEER, THROAT, OUT = (862, 412), (618, 498), 2.12
film.shot(3.6, fed, (735, 400, 1.04), (745, 400, 1.08),
          act("twin-feeds-the-deer", BY_THE_DEER, 170, start=0.4, opacity={OUT: 1, OUT + 0.01: 0}, bright=0.85,
              beside=THROAT),
          act("twin-feeds-the-deer", BY_THE_DEER, 170, start=0.4, opacity={OUT: 0, OUT + 0.01: 1}, bright=0.85),
          memory(), dissolve=0.5, depth=0.3)
film.say(0.4, "FILM_ADMISSIONS_STATUE_FED", 0.8)
film.sound(0.8, "paper_slide coin-6", HALL, -3, -0.2)
film.shot(1.5, torn, (560, 400, 1.25), (570, 400, 1.27),
          go("twin-steals-out", {0: (600, 640), 1.5: (1180, 850)}, {0: 290, 1.5: 480}, bright=0.85, unhidden=True),
          memory(), dissolve=0.4)
film.write()

shut, lane = still("Admissions_way_out"), still("Admissions_way_out", "open")
avenue, lodge, window = still("Intro_avenue_near"), still("Mothers_lodge"), still("Mothers_lodge_window")
film = Film("Main_Admissions_End_Run", "Admissions", fade_out=4)
film.air("air_night", seconds=25)
film.music("a_light_in_the_lodge")
film.shot(5, shut, (660, 360, 1.15), (640, 360, 1.4), become(lane, {1: 0, 2.4: 1}), dust())
film.sound(0.6, "steel_door+wind_gust-6", CELLAR, -3)
film.say(0.9, "FILM_ADMISSIONS_END_DOOR")
film.shot(6.5, avenue, (600, 400, 1.42), (600, 400, 1.6), mist(380, 560),
          go("twin-walks-home", {0: (615, 620), 6.5: (652, 500)}, {0: 250, 6.5: 130}, seen="ghost",
             opacity={4.5: 1, 6.5: 0.55}))
film.sound(0.6, "footsteps_gravel footsteps_gravel-3 owl-10", OUTSIDE, -6)
film.say(1.4, "FILM_ADMISSIONS_END_LANE")

# The shadow that hides behind the curtain hears that he has counted to the end.
film.shot(11.2, lodge, (680, 380, 1.15), (570, 400, 1.55), glow((563, 440), 110, 0.25, flicker=0.6),
          act("woman-uncovers", {5.8: (520, 700), 7.2: (518, 723)}, {5.8: 425, 7.2: 458}, start=4.4, seen="shadow",
              opacity=0.9, within=PANES), dissolve=1.5, depth=0.2)
film.sound(1.4, "bird", OUTSIDE, -10, 0.5)
film.say(1.4, "FILM_ADMISSIONS_END_HUNDRED")
film.sound(5.4, "tap_on_glass", OUTSIDE, -3)
film.say(6.1, "FILM_ADMISSIONS_END_ANSWER")
film.shot(11.4, window, (680, 330, 1), (705, 338, 1.2), beyond(panes=NEAR_PANES),
          act("woman-finds", (768, 352), 228, start=0.5, bright=0.88, within=NEAR_PANES), brightness({5.2: 1, 5.7: 0}),
          dissolve=0.6, depth=0.3)
film.sound(0.5, "cloth", ROOM, -8)
film.sound(4.7, "latch door_open", OUTSIDE, -4)
film.say(7.1, "FILM_ADMISSIONS_END_FIVE")
film.write()
