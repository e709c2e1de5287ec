"""Wind, rain, fire, water and thunder. All except thunder repeat without a seam, and have a power of 1."""
import numpy as np

from foley.bodies import GLASS, TIN, WOOD, Body, Stuff, bubbling
from foley.waves import (about, as_loop, band, convolved, crackle, dying, fade, filtered, line, mix, noise, passing,
                         peak_at, rng, samples, shaped, times, unit_peak, unit_power, wander)

PANE = GLASS._replace(loss=0.03, spacing=0.25)  # a window pane, damped by its putty
LEAF = Stuff(0.25, 0.3, 0.8)


def gusts(seconds):
    return 0.2 + 0.65 * wander(seconds, 0.22) + 0.15 * wander(seconds, 1.1)


def wind(speed, howl=0.3):
    """Wind. `speed` has a value from 0 to 1 for each sample. Edges and wires sing in the wind: the faster it is, the
    higher their pitch. `howl` is how loudly they sing."""
    edges = [about(pitch) for pitch in (430, 640, 1010)]

    def response(frequencies, at):
        rush = passing(frequencies, 70, 160 + 700 * speed[at] ** 2, 1) * passing(frequencies, 20, 3000)
        song = sum(peak_at(frequencies, pitch * (0.55 + 0.75 * speed[at]), pitch / 16) / number
                   for number, pitch in enumerate(edges, 1))
        return (rush + 6 * howl * song * speed[at]) * speed[at]

    return unit_power(shaped(rng.randn(len(speed)), response, 4096))


def leaves(speed):
    seconds = len(speed) / samples(1)
    return unit_power(noise(seconds, 1300, 5500) * speed ** 2.5 * (0.5 + wander(seconds, 9)))


def _drops(seconds, density, stuff, pitch, hardness):
    """Drops that fall on six different spots of a surface."""
    return unit_power(as_loop(mix(*(convolved(crackle(density / 6), Body(stuff, about(pitch, 0.5)).struck(hardness))
                                    for _ in range(6))), seconds))


def rain(seconds):
    """Countless distant drops, near ones on leaves, and some in puddles."""
    shower = 0.65 + 0.35 * wander(seconds, 0.3)
    far = filtered(rng.randn(len(shower)), lambda each: passing(each, 500, 2800, 1) * passing(each, 100, 8000))
    return unit_power(unit_power(far) * shower + 0.6 * _drops(seconds, 500 * shower, LEAF, 1300, 5000)
                      + 0.22 * unit_power(as_loop(bubbling(30 * shower, 1200, 4500), seconds)))


def rain_on_the_house(seconds):
    """Rain as it is heard inside the house. The roof absorbs the high tones, but drops tap on the panes and the
    sill."""
    shower = 0.5 + 0.5 * wander(seconds, 0.3)
    return unit_power(noise(seconds, 160, 1100, 1) * shower * 0.5 + noise(seconds, 200, 900) * shower * 0.7
                      + 0.55 * _drops(seconds, 70 * shower ** 2, PANE, 800, 3000)
                      + 0.2 * _drops(seconds, 4 * shower, TIN, 500, 1500))


def fire(seconds):
    """A wood fire: the flames flap, the sap hisses, and the wood crackles in bursts."""
    flaps = noise(seconds, 50, 260) * (0.4 + wander(seconds, 6))
    sap = noise(seconds, 2500, 7000) * wander(seconds, 1.5) ** 4
    bursts = _drops(seconds, 6 + 90 * wander(seconds, 2) ** 5, WOOD._replace(loss=0.15), 1100, 8000)
    return unit_power(flaps + 0.12 * sap + 0.6 * bursts)


def stream(seconds, low=450, high=3200):
    flow = 0.5 + wander(seconds, 5)
    return unit_power(unit_power(as_loop(bubbling(500 * flow, low, high), seconds)) + 0.25 * noise(seconds, 900, 6000)
                      * flow)


def thunder(seconds, near):
    """Thunder. Every bend of the lightning makes a clap. Claps from further up arrive later, and the air makes them
    duller."""
    time = times(seconds)
    rolls = (0.15 + wander(seconds, 2.2) ** 2) * (0.5 + wander(seconds, 9))
    strength = (1 - np.exp(-time * (40 if near else 2.2))) * np.exp(-3.4 * time / seconds) * rolls
    claps = unit_power(crackle(line(seconds, 900, 300, 150))) + 0.5 * rng.randn(len(time))
    edge = (3000 if near else 250) * np.exp(-2.2 * time) + 260 * np.exp(-0.8 * time / seconds)
    roll = shaped(claps * strength, lambda each, at: passing(each, 38, edge[at]) / np.sqrt(60 + each), 2048)
    tear = band(unit_power(crackle(line(0.7, 2500, 200))), 300, 6000) * dying(0.7, 0.004)
    return unit_peak(fade(mix(unit_peak(roll), 0.7 * near * unit_peak(tear)), 0.004, seconds / 3))
