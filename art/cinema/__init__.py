"""Films from finished pictures. A film's script begins with `from cinema import *` and ends with `film.write()`."""
from cinema.film import Film
from cinema.lens import brightness, dust, focus, in_front, memory, monitor, rain, shake
from cinema.plates import AMBER, MOONLIGHT, Plate, picture, still, view
from cinema.stage import ANYWHERE, become, figure, flame, gloom, glow, lightning, mist, show
from foley.rooms import CELLAR, FAR, HALL, NEAR, OUTSIDE, ROOM, TEMPLE, TILES
