"""The hall of the old house: the hearth, the cabinet, and the closet under the stairs."""
import math

from kit import *
from kit.hollow.figurines import figurine
from kit.hollow.old_house import DRESSING
from mothers._emblems import emblem
from mothers._look import BLACK_OAK, CRIMSON, look
from mothers._photograph import in_its_mount
from mothers._wardrobe import frock

SOOT = BRICK.but("#2c201c", dark="#100c0c")
PANELS = OAK.but("#805434", dark="#301c12", roughness=0.36)
FOOT, RISE, GOING = -0.3, 0.22, 0.2  # the stairs: x of the first step, and the height and depth of a step


@thing
def fireplace():
    """The fireplace, with the origin at the foot of the wall. `fire` is hidden at first."""
    masonry(1.3, 1.25, 0.06, SOOT, (0.22, 0.08)).put((0, -0.06, 0))
    box((2, 0.85, 0.05), DRESSING, (0, -0.42, 0.02), edge=0.012)
    for side in (-1, 1):
        masonry(0.24, 1.15, 0.3, DRESSING, (0.3, 0.23)).put((side * 0.72, -0.16, 0))
        turned_post(1.1, 0.085, DRESSING, (side * 0.72, -0.38, 0.05))
        tube([(side * 0.3, -0.15, 0.14), (side * 0.3, -0.55, 0.14), (side * 0.3, -0.58, 0.42)], 0.016, IRON, bent=False)
        ball(0.04, BRASS, (side * 0.3, -0.58, 0.45))
    box((1.75, 0.46, 0.26), DRESSING, (0, -0.23, 1.27), edge=0.015)
    for x in (-0.6, -0.3, 0, 0.3, 0.6):
        slab(curves.smooth(curves.star(0.075, 0.05, 10), True, 2), 0.03, GILT, (x, -0.465, 1.26))
        ball(0.025, GILT, (x, -0.48, 1.26))
    box((1.95, 0.56, 0.06), BLACK_OAK, (0, -0.28, 1.43), edge=0.015)
    for y, z, lean in ((-0.25, 0.2, 0.03), (-0.42, 0.2, -0.04), (-0.33, 0.32, 0.1)):
        tube([(-0.42, y - lean, z), (0.42, y + lean, z + lean / 2)], 0.065, BARK.but("#8c7458"))
    for x in (-0.2, 0, 0.17):
        paper(width=0.12, curl=0.5).put((x, -0.45, 0.11), tilt=(-35, 70 + x * 150))
    with Thing() as fire:
        for colour, glow, y, highest in (("#c83008", 0.9, -0.24, 0.62), ("#f06814", 1.1, -0.33, 0.42),
                                         ("#f08820", 0.8, -0.43, 0.2)):
            for number in range(22):
                x, phase = (number - 10.5) * 0.032, random.uniform(0, 6)
                tall = highest * random.uniform(0.35, 1) * (1 - 1.6 * abs(x))
                tongue = [(x * (1 - 0.08 * step) + 0.007 * step * math.sin(phase + 1.3 * step), y,
                           0.27 + tall * step / 5)
                          for step in range(6)]
                tube(tongue, (0.02, 0.03, 0.014, 0.001), glowing(colour, glow)).shadowless()
        for _ in range(50):
            ball(random.uniform(0.008, 0.02), glowing(random.choice(("#c83008", "#f06814")), 1),
                 (random.gauss(0, 0.18), random.uniform(-0.55, -0.3), 0.055))
        light = Lamp((0, -0.62, 0.62), 62, FLAME, radius=0.1, halo=0.3, gentle=0.7)
        flames = [Lamp((x, -0.36, 0.28 + tall / 2), 0.01, FLAME, halo=0.01, flame=tall)
                  for x, tall in ((-0.17, 0.34), (0, 0.5), (0.18, 0.3))]
    return {"fire": fire.hide(), "light": light, "flames": flames}


@thing
def glazed_cabinet():
    """A cabinet, with the origin at the foot of the wall. `leaf` is its glass door, which is hinged on the right."""
    cupboard(0.92, 0.8, 0.44, doors=2, wood=MAHOGANY)
    card(0.84, 1.25, CRIMSON, (0, -0.05, 1.42))
    for side in (-1, 1):
        box((0.03, 0.34, 1.25), MAHOGANY, (side * 0.43, -0.17, 1.42))
    for z in (1.28, 1.68):
        box((0.84, 0.28, 0.016), MAHOGANY, (0, -0.17, z))
    box((0.98, 0.42, 0.09), MAHOGANY, (0, -0.21, 2.08), edge=0.02)
    for side in (-1, 1):
        tube(curves.upright([(side * 0.46, 2.13), *(curves.spiral(0.07, 1.2, 60, (0.1, 2.24)) * (side, 1))], -0.38),
             0.022, GILT)
    with Thing(name="door") as leaf:
        moulding(curves.rectangle(0.86, 1.22, (0.43, 0)), 0.05, 0.025, MAHOGANY)
        box((0.8, 0.015, 0.014), GILT, (0.43, 0, 0.26))
        card(0.8, 1.16, GLASS.but("#304050", opacity=0.1), (0.43, 0, 0)).shadowless()
        keyhole(0.1, GOLD).put((0.83, -0.028, -0.1))
    return {"leaf": leaf.put((0.43, -0.345, 1.42), scale=(-1, 1, 1))}


@thing
def hatbox():
    lathe([(0, 0), (0.2, 0), (0.2, 0.22), (0, 0.22)], PAPER.but("#e0c8a0"), flutes=16, depth=0.02)
    lathe([(0.21, 0.18), (0.21, 0.245), (0, 0.25)], CRIMSON)
    small.bow("#d8a838").put((0, -0.215, 0.15), size=0.2)
    ring(0.07, 0.008, ROPE, (0, -0.1, 0.29))


@thing
def chandelier():
    """A chandelier that hangs from the origin. Its candles have burnt down unevenly."""
    chain([(0, 0, 0), (0, 0, -0.9)], 0.05, GILT)
    lathe(curves.smooth([(0, -1.5), (0.08, -1.42), (0.02, -1.33), (0.05, -1.22), (0.015, -1.08), (0.02, -0.9)]), GILT)
    for x, y in curves.arc(0.4, 10, 370, 8):
        tube([(0, 0, -1.25), (x * 0.3, y * 0.3, -1.22), (x * 0.6, y * 0.6, -1.4), (x, y, -1.36), (x, y, -1.27)], 0.009,
             GILT)
        lathe([(0, -1.28), (0.045, -1.265), (0.016, -1.26), (0.018, -1.23)], GILT, (x, y, 0))
        tube([(x, y, -1.23), (x, y, -1.23 + random.uniform(0.04, 0.17))], 0.012, WAX)
        ball((0.013, 0.013, 0.03), SILVER, (x, y, -1.42))


def portrait(colour="#8c2428"):
    """Returns a portrait of Grandmother as a girl. Her sister has been cut off, except for an arm and a part of her
    dress at the edge."""
    canvas = prints.Print(300, 400, "#30241c")
    gown = [(-0.46, -0.7), (-0.36, -0.42), (-0.22, -0.26), (-0.3, -0.02), (-0.1, 0.08), (0.1, -0.02), (0.02, -0.26),
            (0.18, -0.42), (0.28, -0.7)]
    for aside in (0.62, 0):
        canvas.fill([(x + aside, y) for x, y in curves.smooth(gown, True)], colour)
    for _ in range(60):
        at = random.uniform(-1, 1)
        canvas.line(curves.smooth([(-0.1 + at * 0.11, -0.27), (-0.1 + at * 0.25, -0.44), (-0.1 + at * 0.36, -0.68)]),
                    random.uniform(0.006, 0.022), "#d06858" if at + random.gauss(0, 0.6) < -0.2 else "#300c14",
                    strength=0.3)
    canvas.line([(-0.21, -0.26), (0.01, -0.26)], 0.035, "#201418")
    for elbow, hand in (((-0.35, -0.24), (-0.15, -0.38)), ((0.15, -0.24), (-0.05, -0.39)),
                        ((0.42, -0.2), (0.24, -0.33))):
        arm = curves.smooth([(elbow[0] * 0.8 + 0.1 * (elbow[0] > 0.3), -0.02), elbow, hand])
        canvas.line(arm, 0.085, "#400c14").line(arm, 0.055, "#a03834")
        canvas.fill(curves.arc(0.04, middle=arm[-2]), "#d8ccb0").fill(curves.arc((0.034, 0.026), middle=hand),
                                                                      "#c89870")
    for x, y in curves.arc((0.13, 0.09), 180, 360, 8, (-0.1, 0.03)):
        canvas.fill(curves.arc(0.03, middle=(x, y)), "#c8bca0")
    return canvas.aged(1.2)


camera = Camera((1.3, -4.7, 1.45), aim=(-2.0, 0, 1.08), lens=21, upright=True)
with Room(6, 5.4, 4.4, wallpaper("damask", "#8c2028", "#5c141c", "#c09850", width=0.5), PANELS, panelling=1.3,
          floor=lambda width, depth: tiles(width, depth, (MARBLE.but("#b8a488"), MARBLE.but("#5c2824")), 0.42)) as room:
    kitchen = room.left.door(-0.38, 0.8, hinge="left")
    bathroom = room.back.door(-1.15, 0.78, wood=PAINT.but("#b09c78"))
    window = room.right.window(0.2, sill=1.6, width=1.5, height=2.2, columns=3, rows=4)

hearth = room.left.put(fireplace(), 1.3)
room.left.hang(framed(portrait(), 0.8), 1.3, 2.25)
room.left.put(hanging(0.92, 0.62, VELVET.but("#28242c"), folds=7), 0.84, 2.84, out=0.14)
for along, watts in ((-0.75, 6), (0.75, 0)):
    candlestick(watts, 0.26, 0.16).stand(hearth.point(along, -0.38, 1.46))
small.mantel_clock().stand(hearth.point(0.1, -0.36, 1.46), turn=80, size=0.3)
small.vase().stand(hearth.point(-0.4, -0.36, 1.46), size=0.22)
prop("oriental-rug", tint="#d8a090").stand((-1.15, -1.9, 0), turn=8, size=2.5)
with Thing() as chairs:
    prop("winchesterArmchair", made_of=LEATHER.but("#8c3428")).put((-1.0, -1.85, 0), turn=-40, size=0.8)
    small.wool("#587850").stand((-1.0, -1.95, 0.5), size=0.2)
    hanging(0.14, 0.5, CLOTH.but("#587850")).put((-0.82, -2.18, 0.56), turn=20, scale=(1, 0.4, 1))

cabinet = room.back.put(glazed_cabinet(), -2.3, out=0.04)
shown = emblem("cat", 0.135).put(cabinet.point(0.12, -0.22, 1.45), turn=25)
with Thing() as bible:
    box((0.36, 0.08, 0.42), LEATHER.but("#50301c"), edge=0.012)
    small.cross(GOLD).put((0, -0.046, 0), size=0.24)
bible.put(cabinet.point(0.04, -0.2, 1.03), turn=16, tilt=(-12, 0))
small.goblet().put(cabinet.point(-0.27, -0.2, 1.29), size=0.2)
for x in (-0.24, 0, 0.24):
    small.teacup().put(cabinet.point(x, -0.2, 1.69), size=0.16)

# The stairs climb along the back wall. Their side is panelled.
flight = stairs(16, 1.0, PANELS, CRIMSON, "right", RISE, GOING).put((FOOT, -0.52, 0), turn=-90)
for x in (0.12, 0.5):
    height = (x - FOOT - 0.2) * RISE / GOING
    panel(0.3, height - 0.1, PANELS).put((x, -1.025, height / 2 + 0.02))
with Thing() as closet:
    card(0.6, 1.0, BLACK.but(roughness=1), (0, -0.004, 0.52))
    moulding(curves.rectangle(0.72, 1.14, (0, 0.52)), 0.065, 0.05, BLACK_OAK)
    with Thing() as coats:
        tube([(-0.3, -0.02, 0.97), (0.3, -0.02, 0.97)], 0.007, BRASS)
        for x, y, cloth, sash in ((-0.17, -0.012, ("sprigs", "#3c5884", "#8ca0c0"), "#d8ccb0"),
                                  (-0.04, -0.015, ("trellis", "#a86424", "#d0a868"), "#682018"),
                                  (0.2, -0.012, ("sprigs", "#406844", "#90a870"), "#8c6498"),
                                  (0.085, -0.026, ("damask", "#8c2428", "#641820"), "#282020")):
            for behind in (0, 1):  # two of each frock, as in the search in the closet
                frock(pattern(*cloth, width=0.11), VELVET.but(sash)).put(
                    (x - 0.04 * behind, y + 0.004 * behind, 0.97), tilt=(0, 2 - 3 * behind), scale=(0.5, 0.11, 0.8))
        for x, z, wide, colour in ((-0.13, 0.1, 0.14, "#b89870"), (0.16, 0.1, 0.11, "#586c80"),
                                   (-0.1, 0.27, 0.1, "#7c2830")):
            lathe([(wide, -0.09), (wide, 0.04), (wide + 0.008, 0.04), (wide + 0.008, 0.08), (0, 0.08)],
                  pattern("stripes", colour, "#d0c0a0", width=0.08), (x, -0.008, z), scale=(1, 0.2, 1))
    with Thing(name="door") as closet_door:
        box((0.59, 0.02, 0.99), PANELS.but("#a87848"), (-0.3, 0, 0.52), edge=0.004)
        for z in (0.28, 0.76):
            panel(0.42, 0.36, PANELS.but("#a87848")).put((-0.3, -0.01, z))
        for z in (0.18, 0.86):
            box((0.55, 0.012, 0.07), PANELS, (-0.3, 0.014, z))
        card(0.2, 0.26, printed(prints.handwriting("Keep out. " * 12)), (-0.3, 0.012, 0.55), turn=180)
        knob(0.026, BRASS, (-0.53, -0.01, 0.72))
    closet_door.put((0.3, -0.05, 0))
    knob(0.02, IRON, (-0.38, -0.04, 0.72))
    with Thing() as cord:
        for turn in range(5):
            ring((0.11 + 0.004 * turn), 0.009, ROPE.but("#e0c888"), (-0.305, -0.085, 0.72), scale=(1, 1, 0.3),
                 tilt=(0, turn * 11 - 22))
        for x in (-0.33, -0.28):
            tube([(-0.3, -0.1, 0.72), (x, -0.1, 0.6), (x - 0.02, -0.08, 0.45)], 0.009, ROPE.but("#e0c888"))
closet.put((1.05, -1.025, 0))
ledge = room.back.put(shelf(0.7, 0.42, PANELS), 0.1, 2.42)
perched = hatbox().put(ledge.point(0, -0.27, 0), turn=15)
with Thing() as burst:
    hatbox().put((0.3, -1.28, 0.2), turn=70, tilt=(0, 80))
    small.glove().lay((0.2, -1.55, 0.01), turn=40, size=0.22)
    small.bow().lay((0.62, -1.4, 0.01), size=0.2)
burst.hide()
profiles = [room.back.hang(framed(prints.silhouette(name, -1), 0.26, oval=True), x, z)
            for name, x, z in (("lily", 0.75, 2.45), (None, 1.2, 2.8), ("iris", -0.3, 1.75))]
view = room.back.hang(framed(prints.landscape("meadow"), 0.7), -1.15, 2.75)
chandelier().put((-1.55, -2.55, 3.92), scale=0.95)
room.left.hang(small.horn(), 0.42, 1.75, size=0.3)
likenesses = [framed(prints.photograph(name), size * 0.7, frame=GILT).put((x + 0.05, -1.04, z - 0.08))
              for name, x, z, size in (("lily", 1.02, 1.45, 0.3), ("lily_after", 1.38, 1.75, 0.24))]
cobweb((-2.98, -0.03, 3.9), (-2.1, -0.03, 3.9), (-2.98, -0.6, 3.0))

# In the foreground: the table on which callers left their cards.
stand = table(0.8, 0.55, 0.72, MAHOGANY).put((-0.72, -3.62, 0), turn=40)
doily(0.42).stand(stand.point(0.1, 0, 0.72))
photograph = framed(in_its_mount(), 0.15, frame=SILVER).stand(stand.point(0.22, 0.08, 0.72), turn=55, tilt=(-12, 0))
small.scissors().lay(stand.point(0.02, -0.05, 0.725), turn=70, size=0.16)
cards = small.letters().stand(stand.point(-0.25, -0.02, 0.72), turn=10)
grandmother = figurine("Grandmother", small.key()).stand(stand.point(-0.12, 0.17, 0.72), turn=50, scale=0.95)
fallen_leaves((0, -2.6, 0.03), 2.4, 2, 45, 0.07, LEAF.but("#b82c24", dark="#5c1418"))

night_sky()
fill((2.6, -2.9, 3), (-1.6, -1, 0.8), 95, size=1.2, spread=100)
fill((0.2, -3.2, 1.9), (0.9, -1, 1.2), 16, BULB, size=0.7, spread=130)
fill((-1.2, -1.9, 2.4), cabinet.point(0, -0.2, 1.4), 9, BULB, size=0.4, spread=70)

scene = Scene("Mothers_Hall", camera, look())
fire = scene.state("bg_fire", hearth.fire.shown())
unlocked = scene.state("bg_cabinet_open", cabinet.leaf.turned(z=128), shown.gone(), after=fire)
scene.item("lockeditem_Mothers_CatEmblem", emblem("cat", 0.135).put(cabinet.point(0.12, -0.22, 1.45), turn=25).hide(),
           after=unlocked)
opened = scene.state("bg_closet_open", cord.gone(), closet_door.turned(z=115), after=fire)
scene.state("bg_hatbox_down", perched.gone(), burst.shown(), after=opened)
scene.sprite("bg_figurine_Grandmother", grandmother)
scene.card("card_photograph", photograph)
scene.card("card_bible", bible)
scene.glint("Girls_Closet_HO", closet)
scene.zone("zone_figurine_Grandmother", grandmother)
scene.zone("zone_hearth", card(1.2, 1.1, BLACK).put(hearth.point(0, -0.45, 0.6), turn=90).hide())
scene.zone("zone_cabinet", cabinet.leaf)
scene.zone("zone_bible", bible, after=unlocked)
scene.zone("zone_photograph", photograph)
scene.zone("zone_cord", closet_door, cord)
scene.zone("zone_goto_Girls_Closet_HO", closet)
scene.zone("zone_hatbox", perched)
scene.zone("zone_look_portrait", card(0.8, 1.05, BLACK).put(room.left.at(1.3, 2.25, 0.08), turn=90).hide())
scene.zone("zone_look_chair", chairs)
scene.zone("zone_look_photographs", *likenesses)
scene.zone("zone_look_silhouette", *profiles, apart=True)
scene.zone("zone_look_landscape", view)
scene.zone("zone_look_horn", (264, 246, 54, 32))
scene.zone("zone_look_cards", cards)
scene.zone("zone_goto_Kitchen", kitchen.leaf)
scene.zone("zone_goto_Bathroom", bathroom.leaf)
for place in ("Carved_Door", "2nd_Floor"):
    scene.zone(f"zone_goto_{place}", beam((FOOT + 0.3, -0.9, 0.9), (1.7, -0.9, 2.5), 0.1, 0.7, BLACK).hide())
scene.zone("zone_goto_House_Front", BELOW)
scene.always(dust(cabinet, flight, colour="A8C4FF"))
scene.effect("Main_Mothers_Hall_fire", flicker(hearth.light, 1.8, 0.4), *(flicker(each, 0.2) for each in hearth.flames),
             dust(hearth))

# Pictures for two films: the player's first visit to the house, and the fire in the hearth.
Still("Mothers_Hall_steps", camera.nearer(760, 520, 2), look())
for name, at in (("hearth", (610, 407)), ("stairs", (940, 230))):
    Still(f"Mothers_Hall_{name}", camera.nearer(*at), look(), given=[hearth.fire.shown()])
shoot()
