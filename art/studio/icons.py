"""The icons of items for the bar, all in the same light."""
import bpy
import cv2
import numpy as np
from mathutils import Vector

from studio.camera import Camera
from studio.cutting import Cutout
from studio.paint import Look
from studio.shot import alone
from studio.thing import Thing, applied
from workshop import job
from workshop.documents import element
from workshop.pictures import blur

SIDE, MARGIN = 64, 8  # pixels: the thing's longest side, and the space around it for its glow
FINE = 4
wanted = {}


def icon(item, thing, turn=-20, tilt=(20, 30), has_halves=False):
    """Creates the icon of an item: the model `item`, and the model `item`_active, which has a glow. Hides the thing in
    the set, so build a separate one for the icon.

    While the player has only a part of an item, the game turns the first sprite of its icon grey. With `has_halves`,
    the left half is a second sprite, which stays bright."""
    if item in wanted:
        raise job.Mistake(f'the icon "{item}" exists twice')
    wanted[item] = thing.put(turn=turn, tilt=tilt, size=1).hide(), has_halves


def _lamps():
    with Thing() as lamps:
        for direction, strength, colour in (((1, 1, -1), 5, (1, 0.8, 0.58)), ((-1, -0.5, -0.4), 4, (0.5, 0.68, 1)),
                                            ((-0.5, 1, 0.2), 1.2, (1, 0.9, 0.8))):
            sun = Thing(bpy.data.lights.new("sun", "SUN")).node
            sun.data.energy, sun.data.color, sun.data.angle = strength, colour, 0.9
            sun.rotation_euler = Vector(direction).to_track_quat("-Z", "Y").to_euler()
    return lamps


def _photograph(thing):
    low, high = thing.bounds()
    camera = Camera.facing((low + high) / 2, max(high.x - low.x, high.z - low.z) * 1280 / (SIDE * FINE))
    picture, cover = alone(camera, Look(0.55, vignette=0, corners=0.1, shadows=(0.3, 0.28, 0.26)), thing)
    half = (SIDE // 2 + MARGIN) * FINE
    covered = np.dstack([picture * cover[..., None], cover])[360 - half:360 + half, 640 - half:640 + half]
    return cv2.resize(covered, None, fx=1 / FINE, fy=1 / FINE, interpolation=cv2.INTER_AREA)


def write(output):
    rest = [thing for thing in Thing.everything if not thing.parent]
    _lamps()
    middle = (SIDE // 2 + MARGIN,) * 2
    for item, (thing, has_halves) in wanted.items():
        with applied([*(other.gone() for other in rest), thing.shown()]):
            covered = _photograph(thing)
        cover = covered[..., 3]
        plain = Cutout.of(covered[..., :3] / np.maximum(cover, 0.01)[..., None], cover).with_shadow(1.5)
        glow = Cutout.of(np.full((*cover.shape, 3), (1, 0.78, 0.4), np.float32), (1.6 * blur(cover, 3)).clip(0, 0.8))
        held = element("Positions", element("Vector", id="Cursor", x=0, y=0))
        picture = output.sprite(item, plain, middle, sort=101)
        half = output.sprite(item, plain.left_half(), middle, sort=102) if has_halves else None
        # The game draws the model with the glow over the plain model. So the model with the glow contains the picture,
        # too: the glow alone would cover the thing.
        output.models += [element("Model", picture, half, held, id=item),
                          element("Model", output.sprite(item, glow, middle, sort=100), picture, id=f"{item}_active")]
