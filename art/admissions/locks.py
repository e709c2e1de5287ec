"""The five locks of the Wards from near by. They stand in one spot, and each view shows its own."""
from admissions._building import DARK_GLAZE, GLAZE, glazed, sign
from admissions._look import look
from admissions._things import *
from kit import *
from studio.thing import applied

NEAR = look(0.04, vignette=0.45)
ENGRAVED = EBONY.but(roughness=0.7, stains=0)
OLD_BRASS = BRASS.but("#d8a858", dark="#a07c40", tile=0.3, stains=0.22)
FIGURES = "/usr/share/fonts/truetype/dejavu/DejaVuSerif.ttf"  # they stand on the line


def lit_from_the_left(watts=17, colour=BULB):
    Lamp((-0.45, -0.75, 0.55), watts, colour, radius=0.12, halo=0.01)
    fill((0.7, -0.8, 0.0), (0, 0, 0), 3.5)


def screwed(width, height, y, middle=(0, 0), radius=0.009):
    for x, z in curves.rectangle(width, height, middle):
        ball((radius, radius * 0.4, radius), STEEL, (x, y, z))
        box((radius * 1.9, 0.002, radius * 0.25), BLACK, (x, y - radius * 0.36, z), tilt=(0, random.uniform(0, 180)))


def scrolls(x, z, y, size, material=GOLD):
    """A pair, back to back."""
    for side in (-1, 1):
        curl = [(0, -0.4), (0.9, -0.75), *curves.spiral(0.6, 1.5, -70, (2.2, 0))]
        tube([(x + side * dx * size, y, z + dz * size) for dx, dz in curl], (size * 0.13, size * 0.07), material)


def unseen(width, height, x, z):
    return card(width, height, BLACK, (x, -0.06, z)).hide()


def in_place_of(old, new):
    return lambda share=1: applied([old.gone(), new.shown()])


def code_lock(name, group, code, width):
    view = CloseUp(name, Camera.facing((0, 0, 0), width), NEAR, given=[group.shown()], controlValue=int(code))
    view.place("AIAction_OpenLock", unseen(width * 0.5, 0.1, 0, -0.02))  # for the hint to point at
    return view


Camera.facing((0, 0, 0), 0.7)  # by which the cobweb is spun

# --- The cellar gate
with Thing() as gate:
    masonry(1.6, 1.2, 0.1, BRICK, (0.22, 0.075)).put((0, 0.5, -0.6))
    for x in range(-4, 5):
        tube([(x * 0.105, 0.04, -0.4), (x * 0.105, 0.04, 0.4)], 0.012, IRON)
    box((1.0, 0.02, 0.05), IRON, (0, 0.025, 0))
    top = [(0.28, -0.115), (0.29, 0.07), (0.2, 0.095), (0.1, 0.1), (0.05, 0.15), (0, 0.16)]
    slab(curves.mirrored([(0, -0.115), *top]), 0.03, OLD_BRASS, (0, 0.01, 0))
    tube(curves.upright(curves.mirrored([(0, -0.115), *top]), -0.006), 0.005, GOLD, closed=True, bent=False)
    small.sun().put((0, -0.012, 0.112), size=0.075)
    for x in (-0.15, 0.15):
        scrolls(x, 0.075, -0.006, 0.014)
    lettering("Luna regit", 0.02, ENGRAVED, (0, -0.005, -0.09), font=prints.CAPITALS)
    screwed(0.52, 0.15, -0.006, (0, -0.02), 0.007)
    PLACES = [(number * 0.12 - 0.18, -0.008, -0.008) for number in range(4)]
    for at in PLACES:
        disc(0.048, 0.002, BLACK.but(roughness=0.9), at)
        ring(0.05, 0.003, GOLD, at)
        box((0.012, 0.016, 0.012), STEEL, at)
    moons = [moon_dial().put(at) for at in PLACES]
    cobweb((0.21, 0.03, 0.22), (0.315, 0.03, 0.22), (0.29, 0.02, 0.07))
    ivy_sprig([(-0.34, -0.25), (-0.31, -0.1), (-0.33, 0.05), (-0.27, 0.2)], 0.045).put((0, 0.0, 0))
    lit_from_the_left()
    Lamp((0.1, 0.3, -0.3), 3, WARD, halo=0.01)
gate.hide()

# --- The mirror
with Thing() as mirror:
    card(0.6, 0.4, SILVERING, (0, 0.03, 0.2))
    card(1.0, 0.6, wallpaper("damask", "#38644c", "#1c3c2c", "#a89858", width=0.46, seed=5), (0, 0.05, 0))
    moulding(curves.rectangle(0.62, 0.7, (0, 0.21)), 0.075, 0.04, GOLD.but(roughness=0.42, relief=0.5, stains=0.7),
             (0, 0.03, 0))
    beads([(-0.235, 0.012, 0.25), (-0.235, 0.012, -0.06)], 0.005, GOLD)
    beads([(0.235, 0.012, 0.25), (0.235, 0.012, -0.06)], 0.005, GOLD)
    lettering("Know thyself", 0.028, CHINA.but("#c8dcd0"), (0, 0.028, 0.125), font=prints.ITALIC, scale=(-1, 1, 1))
    box((0.44, 0.04, 0.15), OLD_BRASS, (0, 0.0, -0.04), edge=0.008)
    scrolls(0, 0.055, -0.005, 0.024)
    screwed(0.41, 0.12, -0.021, (0, -0.04), 0.006)
    drums = []
    for number in range(4):
        at = (number * 0.072 - 0.15, -0.021, -0.04)
        moulding(curves.rectangle(0.068, 0.106), 0.007, 0.008, GOLD, at)
        with Thing() as drum:
            slab([*curves.arc((0.012, 0.046), 90, 270, 14)], 0.052, IVORY.but("#f0e4c4", stains=0.1), turn=90)
            drum.figures = [lettering(str(figure), 0.05, ENGRAVED, (0, -0.012, 0),
                                      font=FIGURES, scale=(0.8, 0.5, 0.85))
                            for figure in range(10)]
            for figure in drum.figures[1:]:
                figure.hide()
        drums.append(drum.put(at))
    disc(0.026, 0.006, GOLD, (0.155, -0.022, -0.04))
    handles = []
    for angle in (0, 130):
        with Thing() as handle:
            tube([(0, 0, 0), (0, -0.025, 0), (0, -0.03, 0.02), (0, -0.03, 0.09)], (0.01, 0.007, 0.012), GOLD)
            ball(0.014, IVORY, (0, -0.03, 0.095))
        handles.append(handle.put((0.155, -0.022, -0.04), tilt=(0, angle)))
    lit_from_the_left(14)
mirror.hide()

# --- The office door. A millimetre is a pixel
TOP, BOTTOM, FIRST, STEP, RIGHT_NOTCHES = 0.255, -0.195, 0.17, 0.07, (1, 3, 2, 4)
with Thing() as office:
    box((1.5, 0.04, 0.9), MAHOGANY, (0, 0.07, 0))
    for x in (-0.6, 0.62):
        panel(0.24, 0.9, MAHOGANY).put((x, 0.05, 0))
    slab(curves.rectangle(0.86, 0.56, (0, 0.025)), 0.04, OLD_BRASS, (0, 0.02, 0),
         holes=[curves.rectangle(0.11, TOP - BOTTOM, (number * 0.19 - 0.3, 0.03)) for number in range(4)])
    card(0.84, 0.54, IRON.but("#384840"), (0, 0.035, 0.025))
    moulding(curves.rectangle(0.89, 0.59, (0, 0.025)), 0.025, 0.018, GOLD, (0, 0.005, 0))
    screwed(0.8, 0.5, -0.001, (0, 0.025))
    box((0.3, 0.03, 0.09), STEEL, (-0.55, 0.03, 0.03))
    box((0.06, 0.07, 0.2), OLD_BRASS, (-0.56, 0.02, 0.03), edge=0.01)
    knob(0.05, GOLD, (0.54, 0.05, 0.07))
    keyhole(0.09, GOLD).put((0.54, 0.045, -0.06))
    sliders, coils, rails = [], {}, []
    for number, right in enumerate(RIGHT_NOTCHES):
        x = number * 0.19 - 0.3
        tube([(x, 0.02, TOP), (x, 0.02, BOTTOM)], 0.006, STEEL)
        for z in (TOP, BOTTOM):
            box((0.085, 0.03, 0.014), GOLD, (x, 0, z))
        for notch in range(5):
            at = (x + 0.094, -0.001, FIRST - notch * STEP)
            if notch == right:
                ring(0.019, 0.003, GOLD, at)
                ball((0.017, 0.008, 0.017), glowing("#18a050", 0.35), at)
            else:
                box((0.026, 0.002, 0.004), ENGRAVED, at)
        with Thing() as slider:
            box((0.104, 0.03, 0.056), SILVER, edge=0.008)
            slab([(0.045, -0.018), (0.078, 0), (0.045, 0.018)], 0.012, ENAMEL.but(stains=0.1), (0, -0.014, 0))
            lathe([(0.021, 0), (0.021, 0.016), (0.014, 0.024), (0, 0.025)], IVORY, (0, -0.015, 0), flutes=10,
                  tilt=(90, 0))
        sliders.append(slider.put((x, -0.02, FIRST - 2 * STEP)))
        rails.append([(x, -0.02, FIRST), (x, -0.02, FIRST - 4 * STEP)])
        for end, z, way in (("top", TOP, -1), ("down", BOTTOM, 1)):
            for grade, length in (("short", 0.13), ("long", 0.28)):
                coils[f"spring_runner{number + 1}_{end}_{grade}"] = coil(length, 7, 0.03, 0.005).put(
                    (x, -0.01, z + way * length / 2))
    lit_from_the_left(20)
office.hide()

# --- Harrow's locker
with Thing() as locker:
    blue = PAINT.but("#5880a8", dark="#406080", grain="patina", roughness=0.35)
    box((1.14, 0.03, 0.9), blue, (0, 0.03, 0))
    for side in (-1, 1):
        box((0.3, 0.03, 0.9), blue.but("#5c8c84"), (side * 0.73, 0.035, 0))
    for z in (-0.2, -0.24, -0.28):
        box((0.5, 0.02, 0.016), BLACK, (0, 0.02, z))
        box((0.52, 0.03, 0.008), blue, (0, 0.01, z + 0.012), tilt=(-25, 0))
    for z in (-0.08, 0.24):
        tube([(-0.572, 0.005, z - 0.04), (-0.572, 0.005, z + 0.04)], 0.011, STEEL)
    box((1.02, 0.02, 0.25), OLD_BRASS, (0, 0.012, -0.01), edge=0.008)
    screwed(0.98, 0.21, 0.001, (0, -0.01), 0.007)
    name = card(0.26, 0.085, printed(prints.label("O. Harrow", height=98, font=prints.HAND)), (0, 0.012, 0.2))
    moulding(curves.rectangle(0.28, 0.105), 0.012, 0.008, STEEL, (0, 0.014, 0.2))
    paper(prints.landscape(), 0.2).put((-0.36, 0.005, 0.215), tilt=(0, -7))
    paper(prints.label("Shoes, size 3\nToffee\nCandles", font=prints.HAND, width=300, height=250), 0.18).put(
        (0.36, 0.005, 0.21), tilt=(0, 5))
    for x in (-0.37, 0.365):
        disc(0.012, 0.014, ENAMEL, (x, -0.004, 0.28))
    knobs = []
    for number, metal in enumerate((BRASS, BRASS, SILVER, BRASS, BRASS)):
        x = number * 0.19 - 0.38
        face = prints.Print(256, 256, "#ece4c8")
        for hour, at in zip(("3", "12", "9", "6"), curves.arc(0.37, steps=4)):
            face.write(hour, at, 0.19, font=FIGURES)
        for at in curves.arc(0.42, steps=12)[[1, 2, 4, 5, 7, 8, 10, 11]]:
            face.fill(curves.arc(0.012, middle=at), prints.INK)
        disc(0.085, 0.006, printed(face.aged(0.4), roughness=0.3), (x, 0, -0.01))
        ring(0.087, 0.005, GOLD, (x, -0.003, -0.01))
        disc(0.02, 0.008, BLACK, (x, 0, -0.01))
        box((0.012, 0.014, 0.012), STEEL, (x, -0.002, -0.01))
        knobs.append(hour_dial(metal).put((x, -0.004, -0.01), scale=0.92))
    lit_from_the_left(20)
locker.hide()

# --- The goods door
with Thing() as goods:
    glazed(1.32, 1.1, GLAZE.but("#b8c4b0", dark="#788470")).put((0, 0.09, -0.55))
    box((0.2, 0.06, 0.8), IRON.but("#58846c"), (-0.42, 0.03, 0))
    box((0.3, 0.06, 0.44), STEEL.but("#a8aca8"), (0, 0.02, 0), edge=0.014)
    screwed(0.265, 0.405, -0.011, radius=0.006)
    tube([(0, 0.03, 0.2), (0, 0.03, 0.4)], 0.016, STEEL)
    card(0.22, 0.075, BLACK.but("#200c08"), (0, -0.011, 0.148))
    moulding(curves.rectangle(0.235, 0.09), 0.009, 0.008, EBONY, (0, -0.01, 0.148))
    windows = [unseen(0.04, 0.052, number * 0.05 - 0.075, 0.148) for number in range(4)]
    keys = {}
    for place, figure in enumerate((1, 2, 3, 4, 5, 6, 7, 8, 9, None, 0)):
        if figure is not None:
            with Thing() as key:
                box((0.066, 0.022, 0.058), IVORY.but("#e8e0c8"), edge=0.007)
                lettering(str(figure), 0.028, ENGRAVED, (0, -0.011, 0),
                          font=FIGURES)
            keys[figure] = key.put((place % 3 * 0.078 - 0.078, -0.015, 0.055 - place // 3 * 0.072))
    sign("Staff only", 0.2, 0.07, DARK_GLAZE.colour).put((0.28, 0.04, 0.17), tilt=(0, 2))
    jotted = paper(prints.label(" ".join(KEYPAD_CODE), font=prints.HAND), 0.19).put((0.28, 0.03, -0.03), tilt=(0, -6))
    lit_from_the_left()
    Lamp((-0.3, -0.2, 0.45), 1.5, WARD, halo=0.01)
goods.hide()

night_sky()

view = code_lock("Admissions_Dials", gate, MOON_CODE, 0.7)
for number, moon in enumerate(moons):
    view.dial(f"bg_button{number}", moon, *(phase.shown() for phase in moon.phases[1:]), hidden=number % 2 == 1)
    view.zone(f"zone_button{number}", unseen(0.1, 0.1, PLACES[number][0], -0.008), bit=3 - number)
view.zone("zone_lock", unseen(0.56, 0.23, 0, 0))

view = code_lock("Admissions_Mirror_Lock", mirror, MIRROR_CODE, 0.66)
for number, drum in enumerate(drums):
    view.dial(f"bg_button{number}", drum, *(in_place_of(drum.figures[0], figure) for figure in drum.figures[1:]))
    view.zone(f"zone_button{number}", unseen(0.062, 0.1, drum.point().x, -0.04), bit=3 - number)
view.sprite("handle close", handles[0])
view.sprite("handle open", handles[1], hidden=True)
view.zone("zone_lock", unseen(0.44, 0.15, 0, -0.04))

board = Board("Admissions_RightCorridorLockMG", Camera.facing((0, 0, 0), 1.28, distance=4), NEAR,
              given=[office.shown()])
for name_of_coil, each in coils.items():
    board.piece(name_of_coil, each, shadow=False)
for number, (slider, rail_of_it, right) in enumerate(zip(sliders, rails, RIGHT_NOTCHES), 1):
    beside = [other for other in (number - 1, number + 1) if 1 <= other <= 4]
    board.track(f"Admissions_spring_rail{number}", *rail_of_it)
    board.piece(f"controller_runner{number}", slider, animation=f"Admissions_spring_rail{number}",
                RightValue=25 * right,
                InitialValue=50, Grid=25,
                **{f"NearController{count}": f"controller_runner{other}" for count, other in enumerate(beside, 1)})
for marker, z in (("marker_top", TOP), ("marker_down", BOTTOM)):
    board.place(marker, unseen(0.01, 0.01, 0, z))
board.zone("zone_springs_slots", unseen(0.3, 0.45, -0.015, 0.03))
board.instruction("PUZZLE_ADMISSIONS_SPRINGS")
board.exit("Right_Corridor")

board = Board("Admissions_LockerGame", Camera.facing((0, 0, 0), 1.28), NEAR, given=[locker.shown()])
for number, (each, hour) in enumerate(zip(knobs, LOCKER_HOURS), 1):
    board.switch(f"switch_{number}", each, *(each.turned(y=angle) for angle in (90, 180, 270)),
                 RightValue=hour % 12 // 3 + 1)
board.zone("zone_sw_6", name)
board.instruction("PUZZLE_ADMISSIONS_LOCKER")
board.exit("Basement")

board = CloseBoard("Admissions_Basement_Lock", Camera.facing((0, 0, 0), 0.82), NEAR, given=[goods.shown()],
                   CodeLength=len(KEYPAD_CODE), ControlValue=int(KEYPAD_CODE))
board.floor_sort = -1  # below the figure 0
for number, each in enumerate(windows):
    board.digit(f"Digit_{number}", each)
for figure, key in keys.items():
    board.zone(f"zone_item_{figure}", key, Bit=figure)
board.sprite("Clue", jotted)
shoot()
