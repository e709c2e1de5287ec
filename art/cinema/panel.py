"""The document of a film. Words and grain are left to the game: in the video they would cost much, and blur."""
from cinema.shot import HEIGHT, WIDTH
from flat.document import TEXT_SORT, Document, text_box
from flat.panels import control, text
from foley.library import VOLUME
from workshop.documents import element, once, opacity, spline

GRAIN, GRAIN_MARGIN = "video/grain.png", 48
SHADE, SHADE_WIDTH, SHADE_HEIGHT = "video/shade.png", 1280, 110
WORDS_AT, WORDS_COLOUR, WORDS_FADE = (WIDTH // 2, HEIGHT - 50), "FFF3E2BD", 0.6


def _grain():
    offsets = ((0, 0), (37, 11), (9, 43), (46, 31), (21, 5), (3, 27), (29, 47))
    return element("Animation", *(element("Sprite", texture=f"data/{GRAIN}", w=WIDTH, h=HEIGHT, tx=x, ty=y, sort=20)
                                  for x, y in offsets), fps=18)


def write(path, name, seconds, lines):
    """`lines` are (start, end, key of the text)."""
    doc = Document(path)
    video = element("Sprite", texture=f"data/{path}.ogv", w=WIDTH, h=HEIGHT, sort=10)
    controls = [control("picture", doc.model(name, video, _grain()))]
    splines = [spline("sound", seconds, {0: name})]
    if lines:
        shade = element("Sprite", texture=f"data/{SHADE}", w=SHADE_WIDTH, h=SHADE_HEIGHT, dx=-SHADE_WIDTH // 2,
                        dy=-SHADE_HEIGHT // 2, sort=30)
        doc.model(f"{name}_line", shade, text_box(1100, 70, TEXT_SORT))
    for number, (start, end, key) in enumerate(lines):
        controls.append(control(f"line{number}", f"{name}_line", WORDS_AT, text(key, "note", WORDS_COLOUR)))
        shares = {0: 0, start: 0, start + WORDS_FADE: 1, end - WORDS_FADE: 1, end: 0, seconds: 0}
        splines.append(spline("alpha", None, {at / seconds: opacity(share) for at, share in shares.items()},
                              f"line{number}"))
    track = element("Sound", name=name, filename=f"data/{path}.ogg", volume=VOLUME, stream=True)
    ending = element("Transitions", element("FadeIn", name=name, duration=round(1000 * seconds)))
    doc.add(element("Sounds", track), once(name, *splines), element("Panel", ending, *controls, name=name))
    doc.write()
