"""The servants' passage to the kitchen, with the fuse box and the answering machine."""
from kit import *
from kit.glimpse import glimpse
from kit.hollow.house import RUNNER
from sisters._fusebox import SWITCHES, fusebox
from sisters._hall import HALL_LOOK, NEAR, frames
from sisters._next_door import PANELLED as DADO
from sisters._next_door import ochre_paper

OCHRE = ochre_paper()


@thing
def answering_machine():
    box((0.34, 0.22, 0.06), WALNUT, (0, 0, 0.03), edge=0.008)
    box((0.32, 0.2, 0.004), STEEL.but("#a8a498"), (0, 0, 0.061))
    with Thing() as top:
        slab(curves.rectangle(0.15, 0.105), 0.008, EBONY, (-0.07, 0, 0.035), holes=[curves.rectangle(0.13, 0.085)])
        well = card(0.135, 0.09, STEEL.but("#585450"), (-0.07, -0.001, 0.035))
        for x in (-0.097, -0.043):
            small.cog(6, 0.9, IVORY).put((x, -0.003, 0.032))
        tape = small.cassette().put((-0.07, -0.008, 0.035), size=0.128).hide()
        for x, z in ((0.04 + column * 0.012, 0.01 + row * 0.012) for column in range(9) for row in range(7)):
            disc(0.0035, 0.001, BLACK, (x, -0.001, z))
        for x in (-0.125, -0.085):
            box((0.034, 0.016, 0.04), EBONY, (x, -0.006, -0.06), edge=0.004)
        with Thing() as play:
            box((0.066, 0.02, 0.046), IVORY, (-0.025, -0.008, -0.06), edge=0.005)
            slab([(-0.01, -0.012), (0.014, 0), (-0.01, 0.012)], 0.003, ENAMEL.but("#386040"), (-0.025, -0.019, -0.06))
        box((0.04, 0.003, 0.036), BLACK, (0.06, -0.002, -0.06))
        ball(0.011, ENAMEL.but("#481410"), (0.12, 0, -0.06))
        with Thing() as live:
            lettering("1", 0.03, glowing("#ff5030", 5), (0.06, -0.005, -0.06))
            ball(0.012, glowing("#ff4020", 6), (0.12, 0, -0.06))
    top.put((0, 0, 0.064), tilt=(-90, 0))
    return {"well": well, "tape": tape, "play": play, "live": live.hide()}


@thing
def servants_bell(name):
    tube(curves.upright(curves.spiral(0.06, 2, -90), -0.06), 0.004, STEEL)
    tube([(0, 0, 0), (0, -0.06, 0)], 0.008, BRASS)
    lathe(curves.smooth([(0.058, -0.18), (0.042, -0.15), (0.032, -0.09), (0, -0.06)]), BRASS, (0, -0.07, 0))
    card(0.16, 0.06, printed(prints.label(name, height=110)), (0, -0.02, 0.11))


@thing
def pendant(watts):
    """A ceiling lamp, which hangs down from the origin."""
    tube([(0, 0, 0), (0, 0, -0.42)], 0.006, EBONY)
    lathe(curves.smooth([(0.19, -0.52), (0.13, -0.47), (0.03, -0.42)]), CHINA.but("#c89890"), flutes=12).shadowless()
    bulb().put((0, 0, -0.46))
    with Thing() as lit:
        ball((0.042, 0.042, 0.055), glowing("#ffd9a0", 9), (0, 0, -0.54)).shadowless()
        Lamp((0, 0, -0.66), watts, BULB, radius=0.05, halo=0.4, gentle=1.0)
    return {"lit": lit.hide()}


camera = Camera((-0.15, -5.5, 1.45), aim=(0.1, 0, 0.82), lens=25, upright=True)
with Room(3.1, 6.4, 2.85, OCHRE, DADO, panelling=1.05,
          floor=lambda width, depth: tiles(width, depth, (BRICK.but(roughness=0.4), SLATE), 0.24)) as room:
    kitchen = room.back.door(0.25, wood=OAK.but("#6c8490", dark="#344048"))
    window = room.right.window(-2.0, sill=1.15, width=0.9, height=1.15)
box((0.34, 0.01, 0.12), printed(prints.label("Kitchen", height=105)), kitchen.point(0, -0.03, 1.72)).into(kitchen.leaf)
glimpse("Sisters_kitchen", 620, 0, 1100, 720, 1.7, glow=0.5).put(kitchen.point(0, 1.46, 1.2))
for y in (-0.9, -2.3):
    box((3.1, 0.16, 0.2), DADO, (0, y, 2.72))
    for side in (-1, 1):
        slab([(0, 0), (0, -0.5), *curves.arc(0.45, 180, 90, 10, (0.5, -0.5)), (0.5, 0)], 0.1, DADO,
             (side * 1.55, y, 2.62), scale=(-side, 1, 1))

# The back of the living room's chimney juts into the passage.
box((1.0, 0.9, 2.85), OCHRE, (-1.1, -1.95, 1.425))
box((1.03, 0.93, 1.05), DADO, (-1.1, -1.95, 0.525))
rail(-1.6, -0.57, 1.09, 0.075, 0.045, DADO).put((0, -2.415, 0))
for x in (-1.33, -0.85):
    panel(0.38, 0.7, DADO).put((x, -2.415, 0.58))
fuses = fusebox().put((-1.07, -2.4, 1.6))
prop("broom", tint="#b89868").put((-0.5, -1.7, 0), tilt=(0, -4), turn=70)
small.bucket().stand((-0.35, -2.0, 0), size=0.36)
coffer(0.7, 0.4, 0.4).put((-1.15, -2.75, 0), turn=4)
small.wool().stand((-1.22, -2.8, 0.43), turn=60, size=0.2)
lamp = lantern(16).stand((-0.95, -2.8, 0.43))

pictures = room.left.put(frames([(0.5, 1.85, 0.2), (0.3, 1.42, 0.17)], ["snow"]), 0)
paper(prints.label("Fuses are not\nto be played with", font=prints.HAND), 0.26).hang((-1.3, -2.405, 1.21), tilt=(0, 4))

with Thing() as bells:
    box((1.25, 0.03, 0.34), EBONY, (0, -0.01, 0))
    for number, name in enumerate(("Door", "Study", "Bath", "Holly", "Heather")):
        servants_bell(name).put((number * 0.24 - 0.48, -0.02, 0.02), tilt=(0, 14 * (number == 4)))
bells.put((0.25, -0.02, 2.48))
room.back.put(frames([(-0.55, 1.7, 0.22), (1.15, 1.7, 0.26)], ["three"]), 0)
room.right.put(frames([(-0.95, 1.85, 0.26), (-0.45, 1.7, 0.28), (0.2, 1.85, 0.3)], ["cake"], ["station"], facing=1), 0)
room.back.put(cupboard(0.5, 0.95, wood=PINE), 1.2)
small.jug().stand((1.2, -0.2, 0.95), size=0.3)
box((0.85, 5, 0.012), RUNNER, (0.2, -2.7, 0.004))

desk = table(0.85, 0.6, 0.76, MAHOGANY).put((1.08, -2.55, 0), turn=-14)
spread(0.8, 0.55, 0.1, pattern("sprigs", "#906050", "#543c38", "#c8a880", width=0.16), 0.002).put(
    desk.point(0, 0, 0.764), turn=-14)
machine = answering_machine().put(desk.point(-0.1, -0.1, 0.77), turn=-14, tilt=(14, 0), scale=1.15)
machine.node.location.z += 0.025
telephone = small.telephone().stand(desk.point(0.24, 0.08, 0.77), turn=-35, size=0.27)
candle = candlestick(3.5, 0.1, 0.07).stand(desk.point(-0.32, 0.17, 0.77))
pad = paper(prints.handwriting("Rang the Wards. Rang the Wards. Rang the Wards, engaged. " * 9), 0.12)
pad.lay(desk.point(0.22, -0.16, 0.77), turn=-30)
pile_of_books(2, 0.2).stand(desk.point(-0.08, 0.18, 0.77))
pile_of_books(5, 0.3).stand((1.1, -2.5, 0), turn=30)
pendants = [pendant(27).put((x, y, 2.85)) for x, y in ((0.95, -1.2), (0.2, -3.2))]
cobweb((1.54, -2.35, 2.6), (1.0, -2.35, 2.6), (1.54, -2.35, 2.0))
cobweb(fuses.point(0.375, -0.06, 0.25), fuses.point(0.25, -0.06, 0.25), fuses.point(0.375, -0.06, 0.12))

night_sky()
Shafts(window, (-1, -0.2, -0.8), 0.06)
fill(window.point(0, -0.2, 0.6), (-0.4, -1.0, 0.3), 20, size=0.8)
fill((0.1, -4.8, 2.3), (0, -1, 1.1), 24, spread=110)
fill((-0.7, -3.5, 1.9), fuses.point(), 4.5, BULB, size=0.5, spread=90)
fill(desk.point(-0.4, -0.5, 1.5), desk.point(0, 0, 0.8), 3.2, BULB, size=0.4, spread=90)
Lamp((0.3, 0.6, 1.9), 16, MOON, halo=0.01)

scene = Scene("Sisters_corridor_02", camera, HALL_LOOK)
scene.sprite("bg_burnt_fuse", fuses.burnt)
scene.sprite("bg_new_fuse", fuses.fuses[1], hidden=True)
for number, glow in enumerate(fuses.lamps, 1):
    scene.sprite(f"bg_lamp{number}", glow, hidden=number == 2)
power = scene.state("bg_power", *(each.lit.shown() for each in pendants), *(each.shown() for each in fuses.lamps),
                    fuses.burnt.gone(), fuses.fuses[1].shown(), machine.live.shown())
scene.state("bg_kitchen_open", kitchen.leaf.turned(z=-78), after=power)
scene.sprite("bg_tape", machine.tape, hidden=True)
scene.card("card_message", machine)
scene.zone("zone_gomg_Fusebox", card(0.75, 0.5, BLACK, fuses.point(y=-0.06)).hide())
scene.zone("zone_gomini_message_zoom", machine, telephone)
scene.zone("zone_kitchen_door", kitchen.leaf)
scene.zone("zone_goto_kitchen", kitchen.leaf)
scene.zone("zone_look_bells", bells)
scene.zone("zone_look_lantern", lamp)
scene.zone("zone_look_bucket", (508, 536, 80, 104))
scene.zone("zone_look_books", (912, 592, 116, 104))
scene.zone("zone_look_warning", (222, 306, 78, 46))
scene.zone("zone_look_jug", (800, 286, 54, 58))
scene.zone("zone_look_wool", (200, 556, 56, 52))
scene.zone("zone_look_window", (926, 76, 74, 236))
scene.zone("zone_goto_stairs", BELOW)
scene.always(flicker(lamp.light, 1.0), flicker(candle.light), dust(window, colour="A8C4FF"))

near = CloseUp("Sisters_message_zoom", Camera(desk.point(-0.03, -0.72, 1.42), desk.point(0, -0.02, 0.84), lens=36),
               NEAR)
near.sprite("bg_live", machine.live, hidden=True)
near.sprite("bg_tape", machine.tape, hidden=True)
near.zone("zone_well", machine.well)
near.zone("zone_play", machine.play)
near.zone("zone_look_telephone", telephone)
near.zone("zone_look_pad", pad)
near.always(flicker(candle.light, 0.5))
Still("Sisters_message_zoom_machine", near.camera.nearer(640, 320, 1.6), NEAR,
      given=[machine.tape.shown(), machine.live.shown()])

board = Board("Sisters_Fusebox", Camera.facing(fuses.point(0, -0.03, -0.035), width=1.14, distance=1.6),
              Look(exposure=0.85, corners=0.1, vignette=0.6), given=[pictures.gone()])
for number, glow in enumerate(fuses.lamps, 1):
    lit = board.state(f"bg_lamp{number}", glow.shown())
    board.effect(f"Main_Sisters_Corridor-02 zoom_fuse{number}", showing(lit))
for number, cartridge in enumerate(fuses.fuses, 1):
    board.piece(f"object{number}", cartridge, InitialState=int(number != 2))
board.piece("fuse_crash", fuses.burnt)
for number, (knob, linked) in enumerate(zip(fuses.knobs, SWITCHES), 1):
    board.switch(f"switch_sw{number}", knob, knob.turned(y=90), **{f"object{each}": 1 for each in linked})
board.zone("zone_fuse_slot", fuses.slot)
board.instruction("PUZZLE_SISTERS_FUSEBOX")
board.exit("corridor_02")
shoot()
