"""A puzzle with the tape of the second of November on two screens: five pairs of frames, a clip for each change, and
the ending."""
import cv2
import numpy as np

from admissions._phosphor import *
from admissions._screens import TAPE_SCREENS, TAPE_SCREENS_APART
from admissions._tape import CAMERAS, CROP, frame_of, last_frame
from flat.document import Document, flip_book, sprite, text_box, zone
from flat.panels import CREAM, control, group, text
from flat.picture import Picture, nothing, stack
from flat.shapes import box, frame
from workshop.documents import element
from workshop.pictures import blur, grow

WIDTH, HEIGHT = TAPE_SCREENS.size
SCREENS = [(640 + side * TAPE_SCREENS_APART // 2, TAPE_SCREENS.middle_y) for side in (-1, 1)]
CODE = "7351"
CLIPS_OF_FIRST = (5, 6, 9, 4, 7, 8, 3, 1, 2)  # clip numbers of the first camera's hauntings, in the order of _tape.py
CLIP_FRAMES, LEAST_ACROSS = 10, 44
AMBER = (1, 0.78, 0.38)
GRAIN = blur(np.random.default_rng(3).normal(0, 0.03, (HEIGHT, WIDTH)), 0.5)


def on_screen(grey):
    small = cv2.resize(grey, (WIDTH, HEIGHT), interpolation=cv2.INTER_AREA)
    return behind_glass((0.05 + 0.95 * small + GRAIN).clip(0, 1)[..., None] * np.float32((0.86, 1, 0.93)))


def stamps(*corners):
    """The recorder's texts for the two upper corners of a screen."""
    lines = [written(words, 15, (1, 1, 1)) for words in corners]
    both = stack(*(line.moved(side * (WIDTH / 2 - 14 - line.width / 2), 30 - HEIGHT / 2)
                   for line, side in zip(lines, (-1, 1))))
    return stack(both.halo(2.5, (0, 0, 0), 2), both).trimmed()


def place_of(haunting):
    """Returns a haunting's middle, measured from the middle of the screen, and its size."""
    scale = np.divide((WIDTH, HEIGHT), CROP[2:])
    half = np.array((WIDTH, HEIGHT)) / 2
    low, high = ((np.reshape(haunting.box, (2, 2)) - CROP[:2]) * scale - half).clip(8 - half, half - 8)
    return ((low + high) / 2).round(), np.maximum(high - low + 10, LEAST_ACROSS).round()


def clip(name, camera, haunting, first):
    """Returns the panel of a clip, which plays when the player has found a haunting (a change between the two screens).

    The haunting happens on the left screen, while blinking corners mark its place on both screens."""
    frames = []
    for progress in np.linspace(0, 1, CLIP_FRAMES + 1)[1:]:
        now = on_screen(frame_of(camera, {haunting: progress}))
        changed = grow(np.abs(now.pixels - first.pixels).max(axis=2) > 0.012, 1)
        frames.append(now.faded(changed).trimmed())
    middle, size = place_of(haunting)
    corners = shining(frame(*size, 2) - box(size[0] - 18, size[1] + 4) - box(size[0] + 4, size[1] - 18), AMBER)
    blinking = doc.model(f"{name}_corners", flip_book([corners, nothing(), corners, nothing(), corners], 10, 5))
    return element("Panel", control("event", doc.model(f"{name}_event", flip_book(frames, 9, 5)), SCREENS[0]),
                   *(control("corners", blinking, tuple(middle + at)) for at in SCREENS), name=name)


def stage(camera):
    number = camera.number
    first, second = (on_screen(frame_of(camera, dict.fromkeys(camera.hauntings, progress))) for progress in (0, 1))
    which = f"CAMERA {number} OF {len(CAMERAS)}, {camera.name}"
    # The girl walks from camera to camera, so each pair of frames begins a minute after the previous pair.
    shown = [doc.show("frame", picture, at, 2, doc.show("time", stamps(which, f"2 NOV 03:{minute}"), (0, 0), 6))
             for picture, minute, at in zip((first, second), (number + 9, number + 10), SCREENS)]
    zones = []
    for index, haunting in enumerate(camera.hauntings, 1):
        middle, size = place_of(haunting)
        area = doc.model(f"cameras_zone_{number}_{index}", text_box(*size, 3))
        zones += [control(f"click_zone_{index}", area, tuple(middle + at)) for at in SCREENS]
        name = f"Main_Admissions_Minigame_Camera{number}_{CLIPS_OF_FIRST[index - 1] if number == 1 else index}"
        doc.add(clip(name, camera, haunting, first))
    return group(f"Stage{number}", (0, 0), shown, zones, hide=True)


def ending():
    """The end of the puzzle. The left screen shows the girl at the goods door, and the right screen the keys that she
    pressed."""
    pad = [written("KEYS PRESSED", 22).moved(0, -132)]
    for index, digit in enumerate("123456789"):
        colour = AMBER if digit in CODE else DIM
        pad.append(stack(shining(frame(54, 46, 2, 6), colour), written(digit, 26, colour).moved(0, 9))
                   .moved(index % 3 * 64 - 64, index // 3 * 54 - 78))
    right = stack(blank_tube(WIDTH, HEIGHT), *pad, written(" ".join(CODE), 66, AMBER).moved(0, 138))
    left = stack(on_screen(last_frame()), stamps("CAMERA 5, ENLARGED", "2 NOV 03:15"))
    model = doc.model("cameras_ending", sprite(left.moved(*SCREENS[0]), 20), sprite(right.moved(*SCREENS[1]), 20),
                      zone(0, 0, 1280, 500), zone(170, 500, 1280, 610))  # the whole screen except the exit and the bar
    return control("CameraEnding", model, (0, 0), strip("end", (640, 574), 680, "ADMISSIONS_CAMERAS_END", 22),
                   hide=True)


def strip(name, at, width, key, sort, colour=AMBER_TEXT, **settings):
    model = doc.model(f"cameras_{name}", sprite(window(width, 40), sort), text_box(width, 40, sort + 1))
    return control(name, model, at, text(key, "screen", colour), **settings)


def hiss():
    """Grain that flickers on both screens all the time."""
    rng, glass = np.random.default_rng(4), cv2.resize(blank_tube(WIDTH, HEIGHT).alpha, (WIDTH // 2, HEIGHT // 2))
    frames = [Picture.of(np.dstack([rng.random(glass.shape) ** 4 * 0.09 * glass] * 3)) for _ in range(4)]
    model = doc.model("cameras_hiss",
                      element("Animation", *(sprite(each, 8, blend="ADDITIVE") for each in frames), fps=12))
    return [control("hiss", model, at, sx=2, sy=2) for at in SCREENS]


doc = Document("admissions/made/cameras")
doc.add(element(
    "Panel", doc.show("bg_background", surroundings("twins"), (0, 0), 0),
    *(stage(camera) for camera in CAMERAS), *hiss(),
    strip("Progress_txt", (640, 574), 230, None, 10, TEXT), strip("Caption", (640, 574), 420, None, 14, hide=True),
    ending(), control("instruction_bar", "instruction_bar", (640, 24), text("ADMISSIONS_CAMERAS", "note", CREAM)),
    control("zone_goto_Computer_Camera", "puzzle_exit", (96, 528), text("PUZZLE_BACK", "button", CREAM)),
    name="Admissions_CameraMG", music="Puzzle"))
doc.write()
