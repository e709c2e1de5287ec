"""For the ending: the twins' tune, first alone, and then in major and with its answer."""
from music._twins import (ANSWER, BRIDGE, BRIDGE_ANSWER, CALL, CHORDS, MAJOR_BRIDGE_CHORDS, MAJOR_CHORDS, TENOR,
                          major)
from score.instruments import *
from score.piece import Piece

piece = Piece("A Light in the Lodge", 4, 62, sway=1.3)
holly, heather = piece.part(MUSIC_BOX, -1, -0.35), piece.part(CELESTA, -2, 0.4)
child, flute = piece.part(HUMMING, -1, -0.3), piece.part(FLUTE, -3, 0.3)
harp, cello = piece.part(HARP, -5, -0.1), piece.part(CELLO, -1, 0.15)
strings, choir = piece.part(SLOW_STRINGS, -8), piece.part(CHOIR, -10)

piece.section(CHORDS.removesuffix("Dm") + "Dsus2", 0.85)
holly.sing(CALL, 1)
strings.hold("D3")

piece.section(MAJOR_CHORDS)
child.sing(major(CALL))
heather.sing(major(ANSWER))
harp.figure("B 1 2 3", 1, "D3")

piece.section(MAJOR_BRIDGE_CHORDS, 1.08)
cello.sing(major(BRIDGE), -1)
flute.sing(major(BRIDGE_ANSWER))
harp.figure("B 1 2 3 4 3 2 1", floor="A3")
strings.hold("A3")

piece.section(MAJOR_CHORDS, 0.95)
holly.sing(major(CALL), 1)
heather.sing(major(ANSWER), 1)
cello.sing(major(TENOR), strength=0.75)
harp.figure("B 1 2 3 . 2 3 .", floor="A3")
choir.hold("A3")
piece.write()
