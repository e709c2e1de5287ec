"""What is seen of another room through an open door."""
from flat.plates import view
from kit import *


def glimpse(room, left, top, right, bottom, width, **look):
    """A card with this part of the finished view of another set."""
    picture = view(room).picture.cut(left, top, right - left, bottom - top).colour
    return card(width, width * (bottom - top) / (right - left), printed(picture, **{"stains": 0, "dust": 0} | look))
