"""Somebody: a body, and what is worn on it."""
from typing import Callable, NamedTuple

import bpy
import numpy as np
from mathutils import Matrix

from kit.people.actions import Action
from kit.people.body import MARK, Body
from kit.people.poses import shoulders
from studio.thing import Thing


class Person(NamedTuple):
    """`body()` makes the body. `dress(body, skirt, hair)` builds all that is seen of it in a pose: `hair` is what `grows`
    on its Body once, looking straight ahead, and `skirt` a grid of points, as `skirt_of` lets it hang."""
    body: Callable
    dress: Callable
    grows: Callable | None = None
    skirt: Callable | None = None

    def seen_in(self, action, beside=lambda body, number: None):
        """Each of the action's poses as a Thing, which is gone when the next is asked for; with its Body.
        `beside(body, number)` builds what else belongs to a pose, such as a thing in a hand."""
        bodies = [pose(self.body()).posed() for pose in action.poses]
        hanging = self._hanging(bodies, bool(action.round))
        with Thing() as grown:
            if self.grows:
                self.grows(self.body())
        grown.hide()
        for number, (body, skirt) in enumerate(zip(bodies, hanging)):
            with Thing() as step:
                self.dress(body, skirt, lambda body=body: _worn(grown, body))
                beside(body, number)
            yield step, body
            discard(step)
        discard(grown)

    def posed(self, pose, **more):
        """As a Thing that stands in a set; for `more` see `seen_in`."""
        return next(self.seen_in(Action([pose], {0: 0}), **more))[0]

    def draped(self, pose):
        """The same person, whose skirt falls only once, in this pose, and then stays: it would climb over a hand that is in
        its way."""
        return self._replace(skirt=lambda bodies, is_round:
                             len(bodies) * self._hanging([pose(self.body()).posed()], is_round=False))

    def _hanging(self, bodies, is_round):
        return self.skirt(bodies, is_round) if self.skirt else [None] * len(bodies)


def _worn(hair, body):
    """The same once more, where the head of this body takes it."""
    with Thing() as other:
        for part in hair.shapes():
            Thing(part.node.data, "hair").node.matrix_basis = part.matrix(hair)
    other.node.matrix_basis = Matrix(body.matrices()["head"])


def discard(thing):
    """A film's worth of people would fill the memory."""
    for part in thing.family():
        Thing.everything.remove(part)
        data = part.node.data
        bpy.data.objects.remove(part.node)
        if part.is_shape and not data.users:
            bpy.data.meshes.remove(data)


def grown_up(*how):
    """A Body with shoulders that hang."""
    return shoulders(11)(Body(*how))


def eyes_of(body):
    """The point between them."""
    return np.mean([body.carried([body.joint(f"eye.{side}")], "head")[0] for side in "LR"], axis=0)


def grip(body, side):
    """The middle of a closed hand, 1 for the left."""
    return body.carried([body.joint(f"finger3-1.{MARK[side]}", end=True)], f"finger3-1.{MARK[side]}")[0]
