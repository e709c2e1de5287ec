"""The garden behind the gate, and the doll that sits on the sundial."""
import math

from gate._estate import Estate, look, night
from gate._things import door_plate, figure
from gate._yard import candle_jar, crank, doll, gloves, shears
from kit import *

estate = Estate(burning=("porch",))
well, holly, top = estate.well, estate.holly, estate.sundial.point(z=1)
estate.gateway.hide()  # it would block the view: the camera stands outside the gate
night(moon=(0.52, 1, 0.36), fog_from=6, front=1.5)
for x, y, size in ((-0.5, -9.6, 0.55), (2.9, -9.4, 0.7), (-2.4, -9.7, 0.6), (3.6, -10.3, 0.9)):
    fern(size).put((x, y, 0))
barrow = prop("wheelbarrow", made_of=RUST).put((3.1, -9.3, 0.04), turn=160)
grass((0, -11.2), 9, 1.9, 1000, 0.15, bare=lambda x, y: abs(x - 0.85) < 0.8)
fill((-0.6, -10.6, 2.4), (-2.3, -8.4, 0.8), 30, BULB, size=0.6, spread=100)

lathe([(0.2, -0.05), (0.36, -0.03), (0.37, 0), (0.35, 0.012), (0, 0.012)], STONE.but(tile=0.4), top)
# The direction of XII on the sundial, in degrees. The gnomon, which casts the shadow, rises in this direction. As on a
# real sundial, the hours are closest together around XII.
NOON = 25
for hour, name in enumerate("IIII V VI VII VIII IX X XI XII I II III IIII V VI VII VIII".split(), -8):
    angle = math.radians(NOON) - math.atan2(0.79 * math.sin(math.radians(15 * hour)), math.cos(math.radians(15 * hour)))
    lettering(name, 0.034, BRASS, top + Vector((0.305 * math.cos(angle), 0.305 * math.sin(angle), 0.013)),
              tilt=(-90, 0))
gnomon = estate.sundial.gnomon.put((0.1, 0.2, 0.012), turn=NOON)
pair = gloves().put(top + Vector((0.17, -0.17, 0.014)), turn=50)
sitter = doll().put(top + Vector((-0.02, 0, 0.014)), turn=-8, scale=1.45)
jar = candle_jar(watts=7).put(top + Vector((-0.255, -0.13, 0.013)))
ivy(0.35, 0.85, stems=4, leaf=0.05).put(estate.sundial.point(0, -0.14, 0.15))
fallen_leaves(top + Vector((0, 0, 0.008)), 0.4, 0.4, 7, 0.05)

# The plate and the number on the front door, in the same places as in porch.py.
entrance, door = estate.house.door, estate.house.door.leaf
door_plate().put(entrance.point(0.02, -0.022, 1.32), scale=1.1).into(door)
lettering("2", 0.16, BRASS, entrance.point(0, -0.02, 1.82)).into(door)

scene = Scene("Gate_garden", Camera((0.3, -14.2, 1.25), aim=(0.3, 0, 1.85), lens=23.5, upright=True), look())
parted = scene.state("bg_holly_parted", holly.boughs[0].turned(y=-26), holly.boughs[1].turned(y=26), holly.scrap.gone())
wound = scene.state("bg_well_wound", well.crank.shown(), well.bucket.shown(), well.rope.gone())
scene.item("lockeditem_gate_dummy_holly",
           figure("holly").put(holly.point(0.02, -0.82, 0.82), turn=20, size=0.44).hide(),
           after=parted)
scene.sprite("bg_shears", shears().put(well.bucket.point(0, -0.03, 0.32), tilt=(0, 14), size=0.56).hide(), after=wound)
scene.sprite("bg_gloves", pair)
scene.sprite("doll", sitter)
scene.state("bg_door_ajar", door.turned(z=-44), estate.house.hall.light.shown())
scene.state("bg_door_wide", door.turned(z=-85), estate.house.hall.light.shown())
scene.zone("zone_gomini_doll_zoom", sitter, jar, pair)
scene.zone("zone_holly", holly)
scene.zone("zone_well", well)
scene.zone("zone_look_barrow", barrow)
scene.zone("zone_look_swing", estate.swing)
scene.zone("zone_look_tower", estate.house.windows["tower"])
scene.zone("zone_goto_porch", estate.house.porch, estate.house.door)
scene.zone("zone_goto_gate", BELOW)
scene.always(mist((-7, -6, 0.5), (7, -6, 0.2)), flicker(jar.light), flicker(estate.house.lamp.light, 1.5))
scene.effect("Main_Gate_garden_Gate_door_house_rain", rain())

near = CloseUp("Gate_doll_zoom",
               Camera(top + Vector((-0.08, -1.12, 0.5)), aim=top + Vector((-0.02, 0, 0.195)), lens=38),
               look(0.08, vignette=0.5))
near.state("bg_door_ajar", door.turned(z=-44), estate.house.hall.light.shown())
near.marker("doll_light")
near.sprite("glove", pair)
near.sprite("doll", sitter)
near.zone("zone_doll", sitter)
near.zone("zone_key", pair)
near.zone("zone_candle", jar)
near.zone("zone_look_dial", gnomon)
near.always(flicker(jar.light, 0.3), dust(jar))

icon("Gate_Garden_Gloves", gloves(), turn=0, tilt=(-110, 180))
icon("gate_shears", shears(), turn=0, tilt=(0, 220))
icon("gate_crank", crank(), tilt=(0, 0))
for name in ("holly", "heather"):
    icon(f"gate_dummy_{name}", figure(name), turn=-10, tilt=(5, 12))
shoot()
