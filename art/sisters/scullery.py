"""The scullery: the back door with its three bolts, and the parcels that the Wards sent back."""
from kit import *
from sisters._belongings import block_of_ice
from sisters._glazing import bolt, glazed_leaf
from sisters._next_door import GREEN, LIMED, ZINC, brick_floor, fill_icebox, icebox

DOOR = 0.1


@thing
def parcel(width, depth, height):
    box((width, depth, height), PAPER.but(random.choice(("#b08c5c", "#a07c50", "#bc9c70"))), (0, 0, height / 2),
        edge=0.012)
    box((0.009, depth + 0.006, height + 0.006), ROPE.but("#dcd0b0"), (-width * 0.3, 0, height / 2))
    box((width + 0.006, 0.009, height + 0.006), ROPE.but("#dcd0b0"), (0, 0, height / 2))
    slip = prints.Print(240, 130, "#d8ccac").write("Miss H. Marsh\nThe Silent Wards", (0, 0.06), 0.125,
                                                   font=prints.HAND)
    slip.line([(-0.44, -0.1), (0.44, 0.2)], 0.02, "#a02820").write("RETURN", (0.1, -0.18), 0.14, "#a02820")
    card(height * 1.25, height * 0.68, printed(slip.aged()), (width * 0.1, -depth / 2 - 0.002, height / 2),
         tilt=(0, random.gauss(0, 4)))


@thing
def mangle():
    iron = IRON.but("#486454", dark="#3c281c", metal=0.2)
    for side in (-1, 1):
        for y in (-0.24, 0.24):
            tube([(side * 0.33, y, 0), (side * 0.33, y * 0.4, 0.4), (side * 0.33, y * 0.5, 0.75),
                  (side * 0.33, y * 0.2, 1.15)],
                 0.024, iron)
    tube([(-0.33, 0, 1.15), (-0.2, 0, 1.24), (0.2, 0, 1.24), (0.33, 0, 1.15)], 0.028, iron)
    turned_post(0.14, 0.03, BRASS, (0, 0, 1.25))
    for z in (0.86, 1.01):
        tube([(-0.31, 0, z), (0.31, 0, z)], 0.072, PINE, sides=20)
    box((0.64, 0.5, 0.025), PINE, (0, 0, 0.74))
    hanging(0.42, 0.55, CLOTH.but("#d0c0bc")).put((-0.22, -0.27, 0.77))
    box((0.42, 0.3, 0.008), CLOTH.but("#d0c0bc"), (0, -0.16, 0.85), tilt=(35, 0))
    with Thing() as wheel:
        ring(0.26, 0.018, iron)
        for x, z in curves.arc(0.26, steps=6):
            tube([(0, 0, 0), (x * 0.5 - z * 0.15, 0, z * 0.5 + x * 0.15), (x, 0, z)], 0.011, iron)
        tube([(0.18, 0, 0.18), (0.18, -0.15, 0.18)], 0.02, OAK)
    wheel.put((0.42, 0, 0.9), turn=90)


def boot(colour):
    return blob([[(0, 0, 0.26, 0.048), (0, 0, 0.14, 0.042), (0, 0, 0.045, 0.045)],
                 [(0, 0, 0.04, 0.042), (0, -0.12, 0.035, 0.038)]], ENAMEL.but(colour, roughness=0.3))


camera = Camera((0.9, -3.5, 1.45), aim=(-0.45, 0, 0.85), lens=23, upright=True)
with Room(3.6, 4.2, 2.7, PLASTER.but("#b4a8a0"), GREEN, panelling=0, floor=brick_floor) as room:
    doorway = room.back.door(DOOR, width=0.92, passage=False)
    window = room.left.window(1.05, sill=1.2, width=0.8, height=0.95)
doorway.leaf.hide()
for left, right, bottom in ((-1.8, DOOR - 0.58, 0), (DOOR + 0.58, 1.8, 0), (DOOR - 0.58, DOOR + 0.58, 2.26)):
    masonry(right - left, 2.7 - bottom, 0.05, LIMED, (0.23, 0.08)).put(((left + right) / 2, -0.015, bottom))
masonry(2.4, 1.1, 0.05, LIMED, (0.23, 0.08)).put((-1.785, -1.2, 0), turn=90)
leaf = glazed_leaf(0.92, 2.04, GREEN, solid=0.62, rows=2).put((DOOR + 0.46, 0.01, 0))
with Thing() as bolts:
    shot = [bolt(RUST.but("#8c6448", dark="#3c2820", tile=0.1)).put((DOOR - 0.46, -0.005, z), scale=1.35)
            for z in (0.38, 0.76, 1.17)]
bolts.into(leaf)

cold = room.back.put(icebox(), -1.1, out=0.05)
ice, matches = fill_icebox(cold)
for z in (1.68, 2.05):
    room.back.put(shelf(1.1, 0.22, GREEN), -1.15, z, 0.04)
for x, z, each in ((-1.58, 1.68, small.tin("Soda", "#486078")), (-1.36, 1.68, small.bottle("Blue", "#304c94")),
                   (-1.12, 1.68, small.tin("Starch", "#a08040")), (-0.8, 1.68, prop("old_jar")),
                   (-1.5, 2.05, prop("largePan", made_of=ZINC)), (-1.1, 2.05, small.jug()),
                   (-0.8, 2.05, small.bottle("Lye"))):
    each.stand((x, -0.16, z), size=0.22)

# The sink, under the window.
with Thing() as sink:
    for x, y, width, depth in ((0, -0.48, 0.9, 0.04), (0, -0.04, 0.9, 0.04), (-0.43, -0.26, 0.04, 0.42),
                               (0.43, -0.26, 0.04, 0.42)):
        box((width, depth, 0.24), CHINA, (x, y, 0.76), edge=0.014)
    box((0.86, 0.44, 0.04), CHINA, (0, -0.26, 0.68))
    hanging(0.9, 0.62, pattern("sprigs", "#a07078", "#684048", width=0.16)).put((-0.45, -0.46, 0.65))
    # The tap, in a place where the open icebox doesn't hide it.
    tube([(-0.16, -0.06, 0.8), (-0.16, -0.06, 1.06), (-0.16, -0.14, 1.11), (-0.16, -0.22, 1.02)], 0.016, BRASS)
room.left.put(sink, 1.0)
small.watering_can().stand(window.point(0.1, -0.02, 0), turn=90, size=0.34)
wringer = mangle().put((-0.98, -2.1, 0), turn=42, scale=0.88)
with Thing() as boots:
    for x, y, colour in ((0.76, -0.2, "#407850"), (0.87, -0.22, "#407850"), (-0.62, -0.2, "#886094"),
                         (-0.51, -0.17, "#886094")):
        boot(colour).put((x, y, 0), turn=random.gauss(0, 12), scale=1.15)
prop("doormat", made_of=ROPE.but("#6c5838", tile=0.2)).put((DOOR, -0.4, 0.002), size=0.8)
prop("broom").put((1.7, -0.2, 0), tilt=(-5, 0))
room.back.hang(small.horseshoe(), DOOR, 2.4, size=0.16).put((DOOR, -0.08, 2.36))
rail(0.8, 1.7, 2.0, 0.08, 0.06, GREEN)
hanging(0.26, 0.6, pattern("stripes", "#c8bca4", "#a04848", width=0.1)).put((0.8, -0.1, 1.97))
with Thing() as washboard:
    moulding(curves.rectangle(0.34, 0.56), 0.045, 0.03, PINE)
    for z in range(-9, 6):
        tube([(-0.13, 0, z * 0.026), (0.13, 0, z * 0.026)], 0.014, ZINC)
    card(0.26, 0.1, printed(prints.label("Spotless", height=110)), (0, -0.005, 0.19))
washboard.put((1.4, -0.08, 1.7), tilt=(0, 3))
prop("crate").put((1.28, -0.62, 0), turn=-8, size=0.55)
with Thing() as parcels:
    z = 0.55
    for width, height in ((0.52, 0.2), (0.44, 0.16), (0.47, 0.14), (0.36, 0.16), (0.3, 0.13)):
        parcel(width, 0.34, height).put((1.27 + random.gauss(0, 0.025), -0.64, z), turn=random.gauss(-4, 8))
        z += height + 0.004
parcel(0.4, 0.3, 0.2).put((1.1, -1.12, 0), turn=18)
fallen_leaves((DOOR, -0.5, 0.01), 1.4, 0.6, 40, 0.06)
cobweb((-1.76, -0.06, 2.5), (-1.2, -0.06, 2.5), (-1.76, -0.5, 2.1))
cobweb((DOOR + 0.46, -0.05, 2.04), (DOOR + 0.15, -0.05, 2.04), (DOOR + 0.46, -0.05, 1.7))

# The part of the yard that can be seen through the door.
box((8, 6, 0.02), STONE.but(roughness=0.25), (0, 3.1, -0.03))
masonry(7, 1.5, 0.3, BRICK, (0.3, 0.12)).put((-1, 4.6, 0))
hanging(0.8, 1.2, CLOTH.but("#d0d4d8")).put((-1.25, 2.6, 1.95))
tube([(-3, 2.6, 2), (2, 2.6, 1.93)], 0.008, ROPE)
tree((-1.2, 8, -1), 9).shadowless()
night_sky(moon=(-0.2, 1, 0.12), brightness=1.5)
fill((0.6, 1.2, 3), (-0.8, 3, 0.6), 90, size=1)

with Thing() as pendant:
    tube([(0, 0, 0), (0, 0, 0.6)], 0.005, BLACK)
    bulb(glowing("#ffd9a0", 9)).put(scale=1.2)
    Lamp((0, 0, -0.1), 55, halo=0.3, gentle=0.9)
pendant.put((-0.45, -1.0, 2.12))
fill(window.point(0, -0.2, 0.5), (0.6, -1.2, 0.5), 20, size=0.7)
Shafts(window, (1, -0.1, -0.65), 0.06)
fill((1.2, -3, 2), (0.6, 0, 0.9), 15, spread=120)

scene = Scene("Sisters_backdoor", camera, Look(shadows=(0.09, 0.1, 0.16)))
drawn = [each.bar.moved(x=0.09) for each in shot]
scene.state("bg_door_open", leaf.turned(z=-80), *drawn)
opened = scene.state("bg_icebox_open", cold.leaf.turned(z=-95))
scene.item("lockeditem_sisters_ice", ice, after=opened)
scene.item("item_sisters_matches", matches)
scene.card("fact_animation", parcels)
scene.zone("zone_bolts", leaf)
scene.zone("zone_icebox", cold.leaf)
scene.zone("zone_parcels", parcels)
scene.zone("zone_look_mangle", wringer)
scene.zone("zone_look_boots", *boots.children, apart=True)
scene.zone("zone_look_sink", sink)
scene.zone("zone_look_washboard", washboard)
scene.zone("zone_goto_backyard", leaf)
scene.zone("zone_goto_kitchen", BELOW)
scene.always(rain(leaf.panes), dust(pendant, cold))

near = Still("Sisters_backdoor_bolts", camera.nearer(915, 350, 1.8), scene.look)
near.state("drawn", *drawn)
near.state("open", *drawn, leaf.turned(z=-80))
icon("sisters_matches", small.matchbox(), tilt=(50, 0))
icon("sisters_ice", block_of_ice(), tilt=(15, 0))
shoot()
