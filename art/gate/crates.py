"""The chests, toys and furniture that the removal men left by the wall."""
from gate._estate import Estate, by_gate, look, night
from kit import *

estate = Estate(burning=("crates",))
load = estate.load
night(moon=None, fog_from=4, front=1.3)
fill(load.point(-0.5, -2, 1.9), load.point(0.3, -0.8, 0.3), 15, BULB, size=0.5, spread=110)
for x, y, size in ((-1.5, -1.9, 0.6), (1.75, -1.85, 0.65)):
    fern(size).put(load.point(x, y))
ivy(1.6, 1.6, stems=8, leaf=0.06).put(load.point(1.2, -0.12))

scene = Scene("Gate_crates", Camera(by_gate(4.1, -3.75, 1.5), aim=load.point(0.08, -0.8, 0.4), lens=31), look(0.25))
scene.zone("zone_box20_open", load.chest, sound="Gate_Box_Chest")
scene.zone("zone_box11_open", load.hamper, sound="Gate_Box_Hamper", overlap="zone_box12_open")
scene.zone("zone_box12_open", load.crate, sound="Gate_Box_Crate", overlap="zone_box11_open")
chest = scene.state("box20_open", load.chest.lid.turned(x=-105))
hamper = scene.state("box11_open", load.hamper.lid.turned(x=-98))
crate = scene.state("box12_open", load.crate.lid.turned(x=-98), load.shoes.shown())
scene.zone("zone_box11_close", load.hamper, after=hamper)
scene.zone("zone_box12_close", load.crate, after=crate)
scene.item("lockeditem_gate_crowbar", load.crowbar, after=chest, hidden=True, box="box20")
scene.sprite("fact_01", load.postcard, after=hamper)
scene.card("fact_animation", load.postcard)
scene.zone("zone_fact", load.postcard, after=hamper)
scene.zone("zone_look_shoes", load.shoes, after=crate)
scene.zone("zone_look_horse", load.horse)
scene.zone("zone_look_label", load.label)
scene.zone("zone_look_suitcase", load.suitcase)
scene.zone("zone_look_globe", load.globe)
scene.zone("zone_look_drum", load.drum)
scene.zone("zone_look_lantern", load.lamp)
scene.zone("zone_goto_gate", BELOW)
scene.always(flicker(load.lamp.light, 1), dust(load.lamp), mist(load.point(-3, 1.5, 0.6), load.point(3, 1.5, 0.5)))
icon("gate_crowbar", small.crowbar(), turn=0, tilt=(0, 42))
shoot()
