"""The search in the secretaire of the twins' father. For the whole study, see workroom.py."""
from kit import *
from kit.clutter import Clutter
from kit.finds import hiding
from sisters._secretaire import CURTAIN, DESK, HOLES, SHELF, SPLIT, TOP, secretaire, study_paper

FRONT = -0.255  # y of things in the pigeonholes: near enough to the front to be seen

with Room(4.4, 4.2, 2.9, study_paper(), panelling=0.95) as room:
    window = room.back.window(1.5, sill=0.95, width=0.9, height=1.4)
room.back.put(curtains(1.4, 2.45, CURTAIN), 1.5, 2.55)
desk = room.back.put(secretaire(), 0)
for number, pulled in ((0, 0.11), (3, 0.13)):
    desk.drawers[number].put(desk.drawers[number].point(y=-pulled))

camera = Camera((0.03, -1.66, 1.47), aim=(0, -0.3, 0.885), lens=32.5)
search = Search("Sisters_secretaire_HO", camera, Look(corners=0.14, vignette=0.5), goto="study", items="sisters_pencil")

# Decoys, which the player never has to find, such as books, papers and bottles. Small decoys are strewn at the end of
# this file.
books(0.3, 0.17).put((-0.6, -0.1, TOP))
pile_of_books(2, 0.19).stand((0.42, -0.19, TOP), turn=8)
doily(0.34).stand((0, -0.17, TOP))
twins = [framed(prints.silhouette("twins", facing), 0.085, oval=True).stand((x, -0.1, TOP), tilt=(-10, 0),
                                                                           turn=-x * 100)
         for x, facing in ((-0.12, -1), (0.12, 1))]
small.bottle("Drops", "#6c4020").stand((0.36, -0.05, TOP), size=0.16)
small.bottle("Tonic").stand((0.22, -0.06, TOP), size=0.14)
small.tin("Nibs", "#384c60").stand((-0.34, -0.15, TOP), turn=14, size=0.085)
vase = small.vase().stand((0.005, -0.12, TOP), size=0.13)
books(0.15, 0.2).put((HOLES[0], -0.2, SHELF))
books(0.16, 0.19).put((HOLES[3], -0.16, SHELF))
for number in range(7):
    small.envelope(sealed=False).put((HOLES[2] - 0.062 + number * 0.007, -0.22, SHELF + 0.085), turn=84,
                                     tilt=(random.gauss(4, 3), 90), size=0.17)
for x, z in ((0, 0), (0.036, 0), (0.018, 0.03)):
    small.scroll(18).put((HOLES[5] + 0.025 + x, -0.225, SHELF + z), turn=90 + random.gauss(0, 4))
framed(prints.photograph("three"), 0.115, frame=SILVER).stand((-0.045, -0.18, SHELF), tilt=(-10, 0), turn=6)
paper(prints.chart(), 0.34, curl=0.02).lay((330, 560), turn=14)
paper(prints.music(), 0.19).lay((935, 545), turn=-24)
for at, turn in (((560, 545), -12), ((700, 590), 20), ((1050, 630), 40), ((450, 680), -30), ((820, 690), 8)):
    paper(width=0.17, curl=0.03).lay(at, turn=turn)
small.letters().stand((0.2, -0.43, DESK), turn=-14, size=0.16)
pile_of_books(2, 0.22).stand((1085, 520), turn=-18)
pile_of_books(2, 0.24).stand((150, 690), turn=24)
paper(prints.photograph("cake"), 0.09).lay((620, 670), turn=-25)
fallen_leaves((-0.05, -0.72, DESK + 0.004), 0.5, 0.12, 14, 0.022, VELVET.but("#8c3c44"))
for at, picture, tilt in (((372, 200), prints.address(), 8), ((872, 196), prints.label("Paid"), -6)):
    paper(picture, 0.06, curl=0.15).hang(at, tilt=(0, tilt))
for at, turn in (((-0.45, -0.2, SPLIT + 0.06), 4), ((0.46, -0.17, SHELF + 0.06), -5)):
    paper(width=0.1, curl=0.2).put(at, turn=turn, tilt=(-12, 80))
lamp = oil_lamp(watts=9).stand((190, 530), scale=1.05)
cobweb((0.765, -0.3, TOP - 0.03), (0.6, -0.32, TOP - 0.03), (0.75, -0.36, 0.95))
cobweb((-0.79, -0.02, 1.36), (-0.74, -0.1, 1.17), (-1.0, -0.02, 1.15))

clutter = Clutter(search)
stand, lay, hang, _ = hiding(search)

# Some finds are hard to see on purpose. They stand half behind something, lie on something of the same colour, or look
# like a part of the desk, such as the handle of a drawer.

# Finds on the top of the desk.
stand("owl", small.owl(), (-0.395, -0.07, TOP), 0.125, turn=12)
hang("snail", small.snail(), (150, 90), 0.07, tilt=(0, 70))
stand("boat", small.toy_boat(), (-0.25, -0.21, TOP), 0.14, turn=-12)
stand("swan", small.swan(), (0, -0.2, TOP), 0.095)
stand("bell", small.bell(), (0.27, -0.24, TOP), 0.115)
stand("globe", small.globe(), (0.69, -0.2, TOP), 0.165)
lay("pipe", small.pipe(), (0.1, -0.285, TOP), 0.11, lean=75, turn=8)
search.find("violin", small.violin().put((0.475, -0.06, TOP + 0.058), size=0.145, tilt=(-6, 14)))  # behind the books
stand("frog", small.frog(CHINA.but("#44704c")), (0.225, -0.12, TOP), 0.065, turn=160)
hang("butterfly", orange := small.butterfly("#c88c58"), (-0.555, -0.185, TOP + 0.108), 0.085, tilt=(0, 20))

# Finds in the pigeonholes, and on the wood around them. Only the key hangs on the wall.
stand("mouse", small.mouse(), (HOLES[1], FRONT - 0.015, SHELF), 0.115, turn=190)
stand("teacup", small.teacup(), (HOLES[1], FRONT, SPLIT), 0.115)
stand("soldier", small.tin_soldier(), (HOLES[2] + 0.058, -0.19, SHELF), 0.15)
stand("hourglass", small.hourglass(), (0.095, FRONT, SHELF), 0.14)
stand("knight", small.chess_knight(MAHOGANY), (HOLES[3] - 0.02, FRONT - 0.02, SHELF), 0.095)
stand("elephant", small.elephant(BRASS), (HOLES[4], FRONT - 0.01, SHELF), 0.125)
stand("crown", small.crown(), (HOLES[4], FRONT, SPLIT), 0.095)
stand("perfume", small.perfume("#b06878"), (HOLES[5] - 0.04, FRONT - 0.015, SHELF), 0.1, turn=140)
hang("key", small.key(), (1082, 36), 0.08)
hang("medal", small.medal(), (0.178, -0.34, 1.04), 0.11)
hang("anchor", small.anchor(), (-0.335, -0.325, DESK + 0.038), 0.062)
hang("moon", small.crescent(BURL.but("#cc9c5c")), (0.085, -0.309, DESK + 0.039), 0.052, tilt=(0, -20))
hang("tortoise", small.tortoise(BURL.but("#a87c4c")), (-0.178, -0.338, DESK + 0.045), 0.075, tilt=(90, 90))
search.find("rose", small.rose("#ff9ca0").put((0.03, -0.162, SHELF + 0.115), 0, (0, 30), 0.16))  # behind the frame
search.find("ring", small.finger_ring().put((HOLES[5] + 0.043, -0.295, SHELF + 0.047), size=0.068))  # round a scroll
hang("padlock", small.padlock(), (-0.07, -0.315, DESK + 0.038), 0.066)

# Finds in an open drawer.
stand("spool", small.spool("#486890"), desk.drawers[3].point(-0.06, 0.06, -0.02), 0.1)
lay("fan", fan := small.fan(), desk.drawers[3].point(0.04, 0.02, 0.03), 0.135, lean=38, turn=-10)

# Finds on the flap. Only the shell lies on the top of the desk.
stand("inkwell", small.inkwell(), (635, 480), 0.095)
lay("feather", small.feather(), (545, 510), 0.18, turn=78)
lay("spectacles", small.spectacles(), (560, 575), 0.115, turn=-8, lean=12)
lay("compass", small.compass(), (325, 570), 0.085, turn=20)
lay("magnifier", small.magnifier(), (425, 582), 0.16, turn=-62)
search.find("scissors", small.scissors().put((0.108, -0.468, DESK + 0.004), -70, (-90, 0), 0.13))  # under the letters
lay("glove", small.glove("#c8b48c"), (1020, 580), 0.15, turn=75)
lay("watch", small.pocket_watch(), (1090, 462), 0.095, turn=15, lean=10)
stand("dice", small.die(), (705, 490), 0.036, turn=30)
stand("thimble", small.thimble(), (450, 475), 0.048)
stand("seal", small.seal(), (0.178, -0.376, DESK + 0.03), 0.075)
hang("beetle", small.beetle(GOLD), (1066, 513), 0.046, turn=-22, tilt=(0, 90))
lay("domino", small.domino(), (925, 520), 0.07, turn=55)
stand("wool", small.wool(), (1228, 520), 0.13, turn=-110)
stand("apple", small.apple(), (100, 548), 0.085)
lay("comb", small.comb(), (395, 500), 0.085, turn=-15)
lay("shell", small.seashell(), (-0.09, -0.25, TOP), 0.065, lean=40)
for number, at in enumerate(((262, 545), (1140, 468), (478, 532)), 1):
    lay(f"coin_{number}", small.coin(), at, 0.046, turn=number * 50, lean=6)

# Strew the small decoys. Six of them look like a find in another colour, so the list of words names the colour of the
# find.
clutter.keep_clear(lamp, vase, *twins, *(find.things[0] for find in search.layers))
clutter.strew((60, 450, 1240, 600), lying=[
    small.key(IRON), small.feather("#3c4c68"), small.fountain_pen(), small.folding_rule(), small.set_square(),
    small.penknife(), small.playing_card(), small.luggage_tag(), small.whistle(), small.bracelet(), small.cameo(),
    small.safety_pin(), driver := small.screwdriver(), spring := small.spring(), tie := small.necktie(),
    small.daisy()], standing=[
    small.apple("#7c983c"), small.matchbox(), small.toy_block("M"), small.button("#8c3c44"), cog := small.cog(),
    small.chess_rook(), small.acorn(), small.top_hat()], sizes=(0.045, 0.1))
clutter.strew((60, 200, 1250, 390), standing=[
    elephant := small.elephant(CHINA.but("#5078a0")), reel := small.spool(), hedgehog := small.hedgehog(),
    small.duck(), small.skittle(), small.pear(), small.mortar(), small.flask(), small.magnet()], sizes=(0.05, 0.095))
clutter.strew((75, 50, 105, 100), hanging=[blue := small.butterfly()], sizes=(0.08, 0.08))
clutter.strew((60, 85, 1140, 145), standing=[
    small.lighthouse(), small.bird(), small.squirrel(), small.toy_block(), lemon := small.lemon(),
    small.box_camera()], sizes=(0.06, 0.115))
# Correct some things that overlap others or stand badly. Do this after everything has been strewn, so that all other
# things stay where they are.
for misfit in (driver, tie, cog):
    misfit.hide()
hedgehog.stand((-0.05, FRONT, SHELF), turn=25)
reel.stand((1045, 97))
elephant.node.location.x -= 0.035
lemon.node.location.x += 0.02
spring.node.location.x += 0.012
fan.node.location.z -= 0.012
for butterfly in (orange, blue):  # a black body would be invisible in front of the books
    with butterfly:
        ball((0.0045, 0.004, 0.02), GOLD, (0, -0.003, -0.002))

night_sky()
fill((1.3, -0.9, 1.5), (0, -0.3, 0.95), 9, size=0.5)
fill((-0.3, -1.3, 1.2), (0.1, -0.2, 0.98), 1.8, BULB, size=0.6)
fill((0.1, -0.9, 1.6), (0.25, -0.1, 1.2), 2.6, BULB, size=0.4, spread=130)
fill((-0.15, -0.9, 1.08), (0.12, -0.2, 0.97), 0.45, BULB, size=0.25, spread=70)  # light for the pigeonholes

search.zone("zone_goto_study", LEFT)
search.always(flicker(lamp.light), dust(lamp))
shoot()
