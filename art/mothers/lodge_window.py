"""A close-up of the lodge's window, with a lamp lit behind it, for the last film of the chapter Admissions."""
from kit import *
from kit.hollow.house import sash
from mothers._look import look

FRONT, MIDDLE = -2.4, 1.5

window = sash(0.8, 1.05, None, shutters=True).put((0, FRONT, MIDDLE))
window.children[0].hide()  # without its dark pane, so that the room behind it can be seen
box((1.2, 0.3, 0.08), STONE, (0, FRONT - 0.1, MIDDLE - 0.645))
for side in (-1, 1):
    masonry(1.4, 3, 0.12, block=(0.42, 0.2)).put((side * 1.18, FRONT + 0.06, 0))

card(4, 2.6, wallpaper("damask", "#9c7c54", "#7c5c3c", "#c09c68"), (0, 0, 1.3))
shelf(1.1).put((-0.45, 0, 1.32))
oil_lamp(watts=26).put((-0.27, -0.12, 1.32), scale=1.3)
pile_of_books(4).put((-0.62, -0.1, 1.32))
moonlight((-0.7, 0.6, -0.35), 1.3, (1, 0.72, 0.6))
fill((-1.5, FRONT - 3, 2.5), (0, FRONT, 1.5), 12, (0.62, 0.62, 1))

camera = Camera((0.06, FRONT - 4, MIDDLE), aim=(0.06, FRONT, MIDDLE + 0.02), lens=36 * 4 / 1.36)
Still("Mothers_lodge_window", camera, look(0.3, vignette=0.5))
shoot()
