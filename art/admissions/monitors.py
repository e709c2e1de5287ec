"""A search: the rack of monitors in the watch room, where the porter kept things that were taken from the children."""
from admissions import _lost as lost
from admissions._apparatus import *
from admissions._building import night_light
from admissions._jumble import *
from admissions._look import look
from admissions._wear import rusting
from kit import *
from kit.clutter import Clutter
from kit.finds import half_behind, hiding

DESK, SHELVES, FRONT = 0.78, (1.135, 1.46), -0.4
MIDDLE, TOP = SHELVES
RACK = rusting("#48605a", 0.25)
# The material of the snowflake. In the porter's lamplight, it looks like the noise on the monitor behind the snowflake.
STATIC = ENAMEL.but("#889a9c", glow=0.6, stains=0, dust=0)


@thing
def recorder():
    """A recorder for the night tapes, with an empty slot. The origin is the middle of the front's lower edge."""
    box((0.3, 0.22, 0.058), RUBBER.but("#44484a", roughness=0.35), (0, 0.112, 0.029), edge=0.004)
    box((0.29, 0.004, 0.048), STEEL.but("#788080"), (0, 0, 0.029))
    box((0.135, 0.008, 0.03), BLACK, (-0.06, 0, 0.03))
    legend("03:10", 0.07, (0.062, -0.003, 0.036), "#140c08", "#f09840", 0.022)
    for number in range(3):
        box((0.014, 0.014, 0.012), CHINA if number else ENAMEL, (0.115 + (number - 1) * 0.019, 0, 0.016))


@thing
def whistle():
    """A whistle. It is blue, so that it stands out from the paper on which it lies."""
    paint = ENAMEL.but("#3c6c9c", roughness=0.25)
    lathe([(0, -0.009), (0.011, -0.009), (0.0145, -0.0065), (0.0145, 0.0065), (0.011, 0.009), (0, 0.009)], paint,
          (0.012, 0, 0), tilt=(90, 0))
    box((0.044, 0.016, 0.012), paint, (-0.014, 0, 0.0085), edge=0.003)
    box((0.008, 0.0166, 0.008), BLACK, (-0.005, 0, 0.0112))  # the whistle's slot
    ring(0.008, 0.001, BRASS, (0.012, -0.009, 0))
    ring(0.004, 0.0013, BRASS, (0.03, 0, 0))
    tube(curves.upright([(0.033, 0), (0.042, 0.014), (0.05, 0), (0.043, -0.018)]), 0.002, CLOTH.but("#b03028"))


@thing
def carton(width, depth, height, text):
    """An open carton, filled with straw. Its side flaps hang down."""
    board = PAPER.but("#a88050")
    box((width, depth, height * 0.8), board, (0, 0, height * 0.4))
    moulding(curves.rectangle(width + 0.004, depth + 0.004), 0.005, height, board, tilt=(-90, 0),
             profile=[(0, 0), (0, 1), (1, 1), (1, 0)])
    for side in (-1, 1):
        box((0.08, depth, 0.004), board, (side * (width / 2 + 0.032), 0, height - 0.02), tilt=(0, side * 35))
    card(width * 0.45, height * 0.5, printed(prints.label(text, height=110, font=prints.HAND)),
         (0, -depth / 2 - 0.004, height * 0.5), tilt=(0, -3))
    straw(width + 0.02, depth + 0.04, 90).put((0, 0, height * 0.75), scale=(0.9, 0.7, 0.7))


def flex(at, radius, colour, turns=4):
    """A coil of electric cable, hung up at the point `at`."""
    for _ in range(turns):
        loop = curves.arc((radius * random.uniform(0.55, 0.8), radius * random.uniform(0.85, 1.1)), middle=(0, -radius))
        tube(curves.upright(loop), 0.003, RUBBER.but(colour), at, closed=True, tilt=(0, random.gauss(0, 9)),
             turn=random.gauss(0, 10))


def screen(width, at, shows, name, case=HAMMERED, **how):
    made = monitor(width, [shows], case, name, gutted=shows is None).put(at, **how)
    if shows is not None:
        made.pictures[0].hidden = False
    return made


card(4, 3, PLASTER.but("#788c78"), (0, 0, 1.5))
box((3.2, 1.3, 0.04), OAK.but("#8c6844"), (0, -0.65, DESK - 0.02), edge=0.008)
box((1.2, 0.34, 0.004), LEATHER.but("#3c6450", relief=0.1), (0.3, -0.76, DESK), turn=-3)
box((2.06, 0.42, 0.022), RACK, (0, -0.21, MIDDLE - 0.011))
box((1.2, 0.42, 0.022), RACK, (0.43, -0.21, TOP - 0.011))
for x in (-1.02, -0.17, 1.02):
    box((0.035, 0.035, 0.9), RACK, (x, -0.41, DESK + 0.45 + 0.35 * (abs(x) < 1)))

camera = Camera((-0.42, -2.2, 1.6), aim=(-0.06, -0.45, 1.05), lens=29.5)
search = Search("Admissions_Monitors_HO", camera, look(0.11, vignette=0.5), goto="Surveillance",
                items="Admissions_MasterKey;Admissions_BilliardBall")

screen(0.35, (-0.76, FRONT, DESK), camera_picture(3), "ENTRANCE", turn=12)
screen(0.34, (0.02, FRONT, DESK), None, "LAUNDRY", turn=-5)
screen(0.27, (0.7, FRONT - 0.04, DESK + 0.06), snow(), "BASEMENT", BEIGE, turn=-18)
screen(0.27, (-0.47, -0.33, MIDDLE), snow(), "OFFICE", BEIGE, turn=8)
screen(0.33, (0.22, FRONT, MIDDLE), camera_picture(1), "WARD", turn=-8)
screen(0.31, (0.8, FRONT, MIDDLE), None, "CHAPEL", turn=-16)

# Decoys, which the player never has to find: tapes, papers, cables and toys.
video = recorder().put((0.7, FRONT - 0.055, DESK), turn=-18)
tapes(0.3).put((-0.84, -0.1, MIDDLE))
tapes(0.2).put((-0.1, -0.14, MIDDLE))
for x in (0.307, 0.528):  # two rows of tapes; the penguin between them looks like another tape
    tapes(0.15).put((x, -0.12, TOP))
files(0.14, 0.24).put((0.52, -0.14, MIDDLE))
files(0.2, 0.26).put((0.36, -0.14, DESK))
books(0.26, 0.2).put((-0.0, -0.04, TOP))
books(0.3, 0.26).put((-0.37, -0.04, DESK))
for number in range(4):
    video_tape().lay((-0.36, -0.27, DESK + number * 0.026), turn=random.gauss(0, 12))
for number in range(3):
    video_tape().lay((-0.75, -0.28, MIDDLE + number * 0.026), turn=random.gauss(0, 14))
for x, text, colour, size in ((0.7, "Tea", "#48704c", 0.13), (0.85, "Buttons", "#a07830", 0.15)):
    small.tin(text, colour).stand((x, -0.17, TOP), size=size, turn=random.gauss(-10, 12))
small.film_reel().stand((-0.6, -0.06, MIDDLE + 0.26), size=0.17)
for at, radius, colour in (((-0.17, -0.435, 1.66), 0.085, "#7c3428"), ((1.02, -0.435, 1.43), 0.07, "#a09060"),
                           ((-0.86, -0.02, 1.66), 0.11, "#26262a"), ((0.45, -0.425, MIDDLE), 0.06, "#385868")):
    flex(at, radius, colour)
for x, colour in ((-0.98, "#26262a"), (-0.3, "#7c3428")):
    cable((x, -0.3, 1.9), (x + 0.02, -0.42, 1.5), (x - 0.04, -0.3, 1.3), (x, -0.1, 1.15), colour=colour, radius=0.005)
cable((0.7, -0.2, 1.9), (0.72, -0.08, 1.7), (0.74, -0.06, TOP), colour="#26262a", radius=0.006)  # behind the tins
for colour, y in (("#7c3428", -0.6), ("#26262a", -0.7)):
    cable(*((x, y + random.uniform(-0.1, 0.1), DESK + 0.009) for x in (-1.2, -0.9, -0.6, -0.3, 0, 0.3, 0.6, 1.1)),
          colour=colour, radius=0.004)
for x, text in ((0.1, "LOST PROPERTY"), (0.76, "DO NOT RETURN")):
    legend(text, 0.24, (x, -0.423, TOP - 0.011), "#8c2820", height=0.024)
for picture, x, z in (
        (prints.photograph("ward"), -0.7, 1.55), (prints.photograph("staff"), -0.5, 1.66),
        (prints.photograph("alone"), -0.34, 1.52), (prints.chart(), -1.2, 1.3), (prints.chart(), 1.36, 1.25),
        *((prints.handwriting(), *at) for at in ((-1.02, 1.5), (0.2, 1.72), (0.62, 1.7), (0.95, 1.66), (-1.22, 1.02),
                                                 (1.18, 1.4), (1.2, 1.05)))):
    paper(picture, random.uniform(0.13, 0.2)).hang((x, -0.002 - random.random() / 200, z),
                                                   tilt=(0, random.gauss(0, 7)))
for x, z in ((-0.9, MIDDLE), (-0.55, MIDDLE), (-0.25, MIDDLE), (0.7, MIDDLE), (0.93, MIDDLE), (0.45, TOP)):
    bed_tag().hang((x, -0.425, z - 0.02), tilt=(0, random.gauss(0, 14)))
for at, turn in (((330, 590), -14), ((620, 570), 9), ((900, 575), 24), ((1090, 600), -30), ((720, 640), -8),
                 ((200, 650), 20)):
    paper(width=0.17, curl=0.03).lay(at, turn=turn)
toys = carton(0.36, 0.22, 0.1, "Ward II").put((-0.42, -0.64, DESK), turn=-14)
for kind, x, y, size in ((small.toy_boat, -0.12, 0.06, 0.13), (small.drum, 0, 0.06, 0.085),
                         (small.wool, 0.14, -0.06, 0.08), (small.yo_yo, -0.155, -0.04, 0.055)):
    kind().put(toys.point(x, y, 0.085), size=size, turn=random.gauss(0, 25), tilt=(0, random.gauss(0, 12)))
for kind, at, size in (
        (small.casket, (0.86, -0.32, MIDDLE + 0.065), 0.09), (small.apple, (0.815, -0.37, MIDDLE + 0.065), 0.045),
        (small.bird, (-0.07, -0.29, DESK + 0.07), 0.09)):
    kind().put(at, size=size)
for kind, at, size in ((small.kite, (-0.36, -0.03, 1.5), 0.2), (small.violin, (-1.0, -0.05, 1.36), 0.26),
                       (small.lifebuoy, (-0.24, -0.03, 1.36), 0.13)):
    nail(kind().put(at, size=size))
quilt = patchwork("#a85048", "#c8b890", "#486878", patch=0.045)
rag(0.42, 0.24, quilt, 0.035).put((0.5, -0.66, DESK + 0.004), turn=-12)
prop("chessboard").stand((0.02, -0.72, DESK), turn=24, size=0.2)
pile_of_books(3, 0.2).stand((0.92, -0.68, DESK), turn=-24)
pile_of_books(2, 0.22).stand((-0.88, -0.66, DESK), turn=18)
fallen_leaves((0, -0.72, DESK + 0.006), 1.6, 0.2, 60, 0.018, GOLD.but("#c89848"))
cobweb((1.0, -0.42, 1.44), (0.88, -0.42, 1.44), (1.0, -0.42, 1.3))
cobweb((-1.0, -0.42, 1.11), (-0.84, -0.42, 1.11), (-1.0, -0.42, 0.98))
# Braces in some corners of the rack. The boomerang hangs in a corner without a brace, and looks like a brace itself.
for x, z, inward in ((1.02, TOP, -1), (-1.02, MIDDLE, 1), (-0.17, MIDDLE, -1)):
    beam((x, -0.432, z - 0.13), (x + inward * 0.11, -0.432, z - 0.014), 0.018, 0.009, PINE)
# An aerial with two rods. The lollipop looks like the tip of the shorter rod.
for x, z in ((-0.43, 1.57), (-0.53, 1.46)):
    tube([(-0.46, -0.2, MIDDLE + 0.24), (x, -0.2, z)], 0.003, STEEL)
ball(0.011, BLACK, (-0.43, -0.2, 1.57))
lamp = night_light(9, 0.3, halo=0.16).put((-0.5, -0.62, 1.88), scale=0.6)

clutter = Clutter(search, headroom=True)
globe = small.globe().put((0.07, -0.29, DESK + 0.07), size=0.13)
stand, lay, hang, _ = hiding(search)


# Finds on and beside the upper shelf.
stand("ambulance", lost.ambulance(), (0, -0.3, TOP), 0.12, turn=-12)
stand("lighthouse", small.lighthouse(), (0.2, -0.3, TOP), 0.135)
stand("penguin", small.penguin(), (0.41, -0.13, TOP), 0.13, turn=50)
stand("submarine", small.submarine(), (0.55, -0.37, TOP), 0.135, turn=-20)
stand("cactus", lost.cactus(), (0.7, -0.28, TOP), 0.125)
stand("trophy", lost.trophy(), (0.88, -0.3, TOP), 0.125)
hang("dart", lost.dart(), (-0.17, -0.45, 1.55), 0.12, tilt=(0, 30))

# Finds on and around the lower shelf.
stand("teddy", lost.teddy(), (-0.94, -0.3, MIDDLE), 0.14, turn=15)
stand("skate", lost.ice_skate(), (-0.75, -0.3, MIDDLE + 0.09), 0.125, turn=-8)
stand("cap", lost.porters_cap(), (-0.43, -0.27, MIDDLE + 0.25), 0.16, turn=-25, tilt=(8, 0))
hang("headphones", headphones := lost.headphones(), (-0.86, -0.04, 1.5), 0.135)
hang("boomerang", lost.boomerang(), (-0.17 + 0.055, -0.42, TOP - 0.08), 0.16, tilt=(0, -45))
# The banana looks like one of the labels on the tapes, and the shuttlecock like a lampshade.
search.find("banana", lost.banana().put((-0.06, -0.215, MIDDLE + 0.062), size=0.12, tilt=(0, 80)))
tube([(0.035, -0.36, TOP - drop) for drop in (0.02, 0.11, 0.114, 0.137)], (0.003, 0.003, 0.009, 0.009), BRASS,
     bent=False)
ball((0.01, 0.01, 0.012), glowing("#ffd890", 3), (0.035, -0.36, TOP - 0.146))
search.find("shuttlecock", small.shuttlecock().put((0.035, -0.36, TOP - 0.1), size=0.075, tilt=(180, 0)))
stand("egg", lost.egg(), (-0.65, -0.39, MIDDLE), 0.075)
stand("robot", lost.robot(), (-0.12, -0.25, MIDDLE), 0.135, turn=-12)
stand("skittle", small.skittle(), (0.5, -0.27, MIDDLE), 0.135, tilt=(0, 9))
stand("rabbit", lost.rabbit(), (0.74, -0.35, MIDDLE + 0.07), 0.115)
stand("billiard ball", lost.billiard_ball(), (0.865, -0.395, MIDDLE + 0.07), 0.055, tilt=(-12, 0), turn=-30)
hang("snowflake", small.snowflake(STATIC), (-0.42, -0.345, 1.29), 0.075)
hang("aeroplane", aeroplane := lost.aeroplane(), (0.5, -0.425, 1.37), 0.115, tilt=(0, 50))
hang("master key", key := lost.master_key(), (1.02, -0.45, 1.3), 0.13)
hang("spider", spider := small.spider(BRASS), (-0.93, -0.47, 1.05), 0.065)
hang("sock", sock := lost.sock(), (0.33, -0.43, 1.05), 0.12)
others = [small.key(metal).put((1.02 + x, -0.44, z), size=0.1, tilt=(0, lean))
          for metal, x, z, lean in ((SILVER, 0.008, 1.13, 4), (STEEL, -0.006, 1.01, -5))]
for hung in (headphones, key, *others):
    nail(hung)
for hung, shelf in ((aeroplane, TOP), (spider, MIDDLE), (sock, MIDDLE)):
    thread(hung, shelf)

# Finds under the lower shelf, and a telephone on a pile of books.
stand("nest", small.nest(), (-0.04, -0.36, DESK + 0.07), 0.105, tilt=(20, 0))
stand("whale", small.whale(), (0.08, -0.375, DESK + 0.07), 0.1, turn=-20)
stand("thermos", lost.thermos(), (-0.5, -0.2, DESK), 0.2)
stand("binoculars", small.binoculars(), (-0.34, -0.28, DESK + 0.11), 0.095)
stand("microphone", lost.microphone(), (-0.2, -0.42, DESK), 0.155, tilt=(0, -14))
stand("rocket", lost.rocket(), (0.47, -0.36, DESK), 0.13)
stand("telephone", small.telephone(ENAMEL.but("#70342c")), (0.93, -0.66, DESK + 0.13), 0.15, turn=-30)

# Finds in the carton, on the quilt and on the desk, and a few on the rack.
stand("duck", small.duck(), toys.point(-0.11, -0.03, 0.095), 0.07)
stand("piggy", lost.piggy_bank(), toys.point(0.1, 0.03, 0.11), 0.1, turn=20)
lay("slingshot", small.slingshot(), toys.point(-0.01, -0.05, 0.11), 0.11, lean=35, turn=-40)
lay("paddle", lost.table_tennis_bat(), (0.52, -0.65, DESK + 0.05), 0.15, lean=8, turn=-60)
stand("torch", lost.torch(), (0.64, -0.75, DESK + 0.05), 0.13, turn=-30)
search.find("lollipop", small.lollipop().put((-0.545, -0.2, 1.478), size=0.085, tilt=(0, -40)))
lay("calculator", lost.calculator(), (-0.74, -0.53, DESK), 0.11, lean=35, turn=14)
search.find("harmonica", small.harmonica().put(video.point(-0.06, -0.002, 0.016), size=0.125, turn=-18))
stand("mousetrap", small.mousetrap(), (0.52, -0.825, DESK), 0.11, turn=10, tilt=(14, 0))
lay("whistle", whistle(), (-0.12, -0.665, DESK), 0.1, lean=35, turn=5)
stand("stapler", prop("stapler", made_of=lost.GREEN), (0.21, -0.67, DESK), 0.11, turn=60)
lay("pliers", small.pliers(), (0.24, -0.79, DESK), 0.12, lean=10, turn=70)
hang("magnet", small.magnet(), (0.865, -0.43, TOP - 0.012), 0.065, tilt=(0, 180))
for number, at in enumerate(((-0.28, -0.38, MIDDLE), (0.13, -0.5, DESK), (0.44, -0.38, TOP)), 1):
    stand(f"battery_{number}", small.battery(), at, 0.06)

clutter.keep_clear(globe, *(layer.things[0] for layer in search.layers))
half_behind(clutter, [
    ("ambulance", toffee := small.tin("Toffee"), 0.1, 1), ("teddy", small.box_camera(), 0.09, 1),
    ("skittle", small.bottle("Milk", "#c8c8b8", 16), 0.11, 1),
    ("trophy", crown := small.crown(), 0.075, -1), ("cactus", small.bottle("Lime", "#3c7040", 14), 0.11, 1),
    ("thermos", small.tin("Pins", "#a03428"), 0.12, -1), ("rocket", small.swan(), 0.09, -1)])
add_lookalikes(
    clutter, trophy=([small.bell()], []), cactus=([small.pear()], []), cap=([small.top_hat()], []),
    teddy=([small.hedgehog()], []), skate=([small.wellington(CHINA)], []),
    egg=([small.speckled_egg(), small.speckled_egg()], []),
    rabbit=([small.mouse()], []), whale=([small.speckled_egg()], []), duck=([small.pear(), small.lemon()], []),
    piggy=([small.wool("#d89890")], []), rocket=([small.chess_rook()], []), microphone=([small.perfume()], []),
    paddle=([], [small.hand_mirror(), small.magnifier()]), torch=([], [small.spyglass()]),
    pliers=([], [small.scissors(), small.dividers()]),
    harmonica=([], [small.comb()]),
    whistle=([small.snail()], []), shuttlecock=([small.seashell()], []),
    calculator=([], [small.cassette()]), mousetrap=([], [small.matchbox()]))
clutter.strew((20, 20, 1260, 500), standing=[
    small.toy_boat(), drum := small.drum(), small.elephant(), small.owl(), small.alarm_clock(), small.tin_soldier(),
    small.tin_soldier(), small.spinning_top(), small.frog(), small.oil_can(), small.jam_jar(),
    small.hedgehog(), small.cannon(), small.squirrel(), small.teacup(), boat := small.paper_boat(), small.tortoise()],
              sizes=(0.08, 0.11))
clutter.strew((20, 20, 1260, 500), standing=[
    small.thimble(), small.acorn(), small.chess_knight(), small.chess_rook(WALNUT), small.spool("#a03428"),
    small.spool("#486890"), small.bell(), small.inkwell(), *map(small.toy_block, "HMAD")],
              sizes=(0.04, 0.08))
clutter.strew((20, 440, 1260, 640), lying=[
    small.tambourine(), small.flute(), small.pinwheel(), small.fan(), small.screwdriver(), small.spanner(),
    small.film_reel(), small.pocket_watch(), small.pipe(), small.spectacles(), tape := video_tape(), video_tape()],
              sizes=(0.1, 0.17))
clutter.strew((20, 440, 1260, 640), standing=[
    small.wool(), small.apple(), small.pine_cone(), small.mouse(), small.teacup(), *map(small.toy_block, "EYTL")],
              sizes=(0.045, 0.08))
clutter.strew((20, 440, 1260, 640), lying=[
    small.yo_yo(), small.plug(), *(kind() for kind, count in (
        (small.cassette, 3), (small.playing_card, 6), (small.pencil, 3), (small.domino, 8), (small.cog, 4),
        (small.sweet, 6), (small.button, 8)) for _ in range(count))], sizes=(0.024, 0.07))
# Hide or move things that cover others or stand badly. Do this after everything has been placed, so that all other
# things stay where they are.
for misfit in (boat, tape, drum):
    misfit.hide()
crown.node.location += Vector((-0.054, -0.004, 0))
toffee.node.location.x += 0.028

fill((-0.6, -1.3, 1.75), (-0.1, -0.4, 1.0), 10, BULB, size=0.3, spread=140)
fill((1.4, -1.3, 1.5), (0, -0.3, 1.1), 9, size=0.6)
fill((0.3, -1.6, 1.25), (0.5, -0.3, 1.15), 3, (1, 0.9, 0.7), size=0.8)
fill((0.3, -0.48, 1.25), (0.2, -0.9, 0.75), 1.0, WARD, size=0.3)

search.zone("zone_goto_Surveillance", LEFT)
search.always(flicker(lamp.light, 1.0, 0.1), dust(colour="B0F0D0"))
icon("Admissions_MasterKey", lost.master_key(), turn=0, tilt=(0, 40))
icon("Admissions_BilliardBall", lost.billiard_ball(), turn=-10, tilt=(-8, 0))
shoot()
