"""Electrical equipment of the Wards: screens, meters, the porter's terminal, and cables."""
import cv2
import numpy as np

from flat.plates import still
from kit import *
from workshop.pictures import blur

PLAIN = "/usr/share/fonts/truetype/dejavu/DejaVuSansMono-Bold.ttf"
HAMMERED = Material("#7c8c84", "#4c5852", tile=0.25, roughness=0.42, metal=0.2, relief=0.25, dust=0.3)
BEIGE = Material("#c4b898", "#988a68", tile=0.5, roughness=0.45, relief=0.04, dust=0.25, stains=0.4)
BAKELITE = Material("#38261e", "#1a100c", tile=0.1, roughness=0.22, relief=0, dust=0.12)
RUBBER = Material("#26262a", roughness=0.5, relief=0, dust=0.2)
DEAD_TUBE = Material("#3c4c48", "#2c3836", roughness=0.12, relief=0, dust=0, stains=0.25)
PHOSPHOR = "#8cf0b0"


def legend(text, width, at, ground="#1c1c1a", ink="#e0dcc8", height=None):
    """A device's label. `ground` is the colour of the plate, and `ink` the colour of its letters."""
    height = height or width * 1.9 / (len(text) + 1.5)
    size = min(1.5 / (len(text) + 1), 0.75 * height / width)
    face = prints.Print(400, round(400 * height / width), ground).write(text, (0, 0), size, ink, PLAIN)
    return box((width, height * 0.08, height), printed(face.aged(0.3), roughness=0.4), at)


def rounded(width, height, corner):
    return [point for quarter, (x, z) in enumerate(((1, 1), (-1, 1), (-1, -1), (1, -1)))
            for point in curves.arc(corner, 90 * quarter, 90 * quarter + 90, 7,
                                    (x * (width / 2 - corner), z * (height / 2 - corner)))]


def screws(width, height, y, radius=0.005, middle=(0, 0)):
    for x, z in curves.rectangle(width, height, middle):
        ball((radius, radius * 0.4, radius), STEEL, (x, y, z))
        box((radius * 1.8, radius * 0.9, radius * 0.3), BLACK, (x, y, z), tilt=(0, random.uniform(0, 180)))


def control_knob(radius, at, material=BAKELITE):
    with Thing() as made:
        lathe([(radius, 0), (radius * 0.85, radius), (0, radius * 1.05)], material, tilt=(90, 0), flutes=10, depth=0.12)
        box((radius * 0.18, radius * 0.2, radius * 0.7), CHINA, (0, -radius, radius * 0.42))
    return made.put(at, tilt=(0, random.uniform(-100, 100)))


def on_tube(pixels):
    """Returns the picture `pixels` as an old monitor shows it: with scan lines, and darker towards the corners."""
    height, width = pixels.shape[:2]
    down, across = np.mgrid[-1:1:1j * height, -1:1:1j * width]
    lines = 0.86 + 0.14 * np.cos(np.arange(height) * np.pi / 2)[:, None]
    return np.float32(pixels * (lines * (1 - 0.45 * (down ** 4 + across ** 4)).clip(0.1, 1))[..., None])


def snow():
    grain = np.random.default_rng(random.randrange(999)).random((120, 80)).repeat(2, 1)
    return on_tube((0.3 + 0.55 * grain)[..., None] * prints.rgb("#c8e0d8"))


def camera_picture(camera):
    """Returns the picture of one of the porter's cameras, as his monitors show it. `camera` is the camera's number."""
    grey = still(f"Admissions_camera_{camera}").picture.colour[:, 160:1120].mean(axis=2)
    grey = cv2.resize(grey, (480, 360), interpolation=cv2.INTER_AREA)
    return on_tube((grey * 0.42 / np.median(grey)).clip(0, 0.9)[..., None] * prints.rgb("#d8fce8"))


def words_on_tube(*lines):
    page = prints.Print(400, 300, "#123020")
    for number, line in enumerate(lines):
        page.write(line, (-0.4, 0.24 - number * 0.1), 0.068, PHOSPHOR, PLAIN, "lm")
    return on_tube(page.pixels + blur(page.pixels, 5) * 0.6).clip(0, 1)


@thing
def monitor(width=0.36, shows=(), case=HAMMERED, name=None, gutted=False):
    """An old monitor. The origin is the middle of the front's lower edge. If it is `gutted`, the glass is missing.

    `shows` lists the pictures that the monitor can show. Each becomes a hidden card in the monitor's attribute
    `pictures`. A state can show this card."""
    height, depth = width * 0.9, width * 0.85
    glass, middle = (width * 0.84, width * 0.63), height * 0.565
    hole = [(x, z + middle - height / 2) for x, z in rounded(*glass, width * 0.05)]
    slab(rounded(width, height, width * 0.03), width * 0.06, case, (0, width * 0.03, height / 2), holes=[hole])
    tube(curves.upright([(x, z + height / 2) for x, z in hole], 0.002), width * 0.012, RUBBER, closed=True, bent=False)
    wall = width * 0.02
    for sides, at in (((wall, depth, height * 0.97), (-width * 0.48, depth / 2 + 0.01, height / 2)),
                      ((wall, depth, height * 0.97), (width * 0.48, depth / 2 + 0.01, height / 2)),
                      ((width * 0.97, depth, wall), (0, depth / 2 + 0.01, height * 0.98)),
                      ((width * 0.95, depth, height * 0.2), (0, depth / 2 + 0.012, height * 0.105)),
                      ((width * 0.95, wall, height * 0.95), (0, depth * (0.5 if gutted else 1), height / 2))):
        box(sides, case, at)
    for number in range(3):
        control_knob(width * 0.032, (width * (0.18 + 0.1 * number), 0, height * 0.105))
    if name:
        legend(name, width * 0.46, (-width * 0.19, -0.001, height * 0.105), height=width * 0.085)
    if gutted:
        return {}

    def face(material, out):
        return surface(lambda u, v: ((u - 0.5) * glass[0] * 1.03,
                                     width * 0.05 * ((2 * u - 1) ** 2 + (2 * v - 1) ** 2) / 2 - out,
                                     middle + (v - 0.5) * glass[1] * 1.03), material, steps=(12, 12))

    return {"tube": face(DEAD_TUBE, 0),
            "pictures": [face(printed(picture, glow=0.6, roughness=0.25, stains=0, dust=0), 0.001 * number).hide()
                         for number, picture in enumerate(shows, 1)]}


@thing
def meter(radius=0.06, unit="VOLTS", needle=-50):
    """A round meter. The origin is the middle of its back."""
    face = prints.Print(300, 300, "#e4dcc0").write(unit, (0, -0.2), 0.11, font=PLAIN)
    for number, (x, y) in enumerate(curves.arc(1, 30, 150, 21)):
        inner = 0.3 if number % 5 == 0 else 0.35
        face.line([(x * inner, y * inner - 0.03), (x * 0.4, y * 0.4 - 0.03)], 0.012,
                  "#a02c22" if number < 5 else prints.INK)
    lathe([(radius * 1.15, 0), (radius * 1.12, radius * 0.4), (radius, radius * 0.45), (radius * 0.96, radius * 0.2)],
          BAKELITE, tilt=(90, 0))
    disc(radius, radius * 0.1, printed(face.aged(0.6), roughness=0.2), (0, -radius * 0.22, 0))
    with Thing() as hand:
        box((radius * 0.05, radius * 0.03, radius * 0.8), BLACK, (0, 0, radius * 0.36))
        disc(radius * 0.1, radius * 0.06, BRASS)
    return {"hand": hand.put((0, -radius * 0.32, -radius * 0.06), tilt=(0, needle))}


@thing
def keyboard():
    """A computer keyboard. The origin is the middle of its underside."""
    with Thing() as deck:
        box((0.46, 0.18, 0.028), BEIGE, edge=0.006)
        box((0.435, 0.125, 0.002), BAKELITE, (0, -0.008, 0.0145))
        for row, letters in enumerate(("ZXCVBNM,./", "ASDFGHJKL;", "QWERTYUIOP", "1234567890")):
            for column, letter in enumerate(f" {letters} " + "  " + "123456789+-*"[row * 3:row * 3 + 3]):
                if column not in (12, 13):
                    at = (-0.203 + column * 0.0248 + (3 - row) * 0.005 * (column < 12), -0.032 + row * 0.024, 0.021)
                    box((0.021, 0.02, 0.014), BEIGE.but("#8c8c80" if letter == " " else "#dcd4b8"), at, edge=0.003)
                    if letter != " ":
                        lettering(letter, 0.007, BLACK, (at[0], at[1], 0.028), PLAIN, tilt=(-90, 0))
        box((0.19, 0.019, 0.014), BEIGE.but("#dcd4b8"), (-0.06, -0.057, 0.021), edge=0.003)
    deck.put((0, 0, 0.024), tilt=(8, 0))


@thing
def floppy(text="Mail"):
    """A floppy disk that stands upright, centred on the origin."""
    slab([(-0.045, -0.047), (0.045, -0.047), (0.045, 0.041), (0.039, 0.047), (-0.045, 0.047)], 0.004,
         CHINA.but("#305c98", roughness=0.4))
    box((0.05, 0.005, 0.03), SILVER, (0.003, 0, 0.032))
    box((0.011, 0.006, 0.022), BLACK, (0.015, 0, 0.032))
    box((0.07, 0.005, 0.05), printed(prints.label(text, font=prints.HAND)), (0, 0, -0.019))


@thing
def video_tape(text="2 Nov."):
    """A video tape that stands upright, centred on the origin."""
    box((0.188, 0.025, 0.104), RUBBER.but("#303034", roughness=0.3), edge=0.003)
    box((0.07, 0.026, 0.05), printed(prints.label(text, "#e4dcc4", font=prints.HAND)))
    for side in (-1, 1):
        disc(0.024, 0.026, BAKELITE.but("#6c4428"), (side * 0.062, 0, 0))
        disc(0.013, 0.028, CHINA, (side * 0.062, 0, 0))


def tapes(length):
    """A row of video tapes with their numbers at the front. The origin is the middle of the row's base."""
    with Thing() as row:
        for number, x in enumerate(np.arange(-length / 2, length / 2, 0.03)):
            box((0.027, 0.105, 0.19), RUBBER, (x, random.uniform(0, 0.012), 0.095))
            box((0.019, 0.002, 0.13), PAPER.but(random.choice(("#e0d8c0", "#e0d8c0", "#d8b868", "#c08070"))),
                (x, -0.054, 0.1))
            lettering(str(number + 1), 0.009, BLACK, (x, -0.056, 0.14), PLAIN)
    return row


@thing
def terminal():
    """The porter's computer, with the screen on top of its case. The origin is the middle of the front's lower edge."""
    box((0.46, 0.4, 0.115), BEIGE, (0, 0.2, 0.0625), edge=0.008)
    boxes([((0.004, 0.004, 0.06), (-0.2 + n * 0.009, 0, 0.06), (0, 0, 0)) for n in range(12)], BAKELITE)
    with Thing() as drive:
        box((0.135, 0.008, 0.05), BEIGE.but("#8c8c80"), (0.13, 0, 0.07))
        box((0.1, 0.01, 0.008), BLACK, (0.13, 0, 0.076))
        box((0.018, 0.016, 0.008), BEIGE, (0.165, 0, 0.057))
    button = box((0.036, 0.014, 0.036), ENAMEL, (-0.02, 0, 0.06), edge=0.004)
    box((0.24, 0.22, 0.025), BEIGE, (0, 0.2, 0.13))
    screen = monitor(0.44, [words_on_tube("THE SILENT WARDS", "", *lines) for lines in (
        ("NO MAIL DISK.", "PUT IT IN DRIVE A", "> _"), ("13 ACCOUNTS", "", "> READ MAIL_"))], BEIGE)
    screen.put((0, 0.015, 0.14))
    return {"screen": screen, "drive": drive, "button": button,
            "diskette": floppy().put((0.13, -0.005, 0.076), tilt=(-90, 0)).hide()}


@thing
def tape_machine(*shows):
    """A machine that plays video tapes, with two monitors on top. Both monitors can show noise, and the pictures
    `shows`."""
    box((0.8, 0.36, 0.125), RUBBER.but("#44484a", roughness=0.35), (0, 0.18, 0.0675), edge=0.005)
    box((0.78, 0.004, 0.105), STEEL, (0, 0, 0.0675))
    slot = box((0.22, 0.008, 0.04), BLACK, (0, 0, 0.085))
    legend("NIGHT TAPE", 0.12, (0, -0.003, 0.042), height=0.02)
    for number in range(5):
        box((0.03, 0.02, 0.018), ENAMEL if number == 4 else CHINA, (0.17 + number * 0.04, 0, 0.045))
    legend("03:10", 0.11, (0.25, -0.003, 0.09), "#140c08", "#f09840", 0.034)
    for x in (-0.32, -0.21):
        meter(0.034, "VU").put((x, -0.002, 0.068))
    screens = [monitor(0.39, [snow(), *shows]).put((x, 0.02, 0.131)) for x in (-0.2, 0.2)]
    return {"screens": screens, "slot": slot, "tape": video_tape().put((0, 0.01, 0.085), tilt=(-90, 0)).hide()}


def cable(*points, radius=0.007, colour="#26262a"):
    return tube(points, radius, RUBBER.but(colour))


def conduit(*points, radius=0.016, material=HAMMERED):
    """A pipe that runs straight from point to point, with a ball at every bend."""
    for start, end in zip(points, points[1:]):
        tube([start, end], radius, material, bent=False)
    for at in points[1:-1]:
        ball(radius * 2.1, material, at)
