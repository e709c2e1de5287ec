"""The skin, eyes and brows of a Body. Their textures are based on those of the body model."""
import functools

import cv2
import numpy as np

from kit.materials import printed
from kit.people.body import ARMS, model, picture
from workshop import pictures

SKINS, SKIN_SCALE = ("young", "woman", "mature", "man", "old_woman", "old_man"), 4
# The irises' centres and radius in the texture, and the factor by which they are enlarged.
IRISES, IRIS, IRIS_SCALE = ((150, 359), (361, 151)), 57, 1.2
SKIN, ROOTS = np.float32((0.87, 0.7, 0.6)), np.float32((0.5, 0.3, 0.19))
# The scalp in the skin's texture, scaled to 128 x 128 pixels: (left, top, right, bottom) of each part.
SCALP = (82, 25, 102, 105), (102, 25, 113, 44), (102, 88, 113, 105)
# (place in the texture, width, strength) of red areas: both cheeks, the tip of the nose, the ears, and around the eyes.
BLUSH = (((0.88, 0.451), 0.034, 0.22), ((0.88, 0.576), 0.034, 0.22), ((0.883, 0.514), 0.012, 0.26),
         ((0.848, 0.372), 0.02, 0.3), ((0.848, 0.66), 0.02, 0.3),
         ((0.85, 0.478), 0.013, 0.16), ((0.85, 0.548), 0.013, 0.16))
FRECKLES = {"young": 300, "woman": 200}


def bare(body, skin, tint="#ffffff", brows="#8a6040", thick=0.7, lashes=0.3, shins=True, feet=False):
    """Builds the visible skin: head, neck, arms, and perhaps shins and feet. Clothes hide the rest, so it is never
    built.

    Also builds the eyes, lashes and brows. `thick` is how dense the brows are."""
    (x, _, z), neck, elbow = body.rest.T, body.joint("neck01")[2] - 0.05, body.joint("lowerarm01.L")[0]
    knee, ankle = body.joint("lowerleg01.L")[2] + 0.1, body.joint("foot.L")[2] - 0.03
    seen = (z > neck) & (abs(x) < 0.12) | shins & (ankle < z) & (z < knee) | feet & (z <= ankle)
    seen = np.where(body.bone_weight(*ARMS) > 0.5, abs(x) > 0.42 * elbow, seen)
    body.part("skin", _look(skin, tint, 0.5), seen[model()["skin.faces"]].all(axis=1))
    x, y = np.moveaxis(body.uvs("eyes").mean(axis=1), 1, 0)
    # Leave out the lens in front of each eye, which would look dark.
    body.part("eyes", _look("eyes", "#ffffff", 0.1), (x < 0.85) | (y > 0.15))
    body.part("brows", _look("brows", brows, 0.8, thick))
    body.part("lashes", _look("lashes", brows, 0.8, lashes))


def _complexion(name):
    """Returns a skin texture that is finer than the model's, and has no eyes painted on its lids.

    "mature" is a mix of the textures "woman" and "old_woman"."""
    pixels = 0.6 * picture("woman") + 0.4 * picture("old_woman") if name == "mature" else picture(name)
    pixels = cv2.resize(pixels, None, fx=SKIN_SCALE, fy=SKIN_SCALE, interpolation=cv2.INTER_CUBIC)
    lids, moved = np.zeros(pixels.shape[:2], np.uint8), np.zeros(len(model()["vertices"]))
    for side in ("left", "right"):
        unit = f"shape.expression/units/caucasian/eye-{side}-closure"
        moved[model()[f"{unit}.at"]] = np.linalg.norm(np.float32(model()[f"{unit}.by"]), axis=1)
    shut = moved[model()["skin.faces"]].max(axis=1) > 0.2 * moved.max()
    for face in model()["skin.uvs"][shut]:
        cv2.fillConvexPoly(lids, np.int32((face * (1, -1) + (0, 1)) * len(pixels)), 255)
    lids = cv2.dilate(lids, np.ones((5 * SKIN_SCALE,) * 2))
    pixels = cv2.inpaint(np.uint8(255 * pixels.clip(0, 1)), lids, 4 * SKIN_SCALE, cv2.INPAINT_TELEA) / np.float32(255)
    return _uneven(_fresh(pixels) if name == "young" else pixels, FRECKLES.get(name, 0))


def _fresh(pixels):
    """Returns the even skin of a child: no red knees, and a little blush on the cheeks."""
    side, small = len(pixels), cv2.resize(pixels, (128, 128), interpolation=cv2.INTER_AREA)
    is_scalp = np.zeros((128, 128, 1), np.float32)
    for left, top, right, bottom in SCALP:
        is_scalp[top:bottom, left:right] = ((0.62 - small[top:bottom, left:right, 1:2]) * 9).clip(0, 1)
    pixels = pixels + 0.7 * (SKIN - cv2.resize(cv2.GaussianBlur(small, (0, 0), 5), (side, side)))
    pixels += cv2.resize(is_scalp, (side, side))[..., None] * (ROOTS - pixels)
    for place, wide, strength in BLUSH:
        rows, columns = np.float32(np.mgrid[:side, :side])
        far = np.hypot(columns / side - place[0], rows / side - place[1]) / wide
        pixels = pixels * (1 - strength * np.exp(-far ** 2)[..., None] * np.float32((0, 0.5, 0.42)))
    return np.float32(pixels.clip(0, 1))


def _uneven(pixels, freckles):
    """Adds the uneven red of the blood under the skin, and freckles on cheeks and nose."""
    side, rng = len(pixels), np.random.default_rng(3)
    blood = pictures.clouds(side, side, side // 40, 6, 0.7) - 0.5
    pixels = pixels * (1 + blood[..., None] * np.float32((0.03, 0.12, 0.13)))
    marks = np.zeros((side, side), np.float32)
    for x, y, wide, dark in zip(rng.normal(0.872, 0.013, freckles), rng.normal(0.514, 0.042, freckles),
                                rng.uniform(0.7, 2, freckles), rng.uniform(0.1, 0.7, freckles)):
        cv2.circle(marks, (int(x * side), int(y * side)), round(wide * side / 2048), float(dark), -1, cv2.LINE_AA)
    marks = pictures.blur(marks, side / 2300)
    return np.float32((pixels * (1 - marks[..., None] * np.float32((0.12, 0.26, 0.36)))).clip(0, 1))


def _wide_eyes():
    """Returns the eyes' texture with large irises, pupils as wide as in the dark, and a highlight."""
    pixels = picture("eyes")
    rows, columns = np.float32(np.mgrid[:512, :512])
    for x, y in IRISES:
        far = np.hypot(columns - x, rows - y) / IRIS / IRIS_SCALE
        nearer = np.where(far < 1, far.clip(1e-3) ** 0.4 / IRIS_SCALE, np.interp(far, (1, 2), (1 / IRIS_SCALE, 1)))
        nearer = np.float32(nearer)
        pixels = cv2.remap(pixels, x + (columns - x) * nearer, y + (rows - y) * nearer, cv2.INTER_LINEAR)
        pixels[..., :3] *= np.where(far < 1.04, np.interp(far, (0.6, 0.8, 1), (0.95, 0.6, 0.42)), 1)[..., None]
        spark = np.hypot(columns - x + 0.36 * IRIS, rows - y + 0.42 * IRIS) / IRIS
        pixels[..., :3] += (1 - pixels[..., :3]) * ((0.27 - spark) * 12).clip(0, 1)[..., None]
    return pixels


@functools.cache
def _look(name, tint, roughness, opacity=1):
    pixels = _complexion(name) if name in SKINS else _wide_eyes() if name == "eyes" else picture(name)
    if name in ("brows", "lashes"):  # as soft as if painted with a brush
        cover = cv2.GaussianBlur(pixels[..., 3], (0, 0), 3 if name == "brows" else 2)
        if name == "brows":  # thin, above all near the nose: otherwise, the face looks angry
            inner = np.interp(np.arange(512), (20, 180), (0.2, 1))
            cover = (1.5 * cover - 0.4).clip(0, 1) * np.where(np.arange(512)[:, None] < 256, inner, inner[::-1])
        pixels = np.dstack([np.ones_like(pixels[..., :3]), np.float32(cover)])
    pixels[..., 3:] *= opacity
    return printed(pixels, colour=tint, roughness=roughness, dust=0, stains=0)
