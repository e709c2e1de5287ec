"""The atelier under the roof, with an easel, a broken frame, and three portraits. A fourth portrait is missing."""
import cv2
import numpy as np

from flat.panels import control
from kit import *
from mothers._crank import crank
from mothers._look import BLACK_OAK, CRIMSON, look
from mothers._portraits import (GALLERY, LINEN, PAINTS, RATIO, SITTERS, SPOTTED, START, UNFADED, drawing, frame, hung,
                                jar_of_brushes, paint_pot, paints, portrait, regions, sketch, stretched)
from mothers._railway import track
from studio.cutting import Cutout
from workshop.pictures import blur

KNEE, MOONBEAM = (-2.9, 0, 1.0), (1, -0.12, -0.8)
LIMED = PAINT.but("#a8a090", damp=0.7)


@thing
def roof():
    """The slope of the roof with its skylight. It is built upright, and runs from the origin to the left. `stay` props
    the `sash` of the skylight open."""
    for x in np.arange(-4.9, 0, 0.2):
        for bottom, top in ((0, 0.25), (2.45, 3)) if -2.6 < x < -0.2 else ((0, 3),):
            box((0.195, 0.03, top - bottom), LIMED, (x, 0.02, (top + bottom) / 2))
    for x in (-0.1, -2.72):
        box((0.14, 0.16, 3), BLACK_OAK, (x, -0.06, 1.5))
    light = window(2.4, 2.2, BLACK_OAK, 3, 2, GLASS.but("#101820", opacity=0.02)).put((-1.4, -0.12, 0.25))
    with Thing() as sash:
        moulding(curves.rectangle(0.8, 1.08, (0, -0.54)), 0.06, 0.04, LIMED)
        card(0.76, 1.04, GLASS.but("#7898c8", opacity=0.3), (0, -0.01, -0.54)).shadowless()
        box((0.025, 0.025, 1.0), LIMED, (0, -0.02, -0.54))
        box((0.72, 0.025, 0.025), LIMED, (0, -0.02, -0.54))
    for x in (-1.83, -0.97):
        box((0.06, 0.08, 2.2), BLACK_OAK, (x, -0.02, 1.35))
    stay = track([(x, 0) for x in np.linspace(-0.29, 0.29, 30)], 0.13, ENAMEL.but("#c87838"))
    stay.put((-1.4, -0.1, 0.55), tilt=(90, 90), turn=-28)
    return {"sash": sash.put((-1.4, -0.05, 1.92)), "stay": stay, "light": light}


@thing
def easel():
    for side in (-1, 1):
        beam((side * 0.36, -0.16, 0), (side * 0.1, 0.06, 2.15), 0.06, 0.035, SPOTTED)
    beam((0, 0.8, 0), (0, 0.08, 2.05), 0.05, 0.035, SPOTTED)
    beam((0, -0.1, 0.45), (0, 0.07, 2.3), 0.06, 0.03, SPOTTED)
    box((0.66, 0.03, 0.06), SPOTTED, (0, -0.13, 0.45))
    box((0.9, 0.12, 0.04), SPOTTED, (0, -0.12, 1.0))
    paper(sketch(), 0.15).put((-0.38, -0.04, 1.62), tilt=(-6, -6))
    box((0.3, 0.015, 0.03), SPOTTED, (-0.3, -0.015, 1.68))
    return {"canvas": stretched(drawing() ** 2 * (0.72, 0.7, 0.66), 0.62).put((0, -0.075, 1.02 + 0.31 * RATIO),
                                                                              tilt=(-6, 0))}


@thing
def broken_frame(width):
    """A frame whose four sides have come apart at the corners."""
    corners = curves.rectangle(width * 1.32, width * (RATIO + 0.32))
    for first, second, slip in zip(corners, np.roll(corners, -1, 0), (7, -9, 12, -6)):
        middle = (first + second) / 2
        with Thing() as side:
            ends = np.array([first, second]) - middle
            moulding(ends * 0.86, 0.095 * width, 0.08 * width, GILT, closed=False)
            moulding(ends * 0.76 - middle / np.linalg.norm(middle) * 0.09 * width, 0.07 * width, 0.03 * width,
                     VELVET.but("#2c549c"), closed=False)
        side.put((middle[0] * 1.06, 0, middle[1] * 1.04), tilt=(0, slip))


@thing
def clamp():
    tube([(0.03, -0.05, 0), (0.09, -0.05, 0), (0.09, 0.05, 0), (0.03, 0.05, 0)], 0.009, IRON.but("#a83828"), bent=False)
    tube([(0.03, -0.03, 0), (0.03, -0.11, 0)], 0.005, STEEL)
    tube([(0.03, -0.11, -0.03), (0.03, -0.11, 0.03)], 0.004, STEEL)


def on_wall(place):
    return 0.6 + (place - 1.5) * 0.74, -0.03, 1.72


camera = Camera((1.3, -4.5, 1.5), aim=(-0.7, 0, 1.22), lens=23, upright=True)
floorboards(6, 5.4, PINE.but("#98805c", dark="#48341e", stains=0.9), 0.2).put((0, -2.7, 0))
slab([(-2.95, 0), (3, 0), (3, 3.45), (-1.32, 3.45), (-2.95, 1.0)], 0.02, GALLERY, (0, 0.01, 0))
box((4.4, 5, 0.1), LIMED, (0.85, -2.5, 3.45))
box((0.05, 5, 1.05), LIMED, (-2.92, -2.5, 0.52))
slope = roof().put(KNEE, turn=90, tilt=(33.7, 0))
tree((-10, 3, -3), 11)

# The panelling. One panel is made of another wood, because it is the flap of a niche.
for left, right in ((-2.9, 0.3), (0.9, 3)):
    box((right - left, 0.2, 1.1), BLACK_OAK, ((left + right) / 2, -0.1, 0.55))
box((0.6, 0.2, 0.55), BLACK_OAK, (0.6, -0.1, 0.275))
box((5.9, 0.26, 0.1), BLACK_OAK, (0, -0.12, 1.1), edge=0.015)
card(0.6, 0.5, CRIMSON, (0.6, -0.03, 0.8))
for x in (-2.5, -1.88, -1.26, -0.64, -0.02, 1.22, 1.84, 2.46):
    panel(0.5, 0.8, BLACK_OAK).put((x, -0.2, 0.58))
with Thing() as flap:
    box((0.59, 0.02, 0.49), MAHOGANY, (-0.3, 0, 0))
    panel(0.48, 0.38, MAHOGANY).put((-0.3, -0.01, 0))
    slab(curves.star(0.07, 0.035, 8), 0.02, GILT, (-0.3, -0.03, 0))
flap.put((0.9, -0.2, 0.8))
handle = crank().put((0.58, -0.12, 0.76), size=0.36, tilt=(0, 12)).hide()

tube([(-1.0, -0.04, 2.4), (2.3, -0.04, 2.4)], 0.014, BRASS)
wrong, right = Thing(), Thing()
for place, number in enumerate(START):
    x, y, z = on_wall(place)
    card(0.58, 0.72, UNFADED, (x, -0.002, z))
    for side in (-1, 1):
        tube([(x + side * 0.18, -0.015, 2.4), (x + side * 0.18, -0.015, 2.06)], 0.005, BRASS)
        ball(0.014, BRASS, (x + side * 0.18, -0.015, 2.06))
    slab(curves.arc((0.09, 0.05)), 0.012, GILT, (x, -0.006, 1.24))
    lettering(("I", "II", "III", "IV")[place], 0.055, BLACK, (x, -0.014, 1.24))
    picture = hung(SITTERS[number - 1], 0.48).put((x, y, z))
    if number == 1:
        fourth = picture.hide()
    else:
        picture.into(wrong)
    hung(SITTERS[place], 0.48).put((x, y, z)).into(right)
right.hide()
hanging(0.7, 3.2, CRIMSON, tied=0.6).put((-1.42, -0.3, 3.3))
hanging(0.6, 3.2, CRIMSON, tied=0.6).put((2.55, -0.33, 3.3), scale=(-1, 1, 1))
for at, picture, tilt in (((-1.75, 0, 1.75), prints.silhouette("daphne"), 6),
                          ((-2.1, 0, 1.45), prints.silhouette("daphne", -1), -5),
                          ((-1.65, 0, 1.38), prints.landscape("station", 240, 180), -3)):
    paper(picture, 0.24).hang(at, tilt=(0, tilt))

for place, x, width, tilt in (("oak", -0.35, 0.55, 2), ("hill", 1.3, 0.6, -3)):
    framed(prints.landscape(place), width, frame=BLACK_OAK).hang((x, 0, 2.78), tilt=(0, tilt))
for x, facing in ((0.28, -1), (0.62, 1)):
    paper(prints.silhouette("lily", facing), 0.27).hang((x, 0, 2.72), tilt=(0, facing * 5))
small.mask().hang((1.95, 0, 2.62), size=0.3, tilt=(0, 12))

with Thing() as turned_away:
    for x, y, width, turn in ((-0.45, -0.42, 0.75, 0), (-0.3, -0.52, 0.58, 4), (-0.6, -0.6, 0.42, -6)):
        stretched(prints.landscape("oak", 60, 76), width).put((x, y, width * RATIO / 2 - 0.01), tilt=(14, 0),
                                                              turn=180 + turn)
for x, y, width in ((-2.65, -0.7, 0.7), (-2.55, -1.0, 0.5)):
    stretched(prints.landscape("hill", 60, 76), width).put((x, y, width * RATIO / 2 - 0.01), tilt=(14, 0), turn=-90)
stand = easel().put((-0.68, -1.48, 0), turn=28)
stool = prop("stool2", made_of=SPOTTED).put((0.08, -1.55, 0), size=0.72)
dried = paint_pot(PAINTS["green"], dry=True).stand(stool.top(), scale=1.8, tilt=(10, 0))
spread(1.5, 1.2, 0.001, CLOTH.but("#a89c80", stains=1), 0.014).put((-0.45, -1.5, 0.018), turn=20)
for _ in range(60):
    radius = random.uniform(0.008, 0.035)
    ball((radius, radius, 0.004), ENAMEL.but(random.choice([*PAINTS.values()])),
         (random.gauss(-0.35, 0.4), random.gauss(-1.6, 0.3), 0.03))

# Two chairs for the people who were painted. One is under a sheet.
with Thing() as chairs:
    prop("oakChair", made_of=WALNUT).put((1.35, -0.85, 0), turn=-20, size=1.02)
    cushion(0.38, 0.36, 0.08, CRIMSON).put((1.34, -0.88, 0.5), turn=-20)
    small.rose().lay((1.33, -0.92, 0.56), turn=60, size=0.24)
    spread(0.3, 0.06, 0.8, CLOTH.but("#c0b8a4"), 0.02).put((1.97, -0.75, 1.0), turn=-30)
    spread(0.42, 0.42, 0.42, CLOTH.but("#c0b8a4"), 0.02).put((1.86, -0.95, 0.48), turn=-30)
prop("oriental-rug", tint="#d8a090").put((1.3, -1.5, -0.003), turn=75, scale=(0.8, 0.8, 0.5))

# In the foreground: the bench with the broken frame and the paints.
bench = table(1.35, 0.7, 0.8, SPOTTED).put((-0.62, -2.85, 0), turn=38)
with Thing() as rest:
    box((0.56, 0.02, 0.62), PINE.but("#584028"), (0, 0.014, 0))
    pieces = broken_frame(0.34)
    whole = frame("laurel", 0.34).hide()
    finished = frame("laurel", 0.34, portrait("laurel")).hide()
    for x, z, tilt in ((0.19, 0.2, 0), (0.19, -0.2, 0), (-0.19, 0.2, 180), (-0.19, -0.2, 180)):
        clamp().put((x, 0.005, z), tilt=(0, tilt))
rest.put(bench.point(0.08, 0.05, 1.0), turn=44, tilt=(-48, 0))
box((0.4, 0.05, 0.3), SPOTTED, bench.point(0.08, 0.29, 0.94), turn=44)
lamp = oil_lamp(watts=26).stand(bench.point(-0.42, 0.2, 0.8))
jar_of_brushes().stand(bench.point(-0.6, 0.06, 0.8))
hammer = small.hammer().lay(bench.point(0.5, -0.22, 0.805), turn=100, size=0.26)
small.palette().lay(bench.point(-0.35, -0.16, 0.805), turn=30, size=0.32)
pots = [paint_pot(PAINTS[colour]).stand(bench.point(0.56, 0.22 - 0.13 * number, 0.8))
        for number, colour in enumerate(("red", "yellow", "blue"))]
cobweb((-1.35, -0.05, 3.3), (-0.5, -0.05, 3.3), (-1.7, -0.2, 2.75))

night_sky(moon=(-1, 0.85, 0.36), brightness=1.6)
moonlight(MOONBEAM, 3.2)
Shafts(slope.light, MOONBEAM, 0.035)
fill((0.9, -2.4, 2.3), (0.6, 0, 1.5), 28, BULB, size=0.9, spread=120)
fill((1.0, -3.6, 2.0), (-1.2, -1.6, 1.2), 13, (1, 0.8, 0.6), size=0.8, spread=100)
fill((-1.3, -2.5, 1.9), slope.stay.point(), 2.2, BULB, size=0.3, spread=45)



def colouring(panel, width=0.62, finer=4):
    """Yields a control for each region of the canvas, with a grey picture. The game tints the picture with the paint
    that the player chose for this region at the easel."""
    corners = camera.project([stand.canvas.point(x * width / 2, -0.005, z * width * RATIO / 2)
                              for x, z in ((-1, 1), (1, 1), (1, -1), (-1, -1))])
    (left, top), (right, bottom) = np.floor(corners.min(axis=0)).astype(int), np.ceil(corners.max(axis=0)).astype(int)
    size = right - left, bottom - top

    def seen(picture):
        high, wide = picture.shape[:2]
        turned = cv2.getPerspectiveTransform(np.float32([(0, 0), (wide, 0), (wide, high), (0, high)]),
                                             np.float32(corners - (left, top)) * finer)
        return cv2.resize(cv2.warpPerspective(picture, turned, np.multiply(size, finer)), size,
                          interpolation=cv2.INTER_AREA)

    light = blur(panel.renderer.without_sprites(None).picture[top:bottom, left:right], 9) / prints.rgb(LINEN)
    painted = seen(portrait("laurel"))
    for number, (colour, mask) in enumerate(regions("laurel"), 1):
        grey = (painted.sum(axis=2) / prints.rgb(PAINTS[colour]).sum())[..., None]
        region = Cutout.of((grey * light).clip(0, 1), (seen(mask) * 2).clip(0, 1), left, top)
        name = f"bg_white_{number}"
        sort = panel.renderer.sort(canvas)
        yield control(name, panel.output.model(name, panel.output.sprite(name, region, sort=sort)), hide=True)


scene = Scene("Mothers_Atelier", camera, look(), **paints())
scene.state("bg_skylight_shut", slope.sash.moved(z=-0.58), slope.stay.gone())
canvas = Board.drawn(scene, "canvas", colouring)
scene.state("bg_easel_empty", stand.canvas.gone())
glued = scene.state("bg_frame_glued", pieces.gone(), whole.shown())
filled = scene.state("bg_frame_filled", whole.gone(), after=glued)
scene.item("lockeditem_Mothers_RepairedFrame", finished, after=filled)
scene.state("bg_fourth_hung", fourth.shown())
ordered = scene.state("bg_portraits_right", wrong.gone(), right.shown(), flap.turned(z=14))
opened = scene.state("bg_niche_open", flap.turned(z=100), after=ordered)
scene.item("lockeditem_Mothers_Game_Handle", handle, after=opened)
scene.item("item_Mothers_DryPaint", dried)
scene.card("card_canvas", pieces)
scene.zone("zone_rail", slope.stay)
scene.zone("zone_frame", pieces)
scene.zone("zone_niche", flap)
scene.zone("zone_gomg_Painting", stand.canvas)
scene.zone("zone_gomg_PaintingsOrder", right)
scene.zone("zone_look_portraits", right)
scene.zone("zone_look_canvases", turned_away)
scene.zone("zone_look_chairs", chairs)
scene.zone("zone_look_table", hammer)
scene.zone("zone_look_pots", *pots)
scene.zone("zone_look_silhouettes", (774, 46, 122, 84))
scene.zone("zone_look_views", (638, 4, 452, 138))
scene.zone("zone_look_palette", (10, 572, 154, 40))
scene.zone("zone_look_mask", (1112, 54, 78, 44))
scene.zone("zone_look_brushes", (0, 436, 46, 122))
scene.zone("zone_look_skylight", (40, 20, 440, 160))
scene.zone("zone_goto_2nd_Floor", BELOW, (724, 556, 208, 44))
scene.always(flicker(lamp.light), dust(slope.light, stand, colour="A8C4FF"))

icon("Mothers_DryPaint", paint_pot(PAINTS["green"], dry=True), tilt=(40, 0))
icon("Mothers_Painting", stretched(portrait("laurel"), 0.4), turn=-12, tilt=(0, 6))
icon("Mothers_RepairedFrame", hung("laurel", 0.4), turn=-12, tilt=(0, 6))
icon("Mothers_Game_Handle", crank(), tilt=(0, 20))
shoot()
