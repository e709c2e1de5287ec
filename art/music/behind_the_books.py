"""For searches: a small waltz for somebody who puts everything back in its place."""
from music._twins import CHORDS, IN_THREE
from score.instruments import *
from score.notes import tune
from score.piece import Piece

LIFT, FIND = "Dm Gm A7 Dm Bb Gm A7 Dm", "F C/E Dm Am Bb F/A Gm A7"
LIFTING = tune("""D5:.5 r:.5 A4:.5 r:.5 F4:.5 r:.5 | G4:1.5 A4:.5 Bb4 | A4:2 C#5:.5 r:.5 | D5:2 r |
                  F5:.5 r:.5 D5:.5 r:.5 Bb4:.5 r:.5 | D5:1.5 C5:.5 Bb4 | A4 G4 E4 | D4:2 r""")
FINDING = tune("C5:2 A4 | G4 C5 E5 | F5:2 D5 | C5:2 E5 | D5 F5 D5 | C5:2 A4 | Bb4 D5 G4 | A4:3")

piece = Piece("Behind the Books", 3, 92, up=3, sway=0.5)
plucked, harp = piece.part(PLUCKED, -4, 0.15), piece.part(HARP, -5, 0.35)
flute, bassoon, clarinet = piece.part(FLUTE, -1, -0.2), piece.part(BASSOON, -2, -0.3), piece.part(CLARINET, -1, 0.1)
box, strings = piece.part(MUSIC_BOX, -3, -0.4), piece.part(SLOW_STRINGS, -11)

for number, player in enumerate((clarinet, flute, bassoon)):
    octave = -1 if player is bassoon else 0
    piece.section(LIFT, 0.95)
    plucked.figure("B 12 12" if number else "B 12 .", 1, bass="G2", short=True)
    player.sing(LIFTING, octave)
    piece.section(FIND)
    harp.figure("B 1 2 3 2 1", floor="F3", bass="G2")
    player.sing(FINDING, octave)
    strings.hold("A3")
    if number < 2:
        piece.section(CHORDS, 0.9)
        plucked.figure("B . 12", 1, bass="G2", short=True)
        box.sing(IN_THREE, 1)

piece.section(LIFT, 0.9)
plucked.figure("B 12 .", 1, bass="G2", short=True)
clarinet.sing(LIFTING)
piece.write()
