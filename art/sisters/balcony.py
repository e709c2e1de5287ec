"""The balcony, from which the twin who came back looked down the avenue to the Wards."""
import numpy as np

from kit import *
from sisters._emblems import snake_emblem
from sisters._glazing import bolt, glazed_leaf
from sisters._next_door import DARK_PANELLING, paper_with_birds

GROUND = -3.2
COPING = STONE.but("#9c948c", roughness=0.35, relief=0.5, tile=0.7)
WALLS = BRICK.but("#98645c", dark="#4c3434", roughness=0.45)
LAWN = LEAF.but("#1c2818", dark="#0e140c", tile=9, roughness=1, dust=0)
TRIM = PAINT.but("#b0a898")


@thing
def wards():
    """The hospital: three storeys of windows that all look alike. `answer` is a light in one of the windows, and is
    hidden."""
    walls, dark = STONE.but("#8c9490", tile=9), BLACK.but("#10181c")
    tiles = SLATE.but("#34383f", roughness=1)  # matt: otherwise, the slope that faces the moon would shine white
    for x, width, height, depth in ((0, 40, 10, 8), (0, 7, 15, 10), (-20, 7, 12, 11), (20, 7, 12, 11)):
        box((width, depth, height), walls, (x, 0, height / 2))
        box((width + 0.5, depth + 0.5, 0.35), walls, (x, 0, height))
        lathe([(0.74, 0), (0 if width < 9 else 0.6, 1)], tiles, sides=4, turn=45).into(roof := Thing())
        roof.put((x, 0, height), scale=(width, depth, 5 if width < 9 else 2.4))
    places = [(x, -4.05 if 4 < abs(x) < 16 else -5.55 if abs(x) > 16 else -5.05, z)
              for x in (-21.5, -18.5, *np.arange(-15, -4, 2.5), -1.5, 1.5, *np.arange(5, 16, 2.5), 18.5, 21.5)
              for z in (2, 5, 8)]
    boxes([((1.1, 0.1, 1.8), at, (0, 0, 0)) for at in places], dark)
    boxes([(sides, (x, y - 0.1, z + up), (0, 0, 0)) for x, y, z in places
           for sides, up in (((0.08, 0.1, 1.8), 0), ((1.1, 0.1, 0.08), 0.2), ((1.4, 0.3, 0.16), -1),
                             ((1.4, 0.2, 0.25), 1.05))], walls)
    boxes([((0.9, 0.9, 3), (x, 0, 12.6), (0, 0, 0)) for x in (-13, -8, 8, 13)], walls)
    disc(1.2, 0.2, printed(prints.dial(hands=(122, 30)), glow=0.1), (0, -5.05, 12.3))
    with Thing() as answer:
        card(1.1, 1.8, glowing("#ffb860", 9), (7.5, -4.13, 8))
        Lamp((7.5, -5, 8), 120, halo=1.4)
    return {"answer": answer.hide()}


@thing
def signal_lamp():
    """The lamp with which the twin who came back signalled to the Wards. It stands on the origin, and has been turned
    round to face the house."""
    lathe(curves.smooth([(0, 0), (0.13, 0), (0.11, 0.03), (0.04, 0.06), (0.04, 0.1), (0.16, 0.12)], steps=3), BRASS)
    lathe([(0.16, 0.12), (0.16, 0.46), (0.18, 0.47), (0.07, 0.56), (0.06, 0.62), (0.1, 0.63), (0, 0.68)], COPPER,
          flutes=12, depth=0.02)
    ring(0.07, 0.008, BRASS, (0, 0, 0.72))
    lathe([(0.15, 0), (0.165, 0.12), (0.15, 0.12)], BRASS, (0, -0.08, 0.29), tilt=(90, 0))
    ball((0.15, 0.03, 0.15), GLASS.but("#405058", opacity=1), (0, -0.17, 0.29))
    tube([(0.15, 0, 0.4), (0.3, -0.16, 0.44), (0.33, -0.26, 0.4)], 0.009, BRASS)
    tube([(0.33, -0.26, 0.4), (0.33, -0.26, -0.12)], 0.005, ROPE.but("#d0c098"))
    with Thing() as lit:
        ball((0.15, 0.032, 0.15), glowing("#f09840", 1.1), (0, -0.172, 0.29))
        Lamp((0, -0.42, 0.29), 1.5, FLAME, halo=0.16, gentle=0.3)
    return {"lit": lit.hide()}


@thing
def telescope():
    for x, y in curves.arc(0.36, 70, 430, 3):
        beam((x, y, 0), (0, 0, 1.1), 0.035, 0.03, MAHOGANY)
    turned_post(0.16, 0.05, BRASS, (0, 0, 1.06))
    return {"glass": small.spyglass().put((0, 0, 1.18), turn=-48, tilt=(0, 7), size=0.85)}


def on_the_path(x, y):
    return abs(x + 2.2 + (y - 42) * 0.026) < 1.7


camera = Camera((0, -3.8, 1.55), aim=(0, 0, 1.15), lens=24, upright=True)
masonry(8, 4.2, 0.1, COPING.but("#706c68", roughness=0.18), (0.6, 0.45)).put((0, -4, -0.05), tilt=(-90, 0))
box((5, 0.28, 0.1), COPING, (-1, 0, 0.9), edge=0.025)
box((5, 0.26, 0.1), COPING, (-1, 0, 0.05), edge=0.02)
for x in np.arange(-3.3, 1.4, 0.25):
    turned_post(0.76, 0.085, COPING, (x, 0, 0.1))
box((0.42, 0.42, 0.98), COPING, (-1.2, -0.1, 0.49), edge=0.02)
box((0.52, 0.52, 0.07), COPING, (-1.2, -0.1, 1.0), edge=0.02)
lamp = signal_lamp().put((-1.2, -0.12, 1.035), turn=16, scale=1.12)
emblem = snake_emblem(1).put(lamp.point(0, -0.23, 0.29), turn=16, size=0.29)
tap = small.tap().put(lamp.point(0.33, -0.27, -0.22), turn=10, tilt=(0, 20), size=0.26)
spyglass = telescope().put((0.42, -0.85, 0))
with Thing() as seat:
    prop("oakChair", made_of=TRIM).put(turn=160, size=1.0)
    hanging(0.36, 0.55, patchwork("#84484a", "#b8a67c", "#786488", "#587858", patch=0.09)).put((-0.3, -0.24, 0.98),
                                                                                               turn=-20)
seat.put((-1.95, -0.5, 0))
tally = prints.Print(300, 400, "#d8ccac").write("1 long:  I am here\n2 short:  are you?\n3:  good night", (0, 0.42),
                                                0.1, font=prints.HAND)
for row, column in np.ndindex(6, 14):
    if row < 5 or column < 6:
        x, y = column * 0.06 - 0.4, 0.18 - row * 0.115
        tally.line([(x, y), (x + 0.012, y - 0.08)], 0.012, prints.INK)
tally.write("Perhaps it is only the fog.", (0, -0.57), 0.085, font=prints.HAND)
signals = paper(tally.aged(), 0.26).put((-1.24, -0.335, 0.72), tilt=(0, -4))
for x, height in ((-0.35, 0.1), (-0.2, 0.06), (0.95, 0.08)):
    candlestick(watts=0, height=0.06, wax=height).put((x, -0.03, 0.95), scale=1.3)
ivy(1.3, 0.9, stems=9, leaf=0.07).put((-2.5, -0.16, 0.84), tilt=(0, 180))
ivy(0.7, 0.9, stems=4, leaf=0.07).put((0.9, -0.15, 0.05))
fallen_leaves((0, -0.7, 0.01), 4, 1, 160)

with Thing() as wing:
    for x, width in ((-0.72, 0.36), (1.04, 1)):
        masonry(width, 3.2, 0.3, WALLS, (0.23, 0.08)).put((x, 0.15, 0))
    masonry(1.1, 0.9, 0.3, WALLS, (0.23, 0.08)).put((0, 0.15, 2.24))
    door(0.88, 2.05, TRIM).leaf.hide()
    leaf = glazed_leaf(0.88, 2.04, TRIM).put((0.44, 0, 0))
    fastening = bolt(BRASS).put((-0.44, -0.005, 1.22), scale=1.3).into(leaf)
    card(2, 3, paper_with_birds(), (0.35, 0.9, 1.4))
    box((2, 0.03, 1.2), DARK_PANELLING, (0.35, 0.88, 0.1))
    box((0.03, 0.7, 3), DARK_PANELLING, (-0.63, 0.55, 1.4))
    Lamp((0.1, 0.45, 1.95), 18, BULB, halo=0.01)
    hanging(0.3, 2, VELVET.but("#8c4858"), tied=0.55).put((-0.42, 0.16, 2.05))
    ivy(0.35, 2.9, stems=4, leaf=0.07).put((-0.75, -0.01, 0))
    tube([(-0.72, 0, 2.1), (-0.72, -0.15, 2.32), (-0.72, -0.36, 2.28)], 0.012, IRON)
    light = lantern(60).put((-0.72, -0.36, 2.28))
wing.put((1.85, -0.45, 0), turn=-48)

# The avenue.
box((400, 400, 0.1), LAWN, (0, 150, GROUND - 0.06))
ball((75, 26, 5.6), LAWN, (-4, 98, GROUND))
# The grass has to hide the flat ground, which would shine like snow in the moonlight.
grass((-2, 7.5), 40, 9, 24000, 0.4, bare=on_the_path).put((0, 0, GROUND))
grass((-20, 46), 84, 68, 90000, 0.4, bare=on_the_path).put((0, 0, GROUND))
box((3.6, 80, 0.02), STONE.but("#70747c", roughness=0.9, relief=0.2, tile=4), (-2.2, 42, GROUND), turn=1.5)
for y in (17, 23, 30, 38, 47, 57, 68):
    for side in (-1, 1):
        tree((side * 6.6 - 1.2 - y * 0.026, y, GROUND), 8.4 - y * 0.035, 3 if side * y % 2 else 11)
for x in (-48, 44):
    wood((x, 80, GROUND + 1), 26, 20, count=9)
hospital = wards().put((-4, 92, 1.9))
tree((-7.5, 5, GROUND), 11).shadowless()

night_sky(moon=(-0.36, 1, 0.21), brightness=1.5)
moonlight((0.4, -0.8, -0.5), 2.2)
moonlight((0.3, 0.8, -0.5), 1.3)
fill((-0.3, -2.2, 2.1), (-1.2, 0, 1.1), 13, BULB, size=0.6, spread=90)
Fog(start=6, half=125, colour="#283450", low=0.08)

LOOK = Look(corners=0.4, shadows=(0.1, 0.12, 0.19))
scene = Scene("Sisters_balcony", camera, LOOK, outdoors=1)
lit = scene.state("bg_lamp_lit", lamp.lit.shown())
scene.state("bg_answer", hospital.answer.shown(), after=lit)
scene.state("bg_window_open", leaf.turned(z=-70), fastening.bar.moved(x=0.09))
scene.item("lockeditem_sisters_snake_emblem1", emblem)
scene.item("lockeditem_sisters_tap", tap)
scene.sprite("bg_signals", signals)
scene.card("fact_animation", signals)
scene.zone("zone_signals", signals)
scene.zone("zone_lamp", lamp, tap)
scene.zone("zone_spyglass", spyglass.glass)
scene.zone("zone_bolt", leaf)
scene.zone("zone_goto_2nd_Floor", leaf)
scene.zone("zone_look_chair", seat)
scene.zone("zone_look_wards", hospital)
scene.zone("zone_look_candles", (552, 356, 52, 50))
scene.zone("zone_goto_backyard", BELOW, (424, 552, 236, 56))
scene.always(rain(heavy=0.6), flicker(light.light, 1), mist((-14, 30, -2), (10, 30, -3)))

far = Still("Sisters_wards", Camera((0, 2, 2.4), aim=(-2, 92, 9), lens=72, upright=True), LOOK)
far.state("answer", hospital.answer.shown())
Still("Sisters_wards_window", far.camera.nearer(800, 325, 2.6), LOOK).state("answer", hospital.answer.shown())
Still("Sisters_balcony_avenue", camera.nearer(560, 240, 1.6), LOOK)
icon("sisters_snake_emblem1", snake_emblem(1), turn=-10, tilt=(10, 0))
icon("sisters_tap", small.tap(), tilt=(10, 10))
shoot()
