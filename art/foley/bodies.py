"""The sounds of things that are struck, dropped, shaken and rubbed.

A body vibrates in several modes at once, each with its own pitch. The pitches depend on the size of the body. Its
material decides how fast the modes fade. High modes fade first, because all modes lose about the same fraction of their
energy in each swing. Most functions here return sounds with a peak of 1."""
from typing import NamedTuple

import numpy as np

from foley.waves import (RATE, about, band, convolved, crackle, dying, fade, line, mix, noise, pulses, rng, samples,
                         seconds_of, swell, times, tone, unit_peak, unit_power, wander)


class Stuff(NamedTuple):
    loss: float     # the fraction of its energy that a mode loses per radian of its vibration
    spacing: float  # the relative gap between neighbouring modes: small for boxes and plates, large for rods and cups
    grit: float     # the strength of the noise at the moment of impact, relative to the ringing


WOOD = Stuff(0.045, 0.2, 0.25)
CARD = Stuff(0.16, 0.15, 0.5)
STONE = Stuff(0.06, 0.3, 0.7)
BONE = Stuff(0.025, 0.45, 0.25)     # also for bakelite
IRON = Stuff(0.009, 0.24, 0.25)     # held by a door or a hand, so it rings only briefly
TIN = Stuff(0.012, 0.11, 0.3)
BRASS = Stuff(0.0022, 0.42, 0.08)   # rings freely
CHINA = Stuff(0.005, 0.55, 0.12)
GLASS = Stuff(0.0014, 0.8, 0.04)


def ringing(frequencies, strengths, deaths):
    """Mixes tones that fade. `deaths` are the seconds that each tone takes to lose 60 decibels."""
    total = np.zeros(samples(max(deaths)) + 1)
    for frequency, strength, death in zip(frequencies, strengths, deaths):
        time = times(death)
        total[:len(time)] += strength * np.sin(2 * np.pi * frequency * time) * np.exp(-6.9 * time / death)
    return total


class Body:
    """A thing that can be struck. Its lowest mode is near `pitch`, in Hz. Blows hit different spots, so the modes keep
    their pitches, but not their strengths."""

    def __init__(self, stuff, pitch):
        steps = 1 + stuff.spacing * rng.uniform(0.4, 1.6, 48)
        modes = about(pitch) * np.cumprod([1, *steps])
        self.stuff, self.modes = stuff, modes[modes < 14000]
        self.deaths = np.minimum(3, 2.2 / (stuff.loss * self.modes) * rng.uniform(0.7, 1.3, len(self.modes)))

    def struck(self, hardness=3000):
        """The sound of one blow. `hardness` is the highest frequency that the blow excites well: about 1000 Hz for a
        knuckle, 3000 for wood, and 10000 for steel."""
        strengths = rng.uniform(0.25, 1, len(self.modes)) / (1 + (self.modes / hardness) ** 2)
        strengths *= rng.choice((-1, 1), len(strengths)) * (self.modes / self.modes[0]) ** -0.15
        touch = noise(0.025, self.modes[0], max(hardness, self.modes[0]) * 1.5) * dying(0.025, 0.0002)
        return unit_peak(mix(unit_peak(ringing(self.modes, strengths, self.deaths)),
                             self.stuff.grit * unit_peak(touch)))

    def hit_at(self, moments, strengths, hardness=3000):
        blows = [self.struck(hardness) for _ in range(min(5, len(moments)))]
        return unit_peak(mix(*((at, strength * blows[number % len(blows)])
                               for number, (at, strength) in enumerate(zip(moments, strengths)))))

    def dropped(self, first=0.12, bounces=5, hardness=5000):
        """The sound of a falling thing. Its first bounce takes `first` seconds. Each further bounce is shorter and
        softer than the one before."""
        speeds = np.cumprod([1, *rng.uniform(0.5, 0.75, bounces)])
        return self.hit_at(np.cumsum([0, *(first * speeds[:-1])]), speeds, hardness)

    def driven(self, force, hardness=5000):
        return unit_peak(convolved(force, self.struck(hardness)))


def hit(stuff, pitch, hardness=3000):
    return Body(stuff, pitch).struck(hardness)


def thud(pitch=70, seconds=0.25):
    """The low boom of something heavy. Small speakers can't play it, so some dull noise is added."""
    pitch = about(pitch)
    weight = tone(pitch * line(seconds, 1.4, 1, 0.9, 0.9)) + 0.6 * noise(seconds, pitch, 5 * pitch)
    return unit_peak(weight * dying(seconds, 0.002))


def click(pitch=2200, stuff=IRON._replace(loss=0.018)):
    """The click of a spring: it is released softly, and strikes a moment later."""
    return Body(stuff, pitch).hit_at((0, about(0.014, 0.4)), (0.45, 1), 9000)


def rattle(stuff, pitch, seconds, blows, things=5, hardness=8000):
    """Several things that knock against each other, mostly in the first half of the time."""
    return unit_peak(mix(*(Body(stuff, about(pitch, 0.5)).hit_at(seconds * rng.beta(1.5, 2.5, count),
                                                                 rng.rand(count) ** 2 + 0.05, hardness)
                           * rng.uniform(0.4, 1) for count in [max(1, blows // things)] * things)))


def ratchet(seconds, rate, pitch=2000, stuff=IRON):
    """A pawl that clicks over the teeth of a wheel. The wheel is turned by hand, so it speeds up and slows down."""
    moments = np.flatnonzero(np.diff(np.floor(np.cumsum(rate * (0.6 + 0.7 * swell(seconds))) / RATE))) / RATE
    return Body(stuff, pitch).hit_at(moments - moments[0], rng.uniform(0.55, 1, len(moments)), 8000)


def escapement(beats, period, pitch):
    """A ticking clock: `beats` ticks, one every `period` seconds. Two different pallets make them in turn, so tick and
    tock don't sound alike."""
    pallets, case = (Body(IRON._replace(loss=0.02), pitch * each) for each in (1, 0.78)), Body(WOOD, pitch / 5)
    tick_and_tock = [mix(pallet.hit_at((0, 0.011), (0.5, 1), 7000), 0.6 * case.struck()) for pallet in pallets]
    return mix(*((beat * period, tick_and_tock[beat % 2] * about(1)) for beat in range(beats)))


def creak(seconds, rates, stuff=WOOD, pitch=260):
    """The creak of something that sticks and slips. `rates` are the slips a second, from start to end: below 60 they
    sound like a groan, and above 400 like a squeal."""
    jumps = 1 + 0.22 * (wander(seconds, 4) > 0.6)  # a joint can slip in two ways, so the rate jumps between two values
    rate = about(1) * line(seconds, *rates) * jumps * (0.88 + 0.24 * wander(seconds, 11))
    pressure = swell(seconds, about(0.45, 0.4)) ** 0.6 * (0.3 + wander(seconds, 7)) * (0.6 + wander(seconds, 90))
    return Body(stuff, pitch).driven(pulses(rate, 0.025) * pressure / np.sqrt(rate), 2600)


def scrape(seconds, stuff=WOOD, pitch=200, grain=900, bright=3000):
    """Something dragged over a rough surface: the faster it moves, the more bumps it hits a second."""
    speed = swell(seconds, about(0.45, 0.3)) ** 0.7 * (0.55 + 0.45 * wander(seconds, 14))
    return rub(speed, stuff, pitch, grain, bright)


def rub(speed, stuff, pitch, grain, bright):
    force = (unit_power(crackle(grain * speed)) + 0.5 * rng.randn(len(speed))) * speed
    return unit_peak(mix(Body(stuff, pitch).driven(force, bright),
                         0.3 * unit_peak(band(force, pitch * 2, bright * 1.6))))


def rustle(seconds, low=1200, high=8000, crisp=0.7, creases=500):
    """Paper, leaves and cloth: a hiss, and creases that give way one by one."""
    effort = swell(seconds, about(0.4, 0.4)) * (0.15 + wander(seconds, 16) ** 2)
    snaps = convolved(crackle(4 * creases * effort + 10), noise(0.006, low, high) * dying(0.006, 0.0001))[:len(effort)]
    return unit_peak(fade(crisp * unit_power(snaps * effort ** 0.5)
                          + (1 - crisp) * unit_power(noise(seconds, low, high) * effort)))


def whoosh(seconds, low=200, high=1200, peak=0.5):
    """Air that is pushed aside. The sound is brightest when the air moves fastest."""
    speed = swell(seconds, peak)
    return unit_peak(noise(seconds, low, 2 * low) * speed + noise(seconds, high / 2, high) * speed ** 3)


def bubble(pitch):
    """A bubble of air in water. It rings like a bell, and its pitch rises as it nears the surface."""
    seconds = 6.9 / (0.043 * pitch + 0.0014 * pitch ** 1.5) * 1.6
    return tone(pitch * line(seconds, 1, about(1.7, 0.2))) * dying(seconds, 0.0004)


def bubbling(density, low=500, high=3500):
    """Many bubbles. `density` is the number of bubbles a second, given for each sample. Small bubbles are quieter."""
    sizes = np.geomspace(low, high, 36) * rng.uniform(0.97, 1.03, 36)
    return unit_peak(mix(*(convolved(crackle(density / len(sizes)), bubble(pitch)) * (low / pitch) ** 0.6
                           for pitch in sizes)))


def bell(pitch, seconds):
    """A cast bell, with its hum, prime, minor third, fifth, octave and higher tones. No bell is quite round, so each
    tone has a second one slightly above it, and the two beat against each other."""
    ratios = np.array([0.5, 1, 1.19, 1.5, 2, 2.51, 2.66, 3.01, 4.1, 5.43, 6.8])
    strengths = np.array([0.5, 0.6, 0.7, 0.2, 1, 0.3, 0.25, 0.5, 0.35, 0.2, 0.1])
    deaths = seconds * (2 * ratios) ** -0.65
    twin = pitch * ratios + rng.uniform(0.5, 2.5, len(ratios))
    return unit_peak(mix(ringing(pitch * ratios, strengths, deaths), ringing(twin, strengths / 2, deaths),
                         hit(IRON, 2 * pitch, 5000)))


def tine(pitch, seconds=2.0):
    """A tooth of a music box's comb, with the modes of a rod that is held at one end."""
    modes = [(pitch * ratio, strength, seconds * fraction) for ratio, strength, fraction in
             ((1, 1, 1), (1.002, 0.3, 0.8), (2, 0.08, 0.4), (6.27, 0.3, 0.15), (17.5, 0.1, 0.03))
             if pitch * ratio < 16000]
    return unit_peak(mix(ringing(*zip(*modes)), 0.15 * hit(WOOD, 500, 5000)))


def hum(seconds, pitch=100, harshness=0.5):
    """The hum of mains electricity. It consists of whole cycles, so it can be looped."""
    time, pitch = times(seconds), round(pitch * seconds) / seconds
    return unit_peak(sum(np.sin(2 * np.pi * number * pitch * time + rng.uniform(0, 7)) * rng.uniform(0.3, 1)
                         * number ** (2 * harshness - 2.2) for number in range(1, 24)))


def beep(pitch, seconds=0.1):
    return unit_peak(fade(tone(line(seconds, pitch, pitch), 0, 0.22, 0, 0.07), 0.004, 0.015))


def then(*sounds, gap=0.0):
    """Joins sounds one after the other. Each begins when the previous one has nearly died away. A number among `sounds`
    is a pause in seconds."""
    parts, at = [], 0
    for sound in sounds:
        if np.isscalar(sound):
            at += sound
        else:
            parts.append((at, sound))
            at += seconds_of(sound[:np.flatnonzero(np.abs(sound) > 0.1 * np.abs(sound).max())[-1]]) + gap
    return mix(*parts)
