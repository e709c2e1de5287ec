"""Parts for the locks of the Wards, and three complete locks: the mirror's lock, the porter's locker and the keypad."""
import numpy as np

from admissions._things import hour_dial
from admissions._wear import TARNISHED, Crusted, rusting
from kit import *
from studio.thing import applied

ENGRAVED = EBONY.but(roughness=0.7, stains=0)
GILT = TARNISHED.but("#f0bc64", dark="#b88038", crust="#40281c", roughness=0.34, runs=0.2)
FIGURES = "/usr/share/fonts/truetype/dejavu/DejaVuSerif.ttf"  # a font whose digits all stand on the baseline


def screw(at, radius):
    ball((radius, radius * 0.4, radius), STEEL, at)
    box((radius * 1.9, radius * 0.9, radius * 0.25), BLACK, at, tilt=(0, random.uniform(0, 180)))


def screwed(width, height, y, middle=(0, 0), radius=0.009):
    for x, z in curves.rectangle(width, height, middle):
        screw((x, y, z), radius)


def scrolls(x, z, y, size, material=GOLD):
    """Two ornamental scrolls, back to back, with leaves along them."""
    for side in (-1, 1):
        curl = [(0, -0.4), (0.45, -0.65), (0.9, -0.75), (1.6, -0.74), *curves.spiral(0.6, 1.5, -70, (2.2, 0))]
        tube([(x + side * dx * size, y, z + dz * size) for dx, dz in curl], (size * 0.15, size * 0.08), material)
        for dx, dz, lean in ((0.35, 0, 25), (0.8, -0.25, 45), (1.25, -0.45, 60), (3.1, -0.45, 105), (3.6, -0.62, 95)):
            ball(np.multiply((0.15, 0.12, 0.42), size), material, (x + side * dx * size, y, z + dz * size),
                 tilt=(0, side * lean))


def shell(at, radius, material):
    for angle in np.linspace(-80, 80, 9):
        direction = np.array((np.sin(np.radians(angle)), -0.15, np.cos(np.radians(angle))))
        tube([at, at + direction * radius], (radius * 0.06, radius * 0.17), material)
        ball(radius * 0.17, material, at + direction * radius)
    ball(radius * 0.24, material, at)


def in_place_of(old, new):
    return lambda fraction=1: applied([old.gone(), new.shown()])


def code_lock(view, dials, whole):
    """Adds the zones of a code lock to its close-up. `whole` is a hidden card that covers the lock with all its
    `dials`."""
    view.place("AIAction_OpenLock", whole)  # hints find the lock by this node, and then point at the next dial to turn
    for number, dial in enumerate(dials):
        view.zone(f"zone_button{number}", dial, bit=len(dials) - 1 - number)
    view.zone("zone_lock", whole)


@thing
def _drum():
    slab([*curves.arc((0.014, 0.04), 90, 270, 14)], 0.05, IVORY.but("#f0e4c4", stains=0.1), turn=90)
    figures = [lettering(str(figure), 0.046, ENGRAVED, (0, -0.013, 0), font=FIGURES, scale=(0.8, 0.8, 0.85))
               for figure in range(10)]
    for figure in figures[1:]:
        figure.hide()
    return {"changes": [in_place_of(figures[0], figure) for figure in figures[1:]]}


@thing
def mirror_lock():
    """The lock of the mirror: a brass plate with four `drums`, which show the digits. `handles` contains the handle at
    rest and the turned handle, which is hidden."""
    half = [(0, -0.082), (0.05, -0.068), (0.15, -0.07), (0.195, -0.05), (0.21, 0), (0.195, 0.05), (0.15, 0.068),
            (0.05, 0.066), (0, 0.076)]
    outline = curves.smooth(curves.mirrored(half), True)
    places = [number * 0.066 - 0.132 for number in range(4)]
    slab(outline, 0.03, TARNISHED, holes=[curves.rectangle(0.054, 0.082, (x, 0)) for x in places])
    card(0.3, 0.1, BLACK, (-0.03, 0.008, 0))
    tube(curves.upright(outline, -0.014), 0.004, GILT, closed=True)
    beads(curves.upright(outline[::3] * (0.95, 0.86), -0.015), 0.0022, GILT, closed=True)
    shell(np.array((0, -0.012, 0.078)), 0.04, GILT)
    scrolls(0, 0.1, -0.004, 0.04, GILT)
    for x in places:
        moulding(curves.rectangle(0.064, 0.092), 0.006, 0.007, GILT, (x, -0.015, 0))
    screw((-0.183, -0.015, 0), 0.006)
    lathe(curves.smooth([(0.034, 0), (0.03, 0.005), (0.016, 0.006), (0.011, 0.014)]), GILT, (0.148, -0.015, 0),
          flutes=14, depth=0.14, tilt=(90, 0))
    handles = []
    for angle in (15, 130):
        with Thing() as handle:
            tube([(0, 0, 0), (0, -0.022, 0), (0, -0.028, 0.016), (0, -0.028, 0.035)], (0.008, 0.0055), GOLD)
            lathe(curves.smooth([(0.005, 0.03), (0.008, 0.05), (0.012, 0.078), (0, 0.092)]), IVORY, (0, -0.028, 0))
        handles.append(handle.put((0.148, -0.022, 0), tilt=(0, angle)))
    handles[1].hide()
    return {"drums": [_drum().put((x, -0.006, 0)) for x in places], "handles": handles,
            "whole": card(0.4, 0.14, BLACK, (0, -0.03, 0)).hide()}


@thing
def looking_glass(width, height):
    """A mirror, centred on the origin. Its `lock` is on the lower edge of the frame."""
    card(width - 0.1, height - 0.1, Crusted("#b8d0c8", "#b0c8c0", roughness=0.03, metal=1, relief=0, dust=0, stains=0,
                                            crust="#485450", reach=0.07, runs=0.24), (0, -0.004, 0))
    moulding(curves.rectangle(width, height), 0.085, 0.04, GILT)
    inner = curves.rectangle(width - 0.165, height - 0.165)
    for start, end in zip(inner, np.roll(inner, 1, 0)):
        beads(curves.upright([start, end], -0.018), 0.005, GILT)
    outer = curves.rectangle(width - 0.07, height - 0.07)
    for number, (x, z) in enumerate(curves.evenly(outer[[0, 1, 2, 3, 0]], 0.02)):
        ball((0.007, 0.007, 0.02), GILT, (x, -0.029, z), tilt=(0, 45 + 90 * (abs(x) > width / 2 - 0.04)))
    for x, z in outer:
        lathe([(0.036, 0), (0.03, 0.012), (0.01, 0.012), (0, 0.022)], GILT, (x, -0.034, z), flutes=8, depth=0.35,
              tilt=(90, 0))
    lettering("Know thyself", 0.034, CHINA.but("#d8e4d8"), (0, -0.005, 0.325 - height / 2), font=prints.ITALIC,
              scale=(-1, 0.2, 1))
    return {"lock": mirror_lock().put((0, -0.055, 0.06 - height / 2))}


def _hour_face():
    face = prints.Print(320, 320, "#ece4c8").line(curves.arc(0.47, steps=60), 0.008, prints.INK, True)
    for hour, at in zip(("3", "12", "9", "6"), curves.arc(0.355, steps=4)):
        face.write(hour, at, 0.19, font=FIGURES)
    for number, direction in enumerate(curves.arc(1, steps=60)):
        face.line([direction * 0.47, direction * (0.38 if number % 5 == 0 and number % 15 else 0.445)], 0.008,
                  prints.INK)
    return printed(face.aged(0.7), roughness=0.3)


@thing
def locker_door(paint):
    """The door of a locker, made of pressed steel. The origin is the middle of its front."""
    box((0.5, 0.02, 1.8), paint, (0, 0.01, 0), edge=0.004)
    moulding(curves.rectangle(0.494, 1.794), 0.014, 0.005, paint)
    for z in np.arange(-0.84, 0.85, 0.07):
        for x in (-0.226, 0.226):
            ball((0.005, 0.003, 0.005), paint, (x, 0, z))
    for z in (-0.73, -0.67, -0.61, -0.02, 0.012, 0.68, 0.74, 0.8):
        box((0.29, 0.002, 0.012), BLACK, (0, 0, z - 0.004))
        box((0.3, 0.003, 0.02), paint, (0, -0.004, z + 0.008), tilt=(-20, 0))
    for z in (-0.6, 0.03, 0.33, 0.7):
        lathe([(0, -0.035), (0.007, -0.03), (0.007, 0), (0.005, 0), (0.007, 0.002), (0.007, 0.03), (0, 0.035)], RUST,
              (-0.255, -0.004, z))


@thing
def porters_door():
    """The door of the porter's locker, with his name and five clocks. `pointers` are the clocks' hands."""
    locker_door(rusting("#3c6490", 0.33))
    box((0.485, 0.016, 0.128), TARNISHED, (0, -0.008, 0.17), edge=0.004)
    moulding(curves.rectangle(0.485, 0.128), 0.006, 0.005, GILT, (0, -0.016, 0.17))
    pointers = []
    for number, metal in enumerate((BRASS, BRASS, SILVER, BRASS, BRASS)):
        x = number * 0.094 - 0.188
        disc(0.0415, 0.004, _hour_face(), (x, -0.017, 0.17))
        lathe([(0.046, 0), (0.046, 0.006), (0.044, 0.009), (0.042, 0.008), (0.041, 0.002)], GILT, (x, -0.016, 0.17),
              flutes=30, depth=0.02, tilt=(90, 0))
        disc(0.009, 0.005, BLACK, (x, -0.017, 0.17))
        box((0.006, 0.01, 0.006), STEEL, (x, -0.02, 0.17))
        pointers.append(hour_dial(metal).put((x, -0.02, 0.17), scale=0.46))
        for z in (0.122, 0.218) if number else ():
            screw((x - 0.047, -0.016, z), 0.004)
    name = card(0.16, 0.052, printed(prints.label("O. Harrow", height=98, font=prints.HAND)), (0, -0.002, 0.285))
    moulding(curves.rectangle(0.175, 0.067), 0.009, 0.006, TARNISHED, (0, 0, 0.285))
    shopping = prints.label("Shoes, size 3\nToffee\nCandles", font=prints.HAND, width=300, height=270)
    for picture, x, z, width, lean in ((prints.landscape("hollow"), -0.158, 0.3, 0.115, -7), (shopping, 0.158, 0.3, 0.1, 6)):
        paper(picture, width, 0.12).put((x, -0.002, z), tilt=(0, lean))
        disc(0.007, 0.008, ENAMEL, (x, -0.009, z + 0.036))
    return {"name_card": name, "pointers": pointers}


@thing
def keypad_case():
    """A keypad. The origin is on the wall. `windows` are hidden cards that mark the places of the display's four
    digits. `keys` is {digit: key}."""
    case = rusting("#78847c", 0.3)
    box((0.29, 0.012, 0.44), rusting("#384440", 0.5), (0, -0.006, 0), edge=0.004)
    box((0.25, 0.07, 0.4), case, (0, -0.04, 0), edge=0.016)
    box((0.27, 0.11, 0.005), case, (0, -0.058, 0.198), tilt=(10, 0))
    screwed(0.21, 0.36, -0.075, radius=0.006)
    card(0.19, 0.062, BLACK.but("#240c06", glow=1.5), (0, -0.076, 0.125))
    moulding(curves.rectangle(0.206, 0.08), 0.01, 0.009, TARNISHED, (0, -0.075, 0.125))
    box((0.196, 0.004, 0.244), TARNISHED, (0, -0.076, -0.046))
    keys = {}
    for place, figure in enumerate((1, 2, 3, 4, 5, 6, 7, 8, 9, None, 0)):
        at = (place % 3 * 0.062 - 0.062, -0.078, 0.042 - place // 3 * 0.058)
        if figure is not None:
            with Thing() as key:
                lathe([(0.027, 0), (0.026, 0.005), (0.023, 0.005), (0.023, 0)], EBONY, tilt=(90, 0))
                lathe([(0.0215, 0), (0.0215, 0.012), (0.019, 0.015), (0, 0.0135)], IVORY.but("#ece0c0"), tilt=(90, 0))
                lettering(str(figure), 0.022, ENGRAVED, (0, -0.0142, 0), font=FIGURES)
            keys[figure] = key.put(at)
    # The loudspeaker. Each key plays a note.
    for x, z in (*curves.arc(0.016, steps=10), *curves.arc(0.008, steps=5)):
        disc(0.0022, 0.002, BLACK, (x - 0.062, -0.078, z - 0.132))
    ring(0.013, 0.003, STEEL, (0.062, -0.079, -0.132))
    ball(0.011, glowing("#e03018", 2), (0.062, -0.078, -0.132))
    lathe([(0.024, 0), (0.024, 0.03), (0.015, 0.034), (0.015, 1)], case, (0, -0.035, 0.2))
    return {"keys": keys,
            "windows": [card(0.034, 0.046, BLACK, (x, -0.078, 0.125)).hide() for x in (-0.066, -0.022, 0.022, 0.066)]}
