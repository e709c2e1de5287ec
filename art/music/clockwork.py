"""For puzzles: patterns of three, four and five steps repeat like turning cogwheels. There is little melody, so that
the player can think."""
from music._twins import CALL, CHORDS
from score.instruments import *
from score.notes import tune
from score.piece import Piece

OPEN, CLOSED = "Dm7 Dm7 Bbmaj7 Bbmaj7 Fmaj7 Fmaj7 Csus2 C", "Gm7 Gm7 Dm7 Dm7 Ebmaj7 Ebmaj7 Asus Asus"
QUESTION = tune("r:2 A4:2 | F4:4 | r:2 A4:2 | F4:2 D5:2 | C5:4 | A4:2 E5:2 | D5:4 | C5:2 G4:2")
GUESS = tune("r:2 Bb4:2 | G4:2 F5:2 | D5:4 | C5:2 A4:2 | r:2 Bb4:2 | G4:2 D5:2 | E5:4 | A4:4")

piece = Piece("Clockwork", 4, 90, sway=0)
three, four, five = piece.part(HARP, -3, -0.4), piece.part(MARIMBA, -5, 0.35), piece.part(CELESTA, -9, 0.5)
weight, strings = piece.part(PLUCKED, -7), piece.part(SLOW_STRINGS, -9)
vibraphone, clarinet = piece.part(VIBRAPHONE, 0, 0.1), piece.part(CLARINET, -2, -0.1)

for number, chords in enumerate((OPEN, OPEN, CLOSED, CHORDS, OPEN, CLOSED)):
    piece.section(chords, (0.9, 1, 1, 0.9, 1.05, 0.92)[number])
    weight.figure("B . . . . . B .", 1, bass="A1", short=True)
    if chords is CHORDS:
        four.figure("1 . 2 .", floor="D3", short=True)
        vibraphone.sing(CALL)
        strings.hold("D3")
        continue
    three.figure("1 2 3", floor="A3")
    if number != 5:
        four.figure("1 . 3 2", floor="D3", short=True)
    if number in (2, 4, 5):
        five.figure("3 . 1 . .", 1, "D5")
        strings.hold("D3", 2)
    if number:
        (vibraphone if number < 3 else clarinet).sing(QUESTION if chords is OPEN else GUESS)

piece.section("Dm Dm", 0.8)  # the wheels stop
weight.figure("B", 8, bass="A1")
three.figure("1 2 3 . . . . .", 1, "A3")
piece.write()
