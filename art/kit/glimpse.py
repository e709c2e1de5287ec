"""A card that shows a part of another room. Place it behind an open door."""
from flat.plates import view
from kit import *
from workshop import job, pictures


def glimpse(room, left, top, right, bottom, width, shown=(), without=(), **look):
    """A card, `width` metres wide, that shows a part of the view `room`: the pixels from (`left`, `top`) to
    (`right`, `bottom`).

    By default, the card shows only the view's background, so changes to other layers don't affect it. With `shown`,
    the card shows the view as the player first sees it, but with the hidden nodes `shown`, and without the nodes
    `without`."""
    if shown:
        picture = view(room, *shown, without=without).picture.cut(left, top, right - left, bottom - top).colour
    else:
        picture = pictures.read(next(job.DATA.glob(f"*/made/*/{room}-background.jpg")))[top:bottom, left:right]
    return card(width, width * (bottom - top) / (right - left), printed(picture, **{"stains": 0, "dust": 0} | look))
