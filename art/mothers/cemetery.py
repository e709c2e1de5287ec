"""The family's cemetery behind the hill: four pillars without names, and the way to the temple."""
import numpy as np

from kit import *
from kit.glimpse import glimpse
from kit.hollow.figurines import figurine
from kit.hollow.old_house import BLOCK, RED_BRICK
from mothers._chess import chess_figure, stone_skull
from mothers._graves import GRAVESTONE, KING_STONE, dahlia_bloom, headstone, sextons_trunk, stone_king
from mothers._look import look
from mothers._orchard import AMBER, BOARDS, RUSSET, SOIL, TURF, apple_tree, barrow, bough, spade
from mothers._pillars import NICHE, pillar, solved_dial, sundial_plate
from mothers._temple import FLOOR, cypress, temple

CANVAS = CLOTH.but("#8c9470", damp=0.8)
MOSS = LEAF.but("#688838", dark="#304820")
PILLARS = {"King": (-2.95, 1.5, 14), "Bishop": (-1.45, 2.2, 6), "Queen": (1.55, 2.2, -6), "Knight": (3.05, 1.5, -14)}


@thing
def lean_to():
    masonry(2.6, 2.7, 0.25, RED_BRICK, BLOCK).put((0, 1.2, 0))
    for side in (-1, 1):
        box((0.11, 0.11, 2.2), BOARDS, (side * 1.15, 0, 1.1))
        beam((side * 1.15, 0, 1.7), (side * 0.7, 0, 2.15), 0.07, 0.07, BOARDS)
    box((2.6, 0.1, 0.14), BOARDS, (0, 0, 2.18))
    slates(2.8, 1.7).put((0, -0.25, 2.2), tilt=(26, 0))
    with Thing() as kings:
        for x, y, holds in ((-0.7, 0.5, "sword"), (-0.05, 0.7, "book"), (0.62, 0.45, "book")):
            stone_king(holds=holds).put((x, y, 0.1), turn=x * -20)
    with Thing() as tarpaulin:
        hanging(2.24, 2.05, CANVAS, folds=7).put((-1.12, -0.09, 2.12))
        for x in np.linspace(-1.05, 1.05, 6):
            ring(0.05, 0.012, ROPE, (x, -0.14, 2.1))
    heap = hanging(0.75, 2.05, CANVAS, tied=0.4).put((-1.15, -0.12, 2.12)).hide()
    return {"kings": kings, "tarpaulin": tarpaulin, "heap": heap}


@thing
def urn(lidded=True):
    """An urn on a pedestal, 1.2 m high without its `lid`. The hinge of the lid is on the right."""
    box((0.7, 0.7, 0.14), GRAVESTONE, (0, 0, 0.05), edge=0.02)
    box((0.5, 0.5, 0.36), GRAVESTONE, (0, 0, 0.3), edge=0.02)
    bowl = [(0.22, 0.48), (0.08, 0.58), (0.1, 0.66), (0.34, 0.82), (0.37, 1), (0.27, 1.12), (0.32, 1.18)]
    lathe(curves.smooth(bowl, steps=3), KING_STONE, flutes=14, depth=0.1)
    disc(0.3, 0.02, SOIL, (0, 0, 1.15), tilt=(90, 0))
    for side in (-1, 1):
        ring(0.1, 0.02, GILT, (side * 0.41, 0, 0.98))
    if lidded:
        ring(0.37, 0.02, GILT, (0, 0, 1), tilt=(90, 0))
        with Thing() as lid:
            lathe(curves.smooth([(0, 0), (0.34, 0), (0.34, 0), (0.26, 0.12), (0.06, 0.22), (0.04, 0.27)]), KING_STONE,
                  (-0.33, 0, 0))
            ball(0.07, GILT, (-0.33, 0, 0.32))
        return {"lid": lid.put((0.33, 0, 1.18))}


@thing
def sundial():
    lathe([(0.36, 0), (0.36, 0.1), (0.24, 0.12), (0.24, 0.18), (0, 0.18)], GRAVESTONE, sides=8)
    turned_post(0.62, 0.13, GRAVESTONE, (0, 0, 0.16))
    with Thing() as face:
        disc(0.37, 0.09, GRAVESTONE, (0, 0.05, 0))
        disc(0.32, 0.01, printed(sundial_plate(), roughness=0.35))
        ring(0.325, 0.014, GILT)
        slab([(0, -0.08), (0.2, 0.1), (0, 0.1)], 0.014, GILT, turn=-90)
        with Thing() as moss:
            disc(0.3, 0.012, SOIL.but("#585834"), (0, -0.008, 0))
            for _ in range(90):
                radius, angle = 0.29 * random.random() ** 0.5, random.uniform(0, 6.28)
                ball((0.04, 0.015, 0.035), MOSS, (radius * np.cos(angle), -0.012, radius * np.sin(angle)))
    face.put((0, -0.04, 0.84), tilt=(-48, 0))
    return {"face": face, "moss": moss}


@thing
def crow_gun():
    """A gun for scaring crows, on a tripod. It is aimed up and to the left."""
    for x, y in curves.arc(0.35, 90, 450, 3):
        beam((x, y, 0), (0, 0, 0.85), 0.05, 0.05, BOARDS)
    with Thing() as gun:
        slab([(-0.62, -0.16), (-0.3, -0.05), (0.25, -0.04), (0.25, 0.01), (-0.25, 0.04), (-0.64, 0.01)], 0.06, MAHOGANY)
        tube([(-0.2, 0, 0.03), (0.2, 0, 0.03), (0.55, 0, 0.03), (0.72, 0, 0.03)], (0.035, 0.03, 0.03, 0.035, 0.085),
             BRASS)
        box((0.16, 0.08, 0.08), STEEL, (-0.18, 0, 0.01))
        ring(0.045, 0.008, STEEL, (-0.24, 0, -0.08))
    gun.put((0, 0, 0.92), tilt=(0, -68), turn=180)
    paper(prints.label("For\nCrows"), 0.26).put((0, -0.17, 0.5), tilt=(-14, 5))


@thing
def dahlia_bed():
    ball((0.85, 0.5, 0.1), SOIL)
    boxes([([random.uniform(0.04, 0.09) for _ in "xyz"], (x * reach, y * reach, 0.1 * (1 - reach ** 2) ** 0.5),
            [random.uniform(0, 90) for _ in "xyz"])
           for x, y in curves.arc((0.85, 0.5), steps=300) for reach in [random.random() ** 0.5]], SOIL, edge=0.015)
    tip = small.crown().put((-0.05, -0.3, 0.08), size=0.17, tilt=(0, -14))
    for x, y in curves.arc((0.55, 0.25), -20, 200, 6):
        bush((x, y, 0.05), 0.3, LEAF, 0.08)
        for _ in range(3):
            dahlia_bloom(0.1, random.choice(("#a01830", "#801430", "#c03828"))).put(
                (x + random.gauss(0, 0.13), y - 0.2, random.uniform(0.3, 0.72)),
                turn=random.gauss(0, 20), tilt=(-20, 0))
    with Thing() as dug:
        disc((0.28, 0.2), 0.01, BLACK.but(roughness=1), (-0.05, -0.25, 0.15), tilt=(-80, 0))
        for _ in range(26):
            ball(random.uniform(0.04, 0.08), SOIL.but("#886048"),
                 (random.gauss(0.35, 0.09), random.gauss(-0.42, 0.06), random.uniform(0.03, 0.14)))
    return {"dug": dug.hide(), "tip": tip}


@thing
def crow_in_flight(arm, hand):
    """A crow that flies to the left. Its wings rise at `arm` degrees from the shoulder to the wrist, and at `hand`
    degrees from the wrist to the tip."""
    feathers = EBONY.but("#303444", roughness=0.35)
    tube([(0.2, 0, 0), (0.08, 0, 0), (-0.06, 0, 0.01), (-0.15, 0, 0.03), (-0.19, 0, 0.03)],
         (0.02, 0.055, 0.07, 0.045, 0.03), feathers)
    tube([(-0.19, 0, 0.03), (-0.27, 0, 0.015)], (0.018, 0.003), STEEL)
    slab([(0.1, -0.03), (0.34, -0.1), (0.38, 0), (0.34, 0.1), (0.1, 0.03)], 0.01, feathers, tilt=(-90, 0))
    for side in (-1, 1):
        with Thing() as wing:
            slab([(-0.09, 0), (-0.15, 0.2), (0.11, 0.2), (0.14, 0.1), (0.12, 0)], 0.012, feathers)
            with Thing() as tip:
                slab([(-0.15, -0.01), (-0.12, 0.14), (-0.03, 0.34), (-0.02, 0.24), (0.03, 0.34), (0.035, 0.22),
                      (0.08, 0.29), (0.08, 0.17), (0.12, 0.2), (0.11, -0.01)], 0.008, feathers)
            tip.put((0, 0, 0.2), tilt=(side * (hand - arm), 0))
        wing.put((0, side * 0.03, 0.03), tilt=(side * (arm - 90), 0))


def nest(at, size):
    return small.nest().put(at, size=size)


camera = Camera((0, -9, 2.8), aim=(0, 0, 1.62), lens=24, upright=True)
ground(material=TURF)
flagstones([(0.1, -4), (0, -1.2), (0.1, 3), (0.3, 8), (0.2, 14)], 1.25, GRAVESTONE.but("#88887c", roughness=0.4))
grass((0, 1.5), 17, 12, 6500, 0.12, bare=lambda x, y: abs(x) < 0.8 or -2 < y < 0 and 1 < x < 3,
      material=LEAF.but("#7c8c48"))
for material in (RUSSET, AMBER):
    fallen_leaves((0, -0.3, 0.02), 13, 6, 1100, 0.085, material)
shrine = temple().put((0.2, 18, 0.3), scale=0.95)
with Thing() as candlelight:  # the part of the temple's hall that is visible through the open doors
    glimpse("Mothers_Mace", 540, 84, 970, 629, 2.2, glow=0.9).put((0, -0.9, FLOOR + 1.4))
candlelight.put(shrine.point(), scale=0.95).hide()
ball((9, 7, 0.55), TURF, (0.2, 18, -0.1))  # the mound on which the temple stands
for step in range(5):
    box((2.2, 3.4 - 0.55 * step, 0.1), GRAVESTONE, (0.2, 12.3 + 0.275 * step, 0.05 + 0.1 * step), edge=0.02)
for side in (-1, 1):
    for x, y, radius in ((2.3, 11.5, 0.9), (3.6, 12, 1.3), (5.4, 11, 1.5), (7.4, 10.5, 1.2), (9.4, 10, 1.6),
                         (11.6, 9, 1.3)):
        bush((0.2 + side * x, y, 0), radius, LEAF.but("#3c5440"), 0.24)
    for y in (6.5, 9.5):
        turned_post(0.7, 0.1, GRAVESTONE, (0.25 + side * 0.95, y, 0))
        candlestick(25, 0.02, 0.07).put((0.25 + side * 0.95, y, 0.7), scale=3)
Lamp((0.2, 12.5, 1.4), 420, FLAME, halo=0.01, gentle=1.5)
for x, y, height in ((-5, 17, 8), (5.2, 17, 8), (-11, 13, 7.5), (12, 12, 6)):
    cypress(height).put((x, y, 0))
wood((0, 34, -3), 80, 8, count=18)
for x, y in ((-5.6, 7), (-4.2, 9), (-2.4, 11), (2.6, 10), (4.8, 6.5), (6.4, 5), (7.6, 7.5), (7.2, 2.4), (-7.5, 8)):
    headstone(0.7, random.uniform(0.9, 1.3)).put((x, y, -0.05), turn=random.gauss(0, 12), tilt=(0, random.gauss(0, 6)))

# Each pillar stands under an apple tree that the gardeners moved here from the orchard. These trees have no apples.
pillars, figures = {}, {}
for (kind, (x, y, turn)), height, leaf in zip(PILLARS.items(), (5.0, 4.0, 3.8, 3.0), (RUSSET, AMBER, RUSSET, AMBER)):
    pillars[kind] = pillar(kind).put((x, y, 0), turn=turn)
    figures[kind] = chess_figure(kind).put(pillars[kind].point(*NICHE), size=0.33).hide()
    for turn in (0, 130):  # two trees in one place, so that the leaves look dense
        apple_tree(height - turn / 300, leaf, None).put((x + np.sign(x) * 0.95, y + 1.6, 0), turn=turn,
                                                        scale=(0.8, 0.8, 1))
with Thing() as dials:
    for kind, (x, y, turn) in PILLARS.items():
        solved_dial(kind).put((x, y, 0), turn=turn)
dials.hide()
great_urn = urn().put((0.05, 0.2, 0))
skull = stone_skull().put(great_urn.point(-0.03, -0.1, 1.16), size=0.46).hide()
bed = dahlia_bed().put((1.5, -0.1, 0))
queen = chess_figure("Queen").put(bed.point(-0.05, -0.3, 0.1), size=0.48, tilt=(0, -14)).hide()
open_urn = urn(lidded=False).put((4.7, 1.1, 0))
knight = chess_figure("Knight").put(open_urn.point(0, -0.1, 1.16), size=0.56)
dial = sundial().put((-1.45, -1.6, 0), turn=8)
compass = small.compass().put(dial.face.point(0.04, -0.05, -0.04), size=0.36, tilt=(-40, 10)).hide()

# The gun, and the crow's tree at which it is aimed. A chess king lies in the nest.
gun = crow_gun().put((5.05, -0.8, 0), scale=1.15)
bough([(6.6, 0, -0.2), (6.55, 0, 1.5), (6.35, 0, 3.2), (6.6, 0, 6)], (0.55, 0.36, 0.33, 0.26))
bough([(6.4, 0, 2.9), (5.4, 0, 3.55), (4.1, 0, 3.65), (2.9, 0, 4.1)], (0.2, 0.12, 0.07, 0.025))
bough([(6.4, 0, 4.2), (5.2, 0, 5.1), (3.4, 0, 5.35), (1.8, 0, 5.3)], (0.17, 0.1, 0.06, 0.02))
for x, z in ((5.9, 4.7), (5, 5.05), (3.9, 5.15), (2.6, 5.2), (-5.9, 4.9), (-4.9, 5.1), (-6.5, 4.3)):
    bush((x, 0, z - 0.2), 0.6, RUSSET, 0.11)
bough([(-7.5, 0.2, 3.9), (-6.2, 0.2, 4.7), (-4.7, 0.2, 5.2)], (0.15, 0.1, 0.03))
ivy(0.6, 3.2, 5).put((6.35, -0.4, 0))
with Thing() as rookery:
    nest((4.1, -0.1, 3.66), 0.66)
    chess_figure("King").put((4.1, -0.15, 3.8), size=0.5, tilt=(0, 16))
    small.crow().put((3.4, 0, 3.9), size=0.55)
wingbeat = [crow_in_flight(*pose).put((3.3, -0.2, 4.15), turn=25, tilt=(25, 12), scale=0.9).shadowless().hide()
            for pose in ((50, 70), (10, 30), (-30, -50), (15, -35))]
fallen_nest = nest((1.95, -1.6, 0), 0.5).hide()
king = chess_figure("King").put((1.95, -1.62, 0.07), size=0.5, tilt=(0, 14)).hide()

# The mason's shed, the sexton's trunk, and other things among the graves.
shed = lean_to().put((-5.75, 0.7, 0), turn=24)
box((0.7, 0.6, 0.3), GRAVESTONE, (-4.2, 0.1, 0.13), edge=0.02, turn=15)
bareheaded = stone_king(crowned=False).put((-4.2, 0.1, 0.28), turn=20, scale=1.08)
crown = small.crown().put(bareheaded.point(*bareheaded.head), size=0.32).hide()
trunk = sextons_trunk().put((3.45, -1.45, 0), turn=-20, scale=1.3)
with Thing() as cord:
    for x in (-0.12, 0.12):
        tube([(x, -0.27, 0), (x, -0.27, 0.46), (-x, 0.27, 0.46), (-x, 0.27, 0)], 0.018, ROPE.but("#e0c890"), bent=False)
    beads([(-0.12, -0.28, 0.3), (0, -0.3, 0.34), (0.12, -0.28, 0.3)], 0.035, ROPE.but("#e0c890"))
cord.put(trunk.point(), turn=-20, scale=1.3)
with Thing() as inside:
    box((0.94, 0.44, 0.02), CLOTH.but("#7c6c50"), (0, 0, 0.33))
    for ware, x in ((small.tin("Chalk", "#384868"), -0.3), (small.mortar(), 0), (small.tin("Tea"), 0.3)):
        ware.put((x, 0, 0.34), size=0.18)
inside.put(trunk.point(), turn=-20, scale=1.3).hide()
barrow().put((6.2, 1.6, 0), turn=-15)
spade().put((2.35, 0.2, -0.1), tilt=(0, 8))
tube([(3.3, -0.7, 0), (3.3, -0.7, 2), (3.25, -0.8, 2.28), (3.1, -1, 2.28), (3.05, -1.1, 2.1)], 0.016, IRON)
lamp = lantern(110).put((3.05, -1.1, 2.12), scale=1.3)
box((0.6, 0.45, 0.5), GRAVESTONE, (-2.7, -1.85, 0.23), edge=0.02, turn=14)
with Thing() as register:
    box((0.56, 0.02, 0.38), LEATHER, (0, 0.015, 0))
    for side in (-1, 1):
        paper(prints.label("Burials\n\nBy night" if side < 0 else "By night\n\nBy night", "#b8a884",
                           width=200, height=270),
              0.26).put((side * 0.13, -0.005, 0))
register.put((-2.7, -1.9, 0.58), tilt=(-58, 0), turn=14)
gardener = figurine("Gardener", small.watering_can()).put((-0.85, 1.75, 0.16), size=0.62)
for x, y in ((-4.4, -2.3), (4.7, -2.3), (-3.4, -0.4), (-0.9, 0.7), (3.9, 0.9), (-2.2, 1.2)):
    fern(0.7).put((x, y, 0))
for x, turn in ((-4.3, -14), (3.05, 14)):
    railing(1.8, 0.75).put((x, -3.55 + 0.22 * (x < 0) - 0.22 * (x > 0), 0), turn=turn)
for x, y in ((-0.8, -0.6), (0.75, -1.0), (-2.2, 0.7), (0.8, 1.6), (-3.25, -1.7)):
    for _ in range(3):
        candlestick(0, 0.02, random.uniform(0.04, 0.1)).put((random.gauss(x, 0.07), random.gauss(y, 0.07), 0),
                                                            scale=2.4)

night_sky((0.325, 1, 0.165), 1.3, size=4.6)
moonlight((0.3, 0.6, -0.65), 2.7)
moonlight((-0.3, -0.8, -0.5), 1.7, (0.6, 0.68, 1))
fill((-2.6, -4, 3.2), (-3.4, 0, 1), 24, BULB, size=0.8, spread=95)
fill((0.5, -3.5, 3.2), (0.3, 2, 1), 10, BULB, size=0.8, spread=90)
fill((4, -3, 2.2), (5.05, -0.8, 1), 4, BULB, size=0.4, spread=50)
fill((3, -3, 4.2), (3.9, 0, 3.9), 5, (0.8, 0.8, 1), size=0.4, spread=50)
Fog(start=12, half=32, colour="#343854", low=0.9)

scene = Scene("Mothers_Cemetery", camera, look(0.45), music="Cemetery", outdoors=1)
scene.state("bg_tarpaulin_off", shed.tarpaulin.gone(), shed.heap.shown())
opened = scene.state("bg_trunk_open", trunk.lid.turned(x=-200), cord.gone(), inside.shown())
scene.state("bg_tray_out", trunk.tray.moved(y=-0.25), after=opened)
shot = scene.state("bg_nest_down", rookery.gone(), fallen_nest.shown())
brushed = scene.state("bg_sundial_clean", dial.moss.gone())
dug = scene.state("bg_dug", bed.dug.shown(), bed.tip.gone())
unsealed = scene.state("bg_urn_open", great_urn.lid.turned(y=115))
scene.state("bg_temple_open", *(leaf.turned(z=side * 80) for leaf, side in zip(shrine.doors.leaves, (1, -1))),
            candlelight.shown())
scene.sprite("bg_crown", crown, hidden=True)
for kind, figure in figures.items():
    scene.sprite(f"bg_{kind}_in", figure, hidden=True)
scene.sprite("bg_dials", dials, hidden=True)
scene.sprite("bg_figurine_Gardener", gardener)
scene.item("item_Mothers_Knight", knight)
for name, find, state in (("King", king, shot), ("Compass", compass, brushed), ("Queen", queen, dug),
                          ("Scull", skull, unsealed)):
    scene.item(f"lockeditem_Mothers_{name}", find, after=state)
scene.card("card_register", register)
scene.card("card_sundial", dial.face)
scene.glint("Trunk_HO", trunk)
scene.glint("Kings_HO", shed.tarpaulin)
scene.zone("zone_figurine_Gardener", gardener)
scene.zone("zone_register", register)
scene.zone("zone_sundial", dial)
scene.zone("zone_look_lantern", lamp)
scene.zone("zone_nest", rookery)
scene.zone("zone_look_fallen_nest", fallen_nest, after=shot)
scene.zone("zone_dahlias", bed)
scene.zone("zone_urn", great_urn)
scene.zone("zone_king", bareheaded)
scene.zone("zone_goto_Trunk_HO", trunk, after=opened)
scene.zone("zone_trunk", trunk)
scene.zone("zone_goto_Kings_HO", shed.tarpaulin)
scene.zone("zone_tarpaulin", shed.tarpaulin)
for kind, stone in pillars.items():
    scene.zone(f"zone_gomg_Pilars{kind}", stone)
    scene.zone(f"zone_pillar_{kind}", stone)
scene.zone("zone_goto_Temple Doors", card(5, 5.6, BLACK, (0.2, 14, 3)).hide())
# The part of the barrow that is visible between the urn and the gun.
scene.zone("zone_barrow_goto_Trunk_HO", (1104, 410, 46, 50))
scene.zone("zone_look_barrow", (1104, 410, 46, 50))
scene.zone("zone_gun", (1124, 344, 26, 10), (1137, 530, 82, 18))
scene.zone("zone_goto_House_Front", BELOW)
scene.always(flicker(lamp.light, 1.6, 0.25), mist((-7, 3, 0.3), (7, 4, 0.3), "A898B8"),
             mist((-6, 9, 0.4), (7, 9, 0.4), "A898B8"))
# The crow flies off, across the moon and out of the picture.
PATH = {0.2: (0, 0), 0.5: (-95, -40), 0.95: (-330, -230)}
BEATS = np.arange(0.2, 0.95, 0.05)
scene.effect("Main_Mothers_Cemetery_shot", lightning(gun, at=0.02),
             *(fading(scene.sprite(f"bg_flight_{number}", pose, hidden=True),
                      {beat + late: fraction for beat in BEATS[number::4]
                       for late, fraction in ((0, 0), (0.005, 1), (0.05, 1), (0.055, 0))}, slide=PATH)
               for number, pose in enumerate(wingbeat)), seconds=2)
icon("Mothers_Scull", stone_skull(), tilt=(8, 0))
shoot()
