"""Films from finished pictures. A film's script begins with `from cinema import *` and ends with `film.write()`."""
from cinema.film import Film
from cinema.lens import brightness, dust, focus, in_front, memory, monitor, rain, shake
from cinema.people import act, again, blur_background, go, together
from cinema.stage import AMBER, MOONLIGHT, become, flame, gloom, glow, lightning, mist, puddles, show
from flat.plates import Plate, picture, still, view
from foley.rooms import CELLAR, FAR, HALL, NEAR, OUTSIDE, ROOM, TEMPLE, TILES
