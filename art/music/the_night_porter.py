"""For the chapter Admissions: the porter on his round. Every bar has one beat too many, and the chords don't belong
together."""
from music._twins import CHORDS, IN_FIVE
from score.instruments import *
from score.notes import tune
from score.piece import Piece

CORRIDOR = "Dm Bbm Dm F#m Dm Bbm Gm6 Asus"
ROUND = tune("A4:5 | Bb4:3 Db5:2 | A4:3 F4:2 | A4:3 C#5:2 | D5:3 F5:2 | F5:3 Db5:2 | E5:3 Bb4:2 | A4:5")
STEPS = "B 1 2 . 3 2 . 1 2 ."

piece = Piece("The Night Porter", 5, 84, up=-1, sway=0.3)
keys, steps = piece.part(ELECTRIC_PIANO, -3, -0.2), piece.part(PLUCKED, -8)
vibraphone, clarinet = piece.part(VIBRAPHONE, 0, 0.3), piece.part(CLARINET, -1, 0.2)
glasses, shiver, box = piece.part(GLASSES, -10), piece.part(TREMOLO, -10, -0.3), piece.part(MUSIC_BOX, -3, 0.45)

piece.section(CORRIDOR, 0.9)
keys.figure(STEPS)
glasses.hold("C#5", 2)

piece.section(CORRIDOR)
keys.figure(STEPS)
steps.figure("B . . B .", 1, bass="G1", short=True)
clarinet.sing(ROUND, -1)

piece.section(CHORDS)
keys.figure("B . 123 . .", 1)
steps.figure("B . . B .", 1, bass="G1", short=True)
vibraphone.sing(IN_FIVE)
glasses.hold("C#3")

piece.section(CORRIDOR, 1.1)
keys.figure("B 1 2 3 4 3 2 1 2 3")
steps.figure("B . B B .", 1, bass="G1", short=True)
vibraphone.sing(ROUND)
clarinet.sing(ROUND, -1, 0.85)
shiver.hold("C#5", 2)

piece.section(CHORDS, 0.8)
keys.figure("B . 1 2 .", 1)
box.sing(IN_FIVE.cut(0, 20), 1)
glasses.hold("G#3")
piece.write(to_keep=True)
