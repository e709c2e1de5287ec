"""The film of the toy train, which brings Dahlia to the station."""
import numpy as np

from cinema import *
from flat.picture import Picture
from workshop import pictures

empty, arrived, outline = (still("Mothers_platform", state) for state in (None, "train", "outline"))
TUNNEL = (662, 432)
WHEELS = (348, 518, 34), (466, 493, 59), (600, 493, 59), (856, 517, 33), (1017, 513, 33)  # x, y and radius in pixels
IN_FRONT_OF_WHEELS = np.s_[503:519, 378:620], np.s_[:462, 577:720]  # the rod between the wheels, and the engine's cab


def cut_out_train():
    """Returns the train with its shadow, cut out of the still. The window of its cab is transparent."""
    with_it, without, red_and_blue = (each.picture.pixels[..., :3] for each in (arrived, empty, outline))
    shown = red_and_blue[..., [0, 2]].min(axis=2)
    # Include white pixels: the magenta shape glows so brightly that parts of it are white.
    body = pictures.blur(np.float32((shown - red_and_blue[..., 1] > 0.45) | (shown > 0.9)), 0.7)
    left = (pictures.blur(with_it, 1.5) + 0.02) / (pictures.blur(without, 1.5) + 0.02)
    darker = (1 - left.mean(axis=2)).clip(0, 0.7) * (np.ptp(left, axis=2) < 0.2)  # a shadow darkens all colours alike
    return Picture.of(with_it * body[..., None], np.maximum(body, pictures.blur(np.float32(darker), 1)), (0, 0))


def rolling(train):
    """Returns the train with blurred spokes, as if it were rolling."""
    pixels = train.pixels.copy()
    for x, y, radius in WHEELS:
        around = np.s_[y - radius:y + radius + 1, x - radius:x + radius + 1]
        down, across = np.mgrid[-radius:radius + 1, -radius:radius + 1]
        ring = np.int32(np.hypot(down, across))
        free = (down <= 0) & (down > -30)
        spun = np.stack([train.pixels[around][free & (ring == each)].mean(axis=0) for each in range(radius + 1)])
        pixels[around][ring <= radius] = spun[ring[ring <= radius]]
    for part in IN_FRONT_OF_WHEELS:
        pixels[part] = train.pixels[part]
    return Picture(pixels, (0, 0))


# Keep the figurine on the tunnel and the glue out of the picture: the player may already have taken them.
film = Film("Main_Mothers_Train_Run", "Mothers")
film.air("air_house")
film.shot(4.5, still("Mothers_Play-Room_tunnel"), (560, 500, 2.05), (578, 495, 2.15),
          glow((TUNNEL[0], TUNNEL[1] - 8), 9, {1: 0, 2.2: 6}, colour=(1, 0.85, 0.5)),  # the engine's lamp
          glow(TUNNEL, 60, {1: 0, 4: 1.8}), dust(30, AMBER))
film.sound(0.8, "toy_train", ROOM, -4, 0.2)
film.say(0.7, "FILM_MOTHERS_TRAIN_COMES")
# The rails end at the station, so the train backs out again, and reveals the woman behind it.
GONE = (1050, -25)
train = cut_out_train()
film.shot(7, empty, (690, 395, 1.22), (580, 380, 1.6),
          act("dahlia-looks-along-the-line", (538, 446), 104, start=3.3, opacity={2: 0, 2.1: 1}),
          in_front(train, become(Plate(rolling(train)), {1.9: 1, 2.3: 0, 3.5: 0, 3.9: 1}), nearness=0.1,
                   at={0: GONE, 2.4: (0, 0), 3.4: (0, 0), 6: GONE}), dust(30, AMBER))
film.sound(0, "toy_train steam-8", ROOM, 0, -0.1)
film.sound(3.4, "toy_train-3", ROOM, 0, 0.3)
film.say(4.6, "FILM_MOTHERS_TRAIN_WAITS")
film.shot(5.5, still("Mothers_platform_nameboard"), (548, 355, 1.75), (552, 354, 1.77),
          become(still("Mothers_platform_nameboard", "dark"), {2.4: 0, 2.7: 1}), blur_background(2),
          act("dahlia-waits", (655, 274), 97, start=0.4, bright=0.9), brightness({2.4: 1, 2.8: 0.6, 4.6: 0.4}),
          dust(30, AMBER), dissolve=1.4)
film.sound(0.4, "music_box", FAR, -6)
film.write()
