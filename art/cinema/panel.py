"""Writes the document of a film. It lays texts and rain over the video, and fades the video in and out.

If they were part of the video, texts and rain would take much space and look blurred, and a fade from black would show
coarse squares."""
import numpy as np

from cinema.shot import HEIGHT, WIDTH
from flat.document import TEXT_SORT, Document, text_box
from flat.panels import control, text
from foley.library import SUSTAINED
from workshop.documents import element, once, opacity, spline

RAIN, RAIN_MARGIN = "video/rain.png", 256
SHADE, SHADE_WIDTH, SHADE_HEIGHT = "video/shade.png", 1280, 110
BLACK, LIT = "FF000000", "FFFFFFFF"
WORDS_AT, WORDS_COLOUR, WORDS_FADE = (WIDTH // 2, HEIGHT - 50), "FFF3E2BD", 0.4


def _jumping(texture, margin, sort):
    """The rain: an animation whose frames show different parts of a picture, which is larger than the film by
    `margin`."""
    offsets = np.random.default_rng(sort).integers(margin, size=(11, 2)).tolist()
    return element("Animation", *(element("Sprite", texture=f"data/{texture}", w=WIDTH, h=HEIGHT, tx=x, ty=y, sort=sort)
                                  for x, y in offsets), fps=18)


def _showing(node, seconds, spans, fade):
    opacities = {0: 0, seconds: 0}
    for start, end in spans:
        opacities |= {start: 0, start + fade: 1, end - fade: 1, end: 0}
    return spline("alpha", None, {at / seconds: opacity(fraction) for at, fraction in sorted(opacities.items())}, node)


def write(path, name, seconds, fades, lines, showers):
    """Writes the document of a film that is `seconds` long. `fades` are the lengths of the fade from black and of the
    fade to black, `lines` are (start, end, key of the text), and `showers` are the (start, end) of the rain."""
    doc = Document(path)
    video = element("Sprite", texture=f"data/{path}.ogv", w=WIDTH, h=HEIGHT, sort=10)
    controls = [control("picture", doc.model(name, video))]
    light = {0: BLACK, 1: BLACK} | {fades[0] / seconds: LIT, 1 - fades[1] / seconds: LIT}
    splines = [spline("sound", seconds, {0: name}), spline("color", None, dict(sorted(light.items())), "picture")]
    if showers:
        controls.append(control("rain", doc.model(f"{name}_rain", _jumping(RAIN, RAIN_MARGIN, 15))))
        splines.append(_showing("rain", seconds, showers, 1))
    if lines:
        shade = element("Sprite", texture=f"data/{SHADE}", w=SHADE_WIDTH, h=SHADE_HEIGHT, dx=-SHADE_WIDTH // 2,
                        dy=-SHADE_HEIGHT // 2, sort=30)
        doc.model(f"{name}_line", shade, text_box(1100, 70, TEXT_SORT))
    for number, (start, end, key) in enumerate(lines):
        controls.append(control(f"line{number}", f"{name}_line", WORDS_AT, text(key, "note", WORDS_COLOUR)))
        splines.append(_showing(f"line{number}", seconds, [(start, end)], WORDS_FADE))
    track = element("Sound", name=name, filename=f"data/{path}.ogg", volume=SUSTAINED, stream=True)
    ending = element("Transitions", element("FadeIn", name=name, duration=round(1000 * seconds)))
    doc.add(element("Sounds", track), once(name, *splines), element("Panel", ending, *controls, name=name))
    doc.write()
