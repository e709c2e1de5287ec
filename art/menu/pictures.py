"""Turns the rendered light of the house and the lodge into the layers that the menu moves and fades."""
import cv2
import numpy as np

from menu._air import EXPOSURE, HAZE, HEIGHT, WIDTH, sky
from workshop import job, pictures, raw_light
from workshop.pictures import bleed, blur
from workshop.tone import bloom, mist, tone

NEEDS = ["menu/house", "menu/lodge"]

WINDOW = np.s_[60:560, 340:1180]  # rows and columns of the picture that can be seen through the lodge's window
# The lights of the house, each as (x, y, the loading progress at which it lights up, from 0 to 253): porch, parlour,
# stairs, attic, tower. The first two shine on the same wall, and must light up together. Otherwise, the light on the
# wall would end at a hard edge.
LAMPS = ((775, 500, 20), (848, 470, 20), (668, 358, 90), (748, 246, 160), (560, 265, 235))
PLANK_LEFT, PLANK_TOP, PLANK_WIDTH, PLANK_HEIGHT, PLANK_STEP = 32, 192, 258, 58, 61


class Render:
    """One rendered picture, with the light of each group of lamps kept apart."""

    def __init__(self, recipe, name):
        groups, cover, depth = raw_light.load(recipe, name)
        self.groups = {group: full_size(light) for group, light in groups.items()}
        self.cover = full_size(cover).clip(0, 1)
        self.depth = full_size(depth) / np.maximum(self.cover, 0.3)

    def light(self, **weights):
        mixed = sum(self.groups[group] * weight for group, weight in weights.items())
        return mixed / np.maximum(self.cover, 0.05)[..., None]

    def over(self, picture, back):
        return picture * self.cover[..., None] + back * (1 - self.cover[..., None])


def full_size(picture):
    return cv2.resize(picture, (WIDTH, HEIGHT), interpolation=cv2.INTER_CUBIC)


def save(path, picture, alpha=None, region=np.s_[:], quality=91):
    pictures.save(job.out(f"img/{path}"), picture[region], None if alpha is None else alpha[region], quality)


def save_thing(name, region, **weights):
    thing = Render("menu/lodge", name)
    save(f"menu/{name}.png", bleed(tone(thing.light(**weights), EXPOSURE), thing.cover), thing.cover, region)


def through_window(picture):
    """Makes the view of the house a little smaller, for the lodge's window. The loading screen shows the view at full
    size."""
    move = np.float32([[0.88, 0, 105], [0, 0.88, 26]])
    return cv2.warpAffine(picture, move, (WIDTH, HEIGHT), flags=cv2.INTER_AREA, borderMode=cv2.BORDER_REPLICATE)


def house_picture(warm=1.0, flash=0.0):
    light = mist(house.light(moon=1, warm=warm, flash=flash), house.depth, HAZE * (1 + 5 * flash), 0.012, 16)
    return bloom(tone(light, EXPOSURE), 0.72, 0.2)


def lodge_picture(candle=0.7, left=0.3, right=0.3, flash=0.0):
    light = lodge.light(cold=1, candle=candle, left=left, right=right, flash=flash)
    return bloom(tone(light, EXPOSURE * 1.15), 0.75, 0.15)


def save_view():
    save("menu/sky.jpg", night_sky, region=WINDOW)
    save("menu/house.jpg", through_window(bleed(lit, house.cover)), through_window(house.cover), WINDOW)
    flash = np.clip(struck - lit, 0, 1) * house.cover[..., None]
    save("menu/house_flash.jpg", through_window(flash), region=WINDOW, quality=82)


def save_lodge():
    """Saves the lodge in its steady light. Also saves, as separate pictures, the light that the candle, the swinging
    lantern and the lightning add."""
    calm = lodge_picture()
    save("menu/lodge.jpg", bleed(calm, lodge.cover), lodge.cover)
    for group, weight in {"candle": 1.15, "left": 1.0, "right": 1.0, "flash": 1.1}.items():
        gain = np.clip(lodge_picture(**{group: weight}) - calm, 0, 1)
        save(f"menu/lodge_{group}.jpg", gain * lodge.cover[..., None], quality=84)


def save_candle():
    """Saves the candle as a separate layer, because it stands in front of the curtain. Its pixels are recognised by
    their depth."""
    near = blur((lodge.depth < 2.47) & (lodge.cover > 0.5), 0.6)
    # Cut off the desk, because only the candle may cover the curtain's hem.
    near[572:, :404] = near[572:, 436:] = near[585:] = 0
    save("menu/candle.png", lodge_picture(candle=1.02, left=0.6, right=0.6), near, np.s_[440:622, 352:536])


def save_curtain():
    curtain = Render("menu/lodge", "curtain")
    x, y, width, height = pictures.bounds(curtain.cover > 0.5)
    region = np.s_[y:y + height - 14, x - 3:x + width + 3]
    cloth = bleed(tone(curtain.light(cold=3.0, candle=0.22, left=0.3), EXPOSURE), curtain.cover)[region]
    grey = cloth.mean(axis=2)
    # Make the dark parts of the curtain more opaque: they are its folds, which let less light through.
    thickness = np.clip(0.72 + 0.13 * (grey.mean() - grey) / (grey.std() + 1e-3), 0.5, 0.96)
    save("menu/curtain.png", cloth, curtain.cover[region] * thickness)


def save_planks():
    """Saves six boards for the menu's buttons, three to a row. There are two rows for each look: at rest, lit, pressed
    and disabled."""
    mixes = (1, 1.0, 0.3, 0), (1, 1.6, 0.8, 2.3), (0.7, 0.6, 0.2, 0.35)
    looks = [tone(planks.light(**dict(zip(("cold", "candle", "left", "hover"), mix))), EXPOSURE) for mix in mixes]
    looks.append(looks[0].mean(axis=2, keepdims=True) * np.float32([0.46, 0.52, 0.62]))
    sheet = np.zeros((512, 1024, 4), np.float32)
    for look, picture in enumerate(looks):
        boards = np.dstack([bleed(picture, planks.cover), planks.cover])[:, PLANK_LEFT:PLANK_LEFT + PLANK_WIDTH]
        for board in range(6):
            x, y = board % 3 * (PLANK_WIDTH + 2), (look * 2 + board // 3) * (PLANK_HEIGHT + 2)
            sheet[y:y + PLANK_HEIGHT, x:x + PLANK_WIDTH] = boards[PLANK_TOP + board * PLANK_STEP:][:PLANK_HEIGHT]
    save("menu/planks.png", sheet[..., :3], sheet[..., 3])


def smoke():
    """Threads of smoke that rise from the wick."""
    threads, height = np.zeros((HEIGHT, WIDTH), np.float32), np.linspace(0, 1, 134)
    for thread in range(5):
        x = 417 + 26 * height ** 1.6 * np.sin(height * 9 + thread / 2) + 34 * height ** 2 + thread * 5 * height
        points = np.int32(np.column_stack([x, 506 - 420 * height]) * 8).tolist()
        for start, end, up in zip(points, points[1:], height):
            cv2.line(threads, start, end, (1 - up) ** 1.5 / 2, 1 + int(up * 5), cv2.LINE_AA, 3)
    return blur(threads, 1.6)[..., None] * (0.32, 0.38, 0.46)


def save_pause():
    """Saves the background for a paused game: the lodge with the candle out, lit only by the moon."""
    room = bloom(tone(lodge.light(cold=1.5), EXPOSURE), 0.7, 0.1)
    room = lodge.over(room, through_window(house.over(dark, night_sky)))
    room = planks.over(tone(planks.light(cold=1.5), EXPOSURE), room)
    save("menu/pause.jpg", np.clip(room + smoke(), 0, 1) * 0.9, quality=88)


def save_loading():
    """Saves the loading screen, on which the windows light up one after another. The mask of lights.jpg says how late
    each pixel lights up."""
    y, x = np.mgrid[0:HEIGHT, 0:WIDTH]
    vignette = 1 - 0.35 * np.clip(np.hypot(2 * x / WIDTH - 1, 2 * y / HEIGHT - 1) - 0.55, 0, 1)[..., None]
    evening, night = house.over(lit, night_sky) * vignette, house.over(dark, night_sky) * vignette
    distances = np.stack([np.hypot(x - lamp_x, y - lamp_y) for lamp_x, lamp_y, _ in LAMPS])
    turn = np.choose(distances.argmin(axis=0), [turn for *_, turn in LAMPS])
    turn = turn + np.clip(distances.min(axis=0) / 260, 0, 1) * 18
    turn[np.abs(evening - night).max(axis=2) < 0.012] = 255
    save("loading/house.jpg", evening)
    save("loading/dark.jpg", night)
    save("loading/lights.jpg", evening, turn / 255, np.s_[150:720, 420:1100])


night_sky = sky()
house, lodge, planks = Render("menu/house", "house"), Render("menu/lodge", "lodge"), Render("menu/lodge", "planks")
lit, dark, struck = house_picture(), house_picture(warm=0), house_picture(flash=0.9)

save_view()
save_lodge()
save_candle()
save_curtain()
save_planks()
save_thing("lantern", np.s_[0:330, 1000:1104], cold=1.2, candle=0.8, lamp=0.8)
save_thing("rod", np.s_[20:62, 276:504], cold=1.4, candle=1.0, left=0.5)
save_pause()
save_loading()
# Keeps the layers of the view in build/. Nothing reads them at present.
for name, layer in {"sky": night_sky, "lit": lit, "dark": dark, "struck": struck, "cover": house.cover}.items():
    np.save(job.BUILD / job.NAME / f"{name}.npy", layer.astype(np.float16))
