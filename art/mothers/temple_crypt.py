"""The dining room under the temple, with a table that is laid for five girls."""
import math

import numpy as np

from kit import *
from kit.hollow.figurines import figurine
from mothers._look import BLACK_OAK, CRIMSON, look
from mothers._mosaic import ASPECT, GUESTS, STILL_UP, fallen_pieces, mosaic, only_pieces
from mothers._signs import COLOURS, sign
from mothers._temple import ASHLAR, HOLLOW, RED_MARBLE, column
from workshop.pictures import blur

# Half the room's width, the height at which its vault begins, the table's height, and the y of the table's middle.
HALF, SPRING, TOP, MIDDLE = 3.3, 1.75, 0.76, -1.6
PLACES = (-1.44, -0.72, 0, 0.72, 1.44)
LINEN = pattern("damask", "#d8d0c0", "#c8bea8", "#e0d8c8", width=0.3, roughness=0.8)
GLOW = (1, 0.56, 0.24)


def colour_of(plant):
    """Returns the colour of a guest's place. Both twins have the same colour, between green and mauve."""
    return "#607078" if plant == "twins" else COLOURS[plant]


def shadow(plant):
    """Returns the shadow of a girl who sits at the table, as a picture with a transparent background."""
    cut = prints.Print(300, 420, "#000000")

    def part(points):
        cut.fill(curves.smooth(points, True), "#ffffff")

    part(np.array(prints.PROFILE) * 0.72 + (0, 0.3))
    part([(-0.08, 0.14), (-0.24, -0.02), (-0.3, -0.35), (-0.3, -0.9), (0.3, -0.9), (0.26, -0.35), (0.2, -0.08),
          (0.05, 0.14)])
    if plant == "laurel":  # long hair, and a bow
        part([(-0.1, 0.52), (-0.24, 0.36), (-0.27, 0.08), (-0.12, 0.04), (-0.04, 0.2)])
        for tip in ((-0.3, 0.52), (-0.1, 0.68)):
            part([(-0.13, 0.51), (-0.13, 0.51), np.add(tip, (0.06, 0.04)), np.add(tip, (-0.05, -0.06))])
    elif plant == "ivy":  # cropped hair
        part([(0.1, 0.5), (-0.06, 0.58), (-0.22, 0.44), (-0.23, 0.22), (-0.23, 0.22), (-0.04, 0.2)])
    elif plant == "dahlia":  # in the hat that she wore to the station
        part([(-0.26, 0.3), (-0.22, 0.5), (-0.1, 0.62), (0.07, 0.61), (0.14, 0.5), (0.22, 0.44), (0, 0.4)])
        part(curves.star(0.085, 0.06, 8) + (-0.2, 0.52))
        part(curves.arc(0.07, steps=8, middle=(-0.17, 0.24)))
    else:
        for step in range(8):
            part(curves.arc(0.05 - 0.002 * step, steps=8, middle=(-0.19 - 0.024 * step, 0.3 - 0.062 * step)))
    cover = blur(cut.pixels[..., 0], 2.2) * np.linspace(0.94, 0.74, 420)[:, None]
    return np.float32(np.dstack([np.full((420, 300, 3), (0.1, 0.05, 0.05)), cover]))


@thing
def chair(plant):
    velvet = VELVET.but(colour_of(plant))
    box((0.46, 0.44, 0.08), velvet, (0, 0, 0.46), edge=0.03)
    for x, y in curves.rectangle(0.42, 0.4):
        turned_post(0.44, 0.026, BLACK_OAK, (x, y, 0))
    back = [(0.19, 0.58), *curves.arc(0.19, 0, 180, 12, (0, 0.95)), (-0.19, 0.58)]
    slab(back, 0.04, velvet, (0, 0.2, 0))
    tube(curves.upright(back, 0.19), 0.02, GILT, closed=True, bent=False)
    for side in (-1, 1):
        turned_post(0.62, 0.022, BLACK_OAK, (side * 0.225, 0.2, 0.44))
        ball(0.028, GILT, (side * 0.225, 0.2, 1.08))
    disc(0.105, 0.01, CLOTH.but("#e8dcc0", stains=0.1), (0, 0.178, 0.97))
    sign(plant, 0.095).put((0, 0.172, 0.97))


@thing
def name_card(name=None, width=0.36):
    """A folded card that stands on the origin."""
    face = prints.Print(360, 150, "#f0e8d4").border(0.025, 0.008, "#a87828")
    if name:
        for colour, at in (("#5c3004", (0.005, -0.005)), ("#d89c18", (0, 0))):
            face.write(name, at, 0.3 if len(name) < 7 else 0.25, colour, prints.HAND)
    card(width, 0.15, printed(face.aged(0.3), stains=0.05, glow=0.12), (0, -0.03, 0.069), tilt=(-24, 0))
    card(width, 0.15, PAPER, (0, 0.03, 0.069), tilt=(24, 0))


@thing
def cover(plant):
    """The place setting of one guest, who sits behind it."""
    lathe([(0, 0.004), (0.1, 0.004), (0.115, 0.016), (0.165, 0.024), (0.165, 0.018), (0.09, 0)], GOLD, flutes=20,
          depth=0.02)
    lathe([(0, 0.012), (0.085, 0.012), (0.115, 0.03), (0.08, 0.006)], CHINA)
    with Thing() as present:
        box((0.13, 0.1, 0.07), PAPER.but(colour_of(plant)), (0, 0, 0.05))
        box((0.02, 0.104, 0.074), GOLD, (0, 0, 0.05))
        small.bow("#e0b850").put((0, 0, 0.1), size=0.1)
    present.put(turn=random.uniform(-35, 35))
    for x, tool in ((-0.21, small.fork), (0.21, small.spoon)):
        tool().put((x, 0, 0.008), tilt=(-90, 0), turn=180, size=0.22)
    small.goblet().put((-0.24, 0.15, 0), size=0.17)
    return {"present": present}


@thing
def cake():
    lathe([(0.12, 0), (0.03, 0.03), (0.03, 0.1), (0.22, 0.12), (0, 0.12)], SILVER)
    for radius, low in ((0.18, 0.12), (0.12, 0.24)):
        lathe([(radius, low), (radius, low + 0.11), (radius - 0.01, low + 0.12), (0, low + 0.12)], WAX.but("#f0e0d0"))
        beads(curves.level(curves.arc(radius), low + 0.115), 0.013, ENAMEL.but("#c86878"), closed=True)
    for x, y in curves.arc(0.08, steps=10):
        tube([(x, y, 0.36), (x, y, 0.44)], 0.005, WAX)


camera = Camera((0, -5.4, 2.0), aim=(0, 0, 0.98), lens=28, upright=True)
tiles(2 * HALF, 11, (RED_MARBLE.but("#6c3430"), MARBLE.but("#786c60")), 0.45)
wall = card(2 * HALF + 0.4, 3.6, wallpaper("sprigs", "#c8b090", "#b0946c", "#b07858", width=0.42, damp=0.45),
            (0, 0, 1.7))
box((2 * HALF, 0.06, 0.7), RED_MARBLE, (0, -0.03, 0.35))
box((2 * HALF, 0.1, 0.05), GILT, (0, -0.04, 0.72))
for side in (-1, 1):
    masonry(6, SPRING, 0.3, ASHLAR).put((side * (HALF + 0.15), -3, 0), turn=90)
    column(SPRING, 0.13, RED_MARBLE, GILT).put((side * 2.42, -0.2, 0))
    hanging(0.95, 2.3, CRIMSON, tied=0.55).put((side * 2.36, -0.1, 3.0), scale=(-side, 1, 1))
    garland = [(side * (0.86 + 0.9 * t), -0.06, 2.6 + 0.1 * t - 0.3 * math.sin(math.pi * t))
               for t in np.linspace(0, 1, 260)]
    leaves([(np.add(at, [random.gauss(0, 0.025) for _ in "xyz"]), (random.gauss(0, 0.5), -1, 0.3), 0.08)
            for at in garland],
           LEAF.but("#a89040"))
    for at in garland[20::44]:
        sign("dahlia", 0.06).put(np.add(at, (0, -0.07, 0)))
arch = curves.arc((2.42, 1.35), 0, 180, 31, (0, SPRING))
boxes([((0.3, 0.4, math.dist(here, there) - 0.01), ((here[0] + there[0]) / 2, -0.2, (here[1] + there[1]) / 2),
        (0, math.degrees(math.atan2(*(there - here))), 0)) for here, there in zip(arch, arch[1:])], ASHLAR, edge=0.02)
for side in (-1, 1):
    masonry(1.05, 3.4, 0.1, ASHLAR).put((side * 2.95, -0.06, 0))

with Thing() as stair:
    outline = [(0.36, 0), *curves.arc(0.36, 0, 180, 12, (0, 1.6)), (-0.36, 0)]
    slab(outline, 0.02, HOLLOW.but("#101420", glow=0.3))
    moulding(np.multiply(outline, (1.25, 1.05)), 0.1, 0.08, ASHLAR, closed=False)
    for step in range(11):  # the steps get darker and narrower towards the top
        deep, stone = 0.9 * 0.74 ** step, ASHLAR.but(tuple(channel * 0.8 ** step for channel in (0.45, 0.47, 0.6)))
        box((0.74 - 0.02 * step, deep, 0.17 * 0.94 ** step), stone, (0, -deep / 2, 0.085 + 2.9 * (1 - 0.94 ** step)),
            edge=0.02)
stair.put((-2.92, -0.14, 0))
dresser = cupboard(0.8, 0.85, 0.5, doors=2, wood=MAHOGANY).put((2.85, -0.2, 0))
sweet = cake().put(dresser.top() + Vector((0.05, 0.02, 0)), scale=1.2)
dressmaker = figurine("Dressmaker", small.scissors()).put(dresser.top() + Vector((-0.3, -0.16, 0)), scale=1.8, turn=-20)

with Thing() as picture:
    wide = 1.36
    moulding(curves.rectangle(wide + 0.16, wide * ASPECT + 0.16), 0.08, 0.05, GILT)
    card(wide, wide * ASPECT, PLASTER.but("#786c5c", tile=0.4), (0, -0.004, 0))
    card(wide, wide * ASPECT, printed(only_pieces(STILL_UP), stains=0.1), (0, -0.008, 0))
    pieces = fallen_pieces(wide)
    whole = card(wide, wide * ASPECT, printed(mosaic(), stains=0, glow=0.22), (0, -0.012, 0)).hide()
picture.put((0, 0, 2.3))

prop("oriental-rug", tint="#c88878").put((0, -1.9, 0.004), size=4.4, turn=0)
spread(3.7, 1.0, 0.42, LINEN, 0.003).put((0, MIDDLE, TOP))
for x, y in curves.rectangle(3.3, 0.75):
    turned_post(TOP - 0.02, 0.06, BLACK_OAK, (x, MIDDLE + y, 0))
for x in PLACES:
    swag = [(x - 0.36 + 0.72 * t, MIDDLE - 0.59, TOP - 0.05 - 0.14 * math.sin(math.pi * t))
            for t in np.linspace(0, 1, 110)]
    leaves([(np.add(at, [random.gauss(0, 0.014) for _ in "xyz"]), (random.gauss(0, 0.5), -1, 0.5), 0.055)
            for at in swag],
           LEAF.but("#a89040"))
    sign("lily", 0.055).put(np.add(swag[0], (0, -0.05, 0)))
sign("lily", 0.055).put(np.add(swag[-1], (0, -0.05, 0)))

covers, chairs, drawn_in, candles, flames, shadows = [], [], [], [], [], []
for x, plant, askew in zip(PLACES, GUESTS, (-24, 16, -14, 20, -22)):
    covers.append(cover(plant).put((x, MIDDLE + 0.2, TOP + 0.004)))
    chairs.append(chair(plant).put((x * 1.06, MIDDLE + 1.08, 0), turn=askew))
    drawn_in.append([chairs[-1].turned(z=-askew), chairs[-1].moved(x=-0.06 * x, y=-0.42)])
    at = (x + (0.25 if x < 0.5 else 0.06), MIDDLE - 0.12, TOP + 0.004)
    candles.append(candlestick(0, 0.075, 0.06, GOLD).put(at, scale=1.8))
    flames.append(candlestick(6, 0.075, 0.06, GOLD).put(at, scale=1.8))
    fill((x * 1.1, -1.05, 1.45), (x * 1.15, 0, 1.5), 5.5, FLAME, size=0.3).into(flames[-1])
    flames[-1].hide()
    shadows.append(card(0.78, 1.09, printed(shadow(plant), roughness=1, stains=0, dust=0),
                        (x * 1.15, -0.012, 1.27)).shadowless().hide())
blanks, names = [], []
for x, name in zip((*PLACES[:3], 1.1), ("Laurel", "Ivy", "Dahlia", "Holly")):
    at = (x, MIDDLE - 0.36, TOP + 0.004)
    blanks.append(name_card().put(at))
    names.append(name_card(name).put(at).hide())
reverse = name_card("Heather").put(at).hide()
with Thing() as paint:
    lathe([(0, 0), (0.05, 0), (0.085, 0.025), (0.08, 0.025), (0, 0.008)], CHINA)
    lathe([(0.066, 0.021), (0, 0.022)], GOLD.but(glow=0.3))
paint.put((0.5, MIDDLE - 0.36, TOP + 0.004))
cobweb((2.3, -0.42, 2.3), (1.8, -0.42, 2.65), (2.4, -0.42, 1.8))

night_sky(brightness=0.05)
fill((-2.9, -1.2, 2.3), (0.3, -0.9, 0.9), 42, size=0.8, spread=130)
fill((0.5, -3.6, 2.6), (0, -0.6, 1.3), 15, (0.4, 0.55, 1), size=1.5)
Lamp((0.2, -3.1, 1.45), 13, GLOW, halo=0.01, gentle=1)  # the player's lighter

scene = Scene("Mothers_Table", camera, look(0.3), music="Ending", outdoors=1)
for number, piece in pieces.items():
    scene.sprite(f"bg_piece_pazl{number}", piece.hide(), hidden=True)
last = scene.state("bg_mosaic", whole.shown())
for number, plant in enumerate(("laurel", "ivy", "dahlia", "twins")):
    seats = drawn_in[number] + (drawn_in[4] if plant == "twins" else [])
    last = scene.state(f"bg_name_{plant}", blanks[number].gone(), names[number].shown(), *seats, after=last)
for number in range(4):
    last = scene.state(f"bg_candle_{number + 1}", candles[number].gone(), flames[number].shown(),
                       shadows[number].shown(),
                       after=last)
    scene.effect(f"Main_Mothers_Table_candle_{number + 1}", flicker(flames[number].light, 1.1, 0.1))
turned = scene.state("bg_card_turned", names[3].gone(), reverse.shown(), after=last)
scene.sprite("bg_figurine_Dressmaker", dressmaker)
scene.card("card_candle", candles[4])
scene.zone("zone_figurine_Dressmaker", dressmaker)
scene.zone("zone_gomg_Mosaic", picture)
scene.zone("zone_look_mosaic", picture)
for number, blank in enumerate(blanks, 1):
    scene.zone(f"zone_card_{number}", blank)
for number, candle in enumerate(candles, 1):
    scene.zone(f"zone_candle_{number}", card(0.2, 0.34, BLACK, candle.point(0, 0, 0.11)).hide())
scene.zone("zone_wall", card(1, 1.2, BLACK, (PLACES[4] * 1.09, -0.02, 1.68)).hide())
scene.zone("zone_look_paint", paint)
scene.zone("zone_look_cake", sweet)
scene.zone("zone_look_presents", *(each.present for each in covers), apart=True)
scene.zone("zone_look_chairs", *chairs, apart=True)
scene.zone("zone_goto_Mace", stair)
scene.always(dust(wall))
scene.effect("Main_Mothers_Table_smoke", smoke(candles[4].point(0, 0, 0.145), 0.3))

laid = [change for state in (*turned.states(), turned) for change in state.changes]
near = Still("Mothers_last_places", Camera((1.15, -4.1, 1.15), aim=(1.0, -1.2, 1.1), lens=33), look(0.12),
             given=[*laid, dressmaker.gone(), *(each.gone() for each in shadows[:3])])
near.state("found", shadows[3].gone())
Still("Mothers_Table_wall", camera.nearer(643, 340, 1.29), look(0.3), given=laid)
Still("Mothers_table_found", camera, look(0.3), given=[*laid, dressmaker.gone(), *(each.gone() for each in shadows)])
shoot()
