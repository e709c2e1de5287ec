"""Measures loudness as broadcasters do (ITU-R BS.1770), and brings all sounds of a kind to the same level.

All levels are in decibels relative to full scale."""
import numpy as np
from scipy import ndimage, signal

from foley.waves import fitted, gain, samples, seconds_of

SOUND = -17                        # for short sounds: the level of the loudest moment
AIR, MUSIC, FILM = -29, -21, -20   # for loops, music and films: the level of the whole sound
CEILING = gain(-2)                 # the highest peak. It is below 1, because Vorbis makes some peaks a little higher

# Two filters for 44100 Hz that imitate hearing: the head amplifies high tones, and the ear hardly hears the lowest
# ones.
_EAR = [[1.53084123, -2.65098000, 1.16907908, 1, -1.66365511, 0.71259543],
        [1, -2, 1, 1, -1.98916967, 0.98919904]]


def loudness_curve(sound, window=0.4):
    """Returns the loudness of stretches of `window` seconds, which overlap. A mono sound counts twice, because both
    channels play it."""
    power = signal.sosfilt(_EAR, fitted(sound, max(seconds_of(sound), window)), axis=0) ** 2
    total = np.cumsum(np.append(0, 2 * power if power.ndim == 1 else power.sum(axis=1)))
    width = samples(window)
    return 10 * np.log10(np.maximum(total[width:] - total[:-width], 1e-12)[::width // 8] / width) - 0.691


def loudest(sound):
    """Returns the loudness of the loudest 0.2 seconds. The ear judges loudness over about this time, so a short click
    needs a higher peak than a creak to seem as loud."""
    return loudness_curve(sound, 0.2).max()


def overall(sound):
    """Returns the loudness of the whole sound, without its pauses."""
    def mean(levels):
        return 10 * np.log10(np.mean(10 ** (levels / 10)))

    levels = loudness_curve(sound)
    levels = levels[levels > levels.max() - 50]
    return mean(levels[levels > mean(levels) - 10])


def limited(sound):
    """Turns a sound down only where its peaks are above CEILING. A peak at the end of a sound also turns down its
    beginning, because the sound may be a loop."""
    height = np.abs(sound).reshape(len(sound), -1).max(axis=1)
    reach = samples(0.004) | 1
    allowed = ndimage.minimum_filter1d(CEILING / np.maximum(height, CEILING), reach, mode="wrap")
    return (sound.T * ndimage.uniform_filter1d(allowed, reach, mode="wrap")).T


def levelled(sound, level, measure=loudest):
    """Brings a sound to this level, which is measured by the function `measure`. A very short click stays softer,
    because more than 5 decibels of limiting would make it dull."""
    return limited(sound * min(gain(level - measure(sound)), CEILING * gain(5) / np.abs(sound).max()))
