"""For the chapter Gate: the harp sounds like rain, and the melody climbs like the path to the house. The twins' tune
stands for the only lit window."""
from music._twins import CHORDS, IN_SIX
from score.instruments import *
from score.notes import tune
from score.piece import Piece

PATH_CHORDS, RISE_CHORDS = "Dm G/D Dm G/D Bb C Am Am", "Dm G/D F C Bb Gm Asus,A Dm"
PATH = tune("D4:3 A4:2 G4 | B4:3 G4:3 | A4:2 F4 E4:2 D4 | G4:6 | F4:3 Bb4:2 A4 | G4:2 E4 C5:3 | A4:6 | r:6")
RISE = tune("D5:3 A4:2 C5 | B4:3 D5:3 | C5:2 A4 F4:2 A4 | G4:6 | F4:2 G4 A4:2 Bb4 | D5:3 G4:3 | E4:6 | D4:6")
BESIDE = tune("F3:6 | G3:3 B3:3 | A3:6 | C4:3 E4:3 | D4:6 | Bb3:6 | A3:3 G3:3 | F3:6")

piece = Piece("Wet Leaves", 6, 144, up=2)
harp, reed, flute = piece.part(HARP, -3, -0.3), piece.part(COR_ANGLAIS, 0, 0.2), piece.part(FLUTE, -1, 0.1)
cello, window = piece.part(CELLO, -5, -0.15), piece.part(CELESTA, -1, 0.4)
drops, strings, basses = piece.part(CELESTA, -12, 0.5), piece.part(SLOW_STRINGS, -9), piece.part(SLOW_STRINGS, -10)

piece.section(PATH_CHORDS, 0.85)
harp.figure("B 1 2 3 2 1", 1, "G3")
drops.figure(". . . . 3 . . . . . . 1 . 2 . .", 1, "E5")

for chords, line in (PATH_CHORDS, PATH), (RISE_CHORDS, RISE):
    piece.section(chords)
    harp.figure("B 1 2 3 2 1", 1, "G3")
    reed.sing(line)
    basses.hold_bass("D2")

piece.section(CHORDS, 0.9)
strings.hold("G3")
harp.figure("B . . 12 . .", 1, "G3")
window.sing(IN_SIX, 1)

for chords, line in (PATH_CHORDS, PATH), (RISE_CHORDS, RISE):
    piece.section(chords, 1.08)
    harp.figure("B 1 2 3 4 5 4 3 2 . 1 .", 0.5, "G3")
    flute.sing(line, 1)
    strings.hold("B3")
    basses.hold_bass("D2")
cello.sing(BESIDE)

piece.section(CHORDS, 0.85)
harp.figure("B 1 2 3 . .", 1, "G3")
reed.sing(IN_SIX.cut(0, 42))  # the tune breaks off before its last note
piece.write(to_keep=True)
