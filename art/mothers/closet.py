"""The closet under the stairs: two of every frock, and all that was hidden behind them."""
import functools

from kit import *
from kit.finds import hiding
from mothers import _wardrobe as own
from mothers._look import BLACK_OAK, CRIMSON, look

BENCH, SHELVES, RAIL = 0.48, (0.76, 0.98, 1.2), 1.33
BOARDS = PINE.but("#8c6440", dark="#3c2616")

camera = Camera((0.06, -2.3, 1.15), aim=(0, -0.2, 0.8), lens=35)
search = Search("Mothers_Girls_Closet_HO", camera, look(0.12, vignette=0.45), goto="Hall",
                items="Mothers_RopeLadder;Mothers_Faucet")

for number in range(-9, 10):
    box((0.146, 0.02, 2), BOARDS, (number * 0.15, 0.02, 1), edge=0.004)
for step in range(4):  # the stairs, from beneath
    box((0.3, 0.6, 0.3), BLACK_OAK, (-1.2 + step * 0.17, -0.3, 1.33 + step * 0.075), edge=0.008)
for number in range(4):
    box((2.6, 0.136, 0.03), OAK, (0, -0.07 - number * 0.14, BENCH - 0.015), edge=0.004)
box((2.6, 0.02, 0.5), BLACK_OAK, (0, -0.53, 0.2))
for x in range(-2, 3):
    panel(0.42, 0.26, BLACK_OAK).put((x * 0.48, -0.54, 0.29))
tube([(-1.1, -0.14, RAIL), (0.33, -0.14, RAIL)], 0.01, BRASS)
for x, y, design, colours, sash in ((-0.78, -0.12, "sprigs", ("#3c5884", "#8ca0c0"), "#d8ccb0"),
                                    (-0.5, -0.17, "damask", ("#8c2428", "#641820"), "#282020"),
                                    (-0.2, -0.12, "trellis", ("#b06c28", "#d8b070"), "#682018"),
                                    (0.1, -0.17, "sprigs", ("#406844", "#90a870"), "#8c6498")):
    for behind in (0, 1):
        own.frock(pattern(design, *colours, width=0.11), VELVET.but(sash)).put(
            (x - 0.05 * behind, y + 0.07 * behind, RAIL), turn=random.gauss(-8, 4))
box((0.03, 0.28, 1.1), OAK, (0.35, -0.14, BENCH + 0.55))
for z in SHELVES:
    box((0.9, 0.27, 0.02), OAK, (0.8, -0.135, z - 0.01), edge=0.004)
    box((0.9, 0.003, 0.022), pattern("trellis", "#c8b894", "#8c2428", width=0.04), (0.8, -0.272, z - 0.026))
for x, z, colours in ((0.5, 0, ("#d0c0a0", "#8c6498")), (0.95, 1, ("#a83030", "#d0c0a0")),
                      (0.72, 2, ("#406844", "#c8b070"))):
    for layer, colour in enumerate(colours * 2):
        cushion(0.24, 0.13, 0.035, CLOTH.but(colour)).put((x, -0.07, SHELVES[z] + layer * 0.028),
                                                          turn=random.gauss(0, 5))
books(0.26, 0.15).put((0.55, -0.05, SHELVES[1]))
books(0.2, 0.15).put((0.98, -0.05, SHELVES[0]))
for x, y, radius, height, colour in ((-0.88, -0.3, 0.14, 0.13, "#b89870"), (-0.26, -0.27, 0.12, 0.09, "#7c2830"),
                                     (0.62, -0.14, 0.13, 0.13, "#586c80")):
    lathe([(radius, 0), (radius, height * 0.7)], pattern("stripes", colour, "#d0c0a0", width=0.08), (x, y, BENCH))
    lathe([(radius + 0.005, height * 0.7), (radius + 0.005, height), (0, height)], PAPER.but(colour), (x, y, BENCH))
spread(0.5, 0.4, 0.12, pattern("damask", "#7c2028", "#b08848", width=0.14), 0.004).put((0.2, -0.37, BENCH + 0.004))
paper(prints.photograph(2), 0.08).hang((0.44, -0.01, 1.3), tilt=(0, 8))
paper(prints.music(), 0.15).lay((-0.55, -0.45, BENCH), turn=20)
cobweb((1.1, -0.27, 1.18), (0.95, -0.27, 1.18), (1.1, -0.27, 1.04))
for x, y in ((-0.8, -0.5), (-0.72, -0.52), (0.05, -0.5), (0.36, -0.5), (0.8, -0.52), (-0.1, -0.2)):
    small.button(random.choice(("#4c8088", "#c8b890", "#8c3030"))).lay((x, y, BENCH + 0.008), size=0.028)
for x, z, picture in ((-0.5, 0.57, prints.photograph(1)), (0.0, 0.58, prints.label("Mine")),
                      (0.46, 0.64, prints.address())):
    paper(picture, 0.075).hang((x, 0.008, z), tilt=(0, random.gauss(0, 9)))
fill((-0.4, -0.9, 0.8), (-0.5, -0.3, 0.5), 0.6, BULB, size=0.3, spread=70)
lamp = candlestick(5, 0.1, 0.07).stand((0.33, -0.33, BENCH))
vase = small.vase().stand((-0.02, -0.4, BENCH + 0.006), size=0.12)
stand, lay, _, pin = hiding(search)
pin = functools.partial(pin, y=-0.26)

# Among the frocks. The red one has a pocket.
POCKET = (-0.5, -0.25, 0.86)
box((0.125, 0.006, 0.125), CLOTH.but("#401014"), POCKET)
pin("silver beetle", small.beetle(SILVER), POCKET[0], POCKET[2] - 0.005, 0.085, y=-0.256)
with Thing() as flap:
    slab(curves.smooth([(-0.068, 0.066), (-0.068, 0.066), (0.068, 0.066), (0.068, 0.066), (0.066, -0.05), (0, -0.072),
                        (-0.066, -0.05)], True), 0.004, CLOTH.but("#c8a878"))
    tube([(-0.066, -0.003, 0.04), (0, -0.003, 0.005), (0.066, -0.003, 0.04)], 0.003, CRIMSON, bent=False)
    ball(0.011, GOLD, (0, -0.005, 0.016))
flap.put((POCKET[0], -0.28, POCKET[2]))
pin("rope ladder", own.rope_ladder(), -0.945, 0.93, 0.4, y=-0.2, lean=3)
pin("bonnet", own.bonnet(), -0.36, 1.25, 0.18, y=-0.22, lean=10)
pin("skipping rope", own.skipping_rope(), -0.645, 1.08, 0.22)
pin("parasol", own.parasol(), 0.275, 0.98, 0.32, lean=-4)
pin("sock", own.sock(), -0.045, 1.2, 0.13, y=-0.22, lean=-8)
pin("racket", own.racket(), -0.3, 0.83, 0.23, y=-0.23, lean=14)
pin("pinwheel", own.pinwheel(), -0.82, 0.9, 0.17, y=-0.2, lean=30)
pin("rosette", own.rosette("#4870b0"), -0.79, 1.15, 0.11, y=-0.18)
pin("jigsaw piece", own.jigsaw_piece(), -0.5, 1.15, 0.07, y=-0.225)
pin("strawberry", own.strawberry(), -0.42, 0.99, 0.06, y=-0.235)
pin("tiara", own.tiara(), -0.2, 1.13, 0.12, y=-0.175)
pin("plait", own.plait(), -0.15, 0.93, 0.22, y=-0.225, lean=-8)
pin("embroidery hoop", own.embroidery_hoop(), 0.15, 0.92, 0.11, y=-0.245, lean=20)
pin("yo-yo", own.yo_yo(), 0.1, 1.12, 0.13, y=-0.225)
pin("mitten", small.mitten("#d0a040"), -0.7, 0.75, 0.11, y=-0.22, lean=160)
pin("paper dolls", own.paper_dolls(), 0.12, 0.76, 0.17, y=-0.26)
pin("safety pin", small.safety_pin(), 0.04, 0.98, 0.105, y=-0.235, lean=60)
pin("mask", small.mask(), -0.65, 1.3, 0.12, y=-0.17, lean=-12)

# On the shelves.
FRONT = -0.21
stand("teddy bear", prop("teddyBear"), (0.47, FRONT, SHELVES[2]), 0.15, turn=-10)
stand("jack-in-the-box", own.jack_in_the_box(), (0.64, FRONT, SHELVES[2]), 0.15)
stand("pram", own.pram(), (0.79, FRONT, SHELVES[2]), 0.125)
lay("abacus", own.abacus(), (0.94, FRONT, SHELVES[2]), 0.13, lean=78, turn=-10)
stand("spinning top", small.spinning_top(), (0.44, FRONT, SHELVES[1]), 0.095)
stand("pincushion", small.pincushion(), (0.575, FRONT, SHELVES[1]), 0.08)
stand("cat", prop("cat", made_of=CHINA), (0.73, FRONT, SHELVES[1]), 0.16, turn=-20)
stand("watering can", small.watering_can(), (0.86, FRONT, SHELVES[1]), 0.13)
stand("camera", small.box_camera(), (0.99, FRONT, SHELVES[1]), 0.09, turn=-25)
lay("slate", own.slate(), (0.44, FRONT, SHELVES[0]), 0.11, lean=72)
lay("tambourine", own.tambourine(), (0.59, FRONT, SHELVES[0]), 0.11, lean=62)
stand("ice skate", own.ice_skate(), (0.76, FRONT, SHELVES[0]), 0.15, turn=-8)
stand("skittle", small.skittle(), (0.9, FRONT, SHELVES[0]), 0.14)
stand("perfume", small.perfume(), (1.0, FRONT, SHELVES[0]), 0.085)
pin("faucet", small.tap(), 0.84, 0.635, 0.115, y=-0.06)

# On the bench and its boxes.
stand("ballet shoe", own.ballet_shoe(), (-0.87, -0.35, BENCH + 0.13), 0.16, turn=10)
stand("rocking horse", own.rocking_horse(), (-0.27, -0.34, BENCH + 0.09), 0.14)
stand("paper boat", small.paper_boat(), (0.58, -0.2, BENCH + 0.13), 0.11)
lay("hairbrush", own.hairbrush(), (-0.66, -0.44, BENCH), 0.17, turn=65, lean=15)
stand("satchel", own.satchel(), (-0.5, -0.3, BENCH), 0.14)
lay("spade", own.spade(), (-0.39, -0.46, BENCH), 0.14, lean=35, turn=-30)
lay("xylophone", own.xylophone(), (-0.2, -0.48, BENCH), 0.15, lean=30, turn=8)
lay("looking glass", small.hand_mirror(), (0.16, -0.44, BENCH + 0.006), 0.15, lean=28, turn=-55)
stand("boot", prop("bootie", made_of=LEATHER), (0.5, -0.4, BENCH), 0.15, turn=70)
pin("magic wand", own.wand(), 0.99, 0.6, 0.19, y=-0.2, lean=12)
lay("rattle", small.rattle(), (0.66, -0.45, BENCH), 0.12, lean=25, turn=50)
for number, at in enumerate(((-0.68, -0.14, BENCH), (0.12, -0.22, BENCH + 0.006), (0.7, -0.15, BENCH + 0.13)), 1):
    stand(f"block_{number}", small.toy_block("LID"[number - 1]), at, 0.05, turn=number * 25 - 40)

# The flowers count when they are back in their vase.
search.find("bouquet", own.bouquet().put(vase.point(z=0.11), size=0.17))
search.sprite("bg_action_bouquet", own.bouquet().lay((0.79, -0.37, BENCH), size=0.17, lean=35, turn=-35))
search.sprite("bg_close", flap)
search.zone("zone_carman", flap)
search.zone("zone_vase", vase)
search.zone("zone_goto_Hall", (0, 120, 44, 340))

fill((-0.7, -1.5, 1.3), (-0.3, -0.2, 0.95), 9, BULB, size=0.7)
fill((1.1, -1.5, 1.1), (0.5, -0.2, 0.9), 9, size=0.7)
fill((0.5, -1.1, 0.95), (0.75, -0.2, 0.95), 2.5, BULB, size=0.4)
search.always(flicker(lamp.light), dust(lamp))
icon("Mothers_RopeLadder", own.rope_ladder(), turn=0, tilt=(0, 30))
icon("Mothers_Faucet", small.tap(), tilt=(10, 0))
shoot()
