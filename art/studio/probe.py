"""Finds what a ray hits, without making Blender update the whole set (the 3D scene)."""
import functools

import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree


def vertices_of(mesh):
    flat = np.empty(len(mesh.vertices) * 3, np.float32)
    mesh.vertices.foreach_get("co", flat)
    return flat.reshape(-1, 3)


def triangles_of(mesh):
    mesh.calc_loop_triangles()
    indices = np.empty(len(mesh.loop_triangles) * 3, np.int32)
    mesh.loop_triangles.foreach_get("vertices", indices)
    return indices.reshape(-1, 3)


@functools.cache
def _tree(mesh):
    return BVHTree.FromPolygons(vertices_of(mesh).tolist(), triangles_of(mesh).tolist())


@functools.cache
def _sphere(mesh):
    low, high = vertices_of(mesh).min(axis=0), vertices_of(mesh).max(axis=0)
    return Vector((low + high) / 2), float(np.linalg.norm(high - low)) / 2


class Probe:
    """The shapes of the set at the time when the probe is created. `shapes` is a list of (mesh, matrix)."""

    def __init__(self, shapes):
        self.shapes = shapes
        self.middles = np.float32([(matrix @ _sphere(mesh)[0])[:] for mesh, matrix in shapes]).reshape(-1, 3)
        self.radii = np.float32([_sphere(mesh)[1] * max(map(abs, matrix.to_scale())) for mesh, matrix in shapes])

    def cast(self, start, direction):
        """Returns the nearest point that the ray hits, and the normal of the surface there. Returns None if the ray
        hits nothing."""
        start, direction, hits = Vector(start), Vector(direction).normalized(), []
        near = np.linalg.norm(np.cross(self.middles - start, direction), axis=1) <= self.radii
        for mesh, matrix in (self.shapes[index] for index in np.flatnonzero(near)):
            inverse = matrix.inverted()
            point, normal, *_ = _tree(mesh).ray_cast(inverse @ start, inverse.to_3x3() @ direction)
            if point is not None:
                normal = inverse.to_3x3().transposed() @ normal
                hits.append((matrix @ point, normal if normal.dot(direction) < 0 else -normal))
        return min(hits, key=lambda hit: (hit[0] - start).length, default=None)
