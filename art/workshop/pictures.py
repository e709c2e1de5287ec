"""Reads, writes and changes pictures: arrays of rows and columns, with red, green and blue from 0 to 1."""
import os
from pathlib import Path

os.environ["OPENCV_IO_ENABLE_OPENEXR"] = "1"  # allows OpenCV to read and write .exr files

import cv2  # noqa: E402
import numpy as np  # noqa: E402

from workshop import job  # noqa: E402

GREY_WEIGHTS = np.float32([0.3, 0.55, 0.15])  # how much red, green and blue add to the brightness


def read(path):
    """Returns the picture. It has a fourth channel if the file has transparency."""
    pixels = cv2.imread(str(job.read(path)), cv2.IMREAD_UNCHANGED)
    if pixels is None:
        raise FileNotFoundError(path)
    if pixels.ndim == 3:
        pixels = cv2.cvtColor(pixels, cv2.COLOR_BGRA2RGBA if pixels.shape[2] == 4 else cv2.COLOR_BGR2RGB)
    return np.nan_to_num(pixels) if pixels.dtype == np.float32 else pixels / np.float32(np.iinfo(pixels.dtype).max)


def write(path, pixels, settings=()):
    """Writes the pixels to a .png or .jpg. Raises an OSError if the disk is full: OpenCV's own function may not notice."""
    Path(path).write_bytes(cv2.imencode(Path(path).suffix, pixels, settings)[1])


def save(path, picture, alpha=None, quality=90):
    """Saves a picture. The transparency of a .jpg is saved as a .png of the same name, where the game looks for it."""
    path = Path(path)
    path.parent.mkdir(parents=True, exist_ok=True)
    dither = np.random.default_rng(1).uniform(0, 1, picture.shape)  # otherwise, dark gradients would show bands
    pixels = np.clip(picture * 255 + dither, 0, 255).astype(np.uint8)[..., ::-1]
    mask = None if alpha is None else (np.clip(alpha, 0, 1) * 255 + 0.5).astype(np.uint8)
    tight = [cv2.IMWRITE_PNG_COMPRESSION, 9]
    if path.suffix == ".jpg":
        write(path, pixels, [cv2.IMWRITE_JPEG_QUALITY, quality, cv2.IMWRITE_JPEG_OPTIMIZE, 1])
        if mask is not None:
            write(path.with_suffix(".png"), mask, tight)
    else:
        write(path, pixels if mask is None else np.dstack([pixels, mask]), tight)


def blur(picture, radius):
    return cv2.GaussianBlur(np.asarray(picture, np.float32), (0, 0), radius)


def grow(mask, radius):
    return cv2.dilate(mask.astype(np.uint8), np.ones((2 * radius + 1,) * 2, np.uint8)) > 0


def without_specks(mask, fewest):
    """Returns the mask without islands of fewer than `fewest` pixels."""
    _, labels, figures, _ = cv2.connectedComponentsWithStats(mask.astype(np.uint8))
    return mask & (figures[labels, cv2.CC_STAT_AREA] >= fewest)


def bounds(mask):
    """Returns x, y, width and height of the smallest rectangle around the mask's pixels, or zeros if the mask is
    empty."""
    return cv2.boundingRect(mask.astype(np.uint8))


def shelved(sizes, width, height=None):
    """Packs pictures of these sizes (width, height) into rows, the tallest first. Returns {index of the picture: (page,
    x, y)}. `width` and `height` are the size of a page."""
    places, page, x, y, shelf = {}, 0, 0, 0, 0
    for number, (across, down) in sorted(enumerate(sizes), key=lambda numbered: -numbered[1][1]):
        if x + across > width:
            x, y, shelf = 0, y + shelf, 0
        if height and y + down > height:
            page, x, y, shelf = page + 1, 0, 0, 0
        places[number], x, shelf = (page, x, y), x + across, shelf or down
    return places


def bleed(colour, alpha, rounds=6):
    """Spreads the colours of visible pixels into the transparent pixels around them. Otherwise, the picture would get a
    dark seam when it is scaled."""
    known = (alpha > 0.02).astype(np.float32)
    out = (colour * known[..., None]).astype(np.float32)
    for _ in range(rounds):
        total, count = cv2.blur(out, (5, 5)), cv2.blur(known, (5, 5))
        reached = (known == 0) & (count > 0.01)
        out[reached] = total[reached] / count[reached][:, None]
        known[reached] = 1
    return out


def clouds(height, width, cell, seed=1, roughness=0.55):
    """Returns soft noise from 0 to 1, whose largest patches are `cell` pixels wide. Copies of it can be put side by
    side without a visible seam."""
    rng, total, weight = np.random.default_rng(seed), np.zeros((height, width), np.float32), 1.0
    while cell >= 2:
        rows, columns = max(1, round(height / cell)), max(1, round(width / cell))
        grid = rng.random((rows, columns), np.float32)
        stretch = np.float32([[columns / width, 0, 0], [0, rows / height, 0]])
        total += weight * cv2.warpAffine(grid, stretch, (width, height), borderMode=cv2.BORDER_WRAP,
                                         flags=cv2.INTER_CUBIC | cv2.WARP_INVERSE_MAP)
        cell, weight = cell / 2, weight * roughness
    return (total - total.min()) / max(np.ptp(total), 1e-6)
