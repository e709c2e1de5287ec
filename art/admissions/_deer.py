"""The bronze stag in the entrance hall. It is a collecting box: visitors put coins into its mouth."""
import numpy as np

from admissions._building import DARK_GLAZE, sign
from admissions._clay import Clay
from admissions._things import emerald, ruby
from admissions._wear import Crusted
from kit import *

BRONZE = Crusted("#906c44", "#74542f", roughness=0.3, metal=0.88, relief=0.04, dust=0.04, stains=0.1, crust="#3c8074",
                 reach=0.024, runs=0.38)
RUBBED = BRONZE.but("#c89858", dark="#b08448", roughness=0.22, runs=0)  # rubbed bright by children's hands
EYE, EYE_TURN = (0.054, -0.078, 0.016), 38
HINGE = (0, -0.045, -0.072)


def _lock(clay, points, thickness):
    """Adds a lock of hair, which swells and ends in a point."""
    clay.add([(*at, thickness * fraction) for at, fraction in zip(points, (0.6, 1, 0.8, 0.25))], thickness * 0.3)


def _eye_point(across, out, up):
    """Converts coordinates relative to the eye at x > 0 to coordinates of the head. The eye slants down towards the
    nose."""
    turn = np.radians(EYE_TURN)
    return np.add(EYE, (across * np.cos(turn) + out * np.sin(turn), across * np.sin(turn) - out * np.cos(turn),
                        up + across * 0.36))


def _skull():
    clay = Clay((-0.1, -0.3, -0.13), (0.1, 0.12, 0.12), 0.0016)
    clay.add([(0, 0.035, 0.005, 0.06), (0, -0.03, 0.008, 0.056), (0, -0.12, -0.026, 0.034), (0, -0.235, -0.062, 0.022)])
    clay.add([(0.022, 0.02, -0.045, 0.046), (0.02, -0.05, -0.042, 0.036), (0.013, -0.14, -0.056, 0.022)], 0.02, True)
    clay.add([(0.015, -0.15, -0.064, 0.015), (0.015, -0.215, -0.074, 0.017), (0.009, -0.25, -0.078, 0.014)],
             0.012, True)
    clay.add([(0.012, -0.07, 0.034, 0.018), (0.009, -0.15, -0.012, 0.012), (0.008, -0.225, -0.046, 0.01)], 0.012, True)
    clay.add([(0.056, -0.02, -0.008, 0.012), (0.046, -0.075, -0.022, 0.01), (0.031, -0.125, -0.04, 0.005)], 0.016, True)
    clay.add([(*_eye_point(0, -0.018, 0), 0.027)], 0.014, True)
    clay.add([(*_eye_point(x, out, up), radius) for x, out, up, radius in (
        (-0.03, -0.008, 0.018, 0.005), (-0.006, -0.002, 0.025, 0.009), (0.026, -0.012, 0.016, 0.008))], 0.01, True)
    clay.add([(0.028, 0, 0.04, 0.024), (0.042, 0.012, 0.082, 0.018)], 0.016, True)
    clay.cut([(*_eye_point(x, 0.006, 0), radius) for x, radius in ((-0.022, 0.004), (0, 0.015), (0.02, 0.006))],
             0.003, True)
    for up in (0.0155, -0.013):
        clay.add([(*_eye_point(x, out, up * fraction), 0.003) for x, out, fraction in (
            (-0.027, 0.001, 0), (-0.012, 0.007, 0.85), (0.008, 0.007, 0.95), (0.024, -0.003, 0))], 0.002, True)
    tear = [clay.skin(np.array((0, y, z)), (1, -0.2, 0.3))
            for y, z in ((-0.098, -0.004), (-0.115, -0.02), (-0.13, -0.036))]
    clay.cut([(*at, radius) for at, radius in zip(tear, (0.003, 0.0045, 0.0015))], 0.004, True)
    clay.cut([(0, -0.12, -0.098, 0.024), (0, -0.24, -0.103, 0.017)])
    for _ in range(70):  # curls of hair between the antlers
        x, y, curl = random.uniform(-0.036, 0.036), random.uniform(-0.065, 0.03), random.gauss(0, 0.004)
        y += abs(x) * 0.7
        _lock(clay, [clay.skin(np.array((x * (1 - step * 0.08) + curl * (0, 1, 1, -1)[step], y - step * 0.011, 0)),
                               (0, 0, 1)) - (0, 0, 0.003) for step in range(4)], 0.0042)
    for _ in range(90):  # thick hair behind the cheeks
        side, y, z = random.choice((-1, 1)), random.uniform(-0.025, 0.04), random.uniform(-0.07, 0.0)
        _lock(clay, [clay.skin(np.array((0, y + step * 0.014, z - step ** 2 * 0.002)), (side, 0, 0))
                     - (side * 0.003, 0, 0) for step in range(4)], 0.0048)
    clay.cast(BRONZE)


def _nose():
    clay = Clay((-0.04, -0.29, -0.1), (0.04, -0.2, -0.02), 0.0009)
    clay.add([(-0.011, -0.247, -0.057, 0.0145), (0, -0.25, -0.056, 0.016), (0.011, -0.247, -0.057, 0.0145)])
    clay.add([(0, -0.253, -0.06, 0.014), (0, -0.257, -0.078, 0.009)], 0.008)
    nostril = [(0.011, -0.265, -0.064, 0.0045), (0.019, -0.258, -0.058, 0.006), (0.026, -0.24, -0.051, 0.002)]
    clay.add([(x - 0.001, y + 0.003, z + 0.002, radius + 0.003) for x, y, z, radius in nostril], 0.004, True)
    clay.cut(nostril, 0.002, True)
    clay.cut([(0, -0.269, -0.068, 0.001), (0, -0.266, -0.086, 0.0016)], 0.002)
    clay.cast(RUBBED)


@thing
def _jaw():
    """The lower jaw. The origin is its hinge."""
    clay = Clay((-0.06, -0.24, -0.08), (0.06, 0.05, 0.05), 0.0016)
    clay.add([(0.012, 0, 0.002, 0.024), (0.012, -0.09, -0.012, 0.015), (0.007, -0.19, -0.028, 0.01)], 0.014, True)
    clay.add([(0, -0.18, -0.031, 0.011)], 0.01)
    clay.cut([(0, -0.07, 0.012, 0.018), (0, -0.19, -0.014, 0.01)])
    clay.cast(BRONZE)


@thing
def _ear():
    """An upright ear, open to the front. The origin is its root."""
    clay = Clay((-0.05, -0.045, -0.03), (0.05, 0.05, 0.17), 0.0014)
    clay.add([(0, 0, -0.01, 0.017), (0, 0.002, 0.03, 0.025), (0, 0.006, 0.075, 0.034), (0, 0.002, 0.12, 0.02),
              (0, -0.004, 0.158, 0.003)])
    clay.cut([(0, -0.014, 0.015, 0.008), (0, -0.012, 0.04, 0.022), (0, -0.012, 0.078, 0.036), (0, -0.012, 0.12, 0.023),
              (0, -0.012, 0.155, 0.006)], 0.003)
    for x in (-0.016, -0.006, 0.006, 0.016):
        _lock(clay, [(x * 0.3, 0.002, 0.025), (x * 0.9, 0.017, 0.055), (x, 0.018, 0.085), (x * 0.6, 0.011, 0.115)],
              0.004)
    clay.cast(BRONZE)


@thing
def _antler():
    """The antler at x > 0: gnarled at its root, and smooth towards its points."""
    clay = Clay((0, -0.19, 0.06), (0.4, 0.14, 0.68), 0.0022)
    beam = [(0.042, 0.012, 0.085, 0.019), (0.08, 0.035, 0.17, 0.016), (0.19, 0.075, 0.29, 0.014),
            (0.25, 0.06, 0.44, 0.013), (0.2, 0.02, 0.62, 0.003)]
    clay.add(beam)
    for tine in ([(0.05, 0.012, 0.108), (0.075, -0.07, 0.118), (0.085, -0.135, 0.185)],
                 [(0.07, 0.028, 0.15), (0.135, -0.03, 0.165), (0.175, -0.07, 0.225)],
                 [(0.16, 0.065, 0.26), (0.14, -0.01, 0.32), (0.115, -0.04, 0.41)],
                 [(0.22, 0.075, 0.34), (0.31, 0.05, 0.39), (0.36, 0.03, 0.49)],
                 [(0.25, 0.06, 0.45), (0.3, 0.08, 0.54), (0.3, 0.07, 0.64)]):
        clay.add([(*at, radius) for at, radius in zip(tine, (0.0125, 0.009, 0.0028))], 0.012)
    line = curves.evenly(curves.smooth(beam), 0.006)[:55, :3]
    for _ in range(110):
        start, direction = random.randrange(len(line) - 6), np.array([random.gauss(0, 1), random.gauss(0, 1), 0])
        ends = [clay.skin(line[at], direction) for at in (start, start + 3)]
        if np.linalg.norm(ends[1] - ends[0]) < 0.026:
            clay.add([(*at, 0.0024) for at in ends], 0.002)
    for x, y in curves.arc(0.022, steps=15):
        clay.add([(0.043 + x, 0.012 + y, 0.088 - x * 0.35, random.uniform(0.0045, 0.007))], 0.002)
    clay.cast(BRONZE.but("#a8804c", dark="#8c6838", runs=0.28))


@thing
def _head():
    """The head, which looks to the front. The origin is the middle of the skull."""
    _skull()
    _nose()
    sockets, eyes = [], []
    for side, stone in ((-1, emerald), (1, ruby)):
        mirror, turn = (side, 1, 1), side * EYE_TURN
        sockets.append(ball((0.021, 0.006, 0.0145), BLACK.but(roughness=1), _eye_point(0, -0.004, 0) * mirror,
                            turn=turn, tilt=(0, -side * 20)))
        eyes.append(stone().put(_eye_point(0, 0.006, 0.001) * mirror, turn=side * (EYE_TURN - 8), tilt=(0, -side * 20),
                                scale=(1.15, 1, 0.85)).hide())
        _ear().put((side * 0.054, 0.035, 0.032), tilt=(0, side * 58), turn=side * 14)
        _antler().put(scale=mirror)
    return {"sockets": sockets, "eyes": eyes, "jaw": _jaw().put(HINGE),
            "dropped_jaw": _jaw().put(HINGE, tilt=(22, 0)).hide()}


def _body():
    clay = Clay((-0.62, -0.24, 0), (0.62, 0.24, 1.32), 0.0036)
    neck = [(0.24, 0, 0.74, 0.14), (0.35, -0.005, 0.92, 0.112), (0.405, -0.015, 1.08, 0.086), (0.42, -0.03, 1.2, 0.066)]
    clay.add([(-0.33, 0, 0.74, 0.135), (-0.17, 0, 0.73, 0.122), (0.03, 0, 0.69, 0.155), (0.22, 0, 0.69, 0.16)])
    clay.add([(0.02, 0, 0.8, 0.06), (0.18, 0, 0.85, 0.06)], 0.04)
    clay.add(neck, 0.04)
    clay.add([(-0.44, 0, 0.81, 0.03), (-0.51, 0, 0.77, 0.03), (-0.53, 0, 0.69, 0.008)], 0.02)
    legs = [[(0.2, 0.085, 0.76, 0.07), (0.23, 0.09, 0.6, 0.07), (0.235, 0.08, 0.46, 0.036), (0.24, 0.08, 0.33, 0.023),
             (0.24, 0.08, 0.06, 0.016)],
            [(0.2, -0.085, 0.77, 0.07), (0.27, -0.1, 0.63, 0.068), (0.38, -0.09, 0.55, 0.037),
             (0.48, -0.085, 0.48, 0.023), (0.42, -0.085, 0.26, 0.016)],
            *([(-0.34, y, 0.74, 0.095), (-0.29 + step, y * 1.2, 0.58, 0.078), (-0.36 + step, y, 0.46, 0.04),
               (-0.44 + step, y, 0.36, 0.023), (-0.42 + step * 1.5, y, 0.06, 0.016)]
              for y, step in ((-0.07, -0.03), (0.07, 0.1)))]
    for leg in legs:
        clay.add(leg[:4], 0.022)
        clay.add(leg[3:])
        for *joint, radius in leg[3:]:
            clay.add([(*joint, radius * 1.3)], 0.014)
        x, y, z, _ = leg[-1]
        for toe in (-0.011, 0.011):
            clay.add([(x, y + toe, z - 0.02, 0.014), (x + 0.02, y + toe, z - 0.05, 0.014)], 0.004)
    line, mane = curves.evenly(curves.smooth(neck), 0.008)[:, :3], []
    for _ in range(520):
        start, angle, wave = random.randrange(12, len(line)), random.uniform(0, 2 * np.pi), random.gauss(0, 0.07)
        directions = [np.array((np.cos(each), np.sin(each), -0.35 * np.cos(each)))
                      for each in angle + wave * np.array((0, 1, 0.3, -1.4))]
        mane.append([clay.skin(line[start - 4 * step], direction) + direction * (step * 0.004 - 0.006)
                     for step, direction in enumerate(directions)])
    for points in mane:
        # Leave out a lock if two neighbouring points are far apart: one of them is on the back instead of the neck.
        if np.linalg.norm(np.diff(points, axis=0), axis=1).max() < 0.06:
            _lock(clay, points, random.uniform(0.007, 0.011))
    clay.cast(BRONZE)


@thing
def deer():
    """The deer on its plinth. Its body points to the right, and its head is turned to the front."""
    stone = MARBLE.but("#c8c8b4")
    box((1.3, 0.7, 0.12), DARK_GLAZE, (0, 0, 0.06), edge=0.02)
    box((1.16, 0.56, 0.42), stone, (0, 0, 0.33))
    box((1.28, 0.68, 0.07), stone, (0, 0, 0.575), edge=0.025)
    plate = sign("For the comfort\nof our children", 0.8, 0.3, "#b08c48", "#281c10").put((0, -0.285, 0.33))
    with Thing() as animal:
        _body()
        head = _head().put((0.42, -0.07, 1.24), turn=16, tilt=(4, 0), scale=1.15)
    animal.put((0, 0, 0.61))
    return {"head": head, "animal": animal, "plate": plate}
