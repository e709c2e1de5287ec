"""Folds in sleeves. Without them, a sleeve looks like a sausage."""
import bpy
import numpy as np

from kit.people.body import MARK
from studio.probe import vertices_of


def _set_points(data, points):
    data.vertices.foreach_set("co", np.float32(points).ravel())
    data.update()


def _divide(garment, finer, shapes):
    """Divides each face of the garment's mesh `finer` times into four. Each of `shapes` is a list of points for the
    mesh's old vertices. Returns the points of its new vertices for each shape."""
    node, coarse, found, fine = garment.node, garment.node.data, [], None
    node.modifiers.new("finer", "SUBSURF").levels = finer
    for points in shapes:
        if fine:
            bpy.data.meshes.remove(fine)
        _set_points(coarse, points)
        fine = bpy.data.meshes.new_from_object(node.evaluated_get(bpy.context.evaluated_depsgraph_get()))
        found.append(np.float64(vertices_of(fine)))
    node.modifiers.clear()
    node.data = fine
    bpy.data.meshes.remove(coarse)
    return found


def place_on_arm(body, rest):
    """Returns where points of the body at rest lie along the arm on their side: 0 is the shoulder, 1 the elbow, and 2
    the wrist."""
    shoulder, elbow, wrist = (body.joint(name) for name in ("upperarm01.L", "lowerarm01.L", "wrist.L"))
    points = rest * np.where(rest[:, :1] < 0, (-1, 1, 1), 1)
    upper, lower = ((points - start) @ (end - start) / np.sum((end - start) ** 2)
                    for start, end in ((shoulder, elbow), (elbow, wrist)))
    return np.where(lower > 0, 1 + lower, np.minimum(upper, 1))


def _depth(body, rest, side, sleeves):
    """Returns how deep the folds of a sleeve are, from 0 to 1, at the points `rest` of the body at rest. At the
    sleeve's edge, which is turned into the skin, the depth is up to 2.2."""
    names = [f"{name}.{MARK[side]}" for name in ("upperarm01", "lowerarm01", "wrist")]
    shoulder, elbow, wrist = map(body.joint, names)
    long, matrices = np.linalg.norm(elbow - shoulder), body.matrices()
    upper, lower = (elbow - shoulder) / long, (wrist - elbow) / np.linalg.norm(wrist - elbow)
    along, crook = (each / np.linalg.norm(each) for each in (upper + lower, lower - upper))
    bent = np.degrees(np.arccos(np.clip(np.dot(matrices[names[0]][:3, :3] @ upper, matrices[names[1]][:3, :3] @ lower),
                                        -1, 1)))
    away = rest - elbow
    far = away @ along / long  # about -1 at the shoulder, 0 at the elbow, and 1 at the wrist
    axis = np.where(far[:, None] < 0, upper, lower)
    away = away - axis * np.sum(away * axis, axis=1, keepdims=True)
    around, thick = np.arctan2(away @ np.cross(along, crook), away @ crook), np.linalg.norm(away, axis=1) / long
    inner = (1 + np.cos(around)) / 2

    def creases(phase, narrow):
        return (0.5 + 0.5 * np.sin(phase)) ** narrow

    uneven = 0.9 * np.sin(9 * far + 2 * side) + 0.9 * np.sin(2 * around + 5 * far)
    pressed = 0.85 * creases(2 * np.pi * far / (0.17 + 0.1 * (1 - inner)) + uneven, 2) * inner ** 0.6
    pressed *= np.exp(-(far / 0.32) ** 2) * np.clip((bent - 10) / 50, 0.1, 1)
    # The folds of a stretched arm wind around it.
    slack = creases(2 * np.pi * far / 0.6 + 2 * side * around + 0.9 * np.sin(5 * far + around), 2.5)
    slack *= np.clip(0.6 + 0.6 * np.sin(around + 4 * far + 2 * side), 0, 1)
    slack *= 1 - np.exp(-(far / 0.2) ** 2) * (1 - inner)
    # The seam, where the sleeve is sewn to the bodice, and the gathers beside it
    plane = np.array((side, 0, -0.35)) / np.hypot(1, 0.35)
    sewn = (rest - shoulder) @ plane / long
    seam = 0.4 * np.exp(-(sewn / 0.02) ** 2)
    gathers = 0.35 * creases(11 * around, 1) * np.exp(-((sewn - 0.08) / 0.1) ** 2) * (sewn > 0)
    deep = np.clip(np.maximum(pressed + 0.75 * slack, gathers) * np.clip(sewn / 0.1, 0, 1) + seam, 0, 1)
    # There are no folds in the armpit, where the surface has no room for them, and none near the cuff.
    above = away @ (0.77 * side, 0, 0.64) / (thick * long)
    deep *= np.clip(np.maximum(above + 0.6, 3 * sewn - 0.6), 0, 1) * np.clip((sleeves - 1.08 - far) / 0.15, 0, 1)
    # Turn the sleeve's edge in, down into the skin. Otherwise, viewers would see the dark inside of the sleeve.
    edge = 2.2 * np.clip((place_on_arm(body, rest) - sleeves + 0.06) / 0.05, 0, 1)
    return np.maximum(deep, edge) * np.clip((0.42 - thick) / 0.08, 0, 1) * (rest[:, 0] * side > 0)


def fold(garment, body, outer, inner, rest, sleeves=2.0, finer=3):
    """Adds folds to the sleeves of a garment, which end at `sleeves`: 1 is the elbow, 2 the wrist.

    `outer`, `inner` and `rest` are points for the garment's vertices: those of the widest sleeves, those at the bottom
    of the deepest folds, and those on the body at rest. A fold is smaller than most faces of the body model, so `finer`
    says how often they are divided into four."""
    outer, inner, rest = _divide(garment, finer, (outer, inner, rest))
    deep = sum(_depth(body, rest, side, sleeves) for side in (1, -1))
    _set_points(garment.node.data, outer + (inner - outer) * deep[:, None])
