"""A view of another room, to put behind an open door."""
from flat.plates import view
from kit import *
from workshop import job, pictures


def glimpse(room, left, top, right, bottom, width, shown=(), without=(), **look):
    """A card that shows part of another view: the pixels from (`left`, `top`) to (`right`, `bottom`).

    By default this is the view's background, which is then the only file that the card depends on. With `shown`, it is
    the whole view, in which these hidden nodes are visible and the nodes `without` are missing."""
    if shown:
        picture = view(room, *shown, without=without).picture.cut(left, top, right - left, bottom - top).colour
    else:
        picture = pictures.read(next(job.DATA.glob(f"*/made/*/{room}-background.jpg")))[top:bottom, left:right]
    return card(width, width * (bottom - top) / (right - left), printed(picture, **{"stains": 0, "dust": 0} | look))
