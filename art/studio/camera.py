"""Cameras, which also convert between points of the set (the 3D scene) and pixels of the screen."""
import copy

import bpy
import numpy as np
from mathutils import Vector

WIDTH, HEIGHT = 1280, 720
SCREEN = (0, 0, WIDTH, HEIGHT)
FILM = 36  # millimetres: the width of the film in the camera


class Camera:
    """A camera at the point `at` that looks at the point `aim`. `lens` is the focal length in millimetres. With
    `upright`, vertical edges in the set are also vertical in the picture."""

    part = 0, 0, 1  # the part of the screen that the camera shows: left, top, and enlargement
    current = None  # the last camera created or used; `stand`, `lay`, `hang` and `pixel` take pixels of its picture

    def __init__(self, at, aim, lens=30, upright=False):
        self.eye, direction = Vector(at), Vector(aim) - Vector(at)
        self.node = bpy.data.objects.new("camera", bpy.data.cameras.new("camera"))
        self.node.data.lens, self.node.data.clip_start, self.node.data.clip_end = lens, 0.02, 500
        if upright:
            self.node.data.shift_y = direction.z / direction.xy.length * lens / FILM
            direction.z = 0
        self.node.location = self.eye
        if direction.xy.length > 1e-6:
            self.node.rotation_euler = direction.to_track_quat("-Z", "Y").to_euler()
        self.axes = np.float32(self.node.rotation_euler.to_matrix())
        bpy.context.scene.collection.objects.link(self.node)
        self.use()

    @classmethod
    def facing(cls, point, width, above=False, distance=None, aslant=0):
        """Returns a camera that looks straight at a board, from the front or from `above`. At `point`, its picture is
        `width` metres wide.

        With `aslant`, the sides of things on the board are visible, too: parts that stick out of the board are drawn
        higher, by `aslant` times their distance from the board. The board itself keeps its shape."""
        distance = distance or 2 * width
        aim = Vector(point) - Vector((0, 1, 0) if above else (0, 0, 1)) * aslant * distance
        camera = cls(aim + Vector((0, 0, distance) if above else (0, -distance, 0)), aim, FILM * distance / width)
        camera.node.data.shift_y = aslant * distance / width
        return camera

    def use(self):
        Camera.current = self
        return self

    def nearer(self, x, y, zoom=1.75):
        """Returns a camera at the same place that shows only the area around this pixel, enlarged by `zoom`."""
        other = copy.copy(self)
        other.node = self.node.copy()
        other.node.data = self.node.data.copy()
        bpy.context.scene.collection.objects.link(other.node)
        half = WIDTH / 2 / zoom, HEIGHT / 2 / zoom
        x, y = np.clip((x, y), half, np.subtract((WIDTH, HEIGHT), half)).tolist()
        other.confine((WIDTH / 2 - x * zoom, HEIGHT / 2 - y * zoom, WIDTH * zoom, HEIGHT * zoom))
        other.part = x - half[0], y - half[1], zoom
        return other

    def confine(self, frame):
        """Scales the picture to the width of `frame`, and centres it there. `frame` is a rectangle (x, y, width,
        height) of the screen."""
        x, y, width, height = frame
        self.node.data.lens *= width / WIDTH
        self.node.data.shift_y = self.node.data.shift_y * width / WIDTH + (y + height / 2 - HEIGHT / 2) / WIDTH
        self.node.data.shift_x = (WIDTH / 2 - x - width / 2) / WIDTH

    @property
    def focal(self):
        """Pixels per metre, at a distance of one metre."""
        return WIDTH * self.node.data.lens / FILM

    @property
    def centre(self):
        return np.float32([WIDTH * (0.5 - self.node.data.shift_x), HEIGHT / 2 + WIDTH * self.node.data.shift_y])

    def distance(self, points):
        return -(np.float32(points) - np.float32(self.eye)) @ self.axes[:, 2]

    def project(self, points):
        """Returns the pixels at which points of the set appear. Points behind the camera land far outside the
        picture."""
        seen = (np.float32(points) - np.float32(self.eye)) @ self.axes
        return self.centre + seen[..., :2] * np.float32([1, -1]) * self.focal / np.maximum(-seen[..., 2:], 1e-4)

    def rays(self, x, y):
        """Returns vectors from the camera through these pixels. They aren't normalised: each one ends on the plane one
        metre in front of the camera."""
        across, up = (x - self.centre[0]) / self.focal, (self.centre[1] - y) / self.focal
        return np.stack([across, up, -np.ones_like(across)], axis=-1).astype(np.float32) @ self.axes.T
