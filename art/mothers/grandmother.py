"""Grandmother's bedroom, with her four-poster bed, and the camp bed of the twin who nursed her."""
import numpy as np

from flat.plates import view
from kit import *
from mothers._bedroom import KNIGHTS, chinoiserie, knight_position, music_box, posing, safe
from mothers._look import BLACK_OAK, CRIMSON, look
from mothers._railway import SECOND_CELL, cell

BROCADE = pattern("damask", "#981c24", "#701018", "#d0a050", width=0.3, roughness=0.8)
LINEN = CLOTH.but("#e0d8c4")


@thing
def four_poster(length=2.1, width=1.5):
    """A four-poster bed, with its head at the origin and its foot on the right."""
    box((length, width, 0.2), MAHOGANY, (length / 2, 0, 0.36))
    box((0.06, width, 1.5), MAHOGANY, (0.03, 0, 0.9), edge=0.02)
    box((length - 0.1, width - 0.06, 0.24), LINEN, (length / 2, 0, 0.58), edge=0.06)
    spread(length - 0.85, width - 0.04, 0.5, BROCADE, 0.025).put((length / 2 + 0.27, 0, 0.74))
    spread(0.2, width - 0.02, 0.12, LINEN, 0.012).put((0.76, 0, 0.785))
    for y in (-0.36, 0.36):
        cushion(0.46, 0.66, 0.2, LINEN).put((0.3, y, 0.86), tilt=(0, 32))
    for x in (0.03, length):
        for y in (-width / 2, width / 2):
            box((0.12, 0.12, 0.6), MAHOGANY, (x, y, 0.3), edge=0.012)
            turned_post(0.7, 0.075, MAHOGANY, (x, y, 0.6))
            lathe([(0.05, 1.3), (0.032, 2.45)], MAHOGANY, (x, y, 0), flutes=8, depth=0.25)
            ball((0.062, 0.062, 0.03), GILT, (x, y, 1.31))
    box((length + 0.2, width + 0.2, 0.12), MAHOGANY, (length / 2, 0, 2.56), edge=0.03)
    hanging(width, 1.7, BROCADE).put((0.09, -width / 2, 2.5), turn=90)
    for y in (-width / 2 - 0.07, width / 2):
        hanging(length + 0.1, 0.26, CRIMSON).put((-0.02, y, 2.5))
        beads([(x, y - 0.02, 2.23) for x in np.arange(0, length + 0.1, 0.05)], 0.016, GILT)
        hanging(0.6 if y < 0 else 1.1, 2.2, CRIMSON, tied=0.55).put((0, y + 0.02, 2.48))
    hanging(width + 0.1, 0.26, CRIMSON).put((length + 0.07, -width / 2 - 0.05, 2.5), turn=90)


@thing
def camp_bed():
    """A camp bed, which runs from the origin towards the back."""
    for y in (0.15, 0.85, 1.55):
        for side in (-1, 1):
            beam((side * 0.3, y, 0), (-side * 0.3, y + 0.02 * side, 0.36), 0.03, 0.025, PINE)
    for side in (-1, 1):
        tube([(side * 0.31, -0.05, 0.37), (side * 0.31, 1.75, 0.37)], 0.018, PINE)
    box((0.6, 1.7, 0.012), CLOTH.but("#78805c"), (0, 0.85, 0.37))
    spread(0.52, 0.8, 0.14, patchwork("#4c7450", "#7c5c78", "#b8b088", patch=0.12), 0.02).put((0, 0.65, 0.41))
    cushion(0.46, 0.32, 0.12, LINEN).put((0, 1.45, 0.44), tilt=(14, 0))
    book(0.2).put((0.1, 0.5, 0.46), tilt=(0, -90), turn=30)


@thing
def hearing_aid():
    """A hearing aid: a case for the pocket, and an earpiece on a cord. `hatch` covers the battery."""
    box((0.13, 0.04, 0.19), ENAMEL.but("#d8b890"), (0, 0, 0.095), edge=0.012)
    for x, z in ((x, z) for x, z in np.ndindex(5, 5) if (x - 2) ** 2 + (z - 2) ** 2 < 6):
        ball(0.002, BLACK, (0.0066 * x - 0.043, -0.02, 0.0066 * z + 0.149))
    knob(0.011, EBONY, (0.033, -0.02, 0.163))
    lettering("HEARWELL", 0.017, BLACK, (0, -0.021, 0.112), prints.CAPITALS)
    card(0.11, 0.055, BLACK, (0, -0.0205, 0.045))
    with Thing() as hatch:
        box((0.114, 0.004, 0.06), BRASS, (0, 0, 0.03))
        knob(0.006, EBONY, (0, -0.002, 0.048))
    tube([(0.04, 0, 0.19), (0.07, 0, 0.23), (0.12, -0.02, 0.12), (0.1, -0.06, 0.01), (0.16, -0.08, 0.012)], 0.003,
         EBONY)
    lathe(curves.smooth([(0, 0), (0.025, 0.003), (0.022, 0.016), (0.007, 0.022), (0.009, 0.04), (0, 0.045)]),
          CHINA.but("#e8b098"),
          (0.17, -0.08, 0))
    return {"hatch": hatch.put((0, -0.023, 0.015))}


camera = Camera((0.9, -4.4, 1.5), aim=(-0.28, 0, 1.08), lens=21, upright=True)
with Room(4.4, 5, 3.1, chinoiserie(), BLACK_OAK, panelling=0.8) as room:
    window = room.right.window(-1.9, sill=0.95, width=0.8, height=1.6, wood=BLACK_OAK)
room.right.put(curtains(1.1, 2.5, CRIMSON, 0.22), -1.9, 2.65)
great_bed = four_poster().put((-2.2, -1.25, 0))
with Thing() as deed:
    paper(prints.handwriting(paper="#e0c078"), 0.26)
    disc(0.04, 0.01, ENAMEL.but("#c02020"), (0.04, -0.012, -0.09))
    box((0.025, 0.004, 0.12), CRIMSON, (0.045, -0.01, -0.17), tilt=(0, -8))
deed.put((-1.72, -2.03, 0.7), tilt=(-36, 10))
cot = camp_bed().put((0.32, -2.15, 0), turn=-4)
prop("oriental-rug", tint="#d8b098").put((-0.3, -2.4, -0.003), turn=88, scale=(1.3, 1.3, 0.5))
prop("slippers", made_of=VELVET.but("#585074")).stand((-0.9, -2.3, 0.02), turn=20, size=0.27)

# The chest of drawers. On the wall above, the wallpaper has kept its colours where a mirror hung.
dresser = room.back.put(chest_of_drawers(1.05, 0.88, 0.45, 3), 0.52)
patch = slab(curves.arc((0.33, 0.46), steps=48, middle=(0.52, 1.62)), 0.002,
             chinoiserie("#544838", "#e8c068").but(damp=0),
             (0, -0.002, 0))
ball(0.018, BRASS, (0.52, -0.01, 2.14))
doily(0.4).stand(dresser.point(0, -0.24, 0.88))
candle = candlestick(9, 0.2, 0.12).stand(dresser.point(-0.4, -0.25, 0.88))
small.hairbrush().lay(dresser.point(0, -0.3, 0.89), turn=70, size=0.22)
small.perfume("#a03038").stand(dresser.point(0.15, -0.15, 0.88), size=0.16)
prop("white_lily").stand(dresser.point(0.4, -0.22, 0.88), size=0.45)
strongbox = safe().put((1.55, 0, 1.5))


def keepsakes(*taken):
    """A card that looks like the inside of the open safe, because the wall is too thin for real things. Its picture is
    cut out of the safe's close-up, without the layers `taken`."""
    near = view("Mothers_Safe", "bg_door_open", without=taken).pixels[76:452, 132:744] / np.float32(255)
    return card(0.62, 0.38, printed(near, glow=0.3), strongbox.point(0, -0.01, 0))


unread, all_read = keepsakes(), keepsakes("bg_letter", "lockeditem_Mothers_CemeteryKey").hide()
room.back.hang(small.fan("#b03030"), 1.55, 2.15, size=0.55)
lathe(curves.smooth([(0, 0), (0.13, 0), (0.15, 0.1), (0.24, 0.5), (0.1, 0.74), (0.14, 0.86)]),
      pattern("sprigs", "#d0d0c8", "#284880", width=0.25, roughness=0.2), (1.6, -0.4, 0))
cobweb((2.18, -0.03, 2.9), (1.5, -0.03, 2.9), (2.18, -0.5, 2.3))

# In the foreground: the medicines and the hearing aid on the left, the music box on the right.
tray = table(0.7, 0.5, 0.82, MAHOGANY).put((-0.27, -2.86, 0), turn=25)
aid = hearing_aid().put(tray.point(0.04, 0.04, 0.82), turn=32, tilt=(-8, 0), scale=1.1)
battery = cell(SECOND_CELL).put(aid.point(0, -0.03, 0.046), turn=32, scale=0.92).hide()
with Thing() as medicines:
    for x, y, name, colour in ((-0.26, 0.12, "Drops", "#6c4020"), (-0.17, 0.17, "Tonic", "#3c6040"),
                               (-0.16, 0.02, "Night", "#304880")):
        small.bottle(name, colour).stand(tray.point(x, y, 0.82), turn=30, size=random.uniform(0.13, 0.18))
    small.spoon().lay(tray.point(-0.14, -0.12, 0.825), turn=100, size=0.15)
handbell = small.bell().stand(tray.point(0.27, 0.16, 0.82), size=0.11)
stand = table(0.95, 0.55, 0.8, BLACK_OAK).put((1.2, -2.42, 0), turn=-8)
doily(0.6).stand(stand.point(-0.1, 0, 0.8))
chest = music_box().put(stand.point(-0.12, 0, 0.803), turn=-8, scale=0.78)
with Thing() as knights:
    for place, name in enumerate(KNIGHTS):
        posing(name).put(chest.point(*knight_position(place)), turn=-8, scale=0.78)
knights.hide()
lamp = oil_lamp(watts=30).stand(stand.point(0.3, 0.06, 0.8), scale=1.1)

night_sky()
moonlight((-1, -0.45, -0.5), 1.5)
Shafts(window, (-1, -0.45, -0.5), 0.04)
fill((0.2, -3.8, 2.1), (-1.3, -1.6, 0.8), 46, BULB, size=0.9, spread=130)
fill((0.9, -2.2, 2.5), (1.1, 0, 1.4), 24, (0.6, 0.72, 1), size=1, spread=120)

scene = Scene("Mothers_Grandmother", camera, look())
opened = scene.state("bg_aid_open", aid.hatch.turned(x=88))
scene.item("lockeditem_Mothers_Battery_2", battery, after=opened)
played = scene.state("bg_box_open", chest.lid.turned(x=-97), knights.shown())
safe_open = scene.state("bg_safe_open", strongbox.door.turned(z=-112), after=played)
scene.state("bg_safe_read", unread.gone(), all_read.shown(), after=safe_open)
scene.sprite("bg_deed", deed)
scene.card("card_deed", deed)
scene.zone("zone_deed", deed)
scene.zone("zone_hearing_aid", aid)
scene.zone("zone_gomg_MusicBox", chest)
scene.zone("zone_look_knights", chest)
scene.zone("zone_gomini_Safe", strongbox)
scene.zone("zone_look_patch", patch)
scene.zone("zone_look_cot", (670, 480, 130, 70))  # without the foot of the camp bed, which overlaps the exit
scene.zone("zone_look_medicines", medicines)
scene.zone("zone_look_bell", handbell)
scene.zone("zone_look_book", (658, 552, 68, 38))
scene.zone("zone_look_bed", (110, 376, 520, 172))
scene.zone("zone_look_fan", (912, 136, 110, 70))
scene.zone("zone_look_lilies", (814, 318, 56, 90))
scene.zone("zone_goto_2nd_Floor", BELOW, (484, 552, 280, 48))
scene.always(flicker(lamp.light), flicker(candle.light), dust(great_bed))
shoot()
