"""For the chapter Sisters: the twins' tune and its answer are played together, because the twins once were together. At
the end, only the answer is left."""
from music._twins import ANSWER, BRIDGE, BRIDGE_ANSWER, BRIDGE_CHORDS, CALL, CHORDS, TENOR
from score.instruments import *
from score.piece import Piece

piece = Piece("Two of Everything", 4, 70, up=-5)
holly, heather = piece.part(MUSIC_BOX, 0, -0.35), piece.part(CELESTA, -3, 0.4)
piano, left_hand = piece.part(PIANO, 0, -0.1), piece.part(PIANO, -5, -0.1)
flute, cello, strings = piece.part(FLUTE, -1, -0.2), piece.part(CELLO, -6, 0.25), piece.part(SLOW_STRINGS, -10)

piece.section(CHORDS, 0.9)
holly.sing(CALL, 1)
left_hand.figure("B 1 2 1", 1, "E3", "E2")

piece.section(CHORDS)
holly.sing(CALL, 1)
heather.sing(ANSWER, 1)
left_hand.figure("B 1 2 3 2 1 2 1", floor="E3", bass="E2")

piece.section(BRIDGE_CHORDS, 1.08)
piano.sing(BRIDGE, 1)
heather.sing(BRIDGE_ANSWER, 1, 0.85)
left_hand.figure("B 1 2 3 4 3 2 1", floor="E3", bass="E2")
strings.hold("E3")

piece.section(CHORDS, 1.05)
flute.sing(CALL, 1)
heather.sing(ANSWER, 1)
cello.sing(TENOR)
left_hand.figure("B 1 2 3 2 1 2 1", floor="A3", bass="C2")
strings.hold("A3")

piece.section(CHORDS, 0.85)
heather.sing(ANSWER, 1)
left_hand.figure("B 12", 2, "E3", "E2")
piece.write(to_keep=True)
