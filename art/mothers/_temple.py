"""The family's temple from outside. Its centre is the origin, and its doors face the front."""
import math

import numpy as np

from kit import *
from mothers._signs import COLOURS, sign

ASHLAR = STONE.but("#c0b49c", dark="#686050", damp=0.6, stains=0.5, relief=0.5)
RED_MARBLE = MARBLE.but("#9c4038", dark="#481818", tile=0.8, dust=0.1)
BRONZE = BRASS.but("#8c6c40", dark="#2c4438", tile=0.5, roughness=0.42, metal=0.55, relief=0.3, stains=0.6)
VERDIGRIS = COPPER.but("#6ca490", dark="#30544c", tile=1.2, metal=0.2, roughness=0.5, stains=0.7)
SKULL_STONE = STONE.but("#e0d4b8", dark="#a09478", tile=0.3, damp=0, stains=0.25, relief=0.3)
HOLLOW = BLACK.but("#140c08", roughness=1)
CYPRESS = LEAF.but("#34543c", dark="#182c20")

# In metres: the height of the floor, the radius of the wall, the radius of the ring of columns around the wall, and the
# height of the wall and the columns.
FLOOR, WALL_RADIUS, COLUMNS_RADIUS, ORDER = 0.72, 2.25, 3.0, 3.1
DOORS_AT = (0, -WALL_RADIUS - 0.12, FLOOR)
# Heights above the sill of the doors: the ring for the cross, the row of skulls, and the row of plant signs. DROP is
# how far the cross has slipped down from its ring.
LOCK, SKULL_ROW, SIGN_ROW, DROP = 1.3, 1.86, 1.67, 0.24
SKULLS = ("dahlia", "iris", "laurel", "twins", "daphne", "lily", "ivy")  # the skull in the middle is missing
GLANCES = (1, -1, -1, 1, -1, 1, 1, -1)  # directions in which the small skulls look: 1 is right, -1 is left


def around(radius, angle, z=0.0):
    """Returns the point at the distance `radius` from the vertical axis, `angle` degrees to the right of the front."""
    return radius * math.sin(math.radians(angle)), -radius * math.cos(math.radians(angle)), z


def skull_at(number):
    return (number - 3) * 0.275


@thing
def column(height, radius, shaft=ASHLAR, trim=ASHLAR):
    box((2.8 * radius, 2.8 * radius, 0.5 * radius), trim, (0, 0, 0.25 * radius))
    foot = [(1.3, 0.5), (1.36, 0.7), (1.14, 0.9), (1.2, 1.05), (1, 1.25)]
    lathe(curves.smooth(foot, steps=3) * radius, trim)
    lathe([(radius, radius), (radius, height / 3), (0.84 * radius, height - 2 * radius)], shaft, flutes=16, depth=0.1)
    bell = [(0.85, -2.2), (1, -2.1), (0.86, -1.9), (0.95, -1.1), (1.4, -0.4)]
    lathe(curves.smooth(bell, steps=3) * radius + (0, height), trim, flutes=10, depth=0.16)
    box((2.8 * radius, 2.8 * radius, 0.4 * radius), trim, (0, 0, height - 0.2 * radius))


def round_wall(radius, height, material, block=(0.55, 0.28), thickness=0.3, gap=lambda angle, z: False):
    """A round wall of blocks. It has a gap where `gap(angle, z)` is true."""
    count, rows = round(math.tau * radius / block[0]), round(height / block[1])
    places = [(((number + row % 2 / 2) * 360 / count + 180) % 360 - 180, (row + 0.5) * height / rows)
              for row in range(rows) for number in range(count)]
    return boxes([((math.tau * radius / count - 0.008, thickness + random.uniform(0, 0.02), height / rows - 0.008),
                   around(radius, angle, z), (0, 0, angle)) for angle, z in places if not gap(angle, z)],
                 material, edge=0.014)


@thing
def cypress(height):
    def girth(fraction):
        return height * 0.125 * math.sin(math.pi * (0.08 + 0.92 * fraction) ** 0.62) ** 0.8

    lathe([(girth(fraction) * 0.8, fraction * height) for fraction in np.linspace(0, 0.99, 14)], CYPRESS.but("#142418"))
    sprays = []
    for _ in range(4200):
        fraction, angle = random.uniform(0, 0.999), random.uniform(0, 360)
        reach = girth(fraction) * (random.uniform(0.8, 1.05) + 0.12 * math.sin(fraction * 40 + angle / 19.1))
        sprays.append((around(reach, angle, fraction * height), around(1, angle + random.gauss(0, 35), 0.4), 0.15))
    leaves(sprays, CYPRESS)


@thing
def carved_skull(height=0.2, material=SKULL_STONE):
    """A stone skull, centred on the origin."""
    with Thing() as whole:
        blob([[(0, 1, 5.3, 3.3), (0, -0.5, 5.3, 3)], [(-2, -1.5, 3, 0.85), (0, -2.3, 3, 0.8), (2, -1.5, 3, 0.85)],
              [(-2, -2.3, 5, 0.6), (-1, -2.9, 5.2, 0.6), (0, -3, 4.9, 0.55), (1, -2.9, 5.2, 0.6),
               (2, -2.3, 5, 0.6)],
              (0, -1.6, 2.2, 1.65),
              [(-2.1, 0.4, 2.4, 0.55), (-1.7, -0.5, 0.8, 0.6), (0, -2.5, 0.1, 0.7), (1.7, -0.5, 0.8, 0.6),
               (2.1, 0.4, 2.4, 0.55)]], material)
        for side in (-1, 1):
            ball((0.98, 0.6, 0.86), HOLLOW, (side * 1.28, -2.72, 4.02), turn=side * 22, tilt=(0, side * 14))
        slab([(-0.5, 2.45), (0, 2.6), (0.5, 2.45), (0, 3.6)], 0.6, HOLLOW, (0, -3, 0))
        ball((1.45, 1.45, 0.5), HOLLOW, (0, -1.5, 1.1))
        for x, y in curves.arc(1.55, 205, 335, 8, (0, -1.55)):
            for z, long in ((1.45, 0.4), (0.8, 0.26)):
                ball((0.23, 0.2, long), material, (x, y, z))
    whole.put((0, 0, -height * 4 / 9.2), scale=height / 9.2)


@thing
def _back_of_skull():
    """The back of a skull, so flat that the carved face in front hides it."""
    ball((0.062, 0.03, 0.064), SKULL_STONE, (0, 0, 0.028))
    for side in (-1, 1):
        tube([(side * 0.044, -0.004, 0), (side * 0.04, -0.006, -0.055), (0, -0.002, -0.08)], 0.01, SKULL_STONE)
        seam = [(side * (0.005 * step + 0.002 * (step % 2)), 0.034 - 0.0035 * step + 0.003 * (step % 2))
                for step in range(10)]
        seam = [(0.002 * (-1) ** step, 0.08 - 0.005 * step) for step in range(9)] + seam
        tube([(x, -0.03 * (1 - (x / 0.062) ** 2 - ((z - 0.028) / 0.064) ** 2) ** 0.5, z) for x, z in seam], 0.0011,
             HOLLOW)
    for z in (-0.04, -0.055, -0.07):
        ball((0.017, 0.014, 0.007), SKULL_STONE, (0, -0.012, z))


@thing
def wheel_cross(radius=0.15):
    """A cross in a ring, centred on the origin. It looks the same after a quarter turn."""
    ring(radius * 0.66, radius * 0.07, GILT)
    arm = np.array(curves.mirrored([(0.11, 0), (0.12, 0.5), (0.3, 0.92), (0, 1)])) * radius
    for quarter in range(4):
        with Thing() as part:
            slab(arm, 0.022 + quarter * 0.0004, GOLD, (0, -0.004, 0))
            slab(arm * (0.5, 0.72) + (0, radius * 0.18), 0.026, ENAMEL.but("#a01820", dust=0), (0, -0.005, 0))
            ball(radius * 0.06, IVORY, (radius * 0.47, -0.01, radius * 0.47))
        part.put(tilt=(0, 90 * quarter))
    ball((radius * 0.2, 0.03, radius * 0.2), GOLD, (0, -0.01, 0))


@thing
def runes(width):
    """Three lines of gilt letters, centred on the origin."""
    for line in range(3):
        for x in np.arange(-width / 2, width / 2, 0.04):
            z = (1 - line) * 0.062
            if random.random() < 0.87:
                tube([(x, 0, z - 0.021), (x, 0, z + 0.021)], 0.0028, GOLD, sides=4)
                for _ in range(random.randint(1, 2)):
                    up = random.choice((-0.006, 0.008, 0.02))
                    tube([(x, 0, z + up), (x + 0.018, 0, z + up + random.choice((-0.014, 0.012)))], 0.0025, GOLD,
                         sides=4)


@thing
def _leaf(side):
    """One half of the double doors, in its place in the doorway. `side` is -1 for the left half, and 1 for the
    right."""
    box((0.995, 0.07, 2.6), BRONZE, (side * 0.5, 0.035, 1.3), edge=0.008)
    for z, tall in ((0.48, 0.68), (2.31, 0.42)):
        moulding(curves.rectangle(0.78, tall), 0.06, 0.03, BRONZE, (side * 0.5, 0, z))
        sign("laurel", tall * 0.33, GILT).put((side * 0.5, 0, z))
    for z in (0.06, 0.9, 1.555, 2.03, 2.56):
        box((0.99, 0.016, 0.04), BRONZE, (side * 0.5, -0.006, z))
        for x in np.arange(0.05, 1, 0.1):
            ball(0.012, GILT, (side * x, -0.014, z))
    box((0.8, 0.012, 0.19), RED_MARBLE, (side * 0.58, -0.004, LOCK + 0.02))
    moulding(curves.rectangle(0.8, 0.2), 0.014, 0.014, GILT, (side * 0.58, -0.008, LOCK + 0.02))
    with Thing(name="runes") as tablet:
        box((0.4, 0.012, 0.23), BRONZE.but("#382c20"), edge=0.004)
        runes(0.33).put((0, -0.007, 0))
    return {"tablet": tablet.put((side * 0.76, -0.004, LOCK - 0.235))}


@thing
def bronze_doors():
    """The temple's doors, with the origin in the middle of the sill. At first, six skulls face the doors, so that only
    their `backs` are visible. The seven `faces` are hidden, and so is `risen`, the cross in its ring."""
    hinges, tablets, backs, faces, sockets, signs, watchers = [], [], [], [], [], [], []
    for side in (-1, 1):
        hinges.append(Thing(name="leaf").put((side, 0, 0)))
        tablets.append(_leaf(side).into(hinges[-1]).tablet)

    def fixed(part):
        return part.into(hinges[part.point().x > 0.001])

    for number, plant in enumerate(SKULLS):
        x = skull_at(number)
        with Thing(name="socket") as socket:
            disc(0.115, 0.01, HOLLOW.but("#2c1410"))
            ring(0.12, 0.011, GILT, (0, -0.006, 0))
        sockets.append(fixed(socket.put((x, -0.004, SKULL_ROW + 0.025))))
        faces.append(fixed(carved_skull(0.19).put((x, -0.035, SKULL_ROW + 0.02))).hide())
        if plant != "twins":
            backs.append(fixed(_back_of_skull().put((x, -0.012, SKULL_ROW + 0.02))))
        with Thing(name="medal") as medal:
            disc(0.074, 0.012, ENAMEL.but("#c8bc9c", dust=0, stains=0.1, roughness=0.8))
            ring(0.076, 0.011, ENAMEL.but(COLOURS[plant], dust=0), (0, -0.006, 0))
            sign(plant, 0.062).put((0, -0.006, 0))
        signs.append(fixed(medal.put((x, -0.02, SIGN_ROW))))
    for number, glance in enumerate(GLANCES):
        x = (number - 3.5) * 0.118 + math.copysign(0.215, number - 3.5)
        watchers.append(fixed(carved_skull(0.1).put((x, -0.04, LOCK + 0.02), turn=48 * glance)))
    with Thing(name="lock") as lock:
        box((0.05, 0.012, DROP + 0.1), HOLLOW, (0, -0.016, -DROP / 2))
        disc(0.175, 0.02, BRONZE.but("#382c20"))
        ring(0.18, 0.014, GILT, (0, -0.012, 0))
        beads(curves.upright(curves.arc(0.205), -0.004), 0.009, GILT, closed=True)
    fixed(lock.put((0, -0.004, LOCK)))
    return {"leaves": hinges, "tablets": tablets, "backs": backs, "faces": faces, "sockets": sockets, "signs": signs,
            "watchers": watchers, "lock": lock,
            "fallen": fixed(wheel_cross().put((0, -0.05, LOCK - DROP), tilt=(0, 27))),
            "risen": fixed(wheel_cross().put((0, -0.05, LOCK))).hide()}


@thing
def temple():
    """The temple, about 8 metres across and 6.5 metres high."""
    for step in range(4):
        reach = COLUMNS_RADIUS + 0.2 + 0.3 * (3 - step)
        round_wall(reach - 0.25, FLOOR / 4, ASHLAR, (0.8, FLOOR / 4), 0.6).put((0, 0, step * FLOOR / 4))
    lathe([(COLUMNS_RADIUS, 0), (COLUMNS_RADIUS, FLOOR - 0.01), (0, FLOOR - 0.01)], ASHLAR)
    round_wall(WALL_RADIUS - 0.15, ORDER, ASHLAR, gap=lambda angle, z: abs(angle) < 33 and z < 2.7).put((0, 0, FLOOR))
    for angle in (28, 58, 90, 125, 162):
        for side in (-1, 1):
            column(ORDER, 0.18, RED_MARBLE).put(around(COLUMNS_RADIUS - 0.1, side * angle, FLOOR), turn=side * angle)
            with Thing() as pedestal:  # an empty pedestal for a stone king
                box((0.36, 0.36, 0.34), ASHLAR, (0, 0, 0.17), edge=0.02)
                box((0.46, 0.46, 0.07), ASHLAR, (0, 0, 0.37), edge=0.02)
            pedestal.put(around(COLUMNS_RADIUS - 0.05, side * angle, FLOOR + ORDER + 0.68), turn=side * angle)
    top = (0, 0, FLOOR + ORDER)
    lathe([(WALL_RADIUS - 0.3, 0), (COLUMNS_RADIUS + 0.1, 0), (COLUMNS_RADIUS + 0.1, 0.12),
           (COLUMNS_RADIUS + 0.14, 0.14), (COLUMNS_RADIUS + 0.08, 0.16),
           (COLUMNS_RADIUS + 0.08, 0.46), (COLUMNS_RADIUS + 0.2, 0.52), (COLUMNS_RADIUS + 0.34, 0.58),
           (COLUMNS_RADIUS + 0.36, 0.68), (WALL_RADIUS, 0.72), (WALL_RADIUS, 1.0)], ASHLAR, top, sides=64)
    boxes([((0.08, 0.14, 0.08), around(COLUMNS_RADIUS + 0.16, angle, top[2] + 0.48), (0, 0, angle))
           for angle in np.arange(0, 360, 3)], ASHLAR)
    motto = "VNA  SOLA  MANET"
    for number, letter in enumerate(motto):
        angle = (number - (len(motto) - 1) / 2) * 4.3
        if letter != " ":
            lettering(letter, 0.2, GOLD, around(COLUMNS_RADIUS + 0.105, angle, top[2] + 0.3), turn=angle)
    dome = curves.arc((WALL_RADIUS + 0.05, 1.7), 0, 78, 14, (0, 0.95))
    lathe([*dome, (0.55, 2.72), (0.45, 2.72)], VERDIGRIS, top, sides=48)
    for angle in range(0, 360, 20):
        tube([around(radius, angle + 10, top[2] + z) for radius, z in dome], 0.04, VERDIGRIS)

    with Thing() as portal:
        for side in (-1, 1):
            box((0.5, 0.7, 2.62), ASHLAR, (side * 1.26, 0.33, 1.31), edge=0.02)
        box((3.02, 0.7, 0.48), ASHLAR, (0, 0.33, 2.86), edge=0.02)
        moulding([(1.2, 0), (1.2, 2.8), (-1.2, 2.8), (-1.2, 0)], 0.2, 0.08, RED_MARBLE, (0, -0.02, 0), closed=False)
    portal.put(DOORS_AT)
    return {"doors": bronze_doors().put(DOORS_AT)}
