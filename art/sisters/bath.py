"""What lay under the black water: the toys of two children, and what the nurse left."""
import numpy as np

from kit import *
from sisters._bath import GAUZE, LENGTH, RIM, bath, level, rag, tiling

WALL, HEAP = 0.6, 0.42

camera = Camera((0, -0.66, 2.0), aim=(0, 0.06, 0.5), lens=28)
tiles(3.4, 2.4, (MARBLE.but("#a8a898"), MARBLE.but("#34504c")), 0.22)
tiling(3.4, 1.15).put((0, WALL, 0))
bath()
search = Search("Sisters_bathroom_HO", camera, Look(corners=0.12, vignette=0.45, shadows=(0.08, 0.12, 0.14)), goto="bathroom",
                items="sisters_glass_knob")

# What is never on the list: all the linen that was put in to soak, marbles and pebbles, a rack, a ledge of bottles.
level(0.86, HEAP - 0.02, WATER.but("#304840", opacity=1, metal=0.2))
LINEN = [pattern("stripes", "#a89c84", "#58845c", width=0.12), pattern("sprigs", "#94686c", "#5c484c", "#c0a888", width=0.16),
         patchwork("#4c6c80", "#a8a080", "#806050", "#587860", patch=0.08), pattern("damask", "#6c5478", "#a08c98", width=0.18),
         pattern("trellis", "#b09c68", "#486858", "#a05050", width=0.12)]
for number, (x, y) in enumerate((x, y) for x in (-0.54, -0.27, 0, 0.27, 0.54) for y in (-0.15, 0.15)):
    rag(0.36, 0.36, LINEN[number * 2 % 5].but(roughness=0.45), 0.016).put((x, y, HEAP + 0.002 * (number % 4)),
                                                                       turn=random.uniform(-14, 14))
for start in np.linspace(-0.6, 0.5, 4):
    tube([(start + 0.07 * step + random.gauss(0, 0.04), 0.3 - 0.15 * step, 0) for step in range(5)], 0.02, GAUZE,
         (0, 0, HEAP + 0.02), scale=(1, 1, 0.15))
fallen_leaves((0, 0, HEAP + 0.02), 0.7, 0.26, 60, 0.028, VELVET.but("#a85860"))
for _ in range(90):
    at, radius = (random.uniform(-0.64, 0.64), random.uniform(-0.27, 0.27), HEAP + 0.012), random.uniform(0.009, 0.016)
    if random.random() < 0.5:
        ball(radius, CHINA.but(random.choice(("#4880a0", "#58946c", "#b88848", "#a04848")), roughness=0.06), at)
    else:
        ball((radius * 1.9, radius * 1.3, radius * 0.8), MARBLE.but("#948c7c"), at, turn=random.uniform(0, 180))
for x in np.arange(0.2, 0.37, 0.032):
    box((0.022, 0.9, 0.012), OAK, (x, 0, RIM + 0.04))
for y in (-0.4, 0, 0.4):
    box((0.2, 0.02, 0.014), BRASS, (0.28, y, RIM + 0.03))
box((2.3, 0.17, 0.025), DRIFTWOOD.but("#9c886c"), (0, WALL - 0.13, RIM - 0.02))
for x, text, colour in ((-0.84, "Iodine", "#6c3818"), (-0.55, "Salts", "#386088"), (-0.08, "Drops", "#3c6040"),
                        (0.47, "Lotion", "#805060"), (0.88, "Tonic", "#6c5820")):
    small.bottle(text, colour).stand((x, WALL - 0.1, RIM), size=0.17)
for y in (-0.16, 0.16):
    small.tap().put((LENGTH / 2 - 0.06, y, 0.72), scale=2.2, tilt=(-35, 0))
chain([(0.8, 0, 0.62), (0.74, -0.03, 0.47), (0.68, -0.1, 0.44), (0.58, -0.09, 0.44)], 0.022, BRASS)
candle = candlestick(watts=5, wax=0.05).stand((-0.95, 0.46, RIM))

# Word, thing, pixel, size and turn. All lies on its back, a little raised.
IN_THE_BATH = [
    ("whale", small.whale(), (305, 292), 0.17, 15), ("syringe", small.syringe(), (425, 282), 0.17, -65),
    ("daisy", small.daisy(), (520, 290), 0.1, 0), ("submarine", small.submarine(), (625, 278), 0.18, -8),
    ("pin", small.safety_pin(), (722, 300), 0.11, 50), ("seahorse", small.seahorse(), (950, 300), 0.14, 20),
    ("funnel", small.funnel(), (1040, 425), 0.12, -130), ("stethoscope", small.stethoscope(), (275, 385), 0.19, 30),
    ("octopus", small.octopus(), (385, 365), 0.15, -15), ("kite", small.kite(), (480, 385), 0.17, 40),
    ("locket", small.locket(), (575, 352), 0.11, -30), ("fish", small.fish(), (680, 372), 0.15, 20),
    ("penguin", small.penguin(), (985, 385), 0.13, -35), ("peg", small.clothes_peg(), (1040, 545), 0.12, 30),
    ("hairbrush", small.hairbrush(), (265, 530), 0.18, 70), ("tooth", small.tooth(), (335, 465), 0.07, 15),
    ("dragonfly", small.dragonfly(), (570, 455), 0.14, -25), ("rattle", small.rattle(), (700, 462), 0.15, -50),
    ("mirror", small.hand_mirror(), (960, 520), 0.18, 35), ("spoon", small.spoon(), (440, 470), 0.16, -60),
    ("bottle", small.hot_water_bottle(), (405, 550), 0.17, -75), ("snowflake", small.snowflake(), (525, 552), 0.1, 0),
    ("comforter", small.comforter(), (725, 555), 0.09, 40),
]
ON_THE_RACK = [("sponge", small.sponge(), (0.28, 0.29), 0.12, 10), ("razor", small.razor(), (0.28, 0.15), 0.17, -20),
               ("toothbrush", small.toothbrush("#a060b8"), (0.28, -0.12), 0.17, 70),
               ("thermometer", small.thermometer(), (0.28, -0.25), 0.16, -75)]
ON_THE_LEDGE = [("duck", small.duck(), -0.7, 0.12), ("mortar", small.mortar(), -0.4, 0.12),
                ("brush", small.shaving_brush(), -0.22, 0.13), ("can", small.watering_can(), 0.1, 0.19),
                ("bandage", small.bandage(), 0.32, 0.13), ("bucket", small.bucket(), 0.64, 0.13)]
for word, find, at, size, turn in IN_THE_BATH:
    search.find(word, find.lay(at, size=size, turn=turn, lean=14))
for word, find, at, size, turn in ON_THE_RACK:
    search.find(word, find.lay((*at, RIM + 0.05), size=size, turn=turn, lean=6))
search.find("pearls", small.pearls().stand((625, 548), size=0.14, turn=20))
search.find("soap", small.soap().stand((0.28, 0.01, RIM + 0.05), size=0.1, turn=15))
for word, find, x, size in ON_THE_LEDGE:
    search.find(word, find.stand((x, WALL - 0.17, RIM), size=size, tilt=(-20, 0)))
for number, (at, colour) in enumerate((((235, 462), "#4c8858"), ((635, 425), "#9060a0"), ((1010, 300), "#9060a0")), 1):
    search.find(f"button_{number}", small.button(colour).lay(at, size=0.055, lean=10))

night_sky(brightness=0.3)
fill((0.5, 0.2, 2.0), (0.2, 0, 0.4), 9, size=0.7)
fill((-0.7, -0.6, 1.7), (-0.1, 0.05, 0.4), 13, BULB, size=0.5)
search.zone("zone_goto_bathroom", LEFT)
search.always(flicker(candle.light), dust(candle))
shoot()
