"""Sounds of animals, people and ghosts."""
from foley.bodies import WOOD, rattle, scrape, then, thud, whoosh
from foley.voices import cry, whisper, whistle
from foley.waves import about, line, mix, rng, scattered


def crow():
    return mix(*((about(0.52, 0.05) * number,
                  cry(about(0.33), (380, 520, 500, 400), (1350, 1900, 3100), 0.8) * strength)
                 for number, strength in enumerate((1, 0.9, 0.7))))


def owl():
    """A tawny owl: a hoot, a long wait, a short soft hoot, and the quavering call."""
    return then(whistle(0.7, 700, 860, 850, 760), 1.5, 0.4 * whistle(0.09, 720, 760), 0.35,
                whistle(1.3, 740, 850, 860, 830, 700, quaver=0.8))


def bird():
    """The thin song of a robin."""
    return then(*(whistle(about(0.1, 0.7), *(about(3600, 0.3) for _ in range(3))) * rng.uniform(0.4, 1)
                  for _ in range(9)), gap=0.05)


def wings():
    return mix(*((0.115 * beat, whoosh(0.12, 250, 2400, 0.3) * 0.82 ** beat) for beat in range(10)))


def cat():
    seconds = about(0.8)
    dark, open_ = (cry(seconds, (520, 720, 680, 480), mouth) for mouth in ((750, 1300), (1300, 2400, 3600)))
    return dark * line(seconds, 0.4, 0.1, 0.7, 1) + open_ * line(seconds, 0.3, 1, 0.4, 0)


def mouse():
    return mix(scattered(0.6, 4, lambda: whistle(0.05, about(4800), 6000, 5200)), (0.2, 0.5 * scurry()))


def scurry():
    return rattle(WOOD, 1300, 0.9, 45, 3, 5000)


def scratching():
    return then(*(scrape(about(0.24, 0.3), WOOD, 330, 260, 3500) for _ in range(4)), gap=0.09)


def breath():
    return whisper("hhhaaAhh", 0.6, 1.2)


def gasp():
    return whisper("hAa", 1.1, 1.15)


def hush():
    return whisper("SSSSS")


def whisper_one():
    return whisper("wAn", 0.6)


def whisper_two():
    return whisper("tuu", 0.6)


def whisper_count():
    return whisper("wAn   tuu", 0.6)


def whisper_ninety_eight():
    return whisper("nainti eit", 0.7)


def whisper_ninety_nine():
    return whisper("nainti nain", 0.6, 1.2)


def whisper_hundred():
    return whisper("A hhAndred", 0.55, 1.2)


def whisper_come():
    return whisper("kAm and kaunt Ass", 0.75)


def whisper_holly():
    return whisper("hholii", 0.65)


def whisper_heather():
    return whisper("hhefAr", 0.65)


def whispers():
    def babble():
        return whisper("".join(rng.choice(list("sShtkwlf ")) + rng.choice(list("aAeiou")) for _ in range(6)), 1)

    return mix(babble(), (0.6, 0.6 * babble()))


def heartbeat():
    return mix(*((0.85 * beat + late, thud(pitch, 0.2) * strength)
                 for beat in range(4) for late, pitch, strength in ((0, 58, 1), (0.27, 72, 0.6))))
