"""Three films: the back door opens, a light answers at the far end of the avenue, and the player looks through the
keyhole of the twins' room."""
from cinema import *
from flat.picture import Picture
from flat.shapes import box, disc, polygon, star


def seen_through(opening, softness, at=(640, 360)):
    """Darkness in front of the lens, with an opening of this shape."""
    dark = Picture.painted(box(1500, 900) - opening, (0.01, 0.008, 0.012)).blurred(softness)
    return in_front(dark.moved(*at), nearness=0)


shut, drawn, opened = (still("Sisters_backdoor_bolts", state) for state in (None, "drawn", "open"))
BOLTS = {0.8: (690, 292), 1.45: (690, 384), 2.7: (690, 470)}  # {second: the place of the bolt that slides back}
# The time when the twin begins to reach for the last bolt, and the places where she stands: at the bolt, after she has
# pulled it, and outside the picture.
REACHES, AT_BOLT, PULLED, OUT_OF_VIEW = 1.7, (593, 664), (606, 666), (460, 670)

# Keep the icebox out of the picture: by now, the player may have opened it or taken the matches.
film = Film("Main_Sisters_Door", "Sisters")
film.air("air_rain_inside", seconds=4)
film.air("air_rain", at=3.4)
film.shot(6.5, shut, (889, 382, 2.45), (889, 382, 2.43),
          *(become(drawn, {at: 0, at + 0.12: 1}, bolt, 90) for at, bolt in BOLTS.items()),
          become(opened, {3.4: 0, 4.2: 1}), shake(2.7, pixels=4),
          lightning(4.1, strength=0.6),
          act("twin-draws-bolt", {REACHES: OUT_OF_VIEW, 2.2: AT_BOLT, 2.7: AT_BOLT, 2.82: PULLED, 2.95: PULLED,
                                  3.4: OUT_OF_VIEW}, 293,
              moments={2.2: 0, 2.7: 0.6, 2.82: 0.72}, seen="solid ghost", unhidden=True), dust())
for at in BOLTS:
    film.sound(at - 0.2, "bolt", TILES, 3 * (at > 2))  # the bolt strikes its end 0.3 seconds into the sound
film.sound(3.3, "hinge+wind_gust-4", TILES)
film.say(2.9, "FILM_SISTERS_DOOR_BOLTS")

yard = still("Sisters_backyard_washing")
film.shot(2.5, yard, (470, 465, 1.62), (468, 465, 1.64),
          go("twin-runs-out", {-0.3: (650, 545), 3.2: (540, 880)}, {-0.3: 165, 3.2: 395}, seen="ghost",
             bright=1.25, unhidden=True))
film.rain()
film.sound(0.5, "child_running", OUTSIDE, -4)
film.say(1.4, "FILM_SISTERS_DOOR_YARD")
film.shot(3, yard, (372, 318, 2.2), (370, 318, 2.22), blur_background(1.8),
          act("twin-in-the-rain", {0: (395, 357), 0.35: (366, 350)}, 98, seen="ghost", bright=1.35), dissolve=0)
film.rain()
film.write()

balcony, wards, window = still("Sisters_balcony_avenue"), still("Sisters_wards"), still("Sisters_wards_window")
PANE = (784, 296, 818, 351)
# The twin in the Wards answers with two short flashes. Between and after them, her hand covers the lamp, and only a
# little light comes through her fingers.
LIT = {3.2: 0, 3.3: 1, 3.75: 1, 3.87: 0, 4.2: 0, 4.32: 1, 4.95: 1, 5.07: 0}
THROUGH_FINGERS = {at: max(fraction, 0.7 * (at > 3.2)) for at, fraction in LIT.items()}
LAMPLIGHT = Picture.painted(box(34, 55), (1, 0.72, 0.36))
HAND = {at: 0.12 * (1 - fraction) for at, fraction in LIT.items()}

film = Film("Main_Sisters_Alley", "Sisters")
film.air("air_rain")
film.music("wet_leaves", seconds=12, skip=12)
# Keep the French window out of the picture, because its bolt may be open by now. Also keep out the list of signals
# below the lamp, which the player may have taken.
film.shot(6, balcony, (555, 245, 1.65), (590, 215, 1.9), mist(230, 380, 0.2))
film.rain()
film.say(0.8, "FILM_SISTERS_ALLEY_SHUT")
film.shot(7.5, window, (800, 322, 2.6), (800, 322, 2.65), become(still("Sisters_wards_window", "answer"), LIT),
          show(LAMPLIGHT, (801, 323.5), {at: 0.6 * fraction for at, fraction in LIT.items()}),
          glow((811, 336), 16, THROUGH_FINGERS),
          act("twin-shades-lamp", (797.5, 327), 12, moments=HAND, seen="shadow", opacity=LIT, within=PANE),
          rain(30), seen_through(disc(98), 5, (800, 322)), focus({0: 6, 1.6: 0}))
film.sound(0.4, "slide_metal", NEAR, -8)
for at in (3.2, 4.2):
    film.sound(at, "note_a", FAR, -4)
film.say(4.6, "FILM_SISTERS_ALLEY_ASKS")
film.write()

lock, room = view("Sisters_hole_zoom"), view("Sisters_night")
KEYHOLE = (disc(135, 0, -85) | polygon([(-62, -20), (62, -20), (130, 235), (-130, 235)])).moved(0, 10)

film = Film("Main_Sisters_Thrill3", "Sisters")
film.air("air_rain_inside")
# Light only the keyhole. By now, the player may have turned the rings above it, and the sign beside it may say "OPEN".
x, y = lock.at("zone_keyhole")
in_the_dark = Plate(Picture.painted(box(1280, 720), (0, 0, 0)).moved(640, 360), lock.picture)
film.shot(3, in_the_dark, (x - 6, y, 3.1), (x - 6, y, 3.5), glow((x, y), 50, 0.5, flicker=0.5),
          gloom((x - 6, y), 72, 1), focus({1.2: 0, 3: 5}), depth=0)
film.sound(0.8, "music_box", FAR, -6)

# One of the twins winds up the night light until the floor creaks under the player. The stars of the light glide over
# the cupboard.
CREAK = 3.4
thrown = Picture.painted(star(9, 4), (1, 0.88, 0.64), 0.8).blurred(0.8)
turning = [show(thrown, {-5: (x - 100, y), 12: (x + 200, y)})
           for x, y in ((475, 478), (530, 506), (585, 474), (640, 500))]
film.shot(6.5, room, (632, 520, 1.5), (632, 520, 1.52), glow((640, 560), 220, 0.3, flicker=0.7), *turning,
          act("twin-winds", (586, 836), 499, moments={0: 0, CREAK: 1.8, CREAK + 0.7: 2.5, CREAK + 1.5: 3.3},
              seen="solid ghost", opacity={5.93: 1, 5.95: 0}, bright=0.25, unhidden=True),
          act("twin-in-the-rain", {5.85: (150, 79), 6.1: (632, 79)}, 450, seen="solid ghost", opacity={5.8: 0, 5.85: 1},
              unhidden=True),
          seen_through(KEYHOLE.scaled(1 / 1.5), 8, (632, 520)), brightness({6.1: 1, 6.4: 0}))
film.say(0.8, "FILM_SISTERS_KEYHOLE_STARS")
film.sound(CREAK, "floor_creak", ROOM, -4)
film.sound(5.9, "fright", ROOM, -3)

twilight = Plate(Picture.painted(box(1280, 720), (0.12, 0.13, 0.15)).moved(640, 360))
film.shot(3.5, twilight, (640, 360, 1), (640, 360, 1.02),
          act("twin-peers", (378, 292), 1900, start=0.5, seen="solid ghost", bright=1.5),
          seen_through(KEYHOLE, 12), brightness({0.3: 0, 0.7: 1}), dissolve=0)
film.say(0.1, "FILM_SISTERS_KEYHOLE_DARK")
film.sound(0.6, "breath", NEAR, -4)
film.write()
