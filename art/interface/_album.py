"""Functions and constants that the books of the bonus section share."""
from flat.pages import page

# The program identifies each book of the bonus section by one of these numbers.
MAKING_OF, WALLS, FILM, OTHER_LIGHT, SEARCH, LEFT_OUT, PUZZLE, AFTERWARDS = range(8)


def album_page(mode, number, *children, **settings):
    return page(f"Diary_BonusMaterials_{mode}_{number}", *children, **settings)


def detail(whole, x, y, across, size):
    """Returns a part of the picture `whole`, scaled to `size`. The part is centred on (x, y), and `across` pixels
    wide."""
    down = round(across * size[1] / size[0])
    return whole.cut(x - across // 2, y - down // 2, across, down).filling(*size)
