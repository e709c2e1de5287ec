"""From raw light to pictures: takes the noise out, mixes the light groups and gives all scenes one look."""
import ctypes
import os

os.environ["OPENCV_IO_ENABLE_OPENEXR"] = "1"
import cv2
import numpy as np

BUILD = os.environ["ART_BUILD"]


def raw(name, half, slot):
    picture = cv2.imread(os.path.join(BUILD, name, str(half), slot + "_0001.exr"), cv2.IMREAD_UNCHANGED)
    if picture is None:
        raise FileNotFoundError(f"{name}/{half}/{slot}")
    return np.nan_to_num(picture.astype(np.float32))[..., :3] if picture.ndim == 3 else np.nan_to_num(picture.astype(np.float32))


def smooth(picture, radius):
    return cv2.blur(picture, (2 * radius + 1, 2 * radius + 1))


def denoise(first, second, features, reach=6, strength=0.5):
    """Takes the noise out of a picture that was rendered twice; see denoise.cpp."""
    first, second = np.ascontiguousarray(first), np.ascontiguousarray(second)
    a, b = np.log1p(8 * np.maximum(first, 0)), np.log1p(8 * np.maximum(second, 0))      # differences count as the eye sees them
    noise = np.ascontiguousarray(smooth(((a - b) ** 2).mean(axis=2) / 2, 3) + 1e-6)
    scaled = np.ascontiguousarray(np.dstack([f / np.sqrt(s) for f, s in features]).astype(np.float32))
    out, pointer = np.empty_like(first), lambda p: p.ctypes.data_as(ctypes.c_void_p)
    pair = lambda p, q: (ctypes.c_void_p * 2)(p.ctypes.data, q.ctypes.data)
    height, width = noise.shape
    ctypes.CDLL(os.path.join(BUILD, "denoise.so")).Denoise(pair(first, second), pair(a, b), pointer(noise), pointer(scaled), scaled.shape[2],
                                                           width, height, reach, ctypes.c_float(strength), pointer(out))
    return out


def load(name, groups, reach=6, strength=0.5):
    """The clean light of every group, and how much each pixel is covered."""
    mean = lambda slot: (raw(name, 0, slot) + raw(name, 1, slot)) / 2
    alpha = mean("alpha")
    alpha = alpha[..., 0] if alpha.ndim == 3 else alpha
    albedo, normal = mean("albedo"), mean("normal")
    depth = mean("depth")
    depth = depth[..., 0] if depth.ndim == 3 else depth
    features = [(albedo, 0.004), (normal, 0.08), (np.log1p(np.clip(depth, 0, 500)), 0.002), (alpha, 0.02)]
    clean = {}
    for group in groups:
        kept, source = os.path.join(BUILD, name, group + ".npy"), os.path.join(BUILD, name, "1", group + "_0001.exr")
        if not os.path.exists(kept) or os.path.getmtime(kept) < os.path.getmtime(source):
            np.save(kept, denoise(raw(name, 0, group), raw(name, 1, group), features, reach, strength))
        clean[group] = np.load(kept)
    return clean, np.clip(alpha, 0, 1), depth


def tone(light, exposure=1.0):
    """The look of the whole game: soft highlights, deep but open shadows, blue in the dark and amber in the light."""
    x = np.maximum(light, 0) * exposure
    x = x * (2.51 * x + 0.03) / (x * (2.43 * x + 0.59) + 0.14)
    x = np.clip(x, 0, 1) ** (1 / 2.2)
    grey = x.mean(axis=2, keepdims=True)
    cold, warm = np.float32([1.05, 1.0, 0.94]), np.float32([0.95, 1.0, 1.04])      # blue, green, red
    return np.clip(x * (cold * (1 - grey) + warm * grey), 0, 1)


def mist(light, depth, colour, density, start=0.0):
    thick = (1 - np.exp(-np.clip(depth - start, 0, 1000) * density))[..., None]
    return light * (1 - thick) + np.float32(colour) * thick


def spread(colour, alpha, rounds=6):
    """Carries the colour of covered pixels outwards, so that scaled edges show no dark seam."""
    out, known = colour * (alpha[..., None] > 0.02), (alpha > 0.02).astype(np.float32)
    for _ in range(rounds):
        sum_, count = cv2.blur(out, (5, 5)), cv2.blur(known, (5, 5))
        grow = (known == 0) & (count > 0)
        out[grow] = sum_[grow] / count[grow][:, None]
        known[grow] = 1
    return out


def bloom(picture, threshold=0.7, amount=0.25):
    bright = np.maximum(picture - threshold, 0)
    return np.clip(picture + amount * (cv2.GaussianBlur(bright, (0, 0), 6) + cv2.GaussianBlur(bright, (0, 0), 24)), 0, 1)


def save(path, picture, alpha=None, quality=90):
    """A .jpg keeps its transparency in a .png of the same name; a .png holds both."""
    os.makedirs(os.path.dirname(path), exist_ok=True)
    pixels = np.clip(picture * 255 + np.random.default_rng(1).uniform(0, 1, picture.shape), 0, 255).astype(np.uint8)
    if path.endswith(".jpg"):
        cv2.imwrite(path, pixels, [cv2.IMWRITE_JPEG_QUALITY, quality, cv2.IMWRITE_JPEG_PROGRESSIVE, 0])
        if alpha is not None:
            cv2.imwrite(path[:-4] + ".png", (np.clip(alpha, 0, 1) * 255 + 0.5).astype(np.uint8), [cv2.IMWRITE_PNG_COMPRESSION, 9])
    else:
        if alpha is not None:
            pixels = np.dstack([pixels, (np.clip(alpha, 0, 1) * 255 + 0.5).astype(np.uint8)])
        cv2.imwrite(path, pixels, [cv2.IMWRITE_PNG_COMPRESSION, 9])
