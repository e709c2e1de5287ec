"""Lamps and candles. If a lamp gives light, hide its part `lit` to turn it off, and pass its part `light` to the effect
`flicker`."""
import random

from kit import curves
from kit.lights import BULB, FLAME, Lamp
from kit.materials import BLACK, BRASS, CHINA, EBONY, GLASS, IRON, WAX, glowing
from kit.shapes import ball, disc, lathe, ring, tube
from studio.thing import Thing, thing

PEAR = curves.smooth([(0, -0.115), (0.022, -0.108), (0.035, -0.082), (0.03, -0.055), (0.016, -0.03), (0.014, -0.015)])


def _flame(at, watts, height, halo):
    with Thing(name="flame") as lit:
        drop = curves.smooth([(0, -0.5), (0.11, -0.36), (0.12, -0.15), (0.06, 0.15), (0, 0.4)]) * height
        lathe(drop, glowing("#ffc070", 7), at).shadowless()
        light = Lamp(at, watts, FLAME, radius=0.018, halo=halo, flame=height, gentle=halo * 1.8)
    return {"lit": lit, "light": light}


@thing
def candlestick(watts=4, height=0.13, wax=0.1, metal=BRASS):
    foot = [(0, 0), (0.4, 0), (0.38, 0.05), (0.2, 0.12), (0.07, 0.2), (0.13, 0.3), (0.06, 0.4), (0.1, 0.62),
            (0.06, 0.76),
            (0.12, 0.82), (0.12, 0.94), (0.22, 0.98), (0.1, 1)]
    lathe(curves.smooth(foot, steps=3) * height, metal)
    top = height + wax
    with Thing() as candle:
        lathe([(0.0115, height), (0.011, top), (0.008, top - 0.003), (0, top - 0.005)],
              WAX.but(glow=0.25 * bool(watts)))
        for x, y in curves.arc(0.0105, steps=7):
            tube([(x, y, top), (x * 1.05, y * 1.05, top - wax * random.uniform(0.15, 0.8))], (0.002, 0.0034), WAX)
        tube([(0, 0, top - 0.005), (0.001, 0, top + 0.008)], 0.0008, BLACK)
    if watts:
        candle.shadowless()
        return _flame((0, 0, top + 0.023), watts, 0.04, halo=0.13)


@thing
def oil_lamp(watts=9, font=GLASS.but("#a04838", opacity=0.8)):
    foot = [(0, 0), (0.065, 0), (0.06, 0.012), (0.03, 0.028), (0.014, 0.045), (0.022, 0.06), (0.012, 0.08),
            (0.026, 0.1)]
    lathe(curves.smooth(foot, steps=3), BRASS, flutes=10)
    lathe(curves.smooth([(0.02, 0.098), (0.055, 0.115), (0.06, 0.14), (0.04, 0.165), (0.02, 0.17)]), font,
          flutes=12).shadowless()
    lathe([(0.022, 0.168), (0.018, 0.18), (0.031, 0.19), (0.033, 0.21), (0.028, 0.2), (0, 0.2)], BRASS,
          flutes=12).shadowless()
    disc(0.009, 0.003, BRASS, (0.025, -0.03, 0.183))
    chimney = curves.smooth([(0.026, 0.2), (0.041, 0.235), (0.036, 0.27), (0.022, 0.31), (0.02, 0.37)])
    lathe(chimney, GLASS.but("#584028", opacity=0.12, glow=3 * bool(watts))).shadowless()
    if watts:
        return _flame((0, 0, 0.235), watts, 0.05, halo=0.17)


@thing
def bulb(glass=GLASS.but("#e8e4d4", opacity=0.6, stains=0)):
    """A light bulb that hangs from the origin."""
    lathe(PEAR, glass).shadowless()
    lathe([(0.014 + 0.0012 * (step % 2), step * 0.003 - 0.02) for step in range(9)] + [(0, 0.01)], BRASS)
    tube([(-0.004, 0, -0.03), (-0.012, 0, -0.075), (0, 0, -0.068), (0.012, 0, -0.075), (0.004, 0, -0.03)], 0.001, IRON)


@thing
def wall_lamp(watts=110, shade=CHINA.but("#6c8a70"), foot=0):
    """A lamp on a curved arm, with its origin on the wall. The bulb is a part of `lit`, so an unlit lamp has none. To
    show a bulb there, hang a `bulb` from the point `socket`.

    `foot` is the height of the plate on the wall. If the camera looks up at the lamp, raise the plate, so that it isn't
    visible behind the bulb."""
    socket = (0, -0.3, 0.03)
    lathe(curves.smooth([(0.07, 0), (0.06, 0.012), (0.03, 0.02), (0.014, 0.04)]), BRASS, (0, 0, foot), flutes=12,
          tilt=(90, 0))
    tube([(0, 0, foot), (0, -0.08, foot - 0.01), (0, -0.13, 0.1), (0, -0.2, 0.19), (0, -0.28, 0.17), (0, -0.3, 0.1)],
         0.009, BRASS)
    tube([(0, -0.07 + x, z + 0.07) for x, z in curves.spiral(0.055, 1.4, -90)], 0.005, BRASS)
    lathe([(0, -0.005), (0.02, -0.005), (0.02, 0.04), (0.028, 0.05), (0.012, 0.08)], BRASS, socket)
    skirt = curves.smooth([(0.15, -0.012), (0.125, 0.002), (0.07, 0.035), (0.025, 0.052)])
    lathe(skirt, shade, socket, flutes=14, depth=0.12).shadowless()
    with Thing(name="light") as lit:
        lathe(PEAR * 1.32, glowing("#ffd9a0", 9), socket).shadowless()
        lathe(skirt * 1.02, shade.but(glow=1.3), socket, flutes=14, depth=0.12).shadowless()
        light = Lamp((0, -0.55, -0.08), watts, BULB, radius=0.05, halo=0.5, gentle=1.3)
    return {"lit": lit, "light": light, "socket": socket}


@thing
def lantern(watts=25, metal=IRON):
    """A lantern that hangs from the origin."""
    ring(0.025, 0.004, metal, (0, 0, -0.025))
    lathe([(0.105, -0.14), (0.11, -0.132), (0.05, -0.08), (0.024, -0.07), (0.024, -0.05), (0, -0.046)], metal,
          sides=6).shadowless()
    lathe([(0, -0.39), (0.03, -0.365), (0.08, -0.355), (0.08, -0.335), (0, -0.335)], metal, sides=6).shadowless()
    for x, y in curves.arc(1, steps=6):
        tube([(x * 0.072, y * 0.072, -0.34), (x * 0.097, y * 0.097, -0.135)], 0.005, metal).shadowless()
    lathe([(0.012, -0.335), (0.012, -0.27), (0, -0.27)], WAX).shadowless()
    lathe([(0.069, -0.335), (0.094, -0.138)], GLASS.but("#c88038", opacity=0.3, glow=2.5 * bool(watts)),
          sides=6).shadowless()
    if watts:
        return _flame((0, 0, -0.24), watts, 0.06, halo=0.55)


@thing
def light_switch():
    """A brass dome on a wooden block; `lever.turned(x=70)` flips the switch."""
    disc(0.075, 0.03, EBONY.but("#5c3c24"), (0, -0.012, 0))
    disc(0.058, 0.02, CHINA, (0, -0.03, 0))
    lathe(curves.smooth([(0.046, 0), (0.044, 0.015), (0.028, 0.03), (0, 0.036)]), BRASS, (0, -0.038, 0), flutes=12,
          tilt=(90, 0))
    with Thing() as lever:
        tube([(0, 0, 0), (0, -0.04, 0.028)], 0.005, BRASS)
        ball(0.011, CHINA, (0, -0.04, 0.028))
    return {"lever": lever.put((0, -0.062, 0))}
