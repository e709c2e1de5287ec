"""Photographs people for films. Each pose is rendered by itself, in plain light; the film adds the light of the
place."""
import numpy as np

from kit.lights import fill
from kit.people.actions import LARGEST_MOVE, acted, blinking
from kit.people.person import discard, eyes_of
from studio.camera import HEIGHT, WIDTH, Camera
from studio.paint import Look
from studio.shot import Shot, area_of
from studio.thing import Thing, own_random_numbers
from workshop import job, stills
from workshop.pictures import blur

FAR = 8  # metres from the camera to the person: this gives the perspective that most films have
TALL, HEAD = 760, 250  # pixels: a person's height, or the height of a head that is seen from near
SAMPLES = 8  # rays per pixel: with fewer, fine hair looks jagged at its roots
EDGE = 8  # pixels of margin around the person
LOOK = Look(vignette=0, corners=0.025, shadows=(0.15, 0.125, 0.115), brush=0.3)


def daylight():
    """Soft light, mostly from both sides of the camera, and a little from behind the person. The smallest lamp makes
    the highlight in the eyes."""
    for at, watts, size in (((-1.8, -5, 3.2), 130, 2.5), ((2, -5, 1.4), 60, 3), ((0, 2.6, 3), 15, 2),
                            ((-0.5, -6, 2), 12, 0.3)):
        fill(at, (0, 0, 1), watts, (1, 1, 1), size)


def _camera(high, middle, wide):
    """A camera with `high` pixels to a metre. Unless the picture is `wide`, the camera lies on its side, so that there
    are 1280 pixels for the height."""
    camera = Camera((0, -FAR, middle), (0, 0, middle), lens=36 * FAR * high / WIDTH)
    if not wide:
        camera.node.rotation_euler.rotate_axis("Z", np.pi / 2)
        camera.axes = np.float32(camera.node.rotation_euler.to_matrix())
    return camera


def _window(camera, step, low):
    """Returns the window (x, y, width, height) around the part of `step` above the height `low`, with a margin. `step`
    is the person in one pose."""
    vertices = step.vertices()
    places = camera.project(vertices[vertices[:, 2] > low])
    left, top = np.floor(places.min(axis=0)).astype(int) - EDGE
    right, bottom = np.ceil(places.max(axis=0)).astype(int) + EDGE
    left, top, right, bottom = max(left, 0), max(top, 0), min(right, WIDTH), min(bottom, HEIGHT)
    return int(left), int(top), int(right - left), int(bottom - top)


def _to_the_rim(picture, cover):
    """Spreads colours to the edge of the person: pixels that are only partly covered, and those just outside, take the
    colours of the fully covered pixels next to them."""
    sure = np.float32(cover > 0.9)[..., None]
    beside = blur(np.dstack([picture * sure, sure]), 1.5)
    known = np.minimum(1, 8 * beside[..., 3:])
    return np.where(sure, picture, picture * (cover[..., None] > 0) * (1 - known)
                    + beside[..., :3] / beside[..., 3:].clip(1e-3) * known)


def _joined(parts):
    """Pads the pictures to one area that is large enough for all of them, and returns them with the corner of this
    area. Each of `parts` is (picture, its corner)."""
    low = np.min([corner for _, corner in parts], axis=0)
    high = np.max([np.add(corner, picture.shape[1::-1]) for picture, corner in parts], axis=0)
    return [np.pad(picture, [(y - low[1], high[1] - y - len(picture)), (x - low[0], high[0] - x - picture.shape[1]), (0, 0)])
            for picture, (x, y) in parts], low


def portray(name, person, doing, turn=0, near=False, low=None, wide=False, blinks=False, light=daylight, **more):
    """Photographs a person, for `act` and `go` in films. `doing` is an Action, a table {seconds: pose} or a single
    pose.

    `turn` is in degrees. Nothing below the height `low` is shown. Set `blinks` for living people who are seen from
    near, but not for ghosts. `more` are arguments of `Person.seen_in`.

    A film places the person by a point and a height: normally the point between the feet and the height of the whole
    body, but with `near`, the point between the eyes and the height of the head. near=8 is eight times as near, for a
    film that shows a single eye."""
    if not job.is_asked_for(name):
        return
    if callable(doing):
        doing = {0: doing}
    finer = 1 + (near and not job.DRAFT)  # from near, there are twice as many pictures
    action = acted(doing, person.body(), LARGEST_MOVE / finer / (near or 1)) if isinstance(doing, dict) else doing
    body = person.body()
    crown, eyes = body.tall, eyes_of(body)
    high = near * HEAD / 2 / (crown - eyes[2]) if near else TALL / crown
    low = low if low is not None else eyes[2] - 5 * (crown - eyes[2]) if near else -0.05
    camera = _camera(high, ((HEIGHT if wide else WIDTH) / 2 - 2 * EDGE) / high + low, wide)
    if blinks and not job.DRAFT:
        action = blinking(action)
    parts, origin = [], None
    with own_random_numbers(name):
        with Thing() as lamps:
            light()
        for number, (step, body) in enumerate(person.seen_in(action, **more)):
            job.say(f"{name} {number + 1} of {len(action.poses)}")
            step.put(turn=turn)
            if origin is None:
                at = step.point(*eyes_of(body)) if near else (0, 0, 0)
                origin = camera.project(np.float32(at))
            window = _window(camera, step, low)
            shot = Shot(camera, LOOK, window, transparent=True, samples=SAMPLES)
            # The direction that each pixel faces: to the right, up, and to the camera.
            shape = shot.raw["normal"] @ np.float32([(1, 0, 0), (0, 0, -1), (0, 1, 0)])
            cover = shot.raw["cover"]
            picture = np.dstack([_to_the_rim(shot.picture, cover), cover, shape])[area_of(window)]
            left, top, width, _ = window
            parts.append((picture, (left, top)) if wide else (np.rot90(picture), (top, WIDTH - left - width)))
        discard(lamps)
    pictures, corner = _joined(parts)
    origin = origin if wide else np.float32((origin[1], WIDTH - origin[0]))
    stills.keep_portrait(name, stills.Portrait(pictures, action.timeline, action.cycle_length, tuple(origin - corner),
                                               high * (2 * (crown - eyes[2]) if near else crown), bool(near)))
