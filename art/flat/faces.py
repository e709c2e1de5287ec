"""The game's typefaces. The function `font` loads a typeface, and adds its maker to the credits."""
import functools
from typing import NamedTuple

from PIL import ImageFont

from workshop import job


class Face(NamedTuple):
    file: str
    maker: str
    licence: str
    title: str


_GARAMOND = "Georg Duffner", "OFL-1.1", "EB Garamond"
ROMAN = Face("truetype/ebgaramond/EBGaramond12-Regular.ttf", *_GARAMOND)
STURDY = Face("truetype/ebgaramond/EBGaramond08-Regular.ttf", *_GARAMOND)  # designed for small sizes
ITALIC = Face("truetype/ebgaramond/EBGaramond12-Italic.ttf", *_GARAMOND)
CAPITALS = Face("truetype/ebgaramond/EBGaramondSC12-Regular.ttf", *_GARAMOND)
STURDY_CAPITALS = Face("truetype/ebgaramond/EBGaramondSC08-Regular.ttf", *_GARAMOND)
HAND = Face("opentype/dancingscript/DancingScript-Regular.otf", "Pablo Impallari", "OFL-1.1", "Dancing Script")
TYPED = Face("truetype/gnutypewriter/GNUTypewriter.ttf", "Lukasz Komsta", "OFL-1.1", "GNU Typewriter")
SCREEN = Face("truetype/dejavu/DejaVuSansMono-Bold.ttf", "The DejaVu team", "Bitstream Vera", "DejaVu Sans Mono")
EMBLEMS = Face("truetype/ancient-scripts/Symbola_hint.ttf", "George Douros", "free for any use", "Symbola")


@functools.cache
def font(face, size):
    job.credit(face.maker, face.licence, face.title)
    return ImageFont.truetype(f"/usr/share/fonts/{face.file}", size)
