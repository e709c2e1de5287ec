"""The chapter's films: the porter's round, the doctor's reel, what the girl put into the deer's mouth, and the way to
the lodge."""
import cv2
import numpy as np

from cinema import *
from cinema.portraits import person
from cinema.shot import OnStage, eased
from films._avenue import avenue_puddles
from flat.picture import stack
from mothers._lodge import NEAR_PANES, PANES

TORCH = (1, 0.9, 0.65)
reel = memory(0.4)  # less brown than other memories, so that the nightgown stays blue

hall, cloister, ward = (still(f"Admissions_{room}_then") for room in ("Entrance", "Left_Corridor", "Ward"))

film = Film("Main_Admissions_Security_Run", "Admissions")
film.air("air_ward")
film.music("the_night_porter", gain_db=-4)
film.shot(6, hall, (600, 400, 1.2), (480, 395, 1.3),
          go("porter-walks", {-3: (933, 582), 9: (81, 480)}, {-3: 322, 9: 182},
             beside={0: (575, 566), 5.9: (575, 500)}),
          gloom({-3: (864, 486), 9: (68, 383)}, 760, 0.6),
          glow({-3: (814, 556), 9: (18, 453)}, 110, 1.0, TORCH, flicker=0.1), dust())
film.sound(0.1, "keys+footsteps_stone footsteps_stone-4 footsteps_stone-7", HALL, -3, 0.3)
film.say(1.2, "FILM_ADMISSIONS_ROUND_STEPS")

# The porter nods at each bed, except the twelfth.
PANE = 683, 265
film.shot(6.1, cloister, (700, 318, 2), (700, 314, 2.2),
          gloom(PANE, 620, 0.65), glow(PANE, 70, 1.2, TORCH, flicker=0.15),
          act("porter-counts", (690, 482), 246, moments=again(0.2, 0.95, 4), bright=0.75), dust())
film.sound(2, "whisper_count", TILES, -2)
film.say(1.6, "FILM_ADMISSIONS_ROUND_COUNT")
film.shot(5.1, cloister, (720, 300, 2.6), (720, 300, 2.7), gloom(PANE, 620, {0: 0.65, 4.1: 0.65, 4.25: 0.85}),
          glow(PANE, 70, {1.9: 1.2, 2.5: 0}, TORCH),
          glow((735, 425), 110, {2.2: 0, 2.8: 1.2, 4.1: 1.2, 4.25: 0}, TORCH), blur_background(5),
          act("porter-lies", (735, 290), 75, moments={0: 0, 1.4: 1.4, 1.75: 2, 2.8: 2.8, 5.1: 5.1},
              bright={0: 0.75, 2.2: 0.75, 2.8: 0.95, 4.1: 0.95, 4.25: 0.6}),
          brightness({4.1: 1, 4.25: 0.6}), dissolve=0.7)
film.say(-1.4, "FILM_ADMISSIONS_ROUND_TWELVE")
film.sound(3.5, "writing", TILES, -6)
film.sound(4.1, "button", TILES)
film.write()

office, beds = still("Admissions_Office_screen"), still("Admissions_Ward_bed")
SCREEN = view("Admissions_Office").at("zone_screen")
PATIENT, CRANE = ("twin-is-bandaged", (807, 622), 250), ("doctor-winds", (725, 660), 385)

film = Film("Main_Admissions_Projector_Run", "Admissions")
film.air("air_ward", gain_db=-4)
first = stack(ward.picture, *(person(who, height).moved(*feet) for who, feet, height in (PATIENT, CRANE)))
projected = first.cut(250, 60, 860, 600).greyed().tinted((1.9, 1.6, 1.15)).scaled(0.31)
# Light only the screen. The rest of the office may look different by now, because the player can take the tape and the
# figurine.
film.shot(5.2, office, (800, 255, 1.75), (797, 225, 2), gloom((805, 240), 330, 0.95),
          show(projected, (795, 212) - projected.corner - (133, 93), {0.8: 0, 1.1: 0.85}),
          glow(SCREEN, 190, {0.8: 0, 1.1: 0.15}, TORCH, flicker=0.7), dust(50, AMBER), depth=0.3)
film.sound(0.4, "projector projector", NEAR, -3)
film.say(1.6, "FILM_ADMISSIONS_REEL_TITLE")
film.shot(7, ward, (680, 385, 1.2), (690, 400, 1.35), glow((540, 380), 330, 0.5, TORCH),
          act(*PATIENT, moments={0: 1.6}, unhidden=True),
          act(*CRANE, moments=again(0, 1.8, 6), bright=0.8, unhidden=True), reel, dissolve=0.5)
film.sound(0, "projector projector projector", NEAR, -8)
film.say(0.6, "FILM_ADMISSIONS_REEL_ARM")

# The girl counts on her fingers, one after the other. The doctor doesn't see it.
film.shot(6.5, beds, (735, 419, 2.2), (764, 431, 2.6), glow((540, 380), 330, 0.5, TORCH),
          act("doctor-winds", (500, 917), 816, moments=again(0, 1.8, 6), bright=0.62, unhidden=True),
          blur_background(2), act("twin-counts-in-secret", (735, 360), 89, start=0.8, bright=0.78), reel,
          brightness({5.2: 0.92, 5.9: 25}), dissolve=0.2)
film.sound(0, "projector projector projector", NEAR, -10)
film.sound(1.2, "whisper_count", ROOM, -4)
film.say(0.3, "FILM_ADMISSIONS_REEL_LOOK")
film.sound(5.3, "paper_tear+switch", NEAR)
film.write()

head, fed = view("Admissions_Deer"), still("Admissions_Deer_fed")
film = Film("Main_Admissions_Statue_Run", "Admissions")
film.air("air_ward")
film.music("lights_out", gain_db=-3)
film.shot(4, fed, (640, 300, 1.56), (645, 305, 1.79), glow(head.at("bg_emerald"), 36, {0.5: 0, 2: 1.2}, (0.2, 1, 0.4)),
          glow(head.at("bg_ruby"), 36, {0.5: 0, 2: 1.2}, (1, 0.2, 0.2)), dust())
film.sound(0.8, "shimmer", HALL, -5)
# People slow down at each point of their path. With 50 points, this isn't visible.
round_the_deer = {4.5 * part: np.array([(1 - part) ** 2, 2 * part * (1 - part), part ** 2])
                  @ ((215, 490), (190, 680), (700, 668)) for part in np.linspace(0, 1, 50)}
film.shot(4.5, hall, (430, 400, 1.25), (500, 410, 1.3),
          go("twin-steals-out", round_the_deer, {time: 0.85 * y - 272 for time, (_, y) in round_the_deer.items()},
             bright=0.85),
          reel, dust())
film.say(0.6, "FILM_ADMISSIONS_STATUE_NIGHT")
film.shot(2.9, hall, (560, 330, 1.7), (565, 330, 1.75), blur_background(),
          act("twin-sees-the-door", (560, 320), 108, start=0.2, bright=0.8), reel, dissolve=0.5)
film.say(0.3, "FILM_ADMISSIONS_STATUE_BOOK")
AT_THE_BOOK, TEARS = (842, 824), 2.5
torn = still("Admissions_Entrance_then", "torn")
film.shot(3.9, hall, (830, 440, 1.45), (840, 440, 1.55), become(torn, {TEARS: 0, TEARS + 0.1: 1}),
          act("twin-writes", AT_THE_BOOK, 437, moments=again(0, 0.7, 4), opacity={TEARS + 0.12: 1, TEARS + 0.13: 0},
              bright=0.85, unhidden=True),
          act("twin-tears-out", AT_THE_BOOK, 437, start=TEARS, opacity={TEARS: 0, TEARS + 0.12: 1}, bright=0.85,
              unhidden=True),
          reel, dissolve=0.5)
film.sound(0.2, "writing writing", HALL, -5, 0.3)
film.sound(TEARS - 0.15, "paper_tear", HALL, -3, 0.3)

# OUT is the second at which the girl pulls her arm out of the deer's mouth. Until then, the part of the arm that is in
# the mouth is hidden. She leans forward twice, to push her hand deeper into it.
THROAT, OUT = (618, 498), 2.12
LEANS_IN = {0.4: (832, 412), 0.9: (812, 410), 1.3: (824, 412), 1.7: (812, 410), 2.2: (842, 412)}
film.shot(3.6, fed, (735, 400, 1.04), (745, 400, 1.08),
          act("twin-feeds-the-deer", LEANS_IN, 170, start=0.4, opacity={OUT: 1, OUT + 0.01: 0}, bright=0.85,
              beside=THROAT),
          act("twin-feeds-the-deer", LEANS_IN, 170, start=0.4, opacity={OUT: 0, OUT + 0.01: 1}, bright=0.85),
          reel, dissolve=0.5, depth=0.3)
film.say(0.4, "FILM_ADMISSIONS_STATUE_FED", 0.8)
film.sound(0.8, "paper_slide coin-6", HALL, -3, -0.2)
film.shot(2.2, torn, (560, 400, 1.25), (570, 400, 1.27),
          go("twin-runs-away", {0: (610, 582), 1.7: (10, 606)}, {0: 222, 1.7: 243}, bright=0.85, mirrored=True,
             beside={0: (610, 582), 0.9: (290, 595)}),
          reel, dissolve=0.4)
film.write()

shut, lane = still("Admissions_way_out"), still("Admissions_way_out", "open")
avenue, lodge, window = still("Intro_avenue_near"), still("Mothers_lodge"), still("Mothers_lodge_window")
# The corners of the goods door: ajar, as in the scene, and open.
LEAF = np.float32([(524, 107), (816, 72), (816, 718), (524, 651)])
OPENED = np.float32([(665, 131), (816, 71), (816, 720), (665, 605)])
# The wheel stands out from the door. So while the door opens, the wheel seems to slide to the left on the door, by this
# many pixels.
WHEEL, STANDS_OUT = (635, 380), 52


def swing(fraction):
    """Opens the door further, so that more of the lane appears. `fraction` is {second: progress from 0 (ajar) to 1
    (open)}."""
    leaf = cv2.fillConvexPoly(np.zeros(shut.pixels.shape[:2], np.float32), np.int32(LEAF), 1)
    leaf[362:382, 516:524] = 1  # the door's bolt
    rows, columns = np.float32(np.mgrid[:leaf.shape[0], :leaf.shape[1]])
    wheel = STANDS_OUT * np.clip(2.6 - np.hypot(columns - WHEEL[0], rows - WHEEL[1]) / 50, 0, 1)

    def act(pixels, seconds, _):
        if now := float(eased(fraction, seconds)):
            at, size = LEAF + now * (OPENED - LEAF), leaf.shape[::-1]
            turned = cv2.remap(pixels, columns + now * wheel, rows, cv2.INTER_LINEAR)
            cover, before, after = (cv2.warpPerspective(each, cv2.getPerspectiveTransform(corners, at), size) for
                                    each, corners in ((leaf, LEAF), (turned, LEAF), (lane.pixels, OPENED)))
            # Fade to the still of the open door, which shows the wheel from the side.
            aslant = min(1, max(0, 6 * now - 4.8))
            door = cv2.addWeighted(before, 1 - aslant, after, aslant, 0)
            pixels[:] = cv2.blendLinear(door, lane.pixels, cover, 1 - cover)
    return OnStage(act)


film = Film("Main_Admissions_End_Run", "Admissions", fade_out=4)
film.air("air_night", seconds=25)
film.music("a_light_in_the_lodge")
film.shot(5, shut, (660, 360, 1.15), (640, 360, 1.4), swing({0.8: 0, 2.5: 1}), dust())
film.sound(0.6, "steel_door+wind_gust-6", CELLAR, -3)
film.say(0.9, "FILM_ADMISSIONS_END_DOOR")
film.shot(6.5, avenue, (600, 400, 1.42), (600, 400, 1.6), avenue_puddles, mist(380, 560),
          go("twin-walks-home", {0: (615, 620), 6.5: (652, 500)}, {0: 250, 6.5: 130}, seen="ghost",
             opacity={4.5: 1, 6.5: 0.55}, bright=1.4))
film.sound(0.6, "footsteps_gravel footsteps_gravel-3 owl-10", OUTSIDE, -6)
film.say(1.4, "FILM_ADMISSIONS_END_LANE")

# The player has counted to a hundred. The woman who hides behind the curtain hears it, and uncovers her eyes.
film.shot(11.2, lodge, (680, 380, 1.15), (570, 400, 1.55), glow((563, 440), 110, 0.25, flicker=0.6),
          act("woman-uncovers", {5.8: (520, 700), 7.2: (518, 723)}, {5.8: 425, 7.2: 458}, start=4.4, seen="shadow",
              opacity=0.9, within=PANES), dissolve=1.5, depth=0.2)
film.sound(1.4, "bird", OUTSIDE, -10, 0.5)
film.say(1.4, "FILM_ADMISSIONS_END_HUNDRED")
film.sound(5.4, "tap_on_glass", OUTSIDE, -3)
film.say(6.1, "FILM_ADMISSIONS_END_ANSWER")
film.shot(11.4, window, (680, 330, 1), (705, 338, 1.2), blur_background(panes=NEAR_PANES),
          act("woman-finds", (768, 352), 228, start=0.5, bright=0.88, within=NEAR_PANES),
          act("woman-uncovers", (768, 1890), 1640, moments={0: 0.9}, seen="shadow", opacity={0.55: 0.8, 0.85: 0},
              within=NEAR_PANES),
          brightness({5.2: 1, 5.7: 0}), dissolve=0.6, depth=0.3)
film.sound(0.5, "cloth", ROOM, -8)
film.sound(5.2, "latch door_open", OUTSIDE, -4)
film.say(7.1, "FILM_ADMISSIONS_END_FIVE")
film.write()
