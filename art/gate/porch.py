"""Two scenes: the porch, and a closer view of the front door."""
from gate._estate import Estate, look, night
from gate._things import HOMES, STARTS, STATIONS, door_plate, figure
from gate._yard import candle_jar, crank
from kit import *

# One half of the child at the window: the outlines of her head, body and arm. The other half is its mirror image. One
# unit is a hundredth of her height.
CHILD = ([(-2, 100.4), (3, 100.4), (6.2, 97), (7, 91.5), (7.6, 87), (9, 83.4), (10, 79), (10.4, 74.4), (8.6, 72.6),
          (6, 75), (-2, 78)],
         [(-2, 81.5), (2.4, 81.5), (8, 79.5), (11.4, 76.5), (11.6, 71), (7.4, 70), (6.4, 63), (6.4, 61), (10, 54),
          (13, 40), (15.6, 29), (15, 26.5), (11, 27.4), (8, 25), (4, 26.4), (0, 24.6), (-2, 25), (-2, 30), (-2, 78)],
         [(7.4, 76), (11, 74), (11.6, 63), (13, 53), (14, 48), (12.4, 45.6), (11, 49), (10.4, 53), (8.4, 62)])
HEATHER = LEAF.but("#b070a8", dark="#6c4470", roughness=0.7, stains=0.4)
STRAW = ROPE.but("#d0ac60")


@thing
def basket_of_heather():
    lathe(curves.smooth([(0, 0), (0.12, 0.02), (0.2, 0.1), (0.22, 0.2), (0, 0.18)]), ROPE, flutes=18, depth=0.1)
    ring(0.22, 0.014, ROPE, (0, 0, 0.2), tilt=(90, 0))
    bush((0, 0, 0.15), 0.22, LEAF, leaf=0.03)
    bush((0, -0.02, 0.2), 0.25, HEATHER, leaf=0.022)


@thing
def corn_dolly():
    for number in range(15):
        x = (number - 7) / 7
        tube([(x * 0.015, -0.015, 0.06), (x * 0.012, -0.02, 0), (x * 0.07, -0.015 - 0.02 * (number % 2), -0.16)], 0.005,
             STRAW)
        tube([(-0.09, -0.02, 0.05 + x * 0.022), (0, -0.02, 0.055 + x * 0.006), (0.09, -0.02, 0.05 + x * 0.022)], 0.004,
             STRAW)
    for x in (-0.024, 0.024):  # the dolly has two heads
        ball((0.024, 0.022, 0.03), STRAW, (x, -0.02, 0.105))
    small.bow("#b02828").put((0, -0.035, 0), size=0.08)


camera = Camera((-1.25, -8.5, 1.35), aim=(-0.1, -3, 1.2), lens=27, upright=True)
estate = Estate(burning=("porch",))
home, door = estate.house, estate.house.door
# Hide the things beside and behind the camera, which stands in the place of the well.
for hidden in (estate.gateway, estate.well, estate.holly, estate.sundial):
    hidden.hide()
night(moon=None, fog_from=14, front=2.1)
fill(door.point(-0.3, -3, 2.2), door.point(0.5, -1, 0.9), 22, BULB, size=0.6, spread=120)

plate = door_plate().put(door.point(0.02, -0.022, 1.32), scale=1.1).into(door.leaf)


def on_plate(station):
    x, z = STATIONS[station]
    return door.point(0.02 + 1.1 * x, -0.06, 1.32 + 1.1 * z)


TO_BE_FOUND = "holly", "heather"
at_start = {who: figure(who).put(on_plate(station), size=0.15) for who, station in zip(HOMES, STARTS["normal"])}
with Thing() as at_home:
    for who, station in HOMES.items():
        figure(who).put(on_plate(station), size=0.15)
for family in (*at_start.values(), at_home):
    family.into(door.leaf).hide()
sliding = {who: figure(who).put(on_plate(station), size=0.15).hide() for who, station in HOMES.items()}
waiting = [each.shown() for who, each in at_start.items() if who not in TO_BE_FOUND]


def place_figures(view):
    """Adds the figures on the door's plate to a view, and the slots where they can stand. The program moves each figure
    to the slot where the player has left it in the puzzle."""
    for station in STATIONS:
        view.place(f"bg_slot_{station}", card(0.06, 0.06, BLACK, on_plate(station)).hide())
    for number, (who, each) in enumerate(sliding.items()):
        Board.piece(view, f"bg_dummy_{number + 1}", each, hidden=who in TO_BE_FOUND,
                    **{f"start_slot_{level}": f"slot_{stations[number]}" for level, stations in STARTS.items()})


scorch = card(0.66, 0.42, BLACK.but("#140c08", opacity=0.6, roughness=1),
              door.point(0.02, -0.05, 1.32)).into(door.leaf).hide()
dolly = corn_dolly().put(door.point(0.72, -0.02, 1.45), tilt=(0, 6), scale=1.35)
lettering("2", 0.16, BRASS, door.point(0, -0.02, 1.82)).into(door.leaf)
stool = prop("stool2", made_of=DRIFTWOOD).put(door.point(0.92, -0.3, 0), size=0.6)
jar = candle_jar(watts=8).stand(stool.top(), scale=1.3)
with Thing() as milk:
    for x, y in ((0.62, -0.22), (0.7, -0.42)):
        small.bottle("Milk", "#b8b8a8", 16).put(door.point(x, y, 0), size=0.25)
mat = prop("doormat", made_of=ROPE.but("#5c4c34", tile=0.2)).put(door.point(0, -0.42, 0.002), size=0.85)
with Thing() as chairs:
    for x, y, turn in ((-1.08, -0.4, 20), (-0.72, -0.34, -8)):
        prop("oakChair", made_of=PAINT.but("#b8b49c", tile=0.4)).put(door.point(x, y, 0), turn=turn, size=0.62)
with Thing() as house_name:
    disc((0.24, 0.13), 0.02, SLATE)
    lettering("Dusk\nHollow", 0.06, BRASS, (0, -0.012, 0), prints.CAPITALS)
house_name.put(door.point(-0.95, 0.06, 1.42), tilt=(0, -4))
hatch = masonry(0.5, 0.3, 0.02, BRICK, block=(0.2, 0.07)).put(door.point(-1.02, 0.085, 0.85))
with Thing() as bell_pull:
    tube([door.point(-0.68, 0.03, z) for z in (2.2, 1.2)], 0.005, IRON)
    ring(0.04, 0.008, BRASS, door.point(-0.68, 0.03, 1.16))
ivy(0.7, 2.3, stems=6, leaf=0.06).put(door.point(1.2, 0, 0))
ivy(0.15, 2.4, stems=2, leaf=0.055).put(door.point(-1.42, -1.62, -0.3))
ivy(2.6, 0.26, stems=12, leaf=0.06).put(door.point(-0.3, -1.82, 2.3), tilt=(0, 180))
fallen_leaves(door.point(0, -0.9, 0), 2, 1.2, 110, 0.06)
cobweb(door.point(0.62, -0.06, 2.15), door.point(0.2, -0.06, 2.1), door.point(0.55, -0.06, 1.75))
for x, y, size in ((-1.2, -5.2, 0.7), (1.9, -4.7, 0.8), (2.7, -5.3, 0.7)):
    fern(size).put((x, y, 0))

fallen = crank().put(door.point(0.1, -0.12, 0.36), tilt=(-14, -12), scale=1.05).hide()
with Thing() as hung:
    basket_of_heather().put(door.point(0.85, -1.62, 1.52))
    for x, y in curves.arc(0.21, 90, 450, 3):
        tube([door.point(0.85 + x, y - 1.62, 1.72), door.point(0.85, -1.62, 2.16)], 0.008, ROPE)
    tube([door.point(0.85, -1.62, 2.16), door.point(1.3, -1.63, 1.2), door.point(1.36, -1.63, 0.9)], 0.01, ROPE,
         bent=False)
    ball(0.04, ROPE, door.point(1.32, -1.62, 1.17))
with Thing() as spilt:
    basket_of_heather().put(door.point(1.1, -1.42, 0.2), turn=20, tilt=(0, -80))
    ball((0.28, 0.16, 0.05), EARTH, door.point(0.6, -1.5, 0))
with Thing() as child:
    pane = home.windows["study"]
    card(1.05, 1.5, glowing("#a8c0e0", 0.6), pane.point(y=-0.025))
    for half in CHILD:
        for side in (-0.015, 0.015):
            slab(curves.smooth([(side * x, 0.015 * z) for x, z in half], closed=True), 0.004, BLACK.but(roughness=1),
                 pane.point(0.2, -0.03, -1.15))
spilt.hide()
child.hide()

porch = Scene("Gate_porch", camera, look(0.35))
place_figures(porch)
seen = porch.state("bg_child", child.shown())
ajar = porch.state("bg_door_ajar", door.leaf.turned(z=-44), home.hall.light.shown(), *waiting)
wide = porch.state("bg_door_wide", door.leaf.turned(z=-85), scorch.shown(), plate.embers.shown(),
                   home.hall.light.shown(), at_home.shown())
down = porch.state("bg_basket_down", hung.gone(), spilt.shown())
porch.item("lockeditem_gate_dummy_heather",
           figure("heather").put(door.point(0.5, -1.64, 0.19), tilt=(-10, -22), size=0.32).hide(), after=down)
porch.sprite("bg_crank", fallen, hidden=True)
pull = porch.sprite("bg_bell_pull", bell_pull)
porch.zone("zone_basket", hung)
porch.zone("zone_look_bicycle", estate.bicycle)
porch.zone("zone_look_chairs", chairs)
porch.zone("zone_look_bell", bell_pull)
porch.zone("zone_look_basket", spilt, after=down)
porch.zone("zone_look_window", home.windows["study"])
porch.zone("zone_goto_door_house", door, house_name, dolly, stool, jar, milk)
porch.zone("zone_look_mat", mat)
porch.zone("zone_look_barrel", (1100, 406, 124, 116))
# BELOW covers only the ground, without the things that stand on it. So a second area adds the ferns on the path.
porch.zone("zone_goto_garden", BELOW, (372, 640, 400, 80))
porch.always(flicker(home.lamp.light, 1.2), mist((-5, -5, 0.3), (4, -5, 0.1)))
porch.effect("Main_Porch1", fading(seen, {0.15: 0, 0.17: 1, 0.24: 0.3, 0.28: 1, 0.5: 0.8, 0.62: 0}), lightning(at=0.15),
             rain(heavy=0.5), seconds=3)
porch.effect("Main_Porch2", rain())
porch.effect("Main_Gate_porch_bell", fading(pull, {0: 1}, slide={0: (0, 0), 0.35: (0, 5), 1: (0, 0)}), seconds=0.5)
porch.effect("Main_Porch2_porch_dooropen", showing(ajar))
porch.effect("Main_Porch2_porch_dooropen_crash", showing(wide))

near = Scene("Gate_door_house",
             Camera(door.point(-0.3, -2.95, 1.25), aim=door.point(0, 0, 0.74), lens=22.5, upright=True),
             look(0.22), given=[hung.gone()])
place_figures(near)
gap = near.state("bg_door_ajar", door.leaf.turned(z=-20), home.hall.light.shown(), *waiting)
near.state("burned_door", door.leaf.turned(z=-78), scorch.shown(), plate.embers.shown(), home.hall.light.shown(),
           at_home.shown())
near_pull = near.sprite("bg_bell_pull", bell_pull)
near.item("lockeditem_gate_crank", fallen, hidden=True)
near.zone("zone_shutdown", door.leaf)
near.zone("zone_entrance", door.leaf)
near.zone("zone_gomg_door_minigame", plate)
near.zone("zone_hand", door.handle)
near.zone("zone_hint_candle", jar, stool)
near.zone("zone_hint_voodoo", dolly)
near.zone("zone_look_hatch", hatch)
near.zone("zone_look_bell", bell_pull)
near.zone("zone_look_name", house_name)
near.zone("zone_look_milk", milk)
near.zone("zone_look_chairs", chairs)
# This zone is only the lowest part of the mat, which the open drawer covers. Above the drawer, a click on the mat must
# lead back to the porch.
near.zone("zone_look_mat", (518, 613, 110, 46))
near.zone("zone_goto_porch", BELOW)
near.always(flicker(jar.light), dust(door))
near.effect("Main_Gate_door_house_bell", fading(near_pull, {0: 1}, slide={0: (0, 0), 0.35: (0, 11), 1: (0, 0)}),
            seconds=0.5)
near.effect("Main_Gate_door_house_slam", fading(gap, {0: 1, 0.12: 0}),
            *(smoke(door.point(x, -0.1, 1.95), 1.2) for x in (-0.35, 0, 0.35)),
            seconds=0.8)
shoot()
