"""Parts that many panels share. They use models from common.py, and the model "letter" from dialogs.py."""
import numpy as np

from flat import fittings, ornaments, paper
from flat.document import Document, sprite
from flat.keeping import kept
from flat.materials import BRASS, WALNUT, cloth, noise
from flat.panels import CENTRED, CREAM, GILT, INK, attributes, button, control, group, panel, text, transitions
from flat.picture import Picture, stack
from flat.relief import Relief
from flat.shapes import blob, box
from workshop.documents import element

MIDDLE = (640, 360)
FRAME = 20  # the width of a board's frame
BUTTON_SORT = 700


def document(name, texture_group=None):
    return Document(f"interface/made/{name}", texture_group)


def shade():
    return control("shade", "shade")


def plate(name, at, key, does, keys=(), size="", **settings):
    """A button that shows a text. `does` lists its actions. `size` is "small", "wide", or "" for the normal size."""
    return button(name, f"plate_{size}" if size else "plate", at, does,
                  text(key, "tag" if size == "small" else "button", CREAM), keys=keys, **settings)


def close_knob(name, at, does="close"):
    return button(name, "knob_close", at, does, keys=["ESC"])


def heading(doc, key, at, width=420, dark=False, name="heading"):
    """A heading with a flourish below it. It is written in ink, or in gold if the background is `dark`."""
    x, y = at
    return [doc.label(name, at, (width, 44), text(key, "head", GILT if dark else INK)),
            control("flourish", "flourish_gilt" if dark else "flourish", (x, y + 32))]


def crest(width=330):
    """The ornament on the upper edge of a board: a moth between two vines, on a raised piece of wood."""
    half = width / 2
    side = [(half * 0.22, -24), (half * 0.5, -12), (half, 4), (half * 0.6, 15)]
    rise = blob([(0, -30), *side, (0, 19), *((-x, y) for x, y in reversed(side))])
    relief = Relief(width + 12, 84).lay(rise, WALNUT, 5, 6)
    relief.lay(ornaments.vine(half - 34, 3.4).moved(26, 4).mirrored(), BRASS, 2.2)
    fittings.add_moth(relief, 0, -4, 76)
    return relief.lit()


def velvet(width, height, colour):
    """Velvet that is darker towards its edges, where the frame casts a shadow."""
    lining = Relief(width, height).lay(box(width + 4, height + 4), cloth(colour), 0.1).lit()
    x, y = lining.places()
    return lining.tinted((1.05 - 0.5 * np.hypot(x / width, y / height + 0.1) ** 1.5 * 1.6)[..., None])


@kept
def board(width, height, seed=1, lining=None):
    """A board of paper, or of velvet in the colour `lining`. It has a walnut frame, with the ornament `crest` on
    top."""
    if lining:
        inside = velvet(width + 6, height + 6, lining)
    else:
        inside = paper.sheet(width + 10, height + 10, seed, ragged=0)
        inside = inside.printed(paper.ink(paper.border(width - 30, height - 30), opacity=0.6))
    framed = fittings.picture_frame(width, height, FRAME, WALNUT)
    return stack(inside, framed.shadowed(3), crest().shadowed(2).moved(0, -height / 2 - FRAME / 2))


@kept
def letter(width, height, seed=1):
    """A letter: a folded sheet with a seal at the top."""
    page = paper.sheet(width, height, seed, folds=[("across", height * 0.08)], ragged=1.6)
    page = page.printed(paper.ink(paper.border(width - 34, height - 34, 36), opacity=0.55))
    return stack(page, fittings.seal(29).shadowed(2).moved(0, -height / 2 + 10))


def dialog(name, layer, *children, **settings):
    """A modal panel, with a shade over everything behind it."""
    return panel(name, layer, transitions(), shade(), *children, modal=True, **settings)


def notice(doc, name, key, *controls, node="text", layer="notice", **settings):
    """A dialog that looks like a sealed letter with a few lines of text. `controls` are its buttons."""
    words = doc.label(node, (0, -14), (470, 150), text(key, "main", INK, CENTRED))
    return dialog(name, layer, group("letter", MIDDLE, control("sheet", "letter"), words, *controls), **settings)


def ok_button():
    return plate("Understood", (0, 100), "OK", "close", ["ESC", "ENTER"])


def answers(yes, no):
    """The two buttons of a question. Each parameter is (name, key of the text, actions)."""
    return [plate(yes[0], (-116, 100), *yes[1:], ["ENTER"]), plate(no[0], (116, 100), *no[1:], ["ESC"])]


def spreading_dialog(doc, name, picture, at, *controls, spreading=350, **settings):
    """A dialog whose background spreads like a stain before the controls appear. Closing reverses this."""
    x, y = picture.places()
    lateness = np.hypot(x / picture.width, y / picture.height) * 1.15 + 0.06 * noise(x, y, 60)
    stain = Picture.of(picture.colour, np.where(picture.alpha > 0.98, lateness.clip(0.02, 0.95), 1), picture.corner)
    background = doc.model(f"{name}_background", sprite(stain, 5, blend="ALPHAREF"))
    return panel(name, "dialog", attributes(animation_length=spreading),
                 element("Transitions", element("FadeIn", name="stain_in", enable=0.5),
                         element("FadeOut", name="stain_out", duration=spreading + 200)),
                 control("fader", "shade"), control("background", background, at, type="Progress"),
                 group("controls", at, doc.show(name.lower(), picture.shadowed(9), (0, 0), 10), *controls),
                 modal=True, **settings)


def book_buttons(does, closes=None, forward="NextPage", back="PrevPage"):
    """The buttons "back", "forward" and "close" at the corners of an open book. `does` is their action. With `closes`,
    the button "close" has this action instead."""
    return [button(back, "knob_prev", (180, 618), does), button(forward, "knob_next", (1100, 618), does),
            close_knob("button_close", (1152, 44), closes or does)]
