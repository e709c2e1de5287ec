"""An opening film that isn't part of the story. Only the bonus section plays it, and says that it was cut from the
game."""
from cinema import *

BLOOD = (1, -0.3, -0.36)  # red light: without the negative values, it would look pink on a moonlit wall
WINDOW = (803, 322)

film = Film("Main_Bloody_Introduction", "Intro", fade_in=0.3, fade_out=1.2)
film.air("air_storm", seconds=12.8, gain_db=3)

film.shot(5.2, still("Sisters_wards"), (620, 310, 1.1), (700, 300, 1.45),
          become(still("Sisters_wards", "answer"), {1: 0, 1.1: 1}),
          glow(WINDOW, 640, {1: 0, 3: 1.2}, BLOOD), lightning(0.9))
film.sound(0.9, "thunder_near", FAR, 4)
film.sound(1.4, "toll", HALL)
film.rain()
film.say(0.4, "FILM_CUT_WARDS")

# With each flash of lightning, the twins are nearer. The last flash shows only one twin.
FLASHES = 0.5, 1.9, 3.3
def glimpse(flash):
    return {FLASHES[flash] - 0.05: 0, FLASHES[flash]: 1, FLASHES[flash] + 0.9: 1, FLASHES[flash] + 1.1: 0}


sisters = [act("twin-stares", (640 + side * aside, y), height, opacity=glimpse(flash), mirrored=side > 0, unhidden=True)
           for flash, aside, y, height in ((0, 84, 604, 300), (1, 135, 800, 470)) for side in (-1, 1)]
sisters.append(act("twin-stares-from-near", (640, 345), 235, start=FLASHES[2] + 0.25, opacity=glimpse(2), bright=0.8))
film.shot(5, view("Sisters_night", without=["bg_figurine_YoungHeather"]), (640, 390, 1.1), (640, 390, 1.16),
          glow((640, 560), 620, 1.1, BLOOD), *sisters, lightning(*FLASHES, strength=0.5), brightness(0.8), dissolve=0)
for at, words in zip(FLASHES, ("whisper_holly+heartbeat", "whisper_heather+heartbeat", "door_slam+thunder_near")):
    film.sound(at, words, HALL, 2)
film.say(0.2, "FILM_CUT_BEDS")

film.shot(2.4, still("Sisters_dummy"), (640, 290, 1.05), (640, 250, 1.2), glow((640, 520), 620, 1.2, BLOOD),
          shake(0), brightness({1.6: 1, 2.3: 0}), dissolve=0)
film.sound(0, "fright+glass_break-4", HALL, 4)

# The boy counts for a game of hide-and-seek, and the twins hide behind a curtain. Their shoes can be seen below it,
# until one of the twins pulls hers back.
SHOES_CORNER = 99, 720  # the right and the lower edge of the area below the curtain
shoes = [act("twin-uncovers", {goes: (x, hem + 10), goes + 0.35: (x, hem - 12)}, 225, start=9, bright=0.9,
             mirrored=turned, within=(0, hem, *SHOES_CORNER))
         for x, hem, turned, goes in ((62, 600, True, 4.8), (31, 606, False, 9))]
film.shot(6.5, still("Making", "afternoon"), (596, 430, 1.08), (470, 475, 1.36),
          act("boy-at-the-oak", (923, 530), 222), *shoes, dust(25, AMBER), brightness({0.4: 0, 1.8: 1}), dissolve=0,
          depth=0)
film.air("air_clocks", at=0.6, gain_db=-3)
film.sound(2.2, "bird", FAR, -10, -0.5)
film.say(0.7, "FILM_CUT_QUIET")
film.sound(4.7, "cloth", ROOM, -10, -0.8)  # the twin pulls her shoes back after the player has read the text
film.write()
