"""Writes the game's XML documents. docs/data-format.md describes what they can contain."""
from xml.etree import ElementTree

from workshop import job


def _text(value):
    if isinstance(value, bool):
        return str(value).lower()
    return f"{round(value, 4):g}" if isinstance(value, float) else str(value)


def element(tag, /, *children, **attributes):
    """Returns an XML element. Children and attributes that are None are left out."""
    made = ElementTree.Element(tag, {key: _text(value) for key, value in attributes.items() if value is not None})
    made.extend(child for child in children if child is not None)
    return made


def opacity(fraction):
    return f"{round(255 * min(1, max(0, fraction))):02X}FFFFFF"


def spline(kind, seconds, keys, node=None, ipol=None):
    """Returns an animation curve for the property `kind`, such as "alpha" or "position".

    `keys` is {time from 0 to 1: value}, or a list of values at even intervals. A value is x or (x, y)."""
    if not isinstance(keys, dict):
        keys = {index / (len(keys) - 1): value for index, value in enumerate(keys)}
    points = (element("Point", t=time, **dict(zip("xy", value if isinstance(value, tuple) else [value])))
              for time, value in keys.items())
    return element("Spline", *points, type=kind, name=node, time=seconds, ipol=ipol)


def once(name, *splines):
    return element("Splines", *splines, aniname=name)


def looping(name, *splines):
    return element("Splines", *splines, aniname=name, loop=True)


def write(file, elements):
    root = element("Root", *elements)
    ElementTree.indent(root)
    text = ElementTree.tostring(root, "unicode").replace(" />", "/>")
    file.write_text(f"<!-- Made by art/{job.NAME}.py: change that, not this. -->\n{text}\n", "utf-8")
