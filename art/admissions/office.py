"""Dr Crane's office, with his films, his mirror, and pairs of animals under glass."""
from admissions._apparatus import floppy, video_tape
from admissions._building import *
from admissions._locks import code_lock, looking_glass
from admissions._look import look, unmirrored
from admissions._profiles import draw_crane
from admissions._things import MIRROR_CODE, moon_dial, ruby
from kit.hollow.figurines import figurine

WALLS = wallpaper("damask", "#38644c", "#1c3c2c", "#a89858", width=0.46, seed=5)
CRACKLE = IRON.but("#68747c", dark="#343c40", roughness=0.4)
SCRAMBLED = "6113"  # the digits that krDialLock.cpp sets on the mirror's lock at first
ASH = EARTH.but("#98948c", dark="#48443c", tile=0.2)
HEARTH, SCREEN = -1.75, 0.2


@thing
def fireplace():
    """A fireplace. The origin is on the floor, at the wall. `heap` contains the papers in the grate. `raked` is the ash
    in front of the fireplace, which is hidden at first."""
    stone = MARBLE.but("#b8bca8")
    box((1.5, 0.7, 0.05), DARK_GLAZE, (0, -0.35, 0.025))
    for side in (-1, 1):
        box((0.2, 0.26, 1.1), stone, (side * 0.6, -0.13, 0.55))
        turned_post(1.0, 0.06, stone, (side * 0.6, -0.3, 0.05))
    box((1.4, 0.3, 0.2), stone, (0, -0.15, 1.1))
    box((1.6, 0.42, 0.05), stone, (0, -0.21, 1.22), edge=0.015)
    slab([(0.5, 0), (0.5, 1), (-0.5, 1), (-0.5, 0), *arch(0.62, 0.82)[::-1]], 0.04, GLAZE, (0, -0.2, 0))
    card(0.8, 0.9, BRICK.but("#403430"), (0, -0.06, 0.45))
    with Thing() as grate:
        for z in (0.14, 0.21, 0.28):
            tube([(-0.3, -0.22, z), (-0.2, -0.36, z), (0.2, -0.36, z), (0.3, -0.22, z)], 0.012, STEEL)
        ball((0.27, 0.14, 0.12), ASH, (0, -0.22, 0.2))
        with Thing() as heap:
            for _ in range(9):
                paper(prints.handwriting(paper="#8c7c64"), 0.15, 0.3).put(
                    (random.uniform(-0.2, 0.2), random.uniform(-0.32, -0.2), random.uniform(0.32, 0.42)),
                    tilt=(-30, random.uniform(0, 180)))
            ring(0.05, 0.012, GOLD, (0.05, -0.35, 0.34), tilt=(-30, 0))
    with Thing() as raked:
        for _ in range(60):
            radius = random.uniform(0.015, 0.05)
            ball((radius, radius * 0.8, radius * 0.4), ASH, (random.gauss(0, 0.15), random.gauss(-0.52, 0.05), 0.055),
                 turn=random.uniform(0, 360))
    raked.hide()
    return {"grate": grate, "heap": heap, "raked": raked}


@thing
def mirror_cabinet():
    """A cabinet behind a mirror. The mirror is its door `leaf`, hinged on the left. The origin is the middle of the
    cabinet's back."""
    card(0.8, 0.86, VELVET.but("#d8b888"), (0, -0.02, 0))
    moulding(curves.rectangle(0.9, 0.96), 0.05, 0.2, MAHOGANY)
    box((0.8, 0.17, 0.02), MAHOGANY, (0, -0.1, 0))
    with Thing(name="door") as leaf:
        glass = looking_glass(0.86, 0.92).put((0.45, 0, 0))
        box((0.84, 0.02, 0.9), MAHOGANY, (0.45, 0.02, 0))
    return {"leaf": leaf.put((-0.45, -0.24, 0)), "lock": glass.lock}


@thing
def reel(full=True):
    holes = [curves.arc(0.042, steps=14, middle=at) for at in curves.arc(0.095, steps=5)]
    for y in (-0.014, 0.014):
        slab(curves.arc(0.16), 0.004, SILVER, (0, y, 0), holes=holes)
    disc(0.135 if full else 0.04, 0.02, EBONY.but("#503418"))


@thing
def projector():
    """A film projector that shines to the left. `film` is the missing reel, which is hidden at first."""
    box((0.4, 0.22, 0.05), CRACKLE, (0, 0, 0.025), edge=0.015)
    box((0.3, 0.15, 0.25), CRACKLE, (0, 0, 0.17), edge=0.03)
    lathe([(0.06, 0), (0.06, 0.3), (0.07, 0.3), (0.05, 0.34), (0, 0.34)], STEEL, (0.12, -0.04, 0.05), flutes=12)
    lathe([(0, 0), (0.035, 0), (0.035, 0.1), (0.046, 0.1), (0.046, 0.16), (0, 0.15)], BRASS, (-0.14, -0.04, 0.19),
          tilt=(0, -90))
    for x, z in ((-0.07, 0.24), (-0.05, 0.11), (0.01, 0.18)):
        small.cog(12, 3).put((x, -0.082, z))
    ball(0.014, glowing("#ff4020", 5), (-0.14, -0.11, 0.035))
    for x in (-0.22, 0.22):
        beam((x * 0.3, 0.02, 0.27), (x, 0.02, 0.48), 0.035, 0.015, STEEL)
        disc(0.014, 0.08, BRASS, (x, -0.01, 0.48))
    reel(False).put((0.22, -0.02, 0.48))
    return {"film": reel().put((-0.22, -0.02, 0.48)).hide()}


@thing
def pair_under_glass(kind):
    lathe([(0, 0), (0.15, 0), (0.15, 0.025), (0, 0.03)], BRASS)
    for side in (-1, 1):
        kind().put((side * 0.065, 0, 0.03), turn=90 - side * 70, size=0.14)
    lathe(curves.smooth([(0.14, 0.03), (0.14, 0.2), (0.1, 0.28), (0, 0.31)]),
          GLASS.but("#d8ece8", opacity=0.02, dust=0)).shadowless()


def father_and_son():
    plate = prints.Print(300, 400, "#ccbc98")
    draw_crane(plate, 0, "#3c3024", (0.23, -0.17), 0.72, coat="#4c4034", spectacles=None)
    draw_crane(plate, 0.07, "#2c2218", (-0.19, -0.1), 0.82, coat="#ece4cc")
    return plate.write("B. and O.", (0, 0.53), 0.13, font=prints.HAND).aged()


camera = Camera((1.15, -4.3, 1.55), aim=(-0.65, 0, 1.15), lens=23, upright=True)
with Room(5.8, 5.2, 3.3, WALLS, MAHOGANY, panelling=0.8) as room:
    window = room.left.window(1.35, sill=0.9, width=1.2, height=1.9)
room.left.put(curtains(1.8, 2.8, VELVET.but("#9c7c38")), 1.35, 2.95)
hearth = room.back.put(fireplace(), HEARTH)
mirror = room.back.put(mirror_cabinet(), HEARTH, 1.85)
hidden_reel = reel().put(mirror.point(0.1, -0.1, 0.19), turn=20).hide()
hidden_tape = video_tape().put(mirror.point(0.08, -0.12, -0.32), turn=22, scale=1.8).hide()
buried = moon_dial(3).put(hearth.point(0.05, -0.55, 0.17), turn=25, tilt=(-30, 0), scale=1.9).hide()
for x, kind in ((-0.62, small.bird), (0.62, small.mouse)):
    pair_under_glass(kind).put(hearth.point(x, -0.27, 1.245), scale=0.9)

with Thing() as niche:
    slab(arch(0.5, 0.7), 0.02, VELVET.but("#242c48"), (0, -0.02, 0))
    moulding(arch(0.62, 0.76), 0.07, 0.07, GOLD.but(stains=0.6), closed=False)
    shelf(0.66, 0.1, MAHOGANY)
    cushion(0.26, 0.08, 0.08, LINEN).put((0, -0.06, 0.04))
niche.put((SCREEN, 0, 1.5))
stone = ruby().put((SCREEN, -0.07, 1.66), turn=12, scale=5.5).hide()
tube([(SCREEN - 0.9, -0.16, 2.62), (SCREEN + 0.9, -0.16, 2.62)], 0.05, CRACKLE)
with Thing() as screen:
    card(1.64, 1.36, Material("#a8a898", "#a0a090", relief=0, roughness=0.9, damp=0.25, stains=0.08), (0, 0, -0.68))
    tube([(-0.85, 0, -1.36), (0.85, 0, -1.36)], 0.016, EBONY)
    ring(0.035, 0.006, BRASS, (0, 0, -1.42))
screen.put((SCREEN, -0.15, 2.6))
drawers = room.back.put(chest_of_drawers(1.3, 0.85, 0.42), SCREEN)
with Thing() as pairs:
    for x, kind in ((-0.42, small.frog), (0, small.owl), (0.42, small.swan)):
        pair_under_glass(kind).put((SCREEN + x, -0.26, 0.86))
with Thing() as bookcase:
    for x in (1.3, 2.5):
        box((0.04, 0.34, 2.7), MAHOGANY, (x, -0.17, 1.35))
    for z in (0.3, 0.7, 1.1, 1.5, 1.9, 2.3, 2.7):
        box((1.2, 0.34, 0.03), MAHOGANY, (1.9, -0.17, z))
        if z < 2.6:
            books(0.75 if z == 1.5 else 1.1, 0.29).put((2.08 if z == 1.5 else 1.9, -0.2, z + 0.015))
room.back.hang(framed(prints.label("Doctor\nof Medicine", width=300, height=230), 0.3, frame=EBONY), -2.58, 2.0)

prop("oriental-rug", tint="#c8b090").stand((-0.3, -1.7, 0), turn=90, size=2.8)
desk = table(1.5, 0.8, 0.78, MAHOGANY).put((-1.25, -2.65, 0), turn=38)
box((1.3, 0.62, 0.004), LEATHER.but("#386048"), desk.point(0, 0, 0.782), turn=38)
lamp = oil_lamp(13, GLASS.but("#48885c", opacity=0.8)).stand(desk.point(-0.08, 0.24, 0.79), scale=1.0)
photograph = framed(father_and_son(), 0.19, frame=SILVER).stand(desk.point(0.22, 0.22, 0.79), turn=45, tilt=(-12, 0))
pile_of_books(2, 0.24).stand(desk.point(-0.2, 0.0, 0.79), turn=20)
doctor = figurine("DoctorCrane", small.hourglass()).put((1.52, -0.29, 1.516), turn=-5, scale=1.45)
disk = floppy().lay(desk.point(0.55, 0.05, 0.79), turn=50, lean=22, size=0.17)
small.inkwell().stand(desk.point(0.0, -0.1, 0.79), size=0.11)
small.stethoscope().lay(desk.point(-0.3, -0.15, 0.79), turn=100, size=0.3)
letter = paper(width=0.2).lay(desk.point(0.28, -0.14, 0.79), turn=20)

stand = table(0.6, 0.45, 0.86, OAK).put((1.02, -2.05, 0), turn=-25)
machine = projector().put(stand.point(0, 0, 0.86), turn=-32, scale=0.95)
for number in range(4):
    lathe([(0, 0), (0.17, 0), (0.17, 0.04), (0, 0.04)], STEEL,
          (0.55 + random.gauss(0, 0.02), -1.3, 0.02 + number * 0.042))
chairs = [prop("children_chair", made_of=WHITE_IRON).put((x, -1.05, 0), turn=170, size=0.62) for x in (-0.45, 0.05)]
cobweb((-2.88, -0.03, 2.9), (-2.2, -0.03, 2.9), (-2.88, -0.6, 2.3))
litter((-1.0, -1.2), 1.4, 0.8, 5)
globe = night_light(40, 0.55).put((-0.5, -1.5, 3.3))

night_sky()
moonlight((1, 0.25, -0.6), 5)
shafts = Shafts(window, (1, 0.25, -0.6), 0.05)
fills = (fill((1.4, -4.0, 2.5), (-0.5, -0.5, 1.1), 46, spread=120),
         fill((-0.9, -1.6, 1.3), hearth.point(0, -0.3, 0.2), 4, BULB, size=0.4, spread=70),
         fill((0.9, -1.8, 2.4), (1.4, 0, 1.3), 7, BULB, size=0.5, spread=100))

scene = Scene("Admissions_Office", camera, look(),
              given=[drum.changes[int(figure) - 1] for drum, figure in zip(mirror.lock.drums, SCRAMBLED)])
raked = scene.state("bg_grate_raked", hearth.heap.gone(), hearth.raked.shown())
scene.item("lockeditem_Admissions_Dial_2", buried, after=raked)
opened = scene.state("bg_mirror_open", mirror.leaf.turned(z=-125))
scene.item("lockeditem_Admissions_Reel", hidden_reel, after=opened)
scene.item("lockeditem_Admissions_Tape", hidden_tape, after=opened)
raised = scene.state("bg_screen_up", screen.gone())
scene.item("lockeditem_Admissions_Ruby", stone, after=raised)
scene.sprite("bg_reel", machine.film, hidden=True)
scene.item("item_Admissions_Floppy", disk)
scene.sprite("bg_figurine_DoctorCrane", doctor)
scene.card("card_photograph", photograph)
scene.card("card_film", screen)
scene.zone("zone_figurine_DoctorCrane", doctor)
scene.zone("zone_photograph", photograph)
scene.zone("zone_grate", hearth.grate)
scene.zone("zone_gomini_Mirror_Lock", mirror.leaf)
scene.zone("zone_projector", machine)
scene.zone("zone_screen", screen)
scene.zone("zone_look_pairs", pairs)
scene.zone("zone_look_chairs", *chairs)
scene.zone("zone_look_letter", letter)
scene.zone("zone_look_drawers", (640, 432, 190, 118))
scene.zone("zone_look_books", bookcase)
scene.zone("zone_look_papers", (370, 590, 44, 24), (452, 586, 56, 28), (488, 664, 88, 44), apart=True)
scene.zone("zone_goto_Right_Corridor", BELOW, LEFT)
scene.always(flicker(lamp.light, 1.0), dust(window, colour="A8C4FF"))

lock = mirror.lock
taper = candlestick(0.9, 0.1, 0.07).stand(hearth.point(-0.33, -0.3, 1.245))
small.spectacles().lay(hearth.point(0.12, -0.36, 1.245), turn=-12, lean=35, size=0.12)
small.matchbox().lay(hearth.point(-0.17, -0.31, 1.245), turn=20, size=0.055)
scene.always(flicker(taper.light, 0.4))
with Thing() as for_the_glass:  # everything that only the close-up shows
    fill(lock.point(-0.5, -0.4, 0.3), lock.point(), 0.7, BULB, size=0.3, spread=70)
    unmirrored(fill(lock.point(0.9, -0.6, 0.3), lock.point(), 3.5, size=0.5))
    # Things on the wall behind the player, which the mirror reflects.
    room.front.put(wall_lamp(55), 0.02, 1.9)
    room.front.put(longcase_clock(), -1.7)
    for along, facing in ((0.7, 1), (-0.85, -1)):
        room.front.hang(framed(prints.silhouette("iris", facing), 0.5, oval=True), along, 1.75)
for_the_glass.hide()
near = CloseUp("Admissions_Mirror_Lock", Camera(lock.point(-0.3, -0.72, 0.17), lock.point(-0.03, 0, 0.02), lens=31),
               look(0.04, vignette=0.6, exposure=0.75), (860, 540),
               given=[for_the_glass.shown(), shafts.gone(), *(each.gone() for each in fills)],
               controlValue=int(MIRROR_CODE))
for number, drum in enumerate(lock.drums):
    near.dial(f"bg_button{number}", drum, *drum.changes)
near.sprite("handle close", lock.handles[0])
near.sprite("handle open", lock.handles[1], hidden=True)
code_lock(near, lock.drums, lock.whole)
near.always(flicker(taper.light))

Still("Admissions_Office_screen", camera.nearer(800, 240, zoom=1.65), look(),
      [machine.film.shown(), mirror.leaf.turned(z=-125), doctor.gone()])
icon("Admissions_Dial_2", moon_dial(3), tilt=(10, 0))
icon("Admissions_Reel", reel(), tilt=(10, 0))
icon("Admissions_Tape", video_tape(), tilt=(10, -15))
icon("Admissions_Floppy", floppy(), tilt=(10, 15))
shoot()
