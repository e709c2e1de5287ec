"""For the chapter Sisters: a slow dance for one person, in rooms where half of the things are covered with sheets."""
from music._twins import CHORDS, IN_THREE
from score.instruments import *
from score.notes import tune
from score.piece import Piece

STRAINS = [
    (tune("r D5 F5 | E5:2 A4 | Bb4 C5 D5 | A4:3 | r F5 A5 | G5:2 E5 | D5 C5 Bb4 | A4:3"),
     "Gm7 Dm7 Gm7 Dm7 Bbmaj7 Am7 Gm7 Asus"),
    (tune("r D5 F5 | G5:2 Bb5 | A5 E5 F5 | D5:3 | r G5 Bb4 | C#5:2 E5 | D5:3 | r:3"),
     "Gm7 C7 Fmaj7 Bbmaj7 Em7b5 A7 Dm Dm"),
]

piece = Piece("Put Away", 3, 66, up=3, sway=1.3)
right_hand, left_hand = piece.part(PIANO, 0, 0.1), piece.part(PIANO, -4, -0.1)
cello, child = piece.part(CELLO, 0, 0.25), piece.part(HUMMING, -3, -0.35)
drops, strings = piece.part(CELESTA, -11, 0.45), piece.part(SLOW_STRINGS, -11)

for strain, chords in STRAINS:
    piece.section(chords, 0.95)
    right_hand.sing(strain)
    left_hand.figure("B 123 .", 1, "A3")

piece.section(CHORDS, 0.9)
child.sing(IN_THREE)
left_hand.figure("B 1 2 3 . .")

for strain, chords in STRAINS:
    piece.section(chords, 1.05)
    cello.sing(strain, -1)
    left_hand.figure("B . 1 2 3 4", floor="C4")
    strings.hold("D3")

piece.section(CHORDS, 0.8)
right_hand.sing(IN_THREE, 1)
left_hand.figure("B 123 .", 1, "A3")
drops.figure(". . . . 2 1", 1, "C6")
piece.write()
