"""For the cemetery: a bell, and the twins' tune at half speed, sung as a hymn."""
from music._twins import BRIDGE, BRIDGE_ANSWER, BRIDGE_CHORDS, CALL
from score.instruments import *
from score.notes import tune
from score.piece import Piece

HYMN = "Dm Bb F Dm Gm,F Eb,Gm Asus A Dm Bbmaj7 F F/A Bb,Gm Dm/A,A7 Bb Dm"
FAR_OFF = tune("r:4 | A3:3 F3 | F3:4 | r:4 | D4:3 Bb3 | Bb3:2 G3:2 | A3:4 | r:4")

piece = Piece("Graves Without Names", 4, 54, up=-3)
bell, horn = piece.part(BELLS, -6, -0.4), piece.part(HORN, -2, 0.3)
trebles, choir, organ = piece.part(CHOIR, 0, 0.1), piece.part(CHOIR, -5, -0.15), piece.part(ORGAN, -12)
basses, strings = piece.part(SLOW_STRINGS, -7), piece.part(SLOW_STRINGS, -8)
violins, harp, candles = piece.part(STRINGS, 0, -0.2), piece.part(HARP, -5, 0.3), piece.part(CELESTA, -7, 0.45)

piece.section("D5 Dm Bb/D D5 Gm/D Eb/D Dsus2 A5", 0.85)
bell.sing(tune("D4:8").times(3))
horn.sing(FAR_OFF)
basses.hold_bass("A1")
strings.hold("F3")

piece.section(HYMN)
trebles.sing(CALL.slower(2))
choir.hold("B2")
organ.hold_bass("C2")
harp.figure("B 1 2 3 . . . .", 1, "F#4", "F#2")
bell.sing(tune("r:28 A4:28 D4:8"), strength=0.8)

piece.section(BRIDGE_CHORDS, 1.05)
violins.sing(BRIDGE)
candles.sing(BRIDGE_ANSWER)
harp.figure("B 1 2 3 4 3 2 1")
strings.hold("D3")
basses.hold_bass("A1")

piece.section("D5 D5", 0.75)
bell.sing(tune("D4:8"))
strings.hold("F3", 2)
basses.hold_bass("A1")
piece.write(to_keep=True)
