"""A search in the sexton's open trunk and around it, among his tools and the things that he has cleared from the
graves."""
from kit import *
from kit.clutter import Clutter, coil, slatted_crate
from kit.finds import half_behind
from mothers._chess import winch
from mothers._graves import GRAVESTONE, dahlia_bloom, headstone, sextons_trunk
from mothers._look import look
from mothers._nails import hang_up
from mothers._orchard import AMBER, BOARDS, RUSSET, TURF, barrow, spade

TRAY = 0.39
SACKING = CLOTH.but("#8c7450")


@thing
def grave_marker(height, crossed=True):
    """A wooden cross that marks a grave until the stone is ready. If `crossed` is false, only the upright is left, with
    the cord that held the crossbar."""
    box((0.055, 0.018, height), PAINT if crossed else PAINT.but("#d8c49c"), (0, 0, height / 2))
    if crossed:
        box((height * 0.42, 0.018, 0.055), PAINT, (0, -0.017, height * 0.76))
        return
    for side in (-1, 1):
        for step in (-0.008, 0, 0.008):
            tube([(side * x, y, height * 0.76 + x + step) for x, y in
                  ((-0.032, 0.01), (-0.02, -0.04), (0.02, -0.04), (0.032, 0.01))], 0.004, ROPE, bent=False)


camera = Camera((0.3, -2.3, 1.55), aim=(0, -0.1, 0.31), lens=36)
search = Search("Mothers_Trunk_HO", camera, look(0.12, vignette=0.45), goto="Cemetery",
                items="Mothers_Cartridges;Mothers_Winch", outdoors=1)

ground(30, TURF)
masonry(4.6, 1.5, 0.2, GRAVESTONE.but("#8c8470", dark="#404430"), (0.34, 0.16)).put((0, 0.55, -0.05))
masonry(3.6, 1.5, 0.1, GRAVESTONE.but("#746c5c"), (0.36, 0.26)).put((0, -1, -0.058), tilt=(-90, 0))
grass((0, 0.25), 3.2, 0.4, 260, 0.16)
for x, z in ((-1.2, 0.2), (-0.75, 0.55), (0.6, 0.5), (1.2, 0.4)):
    ivy_sprig([(0, 0), (0.08, 0.2), (-0.04, 0.45), (0.06, 0.7)], 0.085).put((x, 0.42, z))
trunk = sextons_trunk().put((-0.08, -0.05, 0))
trunk.lid.put((0, 0.25, 0.42), tilt=(-100, 0))
box((0.96, 0.46, 0.015), CLOTH.but("#7c6c50"), (-0.08, -0.05, TRAY - 0.008))
for x in (-0.26, 0.12):
    box((0.012, 0.46, 0.035), PINE, (x, -0.05, TRAY + 0.017))
box((0.98, 0.07, 0.012), PINE, (-0.08, 0.215, 0.625))
paper(prints.music(), 0.12).put((-0.13, 0.262, 0.8), tilt=(-10, -6))
paper(prints.label("Graves dug\nBells rung"), 0.16).put((0.02, 0.26, 0.85), tilt=(-10, 4))
for x, z, picture in ((-0.33, 0.53, prints.address()), (0.07, 0.53, prints.photograph("lily", torn=0.45)),
                      (0.3, 0.8, prints.handwriting())):
    paper(picture, 0.095).put((x, 0.206 + (z - 0.5) * 0.176, z), tilt=(-10, random.gauss(0, 8)))
# A pall: the cloth that covers a coffin.
spread(0.24, 0.2, 0.2, pattern("damask", "#40305c", "#a08848", width=0.12), 0.004).put((0.3, -0.2, 0.432))
pile_of_books(2, 0.15).stand((-0.1, 0.08, TRAY), turn=12)
chain([(-0.52, -0.315, 0.38), (-0.44, -0.32, 0.2), (-0.33, -0.315, 0.38)], 0.024, IRON)

# The sexton's barrow and tools, a shelf on the wall, and a grave on the left.
barrow().put((1.02, 0.02, -0.09), turn=-6, scale=0.85)
spread(0.56, 0.36, 0.04, SACKING, 0.016).put((1.0, 0.02, 0.4), turn=-6)
for x, y in ((0.88, 0.2), (1.02, 0.2), (1.2, 0.14)):
    bush((x, y, 0.4), 0.09, RUSSET, 0.045)
box((0.6, 0.15, 0.025), BOARDS, (1.02, 0.38, 0.66), tilt=(0, -2))
spade().put((0.5, 0.3, 0), tilt=(-8, 3), scale=0.85)
prop("broom").put((1.38, 0.3, 0), tilt=(-8, -8), size=1.1)
tomb = headstone(0.5, 0.76).put((-1.04, 0.25, -0.03), tilt=(-6, -4), turn=12)
with Thing() as wings:  # the wings of the skull on the headstone
    for side in (-1, 1):
        for step in range(5):
            tube([(side * 0.03, 0, 0.02 - step * 0.01), (side * (0.1 - step * 0.008), -0.012, 0.045 - step * 0.022),
                  (side * (0.17 - step * 0.022), 0, 0.02 - step * 0.027)], (0.012, 0.014, 0.004), GRAVESTONE)
wings.put(tomb.point(0.035, -0.05, 0.6), tilt=(-6, -4), turn=12)
box((0.52, 0.36, 0.2), GRAVESTONE, (-0.94, -0.06, 0.1), edge=0.015, turn=6)
grave_marker(0.56).put((-0.68, 0.12, 0), tilt=(-7, -6))
stake = grave_marker(0.56, crossed=False).put((-1.13, 0.15, 0), tilt=(-7, -5))

# Things on the ground, such as sacks, a crate, and a bell rope with its woollen grip.
spread(0.75, 0.3, 0.01, SACKING, 0.012).put((-0.55, -0.5, 0.012), turn=8)
spread(0.5, 0.3, 0.01, pattern("trellis", "#7c3028", "#a89468", width=0.08), 0.008).put((0.16, -0.52, 0.012), turn=-10)
slatted_crate(0.36, 0.15, 0.2, BOARDS).put((0.92, -0.26, 0), turn=-14)
prop("wood_logs").put((-1.25, -0.42, 0), turn=60, size=0.4)
prop("shopping-basket").put((1.2, -0.62, 0), turn=-30, size=0.34)
coil(0.14).put((0.6, -0.58, 0.012), tilt=(-90, 0))
for number in range(6):
    tube([(0.46 - number * 0.03, -0.66 - number * 0.008, 0.03), (0.43 - number * 0.03, -0.668 - number * 0.008, 0.03)],
         0.02, VELVET.but(("#b03030", "#b8b0a0", "#3c548c")[number % 3]))
for x, y in ((-0.6, -0.3), (0.45, -0.31), (-1.2, -0.26)):
    ivy_sprig([(0, 0), (0.03, 0.12), (-0.02, 0.24), (0.02, 0.36)], 0.06).put((x, y - 0.02, 0))
for x, y in ((-1.1, -0.75), (1.35, -0.3), (0.62, -0.12)):
    fern(0.26).put((x, y, 0))
for x, y, z in ((1.0, 0.1, 0.52), (1.16, 0.05, 0.53), (1.27, 0, 0.48), (-0.74, 0.06, 0.25), (-1.17, -0.02, 0.26),
                (0.47, -0.35, 0.05), (-0.64, -0.33, 0.05)):
    dahlia_bloom(0.04, random.choice(("#801430", "#a85828"))).put((x, y, z), tilt=(-30, 0), turn=random.gauss(0, 20))
paper(prints.label("By night\nDouble", "#a89870"), 0.15).put((0.82, 0.43, 0.53), tilt=(0, 6))
cobweb((-0.56, 0.25, 0.9), (-0.4, 0.27, 0.9), (-0.57, 0.24, 0.76))

clutter = Clutter(search)
stand, lay, fit = clutter.stand, clutter.lay, clutter.fit
tube([(0.62, 0.44, 0.92), (0.62, 0.1, 0.96), (0.6, 0, 0.9)], 0.006, IRON)
lamp = lantern(13).put((0.6, 0, 0.9), scale=0.65)
lamp.light.halo = 0.3
lamp.children[9].hide()  # without the lantern's own candle, because candles are on the list of words
dark = small.pumpkin().stand((-0.95, -0.08, 0.2), size=0.24, turn=18)
matches = small.matchbox().stand((-0.36, -0.47, 0.03), size=0.11, turn=-20)
clutter.keep_clear(lamp, dark, matches)

# Finds that are hard to notice. The bone looks like the missing crossbar of a cross, the pickaxe like another cross,
# the skull like the carving on the headstone, and the angel like a stone figure on a grave.
fit("bone", small.bone().put(stake.point(0, -0.022, 0.415), size=0.2, tilt=(-7, -5)))
fit("pickaxe", small.pickaxe().put((-1.235, 0.36, 0.655), size=0.36, tilt=(-7, 6)))
fit("skull", small.skull(GRAVESTONE).put(tomb.point(0.035, -0.045, 0.545), size=0.105, tilt=(-6, -4), turn=12))
fit("angel", small.angel(GRAVESTONE).put((-0.8, 0.02, 0.2), size=0.2))
# The bat is on the lantern's roof, the rake along the barrow's shaft, the lily on a letter, the snail among the ends of
# the logs, and the toad on boards of the same colour.
fit("bat", small.bat().put(lamp.point(0, -0.12, -0.1), size=0.15, tilt=(-35, 0)))
fit("rake", small.garden_rake().put((0.93, -0.175, 0.17), size=0.36, tilt=(0, 84), turn=-16))
fit("lily", small.lily().put((0.29, 0.235, 0.8), size=0.15, tilt=(-10, 12)))
fit("snail", small.snail().hang((78, 528), size=0.085))
fit("toad", small.frog(CHINA.but("#a08458")).stand((1160, 545), size=0.1))
# The wreath is in the ivy, the rose and the toadstool are in red leaves, and the ladybird is beside a red dahlia. The
# winch lies in the barrow.
fit("wreath", wreath := small.wreath().put((-0.72, 0.4, 0.67), size=0.16))
fit("rose", small.rose().put((1.1, 0.2, 0.42), size=0.26))
fit("toadstool", small.toadstool().stand((0.93, 0.2, 0.4), size=0.1))
fit("ladybird", small.ladybird().hang((878, 526), size=0.07, tilt=(0, 30)))
fit("winch", winch().stand((1150, 345), size=0.19, turn=-15))


def pin(name, thing, near, size, lean=0):
    clutter.hang(name, thing, near, size, lean, back=10)


# Finds in the lid, on the trunk's front, on the stones, and on the wall.
pin("sickle", small.sickle(), (420, 95), 0.17, -20)
pin("rosary", small.rosary(), (525, 110), 0.15)
pin("key", small.key(), (470, 60), 0.105)
pin("saw", small.saw(), (770, 235), 0.22, -12)
pin("medal", small.medal(), (790, 455), 0.095)
pin("spectacles", small.spectacles(), (580, 220), 0.11, 8)
pin("pliers", small.pliers(), (400, 210), 0.13, 40)
pin("coffin", small.coffin(), (757, 508), 0.13)
pin("padlock", small.padlock(), (400, 465), 0.09)
pin("horseshoe", small.horseshoe(), (585, 508), 0.1, 180)
pin("beetle", small.beetle(), (330, 480), 0.07, 40)
pin("moth", small.moth(), (600, 70), 0.085, 25)
stand("hourglass", small.hourglass(), (610, 170), 0.105)
stand("ammunition", small.cartridges(), (820, 178), 0.09)
stand("crow", small.crow(), (1200, 175), 0.16, 180)
stand("flowerpot", small.flowerpot(), (1090, 165), 0.095)

# Finds, most of them in the tray and in the barrow.
bell = stand("bell", small.bell(), (475, 300), 0.115)
lay("prayer book", small.prayer_book(), (770, 345), 0.11, -25, 20)
stand("goblet", small.goblet(), (700, 305), 0.115)
lay("pocket watch", small.pocket_watch(), (545, 350), 0.085, 0, 50)
stand("pipe", small.pipe(), (640, 350), 0.11)
stand("bottle", small.bottle("Ale", "#684020"), (240, 545), 0.15)
stand("oil can", small.oil_can(), (1100, 505), 0.13)
stand("top hat", small.top_hat(), (985, 325), 0.11)

# Finds, most of them on the ground.
stand("boot", small.wellington(), (900, 560), 0.2, 15)
stand("kettle", small.kettle(), (300, 560), 0.16)
stand("watering can", small.watering_can(), (1020, 590), 0.2)
stand("cheese", small.cheese(), (700, 598), 0.11)
stand("onion", small.onion(), (780, 598), 0.085)
stand("mouse", small.mouse(), (105, 390), 0.12, 15)
for number, near in enumerate(((455, 300), (470, 165), (350, 590)), 1):
    stand(f"candle_{number}", candlestick(0, 0.035, 0.07), near, 0.11)

half_behind(clutter, [
    ("candle_1", swan := small.swan(), 0.07, 1), ("kettle", small.bucket(), 0.11, -1),
    ("boot", small.hedgehog(), 0.13, 1), ("top hat", small.letters(), 0.09, 1), ("cheese", small.pear(), 0.08, 1),
    ("goblet", small.inkwell(), 0.06, 1)])

clutter.strew((350, 270, 700, 355), standing=[
    small.tin("Chalk", "#384868"), small.spool("#b03438"), small.thimble(), small.soap(),
    shell := small.seashell(), small.wool("#8c7450"), small.chess_rook(IVORY)], lying=[
    small.domino(), small.coin(), small.envelope()], sizes=(0.055, 0.085))
clutter.strew((400, 140, 860, 175), standing=[
    small.tin("Polish"), small.tin_soldier(), small.elephant(), small.tortoise()], sizes=(0.06, 0.085))
clutter.strew((340, 140, 1280, 400), standing=[
    small.tin("Nails", "#405c48"), small.tin("Wax", "#a07830"), small.apple(), small.teacup(), small.spool("#8c7450"),
    small.casket(), small.owl(), small.pine_cone(), nest := small.nest(), small.seal(), small.purse(),
    prop("teddyBear"), small.die(), small.mortar()], lying=[small.chisel(), small.coin(), scroll := small.scroll()],
    sizes=(0.06, 0.115))
clutter.strew((0, 340, 1280, 710), standing=[
    small.mousetrap(), small.acorn(), small.stone_foot(), small.bottle("Rum", "#3c6040"), small.pine_cone(),
    small.apple("#a89838"), small.anvil(), small.pulley(), small.tin("Snuff")], lying=[
    small.hammer(), small.mallet(), small.carrot(), small.spoon(), small.fork(), small.rose("#d0a040"),
    rule := small.folding_rule(), small.corn_cob(), small.playing_card(), small.spanner()], sizes=(0.07, 0.17))
clutter.strew((40, 10, 1280, 520), hanging=(loose := [
    rope := coil(0.08), coil(0.06), horn := small.horn(), small.set_square(), small.dividers(), small.scissors(),
    small.plumb_line(), key := small.key(STEEL), tag := small.luggage_tag("Plot 3"), small.spider(BRASS),
    small.lizard(), small.maple_leaf(), small.anchor(), lion := small.lion_mask(), small.cameo(),
    small.mitten("#587048"), small.paintbrush("#c8c0a8")]), sizes=(0.065, 0.16), back=8)
# Hide some decoys. Do this only after all decoys have been placed, so that the others keep their random places. Two
# cover things on the lid that should be seen, one sticks in the trunk's rim, one lies on a joint of the wall, one hangs
# on the spade, and the edge of the picture cuts off one.
for misfit in (horn, rope, shell, scroll, lion, key):
    misfit.hide()
# Move some things. Otherwise, the ruler would stand on its points, the winch's rope would hang into the nest, the swan
# would touch the bell, and the ivy would hide the wreath's shape. Do this only after all decoys have been placed, so
# that the others keep their random places.
rule.lay((508, 580), turn=25)
nest.stand((1134, 132))
swan.node.location.x -= 0.012
bell.node.location.x += 0.022
wreath.node.location.y -= 0.05
small.bow_tie("#a82830").put(wreath.point(0, -0.035, 0.082), size=0.06).into(wreath)
for x in (-0.52, -0.33):  # knobs from which the chain hangs
    ball((0.01, 0.006, 0.01), BRASS, (x, -0.327, 0.382))
tag.put(tag.node.location).children[1].hide()  # the tag hangs by the cords of `hang_up`, not by its own string
# Things that need no nail: they cling to a surface, or hang on the drawer's knob, the chain or the strap. The tag is
# also in this list, because `hang_up` gets only its card.
free = ("beetle", "moth", "spider", "lizard", "maple_leaf", "horseshoe", "padlock", "coffin", "luggage_tag")
hang_up(clutter, tag.children[0], *(each for each in clutter.hung + loose if each.name not in free))
for material in (RUSSET, AMBER):
    fallen_leaves((0, -0.72, 0.01), 2.8, 0.3, 90, 0.055, material)

# The player can only find the pumpkin after lighting it.
search.find("pumpkin on", small.pumpkin(lit=True).put(dark.point(), size=0.246, turn=18))
search.sprite("bg_pumpkin", dark)
search.sprite("drag_matches", matches)
search.zone("zone_pumpkin", ball(0.115, BLACK, dark.point(z=0.075)).hide())
search.zone("zone_goto_Cemetery", (0, 120, 44, 340))

night_sky(brightness=0.7)
moonlight((0.5, 0.55, -0.7), 1.1)
fill((0.5, -1.5, 1.2), (0, -0.1, 0.4), 14, BULB, size=0.7)
fill((-1, -1.4, 0.9), (-0.8, 0, 0.4), 6, BULB, size=0.6)
fill((0.9, -0.9, 0.9), (1.1, -0.05, 0.5), 2, BULB, size=0.4, spread=60)
search.always(flicker(lamp.light), dust(lamp))
icon("Mothers_Cartridges", small.cartridges(), tilt=(15, 15))
icon("Mothers_Winch", winch(), turn=-25, tilt=(10, 0))
shoot()
