"""The right corridor, where visitors waited under the portraits of three Dr Cranes."""
from admissions._building import *
from admissions._look import look
from admissions._profiles import draw_crane
from admissions._things import coil, hour_dial
from cinema import view

WALLS = visitors_paper()
BAIZE = CLOTH.but("#2c8450", stains=0.3)


def crane(name, beard):
    """The portrait of one of the doctors. Apart from the name, the portraits differ only in the length of the beard."""
    bronze = "#c8a458"
    canvas = prints.Print(450, 600, "#20301f")
    oval = curves.arc((0.43, 0.53), steps=60, middle=(0, 0.08))
    canvas.fill(oval, "#b8a474")
    draw_crane(canvas, beard)
    canvas.line(oval, 0.016, bronze, closed=True)
    canvas.write(name, (0, -0.56), 0.12, bronze)
    return canvas.aged(0.8)


@thing
def bagatelle():
    """A bagatelle table, whose far end is higher. `tray` is the drawer with the prize."""
    for x, y in curves.rectangle(0.6, 1.05):
        turned_post(0.72 + 0.2 * y, 0.045, MAHOGANY, (x, y, 0))
    with Thing() as top:
        box((0.72, 1.2, 0.16), MAHOGANY, (0, 0, -0.08), edge=0.01)
        box((0.66, 1.14, 0.004), BAIZE, (0, 0, 0.002))
        moulding(curves.rectangle(0.74, 1.22), 0.05, 0.05, MAHOGANY, tilt=(-90, 0))
        cups = [*curves.arc(0.22, steps=6, middle=(0, 0.2)), (0, 0.2)]
        for number, (x, y) in enumerate(cups):
            ring(0.052, 0.008, GOLD, (x, y, 0.008), tilt=(90, 0))
            disc(0.05, 0.004, BLACK, (x, y, 0.005), tilt=(90, 0))
            if number < 6:
                ball(0.042, IVORY if number % 2 else ENAMEL, (x, y, 0.03))
        potted = ball(0.044, ENAMEL, (0, 0.2, 0.035)).hide()
        tube([(0.26, -0.55, 0.03), (0.12, -0.02, 0.015)], (0.014, 0.007), PINE)
        sign("Fill the cups\nand win a prize", 0.62, 0.26, "#8c2820", "#f0d898").put((0, 0.6, 0.19), tilt=(-14, 0))
        tray = drawer(0.5, 0.11, 0.34, OAK, VELVET).put((0, -0.61, -0.085))
    top.put((0, 0, 0.82), tilt=(11, 0))
    return {"top": top, "tray": tray, "potted": potted}


@thing
def pigeonholes():
    """Pigeonholes for letters. The origin is the middle of their back. `papers` are the toffee papers in the porter's
    pigeonhole."""
    box((0.96, 0.02, 0.72), VISITORS_WOOD, (0, -0.01, 0))
    for x in (-0.48, -0.16, 0.16, 0.48):
        box((0.02, 0.2, 0.72), OAK, (x, -0.1, 0))
    for z in (-0.36, -0.12, 0.12, 0.36):
        box((0.98, 0.2, 0.02), OAK, (0, -0.1, z))
    for x, z in ((-0.32, 0.14), (0.32, 0.14), (0.32, -0.1), (0, -0.34), (0, 0.14), (0.32, -0.34)):
        small.letters(random.randint(3, 7)).put((x, -0.14, z), turn=random.gauss(0, 12), size=0.24)
    with Thing() as papers:
        for number in range(12):
            small.sweet(("#e0a828", "#c03040", "#9858b8")[number % 3]).put(
                (number % 3 * 0.08 - 0.08, -0.17 - 0.003 * number, -0.08 + number // 3 * 0.045),
                tilt=(0, random.uniform(-30, 30)), size=0.14)
    return {"papers": papers}


def porters_room(*shown):
    """A picture of the porter's room, seen through its open door. `shown` lists states of the room."""
    picture = view("Admissions_Surveillance", *shown, without=["bg_figurine_NightPorter"]).pixels[:720, 335:849] / 255
    return card(1.9, 2.66, printed(picture, glow=0.38, stains=0, dust=0))


camera = Camera((-1.45, -4.5, 1.55), aim=(1.2, 0, 0.92), lens=22, upright=True)
with Room(5.6, 5.6, 3.4, WALLS, VISITORS_WOOD, panelling=1.1) as room:
    office = room.back.door(1.55, 1.0, 2.15, passage=False, wood=MAHOGANY)
    porter = room.right.door(-1.75, 0.9, passage=False, wood=GREEN_PAINT)
    window = room.left.window(1.2, sill=1.0, width=1.4, height=1.8, columns=3)
porter.leaf.put(porter.leaf.node.location, turn=-50)
box((3.6, 2.4, 0.01), OAK, (2.3, 1.3, -0.03))
box((6, 5, 0.01), PLASTER, (3.5, 0.4, 3.55))
card(4, 3.6, wallpaper("damask", "#38644c", "#1c3c2c", "#a89858", width=0.46, seed=5), (2.6, 2.0, 1.7))
for z in (0.4, 0.8, 1.2, 1.6, 2.0):
    books(1.8, 0.29).put((2.9, 1.8, z))
    box((1.9, 0.3, 0.03), MAHOGANY, (2.9, 1.85, z - 0.016))
box((1.9, 0.28, 0.38), MAHOGANY, (2.9, 1.85, 0.19))
tiles(2.6, 3.4, (MARBLE.but("#7c5c48"), MARBLE.but("#a8a484")), 0.34).put((4.1, -0.4, -0.02))
porters_room().put((3.68, -0.34, 1.32), turn=-51)
awake = porters_room("bg_screens_on").put((3.67, -0.35, 1.32), turn=-51).hide()
room.right.put(sign("Porter", 0.7), -1.75, 2.42, 0.04)
with Thing() as lock:
    box((0.42, 0.05, 0.5), BRASS, edge=0.012)
    card(0.34, 0.42, BLACK, (0, -0.026, 0))
    for x in (-0.12, -0.04, 0.04, 0.12):
        box((0.06, 0.03, 0.05), GOLD, (x, -0.04, 0))
    for x in (-0.12, 0.12):
        coil(0.4, 14, 0.018).put((x, -0.035, 0))
    with Thing() as fitted:
        for x in (-0.04, 0.04):
            coil(0.4, 14, 0.018).put((x, -0.035, 0))
    fitted.hide()
lock.put(office.point(-0.08, -0.03, 1.08)).into(office.leaf)
plate = sign("Dr B. Crane", 0.72, 0.17, "#d8b060", "#1c1408").put(office.point(0, -0.03, 1.72)).into(office.leaf)
with Thing() as portraits:
    for x, name, beard in ((-1.35, "Crane I", 0.22), (-0.5, "Crane II", 0.11), (0.35, "Crane III", 0)):
        room.back.hang(framed(crane(name, beard), 0.6), x, 2.05)
prop("winchesterSofa", made_of=LEATHER.but("#588058")).put((-1.75, -2.2, 0), turn=80, size=1.7)
prop("thonet", made_of=WALNUT).put((0.3, -0.42, 0), turn=-10)
prop("umbrellaFolded", tint="#887868").put((-1.5, -0.2, 0), tilt=(-8, 0), size=0.85)
handbag = prop("handbag", tint="#b87858").stand((0.3, -0.45, 0.52), size=0.3, turn=-10)
holes = room.right.put(pigeonholes(), -0.45, 1.6)
stand = room.right.put(cupboard(0.9, 0.85, 0.4, doors=2, wood=VISITORS_WOOD), -0.45)
parcels = []
for number, size in enumerate((0.34, 0.26)):
    with Thing() as parcel:
        box((size, size * 0.7, size * 0.45), PAPER.but("#b89868"))
        box((0.012, size * 0.71, size * 0.46), ROPE)
        box((size * 1.01, 0.012, size * 0.46), ROPE)
    parcels.append(parcel.stand(stand.point(-0.15, -0.2, 0.85 + number * 0.16), turn=70 + number * 30))
lamp = oil_lamp(14, GLASS.but("#48885c", opacity=0.8)).stand(stand.point(0.28, -0.24, 0.85))
ladder = prop("step-ladder-wood", tint="#e0c8a0").put((0.85, -2.65, 0), turn=25, size=0.85)
tool = small.screwdriver().lay(ladder.top(), turn=65, lean=14, size=0.38)
small.bucket().stand((1.9, -1.5, 0.02), size=0.34)
game = bagatelle().put((-0.65, -0.85, 0), turn=-4)
prize = hour_dial(SILVER).put(game.top.point(0, -0.76, -0.02), tilt=(-50, 20), scale=1.5).hide()
box((1.1, 4.6, 0.012), pattern("damask", "#7c3428", "#48201c", "#b89050", width=0.5), (0.9, -2.3, 0.004), turn=-14)
lathe([(0, 0), (0.14, 0), (0.09, 0.1), (0.07, 0.7), (0.2, 0.85), (0.22, 1.05), (0, 1)], GLAZE, (2.5, -0.3, 0), flutes=9)
fern(0.65).put((2.5, -0.3, 1.03))
room.back.put(watching_eye(-35), 2.45, 2.75)
hours = room.right.hang(sign("Visiting hours\nnone", 0.7, 0.4, "#dcd4b8", "#8c241c"), -0.45, 2.35)
cobweb((2.78, -0.03, 3.0), (2.78, -0.7, 3.0), (2.78, -0.03, 2.3))
neglect = fallen_leaves((0.4, -1.8, 0.03), 3, 2, 50, 0.075)
globe = night_light(52, 0.7).put((0.5, -1.5, 3.4))

night_sky()
fill(window.point(0, -0.3, 1), (1, -1, 0.6), 75, size=1.2)
fill((-1.2, -4.2, 2.6), (1, -1, 1), 34, spread=120)
Lamp((3.2, -1.2, 2.1), 5, WARD, halo=0.01)
Lamp((2.0, 1.0, 1.9), 26, halo=0.01)

scene = Scene("Admissions_Right_Corridor", camera, look())
scene.sprite("bg_springs", fitted, hidden=True)
scene.state("bg_office_open", office.leaf.turned(z=-104))
scene.state("bg_screens_on", awake.shown())
won = scene.state("bg_table_won", game.potted.shown(), game.tray.moved(y=-0.26))
scene.item("lockeditem_Admissions_LockerDial_1", prize, after=won)
scene.item("item_Admissions_Screwdriver", tool)
scene.card("card_papers", holes.papers)
scene.card("card_plate", plate)
scene.zone("zone_plate", plate)
scene.zone("zone_papers", holes.papers)
scene.zone("zone_table", game.top)
scene.zone("zone_gomg_RightCorridorLockMG", office.leaf)
scene.zone("zone_goto_Office", office.leaf)
scene.zone("zone_goto_Surveillance", cover(0.9, 2.05, room.right.at(-1.75, 1.02, 0.05), 90))
scene.zone("zone_look_portraits", portraits)
scene.zone("zone_look_parcels", *parcels)
scene.zone("zone_look_handbag", handbag)
scene.zone("zone_look_cupboard", stand)
scene.zone("zone_look_hours", hours)
scene.zone("zone_look_post", (1034, 184, 218, 148))
scene.zone("zone_look_steps", ladder)
scene.zone("zone_goto_Entrance", BELOW)
scene.always(flicker(lamp.light, 0.9), flicker(globe.light, 1.0), dust(globe))

watched(4, (-1.5, -3.9, 2.9), (1.4, -0.9, 0.9), [neglect.gone()])
icon("Admissions_Screwdriver", small.screwdriver(), tilt=(0, 40))
icon("Admissions_LockerDial_1", hour_dial(SILVER), tilt=(10, 30))
shoot()
