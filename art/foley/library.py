"""What a recipe says of its sounds: one line each, from which come the files and their document."""
from foley import airs, files, loudness, rooms, sheet, stock, waves
from workshop import documents, job
from workshop.documents import element

SUSTAINED = 1.0   # volume of what goes on: airs, and whole tracks such as a film's
VOLUME = 0.85     # of all else: it peaks higher, and with all sliders at the top the mix must not clip
STREAMED = 3.0    # seconds; what is longer is not worth holding in memory
RUSTLE = -6       # decibels


def take(name, words, room=rooms.ROOM, louder=0):
    """The finished sound: see `stock.perform` for the words. The name is its seed."""
    waves.seed(name)
    sound = waves.trimmed(waves.band(rooms.heard_in(room, stock.perform(words)), 35))
    return loudness.levelled(sound, loudness.SOUND + louder)


def loop(name, kind, louder=0):
    waves.seed(name)
    sound = stock.look_up(kind, airs.LOOPS)()
    return loudness.levelled(sound - sound.mean(axis=0), loudness.AIR + louder, loudness.overall)


class Sounds:
    """`with Sounds("Gate") as sounds:`. Without a chapter they are there from the start of the program."""

    def __init__(self, chapter=None):
        self.chapter, self.declared, self.made = chapter, [], {}

    def __enter__(self):
        return self

    def step(self, place, action, words, room=rooms.ROOM, louder=0):
        """What an action of a place plays by itself. A mere rustle is softer: as loud as a door, it would hiss."""
        louder += RUSTLE if stock.only_rustles(words) else 0
        name = f"{place}_{action}"
        path = self._keep(name, take(name, words, room, louder))
        # The game asks for the file itself. One that is not declared under its path would be softer.
        self._declare(path.removeprefix("data/"), path, stream=True)

    def named(self, name, words, room=rooms.ROOM, louder=0, multi=2, also=()):
        """For the program, an animation or "cmdSound". `also` are further names of the same file."""
        sound = take(name, words, room, louder)
        long = waves.seconds_of(sound) > STREAMED
        path = self._keep(name, sound)
        for each in name, *also:
            self._declare(each, path, stream=long or None, multi=None if long else multi)

    def looped(self, name, kind=None, louder=0, also=()):
        """For "advAddSound"; `kind` is one of foley/airs.py."""
        sound = loop(name, kind or name, louder)
        path = self._keep(name, sound, files.write_loop, quality=0 if sound.ndim == 2 else 2)
        for each in name, *also:
            self._declare(each, path, SUSTAINED, looped=True, stream=waves.seconds_of(sound) > STREAMED or None)

    def __exit__(self, error, *_):
        if error:
            return
        if self.declared:
            document = f"{(self.chapter or 'common').lower()}/made/{job.NAME.replace('/', '-')}.xml"
            documents.write(job.out(document), [element("Sounds", *self.declared)])
        sheet.draw(self.made, job.BUILD / job.NAME / f"{self.chapter or 'common'}.jpg")

    def _keep(self, name, sound, write=files.write_vorbis, quality=2):
        if name.lower() in map(str.lower, self.made):
            raise job.Mistake(f'the sound "{name}" is there twice')
        self.made[name], path = sound, f"sound/{self.chapter or 'common'}/{name}.ogg"
        write(job.out(path), sound, quality)
        return f"data/{path}"

    def _declare(self, name, path, volume=VOLUME, **attributes):
        self.declared.append(element("Sound", name=name, filename=path, volume=volume, **attributes))
