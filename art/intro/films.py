"""The films between the player's room and the gate: down the stairs, after the letter, and on the road."""
from cinema import *
from films._avenue import avenue_puddles
from flat.picture import nothing
from flat.shapes import joined, stroke
from intro import _letter

hall = view("Intro_door")
LAMP, WINDOW = (100, 396), (822, 110, 960, 400)
# The four lower panes of the window, each with a part of the bars around it, in pixels.
PANES = [(left, top, right, low) for left, right in ((824, 888.5), (893.2, 960))
         for top, low in ((212, 312), (315, 400))]

film = Film("Main_Intro_Stairs", "Intro")
film.air("air_clocks", gain_db=-2)
film.music("ten_past_three", skip=30, gain_db=-3)

film.shot(4.6, still("Intro_stairs"), (510, 430, 1.32), (660, 290, 1.45), dust(35, AMBER))
film.sound(0.2, "stairs", HALL, -4)
film.say(0.6, "FILM_INTRO_STAIRS")

# The outlines of the plant on the window sill. The plant is drawn again in front of the figure that appears outside the
# window.
LEAVES = joined(stroke(leaf, 2.6) for leaf in (
    [(873, 393), (888, 378), (910, 368), (922, 374), (939, 393)], [(900, 352), (918, 359), (933, 372), (943, 393)],
    [(888, 398), (898, 385), (912, 379), (930, 390)], [(945, 374), (947, 396)], [(954, 377), (955, 398)],
    [(957, 378), (963, 370), (971, 366)]))

# Somebody steps in front of the lit window across the street.
KNOCKS, OPPOSITE = (0.9, 2.1), (886, 567)
film.shot(7.5, hall, (700, 335, 1.25), (880, 295, 2.25),
          act("postman-waits", {1.1: (1016, 567), 2.05: OPPOSITE}, 310, seen="shadow", opacity=0.98, within=PANES),
          in_front(hall.picture.faded(LEAVES.mask((0, 0), 1280, 720)), nearness=-0.14),
          flame(LAMP, 24), rain(50, within=WINDOW), dust(30, AMBER),
          shake(*(knock + beat for knock in KNOCKS for beat in (0, 0.23, 0.46)), pixels=3))
for knock in KNOCKS:
    film.sound(knock, "knock", HALL, 3)
film.say(1.3, "FILM_INTRO_KNOCKS")
film.write()

page = Plate(_letter.blurred_hall().moved(640, 360), _letter.whole().shadowed(10).turned(-3).moved(640, 350))

film = Film("Main_Intro_Letter", "Intro")
film.air("air_rain_inside")
film.music("come_and_count_us")

# The first shot has no subtitle, so that there is time to read the letter.
light = glow((420, 400), 520, 0.1)
film.shot(5.4, page, (640, 262, 1.2), (640, 276, 1.2), light, focus({4.1: 0, 5.2: 10}), dust(25, AMBER), depth=0)
film.sound(3.6, "whisper_come", FAR, -9)
film.shot(7.3, page, (645, 536, 1.55), (645, 538, 1.6), light, focus({0.1: 10, 1.2: 0}), dust(25, AMBER), depth=0)
film.say(0.8, "FILM_INTRO_HANDS")

film.shot(6, still("Intro_gone"), (615, 470, 1.2), (640, 290, 1.3), lightning(2.4, strength=0.6),
          rain(70, within=(512, 0, 794, 720)), depth=0.3)
film.say(0.9, "FILM_INTRO_GONE")
film.sound(2.7, "thunder_far", FAR, -4)
film.write()

film = Film("Main_Intro_car", "Intro")
film.air("air_rain")
film.music("come_and_count_us", skip=10)

film.shot(5.5, still("Intro_miles"), (600, 400, 1.05), (640, 390, 1.55),
          puddles([(324, 561), (372, 541), (414, 537.5), (488, 538), (503, 545), (470, 564), (350, 564)],
                  [(432, 486), (466, 474), (534, 478), (520, 487), (490, 494), (444, 493)]),
          mist(330, 500, 0.12), depth=1.6)
film.rain()
film.sound(0, "car", OUTSIDE, -2)
film.say(0.7, "FILM_INTRO_MILES")

# The twins stand in the road like children who hide by covering their eyes. In the last flicker, one of them has
# uncovered her eyes.
STRIKE, TALL = 2.6, 330
flickers = {STRIKE - 0.05: 0, STRIKE: 0.95, STRIKE + 0.16: 0.15, STRIKE + 0.25: 0.95, STRIKE + 0.4: 0.3,
            STRIKE + 0.5: 0.95, STRIKE + 1.6: 0.9, STRIKE + 2.4: 0}
film.shot(6.5, still("Intro_avenue"), (680, 400, 1.15), (650, 420, 1.35), avenue_puddles,
          act("twin-uncovers", (578, 610), TALL, moments={0: 0.082, STRIKE + 0.4: 0.082, STRIKE + 0.41: 0.64},
              seen="ghost", opacity=flickers),
          act("twin-uncovers", (702, 612), TALL, moments={0: 0.082}, seen="ghost", opacity=flickers, mirrored=True),
          mist(330, 500, 0.12), lightning(STRIKE, strength=0.75),
          in_front(nothing(), mist(180, 680, {STRIKE + 0.9: 0, STRIKE + 2.1: 0.7, STRIKE + 3.9: 0.25},
                                   (0.2, 0.33, 0.4), 40)), depth=1.6)
film.rain()
film.sound(0, "car", OUTSIDE, -6)
film.sound(STRIKE + 0.1, "thunder_near", FAR)
film.say(4.2, "FILM_INTRO_READY")
film.write()
