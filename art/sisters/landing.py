"""The landing upstairs, and the lock that Father put on the twins' door."""
import cv2
import numpy as np

from kit import *
from sisters._bath import tiling
from sisters._belongings import rosette
from sisters._glazing import glazed_leaf
from sisters._locks import CHASED, screw_head, wheel
from sisters._next_door import DARK_PANELLING, paper_with_birds
from sisters._secretaire import study_paper
from workshop.pictures import clouds

WHITE = PAINT.but("#c4b4a4", dark="#9c8878", relief=0.08, damp=0.3)
POTS = pattern("damask", "#d0c8b8", "#486088", width=0.16, roughness=0.2)
RINGS = "BDHNPSTW", "AEILORUY", "EILNRSTW", "DEHKLNRY"
START_LETTERS, WORD = "NEIR", "BOTH"  # the letters that the rings show at first, and the solution
TURN = 45  # degrees from letter to letter
HEIGHT = 2.75


@thing
def plant_stand():
    lathe([(0, 0), (0.19, 0), (0.17, 0.05), (0.05, 0.08)], MAHOGANY)
    turned_post(0.72, 0.06, MAHOGANY, (0, 0, 0.04))
    lathe([(0, 0.74), (0.18, 0.75), (0.18, 0.78), (0, 0.78)], MAHOGANY)
    pot = [(0, 0.78), (0.09, 0.78), (0.16, 0.88), (0.15, 0.98), (0.175, 1.01), (0.14, 1.0), (0, 0.98)]
    return {"pot": lathe(curves.smooth(pot, steps=3), POTS)}


def flaking_paint():
    """Cream paint that has flaked off in places, where an older green shows."""
    side = 1024
    coat = prints.Print(side, side, "#d8ccb4")
    coat.pixels *= 0.9 + 0.16 * cv2.resize(clouds(side // 24, side, 6, 1), (side, side))[..., None]
    for seed in (2, 3, 4):
        veins = cv2.resize(clouds(side // 3, side, 70, seed, 0.5), (side, side))
        coat.pixels *= 1 - 0.2 * np.exp(-((veins - 0.5) / 0.003) ** 2)[..., None]
    flakes = cv2.resize(clouds(side // 2, side, 60, 5, 0.75), (side, side))
    for fraction, colour in ((0.93, "#eee4d0"), (0.945, "#788468"), (0.985, "#54402c")):
        coat.pixels[flakes > np.quantile(flakes, fraction)] = prints.rgb(colour)
    return printed(np.float32(coat.pixels), (0.9, 0.9), roughness=0.42, stains=0.35, damp=0.3)


@thing
def letter_ring(letters):
    """A ring with letters, centred on the origin. The first letter is at the front, and the second one is below it."""
    lathe([(0, -0.021), (0.04, -0.021), (0.044, -0.017), (0.044, 0.017), (0.04, 0.021), (0, 0.021)],
          IVORY.but("#e8dcbc", stains=0.1), tilt=(0, 90))
    for x in (-0.023, 0.018):
        lathe([(0, 0), (0.047, 0), (0.047, 0.005), (0, 0.005)], GOLD, (x, 0, 0), flutes=28, depth=0.07, tilt=(0, 90))
    for number, each in enumerate(letters):
        with Thing() as face:
            lettering(each, 0.028, BLACK, (0, -0.0435, 0))
        face.put(tilt=(number * TURN, 0))


def scratches():
    """One question, scratched many times in different sizes and at different slants, on a transparent background."""
    width, height, rng = 900, 500, random.Random(3)
    marks = np.zeros((height, width), np.float32)
    large = [(-0.17, 0.19, 0.1, 4), (0.2, 0.08, 0.085, -7), (-0.22, -0.04, 0.07, 8), (0.14, -0.19, 0.095, 3)]
    fine = [(x + rng.gauss(0, 0.02), y, rng.uniform(0.026, 0.042), rng.gauss(0, 7))
            for x in (-0.36, -0.12, 0.12, 0.36) for y in np.arange(-0.24, 0.25, 0.04)]
    for x, y, size, slant in large + fine:
        line = prints.Print(width, height, "#000000").write("which of us?", (x, y), size, "#ffffff", prints.HAND)
        turn = cv2.getRotationMatrix2D(((x + 0.5) * width, height / 2 - y * width), slant, 1)
        line = cv2.warpAffine(line.pixels[..., 0], turn, (width, height))
        if (cv2.dilate(line, np.ones((5, 5))) * marks).sum() < 12:
            marks = np.maximum(marks, line * (1 if size > 0.05 else 0.8))
    return printed(np.dstack([prints.Print(width, height, "#40241c").pixels, marks]))


def crayon_twins():
    sheet = prints.Print(330, 300, "#e4d8b8").write("KEEP OUT", (0, 0.35), 0.15, "#b03030", prints.HAND)
    sheet.write("and Doctors most", (0, -0.37), 0.11, "#384c88", prints.HAND)
    for side, colour in ((-1, "#3c8848"), (1, "#9058a8")):
        x = side * 0.19
        sheet.line([(x + (-1) ** step * step * 0.008, 0.08 - step * 0.015) for step in range(17)], 0.018, colour)
        sheet.line(curves.arc(0.06, middle=(x, 0.15)), 0.01, "#805030", True)
        sheet.line(curves.arc(0.075, -40, 220, 12, (x, 0.15)), 0.026, "#b05c28")
        sheet.line([(0, -0.03), (x, 0.05), (x * 1.8, 0.1)], 0.01, "#805030")
        for each in (-1, 1):
            sheet.fill(curves.arc(0.009, middle=(x + each * 0.022, 0.155)), prints.INK)
            sheet.line([(x + each * 0.04, -0.17), (x + each * 0.04, -0.26), (x + each * 0.08, -0.26)], 0.011, "#805030")
    return sheet.aged(0.8)


@thing
def letter_lock():
    """The lock on the twins' door. Its `rings` show their first letters, and its keyhole glows. `lit` shows that the
    lock is open, and is hidden at first."""
    outline = curves.smooth(curves.mirrored([(0, 0.14), (0.045, 0.125), (0.07, 0.102), (0.07, 0.102), (0.125, 0.105),
                                             (0.148, 0.075), (0.138, -0.02), (0.152, -0.1), (0.125, -0.16),
                                             (0.05, -0.165), (0.05, -0.165), (0, -0.195)]), True)
    plate = slab(outline, 0.016, CHASED)
    tube(curves.upright(outline, -0.008), 0.0045, GOLD, closed=True)
    beads(curves.upright(outline * 0.93 + (0, -0.002), -0.008), 0.0022, GOLD, closed=True)
    moulding(curves.rectangle(0.24, 0.112), 0.013, 0.016, GOLD, (0, -0.008, 0.025))
    window = card(0.22, 0.095, BLACK, (0, -0.009, 0.025))
    for side in (-1, 1):
        slab(np.multiply([(0, 0), (0.014, 0.008), (0.014, -0.008)], (side, 1)), 0.006, ENAMEL,
             (side * 0.1, -0.028, 0.025))
        for x, z in ((0.122, -0.043), (0.045, -0.146)):
            screw_head().put((side * x, -0.009, z))
    disc(0.04, 0.003, BLACK, (0, -0.008, -0.085))
    ring(0.04, 0.003, GOLD, (0, -0.011, -0.085))
    wheel(0.025, 20).put((-0.008, -0.012, -0.078))
    wheel(0.017, 14, STEEL).put((0.014, -0.015, -0.099))
    disc(0.016, 0.004, ENAMEL.but("#24345c"), (0, -0.009, 0.105))
    lettering("M", 0.014, GOLD, (0, -0.012, 0.105))
    with Thing() as lit:
        ring(0.0175, 0.0025, glowing("#ffc060", 5), (0, -0.013, 0.105))
        lettering("M", 0.014, glowing("#ffe0a0", 6), (0, -0.0125, 0.105))
        disc(0.037, 0.003, ENAMEL.but("#2c7c48", dust=0, glow=0.25), (0, -0.021, -0.085))
        ring(0.037, 0.0025, GOLD, (0, -0.023, -0.085))
        lettering("OPEN", 0.0155, CHINA.but("#fff4dc", glow=0.4), (0, -0.0235, -0.085), prints.CAPITALS)
    with Thing() as hole:
        keyhole(0.075, GOLD)
        slab(np.multiply([*curves.arc(0.14, -50, 230, 12, (0, 0.12)), (-0.12, -0.3), (0.12, -0.3)], 0.07), 0.009,
             glowing("#e04820", 0.9))
    with Thing() as handle:
        lathe(curves.smooth([(0.046, 0), (0.045, 0.004), (0.03, 0.007), (0.016, 0.012)]), IRON, flutes=18, depth=0.08,
              tilt=(90, 0))
        lathe([(0.015, 0), (0.011, 0.02), (0.012, 0.034), (0.021, 0.044)], GOLD, tilt=(90, 0))
        lathe(curves.smooth([(0.014, 0.042), (0.031, 0.049), (0.035, 0.059), (0.028, 0.069), (0, 0.074)]),
              CHINA.but("#f4ead4", dust=0, stains=0.1), tilt=(90, 0))
        ring(0.025, 0.0022, GOLD, (0, -0.0695, 0))
        ball((0.007, 0.004, 0.007), GOLD, (0, -0.074, 0))
    return {"rings": [letter_ring(letters).put((x, -0.004, 0.025))
                      for letters, x in zip(RINGS, np.linspace(-0.075, 0.075, 4))],
            "plate": plate, "window": window, "lit": lit.hide(),
            "hole": hole.put((-0.088, -0.01, -0.098)), "handle": handle.put((0.092, -0.008, -0.1))}


@thing
def spectacles_over_word():
    small.spectacles().put(scale=2.5)
    for side, words, height in ((-1, "which\nof us?", 0.016), (1, WORD.lower(), 0.026)):
        disc((0.052, 0.044), 0.002, WHITE.but("#e0d0b4", dark="#c8b498", glow=0.1), (side * 0.075, -0.004, 0))
        lettering(words, height, BLACK.but("#402018"), (side * 0.075, -0.007, 0), prints.HAND)


camera = Camera((0.12, -4.3, 1.3), aim=(0, 0, 1.02), lens=21, upright=True)
with Room(4.6, 5, HEIGHT, paper_with_birds(), DARK_PANELLING, panelling=0.7) as room:
    nursery = room.back.door(0, wood=flaking_paint(), furnished=False)
    french = room.back.door(1.62, width=0.8, passage=False)
    study = room.left.door(1.62, hinge="left")
    bathroom = room.right.door(-1.62, hinge="right")
french.leaf.hide()
leaf = glazed_leaf(0.8, 2.04, WHITE).put((2.02, 0.01, 0))
bathroom.leaf.put(bathroom.leaf.node.location, turn=-62)
Lamp(bathroom.point(-0.3, 0.9, 1.6), 20, (0.9, 0.85, 0.7), halo=0.01)
Lamp(study.point(0.4, 0.9, 1.4), 16, halo=0.01)
Lamp(nursery.point(-0.3, 1.0, 1.2), 20, (1, 0.55, 0.5), halo=0.01)
# The parts of the next rooms and of the balcony that can be seen through the doors.
card(1.5, 2.6, wallpaper("sprigs", "#84907c", "#506450", "#c0a088", width=0.3, damp=0.5), (0, 1.25, 1.3))
for x, z, size in ((-0.4, 1.9, 0.07), (-0.12, 1.62, 0.05), (-0.36, 1.3, 0.06), (0.08, 2.05, 0.05), (-0.05, 1.05, 0.07),
                   (-0.3, 0.65, 0.05)):
    slab(curves.star(size, size * 0.45), 0.001, glowing("#ffc880", 1.6), (x, 1.245, z), tilt=(0, x * 200))
card(1.4, 3, wallpaper("trellis", "#a8988c", "#6c8478", "#a86870", width=0.26, damp=1), (3.04, -0.13, 1.5))
tiling(1.4, 1.15).put((3.04, -0.14, 0))
card(1.6, 2.4, study_paper(), (-3.14, -0.1, 1.2))
box((1.6, 0.03, 0.75), WALNUT, (-3.14, -0.12, 0.375))
framed(prints.chart(), 0.34, frame=EBONY).put((-2.98, -0.13, 1.62))
workbench = table(1.0, 0.36, 0.78, OAK.but("#8c6840", stains=0.9)).put((-3.1, -0.34, 0))
for x, metal in ((0.06, BRASS), (0.22, STEEL)):
    small.padlock(metal).stand(workbench.point(x, 0, 0.78), size=0.17)
pile_of_books(3).stand(workbench.point(-0.2, 0, 0.78), turn=10)
box((3, 1.6, 0.02), STONE.but(roughness=0.2), (2.6, 1.0, -0.012))
box((2.6, 0.2, 0.1), STONE, (2.6, 1.6, 0.9))
for x in np.arange(1.5, 3.6, 0.24):
    turned_post(0.86, 0.08, STONE, (x, 1.6, 0))
tree((5.5, 10, -3), 10).shadowless()

# The twins' door.
with Thing() as on_the_door:
    lock = letter_lock().put((-0.27, -0.02, 1.0))
    words = card(0.37, 0.205, scratches(), (0.085, -0.001, 0.912)).shadowless()
    drawing = paper(crayon_twins(), 0.165, curl=0.05).put((0.17, -0.022, 1.125), tilt=(0, 6))
    ball(0.005, ENAMEL, (0.177, -0.03, 1.196))
    # The twins' two ribbons. The pin with which the question was scratched hangs on a thread from one of them.
    for colour, x, z, lean in (("#4c8858", -0.035, 1.17, -16), ("#9060a0", 0.02, 1.14, 18)):
        small.bow(colour).put((x, -0.018, z), tilt=(0, lean), size=0.085)
    tube([(-0.035, -0.012, 1.17), (-0.05, -0.012, 1.1), (-0.062, -0.012, 1.06)], 0.0009, VELVET)
    tube([(-0.062, -0.012, 1.06), (-0.07, -0.006, 0.995)], (0.0016, 0.0005), SILVER)
    ball(0.006, ENAMEL, (-0.062, -0.012, 1.06))
on_the_door.put((0, nursery.leaf.point().y, 0)).into(nursery.leaf)
read = spectacles_over_word().put((0.085, -0.04, 0.915), tilt=(0, -5)).hide()
for x, name, colour, pet in ((-0.19, "Holly", "#406848", small.bird()), (0.19, "Heather", "#785484", prop("rabbit"))):
    disc((0.13, 0.07), 0.012, printed(prints.Print(200, 110, "#e0d8c8").write(name, (0, 0), 0.26, colour,
                                                                              prints.HAND).aged(0.4)),
         (x, -0.022, 1.62)).into(nursery.leaf)
    pet.put((x, -0.05, 1.7), size=0.12).into(nursery.leaf)
card(0.86, 0.012, glowing("#f08870", 4), (0, 0.03, 0.006)).into(nursery.leaf)
gap = card(0.016, 2.03, glowing("#ff9858", 1.2), (-0.435, -0.004, 1.02)).hide()  # light from the gap beside the door

stands = [plant_stand().put((side * 0.88, -0.3, 0)) for side in (-1, 1)]
living = fern(0.6, 30).put(stands[1].point(z=0.98))
WITHERED = DEAD_LEAF.but("#a87c40")
dead = fern(0.38, 18, WITHERED).put(stands[0].point(z=0.98))
with Thing() as uprooted:
    fern(0.4, 14, WITHERED).put((-1.06, -0.72, 0.1), tilt=(0, -70))
    ball((0.11, 0.1, 0.09), EARTH, (-1.0, -0.72, 0.08))
key = small.key().put(stands[0].point(0, -0.06, 1.1), tilt=(0, 28), size=0.32).hide()
fallen_leaves((-0.9, -0.6, 0), 0.7, 0.5, 30, 0.05, WITHERED)

chest = room.back.put(chest_of_drawers(0.85, 0.86, 0.42, rows=3), -1.72)
room.back.hang(framed(prints.photograph("summer"), 0.4), -1.72, 1.7)
small.jug().stand((-2, -0.25, 0.86), size=0.26)
pile_of_books(2).stand((-1.5, -0.2, 0.86))
half = rosette((-1,)).put((-1.62, -0.38, 0.99), tilt=(-10, 12), size=0.26)
for side in (-1, 1):
    room.back.hang(framed(prints.silhouette("twins", side), 0.17, oval=True), side * 0.88, 1.72)
sconce = room.back.put(wall_lamp(62, CHINA.but("#c88088")), -0.88, 2.12)
room.back.put(wall_lamp(0, CHINA.but("#8c5860")), 0.88, 2.12).lit.hide()
prop("oriental-rug", tint="#c0a0a8").put((0, -1.75, 0.001), size=2.9)
horse = prop("caballito", made_of=CHINA.but("#c8b8a0", roughness=0.4)).put((1.05, -0.95, 0.01), turn=15, size=0.66)
bucket = small.bucket().put((-0.35, -1.0, 0.01), size=0.4)
bear = prop("teddyBear").put((-1.7, -0.62, 0), turn=20, size=0.32)
with Thing() as skylight:
    card(1.6, 1, PLASTER.but("#243660", glow=0.4), tilt=(90, 0))
    for x in np.linspace(-0.8, 0.8, 5):
        box((0.05, 1.05, 0.05), WHITE, (x, 0, -0.01))
    for y in (-0.5, 0, 0.5):
        box((1.65, 0.05, 0.044), WHITE, (0, y, -0.01))
skylight.put((0, -0.72, HEIGHT - 0.01))
newels = []
for side in (-1, 1):  # the top of the stairs
    newels += [turned_post(0.78, 0.065, MAHOGANY, (0.1 + side * 1.02, -2.75, 0)),
               ball(0.075, MAHOGANY, (0.1 + side * 1.02, -2.75, 0.85))]
    box((1, 0.07, 0.055), MAHOGANY, (0.1 + side * 1.55, -2.75, 0.7), edge=0.015)
    for x in (1.16, 1.3):
        turned_post(0.7, 0.026, MAHOGANY, (0.1 + side * x, -2.75, 0))
cobweb((2.28, -0.02, 2.55), (1.8, -0.03, 2.55), (2.28, -0.4, 2.15))

night_sky(moon=(0.4, 1, 0.1), brightness=1.5)
fill((0, -0.9, 2.6), (0, -1.1, 0), 13, size=0.9, spread=110)
fill((1.6, -0.3, 1.4), (0.4, -2, 0.3), 12, size=0.7)
even = fill((0.2, -3, 2.1), (0, 0, 1), 22, (0.8, 0.66, 0.8))
grazing = fill((-0.62, -0.55, 1.5), (-0.2, 0, 0.98), 1.05, BULB, size=0.12, spread=75).hide()

SHADOWS = (0.12, 0.09, 0.16)


def turned_to(ring, letters, letter):
    return ring.turned(x=-TURN * letters.index(letter))


scene = Scene("Sisters_2nd_Floor", camera, Look(shadows=SHADOWS),
              given=[turned_to(*ring) for ring in zip(lock.rings, RINGS, START_LETTERS)])
pulled = scene.state("bg_fern_pulled", dead.gone(), uprooted.hide().shown())
scene.item("lockeditem_sisters_study_key", key, after=pulled)
scene.state("bg_study_open", study.leaf.turned(z=65))
solved = [lock.lit.shown(), *(ring.turned(x=TURN * (letters.index(found) - letters.index(letter)))
                              for ring, letters, found, letter in zip(lock.rings, RINGS, START_LETTERS, WORD))]
scene.state("bg_nursery_unlocked", nursery.leaf.turned(z=-9), gap.shown(), *solved)
scene.state("bg_nursery_open", nursery.leaf.turned(z=-68), *solved)
scene.state("bg_window_open", leaf.turned(z=-65))
scene.item("item_sisters_rosette_index_a_2", half)
scene.zone("zone_fern", dead, stands[0].pot)
scene.zone("zone_study", study.leaf)
scene.zone("zone_goto_study", study.leaf)
scene.zone("zone_gomini_hole_zoom", nursery.leaf)
scene.zone("zone_goto_night", nursery.leaf)
scene.zone("zone_goto_bathroom", bathroom)
scene.zone("zone_window", leaf)
scene.zone("zone_goto_balcony", leaf)
scene.zone("zone_look_fern", living, stands[1].pot)
scene.zone("zone_look_bucket", bucket)
scene.zone("zone_look_bear", bear)
scene.zone("zone_look_horse", horse)
scene.zone("zone_look_newels", *newels, apart=True)
scene.zone("zone_look_photograph", (302, 190, 84, 110))
scene.zone("zone_look_drawers", (236, 406, 168, 134))
scene.zone("zone_goto_stairs", BELOW)
scene.always(rain(leaf.panes), dust(sconce, stands[0]), dust(nursery, colour="A8C4FF"))

near = CloseUp("Sisters_hole_zoom", Camera((0.14, -0.95, 1.13), aim=(-0.095, 0, 1.005), lens=43),
               Look(exposure=0.85, corners=0.06, vignette=0.6, shadows=SHADOWS),
               given=[bucket.gone(), dead.gone(), even.gone(), sconce.light.gone(), grazing.shown()],
               controlValue=int("".join(str(letters.index(letter)) for letters, letter in zip(RINGS, WORD))))


def add_letter_dial(number):
    ring, letters = lock.rings[number - 1], RINGS[number - 1]
    near.dial(f"bg_button{number}", ring, *(turned_to(ring, letters, letter) for letter in letters[1:]))
    # Use a flat card in front of the ring as its zone. The ring's own outline would be incomplete, because the rings
    # partly hide each other when seen from the side.
    front = card(0.046, 0.092, BLACK, ring.point(0, -0.045, 0)).hide()
    near.zone(f"zone_button{number}", front, bit=4 - number)


# Create each dial at least five layers after the previous dial, so that each ring is drawn over the side of the
# previous ring: a dial uses ten sort values, and each layer adds two.
add_letter_dial(1)
# Hints find the lock by this node, and then point at the next dial to turn.
near.place("AIAction_OpenLock", lock.window)
near.state("bg_unlocked", lock.lit.shown(), gap.shown())
near.card("clue_animation", words)
add_letter_dial(2)
near.zone("zone_scratches", words)
near.zone("zone_keyhole", lock.hole)
near.zone("zone_handle", lock.handle)
add_letter_dial(3)
near.zone("zone_lock", lock.plate)
near.zone("zone_look_drawing", drawing)
near.sprite("bg_word", read, hidden=True)
add_letter_dial(4)
Still("Sisters_stairhead", Camera((0.55, -3.45, 0.45), aim=(1.05, -1.6, 1.15), lens=40), scene.look)
icon("sisters_study_key", small.key())
shoot()
