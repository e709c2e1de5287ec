"""For the credits: the twins' tune with its bridge, first in minor, then in major and with its answer."""
from music._twins import (ANSWER, BRIDGE, BRIDGE_ANSWER, BRIDGE_CHORDS, CALL, CHORDS, MAJOR_BRIDGE_CHORDS,
                          MAJOR_CHORDS, TENOR, major)
from score.instruments import *
from score.piece import Piece

piece = Piece("Come and Count Us", 4, 78)
right_hand, left_hand = piece.part(PIANO, -1, 0.1), piece.part(PIANO, -5, -0.1)
violins, flute, oboe = piece.part(STRINGS, 1, -0.25), piece.part(FLUTE, -3, 0.3), piece.part(OBOE, -1, 0.15)
horn, strings, basses = piece.part(HORN, -6, 0.35), piece.part(SLOW_STRINGS, -8), piece.part(SLOW_STRINGS, -9)
holly, heather, harp = piece.part(MUSIC_BOX, -2, -0.35), piece.part(CELESTA, -5, 0.4), piece.part(HARP, -6, -0.4)

piece.section(CHORDS, 0.92)
right_hand.sing(CALL, 1)
left_hand.figure("B 1 2 3 . 2 3 .")

piece.section(BRIDGE_CHORDS)
oboe.sing(BRIDGE)
heather.sing(BRIDGE_ANSWER)
left_hand.figure("B 1 2 3 4 3 2 1")
strings.hold("D3")

piece.section(MAJOR_CHORDS, 1.05)
violins.sing(major(CALL))
flute.sing(major(ANSWER))
left_hand.figure("B 1 2 3 4 3 2 1", floor="D3")
basses.hold_bass("A1")

piece.section(MAJOR_BRIDGE_CHORDS)
right_hand.sing(major(BRIDGE), 1)
harp.figure("B 1 2 3 4 5 4 3")
strings.hold()

piece.section(MAJOR_CHORDS, 1.12)
violins.sing(major(CALL), 1)
flute.sing(major(ANSWER), 1)
horn.sing(major(TENOR))
left_hand.figure("B 1 2 3 4 3 2 1")
strings.hold("A3")
basses.hold_bass("A1")

piece.section(MAJOR_CHORDS, 0.82)
holly.sing(major(CALL), 1)
heather.sing(major(ANSWER), 1)
harp.figure("B 123", 2)
piece.write(to_keep=True)
