"""One loudness for all, measured as broadcasters do (ITU-R BS.1770), in decibels below full scale."""
import numpy as np
from scipy import ndimage, signal

from foley.waves import fitted, gain, samples, seconds_of

SOUND = -17                        # the loudest moment
AIR, MUSIC, FILM = -29, -21, -20   # the whole
CEILING = gain(-2)                 # Vorbis overshoots a little

# The head's shelf and the ear's deafness to the lowest tones, at 44100 Hz.
_EAR = [[1.53084123, -2.65098000, 1.16907908, 1, -1.66365511, 0.71259543],
        [1, -2, 1, 1, -1.98916967, 0.98919904]]


def course(sound, window=0.4):
    """The loudness of every stretch of `window` seconds. One row of samples is played on both sides."""
    power = signal.sosfilt(_EAR, fitted(sound, max(seconds_of(sound), window)), axis=0) ** 2
    total = np.cumsum(np.append(0, 2 * power if power.ndim == 1 else power.sum(axis=1)))
    width = samples(window)
    return 10 * np.log10(np.maximum(total[width:] - total[:-width], 1e-12)[::width // 8] / width) - 0.691


def loudest(sound):
    """The ear sums up a fifth of a second: a click needs a higher peak than a creak to seem as loud."""
    return course(sound, 0.2).max()


def overall(sound):
    """Pauses don't count."""
    def mean(levels):
        return 10 * np.log10(np.mean(10 ** (levels / 10)))

    levels = course(sound)
    levels = levels[levels > levels.max() - 50]
    return mean(levels[levels > mean(levels) - 10])


def limited(sound):
    """Turns down just the moments that would be too high, the end and the beginning of a loop alike."""
    height = np.abs(sound).reshape(len(sound), -1).max(axis=1)
    reach = samples(0.004) | 1
    allowed = ndimage.minimum_filter1d(CEILING / np.maximum(height, CEILING), reach, mode="wrap")
    return (sound.T * ndimage.uniform_filter1d(allowed, reach, mode="wrap")).T


def levelled(sound, level, measure=loudest):
    """A very short click stays below the level: it would lose its edge to more than 5 decibels of limiting."""
    return limited(sound * min(gain(level - measure(sound)), CEILING * gain(5) / np.abs(sound).max()))
