"""Two films: the cook and her knife, and the ghosts who walk through the gallery once it is lit."""
import cv2
import numpy as np

from cinema import *
from cinema.shot import OnStage
from flat.picture import Picture

TIP, HANDLE = (735, 545), (800, 140)


def trembling(since):
    """Makes the knife tremble for 1.5 seconds, from the second `since` on. Its tip stays still, because it sticks in
    the table."""
    rows, columns = np.float32(np.mgrid[:720, :1280])
    along, whole = np.subtract(HANDLE, TIP), np.hypot(*np.subtract(HANDLE, TIP))
    up = ((columns - TIP[0]) * along[0] + (rows - TIP[1]) * along[1]) / whole ** 2
    aside = ((columns - TIP[0]) * along[1] - (rows - TIP[1]) * along[0]) / whole
    give = np.float32(up.clip(0, 1.4) ** 2 * np.exp(-(aside / 75) ** 4))

    def act(pixels, seconds, _):
        if 0 <= seconds - since < 1.5:
            swing = 7 * np.exp(-3 * (seconds - since)) * np.sin(75 * (seconds - since))
            pixels[:] = cv2.remap(pixels, columns + np.float32(swing) * give, rows, cv2.INTER_LINEAR,
                                  borderMode=cv2.BORDER_REFLECT)
    return OnStage(act)


# The first shot shows the past. In the second shot, keep the door, the trapdoor and the boxes out of the picture or in
# the dark: the player may already have changed them.
film = Film("Main_Mothers_Knife_Run", "Mothers", fade_in=0.3)
film.air("air_house")
film.shot(5.5, still("Mothers_knife"), (690, 215, 1.4), (700, 215, 1.43), trembling(0.4), trembling(2.95),
          act("cook-lets-go", (2092, -762), 475, start=1.9, bright=0.62, lit_at=(760, 215)), shake(0.4), memory(0.7))
film.sound(0.22, "chop+spring-8", CELLAR)
film.sound(3, "footsteps_stone door_slam-5", FAR, -6, 0.4)
film.say(1, "FILM_MOTHERS_KNIFE")
SENT = 3
candles = in_front(Picture(np.zeros((1, 1, 4))), *(flame((x, 252), 8) for x in (1007, 1014, 1026, 1042, 1055, 1061)),
                   nearness=0, at={1.8: (0, 0), SENT - 0.08: (0, 86), SENT + 0.1: (0, 135)})
film.shot(6, still("Mothers_Kitchen_lift"), (960, 208, 2.2), (960, 205, 2.2), gloom((985, 240), 275, 1),
          brightness({SENT + 1: 1.25, SENT + 2.2: 0.5}),
          glow({SENT: (835, 285), SENT + 1.6: (835, 150)}, 110, {2.8: 0, SENT: 1.8, 4: 1.6, 4.9: 0}),
          blur_background(1.6),
          act("cook-sends-cake", (1040, 167), 80, opacity={SENT + 0.4: 1, SENT + 0.45: 0}), candles,
          act("cook-looks-after-cake", (1033, 166), 80,
              # Skip quickly from 0.45 to 0.95 seconds of this action: in between, the whites of her eyes show.
              moments={SENT: 0, SENT + 0.45: 0.45, SENT + 0.58: 0.95, SENT + 1.4: 1.6, 6: 3.2},
              opacity={SENT: 0, SENT + 0.4: 1}, bright={SENT: 0.9, SENT + 1: 0.8, SENT + 2.2: 0.45}), dust(30, AMBER))
for moment in (1, 1.7):
    film.sound(moment, "small_bell", CELLAR, -2, 0.3)
film.sound(3, "pulley", CELLAR, -9, 0.3)
film.say(1.6, "FILM_MOTHERS_BELL", 0.6)
film.write()

dark, lit = view("Mothers_2nd_Floor"), view("Mothers_2nd_Floor", "bg_lit")
SCONCES = (240, 205), (335, 220), (935, 220), (1030, 205)
film = Film("Main_Mothers_Corridor_Run", "Mothers")
film.air("air_attic")
film.music("never_spoken_of", gain_db=-4)
film.shot(5.5, dark, (600, 330, 1.1), (640, 330, 1.15),
          *(become(lit, {0.3 + 0.7 * number: 0, 0.7 + 0.7 * number: 1}, at, 170) for number, at in enumerate(SCONCES)),
          become(lit, {3: 0, 4.2: 1}), dust())
for number, (x, _) in enumerate(SCONCES):
    film.sound(0.3 + 0.7 * number, "candle", HALL, -5, x / 640 - 1)
film.say(1, "FILM_MOTHERS_CANDLES")
PARTED, MIDDLE = 3.4, 630
TIMES = np.arange(0, PARTED + 0.01, 1 / 24)
# {second: how far a twin has walked, as a multiple of her height}. After the twins have let go of each other, the
# distance shrinks. So the pictures of the walk are played backwards, and the twin's arm sinks.
STEPS = dict(zip(TIMES, np.interp(TIMES, (0, 1, 1.4, 2.3, 2.55, PARTED), (0, 0.37, 0.54, 0.81, 0.84, 0.39))))
KNOCKS = [PARTED + 1.2 + beat for beat in (0, 0.22, 0.44, 1.25, 1.47, 1.68)]


def parting(side, door):
    """Returns the path of one twin, as {second: point}. The twins walk hand in hand, so she stays within an arm's
    length of the middle until they let go. Then she walks to her door."""
    aside = np.interp(TIMES, (0, 1, 1.2, 1.4, 1.6, 2.3, PARTED), (45, 42, 57, 73, 79, 72, side * (door - MIDDLE)))
    down = np.interp(TIMES, (0, 1.2, 2.4, PARTED), (625, 563, 524, 488))
    return {float(time): (MIDDLE + side * x, y) for time, x, y in zip(TIMES, aside, down)}


film.shot(7, lit, (640, 385, 1.36), (632, 372, 1.6),
          *(go("twin-parts", parting(side, door), {0: 292, PARTED: 180}, far=STEPS, seen="ghost",
               opacity={PARTED + 0.08: 1, PARTED + 0.28: 0}, mirrored=side < 0)
            for side, door in ((1, 764), (-1, 486))),
          act("twin-on-her-threshold", (764, 488), 180, start=PARTED + 0.9, seen="ghost",
              opacity={PARTED - 0.05: 0, PARTED + 0.15: 1}),
          act("twin-knocks", (486, 488), 180, seen="ghost", opacity={PARTED - 0.05: 0, PARTED + 0.15: 1},
              moments={PARTED + 0.7: 0} | {knock + late: second for knock in KNOCKS
                                           for late, second in ((-0.1, 0.5), (0, 0.6))}),
          dust(30, AMBER))
film.sound(0, "footsteps", HALL, -8)
film.sound(PARTED + 0.6, "door_locked", HALL, -4, -0.2)
film.sound(KNOCKS[0], "knock_twice-4", HALL, -4, -0.2)
film.say(2.4, "FILM_MOTHERS_DOORS")
film.write()
