"""The stairs down from the player's room, for a film. At their foot is the hall with the front door."""
from intro._hall import LOOSE, barometer, door_chain, ironmongery, umbrella_stand
from kit import *

camera = Camera((-1.05, -5.3, 3.85), aim=(-0.1, -0.6, 0.75), lens=25)
with Room(4.2, 6.4, 5, wallpaper("trellis", "#84704c", "#565434", "#a86c48", width=0.24), panelling=0.98) as room:
    door = room.back.door(0.35, width=0.96, passage=False, furnished=False, wood=PAINT.but("#4c6460", dark="#26302e"))
    window = room.back.window(1.5, sill=1.1, width=0.8, height=1.05, rows=3)
with Thing() as fittings:
    ironmongery()
    door_chain(*LOOSE)
fittings.put(door.point())
room.back.put(hanging(0.95, 0.28, pattern("sprigs", "#a89c80", "#586048", "#884438", width=0.16)), 1.08, 2.3, 0.08)
stairs(12, 1.7, runner=pattern("damask", "#6c302c", "#94523c", width=0.28)).put((-1.22, -1.55, 0), turn=180)

stand = room.back.put(cupboard(0.62, 1.04, 0.34, wood=MAHOGANY), -0.77)
doily(0.36).stand(stand.point(0, -0.18, 1.04))
oil_lamp(watts=30, font=CHINA.but("#4c7868")).stand(stand.point(0, -0.18, 1.04), scale=1.25)
small.letters(9).stand(stand.point(0.2, -0.24, 1.04), turn=20, size=0.17)
room.back.hang(framed(prints.photograph("summer"), 0.17, frame=EBONY), -0.78, 1.76, tilt=(0, 2))
room.back.hang(barometer(), -0.45, 1.72)
small.key().hang((-0.32, -0.005, 1.38), size=0.15)
room.back.hang(framed(prints.landscape("hollow"), 0.6), -1.6, 1.7)
small.horseshoe().hang((0.35, -0.05, 2.11), size=0.11)
for step, picture in enumerate((prints.silhouette("twins"), prints.photograph("three"), prints.silhouette("twins", -1))):
    room.left.hang(framed(picture, 0.3, oval=step != 1), 2.4 - 0.6 * step, 1.65 + 0.36 * step)
umbrella_stand().put((1.2, -0.25, 0))
room.right.put(longcase_clock(), -2.55, out=0.02)
room.right.put(shelf(1, 0.22), -1.5, 1.95)
room.right.hang(prop("suit", made_of=CLOTH.but("#6c5c44")), -1.6, 1.38, size=1)
prop("oriental-rug", tint="#b0a488").stand((0.6, -1.25, 0), size=2)
prop("oakChair").stand((1.7, -1.75, 0), turn=-80, size=0.95)
small.suitcase().stand((-1.6, -0.3, 0), turn=8, size=0.6)
prop("spider_plant", tint="#a8b090").stand(window.point(0.1, -0.02, 0), size=0.42)

night_sky(moon=(0.5, 1, 0.3))
Shafts(window, (-0.5, -1, -0.7), 0.05)
fill(window.point(0, -0.2, 0.6), (0.3, -1.8, 0), 26, size=0.6, spread=100)
fill((-1.2, -5.2, 4.4), (-1.1, -2.5, 0.8), 42, BULB, size=0.5, spread=80)  # light from the player's room
fill((1, -3, 3), (0.4, 0, 1), 16)

Still("Intro_stairs", camera)
shoot()
