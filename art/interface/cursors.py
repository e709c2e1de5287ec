"""The cursors, which show what a click will do, and the darkness around the cursor in places without light."""
import numpy as np

from flat import faces, ornaments
from flat.document import ALWAYS_LOADED, fill, sprite
from flat.materials import EBONY, GOLD, IVORY, SILVER, smooth
from flat.picture import Picture, stack
from flat.relief import Relief
from flat.shapes import box, disc, joined, lettering, polygon, ring, stroke
from interface._parts import document
from interface._shelf import quill
from workshop import job, pictures

SORT = 1990
DARKNESS_SORT = 1900  # above everything in a scene
SIZE = 64  # pixels: the size of the system cursors, whose hot spot is their top left corner
BADGE = (31, 33)
ARROWS = {"cursor_down": (126, 180), "cursor_up": (128, 0), "cursor_left_up": (129, -50), "cursor_right_up": (130, 50)}


def tip():
    return Relief(48, 48).lay(polygon([(0.5, 0.5), (21, 8), (12, 12), (8, 21)]), GOLD, 1.6, 3).lit(2.4)


def magnifier():
    relief = Relief(64, 64).lay(stroke([(9, 9), (21, 21)], 5, 7.5), EBONY, 3)
    relief.lay(stroke([(6, 6), (10, 10)], 5.5), GOLD, 3)
    lens = Relief(40, 40).lay(disc(13, -4, -4), smooth((0.25, 0.4, 0.55), 1), 5, 12).lit(1.4).faded(0.6)
    return stack(lens, relief.lay(ring(13, 4).moved(-4, -4), GOLD, 2.2).lit(1.3))


def glove():
    fingers = [stroke([(x, 0), (x * 1.45, -length)], 6, 5) for x, length in ((-6, 15), (-1, 19), (4, 18), (8, 12))]
    relief = Relief(64, 64)
    for part in (*fingers, stroke([(-5, 9), (-15, -1)], 7.5, 5), box(19, 19, 7, 1, 4)):
        relief.lay(part.turned(-24), IVORY, 3, 4, on=0)
    seams = joined(stroke([(x, 0), (x * 0.6 + 0.5, 8)], 0.7) for x in (-3, 1, 5))
    return relief.carve(seams.turned(-24), 0.5).lay(box(19, 6, 2, 1, 15).turned(-24), GOLD, 2.5, on=2).lit(1.5)


def cog_wheels():
    def cog(radius, teeth):
        return (disc(radius) | box(4.6, 7, 1, y=radius).around(teeth)) - disc(radius * 0.36)
    relief = Relief(64, 64).lay(cog(7, 7).moved(12, 12), SILVER, 2).lay(cog(11.5, 10).moved(-3, -3), GOLD, 2.4, on=1)
    return relief.carve(ring(8, 1.6).moved(-3, -3), 0.8).lit(1.3)


def question_mark():
    mark = lettering("?", 40, faces.STURDY).fitted(36)
    return Relief(48, 48).lay(joined(mark.moved(x, y) for x in (-1.2, 0, 1.2) for y in (-0.6, 0.6)), GOLD, 2).lit(2.2)


def arrow(size, degrees):
    head = ornaments.arrow(size)
    relief = Relief(size + 24, size + 24).lay(head.turned(degrees), GOLD, size / 11, size / 8)
    jewel = polygon([(0, -0.32), (0.08, -0.18), (0, -0.06), (-0.08, -0.18)]).scaled(size).turned(degrees)
    return relief.lay(jewel, smooth((0.3, 0.012, 0.012)), size / 24).lit(1.7)


def outlined(picture):
    """Adds a dark rim and a shadow, so that the cursor is visible on any scene."""
    return stack(picture.halo(0.9, (0.05, 0.02, 0.01), 2.4), picture).shadowed(1.6, 0.45).trimmed()


def save_for_desktop(number, picture):
    square = picture.cut(0, 0, SIZE, SIZE)
    pictures.save(job.out(f"cursors/{number}.png"), square.colour, square.alpha)


def add_darkness(name, reach, gloom):
    """Adds a cursor for dark places: a circle of light with the radius `reach`. Darkness with the opacity `gloom`
    covers the rest of the screen."""
    half, far = 256, 1400
    distance = np.hypot(*np.mgrid[-half:half, -half:half] + 0.5)
    hole = Picture.of((0, 0, 0), gloom * (1 - np.clip(1.5 - 1.5 * distance / reach, 0, 1) ** 1.5 * min(1, reach / 200)))
    black = f"{round(255 * gloom):02X}000000"
    beside = [(-far, -far, 2 * far, far - half), (-far, half, 2 * far, far - half),
              (-far, -half, far - half, 2 * half), (half, -half, far - half, 2 * half)]
    doc.model(name, sprite(hole, DARKNESS_SORT), [fill(black, DARKNESS_SORT, *area) for area in beside])


def cracked_glass():
    rng = np.random.default_rng(3)
    rays = [np.cumsum(rng.normal((0, 17), (4, 4), (7, 2)), axis=0) - (0, 14) for _ in range(13)]
    cracks = joined(stroke(ray, 2.2, 1.2, 0.3).turned(index * 27.7) for index, ray in enumerate(rays))
    cracks |= joined(stroke([(0, reach), (reach * 0.46, reach * rng.uniform(0.8, 0.98))], 0.9).turned(index * 27.7)
                     for index in range(13) for reach in rng.uniform((16, 44), (26, 66)))
    return Picture.painted(cracks, (0.88, 0.94, 1), 0.85).shadowed(1, 0.5)


doc = document("cursors", ALWAYS_LOADED)
feather = outlined(quill(62))
for name in ("cursor", "cursor_select", "Cursor", "Cursor_sys"):
    doc.model(name, sprite(feather, SORT))
save_for_desktop(120, feather)

for name, number, badge in (("cursor_question", 121, question_mark()), ("cursor_take", 122, glove()),
                            ("cursor_use", 123, cog_wheels()), ("cursor_zoom", 125, magnifier())):
    cursor = outlined(stack(badge.moved(*BADGE), tip()))
    doc.model(name, sprite(cursor, SORT))
    save_for_desktop(number, cursor)

for name, (number, degrees) in ARROWS.items():
    doc.model(name, sprite(outlined(arrow(52, degrees)), SORT))
    save_for_desktop(number, outlined(stack(arrow(40, degrees).moved(*BADGE), tip())))

add_darkness("Cursor_bscreen", 120, 0.93)
add_darkness("Cursor_bscreen_fonarik", 250, 0.9)
doc.model("iBrokenGlass", sprite(cracked_glass(), SORT))
doc.write()
