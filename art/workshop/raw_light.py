"""Removes the noise from rendered light. Each picture is rendered twice, and everything that differs is noise."""
import ctypes
import functools
import os
import subprocess
from pathlib import Path

import numpy as np

from workshop import job, pictures

SOURCE = job.read(Path(__file__).with_name("denoise.cpp"))


@functools.cache
def _denoiser():
    library = job.BUILD / "denoise.so"
    if not library.exists() or library.stat().st_mtime < SOURCE.stat().st_mtime:
        own = library.with_suffix(f".{os.getpid()}")  # a name of its own, because another recipe may be compiling, too
        subprocess.run(["g++", "-O3", "-march=native", "-fno-math-errno", "-fno-trapping-math", "-fopenmp",
                        "-shared", "-fPIC", SOURCE, "-o", own], check=True)
        own.replace(library)
    return ctypes.CDLL(str(library)).Denoise


def denoise(first, second, features, reach=6, strength=0.5):
    """Returns a picture without noise, made from two renders of it.

    `features` is a list of (picture, tolerance). Two pixels are hardly mixed if their squared difference in one of
    these pictures is much larger than the tolerance."""
    def planes(*layers):
        return np.ascontiguousarray(np.dstack(layers).transpose(2, 0, 1), np.float32)

    seen = [np.log1p(8 * np.maximum(half, 0)) for half in (first, second)]  # logarithmic, as the eye sees differences
    noise = pictures.blur(((seen[0] - seen[1]) ** 2).mean(axis=2) / 2, 2) + 1e-6
    guides = planes(*(feature / np.sqrt(tolerance) for feature, tolerance in features))
    arrays = planes(first, second), planes(*seen), planes(noise), guides, planes(np.zeros_like(first))
    _denoiser()(*(array.ctypes.data_as(ctypes.c_void_p) for array in arrays), len(guides), *noise.shape[::-1],
                reach, ctypes.c_float(strength))
    return np.ascontiguousarray(arrays[-1].transpose(1, 2, 0))


def folder_of(recipe, name):
    return job.BUILD / recipe / "light" / name


def load(recipe, name, reach=6):
    """Loads the light that `studio.render.keep_groups` has saved. Returns {group of lamps: its light without noise},
    how much of each pixel is covered by things, and the depth in metres."""
    halves = [dict(np.load(folder_of(recipe, name) / f"{half}.npz")) for half in (0, 1)]
    albedo, normal, depth, cover = (sum(half.pop(key) for half in halves) / 2
                                    for key in ("albedo", "normal", "depth", "cover"))
    features = [(albedo, 0.004), (normal, 0.08), (np.log1p(np.clip(depth, 0, 500)), 0.002), (cover, 0.02)]
    groups = {group: denoise(halves[0][group], halves[1][group], features, reach) for group in halves[0]}
    return groups, np.clip(cover, 0, 1), depth
