"""Makes a film from shots, texts and sounds. The game gets three files: the video, its sound, and an XML document that
lays the texts and the rain over the video."""
import re
import subprocess

import cv2
import numpy as np

from cinema import panel
from cinema.shot import FPS, HEIGHT, WIDTH, Shot
from flat.plates import as_bytes
from foley import files, library, loudness, rooms, waves
from score.piece import FADE_IN
from workshop import job, pictures

QUALITY = 6       # quality of the video, up to 10; a lower value smears dark areas, and leaves stripes on walls
HEAVIEST = 350    # kilobytes a second; more causes a warning
READING = 16      # letters a second that the player can read
STILLS = 12       # frames on the overview sheet of a finished film
MOTION = 10       # frames a second on the overview sheet of a draft; each row shows one second
cv2.setNumThreads(1)  # frames are too small to gain from several threads


def _vignette():
    down, across = np.ogrid[-1:1:1j * HEIGHT, -1:1:1j * WIDTH]
    return as_bytes(np.dstack([1 - 0.42 * np.clip(0.6 * across ** 2 + 0.55 * down ** 2 - 0.15, 0, 1) ** 1.3] * 3))


def _text(key):
    for file in job.ART.glob("texts/*.txt"):
        if found := re.search(f"^ID_{key};(.*)", file.read_text("utf-8"), re.MULTILINE):
            return found[1]
    raise job.Mistake(f"there is no text ID_{key}")


class Film:
    """A film. `name` is also the name of its panel. The film is saved in the folder of `chapter`, so the game can only
    play it as a film of this chapter.

    The times of texts and sounds count from the start of the newest shot, so they move together with their shot."""

    def __init__(self, name, chapter, fade_in=0.8, fade_out=0.8):
        self.name, self.path = name, f"{chapter.lower()}/made/films/{name}"
        self.fade_in, self.fade_out = fade_in, fade_out
        self.shots, self.lines, self.showers, self.sounds, self.beds = [], [], [], [], []
        self._shade = _vignette()

    @property
    def seconds(self):
        return self.shots[-1].start + self.shots[-1].seconds if self.shots else 0

    def shot(self, seconds, plate, first, last, *effects, dissolve=1.0, depth=1.0):
        """Adds a shot, in which the camera moves from `first` to `last`, each (x, y, zoom).

        It begins `dissolve` seconds before the previous shot ends; 0 makes a cut. The larger `depth` is, the faster
        near things move compared with distant ones. Effects of stage.py are always applied first. Apart from that,
        effects are applied in their order."""
        dissolve = dissolve if self.shots else 0
        self.shots.append(Shot(self.seconds - dissolve, seconds, plate, first, last, effects, dissolve, depth))

    def rain(self, seconds=None):
        """Makes it rain in the newest shot, or only during the shot's first `seconds`."""
        start, end = self._at(0), self._at(seconds) if seconds else self.seconds
        if self.showers and self.showers[-1][1] >= start:
            start, _ = self.showers.pop()
        self.showers.append((start, end))

    def say(self, start, key, linger=0.0):
        """Shows the text ID_`key` of art/texts/ for as long as it takes to read, and `linger` seconds more."""
        seconds = max(2, 2 * panel.WORDS_FADE + len(_text(key)) / READING) + linger
        self.lines.append((self._at(start), self._at(start + seconds), key))

    def sound(self, at, words, room=rooms.ROOM, gain_db=0, side=0.0):
        """Plays sounds of foley/stock/: `words` contains their names, as in "drawer_open key". `side` runs from -1
        (left) to 1 (right)."""
        take = library.take(f"{self.name} {len(self.sounds)}", words, room, gain_db)
        self.sounds.append((self._at(at), waves.stereo(take, side)))

    def air(self, kind, at=0, seconds=None, gain_db=0):
        """Plays a background sound of foley/airs.py for this many `seconds`, or until the film ends."""
        made = job.DATA / f"sound/common/{kind}.ogg"
        loop = files.read(made) if made.exists() else waves.stereo(library.loop(kind, kind))
        self.beds.append((self._at(at), seconds, np.tile(loop, (2, 1)) * waves.gain(gain_db + 2)))

    def music(self, piece, at=0, seconds=None, gain_db=0, skip=0.0):
        """Plays a piece of data/music/, from `skip` seconds into the piece."""
        made = job.DATA / f"music/{piece}.ogg"
        if not made.exists():
            raise job.Mistake(f'there is no piece "{piece}"')
        heard = files.read(made)[waves.samples(FADE_IN + skip):]
        self.beds.append((self._at(at), seconds, heard * waves.gain(gain_db)))

    def frame(self, seconds):
        frame = None
        for shot in self.shots:
            if shot.start <= seconds < shot.start + shot.seconds:
                own = shot.frame(seconds - shot.start)
                weight = 1 if frame is None else np.sin(np.pi / 2 * min(1, (seconds - shot.start) / shot.dissolve)) ** 2
                frame = own if frame is None else cv2.addWeighted(frame, 1 - weight, own, weight, 0)
        return cv2.multiply(frame, self._shade, scale=1 / 255)

    def track(self):
        beds = [(at, waves.fade(waves.fitted(sound, seconds or self.seconds - at), 0.5, 1.2))
                for at, seconds, sound in self.beds]
        whole = waves.fitted(waves.mix(np.zeros((1, 2)), *beds, *self.sounds), self.seconds)
        whole = waves.fade(whole, 0.02, max(0.1, self.fade_out))
        return loudness.levelled(whole, loudness.FILM, loudness.overall)

    def write(self):
        """Writes the film, and an overview sheet with some of its frames. The frames are read from the finished video,
        so they also show how the compression has changed the picture.

        For a draft, writes only the sheet. It then shows all movements, with several frames for each second."""
        if not job.is_asked_for(self.name):
            return
        for (_, end, key), limit in zip(self.lines, [line[0] for line in self.lines[1:]] + [self.seconds]):
            if end > limit:
                raise job.Mistake(
                    f'there is too little time to read "{key}" in {self.name}: {end - limit:.1f} s are missing')
        if job.DRAFT:
            moments = np.arange(0, self.seconds, 1 / MOTION)
            return self._draw_sheet(map(self.frame, moments), moments, MOTION, 0.2)
        chosen = np.linspace(0.6 * FPS, (self.seconds - 0.6) * FPS, STILLS).astype(int)
        video = job.out(f"{self.path}.ogv")
        self._encode(video)
        files.write_vorbis(job.out(f"{self.path}.ogg"), self.track(), quality=1)
        panel.write(self.path, self.name, self.seconds, (self.fade_in, self.fade_out), self.lines,
                    self.showers)
        self._draw_sheet(_decoded(video, chosen), chosen / FPS, 3, 0.5)
        weight = video.stat().st_size / 1000 / self.seconds
        (job.warn if weight > HEAVIEST else job.say)(f"{self.name}: {self.seconds:g} s, {weight:.0f} KB a second")

    def _at(self, seconds):
        return (self.shots[-1].start if self.shots else 0) + seconds

    def _encode(self, file):
        source = ["-f", "rawvideo", "-pix_fmt", "rgb24", "-s", f"{WIDTH}x{HEIGHT}", "-r", str(FPS), "-i", "-"]
        codec = ["-pix_fmt", "yuv420p", "-c:v", "libtheora", "-q:v", str(QUALITY), "-g", str(4 * FPS)]
        with subprocess.Popen(["ffmpeg", "-v", "error", "-y", *source, *files.EXACT, *codec, file],
                              stdin=subprocess.PIPE) as encoder:
            for number in range(round(self.seconds * FPS)):
                encoder.stdin.write(self.frame(number / FPS).tobytes())
        if encoder.returncode:
            raise job.Mistake(f"{self.name} could not be encoded")

    def _draw_sheet(self, frames, moments, columns, size):
        small = [cv2.putText(cv2.resize(frame, None, fx=size, fy=size, interpolation=cv2.INTER_AREA),
                             f"{moment:.1f}", (4, 14), cv2.FONT_HERSHEY_SIMPLEX, 0.4, (255, 255, 255))
                 for frame, moment in zip(frames, moments)]
        small += [np.zeros_like(small[0])] * (-len(small) % columns)
        rows = [np.hstack(small[first:first + columns]) for first in range(0, len(small), columns)]
        pictures.save(job.BUILD / job.NAME / f"{self.name}.jpg", np.vstack(rows) / 255)


def _decoded(file, numbers):
    """Returns the frames of a video that have these numbers. The file omits frames that didn't change, so ffmpeg
    restores them first. Otherwise, the numbers would be wrong."""
    wanted = "+".join(f"eq(n\\,{number})" for number in numbers)
    frames = ["-vf", f"fps={FPS},tpad=stop_mode=clone:stop_duration=60,select={wanted}", "-vsync", "0"]
    pixels = subprocess.run(["ffmpeg", "-v", "error", "-i", file, *frames, "-frames:v", str(len(numbers)),
                             "-f", "rawvideo", "-pix_fmt", "rgb24", "-"], capture_output=True, check=True).stdout
    return np.frombuffer(pixels, np.uint8).reshape(-1, HEIGHT, WIDTH, 3)
