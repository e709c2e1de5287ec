"""For searches: on tiptoe through other people's things."""
from music._twins import CALL, CHORDS
from score.instruments import *
from score.notes import tune
from score.piece import Piece

TIPTOE_CHORDS, FIND_CHORDS = "Dm Dm/C Bb A7 Dm Gm Em7b5,A7 Dm", "F C/E Dm Am Bb F/A Gm A7"
TIPTOE = tune("""D4:.5 r:.5 F4:.5 r:.5 A4:1.5 F4:.5 | F4:.5 r:.5 E4:.5 F4:.5 A4 r |
                 Bb4:.5 r:.5 F4:.5 r:.5 D5:1.5 Bb4:.5 | A4:.5 G4:.5 E4:.5 G4:.5 C#4 r |
                 D4:.5 r:.5 F4:.5 r:.5 A4:1.5 D5:.5 | D5:.5 r:.5 Bb4:.5 A4:.5 G4 r |
                 Bb4:.5 G4:.5 E4 A4:.5 G4:.5 C#4 | D4:2 r:2""")
FIND = tune("""C5:3 A4 | G4:2 C5 E5 | F5:1.5 E5:.5 D5 A4 | C5:4 |
               D5:1.5 C5:.5 Bb4 F4 | A4:2 C5:2 | Bb4 D5 G4 Bb4 | A4:2 r:2""")

piece = Piece("Under the Dust", 4, 86, sway=0.5)
plucked, harp = piece.part(PLUCKED, -4, -0.15), piece.part(HARP, -5, -0.35)
clarinet, bassoon, flute = piece.part(CLARINET, -1, 0.2), piece.part(BASSOON, -2, 0.3), piece.part(FLUTE, -2, 0.1)
celesta, strings = piece.part(CELESTA, -2, 0.4), piece.part(SLOW_STRINGS, -11)

piece.section(TIPTOE_CHORDS, 0.95)
plucked.figure("B 12 . 23", 1, bass="G2", short=True)
celesta.sing(TIPTOE, 1)

piece.section(TIPTOE_CHORDS)
plucked.figure("B 12 B 23", 1, bass="G2", short=True)
clarinet.sing(TIPTOE)

piece.section(FIND_CHORDS)
harp.figure("B 1 2 3 4 3 2 1")
flute.sing(FIND)
strings.hold()

piece.section(CHORDS, 0.9)
harp.figure("B 1 2 3", 1)
celesta.sing(CALL, 1)
strings.hold("A3")

piece.section(FIND_CHORDS)
plucked.figure("B . 1 2 . 3 2 .", bass="G2", short=True)
clarinet.sing(FIND)
celesta.figure(". . . . . 1 2 3 . . . . . . . .", floor="A5")

piece.section(TIPTOE_CHORDS, 0.95)
plucked.figure("B 12 . 23", 1, "D4", "G2", short=True)
bassoon.sing(TIPTOE, -1)
piece.write()
