"""The closet under the stairs: two of every frock, and everything that was hidden behind them."""
from kit import *
from kit.clutter import Clutter, carton
from kit.finds import half_behind
from mothers import _luggage as luggage
from mothers import _wardrobe as own
from mothers._look import BLACK_OAK, CRIMSON, look
from mothers._lumber import birdcage, games_board, sampler
from mothers._nails import hang_up

BENCH, RAIL = 0.48, 1.34
BOARDS = PINE.but("#8c6440", dark="#3c2616")
RED_FROCK = pattern("damask", "#8c2428", "#641820", width=0.11)


@thing
def hatbox(radius, height, colour):
    lathe([(radius, 0), (radius, height * 0.7)], pattern("stripes", colour, "#c0b090", width=0.08))
    lathe([(radius + 0.005, height * 0.7), (radius + 0.005, height), (0, height)], PAPER.but(colour))


@thing
def pocket():
    """A pocket that is sewn on a frock. The buttoned `flap` covers its opening."""
    outline = curves.smooth([(-0.062, 0.06), (-0.062, 0.06), (0.062, 0.06), (0.062, 0.06), (0.06, -0.04), (0, -0.066),
                             (-0.06, -0.04)], True)
    cloth = pattern("sprigs", "#b09060", "#7c2024", width=0.06)
    slab(outline, 0.004, pattern("stripes", "#8c6460", "#a88c74", width=0.03))
    surface(lambda u, v: ((u - 0.5) * (0.09 + 0.034 * v ** 0.4), -0.003 - 0.1 * v * u * (1 - u),
                          -0.06 + v * (0.062 - 0.07 * u * (1 - u))), cloth, spread=(0.12, 0.07))
    beads(curves.upright(outline[::2] * 0.98, -0.003), 0.0028, IVORY, closed=True)
    ball(0.008, GOLD, (0, -0.02, -0.036))
    with Thing() as flap:
        slab(outline * 1.08, 0.004, cloth)
        tube(curves.upright(outline[::2] * 1.06, -0.002), 0.003, CRIMSON, closed=True)
        ball(0.012, GOLD, (0, -0.006, -0.036))
    return {"flap": flap.put((0, -0.04, 0))}


camera = Camera((0.3, -2.2, 1.3), aim=(0, -0.2, 0.79), lens=35)
search = Search("Mothers_Girls_Closet_HO", camera, look(0.12, vignette=0.45), goto="Hall",
                items="Mothers_RopeLadder;Mothers_Faucet")

for number in range(-11, 10):
    box((0.146, 0.02, 2), BOARDS, (number * 0.15, 0.02, 1), edge=0.004)
card(1.4, 1.2, wallpaper("sprigs", "#587060", "#384838", "#b08868", width=0.17), (0.62, 0.006, 1.05))
for step in range(5):  # the stairs from below
    box((0.3, 0.34, 0.3), BLACK_OAK, (-1.42 + step * 0.15, -0.17, 1.17 + step * 0.1), edge=0.008)
for number in range(5):
    box((3, 0.136, 0.03), OAK, (0, -0.07 - number * 0.14, BENCH - 0.015), edge=0.004)
box((3, 0.02, 0.5), BLACK_OAK, (0, -0.67, 0.2))
tube(curves.level([(-1.1, -0.13), (0.06, -0.13), (0.08, -0.11), (0.08, 0)], RAIL - 0.014), 0.009, BRASS, bent=False)
frocks = []
for x, y, drop, turn, cloth, sash in (
        (-0.8, -0.12, 0, 24, pattern("sprigs", "#3c5884", "#8ca0c0", width=0.11), "#d8ccb0"),
        (-0.58, -0.13, 0, 34, pattern("trellis", "#a86424", "#d0a868", width=0.11), "#682018"),
        (-0.09, -0.12, 0, -26, pattern("sprigs", "#406844", "#90a870", width=0.11), "#8c6498"),
        (-0.35, -0.23, 0, 5, RED_FROCK, "#282020")):
    frocks += [own.frock(cloth, VELVET.but(sash)).put((x - 0.06 * behind, y + 0.04 * behind, RAIL - drop), turn=turn,
                                                      tilt=(0, random.gauss(0, 3)), scale=0.94) for behind in (0, 1)]
# Keep this rod, although it is hidden. Without it, the random numbers would change, and with them the places of all
# decoys.
tube([(-0.35, -0.14, RAIL + 0.012), (-0.35, -0.2, RAIL - 0.01), (-0.35, -0.235, RAIL - 0.03)], 0.004, CRIMSON).hide()

# A doll's chest of drawers, with its drawers pulled out.
chest = chest_of_drawers(0.9, 0.95, 0.5, 3, PAINT.but("#b09468", dark="#5c4428")).put((0.36, -0.02, BENCH), turn=-5,
                                                                                    scale=0.46)
for each, out, colour, x in zip(chest.drawers, (0.14, 0.3, 0.44), ("#7c5080", "#b8a888", "#386078"), (0.1, -0.36, 0)):
    each.put(Vector(each.node.location) - Vector((0, out, 0)))
    linen = pattern("sprigs", colour, "#c8b890", width=0.16)
    each.linen = cushion(0.74, 0.44, 0.08, linen).put(each.point(0, 0.2, 0.06), turn=-5, scale=0.46)
    hanging(0.28, 0.3, linen).put(each.point(x, -0.04, 0.12), turn=-5, scale=(0.46, 0.3, 0.46))
    # If the cloth covers the handle, hide the handle: it would poke through.
    for handle in (part for part in each.children if part.name == "pull"):
        handle.hidden = x < handle.node.location.x < x + 0.28
doily(0.3).put(chest.point(0, -0.26, 0.955))
lamp = candlestick(5, 0.07, 0.07).stand(chest.point(-0.3, -0.36, 0.96))

# Small shelves at different heights, and the things on them.
for x, z, width in ((0.42, 1.2, 0.36), (0.74, 1.05, 0.3), (0.98, 1.2, 0.3), (1.03, 0.9, 0.34), (0.76, 0.76, 0.28)):
    shelf(width, 0.2, OAK).put((x, 0, z))
    box((width, 0.003, 0.018), pattern("trellis", "#a89874", "#8c2428", width=0.04), (x, -0.203, z - 0.022))
books(0.14, 0.15).put((0.33, -0.01, 1.2))
books(0.12, 0.14).put((1.12, -0.01, 0.9))
carton((0.13, 0.13, 0.06), "#7c2830", "Mine").put((0.67, -0.09, 1.05), turn=8)
sampler("Daphne").put((0.73, -0.005, 1.29), tilt=(0, -6), size=0.2)
games_board().put((0.99, -0.03, 0.68), tilt=(-8, 4), size=0.3)
birdcage().stand((1.07, -0.1, 1.2), size=0.22)
pictures = [paper(picture, 0.085).hang((x, 0.002, z), tilt=(0, random.gauss(0, 9))) for x, z, picture in (
    (0.2, 1.08, prints.photograph("daphne")), (0.44, 1.06, prints.silhouette("daphne")), (0.72, 0.9, prints.music()),
    (0.97, 1.07, prints.address()))]

# The bench, under shawls and boxes.
spread(0.75, 0.42, 0.05, pattern("damask", "#6c1c24", "#a07c44", width=0.13), 0.014).put((-0.22, -0.47, BENCH + 0.016),
                                                                                       turn=-9)
spread(0.5, 0.34, 0.02, patchwork("#385068", "#a08850", "#6c4468", patch=0.07), 0.012).put((0.76, -0.45, BENCH + 0.014),
                                                                                         turn=14)
hatbox(0.17, 0.13, "#8c7450").put((-0.95, -0.33, BENCH))
hatbox(0.1, 0.09, "#486078").put((-1.03, -0.27, BENCH + 0.13))
hatbox(0.115, 0.06, "#7c2830").put((-0.14, -0.28, BENCH + 0.01))
carton((0.26, 0.17, 0.09), "#406050", "Not yours").put((-0.56, -0.32, BENCH), turn=-12)
carton((0.26, 0.18, 0.11), "#586c80", "Sunday").put((0.8, -0.2, BENCH), turn=10)
pile_of_books(3, 0.19).stand((1.04, -0.32, BENCH), turn=-20)
cushion(0.3, 0.2, 0.09, pattern("trellis", "#584070", "#b09860", width=0.08)).put((-0.78, -0.12, BENCH + 0.09),
                                                                               tilt=(60, 6))
for points, colour in (([(-0.7, -0.5), (-0.55, -0.45), (-0.45, -0.56), (-0.3, -0.48)], "#58885c"),
                       ([(0.1, -0.58), (0.2, -0.5), (0.36, -0.56), (0.52, -0.5)], "#94709c")):
    beads(curves.level(points, BENCH + 0.028), 0.007, ENAMEL.but(colour))
cobweb((-1.1, -0.33, 1.22), (-0.92, -0.33, 1.34), (-1.16, -0.3, 1.02))

clutter = Clutter(search)
stand, lay, hang, fit = clutter.stand, clutter.lay, clutter.hang, clutter.fit

sewn_on = pocket().put((-0.36, -0.305, 0.85), turn=5)
search.find("silver beetle", small.beetle(SILVER).put(sewn_on.point(0, -0.008, 0.016), size=0.078, tilt=(0, 20)))
vase = small.vase().stand((0.03, -0.47, BENCH + 0.03), size=0.12)
flowers = own.bouquet().put(vase.point(z=0.11), size=0.17)
strays = own.bouquet().lay((0.66, -0.41, BENCH + 0.03), size=0.17, lean=35, turn=-35)
carton((0.13, 0.09, 0.045), "#8c7450").put((-0.165, -0.065, BENCH))
# A carton in front of the bear. Without it, the tambourine would cover a part of the bear.
carton((0.17, 0.03, 0.108), "#486078").put((-0.165, -0.14, BENCH))
bear = prop("teddyBear").stand((-0.165, -0.07, BENCH + 0.046), size=0.135)
clutter.keep_clear(sewn_on, vase, flowers, strays, lamp, bear)
search.find("teddy bear", bear)

# Many finds are hard to see: they are in front of something of the same colour, or look like a part of something else.

# These finds look like a part of something else. In the order of the lines: the end of the rail, a pleat, a sash, the
# lid of a hatbox, the rim of the candlestick, linen in a drawer, the lace of a hem, and squares of the games board.
fit("faucet", small.tap().put((0.1, -0.13, RAIL - 0.014), size=0.09, turn=180))
fit("parasol", own.parasol("#b07434").hang((262, 300), size=0.27, tilt=(0, -7)))
fit("skipping rope", own.skipping_rope().hang((160, 172), size=0.15, tilt=(0, 80)))
fit("tambourine", own.tambourine().lay((-0.14, -0.28, BENCH + 0.07), size=0.235))
fit("tiara", own.tiara().stand(lamp.point(0, -0.045), size=0.09))
fit("sock", own.sock().hang(pixel(752, 445) - Vector((0, 0.03, 0)), size=0.115))
fit("paper dolls", own.paper_dolls().hang(pixel(484, 398) - Vector((0, 0.035, 0)), size=0.15, tilt=(0, 2)))
fit("racket", racket := own.racket().hang((1205, 415), size=0.2, tilt=(0, 16)))

# The spade and the pinwheel are stuck behind a sash, and the plait looks like the end of a sash. The other three finds
# are in front of something of the same colour.
blue, green, red = frocks[0], frocks[4], frocks[6]
fit("spade", own.spade().put(blue.point(0.005, -0.052, -0.318), size=0.13, turn=24, tilt=(-10, 0)))
fit("pinwheel", own.pinwheel().put(green.point(-0.02, -0.051, -0.17), size=0.14, turn=-26, tilt=(7, 0)))
fit("plait", own.plait().put(red.point(0.055, -0.055, -0.35), size=0.17, turn=5, tilt=(-8, -4)))
fit("strawberry", own.strawberry().hang((476, 300), size=0.058))
fit("jigsaw piece", own.jigsaw_piece().lay((571, 588), size=0.08, turn=20, lean=12))
fit("yo-yo", own.yo_yo().put(chest.drawers[1].point(0.13, -0.045, 0.125) - Vector((0, 0, 0.056)), size=0.115))
# A mitten at the end of a sleeve, like a hand.
hand = small.mitten("#a84838").put(red.point(0.155, 0, -0.37), size=0.09, turn=5, tilt=(0, 180))
clutter.keep_clear(hand)

# Finds, most of them among the frocks and on the wall.
fit("rope ladder", own.rope_ladder().put((-0.94, -0.27, 0.96), size=0.38, tilt=(0, 3)))
hang("bonnet", own.bonnet(), (315, 165), 0.16, 10)
rosette = hang("rosette", own.rosette("#4870b0"), (215, 170), 0.1)
hang("embroidery hoop", own.embroidery_hoop(), (1085, 55), 0.09, 6)
hang("safety pin", small.safety_pin(), (225, 275), 0.095, 60)
hang("mask", small.mask(), (285, 420), 0.1, -8, 30)
hang("magic wand", own.wand(), (215, 440), 0.16, -32, 30)

# Finds, most of them on the shelves and the chest.
stand("jack-in-the-box", own.jack_in_the_box(), (925, 118), 0.135)
stand("pram", own.pram(), (1090, 395), 0.12)
lay("abacus", own.abacus(), (1180, 125), 0.115, -10, 75)
stand("paper boat", small.paper_boat(), (850, 388), 0.09, 12)
stand("spinning top", small.spinning_top(), (1110, 212), 0.085)
stand("pincushion", small.pincushion(), (330, 590), 0.075)
stand("cat", prop("cat", made_of=CHINA), (905, 290), 0.14, -20)
stand("camera", small.box_camera(), (1170, 305), 0.085, -25)
stand("perfume", small.perfume(), (265, 474), 0.08, 180)
hang("mitten", small.mitten("#40688c"), (875, 550), 0.1, 14)
stand("skittle", small.skittle(), (725, 580), 0.13)

# Finds, most of them on the bench and its boxes.
stand("ballet shoe", own.ballet_shoe(), (150, 470), 0.15, 10)
stand("rocking horse", own.rocking_horse(), (1080, 490), 0.13)
stand("ice skate", own.ice_skate(), (330, 495), 0.13, -8)
stand("satchel", own.satchel(), (230, 560), 0.13)
stand("watering can", small.watering_can(ENAMEL.but("#88b0a0")), (1130, 500), 0.125)
stand("boot", prop("bootie", made_of=LEATHER.but("#b87c48")), (430, 470), 0.14, 70)
lay("slate", own.slate(), (420, 590), 0.1, 10, 65)
lay("hairbrush", own.hairbrush(), (300, 565), 0.16, 65, 15)
lay("xylophone", own.xylophone(), (870, 85), 0.15, 0, 80)  # looks like a row of books
lay("looking glass", small.hand_mirror(), (820, 590), 0.14, -55)
lay("rattle", small.rattle(), (920, 592), 0.11, 50)
for number, near in enumerate(((95, 415), (1040, 175), (800, 400)), 1):
    stand(f"block_{number}", small.toy_block("LID"[number - 1]), near, 0.05, number * 25 - 40)

half_behind(clutter, [
    ("cat", prop("teapot"), 0.1, -1), ("camera", small.duck(), 0.06, 1),
    ("skittle", small.lighthouse(), 0.115, 1), ("satchel", luggage.rabbit(), 0.1, 1),
    ("ice skate", small.mantel_clock(), 0.07, 1),
    ("rocking horse", small.tin("Cocoa", "#384c60"), 0.07, 1), ("watering can", small.tin("Toffee"), 0.08, 1),
    ("slate", small.drum(), 0.075, -1),
    ("ballet shoe", small.wool("#c09838"), 0.07, 1), ("jack-in-the-box", small.owl(), 0.09, -1)])

clutter.keep_clear(*pictures)
clutter.strew((730, 60, 1235, 520), standing=[
    toy := prop("woodToy"), dog := prop("bulldog"), small.elephant(), small.swan(), small.casket(), small.globe(),
    small.wool("#487868"), small.tin_soldier(), small.teacup(), small.alarm_clock(), luggage.sheep(),
    luggage.snow_globe(), small.wool(), bell := small.bell(),
    small.tin("Pins", "#384c60"), small.spool(), small.spool("#486890"), small.hourglass(), small.perfume("#489078"),
    small.chess_knight(), penguin := small.penguin()], sizes=(0.065, 0.115))
clutter.strew((45, 400, 1235, 700), standing=[
    prop("toyTrain"), letters := small.letters(), tortoise := small.tortoise(), small.purse(), small.die(),
    small.thimble(), small.apple(), small.spool("#58885c"), small.frog(), small.seashell(),
    luggage.pig()], lying=[
    small.violin(), small.fan(), small.scissors(), small.comb(), small.lollipop(), flute := small.flute(),
    small.playing_card(), small.domino(), small.gingerbread_man(), small.harmonica(), small.envelope(),
    luggage.crayons(), luggage.candy_cane(), small.spectacles(), small.shuttlecock(), small.pearls()],
    sizes=(0.06, 0.15))
corded = [small.kite(), small.locket(), key := small.key(), feather := small.feather(), small.bracelet(),
          crescent := small.crescent(), small.fan("#b88860"), small.clover(), note := small.note(),
          small.pocket_watch(), small.anchor()]
clutter.strew((60, 70, 520, 370), hanging=corded[:5], sizes=(0.065, 0.13))
clutter.strew((530, 70, 690, 400), hanging=corded[5:], sizes=(0.065, 0.13))
clutter.strew((530, 70, 1235, 440), hanging=[
    small.bow("#58885c"), small.bow("#94709c"), small.bow("#c09838"), small.cameo(), own.rosette("#a83848"),
    small.butterfly("#c88c58"), small.dragonfly()], sizes=(0.065, 0.13))
for _ in range(22):
    small.button(random.choice(("#4c8088", "#c8b890", "#8c3030"))).lay(
        (random.uniform(-0.9, 0.9), random.uniform(-0.68, -0.6), BENCH + 0.02), size=0.026)

# Hide four decoys, and move or resize some other things. Do this only after all decoys have been placed, so that the
# others keep their random places. The flute would stick through the pig, and the note through the pinwheel. The penguin
# would stand on an edge, and the letters would hide the cloth under the flowers.
for misfit in (flute, note, penguin, letters):
    misfit.hide()
for crowded, shift in ((toy, (-0.015, 0, 0)), (dog, (0.02, 0, 0)), (tortoise, (0.03, 0, 0)), (crescent, (0.03, 0, 0)),
                       (feather, (0, 0, 0.025)), (key, (0, 0, 0.02))):
    crowded.node.location += Vector(shift)
bell.node.scale *= 0.75
rosette.node.scale *= 1.2
for each in chest.drawers:  # otherwise, the linen comes through the drawer's front
    each.linen.node.location.y += 0.016

# The things in `by_themselves` need no thread: they are fastened to a frock or to the wall, or lie on a cushion. The
# things in `threaded` hang by threads in the colour of the things behind them.
by_themselves = ("rosette", "safety_pin", "mask", "embroidery_hoop", "wand", "feather", "clover", "crescent", "anchor")
threaded = [racket, *(each for each in clutter.hung + corded if each.name not in by_themselves)]
for left, right, colour in ((0, 240, "#2c4068"), (240, 525, "#6c1c20"), (525, 700, "#34543c"), (700, 1280, "#503828")):
    thread = VELVET.but(colour)
    hang_up(clutter, *(each for each in threaded if left <= camera.project([each.top()])[0][0] < right), cord=thread,
            nail=thread, length=0.02)

# The player can only find the bouquet after putting the flowers back into their vase.
search.find("bouquet", flowers)
search.sprite("bg_action_bouquet", strays)
search.sprite("bg_close", sewn_on.flap)
search.zone("zone_carman", sewn_on.flap)
search.zone("zone_vase", vase)
search.zone("zone_goto_Hall", (0, 120, 44, 340))

fill((-0.4, -1.5, 1.4), (-0.4, -0.2, 0.85), 9, BULB, size=0.6)
fill((1.3, -1.3, 1.3), (0.7, -0.2, 0.85), 6, size=0.6)
fill((0.8, -1.2, 0.95), (0.95, -0.2, 0.75), 4, BULB, size=0.4)
fill((-0.3, -1.25, 0.85), (-0.4, -0.3, 0.5), 2.6, BULB, size=0.5, spread=130)
search.always(flicker(lamp.light), dust(lamp))
icon("Mothers_RopeLadder", own.rope_ladder(), turn=0, tilt=(0, 30))
icon("Mothers_Faucet", small.tap(), tilt=(10, 0))
shoot()
