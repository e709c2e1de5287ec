"""For puzzles: somebody tries to open a lock by ear. The chords turn to and fro, like a key."""
from music._twins import CHORDS, IN_SIX
from score.instruments import *
from score.notes import tune
from score.piece import Piece

TURN, BACK = "Dm7 Gm7 Dm7 Gm7 Bbmaj7 Am7 Gm7 Asus", "Gm7 C7 Fmaj7 Bbmaj7 Gm7 Am7 Dm Dm"
FEELING = tune("r:6 | D5:4 Bb4:2 | A4:6 | r:2 F5:2 D5:2 | D5:6 | C5:4 A4:2 | Bb4:4 G4:2 | A4:6")
GIVING = tune("r:2 Bb4:2 D5:2 | E5:4 C5:2 | A4:6 | r:2 F5:2 D5:2 | D5:4 Bb4:2 | C5:4 E5:2 | D5:6 | r:6")

piece = Piece("The Wrong Key", 6, 132, up=-2, sway=0)
harp, marimba, pins = piece.part(HARP, -3, 0.35), piece.part(MARIMBA, -6, -0.4), piece.part(CELESTA, -10, -0.5)
bolt, strings = piece.part(PLUCKED, -7), piece.part(SLOW_STRINGS, -10)
vibraphone, horn = piece.part(VIBRAPHONE, 0, -0.1), piece.part(COR_ANGLAIS, -3, 0.15)

for number, chords in enumerate((TURN, BACK, TURN, CHORDS, BACK, TURN)):
    piece.section(chords, (0.9, 1, 1, 0.9, 1.05, 0.92)[number])
    bolt.figure("B . . . 1 .", 1, bass="G1", short=True)
    harp.figure("1 2 3 . 2 .", 1, "F3")
    if chords is CHORDS:
        vibraphone.sing(IN_SIX)
        strings.hold("D3")
        continue
    if number:
        marimba.figure("1 . 2 . . 3 . 2", floor="A3", short=True)
        (horn if number in (2, 4) else vibraphone).sing(FEELING if chords is TURN else GIVING)
    if number in (2, 4, 5):
        pins.figure(". . 3 . . . . 1 . .", 1, "D5")
        strings.hold("D3", 2)

piece.section("Dm Dm", 0.8)
bolt.figure("B", 12, bass="G1")
harp.figure("1 2 3 . . .", 2, "F3")
piece.write()
