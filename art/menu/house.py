"""The house at night, seen from the lodge. The light of the moon, of the lamps and of the lightning is rendered
separately."""
from kit import *
from kit.hollow.grounds import GATE_X, GATE_Y, boundary, garden
from kit.hollow.house import house
from menu._groups import ambient_light, in_group
from studio.render import keep_groups

home = house()
garden()
boundary().put((GATE_X, GATE_Y, 0))

in_group("warm", home.lamp.lit)
for window in home.windows.values():
    if window.lit.children:
        in_group("warm", window.lit, fill(window.point(y=-0.2), window.point(y=-4, z=-3.2), 11, FLAME, size=0.8))
in_group("moon", moonlight((9, -9, -9), 1.1, (0.52, 0.68, 1)), moonlight((13, 9, -9), 0.75, (0.5, 0.66, 1)))
ambient_light("moon", (0.048, 0.075, 0.135))
in_group("flash", moonlight((-9, 11, -10), 3.2, (0.72, 0.82, 1)))

camera = Camera((-5.8, -23, 4.6), aim=(-1.9, 0, 4.0), lens=28, upright=True)
keep_groups(camera, "house", ["moon", "warm", "flash"], samples=130)
