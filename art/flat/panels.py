"""Short functions that write panels and their controls. docs/data-format.md describes the elements."""
from workshop.documents import element

# Text colours: the first line is for paper, the second for dark backgrounds.
INK, RED_INK, FAINT_INK = "FF2E231C", "FF7A2418", "FF66523F"
CREAM, GILT, DIM = "FFF3E2BD", "FFF2C879", "FFB9A683"

# Alignments with word wrap.
CENTRED, FROM_TOP, FLOWING = "LEFT|RIGHT|TOP|BOTTOM|EXPAND", "LEFT|RIGHT|TOP|EXPAND", "LEFT|TOP|EXPAND"

# The layers of panels. Higher layers are drawn above lower ones. Scenes have the layer 0.
LAYERS = {"scenery": 0, "menu": 1, "bar": 5, "remark": 6, "tutorial": 7, "new item": 8, "bonus": 9, "map": 10,
          "legend": 11, "book": 12, "on a book": 14, "film": 20, "pause": 30, "dialog": 32, "collection": 34,
          "detail": 36, "notice": 40, "achievement": 60, "loading": 70, "fader": 80, "away": 100}


def _flattened(children):
    for child in children:
        if isinstance(child, (list, tuple)):
            yield from _flattened(child)
        else:
            yield child


def panel(name, layer, *children, **settings):
    return element("Panel", *_flattened(children), name=name, layer=LAYERS[layer], **settings)


def transitions(fade_in="dialog_in", fade_out="dialog_out", enable=0.5):
    return element("Transitions", element("FadeIn", name=fade_in, enable=enable),
                   element("FadeOut", name=fade_out) if fade_out else None)


def attributes(**values):
    kinds = {int: "INT", float: "FLOAT"}
    return [element("Attribute", name=name, type=kinds.get(type(value)), val=value) for name, value in values.items()]


def control(name, model=None, at=(0, 0), *children, **settings):
    """Returns a control. `at` is its position relative to its parent."""
    x, y = map(round, at)
    return element("PanelControl", *_flattened(children), name=name, mdl_idx=model, x=x or None, y=y or None,
                   relative=True, **settings)


def group(name, at, *children, **settings):
    return control(name, None, at, *children, **settings)


def text(key, font="main", colour=INK, align="Center", **settings):
    """An element that shows the text ID_`key`. Without a key, the program sets the text."""
    return element("Text", text=f"$ID_{key}" if key else "", font=font, color=colour, align=align, pixels=True,
                   **settings)


def button(name, model, at, does, *children, keys=(), **settings):
    """A button. `does` lists its actions, separated by spaces: "close", "options close" or "addpanel=Options". `keys`
    are the keys that press it."""
    actions = [element("Action", name=action, param=param or None)
               for action, _, param in (word.partition("=") for word in does.split())]
    shortcuts = [element("Shortcut", val=key) for key in keys]
    return control(name, model, at, actions, shortcuts, *children, **{"type": "Button"} | settings)


def check_box(name, model, at, does, *children):
    return button(name, model, at, does, *children, type="Checkbox")


def particles(name, effect, at=(0, 0)):
    return control(name, effect, at, type="Particle")
