"""Close-ups of the locks on the cellar gate and the office door. Both locks are built in the same place, and each view
shows only one of them."""
import numpy as np

from admissions._locks import *
from admissions._look import look
from admissions._things import *
from admissions._wear import TARNISHED, rusting
from kit import *

NEAR = look(0.04, vignette=0.6)
OLD_BRASS = TARNISHED.but(reach=0.022, runs=0.16)


def lit_from_the_left(watts):
    """Adds a lamp on the left. Its light falls along the lock's plate, so that everything on the plate casts a
    shadow."""
    Lamp((-0.4, -0.42, 0.36), watts, radius=0.07, halo=0.01, gentle=0.35)
    fill((0.9, -0.6, 0.0), (0, 0, 0), 4)


def unseen(width, height, x, z):
    return card(width, height, BLACK, (x, -0.06, z)).hide()


Camera.facing((0, 0, 0), 0.7)  # the cobweb needs a camera, which sets the thickness of its threads

# --- The cellar gate
with Thing() as gate:
    masonry(2.6, 1.8, 0.1, BRICK, (0.22, 0.075)).put((0.3, 0.8, -1.1))
    bars = rusting("#384040", 0.45)
    for x in range(-4, 7):
        tube([(x * 0.105, 0.04, -0.4), (x * 0.105, 0.04, 0.4)], 0.012, bars)
        for z in (-0.17, 0.19):
            ball((0.02, 0.02, 0.012), bars, (x * 0.105, 0.04, z))
    box((1.4, 0.02, 0.05), bars, (0, 0.025, 0))
    top = [(0.28, -0.115), (0.29, 0.07), (0.2, 0.095), (0.1, 0.1), (0.05, 0.15), (0, 0.16)]
    slab(curves.mirrored([(0, -0.115), *top]), 0.03, OLD_BRASS, (0, 0.01, 0))
    tube(curves.upright(curves.mirrored([(0, -0.115), *top]), -0.006), 0.005, GILT, closed=True, bent=False)
    beads([(-0.25, -0.006, -0.104), (0.25, -0.006, -0.104)], 0.003, GILT)
    small.sun().put((0, -0.012, 0.112), size=0.075)
    for x in (-0.15, 0.15):
        scrolls(x, 0.07, -0.006, 0.019, GILT)
    lettering("Luna regit", 0.02, ENGRAVED, (0, -0.005, -0.082), font=prints.CAPITALS)
    screwed(0.52, 0.15, -0.006, (0, -0.02), 0.007)
    PLACES = [(number * 0.12 - 0.18, -0.008, -0.008) for number in range(4)]
    for at in PLACES:
        disc(0.048, 0.002, BLACK.but(roughness=0.9), at)
        ring(0.05, 0.003, GILT, at)
        box((0.012, 0.016, 0.012), STEEL, at)
    moons = [moon_dial().put(at) for at in PLACES]
    cobweb((0.21, 0.03, 0.22), (0.315, 0.03, 0.22), (0.29, 0.02, 0.07))
    ivy_sprig([(-0.34, -0.25), (-0.31, -0.1), (-0.33, 0.05), (-0.27, 0.2)], 0.045).put((0, 0.0, 0))
    lit_from_the_left(15)
    Lamp((0.45, 0.5, -0.55), 14, WARD, halo=0.01)
gate.hide()

# --- The office door. In the puzzle's picture, one pixel is one millimetre.
TOP, BOTTOM, FIRST, STEP, RIGHT_NOTCHES = 0.255, -0.195, 0.17, 0.07, (1, 3, 2, 4)
with Thing() as office:
    box((1.5, 0.04, 0.9), MAHOGANY, (0, 0.07, 0))
    for x in (-0.6, 0.62):
        panel(0.24, 0.9, MAHOGANY).put((x, 0.05, 0))
    slab(curves.rectangle(0.86, 0.56, (0, 0.025)), 0.04, OLD_BRASS, (0, 0.02, 0),
         holes=[curves.rectangle(0.11, TOP - BOTTOM, (number * 0.19 - 0.3, 0.03)) for number in range(4)])
    card(0.84, 0.54, IRON.but("#384840"), (0, 0.035, 0.025))
    moulding(curves.rectangle(0.89, 0.59, (0, 0.025)), 0.025, 0.018, GILT, (0, 0.005, 0))
    for x in (-0.205, -0.015, 0.175):
        for z in (0.245, -0.17):
            shell(np.array((x, -0.002, z - 0.02)), 0.024, GILT)
    screwed(0.8, 0.5, -0.001, (0, 0.025))
    box((0.3, 0.03, 0.09), STEEL, (-0.55, 0.03, 0.03))
    box((0.06, 0.07, 0.2), OLD_BRASS, (-0.56, 0.02, 0.03), edge=0.01)
    knob(0.05, GOLD, (-0.575, 0.05, 0.3))
    keyhole(0.09, GOLD).put((-0.585, 0.035, 0.187))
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
                ball((0.017, 0.008, 0.017), CHINA.but("#109048", roughness=0.08, glow=0.25), at)
            else:
                box((0.026, 0.002, 0.004), ENGRAVED, at)
        with Thing() as slider:
            box((0.104, 0.03, 0.056), SILVER, edge=0.008)
            slab([(0.045, -0.018), (0.078, 0), (0.045, 0.018)], 0.012, ENAMEL.but(stains=0.1), (0, -0.014, 0))
            lathe([(0.021, 0), (0.021, 0.016), (0.014, 0.024), (0, 0.025)], IVORY, (0, -0.015, 0), flutes=10,
                  tilt=(90, 0))
        sliders.append(slider.put((x, -0.02, FIRST - 2 * STEP)))
        rails.append([(x, -0.02, FIRST), (x, -0.02, FIRST - 4 * STEP)])
        for end, z, sign in (("top", TOP, -1), ("down", BOTTOM, 1)):
            for grade, length in (("short", 0.13), ("long", 0.28)):
                coils[f"spring_runner{number + 1}_{end}_{grade}"] = coil(length, 7, 0.03, 0.005).put(
                    (x, -0.01, z + sign * (length / 2 + 0.014)))
    lit_from_the_left(15)
    fill((0, -1.5, 0.5), (0, 0, 0), 4, BULB)
office.hide()

night_sky()

view = CloseUp("Admissions_Dials", Camera((-0.22, -0.85, 0.14), (-0.012, 0, 0.005), 45), NEAR, given=[gate.shown()],
               controlValue=int(MOON_CODE))
for number, moon in enumerate(moons):
    view.dial(f"bg_button{number}", moon, *(phase.shown() for phase in moon.phases[1:]), hidden=number % 2 == 1)
code_lock(view, [card(0.1, 0.1, BLACK, (x, -0.025, z)).hide() for x, _, z in PLACES], unseen(0.56, 0.23, 0, 0))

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
for marker, z in (("marker_top", TOP - 0.007), ("marker_down", BOTTOM + 0.007)):
    board.place(marker, unseen(0.01, 0.01, 0, z))
board.zone("zone_springs_slots", unseen(0.3, 0.45, -0.015, 0.03))
board.instruction("PUZZLE_ADMISSIONS_SPRINGS")
board.exit("Right_Corridor")
shoot()
