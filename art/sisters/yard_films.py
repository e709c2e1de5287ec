"""Three films of the garden side: the back door, the far end of the avenue, and the keyhole."""
from cinema import *
from flat.picture import Picture
from flat.shapes import box, disc, polygon


def seen_through(opening, softness, at=(640, 360)):
    """Darkness before the lens, but for this shape."""
    dark = Picture.painted(box(1500, 900) - opening, (0.01, 0.008, 0.012)).blurred(softness)
    return in_front(dark.moved(*at), nearness=0)


shut, drawn, opened = (still("Sisters_backdoor_bolts", state) for state in (None, "drawn", "open"))
BOLTS = {0.4: (690, 292), 1.2: (690, 384), 2.7: (690, 470)}  # when each is drawn, and where

# The icebox stays out of sight: it may be open by now, and the matches gone from it.
film = Film("Main_Sisters_Door", "Sisters")
film.air("air_rain_inside", seconds=4)
film.air("air_rain", at=3.4)
film.shot(6.5, shut, (915, 385, 1.88), (915, 372, 1.82),
          *(become(drawn, {at: 0, at + 0.12: 1}, bolt, 90) for at, bolt in BOLTS.items()),
          become(opened, {3.4: 0, 4.2: 1}), shake(2.7, pixels=4),
          lightning(4.1, strength=0.6), dust())
for at in BOLTS:
    film.sound(at, "bolt", TILES, 3 * (at > 2))
film.sound(3.3, "hinge+wind_gust-4", TILES)
film.say(2.9, "FILM_SISTERS_DOOR_BOLTS")
film.shot(5.5, still("Sisters_backyard_washing"), (430, 440, 1.7), (450, 470, 1.7),
          figure({0.6: (645, 562), 4.4: (758, 680)}, {0.6: 170, 4.4: 250}, {0.5: 0, 1.3: 0.75, 3.4: 0.75, 4.4: 0},
                 pale=True, within=ANYWHERE))
film.rain()
film.sound(0.7, "child_running", OUTSIDE, -4)
film.say(1.4, "FILM_SISTERS_DOOR_YARD")
film.write()

balcony, wards = still("Sisters_balcony_avenue"), still("Sisters_wards")
BLINKS = {3.2: 0, 3.3: 1, 3.75: 1, 3.85: 0, 4.2: 0, 4.3: 1, 4.95: 1, 5.05: 0}

film = Film("Main_Sisters_Alley", "Sisters")
film.air("air_rain")
film.music("wet_leaves", seconds=12, skip=12)
# Without the French window, whose bolt may be drawn, and the list of signals below the lamp.
film.shot(6, balcony, (555, 245, 1.65), (590, 215, 1.9), mist(230, 380, 0.2))
film.rain()
film.say(0.8, "FILM_SISTERS_ALLEY_SHUT")
film.shot(7.5, wards, (700, 290, 1.15), (700, 290, 1.2), become(still("Sisters_wards", "answer"), BLINKS), rain(30),
          seen_through(disc(212), 8, (700, 290)), focus({0: 6, 1.6: 0}))
film.sound(0.4, "slide_metal", NEAR, -8)
for at in (3.2, 4.2):
    film.sound(at, "note_a", FAR, -4)
film.say(4.6, "FILM_SISTERS_ALLEY_ASKS")
film.write()

lock, room = view("Sisters_hole_zoom"), view("Sisters_night")
KEYHOLE = (disc(135, 0, -85) | polygon([(-62, -20), (62, -20), (130, 235), (-130, 235)])).moved(0, 10)

film = Film("Main_Sisters_Thrill3", "Sisters")
film.air("air_rain_inside")
# The rings above the keyhole may have been turned by now, and the little window beside it may say so.
x, y = lock.at("zone_keyhole")
in_the_dark = Plate(Picture.painted(box(1280, 720), (0, 0, 0)).moved(640, 360), lock.picture)
film.shot(3, in_the_dark, (x - 6, y, 3.1), (x - 6, y, 3.5), glow((x, y), 50, 0.5, flicker=0.5),
          gloom((x - 6, y), 72, 1), focus({1.2: 0, 3: 5}), depth=0)
film.sound(0.8, "music_box", FAR, -6)
film.shot(10.2, room, (640, 380, 1.0), (640, 380, 1.1), glow((640, 560), 220, 0.25, flicker=0.7),
          figure({3.6: (500, 600), 5.6: (640, 640), 6.1: (640, 640), 6.5: (640, 1900)},
                 {3.6: 300, 5.6: 340, 6.1: 340, 6.5: 1750}, {3.4: 0, 4.2: 0.92}),
          seen_through(KEYHOLE, 12), brightness({6.2: 1, 6.6: 0.3}), shake(6.5, pixels=6))
film.say(0.8, "FILM_SISTERS_KEYHOLE_STARS")
film.sound(4, "floor_creak", ROOM, -6)
film.sound(6.2, "fright", ROOM, -3)
film.sound(7, "breath", NEAR, -4)
film.say(6.6, "FILM_SISTERS_KEYHOLE_DARK")
film.write()
