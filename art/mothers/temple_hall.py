"""The hall under the temple's dome, with the stone warden. His mace blocks the stairs, and keeps a box shut."""
import math

import numpy as np

from kit import *
from kit.hollow.figurines import figurine
from kit.hollow.old_house import CREEPER
from mothers._chess import gears, winch
from mothers._look import BLACK_OAK, CRIMSON, look
from mothers._mosaic import missing_piece
from mothers._shield import shield
from mothers._signs import sign
from mothers._temple import ASHLAR, BRONZE, HOLLOW, RED_MARBLE, around, column, round_wall, runes

STATUE = STONE.but("#98968c", dark="#54544c", tile=0.7, damp=0.4, stains=0.35, relief=0.35)
CHALK = PAPER.but("#f8f4e8", stains=0, dust=0, glow=0.15)
WALL, PLINTH, STAIR = 3.9, 0.85, -160  # the room's radius; the height of the warden's plinth; the angle of the stairs
SWING = 150  # degrees by which the shield turns, about a pin in its rim
NOTE = ("To the child in the lodge. I have laid the table, and I cannot go down to it. Whichever name I give my "
        "sister, I must keep the other, and I do not know which of us I am. We all swore to be silent. Nobody thought "
        "to ask you. The paint is on the table. Take the brush, and a flame. And before you go down, play the tape. It "
        "is the last one that Father made. H.")


def drapery(profile, folds, start=0, end=360, depth=0.1):
    """Stone cloth that hangs in folds around the z axis. `profile` lists its (half width, half depth, height) from the
    bottom to the top."""
    profile, seed = curves.smooth(profile), random.uniform(0, 9)

    def point(u, v):
        wide, deep, z = (np.interp(v, np.linspace(0, 1, len(profile)), each) for each in profile.T)
        angle = math.radians(start + (end - start) * u)
        fold = abs(math.sin(folds * angle / 2 + 1.1 * math.sin(3 * angle + seed) + 0.7 * math.sin(4 * v + 2 * angle)))
        swell = 1 + depth * (fold - 0.6) * (1.7 - 1.4 * v)
        return wide * swell * math.sin(angle), -deep * swell * math.cos(angle), z

    return surface(point, STATUE, steps=(220, 40), spread=(3, 2))


@thing
def wing():
    """The wing on the right of the picture. The origin is at the shoulder."""
    bone = curves.smooth([(0, 0), (0.2, 0.42), (0.48, 0.66), (0.7, 0.56)], steps=4)
    tube(curves.upright(bone, -0.07), (0.07, 0.06, 0.04), STATUE)
    for row, length in enumerate((1.75, 1.15, 0.7, 0.36)):
        for number, (x, z) in enumerate(bone):
            long = length * (0.55 + 0.45 * number / len(bone))
            feather = curves.mirrored([(0, 0), (0.05, -0.1 * long), (0.062, -0.75 * long), (0, -long)])
            slab(curves.smooth(feather, True, 3), 0.022, STATUE, (x, -0.028 * row, z), turn=-16,
                 tilt=(0, 4 - 1.5 * number))


@thing
def gauntlet():
    blob([[(0, 0.1, 0, 0.06), (0, 0, 0, 0.075)], *([(x, 0, 0.05, 0.026), (x, -0.08, 0.04, 0.025),
                                                    (x, -0.09, -0.05, 0.021)]
                                                   for x in (-0.066, -0.022, 0.022, 0.066))], STATUE)


@thing
def mace():
    """The mace, pointing to the left, and the hand that holds it, which is at the origin."""
    with Thing() as staff:
        lathe([(0, -0.3), (0.07, -0.26), (0.04, -0.18), (0.042, 1.8)], BRONZE, flutes=6, depth=0.15)
        for z in (0.2, 0.8, 1.4, 1.72):
            lathe([(0.045, z - 0.04), (0.07, z), (0.045, z + 0.04)], GILT)
        ball(0.15, BRONZE, (0, 0, 2))
        for turn in range(0, 180, 45):
            slab(curves.mirrored([(0.04, 1.74), (0.12, 1.84), (0.15, 1.95), (0.27, 2.03), (0.14, 2.1), (0.1, 2.2),
                                  (0, 2.32)]),
                 0.03, GILT, turn=turn)
    staff.put(tilt=(0, -90))
    gauntlet()


@thing
def helm():
    lathe(curves.smooth([(0.17, 0), (0.135, 0.06), (0.15, 0.18), (0.155, 0.28), (0.11, 0.38), (0, 0.42)]), BRONZE)
    for side in (-1, 1):
        tube([around(0.15, side * angle, 0.235 - angle * 0.0002) for angle in (10, 28, 46, 62)], (0.02, 0.012), HOLLOW)
        for angle, z in ((22, 0.14), (36, 0.14), (29, 0.1)):
            ball(0.009, HOLLOW, around(0.14, side * angle, z))
    tube([(0, -0.165, 0.02), (0, -0.158, 0.15), (0, -0.165, 0.28)], 0.014, GILT)
    lathe([(0.158, 0.27), (0.168, 0.28), (0.168, 0.32), (0.15, 0.33)], GILT)
    for angle in range(0, 360, 36):
        slab([(-0.045, 0), (0.045, 0), (0, 0.13)], 0.012, GILT, around(0.162, angle, 0.32), turn=angle, tilt=(10, 0))


@thing
def warden():
    """The stone warden, 2.3 metres high, with his visor shut."""
    drapery([(0.5, 0.38, 0), (0.4, 0.31, 0.5), (0.27, 0.22, 1.15), (0.3, 0.22, 1.5), (0.2, 0.15, 1.8)], 22, depth=0.17)
    drapery([(0.62, 0.46, 0.1), (0.54, 0.38, 0.8), (0.47, 0.3, 1.5), (0.36, 0.24, 1.74), (0.13, 0.13, 1.88)], 16, 52,
            308)
    lathe(curves.smooth([(0.3, 1.14), (0.31, 1.25), (0.36, 1.52), (0.32, 1.74), (0.14, 1.88)]), BRONZE,
          scale=(1, 0.8, 1))
    sign("laurel", 0.13, GILT).put((0, -0.285, 1.52))
    helm().put((0, -0.02, 1.86))
    tube(curves.level(curves.arc((0.3, 0.25), steps=14), 1.13), 0.022, GILT, closed=True)
    for x, low in ((-0.04, 0.5), (0.03, 0.62)):
        tube([(0, -0.26, 1.12), (x, -0.31, 0.85), (x * 1.5, -0.35, low)], 0.016, GILT)
    for side, hand in ((-1, (-0.6, -0.42, 1.08)), (1, (0.5, -0.42, 1.1))):
        for lame in range(3):
            ball((0.19 - 0.015 * lame, 0.22, 0.1), BRONZE, (side * (0.32 + 0.055 * lame), -0.04, 1.77 - 0.085 * lame),
                 tilt=(0, side * (24 + 12 * lame)))
        wing().put((side * 0.2, 0.36, 1.62), scale=(side, 1, 1))
        tube([(side * 0.34, 0, 1.62), (side * 0.5, -0.05, 1.25), np.add(hand, (0, 0.1, 0))], (0.11, 0.125, 0.13),
             STATUE,
             sides=12)
        drapery([(0.02, 0.04, -0.55), (0.08, 0.15, -0.25), (0.11, 0.17, 0)],
                8).put(np.add(hand, (side * -0.04, 0.24, 0)))
    gauntlet().put((0.5, -0.5, 1.06))


@thing
def recorder():
    """A tape recorder with reels, which stands upright on the origin."""
    box((0.42, 0.14, 0.32), LEATHER.but("#40584c"), (0, 0, 0.16), edge=0.015)
    box((0.39, 0.01, 0.29), STEEL.but("#c8c0a8", metal=0.2), (0, -0.07, 0.16), edge=0.004)
    for x, wound in ((-0.1, 0.07), (0.1, 0.04)):
        disc(wound, 0.008, LEATHER.but("#402414"), (x, -0.08, 0.215))
        slab(curves.arc(0.088), 0.003, SILVER, (x, -0.088, 0.215),
             holes=[curves.arc(0.026, steps=14, middle=at) for at in curves.arc(0.05, x * 300, x * 300 + 360, 3)])
        ball(0.012, BLACK, (x, -0.09, 0.215))
    tube([(-0.16, -0.08, 0.19), (-0.07, -0.08, 0.1), (0.07, -0.08, 0.1), (0.135, -0.08, 0.2)], 0.003, EBONY, bent=False)
    box((0.09, 0.02, 0.035), BLACK, (0, -0.08, 0.105))
    for number in range(5):
        box((0.034, 0.03, 0.03), ENAMEL if number == 2 else IVORY, (number * 0.04 - 0.15, -0.08, 0.045))
    box((0.08, 0.006, 0.045), printed(prints.label("The oak", font=prints.HAND)), (0.12, -0.076, 0.05))


@thing
def niche(plant):
    """A niche with an urn below the sign of a `plant`. Its origin is on the wall, at the height of the sill."""
    arch = [(0.36, 0), *curves.arc(0.36, 0, 180, 14, (0, 0.8)), (-0.36, 0)]
    slab(arch, 0.02, BRONZE.but("#302820"))
    moulding(np.multiply(arch, (1.25, 1.08)), 0.1, 0.07, ASHLAR, closed=False)
    box((1, 0.4, 0.09), ASHLAR, (0, -0.15, -0.04), edge=0.02)
    belly = [(0.11, 0), (0.05, 0.08), (0.17, 0.3), (0.18, 0.45), (0.08, 0.55), (0.11, 0.6), (0, 0.72)]
    urn = lathe(curves.smooth(belly), MARBLE, (0, -0.17, 0), flutes=12, depth=0.03)
    return {"urn": urn, "flower": sign(plant, 0.15).put((0, -0.02, 0.92))}


def on_wall(part, angle, z, out=0.16):
    return part.put(around(WALL - out, angle, z), turn=angle + 180)


camera = Camera((-0.5, -3.3, 1.35), aim=(0.15, 2, 1.5), lens=23, upright=True)
lathe([(WALL + 3, -0.02), (0, -0.02)], HOLLOW)
for number, radius in enumerate(np.arange(0.45, WALL + 0.6, 0.36)):
    paving = (MARBLE.but("#b0a088"), RED_MARBLE, MARBLE.but("#b0a088"), MARBLE.but("#404840"))[number % 4]
    round_wall(radius, 0.1, paving.but(tile=1), (0.42, 0.1), 0.335).put((0, 0, -0.1))
round_wall(WALL, 3.6, RED_MARBLE.but(roughness=0.35), (0.7, 0.4),
           gap=lambda angle, z: abs(angle - STAIR) < 15.5 and z < 2.4 or abs(angle) < 60)
for z, tall in ((0.12, 0.24), (3.5, 0.3)):
    round_wall(WALL - 0.08, tall, ASHLAR, (0.5, tall),
               gap=lambda angle, _: abs(angle) < 60 or z < 1 and abs(angle - STAIR) < 12).put((0, 0, z - tall / 2))
for angle in range(64, 300, 6):
    on_wall(slab(curves.star(0.1, 0.06, 8), 0.04, GILT), angle, 3.5, 0.25)
vault = curves.arc((WALL - 0.1, 2.6), 0, 62, 12, (0, 3.65))
lathe(vault, PLASTER.but("#3c54a0", damp=0.3), sides=48).shadowless()
for angle in range(0, 360, 15):
    tube([around(radius, angle, z) for radius, z in vault], 0.06, ASHLAR).shadowless()
    for radius, z in vault[1:6:2]:
        slab(curves.star(0.11, 0.045), 0.02, GOLD, around(radius - 0.08, angle + 7.5, z), turn=angle + 7.5,
             tilt=(-15, 0))
for angle in (-112, -140, 180, 150, 118, 92, -88):
    column(3.35, 0.17, MARBLE.but("#c8b89c", tile=1), GILT).put(around(WALL - 0.42, angle), turn=angle)
niches = {plant: on_wall(niche(plant), angle, 1.3) for angle, plant in ((-126, "lily"), (134, "iris"), (105, "daphne"))}

with Thing() as stair:
    arch = [(0.62, 0), *curves.arc(0.62, 0, 180, 16, (0, 1.75)), (-0.62, 0)]
    slab([(-1.3, 0), *arch[::-1], (1.3, 0), (1.3, 2.45), (0, 3.05), (-1.3, 2.45)], 0.3, ASHLAR)
    moulding(np.multiply(arch, (1.3, 1.075)), 0.18, 0.07, ASHLAR, (0, -0.15, 0), closed=False)
    sign("twins", 0.16).put((0, -0.16, 2.74))
    for step in range(1, 8):  # the vault over the stairs slopes down
        slab([(-1.1, -2), *(np.array(arch[::-1]) * (0.97, 1) - (0, 0.2 * step)), (1.1, -2), (1.1, 2.8), (-1.1, 2.8)],
             0.3,
             ASHLAR, (0, 0.32 * step, 0))
    card(2, 4, HOLLOW, (0, 2.5, 0))
    Lamp((0.2, 1.1, 0.1), 14, (1, 0.3, 0.12), halo=0.3)
    opening = card(1.2, 1.5, BLACK, (0, 0, 1.6)).hide()
on_wall(stair, STAIR, 0, 0.22)

# The warden, and the machinery in his plinth.
with Thing() as monument:
    box((1.9, 1.3, 0.14), ASHLAR, (0, 0, 0.07), edge=0.03)
    box((1.7, 0.9, PLINTH - 0.2), RED_MARBLE.but("#683030"), (0, 0.1, PLINTH / 2))
    box((1.9, 1.3, 0.1), ASHLAR, (0, 0, PLINTH - 0.05), edge=0.03)
    box((0.8, 0.24, PLINTH - 0.2), RED_MARBLE.but("#683030"), (0.45, -0.46, PLINTH / 2))
    with Thing(name="works") as works:
        card(0.86, 0.6, COPPER.but("#705040", metal=0.2), (0, 0.1, 0))
        moulding(curves.rectangle(0.9, 0.62), 0.045, 0.04, GILT, (0, -0.08, 0))
        for teeth, radius, x, z in ((20, 12, 0.02, 0.16), (12, 7.5, 0.2, 0.2), (10, 6, 0.32, 0.17),
                                    (12, 7, -0.02, -0.19)):
            small.cog(teeth, radius, STEEL).put((x, 0.01, z))
        for x, z in ((-0.22, -0.06), (0.16, -0.08), (0.3, 0.0)):
            tube([(x, 0.1, z), (x, 0, z)], 0.022, GOLD)
            disc(0.05, 0.01, HOLLOW, (x, 0.09, z))
        chain([(-0.24, 0, 0.3), (-0.24, 0, 0.04)], 0.08, STEEL)
    works.put((-0.4, -0.48, 0.45))
    drum = winch().put((-0.62, -0.52, 0.39), size=0.42).hide()
    wheels = gears().put((-0.19, -0.5, 0.39), size=0.36).hide()
    with Thing(name="inscription") as inscription:
        box((0.7, 0.02, 0.5), SLATE.but("#585860", stains=0.3))
        runes(0.36).put((0, -0.012, 0.1), tilt=(0, 180), scale=1.6)  # upside down, unlike the runes on the doors
    inscription.put((0.45, -0.59, 0.45))
    chalked = lettering("Look them\nin the face", 0.062, CHALK, (0.45, -0.602, 0.3), prints.HAND).hide()
    statue = warden().put((-0.1, 0.1, PLINTH))
    arm = mace().put((-0.7, -0.34, PLINTH + 1.08), tilt=(0, -29))
    with Thing(name="buckler") as buckler:
        disc(0.48, 0.02, CRIMSON, (0, 0.17, 0))
        lathe([(0.5, -0.17), (0.5, 0), (0.46, 0), (0.46, -0.17)], BRONZE, tilt=(90, 0))
        box((0.8, 0.16, 0.025), GILT, (0, 0.08, -0.2))
        with Thing(name="lid") as lid:
            scrambled = shield((40, 160, 290, 75, 215, 130)).put((-0.5, -0.04, 0))
            righted = shield().put((-0.5, -0.04, 0), tilt=(0, -SWING)).hide()
        lid.put((0.5, 0, 0))
        crown = small.crown().put((-0.17, 0.04, -0.185), size=0.3).hide()
        key = small.key(STEEL).put((0.2, 0.06, 0.06), tilt=(0, 20), size=0.36).hide()
    buckler.put((0.45, -0.5, PLINTH + 0.51))
monument.put((0.95, 1.75, 0), turn=-6)

# The box that one of the twins left for the player. The head of the mace lies on it.
trestle = box((1.15, 0.6, 0.44), ASHLAR, monument.point(-2.45, -0.34, 0.22), turn=-6, edge=0.03)
chest = coffer(1.0, 0.46, 0.24, BLACK_OAK.but("#8c5c38"), BRASS).put(monument.point(-2.45, -0.34, 0.44), turn=-6)
with Thing() as left:
    box((0.92, 0.38, 0.02), CRIMSON, (0, 0, 0.2))
    machine = recorder().put((0.24, -0.02, 0.21))
    note = paper(prints.handwriting(NOTE, paper="#e4d8b8"), 0.22).put((-0.1, -0.1, 0.37), tilt=(-18, -4))
left.put(chest.point(), turn=-6).hide()
stone = missing_piece(0.26).put(chest.point(-0.35, -0.16, 0.35), tilt=(-16, 6)).hide()

stand = lathe(curves.smooth([(0.24, 0), (0.06, 0.12), (0.035, 0.6), (0.07, 0.7), (0.03, 0.8), (0.04, 1.05),
                             (0.25, 1.12)]),
              BRONZE, (-2.5, 0.75, 0), flutes=8)
tapers = [candlestick(14 * (number == 0), 0.06, wax).put(stand.point(x, y, 1.11), scale=1.8)
          for number, (x, y, wax) in enumerate(((0.1, -0.1, 0.2), (-0.14, 0, 0.1), (0, 0.14, 0.14)))]
vicar = figurine("Vicar", small.cross(GOLD)).put(around(WALL - 0.44, 110.5, 1.305), scale=2.2, turn=-50)
with Thing() as seat:
    prop("oakChair", made_of=OAK).put(size=0.98)
    hanging(0.3, 0.6, CLOTH.but("#587850")).put((-0.15, 0.16, 0.98), scale=(1, 0.6, 1))
    small.teacup().stand((0.02, -0.05, 0.5), size=0.17)
seat.put((2.75, 1.15, 0), turn=-55)
wreath = sign("laurel", 0.27, LEAF.but("#7c6c34")).lay((-0.4, 1.5, 0.01), 10, lean=25)
fallen_leaves((0.4, 0.4, 0.02), 3.5, 2, 260, 0.08, CREEPER)
cobweb(monument.point(0.7, 0.4, 3.05), monument.point(1.3, 1.2, 3.3), monument.point(0.85, 0.4, 2.2))

night_sky(brightness=0.4)
fill((-0.3, -0.4, 6), monument.point(-0.2, 0, 1.5), 36, (0.45, 0.66, 1), size=0.9, spread=48)
fill((-0.8, -2.6, 1.7), (0.2, 2, 0.5), 60, BULB, size=1, spread=125)
fill((3, 0, 2.4), (1, 3, 1.8), 22, size=1)

scene = Scene("Mothers_Mace", camera, look(0.35), music="Cemetery", outdoors=1)
opened = scene.state("bg_shield_open", scrambled.gone(), righted.shown(), lid.turned(y=SWING))
scene.item("lockeditem_Mothers_Crown", crown, after=opened)
scene.item("lockeditem_Mothers_TrunkKey", key, after=opened)
raised = scene.state("bg_mace_up", arm.turned(y=74), chest.lid.turned(x=-100), left.shown(), after=opened)
scene.item("lockeditem_Mothers_MosaicPiece", stone, after=raised)
scene.sprite("bg_chalk", chalked, hidden=True)
scene.sprite("bg_winch", drum, hidden=True)
scene.sprite("bg_gears", wheels, hidden=True)
scene.sprite("bg_figurine_Vicar", vicar)
scene.card("card_note", note)
scene.zone("zone_figurine_Vicar", vicar)
scene.zone("zone_inscription", inscription)
scene.zone("zone_shield", scrambled)
scene.zone("zone_gomg_4Demons", scrambled)
scene.zone("zone_works", (637, 490, 159, 81))  # without the lowest part of the machinery, close to the exit
scene.zone("zone_note", note, after=raised)
scene.zone("zone_recorder", machine, after=raised)
scene.zone("zone_look_box", chest)
scene.zone("zone_look_helm", ball(0.3, BLACK, statue.point(0, 0, 2.05)).hide())
scene.zone("zone_look_chair", seat)
scene.zone("zone_look_wreath", wreath)
scene.zone("zone_look_warden", card(0.62, 0.9, BLACK, statue.point(-0.05, -0.3, 1.35)).hide())
for plant, each in niches.items():
    scene.zone(f"zone_look_{plant}", each.urn, each.flower)
scene.zone("zone_stair", opening)
scene.zone("zone_goto_Table", opening)
scene.zone("zone_look_candles", (44, 320, 118, 128))
scene.zone("zone_goto_Temple Doors", BELOW, (952, 552, 88, 48))
scene.always(dust(statue, colour="A8C4FF"), flicker(tapers[0].light, 1.2, 0.25))

Still("Mothers_her_box", Camera(chest.point(0.2, -1.3, 0.48), aim=chest.point(0.2, 0, 0.38), lens=42, upright=True),
      look(0.08),
      given=[*raised.changes, Lamp(chest.point(-0.6, -0.6, 0.7), 5, FLAME, halo=0.01).hide().shown()])
for name, at in (("stair", (396, 400, 1.65)), ("step", (480, 470, 2.8))):
    Still(f"Mothers_Mace_{name}", camera.nearer(*at), look(0.35),
          given=[*opened.changes, *raised.changes, chalked.shown(), drum.shown(), wheels.shown(), vicar.gone()])
icon("Mothers_Crown", small.crown(), tilt=(20, 10))
icon("Mothers_TrunkKey", small.key(STEEL))
shoot()
