"""The search in and around the drained bath: the toys of two children, and the things of a nurse."""
import cv2
import numpy as np
from mathutils import noise

from kit import *
from kit.finds import hiding
from sisters._bath import GAUZE, HOOKS, LEDGE, LENGTH, RIM, SHELF, WIDTH, bath, level, shelves, tiling

WALL = 0.57
CELL = 0.005  # metres: the side of a cell in the grid `heights`
BLUE, ROSE, OCHRE, GREEN = "#6888a8", "#b87078", "#c8a048", "#5c8c70"

camera = Camera((0.02, -1.22, 1.52), aim=(0, 0.15, 0.625), lens=30)
tiles(3.4, 2.4, (MARBLE.but("#a8a898"), MARBLE.but("#34504c")), 0.22)
tiling(3.4, 1.15).put((0, WALL + 0.058, 0))
for each in shelves().put((0, WALL, 0)).children:
    if each.name in ("scissors", "ships_wheel"):  # from this camera, the shelf would hide a part of them
        each.hide()
bath()
search = Search("Sisters_bathroom_HO", camera, Look(corners=0.1, vignette=0.45, shadows=(0.08, 0.12, 0.14)),
                goto="bathroom",
                items="sisters_glass_knob")
stand, lay, hang, _ = hiding(search)


def outside(x, y):
    """Returns 0 in the middle of the bath, 1 along its inner wall, and more beyond that."""
    return (abs(x / 0.8) ** 3.4 + abs(y / 0.36) ** 3.4) ** (1 / 3.4)


def forward(x):
    """Returns how many metres the back rim of the bath curves towards the camera at `x`."""
    return WIDTH * 0.49 * (1 - (1 - abs(x / LENGTH / 0.49) ** 3.4) ** (1 / 3.4))


def cell(x, y):
    return round((y + 0.5) / CELL), round((x + 1) / CELL)


def heap(x, y):
    return float(heights[cell(x, y)])


def garment(x, y, width, depth, turn, material):
    """Lays a wet piece of linen in folds over the linen that is already in the bath, and raises `heights` to the
    surface of the new piece."""
    seed, across, up = random.random() * 99, np.cos(np.radians(turn)), np.sin(np.radians(turn))
    below = cv2.GaussianBlur(cv2.dilate(heights, np.ones((5, 5))), (0, 0), 1.5)

    def point(u, v):
        long, short = (u - 0.5) * width, (v - 0.5) * depth
        stray = noise.noise_vector((long * 7, short * 7, seed)) * 0.04
        at = np.array([x + long * across - short * up + stray.x, y + long * up + short * across + stray.y])
        at /= max(1, outside(*at))
        fold = max(0, 1 - 3.2 * abs(noise.noise((long * 4 + short * 3, short * 18, seed)))) ** 1.5
        z = cv2.getRectSubPix(below, (1, 1), ((at[0] + 1) / CELL, (at[1] + 0.5) / CELL))[0, 0] + 0.002 + 0.016 * fold
        heights[cell(*at)] = max(z, heights[cell(*at)])
        return *at, z

    surface(point, material.but(roughness=0.36, stains=0.8), steps=(round(width * 230), round(depth * 280)),
            spread=(width, depth * 1.3))


# The linen, and other decoys, which the player never has to find. From left to right, the linen is blue, rose, ochre
# and green. Most things that lie on it have the same colours.
heights = np.float32([[0.475 + 0.15 * y + 0.04 * noise.noise((x * 4.5, y * 6, 3)) - 0.08 * min(outside(x, y), 1.1) ** 7
                       for x in np.arange(-1, 1, CELL)] for y in np.arange(-0.5, 0.5, CELL)])
level(0.89, 0.452, WATER.but("#304840", opacity=1, metal=0.2))
LINEN = ((-0.6, BLUE, "#384c68"), (-0.22, ROSE, "#683c48"), (0.14, OCHRE, "#78542c"), (0.58, GREEN, "#2c4c3c"))
for x, colour, dark in LINEN:
    garment(x, 0, 0.44, 0.76, 0, patchwork(colour, dark, "#a89c80", patch=0.06))
for x, colour, dark in LINEN:
    garment(x - 0.03, 0.19, 0.32, 0.17, random.gauss(0, 25), pattern("stripes", "#b0a890", colour, dark, width=0.09))
    garment(x + 0.04, -0.08, 0.3, 0.17, random.gauss(0, 40), pattern("sprigs", colour, dark, "#d0c4a8", width=0.11))
for start in (-0.72, -0.35, 0.5):
    path = curves.smooth([(start + 0.07 * step + random.gauss(0, 0.04), 0.34 - 0.15 * step) for step in range(5)],
                         steps=10)
    tube([(x, y, (heap(x, y) + 0.012) / 0.2) for x, y in path], 0.014, GAUZE, scale=(1, 1, 0.2))
for x, width in ((-0.56, 0.2), (-0.05, 0.046), (0.52, 0.22)):
    off_a_roll = width < 0.1  # true for the gauze, which hangs from a roll on the ledge
    begins = ((0.45, 0.664), (0.425, 0.668)) if off_a_roll else ((0.44, 0.58), (0.435, 0.66))
    over_the_rim = curves.smooth([*begins, (0.395, 0.679), (0.36, 0.645), (0.33, 0.56)])

    def laid(u, v):
        at = x + (u - 0.5) * width * (1 - 0.2 * v)
        y, z = over_the_rim[round(v * 24)] + (-0.006, 0.004) * np.sin([u * width * 110] * 2)
        return at - off_a_roll * 0.53 * max(0, y - 0.4), y - forward(at), z + off_a_roll * 0.004

    hung = surface(laid, GAUZE if off_a_roll else pattern("stripes", "#b8b098", BLUE if x < 0 else GREEN, width=0.07),
                   steps=(30, 25), spread=(width, 0.3))
    if off_a_roll:
        unrolled = hung

with Thing() as rack:
    for x in np.linspace(-0.07, 0.07, 6):
        box((0.019, 0.86, 0.01), OAK, (x, 0, 0))
    for x in (-0.088, 0.088):
        tube([(x, -0.45, 0), (x, -0.38, 0.025), (x, 0.38, 0.025), (x, 0.44, 0)], 0.005, BRASS, bent=False)
rack.put((0.3, 0, RIM + 0.04), turn=-5)
for y in (-0.16, 0.16):
    tube([(LENGTH / 2 + 0.05, y, 0), (LENGTH / 2 + 0.05, y, 0.78), (LENGTH / 2 - 0.02, y, 0.78)], 0.018,
         COPPER, bent=False)
    small.tap().put((LENGTH / 2 - 0.07, y, 0.78), scale=2)
chain([(0.82, 0, 0.64), (0.76, -0.03, 0.52), (0.68, -0.1, 0.52), (0.58, -0.09, 0.53)], 0.022, BRASS)
candle = candlestick(watts=4, wax=0.05).stand((-0.76, 0.46, LEDGE))

fish = small.fish()
# The finds in the bath: word, thing, pixel, size, turn, and by how many degrees the thing is propped up.
IN_THE_BATH = [
    ("whale", small.whale(), (295, 545), 0.14, 20, 50),
    ("pin", small.safety_pin(), (225, 465), 0.1, 50, 35), ("tooth", small.tooth(), (243, 538), 0.055, 15, 45),
    ("octopus", small.octopus(), (480, 462), 0.125, 50, 45), ("kite", small.kite(), (470, 385), 0.14, 50, 40),
    ("bottle", small.hot_water_bottle(), (445, 555), 0.14, -70, 20),
    ("comforter", small.comforter(), (560, 405), 0.08, 30, 30),
    ("rattle", small.rattle(), (575, 550), 0.115, -50, 20), ("fish", fish, (625, 450), 0.11, 20, 40),
    ("daisy", small.daisy(), (645, 555), 0.08, 30, 25), ("seahorse", small.seahorse(), (735, 450), 0.12, -30, 30),
    ("locket", small.locket(), (690, 365), 0.085, -30, 40),
    ("submarine", small.submarine(), (1005, 450), 0.15, -14, 50),
    ("spoon", small.spoon(), (1015, 500), 0.13, 55, 30),
    ("duck", small.duck(), (665, 505), 0.095, 15, 75), ("soap", small.soap(), (540, 512), 0.08, 25, 88),
    ("sponge", small.sponge(), (748, 560), 0.1, 25, 25),
]
# Metres by which some finds sink into the linen, which covers their lower parts.
SUNK = {"whale": 0.01, "octopus": 0.008, "kite": 0.035, "bottle": 0.024, "rattle": 0.016, "seahorse": 0.006,
        "submarine": 0.012, "duck": 0.035, "soap": 0.012, "sponge": 0.028}
# The finds on the rack, which lie along its slats.
ON_THE_RACK = [("razor", small.razor(), (0.358, 0.06), 0.14, 85),
               ("hairbrush", small.hairbrush(), (0.275, -0.2), 0.14, -5)]

# Decoys in the colours of the linen. They are placed away from the finds.
DECOYS = {
    BLUE: lambda: (small.paper_boat(), small.swan(), small.bird(), small.teacup(), small.seashell(),
                   small.seashell(), small.domino(),
                   small.spool(BLUE), small.mitten(BLUE), small.speckled_egg(), small.bow(BLUE),
                   small.elephant(CHINA.but(BLUE)), small.toy_block("B", ENAMEL.but(BLUE))),
    ROSE: lambda: (small.crab(), small.spinning_top(), small.wool(), small.skittle(), small.rose(),
                   small.bow(), small.fan(), small.strawberry(), small.spool(), small.yo_yo(), small.seashell(),
                   small.pincushion()),
    OCHRE: lambda: (small.starfish(), small.lemon(), small.horn(), small.tortoise(), small.anchor(),
                    small.bell(), small.snail(),
                    small.crown(), small.key(), small.pear(), small.spool(OCHRE),
                    small.gingerbread_man(), small.comb()),
    GREEN: lambda: (small.frog(), small.lizard(), small.snake(), small.clover(), small.sweet(), small.bow(GREEN),
                    small.mitten(GREEN),
                    small.beetle(), small.fork(), small.wool(GREEN), small.harmonica(), small.starfish()),
}
BUTTONS = (((205, 525), BLUE), ((555, 480), "#9060a0"), ((1005, 540), "#68a878"))
dealt = {}
taken = [(*at, 260 * size) for _, _, at, size, *_ in IN_THE_BATH] + [(*at, 16) for at, _ in BUTTONS]
for (colour, decoys), (left, right) in zip(DECOYS.items(),
                                           ((-0.78, -0.38), (-0.42, -0.04), (-0.06, 0.19), (0.42, 0.78))):
    for each in decoys():
        size = random.uniform(0.07, 0.1)
        spots = [(x, y, heap(x, y) + 0.012)
                 for x, y in ((random.uniform(left, right), random.uniform(-0.23, 0.33)) for _ in range(60))]
        spots = [spot for spot in spots if spot[2] > 0.465]
        rooms = [min(np.hypot(*(at - other[:2])) - other[2] for other in taken) for at in camera.project(spots)]
        spot = spots[np.argmax(rooms)]
        each.put(size=size, tilt=(random.uniform(-65, -35), random.gauss(0, 25)), turn=random.gauss(0, 25))
        each.node.location = Vector(spot) - sum(each.bounds(), Vector()) / 2 + Vector((0, 0, 0.008))
        taken.append((*camera.project(spot), 260 * size))
        dealt[colour, each.name] = each
    for _ in range(26):
        x, y, radius = random.uniform(left, right), random.uniform(-0.28, 0.3), random.uniform(0.007, 0.012)
        ball(radius, CHINA.but(random.choice((colour, colour, "#a04030", "#305078")), roughness=0.06),
             (x, y, heap(x, y) + 0.006))

# Hide or move the decoys that the near rim of the bath would partly cover, and a starfish that lies edge-on. Do this
# after all decoys have been placed, so that the other decoys stay where they are.
for misfit in ((BLUE, "mitten"), (ROSE, "skittle"), (ROSE, "yo_yo"), (OCHRE, "comb"), (GREEN, "starfish")):
    dealt[misfit].hide()
for name, shift in (((ROSE, "wool"), (0, 0.035, 0.008)), ((OCHRE, "anchor"), (0, 0.03, 0.006)),
                    ((ROSE, "pincushion"), (0.025, 0.01, 0))):
    dealt[name].node.location += Vector(shift)

for word, find, at, size, turn, lean in IN_THE_BATH:
    lay(word, find, at, size, turn=turn, lean=lean)
    find.node.location.z -= SUNK.get(word, 0)
# A fold of linen covers a part of each of these finds. `across` is the place of the fold's middle: 0 is the left end of
# the find, and 1 its right end.
for word, across, colour, dark in ("whale", 1, BLUE, "#384c68"), ("octopus", 1.15, ROSE, "#683c48"):
    covered = next(find for name, find, *_ in IN_THE_BATH if name == word)
    for x, y, z in covered.points(4000).tolist():
        heights[cell(x, y)] = max(z, heights[cell(x, y)])
    low, high = covered.bounds()
    garment(low.x + across * (high.x - low.x), (low.y + high.y) / 2, 0.09, 0.1, random.gauss(0, 12),
            pattern("sprigs", colour, dark, "#d0c4a8", width=0.11))
fish.node.location.z += 0.025  # otherwise, a fold of the linen would hide its tail
for number, (at, colour) in enumerate(BUTTONS, 1):
    lay(f"button_{number}", small.button(colour), at, 0.05, lean=40)
small.comb().lay((0.33, -0.18, RIM + 0.05), size=0.08, turn=-60)
small.goggles().lay((0.28, 0.16, RIM + 0.05), size=0.11, turn=-12, lean=20)
small.seashell().lay((0.33, 0.32, RIM + 0.05), size=0.07, lean=30)
for word, find, at, size, turn in ON_THE_RACK:
    lay(word, find, (*at, RIM + 0.05), size, turn=turn, lean=15)

# Finds and other things on the shelves, on the hooks, and on the far rim of the bath.
small.bottle("Balm", "#6c3818").stand((-0.53, 0.45, SHELF), size=0.1, turn=-8)
small.lemon().stand((-0.82, 0.43, LEDGE), size=0.07)
small.alarm_clock().stand((-0.46, 0.47, LEDGE), size=0.1, turn=12)
small.crab().stand((0.635, 0.44, LEDGE), size=0.09, turn=10)
small.starfish().lay((0.02, 0.49, LEDGE), size=0.1, lean=65)
for x, size in ((-0.14, 0.06), (0.55, 0.07), (0.72, 0.06)):
    small.seashell().lay((x, 0.44, LEDGE), size=size, lean=40, turn=random.gauss(0, 25))
stand("mortar", small.mortar(), (-0.75, 0.48, SHELF), 0.09)
stand("brush", small.shaving_brush(), (-0.24, 0.48, SHELF), 0.1)
search.find("bandage", roll := small.bandage().put((-0.077, 0.455, LEDGE + 0.001), turn=-62, size=0.1))
unrolled.into(roll)  # the gauze over the rim belongs to this roll
# The penguin is hard to see among the bottles, because its belly looks like a label.
stand("penguin", small.penguin(), (-0.575, 0.5, SHELF), 0.12, turn=8)
stand("syringe", small.syringe(), (-0.108, 0.5, SHELF), 0.15)
stand("bucket", small.bucket(), (-0.64, 0.46, LEDGE), 0.115)
stand("can", small.watering_can(), (0.245, 0.46, LEDGE), 0.17)
hang("toothbrush", small.toothbrush("#a060b8"), (0.65, 0.5, HOOKS - 0.11), 0.17, tilt=(0, -14), turn=20)
hang("thermometer", small.thermometer(), (0.412, 0.52, HOOKS - 0.1), 0.12, tilt=(0, 7))
hang("peg", small.clothes_peg(), (0.915, 0.512, HOOKS - 0.02), 0.1)
hang("stethoscope", small.stethoscope(), (0.33, 0.52, HOOKS - 0.085), 0.18)
hang("mirror", small.hand_mirror(), (0.985, 0.505, HOOKS - 0.1), 0.17, tilt=(0, 172))
hang("snowflake", small.snowflake(), (-0.56, 0.308, 0.61), 0.075, tilt=(-19, 10))
hang("dragonfly", small.dragonfly(), (0.53, 0.33, 0.63), 0.11, tilt=(-15, 30))
hang("funnel", small.funnel(), (0.5, 0.53, HOOKS - 0.06), 0.1, tilt=(0, 15))
search.find("pearls", small.pearls().put((0.19, 0.505, HOOKS - 0.085), size=0.14, tilt=(85, 90)))

night_sky(brightness=0.3)
fill((0.9, 0.1, 1.9), (0.2, 0, 0.5), 6, size=0.6)
fill((-0.9, -0.5, 1.45), (-0.1, 0.15, 0.55), 9, BULB, size=0.3, spread=120)
fill((0.3, -0.9, 1.3), (0.3, 0.55, 0.85), 3.5, BULB, size=0.5, spread=120)
search.zone("zone_goto_bathroom", LEFT)
search.always(flicker(candle.light), dust(candle))
shoot()
