"""The search among the presents that one sister put by for the other."""
from kit import *
from sisters._aquarium import HEIGHT, aquarium
from sisters._hall import fuse

card(3, 2, wallpaper("sprigs", "#b89c88", "#64704c", "#b05c68", width=0.6), (0, 0.45, 0.5))
box((1.7, 0.9, 0.04), MAHOGANY, (0, 0, -0.033))
spread(1.6, 0.8, 0.1, pattern("sprigs", "#6c4038", "#443428", "#a88860", width=0.14), 0.004).put((0, -0.05, -0.012))
aquarium().glass.hide()
camera = Camera((0, -1.52, 0.52), aim=(0, 0, 0.235), lens=36.5)
search = Search("Sisters_aquarium_HO", camera, Look(corners=0.14, vignette=0.4, shadows=(0.09, 0.11, 0.14)),
                goto="living_room", items="sisters_fuse")

# What she hung up for each birthday, and never took down.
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


def stand(name, thing, at, size, **how):
    search.find(name, thing.stand(at, size=size, **how))


def lay(name, thing, at, size, lean=40, **how):
    search.find(name, thing.lay(at, size=size, lean=lean, **how))


def hang(name, thing, at, size, **how):
    search.find(name, thing.hang(at, size=size, **how))


def dangle(name, thing, x, z, size, y=0.02, **how):
    tube([(x, y + 0.004, z), (x, y + 0.004, HEIGHT)], 0.0006, ROPE)
    hang(name, thing, (x, y, z), size, **how)


# On threads, where the fish swam.
tube([(-0.62, 0.024, HEIGHT), (0.62, 0.024, HEIGHT)], 0.004, PINE)
dangle("kite", small.kite(), -0.37, 0.5, 0.13, tilt=(0, 14))
dangle("fish", small.fish(), -0.23, 0.43, 0.11)
dangle("snowflake", small.snowflake(), -0.13, 0.52, 0.075)
dangle("seahorse", small.seahorse(), -0.07, 0.37, 0.1)
dangle("sun", small.sun(), 0.03, 0.51, 0.085)
dangle("dragonfly", small.dragonfly(), 0.33, 0.43, 0.1, tilt=(0, -30))
dangle("star", small.star_brooch(), 0.27, 0.535, 0.06)
dangle("locket", small.locket(), 0.43, 0.51, 0.09)
dangle("note", small.note(), 0.125, 0.47, 0.06)
hang("mask", small.mask(), (-0.52, 0.13, 0.5), 0.11, tilt=(0, -14))
hang("cherries", small.cherries(), (0.5, 0.1, 0.42), 0.07)

# On the stones and the castle.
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
hang("clover", small.clover(), (0.36, 0.1, 0.33), 0.06)
hang("leaf", small.maple_leaf(), (0.545, 0.05, 0.185), 0.075, tilt=(0, 30))

# On the parcels, and in the sand.
stand("block", small.toy_block(), (-0.49, 0.0, 0.125), 0.048, turn=20)
stand("acorn", small.acorn(), (-0.41, -0.01, 0.125), 0.052)
stand("boat", small.paper_boat(), (-0.2, -0.005, 0.095), 0.095)
lay("purse", small.purse(), (0.45, -0.01, 0.115), 0.075, lean=65)
lay("gingerbread", small.gingerbread_man(), (-0.32, 0.0, 0.06), 0.095, lean=68, turn=-10)
lay("lollipop", small.lollipop(), (-0.08, 0.0, 0.06), 0.1, lean=65, turn=15)
stand("pear", small.pear(), (0.14, 0.03, 0.07), 0.07)
lay("crab", small.crab(), (-0.53, -0.13, 0.04), 0.09)
lay("harmonica", small.harmonica(), (-0.41, -0.15, 0.04), 0.09, lean=55, turn=14)
lay("starfish", small.starfish(), (-0.29, -0.13, 0.04), 0.08)
lay("slingshot", small.slingshot(), (-0.19, -0.14, 0.04), 0.085, turn=-35)
lay("ladybird", small.ladybird(), (-0.09, -0.15, 0.04), 0.05, turn=40)
stand("diamond", small.diamond(), (0.02, -0.13, 0.065), 0.048)
lay("horn", small.horn(), (0.16, -0.15, 0.04), 0.12, lean=55, turn=-8)
lay("mitten", small.mitten(), (0.25, -0.04, 0.05), 0.08, turn=-25)
lay("grapes", small.grapes(), (0.33, -0.13, 0.04), 0.075, turn=50)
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
