"""Actions of people: poses, and the movements between them."""
from copy import deepcopy
from math import cos, pi, radians, sin
from typing import NamedTuple

import numpy as np
from mathutils import Matrix, Quaternion

from kit.people.body import MARK, model
from kit.people.poses import with_lids_shut
from workshop import job

BETWEEN = 6   # number of steps in which the length of a movement between two poses is measured
PACE = 24     # the most pictures a second, for quick gestures: a film has 24 frames a second
STEPS = 8 if job.DRAFT else 24  # pictures for two steps of a walking person
LARGEST_MOVE = 0.012
GLANCE = 0.16  # the eyes reach their target after this fraction of a movement's time
LARGEST_EYE_TURN = 28  # degrees: the most that the eyes turn
LIDS = 0.04, 0.13, 0.2  # seconds into a blink: the lids are shut, begin to open, and are open
REST = 12      # seconds before and after an action in which a living person also blinks


class Action(NamedTuple):
    """The poses of an action, and when each is shown: `timeline` is {seconds: number of the pose}.

    If the person walks, the keys of `timeline` are distances instead, as fractions of the person's height.
    `cycle_length` is the length of two steps in the same unit. After this distance, the poses repeat."""
    poses: list
    timeline: dict
    cycle_length: float = 0


# --- Gestures

def _turned(one, other, fraction):
    """Returns the rotation at this fraction of the turn from `one` to `other`. A fraction above 1 goes beyond
    `other`."""
    first = Matrix(one).to_quaternion()
    rotation = first.inverted() @ Matrix(other).to_quaternion()
    if rotation.w < 0:
        rotation.negate()
    axis, angle = rotation.to_axis_angle()
    return np.array((first @ Quaternion(axis, fraction * angle)).to_matrix())


def _leading(fraction):
    """Returns how much of its turn the head has made after this fraction of the time. The head arrives before the rest
    of the body, turns a little too far, and comes back."""
    return softly(min(1, fraction / 0.8)) + 0.06 * sin(pi * max(0, fraction - 0.6) / 0.4) ** 2


def _glancing(body, first, last, fraction):
    """Turns the eyes to their target before the head follows, as far as the eyes can turn. They stay on the target
    while the head moves."""
    for eye in ("eye.L", "eye.R"):
        there = body.matrices()[body.bones[eye]][:3, :3].T @ last.matrices()[eye][:3, :3]
        axis, angle = Matrix(there).to_quaternion().to_axis_angle()
        there = Matrix.Rotation(min(angle, radians(LARGEST_EYE_TURN)), 3, axis)
        body.turns[eye] = _turned(first.turns.get(eye, np.eye(3)), there, softly(min(1, fraction / GLANCE)))
    return body


def _pose_between(one, other, fraction):
    """Returns the pose after this fraction of the time between two poses. The eyes and the head move ahead of the rest
    of the body."""
    def pose(body):
        first, last = ends = [end(deepcopy(body)) for end in (one, other)]
        gone = softly(fraction)
        body.rest = first.rest + gone * (last.rest - first.rest)
        body.at = first.at + gone * (last.at - first.at)
        body.seat = first.seat + gone * (last.seat - first.seat)
        for bone in first.turns | last.turns:
            body.turns[bone] = _turned(*(each.turns.get(bone, np.eye(3)) for each in ends),
                                       _leading(fraction) if bone.startswith(("neck", "head")) else gone)
        return _glancing(body, first, last, fraction)
    return pose


def softly(fraction):
    return fraction * fraction * (3 - 2 * fraction)


def acted(table, body, largest_move=LARGEST_MOVE):
    """Returns the Action of a `table` {seconds: pose}, with further poses in between.

    From one picture to the next, nothing moves much more than `largest_move` metres. Quick movements are the exception:
    they get no more than PACE pictures a second."""
    if job.DRAFT:  # a draft has only the poses of the table
        poses = list(dict.fromkeys(table.values()))
        return Action(poses, {time: poses.index(pose) for time, pose in table.items()})
    times, timeline, poses = list(table), {}, [table[min(table)]]
    for first, last in zip(times, times[1:]):
        timeline[first] = len(poses) - 1
        if table[first] is table[last]:
            continue
        fractions = np.linspace(0, 1, BETWEEN + 1)
        steps = [_pose_between(table[first], table[last], fraction) for fraction in fractions]
        places = [pose(deepcopy(body)).posed().vertices for pose in steps]
        gone = np.cumsum([0, *(np.linalg.norm(b - a, axis=1).max() for a, b in zip(places, places[1:]))])
        wanted, most = max(1, round(gone[-1] / largest_move)), max(1, round(PACE * (last - first)))
        taken = np.arange(1, min(wanted, most) + 1) / min(wanted, most)
        taken = (taken if wanted > most else np.interp(taken * gone[-1], gone, fractions)).tolist()
        if taken[0] > 1.5 * GLANCE and GLANCE * (last - first) > 1 / PACE:
            # Add a picture for the moment when the eyes reach their target. They move little, but viewers look at them.
            taken.insert(0, GLANCE)
        for fraction in taken:
            timeline[round(first + fraction * (last - first), 3)] = len(poses)
            poses.append(_pose_between(table[first], table[last], fraction))
    return Action(poses, timeline | {times[-1]: len(poses) - 1})


def blinking(action):
    """Returns the same action with a blink every three to five seconds, but never during a movement."""
    rng, poses, timeline, shut = np.random.default_rng(1), list(action.poses), dict(action.timeline), {}
    times, seen = list(timeline), list(timeline.values())
    ends = zip([times[0] - REST, *times], [*times, times[-1] + REST], [seen[0], *seen], [*seen, seen[-1]])
    due = times[0] - REST
    for first, last, number, other in ends:
        due = max(due, first + 0.1)
        while number == other and due + LIDS[-1] < last:
            if number not in shut:
                shut[number] = len(poses)
                poses.append(with_lids_shut(poses[number]))
            moments = [round(due + late, 3) for late in (0, *LIDS)]
            timeline |= zip(moments, (number, shut[number], shut[number], number))
            due += rng.uniform(3, 5)
    return Action(poses, dict(sorted(timeline.items())))


# --- Steps

class Gait(NamedTuple):
    """A way to walk: the angles of the left arm and leg, in degrees, at each tenth of two steps. The two steps begin
    when the left foot touches the ground in front.

    Hips and shoulders swing forwards by their angles. Knees and elbows bend by theirs."""
    hip: tuple
    knee: tuple
    shoulder: tuple
    elbow: tuple

    def smaller(self, fraction):
        """Returns this gait with smaller steps: all angles are multiplied by `fraction`."""
        return Gait(*([fraction * angle for angle in angles] for angles in self))


WALK = Gait(hip=(28, 25, 16, 6, -4, -11, -4, 14, 26, 31), knee=(4, 14, 14, 8, 6, 14, 40, 60, 44, 14),
            shoulder=(-24, -20, -11, 2, 13, 19, 17, 9, -4, -17), elbow=(12, 12, 14, 18, 24, 30, 28, 22, 16, 12))
RUN = Gait(hip=(36, 28, 11, -7, -20, -12, 10, 34, 50, 48), knee=(18, 36, 34, 22, 18, 52, 88, 104, 82, 40),
           shoulder=(-52, -42, -20, 4, 26, 36, 28, 8, -20, -44), elbow=(80, 82, 86, 92, 98, 100, 98, 92, 86, 82))


def _limb(swing, bend):
    """Returns the directions of the upper and the lower part of a limb. `swing` and `bend` are in degrees. For a knee,
    `bend` is negative."""
    return [np.float64((0, -sin(radians(angle)), -cos(radians(angle)))) for angle in (swing, swing + bend)]


def in_step(gait, part):
    """Returns the pose of this gait after the fraction `part` of two steps."""
    def pose(body):
        for side in (1, -1):
            hip, knee, shoulder, elbow = (
                float(np.interp(part + (side < 0) / 2, np.arange(10) / 10, angles, period=1)) for angles in gait)
            for kind, (first, second), out in (("leg", _limb(hip, -knee), 0.03), ("arm", _limb(shoulder, elbow), 0.14)):
                body.limb(side, kind, first + (out * side, 0, 0), second + (0.02 * side, 0, 0))
            body.curl(side, 22, thumb=20)
        return body
    return pose


def going(gait, body, *more):
    """Returns the Action of somebody who walks, runs or climbs. The foot on the ground doesn't slide.

    `more` are poses for the rest of the body."""
    def stepping(part):
        def pose(body):
            for each in (in_step(gait, part), *more):
                body = each(body)
            return body
        return pose

    poses = [stepping(number / STEPS) for number in range(STEPS)]
    bodies = [pose(deepcopy(body)) for pose in poses]
    feet = np.array([[np.mean([each.carried(each.joint(f"{part}.{MARK[side]}"), f"foot.{MARK[side]}")
                               for part in ("foot", "toe2-1")], axis=0) for each in bodies] for side in (1, -1)])
    # The left foot is on the ground during the first step, and the right foot during the second.
    gone = np.concatenate([(foot - np.roll(foot, -1, axis=0))[half] for foot, half in zip(
        feet, (np.s_[:STEPS // 2], np.s_[STEPS // 2:]))]) * (0, 1, 1)
    whole = gone.sum(axis=0)
    far = np.linalg.norm(whole)
    places = np.cumsum([np.zeros(3), *gone[:-1]], axis=0)
    distances = places @ whole / far
    above = places - np.outer(distances, whole / far)
    skin = np.unique(model()["skin.faces"])  # leaves out the model's vertices below the feet, which aren't skin
    lowest = [(each.posed().vertices[skin, 2] + lift).min() for each, lift in zip(bodies, above[:, 2])]
    # Put each pose on the ground. On stairs, the lowest foot may be in the air, so move all poses by the same distance.
    above[:, 2] -= lowest if abs(whole[2]) < 0.3 * far else min(lowest)

    def placed(pose, at):
        return lambda body: pose(body).moved(*at)

    return Action([placed(*each) for each in zip(poses, above)],
                  {float(distance) / body.tall: number for number, distance in enumerate(distances)}, far / body.tall)
