"""The cellar: a children's tea party among the coal and the jam. The guest is a dressmaker's dummy."""
import math

import numpy as np

from kit import *

SPAN, SPRING, RISE, DEPTH = 5.0, 1.25, 1.55, 5.2
OLD_BRICK = BRICK.but("#94604c", dark="#4c342c", relief=0.5)
GAUZE = CLOTH.but("#a89c84", dark="#6c604c", tile=0.12, stains=0.9)
COAL = STONE.but("#3c3c44", dark="#18181c", roughness=0.3, damp=0)
# The dummy's outline from the hips to the neck: (radius, height).
BODY = curves.smooth([(0.19, 0.78), (0.185, 0.9), (0.125, 1.05), (0.155, 1.2), (0.175, 1.3), (0.15, 1.38), (0.05, 1.43),
                      (0.045, 1.5)])


def vault(near, far, inset=0.0, thickness=0.12, material=OLD_BRICK):
    """A brick vault over the room, from y = `near` to `far`."""
    curve = curves.evenly(curves.arc((SPAN / 2 - inset, RISE - inset), 0, 180, 200, (0, SPRING)), 0.085)
    bricks = []
    for course, (here, there) in enumerate(zip(curve, curve[1:])):
        slope, (x, z) = -math.degrees(math.atan2(*(there - here)[::-1])), (here + there) / 2
        joints = np.unique(np.clip(np.arange(near - 0.12 * (course % 2), far + 0.24, 0.24), near, far))
        bricks += [((0.076, end - start - 0.01, thickness + random.uniform(0, 0.014)),
                    (x, (start + end) / 2, z), (0, slope, 0))
                   for start, end in zip(joints, joints[1:]) if end - start > 0.03]
    boxes(bricks, material)
    surface(lambda u, v: ((SPAN / 2 - inset) * math.cos(u * math.pi), near + v * (far - near),
                          SPRING + (RISE - inset) * math.sin(u * math.pi)), PLASTER.but("#48423c"), steps=(48, 2))


def wind(radius_at, bottom, top, turns, squash=0.72, material=GAUZE):
    """A bandage around an upright body. Each turn lies a little askew."""
    pitch = (top - bottom) / turns
    for turn in range(turns):
        lean, phase, proud = random.uniform(0.3, 1) * pitch, random.uniform(0, math.tau), random.uniform(0.003, 0.008)

        def point(u, v):
            z = bottom + pitch * (turn + 1.7 * v) + lean * math.sin(u * math.tau + phase)
            radius = radius_at(z) + proud + 0.005 * (1 - v)
            return radius * math.cos(u * math.tau), radius * squash * math.sin(u * math.tau), z

        surface(point, material, steps=(32, 4), spread=(0.8, 0.05))


@thing
def bracelet():
    """A bracelet for an upright wrist at the origin."""
    lathe([(0.036, -0.02), (0.04, -0.016), (0.04, 0.016), (0.036, 0.02)], SILVER)
    beads(curves.level(curves.arc(0.041, steps=12)), 0.004, GOLD, closed=True)


@thing
def name_plate():
    """The plate on the bracelet, with the names of both twins. It hangs from the origin."""
    ring(0.008, 0.002, GOLD, (0, 0, -0.006))
    disc((0.056, 0.036), 0.004, SILVER.but("#b0b4bc", dark="#909098", stains=0.1, roughness=0.5), (0, 0, -0.05))
    ring((0.056, 0.036), 0.003, GOLD, (0, -0.002, -0.05))
    for name, z in (("Holly", -0.037), ("Heather", -0.06)):
        lettering(name, 0.018, BLACK, (0, -0.002, z), font=prints.ITALIC)


@thing
def dummy():
    """A dressmaker's dummy with a milliner's head. At first, the bandage `bound` ties her hand to her breast. `freed`
    is the free hand with its bracelet, and is hidden."""
    turned_post(0.8, 0.04, EBONY)
    for x, y in curves.arc(0.28, 30, 390, 3):
        tube([(0, 0, 0.25), (x * 0.5, y * 0.5, 0.17), (x * 0.8, y * 0.8, 0.03), (x, y, 0.02)], 0.02, EBONY)
    lathe([(0, 0.78), *BODY], GAUZE, scale=(1, 0.72, 1))
    wind(lambda z: np.interp(z, BODY[:, 1], BODY[:, 0]), 0.8, 1.49, 24)
    ball((0.092, 0.092, 0.115), GAUZE, (0, 0, 1.6))
    wind(lambda z: 0.092 * max(0.02, 1 - ((z - 1.6) / 0.118) ** 2) ** 0.5, 1.5, 1.69, 9, squash=1)
    for side, colour in ((-1, "#4c9860"), (1, "#a068b8")):
        small.bow(colour).put((side * 0.085, -0.06, 1.68), tilt=(0, side * 30), size=0.11)
    surface(lambda u, v: ((0.19 + (0.13 + 0.025 * math.sin(u * 75)) * v) * math.cos(u * math.tau),
                          (0.14 + (0.12 + 0.025 * math.sin(u * 75)) * v) * math.sin(u * math.tau), 0.86 - 0.48 * v),
            pattern("sprigs", "#b89898", "#607858", "#805890", width=0.16), steps=(120, 8), spread=(1.6, 0.5))
    for side in (-1, 1):
        elbow = (side * 0.23, -0.05, 1.08)
        tube([(side * 0.16, 0, 1.35), (side * 0.22, -0.01, 1.27), elbow], (0.05, 0.042), GAUZE, sides=12)
        for z in np.arange(1.1, 1.3, 0.035):
            ring(0.045, 0.006, GAUZE, (side * 0.222, -0.05 + (z - 1.08) * 0.2, z), tilt=(90 + random.gauss(0, 12), 0))
        tube([elbow, (-0.06, -0.17, 1.2) if side < 0 else (0.2, -0.11, 0.84)], (0.042, 0.03), GAUZE, sides=12)
        for at, radius in ((elbow, 0.044), ((side * 0.165, 0, 1.345), 0.056)):
            ball(radius, GAUZE, at)
    with Thing(name="binding") as bound:
        with Thing() as loops:
            wind(lambda z: 0.278 - 2.6 * (z - 1.16) ** 2, 1.06, 1.3, 8, squash=0.62, material=GAUZE.but("#d8d0bc"))
        loops.put((0, -0.035, 0))
        small.bow("#e0d8c4").put((0, -0.215, 1.2), size=0.2)
    with Thing(name="hand") as freed:
        with Thing() as hand:
            fingers = [[(x, 0, 0.08, 0.011), (x * 1.25, -0.006, 0.15 - abs(x), 0.008)]
                       for x in (-0.024, -0.008, 0.008, 0.024)]
            blob([[(0, 0, -0.06, 0.03), (0, 0, 0.02, 0.024), (0, 0, 0.065, 0.03)], *fingers,
                  [(0.02, 0, 0.04, 0.013), (0.056, -0.008, 0.085, 0.009)]], PINE.but("#d0a878"))
            bracelet()
        hand.put((-0.035, -0.18, 1.22), tilt=(0, 52))
        name_plate().put((-0.03, -0.226, 1.21))
        for side in (-1, 1):
            hanging(0.06, 0.55 + side * 0.1, GAUZE, folds=0.7).put((side * 0.22 - 0.03, -0.14, 1.1))
    return {"bound": bound, "freed": freed.hide()}


@thing
def sewing_machine():
    """A sewing machine on its treadle table, which stands on the origin."""
    japan = BLACK.but("#1c1c20", roughness=0.2)
    box((0.85, 0.45, 0.035), OAK, (0, 0, 0.76))
    for side in (-1, 1):
        for lean in (-1, 1):
            tube([(side * 0.36, lean * 0.2, 0), (side * 0.36, lean * 0.07, 0.25), (side * 0.36, lean * 0.17, 0.55),
                  (side * 0.36, lean * 0.13, 0.75)], 0.014, IRON)
        drawer(0.17, 0.11, 0.3, OAK).put((side * 0.31, -0.21, 0.68))
        tube([(side * 0.36, 0, 0.15), (-side * 0.36, 0, 0.6)], 0.01, IRON)
    ring(0.17, 0.012, IRON, (0.3, 0, 0.38), turn=80)
    box((0.44, 0.2, 0.02), japan, (0.1, 0.04, 0.79))
    blob([[(0.24, 0.04, 0.8, 0.05), (0.24, 0.04, 0.98, 0.042)], [(0.25, 0.04, 0.99, 0.044), (0.08, 0.04, 1.0, 0.03),
          (-0.06, 0.04, 1.0, 0.038)], [(-0.07, 0.04, 1.02, 0.034), (-0.07, 0.04, 0.91, 0.027)]], japan)
    tube([(-0.07, 0.04, 1.08), (-0.07, 0.04, 0.8)], 0.005, SILVER)
    ring(0.075, 0.012, SILVER, (0.33, 0.04, 0.98), turn=70)
    lettering("~ Swift ~", 0.03, GOLD, (0.09, 0.002, 1.0), font=prints.ITALIC)
    small.spool().put((0.16, 0.04, 1.035), size=0.07)


@thing
def jam(colour):
    tall = random.uniform(0.13, 0.19)
    lathe([(0, 0), (0.055, 0), (0.058, tall * 0.8), (0.046, tall)], CHINA.but(colour, roughness=0.08, dust=0.5))
    lathe([(0.062, tall - 0.03), (0.048, tall - 0.005), (0.048, tall + 0.008), (0, tall + 0.012)],
          CLOTH.but("#c8b8a0"), flutes=9,
          depth=0.15)
    card(0.06, 0.045, PAPER, (0, -0.059, tall * 0.42))


@thing
def little_chair(colour):
    paint = PAINT.but(colour)
    box((0.3, 0.3, 0.025), paint, (0, 0, 0.3))
    for x, y in curves.rectangle(0.26, 0.26):
        turned_post(0.66 if y > 0 else 0.29, 0.018, paint, (x, y, 0))
    for z in (0.45, 0.58):
        box((0.26, 0.015, 0.06), paint, (0, 0.13, z))


camera = Camera((-1.1, -4.6, 1.45), aim=(0.3, 0, 1.0), lens=25, upright=True)
masonry(SPAN, DEPTH, 0.1, STONE.but("#6c645c", relief=0.5), block=(0.6, 0.42)).put((0, -DEPTH, -0.05), tilt=(-90, 0))
box((SPAN + 1, DEPTH + 1, 0.02), EARTH, (0, -DEPTH / 2, -0.04))
masonry(SPAN, 2.9, 0.2, OLD_BRICK.but("#a09080", dark="#5c5044"), block=(0.24, 0.085)).put((0, 0.1, 0))
for side in (-1, 1):
    masonry(DEPTH, SPRING, 0.12, OLD_BRICK, block=(0.24, 0.085)).put((side * SPAN / 2, -DEPTH / 2, 0), turn=90)
    masonry(0.36, SPRING, 0.3, STONE, block=(0.36, 0.25)).put((side * (SPAN / 2 - 0.16), -1.35, 0), turn=90)
vault(-DEPTH, 0)
vault(-1.53, -1.17, inset=0.18, thickness=0.26, material=OLD_BRICK.but("#7c5040"))

# The coal, under the hatch through which it was delivered. Now moonlight falls through the hatch.
hatch = window(0.75, 0.42, DRIFTWOOD, columns=4, rows=1, glass=glowing("#1a2842", 0.7)).put((-0.95, -0.2, 1.85))
beam((-0.95, -0.2, 1.75), (-1.15, -0.75, 0.7), 0.5, 0.03, DRIFTWOOD)
with Thing(name="coal") as coal:
    lumps = [(random.gauss(0, 0.42), random.gauss(0, 0.32)) for _ in range(700)]
    boxes([([random.uniform(0.05, 0.12) for _ in "xyz"], (x, y, 0.03 + 0.66 * math.exp(-(x * x + 1.6 * y * y) / 0.3)),
            [random.uniform(0, 90) for _ in "xyz"]) for x, y in lumps], COAL, edge=0.014)
    lathe([(0.75, 0), (0.42, 0.3), (0, 0.64)], COAL, scale=(1, 0.75, 1))
coal.put((-1.3, -0.6, 0))
prop("shovel", made_of=RUST).put((-1.85, -0.6, 0.1), tilt=(-18, 8), size=1.2)

with Thing(name="jam") as jars:
    for z in (0.55, 0.9, 1.25, 1.6):
        box((1.5, 0.26, 0.03), DRIFTWOOD, (0, -0.14, z - 0.015))
        for x in np.arange(-0.64, 0.7, 0.145):
            if random.random() < 0.85:
                jam(random.choice(("#8c1c24", "#b86418", "#48203c", "#788424"))).put((x, -0.16, z), turn=random.gauss(-15, 15))
    for side in (-1, 1):
        box((0.04, 0.28, 1.85), DRIFTWOOD, (side * 0.76, -0.14, 0.925))
jars.put((0.45, 0, 0))
prop("barrel").stand((1.75, -0.4, 0), size=0.9)
prop("crate").stand((-2.0, -1.9, 0), size=0.6, turn=20)

with Thing(name="tea") as tea:
    table(0.8, 0.6, 0.5, PINE)
    spread(0.78, 0.58, 0.16, pattern("trellis", "#d0c4a8", "#b07880", "#688060", width=0.16), 0.003).put((0, 0, 0.506))
    prop("teapot", made_of=CHINA).put((0, 0.1, 0.51), size=0.25)
    for side, colour in ((-1, "#68906c"), (1, "#9070a0")):
        small.teacup().put((side * 0.25, -0.08, 0.51), size=0.16)
        little_chair(colour).put((side * 0.58, 0.02, 0), turn=-side * 75)
    prop("cupcake").put((0, -0.16, 0.51), size=0.09)
tea.put((-0.25, -1.05, 0), turn=-8)
candlestick(watts=0, wax=0.03).stand(tea.point(-0.24, 0.16, 0.51), size=0.22)

guest = dummy().put((0.78, -1.6, 0), turn=-28)
note = paper(prints.handwriting("I had a sister too. " * 14, paper="#e8dcc0"), 0.15).put(guest.point(0.02, -0.175, 0.96), turn=-28,
                                                                                         tilt=(0, 7)).hide()
machine = sewing_machine().put((1.72, -1.55, 0), turn=-40)
for along in (-0.32, -0.2):
    small.bandage().stand(machine.point(along, 0.14 + along / 3, 0.78), size=0.14, turn=-40)
scissors = small.scissors(SILVER).put(machine.point(-0.2, -0.15, 0.86), tilt=(-30, 62), turn=-30, size=0.3).hide()
for points in (((-0.4, -0.05, 2.75), (0.2, -0.05, 2.7), (-0.5, -0.1, 2.3)),
               ((1.2, -0.28, 1.85), (1.7, -0.05, 2.1), (1.3, -0.1, 1.3))):
    cobweb(*points)

# The bulb, and the cord that switches it on.
BULB_AT = Vector((0.1, -1.9, 2.1))
tube([BULB_AT, BULB_AT + Vector((0, 0, 0.8))], 0.006, BLACK).shadowless()
lathe([(0.16, -0.03), (0.03, 0.04), (0.02, 0.08)], ENAMEL.but("#48685c"), BULB_AT).shadowless()
bulb().put(BULB_AT, scale=1.3).shadowless()
with Thing(name="cord") as cord:
    beads([BULB_AT + Vector((-0.06, 0, 0)), BULB_AT + Vector((-0.06, 0, -0.55))], 0.005, SILVER)
    ball((0.025, 0.025, 0.04), CHINA.but(glow=0.25), BULB_AT + Vector((-0.06, 0, -0.58)))
cord.shadowless()
with Thing(name="light") as lit:
    ball((0.05, 0.05, 0.06), glowing("#ffd9a0", 9), BULB_AT + Vector((0, 0, -0.1))).shadowless()
    Lamp(BULB_AT + Vector((0, -0.05, -0.12)), 105, halo=0.45, gentle=1.1)
lit.hide()
night_sky(brightness=0)
Shafts(hatch, (0.75, -0.7, -0.5), 0.07)
fill(hatch.point(0, -0.15, 0.2), guest.point(z=1.1), 7, size=0.4, spread=75)
fill((-1.2, -3.6, 2.0), (0, 0, 0.8), 30, spread=140)

scene = Scene("Sisters_basement", camera)
bright = scene.state("bg_light", lit.shown())
cut = scene.state("bg_bandage_cut", guest.bound.gone(), guest.freed.shown(), after=bright)
scene.item("lockeditem_sisters_scissors", scissors, after=bright)
scene.sprite("bg_mothers_note", note, after=cut)
scene.card("card_mother", note)
scene.zone("zone_cord", cord)
scene.zone("zone_note", note, after=cut)
scene.zone("zone_dummy", guest)
# The zone leaves out the feet of the tea table and its chairs, because clicks there leave the cellar.
scene.zone("zone_look_tea", card(1.45, 0.46, BLACK, tea.point(z=0.49), turn=-17).hide())
scene.zone("zone_look_jam", jars)
scene.zone("zone_look_machine", machine)
scene.zone("zone_look_coal", (160, 440, 330, 240), (294, 78, 208, 130))  # without the lumps of coal under the table
scene.zone("zone_goto_stairs", BELOW, RIGHT)
scene.always(dust(colour="A8C4FF"), mist((-2, -1.5, 0.4), (2, -1.5, 0.1)))

Still("Sisters_dummy", Camera(guest.point(-0.3, -1.5, 1.4), aim=guest.point(0, -0.1, 1.37), lens=36),
      Look(exposure=0.65, corners=0.12, vignette=0.9),
      given=[lit.shown(), guest.bound.gone(), guest.freed.shown()])
Still("Sisters_basement_dummy", camera.nearer(777, 350, 1.45), scene.look)
icon("sisters_scissors", small.scissors(SILVER), turn=-10, tilt=(10, 35))
shoot()
