"""The title at the beginning of an act of the story."""
from flat import faces, ornaments
from flat.document import fill
from flat.materials import BRASS, GOLD
from flat.panels import control, panel
from flat.relief import Relief
from flat.shapes import lettering
from workshop.documents import element, once, opacity, spline

SORT = 900


def act_title(doc, name, act, title, sound, seconds=4.5):
    """Adds the panel `name`: the scene darkens, `act` and then `title` appear in gold, and everything fades again."""
    def gilt(words, height, rise):
        letters = lettering(words, height, faces.STURDY_CAPITALS).moved(0, height * 0.3)
        return Relief(1000, 2 * height).lay(letters, GOLD, rise).lit().shadowed(5).trimmed()

    def fading(node, start, strength=1):
        opacities = {0: 0, start: 0, start + 0.18: strength, 0.8: strength, 1: 0}
        return spline("alpha", seconds, {time: opacity(fraction) for time, fraction in opacities.items()}, node)

    rule = Relief(520, 70).lay(ornaments.flourish(420, 2.6), BRASS, 1.6).lit().shadowed(3)
    doc.add(once(name, fading("veil", 0.01, 0.6), fading("act", 0.08), fading("rule", 0.14), fading("title", 0.2),
                 spline("scale", seconds, [0.95, 1.0], "title"), spline("sound", seconds, {0.1: sound})),
            panel(name, "scenery", element("Transitions", element("FadeIn", name=name, duration=round(seconds * 1000))),
                  control("veil", doc.model(f"{doc.name}_veil", fill("FF04080C", SORT))),
                  doc.show("act", gilt(act, 40, 1.6), (640, 262), SORT + 2),
                  doc.show("rule", rule, (640, 312), SORT + 2),
                  doc.show("title", gilt(title, 104, 3), (640, 392), SORT + 2)))
