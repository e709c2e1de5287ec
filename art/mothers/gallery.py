"""The long gallery upstairs, with four doors, a round window, and a heap of lumber."""
import numpy as np

from kit import *
from kit.glimpse import glimpse
from mothers import _lumber as lumber
from mothers._look import BLACK_OAK, look
from mothers._lumber import WAINSCOT

WIDTH, LENGTH = 4.4, 8.4
STAMPED = pattern("damask", "#a87830", "#5c2c18", "#d8b058", width=0.42, seed=7, roughness=0.38, metal=0.25, stains=0.6)
RAW = DRIFTWOOD.but("#c0a070", dark="#5c4830")
BAYS = (-2.75, -1.3)
OCULUS, RADIUS = 2.5, 0.62


@thing
def bay():
    """Two piers and the timber arch between them, across the gallery."""
    for side in (-1, 1):
        x = side * (WIDTH / 2 - 0.24)
        box((0.48, 0.2, 3.6), WAINSCOT, (x, 0, 1.8))
        card(0.36, 1.3, STAMPED, (x, -0.102, 1.72))
        moulding(curves.rectangle(0.42, 1.36), 0.035, 0.02, GILT, (x, -0.1, 1.72))
        panel(0.38, 0.7, WAINSCOT).put((x, -0.1, 0.55))
        box((0.56, 0.28, 0.08), WAINSCOT, (x, 0, 2.48), edge=0.02)
    curve = curves.arc((WIDTH / 2 - 0.48, 0.85), 0, 180, 28, (0, 2.5))
    slab([*curve, (-WIDTH / 2, 2.5), (-WIDTH / 2, 3.6), (WIDTH / 2, 3.6), (WIDTH / 2, 2.5)], 0.16, WAINSCOT)
    beads(curves.upright(curve * (1.025, 1) + (0, 0.03), -0.08), 0.024, GILT)


@thing
def sconce(watts):
    """Two candles in front of a brass plate. `flames` are hidden at first."""
    slab(curves.smooth(curves.star(0.15, 0.11, 12), True, 2) * (0.85, 1.3), 0.012, BRASS, (0, 0, 0.1))
    for side in (-1, 1):
        tube([(0, 0, 0), (side * 0.05, -0.1, -0.09), (side * 0.11, -0.16, -0.06), (side * 0.11, -0.16, 0)], 0.01, GOLD)
        candlestick(0, 0.07, 0.16).put((side * 0.11, -0.16, 0)).shadowless()
    with Thing() as flames:
        for side in (-1, 1):
            ball((0.014, 0.014, 0.036), glowing("#ffc070", 8), (side * 0.11, -0.16, 0.265)).shadowless()
        light = Lamp((0, -0.3, 0.26), watts, FLAME, halo=0.3, gentle=0.9)
    return {"flames": flames.hide(), "light": light}


@thing
def round_window():
    """A round window in a square piece of wall, centred on the origin. The wall of the room has a square hole for
    it."""
    slab(curves.rectangle(2 * RADIUS + 0.04, 2 * RADIUS + 0.04), 0.01, STAMPED, holes=[curves.arc(RADIUS - 0.02)])
    moulding(curves.arc(RADIUS + 0.08, steps=48), 0.11, 0.07, WAINSCOT)
    ring(0.2, 0.016, BLACK_OAK)
    disc(0.2, 0.004, glowing("#981820", 0.5)).shadowless()
    for x, z in curves.arc(1, steps=8):
        tube([(x * 0.2, 0, z * 0.2), (x * RADIUS, 0, z * RADIUS)], 0.014, BLACK_OAK)
    return {"openings": [(-0.42, -0.42, -0.03, 0.42), (0.03, -0.42, 0.42, 0.42)]}


@thing
def window_pole(length=2.1, stout=1):
    """A pole with a hook, for opening windows. It stands on the origin."""
    tube([(0, 0, 0), (0, 0, length)], 0.02 * stout, PINE.but("#d8b070"))
    with Thing() as head:
        hook = STEEL.but("#687488", dark="#384050", metal=0.3)
        tube([(0, 0, -0.14), (0, 0, 0.04), (0, 0, 0.2)], (0.028, 0.022, 0.01), hook, bent=False)
        ball(0.02, hook, (0, 0, 0.2))
        tube([(0, 0, 0.06), (-0.05, 0, 0.11), (-0.11, 0, 0.08), (-0.105, 0, 0)], (0.018, 0.011), hook)
    head.put((0, 0, length), scale=stout)


def rules():
    sheet = prints.Print(300, 420, "#e0d0a8").border(0.04, 0.012, prints.INK).write("RULES", (0, 0.52), 0.2, "#8c1c1c")
    for number, line in enumerate(("Rise at five.", "Do not run.", "Lay for one.", "Say Miss Marsh.",
                                   "Say no other name.")):
        sheet.write(line, (0, 0.28 - 0.19 * number), 0.11, font=prints.ITALIC)
    return sheet.aged()


camera = Camera((0.1, -7.3, 1.65), aim=(0, 0, 1.0), lens=25, upright=True)
with Room(WIDTH, LENGTH, 3.7, STAMPED, WAINSCOT, panelling=1.0, ceiling=PLASTER.but("#70282c")) as room:
    playroom = room.left.door(0.55, 0.95, 2.1, wood=PAINT.but("#8ca098"), hinge="left")
    atelier = room.right.door(-0.55, 0.95, 2.1)
    mothers = room.back.door(-1.25, 0.8, wood=PAINT.but("#e8d0a0", dark="#a88c60", damp=0.2), hinge="left",
                             passage=False)
    grandmothers = room.back.door(1.25, 0.8, wood=EBONY.but("#68443c"), passage=False)
    room.back.holes.append((-RADIUS, OCULUS - RADIUS, RADIUS, OCULUS + RADIUS))
oculus = round_window().put((0, -0.008, OCULUS))
grandmothers.leaf.put(grandmothers.leaf.node.location, turn=-58)
glimpse("Mothers_Grandmother", 560, 40, 830, 466, 1.4, glow=0.6).put(grandmothers.point(0, 0.85, 1.1))
glimpse("Mothers_Mother", 250, 0, 560, 485, 1.4, glow=0.6).put(mothers.point(0, 0.85, 1.1))
for entrance in (grandmothers, mothers):
    box((1.4, 0.85, 0.004), WAINSCOT, entrance.point(0, 0.43, 0))
for side, beyond in ((-1, glimpse("Mothers_Play-Room", 30, 0, 385, 660, 1.4, glow=0.5)),
                     (1, glimpse("Mothers_Atelier", 1050, 210, 1280, 640, 1.4, glow=0.5))):
    beyond.put((side * (WIDTH / 2 + 0.76), -2.86, 1.3))
small.palette().put(atelier.point(0, -0.03, 1.62), turn=-90, size=0.3).into(atelier.leaf)
keyhole(0.16, GOLD).put(mothers.point(0.3, -0.012, 1.2)).into(mothers.leaf)
with Thing() as boards:
    for z, angle in ((0.6, 9), (1.1, -13), (1.45, 14), (1.85, -6)):
        plank(1.3, 0.19, RAW).put(playroom.point(0, -0.07 - angle / 900, z), turn=90,
                                  tilt=(0, angle))
with Thing() as fallen:
    for x, lean in ((-2.08, 3), (-1.92, -5)):
        plank(1.05, 0.17, RAW).put((x, -2.96 + lean / 200, 0.52), tilt=(-7, 90 + lean))
fallen.hide()
for y in BAYS:
    bay().put((0, y, 0))
sconces = [sconce(watts).put((side * (WIDTH / 2 - 0.24), y - 0.115, 1.95))
           for y, watts in zip(BAYS, (52, 32)) for side in (-1, 1)]
notice = framed(rules(), 0.3, frame=EBONY).put((WIDTH / 2 - 0.24, BAYS[0] - 0.125, 1.42))
box((1.2, LENGTH - 0.5, 0.012), lumber.RUNNER, (0, -LENGTH / 2, 0.006))
for side in (-1, 1):
    box((0.06, LENGTH - 0.5, 0.014), CLOTH.but("#b08840"), (side * 0.6, -LENGTH / 2, 0.007))
with Thing() as seats:
    for x in (-0.36, 0.36):
        prop("antiqueChair").put((x, -0.35, 0), turn=160 * (x > 0), size=0.95)
road = room.back.hang(framed(prints.landscape("wards"), 0.62), 0, 1.42)
for y, picture in zip(BAYS, (prints.photograph("iris", part=(0, 0, 0.5, 1)), prints.photograph("iris_grown"))):
    framed(picture, 0.27).put((0.24 - WIDTH / 2, y - 0.125, 1.4))
cobweb((-1.7, -2.86, 2.55), (-1.2, -2.86, 3.1), (-1.7, -2.86, 3.1))

# Things that the player moves off the heap in the puzzle, as {number in the puzzle: (function that builds the thing,
# its place on the heap, its place after it has been moved)}. A place is (point, turn, tilt).
LUMBER = {9: (lambda: lumber.bolster().put(scale=0.8),
              ((-1.17, -2.22, 0.62), 0, (-30, 20)), ((-0.36, -0.33, 0.66), 0, (-14, 0))),
          5: (lambda: lumber.valise("#7c4828"),
              ((-1.42, -2.52, 0.21), 8, (-12, 0)), ((-0.02, -1.05, 0.1), 15, (-90, 0))),
          10: (lumber.wall_clock,
               ((-0.89, -2.45, 0.24), -12, (-20, 10)), ((-0.8, -2.5, 0.04), 0, (-86, 0))),
          16: (lambda: prop("teddyBear").put(size=0.36),
               ((-1.19, -2.72, 0), 20, (0, 0)), ((-0.4, -2.1, 0.012), -25, (0, 0))),
          17: (lambda: small.drum().put(size=0.24),
               ((-0.5, -2.62, 0), 0, (0, 0)), ((0.12, -2.1, 0.13), 40, (-80, 0)))}


def build_lumber(heaped):
    things = {}
    for number, (make, *places) in LUMBER.items():
        at, turn, tilt = places[0 if heaped else 1]
        things[number] = make().put(at, turn=turn, tilt=tilt)
    return things


with Thing() as heap:
    coffer(0.85, 0.5, 0.45).put((-1.42, -2.1, 0), turn=12)
    framed(prints.landscape("station"), 0.7).put((-1.49, -1.9, 0.8), turn=10, tilt=(-10, 8))
    lumber.rolled_carpet().put((-0.97, -2.0, 0.42), tilt=(0, 52))
    lumber.birdcage().put((-1.59, -2.2, 0.48))
    with Thing() as heap_in_the_dark:
        build_lumber(heaped=True)
horse = prop("caballito").put((1.02, -2.2, 0), turn=-25, size=0.7)
table(0.4, 0.4, 0.85, WAINSCOT).put((1.55, -1.62, 0))
fern(0.5, 16, LEAF.but("#8c7840")).put((1.55, -1.62, 1.0))
small.vase().put((1.55, -1.62, 0.85), size=0.24)
lathe(curves.smooth([(0, 0), (0.12, 0), (0.17, 0.25), (0.15, 0.45), (0.1, 0.56), (0.135, 0.64), (0.08, 0.56)], steps=4),
      pattern("sprigs", "#d0d0c0", "#284888", width=0.2, roughness=0.15), (1.5, -2.95, 0))
in_the_dark, pole = (window_pole(1.5).put((1.5, -2.95, 0.05), tilt=(0, 4)) for _ in "ab")
pole.hide()

# A curtain just behind the door of the atelier. It hides the place where the fourth portrait is hung later, because the
# `glimpse` of that room doesn't change during the game.
hanging(0.98, 2.45, VELVET.but("#8c1c24", glow=0.12), tied=0.62).put((WIDTH / 2 + 0.04, -2.93, 2.62))

night_sky((0.02, 1, 0.16), 1.6)
fill((0, -0.3, 2.6), (0, -4, 0), 55, size=1)
Shafts(oculus, (0, -1, -0.62), 0.035, length=3)
fill((0, -6.6, 2.4), (0, -2, 1.1), 58, spread=150)

scene = Scene("Mothers_2nd_Floor", camera, look())
lit = scene.state("bg_lit", in_the_dark.gone(), heap_in_the_dark.gone(), *(each.flames.shown() for each in sconces))
scene.state("bg_playroom_open", boards.gone(), fallen.shown(), playroom.leaf.turned(z=85), after=lit)
scene.state("bg_atelier_open", atelier.leaf.turned(z=-85), after=lit)
scene.state("bg_mother_open", mothers.leaf.turned(z=65), after=lit)
for number, thing in build_lumber(heaped=True).items():
    scene.sprite(f"bg_loose_{number}", thing, after=lit)
for number, thing in build_lumber(heaped=False).items():
    scene.sprite(f"bg_piece_{number}", thing.hide(), after=lit, hidden=True)
scene.item("lockeditem_Mothers_Pole", pole, after=lit)
scene.card("card_rules", notice)
scene.zone("zone_rules", notice)
scene.zone("zone_sconce", *sconces, apart=True)
scene.zone("zone_look_window", ball(RADIUS * 0.85, BLACK, oculus.point()).hide())
scene.zone("zone_look_horse", horse)
scene.zone("zone_look_picture", road)
scene.zone("zone_look_chairs", seats)
scene.zone("zone_gomg_Junk", heap, first=True)
scene.zone("zone_look_heap", heap, first=True)
scene.zone("zone_look_strewn", (552, 484, 132, 82), (438, 556, 96, 42), apart=True)
for lock, entrance, place in (("boards", playroom, "Play-Room"), ("atelier", atelier, "Atelier"),
                              ("mother", mothers, "Mother")):
    doorway = card(0.85, 1.6, BLACK, entrance.point(0, -0.05, 1.28),
                   turn=np.degrees(entrance.node.rotation_euler.z)).hide()
    scene.zone(f"zone_{lock}", doorway)
    scene.zone(f"zone_goto_{place}", doorway)
scene.zone("zone_goto_Grandmother", card(0.8, 1.5, BLACK, grandmothers.point(0, 0, 1.3)).hide())
scene.zone("zone_dark", (20, 60, 1240, 490))
scene.zone("zone_goto_Hall", BELOW)
scene.always(dust(oculus, seats, colour="A8C4FF"))
scene.effect("Main_Mothers_2nd_Floor_candles", *(flicker(each.light, 0.6) for each in sconces))
icon("Mothers_Pole", window_pole(0.9, 1.7), turn=0, tilt=(0, 42))
icon("Mothers_Crowbar", lumber.crowbar(), turn=0, tilt=(0, 40))
shoot()
