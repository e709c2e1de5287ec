"""The search in the aquarium, among the presents that one sister kept for the other."""
from kit import *
from kit.finds import hiding
from sisters._aquarium import HEIGHT, PARLOUR, aquarium, coral, present, weed
from sisters._hall import fuse

card(3, 2, PARLOUR, (0, 0.45, 0.5))
box((1.7, 0.9, 0.04), MAHOGANY, (0, 0, -0.033))
aquarium().glass.hide()
camera = Camera((0, -1.52, 0.52), aim=(0, 0, 0.235), lens=36.5)
search = Search("Sisters_aquarium_HO", camera, Look(corners=0.14, vignette=0.4, shadows=(0.09, 0.11, 0.14)),
                goto="living_room", items="sisters_fuse")

# Garlands and beads that the twin who came back hung up for birthdays, and never took down.
COLOURS = ("#b84838", "#d8b048", "#d8d0b8", "#487850", "#8c6490", "#b87848")
for left, right, top, sag in ((-0.61, 0, 0.585, 0.075), (0, 0.61, 0.585, 0.08), (-0.61, -0.05, 0.5, 0.09),
                              (0.2, 0.61, 0.48, 0.07)):
    string = [(left + (right - left) * step / 14, 0.195, top - sag * step * (14 - step) / 49) for step in range(15)]
    tube(string, 0.0012, ROPE)
    for start, end in zip(string, string[1:]):
        tip = ((start[0] + end[0]) / 2, 0.19, start[2] - 0.05)
        mesh([start, tip, end], [(0, 1, 2)], pattern("trellis", random.choice(COLOURS), "#e0d0a8", width=0.03))
for left, right, sag, material in ((-0.6, -0.2, 0.1, IVORY), (-0.28, 0.18, 0.17, GOLD), (0.1, 0.6, 0.12, ENAMEL)):
    beads([(left, 0.17, 0.59), ((left + right) / 2, 0.16, 0.59 - sag), (right, 0.17, 0.59)], 0.0045, material)
for _ in range(14):
    x, y, turns = random.uniform(-0.55, 0.55), random.uniform(-0.19, -0.03), random.uniform(0, 6)
    curl = [(x + step * 0.004 + dx, y + dy * 0.8, 0.052 + y * 0.18) for step, (dx, dy) in
            enumerate(curves.arc(0.012, turns * 60, turns * 60 + 900, 30))]
    tube(curl, 0.0016, PAPER.but(random.choice(COLOURS)), sides=4)
cobweb((-0.61, -0.2, 0.585), (-0.47, -0.2, 0.585), (-0.61, -0.2, 0.45))
cobweb((0.61, 0.2, 0.585), (0.45, 0.2, 0.585), (0.61, 0.05, 0.47))

# Papers and photographs, pasted over the picture of the sea and on the side panes.
for picture, x, z, width, lean in (
        (prints.music(), 0.13, 0.455, 0.15, -7), (prints.chart(), -0.46, 0.42, 0.2, 5),
        (prints.handwriting(), -0.2, 0.3, 0.12, 8), (prints.photograph("snow"), 0.305, 0.35, 0.085, -9),
        (prints.landscape("oak"), -0.25, 0.42, 0.16, -4), (prints.address(), 0.46, 0.335, 0.15, 7),
        (prints.photograph("beach"), 0.04, 0.39, 0.07, 6)):
    paper(picture, width).put((x, 0.203, z), tilt=(0, lean))
for side in (-1, 1):
    for picture, y, z in ((prints.photograph("cake" if side > 0 else "prams"), 0.08, 0.44),
                          (prints.handwriting(), -0.08, 0.4)):
        paper(picture, 0.12).put((side * 0.612, y, z), turn=side * -90, tilt=(0, random.gauss(0, 8)))
for x, z, width in ((-0.2, 0.535, 0.11), (0.57, 0.3, 0.12)):
    doily(width).put((x, 0.15, z), tilt=(90, 0))

# Nine years of presents, in piles.
WRAPPINGS = (("#a83828", "#e0d0b0"), ("#486848", "#c8a050"), ("#6c4878", "#c8a8c0"), ("#b88848", "#6c3828"),
             ("#48607c", "#d8c8a8"), ("#d0c4a4", "#a83828"))
for x, y, z, count in ((-0.57, -0.05, 0.04, 4), (0.575, -0.07, 0.035, 3), (-0.065, 0.1, 0.065, 2),
                       (0.385, 0.075, 0.06, 2), (-0.335, 0.16, 0.19, 2)):
    for _ in range(count):
        sides = random.uniform(0.065, 0.09), 0.06, random.uniform(0.04, 0.058)
        present(sides, random.choice(WRAPPINGS)).put((x + random.gauss(0, 0.006), y, z), turn=random.gauss(0, 14))
        z += sides[2]

# Small things in the colours of the finds, so that the finds are harder to see.
for material, middle, count, radius in ((GOLD, (0.02, 0.5), 9, 0.017), (GOLD, (0.3, 0.53), 8, 0.013),
                                        (ENAMEL, (0.5, 0.48), 6, 0.016), (COPPER, (-0.25, 0.44), 7, 0.016),
                                        (SILVER, (-0.13, 0.45), 4, 0.012), (ENAMEL, (-0.41, 0.52), 5, 0.014)):
    for _ in range(count):
        at = Vector((random.gauss(middle[0], 0.045), random.uniform(0.11, 0.15),
                     min(random.gauss(middle[1], 0.035), 0.57)))
        tube([at, (at.x, at.y, HEIGHT)], 0.0005, ROPE)
        lathe([(radius * x, radius * z) for x, z in curves.arc(1, -90, 80, 8)] + [(radius * 0.2, radius * 1.3)],
              material,
              at, flutes=random.choice((8, 12)), depth=0.12)
for points in (((0.62, 0.58), (0.5, 0.55), (0.4, 0.46), (0.35, 0.36), (0.39, 0.27)),
               ((0.2, 0.58), (0.28, 0.47), (0.3, 0.38)),
               ((-0.62, 0.57), (-0.55, 0.5), (-0.58, 0.38)), ((-0.36, 0.59), (-0.3, 0.5), (-0.33, 0.39))):
    ivy_sprig(points, 0.04).put((0, 0.125, 0))
ivy_sprig(((0.24, 0.07), (0.2, 0.13), (0.225, 0.2), (0.19, 0.25)), 0.026).put((0, 0.055, 0))
ivy_sprig(((0.06, 0.07), (0.075, 0.14), (0.055, 0.21)), 0.026).put((0, 0.058, 0))
for x, y, z, height, colour in ((-0.5, -0.085, 0.035, 0.1, "#b84030"), (-0.3, -0.085, 0.035, 0.08, "#d08850"),
                                (-0.16, -0.08, 0.035, 0.1, "#8c6844"), (0.52, 0.075, 0.11, 0.16, "#b84830"),
                                (-0.075, 0.06, 0.2, 0.24, "#c89040"), (0.54, -0.09, 0.035, 0.08, "#b05058"),
                                (-0.44, 0.075, 0.15, 0.15, "#8c5434"), (0.5, 0.13, 0.26, 0.15, "#e0d8c0")):
    coral(height, colour).put((x, y, z))
for x, y, z, height in ((-0.355, -0.03, 0.04, 0.08), (0.11, 0.0, 0.05, 0.09), (0.39, -0.03, 0.04, 0.13),
                        (-0.14, 0.13, 0.19, 0.17)):
    weed(height).put((x, y, z))
for colour, x, y in (("#a02820", -0.09, -0.12), ("#582858", 0.33, -0.1), ("#88b0c0", 0.07, -0.08),
                     ("#d8d0b8", 0.44, -0.13),
                     ("#306848", -0.36, -0.06), ("#c8a038", 0.17, -0.06), ("#a02820", 0.24, -0.02)):
    for _ in range(11):
        near = min(max(random.gauss(y, 0.025), -0.19), 0.03)
        box([random.uniform(0.009, 0.02) for _ in "xyz"], CHINA.but(colour),
            (random.gauss(x, 0.04), near, 0.05 + near * 0.18),
            edge=0.003, turn=random.uniform(0, 90), tilt=(random.gauss(0, 30), random.gauss(0, 30)))
for x, y, z, width in ((-0.45, 0.11, 0.32, 0.26), (-0.17, 0.1, 0.19, 0.18), (0.47, 0.11, 0.26, 0.2)):
    straw(width, 0.06, 110).put((x, y, z), scale=(1, 1, 0.6))
for x, y, size in ((-0.235, -0.07, 0.05), (0.29, -0.17, 0.045), (-0.03, -0.05, 0.05), (0.55, -0.17, 0.05),
                   (-0.35, -0.18, 0.04)):
    small.seashell().lay((x, y, 0.05), size=size, lean=45, turn=random.gauss(0, 30))

stand, lay, hang, _ = hiding(search)


def dangle(name, thing, x, z, size, y=0.02, **how):
    tube([(x, y + 0.004, z), (x, y + 0.004, HEIGHT)], 0.0006, ROPE)
    hang(name, thing, (x, y, z), size, **how)


# Finds that hang where the fish once swam, most of them on threads.
tube([(-0.62, 0.094, HEIGHT), (0.62, 0.094, HEIGHT)], 0.004, PINE)
dangle("kite", small.kite(), -0.43, 0.51, 0.115, y=0.09, tilt=(0, 38))
dangle("fish", small.fish(), -0.25, 0.43, 0.1, y=0.09, tilt=(0, 20))
dangle("snowflake", small.snowflake(), -0.115, 0.515, 0.075, y=0.08)
dangle("seahorse", small.seahorse(), -0.07, 0.35, 0.09, y=0.035)
dangle("sun", small.sun(), 0.03, 0.51, 0.075, y=0.09)
dangle("dragonfly", small.dragonfly(), 0.35, 0.44, 0.09, y=0.08, tilt=(0, -30))
dangle("star", small.star_brooch(), 0.29, 0.535, 0.055, y=0.09)
dangle("locket", small.locket(), 0.47, 0.5, 0.08, y=0.09)
dangle("note", small.note(), 0.125, 0.44, 0.07, y=0.12)
hang("mask", small.mask(), (-0.54, 0.085, 0.48), 0.1, tilt=(0, -14))
hang("cherries", small.cherries(), (0.52, 0.085, 0.42), 0.07)

# Finds on and around the stones and the castle.
stand("lighthouse", small.lighthouse(), (-0.54, 0.08, 0.32), 0.125)
stand("nest", small.nest(), (-0.44, 0.08, 0.32), 0.095, tilt=(18, 0))
stand("toadstool", small.toadstool(), (-0.345, 0.08, 0.32), 0.07)
stand("drum", small.drum(), (-0.265, 0.08, 0.19), 0.09)
stand("skittle", small.skittle(), (-0.18, 0.08, 0.19), 0.11)
stand("cone", small.pine_cone(), (-0.115, 0.075, 0.19), 0.07)
stand("cannon", small.cannon(), (0.125, 0.08, 0.24), 0.09)
stand("bird", small.bird(), (0.265, 0.09, 0.26), 0.075, turn=170)
stand("top", small.spinning_top(), (0.41, 0.08, 0.26), 0.08, tilt=(0, 14))
stand("shuttlecock", small.shuttlecock(), (0.515, 0.075, 0.26), 0.08)
hang("wheel", small.ships_wheel(), (-0.5, 0.05, 0.235), 0.1)
hang("horseshoe", small.horseshoe(), (-0.385, 0.055, 0.245), 0.065)
hang("lifebuoy", small.lifebuoy(), (0.015, 0.045, 0.17), 0.07)
hang("cameo", small.cameo(), (0.265, 0.05, 0.15), 0.06)
hang("clover", small.clover(), (0.365, 0.085, 0.34), 0.06)
hang("leaf", small.maple_leaf(), (0.545, 0.05, 0.185), 0.075, tilt=(0, 30))

# Finds on the presents, and in the sand.
stand("block", small.toy_block(), (-0.49, 0.0, 0.125), 0.048, turn=20)
stand("acorn", small.acorn(), (-0.41, -0.01, 0.125), 0.052)
stand("boat", small.paper_boat(), (-0.2, -0.005, 0.095), 0.095)
lay("purse", small.purse(), (0.45, -0.01, 0.115), 0.075, lean=65)
lay("gingerbread", small.gingerbread_man(), (-0.32, 0.0, 0.06), 0.095, lean=68, turn=-10)
lay("lollipop", small.lollipop(), (-0.08, 0.0, 0.06), 0.1, lean=65, turn=15)
stand("pear", small.pear(), (0.14, 0.03, 0.07), 0.07)
lay("crab", small.crab(), (-0.53, -0.13, 0.04), 0.09, lean=40)
lay("harmonica", small.harmonica(), (-0.41, -0.15, 0.04), 0.09, lean=55, turn=14)
lay("starfish", small.starfish(), (-0.29, -0.13, 0.04), 0.08, lean=40)
lay("slingshot", small.slingshot(), (-0.19, -0.14, 0.04), 0.085, turn=-35, lean=40)
lay("ladybird", small.ladybird(), (-0.09, -0.15, 0.04), 0.05, turn=40, lean=40)
stand("diamond", small.diamond(), (0.02, -0.13, 0.065), 0.048)
lay("horn", small.horn(), (0.16, -0.15, 0.04), 0.12, lean=55, turn=-8)
lay("mitten", small.mitten(), (0.25, -0.04, 0.05), 0.08, turn=-25, lean=40)
lay("grapes", small.grapes(), (0.33, -0.13, 0.04), 0.075, turn=50, lean=40)
lay("whistle", small.whistle(), (0.42, -0.16, 0.04), 0.065, lean=55)
lay("bow", small.bow(), (0.515, -0.11, 0.04), 0.07, lean=50)
for number, at in enumerate(((-0.355, -0.075, 0.04), (0.085, -0.04, 0.05), (0.36, -0.04, 0.05)), 1):
    lay(f"sweet_{number}", small.sweet(), at, 0.055, lean=55, turn=number * 25 - 50)

fill((0.9, -0.9, 0.75), (0, 0, 0.2), 14, BULB, size=0.5)
fill((-1.0, -0.8, 0.8), (0, 0, 0.25), 11, size=0.6)
fill((0, -0.1, 1.1), (0, 0.05, 0), 4, BULB, size=0.5)
fill((-0.3, -1.0, 0.3), (0.3, 0.1, 0.3), 3, BULB, size=0.5)

search.zone("zone_goto_living_room", LEFT)
search.always(dust())
icon("sisters_fuse", fuse())
shoot()
