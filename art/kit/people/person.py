"""A person: a body with skin, hair and clothes."""
from typing import Callable, NamedTuple

import bpy
import numpy as np
from mathutils import Matrix

from kit.people.actions import Action
from kit.people.body import MARK, Body
from kit.people.poses import shoulders
from studio.thing import Thing


class Person(NamedTuple):
    """The functions that build a person in each pose. `body()` creates the body. `dress(body, skirt, hair)` builds the
    skin and the clothes, and calls the function `hair()` to put on the hair and the hat.

    `grows(body)` builds this hair and hat. It is called only once, with a head that looks straight ahead, and `hair()`
    copies the result to the head of each pose. `skirt(bodies, is_round)` returns a skirt for each pose, as a grid of
    points. With `is_round`, the poses repeat, as in a walk: see `skirt_of`."""
    body: Callable
    dress: Callable
    grows: Callable | None = None
    skirt: Callable | None = None

    def seen_in(self, action, beside=lambda body, number: None):
        """Yields (Thing, Body) for each pose of the action. The Thing is deleted when the next pose is requested.

        `beside(body, number)` builds whatever else belongs to a pose, such as a thing in a hand."""
        bodies = [pose(self.body()).posed() for pose in action.poses]
        hanging = self.skirt(bodies, bool(action.cycle_length)) if self.skirt else [None] * len(bodies)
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
        """Returns the person in this pose, as a Thing to put into a set. `more` are further arguments of `seen_in`."""
        return next(self.seen_in(Action([pose], {0: 0}), **more))[0]


def _worn(hair, body):
    """Puts a copy of the hair on the head of this body."""
    with Thing() as other:
        for part in hair.shapes():
            Thing(part.node.data, "hair").node.matrix_basis = part.matrix(hair)
    other.node.matrix_basis = Matrix(body.matrices()["head"])


def discard(thing):
    """Deletes a thing and its meshes. Otherwise the people of a film would fill the memory."""
    for part in thing.family():
        Thing.everything.remove(part)
        data = part.node.data
        bpy.data.objects.remove(part.node)
        if part.is_shape and not data.users:
            bpy.data.meshes.remove(data)


def grown_up(*how):
    """Returns the Body of an adult, whose shoulders are lower than the model's."""
    return shoulders(11)(Body(*how))


def eyes_of(body):
    """Returns the point between the eyes."""
    return np.mean([body.carried([body.joint(f"eye.{side}")], "head")[0] for side in "LR"], axis=0)


def grip(body, side):
    """Returns the middle of a closed hand. `side` is 1 for the left hand and -1 for the right."""
    return body.carried([body.joint(f"finger3-1.{MARK[side]}", end=True)], f"finger3-1.{MARK[side]}")[0]
