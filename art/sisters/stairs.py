"""The staircase, the cellar door under it, and the portrait at its foot."""
from kit import *
from kit.hollow.house import RUNNER
from sisters._hall import HALL_LOOK, NEAR, clock_hand, clock_key, dead_roses, frames
from sisters._next_door import ochre_paper, walls_beyond
from sisters._portrait import portraits

STEPS, FOOT, SIDE = 14, -1.55, -1.13  # the number of steps, x of the lowest one, and y of the panelled side
LANDING = STEPS * 0.18


@thing
def antlers():
    slab(curves.smooth(curves.mirrored([(0, -0.2), (0.12, -0.08), (0.13, 0.1), (0, 0.14)]), True), 0.03, EBONY)
    ball((0.05, 0.06, 0.1), IVORY, (0, -0.04, -0.02))
    for side in (-1, 1):
        stem = [Vector((side * x, y, z)) for x, y, z in
                ((0.03, -0.06, 0.05), (0.2, -0.16, 0.13), (0.36, -0.22, 0.3), (0.38, -0.26, 0.5), (0.28, -0.3, 0.62))]
        tube(stem, (0.022, 0.016, 0.005), IVORY)
        for start in stem[1:4]:
            tube([start, start + Vector((-side * 0.03, -0.1, 0.05)), start + Vector((-side * 0.08, -0.15, 0.16))],
                 (0.013, 0.003), IVORY)


def way_down():
    """A picture of the way down to the cellar: brick arches over steps, which get smaller and darker with the
    distance."""
    view = prints.Print(240, 474, "#4c3428")
    for depth in range(9):
        size, shade = 0.84 ** depth, "#%02x%02x%02x" % tuple(int(part * 0.76 ** depth) for part in (92, 66, 52))
        floor = -0.3 - 0.66 * size
        arch = [(-0.5 * size, floor), (0.5 * size, floor), *curves.arc(0.5 * size, 0, 180, 14, (0, 0.8 * size - 0.35))]
        view.fill(arch, shade).line(arch, 0.012, "#080606", True)
        for row in range(12):
            view.line([(side * 0.5 * size, floor + row * 0.125 * size) for side in (-1, 1)], 0.005,
                      "#080606", False, 0.6)
        view.fill(curves.rectangle(size, 0.07 * size, (0, floor + 0.04 * size)), "#78848c", 0.7 ** depth)
    return view.fill(curves.arc((0.09, 0.17), middle=(0, -0.32)), "#020202").aged(0.5)


@thing
def snake_lock():
    """A brass snake, coiled round a keyhole."""
    disc(0.115, 0.012, IRON)
    coil = curves.spiral(0.1, 1.45, 60)[:-4]
    tube(curves.upright(coil[::-1], -0.016), (0.004, 0.015, 0.016, 0.013), GOLD)
    ball((0.032, 0.016, 0.02), GOLD, (coil[0][0] + 0.014, -0.02, coil[0][1]), tilt=(0, 20))
    keyhole(0.07).put((0, -0.02, 0))


camera = Camera((-1.15, -5.15, 1.45), aim=(0.35, 0, 1.2), lens=22, upright=True)
with Room(5.4, 5.8, 5.2, wallpaper("trellis", "#566858", "#3c4c40", "#b87c80", width=0.34), panelling=0.95) as room:
    passage = room.right.door(-0.95)
passage.leaf.hide()
flight = stairs(STEPS, 1.1, runner=RUNNER, banister="right").put((FOOT, -0.57, 0), turn=-90)
box((0.62, 1.12, LANDING), WALNUT, (2.4, -0.57, LANDING / 2))
turned_post(1.1, 0.07, WALNUT, (2.14, -1.07, LANDING))
beam((FOOT + 0.2, SIDE - 0.01, 0.02), (2.15, SIDE - 0.01, LANDING - 0.13), 0.03, 0.16, WALNUT)
box((3.9, 0.03, 0.17), WALNUT, (0.75, SIDE - 0.012, 0.085))
for x, tall in ((-0.35, 0.36), (0.08, 0.64), (0.51, 0.94), (2.02, 1.95), (2.45, 1.95)):
    panel(0.35, tall, WALNUT).put((x, SIDE, 0.24 + tall / 2))
cellar = door(0.72, 1.42, OAK.but("#5c6858", dark="#283028"), furnished=False).put((1.3, SIDE - 0.06, 0))
card(0.72, 1.42, printed(way_down(), roughness=1, glow=0.25), (1.3, SIDE - 0.03, 0.71))
snake_lock().put(cellar.point(-0.08, -0.03, 0.82), scale=1.5).into(cellar.leaf)

# The portrait, and smaller family pictures up the wall.
whole, mended = portraits()
portrait = framed(whole, 1.05).put((-1.72, -0.02, 1.95))
overpaint = card(0.525, 0.812, printed(mended, roughness=0.45), portrait.point(0.2625, -0.0085, 0))
hand = clock_hand(0.24, BRASS.but("#a87030", roughness=0.5)).put(portrait.point(0.26, -0.02, -0.13), tilt=(0, 28)).hide()
with Thing() as flakes:
    for _ in range(40):
        box((random.uniform(0.008, 0.03), 0.003, random.uniform(0.006, 0.018)), ENAMEL.but("#6c2830"),
            portrait.point(random.uniform(0.02, 0.52), random.uniform(-0.04, -0.015), random.uniform(-0.405, -0.39)),
            tilt=(random.gauss(0, 30), random.uniform(0, 180)))
flakes.hide()
room.back.put(frames([(-0.65, 2.2, 0.28), (-0.15, 2.5, 0.28), (0.45, 2.75, 0.3),
                      (-0.7, 2.85, 0.24), (-0.05, 3.2, 0.3), (-1.4, 3.0, 0.24), (-1.95, 3.05, 0.26)],
                      ["cake", "school"], ["hollow", "oak"]), 0)
stand = cupboard(0.5, 0.85, wood=MAHOGANY).put((-2.2, -0.05, 0))
candle = candlestick(11, 0.22, 0.14).stand(stand.point(0.08, -0.28, 0.85))
trophy = room.right.put(antlers(), -0.95, 2.5)
key = clock_key().put(trophy.point(-0.29, -0.22, 0.225), turn=-35, scale=1.55)
switch = light_switch().put((0.5, SIDE - 0.02, 0.9), scale=1.25)
tube([(0.5, SIDE - 0.03, 0.98), (0.5, SIDE - 0.03, 1.28)], 0.008, EBONY)
lamp = room.back.put(wall_lamp(130, CHINA.but("#c08888")), 0.9, 3.3)
lamp.lit.hide()

with Thing() as toys:
    prop("teddyBear", tint="#c8a078").put((FOOT + 0.66, -0.85, 0.55), turn=-20, size=0.36)
pot = table(0.5, 0.5, 0.72).put((-1.95, -2.6, 0), turn=20)
dead_roses(0.3).stand(pot.point(0, 0, 0.72))
box((4.2, 0.9, 0.012), RUNNER, (0.5, -2.0, 0.004))
drum = small.drum().stand((-0.1, -1.4, 0), size=0.4)
small.skittle().stand((0.35, -1.5, 0.02), size=0.26)
small.skittle().lay((0.6, -1.7, 0.02), turn=70, size=0.26)
room.left.put(frames([(2.5, 1.9, 0.3), (2.2, 2.6, 0.3)], ["prams"]), 0)
cobweb((2.14, -1.07, 3.5), (2.69, -1.0, 3.6), (2.69, -1.1, 2.9))

room.right.put(walls_beyond(ochre_paper(), panelled=True), -0.95)
Lamp(passage.point(0, 0.8, 1.6), 40, FLAME, halo=0.01)
fill((-0.8, -4.6, 2.6), (0.6, -1.3, 0.2), 75, size=1.0, spread=85)
fill((-1.5, -1.7, 2.1), portrait.point(), 4, BULB, size=0.6, spread=90)
fill((1.0, -3.0, 2.6), key.point(), 5, BULB, size=0.4, spread=50)

switched_on = [lamp.lit.shown(), switch.lever.turned(x=70)]
scene = Scene("Sisters_stairs", camera, HALL_LOOK)
light = scene.state("bg_light", *switched_on)
scene.state("bg_cellar_open", cellar.leaf.turned(z=112), after=light)
scene.sprite("bg_overpaint", overpaint)
scene.sprite("bg_key", key)
scene.card("card_cellar", cellar.leaf)
scene.zone("zone_key", key, trophy)
scene.zone("zone_switch", switch)
scene.zone("zone_gomini_portrait_zoom", portrait)
scene.zone("zone_cellar", cellar.leaf)
scene.zone("zone_goto_basement", cellar.leaf)
scene.zone("zone_goto_2nd_Floor",
           slab([(-1.6, 0.07), (2.1, 2.6), (2.1, 3.5), (-1.6, 0.97)], 0.01, BLACK, (0, SIDE, 0)).hide())
scene.zone("zone_goto_corridor_02", card(0.88, 2, BLACK, passage.point(0, 0, 1.02), turn=90).hide())
scene.zone("zone_look_bear", toys)
scene.zone("zone_look_candle", candle)
scene.zone("zone_look_drum", drum)
scene.zone("zone_look_skittles", (712, 560, 104, 62))
scene.zone("zone_look_roses", (70, 392, 90, 192))
scene.zone("zone_look_relations", (242, 24, 168, 80), (462, 24, 232, 218), apart=True)
scene.zone("zone_goto_entrance", BELOW)
scene.always(flicker(candle.light, 1.2), dust(flight, colour="A8C4FF"))

near = CloseUp("Sisters_portrait_zoom", Camera(portrait.point(0.12, -2.0, -0.05), portrait.point(), lens=44), NEAR,
               size=(820, 530))
scraped = near.state("bg_scraped", overpaint.gone(), flakes.shown())
near.item("lockeditem_sisters_clock_hand", hand, after=scraped)
near.card("card_portrait", overpaint)
near.zone("zone_paint", overpaint)
near.zone("zone_look_girl", card(0.24, 0.58, BLACK, portrait.point(-0.14, -0.02, -0.07)).hide())
near.always(dust())

up = Still("Sisters_stairs_lamp", camera.nearer(750, 232, 1.65), HALL_LOOK)
up.state("light", *switched_on)
Still("Sisters_stairs_foot", camera.nearer(435, 488), HALL_LOOK, given=switched_on)
icon("sisters_clock_key", clock_key())
icon("sisters_clock_hand", clock_hand(metal=GOLD), tilt=(0, 40), turn=0)
shoot()
