"""The twins' tune, which nearly every piece uses.

The tune (CALL) begins with two calls on a falling third, the interval with which parents call their children home.
ANSWER is a second tune, which replies to these calls. Use it only where the twins are together: in the pieces for their
home, for the ending and for the credits."""
from score.notes import Tune, tune

CHORDS = "Dm Bbmaj7 Gm Asus,A Dm F/C Gm,A7 Dm"
CALL = tune("""A4:1.5 F4:.5 F4:2 | A4:1.5 F4:.5 F4 G4:.5 A4:.5 | Bb4 A4 G4 D4 | E4:4 |
               A4:1.5 F4:.5 F4:2 | C5:1.5 A4:.5 A4 Bb4:.5 C5:.5 | D5 G4 F4 E4 | D4:4""")
ANSWER = tune("""r:2 A5:1.5 F5:.5 | F5:2 D5:2 | D5:2 Bb4:2 | D5 A4 C#5 E5 |
                 F5:2 A5:1.5 F5:.5 | F5:2 A5:2 | Bb5:2 A5 G5 | F5:4""")
TENOR = tune("F3:2 A3:2 | Bb3:2 D4:2 | D4:2 Bb3:2 | A3:2 C#4:2 | D4:2 A3:2 | A3:2 C4:2 | Bb3:2 A3 G3 | F3:4")

BRIDGE_CHORDS = "Bb C Fmaj7 Dm Gm Eb Dm/A A7"
BRIDGE = tune("""D5:1.5 Bb4:.5 Bb4:2 | E5:1.5 C5:.5 C5 D5:.5 E5:.5 | F5 E5 C5 A4 | D5:3 A4 |
                 Bb4:1.5 G4:.5 G4:2 | Bb4:1.5 G4:.5 G4 A4:.5 Bb4:.5 | A4 F4 E4 D4 | E4:4""")
BRIDGE_ANSWER = tune("""r:2 D6:1.5 Bb5:.5 | G5:4 | A5:2 C6:2 | A5:2 F5:2 |
                        r:2 Bb5:1.5 G5:.5 | G5:2 Eb5:2 | F5:2 A5:2 | G5:2 C#5:2""")

# CALL with three, five and six beats to a bar.
IN_THREE = tune("""A4:1.5 F4:.5 F4 | A4:1.5 F4:.5 G4:.5 A4:.5 | Bb4 A4 G4 | E4:3 |
                   A4:1.5 F4:.5 F4 | C5:1.5 A4:.5 Bb4:.5 C5:.5 | D5:1.5 F4:.5 E4 | D4:3""")
IN_FIVE = tune("""A4:1.5 F4:.5 F4:3 | A4:1.5 F4:.5 F4 G4 A4 | Bb4 A4 G4 D4:2 | E4:5 |
                  A4:1.5 F4:.5 F4:3 | C5:1.5 A4:.5 A4 Bb4 C5 | D5:1.5 G4:1.5 F4 E4 | D4:5""")
IN_SIX = tune("""A4:2 F4 F4:3 | A4:2 F4 F4 G4 A4 | Bb4:2 A4 G4:2 D4 | E4:6 |
                 A4:2 F4 F4:3 | C5:2 A4 A4 Bb4 C5 | D5:2 G4 F4:2 E4 | D4:6""")

MAJOR_CHORDS = "D Bm7 G Asus,A D F#m/C# G,A7 D"
MAJOR_BRIDGE_CHORDS = "G A F#m7 Bm7 Em Cmaj7 D/A A7"


def major(minor):
    """Returns a tune in D major instead of D minor: F, B flat, C and E flat rise by a semitone. Only use it for the end
    of the story, the credits and the bonus section."""
    return Tune(tuple(note._replace(key=note.key + (note.key % 12 in (5, 10, 0, 3))) for note in minor.notes),
                minor.beats)
