"""The sexton's trunk, open, beside his barrow: his tools, his dinner, and what he cleared from the graves."""
from kit import *
from kit.finds import hiding
from mothers._chess import winch
from mothers._graves import GRAVESTONE, dahlia_bloom, headstone, sextons_trunk
from mothers._look import look
from mothers._orchard import AMBER, RUSSET, TURF, barrow, spade

TRAY = 0.36

camera = Camera((0.1, -2.45, 1.25), aim=(0, -0.1, 0.28), lens=35)
search = Search("Mothers_Trunk_HO", camera, look(0.12, vignette=0.45), goto="Cemetery",
                items="Mothers_Cartridges;Mothers_Winch")

ground(30, TURF)
masonry(4, 1.5, 0.2, GRAVESTONE, (0.34, 0.16)).put((0, 0.55, -0.05))
masonry(3.2, 1.1, 0.1, GRAVESTONE.but("#84847c"), (0.5, 0.36)).put((0, -1, -0.058), tilt=(-90, 0))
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
barrow().put((1.02, 0.02, -0.03), turn=-6, scale=0.85)
spread(0.5, 0.34, 0.03, CLOTH.but("#98805c"), 0.012).put((1.0, 0.02, 0.44), turn=-6)
headstone(0.5, 0.8).put((-0.98, 0.25, -0.03), tilt=(-6, -4), turn=12)
box((0.5, 0.34, 0.22), GRAVESTONE, (-0.92, -0.1, 0.11), edge=0.015, turn=6)
spade().put((1.28, 0.3, 0), tilt=(-8, -6))
for turn in range(5):  # a bell rope, with its woollen grip
    ring(0.15 - turn * 0.006, 0.011, ROPE, (0.58 + random.gauss(0, 0.008), -0.52, 0.012 + turn * 0.008), tilt=(90, 0))
for number in range(6):
    tube([(0.42 - number * 0.03, -0.52 - number * 0.008, 0.022),
          (0.39 - number * 0.03, -0.528 - number * 0.008, 0.022)], 0.02,
         VELVET.but(("#b03030", "#d8d0c0", "#3c548c")[number % 3]))
for material in (RUSSET, AMBER):
    fallen_leaves((0, -0.5, 0), 2.6, 0.6, 110, 0.055, material)
for x, y, z in ((-0.36, 0.12, TRAY), (0.22, 0.11, TRAY), (-0.08, 0.11, TRAY)):
    pile_of_books(2, 0.14).stand((x, y, z), turn=random.gauss(0, 12))
straw(0.9, 0.42, 150).put((-0.08, -0.05, TRAY + 0.002), scale=(1, 1, 0.3))
for x, text, colour in ((-0.47, "Nails", "#405c48"), (-0.37, "Wax", "#a07830"), (0.17, "Tea", "#384868")):
    small.tin(text, colour).stand((x, 0.21, 0.632), size=0.06)
for x, z, picture in ((-0.33, 0.53, prints.address()), (0.07, 0.53, prints.photograph(1)),
                      (0.33, 0.8, prints.handwriting())):
    paper(picture, 0.085).put((x, 0.206 + (z - 0.5) * 0.176, z), tilt=(-10, random.gauss(0, 8)))
for x, y in ((-0.6, -0.3), (0.43, -0.31), (-1.2, -0.28)):
    ivy_sprig([(0, 0), (0.03, 0.12), (-0.02, 0.24), (0.02, 0.36)], 0.06).put((x, y - 0.02, 0))
for x, y in ((-1.25, -0.4), (1.25, -0.3), (0.9, -0.16)):
    fern(0.26).put((x, y, 0))
cobweb((-0.56, 0.25, 0.9), (-0.4, 0.27, 0.9), (-0.57, 0.24, 0.76))
tube([(0.62, 0.44, 0.98), (0.62, 0.25, 1.02), (0.62, 0.2, 0.97)], 0.006, IRON)
lamp = lantern(11).put((0.62, 0.2, 0.97), scale=0.75)
dark = small.pumpkin().stand((-0.93, -0.12, 0.22), size=0.25, turn=18)

# What is never asked for stays, so that the second search is not a bare one.
for x, y, z, radius in ((0.93, 0.14, 0.47, 0.1), (1.1, 0.12, 0.48, 0.11), (1.24, 0.04, 0.47, 0.09)):
    bush((x, y, z), radius, RUSSET, 0.045)
for x, y, z in ((0.9, 0.05, 0.57), (1.08, 0.06, 0.62), (1.2, 0, 0.58), (0.68, -0.1, 0.47), (-0.75, 0.02, 0.27),
                (-1.12, -0.02, 0.3), (-1.08, -0.08, 0.25), (0.5, -0.3, 0.05)):
    dahlia_bloom(0.04, random.choice(("#801430", "#a85828"))).put((x, y, z), tilt=(-30, 0), turn=random.gauss(0, 20))
for x, z, text in ((0.86, 0.75, "By night\nDouble"), (0.98, 0.62, "Shut the\ngate")):
    paper(prints.label(text, "#a89870"), 0.13).put((x, 0.425, z), tilt=(0, random.gauss(0, 7)))
chain([(-0.52, -0.315, 0.36), (-0.44, -0.32, 0.2), (-0.36, -0.315, 0.36)], 0.02, IRON)
for x, y, turn in ((-0.5, -0.7, 20), (0.1, -0.72, -30), (0.9, -0.68, 10)):
    pile_of_books(2, 0.14).stand((x, y, 0), turn=turn)
stand, lay, _, _ = hiding(search)


def pin(name, thing, x, y, z, size, lean=0):
    search.find(name, thing.put((x, y, z), size=size, tilt=(-8, lean)))


# In the lid.
pin("sickle", small.sickle(), -0.44, 0.22, 0.77, 0.19, lean=-20)
pin("rosary", small.rosary(), -0.28, 0.24, 0.78, 0.17)
pin("key", small.key(), 0.17, 0.24, 0.82, 0.11, lean=25)
pin("saw", small.saw(), 0.22, 0.2, 0.55, 0.25, lean=-6)
pin("medal", small.medal(), -0.06, 0.195, 0.55, 0.1)
pin("spectacles", small.spectacles(), -0.22, 0.195, 0.56, 0.115, lean=8)
pin("pliers", small.pliers(), -0.43, 0.195, 0.55, 0.14, lean=70)
stand("hourglass", small.hourglass(), (-0.14, 0.205, 0.632), 0.115)
stand("pipe", small.pipe(), (0.03, 0.2, 0.632), 0.12)
stand("ammunition", small.cartridges(), (0.33, 0.205, 0.632), 0.095)

# In the tray.
stand("skull", small.skull(), (-0.47, 0, TRAY), 0.125, turn=20)
stand("bell", small.bell(), (-0.33, 0.03, TRAY), 0.125)
lay("prayer book", small.prayer_book(), (-0.4, -0.15, TRAY), 0.12, lean=35, turn=-25)
stand("goblet", small.goblet(), (-0.18, 0.02, TRAY), 0.125)
lay("pocket watch", small.pocket_watch(), (-0.17, -0.15, TRAY), 0.09, lean=50)
stand("cheese", small.cheese(), (0.01, -0.12, TRAY), 0.125)
stand("bottle", small.bottle("Ale", "#684020"), (0.05, 0.06, TRAY), 0.14)
lay("coffin", small.coffin(), (0.2, -0.1, TRAY), 0.15, lean=35, turn=-20)
stand("oil can", small.oil_can(), (0.33, -0.02, TRAY), 0.14)

# On its front, on the stone and on the wall.
pin("padlock", small.padlock(), -0.08, -0.335, 0.24, 0.1)
pin("horseshoe", small.horseshoe(), 0.17, -0.32, 0.27, 0.09, lean=180)
pin("beetle", small.beetle(), -0.3, -0.315, 0.28, 0.075, lean=40)
pin("bat", small.bat(), -0.21, -0.35, 0.112, 0.17, lean=6)
pin("wreath", small.wreath(), -0.9, 0.2, 0.64, 0.19)
pin("ladybird", small.ladybird(), -1.1, 0.15, 0.56, 0.065, lean=-30)
pin("rake", small.garden_rake(), -0.69, 0.33, 0.66, 0.42, lean=3)
pin("pickaxe", small.pickaxe(), 1.12, 0.33, 0.68, 0.33, lean=14)
pin("moth", small.butterfly("#c0a878"), 0.52, 0.38, 0.55, 0.09, lean=25)
search.find("crow", small.crow().put((-0.96, 0.32, 0.75), size=0.17, turn=180))

# In the barrow.
stand("angel", small.angel(), (0.8, 0.06, 0.47), 0.21)
search.find("winch", winch().put((0.99, -0.02, 0.53), size=0.2, turn=-15))
stand("flowerpot", small.flowerpot(), (1.14, -0.08, 0.47), 0.1)
pin("snail", small.snail(), 0.8, -0.25, 0.35, 0.09)

# On the ground.
stand("boot", small.wellington(), (0.66, -0.29, 0), 0.22, turn=15)
stand("kettle", small.kettle(), (-0.66, -0.42, 0), 0.18)
stand("watering can", small.watering_can(), (0.98, -0.36, 0), 0.25)
stand("onion", small.onion(), (-0.5, -0.44, 0), 0.11)
lay("lily", small.lily(), (-0.86, -0.4, 0), 0.21, turn=35, lean=25)
lay("bone", small.bone(), (-0.28, -0.49, 0), 0.13, turn=20, lean=20)
stand("toad", small.frog(CHINA.but("#94884c")), (0.58, -0.48, 0.02), 0.11)
stand("top hat", small.top_hat(), (0.3, -0.4, 0), 0.14)
lay("rose", small.rose(), (0.08, -0.48, 0), 0.16, turn=-60, lean=20)
stand("mouse", small.mouse(), (-0.12, -0.42, 0), 0.14, turn=15)
stand("toadstool", small.toadstool(), (0.8, -0.48, 0), 0.085)
for number, at in enumerate(((-1.12, -0.2, 0.22), (0.27, -0.22, TRAY + 0.02), (-0.39, -0.42, 0)), 1):
    stand(f"candle_{number}", candlestick(0, 0.035, 0.07), at, 0.115)

# The pumpkin counts when it is lit.
search.find("pumpkin on", small.pumpkin(lit=True).put(dark.point(), size=0.256, turn=18))
search.sprite("bg_pumpkin", dark)
search.sprite("drag_matches", small.matchbox().stand((-0.76, -0.2, 0.22), size=0.11, turn=-20))
search.zone("zone_pumpkin", ball(0.12, BLACK, dark.point(z=0.075)).hide())
search.zone("zone_goto_Cemetery", (0, 120, 44, 340))

night_sky(brightness=1.2)
moonlight((0.5, 0.55, -0.7), 1.5)
fill((0.5, -1.5, 1.2), (0, -0.1, 0.4), 12, BULB, size=0.7)
fill((-1, -1.4, 0.9), (-0.8, 0, 0.4), 4, BULB, size=0.6)
fill((0.9, -0.9, 0.9), (1.1, -0.05, 0.5), 2, BULB, size=0.4, spread=60)
search.always(flicker(lamp.light), dust(lamp))
icon("Mothers_Cartridges", small.cartridges(), tilt=(15, 15))
icon("Mothers_Winch", winch(), turn=-25, tilt=(10, 0))
shoot()
