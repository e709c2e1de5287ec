"""A search in the open suitcase, which was packed for a girl who never came home."""
from kit import *
from kit.clutter import Clutter, carton, coil, slatted_crate
from kit.finds import half_behind, hiding
from mothers import _luggage as own
from mothers import _wardrobe as toys
from mothers._look import look
from mothers._nails import hang_up

TIMBER = DRIFTWOOD.but("#8c6c4c", dark="#3c2a1c")
STRAP = LEATHER.but("#b87844", dark="#7c4824", roughness=0.45)
TURN = -5


def unstamped():
    """Returns an addressed envelope whose stamp has been cut off. In this search, stamps are on the list of words, so
    no other stamps may be visible."""
    return prints.address()[:, :318]


@thing
def umbrella():
    """A furled umbrella that hangs down from the origin. It has no handle."""
    lathe([(0.002, -0.31), (0.005, -0.27), (0.012, -0.25), (0.03, -0.04), (0.024, -0.02), (0.007, -0.014),
           (0.006, 0.01)], VELVET.but("#34584c"), flutes=8, depth=0.35)
    ring(0.026, 0.005, GOLD, (0, 0, -0.1), tilt=(90, 0))


@thing
def hymn_book():
    """A hymn book that stands on the origin, with its cover to the front."""
    box((0.13, 0.024, 0.17), PAPER, (0.002, -0.014, 0.088))
    for y in (0, -0.028):
        box((0.142, 0.005, 0.182), LEATHER.but("#3c5468", dark="#1c2c3c"), (0, y, 0.09), edge=0.002)
    moulding(curves.rectangle(0.12, 0.16, (0, 0.09)), 0.003, 0.001, GOLD, (0, -0.031, 0))


@thing
def dolls_chest():
    """A doll's chest of drawers. The middle drawer on the right is missing."""
    box((0.16, 0.1, 0.008), WALNUT, (0, 0, 0.114), edge=0.003)
    for x in (-0.074, 0, 0.074):
        box((0.008, 0.09, 0.11), WALNUT, (x, 0, 0.055))
    box((0.15, 0.006, 0.11), WALNUT, (0, 0.042, 0.055))
    for row in range(4):
        box((0.15, 0.09, 0.005), WALNUT, (0, 0, 0.0025 + row * 0.0355))
        for x in (-0.037, 0.037):
            if row < 3 and (x, row) != (0.037, 1):
                out = random.uniform(0, 0.012)
                box((0.064, 0.08, 0.028), PINE.but("#b8844c"), (x, -out, 0.02 + row * 0.0355), edge=0.002)
                ball(0.005, GOLD, (x, -0.044 - out, 0.02 + row * 0.0355))


@thing
def parcel(*sides):
    """A parcel tied without a bow. It stands on the origin."""
    (width, depth, height), twine, above = sides, CLOTH.but("#a4582c"), sides[2] + 0.001
    box(sides, PAPER.but("#b08c5c"), (0, 0, height / 2), edge=0.004)
    box((0.007, depth + 0.006, height + 0.006), twine, (-width * 0.12, 0, height / 2))
    box((width + 0.006, 0.007, height + 0.006), twine, (0, 0, height / 2))
    card(width * 0.3, depth * 0.3, printed(unstamped()), (width * 0.2, -depth * 0.28, above), tilt=(-90, 0))


@thing
def tea_tin():
    """A tea tin that has lost its label."""
    box((0.105, 0.07, 0.12), ENAMEL.but("#50785c", dark="#243828"), (0, 0, 0.06), edge=0.005)
    box((0.109, 0.074, 0.02), BRASS, (0, 0, 0.122), edge=0.004)


@thing
def pot_of_brushes():
    lathe([(0, 0), (0.034, 0), (0.04, 0.09), (0.036, 0.09), (0.032, 0.03), (0, 0.03)], ENAMEL.but("#c0b8a0"))
    for x, y, lean, paint in ((-0.012, 0.01, -14, "#3060a8"), (0.002, 0.014, -2, "#487840")):
        small.paintbrush(paint).put((x, y, 0.12), size=0.17, tilt=(0, lean), turn=random.gauss(0, 20))


@thing
def buckle():
    """The buckle at the end of a strap. It lies flat."""
    corners = enumerate(((0.022, 0.008), (-0.022, 0.008), (-0.022, -0.03), (0.022, -0.03)))
    tube(curves.level(point for number, corner in corners
                      for point in curves.arc(0.012, number * 90, number * 90 + 90, 4, corner)),
         0.0042, GOLD, closed=True, bent=False)
    tube([(0, 0.02, 0.002), (0, -0.01, 0.007), (0, -0.044, 0.004)], 0.003, GOLD)
    box((0.054, 0.013, 0.006), STRAP, (0, 0.045, 0.001), edge=0.002)


@thing
def eyelets():
    for y in (0, 0.025, 0.05, 0.075):
        disc(0.005, 0.001, BLACK, (0, y, 0), tilt=(-90, 0))
        ring(0.006, 0.0018, GOLD, (0, y, 0), tilt=(-90, 0))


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
for x, y, turn, end in ((-0.37, -0.35, -6, buckle()), (0.285, -0.38, 4, eyelets())):
    cut = slab([(-0.023, 0.15), (-0.023, -0.01), (0, -0.026), (0.023, -0.01), (0.023, 0.15)], 0.007, STRAP,
               case.point(x, y, 0.004), tilt=(-90, 0), turn=turn)
    end.put(cut.point(0, -0.0045), turn=turn)
CLOTHES = (pattern("sprigs", "#38507c", "#8098b8", width=0.1), CLOTH.but("#8c7c68"),
           pattern("trellis", "#a05c24", "#d0a060", width=0.09), pattern("damask", "#742028", "#501418", width=0.12),
           pattern("stripes", "#3c5840", "#708860", width=0.08), CLOTH.but("#604868"))
box((own.LONG - 0.05, own.WIDE - 0.05, 0.08), CLOTHES[3], case.point(z=0.06), turn=TURN)
for cloth, x, y, z, width, depth, turn in (
        (0, -0.36, 0.1, 0.15, 0.34, 0.24, 8), (1, 0, 0.12, 0.17, 0.36, 0.2, -10),
        (2, 0.37, 0.08, 0.145, 0.32, 0.28, 6), (5, 0.06, -0.08, 0.125, 0.4, 0.2, 6)):
    spread(width, depth, 0.04, CLOTHES[cloth], 0.014).put(case.point(x, y, z), turn=TURN + turn)
# Somebody has rummaged in the case: a shawl and a frock hang over its edge.
spread(0.26, 0.24, 0.13, CLOTHES[4], 0.008).put(case.point(-0.36, -0.155, 0.168), turn=TURN + 4)
spread(0.2, 0.16, 0.12, pattern("sprigs", "#a08c68", "#7c2830", width=0.07), 0.008).put(case.point(0.47, -0.19, 0.168),
                                                                                      turn=TURN - 3)


def in_lid(x, up, out=0.0):
    return case.lid.point(x, -up, 0.03 - out)


# The lid has a gathered pocket, and tapes to tuck things behind.
with Thing() as pocket:
    hanging(1.08, 0.17, VELVET.but("#884048"), folds=30).put((-0.54, 0, 0.17), scale=(1, 0.25, 1))
    tube([(-0.54, -0.006, 0.17), (0, -0.01, 0.162), (0.54, -0.006, 0.17)], 0.006, VELVET.but("#b08848"))
pocket.put(in_lid(0, 0.02, 0.014), tilt=(-22, 0), turn=TURN)
for start, end in ((-0.55, -0.18), (-0.18, 0.18), (0.18, 0.55)):
    for low, high in ((0.24, 0.49), (0.49, 0.24)):
        tube([in_lid(start, low), in_lid(end, high)], 0.004, VELVET.but("#b08848"))

for x, up, picture, width, lean in (
        (-0.42, 0.2, unstamped(), 0.1, 8), (0.3, 0.2, prints.music(), 0.1, -14),
        (-0.06, 0.21, prints.label("Nurse\nThe Wards", font=prints.HAND), 0.12, -5),
        (-0.225, 0.365, prints.photograph("daphne"), 0.11, 7),
        (0.12, 0.36, prints.handwriting("Vests, 2. Stockings, 2. " * 8), 0.14, -6),
        (0.5, 0.365, prints.silhouette("daphne"), 0.085, 4)):
    paper(picture, width, 0.02).put(in_lid(x, up, -0.005), tilt=(-22, lean), turn=TURN)

# Things of the cellar that surround the suitcase.
slatted_crate(0.46, 0.24, 0.26, TIMBER.but("#a88458")).put((-1.0, 0.6, 0), turn=10)
slatted_crate(0.3, 0.2, 0.2, TIMBER.but("#7c8c68")).put((-1.1, 0.6, 0.24), turn=4)
slatted_crate(0.4, 0.22, 0.22, TIMBER.but("#a88458")).put((1.1, 0.6, 0), turn=-12)
pile_of_books(3, 0.24).put((0.75, 0.42, 0), turn=-14)
carton((0.3, 0.22, 0.09), "#586c80", "Spare").put((-0.95, 0.02, 0), turn=20)
spread(0.6, 0.5, 0.01, patchwork("#6c2c28", "#8c7444", "#384c60", patch=0.09), 0.01).put((0.85, -0.12, 0.012), turn=-16)
spread(0.5, 0.5, 0.01, patchwork("#8c7448", "#5c6c58", "#b8a888", "#6c3c30", patch=0.1), 0.012).put(
    (-0.85, -0.08, 0.014), turn=12)
for picture, x, y, width, turn in (
        (prints.chart(), 0.1, -0.45, 0.3, -12), (prints.handwriting(), -0.2, -0.42, 0.16, 24),
        (prints.music(), 0.42, -0.46, 0.17, 30), (prints.photograph("iris"), -0.42, -0.52, 0.1, -20)):
    paper(picture, width, 0.02).lay((x, y, 0), turn=turn)
for x, y, z, text, colour, size in (
        (1.055, 0.49, 0.22, "Cider", "#3c6040", 0.19), (1.125, 0.46, 0.22, "Sloe", "#7c3428", 0.17),
        (-0.73, 0.56, 0, "Vinegar", "#70481c", 0.25)):
    small.bottle(text, colour).stand((x, y, z), size=size)
leaves([((random.choice((-1, 1)) * random.uniform(0.9, 1.6), 0.62, random.uniform(0.5, 0.75)),
         (random.gauss(0, 0.3), -1, 0.4), 0.07) for _ in range(70)], LEAF.but("#b82c24", dark="#5c1418"))
cobweb((-1.4, 0.6, 0.6), (-0.95, 0.6, 0.62), (-1.3, 0.42, 0.42))

for line in ([(0.6, 0.58), (0.7, 0.55), (0.79, 0.5), (0.82, 0.42)], [(0.66, 0.58), (0.68, 0.5), (0.7, 0.44)],
             [(0.68, 0.58), (0.84, 0.56), (0.98, 0.53), (1.03, 0.46)]):
    ivy_sprig(line, 0.065).put((0, 0.6, 0))
cushion(0.32, 0.15, 0.08, CLOTH.but("#f0e8d8", dark="#b8ac98", dust=0)).put(
    case.point(-0.37, 0.18, 0.215), turn=TURN, tilt=(25, 0))

# Each of these things lacks a part, such as the umbrella's handle, a drawer, or the roof of the house of blocks. A find
# takes the place of this part.
doll = prop("doll").stand(case.point(-0.45, 0.15, 0.25), size=0.17, turn=10)
teddy = prop("teddyBear").stand(case.point(0.43, -0.11, 0.2), size=0.18, turn=-12, tilt=(-22, 0))
brolly = umbrella().put((-0.67, 0.585, 0.44))
hymns = hymn_book().put(case.point(0.02, 0.22, 0.175), turn=TURN - 4, tilt=(-20, 0))
drawers = dolls_chest().put(case.point(0.06, 0.065, 0.195), turn=14)
post = parcel(0.22, 0.18, 0.07).put((0.87, -0.08, 0.026), turn=-20)
pot = pot_of_brushes().stand((-0.8, -0.2, 0.04))
vase = small.vase().stand((-0.85, 0.42, 0.25), size=0.2)
holder = candlestick(0, 0.08, 0.01).stand((0.925, 0.52, 0.23))
canister = tea_tin().stand(case.point(0.27, 0.2, 0.2), turn=TURN)
house = [small.toy_block(letter).stand(case.point(x, -0.05, 0.18), size=0.06, turn=4)
         for letter, x in (("D", -0.15), ("H", -0.088))]
skittles = [small.skittle().stand(case.point(x, 0.2, 0.2), size=0.125) for x in (0.37, 0.49)]
things_with_gaps = [doll, teddy, brolly, hymns, drawers, post, pot, vase, holder, canister, *house, *skittles]

clutter = Clutter(search)
lamp = candlestick(6, 0.1, 0.08).stand((0.72, 0.44, 0.3))
basket = own.sewing_basket().stand((0.76, 0.12, 0.03), turn=-18)
jar = own.preserves().stand((-0.68, 0.16, 0.03), size=0.12, turn=18)
tin = own.paint_tin().stand((-0.66, -0.25, 0.03), size=0.11, turn=10)
bare_plane = own.aeroplane(PINE.but("#d0b078")).stand((-1.08, 0.5, 0.45), size=0.18, turn=-35)
red_plane = own.aeroplane(own.RED).stand((-0.52, -0.345, 0), size=0.15, turn=25)
knife = own.table_knife().lay(case.point(0.1, -0.17, 0.14), size=0.17, turn=-80, lean=20)
ladybird = small.ladybird().put(jar.point(z=0.09), size=0.075, turn=30, tilt=(-55, 0))
lid_room = ball(0.09, BLACK, basket.point(0, 0.1, 0.17))
clutter.keep_clear(lamp, basket, lid_room.hide(), jar, tin, bare_plane, red_plane, knife, ladybird, *things_with_gaps)

# Add these states first, so that all finds are drawn over them.
unsealed = search.state("bg_jar_open", jar.lid.gone())
unlatched = search.state("bg_krishka-open", basket.lid.turned(x=-110))
stand, lay, *_ = hiding(search)


def put(name, thing, at, size, turn=0, lean=0, back=0):
    search.find(name, thing.put(at, size=size, turn=turn, tilt=(back, lean)))


def slip(name, thing, x, up, size, lean=0, out=-0.005):
    """Places a find in the lid, `up` metres above the hinge. By default, the find is behind the tapes or in the pocket,
    which hides everything below 0.19 m. A larger `out` moves the find in front of them."""
    put(name, thing, in_lid(x, up, out), size, TURN, lean, -22)


# Finds in the lid.
slip("pencil", small.pencil(), -0.005, 0.357, 0.16, 56, 0.003)
slip("coat hanger", own.coat_hanger(), 0.365, 0.34, 0.2, out=0.004)
slip("fan", small.fan("#843c4c"), -0.13, 0.11, 0.15, 4, 0.036)
slip("playing card", small.playing_card(), -0.27, 0.2, 0.09, -14)
slip("crayons", own.crayons(), 0.13, 0.2, 0.1, 5, 0)
slip("postcard", own.postcard(), 0.46, 0.2, 0.12, 6)
slip("wishbone", own.wishbone(), 0.13, 0.33, 0.085, 24, 0.032)
slip("stamp_1", small.stamp(), -0.37, 0.225, 0.05, 8, 0.001)

# Finds that are hard to see: they replace the missing part of a thing, lie on something of the same colour, or stand
# beside similar things.
put("candy cane", own.candy_cane(), brolly.point(z=0.06), 0.13)
put("cross", small.cross(GOLD), hymns.point(0, -0.036, 0.105), 0.1, TURN - 4, 0, -20)
put("keys", own.keys_in_a_lock(), case.point(0.2, -0.278, 0.107), None, TURN)
put("bow tie", small.bow_tie("#684070"), teddy.point(0, -0.09, 0.15), 0.075, -12, 0, -22)
put("nightcap", own.nightcap(), doll.top(), 0.11, 10)
put("matchbox", small.matchbox(), drawers.point(0.037, -0.035, 0.041), 0.125, 14 - 90)
put("recorder", small.flute(), holder.top() + Vector((0, 0, 0.08)), 0.18, 10)
put("bracelet", small.bracelet(), vase.point(0, 0, 0.128), 0.085, 0, 0, 80)
put("fork", small.fork(), pot.point(0.03, -0.012, 0.11), 0.17, 10, 26)
put("sandwich", own.sandwich(), house[0].top().lerp(house[1].top(), 0.5) + Vector((0, 0.012, 0.028)), 0.14, 4)
put("ticket", own.ticket(), canister.point(0, -0.038, 0.058), 0.095, TURN)
put("ruler", own.ruler(), (1.02, 0.378, 0.206), 0.22, -12)
lay("pretzel", own.pretzel(), post.point(-0.026, 0, 0.08), 0.1, turn=10)
lay("stamp_2", small.stamp(), post.point(0.07, 0.055, 0.08), 0.055, turn=-20)
lay("banana", own.banana(), (0.705, 0.0, 0.04), 0.19, turn=-25)
put("holly", own.holly(), (0.745, 0.57, 0.51), 0.1)
stand("belt", own.belt(), (-0.865, 0.445, 0.02), 0.1, turn=10)
lay("handkerchief", own.handkerchief(), (-0.754, -0.08, 0.04), 0.125, turn=57)
stand("hot-water bottle", small.hot_water_bottle(), (0.985, 0.47, 0.23), 0.15, turn=-8)
stand("dumbbell", own.dumbbell(), (-0.93, 0.03, 0.1), 0.16, turn=24)
stand("torch", own.torch(), (-0.635, 0.36, 0.01), 0.19, turn=-10)
stand("binoculars", small.binoculars(), case.point(0.165, 0.2, 0.2), 0.11, turn=6)
stand("vacuum flask", own.vacuum_flask(), (-0.69, 0.3, 0.01), 0.18)
clutter.keep_clear(*(layer.things[0] for layer in search.layers if layer.kind == "find"))

lay, stand = clutter.lay, clutter.stand
lay("necktie", small.necktie("#789068"), (325, 430), 0.2, TURN + 4, 6)
lay("slipper", own.slipper(), (430, 345), 0.14, 20)
lay("carrot", small.carrot(), (850, 360), 0.13, 70, 12)
stand("rabbit", own.rabbit(), (760, 340), 0.115, 170)
sheep = stand("sheep", own.sheep(), (470, 290), 0.11, 10)
stand("baby bottle", own.baby_bottle(), (897, 328), 0.125)
stand("snow globe", own.snow_globe(), (560, 320), 0.1)
lay("toothpaste", own.toothpaste(), (700, 395), 0.12, -70, 12)
stand("hedgehog", own.hedgehog(), (120, 310), 0.11, 15)
lay("chocolate", own.chocolate(), (700, 440), 0.1, 24, 12)
stand("locomotive", own.locomotive(), (650, 440), 0.11, -8)
stand("piggy bank", own.pig(), (1190, 370), 0.12, 160)
stand("alarm clock", small.alarm_clock(), (130, 150), 0.11, 20)
stand("egg", own.egg(), (200, 200), 0.085)
stand("mousetrap", small.mousetrap(), (620, 592), 0.11, 30)
stand("lemon", small.lemon(), (430, 400), 0.08)
lay("stamp_3", small.stamp(), (880, 500), 0.055, -20)

half_behind(clutter, [
    ("piggy bank", glass := small.hourglass(), 0.1, -1), ("alarm clock", small.inkwell(), 0.075, -1),
    ("rabbit", small.pine_cone(), 0.07, 1), ("hedgehog", small.pine_cone(), 0.08, 1),
    ("locomotive", small.purse(), 0.08, 1), ("lemon", small.duck(), 0.07, 1),
    ("snow globe", small.toy_block("M"), 0.055, 1)])

clutter.strew((340, 290, 960, 480), standing=[
    small.spool(), small.perfume(), small.thimble(), small.soap(), die := small.die(), pins := small.pincushion(),
    small.tin("Drops", "#384c60"), small.chess_knight()], lying=[
    small.comb(), small.glove(), mirror := small.hand_mirror(), small.toothbrush(), sock := toys.sock(),
    small.lollipop(), small.domino(), small.sweet()], sizes=(0.055, 0.11))
clutter.strew((50, 330, 1225, 710), standing=[
    prop("teapot"), kettle := small.kettle(), small.onion(), small.cheese(), small.teacup(), small.drum(),
    small.toy_boat(), small.mouse(), small.casket(), small.pear(), small.tin("Cocoa"), small.bell(), small.mortar(),
    small.tin_soldier(), snail := small.snail()], lying=[
    small.scissors(), small.violin(), small.spectacles(), small.hairbrush(), shoe := small.horseshoe(), small.rattle(),
    small.pocket_watch(), small.gingerbread_man(), small.luggage_tag()], sizes=(0.07, 0.15))
# Hide the decoys that cover a find or stick in other things, and move the things that are hard to recognise. Do this
# only after all decoys have been placed, so that the others keep their random places.
for misfit in (mirror, kettle, shoe, pins, sock):
    misfit.hide()
die.stand((-0.07, 0.15, 0.2), size=0.045, turn=28)
sheep.stand((478, 284), size=0.11, turn=55)
snail.stand((-0.98, 0.42, 0.02), size=0.115, turn=10)  # next to the belt, which is rolled up like the snail's shell
glass.node.location.x -= 0.035

# Decoys in the lid and on the wall, where they hide no find.
for each, x, up, size, lean in (
        (toys.plait(), -0.38, 0.38, 0.11, 0), (small.butterfly("#c88c58"), -0.135, 0.34, 0.09, 12),
        (small.clover(), -0.09, 0.43, 0.075, -10), (small.cameo(), 0.23, 0.3, 0.065, 0)):
    each.put(in_lid(x, up, 0.01), size=size, turn=TURN, tilt=(-22, lean))
hung = [each.put(in_lid(x, up, 0.012), size=size, turn=TURN, tilt=(-22, 0)) for each, x, up, size in (
    (small.whistle(), -0.5, 0.31, 0.075), (small.medal(), 0.31, 0.44, 0.09), (small.key(), -0.325, 0.245, 0.1))]
hung += [each.hang(at, size=size) for each, at, size in (
    (coil(0.08), (1078, 178), 0.16), (small.anchor(), (212, 52), 0.13), (small.padlock(), (262, 78), 0.1))]
hang_up(clutter, *hung)

# Three finds appear only after an action: the red aeroplane, the ladybird and the ball of yarn.
search.sprite("drag_plane", bare_plane)
search.find("red_plane", red_plane)
search.sprite("drag_knife", knife)
search.find("ladybug", ladybird.hide(), after=unsealed)
search.find("ball of yarn", small.wool("#d0a038").put(basket.point(z=0.045), size=0.125).hide(), after=unlatched)
search.zone("zone_Carman", basket)
search.zone("zone_jar", jar)
search.zone("zone_paint", tin)
search.zone("zone_brushes", (78, 409, 46, 50))  # only the brushes, without the fork beside them
search.zone("zone_goto_Basement", (0, 120, 44, 340))

fill((-0.3, -0.9, 1.5), (0, 0.1, 0.1), 15, BULB, size=0.7)
fill((-1.5, -0.6, 0.9), (-0.4, 0, 0.1), 12, size=0.7)
fill((0.9, -1.1, 0.7), (0.3, 0.3, 0.3), 4, BULB, size=0.5)
search.always(flicker(lamp.light), dust(lamp))
icon("Mothers_Keys", own.keys(), turn=-10, tilt=(10, 20))
icon("Mothers_Weight_1", own.dumbbell(), tilt=(10, -30))
shoot()
