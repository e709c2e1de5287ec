"""The living room, where somebody has kept the fire going, and a close-up of the top of the clock."""
from kit import *
from sisters._aquarium import PARLOUR, aquarium
from sisters._clock import FRONT, clock, grandfather
from sisters._hall import HALL_LOOK, dead_roses, frames, kitchen_key

SHEET = CLOTH.but("#d0bc98")


@thing
def fireplace():
    stone = MARBLE.but("#b8a8a0", dark="#6c5c60")
    card(1.0, 1.0, BRICK.but("#180e0c", dark="#080404"), (0, -0.06, 0.5))
    slab(curves.rectangle(1.06, 1.02, (0, 0.51)), 0.03, IRON, (0, -0.24, 0),
         holes=[[(-0.33, 0.03), (0.33, 0.03), *curves.arc(0.33, 0, 180, 14, (0, 0.5))]])
    tube(curves.upright([(0.33, 0.03), *curves.arc(0.33, 0, 180, 20, (0, 0.5)), (-0.33, 0.03)], -0.26), 0.014, BRASS)
    for side in (-1, 1):
        box((0.22, 0.3, 1.02), stone, (side * 0.63, -0.15, 0.51))
        turned_post(0.9, 0.055, stone, (side * 0.63, -0.34, 0.1))
    box((1.5, 0.36, 0.18), stone, (0, -0.18, 1.09))
    panel(0.9, 0.12, stone).put((0, -0.36, 1.09))
    box((1.66, 0.44, 0.05), stone, (0, -0.22, 1.2), edge=0.015)
    box((1.7, 0.75, 0.05), SLATE, (0, -0.375, 0.02))
    for x in range(-5, 6):
        tube([(x * 0.055, -0.3, 0.05), (x * 0.06, -0.33, 0.26)], 0.009, IRON)
    for number in range(60):
        x = random.uniform(-0.27, 0.27)
        ball(tuple(random.uniform(0.025, 0.05) for _ in range(3)),
             glowing("#e04810", random.choice((0.5, 1.2, 2.6))) if number % 3 else BLACK,
             (x, random.uniform(-0.28, -0.1), random.uniform(0.08, 0.3 - abs(x) * 0.4))).shadowless()
    tube([(-0.75, -0.4, 0.14), (-0.7, -0.7, 0.14), (0, -0.74, 0.14), (0.7, -0.7, 0.14), (0.75, -0.4, 0.14)], 0.014,
         BRASS)
    return {"light": Lamp((0, -0.5, 0.3), 50, FLAME, radius=0.12, halo=0.16, gentle=0.8)}


@thing
def cage(door_open):
    """A birdcage that hangs from the origin. If its door is closed, there is a bird in it."""
    for x, y in curves.arc(0.15, steps=18)[2 * door_open:]:
        tube([(0, 0, -0.04), (x * 0.75, y * 0.75, -0.1), (x, y, -0.22), (x, y, -0.46)], 0.003, BRASS, sides=4)
    for z in (-0.22, -0.4):
        ring(0.15, 0.005, BRASS, (0, 0, z), tilt=(90, 0))
    lathe([(0, -0.49), (0.16, -0.48), (0.16, -0.45), (0, -0.45)], BRASS)
    ring(0.022, 0.004, BRASS, (0, 0, -0.02))
    if not door_open:
        small.bird(CHINA.but("#d8b848")).put((0, 0, -0.38), size=0.15)


camera = Camera((-1.25, -4.15, 1.36), aim=(0.65, 0, 0.88), lens=24, upright=True)
with Room(4.8, 5, 3.0, PARLOUR, panelling=0.7) as room:
    window = room.back.window(-1.1, sill=0.8, width=1.35, height=1.65, columns=3)
room.back.put(curtains(2.0, 2.55, pattern("damask", "#7c4840", "#a8705c", width=0.3), drawn=0.24), -1.1, 2.62)
hearth = room.back.put(fireplace(), 1.0)
room.back.hang(framed(prints.landscape("hill"), 0.9), 1.0, 1.95)
for x, burning in ((0.32, 5), (1.68, 0)):
    candle = candlestick(burning, 0.2, 0.14 if burning else 0.03).stand((x, -0.25, 1.225))
    if burning:
        flame = candle.light
photographs = [framed(picture, 0.15, frame=SILVER).stand((x, -0.25, 1.225), tilt=(tilt, 0))
               for x, picture, tilt in ((0.7, prints.photograph("beach"), -10), (0.98, prints.photograph("alone"), 88))]
dead_roses(0.2).stand((1.36, -0.24, 1.225))
small.bucket().stand((0.05, -0.6, 0), size=0.36)

# The aquarium, under its sheet.
side_table = table(1.35, 0.55, 0.62, MAHOGANY).put((-1.0, -1.12, 0), turn=4)
tank = aquarium().put(side_table.point(0, 0, 0.635), turn=4, scale=0.92)
with Thing() as sheet:
    spread(1.14, 0.42, 0.3, SHEET, 0.02).put((0, 0, 0.615))
    hanging(1.22, 0.56, SHEET, folds=9).put((-0.61, -0.235, 0.58), scale=(1, 0.8, 1))
    for x in (-0.6, 0.6):
        hanging(0.46, 0.56, SHEET, folds=4).put((x, -0.23, 0.58), turn=90, scale=(1, 0.6, 1))
    for x in (-0.3, 0.32):
        tube([(x, -0.28, -0.04), (x, -0.31, 0.35), (x, -0.26, 0.61), (x, 0, 0.635), (x, 0.26, 0.61)], 0.011, ROPE)
    tube([(-0.68, 0, 0.3), (-0.62, -0.31, 0.3), (0, -0.335, 0.28), (0.62, -0.31, 0.3), (0.68, 0, 0.3)], 0.011, ROPE)
    ball(0.03, ROPE, (0.32, -0.33, 0.29))
sheet.put(side_table.point(0, 0, 0.635), turn=4)
pile_of_books(4, 0.3).stand((-1.2, -1.1, 0), turn=20)
gift = prop("gift", made_of=VELVET.but("#b87868")).stand((-0.75, -1.15, 0), turn=30, size=0.26)

# The clock, and the things that are hidden in it.
case = clock().put((2.3, -1.1, 0), turn=-62)
figurine = grandfather().put(case.point(0.02, -0.21, 0.52), turn=-55, scale=2.5).hide()
tape = small.cassette().put(case.point(0, -0.23, 1.22), turn=-58, tilt=(-10, 0), size=0.29).hide()
key = kitchen_key().put(case.point(0.06, FRONT + 0.04, 1.985), turn=-62, tilt=(0, 25), size=0.13).hide()
consent = paper(prints.label("Consent\nas before", font=prints.HAND, height=330), 0.1)
consent.put(case.point(-0.062, FRONT + 0.04, 1.975), turn=-62, tilt=(-10, -5)).hide()
room.right.put(frames([(-0.65, 2.0, 0.24), (-0.75, 1.45, 0.22), (-0.3, 1.55, 0.22)], ["school"], ["oak"], facing=1), 0)

# Two cages, two stools.
cages = [cage(is_open).put((x, -0.55, z)) for x, z, is_open in ((-0.15, 2.35, False), (2.02, 2.3, True))]
for each in cages:
    chain([each.point(), each.point(z=0.72)], 0.04, BRASS)
with Thing() as stools:
    for at, tilt in (((0.3, -1.35, 0), (0, 0)), ((1.25, -1.3, 0.15), (0, 80))):
        with Thing() as stool:
            for x, y in curves.arc(0.12, steps=3):
                turned_post(0.3, 0.025, WALNUT, (x, y, 0))
            lathe(curves.smooth([(0, 0.29), (0.17, 0.3), (0.18, 0.35), (0.1, 0.39), (0, 0.39)]), VELVET.but("#a86050"))
            beads(curves.level(curves.arc(0.178, steps=14), 0.315), 0.008, BRASS, closed=True)
        stool.put(at, tilt=tilt, turn=-25)
prop("oriental-rug", tint="#c8a8a0").stand((0.6, -1.9, 0), turn=88, size=2.9)
prop("winchesterArmchair", made_of=VELVET.but("#8c5c30")).stand((1.3, -2.5, 0), turn=-120)
tunes = [paper(prints.music(), 0.22).lay((x, y, 0.03), turn=turn)
         for x, y, turn in ((0.0, -1.75, 30), (0.25, -1.95, -20))]
cobweb((2.39, -0.02, 2.82), (1.8, -0.03, 2.82), (2.39, -0.5, 2.3))

night_sky(moon=(0.02, 1, 0.2))
tree((-0.2, 8, -2.5), 10).shadowless()
Fog(start=8, half=25, low=0)
Shafts(window, (0.5, -1, -0.7), 0.05)
fill(window.point(0, -0.3, 1.3), (0.2, -2.4, 0.3), 26, size=1.1)
fill((0.7, -3.9, 2.6), (-0.7, -0.6, 0.8), 30, spread=120)
# Light the aquarium from the side. Otherwise, the window would reflect the light.
fill((0.6, -2.7, 2.0), tank.point(z=0.2), 3.5, BULB, size=0.4, spread=42)
fill((0.5, -2.1, 1.9), case.point(0, -0.3, 1.1), 6, BULB, size=0.6, spread=90)

struck = case.doors[0].turned(z=-125), case.doors[1].turned(z=125)
scene = Scene("Sisters_living_room", camera, HALL_LOOK)
swing = scene.state("bg_case_open", case.leaf.turned(z=-115))
scene.item("lockeditem_sisters_tape", tape, after=swing)
scene.sprite("bg_figurine_Grandfather", figurine, after=swing)
chimed = scene.state("bg_clock_struck", *struck)
scene.sprite("bg_clock_key", key, after=chimed)
scene.sprite("bg_clock_consent", consent, after=chimed)
Board.piece(scene, "bg_clock_hours", case.hours)
Board.piece(scene, "bg_clock_minutes", case.minutes, hidden=True)
scene.sprite("bg_sheet", sheet)
scene.glint("aquarium_HO", tank)
scene.zone("zone_figurine_Grandfather", figurine, after=swing)
scene.zone("zone_case", case.leaf)
scene.zone("zone_gomini_clock_top_zoom", case.dial, *case.doors)
scene.zone("zone_sheet", sheet)
scene.zone("zone_goto_aquarium_HO", tank)
scene.zone("zone_look_gift", gift)
scene.zone("zone_look_fire", card(0.66, 0.7, BLACK, hearth.point(0, -0.3, 0.42)).hide())
scene.zone("zone_look_photographs", *photographs)
scene.zone("zone_look_cage", cages[1])
scene.zone("zone_look_bird", cages[0])
scene.zone("zone_look_stools", stools, *tunes, apart=True)
scene.zone("zone_look_books", (212, 612, 122, 90))
scene.zone("zone_look_landscape", (610, 84, 176, 160))
scene.zone("zone_look_armchair", (1066, 412, 214, 296))
scene.zone("zone_goto_entrance", BELOW)
scene.always(rain(window.panes), flicker(hearth.light, 1.3, 0.24), flicker(flame), dust(window, colour="A8C4FF"))

top = CloseUp("Sisters_clock_top_zoom", Camera(case.point(0.12, -1.6, 1.86), case.point(0, FRONT, 1.815), lens=44),
              Look(exposure=0.8, corners=0.14, vignette=0.5), size=(760, 520))
opened = top.state("bg_struck", *struck)
Board.piece(top, "bg_clock_hours", case.hours)
Board.piece(top, "bg_clock_minutes", case.minutes, hidden=True)
top.item("lockeditem_sisters_kitchen_key", key, after=opened)
top.sprite("bg_consent", consent, after=opened)
top.card("card_consent", consent)
top.zone("zone_consent", consent, after=opened)
top.zone("zone_dial", case.dial)
top.zone("zone_doors", *case.doors)
top.always(dust())
top.effect("Main_Sisters_clock_top_zoom_strike", moving(opened, 4), seconds=1.2)
icon("sisters_tape", small.cassette(), tilt=(10, 15))
icon("sisters_kitchen_key", kitchen_key())
shoot()
