"""Pictures for the start of the program: two splash screens, a progress bar in the form of a wick, and the icon. Also a
white picture, which panels stretch and tint."""
import numpy as np

from flat import faces, fittings, ornaments
from flat.materials import GOLD, noise
from flat.picture import Picture, stack
from flat.shapes import lettering
from workshop import job, pictures

CREAM = (0.88, 0.76, 0.58)
SCREEN = Picture(np.zeros((720, 1280, 4)))


def vignette(logo):
    """Fades a splash screen out towards its edges. If the player's screen has other proportions, the picture blends
    into the dark area around it."""
    x, y = SCREEN.places()
    rim = ((np.abs(x) / 640) ** 4 + (np.abs(y) / 360) ** 4) ** 0.25
    return logo.faded(np.clip((1 - rim) / 0.3, 0, 1) ** 1.5)


def night(brightness, light_y, reach):
    """Smoky darkness round a light."""
    x, y = SCREEN.places()
    light = np.exp(-2.1 * np.hypot(x, (y - light_y) * 1.1) / reach)[..., None] * np.float32([0.78, 0.40, 0.16])
    return (light * brightness + (0.016, 0.021, 0.030)) * (1 + 0.1 * noise(x, y, 300))[..., None]


def glowing(words, size, face, y):
    letters = Picture.painted(lettering(words, size, face).moved(0, y), CREAM)
    return stack(letters.halo(9, CREAM, 0.35), letters)


def moth_at_the_flame():
    x, y = SCREEN.places()
    flame = np.exp(-(x / 16) ** 2 - ((y + 74) / np.where(y < -74, 62, 34)) ** 2)[..., None] * (1.0, 0.75, 0.35)
    wings = Picture.painted(ornaments.moth_wings(330), (0.05, 0.02, 0.01))
    wings = wings.faded(0.56 + 0.12 * noise(*wings.places(), 30))  # the dusty wings let some light through
    moth = stack(wings, Picture.painted(ornaments.moth_veins(330), (0, 0, 0), 0.5),
                 Picture.painted(ornaments.moth_body(330), (0, 0, 0), 0.96))
    return stack(Picture.of(night(1.15, -68, 330) + flame), moth.moved(0, -44),
                 glowing("A Tale Told by Candlelight", 42, faces.CAPITALS, 200))


def word_to_the_listener():
    house = pictures.blur(pictures.read(job.DATA / "img/loading/house.jpg"), 7)
    lines = "Draw the curtains.", "Put on your headphones.", "Do not answer the door."
    return stack(Picture.of(house * 0.2 + night(0.12, 0, 600) * 0.6),
                 *(glowing(words, 40, faces.ITALIC, 66 * row - 60) for row, words in enumerate(lines)))


def save_wick(length=640, height=28):
    """Saves the progress bar of the loading screen: a wick, once unlit and once glowing. The alpha of the glowing wick
    says how late each pixel lights up."""
    y, x = np.mgrid[0:height, 0:length].astype(np.float32)
    strands = 0.5 + 0.5 * np.sin(x * 0.55 + (y - height / 2) * 1.7)[..., None]
    body = np.clip(4.4 - np.abs(y - height / 2 - 1.2 * np.sin(x / 47)), 0, 1)
    pictures.save(job.out("img/loading/wick.png"), (0.36, 0.30, 0.22) * (0.35 + 0.4 * strands), body)
    pictures.save(job.out("img/loading/burnt.png"), (0.98, 0.46, 0.10) * (0.62 + 0.5 * strands),
                  np.where(body > 0.35, 1 + x / length * 250, 255) / 255)


def icon():
    coin = fittings.roundel(62)
    fittings.add_moth(coin, 0, 2, 84, GOLD)
    return coin.lit(1.2)


for number, logo in enumerate((moth_at_the_flame(), word_to_the_listener()), 1):
    logo = vignette(logo)
    pictures.save(job.out(f"img/logo/splash{number}.jpg"), logo.colour, logo.alpha, quality=88)
save_wick()
sign = icon()
pictures.save(job.out("icon.png"), sign.colour, sign.alpha)
pictures.save(job.out("img/white.png"), np.ones((32, 32, 3)))
