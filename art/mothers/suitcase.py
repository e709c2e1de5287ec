"""The open suitcase: all that is packed for a child who may not come back."""
from kit import *
from mothers import _luggage as own
from mothers._look import look

TIMBER = DRIFTWOOD.but("#8c6c4c", dark="#3c2a1c")
TURN = -5

camera = Camera((0.05, -1.5, 1.45), aim=(0, 0, 0.2), lens=31)
search = Search("Mothers_Suitcase_HO", camera, look(0.1, vignette=0.35), goto="Basement",
                items="Mothers_Keys;Mothers_Weight_1")

for row in range(-3, 4):
    box((3.2, 0.194, 0.04), TIMBER, (0, row * 0.2, -0.02), edge=0.006)
box((3.4, 1.6, 0.01), BLACK, (0, 0, -0.05))
masonry(3.6, 1.2, 0.2, STONE.but("#a8785c", dark="#4c3028", relief=0.6), (0.5, 0.24)).put((0, 0.74, -0.05))
case = own.suitcase().put(turn=TURN)
case.straps.hide()
case.lid.put((0, own.WIDE / 2, own.DEEP), tilt=(-112, 0))
for x in (-0.31, 0.31):
    box((0.06, 0.3, 0.006), own.STRAP, case.point(x, -0.42, 0.004), turn=TURN + x * 30)
CLOTHES = (pattern("sprigs", "#38507c", "#8098b8", width=0.1), CLOTH.but("#8c7c68"),
           pattern("trellis", "#a05c24", "#d0a060", width=0.09), pattern("damask", "#742028", "#501418", width=0.12),
           pattern("stripes", "#3c5840", "#708860", width=0.08), CLOTH.but("#604868"))
for number, cloth in enumerate(CLOTHES):
    x, y = (number % 3 - 1) * 0.368, 0.124 - number // 3 * 0.248
    own.folded(cloth, 0.36, 0.24, 3).put(case.point(x, y, 0.025), turn=TURN)


def in_lid(x, up, out=0.0):
    return case.lid.point(x, -up, 0.03 - out)


# The lid has a gathered pocket, and tapes to tuck things behind.
with Thing() as pocket:
    hanging(1.08, 0.17, VELVET.but("#884048"), folds=30).put((-0.54, 0, 0.17), scale=(1, 0.25, 1))
    tube([(-0.54, -0.006, 0.17), (0, -0.01, 0.162), (0.54, -0.006, 0.17)], 0.006, VELVET.but("#b08848"))
pocket.put(in_lid(0, 0.02, 0.004), tilt=(-22, 0), turn=TURN)
for start, end in ((-0.55, -0.18), (-0.18, 0.18), (0.18, 0.55)):
    for low, high in ((0.22, 0.51), (0.51, 0.22)):
        tube([in_lid(start, low, -0.004), in_lid(end, high, -0.004)], 0.004, VELVET.but("#b08848"))

for x, y, cloth, turn in ((-0.8, 0.3, CLOTHES[4], 12), (0.8, -0.12, CLOTHES[0], -20)):
    own.folded(cloth, 0.3, 0.26, 1).put((x, y, 0), turn=turn)
pile_of_books(3, 0.26).put((0.86, 0.44, 0), turn=-14)
prop("crate").stand((-1.12, 0.56, 0), size=0.3, turn=12)
paper(prints.handwriting("Vests, 2. Stockings, 2. " * 8), 0.16).lay((-0.76, -0.14, 0), turn=18)
paper(prints.chart(), 0.24).lay((0.08, -0.5, 0), turn=-12)
for x, up, picture, lean in ((-0.42, 0.19, prints.address(), 8), (0.33, 0.185, prints.music(), -14),
                             (-0.04, 0.2, prints.address(), -5)):
    paper(picture, 0.1 if lean > -10 else 0.06).put(in_lid(x, up, -0.001), tilt=(-22, lean), turn=TURN)
for x, y in ((-0.25, -0.05), (0.45, -0.04), (0.1, -0.05), (-0.5, -0.03)):
    doily(0.11).put(case.point(x, y, 0.128))
for _ in range(14):
    small.button(random.choice(("#4c8088", "#c8b890", "#8c3030"))).lay(
        (random.uniform(-0.9, 0.9), random.uniform(-0.55, -0.42), 0), size=0.028)
for x, y, text, colour, size in ((1.22, 0.52, "Cider", "#3c6040", 0.3), (1.33, 0.56, "Sloe", "#48203c", 0.26),
                                 (-0.88, 0.57, "Vinegar", "#70481c", 0.28)):
    small.bottle(text, colour).stand((x, y, 0), size=size)
tube([(1.16 + x, -0.02 + y, 0.012 + 0.0003 * step) for step, (x, y) in enumerate(curves.spiral(0.12, 4))], 0.011, ROPE)
leaves([((random.choice((-1, 1)) * random.uniform(0.75, 1.6), 0.6, random.uniform(0.36, 0.75)),
         (random.gauss(0, 0.3), -1, 0.4),
         0.08) for _ in range(90)], LEAF.but("#b82c24", dark="#5c1418"))
cobweb((-1.4, 0.6, 0.55), (-0.95, 0.6, 0.6), (-1.3, 0.45, 0.28))
with Thing() as wisps:
    straw(0.5, 0.5, 60)
wisps.put((-0.95, 0.05, 0))
lamp = candlestick(4, 0.1, 0.08).stand((0.79, 0.52, 0.3))
basket = own.sewing_basket().stand((0.8, 0.17, 0), turn=-18)
jar = own.preserves().stand((-0.7, 0.06, 0), size=0.12, turn=18)
tin = own.paint_tin().stand((-0.62, -0.36, 0), size=0.11, turn=10)

# These come first, so that all finds are drawn over them.
unsealed = search.state("bg_jar_open", jar.lid.gone())
unlatched = search.state("bg_krishka-open", basket.lid.turned(x=-110))


def spot(x, y):
    """The pixel of a place on the clothes, or beside the case on the boards."""
    inside = abs(x) < own.LONG / 2 and abs(y) < own.WIDE / 2
    return tuple(camera.project([case.point(x, y, 0.13) if inside else (x, y, 0)])[0])


def stand(name, thing, x, y, size, **how):
    search.find(name, thing.stand(spot(x, y), size=size, **how))


def lay(name, thing, x, y, size, turn=0, lean=12):
    search.find(name, thing.lay(spot(x, y), size=size, turn=turn, lean=lean))


def tuck(name, thing, x, up, size, lean=0):
    low, high = thing.put(size=size, tilt=(0, lean)).bounds()
    tucked = Thing().put((low + high) / 2)
    thing.into(tucked)
    search.find(name, tucked.put(in_lid(x, up, 0.03), tilt=(-22, 0), turn=TURN))


tuck("postcard", own.postcard(), -0.46, 0.41, 0.12, -10)
tuck("candy cane", own.candy_cane(), -0.33, 0.3, 0.14, 14)
tuck("coat hanger", own.coat_hanger(), -0.2, 0.42, 0.2, 6)
tuck("keys", own.keys(), -0.12, 0.27, 0.14, -10)
tuck("holly", own.holly(), 0.03, 0.42, 0.1)
tuck("ticket", own.ticket(), 0.07, 0.27, 0.1, 16)
tuck("fan", small.fan("#b88860"), 0.22, 0.42, 0.14, -12)
tuck("ruler", own.ruler(), 0.27, 0.27, 0.19, -28)
tuck("necktie", small.necktie("#c09838"), 0.4, 0.36, 0.19, 8)
tuck("wishbone", own.wishbone(), 0.5, 0.42, 0.08, 20)
tuck("cross", small.cross(GOLD), -0.48, 0.25, 0.085, -8)
tuck("bow tie", small.bow_tie("#486090"), -0.26, 0.13, 0.1, 8)
tuck("playing card", small.playing_card(), 0.18, 0.13, 0.09, -20)
tuck("stamp_3", small.stamp(), -0.02, 0.12, 0.055, 12)
tuck("bracelet", small.bracelet(), 0.48, 0.15, 0.08)

lay("nightcap", own.nightcap(), -0.48, 0.12, 0.15, 20)
stand("rabbit", own.rabbit(), -0.3, 0.15, 0.125, turn=170)
lay("torch", own.torch(), -0.15, 0.16, 0.14, -65)
stand("sheep", own.sheep(), 0.02, 0.15, 0.11, turn=10)
lay("crayons", own.crayons(), 0.22, 0.1, 0.11, -14, 25)
lay("banana", own.banana(), 0.34, 0.18, 0.14, 12)
stand("snow globe", own.snow_globe(), 0.49, 0.17, 0.11)
lay("toothpaste", own.toothpaste(), -0.36, 0.0, 0.13, -70)
lay("handkerchief", own.handkerchief(), -0.085, 0.06, 0.1, 8)
stand("hedgehog", own.hedgehog(), 0.06, 0.035, 0.11, turn=15)
lay("recorder", small.flute(), 0.3, -0.005, 0.19, 84)
lay("pretzel", own.pretzel(), 0.44, 0.05, 0.095, -10)
lay("belt", own.belt(), -0.48, -0.13, 0.11, 10)
lay("chocolate", own.chocolate(), -0.33, -0.15, 0.105, 24)
lay("hot-water bottle", small.hot_water_bottle(), -0.19, -0.15, 0.14, -30)
stand("locomotive", own.locomotive(), -0.03, -0.17, 0.115, turn=-8)
lay("sandwich", own.sandwich(), 0.13, -0.15, 0.11, 15)
lay("baby bottle", own.baby_bottle(), 0.27, -0.13, 0.12, 35)
stand("slipper", own.slipper(), 0.45, -0.15, 0.15, turn=28)

stand("vacuum flask", own.vacuum_flask(), -0.72, 0.5, 0.2)
stand("piggy bank", own.pig(), -0.84, 0.32, 0.13, turn=160)
stand("alarm clock", small.alarm_clock(), -0.93, 0.1, 0.115, turn=20)
stand("egg", own.egg(), -0.67, 0.24, 0.09)
stand("mousetrap", small.mousetrap(), -0.82, -0.1, 0.11, turn=30)
stand("dumbbell", own.dumbbell(), 0.68, -0.33, 0.17, turn=20)
search.find("binoculars", small.binoculars().stand((135, 152), size=0.13, turn=20))
lay("carrot", small.carrot(), 0.8, -0.14, 0.13, 50)
stand("lemon", small.lemon(), 0.93, 0.03, 0.08)
stand("matchbox", small.matchbox(), -0.97, -0.16, 0.09, turn=20)
lay("pencil", small.pencil(), 0.225, -0.36, 0.13, 80)
lay("fork", small.fork(), -0.19, -0.36, 0.14, -80)
for number, (x, y) in enumerate(((-0.74, -0.27), (0.46, -0.35)), 1):
    lay(f"stamp_{number}", small.stamp(), x, y, 0.055, number * 25 - 45, 30)

# Three are not there until something has been done.
search.sprite("drag_plane", own.aeroplane(PINE.but("#d0b078")).stand(spot(1.04, 0.2), size=0.18, turn=-35))
search.find("red_plane", own.aeroplane(own.RED).stand(spot(-0.45, -0.37), size=0.15, turn=25))
search.sprite("drag_knife", own.table_knife().lay(spot(0.02, -0.35), size=0.17, turn=-80, lean=20))
search.find("ladybug", small.ladybird().put(jar.point(z=0.09), size=0.075, turn=30, tilt=(-55, 0)).hide(),
            after=unsealed)
search.find("ball of yarn", small.wool("#d0a038").put(basket.point(z=0.045), size=0.125).hide(), after=unlatched)
search.zone("zone_Carman", basket)
search.zone("zone_jar", jar)
search.zone("zone_paint", tin)
search.zone("zone_goto_Basement", (0, 120, 44, 340))

fill((-0.3, -0.9, 1.5), (0, 0.1, 0.1), 15, BULB, size=0.7)
fill((-1.5, -0.6, 0.9), (-0.4, 0, 0.1), 12, size=0.7)
fill((0.9, -1.1, 0.7), (0.3, 0.3, 0.3), 4, BULB, size=0.5)
search.always(flicker(lamp.light), dust(lamp))
icon("Mothers_Keys", own.keys(), turn=-10, tilt=(10, 20))
icon("Mothers_Weight_1", own.dumbbell(), tilt=(10, -30))
shoot()
