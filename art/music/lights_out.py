"""For the chapter Admissions: a ward at night. A child tries the first notes of the twins' tune on a piano, and can't
find the rest."""
from music._twins import CALL, CHORDS
from score.instruments import *
from score.notes import tune
from score.piece import Piece

SINKING = "Dmadd9 Eb/D Dsus2 Bbm/Db Dm/C Bm7b5 Bbmaj7 Asus"
TRYING = tune("r A5 F5:2 | r G5 Eb5:2 | r A5 E5:2 | r Bb5 F5:2 | r A5 F5:2 | r A5 F5 D5 | r A5 F5:2 | E5:4")
PULSE = tune("D3:.5 D3:3.5")

piece = Piece("Lights Out", 4, 52, up=-4, sway=0.5)
piano, low_piano, child = piece.part(PIANO, -1, 0.25), piece.part(PIANO, -5, -0.2), piece.part(HUMMING, -3, -0.35)
glasses, basses = piece.part(GLASSES, -6), piece.part(SLOW_STRINGS, -7)
heart, shiver, cello = piece.part(TIMPANI, -8), piece.part(TREMOLO, -4, 0.2), piece.part(CELLO, -3, -0.25)

piece.section(SINKING, 0.9)
glasses.hold("F3")
low_piano.figure("B", 4, bass="D2")
piano.sing(TRYING)

piece.section(SINKING)
glasses.hold("Bb3")
basses.hold_bass("F1")
heart.sing(PULSE.times(3))
piano.sing(TRYING, 1, 0.85)
cello.sing(tune("A3:4 | Bb3:4 | A3:2 E4:2 | F4:2 Db4:2 | D4:4 | D4:2 B3:2 | D4:2 F4:2 | E4:4"))

# Footsteps in the corridor, which stop at the door.
piece.section("Dm Ebm Em Fm,Ddim", 1.15)
shiver.hold("Bb3", 4)
basses.hold_bass("F1")
heart.sing(PULSE.cut(0, 2).times(8))
piece.section("D5 D5", 1.2)
low_piano.sing(tune("D2:8"), strength=1.3)
heart.sing(tune("D3:8"), strength=1.2)

piece.section(CHORDS, 0.8)
child.sing(CALL)
glasses.hold("D3")
low_piano.figure("B", 2, bass="D2")
piece.write()
