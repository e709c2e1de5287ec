"""Films: the note and the tape in the temple, the end of the story, and a last scene before the credits."""
import cv2
import numpy as np

from cinema import *
from cinema.portraits import person
from cinema.shot import OnStage, eased
from cinema.stage import overlap
from films import _house
from mothers._lodge import PANES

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
    """Turns off one lit window at each of the `moments`, from the lowest window to the highest. With the last window,
    everything else that was lit by the windows turns dark, too."""
    warmth = cv2.blur(np.float32(lit.pixels[..., 0]) - dark.pixels[..., 0], (9, 9))
    _, _, boxes, middles = cv2.connectedComponentsWithStats(np.uint8(warmth > 45))
    windows = sorted(sorted(zip(boxes[1:], middles[1:]), key=lambda each: -each[0][4])[:len(moments)],
                     key=lambda each: (-round(each[1][1] / 70), each[1][0]))
    return [*(become(dark, {at: 0, at + 0.35: 1}, tuple(middle), int(max(box[2:4]) * 0.8) + 12)
              for at, (box, middle) in zip(moments, windows)), become(dark, {moments[-1]: 0, moments[-1] + 0.5: 1})]


def lifted_chin(head, degrees, radius=72):
    """Lifts the chin of a shadow that looks to the right. `head` is the middle of the head. `degrees` is {second:
    angle}. The shot's plate must show the wall without the shadow, because the wall doesn't turn with the head."""
    rows, columns = np.float32(np.mgrid[-radius:radius, -radius:radius])
    # The head turns around the neck, which is 25 pixels below the middle of the head.
    weight, up = np.float32(np.clip(1.5 - 1.5 * np.hypot(columns, rows) / radius, 0, 1)), rows - 25

    def act(pixels, seconds, shot):
        turned = np.radians(np.float32(eased(degrees, seconds))) * weight
        region, _ = overlap(pixels, np.subtract(head, radius), (2 * radius,) * 2)
        across, down = (np.cos(turned) * columns - np.sin(turned) * up, np.sin(turned) * columns + np.cos(turned) * up)
        wall = shot.plate.pixels[region]
        light, wall_light = (cv2.blur(each, (5, 5)).mean(2) for each in (pixels[region], wall))
        cover = np.clip(8 * (0.95 - light / wall_light), 0, 1)  # 1 in the shadow, and 0 beside it
        shadow, cover = (cv2.remap(each, across + radius, down + 25 + radius, cv2.INTER_LINEAR,
                                   borderMode=cv2.BORDER_REPLICATE) for each in (pixels[region], np.float32(cover)))
        pixels[region] = cv2.blendLinear(shadow, wall, cover, 1 - cover)
    return OnStage(act)


her_box = still("Mothers_her_box")
hall = still("Mothers_Mace_stair")

film = Film("Main_The_Note", "Mothers", fade_out=0.4)
film.air("air_temple")
film.music("graves_without_names", seconds=10, gain_db=-3)
# Keep the shield out of the picture: the crown and the key may still lie in it.
film.shot(6.5, still("Mothers_Mace_step"), (455, 434, 2.95), (457, 434, 3), blur_background(1.6),
          act("woman-turns-to-us", (500, 415), 58, moments={0.3: 0, 3.9: 3.6, 4.7: 3.6, 5.5: 4.5}, seen="ghost",
              bright=1.1), dust())
film.say(1, "FILM_MOTHERS_NOTE_LAID")
film.shot(10, her_box, (560, 400, 1.25), (620, 400, 1.25), reels_turning(8), dust(30, AMBER))
film.say(0.8, "FILM_MOTHERS_NOTE_SWORE")
film.say(5.4, "FILM_MOTHERS_NOTE_TAPE")
film.sound(7.9, "button tape", TEMPLE)
film.write()

yard = view("Mothers_Yard", "bg_ladder")
OAK = yard.at("zone_notches")

film = Film("Main_TheEndTape", "Mothers", fade_in=0.4, fade_out=1.2)
film.air("air_wind", seconds=13, gain_db=-2)
film.shot(2.5, her_box, (620, 400, 1.25), (640, 400, 1.25), reels_turning(-2))
film.sound(0, "tape", NEAR, -4)
behind_him = []
for begins in (-0.6, 0.3):
    arrives, is_up = begins + 1.9, begins + 4.3
    # She is still running when the pictures change at the ladder. If she stopped there, the change would be noticed.
    behind_him += [go("twin-runs-by", {begins: (1250, 640), arrives + 0.5: (665, 557)},
                      {begins: 195, arrives + 0.5: 161}, opacity={arrives: 1, arrives + 0.1: 0}, unhidden=True),
                   go("twin-climbs", {arrives: (730, 545), is_up: (754, 285)}, 155, far={arrives: 0, is_up: 1.7},
                      opacity={arrives - 0.05: 0, arrives + 0.05: 1}, unhidden=True)]
film.shot(4.1, yard, (OAK[0] - 50, 420, 1.35), (OAK[0] - 45, 420, 1.36), act("boy-at-the-oak", (OAK[0] - 2, 558), 160),
          *behind_him, brightness(1.5), memory())
film.sound(0, "child_running+child_running-4", OUTSIDE, -4)
film.say(0.3, "FILM_MOTHERS_TAPE_COUNTING")
counted = again(0.3, 0.25, 1) | again(1, 0.25, 1) | {1.7: 0.25, 2.35: 0.9}
film.shot(3.1, still("Mothers_Yard_oak"), (OAK[0], 432, 4.9), (OAK[0], 432, 4.95), brightness(1.5),
          blur_background(1.2), act("boy-counts", (OAK[0] + 4, 410), 33, moments=counted), memory(), dissolve=0.5)
film.say(0.4, "FILM_MOTHERS_TAPE_NUMBERS")
film.sound(0.2, "whisper_ninety_eight", NEAR, -3)
film.shot(2.7, yard, (OAK[0] - 40, 420, 1.35), (OAK[0] - 40, 420, 1.37),
          go("boy-runs-off", {0: (OAK[0] + 30, 586), 1.5: (OAK[0] + 570, 612)}, 165), brightness(1.5), memory(),
          dissolve=0.4)
film.sound(0, "child_running", OUTSIDE, -2, 0.4)
film.shot(5.5, still("Gate_then"), (650, 400, 1.4), (620, 400, 1.4),
          glow({0: (900, 560), 3: (600, 520)}, 420, {0.5: 0, 2: 1, 3.6: 0}),
          brightness({3: 1.5, 4.8: 0.35}), focus(1.5), memory())
film.sound(0, "car door_slam-4", FAR)
film.say(1.2, "FILM_MOTHERS_TAPE_CAR")
film.sound(3.6, "static", NEAR, -12)
film.air("air_temple", at=4)
WALL = 285, 360  # a point of the wall on which the shadows fall: things in front of the wall hide the shadows
shadows = []
for number, (name, x, y, height) in enumerate((("laurel", 394, 466, 126), ("ivy", 424, 468, 142),
                                               ("dahlia", 455, 472, 160), ("twin", 499, 492, 186))):
    goes, is_down = 6.4 + 0.15 * number, 8.8 + 0.15 * number
    shadows.append(go(f"{name}-goes-down", {goes: (x, y), is_down: (x - 40, y + 70)},
                      {goes: height, is_down: 0.8 * height}, far={goes: 0.22, is_down: 1.29}, seen="shadow",
                      opacity={1: 0, 3: 0.75, 7.8: 0.75, 8.6: 0}, mirrored=True, flicker=1, beside=WALL))
film.shot(9.5, hall, (440, 385, 2.1), (440, 392, 2.15), glow((470, 480), 230, {1: 0, 3: 1, 7: 1, 9: 0.3}, flicker=0.5),
          together(*shadows), dust(30, AMBER))
film.say(0.8, "FILM_MOTHERS_TAPE_HIDING")
film.sound(1, "whispers", TEMPLE, -9)
film.say(6, "FILM_MOTHERS_TAPE_COME", 1)
film.sound(6.3, "whisper_come", TEMPLE, -2)
film.write()

table = view("Mothers_Table", "bg_mosaic", *(f"bg_name_{name}" for name in ("laurel", "ivy", "dahlia", "twins")),
             *(f"bg_candle_{number}" for number in (1, 2, 3, 4)), "bg_card_turned")
found, near, alone = still("Mothers_table_found"), still("Mothers_last_places"), still("Mothers_last_places", "found")
old_lit, old_dark = still("Mothers_windows"), still("Mothers_windows", "dark")
night, morning = still("Mothers_daybreak"), still("Mothers_daybreak", "morning")
WICKS = [(x, y - 18) for x, y in (table.at(f"zone_candle_{number}") for number in (1, 2, 3, 4))]
# {x of a shadow: the second in which it disappears}. Each shadow disappears about one second after the girl's name is
# said. The last shadow stays until the end of the shot.
SHADOWS = {335: 2.2, 488: 4.2, 640: 6.2, 792: 99}


def lays_her_hand(at, height, start):
    """Makes the last shadow lay her hand on the chair beside her. Where her arm crosses her body, the shadow doesn't
    get darker."""
    kept = np.float32((0.44, 0.37, 0.34))  # the fractions of red, green and blue light that her shadow leaves

    def act(pixels, seconds, shot):
        arm = person("twin-lays-her-hand", height, seconds - start, "shadow")
        region, own = overlap(pixels, np.round(shot.plate.pixel(at)).astype(int) + arm.corner, (arm.width, arm.height))
        cover = arm.alpha[own][..., None]
        pixels[region] = np.minimum(pixels[region], alone.pixels[region] * (1 - cover * (1 - kept)))
    return OnStage(act)


# Keep the figurine on the sideboard out of the picture: the player may already have taken it.
film = Film("Main_The_End", "Mothers", fade_in=1.2, fade_out=2.5)
film.air("air_cellar", seconds=23, gain_db=-4)
film.shot(10, still("Mothers_Table_wall"), (770, 290, 1.8), (800, 290, 1.9),
          *(flame(at, 16) for at in WICKS), focus(5), brightness({0: 0.15, 4: 0.03}))
film.say(0.8, "FILM_MOTHERS_END_WALL")
film.sound(2, "heartbeat", NEAR, -8)
film.say(4.8, "FILM_MOTHERS_END_99")
film.sound(5.1, "whisper_ninety_nine", NEAR)
film.say(7.4, "FILM_MOTHERS_END_100")
film.sound(7.7, "whisper_hundred", NEAR)
# Start the piece at 30.6 seconds, just before the tune is played in major for the first time.
film.music("a_light_in_the_lodge", at=9, skip=30.6)
film.shot(9, found, (590, 411, 1.27), (635, 411, 1.24),
          *(become(table, {at: 1, at + 1.4: 0}, (x, y), 88) for x, at in SHADOWS.items() for y in (260, 330)),
          *(lifted_chin((x, 255), {at - 1: 0, at - 0.2: 20}) for x, at in SHADOWS.items() if at < 9),
          *(flame(at, 16) for at in WICKS), dust(60, AMBER))
for at, name in ((1.2, "LAUREL"), (3.3, "IVY"), (5.4, "DAHLIA")):
    film.say(at, f"FILM_MOTHERS_END_{name}")
film.shot(6.5, near, (600, 400, 1.15), (660, 410, 1.06), lays_her_hand((623, 636), 440, 1.6),
          become(alone, {3.6: 0, 5: 1}),
          flame((265, 406), 30), flame((519, 406), 30), dust(50, AMBER))
film.say(1, "FILM_MOTHERS_END_YOU", 1.8)
film.sound(3.4, "child_running+child_running-3", FAR, -9)
film.air("air_night", at=5.5, seconds=15, gain_db=-5)
film.shot(8.5, old_lit, (600, 380, 1.15), (640, 330, 1.03), *going_dark(old_lit, old_dark, np.arange(7) * 0.8 + 1.8),
          dissolve=1.5)
film.say(1.6, "FILM_MOTHERS_END_WINDOWS")
film.shot(7.5, _house.lit, (720, 350, 1.5), (680, 350, 1.2),
          *going_dark(_house.lit, _house.dark, np.arange(5) * 0.85 + 1.8),
          mist(450, 640, 0.2), dissolve=1.5)
film.say(1.4, "FILM_MOTHERS_END_HOLLOW")
film.shot(13, night, (680, 400, 1.25), (640, 300, 1.0), become(morning, {1.5: 0, 8: 1}), dissolve=1.5)
for at, side in ((4.5, -0.5), (6.8, 0.6), (8.2, -0.2)):
    film.sound(at, "bird", FAR, -7, side)
film.say(5, "FILM_MOTHERS_END_MORNING", 1.5)
film.write()

lodge = still("Mothers_lodge")

film = Film("Main_PostCredit", "Mothers", fade_in=1.5, fade_out=1.5)
film.air("air_wind", gain_db=-8)
film.shot(6.5, morning, (440, 530, 1.45), (440, 522, 1.5),
          *(go(f"{name}-goes-home", {-2: (411 + 23 * step, 680), 8.5: (390 + 16 * step, 598)}, {-2: 105, 8.5: 73},
               far={-2: foot, 8.5: foot + 4.9}, opacity={3: 1, 6.5: 0.6}, bright=0.75)
            for name, step, foot in (("laurel", -1.5, 0), ("ivy", -0.5, 0.4), ("dahlia", 0.5, 0.1),
                                     ("twin", 1.5, 0.5))),
          mist(480, 660, 0.18, (0.8, 0.66, 0.62)))
film.sound(0.3, "footsteps_gravel footsteps_gravel footsteps_gravel", OUTSIDE, -8)
film.say(1, "FILM_MOTHERS_AFTER_FOUR")
film.shot(11.5, lodge, (680, 380, 1.15), (560, 400, 1.45),
          act("woman-uncovers", {4.6: (418, 700), 6.4: (504, 700), 6.9: (504, 700), 8: (520, 700)}, 425,
              moments={7: 0.9, 8.2: 0}, seen="shadow", opacity={4.6: 0, 6.2: 0.9}, within=PANES),
          flame((573, 428), 24), depth=0.2)
film.say(1, "FILM_MOTHERS_AFTER_LODGE")
film.sound(5, "music_box", FAR, -4)
film.say(6.2, "FILM_MOTHERS_AFTER_HIDING", 1)
film.write()
