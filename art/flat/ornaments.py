"""Ornaments for brass and paper: scrolls, leaves, beads, arrows, and the moth, which is the game's emblem."""
import numpy as np

from flat.shapes import Shape, arc, blob, curve, disc, joined, oval, polygon, stroke


def leaf(length, width=None, bend=0.18):
    """A leaf that points from the origin to the right."""
    spine = curve([(0, 0), (length / 2, -bend * length * 0.4), (length, -bend * length * 1.4)], steps=24)
    width = width or length * 0.36
    return stroke(spine, 0.25 * width, 0.75 * width, width, 0.85 * width, 0.45 * width, 0.05 * width)


def scroll(length, thickness, turns=1.45, sway=0.0, leaves=3):
    """A stem that runs from the origin to the right, and curls upwards. With `sway`, it first bends downwards."""
    fraction = np.linspace(0, 1, 110)
    heading = -2 * np.pi * turns * fraction ** 2.7 + sway * np.sin(np.pi * np.minimum(fraction * 1.7, 1))
    points = np.cumsum(np.column_stack([np.cos(heading), np.sin(heading)]) * (1.5 - fraction)[:, None], axis=0)
    points *= length / points[:, 0].max()
    shape = stroke(points, thickness * 0.6, thickness, thickness * 0.9, thickness * 0.55)
    shape |= disc(thickness * 0.8, *points[-1])
    for index in range(leaves):
        at = 14 + index * 52 // leaves
        sprout = leaf(length * 0.34, max(length * 0.1, thickness * 1.3), -0.3).turned(np.degrees(heading[at]) + 14)
        shape |= sprout.moved(*points[at])
    return shape


def vine(length, thickness):
    """A vine that runs from the origin to the right: a scroll that curls upwards, one that curls downwards, and a leaf
    at the end."""
    lower = scroll(length * 0.42, thickness * 0.9, sway=0.42, leaves=1).scaled(1, -1)
    return (scroll(length * 0.42, thickness, sway=0.3, leaves=2)
            | lower.moved(length * 0.3, length * 0.07)
            | leaf(length * 0.36, thickness * 1.5, 0.06).turned(10).moved(length * 0.62, -length * 0.02))


def corner(size, thickness):
    """An ornament for the top left corner of a frame. The corner itself is at the origin."""
    arm = scroll(size * 0.8, thickness, leaves=0).scaled(1, -1).moved(size * 0.2, size * 0.04)
    arm |= leaf(size * 0.42, thickness * 1.6, 0.02).moved(size * 0.78, size * 0.03)
    arm |= leaf(size * 0.42, size * 0.13, 0.25).turned(36).moved(size * 0.12, size * 0.1)
    bud = leaf(size * 0.66, size * 0.17, 0).turned(45).moved(size * 0.06, size * 0.06)
    return arm | arm.mapped(lambda ring: ring[:, ::-1]) | bud | disc(thickness * 1.5, size * 0.07, size * 0.07)


def corners(width, height, size, thickness):
    return corner(size, thickness).moved(-width / 2, -height / 2).quartered()


def flourish(width, thickness=1.3):
    """An ornament that printers set under a heading."""
    half = width / 2
    side = scroll(min(34, half * 0.4), thickness, leaves=0).moved(5, 0)
    side |= side.scaled(1, -1) | stroke([(6, 0), (half, 0)], thickness * 0.6, thickness * 1.3, thickness * 0.3)
    side = side.scaled(1, 0.62) | stroke([(40, 0), (half, 0)], thickness * 1.2, thickness * 0.3)
    return side.mirrored() | polygon([(0, -5), (4, 0), (0, 5), (-4, 0)])


def beads(points, radius):
    return joined(disc(radius, x, y) for x, y in points)


def beads_along(first, last, radius):
    count = round(np.hypot(*np.subtract(last, first)) / (2.15 * radius)) + 1
    return beads(np.linspace(first, last, count), radius)


def beads_around(reach, radius):
    return beads(arc(reach, steps=round(np.pi * reach / (1.08 * radius)) + 1)[:-1], radius)


def arrowhead(size):
    """An arrowhead that points upwards."""
    side = curve([(0, -0.46), (0.2, -0.08), (0.46, 0.3)], steps=12)
    return polygon([*side, *curve([(0.44, 0.34), (0.2, 0.2), (-0.01, 0.16)], steps=12)]).mirrored().scaled(size)


def arrow(size):
    """An arrow that points upwards. Its shaft gets thinner towards the bottom."""
    shaft = stroke([(0, -0.05), (0, 0.44)], 0.24, 0.17, 0.1).scaled(size)
    return arrowhead(size * 0.8).scaled(1, 0.86).moved(0, -0.18 * size) | shaft


def moth_wings(span):
    upper = blob([(0.02, -0.12), (0.38, -0.50), (0.98, -0.66), (1.10, -0.50), (0.96, -0.18), (0.64, 0.03), (0.1, 0.06)])
    lower = blob([(0.05, 0.12), (0.56, 0.11), (0.74, 0.30), (0.60, 0.60), (0.34, 0.66), (0.1, 0.36)])
    return (upper | lower).mirrored().scaled(span / 2.2)


def moth_body(span):
    feeler = stroke(curve([(0.02, -0.24), (0.12, -0.48), (0.3, -0.62)], steps=12), 0.035, 0.05, 0.02)
    return (oval(0.17, 0.74, 0, 0.1) | disc(0.085, 0, -0.25) | feeler.mirrored()).scaled(span / 2.2)


def moth_veins(span):
    tips = (0.5, -0.48), (0.95, -0.56), (0.9, -0.24), (0.58, -0.04), (0.64, 0.3), (0.52, 0.52), (0.32, 0.56)
    veins = joined(stroke([(0.1, 0.02), tip], 0.012, 0.028) for tip in tips)
    eye = Shape([(True, [arc(radius, steps=24) + (0.68, -0.34) for radius in (0.11, 0.06)])])
    return (veins | eye).mirrored().scaled(span / 2.2)
