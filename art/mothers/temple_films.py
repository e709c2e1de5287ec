"""Her note and her tape, the end of the story, and what comes after it."""
import cv2
import numpy as np

from cinema import *
from cinema.shot import OnStage

REELS, REEL_RADIUS = ((564, 314), (816, 314)), 104


def reels_turning(start=0.0):
    def act(pixels, seconds, _):
        side = 2 * REEL_RADIUS
        disc = (np.hypot(*np.mgrid[:side, :side] - REEL_RADIUS + 0.5) < REEL_RADIUS)[..., None]
        for (x, y), pace in zip(REELS, (70, 105)):
            reel = pixels[y - REEL_RADIUS:y + REEL_RADIUS, x - REEL_RADIUS:x + REEL_RADIUS]
            turn = cv2.getRotationMatrix2D((REEL_RADIUS - 0.5,) * 2, pace * max(0, seconds - start), 1)
            reel[:] = np.where(disc, cv2.warpAffine(reel, turn, (side, side)), reel)
    return OnStage(act)


def going_dark(lit, dark, moments):
    """One window at each moment, from the lowest up; at the last, also whatever they shone on."""
    warmth = cv2.blur(np.float32(lit.pixels[..., 0]) - dark.pixels[..., 0], (9, 9))
    _, _, boxes, middles = cv2.connectedComponentsWithStats(np.uint8(warmth > 45))
    windows = sorted(sorted(zip(boxes[1:], middles[1:]), key=lambda each: -each[0][4])[:len(moments)],
                     key=lambda each: (-round(each[1][1] / 70), each[1][0]))
    return [*(become(dark, {at: 0, at + 0.35: 1}, tuple(middle), int(max(box[2:4]) * 0.8) + 12)
              for at, (box, middle) in zip(moments, windows)), become(dark, {moments[-1]: 0, moments[-1] + 0.5: 1})]


her_box = still("Mothers_her_box")
hall = still("Mothers_Mace_stair")

film = Film("Main_The_Note", "Mothers", fade_out=0.4)
film.air("air_temple")
film.music("graves_without_names", seconds=10, louder=-3)
# The shield stays out of sight: crown and key may still lie in it.
film.shot(6.5, hall, (395, 400, 1.75), (390, 410, 1.7),
          figure((500, 590), 270, {0.5: 0, 2: 0.6, 4: 0.6, 5.5: 0}, "woman", True),
          dust())
film.say(1, "FILM_MOTHERS_NOTE_LAID")
film.shot(10, her_box, (560, 400, 1.25), (620, 400, 1.25), reels_turning(8), dust(30, AMBER))
film.say(0.8, "FILM_MOTHERS_NOTE_SWORE")
film.say(5.4, "FILM_MOTHERS_NOTE_TAPE")
film.sound(7.9, "button tape", TEMPLE)
film.write()

yard = view("Mothers_Yard")
OAK = yard.at("zone_notches")

film = Film("Main_TheEndTape", "Mothers", fade_in=0.4, fade_out=1.2)
film.air("air_wind", seconds=13, louder=-2)
film.shot(2.5, her_box, (620, 400, 1.25), (640, 400, 1.25), reels_turning(-2))
film.sound(0, "tape", NEAR, -4)
film.shot(9, yard, (OAK[0] - 40, 420, 1.35), (OAK[0], 420, 1.35),
          figure({0.5: (685, 600), 5: (425, 520)}, {0.5: 170, 5: 100}, {0.3: 0, 1.2: 0.75, 4: 0.75, 5: 0}, "twins",
                 pale=True), brightness(1.5), focus(1.3), memory())
film.sound(0.5, "child_running+child_running-4", OUTSIDE, -4)
film.say(0.8, "FILM_MOTHERS_TAPE_COUNTING")
film.say(5, "FILM_MOTHERS_TAPE_NUMBERS")
film.sound(6.2, "whisper_ninety_eight", NEAR, -3)
film.shot(5.5, still("Gate_then"), (650, 400, 1.4), (620, 400, 1.4),
          glow({0: (900, 560), 3: (600, 520)}, 420, {0.5: 0, 2: 1, 3.6: 0}),
          brightness({3: 1.5, 4.8: 0.35}), focus(1.5), memory())
film.sound(0, "car door_slam-4", FAR)
film.say(1.2, "FILM_MOTHERS_TAPE_CAR")
film.sound(3.6, "static", NEAR, -12)
film.air("air_temple", at=4)
film.shot(9.5, hall, (440, 370, 1.9), (440, 410, 2.0), glow((470, 480), 200, {2: 0, 7: 0.9}, flicker=0.5),
          dust(30, AMBER))
film.say(0.8, "FILM_MOTHERS_TAPE_HIDING")
film.sound(1, "whispers", TEMPLE, -9)
film.say(6, "FILM_MOTHERS_TAPE_COME", 1)
film.sound(6.3, "whisper_come", TEMPLE, -2)
film.write()

table = view("Mothers_Table", "bg_mosaic", *(f"bg_name_{name}" for name in ("laurel", "ivy", "dahlia", "twins")),
             *(f"bg_candle_{number}" for number in (1, 2, 3, 4)), "bg_card_turned")
found, near, alone = still("Mothers_table_found"), still("Mothers_last_places"), still("Mothers_last_places", "found")
old_lit, old_dark = still("Mothers_windows"), still("Mothers_windows", "dark")
home_lit, home_dark = (Plate(picture(f"img/loading/{name}.jpg"), horizon=470) for name in ("house", "dark"))
night, morning = still("Mothers_daybreak"), still("Mothers_daybreak", "morning")
WICKS = [(x, y - 18) for x, y in (table.at(f"zone_candle_{number}") for number in (1, 2, 3, 4))]
SHADOWS = {335: 2.4, 488: 4.2, 640: 6, 792: 99}  # where each sits, and when she is found

# The sideboard stays out of sight: its figurine may be gone by now.
film = Film("Main_The_End", "Mothers", fade_in=1.2, fade_out=2.5)
film.air("air_cellar", seconds=25, louder=-4)
film.shot(12, still("Mothers_Table_wall"), (640, 285, 1.5), (800, 290, 1.9),
          *(flame(at, 16) for at in WICKS), focus({3: 0, 6: 6}), brightness({3.5: 1, 6: 0.03}))
film.say(0.8, "FILM_MOTHERS_END_WALL")
film.sound(4, "heartbeat", NEAR, -8)
film.say(5.8, "FILM_MOTHERS_END_99")
film.sound(6.1, "whisper_ninety_nine", NEAR)
film.say(8.8, "FILM_MOTHERS_END_100")
film.sound(9.1, "whisper_hundred", NEAR)
# The tune's answer, and its first major chord, are 31 seconds into the piece.
film.music("a_light_in_the_lodge", at=11, skip=30.6)
film.shot(9, found, (590, 411, 1.27), (635, 411, 1.24),
          *(become(table, {at: 1, at + 1.4: 0}, (x, y), 88) for x, at in SHADOWS.items() for y in (260, 330)),
          *(flame(at, 16) for at in WICKS), dust(60, AMBER))
film.say(1.4, "FILM_MOTHERS_END_FOUND", 2)
film.shot(6.5, near, (600, 400, 1.15), (660, 410, 1.06), become(alone, {3: 0, 4.8: 1}),
          flame((265, 406), 30), flame((519, 406), 30), dust(50, AMBER))
film.say(1, "FILM_MOTHERS_END_YOU", 1.8)
film.sound(3.4, "child_running+child_running-3", FAR, -9)
film.air("air_night", at=5.5, seconds=15, louder=-5)
film.shot(8.5, old_lit, (600, 380, 1.15), (640, 330, 1.03), *going_dark(old_lit, old_dark, np.arange(7) * 0.8 + 1.8),
          dissolve=1.5)
film.say(1.6, "FILM_MOTHERS_END_WINDOWS")
film.shot(7.5, home_lit, (720, 350, 1.5), (680, 350, 1.2), *going_dark(home_lit, home_dark, np.arange(5) * 0.85 + 1.8),
          mist(450, 640, 0.2), dissolve=1.5)
film.say(1.4, "FILM_MOTHERS_END_HOLLOW")
film.shot(13, night, (680, 400, 1.25), (640, 300, 1.0), become(morning, {1.5: 0, 8: 1}), dissolve=1.5)
for at, side in ((4.5, -0.5), (6.8, 0.6), (8.2, -0.2)):
    film.sound(at, "bird", FAR, -7, side)
film.say(5, "FILM_MOTHERS_END_MORNING", 1.5)
film.write()

lodge = still("Mothers_lodge")
PANES = (424, 264, 622, 530)

film = Film("Main_PostCredit", "Mothers", fade_in=1.5, fade_out=1.5)
film.air("air_wind", louder=-8)
film.shot(6.5, morning, (640, 390, 1.4), (500, 430, 1.4), mist(480, 660, 0.18, (0.8, 0.66, 0.62)))
film.sound(0.3, "footsteps_gravel footsteps_gravel", OUTSIDE, -8)
film.say(1, "FILM_MOTHERS_AFTER_FOUR")
film.shot(11.5, lodge, (680, 380, 1.15), (560, 400, 1.45),
          figure({5: (400, 860), 7: (490, 860)}, 570, {5: 0, 6.5: 0.5}, "woman", within=PANES), flame((573, 428), 24),
          depth=0.2)
film.say(1, "FILM_MOTHERS_AFTER_LODGE")
film.sound(5, "music_box", FAR, -4)
film.say(6.2, "FILM_MOTHERS_AFTER_HIDING", 1)
film.write()
