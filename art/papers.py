"""Flat things: the sheets, cards and covers that dialogs are written on, the cursor and the logo pictures.

Drawn in plain light from the upper left, where the candle stands."""
import sys

from develop import *
from PIL import Image, ImageDraw, ImageFont

DATA = sys.argv[1]
FACES = "/usr/share/fonts/truetype/ebgaramond/"
BROWN = np.float32([0.10, 0.17, 0.26])                     # blue, green, red, as all colours here


def noise(height, width, cell, seed, last=2):
    rng, out, weight = np.random.default_rng(seed), np.zeros((height, width), np.float32), 1.0
    while cell >= last:
        grid = rng.random((height // cell + 3, width // cell + 3)).astype(np.float32)
        out += weight * cv2.resize(grid, (width + 2 * cell, height + 2 * cell), interpolation=cv2.INTER_CUBIC)[cell:cell + height, cell:cell + width]
        cell, weight = cell // 2, weight * 0.6
    return (out - out.min()) / (out.max() - out.min())


def relief(high, strength):
    """Light from the upper left on a surface of this height."""
    gx, gy = cv2.Sobel(high, cv2.CV_32F, 1, 0), cv2.Sobel(high, cv2.CV_32F, 0, 1)
    return np.clip(1 + strength * (gx + gy), 0.5, 1.5)[..., None]


def sheet(width, height, seed, folds=(), tint=(0.50, 0.68, 0.80), margin=26, ragged=3.0):
    """Old paper: fibres, foxing, worn folds, a darker rim, and the shadow it throws."""
    full = (height + 2 * margin, width + 2 * margin)
    y, x = np.mgrid[0:full[0], 0:full[1]].astype(np.float32)
    inside = np.minimum(np.minimum(x - margin, full[1] - margin - x), np.minimum(y - margin, full[0] - margin - y))
    inside += (noise(*full, 64, seed) - 0.5) * ragged * 3 + (noise(*full, 8, seed + 1) - 0.5) * ragged
    alpha = np.clip(inside + 0.5, 0, 1)
    cloudy, fibre = noise(*full, 256, seed + 2), noise(*full, 8, seed + 3)
    paper = np.float32(tint) * (0.80 + 0.22 * cloudy + 0.07 * (fibre - 0.5))[..., None]
    rim = np.exp(-np.clip(inside, 0, 500) / (16 + 34 * noise(*full, 128, seed + 4)))[..., None]
    paper = paper * (1 - 0.62 * rim) + paper * BROWN * 1.7 * 0.62 * rim
    fox = np.clip((noise(*full, 64, seed + 5) - 0.72) * 5, 0, 1)[..., None] * np.clip(noise(*full, 8, seed + 6) * 1.4, 0, 1)[..., None]
    paper *= 1 - 0.3 * fox * np.float32([1, 0.7, 0.45])
    high = noise(*full, 128, seed + 7) * 30 + fibre * 1.2
    for across, where in folds:
        along = x if across else y
        d = along - (margin + where)
        high += 5 * np.exp(-np.abs(d) / 9)
        paper *= 1 - 0.16 * np.exp(-(d / 1.3) ** 2)[..., None]
    paper *= relief(high, 0.017)
    paper *= (1.08 - 0.28 * (x / full[1] * 0.5 + y / full[0] * 0.5))[..., None]
    shadow = cv2.GaussianBlur(np.roll(alpha, (7, 6), (0, 1)), (0, 0), 8) * 0.62
    total = alpha + shadow * (1 - alpha)
    return paper * (alpha / np.maximum(total, 1e-3))[..., None], total


def line(picture, points, colour, thick=1.4, seed=0, wobble=0.5):
    """An ink line that was drawn by hand."""
    rng = np.random.default_rng(seed)
    points = np.float32(points)
    length = max(2, int(np.hypot(*(points[-1] - points[0])) / 7)) if len(points) == 2 else len(points)
    if len(points) == 2:
        t = np.linspace(0, 1, length)[:, None]
        points = points[0] * (1 - t) + points[1] * t
    points = points + np.cumsum(rng.normal(0, wobble * 0.25, points.shape), 0) * 0.6
    layer = np.zeros(picture.shape[:2], np.float32)
    cv2.polylines(layer, [np.int32(points * 16)], False, 1.0, max(1, round(thick)), cv2.LINE_AA, 4)
    layer = np.clip(cv2.GaussianBlur(layer, (0, 0), 0.5), 0, 1)[..., None] * 0.86
    picture[:] = picture * (1 - layer) + np.float32(colour) * layer


INK = (0.09, 0.085, 0.10)


def flourish(picture, x, y, width, seed=1):
    """The ornament under a heading: two leaves on one stroke."""
    for side in (-1, 1):
        t = np.linspace(0, 1, 60)
        line(picture, np.stack([x + side * (6 + t * width / 2), y + 7 * np.sin(t * 9) * (1 - t) ** 1.3], 1), INK, 1, seed, 0)
        for k in (0.16, 0.34, 0.52):
            u = np.linspace(0, np.pi, 18)
            px = x + side * (6 + k * width / 2 + 12 * u / np.pi)
            for up in (-1, 1):
                line(picture, np.stack([px, y + 7 * np.sin(k * 9) * (1 - k) ** 1.3 + up * 4.5 * np.sin(u)], 1), INK, 1, seed, 0)
    cv2.circle(picture, (int(x), int(y)), 3, INK, -1, cv2.LINE_AA)


# --- the options: a letter folded twice, with three scales drawn in ink

page, alpha = sheet(520, 560, 3, ((False, 186), (False, 372)))
flourish(page, 286, 118, 240)
for i, y in enumerate((180, 260, 340)):
    line(page, ((112, y + 36), (456, y + 36)), INK, 2, i)
    for k in range(11):
        x = 124 + k * 32
        line(page, ((x, y + 36 - (9 if k % 5 == 0 else 5)), (x, y + 36 + (9 if k % 5 == 0 else 5))), INK, 1, i * 20 + k, 0.3)
save(f"{DATA}/img/ui/options.jpg", page, alpha)

# --- a card to write a name on, and the cover behind all dialogs

card, alpha = sheet(460, 260, 31, ((True, 230),))
flourish(card, 256, 108, 180, 5)
line(card, ((96, 176), (416, 176)), INK, 2, 9)
save(f"{DATA}/img/ui/card.jpg", card, alpha)
slip, alpha = sheet(380, 150, 47, margin=22)
save(f"{DATA}/img/ui/slip.jpg", slip, alpha)

# --- the diary: two pages over the edges of many, in a leather cover

W, H = 960, 600
y, x = np.mgrid[0:H, 0:W].astype(np.float32)
leather = np.float32([0.045, 0.055, 0.17]) * (0.6 + 0.75 * noise(H, W, 64, 61))[..., None] * relief(noise(H, W, 8, 62) * 5, 0.06)
inside = np.minimum(np.minimum(x - 22, W - 22 - x), np.minimum(y - 18, H - 22 - y))
cover = np.clip(inside + 0.5, 0, 1)
leather *= (0.6 + 0.5 * np.clip(inside / 9, 0, 1))[..., None]
book, alpha = leather, cover
for side, seed in ((-1, 71), (1, 83)):
    paper, shape = sheet(428, 540, seed, margin=8, ragged=1.4)
    h, w = shape.shape
    u = (np.arange(w, dtype=np.float32) - 8) / 428                    # from the outer edge to the spine
    u = u if side < 0 else 1 - u
    fall = 1.04 - 0.62 * np.exp(-(1 - u) / 0.055) - 0.12 * np.exp(-(1 - u) / 0.25) + 0.06 * np.sin(np.clip(u, 0, 1) * np.pi)
    paper = paper * fall[None, :, None]
    x0, y0 = (480 - 8 - 428 if side < 0 else 480 - 8), 22
    for under in (6, 4, 2):                                            # the pages beneath
        rim = np.float32([0.34, 0.48, 0.58]) * (0.75 + 0.04 * under)
        a, b = (x0 + 8 - under, 480) if side < 0 else (480, x0 + w - 8 + under)
        cv2.rectangle(book, (a, y0 + 8 + under // 2), (b, y0 + h - 8 + under // 2), (rim * (0.7 + 0.05 * under)).tolist(), -1, cv2.LINE_AA)
    region = book[y0:y0 + h, x0:x0 + w]
    hard = np.clip((shape - 0.62) / 0.38, 0, 1)[..., None]
    region[:] = region * (1 - hard) + np.clip(paper / np.maximum(shape, 0.3)[..., None], 0, 1) * hard
t = np.linspace(0, 1, 40)                                              # a ribbon
ribbon = np.stack([486 + 7 * np.sin(t * 5), 24 + t * 572], 1)
cv2.polylines(book, [np.int32(ribbon * 16)], False, (0.04, 0.04, 0.30), 8, cv2.LINE_AA, 4)
cv2.polylines(book, [np.int32((ribbon - 1.5) * 16)], False, (0.07, 0.08, 0.44), 3, cv2.LINE_AA, 4)
shadow = cv2.GaussianBlur(np.roll(cover, (8, 6), (0, 1)), (0, 0), 9) * 0.65
total = cover + shadow * (1 - cover)
save(f"{DATA}/img/ui/book.jpg", book * (cover / np.maximum(total, 1e-3))[..., None], total)

save(f"{DATA}/img/ui/white.png", np.ones((32, 32, 3), np.float32))

# --- a brass coin to pull along the scales, boxes to tick, a hand that points, the cursor


def coin(size=44, face=1.0):
    """Worn brass with a moth on it."""
    big = 4 * size
    y, x = np.mgrid[0:big, 0:big].astype(np.float32)
    r = np.hypot(x - big / 2, y - big / 2) / (big / 2 * 0.84)
    high = np.clip((1 - r) * 7, 0, 1) - 0.55 * np.clip(1 - np.abs(r - 0.78) * 18, 0, 1)
    moth = np.zeros((big, big), np.float32)
    c = big // 2
    for side in (-1, 1):
        cv2.fillPoly(moth, [np.int32([(c, c - 12), (c + side * 46, c - 34), (c + side * 50, c - 6), (c + side * 28, c + 14), (c + side * 32, c + 34), (c + side * 12, c + 30), (c, c + 10)])], 1.0, cv2.LINE_AA)
    cv2.ellipse(moth, (c, c), (6, 28), 0, 0, 360, 1.0, -1, cv2.LINE_AA)
    high += 0.5 * cv2.GaussianBlur(moth, (0, 0), 2.5) + 0.25 * noise(big, big, 32, 7)
    light = relief(cv2.GaussianBlur(high, (0, 0), 1.6) * 9, 0.22)
    brass = np.float32([0.16, 0.44, 0.68]) * face * (0.72 + 0.3 * noise(big, big, 64, 9))[..., None] * light
    brass += np.float32([0.3, 0.5, 0.6]) * np.clip(light - 1.2, 0, 1) * 0.9
    alpha = np.clip((1 - r) * big * 0.3, 0, 1)
    shadow = cv2.GaussianBlur(np.roll(alpha, (8, 7), (0, 1)), (0, 0), 7) * 0.6
    total = alpha + shadow * (1 - alpha)
    shrink = lambda p: cv2.resize(p, (size, size), interpolation=cv2.INTER_AREA)
    total = shrink(total)
    return np.clip(shrink(brass * alpha[..., None]) / np.maximum(total, 1e-3)[..., None], 0, 1), total


looks = [coin(face=f) for f in (1.0, 1.25, 0.85, 0.5)]
save(f"{DATA}/img/ui/coin.png", np.hstack([p for p, _ in looks]), np.hstack([a for _, a in looks]))

save(f"{DATA}/icon.png", *coin(128, 1.1))

boxes = np.ones((48, 96, 3), np.float32) * np.float32(INK)
marks = np.zeros((48, 96), np.float32)
for x0 in (0, 48):
    corners = np.float32([(10, 11), (38, 10), (37, 38), (11, 37), (10, 11)]) + (x0, 0)
    cv2.polylines(marks, [np.int32(corners * 16)], True, 1.0, 2, cv2.LINE_AA, 4)
for stroke in (((13, 13), (24, 26), (41, 43)), ((44, 5), (25, 23), (9, 41))):
    cv2.polylines(marks, [np.int32((np.float32(stroke) + (48, 0)) * 16)], False, 1.0, 3, cv2.LINE_AA, 4)
save(f"{DATA}/img/ui/box.png", boxes, np.clip(cv2.GaussianBlur(marks, (0, 0), 0.5), 0, 1) * 0.9)


def pointer(height, seed=0):
    """A quill whose tip points to the upper left."""
    big = 6 * height
    picture, alpha = np.zeros((big, big, 3), np.float32), np.zeros((big, big), np.float32)
    t = np.linspace(0, 1, 120)
    spine = np.stack([0.03 + 0.72 * t + 0.10 * np.sin(t * 2.6), 0.03 + 0.86 * t - 0.08 * np.sin(t * 3.0)], 1) * big
    across = np.gradient(spine, axis=0)
    across = np.stack([across[:, 1], -across[:, 0]], 1) / np.hypot(*across.T)[:, None]
    width = (np.clip(np.sin(np.clip((t - 0.26) / 0.74, 0, 1) ** 0.75 * np.pi), 0, 1) ** 0.7) * 0.12 * big
    left, right = spine + across * width[:, None] * 0.75, spine - across * width[:, None]
    shape = np.int32(np.vstack([left, right[::-1]]) * 16)
    cv2.fillPoly(alpha, [shape], 1.0, cv2.LINE_AA, 4)
    grain = 0.82 + 0.25 * cv2.GaussianBlur(noise(big, big, 16, 5), (0, 0), 1)
    picture[:] = np.float32([0.66, 0.76, 0.83]) * grain[..., None]
    half = np.zeros((big, big), np.float32)
    cv2.fillPoly(half, [np.int32(np.vstack([spine, right[::-1]]) * 16)], 1.0, cv2.LINE_AA, 4)
    picture *= (1 - 0.28 * half)[..., None]
    for k in range(34, 118, 4):
        for edge in (left, right):
            cv2.line(picture, tuple(int(v) for v in spine[k]), tuple(int(v) for v in edge[min(119, k + 7)]), (0.42, 0.5, 0.56), 1, cv2.LINE_AA)
    for target, colour in ((picture, (0.30, 0.40, 0.48)), (alpha, 1.0)):
        cv2.polylines(target, [np.int32(spine * 16)], False, colour, big // 48, cv2.LINE_AA, 4)
        cv2.line(target, tuple(int(v) for v in spine[0]), tuple(int(v) for v in spine[14]), (0.06, 0.06, 0.08) if target is picture else 1.0, big // 34, cv2.LINE_AA)
    dark = cv2.dilate(alpha, np.ones((big // 36, big // 36)))
    shadow = np.clip(cv2.GaussianBlur(dark, (0, 0), big / 70) * 1.1, 0, 0.85)
    total = alpha + shadow * (1 - alpha)
    shrink = lambda p: cv2.resize(p, (height, height), interpolation=cv2.INTER_AREA)
    total = shrink(total)
    return np.clip(shrink(picture * alpha[..., None]) / np.maximum(total, 1e-3)[..., None], 0, 1), total


save(f"{DATA}/img/ui/cursor.png", *pointer(48))
save(f"{DATA}/img/ui/quill.png", *pointer(112))

# --- the bar of the loading screen: a wick that burns through


def wick(length=640, height=28):
    y, x = np.mgrid[0:height, 0:length].astype(np.float32)
    strands = 0.5 + 0.5 * np.sin((x * 0.55 + (y - height / 2) * 1.7))
    body = np.clip(4.4 - np.abs(y - height / 2 - 1.2 * np.sin(x / 47)), 0, 1)
    return body, strands


body, strands = wick()
save(f"{DATA}/img/loading/wick.png", np.float32([0.22, 0.30, 0.36]) * (0.35 + 0.4 * strands)[..., None], body)
glow = np.zeros((28, 640, 3), np.float32) + np.float32([0.10, 0.46, 0.98]) * (0.62 + 0.5 * strands)[..., None]
burn = np.where(body > 0.35, 1 + np.linspace(0, 250, 640, dtype=np.float32)[None, :], 255)
save(f"{DATA}/img/loading/burnt.png", np.clip(glow, 0, 1), burn / 255)

# --- the two pictures before the game: a moth that found the light, a word to the listener

evening = cv2.imread(f"{BUILD}/evening.png").astype(np.float32) / 255


def text(picture, words, y, size, face, colour, spacing=0):
    font = ImageFont.truetype(f"{FACES}{face}.ttf", size * 2)
    layer = Image.new("L", (2560, 1440))
    draw = ImageDraw.Draw(layer)
    x = (2560 - sum(font.getlength(c) + 2 * spacing for c in words) + 2 * spacing) / 2
    for c in words:
        draw.text((x, 2 * y), c, fill=255, font=font, anchor="ls")
        x += font.getlength(c) + 2 * spacing
    ink = cv2.resize(np.asarray(layer, np.float32) / 255, (1280, 720), interpolation=cv2.INTER_AREA)[..., None]
    halo = cv2.GaussianBlur(ink, (0, 0), 9)[..., None]
    picture[:] = np.clip(picture + halo * np.float32(colour) * 0.35, 0, 1)
    picture[:] = picture * (1 - ink) + np.float32(colour) * ink


def night(strength, x, y, reach):
    gy, gx = np.mgrid[0:720, 0:1280].astype(np.float32)
    r = np.hypot(gx - x, (gy - y) * 1.1) / reach
    smoke = 0.75 + 0.5 * noise(720, 1280, 256, 91)
    return np.clip(np.exp(-r * 2.1)[..., None] * np.float32([0.16, 0.40, 0.78]) * strength * smoke[..., None] + np.float32([0.030, 0.021, 0.016]) * smoke[..., None], 0, 1)


def moth(picture, x, y, size):
    """Wings spread before the flame, so that the light comes through them."""
    big = np.zeros((720, 1280), np.float32)
    veins = np.zeros((720, 1280), np.float32)
    for side in (-1, 1):
        t = np.linspace(0, 1, 30)
        upper = [(0, -0.12), (0.38, -0.50), (0.98, -0.66), (1.12, -0.52), (0.98, -0.18), (0.66, 0.08), (0.1, 0.12)]
        lower = [(0.05, 0.05), (0.58, 0.08), (0.74, 0.30), (0.60, 0.60), (0.34, 0.66), (0.1, 0.34)]
        for wing in (upper, lower):
            p = np.float32([(x + side * px * size, y + py * size) for px, py in wing])
            closed = np.vstack([p, p[:3]])
            fine = np.vstack([(0.5 * ((2 * closed[i]) + (closed[(i + 1) % len(p)] - closed[i - 1 if i else len(p) - 1]) * u + (2 * closed[i - 1 if i else len(p) - 1] - 5 * closed[i] + 4 * closed[(i + 1) % len(p)] - closed[(i + 2) % len(p)]) * u * u + (3 * closed[i] - closed[i - 1 if i else len(p) - 1] - 3 * closed[(i + 1) % len(p)] + closed[(i + 2) % len(p)]) * u ** 3)) for i in range(len(p)) for u in [s / 12 for s in range(12)]])
            cv2.fillPoly(big, [np.int32(fine * 16)], 1.0, cv2.LINE_AA, 4)
            root = np.float32([x + side * 0.05 * size, y])
            for q in fine[8::9]:
                cv2.line(veins, tuple(int(v) for v in root), tuple(int(v) for v in q * 0.96 + root * 0.04), 1.0, 1, cv2.LINE_AA)
        cv2.ellipse(veins, (int(x + side * 0.66 * size), int(y - 0.32 * size)), (int(0.10 * size), int(0.085 * size)), 0, 0, 360, 1.0, 2, cv2.LINE_AA)
        feeler = np.stack([x + side * (0.02 + 0.3 * t) * size, y - (0.24 + 0.36 * t ** 0.7) * size], 1)
        cv2.polylines(big, [np.int32(feeler * 16)], False, 1.0, 2, cv2.LINE_AA, 4)
    body = np.zeros_like(big)
    cv2.ellipse(body, (int(x), int(y + 0.10 * size)), (int(0.075 * size), int(0.36 * size)), 0, 0, 360, 1.0, -1, cv2.LINE_AA)
    cv2.circle(body, (int(x), int(y - 0.24 * size)), int(0.065 * size), 1.0, -1, cv2.LINE_AA)
    dust = 0.55 + 0.75 * noise(720, 1280, 32, 33)
    wings = (cv2.GaussianBlur(big, (0, 0), 0.7) * (0.58 + 0.30 * cv2.GaussianBlur(veins, (0, 0), 0.8)))[..., None]
    picture *= 1 - np.clip(wings * dust[..., None], 0, 0.94)
    picture *= 1 - 0.96 * cv2.GaussianBlur(body, (0, 0), 0.8)[..., None]


cream = (0.58, 0.76, 0.88)
first = night(1.15, 640, 292, 330)
gy, gx = np.mgrid[0:720, 0:1280].astype(np.float32)
first += np.exp(-((gx - 640) / 16) ** 2 - ((gy - 286) / np.where(gy < 286, 62, 34)) ** 2)[..., None] * np.float32([0.35, 0.75, 1.0])
first = np.clip(first, 0, 1)
moth(first, 640, 316, 150)
text(first, "A TALE TOLD BY CANDLELIGHT", 560, 30, "EBGaramondSC12-Regular", cream, 7)
save(f"{DATA}/img/logo/en/splash1.jpg", first, quality=88)
french = night(1.15, 640, 292, 330)
french += np.exp(-((gx - 640) / 16) ** 2 - ((gy - 286) / np.where(gy < 286, 62, 34)) ** 2)[..., None] * np.float32([0.35, 0.75, 1.0])
french = np.clip(french, 0, 1)
moth(french, 640, 316, 150)
text(french, "UN CONTE À LA LUEUR D’UNE BOUGIE", 560, 30, "EBGaramondSC12-Regular", cream, 7)
save(f"{DATA}/img/logo/fr/splash1.jpg", french, quality=88)
for language, lines in (("en", ("Draw the curtains.", "Put on your headphones.", "Do not answer the door.")), ("fr", ("Tirez les rideaux.", "Mettez votre casque.", "N’ouvrez à personne."))):
    second = cv2.GaussianBlur(evening, (0, 0), 7) * 0.20 + night(0.12, 640, 360, 600) * 0.6
    for i, words in enumerate(lines):
        text(second, words, 300 + i * 66, 40, "EBGaramond12-Italic", cream, 0.5)
    save(f"{DATA}/img/logo/{language}/splash2.jpg", second, quality=88)
