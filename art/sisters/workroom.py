"""The whole study, with the bench where Father made his locks, and a close-up of the lock on his secretaire."""
import numpy as np

from kit import *
from sisters._belongings import rosette
from sisters._locks import BLUED, CHASED, blueprint, cold_tea, file, opened_lock, screw_head, wheel
from sisters._marquetry import heather, holly, inlaid
from sisters._rubbing import pressed_leaf, rubbed_leaf
from sisters._secretaire import CURTAIN, DESK, HOLES, SHELF, TOP, WIDTH, WOOD, secretaire, study_paper

BENCH = 0.85
SLOPE = 29  # degrees by which the secretaire's lid leans back


@thing
def lid():
    """The lid of the secretaire, upright and centred on the origin. The brass flower fits into the `plate`, where it
    turns the wheels that draw back four bolts."""
    box((WIDTH - 0.01, 0.02, 0.44), WOOD)
    inlays = [card(0.4, 0.26, printed(inlaid(sprig), roughness=0.38, stains=0.3), (x, -0.0105, 0))
              for x, sprig in ((-0.42, holly), (0.42, heather))]
    for side in (-1, 1):
        moulding(curves.rectangle(0.42, 0.28), 0.012, 0.007, EBONY, (side * 0.42, -0.01, 0))
        for up in (-1, 1):
            z = up * 0.168
            box((0.66, 0.008, 0.016), BLUED, (side * 0.41, -0.016, z))
            for x in np.arange(0.085, 0.21, 0.011):
                box((0.006, 0.008, 0.008), BLUED, (side * x, -0.016, z - up * 0.011))
            for x in (0.25, 0.45, 0.66):
                box((0.03, 0.016, 0.05), BRASS, (side * x, -0.016, z), edge=0.004)
                for offset in (-0.017, 0.017):
                    screw_head(0.0045).put((side * x, -0.024, z + offset))
            wheel(0.05, 26).put((side * 0.145, -0.017, up * 0.108), tilt=(0, 20 * side + 9 * up))
        wheel(0.034, 18, COPPER).put((side * 0.176, -0.014, 0))
    with Thing() as plate:
        outline = curves.arc(1, steps=96) * (0.128 + 0.016 * np.abs(np.sin(np.arange(96) * np.pi / 6)))[:, None]
        turns = np.radians(np.arange(0, 360, 3))
        hollow = curves.arc(1, steps=120) * (0.055 + 0.04 * np.abs(np.sin(turns * 4)) ** 0.7)[:, None]
        slab(outline, 0.016, CHASED, holes=[hollow])
        tube(curves.upright(outline, -0.008), 0.0035, GOLD, closed=True)
        tube(curves.upright(hollow, -0.008), 0.0025, GOLD, closed=True)
        beads(curves.upright(curves.arc(0.11), -0.008), 0.0032, GOLD, closed=True)
        disc(0.1, 0.002, VELVET.but("#6c202c", tile=0.1), (0, 0.008, 0))
        for x, z in curves.arc(0.066, 22.5, 382.5, 8):
            ball(0.005, SILVER, (x, 0.005, z))
        disc(0.018, 0.004, BRASS, (0, 0.005, 0))
        box((0.013, 0.02, 0.013), STEEL)
        lettering("M", 0.012, BLACK, (0, -0.008, -0.124))
    return {"plate": plate.put((0, -0.026, 0)), "inlays": inlays}


@thing
def vice():
    box((0.09, 0.16, 0.05), IRON, (0, 0, 0.025))
    for y in (-0.035, 0.035):
        box((0.13, 0.04, 0.09), IRON.but("#587068"), (0, y, 0.09), edge=0.01)
    tube([(0, 0, 0.06), (0, -0.13, 0.06)], 0.01, STEEL)
    tube([(-0.06, -0.13, 0.02), (0.05, -0.13, 0.1)], 0.006, STEEL)


@thing
def desk_lamp():
    lathe(curves.smooth([(0, 0), (0.085, 0), (0.07, 0.02), (0.015, 0.04), (0.012, 0.36)], steps=3), BRASS,
          flutes=10).shadowless()
    lathe(curves.smooth([(0.16, 0.33), (0.14, 0.39), (0.07, 0.45), (0.03, 0.46), (0.03, 0.49)]),
          CHINA.but("#2c7448", glow=0.6, dust=0), flutes=16, depth=0.03).shadowless()
    ring(0.16, 0.005, BRASS, (0, 0, 0.33), tilt=(90, 0)).shadowless()
    Lamp((0, 0, 0.34), 30, halo=0.2, gentle=0.85)


@thing
def board_of_keys():
    box((1.15, 0.02, 0.8), VELVET.but("#385040"), (0, -0.01, 0))
    moulding(curves.rectangle(1.22, 0.87), 0.05, 0.03, WALNUT, (0, -0.015, 0))
    for row, column in np.ndindex(3, 7):
        metal = random.choice((BRASS, STEEL, GOLD, COPPER))
        each = small.padlock(metal) if row == 2 else small.key(metal)
        each.put((column * 0.15 - 0.45, -0.035, 0.24 - row * 0.25), tilt=(0, random.gauss(0, 5)),
                 size=random.uniform(0.15, 0.2))


camera = Camera((1.3, -3.6, 1.55), aim=(-0.6, 0, 0.85), lens=24, upright=True)
with Room(4.4, 4.2, 2.9, study_paper(), panelling=0.86) as room:
    window = room.back.window(1.5, sill=0.95, width=0.9, height=1.4)
room.back.put(curtains(1.4, 2.45, CURTAIN), 1.5, 2.55)

# The secretaire, with only those things that can be recognised from here.
desk = room.back.put(secretaire(), 0)
cover = lid().put((0, -0.445, (DESK + TOP) / 2 - 0.008), tilt=(-SLOPE, 0))
flower = rosette().put(cover.plate.point(y=-0.014), tilt=(-SLOPE, 0), scale=1.8).hide()
books(0.3, 0.17).put((-0.6, -0.1, TOP))
pile_of_books(2, 0.19).stand((0.42, -0.19, TOP), turn=8)
for x, facing in ((-0.12, -1), (0.12, 1)):
    framed(prints.silhouette("twins", facing), 0.085, oval=True).stand((x, -0.1, TOP), tilt=(-10, 0), turn=-x * 100)
# These things stay where they are after the search, so none of them may be a find.
for x, each, size in ((-0.41, small.vase(), 0.14), (-0.25, small.box_camera(), 0.1), (0, small.squirrel(), 0.12),
                      (0.25, small.lighthouse(), 0.13), (0.61, small.bottle("Tonic"), 0.14),
                      (0.69, small.bottle("Drops", "#6c4020"), 0.16)):
    each.stand((x, -0.22, TOP), size=size)
for x, each in zip(HOLES[1:], (small.hedgehog(), small.letters(), small.flask(), small.duck(), small.skittle())):
    each.put((x, -0.25, SHELF), size=0.12)
books(0.15, 0.2).put((HOLES[0], -0.2, SHELF))
with Thing() as spilt:
    for x in (-0.5, -0.2, 0.1, 0.45):
        paper(width=0.2).put((x, random.uniform(-0.68, -0.55), DESK + 0.004), tilt=(-90, 0), turn=random.gauss(0, 25))
    small.letters().stand((0, -0.45, DESK), turn=-14, size=0.16)
    oil_lamp(watts=1.5).put((-0.58, -0.5, DESK))
portrait = room.back.hang(framed(prints.photograph("summer", 200, 360, part=(0.06, 0, 0.54, 1)), 0.32), -0.05, 1.85)
for along, height, picture in ((-0.62, 1.72, prints.landscape("drive")), (0.52, 1.7, prints.chart())):
    room.back.hang(framed(picture, 0.34, frame=EBONY), along, height)

case = room.back.put(cupboard(1.05, 2.2, 0.34, shelves=5, doors=0), -1.55)
rows = [books(0.92, 0.24).put(case.point(0, -0.22, z + 0.005)) for z in case.shelves]
keys = room.left.put(board_of_keys(), 0.95, 1.62)
prop("winchesterArmchair", made_of=LEATHER.but("#743c34")).put((1.45, -1.05, 0), turn=-60, size=0.95)
prop("oriental-rug", tint="#a8a090").put((0.2, -1.5, 0.001), turn=90, size=2.4)
cobweb((-2.18, -0.36, 2.45), (-1.7, -0.36, 2.25), (-2.18, -0.8, 2.3))

# In front of the camera: the bench.
bench = table(1.5, 0.92, BENCH, OAK.but("#8c6840", stains=0.9)).put((-0.45, -2.17, 0), turn=36)
lamp = desk_lamp().stand((215, 478))
paper(blueprint(), 0.42, curl=0.01).lay((400, 520), turn=20)
holder = vice().stand((470, 478), turn=30, scale=1.1)
half = rosette((1,)).put(holder.point(-0.03, 0, 0.2), turn=30, size=0.19)
with Thing() as pad:
    box((0.31, 0.025, 0.23), LEATHER.but("#5c3038"), (0, 0.014, 0))
    card(0.28, 0.19, printed(pressed_leaf()), (0, -0.001, -0.008))
    for x in np.linspace(-0.125, 0.125, 9):
        ring(0.01, 0.002, BRASS, (x, 0, 0.1), turn=70)
pad.lay((465, 560), turn=24, lean=22)
rubbing = card(0.28, 0.19, printed(rubbed_leaf()), pad.point(0, -0.003, -0.008), tilt=(-68, 0), turn=24).hide()
letter = small.envelope().lay((275, 568), turn=42, lean=24, size=0.2)
with Thing() as locks:
    for at, metal, size in (((305, 480), BRASS, 0.13), ((350, 492), STEEL, 0.1), ((385, 470), COPPER, 0.12)):
        small.padlock(metal).stand(at, turn=random.gauss(30, 12), size=size)
for each, at, turn, size in ((small.pliers(), (150, 545), 80, 0.2), (small.screwdriver(), (365, 565), 15, 0.17),
                             (small.key(), (290, 505), 110, 0.11), (small.cog(), (215, 520), 0, 0.07),
                             (small.cog(9, 2.4, STEEL), (545, 462), 0, 0.06),
                             (small.hammer(), (75, 565), 100, 0.22)):
    each.lay(at, turn=turn, size=size)
opened_lock().lay((165, 500), turn=40, lean=25)
file().lay((555, 560), turn=15)
cold_tea().stand((560, 490), turn=-20)
small.tin("Springs", "#384c60").stand((85, 505), turn=35, size=0.13)

night_sky(moon=(0.02, 1, 0.09))
tree((1.6, 9, -4), 11).shadowless()
Shafts(window, (-0.5, -1, -0.7), 0.05)
fill(window.point(0, -0.3, 0.8), (0, -2.2, 0.5), 22, size=0.9)
even = fill((0.7, -2.2, 2.3), (-0.1, -0.3, 1.0), 16, BULB, size=0.7, spread=100)
fill((0.6, -3.2, 2.2), (-1.8, -0.6, 1.3), 14, spread=120)
grazing = fill((-0.6, -1.05, 1.55), (0, -0.44, 0.98), 1.45, BULB, size=0.2, spread=85).hide()

SHADOWS = (0.1, 0.1, 0.15)
scene = Scene("Sisters_study", camera, Look(shadows=SHADOWS))
scene.state("bg_desk_open", cover.gone(), spilt.hide().shown())
scene.sprite("bg_rubbing", rubbing, hidden=True)
scene.sprite("bg_letter", letter)
scene.item("item_sisters_rosette_index_b_2", half)
scene.card("fact_animation", letter)
scene.glint("secretaire_HO", cover)
scene.zone("zone_letter", letter)
scene.zone("zone_gomg_Hatching", pad)
scene.zone("zone_gomini_secretaire_lock_zoom", cover)
scene.zone("zone_goto_secretaire_HO", cover)
scene.zone("zone_look_keys", keys)
scene.zone("zone_look_locks", locks)
scene.zone("zone_look_portrait", portrait)
scene.zone("zone_look_books", *rows[3:])
scene.zone("zone_look_tools", (18, 528, 172, 46))
scene.zone("zone_goto_2nd_Floor", BELOW, (0, 120, 48, 330))
scene.always(rain(window.panes), dust(lamp, pad))

near = CloseUp("Sisters_secretaire_lock_zoom", Camera((0.3, -1.52, 1.42), aim=(0.02, -0.42, 1.02), lens=39),
               Look(exposure=0.9, corners=0.08, vignette=0.55, shadows=SHADOWS), given=[even.gone(), grazing.shown()])
near.sprite("bg_rosette", flower, hidden=True)
near.zone("zone_seat", cover.plate)
near.zone("zone_look_holly", cover.inlays[0])
near.zone("zone_look_heather", cover.inlays[1])
icon("sisters_rosette", rosette(), turn=-10, tilt=(10, 0), has_halves=True)
shoot()
