"""For the bonus section: an afternoon with the photo album, after the end of the story."""
from music._twins import IN_THREE, MAJOR_CHORDS, major
from score.instruments import *
from score.notes import tune
from score.piece import Piece

STRAINS = [
    (tune("F#5:2 A5 | E5:2 A4 | D5 F#5 B5 | A5:3 | B5 A5 G5 | F#5:2 D5 | E5 G5 B4 | C#5:2 E5"),
     "D A/C# Bm F#m G D/F# Em7 A"),
    (tune("F#5:2 A5 | C6:2 A5 | B5 G5 D5 | Bb5:2 G5 | F#5 A5 D5 | E5:2 C#5 | D5:3 | r:3"), "D D7 G Gm D/A A7 D D"),
]

piece = Piece("Keepsakes", 3, 80, up=-2)
guitar, piano, flute = piece.part(GUITAR, -4, -0.25), piece.part(PIANO, 0, 0.15), piece.part(FLUTE, -1, 0.2)
cello, box, strings = piece.part(CELLO, -1, 0.25), piece.part(MUSIC_BOX, -1, 0.35), piece.part(SLOW_STRINGS, -11)

for player, pattern, between in (piano, "B . 12 . 23 .", cello), (flute, "B 1 2 3 2 1", box):
    for strain, chords in STRAINS:
        piece.section(chords)
        guitar.figure(pattern, floor="G3", bass="E2")
        player.sing(strain)
        if player is flute:
            strings.hold("E3")
    piece.section(MAJOR_CHORDS, 0.95)
    guitar.figure("B 1 2 3 . .", floor="G3", bass="E2")
    between.sing(major(IN_THREE), 1 if between is box else -1)

piece.section(STRAINS[1][1], 0.85)
guitar.figure("B 123 .", 1, "G3", "E2")
piano.sing(STRAINS[1][0])
piece.write(looped=True)
