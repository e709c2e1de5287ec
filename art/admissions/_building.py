"""Parts of the rooms in the Wards, such as tiled walls, archways, enamel signs, night lights and security cameras."""
import numpy as np

from kit import *

GLAZE = CHINA.but("#5c9c84", dark="#2c5c4c", roughness=0.16, stains=0.6)
DARK_GLAZE = GLAZE.but("#245444")
DULL_GLAZE = DARK_GLAZE.but(roughness=0.6)  # for places where the glaze would reflect a lamp
CREAM = CHINA.but("#dcd8bc", dark="#a8a484", roughness=0.2, stains=0.5)
GREEN_PAINT = PAINT.but("#7ca48c", dark="#3c5c4c")
WHITE_IRON = PAINT.but("#e0e0cc", dark="#a09c84", grain="patina", roughness=0.35, tile=0.4, damp=0.3)
LINEN = CLOTH.but("#dcdccc")
VISITORS_WOOD = OAK.but("#8c6038", dark="#38200f", roughness=0.34)
ENGRAVED = "/usr/share/fonts/truetype/ebgaramond/EBGaramondSC08-Regular.ttf"  # a font for small sizes


def cloister_paper():
    return wallpaper("stripes", "#c4c8a8", "#98ac90", "#6c9078", width=0.5)


def visitors_paper():
    return wallpaper("sprigs", "#b0a468", "#48683c", "#7c8c48", width=0.42, seed=4)


@thing
def glazed(width, height, material=GLAZE, border=DARK_GLAZE):
    """A field of tiles, laid like bricks, with a `border`. The origin is the middle of its lower edge, at the back."""
    count, rows = max(1, round(width / 0.22)), round(height / 0.11)
    long, courses = width / count, {material: [], border: []}
    for row in range(rows):
        joints = [0, *(long * (step + 0.5 + row % 2 / 2) for step in range(count - row % 2)), width]
        for left, right in zip(joints, joints[1:]):
            courses[border if row in (0, 1, rows - 2) else material].append(
                ((right - left - 0.006, 0.03, 0.104), ((left + right - width) / 2, -0.03, (row + 0.5) * 0.11),
                 (random.gauss(0, 0.7), 0, random.gauss(0, 0.7))))
    for made_of, laid in courses.items():
        boxes(laid, made_of, edge=0.005)
    card(width, rows * 0.11, PLASTER.but("#585848"), (0, -0.036, rows * 0.055))
    rail(-width / 2, width / 2, rows * 0.11 + 0.05, 0.055, 0.065, border)


def dado(wall, height, **how):
    """Tiles the lower part of a wall from end to end, except at doors and other low openings."""
    gaps = sorted((left - 0.12, right + 0.12) for left, bottom, right, _ in wall.holes if bottom < height - 0.2)
    ends = [-wall.length / 2, *(end for gap in gaps for end in gap), wall.length / 2]
    for left, right in zip(ends[::2], ends[1::2]):
        if right - left > 0.1:
            wall.put(glazed(right - left, height, **how), (left + right) / 2)


@thing
def sign(text, width, height=None, ground="#1c4034", ink="#ece4c4"):
    """An enamel sign, centred on the origin."""
    height = height or width * 0.26
    face = prints.Print(512, round(512 * height / width), ground).border(0.02, 0.008, ink)
    lines = text.split("\n")
    # Write the text twice, slightly shifted, for thicker letters. Thin lines would disappear under the brush strokes
    # that the finished picture gets.
    for shift in (-0.002, 0.002):
        face.write(text, (shift, 0), min(0.62 * height / width / len(lines), 1.6 / max(map(len, lines))), ink, ENGRAVED)
    box((width, 0.012, height), printed(face.aged(0.5), roughness=0.6))


def arch(width, height):
    """Returns the outline of an arch, from its right foot to its left foot."""
    return [(width / 2, 0), *curves.arc(width / 2, 0, 180, 20, (0, height - width / 2)), (-width / 2, 0)]


@thing
def panelled(width, height):
    """Wooden panelling for the lower part of a wall. The visitors' side of the building has it instead of tiles."""
    box((width, 0.024, height), VISITORS_WOOD, (0, 0, height / 2))
    rail(-width / 2, width / 2, height + 0.04, 0.075, 0.045, VISITORS_WOOD)
    for x in np.arange(0.25 - width / 2, width / 2, 0.5):
        panel(0.41, height - 0.34, VISITORS_WOOD).put((x, -0.012, height / 2 + 0.07))


@thing
def passage(width, height, paper, lower=glazed):
    """The part of a passage that can be seen through an archway."""
    card(width + 3, 4, paper, (0, 1.9, 1.5))
    lower(width + 3, 1.2).put((0, 1.9, 0))
    for side in (-1, 1):
        card(1.6, 4, paper, (side * (width / 2 + 1.5), 1.1, 1.5), turn=90)
    for z in (-0.004, height + 0.4):
        box((width + 3, 1.9, 0.004), MARBLE.but("#789484"), (0, 0.97, z))


def archway(wall, along, width, height, beyond):
    """Cuts an arch into a wall, and places the thing `beyond` behind it. Call this inside `with Room(...)`. Returns a
    hidden card that covers the opening. Use the card as the area of a zone."""
    wall.holes.append((along - width / 2, 0, along + width / 2, height))
    outer, top = width / 2 + 0.03, height + 0.03
    with Thing() as arch_frame:
        slab([*arch(width, height), (-outer, 0), (-outer, top), (outer, top), (outer, 0)], 0.3, wall.room.paper,
             (0, 0.145, 0))
        moulding(arch(width + 0.36, height + 0.18), 0.19, 0.08, CREAM, closed=False)
        box((0.2, 0.14, 0.3), DULL_GLAZE, (0, -0.05, height + 0.1))
        opening = card(width, height - 0.2, BLACK, (0, 0.02, height / 2 - 0.1)).hide()
    wall.put(arch_frame, along)
    wall.put(beyond, along)
    return opening


@thing
def night_light(watts, drop=0.6, colour=BULB, halo=0.45):
    """An opal globe under a green shade, which hangs from the origin. With 0 `watts`, it is off."""
    tube([(0, 0, 0), (0, 0, -drop)], 0.008, IRON)
    lathe(curves.smooth([(0.22, -0.1), (0.13, -0.05), (0.03, 0.02)]), DARK_GLAZE, (0, 0, -drop)).shadowless()
    opal = glowing("#ffdca8" if colour == BULB else "#c8ffdc", 5) if watts else CHINA
    ball(0.075, opal, (0, 0, -drop - 0.13)).shadowless()
    return {"light": watts and Lamp((0, 0, -drop - 0.24), watts, colour, radius=0.06, halo=halo, gentle=1.0)}


@thing
def watching_eye(turn=0):
    """One of the porter's cameras, on a bracket. The origin is on the wall."""
    disc(0.06, 0.02, WHITE_IRON)
    tube([(0, 0, 0), (0, -0.2, 0), (0, -0.22, 0.08)], 0.016, WHITE_IRON)
    with Thing() as body:
        box((0.13, 0.3, 0.12), WHITE_IRON, edge=0.012)
        box((0.15, 0.36, 0.012), WHITE_IRON, (0, -0.04, 0.068))
        disc(0.045, 0.08, BLACK, (0, -0.17, 0))
        ball(0.012, glowing("#ff3020", 6), (0.048, -0.152, -0.042))
    body.put((0, -0.22, 0.14), turn=turn, tilt=(20, 0))


@thing
def wall_clock(radius=0.22):
    """A wall clock that shows ten past three, like the other clocks of the Wards. At this time, the girl from bed
    twelve escaped."""
    disc(radius, 0.05, printed(prints.dial(hands=(95, 60))), (0, -0.03, 0))
    ring(radius, radius * 0.12, MAHOGANY, (0, -0.05, 0))


@thing
def radiator(ribs=10):
    """A radiator. The origin is on the floor, at the wall."""
    for number in range(ribs):
        x = (number - (ribs - 1) / 2) * 0.07
        loop = [(x, -0.17 + 0.055 * y, z) for y, z in ((-1, 0.14), (-1, 0.45), (-1, 0.74), (0, 0.8), (1, 0.74),
                                                       (1, 0.45), (1, 0.14), (0, 0.09))]
        tube(loop, 0.026, WHITE_IRON, closed=True)
    tube([(-ribs * 0.035, -0.17, 0.14), (ribs * 0.04, -0.17, 0.14), (ribs * 0.04 + 0.04, -0.17, 0)], 0.022, RUST)


def litter(middle, width, depth, count):
    """Scatters `count` loose sheets of paper over the floor, around the point `middle`."""
    for _ in range(count):
        at = middle[0] + random.uniform(-0.5, 0.5) * width, middle[1] + random.uniform(-0.5, 0.5) * depth, 0.03
        paper(width=0.2, curl=0.08).put(at, turn=random.uniform(0, 360), tilt=(-90, 0))


def cover(width, height, at, turn=0):
    """A hidden card that gives a zone its outline."""
    return card(width, height, BLACK, at, turn=turn).hide()


def watched(number, at, aim, given=(), lens=20):
    """Makes the still that the porter's camera `number` shows."""
    Still(f"Admissions_camera_{number}", Camera(at, aim, lens), Look(exposure=1.3, vignette=0.2), given)
