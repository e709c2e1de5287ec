"""For the menu: a music box, a piano that repeats its tunes, and soft strings in the background."""
from score.instruments import *
from score.notes import tune
from score.piece import Piece

FIRST = tune("A5:2 F5 | E5 F5 D5 | D5:1.5 F5:.5 Bb5 | A5:2 G5 | Bb5 A5 G5 | F5:2 D5 | E5 G5 Bb5 | A5:2 C#5")
SECOND = tune("D5 F5 A5 | C6:2 A5 | Bb5 D6 Bb5 | A5:2 F5 | G5 Bb5 D6 | A5:1.5 G5:.5 F5 | E5 G5 C#5 | D5:3")
LOW = tune("F4:3 | G4:2 E4 | E4:3 | A4:2 F4 | D4 G4 Bb4 | Bb4:2 A4 | A4:2 F4 | E4 G4 C#5")
LAST = tune("A5:2 F5 | E5 F5 D5 | D5:1.5 F5:.5 Bb5 | D6:2 Bb5 | A5 F5 D5 | E5:1.5 F5:.5 E5 | D5:3 | E5 G5 C#5")
STRAINS = [(FIRST, "Dm Dm/C Bb A7 Gm Dm/F Edim A7"), (SECOND, "Dm F Bb F/A Gm Dm A7 Dm"),
           (LOW, "Bb C Am Dm Gm C7 F A7"), (LAST, "Dm Dm/C Bb Gm Dm/A A7 Dm A7")]

piece = Piece("The Music Box Waltz", 3, 76, sway=0.6)
box, piano, cello = piece.part(MUSIC_BOX, 0, 0.2), piece.part(PIANO, -2, -0.2), piece.part(CELLO, -1, -0.3)
left_hand, drops = piece.part(PIANO, -5, -0.2), piece.part(MUSIC_BOX, -10, 0.4)
strings, voices = piece.part(STRINGS, -10), piece.part(CHOIR, -13, 0.3)

for remembered in False, True:
    for strain, chords in STRAINS:
        piece.section(chords, 1.05 if strain is LOW else 0.95)
        left_hand.figure("B 1 2 3 2 1" if remembered else "B . 12 . 12 .", floor="E3", bass="G2")
        if strain is not FIRST:
            strings.hold("D3")
        if strain is LOW:
            cello.sing(strain, -remembered)
            voices.hold("E4", 1)
            drops.figure(". . . 1 2 1", 1, "E5")
            continue
        if remembered or strain is LAST:
            piano.sing(strain, 0 if remembered and strain is not LAST else -1, 1 if remembered else 0.75)
        if not remembered or strain is LAST:
            box.sing(strain)

piece.section("Dm Dm", 0.85)
left_hand.figure("B 1 2 3 . .", 1, "E3", "G2")
box.sing(tune("D5:6"))
piece.write(to_keep=True, gain_db=2)  # the menu has few other sounds
