"""Makes the sound files of a recipe (a script that makes game files), and the document that lists them."""
from foley import airs, files, loudness, rooms, sheet, stock, waves
from workshop import documents, job
from workshop.documents import element

SUSTAINED = 1.0   # volume of loops, and of whole tracks, such as the sound of a film
VOLUME = 0.85     # volume of other sounds: below 1, because several of them can play at once
STREAMED = 3.0    # seconds: longer sounds are streamed, which saves memory
RUSTLE = -6       # decibels: the gain of an action's sound if this sound only rustles


def take(name, words, room=rooms.ROOM, gain_db=0):
    """Returns the finished sound. `stock.perform` explains the `words`. `name` is the seed of the random numbers."""
    waves.seed(name)
    sound = waves.trimmed(waves.band(rooms.with_echo(room, stock.perform(words)), 35))
    return loudness.levelled(sound, loudness.SOUND + gain_db)


def loop(name, kind, gain_db=0):
    waves.seed(name)
    sound = stock.look_up(kind, airs.LOOPS)()
    return loudness.levelled(sound - sound.mean(axis=0), loudness.AIR + gain_db, loudness.overall)


class Sounds:
    """Makes the sounds of a chapter: `with Sounds("Gate") as sounds:`. Without an argument, the sounds belong to no
    chapter, and the game loads them at its start."""

    def __init__(self, chapter=None):
        self.chapter, self.declared, self.made = chapter, [], {}

    def __enter__(self):
        return self

    def step(self, place, action, words, room=rooms.ROOM, gain_db=0):
        """Makes the sound of this action of this place. The game plays it when the player runs the action.

        A sound that only rustles is made softer: if it were as loud as a door, it would hiss."""
        gain_db += RUSTLE if stock.only_rustles(words) else 0
        name = f"{place}_{action}"
        path = self._keep(name, take(name, words, room, gain_db))
        # The game plays this file by its path. Declare a sound with the path as its name: otherwise, the game would
        # play the file at a lower volume.
        self._declare(path.removeprefix("data/"), path, stream=True)

    def named(self, name, words, room=rooms.ROOM, gain_db=0, multi=2, also=()):
        """Makes a sound that the program, an animation or the command "cmdSound" plays by its name. `also` are further
        names for it. `multi` is how many times a short sound can play at once. A sound longer than STREAMED can only
        play once at a time."""
        sound = take(name, words, room, gain_db)
        long = waves.seconds_of(sound) > STREAMED
        path = self._keep(name, sound)
        for each in name, *also:
            self._declare(each, path, stream=long or None, multi=None if long else multi)

    def looped(self, name, kind=None, gain_db=0, also=()):
        """Makes a loop, for example for the command "advAddSound". `kind` is the name of a function in foley/airs.py.
        By default, it is the same as `name`."""
        sound = loop(name, kind or name, gain_db)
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
            raise job.Mistake(f'the sound "{name}" exists twice')
        self.made[name], path = sound, f"sound/{self.chapter or 'common'}/{name}.ogg"
        write(job.out(path), sound, quality)
        return f"data/{path}"

    def _declare(self, name, path, volume=VOLUME, **attributes):
        self.declared.append(element("Sound", name=name, filename=path, volume=volume, **attributes))
