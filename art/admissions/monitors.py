"""The rack of monitors in the watch room. The porter kept what was taken from the children between them."""
from admissions import _lost as lost
from admissions._apparatus import *
from kit import *
from kit.finds import hiding

SOURCES = ["made/stills/Admissions_camera_*.jpg"]
DESK, SHELVES, FRONT = 0.78, (1.135, 1.49), -0.4
RACK = HAMMERED.but("#48605a")

card(4, 3, PLASTER.but("#8ca48c"), (0, 0, 1.5))
box((2.3, 0.92, 0.04), OAK.but("#8c6844"), (0, -0.46, DESK - 0.02), edge=0.008)
box((2.1, 0.34, 0.004), LEATHER.but("#3c6450", relief=0.1), (0, -0.71, DESK))
for z in SHELVES:
    box((2.06, 0.42, 0.022), RACK, (0, -0.21, z - 0.011))
for x in (-1.02, 1.02):
    box((0.04, 0.04, 1.2), RACK, (x, -0.41, DESK + 0.6))

camera = Camera((-0.04, -2.32, 1.56), aim=(0, -0.45, 1.1), lens=31)
search = Search("Admissions_Monitors_HO", camera, Look(corners=0.14, vignette=0.42, shadows=(0.11, 0.14, 0.14)),
                goto="Surveillance", items="Admissions_MasterKey;Admissions_BilliardBall")

for x, z, shows, name in ((-0.78, DESK, seen_by(3), "ENTRANCE"), (-0.16, DESK, None, "LAUNDRY"),
                          (0.5, DESK, snow(), "BASEMENT"), (-0.5, SHELVES[0], snow(), "OFFICE"),
                          (0.14, SHELVES[0], seen_by(1), "WARD"), (0.78, SHELVES[0], None, "CHAPEL")):
    screen = monitor(0.35, [shows], BEIGE if name in ("OFFICE", "BASEMENT") else HAMMERED, name, gutted=shows is None)
    screen.put((x, FRONT, z + 0.001), turn=random.gauss(0, 3))
    if shows is not None:
        screen.pictures[0].hidden = False

# What is never on the list: tapes, logs, cables and the sheets of the watch.
tapes(0.26).put((-0.84, -0.12, SHELVES[0]))
tapes(0.22).put((-0.18, -0.14, SHELVES[0]))
tapes(0.5).put((0.3, -0.12, SHELVES[1]))
books(0.26, 0.24).put((0.46, -0.04, SHELVES[0]))
books(0.4, 0.2).put((-0.65, -0.04, SHELVES[1]))
books(0.24, 0.27).put((0.17, -0.08, DESK))
prop("cardboard-box").put((-0.47, -0.2, DESK), size=0.22, turn=8)
prop("cardboard-box").put((0.86, -0.18, DESK), size=0.26, turn=-6)
for x, colour in ((-0.95, "#26262a"), (-0.25, "#7c3428"), (0.42, "#26262a"), (0.96, "#a09060")):
    cable((x, -0.3, 1.9), (x + 0.02, -0.42, 1.5), (x - 0.04, -0.3, 1.3), (x, -0.1, 1.15), colour=colour, radius=0.005)
cable((-0.62, -0.42, DESK + 0.01), (-0.5, -0.6, DESK + 0.01), (-0.2, -0.55, DESK + 0.01), (0.1, -0.62, DESK + 0.01),
      (0.2, -0.45, DESK + 0.01), colour="#7c3428", radius=0.005)
for at, turn in (((330, 570), -14), ((560, 590), 9), ((900, 575), 24), ((1090, 600), -30), ((720, 640), -8),
                 ((200, 650), 20)):
    paper(width=0.17, curl=0.03).lay(at, turn=turn)
for x, text in ((-0.72, "LOST PROPERTY"), (0.46, "DO NOT RETURN")):
    legend(text, 0.24, (x, -0.423, SHELVES[1] - 0.011), "#8c2820", height=0.024)
for at in ((-0.37, -0.42, 1.41), (0.64, -0.42, 0.9), (0.0, -0.42, 1.25)):
    paper(prints.handwriting(paper="#d8c470", height=360), 0.055, curl=0.15).put(at, tilt=(0, random.gauss(0, 9)))
for x, text, colour, size in ((-0.36, "Fuses", "#385868", 0.13), (-0.1, "Toffee", "#8c3024", 0.15),
                              (0.66, "Tea", "#48704c", 0.14), (0.8, "Buttons", "#a07830", 0.16)):
    small.tin(text, colour).stand((x, -0.17, SHELVES[1]), size=size, turn=random.gauss(0, 12))
for x, z in ((-0.95, 1.66), (-0.22, 1.64), (0.02, 1.68), (0.62, 1.68), (0.93, 1.64), (-0.86, 1.4), (-0.16, 1.4),
             (-0.46, 1.02), (0.84, 1.03), (-1.18, 1.3), (1.18, 1.4), (1.2, 1.05)):
    paper(random.choice((prints.handwriting, prints.chart, prints.photograph))(), random.uniform(0.13, 0.2)).hang(
        (x, -0.002 - random.random() / 200, z), tilt=(0, random.gauss(0, 7)))
for x, z, name in ((-0.56, 1.45, "Bed 4"), (0.24, 1.45, "Bed 9"), (0.93, 1.1, "Bed 2"), (-0.7, 1.1, "Bed 11")):
    paper(prints.label(name, font=prints.HAND), 0.065).hang((x, -0.425, z + 0.015), tilt=(0, random.gauss(0, 12)))
pile_of_books(3, 0.22).stand((1.04, -0.68, DESK), turn=-24)
pile_of_books(2, 0.22).stand((-1.03, -0.78, DESK), turn=18)
for at, turn in (((400, 548), 30), ((760, 560), -20), ((500, 625), 12), ((980, 630), 50)):
    video_tape(random.choice(("9 Oct.", "30 Oct.", "1 Nov."))).lay(at, turn=turn, size=0.13)
fallen_leaves((0, -0.68, DESK + 0.006), 0.9, 0.14, 40, 0.02, GOLD.but("#c89848"))
cobweb((1.0, -0.42, 1.47), (0.85, -0.42, 1.47), (1.0, -0.42, 1.3))
cobweb((-1.0, -0.42, 1.11), (-0.84, -0.42, 1.11), (-1.0, -0.42, 0.98))

stand, lay, hang, _ = hiding(search)


def dangle(name, thing, at, size, **how):
    """By a thread from the shelf above."""
    tube([(at[0], at[1] + 0.01, at[2]), (at[0], at[1] + 0.01, min(z for z in SHELVES if z > at[2]))], 0.0012, ROPE)
    hang(name, thing, at, size, **how)


TOP, MIDDLE, EDGE = SHELVES[1], SHELVES[0], -0.36
stand("trophy", lost.trophy(), (-0.9, EDGE, TOP), 0.14)
stand("ambulance", lost.ambulance(), (-0.68, EDGE, TOP), 0.15, turn=-10)
stand("penguin", small.penguin(), (-0.48, EDGE, TOP), 0.12)
stand("cap", lost.porters_cap(), (-0.26, -0.33, TOP), 0.2, turn=-25, tilt=(8, 0))
stand("whale", small.whale(), (-0.05, EDGE, TOP), 0.13)
stand("piggy", lost.piggy_bank(), (0.13, EDGE, TOP), 0.13, turn=20)
stand("rocket", lost.rocket(), (0.33, EDGE, TOP), 0.15)
stand("submarine", small.submarine(), (0.54, EDGE, TOP), 0.15)
stand("cactus", lost.cactus(), (0.74, EDGE, TOP), 0.14)
stand("lighthouse", small.lighthouse(), (0.9, EDGE, TOP), 0.145)

stand("teddy", lost.teddy(), (-0.9, -0.33, MIDDLE), 0.17, turn=15)
stand("egg", lost.egg(), (-0.755, -0.38, MIDDLE), 0.085)
stand("robot", lost.robot(), (-0.24, EDGE, MIDDLE), 0.16, turn=-12)
stand("skittle", small.skittle(), (-0.11, EDGE, MIDDLE), 0.15)
stand("skate", lost.ice_skate(), (0.46, EDGE, MIDDLE), 0.15, turn=-8)
stand("rabbit", lost.rabbit(), (0.73, -0.34, MIDDLE + 0.07), 0.14)
stand("billiard ball", lost.billiard_ball(), (0.85, -0.355, MIDDLE + 0.07), 0.065, tilt=(-12, 0), turn=-20)
dangle("aeroplane", lost.aeroplane(), (-0.8, -0.425, 1.39), 0.13, tilt=(0, 50))
hang("headphones", lost.headphones(), (0.46, -0.4, 1.405), 0.14)
dangle("snowflake", small.snowflake(), (-0.16, -0.425, 1.4), 0.085)
hang("master key", lost.master_key(), (1.02, -0.435, 1.24), 0.15)
dangle("sock", lost.sock(), (-0.93, -0.43, 1.04), 0.14)
hang("dart", lost.dart(), (0.3, -0.43, 1.1), 0.13, tilt=(0, 62))

stand("nest", small.nest(), (-0.21, -0.34, DESK + 0.07), 0.13, tilt=(20, 0))
stand("duck", small.duck(), (-0.08, -0.35, DESK + 0.07), 0.085)
stand("thermos", lost.thermos(), (-0.54, -0.44, DESK), 0.23)
stand("microphone", lost.microphone(), (-0.41, -0.46, DESK), 0.17)
lay("paddle", lost.table_tennis_bat(), (0.13, -0.3, DESK), 0.21, lean=74, turn=-8)
stand("binoculars", small.binoculars(), (0.25, -0.45, DESK), 0.11)
stand("telephone", small.telephone(ENAMEL.but("#a83428")), (0.84, -0.46, DESK), 0.19, turn=-20)
dangle("boomerang", lost.boomerang(), (0.84, -0.43, 1.06), 0.17, tilt=(0, -12))
dangle("spider", small.spider(BRASS), (-0.45, -0.43, 1.05), 0.07)

stand("torch", lost.torch(), (215, 572), 0.16, turn=-20)
lay("calculator", lost.calculator(), (335, 580), 0.125, lean=18, turn=-14)
stand("mousetrap", small.mousetrap(), (455, 582), 0.13, turn=20, tilt=(14, 0))
stand("banana", lost.banana(), (575, 535), 0.14, tilt=(-45, 0))
lay("whistle", small.whistle(), (570, 585), 0.09, lean=45)
lay("harmonica", small.harmonica(), (680, 586), 0.12, lean=55, turn=12)
stand("stapler", prop("stapler", made_of=lost.GREEN), (835, 540), 0.13, turn=70)
lay("slingshot", small.slingshot(), (790, 588), 0.14, lean=15, turn=-65)
stand("shuttlecock", small.shuttlecock(), (935, 538), 0.095, tilt=(0, 30))
lay("pliers", small.pliers(), (925, 588), 0.14, lean=10, turn=70)
lay("magnet", small.magnet(), (1050, 580), 0.08, lean=30, turn=20)
lay("lollipop", small.lollipop(), (150, 541), 0.11, lean=12, turn=-85)
for number, at in enumerate(((-0.39, -0.38, TOP), (660, 538), (1000, 532)), 1):
    stand(f"battery_{number}", small.battery(), at, 0.065)

lamp = Lamp((-0.75, -1.05, 1.75), 24, halo=0.01, radius=0.08, gentle=0.7)
fill((1.4, -1.3, 1.5), (0, -0.3, 1.1), 10, size=0.6)
fill((0.1, -1.7, 1.25), (0.1, -0.3, 1.15), 5, (1, 0.9, 0.7), size=0.8)
fill((0, -0.5, 1.1), (0, -0.9, 0.75), 0.9, WARD, size=0.9)

search.zone("zone_goto_Surveillance", LEFT)
search.always(flicker(lamp, 1.0, 0.1), dust(colour="B0F0D0"))
icon("Admissions_MasterKey", lost.master_key(), turn=0, tilt=(0, 40))
icon("Admissions_BilliardBall", lost.billiard_ball(), turn=-10, tilt=(-8, 0))
shoot()
