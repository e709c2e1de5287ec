"""The stock of sounds, which recipes use by name. Nearly every sound is slightly different each time its function is
called."""
import difflib
import inspect

from foley.bodies import then
from foley.loudness import loudest
from foley.stock import creatures, elements, house, machines, signs, things
from foley.waves import gain, mix
from workshop.job import Mistake

SHELVES = {shelf.__name__.rpartition(".")[2]: {
    name: make for name, make in vars(shelf).items()
    if inspect.isfunction(make) and make.__module__ == shelf.__name__ and not name.startswith("_")}
    for shelf in (house, things, machines, elements, creatures, signs)}
STOCK = {name: make for shelf in SHELVES.values() for name, make in shelf.items()}
RUSTLES = {"paper", "paper_slide", "paper_tear", "page_turn", "envelope", "card_flip", "writing", "brush", "wipe",
           "cloth", "leaves", "breath", "hush", "steam", "sizzle"}


def look_up(name, table):
    if name not in table:
        near = difflib.get_close_matches(name, table, 3, 0.5)
        raise Mistake(f'there is no sound "{name}"' + (f"; did you mean {' or '.join(near)}?" if near else ""))
    return table[name]


def _take(word):
    name, _, softer = word.partition("-")
    sound = look_up(name, STOCK)()
    return sound * gain(-20 - loudest(sound) - float(softer or 0))


def only_rustles(words):
    """Returns whether all sounds at full strength are in RUSTLES. Softer sounds, such as "latch-6", don't count."""
    return {word for word in words.replace("+", " ").split() if word.isidentifier()} <= RUSTLES


def perform(words):
    """Returns the sounds that `words` names, such as "unlock 0.3 door_open+wind_gust-6", joined into one.

    They follow one another. A number is a pause in seconds, "+" joins sounds that begin together, and "-6" makes a
    sound softer by 6 decibels. Otherwise, all are equally loud."""
    return then(*(float(word) if word[0].isdigit() else mix(*map(_take, word.split("+"))) for word in words.split()),
                gap=0.06)
