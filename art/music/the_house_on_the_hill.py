"""For the chapter Mothers: three generations, each with its own tune, enter one after another over a falling bass. At
the end, only the daughter's tune is left."""
from score.instruments import *
from score.notes import tune
from score.piece import Piece

GROUND = "Dm A/C# Dm7/C G/B Gm/Bb Dm/A Asus A"
GRANDMOTHER = tune("A4:2 F4 | A4:2 E4 | F4 A4 D5 | D5:2 B4 | Bb4:1.5 A4:.5 G4 | F4 A4 F4 | E4:2 D4 | C#4:3")
MOTHER = tune("r F5 D5 | E5:2 C#5 | D5:2 F5 | G5:3 | G5 D5 E5 | D5:2 A5 | A5:3 | A5 G5 E5")
DAUGHTER = tune("""A5:1.5 F5:.5 F5 | A5:1.5 E5:.5 E5 | A4:.5 C5:.5 F5 A5 | B5:1.5 A5:.5 G5 |
                   D6:1.5 Bb5:.5 Bb5 | A5:1.5 F5:.5 F5 | D5 E5 A5 | C#5:3""")

piece = Piece("The House on the Hill", 3, 56, up=-7)
viola, violins = piece.part(VIOLA, -1, -0.3), piece.part(STRINGS, -2, 0.3)
oboe, box = piece.part(OBOE, -1, 0.1), piece.part(MUSIC_BOX, -2, 0.3)
basses, strings = piece.part(STRINGS, -5), piece.part(SLOW_STRINGS, -10)
harpsichord, harp = piece.part(HARPSICHORD, -11, -0.4), piece.part(HARP, -4, -0.3)
drum = piece.part(TIMPANI, -9)

piece.section(GROUND, 0.85)
basses.hold_bass("A1")
harp.figure("B 1 2 3 . 2", floor="G3", bass="A2")

piece.section(GROUND, 0.95)
basses.hold_bass("A1")
harp.figure("B 12 23", 1, "D3", "A1")
viola.sing(GRANDMOTHER)

piece.section(GROUND)
basses.hold_bass("A1")
harpsichord.figure("B 1 2 3 2 1", floor="G3", bass="A2")
viola.sing(GRANDMOTHER)
violins.sing(MOTHER)

piece.section(GROUND, 1.1)
basses.hold_bass("A1")
strings.hold("D3")
harpsichord.figure("B 1 2 3 4 3", floor="G3", bass="A2")
drum.sing(tune("D3:3 | r:3 | r:3 | r:3 | r:3 | A2:3 | A2:2 A2 | A2:3"))
viola.sing(GRANDMOTHER, strength=0.9)
violins.sing(MOTHER, strength=0.9)
oboe.sing(DAUGHTER)

piece.section(GROUND, 0.8)
basses.hold_bass("A1")
strings.hold("G3", 2)
box.sing(DAUGHTER, 1)

piece.section("Dm Dm", 0.75)
basses.hold_bass("A1")
strings.hold("G3", 2)
box.sing(tune("D5:6"))
piece.write(to_keep=True)
