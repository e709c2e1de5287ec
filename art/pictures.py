"""Turns the rendered light of the house and the lodge into the layers that the game moves and fades."""
import sys

from develop import *

DATA = sys.argv[1]
SIZE = (1280, 720)
EXPOSURE = 2.2
rng = np.random.default_rng(4)


def whole(picture):
    return picture if picture.shape[1] == SIZE[0] else cv2.resize(picture, SIZE, interpolation=cv2.INTER_CUBIC)


def clouds(height, width, cell, seed, stretch=2.4, power=1.0):
    """Soft noise whose left edge meets its right one."""
    rng, out, weight = np.random.default_rng(seed), np.zeros((height, width), np.float32), 1.0
    while cell >= 3:
        rows, columns = max(2, int(height / cell * 1.0)) + 2, max(2, round(width / cell / stretch))
        grid = rng.random((rows, columns)).astype(np.float32)
        grid = np.hstack([grid] * 3)
        big = cv2.resize(grid, (width * 3, height), interpolation=cv2.INTER_CUBIC)[:, width:2 * width]
        out, weight, cell = out + weight * big, weight * 0.52, cell / 2
    out = (out - out.min()) / (out.max() - out.min())
    return out ** power


# --- sky: a gradient, a few stars, a moon with its halo

NIGHT = np.float32([0.075, 0.045, 0.026])                       # the mist that everything far away turns into
MOON = (985, 150)


def paint_sky():
    width, height = SIZE
    y = np.linspace(0, 1, height, dtype=np.float32)[:, None, None]
    light = np.ones((height, width, 3), np.float32) * (NIGHT * 1.05 * y ** 0.8 + np.float32([0.028, 0.0115, 0.005]) * (1 - y ** 0.8))
    stars = np.zeros((height, width), np.float32)
    for _ in range(420):
        x0, y0 = rng.integers(2, width - 2), int(rng.random() ** 1.5 * height * 0.75)
        stars[y0, x0] += rng.random() ** 5 * 1.6
    stars = cv2.GaussianBlur(stars, (0, 0), 0.75) * 1.7
    light += stars[..., None] * np.float32([1, 0.85, 0.75]) * (1 - y) ** 0.5
    gx, gy = np.meshgrid(np.arange(width, dtype=np.float32) - MOON[0], np.arange(height, dtype=np.float32) - MOON[1])
    r = np.hypot(gx, gy)
    seas = cv2.GaussianBlur(clouds(height, width, 40, 21, 1), (0, 0), 1.2)
    disc = np.clip((25.5 - r) / 1.6, 0, 1) * (0.62 + 0.55 * np.clip(seas * 1.6 - 0.25, 0, 1)) * np.clip(0.35 + 0.65 * (0.9 + gx / 70 - gy / 90), 0.3, 1)
    halo = 0.085 * np.exp(-r / 46) + 0.04 * np.exp(-r / 170)
    light += (disc * 0.85 + halo)[..., None] * np.float32([0.98, 0.9, 0.76])
    return tone(light, EXPOSURE)


sky = paint_sky()

# --- the house

groups, cover, depth = load("house", ["moon", "warm", "flash"])
groups, cover, depth = {k: whole(v) for k, v in groups.items()}, whole(cover), whole(depth)


def house(moon=1.0, warm=1.0, flash=0.0):
    light = groups["moon"] * moon + groups["warm"] * warm + groups["flash"] * flash
    light = light / np.maximum(cover, 0.05)[..., None]
    haze = NIGHT * (1 + 5 * flash)
    return bloom(tone(mist(light, depth / np.maximum(cover, 0.3), haze, 0.012, 16), EXPOSURE), 0.72, 0.2)


lit, dark, struck = house(), house(warm=0), house(flash=0.9)
solid = np.clip(cover, 0, 1)[..., None]


def over(front, back):
    return front * solid + back * (1 - solid)


def through_window(picture):
    """The view is a little smaller in the menu than in the pictures that show it alone."""
    move = np.float32([[0.88, 0, 775 - 0.88 * 775 + 12], [0, 0.88, 26]])
    return cv2.warpAffine(picture, move, SIZE, flags=cv2.INTER_AREA, borderMode=cv2.BORDER_REPLICATE)


BOX = (slice(60, 560), slice(340, 1180))                          # what the lodge's window leaves to see
seen, veil = through_window(spread(lit, cover)), through_window(cover)
save(f"{DATA}/img/menu/sky.jpg", sky[BOX])
save(f"{DATA}/img/menu/house.jpg", seen[BOX], veil[BOX], 91)
save(f"{DATA}/img/menu/house_flash.jpg", np.clip(through_window(np.clip(struck - lit, 0, 1) * solid), 0, 1)[BOX], quality=82)

# clouds that drift, mist that creeps; white, since the engine tints them
for name, height, cell, seed, power, strong in (("clouds", 256, 150, 6, 1.7, 0.88), ("mist", 160, 90, 9, 1.5, 0.5)):
    shape = clouds(height, 1024, cell, seed, 3.2, power)
    soft = np.clip(np.sin(np.linspace(0, np.pi, height, dtype=np.float32)), 0, 1)[:, None] ** 1.2
    alpha = np.clip((shape - 0.16) * 1.7, 0, 1) * soft * strong
    light = np.float32([0.74, 0.57, 0.47]) * (0.55 + 0.6 * cv2.GaussianBlur(shape, (0, 0), 5))[..., None]
    if name == "mist":
        light = light * 0 + np.float32([0.50, 0.39, 0.31])
    save(f"{DATA}/img/menu/{name}.png", light, alpha)


def lightning(seed):
    """A bolt that splits on its way down."""
    rng, picture = np.random.default_rng(seed), np.zeros((360, 256), np.float32)

    def strike(x, y, lean, strength, steps):
        for _ in range(steps):
            nx, ny = x + lean + rng.normal(0, 5.5), y + rng.uniform(3, 9)
            cv2.line(picture, (int(x * 8), int(y * 8)), (int(nx * 8), int(ny * 8)), float(strength), 2 if strength > 0.7 else 1, cv2.LINE_AA, 3)
            if rng.random() < 0.09 and strength > 0.3:
                strike(nx, ny, lean + rng.normal(0, 3.4), strength * 0.5, int(steps * 0.45))
            x, y = nx, ny
            if y > 352:
                break

    strike(140, 0, -0.4, 1.0, 70)
    glow = picture + 1.6 * cv2.GaussianBlur(picture, (0, 0), 3) + 2.2 * cv2.GaussianBlur(picture, (0, 0), 14)
    return np.clip(glow[..., None] * np.float32([1, 0.86, 0.8]), 0, 1)


save(f"{DATA}/img/menu/bolt.jpg", lightning(12), quality=85)

# someone stands behind the drapes of the tower; the window is 25 by 39 pixels in the menu
figure = np.zeros((160, 96), np.float32)
cv2.ellipse(figure, (50, 62), (17, 22), 0, 0, 360, 1, -1, cv2.LINE_AA)
cv2.ellipse(figure, (50, 150), (36, 58), 0, 0, 360, 1, -1, cv2.LINE_AA)
cv2.ellipse(figure, (50, 52), (21, 18), 0, 180, 360, 1, -1, cv2.LINE_AA)
figure = cv2.resize(cv2.GaussianBlur(figure, (0, 0), 3), (24, 40), interpolation=cv2.INTER_AREA)
save(f"{DATA}/img/menu/figure.png", np.ones((40, 24, 3), np.float32) * np.float32([0.02, 0.03, 0.06]), figure * 0.9)

# --- the lodge: what is always lit, and what each flame and flash adds

room, frame, near = load("lodge", ["cold", "candle", "left", "right", "flash"], 5)
room, frame, near = {k: whole(v) for k, v in room.items()}, whole(frame), whole(near)


def lodge(candle=0.7, left=0.3, right=0.3, flash=0.0):
    light = room["cold"] + room["candle"] * candle + room["left"] * left + room["right"] * right + room["flash"] * flash
    return bloom(tone(light / np.maximum(frame, 0.05)[..., None], EXPOSURE * 1.15), 0.75, 0.15)


calm = lodge()
save(f"{DATA}/img/menu/lodge.jpg", spread(calm, frame), frame, 92)
for name, more in (("candle", lodge(candle=1.15)), ("left", lodge(left=1.0)), ("right", lodge(right=1.0)), ("flash", lodge(flash=1.1))):
    save(f"{DATA}/img/menu/lodge_{name}.jpg", np.clip(more - calm, 0, 1) * frame[..., None], quality=84)

def thing(name, groups, weights, exposure=EXPOSURE):
    light, alpha, _ = load(name, groups, 4)
    mixed = sum(whole(light[g]) * w for g, w in zip(groups, weights))
    alpha = whole(alpha)
    return tone(mixed / np.maximum(alpha, 0.05)[..., None], exposure), alpha


# the same room while the player is away: the candle is out and only the moon looks in
away = bloom(tone(room["cold"] * 1.5 / np.maximum(frame, 0.05)[..., None], EXPOSURE), 0.7, 0.1)
view = through_window(over(dark, sky))
away = away * frame[..., None] + view * (1 - frame[..., None])
boards, alpha = thing("planks", ["cold"], (1.5,))
away = away * (1 - alpha[..., None]) + boards * alpha[..., None]
smoke, t = np.zeros((720, 1280), np.float32), np.linspace(0, 1, 400)
for thread in range(5):
    line = np.stack([417 + 26 * t ** 1.6 * np.sin(t * 9 + thread * 0.5) + 34 * t ** 2 + thread * 5 * t, 506 - 420 * t], 1)
    for i in range(0, 396, 3):
        cv2.line(smoke, tuple(int(v * 8) for v in line[i]), tuple(int(v * 8) for v in line[i + 3]), float((1 - t[i]) ** 1.5 * 0.5), 1 + int(t[i] * 5), cv2.LINE_AA, 3)
away += cv2.GaussianBlur(smoke, (0, 0), 1.6)[..., None] * np.float32([0.46, 0.38, 0.32])
save(f"{DATA}/img/menu/pause.jpg", np.clip(away, 0, 1) * 0.9, quality=88)

# the candle stands before the curtain: what is nearer than the cloth, cut out by its distance
X0, X1, Y0, Y1 = 352, 536, 440, 622
eye = near / np.maximum(frame, 0.3)
cut = cv2.GaussianBlur(((eye < 2.47) & (frame > 0.5)).astype(np.float32), (0, 0), 0.6)[Y0:Y1, X0:X1]
cut[572 - Y0:, :404 - X0] = cut[572 - Y0:, 436 - X0:] = cut[585 - Y0:] = 0      # of the desk only the candle hides the hem
shining = np.clip(lodge(candle=1.02, left=0.6, right=0.6), 0, 1)      # as it looks most of the time
save(f"{DATA}/img/menu/candle.png", shining[Y0:Y1, X0:X1], cut)


# planks: six boards, four looks each, one below the other
X0, X1, Y0, HIGH, STEP = 32, 290, 192, 58, 61
looks = [thing("planks", ["cold", "candle", "left", "hover"], w) for w in ((1, 1.0, 0.3, 0), (1, 1.6, 0.8, 2.3), (0.7, 0.6, 0.2, 0.35))]
looks.append((looks[0][0].mean(axis=2, keepdims=True) * np.float32([0.62, 0.52, 0.46]), looks[0][1]))
sheet, mask = np.zeros((512, 1024, 3), np.float32), np.zeros((512, 1024), np.float32)
for look, (picture, alpha) in enumerate(looks):
    picture = spread(picture, alpha)
    for board in range(6):                     # three boards in a row, two rows a look
        y, x = Y0 + board * STEP, (board % 3) * (X1 - X0 + 2)
        row = (look * 2 + board // 3) * (HIGH + 2)
        sheet[row:row + HIGH, x:x + X1 - X0] = picture[y:y + HIGH, X0:X1]
        mask[row:row + HIGH, x:x + X1 - X0] = alpha[y:y + HIGH, X0:X1]
save(f"{DATA}/img/menu/planks.png", sheet, mask)

lantern, alpha = thing("lantern", ["cold", "candle", "lamp"], (1.2, 0.8, 0.8))
save(f"{DATA}/img/menu/lantern.png", spread(lantern, alpha)[0:330, 1000:1104], alpha[0:330, 1000:1104])

rod, alpha = thing("rod", ["cold", "candle", "left"], (1.4, 1.0, 0.5))
save(f"{DATA}/img/menu/rod.png", spread(rod, alpha)[20:62, 276:504], alpha[20:62, 276:504])

cloth, alpha = thing("curtain", ["cold", "candle", "left"], (3.0, 0.22, 0.3))
rows, columns = np.where(alpha > 0.5)
x0, x1, y0, y1 = columns.min() - 3, columns.max() + 4, rows.min(), rows.max() - 13
cloth, alpha = spread(cloth, alpha)[y0:y1, x0:x1], alpha[y0:y1, x0:x1]
sheer = cloth.mean(axis=2)
sheer = np.clip(0.72 + 0.13 * (sheer.mean() - sheer) / (sheer.std() + 1e-3), 0.5, 0.96)
save(f"{DATA}/img/menu/curtain.png", cloth, alpha * sheer)
print("curtain", x0, y0, x1 - x0, y1 - y0)

# --- flames and small lights


def flame(frames=16, width=48, height=96):
    """A candle flame: a drop that leans and stretches, blue at the wick, open at the tip."""
    strip = np.zeros((height, width * frames, 3), np.float32)
    gy, gx = np.mgrid[0:height, 0:width].astype(np.float32)
    for i in range(frames):
        a = 2 * np.pi * i / frames
        tall = 62 + 4.5 * np.sin(a) + 2.5 * np.sin(3 * a + 1)
        lean = 2.2 * np.sin(a + 0.6) + 1.1 * np.sin(2 * a)
        t = (height - 12 - gy) / tall                    # 0 at the wick, 1 at the tip
        middle = width / 2 + lean * np.clip(t, 0, 1) ** 1.7 + 0.7 * np.sin(5 * t - 2 * a) * np.clip(t, 0, 1)
        half = 9.2 * np.sqrt(np.clip(t + 0.07, 0, 1)) * np.clip(1 - t, 0, 1) ** 0.72 * 1.35
        inside = np.clip((half - np.abs(gx - middle)) / (1.4 + 1.6 * np.clip(t, 0, 1)), 0, 1) * (t > -0.07) * (t < 1)
        core = np.clip((half * 0.62 - np.abs(gx - middle)) / 2.6, 0, 1) * np.clip((t - 0.10) * 6, 0, 1)
        low = np.clip(1 - t / 0.24, 0, 1)
        colour = inside[..., None] * (np.float32([0.20, 0.58, 1.0]) * (1 - low[..., None]) + np.float32([0.85, 0.32, 0.12]) * 0.55 * low[..., None]) + core[..., None] * np.float32([0.62, 0.42, 0.1])
        colour = cv2.GaussianBlur(colour, (0, 0), 0.7) + 0.35 * cv2.GaussianBlur(colour, (0, 0), 6)
        fade = np.minimum(np.minimum(gx, width - 1 - gx), np.minimum(gy, height - 1 - gy)) / 7
        strip[:, i * width:(i + 1) * width] = colour * np.clip(fade, 0, 1)[..., None]
    return np.clip(strip, 0, 1)


strip = flame()
save(f"{DATA}/img/menu/flame.jpg", np.vstack([strip[:, :384], strip[:, 384:]]), quality=93)
r = np.hypot(*np.mgrid[-1:1:256j, -1:1:256j]).astype(np.float32)
halo = np.clip(1 - r, 0, 1) ** 2.6
save(f"{DATA}/img/menu/glow.jpg", halo[..., None] * np.float32([0.16, 0.42, 0.86]), quality=88)
dot = np.clip(1 - np.hypot(*np.mgrid[-1:1:32j, -1:1:32j]).astype(np.float32), 0, 1) ** 1.6
save(f"{DATA}/img/menu/mote.png", np.ones((32, 32, 3), np.float32), dot)
puff = np.clip(1 - np.hypot(*np.mgrid[-1:1:64j, -1:1:64j]).astype(np.float32), 0, 1) * (0.4 + 0.8 * clouds(64, 64, 30, 3, 1))
save(f"{DATA}/img/menu/puff.png", np.ones((64, 64, 3), np.float32), np.clip(puff, 0, 1) ** 1.5)
drop = np.zeros((64, 64), np.float32)
cv2.line(drop, (27, 4), (36, 60), 1.0, 1, cv2.LINE_AA)
drop = cv2.GaussianBlur(drop, (0, 0), 0.6) * np.linspace(0.1, 1, 64, dtype=np.float32)[:, None]
save(f"{DATA}/img/menu/drop.png", np.ones((64, 64, 3), np.float32), np.clip(drop, 0, 1))

# --- the loading picture: the windows are lit one after another, from the door to the tower

evening, night = over(lit, sky), over(dark, sky)
shade = 1 - 0.35 * np.clip(np.hypot(*np.meshgrid(np.linspace(-1, 1, 1280), np.linspace(-1, 1, 720))) - 0.55, 0, 1)[..., None].astype(np.float32)
evening, night = evening * shade, night * shade
save(f"{DATA}/img/loading/house.jpg", evening, quality=91)
order = np.full((720, 1280), 255, np.float32)
gained = np.abs(evening - night).max(axis=2)
gy, gx = np.mgrid[0:720, 0:1280].astype(np.float32)
lamps = ((775, 500, 20), (848, 470, 75), (668, 358, 130), (748, 246, 185), (560, 265, 235))          # porch, parlour, stairs, attic, tower
distance = np.stack([np.hypot(gx - x, gy - y) for x, y, _ in lamps])
nearest = distance.argmin(axis=0)
order = np.choose(nearest, [np.float32(s) for *_, s in lamps]) + np.clip(distance.min(axis=0) / 260, 0, 1) * 18
order[gained < 0.012] = 255
box = (slice(150, 720), slice(420, 1100))
save(f"{DATA}/img/loading/dark.jpg", night, quality=91)
save(f"{DATA}/img/loading/lights.jpg", evening[box], np.clip(order, 1, 255)[box] / 255, 91)
cv2.imwrite(f"{BUILD}/evening.png", (evening * 255).astype(np.uint8))
for name, picture in (("sky", sky), ("lit", lit), ("dark", dark), ("struck", struck), ("cover", cover)):
    np.save(f"{BUILD}/{name}.npy", picture.astype(np.float16))                                         # the film is cut from these
