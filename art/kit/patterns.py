"""Patterned materials: wallpapers, quilts, lace. Each `seed` draws a design a little differently."""
import random

import numpy as np

from kit import curves
from kit.materials import printed
from kit.prints import Print
from workshop.job import Mistake
from workshop.pictures import blur


def _leaf(base, angle, length, curl=0.8, lobes=0, width=0.2):
    """Returns the outline of a curved leaf that grows from `base`. `angle` is the direction in which it starts, in
    radians clockwise from upright."""
    t = np.linspace(0, 1, 48)
    heading = angle + curl * t ** 2 * 2
    directions = np.stack([np.sin(heading), np.cos(heading)], axis=1)
    spine = base + directions.cumsum(axis=0) * length / len(t)
    half = length * width * np.sin(np.pi * t ** 1.2) * (0.55 + 0.45 * (t * lobes % 1) if lobes else 1)
    side = directions[:, ::-1] * (1, -1) * half[:, None]
    return np.vstack([spine + side, (spine - side)[::-1]])


def _flower(paper, at, radius, colour, heart):
    for ring, petals in ((1, 7), (0.62, 5), (0.28, 3)):
        for spot in curves.arc(radius * ring * 0.6, ring * 99, ring * 99 + 360, petals, at):
            petal = curves.arc(radius * ring * 0.45, steps=12, middle=spot)
            paper.fill(petal, colour).line(petal, 0.003, heart, True, 0.7)


def _palmette(paper, at, size, colour, rng):
    fronds = [(_leaf((0, -0.05), 0, 0.5, 0, 5, 0.2))]
    for step in range(4):
        fronds.append(_leaf((0.01, -0.08 - 0.05 * step), 0.35 + 0.3 * step, rng.uniform(0.36, 0.46) - 0.035 * step,
                            rng.uniform(0.4, 0.9), 5, 0.15))
    fronds += [_leaf((0, -0.3), 2.4, 0.24, -1.1, 4), _leaf((0, -0.3), np.pi, 0.2, 0, 3)]
    for side in (-size, size):
        for frond in fronds:
            paper.fill(frond * (side, size) + at, colour)


def _damask(paper, figure, accent, rng):
    seed, rise = rng.random(), np.linspace(-paper.top, paper.top, 60)
    for at in ((0, 0), (0.5, paper.top)):
        _palmette(paper, at, 0.85, figure, random.Random(seed))
        _flower(paper, np.add(at, (0, -0.13)), 0.06, accent, figure)
    for side in (-1, 1):
        vine = np.stack([side * (0.25 + 0.2 * np.cos(rise / paper.top * np.pi)), rise], axis=1)
        paper.line(vine, 0.01, accent, strength=0.8)
        for number, spot in enumerate(vine[::3]):
            paper.fill(_leaf(spot, (-1) ** number * 0.9, 0.07, 0.2), accent, 0.8)


def _sprig(paper, at, size, figure, accent, rng):
    for angle in np.linspace(0, 6.28, 7)[1:] + rng.random():
        paper.fill(_leaf(at, angle, size * rng.uniform(1.7, 2.6), rng.uniform(-0.4, 0.4), 4), figure)
    _flower(paper, at, size, accent, figure)


def _sprigs(paper, figure, accent, rng):
    for x, y in ((-0.25, -0.5), (0.25, 0), (-0.25, 0.5), (0.25, 1)):
        _sprig(paper, (x, y * paper.top), rng.uniform(0.06, 0.08), figure, accent, rng)
        _sprig(paper, (-x, y * paper.top), 0.025, figure, accent, rng)


def _stripes(paper, figure, accent, rng):
    paper.fill(curves.rectangle(0.34, 9, (0.5, 0)), figure, 0.55)
    for x in (-0.3, -0.27, 0.27, 0.3):
        paper.line([(x, -1), (x, 1)], 0.008, accent, strength=0.7)
    for y in (-0.5, 0.5):
        _sprig(paper, (0, y * paper.top), 0.075, figure, accent, rng)
        _palmette(paper, (0.5, (y + 0.5) * paper.top), 0.36, accent, random.Random(1))


def _trellis(paper, figure, accent, rng):
    for side in (-1, 1):
        for shift in (-0.015, 0.015):
            paper.line([(-0.5 * side + shift, -paper.top), (0.5 * side + shift, paper.top)], 0.008, figure)
    for at in ((0.5, 0), (0, paper.top)):
        _sprig(paper, at, 0.08, figure, accent, rng)
    for at in ((0, 0), (0.5, paper.top)):
        _flower(paper, at, 0.04, accent, figure)


DESIGNS = {"damask": _damask, "sprigs": _sprigs, "stripes": _stripes, "trellis": _trellis}


def pattern(design, ground, figure, accent=None, width=0.3, seed=1, **look):
    """A material for cloth, china and paper, with a design that repeats every `width` metres."""
    if design not in DESIGNS:
        raise Mistake(f'there is no design "{design}", only {", ".join(DESIGNS)}')
    paper = Print(384, 576, ground, repeats=True)
    DESIGNS[design](paper, figure, accent or figure, random.Random(seed))
    return printed(paper.aged(0.5), (width, width * 1.5), **look)


def wallpaper(design, ground, figure, accent=None, width=0.36, seed=1, damp=0.85):
    return pattern(design, ground, figure, accent, width, seed, damp=damp, stains=0.6, roughness=0.65)


def patchwork(*colours, patch=0.16):
    cloth, count = Print(768, 768, colours[0], repeats=True), 6
    for x, y in np.ndindex(count, count):
        middle = (np.array([x, y]) + 0.5) / count - 0.5
        square, (first, second) = curves.rectangle(1 / count, 1 / count, middle), random.sample(colours, 2)
        cloth.fill(square, first)
        if (x + y) % 2:
            cloth.fill(curves.star(0.075, 0.036, 8) + middle, second)
        else:
            _sprig(cloth, middle, 0.022, second, random.choice(colours), random)
        cloth.line(square, 0.004, "#2c2018", True, 0.6)
    return printed(cloth.aged(0.6), (patch * count, patch * count), roughness=0.9)


def lace(colour="#d8ccb0"):
    """A round lace mat, as a material for a `card`."""
    threads = Print(512, 512, "#000000").fill(curves.arc(0.1), "#ffffff")
    for radius, loops in ((0.13, 12), (0.2, 18), (0.28, 16), (0.37, 30), (0.445, 30)):
        threads.line(curves.arc(radius - 0.035, steps=64), 0.012, "#ffffff", True)
        for spot in curves.arc(radius, steps=loops):
            threads.line(curves.arc(radius * 3.3 / loops, steps=14, middle=spot), 0.01, "#ffffff", True)
            threads.fill(curves.arc(radius * 1.4 / loops, steps=8, middle=spot), "#ffffff")
    return printed(np.dstack([Print(512, 512, colour).aged(0.5), blur(threads.pixels[..., 0], 0.6)]))
