"""For the chapter Mothers: a lullaby. Its melody is the twins' tune upside down: it rises where the twins' tune
falls."""
from music._twins import CHORDS, IN_SIX
from score.instruments import *
from score.notes import tune
from score.piece import Piece

CRADLE_CHORDS, DOUBT_CHORDS = "Dm Gm/D Dm A7/C# F C/E Gm,A Dm", "Bb F/A Gm Dm Eb Bb/D Em7b5 A7"
CRADLE = tune("""D5:1.5 F5:.5 F5 F5:3 | D5:1.5 G5:.5 G5 G5 F5 E5 | D5:1.5 E5:.5 F5 A5:3 | G5:3 E5:3 |
                 F5:1.5 A5:.5 A5 A5:3 | G5:1.5 C6:.5 G5 G5 F5 E5 | D5:2 Bb4 C#5:2 E5 | D5:6""")
DOUBT = tune("""F5:3 D5:2 Bb4 | C5:3 F5:3 | Bb5:2 A5 G5:2 D5 | F5:6 |
                G5:3 Eb5:2 Bb4 | D5:3 F5:3 | G5:2 E5 D5:2 Bb4 | A4:3 C#5:3""")
ALTO = tune("A4:6 | Bb4:6 | A4:3 F4:3 | E4:3 A4:3 | A4:3 C5:3 | C5:3 G4:3 | G4:3 E4:3 | F4:6")

piece = Piece("Never Spoken Of", 6, 132, up=-2)
harp, oboe, clarinet = piece.part(HARP, -3, -0.3), piece.part(OBOE, -1, 0.15), piece.part(CLARINET, -5, 0.35)
mother, box, cello = piece.part(HUMMING, -1, 0.1), piece.part(MUSIC_BOX, -1, 0.35), piece.part(CELLO, -1, 0.2)
strings, basses = piece.part(SLOW_STRINGS, -10), piece.part(PLUCKED, -9)

piece.section(CRADLE_CHORDS, 0.9)
harp.figure("B . 1 23 . 1", 1)
mother.sing(CRADLE, -1)

piece.section(CRADLE_CHORDS)
harp.figure("B 1 2 3 2 1", 1)
oboe.sing(CRADLE)
clarinet.sing(ALTO)

piece.section(DOUBT_CHORDS, 1.08)
harp.figure("B 1 2 4 3 2", 1)
oboe.sing(DOUBT)
strings.hold()
basses.figure("B", 3, bass="A1", short=True)

piece.section(CHORDS, 0.85)
box.sing(IN_SIX, 1)
strings.hold("G3")

piece.section(DOUBT_CHORDS)
harp.figure("B 1 2 4 3 2", 1, "C4")
cello.sing(DOUBT, -1)
basses.figure("B", 3, bass="A1", short=True)

piece.section(CRADLE_CHORDS, 0.85)
harp.figure("B . 1 23 . 1", 1)
mother.sing(CRADLE, -1)
box.sing(CRADLE, strength=0.75)
piece.write()
