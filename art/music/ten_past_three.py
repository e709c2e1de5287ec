"""For the chapter Intro: somebody is awake at night. The twins' tune is played, but nothing answers."""
from music._twins import CALL, CHORDS
from score.instruments import *
from score.notes import tune
from score.piece import Piece

WAITING = "Dmadd9 Dmadd9 Bbmaj7 Bbmaj7 Gm7 Gm6 Asus Asus"
SCRAPS = tune("r:4 | A4:1.5 F4:.5 F4:2 | r:4 | A4:1.5 F4:.5 F4:2 | r:4 | Bb4 A4 G4 D4 | E4:4 | r:4")
MEMORY = tune("D5:3 F5 | E5:2 C5:2 | Bb4:3 D5 | A4:4 | G4:2 Bb4 D5 | D5:2 Bb4:2 | D5:2 E5:2 | C#5:4")

piece = Piece("Ten Past Three", 4, 60)
right_hand, left_hand = piece.part(PIANO, 0, 0.1), piece.part(PIANO, -4, -0.1)
clarinet, box = piece.part(CLARINET, -1, 0.25), piece.part(MUSIC_BOX, -4, 0.4)
clock, strings = piece.part(HARP, -13, -0.5), piece.part(SLOW_STRINGS, -10)

piece.section(WAITING, 0.9)
left_hand.figure("B 1 3 2", 1, "A3")
right_hand.sing(SCRAPS, 1)

piece.section(CHORDS)
left_hand.figure("B 1 2 3 . 2 3 .")
right_hand.sing(CALL, 1)
strings.hold_bass("F2")

piece.section("Bbmaj7 Am7 Gm7 Dm/F Ebmaj7 Gm/D Asus A", 1.05)
left_hand.figure("B 1 2 3 4 3 2 1", bass="C2")
clarinet.sing(MEMORY)
strings.hold("D3")

piece.section(WAITING, 0.85)
left_hand.figure("B 123", 2, "A3")
clock.figure("2 1", 1, "A4", short=True)
box.sing(SCRAPS, 1)
piece.write()
