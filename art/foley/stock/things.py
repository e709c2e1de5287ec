"""Sounds of picking things up, putting them down and using them."""
from foley.bodies import (BONE, BRASS, CARD, CHINA, GLASS, IRON, STONE, TIN, WOOD, Body, bell, bubble, click, creak,
                          hit,
                          rattle, rub, rustle, scrape, then, thud, whoosh)
from foley.waves import about, dying, mix, noise, rng, swell, unit_peak, wander


def _strokes(count, seconds, make):
    """Strokes to and fro, each of about `seconds`. The strokes back are weaker."""
    return mix(*((number * seconds + rng.uniform(0, 0.15 * seconds),
                  make(about(seconds)) * (1 - 0.35 * (number % 2)))
                 for number in range(count)))


def take():
    return mix(0.5 * rustle(0.25, 500, 4000, 0.3), (0.05, hit(WOOD, 420, 1800)))


def put_wood():
    return Body(WOOD, 330).dropped(0.035, 1, 2400)


def put_metal():
    return mix(Body(IRON, 800).dropped(0.05, 2, 6000), 0.6 * hit(WOOD, 220, 1500))


def put_glass():
    return mix(0.6 * Body(GLASS, 1500).dropped(0.04, 2, 6000), hit(WOOD, 280, 2000))


def put_china():
    return Body(CHINA, 1300).dropped(0.06, 4, 8000)


def put_stone():
    return mix(0.3 * scrape(0.12, STONE, 500), (0.1, hit(STONE, 380, 4000)), (0.1, 0.6 * thud(110, 0.12)))


def put_soft():
    return mix(thud(120, 0.14), 0.5 * rustle(0.25, 300, 2500, 0.1))


def fit():
    """A piece that is put into its place."""
    return mix(0.25 * scrape(0.1, WOOD, 600), (0.09, click(1100, BONE)), (0.1, 0.8 * hit(WOOD, 260, 1800)))


def fit_metal():
    return mix(0.3 * scrape(0.13, IRON, 1300, 900, 6000), (0.12, click(1200)), (0.13, 0.5 * hit(WOOD, 240)))


def tap():
    return hit(WOOD, 620, 2600)


def slide_wood():
    return scrape(about(0.3), WOOD, 280, 1500, 2200)


def slide_metal():
    return scrape(about(0.35), IRON, 700, 2000, 5000)


def slide_stone():
    return scrape(about(0.45), STONE, 220, 500, 2200)


def key():
    return Body(BRASS, 2500).dropped(0.07, 3, 9000)


def keys():
    return rattle(BRASS._replace(loss=0.004), 2900, 0.55, 26, 6, 11000)


def coin():
    return Body(BRASS, 3300).dropped(0.16, 11, 11000)


def beads():
    return rattle(BONE, 2300, 0.6, 45, 7)


def bones():
    return rattle(BONE, 620, 0.45, 14, 4, 4000)


def bottles():
    return rattle(GLASS._replace(loss=0.003), 1400, 0.5, 8, 4)


def tins():
    return rattle(TIN, 480, 0.5, 9, 3, 4000)


def rummage():
    return mix(rattle(WOOD, 350, 1.0, 16), 0.4 * rattle(IRON, 1300, 1.0, 8), 0.5 * rustle(1.1, 600, 5000))


def glass_break():
    return mix(hit(GLASS._replace(loss=0.02, spacing=0.15), 650, 9000),
               0.6 * unit_peak(noise(0.3, 2000, 11000) * dying(0.3)),
               (0.03, 0.6 * rattle(GLASS._replace(loss=0.004), 3200, 0.9, 60, 14, 12000)))


def china_break():
    return mix(hit(STONE, 480, 8000), (0.02, 0.7 * rattle(CHINA._replace(loss=0.012), 1900, 0.6, 36, 9)))


def rubble():
    return mix(rattle(STONE, 420, 0.9, 36, 9, 3500), 0.7 * thud(), (0.2, 0.25 * rustle(1.0, 900, 5000, 0.9, 1500)))


def heavy_fall():
    return mix(thud(60, 0.45), Body(WOOD, 80).dropped(0.12, 2, 900))


def paper():
    return rustle(about(0.55))


def paper_slide():
    return mix(rustle(about(0.26), 900, 6000, 0.25), (0.16, 0.3 * hit(CARD, 300)))


def page_turn():
    return mix(0.5 * rustle(0.2, 1500, 8000, 0.8), (0.1, 0.6 * whoosh(0.3, 700, 5000, 0.6)),
               (0.3, rustle(0.16, 600, 6000, 0.5)), (0.37, 0.4 * hit(CARD, 220, 1500)))


def paper_tear():
    return rustle(about(0.6), 900, 6500, 0.95, 3500)


def envelope():
    return then(paper_tear(), 0.6 * paper_slide(), 0.7 * paper())


def card_flip():
    return mix(0.4 * whoosh(0.12, 900, 5000), (0.09, hit(CARD, 520, 6000)))


def cardboard():
    return mix(scrape(0.3, CARD, 170, 1200, 2200), (0.25, 0.9 * hit(CARD, 130, 1200)))


def book_open():
    return mix(0.3 * creak(0.25, (50, 130), CARD, 400), (0.1, 0.5 * page_turn()), (0.42, hit(CARD, 140, 1100)))


def book_close():
    return mix(0.3 * whoosh(0.2, 400, 2500, 0.85), (0.17, hit(CARD, 130, 1700)), (0.17, 0.7 * thud(105, 0.14)))


def _lead(seconds):
    return rub(swell(seconds, 0.35) * (0.4 + wander(seconds, 40)), CARD, 1300, 4000, 5000)


def writing():
    return then(*(_lead(about(0.1, 0.6)) * rng.uniform(0.4, 1) if number % 6 < 5 else 0.09 for number in range(13)))


def hatching():
    return _strokes(8, 0.13, _lead)


def brush():
    return _strokes(3, 0.35, lambda seconds: rustle(seconds, 1200, 5000, 0.12))


def wipe():
    return mix(_strokes(4, 0.26, lambda seconds: rustle(seconds, 500, 3000, 0.05)),
               (0.5, 0.2 * creak(0.14, (900, 1400))))


def cloth():
    return mix(rustle(about(0.6), 350, 3200, 0.12), 0.5 * whoosh(0.5, 130, 600))


def cloth_tear():
    return mix(creak(0.55, (120, 330, 420), CARD, 700), 0.7 * rustle(0.55, 700, 5000, 0.9, 2500))


def zipper():
    return creak(about(0.45), (90, 330, 260), TIN._replace(loss=0.08), 1700)


def rope():
    return _strokes(2, 0.5,
                    lambda seconds: mix(creak(seconds, (25, 75, 50), CARD, 300), 0.3 * rustle(seconds, 500, 3000)))


def leaves():
    return rustle(about(0.9), 1000, 7000, 0.75, 1800)


def scissors():
    return _strokes(2, 0.3, lambda _: mix(0.5 * scrape(0.14, IRON, 2300, 3000, 9000), (0.13, click(2000))))


def cut():
    return mix(rustle(0.35, 1200, 6000, 0.6, 3000), 0.3 * scrape(0.35, IRON, 2400, 3000, 8000), (0.32, 0.7 * tap()))


def snip_wire():
    return mix(0.3 * creak(0.15, (200, 500), IRON, 1200), (0.15, click(1700)), (0.16, 0.25 * hit(BRASS, 700)))


def saw():
    return _strokes(6, 0.33, lambda seconds: mix(creak(seconds, (110, 240, 130), TIN._replace(loss=0.05), 500),
                                                 scrape(seconds, WOOD, 300, 2500, 4000)))


def hammer():
    moments, strengths = (0, about(0.4, 0.05), about(0.8, 0.03)), (0.7, 0.9, 1)
    return mix(0.6 * Body(IRON, 1700).hit_at(moments, strengths, 10000), Body(WOOD, 140).hit_at(moments, strengths))


def chop():
    return mix(0.25 * whoosh(0.2, 300, 1800, 0.8), (0.18, hit(WOOD, 190, 6000)), (0.18, 0.7 * thud(95)),
               (0.2, 0.3 * rattle(WOOD, 900, 0.15, 10)))


def screw():
    return _strokes(3, 0.36, lambda _: mix(creak(0.22, (250, 620), IRON._replace(loss=0.03), 1100), 0.5 * click(2600)))


def dig():
    return _strokes(2, 0.95, lambda _: mix(rustle(0.3, 500, 4500, 0.9, 2500), 0.4 * scrape(0.25, TIN, 520, 400),
                                           (0.55, 0.6 * thud(95, 0.15)), (0.55, 0.4 * rustle(0.3, 300, 2500, 0.9))))


def cork():
    return mix(0.4 * creak(0.3, (500, 950), CARD, 900), (0.3, unit_peak(bubble(about(380)))),
               (0.3, 0.5 * hit(CARD, 500)))


def spring():
    return Body(IRON._replace(loss=0.004, spacing=0.08), 260).dropped(0.03, 8, 2000)


def small_bell():
    return bell(about(1900), 2.0)


def gong():
    return hit(BRASS._replace(spacing=0.16), 110, 700)
