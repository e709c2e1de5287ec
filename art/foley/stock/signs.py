"""Sounds with a meaning, such as success or danger. Most use only the notes D, F, G, A and C, because no two of these
notes clash."""
from foley.bodies import WOOD, bell, hit, ringing, thud, tine, whoosh
from foley.waves import fade, line, mix, noise, rng, swell, tone, unit_peak, wander
from score.notes import hertz, key


def _comb(notes, step, seconds=1.6):
    return mix(*((step * number, tine(hertz(key(note)), seconds) * rng.uniform(0.75, 1))
                 for number, note in enumerate(notes.split())))


def _rubbed(notes, seconds, peak=0.4):
    """Glasses whose rims are rubbed with wet fingers."""
    return unit_peak(sum(tone(hertz(key(note)) * (0.998 + 0.004 * wander(seconds, 3)), 0.12, 0.04)
                         * (0.6 + 0.4 * wander(seconds, 4)) for note in notes.split()) * swell(seconds, peak))


def _bowed(notes, seconds):
    """Strings: four players to each note, none quite in tune."""
    overtones = [1 / number for number in range(2, 14)]
    return unit_peak(sum(tone(hertz(key(note)) * (0.992 + 0.016 * wander(seconds, 7)), *overtones)
                         for note in notes.split() * 4))


def glint():
    return _comb("A6", 0, 0.8)


def found():
    return _comb("A5 D6", 0.075, 1.1)


def gained():
    return mix(0.2 * whoosh(0.4, 500, 3000), _comb("D5 A5 D6", 0.07, 1.2))


def right():
    return _comb("D6 A6", 0.06, 0.9)


def wrong():
    return mix(*((at, mix(unit_peak(ringing([pitch, 3.9 * pitch], (1, 0.25), (0.3, 0.08))),
                          0.4 * hit(WOOD, pitch, 900)))
                 for at, pitch in ((0, 220), (0.13, 196))))


def solved():
    return mix(_comb("D5 F5 A5 C6 D6", 0.11, 2.2), (0.6, _comb("A6", 0, 2.4)), 0.5 * _rubbed("D4 A4 F5", 2.6, 0.25))


def treasure():
    """The first two notes of the twins' tune, and the same notes an octave higher as an answer."""
    return mix(_comb("A5 F5", 0.3, 2), (0.75, 0.7 * _comb("A6 F6", 0.3, 2.2)), 0.35 * _rubbed("D5 A5", 2.8))


def hint():
    return mix(_comb("D5 G5 A5 C6 D6 G6 A6 D7", 0.055, 1.0), 0.25 * whoosh(0.9, 2000, 8000, 0.4))


def shimmer():
    return mix(_rubbed("D6 G6 A6 D7", 2.2, 0.3), 0.4 * _comb("A6 D7 G6 C7 A6 D7", 0.16, 0.9))


def ghost():
    return mix(_rubbed("A5 Bb5 D5", 3.5, 0.55), 0.5 * whoosh(3.5, 300, 1800, 0.55))


def dread():
    return mix(_bowed("D2 Eb2 A2", 4) * swell(4, 0.7), 0.4 * unit_peak(noise(4, 40, 160) * swell(4, 0.7)))


def rising():
    """Strings that get louder for two seconds, and then break off. Play the sound `fright` at this moment."""
    return fade(mix(_bowed("D4 Eb4 A4 Bb5", 2), 0.2 * noise(2, 1500, 6000)) * line(2, 0, 1) ** 3, 0.01, 0.03)


def fright():
    return mix(thud(52, 1.2), 0.6 * bell(147, 3),
               0.8 * fade(_bowed("D3 G#4 A4 Eb5 D6", 1.8) * line(1.8, 1, 0) ** 3, 0.008))


def toll():
    return mix(bell(147, 9), 0.5 * thud(55, 0.8))


def music_box():
    """The first bars of the twins' tune, getting slower as the spring runs down."""
    beats = {0: "A5", 1.5: "F5", 2: "F5", 4: "A5", 5.5: "F5", 6: "F5", 7: "G5", 7.5: "A5", 8: "Bb5", 9: "A5", 10: "G5",
             11: "D5", 12: "E5"}
    return mix(*((0.4 * beat + 0.006 * beat ** 2, _comb(note, 0)) for beat, note in beats.items()))


def note_d():
    return _comb("D5", 0)


def note_f():
    return _comb("F5", 0)


def note_a():
    return _comb("A5", 0)


def note_c():
    return _comb("C6", 0)


def swish_in():
    return whoosh(0.38, 260, 1900, 0.7)


def swish_out():
    return whoosh(0.34, 220, 1400, 0.25)
