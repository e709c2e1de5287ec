"""The cupboard under the stairs, next to the watch room. It contains the electricity supply."""
import numpy as np

from admissions._apparatus import *
from admissions._look import look
from admissions._switchgear import VALVES, diode_board, forbidding_note
from kit import *

WHITEWASH = BRICK.but("#b8b498", dark="#7c7c64", stains=0.6)
camera = Camera((-1.05, -2.75, 1.45), aim=(0.1, 0, 1.22), lens=25, upright=True)
masonry(4.4, 2.9, 0.2, WHITEWASH, block=(0.22, 0.075)).put((0, 0.1, 0))
masonry(3, 2.9, 0.2, WHITEWASH, block=(0.22, 0.075)).put((1.75, -1.5, 0), turn=-90)
for x, y, length, turn in ((0, -0.012, 4.4, 0), (1.638, -1.5, 3, -90)):
    masonry(length, 1.05, 0.03, BRICK.but("#487860", dark="#284838", roughness=0.3, relief=0.3),
            block=(0.22, 0.075)).put((x, y, 0), turn=turn)
card(3, 3, PLASTER, (-1.9, -1.5, 1.5), turn=90)
box((5, 4, 0.1), STONE, (0, -1.5, -0.05))
box((5, 4, 0.1), PLASTER, (0, -1.5, 2.9))
for step in range(7):  # the stairs, from below
    box((0.3, 1.3, 0.19), OAK.but("#8c6c48"), (-1.75 + step * 0.26, -0.65, 1.55 + step * 0.18))
beam((-1.9, -1.3, 1.35), (0, -1.3, 2.66), 0.07, 0.22, OAK.but("#6c5438"))

BOX = Vector((0.2, 0, 1.4))
diodes = diode_board().put(BOX)
with Thing() as cover:
    slab(rounded(0.98, 0.56, 0.02), 0.012, HAMMERED.but("#6c8878"))
    boxes([((0.2, 0.02, 0.012), (x, -0.006, -0.1 - n * 0.028), (30, 0, 0)) for x in (-0.28, 0.28) for n in range(4)],
          HAMMERED)
    slab([(-0.12, -0.09), (0.12, -0.09), (0, 0.12)], 0.004, ENAMEL.but("#e0b838"), (0, -0.008, -0.06))
    slab([(0.022, 0.06), (-0.028, -0.01), (-0.003, -0.01), (-0.02, -0.072), (0.03, 0.008), (0.006, 0.008)], 0.006,
         BLACK,
         (0, -0.009, -0.062))
    legend("WATCH ROOM", 0.44, (0, -0.008, 0.16))
    with Thing() as bolts:
        screws(0.88, 0.46, -0.008, 0.02)
cover.put(BOX + Vector((0, -0.105, 0)))
live = [ball(0.031, glowing("#ffa040", 5), diodes.cells[place].point(y=-0.016)).hide() for place in VALVES]
for x, top in ((-0.19, 2.45), (0.0, 2.3), (0.59, 2.1)):
    conduit((x, -0.03, 1.67), (x, -0.03, top), (1.62, -0.03, top), (1.62, -2.5, top))
conduit((-0.19, -0.03, 1.13), (-0.19, -0.03, 0.85), (-0.8, -0.03, 0.85), (-0.8, -0.03, 1.1), radius=0.022)
conduit((0.59, -0.03, 1.13), (0.59, -0.03, 0.1), radius=0.022)

with Thing() as meters:
    box((0.62, 0.03, 0.8), MAHOGANY, (0, -0.015, 0))
    for x, unit in ((-0.15, "VOLTS"), (0.15, "AMPS")):
        meter(0.1, unit).put((x, -0.03, 0.23))
    box((0.34, 0.1, 0.17), BAKELITE, (0, -0.07, -0.02), edge=0.02)
    legend("000412.7", 0.26, (0, -0.122, -0.02), "#e0d8c0", "#1c1814", 0.07)
    for x in np.linspace(-0.22, 0.22, 5):
        box((0.06, 0.06, 0.16), CHINA, (x, -0.05, -0.26), edge=0.012)
        cable((x, -0.05, -0.33), (x * 1.1, -0.08, -0.5), (x * 0.3, -0.05, -0.8), (x * 0.4, -0.1, -1.4),
              colour=random.choice(("#26262a", "#7c3428")), radius=0.008)
meters.put((-0.85, 0, 1.38))

with Thing() as fuses:
    box((0.42, 0.03, 0.62), MARBLE.but("#4c5054"), (0, -0.015, 0))
    for column, row in np.ndindex(3, 3):
        at = (column * 0.125 - 0.125, -0.03, 0.2 - row * 0.19)
        lathe([(0.045, 0), (0.04, 0.04), (0.025, 0.05), (0.022, 0.07), (0, 0.07)], CHINA, at, tilt=(90, 0), flutes=8)
        legend(("WARD", "HALL", "LIFT", "CHAPEL", "OFFICE", "STAIRS", "YARD", "LODGE", "GATE")[column * 3 + row], 0.1,
               (at[0], -0.032, at[2] - 0.075), "#d8d0b4", "#1c1814", 0.035)
fuses.put((1.15, 0, 1.45))

bench = table(1.7, 0.5, 0.82, PINE.but("#8c6c44")).put((0.55, -0.3, 0))
for each, x, size in ((small.oil_can(), -0.15, 0.22), (small.tin("Fuses", "#385868"), 0.85, 0.16),
                      (small.spool("#c87848"), 0.66, 0.13), (small.bottle("Flux", "#6c4020"), 1.05, 0.2),
                      (small.battery(), 1.25, 0.16)):
    each.stand((x, -0.3, 0.82), size=size, turn=random.gauss(0, 20))
pliers = small.pliers().lay((0.12, -0.42, 0.82), size=0.22, turn=60, lean=12)
monitor(0.27, gutted=True).put((0.42, -0.42, 0.821), turn=-25)
shelf(0.9, 0.2, PINE).put((1.1, 0, 1.86))
for x, text in ((0.8, "Solder"), (0.98, "Tape"), (1.17, "Nuts"), (1.4, "Odd")):
    small.tin(text, random.choice(("#8c3024", "#385868", "#a07830"))).put((x, -0.1, 1.861),
                                                                          size=random.uniform(0.12, 0.17))
forbidding_note().hang(BOX + Vector((-0.548, -0.005, 0.1)), tilt=(0, -5))
paper(prints.label("Mains off\non Sundays"), 0.3).hang((0.28, -0.005, 1.88), tilt=(0, 2))
for y, z, colour in ((-0.6, 1.55, "#7c3428"), (-1.05, 1.4, "#26262a")):
    tube([(1.64, y, z + 0.2), (1.5, y, z + 0.22)], 0.01, IRON)
    for turn in range(5):
        ring(0.19 + random.gauss(0, 0.012), 0.009, RUBBER.but(colour),
             (1.62 - turn * 0.018, y, z + random.gauss(0, 0.01)),
             turn=90)
for each, y in ((saw := small.saw(), -0.4), (spanner := small.spanner(), -0.75), (small.hammer(), -0.95)):
    each.put((1.61, y, 1.12), turn=-90, size=0.32)
prop("broom").put((-1.42, -0.22, 0), tilt=(-6, 5), size=1.45)
small.bucket().stand((-1.2, -0.55, 0), size=0.45)
prop("cardboard-box").put((0.5, -0.6, 0), size=0.5).node.scale.z *= 0.6
prop("step-ladder-wood").put((1.15, -1.25, 0), turn=35, size=1.0)
with Thing() as crate:
    for z in np.arange(0.08, 0.7, 0.145):
        box((0.62, 0.45, 0.138), PINE.but("#8c6c44"), (0, 0, z))
    legend("THIS SIDE UP", 0.4, (0, -0.226, 0.65), "#7c6040", "#281c14")
crate.put((-0.7, -0.42, 0), turn=6)
with Thing() as den:
    cushion(0.38, 0.3, 0.1, VELVET.but("#8c6490")).put((0.03, 0, 0))
    book(0.2).put((-0.04, -0.08, 0.1), tilt=(0, 86), turn=20)
    candlestick(0, 0.06, 0.03).put((-0.2, -0.14, 0))
den.put((-0.68, -0.44, 0.73), scale=1.1)
cobweb((1.64, -0.02, 2.4), (1.2, -0.04, 2.42), (1.64, -0.3, 1.95))
cobweb((-1.2, -0.02, 1.98), (-0.75, -0.04, 2.3), (-0.7, -0.04, 1.85))

with Thing() as inspection_lamp:
    cable((0, 0, 0.1), (0, 0, 0.6), (0.3, 0.2, 0.9))
    lathe([(0.03, 0), (0.03, 0.12), (0, 0.12)], RUBBER)
    bulb(glowing("#ffc890", 8))
    for turn in (0, 60, 120):
        tube(curves.upright([(-0.03, 0), (-0.06, -0.06), (0, -0.16), (0.06, -0.06), (0.03, 0)]), 0.003, IRON, turn=turn)
    light = Lamp((0, 0, -0.08), 27, (1, 0.56, 0.26), halo=0.25, gentle=0.7)
inspection_lamp.shadowless().put((0.3, -0.8, 2.12))
fill((-1.2, -2.6, 1.7), (-0.5, 0, 1.0), 7, WARD, spread=110)
fill((0.6, -2.4, 1.2), (0.6, 0, 1.0), 6)

scene = Scene("Admissions_E_Box", camera, look(0.2, exposure=1.18))
opened = scene.state("bg_cover_off", bolts.gone(), cover.moved(x=0.3, y=-0.55, z=-0.86), cover.turned(x=-12))
scene.state("bg_current", *(valve.shown() for valve in live), after=opened)
scene.zone("zone_cover", cover)
scene.zone("zone_look_cover", cover, after=opened, first=True)
scene.zone("zone_gomg_EBoxDiodes", diodes, after=opened)
scene.zone("zone_look_fuses", fuses)
scene.zone("zone_look_meters", meters)
scene.zone("zone_look_den", den)
scene.zone("zone_look_pliers", pliers)
scene.zone("zone_look_saw", saw)
scene.zone("zone_look_spanner", spanner)
scene.zone("zone_look_monitor", (740, 408, 96, 88))
# The exit zone is the floor under the table. When the cover has been removed, it stands in front of the right part of
# this zone.
scene.zone("zone_goto_Surveillance", (566, 552, 382, 168))
scene.always(flicker(light, 0.9, 0.2), dust(diodes))
shoot()
