"""The cellar of the old house, with the suitcase, four cradles and four spare beds."""
import math

from kit import *
from mothers import _luggage as luggage
from mothers._look import look

RUBBLE = STONE.but("#b0ac9c", dark="#646c68", stains=0.6)
ROCK = STONE.but("#887468", dark="#50403c", stains=0.4)
TIMBER = DRIFTWOOD.but("#8c6c4c", dark="#3c2a1c")
# The colours of the cradles, beds and clothes: one for each generation of twins.
COLOURS = ("#40587c", "#882c2c", "#a06830", "#406044")
TURN = -4  # degrees: the trestle is turned by this angle, and so are most things on it
SPAN, HEIGHT, BACK = 6.2, 3.0, 2.0
CREEPER = LEAF.but("#b82c24", dark="#5c1418")


def vault():
    """Builds a flattened vault. Each course of stones runs from the front to the back."""
    arch = [(math.copysign(abs(x) ** 0.7, x) * (SPAN / 2 + 0.1), 0, abs(z) ** 0.7 * (HEIGHT + 0.4) - 0.3)
            for x, z in curves.arc(1, 0, 180, 60)]
    courses = [Vector(point) for point in curves.evenly(arch, 0.23)]
    stones = []
    for low, high in zip(courses, courses[1:]):
        middle, rise = (low + high) / 2, high - low
        lean = 90 - math.degrees(math.atan2(rise.z, rise.x))
        y = BACK + random.uniform(0.1, 0.4)
        while y > -4.7:
            long = random.uniform(0.3, 0.65)
            stones.append(((random.uniform(0.17, 0.26), long - 0.02, rise.length - 0.015),
                           (middle.x, y - long / 2, middle.z), (random.gauss(0, 1), lean, random.gauss(0, 1.5))))
            y -= long
        box((0.08, 7.2, rise.length + 0.04), EARTH, (middle.x, BACK - 3.2, middle.z), tilt=(0, lean))
    boxes(stones, RUBBLE, edge=0.03)


@thing
def cradle(colour):
    """A cradle, with its hood on the left."""
    wood = OAK.but("#886038")
    for side in (-1, 1):
        box((0.8, 0.02, 0.24), wood, (0, side * 0.18, 0.27), tilt=(-side * 10, 0))
        tube([(side * 0.3, y, z) for y, z in curves.arc((0.34, 0.18), 200, 340, 8, (0, 0.2))], 0.024, WALNUT)
        slab([(-0.16, 0.08), (0.16, 0.08), *curves.arc((0.21, 0.06), 0, 180, 8, (0, 0.32))], 0.025, wood,
             (side * 0.4, 0, 0),
             turn=90)
        for y in (-0.21, 0.21):
            turned_post(0.36, 0.022, WALNUT, (side * 0.4, y, 0.12))
    cloth = pattern("sprigs", colour, "#b0a488", width=0.18, dust=0.6, stains=0.9)
    surface(lambda u, v: (-0.12 - 0.32 * v - 0.05 * math.cos(u * math.pi) ** 2 * (1 - v),
                          0.22 * math.cos(u * math.pi),
                          0.38 + (0.34 + 0.01 * math.sin(u * 50)) * math.sin(u * math.pi) * (1 - v ** 3) ** 0.5),
            cloth, steps=(60, 12), spread=(0.8, 0.4))
    beads([(-0.12 - 0.05 * (y / 0.22) ** 2, y, z) for y, z in curves.arc((0.22, 0.34), 0, 180, 16, (0, 0.38))], 0.016,
          luggage.LINEN)
    cushion(0.22, 0.28, 0.08, luggage.LINEN).put((-0.2, 0, 0.35))
    spread(0.36, 0.42, 0.12, cloth, 0.015).put((0.08, 0, 0.4))
    small.bow("#d8ccb0").put((-0.14, -0.23, 0.36), size=0.13)


@thing
def ladder(height):
    for side in (-1, 1):
        box((0.05, 0.09, height), TIMBER, (side * 0.27, 0, height / 2), edge=0.008)
    for rung in range(1, int(height / 0.27)):
        box((0.54, 0.1, 0.035), PINE, (0, -0.01, rung * 0.27), edge=0.008)


def kitchen_vault():
    """Returns a picture of the kitchen's ceiling, as seen from below through the trapdoor."""
    above = prints.Print(300, 300, "#6c3c1c")
    for step in range(12):
        above.fill(curves.arc(0.75 - step * 0.055, middle=(0.25, 0.2)), "#e8b060", 0.14)
    return above.aged(1.5)


camera = Camera((-0.9, -5.3, 1.8), aim=(0.5, 0, 0.85), lens=22, upright=True)
vault()
masonry(SPAN + 0.4, HEIGHT + 0.2, 0.3, RUBBLE, (0.42, 0.21)).put((0, BACK + 0.06, 0))
masonry(SPAN + 1, 7, 0.1, STONE.but("#7c6c60", relief=0.5), (0.5, 0.36)).put((0, BACK - 6.8, -0.05), tilt=(-90, 0))
box((SPAN + 1, 9, 0.06), EARTH, (0, -2, -0.045))
for y in (1.0, -0.35, -2.1):
    for side in (-1, 1):
        beam((side * 2.7, y, 0), (side * 2.3, y, 2.4), 0.17, 0.17, TIMBER)
        beam((side * 2.4, y, 1.85), (side * 1.75, y, 2.4), 0.1, 0.1, TIMBER)
    box((5, 0.18, 0.18), TIMBER, (0, y, 2.45), edge=0.015)

# The ladder to the kitchen. Light falls on it through the trapdoor.
steps = ladder(2.45).put((-1.8, -1.55, 0), tilt=(-14, 0), turn=12)
with Thing() as hatch:
    moulding(curves.rectangle(0.9, 0.9), 0.1, 0.1, TIMBER)
    card(0.8, 0.8, printed(kitchen_vault()).but(glow=0.55))
hatch.put((-1.72, -1.15, 2.27), tilt=(62, 0), scale=0.85)
fill((-1.75, -1.6, 2.15), (-1.7, -1.5, 0), 14, BULB, size=0.4, spread=85)

# A grating at the foot of the house's wall. A creeper has grown into the cellar through this grating.
grating = window(1.1, 0.6, IRON, columns=7, rows=1, glass=glowing("#1c2a46", 0.8)).put((0.75, BACK - 0.32, 1.55))
for x, long in ((0.15, 1.3), (1.35, 0.8)):
    leaves([((x + random.gauss(0, 0.1), BACK - 0.5, 2.25 - random.uniform(0, long)), (random.gauss(0, 0.4), -1, 0.2),
             0.1)
            for _ in range(70)], CREEPER)
for _ in range(30):
    x, y, long = random.uniform(-1.3, 2), random.uniform(-1.6, 1.5), random.uniform(0.6, 1.15)
    tube([(x + random.gauss(0, 0.035), y, 3 - long * step / 5) for step in range(6)], (0.02, 0.003),
         BARK.but("#a08868"))
fallen_leaves((0.7, 0, 0.02), 1.6, 3.4, 160, 0.08, CREEPER)

masonry(3.1, 0.55, 1.1, ROCK, (0.55, 0.27)).put((-1.0, 0.75, 0), turn=12)
with Thing() as cradles:
    for number, colour in enumerate(COLOURS):
        cradle(colour).put((-1.85 + number * 0.66, 0.4 + number * 0.13, 0.55), turn=-38 + random.gauss(0, 5),
                           tilt=(random.gauss(0, 4), 0), scale=1.1)
ledge = shelf(1.7, 0.26, TIMBER).put((-1.05, BACK - 0.12, 1.55))
for x, each, size in ((-0.68, luggage.preserves(), 0.2), (-0.46, small.jug(), 0.26), (-0.18, small.teacup(), 0.18),
                      (0.12, small.drum(), 0.26), (0.42, luggage.rabbit(), 0.3), (0.68, luggage.preserves(), 0.2)):
    each.stand(ledge.point(x, -0.14, 0), size=size)
with Thing() as beds:
    for number, colour in enumerate(COLOURS):
        y = 1.2 - number * 0.98
        bed(pattern("trellis", colour, "#b0a488", width=0.3, dust=0.6)).put((2.5, y, 0), turn=-90, scale=0.66)
        small.luggage_tag("Spare").put((1.19, y - 0.15, 0.48), size=0.2, turn=-50, tilt=(0, 70))
for each, at, size in ((prop("teddyBear"), (1.9, -1.75, 0.4), 0.26), (small.toy_boat(), (1.8, -0.75, 0.4), 0.26),
                       (small.drum(), (0.95, -1.0, 0), 0.26), (small.spinning_top(), (0.75, -1.55, 0), 0.18),
                       (prop("barrel"), (-2.45, -0.1, 0), 0.85), (small.bucket(), (-1.45, -0.7, 0), 0.34),
                       (small.suitcase(), (0.95, 1.5, 0), 0.6)):
    each.stand(at, size=size, turn=-25)
for points in (((-2.3, -0.45, 2.35), (-1.5, -0.45, 2.35), (-2.4, -0.45, 1.6)),
               ((1.2, -0.45, 2.35), (1.9, -0.45, 2.35), (2.35, -0.45, 1.6))):
    cobweb(*points)

# The suitcase and other things, on a trestle table.
with Thing() as trestle:
    for y in (-0.25, 0, 0.25):
        box((1.75, 0.244, 0.04), TIMBER, (0, y, 0.58), edge=0.006)
    for x in (-0.65, 0.65):
        for side in (-1, 1):
            beam((x, side * 0.36, 0), (x, -side * 0.25, 0.56), 0.07, 0.05, TIMBER)
trestle.put((-0.3, -2.25, 0), turn=TURN)
case = luggage.suitcase().put(trestle.point(-0.04, 0, 0.6), turn=TURN, scale=0.92)
with Thing() as packed:
    for x, colour in zip((-0.37, 0, 0.37), COLOURS):
        luggage.folded(pattern("sprigs", colour, "#d8ccb0", width=0.12), 0.34, 0.44, 3).put((x, 0, 0.02))
    # Show only clothes in the suitcase: the player may have taken other things in the search.
    for x, turn in ((-0.35, 14), (0.02, -8), (0.38, 10)):
        luggage.folded(CLOTH.but("#e8e0cc"), 0.2, 0.16).put((x, -0.04, 0.12), turn=turn)
packed.put(case.point(), turn=TURN, scale=0.92).hide()
with Thing() as pried:
    box((1.0, 0.02, 0.44), luggage.LINING, (0, 0, 0.22), edge=0.004)
    for x in (-0.42, -0.1, 0.3, 0.44):
        tube([(x, 0, 0.4), (x + 0.01, -0.05, 0.41)], 0.004, STEEL)
pried.put(trestle.point(1.12, -0.1, 0.02), turn=35, tilt=(-15, 0), scale=(0.5, 1, 2)).hide()
with Thing() as label:
    tube([(0.62, 0.03, 0.08), (0.4, -0.04, 0.01), (0.2, 0, 0.01), (0.08, 0, 0.08)], 0.004, ROPE)
    paper(prints.address("Miss Marsh, or\nMiss Marsh", "#b09c74"), 0.22).put((0, 0, 0.07), tilt=(-35, 0))
label.put(trestle.point(-0.72, -0.27, 0.6), turn=TURN)
lamp = lantern(34, BRASS).put((0.55, -2.1, 2.2), scale=1.05)
chain([(0.55, -2.1, 2.4), (0.55, -2.1, 2.18)], 0.04, IRON)
basket = luggage.sewing_basket().stand(trestle.point(0.7, -0.12, 0.6), turn=TURN)
jar = luggage.preserves().stand(trestle.point(-0.66, 0.02, 0.6), size=0.15, turn=TURN)
tin = luggage.paint_tin().stand(trestle.point(-0.78, 0.2, 0.6), size=0.16)

night_sky(brightness=0)
Shafts(grating, (0.1, -0.85, -0.55), 0.09, length=3)
fill(grating.point(0, -0.3, 0.3), (1.0, -0.6, 0.2), 34, size=0.5, spread=130)
fill((-1.6, -4, 1.9), (0.3, 0, 0.9), 30, spread=140)
fill((-0.2, -0.7, 2.1), (-1.1, 0.7, 0.8), 12, BULB, size=0.5, spread=100)
fill((0.1, -3.4, 1.7), case.point(), 3, BULB, size=0.5, spread=70)

scene = Scene("Mothers_Basement", camera, look())
opened = scene.state("bg_case_open", case.straps.gone(), case.cut.shown(), case.lid.turned(x=-104), packed.shown())
scene.state("bg_bottom_out", pried.shown(), packed.moved(z=0.06), packed.turned(y=-5), after=opened)
scene.card("card_label", label)
scene.glint("Suitcase_HO", case)
scene.zone("zone_label", label)
scene.zone("zone_case", case)
scene.zone("zone_goto_Suitcase_HO", case, after=opened)
scene.zone("zone_look_cradles", (292, 280, 340, 130))  # without the cradle behind the ladder
scene.zone("zone_look_beds", beds)
scene.zone("zone_look_grating", grating)
scene.zone("zone_look_basket", basket)
scene.zone("zone_look_paint", tin, jar)
scene.zone("zone_goto_Kitchen", steps, hatch)
scene.always(flicker(lamp.light, 1.6), dust(grating, beds, colour="A8C4FF"), mist((0, 0, 0.2), (2.4, 0, 0.1)))
shoot()
