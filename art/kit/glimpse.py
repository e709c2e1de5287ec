"""What is seen of another room through an open door."""
from flat.plates import view
from kit import *
from workshop import job, pictures


def glimpse(room, left, top, right, bottom, width, shown=(), without=(), **look):
    """A card with this part of another set's finished background, which is all that it depends on, or of the whole
    view with these hidden nodes and without those."""
    if shown:
        picture = view(room, *shown, without=without).picture.cut(left, top, right - left, bottom - top).colour
    else:
        picture = pictures.read(next(job.DATA.glob(f"*/made/*/{room}-background.jpg")))[top:bottom, left:right]
    return card(width, width * (bottom - top) / (right - left), printed(picture, **{"stains": 0, "dust": 0} | look))
