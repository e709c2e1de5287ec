"""The night porter's room, his desk, and the screens on it."""
import numpy as np

from admissions import _lost as lost
from admissions._apparatus import *
from admissions._building import cover
from admissions._look import look
from admissions._screens import TAPE_SCREENS, TERMINAL
from admissions._switchgear import voltage_board
from admissions._tape import last_frame
from kit import *
from kit.glimpse import glimpse
from kit.hollow.figurines import figurine

GREEN_PAINT = PAINT.but("#5c8068", dark="#34483c")
RACK = HAMMERED.but("#48605a")
DESK = 0.76


@thing
def rack():
    """The rack with the porter's screens, which stands against a wall. The origin is the middle of its back, on the
    floor."""
    box((2.1, 0.68, 0.04), OAK.but("#8c6844"), (0, -0.34, 0.76))
    for z in (1.135, 1.49, 1.86):
        box((2.06, 0.42, 0.022), RACK, (0, -0.21, z - 0.011))
    for x in (-1.02, 1.02):
        box((0.04, 0.04, 1.86), RACK, (x, -0.41, 0.93))
        box((0.05, 0.05, 0.74), RACK, (x, -0.63, 0.37))
    for x in (-0.7, 0.68):
        prop("filing-cabinet", made_of=RACK).put((x, -0.32, 0), size=0.72)
    screens = []
    for number, (x, z) in enumerate(((-0.78, 0.78), (-0.16, 0.78), (0.5, 0.78), (-0.5, 1.135), (0.14, 1.135),
                                     (0.78, 1.135), (-0.76, 1.86), (-0.25, 1.86), (0.26, 1.86), (0.76, 1.86))):
        screen = monitor(0.35 + 0.08 * (z > 1.8), [snow() if number in (2, 3, 8) else camera_picture(number % 5 + 1)],
                         BEIGE if number in (2, 3, 7) else HAMMERED, gutted=number in (1, 5))
        screen.put((x, -0.4, z + 0.001), turn=random.gauss(8, 3))
        screens += [] if number in (1, 5) else screen.pictures
    for x, z, length in ((-0.84, 1.135, 0.26), (-0.18, 1.135, 0.22), (0.3, 1.49, 0.5)):
        tapes(length).put((x, -0.16, z))
    books(0.4, 0.2).put((-0.65, -0.04, 1.49))
    books(0.26, 0.24).put((0.46, -0.1, 1.135))
    # Don't use finds of the search in monitors.py here: the player takes them away.
    for each, x, z in ((small.tin("Toffee"), -0.9, 1.49), (small.first_aid_box(), -0.66, 1.49),
                       (small.crow(), -0.46, 1.49), (small.top_hat(), -0.22, 1.49), (small.crown(), 0.13, 1.49),
                       (small.tin("Tea", "#48704c"), 0.7, 1.49), (small.tin("Buttons", "#a07830"), 0.9, 1.49),
                       (small.squirrel(), -0.9, 1.135), (small.owl(), -0.22, 1.135), (small.drum(), -0.5, 0.78),
                       (telephone := small.telephone(ENAMEL), 0.85, 0.78)):
        each.put((x, -0.36 if z > 1 else -0.55, z), size=0.2)
    for x, colour in ((-0.95, "#26262a"), (-0.4, "#7c3428"), (0.05, "#26262a"), (0.55, "#a09060"), (0.95, "#26262a")):
        cable((x * 0.82, -0.1, 2.2), (x + 0.1, -0.1, 2.5), (x * 0.5, -0.08, 2.62), (x * 0.3, -0.05, 2.95),
              colour=colour, radius=0.012)
        cable((x * 0.3, -0.3, 0.74), (x * 0.35, -0.6, 0.3), (x * 0.5, -0.9, 0.015), (x, -1.2, 0.012),
              (1.2, -1 - x * 0.2, 0.012), colour=colour, radius=0.011)
    return {"screens": screens, "telephone": telephone}


@thing
def key_board():
    """A board with a key on every hook. The origin is the middle of its back, on the wall."""
    box((0.62, 0.02, 0.5), VELVET.but("#3c5c48"), (0, -0.01, 0))
    moulding(curves.rectangle(0.68, 0.56), 0.035, 0.04, OAK)
    for column, row in np.ndindex(6, 3):
        at = (column * 0.1 - 0.25, -0.03, 0.16 - row * 0.155)
        small.key(random.choice((BRASS, SILVER))).put(at, size=0.115, tilt=(0, random.gauss(0, 6)))
        disc(0.014, 0.004, CHINA, (at[0], -0.025, at[2] + 0.068))


@thing
def open_ledger():
    box((0.5, 0.34, 0.015), LEATHER.but("#7c2c24"), (0, 0, 0.008))
    for side in (-1, 1):
        surface(lambda u, v: (side * (u if side > 0 else 1 - u) * 0.235, (v - 0.5) * 0.32,
                              0.018 + 0.03 * np.sin((u if side > 0 else 1 - u) ** 0.5 * 2.6)),
                printed(prints.handwriting(paper="#dcd0ac")))


@thing
def mug():
    def round_it(u, v):
        return 0.045 * np.sin((u - 0.5) * 2.4), -0.045 * np.cos((u - 0.5) * 2.4), 0.02 + v * 0.06

    lathe([(0, 0), (0.042, 0), (0.044, 0.1), (0.04, 0.1), (0.04, 0.06), (0, 0.06)], CHINA.but("#e8e0c8"))
    ring(0.043, 0.003, ENAMEL.but("#305890"), (0, 0, 0.1), tilt=(90, 0))
    tube(curves.upright(curves.arc(0.028, -90, 90, 8, (0.044, 0.052))), 0.006, ENAMEL.but("#305890"))
    surface(round_it,
            printed(prints.Print(300, 170, "#e8e0c8").write("Owain", (0, 0), 0.33, "#a02820", prints.HAND).pixels))


@thing
def desk_lamp():
    lathe([(0, 0), (0.085, 0), (0.08, 0.02), (0.015, 0.035)], GREEN_PAINT)
    tube([(0, 0, 0.02), (-0.06, 0, 0.36), (-0.06, 0, 0.36), (0.1, -0.1, 0.66)], 0.009, BRASS, bent=False)
    with Thing() as head:
        lathe(curves.smooth([(0.1, -0.11), (0.08, -0.05), (0.03, 0), (0.028, 0.05), (0, 0.055)]),
              ENAMEL.but("#3c7858")).shadowless()
        ball(0.035, glowing("#ffd9a0", 9), (0, 0, -0.095)).shadowless()
        light = Lamp((0, 0, -0.2), 17, halo=0.2, gentle=0.6)
    head.put((0.12, -0.12, 0.68), tilt=(-15, -25))
    return {"light": light}


def note(words, at, width=0.06, colour="#dcc868", **how):
    picture = prints.Print(240, 240, colour).write(words, (0, 0), 0.2, font=prints.HAND).aged(0.5)
    return paper(picture, width, curl=0.1).put(at, tilt=(0, random.gauss(0, 6)), **how)


camera = Camera((1.5, -4.1, 1.45), aim=(-0.35, 0, 1.12), lens=22.5, upright=True)
with Room(5.4, 4.8, 2.95, wallpaper("stripes", "#b0ac88", "#88987c", "#98a080", width=0.3), GREEN_PAINT, 1.15,
          floor=lambda *sides: tiles(*sides, (MARBLE.but("#7c5c48", roughness=0.35), MARBLE.but("#a8a484")),
                                     0.34)) as room:
    window = room.back.window(1.78, sill=1.25, width=1.05, height=1.25)
    cupboard_door = room.left.door(1.62, width=0.8, height=2.0, wood=HAMMERED.but("#6c8078"))
cupboard_door.leaf.put(cupboard_door.leaf.node.location, turn=38)
glimpse("Admissions_E_Box", 225, 60, 560, 720, 1.2, glow=0.4).put(cupboard_door.point(0.2, 0.85, 1.17), turn=48)
Lamp(cupboard_door.point(-0.3, 0.7, 1.9), 16, (1, 0.5, 0.2), halo=0.01)
legend("DANGER", 0.55, room.left.at(1.62, 2.26, 0.03), "#d8b038", "#1c1814").put(room.left.at(1.62, 2.26, 0.03),
                                                                                 turn=90)
boxes([((1.1, 0.05, 0.004), (1.78, -0.08, 2.5 - n * 0.045), (30, n * n * 0.05, 0)) for n in range(11)], BEIGE)
night_sky((0.1, 1, 0.2))
tree((3.5, 7, -2), 9).shadowless()

shelves = room.back.put(rack(), -0.25)
slate = room.back.put(voltage_board(), -2.12, 1.66)
ready = [ball(0.03, glowing("#ff9030", 4), lamp.point()).hide() for lamp in slate.lamps.values()]
conduit((-2.68, -0.78, 2.48), (-2.68, -0.05, 2.48), (-2.44, -0.04, 2.48), (-2.44, -0.04, 1.92), radius=0.022)
conduit((-1.8, -0.04, 1.92), (-1.8, -0.04, 2.4), (-1.2, -0.04, 2.4), (-1.2, -0.04, 1.9), radius=0.022)
prop("radiator3", made_of=BEIGE).put((-2.1, -0.14, 0), size=0.85)
prop("fireExtinguisher").put((-1.5, -0.3, 0), size=0.6)
lost.sock().put((-2.2, -0.27, 0.72), size=0.28)
with Thing() as clock:
    disc(0.17, 0.04, printed(prints.dial(hands=(95, 60))))
    ring(0.175, 0.018, BAKELITE, (0, -0.015, 0))
clock.put((1.02, -0.03, 2.3))
torn_patch(0.4, 0.3).hang((-1.95, 0, 2.68))
cobweb((-2.68, -0.02, 2.78), (-2.2, -0.05, 2.78), (-2.68, -0.4, 2.3))

# On the left, in front of the camera: the table where the porter had his tea and kept the key book.
hooks = room.left.put(key_board(), 0.67, 1.72)
hooks.node.scale.x *= 0.83  # narrower, so that all eighteen keys fit into the picture
tea_table = table(1.15, 0.7, wood=PINE.but("#98784c")).put((-0.42, -2.52, 0), turn=48)
spread(1.15, 0.7, 0.12, pattern("trellis", "#b8b498", "#587c68", width=0.14), 0.002).put(tea_table.point(z=0.764),
                                                                                         turn=48)
camera.use()
ledger = open_ledger().stand(tea_table.point(-0.14, -0.03, 0.78), turn=58, tilt=(24, 0))
pile_of_books(2, 0.26).stand(tea_table.point(-0.1, 0.2, 0.77), turn=50)
his_mug = mug().stand(tea_table.point(0.27, -0.2, 0.78), turn=48, scale=1.55)
prop("boiler", made_of=ENAMEL.but("#386c88")).stand(tea_table.point(0.43, 0.16, 0.78), turn=20, size=0.27)
small.spoon().lay(tea_table.point(0.43, -0.18, 0.78), turn=20, size=0.15)
prop("radio").stand(tea_table.point(-0.48, 0.2, 0.78), turn=65, size=0.3)
for at, turn in (((560, 660), 10), ((650, 690), 50)):
    paper(width=0.22).lay(at, turn=turn)
prop("dustbin", made_of=HAMMERED).stand((-0.45, -0.55, 0), size=0.45)
fallen_leaves((0.2, -1.6, 0.004), 0.8, 0.5, 30, 0.035, GOLD.but("#c89848"))

# The desk stands on the right, at an angle.
with Thing() as desk:
    box((1.9, 0.85, 0.04), OAK.but("#946c44"), (0, 0.1, DESK - 0.02), edge=0.008)
    box((1.7, 0.3, 0.003), LEATHER.but("#40604c", relief=0.1), (0, -0.15, DESK))
    for x in (-0.68, 0.68):
        chest_of_drawers(0.46, DESK - 0.045, 0.7, 3, OAK.but("#7c5c3c")).put((x, 0.46, 0))
    box((1.9, 0.02, 0.72), PAPER.but("#a8845c", dark="#886440", tile=0.5), (0, 0.52, DESK + 0.36))
    moulding(curves.rectangle(1.94, 0.76), 0.03, 0.03, OAK, (0, 0.51, DESK + 0.36))
    computer = terminal().put((-0.43, 0.05, DESK))
    machine = tape_machine(camera_picture(1)).put((0.36, 0.08, DESK))
    keys = keyboard().put((-0.42, -0.14, DESK), turn=-3)
    lamp = desk_lamp().put((-0.86, 0.1, DESK))
    with Thing() as names:
        note("Name,\nthen\nsurname", computer.point(-0.222, 0.008, 0.45))
    with Thing() as capitals:
        note("Capitals\ncount!", computer.point(0.222, 0.008, 0.3), colour="#d8a898")
    with Thing() as drawing:
        crayon = prints.Print(400, 300,
                              "#e4dcc4").fill([(-0.2, -0.25), (0.2, -0.25), (0.2, 0.03), (0, 0.22), (-0.2, 0.03)],
                                              "#b86848", 0.7)
        crayon.fill(curves.rectangle(0.1, 0.1, (0.06, -0.06)), "#f0d048").write("for Mr H.", (0, -0.31), 0.09,
                                                                                font=prints.HAND)
        paper(crayon.line([(-0.45, -0.25), (0.45, -0.24)], 0.015, "#588848").aged(0.6), 0.24).put(
            (0.22, 0.5, DESK + 0.595), tilt=(0, -4))
    with_the_cat = prints.photograph("staff", part=(0.76, 0.18, 0.96, 0.62))
    for x, z, picture, width in ((-0.8, 0.5, prints.chart(), 0.22), (-0.78, 0.22, prints.handwriting(), 0.16),
                                 (-0.08, 0.52, prints.handwriting(), 0.16), (-0.12, 0.24, with_the_cat, 0.11),
                                 (0.82, 0.52, prints.handwriting(), 0.17),
                                 (-0.45, 0.63, prints.label("Rota"), 0.16)):
        rota = paper(picture, width).put((x, 0.498, DESK + z), tilt=(0, random.gauss(0, 5)))
        ball(0.007, ENAMEL, (x, 0.49, DESK + z + width * 0.3))
    with Thing() as pile:
        for number, date in enumerate(("30 Oct.", "31 Oct.", "3 Nov.", "1 Nov.")):
            video_tape(date).put((0, 0, 0.013 + number * 0.026), tilt=(-90, 0), turn=random.gauss(0, 12))
    pile.put((0.62, 0.2, DESK + 0.483), turn=10)
    prop("penbox").put((-0.12, 0.1, DESK), size=0.16)
    spectacles = small.spectacles().put((-0.04, -0.2, DESK + 0.02), tilt=(-70, 0), turn=20, size=0.13)
    report = paper(width=0.19).put((0.25, -0.18, DESK + 0.006), tilt=(-90, 0), turn=-14)
    small.pencil().put((0.3, -0.18, DESK + 0.014), tilt=(-90, 0), turn=50, size=0.16)
    small.tin("Toffee").put((0.86, 0.12, DESK), size=0.13, turn=-15)
    bell = small.desk_bell(BRASS).put((0.06, -0.06, DESK), size=0.1)
    cable((-0.3, -0.05, DESK + 0.01), (-0.17, 0, DESK + 0.01), (-0.18, 0.2, DESK + 0.01), radius=0.004,
          colour="#a09878")
    photograph = np.dstack([np.pad(last_frame() ** 0.7, 18, constant_values=0.9)] * 3)
    printed_frame = paper(photograph, 0.14, curl=0.08).put((0.55, 0.04, DESK + 0.052), tilt=(-25, 4)).hide()
desk.put((1.6, -1.32, 0), turn=-14)
porter = figurine("NightPorter", lost.torch()).put((-1.95, -0.15, 0.8), turn=35, size=0.42)
chair = prop("office_chair", made_of=LEATHER.but("#6c4830")).put((1.72, -2.2, 0), turn=150)

with Thing() as pendant:
    tube([(0, 0, 0.05), (0, 0, 0.8)], 0.005, BLACK)
    lathe(curves.smooth([(0.22, -0.07), (0.16, -0.02), (0.05, 0.03), (0.02, 0.09)]), ENAMEL.but("#487860")).shadowless()
    bulb(glowing("#d8ffe0", 5)).put((0, 0, -0.02))
    night_light = Lamp((0, 0, -0.2), 48, (0.8, 1, 0.75), halo=0.2, gentle=0.9)
pendant.put((-1.1, -1.5, 2.42))
fill(window.point(0, -0.7, 0.9), (0, -2.2, 0.5), 20, size=0.7)
fill((1.2, -3.6, 2), (-0.3, -0.6, 1), 15, (1, 0.8, 0.55), spread=130)

room_lit = [picture.shown() for picture in (*shelves.screens, *ready)]
desk_lit = [screen.pictures[0].shown() for screen in (computer.screen, *machine.screens)]
running = [screen.pictures[1].shown() for screen in machine.screens]
mail_disk_in = computer.diskette.shown(), computer.screen.pictures[1].shown()

scene = Scene("Admissions_Surveillance", camera, look(exposure=1.1))
awake = scene.state("bg_screens_on", *room_lit, *desk_lit)
scene.state("bg_tape_in", machine.tape.shown(), *running, after=awake)
scene.state("bg_disk_in", *mail_disk_in, after=awake)
scene.sprite("bg_figurine_NightPorter", porter)
scene.card("fact_animation", ledger)
scene.card("clue_animation", his_mug)
scene.glint("Monitors_HO", shelves)
# The zone of the rack leaves out its cables. They run up to the ceiling, and across the floor through the exit's zone.
rack_front = cover(2.1, 1.45, shelves.point(0, -0.46, 1.5))
scene.zone("zone_figurine_NightPorter", porter)
scene.zone("zone_mug", his_mug)
scene.zone("zone_key_book", ledger)
scene.zone("zone_look_clock", clock)
scene.zone("zone_look_keys", hooks)
scene.zone("zone_dead_board", slate)
scene.zone("zone_gomg_SurveillanceGame", slate)
scene.zone("zone_look_rack", rack_front)
scene.zone("zone_goto_Monitors_HO", rack_front)
scene.zone("zone_goto_Computer", desk)
scene.zone("zone_goto_E_Box", cupboard_door)
scene.zone("zone_look_papers", (521, 638, 80, 38), (610, 666, 88, 48), apart=True)
scene.zone("zone_look_kettle", (364, 430, 72, 78))
scene.zone("zone_goto_Right_Corridor", BELOW, (616, 552, 112, 48))
scene.always(flicker(night_light, 1.2, 0.14), dust(shelves, colour="B0F0D0"))

NEAR = look(0.1, vignette=0.45, exposure=0.95)
alone, all_lit = [chair.gone()], [chair.gone(), *room_lit, *desk_lit]


def before(x, z, distance, lens, above=0.0):
    return Camera(desk.point(x, -distance, DESK + z + above), aim=desk.point(x, 0.08, DESK + z), lens=lens)


scene = Scene("Admissions_Computer", Camera(desk.point(0.32, -1.5, 1.42), aim=desk.point(-0.06, 0.1, 0.95), lens=30),
              NEAR, given=alone)
awake = scene.state("bg_screens_on", *room_lit, *desk_lit)
scene.state("bg_tape_in", machine.tape.shown(), *running, after=awake)
scene.state("bg_disk_in", *mail_disk_in, after=awake)
scene.sprite("bg_frame", printed_frame, hidden=True)
scene.zone("zone_look_drawing", drawing)
scene.zone("zone_look_tapes", pile)
scene.zone("zone_look_bell", bell)
scene.zone("zone_look_telephone", shelves.telephone)
scene.zone("zone_look_rota", rota)
scene.zone("zone_look_report", report)
scene.zone("zone_look_spectacles", spectacles)
scene.zone("zone_look_notes", names)
scene.zone("zone_look_capitals", capitals)
scene.zone("zone_dead_screens", computer, machine)
scene.zone("zone_goto_Computer_Monitor", computer, keys)
scene.zone("zone_goto_Computer_Camera", machine)
scene.zone("zone_goto_Surveillance", BELOW)
scene.always(flicker(lamp.light, 0.5, 0.08), dust(lamp))

scene = Scene("Admissions_Computer_Monitor", before(-0.43, 0.205, 1.45, 42, 0.3), NEAR,
              given=all_lit)
scene.state("bg_tape_in", machine.tape.shown(), *running)
scene.state("bg_disk_in", *mail_disk_in)
scene.zone("zone_look_notes", names)
scene.zone("zone_look_capitals", capitals)
scene.zone("zone_look_telephone", shelves.telephone)
scene.zone("zone_look_bell", bell)
scene.zone("zone_drive", computer, keys)
scene.zone("zone_gomg_EMail1", computer.screen, keys, apart=True)
scene.zone("zone_goto_Computer", BELOW)
scene.always(dust(colour="B0F0D0"))

scene = Scene("Admissions_Computer_Camera", before(0.36, 0.19, 1.4, 44, 0.26), NEAR, given=all_lit)
scene.state("bg_tape_in", machine.tape.shown(), *running)
scene.sprite("bg_frame", printed_frame, hidden=True)
scene.card("fact_animation", printed_frame)
scene.zone("zone_frame", printed_frame)
scene.zone("zone_slot", machine)
scene.zone("zone_look_bell", bell)
scene.zone("zone_gomg_CameraMG", *machine.screens)
scene.zone("zone_look_report", (334, 572, 320, 126))
scene.zone("zone_goto_Computer", BELOW)
scene.always(dust(colour="B0F0D0"))

# Backgrounds for the puzzles with the mail and the tape. The recipes mail.py and cameras.py add the contents of the
# screens.
for name, glass, screens in (("terminal", TERMINAL, [computer.screen]), ("twins", TAPE_SCREENS, machine.screens)):
    middle = sum((screen.point(z=glass.height_of_middle) for screen in screens), Vector()) / len(screens)
    aim = middle + Vector((0, 0, (glass.middle_y - 360) / glass.scale))
    Still(f"Admissions_{name}",
          Camera(aim + (desk.point(y=-1.5) - desk.point()), aim, lens=1.5 * 36 * glass.scale / 1280),
          NEAR, given=alone)
shoot()
