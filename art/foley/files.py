"""Writes sound files, and reads them again. The files contain no dates or random numbers, so the same samples give the
same bytes."""
import subprocess

import numpy as np

from foley.waves import RATE

EXACT = ["-map_metadata", "-1", "-fflags", "+bitexact", "-flags", "+bitexact"]


def _encode(file, sound, *codec):
    source = ["-f", "f32le", "-ar", str(RATE), "-ac", str(sound.ndim), "-i", "-"]
    subprocess.run(["ffmpeg", "-v", "error", "-y", *source, *EXACT, *codec, file],
                   input=sound.astype("<f4").tobytes(), check=True)


def write_vorbis(file, sound, quality=2):
    _encode(file, sound, "-c:a", "libvorbis", "-q:a", str(quality))


def seam(loop):
    """Returns how sharp the kink is where a loop's end meets its beginning, relative to the sharpest kinks nearby. If
    the result is about 1 or less, the seam can't be heard."""
    kinks = np.abs(np.diff(np.concatenate([loop[-RATE // 2:], loop[:RATE // 2]]), 2, axis=0))
    return kinks[RATE // 2 - 3:RATE // 2 + 1].max() / np.percentile(kinks, 99.9)


def write_loop(file, loop, quality):
    """Writes a loop, and chooses where it begins.

    Vorbis encodes the two ends with different errors. In a dull sound, this makes a tick at the seam. So several
    beginnings are tried. The first one whose seam can't be heard is used or, if there is none, the best one. Each
    beginning is a point where both channels are close to zero, because a loud first sample would also make a tick."""
    height, tried = np.abs(loop).reshape(len(loop), -1).max(axis=1), {}
    for start in range(0, 40000, 500):
        cut = start + height[start:start + 500].argmin()
        write_vorbis(file, np.roll(loop, -cut, axis=0), quality)
        tried[cut] = seam(read(file))
        if tried[cut] < 1.4:
            return
    write_vorbis(file, np.roll(loop, -min(tried, key=tried.get), axis=0), quality)


def write_mp3(file, sound, **tags):
    named = [word for name, text in tags.items() for word in ("-metadata", f"{name}={text}")]
    _encode(file, sound, "-c:a", "libmp3lame", "-q:a", "5", *named)


def read(file):
    """Returns the sound of a file in two channels, decoded by the same Vorbis library that the game uses."""
    decoded = subprocess.run(["sox", file, "-t", "f32", "-r", str(RATE), "-c", "2", "-"], capture_output=True,
                             check=True)
    return np.frombuffer(decoded.stdout, "<f4").reshape(-1, 2).astype(float)
