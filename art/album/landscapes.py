"""Old paintings that show places in and around Dusk Hollow by day. They are made from the game's own pictures of these
places."""
import cv2
import numpy as np

from album._oils import Study, painted, varnished
from flat.plates import still, view
from workshop import job, stills

GRASS, FAR_GRASS = ("#485820", "#c0b458"), ("#6c7c40", "#ccc478")
STONE, PLASTER, BRICK = ("#84745c", "#f4e2b8"), ("#7c6848", "#f4e0b0"), ("#402420", "#d8906c")
SLATE, BARK = ("#4c5460", "#98a0a4"), ("#4c3824", "#b89c70")
FAR_LEAVES, LEAVES, DEEP_LEAVES = ("#54683c", "#b8b468"), ("#2c4020", "#b0ac48"), ("#202c18", "#7c8438")


def box(left, top, right, bottom):
    return [(left, top), (right, top), (right, bottom), (left, bottom)]


def crown(it, *clumps):
    """Paints the crown of a tree from clumps of leaves. Each clump is (x, y, width, height): its middle, and half of
    its size. The dark leaves of all clumps are painted first."""
    for x, y, width, height in clumps:
        it.leaves((x + 0.1 * width, y + 0.3 * height), (width, 0.85 * height), *DEEP_LEAVES)
    for x, y, width, height in clumps:
        it.leaves((x - 0.05 * width, y - 0.1 * height), (0.9 * width, 0.75 * height), *LEAVES)


def wood(it, first, last, high, far=0.35):
    """Paints a row of distant trees from x = `first` to `last`. `high` is the y coordinate of their crowns."""
    for x in range(first, last, 62):
        it.leaves((x, high), (56, 42), *FAR_LEAVES, 8, far)


def meadow():
    """Painting of the hill before anybody built on it."""
    it = Study(still("Sisters_hill"), (250, 70), 800, seed=4)
    it.without([(495, 395), (590, 395), (590, 490), (520, 500), (520, 690), (495, 690)], -100, 0)
    it.without(box(626, 246, 656, 290), -43, 0)  # covers the lit window of the old house
    it.sky(380)
    wood(it, 270, 1100, 356)
    it.area([(0, 420), (250, 385), (420, 362), (560, 352), (790, 352), (900, 362), (1100, 385), (1280, 412),
             (1280, 760), (0, 760)], *GRASS, fine=2)
    it.area([(660, 357), (692, 357), (690, 400), (650, 415), (700, 460), (810, 490), (895, 530), (915, 600), (865, 620),
             (865, 720), (650, 720), (690, 650), (750, 590), (740, 500), (680, 460), (598, 425), (600, 395)],
            "#8c7c50", "#f0dcac", soft=2)
    it.line([(318, 480), (322, 330), (300, 150)], (28, 12), *BARK)
    it.line([(320, 330), (350, 260), (385, 215)], (13, 6), *BARK)
    crown(it, (300, 120, 80, 62), (262, 205, 70, 50), (362, 190, 62, 46))
    it.shadow([(318, 472), (460, 482), (600, 478), (640, 500), (590, 520), (450, 508), (318, 484)], 0.5, 4)
    crown(it, (1000, 650, 95, 60), (285, 640, 80, 50))
    return it


def hill():
    """Painting of the hill with the old house, when the house was new."""
    it = meadow()
    it.area(box(555, 145, 797, 358), *BRICK, warm=-0.06, exact=1)
    it.area([(645, 285), (680, 270), (716, 285), (716, 357), (645, 357)], "#5c4434", "#f0e0b8", exact=1)
    it.shadow([(797, 358), (850, 362), (960, 400), (880, 400), (700, 370)])
    return it


def drive():
    """Painting of the drive in summer, with the twins' home at its end."""
    it = Study(still("Intro_avenue"), (150, 30), 900, seed=2)
    it.without(box(510, 485, 635, 535), 180, 0)
    it.without(box(635, 600, 840, 695), -250, 0)
    it.sky(420, "#8ca4a8", "#fcecb8")
    wood(it, 480, 860, 380, 0.5)
    it.flat(box(604, 366, 676, 412), "#e4d0a4")
    it.flat([(596, 370), (640, 328), (684, 370)], "#8c8888")
    it.flat([(582, 412), (582, 345), (604, 345), (604, 412)], "#d4c09c")
    it.flat([(576, 346), (593, 314), (610, 346)], "#80808c")
    for x in (588, 614, 636, 658):
        it.flat(box(x, 376, x + 9, 392), "#6c6458", 0.7)
    it.area([(0, 440), (500, 400), (760, 395), (1280, 440), (1280, 760), (0, 760)], *GRASS, fine=1.5)
    it.area([(590, 405), (705, 405), (800, 450), (900, 520), (1000, 600), (1150, 760), (60, 760), (240, 590),
             (400, 490)], "#846c48", "#fce4b4", soft=3)
    it.area([(735, 365), (960, 394), (1280, 438), (1280, 630), (1100, 570), (960, 500), (800, 425)], *STONE, exact=0.6)
    it.line([(735, 366), (960, 396), (1280, 441)], (5, 12), "#c8b488", "#fcecc4")
    for foot, top, wide in ((500, 360, 12), (535, 375, 8), (792, 372, 9), (845, 378, 13)):
        it.line([(foot, top), (foot + 4, 200), (foot, 60)], (wide, 0.6 * wide), "#74684c", "#c8b88c")
    for at, size in (((520, 230), (60, 90)), ((800, 235), (65, 90)), ((480, 120), (110, 90)), ((860, 130), (110, 90))):
        it.leaves(at, size, *FAR_LEAVES, 9, 0.2)
    for at, low, wide in ((430, 415, 20), (950, 392, 24), (292, 490, 38)):
        it.line([(at, low), (at + 5, 240), (at - 4, 30)], (wide, 0.7 * wide), *BARK)
    crown(it, (390, 90, 130, 80), (970, 90, 130, 90), (1010, 200, 70, 46), (230, 70, 160, 90), (190, 200, 80, 55))
    crown(it, (195, 400, 90, 75), (405, 390, 45, 38))
    it.shadow([(300, 488), (500, 478), (760, 500), (940, 508), (960, 530), (700, 522), (520, 516), (380, 520)], 0.5, 4)
    it.shadow([(100, 610), (330, 596), (560, 622), (800, 606), (1100, 630), (1280, 760), (0, 760)], 0.6, 10)
    it.line([(990, 500), (996, 262)], (13, 13), *BARK)
    it.area([(845, 290), (872, 268), (1056, 273), (1056, 320), (872, 314)], "#5c4028", "#f8e4b0", exact=1)
    return it


def oak():
    """Painting of the oak, long before it had a tree house."""
    it = Study(view("Mothers_Yard"), (440, 30), 800, seed=6)
    it.without(box(776, 372, 848, 464), 0, 90)
    it.without(box(985, 340, 1085, 505), -40, -10)
    it.sky(430)
    wood(it, 450, 1280, 330, 0.3)
    it.area(box(430, 345, 760, 435), "#74503c", "#d8a880", far=0.15)
    it.area(box(870, 341, 1108, 500), *BRICK)
    it.area(box(1222, 335, 1290, 510), *BRICK)
    it.area([(0, 430), (980, 432), (1100, 470), (1280, 470), (1280, 760), (0, 760)], *GRASS, fine=1.5)
    it.area([(1078, 345), (1082, 310), (1110, 280), (1160, 270), (1215, 285), (1252, 320), (1252, 345), (1218, 345),
             (1205, 310), (1165, 294), (1125, 306), (1108, 345)], *STONE)
    it.area([(170, 610), (520, 590), (900, 585), (1160, 595), (1170, 612), (880, 640), (300, 640)],
            "#7c6c4c", "#e8d4a4")
    it.shadow([(640, 560), (760, 530), (900, 528), (1180, 540), (1220, 575), (900, 590)], 0.65, 8)
    it.line([(530, 500), (535, 400), (520, 330)], (20, 12), *BARK)
    crown(it, (520, 285, 62, 52), (570, 320, 46, 34))
    it.line([(770, 340), (690, 240), (610, 170), (530, 105), (440, 70)], (90, 30), *BARK)
    it.line([(850, 340), (930, 230), (1010, 160), (1110, 110), (1250, 85)], (85, 28), *BARK)
    it.line([(812, 350), (818, 200), (800, 20)], (120, 50), *BARK)
    it.area([(748, 300), (878, 300), (870, 440), (905, 545), (840, 552), (760, 547), (700, 525), (752, 470),
             (765, 400)], *BARK, fine=1)
    it.shadow([(825, 300), (890, 300), (880, 440), (915, 555), (830, 555)], 0.5, 9)
    crown(it, (470, 60, 110, 62), (610, 40, 100, 50), (700, 120, 80, 42), (790, 50, 110, 60), (910, 120, 76, 42),
          (960, 40, 110, 50), (1090, 90, 90, 46), (1200, 40, 110, 60), (1060, 200, 60, 32), (560, 170, 60, 30))
    return it


def station():
    """Painting of the railway station, where the line ends. It is made from a picture of the toy station."""
    it = Study(still("Mothers_platform"), (215, 10), 930, seed=8)
    it.without([(0, 440), (300, 490), (480, 740), (0, 740)], 420, 0)
    it.sky(400)
    wood(it, 230, 1200, 392)
    it.flat([(560, 430), (600, 300), (660, 190), (740, 150), (850, 165), (940, 250), (1040, 340), (1160, 395),
             (1280, 430)], "#80884c")
    it.area([(0, 425), (1280, 405), (1280, 760), (0, 760)], *GRASS, fine=3)
    crown(it, (660, 165, 60, 36), (760, 130, 80, 42), (890, 205, 70, 42), (985, 300, 60, 36))
    it.area([(0, 522), (700, 510), (1000, 490), (1200, 462), (1280, 472), (1280, 560), (1000, 580), (700, 596),
             (0, 600)], "#6c4c34", "#a88c64", fine=2, exact=0.8)
    for left, right in ((532, 470), (556, 500)):
        it.line([(0, left), (700, left - 2), (1000, left - 14), (1280, right)], (8, 8), "#54443c", "#f4e8cc")
    it.area([(620, 168), (835, 180), (842, 412), (655, 418)], *BRICK, exact=0.7)
    it.area([(315, 285), (646, 283), (646, 430), (315, 437)], *PLASTER, exact=0.7)
    it.area([(284, 280), (300, 220), (652, 226), (674, 278)], *SLATE)
    for left in (359, 567):
        it.area(box(left, 178, left + 34, 232), *BRICK)
    it.area(box(340, 289, 625, 335), "#283450", "#f4ecd4", exact=1)
    for left in (345, 555):
        it.area(box(left, 341, left + 68, 409), "#ece0c4", "#48565c", exact=1)
    it.area([(458, 434), (458, 360), (485, 338), (512, 360), (512, 434)], "#2c4434", "#58785c")
    it.area([(228, 440), (733, 432), (733, 480), (230, 494)], *STONE)
    it.shadow([(646, 330), (700, 400), (700, 440), (646, 440)], 0.5, 3)
    it.line([(1083, 415), (1083, 150)], (11, 9), "#6c5c44", "#f4e8c8")
    it.flat([(1016, 124), (1034, 112), (1094, 186), (1080, 200)], "#b03c28")
    it.flat([(1030, 141), (1047, 128), (1059, 143), (1043, 157)], "#f0e0c0")
    return it


def wards():
    """Painting of the Wards, a hospital, when the building was new."""
    it = Study(still("Sisters_wards"), (140, 0), 880, seed=9)
    it.sky(560, "#7c9cb4")
    for x in (200, 342, 797, 940):
        it.flat(box(x, 160, x + 29, 200), "#d8c498")
        it.flat(box(x + 15, 160, x + 29, 200), "#9c8868")
    for left, right in ((95, 471), (686, 1075)):
        it.area(box(left, 196, right, 263), "#54505c", "#948c90", fine=3)
    it.area(box(95, 262, 1075, 556), "#b49c70", "#f8e8c0", fine=3)
    it.area(box(471, 108, 686, 558), "#c4ac7c", "#fff0c8", fine=3)
    it.flat([(460, 110), (580, -4), (590, 110)], "#8c8488")
    it.flat([(580, -4), (694, 110), (590, 110)], "#504c58")
    it.area([(540, 192), (551, 165), (577, 154), (603, 165), (613, 192), (603, 219), (577, 230), (551, 219)], "#302820",
            "#fffae8", exact=1)
    for x in (116, 190, 264, 338, 413, 515, 604, 710, 785, 860, 932, 1010):
        for y in (294, 386, 476):
            it.flat(box(x - 6, y - 8, x + 42, y + 62), "#f4e8cc")
            it.flat(box(x, y, x + 34, y + 54), "#4c5860", 0.7)
            it.flat(box(x + 15, y, x + 19, y + 54), "#d8d0b8", 0.7)
            it.exact = np.maximum(it.exact, it.mask(box(x, y, x + 34, y + 54)))
    it.shadow([(686, 108), (740, 170), (740, 556), (686, 556)], 0.5, 3)
    it.flat(box(0, 556, 1280, 760), "#8c9848")
    it.flat([(515, 558), (645, 558), (800, 760), (350, 760)], "#f0dcac", 3)
    for x, size in ((225, 50), (390, 40), (770, 40), (935, 52)):
        it.shadow([(x, 575), (x + 2 * size, 580), (x + 2 * size, 592), (x, 590)], 0.5)
        it.line([(x, 585), (x, 520)], (9, 6), *BARK)
        crown(it, (x, 500, 0.7 * size, 0.9 * size))
    return it


def hollow():
    """Painting of the lodge, the twins' home, and the old house above them."""
    it = Study(still("Mothers_daybreak", "morning"), (30, 20), 930, seed=3)
    it.sky(480)
    wood(it, 150, 760, 475)
    it.area([(600, 520), (640, 390), (740, 355), (900, 350), (1010, 360), (1120, 400), (1280, 450), (1280, 620),
             (600, 620)], *FAR_GRASS, fine=2)
    it.area([(745, 236), (758, 236), (760, 262), (768, 262), (777, 245), (788, 256), (800, 280), (818, 280), (828, 258),
             (842, 240), (856, 256), (862, 232), (875, 232), (877, 357), (740, 357)], "#84483c", "#d89478", exact=1)
    for x in (757, 779, 832, 854):
        for y in (290, 322):
            it.flat(box(x, y, x + 9, y + 14), "#443c40")
    it.flat(box(799, 330, 818, 357), "#ecdcb8")
    it.area([(825, 350), (848, 350), (835, 385), (770, 455), (750, 505), (718, 505), (735, 455), (800, 400)], "#a89468",
            "#f4e4b8")
    crown(it, (690, 340, 42, 40), (910, 325, 20, 48))
    it.area([(0, 550), (1280, 550), (1280, 760), (0, 760)], *GRASS, fine=2)
    for outline in (box(258, 328, 358, 545), [(556, 545), (556, 440), (600, 378), (660, 450), (660, 545)],
                    [(330, 545), (330, 405), (437, 285), (552, 405), (552, 545)]):
        it.area(outline, "#b49c74", "#f8e8c0", fine=2)
    for left, top, right, low in ((502, 262, 524, 345), (615, 346, 638, 400)):
        it.flat(box(left, top, right, low), "#a86c50")
    it.flat([(248, 332), (310, 230), (369, 332)], "#74707c")
    it.flat([(318, 398), (437, 272), (564, 404), (554, 416), (437, 294), (328, 408)], "#6c6874")
    it.flat([(552, 438), (600, 372), (668, 448), (660, 458), (600, 392), (560, 448)], "#6c6874")
    it.flat([(380, 486), (392, 460), (494, 460), (504, 486)], "#74707c")
    for left, top, right, low in (
            (284, 343, 317, 391), (288, 418, 316, 462), (425, 333, 454, 372), (361, 408, 395, 458),
            (422, 408, 455, 458), (484, 408, 516, 458), (356, 488, 388, 540), (498, 487, 532, 540),
            (576, 476, 628, 528)):
        it.flat(box(left - 9, top, right + 9, low), "#58745c")
        it.flat(box(left, top, right, low), "#4c5458", 0.7)
    it.flat(box(418, 500, 450, 552), "#84402c")
    it.area([(330, 580), (455, 580), (480, 760), (230, 760)], "#8c7c58", "#f0dcac", soft=3)
    it.line([(150, 575), (900, 575)], (4, 4), "#4c4438", "#4c4438")
    for x in range(155, 920, 15):
        if not 300 < x < 480:
            it.line([(x, 612), (x, 545)], (3, 3), "#4c4438", "#4c4438")
    for x in (303, 478):
        it.area(box(x - 18, 492, x + 18, 614), *STONE)
        it.flat(box(x - 12, 474, x + 12, 494), "#d8c8a0")
    it.area([(0, 505), (150, 500), (150, 650), (0, 672)], *STONE)
    it.area([(0, 365), (76, 390), (178, 499), (44, 508), (0, 455)], *SLATE)
    it.area(box(14, 325, 71, 432), *BRICK)
    return it


for place in (meadow, hill, drive, oak, station, wards, hollow):
    if not job.is_asked_for(place.__name__):
        continue
    job.say(place.__name__)
    it = place()
    picture = cv2.resize(varnished(painted(it), it.seed), (640, 480), interpolation=cv2.INTER_AREA)
    stills.keep(picture, f"Landscape-{place.__name__}")
