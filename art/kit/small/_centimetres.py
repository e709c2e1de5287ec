"""Lets the functions that build small things use centimetres."""
import functools

import numpy as np
from mathutils import Matrix

from studio.thing import thing


def small(build):
    """Like the decorator `thing`, but for functions that build in centimetres."""
    @functools.wraps(build)
    def built(*arguments, **options):
        group = thing(build)(*arguments, **options)
        for part in group.family()[1:]:
            part.node.location *= 0.01
        for part in group.shapes():
            part.node.data.transform(Matrix.Scale(0.01, 4))
            if not part.material.fills_shape:
                places = part.node.data.uv_layers.active.data
                values = np.empty(2 * len(places), np.float32)
                places.foreach_get("uv", values)
                places.foreach_set("uv", values * 0.01)
        return group

    return built
