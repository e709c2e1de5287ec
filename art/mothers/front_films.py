"""Two films: the player enters the old house, and the fire in the hall wakes two shadows."""
from cinema import *
from flat.picture import Picture
from flat.shapes import oval

ajar, *wider = (still("Mothers_House_Front_ajar", state) for state in (None, "wider", "open"))
window, drawn = still("Mothers_House_Front_window"), still("Mothers_House_Front_window", "drawn")
hall = view("Mothers_Hall")
x, y = view("Mothers_House_Front").at("zone_look_window")
# The window's bars slope a little, so each pane is divided into narrow strips.
PANES = [(x + left, y + top + 0.07 * left, x + left + 2.3, y + bottom + 0.07 * left)
         for strip in range(14) for left in (-2.2 - 2 * strip, 2.2 + 2 * strip)
         for top, bottom in ((-40, -12.7), (-11.3, 17.7), (18.6, 49.1))]
# The picture of the window after the woman has let go of the curtain.
fallen = drawn.picture.cut(*drawn.shot_pixel((x - 31, y - 44)), 256, 376)

film = Film("Main_Mothers_Entrance", "Mothers")
film.air("air_wind", seconds=6)
film.music("the_house_on_the_hill")
FALLS = 2.4
film.shot(4, window, (x + 2, y + 2, 4.2), (x, y + 2, 4.4), become(drawn, {FALLS + 0.15: 0, FALLS + 0.5: 1}),
          act("woman-lets-go-of-the-curtain", (x + 4, y + 127), 136, start=FALLS, seen="shadow",
              opacity={FALLS + 0.2: 0.95, FALLS + 0.5: 0.35, 3.6: 0.1}, within=PANES))
film.say(0.6, "FILM_MOTHERS_ENTRANCE", 0.6)
film.shot(3, ajar, (x + 55, y + 95, 1.95), (x + 60, y + 105, 2.05),
          *(become(opened, {0.7 + 0.5 * step: 0, 1.2 + 0.5 * step: 1}) for step, opened in enumerate(wider)),
          show(fallen, drawn.first, scale=1 / drawn.pixels_per_point), mist(470, 620, 0.2))
film.sound(0.5, "heavy_door", HALL, -3)
# Make the woman disappear after a few steps, because the upper edge of the picture cuts off the rest of the stairs.
film.shot(5.5, still("Mothers_Hall_steps"), (760, 522, 2.05), (750, 522, 2.1),
          go("woman-climbs", {-0.4: (790, 566), 5.4: (1010, 356)}, 330, seen="solid ghost", opacity={4.6: 1, 4.7: 0},
             beside=(940, 400)), dust())
film.air("air_house")
film.sound(0.9, "stairs", HALL, -8)
film.say(0.8, "FILM_MOTHERS_EXPECTED")
film.write()

HEARTH, LOCK = hall.at("zone_hearth"), (698, 388)
firelight = glow(HEARTH, 260, 0.35, flicker=1)
# The girls clap their hands together. Their hands meet at 0.2 seconds of the action, and are apart at 0.35 seconds. In
# the first pose, which returns at 0.7 seconds, their arms are stretched out: they hold each other to get up.
CLAPS = {0.35 * beat: (0.2, 0.35)[beat % 2] for beat in range(9)}
# Keep the figurine on the table out of the picture: the player may already have taken it.
film = Film("Main_Mothers_Livingroom_Run", "Mothers")
film.air("air_fire")
# Cover the lock of the bathroom door, which would shine between the faces of the shadows.
film.shot(5.5, still("Mothers_Hall_hearth"), (665, 405, 1.95), (675, 400, 1.98),
          show(Picture.painted(oval(14, 40), (0.78, 0.57, 0.39)).blurred(1.5), LOCK), firelight,
          together(*(act("twin-claps-and-gets-up", (x, 503), 210,
                         moments=CLAPS | {gets_up - 0.01: 0, gets_up: 0.7, gets_up + 1.4: 2.1}, seen="shadow",
                         opacity=0.75, mirrored=x < 700, flicker=1, beside=(740, 300))
                     for x, gets_up in ((656, 3.2), (760, 3)))),
          dust(30, AMBER))
film.say(2.4, "FILM_MOTHERS_SHADOWS")
film.sound(1, "whispers", HALL, -9)
film.sound(4.5, "child_running", HALL, -4)
film.shot(5, still("Mothers_Hall_stairs"), (930, 235, 1.95), (935, 232, 1.97),
          glow((985, 240), 290, {2.6: 0.5, 4.6: 0.1}, flicker=1), brightness({2.6: 1, 4.8: 0.6}),
          go("twin-climbs-stairs", {0: (832, 480), 3.4: (1090, 235)}, 205, seen="shadow", opacity={2.9: 0.72, 3.4: 0},
             flicker=1, beside={0: (850, 300), 3.4: (1060, 100)}),
          act("twin-uncovers", (738, 452), 215, moments={1.7: 0.7, 2.6: 0}, seen="shadow", opacity={3: 0.6, 4.6: 0},
              flicker=1, beside=(740, 300)),
          dust(), dissolve=0.6)
film.sound(0.6, "stairs", HALL, -4, 0.5)
film.sound(3.5, "door_slam", FAR, -6, 0.6)
film.say(1, "FILM_MOTHERS_STAIRS")
film.write()
