"""What a tailor and a hatter make, on a Body: suits, uniforms, caps, and spectacles."""
from math import cos, pi, sin

import numpy as np

from kit import small
from kit.materials import BRASS, CLOTH, IRON, LEATHER, printed
from kit.people.body import picture
from kit.people.clothes import sash, stockings_and_shoes
from kit.people.hair import Head
from kit.shapes import ball, ring, surface, tube
from studio.thing import thing

SERGE = CLOTH.but("#3c4450", stains=0, dust=0, relief=0.05)
PEAK = LEATHER.but("#16130f", roughness=0.25)
TIE = np.s_[36:92, 182:214]  # in the suit's picture


def _dyed(cloth, tie):
    """The suit's picture in other colours; its shirt stays."""
    pixels = picture("suit")
    grey = pixels[..., :3].mean(axis=2, keepdims=True)
    is_cloth = pixels[..., :3].max(axis=2, keepdims=True) < 0.32
    is_cloth[TIE] = False
    is_tie = np.zeros_like(is_cloth)
    is_tie[TIE] = pixels[TIE][..., 2:3] > 1.06 * pixels[TIE][..., :1]
    pixels[..., :3] = np.where(is_cloth, np.float32(cloth) * (grey / 0.17).clip(0.5, 1.4), pixels[..., :3])
    pixels[..., :3] = np.where(is_tie, np.float32(tie) * (0.7 + 0.6 * grey), pixels[..., :3])
    return printed(pixels[..., :3], roughness=0.85, dust=0, stains=0)


def suit(body, jacket, trousers, tie=(0.1, 0.11, 0.15), under_coat=False):
    """Each with its red, green and blue from 0 to 1. `under_coat` it is there above the waist and on the shins."""
    x, y = np.moveaxis(body.places("suit").mean(axis=1), 1, 0)
    legs, own_buttons = (x < 0.745) & (y < 0.525), (x < 0.34) & (y > 0.9)
    tails = (y > 0.53) & (y < 0.64) & (x < 0.71) & ((x < 0.32) | (x > 0.4))
    body.part("suit", _dyed(jacket, tie), ~legs & ~own_buttons & ~(under_coat & tails))
    body.part("suit", _dyed(trousers, tie), legs & ~(under_coat & (y > 0.21)))
    stockings_and_shoes(body)


def buttons(body, heights, material, aside=0.02, out=0.028, size=0.011):
    """In a row down the front; `heights` are seen from the chest."""
    hull = body.unposed().hull()
    for height in heights:
        at = hull.cast(body.joint("spine02") + (0, 0, height), np.float64([(aside, -1, 0)]), out)
        ball((size, 0.6 * size, size), material, body.fitted(at)[0])


@thing
def peaked_cap(cloth=SERGE):
    """On a head whose crown is at the origin."""
    def turned(rows, material):
        columns, places = np.transpose(rows), np.linspace(0, 1, len(rows))

        def point(u, v):
            height, wide, deep = (np.interp(v, places, column) for column in columns)
            return wide * cos(2 * pi * u), deep * sin(2 * pi * u), height

        surface(point, material, steps=(48, 26))

    turned([(0.012, 0.001, 0.001), (0.01, 0.09, 0.106), (0, 0.106, 0.124), (-0.028, 0.092, 0.112),
            (-0.045, 0.088, 0.109), (-0.08, 0.088, 0.109)], cloth)
    turned([(-0.046, 0.09, 0.111), (-0.076, 0.09, 0.111)], PEAK)

    def peak(u, v):
        around = pi * (0.05 + 0.9 * u)
        out = v * sin(around)
        return (0.088 + 0.01 * out) * cos(around), -(0.11 + 0.05 * out) * sin(around), -0.076 - 0.03 * out

    surface(peak, PEAK, steps=(40, 8))
    ball((0.014, 0.005, 0.016), BRASS, (0, -0.124, -0.026))


@thing
def keys():
    """On a ring that hangs from the origin."""
    ring(0.042, 0.0035, BRASS, (0, 0, -0.042))
    for number, turn in enumerate((-24, -9, 4, 20)):
        small.key().put((0.014 * (number - 1.5), 0.004 * (number % 2), -0.135), tilt=(0, turn), size=0.13)


def spectacles(body, metal=IRON.but("#585450", roughness=0.3), radius=0.022):
    """Of wire, on a body that looks straight ahead."""
    side_of_head = Head(body).hull
    for side, mark in ((1, "L"), (-1, "R")):
        eye = body.joint(f"eye.{mark}") - (0, 0.032, 0.003)
        ring(radius, 0.0014, metal, eye)
        hinge, temple = eye + (side * radius, 0, 0.004), body.joint(f"eye.{mark}") + (0, 0.055, 0.004)
        ear = side_of_head.cast(temple, np.float64([(side, 0, 0)]), 0.003)[0]
        tube([hinge, hinge + (side * 0.006, 0.01, 0), ear], 0.0013, metal)
        tube([eye - (side * radius, 0, -0.004), (0, eye[1] - 0.003, eye[2] + 0.009)], 0.0013, metal)
