"""The open suitcase: all that is packed for a child who may not come back."""
from kit import *
from kit.clutter import Clutter, carton, coil, slatted_crate
from mothers import _luggage as own
from mothers import _wardrobe as toys
from mothers._look import look
from mothers._nails import hang_up

TIMBER = DRIFTWOOD.but("#8c6c4c", dark="#3c2a1c")
TURN = -5

camera = Camera((0.1, -1.5, 1.3), aim=(0, 0, 0.22), lens=32)
search = Search("Mothers_Suitcase_HO", camera, look(0.1, vignette=0.45), goto="Basement",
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
box((own.LONG - 0.05, own.WIDE - 0.05, 0.08), CLOTHES[3], case.point(z=0.06), turn=TURN)
for cloth, x, y, z, width, depth, turn in (
        (0, -0.36, 0.1, 0.15, 0.34, 0.24, 8), (1, 0, 0.12, 0.17, 0.36, 0.2, -10),
        (2, 0.37, 0.08, 0.145, 0.32, 0.28, 6), (5, 0.06, -0.08, 0.125, 0.4, 0.2, 6)):
    spread(width, depth, 0.04, CLOTHES[cloth], 0.014).put(case.point(x, y, z), turn=TURN + turn)
# Somebody has rummaged in it: a shawl and a frock hang over the edge.
spread(0.26, 0.24, 0.13, CLOTHES[4], 0.008).put(case.point(-0.36, -0.155, 0.168), turn=TURN + 4)
spread(0.2, 0.16, 0.12, pattern("sprigs", "#a08c68", "#7c2830", width=0.07), 0.008).put(case.point(0.47, -0.19, 0.168),
                                                                                      turn=TURN - 3)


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

for x, up, picture, width, lean in (
        (-0.42, 0.2, prints.address(), 0.13, 8), (0.36, 0.2, prints.music(), 0.1, -14),
        (-0.06, 0.21, prints.label("Nurse\nThe Wards", font=prints.HAND), 0.12, -5),
        (-0.25, 0.38, prints.photograph("daphne"), 0.11, 7),
        (0.12, 0.36, prints.handwriting("Vests, 2. Stockings, 2. " * 8), 0.14, -6),
        (0.44, 0.4, prints.silhouette("daphne"), 0.09, 9)):
    paper(picture, width, 0.02).put(in_lid(x, up, -0.002), tilt=(-22, lean), turn=TURN)

# What the cellar keeps round it.
slatted_crate(0.46, 0.24, 0.26, TIMBER.but("#a88458")).put((-1.0, 0.6, 0), turn=10)
slatted_crate(0.3, 0.2, 0.2, TIMBER.but("#7c8c68")).put((-1.1, 0.6, 0.24), turn=4)
slatted_crate(0.4, 0.22, 0.22, TIMBER.but("#a88458")).put((1.1, 0.6, 0), turn=-12)
pile_of_books(3, 0.24).put((0.75, 0.42, 0), turn=-14)
carton((0.3, 0.22, 0.09), "#586c80", "Spare").put((-0.95, 0.02, 0), turn=20)
carton((0.26, 0.2, 0.07), "#7c2830", "Letters").put((0.87, -0.12, 0), turn=-24)
spread(0.6, 0.5, 0.01, patchwork("#6c2c28", "#8c7444", "#384c60", patch=0.09), 0.01).put((0.85, -0.12, 0.012), turn=-16)
spread(0.5, 0.5, 0.01, CLOTH.but("#7c6848"), 0.012).put((-0.85, -0.08, 0.014), turn=12)
for picture, x, y, width, turn in (
        (prints.chart(), 0.1, -0.45, 0.3, -12), (prints.handwriting(), -0.2, -0.42, 0.16, 24),
        (prints.music(), 0.42, -0.46, 0.17, 30), (prints.photograph("iris"), -0.42, -0.52, 0.1, -20)):
    paper(picture, width, 0.02).lay((x, y, 0), turn=turn)
for x, y, z, text, colour in ((1.16, 0.5, 0.22, "Cider", "#3c6040"), (1.26, 0.46, 0.22, "Sloe", "#48203c"),
                              (-0.73, 0.56, 0, "Vinegar", "#70481c")):
    small.bottle(text, colour).stand((x, y, z), size=0.25)
coil(0.12).put((1.2, 0.14, 0.012), tilt=(-90, 0))
leaves([((random.choice((-1, 1)) * random.uniform(0.9, 1.6), 0.62, random.uniform(0.5, 0.75)),
         (random.gauss(0, 0.3), -1, 0.4), 0.07) for _ in range(70)], LEAF.but("#b82c24", dark="#5c1418"))
cobweb((-1.4, 0.6, 0.6), (-0.95, 0.6, 0.62), (-1.3, 0.42, 0.42))

clutter = Clutter(search)
stand, lay = clutter.stand, clutter.lay
lamp = candlestick(6, 0.1, 0.08).stand((0.72, 0.44, 0.3))
basket = own.sewing_basket().stand((0.76, 0.12, 0.03), turn=-18)
jar = own.preserves().stand((-0.68, 0.16, 0.03), size=0.12, turn=18)
tin = own.paint_tin().stand((-0.66, -0.25, 0.03), size=0.11, turn=10)
bare_plane = own.aeroplane(PINE.but("#d0b078")).stand((0.85, -0.12, 0.07), size=0.18, turn=-35)
red_plane = own.aeroplane(own.RED).stand((-0.52, -0.345, 0), size=0.15, turn=25)
knife = own.table_knife().lay(case.point(0.1, -0.17, 0.14), size=0.17, turn=-80, lean=20)
ladybird = small.ladybird().put(jar.point(z=0.09), size=0.075, turn=30, tilt=(-55, 0))
lid_room = ball(0.09, BLACK, basket.point(0, 0.1, 0.17))
clutter.keep_clear(lamp, basket, lid_room.hide(), jar, tin, bare_plane, red_plane, knife, ladybird)

# These come first, so that all finds are drawn over them.
unsealed = search.state("bg_jar_open", jar.lid.gone())
unlatched = search.state("bg_krishka-open", basket.lid.turned(x=-110))


def tuck(name, thing, near, size, lean=0):
    clutter.hang(name, thing, near, size, lean, back=22)


tuck("coat hanger", own.coat_hanger(), (570, 55), 0.19, 16)
tuck("necktie", small.necktie("#c09838"), (885, 150), 0.18, 8)
tuck("ruler", own.ruler(), (780, 190), 0.18, -28)
tuck("postcard", own.postcard(), (405, 75), 0.11, -10)
tuck("candy cane", own.candy_cane(), (440, 230), 0.13, 14)
tuck("keys", own.keys(), (585, 150), 0.13, -10)
tuck("holly", own.holly(), (680, 60), 0.1)
tuck("ticket", own.ticket(), (690, 135), 0.09, 16)
tuck("fan", small.fan("#b88860"), (800, 70), 0.13, -12)
tuck("wishbone", own.wishbone(), (935, 215), 0.08, 20)
tuck("cross", small.cross(GOLD), (390, 150), 0.08, -8)
tuck("bow tie", small.bow_tie("#984868"), (560, 245), 0.095, 8)
tuck("playing card", small.playing_card(), (500, 130), 0.085, -20)
tuck("stamp_3", small.stamp(), (700, 250), 0.055, 12)
tuck("bracelet", small.bracelet(), (300, 90), 0.08)

lay("nightcap", own.nightcap(), (395, 335), 0.14, 20, 15)
stand("rabbit", own.rabbit(), (640, 320), 0.115, 170)
lay("torch", own.torch(), (425, 410), 0.13, -65, 12)
stand("sheep", own.sheep(), (230, 195), 0.11, 10)
lay("crayons", own.crayons(), (790, 345), 0.1, -14)
lay("banana", own.banana(), (870, 385), 0.13, 12, 12)
stand("snow globe", own.snow_globe(), (505, 330), 0.1)
lay("toothpaste", own.toothpaste(), (700, 355), 0.12, -70, 12)
lay("handkerchief", own.handkerchief(), (905, 455), 0.095, 8, 12)
stand("hedgehog", own.hedgehog(), (215, 450), 0.11, 15)
lay("recorder", small.flute(), (790, 590), 0.18, 70, 12)
lay("pretzel", own.pretzel(), (900, 335), 0.09, -10)
lay("belt", own.belt(), (520, 385), 0.1, 10, 12)
lay("chocolate", own.chocolate(), (660, 425), 0.1, 24, 12)
lay("hot-water bottle", small.hot_water_bottle(), (780, 440), 0.13, -30, 12)
stand("locomotive", own.locomotive(), (570, 445), 0.11, -8)
lay("sandwich", own.sandwich(), (360, 450), 0.1, 15, 12)
lay("baby bottle", own.baby_bottle(), (1040, 520), 0.12, 35, 12)
stand("slipper", own.slipper(), (1140, 395), 0.14, 28)

stand("vacuum flask", own.vacuum_flask(), (305, 290), 0.19)
stand("piggy bank", own.pig(), (1190, 225), 0.12, 160)
stand("alarm clock", small.alarm_clock(), (160, 150), 0.11, 20)
stand("egg", own.egg(), (200, 310), 0.085)
stand("mousetrap", small.mousetrap(), (110, 490), 0.11, 30)
stand("dumbbell", own.dumbbell(), (975, 575), 0.16, 20)
stand("binoculars", small.binoculars(), (1130, 180), 0.12, 20)
lay("carrot", small.carrot(), (1200, 530), 0.13, 50, 12)
stand("lemon", small.lemon(), (130, 370), 0.08)
stand("matchbox", small.matchbox(), (115, 405), 0.135, 12)
lay("pencil", small.pencil(), (560, 592), 0.14, 80, 12)
lay("fork", small.fork(), (205, 520), 0.14, -60, 12)
for number, near in enumerate(((190, 380), (880, 590)), 1):
    lay(f"stamp_{number}", small.stamp(), near, 0.055, number * 25 - 45)

clutter.strew((340, 290, 960, 480), standing=[
    prop("teddyBear"), prop("woodToy"), small.spool(), small.perfume(), small.toy_block("D"), small.duck(),
    small.thimble(), small.soap(), small.purse(), small.apple(), small.spinning_top(), small.die(), small.pincushion(),
    small.tin("Drops", "#384c60"), small.letters()], lying=[
    small.comb(), small.glove(), small.hand_mirror(), small.toothbrush(), toys.sock(),
    small.lollipop(), small.harmonica(), small.domino(), small.sweet()], sizes=(0.055, 0.11))
clutter.strew((0, 100, 1280, 710), standing=[
    prop("teapot"), prop("horse"), small.kettle(), small.onion(), small.cheese(),
    small.teacup(), small.box_camera(), small.drum(), small.toy_boat(), small.mouse(), small.casket(), small.pear(),
    small.oil_can(), small.tin("Cocoa"), small.hourglass(), small.bell(), small.mortar(), small.inkwell(),
    small.tin_soldier(), small.pine_cone(), small.snail(), small.skittle(), toys.ice_skate()], lying=[
    small.scissors(), small.magnifier(), small.violin(), small.spectacles(), small.envelope(), small.hairbrush(),
    small.spoon(), small.pencil("#a83030"), small.horseshoe(), small.rattle(), small.pocket_watch(), small.hammer(),
    small.gingerbread_man(), small.luggage_tag()], sizes=(0.07, 0.15))
clutter.strew((340, 20, 980, 270), hanging=(loose := [
    small.locket(), small.cameo(), small.feather(), small.medal(),
    small.key(), small.daisy(), small.butterfly("#c88c58"), small.star_brooch(), small.whistle(),
    small.bow_tie("#e0d0a0"), toys.plait(), small.pearls(), small.clover()]), sizes=(0.06, 0.11), back=22)
clutter.strew((0, 10, 1280, 200), hanging=(tools := [
    small.sickle(), small.padlock(), small.saw(), small.anchor(), coil(0.08)]), sizes=(0.1, 0.2))
heavy = ("keys", "key", "cross", "wishbone", "bracelet", "locket", "medal", "whistle")  # the rest is tucked or pinned
hang_up(clutter, *(each for each in clutter.hung + loose if each.name in heavy), *tools)

# Three are not there until something has been done.
search.sprite("drag_plane", bare_plane)
search.find("red_plane", red_plane)
search.sprite("drag_knife", knife)
search.find("ladybug", ladybird.hide(), after=unsealed)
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
