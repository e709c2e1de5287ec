"""Poses: what people do with their limbs, where they look, and their facial expressions.

A pose is a function that bends a Body and returns it. Most functions here return a pose. A few, such as `tiptoe`, are
poses themselves."""
import numpy as np
from mathutils import Matrix

from kit.people.body import MARK, model
from workshop.job import misspelt

UNITS = "expression/units/caucasian/"
# Shapes of the body model. Those of the left side are also applied to the right side.
EXPRESSIONS = (
    "eye_left_closure", "eye_left_opened_up", "eye_left_slit", "eyebrows_left_down", "eyebrows_left_extern_up",
    "eyebrows_left_inner_up", "eyebrows_left_up", "mouth_compression", "mouth_corner_puller", "mouth_depression",
    "mouth_depression_retraction", "mouth_elevation", "mouth_eversion", "mouth_open", "mouth_parling", "mouth_part_later",
    "mouth_protusion", "mouth_pursing", "mouth_retraction", "mouth_upward_retraction", "neck_platysma", "nose_compression",
    "nose_depression", "nose_left_dilatation", "nose_left_elevation")
SHUT = 1.2  # the strength of the shape that closes a lid


def combined(*poses):
    """Returns a pose that applies all these poses, one after the other."""
    def pose(body):
        for each in poses:
            body = each(body)
        return body
    return pose


def standing():
    """Stands upright, with hanging arms."""
    def pose(body):
        body.turn("root", (0, 1, 0), 1.5)
        for side in (1, -1):
            body.limb(side, "leg", (0.04 * side - 0.03, -0.04 * (side > 0), -1), (0, 0.05, -1))
            body.limb(side, "arm", (0.2 * side, 0.02, -1), (0.1 * side, -0.26, -1))
            body.curl(side, 14, thumb=20)
        return body
    return pose


def looks(turned=0.0, bowed=0.0, leaning=0.0):
    """Turns the head by `turned` degrees to its left and `bowed` degrees down, and tilts it by `leaning` degrees
    towards the right shoulder. The back moves a little with it."""
    def pose(body):
        for bone, fraction in (("spine01", 0.15), ("neck01", 0.25), ("neck03", 0.25), ("head", 0.35)):
            body.turn(bone, (0, 1, 0), -fraction * leaning).turn(bone, (1, 0, 0), fraction * bowed).turn(
                bone, (0, 0, 1), fraction * turned)
        return body
    return pose


def facing(degrees):
    """Turns the whole body to its left."""
    return lambda body: body.turn("root", (0, 0, 1), degrees)


def hips(turned=0.0, bowed=0.0):
    """Turns the body above the hips by `turned` degrees to its left, and bends it forwards by `bowed` degrees."""
    return lambda body: body.turn("spine04", (0, 0, 1), turned).turn("spine04", (1, 0, 0), bowed)


def waist(turned=0.0, bowed=0.0):
    """Turns the body above the waist by `turned` degrees to its left, and bends it forwards by `bowed` degrees."""
    return lambda body: body.turn("spine03", (0, 0, 1), turned).turn("spine03", (1, 0, 0), bowed)


def shoulders(down):
    """Lowers the shoulders by `down` degrees."""
    return lambda body: body.turn("clavicle.L", (0, 1, 0), down).turn("clavicle.R", (0, 1, 0), -down)


def eyes(aside=0.0, down=0.0):
    """Turns the eyes by `aside` degrees to the person's left, and by `down` degrees down."""
    def pose(body):
        for bone in ("eye.L", "eye.R"):
            body.turn(bone, (1, 0, 0), down).turn(bone, (0, 0, 1), aside)
        return body
    return pose


def face(**strengths):
    """Changes the face by some of the EXPRESSIONS, each with its strength, such as eye_left_closure=1."""
    for name in strengths:
        if name not in EXPRESSIONS:
            raise misspelt("expression", name, EXPRESSIONS)

    def pose(body):
        body.rest = body.rest.copy()
        for name, strength in strengths.items():
            for side in {name, name.replace("left", "right")}:
                body.change(UNITS + side.replace("_", "-"), strength)
        return body
    return pose


def arms_aside(degrees):
    """Moves the arms away from a wide skirt or coat. Otherwise the hands would sink into it."""
    return lambda body: body.turn("upperarm01.L", (0, 1, 0), -degrees).turn("upperarm01.R", (0, 1, 0), degrees)


def calm(**more):
    """A calm face. Without this pose, a face at rest looks angry."""
    return face(**{"eyebrows_left_inner_up": 0.35, "eye_left_opened_up": 0.2} | more)


def with_lids_shut(pose):
    """Returns the same pose with closed eyes. Lids that are already half closed move less."""
    def closed(body):
        before, body = body.rest, pose(body)
        body.rest = body.rest.copy()
        for side in ("left", "right"):
            lid = f"{UNITS}eye-{side}-closure"
            at = model()[f"shape.{lid}.at"]
            so_far, open_at = body.rest[at] - before[at], body.rest[at]
            body.change(lid, 1)
            movement = body.rest[at] - open_at
            body.change(lid, SHUT - 1 - (so_far * movement).sum() / (movement ** 2).sum())
        return body
    return closed


def _frame(direction, normal):
    """Returns the axes of a hand: along it, across it, and out of its palm."""
    direction = np.divide(direction, np.linalg.norm(direction))
    normal = np.subtract(normal, direction * np.dot(direction, normal))
    normal /= np.linalg.norm(normal)
    return np.column_stack([direction, np.cross(normal, direction), normal])


def hand(side, point, *, direction, palm, elbow=None, part=1.0):
    """Moves a hand to a point; `side` is 1 for the left hand. Its fingers point in this `direction`, its palm faces in
    the direction `palm`, and the elbow bends in the direction `elbow`.

    `part` says what lies at the point: 0 is the wrist, 1 the knuckles, and more is beyond them."""
    def pose(body):
        wrist, lower, upper = (f"{name}.{MARK[side]}" for name in ("wrist", "lowerarm02", "lowerarm01"))
        ahead, *across = (body.joint(f"finger{number}-1.{MARK[side]}") - body.joint(wrist) for number in (3, 5, 2))
        own = _frame(ahead, side * np.cross(*across))
        aim = _frame(direction, palm)
        out = (0.7 * side, 0.35, -1) if elbow is None else elbow
        body.reach(side, np.array(point) - aim[:, 0] * np.linalg.norm(ahead) * part, out)
        axis = body.joint(wrist) - body.joint(upper)
        turn = Matrix(body.matrices()[upper][:3, :3].T @ aim @ own.T).to_quaternion()
        along = np.dot(turn[1:], axis / np.linalg.norm(axis))
        twist = (np.degrees(2 * np.arctan2(along, turn.w)) + 180) % 360 - 180  # the forearm does most of the twist
        body.turns.pop(lower, None)
        body.turn(lower, axis, 0.7 * twist)
        body.turns[wrist] = body.matrices()[lower][:3, :3].T @ aim @ own.T
        return body
    return pose


def fingers(side, bent, *others, thumb=20):
    """Bends each joint of a hand's fingers by `bent` degrees. `others` are exceptions: (number of the finger,
    degrees)."""
    def pose(body):
        for number in (2, 3, 4, 5):
            body.curl(side, dict(others).get(number, bent), (number,), thumb)
        return body
    return pose


def over_eyes(body):
    """Covers the eyes with the hands, like a child who wants to hide."""
    for side, bone in MARK.items():
        eye = body.carried([body.joint(f"eye.{bone}")], "head")[0]
        hand(side, eye + (-0.003 * side, -0.043, 0), direction=(-0.5 * side, -0.12, 1), palm=(-0.05 * side, 1, 0.12),
             elbow=(0.55 * side, -0.35, -1), part=1.3)(body)
        fingers(side, 4, thumb=30)(body)
    return body


def tiptoe(body):
    heel, toes = (body.joint(f"{bone}.L") for bone in ("foot", "toe1-1"))
    for side in MARK.values():
        body.turn(f"foot.{side}", (1, 0, 0), 32)
    return body.moved(z=0.53 * (heel - toes)[1])


def sitting(height, wide=0.05, shins=0.0):
    """Sits on the front edge of a seat, which is at this height and at y = 0. The shins swing back by `shins`
    degrees."""
    def pose(body):
        hip, back = body.joint("upperleg01.L"), np.radians(shins)
        for side in (1, -1):
            body.limb(side, "leg", (wide * side, -1, 0.03), (0, np.sin(back), -np.cos(back)))
        knee = body.joint("lowerleg01.L")
        return body.moved(0, 0.7 * (hip - knee)[2], height + 0.075 - hip[2]).seated(height)
    return pose


def in_lap(height):
    """Lays both hands into the lap, at this height."""
    return combined(*(combined(hand(side, (0.035 * side, -0.08, height), direction=(-0.5 * side, -1, -0.1),
                                    palm=(0, 0, -1), elbow=(0.8 * side, 0.5, -0.6)),
                               fingers(side, 14, thumb=20)) for side in (1, -1)))
