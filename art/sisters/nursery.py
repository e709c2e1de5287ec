"""The twins' room under the roof, and the puzzle with the Gorgon on their toy cupboard. The two halves of the room
mirror each other."""
import math

import numpy as np

from kit import *
from sisters._emblems import RADIUS, snake_emblem
from sisters._gorgon import CREAM, DEPTH, FLAP, SILL, SOCKETS, START, arrow, on_flap, toy_cupboard

HOLLY, HEATHER = -1, 1  # each twin's side of the room: left and right
PAPERS = {HOLLY: wallpaper("sprigs", "#84907c", "#506450", "#c0a088", width=0.3, damp=0.5),
          HEATHER: wallpaper("sprigs", "#947e84", "#68545e", "#c8b090", width=0.3, damp=0.5)}
QUILTS = {HOLLY: patchwork("#4c7450", "#b8b088", "#38543c", "#88a070", patch=0.12),
          HEATHER: patchwork("#7c5c78", "#b8a498", "#584058", "#9c7884", patch=0.12)}
KNEE, EAVES, RIDGE, HEIGHT = 1.3, 2.6, 0.75, 3.0
RHYME = "One for the window,\none for the wall,\none to be fetched\nand one not at all."


@thing
def night_light():
    """A night light: a drum of metal with star-shaped holes."""
    lathe([(0.115, 0), (0.115, 0.17), (0, 0.245)], BRASS.but("#c07838", glow=0.3, metal=0.3), sides=10).shadowless()
    for number in range(10):
        with Thing() as face:
            for x, z, size in ((0.008, 0.04, 0.022), (-0.012, 0.09, 0.014), (0.008, 0.135, 0.019)):
                slab(curves.star(size, size * 0.45), 0.001, glowing("#ffe0a8", 5), (x * (-1) ** number, -0.111, z))
            tube([(0.0355, -0.11, 0), (0.0355, -0.11, 0.17), (0, 0, 0.246)], 0.003, IRON, bent=False)
        face.put(turn=36 * number).shadowless()
    lathe([(0.09, -0.05), (0.05, -0.03), (0.06, -0.01), (0.125, 0), (0.12, 0.008), (0, 0.008)], BRASS, flutes=10)
    ball(0.014, BRASS, (0, 0, 0.25))


@thing
def thrown_stars():
    """The stars that the night light throws on the gable and the roof. They are thin shapes, because light as faint as
    this would be lost in the noise of the render."""
    light, slope = glowing("#ff9c58", 0.42).but(opacity=0.2, roughness=1), math.degrees(math.atan2(HEIGHT - KNEE, EAVES - RIDGE))
    for side in (HOLLY, HEATHER):
        for x, z, size in ((0.68, 1.9, 0.07), (0.75, 2.45, 0.09), (1.3, 2.08, 0.08), (1.08, 1.62, 0.05),
                           (1.95, 1.5, 0.07),
                           (2.3, 1.05, 0.08), (1.85, 1.0, 0.06)):
            slab(curves.star(size, size * 0.45), 0.0005, light, (side * x, -0.006, z), tilt=(0, random.uniform(0, 72)))
        for fraction, y in ((0.12, -0.55), (0.35, -0.4), (0.55, -0.7), (0.75, -0.4), (0.25, -1.3),
                            (0.48, -1.4), (0.68, -1.25)):
            at = (side * (EAVES + (RIDGE - EAVES) * fraction), y, KNEE + (HEIGHT - KNEE) * fraction - 0.01)
            slab(curves.star(0.085, 0.04) * (1, 1.5), 0.0005, light, at, tilt=(90, side * slope))


@thing
def heather():
    """A china figurine of Heather with her rabbit, 20 cm tall."""
    dress, skin, hair = (CHINA.but(colour, dust=0, stains=0.1) for colour in ("#8060b0", "#f0c8a0", "#984420"))
    lathe([(0, 0), (0.045, 0), (0.045, 0.008), (0.038, 0.014), (0, 0.014)], GOLD)
    lathe(curves.smooth([(0, 0.045), (0.044, 0.046), (0.034, 0.08), (0.02, 0.11), (0.024, 0.135), (0.008, 0.148)]),
          dress,
          flutes=8)
    lathe([(0.024, 0.137), (0.008, 0.15)], CHINA, flutes=6)
    ball(0.023, skin, (0, 0, 0.168))
    ball((0.025, 0.022, 0.023), hair, (0, 0.006, 0.174))
    ball((0.014, 0.012, 0.016), CHINA, (0, -0.032, 0.105))
    ball(0.009, CHINA, (0, -0.036, 0.124))
    for side in (-1, 1):
        tube([(side * 0.012, 0, 0.014), (side * 0.012, 0, 0.05)], 0.007, CHINA)
        tube([(side * 0.022, 0, 0.134), (side * 0.031, -0.012, 0.11), (side * 0.01, -0.038, 0.1)], 0.007, dress)
        beads([(side * 0.023, 0, 0.168), (side * 0.029, -0.006, 0.15), (side * 0.027, -0.014, 0.128)], 0.005, hair)
        ball(0.0028, BLACK, (side * 0.008, -0.021, 0.17))
        ball((0.003, 0.002, 0.01), CHINA, (side * 0.004, -0.036, 0.139))


@thing
def snake_key():
    """The key of the cellar. Its head is a snake, like the one on the cellar's lock."""
    coil = curves.spiral(0.036, 1.3, -90, (0, 0.06))[:-8]
    tube(curves.upright(coil), (0.006, 0.008, 0.006), GOLD)
    ball((0.013, 0.008, 0.01), ENAMEL.but("#3c9858"), (coil[-1][0], -0.003, coil[-1][1]))
    tube([(0, 0, 0.026), (0, 0, -0.1)], 0.006, GOLD)
    ball((0.011, 0.011, 0.006), GOLD, (0, 0, 0.012))
    slab([(0, -0.095), (0.034, -0.095), (0.034, -0.084), (0.02, -0.084), (0.02, -0.074),
          (0.034, -0.074), (0.034, -0.06),
          (0, -0.06)], 0.007, GOLD)


def roof(side):
    """One slope of the roof, with its rafters."""
    low, high = Vector((side * EAVES, 0, KNEE)), Vector((side * RIDGE, 0, HEIGHT))
    surface(lambda u, v: low.lerp(high, v) + Vector((0, -5 * u, 0)), PAPERS[side], steps=(2, 2), spread=(5, 2.5))
    for y in (-0.06, -1.0, -1.95):
        beam(low + Vector((0, y, 0)), high + Vector((0, y, 0)), 0.12, 0.16, WALNUT)
    box((0.1, 5, 0.1), WALNUT, (side * (EAVES - 0.03), -2.5, KNEE))


def half_of_the_room(side, name, pet):
    roof(side)
    cot = room.back.put(bed(QUILTS[side], width=0.92, length=1.65), side * 1.62)
    with Thing(name="sampler") as sampler:
        framed(prints.label(name, "#d0c0a0", "#3c6444" if side == HOLLY else "#70487c"), 0.4, frame=WALNUT)
    room.back.hang(sampler, side * 1.5, 1.56, tilt=(0, side * 2))
    stand = room.back.put(cupboard(0.34, 0.62, 0.32, wood=CREAM), side * 0.9)
    pet.stand(stand.point(0, -0.18, 0.62), size=0.26, turn=-50 if side == HEATHER else 20)
    room.back.hang(framed(prints.silhouette("twins", side), 0.17, oval=True), side * 0.92, 1.25)
    room.back.hang(small.butterfly("#70a070" if side == HOLLY else "#a070b8"), side * 0.98, 1.95, size=0.2,
                   tilt=(0, side * 20))
    prop("slippers", made_of=VELVET.but("#4c7450" if side == HOLLY else "#80588c")).stand(
        (side * 0.9, -0.95, 0.01), turn=side * 30, size=0.24)
    bunting = curves.evenly(curves.smooth([(side * 1.75, -1.0, 1.98), (side * 0.9, -1.0, 2.05), (0, -1.0, 2.5)]), 0.17)
    tube(bunting, 0.003, ROPE, bent=False)
    for number, at in enumerate(bunting[:-1]):
        slab([(-0.06, 0), (0.06, 0), (0, -0.15)], 0.002, CLOTH.but(("#b87078", "#d0c098", "#688870")[number % 3]), at,
             tilt=(0, side * number * 3))
    return cot, sampler, pet


camera = Camera((0, -4.45, 1.55), aim=(0, 0, 1.0), lens=25, upright=True)
with Room(2 * EAVES, 5, HEIGHT, PAPERS[HOLLY], wood=CREAM, panelling=0.7) as room:
    window = room.back.window(0, sill=1.72, width=0.8, height=0.85, rows=2, wood=CREAM)
for left, bottom, right, top in ((0.4, 0, EAVES, HEIGHT), (0, 0, 0.4, 1.72), (0, 2.57, 0.4, HEIGHT)):
    surface(lambda u, v: (left + u * (right - left), -0.002, bottom + v * (top - bottom)),
            PAPERS[HEATHER], steps=(2, 2),
            spread=(right - left, top - bottom))
room.right.put(card(5, KNEE, PAPERS[HEATHER]), 0, KNEE / 2, out=0.002)
slept_in, hollys, bird = half_of_the_room(HOLLY, "Holly", small.bird(CHINA.but("#58a070")))
untouched, heathers, rabbit = half_of_the_room(HEATHER, "Heather", prop("rabbit", made_of=CLOTH.but("#d0c0c0")))
spread(0.9, 1.15, 0.36, QUILTS[HEATHER], rumpled=0.003).put(untouched.point(0, -0.98, 0.635))
cushion(0.7, 0.34, 0.16, CLOTH.but("#cfc6b0")).put(slept_in.point(0.1, -0.72, 0.66), turn=-24)
prop("teddyBear", tint="#c8a880").stand(slept_in.point(-0.1, -1.0, 0.66), turn=30, size=0.34)
figurine = heather().stand(untouched.point(0.08, -0.75, 0.65), turn=-20, size=0.33)

toys = room.back.put(toy_cupboard(), 0)
inside = SILL + 0.002
key = snake_key().put((0.27, -0.3, inside + 0.42), tilt=(0, 12), size=0.36)
tube([(0.3, -0.3, inside + 0.58), (0.3, -0.3, inside + FLAP)], 0.005, VELVET)
rhyme = paper(prints.label(RHYME, "#e8dcc0", font=prints.HAND, height=300), 0.3).put((-0.2, -0.2, inside + 0.5), tilt=(0, -6))
for x, toy, size in ((-0.44, small.drum(), 0.2), (-0.2, small.spinning_top(), 0.17), (0.02, small.toy_block(), 0.11),
                     (0.46, small.tin_soldier(), 0.26)):
    toy.put((x, -0.25, inside), size=size)
for side in (HOLLY, HEATHER):
    books(0.3, 0.2).put((side * 0.45, -0.25, SILL + FLAP + 0.046), scale=(-side, 1, 1))
small.toy_boat().stand((0, -0.25, SILL + FLAP + 0.05), size=0.26)

sockets = {number: socket for socket, number in START.items()}
with toys.flap:
    lying = {number: snake_emblem(number).put(on_flap(SOCKETS[sockets.get(number, number)], 0.012)).hide()
             for number in toys.discs}
for each in toys.discs.values():
    each.hide()

# Between the beds: the rag rug, and the night light that the twins shared.
for number, radius in enumerate(np.arange(0.05, 0.95, 0.045)):
    ring(radius, 0.026, CLOTH.but(("#8c6468", "#b8a078", "#5c6c58", "#8c6468", "#584458")[number % 5]), (0, -1.7, 0),
         tilt=(90, 0), scale=(1, 0.4, 1))
table(0.42, 0.42, 0.36, CREAM).put((0, -1.6, 0), turn=45)
lamp = night_light().put((0, -1.6, 0.41))
glow = Lamp((0, -1.6, 0.56), 46, (1, 0.56, 0.3), radius=0.08, halo=0.22, gentle=1.0)
thrown_stars().shadowless()
blocks = [small.toy_block(letter).stand((x, y, 0.02), turn=x * 50, size=0.11)
          for x, y, letter in ((-0.52, -1.3, "H"), (0.5, -1.25, "H"), (0.66, -1.4, "M"))]
cobweb((-0.8, -0.15, 2.85), (-0.4, -0.05, 2.8), (-1.2, -0.15, 2.45))

night_sky(moon=(0.03, 1, 0.17))
tree((1.0, 8, -5), 11).shadowless()
Shafts(window, (0.35, -1, -0.6), 0.05)
fill(window.point(0, -0.3, 0.5), (1.6, -1.2, 0.6), 5, size=0.4, spread=80)
fill((0, -3.6, 2.3), (0, 0, 1.0), 16, spread=130)
reading = Lamp((-0.5, -1.7, 1.7), 40, halo=0.01).hide()

scene = Scene("Sisters_night", camera, Look(shadows=(0.08, 0.09, 0.14)))
# Place the discs of the Gorgon as at the start of the puzzle. The program then moves each disc to the socket where the
# player has left it in the puzzle.
for number in toys.discs:
    socket = toys.flap.point(*on_flap(SOCKETS[number], 0.012))
    scene.place(f"bg_place_snake_{number}", disc(RADIUS, 0.001, BLACK, socket).hide(), InitialItem=START.get(number, 0))
    Board.piece(scene, f"bg_snake_{number}", lying[number], shadow=False, hidden=number not in START.values())
joined = scene.state("bg_snakes_joined", *(each.shown() for each in toys.discs.values()))
opened = scene.state("bg_cupboard_open", toys.flap.turned(x=88), after=joined)
scene.item("lockeditem_sisters_cellar_key", key, after=opened)
scene.sprite("bg_rhyme", rhyme, after=opened)
scene.sprite("bg_figurine_YoungHeather", figurine)
scene.card("card_rhyme", rhyme)
scene.zone("zone_figurine_YoungHeather", figurine)
scene.zone("zone_rhyme", rhyme, after=opened)
scene.zone("zone_gomg_Gorgona", toys.flap)
scene.zone("zone_flap", toys.flap)
scene.zone("zone_look_bed", slept_in)
scene.zone("zone_look_made_bed", untouched)
scene.zone("zone_look_sampler", hollys, heathers, apart=True)
scene.zone("zone_look_pets", bird, rabbit, apart=True)
scene.zone("zone_look_blocks", *blocks, apart=True)
scene.zone("zone_look_light", lamp)
scene.zone("zone_look_window", window.panes)
scene.zone("zone_look_slippers", (372, 622, 76, 38), (832, 622, 74, 38), apart=True)
scene.zone("zone_goto_2nd_Floor", BELOW, (0, 224, 56, 204))
scene.always(rain(window.panes), flicker(glow, reach=1.6), dust())

board = Board("Sisters_Gorgona", Camera.facing((0, -DEPTH - 0.03, SILL + 0.365), width=1.6, distance=2.2),
              given=[lamp.gone(), glow.gone(), reading.shown()])
for number, (x, z) in SOCKETS.items():
    measure = disc(RADIUS, 0.001, BLACK, toys.flap.point(*on_flap((x, z), 0.012))).hide()
    board.place(f"place_snake_{number}", measure,
                **{"InitialItem": f"item_snake_{START[number]}"} if number in START else {})
    if number not in START:
        board.zone(f"zone_place_snake_{number}", toys.sockets[number])
    board.piece(f"item_snake_{number}", toys.discs[number], shadow=False)
    for clockwise, direction in ((True, "clockwise"), (False, "counterclockwise")):
        beside = x + np.sign(x) * (RADIUS + 0.068), z + (0.035 if clockwise else -0.035)
        board.piece(f"zone_rotate_{direction}_snake_{number}",
                    arrow(clockwise).put(toys.flap.point(*on_flap(beside, 0.006))).hide())
board.instruction("PUZZLE_SISTERS_GORGONA")
board.exit("night")

for owner, x in (("holly", 338), ("heather", 942)):
    Still(f"Sisters_night_{owner}", camera.nearer(x, 445, 1.9), scene.look,
          given=[lying[number].shown() for number in START.values()])
icon("sisters_cellar_key", snake_key(), turn=-10, tilt=(10, 35))
shoot()
